// outfit.mjs - what every body needs: neck, shoulder seam, folds in cloth
import { xy, PR, ink, form, shade, dark, mix } from '../lib.mjs';

// neck and the small triangle of chest that an outfit leaves free. wN: half-width
export function neck(p, { wN = 36, y = 190, chest = 70 } = {}) {
  const sk = p.skin,
    sh = mix(sk, '#a8405a', 0.34),
    ln = dark(sk, 0.78);
  return form(
    xy`${-14 - wN} 60, ${-13 - wN} 118, ${-18 - wN} 150, -74 186, -40 ${y + chest}, 30 ${y + chest}, 62 186, ${8 + wN * 0.8} 148,
        ${2 + wN * 0.75} 116, ${4 + wN * 0.75} 60`,
    sk,
    {
      w: 5,
      line: ln,
      in:
        shade(xy`-80 50, -52 96, -24 128, 12 150, 34 146, 50 120, 60 60`, 0.95, sh) +
        shade(xy`-80 100, -40 110, -34 150, -50 190, -120 200`, 0.7, sh) +
        ink(xy`14 160, 7 176, -4 188`, 2.2, PR.line, ln, 'opacity=".45"') +
        ink(xy`-66 186, -38 184, -18 192`, 2.8, PR.line, ln, 'opacity=".55"') +
        ink(xy`4 193, 24 186, 52 184`, 2.4, PR.line, ln, 'opacity=".5"'),
    },
  );
}
// an arm drawn as its own form looks pinned on: paint the inner seam away at the shoulder, leave the armpit crease
export const seam = (c, far) =>
  far
    ? ink(xy`112 211, 116 232, 114 262`, 17, PR.limb, c) + ink(xy`115 258, 110 284, 107 310`, 4.6, PR.out, dark(c, 0.75))
    : ink(xy`-98 204, -102 228, -108 262`, 17, PR.limb, c) + ink(xy`-109 258, -112 286, -114 314`, 4.6, PR.out, dark(c, 0.75));
// cloth folds: tapered ink from where the cloth is pinched
export const folds = (list, col, w = 3.2) => list.map(f => ink(f, w, PR.in, dark(col, 0.62))).join('');
