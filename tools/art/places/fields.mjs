// Rozera's barley, half of it cut. On the hill behind the hedge live the Pottles, who have hung up a rung.
import { xy, INK, P, grad } from '../lib.mjs';
import { stage, sky, land } from './stage.mjs';
import { house } from './town.mjs';
import { bush, ears, flowers, tree, tufts } from './nature.mjs';
import { cart, cast, ladder, place, pole, seams, sheaf } from './props.mjs';

// four sheaves that lean on each other
const stook = (x, y, k) => cast(x - 50 * k, y, 110 * k, 70 * k) + sheaf(x - 34 * k, y - 6 * k, k * 0.92) + sheaf(x + 36 * k, y - 5 * k, k * 0.92) + sheaf(x, y, k);

/**
 * The hour reaches only sky and stage; the planes hold the same markup at any time of day. A plane
 * is a pair of a number and SVG markup, and the numbers run from 0.46 for the far hill down to 0
 * for the cart. The key pottles stands before back, so a walk over the keys meets the house before
 * the hedge.
 */
export function fields(time) {
  // grad gives a definition and a fill, and def has to go into the markup with the shape that uses
  // stubble, as ground does. The furrows fan out towards the viewer: 46 apart at y 690, 230 apart
  // at y 1160.
  const [def, stubble] = grad([[0, '#d9c27a'], [0.4, '#cfb166'], [1, '#94804a']]); // prettier-ignore
  const furrows = [...Array(13)].map((_, i) => `M${860 + i * 46} 690Q${900 + i * 120} 840 ${700 + i * 230} 1160`).join('');
  // Triples of x, y and k for stook, row by row from the back, k growing with y. The slices at 15
  // send the two far rows to mid and the last four to stage, so a stook added to a far row means
  // raising both slices.
  const stooks = [[1010, 706, 0.34], [1120, 704, 0.34], [1230, 708, 0.36], [1340, 706, 0.34], [1460, 704, 0.34], [1590, 708, 0.36], [1730, 706, 0.36], [1880, 708, 0.38], [2050, 706, 0.38], [1060, 738, 0.5], [1220, 742, 0.52], [1400, 740, 0.52], [1600, 744, 0.54], [1820, 742, 0.56], [2070, 746, 0.58], [1140, 796, 0.8], [1400, 804, 0.86], [1990, 812, 0.9], [2210, 806, 0.9]]; // prettier-ignore
  const planes = {
    far: [
      0.46,
      land(xy`-340 540, 200 520, 560 500, 760 430, 900 382, 1030 380, 1180 430, 1400 500, 1800 520, 2260 500`, '#8aa35f') +
        P('M968 392Q1000 440 930 480T880 570', 'none', 'stroke="#d9c69a" stroke-width="13"') +
        tree(860, 404, 0.34, { seed: 5 }) +
        tree(1096, 412, 0.3, { seed: 8 }),
    ],
    pottles: [
      0.26,
      house(910, 392, 96, { g: 44, u: 36, detail: 0, seed: 4, roof: '#a8604a', wall: '#f2e2c0', door: 0.3 }) +
        // one rung, where others have a horseshoe
        pole([930, 352], [966, 351], 5, '#e6c48a') + seams('M934 352V344M962 351V343', INK, 2.4), // prettier-ignore
    ],
    back: [
      0.3,
      land(xy`-340 610, 300 600, 900 608, 1500 598, 2260 612`, '#9aa656') +
        [...Array(34)].map((_, i) => bush(-320 + i * 78, 640 + (i % 3) * 6, 0.62, { seed: i + 2, leaf: i % 2 ? '#5f8448' : '#6f9450', berries: i % 5 ? undefined : '#c9485a' })).join(''),
    ],
    ground: [0.04, def + P('M-340 652H2260V1160H-340Z', stubble) + seams(furrows, '#a98f52', 5) + tufts(90, { colour: '#c9ae5a', y0: 690 })],
    mid: [0.1, ears(-340, 930, 800, 190, 7, 0.9) + stooks.slice(0, 15).map(s => stook(...s)).join('')],
    stage: [
      0,
      stooks.slice(15).map(s => stook(...s)).join('') +
        cast(1590, 838, 340, 120) +
        cart(1760, 846, 1, [-120, -60, 0, 60, 120].map((x, i) => place(x, -140 - (i % 2) * 26, 1, sheaf(0, 0, 0.82))).join('')) +
        ladder([1560, 846], [1650, 650], 6) +
        ears(-340, 800, 930, 120, 17, 1.35) +
        flowers(26, ['#c9485a', '#5f7fb0'], { x0: -300, x1: 900, y0: 900, y1: 1100 }),
    ],
    frame: [0, ears(-340, 260, 1140, 34, 31, 1.7)],
  };
  // The lamp repeats the spot of the Pottles' house in plain numbers, so the two have to be moved
  // together.
  return stage(time, { behind: sky(time, 2), planes, haze: 560, lamps: xy`960 372 90 .6` });
}
