// The castle gate: two towers, the banner with the goose, and a hedge that somebody cut with love.
import { xy, id, INK, P, dark, pale, form, grad, shade, PR, ink, shape, union } from '../lib.mjs';
import { stage, land, branches } from './stage.mjs';
import { isDark } from './light.mjs';
import { castle, rampart, tower, slab } from './town.mjs';
import { cobbles, tufts, bush, pine } from './nature.mjs';
import { solid, seams, cast, torch, place } from './props.mjs';
import { goose } from '../cast/goose.mjs';

const STONE = '#d3c3b0';

/**
 * Paints the gate from back to front around x, with its foot at y: the wall, the ring of stones,
 * the dark opening, the yard seen through it, and last the raised grating.
 */
function gate(x, y) {
  // k moves the outline inwards, or outwards when negative. Calls with -18, -15, 0 and 3 laid over
  // one another leave a ring of stone 15 wide between two ink lines of 3.
  const arch = k =>
    `M${x - 118 + k} ${y}V${y - 150}Q${x - 118 + k} ${y - 262 + k} ${x} ${y - 268 + k}T${x + 118 - k} ${y - 150}V${y}Z`;
  // Kept in a variable because the clip path and the group that uses it must carry the same name,
  // while another gate gets its own.
  const hole = id();
  // Seven uprights, 30 apart, from x - 90 to x + 90, ending at y - 164. The points at their ends
  // are drawn separately from x - 97 with a width of 14, so each is centred on its bar; a change
  // of spacing has to be made in both places.
  const bars =
    [...Array(7)].map((_, i) => `M${x - 90 + i * 30} ${y - 270}V${y - 178}l0 14`).join('') +
    `M${x - 110} ${y - 236}H${x + 110}M${x - 110} ${y - 202}H${x + 110}`;
  // The bars begin above the arch and are cut to its opening by the clip. They are drawn twice, 11
  // and then 6 wide, so that 2.5 of ink remains on either side. The points hang free in the
  // opening and are added after the group is closed.
  return (
    rampart(x - 182, y, 364, 356, STONE, 9) +
    // voussoirs
    P(arch(-18), INK) +
    P(arch(-15), pale(STONE, 0.35)) +
    seams(
      [-72, -48, -24, 0, 24, 48, 72]
        .map(a => {
          // Taking off 90 degrees makes 0 point straight up. The joint for 0 therefore runs from y
          // - 260 to y - 284, across the ring at its crown, and the others lean away from it in
          // steps of 24 degrees.
          const c = Math.cos(((a - 90) * Math.PI) / 180),
            s = Math.sin(((a - 90) * Math.PI) / 180);
          return `M${(x + c * 112).toFixed(0)} ${(y - 148 + s * 112).toFixed(0)}L${(x + c * 136).toFixed(0)} ${(y - 148 + s * 136).toFixed(0)}`;
        })
        .join('') + `M${x - 132} ${y - 50}h16M${x - 132} ${y - 100}h16M${x + 116} ${y - 50}h16M${x + 116} ${y - 100}h16`,
      dark(STONE, 0.45),
      3,
    ) +
    P(arch(0), INK) +
    P(arch(3), '#8d8296') +
    // the yard behind: a strip of sun, steps, a far door
    P(`M${x - 115} ${y}L${x - 60} ${y - 66}H${x + 62}L${x + 115} ${y}Z`, '#dcc9a6') +
    P(`M${x - 60} ${y - 66}V${y - 150}H${x + 62}V${y - 66}Z`, '#cdbfb4') +
    P(`M${x - 22} ${y - 66}V${y - 112}Q${x} ${y - 136} ${x + 22} ${y - 112}V${y - 66}Z`, '#6b5266') +
    P(`M${x - 115} ${y}V${y - 150}Q${x - 110} ${y - 240} ${x - 40} ${y - 262}L${x - 60} ${y - 150}V${y - 66}Z`, '#6a5a78') +
    `<clipPath id="${hole}"><path d="${arch(3)}"/></clipPath><g clip-path="url(#${hole})">` +
    seams(bars, INK, 11) +
    seams(bars, '#6b5d68', 6) +
    '</g>' +
    P(
      [...Array(7)].map((_, i) => `M${x - 97 + i * 30} ${y - 168}h14l-7 16Z`).join(''),
      '#6b5d68',
      `stroke="${INK}" stroke-width="2.5"`,
    )
  );
}
/**
 * The origin is the middle of the pole and the cloth hangs down from it, so y is where the banner
 * is fixed, not where it ends. At a scale of 0.78 the tip comes 123 lower, which takes it from 402
 * to 525, in front of the arch's crown.
 */
const banner = (x, y, k) =>
  place(
    x,
    y,
    k,
    solid(slab(-76, -9, 152, 12), '#8a5f3e') +
      form(xy`-62 0 1, 62 0 1, 64 120 1, 0 158 1, -64 120 1`, '#8f2f45', {
        w: 5,
        in: shade(xy`-70 -5, -30 -5, -34 160, -70 160`, 0.3) + seams('M-52 6V114L0 145L52 114V6', '#e0ae48', 5),
      }) +
      `<circle cy="66" r="42" fill="#2f6b62" stroke="#e0ae48" stroke-width="4"/>` +
      goose(3, 82, 0.56),
  );
/**
 * The stripes are 24 high, repeat every 48 and climb 60 from right to left as y grows, running
 * past both walls so that no end shows short. The pike is a thick ink line under a thinner brown
 * one, and the roof comes late because it has to cover the top of the box.
 */
const guardBox = (x, y) =>
  place(
    x,
    y,
    1,
    form(xy`-62 0 1, -60 -188 1, 60 -188 1, 62 0 1`, '#f0e2c4', {
      w: 5,
      in:
        [0, 1, 2, 3, 4]
          .map(i => P(`M-70 ${-10 - i * 48}L70 ${-70 - i * 48}V${-94 - i * 48}L-70 ${-34 - i * 48}Z`, '#4f7f8a'))
          .join('') + P('M-70-200H-30L-26 10H-70Z', '$S', 'opacity=".5"'),
    }) +
      form(xy`-34 0 1, -34 -116, 0 -150, 34 -116, 34 0 1`, '#5a3f4e', {
        w: 5,
        rim: 0,
        in: P('M-10 0L6-130L40-120V0Z', '#7a5a60', 'opacity=".7"'),
      }) +
      // the guard is at lunch; his pike and his bread are not
      ink(xy`14 -4, 20 -112`, 9, PR.limb, INK) +
      ink(xy`14 -4, 20 -112`, 5, PR.limb, '#b98a52') +
      solid(xy`12 -104 1, 20 -134 1, 28 -104 1`, '#b9c2c8', '', 3.6) +
      solid(xy`-24 -6 1, -22 -34, -8 -42, 4 -32, 6 -6 1`, '#d99a52', seams('M-16-32l4 8M-6-36l2 10', '#8a5424', 3)) +
      form(xy`-82 -180 1, 0 -258 1, 82 -180 1, 0 -168`, '#8f2f45', {
        w: 5,
        in: shade(xy`-90 -170, 0 -262, -30 -160`, 0.3),
      }) +
      `<circle cy="-262" r="9" fill="#e0ae48" stroke="${INK}" stroke-width="4"/>`,
  );
/**
 * Stands on 0. The rim reaches from -54 to -41 and covers the pot's upper edge at -44, where the
 * stems of the shrubs end too, so a pot has to be painted after its stem.
 */
const pot = c =>
  solid(xy`-34 -44 1, -26 0 1, 26 0 1, 34 -44 1`, c, seams('M-32-32H32', dark(c, 0.4), 4)) +
  solid(slab(-40, -54, 80, 13), c);
/**
 * Both kinds of shrub take their body colour from here and their highlights from paler shades of
 * it, so one change recolours them together.
 */
const leaves = '#5f8448';
// a box hedge in the shape of you know what
export const topiary = (x, y, k, flip) =>
  place(
    x,
    y,
    k,
    solid(slab(-6, -84, 12, 40), '#6e4c3a') +
      union(
        [
          xy`-92 -124, -66 -140, -20 -146, 30 -142, 62 -120, 60 -88, 24 -68, -30 -66, -72 -90`,
          xy`26 -110, 30 -170, 24 -210, 34 -240, 60 -246, 76 -228, 70 -204, 62 -180, 68 -120`,
          xy`64 -236 1, 104 -222 1, 66 -210 1`,
        ],
        leaves,
        {
          w: 5,
          in:
            shade(xy`-100 -110, -40 -98, 20 -92, 80 -110, 80 -40, -100 -40`, 0.3) +
            P(shape(xy`36 -236, 58 -240, 68 -224, 50 -218`), pale(leaves, 0.3), 'opacity=".8"') +
            P(shape(xy`-20 -138, 30 -136, 50 -118, 10 -116`), pale(leaves, 0.3), 'opacity=".8"') +
            P(
              'M-60-120q6-9 13-7q-4 8-13 7ZM-30-100q6-9 13-7q-4 8-13 7ZM0-124q6-9 13-7q-4 8-13 7ZM30-96q6-9 13-7q-4 8-13 7ZM40-160q6-9 13-7q-4 8-13 7ZM44-190q6-9 13-7q-4 8-13 7ZM-50-84q6-9 13-7q-4 8-13 7Z',
              pale(leaves, 0.4),
              'opacity=".7"',
            ),
        },
      ) +
      `<circle cx="56" cy="-228" r="4" fill="${INK}"/>` +
      pot('#b8694a'),
    flip,
  );
/**
 * Two rounds of ten points each. A step of 0.628 is a tenth of a full turn, so the ring closes
 * without repeating its first point. The lower round tops out at -172 and the upper one ends at
 * -170, so they just touch. Shading and highlights are set out from 0 and not from a, which fits
 * because a is 0 for both.
 */
export const ball = (x, y, k) =>
  place(
    x,
    y,
    k,
    solid(slab(-6, -100, 12, 56), '#6e4c3a') +
      [
        [0, -120, 52],
        [0, -204, 34],
      ]
        .map(([a, b, r]) =>
          form(
            [...Array(10)].map((_, i) => [a + Math.cos(i * 0.628) * r, b + Math.sin(i * 0.628) * r]),
            leaves,
            {
              w: 5,
              rim: 0,
              in:
                shade(
                  [
                    [-r - 5, b - r * 0.4],
                    [-r * 0.2, b + r * 0.3],
                    [r + 5, b + r * 0.4],
                    [r + 5, b + r + 5],
                    [-r - 5, b + r + 5],
                  ],
                  0.3,
                ) +
                P(
                  `M${r * 0.1} ${b - r * 0.7}q16-2 24 12q-14 4-24-12ZM${-r * 0.4} ${b - r * 0.2}q6-9 13-7q-4 8-13 7Z`,
                  pale(leaves, 0.4),
                  'opacity=".8"',
                ),
            },
          ),
        )
        .join('') +
      pot('#b8694a'),
  );

/**
 * Gathers the layers from the far hills to the things in front of the gate and hands them to stage
 * with the haze and the lamps.
 */
export function castlegate(time) {
  // Here it only decides whether the two torches burn.
  const lit = isDark(time);
  const [def, ground] = grad([[0, '#d6c4a4'], [0.4, '#c3ab8c'], [1, '#8f7a70']]); // prettier-ignore
  const step = i => solid(slab(760 - i * 26, 716 + i * 17, 400 + i * 52, 19), pale(STONE, 0.2 - i * 0.06), '', 4.2);
  // The towers cover the ends of the gate's wall: it runs from 778 to 1142, while they reach in to
  // 794 and 1126, so they must come after it. The four steps widen by 26 on each side and are 19
  // high at a distance of 17, so each covers the lower edge of the one before. Each cast is
  // written ahead of the thing that stands on it.
  const planes = {
    far: [
      0.62,
      land(
        xy`-340 440, -60 360, 140 420, 360 330, 520 400, 760 360, 1100 420, 1400 340, 1600 400, 1860 330, 2260 430`,
        '#8d9fa6',
      ) + land(xy`-340 540, 200 500, 700 540, 1300 500, 1900 540, 2260 510`, '#7f9a72'),
    ],
    back: [
      0.4,
      castle(960, 470, 1.62, STONE, '#5f7f95') +
        castle(420, 520, 1.1, STONE, '#7a6a8a') +
        castle(1530, 520, 1.2, STONE, '#7a6a8a'),
    ],
    wall: [
      0.14,
      rampart(-340, 716, 1040, 230, STONE, 2) +
        rampart(1220, 716, 1040, 230, STONE, 3) +
        tower(-150, 720, 150, 330, STONE, { seed: 5 }) +
        tower(1920, 720, 150, 330, STONE, { seed: 6 }) +
        [-260, 60, 190, 560, 1350, 1800, 2130]
          .map((x, i) => (i % 3 ? bush(x, 722, 0.8, { seed: i + 2, leaf: '#6f9450' }) : pine(x, 722, 1.15, { seed: i })))
          .join(''),
    ],
    gate: [
      0.06,
      gate(960, 716) +
        tower(630, 722, 164, 400, STONE, { roof: '#5f7f95', seed: 3, slit: 2, flag: '#c9485a' }) +
        tower(1126, 722, 164, 400, STONE, { roof: '#5f7f95', seed: 4, slit: 2, flag: '#c9485a' }),
    ],
    ground: [
      0.04,
      `${def}<path d="M-340 714H2260V1160H-340Z" fill="${ground}"/>` +
        cobbles(724, 1140, '#c9b496', 8) +
        P('M-340 714H760L640 800L-340 900ZM1160 714H2260V880L1330 800Z', '#8d9a58') +
        P('M-340 716H640L560 750L-340 790Z', '#4b2458', 'opacity=".22"') +
        tufts(60, { y0: 730, free: (x, y) => Math.abs(x - 960) < 500 && y < 960 }) +
        [0, 1, 2, 3].map(step).join(''),
    ],
    stage: [
      0,
      banner(960, 402, 0.78) +
        torch(822, 640, lit) +
        torch(1098, 640, lit) +
        cast(1650, 816, 130, 110) +
        guardBox(1716, 820) +
        cast(180, 836, 70, 110) +
        topiary(220, 840, 1.05, 1) +
        ball(470, 800, 0.86) +
        ball(1450, 800, 0.86) +
        topiary(2060, 860, 1.05, -1) +
        ball(-150, 860, 1),
    ],
    frame: [0, branches({ right: 0 })],
  };
  // The first two lamps belong to the torches and hang 70 above their places at 640, so a torch
  // that moves needs its lamp moved by the same amount.
  return stage(time, { planes, haze: 590, lamps: xy`822 570 240 .8, 1098 570 240 .8, 960 620 170 .35, 960 790 460 .4 1` });
}
