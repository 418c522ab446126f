// costumes.mjs - what the small figures of rig.mjs wear.
import { xy, INK, PR, P, ink, form, brush, shade, dark, hatch, sprig } from './lib.mjs';
import { tube } from './hands.mjs';
import { CAST } from './cast/index.mjs';
import { at } from './rig.mjs';

const JERKIN = '#8a5a3a';
const SCARF = '#3d7a7a';
const STEEL = '#aeb6bb';
const SURCOAT = '#d8a23c';
const SHINE = '#f7f8f2';

// at this size the eyes must be larger to be seen
const bigEyed = (person, eye) => ({ ...person, face: { ...person.face, bridge: 0 }, eye: { ...person.eye, ...eye } });

// the scarf's tail, a wave that runs through it with the phase of the pose
function scarfTail({ phase = 1 }) {
  const points = [0, 1, 2, 3, 4].map(i => [-28 - i * 32, -118 - i * 7 + Math.sin(phase * 2 - i * 1.5) * (4 + i * 5)]);
  const fold = points.map(([x, y]) => [x, y + 14]);
  return form(
    brush(points, 34, t => 0.62 + t * 0.5, 9),
    SCARF,
    { w: 6, in: shade(brush(fold, 20, PR.limb, 9), 0.34) },
  );
}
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
const belt = (half, buckle) =>
  form(xy`${-half} -26 1, 4 -16, ${half - 2} -28 1, ${half} -8 1, 4 4, ${-half - 2} -6 1`, '#4e3328', { w: 5 }) +
  form(xy`14 -26 1, 40 -30 1, 41 -4 1, 15 0 1`, buckle, { w: 4 });

export const SQUIRE = {
  person: bigEyed(CAST.squire, { w: 26, h: 19, iris: 15, flat: 0.1 }),
  hose: '#5b5068',
  leather: '#5e3d2a',
  sleeve: '#efe2c4',
  behind: scarfTail,
  trunk: ({ bob = 0 }) => {
    const hem = xy`${62 + bob * 4} 32 1, 4 ${44 - bob * 4}, ${-64 - bob * 6} ${30 - bob * 5} 1`;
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

export const KNIGHT = {
  person: bigEyed(CAST.dizi, { w: 24, h: 17, iris: 13 }),
  hose: STEEL,
  leather: '#8f99a2',
  sleeve: STEEL,
  width: 1.1,
  behind: () =>
    form(xy`-40 -126, -104 -70, -134 40, -150 96 1, -40 80, 60 70, 50 -110`, '#2f6b62', {
      w: 6.4,
      in: shade(xy`-60 -130, -90 -40, -100 110, -190 110, -140 -80`, 0.34),
    }),
  trunk: () =>
    form(xy`-60 -128, 50 -132, 80 -70, 82 -8, 88 52 1, 0 66, -90 52 1, -84 -10, -82 -78`, SURCOAT, {
      w: 6.4,
      in:
        shade(xy`-110 -140, -36 -120, -26 -40, -30 80, -120 80`, 0.34) +
        hatch(xy`-30 -90, -27 -30, -30 30`, 8, 26, 0.2) +
        `<circle cx="34" cy="-66" r="28" fill="#2f6b62" stroke="${INK}" stroke-width="4"/>` +
        sprig(34, -64, 19, '#f3e2b0'),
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

const bandit = (rags, over) => ({
  person: CAST.bandit,
  hose: '#4c4456',
  leather: '#4d3b34',
  sleeve: '#8b7b66',
  trunk: () =>
    form(xy`-50 -126, 46 -128, 62 -66, 70 40 1, 38 56, 10 38, -30 60, -72 40 1, -62 -66`, rags, {
      w: 6.4,
      in:
        shade(xy`-90 -130, -26 -118, -16 -40, -22 70, -100 70`, 0.34) +
        hatch(xy`-20 -84, -17 -34, -20 16`, 7, 24, 0.2) +
        form(xy`4 4 1, 38 0 1, 40 32 1, 6 34 1`, '#9a7a5a', { w: 3, rim: 0 }),
    }) + belt(66, '#8a6a3a'),
  over,
});
export const BANDIT = bandit('#6e5a48');
export const BANDIT_CHIEF = bandit('#7a3f58', () =>
  // a crown, not his, and not his size
  at(
    [2, -352],
    form(xy`-34 14 1, -40 -22 1, -22 -6 1, -12 -34 1, 2 -8 1, 16 -34 1, 24 -6 1, 42 -20 1, 34 14 1, 0 22`, '#e0ae48', {
      w: 5.4,
      in: shade(xy`-50 -40, -18 -30, -14 30, -50 30`, 0.34),
    }) + `<circle cx="2" cy="4" r="6" fill="#b32b45" stroke="${INK}" stroke-width="3"/>`,
    -9,
  ),
);
