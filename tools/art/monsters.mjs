// monsters.mjs - wolves and slimes for the battle. Origin on the ground; they look to the right like everybody.
import { xy, INK, PR, P, G, ink, form, shape, brush, shade, grad, hatch, dark, pale, sprig } from './lib.mjs';
import { at, joint } from './rig.mjs';

const FANG = '#fffdf0';
const crown = form(xy`-34 14 1, -40 -22 1, -22 -6 1, -12 -34 1, 2 -8 1, 16 -34 1, 24 -6 1, 42 -20 1, 34 14 1, 0 22`, '#e0ae48', {
  w: 5.4,
  in: shade(xy`-50 -40, -18 -30, -14 30, -50 30`, 0.34),
});

// ---- wolves
const COATS = {
  Wolf: { coat: '#7f8496', belly: '#d9d3cc' },
  HealerWolf: { coat: '#a58d76', belly: '#efe3cb', herbs: true }, // studied under somebody's grandmother
  WolfBoss: { coat: '#50506a', belly: '#b9aeb4', crown: true },
};
// feet: near and far forepaw, near and far hind paw, as [x, up]. pitch tips the body, head and jaw are angles.
const WOLF_POSES = {
  Idle: { feet: xy`112 0, 82 0, -116 0, -146 0`, head: 4, jaw: 3 },
  WindUp: { feet: xy`118 0, 88 0, -96 0, -128 0`, sink: 24, pitch: 9, head: 8, jaw: 8 },
  Bite: { feet: xy`156 46, 120 62, -150 4, -176 12`, sink: -22, pitch: -17, head: 6, jaw: 32 },
  Hurt: { feet: xy`96 12, 72 0, -112 0, -140 0`, pitch: -7, head: -14, jaw: 16, shut: true },
  Ability: { feet: xy`112 0, 82 0, -116 0, -146 0`, pitch: -4, head: -42, jaw: 18, shut: true }, // howls
  Ko: { feet: xy`150 0, 118 0, -70 0, -100 0`, sink: 62, pitch: 2, head: 22, jaw: 0, shut: true, ears: -38 }, // lies down and sulks
};

const paw = (place, colour) =>
  at(
    place,
    form(xy`-17 -18, 4 -22, 27 -11, 31 2 1, -17 2 1`, colour, {
      w: 5,
      in: ink(xy`14 -9, 18 2`, 2.8, PR.in, dark(colour, 0.55)) + ink(xy`3 -9, 6 2`, 2.8, PR.in, dark(colour, 0.55)),
    }),
  );
const leggy = (points, width, colour) =>
  form(
    brush(points, width, t => 1 - t * 0.58, 9),
    colour,
    {
      w: 6,
      in: shade(
        brush(
          points.map(([x, y]) => [x - width * 0.32, y]),
          width * 0.7,
          t => 1 - t * 0.58,
          9,
        ),
        0.34,
      ),
    },
  );

function foreleg(shoulder, [x, up], colour) {
  const wrist = [x - 6, -up - 14];
  const side = shoulder[1] > -100 ? -1 : 1; // crouching, the elbow must not go into the ground
  return leggy([shoulder, joint(shoulder, wrist, 58, 54, side), wrist], 50, colour) + paw([x, -up], colour);
}
function hindleg(hip, [x, up], colour) {
  const hock = [x - 20, -up - 42];
  return leggy([hip, joint(hip, hock, 50, 48, -1), hock, [x - 4, -up - 12]], 62, colour) + paw([x, -up], colour);
}

function wolfHead({ coat, belly, crown: crowned }, { jaw, shut, ears = 0 }) {
  const ear = (x, y, far) =>
    at(
      [x, y],
      form(xy`-22 14 1, -15 -50 1, 20 12 1`, far ? dark(coat, 0.3) : coat, {
        w: 6,
        in: shade(xy`-14 -40 1, 8 6 1, -12 12 1`, 0.34),
      }),
      ears,
    );
  return (
    ear(38, -50, true) +
    G(
      form(xy`0 20, 50 26, 94 20, 98 32, 62 44, 14 46, -16 40`, belly, {
        w: 5.4,
        in: P(shape(xy`0 16, 60 24, 90 20, 60 32, 10 34`), '#7a2338'),
      }) + P('M84 22l-5-13l-7 14ZM52 28l-4-12l-7 12Z', FANG, `stroke="${INK}" stroke-width="2.4"`),
      `transform="rotate(${jaw} 4 28)"`,
    ) +
    form(
      xy`-46 -30, -20 -54, 20 -56, 48 -38, 70 -16, 112 0, 121 14, 104 27, 62 28, 26 32, 8 52, -6 44 1, -14 70, -28 52 1, -44 66, -50 40 1, -66 30, -56 0`,
      coat,
      {
        w: 6.4,
        in:
          P(shape(xy`130 14, 86 10, 52 14, 30 28, 0 26, -30 36, -40 90, 130 60`), belly) +
          shade(xy`-80 -60, -34 -50, -34 10, -26 80, -90 80`, 0.3),
      },
    ) +
    ear(-14, -46) +
    P(shape(xy`98 -6, 116 -3, 122 12, 112 17, 100 10`), INK) +
    ink(xy`108 24, 74 24, 44 30`, 4.4, PR.line, INK) +
    P('M88 23l4 13l7-14Z', FANG, `stroke="${INK}" stroke-width="2.4"`) +
    (shut
      ? ink(xy`26 -10, 40 -3, 54 -8`, 6, PR.line, INK)
      : P(shape(xy`28 -12 1, 46 -19, 57 -6 1, 42 -1`), '#f2c14a', `stroke="${INK}" stroke-width="3.4"`) +
        `<ellipse cx="46" cy="-9" rx="4" ry="5" fill="${INK}"/>` +
        ink(xy`18 -24, 40 -28, 62 -14`, 7.4, PR.in, INK)) +
    (crowned ? at([10, -62], crown, 10, 0.8) : '')
  );
}

function wolf(kind, pose) {
  const look = COATS[kind];
  const { coat, belly, herbs } = look;
  const { feet, sink = 0, pitch = 0, head } = pose;
  const a = (pitch * Math.PI) / 180;
  const turn = ([x, y]) => [x * Math.cos(a) - (y + 130) * Math.sin(a), x * Math.sin(a) + (y + 130) * Math.cos(a) - 130 + sink];
  const [near, far, hindNear, hindFar] = feet;
  const shadowy = dark(coat, 0.35);
  const body = inner => G(inner, `transform="translate(0 ${sink}) rotate(${pitch} 0 -130)"`);
  return (
    foreleg(turn([78, -122]), far, shadowy) +
    hindleg(turn([-104, -128]), hindFar, shadowy) +
    body(
      form(xy`-140 -150, -180 -176, -230 -164, -284 -196 1, -284 -150, -262 -120 1, -240 -108, -190 -106, -140 -112`, coat, {
        w: 6.4,
        in:
          shade(xy`-130 -124, -200 -134, -290 -160, -290 -90, -130 -90`, 0.34) +
          P(shape(xy`-300 -210, -250 -176, -240 -120, -300 -110`), belly),
      }) +
        form(
          xy`-160 -150, -120 -180, -40 -178, 10 -204 1, 28 -196, 54 -222 1, 78 -204, 104 -216 1, 134 -170, 140 -110, 96 -70, 40 -72, -20 -90, -80 -80, -130 -78, -168 -112`,
          coat,
          {
            w: 6.6,
            in:
              shade(xy`-190 -150, -130 -132, -60 -124, 20 -120, 70 -100, 150 -90, 150 -40, -200 -40`, 0.3) +
              P(shape(xy`30 -64, 64 -112, 110 -136, 160 -110, 130 -50`), belly) +
              hatch(xy`-110 -130, -50 -124, 20 -120`, 9, 22, -1.1),
          },
        ),
    ) +
    hindleg(turn([-126, -128]), hindNear, coat) +
    foreleg(turn([100, -122]), near, coat) +
    (herbs
      ? body(
          ink(xy`70 -204, 108 -150, 128 -104`, 26, PR.limb, INK) +
            ink(xy`70 -205, 108 -151, 128 -105`, 18, PR.limb, '#5b8a80') +
            sprig(110, -152, 15, '#f5eddb', 20),
        )
      : '') +
    at(turn([142, -184]), wolfHead(look, pose), head)
  );
}

// ---- slimes
const JELLY = {
  Slime: { colour: '#6fae7c' },
  TankSlime: { colour: '#7f94b4', helmet: true }, // found a pot, calls it armour
  SlimeBoss: { colour: '#b9607f', crown: true },
};
// tall and wide stretch the body; face: grin, bite, ouch, flat
const SLIME_POSES = {
  Idle1: { tall: 1, wide: 1, face: 'grin' },
  Idle2: { tall: 0.92, wide: 1.06, face: 'grin' },
  WindUp: { tall: 0.72, wide: 1.2, face: 'grin' },
  Strike: { tall: 1.16, wide: 0.9, face: 'bite', lean: 16, up: 30 },
  Hurt: { tall: 0.84, wide: 1.12, face: 'ouch', lean: -10 },
  Ko: { tall: 0.42, wide: 1.4, face: 'flat' }, // melts away, in a huff
};

function slimeFace(kind, ink1) {
  const eyes = xs =>
    xs
      .map(
        x => `<ellipse cx="${x}" cy="-74" rx="10" ry="14" fill="${ink1}"/><circle cx="${x + 3}" cy="-79" r="4" fill="#ffffff"/>`,
      )
      .join('');
  const brows = ink(xy`-32 -98, -8 -90`, 7, PR.in, ink1) + ink(xy`62 -98, 40 -90`, 7, PR.in, ink1);
  const mouth = d => P(d, ink1);
  return {
    grin: () =>
      eyes([-14, 44]) + brows + mouth('M-4-50Q16-42 36-50Q30-24 16-24T-4-50Z') + P('M2-48l6 9l6-7ZM24-46l4 9l5-10Z', FANG),
    bite: () =>
      eyes([-14, 44]) +
      brows +
      mouth('M-16-54Q16-44 50-54Q48-4 16-4T-16-54Z') +
      P('M-8-51l8 13l9-10ZM26-49l6 13l9-14ZM6-6l6-11l7 11Z', FANG),
    ouch: () =>
      ink(xy`-26 -84, -6 -74, -26 -64`, 6.4, PR.limb, ink1) +
      ink(xy`56 -84, 36 -74, 56 -64`, 6.4, PR.limb, ink1) +
      mouth('M4-44Q16-56 28-44Q26-26 16-26T4-44Z'),
    flat: () =>
      ink(xy`-30 -78, -14 -72, 2 -78`, 7, PR.line, ink1) +
      ink(xy`34 -78, 50 -72, 66 -78`, 7, PR.line, ink1) +
      ink(xy`2 -40, 18 -50, 34 -40`, 7, PR.line, ink1),
  }[kind]();
}

function slime(kind, { tall, wide, face, lean = 0, up = 0 }) {
  const { colour, helmet, crown: crowned } = JELLY[kind];
  const [def, jelly] = grad([
    [0, pale(colour, 0.45)],
    [0.5, colour],
    [1, dark(colour, 0.3)],
  ]);
  const h = y => y * tall;
  const w = x => x * wide;
  const stretch = points => points.map(([x, y, corner]) => [w(x), h(y), corner]);
  const boot = form(xy`-14 -40 1, 14 -40 1, 14 -18, 34 -10, 38 2 1, -16 2 1`, '#8a5f3e', { w: 5 });
  const outline = stretch(
    xy`-112 -8, -104 -66, -60 -126, -10 -146, 14 -170, 30 -144, 76 -116, 106 -60, 114 -8, 60 6, 0 2, -60 8`,
  );
  const top = [w(14), h(-146)];
  return G(
    def +
      form(shape(outline), jelly, {
        w: 7,
        base: colour,
        line: dark(colour, 0.85),
        in:
          shade(stretch(xy`-130 10, -120 -90, -84 -110, -76 -50, -30 -22, 40 -14, 120 -24, 130 20`), 0.2) +
          G(boot, `transform="translate(${w(-46)} ${h(-24)}) rotate(-24) scale(1 ${Math.min(1, tall + 0.2)})" opacity=".4"`) + // somebody's
          [
            [-50, -84, 8],
            [70, -70, 6],
            [-72, -60, 5],
            [76, -28, 5],
          ]
            .map(
              ([x, y, r]) =>
                `<circle cx="${w(x)}" cy="${h(y)}" r="${r}" fill="none" stroke="${pale(colour, 0.8)}" stroke-width="3" opacity=".7"/>`,
            )
            .join(''),
      }) +
      P(brush(stretch(xy`40 -126, 72 -100, 88 -66`), 15 * Math.min(1, tall + 0.1), PR.line), '#fffdf0', 'opacity=".85"') +
      G(slimeFace(face, dark(colour, 0.92)), `transform="scale(${wide} ${Math.max(tall, 0.5)})"`) +
      (crowned ? at([top[0], top[1] - 6], crown, 8) : '') +
      (helmet
        ? at(
            [top[0] - 2, top[1] + 26],
            form(xy`-62 12 1, -54 -26, -24 -50, 22 -50, 52 -26, 60 12 1, 74 18, 0 26, -76 18`, '#8b8f96', {
              w: 6,
              in:
                shade(xy`-90 -60, -26 -50, -20 30, -90 30`, 0.34) +
                ink(xy`26 -40, 40 -20, 44 4`, 9, PR.line, '#f7f8f2', 'opacity=".8"'),
            }),
            4,
          )
        : ''),
    `transform="translate(0 ${-up}) rotate(${lean})"`,
  );
}

const families = [
  [COATS, WOLF_POSES, wolf],
  [JELLY, SLIME_POSES, slime],
];
export const MONSTERS = Object.fromEntries(
  families.flatMap(([kinds, poses]) => Object.keys(kinds).map(kind => [kind, Object.keys(poses)])),
);
export function monster(kind, pose) {
  const [, poses, draw] = families.find(([kinds]) => kind in kinds);
  return draw(kind, poses[pose]);
}
