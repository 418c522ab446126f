// The hill above the town: title screen, endings. Its planes can move against each other.
import { xy, P, shape, grad, ids } from '../lib.mjs';
import { LIGHTS, grade, glow } from './light.mjs';
import { land } from './stage.mjs';
import { house, castle, mill } from './town.mjs';
import { tree, cloud, ears, bush, pine } from './nature.mjs';
import { place } from './props.mjs';
import { cow } from '../cow.mjs';

const ROOFS = ['#b5573c', '#5f7d7a', '#a8604a', '#7a4f63', '#c07a3e'];
/**
 * Each entry is x, y and width. The back row comes first and the nearer six last, so that these
 * overlap it. Roof, wall and seed follow from the position in the list: a house inserted in the
 * middle changes the look of all that come after.
 */
const HOUSES = xy`560 752 86, 640 742 84, 800 750 92, 960 738 80, 1130 752 96, 1300 744 84, 1440 756 88, 640 792 100, 780 796 104, 930 800 110, 1090 804 112, 1260 796 104, 1400 800 98`;

// every plane fills the same sheet; clouds are drawn apart, so that they can drift
export const vistaPlanes = (time = 'morning') => {
  // What comes back are functions, so a plane costs nothing until it is called, and a caller can
  // take just the ones it wants.
  const L = LIGHTS[time];
  // Window colour first, then grading by depth. The sky does not pass through here, because its
  // colours are taken from the light itself and would be tinted twice.
  const hang = (depth, drawing) => grade(drawing.replaceAll('$W', L.win), L, depth);
  return {
    Sky: () => {
      const [def, fill] = grad([[0, L.sky[0]], [0.6, L.sky[1]], [1, L.sky[2]]]); // prettier-ignore
      return `${def}<rect x="-320" y="-60" width="2560" height="1200" fill="${fill}"/>${glow(1330, 560, 900, L.sun[0], 0.9)}`;
    },
    Far: () =>
      hang(
        0.6,
        land(xy`-340 600, -20 560, 260 500, 560 560, 900 500, 1240 540, 1600 470, 1940 540, 2260 500`, '#8aa39a') +
          land(xy`-340 640, 0 610, 300 570, 620 620, 980 580, 1300 600, 1660 560, 2260 600`, '#7a9a80'),
      ),
    // The trees follow the slope of the mound by index: 790 stands at 640 + 14 = 654, while 850,
    // higher up, is raised to 640 - 26 = 614.
    Castle: () =>
      hang(
        0.4,
        P(shape(xy`440 800 1, 620 690, 790 590, 960 520, 1180 530, 1400 610, 1600 700, 1800 800 1`), '#6f9060') +
          castle(1190, 552, 1.35, '#dccdbc', '#5f7f95') +
          [720, 790, 850, 1300, 1376, 1450]
            .map((x, i) =>
              i % 3
                ? tree(x, 640 + (i % 2) * 14 - (i > 1 && i < 4 ? 26 : 0), 0.42, { seed: i + 3, leaf: '#5f8050' })
                : pine(x, 640, 0.5, { seed: i }),
            )
            .join(''),
      ),
    // Fields lie under the trees, the mill and the houses; the last trees, the bush and the cows
    // come afterwards to stand in front. Storey heights follow the width, so a house of 100 gets
    // 50 and 46.
    Town: () =>
      hang(
        0.22,
        land(xy`-340 720, 0 690, 400 650, 900 690, 1400 660, 1940 630, 2260 650`, '#7f9c56') +
          [
            ['#c9b45a', xy`-340 720, 0 690, 300 656, 620 690, 500 800, -340 840`],
            ['#8fa654', xy`500 800 1, 620 690, 900 680, 1000 800 1`],
            ['#d9bf68', xy`1500 690, 1940 636, 2280 650, 2280 830, 1400 810`],
            ['#a9b45c', xy`1760 760, 2020 700, 2280 720, 2280 860, 1800 850`],
          ]
            .map(([c, p]) => P(shape(p), c))
            .join('') +
          [-250, -170, 60, 150, 1600, 1690, 1980, 2140]
            .map((x, i) => tree(x, 716 + (i % 3) * 12, 0.46, { seed: i + 12 }))
            .join('') +
          mill(1800, 700, 0.86) +
          HOUSES.map(([x, y, w], i) =>
            house(x, y, w, {
              g: w * 0.5,
              u: w * 0.46,
              seed: i + 3,
              roof: ROOFS[i % 5],
              wall: i % 2 ? '#ecd7b0' : '#f3e3bf',
              detail: 0,
            }),
          ).join('') +
          [500, 1520, 1010, 1190].map((x, i) => tree(x, 806, 0.46, { seed: i + 8 })).join('') +
          bush(1570, 806, 0.5) +
          place(270, 768, 0.17, cow()) +
          place(140, 748, 0.14, cow(), -1),
      ),
    Hill: () =>
      hang(
        0.02,
        land(xy`-340 870, -20 850, 300 800, 700 830, 1100 880, 1500 840, 1940 780, 2260 800`, '#a9a24c') +
          land(xy`-340 950, 400 890, 900 930, 1400 940, 1940 870, 2260 890`, '#8c8a42'),
      ),
    BarleyBack: () => hang(0.1, ears(-360, 2280, 1070, 104, 3, 1)),
    BarleyFront: () => hang(0, ears(-360, 2280, 1190, 84, 8, 1.25)),
  };
};
export const CLOUD_SIZE = [560, 190];
/**
 * The position grows with k as the cloud does: 250 120 at k = 1, within the size above, and 500
 * 240 at k = 2, which wants a sheet twice as large.
 */
export const lonelyCloud = (time, k) => cloud(250 * k, 120 * k, k, LIGHTS[time].cloud);

export function vista(time = 'morning') {
  ids('vi' + time[0]);
  // The barley is taken out before anything is drawn, so the still picture ends with the hill.
  const { BarleyBack, BarleyFront, ...planes } = vistaPlanes(time);
  // The third number holds two things: its amount is the size and its sign the direction, so -1.7
  // is a cloud of 1.7 facing the other way.
  const clouds = xy`320 330 1.9, 1500 250 -1.7, 960 180 .9, 930 500 -1.4`
    .map(([x, y, k]) => cloud(x, y, Math.abs(k), LIGHTS[time].cloud, Math.sign(k)))
    .join('');
  // The planes are painted in the order of their keys in vistaPlanes. Clouds follow the sky group
  // without being inside it, and so lie behind the far hills.
  return Object.entries(planes)
    .map(([name, draw]) => `<g id="${name}">${draw()}</g>` + (name === 'Sky' ? clouds : ''))
    .join('');
}
