// The outskirts of the forest: light between the trunks, a signpost, and things that come out at dusk.
import { xy, INK, P, dark, pale, form, grad, hatch, brush, rng, shade, shape } from '../lib.mjs';
import { stage, VIEW } from './stage.mjs';
import { LIGHTS, glow, isDark } from './light.mjs';
import { tufts, flowers, bush } from './nature.mjs';
import { solid, seams, cast, place, signpost } from './props.mjs';

/**
 * x and y are the middle of the foot. Without h the trunk ends at y -80 wherever it stands: y 792
 * gives h 872. The top shifts by the whole lean, the waist at 0.6 of the height by half of it, and
 * the foot stays put, so a leaning trunk keeps its roots. The number of hatch strokes follows the
 * height, here 872 / 34, rounded to 26.
 */
export const trunk = (x, y, w, colour, lean = 0, h = y + 80) =>
  form(
    xy`${x - w * 1.05} ${y + 4} 1, ${x - w * 0.52} ${y - h * 0.12}, ${x - w * 0.42 + lean * 0.5} ${y - h * 0.6}, ${x - w * 0.5 + lean} ${y - h} 1, ${x + w * 0.5 + lean} ${y - h} 1, ${x + w * 0.42 + lean * 0.5} ${y - h * 0.6}, ${x + w * 0.52} ${y - h * 0.12}, ${x + w * 1.1} ${y + 4} 1`,
    colour,
    {
      w: 4.6,
      rim: 0.45,
      in:
        P(
          `M${x - w * 1.2} ${y + 5}L${x - w * 0.7 + lean} ${y - h}H${x - w * 0.06 + lean}L${x - w * 0.12} ${y + 5}Z`,
          '$S',
          'opacity=".8"',
        ) +
        hatch(
          [
            [x - w * 0.08, y - h * 0.06],
            [x + lean * 0.4 - w * 0.06, y - h * 0.5],
            [x + lean * 0.9 - w * 0.05, y - h * 0.95],
          ],
          Math.round(h / 34),
          w * 0.4,
          0.3,
        ),
    },
  );

// The canopy hangs down in scallops with their cusps up; it is deepest away from the gap of light in the middle.
export function canopy(depth, colour, seed, ticks = 3) {
  // Edge and ticks draw from one sequence of numbers, so changing ticks, or adding a call to R,
  // reshapes the scallops that follow as well.
  const R = rng(seed);
  // d gathers the outline of the leaf mass, starting at its top left corner above the picture; t
  // gathers the small leaves laid over it.
  let d = 'M-340-90',
    t = '',
    x = -340,
    first = 1;
  // A scallop is at least 74 wide, so the loop ends, and the last one may run past 2260, which
  // leaves no gap at the right edge.
  while (x < 2260) {
    // m is 0 at x 1010 and about 1.08 at the left edge. With a depth of 210 the edge hangs at
    // about 88 in the middle and 258 at the far left, give or take 23.
    const k = 74 + R() * 70,
      m = Math.abs(x + k / 2 - 1010) / 1250,
      y = depth * (0.42 + 0.75 * m) + (R() - 0.5) * 46,
      a = 40 + R() * 34;
    // The first scallop drops straight down the left side before it curves; without the V its
    // curve would start from the top corner. T mirrors the control point of Q: from 0.1 k and a to
    // 1.0 k and 0.84 a, so the right half rounds off like the left and the next scallop meets it
    // in a cusp.
    d += `${first ? `V${y | 0}` : ''}Q${(x + k * 0.1) | 0} ${(y + a) | 0} ${(x + k * 0.55) | 0} ${(y + a * 0.92) | 0}T${(x + k) | 0} ${(y + (R() - 0.5) * 10) | 0}`;
    // The leaves start between 0.4 a below the edge height and a little above the top of the
    // picture, so they keep to the mass.
    for (let i = 0; i < ticks; i++)
      t += `M${(x + R() * k) | 0} ${(y + a * 0.4 - R() * (y + 60)) | 0}q8-14 22-11q-6 13-22 11Z`;
    // This comes after the ticks because they, like the edge, measure from the left end of the
    // current scallop.
    x += k;
    first = 0;
  }
  // The outline goes straight up from the last cusp and closes along the top. The leaves are a
  // second path, so that they can be paler and half transparent.
  return P(d + 'V-90Z', colour) + P(t, pale(colour, 0.32), 'opacity=".6"');
}
/**
 * In the near plane the branch is drawn before the trunk at 1780, which covers its first point,
 * and the owl comes last so that it sits on top at 1610.
 */
const branch = points => form(brush(points, 40, 'in'), '#7a5846', { w: 5 });
/**
 * The origin is the foot of the stalk, so mushrooms of different k stand on the ground at their
 * own y. The cap is drawn second and hides the top of the stalk.
 */
export const mushroom = (x, y, k, c = '#c9485a') =>
  place(
    x,
    y,
    k,
    solid(xy`-11 0 1, -8 -26, 8 -26, 11 0 1`, '#f6ecd4', '', 4) +
      form(xy`-34 -24 1, -30 -46, 0 -62, 30 -46, 34 -24 1, 0 -18`, c, {
        w: 4.6,
        in:
          shade(xy`-40 -20, -34 -50, -14 -66, -16 -14`, 0.3) +
          '<circle cx="-12" cy="-44" r="5" fill="#fff6e0"/><circle cx="10" cy="-48" r="6" fill="#fff6e0"/><circle cx="20" cy="-32" r="4" fill="#fff6e0"/><circle cx="-22" cy="-30" r="3.500" fill="#fff6e0"/>',
      }),
  );
/**
 * Drawn in picture coordinates, without place, so it has one size. The cut face comes after the
 * side and is centred on its top edge; its radius of 57 just covers the corners at 56.
 */
export const stump = (x, y) =>
  form(
    xy`${x - 82} ${y} 1, ${x - 58} ${y - 30}, ${x - 56} ${y - 72} 1, ${x + 56} ${y - 72} 1, ${x + 60} ${y - 30}, ${x + 88} ${y} 1, ${x + 30} ${y - 8}, ${x - 30} ${y - 6}`,
    '#8a6248',
    { w: 5, in: P(`M${x - 90} ${y - 80}H${x - 26}L${x - 20} ${y + 5}H${x - 90}Z`, '$S', 'opacity=".8"') },
  ) +
  `<ellipse cx="${x}" cy="${y - 72}" rx="57" ry="15" fill="#d9b98a" stroke="${INK}" stroke-width="4.600"/><ellipse cx="${x + 3}" cy="${y - 72}" rx="36" ry="9" fill="none" stroke="#a97f56" stroke-width="3"/><ellipse cx="${x + 4}" cy="${y - 72}" rx="16" ry="4" fill="none" stroke="#a97f56" stroke-width="3"/>`;
// an owl who would rather you whispered
export const owl = (x, y, k, awake) =>
  place(
    x,
    y,
    k,
    form(xy`-34 0, -42 -44, -36 -84, -40 -108 1, -18 -96, 18 -96, 40 -108 1, 36 -84, 42 -44, 34 0, 0 10`, '#a07a5a', {
      w: 5,
      in:
        P(shape(xy`-20 4, -24 -40, 0 -56, 24 -40, 20 4`), '#e6cfa6') +
        seams('M-10-34l5 6l5-6M2-34l5 6l5-6M-6-20l5 6l5-6M-12-8l5 6l5-6M2-8l5 6l5-6', '#a07a5a', 3) +
        P('M-50-110H-24L-28 12H-50Z', '$S', 'opacity=".7"'),
    }) +
      [-17, 17]
        .map(
          a =>
            `<circle cx="${a}" cy="-74" r="17" fill="#f3e3bd" stroke="${INK}" stroke-width="3.400"/>` +
            (awake
              ? `<circle cx="${a + 1}" cy="-74" r="10" fill="#FFCB55"/><circle cx="${a + 2}" cy="-74" r="6" fill="${INK}"/><circle cx="${a + 4}" cy="-77" r="2.200" fill="#FFFFFF"/>`
              : seams(`M${a - 10}-73Q${a}-66 ${a + 10}-73`, INK, 3.4)),
        )
        .join('') +
      P('M-6-64H6L0-52Z', '#e0a040', `stroke="${INK}" stroke-width="2.800" stroke-linejoin="round"`) +
      seams('M-14 8v7M-6 9v7M6 9v7M14 8v7', '#e0a040', 5),
  );
/**
 * Pairs of angle and length, outermost first, so that the upright fronds in the middle paint over
 * the drooping ones. Odd entries, which lean right, get the paler green.
 */
export const fern = (x, y, k, c = '#5f8448') =>
  place(
    x,
    y,
    k,
    [
      [-70, 0.86],
      [64, 0.86],
      [-44, 1],
      [40, 1],
      [-16, 1.06],
      [14, 1.1],
    ]
      .map(([a, l], i) => {
        // The sign carries the tip 12 towards the side the frond leans to, so that left and right
        // both droop outwards.
        const s = Math.sign(a);
        // Both paths need the same transform, or the midrib would leave its frond. They turn about
        // 0 0, the root of the fern. The minus signs also separate the numbers: a positive value
        // after an insert would need a space.
        return `<path transform="rotate(${a}) scale(${l})" d="M0 0Q${-20 - 6 * s}-50 ${12 * s}-98Q${26 - 4 * s}-46 0 0Z" fill="${i % 2 ? pale(c, 0.14) : c}" stroke="${INK}" stroke-width="3" stroke-linejoin="round"/><path transform="rotate(${a}) scale(${l})" d="M0-8Q${-2 * s}-50 ${8 * s}-84" fill="none" stroke="${dark(c, 0.4)}" stroke-width="2.400"/>`;
      })
      .join(''),
  );

/**
 * Dusk changes three things here: fireflies replace the shafts of light, the owl opens its eyes,
 * and the colours of air and sun come from another entry of LIGHTS.
 */
export function forest(time) {
  // A time that LIGHTS does not know leaves L undefined, and reading L.sky then throws. R serves
  // the fireflies alone.
  const L = LIGHTS[time],
    dusk = isDark(time),
    R = rng(31);
  // Below 0.7 the air keeps its last colour. The function path is true on the track, which widens
  // and drifts left towards the viewer: at y 890 it spans 670 to 1210. Tufts and flowers both
  // receive it as free.
  const [defAir, air] = grad([[0, L.sky[1]], [0.7, L.sky[2]]]); // prettier-ignore
  const [def, floor] = grad([[0, '#b9b368'], [0.3, '#96a056'], [1, '#5a6b44']]); // prettier-ignore
  const path = (x, y) => Math.abs(x - 1000 + (y - 690) * 0.3) < 80 + (y - 690) * 0.95;
  // The shafts fall to the left and widen by 90 on the way: the first is 120 wide at y -60 and 210
  // wide at y 830. Their gradient travels in the same string, so it is there exactly when they
  // are.
  const [x, y, w, h] = VIEW;
  const shafts = dusk ? '' : (() => { const [d, f] = grad([[0, '#fff6cc', 0.4], [1, '#fff6cc', 0]]); return d + [[1080, 120], [1250, 70], [1400, 150], [900, 60]].map(([a, b]) => P(`M${a}-60H${a + b}L${a + b - 330} 830H${a - 420}Z`, f)).join(''); })(); // prettier-ignore
  const flies = dusk
    ? [...Array(34)]
        .map(() => {
          // Three draws for a fly, in this order: across the width, between y 420 and 920, and a
          // halo radius from 12 to 28.
          const a = R() * 2300 - 200,
            b = 420 + R() * 500,
            r = 12 + R() * 16;
          // The halo comes first, so that the bright dot lies on top of it.
          return (
            glow(a | 0, b | 0, r | 0, '#ffe27a', 0.9) + `<circle cx="${a | 0}" cy="${b | 0}" r="2.600" fill="#fff6c4"/>`
          );
        })
        .join('')
    : '';
  // Far and back trunks leave a gap around x 1010, where the canopy is also at its thinnest and
  // the glow behind shows through. A trunk put there would close it.
  const planes = {
    far: [
      0.6,
      [-280, -150, -20, 120, 260, 400, 540, 660, 780, 880, 1120, 1230, 1350, 1480, 1620, 1760, 1900, 2040, 2180]
        .map((a, i) =>
          P(`M${a - 6} 680L${a + 6}-80H${a + 30 + (i % 3) * 6}L${a + 44 + (i % 3) * 6} 680Z`, i % 2 ? '#5f7a5c' : '#4f6b56'),
        )
        .join('') +
        canopy(210, '#7f9c64', 5, 2) +
        P('M-340 640Q300 600 900 640T2260 620V760H-340Z', '#7f9c56'),
    ],
    back: [
      0.32,
      [-230, 40, 330, 620, 1310, 1560, 1830, 2120]
        .map((a, i) => trunk(a, 700, 38 + (i % 3) * 8, '#86654e', i % 2 ? -34 : 30))
        .join('') +
        canopy(170, '#64894c', 9) +
        [-200, 160, 480, 1220, 1440, 1700, 2000]
          .map((a, i) => bush(a, 704, 1 + (i % 3) * 0.16, { seed: i + 3, leaf: i % 2 ? '#6f9450' : '#5f8448' }))
          .join(''),
    ],
    ground: [
      0.04,
      def +
        P('M-340 696Q300 672 960 690T2260 684V1160H-340Z', floor) +
        P('M960 690H1050Q1130 760 1010 860Q900 960 1240 1160H280Q420 960 700 860Q930 770 960 690Z', '#d3bb8a') +
        seams('M990 760Q960 830 780 920M1030 770Q1010 850 880 930', '#b59a6e', 5) +
        P('M-340 830L260 760L420 770L-100 880L-340 930ZM1500 790L1960 800L1700 850L1330 830Z', '#4b2458', 'opacity=".2"') +
        tufts(130, { free: path }) +
        flowers(60, ['#f3ead2', '#9a7fb0', '#f0c25a'], { y0: 740, free: path, seed: 8 }),
    ],
    near: [
      0.08,
      trunk(170, 792, 74, '#7a5846', -40) +
        branch(xy`1786 424, 1700 452, 1610 456, 1548 440`) +
        trunk(1780, 800, 80, '#7a5846', 46) +
        trunk(-210, 850, 96, '#6e4f42', 30) +
        trunk(2110, 860, 92, '#6e4f42', -26) +
        owl(1610, 452, 0.82, dusk),
    ],
    stage: [
      0,
      cast(1180, 800, 18, 190) +
        signpost(
          1180,
          806,
          [
            [168, -1, '#c9a26a'],
            [118, 1, '#b98a5a'],
            [70, -1, '#c9a26a'],
          ],
          1.05,
        ) +
        mushroom(330, 836, 1) +
        mushroom(390, 850, 0.7) +
        mushroom(282, 852, 0.56) +
        mushroom(1650, 846, 0.9, '#d9983a') +
        mushroom(1704, 862, 0.62, '#d9983a') +
        cast(520, 850, 120, 90) +
        stump(560, 852) +
        mushroom(640, 856, 0.5) +
        fern(60, 860, 1) +
        fern(1900, 866, 1.1, '#6f9450') +
        fern(1400, 836, 0.7, '#6f9450') +
        fern(-80, 900, 1.2, '#6f9450') +
        fern(2220, 920, 1.3),
    ],
    frame: [0, canopy(74, '#3f5a3c', 14, 4)],
  };
  // The shafts go in through over, with rays left empty. Either they or the fireflies are drawn,
  // so adding the strings needs no further test.
  return stage(time, {
    behind:
      `${defAir}<rect x="${x}" y="${y}" width="${w}" height="${h}" fill="${air}"/>` +
      glow(1040, 430, 780, L.sun[0], L.sun[1]),
    planes,
    rays: [],
    haze: 600,
    over: shafts + flies,
  });
}
