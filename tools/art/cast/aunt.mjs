/*
 * Builds the aunt as SVG markup: numbers for her face, and functions that return one piece of her
 * body, clothes or hair. Pieces are joined by plain string addition, so whatever stands later in a
 * sum is painted over what stands before it, and swapping terms changes what hides what. Coat and
 * velvet colours are shared by the torso and the arms, so sleeves match the body. The usual front
 * carries a basket; the gesture body has its own front without it.
 */
import { xy, INK, PR, P, G, ink, form, hair, braid, shade, dark, pale, hatch } from '../lib.mjs';
import { hand, tube } from '../hands.mjs';
import { bent, farFolded, folds, seam } from './outfit.mjs';

const COAT = '#6f5f70',
  VELVET = '#4d3f52',
  WICKER = '#b98a50';

// hard green pears; nobody has ever seen the basket empty
const pear = (x, y, turn) =>
  G(
    form(xy`-4 -40, 10 -40, 14 -20, 28 0, 24 24, 0 32, -24 24, -28 0, -12 -20`, '#9aa84c', { w: 5, in: shade(xy`-40 -40, -10 -40, -12 0, -4 40, -40 40`, 0.3) }) +
      tube(xy`3 -40, 8 -56`, 5, '#6b4530', INK, 3),
    `transform="translate(${x} ${y}) rotate(${turn})"`,
  );
/**
 * Painted from back to front: handle, pears, wickerwork, rim. An unturned pear at y 440 reaches
 * down to 472, below the rim's ends at 464, so the body has to come after the pears for them to
 * sit inside. The uprights lean in towards the foot: x -130 ends at -121, x 40 at 32.
 */
const basket = () =>
  tube(xy`-146 470, -130 340, -60 300, 30 340, 46 470`, 13, WICKER, INK, 5) +
  pear(-90, 452, -20) + pear(-4, 450, 16) + pear(-46, 440, 4) + // prettier-ignore
  form(xy`-170 464 1, 70 464 1, 48 590, 20 606, -120 606, -148 590`, WICKER, {
    w: 6,
    in:
      [490, 520, 550, 580].map(y => ink([[-170, y], [-50, y + 8], [70, y]], 5, PR.limb, dark(WICKER, 0.35))).join('') + // prettier-ignore
      [-130, -95, -60, -25, 10, 40].map(x => ink([[x, 464], [x * 0.9 - 4, 606]], 4, PR.limb, dark(WICKER, 0.35))).join('') + // prettier-ignore
      shade(xy`-190 450 1, -110 450 1, -90 620 1, -190 620 1`, 0.3),
  }) +
  tube(xy`-170 464, -50 472, 70 464`, 13, pale(WICKER, 0.2), INK, 5);

export const aunt = {
  name: 'Aunt',
  size: [0.88, 76],
  skin: '#e9b793',
  skinShade: '#9a4450',
  blush: '#d9705a',
  hair: '#b9b2b4',
  browCol: '#7a6a6c',
  lash: '#4a3038',
  tilt: 0,
  // the squire's chin and brows, forty years of being right later
  face: { jaw: 15, chin: 9, cheek: 2, nose: 4, noseW: 4, bridge: 1, age: 1 },
  eye: { w: 22.5, h: 13.5, iris: 11.8, col: '#7a6a3a', lash: 5.4, flick: 0, flat: 0.5, tilt: 1 },
  brow: { w: 11, len: 27, arch: 3, y: -27 },
  mouth: { w: 20, y: 88 },
  // never with the mouth
  expr: {
    smile: { brow: {}, farBrow: { lift: 13, bend: -5 }, mouth: 'neutral' },
    moved: { mouth: 'neutral' },
    laugh: { brow: { lift: 3 }, farBrow: { lift: 17, bend: -6 }, mouth: 'neutral', talk: 0 },
  },
  hairShadow: xy`-90 -140, 90 -140, 92 -52, 40 -78, -10 -78, -54 -56, -72 -10, -90 0`,
  back: p => hair(p.hair, { mass: [xy`-86 -60, -92 0, -82 40, -50 60, 40 50, 80 10, 86 -60, 0 -120`], y: [-100, 60] }),
  // The far arm comes from farFolded in front; drawing one here as well would give her a third.
  farArm: () => '',
  // Only the bottom edge follows hem, dipping 20 lower in the middle, so hem 1000 gives 1020
  // there. The side points stay fixed down to y 760, and a smaller hem would fold the outline back
  // on itself. The top at 470 lies 36 above the coat's lower edge at 506, which keeps the waist
  // closed.
  skirt: (p, hem) =>
    form(xy`-132 470, -164 600, -184 760, -206 ${hem} 1, 0 ${hem + 20}, 200 ${hem} 1, 176 740, 154 600, 128 470`, COAT, {
      w: 6,
      in:
        shade(xy`-140 470, -112 620, -116 ${hem}, -300 ${hem}, -190 600`, 0.34) +
        hatch(xy`-113 560, -114 700, -116 860`, 15, 38, 0.22) +
        ink(xy`10 500, 14 700, 16 ${hem}`, 5, PR.limb, dark(COAT, 0.6)),
    }),
  // The velvet goes over the coat and the buttons over both, because the first button, at y 170,
  // sits on the collar and the other five on the coat.
  torso: () =>
    form(xy`-62 150, -140 186, -176 222, -168 330, -146 430, -136 506, 132 506, 142 430, 150 330, 150 222, 118 186, 56 150`, COAT, {
      w: 6,
      in:
        shade(xy`-200 180, -120 224, -112 340, -108 520, -220 520`, 0.34) +
        hatch(xy`-116 270, -112 350, -110 440`, 11, 28, 0.2) +
        ink(xy`12 220, 14 380, 12 520`, 4, PR.limb, dark(COAT, 0.6)) +
        folds([xy`140 460, 100 450, 70 430`], COAT, 4),
    }) +
    // buttoned to the chin, and one above it
    form(xy`-58 112, -30 136, 6 142, 44 132, 62 108, 76 150, 60 190, 4 206, -62 192, -78 150`, VELVET, {
      w: 5.6,
      in: shade(xy`-90 110, -44 140, -40 210, -100 210`, 0.34) + folds([xy`-60 150, -20 166, 10 168`], VELVET, 4),
    }) +
    [170, 240, 300, 360, 420, 480].map(y => `<circle cx="28" cy="${y}" r="9" fill="#d9cfc0" stroke="${INK}" stroke-width="4"/>`).join(''),
  // The hand follows the basket so that the fingers close over the handle, and the sleeve follows
  // the hand to cover the wrist.
  front: p => farFolded(p, COAT, VELVET) + basket() + hand(p, 'grip', [-66, 352], -60, 0.98) + bent(COAT, VELVET) + seam(COAT),
  bodies: { gesture: { front: p => farFolded(p, COAT, VELVET) + hand(p, 'rest', [-50, 364], 14, 1) + bent(COAT, VELVET) + seam(COAT) } },
  // The braid peaks at y -156, above the hair mass at -144, so it forms the top of her outline and
  // is added last.
  cap: p =>
    hair(p.hair, {
      mass: [xy`-78 24, -94 -6, -98 -60, -80 -112, -30 -144, 36 -144, 84 -104, 96 -52, 92 0, 84 -40, 50 -88, -10 -92, -58 -56, -70 -8`],
      strands: [
        [xy`-20 -96, -60 -70, -80 -20`, 2.8],
        [xy`0 -110, -50 -100, -86 -60`, 2.6],
        [xy`30 -100, 66 -76, 84 -36`, 2.4],
      ],
      shine: [[xy`-66 -96, -42 -116, -16 -124`, 8]],
      y: [-150, 30],
    }) + braid(p.hair, xy`-106 -30, -104 -92, -62 -138, 4 -156, 66 -140, 102 -94, 106 -36`, 36, 12),
  bangs: p =>
    hair(p.hair, {
      locks: [
        [xy`16 -104, -30 -92, -64 -56, -78 -10`, 30],
        [xy`18 -104, 56 -88, 80 -52, 88 -12`, 26],
      ],
      strands: [[xy`8 -100, -36 -78, -64 -40`, 2.4]],
      y: [-120, 0],
      w: 4.4,
    }),
};
