import { xy, INK, PR, P, G, form, ink, shade } from '../lib.mjs';
import { stage } from '../places/stage.mjs';
import { WITHIN, glow } from '../places/light.mjs';
import { slab, stones } from '../places/town.mjs';
import { bush, tufts } from '../places/nature.mjs';
import { seams, solid } from '../places/props.mjs';
import { hand } from '../hands.mjs';
import { bent, farFolded, seam } from '../cast/outfit.mjs';
import { lit, guest } from './people.mjs';
import { facade } from './quiet.mjs';

// A lit doorway, and two cups.
export function giselleEnding(time) {
  const CHINA = '#f7ead0';
  const cup = () => seams('M30 -24Q58 -20 26 6', INK, 15) + seams('M30 -24Q58 -20 26 6', CHINA, 7) + form(xy`-36 -46 1, 36 -46 1, 30 8, 0 22, -30 8`, CHINA, { w: 6, in: shade(xy`-50 -50, -14 -40, -10 30, -60 30`, 0.26) }) + ink(xy`-6 -60, -18 -88, 2 -114`, 8, PR.line, '#FFF6E0', 'opacity=".7"'); // prettier-ignore
  const drinks = (cloth, cuff, far) => p =>
    (far ? farFolded(p, cloth) : '') + G(cup(), 'transform="translate(-4 346)"') + hand(p, 'grip', [-50, 360], -10, 0.96) + bent(cloth, cuff) + seam(cloth);
  const jar = (x, y, i) => P(`M${x - 14} ${y}v-42h8v-12h12v12h8v42Z`, ['#8FB0A0', '#C9825A', '#E8D9A8', '#A86A5A'][i % 4], 'stroke="#A8683A" stroke-width="3"'); // prettier-ignore
  const planes = {
    wall: [0, facade(
        P('M664 880V266Q664 86 960 78T1256 266V880Z', '#F6C77A') +
        // what one sees of the room: shelves, and a floor that has been swept in the corners
        P('M664 760H1256V880H664Z', '#D99A58') + seams('M664 760H1256M720 880L760 760M860 880L880 760M1000 880L996 760M1140 880L1110 760M1236 880L1200 760', '#B87A42', 4) + // prettier-ignore
        [330, 480].map((y, row) => P(`M664 ${y}h592v14h-592Z`, '#A8683A') + [690, 724, 1010, 1204, 1238].map((x, i) => jar(x, y, i + row)).join('')).join(''), // prettier-ignore
    )],
    step: [0, P('M-340 880H2260V1160H-340Z', '#9a9a78') + solid(slab(560, 866, 800, 60), '#c9b8a4', stones(580, 876, 760, 40, '#c9b8a4', 12, 3), 6) + bush(460, 900, 1.2, { seed: 3 }) + bush(1500, 900, 1.1, { seed: 6, berries: '#f3ead2' }) + tufts(70, { y0: 930 })],
  };
  const people =
    guest('giselle', 866, 900, 0.6, { expr: 'moved', pieces: { front: drinks('#6a9a8c', '#f5eddb', true) } }) +
    guest('squire', 1076, 900, 0.6, { flip: -1, expr: 'smile', pieces: { front: drinks('#efe2c4', '#8a5a3a') } });
  return stage(time, { behind: '', planes, haze: 0 }) + glow(960, 500, 900, '#ffc060', 0.34) + lit(people, WITHIN[time]) + glow(960, 900, 520, '#ffc060', 0.2);
}
