// Where the battles are fought. Nothing stands between the two sides, and the ground is calm where people have to be read.
import { xy, INK, P, G, brush, dark, form, grad, hatch, ink, PR, pale, rng, shade } from '../lib.mjs';
import { stage, room, sky, land, VIEW } from './stage.mjs';
import { LIGHTS, glow } from './light.mjs';
import { tufts, flowers, bush, pine, tree, ears } from './nature.mjs';
import { barrel, basket, brazier, bunting, cart, cast, crate, fence, flag, flame, haystack, jug, ladder, place, pole, sack, seams, signpost, solid } from './props.mjs';
import { beam, candle, ham, herbs, shelf } from './indoors.mjs';
import { mill, slab, stones } from './town.mjs';
import { palisade } from './training.mjs';
import { canopy, fern, mushroom, owl, stump, trunk } from './forest.mjs';

/**
 * VIEW's four numbers are left edge, top edge, width and height. The back wall of the cellar and
 * the air behind the puddle are filled from them, while most other shapes spell out -340 to 2260
 * by hand, so a wider view would mean editing those as well.
 */
const [X, Y, W, H] = VIEW;
/**
 * ground() bends its upper edge a little above this line, between 620 and 640, so things in the
 * back planes may have their feet at FOOT or a few units below and still be tucked in behind the
 * grass.
 */
const FOOT = 640; // here the ground begins; the nearer fighters stand at 772, the farther ones at 690
/**
 * Slanting beams of light, each row giving the left edge and the width at the top. The foot is
 * moved left and comes out 90 wider: [1080, 120] runs from 1080 to 1200 at y -60 and from 660 to
 * 870 at y 830.
 */
const shafts = (colour, rows) => {
  // One gradient serves all the beams, so its definition goes into the string once, ahead of the
  // paths that are filled with it. It fades to nothing, which keeps the beams from ending in a
  // hard edge on the ground.
  const [def, fill] = grad([[0, colour, 0.42], [1, colour, 0]]); // prettier-ignore
  return def + rows.map(([a, b]) => P(`M${a}-60H${a + b}L${a + b - 330} 830H${a - 420}Z`, fill)).join('');
};
// the trodden place in the middle, with a few stones and no more
const arena = (colour, seed) => {
  // The stones take their numbers from R in a fixed order, height first and then x. One more draw
  // in between, or the two swapped, moves all the stones after it.
  const R = rng(seed);
  return (
    P('M-340 760Q200 650 700 660Q1300 644 1800 676Q2100 700 2260 760V980Q1700 1060 960 1040Q300 1050 -340 960Z', colour) +
    P('M-340 850Q300 730 900 740T2260 830V930Q1500 880 900 890T-340 950Z', pale(colour, 0.24), 'opacity=".55"') +
    [...Array(26)]
      .map(() => {
        // Stones grow as they come nearer, measured from a line at y 520. At y 690, k is about
        // 0.65 and the stone 13 by 3 in radius; at 990, k is about 1.8 and it is 36 by 9.
        const y = 690 + R() * 300,
          k = (y - 520) / 260;
        // The bitwise or cuts the fractions off and keeps the markup short. It cuts towards zero,
        // which is harmless here, because k stays above 0.65 and no radius can shrink to nothing.
        return `<ellipse cx="${(R() * 2500 - 300) | 0}" cy="${y | 0}" rx="${(20 * k) | 0}" ry="${(5 * k) | 0}" fill="${dark(colour, 0.24)}" opacity=".5"/>`;
      })
      .join('')
  );
};
// What lies at the sides ends at x 130 and begins again at 1790: it is nearer than the farther fighters, and they are drawn over it.
const clear = (x, y) => y > 700 && y < 1000;
// grass, the trodden place on it, and what grows where nobody treads
const ground = (colours, path, seed, { flowering = [], grass = '#8a9450', more = '' } = {}) => {
  // Exactly three colours are expected, set at 0, 0.3 and 1; a fourth would find no position. What
  // is passed as more is painted over the trodden place and under tufts and flowers. Flowers are
  // counted at sixteen for each entry in the list, so the four entries of herbslope ask for 64
  // although one colour stands there twice, and an empty list asks for none.
  const [def, floor] = grad(colours.map((colour, i) => [[0, 0.3, 1][i], colour]));
  return [
    0.04,
    def + P(`M-340 ${FOOT}Q300 ${FOOT - 20} 960 ${FOOT - 8}T2260 ${FOOT - 14}V1160H-340Z`, floor) + arena(path, seed) + more +
      tufts(110, { y0: FOOT, free: clear, colour: grass }) + flowers(flowering.length * 16, flowering, { y0: FOOT + 6, free: clear, seed }),
  ];
};
/**
 * Top, upper third and bottom of the floor, in the order ground() expects. Several places share
 * this array, so changing it here recolours the bean fields, the sheep path, the puddle and the
 * last clearing together.
 */
const GREEN = ['#b9b766', '#96a056', '#5a6b44'];
/**
 * Draws one thing for each entry and joins without a separator, since the result is added to other
 * markup and commas would end up in it. The callback also gets the index, which callers use to
 * vary size, colour and seed without a random draw.
 */
const row = (xs, draw) => xs.map(draw).join('');
/**
 * A band of water from y down to about y + h, its edges slightly bent. The ripples keep 8 below
 * the upper edge and 6 above the lower one: water(600, 50) puts them between 608 and 644. With h
 * at 14 or less that range is gone and they would leave the band.
 */
const water = (y, h, colour = '#7fb0b8', seed = 4) => {
  const R = rng(seed);
  return (
    `<path d="M-340 ${y}Q500 ${y - 10} 1000 ${y + 2}T2260 ${y - 4}V${y + h}Q1500 ${y + h + 14} 900 ${y + h - 4}T-340 ${y + h + 6}Z" fill="${colour}"/>` +
    seams([...Array(44)].map(() => `M${(R() * 2500 - 320) | 0} ${(y + 8 + R() * (h - 14)) | 0}h${(20 + R() * 70) | 0}`).join(''), pale(colour, 0.5), 3)
  );
};
/**
 * n stalks within 130 units to the right of x, their feet on y. The array is spread before it is
 * mapped because map skips the holes of a bare Array(n), and nothing would be drawn.
 */
const reeds = (x, y, n, seed) => {
  const R = rng(seed);
  return row([...Array(n)], () => {
    // The foot a, the height h from 60 to 120, and the tip b, at most 15 to either side of the
    // foot. b needs a, and the draws follow each other in this order, so rearranging them changes
    // the whole clump.
    const a = x + R() * 130,
      h = 60 + R() * 60,
      b = a + R() * 30 - 15;
    // The bending point lies straight above the foot at half height, so a stalk leaves the ground
    // upright and leans only further up. About half of them carry a brown head, which starts at
    // the tip and adds 24 to the height.
    return seams(`M${a | 0} ${y}Q${a | 0} ${(y - h / 2) | 0} ${b | 0} ${(y - h) | 0}`, '#6f8448', 5) + (R() > 0.5 ? seams(`M${b | 0} ${(y - h) | 0}v-24`, '#7a4f34', 10) : '');
  });
};
/**
 * An ordinary tree with thirty hanging strands over its crown, both placed with the same x, y and
 * k so that they stay together at any size. Strands begin between -150 and -117 and hang 40 to 116
 * down, so even the longest stops just above the foot of the tree.
 */
const willow = (x, y, k, seed = 1) => {
  // The random numbers decide sway and length only. Where a strand begins comes from its index:
  // 8.4 further right each time, and (i * 37) % 34 lower, which gives 0, 3, 6 and so on and starts
  // again after 33.
  const R = rng(seed * 7);
  return (
    tree(x, y, k, { seed, leaf: '#8fa05a' }) +
    place(x, y, k, seams([...Array(30)].map((_, i) => `M${-124 + i * 8.4} ${-150 + ((i * 37) % 34)}q${(R() * 10 - 5) | 0} 40 ${(R() * 12 - 6) | 0} ${(40 + R() * 76) | 0}`).join(''), '#7f9450', 6))
  );
};

// ---- The slimes: fields, a ditch, a cellar, a puddle ----

const beanpoles = (x, y, k, seed) =>
  place(
    x, y, k,
    pole([-34, 0], [10, -190], 7, '#a9805a') + pole([34, 0], [-10, -190], 7, '#a9805a') +
      row([0, 1, 2, 3, 4], i => bush((i % 2 ? 9 : -9), -8 - i * 36, 0.36, { seed: seed + i, leaf: i % 2 ? '#6f9450' : '#5f8448', berries: i > 1 ? '#c9485a' : undefined })),
  );
/**
 * One drawing for two battles. The later one moves the mill from the right to the left, takes
 * other seeds for corn, trees and trodden ground, and puts a haystack where the sack was. Rows of
 * beanpoles and the hills stay the same.
 */
const beans = time => {
  // Anything but 'afternoon' gets the morning arrangement, though time itself is still handed on
  // to the sky and the stage.
  const late = time === 'afternoon';
  return stage(time, {
    behind: sky(time, late ? 1 : 0),
    planes: {
      far: [
        0.6,
        land(xy`-340 480, 200 440, 700 490, 1200 430, 1700 480, 2260 440`, '#7f9a72') + mill(late ? 620 : 1420, 486, 0.8) +
          land(xy`-340 560, 300 530, 900 566, 1500 530, 2260 556`, '#c9b456'),
      ],
      back: [0.3, ears(-340, 2260, 640, 190, late ? 8 : 5, 0.5) + row([-250, 470, 1560, 2160], (x, i) => tree(x, FOOT + 6, 0.8 + (i % 2) * 0.2, { seed: i + (late ? 7 : 2) }))],
      ground: ground(GREEN, '#cfb184', late ? 4 : 3, { flowering: ['#f3ead2', '#d9607a'] }),
      mid: [0.1, row([-200, -90, 20, 330, 700, 820, 1180, 1300, 1640, 1760, 1880, 2000, 2110], (x, i) => beanpoles(x, FOOT + 20 + (i % 2) * 6, 0.86, i + 1))],
      stage: [0, basket(90, 712, 0.9, '') + (late ? haystack(1870, 720, 0.8) : sack(1850, 716, 0.9))],
    },
    haze: 500,
  });
};
/**
 * The water ends at about 650, just behind the edge of the grass, and the middle clump of reeds
 * has its feet there. The plank is one line drawn twice, 40 wide in ink and 31 in wood, which
 * leaves a dark rim of 4.5 on either side.
 */
const ditch = () =>
  stage('morning', {
    behind: sky('morning', 2),
    planes: {
      far: [0.6, land(xy`-340 500, 300 470, 900 510, 1500 460, 2260 500`, '#8fa06a') + row([100, 380, 1500, 1800], (x, i) => tree(x, 520, 0.5, { seed: i }))],
      back: [0.24, willow(-160, 610, 1.2, 1) + willow(390, 600, 1, 2) + willow(1400, 604, 1.1, 3) + willow(1990, 612, 1.3, 4)],
      ditch: [0.14, P('M-340 580H2260V700H-340Z', '#8a9a58') + water(600, 50) + seams('M1000 612L1210 632', INK, 40) + seams('M1000 612L1210 632', '#a9805a', 31)],
      ground: ground(['#a6ae62', '#8a9a58', '#55683f'], '#b59d78', 9, { flowering: ['#f0c25a'] }),
      stage: [0, reeds(-40, 690, 9, 3) + reeds(1820, 700, 10, 5) + reeds(640, FOOT + 10, 5, 8)],
    },
    haze: 480,
  });
/**
 * Indoors, so the floor is painted here and only arena() is borrowed: ground() would bring grass
 * along. Shelves begin 40 to the right of their arch, 270 in the arch at 230, 800 in the one at
 * 760, and the lamps lie 40 above their candles, 330 over 370. Move these together.
 */
const cellar = () => {
  // Wall and stones are given the same tone, so the joints sit on the colour they belong to. The
  // arch next to it is a single outline, 400 wide, going up the outside and back along the inside,
  // which leaves its opening unfilled.
  const wall = '#a08a7c',
    arch = x => form(`M${x} 640V330Q${x} 130 ${x + 200} 120Q${x + 400} 130 ${x + 400} 330V640H${x + 350}V340Q${x + 350} 176 ${x + 200} 170Q${x + 50} 176 ${x + 50} 340V640Z`, '#8a7468', { w: 5, rim: 0 });
  // Stepping two colours at a time keeps neighbours different, and n shifts the beginning: three
  // pots take colours 0, 2, 1 and four take 1, 0, 2, 1. In the shelf list below, the third number
  // is no count; above 5 it means four pots, otherwise three.
  const pots = (x, y, n, k) => row([...Array(n)], (_, i) => jug(x + i * 62 * k, y, ['#b5704a', '#c9a05a', '#7f8f8a'][(i * 2 + n) % 3], k));
  const [def, floor] = grad([[0, '#8f7a68'], [1, '#54443f']]); // prettier-ignore
  return room('evening', {
    planes: {
      wall: [0.1, `<rect x="${X}" y="${Y}" width="${W}" height="760" fill="${wall}"/>` + stones(X, 40, W, 600, wall, 170, 3) + row([-290, 230, 760, 1290, 1820], arch)],
      back: [
        0.04,
        def + P('M-340 636H2260V1160H-340Z', floor) + arena('#a08a72', 3) +
          row([[270, 330, 6], [270, 470, 5], [800, 370, 5], [1330, 330, 6], [1330, 470, 6], [1860, 400, 6]], ([x, y, n]) => shelf(x, y, 320, pots(x + 40, y, n > 5 ? 4 : 3, 1))) +
          ham(600, 130) + herbs(700, 130, '#7f9450') + herbs(1230, 130, '#8a9a58') + ham(1160, 120, 0.8),
      ],
      beams: [0, beam(-340, -50, 2600, 74)],
      stage: [0, barrel(40, 690, 1.1) + barrel(-80, 700, 1) + pots(560, 652, 3, 1.1) + pots(1080, 650, 3, 1) + crate(1790, 694, 130, '#c9482f') + candle(1010, 484 - 114) + candle(480, 330) + candle(1560, 330)],
    },
    hearth: [1000, 560],
    lamps: [[1010, 330, 380, 0.7], [480, 290, 300, 0.7], [1560, 290, 300, 0.7]],
  });
};

/**
 * The two planes that puddle and clearing have in common, to be spread into their own. Trunks
 * taper from 50 at the foot to 24 at the top, up to 12 more for some. The far ones leave a gap
 * between 880 and 1120 and the nearer ones between 350 and 1580, so that the middle stays open.
 */
const wood = (time, leaves) => ({
  far: [
    0.6,
    row([-280, -150, -20, 120, 260, 400, 540, 660, 780, 880, 1120, 1230, 1350, 1480, 1620, 1760, 1900, 2040, 2180], (a, i) =>
      P(`M${a - 6} 640L${a + 6}-80H${a + 30 + (i % 3) * 6}L${a + 44 + (i % 3) * 6} 640Z`, i % 2 ? '#5f7a5c' : '#4f6b56')) + // prettier-ignore
      canopy(200, leaves[0], 5, 2) + P('M-340 600Q300 560 900 600T2260 580V760H-340Z', '#7f9c56'),
  ],
  back: [
    0.36,
    row([-230, 60, 350, 1580, 1830, 2120], (a, i) => trunk(a, FOOT, 36 + (i % 3) * 8, '#86654e', i % 2 ? -34 : 30)) + canopy(150, leaves[1], 9) +
      row([-200, 160, 480, 1440, 1700, 2000], (a, i) => bush(a, FOOT + 4, 0.9 + (i % 3) * 0.16, { seed: i + 3, leaf: i % 2 ? '#6f9450' : '#5f8448' })),
  ],
});
/**
 * Drawn once when the module loads and then shared by both woodland places, so the array must not
 * be changed by whoever uses it. The four trunks stand well out at the sides, two on the left and
 * two on the right.
 */
const near = [0.08, trunk(-10, 716, 84, '#7a5846', -40) + trunk(1950, 720, 90, '#7a5846', 46) + trunk(-250, 750, 96, '#6e4f42', 30) + trunk(2190, 760, 92, '#6e4f42', -26)];
/**
 * From light to dark, and read by position: the first for the far canopy, the second for the
 * nearer one, the third for the leaves that hang into the picture in front.
 */
const GREENWOOD = ['#7f9c64', '#64894c', '#3f5a3c'];

/**
 * Mud and water go in through more, so they lie on the trodden ground with grass still over them.
 * The water is smaller than the mud and sits 2 lower, which leaves a rim of 8 at the far side and
 * 4 at the near one. The crown is drawn in the stage plane, above the water.
 */
function puddle() {
  const L = LIGHTS.afternoon;
  // The air is mixed here instead of by sky(), from two of the afternoon's colours, and reaches
  // the second one at seven tenths of the height. The definition must stay in the same string as
  // the rectangle that uses it.
  const [defAir, air] = grad([[0, L.sky[1]], [0.7, L.sky[2]]]); // prettier-ignore
  const crown = xy`-40 0 1, -46 -44 1, -20 -22, 0 -54 1, 20 -22, 46 -44 1, 40 0 1`;
  return stage('afternoon', {
    behind: `${defAir}<rect x="${X}" y="${Y}" width="${W}" height="${H}" fill="${air}"/>` + glow(1040, 430, 780, '#fff6cc', 0.9),
    planes: {
      ...wood('afternoon', GREENWOOD),
      ground: ground(GREEN, '#cdb987', 3, {
        flowering: ['#f3ead2', '#9a7fb0'],
        more: '<ellipse cx="1040" cy="668" rx="330" ry="26" fill="#8a7a58"/><ellipse cx="1040" cy="670" rx="316" ry="20" fill="#8fc0c4"/>' + seams('M800 668h90M930 660h60M1100 676h110M1230 666h70', '#dff0ea', 4),
      }),
      near,
      stage: [0, place(1000, 664, 0.5, form(crown, '#e9bd55', { w: 6 })) + mushroom(84, 722, 0.8) + mushroom(1800, 722, 0.8, '#d9983a') + fern(1850, 730, 0.6, '#6f9450') + reeds(700, 672, 4, 2)],
      frame: [0, canopy(64, GREENWOOD[2], 14, 4)],
    },
    rays: [],
    haze: 600,
    over: shafts('#fff6cc', xy`1080 120, 1250 70, 1400 150, 900 60`),
  });
}

// ---- The wolves: hills, stones, herbs, a fold ----

const sheep = (x, y, k, flip = 1) =>
  place(
    x, y, k,
    seams('M-30 0V-26M-14 0V-26M20 0V-26M34 0V-26', INK, 9) +
      form(xy`-50 -40, -48 -66, -24 -78, 0 -84, 26 -80, 48 -66, 50 -40, 30 -22, 0 -18, -30 -22`, '#f6ecd8', { w: 5 }) +
      form(xy`44 -70, 66 -76, 78 -58, 68 -42, 48 -46`, '#4d3a44', { w: 4 }),
    flip,
  );
/**
 * Two ridges, the nearer one paler and painted over the farther. crest lifts four points of the
 * farther ridge and leaves the dips where they are: with 30, the height at x 1900 goes from 400 to
 * 370 while 560 stays at 480, so the hills become steeper and not merely higher.
 */
const hills = (tone, crest = 0) =>
  land(xy`-340 ${470 - crest}, 100 ${420 - crest}, 560 480, 1000 ${430 - crest}, 1500 470, 1900 ${400 - crest}, 2260 450`, tone) + // prettier-ignore
  land(xy`-340 560, 260 520, 800 570, 1300 524, 1800 566, 2260 530`, pale(tone, 0.16));
/**
 * The path climbs from the edge of the grass at 640 to 440 in the far hills, and the sheep there
 * are drawn at 0.4 or less to suit the distance. A last argument of -1 turns a sheep round.
 */
const sheeppath = () =>
  stage('morning', {
    behind: sky('morning', 1),
    planes: {
      far: [0.5, hills('#8fa86a') + seams('M980 640Q1060 590 960 560T1080 500Q1130 470 1100 440', '#dcc596', 15) + sheep(700, 566, 0.4) + sheep(770, 560, 0.34, -1) + sheep(1360, 548, 0.4, -1)],
      back: [0.26, row([-240, -90, 1800, 1960, 2130], (x, i) => tree(x, FOOT, 1 + (i % 2) * 0.2, { seed: i + 2, leaf: '#7f9a52' })) + fence(120, 820, FOOT + 6) + fence(1180, 1640, FOOT + 4)],
      ground: ground(GREEN, '#d3bd8c', 5, { flowering: ['#f3ead2', '#f0c25a', '#f3ead2'] }),
      stage: [0, signpost(1850, 724, [[150, 1, '#c9a05a'], [104, -1, '#a9805a']], 1) + bush(50, 722, 0.7)], // prettier-ignore
    },
    haze: 470,
  });
// old stones that nobody remembers putting there; one of them wears a garland, nobody remembers that either
export const menhir = (x, y, k, lean = 0) =>
  place(
    x,
    y,
    k,
    form(xy`-46 6 1, -52 -90, ${-38 + lean} -210, ${-10 + lean} -236, ${26 + lean} -220, 44 -110, 50 6 1`, '#8f8a94', {
      w: 5.4,
      in:
        shade(xy`-70 10, -60 -240, ${-8 + lean} -240, -14 -90, -18 10`, 0.36) +
        hatch(xy`-10 -190, -12 -100, -14 -20`, 9, 22, 0.3) +
        seams('M14-150a12 12 0 1 1-2 2M10-96q10-8 20 0', '#6a6478', 4) +
        P('M-60-236Q0-262 60-214Q20-226-4-214T-60-190Z', '#8fa860', 'opacity=".9"'),
    }),
  );
/**
 * The moon is drawn by hand, and its glow repeats the centre 690, 190. The long stone lies on the
 * second and third menhirs of the row and is painted after them to cover their tops, at about 452
 * and 476; shift one of the two and it has to follow. Shadows come before the stones that throw
 * them.
 */
function moor() {
  return stage('evening', {
    behind: sky('evening', 1) + `<circle cx="690" cy="190" r="74" fill="#FFF3CF"/><circle cx="670" cy="176" r="12" fill="#EBD9AC"/><circle cx="712" cy="212" r="17" fill="#EBD9AC"/>` + glow(690, 190, 300, '#FFE9B0', 0.5),
    planes: {
      far: [0.55, land(xy`-340 510, 0 450, 320 510, 700 420, 1100 498, 1500 410, 1900 500, 2260 450`, '#7a8a70')],
      back: [
        0.32,
        land(xy`-340 590, 100 550, 600 596, 1100 560, 1600 600, 2260 556`, '#7f8a58') +
          row([-180, -60, 90, 1720, 1850, 2010, 2140], (x, i) => pine(x, 616, 1 + (i % 3) * 0.2, { seed: i })) +
          row([620, 800, 1010, 1220, 1390], (x, i) => menhir(x, 622, 0.62 + (i % 2) * 0.1, i % 2 ? 14 : -10)) +
          solid(xy`760 480 1, 764 458 1, 1052 450 1, 1056 478 1`, '#8f8a94'),
      ],
      ground: ground(['#b7a26a', '#8f8a58', '#565a48'], '#b9a67c', 5, { grass: '#7d8450', flowering: ['#9a6fa8', '#b985b8', '#c9a0c0'] }),
      stage: [0, cast(-20, 730, 90, 120) + menhir(20, 734, 1.12, 16) + cast(1820, 726, 90, 120) + menhir(1892, 730, 1.24, -18) + bush(1990, 736, 0.6, { leaf: '#7f7a58', berries: '#a8415c' })],
    },
    over: glow(960, 680, 900, '#f3d9c0', 0.16),
    amount: 0.66,
  });
}
/**
 * The slope falls from the left to the right, 548 down to 620. Bushes take height, leaf and
 * berries from their index modulo 3, so each leaf colour has its own berries and its own level.
 * The four rocks grow along the row, their tops rising from 572 to 548.
 */
const herbslope = () =>
  stage('afternoon', {
    behind: sky('afternoon', 2),
    planes: {
      far: [0.55, land(xy`-340 360, 200 300, 500 380, 900 470, 1300 500, 1700 430, 2260 470`, '#8a94a0') + land(xy`-340 470, 300 430, 900 540, 1500 560, 2260 520`, '#86a468')],
      back: [
        0.22,
        land(xy`-340 560, 300 548, 900 604, 1500 620, 2260 596`, '#8fae5c') +
          row([-280, -150, 10, 300, 430, 800, 950, 1100, 1260, 1850, 1990, 2150], (x, i) => bush(x, 630 - (i % 3) * 16, 0.6 + (i % 2) * 0.16, { seed: i + 2, leaf: ['#7f9f6a', '#8aa85a', '#6f9450'][i % 3], berries: ['#9a7fb0', '#f3ead2', '#d9607a'][i % 3] })) +
          row([160, 640, 1460, 1700], (x, i) => form(xy`${x - 60} 640 1, ${x - 44} ${590 - i * 6}, ${x + 6} ${572 - i * 8}, ${x + 50} 604, ${x + 64} 640 1`, '#a39a94', { w: 5, in: shade(xy`${x - 70} 644, ${x - 50} 560, ${x - 8} 560, ${x - 20} 644`, 0.36) })), // prettier-ignore
      ],
      ground: ground(['#b4c068', '#93a856', '#5a7044'], '#d0ba88', 7, { flowering: ['#9a7fb0', '#d9607a', '#f3ead2', '#9a7fb0'] }),
      stage: [0, bush(30, 722, 0.9, { leaf: '#7f9f6a', berries: '#9a7fb0' }) + bush(1880, 724, 1, { leaf: '#7f9f6a', berries: '#9a7fb0', seed: 5 }) + basket(1990, 728, 0.8, '')],
    },
  });
/**
 * x is the middle and y the floor, so it scales from where it stands. The roof comes last: it
 * covers the upper edge of the wall and juts out about 35 beyond it on both sides.
 */
const shed = (x, y, k) =>
  place(
    x, y, k,
    solid(slab(-170, -150, 340, 150), '#a9805a', seams('M-120-150V0M-70-150V0M-20-150V0M30-150V0M80-150V0M130-150V0', '#7a5238', 4), 5) +
      form(xy`-70 0 1, -70 -104, 0 -126, 70 -104, 70 0 1`, '#4d3440', { w: 5, rim: 0 }) +
      form(xy`-204 -138 1, -150 -236 1, 150 -244 1, 206 -140 1`, '#c9a25a', { w: 5, in: seams('M-120-232L-150-142M-60-236L-76-142M0-238V-142M60-240L76-142M120-240L150-142', '#9a7238', 4) }),
  );
/**
 * The two fences leave 300 to 900 open for the shed, whose roof reaches from about 346 to 776. The
 * sheep are painted before the fences and stand a little farther back, so the rails pass in front
 * of their legs.
 */
const fold = () =>
  stage('morning', {
    behind: sky('morning', 0),
    planes: {
      far: [0.5, hills('#86a06e', 30)],
      back: [0.2, tree(-130, FOOT, 1.3, { seed: 5 }) + shed(560, FOOT + 4, 1.05) + tree(1960, FOOT, 1.4, { seed: 8 }) + sheep(1230, FOOT, 0.7, -1) + sheep(1370, FOOT + 4, 0.66) + fence(900, 1830, FOOT + 16, { h: 92 }) + fence(-330, 300, FOOT + 16, { h: 92 })],
      ground: ground(['#b9b066', '#a09a56', '#5f6844'], '#cbb084', 11, { flowering: ['#f3ead2'] }),
      stage: [0, haystack(1880, 724, 0.8) + stump(20, 724)],
    },
    haze: 500,
  });
/**
 * What makes this a hilltop is the land in the back plane: high at both sides, but down at 646 in
 * the middle, below the edge of the grass at 632. There it drops out of sight, and the far line
 * between 566 and 592 looks over.
 */
const hill = () =>
  stage('evening', {
    behind: sky('evening', 2) + glow(1180, 420, 620, '#FFD08A', 0.6),
    planes: {
      far: [0.7, land(xy`-340 590, 100 570, 400 592, 800 566, 1200 590, 1700 560, 2260 584`, '#7a8a90'), ],
      back: [0.3, land(xy`-340 560, 0 580, 300 626, 900 646, 1500 630, 1900 580, 2260 548`, '#808a56') + form(xy`1560 640 1, 1600 520, 1700 440 1, 1830 452, 1900 540, 1960 640 1`, '#8f8a94', { w: 6, in: shade(xy`1540 650, 1590 430, 1700 430, 1680 560, 1720 650`, 0.38) }) + pine(120, 626, 1.5, { seed: 4 }) + pine(-70, 616, 1.9, { seed: 2 }) + pine(2110, 600, 1.7, { seed: 6 })], // prettier-ignore
      ground: ground(['#b3a062', '#8f8a54', '#565a46'], '#b8a278', 13, { grass: '#7d8450', flowering: ['#c9a0c0'] }),
      stage: [0, bush(40, 724, 0.7, { leaf: '#7f7a58' }) + seams('M1830 720q20-16 44-4M1838 712l-8-12M1872 714l8-12', '#f3ead2', 9)],
    },
    amount: 0.72,
  });

// ---- The bandits: a bridge, kitchens, a quarry, a wall ----

const bridge = () =>
  stage('morning', {
    behind: sky('morning', 2),
    planes: {
      far: [0.5, hills('#86a278') + row([200, 420, 1620, 1860], (x, i) => tree(x, 560, 0.7, { seed: i + 3 }))],
      river: [0.2, P('M-340 560H2260V700H-340Z', '#8a9a58') + water(570, 74, '#6fa6b4', 7)],
      back: [
        0.12,
        form('M560 644V560Q960 470 1360 560V644H1250Q1230 560 1130 560T1010 644H910Q890 560 790 560T670 644Z', '#b3a596', { w: 5, rim: 0 }) + stones(600, 540, 720, 40, '#b3a596', 14, 2) +
          form('M540 562Q960 464 1380 562L1380 536Q960 438 540 536Z', '#c9bba8', { w: 5, rim: 0 }) + shed(1620, FOOT + 8, 0.8) +
          pole([1440, FOOT + 10], [1440, 520], 12, '#7a5238') + solid(xy`1452 552 1, 1130 500 1, 1130 484 1, 1452 530 1`, '#f3e6c8', seams('M1390 528l-10 22M1310 514l-10 22M1230 500l-10 22', '#a63d33', 16)),
      ],
      ground: ground(['#adac62', '#93985a', '#586844'], '#cdb58a', 15, { flowering: ['#f3ead2'] }),
      stage: [0, reeds(-60, 700, 8, 6) + barrel(1850, 722, 0.9) + sack(1936, 730, 0.8)],
    },
    haze: 470,
  });
/**
 * x is the middle of the foot, and the canvas is 220 high before scaling, with 30 of the pole
 * above it. The pole goes first so that the canvas hides its lower end; the pale flap goes last
 * and shares an edge with the dark opening, which makes it look folded back. A flip of -1 puts it
 * on the other side.
 */
export const tent = (x, y, k, colour, flip = 1) =>
  place(
    x,
    y,
    k,
    pole([0, -214], [0, -250], 8, '#7a5238') +
      form(xy`-170 0 1, -60 -120, 0 -220 1, 70 -116, 176 0 1`, colour, {
        w: 5.6,
        in:
          shade(xy`-190 10, -70 -130, 0 -230, -30 -100, -50 10`, 0.36) +
          [-110, 90, 130].map(a => ink(xy`0 -216, ${a * 0.5} -100, ${a} 0`, 4, PR.in, dark(colour, 0.45))).join('') +
          form(xy`20 -150 1, 66 -140 1, 62 -100 1, 18 -110 1`, '#d9a05a', { w: 3, rim: 0 }),
      }) +
      form(xy`-22 0 1, 0 -150 1, 34 0 1`, '#3a2436', { w: 4, rim: 0 }) +
      form(xy`34 0 1, 0 -150 1, 62 -40, 58 0 1`, pale(colour, 0.2), { w: 4 }),
    flip,
  );
/**
 * n is the list of positions, not a number of trees. Sizes go round in threes, so with k at 1.5
 * they are 1.5, 1.8 and 2.1.
 */
const pines = (n, k) => row(n, (x, i) => pine(x, FOOT, k + (i % 3) * 0.3, { seed: i + 1, leaf: i % 2 ? '#4f7556' : '#456a50' }));
/**
 * The pot hangs 30 above the foot, before scaling, to leave room for a fire. The fire is not part
 * of it: callers draw their flames first, at nearly the same x, so that the pot covers the tips.
 */
const cauldron = (x, y, k) =>
  place(
    x, y, k,
    seams('M-90 0L0-220L90 0M0-220V-120', INK, 12) + seams('M-90 0L0-220L90 0', '#8a5f3e', 6) +
      form(xy`-62 -116 1, -70 -70, -40 -30, 40 -30, 70 -70, 62 -116 1`, '#5d5360', { w: 6, in: shade(xy`-80 -20, -80 -120, -20 -120, -30 -20`, 0.4) }) +
      `<ellipse cy="-116" rx="62" ry="12" fill="#d98a4a" stroke="${INK}" stroke-width="5"/>`,
  );
/**
 * The bunting hangs between the two tents, whose pole heads come out at about 425 and 433, and ham
 * and herbs hang below it. Tents moved or resized leave all of these in the air.
 */
const kitchen = () =>
  stage('afternoon', {
    behind: sky('afternoon', 0),
    planes: {
      far: [0.55, land(xy`-340 500, 200 450, 620 520, 1200 460, 1700 530, 2260 440`, '#6f8a68')],
      back: [0.3, pines([-260, -120, 20, 180, 1690, 1850, 1990, 2150], 1.5) + tree(1500, FOOT, 1.2, { seed: 4 })],
      mid: [0.12, tent(430, FOOT + 10, 0.9, '#c09a5a') + tent(1330, FOOT + 8, 0.86, '#5f7d7a', -1) + bunting([470, 430], [1290, 440], 70, ['#a8415c', '#f3e6c8', '#5f7d7a']) + herbs(640, 476, '#7f9450') + ham(1060, 492, 0.9) + herbs(1150, 470, '#8a9a58')],
      ground: ground(['#b3ac62', '#979654', '#5c6244'], '#c9ae7e', 17),
      stage: [0, flame(866, FOOT + 18, 0.8) + flame(898, FOOT + 18, 0.9) + cauldron(880, FOOT + 24, 0.86) + crate(1780, 722, 120, '#c9482f') + sack(1890, 728, 1) + basket(70, 722, 1, '') + barrel(-20, 726, 0.9)],
    },
  });
const quarry = () => {
  // One terrace of rock with its foot on y and a broken upper edge. The seed serves both the edge
  // and the stones in its face, and each terrace begins its own run of numbers, so changing one
  // leaves the others alone.
  const step = (y, h, c, seed) => {
    const R = rng(seed);
    let d = `M-340 ${y}`;
    // Twenty ledges of 130, from -340 to exactly 2260. Each climbs over the first 20 units and is
    // level for the other 110, at 0.8 to 1.1 of h: step(520, 230) has its ledges between 336 and
    // 267.
    for (let x = -340; x < 2260; x += 130) d += `L${x + 20} ${(y - h * (0.8 + R() * 0.3)) | 0}H${x + 130}`;
    return form(d + `V${y}Z`, c, { w: 5, rim: 0, in: stones(-330, y - h, 2580, h, c, 60, seed) });
  };
  // The terraces are painted from the farthest to the nearest, each lower than the one behind. The
  // ladders start at 644, pass the lowest edge, somewhere between 562 and 585, and lean on the
  // face of the middle one.
  return stage('afternoon', {
    behind: sky('afternoon', 1),
    planes: {
      far: [0.44, step(520, 230, '#c9b49a', 4) + step(590, 130, '#bda68c', 6)],
      back: [0.18, step(FOOT + 6, 76, '#b39a80', 9) + ladder([700, FOOT + 4], [740, 470], 8) + ladder([1440, FOOT + 4], [1410, 500], 7) + cart(1050, FOOT + 12, 0.7, row([-90, -30, 40, 100], x => form(xy`${x - 44} -140 1, ${x - 34} -186, ${x + 20} -196, ${x + 44} -150 1`, '#a89a90', { w: 5 })))], // prettier-ignore
      ground: ground(['#cdbb98', '#b7a282', '#7d6e5c'], '#d6c4a2', 19, { grass: '#9a9464' }),
      stage: [0, row([[20, 1.1], [1860, 1.3], [1990, 0.7]], ([x, k]) => place(x, 726, k, form(xy`-76 0 1, -66 -62, -10 -86, 60 -64, 80 0 1`, '#a89a90', { w: 5, in: shade(xy`-90 4, -80 -90, -16 -90, -30 4`, 0.36) }))) + barrel(-96, 736, 0.8)], // prettier-ignore
    },
  });
};
/**
 * The gate fills 776 to 1144, between palisades that end at 760 and begin again at 1160, with a
 * flag at each joint. Its frame is reckoned from FOOT, but boards, bars and the ring are written
 * as plain numbers, 450 to 650, and would stay behind if FOOT changed.
 */
const wall = () =>
  stage('morning', {
    behind: sky('morning', 1),
    planes: {
      far: [0.5, land(xy`-340 480, 300 430, 900 490, 1500 420, 2260 480`, '#7a9478') + pines([-200, 0, 240, 520, 1380, 1700, 1900, 2140], 1.3)],
      back: [
        0.14,
        palisade(-340, 760, FOOT + 10, 190) + palisade(1160, 2240, FOOT + 10, 190) + flag(740, FOOT, 330, '#a63d33') + flag(1180, FOOT, 330, '#a63d33') +
          solid(slab(776, FOOT - 190, 368, 200), '#8a5f3e', seams('M838 450V650M900 450V650M960 450V650M1020 450V650M1082 450V650', '#5f4033', 5) + seams('M790 500H1130M790 600H1130', '#4d4350', 16), 6) +
          `<circle cx="980" cy="556" r="14" fill="#d9a441" stroke="${INK}" stroke-width="5"/>`,
      ],
      ground: ground(['#b7b06a', '#9a9858', '#5c6444'], '#ccb388', 21, { flowering: ['#f3ead2'] }),
      stage: [0, crate(-10, 722, 120, '#dfb95a') + stump(1860, 724)],
    },
    haze: 500,
  });
/**
 * The brazier stands between two tents at x 1110, and the lamp and the glow repeat that x. The
 * three have to move together, or the light comes from an empty place.
 */
const camp = () =>
  stage('evening', {
    behind: sky('evening', 2),
    planes: {
      far: [0.55, land(xy`-340 490, 200 430, 620 510, 1200 450, 1700 520, 2260 430`, '#6f8468')],
      back: [0.3, pines([-260, -120, 20, 180, 330, 1540, 1690, 1850, 1990, 2150], 1.5) + tree(1400, FOOT, 1, { seed: 4, leaf: '#5d8248' })],
      mid: [0.14, tent(640, FOOT + 14, 0.86, '#a8563c') + tent(930, FOOT + 8, 0.74, '#5f7d7a', -1) + tent(1290, FOOT + 14, 0.92, '#c09a5a') + bunting([650, 440], [1290, 424], 60, ['#a8415c', '#f3e6c8', '#5f7d7a'])], // washing day is every day
      ground: ground(['#a89a62', '#8a8654', '#55583f'], '#b39a70', 7, { grass: '#7d8450' }),
      stage: [0, barrel(40, 724, 0.9) + sack(-40, 730, 0.9) + crate(1806, 722, 110, '#c9482f') + sack(1960, 728, 1) + brazier(1110, FOOT + 30, true)],
    },
    lamps: [[1110, FOOT - 60, 300, 1]],
    amount: 0.66,
    over: glow(1110, FOOT - 10, 560, '#FFB35C', 0.4),
  });
/**
 * The wood of the puddle again, by night. The fire is at x 1010, and so are the pot, both lamps
 * and the glow; the owl has the x of the right-hand stump and goes where it goes.
 */
const clearing = () =>
  stage('night', {
    behind: sky('night', 0),
    planes: {
      ...wood('night', GREENWOOD),
      ground: ground(GREEN, '#c2a878', 23, { grass: '#7d8450' }),
      near,
      stage: [0, stump(700, FOOT + 24) + stump(1330, FOOT + 24) + flame(994, FOOT + 18, 0.9) + flame(1028, FOOT + 18, 1) + cauldron(1010, FOOT + 24, 0.9) + owl(1330, FOOT - 48, 0.5, true) + mushroom(76, 724, 0.8)],
      frame: [0, canopy(54, GREENWOOD[2], 14, 4)],
    },
    lamps: [[1010, FOOT, 420, 0.6], [1010, 740, 900, 0.6, true]], // prettier-ignore
    amount: 0.8,
    over: glow(1010, FOOT, 800, '#FFB35C', 0.24),
  });

/** In the order of the stages. */
export const BATTLEFIELDS = {
  // Each value is a function to be called without arguments, and nothing is drawn until then;
  // beans needs to be told the time and is wrapped for that. Most of the others are constants, so
  // this table has to stay below them.
  FieldBehindFarm: () => beans('morning'), BeanField: () => beans('afternoon'), WetDitch: ditch, PottersCellar: cellar, KingsPuddle: puddle,
  SheepPath: sheeppath, HowlingStones: moor, HerbSlope: herbslope, OldSheepfold: fold, LeadersHill: hill,
  TollBridge: bridge, ThievesKitchen: kitchen, Quarry: quarry, Palisade: wall, DuskmawsCamp: camp, LastClearing: clearing,
}; // prettier-ignore
