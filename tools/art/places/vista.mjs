// The hill above the town: title screen, endings.
import { xy, shape, P, grad, rng, ids } from '../lib.mjs';
import { LIGHTS, grade, glow } from './light.mjs';
import { house, castle } from './town.mjs';
import { tree, cloud } from './nature.mjs';

// the hill above the town: title screen, endings
export function vista(time = 'morning') {
  ids('vi' + time[0]);
  const L = LIGHTS[time],
    ev = time === 'evening',
    pl = (n, d, t) => `<g id="${n}">${grade(t.replaceAll('$W', L.win), L, d)}</g>`,
    R = rng(5);
  let s = '';
  const sk = grad([
    [0, L.sky[0]],
    [0.6, L.sky[1]],
    [1, L.sky[2]],
  ]);
  s += sk[0] + `<rect width="1920" height="1080" fill="${sk[1]}"/>` + glow(1330, 560, 900, L.sun[0], 0.9);
  s +=
    cloud(320, 330, 1.9, L.cloud) +
    cloud(1500, 250, 1.7, L.cloud, -1) +
    cloud(960, 180, 0.9, L.cloud) +
    cloud(930, 500, 1.4, L.cloud, -1);
  s += pl(
    'far',
    0.62,
    P(shape(xy`-20 620, 260 540, 560 590, 900 520, 1240 560, 1600 500, 1940 560, 1940 900 1, -20 900 1`), '#7a9a80'),
  );
  s += pl(
    'castle',
    0.42,
    P(shape(xy`560 720, 760 590, 960 520, 1180 530, 1400 620, 1600 720`), '#6f9060') +
      castle(1190, 552, 1.35, '#dccdbc', '#5f7f95') +
      [780, 850, 1290, 1370].map((x, i) => tree(x, 620 + (i % 2) * 24, 0.42, { seed: i + 3, leaf: '#5f8050' })).join(''),
  );
  const fields = [
    ['#c9b45a', xy`-20 700, 300 650, 620 690, 500 800, -20 820`],
    ['#8fa654', xy`500 800 1, 620 690, 900 680, 1000 800 1`],
    ['#d9bf68', xy`1400 690, 1940 640, 1940 800, 1300 800`],
  ]
    .map(([c, p]) => P(shape(p), c))
    .join('');
  s += pl(
    'town',
    0.24,
    P(shape(xy`-20 700, 400 650, 900 690, 1400 660, 1940 630, 1940 1080 1, -20 1080 1`), '#7f9c56') +
      fields +
      xy`640 742 84, 800 750 92, 960 738 80, 1130 752 96, 1300 744 84, 720 790 104, 900 800 110, 1080 804 112, 1260 796 104`
        .map(([x, y, w], i) =>
          house(x, y, w, {
            g: w * 0.5,
            u: w * 0.46,
            seed: i + 3,
            roof: ['#b5573c', '#5f7d7a', '#a8604a', '#7a4f63', '#c07a3e'][i % 5],
            wall: ['#f3e3bf', '#ecd7b0'][i % 2],
            detail: 0,
          }),
        )
        .join('') +
      [560, 1420, 1480, 1010].map((x, i) => tree(x, 800, 0.46, { seed: i + 8 })).join(''),
  );
  s += pl(
    'hill',
    0.02,
    P(shape(xy`-20 850, 300 800, 700 830, 1100 880, 1500 840, 1940 780, 1940 1100 1, -20 1100 1`), '#a9a24c') +
      P(shape(xy`-20 930, 400 890, 900 930, 1400 940, 1940 870, 1940 1100 1, -20 1100 1`), '#8c8a42'),
  );
  return s;
}
