// meadow.mjs - a strip of grass that repeats: what crosses one edge comes in again at the other.
import { xy, INK, P, G, dark, form, grad, rng, shade, brush } from './lib.mjs';

/**
 * The n angles start at turn and stop one step short of a full circle, so the first point is not
 * repeated.
 */
const ring = (n, x, y, r, turn = 0) =>
  Array.from({ length: n }, (_, i) => {
    const a = turn + (i * Math.PI * 2) / n;
    return [x + Math.cos(a) * r, y + Math.sin(a) * r];
  });

// blades that fan out from one root, the dark ones behind
function tuft(size, colour, random) {
  // Odd i go to blades[1], four of them, and even i to blades[0], three; the odd ones are painted
  // first and so lie behind.
  const blades = [[], []];
  for (let i = -3; i <= 3; i++) {
    const height = size * (1 - Math.abs(i) * 0.15) * (0.8 + random() * 0.35);
    const lean = i * size * 0.2 + (random() - 0.5) * size * 0.25;
    const spine = [
      [i * size * 0.07, 5],
      [i * size * 0.1 + lean * 0.25, -height * 0.55],
      [lean, -height],
    ];
    blades[Math.abs(i) % 2].push(brush(spine, size * 0.2, t => 1 - t * 0.97, 5));
  }
  return P(blades[1].join(''), dark(colour, 0.42)) + P(blades[0].join(''), colour);
}
export function daisy(height, lean) {
  // Two half arcs close a circle of radius 5.4 round each centre. Neighbouring centres are about
  // 7.4 apart, less than the 10.8 across, so the petals overlap.
  const petals = ring(7, lean, -height, 8.5)
    .map(([x, y]) => `M${x.toFixed(1)} ${y.toFixed(1)}m-5.400 0a5.400 5.400 0 1 0 10.800 0a5.400 5.400 0 1 0-10.800 0`)
    .join('');
  // The petals are painted twice: the pale fill covers the inner ink lines and leaves an outline
  // round the whole flower.
  return (
    P(
      brush(
        [
          [0, 2],
          [lean * 0.3, -height * 0.5],
          [lean, -height],
        ],
        4.5,
        t => 1,
        4,
      ),
      dark('#6f8a3a', 0.3),
    ) +
    P(petals, INK, `stroke="${INK}" stroke-width="4"`) +
    P(petals, '#fbf5e6') +
    `<circle cx="${lean}" cy="${-height}" r="6" fill="#d9a441" stroke="${dark('#d9a441', 0.5)}" stroke-width="2"/>`
  );
}
const mushroom = () =>
  form(xy`-8 4 1, -6 -18, 7 -18, 9 4 1`, '#f3e6cc', { w: 4 }) +
  form(xy`-26 -16 1, -17 -36, 0 -44, 19 -35, 26 -16 1, 0 -11`, '#c9485a', {
    w: 4.6,
    in: [
      [-10, -26, 4],
      [6, -33, 4.6],
      [14, -21, 3],
    ]
      .map(([x, y, r]) => `<circle cx="${x}" cy="${y}" r="${r}" fill="#fbf0dc"/>`)
      .join(''),
  });
const stone = () =>
  form(xy`-30 6 1, -26 -10, -8 -20, 14 -17, 28 -4, 32 6 1`, '#a79c92', {
    w: 5,
    in: shade(xy`-40 -20, -14 -20, -6 -4, 10 10, -40 10`, 0.34),
  });

export function meadow(width = 1920, height = 150) {
  // All loops and tufts draw from this one generator, so an extra random() call alters whatever is
  // placed after it.
  const random = rng(23);
  const top = 46; // where the ground begins; the tallest things reach up to 0
  const edge = [];
  // Both waves are back at zero for i = 16, so the ground meets itself at y 46 on either edge; in
  // between it runs from 38 to 54.
  for (let i = 0; i <= 16; i++)
    edge.push([(i * width) / 16, top + 5 * Math.sin((i * Math.PI) / 4) + 3 * Math.sin(((i * Math.PI * 5) / 8) * 2)]);
  const line = edge
    .map(([x, y], i) =>
      i ? `T${x} ${y.toFixed(1)}` : `M${x} ${y.toFixed(1)}Q${x + width / 32} ${y.toFixed(1)} ${x + width / 32} ${y.toFixed(1)}`,
    )
    .join('');
  const [def, wash] = grad([
    [0, '#8fa653'],
    [0.45, '#6f8a3a'],
    [1, '#4f6a38'],
  ]);
  // Copies one width away survive only near an edge: at width 1920, x 12 is drawn at 12 and 1932,
  // x 840 once. The margin of 70 must exceed the reach of the widest thing.
  const repeat = (x, y, inner) =>
    [x, x - width, x + width]
      .filter(u => u > -70 && u < width + 70)
      .map(u => G(inner, `transform="translate(${u.toFixed(1)} ${y.toFixed(1)})"`))
      .join('');

  let strip = def + `<path d="${line}V${height}H0Z" fill="${wash}"/>`;
  const things = [];
  for (let x = 12; x < width; x += 14 + random() * 20)
    things.push([x, top + 6 + random() * 6, tuft(28 + random() * 18, random() > 0.5 ? '#7d9a45' : '#8fa653', random)]);
  for (let x = 40; x < width; x += 70 + random() * 90)
    things.push([x, 82 + random() * 56, tuft(22 + random() * 12, random() > 0.5 ? '#66803a' : '#7d9a45', random)]);
  for (const x of [150, 196, 610, 1090, 1128, 1480, 1842])
    things.push([x, top + 14 + random() * 20, daisy(26 + random() * 12, (random() - 0.5) * 14)]);
  things.push(
    [424, top + 22, mushroom()],
    [462, top + 30, G(mushroom(), 'transform="scale(.7)"')],
    [1290, top + 20, stone()],
    [840, top + 40, G(stone(), 'transform="scale(.7)"')],
  );
  // what stands in the grass has some before its foot
  for (const [x, y] of [
    [424, 27],
    [470, 34],
    [1268, 27],
    [1300, 28],
    [828, 44],
    [852, 45],
  ])
    things.push([x, top + y, tuft(17, '#7d9a45', random)]);
  // A lower foot is painted later and stands in front: the mushroom at y 68 comes before its tuft
  // at 73.
  things.sort((a, b) => a[1] - b[1]);
  for (const [x, y, inner] of things) strip += repeat(x, y, inner);
  return strip;
}
