// The tavern from inside: a hearth that never goes out, a long table, stairs to the rooms.
import { xy, INK, P, dark, pale, form, grad, mix, G } from '../lib.mjs';
import { WOOD, BEAM, PLASTER, beam, pane, mug, shelf, wheel, ham, herbs, planks } from './indoors.mjs';
import { room, shaft } from './stage.mjs';
import { slab, stones } from './town.mjs';
import { LIGHTS, glow, isDark } from './light.mjs';
import { solid, seams, barrel, flame, place, jug, bread, cheese } from './props.mjs';
import { goose } from '../cast/goose.mjs';
import { tube } from '../hands.mjs';

/**
 * x is the middle of the fireplace and y the floor line. The pieces are strung together in
 * painting order, so chimney, body, opening, fire, pot and mantel must stay in this order or a
 * later one hides what belongs in front of it.
 */
const hearth = (x, y) => {
  // The body, the mantel (w + 48 = 384) and the hearthstone (w + 60 = 396) grow with w, but the
  // opening, the logs and the pot have fixed offsets from x and stay as they are.
  const c = '#a89a94',
    w = 336;
  // Outline of the opening drawn in by k on both sides and at the top, while its foot stays at y -
  // 14. Painted at -6, 0 and 26 it gives an ink rim, a dark hollow and a warmer core, so the
  // largest has to come first.
  const mouth = k =>
    `M${x - 112 + k} ${y - 14}V${y - 120}Q${x - 108 + k} ${y - 196 + k} ${x} ${y - 200 + k}T${x + 112 - k} ${y - 120}V${y - 14}Z`;
  // The chimney starts at the fixed height 60, just under the ceiling, and runs down to y - 250,
  // where the body begins. Its stones fill a height of y - 330, which is 400 for the hearth at
  // 730, so y has to stay well above 330.
  return (
    form(
      [
        [x - 112, y - 250, 1],
        [x - 84, 60, 1],
        [x + 84, 60, 1],
        [x + 112, y - 250, 1],
      ],
      c,
      {
        w: 5,
        in:
          stones(x - 90, 70, 180, y - 330, c, 30, 5) +
          P(`M${x - 120} 60H${x - 46}L${x - 60} ${y - 240}H${x - 120}Z`, '$S', 'opacity=".6"'),
      },
    ) +
    form(slab(x - w / 2, y - 250, w, 250), c, {
      w: 5,
      in:
        stones(x - w / 2 + 6, y - 236, w - 12, 230, c, 44, 8) +
        P(`M${x - w / 2 - 5} ${y - 250}h54V${y}h-54Z`, '$S', 'opacity=".6"'),
    }) +
    P(mouth(-6), INK) +
    P(mouth(0), '#3A1F2C') +
    P(mouth(26), '#5A2A2A') +
    // logs and fire
    tube(
      [
        [x - 70, y - 24],
        [x + 66, y - 32],
      ],
      20,
      '#6b4530',
      INK,
      5,
    ) +
    flame(x - 46, y - 28, 1.5) +
    flame(x + 48, y - 28, 1.5) +
    flame(x, y - 26, 2.5) +
    flame(x - 22, y - 26, 1.9) +
    tube(
      [
        [x - 62, y - 34],
        [x + 74, y - 18],
      ],
      20,
      '#7a5238',
      INK,
      5,
    ) +
    // the pot, and what stands on the mantel
    seams(`M${x} ${y - 198}V${y - 158}M${x - 34} ${y - 132}Q${x} ${y - 176} ${x + 34} ${y - 132}`, INK, 5) +
    solid(
      [
        [x - 42, y - 134, 1],
        [x - 44, y - 104],
        [x - 20, y - 84],
        [x + 20, y - 84],
        [x + 44, y - 104],
        [x + 42, y - 134, 1],
      ],
      '#4d4350',
    ) +
    solid(slab(x - w / 2 - 24, y - 272, w + 48, 26), WOOD, '', 5) +
    jug(x - 140, y - 272, '#4f8a86', 0.8) +
    jug(x + 146, y - 272, '#b8694a', 0.9) +
    [-82, -50].map(a => solid(slab(x + a, y - 300, 14, 28), '#f3ead2', '', 3.6) + flame(x + a + 7, y - 302, 0.34)).join('') +
    // the founder of the house
    solid(slab(x - 6, y - 410, 110, 118), '#c99a3e', P(`M${x + 6} ${y - 398}h86v94h-86Z`, '#5f7d7a'), 5) +
    goose(x + 46, y - 324, 0.62) +
    solid(slab(x - w / 2 - 30, y - 12, w + 60, 24), '#8f8288', '', 5)
  );
};
/**
 * x and y mark the foot of the stairs, which climb to the left by 44 across and 40 up for each
 * step.
 */
const stairs = (x, y) => {
  let s = '';
  // Runs from the top step down because each block is 76 wide on a pitch of 44: the lower step
  // must cover the last 32 of the one above it. Block 8 stands at x - 352 and is 360 high, so
  // every block reaches the floor at y.
  for (let i = 8; i >= 0; i--)
    s +=
      solid(slab(x - i * 44, y - 40 - i * 40, 76, 40 + i * 40), mix(WOOD, '#4a3040', i * 0.05), '', 4.4) +
      solid(slab(x - i * 44 - 6, y - 48 - i * 40, 86, 12), pale(WOOD, 0.2), '', 4);
  // The balusters come after all the steps so that no block hides them. Each is 90 high and ends
  // at y - 46 - 40i, inside the tread of its own step.
  for (let i = 0; i < 9; i++) s += solid(slab(x + 46 - i * 44, y - 136 - i * 40, 10, 90), BEAM, '', 3.6);
  // The rail climbs 346 over 380, about 0.91, which matches the 40 over 44 of the steps; change
  // one and the other has to follow. The post is painted after the rail to cover its lower end.
  return (
    s +
    tube(
      [
        [x + 60, y - 138],
        [x - 320, y - 484],
      ],
      15,
      WOOD,
      INK,
      5,
    ) +
    solid(slab(x + 48, y - 168, 28, 168), BEAM, '', 5) +
    `<circle cx="${x + 62}" cy="${y - 178}" r="17" fill="${pale(WOOD, 0.2)}" stroke="${INK}" stroke-width="5"/>`
  );
};
// what the town wants: help with the harvest, a lost boot, and a certain bird
const notices = (x, y) =>
  solid(slab(x, y, 210, 170), '#b98a5a', '', 5) +
  [
    [18, 18, 62, 74, '#f7e9c6', -3],
    [94, 14, 74, 96, '#fff3d8', 2],
    [24, 104, 66, 48, '#f0d3c4', 2],
    [106, 120, 84, 38, '#f7e9c6', -2],
  ]
    .map(
      ([a, b, w, h, c, r], i) =>
        `<g transform="translate(${x + a} ${y + b}) rotate(${r})"><path d="M0 0H${w}V${h}H0Z" fill="${c}" stroke="${INK}" stroke-width="3"/>${i === 1 ? goose(36, 74, 0.48) + seams('M10 12H64', '#8f2f45', 6) : seams(`M10 14H${w - 10}M10 26H${w - 16}${h > 50 ? `M10 38H${w - 12}M10 50H${w - 24}` : ''}`, '#a58a6a', 4)}<circle cx="${w / 2}" cy="3" r="5" fill="#c9485a" stroke="${INK}" stroke-width="2.400"/></g>`,
    )
    .join('');

/**
 * Builds the planes, then the firelight and sunlight that lie over them, and leaves the colouring
 * to room. time has to be a key of LIGHTS.
 */
export function tavern(time) {
  // This is the light outdoors and is used for the sky in the two panes. The room takes its own
  // light from WITHIN.
  const L = LIGHTS[time];
  // grad gives a definition and the fill that refers to it; defWall has to be put out together
  // with the wall or the fill points at nothing.
  const [defWall, wall] = grad([[0, dark(PLASTER, 0.42)], [0.5, PLASTER], [1, dark(PLASTER, 0.12)]]); // prettier-ignore
  const panel = [...Array(26)].map((_, i) => `M${-320 + i * 100} 560V712`).join('');
  // Drawn around 0 0 and then moved by place. The rim has radius 58, so kegs 124 apart leave a gap
  // of 8.
  const keg = (x, y) =>
    place(
      x,
      y,
      1,
      `<circle r="58" fill="${INK}"/><circle r="53" fill="#9a6a42"/><circle r="53" fill="none" stroke="#4d4350" stroke-width="8"/>` +
        seams('M-40-20H40M-44 4H44M-36 26H36', dark('#9a6a42', 0.5), 3) +
        solid(slab(-6, 28, 12, 26), '#d9a441', '', 3.6),
    );
  // By day the fire still burns, at half strength.
  const lit = isDark(time) ? 1 : 0.5;
  // stage hangs these in the order they are written, from back to front, and hands the number to
  // grade as the depth. The name front is fixed: frontOf takes that plane alone and turns its
  // six-digit colours white, so a colour written in another way would keep its hue there.
  const planes = {
    wall: [
      0.03,
      defWall +
        `<path d="M-340-80H2260V720H-340Z" fill="${wall}"/>` +
        P('M-340 556H2260V716H-340Z', dark(WOOD, 0.1)) +
        seams(panel, dark(WOOD, 0.5), 4) +
        beam(-340, 540, 2600, 22, WOOD) +
        [-190, 300, 690, 1250, 1640, 2060].map(x => beam(x, 60, 38, 660)).join('') +
        seams('M338 300L470 100M690 300L560 100M1288 300L1420 100M1640 300L1510 100', INK, 30) +
        seams('M338 300L470 100M690 300L560 100M1288 300L1420 100M1640 300L1510 100', BEAM, 22) +
        pane(424, 250, 170, 230, L.sky) +
        pane(1382, 250, 170, 230, L.sky),
    ],
    ceiling: [
      0,
      P('M-340-80H2260V56H-340Z', '#4a3238') +
        [-260, 40, 340, 640, 940, 1240, 1540, 1840, 2140]
          .map(x =>
            P(
              `M${x - 20}-80H${x + 60}L${960 + (x - 960) * 0.86 + 46} 70H${960 + (x - 960) * 0.86 - 8}Z`,
              BEAM,
              `stroke="${INK}" stroke-width="4"`,
            ),
          )
          .join('') +
        beam(-340, 46, 2600, 40),
    ],
    floor: [
      0,
      planks(716) +
        P('M700 730H1220L1340 800H580Z', '#a8414c', `stroke="${INK}" stroke-width="4"`) +
        P('M716 738H1204L1300 790H620Z', 'none', 'stroke="#e0ae48" stroke-width="4"'),
    ],
    room: [
      0.02,
      hearth(960, 730) +
        // bar on the right: kegs, shelves
        shelf(
          1700,
          300,
          340,
          [0, 1, 2, 3, 4, 5]
            .map(i =>
              jug(
                1732 + i * 54,
                300,
                ['#4f8a86', '#b8694a', '#d8a23c', '#75507f', '#6d7a3a', '#b8694a'][i],
                0.85 + (i % 3) * 0.12,
              ),
            )
            .join(''),
        ) +
        shelf(1700, 420, 340, [0, 1, 2, 3, 4].map(i => mug(1736 + i * 64, 420, 0.9)).join('')) +
        keg(1750, 560) +
        keg(1874, 560) +
        keg(1998, 560) +
        notices(70, 210) +
        stairs(110, 800) +
        ham(1130, 112) +
        ham(1196, 112, 0.84) +
        herbs(770, 112, '#7d9a4a') +
        herbs(716, 112, '#8a9a5a') +
        herbs(1600, 112, '#9a7fb0'),
    ],
    stage: [
      0,
      wheel(960, 190) +
        // a bench along the wall side of the table
        solid(slab(540, 752, 20, 120), BEAM, '', 5) +
        solid(slab(1370, 752, 20, 120), BEAM, '', 5) +
        solid(slab(500, 744, 930, 22), pale(WOOD, 0.16), '', 5) +
        barrel(300, 856, 1.05) +
        barrel(-250, 880, 1.1),
    ],
    front: [
      0,
        solid(slab(1680, 614, 400, 20), WOOD) +
        solid(
          slab(1650, 664, 640, 190),
          '#8a5f42',
          seams('M1790 680V850M1930 680V850M2070 680V850M2200 680V850', dark('#8a5f42', 0.5), 4),
          5,
        ) +
        solid(slab(1630, 644, 680, 26), pale(WOOD, 0.25), '', 5) +
        mug(1700, 644) +
        mug(1764, 644, 0.9) +
        cheese(1860, 644, 1.2) +
        bread(1960, 644, 1.2) +
        jug(2070, 644, '#4f8a86', 1.3) +
        // the long table; dialogue covers its legs
        solid(slab(470, 872, 34, 200), BEAM, '', 5) +
        solid(slab(1416, 872, 34, 200), BEAM, '', 5) +
        form(xy`420 846 1, 470 812 1, 1450 812 1, 1500 846 1`, pale(WOOD, 0.32), {
          w: 5,
          in: seams('M440 834H1480M460 822H1460', dark(WOOD, 0.1), 2.6),
        }) +
        solid(slab(416, 846, 1088, 28), WOOD, '', 5) +
        mug(800, 832, 1.05) +
        bread(880, 834, 1.25) +
        mug(1000, 836, 0.98) +
        cheese(1080, 834, 1.2) +
        solid(slab(1140, 788, 16, 42), '#f3ead2', '', 4) +
        flame(1148, 788, 0.5),
    ],
  };
  // Rounds the strength and turns the text from toFixed back into a number: 0.7 by day becomes
  // 0.35. These glows go in through over and not as lamps, because stage leaves lamps out by day.
  const fire = (x, y, r, o) => glow(x, y, r, '#ffb050', +(o * lit).toFixed(2));
  const over =
    fire(960, 640, 720, 0.62) +
    fire(960, 170, 420, 0.42) +
    fire(1148, 770, 170, 0.6) +
    G(fire(0, 0, 620, 0.7), 'transform="translate(960 790) scale(1 .2)"');
  // The numbers repeat x, y, width and height of the two panes in the wall plane; move a window
  // and its shaft has to move with it.
  const sun = time === 'morning' ? shaft(424, 250, 170, 230) + shaft(1382, 250, 170, 230) : '';
  // room puts the shade of the corners before over, so the firelight brightens the shade instead
  // of being dimmed by it. The hearth point is the centre of the first glow, 90 above the floor
  // line given to the fireplace.
  return room(time, { planes, hearth: [960, 640], over: sun + over });
}
