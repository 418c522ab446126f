// savebook.mjs - the book in which saved games stand: leather, parchment, the frames of its entries, and what a bored
// scribe has drawn in its margins.
import { G, INK, P, dark, grad, hex, mix, mul, pale, rng, shape, sprig, vine, xy } from './lib.mjs';
import { CAST } from './cast/index.mjs';
import { cow } from './cow.mjs';
import { goose } from './goose.mjs';
import { ICONS, at, line } from './icons.mjs';
import { ITEMS } from './items.mjs';
import { UI, cut } from './kit.mjs';
import { monster } from './monsters.mjs';
import { person } from './person.mjs';
import { place } from './places/props.mjs';
import { squireRun } from './run.mjs';
import { townsfolk } from './townsfolk.mjs';

/**
 * W and H are the size of the open spread in drawing units. cover() has bigger defaults of its
 * own, 1704 by 956, which leaves 72 units on each side and 54 above and below when the spread lies
 * centred on it.
 */
const LEATHER = '#7a2f3b',
  W = 1560,
  H = 848;

// any drawing in brown ink with a thin wash, as a pen leaves it on parchment
const penned = text =>
  text.replace(/#[0-9a-fA-F]{6}/g, colour => {
    // The weights 0.3, 0.59 and 0.11 turn the colour into one brightness, so hue is lost and only
    // light and dark remain.
    const [r, g, b] = hex(colour);
    // The power 0.8 lifts the middle tones and the factor 1.05 drives the lightest ones into the
    // limit of 1. Black gives 0, a grey of 128 about 0.6, white 1.05 and so 1. Colours that are
    // not written with six hex digits pass through unchanged.
    return mix('#6b4330', '#f3e4c0', Math.min(1, ((r * 0.3 + g * 0.59 + b * 0.11) / 255) ** 0.8 * 1.05));
  });

/**
 * Drawn for the top left corner with its tip at the origin. The turn happens about that tip before
 * the move, so 90, 180 and 270 degrees fit the top right, bottom right and bottom left.
 */
const corner = (x, y, turn) =>
  G(
    P('M0 0H118Q112 34 78 40Q44 46 40 78Q34 112 0 118Z', INK, 'transform="translate(-2 2)"') +
      P('M4 4H108Q102 28 72 34Q38 40 34 72Q28 102 4 108Z', UI.gold) +
      line('M12 12H94Q86 22 66 27Q32 34 27 66Q22 86 12 94Z', UI.goldLo, 2.6) +
      sprig(27, 29, 15, INK, -45) +
      line('M10 9H98', '#fff0c0', 2.4),
    `transform="translate(${x} ${y}) rotate(${turn})"`,
  );

/**
 * Only the straight runs grow with w and h; the rounding and the metal corners keep their size. As
 * elsewhere here, grad() hands back a definition and the paint that refers to it, and the
 * definition has to be put out with the drawing.
 */
export function cover(leather = LEATHER, w = 1704, h = 956) {
  const [def, skin] = grad([
    [0, pale(leather, 0.14)],
    [1, dark(leather, 0.35)],
  ]);
  // The outline keeps 8 units from the sheet's edge and rounds over 22: at the default width the
  // top runs from x 30 to 1674 and curves on to 1696.
  const board = `M30 8H${w - 30}Q${w - 8} 8 ${w - 8} 30V${h - 30}Q${w - 8} ${h - 8} ${w - 30} ${h - 8}H30Q8 ${h - 8} 8 ${h - 30}V30Q8 8 30 8Z`;
  return (
    def +
    `<path d="${board}" fill="${INK}" stroke="${INK}" stroke-width="7" transform="translate(-1 3)"/>` +
    P(board, skin) +
    line(`M34 22H${w - 34}Q${w - 22} 22 ${w - 22} 34V${h - 34}Q${w - 22} ${h - 22} ${w - 34} ${h - 22}H34Q22 ${h - 22} 22 ${h - 34}V34Q22 22 34 22Z`, UI.goldLo, 3) +
    corner(6, 6, 0) +
    corner(w - 6, 6, 90) +
    corner(w - 6, h - 6, 180) +
    corner(6, h - 6, 270)
  );
}

// two leaves with the edges of those below them; the light falls into the fold
function spread() {
  // One random sequence serves both leaves, the left one first. Each stain takes three numbers
  // from it, so another number of stains on the left also moves those on the right.
  const R = rng(31),
    m = W / 2;
  const leaf = side => {
    // v is the distance from the fold outwards, so one set of numbers draws both pages: with m at
    // 780, x(60) is 720 on the left and 840 on the right.
    const x = v => (side < 0 ? m - v : m + v);
    // The first stop is the dark one at the fold. Swapping x1 and x2 for the left page keeps it
    // there on both sides.
    const [def, skin] = grad(
      [
        [0, '#c9ab78'],
        [0.05, '#e3cb9b'],
        [0.16, '#f4e6c6'],
        [0.7, '#f7ecd2'],
        [1, '#ead6ac'],
      ],
      { x1: side < 0 ? 1 : 0, x2: side < 0 ? 0 : 1, y2: 0 },
    );
    // The page sinks towards the fold, from y 3 at 300 units out to y 18 at the fold itself. The
    // sheets below it are drawn widest first, 14, 9 and then 4 units further out, so that a strip
    // of each stays visible.
    const d = shape([[x(0), 18, 1], [x(60), 6], [x(300), 3], [x(m - 22), 8, 1], [x(m - 20), H / 2], [x(m - 22), H - 8, 1], [x(300), H - 5], [x(60), H - 4], [x(0), H - 18, 1]]); // prettier-ignore
    const below = [14, 9, 4]
      .map(k => P(shape([[x(0), 18, 1], [x(m - 22 + k), 9 + k / 3, 1], [x(m - 22 + k), H - 7 - k / 3, 1], [x(0), H - 14, 1]]), k % 2 ? '#cdb084' : '#b89a6c')) // prettier-ignore
      .join('');
    const stains = [...Array(7)]
      .map(() => {
        // Radii run from 10 to 56. The order of the three random calls, radius, then across, then
        // down, is part of the result.
        const r = 10 + R() * 46;
        return `<ellipse cx="${x(60 + R() * (m - 130)).toFixed(0)}" cy="${(30 + R() * (H - 60)).toFixed(0)}" rx="${r.toFixed(0)}" ry="${(r * 0.7).toFixed(0)}" fill="#c79f62" opacity=".07"/>`;
      })
      .join('');
    // Unlike x(), this counts from the outer edge of the sheet: 44 stays 44 on the left and
    // becomes 1516 on the right.
    const flourish = flip => (side < 0 ? [flip[0], flip[1]] : [W - flip[0], flip[1]]);
    return (
      below +
      def +
      P(d, INK, `stroke="${INK}" stroke-width="3"`) +
      P(d, skin) +
      stains +
      line(`M${x(46)} 40H${x(m - 52)}M${x(46)} ${H - 96}H${x(m - 52)}`, '#b5574f', 1.8) +
      line(`M${x(46)} 45H${x(m - 52)}M${x(46)} ${H - 91}H${x(m - 52)}`, '#b5574f', 0.8) +
      vine([flourish([44, 60]), flourish([36, 240]), flourish([43, 430])], 11, '#a9b184') +
      vine([flourish([44, H - 110]), flourish([37, H - 240]), flourish([43, 440])], 11, '#a9b184')
    );
  };
  // The fold comes last because both leaves meet under it. The stitches sit at the middle height,
  // 424, and 274 units above and below it.
  return leaf(-1) + leaf(1) + line(`M${m} 16V${H - 16}`, '#8a6a44', 3) + [150, 424, 698].map(y => line(`M${m - 7} ${y}H${m + 7}M${m - 7} ${y + 9}H${m + 7}`, '#f3e0b4', 3)).join(''); // prettier-ignore
}

// an entry, ruled by hand. A later life of the squire has a crown of leaves and a purple line
function entry(plus, lit) {
  // plus decides the frame's colour before lit is asked, so a lit later life keeps its purple. lit
  // still changes the wash, the glow and the line widths, but its own sprig shows only without
  // plus.
  const w = 672,
    h = 216,
    frame = plus ? '#75507f' : lit ? '#c98a24' : '#b08a55',
    [def, wash] = grad(lit ? [[0, '#fffaea'], [1, '#fae3a4']] : [[0, '#fbf3df'], [1, '#f1e0ba']]); // prettier-ignore
  return (
    def +
    (lit ? `<path d="${cut(8, 8, w - 16, h - 16, 16)}" fill="none" stroke="#f0b93e" stroke-width="11" opacity=".55"/>` : '') +
    P(cut(10, 10, w - 20, h - 20, 16), wash, `stroke="${dark(frame, 0.25)}" stroke-width="${lit ? 4.6 : 3}"`) +
    line(cut(17, 17, w - 34, h - 34, 14), frame, lit ? 2.6 : 1.5) +
    (plus
      ? vine(xy`236 17, 290 8, 334 14`, 12, frame) + vine(xy`436 17, 382 8, 338 14`, 12, frame) + sprig(336, 17, 15, UI.wine)
      : lit
        ? sprig(336, 14, 13, UI.wine)
        : '')
  );
}

/**
 * The key becomes the picture's name in SAVEBOOK, the first value is the key for person(), the
 * second the colour of the ground. A new row here is enough to add a miniature.
 */
const SKY = { FARMER: ['rozera', '#a9bf8a'], PRINCESS: ['beatrice', '#e6b8b4'], NURSE: ['giselle', '#b7d3cb'], WARRIOR: ['vel', '#e3b089'], HANDMAIDEN: ['ruzaru', '#cdb6d6'] }; // prettier-ignore

// a miniature: her head before a gold ground, in a frame of her colour
function miniature(role) {
  // pre goes into the clip path's id and into person(), so that several miniatures can stand in
  // one document without taking each other's definitions.
  const [who, colour] = SKY[role],
    pre = `mini-${who}-`,
    [def, wash] = grad([[0, pale(colour, 0.5)], [1, colour]]); // prettier-ignore
  const diaper = [...Array(24)].map((_, i) => sprig(18 + (i % 4) * 40 + (((i / 4) | 0) % 2) * 20, 18 + ((i / 4) | 0) * 32, 7, dark(colour, 0.22))).join('');
  // The sprigs stand in four columns and six rows, odd rows half a step to the right: number 5 is
  // column 1 of row 1, at 78, 50. The outermost lie beyond the window, and the clip path cuts them
  // off together with what the figure has outside it.
  return (
    def +
    P(cut(6, 6, 148, 172, 10), INK, `stroke="${INK}" stroke-width="5" transform="translate(-.8 1.4)"`) +
    P(cut(6, 6, 148, 172, 10), UI.gold) +
    P(cut(12, 12, 136, 160, 9), dark(UI.gold, 0.42)) +
    `<clipPath id="${pre}window"><path d="${cut(15, 15, 130, 154, 8)}"/></clipPath><g clip-path="url(#${pre}window)">` +
    P('M0 0H160V184H0Z', wash) +
    diaper +
    G(person(who, { expr: 'smile', pre }), 'transform="translate(79 92) scale(.42)"') +
    '</g>' +
    line(cut(9, 9, 142, 166, 10), '#fff0c0', 1.6)
  );
}

const seal = () => {
  // Fourteen points around 46, 46 with radii of 36, 39 or 42. Across and down take different radii
  // for the same point, which makes the edge uneven: point 0 lies at 82, 46 and point 1 near 81,
  // 64.
  const wax = '#9c2f3e',
    drop = shape([...Array(14)].map((_, i) => [46 + Math.cos((i / 14) * 6.283) * (36 + (i % 3) * 3), 46 + Math.sin((i / 14) * 6.283) * (36 + ((i + 1) % 3) * 3)]));
  return (
    P(drop, INK, `stroke="${INK}" stroke-width="5" transform="translate(-1 2)"`) +
    P(drop, wax) +
    `<circle cx="46" cy="46" r="27" fill="${mul(wax)}"/><circle cx="47" cy="47.500" r="26" fill="${pale(wax, 0.12)}"/>` +
    line('M22 30Q32 14 52 15', pale(wax, 0.6), 3.4) +
    G(ICONS.Plus ? at(46, 46, line('M0-13V13M-13 0H13', '#f6d9c0', 6), 1) : '')
  );
};

// a strip of leather that sticks out of the book
const mark = (lit, colour = lit ? '#d9a441' : '#5f6c31') =>
  P('M0 6H70L58 37L70 68H0Z', INK, `stroke="${INK}" stroke-width="6" stroke-linejoin="round" transform="translate(0 2)"`) +
  P('M0 6H70L58 37L70 68H0Z', colour) +
  line('M0 13H58M0 61H58', pale(colour, 0.5), 2);

/**
 * penned() goes around the whole drawing, so the blue of the pot turns into brown wash too. The
 * move puts the origin in the middle of the 128 by 192 sheet.
 */
const quill = () =>
  penned(
    G(
      P(shape(xy`4 66 1, -8 20, 4 -34, 34 -74 1, 40 -30, 30 14`), '#fbf5e6', `stroke="${INK}" stroke-width="4"`) +
        line('M0 84Q4 20 32 -64M10 40L22 30M8 20L28 6M10-2L32-20M14-22L34-40', INK, 3) +
        `<ellipse cx="-26" cy="80" rx="26" ry="9" fill="${INK}"/><path d="M-48 58H-4L-2 80Q-26 94-50 80Z" fill="#4f7f9a" stroke="${INK}" stroke-width="4"/>`,
      'transform="translate(64 96)"',
    ),
  );

/**
 * y lies 30 of the item's own units below its origin, and the shift shrinks with k, so items of
 * different scale can share a y. The defaults put the origin at 79.4.
 */
const item = (name, x, y = 92, k = 0.42) => at(x, y - 30 * k, ITEMS[name](), k);
/**
 * 106 is the common ground line of the margin pictures, 6 units above the lower edge of their
 * strip.
 */
const bird = (pose, x, k = 0.34, flip = 1) => place(x, 106, k, goose(pose), flip);
// A story for whoever turns the pages: who has the letter?
const MARGINS = [
  () => bird('Standing', 150) + item('Letter', 250, 100, 0.56),
  () => bird('Waddle1', 210) + item('Letter', 262, 44, 0.5),
  () => place(70, 106, 0.17, squireRun(1)) + bird('Waddle2', 270) + item('Letter', 322, 42, 0.5),
  () => place(60, 106, 0.17, squireRun(4)) + place(150, 106, 0.17, townsfolk('dizi')) + bird('Waddle1', 300) + item('ApplePie', 214, 100, 0.5),
  () => place(130, 106, 0.2, cow()) + bird('Waddle2', 310) + item('Letter', 362, 42, 0.5),
  () => place(110, 106, 0.17, squireRun(6)) + item('Boots', 200, 100, 0.5) + bird('Waddle1', 318),
  () => place(100, 106, 0.26, monster('Slime', 'Idle')) + bird('Honking', 290, 0.34, -1) + item('Letter', 176, 100, 0.46),
  () => place(110, 106, 0.17, townsfolk('dizi')) + item('Candle', 190, 100, 0.5) + item('Cheese', 250, 102, 0.5) + bird('Standing', 330, 0.3, -1),
  () => bird('Standing', 196) + item('Star', 236, 20, 0.34) + item('Turnip', 110, 102, 0.46) + item('GoldPurse', 300, 102, 0.5),
];

/**
 * Rows of name, width, height and a function that draws; nothing is drawn until that function is
 * called. The sizes repeat what the drawings assume, so a change to w and h in entry(), for
 * example, has to be made here as well. Margins are numbered from 1.
 */
export const SAVEBOOK = [
  ['Cover', 1704, 956, () => cover()],
  ['Spread', W, H, spread],
  ['Entry', 672, 216, () => entry()],
  ['EntryLit', 672, 216, () => entry(0, 1)],
  ['EntryPlus', 672, 216, () => entry(1)],
  ['EntryPlusLit', 672, 216, () => entry(1, 1)],
  ...Object.keys(SKY).map(role => [role, 160, 184, () => miniature(role)]),
  ['Seal', 92, 92, seal],
  ['Mark', 74, 76, () => mark()],
  ['MarkOpen', 74, 76, () => mark(1)],
  ['Quill', 128, 192, quill],
  ...MARGINS.map((draw, i) => [`Margin${i + 1}`, 420, 112, () => penned(draw())]),
];
