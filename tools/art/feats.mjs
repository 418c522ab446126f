// feats.mjs - what belongs to the limit breaks: their films show it, and so do the small pictures of these. Around (0,0).
import { goose as emblem } from './cast/goose.mjs';
import { WHITE, goose, gooseHead, skull } from './goose.mjs';
import { G, INK, P, PR, brush, form, ink, shade, sprig, union, xy } from './lib.mjs';

/** The squire's fighting spirit is a goose. */
export const spirit = () =>
  G(
    goose('Honking').replace(/#[0-9a-f]{6}/g, colour => (parseInt(colour.slice(1, 3), 16) > 0xd8 ? '#FFF0B8' : '#E0A53C')),
    'transform="scale(2)" opacity=".8"',
  );

const GLASS = '#6f9a86';
export const JUICE = '#b9cf5e';
/**
 * The juice is a plain rectangle that overshoots the glass at the sides and the bottom; its top at
 * y=-70 sets the level, and the neck above stays glass. Stopper, label and emblem follow in that
 * order, so the label covers the juice and the goose lies on the label.
 */
export const goodBottle = () =>
  form(xy`-26 -206 1, 26 -206 1, 28 -120, 98 -50, 112 96, 90 140, -90 140, -112 96, -98 -50, -28 -120`, GLASS, {
    w: 10,
    in:
      P('M-130-70H130V160H-130Z', JUICE) +
      shade(xy`-140 -220, -40 -140, -66 0, -50 160, -140 160`, 0.3) +
      ink(xy`66 -50, 86 20, 80 90`, 12, PR.line, '#f7f8f2', 'opacity=".8"'),
  }) +
  form(xy`-38 -222 1, 38 -222 1, 38 -192 1, -38 -192 1`, GLASS, { w: 8 }) +
  form(xy`-72 -34 1, 72 -34 1, 72 100 1, -72 100 1`, '#f7efdf', { w: 6, in: [-48, 48].map(x => sprig(x, 74, 15, '#8f2f45')).join('') }) +
  emblem(0, 30, 1.25);

/**
 * The button is two discs: the gold one is smaller and shifted by 1 up and to the right, which
 * leaves a thicker ink rim at the lower left.
 */
export const pocket = () =>
  form(xy`-88 -62 1, 0 -54, 88 -62 1, 84 50, 60 84, 0 92, -60 84, -84 50`, '#d9983a', {
    w: 8,
    in: shade(xy`-100 -70, -46 -60, -50 100, -100 100`, 0.3),
  }) +
  `<path d="M-74-34Q0-26 74-34M-70 44Q-54 70 0 76Q54 70 70 44" fill="none" stroke="#f7e0a8" stroke-width="5" stroke-linecap="round"/>` +
  `<circle cx="2" cy="-14" r="11" fill="${INK}"/><circle cx="3" cy="-15" r="8" fill="#f2c14a"/>`;

/** Who looks out of one. */
export function lodger(honks) {
  // Runs from the bottom up, and its last point is where the head sits. Skull and face both take
  // that point from here, so moving it moves the whole head.
  const neck = xy`-6 32, -10 14, 14 -24, 2 -86`;
  // Neck and skull go to union as one contour, so that no ink line separates them. The neck
  // narrows from 62 to about 43 at the head.
  const contour = [brush(neck, 62, t => 1 - t * 0.3, 9), skull(neck.at(-1))];
  return union(contour, WHITE, { w: 6, in: shade(xy`-60 -60, -14 -60, -8 20, -30 160, -70 160`, 0.3) }) + gooseHead(neck.at(-1), honks ? -8 : 4, honks);
}

/** Ten blows of the old school, as they follow each other: the arms of Sir Dizi. */
export const BLOWS = [
  xy`-510 -120, -330 -36, -120 -60, 60 -216`,
  xy`20 -140, 96 -250, 84 -356, 152 -452`,
  xy`106 -408, 196 -462, 280 -410, 440 -366`,
  xy`446 -378, 340 -334, 240 -350`,
  xy`270 -380, 208 -270, 236 -160, 300 -10`,
  xy`276 -110, 306 60, 160 196, -90 204`,
  xy`30 210, -210 196, -380 80, -490 -130`,
  xy`200 -70, 60 40, -120 64, -320 -16`,
  xy`140 44, 0 122, -130 120, -240 80`,
  xy`24 180, 20 270, 26 322, 120 326`,
].map(points => [[62, '#e8a03c'], [38, '#fff3c4']].map(([width, colour]) => P(brush(points, width, t => Math.sin(Math.PI * t) ** 0.7, 12), colour)).join(''));
