/*
 * Draws Osric in silver and blue-grey, as SVG strings in which later pieces cover earlier ones.
 * His hands wear white gloves, made by passing the arm helpers an altered copy of his colours,
 * while neck and face keep the real skin. The usual front folds the arms and the gesture body
 * raises one. Cap and bangs share one side parting and have to be changed together.
 */
import { xy, INK, PR, P, brush, ink, form, hair, shade, lite, dark, hatch } from '../lib.mjs';
import { hand } from '../hands.mjs';
import { farFolded, folded, folds, neck, raised, seam } from './outfit.mjs';
import { heron } from './heron.mjs';

/**
 * WHITE is the collar as well as the gloves, and TRIM runs through skirt, collar, belt and
 * sleeves.
 */
const SILVER = '#b4bcc6',
  TRIM = '#54607a',
  WHITE = '#f6f2e8';
/**
 * Makes a copy, so p itself keeps its skin for the neck. Only skin changes; skinShade stays as it
 * was. An arm call given plain p would show a bare hand.
 */
const gloved = p => ({ ...p, skin: WHITE });

export const osric = {
  name: 'Osric',
  skin: '#f4d4bc',
  skinShade: '#a85a70',
  blush: '#eaa08e',
  hair: '#dccb9c',
  browCol: '#a8926a',
  lash: '#5a4650',
  tilt: -1,
  face: { jaw: 2, chin: 13, cheek: -4, nose: 3, noseW: 1, bridge: 1 },
  eye: { w: 23, h: 13, iris: 11.6, col: '#7d93a8', lash: 5, flick: 0, flat: 0.5, tilt: 2 },
  brow: { w: 7.4, len: 26, arch: 6, y: -28 },
  mouth: { w: 19, y: 90 },
  // the politest smile in the kingdom: it stays where it is put
  expr: { smile: { brow: { lift: 2 }, eye: { lidIn: 0.1, lidOut: 0.12 } } },
  hairShadow: xy`-90 -140, 90 -140, 92 -46, 50 -60, 0 -64, -44 -62, -66 -10, -90 0`,
  back: p => hair(p.hair, { mass: [xy`-86 -60, -90 0, -80 50, -50 64, 40 40, 80 -60, 0 -120`], y: [-100, 70] }),
  // The trim stripe keeps about 20 above the tunic's edge: 716 against 736 at the sides, 734
  // against 752 in the middle. Both must move together. Only the legs follow hem, which has to be
  // more than 830, where they part.
  skirt: (p, hem) =>
    form(xy`-112 484, -132 600, -146 736 1, 0 752, 142 736 1, 128 600, 108 484`, SILVER, {
      w: 6,
      in:
        shade(xy`-120 490, -84 600, -86 770, -190 770`, 0.34) +
        ink(xy`-146 716, 0 734, 142 716`, 14, PR.limb, TRIM) +
        folds([xy`-30 520, -40 620, -44 700`, xy`50 520, 66 620, 70 700`], SILVER, 4),
    }) +
    form(xy`-126 746 1, 0 756, 124 746 1, 128 ${hem} 1, 12 ${hem} 1, 2 830 1, -12 ${hem} 1, -130 ${hem} 1`, '#4c5068', {
      w: 6,
      in: shade(xy`-150 730, -80 740, -90 1100, -200 1100`, 0.34),
    }),
  // The collar comes after the tunic to cover its neckline. The heron at scale 0.66 takes up
  // roughly y 253 to 361, clear of the collar above and the belt at 480. The buckle, from 494 to
  // 532, is taller than the belt's middle and goes on last.
  torso: p =>
    neck(p, { wN: 37 }) +
    form(xy`-60 174, -128 192, -160 224, -152 320, -130 420, -110 506, 108 506, 126 420, 136 320, 138 224, 108 190, 52 174`, SILVER, {
      w: 5.8,
      in:
        shade(xy`-180 180, -104 226, -94 340, -90 520, -190 520`, 0.34) +
        hatch(xy`-98 270, -94 350, -91 440`, 11, 26, 0.2) +
        P(brush(xy`104 214, 112 300, 100 400`, 8, PR.line), '#fffdf4', 'opacity=".7"') +
        folds([xy`-20 500, -16 460, -6 430`], SILVER, 4),
    }) +
    // a collar that has never met a chin
    form(xy`-56 140, -30 166, 4 176, 38 164, 58 138, 74 178, 50 202, 4 214, -50 204, -76 180`, WHITE, { w: 5, in: shade(xy`-80 140, -40 170, -36 220, -90 210`, 0.22) }) +
    ink(xy`-70 196, 4 220, 68 194`, 5, PR.limb, TRIM) +
    heron(22, 316, 0.66) +
    form(xy`-112 480 1, 0 504, 108 480 1, 110 504 1, 0 528, -114 504 1`, TRIM, { w: 5 }) +
    form(xy`-12 494 1, 18 494 1, 18 532 1, -12 532 1`, '#dfe4e8', { w: 4.5, in: lite(xy`-8 500, 0 498, 0 520, -8 524`, 0.6) }),
  // With folded arms the hand sits low, at y 436, where the sleeve drawn after it covers the
  // wrist.
  front: p => farFolded(gloved(p), SILVER, TRIM) + hand(gloved(p), 'rest', [-72, 436], 0, 0.95) + folded(SILVER, TRIM),
  bodies: { gesture: { front: p => farFolded(gloved(p), SILVER, TRIM) + raised(gloved(p), SILVER, TRIM) + seam(SILVER) } },
  // The strands start between x 40 and 50, and the locks in bangs all start at x 50: that is the
  // parting. Two wide locks sweep to the near side and a narrower one to the far side, so moving
  // the parting means moving both pieces.
  cap: p =>
    hair(p.hair, {
      mass: [xy`-76 6 1, -90 -20, -100 -66, -86 -118, -40 -152, 26 -154, 78 -124, 98 -70, 92 -24, 86 -10 1, 80 -52, 30 -92, -30 -84, -64 -38`],
      strands: [
        [xy`40 -140, -20 -142, -70 -104`, 2.6],
        [xy`44 -134, 0 -126, -56 -92, -84 -40`, 2.6],
        [xy`50 -134, 80 -100, 90 -50`, 2.4],
      ],
      shine: [[xy`-64 -116, -36 -136, -4 -142`, 9]],
      y: [-160, 10],
    }),
  // combed; each hair knows its place
  bangs: p =>
    hair(p.hair, {
      locks: [
        [xy`50 -124, 0 -122, -50 -96, -80 -34`, 40],
        [xy`50 -122, 10 -104, -34 -78, -58 -50`, 34],
        [xy`50 -120, 74 -100, 88 -66, 90 -22`, 26],
      ],
      strands: [
        [xy`40 -118, -10 -108, -54 -70`, 2.4],
        [xy`44 -112, 6 -96, -34 -66`, 2.4],
      ],
      shine: [[xy`-30 -100, -8 -110, 14 -114`, 6]],
      y: [-140, -10],
      w: 4.4,
    }),
};
