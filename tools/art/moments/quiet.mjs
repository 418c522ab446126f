import { xy, INK, P, dark, form, pale, shade } from '../lib.mjs';
import { stage } from '../places/stage.mjs';
import { LIGHTS, glow } from '../places/light.mjs';
import { slab, stones } from '../places/town.mjs';
import { bush, flowers, tufts } from '../places/nature.mjs';
import { lantern, seams, solid } from '../places/props.mjs';
import { goose } from '../goose.mjs';
import { lit, at, guest } from './people.mjs';

// the front of a house with a doorway wide enough for two
const WALL = '#f0e2c4';
export const facade = doorway =>
  P('M-340-80H2260V900H-340Z', WALL) +
  stones(-320, 560, 2560, 300, WALL, 60, 5) +
  seams('M-340 300H640M1280 300H2260M300-80V880M1620-80V880M300 300L640-40M1620 300L1280-40', INK, 44) +
  seams('M-340 300H640M1280 300H2260M300-80V880M1620-80V880M300 300L640-40M1620 300L1280-40', '#6b4633', 35) +
  P('M640 880V260Q640 60 960 50T1280 260V880Z', INK, `stroke="${INK}" stroke-width="16"`) +
  doorway;

// Squire, knight and goose, on the step of the farmhouse. The lamp over the door is lit, and there is a cushion each.
export function quietEnding(time) {
  const WOOD = '#8a5f42';
  const cushion = (x, c) => form(xy`${x - 150} 732, ${x - 136} 718, ${x} 708, ${x + 136} 718, ${x + 150} 732, ${x + 154} 756, ${x} 770, ${x - 154} 756`, c, { w: 6, in: shade(xy`${x - 170} 738, ${x} 750, ${x + 170} 738, ${x + 170} 790, ${x - 170} 790`, 0.3) });
  const people =
    cushion(752, '#a8535a') +
    cushion(1184, '#4f7f8a') +
    at(972, 752, 0.62, goose('Standing', { sits: true })) +
    guest('dizi', 770, 966, 0.6, { pose: 'Sit', expr: 'smile', shadow: false, stretched: true }) +
    guest('squire', 1180, 966, 0.6, { pose: 'Sit', flip: -1, expr: 'smile', shadow: false });
  const L = LIGHTS[time];
  const planes = {
    wall: [
      0,
      facade(
        P('M664 880V266Q664 86 960 78T1256 266V880Z', WOOD) +
          seams('M780 880V130M900 880V90M1020 880V90M1140 880V130', dark(WOOD, 0.5), 7),
      ) +
        [400, 1700].map(x => solid(slab(x - 76, 340, 152, 190), '#6b4633', '', 7) + P(`M${x - 58} 358h116v154h-116Z`, '$W') + seams(`M${x} 358v154M${x - 58} 436h116`, '#6b4633', 9)).join('') +
        seams('M960 44V74', INK, 8) + lantern(960, 118, 1.1, '#ffb84a', true), // prettier-ignore
    ],
    ground: [0.03, P('M-340 896H2260V1160H-340Z', '#8a9450') + solid(slab(530, 742, 860, 176), '#c9b8a4', stones(550, 770, 820, 130, '#c9b8a4', 40, 3), 7) + solid(slab(510, 726, 900, 30), pale('#c9b8a4', 0.25), '', 7) + tufts(60, { y0: 930 }) + flowers(30, ['#f3ead2', '#f0c25a'], { y0: 940 })],
    side: [0, bush(430, 906, 1.2, { seed: 4 }) + bush(1500, 906, 1.1, { seed: 7, berries: '#c9485a' })],
  };
  return stage(time, { behind: '', planes, haze: 0, lamps: xy`400 440 300 .6, 1700 440 300 .6, 960 124 420 .8` }) + lit(people, L) + glow(960, 560, 760, '#ffc060', 0.24);
}
