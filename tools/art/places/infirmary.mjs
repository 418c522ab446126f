// The infirmary from within: jars to the ceiling, a chair under the window, two cups on the table.
import { xy, INK, P, dark, pale, form, grad } from '../lib.mjs';
import { room, shaft } from './stage.mjs';
import { LIGHTS, glow, isDark } from './light.mjs';
import { slab, stones } from './town.mjs';
import { solid, seams, flame, place, jug, basket } from './props.mjs';
import { beam, candle, herbs, pane, planks, shelf, WOOD, chair } from './indoors.mjs';

/**
 * One colour for the blanket, the rug, the band on the cups and, paler, the panelling of the wall.
 */
const SAGE = '#5b8a80';

/**
 * y is the shelf, and h the height of the glass; the lid adds 9 more. The shoulder sits 12 below
 * the top, so h has to be well above 12. The label hangs in proportion, for h 44 from about 27
 * down to 14 above the shelf, and a label of 0 leaves it out.
 */
const jar = (x, y, h, c, label = 1) =>
  place(
    x,
    y,
    1,
    form([[-19, 0, 1], [-21, -h + 12], [-13, -h, 1], [13, -h, 1], [21, -h + 12], [19, 0, 1]], c, { w: 4 }) + // prettier-ignore
      solid(slab(-16, -h - 9, 32, 11), '#e0c08a', '', 3.4) +
      (label ? P(`M-13 ${-h * 0.62}h26v${h * 0.3}h-26Z`, '#f7ead0') + seams(`M-8 ${-h * 0.5}h15M-8 ${-h * 0.4}h10`, '#8f7a68', 2.4) : ''),
  );
/**
 * jars takes the remainder by 6, the length of this list, so a colour added or removed means
 * changing that number too. Heights come from a remainder by 4: seed 1 begins with 52, 44, 68, 60
 * and then repeats. Where i + seed divides by 3 the jar has no label. With its lid the tallest is
 * 77, which fits under the next shelf, 122 higher.
 */
const COLOURS = ['#8aa05a', '#d8a23c', '#b8694a', '#7f9fa8', '#a87f9f', '#c9b27a'];
const jars = (x, y, n, gap, seed) =>
  [...Array(n)].map((_, i) => jar(x + i * gap, y, 44 + ((i * 7 + seed * 5) % 4) * 8, COLOURS[(i + seed) % 6], (i + seed) % 3)).join('');

/**
 * The handle goes behind the body. The tea is an ellipse over the upper edge, which also closes
 * the rim, and the steam rises from above it.
 */
const cup = (x, y) =>
  place(
    x,
    y,
    1,
    seams('M17-22Q36-20 18-6', INK, 9) +
      seams('M17-22Q36-20 18-6', '#f0e2c4', 4) +
      form(xy`-16 0 1, -20 -30 1, 20 -30 1, 16 0 1`, '#f0e2c4', { w: 4, in: P('M-24-22H24V-15H-24Z', SAGE) }) +
      `<ellipse cx="0" cy="-30" rx="20" ry="5" fill="#a8703c" stroke="${INK}" stroke-width="3"/>` +
      seams('M-6-44q-7-11 0-20t0-20M7-46q7-11 0-20t0-18', '#fff8e8', 3),
  );
// the beds stand behind a curtain; only one is seen
const bed = (x, y) =>
  solid(slab(x, y - 200, 24, 202), WOOD, '', 5) +
  solid(slab(x + 330, y - 118, 24, 120), WOOD, '', 5) +
  solid(slab(x + 10, y - 64, 334, 30), pale(WOOD, 0.1), '', 5) +
  form([[x + 18, y - 62, 1], [x + 18, y - 108], [x + 120, y - 118], [x + 340, y - 104], [x + 344, y - 62, 1]], '#f7efdc', { w: 5 }) + // prettier-ignore
  form([[x + 120, y - 26], [x + 116, y - 112, 1], [x + 240, y - 120], [x + 346, y - 106], [x + 352, y - 28], [x + 230, y - 18]], SAGE, { // prettier-ignore
    w: 5,
    in: seams(`M${x + 116} ${y - 88}H${x + 360}M${x + 116} ${y - 56}H${x + 360}`, '#f0e2c4', 6),
  }) +
  form([[x + 26, y - 108], [x + 40, y - 142], [x + 104, y - 144], [x + 116, y - 114], [x + 70, y - 100]], '#fffaf0', { w: 4.6 }); // prettier-ignore
const curtain = (x, y, h) =>
  seams(`M${x - 30} ${y}H${x + 270}`, INK, 9) +
  seams(`M${x - 30} ${y}H${x + 270}`, '#b08a5a', 4) +
  form([[x, y, 1], [x + 120, y, 1], [x + 132, y + h * 0.5], [x + 116, y + h, 1], [x + 78, y + h - 8], [x + 40, y + h, 1], [x - 8, y + h - 6, 1], [x + 8, y + h * 0.4]], '#f5ecd8', { // prettier-ignore
    w: 5,
    in: seams(`M${x + 34} ${y}Q${x + 50} ${y + h * 0.5} ${x + 32} ${y + h}M${x + 78} ${y}Q${x + 62} ${y + h * 0.5} ${x + 82} ${y + h}`, '#cbb79a', 5),
  });
// Mr Tolliver's: a little too low, and worn where the elbows go
const armchair = (x, y) =>
  place(
    x,
    y,
    1,
    solid(slab(-70, -44, 18, 46), WOOD, '', 5) +
      solid(slab(52, -44, 18, 46), WOOD, '', 5) +
      form(xy`-66 -60, -74 -190, -40 -226, 40 -226, 74 -190, 66 -60`, '#a8604c', { w: 5, in: seams('M-22-226Q-28-140-20-60M22-226Q28-140 20-60', dark('#a8604c', 0.35), 4) }) +
      form(xy`-78 -54, -74 -92, 0 -100, 74 -92, 78 -54, 0 -44`, '#c47a5c', { w: 5 }) +
      form(xy`-98 -46, -100 -128, -72 -136, -62 -46`, '#b86a52', { w: 5 }) +
      form(xy`62 -46, 72 -136, 100 -128, 98 -46`, '#b86a52', { w: 5 }),
  );

/**
 * The planes go to room, not to stage as outdoors, together with the place of the hearth. The hour
 * shows in the window, in the strength of the two flames' glow and, in the morning, in a shaft of
 * sun. Chair and table stand in the last two planes, both at 0, the table after the chair.
 */
export function infirmary(time) {
  // lit weakens the glow of the flames to about a third by day. The flames themselves are drawn at
  // any hour. From L only the sky is used, for the window.
  const L = LIGHTS[time],
    lit = isDark(time) ? 1 : 0.35;
  // Order matters within a plane. The ledge at 590 covers the upper edge of the panelling at 604,
  // and the curtain follows the bed so that it hides its foot end. The wall reaches down to 722
  // while the boards start at 720, so no gap opens between them. The herbs hang with their cords
  // starting at 62, just inside the beam that ends at 64. Jars share the y of their shelf, and the
  // things on the chest stand at 540, the top of its lid.
  const [def, wall] = grad([[0, '#d6cdb0'], [0.5, '#f5ecd4'], [1, '#dccfae']]); // prettier-ignore
  const planes = {
    wall: [
      0.03,
      `${def}<path d="M-340-80H2260V722H-340Z" fill="${wall}"/>` +
        P('M-340 604H2260V722H-340Z', pale(SAGE, 0.2)) +
        beam(-340, 590, 2600, 18, WOOD) +
        P('M-340-80H2260V30H-340Z', '#6b5040') +
        [-200, 160, 520, 880, 1240, 1600, 1960].map(x => beam(x, -80, 44, 130)).join('') +
        beam(-340, 30, 2600, 34) +
        pane(860, 200, 230, 236, L.sky) +
        herbs(690, 102, '#8aa05a') +
        herbs(760, 102, '#a87f9f') +
        herbs(1180, 102, '#7d9a4a') +
        herbs(1250, 102, '#d8a23c') +
        herbs(1320, 102, '#8aa05a'),
    ],
    floor: [
      0.02,
      planks(720, '#a98462', 9) +
        P('M700 806H1250L1330 900H620Z', SAGE, `stroke="${INK}" stroke-width="4.600"`) +
        P('M728 818H1222L1282 888H668Z', 'none', 'stroke="#f0e2c4" stroke-width="6"'),
    ],
    room: [
      0.01,
      // jars, and more jars
      shelf(1420, 210, 420, jars(1456, 210, 7, 58, 1)) +
        shelf(1420, 332, 420, jars(1456, 332, 7, 58, 4)) +
        shelf(1420, 454, 420, jars(1456, 454, 7, 58, 2)) +
        // the chest with the bandages
        solid(slab(1400, 560, 460, 196), pale(WOOD, 0.1), [0, 1, 2].map(i => P(`M${1416 + i * 148} 580h132v74h-132ZM${1416 + i * 148} 666h132v74h-132Z`, pale(WOOD, 0.26), `stroke="${INK}" stroke-width="4"`) + `<circle cx="${1482 + i * 148}" cy="617" r="7" fill="#d9a441"/><circle cx="${1482 + i * 148}" cy="703" r="7" fill="#d9a441"/>`).join(''), 5) +
        solid(slab(1386, 540, 488, 24), pale(WOOD, 0.3), '', 5) +
        basket(1470, 540, 1.1, [-24, 0, 24].map(a => `<circle cx="${a}" cy="-46" r="16" fill="#fffaf0" stroke="${INK}" stroke-width="3.4"/><circle cx="${a}" cy="-46" r="6" fill="none" stroke="#cbb79a" stroke-width="3"/>`).join('')) +
        jug(1600, 540, '#4f8a86', 1.1) +
        jar(1690, 540, 66, '#7f9fa8') +
        // a small stove keeps the kettle warm
        solid(slab(1186, 470, 130, 290), '#59525e', '', 5) +
        solid(slab(1228, 60, 44, 412), '#6a6270', '', 5) +
        solid(slab(1172, 456, 158, 22), '#736a7a', '', 5) +
        P('M1208 640V590Q1251 552 1294 590V640Z', '#3A1F2C', `stroke="${INK}" stroke-width="6"`) +
        flame(1251, 638, 1) +
        form(xy`1206 456 1, 1200 414, 1222 388, 1278 388, 1300 414, 1294 456 1`, '#b87a4a', { w: 4.6 }) +
        seams('M1216 392Q1250 340 1284 392', INK, 8) +
        bed(40, 760) +
        curtain(300, 250, 470) +
        shelf(60, 330, 210, jars(94, 330, 4, 50, 3)) +
        armchair(966, 772),
    ],
    stage: [0, chair(540, 906, 1, '#d8a23c') + stones(1420, 905, 150, 30, '#b7a99a', 3, 2)],
    front: [
      0,
      solid(slab(640, 872, 28, 170), dark(WOOD, 0.1), '', 5) +
        solid(slab(1252, 872, 28, 170), dark(WOOD, 0.1), '', 5) +
        form(xy`566 868 1, 626 832 1, 1294 832 1, 1354 868 1, 1354 890 1, 566 890 1`, pale(WOOD, 0.22), { w: 5 }) +
        cup(900, 850) +
        cup(1010, 850) +
        candle(1190, 846) +
        // everybody is written down
        form(xy`690 856 1, 706 822 1, 800 822 1, 816 856 1`, '#8f2f45', { w: 4.6 }) +
        form(xy`698 848 1, 712 818 1, 754 826 1, 796 818 1, 808 848 1, 754 854 1`, '#f7ead0', { w: 4, in: seams('M716 830h28M714 838h30M764 830h28M764 838h30', '#8f7a68', 2.4) }),
    ],
  };
  // The four numbers are those of the pane in the wall plane. If the window moves, they have to
  // move with it, or the sun will come through plaster.
  const sun = time === 'morning' ? shaft(860, 200, 230, 236) : '';
  // toFixed returns a string, and the plus turns it back into a number. By day the stove's 0.65
  // becomes 0.23 and the candle's 0.75 becomes 0.26; in the dark both stay as they are.
  const light = (x, y, r, o) => glow(x, y, r, '#ffb050', +(o * lit).toFixed(2));
  // The places of the lights are written out again here: 1251 is the middle of the stove, whose
  // flame starts at 638, and 1190 is the candle on the table, whose flame starts at 818. Moving
  // either piece means changing its light, and for the stove the hearth as well. The glows go in
  // through over, along with the sun.
  return room(time, { planes, hearth: [1251, 620], over: sun + light(1251, 610, 420, 0.65) + light(1190, 806, 260, 0.75) });
}
