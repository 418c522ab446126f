// cow.mjs - the cow, in layers that can move. Origin on the ground below her belly; she looks to the right.
import { xy, INK, PR, P, G, ink, form, shape, brush, shade, hatch, dark, ids, sprig } from './lib.mjs';
import { tube } from './hands.mjs';

/**
 * The far legs, the creases and the right eyelid are mixed from this with dark, so a change here
 * carries over to them.
 */
const CREAM = '#f6ead2';
const PATCH = '#6e4450';
const MUZZLE = '#e8b3a2';
const HOOF = '#5a4650';

/**
 * A flat fill with no contour, meant to go inside a form that supplies the outline.
 */
const patch = points => P(shape(points), PATCH);
/**
 * The jaw's pivot and the eyes' pivot are taken from this point, but those of Bell and Head are
 * plain numbers. If the head moves, correct them by hand.
 */
const HEAD = [262, -318]; // the middle between her eyes

/**
 * x is the middle of the leg and y its top, which must be above the knee at -84. The outline stops
 * at -20, and the hoof starts at -24 to cover that edge. For x 122 and y -150 the top corners are
 * at 92 and 152.
 */
const legShape = (x, y) =>
  xy`${x - 30} ${y} 1, ${x + 30} ${y} 1, ${x + 20} -84, ${x + 24} -50, ${x + 21} -20 1, ${x - 19} -20 1, ${x - 22} -50, ${x - 18} -84`;
/**
 * Goes on after the leg. Its sole at y 0 is the ground line, and the toe reaches 28 forward
 * against 24 at the heel, because she faces right.
 */
const hoof = x =>
  form(xy`${x - 21} -24 1, ${x + 23} -24 1, ${x + 28} 0 1, ${x - 24} 0 1`, HOOF, {
    w: 5,
    in: ink(xy`${x + 4} -20, ${x + 5} 0`, 3, PR.limb, INK),
  });
/**
 * The shadow lies on the left side of the leg and starts outside it, at x - 44 where the leg's own
 * edge is x - 30, so no light strip is left along the contour. The second stroke is the crease of
 * the knee.
 */
const legShadow = (x, y) =>
  shade(xy`${x - 44} ${y}, ${x - 12} ${y}, ${x - 4} -84, ${x - 6} -10, ${x - 44} -10`, 0.34) +
  ink(xy`${x - 10} -62, ${x + 2} -57, ${x + 14} -61`, 3, PR.line, '$S');
/**
 * The darker cream sets the leg behind the near ones. Its top at -130 lies above the belly line,
 * so the body, drawn later, hides the top and the leg can swing without showing where it ends.
 */
const farLeg = x => form(legShape(x, -130), dark(CREAM, 0.3), { w: 6, in: legShadow(x, -130) }) + hoof(x);
// a near leg grows out of the body: its thigh hides the contour and catches the light in front of the belly's shadow
const nearLeg = x =>
  form(legShape(x, -150), CREAM, { w: 6, in: legShadow(x, -150) }) +
  form(
    xy`${x - 21} -94 1, ${x - 31} -126, ${x - 36} -166, ${x - 4} -204, ${x + 32} -166, ${x + 31} -126, ${x + 22} -94 1`,
    CREAM,
    {
      w: 0,
      rim: 0,
      in: shade(xy`${x - 60} -196, ${x - 30} -180, ${x - 14} -146, ${x - 5} -90, ${x - 60} -90`, 0.34),
    },
  ) +
  ink(xy`${x + 36} -112, ${x + 42} -152, ${x + 32} -186`, 4.6, PR.in, dark(CREAM, 0.5)) +
  hoof(x);

/**
 * The udder comes before the barrel, which covers its upper edge. The barrel has to be painted
 * before the near legs, whose thighs have no contour of their own and are meant to melt into it.
 */
const body = () => {
  // Runs from the rump along the back to the neck, down the chest and home along the belly. The
  // lowest belly points are at -92, and the far legs count on that line to hide their tops.
  const barrel = xy`-236 -262, -196 -292, -110 -288, 0 -276, 90 -292, 160 -318, 214 -336, 250 -290, 246 -226, 208 -150, 168 -112, 60 -92, -70 -92,
    -190 -98, -236 -140, -250 -210`;
  // The patches follow the shade and the hatching, so their colour stays even where the belly is
  // in shadow. Several run past the barrel's outline, and the drawing relies on form to keep them
  // inside it.
  return (
    form(xy`-110 -104, -60 -106, -44 -84, -62 -66, -92 -64, -114 -80`, MUZZLE, {
      w: 5,
      in: shade(xy`-120 -110, -86 -90, -70 -50, -130 -50`, 0.3),
    }) +
    form(barrel, CREAM, {
      w: 7,
      rim: 0,
      in:
        shade(xy`-270 -220, -220 -168, -120 -138, 40 -130, 160 -146, 210 -170, 230 -60, -260 -60`, 0.3) +
        hatch(xy`-130 -140, -40 -132, 60 -134`, 14, 26, -1.2) +
        patch(xy`-260 -300, -180 -306, -130 -270, -136 -216, -180 -200, -220 -210, -264 -200`) +
        patch(xy`-50 -300, 20 -290, 60 -250, 44 -196, -6 -170, -60 -190, -80 -240`) +
        patch(xy`172 -140, 196 -190, 240 -190, 220 -90, 174 -90`) +
        ink(xy`196 -214, 222 -250, 220 -284`, 4, PR.in, '$S'),
    })
  );
};

/**
 * The first point of the brush is also the Tail layer's pivot, so change both or the tail will
 * swing away from the rump. It thins to 0.6 of its width, and the tuft starts 12 above its end to
 * cover the join.
 */
const tail = () =>
  form(
    brush(xy`-236 -258, -274 -236, -282 -180, -268 -128`, 20, t => 1 - t * 0.4, 8),
    CREAM,
    { w: 6, in: shade(brush(xy`-244 -256, -284 -234, -292 -180, -278 -128`, 12, PR.limb, 8), 0.34) },
  ) +
  form(xy`-276 -140, -262 -140, -244 -104, -248 -66, -260 -82 1, -270 -54, -278 -82 1, -294 -66, -294 -110`, PATCH, {
    w: 5.4,
    in: ink(xy`-268 -130, -266 -100, -270 -76`, 3, PR.in, dark(PATCH, 0.5)),
  });

/**
 * The strap's right end needs no finish. At 282 -214 it is about 20 104 from HEAD, behind the jaw,
 * which is a later layer.
 */
const bell = () =>
  ink(xy`196 -246, 216 -206, 254 -198, 282 -214`, 24, PR.limb, INK) +
  ink(xy`196 -247, 216 -207, 254 -199, 282 -215`, 16, PR.limb, '#a63d33') +
  form(xy`226 -204 1, 258 -204 1, 266 -164, 276 -150 1, 210 -150 1, 218 -164`, '#d9a441', {
    w: 5.4,
    in: shade(xy`200 -210, 232 -206, 230 -150, 200 -140`, 0.34) + sprig(246, -172, 13, '#7a4c30'),
  }) +
  `<circle cx="243" cy="-144" r="8" fill="#a56a2c" stroke="${INK}" stroke-width="4"/>`;

// All of these in the head's own space.
const ear = (points, inner) => form(points, CREAM, { w: 5.6, in: P(shape(inner), MUZZLE) });
/**
 * Ears and horns come before the face, which covers their roots. The muzzle comes last and reaches
 * down to about y 116, while the jaw, in an earlier layer, starts at 92; that overlap lets the jaw
 * move without opening a gap. The eyes are left out so that open and closed ones can be exchanged
 * without redrawing the head.
 */
const skull = () =>
  ear(xy`-56 -44, -92 -74, -142 -70, -150 -48, -118 -26, -76 -18`, xy`-70 -44, -100 -58, -132 -56, -112 -38, -80 -30`) +
  ear(xy`62 -46, 92 -72, 132 -70, 138 -50, 108 -28, 74 -20`, xy`76 -44, 98 -58, 122 -56, 106 -40, 82 -32`) +
  form(xy`-44 -66, -66 -94, -62 -126 1, -40 -102, -22 -80`, '#e8d3a8', {
    w: 5.4,
    in: shade(xy`-70 -130, -54 -100, -30 -70, -70 -60`, 0.34),
  }) +
  form(xy`36 -76, 58 -98, 72 -124 1, 78 -92, 58 -66`, '#e8d3a8', { w: 5.4 }) +
  form(xy`-62 -52, -40 -82, 4 -92, 48 -82, 68 -50, 72 -8, 62 40, 54 84, 8 96, -44 84, -60 40, -70 -8`, CREAM, {
    w: 6.4,
    in:
      patch(xy`-90 -70, -40 -90, -6 -50, -8 0, -26 34, -60 38, -90 10`) +
      P(shape(xy`-90 -70, -50 -60, -54 0, -44 50, -30 100, -90 100`), '#4b2458', 'opacity=".26"'),
  }) +
  form(xy`-20 -96, -2 -110, 22 -104, 34 -88, 27 -60, 16 -74 1, 8 -50, -2 -74 1, -16 -58, -26 -80`, PATCH, {
    w: 5,
    in: ink(xy`6 -100, 8 -84, 4 -66`, 3, PR.in, dark(PATCH, 0.5)),
  }) +
  form(xy`-66 74, -50 48, -14 42, 8 48, 32 41, 64 48, 78 76, 66 106, 34 116, 6 112, -26 116, -56 106`, MUZZLE, {
    w: 6,
    in:
      shade(xy`-80 40, -48 60, -40 96, 0 106, 70 102, 60 130, -80 130`, 0.22) +
      ink(xy`-34 66, -26 60, -18 68, -24 76`, 8, PR.line, dark(MUZZLE, 0.75)) +
      ink(xy`46 66, 38 60, 32 68, 38 76`, 8, PR.line, dark(MUZZLE, 0.75)),
  });
// under the muzzle; it carries the daisy she is chewing
const jaw = () =>
  form(xy`-44 92, 4 98, 56 92, 52 124, 30 140, 4 143, -22 138, -40 122`, MUZZLE, {
    w: 6,
    in: shade(xy`-60 90, -20 110, 10 122, 60 114, 50 150, -60 150`, 0.3),
  }) +
  tube(xy`44 110, 84 118, 116 104`, 5, '#6f8a3a', INK, 4.4) +
  [0, 60, 120, 180, 240, 300]
    .map(
      a =>
        `<ellipse cx="128" cy="86" rx="7" ry="10" fill="#fbf5e6" stroke="${INK}" stroke-width="3" transform="rotate(${a} 122 100)"/>`,
    )
    .join('') +
  `<circle cx="122" cy="100" r="8" fill="#d9a441" stroke="${INK}" stroke-width="2.600"/>`;

/**
 * side is -1 for the left eye and 1 for the right, which turns the lashes outward. For the eye at
 * 40 the first lash runs from 48 -14 to 60 -24; for the one at -32, from -40 -14 to -52 -24.
 */
const lashes = (x, side) =>
  [0, 1, 2]
    .map(i =>
      ink(
        [
          [x + side * (8 + i * 3), -14 + i * 5],
          [x + side * (20 + i * 3), -24 + i * 8],
        ],
        4.6,
        PR.in,
        INK,
      ),
    )
    .join('');
/**
 * side also picks the lid's colour, because the left eye lies on the dark patch and the right one
 * on cream. The highlights are not mirrored: both eyes catch the light on the same side. The lid
 * comes after the eye and cuts off its top.
 */
const openEye = (x, side) =>
  `<ellipse cx="${x}" cy="0" rx="13" ry="17" fill="${INK}"/><ellipse cx="${x + 4}" cy="-6" rx="4.600" ry="5.600" fill="#fffdf4"/><circle cx="${x - 4}" cy="8" r="2.400" fill="#fffdf4" opacity=".8"/>` +
  P(
    shape([
      [x - 17, -3, 1],
      [x - 14, -18],
      [x, -23],
      [x + 14, -18],
      [x + 17, -3, 1],
      [x, -9],
    ]),
    side < 0 ? dark(PATCH, 0.18) : dark(CREAM, 0.2),
  ) +
  ink(
    [
      [x - 17, -3],
      [x, -9],
      [x + 17, -3],
    ],
    5.4,
    PR.line,
    INK,
  ) +
  lashes(x, side);
/**
 * The line sags from 2 at the corners to 10 in the middle, and the lashes point down. It takes the
 * same x and side as openEye, so the eyes stay in place through a blink.
 */
const closedEye = (x, side) =>
  ink(
    [
      [x - 16, 2],
      [x, 10],
      [x + 16, 2],
    ],
    6,
    PR.line,
    INK,
  ) +
  [0, 1, 2]
    .map(i =>
      ink(
        [
          [x + side * (4 + i * 5), 8 - i * 2],
          [x + side * (9 + i * 8), 18 - i * 4],
        ],
        4.4,
        PR.in,
        INK,
      ),
    )
    .join('');

/**
 * HEAD turns into 262,-318 inside the string, which SVG accepts. The drawing is tilted about its
 * own zero first and then moved. The pivots in COW are in the cow's space, not in this one.
 */
const onHead = inner => G(inner, `transform="translate(${HEAD}) rotate(4)"`);

// Bottom to top. Each layer turns about its pivot.
export const COW = {
  Tail: { pivot: [-236, -258], draw: tail },
  FarBackLeg: { pivot: [-122, -140], draw: () => farLeg(-122) },
  FarFrontLeg: { pivot: [172, -140], draw: () => farLeg(172) },
  Body: { pivot: [0, -190], draw: body },
  BackLeg: { pivot: [-172, -160], draw: () => nearLeg(-172) },
  FrontLeg: { pivot: [122, -160], draw: () => nearLeg(122) },
  Bell: { pivot: [240, -206], draw: bell },
  Jaw: { pivot: [HEAD[0], HEAD[1] + 70], draw: () => onHead(jaw()) },
  Head: { pivot: [220, -290], draw: () => onHead(skull()) },
  Eyes: { pivot: HEAD, draw: () => onHead(openEye(-32, -1) + openEye(40, 1)) },
  EyesClosed: { pivot: HEAD, draw: () => onHead(closedEye(-32, -1) + closedEye(40, 1)) },
};

// the whole cow, for pictures in which she stands still
export function cow({ closed = false } = {}) {
  // Object.entries keeps the order in which the keys were written, so the order of COW is the
  // painting order. One of the two eye layers is dropped by name, so renaming either key would
  // leave both pairs on her face. The pivots play no part here.
  return Object.entries(COW)
    .filter(([name]) => name !== (closed ? 'Eyes' : 'EyesClosed'))
    .map(([, layer]) => layer.draw())
    .join('');
}
