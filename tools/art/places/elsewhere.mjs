// Places that one comes to only at the end of a story: the sea, a balcony, a pond, an empty room, a pear tree, a hill.
import { xy, INK, P, G, curve, dark, form, grad, pale, rng, shade, shape } from '../lib.mjs';
import { stage, room, sky, land, branches, shaft } from './stage.mjs';
import { LIGHTS, glow } from './light.mjs';
import { castle, house, mill, slab, stones } from './town.mjs';
import { bush, ears, flowers, tree, tufts } from './nature.mjs';
import { bench, cart, cast, fence, place, seams, solid } from './props.mjs';
import { pane, planks, WOOD } from './indoors.mjs';
import { cow } from '../cow.mjs';
import { folk } from '../folk.mjs';
import { goose } from '../goose.mjs';
import { tube } from '../hands.mjs';

// As a farmer sees it: sown in rows, up to the sky, and nobody has to weed it.
export function sea(time) {
  // Each definition is written into the plane that uses it, def with the water and def2 with the
  // dune. Without it the fill would refer to nothing.
  const [def, water] = grad([[0, '#a9c6b8'], [0.4, '#7fa89c'], [1, '#5f8a86']]); // prettier-ignore
  const [def2, sand] = grad([[0, '#ecd9ae'], [1, '#c9a878']]); // prettier-ignore
  const R = rng(9);
  // Each row lies one step below the last, and step grows by 1.19 each time, so the rows crowd at
  // the horizon and open out towards the viewer: 548, 555, 563 and on to about 761, twelve in all.
  // step also sets the height and length of the waves and the length of the foam.
  let rows = '', foam = ''; // prettier-ignore
  for (let y = 548, step = 7; y < 800; y += step, step *= 1.19) {
    const h = step * 0.5;
    // Each row opens with its own M, and waves are then chained to it. In a wave q bends up and t
    // mirrors it into a trough, 9 steps long together, as far as x advances. Both halves are cut
    // to whole units, so the first row's waves measure 62 where x counts 63.
    rows += `M-340 ${y | 0}`;
    for (let x = -340; x < 2260; x += step * 9) rows += `q${(step * 2.2) | 0}-${h.toFixed(1)} ${(step * 4.5) | 0} 0t${(step * 4.5) | 0} 0`;
    for (let i = 0; i < 9; i++) foam += `M${(R() * 2500 - 320) | 0} ${(y + 3) | 0}h${(step * (2 + R() * 3)) | 0}`;
  }
  // The water reaches down to 900, well below the upper edge of the dune, so the sand overlaps it
  // and leaves no gap between the two.
  const planes = {
    water: [0.12, `${def}<path d="M-340 540H2260V900H-340Z" fill="${water}"/>` + seams(rows, '#4f7a74', 3.6) + seams(foam, '#eef6ea', 3.4)],
    dune: [
      0.04,
      def2 +
        P('M-340 800Q100 700 560 770T1100 790Q1500 800 1800 724T2260 700V1160H-340Z', sand, `stroke="${INK}" stroke-width="4"`) +
        P('M-340 800Q100 700 560 770Q300 780 100 840T-340 900Z', '#fff2cc', 'opacity=".5"') +
        tufts(90, { y0: 770, colour: '#a3a860', free: (x, y) => y < 830 && x > 500 && x < 1500 }) +
        ears(-300, 240, 850, 30, 4, 0.7),
    ],
    stage: [
      0,
      cast(1440, 846, 300, 130) +
        cart(1640, 850, 1) +
        cast(560, 846, 280, 100) +
        // she has come too. It is a great deal of drinking water
        place(760, 850, 0.76, cow()),
    ],
  };
  return stage(time, { behind: sky(time, 1), planes, haze: 460 });
}

// From behind the balustrade: a pond, some ducks, and now people on its bank. They wave.
export function balcony(time) {
  const STONE = '#d6c8b4';
  // look is spread after hands, so a look that brings its own hands replaces the default pose of
  // one hand high and one low.
  const waving = (x, y, k, look) => place(x, y, k, folk({ hands: xy`-70 -372, 66 -200`, ...look }));
  // Everyone is drawn at 0.3, so a hand at -372 ends about 112 above the feet. The last in the
  // list has both hands low, and is the one who does not wave. Later entries are painted over
  // earlier ones where they touch.
  const crowd = [
    [400, 640, { top: '#6d7a3a', skirt: '#d9983a', hat: 'kerchief', hatColour: '#7d8a42' }],
    [500, 650, { top: '#a63d33', hat: 'cap' }],
    [640, 636, { top: '#5b8a80', skirt: '#5b8a80', hat: 'veil', apron: '#f5eddb' }],
    [742, 652, { small: 0.64, top: '#d9983a', hands: xy`-70 -372, 74 -372` }],
    [820, 634, { top: '#75507f', skirt: '#75507f', locks: 'bun', skin: 1 }],
    [920, 650, { top: '#8a5a3a', hat: 'straw', beard: '#8a7a70' }],
    [1010, 636, { top: '#33548c', hose: '#4d4350', skin: 3, hands: xy`-70 -372, 74 -372` }],
    [1112, 652, { small: 0.6, top: '#5f9ab0', hands: xy`-70 -372, 66 -200` }],
    [1190, 638, { top: '#e9dcc4', apron: '#8f5f44', broad: 1.2, hat: 'cap', hatColour: '#c9c0c0' }],
    [1310, 650, { top: '#aeb6bb', hat: 'helmet', hose: '#a63d33' }],
    [1430, 640, { top: '#6f5f70', skirt: '#6f5f70', colour: '#b9b2b4', locks: 'bun', hands: xy`-66 -210, 60 -200` }],
  ].map(([x, y, look]) => waving(x, y, 0.3, look)).join(''); // prettier-ignore
  const duck = (x, y, k, s = 1) => place(x, y, k, form(xy`-34 0, -46 -14, -20 -16, 10 -18, 20 -30, 16 -46, 32 -54, 44 -44, 40 -30, 44 -8, 20 6, -14 6`, '#8f6a4a', { w: 5, in: P('M8-60H50V-30H8Z', '#3f6f52') }) + P('M43-46L60-40L43-36Z', '#e0a23c', `stroke="${INK}" stroke-width="3"`), s); // prettier-ignore
  const baluster = x => form(xy`${x - 16} 960 1, ${x - 12} 930, ${x - 26} 890, ${x - 22} 850, ${x - 10} 810, ${x - 16} 790 1, ${x + 16} 790 1, ${x + 10} 810, ${x + 22} 850, ${x + 26} 890, ${x + 12} 930, ${x + 16} 960 1`, STONE, { w: 5, in: shade(xy`${x - 40} 780 1, ${x - 8} 780 1, ${x - 8} 970 1, ${x - 40} 970 1`, 0.3) }); // prettier-ignore
  const POND = xy`360 690, 640 656, 980 650, 1320 660, 1560 694, 1500 748, 1180 776, 760 778, 440 750`;
  // The balusters run from 790 to 960. The rail reaches down to 794 and the base starts at 956,
  // both painted afterwards, so each hides 4 units of the cut ends. The frame shape is written
  // once, left of zero, and moved by 960 with a scale of 1 or -1: it covers -340 to 240 on one
  // side and 1680 to 2260 on the other.
  const planes = {
    far: [0.5, land(xy`-340 440, 200 400, 620 450, 1000 410, 1500 460, 2260 420`, '#8aa37a') + mill(1500, 452, 0.7) + [420, 560, 700, 1180].map((x, i) => house(x, 470 + (i % 2) * 8, 74, { g: 34, u: 30, detail: 0, seed: i + 3, roof: ['#b5573c', '#5f7d7a', '#c07a3e', '#7a4f63'][i] })).join('')], // prettier-ignore
    park: [
      0.16,
      land(xy`-340 530, 400 510, 960 520, 1500 506, 2260 526`, '#9db36a') +
        [-240, -60, 150, 1640, 1820, 2040, 2200].map((x, i) => tree(x, 600 + (i % 3) * 14, 0.8, { seed: i + 2 })).join('') +
        P(shape(POND), INK, `stroke="${INK}" stroke-width="8"`) +
        P(shape(POND), '#7fb0b4') +
        seams('M520 700q30-8 60 0M760 740q40-9 80 0M1080 700q36-8 72 0M1280 736q30-7 60 0M900 676q26-6 52 0', '#e3f1e8', 4),
    ],
    people: [0.05, crowd + duck(700, 716, 0.6) + duck(784, 730, 0.5) + duck(850, 712, 0.44) + duck(1210, 724, 0.6, -1)],
    stage: [
      0,
      [...Array(19)].map((_, i) => baluster(-270 + i * 136)).join('') +
        solid(slab(-340, 752, 2600, 42), pale(STONE, 0.2), '', 6) +
        solid(slab(-340, 956, 2600, 210), STONE, stones(-320, 980, 2560, 160, STONE, 40, 3), 6) +
        // for the hand that has waved for thirty years: a worn place
        `<ellipse cx="960" cy="760" rx="74" ry="7" fill="${dark(STONE, 0.2)}"/>`,
    ],
    frame: [0, [-1, 1].map(s => G(form(xy`-720 -90 1, -1000 -90 1, -1300 1160 1, -1130 1160 1, -1090 700, -1010 380, -880 160`, '#a8415c', { w: 6, in: shade(xy`-1300 -90, -1060 -90, -1120 500, -1190 1160, -1400 1160`, 0.34) }), `transform="translate(960 0) scale(${s} 1)"`)).join('')], // prettier-ignore
  };
  return stage(time, { behind: sky(time, 1), planes, haze: 500 });
}

// One half of the bench is taken. The clouds lie in the water, and one of them is a rabbit.
export function pond(time) {
  // WATER spans 310 to 1640 across and 720 to 1000 down. The tests given to tufts and flowers are
  // plain limits set around it and do not follow the outline, so a larger or shifted pond needs
  // new numbers in both.
  const [def, grass] = grad([[0, '#b6b96a'], [0.4, '#98a456'], [1, '#5f7248']]); // prettier-ignore
  const [def2, water] = grad([[0, '#b9dcd8'], [0.6, '#7fb4c0'], [1, '#5f98ac']]); // prettier-ignore
  const WATER = xy`330 800, 560 742, 900 720, 1260 730, 1560 770, 1640 840, 1540 930, 1240 990, 860 1000, 480 960, 310 890`;
  // Eight points scaled about x, y, so k sizes the cloud without moving it: k = 1 reaches from x -
  // 90 to x + 96. Clouds and rabbit go over the fill of the water and under the ripples, which
  // makes them read as reflections. No clip is set for them here, so they must be placed well
  // inside the outline.
  const puff = (x, y, k) => P(shape(xy`${x - 90 * k} ${y}, ${x - 60 * k} ${y - 16 * k}, ${x - 20 * k} ${y - 12 * k}, ${x + 10 * k} ${y - 22 * k}, ${x + 60 * k} ${y - 12 * k}, ${x + 96 * k} ${y}, ${x + 40 * k} ${y + 12 * k}, ${x - 40 * k} ${y + 12 * k}`), '#fffaf0', 'opacity=".75"'); // prettier-ignore
  const rabbit = P(shape(xy`866 790, 884 770, 920 764, 950 768, 962 752, 950 736, 972 738, 984 752, 996 734, 1012 738, 1004 756, 1020 766, 1014 782, 990 788, 980 800, 920 804, 880 802`), '#fffaf0', 'opacity=".9"'); // prettier-ignore
  const planes = {
    far: [0.55, land(xy`-340 540, 100 500, 520 540, 900 500, 1400 530, 1800 490, 2260 530`, '#8aa37a') + [-200, 60, 300, 1240, 1560, 1800, 2060].map((x, i) => tree(x, 590, 0.56, { seed: i + 4 })).join('')], // prettier-ignore
    ground: [
      0.04,
      `${def}${def2}` +
        P('M-340 630Q300 610 960 622T2260 616V1160H-340Z', grass) +
        P(shape(WATER), INK, `stroke="${INK}" stroke-width="10"`) +
        P(shape(WATER), water) +
        puff(560, 830, 1) + puff(1300, 800, 1.1) + puff(1180, 900, 1.3) + puff(680, 930, 1.2) + rabbit + // prettier-ignore
        seams('M480 870q40-8 80 0M1060 850q50-9 100 0M820 900q36-7 72 0M1360 860q40-8 80 0', '#f3fbf4', 4) +
        tufts(110, { free: (x, y) => x > 280 && x < 1670 && y > 716 && y < 1010 }) +
        flowers(50, ['#f3ead2', '#d9607a', '#f0c25a'], { y0: 650, free: (x, y) => x > 280 && x < 1670 && y > 700 }),
    ],
    stage: [
      0,
      [[350, 810], [380, 830], [1600, 812], [1640, 846]].map(([x, y]) => seams(`M${x} ${y}V${y - 120}M${x + 16} ${y}V${y - 92}M${x - 14} ${y}L${x - 30} ${y - 100}`, '#7d8a4a', 6) + form([[x - 7, y - 116], [x, y - 160], [x + 7, y - 116], [x, y - 108]], '#7a4f34', { w: 4 })).join('') + // prettier-ignore
        cast(820, 716, 300, 60) +
        bench(810, 722, 320, '#b98a5a') +
        place(900, 676, 0.5, goose('Standing')),
    ],
    frame: [0, branches({ left: 0 })],
  };
  return stage(time, { behind: sky(time, 0), planes, haze: 560 });
}

// Whitewash, a window, a floor. It is the best thing that anybody has ever given her.
export function emptyroom(time) {
  // time has to be a key of LIGHTS: L.sky is read for the window while the planes are built, and
  // an unknown time would throw there, before room is called.
  const L = LIGHTS[time],
    LIME = '#f3ead8';
  const [def, wall] = grad([[0, dark(LIME, 0.16)], [0.5, LIME], [1, dark(LIME, 0.08)]]); // prettier-ignore
  const planes = {
    wall: [0.03, `${def}<path d="M-340-80H2260V720H-340Z" fill="${wall}"/>` + P('M-340-80H420L560 30V720H-340Z', '#4b2458', 'opacity=".08"') + seams('M420-80L560 30V720', '#c9b8a8', 4) + pane(850, 230, 250, 270, L.sky) + P('M-340 696H2260V722H-340Z', WOOD, `stroke="${INK}" stroke-width="4"`)], // prettier-ignore
    floor: [0.02, planks(720, '#b98a62', 6)],
  };
  // shaft gets the same four numbers as pane, so the light starts at the window. Move one and the
  // other must follow.
  return room(time, { planes, hearth: [960, 500], over: shaft(850, 230, 250, 270) });
}

// The aunt's door, and a tree that leans on nothing and nobody.
export function peartree(time) {
  const [def, grass] = grad([[0, '#b6b96a'], [0.4, '#98a456'], [1, '#5f7248']]); // prettier-ignore
  const R = rng(5);
  // The first map draws a place for each of the fifteen pears, the second only formats it. They
  // fall between 840 and 1170 across and 300 and 470 down, and are painted after the front crown
  // so that they hang before its leaves.
  const pears = [...Array(15)].map(() => [840 + R() * 330, 300 + R() * 170]).map(([x, y]) => `<path transform="translate(${x | 0} ${y | 0})" d="M0-8q12 10 7 24q-7 11-15 0q-5-14 8-24Z" fill="#c9ce62" stroke="${INK}" stroke-width="3.600"/>`).join(''); // prettier-ignore
  const bough = (points, w) => tube(points, w, '#7a5a48', INK, 7);
  // The tree is made at zero with scale 1, and the group that says so is swapped for a bare one;
  // since that transform changes nothing, the picture stays the same and place alone sets position
  // and size. The pattern must match the text that tree writes exactly. If that text changes,
  // replace does nothing and gives no error.
  const crown = (x, y, k, seed, leaf) => place(x, y, k, tree(0, 0, 1, { seed, leaf }).replace(/<g transform="translate\(0 0\) scale\(1\)">/, '<g>'));
  const planes = {
    far: [0.55, land(xy`-340 520, 200 470, 700 530, 1100 480, 1500 530, 2260 490`, '#8aa37a') + [-160, 1420, 1560, 1900, 2100].map((x, i) => house(x, 570 + (i % 2) * 10, 90, { g: 42, u: 36, detail: 0, seed: i + 3, roof: ['#b5573c', '#5f7d7a', '#c07a3e', '#7a4f63', '#8f5a4a'][i] })).join('')], // prettier-ignore
    ground: [
      0.04,
      def +
        P('M-340 620Q300 600 960 612T2260 606V1160H-340Z', grass) +
        P('M470 772Q620 800 700 880T900 1160H300Q420 960 400 860T420 776Z', '#d3bb8a') +
        cast(700, 800, 260, 200) +
        tufts(120, { free: (x, y) => Math.abs(x - 560) < 150 }) +
        flowers(50, ['#f3ead2', '#9a7fb0', '#f0c25a'], { y0: 690, free: x => x > 330 && x < 800 }),
    ],
    mid: [
      0.08,
      fence(-340, 60, 770, { h: 56 }) +
        house(190, 776, 330, { g: 170, u: 130, seed: 9, roof: '#6f5f70', wall: '#f0e2c4', stone: '#c8b598', door: 0.5, shut: '#6f5f70', box: '#a9b24e' }) +
        bush(150, 780, 0.8, { seed: 4 }),
    ],
    stage: [
      0,
      // crooked, and on purpose
      crown(900, 520, 0.86, 4, '#8a9a4a') + crown(1120, 500, 0.9, 9, '#7d9244') +
        bough(xy`1030 590, 940 500, 880 420`, 34) + bough(xy`1046 560, 1120 470, 1180 380`, 32) + // prettier-ignore
        form(xy`930 806 1, 966 770, 960 700, 1010 640, 996 560, 1060 540, 1084 620, 1040 690, 1050 770, 1096 806 1, 1020 796`, '#8a6652', { w: 7, in: shade(xy`900 820, 980 790, 980 700, 1024 640, 1010 540, 900 540`, 0.34) + seams('M1016 780Q1000 720 1030 670M1040 640Q1050 600 1030 570', dark('#8a6652', 0.5), 5) }) + // prettier-ignore
        crown(1010, 500, 1, 6, '#94a350') +
        pears +
        xy`900 830, 1130 826, 1170 840`.map(([x, y]) => `<path transform="translate(${x} ${y}) rotate(70)" d="M0-8q12 10 7 24q-7 11-15 0q-5-14 8-24Z" fill="#b9c25a" stroke="${INK}" stroke-width="3.600"/>`).join(''),
    ],
  };
  return stage(time, { planes, haze: 560 });
}

// From the Pottles' hill: the whole valley, lamps going on one by one, and far away a bright line that may be the sea.
export function hill(time) {
  const [def, grass] = grad([[0, '#a3ab5c'], [1, '#5a6b40']]); // prettier-ignore
  const river = xy`1400 560, 1300 580, 1340 610, 1220 640, 1120 680, 1160 740`;
  const roofs = ['#b5573c', '#5f7d7a', '#c07a3e', '#7a4f63', '#8f5a4a'];
  const R = rng(14);
  // Sorted by y so that the farther houses are painted first and the nearer ones overlap them. i
  // is stored before the sort and travels with its house: it picks the roof colour and the seed,
  // and later decides who has a lamp. Reading the index after sorting would reshuffle all three.
  const town = [...Array(26)].map((_, i) => [440 + R() * 940, 560 + R() * 92, i]).sort((a, b) => a[1] - b[1]);
  // The bright line is a band from 470 to 500 with a duller one laid over it from 476, so just the
  // top 6 units stay bright.
  const planes = {
    // the line
    sea: [0.2, P('M-340 470H2260V500H-340Z', '#FFD9A0') + P('M-340 476H2260V500H-340Z', '#b9a0b0')],
    far: [0.6, land(xy`-340 500, 200 478, 600 492, 1000 486, 1400 494, 1800 476, 2260 498`, '#7f9a72')],
    valley: [
      0.36,
      land(xy`-340 530, 300 520, 900 526, 1500 518, 2260 532`, '#8fa35f') +
        P(shape(xy`-200 560, 240 548, 420 590, -100 620`), '#d9bf68') + P(shape(xy`1500 560, 1900 548, 2100 596, 1600 616`), '#c9a856') + // prettier-ignore
        `<path d="${curve(river)}" fill="none" stroke="#8fb8c0" stroke-width="15"/>` +
        castle(980, 560, 0.6, '#d8c9ba', '#5f7f95') +
        town.map(([x, y, i]) => house(x | 0, y | 0, 40, { g: 20, u: 17, detail: 0, chim: 0, seed: i + 1, roof: roofs[i % 5] })).join('') +
        [420, 500, 1320, 1440, 1620, 200, 1780].map((x, i) => tree(x, 620 + (i % 3) * 14, 0.34, { seed: i + 3 })).join('') +
        mill(1700, 590, 0.5),
    ],
    hill: [0.04, def + P('M-340 760Q300 700 960 716T2260 740V1160H-340Z', grass, `stroke="${INK}" stroke-width="4"`) + tufts(120, { y0: 740 }) + flowers(40, ['#f3ead2', '#f0c25a'], { y0: 760 })],
    stage: [0, fence(-330, 330, 806) + fence(1560, 2240, 812) + cast(790, 790, 330, 70) + bench(790, 796, 340, '#a9764a') + ears(1300, 1500, 830, 12, 8, 0.8)],
  };
  // Every house whose i divides by 3 stays dark, 9 of the 26, which leaves 17 lamps. The houses
  // are drawn 40 wide from x, so x + 20 is the middle: one at 500.7 is drawn from 500 and lit at
  // 520. Change that width and the 20 must change too.
  const lamps = town.filter(([, , i]) => i % 3).map(([x, y]) => [(x + 20) | 0, (y - 16) | 0, 34, 0.5]);
  // The extra glow is joined on after the sky, level with the bright line, and just for 'evening';
  // any other time adds an empty string.
  return stage(time, { behind: sky(time, 1) + (time === 'evening' ? glow(1040, 470, 640, '#ffc27a', 0.8) : ''), planes, lamps: lamps });
}
