// run.mjs - the squire at a run, as eight frames. Origin on the ground below the hip; he runs to the right.
import { FOREARM, SHIN, THIGH, UPPER_ARM, along, figure, hips, shoulders } from './rig.mjs';
import { SQUIRE } from './costumes.mjs';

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

const foot = ({ thigh, knee }) => along(along([0, 0], thigh, THIGH), thigh - knee, SHIN);
// how far the sole reaches below the ankle: the heel or the toe, whichever is lower
const reach = ({ sole }) => {
  const a = (sole * Math.PI) / 180;
  return Math.max(-24 * Math.sin(a) + 26 * Math.cos(a), 56 * Math.sin(a) + 26 * Math.cos(a));
};

export function squireRun(frame) {
  const phase = (frame / FRAMES) * Math.PI * 2;
  const legs = [0, FRAMES / 2].map(lag => LEG[(frame + lag) % FRAMES]);
  const standing = legs[frame % FRAMES < FRAMES / 2 ? 0 : 1];
  const hip = [0, -foot(standing)[1] - reach(standing) - LIFT[frame % 4]];
  const bob = Math.sin(phase * 2 + 0.6);
  const shoulder = shoulders(hip, LEAN);
  return figure(SQUIRE, {
    hip,
    lean: LEAN,
    phase,
    bob,
    turn: bob * 2.5,
    feet: legs.map((pose, i) => {
      const [x, y] = foot(pose);
      return [hips(hip)[i][0] + x, -(hip[1] + y) - 26, pose.sole];
    }),
    hands: [0, FRAMES / 2].map((lag, i) => {
      const { upper, elbow } = ARM[(frame + lag) % FRAMES];
      return along(along(shoulder[i], upper, UPPER_ARM), upper + elbow, FOREARM);
    }),
    face: { expr: 'surprised', talk: 2, emote: ['sweat'] },
  });
}
