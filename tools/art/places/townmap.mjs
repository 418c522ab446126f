// The town seen from above: land, river and roads as a hand-coloured print, and the buildings one can walk to.
import { xy, INK, P, curve, dark, form, mix, rng, shape } from '../lib.mjs';
import { LIGHTS, glow, grade, isDark } from './light.mjs';
import { barn } from './farm.mjs';
import { palisade, target } from './training.mjs';
import { bush, pine, tree } from './nature.mjs';
import { barrel, fountain, haystack, place, seams, signpost, solid } from './props.mjs';
import { castle, hall, house, mill, tower } from './town.mjs';
import { goose } from '../goose.mjs';

// Windows as high as wide show more of the land than a screen does.
export const MAP_VIEW = [-320, -310, 2560, 1700];

// Where the foot of each building stands, and the road from there to the plaza. Scenes use the same numbers.
const PLAZA = [960, 590];
/**
 * Order within each road matters. The first point is the foot of the building, where its lamp glow
 * is put and where trees keep the widest distance; the last is the shared plaza point. The points
 * between carry the road lamps. Plaza has a single point, so it counts as a place but draws no
 * road.
 */
export const NODES = {
  Castle: [...xy`930 262, 934 340, 952 440`, PLAZA],
  Archives: [...xy`540 372, 590 440, 730 520, 860 566`, PLAZA],
  Clinic: [...xy`320 620, 420 664, 600 650, 800 606`, PLAZA],
  Barracks: [...xy`1500 400, 1440 470, 1300 520, 1110 566`, PLAZA],
  Plaza: [PLAZA],
  Tavern: [...xy`770 880, 830 820, 890 710`, PLAZA],
  FarmHouse: [...xy`1500 830, 1380 800, 1240 740, 1110 660`, PLAZA],
  Outskirts: [...xy`250 970, 380 915, 560 840, 760 730`, PLAZA],
};
/**
 * Used both to paint the water and to keep plants off it. The keep-out test measures to these
 * points and not to the line between them, so neighbours must stay close enough for their circles
 * of 88 to overlap. The two bridges have coordinates of their own and do not follow a change here.
 */
const RIVER = xy`1290 -350, 1386 -210, 1380 -80, 1290 50, 1340 190, 1270 320, 1226 440, 1262 580, 1210 720, 1190 860, 1100 990, 1130 1160, 1196 1280, 1150 1430`;
const LAKE = xy`1560 560, 1700 520, 1860 550, 1960 620, 1930 710, 1800 740, 1650 720, 1550 660`;
/**
 * The t mirrors the control point of the curve before it, so a crest is followed by an equal dip,
 * 28 units in all, starting at the given point.
 */
const wave = ([x, y]) => `M${x} ${y}q7-8 14 0t14 0`;
/**
 * Keep k positive: the minus signs are written into the path text, and a negative k would put two
 * in a row.
 */
const hill = (x, y, k = 1) =>
  `M${x} ${y}q${18 * k}-${30 * k} ${44 * k} 0M${x + 26 * k} ${y - 12 * k}q${20 * k}-${24 * k} ${42 * k} 12`;
const wash = (points, colour) => P(shape(points), colour);

/**
 * Drawn around its own middle and only then moved and turned, so x and y are the centre of the
 * crossing. A positive turn is clockwise. The deck is 104 long, enough to reach over a river
 * painted 62 wide.
 */
function bridge(x, y, turn) {
  return (
    `<g transform="translate(${x} ${y}) rotate(${turn})">` +
    solid(
      xy`-52 -18 1, 0 -30, 52 -18 1, 52 18 1, 0 8, -52 18 1`,
      '#c9b8a4',
      seams('M-34-22V14M-12-27V9M12-27V9M34-22V14', '#8f7d84', 3),
      5,
    ) +
    '</g>'
  );
}
// A print has its own dusk: what is green must turn to plum before the lamps are lit, or all is mud.
const PRINT = {
  ...LIGHTS,
  evening: { ...LIGHTS.evening, k: [0.74, 0.6, 0.9], lift: ['#7a2f9a', 0.26] },
  night: { ...LIGHTS.night, k: [0.27, 0.34, 0.6], lift: ['#7f9aff', 0.04] },
};

export function townmap(time) {
  const L = PRINT[time],
    R = rng(17),
    lit = isDark(time);
  // All seven roads go into one path text. The dark edging of all of them is thus painted before
  // the pale filling of any, and they run into one another without a line across the junction.
  const roads = Object.values(NODES)
    .filter(road => road.length > 1)
    .map(curve)
    .join('');
  // True where a plant may stand. Feet of buildings keep 176 clear and other road points 70, with
  // x shrunk so that the zone is wider than high: 176 / 0.8 gives 220 to each side. The midpoints
  // are tested as well because points can lie far apart: 700 628 on the Clinic road is about 83
  // from both its neighbours, and the first test alone would let a tree grow there. The rest
  // spares the lake, the field strips and the river.
  const far = (x, y) =>
    Object.values(NODES).every(road => road.every(([a, b], i) => Math.hypot((a - x) * 0.8, b - y) > (i ? 70 : 176))) &&
    Object.values(NODES).every(road => road.every(([a, b], i) => !i || Math.hypot((a + road[i - 1][0]) / 2 - x, (b + road[i - 1][1]) / 2 - y) > 76)) &&
    Math.hypot((x - 1750) * 0.7, y - 640) > 190 &&
    !(x > 1360 && x < 2130 && y > 810 && y < 1136) &&
    RIVER.every(([a, b]) => Math.hypot(a - x, (b - y) * 0.8) > 88);
  // Shared by all the scatter calls, so a later group also keeps its distance from earlier ones.
  // Each entry holds x, y and the finished drawing.
  const grown = [];
  const scatter = (n, [x0, y0, x1, y1], draw) => {
    // Here i counts plants and t counts tries. A crowded box gives up after 900 tries and simply
    // holds fewer than n, so n is an upper limit.
    for (let i = 0, t = 0; i < n && t < 900; t++) {
      // Rejected tries use up random numbers too. Changing a road, a box or the order of the
      // scatter calls therefore moves the plants that come after.
      const x = x0 + R() * (x1 - x0),
        y = y0 + R() * (y1 - y0);
      // Plants keep 62 apart sideways but only about 41 in depth (62 / 1.5), so that crowns may
      // overlap the row behind.
      if (far(x, y) && grown.every(g => Math.hypot(g[0] - x, (g[1] - y) * 1.5) > 62)) {
        grown.push([x, y, draw(x | 0, y | 0, i)]);
        i++;
      }
    }
  };
  // Since i counts only what was planted, the mixture stays regular however many tries fail: 0, 3,
  // 6 and so on are pines, the others leaf trees in two greens.
  scatter(40, [-320, 640, 470, 1130], (x, y, i) =>
    i % 3 ? tree(x, y, 0.5, { seed: i + 2, leaf: i % 2 ? '#5d8248' : '#6f8f46' }) : pine(x, y, 0.74, { seed: i }),
  );
  scatter(26, [-320, -20, 420, 420], (x, y, i) =>
    i % 2 ? pine(x, y, 0.66, { seed: i }) : tree(x, y, 0.42, { seed: i + 30, leaf: '#5d8248' }),
  );
  scatter(22, [1300, 20, 2230, 460], (x, y, i) =>
    i % 3 ? tree(x, y, 0.4, { seed: i + 60 }) : bush(x, y, 0.42, { seed: i + 2 }),
  );
  // This box overlaps the one before it and fills whatever room is left there, so it has to come
  // later.
  scatter(20, [500, 60, 1880, 1120], (x, y, i) =>
    i % 2 ? bush(x, y, 0.4, { seed: i + 9 }) : tree(x, y, 0.38, { seed: i + 90 }),
  );
  // what only high windows see
  scatter(46, [-320, -300, 2230, -50], (x, y, i) =>
    i % 3 ? pine(x, y, 0.6 + (i % 4) * 0.05, { seed: i }) : tree(x, y, 0.42, { seed: i + 120, leaf: '#5d8248' }),
  );
  scatter(40, [-320, 1170, 2230, 1400], (x, y, i) =>
    i % 3 ? tree(x, y, 0.42, { seed: i + 150, leaf: i % 2 ? '#5d8248' : '#6f8f46' }) : bush(x, y, 0.44, { seed: i + 5 }),
  );
  // The ten strips must stay inside the rectangle that the plant test leaves free, 1360 to 2130
  // across and 810 to 1136 down. Move one and the other has to follow.
  const rows = xy`1610 890, 1766 880, 1922 872, 1530 974, 1686 968, 1842 960, 1998 952, 1600 1052, 1756 1046, 1912 1038`
    .map(([x, y], i) => {
      // For i = 0, 1, 2, 3 the index comes out as 1, 0, 3, 2 and then repeats, so strips side by
      // side never share a colour.
      const c = ['#d9bf68', '#c9b45a', '#b7c26a', '#cfa85a'][(i * 3 + 1) % 4],
        w = 148,
        h = 70;
      return form(
        [
          [x - w / 2, y - h / 2, 1],
          [x + w / 2 - 8, y - h / 2 - 6, 1],
          [x + w / 2, y + h / 2, 1],
          [x - w / 2 + 6, y + h / 2 + 5, 1],
        ],
        c,
        {
          w: 4,
          rim: 0,
          in: seams([0, 1, 2, 3, 4, 5, 6].map(j => `M${x - w / 2 + j * 24} ${y - 50}l10 110`).join(''), dark(c, 0.28), 4.4),
        },
      );
    })
    .join('');
  // Painted from the ground up, and the order carries the picture. Ink goes under water, 62
  // against 54, leaving a bank of 4 on each side. Roads cross over the river, the plaza covers
  // their meeting ends, and the bridges come last of these to hide the road where it would lie on
  // the water.
  const land =
    '<path d="M-340-330H2260V1410H-340Z" fill="#c9cf92"/>' +
    wash(xy`-360 -350, 420 -350, 520 120, 440 330, 240 470, -360 500`, '#a9bd7e') +
    wash(xy`-360 620, 120 600, 420 700, 520 920, 470 1430, -360 1430`, '#9fb573') +
    wash(xy`1330 700, 1560 800, 1960 760, 2280 700, 2280 1430, 1280 1430, 1250 900`, '#e0cf8a') +
    wash(xy`1360 -350, 1460 120, 1700 240, 2280 220, 2280 -350`, '#b7c488') +
    wash(xy`740 -350, 1180 -350, 1160 160, 1080 300, 940 330, 800 290, 730 120`, '#bcc98c') +
    seams(
      hill(150, 520) +
        hill(1500, 190) +
        hill(1700, 120, 0.9) +
        hill(2000, 180) +
        hill(640, 160) +
        hill(700, 960) +
        hill(1240, 980, 0.8) +
        hill(2040, 480) +
        hill(-200, 560) +
        hill(560, 230, 0.8) +
        hill(1150, 1060),
      '#8d9a5c',
      4.4,
    ) +
    `<path d="${shape(LAKE)}" fill="${INK}" stroke="${INK}" stroke-width="9"/><path d="${curve(RIVER)}" fill="none" stroke="${INK}" stroke-width="62"/><path d="${shape(LAKE)}" fill="#7fb0b4"/><path d="${curve(RIVER)}" fill="none" stroke="#7fb0b4" stroke-width="54"/>` +
    seams(
      xy`1290 50, 1316 150, 1290 260, 1232 380, 1226 470, 1246 610, 1200 690, 1196 810, 1150 900, 1096 990, 1640 610, 1760 580, 1850 640, 1700 680, 1800 700`
        .map(wave)
        .join(''),
      '#e3f1e8',
      3.4,
    ) +
    `<path d="${roads}" fill="none" stroke="#8a6a4a" stroke-width="33" stroke-linecap="round"/><path d="${roads}" fill="none" stroke="#efdcae" stroke-width="26" stroke-linecap="round"/><path d="${roads}" fill="none" stroke="#d9c08e" stroke-width="3.400" stroke-dasharray="16 22"/>` +
    `<ellipse cx="960" cy="600" rx="190" ry="82" fill="#8a6a4a"/><ellipse cx="960" cy="599" rx="186" ry="78" fill="#efdcae"/>` +
    bridge(1238, 534, -14) +
    bridge(1216, 724, 22) +
    rows;
  // a boat on the mere, and its captain
  const boat = place(
    1760,
    662,
    0.8,
    form(xy`-74 -22 1, 74 -26 1, 48 12, -46 12`, '#9a6a42', { w: 5 }) +
      seams('M-60-8H60', dark('#9a6a42', 0.4), 4) +
      place(-4, -20, 0.42, goose('Standing')) +
      seams('M-90 20q20-8 40 0t40 0t40 0t40 0', '#e3f1e8', 4),
  );
  // Plants lower on the sheet are nearer and must be painted later. Sorting has to wait until the
  // last scatter call has run.
  const things = grown
    .sort((a, b) => a[1] - b[1])
    .map(g => g[2])
    .join('');
  // lamps burn at the houses and along the roads; the last of the sun comes from the right, the moon lies in the mere
  const lamps = () => {
    // The slice drops the foot, which gets the larger glow of the houses, and the plaza, where
    // otherwise one glow for every road would pile up.
    const along = Object.values(NODES).flatMap(road => road.slice(1, -1).map(([x, y]) => glow(x, y, 90, '#ffc870', 0.5) + `<circle cx="${x + 24}" cy="${y - 18}" r="5" fill="#FFE6A8"/>`));
    const houses = Object.values(NODES).map(([[x, y]]) => glow(x, y - 30, 270, '#ffa040', 0.7));
    const sky = time === 'evening' ? glow(2060, 260, 1300, '#ff8a4c', 0.62) : glow(1720, 640, 150, '#dfe8ff', 0.6) + '<ellipse cx="1700" cy="596" rx="34" ry="9" fill="#F4F1DC"/><ellipse cx="1706" cy="612" rx="22" ry="4" fill="#F4F1DC" opacity=".6"/>';
    return sky + houses.join('') + along.join('');
  };
  // The window colour replaces $W before grading. The lamps are added after it, so that the dusk
  // does not darken them too.
  return grade((land + boat + mill(2080, 850, 0.72) + things).replaceAll('$W', L.win), L, 0) + (lit ? lamps() : '');
}

// a building stands with its foot at (0, 0)
const BUILDINGS = {
  Castle: () =>
    pine(-172, 4, 0.8) +
    pine(176, 6, 0.8, { seed: 2 }) +
    castle(0, -8, 1.04, '#e0d2bf', '#5f7f95') +
    form(xy`-26 -6 1, -26 -42, 4 -64, 34 -42, 34 -6 1`, '#6a4a58', { w: 4, rim: 0 }),
  Archives: () =>
    hall(-110, 0, 190, { g: 66, u: 52, roofH: 76, roof: '#75507f', arches: 3 }) +
    tower(64, 2, 74, 190, '#dccbb4', { roof: '#5f4a86', slit: 0, flag: '#f0c25a' }) +
    `<circle cx="106" cy="-136" r="20" fill="$W" stroke="${INK}" stroke-width="5"/><path d="M106-156V-116M86-136H126" stroke="${INK}" stroke-width="3.400"/>`,
  Clinic: () =>
    house(-66, 0, 140, { g: 74, u: 62, roof: '#6f8f80', wall: '#f5ecd8', door: 0.2, box: '#d9607a', seed: 2 }) +
    bush(-130, 6, 0.5, { berries: '#d9607a' }) +
    bush(112, 8, 0.46, { seed: 4 }),
  // The fence is measured before the 0.62 scaling: from -130 to 240 it holds exactly ten stakes of
  // 37 and ends up about 229 wide.
  Barracks: () =>
    tower(-150, -4, 70, 130, '#cdbba6', { roof: '#a63d33', flag: '#f0c25a' }) +
    place(0, 0, 0.62, palisade(-130, 240, -20, 110)) +
    target(-30, 6, 0.5) +
    target(56, 8, 0.5) +
    target(140, 6, 0.5),
  Plaza: () =>
    hall(-150, -30, 240, { g: 74, u: 54, roofH: 78, roof: '#9a5a48', arches: 4, clock: 1 }) +
    house(108, -22, 96, { g: 56, u: 48, seed: 6, roof: '#c07a3e', detail: 0 }) +
    place(10, 34, 0.42, fountain(0, 0)),
  Tavern: () =>
    house(-80, 0, 172, {
      g: 80,
      u: 72,
      roof: '#7a4f63',
      wall: '#f0d9a8',
      door: 0.16,
      sign: '#a8414c',
      box: '#f0b34a',
      seed: 7,
    }) +
    barrel(-98, 10, 0.46) +
    barrel(-132, 14, 0.42),
  FarmHouse: () => haystack(-150, 4, 0.46) + place(-84, 0, 0.62, barn(0, 0, 0)) + place(172, 8, 0.26, goose('Standing')),
  Outskirts: () =>
    pine(-128, -8, 0.94) +
    tree(-64, -10, 0.9, { seed: 4, leaf: '#5d8248' }) +
    tree(70, -12, 0.96, { seed: 9 }) +
    pine(134, -4, 0.9, { seed: 3 }) +
    tree(4, 2, 0.8, { seed: 6, leaf: '#6f8f46' }) +
    signpost(
      120,
      14,
      [
        [140, 1, '#c9a26a'],
        [92, -1, '#b98a5a'],
      ],
      0.62,
    ),
};
/**
 * The foot is put at 220 380 in this square, leaving 60 below it. The hover ring reaches 4 + 44 +
 * 9 = 57 down and 199 to each side, so it just fits; a wider ring needs a larger square.
 */
export const NODE_SIZE = [440, 440];
// looks: '' as it is, 'Hover' with a ring of light on the ground, 'Off' pale like an old print
export function mapnode(name, time, look) {
  // The same lights as the map itself, dusk included, so that a building matches the ground it is
  // laid on.
  const L = PRINT[time];
  const ground =
    look === 'Hover'
      ? glow(0, 0, 200, '#ffe7a0', 0.95) +
        `<ellipse cy="4" rx="190" ry="44" fill="none" stroke="${INK}" stroke-width="18"/><ellipse cy="4" rx="190" ry="44" fill="none" stroke="#fff4d8" stroke-width="10"/>`
      : '<ellipse cy="4" rx="170" ry="30" fill="#4b2458" opacity=".2"/>';
  let drawing = grade(BUILDINGS[name]().replaceAll('$W', L.win), L, 0, look === 'Hover' ? 0.7 : 1);
  // Works on finished colours, so it must follow both the $W replacement and the grading. It
  // catches only colours of six hex digits; names and short forms would keep their full strength.
  // The shadow on the ground is not part of this string and stays as it is.
  if (look === 'Off') drawing = drawing.replace(/#[0-9a-fA-F]{6}\b/g, c => mix(c.toLowerCase(), grade('#c9bc98', L), 0.6));
  // The enlargement is centred on the foot, so a hovered building grows upwards and sideways
  // without leaving the ground.
  return `<g transform="translate(220 380)">${ground}${look === 'Hover' ? `<g transform="scale(1.06)">${drawing}</g>` : drawing}</g>`;
}
