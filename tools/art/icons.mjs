// icons.mjs - signs for buttons and counters, drawn in a box of 48 around (0,0).
import { INK, P, sprig, mul, id } from './lib.mjs';

/**
 * items.mjs keeps its own table, and the same name can differ there: wine is #8f2f45 here and
 * #a8415c in that file. A change here does not reach those drawings.
 */
const gold = '#e0ae48',
  red = '#c9485a',
  wine = '#8f2f45',
  blue = '#4f7f9a',
  teal = '#4f8a86',
  leaf = '#7d9a4a',
  wood = '#9a6a42',
  steel = '#b9c2c8',
  paper = '#f7e9c6',
  night = '#5a5a8e';
/**
 * An SVG path is filled black unless told otherwise, hence fill="none". `more` is pasted right
 * behind a closing quote, so it has to begin with a space, as the one in shine does.
 */
const line = (d, c = INK, w = 3, more = '') =>
  `<path d="${d}" fill="none" stroke="${c}" stroke-width="${w}" stroke-linecap="round" stroke-linejoin="round"${more}/>`;
const shine = d => line(d, '#fff6dc', 2.8, ' opacity=".85"');
/**
 * Two half circles, because an arc that ends where it starts draws nothing. ring(3.2, -8, -8) runs
 * from x = -11.2 to -4.8 and back. The result is path data, so it can go into mass or P, or be
 * joined with a second ring to cut a hole.
 */
const ring = (r, x = 0, y = 0) => `M${x - r} ${y}A${r} ${r} 0 1 1 ${x + r} ${y}A${r} ${r} 0 1 1 ${x - r} ${y}Z`;

// One mass: ink under it, its shadow colour, and the colour again pushed towards the light.
export function mass(d, fill, push = 4.5) {
  // The clip is found by its id across the whole page, so two masses with the same id could be cut
  // to the wrong outline.
  const clip = id();
  // The bright copy is moved by `push` to the right and half of that up, then clipped to the
  // outline, which leaves the shadow colour as a rim at the left and below. The default gives a
  // shift of 4.5 and -2.25; a negative push reverses it.
  return (
    `<path d="${d}" fill="${INK}" stroke="${INK}" stroke-width="5" stroke-linejoin="round" transform="translate(-.8 1)"/>` +
    P(d, mul(fill)) +
    `<clipPath id="${clip}"><path d="${d}"/></clipPath><g clip-path="url(#${clip})"><path d="${d}" fill="${fill}" stroke="${fill}" stroke-width="1" transform="translate(${push} ${-push * 0.5})"/></g>`
  );
}
const turned = (deg, s) => `<g transform="rotate(${deg})">${s}</g>`;
/**
 * The move is written before the scale, so x and y are not scaled: at(-6, 0, s, 0.8) moves by 6,
 * not by 4.8.
 */
const at = (x, y, s, k = 1) => `<g transform="translate(${x} ${y}) scale(${k})">${s}</g>`;
/**
 * The first copy is not turned and the rest follow clockwise: n = 8 gives 0, 45, 90 up to 315
 * degrees. f gets the index of the copy.
 */
const around = (n, f) => [...Array(n)].map((_, i) => `<g transform="rotate(${(i * 360) / n})">${f(i)}</g>`).join('');
/**
 * r is the reach of the points and q that of the notches between them; n counts points, so the
 * path has 2 * n corners.
 */
const star = (r, q, n = 5) =>
  'M' +
  [...Array(n * 2)]
    .map((_, i) => {
      // Half a step for every corner, which is 36 degrees for five points, and a quarter turn back
      // so that the first point is at the top. star(21, 9.5) starts at 0.0 -21.0 and goes on to
      // the notch at 5.6 -7.7.
      const a = (i * Math.PI) / n - Math.PI / 2,
        k = i % 2 ? q : r;
      // Rounding also turns the tiny remainder that cos leaves at the top, about 1e-15, into a
      // plain 0.0.
      return `${(Math.cos(a) * k).toFixed(1)} ${(Math.sin(a) * k).toFixed(1)}`;
    })
    .join('L') +
  'Z';
/**
 * It points right; Left, Up and Down turn this same path, so one edit changes all four signs.
 */
const arrow = 'M-15-5H1V-15L18 0L1 15V5H-15Z';
const chevron = 'M-9-17L-2-17L11 0L-2 17L-9 17L-1 0Z';
const sheet = 'M-15-19H8L15-12V19H-15Z';
const book = 'M0-11Q-9-18-20-14V13Q-9 9 0 16Q9 9 20 13V-14Q9-18 0-11Z';
/**
 * Path data without colour: the heart icons, Credits and the letter in items.mjs all draw this
 * outline with a fill of their own.
 */
const heart = 'M0 18C-27 0-20-17-8.500-17C-3-17 0-13 0-10C0-13 3-17 8.500-17C20-17 27 0 0 18Z';
/**
 * A finished string made at load, so Speaker puts it in without a call.
 */
const speaker = mass('M-20-6H-12L-1-15V15L-12 6H-20Z', gold, 3);
const clock = (hands, face = paper) =>
  mass(ring(19), gold) + `<circle r="13.500" fill="${face}" stroke="${INK}" stroke-width="2.4"/>` + line(hands, INK, 3.2);
/**
 * A ray stands on the circle of radius r with its tip at r + len: for the sun 13 + 10 = 23, just
 * inside the 24 the box has on each side. With n = 1 there is one upright ray, which Morning and
 * Evening turn themselves.
 */
const rays = (n, r, len, c) =>
  around(
    n,
    () =>
      `<path d="M-3.800 ${-r}L0 ${-r - len}L3.800 ${-r}Z" fill="${c}" stroke="${INK}" stroke-width="2.4" stroke-linejoin="round"/>`,
  );

/**
 * Entries are functions, so every call draws afresh and mass asks for new clip ids. Within an
 * entry the order of the strings is the order of painting: what stands later lies on top.
 */
export const ICONS = {
  // what the player owns
  Die: () =>
    turned(
      -12,
      mass('M-12-17H12Q17-17 17-12V12Q17 17 12 17H-12Q-17 17-17 12V-12Q-17-17-12-17Z', paper) +
        [[-8, -8], [8, -8], [0, 0], [-8, 8], [8, 8]].map(([x, y]) => P(ring(3.2, x, y), wine)).join(''),
    ),
  Gold: () =>
    mass(ring(18), gold) +
    `<circle r="12.500" fill="none" stroke="#a56a2c" stroke-width="2.2"/>` +
    sprig(0, 1.5, 9, '#8a5424') +
    shine('M7-15Q14-11 15.500-3'),
  // The facet lines start from the corners of the outline, -20 -4 and 20 -4, and end one short of
  // its tip at 0 19. Move a corner and its lines have to follow.
  Gem: () =>
    mass('M-11-16H11L20-4L0 19L-20-4Z', '#d9607a', 3) +
    line('M-20-4H20M-8-4L0 18L8-4L3-15M-8-4L-3-15', wine, 2) +
    shine('M9-12L13-7'),
  Energy: () => mass('M5-21L-15 4H-2L-6 21L15-6H2Z', '#f0b93e', 3) + shine('M3-14L-5-3'),
  // HeartNone to HeartFour repeat this outline and shine and change just the fill, so one can
  // replace another without a jump.
  Heart: () => mass(heart, red) + shine('M8-12.500Q14.500-12 14-4'),
  // how far a heroine's story has come
  HeartNone: () => mass(heart, '#a79b9f') + shine('M8-12.500Q14.500-12 14-4'),
  HeartOne: () => mass(heart, '#e9c24a') + shine('M8-12.500Q14.500-12 14-4'),
  HeartTwo: () => mass(heart, '#e58a3c') + shine('M8-12.500Q14.500-12 14-4'),
  HeartThree: () => mass(heart, '#e0609a') + shine('M8-12.500Q14.500-12 14-4'),
  HeartFour: () => mass(heart, '#c9303f') + shine('M8-12.500Q14.500-12 14-4'),
  Star: () => mass(star(21, 9.5), '#f0c04a', 4) + shine('M2-12L4.500-6L10-5'),
  Bag: () =>
    mass('M-8-11C-23 0-21 19 0 19S23 0 8-11L12-20L4-17L0-20L-4-17L-12-20Z', '#b07a4c') +
    line('M-9-10H9', gold, 4) +
    shine('M11 0Q14 6 12 11'),
  // Drawn upright and then turned, so the tip goes to the upper right. At 45 degrees its reach of
  // 27 becomes about 19 across and 19 up, which fits the box.
  Sword: () =>
    turned(
      45,
      mass('M-4-23L0-27L4-23V6H-4Z', steel, 3) + mass('M-11 5H11V10H-11Z', gold, 2) + mass('M-3 10H3V19H-3Z', wood, 2),
    ),
  Shield: () => mass('M-17-16Q0-12 17-16Q20 8 0 20Q-20 8-17-16Z', teal) + sprig(0, 2, 11, '#f0d590'),
  // The x of a pair sets the side and spread of a grain, while `at` moves it by y alone. x = 8
  // gives a curve through 10.4 -10 and back to the stem; x = -8 is its mirror image.
  Barley: () =>
    turned(
      18,
      line('M0 22V-4', INK, 6.4) +
        line('M0 22V-4', '#a8863a', 3) +
        [
          [-8, -10],
          [8, -10],
          [-7.5, 0],
          [7.5, 0],
          [-7, 9],
          [7, 9],
        ]
          .map(([x, y]) => at(0, y, mass(`M0 2Q${x * 0.3}-10 ${x * 1.3}-10Q${x * 1.5} 1 0 2Z`, gold, 1.5)))
          .join('') +
        mass('M0-8Q-6-15 0-23Q6-15 0-8Z', '#f0c65a', 1.5),
    ),
  // Painted from back to front: ears, horns, head, patch, muzzle, then the dots. Both ears share
  // one path and so do both horns, so each pair is a single mass with one clip.
  Cow: () =>
    mass('M-13-12Q-22-20-21-9Q-19-5-14-5ZM13-12Q22-20 21-9Q19-5 14-5Z', '#e9c9a8', 2) +
    mass('M-10-14Q-15-22-9-23Q-8-17-4-15ZM10-14Q15-22 9-23Q8-17 4-15Z', paper, 2) +
    mass('M-13-13Q0-19 13-13Q14-1 10 8Q0 14-10 8Q-14-1-13-13Z', '#fbf0da', 3) +
    P('M2-16Q10-16 13-13Q14-6 12-1Q4-2 2-8Z', '#7a4f58') +
    mass('M-12 8Q0 2 12 8Q14 20 0 20.500Q-14 20-12 8Z', '#eeb3a4', 3) +
    `<circle cx="-5" cy="12" r="2" fill="${INK}"/><circle cx="5" cy="12" r="2" fill="${INK}"/><circle cx="-6.500" cy="-3" r="2.300" fill="${INK}"/><circle cx="7" cy="-3" r="2.300" fill="${INK}"/>`,
  // time
  Sun: () => rays(8, 13, 10, '#e89a3c') + mass(ring(11.5), '#f3c65a', 3),
  // Five single rays, 36 degrees apart, fan out over the half disc. The horizon comes last and
  // lies just under the flat edge, and the group moves the whole picture down by 6.
  Morning: () =>
    `<g transform="translate(0 6)">` +
    [-72, -36, 0, 36, 72].map(a => turned(a, rays(1, 13, 11, '#e89a3c'))).join('') +
    mass('M-12 2A12 12 0 0 1 12 2Z', '#f7b06a', 3) +
    line('M-21 4H21M-13 11H13', INK, 3.6) +
    '</g>',
  // Four rays at -60 to 60 leave none standing straight up, and they are 7 long against 11 in
  // Morning. This and the colours tell the two apart.
  Evening: () =>
    `<g transform="translate(0 6)">` +
    [-60, -20, 20, 60].map(a => turned(a, rays(1, 14, 7, '#c8553d'))).join('') +
    mass('M-13 2A13 13 0 0 1 13 2Z', '#e8754a', 3) +
    line('M-21 4H21M-13 11H13', INK, 3.6) +
    '</g>',
  Moon: () =>
    mass('M5-19A19 19 0 1 0 18 9A15.500 15.500 0 0 1 5-19Z', '#e6cf8e', 3) +
    at(13, -9, `<path d="${star(6, 2, 4)}" fill="#f6e3a6" stroke="${INK}" stroke-width="2"/>`),
  Clock: () => clock('M0-9V0L6.500 4'),
  // The pairs are centres, so 2.5 is taken off to get the corner of a square of 5. Five squares
  // fill a grid of six cells, and the sprig takes the last one at 10 11.
  Calendar: () =>
    mass('M-18-14H18V19H-18Z', paper, 3) +
    P('M-18-14H18V-5H-18Z', red) +
    line('M-18-5H18', INK, 2.4) +
    line('M-9-18V-10M9-18V-10', INK, 5.4) +
    line('M-9-18V-10M9-18V-10', steel, 2) +
    [
      [-10, 2],
      [0, 2],
      [10, 2],
      [-10, 11],
      [0, 11],
    ]
      .map(([x, y]) => `<rect x="${x - 2.5}" y="${y - 2.5}" width="5" height="5" fill="#a98a6c"/>`)
      .join('') +
    sprig(10, 11, 5.5, wine),
  // The box starts at y = -3 and the lid ends at -2, so no gap can show between them. The bow goes
  // on last and hides the upper end of the band.
  DailyLogin: () =>
    mass('M-17-3H17V19H-17Z', '#d9607a', 4) +
    mass('M-20-10H20V-2H-20Z', '#e98a98', 4) +
    P('M-4-10H4V19H-4Z', '#f3c65a') +
    mass('M0-10Q-15-9-13-17Q-8-23 0-10Q8-23 13-17Q15-9 0-10Z', '#f3c65a', 2),
  // doors to other screens
  Settings: () =>
    around(
      8,
      () =>
        `<rect x="-4.500" y="-21" width="9" height="10" rx="1.500" fill="#8e8794" stroke="${INK}" stroke-width="2.600"/>`,
    ) +
    mass(ring(14), '#b0a9b8', 4) +
    `<circle r="5.500" fill="${paper}" stroke="${INK}" stroke-width="3"/>`,
  Mail: () =>
    mass('M-20-13H20V15H-20Z', paper, 3) +
    line('M-19-12L0 4L19-12', INK, 2.6) +
    `<circle cy="4" r="6" fill="${wine}" stroke="${INK}" stroke-width="2.400"/>` +
    sprig(0, 5, 4, '#f3c9b0'),
  Achievements: () =>
    line('M-11-13H-19Q-19 0-8 1M11-13H19Q19 0 8 1', INK, 7) +
    line('M-11-13H-19Q-19 0-8 1M11-13H19Q19 0 8 1', gold, 3) +
    mass('M-12-18H12Q13 2 3 6V12H9V19H-9V12H-3V6Q-13 2-12-18Z', gold) +
    shine('M7-13Q7-5 4-1'),
  // The paper reaches 15 up and down while the rollers begin at 13, so they cover its ends.
  Missions: () =>
    mass('M-14-15H15V15H-14Z', paper, 3) +
    mass('M-17-20H17V-13H-17ZM-17 13H17V20H-17Z', wood, 2) +
    line('M-8-7H-5M0-7H9M-8 0H-5M0 0H9M-8 7H-5M0 7H5', wine, 2.8),
  Load: () =>
    mass(book, paper, 3) +
    line('M0-11V16M-15-6L-6-6M-15 1L-6 2M6-6H15M6 2L15 1', '#a58a6a', 2.4) +
    P('M6-15L12-16V-1L9-4L6 0Z', red, `stroke="${INK}" stroke-width="2"`),
  Gallery: () =>
    mass('M-20-16H20V17H-20Z', gold, 3) +
    `<path d="M-14-10H14V11H-14Z" fill="#a9d3d2" stroke="${INK}" stroke-width="2.400"/>` +
    P('M-13 10V4Q-6-4 1 4Q6-2 13 3V10Z', leaf) +
    `<circle cx="7" cy="-5" r="3" fill="#fff0b0"/>`,
  Music: () => mass('M-9-14L16-20V10Q16 16 10 16T4 11Q5 6 11 6V-11L-4-7V14Q-4 20-10 20T-16 15Q-15 10-9 10Z', teal, 3),
  Credits: () =>
    mass(sheet, paper, 3) +
    at(0, -7, `<path d="${heart}" transform="scale(.34)" fill="${red}"/>`) +
    line('M-8 3H8M-5 9H5', '#8a6a58', 2.6),
  Home: () =>
    mass('M-14-3H14V19H-14Z', '#f0dfb8', 4) +
    mass('M0-21L22-1L17 3L0-12L-17 3L-22-1Z', '#b5573c', 2) +
    `<path d="M-4 19V9Q0 4 4 9V19Z" fill="${wood}" stroke="${INK}" stroke-width="2.200"/>`,
  // The folds stand at x = -7 and 7, where the outline has its corners; they have to move
  // together.
  Map: () =>
    mass('M-20-14L-7-18L7-13L20-18V14L7 19L-7 14L-20 18Z', paper, 3) +
    line('M-7-17V13M7-12V18', '#b59a76', 2.4) +
    `<path d="M-14 8Q-8-4 0 1T13-8" stroke="${red}" stroke-width="3" stroke-dasharray="4 4" fill="none"/>`,
  Book: () =>
    mass('M-15-19H13Q17-19 17-15V19H-11Q-15 19-15 14Z', wine, 4) +
    P('M-12 13Q-12 11-9 11H17V17H-9Q-12 17-12 13Z', paper) +
    sprig(2, -3, 11, '#f0cf82'),
  Exit: () =>
    mass('M-18-20H6V20H-18Z', wood, 3) +
    `<circle cx="0" cy="1" r="2.200" fill="${gold}"/>` +
    at(11, 0, mass('M-7-4H1V-11L12 0L1 11V4H-7Z', '#f3c65a', 2)),
  // The legs come first so that the body covers their inner ends.
  BugReport: () =>
    line('M-10-6L-19-12M-11 3H-21M-10 11L-18 18M10-6L19-12M11 3H21M10 11L18 18', INK, 3.4) +
    mass('M-7-9Q-7-19 0-19T7-9Z', '#4a3a48', 2) +
    mass('M0-10Q13-11 13 4T0 20T-13 4T0-10Z', red, 4) +
    line('M0-9V19', INK, 2.4) +
    [
      [-6, -1],
      [6, -1],
      [-6, 9],
      [6, 9],
    ]
      .map(([x, y]) => `<circle cx="${x}" cy="${y}" r="2.600" fill="${INK}"/>`)
      .join(''),
  // The shackle ends at y = -2 and the body starts at -4, so the round ends of both strokes
  // disappear behind it.
  Lock: () =>
    line('M-9-2V-10A9 9 0 0 1 9-10V-2', INK, 10) +
    line('M-9-2V-10A9 9 0 0 1 9-10V-2', steel, 5) +
    mass('M-16-4H16V19H-16Z', gold) +
    P('M-3.500 6A3.500 3.500 0 1 1 3.500 6L5 14H-5Z', INK),
  // reading
  Auto: () => mass(ring(19), leaf) + P('M-5.500-9.500L10.500 0L-5.500 9.500Z', '#fff6dc'),
  // The right triangle starts at x = -2, before the left one ends at 1, and its ink keeps the two
  // apart.
  Skip: () => at(-7, 0, mass('M-11-13L8 0L-11 13Z', gold, 3)) + at(9, 0, mass('M-11-13L8 0L-11 13Z', gold, 3)),
  Backlog: () => mass(sheet, paper, 3) + line('M-8-9H4M-8-2H8M-8 5H8M-8 12H3', '#7a5a58', 2.8),
  Hide: () =>
    line('M-14 8L-18 14M-5 11L-6 18M5 11L6 18M14 8L18 14', INK, 3.6) +
    mass('M-20-1Q0 14 20-1Q0 22-20-1Z', '#7a5a68', 2) +
    line('M-20-2Q0 13 20-2', INK, 3),
  Show: () =>
    mass('M-21 0Q0-25 21 0Q0 23-21 0Z', paper, 2) +
    `<circle cx="1" r="8.500" fill="${teal}" stroke="${INK}" stroke-width="2.400"/><circle cx="1" r="3.600" fill="${INK}"/><circle cx="4" cy="-3.500" r="2.400" fill="#fff"/>`,
  Talk: () =>
    mass('M-19-14Q0-20 19-14Q23 0 18 9Q8 13-2 12L-12 20L-11 11Q-17 10-19 8Q-22-4-19-14Z', paper, 3) +
    [-9, 0, 9].map(x => `<circle cx="${x}" cy="-2" r="2.800" fill="${INK}"/>`).join(''),
  Speaker: () => speaker + line('M6-7Q10 0 6 7M12-13Q20 0 12 13', INK, 3.6),
  // small signs
  Right: () => mass(arrow, gold, 3),
  // The half turn would also reverse the light, so the push is negative: -3 and 1.5 come out as 3
  // and -1.5, the same as for Right.
  Left: () => turned(180, mass(arrow, gold, -3)),
  Up: () => turned(-90, mass(arrow, gold, 3)),
  Down: () => turned(90, mass(arrow, gold, 3)),
  Plus: () => mass('M-5-17H5V-5H17V5H5V17H-5V5H-17V-5H-5Z', leaf, 3),
  Minus: () => mass('M-17-5H17V5H-17Z', red, 3),
  // Turned by -45, the handle points to the lower right. The lens follows and hides its upper end.
  Search: () =>
    turned(-45, line('M0 6V21', INK, 11) + line('M0 8V20', wood, 6)) +
    at(
      -4,
      -4,
      mass(ring(14), gold) +
        `<circle r="9" fill="#cfe6e4" stroke="${INK}" stroke-width="2.400"/>` +
        shine('M1-5.500Q5-4 5.500 0'),
    ),
  // A circle without cx sits at x = 0.
  Info: () => mass(ring(19), blue) + `<circle cy="-8.500" r="3.200" fill="#fff6dc"/>` + line('M0-1V11', '#fff6dc', 5.4),
  Question: () =>
    mass(ring(19), '#75507f') +
    line('M-6-5Q-6-12 0-12T6-5.500Q5-1 0 1V4', '#fff6dc', 4.4) +
    `<circle cy="11" r="2.800" fill="#fff6dc"/>`,
  Warning: () =>
    mass('M0-20L22 17H-22Z', '#f0b93e', 4) + line('M0-7V4', INK, 4.6) + `<circle cy="11" r="2.700" fill="${INK}"/>`,
  Check: () => mass('M-20 1L-13-6L-5 2L13-17L20-10L-5 16Z', leaf, 2),
  Close: () => mass('M-17-11L-11-17L0-6L11-17L17-11L6 0L17 11L11 17L0 6L-11 17L-17 11L-6 0Z', red, 2),
  Gamepad: () =>
    mass('M-12-11H12Q23-10 22 8Q20 16 14 12L8 6H-8L-14 12Q-20 16-22 8Q-23-10-12-11Z', '#8e8794', 3) +
    line('M-12-5V3M-16-1H-8', INK, 3.6) +
    `<circle cx="9" cy="1" r="2.800" fill="${red}"/><circle cx="14.500" cy="-4" r="2.800" fill="${gold}"/>`,
  // The strokes are 2 long, and their round ends at width 3.8 make keys of 5.8; the one of 18
  // becomes the space bar.
  Keyboard: () =>
    mass('M-22-11H22V13H-22Z', paper, 3) +
    line('M-15-4H-13M-6-4H-4M3-4H5M12-4H14M-15 2H-13M-6 2H-4M3 2H5M12 2H14M-9 8H9', INK, 3.8),
};
// pieces other drawings use
export { chevron, heart, star, ring, line, shine, at, turned };
