// The battle: <who>-<pose> for everybody in it, and what flies about.
import { xy, INK, G, P, form, grad, ids, ink, PR, rng, shade, sprig, svg } from '../lib.mjs';
import { burst, slash } from '../weapons.mjs';
import { spirit } from '../feats.mjs';
import { FIGHTERS, fighter } from '../fighters.mjs';
import { MONSTERS, monster } from '../monsters.mjs';
import { BADGES } from '../badges.mjs';
import { MARKS, SHEET as MAP, campaignmap } from '../places/campaignmap.mjs';

const coin = (x, y) =>
  `<ellipse cx="${x}" cy="${y}" rx="15" ry="10" fill="#e9bd55" stroke="${INK}" stroke-width="4"/><ellipse cx="${x}" cy="${y}" rx="8" ry="5" fill="none" stroke="#a56a2c" stroke-width="2.4"/>`;
/**
 * Stands with its foot at y 0. The coins are painted first, so that the body and then the rim,
 * from -94 to -78, hide the lower part of the front ones and they seem to lie inside.
 */
const pot = () =>
  [
    [-26, -92],
    [26, -92],
    [0, -98],
    [-12, -106],
    [14, -108],
  ]
    .map(([x, y]) => coin(x, y))
    .join('') +
  form(xy`-46 -88 1, 46 -88 1, 44 -72 1, 66 -44, 50 -6, 0 0, -50 -6, -66 -44, -44 -72 1`, '#8a5a44', {
    w: 6,
    in:
      shade(xy`-80 -100, -24 -90, -30 -40, -14 10, -80 10`, 0.34) +
      sprig(10, -38, 22, '#e9bd55') +
      ink(xy`38 -60, 50 -42, 42 -20`, 8, PR.line, '#f7f0de', 'opacity=".6"'),
  }) +
  form(xy`-52 -94 1, 52 -94 1, 50 -78 1, -50 -78 1`, '#a56a4c', { w: 5 });

/**
 * Whole and cracked share every shape, and the cracks are only added at the end, so the two
 * pictures line up when one takes the place of the other.
 */
const bubble = cracked => {
  // Clear in the middle and denser only beyond 0.72 of the radius, so that whoever stands inside
  // stays visible. The definition has to go into the markup along with the ellipse that uses it.
  const [def, glow] = grad(
    [
      [0, '#FFF6D6', 0],
      [0.72, '#FFE39A', 0.16],
      [1, '#FFC860', 0.66],
    ],
    { radial: [0.5, 0.5, 0.5] },
  );
  return (
    def +
    `<ellipse cy="-200" rx="190" ry="216" fill="${glow}" stroke="#E9BD55" stroke-width="7"/>` +
    ink(xy`90 -352, 140 -290, 156 -220`, 15, PR.line, '#FFFDF0', 'opacity=".85"') +
    [
      [0, -416],
      [0, 16],
      [-190, -200],
      [190, -200],
    ]
      .map(([x, y]) => sprig(x, y, 26, '#E9BD55'))
      .join('') +
    (cracked
      ? [xy`-60 -380, -30 -320, -66 -270, -20 -210`, xy`110 -120, 60 -150, 70 -200`, xy`-120 -90, -70 -120, -84 -60`]
          .map(line => ink(line, 9, PR.in, '#FFFDF0'))
          .join('')
      : '')
  );
};

// ---- small things that fly; white ones take a colour in the game
const soft = (stops, rx = 60, ry = rx) => () => {
  // soft() returns a function, so the gradient is made when the sheet is drawn, after ids() was
  // called for it, and not while the table is being built.
  const [def, fill] = grad(stops, { radial: [0.5, 0.5, 0.5] });
  return `${def}<ellipse cx="64" cy="64" rx="${rx}" ry="${ry}" fill="${fill}"/>`;
};
/**
 * Drawn around (0, 0) and moved afterwards, so a flip of -1 mirrors it about the middle of the
 * sheet. The teeth reach 8 past that middle, and so the two jaws bite into each other.
 */
const jaw = flip =>
  `<path transform="translate(64 64) scale(1 ${flip})" d="M-58-8Q-50-52 0-54T58-8L46-14L40 8L28-20L18 4L6-22L-4 4L-16-22L-26 4L-36-18L-44 8L-50-12Z" fill="#fffdf0" stroke="${INK}" stroke-width="5" stroke-linejoin="round"/>`;
const rainbow = () => {
  // Eight stops at i / 7, from 0 to 1. The first and last colour are the same, so the strip can be
  // repeated sideways without a seam.
  const [def, fill] = grad(
    ['#d9a441', '#c9485a', '#a8415c', '#75507f', '#33548c', '#3d7a7a', '#7d9a4a', '#d9a441'].map((colour, i) => [i / 7, colour]),
    { x2: 1, y2: 0 },
  );
  return `${def}<rect width="512" height="64" fill="${fill}"/>`;
};
const streaks = () => {
  const R = rng(12);
  return [...Array(46)]
    .map(() => {
      // Thickness runs from 2 to 11, half of it on each side of y, and y from 6 to 506, so a
      // streak stays within the height of 512. The width stays below 580, less than the sheet,
      // which is why one copy is enough below.
      const [x, y, w, h, o] = [R() * 1024, R() * 500 + 6, 160 + R() * 420, 2 + R() * 9, 0.25 + R() * 0.5];
      // A streak at x 900 that is 400 wide runs to 1300; its copy starts at -124 and fills the
      // left side up to 276.
      return [0, -1024] // what leaves at the right comes in at the left
        .map(dx => P(`M${(x + dx) | 0} ${y | 0}q${(w / 2) | 0} ${-h | 0} ${w | 0} 0q${(-w / 2) | 0} ${h | 0} ${-w | 0} 0Z`, '#FFFFFF', `opacity="${o.toFixed(2)}"`))
        .join('');
    })
    .join('');
};
/**
 * Width, height and drawing. These get no view box, so they are drawn from the top left corner,
 * and what was made around its feet is moved in by a transform. A new name should start with Fx or
 * get its own line in art.xml, or it will be trimmed and scaled like the figures.
 */
const FLYING = {
  FxDrop: [128, 128, () => P('M64 14Q98 62 98 84A34 34 0 0 1 30 84Q30 62 64 14Z', '#FFFFFF', `stroke="${INK}" stroke-width="7"`)],
  FxTwinkle: [128, 128, () => P('M64 4Q70 58 124 64Q70 70 64 124Q58 70 4 64Q58 58 64 4Z', '#FFFFFF')],
  FxLeaf: [128, 128, () => sprig(64, 66, 60, '#FFFFFF')],
  FxDust: [128, 128, soft([[0, '#FFFFFF', 0.9], [0.6, '#FFFFFF', 0.5], [1, '#FFFFFF', 0]])], // prettier-ignore
  FxRing: [128, 128, () => '<circle cx="64" cy="64" r="54" fill="none" stroke="#FFFFFF" stroke-width="9"/>'],
  FxBeam: [128, 256, () => { const [d, f] = grad([[0, '#FFFFFF', 0], [0.7, '#FFFFFF', 0.7], [1, '#FFFFFF', 0]]); return d + `<rect x="34" width="60" height="256" fill="${f}"/>`; }], // prettier-ignore
  FxBite: [128, 128, () => jaw(1) + jaw(-1)],
  FxSlash: [480, 300, () => G(slash(0, -130, 1, 0), 'transform="translate(240 276)"')],
  FxStar: [240, 230, () => G(burst(0, -96, 92, 9), 'transform="translate(120 206)"')],
  Rainbow: [512, 64, rainbow],
  Hazard: [120, 60, () => P('M0 0H120V60H0Z', INK) + P('M0 60L30 0H60L30 60ZM60 60L90 0H120L90 60Z', '#e9bd55')],
  SpeedLines: [1024, 512, streaks],
};
/**
 * Unlike the flying ones, these are drawn around x 0 with the ground at y 0; the sheet leaves 24
 * units below it.
 */
const THINGS = {
  GoldPot: [180, 150, pot],
  Barrier: [440, 480, () => bubble(false)],
  BarrierCracked: [440, 480, () => bubble(true)],
  SquireStand: [880, 580, spirit],
  Shadow: [300, 60, () => '<ellipse cy="-6" rx="144" ry="24" fill="#3a1d46" opacity=".3"/>'],
};

const SHEET = [880, 720]; // every fighter stands on the same spot of it
const GROUND = 60; // units below

export default function* battle() {
  yield [
    'art.xml',
    `<Art trim="true" scale=".75" variants="true">
  <Sprite name="Status*" scale="1" trim="false" />
  <Sprite name="Skill*" scale="1" trim="false" />
  <Sprite name="Stage*" scale="1" trim="false" />
  <Sprite name="CampaignMap" scale="1" trim="false" />
  <Sprite name="Fx*" scale="1" trim="false" />
  <Sprite name="Rainbow" scale="1" trim="false" />
  <Sprite name="Hazard" scale="1" trim="false" />
  <Sprite name="SpeedLines" scale="1" trim="false" />
</Art>
`,
  ];
  const [width, height] = SHEET;
  // Both casts write to the same pattern of file names, so nobody may appear in both with the same
  // pose.
  for (const [cast, draw] of [
    [FIGHTERS, fighter],
    [MONSTERS, monster],
  ])
    for (const who in cast)
      for (const pose of cast[who]) {
        ids(`${who}-${pose}-`);
        // The view runs from -440 to 440 and from -660 to 60, which puts (0, 0) between the feet.
        yield [`${who}-${pose}.svg`, svg(width, height, draw(who, pose), `${-width / 2} ${GROUND - height} ${width} ${height}`)];
      }
  for (const [name, [w, h, draw]] of Object.entries(THINGS)) {
    ids(`${name}-`);
    yield [`${name}.svg`, svg(w, h, draw(), `${-w / 2} ${24 - h} ${w} ${h}`)];
  }
  for (const [name, [w, h, draw]] of Object.entries(FLYING)) {
    ids(`${name}-`);
    yield [`${name}.svg`, svg(w, h, draw())];
  }
  for (const [name, draw] of Object.entries(BADGES)) {
    ids(`${name}-`);
    yield [`${name}.svg`, svg(96, 96, draw(), '-48 -48 96 96')];
  }
  ids('CampaignMap-');
  // The map leaves $W where a colour belongs, and it is filled in here. MAP has to hold just width
  // and height, for the drawing to come third.
  yield ['CampaignMap.svg', svg(...MAP, campaignmap().replaceAll('$W', '#6f7f8e'))];
  // Each mark is written twice, plain and as Hover, except the locked one, which has no lit form.
  for (const [name, draw] of Object.entries(MARKS))
    for (const lit of name === 'StageLocked' ? [false] : [false, true]) {
      ids(`${name}-${lit}-`);
      yield [`${name}${lit ? 'Hover' : ''}.svg`, svg(128, 128, draw(lit), '-64 -64 128 128')];
    }
}
