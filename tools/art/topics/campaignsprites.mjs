// The battle: <who>-<pose> for everybody in it, and what flies about.
import { xy, INK, G, form, grad, ids, ink, PR, shade, sprig, svg } from '../lib.mjs';
import { burst, slash } from '../weapons.mjs';
import { FIGHTERS, fighter } from '../fighters.mjs';
import { goose } from '../goose.mjs';
import { MONSTERS, monster } from '../monsters.mjs';
import { BADGES } from '../badges.mjs';
import { MARKS, SHEET as MAP, campaignmap } from '../places/campaignmap.mjs';

const coin = (x, y) =>
  `<ellipse cx="${x}" cy="${y}" rx="15" ry="10" fill="#e9bd55" stroke="${INK}" stroke-width="4"/><ellipse cx="${x}" cy="${y}" rx="8" ry="5" fill="none" stroke="#a56a2c" stroke-width="2.4"/>`;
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

const bubble = cracked => {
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
// the squire's fighting spirit is a goose
const spirit = () =>
  G(
    goose('Honking').replace(/#[0-9a-f]{6}/g, colour => (parseInt(colour.slice(1, 3), 16) > 0xd8 ? '#FFF0B8' : '#E0A53C')),
    'transform="scale(2)" opacity=".8"',
  );

const THINGS = {
  GoldPot: [180, 150, pot],
  Barrier: [440, 480, () => bubble(false)],
  BarrierCracked: [440, 480, () => bubble(true)],
  SquireStand: [880, 580, spirit],
  Shadow: [300, 60, () => '<ellipse cy="-24" rx="140" ry="22" fill="#3a1d46" opacity=".3"/>'],
  SlashMark: [480, 300, () => slash(0, -130, 1, 0)],
  HitStar: [220, 230, () => burst(0, -96, 92, 9)],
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
</Art>
`,
  ];
  const [width, height] = SHEET;
  for (const [cast, draw] of [
    [FIGHTERS, fighter],
    [MONSTERS, monster],
  ])
    for (const who in cast)
      for (const pose of cast[who]) {
        ids(`${who}-${pose}-`);
        yield [`${who}-${pose}.svg`, svg(width, height, draw(who, pose), `${-width / 2} ${GROUND - height} ${width} ${height}`)];
      }
  for (const [name, [w, h, draw]] of Object.entries(THINGS)) {
    ids(`${name}-`);
    yield [`${name}.svg`, svg(w, h, draw(), `${-w / 2} ${24 - h} ${w} ${h}`)];
  }
  for (const [name, draw] of Object.entries(BADGES)) {
    ids(`${name}-`);
    yield [`${name}.svg`, svg(96, 96, draw(), '-48 -48 96 96')];
  }
  ids('CampaignMap-');
  yield ['CampaignMap.svg', svg(...MAP, campaignmap().replaceAll('$W', '#6f7f8e'))];
  for (const [name, draw] of Object.entries(MARKS))
    for (const lit of name === 'StageLocked' ? [false] : [false, true]) {
      ids(`${name}-${lit}-`);
      yield [`${name}${lit ? 'Hover' : ''}.svg`, svg(128, 128, draw(lit), '-64 -64 128 128')];
    }
}
