// costumes.mjs - what the small figures of rig.mjs wear.
import { xy, INK, PR, P, ink, form, brush, shade, dark, hatch } from './lib.mjs';
import { tube } from './hands.mjs';
import { CAST } from './cast/index.mjs';
import { goose } from './cast/goose.mjs';
import { at } from './rig.mjs';

const JERKIN = '#8a5a3a';
/**
 * The tail is drawn in the behind layer and the collar in the trunk. The shared colour is what
 * makes them one scarf.
 */
const SCARF = '#3d7a7a';
/**
 * Hose, sleeve and shoulder plate all take this value, so that the knight's legs and arms look
 * like one suit.
 */
const STEEL = '#aeb6bb';
const SURCOAT = '#d8a23c';
/**
 * Laid on with an opacity below 1, on the shoulder plate and on the bucket, so the metal
 * underneath still shows through.
 */
const SHINE = '#f7f8f2';

// at this size the eyes must be larger to be seen
const bigEyed = (person, eye) => ({ ...person, face: { ...person.face, bridge: 0 }, eye: { ...person.eye, ...eye } });

// the scarf's tail, a wave that runs through it with the phase of the pose
function scarfTail({ phase = 1 }) {
  // Five points, 32 apart, from the neck back to x -156. The swing grows from 4 at the neck to 24
  // at the free end, and each point lags the one before it by 1.5 radians, so the wave travels
  // outward as phase grows. At phase 1 the first point is at y -114 and the last at about -128.
  // The motion repeats each time phase grows by pi, which matters for a loop.
  const points = [0, 1, 2, 3, 4].map(i => [-28 - i * 32, -118 - i * 7 + Math.sin(phase * 2 - i * 1.5) * (4 + i * 5)]);
  const fold = points.map(([x, y]) => [x, y + 14]);
  // The width factor rises from 0.62 at t 0 to 1.12 at t 1, so the tail is narrow at the neck and
  // broad at its end.
  return form(
    brush(points, 34, t => 0.62 + t * 0.5, 9),
    SCARF,
    { w: 6, in: shade(brush(fold, 20, PR.limb, 9), 0.34) },
  );
}
/**
 * The loaf comes first so that the bag hides its lower end; the flap and the clasp then go on top
 * of the bag. bounce goes to at in the place where the bucket passes its turn, so the loaf and the
 * bag swing as one piece.
 */
const satchel = bounce =>
  at(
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
/**
 * half is half the width of the waist, and each caller picks it to suit its own trunk: 84 for the
 * knight, whose surcoat is 82 wide at that height. The buckle does not scale. It stays between x
 * 14 and 41, so a half much below 45 would leave it hanging over the end.
 */
const belt = (half, buckle) =>
  form(xy`${-half} -26 1, 4 -16, ${half - 2} -28 1, ${half} -8 1, 4 4, ${-half - 2} -6 1`, '#4e3328', { w: 5 }) +
  form(xy`14 -26 1, 40 -30 1, 41 -4 1, 15 0 1`, buckle, { w: 4 });

/**
 * bigEyed returns a copy with its own face and eye objects, so CAST.squire keeps its normal eyes
 * wherever else it is used.
 */
export const SQUIRE = {
  person: bigEyed(CAST.squire, { w: 26, h: 19, iris: 15, flat: 0.1 }),
  hose: '#5b5068',
  leather: '#5e3d2a',
  sleeve: '#efe2c4',
  behind: scarfTail,
  // bob may be left out of a pose, but the pose itself may not: taking bob from undefined throws.
  trunk: ({ bob = 0 }) => {
    // A larger bob spreads the hem and lifts it. At 0 the points are 62 32, 4 44 and -64 30; at 1
    // they are 66 32, 4 40 and -70 25.
    const hem = xy`${62 + bob * 4} 32 1, 4 ${44 - bob * 4}, ${-64 - bob * 6} ${30 - bob * 5} 1`;
    // The order hides the ends. The belt covers the lower end of the shoulder strap, and the
    // scarf, drawn last, covers its upper end and the neck of the jerkin. The strap is a wide ink
    // line under a narrower brown one that sits 1 higher, so its dark edge is heavier below. The
    // satchel rests at -6 when bob is 0 and reaches 1 when bob is 1.
    return (
      form([...xy`-46 -122, 34 -126, 54 -76, 48 -22`, ...hem, ...xy`-50 -22, -58 -76`], JERKIN, {
        w: 6.4,
        in:
          shade(xy`-80 -130, -22 -120, -12 -60, -16 50, -90 50`, 0.34) +
          hatch(xy`-16 -90, -13 -40, -15 10`, 8, 22, 0.2) +
          ink(xy`28 -116, 34 -70, 30 -24`, 4, PR.limb, dark(JERKIN, 0.6)) +
          [-100, -76, -52].map(y => ink(xy`22 ${y}, 42 ${y - 2}`, 5, PR.limb, '#e6cf9c')).join(''),
      }) +
      ink(xy`-40 -112, 6 -70, 46 -22`, 17, PR.limb, INK) +
      ink(xy`-40 -113, 6 -71, 46 -23`, 11, PR.limb, '#5e3d2a') +
      belt(54, '#d9a441') +
      satchel(bob * 7 - 6) +
      form(xy`-44 -140, 0 -128, 42 -142, 50 -116, 0 -98, -50 -112`, SCARF, {
        w: 6,
        in: shade(xy`-60 -150, -24 -130, -20 -90, -60 -90`, 0.34),
      })
    );
  },
};

/**
 * shoulder is a finished string, not a function, so it is built once when the module loads and
 * cannot depend on the pose.
 */
export const KNIGHT = {
  person: bigEyed(CAST.dizi, { w: 24, h: 17, iris: 13 }),
  hose: STEEL,
  leather: '#8f99a2',
  sleeve: STEEL,
  width: 1.1,
  // It takes nothing from the pose, so unlike the squire's scarf the cape keeps one shape.
  behind: () =>
    form(xy`-40 -126, -104 -70, -134 40, -150 96 1, -40 80, 60 70, 50 -110`, '#2f6b62', {
      w: 6.4,
      in: shade(xy`-60 -130, -90 -40, -100 110, -190 110, -140 -80`, 0.34),
    }),
  // The disc and the goose come after the shade and the hatching, so the badge is not darkened by
  // them. The disc repeats the cape's green as a literal; change both together.
  trunk: () =>
    form(xy`-60 -128, 50 -132, 80 -70, 82 -8, 88 52 1, 0 66, -90 52 1, -84 -10, -82 -78`, SURCOAT, {
      w: 6.4,
      in:
        shade(xy`-110 -140, -36 -120, -26 -40, -30 80, -120 80`, 0.34) +
        hatch(xy`-30 -90, -27 -30, -30 30`, 8, 26, 0.2) +
        `<circle cx="34" cy="-66" r="28" fill="#2f6b62" stroke="${INK}" stroke-width="4"/>` +
        goose(35, -62, 0.36),
    }) +
    belt(84, '#c9ccc6') +
    form(xy`-52 -146, 0 -132, 48 -148, 58 -118, 0 -100, -60 -114`, '#7f8790', {
      w: 6,
      in: shade(xy`-70 -150, -26 -134, -22 -90, -70 -90`, 0.34),
    }),
  shoulder: form(xy`-6 -30, -40 -22, -56 12, -42 36, 0 26, 18 4`, STEEL, {
    w: 6,
    in: P(brush(xy`-14 -20, -34 -4, -40 18`, 11, PR.line), SHINE, 'opacity=".8"'),
  }),
};

// ---- bandits: one trade, four careers
const tunic = (rags, patch = '#9a7a5a') =>
  form(xy`-50 -126, 46 -128, 62 -66, 70 40 1, 38 56, 10 38, -30 60, -72 40 1, -62 -66`, rags, {
    w: 6.4,
    in:
      shade(xy`-90 -130, -26 -118, -16 -40, -22 70, -100 70`, 0.34) +
      hatch(xy`-20 -84, -17 -34, -20 16`, 7, 24, 0.2) +
      form(xy`4 4 1, 38 0 1, 40 32 1, 6 34 1`, patch, { w: 3, rim: 0 }),
  });
/**
 * Spread this first in each bandit, because later keys win. Put after them, it would undo their
 * own sleeve or leather.
 */
const ROGUE = { person: CAST.bandit, hose: '#4c4456', leather: '#4d3b34', sleeve: '#8b7b66' };

export const BANDIT = { ...ROGUE, trunk: () => tunic('#6e5a48') + belt(66, '#8a6a3a') };

// cooks for the gang; his stew is the reason they rob travellers
const APRON = '#efe2c4';
/**
 * The sleeve repeats the shirt colour used in trunk, and the two must stay equal or the arms will
 * not match the body.
 */
export const BANDIT_COOK = {
  ...ROGUE,
  sleeve: '#a9683f',
  width: 1.12,
  // The apron strings take the place of a belt. They run from x -84 to 86, about the width of the
  // shirt, and cross the apron, so they have to come after both.
  trunk: () =>
    form(xy`-62 -124, 52 -128, 84 -60, 88 34 1, 40 54, -40 56, -92 34 1, -86 -60`, '#a9683f', {
      w: 6.4,
      in: shade(xy`-110 -130, -36 -118, -26 -40, -30 70, -120 70`, 0.34),
    }) +
    form(xy`-22 -112 1, 52 -114 1, 58 -50, 84 -30, 82 52 1, 30 66, -34 58 1, -36 -30, -18 -50`, APRON, {
      w: 5,
      in:
        shade(xy`-50 -120, -4 -110, -8 -30, -14 70, -60 70`, 0.3) +
        P('M30 6Q44-2 50 12T36 30T20 18T30 6ZM58-24q8-4 10 4t-10 4Z', '#a8563c', 'opacity=".7"'),
    }) +
    ink(xy`-84 -20, 0 -8, 86 -22`, 9, PR.limb, INK) +
    ink(xy`-84 -21, 0 -9, 86 -23`, 4.4, PR.limb, '#cdb78c'),
  // The hat turns about a point 30 above its lower edge, so the tilt of -10 tips it without
  // carrying it off the head.
  over: () =>
    at(
      [4, -346],
      form(xy`-58 30 1, -62 0, -92 -20, -84 -62, -44 -66, -20 -92, 26 -88, 46 -64, 88 -56, 92 -14, 58 2, 58 30 1, 0 38`, APRON, {
        w: 6,
        in:
          shade(xy`-110 -90, -40 -70, -30 0, -34 50, -110 50`, 0.32) +
          [-22, 6, 34].map(x => ink(xy`${x} 20, ${x - 2} -10, ${x - 10} -36`, 4, PR.in, dark(APRON, 0.32))).join(''),
      }),
      -10,
    ),
};

// nobody has asked him to take the bucket off
export const BANDIT_BRUTE = {
  ...ROGUE,
  person: { ...CAST.bandit, back: undefined, cap: undefined },
  sleeve: '#c98a66',
  hose: '#5b5068',
  width: 1.42,
  // Broader than the other trunks, about 112 to each side, which is why its belt needs a half of
  // 106.
  trunk: () =>
    form(xy`-84 -134, -10 -146, 70 -138, 112 -70, 108 26 1, 50 52, -50 54, -112 26 1, -116 -70`, '#7a6a4e', {
      w: 6.8,
      in:
        shade(xy`-140 -150, -56 -130, -44 -40, -50 70, -150 70`, 0.34) +
        hatch(xy`-46 -96, -42 -34, -48 20`, 8, 28, 0.2) +
        form(xy`26 -96 1, 66 -92 1, 62 -58 1, 24 -62 1`, '#a8563c', { w: 3, rim: 0 }),
    }) + belt(106, '#8f99a2'),
  // Slit, eyes and handle are inside the same group as the bucket, so they turn with it. The slit
  // lies mostly to the right, the way he looks, and each pupil is 3 right of its eye's centre. His
  // person sets back and cap to undefined because leaving them out would let the spread bring the
  // bandit's own back under the bucket.
  over: ({ turn = 0 }) =>
    at(
      [16, -212],
      form(xy`-84 74 1, -70 -112 1, 74 -112 1, 92 74 1, 4 88`, '#8f99a2', {
        w: 6.8,
        in:
          shade(xy`-110 -130, -30 -120, -26 90, -120 90`, 0.34) +
          ink(xy`-76 -66, 0 -56, 82 -68`, 7, PR.limb, dark('#8f99a2', 0.5)) +
          ink(xy`-84 46, 0 58, 90 44`, 7, PR.limb, dark('#8f99a2', 0.5)) +
          ink(xy`56 -100, 62 0, 70 64`, 10, PR.line, SHINE, 'opacity=".75"'),
      }) +
        form(xy`-30 -26 1, 84 -34 1, 86 -2 1, -30 6 1`, '#2c1a2a', { w: 4, rim: 0 }) +
        [16, 60]
          .map(x => `<ellipse cx="${x}" cy="-14" rx="9" ry="8" fill="#f2c14a"/><circle cx="${x + 3}" cy="-14" r="4" fill="${INK}"/>`)
          .join('') +
        tube(xy`-74 -104, -40 -176, 44 -178, 78 -106`, 6, '#6f7780', INK, 4.6),
      turn,
    ),
};

// the hat was a duke's; the feather was a goose's, and she wants it back
export const BANDIT_CHIEF = {
  ...ROGUE,
  sleeve: '#7a3f58',
  leather: '#3f2c34',
  width: 1.1,
  behind: () =>
    form(xy`-44 -124, -96 -60, -118 40, -146 132 1, -60 112, 20 126, 84 104 1, 60 -110`, '#5a2c46', {
      w: 6.4,
      in: shade(xy`-60 -130, -80 -40, -80 140, -190 140, -140 -80`, 0.34),
    }),
  // The hem climbs to 34 20 between two low points at y 74, which splits the coat into tails. The
  // gold edging ends at that notch, so move them together.
  trunk: () =>
    form(xy`-56 -128, 48 -132, 72 -70, 84 60 1, 44 74, 34 20, 8 74, -84 62 1, -70 -66`, '#7a3f58', {
      w: 6.4,
      in:
        shade(xy`-100 -140, -30 -120, -18 -40, -24 90, -110 90`, 0.34) +
        ink(xy`30 -122, 38 -40, 36 20`, 9, PR.limb, '#d9a441') +
        [-92, -62, -32].map(y => `<circle cx="16" cy="${y}" r="5" fill="#e9bd55" stroke="${INK}" stroke-width="2.6"/>`).join(''),
    }) + belt(72, '#e9bd55'),
  // The feather comes first so that the crown covers its root, and the brim last so that it covers
  // the crown's lower edge. The gold hatband is drawn wider than the crown, from -80 to 90 against
  // -64 to 66, and belongs to the crown's inner drawing.
  over: () =>
    at(
      [2, -318],
      form(xy`-50 -24, -120 -96, -206 -104, -236 -62 1, -190 -66, -160 -40, -110 -28, -60 0`, '#f7efdf', {
        w: 5.4,
        in: shade(xy`-40 0, -120 -60, -236 -80, -240 -30, -100 0`, 0.3) + ink(xy`-60 -16, -130 -72, -214 -82`, 4, PR.in, '#b9a98c'),
      }) +
        form(xy`-64 0 1, -60 -62, -20 -88, 40 -84, 66 -50, 66 0 1`, '#4a2a40', {
          w: 6,
          in: shade(xy`-90 -100, -24 -90, -24 10, -90 10`, 0.34) + P('M-80-26H90V-6H-80Z', '#d9a441'),
        }) +
        form(xy`-140 4, -70 -16, 0 -10, 80 -18, 142 -4, 96 22, 0 24, -96 24`, '#4a2a40', {
          w: 6,
          in: shade(xy`-150 0, -60 6, 20 14, 20 40, -150 40`, 0.3),
        }),
      -7,
    ),
};
