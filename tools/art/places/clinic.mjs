// The clinic: a garden that smells of thyme, an arch of roses, and the most patient patient.
import { xy, INK, P, dark, pale, form, grad, rng } from '../lib.mjs';
import { stage, sky, land, branches } from './stage.mjs';
import { house, slab, tiles, win, band, castle } from './town.mjs';
import { tree, tufts, flowers, bush } from './nature.mjs';
import { solid, seams, cast, place, pole, jug, bench } from './props.mjs';
import { goose } from '../goose.mjs';

/**
 * WOOD also colours the drying rack, the board under the skep and the bench, so a change made for
 * the timbers shows in those too.
 */
const WALL = '#f5ecd8',
  WOOD = '#7a5a45',
  ROOF = '#6f8f80';

/**
 * x is the left end of the wall, y the ground line and w the length of the wall; heights are fixed
 * and subtracted from y. The gable keeps its 256 units whatever w is, while the timbers spread
 * with w. The inner posts stand 0.2 of w from the middle: 160 out for w = 800, clear of the
 * gable's 128. Below w = 640 they would slide behind it.
 */
function infirmary(x, y, w) {
  const h = 196,
    c = x + w / 2,
    roof = 150;
  const eave = [
      [x - 26, y - h + 8],
      [x + w + 26, y - h + 8],
    ],
    ridge = [
      [x + 40, y - h - roof],
      [x + w - 40, y - h - roof],
    ];
  const timber =
    `M${x} ${y - h + 26}H${x + w}` +
    [0.02, 0.16, 0.3, 0.7, 0.84, 0.98].map(t => `M${x + w * t} ${y}V${y - h}`).join('') +
    `M${x + w * 0.16} ${y - 70}L${x + w * 0.3} ${y - h + 26}M${x + w * 0.84} ${y - 70}L${x + w * 0.7} ${y - h + 26}`;
  const gable = [
    [c - 128, y, 1],
    [c - 128, y - 236, 1],
    [c, y - 372, 1],
    [c + 128, y - 236, 1],
    [c + 128, y, 1],
  ];
  // Stroked twice below, in INK at 25 and then in ROOF at 19, which leaves 3 units of dark edge on
  // either side. The other way round the ink would cover the roof colour.
  const barge = `M${c - 152} ${y - 218}L${c} ${y - 384}L${c + 152} ${y - 218}`;
  // Eight spokes, since 0.785 radians is close to an eighth of a turn. They end 56 from the
  // centre, on the outer edge of the pane's ring (radius 54, stroke 4), and the small circle
  // painted after them covers the point where they meet.
  const petals = [...Array(8)]
    .map(
      (_, i) =>
        `M${c} ${y - 232}L${(c + Math.cos(i * 0.785) * 56).toFixed(0)} ${(y - 232 + Math.sin(i * 0.785) * 56).toFixed(0)}`,
    )
    .join('');
  // The pieces are joined in painting order, each covering what came before. The chimney goes
  // first so that the roof hides its foot, then come wall, timbers, roof and windows. The gable
  // follows because it stands in front of them, and carries the round window and the door. $S and
  // $W have no braces, so they stay in the result as plain text.
  return (
    solid(slab(x + 90, y - h - roof - 46, 46, 90), '#b3a196', '', 4.4) +
    solid(slab(x + 84, y - h - roof - 56, 58, 14), '#9a887e', '', 4) +
    form(slab(x, y - h, w, h), WALL, { w: 4.6, rim: 0, in: band(x, y - h, w, 26, 0.5) + band(x, y - 26, w, 26, 0.22) }) +
    seams(timber, WOOD, 9) +
    form(
      [
        [...ridge[0], 1],
        [c, ridge[0][1] + 6],
        [...ridge[1], 1],
        [...eave[1], 1],
        [...eave[0], 1],
      ],
      ROOF,
      {
        w: 5,
        in:
          tiles(ridge[0], ridge[1], eave[1], eave[0], 8, ROOF) +
          P(
            `M${eave[0]}L${ridge[0]}L${ridge[0][0] + 60} ${ridge[0][1]}L${eave[0][0] + 70} ${eave[0][1]}Z`,
            '$S',
            'opacity=".5"',
          ),
      },
    ) +
    [0.05, 0.2, 0.74, 0.88].map((t, i) => win(x + w * t, y - 136, 66, 78, { box: i % 3 ? '#d9607a' : '#f0b34a' })).join('') +
    // the gable with the round window
    form(gable, WALL, {
      w: 5,
      rim: 0,
      in:
        P(
          `M${c - 140} ${y - 218}L${c} ${y - 380}L${c + 140} ${y - 218}V${y - 192}L${c} ${y - 338}L${c - 140} ${y - 192}Z`,
          '$S',
          'opacity=".6"',
        ) + band(c - 128, y - 250, 26, 250, 0.4),
    }) +
    seams(`M${c - 124} ${y - 146}H${c + 124}M${c - 122} ${y}V${y - 236}M${c + 122} ${y}V${y - 236}`, WOOD, 10) +
    seams(barge, INK, 25) +
    seams(barge, ROOF, 19) +
    seams(`M${c} ${y - 390}L${c + 154} ${y - 222}`, pale(ROOF, 0.45), 3) +
    `<circle cx="${c - 1}" cy="${y - 231}" r="68" fill="${INK}"/><circle cx="${c}" cy="${y - 232}" r="64" fill="${pale(WOOD, 0.2)}"/><circle cx="${c}" cy="${y - 232}" r="54" fill="$W" stroke="${INK}" stroke-width="4"/>` +
    seams(petals, '#5a4550', 4) +
    `<circle cx="${c}" cy="${y - 232}" r="17" fill="$W" stroke="#5a4550" stroke-width="4"/>` +
    // door and sign
    form(
      [
        [c - 52, y, 1],
        [c - 52, y - 88],
        [c, y - 132],
        [c + 52, y - 88],
        [c + 52, y, 1],
      ],
      '#c9b8a0',
      { w: 5, rim: 0 },
    ) +
    form(
      [
        [c - 42, y, 1],
        [c - 42, y - 84],
        [c, y - 120],
        [c + 42, y - 84],
        [c + 42, y, 1],
      ],
      '#5b8a80',
      {
        w: 4,
        in:
          seams(`M${c - 14} ${y}V${y - 130}M${c + 14} ${y}V${y - 130}`, dark('#5b8a80', 0.5), 3) +
          band(c - 42, y - 130, 22, 130, 0.6),
      },
    ) +
    `<circle cx="${c + 28}" cy="${y - 52}" r="5" fill="#e0ae48" stroke="${INK}" stroke-width="2.400"/>`
  );
}
// a trellis arch over the path, roses all along it
function arch(x, y) {
  // One seeded generator feeds every leaf and rose in turn, so one R() call more or fewer inside
  // the loop moves all that follow.
  const R = rng(6);
  // One rail of the trellis, inset by k: 0 gives the outer rail, 24 the inner one. T mirrors the Q
  // control point through the crown, so for k = 0 the left control at y - 290 becomes y - 302 on
  // the right, and that shoulder is a little fuller.
  const line = k =>
    `M${x - 122 + k} ${y}V${y - 170}Q${x - 118 + k} ${y - 290 + k} ${x} ${y - 296 + k}T${x + 122 - k} ${y - 170}V${y}`;
  // Turns t from 0 to 1 into a point on the arch: up the left leg, over the top, down the right
  // leg. The middle 0.4 of t times 7.85 is about pi, a half turn, so t = 0.5 gives x, y - 288. At
  // t = 0.3 leg and curve meet within 2 units.
  const at = t =>
    t < 0.3
      ? [x - 110, y - t * 560]
      : t > 0.7
        ? [x + 110, y - (1 - t) * 560]
        : [x - Math.cos((t - 0.3) * 7.85) * 112, y - 170 - Math.sin((t - 0.3) * 7.85) * 118];
  // Kept apart so that the roses are painted over all the leaves, not only over those made before
  // them.
  let leaves = '',
    roses = '';
  for (let i = 0; i < 130; i++) {
    const [a, b] = at(0.05 + R() * 0.93),
      u = a + (R() - 0.5) * 54,
      v = b + (R() - 0.5) * 46;
    leaves += `<path transform="translate(${u | 0} ${v | 0}) rotate(${(R() * 360) | 0})" d="M0 0Q10-14 26-8Q18 8 0 0Z" fill="${['#5f8448', '#4f7040', '#7a9a52'][i % 3]}" stroke="${INK}" stroke-width="1.800"/>`;
    if (i % 5 === 0)
      roses += `<g transform="translate(${u | 0} ${v | 0}) scale(${(0.8 + R() * 0.5).toFixed(2)})"><path d="M-12 0Q-14-12-2-13Q12-15 13-2Q14 12 1 13Q-12 13-12 0Z" fill="${i % 2 ? '#d9607a' : '#f0a8a8'}" stroke="${INK}" stroke-width="2.800"/><path d="M-4 2Q-6-6 2-6Q8-4 5 2Q0 7-5 5" fill="none" stroke="#8f2f45" stroke-width="2.400" stroke-linecap="round"/></g>`;
  }
  const rungs = [30, 66, 102, 138].map(a => `M${x - 122} ${y - a}h24M${x + 98} ${y - a}h24`).join('');
  // Rails and rungs share one path, so the pale stroke of 6 runs through the joints with no ink
  // across them. The 11 underneath shows as 2.5 on each side.
  return seams(line(0) + line(24) + rungs, INK, 11) + seams(line(0) + line(24) + rungs, '#efe2c8', 6) + leaves + roses;
}
const hanging = (x, y, c) =>
  [-18, -6, 6, 18]
    .map(
      a =>
        `<path transform="translate(${x} ${y}) rotate(${a})" d="M0 0Q10 30 0 56Q-10 30 0 0Z" fill="${a > 0 ? c : pale(c, 0.22)}" stroke="${INK}" stroke-width="2.800"/>`,
    )
    .join('') + solid(slab(x - 8, y - 5, 16, 9), '#e0c08a', '', 3);
const dryingRack = (x, y) =>
  pole([x, y], [x + 26, y - 196], 9, WOOD) +
  pole([x + 52, y], [x + 26, y - 196], 9, WOOD) +
  pole([x + 250, y], [x + 276, y - 196], 9, WOOD) +
  pole([x + 302, y], [x + 276, y - 196], 9, WOOD) +
  pole([x, y - 186], [x + 302, y - 186], 9, pale(WOOD, 0.2)) +
  pole([x + 14, y - 104], [x + 290, y - 104], 7, pale(WOOD, 0.2)) +
  ['#7d9a4a', '#9a7fb0', '#c9a856', '#5f8448', '#d9607a'].map((c, i) => hanging(x + 62 + i * 44, y - 180, c)).join('') +
  ['#8a9a5a', '#c9a856', '#9a7fb0', '#7d9a4a'].map((c, i) => hanging(x + 84 + i * 44, y - 98, c)).join('');
/**
 * plants is called once for each full 34 units of w, starting 20 in: a bed of 210 gets 6, one of
 * 140 gets 4, one under 34 gets none. They are rooted at y - 32, the height that the curve of the
 * soil reaches at its middle.
 */
const bed = (x, y, w, c, plants) =>
  solid(slab(x, y - 26, w, 28), '#a98260', seams(`M${x} ${y - 12}H${x + w}`, dark('#a98260', 0.4), 3)) +
  P(`M${x + 4} ${y - 26}Q${x + w / 2} ${y - 38} ${x + w - 4} ${y - 26}Z`, '#6b4a45', `stroke="${INK}" stroke-width="3"`) +
  [...Array(Math.floor(w / 34))].map((_, i) => plants(x + 20 + i * 34, y - 32, c)).join('');
const herb = (x, y, c) =>
  [
    [-26, 0.8],
    [26, 0.8],
    [0, 1],
  ]
    .map(
      ([a, k], i) =>
        `<path transform="translate(${x} ${y}) rotate(${a}) scale(${k})" d="M0 2Q-27-20 0-48Q27-20 0 2Z" fill="${i === 2 ? pale(c, 0.2) : c}" stroke="${INK}" stroke-width="2.800" stroke-linejoin="round"/>`,
    )
    .join('');
const lavender = (x, y, c) =>
  seams(`M${x} ${y}V${y - 30}M${x} ${y}L${x - 10} ${y - 26}M${x} ${y}L${x + 11} ${y - 28}`, '#6f8a44', 3.4) +
  [
    [0, -42],
    [-12, -36],
    [13, -38],
  ]
    .map(
      ([a, b]) => `<ellipse cx="${x + a}" cy="${y + b}" rx="5" ry="12" fill="${c}" stroke="${INK}" stroke-width="2.600"/>`,
    )
    .join('');
const bowl = (x, y, c, k = 1) =>
  place(
    x,
    y,
    k,
    solid(xy`-26 -22 1, 26 -22 1, 16 -2, -16 -2`, c, '', 4) +
      `<ellipse cy="-22" rx="26" ry="6" fill="#7d9a4a" stroke="${INK}" stroke-width="3"/>`,
  );
const skep = (x, y) =>
  solid(
    [
      [x - 50, y, 1],
      [x - 52, y - 40],
      [x - 34, y - 78],
      [x, y - 94],
      [x + 34, y - 78],
      [x + 52, y - 40],
      [x + 50, y, 1],
    ],
    '#dfb95a',
    seams(
      `M${x - 56} ${y - 20}Q${x} ${y - 8} ${x + 56} ${y - 20}M${x - 56} ${y - 42}Q${x} ${y - 30} ${x + 56} ${y - 42}M${x - 44} ${y - 64}Q${x} ${y - 52} ${x + 44} ${y - 64}`,
      '#a07434',
      3.4,
    ),
  ) +
  P(`M${x - 12} ${y - 2}Q${x} ${y - 28} ${x + 12} ${y - 2}Z`, INK) +
  solid(slab(x - 62, y, 124, 12), WOOD) +
  [
    [62, -70],
    [84, -104],
    [-70, -96],
  ]
    .map(
      ([a, b]) =>
        `<ellipse cx="${x + a}" cy="${y + b}" rx="6" ry="4.500" fill="#f0b93e" stroke="${INK}" stroke-width="2"/><ellipse cx="${x + a + 1}" cy="${y + b - 6}" rx="4" ry="3" fill="#fff6e0" stroke="${INK}" stroke-width="1.400"/>`,
    )
    .join('');

export function clinic(time) {
  // grad gives a definition and a reference to it. def has to go into the output, here at the head
  // of the ground plane, or the fill named by grass would point at nothing.
  const [def, grass] = grad([[0, '#b3b86a'], [0.3, '#98a85c'], [1, '#5f7448']]); // prettier-ignore
  const path = (x, y) => Math.abs(x - 960) < 110 + (y - 700) * 0.7;
  // The pale strokes are added inside place, in the goose's own coordinates, so they move and
  // shrink with it: a width of 11 comes out at about 4.2.
  const patient = place(
    1520,
    792,
    0.38,
    goose('Standing') + seams('M52-238Q76-252 100-234M50-228Q78-240 104-224M22-12l18 3M21-4l19 2', '#f0b8b0', 11),
  );
  const planes = {
    far: [
      0.6,
      land(xy`-340 500, 100 440, 500 480, 900 420, 1300 470, 1700 420, 2260 460`, '#7f9a72') +
        castle(1560, 440, 0.7, '#d8c9ba', '#5f7f95'),
    ],
    back: [
      0.32,
      land(xy`-340 600, 500 570, 1200 584, 2260 570`, '#7f9c56') +
        house(250, 660, 150, { g: 80, u: 78, seed: 5, roof: '#a8604a', wall: '#ecd7b0', detail: 0 }) +
        house(1560, 660, 150, { g: 80, u: 80, seed: 6, roof: '#7a4f63', wall: '#f2e2c0', detail: 0 }) +
        [-280, -120, 60, 180, 470, 1450, 1760, 1900, 2080, 2210]
          .map((x, i) =>
            tree(x, 660 + (i % 2) * 14, 0.82 + (i % 3) * 0.1, { seed: i + 2, leaf: i % 2 ? '#6f8f46' : '#5f8448' }),
          )
          .join(''),
    ],
    house: [
      0.14,
      infirmary(560, 700, 800) + bush(540, 704, 0.8, { seed: 4 }) + bush(1390, 704, 0.84, { seed: 6, berries: '#d9607a' }),
    ],
    ground: [
      0.04,
      def +
        P('M-340 690Q960 676 2260 690V1160H-340Z', grass) +
        P('M900 696H1020L1150 800L1500 1160H420L770 800Z', '#d9c6a0') +
        P('M-340 776L360 716L540 712L470 740L300 790L-340 850Z', '#4b2458', 'opacity=".22"') +
        [...Array(15)]
          .map((_, i) => {
            // The power bunches the stones at the far end: the first gap is about 15 units, the
            // last about 35. The same t drives the size, from 0.55 to nearly 2.4, and how far a
            // stone strays from the middle, so the path recedes evenly only while all three share
            // it.
            const t = (i / 15) ** 1.25,
              y = 716 + t * 430,
              k = 0.55 + t * 2,
              x = 960 + (i % 2 ? 1 : -1) * (24 + t * 130) + Math.sin(i * 5) * t * 60;
            return `<path transform="translate(${x | 0} ${y | 0}) scale(${k.toFixed(2)})" d="M-30 0Q-28-10-6-11Q24-13 30-2Q28 9 4 10Q-26 11-30 0Z" fill="${i % 3 ? '#c6b296' : '#bda68e'}"/>`;
          })
          .join('') +
        tufts(90, { free: path }) +
        flowers(70, ['#f3ead2', '#d9607a', '#9a7fb0', '#f0c25a'], { y0: 730, free: path, seed: 5 }),
    ],
    stage: [
      0,
      bed(560, 782, 210, '#4a8060', herb) +
        bed(1150, 782, 210, '#9a7fb0', lavender) +
        cast(150, 830, 300, 120) +
        dryingRack(140, 834) +
        skep(-150, 850) +
        skep(-10, 866) +
        place(960, 800, 0.86, arch(0, 0)) +
        cast(1440, 836, 240, 90) +
        bench(1430, 838, 300, WOOD) +
        patient +
        jug(1602, 790, '#5b8a80', 1) +
        bowl(1660, 790, '#d9983a') +
        bowl(1706, 790, '#b8694a', 0.8) +
        bush(1960, 850, 1.2, { seed: 9, berries: '#f0a8a8' }) +
        bush(2180, 870, 1.3, { seed: 10 }) +
        bed(1770, 860, 140, '#4a8060', herb),
    ],
    frame: [0, branches({ seed: 55, left: 0 })],
  };
  // The lamps are placed by hand: the first on the round window, 232 above the infirmary's foot at
  // 700, the next four on the windows, whose middles lie near 633, 753, 1185 and 1297. Moving the
  // building means moving these as well.
  return stage(time, {
    behind: sky(time, 1),
    planes,
    haze: 570,
    lamps: xy`960 468 260 .75, 630 600 110 .4, 750 600 110 .4, 1180 600 110 .4, 1290 600 110 .4, 960 770 420 .35 1`,
  });
}
