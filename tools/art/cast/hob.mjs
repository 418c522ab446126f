/*
 * Draws the recruit in wool and steel as layered SVG strings, later ones on top. Unlike those who
 * fold the far arm across the chest, he lets it hang, so it has its own piece and neither front
 * draws it. The usual front holds a biscuit; the gesture body raises the near arm without one. The
 * helmet is part of bangs, since it has to sit over the fringe.
 */
import { xy, INK, PR, P, G, brush, ink, form, hair, shade, lite, dark, hatch } from '../lib.mjs';
import { hand } from '../hands.mjs';
import { bent, folds, neck, raised, seam } from './outfit.mjs';

/**
 * STEEL is both breastplate and helmet, and SHINE the glint on both, so they stay one set of
 * armour.
 */
const STEEL = '#c3ccd4',
  WOOL = '#cf8f4a',
  SHINE = '#fffdf6';

/**
 * The bite is the step in the outline from (16, -20) in to (12, -8) and out again to (26, -4). The
 * shape is drawn around its own origin, and front decides where it goes.
 */
const biscuit = () =>
  form(xy`-28 -4, -20 -26, 4 -32, 16 -20 1, 12 -8 1, 26 -4 1, 24 14, 4 26, -20 20`, '#d9a860', {
    w: 5,
    in: shade(xy`-40 0, -8 10, 30 20, 30 40, -40 40`, 0.26) + xy`-10 -14, 4 -4, -8 8, 8 12`.map(([x, y]) => `<circle cx="${x}" cy="${y}" r="2.800" fill="#7a4c30"/>`).join(''),
  });

/**
 * Sad and concerned both set wet to 1 and differ in where he looks and how far the lids come:
 * lidOut is 0.44 when sad, 0.24 when concerned.
 */
export const hob = {
  name: 'Hob',
  skin: '#f2c4a2',
  skinShade: '#a84a5c',
  blush: '#ee7a62',
  hair: '#c9803e',
  browCol: '#96582c',
  lash: '#4a2c38',
  tilt: 4,
  rise: 6, // the neck is all his
  face: { jaw: -4, chin: 8, cheek: -2, nose: 5, noseW: 5, ear: 1.8 },
  eye: { w: 24.5, h: 17, iris: 14, col: '#6d9aa0', lash: 5, flick: 0, tilt: -5 },
  brow: { w: 8, len: 23, arch: 6, y: -30, tilt: -5 },
  mouth: { w: 18, y: 86 },
  // the recruit who cries
  expr: { sad: { eye: { look: [-1, 4], lidOut: 0.44, lidIn: 0.06, wet: 1 } }, concerned: { eye: { look: [-4, 2], lidOut: 0.24, wet: 1 } } },
  hairShadow: xy`-90 -140, 90 -140, 92 -44, 50 -62, 0 -66, -44 -60, -68 -10, -90 0`,
  back: p => hair(p.hair, { mass: [xy`-84 -60, -90 0, -78 40, -50 50, 40 40, 80 -60, 0 -120`], y: [-100, 60] }),
  // The sleeve comes after the hand and reaches y 538, past the hand's anchor at 520, so the wrist
  // is covered.
  farArm: p =>
    hand(p, 'fist', [140, 520], 84, 0.96, -1) +
    form(xy`90 206, 130 224, 156 310, 168 420, 172 530, 122 538, 116 430, 100 320`, WOOL, {
      w: 5.6,
      in: shade(xy`90 210, 116 310, 132 440, 136 550, 84 550`, 0.28) + folds([xy`166 420, 144 424, 126 414`], WOOL, 4),
    }),
  // The trousers start at y 730, above the tunic's lowest point at 740, and are painted over it,
  // so no gap opens. The legs part at a notch at 830, which hem must exceed.
  skirt: (p, hem) =>
    form(xy`-96 480, -122 600, -136 720 1, 0 740, 132 720 1, 118 600, 92 480`, WOOL, {
      w: 6,
      in: shade(xy`-110 480, -74 600, -78 760, -190 760`, 0.32) + folds([xy`-20 540, -30 620, -34 700`, xy`46 540, 60 620, 64 690`], WOOL, 4),
    }) +
    form(xy`-120 730 1, 0 744, 118 730 1, 122 ${hem} 1, 12 ${hem} 1, 0 830 1, -12 ${hem} 1, -124 ${hem} 1`, '#6d5f56', { w: 6, in: shade(xy`-150 720, -74 730, -84 1100, -200 1100`, 0.34) }),
  // polished every evening, by somebody who cannot sleep
  torso: p =>
    G(neck(p, { wN: 27, chest: 50 }), 'transform="translate(0 6)"') +
    form(xy`-40 186, -96 200, -128 230, -120 320, -104 400, -92 484, 0 508, 88 484, 98 400, 108 320, 110 230, 84 198, 38 186, 20 218, -16 218`, STEEL, {
      w: 6,
      in:
        shade(xy`-150 190, -82 234, -74 340, -66 520, -170 520`, 0.34) +
        P(brush(xy`56 226, 72 310, 58 440`, 22, PR.line), SHINE, 'opacity=".9"') +
        P(brush(xy`22 240, 34 320, 26 420`, 8, PR.line), SHINE, 'opacity=".75"') +
        ink(xy`2 222, 6 360, 2 510`, 4, PR.limb, dark(STEEL, 0.5)) +
        ink(xy`-100 452, 0 478, 96 452`, 4, PR.limb, dark(STEEL, 0.5)),
    }) +
    xy`-88 222, 84 220`.map(([x, y]) => `<circle cx="${x}" cy="${y}" r="7" fill="#d9a441" stroke="${INK}" stroke-width="3.400"/>`).join(''),
  // The biscuit is moved to (2, 330) and drawn first, so the fingers and then the sleeve lie over
  // it.
  front: p => G(biscuit(), 'transform="translate(2 330)"') + hand(p, 'grip', [-46, 362], -30, 0.98) + bent(WOOL),
  bodies: { gesture: { front: p => raised(p, WOOL) + seam(WOOL) } },
  // Both locks fall on the near side only, from y -50 to 60. The helmet in bangs is shifted first
  // and then turned 21 degrees anticlockwise about (-20, -90), so altering the shift also alters
  // where the tilt carries it.
  cap: p =>
    hair(p.hair, {
      locks: [
        [xy`-70 -50, -92 -10, -90 34, -100 60`, 34],
        [xy`-66 -40, -78 6, -72 40`, 20],
      ],
      y: [-70, 60],
    }),
  // it fits the other way round no better
  bangs: p =>
    hair(p.hair, {
      locks: [
        [xy`10 -100, -30 -86, -62 -50`, 30],
        [xy`14 -100, -4 -74, -30 -56`, 26],
        [xy`20 -100, 50 -82, 76 -44`, 28],
      ],
      y: [-110, -30],
      w: 4.4,
    }) +
    G(
      form(xy`-104 -66, -104 -130, -64 -180, 6 -196, 76 -172, 106 -122, 104 -66, 0 -84`, STEEL, {
        w: 6,
        in:
          shade(xy`-120 -60, -60 -80, -44 -150, -10 -200, -130 -200`, 0.34) +
          P(brush(xy`52 -174, 76 -138, 80 -80`, 14, PR.line), SHINE, 'opacity=".9"') +
          ink(xy`4 -196, 10 -140, 8 -80`, 4, PR.limb, dark(STEEL, 0.5)),
      }) +
        form(xy`-140 -52, -110 -84, -40 -98, 20 -100, 80 -94, 120 -78, 144 -46, 90 -58, 14 -66, -64 -60`, STEEL, { w: 6, in: shade(xy`-150 -40, -70 -76, 10 -82, 90 -74, 150 -36, 10 -46`, 0.3) + lite(xy`80 -86, 112 -74, 126 -58, 96 -70`, 0.6, SHINE) }),
      'transform="rotate(-21 -20 -90) translate(-18 8)"',
    ),
};
