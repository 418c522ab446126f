// signs.mjs - medals for achievements, signs for missions and the calendar.
import { INK, P, dark, grad, mul, pale, sprig } from './lib.mjs';
import { ICONS, at, heart, line, mass, ring } from './icons.mjs';
import { ITEMS } from './items.mjs';

/**
 * Builds SIGNS, a list of rows [name, width, height, draw], the shape sprites() in sprite.mjs
 * takes apart. The signs, and the calendar flags as a whole, are strings put together while the
 * module loads; the medal or plate around a sign is drawn when the row's draw function is called.
 * Medals, plates and flags are drawn around the origin, which middle() then moves to the centre of
 * a square sheet and scales. Achievement ids and the keys of MISSIONS and CALENDAR end up in
 * sprite names, so changing one renames a file.
 */
const GOLD = '#d9a441';
/**
 * The order counts: a heroine's place in this object sets the ids of her three medals in
 * ACHIEVEMENTS. A new name goes at the end, or the ids after it shift by three.
 */
const HEROINES = { Rozera: '#6d7a3a', Beatrice: '#33548c', Giselle: '#5b8a80', Ruzaru: '#75507f', Vel: '#a63d33' };
/**
 * Runs at load and gives a string, so a name that ITEMS lacks stops the module at once.
 */
const item = name => at(0, 0, ITEMS[name](), 0.6);
const icon = name => at(0, 0, ICONS[name](), 1.25);

// a gold medal on a ribbon; what it shows stands on the colour of its field
function medal(colour, sign, rim = GOLD) {
  // grad() gives two things: the definition, which has to go into the markup, and the fill that
  // refers to it. The 16 scallops stand 0.3927 apart, a sixteenth of a full turn in radians, and
  // overlap a little.
  const [def, field] = grad([[0, pale(colour, 0.4)], [1, colour]]); // prettier-ignore
  const scallops = [...Array(16)]
    .map(
      (_, i) =>
        `<circle cx="${(Math.cos(i * 0.3927) * 49).toFixed(1)}" cy="${(Math.sin(i * 0.3927) * 49).toFixed(1)}" r="11" fill="${rim}" stroke="${INK}" stroke-width="4"/>`,
    )
    .join('');
  // Later shapes cover earlier ones: the discs hide the ribbon's upper ends and the inner halves
  // of the scallops. The rim disc sits 1.5 up and to the right, which leaves a dark sliver at the
  // lower left.
  return (
    [-1, 1]
      .map(s =>
        P(
          `M${s * 8} 34L${s * 40} 26L${s * 50} 70L${s * 32} 62L${s * 22} 76Z`,
          dark(colour, 0.3),
          `stroke="${INK}" stroke-width="4" stroke-linejoin="round"`,
        ),
      )
      .join('') +
    scallops +
    `<circle r="50" fill="${mul(GOLD)}"/><circle r="50" cx="1.500" cy="-1.500" fill="${rim}"/>` +
    def +
    `<circle r="41" fill="${field}" stroke="${INK}" stroke-width="4"/>` +
    sign +
    line('M14-45Q40-34 46-10', '#fff0c0', 3.4)
  );
}
// Achievements: id, field, sign. The ids are those the game unlocks by itself.
const BATTLE = '#b5604a',
  TOWN = '#5b8a80',
  LEARNING = '#4f6f9a',
  WEALTH = '#b98a3a';
/**
 * The presents at the end count up from 116 in steps of three per heroine: Giselle is i = 2 and
 * Ribbon j = 1, so her ribbon medal is 116 + 6 + 1 = 123.
 */
const ACHIEVEMENTS = [
  [77, BATTLE, icon('Sword')],
  [78, BATTLE, item('Bandage')],
  [79, BATTLE, item('Shield')],
  [80, BATTLE, item('Helmet')],
  [81, BATTLE, item('Armour')],
  [82, BATTLE, icon('Achievements')],
  [84, LEARNING, item('Book')],
  [85, LEARNING, item('Spear')],
  [86, LEARNING, item('Lute')],
  [87, BATTLE, icon('Moon')],
  [88, BATTLE, item('PotionLarge')],
  [89, BATTLE, icon('Music')],
  [90, WEALTH, item('GoldPurse')],
  [91, BATTLE, icon('Talk')],
  [92, BATTLE, icon('Energy')],
  [93, WEALTH, icon('Gold')],
  [94, BATTLE, item('Herbs')],
  [95, WEALTH, item('Gem')],
  [96, BATTLE, item('Sword')],
  [97, BATTLE, item('Boots')],
  [98, BATTLE, item('Bow')],
  [99, WEALTH, icon('Bag')],
  [100, BATTLE, item('Tea')],
  [101, BATTLE, icon('Star')],
  [102, TOWN, icon('DailyLogin')],
  [103, TOWN, icon('Clock')],
  [104, TOWN, icon('Search')],
  [105, TOWN, item('Honey')],
  [106, TOWN, item('Ribbon')],
  [107, TOWN, item('Bouquet')],
  [109, TOWN, icon('Cow')],
  [110, WEALTH, item('GoldPurse')],
  // three presents for each heroine
  ...Object.values(HEROINES).flatMap((colour, i) =>
    ['Bouquet', 'Ribbon', 'Honey'].map((present, j) => [116 + i * 3 + j, colour, item(present)]),
  ),
];
// a plain round plate for missions
const token = (colour, sign) =>
  mass(ring(56), colour, 6) + `<circle r="45" fill="none" stroke="${pale(colour, 0.6)}" stroke-width="3"/>` + sign;
/**
 * Each value is a pair, plate colour and sign, which token() joins later.
 */
const MISSIONS = {
  Visit: ['#5b8a80', icon('Talk')],
  Milk: ['#7fa3b8', icon('Cow')],
  Battle: [BATTLE, icon('Sword')],
  Walk: ['#8a9a5a', icon('Map')],
  Home: ['#b5703a', icon('Home')],
  Castle: ['#6f7f9a', item('Shield')],
  Archives: ['#75507f', item('Book')],
  Clinic: ['#5b8a80', item('Herbs')],
  Tavern: ['#b98a3a', item('Tea')],
  Chest: ['#a8415c', icon('DailyLogin')],
  All: ['#d9a441', icon('Missions')],
};
// the calendar has room for 32 units: one shape, one sign
const flag = (colour, sign) => mass('M-40-44H40V44L0 28L-40 44Z', colour, 6) + sign;
/**
 * Unlike MISSIONS, the values are finished drawings. A flag is 88 high, and at 0.62 that makes
 * about 55 of the 64 units of its sheet.
 */
const CALENDAR = {
  Rozy: flag(HEROINES.Rozera, sprig(0, -6, 30, '#f6e3b0')),
  Beatrice: flag(
    HEROINES.Beatrice,
    P('M-26 8L-30-22L-14-8L0-30L14-8L30-22L26 8Z', '#f3c65a', `stroke="${INK}" stroke-width="4" stroke-linejoin="round"`),
  ),
  Giselle: flag(HEROINES.Giselle, at(0, -6, ITEMS.Herbs(), 0.46)),
  Ruzaru: flag(HEROINES.Ruzaru, at(0, -6, ITEMS.Key(), 0.5)),
  Vel: flag(HEROINES.Vel, at(0, -6, ITEMS.Sword(), 0.44)),
  Dizi: flag('#b98a3a', at(0, -8, ITEMS.Helmet(), 0.44)),
  Birthday: flag('#d9607a', at(0, -6, ITEMS.ApplePie(), 0.46)),
  Lake: flag('#4f7f9a', line('M-26-22q13-12 26 0t26 0M-26-6q13-12 26 0t26 0M-26 10q13-12 26 0t26 0', '#e3f1e8', 6)),
  Fertility: flag(
    '#f0a8a8',
    `<path d="${heart}" fill="#c9485a" stroke="${INK}" stroke-width="4" transform="translate(0 -6) scale(1.200)"/>`,
  ),
};
const chest = open => {
  const wood = '#9a6a42',
    band = 'M-58-30V50M58-30V50';
  // Each band is stroked twice, 20 wide in ink and 13 in gold, so 3.5 of ink shows on either side.
  const box =
    mass('M-84-20H84V60H-84Z', wood, 8) +
    line('M-82 18H82', dark(wood, 0.45), 4) +
    line(band, INK, 20) +
    line(band, GOLD, 13);
  const lid = open
    ? mass('M-90-26L-78-104Q0-124 78-104L90-26Z', dark(wood, 0.2), 8) +
      P('M-76-28L-66-92Q0-108 66-92L76-28Z', '#5a3440') +
      P('M-72-24Q-50-56-22-44Q0-70 24-46Q52-58 72-24Z', '#f3c65a', `stroke="${INK}" stroke-width="4.600"`) +
      [
        [-36, -36],
        [4, -46],
        [38, -36],
      ]
        .map(([x, y]) => `<circle cx="${x}" cy="${y}" r="11" fill="#ffe08a" stroke="${INK}" stroke-width="3.400"/>`)
        .join('')
    : mass('M-88-22Q-88-92 0-96Q88-92 88-22Z', pale(wood, 0.1), 8) +
      line('M-58-80V-24M58-80V-24', INK, 20) +
      line('M-58-80V-24M58-80V-24', GOLD, 13);
  // The box comes after the lid and its bands start at -30, above the lid's lower edge, so they
  // cover the joint. The lock plate lies over both.
  return (
    lid +
    box +
    mass('M-18-34H18V6Q0 18-18 6Z', GOLD, 4) +
    `<circle cy="-14" r="6" fill="${INK}"/><path d="M0-14V0" stroke="${INK}" stroke-width="6"/>`
  );
};
/**
 * Twelve wedges, 30 degrees apart and 0.2 radians wide, share one path and so one gradient, which
 * fades out at 250, where the wedges end.
 */
const rays = () => { const [def, fill] = grad([[0, '#fff2c4', 0.9], [1, '#ffe2a0', 0]], { radial: [0, 0, 250], user: 1 }); return def + P([...Array(12)].map((_, i) => { const a = (i * Math.PI) / 6, b = a + 0.2; return `M0 0L${(Math.cos(a) * 250).toFixed(0)} ${(Math.sin(a) * 250).toFixed(0)}L${(Math.cos(b) * 250).toFixed(0)} ${(Math.sin(b) * 250).toFixed(0)}Z`; }).join(''), fill); }; // prettier-ignore

const middle = (size, drawing, k = 1) => [
  size,
  size,
  () => at(size / 2, size / 2, typeof drawing === 'function' ? drawing() : drawing, k),
];
/**
 * Ids become strings because sprites() calls toLowerCase() on the name. The draw functions put off
 * medal() and token() until sprites() has called ids() for that row.
 */
export const SIGNS = [
  ...ACHIEVEMENTS.map(([id, colour, sign]) => [String(id), colour, sign]).map(([id, colour, sign]) => [
    id,
    ...middle(150, () => medal(colour, sign), 0.94),
  ]),
  ['Lock', ...middle(150, () => medal('#8f8490', icon('Lock'), '#b3a9ae'), 0.94)],
  ...Object.entries(MISSIONS).map(([name, [colour, sign]]) => ['Mission' + name, ...middle(128, () => token(colour, sign))]),
  ...Object.entries(CALENDAR).map(([name, drawing]) => ['Calendar' + name, ...middle(64, drawing, 0.62)]),
  ['ChestClosed', 240, 220, () => at(120, 128, chest(false), 1.2)],
  ['ChestOpen', 240, 240, () => at(120, 148, chest(true), 1.2)],
  ['Rays', ...middle(500, rays)],
  [
    'StampDone',
    ...middle(
      120,
      () =>
        `<g transform="rotate(-14)"><circle r="50" fill="none" stroke="#c9485a" stroke-width="7"/><circle r="40" fill="none" stroke="#c9485a" stroke-width="3"/>${line('M-20 0L-5 16L22-16', '#c9485a', 10)}</g>`,
    ),
  ],
];
