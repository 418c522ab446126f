// turned.mjs - people who have turned away from us, and to the left, to look at each other. Space of person.mjs.
import { xy, PR, P, G, dark, form, hair, ink, mix, shade, shape } from '../lib.mjs';

/**
 * Only the face, with the nose at the left and a single eye. The skin runs back to x 20 and simply
 * stops there, so callers lay hair over that edge and then an ear over the hair. To look right,
 * the whole drawing is mirrored by whoever places it.
 */
export const profile = p => {
  const ln = dark(p.skin, 0.78);
  return (
    form(xy`-40 -70, -92 -62, -104 -34, -100 -10, -106 8, -122 34, -111 46, -113 57, -106 66, -110 75, -104 85, -110 98, -98 114, -66 118, -10 100, 20 0`, p.skin, {
      w: 5,
      line: ln,
      in: shade(xy`-60 60, -80 100, -100 130, 20 130, 20 -60, -40 -60`, 0.7, mix(p.skin, p.skinShade, 0.34)),
    }) +
    P(shape(xy`-82 -2 1, -92 -10, -103 -12 1, -105 4 1, -92 5`), '#fffaf0') +
    `<ellipse cx="-100" cy="-3" rx="4.600" ry="7.600" fill="${dark(p.eye.col, 0.6)}"/>` +
    ink(xy`-108 -16, -94 -12, -78 -1`, 5.4, PR.line, p.lash) +
    ink(xy`-107 -42, -94 -44, -76 -34`, p.brow.w * 0.8, PR.line, p.browCol) +
    ink(xy`-106 72, -94 68, -86 60`, 3, PR.in, ln)
  );
};
/**
 * Drawn round its own origin and then moved to x y, so each head can set it at its own height: 22
 * for the squire, 18 in vel.mjs.
 */
export const ear = (p, x, y) => G(form(xy`-12 -26, 8 -30, 18 -12, 12 12, -2 28, -12 18`, p.skin, { w: 4.4, line: dark(p.skin, 0.78), in: ink(xy`-4 -16, 6 -14, 6 2, -4 12`, 3, PR.line, dark(p.skin, 0.6)) }), `transform="translate(${x} ${y})"`);

/**
 * Order matters: the hair covers the open back of the face, and the ear comes last or the hair
 * would bury it. Locks start inside the mass, so their roots don't show, and those at the nape are
 * narrower, 30 to 32 against about 50 on top.
 */
export const squireAway = p =>
  profile(p) +
  hair(p.hair, {
    mass: [xy`-72 -60, -64 -20, -58 30, -34 60, -20 108, 40 124, 84 100, 108 40, 112 -40, 80 -130, 10 -164, -50 -146`],
    locks: [
      [xy`0 -110, -60 -130, -96 -112, -116 -76`, 52],
      [xy`10 -120, -50 -164, -96 -160, -124 -134`, 52],
      [xy`20 -120, 0 -176, -40 -192, -72 -186`, 52],
      [xy`30 -120, 50 -170, 34 -194, 6 -200`, 50],
      [xy`40 -120, 90 -152, 112 -160, 128 -150`, 48],
      [xy`50 -100, 108 -100, 126 -84, 134 -60`, 44],
      [xy`-20 -90, -66 -70, -84 -40, -86 -14`, 40],
      [xy`-10 70, -24 110, -34 130`, 30],
      [xy`20 80, 14 122, 4 146`, 32],
      [xy`50 80, 52 120, 44 144`, 32],
      [xy`80 60, 90 100, 86 126`, 30],
    ],
    strands: [xy`30 -80, -10 -110, -60 -110`, xy`34 -84, 20 -130, -20 -164`, xy`40 -80, 76 -110, 104 -118`, xy`36 -66, 70 -40, 90 10`, xy`28 -66, 20 0, 30 70`, xy`20 -70, -20 -40, -36 10`].map(points => [points, 2.8]),
    shine: [[xy`60 -60, 82 -30, 90 10`, 9], [xy`-40 -120, -20 -134, 0 -138`, 7]],
    y: [-190, 130],
  }) +
  ear(p, -46, 22);
