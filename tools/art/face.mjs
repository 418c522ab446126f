// face.mjs - head, eyes, brows, mouth, emotes. Head space: (0,0) lies between the eyes, chin near y=126, crown y=-150.
// Everybody is drawn three-quarter, looking right, into the light. Left is the near side.
import { xy, INK, shape, brush, PR, P, G, ink, form, shade, lite, grad, dark, pale, mix, id } from './lib.mjs';

/**
 * jaw pushes the near side out by its full value at y=62 and the far side by 0.6 to 0.8 of it;
 * cheek moves the far side alone. chin drops the tip fully and the jaw corners by 0.6, so chin 10
 * puts the tip at y=129 and the near corner at 104.
 */
export function headShape(f) {
  const { jaw = 0, chin = 0, cheek = 0 } = f;
  return xy`-76 -70, -82 -20, -80 24, ${-70 - jaw} 62, ${-40 - jaw * 0.9} ${98 + chin * 0.6}, ${-2 - jaw * 0.4} ${119 + chin},
      ${27 + jaw * 0.3} ${120 + chin}, ${54 + jaw * 0.8} ${100 + chin * 0.6}, ${76 + jaw * 0.6 + cheek * 0.3} 66,
      ${86 + cheek} 32, ${80 + cheek * 0.3} -1, 86 -38, 74 -96, 20 -134, -44 -122`;
}
/**
 * String order is paint order: gradient definitions, ear, face, nose, then bridge line, age lines
 * and freckles. The ear has to come before the face so that the face covers its root.
 */
export function head(p) {
  const f = p.face,
    sk = p.skin,
    sh = mix(sk, p.skinShade || '#a8405a', 0.34),
    d = shape(headShape(f));
  const [gd, gu] = grad(
    [
      [0, p.blush || '#e8695f', 0.42],
      [1, p.blush || '#e8695f', 0],
    ],
    { radial: [0.5, 0.5, 0.5] },
  );
  const far = grad(
    [
      [0, '#fff1cf', 0],
      [1, '#fff1cf', 0.5],
    ],
    { x1: 0.3, y1: 0.4, x2: 1, y2: 0.35 },
  );
  const ny = 50 + (f.nose || 0),
    nw = f.noseW || 0;
  let s = gd + far[0];
  // An explicit 0 removes the ear. A missing f.ear passes this test and gets scale 1 below;
  // another number is its size.
  if (f.ear !== 0) {
    const ear = form(xy`2 -22, -14 -30, -22 -12, -16 14, -4 28, 6 22`, sk, {
      w: 4.4,
      line: dark(sk, 0.78),
      in: shade(xy`-2 -18, -14 -20, -14 0, -6 14, 0 14`, 0.9, sh),
    });
    s += G(ear, `transform="translate(-76 8) scale(${f.ear ?? 1})"`);
  }
  // The parts of in are painted in order, so the hair's shadow comes last and darkens blush and
  // stubble where they meet. Two shadow points under the jaw move with f.chin.
  s += form(d, sk, {
    w: 5,
    rim: 0.7,
    line: mix(INK, sk, 0.08),
    in:
      P(d, far[1]) +
      // core shadow down the near side and under the jaw
      shade(
        [
          [-110, -80],
          [-66, -60],
          [-70, 10],
          [-60, 56],
          [-34, 88],
          [6, 112 + (f.chin || 0)],
          [34, 124 + (f.chin || 0)],
          [-40, 170],
          [-120, 100],
        ],
        0.75,
        sh,
      ) +
      `<ellipse cx="-38" cy="44" rx="30" ry="19" fill="${gu}"/><ellipse cx="64" cy="42" rx="20" ry="18" fill="${gu}"/>` +
      (f.stubble ? shade(xy`-84 50, -50 62, -14 74, 26 70, 60 70, 90 50, 80 150, -60 150`, 0.13, f.stubble) : '') +
      (p.hairShadow ? shade(p.hairShadow, 0.8, sh) : ''),
  });
  if (f.big) {
    // a nose with a contour of its own
    const k = f.big;
    // The fill has no line of its own (w: 0). The stroke after it starts at the near wing and runs
    // under the tip and up the far side, which leaves the near side of the bridge open. With k=1
    // the wings stand at 10 and 66 and the bottom at y=70.
    s +=
      form(
        xy`30 0, 22 24, ${14 - 4 * k} 44, ${20 - 4 * k} ${60 + 2 * k}, 38 ${66 + 4 * k}, ${56 + 5 * k} ${60 + 2 * k},
            ${60 + 6 * k} 44, 50 22, 44 0`,
        sk,
        { w: 0, rim: 0, in: shade(xy`20 0, 20 30, 22 46, 30 58, 50 62, 60 70, 20 76, 0 50`, 0.55, sh) },
      ) +
      ink(
        xy`${17 - 4 * k} 48, ${20 - 4 * k} ${60 + 2 * k}, 36 ${66 + 4 * k}, ${54 + 5 * k} ${61 + 2 * k}, ${61 + 6 * k} 46, 52 22,
            46 2`,
        4,
        t => (t < 0.5 ? 0.5 + t : 1.2 - t * 0.9),
        dark(sk, 0.75),
      ) +
      P(shape(xy`46 40, 54 36, 56 46, 49 50`), '#fff6df', 'opacity=".7"') +
      `<ellipse cx="44" cy="48" rx="20" ry="14" fill="${gu}"/>`;
  } else {
    // nose: the shadow side of the tip, one short ink hook, a dab of light
    s += shade(xy`25 ${ny - 26}, ${24 - nw} ${ny - 8}, ${21 - nw} ${ny + 2}, 30 ${ny + 5}, 34 ${ny}, 30 ${ny - 8}`, 0.55, sh);
    s += ink(
      [
        [24 - nw, ny + 2],
        [30, ny + 5.5],
        [37 + nw * 0.5, ny + 1],
      ],
      2.6,
      PR.line,
      dark(sk, 0.72),
    );
    s += P(shape(xy`34 ${ny - 10}, 37 ${ny - 14}, 39 ${ny - 9}, 36 ${ny - 6}`), '#fff6df', 'opacity=".75"');
  }
  if (f.bridge) s += ink(xy`36 -6, 40 14, 45 ${ny - 12}, 43 ${ny - 2}`, 2.6, PR.in, dark(sk, 0.6));
  if (f.age)
    s +=
      ink(xy`8 62, -6 78, -8 92`, 3, PR.in, dark(sk, 0.62), 'opacity=".8"') +
      ink(xy`-50 26, -36 30, -18 27`, 2.4, PR.line, dark(sk, 0.6), 'opacity=".7"') +
      ink(xy`-64 0, -76 -6`, 2.4, PR.in, dark(sk, 0.6)) +
      ink(xy`-64 8, -78 10`, 2.4, PR.in, dark(sk, 0.6)) +
      ink(xy`-20 -78, 16 -84, 56 -78`, 2.4, PR.line, dark(sk, 0.55), 'opacity=".6"');
  if (p.freckles)
    s += xy`-52 32, -43 38, -33 33, -25 40, -45 46, -34 46, 54 34, 62 39, 69 33, 60 46, 18 34, 45 30`
      .map(
        ([x, y], i) =>
          `<ellipse cx="${x}" cy="${y}" rx="${1.5 + (i % 3) * 0.4}" ry="1.4" fill="${dark(sk, 0.45)}" opacity=".6"/>`,
      )
      .join('');
  return s;
}

// ---- eyes -------------------------------------------------------------------------------------------------
export const EYE = { w: 27, h: 21, tilt: 0, iris: 17, col: '#6b8f3f', lash: 7, flick: 1, droop: 0, flat: 0, x: [-23, 57], y: 6 };
// side: 0 near, 1 far. open: 1, .5, 0 (0 smiling = arc up). look: iris offset
export function eye(p, side, { open = 1, look = [0, 0], arc = -1, wide = 0, squint = 0, lidIn = 0, lidOut = 0, wet = 0 } = {}) {
  // From here on the eye is built in its own units: u runs from -1 at the inner corner to 1 at the
  // outer one, v from about -1 at the top to 1 at the bottom. s mirrors u, so one set of points
  // serves both eyes. The far eye has a smaller half width, 21.6 against 27 by default.
  const e = { ...EYE, ...p.eye },
    s = side ? 1 : -1,
    hw = e.w * (side ? 0.8 : 1),
    H = e.h * (1 + wide * 0.16),
    lashC = p.lash || dark(p.hair || INK, 0.82);
  const t = e.tilt,
    X = u => u * hw * s,
    Y = (u, v) => v * H - u * t + (u > 0 ? u * e.droop : 0);
  const q = (u, v, c) => [X(u), Y(u, v), c];
  let out = '';
  const cx = e.x[side],
    cy = e.y;
  // A closed eye needs no eyeball, clip or highlight, so it returns early, and look, squint, wet
  // and the lid values have no effect. The smile arches from v=0.5 up to -0.3; the resting lid
  // sags to 0.8.
  if (open <= 0) {
    // closed: arc=-1 rests, arc=1 smiles
    const a =
      arc > 0
        ? [q(-1, 0.5), q(-0.45, -0.12), q(0.1, -0.3), q(0.7, 0.02), q(1.12, 0.55)]
        : [q(-0.98, 0.3), q(-0.5, 0.66), q(0.1, 0.8), q(0.7, 0.6), q(1.16, 0.1)];
    out += ink(a, e.lash * 0.86, PR.out, lashC);
    if (e.flick && arc < 0)
      out +=
        ink([q(0.62, 0.66), q(0.86, 0.84), q(1.05, 0.95)], 3, PR.in, lashC) +
        ink([q(0.28, 0.78), q(0.4, 0.98), q(0.52, 1.12)], 2.4, PR.in, lashC);
    out += ink([q(-0.6, -0.75 + 0.3), q(0, -0.95 + 0.3), q(0.75, -0.6 + 0.3)], 1.7, PR.line, dark(p.skin, 0.5), 'opacity=".6"');
    return G(out, `transform="translate(${cx} ${cy})"`);
  }
  // Values between 0 and 1 all count as the same half-open eye: 0.2 and 0.9 give one drawing. That
  // state has its own lid curve and ignores lidIn and lidOut.
  const o = open >= 1 ? 0 : 1,
    fl = e.flat;
  // Five points from the inner to the outer corner; the lash line below relies on that order and
  // number. The middle takes 0.55 of lidIn + lidOut. The sad look, 0.06 and 0.44, moves the middle
  // from -1 to -0.725 and the outer lid from -0.78 to -0.34.
  const up = o
    ? [q(-1, 0.34), q(-0.55, 0.06), q(0.05, -0.1), q(0.62, -0.04), q(1.02, 0.12)]
    : [
        q(-1, 0.24),
        q(-0.68, -0.4 + fl * 0.12 + lidIn),
        q(-0.02, -1 + fl * 0.3 + (lidIn + lidOut) * 0.55),
        q(0.6, -0.78 + fl * 0.2 + lidOut),
        q(1.02, -0.02 + lidOut * 0.3),
      ];
  const sq = squint * 0.34;
  // Runs back from the outer to the inner side, so that up and low joined make one closed outline
  // that does not cross itself. At squint 1 the middle rises from 0.98 to 0.572.
  const low = [q(0.74, 0.62 - sq), q(0.1, 0.98 - sq * 1.2), q(-0.58, 0.8 - sq)];
  const white = shape([[...up[0].slice(0, 2), 1], ...up.slice(1, -1), [...up.at(-1).slice(0, 2), 1], ...low]);
  // Each eye takes a fresh id, because clip paths are looked up by id across the whole document
  // and a shared one would cut both eyes to the same outline. look is added unmirrored, so both
  // irises move the same way.
  const c = id(),
    rx = e.iris * (side ? 0.9 : 1),
    ry = e.iris * 1.24,
    ix = look[0] + (side ? 1.6 : 2.6),
    iy = look[1] - 1;
  const [gd, gu] = grad([
    [0, dark(e.col, 0.72)],
    [0.42, e.col],
    [1, pale(e.col, 0.62)],
  ]);
  out += gd + `<clipPath id="${c}"><path d="${white}"/></clipPath>` + P(white, '#fffaf0');
  // The clip is needed because the iris is about as tall as the open eye: under a lowered lid, or
  // with look shifted, it would run over the skin. The lid's shadow comes last, over iris and
  // pupil.
  out +=
    `<g clip-path="url(#${c})">` +
    `<ellipse cx="${ix}" cy="${iy}" rx="${rx}" ry="${ry}" fill="${dark(e.col, 0.8)}"/>` +
    `<ellipse cx="${ix}" cy="${iy + 0.6}" rx="${rx - 1.8}" ry="${ry - 1.8}" fill="${gu}"/>` +
    `<ellipse cx="${ix}" cy="${iy - 0.5}" rx="${rx * 0.4}" ry="${ry * 0.44}" fill="${dark(e.col, 0.9)}"/>` +
    P(
      shape([
        [ix - rx * 0.62, iy + ry * 0.42],
        [ix, iy + ry * 0.62],
        [ix + rx * 0.62, iy + ry * 0.38],
        [ix + rx * 0.3, iy + ry * 0.82],
        [ix - rx * 0.3, iy + ry * 0.84],
      ]),
      pale(e.col, 0.8),
      'opacity=".6"',
    ) +
    // the lid throws a shadow on the eyeball: this is what stops the stare
    P(
      brush(
        up.map(([x, y]) => [x, y + 3.5]),
        9,
        t => Math.sin(Math.PI * (0.12 + t * 0.76)),
      ),
      '#5a3560',
      'opacity=".36"',
    ) +
    '</g>';
  // The highlights lie outside the clip group, so the lids do not cut them and their place has to
  // allow for the lids. With the angry look lidIn + lidOut is 0.52 and the factor falls from 0.44
  // to 0.18: on the near eye the big spot slips from about 9.3 to 3.8 above the iris centre.
  out +=
    `<ellipse cx="${ix + rx * 0.4}" cy="${iy - ry * (o ? 0.12 : 0.44 - (lidIn + lidOut) * 0.5)}" rx="${rx * 0.29}" ry="${ry * (o ? 0.16 : 0.25)}" fill="#fffdf4"/>` +
    `<circle cx="${ix - rx * 0.42}" cy="${iy + ry * 0.36}" r="${rx * 0.12}" fill="#fffdf4" opacity=".85"/>`;
  // lower lid only where the lashes are, then the upper lash line, heaviest outside
  out += ink([q(1, 0.1), q(0.72, 0.66 - sq), q(0.15, 1.02 - sq * 1.2)], 2.4, PR.in, mix(lashC, p.skin, 0.25));
  // tears that have not made up their mind
  if (wet)
    out +=
      ink([q(0.94, 0.24), q(0.62, 0.72 - sq), q(0.05, 0.94 - sq * 1.2), q(-0.6, 0.76 - sq)], 7, PR.line, '#dff1f6', 'opacity=".95"') +
      `<circle cx="${q(0.5, 0)[0]}" cy="${q(0, 0.72 - sq)[1]}" r="2.600" fill="#ffffff"/>`;
  // A copy, so that the lash line can overshoot the outer corner by 2.5 without changing the
  // eyeball's outline. A negative flick ends it 2 below that corner instead of 1 above.
  const lid = up.map((v, i) => (i === 4 ? [v[0] + s * 2.5, v[1] - 1 + (e.flick < 0 ? 3 : 0)] : [v[0], v[1] - 0.6]));
  // Share of e.lash along the lid: 0.1 at the inner corner, full from about t=0.74, and from t=0.9
  // down to 0.2 at the tip. Both factors agree at 0.9, so no step shows.
  out += ink(lid, e.lash, t => (0.1 + 0.9 * Math.min(1, t * 1.35)) * (t > 0.9 ? ((1 - t) / 0.1) * 0.8 + 0.2 : 1), lashC);
  if (e.flick > 0)
    out += ink(
      [
        q(0.72, -0.62 + (o ? 0.6 : lidOut * 0.9)),
        q(1.02, -0.42 + (o ? 0.35 : lidOut * 0.7)),
        q(1.3, -0.5 + (o ? 0.3 : lidOut * 0.6)),
      ],
      4.4 * e.flick,
      PR.in,
      lashC,
    );
  if (e.flick > 1)
    out += ink(
      [q(0.42, -0.86 + (o ? 0.8 : lidOut)), q(0.72, -0.96 + (o ? 0.7 : lidOut)), q(1.02, -1.08 + (o ? 0.6 : lidOut))],
      3.6,
      PR.in,
      lashC,
    );
  out += ink(
    [
      q(-0.62, -0.92 + (o ? 0.42 : lidIn * 0.8)),
      q(0.02, -1.38 + (o ? 0.6 : (lidIn + lidOut) * 0.45) + fl * 0.3),
      q(0.8, -1.02 + (o ? 0.45 : lidOut * 0.8) + fl * 0.2),
    ],
    1.9,
    PR.line,
    dark(p.skin, 0.58),
    'opacity=".75"',
  );
  return G(out, `transform="translate(${cx} ${cy})"`);
}
// ---- brows: a leaf shape, thick by the nose. lift (px up), turn (+ = inner end down, angry), bend
export function brow(p, side, { lift = 0, turn = 0, bend = 0 } = {}) {
  const b = { w: 8, len: 25, arch: 6, y: -32, ...p.brow },
    e = { ...EYE, ...p.eye },
    s = side ? 1 : -1,
    L = b.len * (side ? 0.82 : 1),
    cx = e.x[side] + 1;
  // Points run from the nose outwards. turn lowers the inner end fully and raises the outer one by
  // half: the angry 14 puts them at 17 and -5 instead of 3 and 2. The person's own tilt works the
  // opposite way.
  const y = b.y - lift,
    pts = [
      [-L * s, 3 + turn - (b.tilt || 0)],
      [-L * 0.2 * s, -b.arch + bend],
      [L * 1.08 * s, 2 - turn * 0.5 + (b.tilt || 0)],
    ];
  // The width relies on t=0 being the end by the nose: it swells to about full at t=0.12, then
  // thins to 0.04. Reversing pts would put the thick end at the temple.
  return G(
    ink(pts, b.w, t => (t < 0.12 ? 0.5 + t * 4 : Math.pow(1 - (t - 0.12) / 0.88, 0.62) + 0.04), p.browCol || dark(p.hair, 0.5)),
    `transform="translate(${cx} ${y})"`,
  );
}
// ---- mouths. talk 0 closed, 1 small, 2 open, 3 round. full: how much lip shows, 0 to 1
const CLOSED = {
  // the line between the lips: points for a mouth of half width w, ink width, height of its middle
  neutral: [w => xy`${-w * 0.95} -1.6, ${-w * 0.4} .8, 0 .2, ${w * 0.4} 1, ${w * 0.84} -1.8`, 3.4, 0],
  smile: [w => xy`${-w * 1.08} -5.5, ${-w * 0.55} 1.5, 1 4.2, ${w * 0.5} 1.6, ${w * 0.89} -5`, 3.7, 4],
  sad: [w => xy`${-w} 7, ${-w * 0.4} .4, ${w * 0.3} -.4, ${w * 0.84} 6`, 3.8, -0.5],
  angry: [w => xy`${-w * 1.02} 7, ${-w * 0.42} -1, ${w * 0.3} -2, ${w * 0.84} 5.5`, 4.4, -1.5],
  concerned: [w => xy`${-w * 1.02} 5.5, ${-w * 0.5} -2, 0 1.5, ${w * 0.45} 3, ${w * 0.86} -2.5`, 4, 1],
};
/**
 * y is the height of the middle of the mouth line, so the lips ride with the expression. full
 * multiplies the heights: at 1 the upper lip rises 4.6 and the lower one drops 7.6.
 */
function lips(w, y, full, colour) {
  const upper = xy`${-w * 0.72} ${y}, ${-w * 0.3} ${y - 4.6 * full}, 1 ${y - 3 * full}, ${w * 0.26} ${y - 4.4 * full}, ${w * 0.6} ${y},
      1 ${y + 1}`;
  const lower = xy`${-w * 0.56} ${y + 1}, 1 ${y + 2}, ${w * 0.48} ${y + 1}, ${w * 0.26} ${y + 7.4 * full}, ${-w * 0.3} ${y + 7.6 * full}`;
  return (
    P(shape(upper), colour, 'opacity=".7"') +
    P(shape(lower), colour, 'opacity=".6"') +
    P(shape(xy`-2 ${y + 3.6 * full}, 4 ${y + 3 * full}, 5 ${y + 5 * full}, 0 ${y + 5.4 * full}`), '#fff1e2', 'opacity=".55"')
  );
}
export function mouth(p, { kind = 'neutral', talk = 0 } = {}) {
  const m = { x: 26, y: 82, w: 18, lip: null, full: 0, ...p.mouth },
    c = dark(p.skin, 0.8),
    w = m.w,
    lip = m.lip || mix(p.skin, '#c23a4e', 0.42);
  let o = '';
  // surprised must be caught before the CLOSED lookup, which has no entry for it. With talk above
  // 0 it takes the open branch instead and gets the shape of neutral.
  if (talk === 0 && kind === 'surprised') {
    o = P(shape(xy`-8 3, 1 -7, 10 3, 1 14`), c) + P(shape(xy`-4 8, 1 5, 6 8, 1 12`), '#d8606a');
  } else if (talk === 0) {
    const [line, width, middle] = CLOSED[kind];
    if (m.full) o = lips(w, middle, m.full, lip);
    else
      o = P(
        shape(xy`-7 ${9.5 + middle / 2}, 1 ${8.2 + middle / 2}, 8 ${9.5 + middle / 2}, 1 ${12.4 + middle / 2}`),
        lip,
        'opacity=".55"',
      );
    o += ink(line(w), width, PR.line, c);
    if (kind === 'smile')
      o +=
        ink(xy`${-w * 1.08 - 3} -4, ${-w * 1.08 + 1} -7.5`, 2.6, PR.line, c) +
        ink(xy`${w * 0.89 + 3} -4, ${w * 0.89} -7`, 2.2, PR.line, c);
  } else {
    // talk is an index here, so it has to be 1, 2 or 3; a fraction finds undefined and gives NaN
    // coordinates. The leading 0 fills the slot for talk 0, handled above. With w 18 and talk 2
    // the half width is 17.1 and the depth 16; a smile lifts the corners from -2 to -4.5.
    const W = [0, 0.74, 0.95, 0.52][talk] * w,
      D = [0, 8.5, 16, 13][talk],
      T = -2 + (kind === 'smile' ? -2.5 : kind === 'sad' || kind === 'angry' ? 2.5 : 0);
    const d = shape(
      talk === 3
        ? xy`${-W} 4, 0 -4, ${W * 0.9} 4, 0 ${D}`
        : xy`${-W} ${T} 1, 0 ${T * 0.2 - (kind === 'smile' ? -1 : 2)}, ${W * 0.9} ${T} 1, ${W * 0.62} ${D * 0.66}, 0 ${D},
            ${-W * 0.66} ${D * 0.66}`,
    );
    // Teeth and tongue are drawn past the edge of the opening and cut to it. The tongue's centre
    // lies 1 below the opening, so at talk 2 just its top shows, from about y=10.3 down.
    const k = id();
    o =
      P(d, '#7a2338', `stroke="${c}" stroke-width="2.6" stroke-linejoin="round"`) +
      `<clipPath id="${k}"><path d="${d}"/></clipPath><g clip-path="url(#${k})">` +
      (talk === 3
        ? ''
        : P(
            shape([
              [-W, T - 5],
              [W, T - 5],
              [W, T + 1.5 + D * 0.1],
              [0, 1 + D * 0.2],
              [-W, T + 1.5 + D * 0.1],
            ]),
            '#fff8ea',
          )) +
      `<ellipse cx="1" cy="${D + 1}" rx="${W * 0.7}" ry="${D * 0.42}" fill="#e0707a"/></g>`;
    o += P(shape(xy`-6 ${D + 4}, 1 ${D + 3}, 7 ${D + 4}, 1 ${D + 6}`), lip, 'opacity=".45"');
  }
  return G(o, `transform="translate(${m.x} ${m.y}) rotate(-2)"`);
}
// ---- expressions: one table for everybody, scaled by p.temper
export const EXPR = {
  neutral: { brow: {}, eye: { lidIn: 0.06, lidOut: 0.1 }, mouth: 'neutral' },
  smile: { brow: { lift: 4, bend: -3 }, eye: { squint: 1, lidOut: 0.06 }, mouth: 'smile' },
  sad: { brow: { lift: 2, turn: -13, bend: 3 }, eye: { look: [-1, 4], lidOut: 0.44, lidIn: 0.06 }, mouth: 'sad' },
  angry: { brow: { lift: -7, turn: 14, bend: 5 }, eye: { squint: 0.7, lidIn: 0.42, lidOut: 0.1 }, mouth: 'angry' },
  surprised: { brow: { lift: 13, bend: -4 }, eye: { wide: 1 }, mouth: 'surprised' },
  concerned: { brow: { lift: 7, turn: -15, bend: 2 }, eye: { look: [-4, 2], lidOut: 0.24 }, mouth: 'concerned' },
  laugh: { brow: { lift: 7, bend: -4 }, eye: { open: 0, arc: 1 }, mouth: 'smile', talk: 2 },
  moved: { brow: { lift: 4, turn: -12, bend: 2 }, eye: { squint: 0.5, lidOut: 0.2, wet: 1 }, mouth: 'smile' },
  asleep: { brow: { lift: -2, bend: 2 }, eye: { open: 0 }, mouth: 'neutral' },
};
export const EMOTE = {
  blush: p => {
    const g = grad(
      [
        [0, '#e4474f', 0.62],
        [1, '#e4474f', 0],
      ],
      { radial: [0.5, 0.5, 0.5] },
    );
    return (
      g[0] +
      `<ellipse cx="-40" cy="42" rx="36" ry="20" fill="${g[1]}"/><ellipse cx="64" cy="42" rx="22" ry="18" fill="${g[1]}"/>` +
      [-52, -42, -32, 56, 65].map(x => ink(xy`${x + 4} 36, ${x - 3} 47`, 2.4, PR.line, '#c73a4c')).join('')
    );
  },
  sweat: () =>
    form(xy`-92 -72 1, -80 -50, -84 -34, -98 -34, -103 -50`, '#bfe3ea', {
      w: 4,
      in: lite(xy`-98 -50, -93 -54, -93 -40, -98 -42`, 0.9, '#ffffff'),
    }),
  // The points serve as a list of angles: the first number turns one bent stroke by quarter turns
  // into a four-part mark, and the zeros are ignored.
  anger: () =>
    G(
      xy`0 0, 90 0, 180 0, 270 0`
        .map(([a]) => `<g transform="rotate(${a})">${ink(xy`5 20, 6 7, 20 5`, 6.5, PR.line, '#c22f3c')}</g>`)
        .join(''),
      'transform="translate(-64 -112) rotate(12)"',
    ),
};
