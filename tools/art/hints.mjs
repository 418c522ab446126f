// hints.mjs - the buttons of a gamepad, drawn plainly: shapes and letters, nobody's trade mark.
import { INK, P, mul, pale } from './lib.mjs';
import { at, line, ring, turned } from './icons.mjs';

const DARK = '#6b5c78',
  LIGHT = '#fff6dc';

// a round button, a bar or a plate: ink below, the colour pushed towards the light
const cap = (d, colour) =>
  `<path d="${d}" fill="${INK}" stroke="${INK}" stroke-width="5" stroke-linejoin="round" transform="translate(-.800 1.600)"/>` +
  P(d, mul(colour)) +
  `<path d="${d}" fill="${colour}" transform="translate(.800 -2.200) scale(.94)"/>`;
/**
 * The sign comes after the cap, or the cap would cover it. Nothing moves it, so it has to be drawn
 * around (0,0).
 */
const round = (colour, sign) => cap(ring(19), colour) + sign;
/**
 * `trigger` is left out for bumpers, which get the flat plate from y = -14 to 14; a 1 picks the
 * taller one from -21 to 20.
 */
const shoulder = (sign, trigger) =>
  cap(
    trigger ? 'M-17-16Q-10-21 2-21Q17-20 18-4V16Q0 20-18 16V-4Q-18-12-17-16Z' : 'M-21-7Q-14-14 0-14T21-7V10Q0 14-21 10Z',
    DARK,
  ) + sign;
const CROSS = 'M-7-20H7V-7H20V7H7V20H-7V7H-20V-7H-7Z';
/**
 * Just the red arrow turns, since the cross looks the same after a quarter turn. 0 points up, and
 * positive angles go clockwise, so 90 is right and -90 is left.
 */
const pad = turn => cap(CROSS, '#d9c8a8') + turned(turn, P('M-6-7L0-18L6-7Z', '#b8483f'));
const small = (sign, colour = DARK) => cap('M-19-9H19Q22 0 19 9H-19Q-22 0-19-9Z', colour) + sign;
const stick = sign =>
  cap(ring(19), DARK) + `<circle r="12" fill="none" stroke="${pale(DARK, 0.3)}" stroke-width="2.600"/>` + sign;

// Letters from strokes, so that the pictures need no font. Each is drawn in a box of 12 x 16.
const STROKES = {
  A: 'M-6 8L0-8L6 8M-4 3H4',
  B: 'M-5-8V8H1Q6 8 6 4T1 0H-5M-5-8H0Q5-8 5-4T0 0',
  X: 'M-6-8L6 8M6-8L-6 8',
  Y: 'M-6-8L0 0L6-8M0 0V8',
  L: 'M-4-8V8H5',
  R: 'M-5 8V-8H1Q6-8 6-3.500T1 1H-5M1 1L6 8',
  1: 'M-3-5L1-8V8',
  2: 'M-5-5Q-4-8 0-8T5-4Q5 0-5 8H6',
  3: 'M-5-7Q5-10 5-4Q5 0-1 0Q6 0 6 4Q5 10-5 7',
  Z: 'M-5-8H5L-5 8H6',
  T: 'M-6-8H6M0-8V8',
  C: 'M6-6Q4-8 0-8Q-6-8-6 0T0 8Q4 8 6 6',
  E: 'M5-8H-5V8H5M-5 0H3',
  G: 'M6-6Q4-8 0-8Q-6-8-6 0T0 8Q6 8 6 1H1',
  H: 'M-5-8V8M5-8V8M-5 0H5',
  P: 'M-5 8V-8H1Q6-8 6-3.500T1 1H-5',
  S: 'M5-6Q3-8 0-8Q-5-8-5-4T0 0T5 4T0 8Q-4 8-5.500 5.500',
  '+': 'M-7 0H7M0-7V7',
  '-': 'M-7 0H7',
};
/**
 * Letters stand 15 * k apart around the middle: 'RB' at 0.8 puts them at x = -6 and 6, and a
 * single letter sits at 0. The scale thins the stroke too, from 4.2 to 3.36. A character needs an
 * entry in STROKES first; otherwise the path data is the word "undefined" and no letter appears.
 */
const write = (text, k = 1, c = LIGHT) =>
  [...text].map((letter, i) => at((i - (text.length - 1) / 2) * 15 * k, 0, line(STROKES[letter], c, 4.2), k)).join('');
/**
 * The PS4 face list looks these up by name, so a renamed key has to change there as well.
 */
const shapes = {
  cross: line('M-7-7L7 7M7-7L-7 7', '#9fc0e6', 4.2),
  circle: `<circle r="8" fill="none" stroke="#f0958a" stroke-width="4.200"/>`,
  square: `<rect x="-7" y="-7" width="14" height="14" fill="none" stroke="#e6a6cf" stroke-width="4.200" stroke-linejoin="round"/>`,
  triangle: line('M0-9L9 7H-9Z', '#93d0b4', 4.2),
};
const [GREEN, RED, BLUE, YELLOW] = ['#5f8f4a', '#b8483f', '#4772a0', '#c9902c'];

// face buttons as the game counts them: back, confirm, left, top; then shoulders, triggers and the two small ones
const PADS = {
  XBOX: {
    face: [round(RED, write('B')), round(GREEN, write('A')), round(BLUE, write('X')), round(YELLOW, write('Y'))],
    bumper: shoulder(write('RB', 0.8)),
    left: shoulder(write('LT', 0.8), 1),
    right: shoulder(write('RT', 0.8), 1),
    more: small(line('M-8-3H8M-8 3H8', LIGHT, 3)),
  },
  PS4: {
    face: ['circle', 'cross', 'square', 'triangle'].map(name => round(DARK, shapes[name])),
    bumper: shoulder(write('R1', 0.8)),
    left: shoulder(write('L2', 0.8), 1),
    right: shoulder(write('R2', 0.8), 1),
    more: small(line('M-8-3H8M-8 3H8', LIGHT, 3)),
  },
  NintendoFull: {
    face: [round(DARK, write('B')), round(DARK, write('A')), round(DARK, write('Y')), round(DARK, write('X'))],
    bumper: shoulder(write('R')),
    left: shoulder(write('ZL', 0.8), 1),
    right: shoulder(write('ZR', 0.8), 1),
    more: round(DARK, write('+')),
  },
};
// which button raises which of the game's key events
const KEYS = {
  // An entry gets the parts of one pad and returns a finished drawing; those that ignore the
  // argument look alike on every pad. The index follows the order of `face`, so 1 is A on XBOX and
  // the cross on PS4.
  OnMouseButtonPressed: p => p.face[1],
  OnUpArrowKeyPressed: () => pad(0),
  OnRightArrowKeyPressed: () => pad(90),
  OnLeftArrowKeyPressed: () => pad(-90),
  OnDownArrowKeyPressed: () => pad(180),
  OnBackspacePressed: p => p.face[2],
  OnEscapePressed: p => p.face[0],
  OnEnterPressed: p => p.face[1],
  OnLCtrlPressed: p => p.left,
  OnAKeyPressed: p => p.face[3],
  OnHKeyPressed: p => p.bumper,
  // The two scroll directions are not a pair here: this one shows the pad's small button, while
  // the negative one and the press show a stick.
  OnScrollPositive: p => p.more,
  OnScrollNegative: () => stick(P('M-6 3L0 11L6 3Z', '#f3c65a')),
  OnScrollPressed: () => stick(write('R', 0.8)),
  OnSpacePressed: p => p.face[1],
  OnLTriggerPressed: p => p.left,
  OnRTriggerPressed: p => p.right,
};

// the same events on the desk: keys, and the mouse with what to press or turn in gold
const CAP = '#f0e2bd',
  GOLD = '#d99a34',
  CREAM = '#fff6dc';
/**
 * `wide` is half the width: 19 gives a square cap 38 across, 21.5 one of 43 with the same height.
 * In the path the minus sign of a number such as -19 also separates it from the value before it.
 */
const key = (sign, wide = 19) =>
  cap(`M${4 - wide}-19H${wide - 4}Q${wide}-19 ${wide}-15V15Q${wide} 19 ${wide - 4} 19H${4 - wide}Q${-wide} 19 ${-wide} 15V-15Q${-wide}-19 ${4 - wide}-19Z`, CAP) + sign;
/**
 * More than one letter gets the wider cap, and k has to shrink the text to fit: 'CTRL' at 0.6
 * steps by 9, from x = -13.5 to 13.5.
 */
const letters = (text, k) => key(write(text, k, INK), text.length > 1 ? 21.5 : 19);
const arrow = turn => key(turned(turn, P('M-8 5L0-8L8 5Z', INK)));
/**
 * Without `wheel` the left button is gold, with it the wheel is. The button goes under the
 * dividing lines so that they stay whole, the wheel over them, and the sign on top of everything.
 */
const mouse = (wheel, sign = '') =>
  cap('M-15-6Q-15-22 0-22T15-6V6Q15 22 0 22T-15 6Z', CREAM) +
  (wheel ? '' : P('M-13-4V-7Q-12-19-1-20V-4Z', GOLD)) +
  line('M-14-3H14M0-20V-3', INK, 2.2) +
  (wheel ? `<rect x="-4" y="-16" width="8" height="12" rx="4" fill="${GOLD}" stroke="${INK}" stroke-width="2.200"/>` : '') +
  sign;
/**
 * These are finished strings rather than functions as in KEYS, because there is no set of parts to
 * choose from. The names have to match those in KEYS, or an event would have a hint on one device
 * and none on another.
 */
const DESK = {
  OnMouseButtonPressed: mouse(false),
  OnUpArrowKeyPressed: arrow(0),
  OnRightArrowKeyPressed: arrow(90),
  OnLeftArrowKeyPressed: arrow(-90),
  OnDownArrowKeyPressed: arrow(180),
  OnBackspacePressed: key(line('M-6-9H12V9H-6L-14 0ZM-1-4L7 4M7-4L-1 4', INK, 3.4), 21.5),
  OnEscapePressed: letters('ESC', 0.8),
  OnEnterPressed: key(line('M11-9V3H-9M-2-4L-9 3L-2 10', INK, 4.2), 21.5),
  OnLCtrlPressed: letters('CTRL', 0.6),
  OnAKeyPressed: letters('A', 1.2),
  OnHKeyPressed: letters('H', 1.2),
  OnScrollPositive: mouse(true, P('M-7 10L0 1L7 10Z', INK)),
  OnScrollNegative: mouse(true, P('M-7 4L0 13L7 4Z', INK)),
  OnScrollPressed: mouse(true),
  OnSpacePressed: key(line('M-13-1V6H13V-1', INK, 4.2), 21.5),
  OnLTriggerPressed: key(at(-7, 0, write('PG', 0.62, INK)) + at(12.5, 0, P('M-6 5L0-6L6 5Z', INK)), 21.5),
  OnRTriggerPressed: key(at(-7, 0, write('PG', 0.62, INK)) + at(12.5, 0, P('M-6-5L0 6L6-5Z', INK)), 21.5),
};

// the pointer that a gamepad moves; its tip is the upper left corner
const POINTER = 'M-17-20L15 1L2 5L11 20L3 23L-5 9L-15 17Z';

/**
 * Pairs of name and drawing, made once when the module loads: 2 single pieces, 3 pads times 17
 * events, and 17 for the desk, 70 in all. The keys of PADS go straight into the names, as in
 * HINT_XBOX_OnEnterPressed, so renaming a pad renames its hints.
 */
export const HINTS = [
  ['Cursor', cap(POINTER, '#f3c65a')],
  ['Stick', stick(write('L', 0.8))],
  ...Object.entries(PADS).flatMap(([type, parts]) => Object.entries(KEYS).map(([name, draw]) => [`HINT_${type}_${name}`, draw(parts)])),
  ...Object.entries(DESK).map(([name, drawing]) => [`HINT_Keyboard_${name}`, drawing]),
];
