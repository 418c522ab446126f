import { xy, INK, PR, P, G, dark, form, ink, pale, shade } from '../lib.mjs';
import { stage, sky, land } from '../places/stage.mjs';
import { LIGHTS } from '../places/light.mjs';
import { slab } from '../places/town.mjs';
import { pine, tufts } from '../places/nature.mjs';
import { seams, solid } from '../places/props.mjs';
import { hand, tube } from '../hands.mjs';
import { folds } from '../cast/outfit.mjs';
import { CAST } from '../cast/index.mjs';
import { lit, at } from './people.mjs';

// A bench, two backs, stars.
export function velEnding(time) {
  const L = LIGHTS[time];
  const back = (x, y, c, hairColour, skin, tail, behind = '') =>
    at(
      x,
      y,
      1,
      behind +
        form(xy`-126 0 1, -138 -120, -118 -232, -60 -266, 60 -266, 116 -232, 134 -120, 124 0 1`, c, { w: 7, in: shade(xy`-170 -280, -50 -260, -44 0, -170 20`, 0.32) + ink(xy`2 -240, 0 -120, 4 0`, 4, PR.line, dark(c, 0.5)) }) +
        form(xy`-34 -296 1, 34 -296 1, 44 -250, 0 -236, -44 -250`, skin, { w: 6, rim: 0 }) +
        form(xy`-86 -372, -78 -440, -30 -484, 34 -484, 80 -440, 88 -370, 62 -306, 0 -284, -62 -306`, hairColour, { w: 7, line: dark(hairColour, 0.82), in: shade(xy`-110 -490, -36 -480, -40 -290, -110 -290`, 0.34) + ink(xy`20 -470, 50 -420, 44 -340`, 5, PR.line, pale(hairColour, 0.4), 'opacity=".6"') }) +
        tail,
    );
  const horse = form(xy`-16 -470, 20 -476, 44 -400, 34 -300, 56 -200, 24 -120, 4 -180, -20 -290, -30 -390`, '#2f3d4c', { w: 7, in: ink(xy`6 -440, 12 -320, 24 -180`, 5, PR.line, pale('#2f3d4c', 0.4), 'opacity=".6"') }) + tube(xy`-24 -462, 26 -466`, 19, '#c8442f', INK, 5); // prettier-ignore
  // his coat has no sleeves, and somebody has tied his scarf
  const sleeves = [-1, 1].map(side => form([[side * 96, -252], [side * 146, -214], [side * 176, -110], [side * 170, 0, 1], [side * 110, 0, 1]], '#efe2c4', { w: 7, in: side < 0 ? shade(xy`-200 -260, -130 -240, -140 0, -200 10`, 0.3) : folds([xy`176 -90, 152 -84, 136 -94`], '#efe2c4', 4) })).join(''); // prettier-ignore
  const scarf = form(xy`-62 -262, -50 -290, 0 -280, 50 -290, 62 -262, 40 -236, 0 -230, -40 -236`, '#3d7a7a', { w: 6, in: shade(xy`-80 -300, -24 -290, -20 -220, -80 -220`, 0.3) + folds([xy`-40 -270, 0 -260, 44 -270`], '#3d7a7a', 4) });
  const belt = c => form(xy`-132 -58 1, 0 -48, 130 -58 1, 128 -28 1, 0 -18, -130 -28 1`, c, { w: 5, in: shade(xy`-150 -70, -50 -60, -50 -10, -150 -10`, 0.3) });
  const tuft = G(CAST.squire.cap(CAST.squire), 'transform="translate(-4 -350) scale(.84)"') + G(CAST.squire.bangs(CAST.squire), 'transform="translate(0 -350) scale(.84)"');
  const planes = {
    far: [0.5, land(xy`-340 640, 200 600, 700 650, 1100 590, 1500 640, 2260 600`, '#6b8a5a') + [-160, 60, 1600, 1840, 2060].map((x, i) => pine(x, 690, 1.3, { seed: i })).join('')],
    hill: [0.04, P('M-340 800Q400 700 960 712T2260 800V1160H-340Z', '#7f8f50', `stroke="${INK}" stroke-width="5"`) + tufts(110, { y0: 780 })],
  };
  const people =
    back(1092, 876, '#8a5a3a', '#8a5a34', '#efbf98', scarf + tuft + belt('#4e3328'), sleeves) +
    // her arm has found somewhere to be
    at(1150, 640, 0.62, hand(CAST.vel, 'rest', [0, 0], 16)) +
    tube(xy`920 672, 1000 690, 1080 672, 1150 642`, 56, '#b34a3c', INK, 7) +
    [xy`1020 712, 1028 696, 1042 688`, xy`1050 706, 1056 692, 1068 686`].map(fold => ink(fold, 5, PR.in, dark('#b34a3c', 0.5))).join('') +
    back(850, 876, '#b34a3c', '#2f3d4c', '#93583a', belt('#6b4530') + ink(xy`-88 -190, -100 -130, -94 -66`, 6, PR.line, dark('#b34a3c', 0.7)) + horse);
  const stone = x => G(form(xy`-86 66 1, -92 40, -70 14, 0 4, 66 12, 90 38, 84 66 1`, '#8f8a94', { w: 7, in: shade(xy`-110 0, -34 10, -26 80, -110 80`, 0.3) + ink(xy`30 30, 50 34, 60 44`, 4, PR.line, '#5f5a68') }), `transform="translate(${x} 886)"`); // prettier-ignore
  const seat = stone(700) + stone(1220) + solid(slab(600, 866, 740, 34), '#a9764a', seams('M700 884H900M1010 880H1240', '#8a5f3e', 3), 7);
  const stars = xy`700 200 9, 930 120 12, 1180 240 8, 560 330 7, 1330 130 10, 820 300 6, 1060 330 7, 420 180 8, 1480 300 7, 250 280 6, 1650 190 9`.map(([x, y, k]) => `<path transform="translate(${x} ${y}) scale(${k})" d="M0-2Q.2-.2 2 0Q.2 .2 0 2Q-.2 .2-2 0Q-.2-.2 0-2Z" fill="#FFF0C4"/>`).join('');
  return stage(time, { behind: sky(time, 1) + stars, planes }) + G(lit(people, L) + lit(seat, L), 'transform="translate(0 -130)"');
}
