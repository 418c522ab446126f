import { xy, PR, dark, ink } from '../lib.mjs';
import { LIGHTS, glow } from '../places/light.mjs';
import { castlegate } from '../places/castlegate.mjs';
import { hand } from '../hands.mjs';
import { limb } from '../rig.mjs';
import { CAST } from '../cast/index.mjs';
import { lit, at, guest } from './people.mjs';

// Dancing on the castle steps. The book says a yard of air; nobody has brought the book.
export function beatriceEnding(time) {
  const L = LIGHTS[time];
  const palm = (who, kind, x, y, turn, flip) => at(x, y, 0.6, hand(CAST[who], kind, [0, 0], turn, 1, flip));
  const FLAX = '#dfcba2';
  const people =
    guest('squire', 1046, 880, 0.6, { flip: -1, expr: 'smile', pieces: { front: null } }) +
    // one hand on his shoulder, and one for the hem: it is a little too long
    limb(xy`926 276, 962 350, 1000 340, 1024 300`, 48, FLAX, 0.78) + palm('beatrice', 'rest', 1024, 296, -58) + // prettier-ignore
    limb(xy`818 270, 774 346, 758 420, 776 496`, 50, FLAX, 0.74) +
    guest('beatrice', 880, 886, 0.6, { expr: 'laugh', pieces: { front: null } }) +
    ink(xy`782 540, 806 620, 812 740`, 5, PR.in, '#8a6a44') + ink(xy`784 536, 836 600, 862 700`, 5, PR.in, '#8a6a44') + // prettier-ignore
    palm('beatrice', 'grip', 778, 504, 76) +
    // his is on her back, or nearly
    palm('squire', 'rest', 972, 424, 176, -1) + limb(xy`1122 280, 1158 356, 1104 418, 980 424`, 52, '#efe2c4', 0.76) + // prettier-ignore
    [xy`1170 356, 1152 366, 1136 366`, xy`1164 384, 1144 386, 1130 380`, xy`1112 438, 1104 420, 1092 408`].map(fold => ink(fold, 4, PR.in, dark('#efe2c4', 0.5))).join(''); // prettier-ignore
  return castlegate(time) + lit(people, L) + glow(960, 560, 520, '#ffc060', 0.22);
}
