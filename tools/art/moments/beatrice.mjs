/*
 * Paints two people hand in hand before a castle garden and returns the picture as SVG text. The
 * small functions each draw one piece of hair, clothing or limb in the space of one figure, and
 * beatriceEnding stacks these pieces, shifts them with body and mirrors his with his(). Since the
 * two figures overlap, pieces of one come between pieces of the other, and the order of that stack
 * decides who holds whom. The scenery goes through stage as planes, while the pair is lit on its
 * own and laid over the result.
 */
import { xy, INK, PR, P, G, brush, dark, form, grad, hair, hatch, ink, mix, pale, shade, shape, sprig } from '../lib.mjs';
import { stage, sky, land } from '../places/stage.mjs';
import { WITHIN } from '../places/light.mjs';
import { castle, rampart } from '../places/town.mjs';
import { ball, topiary } from '../places/castlegate.mjs';
import { bush, flowers, tufts } from '../places/nature.mjs';
import { lamp, place } from '../places/props.mjs';
import { hand, tube } from '../hands.mjs';
import { folds, neck } from '../cast/outfit.mjs';
import { CAST } from '../cast/index.mjs';
import { drawPart, person } from '../person.mjs';
import { lit } from './people.mjs';

/**
 * Sleeves are drawn apart from the bodies: FLAX has to match between gown, near arm and the arm at
 * his shoulder, LINEN between his two arms.
 */
const STONE = '#d3c3b0',
  FLAX = '#dfcba2',
  LINEN = '#efe2c4',
  LEATHER = '#8a5a3a',
  BLUE = '#33548c',
  TEAL = '#3d7a7a';

const her = CAST.beatrice,
  him = CAST.squire;
/**
 * The face and cap lie underneath, and the features and fringe named in only come on top. What a
 * caller gives in face replaces expr and look, but not pre or only, which are set after it. The
 * whole head turns about (-10, 110), clockwise for a positive turn until his() mirrors it.
 */
const head = (who, p, turn, face) =>
  G(drawPart(p, 'face') + drawPart(p, 'cap') + person(who, { expr: 'smile', look: 1, ...face, pre: `${who}-`, only: ['Mouth', 'LEye', 'REye', 'LBrow', 'RBrow', 'Bangs'] }), `transform="rotate(${turn} -10 110)"`);
// clothes hang a little higher than they are drawn
const body = inner => G(inner, 'transform="translate(0 -26)"');

// ---- Both are turned to each other, so their chests face the gap between them. Each is drawn in the space of person.mjs.

// Hair and hem are still where they were a beat ago.
const tresses = () =>
  hair(her.hair, {
    mass: [xy`-80 -80, -112 0, -122 100, -156 190, -178 260, -120 300, -50 320, 40 250, 84 120, 90 0, 70 -90, 0 -130`],
    locks: [
      [xy`-90 120, -150 250, -216 330, -310 344`, 70],
      [xy`-100 160, -160 310, -240 400, -340 424`, 64],
      [xy`-70 200, -120 340, -190 450, -272 510`, 60],
      [xy`-40 200, -80 330, -120 420, -180 490`, 56],
    ],
    strands: [
      [xy`-104 40, -118 160, -176 270, -260 330`, 3],
      [xy`-92 120, -130 260, -200 380, -290 420`, 3],
      [xy`-70 200, -110 330, -170 430`, 3],
    ],
    shine: [[xy`-122 130, -150 210, -196 276`, 9]],
    y: [-120, 500],
  });
/**
 * Skirt, neck, bodice and sash must stay in this order. The bodice hides the foot of the neck, and
 * the sash, from y 446 to 490, hides the place where the skirt (from 440) and the bodice (down to
 * 470) overlap. The sash ends widen from 0.6 of their width to the whole of it.
 */
const gown = () =>
  form(xy`-84 440, -126 520, -230 610, -380 690, -520 720 1, -500 780, -420 800, -380 870, -260 880, -190 960, -60 950, 60 1000, 140 960 1, 130 800, 96 620, 56 440`, FLAX, {
    w: 6,
    in:
      shade(xy`-100 440, -100 560, -200 680, -360 780, -540 760, -400 900, -200 980, -150 900, -260 860, -540 900, -560 640, -260 560`, 0.3) +
      hatch(xy`-104 540, -140 620, -210 690`, 14, 34, 0.7) +
      folds([xy`-60 480, -110 610, -230 740, -400 800`, xy`-36 486, -66 640, -160 790, -270 880`, xy`0 490, -4 660, -40 820, -70 950`, xy`30 490, 64 650, 70 820, 70 980`], FLAX, 7),
  }) +
  neck(her, { wN: 31, chest: 60 }) +
  form(xy`-50 186 1, -92 192, -122 226, -130 300, -112 380, -88 470 1, 56 470 1, 66 420, 92 370, 106 316, 94 262, 66 206, 46 174 1, 34 192, -4 200, -46 190`, FLAX, {
    w: 5.5,
    in: shade(xy`-150 180, -60 230, -60 340, -40 480, -170 480`, 0.3) + folds([xy`54 460, 60 430, 74 404`, xy`20 460, 26 420, 40 390`], FLAX, 4),
  }) +
  ink(xy`32 206, 38 280`, 3, PR.limb, dark(FLAX, 0.5)) +
  `<circle cx="34" cy="230" r="8" fill="${BLUE}" stroke="${INK}" stroke-width="3.600"/>` +
  [xy`-80 462, -150 486, -206 464, -276 490`, xy`-80 466, -140 516, -196 520, -244 566`].map(end => form(brush(end, 17, t => 0.6 + 0.4 * t), BLUE, { w: 4.5 })).join('') +
  form(xy`-90 446 1, -10 466, 58 446 1, 62 470 1, -10 490, -92 470 1`, BLUE, { w: 4.5, in: shade(xy`-100 440, -50 450, -50 500, -100 490`, 0.3) });

/**
 * The leather skirt begins at y 470 and the chest ends at 500; the belt, from 484, is painted
 * later and covers that join. The neckerchief comes last, over the neckline. The five button
 * heights are paired by index with five x values that follow the curve of the front, so both lists
 * need the same length.
 */
const jerkin = () =>
  form(xy`-150 700 1, -130 1000 1, -40 1000 1, -20 740 1, 10 740 1, 60 1000 1, 140 1000 1, 96 700 1`, '#5b5068', { w: 6, in: shade(xy`-170 690, -90 700, -90 1000, -190 1000`, 0.34) }) +
  form(xy`-112 470, -140 580, -210 680, -280 720 1, -200 770, -120 770, 0 790, 104 760 1, 106 600, 88 470`, LEATHER, { w: 6, in: shade(xy`-120 470, -84 600, -110 800, -260 800`, 0.34) + folds([xy`30 520, 40 620, 40 740`], LEATHER, 5) }) +
  neck(him, { wN: 41 }) +
  form(xy`-62 176 1, -106 192, -130 232, -138 330, -128 420, -110 500 1, 88 500 1, 100 420, 116 340, 108 264, 78 206, 50 176 1, 0 214`, LEATHER, {
    w: 5.8,
    in: shade(xy`-170 180, -70 230, -60 340, -50 520, -190 520`, 0.34) + ink(xy`52 230, 68 330, 54 500`, 4, PR.limb, dark(LEATHER, 0.6)),
  }) +
  [270, 310, 350, 390, 430].map((y, i) => `<circle cx="${[60, 66, 68, 66, 62][i]}" cy="${y}" r="8" fill="#e0ae48" stroke="${INK}" stroke-width="4"/>`).join('') +
  sprig(8, 274, 22, '#e0b552', 10) + ink(xy`8 292, 10 314`, 5, PR.limb, '#a8783a') + // prettier-ignore
  form(xy`-114 484 1, -10 508, 90 484 1, 92 510 1, -10 536, -116 510 1`, '#4e3328', { w: 5 }) +
  // neckerchief
  form(xy`-70 180, -130 176, -180 200, -244 186 1, -232 222, -250 246 1, -180 244, -126 222, -70 216`, TEAL, { w: 5, in: shade(xy`-70 204, -130 206, -180 228, -250 220, -250 260, -70 240`, 0.3) + folds([xy`-84 196, -120 194, -160 208`], TEAL, 4) }) +
  form(xy`-64 146, -40 172, 0 184, 34 172, 52 146, 74 186, 60 216, 4 232, -64 218, -90 186`, TEAL, {
    w: 5.4,
    in: shade(xy`-100 150, -56 190, -40 240, -110 240`, 0.34) + folds([xy`-70 180, -30 204, 10 210`, xy`60 176, 40 198, 16 206`], TEAL, 4),
  });

// shoulder, elbow, wrist: the near arms, which reach for each other
const herArm = () =>
  form(xy`-60 186, -102 194, -132 244, -142 331, -133 386, -95 414, -46 402, 20 367, 80 335 1, 62 291 1, 10 311, -44 334, -53 306, -39 257, -32 212`, FLAX, {
    w: 6,
    in:
      shade(xy`-82 180, -96 270, -106 340, -78 376, -4 344, 70 308, 100 340, -50 460, -200 430, -180 200`, 0.3) +
      hatch(xy`-92 255, -101 310, -102 350`, 8, 24, 0.25) +
      folds([xy`-46 331, -72 342, -100 338`, xy`-42 340, -62 360, -88 370`, xy`-138 370, -114 366, -96 356`], FLAX, 4),
  }) +
  P(shape(xy`-62 190, -36 200, -26 216, -34 262, -43 264, -44 226, -60 200`), FLAX) +
  ink(xy`-54 190, -4 206, 42 190`, 4, PR.limb, '#8a6a44') +
  form(xy`54 286 1, 74 277 1, 95 328 1, 73 341 1`, pale(FLAX, 0.4), { w: 5 });
/**
 * Kept out of jerkin so that it can be painted after her gown and arm. It reaches to the right
 * here and to the left once mirrored. The armhole lines follow the sleeve, which would otherwise
 * cover them.
 */
const hisArm = () =>
  form(xy`-94 196 1, -130 214, -156 277, -163 343, -149 401, -106 433, -53 419, -5 388, 34 360 1, 11 302 1, -22 319, -48 330, -58 306 1, -42 262, -50 222, -74 200`, LINEN, {
    w: 6,
    in:
      shade(xy`-76 190, -104 280, -117 360, -84 394, -20 362, 26 330, 50 366, -54 466, -220 430, -190 200`, 0.26) +
      hatch(xy`-103 270, -113 325, -114 362`, 8, 24, 0.25) +
      folds([xy`-53 328, -80 342, -108 342`, xy`-46 338, -64 364, -92 376`, xy`-158 378, -130 378, -108 364`, xy`-113 238, -104 266, -104 295`, xy`-56 232, -60 258, -66 280`], LINEN, 4),
  }) +
  form(xy`4 298 1, 26 287 1, 53 344 1, 29 363 1`, LEATHER, { w: 5, in: shade(xy`10 328, 50 315, 58 365, 20 365`, 0.3) }) +
  // the armhole
  ink(xy`-108 194, -76 200, -50 222, -42 262, -58 308`, 7, PR.line) +
  ink(xy`-40 226, -31 262, -46 306`, 3.4, PR.line, pale(LEATHER, 0.36));

// Hers lies in his, and his thumb keeps it there.
const clasp = () => {
  const ln = dark(him.skin, 0.78);
  const finger = (points, w) => tube(points, w, him.skin, ln);
  // The layers make the grip: his fingers and palm, then her hand, then his thumb over hers. The
  // last patch has no outline and wipes out the line where the thumb joins the palm. None of this
  // passes through body or his, so the points are already in the space the pair shares.
  return (
    finger(xy`190 314, 146 328, 116 322`, 14) +
    finger(xy`190 304, 140 318, 102 310`, 15) +
    form(xy`222 264, 212 300, 184 316, 152 313, 148 290, 186 264`, him.skin, { w: 4.6, line: ln, rim: 0, in: shade(xy`140 302, 186 304, 230 270, 230 330, 140 330`, 0.9, mix(him.skin, '#a8405a', 0.34)) }) +
    hand(her, 'rest', [78, 284], -5, 0.95) +
    finger(xy`206 272, 178 262, 146 270`, 16) +
    `<ellipse cx="145" cy="269" rx="5" ry="4" fill="${mix(him.skin, '#ffe9dc', 0.5)}"/>` +
    P(shape(xy`205 266, 221 268, 214 292, 204 288`), him.skin)
  );
};

// He practises at night, when nobody is listening.
const trumpeter = (x, y) =>
  G(
    form(xy`-11 0 1, -13 -26, -6 -34, 6 -34, 12 -26, 11 0 1`, '#8f2f45', { w: 3, rim: 0 }) +
      `<circle cy="-43" r="9" fill="#eab48a" stroke="${INK}" stroke-width="2"/>` +
      P('M-7-41L-38-54L-46-66L-50-50L-40-48L-6-37Z', '#FFCB66', `stroke="${INK}" stroke-width="1.6"`),
    `transform="translate(${x} ${y})"`,
  );

export function beatriceEnding(time) {
  // The strip widens downwards as the drawn path does, but stays a little wider: at y 700 it
  // reaches 200 to either side of x 960, the path 160. If the path is reshaped, this has to
  // follow.
  const onPath = (x, y) => Math.abs(x - 960) < 200 + (y - 700) * 1.3;
  const [def, lawn] = grad([[0, '#a3ab5c'], [1, '#5f7248']]); // prettier-ignore
  const planes = {
    far: [0.62, land(xy`-340 520, 60 470, 420 520, 900 560, 1300 520, 1900 470, 2260 520`, '#8d9fa6')],
    castle: [0.46, castle(1500, 616, 1.76, STONE, '#5f7f95') + castle(250, 610, 1.5, STONE, '#7a6a8a') + trumpeter(1727, 484)],
    wall: [0.3, rampart(-340, 716, 2600, 120, STONE, 2)],
    ground: [0.1, def + `<path d="M-340 700H2260V1160H-340Z" fill="${lawn}"/>` + P('M800 700H1120Q1240 860 1700 1160H220Q680 860 800 700Z', '#c9b496') + tufts(70, { y0: 760, free: onPath }) + flowers(40, ['#f3ead2', '#d9607a', '#f0c25a'], { y0: 800, free: onPath })],
    garden: [
      0.12,
      [-300, -190, -80, 30, 560, 1250, 1360, 1470, 1760, 1870, 1980, 2090, 2200].map((x, i) => bush(x, 740, 0.9, { seed: i + 2, leaf: '#6f9450' })).join('') +
        topiary(190, 890, 1.5, 1) + place(446, 830, 1.3, lamp(0, 0, 250, true)) + ball(1640, 880, 1.4) + place(1440, 800, 1.2, lamp(0, 0, 250, true)), // prettier-ignore
    ],
  };
  // Maps x to 246 - x and lifts by 6, so that he faces her. With the lift of body, his cuff, x 4
  // to 53, lands at 193 to 242, just where the hand in clasp begins.
  const his = inner => G(inner, 'transform="translate(246 -6) scale(-1 1)"');
  // The arm round her waist comes first, so his jerkin covers one end and her gown the other. Her
  // hand on his shoulder needs him beneath it and her gown above the start of its sleeve. The
  // spread makes a copy with other back hair and leaves the entry in CAST as it is. Both near arms
  // precede clasp, which covers their wrists.
  const people =
    // his other arm is round her waist
    form(xy`190 300, 130 372, 40 410 1, 40 452 1, 140 436, 214 380`, LINEN, { w: 5.5, in: shade(xy`190 360, 120 410, 40 432, 40 470, 220 430`, 0.26) + folds([xy`124 380, 128 400, 122 418`], LINEN, 4) }) +
    his(body(jerkin()) + head('squire', him, 5)) +
    // her other hand has found his shoulder
    hand(her, 'rest', [120, 190], -22, 0.92) +
    form(xy`50 226, 96 186 1, 120 162 1, 140 204 1, 116 232, 60 290`, FLAX, { w: 5.5, in: shade(xy`50 250, 100 216, 140 180, 140 240, 60 300`, 0.3) }) +
    drawPart({ ...her, back: tresses }, 'back') +
    body(gown()) +
    head('beatrice', her, 0, { talk: 1 }) +
    body(herArm()) +
    his(body(hisArm())) +
    clasp();
  // The first four rows belong to the two lamps in the garden plane and share their x, 446 and
  // 1440. The lower row of either sits 10 below the foot, 840 for 830 and 810 for 800, so a lamp
  // that is moved takes two rows with it.
  const lamps = xy`446 470 340 .8, 1440 466 320 .8, 446 840 420 .5 1, 1440 810 400 .5 1, 960 900 900 .4 1`;
  // SVG applies the transform from right to left: scale, turn, then shift. The point (100, 0) of
  // the pair ends near (937, 278) in the picture.
  return stage(time, { behind: sky(time), planes, lamps }) + lit(G(people, 'transform="translate(826 290) rotate(-6) scale(1.12)"'), WITHIN[time]);
}
