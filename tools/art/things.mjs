// things.mjs - things that a story shows from near, in a box of 448 x 358 around (0,0).
import { xy, INK, P, PR, G, form, ink, shade, hatch, dark, pale, sprig } from './lib.mjs';
import { tube } from './hands.mjs';
import { goose } from './cast/goose.mjs';

/**
 * The one wood of the spoon. Its handle, bowl and hollow take this colour or a pale() or dark() of
 * it, so a change here carries through the whole carving.
 */
const WOOD = '#c99a62';

// Sir Spoon, knight of the Soup: carved by somebody patient, and drawn by somebody of four with one pencil
const spoon = () => {
  // Keeps the colour and the stroke profile the same for the whole face, so that only the width
  // differs: 9 for the eyes, 5 for the nose, 6 for the mouth and the crown.
  const pencil = (points, w = 6) => ink(points, w, PR.line, '#5a4a58');
  // Spoon and face are two groups side by side, each with its own transform, so moving or turning
  // one leaves the other where it was; shift both together. Within the spoon the handle comes
  // first, because the bowl reaches to x 104 and has to cover the handle's start at 90. The turn
  // of -28 degrees lifts the handle's end from (252, 0) to about (177, -78), well inside the box.
  return G(
    tube(xy`90 0, 180 4, 252 0`, 32, WOOD, INK, 7) +
      ink(xy`110 -8, 180 -4, 244 -8`, 4, PR.line, pale(WOOD, 0.6), 'opacity=".8"') +
      ink(xy`104 12, 180 15, 250 11`, 8, PR.line, dark(WOOD, 0.3)) +
      form(xy`-150 0, -128 -62, -60 -90, 20 -78, 84 -30, 104 0, 84 30, 20 78, -60 90, -128 62`, WOOD, {
        w: 7,
        in: shade(xy`-170 20, -60 60, 40 50, 110 10, 120 110, -170 110`, 0.3) + hatch(xy`-90 58, -40 62, 20 54`, 10, 22, 1.2),
      }) +
      form(xy`-130 0, -112 -48, -56 -70, 14 -60, 62 -24, 76 0, 62 24, 14 60, -56 70, -112 48`, pale(WOOD, 0.35), { w: 4, in: shade(xy`-140 -80, -50 -84, 90 -30, 40 -24, -50 -50, -100 -30, -118 20, -150 10`, 0.2) }),
    'transform="translate(-46 40) rotate(-28)"',
  ) +
    G(
      // the face stands upright, whatever the spoon does; the crown was added later, for the honour
      pencil(xy`-38 -12, -39 2, -36 12`, 9) +
        pencil(xy`16 -22, 18 -6, 15 6`, 9) +
        pencil(xy`-44 30, -26 46, 2 48, 30 26`) +
        pencil(xy`-6 0, -12 18, 0 20`, 5) +
        pencil(xy`-48 -36 1, -42 -62 1, -26 -42 1, -12 -68 1, 2 -44 1, 20 -64 1, 24 -38 1`, 6),
      'transform="translate(-78 52) rotate(-10)"',
    );
};

/**
 * IRON is shared: the straps and latch of the door, the key and the two pegs of the rung all use
 * it, so a new tone changes three pictures. BRASS colours only the goose on the door, and PAPER
 * only the deed.
 */
const OAK = '#4f7350',
  BRASS = '#e0ae48',
  PAPER = '#f6e7c4',
  IRON = '#565063';
/**
 * Stands in for writing: every [x, y, l] becomes one stroke that starts at x and is l long, bent a
 * little so that it doesn't look ruled. [-120, -50, 240] runs through (-120, -50), (0, -52) and
 * (120, -49). The third number is a length here, not the mark that xy points may carry. The book
 * and the deed both write with it.
 */
const lines = (points, w = 4, c = '#8a7468') => points.map(([x, y, l]) => ink([[x, y], [x + l * 0.5, y - 2], [x + l, y + 1]], w, PR.line, c)).join(''); // prettier-ignore
const dot = (x, y, r, c, w = 4) => `<circle cx="${x}" cy="${y}" r="${r}" fill="${c}" stroke="${INK}" stroke-width="${w}"/>`;

// It lies as it was carried. A goose looks up from its end, polished until she has no face.
const greenDoor = (turned = -8, size = 0.97) =>
  G(
    form(xy`-208 -78 1, 206 -86 1, 210 78 1, -206 84 1`, OAK, {
      w: 8,
      in:
        shade(xy`-230 34 1, 230 30 1, 230 100 1, -230 100 1`, 0.3) +
        [-34, 2, 38].map(y => ink([[-214, y], [0, y - 2], [206, y]], 5, PR.limb, dark(OAK, 0.5))).join('') + // prettier-ignore
        hatch(xy`-150 30, 0 34, 150 28`, 14, 26, 0.1) +
        // it has been kicked, mostly lower down
        [[-190, -16], [-182, 14], [-150, 50], [-168, -48]].map(([x, y]) => ink([[x, y], [x + 12, y + 6], [x + 26, y + 2]], 6, PR.line, dark(OAK, 0.7))).join(''), // prettier-ignore
    }) +
      [-150, 96].map(x => form([[x, -84, 1], [x + 26, -84, 1], [x + 22, 10], [x + 13, 34, 1], [x + 4, 10]], IRON, { w: 5 }) + dot(x + 13, -60, 4, '#8a8496', 2.4) + dot(x + 13, -20, 4, '#8a8496', 2.4)).join('') + // prettier-ignore
      form(xy`-36 36 1, -20 36 1, -22 46, -16 62 1, -40 62 1, -34 46`, IRON, { w: 4, rim: 0 }) +
      // the thickness of oak
      form(xy`-206 86 1, 210 80 1, 212 96 1, -204 103 1`, dark(OAK, 0.4), { w: 6, rim: 0 }) +
      G(dot(0, 0, 44, dark(OAK, 0.3), 5) + goose(-2, 12, 0.72).replaceAll(/#fbf5e6|#c9562e/g, BRASS), 'transform="translate(146 0) rotate(90)"'),
    `transform="rotate(${turned}) scale(${size})"`,
  );

// a name, a word, and who sent him; one line is half empty, and the margin is just wide enough for a thumb
const castleBook = () =>
  form(xy`-222 -96 1, -200 -130, -100 -144, 0 -118, 100 -144, 200 -130, 222 -96 1, 214 132 1, 100 116, 0 142, -100 116, -214 132 1`, '#8f2f45', { w: 8 }) +
  form(xy`-204 -112 1, -110 -132, 0 -104 1, 0 120 1, -104 98, -204 112 1`, '#fff3d6', { w: 5, in: shade(xy`-40 -140 1, 0 -140 1, 0 130 1, -24 130 1`, 0.16) }) +
  form(xy`204 -112 1, 110 -132, 0 -104 1, 0 120 1, 104 98, 204 112 1`, '#fffaf0', { w: 5 }) +
  [-62, 62].map(x => ink([[x * 1.02, -112], [x, 0], [x, 98]], 3, PR.limb, '#c98a7a')).join('') + // prettier-ignore
  [-76, -50, -24, 2, 28, 54].map((y, i) => lines([[-186, y, 58], [-122, y + 2, 46], [-50, y + 8, 34]]) + lines([[22, y + 8, 34], [76, y + 2, 44], ...(i === 3 ? [] : [[134, y, 48]])])).join('') + // prettier-ignore
  sprig(-152, 84, 15, '#c9a45a') +
  // the pen waits where the word is missing
  ink(xy`136 6, 170 -42, 220 -150`, 9, PR.line, INK) +
  form(xy`168 -42 1, 176 -96, 214 -160, 240 -176 1, 236 -128, 204 -72`, '#f3ead2', { w: 5, in: ink(xy`172 -48, 204 -104, 236 -170`, 3, PR.line, '#a99a88') });

/**
 * Paints from the bottom up: tin, crust, filling, lattice, and then whatever markup is handed in
 * as slice, which must therefore use the pie's own coordinates. Each strip of the lattice is drawn
 * twice, 17 wide in brown and then 12 wide in yellow and 2 higher, which leaves a brown edge that
 * is thicker below. The strips that lean right are all laid before those that lean left, so the
 * second set lies on top and nothing is woven.
 */
const pie = slice =>
  form(xy`-196 36 1, 196 36 1, 150 116 1, -150 116 1`, '#b9c2c8', { w: 7, in: shade(xy`-210 20 1, -100 20 1, -90 130 1, -210 130 1`, 0.3) }) +
  form(xy`-210 40, -190 -20, -110 -72, 0 -88, 110 -72, 190 -20, 210 40, 100 66, 0 72, -100 66`, '#d99a4a', {
    w: 7,
    in:
      form(xy`-176 26, -150 -20, -80 -54, 0 -64, 80 -54, 150 -20, 176 26, 80 46, 0 50, -80 46`, '#c9b95a', { w: 4, rim: 0, in: xy`-110 6, -60 -24, -20 14, 34 -30, 70 10, 118 -8`.map(([x, y]) => P(`M${x - 20} ${y}Q${x} ${y - 22} ${x + 20} ${y}Q${x} ${y + 16} ${x - 20} ${y}Z`, '#e3dc94')).join('') }) +
      [-130, -70, -10, 50, 110].map(x => ink([[x - 30, 60], [x + 50, -80]], 17, PR.limb, '#b5702f') + ink([[x - 30, 58], [x + 50, -82]], 12, PR.limb, '#e8b060')).join('') + // prettier-ignore
      [-110, -50, 10, 70, 130].map(x => ink([[x + 30, 60], [x - 50, -80]], 17, PR.limb, '#b5702f') + ink([[x + 30, 58], [x - 50, -82]], 12, PR.limb, '#e8b060')).join(''), // prettier-ignore
  }) +
  slice;
// somebody could not wait
const pearPie = () =>
  pie(
    form(xy`20 -22 1, 192 -4 1, 210 40 1, 150 62 1, 92 70 1`, '#8f9aa6', { w: 5, rim: 0, in: xy`120 30, 150 18, 132 46`.map(([x, y]) => `<circle cx="${x}" cy="${y}" r="5" fill="#e8b060"/>`).join('') }) +
      form(xy`20 -22 1, 192 -4 1, 194 18 1, 24 0 1`, '#e3dc94', { w: 5, rim: 0, in: ink(xy`20 -20, 192 -2`, 10, PR.limb, '#d99a4a') }),
  );

/**
 * SVG applies the transform from right to left: scale, then turn, then move, so x and y are in
 * units of the box whatever k is. The stalk and leaf come first, and the body hides the stalk's
 * foot. The fur pushes points of the outline away from (0, 0), as from (-94, 30) to about (-103,
 * 34), so the body has to stay centred there or the hairs would lean to one side. It is added
 * after the body so that it can stick out over the edge.
 */
const pearOf = (x, y, k, turn) =>
  G(
    tube(xy`10 -116, 18 -146, 40 -160`, 9, '#6b4530', INK, 5) +
      form(xy`22 -138 1, 60 -178, 116 -176, 134 -150 1, 90 -130, 50 -126`, '#7d9a4a', { w: 6, in: ink(xy`28 -138, 80 -154, 126 -152`, 4, PR.line, '#4f6632') }) +
      form(xy`-10 -118, 30 -116, 48 -84, 44 -52, 78 -10, 96 44, 72 98, 14 118, -50 110, -92 70, -90 16, -58 -24, -50 -70, -38 -104`, '#a9b24e', {
        w: 8,
        in:
          shade(xy`-120 -130, -26 -120, -34 -50, -50 10, -40 80, 30 130, -120 130`, 0.32) +
          hatch(xy`-46 -10, -48 40, -30 84`, 10, 30, 0.2) +
          xy`30 -40, 56 10, 20 30, 60 56, 26 76, 8 -4, 44 36`.map(([a, b]) => `<circle cx="${a}" cy="${b}" r="3.400" fill="#6f7a34"/>`).join('') +
          ink(xy`46 -20, 72 14, 78 48`, 13, PR.line, '#eef0b0', 'opacity=".7"'),
      }) +
      // it is a little furry
      xy`-94 30, -82 80, -40 112, 30 118, 80 88, 96 40, 70 -20, 50 -70`.map(([a, b]) => ink([[a, b], [a * 1.1, b * 1.06 + 2]], 4, PR.in, '#6f7a34')).join(''), // prettier-ignore
    `transform="translate(${x} ${y}) rotate(${turn}) scale(${k})"`,
  );

// stiff, square, ruled by hand
const card = inner =>
  G(
    form(xy`-150 -120 1, 150 -120 1, 150 120 1, -150 120 1`, '#fffaf0', {
      w: 7,
      in: [-60, -20, 20, 60].map(y => ink([[-132, y], [132, y]], 3, PR.limb, '#a9b4bd')).join('') + ink(xy`-104 -120, -104 120`, 3, PR.limb, '#c98a7a') + shade(xy`-160 96 1, 160 96 1, 160 130 1, -160 130 1`, 0.12), // prettier-ignore
    }) + inner,
    'transform="rotate(-3)"',
  );
/**
 * Each digit is a path around its own middle, reaching from 26 above to 26 below. A number with
 * another digit in it needs that path here first, since a missing one would be written out as the
 * word undefined.
 */
const digits = { 1: 'M-8-18L4-26V26', 2: 'M-16-14Q-8-30 6-26Q22-16 8 0L-16 26H20' };
/**
 * n has to be a string, because it is spread into characters; a plain 12 would throw. Digits stand
 * 40 apart by their middles: '12' at x -82 puts the 1 at -82 and the 2 at -42.
 */
const number = (n, x, y) => [...n].map((digit, i) => `<path transform="translate(${x + i * 40} ${y})" d="${digits[digit]}" fill="none" stroke="${INK}" stroke-width="7" stroke-linecap="round" stroke-linejoin="round"/>`).join(''); // prettier-ignore

const key = () =>
  G(
    tube(xy`-122 -6, -170 60, -206 130, -150 150`, 22, '#75507f', INK, 6) +
      tube(xy`-122 6, -120 90, -90 150`, 22, '#8a6396', INK, 6) +
      tube(xy`-60 0, 190 0`, 22, IRON, INK, 7) +
      ink(xy`-50 -6, 184 -6`, 5, PR.line, '#c9c6d4') +
      form(xy`128 8 1, 146 8 1, 146 58 1, 128 58 1`, IRON, { w: 6 }) +
      form(xy`164 8 1, 190 8 1, 190 72 1, 164 72 1`, IRON, { w: 6 }) +
      dot(-110, 0, 62, IRON, 7) +
      dot(-110, 0, 44, '#6d677c', 4) +
      // scratched with a nail, on a long afternoon
      `<path transform="translate(-116 10) scale(.74)" d="M-40 6Q-30-18 4-16Q16-26 10-52Q20-74 34-60L50-54L34-50Q30-30 34-6Q20 22-12 20Q-34 20-40 6ZM-4 20V40M12 18V40" fill="none" stroke="#d9d6e2" stroke-width="5" stroke-linejoin="round" stroke-linecap="round"/>`,
    'transform="rotate(-16)"',
  );

/**
 * The six hats stand about 70 apart, from -178 to 178, almost the length of the rung. A seventh
 * would need new places for the others.
 */
const rung = () => {
  // Draws a hat around x 0, with the brim near y 10 and the crown's top at 8 above tall, then sets
  // it on the rung. The farther out, the lower it sits and the more it leans outwards: at x 178 it
  // is moved to y -0.7 and turned by 8 degrees, at x 36 to y -4.9 and by 1.6.
  const hat = (x, colour, band, tall) =>
    G(
      form([[-34, 10], [-20, 2], [20, 2], [34, 10], [20, 18], [-20, 18]], colour, { w: 5 }) + // prettier-ignore
        form([[-21, 6, 1], [-18, -tall], [0, -tall - 8], [18, -tall], [21, 6, 1]], colour, { w: 5, in: shade([[-30, 10], [-8, 10], [-8, -60], [-30, -60]], 0.3) + ink([[-22, -3], [0, 1], [22, -3]], 9, PR.limb, band) }), // prettier-ignore
      `transform="translate(${x} ${-6 + Math.abs(x) * 0.03}) rotate(${x / 22})"`,
    );
  // The order matters: cords and pegs, then the rung, then the hats. The cords stop at y -8, and
  // the outermost hats, at -178 and 178, cover those ends at -170 and 170, so don't move these two
  // without looking at the cords.
  return (
    [-170, 170].map(x => ink([[x, -120], [x, -8]], 6, PR.limb, '#b98a52')).join('') + dot(-170, -122, 9, IRON) + dot(170, -122, 9, IRON) + // prettier-ignore
    tube(xy`-212 26, 0 32, 212 24`, 34, '#b98a52', INK, 8) +
    ink(xy`-200 18, 0 22, 200 16`, 6, PR.line, '#e6c48a') +
    ink(xy`-120 40, 0 42, 90 38`, 4, PR.line, '#7a5238') +
    // one for everybody, so that nobody has to say who is in
    [[-178, '#8f5a4a', '#d9a441', 40], [-108, '#dfb765', '#5b8a80', 26], [-36, '#5f7d7a', '#f3e6c8', 34], [36, '#a8414c', '#f0c25a', 22], [108, '#6b4a52', '#c9b8a4', 44], [178, '#d9983a', '#8f2f45', 20]].map(h => hat(...h)).join('') // prettier-ignore
  );
};

/**
 * The wrist starts at x -224, just on the left edge of the box, so the hand seems to reach in from
 * outside; moved to the right, it would show a cut end. The coin comes after the hand and so lies
 * on the palm. Its scale of 1.25 thickens the strokes too: an outline of 7 comes out as 8.75,
 * close to the hand's 8.
 */
const halfCopper = () =>
  form(xy`-224 40, -150 4, -70 -20, 10 -26, 60 -60, 112 -88, 132 -72, 104 -30, 150 -36, 204 -30, 222 -8, 190 8, 214 24, 206 50, 172 54, 180 82, 150 96, 116 88, 60 118, -30 128, -110 112, -224 130`, '#eab48a', {
    w: 8,
    line: dark('#eab48a', 0.78),
    in: shade(xy`-240 80, -60 76, 60 90, 160 70, 200 110, 0 160, -240 160`, 0.3, '#c97a6a') + ink(xy`-60 70, 0 30, 20 -16`, 5, PR.line, '#a8604c', 'opacity=".6"') + ink(xy`104 -8, 150 -4, 190 6`, 5, PR.in, '#8f4a40') + ink(xy`106 30, 150 36, 176 50`, 5, PR.in, '#8f4a40'), // prettier-ignore
  }) +
  // the other half is somewhere, and so is the other friend
  G(
    form(xy`-62 6 1, -58 -28, -30 -56, 6 -62, 42 -48, 62 -18 1, 40 -8 1, 26 -20 1, 8 -2 1, -8 -14 1, -26 4 1, -42 -6 1`, '#c97a4a', { w: 7, in: shade(xy`-80 -70, -36 -60, -40 20, -80 20`, 0.3) + ink(xy`-46 -14, -30 -40, 4 -48, 38 -34`, 4, PR.limb, '#8a4a30') }) + sprig(2, -30, 11, '#8a4a30'),
    'transform="translate(24 40) rotate(8) scale(1.25)"',
  );

/**
 * The stain lies over the writing, which has to show through it. That is done by a replace on the
 * finished markup, which adds the opacity to the first fill of that exact colour. The colour is
 * therefore spelled three times in that line, and if one spelling differs the replace does nothing
 * and the stain hides the ends of the lines. The seal is painted late, with its sprig on top.
 */
const deed = () =>
  G(
    form(xy`-156 -150 1, 152 -156 1, 160 -20, 156 146 1, 60 138, -40 152, -158 142 1, -150 0`, PAPER, { w: 7, in: shade(xy`-180 124 1, 180 112 1, 180 170 1, -180 170 1`, 0.14) }) +
      tube(xy`-162 -148, 0 -153, 160 -156`, 26, '#e3cf9e', INK, 7) + ink(xy`-156 -152, 0 -158, 154 -160`, 5, PR.line, '#fff6dc') +
      sprig(0, -96, 30, '#6d7a3a') +
      lines([[-120, -50, 240], [-120, -26, 226], [-120, -2, 236], [-120, 22, 180], [-120, 46, 220]], 5) +
      // soup
      form(xy`36 20, 70 -4, 112 6, 130 44, 108 80, 62 84, 30 60`, '#d9a45a', { w: 0, rim: 0, in: `<circle cx="82" cy="40" r="30" fill="#ecd09a"/>` }).replace('fill="#d9a45a"', 'fill="#d9a45a" opacity=".72"') +
      ink(xy`96 78, 102 104, 98 126`, 10, PR.out, '#d9a45a', 'opacity=".6"') +
      dot(-96, 104, 27, '#a8283e', 5) +
      sprig(-96, 105, 14, '#e8a0a0'),
    'transform="rotate(2)"',
  );

/**
 * The mouthpiece comes first, as its lower corners lie inside the body, which hides them and makes
 * the two look like one piece. Holes and scratched cow follow on top, and all of it turns together
 * by -9 degrees.
 */
export const ocarina = () =>
  G(
    form(xy`-60 -76 1, -26 -84 1, -14 -46, -44 -34`, '#c98a5a', { w: 7 }) +
      form(xy`-180 10, -150 -46, -70 -66, 40 -62, 140 -40, 188 4, 160 56, 60 84, -60 80, -150 56`, '#c98a5a', {
        w: 8,
        in: shade(xy`-200 30, -60 50, 100 44, 200 10, 200 110, -200 110`, 0.32) + hatch(xy`-110 50, 0 56, 110 46`, 16, 30, 0.4) + ink(xy`-130 -26, -40 -46, 60 -42`, 11, PR.line, '#efc9a0', 'opacity=".8"'),
      }) +
      xy`-14 -22, 34 -26, 82 -16, 124 4`.map(([x, y]) => `<ellipse cx="${x}" cy="${y}" rx="12" ry="9" fill="#4d2f28" stroke="${INK}" stroke-width="3"/>`).join('') +
      // a cow, by somebody who had seen one
      `<path transform="translate(-70 22)" d="M-40 24V-6Q-36-22-14-20L34-18Q46-16 46 24M-26 22V2M30 22V4M-40-6L-62-10Q-72-4-66 8L-46 10M-58-12L-66-24M-48-12L-44-24M46-10Q58-2 54 14" fill="none" stroke="#7a4030" stroke-width="5" stroke-linecap="round" stroke-linejoin="round"/>`,
    'transform="rotate(-9)"',
  );

/**
 * Maps a picture's name to a function that needs no arguments and returns markup around (0, 0).
 * Nothing is drawn until it is called. Entries with a wrapper pass arguments or fit the drawing to
 * the box.
 */
export const THINGS = {
  SirSpoon: spoon,
  // Wrapped so that the defaults hold, and nothing a caller passes can end up as the angle.
  GreenDoor: () => greenDoor(),
  // Turned by -88 degrees, the length of about 418 becomes the height. At 0.8 that is 334 and fits
  // into 358, while the usual 0.97 would give 405. The goose is drawn at 90 degrees on the door,
  // so here she comes out at 2 and stands nearly straight.
  GreenDoorUpright: () => greenDoor(-88, 0.8),
  CastleBook: castleBook,
  PearPie: pearPie,
  // The 14 downwards makes room for the leaf: after the turn its tip at (116, -176) lies at y
  // -187, above the box's edge at -179, and the move brings it to -173.
  Pear: () => pearOf(-6, 14, 1, -6),
  // The thinner stroke is put into the digits before card() wraps them, so the replace can't touch
  // the card's own lines. At y -86 the digits end at -60, which is the first ruled line.
  Card: () => card(number('11', -90, -86).replaceAll('stroke-width="7"', 'stroke-width="6"')),
  // One petal, from 8 to 48 above the middle, is turned six times by 60 degrees around (28, -40).
  // The yellow dot has to come last: with its radius of 11 it hides the inner tips of the petals
  // and the end of the stem.
  CardTwelve: () =>
    card(
      number('12', -82, -86) +
        ink(xy`40 90, 46 30, 30 -30`, 6, PR.line, '#6f8a44') +
        form(xy`44 40 1, 74 14, 92 26 1, 70 46`, '#8a9a5a', { w: 4 }) +
        [0, 60, 120, 180, 240, 300].map(a => G(form(xy`0 -8, 13 -28, 0 -48, -13 -28`, '#b98ac0', { w: 4 }), `transform="translate(28 -40) rotate(${a})"`)).join('') +
        dot(28, -40, 11, '#e8c860'),
    ),
  // The key's own turn takes the end of the purple band from (-150, 150) to y 186, below the edge
  // at 179. Shrunk and moved up by 20, it ends at about 151.
  QuillKey: () => G(key(), 'transform="translate(16 -20) scale(.92)"'),
  // The pegs rise to about -131 but the rung lies near y 26, so the drawing sits high around its
  // origin; 30 down brings it nearer to the middle.
  Rung: () => G(rung(), 'transform="translate(0 30)"'),
  HalfCopper: halfCopper,
  // Shrunk for some air at the top, where the roll lies at about y -156 before its thickness is
  // counted.
  Deed: () => G(deed(), 'transform="scale(.92)"'),
  Ocarina: ocarina,
};
