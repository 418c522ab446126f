import { xy, INK, P, G, form, hatch, pale, shade } from '../lib.mjs';
import { stage, sky, land } from '../places/stage.mjs';
import { LIGHTS, glow } from '../places/light.mjs';
import { slab, stones } from '../places/town.mjs';
import { ears, flowers, tree, tufts } from '../places/nature.mjs';
import { seams, solid } from '../places/props.mjs';
import { goose } from '../goose.mjs';
import { hand } from '../hands.mjs';
import { folds, seam } from '../cast/outfit.mjs';
import { CAST } from '../cast/index.mjs';
import { lit, at, guest } from './people.mjs';

// Sitting, with nothing to do: both hands lie in her lap, palms up. held: the far one has found his.
const LINEN = '#f3e6c8';
const inLap = held => p => {
  return (
    (held ? '' : hand(p, 'open', [132, 584], 146, 0.84, -1)) +
    form(held ? xy`92 204, 134 216, 164 290, 186 380, 190 460, 176 560, 130 556, 132 470, 126 380, 104 290` : xy`92 204, 134 216, 164 290, 190 380, 196 470, 176 556, 142 608, 104 584, 132 520, 140 440, 126 350, 104 290`, LINEN, {
      w: 5.5,
      in: shade(xy`86 200, 118 290, 146 400, 146 500, 120 600, 80 590, 100 400`, 0.24) + folds([xy`194 440, 172 446, 150 440`, xy`192 470, 170 478, 150 474`], LINEN, 4),
    }) +
    seam(LINEN, 1) +
    hand(p, 'open', [-84, 580], 30, 0.88) +
    form(xy`-102 196, -146 208, -180 270, -200 360, -204 450, -176 530, -104 610, -66 576, -112 510, -134 440, -122 340, -106 260`, LINEN, {
      w: 6,
      in:
        shade(xy`-130 190, -156 290, -166 400, -150 480, -80 580, -110 626, -240 520, -230 260`, 0.3) +
        hatch(xy`-154 290, -164 370, -160 440`, 8, 24, 0.2) +
        folds([xy`-200 440, -172 440, -146 430`, xy`-190 474, -160 468, -136 456`], LINEN, 4),
    }) +
    seam(LINEN)
  );
};

// On the farm wall, when everything is done. One post leans, and is allowed to.
export function rozeraEnding(time, held = false) {
  const L = LIGHTS[time],
    STONE = '#b3a79c';
  const [def, grass] = grad2('#a3ab5c', '#5a6b40');
  const post = (x, turn) => G(solid(xy`-13 0 1, -13 -150 1, 0 -168 1, 13 -150 1, 13 0 1`, '#a9805a', '', 5), `transform="translate(${x} 700) rotate(${turn})"`);
  const planes = {
    far: [0.5, land(xy`-340 540, 200 500, 700 530, 1100 480, 1500 520, 2260 490`, '#8fa35f') + [-160, 1540, 1760, 2040].map((x, i) => tree(x, 600, 0.6, { seed: i + 3 })).join('')],
    field: [0.2, land(xy`-340 610, 300 596, 900 606, 1500 592, 2260 606`, '#cfb04e') + ears(-340, 2260, 640, 150, 5, 0.5)],
    ground: [0.04, def + P('M-340 668Q300 650 960 660T2260 654V1160H-340Z', grass) + tufts(120, { y0: 690 }) + flowers(50, ['#f3ead2', '#d9607a', '#f0c25a'], { y0: 900 })],
    fence: [0.03, [420, 620, 1300, 1500, 1700, 1900, 2100, -180, 20, 220].map(x => post(x, x === 1300 ? 13 : 0)).join('') + seams('M-340 590H640M1290 600L1320 596M1320 592H2260M-340 640H640M1302 646L2260 640', INK, 17) + seams('M-340 590H640M1300 598L1500 592H2260M-340 640H640M1306 646L1500 640H2260', '#c09a6a', 10)], // prettier-ignore
    wall: [0, solid(slab(560, 730, 780, 190), STONE, stones(580, 760, 740, 150, STONE, 60, 4), 6) + solid(slab(536, 704, 828, 36), pale(STONE, 0.25), '', 6)],
  };
  const people = lit(
    at(650, 716, 0.5, goose('Standing', { sits: true })) +
      guest('rozera', 850, 930, 0.62, { pose: 'Sit', expr: held ? 'moved' : 'smile', shadow: false, pieces: { front: inLap(held) } }) +
      guest('squire', 1078, 930, 0.62, { pose: 'Sit', flip: -1, expr: 'smile', shadow: false }) +
      (held ? G(hand(CAST.rozera, 'rest', [0, 0], 26, 0.56), 'transform="translate(934 614)"') : ''),
    L,
  );
  return stage(time, { behind: sky(time, 2) + (time === 'evening' ? glow(1180, 520, 640, '#ffc27a', 0.6) : ''), planes }) + people;
}
const grad2 = (a, b) => [`<linearGradient id="lawn" x2="0" y2="1"><stop offset="0" stop-color="${a}"/><stop offset="1" stop-color="${b}"/></linearGradient>`, 'url(#lawn)'];
