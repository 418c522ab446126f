// rig.mjs - small figures with joints: the same heads on bodies one and a half heads tall, posed by feet and hands.
// Origin on the ground below the hip, y down; everybody looks to the right.
import { xy, PR, G, ink, form, brush, shade, dark, pale } from './lib.mjs';

import { headOf } from './person.mjs';

export const THIGH = 80;
export const SHIN = 80;
export const UPPER_ARM = 58;
export const FOREARM = 54;

const point = ([x, y]) => `${x.toFixed(1)} ${y.toFixed(1)}`;
export const at = (place, inner, turn = 0, scale = 1) =>
  G(inner, `transform="translate(${point(place)}) rotate(${turn}) scale(${scale})"`);
export const along = ([x, y], degrees, length) => {
  const a = (degrees * Math.PI) / 180;
  return [x + Math.sin(a) * length, y + Math.cos(a) * length];
};

// The joint between two bones that reach from a to b; side 1 bends it to the right of the way, -1 to the left.
export function joint(a, b, upper, lower, side) {
  const dx = b[0] - a[0];
  const dy = b[1] - a[1];
  const distance = Math.min(Math.hypot(dx, dy), upper + lower - 0.5);
  const foot = (upper ** 2 - lower ** 2 + distance ** 2) / (2 * distance);
  const height = Math.sqrt(Math.max(0, upper ** 2 - foot ** 2)) * side;
  const [ux, uy] = [dx / Math.hypot(dx, dy), dy / Math.hypot(dx, dy)];
  return [a[0] + ux * foot - uy * height, a[1] + uy * foot + ux * height];
}

// a limb with its shadow on the side away from the light
export function limb(points, width, colour, taper = 0.82) {
  const profile = t => (1 - (1 - taper) * t) * (t === 0 ? 0.62 : 1);
  const shadow = points.map(([x, y]) => [x - width * 0.42, y + 2]);
  return form(brush(points, width, profile, 8), colour, { w: 6, in: shade(brush(shadow, width * 0.8, profile, 8), 0.34) });
}

// origin at the ankle
export function boot(colour) {
  return (
    form(xy`-19 -24 1, 19 -24 1, 20 2, 48 8, 57 26 1, -23 26 1, -23 2`, colour, {
      w: 6,
      in: shade(xy`-30 -30, -6 -30, -6 4, 20 16, 60 18, 60 30, -30 30`, 0.34),
    }) + form(xy`-24 -36 1, 24 -36 1, 23 -18 1, -23 -18 1`, pale(colour, 0.22), { w: 5 })
  );
}
export const leg = ([hip, knee, ankle], sole, colour, leather, width = 46) =>
  limb([hip, knee, ankle], width, colour, 0.68) + at(ankle, boot(leather), sole);

export const fist = (skin, [x, y], r = 20) =>
  `<circle cx="${(x - 1).toFixed(1)}" cy="${(y + 1.4).toFixed(1)}" r="${r + 2.8}" fill="${dark(skin, 0.78)}"/>` +
  `<circle cx="${x.toFixed(1)}" cy="${y.toFixed(1)}" r="${r}" fill="${skin}"/>` +
  [-0.5, 0, 0.5]
    .map(k =>
      ink(
        [
          [x + r * 0.25, y + r * k],
          [x + r * 0.8, y + r * (k + 0.1)],
        ],
        2.6,
        PR.line,
        dark(skin, 0.7),
      ),
    )
    .join('');
export const arm = ([shoulder, elbow, wrist], colour, skin, width = 42) =>
  limb([shoulder, elbow, wrist], width, colour, 0.86) +
  fist(skin, [wrist[0] * 1.12 - elbow[0] * 0.12, wrist[1] * 1.12 - elbow[1] * 0.12]);

export const hips = ([x, y]) => [
  [x - 6, y],
  [x + 10, y],
];
export const shoulders = (hip, lean) => {
  const [x, y] = along(hip, 180 - lean, 100);
  return [
    [x - 16, y],
    [x + 22, y + 2],
  ];
};

// What someone wears:
//   { person, hose, leather, sleeve, width, trunk, behind, over, shoulder }
// trunk, behind and over are functions of the pose that draw from the hip up, with the shoulders at y -118.
// How someone stands, with pairs of [near, far]:
//   { hip, lean, feet: [[x, up, sole], ...], hands: [[x, y], ...], held: [picture in the hand, ...], turn, face }
// turn is the head's, face the options of headOf().
export function figure(wear, pose) {
  const { person, width = 1 } = wear;
  const { hip, lean = 0, feet, hands, held = [], turn = 0, face = {} } = pose;
  const [near, far] = feet.map(([x, up = 0, sole = 0], i) => {
    const ankle = [x, -26 - up];
    const start = hips(hip)[i];
    return [[start, joint(start, ankle, THIGH, SHIN, -1), ankle], sole];
  });
  const arms = shoulders(hip, lean).map((shoulder, i) => {
    const raisedBehind = hands[i][0] < shoulder[0] && hands[i][1] < shoulder[1]; // keeps the elbow out of the face
    return [shoulder, joint(shoulder, hands[i], UPPER_ARM, FOREARM, raisedBehind ? -1 : 1), hands[i]];
  });
  const hold = i => (held[i] ? at(hands[i], held[i]) : '');
  const body = inner => (inner ? at(hip, inner, lean) : '');
  return (
    body(wear.behind?.(pose)) +
    hold(1) +
    arm(arms[1], dark(wear.sleeve, 0.22), person.skin, 42 * width) +
    leg(far[0], far[1], dark(wear.hose, 0.35), dark(wear.leather, 0.3), 46 * width) +
    leg(near[0], near[1], wear.hose, wear.leather, 46 * width) +
    body(wear.trunk(pose) + at([14, -212], headOf(person, face), turn - lean * 0.7, 0.82) + (wear.over?.(pose) ?? '')) +
    hold(0) +
    arm(arms[0], wear.sleeve, person.skin, 42 * width) +
    (wear.shoulder ? at(arms[0][0], wear.shoulder) : '')
  );
}
