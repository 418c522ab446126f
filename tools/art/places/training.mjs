// The training ground: sand, straw men, and a row of targets that have little to fear.
import { xy, INK, P, G, pale, form, grad, rng, shade } from '../lib.mjs';
import { stage, sky, land } from './stage.mjs';
import { isDark } from './light.mjs';
import { slab, castle, tower } from './town.mjs';
import { tree, tufts, pine } from './nature.mjs';
import { solid, seams, cast, place, pole, brazier, barrel, bench, flag, sack } from './props.mjs';
import { throng } from '../throng.mjs';
import { goose } from '../cast/goose.mjs';
import { heron } from '../cast/heron.mjs';

const LOG = '#a07a56';
/**
 * Sets stakes every 37 units from x0 while the start lies before x1, so the last one may reach
 * past x1: from 380 to 2270 there are 52, and the last ends at 2303. The rails stop at x1 exactly.
 */
export const palisade = (x0, x1, y, h) => {
  // The seed comes from x0, so a fence looks the same on every call, while two fences with
  // different starts get different stakes.
  const R = rng(x0 + 900);
  let s = '';
  for (let x = x0; x < x1; x += 37) {
    // The tip lies h to h + 16 above the ground. Each stake takes two random numbers, first for
    // height and then for colour; taking one more would change all the stakes after it.
    const t = y - h - R() * 16;
    s += solid(
      [
        [x, y, 1],
        [x + 1, t + 26, 1],
        [x + 18, t, 1],
        [x + 35, t + 26, 1],
        [x + 36, y, 1],
      ],
      R() > 0.5 ? LOG : pale(LOG, 0.12),
      '',
      4.2,
    );
  }
  // Two rails, at 34 and 74 hundredths of the height. They come after the stakes to lie across
  // them, each a wide ink line with a narrower wooden one on top, which leaves an outline of 2.5.
  return (
    s +
    [0.34, 0.74]
      .map(k => seams(`M${x0} ${y - h * k}H${x1}`, INK, 13) + seams(`M${x0} ${y - h * k}H${x1}`, '#c9a87a', 8))
      .join('')
  );
};
/**
 * The given point is where the arrow sticks in; the shaft runs from there to the feathers at the
 * right. A negative angle lifts the feathered end.
 */
const arrow = (x, y, a, c) =>
  `<g transform="translate(${x} ${y}) rotate(${a})">` +
  seams('M0 0H62', INK, 6) +
  seams('M0 0H62', '#c99a5a', 2.6) +
  `<path d="M44-9H64L56 0L64 9H44L50 0Z" fill="${c}" stroke="${INK}" stroke-width="2.600" stroke-linejoin="round"/></g>`;
/**
 * Rings go from large to small because each covers the middle of the one before. Only the first
 * gets the ink disc behind it, a little to the left and lower, which gives the straw its
 * thickness. Arrows are drawn last and in the target's own units, with the centre at 0 -118: one
 * at 14 -150 sits about 35 from it, just outside the ring of 34. They shrink and move with the
 * target.
 */
export const target = (x, y, k, arrows = '') =>
  place(
    x,
    y,
    k,
    pole([-52, 0], [-14, -176], 11, '#8a5f3e') +
      pole([52, 0], [14, -176], 11, '#8a5f3e') +
      [
        [84, '#dfb95a'],
        [66, '#f7efd8'],
        [50, '#4f7f9a'],
        [34, '#c9485a'],
        [15, '#f0c65a'],
      ]
        .map(
          ([r, c], i) =>
            (i ? '' : `<circle cx="-2" cy="-116" r="88" fill="${INK}"/>`) +
            `<circle cy="-118" r="${r}" fill="${c}" stroke="${INK}" stroke-width="${i ? 2.6 : 4}"/>`,
        )
        .join('') +
      `<path d="M-84-118A84 84 0 0 1-30-196Q-66-150-40-44A84 84 0 0 1-84-118Z" fill="#4b2458" opacity=".2"/>` +
      seams('M-76-100l-7 3M-70-80l-6 4M-58-62l-5 5M76-100l7 3M70-80l6 4M58-62l5 5M-44-48l-3 6M44-48l3 6', '#9a6f34', 3.4) +
      arrows,
  );
// a straw man; somebody has given him a moustache and a bucket for a helmet
export const dummy = (x, y, k, helmet) =>
  place(
    x,
    y,
    k,
    pole([0, 0], [0, -120], 13, '#8a5f3e') +
      pole([-92, -156], [92, -160], 12, '#8a5f3e') +
      [-100, 100].map(a => seams(`M${a}-158l${a / 6}-14M${a}-158l${a / 5} 0M${a}-158l${a / 6} 13`, '#c99a3e', 5)).join('') +
      solid(
        xy`-48 -192 1, -30 -204, 30 -204, 48 -192 1, 40 -120, 46 -64 1, -46 -64 1, -40 -120`,
        '#dfb95a',
        seams(
          'M-30-180l4 20M-6-186l2 22M20-180l-2 20M-30-130l4 20M0-136v20M26-130l-4 20M-34-88l3 16M-10-90v18M16-90l-1 18',
          '#9a6f34',
          3.6,
        ),
        5,
      ) +
      seams('M-46-112Q0-100 46-112', INK, 13) +
      seams('M-46-112Q0-100 46-112', '#a63d33', 8) +
      solid(xy`-32 -204, -38 -236, -22 -262, 20 -262, 36 -238, 32 -206, 0 -196`, '#e6cf9a', '', 5) +
      `<path d="M-16-240l12 10M-4-240l-12 10M10-240l12 10M22-240l-12 10" stroke="${INK}" stroke-width="4" stroke-linecap="round"/>` +
      (helmet
        ? solid(
            xy`-36 -250 1, -28 -304 1, 30 -304 1, 38 -250 1`,
            '#a9b4bd',
            seams('M-34-262H36M-30-292H32', '#7d8790', 4),
            5,
          ) +
          seams('M-36-252Q2-222 40-252', INK, 4) +
          P(
            'M2-222Q-18-232-34-218Q-22-206 2-214Q28-206 40-218Q22-232 2-222Z',
            '#8f8a94',
            `stroke="${INK}" stroke-width="3.400" stroke-linejoin="round"`,
          )
        : seams('M-12-216Q2-208 16-216', INK, 4)),
  );
/**
 * Here y is the height of the guard: the blade rises 128 above it, and grip and pommel hang 45
 * below. The guard is painted after the blade to cover its foot.
 */
const blade = (x, y) =>
  solid(
    [
      [x - 5, y, 1],
      [x - 6, y - 112, 1],
      [x, y - 128, 1],
      [x + 6, y - 112, 1],
      [x + 5, y, 1],
    ],
    '#c9d0d4',
    '',
    4,
  ) +
  solid(slab(x - 20, y - 4, 40, 9), '#d9a441', '', 4) +
  solid(slab(x - 5, y + 5, 10, 28), '#7a4f34', '', 4) +
  `<circle cx="${x}" cy="${y + 38}" r="7" fill="#d9a441" stroke="${INK}" stroke-width="3.400"/>`;
/**
 * The shaft ends at 236 and the head begins at 232, an overlap of 4 that keeps a gap from showing
 * between them.
 */
const pike = (x, y) =>
  pole([x, y], [x, y - 236], 7, '#b98a52') +
  solid(
    [
      [x - 11, y - 232, 1],
      [x, y - 276, 1],
      [x + 11, y - 232, 1],
    ],
    '#c9d0d4',
    '',
    4,
  );
/**
 * The two patches of colour reach beyond the outline on purpose, so that no bare edge is left
 * along the curve. The boss is added after the whole form and lies over both halves.
 */
const shield = (x, y, c, d) =>
  form(
    [
      [x - 44, y - 88, 1],
      [x, y - 98],
      [x + 44, y - 88, 1],
      [x + 42, y - 34],
      [x, y + 4, 1],
      [x - 42, y - 34],
    ],
    c,
    {
      w: 5,
      in:
        P(`M${x} ${y - 110}V${y + 10}H${x + 60}V${y - 110}Z`, d) +
        P(`M${x - 50} ${y - 110}H${x - 22}V${y + 10}H${x - 50}Z`, '$S', 'opacity=".6"'),
    },
  ) + `<circle cx="${x}" cy="${y - 48}" r="11" fill="#d9a441" stroke="${INK}" stroke-width="3.400"/>`;
/**
 * Pikes and blades come before the two rails, which then cross in front and seem to hold them. The
 * rails are 364 long on a frame of 340, standing out 12 at each end.
 */
const rack = (x, y) =>
  pike(x + 40, y - 8) +
  pike(x + 80, y - 8) +
  solid(slab(x, y - 176, 14, 178), '#8a5f3e') +
  solid(slab(x + 326, y - 176, 14, 178), '#8a5f3e') +
  [0, 1, 2, 3].map(i => blade(x + 132 + i * 52, y - 52)).join('') +
  solid(slab(x - 12, y - 150, 364, 15), '#9a6a42') +
  solid(slab(x - 12, y - 40, 364, 15), '#9a6a42');

// the recruits have numbers now, and so does whoever stands in for them
const plate = (x, y, n) =>
  solid(slab(x - 24, y - 22, 48, 40), '#f3e6c8', seams(['M0-10V10', 'M-8-6Q4-16 6-4Q4 4-8 10H10', 'M-8-10H8L-2 0Q14 4-6 12', 'M6 12V-12L-10 4H12'][n], INK, 5).replace('/>', ` transform="translate(${x} ${y - 2})"/>`), 4);
// a square of rope, and a flag for each house
const lists = () => {
  // The post stands with its foot near y, and everything in it grows with k: 0.8 at the back of
  // the square and 1.06 in front make the depth. The ropes have fixed coordinates, so moving a
  // post means redrawing the ropes tied to it.
  const corner = (x, y, k) => solid(slab(x - 9 * k, y - 92 * k, 18 * k, 94 * k), '#b98a5a', '', 4.6) + `<circle cx="${x}" cy="${y - 98 * k}" r="${11 * k}" fill="#a63d33" stroke="${INK}" stroke-width="4"/>`;
  const rope = d => seams(d, INK, 9) + seams(d, '#e9d2a0', 4.6);
  // Goes from back to front. The side ropes are drawn before the front posts, which cover their
  // ends, and the front rope comes last.
  return (
    flag(690, 786, 330, '#2f6b62', goose(-6, 14, 0.62)) +
    flag(1216, 786, 330, '#54607a', heron(-6, 10, 0.58)) +
    corner(740, 784, 0.8) + corner(1180, 784, 0.8) + // prettier-ignore
    rope('M740 728Q960 748 1180 728M740 752Q960 772 1180 752M740 728Q690 790 628 802M1180 728Q1230 790 1292 802M740 752Q700 812 628 832M1180 752Q1220 812 1292 832') +
    corner(628, 884, 1.06) + corner(1292, 884, 1.06) + // prettier-ignore
    rope('M628 812Q960 842 1292 812M628 842Q960 872 1292 842')
  );
};

// a row of people from x0 to x1, shoulder to shoulder
const row = (x0, x1, y, k, more) => [...Array(Math.floor((x1 - x0) / (72 * k)))].map((_, i) => ({ x: x0 + (i + 0.5) * 72 * k + ((i * 7) % 5) - 2, y: y + ((i * 5) % 7), k: k * (0.94 + ((i * 3) % 5) * 0.03), flip: x0 + i * 72 * k < 960 ? 1 : -1, ...more }));
// Whoever has found no room within looks over the fence, and has brought something to stand on.
const outside = () => throng([...row(-340, 245, 676, 0.72), ...row(385, 2260, 676, 0.72)], { seed: 2, lively: 0.5, rides: 0.07, doing: ['waves', 'cheers', 'points', 'claps'] });
/**
 * Two standing rows leave the middle free between 235 and 1500, and the three benches fill it; the
 * widest runs from 438 to 1482. Each crowd has its own seed, or the benches would repeat the same
 * people.
 */
const inside = () =>
  throng([...row(-340, 235, 738, 0.76), ...row(1500, 2260, 738, 0.76)], { seed: 5, rides: 0.06 }) +
  [0, 1, 2]
    .map(i => {
      // Every bench nearer to the viewer starts 16 further left and is 32 wider, so all stay
      // centred on 960. The first seats 21, since 964 / (72 * 0.62) is 21.6 and row rounds down.
      const x = 470 - i * 16, w = 980 + i * 32, y = 640 + i * 38; // prettier-ignore
      return solid(slab(x, y, w, 14), '#b98a5a', '', 4) + throng(row(x + 8, x + w - 8, y + 46, 0.62, { sits: true }), { seed: 7 + i, doing: ['folded', 'drinks', 'points', 'claps', 'cheers'] });
    })
    .join('');

/** @param tilt two squires are to fight here, and everything else has been pushed aside */
export function training(time, { tilt = false } = {}) {
  const lit = isDark(time);
  // The gradient has two parts: def has to be put into the drawing, which the ground plane does,
  // or the sand that refers to it has no colour.
  const [def, sand] = grad([[0, '#e6cf9e'], [0.4, '#d9bd8c'], [1, '#a98a70']]); // prettier-ignore
  const R = rng(12);
  // Scratches in the sand. The power of 1.5 crowds them towards the far edge at 760, and k
  // lengthens them as they come nearer: about 24 long at the back and 98 at 1130.
  const marks = [...Array(70)]
    .map(() => {
      const y = 760 + R() ** 1.5 * 370,
        x = R() * 2500 - 300,
        k = (y - 640) / 150;
      return `M${x | 0} ${y | 0}q${(14 * k) | 0} ${(-4 * k) | 0} ${(30 * k) | 0} 0`;
    })
    .join('');
  // Footprints leading away to the right, smaller as they go. Odd ones are shifted by 12 and 14,
  // which makes left and right feet: i = 11 gives t = 0.5 and a print at 972 849, ten wide from
  // its middle.
  const steps = [...Array(22)]
    .map((_, i) => {
      const t = i / 22,
        x = 700 + t * 520 + (i % 2) * 12,
        y = 880 - t * 90 + (i % 2) * 14;
      return `<ellipse cx="${x | 0}" cy="${y | 0}" rx="${(13 - t * 6).toFixed(1)}" ry="${(6 - t * 3).toFixed(1)}" fill="#a98a6a" opacity=".7"/>`;
    })
    .join('');
  // Listed from back to front, so a new plane belongs at its proper depth. When tilt is false,
  // spreading it adds no key at all, and both crowds are left out together with their planes. The
  // crowd outside stands before the wall in the list and the one inside after the ground, which
  // puts the fence between them.
  const planes = {
    far: [
      0.6,
      land(xy`-340 500, 100 430, 500 470, 900 400, 1300 450, 1700 410, 2260 450`, '#7f9a72') +
        castle(980, 420, 1.15, '#d8c9ba', '#5f7f95') +
        land(xy`-340 560, 300 530, 900 548, 1500 520, 2260 550`, '#6b8a5a'),
    ],
    back: [
      0.34,
      [-280, -160, -30, 130, 300, 460, 620, 1320, 1480, 1620, 1790, 1930, 2080, 2210]
        .map((x, i) =>
          i % 3
            ? tree(x, 660, 0.84 + (i % 2) * 0.14, { seed: i + 1, leaf: i % 2 ? '#6f8f46' : '#5f8448' })
            : pine(x, 660, 1.2, { seed: i }),
        )
        .join(''),
    ],
    ...(tilt && { outside: [0.4, outside()] }),
    wall: [
      0.15,
      tower(250, 716, 130, 330, '#cdbba6', { roof: '#a63d33', seed: 4, flag: '#f0c25a' }) +
        palisade(-350, 250, 716, 150) +
        palisade(380, 2270, 716, 150) +
        [
          [640, '#a63d33'],
          [1250, '#a63d33'],
          [1760, '#4f7f8a'],
        ]
          .filter(() => !tilt)
          .map(
            ([x, c]) =>
              pole([x, 720], [x, 470], 9, '#8a5f3e') +
              form(
                [
                  [x + 4, 476, 1],
                  [x + 110, 490],
                  [x + 84, 520],
                  [x + 112, 556],
                  [x + 4, 548, 1],
                ],
                c,
                {
                  w: 4.6,
                  in: shade(
                    [
                      [x, 470],
                      [x + 36, 470],
                      [x + 30, 560],
                      [x, 560],
                    ],
                    0.3,
                  ),
                },
              ),
          )
          .join(''),
    ],
    ground: [
      0.04,
      def +
        P('M-340 712H2260V1160H-340Z', sand) +
        P('M-340 712H2260V740Q1700 726 960 734T-340 752Z', '#98a25a') +
        P('M-340 724H2240L2000 752L900 744L-340 790Z', '#4b2458', 'opacity=".2"') +
        seams(marks, '#b8966e', 4) +
        tufts(40, { y0: 726, y1: 790, colour: '#8a9450' }) +
        steps,
    ],
    ...(tilt && { inside: [0.3, inside()] }),
    stage: [
      0,
      (tilt
        ? lists() +
          [[60, 850, 1, 0], [210, 836, -8, 1], [1400, 836, 7, 2], [1530, 850, -5, 3]].map(([x, y, turn, n]) => G(dummy(0, 0, 0.9, n === 3) + plate(0, -120, n), `transform="translate(${x} ${y}) rotate(${turn})"`)).join('')
        : cast(710, 796, 60, 110) +
            cast(910, 796, 60, 110) +
            cast(1110, 796, 60, 110) +
            target(750, 792, 0.9, arrow(14, -150, -12, '#c9485a')) +
            target(
              960,
              798,
              1,
              arrow(-20, -90, -8, '#4f7f8a') + arrow(46, -154, -16, '#c9485a') + arrow(24, -64, -4, '#f0c25a'),
            ) +
            target(1170, 792, 0.9) +
            // this one missed the target, and the bull's eye by a good deal
            arrow(1290, 640, -14, '#f0c25a') +
            cast(430, 840, 40, 120) +
            dummy(480, 842, 1) +
            cast(1440, 844, 40, 120) +
            dummy(1470, 846, 1.02, 1)) +
        rack(1640, 850) +
        shield(2050, 856, '#a63d33', '#f0e2c4') +
        shield(2130, 862, '#4f7f8a', '#f0c25a') +
        (tilt ? '' : brazier(620, 822, lit) + brazier(1312, 822, lit) + bench(20, 860, 250) + sack(80, 812, 0.5)) +
        shield(330, 862, '#d9983a', '#8f2f45') +
        barrel(-90, 866, 1) +
        barrel(-210, 874, 1.04),
    ],
  };
  // The first four lamps share their x, 620 and 1312, with the two braziers. Nothing else ties
  // them together, so moving a brazier means changing two lamps here.
  return stage(time, {
    behind: sky(time, 2),
    planes,
    haze: 570,
    lamps: xy`620 700 330 .8, 1312 700 330 .8, 620 830 330 .5 1, 1312 830 330 .5 1, 330 420 90 .4`,
  });
}
