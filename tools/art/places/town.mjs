// town.mjs - houses, halls and the castle.
import { xy, INK, shape, curve, PR, P, G, ink, form, shade, dark, pale, mix, mul, hatch, sprig, rng } from '../lib.mjs';
import { tube } from '../hands.mjs';

/**
 * A strip of shade with its upper left corner at x y. All four measures must be numbers, since
 * toFixed fails on text.
 */
export const band = (x, y, w, h, o) =>
  P(`M${x.toFixed(1)} ${y.toFixed(1)}h${w.toFixed(1)}v${h.toFixed(1)}h${(-w).toFixed(1)}Z`, '$S', `opacity="${o}"`);
/**
 * Four corners clockwise from the upper left. j shifts the upper corners both ways and the lower
 * ones sideways only, by at most j / 2, so the foot stays level on y + h. With j at 0 nothing
 * moves, though R is still called six times. Without an R of its own, a slab with j differs from
 * run to run.
 */
export const slab = (x, y, w, h, j = 0, R = Math.random) => [
  [x + (R() - 0.5) * j, y + (R() - 0.5) * j, 1],
  [x + w + (R() - 0.5) * j, y + (R() - 0.5) * j, 1],
  [x + w + (R() - 0.5) * j, y + h, 1],
  [x + (R() - 0.5) * j, y + h, 1],
];
/**
 * shut and box are colours as well as switches, arch is only a switch. x y is the upper left
 * corner of the pane; shutters lie outside w, so a shuttered window takes about twice the width.
 */
export function win(x, y, w, h, { box, shut, arch } = {}) {
  const fr = '#8a6444';
  let s = '';
  // The same points serve the pane and the frame, so an arched window gets an arched frame. The
  // arch springs at 0.35 of the height, above the crossbar at 0.52, which can therefore run the
  // full width.
  const top = arch
    ? xy`${x} ${y + h * 0.35} 1, ${x + w * 0.12} ${y + h * 0.1}, ${x + w / 2} ${y} 0, ${x + w * 0.88} ${y + h * 0.1},
        ${x + w} ${y + h * 0.35} 1, ${x + w} ${y + h} 1, ${x} ${y + h} 1`
    : slab(x, y, w, h);
  // For w = 50 the left shutter covers x - 26 to x - 2 and the right one x + 52 to x + 76. The ink
  // line runs down the middle of each.
  if (shut)
    s +=
      form(slab(x - w * 0.52, y - 1, w * 0.48, h + 2), shut, {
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
      form(slab(x + w * 1.04, y - 1, w * 0.48, h + 2), shut, {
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
  // $W is a mark that stage replaces with the window colour of the hour, so one drawing serves day
  // and night.
  s += form(top, '$W', {
    w: 3.4,
    rim: 0,
    in: P(
      `M${x} ${y + h}L${x} ${y + h * 0.4}L${x + w * 0.7} ${y}L${x + w} ${y}L${x + w} ${y + h * 0.14}L${x + w * 0.2} ${y + h}Z`,
      '#fff4d0',
      'opacity=".16"',
    ),
  });
  // Bars and frame come after the pane, which would otherwise paint over them.
  s += `<path d="M${x + w / 2} ${y}V${y + h}M${x} ${y + h * 0.52}H${x + w}" stroke="${fr}" stroke-width="3.4"/><path d="${shape(top)}" fill="none" stroke="${fr}" stroke-width="3.6"/>`;
  if (box) {
    // Seeding from the position gives a window the same flowers on each run, while windows in
    // other places get their own. Leaves draw from R before blossoms, so a change in the number of
    // leaves also moves the blossoms.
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
      form(slab(x - 4, y + h + 1, w + 8, 10), '#9a6a42', { w: 3, rim: 0 });
  }
  return s;
}
// tiles: scalloped rows between two slanted edges. a->b is the ridge, d->c the eave
export function tiles(a, b, c, d, n, col) {
  let s = '';
  // The point at share t of the way from p to q: 0 gives p, 1 gives q.
  const L = (p, q, t) => [p[0] + (q[0] - p[0]) * t, p[1] + (q[1] - p[1]) * t],
    ln = dark(col, 0.45);
  // Starts at 1 and stops before n because ridge and eave are already edges of the roof: n = 7
  // gives six rows.
  for (let i = 1; i < n; i++) {
    // p slides down the edge a to d and q down b to c, so the corners must be given in order round
    // the roof or the rows cross. m is worked out afresh for each row to keep scallops near 24
    // wide: a row of 240 gets 10, a row of 40 gets the least, 3.
    const p = L(a, d, i / n),
      q = L(b, c, i / n),
      m = Math.max(3, Math.round(Math.hypot(q[0] - p[0], q[1] - p[1]) / 24));
    let k = `M${p[0].toFixed(1)} ${p[1].toFixed(1)}`;
    for (let j = 0; j < m; j++) {
      const e = L(p, q, (j + 1) / m),
        f = L(p, q, (j + 0.5) / m);
      // The control point hangs 8 below the middle of the scallop, and a quadratic curve goes half
      // way to it, so the tile dips by 4.
      k += `Q${f[0].toFixed(1)} ${(f[1] + 8).toFixed(1)} ${e[0].toFixed(1)} ${e[1].toFixed(1)}`;
    }
    s += k;
  }
  // All rows share one path, so the opacity applies once and does not build up where lines meet.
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
  // y is the ground and heights count upwards from it. With w = 200 and the defaults the flank f
  // is 68, the eaves H are at 240, the tip of the gable at 364 and the overhang o is 10. lean
  // takes the first number from R and shifts the tip by at most 5 here; the stones draw after it,
  // so another draw in between changes them.
  const R = rng(seed * 977),
    f = w * flank,
    H = g + u,
    top = H + w * gable,
    lean = (R() - 0.5) * w * 0.05,
    o = w * 0.05,
    sk = f * 0.16;
  let s = '';
  // Wall and roof colours for the side away from the light. The gable boards further down keep the
  // unshaded roof colour.
  const wS = mix(wall, '#6a4a78', 0.42),
    rS = mul(roof, [0.74, 0.66, 0.8]);
  // The chimney is painted before everything else so that flank and roof hide its foot.
  if (chim) {
    const cx = x - f * 0.2,
      cy = y - top + w * gable * 0.35;
    s +=
      form(
        xy`${cx - 14} ${cy + 70} 1, ${cx - 12} ${cy - 30} 1, ${cx + 16} ${cy - 32} 1, ${cx + 16} ${cy + 70} 1`,
        '#a48a7c',
        {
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
        },
      ) + form(slab(cx - 17, cy - 40, 38, 12), '#8f7468', { w: 3.6, rim: 0 });
  }
  // flank
  s += form(xy`${x - f} ${y - sk} 1, ${x - f} ${y - H + sk * 0.2} 1, ${x + 2} ${y - H} 1, ${x + 2} ${y} 1`, wS, {
    w: 4,
    rim: 0,
    in: detail
      ? `<path d="M${x - f * 0.5} ${y}V${y - H}M${x - f} ${y - g}L${x} ${y - g}" stroke="${dark(wood, 0.4)}" stroke-width="7"/>`
      : '',
  });
  // Corners of the visible roof slope: front tip, back end of the ridge, front eave, back eave.
  // The back end hangs on the tip, so lean moves the whole ridge.
  const ap = [x + w / 2 + lean, y - top],
    bk = [ap[0] - f * 0.95, ap[1] + 5],
    el = [x - o - 6, y - H + 12],
    eb = [x - f - o, y - H + 14];
  // The middle of the ridge lies 9 below the tip where a straight line would be 2.5 below, which
  // makes the sag. For w = 200 the slope gets 6 tile rows, so five lines; a small house still gets
  // 4.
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
      band(x, y - g, w, g * 0.17, 0.62) +
      band(x, y - g, w * 0.13, g + 4, 0.4),
  });
  // The upper storey and gable in one piece, painted after the roof and the ground floor to cover
  // the edges of both. Its foot is 0.6 o wider than w on each side and the ground floor o
  // narrower, so it juts out by about 1.6 o, or 16 for w = 200.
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
        band(x - o, y - top, w * 0.14 + o, top - g + 8, 0.36) +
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
  // B takes lines as a, b, c, d: a and c are shares of the width, b and d are heights above the
  // ground in plain units. Upright timbers thus stretch with w while storeys follow g and u.
  const bw = Math.max(5, w * 0.04),
    B = (...p) =>
      p
        .map(
          ([a, b, c, d]) =>
            `M${(x + w * a).toFixed(1)} ${(y - b).toFixed(1)}L${(x + w * c).toFixed(1)} ${(y - d).toFixed(1)}`,
        )
        .join('');
  // The collar beam at 0.42 of the gable has to fit between the slopes: for w = 200 the gable is
  // there about 128 wide and the beam 104.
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
  // All timbers are first inked as one path and then painted as one path in wood. Beam by beam,
  // the ink of a later timber would cut across the earlier ones at each joint.
  s += `<path d="${beams}" stroke="${INK}" stroke-width="${bw + 3.4}" fill="none" transform="translate(-.8 1)"/><path d="${beams}" stroke="${wood}" stroke-width="${bw}" fill="none"/>`;
  // barge boards
  const bb = [
    [x - o - 10, y - H + 14],
    [x + w * 0.24, y - H - w * gable * 0.46],
    [...ap, 1],
    [x + w * 0.77, y - H - w * gable * 0.46],
    [x + w + o + 10, y - H + 14],
  ];
  // Three strokes along the same curve, widest first: for w = 200 ink of 21, boards of 16 and a
  // thin highlight moved up towards the edge.
  s += `<path d="${curve(bb)}" fill="none" stroke="${INK}" stroke-width="${bw * 2 + 5}" stroke-linejoin="round" transform="translate(-1 1.4)"/><path d="${curve(bb)}" fill="none" stroke="${roof}" stroke-width="${bw * 2}" stroke-linejoin="round"/><path d="${curve(bb)}" fill="none" stroke="${pale(roof, 0.4)}" stroke-width="2.4" transform="translate(1 -${(bw * 0.6).toFixed(1)})" opacity=".7"/>`;
  // openings
  const ww = w * 0.2,
    wh = u * 0.5;
  // The middle window takes 0.4 to 0.6 of the width, and with shutters about 0.3 to 0.7.
  s += win(x + w * 0.5 - ww / 2, y - g - u * 0.8, ww, wh, { box, shut });
  // The outer windows get no shutters because there is no room: on the left one they would reach
  // 0.318 of the width, past the 0.296 where the middle shutter starts. A house of 190 or less has
  // the middle window alone.
  if (w > 190)
    s += win(x + w * 0.09, y - g - u * 0.76, w * 0.15, wh * 0.9) + win(x + w * 0.76, y - g - u * 0.76, w * 0.15, wh * 0.9);
  // Sits between the floor of the gable and the collar beam; for w = 200 its top is at about 282
  // and the beam at 292.
  s += win(x + w * 0.45, y - H - w * gable * 0.34, w * 0.1, w * 0.13);
  // Tests for null and not for falsy, so door = 0 still means a door. Leaving it out gives two
  // windows instead.
  if (door != null) {
    // door is the left edge of the door as a share of w. Since 0 falls back to 0.18, it asks for
    // the usual place and not for the corner of the house.
    const dw = w * 0.24,
      dx = x + w * (door || 0.18),
      dh = g * 0.72;
    // The stone surround goes first, 5 wider on each side and 8 higher, so that its rim shows
    // round the door.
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
    // The window goes to the side the door leaves free: a door at 0.18 ends at 0.42 and the window
    // starts at 0.58, a door at 0.6 sends it to 0.12. With detail off, the box is off as well.
    s += win(x + w * (door > 0.35 ? 0.12 : 0.58), y - g * 0.74, w * 0.26, g * 0.36, { box: detail && box });
  } else s += win(x + w * 0.14, y - g * 0.74, w * 0.22, g * 0.4) + win(x + w * 0.58, y - g * 0.74, w * 0.22, g * 0.4);
  // sign is the colour of the board. It hangs outside the wall, as far as 1.02 w + 60 from x, so a
  // neighbour on the right needs that much distance.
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
    in: band(x, y - H, w, 16, 0.6) + band(x, y - g, w, 12, 0.6) + band(x, y - H, w * 0.05, H, 0.4),
  });
  // Posts stand at the edges of the bays, hence one more than there are arches. The braces lean
  // inwards from 0.06 to 0.24 and from 0.94 to 0.76 of a bay, leaving the middle to the window.
  // arches must be at least 1, since the first post would otherwise be 0 / 0.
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
    // In a bay of 100 the arch runs from 14 to 86. The window above starts at 35.6 and is 28.8
    // wide, so both are centred on 50.
    const a = x + (w * (i + 0.14)) / arches,
      q = (w * 0.72) / arches;
    // T mirrors the control point of Q, so the right half of the arch follows from the left one.
    s +=
      P(
        `M${a.toFixed(0)} ${y}V${(y - g * 0.5).toFixed(0)}Q${a.toFixed(0)} ${(y - g * 0.86).toFixed(0)} ${(a + q / 2).toFixed(0)} ${(y - g * 0.86).toFixed(0)}T${(a + q).toFixed(0)} ${(y - g * 0.5).toFixed(0)}V${y}Z`,
        '#6a4a58',
        `stroke="${INK}" stroke-width="3.4"`,
      ) + win(a + q * 0.3, y - H + u * 0.26, q * 0.4, u * 0.5, { shut });
  }
  // Corners clockwise from the left end of the ridge, as tiles wants them. They stay bare pairs
  // because the shading path below writes them straight into text as "x,y"; a third number would
  // upset the coordinates, so the corner mark is added only for form.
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
        tiles(A, B, C, D, 7, roof) +
        P(`M${D}L${A}L${A[0] + w * 0.1} ${A[1]}L${D[0] + w * 0.07} ${D[1]}Z`, '$S', 'opacity=".5"'),
    },
  );
  // clock is a plain switch and the hands stand still. The turret comes after the roof and starts
  // 30 below the ridge, so it seems to grow out of it. Its pennant reaches 170 above the ridge.
  if (clock) {
    const c = x + w * 0.5,
      t = A[1] + 30;
    s +=
      form(xy`${c - 30} ${t} 1, ${c - 28} ${t - 100} 1, ${c + 28} ${t - 100} 1, ${c + 30} ${t} 1`, wall, {
        w: 4,
        rim: 0,
        in: band(c - 32, t - 104, 20, 110, 0.5),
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
  // One tower or block with its foot at a b, in the castle's own units. roof is only a switch
  // here, the colour comes from r; without it merlons are set, one for every 14 of width but at
  // least two, so a block of 130 gets 9.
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
  // The wide block comes first and the others overlap it, so the order decides what stands in
  // front. The whole is about 326 wide and 286 high before k, measured around 0 0: at k = 0.5 it
  // takes about 163 by 143.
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

// a scatter of squared stones on a wall, enough for the eye to build the rest
export function stones(x, y, w, h, colour, n, seed = 1) {
  // The same seed and sizes give the same wall. Each stone takes three numbers, for row, column
  // and length, so a larger n adds stones without moving those already there.
  const R = rng(seed * 71);
  const tone = ['', ''];
  for (let i = 0; i < n; i++) {
    // Rows are 20 high and columns 22 wide, with odd rows moved by 11 to break the joints. With w
    // = 180, h = 400 and two draws of 0.5 a stone lands in row 10 at offset 66. w has to exceed
    // 44, or the offsets turn negative.
    const row = Math.floor(R() * (h / 20)),
      sx = x + Math.floor((R() * (w - 44)) / 22) * 22 + (row % 2) * 11;
    const long = 26 + ((R() * 14) | 0);
    // Stones go by turns into a dark and a pale string, so a wall costs two paths however many
    // stones it has.
    tone[i % 2] += `M${sx | 0} ${(y + row * 20 + 3) | 0}h${long}l1 13h-${long + 2}Z`;
  }
  return P(tone[0], dark(colour, 0.16)) + P(tone[1], pale(colour, 0.3));
}
// a wall with merlons; w should be a multiple of 52
export function rampart(x, y, w, h, colour, seed = 1) {
  // Fits a whole number of merlons to the width: w = 500 gives 10 of 50 each. Below 26 the count
  // rounds to 0 and there is no upper edge.
  const n = Math.round(w / 52),
    k = w / n;
  let top = `M${x} ${y}V${y - h}`;
  // Gap, merlon and gap take 0.14, 0.58 and 0.28 of a step, together 1. The steps are relative, so
  // each merlon starts where the last one ended.
  for (let i = 0; i < n; i++) top += `h${(k * 0.14).toFixed(1)}v-26h${(k * 0.58).toFixed(1)}v26h${(k * 0.28).toFixed(1)}`;
  // form gets a finished path here instead of points. Stones are set at one per 3400 square units:
  // 520 by 170 gives 26.
  return form(top + `V${y}Z`, colour, {
    w: 4.4,
    rim: 0,
    in:
      stones(x, y - h + 30, w, h - 30, colour, Math.round((w * h) / 3400), seed) +
      band(x, y - h + 10, w, 12, 0.5) +
      band(x, y - 16, w, 16, 0.3),
  });
}
// a round tower: its left third in shadow, merlons or a pointed roof
export function tower(x, y, w, h, colour, { roof, seed = 1, slit = 1, flag } = {}) {
  // t is the top of the shaft, and head is how far the crown stands out on each side.
  const t = y - h,
    head = w * 0.1;
  let s = form(
    [
      [x, y, 1],
      [x + 5, t, 1],
      [x + w - 5, t, 1],
      [x + w, y, 1],
    ],
    colour,
    {
      w: 5,
      in:
        stones(x + 8, t + 40, w - 16, h - 50, colour, Math.round((w * h) / 2600), seed) +
        P(`M${x - 5} ${t}H${x + w * 0.26}L${x + w * 0.3} ${y}H${x - 5}Z`, '$S', 'opacity=".8"') +
        P(`M${x} ${t}H${x + w}V${t + 16}Q${x + w / 2} ${t + 28} ${x} ${t + 16}Z`, '$S', 'opacity=".6"'),
    },
  );
  // The crown is painted over the shaft, and its curved lower edge hides the seam.
  s += form(
    [
      [x - head, t + 8, 1],
      [x - head, t - 34, 1],
      [x + w + head, t - 34, 1],
      [x + w + head, t + 8, 1],
      [x + w / 2, t + 18],
    ],
    colour,
    { w: 5, in: P(`M${x - head - 4} ${t - 40}H${x + w * 0.2}V${t + 20}H${x - head - 4}Z`, '$S', 'opacity=".8"') },
  );
  // The roof reaches 12 beyond the crown and is 1.15 w high: for w = 100 its tip is 145 above t.
  // tiles needs a ridge, so it gets one 8 wide around the tip.
  if (roof) {
    const e = head + 12,
      a = w * 1.15;
    s += form(
      [
        [x - e, t - 30, 1],
        [x + w * 0.24, t - 30 - a * 0.5],
        [x + w / 2, t - 30 - a, 1],
        [x + w * 0.76, t - 30 - a * 0.5],
        [x + w + e, t - 30, 1],
        [x + w / 2, t - 20],
      ],
      roof,
      {
        w: 5,
        in:
          tiles([x + w / 2 - 4, t - 30 - a], [x + w / 2 + 4, t - 30 - a], [x + w + e, t - 28], [x - e, t - 28], 8, roof) +
          P(`M${x - e - 5} ${t - 16}L${x + w / 2} ${t - 34 - a}L${x + w * 0.34} ${t - 16}Z`, '$S', 'opacity=".8"'),
      },
    );
    // The flag stands on the tip of the roof, so a tower with merlons ignores it.
    if (flag)
      s += `<path d="M${x + w / 2} ${t - 30 - a}v-54l46 14l-46 15" fill="${flag}" stroke="${INK}" stroke-width="4" stroke-linejoin="round"/>`;
  } else {
    // Five merlons share the width of the crown, 24 each for w = 100, and sink 2 into it so no gap
    // shows. The first is darkened because it lies on the shaded side.
    const n = 5,
      k = (w + head * 2) / n;
    for (let i = 0; i < n; i++)
      s += form(slab(x - head + i * k + k * 0.14, t - 58, k * 0.7, 26), i ? colour : mul(colour, [0.78, 0.74, 0.84]), {
        w: 4.4,
        rim: 0.4,
      });
  }
  // Slits follow each other every 120 from t + 60. Their number is not held against h: the second
  // ends at about t + 214, so the tower has to be taller than that.
  for (let i = 0; i < slit; i++)
    s += `<path d="M${x + w * 0.56} ${t + 60 + i * 120}v34" stroke="${INK}" stroke-width="17" stroke-linecap="round"/><path d="M${x + w * 0.56} ${t + 60 + i * 120}v34" stroke="$W" stroke-width="10" stroke-linecap="round"/>`;
  return s;
}

// a windmill, far away
export const mill = (x, y, k) =>
  `<g transform="translate(${x} ${y}) scale(${k})">` +
  form(xy`-34 0 1, -22 -120 1, 22 -120 1, 34 0 1`, '#efe0c0', {
    w: 3,
    in: P('M-40-160H-12V4H-40Z', '$S', 'opacity=\".8\"'),
  }) +
  form(xy`-28 -116 1, 0 -152, 28 -116 1`, '#a8604a', { w: 3, in: P('M-40-160H-12V4H-40Z', '$S', 'opacity=\".8\"') }) +
  [20, 110, 200, 290]
    .map(
      a =>
        `<g transform="translate(0 -122) rotate(${a})"><path d="M0 0V-92M4-24H22V-90H4" fill="#f7efd8" stroke="${INK}" stroke-width="3"/></g>`,
    )
    .join('') +
  '</g>';
