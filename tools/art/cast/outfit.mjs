// outfit.mjs - what every body needs: neck, shoulder seam, folds in cloth
import { xy, PR, ink, form, shade, dark, hatch, mix } from '../lib.mjs';
import { hand } from '../hands.mjs';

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

// ---- Sleeved arms that several people share. c: the cloth, w: its cuffs, if there are any.
const cuff = (points, w) => (w ? form(points, w, { w: 5 }) : '');

// the near hand raised, palm open: a greeting, or "how should I know?"
export const raised = (p, c, w) =>
  hand(p, 'open', [-214, 268], -82, 0.92) +
  form(
    xy`-100 198, -140 206, -164 270, -178 340, -194 330, -186 280, -236 276, -246 350, -238 430, -196 470, -146 452, -122 380,
        -112 300`,
    c,
    {
      w: 6,
      in:
        shade(xy`-130 190, -150 280, -154 370, -180 420, -220 400, -230 270, -280 270, -260 490, -150 490`, 0.3) +
        folds([xy`-190 330, -196 380, -184 410`, xy`-230 420, -200 410, -170 384`], c, 4),
    },
  ) +
  cuff(xy`-240 262 1, -184 268 1, -184 292 1, -242 288 1`, w);

// the near arm bent forward, to hold something before the chest; hand and thing are drawn before it, about (-44, 362)
export const bent = (c, w) =>
  form(xy`-104 200, -150 212, -186 290, -198 380, -176 440, -126 446, -70 416, -30 380, -52 330, -104 352, -120 300`, c, {
    w: 6,
    in:
      shade(xy`-130 200, -154 300, -150 380, -120 402, -40 360, -30 400, -130 470, -230 470, -210 250`, 0.32) +
      hatch(xy`-152 270, -154 330, -148 380`, 8, 24, 0.25) +
      folds([xy`-190 386, -160 388, -130 372`, xy`-182 416, -146 410, -120 392`], c, 4),
  }) +
  (w ? form(xy`-64 326 1, -34 322 1, -12 380 1, -40 396 1`, w, { w: 5, in: shade(xy`-70 360, -20 350, -10 400, -60 410`, 0.26) }) : '');

// the near arm across the waist; its hand is drawn before it
export const folded = (c, w) =>
  form(
    xy`-102 196, -146 208, -180 270, -200 350, -212 420, -190 466, -140 474, -92 462, -88 410, -124 396, -116 320, -106 260`,
    c,
    {
      w: 6,
      in:
        shade(xy`-130 190, -152 280, -160 380, -130 436, -80 440, -90 490, -240 490, -230 260`, 0.34) +
        hatch(xy`-150 280, -160 340, -158 392`, 8, 24, 0.25) +
        folds([xy`-206 410, -172 404, -138 412`, xy`-196 440, -160 430, -130 436`], c, 4),
    },
  ) +
  seam(c) +
  (w ? form(xy`-98 402 1, -72 408 1, -70 458 1, -96 468 1`, w, { w: 5, in: shade(xy`-100 438, -60 436, -60 480, -100 480`, 0.26) }) : '');

// the far arm, its hand at the waist
export const farFolded = (p, c, w) =>
  hand(p, 'rest', [62, 440], 184, 0.9, -1) +
  form(xy`92 204, 134 216, 162 290, 190 380, 190 440, 150 470, 96 470, 60 462, 60 420, 110 412, 140 396, 126 340, 104 290`, c, {
    w: 5.5,
    in:
      shade(xy`90 200, 122 290, 150 390, 120 430, 50 444, 60 480, 200 490, 176 440, 170 400`, 0.3) +
      folds([xy`186 410, 160 420, 136 416`], c),
  }) +
  cuff(xy`66 414 1, 48 418 1, 48 464 1, 68 468 1`, w) +
  seam(c, 1);

// an arm that lies in the lap of somebody who sits, the near one and the far one; its hand is drawn before it
export const lying = c =>
  form(xy`-102 196, -146 208, -182 270, -206 350, -216 430, -186 500, -120 560, -70 590 1, -46 544 1, -96 500, -136 440, -124 340, -106 260`, c, {
    w: 6,
    in:
      shade(xy`-130 190, -158 290, -172 400, -150 466, -60 556, -80 610, -250 520, -240 260`, 0.3) +
      hatch(xy`-156 290, -168 370, -164 430`, 8, 24, 0.2) +
      folds([xy`-212 420, -180 424, -146 412`, xy`-200 462, -170 456, -140 440`, xy`-176 500, -152 488, -132 470`], c, 4),
  });
export const farLying = c =>
  form(xy`92 204, 134 216, 166 290, 194 370, 206 446, 186 510, 146 566, 112 592 1, 84 552 1, 120 510, 140 450, 126 350, 104 290`, c, {
    w: 5.5,
    in: shade(xy`86 200, 120 290, 150 400, 150 470, 100 560, 120 620, 70 590, 100 400`, 0.24) + folds([xy`204 430, 180 438, 156 430`, xy`198 470, 174 474, 152 462`], c, 4),
  }) + seam(c, 1);
