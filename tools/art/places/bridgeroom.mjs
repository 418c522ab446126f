// The house by the bridge from inside: one room, one table, one chair, and a hearth that has been cold for a year. Later two chairs.
import { xy, INK, P, dark, mix, pale, form, grad, shade } from '../lib.mjs';
import { room, shaft } from './stage.mjs';
import { LIGHTS, glow, isDark } from './light.mjs';
import { slab, stones } from './town.mjs';
import { solid, seams, flame, place, jug, bread } from './props.mjs';
import { beam, candle, pane, planks, shelf, stool, WOOD } from './indoors.mjs';
import { goose } from '../cast/goose.mjs';
import { tube } from '../hands.mjs';

/**
 * The two base tones of the room. Lighter and darker shades are worked out from them where they
 * are needed, so hearth and wall can each be recoloured in one place.
 */
const STONE = '#b3a79c',
  LIME = '#e9dcc2';

/**
 * x is the middle and y the floor. The chimney narrows from 140 to 108 on its way up to 40, and
 * the mantelpiece is painted after it to hide the joint. Its upper edge is y - 352, which is 388
 * for the call below; the candles and the jug are put there by number and must follow if y
 * changes.
 */
const hearth = (x, y, burns) =>
  solid([[x - 70, y - 330, 1], [x - 54, 40, 1], [x + 54, 40, 1], [x + 70, y - 330, 1]], STONE, stones(x - 60, 70, 120, y - 420, STONE, 14, 6), 5) + // prettier-ignore
  solid(slab(x - 150, y - 330, 300, 330), STONE, stones(x - 140, y - 316, 280, 300, STONE, 30, 3), 5) +
  P(`M${x - 96} ${y - 10}V${y - 130}Q${x - 92} ${y - 214} ${x} ${y - 218}T${x + 96} ${y - 130}V${y - 10}Z`, burns ? '#4A2228' : '#4a4048', `stroke="${INK}" stroke-width="7"`) +
  (burns
    ? tube(xy`${x - 60} ${y - 22}, ${x + 58} ${y - 30}`, 18, '#6b4530', INK, 5) + flame(x - 34, y - 28, 1.4) + flame(x + 36, y - 28, 1.3) + flame(x, y - 26, 2.1)
    : // ash, swept into a heap by somebody who means to come back
      P(`M${x - 70} ${y - 12}Q${x - 20} ${y - 46} ${x + 40} ${y - 30}Q${x + 74} ${y - 24} ${x + 80} ${y - 12}Z`, '#9a9298', `stroke="${INK}" stroke-width="4"`)) +
  solid(slab(x - 176, y - 352, 352, 28), WOOD, '', 5) +
  solid(slab(x - 176, y - 12, 352, 22), dark(STONE, 0.15), '', 5);

// nobody has nine pairs of eyes
const spectacles = (x, y, i) => {
  // y is the board they stand on. With its ink each pair is 38 wide and ends 1 above the board, so
  // nine of them, 42 apart from 1644 to 1980, fit the shelf without touching.
  const c = ['#4d4350', '#a56a2c', '#8f2f45'][i % 3];
  // Each ring is drawn twice, first 6 wide in ink together with the glass, then 3 wide in colour,
  // which leaves a dark line of 1.5 inside and outside the frame.
  return `<g fill="#dfeef0" fill-opacity=".7" stroke="${INK}" stroke-width="6"><circle cx="${x - 9}" cy="${y - 11}" r="7"/><circle cx="${x + 9}" cy="${y - 11}" r="7"/></g><g fill="none" stroke="${c}" stroke-width="3"><circle cx="${x - 9}" cy="${y - 11}" r="7"/><circle cx="${x + 9}" cy="${y - 11}" r="7"/></g>`;
};
// mustard, a white goose on green: once it fitted somebody
const tabard = (x, y) =>
  seams(`M${x} ${y - 24}V${y - 6}`, INK, 9) +
  form(xy`${x - 20} ${y} 1, ${x + 20} ${y} 1, ${x + 66} ${y + 24} 1, ${x + 52} ${y + 76}, ${x + 62} ${y + 230} 1, ${x} ${y + 240}, ${x - 62} ${y + 230} 1, ${x - 52} ${y + 76}, ${x - 66} ${y + 24} 1`, '#cf9c42', {
    w: 5,
    in: shade(xy`${x - 80} ${y} 1, ${x - 26} ${y} 1, ${x - 22} ${y + 250} 1, ${x - 80} ${y + 250} 1`, 0.3) + `<circle cx="${x + 6}" cy="${y + 96}" r="34" fill="#2f6b62" stroke="${INK}" stroke-width="4"/>`,
  }) +
  goose(x + 8, y + 102, 0.42);

/**
 * x is the middle and y the collar. The sleeves come first, so that the body covers their upper
 * ends, and the left one is darker because it lies on the shaded side. It is hung only on the
 * door, directly under the hook.
 */
const coat = (x, y) =>
  tube(xy`${x - 40} ${y + 30}, ${x - 62} ${y + 90}, ${x - 54} ${y + 160}`, 30, dark('#6f5f70', 0.2), INK, 5) +
  tube(xy`${x + 40} ${y + 30}, ${x + 62} ${y + 90}, ${x + 54} ${y + 160}`, 30, '#6f5f70', INK, 5) +
  form(xy`${x - 24} ${y} 1, ${x + 24} ${y} 1, ${x + 44} ${y + 30} 1, ${x + 50} ${y + 230} 1, ${x} ${y + 240}, ${x - 50} ${y + 230} 1, ${x - 44} ${y + 30} 1`, '#6f5f70', {
    w: 5,
    in: shade(xy`${x - 80} ${y} 1, ${x - 22} ${y} 1, ${x - 20} ${y + 230} 1, ${x - 80} ${y + 230} 1`, 0.3) + seams(`M${x + 6} ${y + 20}V${y + 216}`, '#4d3f52', 4),
  });

/**
 * seat is a colour and back a height, measured from the floor. The backrest is on the left, and s
 * = -1 mirrors it to the right, so the two chairs at 760 and 1186 both face the table between
 * them. The seat is painted last and covers the tops of the legs.
 */
const chair = (x, y, s, seat, back) =>
  place(
    x,
    y,
    1,
    solid(slab(-46, -back, 14, back + 2), seat, '', 5) +
      solid(slab(34, -98, 14, 100), seat, '', 5) +
      solid(slab(-46, -back + 8, 20, 60), pale(seat, 0.12), '', 4) +
      solid(slab(-52, -112, 108, 18), pale(seat, 0.24), '', 5),
    s,
  );

/**
 * @param home somebody has moved in
 * @param door it hangs again
 */
export function bridgeroom(time, { home = false, door = home } = {}) {
  // lit is about the hour, not the hearth: it is true when it is dark outside. Whether a fire
  // burns depends on home alone.
  const L = LIGHTS[time],
    lit = isDark(time);
  // The wall is darkest under the ceiling, clear in the middle and a little darker again towards
  // the floor.
  const [def, wall] = grad([[0, dark(LIME, 0.26)], [0.5, LIME], [1, dark(LIME, 0.14)]]); // prettier-ignore
  const outside = mix(L.sky[2], '#ffffff', lit ? 0 : 0.3).toUpperCase();
  // the doorway: a blanket with light at its edges, or a door again
  const doorway = door
    ? solid(slab(300, 330, 216, 396), WOOD, '', 5) +
      solid(slab(322, 350, 172, 376), '#4d6f4a', seams('M365 350V724M408 350V724M451 350V724', '#375238', 4) + seams('M330 410H440M330 660H440', '#4d4350', 13), 5) +
      `<circle cx="474" cy="546" r="10" fill="#e0ae48" stroke="${INK}" stroke-width="4"/>` +
      seams('M404 386V400', INK, 9) +
      coat(404, 400)
    : solid(slab(300, 330, 216, 396), WOOD, '', 5) +
      P('M322 350H494V726H322Z', outside, `stroke="${INK}" stroke-width="5"`) +
      form(xy`330 344 1, 488 344 1, 482 460, 490 600, 480 712, 450 698, 420 716, 388 698, 350 714, 334 600, 342 460`, '#a8604c', {
        w: 5,
        in: seams('M320 400H500M320 470H500M320 540H500M320 610H500', '#e6c48a', 9) + shade(xy`320 340 1, 376 340 1, 372 730 1, 320 730 1`, 0.28),
      });
  // Nine in a row on the window sill, 22 apart from 1306 to 1482, which keeps them within the
  // window's 1290 to 1500. They lie there only while nobody lives here; afterwards a jug stands in
  // their place.
  const pips = [...Array(9)].map((_, i) => `<path d="M${1306 + i * 22} 466q-8 9 0 16q8-7 0-16Z" fill="#5e3d2a" stroke="${INK}" stroke-width="2"/>`).join('');
  // Wall, floor, furniture and what stands in front, each a number and its drawing. home mostly
  // exchanges things on the same spot: jugs and books for the spectacles, a fire for the ash.
  // Within the last plane the chairs come before the table, so that it overlaps them, and whatever
  // lies on the table sits at 696, its upper edge.
  const planes = {
    wall: [
      0.03,
      `${def}<path d="M-340-80H2260V722H-340Z" fill="${wall}"/>` +
        stones(-300, 520, 2500, 170, LIME, 46, 8) +
        P('M-340-80H2260V30H-340Z', '#6b4a3c') +
        [-120, 300, 720, 1140, 1560, 1980].map(x => beam(x, -80, 44, 132)).join('') +
        beam(-340, 30, 2600, 34) +
        doorway +
        pane(1290, 250, 210, 220, L.sky) +
        (home ? jug(1340, 482, '#b8694a', 0.7) : pips) +
        shelf(
          1610,
          330,
          400,
          home
            ? [0, 1, 2].map(i => jug(1670 + i * 60, 330, ['#4f8a86', '#d8a23c', '#b8694a'][i], 1)).join('') + [1860, 1900, 1946].map((x, i) => solid(slab(x, 262 + i * 8, 30, 68 - i * 8), ['#8f2f45', '#4f7f8a', '#d9983a'][i], '', 4)).join('')
            : [...Array(9)].map((_, i) => spectacles(1644 + i * 42, 330, i)).join(''),
        ) +
        tabard(1760, 430),
    ],
    floor: [0.02, planks(720, '#9a7454', 4) + (home ? `<ellipse cx="960" cy="860" rx="380" ry="66" fill="#5b8a80" stroke="${INK}" stroke-width="4.600"/><ellipse cx="960" cy="860" rx="326" ry="53" fill="none" stroke="#f0e2c4" stroke-width="7"/>` : '')],
    room: [
      0.01,
      hearth(900, 740, home) +
        (home ? candle(790, 388) + candle(1010, 388) + place(900, 388, 0.7, jug(0, 0, '#4f8a86', 1)) : candle(820, 388)) +
        solid(slab(-200, 560, 300, 180), pale(WOOD, 0.08), seams('M-50 570V736', dark(WOOD, 0.4), 4), 5) +
        solid(slab(-216, 540, 332, 24), pale(WOOD, 0.24), '', 5),
    ],
    stage: [
      0,
      chair(1186, 812, -1, '#8a5f42', 230) +
        (home ? chair(760, 816, 1, '#4f7f8a', 190) : '') +
        solid(slab(850, 716, 20, 108), dark(WOOD, 0.1), '', 5) +
        solid(slab(1080, 716, 20, 108), dark(WOOD, 0.1), '', 5) +
        solid(slab(896, 716, 150, 42), WOOD, `<circle cx="971" cy="737" r="7" fill="#d9a441"/>`, 5) +
        solid(slab(824, 696, 300, 22), pale(WOOD, 0.3), '', 5) +
        (home
          ? bread(1060, 696, 1.2) +
            // the first of many
            form(xy`912 640, 926 640, 930 662, 946 676, 942 694, 918 698, 896 692, 894 676, 910 662`, '#a9b24e', { w: 5 }) + seams('M919 640L924 626', '#6b4530', 5) +
            jug(980, 696, '#b8694a', 0.9)
          : '') +
        stool(1480, 846),
    ],
  };
  // Somebody at home means firelight, 0.72 strong after dark and 0.34 by day. In the empty house
  // there is only the one candle, and its glow, 38 above where it stands, appears after dark. By
  // day it is an empty string, so that it can still be added to the other light.
  const warm = home ? glow(900, 660, 520, '#ffb050', lit ? 0.72 : 0.34) : lit ? glow(820, 350, 260, '#ffb050', 0.5) : '';
  // The shaft repeats the four numbers of the window pane, and the two must be changed together.
  // The light on the floor starts as wide as the doorway, 322 to 494 at y 726, and spreads to 180
  // to 620 at y 1000; it is left out once somebody lives here, and after dark both are.
  const day = lit ? '' : shaft(1290, 250, 210, 220) + (home ? '' : P('M322 726H494L620 1000H180Z', '#fff0c4', 'opacity=".3"'));
  // Daylight is laid down first and the warm glow over it, both on top of the finished room.
  return room(time, { planes, hearth: [960, 620], over: day + warm });
}
