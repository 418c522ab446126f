// townsfolk.mjs - the heroines as small figures: the same heads on bodies one and a half heads tall, in their own clothes.
// Origin on the ground between the feet; they look to the right.
import { xy, INK, PR, G, ink, form, shade, hatch, dark, sprig } from './lib.mjs';
import { tube } from './hands.mjs';
import { headOf } from './person.mjs';
import { at, boot, figure, fist } from './rig.mjs';
import { KNIGHT, SQUIRE } from './costumes.mjs';
import { CAST } from './cast/index.mjs';
import { COAT, SCARF, lantern, pack } from './cast/pamu.mjs';

/**
 * The back hair in townsfolk() repeats this shift and width; change both together, or the hair
 * slides away from the face.
 */
const HEAD = 'transform="translate(0 -366) scale(.94)"';
/**
 * The shoe at x -24 is darkened and drawn first, so it reads as the far one. Bodies that use
 * shoes() call it before gown(), whose hem then falls over the shoe tops.
 */
const shoes = colour => G(at([-24, -20], boot(dark(colour, 0.25)), 0, 0.78) + at([28, -20], boot(colour), 0, 0.78));

/**
 * The inner drawing comes last among the details, so a pattern lies over the shading and hatching.
 */
const gown = (colour, inner = '') =>
  form(xy`-46 -262, 40 -264, 56 -212, 46 -166, 74 -110, 106 -30 1, 0 -14, -108 -30 1, -78 -110, -48 -166, -58 -212`, colour, {
    w: 6.4,
    in:
      shade(xy`-70 -270, -24 -256, -20 -170, -40 -90, -50 0, -130 0, -100 -120`, 0.34) +
      hatch(xy`-21 -210, -26 -150, -42 -80`, 8, 24, 0.2) +
      ink(xy`30 -150, 44 -90, 52 -40`, 5, PR.in, dark(colour, 0.6)) +
      inner,
  });
/**
 * It starts at y -164, just under the gown's waist, and ends above the hem, leaving a strip of
 * gown to be seen below.
 */
const apron = colour =>
  form(xy`-34 -164 1, 38 -164 1, 58 -100, 62 -52, 8 -36, -50 -52, -50 -100`, colour, {
    w: 5,
    in: shade(xy`-60 -170, -22 -170, -30 -90, -26 -30, -70 -30`, 0.3),
  });
/**
 * It covers the waist from about y -174 to -144 and so hides the apron's upper edge at -164,
 * provided it is drawn after the apron. Without a buckle colour no buckle is added.
 */
const belt = (colour, buckle) =>
  form(xy`-50 -174 1, 0 -164, 48 -174 1, 50 -154 1, 0 -144, -52 -154 1`, colour, { w: 5 }) +
  (buckle ? form(xy`-8 -172 1, 16 -172 1, 16 -142 1, -8 -142 1`, buckle, { w: 4 }) : '');
// shoulder, elbow, hand
const arm = (p, points, sleeve, bare = 0) => {
  // Exactly three points are read, in this order.
  const [shoulder, elbow, hand] = points;
  // The sleeve ends here, and bare is the share of the forearm left uncovered. With the elbow at
  // (96, -186), the hand at (56, -150) and bare 0.5, the cuff falls at (76, -168); with bare 0 it
  // is the hand itself.
  const cuff = [elbow[0] + (hand[0] - elbow[0]) * (1 - bare), elbow[1] + (hand[1] - elbow[1]) * (1 - bare)];
  // Skin goes first, so the wider sleeve covers its upper end, and the fist goes last to close the
  // arm.
  return (
    (bare ? tube([elbow, hand], 26, p.skin, dark(p.skin, 0.78), 5) : '') +
    tube([shoulder, elbow, cuff], 38, sleeve, INK, 6) +
    fist(p.skin, hand, 19)
  );
};

// What each wears and holds: behind the body, the body with its near arm, and over the head.
const DRESS = {
  // One arm is drawn before the gown and the other after everything else, which sets them on
  // either side of the body. The second hand, at (-126, -216), grips the upright pole at x -128 in
  // behind, so move the two together.
  rozera: p => ({
    behind:
      tube(xy`-128 0, -128 -230, -128 -452`, 12, '#9a6a3c', INK, 5) +
      [-168, -148, -128, -108, -88].map(x => tube(xy`${x} -456, ${x} -486`, 8, '#9a6a3c', INK, 4.4)).join('') +
      tube(xy`-174 -456, -82 -456`, 14, '#9a6a3c', INK, 5),
    body:
      shoes('#7a4c30') +
      arm(p, xy`44 -232, 96 -186, 56 -150`, '#f3e6c8', 0.5) +
      gown('#6d7a3a') +
      apron('#d9983a') +
      form(xy`-50 -264, 42 -266, 54 -226, 0 -214, -58 -224`, '#f3e6c8', { w: 5 }) +
      belt('#8a3f2a') +
      arm(p, xy`-46 -232, -92 -186, -126 -216`, '#f3e6c8', 0.4),
    over: G(p.plait(p), 'transform="translate(6 -372) scale(.74)"'),
  }),
  // Her arms start at y -232 and the collar reaches down to about -226, so it must follow them to
  // hide the shoulder joints. The hands, at x 22 and -6, meet in front of the belt and are
  // therefore drawn after it.
  beatrice: p => ({
    backHair: 0.56, // hers would reach the ground
    behind: form(xy`-50 -262, -104 -190, -140 -30 1, 0 -10, 138 -30 1, 100 -190, 48 -262`, '#a8415c', {
      w: 6.4,
      in: shade(xy`-60 -262, -90 -160, -96 0, -160 0, -130 -180`, 0.34),
    }),
    body:
      shoes('#d9a441') +
      gown('#33548c', xy`-4 -210, 62 -84, 10 -74, 36 -116`.map(([x, y]) => sprig(x, y, 11, '#d9a441')).join('')) +
      ink(xy`-104 -36, 0 -22, 102 -36`, 9, PR.limb, '#d9a441') +
      belt('#d9a441') +
      arm(p, xy`44 -232, 76 -186, 22 -176`, '#33548c') +
      arm(p, xy`-46 -232, -80 -182, -6 -172`, '#33548c') +
      form(xy`-58 -272, -98 -246, -92 -226, -50 -238, 0 -226, 50 -238, 92 -226, 96 -246, 54 -272`, '#f7ead0', {
        w: 5,
        in: [-70, -36, 34, 70]
          .map(x =>
            ink(
              [
                [x, -254],
                [x, -242],
              ],
              5,
              PR.in,
              INK,
            ),
          )
          .join(''),
      }),
  }),
  // The bowl's rim runs from x -24 to 52, between hands at -24 and 48. Drawn after the arms, it
  // overlaps the fists and seems to be held; the sprigs come last and stand up out of it.
  giselle: p => ({
    body:
      shoes('#6b4530') +
      gown('#5b8a80') +
      apron('#f5eddb') +
      form(xy`-26 -236 1, 34 -236 1, 38 -166 1, -30 -166 1`, '#f5eddb', { w: 5 }) +
      belt(dark('#5b8a80', 0.25)) +
      arm(p, xy`46 -232, 92 -190, 48 -172`, '#5b8a80') +
      arm(p, xy`-46 -232, -88 -186, -24 -164`, '#5b8a80') +
      form(xy`-24 -196 1, 52 -196 1, 42 -160, 12 -150, -14 -160`, '#b9ad9c', {
        w: 5,
        in: shade(xy`-30 -200, 0 -190, 10 -150, -30 -150`, 0.3),
      }) +
      sprig(2, -204, 15, '#5f7d38', -20) +
      sprig(28, -206, 15, '#7f9a4a', 14),
  }),
  // She has legs instead of a gown: boots cover the lower ends of the tubes, and the coat, whose
  // hem lies near y -70, covers the upper ends at -110. The three seams spread towards the hem,
  // the outer one from x 26 through 28.6 to 39. The shoulder plate follows the near arm to lie on
  // top of it.
  vel: p => ({
    behind: G(
      tube(xy`0 0, 0 -40`, 10, '#6b4530', INK, 5) + form(xy`-9 0 1, 9 0 1, 8 170 1, 0 186 1, -8 170 1`, '#6b4530', { w: 6 }),
      'transform="translate(40 -176) rotate(42)"',
    ),
    body:
      tube(xy`-24 -110, -28 -56`, 42, '#4b3a44', INK, 6) +
      tube(xy`28 -110, 32 -56`, 42, '#4b3a44', INK, 6) +
      at([-30, -26], boot('#543426')) +
      at([32, -26], boot('#6b4530')) +
      form(xy`-48 -262, 42 -264, 60 -210, 54 -160, 72 -74 1, 0 -62, -76 -74 1, -56 -160, -62 -210`, '#a63d33', {
        w: 6.4,
        in:
          shade(xy`-80 -270, -26 -256, -22 -170, -30 -50, -100 -50`, 0.34) +
          [-26, 0, 26]
            .map(x =>
              ink(
                [
                  [x, -250],
                  [x * 1.1, -160],
                  [x * 1.5, -70],
                ],
                3.4,
                PR.limb,
                dark('#a63d33', 0.55),
              ),
            )
            .join(''),
      }) +
      belt('#6b4530', '#d9a441') +
      arm(p, xy`46 -230, 94 -186, 50 -152`, '#a63d33') +
      arm(p, xy`-48 -230, -98 -184, -52 -150`, '#a63d33') +
      form(xy`-38 -268, -96 -256, -116 -214, -84 -204, -50 -222`, '#a9b4bd', {
        w: 6,
        in: ink(xy`-60 -252, -86 -238, -94 -216`, 10, PR.line, '#f7f8f2', 'opacity=".8"'),
      }) +
      form(xy`-48 -282, 0 -272, 46 -282, 54 -254, 0 -238, -56 -252`, '#a9b4bd', {
        w: 6,
        in: shade(xy`-60 -290, -20 -270, -20 -230, -60 -230`, 0.3),
      }),
  }),
  // The size shrinks the whole drawing, load and ground shadow included, so the coordinates here
  // are still those of a full-sized figure.
  pamu: p => ({
    size: 0.86,
    behind: `<ellipse cx="-60" rx="190" ry="20" fill="#4b2458" opacity=".34"/>` + G(pack(), 'transform="translate(-4 -296) scale(.56 .5)"') + G(lantern(590), 'transform="translate(10 -300) scale(.5)"'),
    body:
      shoes('#6b4530') +
      gown(COAT) +
      arm(p, xy`46 -232, 96 -200, 108 -170`, COAT) +
      arm(p, xy`-46 -232, -80 -182, -14 -172`, COAT) +
      form(xy`-54 -276, 0 -264, 50 -276, 60 -238, 0 -222, -62 -238`, SCARF, { w: 5, in: shade(xy`-70 -280, -26 -270, -22 -220, -70 -220`, 0.3) }),
  }),
  // The three pieces of the stack are about 20 high but raised by only 18 each, so their outlines
  // overlap without a gap. They are drawn from the bottom up, and the arms follow so that the
  // hands close over the lowest.
  ruzaru: p => ({
    body:
      shoes('#3f2a44') +
      gown('#75507f') +
      apron('#f7efdf') +
      belt('#f7efdf') +
      [
        ['#f7efdf', 0],
        ['#e3b9a4', 18],
        ['#9fb9ae', 36],
      ]
        .map(([colour, up]) =>
          form(
            [
              [-2, -178 - up, 1],
              [66, -180 - up, 1],
              [72, -170 - up],
              [66, -160 - up, 1],
              [-2, -158 - up, 1],
              [-8, -168 - up],
            ],
            colour,
            { w: 4.6 },
          ),
        )
        .join('') +
      arm(p, xy`46 -232, 98 -182, 34 -158`, '#75507f') +
      arm(p, xy`-46 -232, -88 -180, -12 -154`, '#75507f') +
      form(xy`-30 -270, 0 -262, 30 -270, 38 -246, 0 -234, -38 -246`, '#f7efdf', { w: 5 }),
  }),
};

/**
 * The last two have no entry in DRESS and are drawn by figure() instead. A name added to DRESS
 * joins this list by itself, but topics/spritesnv.mjs also needs it in ROLES, or its file would be
 * called undefinedChibi.svg.
 */
export const TOWNSFOLK = [...Object.keys(DRESS), 'dizi', 'squire'];
/**
 * Returns markup without a surrounding sheet. Both figure() cases must return before the lookup in
 * DRESS, where a name without an entry throws.
 */
export function townsfolk(who) {
  // the knight points the way to the next adventure
  if (who === 'dizi')
    return figure(KNIGHT, { hip: [0, -160], feet: xy`-46 0 0, 52 0 0`, hands: xy`-96 -158, 152 -262`, face: { expr: 'laugh' } });
  if (who === 'squire') return figure(SQUIRE, { hip: [0, -160], feet: xy`-34 0 0, 40 0 0`, hands: xy`-70 -150, 76 -150`, face: { expr: 'smile' } });
  const p = CAST[who];
  // Only body has no default, so an entry without one would put the word undefined into the
  // picture.
  const { size = 1, backHair = 0.94, behind = '', body, over = '' } = DRESS[who](p);
  // The back hair has its own vertical scale, so long hair can be shortened without flattening the
  // head. It is drawn apart from the head because it must lie behind the body too.
  const hair = G(p.back(p), `transform="translate(0 -366) scale(.94 ${backHair})"`);
  // Later parts cover earlier ones. Back hair is switched off in headOf(), since it already stands
  // at the start of this line.
  const drawing = hair + behind + body + G(headOf(p, { expr: 'smile', back: false }), HEAD) + over;
  // The origin lies on the ground, so scaling shortens the figure from the top and leaves the feet
  // where they were.
  return size === 1 ? drawing : G(drawing, `transform="scale(${size})"`);
}
