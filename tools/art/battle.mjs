// battle.mjs - marginalia figures: the same heads on bodies one and a half heads tall. Origin = between the feet.
import { xy, INK, shape, brush, PR, P, G, ink, form, shade, grad, dark, pale, hatch, sprig, rng, ids, id } from './lib.mjs';
import { tube } from './hands.mjs';
import * as F from './face.mjs';
import { CAST } from './cast/index.mjs';
import { glow, grade, LIGHTS } from './place.mjs';

/**
 * back, plume, cap and bangs are optional functions of the cast entry. expr and the names in emote
 * have to exist in F.EXPR and F.EMOTE, as an unknown one throws. open replaces the value in the
 * expression's eye even when the caller gives none, because its default of 1 is spread in last.
 */
export function headOf(p, { expr = 'neutral', open = 1, talk = 0, emote = [] } = {}) {
  // head only, for battle figures and portraits
  const e = F.EXPR[expr],
    eo = { ...e.eye, open };
  // The order is the depth: back lies behind the head, and bangs follow the eyes and brows so that
  // hair can fall over them. Emotes end up on top of the whole face.
  return (
    (p.back ? p.back(p) : '') +
    F.head(p) +
    (p.plume ? p.plume(p) : '') +
    (p.cap ? p.cap(p) : '') +
    F.mouth(p, { kind: e.mouth, talk }) +
    F.eye(p, 0, eo) +
    F.eye(p, 1, eo) +
    F.brow(p, 0, e.brow) +
    F.brow(p, 1, e.brow) +
    (p.bangs ? p.bangs(p) : '') +
    emote.map(m => F.EMOTE[m](p)).join('')
  );
}
/**
 * The outline is a larger dark disc moved by (-1, 1.4), which makes the edge heavier at the lower
 * left. The three finger lines sit in the right half and grow with r, though their width stays at
 * 2.6. The figures paint the fist after what it holds, so that it covers the grip.
 */
export const fist = (p, x, y, r = 21) =>
  `<circle cx="${x - 1}" cy="${y + 1.4}" r="${r + 2.8}" fill="${dark(p.skin, 0.78)}"/><circle cx="${x}" cy="${y}" r="${r}" fill="${p.skin}"/>` +
  ink(
    [
      [x + r * 0.2, y - r * 0.5],
      [x + r * 0.75, y - r * 0.3],
    ],
    2.6,
    PR.line,
    dark(p.skin, 0.7),
  ) +
  ink(
    [
      [x + r * 0.3, y],
      [x + r * 0.85, y + r * 0.1],
    ],
    2.6,
    PR.line,
    dark(p.skin, 0.7),
  ) +
  ink(
    [
      [x + r * 0.2, y + r * 0.5],
      [x + r * 0.7, y + r * 0.5],
    ],
    2.6,
    PR.line,
    dark(p.skin, 0.7),
  );
/**
 * (0,0) is on the sole below the shaft, and the toe points to the right. Scale and turn act before
 * the shift, so the boot pivots on the spot (x, y): at 14 degrees the heel rises by about 6 and
 * the toe sinks by about 14. The cuff comes second and hides the upper edge of the shaft.
 */
const boot = (x, y, c, rot = 0, k = 1) =>
  G(
    form(xy`-22 -64 1, 22 -64 1, 22 -30, 52 -18, 58 0 1, -24 0 1, -26 -30`, c, {
      w: 6,
      in: shade(xy`-30 -70, -4 -70, -4 -20, 20 -8, 20 4, -30 4`, 0.34),
    }) + form(xy`-26 -74 1, 26 -74 1, 26 -56 1, -26 -56 1`, pale(c, 0.2), { w: 5 }),
    `transform="translate(${x} ${y}) rotate(${rot}) scale(${k})"`,
  );
/**
 * (x, y) is the middle of the guard, and a turns the sword about it, clockwise from a blade that
 * points straight up. L runs to where the point begins, and the tip lies 26 further: 216 from the
 * guard at the default of 190. The pommel is 46 the other way.
 */
export function sword(x, y, a, L = 190) {
  return G(
    form(xy`-9 0 1, -8 ${-L} 1, 0 ${-L - 26} 1, 8 ${-L} 1, 9 0 1`, '#dfe5e4', {
      w: 6,
      rim: 0,
      in: P(`M-12 4H0V${-L - 30}H-12Z`, '#9a9fb2') + P(`M3 0H6V${-L}H3Z`, '#ffffff'),
    }) +
      tube(xy`-28 2, 28 2`, 12, '#d9a441', INK, 5) +
      tube(xy`0 10, 0 38`, 10, '#6b4530', INK, 5) +
      `<circle cy="46" r="9" fill="#d9a441" stroke="${INK}" stroke-width="4.4"/>`,
    `transform="translate(${x} ${y}) rotate(${a})"`,
  );
}
/**
 * rx is half the width. The figures put this first in their markup, so that feet and body cover
 * it.
 */
export const shadowAt = (rx, ry = 20) => `<ellipse cx="0" cy="2" rx="${rx}" ry="${ry}" fill="#3a1d46" opacity=".3"/>`;

/**
 * The cast entry supplies skin and head; the clothes are coloured here and do not follow a change
 * in the cast.
 */
export function squireStrike() {
  // the end of a swing: weight on the front knee, back leg long, free arm thrown back, trail still in the air
  const p = CAST.squire,
    jer = '#8a5a3a',
    lin = '#efe2c4',
    hose = '#5b5068';
  // The rear leg and the free arm come before the jerkin and so lie behind it; the sword comes
  // before the near sleeve and fist, which close over its grip. Turned by 84 degrees, its tip
  // lands near (367, -249), and the trail ends near (369, -219). Move the sword and the trail has
  // to be moved by hand.
  return (
    shadowAt(170) +
    trail(70, -240, 300, -112, 4) +
    tube(xy`-30 -130, -84 -70, -128 -36`, 44, hose, INK, 6) +
    boot(-140, 0, '#5e3d2a', 14) +
    tube(xy`-34 -232, -96 -250, -140 -226`, 42, lin, INK, 6) +
    fist(p, -152, -222, 22) +
    tube(xy`30 -130, 86 -108, 88 -46`, 46, hose, INK, 6) +
    boot(88, 0, '#5e3d2a') +
    form(xy`-50 -256, 40 -262, 66 -200, 70 -130, 84 -92 1, 10 -76, -66 -96 1, -60 -150, -64 -210`, jer, {
      w: 6.4,
      in: shade(xy`-80 -270, -26 -250, -14 -180, -20 -60, -100 -60`, 0.34) + hatch(xy`-18 -220, -15 -160, -18 -110`, 8, 24, 0.2),
    }) +
    form(xy`-64 -162 1, 4 -150, 70 -162 1, 72 -138 1, 4 -126, -64 -138 1`, '#4e3328', { w: 5 }) +
    form(xy`-8 -160 1, 20 -160 1, 20 -128 1, -8 -128 1`, '#d9a441', { w: 4 }) +
    sword(152, -226, 84, 190) +
    tube(xy`34 -232, 92 -206, 136 -224`, 40, lin, INK, 6) +
    fist(p, 148, -226, 23) +
    form(xy`-60 -278, 0 -262, 58 -280, 66 -250, 0 -228, -64 -246`, '#3d7a7a', { w: 6 }) +
    form(xy`-56 -262, -110 -292, -160 -282, -196 -310, -186 -262, -126 -254, -60 -238`, '#3d7a7a', {
      w: 6,
      in: shade(xy`-60 -250, -120 -270, -190 -270, -180 -240, -60 -230`, 0.34),
    }) +
    G(headOf(p, { expr: 'angry', talk: 2 }), 'transform="translate(10 -366) rotate(7) scale(.94)"')
  );
}
/**
 * As with the squire, the colours of armour and surcoat are local, and the cast entry is used for
 * the skin and the head.
 */
export function dizi() {
  // stands well back and points
  const p = CAST.dizi,
    st = '#aeb6bb',
    sur = '#d8a23c';
  // The cloak is painted first, behind the legs. The pointing finger starts at x 204, inside the
  // fist of radius 25 around x 196, and is painted before it, so the fist hides its root and the
  // finger seems to grow out of the hand. The other arm follows the surcoat and belt and hangs in
  // front of them.
  return (
    shadowAt(150) +
    form(xy`-50 -250, -110 -200, -150 -60, -170 -20, -60 -24, 60 -60, 60 -240`, '#2f6b62', {
      w: 6.4,
      in: shade(xy`-60 -250, -100 -160, -120 0, -200 0, -150 -200`, 0.34),
    }) +
    tube(xy`-36 -110, -42 -50`, 48, st, INK, 6) +
    tube(xy`38 -110, 46 -50`, 48, st, INK, 6) +
    boot(-46, 0, '#8f99a2', 0, 1.05) +
    boot(42, 0, '#aeb6bb', 0, 1.05) +
    form(xy`-66 -262, 56 -266, 90 -200, 92 -130, 98 -70 1, 0 -56, -98 -70 1, -94 -140, -92 -210`, sur, {
      w: 6.4,
      in:
        shade(xy`-110 -270, -40 -250, -30 -160, -34 -40, -120 -40`, 0.34) +
        hatch(xy`-34 -220, -31 -160, -34 -100`, 8, 28, 0.2) +
        `<circle cx="30" cy="-190" r="30" fill="#2f6b62" stroke="${INK}" stroke-width="4"/>` +
        sprig(30, -188, 20, '#f3e2b0'),
    }) +
    form(xy`-96 -146 1, 0 -132, 94 -146 1, 96 -118 1, 0 -104, -98 -118 1`, '#6b4530', { w: 5 }) +
    tube(xy`66 -232, 128 -238, 180 -262`, 44, st, INK, 6) +
    tube(xy`204 -274, 240 -288`, 14, p.skin, dark(p.skin, 0.78), 5) +
    fist(p, 196, -268, 25) +
    tube(xy`-70 -228, -126 -180, -88 -126`, 46, st, INK, 6) +
    fist(p, -80, -122, 24) +
    form(xy`-44 -256, -100 -262, -136 -214, -124 -182, -76 -200`, st, {
      w: 6,
      in: P(brush(xy`-70 -246, -98 -232, -106 -204`, 12, PR.line), '#f7f8f2', 'opacity=".8"'),
    }) +
    G(headOf(p, { expr: 'smile', talk: 2 }), 'transform="translate(0 -366) rotate(-5) scale(.94)"')
  );
}
/**
 * The head sits at y -356 and scale .9, where the squire and dizi have -366 and .94, which makes
 * this figure a little shorter.
 */
export function bandit() {
  const p = CAST.bandit,
    c = '#6e5a48';
  // The arm with the blade precedes the coat and comes from behind it; the other arm follows the
  // belt and lies across it. The blade is a shape of its own with its tip off centre at x 6, and
  // is turned by 28 degrees about its guard before it is moved to the hand.
  return (
    shadowAt(140) +
    tube(xy`-32 -110, -66 -50`, 42, '#4c4456', INK, 6) +
    tube(xy`32 -110, 66 -52`, 42, '#4c4456', INK, 6) +
    boot(-68, 0, '#3f322e') +
    boot(62, 0, '#4d3b34') +
    tube(xy`46 -226, 104 -206, 134 -240`, 38, '#8b7b66', INK, 6) +
    G(
      form(xy`-7 0 1, -6 -80 1, 6 -104 1, 9 0 1`, '#dfe5e4', { w: 5.4, rim: 0, in: P('M-10 4H0V-110H-10Z', '#9a9fb2') }) +
        tube(xy`-18 2, 18 2`, 9, '#8a6a3a', INK, 5),
      'transform="translate(142 -262) rotate(28)"',
    ) +
    fist(p, 140, -250, 21) +
    form(xy`-58 -256, 54 -258, 70 -190, 78 -92 1, 40 -72, 10 -94, -30 -70, -78 -92 1, -68 -190`, c, {
      w: 6.4,
      in:
        shade(xy`-90 -260, -30 -246, -20 -160, -26 -50, -100 -50`, 0.34) +
        hatch(xy`-24 -210, -21 -160, -24 -110`, 7, 24, 0.2) +
        form(xy`-4 -130 1, 34 -134 1, 36 -100 1, 0 -98 1`, '#9a7a5a', { w: 3, rim: 0 }),
    }) +
    form(xy`-74 -160 1, 0 -148, 72 -160 1, 74 -138 1, 0 -124, -76 -138 1`, '#3f322e', { w: 5 }) +
    tube(xy`-50 -226, -96 -180, -60 -150`, 40, '#8b7b66', INK, 6) +
    fist(p, -50, -148, 21) +
    G(headOf(p, { expr: 'angry' }), 'transform="translate(0 -356) rotate(4) scale(.9)"')
  );
}
/**
 * h stretches the height and leaves the width alone: the top is at y -170 for 1 and at -85 for
 * 0.5, and eyes, brows, mouth and gloss follow. The bubbles and the boot keep their places. A face
 * other than 'grin' gives the small bent mouth, and a falsy inside leaves the boot out. Nearly all
 * tones are derived from col.
 */
export function slime(col = '#6fae7c', { h = 1, face = 'grin', inside = 1 } = {}) {
  // grad gives a pair: the definition, which has to be in the markup, and the fill value that
  // refers to it. The first is therefore added to the output before the body uses the second.
  const g = grad([
      [0, pale(col, 0.45)],
      [0.5, col],
      [1, dark(col, 0.3)],
    ]),
    d = shape(
      xy`-112 -8, -104 ${-66 * h}, -60 ${-126 * h}, -10 ${-146 * h}, 14 ${-170 * h}, 30 ${-144 * h}, 76 ${-116 * h},
          106 ${-60 * h}, 114 -8, 60 6, 0 2, -60 8`,
    );
  // The boot is drawn at opacity .34 among the inner parts of the body, so it looks swallowed. The
  // eyes at x -14 and 44 have their middle at 15, right of the body's centre, and the mouth is
  // placed to match; together they turn the face to the right.
  return (
    shadowAt(128, 18) +
    g[0] +
    form(d, g[1], {
      w: 7,
      base: col,
      line: dark(col, 0.85),
      in:
        shade(xy`-130 10, -120 -90, -84 -110, -76 -50, -30 -22, 40 -14, 120 -24, 130 20`, 0.2) +
        (inside ? G(boot(0, 0, '#8a5f3e', 0, 0.62), 'transform="translate(34 -22) rotate(-24)" opacity=".34"') : '') +
        xy`-50 -30 8, 62 -70 6, -70 -60 5, 20 -22 5`
          .map(
            ([x, y, r]) =>
              `<circle cx="${x}" cy="${y}" r="${r}" fill="none" stroke="${pale(col, 0.8)}" stroke-width="3" opacity=".7"/>`,
          )
          .join(''),
    }) +
    P(brush(xy`40 ${-126 * h}, 72 ${-100 * h}, 88 ${-66 * h}`, 15, PR.line), '#fffdf0', 'opacity=".85"') +
    `<ellipse cx="92" cy="${-46 * h}" rx="5" ry="7" fill="#fffdf0" opacity=".85"/>` +
    [-14, 44]
      .map(
        x =>
          `<ellipse cx="${x}" cy="${-74 * h}" rx="10" ry="14" fill="${dark(col, 0.92)}"/><circle cx="${x + 3}" cy="${-79 * h}" r="4" fill="#fff"/>`,
      )
      .join('') +
    ink(xy`-32 ${-98 * h}, -8 ${-90 * h}`, 7, PR.in, dark(col, 0.92)) +
    ink(xy`62 ${-98 * h}, 40 ${-90 * h}`, 7, PR.in, dark(col, 0.92)) +
    (face === 'grin'
      ? P(`M-4 ${-50 * h}Q16 ${-42 * h} 36 ${-50 * h}Q30 ${-24 * h} 16 ${-24 * h}T-4 ${-50 * h}Z`, dark(col, 0.9)) +
        P(`M2 ${-48 * h}l6 9l6-7ZM24 ${-46 * h}l4 9l5-10Z`, '#fffdf0')
      : ink(xy`2 ${-44 * h}, 16 ${-50 * h}, 30 ${-44 * h}`, 5, PR.line, dark(col, 0.92)))
  );
}
/**
 * The drawing itself faces right, and the mirroring is left to whoever places it. (0,0) is on the
 * ground roughly below the middle of the trunk, so a mirrored wolf stays on its spot.
 */
export function wolf() {
  // faces right like everyone, mirrored on the field; head low, shoulders high
  const c = '#7f8496',
    b = '#d9d3cc';
  // A paw is not part of this: each leg is followed by a short flat tube near y -8.
  const leg = (p, w, col) => tube(p, w, col, INK, 6);
  // The far legs come first and darker, then tail and trunk, then the near legs in the plain
  // colour. The two patches without outline that follow paint over the ink where the near legs
  // meet the trunk, so that leg and body read as one piece; they have to come after both. The head
  // is last because it overlaps the shoulders.
  return (
    shadowAt(200, 20) +
    leg(xy`-118 -96, -150 -50, -128 -12`, 30, dark(c, 0.35)) +
    leg(xy`78 -96, 70 -50, 86 -12`, 28, dark(c, 0.35)) +
    tube(xy`86 -8, 100 -8`, 20, dark(c, 0.35), INK, 6) +
    tube(xy`-128 -8, -112 -8`, 20, dark(c, 0.35), INK, 6) +
    form(xy`-140 -140, -190 -170, -240 -160, -280 -188 1, -276 -140, -240 -110, -190 -104, -150 -110`, c, {
      w: 6.4,
      in:
        shade(xy`-140 -120, -200 -130, -280 -160, -280 -90, -140 -90`, 0.34) +
        P(shape(xy`-290 -200, -240 -166, -236 -120, -290 -130`), b),
    }) +
    form(
      xy`-160 -146, -120 -178, -40 -176, 20 -208 1, 40 -200, 70 -222 1, 96 -196, 130 -170, 140 -110, 100 -66, 50 -64, -10 -80,
          -70 -74, -110 -60, -156 -70, -172 -110`,
      c,
      {
        w: 6.6,
        in:
          shade(xy`-180 -150, -130 -130, -60 -120, 20 -116, 70 -100, 140 -90, 140 -40, -200 -40`, 0.3) +
          P(shape(xy`20 -64, 60 -110, 110 -130, 150 -100, 120 -50`), b) +
          hatch(xy`-120 -126, -60 -120, 20 -116`, 10, 22, -1.1) +
          hatch(xy`30 -200, 60 -180, 80 -150`, 6, 24, 2.6),
      },
    ) +
    leg(xy`-130 -100, -104 -60, -134 -36, -118 -10`, 34, c) +
    tube(xy`-118 -8, -98 -8`, 22, c, INK, 6) +
    leg(xy`96 -104, 112 -56, 112 -12`, 32, c) +
    tube(xy`112 -8, 132 -8`, 22, c, INK, 6) +
    P(shape(xy`-150 -110, -116 -128, -96 -100, -110 -76, -146 -80`), c) +
    P(shape(xy`78 -116, 100 -130, 116 -104, 108 -76, 86 -80`), c) +
    form(
      xy`100 -196, 106 -216 1, 112 -262 1, 146 -222 1, 156 -220 1, 178 -262 1, 192 -210 1, 214 -186, 262 -168, 270 -154, 250 -142,
          236 -140, 204 -124, 176 -116, 150 -100 1, 140 -120, 112 -120 1, 116 -146, 96 -162 1`,
      c,
      {
        w: 6.4,
        in:
          P(shape(xy`274 -150, 230 -158, 196 -150, 180 -130, 150 -130, 130 -90, 230 -90`), b) +
          shade(xy`90 -250, 124 -200, 128 -100, 80 -100`, 0.3) +
          shade(xy`116 -248 1, 136 -222 1, 118 -212 1`, 0.3),
      },
    ) +
    P(shape(xy`252 -172, 272 -166, 270 -152, 256 -156`), INK) +
    ink(xy`256 -148, 224 -146, 200 -138`, 4.4, PR.line, INK) +
    P('M236-146l4 12l6-13ZM214-143l4 11l6-13Z', '#fffdf0', `stroke="${INK}" stroke-width="2"`) +
    P(shape(xy`188 -186 1, 204 -190, 212 -178 1, 198 -176`), '#f2c14a', `stroke="${INK}" stroke-width="3"`) +
    `<circle cx="203" cy="-183" r="3.4" fill="${INK}"/>` +
    ink(xy`178 -198, 200 -196, 218 -184`, 7, PR.in, INK)
  );
}
// crescent left by a blade: outer arc round the shoulder, inner arc from a shifted centre, so it dies away behind
export const trail = (cx, cy, R, a0, a1) => {
  // Angles are in degrees, 0 to the right and, since y grows downwards, positive ones clockwise.
  // With centre (70, -240) and radius 300, 4 degrees gives '369 -219' and -112 gives '-42 -518'.
  const q = (a, r) =>
      `${(cx + Math.cos((a * Math.PI) / 180) * r).toFixed(0)} ${(cy + Math.sin((a * Math.PI) / 180) * r).toFixed(0)}`,
    c = (k, f, o) =>
      `<path d="M${q(a0, R)}A${R} ${R} 0 0 1 ${q(a1, R)}L${q(a1, R * k)}A${(R * (0.5 + k / 2) * 0.98).toFixed(0)} ${(R * (0.5 + k / 2) * 0.98).toFixed(0)} 0 0 0 ${q(a0, R)}Z" fill="${f}" opacity="${o}"/>`;
  // Both crescents have no width at a0 and are widest at a1, where the line runs in to R * k: for
  // R 300 that is 156 and 222. The thin bright one lies on the wide golden one. The arcs take the
  // short way round, so a1 must be larger than a0 by less than 180.
  return c(0.52, '#FFD98A', 0.55) + c(0.74, '#FFF6D6', 0.9);
};
/**
 * Drawn around (0,0), then scaled, turned and moved, so k and a do not shift its place. c colours
 * the large crescent, while the inner one keeps its gold.
 */
export const slash = (x, y, k, a, c = '#FFF3C4') =>
  G(
    P('M-190 90C-150-90 40-170 200-90C60-120-80-60-190 90Z', c, 'opacity=".95"') +
      P('M-150 90C-110-30 20-100 150-70C30-70-70-20-150 90Z', '#FFC860', 'opacity=".7"'),
    `transform="translate(${x} ${y}) rotate(${a}) scale(${k})"`,
  );
/**
 * n is the number of spikes. The result depends on the arguments alone, so the same call gives the
 * same star.
 */
export const burst = (x, y, r, n = 11) => {
  let d = '';
  // Two points for each spike, one out and one in, so the step of π / n goes once round the
  // circle.
  for (let i = 0; i < n * 2; i++) {
    // Odd points lie at 0.52 of r. Even ones vary without a random number: for r 100, i 0 gives 86
    // and i 2 gives 114, since 14 % 5 is 4. A spike can thus reach 14 percent beyond r.
    const a = (i * Math.PI) / n,
      q = i % 2 ? r * 0.52 : r * (0.86 + ((i * 7) % 5) * 0.07);
    // The first point needs the M to open the path, and the 0.86 on the sine presses the star a
    // little flat.
    d += `${i ? 'L' : 'M'}${(x + Math.cos(a) * q).toFixed(0)} ${(y + Math.sin(a) * q * 0.86).toFixed(0)}`;
  }
  // The scale of .58 works from the origin of the drawing, so the shift by 0.42 of the centre
  // brings the inner star back: for x 200, 116 + 84 is 200. The two factors must add up to 1.
  return (
    P(d + 'Z', '#FFE9A6', `stroke="${INK}" stroke-width="6" stroke-linejoin="round"`) +
    P(d + 'Z', '#FFFFF2', `transform="translate(${(x * 0.42).toFixed(0)} ${(y * 0.42).toFixed(0)}) scale(.58)"`)
  );
};

/**
 * time has to be a key of LIGHTS, because the sky colours are read from that entry at once. The
 * layers are appended from far to near, and all scatter draws on the one generator R, so an added
 * or moved R() call changes everything drawn after it.
 */
export function forest(time = 'afternoon') {
  // The prefix uses the first letter of time, 'foa' for 'afternoon', and is set before the first
  // gradient of the scene.
  ids('fo' + time[0]);
  // pl puts a layer into a group with the id n, fills in L.win for each '$W' and hands it to grade
  // with the light and a depth d. That depth is 0.62 for the far trees, 0.34 for those behind the
  // clearing and 0.05 for the ground.
  const L = LIGHTS[time],
    R = rng(14),
    pl = (n, d, t) => `<g id="${n}">${grade(t.replaceAll('$W', L.win), L, d)}</g>`;
  let s = '';
  const sk = grad([
    [0, L.sky[1]],
    [1, L.sky[2]],
  ]);
  // Sky and glow are added without pl, so they get no grading. The rectangle fills the frame and
  // everything else lies on it.
  s += sk[0] + `<rect width="1920" height="1080" fill="${sk[1]}"/>` + glow(1060, 330, 760, '#fff6cc', 0.9);
  // (x, y) is the middle of the foot, which is nearly twice as wide as w, while the top is exactly
  // w. lean moves the top in full and the point at 0.6 of the height by half. For (40, 800, 76,
  // 840) with lean 30, the top runs from x 32 to 108 at y -40, out of sight above the frame.
  const trunk = (x, y, w, h, c, lean = 0) =>
    form(
      xy`${x - w * 0.9} ${y} 1, ${x - w * 0.5} ${y - h * 0.2}, ${x - w * 0.42 + lean * 0.5} ${y - h * 0.6},
          ${x - w * 0.5 + lean} ${y - h} 1, ${x + w * 0.5 + lean} ${y - h} 1, ${x + w * 0.42 + lean * 0.5} ${y - h * 0.6},
          ${x + w * 0.5} ${y - h * 0.2}, ${x + w * 0.95} ${y} 1`,
      c,
      {
        w: 4.4,
        rim: 0.4,
        in:
          P(`M${x - w} ${y}L${x - w * 0.6 + lean} ${y - h}H${x - w * 0.05 + lean}L${x - w * 0.1} ${y}Z`, '$S', 'opacity=".8"') +
          hatch(
            [
              [x - w * 0.08, y - h * 0.1],
              [x + lean * 0.4 - w * 0.06, y - h * 0.5],
              [x + lean * 0.9 - w * 0.05, y - h * 0.9],
            ],
            Math.round(h / 34),
            w * 0.36,
            0.3,
          ),
      },
    );
  // An end inside the picture has to taper, and one beyond the edge must not. The tests x > 0 and
  // x + w < 1900 tell them apart: a crown from -30 with width 760 is full at the left and thins
  // out towards 730.
  const crown = (x, y, w, h, c) => {
    // canopy: scallops hanging down, cusps up, leaf ticks inside
    let d = `M${x} -90V${x > 0 ? -70 : y + h * 0.4}`,
      t = '',
      u = x;
    // Each scallop is at least 60 wide, so the loop ends; the last one may run past x + w.
    while (u < x + w) {
      // e rises from 0 to 1 over the last 320 units before a tapering end, and 9e3 makes the other
      // end count as far away. 160 units from the end it is 0.5, so the height shrinks to about
      // 0.71 and the edge is lifted by 35. The floor of 0.02 keeps a little height at the very
      // tip.
      const k = 60 + R() * 70,
        a = h * (0.34 + R() * 0.3),
        e = Math.min(1, (x > 0 ? u + k - x : 9e3) / 320, (x + w < 1900 ? x + w - u : 9e3) / 320),
        yy = (y + h * 0.4 + (R() - 0.5) * h * 0.3) * Math.sqrt(Math.max(0.02, e)) - 70 * (1 - e);
      // T mirrors the control point of Q, so the scallop is smooth at its lowest part, and the
      // next Q starts afresh, which leaves the cusp.
      d += `Q${(u + k * 0.1).toFixed(0)} ${(yy + a).toFixed(0)} ${(u + k * 0.55).toFixed(0)} ${(yy + a * 0.9).toFixed(0)}T${(u + k).toFixed(0)} ${yy.toFixed(0)}`;
      // The leaves gather in a path of their own, as they get a paler colour and an opacity.
      for (let i = 0; i < 4; i++) t += `M${(u + R() * k) | 0} ${(yy + a * 0.5 - R() * h) | 0}q8-14 22-11q-6 13-22 11Z`;
      u += k;
    }
    // Closing at y -90 keeps the straight upper edge above the frame.
    return P(d + 'V-90Z', c) + P(t, pale(c, 0.35), 'opacity=".6"');
  };
  // This crown runs past both sides of the picture and so has no taper. It hides the tops of the
  // bare trunks, which end flat at y 0.
  s += pl(
    'far',
    0.62,
    [120, 300, 420, 610, 760, 880, 1180, 1330, 1500, 1660, 1810]
      .map((x, i) => P(`M${x} 660L${x + 8} 0H${x + 36}L${x + 46} 660Z`, i % 2 ? '#5f7a5c' : '#4f6b56'))
      .join('') + crown(-20, 60, 1960, 150, '#6f8f58'),
  );
  // Trunks and bushes reach down to y 690 and 700, below the ground's edge near 660, so the next
  // layer covers their feet. The two crowns leave a gap between 730 and 1180, where the glow
  // shows.
  s += pl(
    'back',
    0.34,
    [210, 540, 1290, 1580, 1760].map((x, i) => trunk(x, 690, 34, 720, '#7a5c48', i % 2 ? -30 : 36)).join('') +
      crown(-30, 0, 760, 170, '#5f8448') +
      crown(1180, 0, 780, 160, '#5f8448') +
      [80, 380, 700, 1150, 1420, 1690]
        .map((x, i) =>
          P(
            shape(xy`${x - 90} 700, ${x - 70} 640, ${x - 20} 610, ${x + 40} 626, ${x + 90} 650, ${x + 110} 700`),
            i % 2 ? '#6f9450' : '#5f8448',
          ),
        )
        .join(''),
  );
  const g = grad([
      [0, '#b9b368'],
      [0.3, '#9aa358'],
      [1, '#5d6f44'],
    ]),
    pt = grad([
      [0, '#e6cf98'],
      [1, '#b08f62'],
    ]);
  // Comes after the trees behind it and before those that stand on it. Both gradient definitions
  // are part of the layer that uses them.
  s += pl(
    'ground',
    0.05,
    g[0] +
      pt[0] +
      P('M0 668Q480 640 960 660T1920 664V1080H0Z', g[1]) +
      P(
        shape(
          xy`930 656 1, 1010 656 1, 1120 700, 1380 760, 1700 860, 1940 960 1, 1940 1100 1, -20 1100 1, -20 900 1, 300 800,
              720 740, 900 690`,
        ),
        pt[1],
      ) +
      P(
        [...Array(120)]
          .map(() => {
            // k grows with y, from 0.6 at 680 to 1.9 near 1070, so tufts lower in the picture look
            // nearer.
            const x = R() * 1920,
              y = 680 + R() * 390,
              k = 0.5 + (y - 650) / 300;
            // After the starting point all steps are relative and multiplied by k, so a tuft
            // scales without moving.
            return `M${x | 0} ${y | 0}q-${(6 * k).toFixed(0)}-${(9 * k).toFixed(0)}-${(13 * k).toFixed(0)}-${(14 * k).toFixed(0)}q${(9 * k).toFixed(0)} 0 ${(13 * k).toFixed(0)} ${(7 * k).toFixed(0)}q0-${(12 * k).toFixed(0)} ${(5 * k).toFixed(0)}-${(19 * k).toFixed(0)}q4 ${(9 * k).toFixed(0)} 2 ${(18 * k).toFixed(0)}q${(4 * k).toFixed(0)}-${(7 * k).toFixed(0)} ${(13 * k).toFixed(0)}-${(8 * k).toFixed(0)}q-${(9 * k).toFixed(0)} ${(7 * k).toFixed(0)}-${(12 * k).toFixed(0)} ${(16 * k).toFixed(0)}Z`;
          })
          .join(''),
        '#77884a',
      ) +
      P(
        [...Array(30)]
          .map(() => {
            // These patches keep one size, 48 wide, wherever they fall, and they stay away from
            // the left and right edges.
            const x = 200 + R() * 1500,
              y = 770 + R() * 290;
            return `M${x | 0} ${y | 0}q10-12 26-9t22 10q-24 8-48-1Z`;
          })
          .join(''),
        '#8f7558',
        'opacity=".7"',
      ),
  );
  // Feet at y 790 to 812 stand on the ground, so this layer must follow it. The two trunks lean
  // inwards and frame the field. On the mushrooms the cap comes after the stem and covers its top;
  // the dots are given relative to the foot, with the radius as third number.
  s += pl(
    'mid',
    0.1,
    trunk(40, 800, 76, 840, '#6a4a3c', 30) +
      trunk(1850, 790, 70, 830, '#6a4a3c', -34) +
      xy`150 806, 1720 790, 1770 812`
        .map(
          ([x, y]) =>
            form(xy`${x - 9} ${y} 1, ${x - 6} ${y - 24} 1, ${x + 7} ${y - 24} 1, ${x + 9} ${y} 1`, '#f3e6cc', { w: 4 }) +
            form(
              [
                [x - 28, y - 22, 1],
                [x - 18, y - 46],
                [x, y - 54],
                [x + 20, y - 44],
                [x + 28, y - 22, 1],
                [x, y - 17],
              ],
              '#c9485a',
              {
                w: 4.6,
                in: xy`-10 -34 4, 6 -42 4.6, 14 -30 3`
                  .map(([a, b, r]) => `<circle cx="${x + a}" cy="${y + b}" r="${r}" fill="#fbf0dc"/>`)
                  .join(''),
              },
            ),
        )
        .join('') +
      crown(-30, 0, 460, 130, '#48683f') +
      crown(1480, 0, 480, 120, '#48683f'),
  );
  const sh = grad([
    [0, '#fff6cc', 0.55],
    [1, '#fff6cc', 0],
  ]);
  // The shafts lie over all layers and are not graded. Each slants to the left and widens by 130
  // on its way down: the one at 1120 is 90 wide at the top and 220 at y 900, running from 660 to
  // 880.
  s +=
    sh[0] + xy`1120 90, 1290 150, 900 70`.map(([x, w]) => P(`M${x} -20H${x + w}L${x + w - 330} 900H${x - 460}Z`, sh[1])).join('');
  // Bare markup for a frame of 1920 by 1080, with no svg element around it.
  return s;
}
