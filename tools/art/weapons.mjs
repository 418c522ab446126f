// weapons.mjs - the sword, and what a blow leaves in the air
import { xy, INK, P, G, form } from './lib.mjs';
import { tube } from './hands.mjs';

/**
 * The origin sits at the guard: the blade runs up to y = -L-26, grip and pommel hang below.
 * Rotation applies before translation, so the sword turns by a degrees about the guard, which
 * lands on (x, y).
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

// crescent left by a blade: outer arc round the shoulder, inner arc from a shifted centre, so it dies away behind
export const trail = (cx, cy, R, a0, a1) => {
  // Angles are in degrees. The large-arc flag stays 0, so a sweep from a0 up to a1 must remain
  // under 180.
  const q = (a, r) =>
      `${(cx + Math.cos((a * Math.PI) / 180) * r).toFixed(0)} ${(cy + Math.sin((a * Math.PI) / 180) * r).toFixed(0)}`,
    c = (k, f, o) =>
      `<path d="M${q(a0, R)}A${R} ${R} 0 0 1 ${q(a1, R)}L${q(a1, R * k)}A${(R * (0.5 + k / 2) * 0.98).toFixed(0)} ${(R * (0.5 + k / 2) * 0.98).toFixed(0)} 0 0 0 ${q(a0, R)}Z" fill="${f}" opacity="${o}"/>`;
  // The wider crescent goes first, so the thinner, brighter one lies on top; at R = 100 their
  // leading edges are 48 and 26 thick.
  return c(0.52, '#FFD98A', 0.55) + c(0.74, '#FFF6D6', 0.9);
};
export const slash = (x, y, k, a, c = '#FFF3C4') =>
  G(
    P('M-190 90C-150-90 40-170 200-90C60-120-80-60-190 90Z', c, 'opacity=".95"') +
      P('M-150 90C-110-30 20-100 150-70C30-70-70-20-150 90Z', '#FFC860', 'opacity=".7"'),
    `transform="translate(${x} ${y}) rotate(${a}) scale(${k})"`,
  );
export const burst = (x, y, r, n = 11) => {
  let d = '';
  for (let i = 0; i < n * 2; i++) {
    // Odd points are notches, even ones tips of uneven length: i = 2 gives 0.86 + 4 * 0.07 =
    // 1.14r.
    const a = (i * Math.PI) / n,
      q = i % 2 ? r * 0.52 : r * (0.86 + ((i * 7) % 5) * 0.07);
    d += `${i ? 'L' : 'M'}${(x + Math.cos(a) * q).toFixed(0)} ${(y + Math.sin(a) * q * 0.86).toFixed(0)}`;
  }
  return (
    P(d + 'Z', '#FFE9A6', `stroke="${INK}" stroke-width="6" stroke-linejoin="round"`) +
    P(d + 'Z', '#FFFFF2', `transform="translate(${(x * 0.42).toFixed(0)} ${(y * 0.42).toFixed(0)}) scale(.58)"`)
  );
};
