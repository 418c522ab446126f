/*
 * Draws two people from behind, sitting close together on a plank under the stars, as a string of
 * SVG markup. Each figure is cut into arm, back, hand and head, and velEnding paints these in
 * turns, one person and then the other, so that the joined hands lie over both backs and the hair
 * over everything. The pieces share one space per person and must go through put with that
 * person's index, or they come apart. Landscape and sky go to stage; the light from the door, the
 * seat and the people are laid over the result.
 */
import { xy, INK, P, G, dark, form, grad, hair, hatch, mix, shade } from '../lib.mjs';
import { stage, sky, land } from '../places/stage.mjs';
import { WITHIN } from '../places/light.mjs';
import { castle, slab } from '../places/town.mjs';
import { bridge } from '../places/bridgehouse.mjs';
import { flowers, tree, tufts } from '../places/nature.mjs';
import { seams, solid } from '../places/props.mjs';
import { hand, tube } from '../hands.mjs';
import { folds } from '../cast/outfit.mjs';
import { CAST } from '../cast/index.mjs';
import { lit } from './people.mjs';
import { ear, profile, squireAway } from './turned.mjs';

/**
 * LINEN is for his sleeves, LEATHER for his back and for the cuff, MADDER for her arms and back,
 * TEAL for the cloth round his neck.
 */
const LINEN = '#efe2c4',
  LEATHER = '#8a5a3a',
  MADDER = '#b34a3c',
  TEAL = '#3d7a7a';

// Two backs, and all the stars. She looks to the right: the drawing is turned round.
const herHead = p =>
  profile(p) +
  hair(p.hair, {
    mass: [xy`-74 -56, -66 -10, -60 40, -30 74, -10 96, 40 104, 84 80, 104 30, 106 -40, 80 -116, 20 -152, -46 -134`],
    locks: [[xy`-20 60, -32 96, -30 120`, 16], [xy`40 80, 38 112, 46 130`, 20]],
    strands: [xy`-66 -50, -20 -90, 30 -110`, xy`-56 20, -10 -50, 34 -100`, xy`0 90, 20 0, 40 -90`, xy`70 80, 66 0, 50 -90`, xy`100 20, 90 -50, 60 -100`].map(points => [points, 2.8]),
    shine: [[xy`76 -70, 88 -40, 90 0`, 9], [xy`-30 -92, -10 -108, 14 -116`, 7]],
    y: [-160, 110],
  }) +
  ear(p, -46, 18) +
  `<circle cx="-44" cy="52" r="5" fill="#e0ae48" stroke="${INK}" stroke-width="2.400"/>` +
  hair(p.hair, {
    locks: [
      [xy`44 -112, 110 -140, 140 -60, 118 60, 136 190, 110 320`, 80],
      [xy`44 -112, 90 -110, 100 0, 80 120, 96 240, 70 300`, 56],
      [xy`50 -116, 130 -150, 168 -70, 160 60, 176 160`, 44],
    ],
    strands: [[xy`70 -120, 118 -100, 120 0, 110 120, 122 240`, 3.2], [xy`80 -116, 104 -60, 98 60, 96 200`, 3]],
    shine: [[xy`128 -90, 142 -40, 136 20`, 9]],
    y: [-160, 300],
  }) +
  tube(xy`30 -134, 50 -108, 56 -84`, 19, '#c8442f', INK, 5);

// ---- Their backs. The plank is at y 600, the shoulders that touch are hers on the right and his on the left.
const herBack = () =>
  // the arm whose hand lies in her lap
  form(xy`-96 200, -146 216, -176 290, -196 400, -184 470, -130 486, -90 420, -96 300`, MADDER, { w: 6, in: shade(xy`-90 190, -140 300, -150 420, -120 500, -240 500, -230 200`, 0.32) + folds([xy`-190 430, -164 424, -140 434`], MADDER, 4) }) +
  form(xy`-38 60, -40 130, -60 176, 0 200, 60 176, 38 130, 36 60`, CAST.vel.skin, { w: 5, line: dark(CAST.vel.skin, 0.78), in: shade(xy`-60 60, 0 90, 60 60, 60 120, 0 140, -60 130`, 0.7, mix(CAST.vel.skin, CAST.vel.skinShade, 0.34)) }) +
  form(xy`-60 170, -110 190, -146 222, -136 320, -108 440, -140 520, -176 576, -196 606, -120 622, 0 616, 60 622, 120 620, 176 604, 156 560, 136 510, 104 440, 134 320, 146 222, 110 190, 60 170, 0 190`, MADDER, {
    w: 6,
    in: shade(xy`-180 160, -70 210, -60 330, -36 460, -60 600, -90 720, -220 720`, 0.32) + hatch(xy`-66 250, -60 340, -44 430`, 14, 28, 0.3) + folds([xy`0 210, 4 320, 0 440`, xy`-40 490, -60 550, -110 606`, xy`20 490, 26 550, 16 606`, xy`76 490, 100 550, 140 600`, xy`90 456, 60 430, 30 424`, xy`-60 456, -40 430, -16 420`], MADDER, 4),
  }) +
  form(xy`-114 436 1, 0 452, 110 436 1, 112 466 1, 0 484, -118 466 1`, '#6b4530', { w: 5, in: shade(xy`-130 430, -40 440, -40 490, -130 480`, 0.3) });
/**
 * The outer arm goes first so that the back covers its shoulder, and the teal cloth last, to hide
 * where neck and back meet. The hem ends near y 622, which put brings to about 750 before the
 * tilt: the front edge of the plank's top, 704.8 + 46. He therefore seems to sit on the board and
 * not behind it.
 */
const hisBack = () =>
  form(xy`100 200, 152 216, 186 290, 206 400, 192 476, 136 490, 90 420, 96 300`, LINEN, { w: 6, in: shade(xy`100 190, 130 300, 140 420, 160 500, 80 500, 80 200`, 0.26) + folds([xy`200 430, 172 426, 148 436`, xy`196 400, 170 398, 150 404`], LINEN, 4) }) +
  form(xy`-44 60, -46 130, 0 200, 46 130, 44 60`, CAST.squire.skin, { w: 5, line: dark(CAST.squire.skin, 0.78) }) +
  form(xy`-64 172, -118 190, -156 226, -146 330, -122 440, -134 530, -142 590, -132 614, -70 622, 0 612, 80 622, 176 616, 180 592, 148 530, 120 440, 144 330, 156 226, 118 190, 64 172, 0 190`, LEATHER, {
    w: 6,
    in: shade(xy`-190 160, -80 210, -70 330, -50 460, -80 720, -220 720`, 0.32) + hatch(xy`-76 250, -70 340, -56 430`, 14, 28, 0.3) + seams('M0 214V612', dark(LEATHER, 0.5), 4) + folds([xy`100 456, 66 436, 36 430`, xy`-80 456, -56 434, -30 428`], LEATHER, 4),
  }) +
  form(xy`-126 440 1, 0 456, 124 440 1, 126 470 1, 0 488, -130 470 1`, '#4e3328', { w: 5, in: shade(xy`-140 430, -50 440, -50 494, -140 480`, 0.3) }) +
  form(xy`-70 130, -40 150, 0 158, 44 150, 72 130, 92 170, 80 206, 0 226, -80 206, -94 172`, TEAL, { w: 5.4, in: shade(xy`-110 120, -50 170, -40 230, -120 230`, 0.34) + folds([xy`-76 180, -20 200, 30 200`, xy`70 170, 40 186, 10 186`], TEAL, 4) });

// the arms between them, and what he has shown her to do with her hand
const herArm = () =>
  form(xy`90 190, 140 210, 170 280, 182 380, 182 470, 178 560 1, 122 560 1, 116 470, 100 390, 90 300`, MADDER, { w: 6, in: shade(xy`80 180, 128 300, 142 400, 146 570, 80 570, 60 300`, 0.3) + folds([xy`182 400, 154 398, 134 406`, xy`182 420, 158 424, 138 420`], MADDER, 4) });
/**
 * His inner arm, on the side towards her, so its x values are negative where those of herArm are
 * positive. It is painted before his back, which hides the top of the sleeve. The lower end is cut
 * straight near y 540, and hand and cuff cover it later.
 */
const hisArm = () =>
  form(xy`-90 190, -148 210, -184 280, -202 380, -196 470, -190 540 1, -126 546 1, -116 470, -106 390, -100 300`, LINEN, { w: 6, in: shade(xy`-220 190, -166 300, -172 400, -162 560, -230 560`, 0.26) + hatch(xy`-166 290, -171 350, -170 400`, 8, 22, 0.2) + folds([xy`-200 400, -174 396, -150 404`, xy`-196 426, -170 430, -148 424`], LINEN, 4) });
/**
 * Kept apart from hisArm because it has to be painted after the hand, to cover the wrist. It is in
 * his space, so it goes through put with index 1.
 */
const cuff = form(xy`-192 506 1, -118 512 1, -120 540 1, -190 534 1`, LEATHER, { w: 5, in: shade(xy`-200 500, -170 510, -170 560, -200 560`, 0.3) });

// Whoever looks long enough at the stars above Fallowmere sees what everybody sees there.
const constellation = (x, y, k) => {
  // The line joins the points in this order and closes on the first, so the order is the picture.
  // Each point must have just two numbers, since they are joined straight into the path. Star
  // sizes come from 3 + (i * 7) % 4, which gives 3, 6, 5, 4 and starts again: uneven to look at,
  // yet the same in each run.
  const points = xy`0 56, 52 30, 100 30, 114 -18, 132 -42, 164 -32, 134 -24, 130 18, 142 58, 92 92, 36 86`;
  return G(
    `<path d="M${points.map(p => p.join(' ')).join('L')}Z" fill="none" stroke="#FFF0C4" stroke-width="1.400" opacity=".4"/>` +
      points.map(([a, b], i) => `<path transform="translate(${a} ${b}) scale(${3 + (i * 7) % 4})" d="M0-2Q.2-.2 2 0Q.2 .2 0 2Q-.2 .2-2 0Q-.2-.2 0-2Z" fill="#FFF0C4"/>`).join(''),
    `transform="translate(${x} ${y}) scale(${k})"`,
  );
};

/**
 * time picks the sky and also the light on the figures, so it must be a key that WITHIN has.
 */
export function velEnding(time) {
  // grad gives back a definition and the fill that refers to it. Both have to reach the picture:
  // def travels in the bank plane and def2 at the head of doorLight.
  const [def, water] = grad([[0, '#8fb0cc'], [1, '#3f6a8a']]); // prettier-ignore
  const [def2, warm] = grad([[0, '#FFC060', 0], [0.3, '#FFC060', 0.3], [1, '#FFC060', 0.46]]); // prettier-ignore
  const river = 'M1590 700Q1520 740 1500 800Q1460 920 1660 1160H2260V960Q2000 900 1880 850Q1770 776 1680 700Z';
  // Listed from far to near, with the leading number falling from 0.5 to 0.06. The trees take
  // their seed from their place in the list, so inserting an x in the middle changes the shape of
  // those after it.
  const planes = {
    far: [0.5, land(xy`-340 560, 200 520, 700 560, 1100 520, 1500 540, 2260 500`, '#6b8a5a') + castle(330, 566, 0.9, '#d8c9ba', '#5f7f95')],
    meadow: [0.25, land(xy`-340 640, 400 610, 960 626, 1500 606, 2260 630`, '#7f9a6c') + [-220, -60, 120, 560, 660, 1250, 1360, 1960, 2140].map((x, i) => tree(x, 650, 0.6, { seed: i + 4, leaf: '#6f8f5c' })).join('')],
    bank: [0.06, def + P('M-340 700Q400 676 960 690T2260 696V1160H-340Z', '#8f9a56') + P(river, water, `stroke="${INK}" stroke-width="6"`) + seams('M1600 780h70M1580 840h110M1640 880h120M1590 930h90M1700 960h130M1640 1020h100', '#a9c4dc', 3) + bridge(1370, 716, 470) + tufts(90, { y0: 730, free: x => x > 1440 }) + flowers(40, ['#f3ead2', '#d9607a', '#f0c25a'], { y0: 800, free: x => x > 360 })],
  };
  // Shared by figures, plank and shadow, so that changing k or y moves them together. With these
  // values her inner arm reaches 786 + 0.9 * 182, about 950, and his begins at 1112 - 0.9 * 202,
  // about 930: they just overlap, before the tilt. A larger gap in X would part the shoulders.
  const k = 0.9, y = 190, X = [786, 1112];
  // Both lean inwards round 0 600, near the seat, so the hips stay put and the heads move: at y 0
  // each shifts by 600 * sin 3 * 0.9, about 28. The flip stands innermost and so happens first;
  // outside the rotation it would make her head lean away from her body.
  const put = (i, inner, flip = 1) => G(inner, `transform="translate(${X[i]} ${y}) scale(${k}) rotate(${i ? -3 : 3} 0 600) scale(${flip} 1)"`);
  const plank =
    solid(slab(440, y + 572 * k, 1000, 46), '#e0b878', seams(`M470 ${y + 590 * k}H600M1240 ${y + 586 * k}H1400`, '#b08a52', 3), 7) +
    solid(slab(440, y + 572 * k + 46, 1000, 28), '#a9764a', '', 7) +
    [580, 1300].map(x => solid(slab(x - 60, y + 572 * k + 74, 120, 60), '#8f8a94', '', 7)).join('');
  // The centre, 190 + 720 * 0.9 = 838, is level with the bottom of the two blocks, and rx 500
  // matches the plank's 1000.
  const below = `<ellipse cx="940" cy="${y + 720 * k}" rx="500" ry="26" fill="#2a1838" opacity=".4"/>`;
  // Inner arms go under the backs, then her hand, then his over it, and the heads last so that her
  // long hair falls over her back. Only her head is flipped; the back is drawn as it is seen.
  const people =
    put(0, herArm() + herBack()) +
    put(1, hisArm() + hisBack()) +
    put(0, hand(CAST.vel, 'rest', [146, 540], 34, 0.94)) +
    put(1, hand(CAST.squire, 'rest', [-152, 536], 142, 0.98, -1) + cuff) +
    put(0, herHead(CAST.vel), -1) + put(1, squireAway(CAST.squire));
  // the door stands open behind them
  const doorLight = def2 + P('M640 720H1280L1600 1160H320ZM600 720H1320L1660 1160H260Z', warm);
  // The constellation goes in with the sky, so hills and trees can cover it. The door light lies
  // over the landscape but under the seat, and only plank and people pass through lit. Two nested
  // shapes share the warm fill: where both reach 0.46 they add up to about 0.71, and the rim
  // outside the inner one stays fainter.
  return stage(time, { behind: sky(time, 3) + constellation(1590, 178, 1.25), planes }) + doorLight + below + lit(plank + people, WITHIN[time]);
}
