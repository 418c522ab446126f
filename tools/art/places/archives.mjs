// The archives: books to the ceiling, a ladder, and a goose who has understood what quills are made of.
import { xy, INK, P, dark, pale, form, grad, rng } from '../lib.mjs';
import { room, shaft } from './stage.mjs';
import { LIGHTS, glow, isDark } from './light.mjs';
import { slab } from './town.mjs';
import { solid, seams, place } from './props.mjs';
import { candle, planks, chair } from './indoors.mjs';
import { tube } from '../hands.mjs';
import { goose } from '../goose.mjs';

/**
 * Builds a library hall as named planes of markup and hands them to room together with the light
 * that falls over them. The helpers return strings in the coordinates of the whole scene, with y
 * as the foot of the thing drawn. Their chance comes from fixed seeds, so the same books stand
 * there at every time of day. In this code, time changes the sky in the round window, the shaft of
 * sun and the candle's glow.
 */
const WOOD = '#7d5640',
  SPINES = ['#8f2f45', '#33548c', '#6d7a3a', '#75507f', '#b5703a', '#3d7a7a', '#a8415c', '#c9a050', '#5b6a86'];

// a bookcase: every shelf is filled by chance, with a leaning book and a gap here and there
function bookcase(x, y, w, shelves, seed, gap = 104) {
  const R = rng(seed * 131),
    h = shelves * gap + 26;
  // The wooden body is 16 wider than the opening on each side; the dark opening is laid over it
  // and stops 14 short of the floor, where the lowest board goes.
  let s =
    solid(slab(x - 16, y - h - 30, w + 32, h + 30), WOOD, '', 5) +
    P(`M${x} ${y - h}H${x + w}V${y - 14}H${x}Z`, dark(WOOD, 0.55));
  // Shelves fill from the bottom up: with y 716 and gap 104 the books stand at 702, then 598.
  // Every branch below moves at forward, which is what ends the inner loop.
  for (let i = 0; i < shelves; i++) {
    const foot = y - 14 - i * gap;
    let at = x + 5;
    while (at < x + w - 22) {
      // All four values are drawn before the choice, so a gap uses up as much chance as a book. At
      // gap 104 a book is 62 to 85 tall and fits the 90 left beneath the next board.
      const t = 13 + R() * 15,
        tall = gap * (0.6 + R() * 0.22),
        c = SPINES[(R() * 9) | 0],
        pick = R();
      if (pick < 0.08) {
        at += 16 + R() * 26;
        continue;
      }
      // With less than 70 left, a pick in this range falls through and becomes an ordinary book.
      if (pick < 0.14 && at < x + w - 70) {
        // a pile of scrolls
        s += [0, 1, 2]
          .map(
            j =>
              `<circle cx="${(at + 14 + j * 19 - (j === 2 ? 28 : 0)).toFixed(0)}" cy="${(foot - 11 - (j === 2 ? 17 : 0)).toFixed(0)}" r="10" fill="#f3e3bd" stroke="${INK}" stroke-width="3"/>`,
          )
          .join('');
        at += 50;
        continue;
      }
      const tilt = pick > 0.93 ? 9 : 0;
      s += `<g transform="translate(${at.toFixed(0)} ${foot.toFixed(0)}) rotate(${tilt})"><path d="M0 0V${-tall | 0}H${t | 0}V0Z" fill="${c}" stroke="${INK}" stroke-width="2.800"/><path d="M3 ${(-tall * 0.8) | 0}H${(t - 3) | 0}M3 ${(-tall * 0.26) | 0}H${(t - 3) | 0}" stroke="${pale(c, 0.6)}" stroke-width="3"/></g>`;
      // A leaning book turns about its lower left corner and its top swings up to 13 to the right,
      // so 9 * 1.6 = 14.4 is added to clear the next one.
      at += t + 1 + tilt * 1.6;
    }
    // Comes after the books so that the board covers their feet.
    s += solid(slab(x - 4, foot, w + 8, 14), pale(WOOD, 0.14), '', 4);
  }
  // The shadow goes over the books along the top and left, and the cornice last, over the upper
  // edge of the body.
  return (
    s +
    P(`M${x} ${y - h}H${x + w}V${y - h + 14}H${x}ZM${x} ${y - h}H${x + 18}V${y - 14}H${x}Z`, '#3c1d46', 'opacity=".34"') +
    solid(slab(x - 26, y - h - 46, w + 52, 24), pale(WOOD, 0.2), '', 5)
  );
}
const ladder = (x, y, h) => {
  const rungs = [...Array(9)]
    .map((_, i) => {
      // Runs from 0.07 to 0.93, which keeps the rungs off the ends of the rails.
      const t = (i + 0.7) / 9.4;
      // Uses the slope of the left rail, 60 across for h up, so each rung starts on it; 78 is the
      // distance to the right rail.
      return `M${x + t * 60} ${y - t * h}h78`;
    })
    .join('');
  // The rails are painted last and hide the ends of the rungs.
  return (
    seams(rungs, INK, 14) +
    seams(rungs, '#b98a5a', 8) +
    tube(
      [
        [x, y],
        [x + 60, y - h],
      ],
      12,
      '#a97a4c',
      INK,
      5,
    ) +
    tube(
      [
        [x + 78, y],
        [x + 138, y - h],
      ],
      12,
      '#a97a4c',
      INK,
      5,
    )
  );
};
/**
 * Stand, ball, lands, shade and ring are painted in that order; the ball's centre is 160 above y.
 */
const globe = (x, y) =>
  seams(`M${x} ${y - 8}V${y - 90}M${x - 46} ${y}Q${x} ${y - 30} ${x + 46} ${y}`, INK, 17) +
  seams(`M${x} ${y - 8}V${y - 90}M${x - 46} ${y}Q${x} ${y - 30} ${x + 46} ${y}`, WOOD, 10) +
  `<circle cx="${x - 1}" cy="${y - 157}" r="75" fill="${INK}"/><circle cx="${x}" cy="${y - 160}" r="70" fill="#7fb0b4"/>` +
  form(
    [
      [x - 52, y - 180],
      [x - 20, y - 216],
      [x + 16, y - 204],
      [x + 4, y - 170],
      [x - 26, y - 150],
    ],
    '#a9b46a',
    { w: 3, rim: 0 },
  ) +
  form(
    [
      [x + 14, y - 150],
      [x + 46, y - 170],
      [x + 58, y - 136],
      [x + 26, y - 108],
    ],
    '#d9bf7a',
    { w: 3, rim: 0 },
  ) +
  P(
    `M${x - 70} ${y - 160}A70 70 0 0 1 ${x - 36} ${y - 220}Q${x - 50} ${y - 140} ${x + 10} ${y - 92}A70 70 0 0 1 ${x - 70} ${y - 160}Z`,
    '#4b2458',
    'opacity=".24"',
  ) +
  `<path d="M${x - 60} ${y - 226}A88 88 0 1 0 ${x + 30} ${y - 78}" fill="none" stroke="${INK}" stroke-width="13"/><path d="M${x - 60} ${y - 226}A88 88 0 1 0 ${x + 30} ${y - 78}" fill="none" stroke="#d9a441" stroke-width="7"/>`;
export const pile = (x, y, n, seed) => {
  const R = rng(seed * 77);
  let s = '',
    at = y;
  // at is the foot of the next book and climbs by each height, so nothing floats; n of 0 gives an
  // empty string.
  for (let i = 0; i < n; i++) {
    const h = 17 + R() * 9,
      w = 92 + R() * 30,
      dx = (R() - 0.5) * 20,
      c = SPINES[(R() * 9) | 0];
    s += solid(
      slab(x - w / 2 + dx, at - h, w, h),
      c,
      seams(`M${x - w / 2 + dx + 14} ${at - h / 2}h${w * 0.5}`, pale(c, 0.6), 3.4),
      4,
    );
    at -= h;
  }
  return s;
};
/**
 * The tip is at 0,0, so the angle turns the feather about the point where it stands in the
 * inkwell.
 */
const quill = (x, y, a, c = '#f7ead0') =>
  `<g transform="translate(${x} ${y}) rotate(${a})"><path d="M0 0Q-14-40 4-92Q20-50 6-14Z" fill="${c}" stroke="${INK}" stroke-width="3.800" stroke-linejoin="round"/><path d="M1 6Q0-30 5-74" fill="none" stroke="${INK}" stroke-width="2.600"/></g>`;

export function archives(time) {
  const L = LIGHTS[time],
    x = 960,
    y = 330,
    r = 150;
  // def has to be put into the wall plane as well, because air only refers to it.
  const [def, air] = grad([[0, L.sky[0]], [0.7, L.sky[1]], [1, L.sky[2]]]); // prettier-ignore
  const spokes = [...Array(12)]
    .map((_, i) => {
      // Twelve spokes, 30 degrees apart, run from the hub at 44 to the rim: the first goes from
      // 1004,330 to 1110,330.
      const a = (i * Math.PI) / 6;
      return `M${(x + Math.cos(a) * 44).toFixed(0)} ${(y + Math.sin(a) * 44).toFixed(0)}L${(x + Math.cos(a) * r).toFixed(0)} ${(y + Math.sin(a) * r).toFixed(0)}`;
    })
    .join('');
  const [defWall, wall] = grad([[0, '#8a705e'], [0.6, '#c9ab82'], [1, '#a98a6c']]); // prettier-ignore
  const planes = {
    wall: [
      0.03,
      `${defWall}<path d="M-340-80H2260V724H-340Z" fill="${wall}"/>` +
        def +
        `<circle cx="${x - 1}" cy="${y + 2}" r="${r + 30}" fill="${INK}"/><circle cx="${x}" cy="${y}" r="${r + 25}" fill="${pale(WOOD, 0.25)}"/><circle cx="${x}" cy="${y}" r="${r}" fill="${air}" stroke="${INK}" stroke-width="5"/>` +
        seams(spokes, '#5a4550', 6) +
        `<circle cx="${x}" cy="${y}" r="44" fill="#e6b860" stroke="#5a4550" stroke-width="6"/><circle cx="${x}" cy="${y}" r="96" fill="none" stroke="#5a4550" stroke-width="5"/>` +
        P('M-340-80H2260V36H-340Z', '#5a4038', `stroke="${INK}" stroke-width="5"`),
    ],
    cases: [
      0.02,
      bookcase(-300, 716, 250, 6, 3) +
        bookcase(0, 716, 270, 6, 4) +
        bookcase(320, 716, 270, 6, 5) +
        bookcase(1330, 716, 270, 6, 6) +
        bookcase(1650, 716, 270, 6, 7) +
        bookcase(1970, 716, 250, 6, 8) +
        bookcase(660, 716, 250, 1, 9, 120) +
        bookcase(1010, 716, 250, 1, 10, 120) +
        planks(720, '#8a6148', 3),
    ],
    room: [
      0,
      P('M560 800Q960 770 1360 800L1440 900Q960 930 480 900Z', '#3d6a6a', `stroke="${INK}" stroke-width="4.600"`) +
        seams('M580 812Q960 784 1340 812L1404 888Q960 914 516 888Z', '#d9a441', 6) +
        ladder(150, 800, 620) +
        globe(1560, 826) +
        pile(480, 836, 6, 3) +
        pile(610, 850, 3, 6) +
        pile(1760, 850, 7, 4) +
        pile(1890, 864, 4, 8),
    ],
    stage: [0, chair(620, 886, 1, '#33548c')],
    front: [
      0, // the scribe's desk
      solid(slab(730, 720, 30, 150), dark(WOOD, 0.2), '', 5) +
        solid(slab(1160, 720, 30, 150), dark(WOOD, 0.2), '', 5) +
        solid(slab(770, 716, 380, 60), WOOD, seams('M960 716V776M800 746H930M990 746H1120', dark(WOOD, 0.45), 3.4), 5) +
        solid(slab(700, 694, 520, 26), pale(WOOD, 0.26), '', 5) +
        form(xy`790 690 1, 800 664, 872 674, 944 664, 954 690 1`, '#fff6dc', { w: 4.6 }) +
        seams('M872 676V690M814 674h44M886 674h44M812 682h46M886 682h46', '#a58a6a', 3) +
        solid(xy`1000 694 1, 1004 656 1, 1040 656 1, 1044 694 1`, '#33548c', '', 5) +
        quill(1016, 656, -14) +
        quill(1026, 656, 12, '#f0dfc4') +
        quill(1020, 658, 34, '#fffaf0') +
        solid(slab(738, 688, 40, 8), '#d9a441', '', 4) +
        candle(758, 690) +
        place(1140, 694, 0.44, goose('Honking'), -1),
    ],
  };
  const sun = time === 'morning' ? shaft(x - 110, y - 110, 220, 220) : '';
  // The glow at 758,650 belongs to the candle placed at 758,690 in the front plane; move them
  // together.
  const warm =
    isDark(time)
      ? glow(758, 650, 420, '#ffb050', 0.75) + glow(1500, 300, 300, '#ffb050', 0.12)
      : glow(758, 650, 160, '#ffb050', 0.3);
  return room(time, { planes, hearth: [800, 640], over: sun + warm });
}
