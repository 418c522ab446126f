// journal.mjs - what the squire has kept: one wide leaf on green leather, and the pictures that he has pasted onto it.
import { G, INK, P, dark, grad, pale, rng, sample, shape, sprig, xy } from './lib.mjs';
import { cow } from './cow.mjs';
import { goose } from './goose.mjs';
import { BLOWS, goodBottle, lodger, pocket, spirit } from './feats.mjs';
import { fighter } from './fighters.mjs';
import { at, heart, line, mass } from './icons.mjs';
import { ITEMS } from './items.mjs';
import { UI, cut } from './kit.mjs';
import { person } from './person.mjs';
import { tree } from './places/nature.mjs';
import { bunting, fence, place, sheaf } from './places/props.mjs';
import { mapnode } from './places/townmap.mjs';
import { squireRun } from './run.mjs';
import { cover } from './savebook.mjs';
import { SIGNS } from './signs.mjs';
import { THINGS } from './things.mjs';
import { townsfolk } from './townsfolk.mjs';

/**
 * Draws the leaf, cards and pictures of an illustrated book, with this one size shared by the
 * pictures. picture() wraps a scene in sky, clip and edge and hands back a row whose draw function
 * runs later; JOURNAL then joins those rows to the cover, leaf and cards. Scene helpers such as
 * ground and beams reach past W by H and rely on the clip in picture() to trim them.
 */
const W = 336,
  H = 224;

// linen cords hold the leaf at its upper edge
function leaf(w = 1560, h = 848) {
  // sheet(k) is one outline slid down by k, with the middle of both sides pushed out by k / 2. At
  // k = 9 the left middle moves from 15 to 10.5, so a lower sheet peeps out below and beside the
  // top one. The stains draw from R in the order cx, cy, rx, ry, so an added call would shift the
  // stains after it.
  const R = rng(77),
    [def, skin] = grad([[0, '#e0c798'], [0.05, '#f3e5c5'], [0.6, '#f8eed6'], [1, '#ecd9b0']]), // prettier-ignore
    sheet = k => shape([[12, 36 + k, 1], [w / 2, 29 + k], [w - 12, 34 + k, 1], [w - 16 + k / 2, h / 2], [w - 10, h - 16 + k, 1], [w * 0.6, h - 10 + k], [w * 0.3, h - 15 + k], [10, h - 12 + k, 1], [15 - k / 2, h / 2]]); // prettier-ignore
  const stains = [...Array(12)]
    .map(() => `<ellipse cx="${(60 + R() * (w - 120)).toFixed(0)}" cy="${(70 + R() * (h - 130)).toFixed(0)}" rx="${(14 + R() * 50).toFixed(0)}" ry="${(10 + R() * 30).toFixed(0)}" fill="#c79f62" opacity=".07"/>`) // prettier-ignore
    .join('');
  // Each cord is the same curve stroked twice, ink at 11 and then linen at 5.5, which leaves a
  // dark rim of 2.75 on both sides. The hole goes down first so that the cord comes out of it.
  const cords = [...Array(12)]
    .map((_, i) => {
      // Dividing by 11, one less than the number of cords, puts the first at 90 and the last at w
      // - 90: on a leaf of 1560 that is 90 to 1470, about 125.5 apart.
      const x = 90 + (i * (w - 180)) / 11;
      return `<circle cx="${x}" cy="54" r="8" fill="${INK}"/>` + line(`M${x} 54C${x - 14} 34 ${x - 8} 10 ${x + 6} 8`, INK, 11) + line(`M${x} 54C${x - 14} 34 ${x - 8} 10 ${x + 6} 8`, '#efdcb2', 5.5);
    })
    .join('');
  // somebody walked over it while the ink was wet
  const way = sample(xy`250 812, 400 800, 560 700, 700 470, 930 330, 1130 420, 1330 300, 1500 110`, 42).map(([x, y], i, all) => {
    // A print faces the next point on the path. The last has no next point, so it borrows one up
    // and to the right, which gives -45 + 90 = 45 degrees. The 90 is there because the foot is
    // drawn with its toes upwards while atan2 counts from the right.
    const [nx, ny] = all[i + 1] ?? [x + 1, y - 1],
      turn = (Math.atan2(ny - y, nx - x) * 180) / Math.PI + 90;
    // SVG applies the last transform first: the print is moved 13 sideways, then turned, then set
    // on the path. So left and right stay true to the walker, with even prints on the left and odd
    // ones on the right. Moving before turning keeps the two rows beside the path through its
    // bends.
    return G(line('M0 12L-11-9M0 12V-13M0 12L11-9M-11-9Q-5-6 0-13Q5-6 11-9', '#a5835c', 3.6), `transform="translate(${x.toFixed(0)} ${y.toFixed(0)}) rotate(${turn.toFixed(0)}) translate(${i % 2 ? 13 : -13} 0)" opacity=".5"`);
  });
  // Order here is paint order: the lowest sheet, the middle one, the top one with its outline,
  // then stains and footprints on its surface, and the cords last so that they cross the upper
  // edge.
  return P(sheet(9), '#a98a5c') + P(sheet(4), '#cdb084') + def + P(sheet(0), skin, `stroke="${INK}" stroke-width="3"`) + stains + way.join('') + cords;
}

// what a picture is pasted on; the one that is looked at shines
function card(lit) {
  // Without an argument lit is undefined and the plain card is drawn. The size must agree with the
  // Card rows in JOURNAL. The glow, 12 wide along an edge at 8, is painted before the card, which
  // starts at 10 and covers the inner part of it.
  const [w, h] = [368, 316],
    [def, wash] = grad(lit ? [[0, '#fffaea'], [1, '#fae3a4']] : [[0, '#fdf7e8'], [1, '#f3e5c4']]); // prettier-ignore
  return (
    def +
    (lit ? `<path d="${cut(8, 8, w - 16, h - 16, 10)}" fill="none" stroke="#f0b93e" stroke-width="12" opacity=".6"/>` : '') +
    P(cut(10, 13, w - 20, h - 20, 10), '#6b4a30', 'opacity=".3"') +
    P(cut(10, 10, w - 20, h - 20, 10), wash, `stroke="${dark(UI.gold, lit ? 0.3 : 0.45)}" stroke-width="${lit ? 5 : 3}"`)
  );
}

// a picture in its ruled edge
const picture = (name, sky, draw) => [
  name,
  W,
  H,
  () => {
    // Sky colours are spread evenly from top to bottom, so three of them sit at 0, 0.5 and 1. At
    // least two are needed, since one would divide 0 by 0. The clip id is built from the name, so
    // names must differ where pictures share one document. The edge is stroked outside the clipped
    // group and hides the cut.
    const [def, wash] = grad(sky.map((colour, i) => [i / (sky.length - 1), colour]));
    return (
      `${def}<clipPath id="${name}-edge"><path d="${cut(5, 5, W - 10, H - 10, 9)}"/></clipPath><g clip-path="url(#${name}-edge)">` +
      P(`M0 0H${W}V${H}H0Z`, wash) +
      draw() +
      `</g><path d="${cut(5, 5, W - 10, H - 10, 9)}" fill="none" stroke="${INK}" stroke-width="5"/>` +
      line(cut(9, 9, W - 18, H - 18, 8), '#fff0c0', 1.6)
    );
  },
];

/**
 * Starts and ends 20 beyond the picture, and below it, so that the outline shows along the horizon
 * while its sides and bottom fall outside the clip. y is the height at the left; the ridge wanders
 * between y - 9 and y + 4.
 */
const ground = (y, colour) => P(shape([[-20, y, 1], [90, y - 9], [220, y + 4], [W + 20, y - 8, 1], [W + 20, H + 20, 1], [-20, H + 20, 1]]), colour, `stroke="${INK}" stroke-width="3.5"`); // prettier-ignore
const cloud = (x, y, k) => at(x, y, P('M-40 12Q-52-4-32-10Q-26-30-4-24Q14-36 26-16Q50-16 44 6Q42 12 34 12Z', '#fff8e6', 'opacity=".85"'), k);
/**
 * Fourteen rays from 168,100, one per 0.449 radians, which makes a full turn. A ray fills 0.42 of
 * its step and leaves the rest as gap: the first is 168,100 to 468,100 to 463,156. A length of 300
 * passes the farthest corner, about 209 away.
 */
const beams = colour => P([...Array(14)].map((_, i) => `M168 100L${[i, i + 0.42].map(k => [168 + Math.cos(k * 0.449) * 300, 100 + Math.sin(k * 0.449) * 300].map(Math.round).join(' ')).join('L')}Z`).join(''), colour, 'opacity=".6"'); // prettier-ignore
const head = (who, x, y, k, expr) => G(person(who, { expr, pre: `journal-${who}-` }), `transform="translate(${x} ${y}) scale(${k})"`);
/**
 * Looks up a row by its name and calls its fourth entry, the draw function. Ids are compared as
 * strings, so '82' matches and 82 does not; an id that is not in SIGNS throws here, when the
 * picture is drawn.
 */
const sign = (id, x, y, k) => G(SIGNS.find(([name]) => name === id)[3](), `transform="translate(${x} ${y}) scale(${k})"`);
/**
 * The origin is the foot of the left stem, so x and y place that note head and the second one lies
 * 22 to the right and 8 higher.
 */
const note = (x, y, k) => at(x, y, line('M0 0V-34L22-40V-8', INK, 4) + `<ellipse cx="-6" cy="1" rx="8" ry="6" fill="${INK}"/><ellipse cx="16" cy="-7" rx="8" ry="6" fill="${INK}"/>`, k); // prettier-ignore

const PICTURES = [
  picture('Medals', ['#7c5a8c', '#553a66'], () => [...Array(18)].map((_, i) => sprig(20 + (i % 6) * 60, 34 + ((i / 6) | 0) * 74, 10, '#8f6ca0')).join('') + sign('82', 8, 52, 0.72) + sign('95', 220, 52, 0.72) + sign('77', 92, 26, 1)), // prettier-ignore
  picture('Pictures', ['#f4d9a2', '#e9a98a'], () => cloud(70, 50, 1) + ground(170, '#9aa65c') + head('rozera', 104, 122, 0.46, 'laugh') + head('beatrice', 240, 120, 0.46, 'smile')), // prettier-ignore
  picture('Places', ['#8fc4d6', '#dcebd2', '#f6e6b4'], () => cloud(60, 44, 0.9) + cloud(284, 60, 0.7) + ground(178, '#8fa653') + G(mapnode('Castle', 'morning', ''), 'transform="translate(42 -40) scale(.58)"') + place(40, 204, 0.34, tree(0, 0, 1)) + place(302, 210, 0.36, tree(0, 0, 1))), // prettier-ignore
  picture('Things', ['#e6cfa0', '#cfae78'], () => line(`M0 60H${W}M0 128H${W}M0 190H${W}`, '#b08a55', 3) + G(THINGS.PearPie(), 'transform="translate(150 108) scale(.5)"') + glass(212, 104)), // prettier-ignore
  picture('Endings', ['#4f4a80', '#a8698a', '#f0a878'], () => `<circle cx="206" cy="128" r="42" fill="#ffe6a8"/>` + ground(160, '#6a6a4c') + fence(-10, 130, 176, { h: 44, gap: 44 }) + place(196, 206, 0.2, townsfolk('dizi')) + place(262, 206, 0.24, goose('Standing'))), // prettier-ignore
  picture('Stories', ['#a9c3b4', '#7fa094'], () => openBook() + place(288, 206, 0.34, goose('Standing'), -1)),
  picture('Prologue', ['#9ccbdc', '#f7e8bc'], () => cloud(90, 44, 1) + cloud(250, 34, 0.7) + ground(166, '#d9b45a') + place(72, 208, 0.28, squireRun(1)) + place(232, 206, 0.42, goose('Waddle1')) + place(316, 214, 0.4, sheaf(0, 0, 1))), // prettier-ignore
  picture('FilmHeal', ['#93ad5c', '#5d7440'], () => beams('#a9c06e') + ground(180, '#3c5234') + place(96, 202, 0.32, fighter('Knight', 'Cheer')) + G(goodBottle(), 'transform="translate(244 96) rotate(-70) scale(.44)"') + [[170, 34], [196, 150], [296, 178]].map(([x, y]) => at(x, y, mass(heart, '#c9485a'), 0.8)).join('')), // prettier-ignore
  picture('FilmTaunt', ['#5f88b4', '#33548c'], () => beams('#7fa6c4') + G(spirit(), 'transform="translate(168 206) scale(.36)"') + ground(190, '#27406c') + place(160, 208, 0.34, fighter('Squire', 'Endure')) + at(252, 130, ITEMS.Turnip(), 0.5) + at(62, 120, ITEMS.Boots(), 0.5)), // prettier-ignore
  picture('FilmLoot', ['#94562c', '#7d4322'], () => at(60, 84, ITEMS.GoldPurse(), 0.84) + at(276, 84, ITEMS.Boots(), 0.84) + at(164, 116, lodger(true), 0.74) + [60, 168, 276].map(x => at(x, 158, pocket(), 0.6)).join('')), // prettier-ignore
  picture('FilmCheer', ['#c9684f', '#8f2f45'], () => beams('#d9835a') + G(BLOWS.join(''), 'transform="translate(216 104) scale(.2)"') + ground(186, '#5a1f3c') + place(92, 204, 0.32, fighter('Knight', 'Thrust'))), // prettier-ignore
  picture('Credits', ['#8f2f45', '#5c2440'], () => bunting([-10, 20], [W + 10, 20], 30, ['#e0ae48', '#f7e9c6', '#4f7f9a']) + P(`M0 176H${W}V${H}H0Z`, '#b98a5a', `stroke="${INK}" stroke-width="4"`) + line(`M0 196H${W}`, '#8a6038', 3) + ['rozera', 'dizi', 'vel'].map((who, i) => place(60 + i * 72, 202, 0.2, townsfolk(who))).join('') + place(282, 208, 0.14, cow())), // prettier-ignore
  picture('Music', ['#e2c9d6', '#b48aa6'], () => G(THINGS.Ocarina(), 'transform="translate(160 128) scale(.56)"') + note(50, 80, 1) + note(270, 74, 1.1) + note(226, 196, 0.7)), // prettier-ignore
];

/**
 * A function declaration, so the rows above can name it before this point. The handle is drawn
 * first and the rim covers its inner end; ink at 17 under gold at 9 leaves 4 of dark on both sides
 * of the ring. The faint fill lets the shelves behind show through.
 */
function glass(x, y) {
  return at(
    x,
    y,
    line('M40 40L88 88', INK, 24) +
      line('M42 42L86 86', '#9a6a42', 15) +
      `<circle r="56" fill="#fff8e0" opacity=".28"/><circle r="56" fill="none" stroke="${INK}" stroke-width="17"/><circle r="56" fill="none" stroke="${UI.gold}" stroke-width="9"/>` +
      line('M-34-16Q-26-34-8-38', '#fffdf0', 6),
  );
}

/**
 * k is -1 for the left page and 1 for the right, mirrored about the spine at x = 0. The first line
 * of writing on the left is M-22 20L-104 23, and odd lines stop at 84 instead. The bookmark comes
 * last, over the right page, and hangs 10 below the cover.
 */
function openBook() {
  const side = k => shape([[0, 8, 1], [k * 30, -6], [k * 120, 4, 1], [k * 122, 104, 1], [k * 34, 94], [0, 108, 1]]);
  const lines = k => [...Array(5)].map((_, i) => `M${k * 22} ${20 + i * 15}L${k * (i % 2 ? 84 : 104)} ${23 + i * 15}`).join('');
  return at(
    146,
    62,
    P('M-132 2H132V118H-132Z', '#7a2f3b', `stroke="${INK}" stroke-width="5" stroke-linejoin="round"`) +
      [-1, 1].map(k => P(side(k), '#f8eed6', `stroke="${INK}" stroke-width="4" stroke-linejoin="round"`) + line(lines(k), '#8a6a5c', 3.4)).join('') +
      P(shape(xy`8 8 1, 24 8 1, 24 128 1, 16 118 1, 8 128 1`), pale('#c9485a', 0.1), `stroke="${INK}" stroke-width="3.5"`),
  );
}

/**
 * Rows are name, width, height, draw and, for what is stretched, a border. Width and height repeat
 * the sizes used inside leaf() and card() and must change with them. The border of 28 clears the
 * bitten corners of a card, which end at 20, and leaves a middle of 312 by 260 to stretch.
 */
export const JOURNAL = [
  ['Cover', 1704, 956, () => cover('#4d6b4a')],
  ['Leaf', 1560, 848, () => leaf()],
  ['Card', 368, 316, () => card(), 28],
  ['CardLit', 368, 316, () => card(1), 28],
  ...PICTURES,
];
