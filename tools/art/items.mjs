// items.mjs - what fits into a satchel or a reward, drawn in a box of 120 around (0,0).
import { xy, INK, P, PR, dark, form, ink, mix, pale, shade, shape, sprig } from './lib.mjs';
import { at, heart, line, ring, star, turned } from './icons.mjs';
import { solid } from './places/props.mjs';

const gold = '#e0ae48',
  steel = '#b9c2c8',
  wood = '#9a6a42',
  leather = '#8a5a3a',
  wine = '#a8415c',
  cream = '#f7ead0',
  leaf = '#7d9a4a',
  teal = '#4f8a86';
/**
 * icons.mjs exports a shine too; this one is 5 wide where that one is 2.8, to suit the box of 120.
 */
const shine = (d, w = 5) => line(d, '#fffaf0', w, ' opacity=".85"');
/**
 * `edge` is the ink on both sides together: a width of 5 with the default lies on ink of 11, so 3
 * shows all round, the open ends included.
 */
const thick = (d, c, w, edge = 6) => line(d, INK, w + edge) + line(d, c, w);
/**
 * r scales the petals and the middle but not the ink. A petal reaches 1.5 * r, so 19.5 for the
 * default of 13. The disc comes after the five petals and covers the point where they meet.
 */
const flower = (x, y, c, r = 13) =>
  at(
    x,
    y,
    [0, 72, 144, 216, 288]
      .map(
        a =>
          `<g transform="rotate(${a})"><path d="M0 0Q${-r * 0.8} ${-r * 0.7} 0 ${-r * 1.5}Q${r * 0.8} ${-r * 0.7} 0 0Z" fill="${c}" stroke="${INK}" stroke-width="3.400" stroke-linejoin="round"/></g>`,
      )
      .join('') + `<circle r="${r * 0.42}" fill="#f3c65a" stroke="${INK}" stroke-width="2.800"/>`,
  );

// one shape of glass for all potions: what differs is how much there is of it, and the stopper
const potion = (k, colour, neck) =>
  at(
    0,
    50,
    form(
      xy`-${neck} -84 1, -${neck} -62, -36 -40, -42 -14, -26 4, 26 4, 42 -14, 36 -40, ${neck} -62, ${neck} -84 1`,
      '#dfeae6',
      {
        w: 6,
        in:
          P('M-60-34Q-20-42 10-34T60-36V20H-60Z', colour) +
          P('M-60-34Q-20-42 10-34T60-36V-26Q20-22-10-26T-60-24Z', pale(colour, 0.5)) +
          shade(xy`-50 -60, -26 -40, -20 10, -60 10`, 0.3) +
          [
            [-8, -14, 4],
            [12, -20, 3],
            [4, -4, 3],
          ]
            .map(([x, y, r]) => `<circle cx="${x}" cy="${y}" r="${r}" fill="#fffaf0" opacity=".7"/>`)
            .join(''),
      },
    ) +
      shine('M26-34Q32-24 29-12') +
      solid(
        [
          [-neck - 4, -82, 1],
          [-neck - 2, -98, 1],
          [neck + 2, -98, 1],
          [neck + 4, -82, 1],
        ],
        '#b98a5a',
        '',
        5,
      ),
    k,
  );
/**
 * Like the petals of flower, but 24 long at any number and with the middle left open; whoever
 * calls it puts something there.
 */
const petals = (n, c) =>
  [...Array(n)]
    .map((_, i) => turned((i * 360) / n, P('M0 0Q-9-10 0-24Q9-10 0 0Z', c, `stroke="${INK}" stroke-width="2.600"`)))
    .join('');

export const ITEMS = {
  // The cap ends at y = -44, two below the top of the bottle at -46, and is painted after it, so
  // the rim is covered.
  Milk: () =>
    solid(
      xy`-30 52 1, -32 -4, -16 -28, -16 -46 1, 16 -46 1, 16 -28, 32 -4, 30 52 1`,
      '#fbf5e6',
      P('M-40-2Q0 8 40-2V8Q0 18-40 8Z', '#9fc0d6') + sprig(2, 34, 18, '#8fb0c8'),
      6,
    ) +
    solid(xy`-20 -44 1, -18 -58 1, 18 -58 1, 20 -44 1`, wine, '', 5) +
    shine('M21 2V30'),
  // The flowers overlap in the order written, so the two smaller ones, with 12 and 11, lie in
  // front of the three larger. The wrap follows and hides the lower ends of what it holds, and the
  // wine band goes over the wrap.
  Bouquet: () =>
    thick('M-18 6L-6 46M0 0V48M20 6L8 46', leaf, 5) +
    [
      [-38, -4, -40],
      [38, -4, 40],
      [-20, -14, -10],
      [22, -14, 12],
    ]
      .map(
        ([x, y, a]) =>
          `<path transform="translate(${x} ${y}) rotate(${a})" d="M0 14Q-14-6 0-26Q14-6 0 14Z" fill="${leaf}" stroke="${INK}" stroke-width="4"/>`,
      )
      .join('') +
    flower(-27, -24, '#d9607a') +
    flower(27, -26, '#f0b34a') +
    flower(0, -38, '#f7ead0', 14) +
    flower(-8, -8, '#9a7fb0', 12) +
    flower(20, -4, '#d9607a', 11) +
    solid(xy`-34 2 1, 34 2 1, 14 54 1, -14 54 1`, '#f0dfc4', line('M-16 4L-5 52M14 4L5 52', '#d6bd94', 4), 6) +
    thick('M-22 28Q0 36 22 28', wine, 8),
  // Tails first, then the loops, then the knot, which covers the place where they all meet at
  // (0,0). The outlines of the left and right halves are mirror images, so a point moved on one
  // side needs its partner moved with the opposite x.
  Ribbon: () =>
    solid(xy`-6 6 1, -34 52 1, -20 46 1, -12 56 1, 8 12 1`, '#a8415c') +
    solid(xy`6 6 1, 34 52 1, 20 46 1, 12 56 1, -8 12 1`, '#c9485a') +
    form(xy`0 0, -22 -30, -52 -34, -56 -6, -46 20, -20 16`, '#c9485a', {
      w: 6,
      in: shade(xy`-70 0, -30 0, 0 4, -20 30, -70 30`, 0.3) + ink(xy`-6 -2, -26 -8, -42 -6`, 5, PR.in, dark('#c9485a', 0.5)),
    }) +
    form(xy`0 0, 22 -30, 52 -34, 56 -6, 46 20, 20 16`, '#c9485a', {
      w: 6,
      in: shade(xy`0 8, 30 4, 60 6, 50 30, 0 30`, 0.3) + ink(xy`6 -2, 26 -8, 42 -6`, 5, PR.in, dark('#c9485a', 0.5)),
    }) +
    form(xy`-12 -12, 12 -12, 14 12, -14 12`, '#d9607a', { w: 6 }),
  // The bookmark starts at y = -54, two above the edge of the cover, and is added after the book,
  // so it seems to hang over the top.
  Book: () =>
    solid(
      xy`-42 -52 1, 42 -52 1, 42 52 1, -36 52 1, -42 44 1`,
      '#33548c',
      P('M-36 44Q-36 36-30 36H42V46H-30Q-36 46-36 44Z', '#f7ead0') +
        line('M-30-40H30V26H-30Z', gold, 4) +
        sprig(2, 0, 26, gold),
      6,
    ) + P('M20-54V-14L28-22L36-14V-54Z', wine, `stroke="${INK}" stroke-width="3.600" stroke-linejoin="round"`),
  // One cut is drawn three times, 24 apart. Its corners are measured from x, so the middle one at
  // -4 spans from -12 to 8.
  Bread: () =>
    form(xy`-52 14, -44 -16, -10 -32, 30 -30, 54 -6, 50 22, 10 34, -34 32`, '#d99a52', {
      w: 6.5,
      in:
        shade(xy`-60 0, -30 14, 20 18, 60 12, 60 40, -60 40`, 0.3) +
        [-28, -4, 20]
          .map(x =>
            P(
              shape([
                [x - 6, -24],
                [x + 8, -18],
                [x + 12, 6],
                [x + 2, 8],
                [x - 8, -8],
              ]),
              '#f3d9a0',
            ),
          )
          .join(''),
    }),
  // a roll, a plait and a crown: whoever pays more for bread wants to see what for
  BreadRoll: () =>
    form(xy`-44 12, -36 -20, 0 -34, 36 -20, 44 12, 26 30, -26 30`, '#e0ad66', {
      w: 6.5,
      in: shade(xy`-60 2, -24 16, 20 20, 60 8, 60 40, -60 40`, 0.3) + line('M-22-14Q0-2 24-12M2-28Q-4-8 0 8', '#f7e2b4', 7),
    }) + [[-26, 4], [26, 2], [12, 14], [-12, 16]].map(([x, y]) => `<ellipse cx="${x}" cy="${y}" rx="3.600" ry="2.400" fill="${cream}"/>`).join(''), // prettier-ignore
  BreadPlait: () =>
    [-42, -21, 0, 21, 42]
      .map((x, i) =>
        at(x, i % 2 ? 7 : -5, turned(i % 2 ? 34 : -34, form(xy`-24 0, -14 -17, 14 -17, 24 0, 14 17, -14 17`, i % 2 ? '#c9803a' : '#d9923f', { w: 6, in: shade(xy`-30 4, 0 10, 30 4, 30 24, -30 24`, 0.3) + line('M-12-7Q0-12 12-7', '#ffe0a0', 5) }))), // prettier-ignore
      )
      .join('') + P('M14 22Q20 22 20 34Q20 44 15 44Q10 44 10 34Q10 24 14 22Z', '#f0b030', `stroke="${INK}" stroke-width="3.600"`),
  // Nine rolls, 40 degrees apart, on an ellipse of 36 by 27; 57.3 turns degrees into radians.
  // Sorting by the sine paints the far ones first: -90 degrees is at y = -27 and comes first,
  // while 70 and 110 are near y = 25 and come last, so the front rolls overlap those behind.
  // Without it the overlap would follow the circle round.
  BreadCrown: () =>
    [...Array(9)]
      .map((_, i) => i * 40 - 90)
      .sort((a, b) => Math.sin(a / 57.3) - Math.sin(b / 57.3))
      .map(a =>
        at(Math.cos(a / 57.3) * 36, Math.sin(a / 57.3) * 27, form(xy`-17 0, -12 -14, 12 -14, 17 0, 12 14, -12 14`, '#d99a52', { w: 6, in: shade(xy`-20 4, 0 8, 20 4, 20 20, -20 20`, 0.3) + line('M-7-6Q0-10 7-6', '#f7dfa8', 4.5) })), // prettier-ignore
      )
      .join('') +
    sprig(0, 27, 22, wine),
  // The dish covers the lower part of the crust, and the wavy rim then covers the seam between
  // them. The small q in the steam is relative, so a wisp keeps its shape wherever its start is
  // moved.
  ApplePie: () =>
    form(xy`-54 0 1, -40 -28, 0 -40, 40 -28, 54 0 1, 0 12`, '#e0a552', {
      w: 6,
      in:
        line('M-40-26L10 10M-16-38L40 2M14-40L52-6M40-26L-10 10M16-38L-40 2M-14-40L-52-6', '#b9742e', 5) +
        shade(xy`-60 10, -50 -34, -26 -40, -22 20`, 0.24),
    }) +
    solid(xy`-58 -2 1, 58 -2 1, 44 34 1, -44 34 1`, '#c9c0b4', line('M-50 10H50', '#8f8a90', 4), 6) +
    form(xy`-58 -4, -44 -10, -30 -2, -15 -10, 0 -2, 15 -10, 30 -2, 44 -10, 58 -4, 52 8, 0 10, -52 8`, '#f0bf72', { w: 5 }) +
    line('M-12-52q-8-8 0-16M6-54q-8-8 0-16', '#fff6e0', 5),
  // The guard covers the foot of the blade, which ends at 14 while the guard begins at 12, and the
  // grip in turn starts inside the guard. Tip and pommel reach 68 and 66 from the middle, so the
  // sword stays balanced in the box when it is turned.
  Sword: () =>
    turned(
      45,
      solid(xy`-10 14 1, -9 -52 1, 0 -68 1, 9 -52 1, 10 14 1`, steel, line('M1 8V-50', '#8f9aa2', 4), 6) +
        solid(xy`-28 12 1, 28 12 1, 26 24 1, -26 24 1`, gold, '', 6) +
        solid(xy`-7 24 1, 7 24 1, 6 50 1, -6 50 1`, leather, line('M-8 32L8 28M-8 42L8 38', '#d9b98a', 3), 6) +
        `<circle cy="57" r="9" fill="${gold}" stroke="${INK}" stroke-width="5"/>`,
    ),
  // The cream half starts at x = 0 and runs to the right. The gold line follows the outline with
  // numbers of its own, 38 against 46 at the upper corners, so a new outline needs a new line.
  Shield: () =>
    form(xy`-46 -44 1, 0 -54, 46 -44 1, 44 10, 0 56 1, -44 10`, teal, {
      w: 7,
      in: P('M0-60H60V60H0Z', cream) + shade(xy`-60 -60 1, -24 -60 1, -20 60 1, -60 60 1`, 0.3),
    }) +
    line('M-38-37Q0-46 38-37Q38 8 0 45Q-38 8-38-37Z', gold, 5) +
    sprig(0, 2, 30, wine),
  // Upright it would not fit: the point is 72 from the middle and the box has 60. Turned by 45
  // degrees it reaches about 51 each way. The head covers the upper end of the shaft, and the
  // binding goes just below it.
  Spear: () =>
    turned(
      45,
      solid(xy`-5 66 1, -4 -34 1, 4 -34 1, 5 66 1`, wood, '', 6) +
        solid(xy`-14 -32 1, 0 -72 1, 14 -32 1, 0 -24 1`, steel, '', 6) +
        thick('M-9-20Q0-14 9-20', wine, 6),
    ),
  // String and stave share their two ends, -36 44 and 40 -40, and have to be changed together. The
  // arrow is drawn upright, turned, and laid over both.
  Bow: () =>
    thick('M-36 44Q44 40 40-40', wood, 9) +
    line('M-36 44L40-40', '#f3ead2', 3.4) +
    turned(
      45,
      thick('M0 48V-46', '#c99a5a', 4) +
        solid(xy`-9 -44 1, 0 -62 1, 9 -44 1`, steel, '', 5) +
        P('M-9 52L0 42L9 52V38L0 30L-9 38Z', '#c9485a', `stroke="${INK}" stroke-width="3.400"`),
    ),
  // The band is written out rather than made with thick, because the gold is also 2 shorter at
  // either end. That leaves 3 of ink above and below but 5 at the ends. The plume comes after the
  // shell and lies over its top.
  Helmet: () =>
    form(xy`-44 30 1, -44 -10, -26 -42, 6 -50, 36 -34, 46 0, 44 30 1, 0 40`, steel, {
      w: 7,
      in: shade(xy`-60 -60 1, -20 -60 1, -16 50 1, -60 50 1`, 0.3) + line('M4-50V34', '#7d8790', 5),
    }) +
    line('M-40 4H42', INK, 13) +
    line('M-38 4H40', gold, 7) +
    P('M6-48Q-4-72-34-66Q-54-58-52-40Q-34-54 6-42Z', '#c9485a', `stroke="${INK}" stroke-width="5" stroke-linejoin="round"`) +
    shine('M26-24Q34-14 35-8'),
  // The outline is a mirror image about x = 0, so its points change in pairs. The middle seam runs
  // from -30 to 52 and stays between the neckline at -34 and the hem at 54.
  Armour: () =>
    form(
      xy`-46 -44 1, -22 -48 1, 0 -34, 22 -48 1, 46 -44 1, 54 -16 1, 38 -8 1, 40 46 1, 0 54, -40 46 1, -38 -8 1, -54 -16 1`,
      steel,
      {
        w: 7,
        in:
          shade(xy`-60 -60 1, -22 -60 1, -16 60 1, -60 60 1`, 0.3) +
          line('M0-30V52M-38 16Q0 26 40 16M-38 32Q0 42 40 32', '#7d8790', 4.4),
      },
    ) + sprig(1, -2, 22, gold),
  // One boot drawn twice. The second stands 36 further right and 12 lower and is painted later, so
  // it looks nearer.
  Boots: () =>
    [
      [-20, -6],
      [16, 6],
    ]
      .map(([x, y]) =>
        at(
          x,
          y,
          solid(
            xy`-18 -42 1, 14 -42 1, 14 8, 38 20, 38 40 1, -20 40 1`,
            leather,
            line('M-20-28H16M-22 32H40', '#c99a5a', 5),
            6,
          ),
        ),
      )
      .join(''),
  // The arguments are scale, colour and half the width of the neck before scaling: 9 at 0.84 comes
  // out as about 7.6. The glass is scaled from a point near its base, so small and large stand on
  // nearly the same floor, at y = 53.4 and 54.6.
  PotionSmall: () => potion(0.84, '#c9485a', 9),
  PotionLarge: () => potion(1.16, '#c9485a', 17),
  EnergyPotion: () => potion(1, '#f0b93e', 13),
  // Same scale and neck as EnergyPotion, so the colour alone tells the two apart.
  StrengthPotion: () => potion(1, '#75507f', 13),
  // Three strokes on one curve: ink of 28, steel of 19 and a highlight of 6. The path is written
  // twice and the nail holes are set by hand along it, so a new bend has to be made in all three
  // places.
  Horseshoe: () =>
    thick('M-28 42Q-54-42 0-44Q54-42 28 42', steel, 19, 9) +
    line('M-28 42Q-54-42 0-44Q54-42 28 42', pale(steel, 0.4), 6) +
    [
      [-32, 22],
      [-37, -4],
      [-22, -32],
      [22, -32],
      [37, -4],
      [32, 22],
    ]
      .map(([x, y]) => `<circle cx="${x}" cy="${y}" r="3.600" fill="${INK}"/>`)
      .join(''),
  // The outer leaves come first and the upright one last, so the fan closes towards the middle.
  // The colour goes by the place in the list, not by the angle, which is why the leaves at -44 and
  // 44 differ.
  Herbs: () =>
    [-44, 44, -22, 22, 0]
      .map(
        (a, i) =>
          `<g transform="translate(0 26) rotate(${a})">` +
          (P('M0 4Q-25-38 0-80Q25-38 0 4Z', i % 2 ? leaf : '#5f8a5a', `stroke="${INK}" stroke-width="4.600"`) +
            line('M0-6V-62', dark(leaf, 0.4), 3.4)) +
          '</g>',
      )
      .join('') +
    thick('M-6 30L-10 54M6 30L8 54M0 30V56', leaf, 5) +
    thick('M-12 30Q0 36 12 30', gold, 8),
  // The stick turns about the middle of the box and not about its own foot: 24 degrees carry the
  // foot from 0 -44 to about 18 -40, which is on the lid.
  Honey: () =>
    form(xy`-38 -28, -46 6, -36 44, 36 44, 46 6, 38 -28`, '#f0b34a', {
      w: 6.5,
      in: shade(xy`-60 -40 1, -22 -40 1, -18 60 1, -60 60 1`, 0.3),
    }) +
    solid(xy`-40 -42 1, 40 -42 1, 38 -26 1, -38 -26 1`, cream, '', 6) +
    solid(xy`-26 -4 1, 26 -4 1, 24 28 1, -24 28 1`, cream, '', 4) +
    `<ellipse cy="13" rx="10" ry="7" fill="#f0b93e" stroke="${INK}" stroke-width="3"/><path d="M-3 7V19M4 7V19" stroke="${INK}" stroke-width="3"/><path d="M-6 5Q-14-4-2 0M6 5Q14-4 2 0" fill="none" stroke="${INK}" stroke-width="2.600"/>` +
    turned(24, solid(xy`-4 -44 1, -4 -76 1, 4 -76 1, 4 -44 1`, wood, '', 5)),
  // The ink line repeats the border between the pale top and the side, and the holes, given as x,
  // y and radius, stay below it. Tilt one and the others have to follow.
  Cheese: () =>
    form(xy`-54 4 1, 20 -40 1, 54 -8 1, 54 36 1, -54 38 1`, '#f0c04a', {
      w: 6.5,
      in:
        P('M-60 4L56-8V-60H-60Z', pale('#f0c04a', 0.5)) +
        [
          [-30, 22, 8],
          [2, 12, 10],
          [30, 24, 7],
          [42, 4, 5],
          [-4, 32, 4],
        ]
          .map(([x, y, r]) => `<circle cx="${x}" cy="${y}" r="${r}" fill="#c98a2c"/>`)
          .join(''),
    }) + line('M-52 4L54-8', INK, 3.6),
  // Both ends hang from under the wrap: they start between y = 8 and 18, the wrap reaches down to
  // 24 and is painted after them.
  Scarf: () =>
    form(xy`-4 10 1, -26 52 1, -6 56 1, 16 18 1`, '#2f6b62', { w: 6, in: line('M-22 44L-4 48', cream, 5) }) +
    form(xy`4 10 1, 26 54 1, 46 46 1, 24 8 1`, '#3d7a7a', { w: 6, in: line('M24 46L42 40', cream, 5) }) +
    form(xy`-50 -22, -30 -42, 0 -34, 32 -44, 50 -20, 38 12, 6 24, -28 14`, '#3d7a7a', {
      w: 6.5,
      in:
        shade(xy`-60 -6, -20 10, 20 12, 60 0, 40 40, -60 40`, 0.3) +
        ink(xy`-40 -18, -6 -8, 36 -20`, 5, PR.line, dark('#3d7a7a', 0.5)) +
        ink(xy`-30 -2, 0 6, 28 -2`, 4, PR.line, dark('#3d7a7a', 0.5)),
    }),
  // The blossom is enlarged by 1.35, ink included, so its petals reach about 32 from their middle.
  // The short gold stroke stands outside the turn and therefore stays upright.
  Hairpin: () =>
    turned(
      -38,
      thick('M-5 58V-18M5 58V-18', gold, 4.4) +
        at(0, -30, petals(8, '#7fb0c4') + `<circle r="9" fill="${cream}" stroke="${INK}" stroke-width="3.600"/>`, 1.35),
    ) + thick('M-24-12V4M-24 14V16', gold, 3, 4),
  // The body starts at y = -12 and covers the foot of the neck, which ends at 0. Hole and bridge
  // follow, and the strings come last because they cross all of it, down to the bridge at 48.
  Lute: () =>
    turned(
      38,
      solid(xy`-8 0 1, -7 -52 1, 7 -52 1, 8 0 1`, '#6b4530', line('M-8-40H8M-8-28H8M-8-16H8', gold, 3), 6) +
        solid(xy`-10 -50 1, -14 -72 1, 14 -72 1, 10 -50 1`, wood, '', 6) +
        form(xy`0 -12, 26 4, 38 34, 22 58, 0 64, -22 58, -38 34, -26 4`, '#d99a52', {
          w: 6.5,
          in: shade(xy`-60 -20 1, -16 -20 1, -12 70 1, -60 70 1`, 0.3),
        }) +
        `<circle cy="24" r="11" fill="#5a3a40" stroke="${gold}" stroke-width="4"/>` +
        line('M-12 48H12', INK, 6) +
        line('M-4-50V46M4-50V46', cream, 2),
    ),
  // s is -1 or 1 and mirrors a grain to the other side of the stalk. The pairs run from y = 22 up
  // to -20, so a higher one lies over the one below. The stalks cross at (0,0) and spread again
  // underneath: 20 degrees at y = 38 is about 14 to the side, which is what the wine band spans.
  Barley: () =>
    [-20, 0, 20]
      .map(a =>
        turned(
          a,
          thick('M0 56V-10', '#a8863a', 4) +
            [22, 8, -6, -20]
              .map(y =>
                at(
                  0,
                  y,
                  [-1, 1]
                    .map(s =>
                      P(
                        `M0 4Q${5 * s}-14 ${16 * s}-18Q${18 * s} 0 0 4Z`,
                        gold,
                        `stroke="${INK}" stroke-width="3.400" stroke-linejoin="round"`,
                      ),
                    )
                    .join(''),
                ),
              )
              .join('') +
            P('M0-22Q-9-34 0-52Q9-34 0-22Z', pale(gold, 0.3), `stroke="${INK}" stroke-width="3.400"`),
        ),
      )
      .join('') + thick('M-13 38Q0 45 13 38', wine, 8),
  // The outline narrows upwards: 28 to either side at y = -26 against 38 at 12.
  Egg: () =>
    form(xy`0 -48, 28 -26, 38 12, 24 42, 0 48, -24 42, -38 12, -28 -26`, '#fbf0da', {
      w: 6.5,
      in:
        shade(xy`-50 -20, -26 0, -14 30, 20 40, 40 30, 30 60, -60 60`, 0.3) +
        [
          [-12, -12],
          [14, -2],
          [-2, 18],
          [18, 22],
          [4, -28],
        ]
          .map(([x, y]) => `<circle cx="${x}" cy="${y}" r="3.600" fill="#c9a07a"/>`)
          .join(''),
    }) + shine('M14-26Q24-12 25-2'),
  // wound up, she goes where she wants
  ClockworkGoose: () =>
    at(4, 6, thick('M-30-6H-52', '#8e8a9c', 6) +
    `<path fill-rule="evenodd" d="${ring(15, -60, -18)}${ring(7, -60, -18)}${ring(15, -60, 8)}${ring(7, -60, 8)}" fill="${gold}" stroke="${INK}" stroke-width="4"/>` +
    [-10, 18].map(x => `<circle cx="${x}" cy="44" r="13" fill="#8e8a9c" stroke="${INK}" stroke-width="5"/><circle cx="${x}" cy="44" r="4" fill="${INK}"/>`).join('') +
    form(xy`-46 -10 1, -30 -20, -4 -22, 14 -26, 18 -48, 16 -62, 30 -74, 46 -66, 46 -52, 38 -40, 40 -10, 34 18, 14 36, -14 36, -34 20`, gold, {
      w: 6.5,
      in:
        shade(xy`-60 -20, -24 -6, -16 24, 10 40, -60 50`, 0.34) +
        line('M-22 0Q-2 16 20 2M-16 14Q-2 24 14 14', dark(gold, 0.5), 3.6) +
        [[-20, -8], [24, -16], [26, 14]].map(([x, y]) => `<circle cx="${x}" cy="${y}" r="3" fill="${dark(gold, 0.5)}"/>`).join(''), // prettier-ignore
    }) +
    solid(xy`44 -64 1, 62 -54 1, 44 -48 1`, '#c9562e', '', 4) +
    `<circle cx="34" cy="-60" r="4" fill="${INK}"/>` +
    shine('M34-30Q37-14 34 0', 4), 0.84),
  // three questions each, and the answers are on the back of somebody else's
  Riddles: () =>
    turned(-16, solid(xy`-34 -44 1, 22 -44 1, 22 36 1, -34 36 1`, '#5f6c8a', '', 6)) +
    turned(10, solid(xy`-28 -46 1, 32 -46 1, 32 44 1, -28 44 1`, cream, '', 6) + line('M-12-16Q-12-34 4-32Q20-28 12-12Q4-4 4 8', wine, 8) + `<circle cx="4" cy="24" r="5.500" fill="${wine}"/>`),
  // for whoever has to say something nice
  Lozenges: () =>
    solid(xy`-46 6 1, 46 6 1, 42 44 1, -42 44 1`, '#4f8a86', line('M-40 26H40', cream, 5), 6.5) +
    [[-28, 0, '#d9607a'], [-4, -8, '#f0b34a'], [20, -2, '#9a7fb0'], [8, 4, '#7d9a4a'], [-16, 6, '#f0b34a']].map(([x, y, c]) => `<circle cx="${x}" cy="${y}" r="12" fill="${c}" stroke="${INK}" stroke-width="4.600"/><circle cx="${x + 4}" cy="${y - 4}" r="3" fill="#fffaf0" opacity=".8"/>`).join('') + // prettier-ignore
    solid(xy`-46 10 1, 46 10 1, 44 22 1, -44 22 1`, pale('#4f8a86', 0.2), '', 5) +
    turned(-24, at(4, -46, solid(xy`-44 -7 1, 44 -7 1, 44 7 1, -44 7 1`, '#4f8a86', '', 6))),
  // The leaves fan out from 0 -16, which is below the top of the root at -22, so the root, painted
  // later, hides where they join.
  Turnip: () =>
    [-28, 0, 26]
      .map(
        a =>
          `<g transform="translate(0 -16) rotate(${a})">${P('M0 4Q-16-18-6-42Q16-38 10-10Z', leaf, `stroke="${INK}" stroke-width="5" stroke-linejoin="round"`)}</g>`,
      )
      .join('') +
    form(xy`0 -22, 32 -16, 46 6, 30 32, 8 44, 0 62 1, -8 44, -30 32, -46 6, -32 -16`, '#f5ecd8', {
      w: 6.5,
      in: P('M-60-30H60V2Q0 16-60 2Z', '#a8608a') + shade(xy`-60 -30 1, -20 -30 1, -8 70 1, -60 70 1`, 0.3),
    }) +
    shine('M28-6Q34 4 30 14'),
  // The stem starts at y = -24, just inside the fruit, which begins at -26 and is painted over it.
  Apple: () =>
    thick('M0-24Q0-42 12-50', wood, 5) +
    P('M6-36Q24-56 40-40Q28-24 6-36Z', leaf, `stroke="${INK}" stroke-width="5" stroke-linejoin="round"`) +
    form(xy`0 -26, 26 -34, 46 -8, 34 34, 12 46, 0 42, -12 46, -34 34, -46 -8, -26 -34`, '#c9485a', {
      w: 6.5,
      in: shade(xy`-60 -40 1, -20 -40, -12 20, 10 50 1, -60 60 1`, 0.3),
    }) +
    shine('M28-14Q34-4 31 8'),
  // The dish starts at y = 26 and the candle ends at 28, so the foot of the candle is covered. The
  // small bright flame has to follow the large one, which would hide it.
  Candle: () =>
    solid(xy`-15 28 1, -15 -24 1, 15 -24 1, 15 28 1`, cream, line('M9-22V-6', '#e6cfa6', 6), 6) +
    P(
      'M0-26Q-18-34-12-54Q-6-46-4-50Q-4-64 4-70Q16-54 14-38Q10-27 0-26Z',
      '#f08a30',
      `stroke="${INK}" stroke-width="4.400" stroke-linejoin="round"`,
    ) +
    P('M1-30Q-6-36 2-50Q10-40 7-32Z', '#ffe08a') +
    solid(xy`-40 26 1, 40 26 1, 26 46 1, -26 46 1`, gold, '', 6) +
    thick('M40 30Q60 30 54 44Q46 50 34 40', gold, 5),
  // The dark lines use the corners of the outline, -52 -8, 52 -8 and 0 50, and the pale field
  // starts from the two upper ones. Changing the cut means changing all of them.
  Gem: () =>
    solid(
      xy`-28 -38 1, 28 -38 1, 52 -8 1, 0 50 1, -52 -8 1`,
      '#5f9ec2',
      P('M-28-38L-16-8H16L28-38Z', pale('#5f9ec2', 0.5)) + line('M-52-8H52M-16-8L0 50L16-8', dark('#5f9ec2', 0.4), 3.6),
      7,
    ) + shine('M32-26L42-13'),
  // The gathered neck overlaps the sack, and the cord covers the seam at y = -25. The coins come
  // last and lie in front; inner circle and sprig go by r, so the coin of 17 has a circle of 11.2
  // and a sprig of 8.5.
  GoldPurse: () =>
    form(xy`-18 -26, -50 14, -40 48, 0 54, 40 48, 50 14, 18 -26`, '#b07a4c', {
      w: 7,
      in: shade(xy`-70 -30 1, -26 -30, -22 20, 0 60 1, -70 60 1`, 0.3),
    }) +
    form(xy`-16 -26 1, -32 -50 1, -10 -44, 0 -54, 12 -44, 32 -50 1, 16 -26 1`, '#c98f5c', { w: 6 }) +
    thick('M-20-25Q0-18 20-25', gold, 7) +
    [
      [2, 18, 17],
      [30, 44, 13],
      [-28, 48, 12],
    ]
      .map(([x, y, r]) =>
        at(
          x,
          y,
          `<circle r="${r}" fill="${gold}" stroke="${INK}" stroke-width="4.600"/><circle r="${r * 0.66}" fill="none" stroke="#a56a2c" stroke-width="2.400"/>` +
            sprig(0, 1, r * 0.5, '#8a5424'),
        ),
      )
      .join(''),
  // Two rings in one path: evenodd leaves the inner one open, so the background shows through.
  // Both run the same way round, and the default rule would fill the hole. The shaft begins under
  // the rim, between the hole's edge at y = -22 and the outer edge at -10.
  Key: () =>
    turned(
      45,
      thick('M0-14V50M0 46H16M0 32H13', gold, 8) +
        `<path fill-rule="evenodd" d="${ring(22, 0, -32)}${ring(10, 0, -32)}" fill="${gold}" stroke="${INK}" stroke-width="5"/>`,
    ),
  // The heart sits at 0 12, where the lines of the flap meet, and covers their point. The scale of
  // 0.8 also brings its ink from 5 down to 4.
  Letter: () =>
    solid(xy`-50 -32 1, 50 -32 1, 50 36 1, -50 36 1`, cream, '', 6.5) +
    line('M-48-30L0 12L48-30', INK, 4.4) +
    at(0, 12, `<path d="${heart}" fill="${wine}" stroke="${INK}" stroke-width="5"/>`, 0.8),
  // The band is open in the middle by the same evenodd rule as the key, and 11 wide. The stone
  // reaches down to y = -4 and hides the top of the band at -18.
  Ring: () =>
    `<path fill-rule="evenodd" d="${ring(34, 0, 16)}${ring(23, 0, 16)}" fill="${gold}" stroke="${INK}" stroke-width="6"/>` +
    line('M16-9Q30 0 30 16', '#fff0c0', 4) +
    solid(xy`-18 -40 1, 18 -40 1, 26 -26 1, 0 -4 1, -26 -26 1`, '#7fb0c4', line('M-24-26H24', '#4f7f9a', 3), 6),
  // The three ellipses share the centre 0 -20 and make the upper end of the roll; the largest has
  // to come first, because it is filled.
  Bandage: () =>
    form(xy`-40 -22, 0 -34, 40 -22, 42 20, 0 34, -42 20`, '#fbf5e6', {
      w: 6.5,
      in: shade(xy`-60 0, -20 14, 60 6, 60 50, -60 50`, 0.26),
    }) +
    `<ellipse cy="-20" rx="38" ry="13" fill="#f0e2c8" stroke="${INK}" stroke-width="4"/><ellipse cy="-20" rx="22" ry="7" fill="none" stroke="#c9b08a" stroke-width="3.400"/><ellipse cy="-20" rx="8" ry="3" fill="#c9b08a"/>` +
    sprig(2, 14, 17, '#5f8a5a'),
  // The handle is painted first so that the cup covers both its ends. The tea is an ellipse as
  // wide as the cup at its upper edge, 40 to either side at y = -18, and closes it off.
  Tea: () =>
    thick('M36-8Q60-10 50 14Q44 24 28 22', '#5b8a80', 7) +
    form(xy`-40 -18 1, 40 -18 1, 32 28, 14 40, -14 40, -32 28`, '#5b8a80', {
      w: 6.5,
      in: shade(xy`-60 -20 1, -20 -20 1, -8 50 1, -60 50 1`, 0.3) + line('M-36 2Q0 12 36 2', cream, 5),
    }) +
    `<ellipse cy="-18" rx="40" ry="9" fill="#b5703a" stroke="${INK}" stroke-width="5"/>` +
    line('M-14-36q-9-9 0-18M8-36q-9-9 0-18', '#fff6e0', 5),
  // The same star three times: ink whose stroke of 13 shows 6.5 all round, the colour, and a paler
  // one at 0.6, whose points reach 30 instead of 50, moved towards the upper right.
  Star: () =>
    at(
      0,
      0,
      `<path d="${star(50, 23)}" fill="${INK}" stroke="${INK}" stroke-width="13" stroke-linejoin="round"/><path d="${star(50, 23)}" fill="#f0c04a"/><path d="${star(50, 23)}" fill="${pale('#f0c04a', 0.5)}" transform="translate(4 -3) scale(.6)"/>`,
    ),
  // Not a thing to own but a pale tile with a question mark, its hook and dot drawn separately.
  // The key is in lower case, unlike the others here, and a lookup has to spell it that way.
  error: () =>
    form(xy`-46 -40 1, 46 -40 1, 46 40 1, -46 40 1`, mix(cream, '#b9a58a', 0.4), { w: 7 }) +
    thick('M-18-12Q-16-28 2-28T20-10Q18 2 2 6V12', '#75507f', 8) +
    `<circle cx="2" cy="27" r="7" fill="#75507f" stroke="${INK}" stroke-width="4"/>`,
};
