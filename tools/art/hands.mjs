// hands.mjs - wrist at (0,0), fingers toward +x, thumb on the -y side. About 115 long next to a 270 head.
import { xy, shape, curve, P, G, ink, shade, PR, dark, mix } from './lib.mjs';
// a tube is a stroke with round caps over a fatter, offset ink stroke: the cheapest finger, arm or strap there is
export const tube = (p, w, fill, line, k = 4.4, off = [-0.8, 1]) => {
  // Both strokes below use this one path, so the ink and the fill follow the same centre line and
  // differ just in width and offset.
  const d = curve(p);
  const a = `fill="none" stroke-linecap="round" stroke-linejoin="round"`;
  // The ink is k wider than the fill, so with 4.4 about 2.2 shows on either side before `off`
  // shifts it left and down. SVG paints in document order: the ink has to come first or it would
  // cover the fill.
  return `<path d="${d}" ${a} stroke="${line}" stroke-width="${w + k}" transform="translate(${off})"/><path d="${d}" ${a} stroke="${fill}" stroke-width="${w}"/>`;
};
/**
 * x and y are also the pivot of the rotation, so the nail turns on the spot; without them it would
 * swing round the wrist.
 */
const nail = (x, y, a, c) => `<ellipse cx="${x}" cy="${y}" rx="4.6" ry="3.6" transform="rotate(${a} ${x} ${y})" fill="${c}"/>`;
export function hand(p, kind, at, rot = 0, sc = 1, flip = 1) {
  const sk = p.skin,
    ln = dark(sk, 0.78),
    sh = mix(sk, '#a8405a', 0.34),
    nl = mix(sk, '#ffe9dc', 0.5);
  let s = '';
  // Ink and skin come back separately so that a pose can slip fingers between them.
  const palm = d => [
    `<path d="${shape(d)}" fill="${ln}" stroke="${ln}" stroke-width="4.6" transform="translate(-.8 1)"/>`,
    P(shape(d), sk),
  ];
  if (kind === 'rest') {
    const [a, b] = palm(xy`-14 -17, 16 -25, 46 -27, 62 -20, 66 4, 58 23, 28 25, -14 17`);
    // The fingers lie over the palm's ink but under its skin, which hides their round roots. The
    // short ink lines then mark the gaps again, and the thumb goes on last, over the palm.
    s =
      a +
      tube(xy`52 18, 76 25, 90 35`, 13, sk, ln) +
      tube(xy`58 8, 88 14, 105 27`, 15, sk, ln) +
      tube(xy`58 -5, 93 -1, 113 13`, 15.5, sk, ln) +
      tube(xy`54 -17, 86 -16, 107 -3`, 15, sk, ln) +
      b +
      shade(xy`-14 4, 30 14, 62 8, 58 24, 28 26, -14 18`, 0.7, sh) +
      ink(xy`64 -12, 56 -10`, 2, PR.in, ln, 'opacity=".5"') +
      ink(xy`67 2, 58 3`, 2, PR.in, ln, 'opacity=".5"') +
      ink(xy`63 14, 55 14`, 2, PR.in, ln, 'opacity=".5"') +
      nail(105, -3, 32, nl) +
      nail(111, 12, 38, nl) +
      tube(xy`12 -16, 38 -31, 66 -29`, 15, sk, ln) +
      P(shape(xy`-4 -19, 12 -25, 28 -26, 34 -14, 12 -4, -8 -6`), sk);
  } else if (kind === 'grip') {
    // closed round something upright that passes x=30
    const [a, b] = palm(xy`-14 -17, 6 -30, 34 -34, 46 -16, 46 18, 34 32, 10 30, -14 17`);
    // A finger curls out and back: y = 27 gives 22 25, 44 27, 46 29, 34 31, while the others reach
    // x = 49. They run from the bottom up, so a higher finger overlaps the one below it.
    s =
      a +
      b +
      xy`27 13.5, 12 15, -4 16, -20 16`
        .map(([y, w], i) => tube(xy`22 ${y - 2}, 44 ${y}, ${49 - (i === 0 ? 3 : 0)} ${y + 2}, 34 ${y + 4}`, w, sk, ln))
        .join('') +
      P(shape(xy`-8 -18, 8 -30, 24 -30, 30 -12, 28 12, 24 30, 8 29, -8 16`), sk) +
      shade(xy`-14 6, 10 14, 28 18, 26 32, 8 32, -14 18`, 0.7, sh) +
      tube(xy`6 -20, 24 -36, 46 -35`, 15.5, sk, ln) +
      P(shape(xy`-8 -18, 6 -28, 20 -30, 22 -18, 6 -8`), sk) +
      nail(46, -36, 4, nl);
  } else if (kind === 'open') {
    // palm up, offering / explaining
    const [a, b] = palm(xy`-14 -16, 14 -22, 44 -24, 62 -14, 62 10, 46 22, 18 22, -14 16`);
    s =
      a +
      tube(xy`52 -16, 84 -30, 108 -34`, 14, sk, ln) +
      tube(xy`56 -6, 92 -15, 118 -15`, 15, sk, ln) +
      tube(xy`56 4, 90 0, 114 4`, 14.5, sk, ln) +
      tube(xy`50 14, 76 16, 95 22`, 12.5, sk, ln) +
      b +
      tube(xy`14 -14, 34 -36, 50 -52`, 15, sk, ln) +
      P(shape(xy`-4 -16, 10 -26, 26 -34, 34 -20, 24 -4, 0 0`), sk) +
      ink(xy`16 14, 36 2, 42 -18`, 2.4, PR.line, ln, 'opacity=".5"') +
      ink(xy`58 -14, 60 8`, 2, PR.line, ln, 'opacity=".4"') +
      shade(xy`-14 6, 20 12, 50 10, 46 24, 18 24, -14 18`, 0.6, sh);
  } else if (kind === 'fist') {
    // closed, seen from the back: on the hip
    const [a, b] = palm(xy`-14 -17, 10 -25, 38 -27, 52 -18, 54 6, 46 24, 16 25, -14 17`);
    s =
      a +
      xy`18 13, 6 15, -7 15.5, -20 15`.map(([y, w]) => tube(xy`42 ${y}, 58 ${y + 4}, 60 ${y + 10}`, w, sk, ln)).join('') +
      b +
      shade(xy`-14 4, 24 12, 52 8, 44 26, 14 27, -14 18`, 0.7, sh);
  }
  // Transforms apply from right to left: scale, turn, then move, so the wrist lands exactly on
  // `at`. A flip of -1 mirrors y alone and puts the thumb on the +y side.
  return G(s, `transform="translate(${at}) rotate(${rot}) scale(${sc} ${sc * flip})"`);
}
