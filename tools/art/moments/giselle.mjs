/*
 * Paints two people under one blanket in a lit doorway, with a stream, a bridge and a dark house
 * beyond the wall. giselleEnding builds the scenery as planes and fills the door opening with a
 * warm gradient; couple draws the pair directly in picture coordinates, so its numbers depend on
 * where that opening lies. The cups with their hands are drawn round their own origin and set in
 * place afterwards. The pair is added after the stage because the blanket reaches past the opening
 * on both sides and has to cover the door frame.
 */
import { xy, INK, PR, P, G, dark, form, grad, ink, pale, shade } from '../lib.mjs';
import { stage, sky, land } from '../places/stage.mjs';
import { WITHIN, glow } from '../places/light.mjs';
import { house, slab, stones } from '../places/town.mjs';
import { bridge } from '../places/bridgehouse.mjs';
import { flowers, tree, tufts } from '../places/nature.mjs';
import { flame, place, seams, solid } from '../places/props.mjs';
import { goose } from '../goose.mjs';
import { hand, tube } from '../hands.mjs';
import { folds } from '../cast/outfit.mjs';
import { CAST } from '../cast/index.mjs';
import { lit, near, towards } from './people.mjs';

/**
 * LINEN has the same value in beatrice.mjs but is declared there separately, so his sleeves match
 * across the two pictures only while both agree.
 */
const SAGE = '#6a9a8c',
  LINEN = '#efe2c4',
  CUFF = '#f5eddb',
  CHINA = '#f7ead0',
  BLANKET = '#a8604c',
  STRIPE = '#e6c48a',
  WOOD = '#6b4633',
  STONE = '#b9a892';

// A cup, and the hand that comes round it from the left, its thumb at the rim. Origin in the middle of the cup.
const cup = skin => {
  const line = dark(skin, 0.78);
  // The handle is one curve stroked twice, 21 wide in ink and 12 in china, which leaves an ink
  // edge of 4.5 on either side; the cup then hides its ends. Thumb, back of the hand and fingers
  // lie over the cup. The fingers run from the lowest to the highest, so an upper one overlaps the
  // one below, and the third number is where the tip ends. The last shape has no outline and
  // clears the lines between fingers and hand.
  return (
    seams('M50 -30Q98 -34 90 6Q82 36 44 32', INK, 21) +
    seams('M50 -30Q98 -34 90 6Q82 36 44 32', CHINA, 12) +
    form(xy`-58 -58 1, 58 -58 1, 55 10, 42 52, 0 62, -42 52, -55 10`, CHINA, {
      w: 6,
      in: shade(xy`-70 -60, -26 -56, -20 20, 20 70, -70 70`, 0.26) + ink(xy`-60 -30, 0 -20, 60 -30`, 8, PR.limb, '#5b8a80') + ink(xy`38 -8, 36 20, 26 38`, 7, PR.line, '#fffaf0'),
    }) +
    `<ellipse cy="-58" rx="58" ry="13" fill="#B4713C" stroke="${INK}" stroke-width="5"/><path d="M-20-55Q6-50 36-61" stroke="#E0A468" stroke-width="4" fill="none" stroke-linecap="round"/>` +
    tube(xy`-86 -14, -66 -44, -36 -60`, 19, skin, line) +
    form(xy`-170 26 1, -120 -20, -82 -34, -52 -28, -44 0, -46 40, -60 58, -96 60, -150 76 1`, skin, { w: 5, line, in: shade(xy`-180 44, -106 36, -60 50, -40 74, -170 90`, 0.3) }) +
    [[46, 15, 0], [27, 17.5, 12], [6, 18.5, 16], [-16, 18, 8]].map(([y, w, long]) => tube(xy`-58 ${y}, -24 ${y + 5}, ${long} ${y + 1}`, w, skin, line) + `<ellipse cx="${long + 1}" cy="${y}" rx="5" ry="4" fill="${pale(skin, 0.4)}"/>`).join('') + // prettier-ignore
    form(xy`-100 -14, -74 -24, -54 -20, -50 14, -56 48, -78 50, -100 40`, skin, { w: 0, rim: 0 })
  );
};
/**
 * Two wisps, the second 30 to the right and 12 higher, rise 88 from their start. For steam(846,
 * 620) the first goes from (830, 620) to (828, 532). Both calls start 12 above the rim of their
 * cup, which lies 58 above its origin, so a moved cup needs its steam moved too.
 */
const steam = (x, y) => [[-16, 0], [14, -12]].map(([dx, dy]) => ink(xy`${x + dx} ${y + dy}, ${x + dx - 14} ${y + dy - 30}, ${x + dx + 10} ${y + dy - 56}, ${x + dx - 2} ${y + dy - 88}`, 9, PR.line, '#FFF6E0', 'opacity=".6"')).join(''); // prettier-ignore

// One blanket round both of them. It has been a door.
const cloth = (edge, stripes, dim, creases) =>
  form(edge, BLANKET, { w: 7, in: stripes.map(row => ink(row, 15, PR.limb, STRIPE)).join('') + shade(dim, 0.3) + folds(creases, BLANKET, 7) });

/**
 * Here y is nearly the bottom: the base ends at y + 2, so lamp(328, 536) stands exactly on the
 * lower edge of the window at 538. The glass comes before the flame, which would vanish behind it,
 * and base and roof cover the ends of the glass.
 */
const lamp = (x, y) =>
  seams(`M${x - 26} ${y - 92}Q${x} ${y - 146} ${x + 26} ${y - 92}`, INK, 6) +
  solid(slab(x - 34, y - 92, 68, 84), '#FFE9A8', '', 6) +
  flame(x, y - 16, 1.1) +
  solid(slab(x - 42, y - 14, 84, 16), '#4d4350', '', 5) +
  solid(xy`${x - 42} ${y - 90} 1, ${x - 16} ${y - 112} 1, ${x + 16} ${y - 112} 1, ${x + 42} ${y - 90} 1`, '#4d4350', '', 5);

function couple() {
  // The mirror is applied first, then the turn, then the shift, so (x, y) stays the anchor when
  // flip is -1. The squire's cup at x 1086 thus has its hand coming from the right and its handle
  // on the left.
  const put = (x, y, turn, drawing, flip = 1) => G(drawing, `transform="translate(${x} ${y}) rotate(${turn}) scale(${flip} 1)"`);
  // Taken for the skin colours, so that the loose hands match their owners; near looks people up
  // by name.
  const { squire, giselle } = CAST;
  // Painted from back to front: inside of the blanket, squire, Giselle, her arm across him, the
  // cups, the outer blanket, and at last his fingers, which must lie on the blanket to hold it.
  // Both figures get null for front, and the sleeves and hands are set here one by one. A cuff
  // follows its hand and hides the cut wrist: her cup hand ends at x 676 to 702, and the cuff
  // spans 690 to 746. The third cloth comes after his sleeve so that the arm emerges from under
  // it.
  return (
    P('M620 1200V600L760 520H1240L1340 600V1200Z', dark(BLANKET, 0.5)) + // its inside
    near('squire', 1086, 290, 1.1, { flip: -1, expr: 'smile', pieces: { front: null, farArm: null, tilt: 8, expr: towards(5, 3) } }) +
    near('giselle', 822, 344, 1.1, { expr: 'smile', pieces: { front: null, tilt: 7, expr: towards(5, -3, true) } }) +
    // one of her hands lies on his heart
    form(xy`906 538, 944 548, 966 610, 974 700, 970 800, 930 800, 912 720, 904 640`, SAGE, { w: 6.5 }) +
    ink(xy`900 532, 898 570, 904 616`, 26, PR.limb, SAGE) + ink(xy`906 600, 908 660, 914 730`, 5, PR.out, dark(SAGE, 0.7)) +
    put(944, 588, -37, hand(giselle, 'rest', [0, 0], 0, 1.14, -1)) +
    form(xy`930 610 1, 980 632 1, 1010 700, 1004 780, 968 822, 932 800, 934 720`, SAGE, { w: 6.5, in: shade(xy`920 620, 956 640, 960 760, 980 840, 900 840`, 0.26) + folds([xy`1010 740, 984 752, 962 744`, xy`1000 776, 980 780, 960 768`], SAGE, 4) }) +
    form(xy`926 572 1, 982 602 1, 974 640 1, 916 614 1`, CUFF, { w: 5, in: shade(xy`910 570 1, 950 586 1, 942 640 1, 910 640 1`, 0.26) }) +
    put(846, 690, 0, cup(giselle.skin)) +
    form(xy`690 690 1, 738 680 1, 746 764 1, 696 776 1`, CUFF, { w: 5, in: shade(xy`680 730, 760 724, 760 790, 680 790`, 0.26) }) +
    cloth(
      xy`756 470 1, 690 506, 628 560, 600 640, 586 760, 566 1200 1, 708 1200 1, 716 1000, 704 880, 716 780, 700 690, 706 600, 740 540`,
      [xy`650 510, 700 550, 750 556`, xy`596 640, 650 664, 720 652`, xy`580 760, 640 784, 730 770`, xy`570 880, 640 906, 730 890`, xy`560 1010, 640 1036, 740 1016`],
      xy`560 500, 650 540, 640 640, 630 800, 640 1170, 540 1170`,
      [xy`720 500, 680 590, 680 690`, xy`690 740, 668 840, 672 960`],
    ) +
    cloth(
      xy`1162 424 1, 1262 456, 1330 510, 1350 600, 1350 760, 1340 1200 1, 1130 1200 1, 1110 960, 1096 820, 1076 720, 1056 630, 1062 570, 1128 512`,
      [xy`1120 500, 1230 530, 1330 500`, xy`1050 600, 1200 640, 1370 610`, xy`1060 730, 1220 764, 1390 736`, xy`1090 860, 1240 890, 1400 866`, xy`1100 990, 1240 1020, 1400 996`],
      xy`1420 440, 1310 520, 1320 640, 1326 800, 1330 1170, 1440 1170`,
      [xy`1184 430, 1184 530, 1124 620`, xy`1150 800, 1180 880, 1184 980`],
    ) +
    put(1086, 700, 0, cup(squire.skin), -1) +
    form(xy`1204 716, 1290 736, 1350 780, 1330 850, 1270 840, 1200 790`, LINEN, { w: 6, in: shade(xy`1190 770, 1280 800, 1350 800, 1340 870, 1190 860`, 0.26) }) +
    form(xy`1190 702 1, 1234 710 1, 1230 796 1, 1184 780 1`, '#8a5a3a', { w: 5, in: shade(xy`1170 760, 1250 764, 1250 810, 1170 810`, 0.3) }) +
    // and the blanket over the other
    cloth(
      xy`1262 452 1, 1330 500, 1364 600, 1384 760, 1400 1200 1, 1236 1200 1, 1240 1000, 1262 880, 1290 800, 1270 720, 1290 600`,
      [xy`1270 522, 1310 522, 1370 496`, xy`1260 636, 1320 634, 1380 610`, xy`1260 762, 1320 760, 1400 736`, xy`1230 894, 1320 892, 1410 866`, xy`1220 1024, 1320 1020, 1420 996`],
      xy`1420 440, 1330 520, 1340 640, 1350 800, 1350 1170, 1440 1170`,
      [xy`1296 560, 1310 660, 1300 760`, xy`1290 840, 1280 930, 1290 1040`],
    ) +
    // his fingers, from behind her
    [[0, 17], [20, 18], [40, 18], [59, 16]].map(([dy, w], i) => tube(xy`${612 - dy * 0.16} ${596 + dy}, ${634 - dy * 0.12} ${592 + dy}, ${[660, 664, 658, 648][i]} ${600 + dy}`, w, squire.skin, dark(squire.skin, 0.78))).join('') + // prettier-ignore
    steam(846, 620) + steam(1086, 630)
  );
}

// Two in a doorway that is just wide enough. Whether a door or a blanket hangs in it differs from player to player, so neither is
// to be seen there. Their cups are full; the infirmary over there is dark.
export function giselleEnding(time) {
  // def has to be in the output along with the shape that room fills, and is written into the wall
  // just before the opening. The opening itself is laid over a broad ink edge and the wooden
  // frame. In the planes, the house has its $W replaced by a fixed dark colour before stage
  // receives it, while the panes in the wall hand $W on.
  const [def, room] = grad([[0, '#B96F3C'], [0.3, '#E9A85A'], [1, '#FBD791']]); // prettier-ignore
  const planes = {
    far: [0.4, land(xy`-340 500, 60 470, 420 500, 1500 480, 1800 450, 2260 490`, '#8aa37a') + [-240, -60, 2080, 2230].map((x, i) => tree(x, 530, 0.7, { seed: i + 4, leaf: '#6f8f5c' })).join('')],
    bank: [
      0.16,
      land(xy`-340 560, 300 550, 1500 560, 1900 552, 2260 560`, '#98a456') +
        house(1660, 566, 190, { g: 90, u: 70, roof: '#6f8f80', wall: '#f5ecd8', door: 0.2, seed: 2 }).replaceAll('$W', '#4d5260') +
        P('M1400 640H1840Q1790 700 1830 800T1960 1160H1400Z', '#6fa3ac', `stroke="${INK}" stroke-width="7"`) +
        seams('M1530 760h60M1640 800h80M1570 860h50M1720 900h70M1600 960h90M1770 1010h60M1660 1060h80', '#e6f4ee', 4) +
        bridge(1440, 660, 450) +
        tree(-20, 640, 1.5, { seed: 8 }) +
        tufts(90, { y0: 680, free: x => x > 120 && x < 1960 }) +
        flowers(30, ['#f3ead2', '#d9607a', '#f0c25a'], { y0: 700, free: x => x > 80 && x < 1960 }),
    ],
    wall: [
      0,
      form(slab(120, -80, 1370, 1260), STONE, { w: 7, in: stones(140, 90, 1330, 1050, STONE, 110, 3) + shade(xy`100 20 1, 1500 20 1, 1500 74 1, 100 74 1`, 0.3) }) +
        P('M90 -80H1520V4H90Z', '#e9d6b2', `stroke="${INK}" stroke-width="7"`) +
        [236, 740, 1244].map(x => P(`M${x}-80h130v44h-130Z`, '$W', `stroke="${WOOD}" stroke-width="14"`)).join('') + seams('M176-80V-8M554-80V-8M1056-80V-8M1434-80V-8', WOOD, 26) +
        solid(slab(84, -14, 1442, 40), WOOD, '', 7) +
        solid(slab(1450, 26, 40, 1120), WOOD, '', 6) + solid(slab(120, 26, 40, 1120), WOOD, '', 6) +
        solid(slab(260, 270, 220, 290), WOOD, '', 7) + P('M282 292H458V538H282Z', '$W') + lamp(328, 536) +
        // somebody has come along to see whether there is supper
        `<clipPath id="pane"><path d="M282 292H458V538H282Z"/></clipPath>` + G(lit(place(364, 560, 0.68, goose('Standing')), WITHIN[time]), 'clip-path="url(#pane)"') +
        seams('M370 292V390M282 390H458', WOOD, 10) +
        [160, 482].map(x => solid(slab(x, 276, 98, 278), '#6f7f72', seams(`M${x + 34} 280V550M${x + 66} 280V550`, '#4f5f54', 5) + seams(`M${x + 10} 330H${x + 88}M${x + 10} 500H${x + 88}`, '#4d4350', 11), 6)).join('') +
        solid(slab(236, 556, 268, 26), pale(WOOD, 0.2), '', 6) +
        P('M640 1160V46H1290V1160Z', INK, `stroke="${INK}" stroke-width="90"`) + seams('M618 1160V24H1312V1160', WOOD, 36) +
        def + P('M640 1160V46H1290V1160Z', room) +
        P('M640 46H1290V78H640ZM700 78h34v20h-34ZM940 78h34v20h-34ZM1180 78h34v20h-34Z', '#8F5230'),
    ],
  };
  // The glow lies between stage and pair, so it brightens the doorway behind them without washing
  // over their faces. The lamp row is centred on the window, x 370 between 282 and 458. Lifting
  // the pair by 26 leaves no gap below: the blanket runs to 1200 and so still ends at 1174, beyond
  // the opening's 1160. The goose is lit inside the wall plane, because it is part of that drawing
  // and not of the pair.
  return stage(time, { behind: sky(time), planes, haze: 0, lamps: xy`370 480 420 .7` }) + glow(960, 330, 620, '#ffc060', 0.4) + lit(G(couple(), 'transform="translate(0 -26)"'), WITHIN[time]);
}
