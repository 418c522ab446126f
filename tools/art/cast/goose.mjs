// goose.mjs - the heraldic goose
import { xy, INK, PR, P, ink, form, shade } from '../lib.mjs';
import { tube } from '../hands.mjs';

/**
 * Drawn around its own origin, which lies low in the body, so x and y do not mark its middle: at k
 * 1 it reaches 80 up and about 50 down. Outlines shrink with k too. Legs come last, over the
 * belly's edge.
 */
export function goose(x, y, k) {
  // Dizi's arms: a goose, standing proud
  return (
    `<g transform="translate(${x} ${y}) scale(${k})">` +
    form(
      xy`-46 10, -62 -6, -34 -16, 2 -20, 16 -34, 10 -60, 18 -80, 38 -78, 44 -66, 36 -52, 40 -20, 34 14, 4 30, -26 26`,
      '#fbf5e6',
      {
        w: 5,
        in: shade(xy`-60 0, -20 10, 20 10, 40 -10, 40 40, -60 40`, 0.26) + ink(xy`-40 -2, -10 4, 14 -6`, 3.4, PR.line, INK),
      },
    ) +
    P('M42-74L62-66L42-60Z', '#c9562e', `stroke="${INK}" stroke-width="3" stroke-linejoin="round"`) +
    `<circle cx="30" cy="-69" r="3" fill="${INK}"/>` +
    tube(xy`-6 30, -6 48, 4 50`, 4, '#c9562e', INK, 3.4) +
    tube(xy`14 26, 16 46, 26 48`, 4, '#c9562e', INK, 3.4) +
    '</g>'
  );
}
