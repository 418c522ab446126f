// The small house by the bridge: cold chimney, closed shutters, and a blanket where the front door was.
import { xy, INK, P, dark, pale, form, grad, rng } from '../lib.mjs';
import { stage, land, branches } from './stage.mjs';
import { house, slab, stones } from './town.mjs';
import { tree, tufts, flowers, bush } from './nature.mjs';
import { solid, seams, cast } from './props.mjs';

const STONE = '#b9ad9c';

// an arch of stone from bank to bank, its parapet towards us
function bridge(x, y, w) {
  const deck = `M${x} ${y}Q${x + w / 2} ${y - 86} ${x + w} ${y}V${y + 74}H${x + w - 70}Q${x + w / 2} ${y - 74} ${x + 70} ${y + 74}H${x}Z`;
  return (
    P(deck, INK, `stroke="${INK}" stroke-width="10" stroke-linejoin="round"`) +
    P(deck, STONE) +
    seams(`M${x} ${y + 4}Q${x + w / 2} ${y - 80} ${x + w} ${y + 4}`, pale(STONE, 0.5), 9) +
    seams(`M${x + 20} ${y + 34}Q${x + w / 2} ${y - 52} ${x + w - 20} ${y + 34}`, dark(STONE, 0.35), 3.6) +
    [0.12, 0.24, 0.38, 0.5, 0.62, 0.76, 0.88]
      .map(t => {
        const a = x + w * t,
          b = y - 4 * 86 * t * (1 - t) * 0.5;
        return seams(`M${a} ${b}v30`, dark(STONE, 0.35), 3.6);
      })
      .join('')
  );
}

export function bridgehouse(time) {
  const R = rng(12);
  const [def, grass] = grad([[0, '#b6b96a'], [0.4, '#98a456'], [1, '#5f7248']]); // prettier-ignore
  const [def2, water] = grad([[0, '#a9d0d0'], [1, '#4f8a9a']]); // prettier-ignore
  const river = 'M1400 652Q1330 690 1300 800Q1260 920 1460 1160H2260V1010Q1900 960 1720 860Q1560 740 1450 652Z';
  const ripples = [...Array(22)].map(() => { const y = 690 + R() * 400; return `M${(1330 + (y - 640) * 0.55 + R() * 140) | 0} ${y | 0}q26-5 ${(50 + R() * 50) | 0} 0`; }).join(''); // prettier-ignore
  const planes = {
    far: [
      0.55,
      land(xy`-340 560, 60 500, 420 540, 820 480, 1240 530, 1640 470, 2260 540`, '#8aa37a') +
        [-200, 60, 330, 900, 1130, 1560, 1780, 2050].map((x, i) => tree(x, 590, 0.5, { seed: i + 4, leaf: '#6f8f5c' })).join(''),
    ],
    ground: [
      0.04,
      `${def}${def2}` +
        P('M-340 640H2260V1160H-340Z', grass) +
        P(river, INK, `stroke="${INK}" stroke-width="7"`) +
        P(river, water) +
        seams(ripples, '#e6f4ee', 3.4) +
        P('M700 760Q820 800 1000 770Q1150 742 1270 716L1290 742Q1160 790 1040 830Q800 920 640 1160H330Q520 880 620 800Z', '#d3bb8a') +
        tufts(110, { free: (x, y) => x > 1180 || Math.abs(x - 760) < 170 }) +
        flowers(46, ['#f3ead2', '#d9607a', '#f0c25a'], { y0: 740, free: x => x > 1150, seed: 21 }),
    ],
    mid: [
      0.1,
      bridge(1170, 716, 470) +
        tree(250, 742, 1.06, { seed: 8 }) +
        cast(760, 772, 260, 130) +
        house(560, 768, 290, { g: 150, u: 70, gable: 0.6, roof: '#7a5a50', wall: '#e9d6b2', stone: '#b9a892', seed: 5, detail: 1 }) +
        // shutters before the windows, a blanket in the doorway
        [594, 734].map(x => solid(slab(x, 650, 68, 68), '#6f7f72', seams(`M${x + 34} 650v68M${x + 8} 668h52M${x + 8} 700h52`, '#4f5f54', 3.4))).join('') +
        solid(slab(664, 626, 100, 142), '#3a2a34', '', 5) +
        form(xy`660 628 1, 768 628 1, 764 700, 770 762, 742 752, 714 764, 686 752, 658 762, 666 700`, '#a8604c', { w: 5, in: seams('M650 660H780M650 692H780M650 724H780', '#e6c48a', 7) }) + // prettier-ignore
        solid(slab(640, 768, 150, 18), '#b9a892', '', 4.6),
    ],
    stage: [
      0,
      // the pear tree's little brother, with a stick to lean on
      tree(1010, 806, 0.56, { seed: 14, leaf: '#8a9a4a' }) + seams('M1054 806L1022 716', INK, 11) + seams('M1054 806L1022 716', '#9a7a52', 6) +
        bush(420, 800, 0.9, { seed: 3, berries: '#c9485a' }) +
        stones(610, 800, 220, 40, '#c3b59c', 9, 3),
    ],
    frame: [0, branches({ right: 0 })],
  };
  return stage(time, { planes });
}
