// The pictures that a story ends with: whole scenes with people in them, shown without portraits. What matters lies above y 820.
import { xy, INK, PR, P, G, dark, form, hatch, ids, ink, pale, shade } from '../lib.mjs';
import { stage, room, sky, land } from './stage.mjs';
import { LIGHTS, WITHIN, glow, grade } from './light.mjs';
import { plaza } from './plaza.mjs';
import { castlegate } from './castlegate.mjs';
import { slab, stones } from './town.mjs';
import { bush, ears, flowers, pine, tree, tufts } from './nature.mjs';
import { lantern, seams, solid } from './props.mjs';
import { planks } from './indoors.mjs';
import { folk, TOWN } from '../folk.mjs';
import { goose } from '../goose.mjs';
import { hand, tube } from '../hands.mjs';
import { bent, farFolded, folds, seam } from '../cast/outfit.mjs';
import { person } from '../person.mjs';
import { limb } from '../rig.mjs';
import { POSES, wholeFigure } from '../standing.mjs';
import { CAST } from '../cast/index.mjs';

// The light of the hour falls on people as well, but less: their faces must be read. In capitals the places leave them alone.
const lit = (drawing, L) => grade(drawing, L, 0, 0.45).replace(/#[0-9a-f]{6}\b/g, colour => colour.toUpperCase());
/**
 * Only the horizontal scale takes the flip, so -1 mirrors the drawing about its own x and leaves
 * it upright: k 0.5 gives scale(-0.500 0.5).
 */
const at = (x, y, k, drawing, flip = 1) => G(drawing, `transform="translate(${x} ${y}) scale(${(k * flip).toFixed(3)} ${k})"`);
// somebody of the cast with the feet at (x, y); flip -1 looks to the left
let guests = 0;
/**
 * The prefix is set before the figure is drawn, and the module-wide counter moves on with each
 * one, so two figures in a scene do not share a prefix. The shift by the pose's floor happens
 * inside the scaled group and is therefore in figure units. What the caller passes in look comes
 * after body and can replace 'fair'; the pose must be a key of POSES.
 */
const guest = (who, x, y, k, { flip = 1, pose = 'Stand', ...look } = {}) => {
  ids(`guest${guests++}-`);
  return at(x, y, k, G(wholeFigure(who, { pose, body: 'fair', ...look }), `transform="translate(0 ${-POSES[pose].floor})"`), flip);
};
/**
 * Rows are painted in the order given, later ones in front. A row without a fifth entry passes
 * undefined, and at then falls back to 1, facing right.
 */
const crowd = rows => rows.map(([who, x, y, k, flip]) => at(x, y, k, folk(TOWN[who]), flip)).join('');

// Eight recruits carry the knight into the light, on the green door, with the goose upright on his knees.
export function knock(time) {
  // The people are tinted apart from the square, at 0.45 of the full effect and with depth 0, so
  // no haze reaches them: the evening's red factor of 0.6 becomes 0.82 on a coat.
  const L = LIGHTS[time],
    DOOR = '#4f7350';
  // The raised hands are 436 units above the feet, and that has to meet the door. The back row at
  // y 970 and scale 0.9 reaches 578, on the upper face between 556 and 612; the front row at 1040
  // and 0.94 reaches 630, on the front edge between 612 and 636. Changing a row's height or scale
  // lifts the hands off the wood.
  const recruit = (x, y, k, flip, look = {}) => at(x, y, k, folk({ top: '#a63d33', hose: '#5b5068', hat: 'helmet', hands: xy`-44 -436, 44 -436`, ...look }), flip);
  const people =
    crowd([
      ['Guard', -180, 800, 0.74], ['Lady', -90, 806, 0.74], ['Carter', 10, 800, 0.76], ['Mother', 110, 810, 0.76], ['Scribe', 206, 800, 0.76], ['Baker', 300, 812, 0.78], ['Shopper', 400, 806, 0.78],
      ['Smith', 1520, 806, 0.78, -1], ['Washerwoman', 1620, 812, 0.78, -1], ['Grandfather', 1716, 804, 0.76, -1], ['Lady', 1810, 810, 0.76, -1], ['Carter', 1910, 802, 0.76, -1], ['Mother', 2010, 808, 0.74, -1], ['Guard', 2110, 800, 0.74, -1],
      ['Boy', 470, 850, 0.86], ['Girl', 1460, 852, 0.86, -1],
    ]) + // prettier-ignore
    // the back row
    [660, 840, 1090, 1270].map((x, i) => recruit(x, 970, 0.9, i < 2 ? 1 : -1, { skin: i })).join('') +
    // the door, as a stretcher
    solid(xy`600 556 1, 1330 556 1, 1400 612 1, 530 612 1`, DOOR, seams('M584 574H1348M566 592H1372', dark(DOOR, 0.5), 4), 7) +
    solid(xy`530 612 1, 1400 612 1, 1400 636 1, 530 636 1`, dark(DOOR, 0.3), '', 7) +
    G(`<circle r="27" fill="#E0AE48" stroke="${INK}" stroke-width="6"/><circle r="13" fill="none" stroke="${INK}" stroke-width="4"/>`, 'transform="translate(1290 584) scale(1 .5)"') +
    guest('dizi', 950, 744, 0.42, { pose: 'Sit', expr: 'laugh', shadow: false }) +
    at(1036, 584, 0.46, goose('Standing')) +
    // the front row; the second from the left has something in his eye
    [600, 770, 1180, 1350].map((x, i) => recruit(x, 1040, 0.94, i < 2 ? 1 : -1, { skin: (i + 2) % 5, colour: ['#c9803e', '#5d4638', '#3a2a30', '#8a5a34'][i] })).join('') +
    // and the squire walks before them, backwards
    guest('rozera', 350, 980, 0.35, { expr: 'laugh' }) +
    guest('squire', 1590, 986, 0.35, { flip: -1, expr: 'surprised' });
  // The people lie over the finished square and the glow lies over both, so it warms the faces too
  // and is not graded itself.
  return plaza(time, { event: 'lanterns' }) + lit(people, L) + glow(960, 470, 620, '#ffc060', 0.2);
}

// Everybody at one table, and a plate too many.
export function supper(time) {
  const L = LIGHTS[time];
  // Seated guests are drawn with person instead of wholeFigure, and their origin is put 470 units
  // above y: the king at 706 with scale 0.24 lands at 593. A guest who has no body of the wanted
  // name falls back to 'body'. The counter has already moved on when pre is built, so guest0- goes
  // with s1-.
  const sits = (who, x, y, k, flip, expr, body = 'fair') => {
    ids(`guest${guests++}-`);
    return at(x, y - 470 * k, k, person(who, { expr, body: CAST[who].bodies?.[body] ? body : 'body', pre: `s${guests}-` }), flip);
  };
  // The table is drawn a second time by itself and laid over the guests, which puts them behind
  // it. The rows below go from the far end, y 706, to the near end, y 1060, so that nearer guests
  // cover farther ones.
  const table = plaza(time, { event: 'supper', only: 'table' });
  const people = [
    ['king', 770, 706, 0.24, 1, 'smile'], ['herald', 1150, 706, 0.24, -1, 'laugh'],
    ['hob', 716, 740, 0.31, 1, 'laugh'], ['miller', 1206, 740, 0.31, -1, 'neutral'],
    ['osric', 646, 784, 0.39, 1, 'laugh'], ['aunt', 1280, 788, 0.42, -1, 'smile'],
    ['ruzaru', 552, 846, 0.5, 1, 'smile'], ['giselle', 1376, 846, 0.5, -1, 'smile'],
    ['vel', 424, 934, 0.64, 1, 'smile'], ['beatrice', 1500, 934, 0.64, -1, 'laugh'],
    ['dizi', 236, 1060, 0.82, 1, 'laugh'], ['rozera', 1690, 1060, 0.82, -1, 'moved'],
  ].map(row => sits(...row)).join(''); // prettier-ignore
  return plaza(time, { event: 'supper' }) + lit(people, L) + table;
}

// Sitting, with nothing to do: both hands lie in her lap, palms up. held: the far one has found his.
const LINEN = '#f3e6c8';
/**
 * The first call picks the variant and returns the function that is handed over as the front piece
 * and receives the figure p. When held is true the far hand is left out and its sleeve takes
 * another shape, because rozeraEnding draws that hand itself. The near arm comes last, over the
 * far one, and each sleeve is painted after its hand to cover the wrist.
 */
const inLap = held => p => {
  return (
    (held ? '' : hand(p, 'open', [132, 584], 146, 0.84, -1)) +
    form(held ? xy`92 204, 134 216, 164 290, 186 380, 190 460, 176 560, 130 556, 132 470, 126 380, 104 290` : xy`92 204, 134 216, 164 290, 190 380, 196 470, 176 556, 142 608, 104 584, 132 520, 140 440, 126 350, 104 290`, LINEN, {
      w: 5.5,
      in: shade(xy`86 200, 118 290, 146 400, 146 500, 120 600, 80 590, 100 400`, 0.24) + folds([xy`194 440, 172 446, 150 440`, xy`192 470, 170 478, 150 474`], LINEN, 4),
    }) +
    seam(LINEN, 1) +
    hand(p, 'open', [-84, 580], 30, 0.88) +
    form(xy`-102 196, -146 208, -180 270, -200 360, -204 450, -176 530, -104 610, -66 576, -112 510, -134 440, -122 340, -106 260`, LINEN, {
      w: 6,
      in:
        shade(xy`-130 190, -156 290, -166 400, -150 480, -80 580, -110 626, -240 520, -230 260`, 0.3) +
        hatch(xy`-154 290, -164 370, -160 440`, 8, 24, 0.2) +
        folds([xy`-200 440, -172 440, -146 430`, xy`-190 474, -160 468, -136 456`], LINEN, 4),
    }) +
    seam(LINEN)
  );
};

// On the farm wall, when everything is done. One post leans, and is allowed to.
export function rozeraEnding(time, held = false) {
  const L = LIGHTS[time],
    STONE = '#b3a79c';
  // grad2 is declared further down as a constant; that works because this line runs when the scene
  // is asked for, after the module has loaded.
  const [def, grass] = grad2('#a3ab5c', '#5a6b40');
  // The post is drawn with its foot at the origin and turned before it is moved, so a leaning one
  // stays planted at (x, 700).
  const post = (x, turn) => G(solid(xy`-13 0 1, -13 -150 1, 0 -168 1, 13 -150 1, 13 0 1`, '#a9805a', '', 5), `transform="translate(${x} 700) rotate(${turn})"`);
  // Each rail is drawn twice, 17 wide in ink and 10 wide in brown, which leaves an outline of 3.5
  // on both sides. The rails stop at x 640 and start again near 1300, so the space behind the
  // sitters stays open, and the ends by the leaning post are bent to follow it.
  const planes = {
    far: [0.5, land(xy`-340 540, 200 500, 700 530, 1100 480, 1500 520, 2260 490`, '#8fa35f') + [-160, 1540, 1760, 2040].map((x, i) => tree(x, 600, 0.6, { seed: i + 3 })).join('')],
    field: [0.2, land(xy`-340 610, 300 596, 900 606, 1500 592, 2260 606`, '#cfb04e') + ears(-340, 2260, 640, 150, 5, 0.5)],
    ground: [0.04, def + P('M-340 668Q300 650 960 660T2260 654V1160H-340Z', grass) + tufts(120, { y0: 690 }) + flowers(50, ['#f3ead2', '#d9607a', '#f0c25a'], { y0: 900 })],
    fence: [0.03, [420, 620, 1300, 1500, 1700, 1900, 2100, -180, 20, 220].map(x => post(x, x === 1300 ? 13 : 0)).join('') + seams('M-340 590H640M1290 600L1320 596M1320 592H2260M-340 640H640M1302 646L2260 640', INK, 17) + seams('M-340 590H640M1300 598L1500 592H2260M-340 640H640M1306 646L1500 640H2260', '#c09a6a', 10)], // prettier-ignore
    wall: [0, solid(slab(560, 730, 780, 190), STONE, stones(580, 760, 740, 150, STONE, 60, 4), 6) + solid(slab(536, 704, 828, 36), pale(STONE, 0.25), '', 6)],
  };
  // The held hand comes last because it must lie over both figures. It is placed in scene
  // coordinates, so it has to be moved if either of the two is moved. The flag also changes her
  // face and her sleeve, and the three belong together.
  const people = lit(
    at(650, 716, 0.5, goose('Standing', { sits: true })) +
      guest('rozera', 850, 930, 0.62, { pose: 'Sit', expr: held ? 'moved' : 'smile', shadow: false, pieces: { front: inLap(held) } }) +
      guest('squire', 1078, 930, 0.62, { pose: 'Sit', flip: -1, expr: 'smile', shadow: false }) +
      (held ? G(hand(CAST.rozera, 'rest', [0, 0], 26, 0.56), 'transform="translate(934 614)"') : ''),
    L,
  );
  // The evening glow is part of what lies behind, so land and fence cover its lower half. The
  // people come after the whole stage and have been tinted already.
  return stage(time, { behind: sky(time, 2) + (time === 'evening' ? glow(1180, 520, 640, '#ffc27a', 0.6) : ''), planes }) + people;
}
/**
 * The id is fixed, so one drawing can hold one such lawn: a second with other colours would repeat
 * the id, and both fills would refer to the same name.
 */
const grad2 = (a, b) => [`<linearGradient id="lawn" x2="0" y2="1"><stop offset="0" stop-color="${a}"/><stop offset="1" stop-color="${b}"/></linearGradient>`, 'url(#lawn)'];

// Dancing on the castle steps. The book says a yard of air; nobody has brought the book.
export function beatriceEnding(time) {
  const L = LIGHTS[time];
  // The hand is drawn around its own origin and then placed, so x and y are scene coordinates, and
  // 0.6 matches the scale of the two dancers. Here the flip goes to hand and not to at.
  const palm = (who, kind, x, y, turn, flip) => at(x, y, 0.6, hand(CAST[who], kind, [0, 0], turn, 1, flip));
  const FLAX = '#dfcba2';
  // Both figures get null for their front piece, and the arms are drawn here in scene coordinates,
  // since they reach from one dancer to the other. Order makes the embrace: he comes first, then
  // her arms, then her body over their upper ends, and last his hand and sleeve over her back.
  // Sleeves must end at their hands, as at (1024, 300) for the palm at (1024, 296).
  const people =
    guest('squire', 1046, 880, 0.6, { flip: -1, expr: 'smile', pieces: { front: null } }) +
    // one hand on his shoulder, and one for the hem: it is a little too long
    limb(xy`926 276, 962 350, 1000 340, 1024 300`, 48, FLAX, 0.78) + palm('beatrice', 'rest', 1024, 296, -58) + // prettier-ignore
    limb(xy`818 270, 774 346, 758 420, 776 496`, 50, FLAX, 0.74) +
    guest('beatrice', 880, 886, 0.6, { expr: 'laugh', pieces: { front: null } }) +
    ink(xy`782 540, 806 620, 812 740`, 5, PR.in, '#8a6a44') + ink(xy`784 536, 836 600, 862 700`, 5, PR.in, '#8a6a44') + // prettier-ignore
    palm('beatrice', 'grip', 778, 504, 76) +
    // his is on her back, or nearly
    palm('squire', 'rest', 972, 424, 176, -1) + limb(xy`1122 280, 1158 356, 1104 418, 980 424`, 52, '#efe2c4', 0.76) + // prettier-ignore
    [xy`1170 356, 1152 366, 1136 366`, xy`1164 384, 1144 386, 1130 380`, xy`1112 438, 1104 420, 1092 408`].map(fold => ink(fold, 4, PR.in, dark('#efe2c4', 0.5))).join(''); // prettier-ignore
  return castlegate(time) + lit(people, L) + glow(960, 560, 520, '#ffc060', 0.22);
}

// the front of a house with a doorway wide enough for two
const WALL = '#f0e2c4';
/**
 * The doorway drawing goes on last, over an inked opening from x 640 to 1280. Callers start theirs
 * at 664 and end at 1256, which leaves 24 of ink as a frame on each side. The timbers are drawn at
 * 44 and again at 35, for an outline of 4.5.
 */
const facade = doorway =>
  P('M-340-80H2260V900H-340Z', WALL) +
  stones(-320, 560, 2560, 300, WALL, 60, 5) +
  seams('M-340 300H640M1280 300H2260M300-80V880M1620-80V880M300 300L640-40M1620 300L1280-40', INK, 44) +
  seams('M-340 300H640M1280 300H2260M300-80V880M1620-80V880M300 300L640-40M1620 300L1280-40', '#6b4633', 35) +
  P('M640 880V260Q640 60 960 50T1280 260V880Z', INK, `stroke="${INK}" stroke-width="16"`) +
  doorway;

// A lit doorway, and two cups.
export function giselleEnding(time) {
  const CHINA = '#f7ead0';
  // The cup has its own origin, so drinks can set it where the fist closes. The handle is painted
  // before the bowl, which hides its ends. In drinks the hand follows the cup and the sleeve
  // follows the hand, so fingers lie over china and cloth over the wrist.
  const cup = () => seams('M30 -24Q58 -20 26 6', INK, 15) + seams('M30 -24Q58 -20 26 6', CHINA, 7) + form(xy`-36 -46 1, 36 -46 1, 30 8, 0 22, -30 8`, CHINA, { w: 6, in: shade(xy`-50 -50, -14 -40, -10 30, -60 30`, 0.26) }) + ink(xy`-6 -60, -18 -88, 2 -114`, 8, PR.line, '#FFF6E0', 'opacity=".7"'); // prettier-ignore
  const drinks = (cloth, cuff, far) => p =>
    (far ? farFolded(p, cloth) : '') + G(cup(), 'transform="translate(-4 346)"') + hand(p, 'grip', [-50, 360], -10, 0.96) + bent(cloth, cuff) + seam(cloth);
  // The jar stands on y and is 28 wide and 54 high with its neck. The caller adds the row to i, so
  // the second shelf starts one colour further on. The capitals keep these colours out of the
  // grading.
  const jar = (x, y, i) => P(`M${x - 14} ${y}v-42h8v-12h12v12h8v42Z`, ['#8FB0A0', '#C9825A', '#E8D9A8', '#A86A5A'][i % 4], 'stroke="#A8683A" stroke-width="3"'); // prettier-ignore
  const planes = {
    wall: [0, facade(
        P('M664 880V266Q664 86 960 78T1256 266V880Z', '#F6C77A') +
        // what one sees of the room: shelves, and a floor that has been swept in the corners
        P('M664 760H1256V880H664Z', '#D99A58') + seams('M664 760H1256M720 880L760 760M860 880L880 760M1000 880L996 760M1140 880L1110 760M1236 880L1200 760', '#B87A42', 4) + // prettier-ignore
        [330, 480].map((y, row) => P(`M664 ${y}h592v14h-592Z`, '#A8683A') + [690, 724, 1010, 1204, 1238].map((x, i) => jar(x, y, i + row)).join('')).join(''), // prettier-ignore
    )],
    step: [0, P('M-340 880H2260V1160H-340Z', '#9a9a78') + solid(slab(560, 866, 800, 60), '#c9b8a4', stones(580, 876, 760, 40, '#c9b8a4', 12, 3), 6) + bush(460, 900, 1.2, { seed: 3 }) + bush(1500, 900, 1.1, { seed: 6, berries: '#f3ead2' }) + tufts(70, { y0: 930 })],
  };
  const people =
    guest('giselle', 866, 900, 0.6, { expr: 'moved', pieces: { front: drinks('#6a9a8c', '#f5eddb', true) } }) +
    guest('squire', 1076, 900, 0.6, { flip: -1, expr: 'smile', pieces: { front: drinks('#efe2c4', '#8a5a3a') } });
  // WITHIN has no sundown, so the time must be morning, afternoon, evening or night here. The
  // first glow lies behind the people and fills the doorway; the second is laid over them at their
  // feet.
  return stage(time, { behind: '', planes, haze: 0 }) + glow(960, 500, 900, '#ffc060', 0.34) + lit(people, WITHIN[time]) + glow(960, 900, 520, '#ffc060', 0.2);
}

// A bench, two backs, stars.
export function velEnding(time) {
  const L = LIGHTS[time];
  // The origin is the middle of the seat, with the crown of the head at -484. What is passed as
  // behind is painted before the coat and what is passed as tail after the hair, so sleeves go
  // into the first and belt, scarf and falling hair into the second.
  const back = (x, y, c, hairColour, skin, tail, behind = '') =>
    at(
      x,
      y,
      1,
      behind +
        form(xy`-126 0 1, -138 -120, -118 -232, -60 -266, 60 -266, 116 -232, 134 -120, 124 0 1`, c, { w: 7, in: shade(xy`-170 -280, -50 -260, -44 0, -170 20`, 0.32) + ink(xy`2 -240, 0 -120, 4 0`, 4, PR.line, dark(c, 0.5)) }) +
        form(xy`-34 -296 1, 34 -296 1, 44 -250, 0 -236, -44 -250`, skin, { w: 6, rim: 0 }) +
        form(xy`-86 -372, -78 -440, -30 -484, 34 -484, 80 -440, 88 -370, 62 -306, 0 -284, -62 -306`, hairColour, { w: 7, line: dark(hairColour, 0.82), in: shade(xy`-110 -490, -36 -480, -40 -290, -110 -290`, 0.34) + ink(xy`20 -470, 50 -420, 44 -340`, 5, PR.line, pale(hairColour, 0.4), 'opacity=".6"') }) +
        tail,
    );
  const horse = form(xy`-16 -470, 20 -476, 44 -400, 34 -300, 56 -200, 24 -120, 4 -180, -20 -290, -30 -390`, '#2f3d4c', { w: 7, in: ink(xy`6 -440, 12 -320, 24 -180`, 5, PR.line, pale('#2f3d4c', 0.4), 'opacity=".6"') }) + tube(xy`-24 -462, 26 -466`, 19, '#c8442f', INK, 5); // prettier-ignore
  // his coat has no sleeves, and somebody has tied his scarf
  const sleeves = [-1, 1].map(side => form([[side * 96, -252], [side * 146, -214], [side * 176, -110], [side * 170, 0, 1], [side * 110, 0, 1]], '#efe2c4', { w: 7, in: side < 0 ? shade(xy`-200 -260, -130 -240, -140 0, -200 10`, 0.3) : folds([xy`176 -90, 152 -84, 136 -94`], '#efe2c4', 4) })).join(''); // prettier-ignore
  const scarf = form(xy`-62 -262, -50 -290, 0 -280, 50 -290, 62 -262, 40 -236, 0 -230, -40 -236`, '#3d7a7a', { w: 6, in: shade(xy`-80 -300, -24 -290, -20 -220, -80 -220`, 0.3) + folds([xy`-40 -270, 0 -260, 44 -270`], '#3d7a7a', 4) });
  const belt = c => form(xy`-132 -58 1, 0 -48, 130 -58 1, 128 -28 1, 0 -18, -130 -28 1`, c, { w: 5, in: shade(xy`-150 -70, -50 -60, -50 -10, -150 -10`, 0.3) });
  // His hair is taken from the cast's own cap and bangs, called with the squire himself, so a
  // change there shows here too. The shift of -350 and the scale of 0.84 fit it to the head in
  // back.
  const tuft = G(CAST.squire.cap(CAST.squire), 'transform="translate(-4 -350) scale(.84)"') + G(CAST.squire.bangs(CAST.squire), 'transform="translate(0 -350) scale(.84)"');
  const planes = {
    far: [0.5, land(xy`-340 640, 200 600, 700 650, 1100 590, 1500 640, 2260 600`, '#6b8a5a') + [-160, 60, 1600, 1840, 2060].map((x, i) => pine(x, 690, 1.3, { seed: i })).join('')],
    hill: [0.04, P('M-340 800Q400 700 960 712T2260 800V1160H-340Z', '#7f8f50', `stroke="${INK}" stroke-width="5"`) + tufts(110, { y0: 780 })],
  };
  // He is painted first, then her hand and arm across him, then her own back, which covers the
  // root of the arm. The arm ends at (1150, 642), right at the hand, and his shoulders lie at
  // about 644; moving him means moving both.
  const people =
    back(1092, 876, '#8a5a3a', '#8a5a34', '#efbf98', scarf + tuft + belt('#4e3328'), sleeves) +
    // her arm has found somewhere to be
    at(1150, 640, 0.62, hand(CAST.vel, 'rest', [0, 0], 16)) +
    tube(xy`920 672, 1000 690, 1080 672, 1150 642`, 56, '#b34a3c', INK, 7) +
    [xy`1020 712, 1028 696, 1042 688`, xy`1050 706, 1056 692, 1068 686`].map(fold => ink(fold, 5, PR.in, dark('#b34a3c', 0.5))).join('') +
    back(850, 876, '#b34a3c', '#2f3d4c', '#93583a', belt('#6b4530') + ink(xy`-88 -190, -100 -130, -94 -66`, 6, PR.line, dark('#b34a3c', 0.7)) + horse);
  // The stones reach from y 890 to 952, and the plank from 866 to 900 is painted after them,
  // hiding their tops.
  const stone = x => G(form(xy`-86 66 1, -92 40, -70 14, 0 4, 66 12, 90 38, 84 66 1`, '#8f8a94', { w: 7, in: shade(xy`-110 0, -34 10, -26 80, -110 80`, 0.3) + ink(xy`30 30, 50 34, 60 44`, 4, PR.line, '#5f5a68') }), `transform="translate(${x} 886)"`); // prettier-ignore
  const seat = stone(700) + stone(1220) + solid(slab(600, 866, 740, 34), '#a9764a', seams('M700 884H900M1010 880H1240', '#8a5f3e', 3), 7);
  // Each triple is x, y and scale. The shape is 4 units across, so a scale of 12 gives a star of
  // 48. Its colour is in capitals and stays bright when the night darkens the rest.
  const stars = xy`700 200 9, 930 120 12, 1180 240 8, 560 330 7, 1330 130 10, 820 300 6, 1060 330 7, 420 180 8, 1480 300 7, 250 280 6, 1650 190 9`.map(([x, y, k]) => `<path transform="translate(${x} ${y}) scale(${k})" d="M0-2Q.2-.2 2 0Q.2 .2 0 2Q-.2 .2-2 0Q-.2-.2 0-2Z" fill="#FFF0C4"/>`).join('');
  // The bench follows the people, so its edge covers the lowest part of their coats. Both are
  // moved up by 130 together, which puts the plank's top at 736, while the hills stay where they
  // are.
  return stage(time, { behind: sky(time, 1) + stars, planes }) + G(lit(people, L) + lit(seat, L), 'transform="translate(0 -130)"');
}

// Two shadows on a bare wall. He is the one with the hair.
export function ruzaruEnding(time) {
  const [def, wall] = [`<linearGradient id="lime" x2="0" y2="1"><stop offset="0" stop-color="#d9cdb8"/><stop offset=".5" stop-color="#f3ead8"/><stop offset="1" stop-color="#e0d3bc"/></linearGradient>`, 'url(#lime)'];
  // Capitals keep the shadow one colour at every hour. Below, shadowOf drops the gradients,
  // repaints each fill and stroke except none, and removes opacities. Fills that referred to a
  // gradient become plain colour as well, so nothing points at a removed definition, and line
  // widths are untouched because the pattern wants the equals sign directly after the name.
  const SHADE = '#8A5A50';
  // flattened to one colour, a drawing is its shadow
  const shadowOf = drawing =>
    drawing
      .replace(/<(linear|radial)Gradient.*?<\/\1Gradient>/gs, '')
      .replace(/(fill|stroke)="(?!none)[^"]*"/g, `$1="${SHADE}"`)
      .replace(/ opacity="[^"]*"/g, '');
  // Both are drawn without their ground shadow, which would otherwise turn into a solid patch.
  // Their feet are at 1010, but the clip path cuts them off at 812, and the skirting from 800 to
  // 830 then hides the cut.
  const two = shadowOf(guest('ruzaru', 846, 1010, 0.66, { expr: 'neutral', shadow: false }) + guest('squire', 1094, 1010, 0.66, { flip: -1, expr: 'neutral', shadow: false }));
  const planes = {
    wall: [0.02, `${def}<path d="M-340-80H2260V820H-340Z" fill="${wall}"/>`],
    shadows: [0, `<clipPath id="above"><path d="M-340-80H2260V812H-340Z"/></clipPath><g clip-path="url(#above)">${two}</g>`],
    floor: [0.02, P('M-340 800H2260V830H-340Z', '#7a5238', `stroke="${INK}" stroke-width="5"`) + planks(828, '#b98a62', 6)],
    stage: [
      0,
      // one candle, two cards face up
      solid(slab(940, 930, 40, 70), '#f3ead2', '', 6) + at(960, 934, 1.3, '<path d="M0 0Q-20-6-15-28Q-10-24-9-20Q-10-44 4-58Q3-42 12-34Q14-38 13-44Q24-22 12-6Q8 0 0 0Z" fill="#F08A30"/><path d="M1-2Q-10-8-6-22Q0-18 2-34Q10-22 9-12Q8-3 1-2Z" fill="#FFE08A"/>') + // prettier-ignore
        [[820, -14], [1080, 10]].map(([x, a]) => G(form(xy`-34 -20 1, 34 -20 1, 40 22 1, -40 22 1`, '#fffaf0', { w: 5 }), `transform="translate(${x} 980) rotate(${a})"`)).join(''), // prettier-ignore
    ],
  };
  // The small glow sits on the candle: the flame starts at 934 and rises about 75, so its middle
  // is near 890. Moving the candle means moving this point.
  return room(time, { planes, hearth: [960, 620], over: glow(960, 640, 900, '#ffc060', 0.4) + glow(960, 890, 260, '#ffc060', 0.7) });
}

// Squire, knight and goose, on the step of the farmhouse. The lamp over the door is lit, and there is a cushion each.
export function quietEnding(time) {
  const WOOD = '#8a5f42';
  // Only x can be chosen; the heights are fixed between 708 and 770 to fit the step, whose top
  // slab begins at 726.
  const cushion = (x, c) => form(xy`${x - 150} 732, ${x - 136} 718, ${x} 708, ${x + 136} 718, ${x + 150} 732, ${x + 154} 756, ${x} 770, ${x - 154} 756`, c, { w: 6, in: shade(xy`${x - 170} 738, ${x} 750, ${x + 170} 738, ${x + 170} 790, ${x - 170} 790`, 0.3) });
  // The cushions come first, so that the two sit on them, and the goose is painted before its
  // neighbours, who may overlap it.
  const people =
    cushion(752, '#a8535a') +
    cushion(1184, '#4f7f8a') +
    at(972, 752, 0.62, goose('Standing', { sits: true })) +
    guest('dizi', 770, 966, 0.6, { pose: 'Sit', expr: 'smile', shadow: false, stretched: true }) +
    guest('squire', 1180, 966, 0.6, { pose: 'Sit', flip: -1, expr: 'smile', shadow: false });
  const L = LIGHTS[time];
  // The step is painted after the wall and hides the foot of the door, which reaches down to 880.
  // The bushes come last, beside the ends of the step at x 530 and 1390.
  const planes = {
    wall: [
      0,
      facade(
        P('M664 880V266Q664 86 960 78T1256 266V880Z', WOOD) +
          seams('M780 880V130M900 880V90M1020 880V90M1140 880V130', dark(WOOD, 0.5), 7),
      ) +
        [400, 1700].map(x => solid(slab(x - 76, 340, 152, 190), '#6b4633', '', 7) + P(`M${x - 58} 358h116v154h-116Z`, '$W') + seams(`M${x} 358v154M${x - 58} 436h116`, '#6b4633', 9)).join('') +
        seams('M960 44V74', INK, 8) + lantern(960, 118, 1.1, '#ffb84a', true), // prettier-ignore
    ],
    ground: [0.03, P('M-340 896H2260V1160H-340Z', '#8a9450') + solid(slab(530, 742, 860, 176), '#c9b8a4', stones(550, 770, 820, 130, '#c9b8a4', 40, 3), 7) + solid(slab(510, 726, 900, 30), pale('#c9b8a4', 0.25), '', 7) + tufts(60, { y0: 930 }) + flowers(30, ['#f3ead2', '#f0c25a'], { y0: 940 })],
    side: [0, bush(430, 906, 1.2, { seed: 4 }) + bush(1500, 906, 1.1, { seed: 7, berries: '#c9485a' })],
  };
  // The lamps repeat the places of the two windows, centred on x 400 and 1700, and of the lantern
  // at (960, 118), so they have to be moved along with these.
  return stage(time, { behind: '', planes, haze: 0, lamps: xy`400 440 300 .6, 1700 440 300 .6, 960 124 420 .8` }) + lit(people, L) + glow(960, 560, 760, '#ffc060', 0.24);
}
