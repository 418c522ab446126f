/*
 * Paints the knight, the squire and the goose sitting before a farmhouse door in the evening.
 * cloaked and coated are not called here but handed to guest as the front piece of a figure, which
 * swaps the clothes without touching the cast. Wall, step and bushes go through stage; the sitters
 * are lit apart and laid over them, so their places must be matched to the step by hand.
 */
import { xy, INK, PR, P, G, dark, form, hatch, ink, pale, shade } from '../lib.mjs';
import { stage } from '../places/stage.mjs';
import { WITHIN, glow } from '../places/light.mjs';
import { slab, stones, win } from '../places/town.mjs';
import { bush, flowers, tufts } from '../places/nature.mjs';
import { lantern, place, seams, solid } from '../places/props.mjs';
import { goose } from '../goose.mjs';
import { hand } from '../hands.mjs';
import { bent, folds, seam } from '../cast/outfit.mjs';
import { lit, at, guest } from './people.mjs';

// There is frost coming. The knight has his cloak round him, and the squire has one of his coats.
const CLOAK = '#2f6b62',
  COAT = '#6f5f70';
/**
 * The two halves of the cloak leave the chest open between them. The collar follows and covers
 * their upper edges, and the brooch comes last, on the collar's lower edge.
 */
const cloaked = () =>
  form(xy`40 176 1, 120 186, 186 220, 226 320, 244 470, 240 610, 170 640, 122 600 1, 126 470, 106 330, 60 240`, CLOAK, {
    w: 6,
    in: shade(xy`40 170, 90 260, 140 400, 150 640, 100 640, 90 330`, 0.3) + folds([xy`150 230, 186 340, 194 470`, xy`110 210, 146 320, 156 420`], CLOAK, 6),
  }) +
  form(xy`-60 170 1, -146 186, -206 226, -250 330, -270 480, -262 590, -200 640, -118 620 1, -110 520, -92 380, -66 270, -10 226`, CLOAK, {
    w: 6,
    in:
      shade(xy`-100 170, -170 260, -190 400, -190 700, -300 700, -290 240`, 0.34) +
      hatch(xy`-178 290, -190 400, -190 520`, 11, 30, 0.2) +
      folds([xy`-110 210, -140 340, -142 480`, xy`-80 230, -110 350, -120 450`], CLOAK, 6),
  }) +
  form(xy`-84 138, -40 170, 6 180, 48 166, 72 138, 104 186, 70 226, 4 244, -66 228, -112 186`, pale(CLOAK, 0.12), { w: 6, in: shade(xy`-120 140, -56 186, -40 250, -130 240`, 0.34) + folds([xy`-80 190, -30 216, 14 222`, xy`84 190, 54 208, 30 216`], CLOAK, 5) }) +
  `<circle cx="8" cy="232" r="15" fill="#d9a441" stroke="${INK}" stroke-width="5"/>`;
/**
 * Needs p for the hand. The sleeve is painted after the hand and covers its wrist, and both sit in
 * one group, so they move together: the hand's point (-44, 362) ends near (-87, 352).
 */
const coated = p =>
  form(xy`-74 160 1, -146 186, -196 226, -232 330, -240 460, -220 600, -110 640, 20 640, 150 610, 206 560, 212 440, 192 310, 156 220, 110 186, 60 160 1, 30 214, -16 220`, COAT, {
    w: 6,
    in:
      shade(xy`-120 160, -150 260, -160 400, -150 660, -280 660, -260 220`, 0.34) +
      hatch(xy`-150 290, -160 390, -156 500`, 11, 30, 0.2) +
      ink(xy`14 216, 26 330, 20 460, 40 640`, 6, PR.limb, dark(COAT, 0.7)) +
      folds([xy`0 330, -60 380, -110 470`, xy`0 350, -30 440, -50 540`, xy`46 330, 96 380, 130 470`, xy`-120 210, -130 300, -120 380`], COAT, 6),
  }) +
  form(xy`-78 150, -122 190, -96 262, -14 300, 22 250, -20 214`, pale(COAT, 0.14), { w: 5.5, in: shade(xy`-130 150, -80 200, -60 300, -130 290`, 0.3) }) +
  form(xy`62 150, 104 186, 86 252, 30 298, 14 250, 40 206`, pale(COAT, 0.14), { w: 5.5 }) +
  G(hand(p, 'grip', [-44, 362], -18, 1) + bent(COAT, pale(COAT, 0.14)) + seam(COAT), 'transform="translate(-42 -10) scale(1.02 1)"');

// Squire, knight and goose, on the step of the farmhouse. The lamp over the door is lit, and there is a cushion each.
export function quietEnding(time) {
  const DOOR = '#6d7a3a',
    STONE = '#c8b598';
  // Only x varies. The height is fixed to the step, whose top slab runs from y 700 to 742, and the
  // cushion from 654 to 744.
  const cushion = (x, c) => form(xy`${x - 236} 674 1, ${x - 190} 662, ${x} 654, ${x + 190} 662, ${x + 236} 674 1, ${x + 226} 702, ${x + 236} 736 1, ${x} 744, ${x - 236} 736 1, ${x - 226} 702`, c, { w: 6, in: shade(xy`${x - 250} 708, ${x} 720, ${x + 250} 708, ${x + 250} 758, ${x - 250} 758`, 0.3) });
  // The y of a guest is the floor beneath the pose, not the seat. A point 400 above that floor
  // lands at 1093 - 0.84 * 400 = 757, so a change of scale also lifts or sinks the seat and y must
  // be set anew.
  const people =
    cushion(672, '#a8535a') +
    cushion(1250, '#4f7f8a') +
    guest('dizi', 698, 1093, 0.84, { pose: 'Sit', expr: 'smile', shadow: false, stretched: true, pieces: { front: cloaked } }) +
    at(928, 702, 0.82, goose('Standing', { sits: true })) +
    guest('squire', 1226, 1071, 0.84, { pose: 'Sit', flip: -1, expr: 'smile', shadow: false, pieces: { farArm: null, front: coated } });
  // One path serves for frame and door, stroked from wide to narrow. Widths 82, 70 and 8 leave 6
  // of ink outside, 31 of pale stone and a thin ink line round the door; another order would bury
  // the narrower strokes.
  const arch = 'M640 880V260Q640 60 960 50T1280 260V880Z';
  const planes = {
    wall: [
      0,
      P('M-340-80H2260V960H-340Z', STONE) +
        stones(-320, -40, 2560, 900, STONE, 190, 5) +
        P(arch, INK, `stroke="${INK}" stroke-width="82"`) + P(arch, INK, `stroke="${pale(STONE, 0.4)}" stroke-width="70"`) +
        P(arch, DOOR, `stroke="${INK}" stroke-width="8"`) +
        seams('M768 880V96M896 880V56M1024 880V56M1152 880V96', dark(DOOR, 0.5), 7) +
        seams('M650 300H860M650 640H860', '#4d4350', 24) +
        [330, 1590].map(x => place(x, 250, 2, win(-44, 0, 88, 100, { box: '#d9607a', shut: DOOR }))).join('') +
        seams('M960 20V60', INK, 8) + lantern(960, 116, 1.5, '#ffb84a', true), // prettier-ignore
    ],
    ground: [0.03, P('M-340 940H2260V1160H-340Z', '#8a9450') + solid(slab(400, 728, 1120, 252), STONE, stones(450, 760, 1020, 200, STONE, 40, 3), 7) + solid(slab(370, 700, 1180, 42), pale(STONE, 0.25), '', 7) + tufts(70, { y0: 990 }) + flowers(30, ['#f3ead2', '#f0c25a'], { y0: 1000 })],
    side: [0, bush(300, 960, 1.5, { seed: 4 }) + bush(1630, 960, 1.4, { seed: 7, berries: '#c9485a' })],
  };
  // The lamp rows follow the windows at x 330 and 1590 and the lantern at 960. Here the glow comes
  // last and falls on the sitters too.
  return stage(time, { behind: '', planes, haze: 0, lamps: xy`330 350 340 .6, 1590 350 340 .6, 960 124 520 .8` }) + lit(people, WITHIN[time]) + glow(960, 400, 760, '#ffc060', 0.2);
}
