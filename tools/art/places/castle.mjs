// Inside the castle: the hall with its windows and armours, and the throne room.
import { xy, INK, P, dark, pale, form, grad, mix, shade, sprig } from '../lib.mjs';
import { room, shaft } from './stage.mjs';
import { glow, isDark } from './light.mjs';
import { slab, stones } from './town.mjs';
import { solid, seams, place, brazier } from './props.mjs';
import { candle } from './indoors.mjs';
import { goose as arms } from '../cast/goose.mjs';
import { goose } from '../goose.mjs';

const STONE = '#cbbba8',
  GOLD = '#d9a441',
  WINE = '#8f2f45',
  BLUE = '#33548c';

// flags of stone in two colours, running away from the viewer
function flags(y) {
  // The definition has to be written out together with the path, since fill refers to it.
  const [def, fill] = grad([[0, '#c9b8a4'], [0.5, '#b5a292'], [1, '#85737a']]); // prettier-ignore
  const wide = t => 92 + t * 250,
    rows = [0, 0.07, 0.16, 0.28, 0.43, 0.62, 0.85, 1.15];
  // Rows are fractions of a depth of 440 and grow towards the viewer, while wide gives the width
  // of a flag at that depth. With y at 716 the first row runs from 716 to 746, its flags 92 wide
  // at the back and about 109 in front. The last row ends at 1.15, below the floor's edge at 1160,
  // so no gap shows.
  let dark1 = '',
    lines = '';
  for (let r = 0; r < rows.length - 1; r++) {
    const [a, b] = [rows[r], rows[r + 1]],
      ya = y + a * 440,
      yb = y + b * 440;
    lines += `M-340 ${ya | 0}H2260`;
    // Fifteen flags to each side of 960 reach from -420 to 2340 even in the narrow back row, which
    // covers the floor from -340 to 2260. Left of the middle the remainder can be -1, which still
    // counts as true, so the chequer runs on unbroken.
    for (let i = -15; i < 15; i++)
      if ((i + r) % 2)
        dark1 += `M${(960 + i * wide(a)) | 0} ${ya | 0}H${(960 + (i + 1) * wide(a)) | 0}L${(960 + (i + 1) * wide(b)) | 0} ${yb | 0}H${(960 + i * wide(b)) | 0}Z`;
  }
  return (
    `${def}<path d="M-340 ${y}H2260V1160H-340Z" fill="${fill}"/>` +
    P(dark1, '#8f7d84', 'opacity=".42"') +
    seams(lines, '#7a6a72', 2.4)
  );
}
/**
 * The wall ends at y, where flags must begin with the same number. The lowest 26 are a darker
 * band, painted last so that it covers the ends of the stones.
 */
const wall = y => {
  const [def, fill] = grad([[0, dark(STONE, 0.4)], [0.45, STONE], [1, dark(STONE, 0.16)]]); // prettier-ignore
  return (
    `${def}<path d="M-340-80H2260V${y}H-340Z" fill="${fill}"/>` +
    stones(-340, 0, 2600, y - 30, STONE, 120, 6) +
    P(`M-340 ${y - 26}H2260V${y}H-340Z`, dark(STONE, 0.24), `stroke="${INK}" stroke-width="4"`)
  );
};
/**
 * Here y is the foot, while the gold capital stays at 96 to 140 whatever y is. The shaft stops at
 * y - 20 and the base, painted later, starts at y - 24, so the joint is hidden: for y 730 that is
 * 710 behind 706.
 */
const column = (x, y, w = 92) =>
  solid(
    slab(x - w / 2, -80, w, y + 60),
    pale(STONE, 0.18),
    seams(`M${x + w * 0.06} -70V${y - 30}M${x + w * 0.28} -70V${y - 30}`, dark(STONE, 0.2), 4),
    5,
  ) +
  solid(
    [
      [x - w * 0.72, 96, 1],
      [x + w * 0.72, 96, 1],
      [x + w * 0.5, 140, 1],
      [x - w * 0.5, 140, 1],
    ],
    GOLD,
    seams(`M${x - w * 0.66} 108H${x + w * 0.66}`, '#a56a2c', 4),
    5,
  ) +
  solid(
    [
      [x - w * 0.5, y - 60, 1],
      [x + w * 0.5, y - 60, 1],
      [x + w * 0.72, y - 24, 1],
      [x - w * 0.72, y - 24, 1],
    ],
    STONE,
    '',
    5,
  ) +
  solid(slab(x - w * 0.8, y - 24, w * 1.6, 34), STONE, '', 5);

// stained glass: a lancet with a sprig, its colours lit from outside
function lancet(x, y, w, h, hues) {
  // A positive k draws the outline further in and a negative one further out, so -10 gives the
  // stone frame and 8 the opening for the glass. The sill stays at y + h for both.
  const outline = k =>
    `M${x + k} ${y + h}V${y + w * 0.6}Q${x + k} ${y + w * 0.14 + k} ${x + w / 2} ${y - w * 0.16 + k * 1.3}Q${x + w - k} ${y + w * 0.14 + k} ${x + w - k} ${y + w * 0.6}V${y + h}Z`;
  // Six rows of two panes, built from the sill upwards. The right pane takes the hue after the
  // left one, so the two halves of a row differ; with h 330 each row is 55 high.
  const cells = [0, 1, 2, 3, 4, 5]
    .map(
      i =>
        P(`M${x} ${y + h - (i * h) / 6}h${w / 2}v${-h / 6}h${-w / 2}Z`, hues[i % hues.length]) +
        P(`M${x + w / 2} ${y + h - (i * h) / 6}h${w / 2}v${-h / 6}h${-w / 2}Z`, hues[(i + 1) % hues.length]),
    )
    .join('');
  // The name comes from x alone, so windows in one picture need different whole numbers for x, or
  // two of them would share one clip path.
  const id = `glass${x | 0}`;
  // The first hue is laid behind the panes because the point of the arch rises above y, where the
  // rows stop; without it the tip would stay unpainted. The outline comes again after the group is
  // closed, to cover the cut ends of panes and leads.
  return (
    `<clipPath id="${id}"><path d="${outline(8)}"/></clipPath><path d="${outline(-10)}" fill="${dark(STONE, 0.25)}" stroke="${INK}" stroke-width="5"/><g clip-path="url(#${id})">` +
    P(`M${x} ${y - w}H${x + w}V${y + h}H${x}Z`, hues[0]) +
    cells +
    seams(
      [1, 2, 3, 4, 5].map(i => `M${x} ${y + h - (i * h) / 6}H${x + w}`).join('') + `M${x + w / 2} ${y - w}V${y + h}`,
      '#4d3a44',
      4,
    ) +
    `<circle cx="${x + w / 2}" cy="${y + h * 0.4}" r="${w * 0.33}" fill="#f3e3bd" stroke="#4d3a44" stroke-width="5"/>` +
    sprig(x + w / 2, y + h * 0.42, w * 0.24, '#a8415c') +
    `</g><path d="${outline(8)}" fill="none" stroke="${INK}" stroke-width="5"/>`
  );
}
/**
 * Both rooms look their hues up by time. Any other name gives undefined, and lancet then fails as
 * soon as it reads a hue.
 */
const GLASS = {
  morning: ['#b9d6e0', '#f0c98a', '#e6a6a0', '#a9c9a0'],
  afternoon: ['#7fb4cf', '#e6b860', '#cf7f80', '#8fb98a'],
  evening: ['#4a5a8e', '#a8744e', '#8a4468', '#4f6a6a'],
  night: ['#2c3a70', '#5a5478', '#4a3468', '#34506a'],
};
/**
 * The inner drawing is added last and uses the coordinates of the room, not of the cloth, so
 * whoever moves a hanging must move its emblem too: the one at 730 190 carries a sprig at 730 300.
 */
const hanging = (x, y, c, inner) =>
  form(
    [
      [x - 58, y, 1],
      [x + 58, y, 1],
      [x + 58, y + 226, 1],
      [x, y + 262, 1],
      [x - 58, y + 226, 1],
    ],
    c,
    {
      w: 5,
      in:
        seams(`M${x - 46} ${y + 10}V${y + 218}L${x} ${y + 246}L${x + 46} ${y + 218}V${y + 10}`, GOLD, 5) +
        P(`M${x - 70} ${y}H${x - 30}V${y + 270}H${x - 70}Z`, '$S', 'opacity=".6"'),
    },
  ) +
  solid(slab(x - 74, y - 10, 148, 14), '#8a5f3e', '', 5) +
  inner;
/**
 * Everything is drawn around the middle of the base and then placed and scaled as a whole. Legs,
 * shoulders and arms are written once and mirrored by s, which is -1 and then 1. With nest set, a
 * nest and a goose take the place of helmet, visor and plume.
 */
const armour = (x, y, k, nest) =>
  place(
    x,
    y,
    k,
    solid(slab(-60, -34, 120, 36), '#8f7d84', '', 5) +
      [-1, 1]
        .map(s =>
          solid(
            [
              [s * 32, -34, 1],
              [s * 36, -150, 1],
              [s * 7, -156, 1],
              [s * 8, -34, 1],
            ],
            '#a9b4bd',
            seams(`M${s * 10} -92H${s * 34}`, '#7d8790', 5),
            5,
          ),
        )
        .join('') +
      form(xy`-50 -290 1, 0 -302, 50 -290 1, 42 -200, 36 -148 1, 0 -138, -36 -148 1, -42 -200`, '#b9c4cc', {
        w: 5.6,
        in:
          shade(xy`-70 -310 1, -18 -310 1, -14 -130 1, -70 -130 1`, 0.3) +
          seams('M2-296V-142M-40-190Q0-178 42-190M-40-172Q0-160 40-172', '#7d8790', 4),
      }) +
      [-1, 1]
        .map(
          s =>
            form(
              [
                [s * 44, -292],
                [s * 78, -280],
                [s * 80, -244],
                [s * 52, -240],
              ],
              '#a9b4bd',
              { w: 5 },
            ) +
            solid(
              [
                [s * 58, -246, 1],
                [s * 80, -246, 1],
                [s * 76, -170, 1],
                [s * 58, -170, 1],
              ],
              '#b9c4cc',
              '',
              5,
            ),
        )
        .join('') +
      seams('M86-34V-380', INK, 13) +
      seams('M86-34V-380', '#8a5f3e', 7) +
      solid(xy`74 -376 1, 86 -424 1, 98 -376 1`, '#c9d0d4', '', 5) +
      (nest
        ? form(xy`-42 -300, -48 -330, 48 -330, 42 -300, 0 -290`, '#c9a050', {
            w: 5,
            in: seams('M-40-322l20 18M-14-326l16 20M16-326l14 18M40-324l-16 20', '#8a6430', 4),
          }) + place(0, -318, 0.46, goose('Standing'))
        : form(xy`-34 -302 1, -38 -340, -20 -370, 20 -370, 38 -340, 34 -302 1, 0 -294`, '#b9c4cc', {
            w: 5.6,
            in: shade(xy`-50 -380 1, -14 -380 1, -10 -290 1, -50 -290 1`, 0.3),
          }) +
          seams('M-24-334H28', INK, 8) +
          seams('M-10-318v1M2-316v1M14-318v1M-4-308v1M8-308v1', INK, 4.6) +
          P('M0-366Q-8-398-44-390Q-62-380-60-356Q-38-372 0-358Z', '#c9485a', `stroke="${INK}" stroke-width="5"`)),
  );
/**
 * a is half the width at y and b half the width at 1160, both around 960. Called with 716, 128 and
 * 400 it is 256 wide at the back and 800 in front. The gold lines keep nearly the same share of
 * the width at both ends, so they seem to run along the edges.
 */
const carpet = (y, a, b) =>
  P(`M${960 - a} ${y}H${960 + a}L${960 + b} 1160H${960 - b}Z`, WINE, `stroke="${INK}" stroke-width="4"`) +
  seams(`M${960 - a * 0.86} ${y}L${960 - b * 0.88} 1160M${960 + a * 0.86} ${y}L${960 + b * 0.88} 1160`, GOLD, 7);
/**
 * The same path is drawn twice, 15 wide in ink and 8 wide in gold, which leaves an outline of 3.5
 * on both sides. Candles start 2 below the tips so that no gap shows. The glow in burning has its
 * own list, 260 above the foot, and must be moved along with this.
 */
const candelabra = (x, y) =>
  seams(
    `M${x} ${y}V${y - 250}M${x - 44} ${y - 222}Q${x - 44} ${y - 190} ${x} ${y - 186}Q${x + 44} ${y - 190} ${x + 44} ${y - 222}M${x - 34} ${y}Q${x} ${y - 30} ${x + 34} ${y}`,
    INK,
    15,
  ) +
  seams(
    `M${x} ${y}V${y - 250}M${x - 44} ${y - 222}Q${x - 44} ${y - 190} ${x} ${y - 186}Q${x + 44} ${y - 190} ${x + 44} ${y - 222}M${x - 34} ${y}Q${x} ${y - 30} ${x + 34} ${y}`,
    GOLD,
    8,
  ) +
  candle(x, y - 248) +
  candle(x - 44, y - 220) +
  candle(x + 44, y - 220);
/**
 * The scallops hang about 55 down at their lowest, well clear of the windows, whose frames begin
 * near 160.
 */
const vault = () =>
  P(
    'M-340-80H2260V0Q2090 96 1960 0Q1760 110 1560 0Q1360 110 1160 0Q960 96 760 0Q560 110 360 0Q160 110-40 0Q-170 96-340 0Z',
    dark(STONE, 0.55),
    `stroke="${INK}" stroke-width="5"`,
  );

// warm light where candles stand; by day it is faint
const burning = (time, rows) => rows.map(([x, y, r]) => glow(x, y, r, '#ffc060', isDark(time) ? 0.62 : 0.2)).join('');

/**
 * Builds three layers from the back wall to the things on the floor and hands them to room, with
 * the light on top. The number 716 is shared by wall, door, floor and carpet and has to change in
 * all of them at once.
 */
export function castlehall(time) {
  const hues = GLASS[time];
  // The function is called on the spot, so its short names stay inside and door is a finished
  // string.
  const door = (() => {
    const x = 960,
      y = 716,
      c = '#7a5238',
      arch = k =>
        `M${x - 130 + k} ${y}V${y - 210}Q${x - 126 + k} ${y - 322 + k} ${x} ${y - 330 + k}T${x + 130 - k} ${y - 210}V${y}Z`;
    // As with the windows, a negative k widens the arch: -26 is the stone surround, painted first
    // so that the door covers its middle. The darker half reaches only to x, which sets the two
    // leaves apart.
    return (
      `<path d="${arch(-26)}" fill="${pale(STONE, 0.3)}" stroke="${INK}" stroke-width="6"/><path d="${arch(0)}" fill="${c}" stroke="${INK}" stroke-width="6"/>` +
      P(`M${x - 130} ${y}V${y - 210}Q${x - 126} ${y - 322} ${x} ${y - 330}V${y}Z`, dark(c, 0.24)) +
      seams(`M${x} ${y}V${y - 328}M${x - 66} ${y}V${y - 308}M${x + 66} ${y}V${y - 308}`, INK, 4) +
      seams(
        `M${x - 120} ${y - 60}H${x - 20}M${x + 20} ${y - 60}H${x + 120}M${x - 120} ${y - 200}H${x - 20}M${x + 20} ${y - 200}H${x + 120}`,
        '#4d4350',
        13,
      ) +
      [-22, 22]
        .map(
          a =>
            `<circle cx="${x + a}" cy="${y - 130}" r="13" fill="none" stroke="${INK}" stroke-width="10"/><circle cx="${x + a}" cy="${y - 130}" r="13" fill="none" stroke="${GOLD}" stroke-width="5"/>`,
        )
        .join('')
    );
  })();
  // Within a layer later strings cover earlier ones, so flags come before carpet and carpet before
  // columns. The columns stand at 730, a little in front of the wall. The blue hanging ends at 358
  // and the door's surround starts at 360, so moving either makes them meet.
  const planes = {
    wall: [
      0.04,
      wall(716) +
        [-250, 30, 500, 1300, 1770, 2050].map(x => lancet(x, 200, 120, 330, hues)).join('') +
        vault() +
        hanging(960, 96, BLUE, arms(962, 206, 0.76)) +
        door,
    ],
    columns: [
      0.02,
      flags(716) +
        carpet(716, 128, 400) +
        [-90, 280, 730, 1190, 1640, 2010].map(x => column(x, 730)).join('') +
        hanging(730, 190, WINE, sprig(730, 300, 42, GOLD)) +
        hanging(1190, 190, WINE, sprig(1190, 300, 42, GOLD)),
    ],
    stage: [
      0,
      armour(420, 800, 0.96) +
        armour(1500, 800, 0.96, 1) +
        armour(-220, 840, 1) +
        armour(2140, 840, 1) +
        candelabra(620, 790) +
        candelabra(1300, 790),
    ],
  };
  // The numbers repeat those of three windows in the wall above; a shaft whose window is moved
  // would fall from bare stone.
  const light = time === 'morning' ? [500, 1300, 1770].map(x => shaft(x, 200, 120, 330)).join('') : '';
  // The glows sit over the two candelabra: a foot at 790 less 260 gives 530. They are there at any
  // time, at 0.62 in the dark and 0.2 otherwise.
  return room(time, { planes, over: light + burning(time, xy`620 530 280, 1300 530 280`) });
}

/**
 * Uses the same wall, floor, windows and columns as the hall, but the floor starts at 690 and a
 * flight of steps carries the throne. Layers and light are handed to room in the same way.
 */
export function throneroom(time) {
  const hues = GLASS[time],
    lit = isDark(time);
  // Each step is 88 wider than the one above and starts 44 further left, so all stay centred on
  // 960. They lie 26 apart but are 30 high, so each lower step must be painted after the upper one
  // to cover its edge. Step 3 runs from 508 to 1412.
  const step = i =>
    solid(slab(640 - i * 44, 660 + i * 26, 640 + i * 88, 30), mix(pale(STONE, 0.3), '#8f7d84', i * 0.14), '', 5);
  // The foot is at 0 0 and the parts go from back to front, with the arms over the cushion.
  // Whatever is given as seat comes last, in the throne's own units, and so lies in front of
  // everything.
  const throne = (x, y, k, c, seat) =>
    place(
      x,
      y,
      k,
      form(xy`-74 0 1, -78 -236, -52 -292, 0 -330 1, 52 -292, 78 -236, 74 0 1`, GOLD, {
        w: 6,
        in: shade(xy`-90 -340 1, -40 -340 1, -36 10 1, -90 10 1`, 0.3),
      }) +
        form(xy`-52 -90 1, -54 -232, 0 -286, 54 -232, 52 -90 1`, c, {
          w: 4.6,
          in: [
            [-24, -210],
            [24, -210],
            [0, -170],
            [-24, -130],
            [24, -130],
          ]
            .map(([a, b]) => `<circle cx="${a}" cy="${b}" r="5" fill="${GOLD}"/>`)
            .join(''),
        }) +
        `<circle cy="-324" r="20" fill="${GOLD}" stroke="${INK}" stroke-width="5"/>` +
        sprig(0, -322, 13, WINE) +
        solid(xy`-72 -96 1, 72 -96 1, 84 -56 1, -84 -56 1`, pale(c, 0.2), '', 5) +
        solid(xy`-84 -58 1, 84 -58 1, 80 0 1, -80 0 1`, GOLD, sprig(0, -26, 20, '#8a5424'), 5) +
        [-1, 1]
          .map(
            s =>
              solid(
                [
                  [s * 72, -56, 1],
                  [s * 72, -150, 1],
                  [s * 98, -150, 1],
                  [s * 98, -56, 1],
                ],
                GOLD,
                '',
                5,
              ) + `<circle cx="${s * 86}" cy="-154" r="16" fill="${GOLD}" stroke="${INK}" stroke-width="5"/>`,
          )
          .join('') +
        seat,
    );
  // The curtains are a single shape, open in the middle, and belong to the wall, behind the steps
  // and the throne. Nine pennants of 60 run from 690 to 1230 under the rail, whose lower edge is
  // the 82 they start from. The spread is needed because map skips the holes of a bare Array(9).
  const canopy =
    form(
      xy`700 60 1, 1220 60 1, 1250 150, 1216 330, 1236 600 1, 1168 600 1, 1150 330, 1090 190, 960 160, 830 190, 770 330, 752 600 1, 684 600 1, 704 330, 670 150`,
      WINE,
      {
        w: 6,
        in:
          shade(xy`660 50 1, 730 50 1, 726 610 1, 660 610 1`, 0.3) +
          seams(
            'M716 200Q730 400 712 590M740 170Q764 360 738 590M1204 200Q1190 400 1208 590M1180 170Q1156 360 1182 590',
            dark(WINE, 0.4),
            5,
          ),
      },
    ) +
    solid(slab(676, 48, 568, 34), GOLD, '', 5) +
    [...Array(9)]
      .map((_, i) =>
        P(`M${690 + i * 60} 82h60l-30 40Z`, i % 2 ? GOLD : WINE, `stroke="${INK}" stroke-width="4" stroke-linejoin="round"`),
      )
      .join('');
  // The red cloth on the steps is a piece of its own, since the steps hide the start of the
  // carpet. At its lower edge, 766, it is 144 to each side, and the carpet there is about 146, so
  // the two read as one. The small seat at 1206 still fits on the top step, which ends at 1280.
  const planes = {
    wall: [
      0.04,
      wall(690) +
        [-280, -20, 300, 480, 1320, 1500, 1820, 2080].map(x => lancet(x, 190, 122, 360, hues)).join('') +
        vault() +
        P('M752 160H1168V690H752Z', dark(WINE, 0.45), `stroke="${INK}" stroke-width="5"`) +
        `<circle cx="960" cy="262" r="62" fill="${BLUE}" stroke="${INK}" stroke-width="6"/><circle cx="960" cy="262" r="53" fill="none" stroke="${GOLD}" stroke-width="5"/>` +
        arms(956, 274, 0.78) +
        canopy,
    ],
    dais: [
      0.02,
      flags(690) +
        carpet(740, 128, 420) +
        [0, 1, 2, 3].map(step).join('') +
        P('M850 662H1070L1104 766H816Z', WINE, `stroke="${INK}" stroke-width="4"`) +
        seams('M868 664L836 764M1052 664L1084 764', GOLD, 7) +
        [170, 1750, -160, 2080].map(x => column(x, 730)).join(''),
    ],
    // the small cushion is not for the dog
    stage: [
      0,
      throne(960, 664, 0.98, BLUE, '') +
        place(
          1206,
          664,
          0.62,
          solid(xy`-70 0 1, -60 -60 1, 60 -60 1, 70 0 1`, GOLD, '', 6) +
            form(xy`-72 -62, -60 -96, 0 -104, 60 -96, 72 -62, 0 -54`, WINE, { w: 6 }) +
            place(0, -96, 0.62, goose('Standing')) +
            P(
              'M20-258L30-232H64L74-258L58-246L47-266L36-246Z',
              GOLD,
              `stroke="${INK}" stroke-width="4" stroke-linejoin="round" transform="translate(0 8)"`,
            ),
        ) +
        candelabra(560, 800) +
        candelabra(1360, 800) +
        brazier(330, 830, 1) +
        brazier(1590, 830, 1),
    ],
  };
  // These too repeat the place and size of three windows from the wall layer.
  const light = time === 'morning' ? [480, 1320, 1820].map(x => shaft(x, 190, 122, 360)).join('') : '';
  // Four flames, four points: the candelabra glow 260 above their feet at 800, the braziers 110
  // above theirs at 830.
  return room(time, { planes, over: light + burning(time, xy`560 540 280, 1360 540 280, 330 720 280, 1590 720 280`) });
}
