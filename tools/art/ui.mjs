// ui.mjs - vellum, ink and a little gold. Everything is built from plate(): a panel that can be cut nine ways.
import { xy, INK, G, grad, dark, pale, vine, sprig } from './lib.mjs';
export const UI = {
  vellum: '#f5e9cd',
  vellumLo: '#e6d2a8',
  gold: '#d9a441',
  goldLo: '#a56a2c',
  text: '#3a2032',
  dim: '#674850',
  wine: '#8f2f45',
  leaf: '#5d7440',
};
// hand-cut rectangle: straight enough for text, crooked enough to be cut by a person; corners bitten out
export function cut(x, y, w, h, b = 16) {
  // Runs clockwise from the top left. Each corner's control point lies inside the box, which makes
  // the curve a bite and not a rounding, and the middle of each side bulges out by 2. For a box of
  // 100 by 60 at the origin with b 16, the top goes from (16, 0) over (50, -2) to (84, 0), then
  // bites down to (100, 16). Width and height must exceed twice b, or the corners cross.
  return `M${x + b} ${y}L${x + w * 0.5} ${y - 2}L${x + w - b} ${y}Q${x + w - b} ${y + b} ${x + w} ${y + b}L${x + w + 2} ${y + h * 0.5}L${x + w} ${y + h - b}Q${x + w - b} ${y + h - b} ${x + w - b} ${y + h}L${x + w * 0.5} ${y + h + 2}L${x + b} ${y + h}Q${x + b} ${y + h - b} ${x} ${y + h - b}L${x - 2} ${y + h * 0.5}L${x} ${y + b}Q${x + b} ${y + b} ${x + b} ${y}Z`;
}
/**
 * Here b is the size of the corner bites, while line and corner switch the gold lines and the
 * corner studs. The opacity o acts on the vellum alone: the ink shape beneath is filled, so a
 * lower value darkens the panel instead of showing what lies behind it.
 */
export function plate(x, y, w, h, { fill = [UI.vellum, UI.vellumLo], b = 18, line = 1, o = 1, corner = 1 } = {}) {
  // The result is a pair, the gradient's definition and the value that refers to it. Both must
  // reach the output, or the fill points at nothing.
  const g = grad([
    [0, fill[0]],
    [1, fill[1]],
  ]);
  // One outline is laid down three times: a faint shadow pushed down by 9, an ink shape whose
  // stroke shows as the border, and the vellum on top.
  let s =
    g[0] +
    `<path d="${cut(x, y, w, h, b)}" fill="${INK}" opacity=".3" transform="translate(-3 9)"/><path d="${cut(x, y, w, h, b)}" fill="${INK}" stroke="${INK}" stroke-width="7" stroke-linejoin="round" transform="translate(-1.2 1.6)"/><path d="${cut(x, y, w, h, b)}" fill="${g[1]}" opacity="${o}"/>`;
  // The inner lines keep the same b while the box shrinks by up to 28, so with b 18 a lined plate
  // has to be more than 64 wide and high.
  if (line)
    s += `<path d="${cut(x + 9, y + 9, w - 18, h - 18, b)}" fill="none" stroke="${UI.gold}" stroke-width="3"/><path d="${cut(x + 14, y + 14, w - 28, h - 28, b)}" fill="none" stroke="${UI.goldLo}" stroke-width="1.2" opacity=".6"/>`;
  // The third number of each point is the sprig's turn, a quarter circle more at each corner, so
  // that the four mirror the plate's symmetry.
  if (corner)
    s += xy`${x + 6} ${y + 6} -45, ${x + w - 6} ${y + 6} 45, ${x + w - 6} ${y + h - 6} 135, ${x + 6} ${y + h - 6} 225`
      .map(
        ([a, c, r]) =>
          `<circle cx="${a}" cy="${c}" r="13" fill="${UI.gold}" stroke="${INK}" stroke-width="4"/>` + sprig(a, c, 8, INK, r),
      )
      .join('');
  return s;
}
/**
 * y is the baseline, not the top. The option x is no position: it is renamed extra and goes into
 * the tag as ready-made attributes. Ampersands are replaced before less-than signs, because in the
 * other order the ampersand of a fresh entity would be escaped again. The text must be a string,
 * and it is never wrapped.
 */
export const text = (
  x,
  y,
  t,
  size,
  { font = 'Alegreya', weight = 400, fill = UI.text, anchor = 'start', italic, sp, x: extra = '' } = {},
) =>
  `<text x="${x}" y="${y}" font-family="${font}" font-size="${size}" font-weight="${weight}" fill="${fill}" text-anchor="${anchor}"${italic ? ' font-style="italic"' : ''}${sp ? ` letter-spacing="${sp}"` : ''} ${extra}>${t.replace(/&/g, '&amp;').replace(/</g, '&lt;')}</text>`;
// name ribbon: swallow-tailed cloth in the speaker's colour
export function ribbon(x, y, w, col, name) {
  // The tails reach 34 beyond both ends, so a ribbon of width 270 takes up 338 before its ink
  // border. The name is centred on w and not shrunk, so a long one runs over the edges.
  const h = 62,
    d = `M${x} ${y}Q${x + w / 2} ${y - 9} ${x + w} ${y}L${x + w + 34} ${y + 3}L${x + w + 14} ${y + h / 2}L${x + w + 34} ${y + h}L${x + w} ${y + h}Q${x + w / 2} ${y + h - 8} ${x} ${y + h}L${x - 34} ${y + h}L${x - 14} ${y + h / 2}L${x - 34} ${y + 3}Z`;
  return (
    `<path d="${d}" fill="${INK}" stroke="${INK}" stroke-width="7" stroke-linejoin="round" transform="translate(-1.2 2)"/><path d="${d}" fill="${col}"/><path d="M${x - 4} ${y + 8}Q${x + w / 2} ${y - 1} ${x + w + 4} ${y + 8}M${x - 4} ${y + h - 8}Q${x + w / 2} ${y + h - 17} ${x + w + 4} ${y + h - 8}" stroke="${pale(col, 0.6)}" stroke-width="2.4" fill="none"/><path d="M${x} ${y}v${h}h-10l-6-${h}Z" fill="${dark(col, 0.5)}" opacity=".4"/>` +
    text(x + w / 2, y + 42, name, 40, { font: 'Almendra', weight: 700, fill: '#fff4d8', anchor: 'middle' })
  );
}
/**
 * The state picks the colours; an unknown one leaves the fill undefined, and plate() falls back to
 * its plain vellum. Pressing moves plate, icon and label down by 4 together, and off also drops
 * the gold lines.
 */
export function button(x, y, w, h, label, st = 'idle', icon) {
  const f = {
      idle: [UI.vellum, '#e3cc9c'],
      hover: ['#fff6de', '#f3d48a'],
      down: ['#d9bf8c', '#e3cc9c'],
      off: ['#d9cdb6', '#cfc0a6'],
    }[st],
    dy = st === 'down' ? 4 : 0,
    c = st === 'off' ? '#7b6662' : UI.text;
  // An icon sits 42 from the left edge and pushes the label 18 to the right to make room. The
  // sprigs for hover stand 20 outside the button: at x 0 and width 200 they are centred on -20 and
  // 220, so leave space on both sides.
  return G(
    plate(x, y + dy, w, h, { fill: f, b: 12, corner: 0, line: st !== 'off' }) +
      (icon ? G(icon, `transform="translate(${x + 42} ${y + dy + h / 2})"`) : '') +
      text(x + w / 2 + (icon ? 18 : 0), y + dy + h / 2 + 11, label, 32, {
        font: 'Almendra',
        weight: 700,
        fill: c,
        anchor: 'middle',
      }) +
      (st === 'hover' ? [-1, 1].map(k => sprig(x + w / 2 + k * (w / 2 + 20), y + h / 2, 15, UI.gold, k * 90)).join('') : ''),
  );
}
// icons: 48 box around (0,0), ink 4 outside, one flat, one light, one shadow
const ic = (d, f, more = '') =>
  `<path d="${d}" fill="${INK}" stroke="${INK}" stroke-width="5" stroke-linejoin="round" transform="translate(-.8 1)"/><path d="${d}" fill="${f}"/>${more}`;
/**
 * The values are finished strings, built once on loading, and can be handed to button() as they
 * are. Sun and gear turn one piece in eight steps of 45 degrees and draw their disc afterwards, so
 * that it hides the inner ends of rays and teeth.
 */
export const ICON = {
  coin: ic(
    'M-17 0A17 17 0 1 1 17 0A17 17 0 1 1-17 0Z',
    '#e0ae48',
    `<circle r="11.5" fill="none" stroke="#a56a2c" stroke-width="2.4"/>` +
      sprig(0, 1, 8, '#a56a2c') +
      '<path d="M4-14Q13-11 14-2" stroke="#fff0c0" stroke-width="3" fill="none" stroke-linecap="round"/>',
  ),
  heart: ic(
    'M0 17C-26-1-19-17-8-17C-3-17 0-13 0-10C0-13 3-17 8-17C19-17 26-1 0 17Z',
    '#c9485a',
    '<path d="M0 17C-26-1-19-17-8-17C-14-6-8 6 0 17Z" fill="#8f2f45"/><path d="M8-12Q14-11 13-4" stroke="#ffd9d0" stroke-width="3.4" fill="none" stroke-linecap="round"/>',
  ),
  sun:
    [...Array(8)]
      .map(
        (_, i) =>
          `<path transform="rotate(${i * 45})" d="M-4-13L0-24L4-13Z" fill="#e89a3c" stroke="${INK}" stroke-width="2.6" stroke-linejoin="round"/>`,
      )
      .join('') + ic('M-11 0A11 11 0 1 1 11 0A11 11 0 1 1-11 0Z', '#f3c65a'),
  sword:
    ic('M14-20L18-16L-4 8L-8 4Z', '#cfd6d8') +
    ic('M-14 0L0 14L-4 17L-17 4Z', '#d9a441') +
    ic('M-9 9L-17 19L-20 16L-13 6Z', '#7a4f34'),
  shield: ic(
    'M-17-16Q0-12 17-16Q20 8 0 20Q-20 8-17-16Z',
    '#4f8a86',
    `<path d="M-17-16Q-8-14 0-14V20Q-20 8-17-16Z" fill="#2f5f66"/>` + sprig(0, 2, 10, '#f0d590'),
  ),
  bag: ic(
    'M-8-12C-22 0-20 18 0 18S22 0 8-12L12-20L-12-20Z',
    '#a9744a',
    '<path d="M-8-12C-22 0-20 18-4 18C-12 8-10-4-2-12Z" fill="#6f4638"/><path d="M-10-11H10" stroke="#e0ae48" stroke-width="4"/>',
  ),
  map: ic(
    'M-19-14L-6-18L6-12L19-17V13L6 18L-6 12L-19 17Z',
    '#f3e3bd',
    '<path d="M-6-18V12M6-12V18" stroke="#a58a6a" stroke-width="2.4"/><path d="M-14 6Q-8-6 0 0T13-8" stroke="#c9485a" stroke-width="3" stroke-dasharray="4 4" fill="none"/>',
  ),
  gear:
    [...Array(8)]
      .map(
        (_, i) =>
          `<rect transform="rotate(${i * 45})" x="-4" y="-20" width="8" height="9" rx="2" fill="#8e8794" stroke="${INK}" stroke-width="2.6"/>`,
      )
      .join('') +
    ic(
      'M-13 0A13 13 0 1 1 13 0A13 13 0 1 1-13 0Z',
      '#a9a3b0',
      `<circle r="5" fill="${UI.vellum}" stroke="${INK}" stroke-width="3"/>`,
    ),
  talk: ic(
    'M-19-14Q0-20 19-14Q23 0 18 9Q8 13-2 12L-12 20L-11 11Q-17 10-19 8Q-22-4-19-14Z',
    '#fbf1d8',
    `<circle cx="-9" cy="-2" r="2.8" fill="${INK}"/><circle cy="-2" r="2.8" fill="${INK}"/><circle cx="9" cy="-2" r="2.8" fill="${INK}"/>`,
  ),
};
/**
 * The place and size are fixed, and lines is an array of strings already broken to fit.
 */
export function dialogue(name, col, lines, { side = 0 } = {}) {
  const x = 210,
    y = 820,
    w = 1500,
    h = 236;
  // Both vines keep to the top right corner, one along the upper edge and one down the side, and
  // come before the text so that a long line stays readable over them.
  let s =
    plate(x, y, w, h, { b: 26 }) +
    vine(
      [
        [x + w - 330, y + 30],
        [x + w - 180, y + 34],
        [x + w - 44, y + 32],
      ],
      12,
      '#d8c08c',
    ) +
    vine(
      [
        [x + w - 34, y + 50],
        [x + w - 30, y + 120],
        [x + w - 34, y + 190],
      ],
      12,
      '#d8c08c',
    );
  // It is drawn after the plate because it overlaps the upper edge, starting 34 above it. Any
  // truthy side moves it to the right end.
  s += ribbon(side ? x + w - 360 : x + 84, y - 34, 270, col, name);
  // Baselines fall at 912, 962 and 1012 and the panel ends at 1056, so three lines fit and a
  // fourth would stand below it.
  lines.forEach((l, i) => (s += text(x + 74, y + 92 + i * 50, l, 38, {})));
  return s + G(sprig(0, 0, 19, UI.wine, 180), `transform="translate(${x + w - 76} ${y + h - 42})"`);
}
// drop cap for chapter starts and the title
export const initial = (x, y, k, ch, col = UI.wine) =>
  plate(x, y, k, k, { fill: [pale(col, 0.12), dark(col, 0.25)], b: k * 0.1, corner: 0 }) +
  vine(
    [
      [x + k * 0.16, y + k * 0.84],
      [x + k * 0.2, y + k * 0.3],
      [x + k * 0.5, y + k * 0.17],
      [x + k * 0.84, y + k * 0.2],
      [x + k * 0.82, y + k * 0.7],
    ],
    k * 0.075,
    pale(col, 0.45),
  ) +
  text(x + k / 2, y + k * 0.8, ch, k * 0.86, {
    font: 'Grenze Gotisch ExtraBold',
    weight: 800,
    fill: '#f6dc96',
    anchor: 'middle',
  });
