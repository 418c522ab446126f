/*
 * Builds one cow as a string of SVG around an origin at ground level, then hands it to place with
 * the position, scale and flip. She is painted from back to front: shadow, tail and far legs, then
 * the body over their upper ends, then the near legs, and last the head and the bell. That order
 * alone puts a limb behind the body or before it, so a new part has to be added at its own depth.
 */
import { xy, INK, shape, PR, P, ink, form, shade, mul, hatch, sprig } from '../lib.mjs';
import { tube } from '../hands.mjs';
import { place, seams, solid } from './props.mjs';

// The cow: cream with plum-brown patches, long lashes, always chewing, a sprig on the bell.
export function cow(x, y, k = 1, flip = 1) {
  const hide = '#f6ead2',
    patch = '#7a4f58',
    hoof = '#5a3c46';
  // A truthy back darkens the leg and tilts it the other way, which sets the far pair apart from
  // the near one. leg(98) runs from 98 -70 to 100 -14, with the hoof just below.
  const leg = (a, back) =>
    tube(
      [
        [a, -70],
        [a + (back ? -4 : 2), -14],
      ],
      23,
      back ? mul(hide, [0.82, 0.76, 0.84]) : hide,
      INK,
      5,
    ) +
    tube(
      [
        [a + (back ? -4 : 2), -5],
        [a + (back ? -2 : 5), -4],
      ],
      20,
      hoof,
      INK,
      5,
    );
  // The eyes come from a list whose second number is a side, not a y. It mirrors lid and lashes,
  // so those at 110 reach left to 92 and those at 152 right to 170. The highlight sits at a + 3 in
  // both, as if lit from one side.
  return place(
    x,
    y,
    k,
    `<ellipse cx="-20" cy="2" rx="170" ry="16" fill="#4b2458" opacity=".24"/>` +
      ink(xy`-142 -150, -172 -120, -168 -70`, 9, PR.limb, INK) +
      ink(xy`-142 -150, -171 -120, -168 -72`, 5, PR.limb, hide) +
      solid(xy`-176 -78, -184 -46, -168 -34, -156 -50, -160 -78`, patch, '', 4) +
      leg(-96, 1) +
      leg(72, 1) +
      form(
        xy`-146 -150, -90 -172, 0 -164, 76 -174, 118 -150, 124 -104, 96 -60, 20 -48, -70 -46, -132 -62, -156 -108`,
        hide,
        {
          w: 6,
          in:
            shade(xy`-170 -90, -90 -82, 20 -72, 130 -90, 130 -30, -170 -30`, 0.3) +
            P(shape(xy`-112 -180, -50 -180, -34 -140, -66 -104, -112 -112, -128 -150`), patch) +
            P(shape(xy`20 -180, 74 -182, 82 -146, 50 -122, 18 -142`), patch) +
            P(shape(xy`-40 -70, 4 -84, 30 -60, 10 -40, -40 -40`), patch) +
            hatch(xy`-126 -84, -60 -74, 10 -68`, 9, 22, -1.2),
        },
      ) +
      form(xy`-66 -52, -60 -34, -40 -30, -22 -34, -18 -52`, '#eeb3a4', { w: 4.5 }) +
      leg(-124) +
      leg(98) +
      // head: it looks at you
      form(xy`90 -196, 62 -204, 66 -184, 92 -178`, hide, { w: 5 }) +
      form(xy`168 -196, 198 -204, 192 -182, 166 -178`, patch, { w: 5 }) +
      form(xy`102 -206 1, 96 -232, 112 -236 1, 116 -208 1`, '#e8d7b0', { w: 4.4 }) +
      form(xy`154 -206 1, 162 -234, 146 -236 1, 142 -208 1`, '#e8d7b0', { w: 4.4 }) +
      form(xy`96 -208, 130 -216, 164 -208, 172 -172, 160 -128, 130 -114, 100 -128, 88 -172`, hide, {
        w: 5.6,
        in:
          P(shape(xy`136 -222, 176 -222, 180 -160, 150 -164, 140 -190`), patch) +
          shade(xy`80 -220, 104 -200, 102 -150, 116 -110, 80 -110`, 0.28),
      }) +
      form(xy`92 -142, 130 -154, 168 -142, 172 -118, 150 -100, 112 -100, 90 -118`, '#eeb3a4', {
        w: 5,
        in: shade(xy`86 -150, 104 -140, 108 -96, 84 -96`, 0.26),
      }) +
      `<ellipse cx="114" cy="-128" rx="5" ry="6.5" fill="${INK}"/><ellipse cx="148" cy="-128" rx="5" ry="6.5" fill="${INK}"/>` +
      seams('M112-110Q134-102 150-112', INK, 3.4) +
      xy`110 -1, 152 1`
        .map(
          ([a, s]) =>
            `<ellipse cx="${a}" cy="-176" rx="8" ry="9.500" fill="#412640"/><circle cx="${a + 3}" cy="-180" r="3" fill="#fffdf4"/><path d="M${a - 12 * s}-179Q${a}-193 ${a + 11 * s}-184L${a + 18 * s}-190M${a + 8 * s}-187L${a + 13 * s}-195" fill="none" stroke="${INK}" stroke-width="3" stroke-linecap="round"/>`,
        )
        .join('') +
      seams('M150-104L176-92M170-96L186-102M166-96L184-88', '#8a9a4a', 4) +
      seams('M92-112Q114-80 150-96', '#a8414c', 8) +
      solid(xy`106 -92 1, 102 -66 1, 132 -66 1, 128 -92 1`, '#e0ae48', sprig(117, -76, 8, '#8a5424'), 4.4),
    flip,
  );
}
