// stalls.mjs - the market from near: three stalls as one sees them over the counter, their shelves and price tags, and the chest.
import { xy, INK, PR, P, G, dark, pale, form, grad, hatch, ink, lite, mix, rng, shade, sprig } from './lib.mjs';
import { at } from './icons.mjs';
import { ITEMS } from './items.mjs';
import { goose } from './goose.mjs';
import { tube } from './hands.mjs';
import { awning, bread, cheese, crate, jug, lantern, place, pole, sack, seams, solid } from './places/props.mjs';
import { ham, herbs } from './places/indoors.mjs';
import { slab } from './places/town.mjs';

/**
 * Builds MARKET, rows of [name, width, height, draw, border] as sprites() in sprite.mjs reads
 * them. Each entry of STALLS gives two pictures, the stall and its counter, tied together by the
 * entry's colour; its wares are drawn once, while the module loads, and stall() sets them on the
 * shelves and under the beam. Ware, Cabinet and Tag carry a border, since they are cut in nine and
 * stretched. The chest is put together from a lid, a box and a lock around one origin, so the shut
 * and the open one share their parts. These four colours are used throughout.
 */
const WOOD = '#96694a',
  BOARD = '#6b4633',
  GOLD = '#d9a441',
  PAPER = '#fbf2da';

// ---- A stall: wide enough for every window, its middle is the middle of the screen. Who sells stands at the left; at the right hang
// the shelves of the screen itself, so there the picture is quiet.
const W = 2560,
  H = 1200;

/**
 * The colour is all a stall passes in; the random numbers start from the constant 5 on every call.
 */
function backWall(colour) {
  // Just 16 parts in a hundred of the stall's colour go into the board, so the wall stays wood and
  // the wares stand out.
  const R = rng(5),
    wall = mix(BOARD, colour, 0.16);
  // 17 boards at 152 apart reach 2584, a little past the 2560 of the sheet.
  return [...Array(17)]
    .map((_, i) => {
      // The shade is drawn from R before the streaks are. One more or one fewer call to R() here
      // changes every board after it.
      const x = i * 152,
        c = dark(wall, 0.1 + R() * 0.16);
      // A board is 153 wide on a step of 152, so no gap shows between neighbours. The streaks
      // start at most 132 in, clear of the dark joint at 147, and end by 1170 at the latest, above
      // the bottom of the sheet.
      return (
        P(`M${x} 0H${x + 153}V${H}H${x}Z`, c) +
        seams([...Array(4)].map(() => `M${(x + 16 + R() * 116) | 0} ${(R() * 900) | 0}v${(80 + R() * 190) | 0}`).join(''), dark(c, 0.22), 3) +
        P(`M${x + 147} 0h6V${H}h-6Z`, INK, 'opacity=".5"')
      );
    })
    .join('');
}
/**
 * y is the top of the board, the line on which wares stand. The brackets sit 40 in from the ends:
 * a plank from 340, 560 wide, has them at 380 and 860.
 */
const plank = (x, y, w) =>
  P(`M${x} ${y + 18}H${x + w}V${y + 46}H${x}Z`, INK, 'opacity=".34"') +
  solid(slab(x, y, w, 20), pale(WOOD, 0.16), '', 5) +
  [x + 40, x + w - 40].map(a => seams(`M${a} ${y + 20}v30l24-30`, INK, 7)).join('');

/**
 * x and y are the lower left corner, and the bolt rises by h from there, so bolts of different
 * height stand on the same shelf line.
 */
const bolt = (x, y, c, h = 96) => solid(slab(x, y - h, 36, h), c, seams(`M${x + 24} ${y - h + 4}V${y - 4}`, pale(c, 0.5), 4), 5);
/**
 * Items are placed by their middle, so this lifts them by 54 times the scale to set their foot on
 * y. At scale 1.2 the middle lies 64.8 above the shelf. A hanging ware has to allow for the same
 * lift.
 */
const thing = (name, x, y, k = 0.9) => at(x, y - 54 * k, ITEMS[name](), k);

// what stands on the two shelves, hangs from the beam
const STALLS = {
  Pantry: {
    colour: '#b8404e',
    shelves: [
      bread(0, 0, 2.1) + bread(130, 0, 2.1) + bread(66, -40, 2.1) + jug(250, 0, '#4f8a86', 1.7) + thing('Honey', 350, 0, 1) + thing('Honey', 440, 0, 1),
      crate(-50, 0, 200, '#c9485a', 17) + cheese(230, 0, 2) + cheese(250, -46, 1.5) + thing('ApplePie', 390, 0, 1.15),
    ],
    hangs: [ham(60, 0, 1.5), herbs(190, 0, '#7d9a4a'), herbs(260, 0, '#9a7fb0'), ham(380, 0, 1.3)],
  },
  Gifts: {
    colour: '#3f7f7c',
    shelves: [
      thing('Bouquet', 0, 0, 1.15) + thing('Book', 120, 0, 1) + thing('Book', 200, 0, 0.9) + thing('Candle', 310, 0, 1) + thing('ClockworkGoose', 430, 0, 1.3),
      jug(0, 0, '#d8a23c', 1.9) + thing('Lute', 130, 0, 1.2) + thing('Tea', 260, 0, 1) + jug(370, 0, '#8a5a80', 1.7) + jug(450, 0, '#b8694a', 1.4),
    ],
    hangs: ['#f0b050', '#e8806a', '#f3d27a', '#8fb0c8'].map((c, i) => lantern(60 + i * 110, 40 + (i % 2) * 22, 1.5, c, false)),
  },
  Gear: {
    colour: '#c07f2c',
    shelves: [
      ['#8f2f45', '#33548c', '#6d7a3a', '#75507f', '#c9485a', '#3d7a7a', '#d9983a', '#5f6c8a', '#a8694a'].map((c, i) => bolt(-40 + i * 58, 0, c, 92 + (i % 3) * 12)).join(''),
      thing('Boots', 0, 0, 1.2) + thing('Helmet', 150, 0, 1.15) + sack(290, 0, 1.2) + thing('Shield', 430, 0, 1.3),
    ],
    hangs: [thing('Horseshoe', 60, 110, 0.9), thing('Sword', 200, 130, 1.1), thing('Horseshoe', 320, 100, 0.8), thing('Scarf', 440, 120, 1)],
  },
};

/**
 * Paints from back to front: wall, shelves, wares, beam, hanging things, posts, light, and the
 * awning last. Wares are placed at 500 + i * 260, that is 500 and 760, which must stay equal to
 * the heights of the two planks. The posts run on to 1350, so their lower ends fall outside the
 * sheet.
 */
function stall(name) {
  // The name has to be a key of STALLS; anything else gives undefined here and throws.
  const { colour, shelves, hangs } = STALLS[name];
  // Both gradients are defined at the start, but their fills are used in the two full-size
  // rectangles after the posts. There they tint everything painted so far, while the awning, which
  // follows, keeps its own colours.
  const [light, shine] = grad([[0, '#ffe2a0', 0.5], [1, '#ffe2a0', 0]], { radial: [900, 420, 1000], user: 1 }); // prettier-ignore
  const [far, gloom] = grad([[0, '#24122a', 0], [1, '#24122a', 0.62]], { radial: [1060, 560, 1500], user: 1 }); // prettier-ignore
  return (
    light + far +
    backWall(colour) +
    plank(340, 500, 560) + plank(340, 760, 560) + // prettier-ignore
    shelves.map((wares, i) => place(400, 500 + i * 260, 1, wares)).join('') +
    solid(slab(0, 196, W, 34), BOARD, '', 6) +
    hangs.map(ware => place(380, 250, 1, ware)).join('') +
    [296, 2230].map(x => solid(slab(x, 150, 44, H), WOOD, seams(`M${x + 30} 260V1100`, dark(WOOD, 0.4), 4), 6)).join('') +
    `<rect width="${W}" height="${H}" fill="${shine}"/><rect width="${W}" height="${H}" fill="${gloom}"/>` +
    P(`M0 150H${W}V250Q${W / 2} 320 0 250Z`, INK, 'opacity=".3"') +
    awning([0, W, -10], [0, W, 160], 78, [colour, '#f5ead0'], 18, 6) +
    P(`M0 0H${W}V40H0Z`, INK, 'opacity=".16"')
  );
}

// what stands before who sells; the screen makes it as wide as the window
function counter(name) {
  const { colour } = STALLS[name];
  // The front and the top board are wider than the sheet, so their side outlines are cut off and
  // no end shows. The top board comes last, since it reaches down to 40 and covers the upper edge
  // of the cloth, which begins at 34.
  return (
    solid(slab(-10, 30, W + 20, 420), WOOD, seams(`M0 130H${W}M0 230H${W}`, dark(WOOD, 0.4), 4), 6) +
    awning([0, W, 34], [0, W, 84], 30, [colour, '#f5ead0'], 40, 4) +
    solid(slab(-20, 4, W + 40, 36), pale(WOOD, 0.24), seams('M120 18h700M1100 24h900', dark(WOOD, 0.1), 3), 6)
  );
}

// ---- On the shelves of the screen: each ware brings its piece of board, so a row of them is a shelf
const ware = (w, h) =>
  P(`M0 ${h - 44}H${w}V${h - 22}H0Z`, INK, 'opacity=".3"') + P(`M0 ${h - 62}H${w}V${h - 44}H0Z`, pale(WOOD, 0.3)) + P(`M0 ${h - 62}H${w}v4H0Z`, pale(WOOD, 0.6)) + P(`M0 ${h - 45}H${w}v4H0Z`, INK); // prettier-ignore
function cabinet(w, h) {
  // Frame, gold line and the shadow under the top edge all lie within 52 of the rim, inside the
  // border of 64 given in MARKET. Only plain board is left in the middle, which can stretch
  // without showing it.
  return (
    form(slab(8, 8, w - 16, h - 16), BOARD, { w: 8 }) +
    form(slab(30, 30, w - 60, h - 60), dark(BOARD, 0.34), { w: 5, rim: 0 }) +
    P(`M30 30H${w - 30}V52H30Z`, INK, 'opacity=".4"') +
    `<path d="M20 20H${w - 20}V${h - 20}H20Z" fill="none" stroke="${GOLD}" stroke-width="3"/>`
  );
}
/**
 * The paper runs from 4 to h - 8, so its middle is h / 2 - 2: at a height of 48 that is 22, where
 * both the point and the hole sit.
 */
const tag = (w, h) =>
  form([[20, 4, 1], [w - 6, 4, 1], [w - 6, h - 8, 1], [20, h - 8, 1], [5, h / 2 - 2, 1]], PAPER, { w: 5 }) + `<circle cx="19" cy="${h / 2 - 2}" r="4.500" fill="${INK}"/>`; // prettier-ignore

// ---- The chest. It came without a key, and it weighs what a cow weighs.
const IRON = '#5d5868',
  OAK = '#8a5636',
  CW = 760,
  CH = 700;
/**
 * The ink disc is 2 larger and shifted down and to the left, the glint up and to the right, so the
 * light comes from the upper right.
 */
const rivet = (x, y, r = 8) =>
  `<circle cx="${x - 1}" cy="${y + 2}" r="${r + 2}" fill="${INK}"/><circle cx="${x}" cy="${y}" r="${r}" fill="#8e8a9c"/><circle cx="${x + 2}" cy="${y - 2}" r="${r * 0.36}" fill="#dfe0ea"/>`;
/**
 * The shade is a strip from 20 left of the first point to 12 right of it, tall enough for any
 * strap here. The first point therefore has to lie on the strap's left edge.
 */
const strap = (points, more = '') => form(points, IRON, { w: 6, in: shade([[points[0][0] - 20, -900], [points[0][0] + 12, -900], [points[0][0] + 12, 900], [points[0][0] - 20, 900]], 0.3) + more }); // prettier-ignore

const lidShut = () =>
  form(xy`-306 -176 1, -300 -262, -250 -330, -150 -362, 0 -370, 150 -362, 250 -330, 300 -262, 306 -176 1`, OAK, {
    w: 9,
    in:
      seams('M-310-232Q0-262 310-232M-296-292Q0-326 296-292', dark(OAK, 0.45), 5) +
      shade(xy`-330 -170, -210 -180, -200 -290, -120 -380, -330 -380`, 0.34) +
      lite(xy`120 -352, 230 -326, 280 -268, 230 -300`, 0.4),
  }) +
  [-214, 152].map(x => strap([[x, -172, 1], [x + 2, -280], [x + 12, -344, 1], [x + 60, -350, 1], [x + 62, -280], [x + 62, -172, 1]]) + rivet(x + 31, -320) + rivet(x + 31, -210)).join(''); // prettier-ignore
const lidOpen = () =>
  form(xy`-300 -180 1, -316 -330, -284 -424, -150 -460, 0 -468, 150 -460, 284 -424, 316 -330, 300 -180 1`, dark(OAK, 0.16), { w: 9 }) +
  form(xy`-266 -190 1, -280 -330, -250 -396, -140 -426, 0 -432, 140 -426, 250 -396, 280 -330, 266 -190 1`, '#4b2a38', {
    w: 5,
    rim: 0,
    in: [-200, -100, 0, 100, 200].map(x => seams(`M${x} -440V-180`, '#6b3c48', 5)).join(''),
  }) +
  [-214, 152].map(x => strap([[x, -176, 1], [x - 6, -330], [x + 8, -446, 1], [x + 56, -452, 1], [x + 58, -330], [x + 62, -176, 1]]) + rivet(x + 30, -420)).join(''); // prettier-ignore
const hoard = () => {
  // The glow goes in first, so that heap, coins, gem and ring lie on top of it. The heap ends at
  // -160, below the box's upper edge at -180; the box must be drawn after it to hide that flat
  // bottom.
  const [def, glow] = grad([[0, '#fff6c8', 1], [0.5, '#ffd66a', 0.8], [1, '#ffc040', 0]], { radial: [0, -190, 330], user: 1 }); // prettier-ignore
  return (
    `${def}<ellipse cy="-200" rx="330" ry="210" fill="${glow}"/>` +
    form(xy`-256 -160, -220 -206, -150 -222, -80 -252, 0 -236, 74 -256, 150 -220, 224 -208, 258 -160 1, -256 -160 1`, '#ecbb4c', { w: 6, in: hatch(xy`-200 -180, 0 -200, 200 -180`, 18, 22, 0.6) }) +
    xy`-196 -204, -130 -224, -60 -242, 20 -232, 92 -246, 170 -214, -20 -210, 120 -200, -100 -196`.map(([x, y]) => `<ellipse cx="${x}" cy="${y}" rx="25" ry="13" fill="#ffe08a" stroke="${INK}" stroke-width="4"/>`).join('') +
    at(-150, -256, ITEMS.Gem(), 0.62) +
    at(60, -276, ITEMS.Ring(), 0.6)
  );
};
/**
 * The upright straps stand at -214 and 152, the same as on both lids, so the iron runs on from lid
 * to box; move them in all three places or in none. They fill the space from -150 to 62 between
 * the two level straps, and the upper one of those covers the joint with the lid.
 */
const chestBox = () =>
  form(xy`-300 -180 1, 300 -180 1, 288 60 1, 276 96 1, -276 96 1, -288 60 1`, OAK, {
    w: 9,
    in:
      seams('M-310-110H310M-310-40H310M-310 30H310', dark(OAK, 0.45), 5) +
      shade(xy`-330 -190, -200 -190, -190 0, -170 110, -330 110`, 0.34) +
      hatch(xy`-196 -150, -190 -40, -176 70`, 14, 46, 0.2, { w: 5 }),
  }) +
  strap(xy`-306 62 1, 306 62 1, 296 104 1, -296 104 1`) +
  strap(xy`-314 -190 1, 314 -190 1, 314 -150 1, -314 -150 1`) +
  [-214, 152].map(x => strap([[x, -150, 1], [x + 62, -150, 1], [x + 60, 62, 1], [x + 4, 62, 1]]) + rivet(x + 31, -116) + rivet(x + 31, -44) + rivet(x + 31, 28)).join('') + // prettier-ignore
  [-280, -110, 110, 280].map(x => rivet(x, 83, 7) + rivet(x, -170, 7)).join('') +
  // handles that two people may take
  [-1, 1].map(s => `<path d="M${s * 296} -70q${s * 52} 34 0 74" fill="none" stroke="${INK}" stroke-width="24" stroke-linecap="round"/><path d="M${s * 296} -70q${s * 52} 34 0 74" fill="none" stroke="${IRON}" stroke-width="13" stroke-linecap="round"/>`).join(''); // prettier-ignore
// a goose for a lock: whoever wants in asks her
const lock = () =>
  form(xy`-62 -200 1, 62 -200 1, 66 -90, 40 -44, 0 -28, -40 -44, -66 -90`, GOLD, { w: 7, in: shade(xy`-80 -210, -26 -210, -20 -90, 0 -20, -80 -20`, 0.3) + lite(xy`30 -190, 50 -190, 52 -110, 40 -120`, 0.6) }) +
  G(goose('Standing').replaceAll(/#fbf5e6|#efe3cb|#d9702e/g, '#f0c765'), 'transform="translate(-14 -62) scale(.4)"') +
  `<circle cx="0" cy="-52" r="8" fill="${INK}"/>`;
/**
 * Gives back a function, as a row of MARKET needs one to call later. Shut and open chest get the
 * same origin, 380 across and 510 down, so the box stays where it is when one picture replaces the
 * other.
 */
const stand = drawing => () => `<ellipse cx="380" cy="612" rx="330" ry="38" fill="#24122a" opacity=".44"/>` + G(drawing(), `transform="translate(380 510)"`);

// as it stands in the market, on a pallet that has given up
const atMarket = () =>
  `<ellipse cx="170" cy="236" rx="160" ry="20" fill="#4b2458" opacity=".3"/>` +
  solid(xy`24 222 1, 316 222 1, 308 238 1, 32 238 1`, WOOD, '', 5) +
  G(lidShut() + chestBox() + lock(), 'transform="translate(170 182) scale(.42)"');

// dust, where it comes down
const puff = () => { const [def, fill] = grad([[0, '#f7ead0', 0.95], [0.7, '#e6d2a8', 0.6], [1, '#e6d2a8', 0]], { radial: [0.5, 0.5, 0.5] }); return `${def}<circle cx="80" cy="80" r="78" fill="${fill}"/>`; }; // prettier-ignore

// what a draw lies in: plain linen, or gold leaf for what hardly anybody gets
function tray(special) {
  // The special tray differs in its fill, in the colour and width of the inner line, and in the
  // sprigs at its corners.
  const [def, fill] = special ? grad([[0, '#fff2c0'], [0.5, '#f0c45c'], [1, '#c9862f']]) : grad([[0, '#fbf2da'], [1, '#e6cf9f']]); // prettier-ignore
  const d = 'M26 8H214L232 26V254L214 272H26L8 254V26Z';
  // The same outline is laid down twice: in ink with a stroke that adds 4 all round, shifted by -1
  // and 2, then in the fill. The edge thus looks heavier at the lower left. The four sprig angles
  // go by index, so they must keep the order of the corner points.
  return (
    `${def}<path d="${d}" fill="${INK}" stroke="${INK}" stroke-width="8" stroke-linejoin="round" transform="translate(-1 2)"/><path d="${d}" fill="${fill}"/>` +
    `<path d="M32 18H208L222 32V248L208 262H32L18 248V32Z" fill="none" stroke="${special ? '#8f2f45' : GOLD}" stroke-width="${special ? 5 : 3}"/>` +
    (special ? xy`30 30, 210 30, 30 250, 210 250`.map(([x, y], i) => sprig(x, y, 17, '#8f2f45', [-45, 45, -135, 135][i])).join('') : '')
  );
}

/** [name, width, height, draw, border] */
export const MARKET = [
  ...Object.keys(STALLS).flatMap(name => [
    ['Stall' + name, W, H, () => stall(name)],
    ['Counter' + name, W, 450, () => counter(name)],
  ]),
  ['Ware', 40, 190, () => ware(40, 190), '4,4,4,64'],
  ['Cabinet', 200, 200, () => cabinet(200, 200), 64],
  ['Tag', 120, 48, () => tag(120, 48), '34,10,16,14'],
  ['ChestShut', CW, CH, stand(() => lidShut() + chestBox() + lock())],
  ['ChestOpen', CW, CH, stand(() => lidOpen() + hoard() + chestBox() + lock())],
  ['ChestAtMarket', 340, 260, atMarket],
  ['Dust', 160, 160, puff],
  ['Tray', 240, 280, () => tray(false)],
  ['TraySpecial', 240, 280, () => tray(true)],
];
