// run.mjs - the squire at a run, as eight frames. Origin on the ground below the hip; he runs to the right.
import { xy, INK, PR, G, ink, form, brush, shade, dark, pale, hatch } from './lib.mjs';
import { tube } from './hands.mjs';
import { fist, headOf } from './battle.mjs';
import { CAST } from './cast/index.mjs';

export const FRAMES = 8;
export const STRIDE = 53; // units the ground moves back in each frame

// One leg through the cycle, from heel strike on. Angles in degrees: thigh from straight down, forward is positive;
// how far the knee bends; the sole, toes down is positive. The other leg is half a cycle behind.
const LEG = [
  { thigh: 34, knee: 14, sole: -16 }, // heel strikes
  { thigh: 44, knee: 70, sole: 0 }, // takes the weight
  { thigh: 2, knee: 30, sole: 8 }, // passes under
  { thigh: -28, knee: 12, sole: 44 }, // pushes off
  { thigh: -30, knee: 70, sole: 122 }, // trails
  { thigh: 2, knee: 112, sole: 128 }, // folds
  { thigh: 46, knee: 104, sole: 74 }, // drives the knee up
  { thigh: 60, knee: 62, sole: 10 }, // reaches out
];
const ARM = [
  { upper: -62, elbow: 70 },
  { upper: -46, elbow: 78 },
  { upper: -14, elbow: 84 },
  { upper: 14, elbow: 86 },
  { upper: 28, elbow: 86 },
  { upper: 18, elbow: 86 },
  { upper: -10, elbow: 84 },
  { upper: -44, elbow: 76 },
];
const LIFT = [0, 0, 0, 14]; // both feet leave the ground after the push
const LEAN = 13;
const THIGH = 80;
const SHIN = 80;

const HOSE = '#5b5068';
const BOOT = '#5e3d2a';
const LINEN = '#efe2c4';
const JERKIN = '#8a5a3a';
const SCARF = '#3d7a7a';

const along = ([x, y], degrees, length) => {
  const a = (degrees * Math.PI) / 180;
  return [x + Math.sin(a) * length, y + Math.cos(a) * length];
};
const at = ([x, y], inner, turn = 0, scale = 1) =>
  G(inner, `transform="translate(${x.toFixed(1)} ${y.toFixed(1)}) rotate(${turn}) scale(${scale})"`);

// a limb with its shadow on the side away from the light
function limb(points, width, colour, taper = 0.82) {
  const profile = t => (1 - (1 - taper) * t) * (t === 0 ? 0.62 : 1);
  const shadow = points.map(([x, y]) => [x - width * 0.42, y + 2]);
  return form(brush(points, width, profile, 8), colour, { w: 6, in: shade(brush(shadow, width * 0.8, profile, 8), 0.34) });
}

const foot = ({ thigh, knee }) => along(along([0, 0], thigh, THIGH), thigh - knee, SHIN);
// how far the sole reaches below the ankle: the heel or the toe, whichever is lower
const reach = ({ sole }) => {
  const a = (sole * Math.PI) / 180;
  return Math.max(-24 * Math.sin(a) + 26 * Math.cos(a), 56 * Math.sin(a) + 26 * Math.cos(a));
};

function boot(colour) {
  return (
    form(xy`-19 -24 1, 19 -24 1, 20 2, 48 8, 57 26 1, -23 26 1, -23 2`, colour, {
      w: 6,
      in: shade(xy`-30 -30, -6 -30, -6 4, 20 16, 60 18, 60 30, -30 30`, 0.34),
    }) + form(xy`-24 -36 1, 24 -36 1, 23 -18 1, -23 -18 1`, pale(colour, 0.22), { w: 5 })
  );
}

function leg(hip, pose, colour, leather) {
  const knee = along(hip, pose.thigh, THIGH);
  const ankle = along(knee, pose.thigh - pose.knee, SHIN);
  return limb([hip, knee, ankle], 46, colour, 0.68) + at(ankle, boot(leather), pose.sole);
}

function arm(shoulder, pose, colour, skin) {
  const elbow = along(shoulder, pose.upper, 58);
  const wrist = along(elbow, pose.upper + pose.elbow, 54);
  return limb([shoulder, elbow, wrist], 42, colour, 0.86) + fist(skin, ...along(wrist, pose.upper + pose.elbow, 12), 20);
}

// the scarf's tail, a wave that runs through it once in a stride
function scarfTail(phase) {
  const wave = i => Math.sin(phase * 2 - i * 1.5) * (4 + i * 5);
  const points = [0, 1, 2, 3, 4].map(i => [-28 - i * 32, -118 - i * 7 + wave(i)]);
  return form(
    brush(points, 34, t => 0.62 + t * 0.5, 9),
    SCARF,
    {
      w: 6,
      in: shade(
        brush(
          points.map(([x, y]) => [x, y + 14]),
          20,
          PR.limb,
          9,
        ),
        0.34,
      ),
    },
  );
}

function satchel(bounce) {
  return at(
    [-50, -26],
    tube(xy`-6 -30, -14 -64, -2 -92`, 17, '#d9a05a', INK, 5) + // a loaf for the road
      ink(xy`-18 -56, -6 -60`, 4, PR.line, '#a8693a') +
      ink(xy`-16 -72, -5 -76`, 4, PR.line, '#a8693a') +
      form(xy`-40 -34 1, 20 -38 1, 28 4, 18 26, -32 28, -44 4`, '#7a4c30', {
        w: 6,
        in: shade(xy`-50 -40, -20 -30, -22 34, -60 34`, 0.34),
      }) +
      form(xy`-42 -36 1, 22 -40 1, 24 -12, -8 0, -44 -8`, '#8f5f3c', { w: 5 }) +
      `<circle cx="-9" cy="-8" r="5" fill="#d9a441" stroke="${INK}" stroke-width="3"/>`,
    bounce,
  );
}

// at this size the eyes must be larger to be seen
const person = {
  ...CAST.squire,
  face: { ...CAST.squire.face, bridge: 0 },
  eye: { ...CAST.squire.eye, w: 26, h: 19, iris: 15, flat: 0.1 },
};

export function squireRun(frame) {
  const phase = (frame / FRAMES) * Math.PI * 2;
  const near = LEG[frame % FRAMES];
  const far = LEG[(frame + FRAMES / 2) % FRAMES];
  const standing = frame % FRAMES < FRAMES / 2 ? near : far;
  const height = foot(standing)[1] + reach(standing) + LIFT[frame % 4];
  const hip = [0, -height];
  const bob = Math.sin(phase * 2 + 0.6);

  const trunk =
    form(
      xy`-46 -122, 34 -126, 54 -76, 48 -22, ${62 + bob * 4} 32 1, 4 ${44 - bob * 4}, ${-64 - bob * 6} ${30 - bob * 5} 1, -50 -22, -58 -76`,
      JERKIN,
      {
        w: 6.4,
        in:
          shade(xy`-80 -130, -22 -120, -12 -60, -16 50, -90 50`, 0.34) +
          hatch(xy`-16 -90, -13 -40, -15 10`, 8, 22, 0.2) +
          ink(xy`28 -116, 34 -70, 30 -24`, 4, PR.limb, dark(JERKIN, 0.6)) +
          [-100, -76, -52].map(y => ink(xy`22 ${y}, 42 ${y - 2}`, 5, PR.limb, '#e6cf9c')).join(''),
      },
    ) +
    ink(xy`-40 -112, 6 -70, 46 -22`, 17, PR.limb, INK) +
    ink(xy`-40 -113, 6 -71, 46 -23`, 11, PR.limb, '#5e3d2a') +
    form(xy`-54 -26 1, 4 -16, 52 -28 1, 54 -8 1, 4 4, -56 -6 1`, '#4e3328', { w: 5 }) +
    form(xy`14 -26 1, 40 -30 1, 41 -4 1, 15 0 1`, '#d9a441', { w: 4 });
  const scarf = form(xy`-44 -140, 0 -128, 42 -142, 50 -116, 0 -98, -50 -112`, SCARF, {
    w: 6,
    in: shade(xy`-60 -150, -24 -130, -20 -90, -60 -90`, 0.34),
  });
  const head = at([14, -212], headOf(person, { expr: 'surprised', talk: 2, emote: ['sweat'] }), -LEAN + 4 + bob * 2.5, 0.82);

  const shoulder = along(hip, 180 - LEAN, 100);
  const farShoulder = [shoulder[0] + 22, shoulder[1] + 2];
  return (
    arm(farShoulder, ARM[(frame + FRAMES / 2) % FRAMES], dark(LINEN, 0.22), person) +
    at(hip, scarfTail(phase), LEAN) +
    leg([hip[0] + 8, hip[1]], far, dark(HOSE, 0.35), dark(BOOT, 0.3)) +
    leg([hip[0] - 4, hip[1]], near, HOSE, BOOT) +
    at(hip, trunk + satchel(bob * 7 - 6) + scarf + head, LEAN) +
    arm([shoulder[0] - 14, shoulder[1]], ARM[frame % FRAMES], LINEN, person)
  );
}
