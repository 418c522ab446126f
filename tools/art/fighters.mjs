// fighters.mjs - the people of the battle in their poses. Origin on the ground; all look to the right.
import { xy, INK, PR, P, G, ink, form, shade, dark, sprig } from './lib.mjs';
import { tube } from './hands.mjs';
import { sword, trail } from './weapons.mjs';
import { BANDIT, BANDIT_BRUTE, BANDIT_CHIEF, BANDIT_COOK, KNIGHT, SQUIRE } from './costumes.mjs';
import { figure } from './rig.mjs';

// ---- what they hold, as [drawing, angle], so that the frames between two poses can turn it
const blade = angle => [sword(0, 0, 0, 170), angle];
/**
 * Drawn upright with the grip at (0,0), because fighter turns the drawing about that point: angle
 * 0 points straight up, 90 to the right. The angle is passed on beside the drawing and not applied
 * here.
 */
const dagger = angle => [
  form(xy`-7 0 1, -6 -80 1, 6 -104 1, 9 0 1`, '#dfe5e4', { w: 5.4, rim: 0, in: P('M-10 4H0V-110H-10Z', '#9a9fb2') }) +
    tube(xy`-18 2, 18 2`, 9, '#8a6a3a', INK, 5),
  angle,
];
const rapier = angle => [
  form(xy`-4 0 1, -3 -170 1, 0 -190 1, 4 0 1`, '#e7ecea', { w: 5, rim: 0, in: P('M-6 4H0V-190H-6Z', '#9a9fb2') }) +
    `<path d="M-24 0Q0-22 24 0Q0 14-24 0Z" fill="#e9bd55" stroke="${INK}" stroke-width="4.4"/>`,
  angle,
];
const ladle = angle => [
  tube(xy`0 24, 0 -96`, 10, '#8f99a2', INK, 5) +
    form(xy`-32 -96 1, -30 -122, 0 -138, 30 -122, 32 -96 1, 0 -84`, '#aeb6bb', { w: 5, in: shade(xy`-40 -140, -8 -140, -8 -80, -40 -80`, 0.34) }),
  angle,
];
/**
 * One triangle makes the three spikes, each listed as x, y and turn. [30, -146, 78] puts one on
 * the right edge, pointing almost level outwards. They come after the wood, so their feet lie on
 * top of its outline.
 */
const club = angle => [
  form(xy`-10 30 1, -12 -40, -30 -120, -24 -176, 0 -190, 28 -174, 32 -116, 14 -40, 12 30 1`, '#8a6248', {
    w: 6,
    in: shade(xy`-50 -200, -6 -200, -4 40, -50 40`, 0.34) + ink(xy`6 -150, 10 -100, 4 -50`, 4, PR.line, dark('#8a6248', 0.5)),
  }) +
    [
      [30, -146, 78],
      [-28, -130, -80],
      [12, -184, 20],
    ]
      .map(([x, y, a]) => G(P('M-5 0L0-24L5 0Z', '#cfd6d6', `stroke="${INK}" stroke-width="3.4"`), `transform="translate(${x} ${y}) rotate(${a})"`))
      .join(''),
  angle,
];
/**
 * A plain pair and not a function of an angle: its turn is 0, so it stays upright however the arm
 * moves. The liquid is a rectangle from y=-8 down, which leaves the shoulders and neck of the
 * flask empty.
 */
const potion = [
  form(xy`-7 -44 1, 7 -44 1, 7 -28, 24 -8, 18 14, -18 14, -24 -8, -7 -28`, '#cfe0d6', { w: 5, in: P('M-30-8H30V20H-30Z', '#7fb069') }) +
    form(xy`-8 -54 1, 8 -54 1, 7 -42 1, -7 -42 1`, '#a8794c', { w: 4 }) +
    sprig(0, 4, 10, '#f7efdf'),
  0,
];
/**
 * The hand's point lies at the neck of the sack, so the body hangs from it down to y=92. The tied
 * top is drawn second and hides where the body begins.
 */
const sack = [
  form(xy`-12 -10 1, -44 22, -48 70, 0 92, 48 70, 44 22, 12 -10 1`, '#c9a26a', {
    w: 5.4,
    in: shade(xy`-60 -20, -10 0, -14 100, -60 100`, 0.34) + sprig(8, 50, 18, '#8f2f45'),
  }) + form(xy`-18 -26 1, 18 -26 1, 12 -4 1, -12 -4 1`, '#b08a5a', { w: 4.4 }),
  0,
];
/**
 * A function because the colour varies: the squire takes the default, the cook passes a metal
 * grey. The form has no line (w: 0); the ink disc of radius 62 behind it shows as the rim. The
 * grip is painted last and lies near (0,0), where the hand is.
 */
const potLid = (
  colour = '#b08a5a', // every squire starts somewhere
) => [
  `<circle cx="6" cy="2" r="62" fill="${INK}"/>` +
    form(xy`66 0, 42 -44, 4 -60, -36 -44, -56 0, -36 44, 4 60, 44 44`, colour, {
      w: 0,
      in:
        shade(xy`-70 -60, -20 -60, -24 0, -10 70, -70 70`, 0.34) +
        [-30, 0, 30].map(x => ink(xy`${x} -70, ${x + 2} 70`, 3.4, PR.limb, dark(colour, 0.45))).join(''),
    }) +
    tube(xy`-10 -8, 6 -14, 22 -8`, 11, '#7a5a3a', INK, 5),
  0,
];
const above = (x, y, inner) => G(inner, `transform="translate(${x} ${y})"`);
/**
 * The path is drawn for r=10 and scaled, and the outline scales along: r=12 gives a stroke of 4.8,
 * r=9 one of 3.6.
 */
const star = (x, y, r) =>
  `<path transform="translate(${x} ${y}) scale(${r / 10})" fill="#f2c14a" stroke="${INK}" stroke-width="4" stroke-linejoin="round" d="M0-16L5-5L16-4L8 4L10 16L0 10L-10 16L-8 4L-16-4L-5-5Z"/>`;
/**
 * The brute's Ko pose reuses this string and swaps the text -400 for 0 to set its own height.
 * Changing that number here without changing the replace call would leave both offsets in force
 * and lift his stars far above him.
 */
const dizzy = above(-10, -400, star(-70, -30, 9) + star(0, -54, 12) + star(66, -34, 9));
/**
 * One stroke, from 14 to 44 away from the centre, turned by 46, 70 and 94 degrees, so the three
 * fan out to the right of the mouth.
 */
const whistle = above(
  118,
  -330,
  [46, 70, 94].map(a => G(ink(xy`0 -14, 0 -44`, 8, PR.in, '#c22f3c'), `transform="rotate(${a})"`)).join(''),
);

// ---- how they stand
const relaxed = { hip: [0, -164], feet: xy`-36 0 0, 46 0 0` };
/**
 * Idle, Breath, Blink and Breath2 keep the same feet and move hip and hands by a few units, the
 * hip between -164 and -159, so the squire stays planted while he breathes. Poses that spread
 * relaxed share its hip and feet, so a change there moves Idle, Taunt and Heal together.
 */
const squire = {
  Idle: { ...relaxed, hands: xy`10 -196, 78 -160`, face: { expr: 'smile' }, phase: 0 },
  Breath: { hip: [1, -159], feet: xy`-36 0 0, 46 0 0`, hands: xy`8 -188, 80 -152`, face: { expr: 'smile' }, phase: 1.5 },
  Blink: { hip: [0, -161], feet: xy`-36 0 0, 46 0 0`, hands: xy`9 -192, 79 -156`, face: { expr: 'neutral', open: 0 }, phase: 3 },
  Breath2: { hip: [-1, -163], feet: xy`-36 0 0, 46 0 0`, hands: xy`11 -195, 77 -158`, face: { expr: 'smile' }, phase: 4.6 },
  Taunt: { ...relaxed, lean: -5, hands: xy`-66 -150, 142 -262`, face: { expr: 'angry', talk: 2 } },
  Taunt2: { hip: [6, -158], lean: 4, feet: xy`-46 0 0, 56 0 0`, hands: xy`-72 -176, 156 -232`, face: { expr: 'laugh' }, phase: 2 },
  Loot: { hip: [-16, -118], lean: 30, feet: xy`-64 0 0, 34 0 0`, hands: xy`-8 -112, 132 -64`, face: { expr: 'laugh' } },
  Sack: { hip: [0, -150], lean: -6, feet: xy`-44 0 0, 50 0 0`, hands: xy`-20 -150, 96 -290`, held: [0, sack], face: { expr: 'laugh' }, phase: 2 },
  Uncork: { hip: [0, -152], lean: 6, feet: xy`-40 0 0, 48 0 0`, hands: xy`64 -176, 96 -196`, held: [0, potion], face: { expr: 'neutral' } },
  Heal: { ...relaxed, lean: -3, hands: xy`60 -196, 112 -300`, held: [0, potion], face: { expr: 'smile', open: 0 }, phase: 2 },
  Crouch: { hip: [0, -122], feet: xy`-50 0 0, 52 0 0`, hands: xy`-88 -170, 100 -166`, lean: 8, face: { expr: 'smile' }, phase: 1 },
  Cheer1: { hip: [0, -140], feet: xy`-46 0 0, 52 0 0`, hands: xy`-98 -262, 118 -270`, face: { expr: 'laugh' }, phase: 2 },
  Cheer2: { hip: [0, -206], feet: xy`-58 30 34, 66 36 12`, hands: xy`-78 -386, 98 -392`, face: { expr: 'laugh' }, phase: 3 },
  Endure: { hip: [-6, -126], lean: 8, feet: xy`-56 0 0, 50 0 0`, hands: xy`72 -170, 84 -190`, held: [potLid()], face: { expr: 'concerned', emote: ['sweat'] } },
  Endure2: { hip: [-9, -121], lean: 10, feet: xy`-56 0 0, 50 0 0`, hands: xy`70 -162, 82 -182`, held: [potLid()], face: { expr: 'concerned', open: 0, emote: ['sweat'] }, phase: 2 },
  Hurt: { hip: [-14, -156], lean: -17, feet: xy`-40 0 0, 64 14 -24`, hands: xy`-104 -262, 60 -300`, face: { expr: 'sad', open: 0, talk: 3 }, turn: -8 },
  Ko: { hip: [-10, -52], lean: -9, feet: xy`104 0 -50, 128 4 -44`, hands: xy`-78 -26, 62 -62`, face: { expr: 'sad', open: 0 }, turn: 12, extra: dizzy },
};
/**
 * Through WindUp, Swing, Strike and Follow the blade's angle grows, -74, 14, 88, 128, so it turns
 * one way through the whole blow. Swing and Strike carry a trail to match, so a new angle or hand
 * position there needs a new trail as well.
 */
const knight = {
  Idle: { hip: [0, -160], feet: xy`-46 0 0, 52 0 0`, hands: xy`-92 -176, 88 -150`, held: [blade(-16)], face: { expr: 'smile' } },
  Breath: { hip: [0, -154], feet: xy`-46 0 0, 52 0 0`, hands: xy`-93 -166, 90 -142`, held: [blade(-19)], face: { expr: 'smile' } },
  Blink: { hip: [0, -157], feet: xy`-46 0 0, 52 0 0`, hands: xy`-92 -171, 89 -146`, held: [blade(-17)], face: { expr: 'smile', open: 0 } },
  WindUp: { hip: [-16, -146], lean: -12, feet: xy`-70 0 0, 58 0 0`, hands: xy`-92 -318, 60 -250`, held: [blade(-74)], face: { expr: 'angry' } },
  Swing: { hip: [16, -138], lean: 6, feet: xy`-86 2 12, 92 0 0`, hands: xy`84 -330, 40 -200`, held: [blade(14)], face: { expr: 'angry', talk: 2 }, under: trail(40, -230, 300, -170, -66) },
  Strike: { hip: [30, -132], lean: 17, feet: xy`-98 4 24, 104 0 0`, hands: xy`150 -206, 20 -150`, held: [blade(88)], face: { expr: 'angry', talk: 2 }, under: trail(80, -226, 270, -106, 4) },
  Follow: { hip: [28, -122], lean: 22, feet: xy`-98 4 24, 104 0 0`, hands: xy`120 -120, 10 -140`, held: [blade(128)], face: { expr: 'angry' } },
  Thrust: { hip: [46, -126], lean: 20, feet: xy`-110 6 28, 120 0 0`, hands: xy`166 -186, -70 -220`, held: [blade(90)], face: { expr: 'angry', talk: 3 } },
  Cheer: { hip: [0, -164], feet: xy`-46 0 0, 52 0 0`, hands: xy`-86 -338, 110 -330`, held: [blade(-8)], face: { expr: 'laugh' } },
  Crouch: { hip: [0, -118], feet: xy`-56 0 0, 58 0 0`, lean: 10, hands: xy`-96 -150, 96 -120`, held: [blade(-34)], face: { expr: 'angry' } },
  Hurt: { hip: [-16, -152], lean: -14, feet: xy`-50 0 0, 58 8 -16`, hands: xy`-110 -196, 66 -280`, held: [blade(-50)], face: { expr: 'surprised' } },
  Ko: { hip: [-20, -86], lean: 14, feet: xy`-104 4 60, 46 0 0`, hands: xy`96 -188, 84 -160`, held: [blade(180)], face: { expr: 'concerned', open: 0, emote: ['sweat'] } },
};
// Light on their feet: they duck, and stab from below.
const sneak = weapon => ({
  Idle: { hip: [0, -138], lean: 5, feet: xy`-58 0 0, 56 0 0`, hands: xy`-30 -166, 124 -190`, held: [0, weapon(24)], face: { expr: 'angry' } },
  Breath: { hip: [4, -130], lean: 8, feet: xy`-58 0 0, 56 0 0`, hands: xy`-26 -154, 128 -174`, held: [0, weapon(14)], face: { expr: 'angry' } },
  Blink: { hip: [2, -134], lean: 6, feet: xy`-58 0 0, 56 0 0`, hands: xy`-28 -160, 126 -182`, held: [0, weapon(20)], face: { expr: 'angry', open: 0 } },
  WindUp: { hip: [-18, -126], lean: -9, feet: xy`-74 0 0, 54 0 0`, hands: xy`-90 -170, 122 -318`, held: [0, weapon(-40)], face: { expr: 'angry' } },
  Strike: { hip: [34, -124], lean: 20, feet: xy`-92 4 26, 104 0 0`, hands: xy`-36 -150, 168 -196`, held: [0, weapon(84)], face: { expr: 'angry', talk: 2 } },
  Ability: { hip: [0, -150], lean: -6, feet: xy`-50 0 0, 52 0 0`, hands: xy`-76 -150, 74 -262`, face: { expr: 'neutral' }, extra: whistle },
  Hurt: { hip: [-14, -140], lean: -18, feet: xy`-44 0 0, 62 12 -20`, hands: xy`-104 -250, 76 -290`, held: [0, weapon(-10)], face: { expr: 'surprised' } },
  // beaten, he runs home
  Ko: { hip: [0, -150], lean: 15, feet: xy`-92 52 96, 66 0 -10`, hands: xy`-40 -356, 108 -350`, face: { expr: 'sad', emote: ['sweat'] }, mirrored: true },
  Ko2: { hip: [0, -156], lean: 15, feet: xy`60 24 30, -40 0 0`, hands: xy`-60 -340, 96 -366`, face: { expr: 'sad', emote: ['sweat'] }, mirrored: true },
});
/**
 * The spread comes first, so the poses below replace the sneak ones, while WindUp, Strike, Hurt,
 * Ko and Ko2 stay with the ladle in hand. A pose is replaced whole and not merged: Ability loses
 * the whistle because it does not name extra again, and a shortened entry here would lack its hip
 * or feet.
 */
const cook = {
  ...sneak(ladle),
  Idle: { hip: [0, -146], lean: -3, feet: xy`-56 0 0, 58 0 0`, hands: xy`70 -150, 128 -210`, held: [potLid('#aeb6bb'), ladle(12)], face: { expr: 'angry' } },
  Breath: { hip: [0, -139], lean: -1, feet: xy`-56 0 0, 58 0 0`, hands: xy`70 -140, 130 -196`, held: [potLid('#aeb6bb'), ladle(20)], face: { expr: 'angry' } },
  Blink: { hip: [0, -143], lean: -2, feet: xy`-56 0 0, 58 0 0`, hands: xy`70 -145, 129 -203`, held: [potLid('#aeb6bb'), ladle(16)], face: { expr: 'angry', open: 0 } },
  // tastes it, and salutes
  Ability: { hip: [0, -150], lean: -7, feet: xy`-50 0 0, 52 0 0`, hands: xy`40 -150, 92 -258`, held: [potLid('#aeb6bb'), ladle(-58)], face: { expr: 'smile', open: 0 } },
};
// Slow, and the ground knows it.
const brute = {
  Idle: { hip: [0, -142], feet: xy`-70 0 0, 72 0 0`, hands: xy`-104 -128, 128 -150`, held: [club(-30)] },
  Breath: { hip: [0, -134], feet: xy`-70 0 0, 72 0 0`, hands: xy`-108 -116, 132 -138`, held: [club(-34)], turn: 3 },
  Blink: { hip: [0, -138], feet: xy`-70 0 0, 72 0 0`, hands: xy`-106 -122, 130 -144`, held: [club(-32)], turn: -3 },
  WindUp: { hip: [-20, -136], lean: -14, feet: xy`-92 0 0, 66 0 0`, hands: xy`-100 -318, -20 -330`, held: [club(-50)], turn: -6 },
  Strike: { hip: [34, -112], lean: 26, feet: xy`-104 4 20, 110 0 0`, hands: xy`158 -150, 120 -130`, held: [club(112)], under: trail(60, -190, 300, -120, 20), turn: 8 },
  Ability: { hip: [0, -148], lean: -4, feet: xy`-74 0 0, 76 0 0`, hands: xy`96 -236, 120 -246`, held: [club(-6)] },
  Hurt: { hip: [-16, -140], lean: -14, feet: xy`-66 0 0, 80 10 -14`, hands: xy`-130 -190, 84 -260`, held: [club(-70)], turn: 22 },
  Ko: { hip: [-10, -58], lean: -12, feet: xy`108 0 -50, 136 4 -44`, hands: xy`-104 -30, 74 -60`, turn: 26, extra: above(-24, -360, dizzy.replace('-400', '0')) },
};
/**
 * WindUp, Ability, Hurt, Ko and Ko2 come from sneak, whistle included. The chief stands taller
 * than the bandit, hip at -156 against -138, and his Strike reaches further, with the hand at
 * x=184 instead of 168 and the rapier level at 90. Replaced keys keep their place, so the order of
 * his poses is that of sneak.
 */
const chief = {
  ...sneak(rapier),
  Idle: { hip: [0, -156], lean: -5, feet: xy`-48 0 0, 56 0 0`, hands: xy`-70 -150, 132 -206`, held: [0, rapier(36)], face: { expr: 'neutral' } },
  Breath: { hip: [0, -150], lean: -3, feet: xy`-48 0 0, 56 0 0`, hands: xy`-72 -142, 134 -192`, held: [0, rapier(44)], face: { expr: 'neutral' } },
  Blink: { hip: [0, -153], lean: -4, feet: xy`-48 0 0, 56 0 0`, hands: xy`-71 -146, 133 -199`, held: [0, rapier(40)], face: { expr: 'neutral', open: 0 } },
  Strike: { hip: [46, -120], lean: 18, feet: xy`-110 4 26, 118 0 0`, hands: xy`-80 -230, 184 -190`, held: [0, rapier(90)], face: { expr: 'angry', talk: 2 } },
};

/**
 * The keys are the names that fighter accepts; each pair is costume first, then poses. The weapon
 * drawings are made once, when the module loads, and shared by later calls.
 */
const PEOPLE = {
  Squire: [SQUIRE, squire],
  Knight: [KNIGHT, knight],
  Bandit: [BANDIT, sneak(dagger)],
  BanditCook: [BANDIT_COOK, cook],
  BanditBrute: [BANDIT_BRUTE, brute],
  BanditChief: [BANDIT_CHIEF, chief],
};

/**
 * Derived from PEOPLE, so a new pose or person appears here without further work. The empty slot
 * before poses skips the costume.
 */
export const FIGHTERS = Object.fromEntries(Object.entries(PEOPLE).map(([name, [, poses]]) => [name, Object.keys(poses)]));
/**
 * name and pose must both exist in PEOPLE: an unknown one yields undefined, and taking that apart
 * throws at once instead of drawing nothing.
 */
export function fighter(name, pose) {
  const [wear, poses] = PEOPLE[name];
  // Takes out what figure should not get as it stands; the rest, such as hip, feet, hands and
  // face, goes through untouched as stance.
  const { under = '', extra = '', mirrored, held = [], ...stance } = poses[pose];
  // Turns each [drawing, angle] pair into a finished group. A 0 becomes an empty string instead of
  // being dropped, so the thing after it keeps its slot: [0, dagger(24)] leaves the first empty
  // and turns the dagger by 24 degrees in the second.
  const drawn = figure(wear, { ...stance, held: held.map(thing => (thing ? G(thing[0], `transform="rotate(${thing[1]})"`) : '')) });
  // The trail goes behind the body and stars or whistle go in front. Mirroring flips the figure
  // alone about x=0, so a hand at x=108 lands at -108, while under and extra keep the places
  // written in the pose.
  return under + (mirrored ? G(drawn, 'transform="scale(-1 1)"') : drawn) + extra;
}
