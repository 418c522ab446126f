// light.mjs - one drawing, four lights: the times of day, and what the evening turns into from nine o'clock on.
import { grad, hex, toHex } from '../lib.mjs';

// ---- time of day. k multiplies each channel, haze is mixed in by depth. Colours in CAPITALS are lamps and are left alone.
export const LIGHTS = {
  morning: {
    sky: ['#8fc3cf', '#f3dcc0', '#fbe9c9'],
    k: [1.0, 0.97, 0.98],
    haze: '#f2dcc6',
    depth: 1.15,
    win: '#6f7f8e',
    cloud: ['#fff6e2', '#efc9b4'],
    lift: ['#ffd9a0', 0.07],
    sun: ['#fff0c0', 0.75, 1500, 420, 900],
  },
  afternoon: {
    sky: ['#5fa6c4', '#a9d3d2', '#eef0d4'],
    k: [1, 1, 1],
    haze: '#cfe0d6',
    depth: 0.9,
    win: '#56687c',
    cloud: ['#fffaf0', '#cfdde0'],
    lift: ['#fff2c8', 0],
    sun: ['#fff8dc', 0.45, 1500, 120, 900],
  },
  // the last of the day, with the sun a hand's breadth above the roofs
  sundown: {
    sky: ['#7d93bd', '#eeb791', '#ffdc9e'],
    k: [1, 0.87, 0.76],
    haze: '#eab58c',
    depth: 1.1,
    win: '#6b6475',
    cloud: ['#ffe9c8', '#dd9f8d'],
    lift: ['#ffae62', 0.07],
    sun: ['#fff0b0', 0.95, 1330, 330, 900],
  },
  evening: {
    sky: ['#2c2f5e', '#8a4d78', '#f09a5e'],
    k: [0.6, 0.5, 0.7],
    haze: '#94587c',
    depth: 1.1,
    win: '#FFCB66',
    cloud: ['#d98574', '#7a4c7e'],
    lift: ['#e8735a', 0.07],
    sun: ['#ffa25c', 0.85, 1180, 640, 1000],
  },
  night: {
    sky: ['#141838', '#262f5e', '#46508a'],
    k: [0.42, 0.42, 0.62],
    haze: '#3f4a80',
    depth: 1.1,
    win: '#FFCB66',
    cloud: ['#56609a', '#30386a'],
    lift: ['#5f78c8', 0.05],
    sun: ['#c4d2ff', 0.5, 1430, 156, 700],
  },
};
// A room after dark is lit from within: brown and gold, and never grey.
export const WITHIN = {
  morning: LIGHTS.morning,
  afternoon: LIGHTS.afternoon,
  evening: { ...LIGHTS.evening, k: [0.94, 0.77, 0.68], haze: '#8a5248', lift: ['#ffb060', 0.06] },
  night: { ...LIGHTS.night, k: [0.82, 0.64, 0.6], haze: '#5a3844', lift: ['#ffa850', 0.04] },
};
export const isDark = time => time === 'evening' || time === 'night';
export function grade(text, L, depth = 0, amount = 1) {
  return text.replace(/#[0-9a-f]{6}\b/g, h => {
    // lower case only
    let c = hex(h).map((v, i) => v * (1 + (L.k[i] - 1) * amount));
    const z = hex(L.haze),
      f = hex(L.lift[0]),
      t = depth * L.depth,
      l = L.lift[1] * amount;
    return toHex(
      c.map((v, i) => {
        v += (f[i] - v) * l;
        return v + (z[i] - v) * t;
      }),
    );
  });
}
export const glow = (x, y, r, c, o = 0.8) => {
  const g = grad(
    [
      [0, c, o],
      [0.35, c, o * 0.4],
      [1, c, 0],
    ],
    { radial: [0.5, 0.5, 0.5] },
  );
  return g[0] + `<circle cx="${x}" cy="${y}" r="${r}" fill="${g[1]}"/>`;
};
export const star = (x, y, k) =>
  `<path transform="translate(${x | 0} ${y | 0}) scale(${k.toFixed(1)})" d="M0-2Q.2-.2 2 0Q.2 .2 0 2Q-.2 .2-2 0Q-.2-.2 0-2Z" fill="#ffe9b0"/>`;
