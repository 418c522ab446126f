// The market: three striped awnings in a row, and geese who have not come to buy.
import { xy, INK, P, dark, pale, grad, shade, curve } from '../lib.mjs';
import { stage, sky, land, branches } from './stage.mjs';
import { isDark } from './light.mjs';
import { house, hall, castle, slab } from './town.mjs';
import { tree, cobbles, tufts } from './nature.mjs';
import { place, solid, seams, cast, pole, awning, crate, sack, barrel, lantern, bread, cheese, jug } from './props.mjs';
import { goose } from '../goose.mjs';
import { at } from '../icons.mjs';
import { ITEMS } from '../items.mjs';

// a stall 330 wide: what is behind who sells, and the counter before them, under an awning
function booth(x, y, colour, wares) {
  // The result is a pair, so that the caller can put the two halves on different planes: the back
  // wall with wares[0], then posts, wares[1], counter and awning. Wares on the counter are painted
  // before it, and its lip at y - 104 covers their feet. For y 786 the lip starts at 682, and
  // goods set at 684 seem to stand behind it.
  const wood = '#96694a';
  return [
    cast(x, y, 330, 170) +
    P(`M${x + 10} ${y - 230}H${x + 320}V${y - 90}H${x + 10}Z`, '#5a3f52') +
    seams(`M${x + 16} ${y - 162}H${x + 314}`, '#7a5a50', 7) +
    wares[0],
    pole([x + 10, y - 12], [x + 10, y - 236], 12, wood) +
    pole([x + 320, y - 12], [x + 320, y - 236], 12, wood) +
    wares[1] +
    solid(
      slab(x - 10, y - 94, 350, 94),
      wood,
      seams(`M${x} ${y - 62}H${x + 340}M${x} ${y - 30}H${x + 340}`, dark(wood, 0.5), 3) +
        P(`M${x - 10} ${y - 94}H${x + 340}V${y - 80}H${x - 10}Z`, '$S', 'opacity=".6"'),
      5,
    ) +
    solid(slab(x - 18, y - 104, 366, 14), pale(wood, 0.2)) +
    awning([x + 16, 298, y - 302], [x - 18, 366, y - 224], 32, [colour, '#f5ead0'], 8, 3.8) +
    shade(
      [
        [x - 20, y - 224],
        [x + 14, y - 306],
        [x + 76, y - 306],
        [x + 50, y - 200],
      ],
      0.2,
      '#3a2250',
    ),
  ];
}
/**
 * The foot is at y. At 28 wide and set 37 apart, as the cloth stall does, the bolts leave gaps of
 * 9.
 */
const bolt = (x, y, c) => solid(slab(x, y - 78, 28, 78), c, seams(`M${x + 18} ${y - 76}V${y - 2}`, pale(c, 0.5), 3));
/**
 * The beam is tilted: its left end is at y - 66 and its right end at y - 80. The cords drop 34
 * from each, which gives the pans their y - 32 and y - 46. Beam, cords and pans have to be changed
 * together.
 */
const scales = (x, y) =>
  pole([x, y - 4], [x, y - 78], 6, '#d9a441') +
  pole([x - 46, y - 66], [x + 46, y - 80], 5, '#d9a441') +
  seams(
    `M${x - 46} ${y - 66}l-18 34M${x - 46} ${y - 66}l18 34M${x + 46} ${y - 80}l-18 34M${x + 46} ${y - 80}l18 34`,
    INK,
    2.4,
  ) +
  [
    [-46, -32],
    [46, -46],
  ]
    .map(([a, b]) =>
      solid(
        [
          [x + a - 24, y + b, 1],
          [x + a + 24, y + b, 1],
          [x + a + 10, y + b + 13],
          [x + a - 10, y + b + 13],
        ],
        '#d9a441',
        '',
        4,
      ),
    )
    .join('') +
  solid(slab(x - 22, y - 8, 44, 10), '#a56a2c');
/**
 * The cord is drawn through five points of the same function that places the lanterns, so these
 * hang on it whatever the sag. The number of colours sets the number of lanterns.
 */
const string = (a, b, sag, colours, lit) => {
  // Inside this function the name hides the imported at. The sine is zero at both ends and one in
  // the middle, so the ends stay put: from (330, 330) to (960, 316) with sag 60 the middle lies at
  // (645, 383).
  const at = t => [a[0] + (b[0] - a[0]) * t, a[1] + (b[1] - a[1]) * t + Math.sin(Math.PI * t) * sag];
  return (
    seams(curve([a, at(0.25), at(0.5), at(0.75), b]), INK, 3) +
    colours
      .map((c, i) => {
        // The half step keeps lanterns off the ends: five colours land at 0.1, 0.3, 0.5, 0.7 and
        // 0.9 of the way.
        const [x, y] = at((i + 0.5) / colours.length);
        return lantern(x, y + 42, 1.05, c, lit);
      })
      .join('')
  );
};

export function market(time) {
  // True for evening and night only; at sundown the lanterns are still drawn unlit.
  const lit = isDark(time);
  const [def, stone] = grad([[0, '#dcc59a'], [0.35, '#cfb48a'], [1, '#9a7f6c']]); // prettier-ignore
  const small = { g: 90, u: 88, detail: 0 };
  // Wares carry scene coordinates, not offsets from the booth, so moving a booth means moving each
  // of them. The shelf line here is at 624 with the loaves at 622.
  const apples = booth(440, 786, '#c9485a', [
    bread(480, 622) + bread(548, 622) + cheese(618, 622) + jug(690, 622, '#4f8a86', 0.9),
    crate(452, 684, 96, '#c9485a', 11) + crate(556, 684, 96, '#7d9a3e', 11) + crate(660, 684, 96, '#d99a32', 11),
  ]);
  // Lifting the icon by 52 times its scale keeps wares of different sizes on one line: 32 for
  // 0.62, 45 for 0.86. The name must be a key of ITEMS, since the entry is called at once.
  const ware = (name, x, y, k = 0.62) => at(x, y - 52 * k, ITEMS[name](), k);
  // This booth stands 6 higher than its neighbours. The three counters, 366 wide with their lips,
  // still meet edge to edge at x 788 and 1154.
  const gifts = booth(806, 780, '#4f8a86', [
    ware('Book', 850, 616) + ware('Lute', 924, 616, 0.7) + ware('Candle', 1010, 616) + ware('Book', 1082, 616),
    scales(968, 678) + ware('Bouquet', 856, 682, 0.86) + ware('Ribbon', 1050, 682, 0.6) + ware('Hairpin', 1106, 682, 0.6),
  ]);
  const cloth = booth(1172, 786, '#d9983a', [
    ['#8f2f45', '#33548c', '#6d7a3a', '#75507f', '#c9485a', '#3d7a7a', '#d9983a']
      .map((c, i) => bolt(1204 + i * 37, 622, c))
      .join(''),
    [
      jug(1212, 684, '#b8694a', 1.1),
      jug(1270, 684, '#5f7d7a', 1.25),
      jug(1334, 684, '#d8a23c', 1),
      jug(1390, 684, '#8a5a80', 1.2),
      jug(1450, 684, '#b8694a', 0.95),
    ].join(''),
  ]);
  // The ground comes before mid although its number is smaller, because the nearer houses must be
  // painted over the paving. Options after the spread of small win, so the second house has u 104
  // instead of 88. The booths' rear halves go into stage and their fronts into front, with gifts
  // last in both, over its neighbours.
  const planes = {
    far: [
      0.6,
      land(xy`-340 500, 200 450, 700 470, 1200 410, 1700 450, 2260 440`, '#7f9a72') +
        castle(1300, 430, 0.8, '#d8c9ba', '#5f7f95'),
    ],
    back: [
      0.32,
      hall(430, 668, 360, { g: 96, u: 70, roofH: 100, roof: '#7a6a5a' }) +
        house(840, 668, 160, { ...small, seed: 3, roof: '#b5573c', wall: '#f2e2c0', shut: '#5d7f86' }) +
        house(1060, 668, 150, { ...small, u: 104, seed: 8, roof: '#5f7d7a', wall: '#ecd7b0', shut: '#a8535a', gable: 0.7 }) +
        house(1268, 668, 170, { ...small, seed: 5, roof: '#c07a3e', wall: '#f2e2c0', shut: '#6f8f5a' }) +
        tree(1490, 680, 0.9, { seed: 5 }),
    ],
    ground: [
      0.04,
      `${def}<path d="M-340 654H2260V1160H-340Z" fill="${stone}"/>` +
        cobbles(664, 1140, '#c9ae86', 12) +
        P('M-340 740L420 700L480 720L300 770L-340 850Z', '#4b2458', 'opacity=".26"') +
        tufts(44, { free: (x, y) => y < 800 }),
    ],
    mid: [
      0.12,
      house(180, 724, 232, {
        g: 130,
        u: 120,
        seed: 12,
        roof: '#7a4f63',
        wall: '#f3e3bf',
        stone: '#c8b598',
        door: 0.14,
        box: '#f0b34a',
        shut: '#4f7f8a',
      }) +
        house(-130, 752, 250, {
          g: 140,
          u: 134,
          seed: 15,
          roof: '#c07a3e',
          wall: '#f0d9a8',
          door: 0.5,
          shut: '#a8535a',
          gable: 0.7,
        }) +
        house(-420, 772, 250, { g: 140, u: 134, seed: 16, roof: '#5f7d7a', wall: '#f0d9a8' }) +
        house(1650, 726, 236, {
          g: 130,
          u: 126,
          seed: 13,
          roof: '#b5573c',
          wall: '#f6e8c8',
          door: 0.16,
          box: '#d9607a',
          shut: '#5a7a4a',
          stone: '#bfae9a',
        }) +
        house(1970, 756, 250, {
          g: 146,
          u: 138,
          seed: 14,
          roof: '#5f7d7a',
          wall: '#ecd0a0',
          door: 0.2,
          shut: '#8a5a3a',
          gable: 0.72,
        }),
    ],
    stage: [
      0,
      string([330, 330], [960, 316], 60, ['#f0b050', '#e8806a', '#f3d27a', '#e8806a', '#f0b050'], lit) +
        string([960, 316], [1700, 330], 62, ['#e8806a', '#f3d27a', '#f0b050', '#e8806a', '#f3d27a'], lit) +
        pole([960, 700], [960, 316], 9, '#8a5f3e') +
        apples[0] +
        cloth[0] +
        gifts[0],
    ],
    front: [
      0,
      apples[1] +
        cloth[1] +
        gifts[1] +
        cast(220, 836, 90, 80) +
        sack(230, 838, 0.95) +
        sack(306, 846, 0.8) +
        crate(90, 850, 110, '#c98a5a', 13) +
        barrel(1800, 812, 0.95) +
        // the leader has found the bread
        place(800, 859, 0.27, goose('Waddle1')) +
        place(862, 869, 0.33, goose('Waddle2')) +
        place(944, 869, 0.39, goose('Honking')) +
        bread(1030, 850, 0.8),
    ],
    frame: [0, branches({ seed: 33 })],
  };
  // The first ten lamps are the lanterns of the two cords, copied by hand: the middle one hangs at
  // (645, 425) and its lamp is at (645, 428). Changing a cord's ends, sag or number of colours
  // means changing this list.
  return stage(time, {
    behind: sky(time, 1),
    planes,
    lamps: xy`393 404 150 .7, 519 420 150 .7, 645 428 150 .7, 771 410 150 .7, 897 376 130 .6, 1034 384 130 .6, 1182 414 150 .7, 1330 432 150 .7, 1478 416 150 .7, 1626 388 140 .6, 960 800 700 .4 1, 340 664 120 .4, 1790 670 120 .4`,
  });
}
