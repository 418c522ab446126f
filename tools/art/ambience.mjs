// ambience.mjs - small things that live in the town: sparrows, a butterfly, sheets from the notice board. All look to the left.
import { xy, INK, PR, G, form, ink, shade, hatch, dark, P } from './lib.mjs';
import { goose } from './goose.mjs';

/**
 * The tail takes this colour as it stands, the wings take it darkened by 0.2 and the folded wing's
 * ink by 0.6, so a change here shifts all three. The body has its own colours.
 */
const BROWN = '#9a7350';

/**
 * Two tests read wings: 'up' and 'down' pick a flying wing and other values the folded one, while
 * legs appear for an empty value. A misspelt word would thus give a folded wing without legs.
 */
function sparrow(wings) {
  // The lowered wing reaches down to y 22, so the box of the flying birds runs to 28, while that
  // of the sitting bird may end at 8. Both start at -112, which leaves room for the raised tip at
  // -104.
  const wing =
    wings === 'up'
      ? form(xy`-14 -34 1, 0 -92, 34 -104 1, 36 -60, 22 -32 1`, dark(BROWN, 0.2), { w: 4 })
      : wings === 'down'
        ? form(xy`-14 -36 1, 4 8, 40 22 1, 38 -12, 24 -38 1`, dark(BROWN, 0.2), { w: 4 })
        : form(xy`-8 -40 1, 14 -48, 52 -32 1, 24 -20, 0 -22`, dark(BROWN, 0.2), { w: 4, in: ink(xy`6 -34, 24 -32, 42 -30`, 2.6, PR.in, dark(BROWN, 0.6)) });
  // Painted from back to front: the body hides the tops of the legs and the root of the tail, and
  // the wing then lies over the body.
  return (
    (wings ? '' : ink(xy`2 -14, 0 -2, -6 0`, 4, PR.line, '#b5653a') + ink(xy`14 -14, 13 -2, 7 0`, 4, PR.line, '#b5653a')) +
    form(xy`20 -40 1, 64 -46, 74 -34 1, 30 -24`, BROWN, { w: 4 }) +
    form(xy`-36 -58, -24 -70, -6 -66, 12 -52, 34 -36, 20 -14, -8 -10, -30 -24, -36 -42`, '#b88a5e', {
      w: 4.6,
      in: shade(xy`-40 -34, -10 -28, 20 -26, 40 -40, 30 0, -40 0`, 0.24) + P('M-40-44Q-26-30-8-34Q-14-14-30-20Z', '#efe0c4'),
    }) +
    wing +
    form(xy`-34 -56 1, -50 -50 1, -34 -46 1`, '#e0a23c', { w: 3.4, rim: 0 }) +
    `<circle cx="-24" cy="-56" r="4" fill="${INK}"/><circle cx="-25.400" cy="-57.400" r="1.300" fill="#fffdf4"/>`
  );
}

/**
 * open scales the x of the wing points and nothing else: the 40 of the upper wing becomes 14 at
 * 0.35. Heights and body stay put, so the two frames can be swapped without a jump.
 */
const butterfly = open =>
  form(xy`0 -24 1, ${-34 * open} -52, ${-40 * open} -22, ${-8 * open} -14 1`, '#e59a3c', { w: 3.6, rim: 0 }) +
  form(xy`0 -24 1, ${34 * open} -52, ${40 * open} -22, ${8 * open} -14 1`, '#f0b95a', { w: 3.6, rim: 0 }) +
  form(xy`0 -18 1, ${-26 * open} -12, ${-18 * open} 6, 0 -8 1`, '#d9713a', { w: 3.4, rim: 0 }) +
  form(xy`0 -18 1, ${26 * open} -12, ${18 * open} 6, 0 -8 1`, '#e08848', { w: 3.4, rim: 0 }) +
  ink(xy`0 -36, 0 -20, 0 0`, 5, PR.line, INK);

// sheets from the notice board: a picture, and what somebody has scribbled below it
const scribble = (x, y, w) => ink(xy`${x} ${y}, ${x + w * 0.3} ${y - 4}, ${x + w * 0.6} ${y + 3}, ${x + w} ${y - 1}`, 7, PR.line, '#6b5468');
/**
 * The picture lies over the paper and under the scribbles, the first of which is at y 150. turn is
 * in degrees and tilts paper, picture and pin as one; at 2 degrees the corner (-256, 338) moves to
 * about x -268, still inside the box, which ends at -280.
 */
const sheet = (picture, turn = -2) =>
  G(
    form(xy`-250 -330 1, 252 -322 1, 246 334 1, -20 326, -256 338 1`, '#f3e6c8', { w: 7, in: shade(xy`-260 -340, -200 -340, -206 340, -270 340`, 0.12) }) +
      picture +
      [150, 196, 242].map((y, i) => scribble(-180, y, [350, 300, 190][i])).join('') +
      `<circle cx="0" cy="-296" r="17" fill="${INK}"/><circle cx="-1" cy="-298" r="13.500" fill="#c8424a"/><circle cx="-5" cy="-303" r="4" fill="#f0a0a0"/>`,
    `transform="rotate(${turn})"`,
  );
/**
 * The third shape has the paper's own colour and no outline. It paints out part of the crust, so
 * that a slice seems gone, and the ink line then draws the cut. If the paper in sheet changes
 * colour, this patch must follow.
 */
const pie =
  form(xy`-150 20 1, 150 20 1, 112 96 1, -112 96 1`, '#b9c2c8', { w: 7 }) +
  form(xy`-170 24 1, -140 -40, -60 -84, 20 -90, 110 -60, 170 24 1`, '#d99a4a', { w: 7, in: hatch(xy`-90 -30, 0 -40, 90 -20`, 8, 34, 0.2) }) +
  form(xy`40 -92 1, 128 -150, 190 -60, 172 26 1, 100 -10`, '#f3e6c8', { w: 0, rim: 0 }) +
  ink(xy`40 -90, 84 -58, 104 -10, 150 24`, 7, PR.line, INK);

// those of the squire's room, drawn across its window (see places/squireroom.mjs)
const CLOTH = '#a8415c';
/**
 * Each pair is the x at the top and the lean at the hem, with 0.3 of the lean reached at y 340:
 * [1010, 6] runs through 1010, 1011.8 and 1016. The coordinates are the room's, hence a box that
 * starts at 740 202.
 */
const folds = xs => xs.map(([x, lean]) => ink([[x, 214], [x + lean * 0.3, 340], [x + lean, 524]], 4, PR.line, '#8f2f45')).join(''); // prettier-ignore
const curtains =
  form(xy`952 208 1, 1170 208 1, 1176 380, 1172 530 1, 1110 522, 1040 532, 944 524 1, 950 380`, CLOTH, {
    w: 5,
    in: shade(xy`940 200 1, 976 200 1, 984 540 1, 936 540 1`, 0.26) + folds([[1010, 6], [1064, -4], [1122, 8]]), // prettier-ignore
  }) +
  form(xy`750 208 1, 968 208 1, 972 380, 966 526 1, 884 532, 812 522, 748 530 1, 744 380`, CLOTH, {
    w: 5,
    in: shade(xy`740 200 1, 780 200 1, 774 540 1, 736 540 1`, 0.3) + folds([[806, -6], [862, 5], [918, -4]]), // prettier-ignore
  });

// name, width, height, drawing, box
export const AMBIENCE = [
  ['BirdSit', 140, 120, () => sparrow(''), '-62 -112 140 120'],
  ['BirdUp', 140, 140, () => sparrow('up'), '-62 -112 140 140'],
  ['BirdDown', 140, 140, () => sparrow('down'), '-62 -112 140 140'],
  ['Butterfly1', 90, 70, () => butterfly(1), '-45 -58 90 70'],
  ['Butterfly2', 90, 70, () => butterfly(0.35), '-45 -58 90 70'],
  ['Leaf', 50, 40, () => form(xy`-20 -6 1, -4 -16, 20 -8 1, 6 8, -10 6`, '#7f9a4c', { w: 3, rim: 0, in: ink(xy`-16 -5, 0 -4, 14 -7`, 2.4, PR.line, '#4f6632') }), '-25 -24 50 40'],
  ['Curtains', 440, 340, () => curtains, '740 202 440 340'],
  ['PosterGoose', 560, 720, () => sheet(G(goose('Honking'), 'transform="translate(-10 60) scale(1.25)"')), '-280 -360 560 720'],
  ['PosterPie', 560, 720, () => sheet(G(pie, 'transform="translate(-10 -40)"'), 2), '-280 -360 560 720'],
];
