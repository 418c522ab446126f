// heron.mjs - the other house's arms: as the goose stands, but as if it had been told to
import { xy, INK, PR, ink, form, shade } from '../lib.mjs';
import { tube } from '../hands.mjs';

export const heron = (x, y, k) =>
  `<g transform="translate(${x} ${y}) scale(${k})">` +
  tube(xy`-4 20, -4 66, 6 68`, 4, '#4d5a6b', INK, 3) +
  tube(xy`8 18, 10 42, 0 50`, 4, '#4d5a6b', INK, 3) +
  form(xy`-48 26 1, -24 -6, 6 -18, 18 -30, 8 -56, 22 -82, 40 -84, 44 -74, 28 -62, 36 -30, 28 4, 2 22`, '#f2f3ee', {
    w: 5,
    in: shade(xy`-60 30, -10 6, 20 4, 40 -10, 40 40, -60 40`, 0.28) + ink(xy`-36 16, -8 4, 14 -6`, 3.4, PR.line, INK),
  }) +
  form(xy`40 -84 1, 82 -74 1, 42 -70 1`, '#d9a441', { w: 3.4, rim: 0 }) +
  ink(xy`34 -84, 14 -96, -10 -94`, 5, PR.in, INK) +
  `<circle cx="33" cy="-77" r="2.600" fill="${INK}"/></g>`;
