// The market plaza: a fountain with a bronze sheaf, a stall, bunting between the houses. Once a year it is a lake, one finger deep.
import { xy, INK, P, G, grad, rng } from '../lib.mjs';
import { glow, isDark } from './light.mjs';
import { stage, land, branches } from './stage.mjs';
import { house, hall, castle } from './town.mjs';
import { tree, cobbles, tufts } from './nature.mjs';
import { lamp, bunting, stall, fountain, cast, barrel, seams } from './props.mjs';

// The water holds the houses upside down, and paper boats with a candle each.
function lake(houses) {
  const [def, water] = grad([[0, '#7A5B94', 0.72], [0.3, '#4B4A86', 0.8], [1, '#2E3566', 0.9]]); // prettier-ignore
  const R = rng(31);
  const at = [...Array(26)].map(() => [R() * 2200 - 140, 770 + R() ** 1.3 * 330]).sort((a, b) => a[1] - b[1]);
  const boat = ([x, y]) => {
    const k = 0.5 + (y - 740) / 460;
    return (
      G(glow(0, 0, 120, '#ffb858', 0.5), `transform="translate(${x | 0} ${(y + 6) | 0}) scale(${k.toFixed(2)} ${(k * 0.34).toFixed(2)})"`) +
      G(
        P('M-34-10L-20 10H20L34-10L0-4Z', '#F6E6C4', `stroke="${INK}" stroke-width="4" stroke-linejoin="round"`) +
          P('M-5-6V-26H5V-6Z', '#FFF3D6', `stroke="${INK}" stroke-width="3"`) +
          P('M0-50Q11-36 0-27Q-11-36 0-50Z', '#FFC65A') +
          glow(0, -36, 60, '#FFC65A', 0.75) +
          P('M-3 16Q0 56 3 16Z', '#FFD27A', 'opacity=".7"'),
        `transform="translate(${x | 0} ${y | 0}) scale(${k.toFixed(2)})"`,
      )
    );
  };
  const ripples = [...Array(54)].map(() => [R() * 2500 - 300, 752 + R() * 380]).map(([x, y]) => `M${x | 0} ${y | 0}q${(30 + R() * 40) | 0}-5 ${(70 + R() * 90) | 0} 0`).join(''); // prettier-ignore
  return (
    G(G(houses, 'transform="translate(0 1492) scale(1 -1)"'), 'opacity=".5"') +
    `${def}<path d="M-340 742H2260V1160H-340Z" fill="${water}"/>` +
    G(seams(ripples, '#E9B89A', 3), 'opacity=".5"') +
    at.map(boat).join('')
  );
}

export function plaza(time = 'afternoon', { frame = 1, mere = false } = {}) {
  const [def, stone] = grad([[0, '#dcc59a'], [0.35, '#cfb48a'], [1, '#9a7f6c']]); // prettier-ignore
  const small = { g: 84, u: 84, detail: 0 };
  const houses = () =>
    house(252, 716, 226, {
      g: 126,
      u: 116,
      seed: 2,
      roof: '#5f7d7a',
      wall: '#f3e3bf',
      stone: '#c8b598',
      door: 0.14,
      box: '#d9607a',
      shut: '#6f8f5a',
      sign: '#a8414c',
    }) +
      house(-40, 742, 250, {
        g: 140,
        u: 140,
        seed: 1,
        roof: '#b5573c',
        wall: '#f0d9a8',
        door: 0.5,
        shut: '#4f7f8a',
        box: '#f0b34a',
        gable: 0.7,
      }) +
      house(-330, 768, 250, {
        g: 146,
        u: 138,
        seed: 11,
        roof: '#7a4f63',
        wall: '#f3e3bf',
        door: 0.2,
        shut: '#6f8f5a',
        gable: 0.6,
      }) +
      house(1500, 716, 220, {
        g: 124,
        u: 120,
        seed: 3,
        roof: '#c07a3e',
        wall: '#f6e8c8',
        door: 0.16,
        shut: '#a8535a',
        box: '#f3ead2',
        stone: '#bfae9a',
      }) +
      house(1770, 744, 240, {
        g: 140,
        u: 140,
        seed: 8,
        roof: '#7a4f63',
        wall: '#ecd0a0',
        door: 0.2,
        shut: '#5a7a4a',
        gable: 0.72,
      }) +
      house(2100, 772, 240, { g: 146, u: 140, seed: 12, roof: '#5f7d7a', wall: '#f3e3bf', door: 0.4, shut: '#a8535a' });
  const planes = {
    far: [
      0.6,
      land(xy`-340 500, -20 520, 200 430, 460 470, 700 420, 960 370, 1200 420, 1500 400, 1760 450, 2260 430`, '#7f9a72') +
        castle(1010, 412, 1.05, '#d8c9ba', '#5f7f95') +
        land(xy`-340 540, -20 560, 260 500, 600 540, 900 470, 1240 500, 1600 470, 1940 540, 2260 520`, '#6b8a5a') +
        [540, 610, 690, 1180, 1260, 1330]
          .map((x, i) => tree(x, 560 - (i % 3) * 10, 0.42, { seed: i + 2, leaf: '#5f8050' }))
          .join(''),
    ],
    back: [
      0.36,
      house(470, 662, 150, { ...small, seed: 4, roof: '#8f5a4a', wall: '#ecd7b0', shut: '#5d7f86' }) +
        hall(646, 658, 330, { g: 84, u: 62, roofH: 84, roof: '#9a5a48', clock: 1 }) +
        house(1160, 656, 136, { ...small, g: 78, u: 74, seed: 6, roof: '#a8604a', wall: '#f2e2c0', shut: '#a8535a' }) +
        house(1350, 664, 160, { ...small, u: 90, seed: 7, roof: '#5f7a72', wall: '#e6cba2', gable: 0.7 }),
    ],
    ground: [
      0.04,
      `${def}<path d="M-340 640H2260V1160H-340Z" fill="${stone}"/>` +
        cobbles(652, 1140, '#c9ae86') +
        P('M-340 730L480 690L560 712L430 742L330 738L250 786L60 776L-340 830Z', '#4b2458', 'opacity=".26"') +
        P('M1330 700L1500 704L1760 720L2260 740V800L1720 764L1640 736L1400 728Z', '#4b2458', 'opacity=".26"') +
        tufts(56, { free: (x, y) => Math.abs(x - 960) < 420 && y < 900 }),
    ],
    mid: [
      0.13,
      houses() +
        fountain(960, 716) +
        tree(1420, 724, 0.92, { seed: 12 }),
    ],
    stage: [
      0,
      bunting([398, 392], [1590, 372], 96, ['#c9485a', '#f0c25a', '#4f8a86', '#f3e6c8', '#7a5a8a']) +
        cast(560, 798, 290, 150) +
        stall(560, 800, '#f3e6c8', '#4f8a86') +
        cast(1322, 792, 16, 330) +
        cast(1600, 834, 76, 70) +
        lamp(1330, 790, 250, isDark(time)) +
        barrel(1640, 836),
    ],
  };
  if (mere) {
    delete planes.stage;
    return stage(time, { planes: { ...planes, water: [0, lake(houses())], stage: [0, bunting([398, 392], [1590, 372], 96, ['#c9485a', '#f0c25a', '#4f8a86', '#f3e6c8', '#7a5a8a'])], frame: [0, branches()] } }); // prettier-ignore
  }
  if (frame) planes.frame = [0, branches()];
  return stage(time, {
    planes,
    lamps: xy`1330 518 330 .8, 700 690 260 .35, 80 560 120 .42, 365 560 120 .42, 1612 560 120 .42, 1890 560 120 .42, 360 660 120 .42, 1680 680 120 .42, 1330 800 330 .5 1`,
  });
}
