// place.mjs - places are paper theatres: sky, far, back, mid, stage, frame. One drawing, three lights.
import {
  xy,
  INK,
  shape,
  curve,
  PR,
  P,
  G,
  ink,
  form,
  union,
  shade,
  grad,
  dark,
  pale,
  mix,
  mul,
  hatch,
  sprig,
  rng,
  hex,
  toHex,
  id,
  ids,
} from './lib.mjs';
import { tube } from './hands.mjs';

// ---- time of day. k multiplies each channel, haze is mixed in by depth. Colours in CAPITALS are lamps and are left alone.
export const LIGHTS = {
  morning: {
    sky: ['#8fc3cf', '#f3dcc0', '#fbe9c9'],
    k: [1.0, 0.97, 0.98],
    haze: '#f2dcc6',
    depth: 1.15,
    win: '#6f7f8e',
    cloud: ['#fff6e2', '#efc9b4'],
    lift: ['#ffd9a0', 0.07],
    sun: ['#fff0c0', 0.75, 1500, 420, 900],
  },
  afternoon: {
    sky: ['#5fa6c4', '#a9d3d2', '#eef0d4'],
    k: [1, 1, 1],
    haze: '#cfe0d6',
    depth: 0.9,
    win: '#56687c',
    cloud: ['#fffaf0', '#cfdde0'],
    lift: ['#fff2c8', 0],
    sun: ['#fff8dc', 0.45, 1500, 120, 900],
  },
  evening: {
    sky: ['#2c2f5e', '#8a4d78', '#f09a5e'],
    k: [0.6, 0.5, 0.7],
    haze: '#94587c',
    depth: 1.1,
    win: '#FFCB66',
    cloud: ['#d98574', '#7a4c7e'],
    lift: ['#e8735a', 0.07],
    sun: ['#ffa25c', 0.85, 1180, 640, 1000],
  },
};
export function grade(text, L, depth = 0, amount = 1) {
  return text.replace(/#[0-9a-f]{6}\b/g, h => {
    // lower case only
    let c = hex(h).map((v, i) => v * (1 + (L.k[i] - 1) * amount));
    const z = hex(L.haze),
      f = hex(L.lift[0]),
      t = depth * L.depth,
      l = L.lift[1] * amount;
    return toHex(
      c.map((v, i) => {
        v += (f[i] - v) * l;
        return v + (z[i] - v) * t;
      }),
    );
  });
}
const sq = (x, y, w, h, o) =>
  P(`M${x.toFixed(1)} ${y.toFixed(1)}h${w.toFixed(1)}v${h.toFixed(1)}h${(-w).toFixed(1)}Z`, '$S', `opacity="${o}"`);
const R4 = (x, y, w, h, j = 0, R = Math.random) => [
  [x + (R() - 0.5) * j, y + (R() - 0.5) * j, 1],
  [x + w + (R() - 0.5) * j, y + (R() - 0.5) * j, 1],
  [x + w + (R() - 0.5) * j, y + h, 1],
  [x + (R() - 0.5) * j, y + h, 1],
];

export function win(x, y, w, h, { box, shut, arch } = {}) {
  const fr = '#8a6444';
  let s = '';
  const top = arch
    ? xy`${x} ${y + h * 0.35} 1, ${x + w * 0.12} ${y + h * 0.1}, ${x + w / 2} ${y} 0, ${x + w * 0.88} ${y + h * 0.1},
        ${x + w} ${y + h * 0.35} 1, ${x + w} ${y + h} 1, ${x} ${y + h} 1`
    : R4(x, y, w, h);
  if (shut)
    s +=
      form(R4(x - w * 0.52, y - 1, w * 0.48, h + 2), shut, {
        w: 3,
        rim: 0,
        in: ink(
          [
            [x - w * 0.28, y],
            [x - w * 0.28, y + h],
          ],
          2,
          PR.limb,
          dark(shut, 0.5),
        ),
      }) +
      form(R4(x + w * 1.04, y - 1, w * 0.48, h + 2), shut, {
        w: 3,
        rim: 0,
        in: ink(
          [
            [x + w * 1.28, y],
            [x + w * 1.28, y + h],
          ],
          2,
          PR.limb,
          dark(shut, 0.5),
        ),
      });
  s += form(top, '$W', {
    w: 3.4,
    rim: 0,
    in: P(
      `M${x} ${y + h}L${x} ${y + h * 0.4}L${x + w * 0.7} ${y}L${x + w} ${y}L${x + w} ${y + h * 0.14}L${x + w * 0.2} ${y + h}Z`,
      '#fff4d0',
      'opacity=".16"',
    ),
  });
  s += `<path d="M${x + w / 2} ${y}V${y + h}M${x} ${y + h * 0.52}H${x + w}" stroke="${fr}" stroke-width="3.4"/><path d="${shape(top)}" fill="none" stroke="${fr}" stroke-width="3.6"/>`;
  if (box) {
    const R = rng((x * 7 + y) | 0);
    s +=
      [...Array(6)]
        .map(
          (_, i) =>
            `<circle cx="${(x - 2 + ((w + 4) * (i + 0.5)) / 6).toFixed(1)}" cy="${(y + h - 2 - R() * 7).toFixed(1)}" r="${(5 + R() * 3).toFixed(1)}" fill="${i % 2 ? '#6f8a44' : '#587636'}"/>`,
        )
        .join('') +
      [...Array(5)]
        .map(
          (_, i) =>
            `<circle cx="${(x + (w * (i + 0.5)) / 5).toFixed(1)}" cy="${(y + h - 6 - R() * 8).toFixed(1)}" r="3.6" fill="${box}"/>`,
        )
        .join('') +
      form(R4(x - 4, y + h + 1, w + 8, 10), '#9a6a42', { w: 3, rim: 0 });
  }
  return s;
}
// tiles: scalloped rows between two slanted edges. a->b is the ridge, d->c the eave
export function tiles(a, b, c, d, n, col) {
  let s = '';
  const L = (p, q, t) => [p[0] + (q[0] - p[0]) * t, p[1] + (q[1] - p[1]) * t],
    ln = dark(col, 0.45);
  for (let i = 1; i < n; i++) {
    const p = L(a, d, i / n),
      q = L(b, c, i / n),
      m = Math.max(3, Math.round(Math.hypot(q[0] - p[0], q[1] - p[1]) / 24));
    let k = `M${p[0].toFixed(1)} ${p[1].toFixed(1)}`;
    for (let j = 0; j < m; j++) {
      const e = L(p, q, (j + 1) / m),
        f = L(p, q, (j + 0.5) / m);
      k += `Q${f[0].toFixed(1)} ${(f[1] + 8).toFixed(1)} ${e[0].toFixed(1)} ${e[1].toFixed(1)}`;
    }
    s += k;
  }
  return `<path d="${s}" fill="none" stroke="${ln}" stroke-width="2.4" opacity=".55"/>`;
}
// a house: lit front, shaded flank to the left (light comes from the right everywhere), sagging ridge, jetty, timber
export function house(
  x,
  y,
  w,
  {
    g = 120,
    u = 120,
    gable = 0.62,
    wall = '#f0dfb8',
    roof = '#b5573c',
    wood = '#6b4633',
    stone,
    flank = 0.34,
    door,
    shut,
    box,
    sign,
    seed = 1,
    chim = 1,
    detail = 1,
  } = {},
) {
  const R = rng(seed * 977),
    f = w * flank,
    H = g + u,
    top = H + w * gable,
    lean = (R() - 0.5) * w * 0.05,
    o = w * 0.05,
    sk = f * 0.16;
  let s = '';
  const wS = mix(wall, '#6a4a78', 0.42),
    rS = mul(roof, [0.74, 0.66, 0.8]);
  if (chim) {
    const cx = x - f * 0.2,
      cy = y - top + w * gable * 0.35;
    s +=
      form(xy`${cx - 14} ${cy + 70} 1, ${cx - 12} ${cy - 30} 1, ${cx + 16} ${cy - 32} 1, ${cx + 16} ${cy + 70} 1`, '#a48a7c', {
        w: 4,
        rim: 0,
        in: shade(
          [
            [cx - 20, cy - 40],
            [cx - 2, cy - 40],
            [cx - 2, cy + 80],
            [cx - 20, cy + 80],
          ],
          0.3,
        ),
      }) + form(R4(cx - 17, cy - 40, 38, 12), '#8f7468', { w: 3.6, rim: 0 });
  }
  // flank
  s += form(xy`${x - f} ${y - sk} 1, ${x - f} ${y - H + sk * 0.2} 1, ${x + 2} ${y - H} 1, ${x + 2} ${y} 1`, wS, {
    w: 4,
    rim: 0,
    in: detail
      ? `<path d="M${x - f * 0.5} ${y}V${y - H}M${x - f} ${y - g}L${x} ${y - g}" stroke="${dark(wood, 0.4)}" stroke-width="7"/>`
      : '',
  });
  const ap = [x + w / 2 + lean, y - top],
    bk = [ap[0] - f * 0.95, ap[1] + 5],
    el = [x - o - 6, y - H + 12],
    eb = [x - f - o, y - H + 14];
  s += form(
    [
      [...bk, 1],
      [(bk[0] + ap[0]) / 2, ap[1] + 9],
      [...ap, 1],
      [(ap[0] + el[0]) / 2 + 5, (ap[1] + el[1]) / 2 + 5],
      [...el, 1],
      [...eb, 1],
      [(bk[0] + eb[0]) / 2 + 5, (bk[1] + eb[1]) / 2 + 5],
    ],
    rS,
    { w: 4.4, rim: 0, in: tiles(bk, ap, el, eb, Math.max(4, ((w * gable) / 18) | 0), rS) },
  );
  // front: ground floor, jetty, gable
  s += form(xy`${x + o} ${y - g} 1, ${x + w - o} ${y - g} 1, ${x + w - o + 2} ${y} 1, ${x + o - 1} ${y} 1`, stone || wall, {
    w: 4.4,
    rim: 0,
    in:
      (stone && detail
        ? [...Array(9)]
            .map(
              (_, i) =>
                `<rect x="${(x + o + 8 + R() * (w - 60)).toFixed(0)}" y="${(y - 14 - R() * (g - 30)).toFixed(0)}" width="${(22 + R() * 14).toFixed(0)}" height="11" rx="4" fill="${i % 2 ? dark(stone, 0.16) : pale(stone, 0.3)}"/>`,
            )
            .join('')
        : '') +
      sq(x, y - g, w, g * 0.17, 0.62) +
      sq(x, y - g, w * 0.13, g + 4, 0.4),
  });
  s += form(
    [
      [x - o, y - H, 1],
      [...ap, 1],
      [x + w + o, y - H, 1],
      [x + w + o * 0.6, y - g + 4, 1],
      [x - o * 0.6, y - g + 4, 1],
    ],
    wall,
    {
      w: 4.4,
      rim: 0,
      in:
        sq(x - o, y - top, w * 0.14 + o, top - g + 8, 0.36) +
        P(
          `M${x - o} ${y - H + 6}L${ap[0]} ${ap[1]}L${x + w + o} ${y - H + 6}v${u * 0.2}L${ap[0]} ${ap[1] + u * 0.24}L${x - o} ${y - H + 6 + u * 0.2}Z`,
          '$S',
          'opacity=".45"',
        ) +
        (detail
          ? hatch(
              [
                [x + w * 0.12, y - H + 10],
                [x + w * 0.1, y - g - 10],
              ],
              6,
              18,
              0.5,
              { w: 2.4, o: 0.4 },
            )
          : ''),
    },
  );
  const bw = Math.max(5, w * 0.04),
    B = (...p) =>
      p
        .map(([a, b, c, d]) => `M${(x + w * a).toFixed(1)} ${(y - b).toFixed(1)}L${(x + w * c).toFixed(1)} ${(y - d).toFixed(1)}`)
        .join('');
  const beams = B(
    [-0.04, g, 1.04, g],
    [-0.02, H - 4, 1.02, H - 4],
    [0, g, 0, H],
    [1, g, 1, H],
    [0.33, g, 0.33, H],
    [0.67, g, 0.67, H],
    [0.02, g + u * 0.45, 0.2, H],
    [0.98, g + u * 0.45, 0.8, H],
    [0.24, H + w * gable * 0.42, 0.76, H + w * gable * 0.42],
    [0.5, H + w * gable * 0.42, 0.5, top - 10],
    [0.3, H, 0.38, H + w * gable * 0.42],
    [0.7, H, 0.62, H + w * gable * 0.42],
  );
  s += `<path d="${beams}" stroke="${INK}" stroke-width="${bw + 3.4}" fill="none" transform="translate(-.8 1)"/><path d="${beams}" stroke="${wood}" stroke-width="${bw}" fill="none"/>`;
  // barge boards
  const bb = [
    [x - o - 10, y - H + 14],
    [x + w * 0.24, y - H - w * gable * 0.46],
    [...ap, 1],
    [x + w * 0.77, y - H - w * gable * 0.46],
    [x + w + o + 10, y - H + 14],
  ];
  s += `<path d="${curve(bb)}" fill="none" stroke="${INK}" stroke-width="${bw * 2 + 5}" stroke-linejoin="round" transform="translate(-1 1.4)"/><path d="${curve(bb)}" fill="none" stroke="${roof}" stroke-width="${bw * 2}" stroke-linejoin="round"/><path d="${curve(bb)}" fill="none" stroke="${pale(roof, 0.4)}" stroke-width="2.4" transform="translate(1 -${(bw * 0.6).toFixed(1)})" opacity=".7"/>`;
  // openings
  const ww = w * 0.2,
    wh = u * 0.5;
  s += win(x + w * 0.5 - ww / 2, y - g - u * 0.8, ww, wh, { box, shut });
  if (w > 190)
    s += win(x + w * 0.09, y - g - u * 0.76, w * 0.15, wh * 0.9) + win(x + w * 0.76, y - g - u * 0.76, w * 0.15, wh * 0.9);
  s += win(x + w * 0.45, y - H - w * gable * 0.34, w * 0.1, w * 0.13);
  if (door != null) {
    const dw = w * 0.24,
      dx = x + w * (door || 0.18),
      dh = g * 0.72;
    s +=
      form(
        [
          [dx - 5, y, 1],
          [dx - 5, y - dh * 0.7],
          [dx + dw / 2, y - dh - 8],
          [dx + dw + 5, y - dh * 0.7],
          [dx + dw + 5, y, 1],
        ],
        '#b9a58a',
        { w: 4, rim: 0 },
      ) +
      form(
        [
          [dx, y, 1],
          [dx, y - dh * 0.68],
          [dx + dw / 2, y - dh],
          [dx + dw, y - dh * 0.68],
          [dx + dw, y, 1],
        ],
        shut || '#7a4f34',
        {
          w: 3.6,
          rim: 0,
          in:
            shade(
              [
                [dx, y],
                [dx, y - dh],
                [dx + dw * 0.2, y - dh],
                [dx + dw * 0.2, y],
              ],
              0.3,
            ) +
            `<path d="M${dx + dw / 3} ${y}V${y - dh}M${dx + dw * 0.67} ${y}V${y - dh}" stroke="${INK}" stroke-width="2" opacity=".6"/>`,
        },
      ) +
      `<circle cx="${dx + dw * 0.82}" cy="${y - dh * 0.42}" r="3.4" fill="#e0ae48"/>`;
    s += win(x + w * 0.58, y - g * 0.74, w * 0.26, g * 0.36, { box: detail && box });
  } else s += win(x + w * 0.14, y - g * 0.74, w * 0.22, g * 0.4) + win(x + w * 0.58, y - g * 0.74, w * 0.22, g * 0.4);
  if (sign) {
    const sx = x + w * 1.02,
      sy = y - g + 14;
    s +=
      tube(
        [
          [sx, sy],
          [sx + 58, sy],
        ],
        5,
        '#4a3a44',
        INK,
        3,
      ) +
      ink(
        [
          [sx, sy + 30],
          [sx + 26, sy + 2],
        ],
        4,
        PR.limb,
        INK,
      ) +
      ink(
        [
          [sx + 18, sy],
          [sx + 18, sy + 14],
        ],
        3,
        PR.limb,
        INK,
      ) +
      ink(
        [
          [sx + 48, sy],
          [sx + 48, sy + 14],
        ],
        3,
        PR.limb,
        INK,
      ) +
      form(
        [
          [sx + 6, sy + 14, 1],
          [sx + 60, sy + 14, 1],
          [sx + 60, sy + 46],
          [sx + 33, sy + 64],
          [sx + 6, sy + 46],
        ],
        sign,
        { w: 4 },
      ) +
      sprig(sx + 33, sy + 38, 15, '#f7e3a8');
  }
  return s;
}
export function tree(x, y, k, { leaf = '#6f8f46', trunk = '#6e4c3a', seed = 3 } = {}) {
  const R = rng(seed * 31),
    blobs = xy`0 -150 74, -66 -116 52, 64 -118 54, -34 -196 54, 40 -200 50, 0 -100 54, -88 -150 34, 90 -158 34`;
  const c = ([a, b, r]) => {
    const n = 9;
    return [...Array(n)].map((_, i) => {
      const t = (i / n) * 6.283,
        q = r * (0.9 + R() * 0.2);
      return [a + Math.cos(t) * q, b + Math.sin(t) * q * 0.92];
    });
  };
  let ticks = '';
  for (let i = 0; i < 46; i++) {
    const b = blobs[i % 8],
      a = R() * 6.28,
      q = Math.sqrt(R()) * b[2],
      px = b[0] + Math.cos(a) * q,
      py = b[1] + Math.sin(a) * q;
    ticks += `M${px.toFixed(0)} ${py.toFixed(0)}q5-9 13-7q-4 8-13 7Z`;
  }
  return G(
    form(xy`-16 0 1, -10 -60, -30 -120, 0 -110, 26 -130, 12 -60, 18 0 1`, trunk, {
      w: 5,
      in: shade(xy`-20 0, -4 0, -4 -120, -40 -120`, 0.34),
    }) +
      union(blobs.map(c), leaf, {
        w: 5,
        in:
          xy`24 -214 30, 76 -132 30, -50 -212 26`.map(b => P(shape(c(b)), pale(leaf, 0.3), 'opacity=".8"')).join('') +
          shade(xy`-140 -190, -60 -170, -30 -120, 20 -84, 110 -96, 110 -30, -140 -30`, 0.3) +
          shade(xy`-70 -240, -50 -200, -90 -150, -130 -200`, 0.2) +
          P(ticks, pale(leaf, 0.4), 'opacity=".65"'),
      }),
    `transform="translate(${x} ${y}) scale(${k})"`,
  );
}
export function cloud(x, y, k, [a, b], flip = 1) {
  // dissolves downward; a scribe's curl inside
  const d = shape(
    xy`-230 34 1, -196 6, -150 2, -132 -34, -86 -38, -62 -82, -2 -94, 30 -66, 56 -104, 118 -104, 146 -58, 188 -52, 206 -10, 250 2,
        290 34 1, 120 52, -60 48`,
  );
  const g = grad([
      [0, a],
      [0.5, a, 0.92],
      [1, a, 0],
    ]),
    h = grad([
      [0, b, 0],
      [0.55, b, 0.8],
      [1, b, 0],
    ]);
  return G(
    g[0] +
      h[0] +
      P(d, g[1]) +
      P(shape(xy`-220 34, -130 0, -70 4, -30 -26, 20 -16, 60 -36, 110 -20, 170 -22, 280 34, 100 50, -60 46`), h[1]) +
      `<g fill="none" stroke="${b}" stroke-width="4" stroke-linecap="round" opacity=".6"><path d="M-62-26C-84-46-56-70-38-56S-44-30-52-42"/><path d="M76-32C46-52 70-90 100-78S102-36 84-52"/><path d="M158-20C146-30 156-42 168-36"/></g>`,
    `transform="translate(${x} ${y}) scale(${k * flip} ${k})"`,
  );
}
const star = (x, y, k) =>
  `<path transform="translate(${x | 0} ${y | 0}) scale(${k.toFixed(1)})" d="M0-2Q.2-.2 2 0Q.2 .2 0 2Q-.2 .2-2 0Q-.2-.2 0-2Z" fill="#ffe9b0"/>`;
export const glow = (x, y, r, c, o = 0.8) => {
  const g = grad(
    [
      [0, c, o],
      [0.35, c, o * 0.4],
      [1, c, 0],
    ],
    { radial: [0.5, 0.5, 0.5] },
  );
  return g[0] + `<circle cx="${x}" cy="${y}" r="${r}" fill="${g[1]}"/>`;
};
export function lamp(x, y, h, lit) {
  return (
    tube(
      [
        [x, y],
        [x, y - h],
      ],
      9,
      '#4d4350',
      INK,
      4,
    ) +
    tube(
      [
        [x - 16, y],
        [x + 16, y],
      ],
      12,
      '#4d4350',
      INK,
      4,
    ) +
    form(
      xy`${x - 15} ${y - h} 1, ${x - 21} ${y - h - 44} 1, ${x + 21} ${y - h - 44} 1, ${x + 15} ${y - h} 1`,
      lit ? '#FFE08A' : '#cdd6cf',
      { w: 4.5, rim: 0, base: '#cdd6cf' },
    ) +
    form(xy`${x - 26} ${y - h - 42} 1, ${x} ${y - h - 68} 1, ${x + 26} ${y - h - 42} 1`, '#4d4350', { w: 4.5 }) +
    `<path d="M${x} ${y - h}V${y - h - 44}" stroke="${INK}" stroke-width="3"/>`
  );
}
export function bunting(a, b, sag, cols) {
  const n = Math.round((b[0] - a[0]) / 46),
    q = t => [a[0] + (b[0] - a[0]) * t, a[1] + (b[1] - a[1]) * t + Math.sin(Math.PI * t) * sag];
  let s = `<path d="${curve([a, q(0.25), q(0.5), q(0.75), b])}" fill="none" stroke="${INK}" stroke-width="2.6"/>`;
  for (let i = 0; i < n; i++) {
    const p = q((i + 0.15) / n),
      r = q((i + 0.85) / n),
      m = [(p[0] + r[0]) / 2 + 2, (p[1] + r[1]) / 2 + 36];
    s += `<path d="M${p.map(v => v.toFixed(0))}L${r.map(v => v.toFixed(0))}L${m.map(v => v.toFixed(0))}Z" fill="${cols[i % cols.length]}" stroke="${INK}" stroke-width="2.6" stroke-linejoin="round"/>`;
  }
  return s;
}
// ground: rows of stones, each row one path; only islands of stones are drawn, the eye fills in the rest
export function cobbles(y0, y1, col, seed = 5) {
  const R = rng(seed),
    tone = ['', '', ''];
  let lines = '',
    y = y0 + 4,
    st = 8;
  while (y < y1) {
    let x = -30 + R() * 30;
    while (x < 1950) {
      const w = st * (1.7 + R() * 1.5),
        h = st * 0.86,
        isl = Math.sin(x * 0.0052 + y * 0.011) + Math.sin(x * 0.0021 - y * 0.017 + 2.4) + (R() - 0.5) * 0.9;
      if (isl > 0.15) {
        const a = h * 0.34,
          j = () => (R() - 0.5) * h * 0.2,
          d = `M${(x + a).toFixed(0)} ${(y + j()).toFixed(0)}L${(x + w - a).toFixed(0)} ${(y + j()).toFixed(0)}Q${(x + w).toFixed(0)} ${y.toFixed(0)} ${(x + w).toFixed(0)} ${(y + h * 0.5).toFixed(0)}T${(x + w - a).toFixed(0)} ${(y + h + j()).toFixed(0)}L${(x + a).toFixed(0)} ${(y + h + j()).toFixed(0)}Q${x.toFixed(0)} ${(y + h).toFixed(0)} ${x.toFixed(0)} ${(y + h * 0.5).toFixed(0)}T${(x + a).toFixed(0)} ${y.toFixed(0)}Z`;
        tone[(R() * 3) | 0] += d;
      }
      x += w + st * 0.22;
    }
    y += st * 1.06;
    st *= 1.105;
  }
  return (
    P(tone[0] + tone[1] + tone[2], dark(col, 0.3), 'transform="translate(-1 2.5)" opacity=".7"') +
    P(tone[0], pale(col, 0.28)) +
    P(tone[1], pale(col, 0.1)) +
    P(tone[2], mix(col, '#a88a92', 0.3))
  );
}
// a long house: roof slope to the street, arcade below
export function hall(
  x,
  y,
  w,
  { g = 110, u = 80, roofH = 120, wall = '#f0dfb8', roof = '#8f5a4a', wood = '#6b4633', shut, arches = 5, clock } = {},
) {
  let s = '';
  const H = g + u;
  s += form(xy`${x} ${y} 1, ${x} ${y - H} 1, ${x + w} ${y - H} 1, ${x + w} ${y} 1`, wall, {
    w: 4.2,
    rim: 0,
    in: sq(x, y - H, w, 16, 0.6) + sq(x, y - g, w, 12, 0.6) + sq(x, y - H, w * 0.05, H, 0.4),
  });
  const bm =
    `M${x} ${y - g}H${x + w}` +
    [...Array(arches + 1)].map((_, i) => `M${(x + (w * i) / arches).toFixed(0)} ${y - g}V${y - H}`).join('') +
    [...Array(arches)]
      .map(
        (_, i) =>
          `M${(x + (w * (i + 0.06)) / arches).toFixed(0)} ${y - g}L${(x + (w * (i + 0.24)) / arches).toFixed(0)} ${y - H}M${(x + (w * (i + 0.94)) / arches).toFixed(0)} ${y - g}L${(x + (w * (i + 0.76)) / arches).toFixed(0)} ${y - H}`,
      )
      .join('');
  s += `<path d="${bm}" stroke="${wood}" stroke-width="7"/>`;
  for (let i = 0; i < arches; i++) {
    const a = x + (w * (i + 0.14)) / arches,
      q = (w * 0.72) / arches;
    s +=
      P(
        `M${a.toFixed(0)} ${y}V${(y - g * 0.5).toFixed(0)}Q${a.toFixed(0)} ${(y - g * 0.86).toFixed(0)} ${(a + q / 2).toFixed(0)} ${(y - g * 0.86).toFixed(0)}T${(a + q).toFixed(0)} ${(y - g * 0.5).toFixed(0)}V${y}Z`,
        '#6a4a58',
        `stroke="${INK}" stroke-width="3.4"`,
      ) + win(a + q * 0.3, y - H + u * 0.26, q * 0.4, u * 0.5, { shut });
  }
  const A = [x + 30, y - H - roofH],
    B = [x + w - 30, y - H - roofH],
    C = [x + w + 16, y - H + 8],
    D = [x - 16, y - H + 8];
  s += form(
    [
      [...A, 1],
      [x + w / 2, A[1] + 7],
      [...B, 1],
      [...C, 1],
      [...D, 1],
    ],
    roof,
    {
      w: 4.4,
      rim: 0.5,
      in:
        tiles(A, B, C, D, 7, roof) + P(`M${D}L${A}L${A[0] + w * 0.1} ${A[1]}L${D[0] + w * 0.07} ${D[1]}Z`, '$S', 'opacity=".5"'),
    },
  );
  if (clock) {
    const c = x + w * 0.5,
      t = A[1] + 30;
    s +=
      form(xy`${c - 30} ${t} 1, ${c - 28} ${t - 100} 1, ${c + 28} ${t - 100} 1, ${c + 30} ${t} 1`, wall, {
        w: 4,
        rim: 0,
        in: sq(c - 32, t - 104, 20, 110, 0.5),
      }) +
      `<circle cx="${c + 2}" cy="${t - 62}" r="19" fill="#f7efd8" stroke="${INK}" stroke-width="3.6"/><path d="M${c + 2} ${t - 75}V${t - 62}L${c + 11} ${t - 57}" stroke="${INK}" stroke-width="3" fill="none"/>` +
      form(
        xy`${c - 40} ${t - 98} 1, ${c - 12} ${t - 130}, ${c} ${t - 176} 1, ${c + 12} ${t - 130}, ${c + 40} ${t - 98} 1`,
        '#5f7d7a',
        { w: 4, rim: 0.5, in: P(`M${c - 42} ${t - 96}L${c} ${t - 180}L${c - 8} ${t - 96}Z`, '$S', 'opacity=".6"') },
      ) +
      `<path d="M${c} ${t - 174}v-26l22 8l-22 7" fill="#d9a441" stroke="${INK}" stroke-width="2.4"/>`;
  }
  return s;
}
export function castle(x, y, k, c, r) {
  const T = (a, b, w, h, roof) =>
    form(xy`${a} ${b} 1, ${a + w * 0.04} ${b - h} 1, ${a + w * 0.96} ${b - h} 1, ${a + w} ${b} 1`, c, {
      w: 2.4,
      rim: 0,
      in: shade(
        [
          [a - 4, b],
          [a - 4, b - h],
          [a + w * 0.36, b - h],
          [a + w * 0.36, b],
        ],
        0.2,
      ),
    }) +
    (roof
      ? form(
          xy`${a - w * 0.12} ${b - h} 1, ${a + w * 0.36} ${b - h - w * 0.8}, ${a + w / 2} ${b - h - w * 1.5} 1,
              ${a + w * 0.64} ${b - h - w * 0.8}, ${a + w * 1.12} ${b - h} 1`,
          r,
          {
            w: 2.4,
            rim: 0,
            in: shade(
              [
                [a - w, b - h + 4],
                [a + w * 0.5, b - h - w * 1.6],
                [a + w * 0.4, b - h + 4],
              ],
              0.24,
            ),
          },
        ) + `<path d="M${a + w / 2} ${b - h - w * 1.5}v-22l20 7l-20 7" fill="#c9485a" stroke="${INK}" stroke-width="2"/>`
      : `<path d="${[...Array(Math.max(2, (w / 14) | 0))].map((_, i, A) => `M${a + (w * (i + 0.15)) / A.length} ${b - h + 1}v-9h${(w * 0.55) / A.length}v9Z`).join('')}" fill="${c}" stroke="${INK}" stroke-width="1.6"/>`) +
    `<path d="M${a + w * 0.5} ${b - h * 0.7}v16" stroke="$W" stroke-width="6" stroke-linecap="round"/>`;
  return G(
    T(-60, 0, 130, 90) +
      T(-130, 10, 46, 130, 1) +
      T(-30, -20, 56, 160, 1) +
      T(60, 0, 44, 150, 1) +
      T(-96, 6, 50, 70) +
      T(96, 10, 60, 70) +
      T(150, 14, 36, 106, 1),
    `transform="translate(${x} ${y}) scale(${k})"`,
  );
}
export function stall(x, y, c1, c2) {
  let s = '';
  const wood = '#8a5f3e';
  s +=
    tube(
      [
        [x + 8, y - 12],
        [x + 8, y - 190],
      ],
      11,
      wood,
      INK,
      4,
    ) +
    tube(
      [
        [x + 272, y - 12],
        [x + 272, y - 190],
      ],
      11,
      wood,
      INK,
      4,
    );
  s += shade(
    [
      [x, y - 180],
      [x + 280, y - 180],
      [x + 280, y - 70],
      [x, y - 70],
    ],
    0.18,
    '#3a2250',
  );
  s += form(R4(x - 8, y - 76, 298, 76), wood, {
    w: 5,
    in:
      `<path d="M${x} ${y - 50}H${x + 290}M${x} ${y - 24}H${x + 290}" stroke="${dark(wood, 0.5)}" stroke-width="3"/>` +
      shade(
        [
          [x - 10, y - 80],
          [x + 40, y - 80],
          [x + 40, y + 5],
          [x - 10, y + 5],
        ],
        0.3,
      ),
  });
  // wares: three crates, three colours
  [
    ['#c9482f', 9],
    ['#d99a32', 11],
    ['#7d9a3e', 10],
  ].forEach(([c, r], i) => {
    const bx = x + 6 + i * 92;
    s +=
      [...Array(9)]
        .map(
          (_, j) =>
            `<circle cx="${bx + 12 + (j % 5) * 16 + (j > 4 ? 8 : 0)}" cy="${y - 86 - (j > 4 ? 13 : 0)}" r="${r}" fill="${j % 3 ? c : pale(c, 0.25)}" stroke="${INK}" stroke-width="2.6"/>`,
        )
        .join('') + form(R4(bx, y - 86, 86, 22), '#b5854f', { w: 4 });
  });
  const n = 7,
    w = 310 / n; // awning
  for (let i = 0; i < n; i++) {
    const a = x - 14 + i * w,
      t = x + 14 + i * (250 / n);
    s += P(
      `M${t.toFixed(0)} ${y - 238}L${(t + 250 / n).toFixed(0)} ${y - 238}L${(a + w).toFixed(0)} ${y - 172}Q${(a + w / 2).toFixed(0)} ${y - 142} ${a.toFixed(0)} ${y - 172}Z`,
      i % 2 ? c1 : c2,
      `stroke="${INK}" stroke-width="3.6" stroke-linejoin="round"`,
    );
  }
  return (
    s +
    shade(
      [
        [x - 14, y - 172],
        [x + 14, y - 238],
        [x + 70, y - 238],
        [x + 40, y - 150],
      ],
      0.2,
      '#3a2250',
    )
  );
}
export function fountain(x, y) {
  const st = '#c3b6a2';
  let s = `<ellipse cx="${x}" cy="${y + 12}" rx="190" ry="30" fill="#4b2458" opacity=".22"/>`;
  s += form(
    [
      [x - 160, y - 46, 1],
      [x - 150, y],
      [x - 70, y + 20],
      [x + 70, y + 20],
      [x + 150, y],
      [x + 160, y - 46, 1],
    ],
    st,
    {
      w: 5,
      in:
        shade(
          [
            [x - 170, y - 50],
            [x - 80, y - 40],
            [x - 60, y + 30],
            [x - 170, y + 30],
          ],
          0.3,
        ) +
        `<path d="M${x - 156} ${y - 16}Q${x} ${y + 22} ${x + 156} ${y - 16}M${x - 90} ${y - 20}v30M${x - 20} ${y - 10}v28M${x + 60} ${y - 14}v28" fill="none" stroke="${dark(st, 0.4)}" stroke-width="3"/>`,
    },
  );
  s += `<ellipse cx="${x}" cy="${y - 46}" rx="162" ry="26" fill="${pale(st, 0.3)}" stroke="${INK}" stroke-width="4"/><ellipse cx="${x}" cy="${y - 45}" rx="142" ry="19" fill="#5f9aa6"/><path d="M${x - 90} ${y - 46}q20-7 44 0M${x + 30} ${y - 40}q24-7 54 0M${x - 40} ${y - 36}q12-4 30 0" stroke="#dff0ea" stroke-width="3" fill="none" stroke-linecap="round"/>`;
  s +=
    form(
      xy`${x - 20} ${y - 42} 1, ${x - 14} ${y - 120}, ${x - 24} ${y - 150} 1, ${x + 24} ${y - 150} 1, ${x + 14} ${y - 120},
          ${x + 20} ${y - 42} 1`,
      st,
      {
        w: 4.6,
        in: shade(
          [
            [x - 30, y - 30],
            [x - 30, y - 160],
            [x - 6, y - 160],
            [x - 4, y - 30],
          ],
          0.3,
        ),
      },
    ) +
    form(
      [
        [x - 64, y - 164],
        [x, y - 170],
        [x + 64, y - 164],
        [x + 40, y - 144],
        [x, y - 136],
        [x - 40, y - 144],
      ],
      st,
      {
        w: 4.6,
        in: shade(
          [
            [x - 70, y - 170],
            [x - 24, y - 160],
            [x - 10, y - 130],
            [x - 70, y - 130],
          ],
          0.3,
        ),
      },
    );
  // a bronze sheaf of barley on top
  s +=
    [-34, -17, 0, 17, 34]
      .map(
        a =>
          `<g transform="translate(${x} ${y - 170}) rotate(${a})">${tube(
            xy`0 0,
              0 -40`,
            5,
            '#c99a3e',
            INK,
            3.4,
          )}${form(xy`0 -86 1, 10 -62, 6 -38, -6 -38, -10 -62`, '#d9a441', { w: 3.6 })}</g>`,
      )
      .join('') +
    tube(
      [
        [x - 13, y - 190],
        [x + 13, y - 190],
      ],
      7,
      '#a8414c',
      INK,
      3.4,
    );
  return (
    s +
    `<path d="M${x - 56} ${y - 156}Q${x - 84} ${y - 130} ${x - 80} ${y - 50}M${x + 56} ${y - 156}Q${x + 84} ${y - 130} ${x + 82} ${y - 50}" stroke="#e6f4ee" stroke-width="5" fill="none" opacity=".85" stroke-linecap="round"/>`
  );
}
// a cast shadow runs left and forward from the foot of a thing
const cast = (x, y, w, l) =>
  P(
    `M${x} ${y}L${x + w} ${y}L${(x + w - l * 0.9).toFixed(0)} ${(y + l * 0.26).toFixed(0)}L${(x - l * 0.9).toFixed(0)} ${(y + l * 0.26).toFixed(0)}Z`,
    '#4b2458',
    'opacity=".26"',
  );
export function plaza(time = 'afternoon', { frame = 1 } = {}) {
  ids('pl' + time[0]);
  const L = LIGHTS[time],
    ev = time === 'evening',
    W = s => s.replaceAll('$W', L.win);
  let s = '';
  const sk = grad([
    [0, L.sky[0]],
    [0.62, L.sky[1]],
    [1, L.sky[2]],
  ]);
  s += sk[0] + `<rect width="1920" height="1080" fill="${sk[1]}"/>`;
  if (ev) {
    const R = rng(4);
    s += [...Array(34)].map(() => star(R() * 1900, R() * 260, 2 + R() * 4)).join('');
  }
  s += glow(L.sun[2], L.sun[3], L.sun[4], L.sun[0], L.sun[1]);
  s +=
    cloud(330, 250, 1.5, L.cloud) +
    cloud(1330, 330, 1.9, L.cloud, -1) +
    cloud(820, 150, 0.8, L.cloud) +
    cloud(1700, 140, 0.9, L.cloud) +
    cloud(700, 400, 0.9, L.cloud, -1);
  const gg = grad([
      [0, '#dcc59a'],
      [0.35, '#cfb48a'],
      [1, '#9a7f6c'],
    ]),
    GR = gg[0] + `<path d="M0 640H1920V1080H0Z" fill="${gg[1]}"/>`;
  const Rt = rng(9),
    tufts = P(
      [...Array(46)]
        .map(() => {
          const x = Rt() * 1900,
            y = 668 + Rt() ** 2 * 380,
            k = 0.5 + (y - 640) / 300;
          return Math.abs(x - 960) < 420 && y < 900
            ? ''
            : `M${x | 0} ${y | 0}q-${(5 * k).toFixed(0)}-${(12 * k).toFixed(0)}-${(12 * k).toFixed(0)}-${(15 * k).toFixed(0)}q${(9 * k).toFixed(0)} 1 ${(12 * k).toFixed(0)} ${(9 * k).toFixed(0)}q0-${(12 * k).toFixed(0)} ${(6 * k).toFixed(0)}-${(20 * k).toFixed(0)}q3 ${(9 * k).toFixed(0)} 1 ${(19 * k).toFixed(0)}q${(4 * k).toFixed(0)}-${(8 * k).toFixed(0)} ${(13 * k).toFixed(0)}-${(9 * k).toFixed(0)}q-${(9 * k).toFixed(0)} ${(7 * k).toFixed(0)}-${(12 * k).toFixed(0)} ${(17 * k).toFixed(0)}Z`;
        })
        .join(''),
      '#8a9450',
    );
  const plane = (n, d, t) => `<g id="${n}">${grade(W(t), L, d)}</g>`;
  s += plane(
    'far',
    0.6,
    P(
      shape(xy`-20 520, 200 430, 460 470, 700 420, 960 370, 1200 420, 1500 400, 1760 450, 1940 430, 1940 700 1, -20 700 1`),
      '#7f9a72',
    ) +
      castle(1010, 412, 1.05, '#d8c9ba', '#5f7f95') +
      P(shape(xy`-20 560, 260 500, 600 540, 900 470, 1240 500, 1600 470, 1940 540, 1940 720 1, -20 720 1`), '#6b8a5a') +
      [540, 610, 690, 1180, 1260, 1330]
        .map((x, i) => tree(x, 560 - (i % 3) * 10, 0.42, { seed: i + 2, leaf: '#5f8050' }))
        .join(''),
  );
  s += plane(
    'back',
    0.36,
    house(470, 662, 150, { g: 84, u: 84, seed: 4, roof: '#8f5a4a', wall: '#ecd7b0', shut: '#5d7f86', detail: 0 }) +
      hall(646, 658, 330, { g: 84, u: 62, roofH: 84, roof: '#9a5a48', clock: 1 }) +
      house(1160, 656, 136, { g: 78, u: 74, seed: 6, roof: '#a8604a', wall: '#f2e2c0', shut: '#a8535a', detail: 0 }) +
      house(1350, 664, 160, { g: 88, u: 90, seed: 7, roof: '#5f7a72', wall: '#e6cba2', detail: 0, gable: 0.7 }),
  );
  s += plane(
    'ground',
    0.04,
    GR +
      cobbles(652, 1080, '#c9ae86') +
      P('M-20 700L480 690L560 712L430 742L330 738L250 786L60 776L-20 800Z', '#4b2458', 'opacity=".26"') +
      P('M1330 700L1500 704L1760 720L1940 720V770L1720 764L1640 736L1400 728Z', '#4b2458', 'opacity=".26"') +
      tufts,
  );
  s += plane(
    'mid',
    0.13,
    house(252, 716, 226, {
      g: 126,
      u: 116,
      seed: 2,
      roof: '#5f7d7a',
      wall: '#f3e3bf',
      stone: '#c8b598',
      door: 0.14,
      box: '#d9607a',
      shut: '#6f8f5a',
      sign: '#a8414c',
    }) +
      house(-40, 742, 250, {
        g: 140,
        u: 140,
        seed: 1,
        roof: '#b5573c',
        wall: '#f0d9a8',
        door: 0.5,
        shut: '#4f7f8a',
        box: '#f0b34a',
        gable: 0.7,
      }) +
      house(1500, 716, 220, {
        g: 124,
        u: 120,
        seed: 3,
        roof: '#c07a3e',
        wall: '#f6e8c8',
        door: 0.16,
        shut: '#a8535a',
        box: '#f3ead2',
        stone: '#bfae9a',
      }) +
      house(1770, 744, 240, {
        g: 140,
        u: 140,
        seed: 8,
        roof: '#7a4f63',
        wall: '#ecd0a0',
        door: 0.2,
        shut: '#5a7a4a',
        gable: 0.72,
      }) +
      fountain(960, 716) +
      tree(1420, 724, 0.92, { seed: 12 }),
  );
  s += plane(
    'stage',
    0,
    bunting([398, 392], [1590, 372], 96, ['#c9485a', '#f0c25a', '#4f8a86', '#f3e6c8', '#7a5a8a']) +
      cast(560, 798, 290, 150) +
      stall(560, 800, '#f3e6c8', '#4f8a86') +
      cast(1322, 792, 16, 330) +
      cast(1600, 834, 76, 70) +
      lamp(1330, 790, 250, ev) +
      form(xy`1600 742, 1592 790, 1606 836 1, 1674 836 1, 1688 790, 1680 742`, '#9a6a42', {
        w: 5,
        in:
          shade(xy`1590 730, 1616 740, 1622 840, 1580 840`, 0.34) +
          `<path d="M1590 766H1690M1590 812H1690" stroke="#4d4350" stroke-width="9"/><path d="M1630 740V840M1656 740V840" stroke="${INK}" stroke-width="2.4" opacity=".6"/>`,
      }) +
      `<ellipse cx="1640" cy="742" rx="41" ry="10" fill="#7a4f34" stroke="${INK}" stroke-width="4"/>`,
  );
  if (ev) {
    s +=
      glow(1330, 518, 330, '#ffc060', 0.8) +
      glow(700, 690, 260, '#ffb050', 0.35) +
      xy`80 560, 365 560, 1612 560, 1890 560, 360 660, 1680 680`.map(([x, y]) => glow(x, y, 120, '#ffc060', 0.42)).join('') +
      `<g transform="translate(1330 800) scale(1 .2)">${glow(0, 0, 330, '#ffc060', 0.5)}</g>`;
  }
  if (time === 'morning') {
    const g = grad([
      [0, '#fff0c4', 0.34],
      [1, '#fff0c4', 0],
    ]);
    s +=
      g[0] +
      xy`1500 260 200, 1180 200 130, 1820 150 120`
        .map(([x, w, q]) => P(`M${x} -20L${x + w} -20L${x + w - 560} 900L${x - 700} 900Z`, g[1]))
        .join('');
    const m = grad([
      [0, '#fbeed8', 0],
      [0.5, '#fbeed8', 0.55],
      [1, '#fbeed8', 0],
    ]);
    s += m[0] + `<rect y="560" width="1920" height="170" fill="${m[1]}"/>`;
  }
  if (frame) {
    // dark, near, out of the light: it pushes everything else back
    let f =
      ink(xy`1950 20, 1760 60, 1560 24, 1400 30`, 26, PR.in, '#3a2c34') +
      ink(xy`1780 56, 1700 90, 1640 96`, 10, PR.in, '#3a2c34') +
      ink(xy`-30 30, 90 40, 220 12`, 16, PR.in, '#3a2c34');
    const leaf = (x, y, a, k, c) =>
      `<path transform="translate(${x} ${y}) rotate(${a}) scale(${k})" d="M0 0C14-26 44-34 70-20C52 8 22 16 0 0Z" fill="${c}"/>`;
    const R = rng(21);
    for (let i = 0; i < 90; i++) {
      const t = R(),
        right = i % 3;
      const x = right ? 1960 - t * 560 : -30 + t * 260,
        y = (right ? (1 - t) * 190 : (1 - t) * 120) * R() - 16;
      f += leaf(
        x | 0,
        y | 0,
        (60 + R() * 90) | 0,
        +(0.6 + R() * 0.55).toFixed(2),
        ['#3f5a3c', '#4f6c40', '#34493a', '#5f7d46'][i % 4],
      );
    }
    s += plane('frame', 0, f);
  }
  return s;
}

// the hill above the town: title screen, endings
export function vista(time = 'morning') {
  ids('vi' + time[0]);
  const L = LIGHTS[time],
    ev = time === 'evening',
    pl = (n, d, t) => `<g id="${n}">${grade(t.replaceAll('$W', L.win), L, d)}</g>`,
    R = rng(5);
  let s = '';
  const sk = grad([
    [0, L.sky[0]],
    [0.6, L.sky[1]],
    [1, L.sky[2]],
  ]);
  s += sk[0] + `<rect width="1920" height="1080" fill="${sk[1]}"/>` + glow(1330, 560, 900, L.sun[0], 0.9);
  s +=
    cloud(320, 330, 1.9, L.cloud) +
    cloud(1500, 250, 1.7, L.cloud, -1) +
    cloud(960, 180, 0.9, L.cloud) +
    cloud(930, 500, 1.4, L.cloud, -1);
  s += pl(
    'far',
    0.62,
    P(shape(xy`-20 620, 260 540, 560 590, 900 520, 1240 560, 1600 500, 1940 560, 1940 900 1, -20 900 1`), '#7a9a80'),
  );
  s += pl(
    'castle',
    0.42,
    P(shape(xy`560 720, 760 590, 960 520, 1180 530, 1400 620, 1600 720`), '#6f9060') +
      castle(1190, 552, 1.35, '#dccdbc', '#5f7f95') +
      [780, 850, 1290, 1370].map((x, i) => tree(x, 620 + (i % 2) * 24, 0.42, { seed: i + 3, leaf: '#5f8050' })).join(''),
  );
  const fields = [
    ['#c9b45a', xy`-20 700, 300 650, 620 690, 500 800, -20 820`],
    ['#8fa654', xy`500 800 1, 620 690, 900 680, 1000 800 1`],
    ['#d9bf68', xy`1400 690, 1940 640, 1940 800, 1300 800`],
  ]
    .map(([c, p]) => P(shape(p), c))
    .join('');
  s += pl(
    'town',
    0.24,
    P(shape(xy`-20 700, 400 650, 900 690, 1400 660, 1940 630, 1940 1080 1, -20 1080 1`), '#7f9c56') +
      fields +
      xy`640 742 84, 800 750 92, 960 738 80, 1130 752 96, 1300 744 84, 720 790 104, 900 800 110, 1080 804 112, 1260 796 104`
        .map(([x, y, w], i) =>
          house(x, y, w, {
            g: w * 0.5,
            u: w * 0.46,
            seed: i + 3,
            roof: ['#b5573c', '#5f7d7a', '#a8604a', '#7a4f63', '#c07a3e'][i % 5],
            wall: ['#f3e3bf', '#ecd7b0'][i % 2],
            detail: 0,
          }),
        )
        .join('') +
      [560, 1420, 1480, 1010].map((x, i) => tree(x, 800, 0.46, { seed: i + 8 })).join(''),
  );
  s += pl(
    'hill',
    0.02,
    P(shape(xy`-20 850, 300 800, 700 830, 1100 880, 1500 840, 1940 780, 1940 1100 1, -20 1100 1`), '#a9a24c') +
      P(shape(xy`-20 930, 400 890, 900 930, 1400 940, 1940 870, 1940 1100 1, -20 1100 1`), '#8c8a42'),
  );
  return s;
}
export const barley = (x0, x1, y, n, seed, L, amp = 40) => {
  const R = rng(seed);
  let a = '',
    b = '';
  for (let i = 0; i < n; i++) {
    const x = x0 + ((x1 - x0) * (i + R())) / n,
      h = 120 + R() * 90,
      yy = y + Math.sin(x * 0.004) * amp,
      l = (R() - 0.35) * 70,
      tx = x + l,
      ty = yy - h;
    a += `M${x | 0} 1100Q${x | 0} ${(yy - h * 0.4) | 0} ${tx | 0} ${ty | 0}`;
    for (let j = 0; j < 5; j++) {
      const q = ty + j * 13,
        u = tx - l * j * 0.035;
      b += `M${u | 0} ${q | 0}q13-3 15-19q-13 4-15 19ZM${u | 0} ${q | 0}q-13-3-15-19q13 4 15 19Z`;
    }
    b += `M${tx | 0} ${ty | 0}q6-10 0-22q-6 12 0 22Z`;
  }
  return grade(
    `<path d="${a}" fill="none" stroke="#8a7434" stroke-width="4"/>` +
      P(b, '#e0b552', `stroke="#6b4a2e" stroke-width="2.2" stroke-linejoin="round"`),
    L,
    0,
  );
};
