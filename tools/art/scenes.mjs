// scenes.mjs - composes the reference pictures. node scenes.mjs <name> <out.svg>
import fs from 'fs';
import { xy, svg, G, ids, id, grad, pale, INK, rng, curve, shape, P, form, vine, sprig } from './lib.mjs';
import { tube } from './hands.mjs';
import { CAST } from './cast/index.mjs';
import { headOf, squireStrike, dizi, bandit, slime, wolf, burst, forest } from './battle.mjs';
import { person } from './person.mjs';
import { plaza, vista, barley, castle, hall, house, tree, LIGHTS, grade } from './place.mjs';
import { dialogue, ICON, plate, text, button, UI, ribbon, initial } from './ui.mjs';
/**
 * Colours for the ribbons and the dialogue boxes, under the same keys as CAST. cast() looks up
 * each of its seven people here.
 */
const CLOTH = {
  rozera: '#5f6c31',
  beatrice: '#33548c',
  giselle: '#42716a',
  vel: '#a63d33',
  ruzaru: '#75507f',
  dizi: '#8f611b',
  squire: '#3d7a7a',
};
/**
 * Draws a whole person and places it. With a time the figure is first graded to that light, at
 * strength o.light or 0.45; a strength of 0 is kept, because ?? replaces only null and undefined.
 * flip makes just the horizontal scale negative, so the figure is mirrored but stays upright.
 */
export const put = (key, x, y, k, o = {}, flip, time) => {
  let s = person(key, o);
  if (time) s = grade(s, LIGHTS[time], 0, o.light ?? 0.45);
  return G(s, `transform="translate(${x} ${y}) scale(${flip ? -k : k} ${k})"`);
};
/**
 * The plates for the day and the purse, with fixed sample values. It sets its own ids() word, so a
 * scene that goes on drawing afterwards sets its word again, as dialogue() does.
 */
export const hud = () => {
  ids('hud');
  return (
    plate(40, 34, 330, 74, { b: 12, corner: 0 }) +
    G(ICON.sun, 'transform="translate(84 71)"') +
    text(122, 82, 'Tuesday, morning', 30, { font: 'Alegreya', weight: 700 }) +
    plate(1690, 34, 190, 74, { b: 12, corner: 0 }) +
    G(ICON.coin, 'transform="translate(1734 71)"') +
    text(1768, 83, '145', 34, { weight: 700 })
  );
};
/**
 * Places a finished drawing, where put() makes one from a key. f is 1, or -1 to mirror it left to
 * right.
 */
const T = (s, x, y, k = 1, f = 1) => G(s, `transform="translate(${x} ${y}) scale(${k * f} ${k})"`);
/**
 * A round portrait. The id for the clip path is fetched anew on each call, so two medals in one
 * scene keep their own windows.
 */
const medal = (key, x, y, r, col, o) => {
  const i = id();
  // The discs shrink from r + 7 in ink over r + 3 in gold to r - 3 for the ground, which leaves
  // rings around the head. The head scales with r: 58 gives 58 / 138, about 0.42, and it sits
  // about 7 units below the centre.
  return `<circle cx="${x - 1}" cy="${y + 2}" r="${r + 7}" fill="${INK}"/><circle cx="${x}" cy="${y}" r="${r + 3}" fill="${UI.gold}"/><clipPath id="${i}"><circle cx="${x}" cy="${y}" r="${r - 3}"/></clipPath><circle cx="${x}" cy="${y}" r="${r - 3}" fill="${col}"/><g clip-path="url(#${i})">${T(headOf(CAST[key], o), x - r * 0.02, y + r * 0.12, r / 138)}</g>`;
};
/**
 * m hearts in a row, 34 units apart, the first n full and the others faint. hearts(232, 984, 4, 5)
 * puts them at x 232 to 368 and fades the fifth.
 */
const hearts = (x, y, n, m) =>
  [...Array(m)]
    .map((_, i) => `<g transform="translate(${x + i * 34} ${y}) scale(.78)"${i < n ? '' : ' opacity=".25"'}>${ICON.heart}</g>`)
    .join('');
const page = () => {
  // The background for the scenes without a landscape, lighter in the middle than at the rim.
  const g = grad(
    [
      [0, '#f7edd4'],
      [0.6, '#f1e0bb'],
      [1, '#dfc595'],
    ],
    { radial: [0.5, 0.45, 0.75] },
  );
  // g[0] is the definition and g[1] the paint; without the first the rectangle would refer to
  // nothing.
  return g[0] + `<rect width="1920" height="1080" fill="${g[1]}"/>`;
};
/**
 * The heading in the title face; y is the line the letters stand on.
 */
const head1 = (x, y, t) => text(x, y, t, 54, { font: 'Grenze Gotisch ExtraBold', weight: 800, fill: UI.wine });
/**
 * The scenes by the name given on the command line. Each returns the inside of a picture of 1920
 * by 1080, built from back to front: whatever is added to the string later covers what came
 * before.
 */
const S = {
  // Both figures get the same time as the plaza behind them. The comma expression sets the ids()
  // word after the plaza and the figures are drawn and just before the dialogue box is.
  dusk() {
    // do sprites sit in evening light?
    return (
      plaza('evening') +
      put('giselle', 560, 392, 1, { expr: 'concerned' }, 0, 'evening') +
      put('ruzaru', 1400, 392, 1, { expr: 'smile', open: 0 }, 1, 'evening') +
      (ids('dlg'), dialogue('Ruzaru', CLOTH.ruzaru, ['The princess sends her thanks, and her other boots.'], { side: 1 }))
    );
  },
  // Built in the order forest, fighters, damage number, speech bubble and then the plates and
  // buttons along the bottom, which therefore cover the feet of anyone standing low.
  battle() {
    const L = LIGHTS.afternoon;
    let s = forest('afternoon');
    ids('bt');
    // The number is written twice in the same place. A stroke is centred on the outline and would
    // eat into the letters, so the stroked copy lies below and the plain red one on top, leaving
    // 10 units of ink around it.
    const hit = t =>
      text(1190, 520, t, 120, {
        font: 'Grenze Gotisch ExtraBold',
        weight: 800,
        anchor: 'middle',
        fill: '#fff0c0',
        x: `stroke="${INK}" stroke-width="20" stroke-linejoin="round"`,
      }) + text(1190, 520, t, 120, { font: 'Grenze Gotisch ExtraBold', weight: 800, anchor: 'middle', fill: '#c9382f' });
    // The order decides who overlaps whom: the slime comes after the wolf, the burst after all
    // fighters. The enemies are mirrored with -1. The wolf is tilted by an outer group, about a
    // point near its own place, so that the tilt hardly moves it.
    s +=
      T(dizi(), 290, 742, 0.84) +
      T(bandit(), 1700, 730, 0.8, -1) +
      T(squireStrike(), 700, 846, 0.98) +
      `<g transform="rotate(5 1380 830)">${T(wolf(), 1372, 812, 1.06, -1)}</g>` +
      T(slime(), 1630, 856, 0.8, -1) +
      burst(1082, 646, 62, 9) +
      hit('14');
    // The tail is a triangle drawn over the lower edge of the plate, and the pale strip after it
    // wipes out the line between the two. The text is centred on 295, the middle of a plate that
    // runs from 80 to 510.
    s += G(
      plate(80, 168, 430, 92, { b: 12, corner: 0 }) +
        `<path d="M260 256L286 306L318 256Z" fill="${UI.vellumLo}" stroke="${INK}" stroke-width="5" stroke-linejoin="round"/><path d="M256 250H322V257H256Z" fill="#e7d4ab"/>` +
        text(295, 226, '“I loosened it for you!”', 36, { italic: 1, anchor: 'middle' }),
    );
    // Two equal blocks, the second 400 units to the right of the first in medal, name and hearts
    // alike.
    s +=
      plate(40, 884, 860, 164, { b: 20 }) +
      medal('squire', 136, 962, 58, '#9fc3b4', { expr: 'angry' }) +
      text(216, 946, 'Squire', 38, { font: 'Almendra', weight: 700 }) +
      hearts(232, 984, 4, 5) +
      medal('dizi', 536, 962, 58, '#e0b75e', { expr: 'smile' }) +
      text(616, 946, 'Dizi', 38, { font: 'Almendra', weight: 700 }) +
      hearts(632, 984, 5, 5);
    // Two columns 246 units apart and two rows 88 apart. The lower row ends at 1048, level with
    // the plates beside it.
    s +=
      button(950, 884, 216, 76, 'Strike', 'hover', ICON.sword) +
      button(1196, 884, 216, 76, 'Guard', 'idle', ICON.shield) +
      button(950, 972, 216, 76, 'Satchel', 'idle', ICON.bag) +
      button(1196, 972, 216, 76, 'Ask Dizi', 'idle', ICON.talk);
    // The right plate ends at 1880, as far from the edge as the left one begins.
    return (
      s +
      plate(1452, 884, 428, 164, { b: 20 }) +
      text(1490, 940, 'Hungry wolf', 36, { font: 'Almendra', weight: 700 }) +
      hearts(1506, 976, 2, 6) +
      text(1490, 1024, 'Would rather have a sausage.', 27, { italic: 1, fill: UI.dim })
    );
  },
  expressions() {
    let s = page();
    ids('ex');
    const K = 'beatrice',
      p = CAST[K];
    // Column i, row j, title, options for person() and an optional pair of ground colours. Column
    // 5 of row 1 starts at 1570, 590.
    const cell = (i, j, t, o, k) => {
      const x = 70 + i * 300,
        y = 150 + j * 440,
        c = id();
      // The window lies 18 units inside the plate on each side, 240 by 294, and cuts the figure
      // down to a bust. pre is made of column and row, such as e21, so the twelve figures keep
      // their ids apart.
      return (
        plate(x, y, 276, 330, { corner: 0, b: 14, fill: k || ['#cfe0d2', '#a9c7bd'] }) +
        `<clipPath id="${c}"><path d="M${x + 18} ${y + 18}h240v294h-240Z"/></clipPath><g clip-path="url(#${c})">${T(person(K, { ...o, pre: 'e' + i + j }), x + 132, y + 176, 0.92)}</g>` +
        text(x + 138, y + 372, t, 32, { font: 'Almendra', weight: 700, anchor: 'middle' })
      );
    };
    // The headings stay above y 150, where the first row of plates starts.
    s +=
      head1(70, 104, 'Beatrice') +
      text(300, 104, 'one body, six expressions; eyes in three frames, mouth in four', 32, { italic: 1, fill: UI.dim });
    // The upper row changes nothing but the expression, so the faces can be compared with eyes and
    // mouth at rest.
    ['neutral', 'smile', 'sad', 'angry', 'surprised', 'concerned'].forEach((e, i) => (s += cell(i, 0, e, { expr: e })));
    // The lower row tries lids, mouth frames and emotes. open is 0 for closed eyes and 0.5 for
    // half; options left out keep the defaults of person().
    [
      ['eyes half', { open: 0.5 }],
      ['eyes closed', { open: 0 }],
      ['talk 1', { talk: 1 }],
      ['talk 2 + smile', { expr: 'smile', talk: 2, open: 0 }],
      ['talk 3 + blush', { talk: 3, expr: 'surprised', emote: ['blush'] }],
      ['anger, sweat', { expr: 'angry', emote: ['anger', 'sweat'] }],
    ].forEach(([t, o], i) => (s += cell(i, 1, t, o, ['#f0d3c4', '#dfae9f'])));
    return s;
  },
  cast() {
    let s = page();
    // ks, col and the list of expressions inside the loop go by the same index, so a new person
    // needs an entry at the same place in all three, and one in CLOTH.
    const ks = ['rozera', 'beatrice', 'giselle', 'vel', 'ruzaru', 'dizi', 'squire'],
      col = ['#a9bf8a', '#e6b8b4', '#b7d3cb', '#e3b089', '#cdb6d6', '#e8cd86', '#a8cbc6'];
    ks.forEach((k, i) => {
      // A word for each person, like pre below, keeps the ids of the seven figures apart.
      ids('c' + i);
      // Plates of 250 with gaps of 13: the seventh starts at 1620 and ends at 1870.
      const x = 42 + i * 263,
        c = id();
      // The window starts at y 30 although the plate starts at 120, so hair and hats may rise
      // above the frame, while sides and bottom are cut 16 units inside it. vel is moved 18 units
      // to the right; dizi stands lower and smaller. The ribbon comes last and hides the cut at
      // the bottom.
      s +=
        plate(x, 120, 250, 800, { corner: 0, b: 16, fill: [pale(col[i], 0.3), col[i]] }) +
        `<clipPath id="${c}"><path d="M${x + 16} 30h218v874h-218Z"/></clipPath><g clip-path="url(#${c})">${T(person(k, { expr: ['smile', 'neutral', 'smile', 'neutral', 'smile', 'smile', 'neutral'][i], pre: 'k' + i }), x + (k === 'vel' ? 144 : 126), k === 'dizi' ? 356 : 330, k === 'dizi' ? 0.66 : 0.72)}</g>` +
        ribbon(x + 40, 880, 170, CLOTH[k], CAST[k].name);
    });
    // The caption goes below the plates, which end at 920.
    return (
      s +
      text(
        960,
        1018,
        'Same skeleton, same script. Different jaw, lids, brow weight, silhouette, cloth and habit of the hands.',
        32,
        { italic: 1, anchor: 'middle', fill: UI.dim },
      )
    );
  },
  lights() {
    let s = '';
    // Three strips of 640 units fill the width, one for each time of day.
    ['morning', 'afternoon', 'evening'].forEach((t, i) => {
      const c = 'lt' + i;
      // Each strip holds a whole plaza, shifted so that the same part of it, x 575 to 1215, shows
      // in all three. The clip path sits on the outer group and the shift on the inner one; on a
      // single group the window would move along with the picture.
      s += `<clipPath id="${c}"><path d="M${i * 640} 0h640v1080h-640Z"/></clipPath><g clip-path="url(#${c})"><g transform="translate(${i * 640 - 575} 0)">${plaza(t, { frame: 0 })}</g></g>`;
    });
    ids('lx');
    // Ribbons of 230 start 205 units into their strip, which centres them. The dividers are drawn
    // after the strips to cover the seams.
    return (
      s +
      `<path d="M640 0V1080M1280 0V1080" stroke="${INK}" stroke-width="14"/><path d="M640 0V1080M1280 0V1080" stroke="${UI.gold}" stroke-width="5"/>` +
      ['Morning', 'Afternoon', 'Evening']
        .map((t, i) => ribbon(i * 640 + 205, 984, 230, ['#c98a4a', '#4f8a86', '#5a4680'][i], t))
        .join('')
    );
  },
  title() {
    const L = LIGHTS.morning;
    let s = vista('morning');
    ids('ti');
    // One field of barley goes behind the two figures and a lower one in front, so they stand in
    // the grain.
    s +=
      barley(-40, 1960, 990, 70, 3, L) +
      put('dizi', 1560, 500, 0.86, { expr: 'smile' }, 0, 'morning') +
      put('squire', 1225, 572, 0.85, { expr: 'concerned', open: 1 }, 0, 'morning') +
      barley(-40, 1960, 1110, 80, 8, L, 20);
    // The third value of a stop is its opacity. The veil runs from left to right and fades from
    // 0.86 to nothing, with 0.4 left at three quarters of its width.
    const v = grad(
      [
        [0, '#fff3d6', 0.86],
        [0.75, '#fff3d6', 0.4],
        [1, '#fff3d6', 0],
      ],
      { x2: 1, y2: 0 },
    );
    // Because the veil has faded out at x 1000, its right edge cannot be seen. It goes over the
    // landscape and under the lettering, which needs a quiet ground.
    s += v[0] + `<rect width="1000" height="1080" fill="${v[1]}"/>`;
    // The big initial and the text after it form one word, so moving or resizing one means
    // adjusting the other.
    s +=
      initial(120, 130, 250, 'S', UI.wine) +
      text(392, 262, 'quire', 236, { font: 'Grenze Gotisch ExtraBold', weight: 800, fill: UI.text }) +
      text(396, 388, 'of the Golden Goose', 72, { font: 'Almendra', weight: 700, fill: UI.wine }) +
      vine(xy`126 440, 420 430, 800 442`, 17, UI.leaf);
    // Four buttons in steps of 106, which leaves 20 between them. Just the first shows the hover
    // state.
    s +=
      button(150, 490, 380, 86, 'New story', 'hover') +
      button(150, 596, 380, 86, 'Continue') +
      button(150, 702, 380, 86, 'Settings') +
      button(150, 808, 380, 86, 'Farewell');
    // The gold line lies on a wider ink line and so gets an outline on both sides. The corners are
    // listed clockwise from the top left, which lets i * 90 - 45 turn each sprig a quarter
    // further.
    return (
      s +
      `<path d="M24 24H1896V1056H24Z" fill="none" stroke="${INK}" stroke-width="10"/><path d="M24 24H1896V1056H24Z" fill="none" stroke="${UI.gold}" stroke-width="5"/><path d="M38 38H1882V1042H38Z" fill="none" stroke="${UI.gold}" stroke-width="2"/>` +
      xy`24 24, 1896 24, 1896 1056, 24 1056`
        .map(
          ([x, y], i) =>
            `<circle cx="${x}" cy="${y}" r="24" fill="${UI.gold}" stroke="${INK}" stroke-width="6"/>` +
            sprig(x, y, 14, INK, i * 90 - 45),
        )
        .join('')
    );
  },
  map() {
    let s = page();
    ids('mp');
    const R = rng(11),
      W = t => t.replaceAll('$W', '#56687c'),
      lab = (x, y, t, on) => {
        // The width is estimated from the number of letters, as nothing here measures text:
        // 'Clinic' gets 34 + 6 * 15.5 = 127. The plate is then centred on x.
        const w = 34 + t.length * 15.5;
        return (
          plate(x - w / 2, y, w, 46, { b: 8, corner: 0, line: 0, fill: on ? ['#fff0c0', '#f0c96f'] : undefined }) +
          text(x, y + 33, t, 29, { font: 'Almendra', weight: 700, anchor: 'middle' })
        );
      };
    // land, river, roads: flat washes with an ink edge, like a hand-coloured print
    const sheet = 'M70 70H1390V1010H70Z',
      mc = id(),
      wave = (x, y) => `M${x} ${y}q7-8 14 0t14 0`,
      hill = (x, y, k = 1) =>
        `M${x} ${y}q${18 * k}-${30 * k} ${44 * k} 0M${x + 26 * k} ${y - 12 * k}q${20 * k}-${24 * k} ${42 * k} 12`;
    // The sheet's outline is stroked three times, each time narrower, which builds the frame. The
    // group opened at the end stays open through the next additions and is closed after the hills;
    // until then everything is cut at the sheet, so the washes may run past its edges.
    s +=
      `<path d="${sheet}" fill="${INK}" stroke="${INK}" stroke-width="26"/><path d="${sheet}" fill="none" stroke="${UI.gold}" stroke-width="14"/><path d="${sheet}" fill="#d3d29b" stroke="${INK}" stroke-width="5"/><clipPath id="${mc}"><path d="${sheet}"/></clipPath><g clip-path="url(#${mc})">` +
      P(shape(xy`0 0, 420 0, 500 160, 440 330, 250 480, 0 500`), '#a5b97a') +
      P(shape(xy`960 640, 1180 580, 1480 620, 1480 1100, 1060 1100, 1000 860`), '#e3cc80') +
      P(shape(xy`0 840, 260 880, 420 960, 400 1100, 0 1100`), '#b7c486') +
      P(shape(xy`900 0, 940 200, 1080 300, 1300 270, 1480 180, 1480 0`), '#bcc88c');
    // Starts above the sheet and ends below it, so that the clip path cuts both ends off cleanly.
    const river = xy`690 40, 650 200, 720 340, 640 500, 560 680, 610 860, 520 1060`;
    // The wide ink stroke under the narrower blue one makes the banks. After waves and hills the
    // clipped group ends here, and the edge of the sheet is drawn once more over the ends that
    // were cut.
    s += `<path d="${curve(river)}" fill="none" stroke="${INK}" stroke-width="50"/><path d="${curve(river)}" fill="none" stroke="#7fb0b4" stroke-width="43"/><path d="${xy`668 130, 640 210, 690 300, 668 400, 590 590, 545 680, 570 780, 590 880, 550 960`.map(([x, y]) => wave(x - 6, y)).join('')}" stroke="#e3f1e8" stroke-width="3" fill="none" stroke-linecap="round"/><path d="${hill(1240, 150) + hill(1300, 200, 0.8) + hill(800, 150, 0.9) + hill(140, 620) + hill(180, 720, 0.8) + hill(700, 960, 0.9) + hill(420, 560, 0.7) + hill(960, 960)}" stroke="#8d9560" stroke-width="4" fill="none" stroke-linecap="round"/></g><path d="${sheet}" fill="none" stroke="${INK}" stroke-width="5"/>`;
    // A brown stroke with a lighter one on top. Each road is finished before the next, so at a
    // junction the later road lies over the earlier.
    const road = (...p) =>
      `<path d="${curve(p)}" fill="none" stroke="#8a5f3e" stroke-width="13" stroke-linecap="round"/><path d="${curve(p)}" fill="none" stroke="#f3e0b0" stroke-width="8" stroke-linecap="round"/>`;
    // The roads share exact points, 900, 470 at the market and 640, 500 at the river, so moving a
    // junction means changing it in each road that uses it.
    s +=
      road([250, 400], [420, 470], [640, 500], [900, 470], [1080, 380], [1170, 270]) +
      road([900, 470], [960, 620], [1150, 760]) +
      road([640, 500], [430, 640], [330, 800]) +
      road([900, 470], [800, 640], [840, 850]) +
      road([900, 470], [1100, 500], [1260, 470]);
    // The bridge goes over road and river where they cross, near 640, 500, and so has to come
    // after both.
    s += form(xy`590 484 1, 640 470, 700 480 1, 704 516 1, 640 506, 594 520 1`, '#bfb1a0', { w: 5 });
    // Sorted by y so that trees further down the sheet cover those behind them. The x value is
    // also the seed and picks the leaf colour: 150 divides by three and gets the darker green, 220
    // does not.
    for (const [
      x,
      y,
      k,
    ] of xy`150 230 .38, 220 190 .44, 300 210 .4, 370 180 .42, 180 310 .46, 270 300 .5, 360 290 .42, 140 400 .42, 480 170 .36,
        1310 320 .36, 1330 900 .4, 460 900 .38, 480 860 .3, 820 200 .3, 880 170 .34, 930 220 .28, 1330 160 .3, 980 930 .3,
        1050 960 .34, 700 740 .3, 130 560 .32, 440 410 .3`.sort((a, b) => a[1] - b[1]))
      s += tree(x, y, k, { seed: x, leaf: x % 3 ? '#6f8f46' : '#5d8248' });
    // W() runs over the joined text of all buildings and replaces the placeholder $W by one
    // colour. Coming after the trees, the buildings stand in front of them.
    s += W(
      castle(1170, 262, 0.74, '#e0d2bf', '#5f7f95') +
        hall(820, 452, 190, { g: 48, u: 38, roofH: 52, arches: 4, clock: 0 }) +
        house(330, 790, 92, { g: 46, u: 44, seed: 2, roof: '#5f7d7a', detail: 0 }) +
        house(240, 800, 80, { g: 40, u: 36, seed: 5, roof: '#a8604a', detail: 0 }) +
        house(1130, 750, 96, { g: 46, u: 40, seed: 3, roof: '#c07a3e', detail: 0 }) +
        house(800, 842, 100, { g: 50, u: 46, seed: 9, roof: '#7a4f63', detail: 0 }) +
        house(1030, 500, 84, { g: 42, u: 40, seed: 4, roof: '#b5573c', detail: 0 }),
    );
    // Six dashed strokes by the farm, each 22 units right of the last and 4 lower, then three
    // targets on posts above the training ground's label.
    s +=
      [0, 1, 2, 3, 4, 5]
        .map(
          i =>
            `<path d="M${1230 + i * 22} ${700 + i * 4}q-16 50-8 110" stroke="#b58a3a" stroke-width="7" fill="none" stroke-dasharray="9 5"/>`,
        )
        .join('') +
      [0, 1, 2]
        .map(
          i =>
            tube(xy`${1230 + i * 34} 460, ${1230 + i * 34} 408`, 9, '#9a6a3c', INK, 4) +
            `<circle cx="${1230 + i * 34}" cy="400" r="15" fill="#e6c98c" stroke="${INK}" stroke-width="4"/><circle cx="${1230 + i * 34}" cy="400" r="6" fill="#c9485a"/>`,
        )
        .join('');
    // Labels come after roads, trees and houses so that none of these covers a name. The 1 marks
    // the place the side panel tells about.
    s +=
      lab(250, 418, 'Forest edge') +
      lab(1176, 284, 'Castle gate') +
      lab(910, 462, 'Market plaza', 1) +
      lab(320, 812, 'Clinic') +
      lab(1170, 826, 'Rozera’s farm') +
      lab(850, 862, 'Tavern') +
      lab(1240, 484, 'Training ground');
    // The pin is drawn above its origin, its lowest point 34 units up, so at 910, 350 it ends at y
    // 316 over the market hall.
    s += G(
      form(xy`0 -34 1, 22 -60, 0 -92, -22 -60`, UI.wine, { w: 6 }) + `<circle cy="-62" r="8" fill="#ffe9b0"/>`,
      'transform="translate(910 350)"',
    );
    // One point of the compass, made of two halves, is turned four times. The angle 0 counts as
    // false, which gives the upward point alone the wine red.
    s += G(
      `<circle r="52" fill="${UI.vellum}" stroke="${INK}" stroke-width="5"/><circle r="43" fill="none" stroke="${UI.gold}" stroke-width="3"/>` +
        [0, 90, 180, 270]
          .map(
            a =>
              `<path transform="rotate(${a})" d="M0-66L10-10H0Z" fill="${a ? UI.gold : UI.wine}" stroke="${INK}" stroke-width="3" stroke-linejoin="round"/><path transform="rotate(${a})" d="M0-66L-10-10H0Z" fill="#fff3d0" stroke="${INK}" stroke-width="3" stroke-linejoin="round"/>`,
          )
          .join(''),
      'transform="translate(160 930)"',
    );
    // side panel
    s += plate(1440, 60, 440, 960, { b: 26 });
    const c = id();
    // A small view of the plaza at scale 0.262. The inner shift of -260 works in the plaza's own
    // units, so the window of 376 shows roughly x 260 to 1695 of it.
    s += `<clipPath id="${c}"><path d="M1472 96h376v212h-376Z"/></clipPath><g clip-path="url(#${c})"><g transform="translate(1472 60) scale(.262)"><g transform="translate(-260 0)">${plaza('afternoon', { frame: 0 })}</g></g></g><path d="M1472 96h376v212h-376Z" fill="none" stroke="${INK}" stroke-width="5"/>`;
    ids('mq');
    // The texts are centred on 1660, the middle of the panel, which starts at 1440 and is 440
    // wide.
    s +=
      text(1660, 374, 'Market plaza', 50, { font: 'Almendra', weight: 700, fill: UI.wine, anchor: 'middle' }) +
      vine(xy`1500 398, 1660 392, 1820 398`, 11, UI.leaf) +
      ['Noise, onions, gossip. Dizi', 'still owes the baker for a pie.']
        .map((t, i) => text(1660, 444 + i * 38, t, 30, { anchor: 'middle', italic: 1 }))
        .join('');
    // The medals and their names stand 104 units to either side of that middle.
    s +=
      text(1660, 544, 'Here now', 32, { font: 'Alegreya', weight: 700, anchor: 'middle', fill: UI.dim }) +
      medal('ruzaru', 1556, 630, 54, '#cdb6d6', { expr: 'smile' }) +
      medal('giselle', 1764, 630, 54, '#b7d3cb', { expr: 'neutral' }) +
      text(1556, 728, 'Ruzaru', 30, { font: 'Almendra', weight: 700, anchor: 'middle' }) +
      text(1764, 728, 'Giselle', 30, { font: 'Almendra', weight: 700, anchor: 'middle' });
    // The keys name drawings in ICON, and the second value is where each one goes across.
    s += [
      ['coin', 1500],
      ['heart', 1566],
      ['sword', 1630],
      ['bag', 1694],
      ['map', 1760],
      ['gear', 1824],
    ]
      .map(([k, x]) => `<g transform="translate(${x} 782)">${ICON[k]}</g>`)
      .join('');
    // Both buttons are 340 wide from 1490 and so share the panel's centre line.
    return s + button(1490, 826, 340, 78, 'Go there', 'hover') + button(1490, 920, 340, 68, 'Stay', 'idle');
  },
  dialogue() {
    // A veil with little opacity, nothing at its first stop and 0.34 at its last, that tints the
    // plaza.
    const veil = grad([
      [0, '#fff0d0', 0],
      [0.55, '#fff0d0', 0.16],
      [1, '#3c1d46', 0.34],
    ]);
    // The veil lies between plaza and speakers, so it mutes the background and leaves the people
    // clear. hud() sets its own ids() word, which is why the one for the dialogue box is set after
    // it.
    return (
      plaza('morning') +
      veil[0] +
      `<rect width="1920" height="1080" fill="${veil[1]}"/>` +
      put('rozera', 560, 392, 1.0, { expr: 'smile', talk: 2 }, 0, 'morning') +
      put('vel', 1400, 372, 1.02, { expr: 'neutral' }, 1, 'morning') +
      hud() +
      (ids('dlg'),
      dialogue('Rozera', CLOTH.rozera, [
        'Forty turnips before breakfast, and you call that a training ground?',
        'Bring your sword round the farm some morning. I’ll show you mud.',
      ]))
    );
  },
};
export default S;
// Runs only when the second argument names a scene; with no name or an unknown one nothing is
// written. The word 'sc' covers what a scene draws before it sets a word of its own, such as the
// page behind the map.
if (process.argv[2] && S[process.argv[2]]) {
  ids('sc');
  fs.writeFileSync(process.argv[3], svg(1920, 1080, S[process.argv[2]]()));
}
