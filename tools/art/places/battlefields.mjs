// Where the battles are fought. Nothing stands between the two sides, and the ground is calm where people have to be read.
import { xy, INK, P, brush, dark, form, grad, hatch, ink, PR, pale, rng, shade } from '../lib.mjs';
import { stage, sky, land, VIEW } from './stage.mjs';
import { LIGHTS, glow } from './light.mjs';
import { tufts, flowers, bush, pine, tree } from './nature.mjs';
import { barrel, brazier, bunting, cast, crate, place, pole, sack, seams, solid } from './props.mjs';
import { canopy, fern, mushroom, owl, stump, trunk } from './forest.mjs';

const [X, Y, W, H] = VIEW;
const shafts = (colour, rows) => {
  const [def, fill] = grad([[0, colour, 0.42], [1, colour, 0]]); // prettier-ignore
  return def + rows.map(([a, b]) => P(`M${a}-60H${a + b}L${a + b - 330} 830H${a - 420}Z`, fill)).join('');
};
// the trodden place in the middle, with a few stones and no more
const arena = (colour, seed) => {
  const R = rng(seed);
  return (
    P('M-340 800Q200 690 700 700Q1300 684 1800 716Q2100 740 2260 800V980Q1700 1060 960 1040Q300 1050 -340 960Z', colour) +
    P('M-340 880Q300 760 900 770T2260 860V930Q1500 880 900 890T-340 950Z', pale(colour, 0.24), 'opacity=".55"') +
    [...Array(26)]
      .map(() => {
        const y = 740 + R() * 270,
          k = (y - 560) / 260;
        return `<ellipse cx="${(R() * 2500 - 300) | 0}" cy="${y | 0}" rx="${(20 * k) | 0}" ry="${(5 * k) | 0}" fill="${dark(colour, 0.24)}" opacity=".5"/>`;
      })
      .join('')
  );
};
const clear = (x, y) => y > 745 && y < 1000;

function glade() {
  const L = LIGHTS.afternoon;
  const [defAir, air] = grad([[0, L.sky[1]], [0.7, L.sky[2]]]); // prettier-ignore
  const [def, floor] = grad([[0, '#b9b368'], [0.3, '#96a056'], [1, '#5a6b44']]); // prettier-ignore
  return stage('afternoon', {
    behind: `${defAir}<rect x="${X}" y="${Y}" width="${W}" height="${H}" fill="${air}"/>` + glow(1040, 430, 780, '#fff6cc', 0.9),
    planes: {
      far: [
        0.6,
        [-280, -150, -20, 120, 260, 400, 540, 660, 780, 880, 1120, 1230, 1350, 1480, 1620, 1760, 1900, 2040, 2180]
          .map((a, i) => P(`M${a - 6} 680L${a + 6}-80H${a + 30 + (i % 3) * 6}L${a + 44 + (i % 3) * 6} 680Z`, i % 2 ? '#5f7a5c' : '#4f6b56'))
          .join('') +
          canopy(200, '#7f9c64', 5, 2) +
          P('M-340 640Q300 600 900 640T2260 620V760H-340Z', '#7f9c56'),
      ],
      back: [
        0.36,
        [-230, 60, 350, 1580, 1830, 2120].map((a, i) => trunk(a, 690, 36 + (i % 3) * 8, '#86654e', i % 2 ? -34 : 30)).join('') +
          canopy(150, '#64894c', 9) +
          [-200, 160, 480, 1440, 1700, 2000]
            .map((a, i) => bush(a, 694, 0.9 + (i % 3) * 0.16, { seed: i + 3, leaf: i % 2 ? '#6f9450' : '#5f8448' }))
            .join(''),
      ],
      ground: [
        0.04,
        def + P('M-340 686Q300 668 960 680T2260 676V1160H-340Z', floor) + arena('#cdb987', 3) +
          tufts(110, { y0: 690, free: clear }) + flowers(40, ['#f3ead2', '#9a7fb0', '#f0c25a'], { y0: 700, free: clear, seed: 8 }),
      ],
      near: [0.08, trunk(10, 760, 84, '#7a5846', -40) + trunk(1930, 764, 90, '#7a5846', 46) + trunk(-250, 800, 96, '#6e4f42', 30) + trunk(2190, 810, 92, '#6e4f42', -26)],
      stage: [0, mushroom(130, 790, 0.8) + mushroom(176, 800, 0.54) + mushroom(1800, 792, 0.8, '#d9983a') + fern(1850, 800, 0.6, '#6f9450') + fern(70, 806, 0.66)],
      frame: [0, canopy(64, '#3f5a3c', 14, 4)],
    },
    rays: [],
    haze: 600,
    over: shafts('#fff6cc', xy`1080 120, 1250 70, 1400 150, 900 60`),
  });
}

// old stones that nobody remembers putting there; one of them wears a garland, nobody remembers that either
export const menhir = (x, y, k, lean = 0) =>
  place(
    x,
    y,
    k,
    form(xy`-46 6 1, -52 -90, ${-38 + lean} -210, ${-10 + lean} -236, ${26 + lean} -220, 44 -110, 50 6 1`, '#8f8a94', {
      w: 5.4,
      in:
        shade(xy`-70 10, -60 -240, ${-8 + lean} -240, -14 -90, -18 10`, 0.36) +
        hatch(xy`-10 -190, -12 -100, -14 -20`, 9, 22, 0.3) +
        seams('M14-150a12 12 0 1 1-2 2M10-96q10-8 20 0', '#6a6478', 4) +
        P('M-60-236Q0-262 60-214Q20-226-4-214T-60-190Z', '#8fa860', 'opacity=".9"'),
    }),
  );
function moor() {
  const L = LIGHTS.evening;
  const [def, floor] = grad([[0, '#b7a26a'], [0.3, '#8f8a58'], [1, '#565a48']]); // prettier-ignore
  return stage('evening', {
    behind: sky('evening', 1) + `<circle cx="430" cy="210" r="74" fill="#FFF3CF"/><circle cx="410" cy="196" r="12" fill="#EBD9AC"/><circle cx="452" cy="232" r="17" fill="#EBD9AC"/>` + glow(430, 210, 300, '#FFE9B0', 0.5),
    planes: {
      far: [0.55, land(xy`-340 560, 0 500, 320 560, 700 470, 1100 548, 1500 460, 1900 550, 2260 500`, '#7a8a70')],
      back: [
        0.32,
        land(xy`-340 640, 100 600, 600 646, 1100 610, 1600 650, 2260 606`, '#7f8a58') +
          [-180, -60, 90, 1720, 1850, 2010, 2140].map((x, i) => pine(x, 664, 1 + (i % 3) * 0.2, { seed: i })).join('') +
          [620, 800, 1010, 1220, 1390].map((x, i) => menhir(x, 668, 0.52 + (i % 2) * 0.1, i % 2 ? 14 : -10)).join('') +
          solid(xy`760 548 1, 764 528 1, 1052 520 1, 1056 546 1`, '#8f8a94'),
      ],
      ground: [
        0.04,
        def + P('M-340 690Q300 664 960 682T2260 672V1160H-340Z', floor) + arena('#b9a67c', 5) +
          tufts(170, { y0: 688, free: clear, colour: '#7d8450' }) + flowers(90, ['#9a6fa8', '#b985b8', '#c9a0c0'], { y0: 694, free: clear, seed: 5 }),
      ],
      stage: [0, cast(-20, 790, 90, 120) + menhir(30, 794, 1.12, 16) + cast(1820, 786, 90, 120) + menhir(1872, 790, 1.24, -18) + bush(1740, 786, 0.6, { leaf: '#7f7a58', berries: '#a8415c' }) + bush(160, 792, 0.5, { leaf: '#7f7a58', seed: 6 })],
    },
    over: glow(960, 740, 900, '#f3d9c0', 0.16),
    amount: 0.66,
  });
}

export const tent = (x, y, k, colour, flip = 1) =>
  place(
    x,
    y,
    k,
    pole([0, -214], [0, -250], 8, '#7a5238') +
      form(xy`-170 0 1, -60 -120, 0 -220 1, 70 -116, 176 0 1`, colour, {
        w: 5.6,
        in:
          shade(xy`-190 10, -70 -130, 0 -230, -30 -100, -50 10`, 0.36) +
          [-110, 90, 130].map(a => ink(xy`0 -216, ${a * 0.5} -100, ${a} 0`, 4, PR.in, dark(colour, 0.45))).join('') +
          form(xy`20 -150 1, 66 -140 1, 62 -100 1, 18 -110 1`, '#d9a05a', { w: 3, rim: 0 }),
      }) +
      form(xy`-22 0 1, 0 -150 1, 34 0 1`, '#3a2436', { w: 4, rim: 0 }) +
      form(xy`34 0 1, 0 -150 1, 62 -40, 58 0 1`, pale(colour, 0.2), { w: 4 }),
    flip,
  );
function camp() {
  const [def, floor] = grad([[0, '#a89a62'], [0.3, '#8a8654'], [1, '#55583f']]); // prettier-ignore
  return stage('evening', {
    behind: sky('evening', 2),
    planes: {
      far: [0.55, land(xy`-340 540, 200 480, 620 560, 1200 500, 1700 570, 2260 480`, '#6f8468')],
      back: [
        0.3,
        [-260, -120, 20, 180, 330, 1540, 1690, 1850, 1990, 2150].map((x, i) => pine(x, 680, 1.5 + (i % 3) * 0.3, { seed: i + 1, leaf: i % 2 ? '#4f7556' : '#456a50' })).join('') +
          tree(1400, 680, 1, { seed: 4, leaf: '#5d8248' }) + tree(490, 682, 1.1, { seed: 9, leaf: '#5d8248' }),
      ],
      mid: [
        0.14,
        tent(640, 706, 0.86, '#a8563c') + tent(930, 700, 0.74, '#5f7d7a', -1) + tent(1290, 706, 0.92, '#c09a5a') +
          bunting([650, 494], [1290, 478], 60, ['#a8415c', '#f3e6c8', '#5f7d7a']), // washing day is every day
      ],
      ground: [
        0.04,
        def + P('M-340 696Q300 680 960 690T2260 686V1160H-340Z', floor) + arena('#b39a70', 7) + tufts(90, { y0: 694, free: clear, colour: '#7d8450' }),
      ],
      stage: [
        0,
        barrel(70, 786, 0.9) + barrel(146, 796, 0.74) + sack(10, 800, 0.9) + crate(1744, 792, 110, '#c9482f') + sack(1886, 798, 1) + barrel(1950, 790, 0.96) +
          brazier(1110, 736, true) + stump(380, 754) + owl(380, 682, 0.5, true),
      ],
    },
    lamps: [[1110, 650, 300, 1]],
    amount: 0.66,
    over: glow(1110, 690, 560, '#FFB35C', 0.4),
  });
}

export const BATTLEFIELDS = { Glade: glade, Moor: moor, Camp: camp };
