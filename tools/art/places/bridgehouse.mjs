// The small house by the bridge: cold chimney, closed shutters, and a blanket where the front door was. Later there is a door again.
import { xy, INK, P, G, dark, pale, form, grad, rng, shape } from '../lib.mjs';
import { stage, sky, land, branches } from './stage.mjs';
import { glow } from './light.mjs';
import { castle, house, slab, stones, win } from './town.mjs';
import { tree, tufts, flowers, bush } from './nature.mjs';
import { solid, seams, cast, bench } from './props.mjs';
import { goose } from '../cast/goose.mjs';

const STONE = '#b9ad9c';

// an arch of stone from bank to bank, its parapet towards us
export function bridge(x, y, w) {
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

// a green door with a brass goose for a knocker, polished until she has no face
const door = () =>
  solid(slab(660, 622, 108, 146), '#4d6f4a', seams('M687 622V768M714 622V768M741 622V768', '#375238', 4) + seams('M662 650H704M662 738H704', '#4d4350', 9), 5) +
  goose(708, 716, 0.62).replaceAll(/#fbf5e6|#c9562e/g, '#e0ae48') +
  `<circle cx="752" cy="704" r="6" fill="#e0ae48" stroke="${INK}" stroke-width="3"/>`;
const blanket = () =>
  solid(slab(664, 626, 100, 142), '#3a2a34', '', 5) +
  form(xy`660 628 1, 768 628 1, 764 700, 770 762, 742 752, 714 764, 686 752, 658 762, 666 700`, '#a8604c', { w: 5, in: seams('M650 660H780M650 692H780M650 724H780', '#e6c48a', 7) }); // prettier-ignore
const shutters = open =>
  [594, 734]
    .map(x => {
      const leaf = (a, w) => solid(slab(a, 650, w, 68), '#6f7f72', seams(`M${a + 6} 668h${w - 12}M${a + 6} 700h${w - 12}`, '#4f5f54', 3.4));
      return open ? win(x + 12, 654, 44, 58) + leaf(x - 16, 26) + leaf(x + 58, 26) : leaf(x, 34) + leaf(x + 34, 34);
    })
    .join('');

/** @param home after the fair: somebody lives here. lit: there is a fire, and nothing else yet */
export function bridgehouse(time, { home = false, lit = home } = {}) {
  const R = rng(12);
  const [def, grass] = grad([[0, '#b6b96a'], [0.4, '#98a456'], [1, '#5f7248']]); // prettier-ignore
  const [def2, water] = grad([[0, '#a9d0d0'], [1, '#4f8a9a']]); // prettier-ignore
  const river = 'M1390 700Q1320 740 1300 800Q1260 920 1460 1160H2260V1010Q1900 960 1720 860Q1570 776 1480 700Z';
  const ripples = [...Array(22)].map(() => { const y = 690 + R() * 400; return `M${(1330 + (y - 640) * 0.55 + R() * 140) | 0} ${y | 0}q26-5 ${(50 + R() * 50) | 0} 0`; }).join(''); // prettier-ignore
  const planes = {
    far: [
      0.55,
      land(xy`-340 560, 60 500, 420 540, 820 480, 1240 530, 1640 470, 2260 540`, '#8aa37a') +
        castle(1096, 520, 0.7, '#d8c9ba', '#5f7f95') +
        land(xy`-340 590, 400 566, 900 548, 1160 546, 1700 560, 2260 570`, '#7f9a6c') +
        [-200, 60, 330, 800, 1240, 1560, 1780, 2050].map((x, i) => tree(x, 590, 0.5, { seed: i + 4, leaf: '#6f8f5c' })).join(''),
    ],
    ground: [
      0.04,
      `${def}${def2}` +
        P('M-340 640H2260V1160H-340Z', grass) +
        P(river, INK, `stroke="${INK}" stroke-width="7"`) +
        P(river, water) +
        seams(ripples, '#e6f4ee', 3.4) +
        P('M800 764Q900 800 1040 770Q1160 742 1270 716L1290 742Q1180 790 1080 830Q860 920 720 1160H400Q600 880 720 800Z', '#d3bb8a') +
        tufts(110, { free: (x, y) => x > 1180 || Math.abs(x - 760) < 170 }) +
        flowers(46, ['#f3ead2', '#d9607a', '#f0c25a'], { y0: 740, free: x => x > 1150, seed: 21 }),
    ],
    mid: [
      0.1,
      bridge(1170, 716, 470) +
        tree(330, 742, 1.06, { seed: 8 }) +
        G(
          cast(760, 772, 260, 130) +
          house(560, 768, 290, { g: 150, u: 70, gable: 0.6, roof: '#7a5a50', wall: '#e9d6b2', stone: '#b9a892', seed: 5, detail: 1 }).replaceAll('$W', lit ? '$W' : '#4d5260') +
          shutters(lit) +
          (home ? door() : blanket()) +
          solid(slab(640, 768, 150, 18), '#b9a892', '', 4.6),
          'transform="translate(110 0)"',
        ),
    ],
    stage: [
      0,
      // the pear tree's little brother, with a stick to lean on; after the fair one that reaches to the knee, and a new plank to sit on
      (home
        ? tree(1016, 812, 0.3, { seed: 14, leaf: '#8a9a4a' }) +
          xy`1002 758, 1032 750`.map(([x, y]) => `<path d="M${x} ${y}q9 8 5 17q-6 8-12 0q-3-9 7-17Z" fill="#c9ce62" stroke="${INK}" stroke-width="3"/>`).join('') +
          bench(540, 812, 190, '#e0b878')
        : tree(1064, 806, 0.56, { seed: 14, leaf: '#8a9a4a' }) +
          seams('M1108 806L1076 716', INK, 11) +
          seams('M1108 806L1076 716', '#9a7a52', 6) +
          bush(520, 800, 0.9, { seed: 3, berries: '#c9485a' })) +
        stones(720, 800, 220, 40, '#c3b59c', 9, 3),
    ],
    frame: [0, branches({ right: 0 })],
  };
  // in the evening the sun stands behind the castle, and will not stand there long
  const setting = time === 'evening' ? glow(1104, 440, 460, '#ffd08a', 0.9) + '<circle cx="1104" cy="436" r="92" fill="#FFE3A8"/>' : '';
  const smoke = lit ? P(shape(xy`632 396, 618 352, 648 314, 630 262, 668 200, 656 266, 684 308, 656 356, 660 396`), '#f4ece4', 'opacity=".6"') : '';
  return stage(time, {
    behind: sky(time) + setting,
    planes,
    over: smoke,
    lamps: lit ? xy`740 684 170 .75, 880 684 170 .75, 820 800 300 .5 1` : [],
  });
}
