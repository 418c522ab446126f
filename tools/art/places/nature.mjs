// nature.mjs - trees, clouds, ground and barley.
import { xy, shape, P, G, form, union, shade, grad, dark, pale, mix, rng } from '../lib.mjs';
import { grade } from './light.mjs';

// a small tree needs fewer leaves and fewer points
export function tree(x, y, k, { leaf = '#6f8f46', trunk = '#6e4c3a', seed = 3 } = {}) {
  // Below a scale of 0.6 the crown has 6 blobs of 7 points and 12 ticks, not 8 blobs of 9 points
  // and 46 ticks. One R serves them all, ticks first, so crossing 0.6 also gives the same seed
  // another outline.
  const small = k < 0.6,
    R = rng(seed * 31),
    blobs = xy`0 -150 74, -66 -116 52, 64 -118 54, -34 -196 54, 40 -200 50, 0 -100 54, -88 -150 34, 90 -158 34`.slice(
      0,
      small ? 6 : 8,
    );
  // Turns a blob, centre and radius, into a ring of points 0.9 to 1.1 radii out. The pale patches
  // use it as well, drawing from R after the crown.
  const c = ([a, b, r]) => {
    const n = small ? 7 : 9;
    return [...Array(n)].map((_, i) => {
      const t = (i / n) * 6.283,
        q = r * (0.9 + R() * 0.2);
      return [a + Math.cos(t) * q, b + Math.sin(t) * q * 0.92];
    });
  };
  let ticks = '';
  for (let i = 0; i < (small ? 12 : 46); i++) {
    // Ticks go to the blobs in turn: 12 on 6 blobs is two each. The square root spreads them
    // evenly over the disc; without it they would crowd at the centre.
    const b = blobs[i % blobs.length],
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
/**
 * A flip of -1 mirrors the cloud. It multiplies the width scale alone, so any other size of number
 * would also stretch it.
 */
export function cloud(x, y, k, [a, b], flip = 1) {
  // dissolves downward; a scribe's curl inside
  const d = shape(
    xy`-230 34 1, -196 6, -150 2, -132 -34, -86 -38, -62 -82, -2 -94, 30 -66, 56 -104, 118 -104, 146 -58, 188 -52, 206 -10, 250 2,
        290 34 1, 120 52, -60 48`,
  );
  // grad returns a definition and the fill that refers to it, so g[0] and h[0] have to go into the
  // drawing along with the paths.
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
// ground: rows of stones, each row one path; only islands of stones are drawn, the eye fills in the rest
export function cobbles(y0, y1, col, seed = 5) {
  const R = rng(seed),
    tone = ['', '', ''];
  let y = y0 + 4,
    st = 8;
  // Rows grow by 1.105 and the step down grows with them: from y0 = 652 they start at 656, 664.48
  // and 673.85. The last row begins above y1 but may reach below it.
  while (y < y1) {
    let x = -350 + R() * 30;
    while (x < 2260) {
      // Two slow waves make the islands and the random part, at most 0.45 either way, frays their
      // edges. Against the limit of 0.15, a wave sum above 0.6 is sure to give a stone and one
      // below -0.3 gives none.
      const w = st * (1.7 + R() * 1.5),
        h = st * 0.86,
        isl = Math.sin(x * 0.0052 + y * 0.011) + Math.sin(x * 0.0021 - y * 0.017 + 2.4) + (R() - 0.5) * 0.9;
      if (isl > 0.15) {
        // The corners are cut in by a, and j draws anew at each call, so the top and bottom edges
        // tilt a little. Skipped stones make none of these draws, so changing the limit reshuffles
        // all stones after it.
        const a = h * 0.34,
          j = () => (R() - 0.5) * h * 0.2,
          d = `M${(x + a).toFixed(0)} ${(y + j()).toFixed(0)}L${(x + w - a).toFixed(0)} ${(y + j()).toFixed(0)}Q${(x + w).toFixed(0)} ${y.toFixed(0)} ${(x + w).toFixed(0)} ${(y + h * 0.5).toFixed(0)}T${(x + w - a).toFixed(0)} ${(y + h + j()).toFixed(0)}L${(x + a).toFixed(0)} ${(y + h + j()).toFixed(0)}Q${x.toFixed(0)} ${(y + h).toFixed(0)} ${x.toFixed(0)} ${(y + h * 0.5).toFixed(0)}T${(x + a).toFixed(0)} ${y.toFixed(0)}Z`;
        // Cutting off the fraction picks 0, 1 or 2, which relies on R() staying below 1.
        tone[(R() * 3) | 0] += d;
      }
      x += w + st * 0.22;
    }
    y += st * 1.06;
    st *= 1.105;
  }
  // All stones together come first as the shadow, slightly offset, so that the three tones cover
  // all but its rim. However many stones there are, this makes four paths.
  return (
    P(tone[0] + tone[1] + tone[2], dark(col, 0.3), 'transform="translate(-1 2.5)" opacity=".7"') +
    P(tone[0], pale(col, 0.28)) +
    P(tone[1], pale(col, 0.1)) +
    P(tone[2], mix(col, '#a88a92', 0.3))
  );
}
export const barley = (x0, x1, y, n, seed, L, amp = 40) => {
  const R = rng(seed);
  let a = '',
    b = '';
  for (let i = 0; i < n; i++) {
    // Each stalk is jittered inside its own slot, which avoids bare gaps: with x0 = 0, x1 = 100
    // and n = 10, stalk 3 stands between 30 and 40.
    const x = x0 + ((x1 - x0) * (i + R())) / n,
      h = 120 + R() * 90,
      yy = y + Math.sin(x * 0.004) * amp,
      l = (R() - 0.35) * 70,
      tx = x + l,
      ty = yy - h;
    // Every stalk starts at 1100, while its height is measured from the wavy line yy. The control
    // point is straight above the foot, so the stalk rises upright and bends only towards the tip.
    a += `M${x | 0} 1100Q${x | 0} ${(yy - h * 0.4) | 0} ${tx | 0} ${ty | 0}`;
    for (let j = 0; j < 5; j++) {
      // Pairs of grains go down from the tip, 13 apart, and move back against the lean to stay
      // near the stalk: for l = 40 the fifth pair is 5.6 nearer the foot.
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

// tufts of grass, larger towards the viewer; free keeps a place clear where people stand
export function tufts(n, { y0 = 668, y1 = 1120, seed = 9, colour = '#8a9450', free = () => false } = {}) {
  const R = rng(seed);
  let d = '';
  for (let i = 0; i < n; i++) {
    // The power crowds tufts towards y0: a draw of 0.5 gives y of about 807 with the defaults, and
    // k of about 1.06. k reaches 0 at y = 490 and would turn tufts upside down above that, so y0
    // has to be greater.
    const x = R() * 2560 - 320,
      y = y0 + R() ** 1.7 * (y1 - y0),
      k = 0.5 + (y - 640) / 300,
      v = a => (a * k).toFixed(0);
    // free returns true where nothing may grow. The test follows both draws, so a refused tuft
    // leaves the others where they were, and fewer than n are drawn.
    if (free(x, y)) continue;
    d += `M${x | 0} ${y | 0}q${v(-5)} ${v(-12)} ${v(-12)} ${v(-15)}q${v(9)} 1 ${v(12)} ${v(9)}q0 ${v(-12)} ${v(6)} ${v(-20)}q3 ${v(9)} 1 ${v(19)}q${v(4)} ${v(-8)} ${v(13)} ${v(-9)}q${v(-9)} ${v(7)} ${v(-12)} ${v(17)}Z`;
  }
  return P(d, colour);
}
/**
 * colours needs at least one entry, as i % 0 is NaN and the fill would be undefined. Refused
 * flowers still use up their turn in the colours.
 */
export function flowers(n, colours, { x0 = -320, x1 = 2240, y0 = 680, y1 = 1100, seed = 17, free = () => false } = {}) {
  const R = rng(seed);
  return [...Array(n)]
    .map((_, i) => {
      const y = y0 + R() ** 1.5 * (y1 - y0),
        k = 0.5 + (y - 640) / 300,
        x = x0 + R() * (x1 - x0);
      if (free(x, y)) return '';
      return `<g transform="translate(${x | 0} ${y | 0}) scale(${k.toFixed(2)})"><path d="M0 0V-13M0-3Q6-4 8-8" stroke="#6f8a44" stroke-width="2.4" fill="none"/><path d="M0-18Q5-24 8-17Q10-11 0-13Q-10-11-8-17Q-5-24 0-18Z" fill="${colours[i % colours.length]}"/><circle cy="-15" r="2" fill="#f3d27a"/></g>`;
    })
    .join('');
}
export function bush(x, y, k, { leaf = '#6f8f46', seed = 2, berries } = {}) {
  const R = rng(seed * 53),
    blobs = xy`0 -40 46, -52 -26 36, 52 -28 38, 24 -60 34, -24 -58 34, 88 -16 22, -86 -16 22`;
  // Only the sideways radius is jittered; the height of each point is fixed.
  const round = ([a, b, r]) =>
    [...Array(9)].map((_, i) => [
      a + Math.cos((i / 9) * 6.283) * r * (0.9 + R() * 0.2),
      b + Math.sin((i / 9) * 6.283) * r * 0.9,
    ]);
  let ticks = '',
    dots = '';
  for (let i = 0; i < 26; i++) ticks += `M${(R() * 170 - 85) | 0} ${(-R() * 74 - 4) | 0}q5-9 13-7q-4 8-13 7Z`;
  // These 24 draws come before the blobs are rounded, so a bush with berries has another outline
  // than one of the same seed without.
  if (berries)
    for (let i = 0; i < 12; i++)
      dots += `<circle cx="${(R() * 150 - 75) | 0}" cy="${(-R() * 64 - 12) | 0}" r="5.5" fill="${berries}" stroke="${dark(berries, 0.5)}" stroke-width="2"/>`;
  const inner =
    shade(xy`-130 -40, -60 -40, -20 -10, 60 4, 120 0, 120 30, -130 30`, 0.3) + P(ticks, pale(leaf, 0.4), 'opacity=".65"');
  return G(union(blobs.map(round), leaf, { w: 5, in: inner }) + dots, `transform="translate(${x} ${y}) scale(${k})"`);
}
/**
 * Nothing here is random: seed only sets the lean of the tips to -1, 0 or 1, so seeds 1 and 4 give
 * the same tree.
 */
export function pine(x, y, k, { leaf = '#4f7556', seed = 1 } = {}) {
  const lean = (seed % 3) - 1;
  return G(
    form(xy`-9 0 1, -7 -50, 7 -50, 9 0 1`, '#6e4c3a', { w: 4, rim: 0 }) +
      [0, 1, 2]
        .map(i => {
          // The tiers go from the ground up, each painted over the one below. The half widths are
          // 74, 56 and 38, and each base lies 46 below the tip of the tier beneath it.
          const w = 74 - i * 18,
            b = -30 - i * 62;
          return form(
            [
              [-w, b, 1],
              [-w * 0.4, b - 50],
              [lean * 4, b - 108, 1],
              [w * 0.4, b - 50],
              [w, b, 1],
              [w * 0.35, b + 9],
              [0, b + 2],
              [-w * 0.35, b + 9],
            ],
            leaf,
            {
              w: 4.4,
              rim: 0.4,
              in: shade(
                [
                  [-w - 5, b + 15],
                  [-w, b - 20],
                  [0, b - 112],
                  [-4, b - 40],
                  [-w * 0.2, b + 15],
                ],
                0.3,
              ),
            },
          );
        })
        .join(''),
    `transform="translate(${x} ${y}) scale(${k})"`,
  );
}

// a stand of barley: n stalks in front of each other
export function ears(x0, x1, y, n, seed, k = 1) {
  const R = rng(seed);
  let stalks = '',
    grain = '';
  for (let i = 0; i < n; i++) {
    // Positions are final coordinates and only sizes are multiplied by k, so the stand keeps its
    // width and its foot at y whatever the scale.
    const x = x0 + ((x1 - x0) * (i + R())) / n,
      h = (120 + R() * 70) * k,
      lean = (R() - 0.35) * 60 * k,
      tx = x + lean,
      ty = y - h,
      v = a => (a * k).toFixed(0);
    let ear = '';
    stalks += `M${x | 0} ${y}Q${x | 0} ${(y - h * 0.5) | 0} ${tx | 0} ${ty | 0}`;
    for (let j = 0; j < 5; j++) {
      const u = (tx - lean * j * 0.035) | 0,
        q = (ty + j * 13 * k) | 0;
      ear += `M${u} ${q}q${v(13)} ${v(-3)} ${v(15)} ${v(-19)}q${v(-13)} ${v(4)} ${v(-15)} ${v(19)}ZM${u} ${q}q${v(-13)} ${v(-3)} ${v(-15)} ${v(-19)}q${v(13)} ${v(4)} ${v(15)} ${v(19)}Z`;
    }
    // a path for each ear: in one path the lines of those behind would show through
    grain += `<path d="${ear}M${tx | 0} ${ty | 0}q${v(6)} ${v(-10)} 0 ${v(-22)}q${v(-6)} ${v(12)} 0 ${v(22)}Z"/>`;
  }
  // All stalks lie behind all ears. The outline of the grain stops thinning at k = 0.6, where it
  // is 1.3 wide, while the stalks go on getting thinner.
  return (
    `<path d="${stalks}" fill="none" stroke="#8a7434" stroke-width="${(4 * k).toFixed(1)}"/>` +
    `<g fill="#e0b552" stroke="#6b4a2e" stroke-width="${(2.2 * Math.max(0.6, k)).toFixed(1)}" stroke-linejoin="round">${grain}</g>`
  );
}
