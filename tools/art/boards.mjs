// boards.mjs - what hangs in the town: the notice board with its sheets, and the card of the daily gifts.
import { INK, P, dark, form, grad, pale, rng, sprig, vine, xy } from './lib.mjs';
import { at, line } from './icons.mjs';
import { UI, cut } from './kit.mjs';
import { awning, seams, solid } from './places/props.mjs';
import { slab } from './places/town.mjs';

/**
 * Starting tones: boards and shingles lighten or darken them piece by piece, so a change here
 * moves the whole range.
 */
const WOOD = '#9a6a42',
  BEAM = '#7a5238',
  SHINGLE = '#b5573c',
  GOLD = '#d9a441';

// ---- the notice board, as large as the screen allows
const W = 1760,
  H = 1040;

// boards lie across; each has its own colour, a few veins and a nail at either end
function boards(x, y, w, h, n, R) {
  // The boards share the height evenly: 850 over 8 is 106.25. The veins keep 10 away from both
  // edges, so a step has to be larger than 20.
  const step = h / n;
  return [...Array(n)]
    .map((_, i) => {
      // R is shared with the shingles, so another number of boards or veins also changes the roof.
      const top = y + i * step,
        c = R() < 0.5 ? dark(WOOD, 0.05 + R() * 0.14) : pale(WOOD, R() * 0.09);
      const veins = [...Array(7)]
        .map(() => {
          // A vein starts in the first 0.8 of the width, and its length is cut to what is left, so
          // it does not run over the end of the board.
          const a = x + R() * w * 0.8,
            v = top + 10 + R() * (step - 20),
            l = Math.min(90 + R() * 280, x + w - a);
          return `M${a | 0} ${v | 0}q${(l / 2) | 0} ${((R() - 0.5) * 9) | 0} ${l | 0} 0`;
        })
        .join('');
      // About six boards in ten get a knot. The margin of 120 keeps its ring, 22 wide to each
      // side, clear of the ends.
      const knot = R() < 0.6 ? [x + 120 + R() * (w - 240), top + step / 2] : null;
      // Each board is painted 1 higher than its step, so that rounding opens no gap to the next
      // one.
      return (
        P(`M${x} ${top | 0}H${x + w}V${(top + step + 1) | 0}H${x}Z`, c) +
        seams(veins, dark(c, 0.24), 2.4) +
        (knot ? `<ellipse cx="${knot[0] | 0}" cy="${knot[1] | 0}" rx="13" ry="7" fill="${dark(c, 0.34)}"/><ellipse cx="${knot[0] | 0}" cy="${knot[1] | 0}" rx="22" ry="12" fill="none" stroke="${dark(c, 0.24)}" stroke-width="2.400"/>` : '') + // prettier-ignore
        P(`M${x} ${top | 0}H${x + w}v4H${x}Z`, pale(c, 0.3), 'opacity=".55"') +
        P(`M${x} ${(top + step - 5) | 0}H${x + w}v6H${x}Z`, INK, 'opacity=".62"')
      );
    })
    .join('');
}
/**
 * The ink disc is larger and sits a little lower and to the left, so it serves as outline and
 * shadow at once.
 */
const bolt = (x, y) =>
  `<circle cx="${x - 1}" cy="${y + 2}" r="11" fill="${INK}"/><circle cx="${x}" cy="${y}" r="8.500" fill="#8f97a0"/><circle cx="${x + 2}" cy="${y - 2.5}" r="3.400" fill="#dfe4e6"/>`;

function shingles(x, w, y, h, rows, R) {
  let s = '';
  // The lowest row is painted first, because each shingle hangs over the row below it; painted
  // downwards, the feet of the upper rows would be cut off.
  for (let row = rows - 1; row >= 0; row--) {
    // grow widens the rows towards the eaves: for three rows about 11, 23 and 34 on each side. n
    // alternates between 34 and 35, so the joints of neighbouring rows do not line up.
    const top = y + (row * h) / rows,
      foot = top + h / rows + 12,
      grow = 34 * ((row + 1) / rows),
      n = 34 + (row % 2);
    for (let i = 0; i < n; i++) {
      const step = (w + 2 * grow) / n,
        a = x - grow + i * step,
        c = R() < 0.18 ? pale(SHINGLE, 0.22) : dark(SHINGLE, R() * 0.22);
      s += `<path d="M${a | 0} ${top | 0}h${step | 0}v${(foot - top - 8) | 0}q${(-step / 2) | 0} 12 ${-step | 0} 0Z" fill="${c}" stroke="${INK}" stroke-width="3.400" stroke-linejoin="round"/>`;
    }
  }
  return s;
}

// what is left of former news: a corner under its nail
const scrap = (x, y, turn, c = UI.vellumLo) =>
  at(x, y, `<g transform="rotate(${turn})">${form(xy`-26 -12 1, 30 -16 1, 24 8 1, 8 4 1, 2 22 1, -12 10 1, -30 16 1`, c, { w: 4, rim: 0.3 })}${nail(0, -4)}</g>`); // prettier-ignore

// lies across and is lit from above
const beam = (x, y, w, h, colour) =>
  form(slab(x, y, w, h), colour, {
    w: 6,
    in:
      P(`M${x} ${y + h * 0.62}H${x + w}V${y + h}H${x}Z`, '$S', 'opacity=".8"') +
      seams(`M${x + 70} ${y + h * 0.4}h520M${x + w * 0.56} ${y + h * 0.34}h${w * 0.36}`, dark(colour, 0.4), 2.6),
  });

/**
 * The generator goes to boards first and to shingles afterwards; the other way round, both would
 * look different.
 */
function noticeBoard() {
  const R = rng(11),
    post = x => solid(slab(x, 96, 66, H - 100), BEAM, seams(`M${x + 46} 130V${H - 40}M${x + 30} 300V720`, dark(BEAM, 0.4), 2.8), 6);
  // The posts must follow the boards: these run from x 84 to 1676, and the posts, at 30 to 96 and
  // 1664 to 1730, hide their cut ends. The roof comes after the posts and covers their tops.
  return (
    boards(84, 118, W - 168, H - 190, 8, R) +
    P(`M84 118H${W - 84}V${190}Q${W / 2} 232 84 190Z`, INK, 'opacity=".34"') + // the roof's shadow
    scrap(178, 262, -12) +
    scrap(W - 190, H - 150, 8, '#e3c7a4') +
    post(30) +
    post(W - 96) +
    beam(10, H - 92, W - 20, 50, BEAM) +
    [64, W - 62].map(x => bolt(x, H - 68) + bolt(x, 160)).join('') +
    shingles(50, W - 100, 22, 96, 3, R) +
    beam(34, 8, W - 68, 24, dark(BEAM, 0.1)) +
    vine([[70, H - 30], [92, H - 190], [60, H - 330], [88, H - 470]], 30, '#5d7440') // prettier-ignore
  );
}

// ---- its sheets
export const nail = (x, y, k = 1) =>
  at(x, y, `<ellipse cx="-4" cy="6" rx="10" ry="7" fill="${INK}" opacity=".35"/><circle cx="-.8" cy="1.200" r="9.500" fill="${INK}"/><circle r="7" fill="${GOLD}"/><circle cx="2" cy="-2" r="2.600" fill="#fff0c0"/>`, k); // prettier-ignore

function note(w = 160, h = 160) {
  // The same outline serves as shadow, ink edge and paper. Its inset of 11 to 16 leaves room for
  // the shadow, which is moved by (-5, 8): at a height of 160 the lowest edge goes from 147 to
  // 155.
  const d = `M14 12L${w * 0.4} 10L${w - 13} 12L${w - 11} ${h * 0.5}L${w - 13} ${h - 15}L${w * 0.7} ${h - 13}L${w * 0.45} ${h - 16}L14 ${h - 14}L11 ${h * 0.6}Z`,
    [def, fill] = grad([[0, '#fbf2da'], [1, '#ecd9b0']]); // prettier-ignore
  return (
    def +
    `<path d="${d}" fill="${INK}" opacity=".34" transform="translate(-5 8)"/><path d="${d}" fill="${INK}" stroke="${INK}" stroke-width="4.500" stroke-linejoin="round"/><path d="${d}" fill="${fill}"/>`
  );
}

// ---- the card of the daily gifts: a market stall of paper with a window for each day
const CW = 1600,
  CH = 970;
function giftCard() {
  // def has to be part of the output, as page merely refers to it.
  const [def, page] = grad([[0, '#fbf2da'], [1, UI.vellumLo]]); // prettier-ignore
  const d = cut(40, 60, CW - 80, CH - 90, 26),
    stripes = 20;
  // The gold line is the outer shape moved in by 14, so its size is 28 less each way. The awning
  // comes late because it hangs over the upper edge of the card and the shadow there.
  return (
    def +
    `<path d="${d}" fill="${INK}" opacity=".3" transform="translate(-4 12)"/><path d="${d}" fill="${INK}" stroke="${INK}" stroke-width="7" stroke-linejoin="round" transform="translate(-1 1.500)"/><path d="${d}" fill="${page}"/>` +
    `<path d="${cut(54, 74, CW - 108, CH - 118, 26)}" fill="none" stroke="${GOLD}" stroke-width="3"/>` +
    vine([[86, CH - 60], [300, CH - 52], [520, CH - 58]], 13, '#d8c08c') + // prettier-ignore
    vine([[CW - 86, CH - 60], [CW - 300, CH - 52], [CW - 520, CH - 58]], 13, '#d8c08c') + // prettier-ignore
    P(`M56 130H${CW - 56}V152Q${CW / 2} 176 56 152Z`, INK, 'opacity=".16"') +
    awning([64, CW - 128, 24], [14, CW - 28, 108], 58, ['#a63d33', '#f7ead0'], stripes, 4.5) +
    line(`M62 24H${CW - 62}`, INK, 9) +
    line(`M66 22H${CW - 66}`, GOLD, 4)
  );
}

/**
 * BOARDS makes a window for each colour, and every index from 6 on gets the name GiftDay7, so the
 * list must stay at seven.
 */
const DAYS = ['#9ab36a', '#6fa39c', '#d9a95a', '#c9785f', '#9a7fae', '#6d8fbd', '#e0b04e'];
/**
 * i counts from 0. Each window starts a generator of its own from i, so it comes out the same in
 * whatever order the windows are drawn. The last one gets 16 twigs for its larger area, the others
 * 7.
 */
function giftWindow(i, w, h) {
  // k is the distance from the edge: ink and gold use 8, the air 16, which leaves a gold frame 8
  // wide with the light line at 12 in its middle. The arch begins at 0.46 of the width, so a
  // taller window gets longer sides and not a stretched arch.
  const arch = k => `M${k} ${h - k}V${w * 0.46}Q${k} ${k} ${w / 2} ${k}Q${w - k} ${k} ${w - k} ${w * 0.46}V${h - k}Z`,
    [def, air] = grad([[0, pale(DAYS[i], 0.2)], [1, pale(DAYS[i], 0.68)]]); // prettier-ignore
  const R = rng(i * 7 + 3),
    twigs = [...Array(i === 6 ? 16 : 7)].map(() => sprig(30 + R() * (w - 60), 50 + R() * (h - 110), 12 + R() * 7, pale(DAYS[i], 0.34), R() * 360)).join(''); // prettier-ignore
  return (
    def +
    `<path d="${arch(8)}" fill="${INK}" stroke="${INK}" stroke-width="8" stroke-linejoin="round" transform="translate(-1 2)"/><path d="${arch(8)}" fill="${GOLD}"/><path d="${arch(16)}" fill="${air}" stroke="${dark(GOLD, 0.5)}" stroke-width="3.400"/>` +
    twigs +
    P(`M17 ${h - 17}V${h - 44}Q${w / 2} ${h - 62} ${w - 17} ${h - 44}V${h - 17}Z`, pale(DAYS[i], 0.42)) +
    `<path d="${arch(12)}" fill="none" stroke="#fff0c0" stroke-width="2.400" opacity=".8"/>`
  );
}

/** For the town's screens. */
export const BOARDS = [
  ['NoticeBoard', W, H, noticeBoard],
  ['GiftCard', CW, CH, giftCard],
  ...DAYS.map((_, i) => (i < 6 ? [`GiftDay${i + 1}`, 288, 300, () => giftWindow(i, 288, 300)] : ['GiftDay7', 440, 616, () => giftWindow(i, 440, 616)])), // prettier-ignore
];

/** Parts of any size, for the kit. */
export const SHEETS = [
  ['Note', 160, 160, () => note(), 40],
  ['Nail', 32, 32, () => nail(16, 15)],
];
