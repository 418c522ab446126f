/*
 * Draws one character as SVG markup. The small functions at the top each return a string for one
 * piece, placed in her own coordinates, where y grows downward. The exported record holds the
 * measures and colours of her face and the functions that join those pieces into layers. Strings
 * are joined back to front, so whatever comes later in a sum covers what came before. The resting
 * body and the gesture body have different arms, and both finish with the same shawl.
 */
import { xy, INK, PR, G, ink, form, hair, shade, dark, pale, hatch } from '../lib.mjs';
import { hand, tube } from '../hands.mjs';
import { bent, farFolded, folded, folds, neck, seam } from './outfit.mjs';

/**
 * Sleeves, cuffs and torso are separate pieces that must meet without a visible change of colour,
 * so they all take their fill from here. COAT also colours the knot of the head cloth, and CREAM
 * its bands and the feather.
 */
const COAT = '#c4612f',
  CLOTH = '#2f6f74',
  CREAM = '#f5e6c8',
  BRASS = '#dba63f';

// a pair of scales, hung from (0, 0): nothing passes her unweighed, people included
const pan = (x, y, load = '') =>
  ink([[x, y - 58], [x - 27, y]], 3.4, PR.limb, INK) + ink([[x, y - 58], [x + 27, y]], 3.4, PR.limb, INK) + load + // prettier-ignore
  form([[x - 34, y, 1], [x + 34, y, 1], [x + 17, y + 18], [x - 17, y + 18]], BRASS, { w: 5, in: shade([[x - 40, y], [x - 8, y], [x - 10, y + 24], [x - 40, y + 24]], 0.34) }); // prettier-ignore
const coin = (x, y) => `<ellipse cx="${x}" cy="${y}" rx="13" ry="5.500" fill="${pale(BRASS, 0.4)}" stroke="${INK}" stroke-width="3.600"/>`;
/**
 * The left pan hangs at y 84 and the right at 66, so the coins outweigh the other load by 18. Each
 * pan's cords meet 58 above it, at y 26 and 8, which is within 2 of the beam's ends at 24 and 6.
 * To change the balance, move the pan, its load and that end of the beam together. The beam
 * follows the pans so that it covers the tops of the cords.
 */
const scales = () =>
  pan(-62, 84, coin(-64, 79) + coin(-60, 72) + coin(-63, 65)) +
  pan(62, 66, form(xy`48 64 1, 50 42, 62 34, 76 44, 78 64 1`, '#a8414c', { w: 4 })) +
  tube(xy`-64 24, 0 12, 64 6`, 7, BRASS, INK, 4.6) +
  form(xy`-9 16 1, 0 -18 1, 9 14 1`, BRASS, { w: 4 });

// the far arm, held out into the light
const weighing = p =>
  form(xy`92 200, 136 214, 164 280, 176 330, 214 282, 236 262, 268 282, 262 310, 220 378, 176 424, 134 410, 112 350, 98 280`, COAT, {
    w: 6,
    in:
      shade(xy`84 200, 112 280, 132 360, 166 392, 220 350, 250 310, 270 330, 190 440, 110 430, 84 300`, 0.3) +
      folds([xy`176 334, 170 364, 150 384`, xy`210 380, 190 376, 176 366`], COAT, 4),
  }) +
  form(xy`226 250 1, 276 284 1, 260 312 1, 208 272 1`, CREAM, { w: 5, in: shade(xy`214 276, 262 312, 250 330, 200 280`, 0.26) }) +
  seam(COAT, 1) +
  G(scales(), 'transform="translate(290 262)"') +
  hand(p, 'grip', [250, 262], -30, 0.92);

// a coin stands between her fingers, and stays there
const counting = p =>
  `<circle cx="20" cy="330" r="19" fill="${BRASS}" stroke="${INK}" stroke-width="5"/><circle cx="20" cy="330" r="10" fill="none" stroke="${dark(BRASS, 0.4)}" stroke-width="3"/>` +
  hand(p, 'grip', [-44, 362], -24, 1) + bent(COAT, CREAM) + seam(COAT); // prettier-ignore

// an abacus at her belt, for those who like to watch
const abacus = () =>
  tube(xy`66 500, 70 540`, 5, BRASS, INK, 4) +
  form(xy`30 540 1, 122 534 1, 128 640 1, 36 646 1`, '#7a4f36', {
    w: 6,
    in:
      form(xy`42 552 1, 112 548 1, 116 628 1, 48 634 1`, '#e9d3a4', { w: 4 }) +
      [568, 590, 612].map((y, row) => ink([[40, y], [120, y - 4]], 3, PR.limb, INK) + [0, 1, 2].map(i => `<circle cx="${54 + i * 14 + (i > row ? 16 : 0)}" cy="${y - 1}" r="7" fill="${[CLOTH, '#a8414c', BRASS][row]}" stroke="${INK}" stroke-width="3"/>`).join('')).join(''), // prettier-ignore
  });
/**
 * The brass cord comes after the pouch because it crosses the pouch's neck, from x -98 to -54 at
 * about y 540, and makes the part above it look gathered.
 */
const purse = () =>
  form(xy`-92 512, -62 508, -48 540, -36 590, -64 622, -106 616, -122 580, -106 540`, '#7a4f36', {
    w: 6,
    in: shade(xy`-130 500, -90 510, -94 630, -130 630`, 0.3) + folds([xy`-78 540, -84 566`, xy`-66 540, -62 568`], '#7a4f36', 4),
  }) + tube(xy`-98 536, -76 544, -54 534`, 7, BRASS, INK, 4);

// a shawl as wide as the stall, held by a coin
const shawl = () =>
  form(xy`-74 138, -46 172, -4 280, 44 172, 66 134, 118 176, 154 216, 158 262, 110 262, 64 264, 2 326, -66 268, -118 270, -172 276, -174 222, -134 180`, CLOTH, {
    w: 6,
    in:
      shade(xy`-190 160, -110 190, -90 240, -40 290, 0 330, -190 330`, 0.34) +
      ink(xy`-166 254, -116 246, -60 252, 2 302, 60 246, 110 240, 152 242`, 9, PR.limb, CREAM) +
      folds([xy`-60 166, -50 210, -20 260`, xy`56 164, 46 204, 22 250`], CLOTH, 4),
  }) +
  `<circle cx="0" cy="296" r="17" fill="${BRASS}" stroke="${INK}" stroke-width="5"/><circle cx="0" cy="296" r="8" fill="none" stroke="${dark(BRASS, 0.4)}" stroke-width="3.400"/>`;

// an awning that has seen better summers, wound round and round
const band = (spine, width, colour) =>
  ink(spine, width + 6, PR.limb, INK) + ink(spine.map(([x, y]) => [x, y - 1.5]), width, PR.limb, colour) + ink(spine.map(([x, y]) => [x + 4, y + width * 0.2]), 3, PR.line, dark(colour, 0.5)); // prettier-ignore

export const serena = {
  name: 'Serena',
  skin: '#b87a50',
  skinShade: '#7d2f42',
  blush: '#cf5a44',
  hair: '#3c2a34',
  browCol: '#33212b',
  lash: '#2a1822',
  tilt: 3,
  face: { jaw: 10, chin: 5, cheek: 7, nose: 4, noseW: 5, bridge: 1, age: 1 },
  eye: { w: 26, h: 15.6, iris: 13.6, col: '#8a6a2a', lash: 7, flick: 1, flat: 0.6, tilt: 2, droop: 2 },
  brow: { w: 10, len: 27, arch: 8, y: -31 },
  mouth: { w: 24, y: 87, lip: '#9c3a3c', full: 1 },
  // her price is in the far eyebrow
  expr: { smile: { farBrow: { lift: 11, bend: -5 } } },
  hairShadow: xy`-90 -140, 90 -140, 94 -46, 54 -60, 0 -66, -52 -54, -72 -16, -90 4`,
  // The two side strands stay just inside the mass. At y 10 the left one is at x -98 while the
  // outline is near -106. If the mass is made narrower, move them in as well.
  back: p =>
    hair(p.hair, {
      mass: [xy`-90 -60, -106 0, -104 62, -76 96, 0 80, 76 84, 98 50, 96 -10, 86 -70, 0 -120`],
      strands: [
        [xy`-98 10, -92 50, -78 82`, 3],
        [xy`90 10, 90 44, 78 72`, 3],
      ],
      y: [-90, 110],
    }),
  // the end of the cloth hangs down behind
  behind: () =>
    form(xy`-70 60, -130 120, -176 220, -186 330, -150 350, -118 330, -90 210, -40 130`, CLOTH, {
      w: 6,
      in: shade(xy`-80 50, -150 160, -170 340, -230 340, -200 120`, 0.34) + ink(xy`-74 112, -120 200, -142 330`, 13, PR.limb, CREAM),
    }),
  // Empty because both versions of front draw the far arm themselves, with weighing or with
  // farFolded. Anything returned here would give her a second one.
  farArm: () => '',
  // Only the bottom edge and its shadow follow hem; the waist at 470 and the side points at 590
  // and 740 are fixed. So hem has to be greater than 740, or the outline folds back on itself.
  // With hem 900 the corners lie at 900 and the middle dips to 920. The top edge lies 22 above the
  // torso's lower edge at 492, and that overlap hides the join.
  skirt: (p, hem) =>
    form(xy`-118 470, -158 590, -186 740, -214 ${hem} 1, 0 ${hem + 20}, 206 ${hem} 1, 176 740, 148 590, 114 470`, COAT, {
      w: 6,
      in: shade(xy`-130 470, -104 600, -112 ${hem}, -300 ${hem}, -180 600`, 0.34) + hatch(xy`-105 560, -110 700, -112 860`, 15, 38, 0.22),
    }),
  // The cream piece shares the points of the coat's neckline, such as 20 290 and -36 288, so
  // change both or a gap opens. The belt comes last because it covers the top of the abacus strap
  // at y 500. On the abacus, a bead whose index is greater than its row moves 16 to the right: the
  // top row has beads at x 54, 84 and 98, the bottom row at 54, 68 and 82.
  torso: p =>
    neck(p, { wN: 38 }) +
    form(xy`-66 178, -132 192, -160 224, -152 320, -130 420, -118 492 1, 114 492 1, 128 420, 142 320, 142 222, 112 192, 58 176 1, 20 290 1, -8 296, -36 288 1`, COAT, {
      w: 6,
      in:
        shade(xy`-180 180, -108 224, -100 340, -94 520, -200 520`, 0.34) +
        hatch(xy`-104 270, -100 350, -96 440`, 11, 28, 0.2) +
        ink(xy`-6 296, -2 400, 0 510`, 5, PR.limb, dark(COAT, 0.6)) +
        folds([xy`126 470, 90 458, 60 436`], COAT, 4),
    }) +
    form(xy`-42 214 1, -36 288 1, -8 298, 20 290 1, 32 214 1, 20 232, -4 238, -28 230`, CREAM, { w: 4.6, in: shade(xy`-50 200, -20 230, -16 300, -50 300`, 0.26) }) +
    purse() +
    abacus() +
    tube(xy`-122 486, 0 504, 116 486`, 17, CLOTH, INK, 5),
  // The shawl must stay last, since it hides the tops of the sleeves. Inside weighing the hand
  // follows the scales, so its fingers close over the beam. The hand is at 250 262 and the scales
  // at 290 262, and the two have to move together.
  front: p => weighing(p) + hand(p, 'rest', [-78, 436], -8, 0.96) + folded(COAT, CREAM) + shawl(),
  bodies: { gesture: { front: p => farFolded(p, COAT, CREAM) + counting(p) + shawl() } },
  // The earring is one circle stroked twice, 12 wide in ink and then 6 wide in brass, which leaves
  // an ink rim of 3 on each side. It follows the hair because it hangs over the end of the left
  // lock, near -82 58.
  cap: p =>
    hair(p.hair, {
      locks: [
        [xy`-74 -50, -92 -6, -92 34, -82 58`, 34],
        [xy`88 -50, 98 -10, 92 30`, 22],
      ],
      strands: [[xy`-84 -20, -88 16, -84 44`, 2.6]],
      y: [-70, 70],
    }) +
    `<circle cx="-84" cy="52" r="21" fill="none" stroke="${INK}" stroke-width="12"/><circle cx="-84" cy="52" r="21" fill="none" stroke="${BRASS}" stroke-width="6"/>`,
  // No hair here: this is the head cloth and what is stuck in it. The bands are part of the
  // cloth's inner drawing and run on beyond its edges, to x -140 and 146. The feather is turned
  // about its foot at 74 -150, and the knot comes after it to hide that foot. The tag's string
  // ends at -112 -40, where the tag's top point lands: 0 -24 turned by 12 degrees and moved by
  // -116 -18 gives about -111 -41. Move the tag and the string has to follow.
  bangs: () =>
    form(xy`-110 -40, -128 -90, -124 -156, -88 -214, -22 -242, 56 -238, 112 -198, 130 -136, 122 -84, 110 -38, 60 -74, 0 -86, -62 -74`, CLOTH, {
      w: 6,
      in:
        band(xy`-130 -176, -60 -214, 40 -218, 140 -170`, 24, CREAM) +
        band(xy`-140 -120, -60 -172, 40 -174, 146 -116`, 26, CREAM) +
        band(xy`-136 -66, -56 -126, 40 -130, 140 -66`, 24, CREAM) +
        shade(xy`-150 -30, -70 -70, -66 -160, -20 -250, -160 -250`, 0.34) +
        folds([xy`-104 -50, -56 -88, 0 -98`, xy`104 -48, 70 -80, 30 -96`], CLOTH, 4.4),
    }) +
    // a knot, and what she writes the prices with
    G(
      form(xy`-4 0, -22 -60, -14 -112, 10 -150, 22 -104, 14 -50`, CREAM, { w: 5, in: ink(xy`4 -4, 2 -70, 8 -136`, 4, PR.line, dark(CREAM, 0.5)) }),
      'transform="translate(74 -150) rotate(34)"',
    ) +
    form(xy`44 -158, 66 -178, 98 -168, 106 -138, 84 -118, 54 -126`, COAT, { w: 5.4, in: shade(xy`40 -150, 70 -140, 90 -110, 50 -110`, 0.3) + folds([xy`66 -166, 74 -146, 72 -130`], COAT, 3.4) }) +
    // one of them
    ink(xy`-96 -70, -112 -40`, 3.4, PR.limb, INK) +
    G(form(xy`-17 -10 1, 0 -24 1, 17 -10 1, 17 34 1, -17 34 1`, '#fff6df', { w: 4.4, in: ink(xy`-8 8, 8 6`, 3.4, PR.line, INK) + ink(xy`-8 18, 6 18`, 3.4, PR.line, INK) }), 'transform="translate(-116 -18) rotate(12)"'),
};
