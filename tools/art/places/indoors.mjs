// indoors.mjs - what rooms are made of: beams, boards, windows, candles.
import { xy, INK, P, dark, pale, form, grad, mix, rng } from '../lib.mjs';
import { slab } from './town.mjs';
import { solid, seams, flame, place } from './props.mjs';

/**
 * Lighter and darker woods are derived from WOOD with pale and dark, so a change here recolours
 * the window frames, shelves and chairs, and the infirmary's bed, chest and table too.
 */
export const WOOD = '#7a5238',
  BEAM = '#5f4033',
  PLASTER = '#d9bd90';
/**
 * The grain follows the longer side, and a square counts as upright. Its two strokes have fixed
 * gaps, so they fit only a beam of some length: about 167 lying, 125 standing. An upright of 130
 * ends its grain at 128.
 */
export const beam = (x, y, w, h, c = BEAM) =>
  solid(
    slab(x, y, w, h),
    c,
    w > h
      ? seams(`M${x + 20} ${y + h * 0.4}h${w * 0.3}m40 ${h * 0.2}h${w * 0.34}`, dark(c, 0.4), 3)
      : seams(`M${x + w * 0.6} ${y + 20}v${h * 0.3}m${-w * 0.2} 30v${h * 0.3}`, dark(c, 0.4), 3),
  );
// a window in the wall shows the sky of the hour; after a night of snow, half of it
export const pane = (x, y, w, h, sky, snow) => {
  // in capitals: the light of the room stays inside
  const [top, middle, low] = sky.map(colour => colour.toUpperCase());
  // SVG reads hex colours in either case, so capitals alone change nothing in the look. The snow
  // and the hill outside follow the same rule, and a new colour beyond the glass should too.
  const [def, air] = grad([[0, top], [0.7, middle], [1, low]]); // prettier-ignore
  const lead =
    [1, 2].map(i => `M${x + (w * i) / 3} ${y}V${y + h}`).join('') +
    [1, 2, 3].map(i => `M${x} ${y + (h * i) / 4}H${x + w}`).join('');
  // Frame, glass, weather, lead and sill are painted in that order, so the bars stay in front of
  // the landscape. The flakes are scattered by remainders, the same each time, and keep above the
  // snow: with h 236 they reach y + 107 at most, and the bank begins near y + 111. Without snow
  // there is a hill, half mixed with the middle sky colour.
  return (
    def +
    solid(slab(x - 16, y - 16, w + 32, h + 32), WOOD) +
    `<path d="M${x} ${y}h${w}v${h}h${-w}Z" fill="${air}" stroke="${INK}" stroke-width="4"/>` +
    (snow
      ? P(`M${x} ${y + h * 0.47}q${w * 0.24}-16 ${w * 0.5} 4t${w * 0.5}-8V${y + h}H${x}Z`, '#FBFAF4') +
        P(`M${x} ${y + h * 0.66}q${w * 0.3} 20 ${w * 0.6} 6t${w * 0.4} 12V${y + h}H${x}Z`, '#E3E6EC') +
        [...Array(14)].map((_, i) => `<circle cx="${(x + 8 + ((i * 61) % (w - 16))) | 0}" cy="${(y + 8 + ((i * 37) % (h * 0.42))) | 0}" r="${3 + (i % 3)}" fill="#FFFFFF"/>`).join('')
      : P(`M${x} ${y + h * 0.78}q${w * 0.3}-30 ${w * 0.55} 0t${w * 0.45}-10V${y + h}H${x}Z`, mix('#6f8f5a', sky[1], 0.5).toUpperCase())) +
    seams(lead, '#4d3a44', 3.4) +
    solid(slab(x - 26, y + h + 12, w + 52, 14), pale(WOOD, 0.15))
  );
};
/**
 * The handle is a wide ink stroke under a narrow coloured one, which leaves 2.7 of outline on each
 * side. The body then hides its ends, and the foam hides the rim.
 */
export const mug = (x, y, k = 1, c = '#a97a4a') =>
  place(
    x,
    y,
    k,
    seams('M18-34Q40-32 20-10', INK, 10) +
      seams('M18-34Q40-32 20-10', c, 4.6) +
      solid(xy`-20 0 1, -21 -42 1, 21 -42 1, 20 0 1`, c, seams('M-22-32H22M-22-10H22', '#4d4350', 5)) +
      form(xy`-24 -42, -22 -54, -8 -60, 6 -56, 18 -60, 25 -46, 18 -38, -10 -40`, '#fff6e0', { w: 4 }),
  );
/**
 * y is the top of the board, so things are placed with the same y. They must be a string of
 * markup, drawn first so that the board covers their feet.
 */
export const shelf = (x, y, w, things) =>
  things +
  solid(slab(x, y, w, 15), WOOD, '', 4.4) +
  seams(`M${x + 26} ${y + 15}v26l20-26M${x + w - 26} ${y + 15}v26l-20-26`, INK, 6);
/**
 * Path data, not an element. It takes two half arcs, since an arc that ends where it starts draws
 * nothing.
 */
export const ring = (x, y, rx, ry) => `M${x - rx} ${y}A${rx} ${ry} 0 1 1 ${x + rx} ${y}A${rx} ${ry} 0 1 1 ${x - rx} ${y}Z`;
/**
 * y is the foot; the flame sits 28 higher, on the tip of the wax.
 */
export const candle = (x, y) => solid(slab(x - 7, y - 28, 14, 28), '#f3ead2', '', 3.6) + flame(x, y - 28, 0.42);
// a cartwheel on a chain carries the candles
export const wheel = (x, y) => {
  // The tag is left open on purpose: the caller adds fill and closes it. Both rings run the same
  // way round, so without evenodd the hole would be filled.
  const rim = dy => `<path fill-rule="evenodd" d="${ring(x, y + dy, 158, 30)}${ring(x, y + dy, 132, 19)}"`;
  // The two candles at the back come before the rim, which hides their feet; the other three come
  // after the spokes. The rim is laid down three times, at 13, 10 and 0, to give it thickness.
  return (
    seams(`M${x} -60V${y - 74}M${x} ${y - 74}L${x - 146} ${y - 4}M${x} ${y - 74}L${x + 146} ${y - 4}`, INK, 5) +
    candle(x - 74, y - 20) +
    candle(x + 74, y - 20) +
    rim(13) +
    ` fill="${INK}" stroke="${INK}" stroke-width="5"/>` +
    rim(10) +
    ` fill="${dark(WOOD, 0.3)}"/>` +
    rim(0) +
    ` fill="${pale(WOOD, 0.2)}" stroke="${INK}" stroke-width="4"/>` +
    seams(
      `M${x - 134} ${y}H${x + 134}M${x - 84} ${y - 15}L${x + 84} ${y + 15}M${x + 84} ${y - 15}L${x - 84} ${y + 15}`,
      INK,
      11,
    ) +
    seams(
      `M${x - 134} ${y}H${x + 134}M${x - 84} ${y - 15}L${x + 84} ${y + 15}M${x + 84} ${y - 15}L${x - 84} ${y + 15}`,
      WOOD,
      6,
    ) +
    candle(x - 145, y) +
    candle(x + 145, y) +
    candle(x, y + 26) +
    `<circle cx="${x}" cy="${y - 74}" r="8" fill="#4d4350"/>`
  );
};
/**
 * y is the floor. The paler ellipse sits 4 above the seat, so the darker one shows as its edge.
 */
export const stool = (x, y) =>
  seams(`M${x - 26} ${y}L${x - 14} ${y - 66}M${x + 26} ${y}L${x + 14} ${y - 66}`, INK, 15) +
  seams(`M${x - 26} ${y}L${x - 14} ${y - 66}M${x + 26} ${y}L${x + 14} ${y - 66}`, BEAM, 9) +
  `<ellipse cx="${x}" cy="${y - 66}" rx="44" ry="13" fill="${WOOD}" stroke="${INK}" stroke-width="5"/><ellipse cx="${x + 2}" cy="${y - 70}" rx="41" ry="10" fill="${pale(WOOD, 0.25)}"/>`;
/**
 * The origin is where the cord meets the ham; the hook is 40 k above it.
 */
export const ham = (x, y, k = 1) =>
  place(
    x,
    y,
    k,
    seams('M0-40V0', INK, 3) +
      solid(
        xy`-6 -4 1, 6 -4 1, 10 16, 28 44, 20 78, -4 88, -26 72, -26 42, -10 16`,
        '#b8604f',
        seams('M-18 30Q2 22 20 36M-24 56Q0 46 26 58', '#f0d0b0', 4),
      ),
  );
/**
 * The remainder is zero for -24, 0 and 24, so those three leaves are pale and the two between keep
 * c. The band comes last and covers the point where they join.
 */
export const herbs = (x, y, c) =>
  place(
    x,
    y,
    1,
    seams('M0-40V6', INK, 3) +
      [-24, -12, 0, 12, 24]
        .map(
          a =>
            `<path transform="rotate(${a})" d="M0 4Q12 40 0 74Q-12 40 0 4Z" fill="${a % 24 ? c : pale(c, 0.2)}" stroke="${INK}" stroke-width="3"/>`,
        )
        .join('') +
      solid(slab(-9, 2, 18, 9), '#c9485a', '', 3),
  );

// a floor of boards running away from the viewer; y is the foot of the wall
export function planks(y, colour = '#8a5f42', seed = 8) {
  // Only the joints between boards use R, so another seed leaves the long seams where they are.
  const R = rng(seed);
  // wide gives the width of a board at a height: 106 at the wall, 318 at y 1160. The wall must end
  // above 1160, or the division fails.
  const [def, fill] = grad([[0, pale(colour, 0.24)], [0.5, colour], [1, dark(colour, 0.4)]]); // prettier-ignore
  const wide = at => 106 + ((at - y) / (1160 - y)) * 212;
  let lines = '';
  // 25 seams spread from x 960, the straight one in the middle. Since wide grows evenly, they are
  // straight lines.
  for (let i = -12; i <= 12; i++) lines += `M${960 + i * wide(y)} ${y}L${960 + i * wide(1160)} 1160`;
  for (let i = 0; i < 40; i++) {
    // The power crowds the joints towards the wall: a draw of 0.5 lands about 152 down instead of
    // 200. They reach up to 414 below y. board picks one of the 24 gaps between the seams.
    const at = y + 14 + R() ** 1.4 * 400,
      w = wide(at),
      board = ((R() * 24) | 0) - 12;
    // A joint spans exactly one board: with y 720, at 940 a board is 212 wide, so board 2 runs
    // from 1384 to 1596, both on seams.
    lines += `M${(960 + board * w) | 0} ${at | 0}h${w | 0}`;
  }
  return `${def}<path d="M-340 ${y}H2260V1160H-340Z" fill="${fill}"/>` + seams(lines, dark(colour, 0.45), 3.2);
}

// somebody can sit on it; s -1 turns it to the left
export const chair = (x, y, s, cushion = '#a63d33') =>
  place(
    x,
    y,
    1.36,
    solid(slab(-46, -210, 14, 212), WOOD, '', 5) +
      solid(slab(34, -100, 14, 102), WOOD, '', 5) +
      solid(slab(-46, -200, 20, 70), pale(WOOD, 0.1), '', 4) +
      solid(slab(-52, -112, 108, 18), pale(WOOD, 0.24), '', 5) +
      form(xy`-40 -114, -34 -130, 34 -130, 44 -114`, cushion, { w: 4.6 }),
    s,
  );
