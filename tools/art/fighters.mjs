// fighters.mjs - the battle: people in their poses, slimes and wolves. Origin on the ground; all look to the right.
import { xy, INK, PR, P, G, ink, form, shade, dark, sprig } from './lib.mjs';
import { tube } from './hands.mjs';
import { sword, trail } from './weapons.mjs';
import { BANDIT, BANDIT_CHIEF, KNIGHT, SQUIRE } from './costumes.mjs';
import { figure } from './rig.mjs';

const turned = (inner, angle) => G(inner, `transform="rotate(${angle})"`);
const blade = angle => turned(sword(0, 0, 0, 170), angle);
const dagger = angle =>
  turned(
    form(xy`-7 0 1, -6 -80 1, 6 -104 1, 9 0 1`, '#dfe5e4', { w: 5.4, rim: 0, in: P('M-10 4H0V-110H-10Z', '#9a9fb2') }) +
      tube(xy`-18 2, 18 2`, 9, '#8a6a3a', INK, 5),
    angle,
  );
const potion =
  form(xy`-7 -44 1, 7 -44 1, 7 -28, 24 -8, 18 14, -18 14, -24 -8, -7 -28`, '#cfe0d6', {
    w: 5,
    in: P('M-30-8H30V20H-30Z', '#7fb069'),
  }) +
  form(xy`-8 -54 1, 8 -54 1, 7 -42 1, -7 -42 1`, '#a8794c', { w: 4 }) +
  sprig(0, 4, 10, '#f7efdf');
const potLid = // every squire starts somewhere
  `<circle cx="6" cy="2" r="62" fill="${INK}"/>` +
  form(xy`66 0, 42 -44, 4 -60, -36 -44, -56 0, -36 44, 4 60, 44 44`, '#b08a5a', {
    w: 0,
    in:
      shade(xy`-70 -60, -20 -60, -24 0, -10 70, -70 70`, 0.34) +
      [-30, 0, 30]
        .map(x =>
          ink(
            [
              [x, -70],
              [x + 2, 70],
            ],
            3.4,
            PR.limb,
            dark('#b08a5a', 0.45),
          ),
        )
        .join(''),
  }) +
  tube(xy`-10 -8, 6 -14, 22 -8`, 11, '#7a5a3a', INK, 5);
const stars = [
  [-70, -30, 9],
  [0, -54, 12],
  [66, -34, 9],
]
  .map(
    ([x, y, r]) =>
      `<path transform="translate(${x} ${y}) scale(${r / 10})" fill="#f2c14a" stroke="${INK}" stroke-width="4" stroke-linejoin="round" d="M0-16L5-5L16-4L8 4L10 16L0 10L-10 16L-8 4L-16-4L-5-5Z"/>`,
  )
  .join('');
const above = (x, y, inner) => G(inner, `transform="translate(${x} ${y})"`);

const standing = { hip: [0, -164], feet: xy`-36 0 0, 46 0 0` };
const POSES = {
  Squire: [
    SQUIRE,
    {
      Idle: { ...standing, hands: xy`10 -196, 78 -160`, face: { expr: 'smile' } },
      Taunt: { ...standing, lean: -5, hands: xy`-66 -150, 142 -262`, face: { expr: 'angry', talk: 2 } },
      Loot: { hip: [-16, -118], lean: 30, feet: xy`-64 0 0, 34 0 0`, hands: xy`-8 -112, 132 -64`, face: { expr: 'laugh' } },
      Heal: { ...standing, lean: -3, hands: xy`60 -196, 112 -300`, held: ['', potion], face: { expr: 'smile', open: 0 } },
      Cheer1: { hip: [0, -140], feet: xy`-46 0 0, 52 0 0`, hands: xy`-98 -262, 118 -270`, face: { expr: 'laugh' }, phase: 2 },
      Cheer2: { hip: [0, -206], feet: xy`-58 30 34, 66 36 12`, hands: xy`-78 -386, 98 -392`, face: { expr: 'laugh' }, phase: 3 },
      Endure: {
        hip: [-6, -126],
        lean: 8,
        feet: xy`-56 0 0, 50 0 0`,
        hands: xy`72 -170, 84 -190`,
        held: [potLid],
        face: { expr: 'concerned', emote: ['sweat'] },
      },
      Hurt: {
        hip: [-14, -156],
        lean: -17,
        feet: xy`-40 0 0, 64 14 -24`,
        hands: xy`-104 -262, 60 -300`,
        face: { expr: 'sad', open: 0, talk: 3 },
        turn: -8,
      },
      Ko: {
        hip: [-10, -52],
        lean: -9,
        feet: xy`104 0 -50, 128 4 -44`,
        hands: xy`-78 -26, 62 -62`,
        face: { expr: 'sad', open: 0 },
        turn: 12,
        extra: above(-10, -400, stars),
      },
    },
  ],
  Knight: [
    KNIGHT,
    {
      Idle: {
        hip: [0, -160],
        feet: xy`-46 0 0, 52 0 0`,
        hands: xy`-92 -176, 88 -150`,
        held: [blade(-16)],
        face: { expr: 'smile' },
      },
      WindUp: {
        hip: [-16, -146],
        lean: -12,
        feet: xy`-70 0 0, 58 0 0`,
        hands: xy`-92 -318, 60 -250`,
        held: [blade(-74)],
        face: { expr: 'angry' },
      },
      Strike: {
        hip: [30, -132],
        lean: 17,
        feet: xy`-98 4 24, 104 0 0`,
        hands: xy`150 -206, 20 -150`,
        held: [blade(88)],
        face: { expr: 'angry', talk: 2 },
        under: trail(80, -226, 270, -106, 4),
      },
      Cheer: {
        hip: [0, -164],
        feet: xy`-46 0 0, 52 0 0`,
        hands: xy`-86 -338, 110 -330`,
        held: [blade(-8)],
        face: { expr: 'laugh' },
      },
      Hurt: {
        hip: [-16, -152],
        lean: -14,
        feet: xy`-50 0 0, 58 8 -16`,
        hands: xy`-110 -196, 66 -280`,
        held: [blade(-50)],
        face: { expr: 'surprised' },
      },
      Ko: {
        hip: [-20, -86],
        lean: 14,
        feet: xy`-104 4 60, 46 0 0`,
        hands: xy`96 -188, 84 -160`,
        held: [blade(180)],
        face: { expr: 'concerned', open: 0, emote: ['sweat'] },
      },
    },
  ],
  Bandit: [BANDIT, banditPoses()],
  BanditChief: [BANDIT_CHIEF, banditPoses()],
};
function banditPoses() {
  return {
    Idle: {
      hip: [0, -138],
      lean: 5,
      feet: xy`-58 0 0, 56 0 0`,
      hands: xy`-30 -166, 124 -190`,
      held: ['', dagger(24)],
      face: { expr: 'angry' },
    },
    WindUp: {
      hip: [-18, -126],
      lean: -9,
      feet: xy`-74 0 0, 54 0 0`,
      hands: xy`-90 -170, 122 -318`,
      held: ['', dagger(-40)],
      face: { expr: 'angry' },
    },
    Strike: {
      hip: [34, -124],
      lean: 20,
      feet: xy`-92 4 26, 104 0 0`,
      hands: xy`-36 -150, 168 -196`,
      held: ['', dagger(84)],
      face: { expr: 'angry', talk: 2 },
    },
    Ability: {
      hip: [0, -150],
      lean: -6,
      feet: xy`-50 0 0, 52 0 0`,
      hands: xy`-76 -150, 74 -262`,
      face: { expr: 'neutral' },
      extra: above(118, -330, [-24, 0, 24].map(a => turned(ink(xy`0 -14, 0 -44`, 8, PR.in, '#c22f3c'), 70 + a)).join('')),
    },
    Hurt: {
      hip: [-14, -140],
      lean: -18,
      feet: xy`-44 0 0, 62 12 -20`,
      hands: xy`-104 -250, 76 -290`,
      held: ['', dagger(-10)],
      face: { expr: 'surprised' },
    },
    // beaten, he runs home
    Ko: {
      hip: [0, -150],
      lean: 15,
      feet: xy`-92 52 96, 66 0 -10`,
      hands: xy`-40 -356, 108 -350`,
      face: { expr: 'sad', emote: ['sweat'] },
      mirrored: true,
    },
  };
}

export const FIGHTERS = Object.fromEntries(Object.entries(POSES).map(([name, [, poses]]) => [name, Object.keys(poses)]));
export function fighter(name, pose) {
  const [wear, poses] = POSES[name];
  const { under = '', extra = '', mirrored, ...stance } = poses[pose];
  const drawn = figure(wear, stance);
  return under + (mirrored ? G(drawn, 'transform="scale(-1 1)"') : drawn) + extra;
}
