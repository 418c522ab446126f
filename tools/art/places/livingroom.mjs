// The living room of the farm: the stove is warm, the table is laid, and the bread is being watched.
import { xy, INK, P, G, dark, pale, form, grad, shade, sprig } from '../lib.mjs';
import { room, shaft } from './stage.mjs';
import { LIGHTS, glow, isDark } from './light.mjs';
import { slab, stones } from './town.mjs';
import { solid, seams, flame, place, jug, bread, cheese, basket } from './props.mjs';
import { beam, candle, chair, ham, herbs, mug, pane, planks, shelf, stool, WOOD } from './indoors.mjs';
import { goose } from '../goose.mjs';

/**
 * The ink disc has radius 31 and is pushed one unit left and down under the plate of radius 27, so
 * the outline is 5 thick at the left and 3 at the right. The coloured ring is centred on radius 18
 * and spans 15.5 to 20.5.
 */
const plate = (x, y, c) =>
  `<circle cx="${x - 1}" cy="${y + 1}" r="31" fill="${INK}"/><circle cx="${x}" cy="${y}" r="27" fill="#f7ead0"/><circle cx="${x}" cy="${y}" r="18" fill="none" stroke="${c}" stroke-width="5"/>`;
// a tiled stove with a bench around it, as farms have them
function stove(x, y) {
  // One colour serves both the body under the tiles and every second tile, so the darker tiles
  // change together with the body.
  const tile = '#4f8a86';
  // Four rows of five tiles, 52 by 58 each, make 260 by 232, exactly the body slab they are laid
  // on; a new tile size means a new slab. Tiles with an even i + j are paler and get a sprig, ten
  // of the twenty, with x - 104 as the middle of the first tile.
  const tiles = [...Array(4)]
    .flatMap((_, j) =>
      [...Array(5)].map(
        (_, i) =>
          `<path d="M${x - 130 + i * 52} ${y - 452 + j * 58}h52v58h-52Z" fill="${(i + j) % 2 ? tile : pale(tile, 0.16)}" stroke="${INK}" stroke-width="3"/>` +
          ((i + j) % 2 ? '' : sprig(x - 104 + i * 52, y - 420 + j * 58, 14, '#f0e2c4')),
      ),
    )
    .join('');
  // Later pieces cover earlier ones. The lower block begins at y - 226 and hides the last six
  // units of the tiles, and the sill at y - 36 goes over the feet of the flames. The pipe's two
  // upper points use a fixed height of 50 instead of an offset from y, so it ends at the same
  // place wherever the stove stands.
  return (
    solid(
      [
        [x - 56, y - 470, 1],
        [x - 46, 50, 1],
        [x + 46, 50, 1],
        [x + 56, y - 470, 1],
      ],
      '#e6d4b0',
      '',
      5,
    ) +
    solid(slab(x - 148, y - 480, 296, 30), '#3d6a6a', '', 5) +
    form(slab(x - 130, y - 452, 260, 232), tile, { w: 5, rim: 0 }) +
    tiles +
    P(`M${x - 130} ${y - 452}H${x - 66}V${y - 220}H${x - 130}Z`, '#3c1d46', 'opacity=".26"') +
    solid(slab(x - 170, y - 226, 340, 226), '#efe0c0', stones(x - 160, y - 210, 320, 200, '#e0cda8', 20, 4), 5) +
    P(
      `M${x - 72} ${y - 20}V${y - 110}Q${x - 68} ${y - 172} ${x} ${y - 176}T${x + 72} ${y - 110}V${y - 20}Z`,
      '#3A1F2C',
      `stroke="${INK}" stroke-width="7"`,
    ) +
    P(`M${x - 50} ${y - 20}V${y - 96}Q${x - 46} ${y - 140} ${x} ${y - 144}T${x + 50} ${y - 96}V${y - 20}Z`, '#6A3028') +
    flame(x - 26, y - 26, 1.05) +
    flame(x + 28, y - 26, 1) +
    flame(x, y - 24, 1.5) +
    solid(slab(x - 60, y - 36, 120, 18), '#6b4530', '', 4.6) +
    solid(slab(x - 250, y - 84, 84, 84), '#e0cda8', '', 5) +
    solid(slab(x - 262, y - 100, 104, 20), pale(WOOD, 0.2), '', 5) +
    solid(slab(x + 168, y - 84, 84, 84), '#e0cda8', '', 5) +
    solid(slab(x + 158, y - 100, 104, 20), pale(WOOD, 0.2), '', 5)
  );
}
/**
 * The sign s turns the cloth: from x 396 with 1 the top runs right to 470, from 628 with -1 it
 * runs left to 554. The stripes are ruled 90 to both sides of x, so one set fits either direction.
 * Seven of them at steps of 40 end at y + 240, which suits the height of 250 used here; a longer
 * curtain would end plain.
 */
const curtain = (x, y, h, s) =>
  form(
    [
      [x, y - 18, 1],
      [x + s * 74, y - 18, 1],
      [x + s * 64, y + h * 0.4],
      [x + s * 26, y + h * 0.66],
      [x + s * 30, y + h, 1],
      [x - s * 6, y + h, 1],
    ],
    '#f0e2c4',
    { w: 4.6, in: [0, 1, 2, 3, 4, 5, 6].map(i => seams(`M${x - 90} ${y + i * 40}H${x + 90}`, '#c9485a', 5)).join('') },
  );
/**
 * Here x is the left edge and y the foot. The plates are painted before the shelf at y - 300,
 * which covers the lowest bit of their rims, and the jugs before the worktop, which starts at the
 * very height they stand on. The knobs sit at x + 134 and x + 184, each 18 in from the edge where
 * the two doors meet.
 */
const dresser = (x, y) =>
  solid(slab(x, y - 420, 320, 422), WOOD, '', 5) +
  P(`M${x + 16} ${y - 404}H${x + 304}V${y - 180}H${x + 16}Z`, dark(WOOD, 0.5)) +
  [0, 1, 2, 3].map(i => plate(x + 56 + i * 70, y - 330, ['#33548c', '#a8415c', '#6d7a3a', '#33548c'][i])).join('') +
  solid(slab(x + 10, y - 300, 300, 14), pale(WOOD, 0.2)) +
  [0, 1, 2, 3, 4]
    .map(i =>
      jug(x + 50 + i * 56, y - 190, ['#b8694a', '#4f8a86', '#d8a23c', '#8a5a80', '#b8694a'][i], 0.84 + (i % 2) * 0.16),
    )
    .join('') +
  solid(slab(x - 16, y - 190, 352, 22), pale(WOOD, 0.22), '', 5) +
  [0, 1]
    .map(i =>
      solid(
        slab(x + 20 + i * 146, y - 148, 132, 130),
        pale(WOOD, 0.08),
        `<circle cx="${x + (i ? 184 : 134)}" cy="${y - 84}" r="7" fill="#d9a441"/>`,
        5,
      ),
    )
    .join('') +
  solid(slab(x - 20, y - 438, 360, 24), pale(WOOD, 0.2), '', 5);
// The goose has moved into a boot.
const bootOf = (x, y) =>
  place(x, y, 0.34, G(goose('Standing'), 'transform="translate(-26 -90)"')) +
  solid(
    [[x - 40, y - 66, 1], [x + 24, y - 66, 1], [x + 22, y - 34], [x + 52, y - 24], [x + 66, y - 8], [x + 66, y, 1], [x - 40, y, 1]],
    '#8a5f3e',
    seams(`M${x - 40} ${y - 52}H${x + 26}`, '#f0dcc0', 5),
    5,
  ); // prettier-ignore
/** @param snow it lies before the windows up to the second pane, and the goose has moved into a boot */
export function livingroom(time, { snow = false } = {}) {
  // Snow overrules the hour: the panes get a grey sky, and the fire burns at full strength even at
  // noon. Without snow the time must be a key of LIGHTS, because its sky is read here. Sundown
  // does not count as dark, so it gets 0.4.
  const L = LIGHTS[time],
    sky = snow ? ['#b9c3cf', '#d3d9de', '#e6e8e8'] : L.sky,
    lit = isDark(time) || snow ? 1 : 0.4;
  // The pair is a definition and a fill that refers to it; the definition has to be written into
  // the drawing, as the wall plane does, or the fill points at nothing. The 27 board lines below
  // run from x -330 to 2218 in steps of 98, the whole width of the wall.
  const [def, wall] = grad([[0, '#c9ab80'], [0.5, '#f0dcb4'], [1, '#d9bd92']]); // prettier-ignore
  const boards = [...Array(27)].map((_, i) => `M${-330 + i * 98} 590V716`).join('');
  // Planes are listed from back to front, their numbers falling from 0.03 to 0. Curtains begin 8
  // outside their pane, so a moved window takes its curtains along by hand. The snow flag is read
  // in both wall and stage: the goose leaves the stool when the boot appears, so there is one
  // goose in either case. Three onions lie at 616 and the last two at 582, over the gaps between
  // them.
  const planes = {
    wall: [
      0.03,
      `${def}<path d="M-340-80H2260V722H-340Z" fill="${wall}"/>` +
        P('M-340 584H2260V720H-340Z', '#6d8a6a') +
        seams(boards, '#4f6a52', 4) +
        beam(-340, 566, 2600, 22, WOOD) +
        P('M-340-80H2260V40H-340Z', '#6b4a3c') +
        [-220, 120, 460, 800, 1140, 1480, 1820, 2160].map(x => beam(x, -80, 44, 138)).join('') +
        beam(-340, 40, 2600, 34) +
        pane(404, 236, 216, 226, sky, snow) +
        curtain(396, 230, 250, 1) +
        curtain(628, 230, 250, -1) +
        pane(1330, 236, 216, 226, sky, snow) +
        curtain(1322, 230, 250, 1) +
        curtain(1554, 230, 250, -1) +
        (snow
          ? bootOf(1424, 476)
          : jug(1410, 474, '#b8694a', 0.8) +
            seams('M1410 434V412', '#6f8a44', 4) +
            `<circle cx="1410" cy="404" r="15" fill="#d9607a" stroke="${INK}" stroke-width="3.400"/><circle cx="1410" cy="404" r="5" fill="#f3c65a"/>`),
    ],
    floor: [
      0.02,
      planks(720, '#a5744e', 5) +
        P('M560 812H1360L1450 920H470Z', '#33548c', `stroke="${INK}" stroke-width="4.600"`) +
        P('M590 824H1330L1396 908H524Z', 'none', 'stroke="#f0e2c4" stroke-width="7"') +
        P('M700 836H1220L1264 896H656Z', '#a8415c'),
    ],
    room: [
      0.01,
      stove(960, 740) +
        dresser(1690, 770) +
        shelf(40, 300, 250, [0, 1, 2].map(i => jug(84 + i * 78, 300, ['#d8a23c', '#4f8a86', '#b8694a'][i], 1)).join('')) +
        shelf(40, 430, 250, [0, 1, 2, 3].map(i => mug(74 + i * 58, 430, 0.84)).join('')) +
        // a sideboard full of the last harvest
        solid(slab(-60, 640, 400, 134), pale(WOOD, 0.08), seams('M70 650V770M205 650V770', dark(WOOD, 0.4), 4), 5) +
        solid(slab(-76, 620, 432, 24), pale(WOOD, 0.26), '', 5) +
        basket(
          20,
          620,
          1.1,
          [-30, -12, 8, 28]
            .map(a => `<circle cx="${a}" cy="-46" r="13" fill="#c9485a" stroke="${INK}" stroke-width="3"/>`)
            .join(''),
        ) +
        [140, 184, 228, 206, 162]
          .map((a, i) =>
            place(
              a,
              616 - (i > 2 ? 34 : 0),
              1,
              form(xy`0 -34, 24 -26, 28 -8, 14 4, 0 10, -14 4, -28 -8, -24 -26`, '#f5ecd8', {
                w: 4,
                in: P('M-30-40H30V-16H-30Z', '#a8608a'),
              }) + seams('M0-34l-6-14M0-34l7-13', '#6f8a44', 5),
            ),
          )
          .join('') +
        cheese(300, 620, 1.1) +
        herbs(250, 110, '#7d9a4a') +
        herbs(330, 110, '#9a7fb0') +
        ham(1640, 110, 1) +
        herbs(1220, 110, '#8a9a5a') +
        ham(700, 110, 0.9),
    ],
    stage: [
      0,
      stool(1620, 864) +
        (snow ? '' : place(1620, 798, 0.5, goose('Standing'), -1)) +
        chair(560, 900, 1) +
        chair(1360, 900, -1),
    ],
    front: [
      0,
      
        solid(slab(650, 836, 30, 190), dark(WOOD, 0.1), '', 5) +
        solid(slab(1240, 836, 30, 190), dark(WOOD, 0.1), '', 5) +
        form(xy`590 826 1, 640 796 1, 1280 796 1, 1330 826 1`, '#f7ead0', { w: 5 }) +
        form(
          xy`586 826 1, 1334 826 1, 1330 872, 1240 862, 1150 876, 1060 862, 960 876, 860 862, 770 876, 680 862, 590 872`,
          '#f0e2c4',
          { w: 5, in: seams('M580 852H1340', '#c9485a', 7) + shade(xy`570 820 1, 660 820 1, 670 890 1, 570 890 1`, 0.24) },
        ) +
        bread(870, 812, 1.5) +
        jug(1010, 814, '#4f8a86', 1.1) +
        mug(1090, 816, 0.9) +
        mug(760, 816, 0.9) +
        candle(1180, 816),
    ],
  };
  // The two boxes repeat those of the panes in the wall plane, so a window and its shaft of sun
  // must be moved together. Snow keeps the shafts out even in the morning.
  const sun = time === 'morning' && !snow ? shaft(404, 236, 216, 226) + shaft(1330, 236, 216, 226) : '';
  // The strength is scaled by lit: the stove's 0.7 becomes 0.28 by day and stays 0.7 after dark or
  // in snow. Rounding to two places drops the floating point tail, and the plus turns the text
  // back into a number.
  const fire = (x, y, r, o) => glow(x, y, r, '#ffb050', +(o * lit).toFixed(2));
  // The wide glow and the hearth point both lie in the mouth of the stove, which for a stove at
  // (960, 740) reaches from y 564 to 720. The small glow belongs to the candle at x 1180. All
  // three follow the stove and the table by hand.
  return room(time, { planes, hearth: [960, 640], over: sun + fire(960, 670, 560, 0.7) + fire(1180, 780, 180, 0.6) });
}
