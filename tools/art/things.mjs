// things.mjs - things that a story shows from near, in a box of 448 x 358 around (0,0).
import { xy, INK, PR, G, form, ink, shade, hatch, dark, pale } from './lib.mjs';
import { tube } from './hands.mjs';

const WOOD = '#c99a62';

// Sir Spoon, knight of the Soup: carved by somebody patient, and drawn by somebody of four with one pencil
const spoon = () => {
  const pencil = (points, w = 6) => ink(points, w, PR.line, '#5a4a58');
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

export const THINGS = { SirSpoon: spoon };
