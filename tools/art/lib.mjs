// lib.mjs - geometry and ink. No dependencies. Every drawing function returns SVG text.
export const INK = '#3a2032'; // plum-brown ink, never black
/**
 * Keeps one decimal, and the leading plus drops a trailing zero: 2.04 becomes 2, which keeps the
 * path text short.
 */
const r = n => +n.toFixed(1);
/**
 * sub gives the vector from b to a. len never returns 0, so dividing by the length of two
 * coincident points gives a zero vector instead of NaN.
 */
const sub = (a, b) => [a[0] - b[0], a[1] - b[1]],
  len = v => Math.hypot(v[0], v[1]) || 1e-6;

// Points as text: xy`-76 -70, -82 -20 1` is [[-76, -70], [-82, -20, 1]]
export const xy = (text, ...values) =>
  String.raw({ raw: text }, ...values)
    .split(',')
    .map(point => point.trim().split(/\s+/).map(Number));

// Bezier segments through points. [x,y] is smooth, [x,y,1] is a corner.
export function segs(p, closed) {
  // at wraps around, so the first and last points of a closed contour are neighbours.
  const n = p.length,
    out = [],
    at = i => p[(i + n) % n];
  // The unit direction in which the curve passes point i, or null at a corner and at both ends of
  // an open line.
  const tan = i => {
    if (p[i][2]) return null;
    if (!closed && (i === 0 || i === n - 1)) return null;
    const a = sub(p[i], at(i - 1)),
      b = sub(at(i + 1), p[i]),
      la = len(a),
      lb = len(b);
    // Each neighbour's direction is weighted by the distance to the other one, so the nearer
    // neighbour decides more. Arriving by (10, 0) and leaving by (0, 30) gives (30, 10), close to
    // the short arriving side.
    const t = [(a[0] / la) * lb + (b[0] / lb) * la, (a[1] / la) * lb + (b[1] / lb) * la],
      l = len(t);
    return [t[0] / l, t[1] / l];
  };
  // A closed contour has one segment more than an open one: the last leads back to point 0.
  for (let i = 0; i < (closed ? n : n - 1); i++) {
    const j = (i + 1) % n,
      a = p[i],
      b = p[j],
      d = len(sub(b, a)) * 0.36,
      ta = tan(i),
      tb = tan(j);
    // Both handles at a smooth point lie on one tangent, but each takes its length from its own
    // segment, 0.36 of the chord. That keeps a short segment beside a long one from overshooting.
    let c1 = ta && [a[0] + ta[0] * d, a[1] + ta[1] * d],
      c2 = tb && [b[0] - tb[0] * d, b[1] - tb[1] * d];
    // Without any tangent the controls sit at the thirds, which draws a straight line: from 0 to
    // 30 they are 10 and 20. With one tangent, the corner's control goes halfway to the other
    // control.
    if (!c1 && !c2) {
      c1 = [a[0] + (b[0] - a[0]) / 3, a[1] + (b[1] - a[1]) / 3];
      c2 = [b[0] - (b[0] - a[0]) / 3, b[1] - (b[1] - a[1]) / 3];
    } else if (!c1) c1 = [a[0] + (c2[0] - a[0]) * 0.5, a[1] + (c2[1] - a[1]) * 0.5];
    else if (!c2) c2 = [b[0] + (c1[0] - b[0]) * 0.5, b[1] + (c1[1] - b[1]) * 0.5];
    // The order start, control, control, end is what toD and bez read. Each end is the next start,
    // so toD writes a start only once.
    out.push([a, c1, c2, b]);
  }
  return out;
}
const toD = (s, z) =>
  s.length
    ? `M${r(s[0][0][0])} ${r(s[0][0][1])}` +
      s
        .map(
          q =>
            `C${q
              .slice(1)
              .map(v => r(v[0]) + ' ' + r(v[1]))
              .join(' ')}`,
        )
        .join('') +
      (z ? 'Z' : '')
    : '';
export const shape = p => toD(segs(p, true), true);
export const curve = p => toD(segs(p, false), false);
/**
 * A point on one cubic segment: t 0 gives its start and t 1 its end.
 */
const bez = ([a, b, c, d], t) => {
  const u = 1 - t;
  return [0, 1].map(k => u * u * u * a[k] + 3 * u * u * t * b[k] + 3 * u * t * t * c[k] + t * t * t * d[k]);
};
/**
 * Needs at least two points and an n of 1 or more. The curve is flattened to short chords, and the
 * even steps are then measured along those.
 */
export function sample(p, n) {
  // n+1 points evenly by length
  const s = segs(p, false),
    pts = [];
  // The end of a segment is left out because the next segment begins there; the very last end is
  // added after the loop.
  for (const q of s) for (let i = 0; i < 12; i++) pts.push(bez(q, i / 12));
  pts.push(s.at(-1)[3]);
  // L[i] is the distance travelled from the start to pts[i].
  const L = [0];
  for (let i = 1; i < pts.length; i++) L.push(L[i - 1] + len(sub(pts[i], pts[i - 1])));
  const out = [];
  let k = 0;
  for (let i = 0; i <= n; i++) {
    const t = (L.at(-1) * i) / n;
    // k only moves forward because the targets grow, and it stops one short of the end so that
    // pts[k + 1] exists. With L of 0, 10, 30 and n 2, the middle target 15 stops at k 1 with f
    // 0.25.
    while (k < L.length - 2 && L[k + 1] < t) k++;
    // Coincident points have no distance between them; dividing by 1 then keeps f at a finite
    // value.
    const f = (t - L[k]) / (L[k + 1] - L[k] || 1);
    out.push([pts[k][0] + (pts[k + 1][0] - pts[k][0]) * f, pts[k][1] + (pts[k + 1][1] - pts[k][1]) * f]);
  }
  return out;
}
// profiles: width along the stroke, t 0..1
export const PR = {
  // The sine is entered at 0.03 and left at 0.97, so both ends keep about 0.24 of the width and
  // the middle has all of it.
  line: t => Math.pow(Math.sin(Math.PI * Math.min(1, t * 0.94 + 0.03)), 0.6), // thin-thick-thin
  // Starts at 0.18, reaches about 0.95 at t 0.93 and is back at 0.18 by the end.
  out: t => 0.18 + 0.82 * Math.pow(t, 0.8) * (t > 0.93 ? (1 - t) / 0.07 : 1), // swells, then lifts
  in: t => (1 - Math.pow(t, 1.5)) * (t < 0.06 ? t / 0.06 : 1), // presses, then tapers
  // Full root by t 0.13, widest sine at 0.37, and a power that closes the tip. That power is NaN
  // for t above 1, so t must stay in 0..1.
  lock: t => Math.min(1, 0.12 + t * 7) * (0.62 + 0.38 * Math.sin(Math.PI * Math.min(1, t * 1.35))) * Math.pow(1 - t, 0.55), // hair: belly, then point
  limb: t => 1,
};
// a stroke of varying width as a filled outline
export function brush(p, w, prof = PR.line, n = Math.max(5, Math.min(14, p.length * 3))) {
  // n is the number of steps, so c holds n + 1 centre points. By default it is three per given
  // point, kept within 5 and 14.
  const c = sample(p, n),
    f = typeof prof === 'function' ? prof : PR[prof],
    A = [],
    B = [];
  c.forEach((q, i) => {
    // The direction comes from the neighbours on both sides; at the ends the point itself stands
    // in for the missing one.
    const d = sub(c[Math.min(n, i + 1)], c[Math.max(0, i - 1)]),
      l = len(d),
      h = Math.max(0.05, (w * f(i / n)) / 2),
      e = i === 0 || i === n;
    // Going right with h 2, A gets y + 2 and B gets y - 2. B is filled from the front, so A
    // followed by B walks once around the stroke. The end points are marked as corners, which
    // keeps the caps from bulging.
    A.push([q[0] - (d[1] / l) * h, q[1] + (d[0] / l) * h, e ? 1 : 0]);
    B.unshift([q[0] + (d[1] / l) * h, q[1] - (d[0] / l) * h, e ? 1 : 0]);
  });
  return shape([...A, ...B]);
}
/**
 * Shared by everything that asks for an id, gradients and clips alike.
 */
let uid = 0,
  pre = 'a';
/**
 * Call it before a drawing to get the same ids on every run. Drawings that end up in one document
 * need different prefixes, or a url(#...) may find another drawing's clip or gradient.
 */
export const ids = p => {
  pre = p;
  uid = 0;
};
export const id = () => pre + (uid++).toString(36);
export const P = (d, fill, x = '') => `<path d="${d}" fill="${fill}"${x ? ' ' + x : ''}/>`;
export const G = (inner, x = '') => `<g${x ? ' ' + x : ''}>${inner}</g>`;
/**
 * The stroke is a filled outline, so its colour goes into fill and x is ready attribute text.
 */
export const ink = (p, w = 3, prof = PR.line, c = INK, x = '') => P(brush(p, w, prof), c, x);
// Glazes take their colour from the thing they lie on: $S is replaced by the shadow of the fill, $L by its light.
export const mul = (c, k = [0.66, 0.6, 0.76]) => toHex(hex(c).map((v, i) => v * k[i]));
/**
 * base must be a six-digit hex colour, since both tones are computed from its digits. White gives
 * #a899c2 for $S.
 */
const tint = (s, base) => s.replaceAll('$S', mul(base)).replaceAll('$L', pale(base, 0.55));
/**
 * Several paths in one clipPath add up, so the glazes show anywhere inside at least one of them.
 */
const clipIn = (ds, inner, base, rim) => {
  const c = id(),
    all = ds.map(d => `<path d="${d}"/>`).join('');
  // rim: the contour again, in light, pulled inward from the lit side; the clip hides the rest
  const rm = rim
    ? `<g fill="none" stroke="$L" stroke-width="4.4" opacity="${rim}" transform="translate(-2.6 1.9)">${all}</g>`
    : '';
  return `<clipPath id="${c}">${all}</clipPath><g clip-path="url(#${c})">${tint(inner + rm, base)}</g>`;
};
// A form = offset ink + flat colour + clipped glazes. Ink lies under the colour, pushed back and down, so the line
// is thin where light falls and heavy where it does not.
export function form(d, fill, { w = 5, off = [-1.1, 1.3], line = INK, in: inner = '', rim = 0.5, base } = {}) {
  // d may be points or finished path text.
  if (Array.isArray(d)) d = shape(d);
  // A gradient's url has no colour to derive glazes from, so grey stands in unless the caller
  // names a base.
  base ||= fill[0] === '#' ? fill : '#999999';
  return (
    (w
      ? `<path d="${d}" fill="${line}" stroke="${line}" stroke-width="${w}" stroke-linejoin="round" transform="translate(${off})"/>`
      : '') +
    P(d, fill) +
    (inner || rim ? clipIn([d], inner, base, rim) : '')
  );
}
/**
 * $S is only filled in by form or union, so a shade without its own colour belongs in their inner
 * text. There o is raised 2.9 times and capped at 1, 0.26 becoming 0.75; with a given colour o is
 * used as it is.
 */
export const shade = (p, o = 0.26, c) =>
  P(Array.isArray(p) ? shape(p) : p, c || '$S', `opacity="${c ? o : Math.min(1, +(o * 2.9).toFixed(2))}"`);
// hatching: the hand in the picture. n tapered strokes leave the edge of a shadow, all in one path
export function hatch(edge, n = 12, l = 26, ang = 0, { w = 3.4, c = '$S', o = 0.85, seed = 7 } = {}) {
  // There is a stroke at both ends of the edge, so n 12 draws 13. The seed makes the same hatching
  // come back each time.
  const q = sample(edge, n),
    R = rng(seed);
  let d = '';
  q.forEach(([x, y], i) => {
    // Lengths vary from 0.4 to 1.3 of l, and the two outer strokes are halved so the patch fades
    // at its sides.
    const k = l * (0.4 + R() * 0.35 + 0.55 * Math.abs(Math.sin(i * 1.13 + seed))) * (i === 0 || i === n ? 0.5 : 1),
      a = ang - 0.62 + (R() - 0.5) * 0.12,
      cx = Math.cos(a),
      sy = Math.sin(a);
    // Each stroke begins 5 units behind the edge, w wide, and its two curves meet in a point k
    // ahead of it.
    d += `M${r(x - cx * 5 + (sy * w) / 2)} ${r(y - sy * 5 - (cx * w) / 2)}Q${r(x + cx * k * 0.5 + sy * w * 0.4)} ${r(y + sy * k * 0.5 - cx * w * 0.4 - 1)} ${r(x + cx * k)} ${r(y + sy * k)}Q${r(x + cx * k * 0.5 - sy * w * 0.4)} ${r(y + sy * k * 0.5 + cx * w * 0.4)} ${r(x - cx * 5 - (sy * w) / 2)} ${r(y - sy * 5 + (cx * w) / 2)}Z`;
  });
  // Being one path, overlapping strokes do not add up their opacity.
  return P(d, c, `opacity="${o}"`);
}
export const lite = (p, o = 0.4, c = '$L') => shade(p, o, c);
export function grad(stops, { x1 = 0, y1 = 0, x2 = 0, y2 = 1, user, radial } = {}) {
  // returns [def, url]
  const i = id(),
    st = stops.map(([o, c, a]) => `<stop offset="${o}" stop-color="${c}"${a != null ? ` stop-opacity="${a}"` : ''}/>`).join('');
  // With user the coordinates are those of the drawing; otherwise they are fractions of the
  // painted shape's box.
  const u = user ? ' gradientUnits="userSpaceOnUse"' : '';
  return [
    radial
      ? `<radialGradient id="${i}" cx="${radial[0]}" cy="${radial[1]}" r="${radial[2]}"${u}>${st}</radialGradient>`
      : `<linearGradient id="${i}" x1="${x1}" y1="${y1}" x2="${x2}" y2="${y2}"${u}>${st}</linearGradient>`,
    `url(#${i})`,
  ];
}
// colour
export const hex = h => [1, 3, 5].map(i => parseInt(h.slice(i, i + 2), 16));
/**
 * Rounds and clamps first, so overshooting channels are allowed: 300 gives ff, and 5 is padded to
 * 05.
 */
export const toHex = c =>
  '#' +
  c
    .map(v =>
      Math.max(0, Math.min(255, Math.round(v)))
        .toString(16)
        .padStart(2, '0'),
    )
    .join('');
export const mix = (a, b, t) => {
  const x = hex(a),
    y = hex(b);
  // t 0 gives a and t 1 gives b; black and white at 0.5 give #808080.
  return toHex(x.map((v, i) => v + (y[i] - v) * t));
};
export const dark = (c, t = 0.3) => mix(c, '#3c1d46', t);
export const pale = (c, t = 0.3) => mix(c, '#fff0c8', t);
/**
 * Each call advances the seed held in the closure, so the order of calls is part of the result.
 * The unsigned shift makes the number non-negative, and the result stays below 1.
 */
export const rng = s => () =>
  ((s = (Math.imul(s ^ (s >>> 15), 2246822519) + 0x9e3779b9) | 0), (s ^ (s >>> 13)) >>> 0) / 4294967296;
export const svg = (w, h, inner, vb = `0 0 ${w} ${h}`) =>
  `<svg xmlns="http://www.w3.org/2000/svg" xmlns:xlink="http://www.w3.org/1999/xlink" width="${w}" height="${h}" viewBox="${vb}">${inner}</svg>`;
// several shapes that share one contour: all the ink first, then all the colour, then glazes clipped to the union
export function union(ds, fill, { w = 5, off = [-1.1, 1.3], line = INK, in: inner = '', rim = 0, base } = {}) {
  ds = ds.map(d => (Array.isArray(d) ? shape(d) : d));
  base ||= fill[0] === '#' ? fill : '#999999';
  // These paths carry no fill of their own, so the same text serves for the ink group and the
  // colour group.
  const s = ds.map(d => `<path d="${d}"/>`).join('');
  return (
    `<g fill="${line}" stroke="${line}" stroke-width="${w}" stroke-linejoin="round" transform="translate(${off})">${s}</g><g fill="${fill}">${s}</g>` +
    (inner || rim ? clipIn(ds, inner, base, rim) : '')
  );
}
// hair: solid masses + tapered locks [spine, width] in one union; strands and shine inside it
export function hair(col, { mass = [], locks = [], strands = [], shine = [], shadow = [], y = [-170, 200], w = 5, tone = 1 }) {
  // The gradient is laid in drawing coordinates. In box fractions every lock would run through the
  // whole gradient by itself instead of sharing one.
  const [gd, gu] = grad(
    [
      [0, pale(col, 0.16)],
      [0.45, col],
      [1, dark(col, 0.34)],
    ],
    { user: 1, x1: 0, x2: 0, y1: y[0], y2: y[1] },
  );
  const ln = dark(col, 0.82),
    st = dark(col, 0.42);
  // The gradient's definition has to go out with the union that refers to it, and base passes the
  // plain colour because the fill is a url.
  return (
    gd +
    union([...mass, ...locks.map(([p, lw, pr]) => brush(p, lw, pr || PR.lock))], gu, {
      w,
      line: ln,
      base: col,
      rim: 0,
      in:
        shadow.map(p => shade(p, 0.42, dark(col, 0.75))).join('') +
        shine.map(([p, sw]) => ink(p, sw, PR.line, pale(col, 0.62), 'opacity=".62"')).join('') +
        strands.map(([p, sw = 3]) => ink(p, sw, PR.line, st)).join(''),
    })
  );
}
export function braid(col, spine, w, n) {
  const c = sample(spine, n),
    ln = dark(col, 0.82);
  let a = '',
    b = '';
  // Each piece is put in front of the text so far, so piece 0 is painted first and later ones
  // overlap it.
  for (let i = n - 1; i >= 0; i--) {
    const q = c[i],
      t = c[i + 1],
      d = [t[0] - q[0], t[1] - q[1]],
      l = Math.hypot(...d),
      u = [d[0] / l, d[1] / l],
      v = [-u[1], u[0]],
      k = w * (1 - (0.35 * i) / n),
      s = i % 2 ? 1 : -1;
    // x counts steps along the spine and y widths to the side, with s switching sides at each
    // piece. An x of 1.5 reaches half a step into the next piece, which makes the overlap.
    const pt = (x, y) => [q[0] + u[0] * x * l + v[0] * y * k * s, q[1] + u[1] * x * l + v[1] * y * k * s];
    a =
      form(
        [pt(-0.25, 0.1), pt(-0.2, 0.42), pt(0.25, 0.6), pt(0.95, 0.5), pt(1.5, 0.02), pt(1.45, -0.22), pt(0.7, -0.2)],
        i % 2 ? col : pale(col, 0.1),
        {
          w: 4,
          line: ln,
          in:
            shade([pt(0.9, 0.6), pt(1.0, 0.1), pt(1.6, -0.3), pt(1.8, 0.3)], 0.4, dark(col, 0.75)) +
            ink([pt(0, 0.2), pt(0.5, 0.34), pt(1.1, 0.1)], 2.2, PR.line, dark(col, 0.42)) +
            ink([pt(0, 0.38), pt(0.3, 0.48), pt(0.7, 0.42)], 4, PR.line, pale(col, 0.6), 'opacity=".5"'),
        },
      ) + a;
  }
  return a;
}

// ---- ornament: the barley sprig is the game's motif (cloth, frames, buttons, end papers)
export const sprig = (x, y, k, c, rot = 0) =>
  `<path transform="translate(${x} ${y}) rotate(${rot}) scale(${r(k) / 10})" fill="${c}" d="M0-12Q5-6 0 0Q-5-6 0-12ZM1 1Q3-6 10-7Q9 0 1 1ZM-1 1Q-3-6-10-7Q-9 0-1 1ZM-1.4 2H1.4L1 10H-1Z"/>`;
export function vine(p, k, c, gap = 1.9) {
  // stem with alternating leaves
  let L = 0;
  // This first sampling only measures the length, from which the number of leaves follows.
  const q0 = sample(p, 40);
  for (let i = 1; i < q0.length; i++) L += len(sub(q0[i], q0[i - 1]));
  // A length of 400 with k 17 and gap 1.9 gives 12 leaves; a short stem still gets 3.
  const n = Math.max(3, Math.round(L / (k * gap))),
    q = sample(p, n);
  let d = '';
  for (let i = 0; i < n; i++) {
    const [x, y] = q[i],
      [a, b] = sub(q[i + 1], q[i]),
      l = len([a, b]),
      ux = a / l,
      uy = b / l,
      s = i % 2 ? 1 : -1,
      f = (u, v) => `${r(x + (ux * u - uy * v * s) * k)} ${r(y + (uy * u + ux * v * s) * k)}`;
    // f takes u along the stem and v to the leaf's side, both in units of k.
    d += `M${f(0, 0.05)}Q${f(0.1, 0.85)} ${f(1.15, 0.95)}Q${f(1.1, 0.1)} ${f(0, 0.05)}Z`;
  }
  return P(d, c) + `<path d="${curve(p)}" fill="none" stroke="${c}" stroke-width="${r(k * 0.16)}" stroke-linecap="round"/>`;
}
