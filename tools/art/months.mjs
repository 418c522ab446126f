// months.mjs - the four months of the calendar: a window into the season, with somebody in it.
import { INK, P, dark, grad, pale, rng, shape, sprig, xy } from './lib.mjs';
import { ribbon, RIBBONS } from './kit.mjs';
import { ICONS, at, line } from './icons.mjs';
import { place } from './places/props.mjs';
import { cloud, pine, tree } from './places/nature.mjs';
import { wholeFigure } from './standing.mjs';

/**
 * Turns each row of MONTHS into two pictures, a tall window with a figure in it and a ribbon tag.
 * Row, emblem and cloth are matched by index alone, so the three lists must keep the same order.
 * That index also seeds the chance, names the clip path and picks the trees. Nothing is drawn
 * until the function at the end of a MONTH_PICTURES entry is called.
 */
const GOLD = '#d9a441',
  W = 460,
  H = 860;
// who, sky, hills, leaves, what drifts through the air
const MONTHS = [
  ['rozera', ['#8fc9dc', '#f3e6d0'], ['#b9cf8a', '#9abf6c'], '#e8a8b8', ['#f6c9d4', 'M0 0Q-7-9 0-15Q7-9 0 0Z']],
  [
    'beatrice',
    ['#5fa6d4', '#e6f0d8'],
    ['#a9c07a', '#86a85a'],
    '#6f9a46',
    ['#f3d27a', 'M0 0Q8-14 16 0Q8 3 0 0ZM0 0Q-8-14-16 0Q-8 3 0 0Z'],
  ],
  ['giselle', ['#d9b48a', '#f7e3bd'], ['#d9b45f', '#bf8f48'], '#cf7a3a', ['#c9562e', 'M0 8Q-12-2 0-16Q12-2 0 8Z']],
  ['vel', ['#7f97bd', '#e6ebf0'], ['#e6eaee', '#f6f5ef'], '#8fa9a6', ['#ffffff', 'M-5 0A5 5 0 1 1 5 0A5 5 0 1 1-5 0Z']],
];
/**
 * A closed outline that lies k inside the sheet, so a larger k nests within a smaller one: arch(6)
 * starts at 6,854 and peaks at 230,6. The sides turn into the curve at 230 for every k.
 */
const arch = k => `M${k} ${H - k}V${230}Q${k} ${60 + k} ${W / 2} ${k}Q${W - k} ${60 + k} ${W - k} ${230}V${H - k}Z`;

function month([who, sky, hills, leaf, [colour, flake]], i) {
  const [def, air] = grad([[0, sky[0]], [1, sky[1]]]); // prettier-ignore
  const R = rng(i * 19 + 4),
    clip = `month${i}-window`;
  // Each flake draws x, y, turn and scale from the shared R in that order, so one more draw shifts
  // all that follow.
  const drift = (n, y0, y1) =>
    [...Array(n)]
      .map(
        () =>
          `<path transform="translate(${(R() * W) | 0} ${(y0 + R() * (y1 - y0)) | 0}) rotate(${(R() * 360) | 0}) scale(${(0.7 + R()).toFixed(2)})" d="${flake}" fill="${colour}" opacity=".9"/>`,
      )
      .join('');
  const wood =
    i === 3
      ? pine(70, 470, 1.3, { leaf }) + pine(400, 480, 1.5, { leaf, seed: 2 })
      : tree(64, 480, 1, { leaf, seed: i + 3 }) + tree(404, 490, 1.1, { leaf, seed: i + 8 });
  // The string is painted in order: frame bands first, then the clipped scene, then the ink line
  // at 19, which covers the cut edge of the clip.
  return (
    `<path d="${arch(6)}" fill="${INK}" stroke="${INK}" stroke-width="8" transform="translate(-1 2)"/><path d="${arch(6)}" fill="${GOLD}"/><path d="${arch(15)}" fill="${dark(GOLD, 0.4)}"/><clipPath id="${clip}"><path d="${arch(19)}"/></clipPath><g clip-path="url(#${clip})">` +
    `${def}<path d="M0 0H${W}V${H}H0Z" fill="${air}"/>` +
    cloud(120, 190, 0.7, ['#fffaf0', pale(sky[0], 0.5)]) +
    cloud(400, 290, 0.6, ['#fffaf0', pale(sky[0], 0.5)], -1) +
    P(shape(xy`-20 430, 140 390, 300 430, 480 390, 480 900 1, -20 900 1`), hills[0]) +
    wood +
    P(shape(xy`-20 520, 160 480, 320 510, 480 480, 480 900 1, -20 900 1`), hills[1]) +
    drift(30, 0, H) +
    place(226, 330, 0.82, wholeFigure(who, { pose: 'Stand' })) +
    drift(9, 500, H) + // nothing flies before her face
    `</g><path d="${arch(19)}" fill="none" stroke="${INK}" stroke-width="4"/><path d="${arch(11)}" fill="none" stroke="#fff0c0" stroke-width="2.400" opacity=".8"/>` +
    `<circle cx="${W / 2}" cy="16" r="15" fill="${GOLD}" stroke="${INK}" stroke-width="4"/>` +
    sprig(W / 2, 18, 10, INK)
  );
}
const EMBLEMS = [
  () => line('M0 16V-2M0 6Q-14 4-16-10Q-2-10 0 4Q2-10 16-10Q14 4 0 6', '#fff4d8', 5),
  ICONS.Sun,
  ICONS.Barley,
  () => line('M0-19V19M-17-10L17 10M17-10L-17 10M-6-16L0-10L6-16M-6 16L0 10L6 16', '#fff4d8', 4.4),
];
const CLOTH = ['Rozera', 'Beatrice', 'Dizi', 'Vel'];
/**
 * Names count from 1 while the lookups count from 0; flatMap lays picture and tag side by side in
 * one flat list.
 */
export const MONTH_PICTURES = MONTHS.flatMap((row, i) => [
  [`Month${i + 1}`, W, H, () => month(row, i)],
  [`Month${i + 1}Tag`, 300, 78, () => ribbon(RIBBONS[CLOTH[i]]) + at(150, 36, EMBLEMS[i](), 0.94)],
]);
