/*
 * Draws the miller as layered SVG strings, with flour patches spread over apron, hat and face by
 * one helper that scales a fixed blot by its radius. The apron belongs to the torso although it
 * hangs far below the waist, so it depends on the skirt being drawn beneath it. Hair is split
 * between side locks in cap and a moustache in bangs, with nothing at the back. Usually his arms
 * are folded; the gesture body raises one.
 */
import { xy, INK, PR, P, G, ink, form, hair, shade, shape, lite, dark, pale, hatch } from '../lib.mjs';
import { hand, tube } from '../hands.mjs';
import { farFolded, folded, folds, neck, raised, seam } from './outfit.mjs';

const SHIRT = '#e9dcc4',
  LEATHER = '#8f5f44',
  FLOUR = '#fffaf0';
// where he has leaned, and where he has wiped his hands
const dusted = (list, o = 0.6) =>
  list
    .map(([x, y, r]) => P(shape(xy`${x - r} ${y}, ${x - r * 0.7} ${y - r * 0.5}, ${x - r * 0.1} ${y - r * 0.34}, ${x + r * 0.5} ${y - r * 0.62}, ${x + r} ${y - r * 0.1}, ${x + r * 0.6} ${y + r * 0.3}, ${x + r * 0.1} ${y + r * 0.5}, ${x - r * 0.5} ${y + r * 0.34}`), FLOUR, `opacity="${o}"`))
    .join('');
/**
 * Opacity is set on the whole group, so palm and fingers fade as one shape; set on each part, the
 * overlaps would show brighter. Fingers fan from -30 to 30 degrees, the middle two reaching 62 and
 * the outer two 52. At -30 the tip lands near (-26, -45).
 */
const print = (x, y, turn) =>
  G(
    P(shape(xy`-22 4, -18 -16, 0 -22, 20 -16, 24 6, 14 26, -10 28`), FLOUR) + [-30, -10, 10, 30].map((a, i) => `<path transform="rotate(${a})" d="M0-24V${[-52, -62, -62, -52][i]}" stroke="${FLOUR}" stroke-width="11" stroke-linecap="round"/>`).join(''),
    `opacity=".62" transform="translate(${x} ${y}) rotate(${turn})"`,
  );

export const miller = {
  name: 'Miller',
  skin: '#dfa583',
  skinShade: '#93404c',
  blush: '#d0604a',
  hair: '#cfc4b6',
  browCol: '#f3ece0',
  lash: '#4a3038',
  tilt: 1,
  face: { jaw: 18, chin: 10, cheek: 5, big: 0.7, age: 1, ear: 1.4, stubble: '#7a6a62' },
  eye: { w: 20.5, h: 12, iris: 11, col: '#6b5a4a', lash: 5, flick: 0, flat: 1, tilt: -2 },
  brow: { w: 15, len: 28, arch: 2, y: -25, tilt: 2 },
  mouth: { w: 16, y: 95 },
  hairShadow: xy`-90 -140, 90 -140, 94 -50, 50 -66, 0 -70, -50 -60, -72 -20, -90 0`,
  back: () => '',
  // Shirt tail and trousers overlap between y 740 and 760. The trouser notch at 840 is covered by
  // the apron, which comes down to 850 in the middle.
  skirt: (p, hem) =>
    form(xy`-132 480, -156 600, -170 740 1, 0 760, 166 740 1, 150 600, 128 480`, SHIRT, { w: 6, in: shade(xy`-150 480, -112 600, -116 780, -230 780`, 0.24) }) +
    form(xy`-150 740 1, 0 756, 146 740 1, 150 ${hem} 1, 14 ${hem} 1, 0 840 1, -14 ${hem} 1, -154 ${hem} 1`, '#6d6270', { w: 6, in: shade(xy`-170 730, -90 740, -100 1100, -220 1100`, 0.34) }),
  // The apron's length is fixed and does not follow hem. The straps are drawn before the bib, so
  // their ends at y 300 disappear behind its top edge. Handprints and flour go in after the
  // shading, or it would darken them; the patch at (30, 780) with radius 60 covers x -30 to 90.
  torso: (p, hem) =>
    neck(p, { wN: 46 }) +
    form(xy`-66 176, -120 192, -146 222, -146 330, -142 430, -136 506, 134 506, 140 430, 142 330, 138 222, 108 192, 56 176 1, 30 226 1, -6 238, -40 224 1`, SHIRT, {
      w: 6,
      in: shade(xy`-210 180, -122 236, -112 350, -104 520, -230 520`, 0.24) + hatch(xy`-118 280, -112 360, -108 450`, 11, 28, 0.2) + folds([xy`120 220, 104 270, 100 320`], SHIRT, 4),
    }) +
    // the apron knows more about the sacks than he says
    tube(xy`-62 190, -76 250, -84 300`, 18, dark(LEATHER, 0.2), INK, 5) +
    tube(xy`56 188, 74 250, 84 300`, 18, dark(LEATHER, 0.2), INK, 5) +
    form(xy`-96 288 1, 0 300, 96 288 1, 108 400, 130 520, 146 700, 150 830 1, 0 850, -150 830 1, -146 700, -130 520, -108 400`, LEATHER, {
      w: 6,
      in:
        shade(xy`-160 280, -62 300, -70 460, -90 860, -230 860`, 0.34) +
        hatch(xy`-68 420, -74 580, -84 760`, 16, 38, 0.22) +
        print(-20, 640, 14) + print(84, 610, -16) + dusted([[30, 780, 60]]) + // prettier-ignore
        lite(xy`100 320, 110 420, 96 400`, 0.3),
    }) +
    ink(xy`-130 508, 0 530, 130 508`, 10, PR.limb, dark(LEATHER, 0.35)),
  front: p => farFolded(p, SHIRT) + hand(p, 'fist', [-70, 438], -4, 1.04) + folded(SHIRT),
  bodies: { gesture: { front: p => farFolded(p, SHIRT) + raised(p, SHIRT) + seam(SHIRT) } },
  // The crown is left bare because the hat covers it.
  cap: p =>
    hair(p.hair, {
      locks: [
        [xy`-72 -50, -94 -10, -94 30, -88 56`, 34],
        [xy`86 -50, 98 -16, 94 14`, 20],
      ],
      y: [-70, 60],
    }),
  // The moustache has its own colour, so changing hair leaves it as it is. Its taper starts near
  // 0.78, is full a third of the way along and reaches zero at the tip; taking the angle past
  // Math.PI would raise a negative number to a fractional power and give NaN. The last flour
  // patches lie on the cheeks, over everything else here.
  bangs: () =>
    form(xy`-106 -54, -122 -110, -100 -160, -30 -186, 60 -180, 118 -142, 124 -92, 104 -50, 60 -74, 0 -82, -60 -74`, pale('#a9a2a6', 0.3), {
      w: 6,
      in:
        shade(xy`-130 -50, -70 -80, -60 -140, -20 -190, -150 -190`, 0.3) +
        folds([xy`-100 -66, -90 -110, -50 -140`, xy`100 -66, 90 -110, 50 -140`], '#a9a2a6', 4) +
        dusted([[30, -140, 46]]),
    }) +
    form(xy`-112 -50, -60 -84, 0 -94, 64 -86, 110 -50, 104 -32, 56 -58, 0 -64, -56 -58, -106 -30`, pale('#a9a2a6', 0.1), { w: 5.4 }) +
    hair('#e3dace', {
      locks: [
        [xy`36 68, 10 66, -16 78, -30 98, -28 118`, 26, t => Math.sin(Math.PI * (0.25 + t * 0.75)) ** 0.7],
        [xy`34 68, 58 68, 74 80, 82 98, 80 112`, 22, t => Math.sin(Math.PI * (0.25 + t * 0.75)) ** 0.7],
      ],
      strands: [
        [xy`20 70, -8 82, -22 104`, 2.4],
        [xy`50 72, 68 86, 76 100`, 2.2],
      ],
      y: [40, 130],
      w: 4.6,
    }) +
    dusted([[-48, 48, 20], [70, 44, 12]], 0.5), // prettier-ignore
};
