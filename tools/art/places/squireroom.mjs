// The squire's room under the roof: a bed, a window, a sword too long for its nail.
import { xy, INK, P, dark, pale, form, grad, shade } from '../lib.mjs';
import { planks } from './indoors.mjs';
import { room, shaft } from './stage.mjs';
import { LIGHTS, glow, isDark } from './light.mjs';
import { castle, slab } from './town.mjs';
import { solid, seams, flame, place, jug } from './props.mjs';
import { goose } from '../goose.mjs';
import { tube } from '../hands.mjs';

/**
 * Shared by the furniture and the walls; the lighter and darker tones are derived from these with
 * pale and dark, so a change here carries through.
 */
const WOOD = '#86603f',
  BEAM = '#6b4a38',
  PLASTER = '#e6d0a4';
/**
 * Serves for level bars as well as uprights: the window's lintel is a post 356 wide and 28 high.
 */
const post = (x, y, w, h, c = BEAM) => solid(slab(x, y, w, h), c, '', 5);
/**
 * Three strokes along one path: ink 8 wider than the beam, which leaves 4 of outline on each side,
 * then the wood, then a thin light line down the middle. All the ink goes down before any wood, so
 * beams given together in one d join cleanly where they cross, while separate calls lie over one
 * another.
 */
const beamed = (d, w) => seams(d, INK, w + 8) + seams(d, BEAM, w) + seams(d, pale(BEAM, 0.25), 2.6);

/**
 * (x, y) is the floor at the head end, which is on the left. The blanket is painted over mattress
 * and pillow, and the foot post after it, covering most of the blanket's right edge. Patches sit
 * where i + j is odd, which makes a chequer on the teal ground, and (i + j * 2) % 3 picks their
 * colour: column 1 of row 0 takes index 1, column 0 of row 1 takes index 2. Seven columns of 52
 * and three rows of 54 are just enough to span the blanket, so a larger one needs more.
 */
const bed = (x, y) =>
  solid(slab(x - 18, y - 250, 34, 252), WOOD, '', 5) +
  `<circle cx="${x - 1}" cy="${y - 258}" r="18" fill="${pale(WOOD, 0.2)}" stroke="${INK}" stroke-width="5"/>` +
  solid(slab(x, y - 216, 30, 130), WOOD) +
  solid(slab(x, y - 96, 480, 58), WOOD, seams(`M${x + 20} ${y - 66}H${x + 460}`, dark(WOOD, 0.4), 3), 5) +
  form(
    [
      [x + 14, y - 104, 1],
      [x + 14, y - 150],
      [x + 240, y - 154],
      [x + 470, y - 148],
      [x + 474, y - 100, 1],
    ],
    '#f3ead2',
    { w: 5 },
  ) +
  solid(
    [
      [x + 24, y - 146],
      [x + 34, y - 190],
      [x + 120, y - 196],
      [x + 146, y - 160],
      [x + 120, y - 140],
      [x + 50, y - 138],
    ],
    '#fffaf0',
    seams(`M${x + 60} ${y - 160}q20-10 40 0`, '#c9b8a8', 3.4),
    5,
  ) +
  // patchwork blanket
  form(
    [
      [x + 160, y - 160],
      [x + 320, y - 176],
      [x + 478, y - 158],
      [x + 492, y - 60],
      [x + 470, y - 26],
      [x + 400, y - 40],
      [x + 320, y - 24],
      [x + 240, y - 42],
      [x + 170, y - 30],
      [x + 152, y - 90],
    ],
    '#3d7a7a',
    {
      w: 5.4,
      in:
        [0, 1, 2, 3, 4, 5, 6]
          .map(i =>
            [0, 1, 2]
              .map(j =>
                (i + j) % 2
                  ? P(
                      `M${x + 146 + i * 52} ${y - 184 + j * 54}h52v54h-52Z`,
                      ['#d9983a', '#a8415c', '#f0e2c4'][(i + j * 2) % 3],
                    )
                  : '',
              )
              .join(''),
          )
          .join('') +
        P(
          `M${x + 140} ${y - 190}H${x + 196}L${x + 206} ${y}H${x + 140}ZM${x + 196} ${y - 70}Q${x + 340} ${y - 50} ${x + 500} ${y - 76}V${y}H${x + 206}Z`,
          '#4b2458',
          'opacity=".26"',
        ),
    },
  ) +
  solid(slab(x + 474, y - 172, 32, 174), WOOD, '', 5) +
  `<circle cx="${x + 490}" cy="${y - 180}" r="17" fill="${pale(WOOD, 0.2)}" stroke="${INK}" stroke-width="5"/>`;
/**
 * The books are stacked by a reduce that carries the markup and the height so far, starting from
 * the desk top at y - 166. Thicknesses 24, 20 and 18 put their upper edges at y - 190, y - 210 and
 * y - 228, and (96 - w) / 2 centres the narrower ones on the widest. The final [0] keeps the
 * markup and drops the height. lit adds only the flame, at (x + 343, y - 212), on the wick end of
 * the candle.
 */
const desk = (x, y, lit) =>
  solid(slab(x + 18, y - 150, 24, 152), WOOD) +
  solid(slab(x + 318, y - 150, 24, 152), WOOD) +
  solid(
    slab(x + 190, y - 150, 130, 76),
    WOOD,
    seams(`M${x + 196} ${y - 112}H${x + 316}`, dark(WOOD, 0.5), 3.4) +
      `<circle cx="${x + 255}" cy="${y - 130}" r="6" fill="#d9a441"/><circle cx="${x + 255}" cy="${y - 93}" r="6" fill="#d9a441"/>`,
  ) +
  solid(slab(x, y - 166, 360, 22), pale(WOOD, 0.22), '', 5) +
  // three good intentions and the book he does read
  [
    ['#8f2f45', 96, 24],
    ['#4f7f8a', 84, 20],
    ['#d9983a', 90, 18],
  ].reduce(
    ([s, h], [c, w, t]) => [
      s +
        solid(
          slab(x + 26 + (96 - w) / 2, y - 166 - h - t, w, t),
          c,
          seams(`M${x + 36} ${y - 166 - h - t / 2}h${w - 26}`, '#f6e3b0', 3),
        ),
      h + t,
    ],
    ['', 0],
  )[0] +
  form(
    [
      [x + 146, y - 170, 1],
      [x + 152, y - 186],
      [x + 192, y - 178],
      [x + 232, y - 186],
      [x + 238, y - 170, 1],
    ],
    '#fff6dc',
    { w: 4 },
  ) +
  seams(`M${x + 192} ${y - 176}V${y - 170}M${x + 162} ${y - 180}h20M${x + 204} ${y - 180}h20`, '#a58a6a', 3) +
  jug(x + 272, y - 166, '#4f8a86', 0.9) +
  seams(`M${x + 276} ${y - 214}Q${x + 290} ${y - 270} ${x + 316} ${y - 284}`, INK, 4) +
  P(
    `M${x + 284} ${y - 236}Q${x + 286} ${y - 280} ${x + 326} ${y - 296}Q${x + 320} ${y - 256} ${x + 284} ${y - 236}Z`,
    '#f3ead2',
    `stroke="${INK}" stroke-width="3.400"`,
  ) +
  solid(slab(x + 326, y - 172, 34, 8), '#d9a441', '', 3.6) +
  solid(slab(x + 336, y - 212, 15, 42), '#f3ead2', '', 3.6) +
  (lit ? flame(x + 343, y - 212, 0.5) : '');
/**
 * The iron bands are drawn at x + 34 and x + 176 on both box and lid and have to move together to
 * stay in line. The lid is a form, so it brings its own '$S' shadow where the box gets one from
 * solid. It overlaps the box by 2, and the clasp is painted last because it spans the joint.
 */
const chest = (x, y) =>
  solid(
    slab(x, y - 86, 210, 88),
    '#9a6a42',
    seams(`M${x} ${y - 44}H${x + 210}`, dark('#9a6a42', 0.4), 3) +
      seams(`M${x + 34} ${y - 86}V${y}M${x + 176} ${y - 86}V${y}`, '#5d5360', 13),
    5,
  ) +
  form(
    [
      [x - 6, y - 84, 1],
      [x - 2, y - 128],
      [x + 105, y - 146],
      [x + 212, y - 128],
      [x + 216, y - 84, 1],
    ],
    '#a97a4c',
    {
      w: 5,
      in:
        seams(`M${x + 34} ${y - 150}V${y - 84}M${x + 176} ${y - 150}V${y - 84}`, '#5d5360', 13) +
        P(`M${x - 10} ${y - 150}H${x + 44}V${y - 80}H${x - 10}Z`, '$S', 'opacity=".7"'),
    },
  ) +
  solid(slab(x + 90, y - 98, 30, 34), '#d9a441');
/**
 * The toe points right; a flip of -1 turns it left. If flip is left out, place falls back to 1.
 */
const boot = (x, y, flip) =>
  place(
    x,
    y,
    1,
    solid(xy`-20 -82 1, 18 -82 1, 20 -30, 52 -20, 54 0 1, -22 0 1`, '#7a4f34', seams('M-20-68H18', '#c99a5a', 6), 5),
    flip,
  );
/**
 * The rotated group opens in the first string and closes in the last, just before the nail, so the
 * pieces must keep their order and the nail stays unturned. The blade is drawn upright and turned
 * 64 degrees clockwise, which brings its tip from (0, -248) to about (223, -109), right and a
 * little up from the nail. The shadows on its parts turn along with it.
 */
const sword = (x, y) =>
  place(
    x,
    y,
    1,
    '<g transform="rotate(64)">' +
      solid(xy`-9 -20 1, -8 -224 1, 0 -248 1, 8 -224 1, 9 -20 1`, '#c9d0d4', seams('M0-30V-210', '#8f9aa2', 3), 5) +
      solid(slab(-40, -22, 80, 14), '#d9a441', '', 5) +
      solid(slab(-8, -8, 16, 48), '#7a4f34', '', 4.4) +
      `<circle cy="48" r="12" fill="#d9a441" stroke="${INK}" stroke-width="4.600"/></g><circle cx="-34" cy="-4" r="6" fill="#4d4350" stroke="${INK}" stroke-width="3"/>`,
  );

/**
 * Hangs downward from (x, y), unlike the furniture, which is placed by its foot. The cloth is
 * painted after the peg and covers its lower edge. As a form it has no shadow of its own, so one
 * is laid over the folds on the left.
 */
const cloak = (x, y) =>
  `<circle cx="${x}" cy="${y}" r="9" fill="#d9a441" stroke="${INK}" stroke-width="4"/>` +
  form(
    [
      [x - 12, y + 8],
      [x + 14, y + 6],
      [x + 40, y + 90],
      [x + 48, y + 220],
      [x + 20, y + 232],
      [x, y + 222],
      [x - 24, y + 234],
      [x - 46, y + 220],
      [x - 36, y + 90],
    ],
    '#3d7a7a',
    {
      w: 5,
      in:
        seams(
          `M${x - 4} ${y + 24}Q${x - 16} ${y + 120} ${x - 14} ${y + 216}M${x + 10} ${y + 24}Q${x + 22} ${y + 120} ${x + 22} ${y + 214}`,
          dark('#3d7a7a', 0.45),
          4,
        ) + P(`M${x - 60} ${y}H${x - 10}Q${x - 26} ${y + 120} ${x - 26} ${y + 240}H${x - 60}Z`, '$S', 'opacity=".7"'),
    },
  );
// prizes: third in the sack race, an egg of unknown origin, a helmet for smaller heads
const shelf = (x, y) =>
  jug(x + 50, y, '#d9983a', 1) +
  form(
    [
      [x + 104, y - 4],
      [x + 96, y - 34],
      [x + 118, y - 66],
      [x + 140, y - 34],
      [x + 132, y - 4],
    ],
    '#fffaf0',
    { w: 4.4 },
  ) +
  [
    [110, 40],
    [124, 28],
    [118, 16],
  ]
    .map(([a, b]) => `<circle cx="${x + a}" cy="${y - b}" r="3.400" fill="#c9b08a"/>`)
    .join('') +
  solid(
    [
      [x + 176, y, 1],
      [x + 172, y - 34],
      [x + 200, y - 62],
      [x + 230, y - 34],
      [x + 228, y, 1],
    ],
    '#a9b4bd',
    seams(`M${x + 172} ${y - 16}H${x + 230}`, '#7d8790', 5),
  ) +
  solid(slab(x, y, 276, 16), WOOD, '', 5) +
  seams(`M${x + 34} ${y + 18}v28l22-28M${x + 242} ${y + 18}v28l-22-28`, INK, 6);
// six days a week, five weeks a month, and a flag on the eighteenth
const calendar = (x, y) =>
  form(
    [
      [x, y, 1],
      [x + 60, y + 6],
      [x + 116, y - 2, 1],
      [x + 114, y + 84],
      [x + 118, y + 150, 1],
      [x + 60, y + 144],
      [x + 2, y + 152, 1],
    ],
    '#f3e3bd',
    { w: 4.6, in: P(`M${x - 5} ${y - 5}H${x + 125}V${y + 46}Q${x + 60} ${y + 52} ${x - 5} ${y + 48}Z`, '#d98a9a') },
  ) +
  seams(`M${x + 3} ${y + 48}Q${x + 60} ${y + 52} ${x + 114} ${y + 46}`, INK, 3) +
  seams(
    [0, 1, 2, 3, 4, 5, 6].map(i => `M${x + 12 + i * 15.4} ${y + 60}v75`).join('') +
      [0, 1, 2, 3, 4, 5].map(i => `M${x + 12} ${y + 60 + i * 15}h92.4`).join(''),
    '#a58a6a',
    2.4,
  ) +
  P(`M${x + 91} ${y + 92}h11v12l-5.500-4l-5.500 4Z`, '#5f7a34') +
  `<circle cx="${x + 58}" cy="${y + 6}" r="5" fill="#c9485a" stroke="${INK}" stroke-width="2.600"/>`;

/**
 * time must be a key of LIGHTS, or reading L.sky throws. sun set to false holds back the morning
 * shaft of light and changes nothing else.
 */
export function squireroom(time, { sun = true } = {}) {
  // lit is worked out once and decides both the candle's flame on the desk and the glow around it,
  // so the two cannot disagree.
  const L = LIGHTS[time],
    lit = isDark(time);
  // grad gives a definition and the fill that refers to it. Each definition is put at the head of
  // the plane that uses it, outside for the air and wall for the plaster; taken out of there, the
  // fill would point at nothing.
  const [defAir, air] = grad([[0, L.sky[0]], [0.7, L.sky[1]], [1, L.sky[2]]]); // prettier-ignore
  const [defWall, wall] = grad([[0, dark(PLASTER, 0.2)], [0.6, PLASTER], [1, dark(PLASTER, 0.1)]]); // prettier-ignore
  const wx = 810,
    wy = 230,
    ww = 300,
    wh = 300;
  // The wall is one path with the window cut out by the evenodd rule, and the outside plane shows
  // through that hole. The pane clip holds hills and castle to the same square, 810 to 1110 across
  // and 230 to 530 down; its id must not occur twice in one document. Frame, curtains and sill
  // follow wx, wy, ww and wh, but the heights of hills and castle are written as plain numbers, so
  // moving the window up or down means shifting those by hand.
  const planes = {
    outside: [
      0.3,
      defAir +
        `<path d="M${wx} ${wy}h${ww}v${wh}h${-ww}Z" fill="${air}"/><clipPath id="pane"><path d="M${wx} ${wy}h${ww}v${wh}h${-ww}Z"/></clipPath><g clip-path="url(#pane)">` +
        P(`M${wx - 10} 470Q${wx + 90} 420 ${wx + 180} 446T${wx + 320} 440V540H${wx - 10}Z`, '#7f9a72') +
        castle(wx + 180, 452, 0.78, '#d8c9ba', '#5f7f95') +
        P(`M${wx - 10} 510Q${wx + 120} 470 ${wx + 320} 500V540H${wx - 10}Z`, '#6b8a5a') +
        '</g>',
    ],
    wall: [
      0.03,
      defWall +
        `<path fill-rule="evenodd" d="M-340-80H2260V734H-340ZM${wx} ${wy}V${wy + wh}H${wx + ww}V${wy}Z" fill="${wall}"/>` +
        P('M-340 690H2260V734H-340Z', WOOD, `stroke="${INK}" stroke-width="4"`) +
        // the roof comes down on both sides
        P('M-340-80H700L250 300L-40 560L-340 800Z', dark(PLASTER, 0.34)) +
        P('M2260-80H1220L1670 300L1960 560L2260 800Z', dark(PLASTER, 0.18)) +
        beamed('M700-80L250 300L-40 560L-340 800', 34) +
        beamed('M1220-80L1670 300L1960 560L2260 800', 34) +
        beamed('M300-80L-340 440M1620-80L2260 440', 28) +
        beamed('M420 128H1500', 36) +
        beamed('M540 128L600-10M1380 128L1320-10', 22) +
        post(wx - 28, wy - 28, ww + 56, 28, WOOD) +
        post(wx - 28, wy - 6, 28, wh + 12, WOOD) +
        post(wx + ww, wy - 6, 28, wh + 12, WOOD) +
        seams(`M${wx + ww / 2} ${wy}V${wy + wh}M${wx} ${wy + wh * 0.46}H${wx + ww}`, INK, 15) +
        seams(`M${wx + ww / 2} ${wy}V${wy + wh}M${wx} ${wy + wh * 0.46}H${wx + ww}`, WOOD, 9) +
        form(
          [
            [wx - 60, wy - 22, 1],
            [wx + 34, wy - 22, 1],
            [wx + 20, wy + 120],
            [wx - 18, wy + 220],
            [wx - 30, wy + 310],
            [wx - 66, wy + 306, 1],
          ],
          '#a8415c',
          {
            w: 5,
            in:
              shade(
                [
                  [wx - 70, wy - 30],
                  [wx - 36, wy - 30],
                  [wx - 44, wy + 320],
                  [wx - 70, wy + 320],
                ],
                0.3,
              ) + seams(`M${wx - 8} ${wy}Q${wx - 12} ${wy + 120} ${wx - 40} ${wy + 220}`, '#8f2f45', 4),
          },
        ) +
        form(
          [
            [wx + ww + 60, wy - 22, 1],
            [wx + ww - 34, wy - 22, 1],
            [wx + ww - 20, wy + 120],
            [wx + ww + 18, wy + 220],
            [wx + ww + 30, wy + 310],
            [wx + ww + 66, wy + 306, 1],
          ],
          '#a8415c',
          { w: 5, in: seams(`M${wx + ww + 8} ${wy}Q${wx + ww + 12} ${wy + 120} ${wx + ww + 40} ${wy + 220}`, '#8f2f45', 4) },
        ) +
        tube(
          [
            [wx - 84, wy - 32],
            [wx + ww + 84, wy - 32],
          ],
          11,
          '#d9a441',
          INK,
          5,
        ) +
        solid(slab(wx - 50, wy + wh, ww + 100, 22), pale(WOOD, 0.2), '', 5) +
        jug(wx + 216, wy + wh, '#b8694a', 0.7) +
        seams(`M${wx + 216} ${wy + wh - 36}V${wy + wh - 84}`, '#6f8a44', 4) +
        `<circle cx="${wx + 216}" cy="${wy + wh - 92}" r="15" fill="#f0c25a" stroke="${INK}" stroke-width="3.400"/><circle cx="${wx + 216}" cy="${wy + wh - 92}" r="6" fill="#8a5424"/>` +
        sword(412, 436) +
        cloak(700, 300) +
        shelf(1330, 430) +
        calendar(1180, 300),
    ],
    floor: [
      0.02,
      planks(732, '#9a6d4a') +
        `<ellipse cx="960" cy="838" rx="330" ry="62" fill="#8f2f45" stroke="${INK}" stroke-width="4.600"/><ellipse cx="960" cy="838" rx="282" ry="50" fill="none" stroke="#e0ae48" stroke-width="6"/><ellipse cx="960" cy="838" rx="216" ry="37" fill="#b8604f"/>`,
    ],
    room: [
      0,
      bed(120, 842) +
        desk(1330, 826, lit) +
        chest(770, 760) +
        boot(1076, 812, 1) +
        boot(1150, 826, 1) +
        place(428, 702, 0.4, goose('Standing')),
    ],
  };
  // The centre is tied to the candle by hand: the desk at 1330 puts the flame at x 1673, with its
  // root at 826 - 212 = 614 and a height of 29, so 600 is about its middle. Move the desk and
  // these numbers have to follow.
  const glowing = lit ? glow(1673, 600, 460, '#ffb050', 0.75) : '';
  // The shaft takes the same four numbers as the window, so it stays lined up with the opening. It
  // is drawn only when time is exactly 'morning'; at other times, or with sun off, an empty string
  // takes its place and over holds the glow alone, if any.
  return room(time, { planes, hearth: [1660, 600], over: (sun && time === 'morning' ? shaft(wx, wy, ww, wh) : '') + glowing });
}
