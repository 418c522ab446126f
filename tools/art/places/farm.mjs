// Rozera's farm: the barn with its door open, the field behind, and somebody chewing.
import { xy, INK, P, dark, pale, form, shape, grad, PR, ink } from '../lib.mjs';
import { stage, sky, land } from './stage.mjs';
import { isDark } from './light.mjs';
import { house, castle, tiles } from './town.mjs';
import { tree, tufts, flowers, bush, ears } from './nature.mjs';
import { place, solid, seams, cast, fence, haystack, crate, milkCan } from './props.mjs';
import { cow } from '../cow.mjs';
import { mill } from './town.mjs';
import { goose } from '../goose.mjs';

/**
 * x is the left foot of the front, y the ground. The flank and one slope of the roof reach out to
 * the left and are painted first, so that the front covers their inner edges. Doorway, hay and
 * door frame follow in that order, which sets the hay inside the barn; then come the leaves, the
 * loft and the edge of the roof. lit changes nothing but the doorway, from a dim inside to a warm
 * one.
 */
export function barn(x, y, lit) {
  const red = '#a5503f',
    roof = '#7d5a52',
    trim = '#f0e0bd';
  // The outline mirrors about x + 170, with a steep lower slope from 150 to 244 and a flatter one
  // up to 300. For the call at 800, 726 the peak is at 970 426 and the right foot at 1140. Other
  // parts repeat these offsets as bare numbers, so a new shape means changing them too.
  const front = [
    [x, y, 1],
    [x + 4, y - 150, 1],
    [x + 66, y - 244, 1],
    [x + 170, y - 300, 1],
    [x + 274, y - 244, 1],
    [x + 336, y - 150, 1],
    [x + 340, y, 1],
  ];
  // All thirteen lines run 300 high, though near the corners the wall is far lower, about 165 at
  // the first one. They therefore belong in the in option of the front and not on top of it.
  const boards = [...Array(13)].map((_, i) => `M${x + 14 + i * 26} ${y}V${y - 300}`).join('');
  // The heap spans x + 108 to x + 236, inside the opening of x + 96 to x + 244, and its top at 74
  // stays below the lintel at 128. Keep it within those limits, or the frame will cut across it.
  const hay = solid(
    xy`${x + 108} ${y - 4} 1, ${x + 118} ${y - 38}, ${x + 146} ${y - 62}, ${x + 176} ${y - 58}, ${x + 200} ${y - 74}, ${x + 226} ${y - 44}, ${x + 236} ${y - 4} 1`,
    '#d9ae50',
    seams(
      `M${x + 140} ${y - 44}l-6 14M${x + 168} ${y - 42}l-4 16M${x + 198} ${y - 56}l4 16M${x + 152} ${y - 20}l-6 12M${x + 186} ${y - 26}l2 14M${x + 214} ${y - 26}l6 12`,
      '#9a6f34',
      3,
    ),
    3.6,
  );
  // flank and roof
  return (
    form(
      [
        [x - 150, y - 22, 1],
        [x - 146, y - 146, 1],
        [x + 4, y - 150, 1],
        [x + 2, y, 1],
      ],
      dark(red, 0.34),
      {
        w: 4.4,
        rim: 0,
        in: seams([...Array(6)].map((_, i) => `M${x - 130 + i * 25} ${y}V${y - 160}`).join(''), dark(red, 0.6)),
      },
    ) +
    form(
      [
        [x - 160, y - 138, 1],
        [x - 92, y - 236, 1],
        [x + 14, y - 296, 1],
        [x + 170, y - 306, 1],
        [x + 62, y - 246, 1],
        [x - 4, y - 142, 1],
      ],
      roof,
      { w: 4.6, in: tiles([x - 92, y - 240], [x + 62, y - 250], [x - 4, y - 142], [x - 160, y - 138], 6, roof) },
    ) +
    form(front, red, {
      w: 5,
      in:
        seams(boards, dark(red, 0.42), 2.4) +
        P(
          `M${x - 5} ${y}V${y - 160}L${x + 170} ${y - 306}L${x + 345} ${y - 160}V${y - 134}L${x + 272} ${y - 226}L${x + 170} ${y - 276}L${x + 66} ${y - 224}L${x + 34} ${y - 150}L${x + 30} ${y}Z`,
          '$S',
          'opacity=".7"',
        ),
    }) +
    // opening with a warm inside
    form(
      [
        [x + 96, y, 1],
        [x + 96, y - 128, 1],
        [x + 244, y - 128, 1],
        [x + 244, y, 1],
      ],
      lit ? '#F2B04E' : '#5a3a40',
      {
        w: 5,
        rim: 0,
        base: '#5a3a40',
        in: lit
          ? P(`M${x + 96} ${y}V${y - 128}H${x + 244}V${y - 112}H${x + 112}V${y}Z`, '#9A5430')
          : P(`M${x + 120} ${y}L${x + 150} ${y - 110}H${x + 230}L${x + 244} ${y}Z`, '#7a5048', 'opacity=".7"'),
      },
    ) +
    hay +
    seams(`M${x + 96} ${y}V${y - 130}H${x + 244}V${y}`, INK, 15) +
    seams(`M${x + 96} ${y}V${y - 130}H${x + 244}V${y}`, trim, 9) +
    // the two leaves of the door stand open
    [
      [x + 12, 1],
      [x + 252, 1],
    ]
      .map(([a]) =>
        solid(
          [
            [a, y + 4, 1],
            [a + 2, y - 124, 1],
            [a + 76, y - 124, 1],
            [a + 76, y + 4, 1],
          ],
          pale(red, 0.12),
          seams(
            `M${a + 4} ${y}L${a + 72} ${y - 120}M${a + 4} ${y - 120}L${a + 72} ${y}M${a + 5} ${y - 3}V${y - 119}H${a + 71}V${y - 3}Z`,
            trim,
            7,
          ),
          4.6,
        ),
      )
      .join('') +
    // loft
    form(
      [
        [x + 138, y - 176, 1],
        [x + 138, y - 228, 1],
        [x + 170, y - 246],
        [x + 202, y - 228, 1],
        [x + 202, y - 176, 1],
      ],
      '$W',
      { w: 5, rim: 0 },
    ) +
    seams(
      `M${x + 138} ${y - 176}V${y - 228}Q${x + 170} ${y - 262} ${x + 202} ${y - 228}V${y - 176}ZM${x + 170} ${y - 176}V${y - 244}`,
      trim,
      6,
    ) +
    seams(
      `M${x - 14} ${y - 130}L${x + 58} ${y - 252}L${x + 170} ${y - 314}L${x + 282} ${y - 252}L${x + 354} ${y - 130}`,
      INK,
      23,
    ) +
    seams(
      `M${x - 14} ${y - 130}L${x + 58} ${y - 252}L${x + 170} ${y - 314}L${x + 282} ${y - 252}L${x + 354} ${y - 130}`,
      roof,
      17,
    ) +
    seams(`M${x + 172} ${y - 318}L${x + 286} ${y - 256}L${x + 358} ${y - 134}`, pale(roof, 0.45), 2.6)
  );
}
/**
 * Fixes the stroke at 5; it draws the two tracks that run down the path.
 */
const rows = (d, c) => seams(d, c, 5);

/**
 * True for points on the path, and handed to both tufts and flowers. The half width is 110 at y =
 * 700 and grows by 1.25 for each unit down, so at y = 900 it is 360, from 615 to 1335. It is an
 * estimate of the drawn path, so reshaping one calls for the other.
 */
const path = (x, y) => Math.abs(x - 975) < 110 + (y - 700) * 1.25;

/** @param away the cow is elsewhere: in the town she walks about by herself */
export function farm(time, { away = false } = {}) {
  // Goes to barn alone, for the doorway. away is tested twice further down, once for the cow and
  // once for her shadow, which is painted before the fence while she comes after it; both tests
  // have to stay in step or a shadow is left with nobody in it.
  const lit = isDark(time);
  const [def, grass] = grad([[0, '#b7b766'], [0.3, '#9aa656'], [1, '#5f7444']]); // prettier-ignore
  const planes = {
    far: [
      0.6,
      land(xy`-340 520, 0 470, 300 500, 640 440, 1000 470, 1300 430, 1640 470, 1960 430, 2260 460`, '#7f9a72') +
        castle(560, 452, 0.62, '#d8c9ba', '#5f7f95') +
        land(xy`-340 560, 60 530, 420 550, 800 520, 1240 545, 1700 510, 2260 540`, '#8fa654') +
        P(shape(xy`420 552 1, 760 522 1, 900 600 1, 480 600 1`), '#d9bf68') +
        P(shape(xy`1500 528 1, 1900 514 1, 2040 600 1, 1460 600 1`), '#c9a856') +
        mill(1330, 548, 0.9),
    ],
    back: [
      0.34,
      land(xy`-340 620, 300 590, 900 604, 1500 590, 2260 606`, '#cfb04e') +
        ears(-340, 2260, 640, 210, 5, 0.5) +
        [-260, -120, 500, 1560, 1700, 2180]
          .map((x, i) => tree(x, 640 + (i % 2) * 12, 0.72, { seed: i + 4, leaf: i % 2 ? '#6f8f46' : '#5f8448' }))
          .join(''),
    ],
    ground: [
      0.05,
      def +
        P('M-340 664Q300 640 960 656T2260 650V1160H-340Z', grass) +
        P('M884 722Q980 716 1060 724Q1100 800 1240 880T1600 1160H420Q560 1000 760 900T884 722Z', '#d3b482') +
        rows('M930 760Q920 860 760 960M1010 770Q1060 880 1190 980', '#b8966a') +
        P('M-340 760L300 716L470 724L330 770L20 800L-340 850Z', '#4b2458', 'opacity=".24"') +
        tufts(110, { free: path }) +
        flowers(90, ['#f3ead2', '#d9607a', '#f0c25a', '#9a7fb0'], { y0: 740, free: path }),
    ],
    mid: [
      0.12,
      tree(1530, 716, 1.12, { seed: 6, leaf: '#6f8f46' }) +
        xy`1470 560, 1530 520, 1590 566, 1500 612, 1576 616, 1546 574`
          .map(([x, y]) => `<circle cx="${x}" cy="${y}" r="8" fill="#c9485a" stroke="${INK}" stroke-width="3"/>`)
          .join('') +
        house(30, 736, 260, {
          g: 118,
          u: 96,
          seed: 5,
          roof: '#c99a4a',
          wall: '#f6e8c8',
          stone: '#c8b598',
          door: 0.16,
          shut: '#6d7a3a',
          box: '#d9607a',
          gable: 0.66,
        }) +
        bush(330, 736, 0.8, { berries: '#c9485a' }) +
        bush(-20, 752, 0.9, { seed: 5 }) +
        haystack(-180, 770, 0.95) +
        barn(800, 726, lit) +
        haystack(1300, 736, 0.74) +
        haystack(2040, 752, 1),
    ],
    stage: [
      0,
      (away ? '' : cast(1640, 812, 250, 90)) +
        fence(1440, 2230, 792) +
        (away ? '' : place(1800, 866, 0.72, cow(), -1)) +
        fence(-320, 420, 822, { h: 74 }) +
        // the rake has been left where people step
        ink(xy`250 846, 330 700`, 9, PR.limb, INK) +
        ink(xy`251 844, 330 702`, 5, PR.limb, '#c08f4f') +
        solid(xy`296 690 1, 366 716 1, 362 728 1, 292 702 1`, '#a9805a', '', 4) +
        seams('M300 704L294 724M316 710L310 730M332 716L326 736M350 722L344 742', INK, 5) +
        milkCan(700, 806, 0.9) +
        milkCan(640, 820, 1) +
        crate(500, 838, 110, '#f0e6d2', 13) +
        place(1120, 847, 0.25, goose('Waddle1')) +
        place(1172, 857, 0.3, goose('Waddle2')) +
        place(1250, 854, 0.38, goose('Standing')),
    ],
    frame: [0, ears(-330, 60, 1130, 17, 31, 1.5) + ears(1880, 2250, 1130, 16, 32, 1.5)],
  };
  // The lamps are set by hand against the buildings: the barn stands at 800, so its middle is 970,
  // which serves the doorway, the ground before it and the loft at 520. The two near 160 and 120
  // lie within the house, which starts at 30. The list is passed whatever the time, unlike lit,
  // and does not follow if a building moves.
  return stage(time, {
    behind: sky(time, 2),
    planes,
    haze: 560,
    lamps: xy`970 670 300 .75, 970 760 360 .5 1, 160 560 130 .42, 120 690 130 .4, 970 520 90 .4`,
  });
}
