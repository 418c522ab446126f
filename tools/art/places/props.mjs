// props.mjs - things that stand about.
import { xy, INK, curve, P, G, form, shade, dark, pale, rng } from '../lib.mjs';
import { tube } from '../hands.mjs';
import { slab } from './town.mjs';

/**
 * The foot stands at (x, y) and y grows downward, so the lamp rises to smaller y. h is the length
 * of the pole alone: with y 700 and h 200 the glass runs from 500 up to 456 and the cap peaks at
 * 432. The pieces are joined in painting order, later ones on top.
 */
export function lamp(x, y, h, lit) {
  return (
    pole([x, y], [x, y - h], 9, '#4d4350') +
    pole([x - 16, y], [x + 16, y], 12, '#4d4350') +
    form(
      xy`${x - 15} ${y - h} 1, ${x - 21} ${y - h - 44} 1, ${x + 21} ${y - h - 44} 1, ${x + 15} ${y - h} 1`,
      lit ? '#FFE08A' : '#cdd6cf',
      { w: 4.5, rim: 0, base: '#cdd6cf' },
    ) +
    form(xy`${x - 26} ${y - h - 42} 1, ${x} ${y - h - 68} 1, ${x + 26} ${y - h - 42} 1`, '#4d4350', { w: 4.5 }) +
    `<path d="M${x} ${y - h}V${y - h - 44}" stroke="${INK}" stroke-width="3"/>`
  );
}
/**
 * a has to be the left end: the flag count comes from b[0] - a[0], so a reversed pair gives a
 * negative n and no flags. cols needs at least one colour, because i % 0 is NaN and the fill would
 * read undefined.
 */
export function bunting(a, b, sag, cols) {
  // One flag for each 46 units of width: 460 gives 10, and less than 23 rounds to 0 and leaves the
  // line bare. In q the sine is 0 at both ends and 1 in the middle, so the line meets a and b and
  // hangs by the full sag at t 0.5.
  const n = Math.round((b[0] - a[0]) / 46),
    q = t => [a[0] + (b[0] - a[0]) * t, a[1] + (b[1] - a[1]) * t + Math.sin(Math.PI * t) * sag];
  let s = `<path d="${curve([a, q(0.25), q(0.5), q(0.75), b])}" fill="none" stroke="${INK}" stroke-width="2.6"/>`;
  for (let i = 0; i < n; i++) {
    // A flag takes the middle 70 percent of its slot, which leaves gaps between neighbours. With
    // 10 flags on 460 units, flag 0 runs from 6.9 to 39.1 units right of a. Its tip lies 36 below
    // the midpoint of its upper corners.
    const p = q((i + 0.15) / n),
      r = q((i + 0.85) / n),
      m = [(p[0] + r[0]) / 2 + 2, (p[1] + r[1]) / 2 + 36];
    // Each mapped pair is an array, and the template prints it joined by a comma, which is a valid
    // SVG coordinate pair.
    s += `<path d="M${p.map(v => v.toFixed(0))}L${r.map(v => v.toFixed(0))}L${m.map(v => v.toFixed(0))}Z" fill="${cols[i % cols.length]}" stroke="${INK}" stroke-width="2.6" stroke-linejoin="round"/>`;
  }
  return s;
}
export const pole = (from, to, w, colour) => tube([from, to], w, colour, INK, 4);
// n stripes between two edges, each given as [left, width, y]; the lower one hangs through in bows
export function awning([topX, topW, topY], [x, w, y], bow, colours, n, line) {
  const stripe = i => {
    // a is the stripe's lower left corner and t its upper left. The two edges are divided
    // separately, so stripes fan out when the widths differ: in stall they are 250 / 7 = 35.7 wide
    // above and 310 / 7 = 44.3 below.
    const a = x + i * (w / n),
      t = topX + i * (topW / n);
    // bow moves the control point of the curve, so the cloth dips by half of it: a bow of 30 hangs
    // 15 below y. Only the first two colours are ever used.
    return P(
      `M${t.toFixed(0)} ${topY}L${(t + topW / n).toFixed(0)} ${topY}L${(a + w / n).toFixed(0)} ${y}Q${(a + w / n / 2).toFixed(0)} ${y + bow} ${a.toFixed(0)} ${y}Z`,
      colours[i % 2],
      `stroke="${INK}" stroke-width="${line}" stroke-linejoin="round"`,
    );
  };
  // The spread matters: map skips the holes of a bare Array(n) and would draw nothing.
  return [...Array(n)].map((_, i) => stripe(i)).join('');
}
/**
 * (x, y) is the left foot of the counter. The order of the pieces gives the depth: posts, gloom
 * behind the counter, counter, wares, then the awning over the post tops. With seven stripes and
 * the colours passed as [c2, c1], c2 falls on both outer stripes.
 */
export function stall(x, y, c1, c2) {
  let s = '';
  const wood = '#8a5f3e';
  s +=
    pole([x + 8, y - 12], [x + 8, y - 190], 11, wood) +
    pole([x + 272, y - 12], [x + 272, y - 190], 11, wood);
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
  s += form(slab(x - 8, y - 76, 298, 76), wood, {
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
    // Crates are 86 wide at a pitch of 92, so 6 units stay free between them and the last one ends
    // at x + 276.
    const bx = x + 6 + i * 92;
    // Fruits 0 to 4 form the lower row and 5 to 8 the upper, shifted by 8, half the pitch of 16,
    // to sit in the gaps. The crate front comes last because the lower row is centred on its rim
    // and has to lose its bottom half behind it.
    s +=
      [...Array(9)]
        .map(
          (_, j) =>
            `<circle cx="${bx + 12 + (j % 5) * 16 + (j > 4 ? 8 : 0)}" cy="${y - 86 - (j > 4 ? 13 : 0)}" r="${r}" fill="${j % 3 ? c : pale(c, 0.25)}" stroke="${INK}" stroke-width="2.6"/>`,
        )
        .join('') + form(slab(bx, y - 86, 86, 22), '#b5854f', { w: 4 });
  });
  // The shade follows the awning so that it darkens the left stripes too. It reaches down to y -
  // 150 because the bows hang to about y - 157, below the awning's edge at y - 172.
  return (
    s +
    awning([x + 14, 250, y - 238], [x - 14, 310, y - 172], 30, [c2, c1], 7, 3.6) +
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
/**
 * x is the middle of the basin. The ground shadow has to be the first piece, since all that
 * follows is painted over it.
 */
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
  // The rim ellipse, 162 to each side, hides the straight top edge of the basin, which reaches
  // only 160. The smaller water ellipse then leaves a ring of stone showing.
  s += `<ellipse cx="${x}" cy="${y - 46}" rx="162" ry="26" fill="${pale(st, 0.3)}" stroke="${INK}" stroke-width="4"/><ellipse cx="${x}" cy="${y - 45}" rx="142" ry="19" fill="#5f9aa6"/><path d="M${x - 90} ${y - 46}q20-7 44 0M${x + 30} ${y - 40}q24-7 54 0M${x - 40} ${y - 36}q12-4 30 0" stroke="#dff0ea" stroke-width="3" fill="none" stroke-linecap="round"/>`;
  // The column follows the water so that its foot stands in the pool, and the bowl follows the
  // column to cover its top at y - 150.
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
  // The two jets come last, to fall in front of column and basin. They leave the bowl at y - 156
  // and end at y - 50, just above the middle of the water.
  return (
    s +
    `<path d="M${x - 56} ${y - 156}Q${x - 84} ${y - 130} ${x - 80} ${y - 50}M${x + 56} ${y - 156}Q${x + 84} ${y - 130} ${x + 82} ${y - 50}" stroke="#e6f4ee" stroke-width="5" fill="none" opacity=".85" stroke-linecap="round"/>`
  );
}
// a cast shadow runs left and forward from the foot of a thing
export const cast = (x, y, w, l) =>
  P(
    `M${x} ${y}L${x + w} ${y}L${(x + w - l * 0.9).toFixed(0)} ${(y + l * 0.26).toFixed(0)}L${(x - l * 0.9).toFixed(0)} ${(y + l * 0.26).toFixed(0)}Z`,
    '#4b2458',
    'opacity=".26"',
  );

// A plain thing lit from the right: its left quarter lies in shadow.
export function solid(points, fill, more = '', w = 4.5) {
  // Only the first two entries of a point count here; form receives the points whole. An empty
  // list would make the bounds infinite and spoil the path.
  const xs = points.map(p => p[0]),
    ys = points.map(p => p[1]);
  const a = Math.min(...xs),
    b = Math.max(...xs),
    t = Math.min(...ys),
    u = Math.max(...ys),
    k = (b - a) * 0.27;
  // The shadow's edge slants from about 22 percent of the width at the top to 30 percent at the
  // bottom: for the barrel, 96 wide from -48, that is x -27 to x -19. It overshoots the bounds by
  // 6 so no lit strip is left at the edge. '$S' is not a colour in itself and must be passed on as
  // it stands. more follows the shadow, so seams are not dimmed by it.
  return form(points, fill, {
    w,
    in: P(`M${a - 6} ${t - 6}H${a + k * 0.8}L${a + k * 1.1} ${u + 6}H${a - 6}Z`, '$S', 'opacity=".85"') + more,
  });
}
export const seams = (d, c, w = 2.6) =>
  `<path d="${d}" fill="none" stroke="${c}" stroke-width="${w}" stroke-linecap="round"/>`;
/**
 * Drawings given to place have their own origin, for most props the middle of the foot, with
 * negative y going up. Scaling comes before the shift: (10, -20) placed at (100, 200) with k 2
 * lands on (120, 160). A flip of -1 mirrors x alone, and with it the side on which solid lays its
 * shadow.
 */
export const place = (x, y, k, s, flip = 1) => G(s, `transform="translate(${x} ${y}) scale(${k * flip} ${k})"`);

/**
 * The lid is painted after the body and is a little wider, 41 against 40 to each side, so it hides
 * the flat top edge.
 */
export const barrel = (x, y, k = 1, lid = '#7a4f34') =>
  place(
    x,
    y,
    k,
    solid(
      xy`-40 -94, -48 -46, -34 0 1, 34 0 1, 48 -46, 40 -94`,
      '#9a6a42',
      seams('M-50-70H50M-50-24H50', '#4d4350', 9) + seams('M-10-96V4M16-96V4', dark('#9a6a42', 0.6), 2.4),
      5,
    ) + `<ellipse cy="-94" rx="41" ry="10" fill="${lid}" stroke="${INK}" stroke-width="4"/>`,
  );

// a crate full of round things
export const crate = (x, y, w, fruit, r = 11) => {
  // Fruits overlap, with a pitch of 1.7 radii: w 120 and r 11 give 110 / 18.7, so 5. At least one
  // must fit, as the upper row asks for n - 1 and Array(-1) throws; for r 11 that means w of 28.7
  // or more.
  const n = Math.floor((w - 10) / (r * 1.7));
  const row = (m, dy, dx) =>
    [...Array(m)]
      .map(
        (_, i) =>
          `<circle cx="${(x + r + 4 + dx + i * r * 1.7).toFixed(0)}" cy="${y - 42 - dy}" r="${r}" fill="${i % 3 ? fruit : pale(fruit, 0.28)}" stroke="${INK}" stroke-width="2.6"/>`,
      )
      .join('');
  // The upper row is shifted by half a pitch and lies behind the lower one. The box is last and
  // covers the lower halves of the front row.
  return (
    row(n - 1, r * 1.2, r * 0.85) +
    row(n, 0, 0) +
    solid(slab(x, y - 42, w, 42), '#b5854f', seams(`M${x} ${y - 28}H${x + w}M${x} ${y - 14}H${x + w}`, dark('#b5854f', 0.5)))
  );
};
/**
 * mark is drawn in the sack's own coordinates, with (0, 0) at the middle of its foot, and lies
 * over shadow and tie.
 */
export const sack = (x, y, k = 1, mark = '') =>
  place(
    x,
    y,
    k,
    solid(
      xy`-36 0 1, -44 -40, -26 -74, -34 -92 1, 0 -84, 32 -94 1, 26 -74, 44 -38, 36 0 1`,
      '#d8c296',
      seams('M-26-72Q0-64 26-72', '#8a5a3a', 5) + mark,
    ),
  );
/**
 * inside is painted first, so whatever lies below the rim at y -40 vanishes behind the wickerwork.
 * It has no default: pass '' for an empty basket, or the word undefined ends up in the markup.
 */
export const basket = (x, y, k, inside) =>
  place(
    x,
    y,
    k,
    inside +
      solid(
        xy`-44 -40 1, -34 0 1, 34 0 1, 44 -40 1`,
        '#c08f4f',
        seams('M-42-28H42M-40-14H40M-24-40L-18 0M0-40V0M24-40L18 0', dark('#c08f4f', 0.45), 3),
      ),
  );

export function fence(x0, x1, y, { h = 66, gap = 86, wood = '#a9805a' } = {}) {
  // The gap is stretched or squeezed to fit whole steps: 400 units at 86 give n 5 and posts 80
  // apart. The run must be at least half a gap, since n 0 makes the post position NaN. The seed
  // depends on x0 and y alone, so a fence keeps its wobble from one drawing to the next; adding or
  // reordering R() calls changes its shape.
  const n = Math.round((x1 - x0) / gap),
    R = rng(x0 * 3 + y);
  let s = '';
  // Rails come before the posts, which then stand in front, and run 16 past the first and last
  // post.
  for (const t of [0.32, 0.72])
    s += solid(
      [
        [x0 - 16, y - h * t - 9, 1],
        [x1 + 16, y - h * t - 11 + R() * 5, 1],
        [x1 + 16, y - h * t + 5, 1],
        [x0 - 16, y - h * t + 4 + R() * 4, 1],
      ],
      wood,
      '',
      4,
    );
  // The loop includes n, so n steps have n + 1 posts and both ends get one.
  for (let i = 0; i <= n; i++) {
    const x = x0 + ((x1 - x0) * i) / n,
      l = R() * 6 - 3,
      t = y - h - R() * 9;
    // The lean l moves only the top three points; the feet stay on the spacing.
    s += solid(
      [
        [x - 9, y + 3, 1],
        [x - 9 + l, t + 8, 1],
        [x + l, t - 5, 1],
        [x + 9 + l, t + 8, 1],
        [x + 9, y + 3, 1],
      ],
      pale(wood, 0.12),
      '',
      4.4,
    );
  }
  return s;
}
export const haystack = (x, y, k = 1) =>
  place(
    x,
    y,
    k,
    solid(
      xy`-110 0 1, -104 -70, -66 -128, 0 -152, 62 -126, 102 -68, 112 0 1, 40 8, -40 8`,
      '#dfb95a',
      seams(
        'M-66-96L-80-66M-30-128L-40-96M10-134L8-104M44-112L52-80M-84-40L-92-14M-44-76L-52-44M-6-88L-8-52M34-72L42-40M72-70L80-42M-20-36L-24-8M18-36L22-6M62-32L70-6',
        '#9a6f34',
        4,
      ),
    ) + solid(xy`-10 -140 1, -6 -176, 8 -176, 10 -140 1`, '#9a6a42', '', 3.6),
  );
/**
 * Each arm is [height above the foot, direction, colour], with direction 1 for right and -1 for
 * left: [150, -1, c] has its tip at (-88, -150). The points are mirrored by hand rather than
 * through place, so the shadow stays on the left for both directions.
 */
export const signpost = (x, y, arms, k = 1) =>
  place(
    x,
    y,
    k,
    solid(xy`-9 0 1, -8 -196 1, 0 -206 1, 8 -196 1, 9 0 1`, '#8a5f3e') +
      arms
        .map(([dy, dir, c]) =>
          solid(
            [
              [-34 * dir, -dy - 17, 1],
              [62 * dir, -dy - 19, 1],
              [88 * dir, -dy, 1],
              [62 * dir, -dy + 17, 1],
              [-34 * dir, -dy + 17, 1],
            ],
            c,
            seams(`M${-18 * dir} ${-dy}H${46 * dir}`, dark(c, 0.5), 3.4),
          ),
        )
        .join(''),
  );
/**
 * The legs start 2 units above the lower edge of the seat, which is painted over them. w should
 * exceed 56, or the two legs meet.
 */
export const bench = (x, y, w, wood = '#9a6a42') =>
  solid(slab(x + 14, y - 34, 14, 36), dark(wood, 0.2)) +
  solid(slab(x + w - 28, y - 34, 14, 36), dark(wood, 0.2)) +
  solid(slab(x, y - 48, w, 16), wood);

// flames are lamps: their colours are in capitals and no time of day changes them
export const flame = (x, y, k = 1) =>
  place(
    x,
    y,
    k,
    '<path d="M0 0Q-20-6-15-28Q-10-24-9-20Q-10-44 4-58Q3-42 12-34Q14-38 13-44Q24-22 12-6Q8 0 0 0Z" fill="#F08A30"/><path d="M1-2Q-10-8-6-22Q0-18 2-34Q10-22 9-12Q8-3 1-2Z" fill="#FFE08A"/>',
  );
/**
 * The flame begins at y - 46, inside the cup, and the cup is painted after it to hide its root.
 */
export const torch = (x, y, lit) =>
  pole([x, y], [x, y - 44], 9, '#7a5238') +
  (lit ? flame(x, y - 46, 0.9) : '') +
  solid(
    [
      [x - 14, y - 58, 1],
      [x + 14, y - 58, 1],
      [x + 9, y - 38, 1],
      [x - 9, y - 38, 1],
    ],
    '#4d4350',
    '',
    4,
  ) +
  tube(
    [
      [x - 12, y - 12],
      [x + 12, y - 12],
    ],
    6,
    '#4d4350',
    INK,
    3,
  );
/**
 * Flames or cold coals start below the rim at y - 102, so the bowl has to follow them. The large
 * middle flame comes after the two side ones to stand in front.
 */
export const brazier = (x, y, lit) =>
  pole([x - 26, y], [x - 6, y - 74], 7, '#4d4350') +
  pole([x + 26, y], [x + 6, y - 74], 7, '#4d4350') +
  (lit
    ? flame(x - 16, y - 98, 0.95) + flame(x + 16, y - 98, 0.9) + flame(x, y - 96, 1.3)
    : `<path d="M${x - 30} ${y - 98}q12-14 24-8q10-14 22-2q10-4 14 8Z" fill="#5a4a52" stroke="${INK}" stroke-width="3"/>`) +
  solid(
    [
      [x - 42, y - 102, 1],
      [x + 42, y - 102, 1],
      [x + 28, y - 66],
      [x, y - 58],
      [x - 28, y - 66],
    ],
    '#5d5360',
    seams(`M${x - 36} ${y - 88}H${x + 36}`, '#8a7a86', 3),
  );
/**
 * Capitals keep a lit lantern's colour from changing with the time of day, so c should come in
 * small letters: '#d98a3e' turns into '#D98A3E'. A colour made of digits alone reads the same lit
 * or unlit.
 */
export const lantern = (x, y, k, c, lit) =>
  place(
    x,
    y,
    k,
    seams('M0-44V-22', INK, 3) +
      solid(
        xy`-20 -18, -22 6, 0 24, 22 6, 20 -18, 0 -26`,
        lit ? c.toUpperCase() : c,
        seams('M-20-8Q0-2 20-8M-19 6Q0 12 19 6', dark(c, 0.4), 2),
        4,
      ) +
      solid(slab(-9, -28, 18, 7), '#4d4350', '', 3),
  );

export const milkCan = (x, y, k = 1) =>
  place(
    x,
    y,
    k,
    solid(
      xy`-24 0 1, -27 -56, -14 -74, -14 -88 1, 14 -88 1, 14 -74, 27 -56, 24 0 1`,
      '#b9c2c8',
      seams('M-26-14H26M-18-70H18', '#7d8790', 4),
    ) + solid(slab(-18, -98, 36, 11), '#cfd6d8'),
  );
export const bread = (x, y, k = 1) =>
  place(
    x,
    y,
    k,
    solid(xy`-30 0, -26 -20, 0 -26, 28 -20, 31 0, 0 4`, '#d99a52', seams('M-14-20l6 10M0-22l5 11M13-20l5 10', '#8a5424', 3)),
  );
export const cheese = (x, y, k = 1) =>
  place(
    x,
    y,
    k,
    solid(
      xy`-32 0 1, -32 -22 1, 24 -30 1, 34 -16 1, 34 0 1`,
      '#f0c04a',
      `<circle cx="-14" cy="-10" r="5" fill="#c98a2c"/><circle cx="10" cy="-13" r="4" fill="#c98a2c"/><circle cx="22" cy="-5" r="3" fill="#c98a2c"/>`,
    ),
  );
/**
 * The handle is one curve stroked twice, ink 9 wide and colour 4 wide, which leaves 2.5 of outline
 * on each side. It precedes the body so that the body lies over its ends.
 */
export const jug = (x, y, c, k = 1) =>
  place(
    x,
    y,
    k,
    seams('M18-36Q34-32 20-14', INK, 9) +
      seams('M18-36Q34-32 20-14', c, 4) +
      solid(
        xy`-15 0 1, -22 -24, -10 -46, -13 -56 1, 13 -56 1, 10 -46, 22 -24, 15 0 1`,
        c,
        seams('M-21-26Q0-20 21-26', pale(c, 0.5), 4),
      ),
  );

// barley as it is carried home: bound once, and standing by itself
export const sheaf = (x, y, k = 1) =>
  place(
    x,
    y,
    k,
    solid(
      xy`-34 0 1, -14 -54, -46 -108, -30 -134, 0 -142, 32 -134, 48 -106, 14 -54, 36 0 1, 10 5, -12 5`,
      '#dfb44f',
      seams('M-24-4L-6-50L-30-112M-8 0L-2-50L-8-124M10 0L4-50L14-122M26-4L8-50L34-108', '#9a6f34', 3.4),
    ) +
      [-38, -22, -6, 10, 26, 40]
        .map((a, i) => `<path transform="translate(${a} ${-118 - (i % 2) * 12}) rotate(${a * 0.7})" d="M0 14Q-9 0 0-22Q9 0 0 14Z" fill="#ecc765" stroke="${INK}" stroke-width="2.600"/>`)
        .join('') +
      seams('M-15-56Q0-48 15-56', INK, 11) +
      seams('M-15-56Q0-48 15-56', '#a8414c', 6),
  );

// a flag on a pole; arms are drawn about the middle of the cloth
export const flag = (x, y, h, colour, arms = '') =>
  pole([x, y], [x, y - h], 10, '#8a5f3e') +
  solid(
    xy`${x + 4} ${y - h + 6} 1, ${x + 60} ${y - h - 4}, ${x + 128} ${y - h + 10} 1, ${x + 116} ${y - h + 50}, ${x + 132} ${y - h + 94} 1, ${x + 62} ${y - h + 84}, ${x + 4} ${y - h + 94} 1`,
    colour,
    '',
    5,
  ) +
  place(x + 62, y - h + 46, 1, arms) +
  `<circle cx="${x}" cy="${y - h - 6}" r="9" fill="#d9a441" stroke="${INK}" stroke-width="4"/>`;

export const ladder = (from, to, rungs, wood = '#b98a52') => {
  // at takes t along the ladder and s across it, -1 or 1 for a side. The 22 is added to x alone,
  // so the rails stay 44 apart level with the ground and the rungs stay level at any slope.
  const [ax, ay] = from,
    [bx, by] = to,
    at = (t, s) => [ax + (bx - ax) * t + s * 22, ay + (by - ay) * t];
  // Rungs come first so that the rails cover their ends. Five rungs sit at t 0.14, 0.34 and so on
  // up to 0.94.
  return (
    [...Array(rungs)].map((_, i) => pole(at((i + 0.7) / rungs, -1), at((i + 0.7) / rungs, 1), 6, wood)).join('') +
    pole(at(0, -1), at(1, -1), 9, wood) +
    pole(at(0, 1), at(1, 1), 9, wood)
  );
};

// a desk for one who reads aloud, with a book that takes two to carry; its foot is at (x, y)
export const lectern = (x, y, k = 1, lit = false) =>
  place(
    x,
    y,
    k,
    solid(xy`-62 0 1, -50 -18 1, 50 -18 1, 62 0 1`, '#7a5238') +
      solid(slab(-17, -112, 34, 96), '#8a5f3e') +
      solid(xy`-84 -104 1, -70 -148 1, 70 -148 1, 84 -104 1`, '#9a6a42', '', 5) +
      form(xy`-104 -116 1, -92 -176, -50 -188, 0 -172, 50 -188, 92 -176, 104 -116 1, 50 -128, 0 -112, -50 -128`, '#8f2f45', { w: 5 }) +
      form(xy`-94 -126 1, -84 -180, -46 -192, 0 -176, 0 -124, -46 -138`, lit ? '#F6DDB0' : '#fff6e0', { w: 4, in: seams('M-74-166Q-42-178-14-164M-76-152Q-44-164-14-150M-78-140Q-46-150-14-137', '#a58a6a', 3.4) }) +
      form(xy`94 -126 1, 84 -180, 46 -192, 0 -176, 0 -124, 46 -138`, lit ? '#FFEBC4' : '#fffaec', { w: 4, in: seams('M74-166Q42-178 14-164M76-152Q44-164 14-150', '#a58a6a', 3.4) }),
  );
export const bell = (x, y, k = 1) =>
  place(
    x,
    y,
    k,
    solid(xy`-30 0 1, -22 -20, -18 -50, 0 -62, 18 -50, 22 -20, 30 0 1, 0 6`, '#d9a441', '', 5) + `<circle cy="9" r="8" fill="#8a6a3a" stroke="${INK}" stroke-width="4"/>`,
  );

/**
 * Ink 17 wide under wood 10 wide leaves 3.5 of outline on both sides of the rim. Four diameters
 * make eight spokes; 57.3 is degrees per radian, rounded. The hub is last and covers the crossing.
 */
const wheel = (x, y, r, wood = '#8a5f3e') =>
  `<g fill="none"><circle cx="${x}" cy="${y}" r="${r}" stroke="${INK}" stroke-width="17"/><circle cx="${x}" cy="${y}" r="${r}" stroke="${wood}" stroke-width="10"/></g>` +
  seams([0, 45, 90, 135].map(a => { const c = Math.cos(a / 57.3) * r, s = Math.sin(a / 57.3) * r; return `M${(x - c) | 0} ${(y - s) | 0}L${(x + c) | 0} ${(y + s) | 0}`; }).join(''), dark(wood, 0.2), 7) + // prettier-ignore
  `<circle cx="${x}" cy="${y}" r="11" fill="${wood}" stroke="${INK}" stroke-width="4"/>`;
// a hay cart, its shafts on the ground to the left
export const cart = (x, y, k = 1, load = '') =>
  place(
    x,
    y,
    k,
    pole([-150, -96], [-290, -6], 11, '#9a6a42') +
      load +
      solid(xy`-170 -150 1, 180 -158 1, 166 -84 1, -156 -80 1`, '#a9764a', seams('M-164-126H172M-160-104H170M-80-152V-82M10-154V-82M100-156V-84', '#6b4633', 4), 5) +
      wheel(96, -54, 50) +
      wheel(-92, -54, 50),
  );
