// stage.mjs - hangs a place's planes into the light of a time of day.
import { P, G, grad, ink, PR, rng, shape, xy } from '../lib.mjs';
import { LIGHTS, WITHIN, glow, grade, star, isDark } from './light.mjs';
import { cloud } from './nature.mjs';

// Windows differ: a place reaches 320 units beyond the 1920 x 1080 screen on both sides, and 60 above and below.
export const VIEW = [-320, -60, 2560, 1200];

// x, y and size; a size below nought turns a cloud round. A place picks one of these skies.
const CLOUDS = [
  xy`330 250 1.5, 1330 330 -1.9, 820 150 .8, 1700 140 .9, 700 400 -.9, -130 150 1.1, 2060 300 -1.4`,
  xy`60 330 -1.7, 620 170 1.1, 1120 250 -1, 1620 290 1.8, 340 110 .7, 1980 120 -1, -240 120 .8`,
  xy`520 300 1.8, 1010 130 -.9, 1650 210 1.3, 1880 370 -1.6, 90 150 1, -190 340 1.3, 1240 400 .8`,
  xy`60 470 1, 1830 450 -1.1`, // a night for the stars
];

const moon = (x, y) => `<path transform="translate(${x} ${y})" d="M-24.600-38.900A46 46 0 1 1-39.900 22.900A38 38 0 1 0-24.600-38.900Z" fill="#FFF6DA"/>`;

export function sky(time, kind = 0) {
  const L = LIGHTS[time];
  const [def, fill] = grad([[0, L.sky[0]], [0.62, L.sky[1]], [1, L.sky[2]]]); // prettier-ignore
  const R = rng(4);
  const stars =
    isDark(time) ? [...Array(44)].map(() => star(R() * 2540 - 310, R() * 300 - 50, 2 + R() * 4)).join('') : '';
  const [x, y, r] = L.sun.slice(2);
  return (
    `${def}<rect x="-320" y="-60" width="2560" height="1200" fill="${fill}"/>${stars}${glow(x, y, r, L.sun[0], L.sun[1])}${time === 'night' ? moon(x, y) : ''}` +
    CLOUDS[kind].map(([x, y, k]) => cloud(x, y, Math.abs(k), L.cloud, Math.sign(k))).join('')
  );
}

// slanting morning light: x, width and how far it has spread
const beams = rows => {
  const [def, fill] = grad([[0, '#fff0c4', 0.34], [1, '#fff0c4', 0]]); // prettier-ignore
  return def + rows.map(([x, w]) => P(`M${x + 40} -60H${x + w + 40}L${x + w - 560} 900H${x - 700}Z`, fill)).join('');
};
// the same light through a window w wide and h high, falling to the floor on the left
export const shaft = (x, y, w, h) => {
  const [def, fill] = grad([[0, '#fff0c4', 0.4], [1, '#fff0c4', 0.04]]); // prettier-ignore
  return def + P(`M${x} ${y}H${x + w}V${y + h}L${x + w - 250} ${y + h + 420}H${x - 330}Z`, fill);
};
const mist = y => {
  const [def, fill] = grad([[0, '#fbeed8', 0], [0.5, '#fbeed8', 0.5], [1, '#fbeed8', 0]]); // prettier-ignore
  return `${def}<rect x="-320" y="${y}" width="2560" height="170" fill="${fill}"/>`;
};

let outlined = false;
// What stands before the people of a place: its plane "front" as a plain shape, through which the game shows the picture again.
export function frontOf(draw) {
  outlined = true;
  const shape = draw('afternoon');
  outlined = false;
  return shape;
}

// planes: { name: [haze, drawing] } from back to front. lamps: x, y, radius, strength of the lights that burn in the evening;
// with a fifth number the light lies flat on the ground. L: the light, amount: how much it colours.
export function stage(
  time,
  { behind = sky(time), planes, lamps = [], rays = xy`1500 260, 1180 200, 1820 150`, haze = 560, over = '', amount = 1, L = LIGHTS[time] },
) {
  if (outlined) return planes.front[1].replaceAll(/#[0-9a-f]{6}\b|\$W/gi, '#ffffff');
  const hang = ([name, [depth, drawing]]) =>
    `<g id="${name}">${grade(drawing.replaceAll('$W', L.win), L, depth, amount)}</g>`;
  const { frame, ...rest } = planes;
  const burn = ([x, y, r, o, flat]) =>
    flat ? G(glow(0, 0, r, '#ffc060', o), `transform="translate(${x} ${y}) scale(1 .22)"`) : glow(x, y, r, '#ffc060', o);
  return (
    behind +
    Object.entries(rest).map(hang).join('') +
    (isDark(time) ? lamps.map(burn).join('') : '') +
    (time === 'morning' ? beams(rays) + (haze ? mist(haze) : '') : '') +
    over +
    (frame ? hang(['frame', frame]) : '')
  );
}

// The same for a room. After dark its corners lie in the shade of whatever burns at hearth.
export function room(time, { planes, over = '', hearth: [x, y] = [960, 620] }) {
  const [def, shade] = grad([[0.36, '#1c0f26', 0], [1, '#1c0f26', time === 'night' ? 0.72 : 0.5]], { radial: [x, y, 1500], user: 1 }); // prettier-ignore
  const corners = isDark(time) ? `${def}<path d="M-320-60H2240V1140H-320Z" fill="${shade}"/>` : '';
  return stage(time, { behind: '', planes, rays: [], haze: 0, over: corners + over, L: WITHIN[time] });
}

// land down to the lower edge, its upper edge through the given points
export const land = (points, colour) => P(shape([...points, [2260, 1160, 1], [-340, 1160, 1]]), colour);

// Dark leaves in the upper corners, out of the light: they push everything else back.
export function branches({ left = 1, right = 1, seed = 21, colours = ['#3f5a3c', '#4f6c40', '#34493a', '#5f7d46'] } = {}) {
  const R = rng(seed);
  const bough = '#3a2c34';
  const leaf = (x, y) =>
    `<path transform="translate(${x | 0} ${y | 0}) rotate(${(60 + R() * 90) | 0}) scale(${(0.6 + R() * 0.55).toFixed(2)})" d="M0 0C14-26 44-34 70-20C52 8 22 16 0 0Z" fill="${colours[(R() * 4) | 0]}"/>`;
  let s = '';
  if (right) {
    s +=
      ink(xy`2270 -40, 2000 20, 1760 56, 1560 24, 1400 30`, 28, PR.in, bough) +
      ink(xy`1790 54, 1700 90, 1640 96`, 10, PR.in, bough);
    for (let i = 0; i < 84; i++) {
      const t = R();
      s += leaf(2240 - t * 840, ((1 - t) * 190 + 10) * R() - 40 * (1 - t) - 16);
    }
  }
  if (left) {
    s += ink(xy`-340 -30, -120 40, 80 42, 250 12`, 24, PR.in, bough);
    for (let i = 0; i < 60; i++) {
      const t = R();
      s += leaf(-330 + t * 580, ((1 - t) * 170 + 10) * R() - 30 * (1 - t) - 16);
    }
  }
  return s;
}
