// goose.mjs - the goose. Origin on the ground below her; she looks to the right, into the light.
import { xy, INK, PR, P, G, ink, form, union, shape, brush, shade, hatch, dark } from './lib.mjs';
import { tube } from './hands.mjs';

export const WHITE = '#fbf5e6';
const ORANGE = '#d9702e';

/**
 * Drawn about the ankle at (0, 0), turned there and then moved, so a lifted foot tips at the ankle
 * and stays joined to its leg.
 */
const webbedFoot = ([x, y, turn = 0], colour) =>
  G(
    form(xy`-12 -4 1, 4 -12, 34 -5 1, 40 2 1, 26 3, 14 6, -2 3, -14 4 1`, colour, {
      w: 4.6,
      rim: 0.3,
      in: ink(xy`2 -6, 16 -3, 32 -1`, 2.6, PR.line, dark(colour, 0.5)),
    }),
    `transform="translate(${x} ${y}) rotate(${turn})"`,
  );
/**
 * The knee is halfway between hip and ankle and 5 to the left, which bends the leg backwards. The
 * foot comes last and covers the end of the shank.
 */
const gooseLeg = (hip, ankle, colour) =>
  tube([hip, [(hip[0] + ankle[0]) / 2 - 5, (hip[1] + ankle[1]) / 2], ankle], 9, colour, INK, 5) + webbedFoot(ankle, colour);

// Poses of the goose. neck runs from the breast to the head; feet are [x, y, turn]; wing and head turn in degrees.
export const GOOSE = {
  Standing: { neck: xy`34 -62, 66 -122, 62 -176, 78 -222`, head: 4, feet: xy`-10 0 0, 30 0 0`, wing: 0, roll: 0 },
  Honking: { neck: xy`30 -70, 84 -116, 118 -148, 150 -164`, head: -6, feet: xy`-22 0 0, 40 0 0`, wing: 34, roll: -7, honk: true },
  Waddle1: { neck: xy`34 -62, 70 -120, 72 -174, 92 -218`, head: 2, feet: xy`-38 -20 30, 44 0 -6`, wing: 5, roll: 6 },
  Waddle2: { neck: xy`34 -62, 64 -124, 58 -178, 70 -224`, head: 6, feet: xy`36 -14 -14, -8 0 0`, wing: -3, roll: -6 },
};

/**
 * Drawn about (0, 0), the last point of the neck. An open beak is built from below: lower half,
 * mouth, tongue, and then the upper half over them.
 */
export function gooseHead([x, y], turn, honk) {
  const beak = honk
    ? form(xy`14 2 1, 40 16, 54 30 1, 30 30, 8 16 1`, ORANGE, { w: 4.6 }) +
      P(shape(xy`16 -2, 40 6, 40 18, 14 12`), '#7a2338') +
      ink(xy`18 8, 32 12, 42 20`, 7, PR.line, '#e0707a') +
      form(xy`12 -14 1, 32 -16, 60 -10 1, 38 2, 12 4 1`, ORANGE, { w: 4.6 })
    : form(xy`12 -12 1, 34 -10, 54 4 1, 32 12, 10 10 1`, ORANGE, { w: 4.6, in: shade(xy`8 4, 30 4, 56 4, 40 20, 6 20`, 0.3) }) +
      ink(xy`14 4, 32 5, 48 4`, 2.8, PR.in, dark(ORANGE, 0.6));
  // The beak comes first, so that the head covers its root. The head has no contour: it lies about
  // one unit inside skull(), which gives the line that it shares with the neck.
  return G(
    beak +
      form(xy`-24 0, -18 -20, 2 -26, 20 -16, 20 6, 4 20, -16 18`, WHITE, {
        w: 0,
        rim: 0,
        in: shade(xy`-30 2, -14 12, 8 14, 20 10, 20 30, -30 30`, 0.12),
      }) +
      `<ellipse cx="4" cy="-6" rx="4.6" ry="5.6" fill="${INK}"/><circle cx="5.800" cy="-8.400" r="1.700" fill="#fffdf4"/>` +
      ink(xy`-8 -18, 4 -17, 13 -11`, 4.6, PR.line, INK), // a brow: this goose has opinions
    `transform="translate(${x} ${y}) rotate(${turn})"`,
  );
}

// What joins head and neck, so that both have one contour.
export const skull = ([x, y]) =>
  shape(xy`${x - 25} ${y}, ${x - 18} ${y - 21}, ${x + 2} ${y - 27}, ${x + 21} ${y - 16}, ${x + 21} ${y + 7}, ${x + 3} ${y + 20}, ${x - 17} ${y + 18}`);

// sits: on whatever is there, with her feet under her
export function goose(name, { sits = false } = {}) {
  const pose = GOOSE[name];
  const body = xy`-134 -132 1, -96 -112, -58 -124, -8 -130, 40 -124, 76 -100, 82 -64, 58 -34, 10 -22, -40 -28, -84 -56, -112 -96`;
  // Tapers towards the head by 42 in a hundred: 54 wide at the breast, about 31 at the other end.
  const neck = brush(pose.neck, 54, t => 1 - t * 0.42, 9);
  // Drawn folded, as at a wing of 0; the pose turns it later about (30, -100), near its front
  // edge.
  const wing = form(
    xy`44 -96, 30 -66, -6 -52, -44 -54, -88 -66, -70 -78 1, -108 -88, -80 -96 1, -114 -112, -60 -120, 0 -122`,
    '#efe3cb',
    {
      w: 5,
      in:
        shade(xy`50 -76, 0 -70, -50 -76, -120 -110, -110 -50, 50 -40`, 0.24) +
        [xy`-70 -78, -40 -74, -14 -78`, xy`-82 -96, -48 -90, -18 -92`, xy`-60 -64, -34 -62, -12 -66`]
          .map(f => ink(f, 3, PR.in, dark('#efe3cb', 0.6)))
          .join(''),
    },
  );
  // Back means the far leg, not the hind one: in Waddle2 it is the one that steps ahead, to 36,
  // while the near foot stays at -8.
  const [back, front] = [pose.feet[0], pose.feet[1]];
  // Body, neck and skull become one outline, so no line crosses where they meet. The wing is put
  // on last but inside this drawing, so it rolls with the body: when she honks, 34 and -7 make 27
  // degrees.
  const trunk =
    union([shape(body), neck, skull(pose.neck.at(-1))], WHITE, {
      w: 6,
      base: WHITE,
      in:
        shade(xy`-140 -120, -90 -80, -40 -52, 20 -46, 70 -62, 90 -40, 40 0, -120 0`, 0.3) +
        shade(
          brush(
            pose.neck.map(([x, y]) => [x - 17, y + 8]),
            24,
            t => 1 - t * 0.5,
            9,
          ),
          0.3,
        ) +
        hatch(xy`-70 -66, -30 -50, 20 -46, 60 -56`, 12, 16, -1.4),
    }) +
    gooseHead(pose.neck.at(-1), pose.head, pose.honk) +
    G(wing, `transform="rotate(${pose.wing} 30 -100)"`);
  const cry = pose.honk
    ? [xy`222 -192, 250 -204`, xy`228 -164, 260 -163`, xy`220 -138, 246 -126`]
        .map(line => ink(line, 7, PR.in, '#c22f3c'))
        .join('')
    : '';
  // The legs stay out of the roll, so her feet keep their place while the body rocks about a point
  // near the hips. When she sits they are left out and the body sinks by 24, which brings its
  // lowest point from -22 to just below the ground line.
  return (
    (sits ? '' : gooseLeg([-6, -40], back, dark(ORANGE, 0.25)) + gooseLeg([18, -38], front, ORANGE)) +
    G(trunk, `transform="${sits ? 'translate(0 24) ' : ''}rotate(${pose.roll} 0 -30)"`) +
    cry
  );
}
