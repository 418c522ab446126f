// monsters.mjs - wolves and slimes for the battle. Origin on the ground; they look to the right like everybody.
import { xy, INK, PR, P, G, ink, form, shape, brush, shade, grad, hatch, dark, pale, sprig } from './lib.mjs';
import { at, joint } from './rig.mjs';

/**
 * Teeth of wolves and slimes alike.
 */
const FANG = '#fffdf0';
/**
 * One drawing for both bosses, with its base near y 14 to 22. The wolf wears it at 1.05 and the
 * pudding at 2.1, so a change here shows on both.
 */
const crown = form(xy`-34 14 1, -40 -22 1, -22 -6 1, -12 -34 1, 2 -8 1, 16 -34 1, 24 -6 1, 42 -20 1, 34 14 1, 0 22`, '#e0ae48', {
  w: 5.4,
  in: shade(xy`-50 -40, -18 -30, -14 30, -50 30`, 0.34),
});

// ---- wolves
const COATS = {
  Wolf: { coat: '#7f8496', belly: '#d9d3cc' },
  HealerWolf: { coat: '#a58d76', belly: '#efe3cb', granny: true }, // studied under somebody's grandmother, and kept her things
  WolfBoss: { coat: '#50506a', belly: '#b9aeb4', crown: true, size: 1.28 }, // the cloak was laid for Sunday dinner
};
// feet: near and far forepaw, near and far hind paw, as [x, up]. pitch tips the body, head and jaw are angles.
const WOLF_POSES = {
  Idle: { feet: xy`112 0, 82 0, -116 0, -146 0`, head: 4, jaw: 3 },
  Breath: { feet: xy`112 0, 82 0, -116 0, -146 0`, sink: 7, pitch: 2, head: 8, jaw: 9, tail: 9 },
  Blink: { feet: xy`112 0, 82 0, -116 0, -146 0`, sink: 3, pitch: 1, head: 5, jaw: 4, tail: 16, shut: true },
  WindUp: { feet: xy`118 0, 88 0, -96 0, -128 0`, sink: 24, pitch: 9, head: 8, jaw: 8, tail: -18 },
  Leap: { feet: xy`170 92, 136 112, -196 40, -168 58`, sink: -40, pitch: -20, head: 10, jaw: 14, tail: 24 },
  Bite: { feet: xy`156 46, 120 62, -150 4, -176 12`, sink: -22, pitch: -17, head: 6, jaw: 32, tail: 14 },
  Hurt: { feet: xy`96 12, 72 0, -112 0, -140 0`, pitch: -7, head: -14, jaw: 16, shut: true, tail: -30 },
  Ability: { feet: xy`112 0, 82 0, -116 0, -146 0`, pitch: -4, head: -42, jaw: 18, shut: true, tail: 12 }, // howls
  Ko: { feet: xy`150 0, 118 0, -70 0, -100 0`, sink: 62, pitch: 2, head: 22, jaw: 0, shut: true, ears: -38 }, // lies down and sulks
};

/**
 * The sole is at y 2, so the given place is where the paw touches the ground. The toes are lines
 * in a darker tone of the same coat, which lets the far paws be shadowy without extra work.
 */
const paw = (place, colour) =>
  at(
    place,
    form(xy`-17 -18, 4 -22, 27 -11, 31 2 1, -17 2 1`, colour, {
      w: 5,
      in: ink(xy`14 -9, 18 2`, 2.8, PR.in, dark(colour, 0.55)) + ink(xy`3 -9, 6 2`, 2.8, PR.in, dark(colour, 0.55)),
    }),
  );
/**
 * The leg thins along its length to 0.42 of its width: 50 at the shoulder ends as 21. The shade is
 * the same stroke again, 0.7 as wide and moved left by 0.32 of the width, so it follows the bend
 * of the leg in each pose.
 */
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

/**
 * Works backwards from the foot: the pose fixes the paw, the wrist sits 6 behind it and 14 above,
 * and joint finds the elbow in between. up counts upwards while y runs down, hence the minus
 * signs. The paw is added last to cover the end of the leg.
 */
function foreleg(shoulder, [x, up], colour) {
  const wrist = [x - 6, -up - 14];
  // y is negative above the ground, so more than -100 means a low shoulder. Idle has -122 and
  // bends one way; WindUp, at about -86 for the far leg, and Ko, at about -57, bend the other.
  const side = shoulder[1] > -100 ? -1 : 1; // crouching, the elbow must not go into the ground
  return leggy([shoulder, joint(shoulder, wrist, 58, 54, side), wrist], 50, colour) + paw([x, -up], colour);
}
/**
 * Like foreleg, with one more joint: hip, knee, hock, foot. The bend is fixed at -1, since the
 * hock keeps the lower part in place.
 */
function hindleg(hip, [x, up], colour) {
  // For a paw at -116 0 the hock is at -136 -42 and the leg ends at -120 -12, inside the paw.
  const hock = [x - 20, -up - 42];
  return leggy([hip, joint(hip, hock, 50, 48, -1), hock, [x - 4, -up - 12]], 62, colour) + paw([x, -up], colour);
}

/**
 * In the space of the head, so it nods along with it. The second shape is the knot's loose ends.
 */
const kerchief =
  form(xy`-62 30, -66 -30, -30 -60, 14 -60, 34 -44, 20 -34, -14 -30, -30 4, -34 50, -50 62`, '#a8415c', {
    w: 5.4,
    in:
      shade(xy`-80 -40, -44 -40, -46 70, -90 70`, 0.34) +
      [
        [-46, 10],
        [-42, -24],
        [-14, -44],
        [10, -50],
        [-44, 40],
      ]
        .map(([x, y]) => `<circle cx="${x}" cy="${y}" r="4.6" fill="#f7ead0"/>`)
        .join(''),
  }) + form(xy`-46 56, -70 84, -52 92, -40 70, -26 94, -12 84, -32 58`, '#a8415c', { w: 5 });
/**
 * Each lens is a dark ring with a thinner gold one over it, which leaves a rim of 2 on both sides.
 * The glass is only .35 opaque because the eye is drawn beneath it.
 */
const spectacles =
  [24, 62]
    .map(x => `<circle cx="${x}" cy="-6" r="17" fill="#fffdf0" fill-opacity=".35" stroke="${INK}" stroke-width="7.4"/><circle cx="${x}" cy="-6" r="17" fill="none" stroke="#e9bd55" stroke-width="3.4"/>`)
    .join('') + ink(xy`6 -10, -24 -16`, 5, PR.limb, INK);

/**
 * Takes the coat and the pose whole and picks out what it needs. crown is renamed to crowned,
 * since crown is already the drawing. ears is an angle for both ears and stays 0 unless the pose
 * sets it, as Ko does.
 */
function wolfHead({ coat, belly, crown: crowned, granny }, { jaw, shut, ears = 0 }) {
  const ear = (x, y, far) =>
    at(
      [x, y],
      form(xy`-22 14 1, -15 -50 1, 20 12 1`, far ? dark(coat, 0.3) : coat, {
        w: 6,
        in: shade(xy`-14 -40 1, 8 6 1, -12 12 1`, 0.34),
      }),
      ears,
    );
  // Painted from back to front. The lower jaw turns round 4 28 and comes before the skull, which
  // hides the hinge; in Bite, at 32 degrees, its tip drops from y 32 to about 81. Kerchief,
  // spectacles and crown follow the face.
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
    (granny ? kerchief + spectacles : '') +
    (crowned ? ink(xy`60 -34, 44 14`, 5, PR.line, '#d9a0a0') + at([6, -64], crown, 10, 1.05) : '')
  );
}

/**
 * The feet belong to the ground and the trunk to the pose. Legs are therefore drawn outside the
 * tilted group and start from hip and shoulder points that turn has moved, so the trunk can sink
 * or tip while the paws stay where the pose put them.
 */
function wolf(kind, pose) {
  const look = COATS[kind];
  const { coat, belly, granny, crown: crowned, size = 1 } = look;
  // Whatever a pose leaves out is 0; feet and head have no default, so each pose must give them.
  const { feet, sink = 0, pitch = 0, head, tail = 0 } = pose;
  const a = (pitch * Math.PI) / 180;
  // The same movement as the transform in body, but for single points: round 0 -130, then down by
  // sink. Change one and the other must follow, or legs and head come off the trunk. In WindUp,
  // with pitch 9 and sink 24, the shoulder 100 -122 lands near 97.5 -82.5.
  const turn = ([x, y]) => [x * Math.cos(a) - (y + 130) * Math.sin(a), x * Math.sin(a) + (y + 130) * Math.cos(a) - 130 + sink];
  const [near, far, hindNear, hindFar] = feet;
  // Both far legs are darker, to set them behind the near ones.
  const shadowy = dark(coat, 0.35);
  const body = inner => G(inner, `transform="translate(0 ${sink}) rotate(${pitch} 0 -130)"`);
  // Far legs, tail and trunk, near legs, clothes, head: each covers the joints of what came
  // before. The tail turns round its root at -140 -140, and a positive angle lifts it. The head is
  // placed with turn but gets only its own angle, so pitch moves it without tipping it.
  const drawn =
    foreleg(turn([78, -122]), far, shadowy) +
    hindleg(turn([-104, -128]), hindFar, shadowy) +
    body(
      G(
        form(xy`-140 -150, -180 -176, -230 -164, -284 -196 1, -284 -150, -262 -120 1, -240 -108, -190 -106, -140 -112`, coat, {
        w: 6.4,
        in:
          shade(xy`-130 -124, -200 -134, -290 -160, -290 -90, -130 -90`, 0.34) +
          P(shape(xy`-300 -210, -250 -176, -240 -120, -300 -110`), belly),
        }),
        `transform="rotate(${tail} -140 -140)"`,
      ) +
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
    (granny
      ? body(
          ink(xy`70 -204, 108 -150, 128 -104`, 26, PR.limb, INK) +
            ink(xy`70 -205, 108 -151, 128 -105`, 18, PR.limb, '#5b8a80') +
            sprig(110, -152, 15, '#f5eddb', 20),
        )
      : '') +
    (crowned ? body(tablecloth) : '') +
    at(turn([142, -184]), wolfHead(look, pose), head);
  // The origin is on the ground, so scaling keeps the boss standing there. Leaps grow with it: a
  // forepaw 92 up ends at about 118.
  return size === 1 ? drawn : G(drawn, `transform="scale(${size})"`);
}
const CLOTH = '#f3e6c8';
/**
 * Laid out for the untilted trunk, which is why wolf wraps it in body. It may stand below wolf
 * because nothing is drawn until monster is called, after the module has loaded.
 */
const tablecloth = form(xy`126 -196, 60 -226, -40 -200, -130 -186, -190 -150 1, -168 -96, -140 -108, -110 -84, -78 -100, -44 -80, -8 -98, 30 -78, 62 -110, 100 -130`, CLOTH, {
  w: 6,
  in:
    [-170, -120, -70, -20, 30, 80].map(x => ink(xy`${x + 30} -240, ${x} -60`, 17, PR.limb, '#b4485a', 'opacity=".8"')).join('') +
    [-190, -150, -110].map(y => ink(xy`-210 ${y + 20}, 140 ${y - 20}`, 15, PR.limb, '#b4485a', 'opacity=".5"')).join('') +
    shade(xy`-220 -150, -100 -140, 0 -130, 110 -130, 100 -60, -220 -60`, 0.28),
});

// ---- slimes
const JELLY = {
  Slime: { colour: '#6fae7c', eaten: 'boot' },
  AmberSlime: { colour: '#d9983a', eaten: 'spoon' }, // got into the honey, and the honey won
  TankSlime: { colour: '#7f94b4', eaten: 'boot', helmet: true }, // found a pot, calls it armour
  SlimeBoss: { colour: '#b9607f', eaten: 'chair', crown: true, size: 2.3 }, // a pudding that rose
};
// tall and wide stretch the body; face: grin, blink, bite, ouch, hum, flat
const SLIME_POSES = {
  Idle: { tall: 1, wide: 1, face: 'grin' },
  Breath: { tall: 0.94, wide: 1.05, face: 'grin' },
  Blink: { tall: 0.97, wide: 1.03, face: 'blink' },
  WindUp: { tall: 0.72, wide: 1.2, face: 'grin' },
  Leap: { tall: 1.3, wide: 0.8, face: 'bite', lean: 10, up: 60 },
  Strike: { tall: 1.16, wide: 0.9, face: 'bite', lean: 16, up: 30 },
  Ability: { tall: 1.14, wide: 0.92, face: 'hum' },
  Hurt: { tall: 0.84, wide: 1.12, face: 'ouch', lean: -10 },
  Ko: { tall: 0.42, wide: 1.4, face: 'flat' }, // melts away, in a huff
};
/**
 * The keys are the eaten names in JELLY; a new meal needs an entry here.
 */
const EATEN = {
  boot: form(xy`-14 -40 1, 14 -40 1, 14 -18, 34 -10, 38 2 1, -16 2 1`, '#8a5f3e', { w: 5 }),
  spoon: form(xy`-5 10 1, -4 -34, -16 -48, -10 -74, 10 -74, 16 -48, 4 -34, 5 10 1`, '#dfe5e4', { w: 5 }),
  chair: form(xy`-18 20 1, -18 -70 1, -8 -70 1, -8 -26 1, 34 -26 1, 34 20 1, 24 20 1, 24 -14 1, -8 -14 1, -8 20 1`, '#8a5f3e', { w: 4 }),
};

/**
 * Here kind is the name of a face, not of a slime. Positions are for an unstretched body with the
 * eyes at y -74, and slime relies on that height when it places the face.
 */
function slimeFace(kind, ink1) {
  const eyes = xs =>
    xs
      .map(
        x => `<ellipse cx="${x}" cy="-74" rx="10" ry="14" fill="${ink1}"/><circle cx="${x + 3}" cy="-79" r="4" fill="#ffffff"/>`,
      )
      .join('');
  const brows = ink(xy`-32 -98, -8 -90`, 7, PR.in, ink1) + ink(xy`62 -98, 40 -90`, 7, PR.in, ink1);
  const mouth = d => P(d, ink1);
  // A table of functions, so only the chosen face is built. A name that isn't in it throws at the
  // call.
  return {
    grin: () =>
      eyes([-14, 44]) + brows + mouth('M-4-50Q16-42 36-50Q30-24 16-24T-4-50Z') + P('M2-48l6 9l6-7ZM24-46l4 9l5-10Z', FANG),
    // The mouth of grin without the teeth, so the smile stays in place while the eyes close.
    blink: () => ink(xy`-26 -74, -14 -68, -2 -74`, 6.4, PR.line, ink1) + ink(xy`32 -74, 44 -68, 56 -74`, 6.4, PR.line, ink1) + brows + mouth('M-4-50Q16-42 36-50Q30-24 16-24T-4-50Z'),
    hum: () => ink(xy`-28 -72, -14 -84, 0 -72`, 6.4, PR.line, ink1) + ink(xy`30 -72, 44 -84, 58 -72`, 6.4, PR.line, ink1) + mouth('M6-40a10 11 0 1 0 20 0a10 11 0 1 0-20 0'),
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

/**
 * The body is stretched by moving its points and not by an SVG scale, so the outline stays 7 wide
 * however flat or large the slime is.
 */
function slime(kind, { tall, wide, face, lean = 0, up = 0 }) {
  // The default of 1.25 holds for all but SlimeBoss, which has 2.3.
  const { colour, helmet, crown: crowned, eaten, size = 1.25 } = JELLY[kind];
  const [def, jelly] = grad([
    [0, pale(colour, 0.45)],
    [0.5, colour],
    [1, dark(colour, 0.3)],
  ]);
  // Heights and widths for this pose and size. In Ko, with tall 0.42 and size 1.25, a point at y
  // -146 comes down to about -77.
  const h = y => y * tall * size;
  const w = x => x * wide * size;
  // The third value of a point is not a length, so it passes through unscaled.
  const stretch = points => points.map(([x, y, corner]) => [w(x), h(y), corner]);
  // 1.25 becomes about 1.2 and 2.3 about 1.95.
  const inside = size ** 0.8; // faces and meals grow slower than the jelly
  // The boss has bulges and a broad top, where the others rise to a tip at y -170.
  const outline = stretch(
    crowned
      ? xy`-112 -8, -116 -44, -88 -66, -92 -104, -48 -136, 14 -146, 70 -130, 98 -98, 92 -64, 118 -40, 114 -8, 60 6, 0 2, -60 8`
      : xy`-112 -8, -104 -66, -60 -126, -10 -146, 14 -170, 30 -144, 76 -116, 106 -60, 114 -8, 60 6, 0 2, -60 8`,
  );
  // Crown and helmet hang from this point, 14 above it and 26 below, so they ride up and down with
  // the body.
  const top = [w(14), h(-146)];
  // The whole slime leans round its foot and is then lifted by up. The face is scaled by itself
  // and shifted so that its eye line stays at h(-74): in Ko that is about -39, and the shift about
  // 5. Below tall 0.5 the face gets no flatter, or it couldn't be read. The meal is capped the
  // other way and never grows taller than its own drawing.
  return G(
    def +
      form(shape(outline), jelly, {
        w: 7,
        base: colour,
        line: dark(colour, 0.85),
        in:
          shade(stretch(xy`-130 10, -120 -90, -84 -110, -76 -50, -30 -22, 40 -14, 120 -24, 130 20`), 0.2) +
          G(
            EATEN[eaten],
            `transform="translate(${w(-46)} ${h(-24)}) rotate(-24) scale(${inside} ${inside * Math.min(1, tall + 0.2)})" opacity=".4"`,
          ) + // somebody's
          [
            [-50, -84, 8],
            [70, -70, 6],
            [-72, -60, 5],
            [76, -28, 5],
          ]
            .map(
              ([x, y, r]) =>
                `<circle cx="${w(x)}" cy="${h(y)}" r="${r * inside}" fill="none" stroke="${pale(colour, 0.8)}" stroke-width="3" opacity=".7"/>`,
            )
            .join(''),
      }) +
      (crowned ? icing(stretch) : '') +
      P(brush(stretch(crowned ? xy`60 -120, 86 -102, 86 -78` : xy`40 -126, 72 -100, 88 -66`), 15 * inside * Math.min(1, tall + 0.1), PR.line), '#fffdf0', 'opacity=".85"') +
      G(
        slimeFace(face, dark(colour, 0.92)),
        `transform="translate(0 ${h(-74) + 74 * inside * Math.max(tall, 0.5)}) scale(${wide * inside} ${Math.max(tall, 0.5) * inside})"`,
      ) +
      (crowned ? at([top[0], top[1] - 14], crown, 6, 2.1) : '') +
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
/**
 * Given the stretch of the current pose, so the drips follow the boss's body. The upper edge keeps
 * close to the boss's outline in slime; change both together.
 */
const icing = stretch =>
  form(stretch(xy`-92 -104, -48 -138, 14 -148, 70 -132, 98 -98, 92 -82, 78 -92, 66 -76, 50 -94, 30 -84, 12 -98, -8 -86, -28 -98, -46 -74, -62 -92, -80 -80`), '#f7ead0', {
    w: 5,
    in: shade(stretch(xy`-110 -150, -40 -140, -50 -100, -60 -60, -110 -60`), 0.3),
  });

/**
 * One row for each family: its kinds, its poses, its drawing function. It must stay below COATS
 * and JELLY, which have to exist when it is built. MONSTERS and monster both read it, so a new
 * family needs only a row.
 */
const families = [
  [COATS, WOLF_POSES, wolf],
  [JELLY, SLIME_POSES, slime],
];
/**
 * Lists the pose names for each kind, Wolf with Bite and Slime with Strike, so a caller can go
 * through them without knowing the families.
 */
export const MONSTERS = Object.fromEntries(
  families.flatMap(([kinds, poses]) => Object.keys(kinds).map(kind => [kind, Object.keys(poses)])),
);
/**
 * Both names must come from MONSTERS: an unknown kind finds no family and throws, and so does a
 * pose of the other family, such as Strike for a Wolf.
 */
export function monster(kind, pose) {
  // The first family that has the kind wins, so names must not repeat between families.
  const [, poses, draw] = families.find(([kinds]) => kind in kinds);
  return draw(kind, poses[pose]);
}
