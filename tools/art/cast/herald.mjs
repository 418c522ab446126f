/*
 * Draws the herald in two colours split down the middle, as SVG strings layered by the order in
 * which they are added. The split runs through tunic and skirt and on into the sleeves, so the
 * near arm is cream and the far one red. His trumpet belongs to the usual front alone; the gesture
 * body raises an arm instead. Whiskers and hat are both part of bangs, after the fringe, because
 * they must lie over the face and hair.
 */
import { xy, INK, PR, P, G, brush, ink, form, hair, shade, lite, dark, pale, hatch } from '../lib.mjs';
import { hand, tube } from '../hands.mjs';
import { bent, farFolded, folds, neck, raised, seam } from './outfit.mjs';
import { goose } from './goose.mjs';

/**
 * RED serves tunic, far sleeve, hat and trumpet banner alike, and BRASS both collar and trumpet,
 * so recolouring one piece alone needs a constant of its own.
 */
const RED = '#b8443c',
  CREAM = '#f3e6c8',
  BRASS = '#e0ae48';

// under the arm, bell forward; he has been asked not to point it at people
const trumpet = () =>
  tube(xy`-250 470, -60 410, 150 346`, 15, BRASS, INK, 6) +
  ink(xy`-244 462, -60 404, 146 340`, 4, PR.line, '#fff3d0', 'opacity=".9"') +
  form(xy`126 340 1, 200 290, 246 250 1, 280 356 1, 220 352, 136 364 1`, BRASS, { w: 6, in: shade(xy`120 360, 220 330, 290 340, 290 380, 120 390`, 0.34) }) +
  `<ellipse cx="264" cy="303" rx="17" ry="56" transform="rotate(-17 264 303)" fill="${dark(BRASS, 0.55)}" stroke="${INK}" stroke-width="6"/>` +
  form(xy`-20 398 1, 96 362 1, 104 470 1, 60 456, -8 500 1`, RED, { w: 5, in: goose(46, 438, 0.36) });

/**
 * The whiskers in bangs are placed by hand around mouth.y 92: the moustache starts at 73 and the
 * chin tuft at 110. Moving the mouth means moving them.
 */
export const herald = {
  name: 'Herald',
  skin: '#eebd9a',
  skinShade: '#a04656',
  blush: '#ee5f4c',
  hair: '#5d4638',
  browCol: '#4a3430',
  lash: '#3f2630',
  tilt: -4,
  // the cheeks are always ready
  face: { jaw: 11, chin: 10, cheek: 13, nose: 6, noseW: 4, bridge: 1, ear: 1.3 },
  eye: { w: 20.5, h: 13, iris: 11, col: '#5f7a4a', lash: 5, flick: 0, tilt: 1 },
  brow: { w: 7, len: 22, arch: 10, y: -33 },
  mouth: { w: 13, y: 92 },
  hairShadow: xy`-90 -140, 90 -140, 92 -44, 50 -62, 0 -66, -44 -60, -68 -10, -90 0`,
  back: p => hair(p.hair, { mass: [xy`-86 -60, -104 10, -104 70, -70 92, 40 84, 90 66, 96 10, 86 -60, 0 -120`], y: [-100, 100] }),
  // The red half is laid in first, so shading and folds fall across it. The legs are one shape
  // with a notch at y 860 and inner edges at x 12 and -12, so hem has to be greater than 860 for
  // them to part. The tunic above keeps its length whatever hem is.
  skirt: (p, hem) =>
    form(xy`-92 480, -126 620, -146 760 1, 0 776, 142 760 1, 122 620, 88 480`, CREAM, {
      w: 6,
      in: P('M0 470H220V800H4Z', RED) + shade(xy`-110 480, -70 620, -78 790, -200 790`, 0.26) + folds([xy`60 520, 80 640, 84 740`], RED, 4),
    }) +
    form(xy`-112 768 1, 0 780, 110 768 1, 114 ${hem} 1, 12 ${hem} 1, 0 860 1, -12 ${hem} 1, -116 ${hem} 1`, '#5b5068', { w: 6, in: shade(xy`-140 760, -70 770, -80 1100, -200 1100`, 0.34) }),
  // The dark line down the front starts at x 2, where the red begins, and covers the join. The ink
  // bottle's strap starts at y 514, inside the belt, and ends at 540, where the bottle is drawn
  // over it.
  torso: p =>
    neck(p, { wN: 30 }) +
    form(xy`-58 176, -110 192, -138 222, -128 320, -108 420, -92 506, 90 506, 104 420, 114 320, 118 222, 92 190, 50 176`, CREAM, {
      w: 5.8,
      in:
        P('M2 150H200V540H2Z', RED) +
        shade(xy`-160 180, -86 226, -76 340, -70 520, -180 520`, 0.26) +
        hatch(xy`-80 270, -76 350, -72 440`, 11, 26, 0.2) +
        ink(xy`2 190, 4 360, 2 520`, 4, PR.limb, INK),
    }) +
    form(xy`-50 146, -24 168, 4 176, 34 166, 52 144, 72 184, 40 210, 4 218, -44 210, -74 186`, BRASS, { w: 5, in: shade(xy`-80 150, -36 176, -32 220, -90 214`, 0.3) }) +
    form(xy`-94 480 1, 0 502, 90 480 1, 92 502 1, 0 526, -96 502 1`, '#5e3d2a', { w: 5 }) +
    // ink, for when nobody listens
    tube(xy`48 514, 52 540`, 4, '#5e3d2a', INK, 3) +
    form(xy`36 540 1, 68 540 1, 66 552, 80 570, 78 600, 26 600, 24 570, 38 552`, '#4c5a74', { w: 5, in: lite(xy`62 566, 70 570, 70 588, 62 590`, 0.7) }),
  // The trumpet goes between the arms: over the far sleeve, under the near hand and sleeve, which
  // is what makes it look held.
  front: p => farFolded(p, RED, BRASS) + trumpet() + hand(p, 'grip', [-44, 372], 10, 0.96) + bent(CREAM, RED) + seam(CREAM),
  bodies: { gesture: { front: p => farFolded(p, RED, BRASS) + raised(p, CREAM, RED) + seam(CREAM) } },
  cap: p =>
    hair(p.hair, {
      mass: [xy`-76 60, -98 30, -104 -40, -80 -100, 0 -124, 80 -100, 102 -40, 98 30, 90 50, 82 -40, 30 -80, -40 -72, -66 -10`],
      strands: [[xy`-88 -20, -92 20, -84 56`, 2.6]],
      y: [-120, 70],
    }),
  // Inside the map p is a lock's list of points, not the person, so p.hair cannot be used there.
  // The taper falls from 1 at the root to 0.7 at the tip. The hat band comes after crown and tail
  // to cover their lower edges, and its highlight after that.
  bangs: p =>
    hair(p.hair, {
      locks: [xy`-66 -100, -74 -50`, xy`-40 -104, -48 -52`, xy`-12 -106, -18 -54`, xy`16 -106, 14 -54`, xy`42 -104, 46 -52`, xy`66 -100, 74 -48`].map(p => [p, 36, t => 1 - t * 0.3]), // prettier-ignore
      y: [-110, -40],
      w: 4.4,
    }) +
    hair(p.hair, {
      locks: [
        [xy`30 73, 10 74, -10 70, -24 60`, 9],
        [xy`34 73, 54 73, 68 68, 76 58`, 8],
        [xy`26 110, 27 124, 32 142`, 15],
      ],
      y: [50, 150],
      w: 3.6,
    }) +
    // a hat that has fallen asleep
    form(xy`-108 -66, -116 -112, -84 -160, -10 -178, 70 -166, 108 -118, 104 -66, 50 -86, 0 -92, -60 -86`, RED, { w: 6, in: shade(xy`-130 -60, -66 -90, -50 -150, -10 -190, -150 -190`, 0.34) + folds([xy`60 -90, 70 -130, 40 -160`], RED, 4) }) +
    form(xy`-40 -170, -110 -176, -170 -130, -186 -50, -170 16, -146 20, -148 -50, -120 -100, -70 -120`, RED, { w: 6, in: shade(xy`-60 -130, -120 -120, -150 -40, -140 30, -210 30, -190 -100`, 0.34) }) +
    form(xy`-114 -58, -60 -92, 0 -100, 62 -92, 110 -58, 104 -42, 56 -68, 0 -74, -56 -68, -108 -40`, BRASS, { w: 5.4 }) +
    P(brush(xy`30 -88, 66 -82, 92 -66`, 5, PR.line), pale(BRASS, 0.7)),
};
