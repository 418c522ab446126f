// kit.mjs - plates, buttons and controls of the interface, as rows for sprites().
// Everything cut in nine has a margin of 12 units around the plate, for its shadow and studs.
import { INK, P, grad, dark, pale, vine, sprig, mul } from './lib.mjs';
import { ICONS, mass, chevron, ring, line, at, turned } from './icons.mjs';

/**
 * Colours shared by the plates here and by the journal. The Lo tones are the darker partners:
 * plate() runs its default fill from vellum at the top to vellumLo at the bottom, and rules its
 * frame in gold with a thin goldLo inside. From these the drawing functions build SVG markup, and
 * the ui() calls further down file it in KIT as rows, which are drawn when their draw function is
 * called.
 */
export const UI = {
  vellum: '#f5e9cd',
  vellumLo: '#e6d2a8',
  gold: '#d9a441',
  goldLo: '#a56a2c',
  text: '#3a2032',
  dim: '#674850',
  wine: '#8f2f45',
  leaf: '#5d7440',
};
// hand-cut rectangle: straight enough for text, crooked enough to be cut by a person; corners bitten out
export function cut(x, y, w, h, b = 16) {
  // Runs clockwise from the top left. At a corner the curve is pulled towards the point b inside
  // both edges, which hollows it. The middle of each side bulges by 2, so the shape is larger than
  // its box: cut(12, 12, 76, 76, 8) spans 10 to 90. Keep b under half the width and height, or the
  // sides run back over themselves.
  return `M${x + b} ${y}L${x + w * 0.5} ${y - 2}L${x + w - b} ${y}Q${x + w - b} ${y + b} ${x + w} ${y + b}L${x + w + 2} ${y + h * 0.5}L${x + w} ${y + h - b}Q${x + w - b} ${y + h - b} ${x + w - b} ${y + h}L${x + w * 0.5} ${y + h + 2}L${x + b} ${y + h}Q${x + b} ${y + h - b} ${x} ${y + h - b}L${x - 2} ${y + h * 0.5}L${x} ${y + b}Q${x + b} ${y + b} ${x + b} ${y}Z`;
}

/**
 * The margin has to hold the bulge of 2 from cut() and the shadow. With the highest lift, 8, the
 * shadow of a plate 256 high ends at 256 - 12 + 2 + 8 = 254, just inside.
 */
const M = 12;
/**
 * Filled while this module loads, in the order of the ui() calls below.
 */
export const KIT = [];
/**
 * A border is one number for all sides, or a string of left, top, right, bottom. Rows without one
 * are not cut in nine.
 */
const ui = (name, w, h, draw, border) => KIT.push([name, w, h, draw, border]);

/**
 * The dark disc sits a little down and to the left, the glint at the upper right, in keeping with
 * the ink offset in plate(). The sprig's turn is 0 for upwards, 90 for right.
 */
const stud = (x, y, turn) =>
  `<circle cx="${x - 0.8}" cy="${y + 1.4}" r="14.500" fill="${INK}"/><circle cx="${x}" cy="${y}" r="11.500" fill="${UI.gold}"/><path d="M${x - 2} ${y - 8.5}A8.500 8.500 0 0 1 ${x + 8} ${y - 1}" fill="none" stroke="#fff0c0" stroke-width="2.400" stroke-linecap="round"/>` +
  sprig(x, y, 8, INK, turn);

// The plate everything is made of. frame: colours of the double line inside it; lift: how high it stands over the page.
function plate(
  w,
  h,
  {
    fill = [UI.vellum, UI.vellumLo],
    bite = 14,
    frame = [UI.gold, UI.goldLo],
    studs,
    lift = 5,
    o = 1,
    dy = 0,
    ink = INK,
  } = {},
) {
  // W and H are the plate without its margins. The option defaults above step in for undefined but
  // not for null, which is how frame: null comes to mean no frame. dy moves the plate and its
  // frame within an unchanged picture.
  const W = w - 2 * M,
    H = h - 2 * M,
    g = grad([
      [0, fill[0]],
      [1, fill[1]],
    ]),
    d = cut(M, M + dy, W, H, bite);
  // Painted from the back: shadow, ink, fill. The ink is the same path thickened by a 6.5 stroke
  // and nudged down and left, so the outline is heavier on that side. A lift of 0 leaves the
  // shadow out, and o fades ink and fill but not the shadow.
  let s =
    g[0] +
    (lift ? `<path d="${d}" fill="${INK}" opacity=".28" transform="translate(-2 ${lift})"/>` : '') +
    `<path d="${d}" fill="${ink}" stroke="${ink}" stroke-width="6.500" stroke-linejoin="round" transform="translate(-1 1.400)" opacity="${o}"/><path d="${d}" fill="${g[1]}" opacity="${o}"/>`;
  // Two lines, 8 and 12.5 inside the edge. A third entry in frame sets the width of the first line
  // alone; without it that line is 2.8 wide.
  if (frame)
    s += `<path d="${cut(M + 8, M + 8 + dy, W - 16, H - 16, bite)}" fill="none" stroke="${frame[0]}" stroke-width="${frame[2] ?? 2.8}"/><path d="${cut(M + 12.5, M + 12.5 + dy, W - 25, H - 25, bite)}" fill="none" stroke="${frame[1]}" stroke-width="1.200" opacity=".6"/>`;
  // Studs sit 5 in from the plate's corners, over the bites, and their sprigs point out to the
  // corner they stand in.
  if (studs)
    s += [
      [M + 5, M + 5, -45],
      [w - M - 5, M + 5, 45],
      [w - M - 5, h - M - 5, 135],
      [M + 5, h - M - 5, 225],
    ]
      .map(p => stud(...p))
      .join('');
  return s;
}

// A state differs by its line and its height as well as by its colour.
const STATES = {
  Idle: { fill: [UI.vellum, '#e3cc9c'] },
  Hover: { fill: ['#fffaea', '#f6d88c'], frame: ['#d08c2a', UI.goldLo, 4], lift: 8, sprigs: UI.goldLo },
  Pressed: { fill: ['#d3b781', '#e3cc9c'], frame: [UI.goldLo, UI.goldLo], lift: 0, dy: 4, press: 1 },
  Disabled: { fill: ['#d9cdb6', '#cfc0a6'], frame: null, lift: 2, ink: '#84707a' },
  Selected: { fill: ['#f8dfa0', '#eec468'], frame: [UI.wine, UI.wine, 3.6], lift: 3, sprigs: UI.wine },
};
/**
 * The entries in STATES carry plate()'s own option names, so a state is spread straight into it;
 * Idle names no frame and gets the default. sprigs and press mean nothing to plate() and are
 * handled here. The sprigs follow dy through y.
 */
const button = (w, h, state) => {
  const t = STATES[state],
    y = h / 2 + (t.dy || 0);
  return (
    plate(w, h, { bite: 12, ...t }) +
    pressed(w, h, 12, t) +
    (t.sprigs ? sprig(M + 7, y, 13, t.sprigs, -90) + sprig(w - M - 7, y, 13, t.sprigs, 90) : '') // they point outwards, out of the way of words and icons
  );
};
// a pressed plate has its shadow inside
const pressed = (w, h, bite, t) =>
  t.press
    ? `<path d="${cut(M + 2, M + 6, w - 2 * M - 4, h - 2 * M - 4, bite)}" fill="none" stroke="${dark(UI.vellumLo, 0.5)}" stroke-width="4" opacity=".35"/>`
    : '';
/**
 * The bite of 9 is given to both calls so that the inner shadow follows the plate's corners. The
 * offset of 6 in pressed() is the 4 that Pressed sinks by plus 2, so changing dy there means
 * changing it too.
 */
const square = (w, state) => plate(w, w, { bite: 9, ...STATES[state] }) + pressed(w, w, 9, STATES[state]);
/**
 * A disc cannot come from plate(), so the defaults for frame and ink are repeated here and should
 * stay equal to those. In a 96 box r is 36; on Hover the shadow is centred at 48 + 9 with radius
 * 37 and ends at 94. Pressed shows by its lower place, darker fill and lack of shadow.
 */
function round(w, state) {
  const t = STATES[state],
    c = w / 2,
    y = c + (t.dy || 0),
    r = c - M,
    g = grad([
      [0, t.fill[0]],
      [1, t.fill[1]],
    ]),
    disc = (k, more, dy = 0) => `<circle cx="${c}" cy="${y + dy}" r="${k}" ${more}/>`;
  // A null frame drops the ring, while a missing one, as in Idle, gives gold at 2.8. That is why
  // null is tested for by itself.
  return (
    g[0] +
    (t.lift ? disc(r + 1, `fill="${INK}" opacity=".28"`, t.lift + 1) : '') +
    disc(r + 3, `fill="${t.ink || INK}"`, 1.2) +
    disc(r, `fill="${g[1]}"`) +
    (t.frame === null
      ? ''
      : disc(r - 6, `fill="none" stroke="${t.frame?.[0] ?? UI.gold}" stroke-width="${t.frame?.[2] ?? 2.8}"`))
  );
}

// swallow-tailed cloth for a name; its middle stretches
export function ribbon(col) {
  // a and b are where the body meets the tails. Everything that must keep its shape, tails and
  // fold shading, lies within 44 of an end, inside the side borders of 60 given in the rows below.
  const w = 300,
    h = 78,
    a = 44,
    b = w - 44,
    y = 10,
    k = 56,
    q = 5;
  // Both long edges bow upwards by the same amount, so the cloth stays 56 high along the body. A
  // control point 5 higher lifts the middle of the curve by 2.5. The tails are notched to 26 from
  // their ends.
  const d = `M${a} ${y}Q${w / 2} ${y - q} ${b} ${y}L${w - 8} ${y + 2}L${w - 26} ${y + k / 2}L${w - 8} ${y + k}H${b}Q${w / 2} ${y + k - q} ${a} ${y + k}H8L26 ${y + k / 2}L8 ${y + 2}Z`;
  return (
    `<path d="${d}" fill="${INK}" stroke="${INK}" stroke-width="6.500" stroke-linejoin="round" transform="translate(-1 2)"/>` +
    P(d, col) +
    line(
      `M${a} ${y + 7}Q${w / 2} ${y + 7 - q} ${b} ${y + 7}M${a} ${y + k - 7}Q${w / 2} ${y + k - 7 - q} ${b} ${y + k - 7}`,
      pale(col, 0.6),
      2.2,
    ) +
    P(`M${a} ${y}V${y + k}H${a - 9}L${a - 14} ${y + 1}Z`, dark(col, 0.5), 'opacity=".45"') +
    P(`M${b} ${y}V${y + k}H${b + 9}L${b + 14} ${y + 1}Z`, dark(col, 0.5), 'opacity=".3"')
  );
}
/**
 * A key becomes part of a row name, as in RibbonVel, so renaming one renames its picture. ribbon()
 * derives the stitching and folds from the one colour.
 */
export const RIBBONS = {
  Rozera: '#5f6c31',
  Beatrice: '#33548c',
  Giselle: '#42716a',
  Vel: '#a63d33',
  Ruzaru: '#75507f',
  Dizi: '#8f611b',
  Squire: '#34706f',
  Pamu: '#4c5a74',
  Aunt: '#5f4f62',
  Osric: '#54607a',
  King: '#33548c',
  Hob: '#96602c',
  Miller: '#7a4f3a',
  Herald: '#a03a34',
  Serena: '#a34d20',
  Narrator: '#6b4a50',
};

// a groove pressed into the page: tracks of sliders, progress and scroll bars
const pill = (x, y, w, h, c, more = '') =>
  `<rect x="${x}" y="${y}" width="${w}" height="${h}" rx="${Math.min(w, h) / 2}" fill="${c}"${more}/>`;
/**
 * Three pills: an ink rim, a shade, and the floor, which starts lower than the shade and leaves a
 * strip of it along the top. At height 24 the shade begins at 4 and the floor at 8, and both end
 * at 20.
 */
const groove = (w, h, c = '#b99f78') =>
  pill(1, 1, w - 2, h - 2, INK) +
  pill(4, 4, w - 8, h - 8, mul(c)) +
  pill(4, Math.min(8, h / 3), w - 8, h - 4 - Math.min(8, h / 3), c);
/**
 * Inset by 4 to lie within the rim of a groove of the same size. A bar wider than high is shaded
 * downwards and gets a shine that keeps off its round ends; any other is shaded across and has
 * none, since w - h would leave no width for it.
 */
const filled = (w, h, c) => {
  const g = grad(
    [
      [0, pale(c, 0.35)],
      [0.5, c],
      [1, dark(c, 0.3)],
    ],
    w > h ? {} : { x2: 1, y2: 0 },
  );
  return (
    g[0] +
    pill(4, 4, w - 8, h - 8, g[1]) +
    (w > h ? pill(h / 2, 7, w - h, Math.max(2, h * 0.1), '#fff6dc', ' opacity=".6"') : '')
  );
};
/**
 * The pale stroke shows on both sides of the darker one: 9 against 4.5 leaves 2.25 each way.
 */
const focusRing = (d, outer = 9, inner = 4.5) =>
  `<path d="${d}" fill="none" stroke="#fff0b8" stroke-width="${outer}" stroke-linejoin="round"/><path d="${d}" fill="none" stroke="#d08c2a" stroke-width="${inner}" stroke-linejoin="round"/>`;
/**
 * The knob stops at 30 or 74, the centres of the track's round ends, and shares their radius of
 * 19. The mark lies on the side that the knob has left. The focus ring needs 17 and 12 because the
 * ink outline painted over it hides the first 3 beyond the edge.
 */
function toggle(on, focus) {
  const w = 104,
    h = 60,
    r = 19,
    d = `M30 11H74A19 19 0 0 1 74 49H30A19 19 0 0 1 30 11Z`,
    x = on ? 74 : 30;
  return (
    (focus ? focusRing(d, 17, 12) : '') +
    `<path d="${d}" fill="${INK}" stroke="${INK}" stroke-width="6"/>` +
    P(d, on ? '#7d9a4a' : '#b7a48c') +
    (on ? sprig(38, 31, 11, '#f5edc8', 90) : line('M66 30H76', '#8a7668', 4)) +
    `<circle cx="${x - 0.8}" cy="31.500" r="${r + 3}" fill="${INK}"/><circle cx="${x}" cy="30" r="${r}" fill="${UI.vellumLo}"/><circle cx="${x + 2}" cy="28.500" r="${r - 3}" fill="${UI.vellum}"/><circle cx="${x}" cy="30" r="${r - 6}" fill="none" stroke="${on ? UI.gold : '#b7a48c'}" stroke-width="2.600"/>`
  );
}
/**
 * Focus adds two discs behind the knob and moves nothing else, so the two pictures can be swapped
 * in place.
 */
const knob = focus =>
  (focus ? `<circle cx="30" cy="30" r="27" fill="#fff0b8"/><circle cx="30" cy="30" r="25" fill="#d08c2a"/>` : '') +
  `<circle cx="29" cy="32" r="22" fill="${INK}"/><circle cx="30" cy="30" r="19" fill="${mul(UI.gold)}"/><circle cx="31.500" cy="28.500" r="17" fill="${UI.gold}"/>` +
  sprig(30.5, 31, 12, INK);
/**
 * Looks sunken when idle: no shadow beneath, a fill that is darker at the top, and a faint line
 * under the upper edge. 160 and 84 are repeated in the Field rows and must agree with them.
 */
const field = focus =>
  plate(160, 84, {
    bite: 8,
    lift: 0,
    fill: focus ? ['#fffdf2', '#fff6dc'] : ['#e9d9b4', '#f3e6c6'],
    frame: focus ? ['#d08c2a', UI.gold, 4] : ['#c9ab72', '#c9ab72', 1.6],
  }) + `<path d="M${M + 12} ${M + 3}H${160 - M - 12}" stroke="${dark(UI.vellumLo, 0.5)}" stroke-width="3" opacity=".3"/>`;
/**
 * The chosen tab starts at 10 instead of 18 and so stands 8 taller. The inner line is open at the
 * bottom and the shape runs to the lower edge without a margin, so a tab can meet what lies under
 * it.
 */
const tab = state => {
  const sel = state === 'Selected',
    h = 80,
    t = sel ? 10 : 18,
    d = `M14 ${h}V${t + 16}Q30 ${t + 16} 30 ${t}H130Q130 ${t + 16} 146 ${t + 16}V${h}Z`,
    g = grad([
      [0, sel ? '#fffaea' : state === 'Hover' ? '#fbe7b4' : '#dcc79c'],
      [1, sel ? UI.vellum : '#cdb587'],
    ]);
  return (
    g[0] +
    `<path d="${d}" fill="${INK}" stroke="${INK}" stroke-width="6.500" stroke-linejoin="round" transform="translate(-1 1)"/>` +
    P(d, g[1]) +
    line(
      `M22 ${h}V${t + 22}Q36 ${t + 20} 37 ${t + 8}H123Q124 ${t + 20} 138 ${t + 22}V${h}`,
      sel ? UI.gold : UI.goldLo,
      sel ? 3 : 1.6,
    ) +
    (state === 'Hover' ? line(`M44 ${t + 14}H116`, '#d08c2a', 3) : '')
  );
};
/**
 * Gives back a draw function, not markup, so the soft pictures below pass its result straight to
 * ui(). A stop is offset, colour and, if wanted, opacity.
 */
const fade = (w, h, stops, how) => () => {
  const g = grad(stops, how);
  return g[0] + `<rect width="${w}" height="${h}" fill="${g[1]}"/>`;
};

// ---- plates
ui('PanelLarge', 220, 220, () => plate(220, 220, { bite: 24, studs: 1, lift: 7 }), 64);
// The border must pass the inner frame line's bite: 12 + 12.5 + 14 = 38.5, so 44 is enough.
ui('PanelSmall', 140, 140, () => plate(140, 140, { bite: 14 }), 44);
ui('Plate', 100, 100, () => plate(100, 100, { bite: 8, frame: null, lift: 3 }), 30);
// The fill is slightly see-through, so a shadow would show through it; hence lift 0. With a frame
// the corner reaches 32.5, which is why this has 36 and the frameless plates 30.
ui(
  'PlateDark',
  100,
  100,
  () => plate(100, 100, { bite: 8, frame: ['#8a6440', '#8a6440', 1.6], lift: 0, fill: ['#4a2c40', '#38202f'], o: 0.88 }),
  36,
);
ui(
  'PlateInset',
  100,
  100,
  () => plate(100, 100, { bite: 8, frame: null, lift: 0, fill: ['#d9c294', '#e6d3a8'], ink: '#a98a62' }),
  30,
);
// The vines hang in the upper right corner, from x 388 and down to y 160. The borders of 330 and
// 170 keep them whole in that corner piece, while the box stretches to the left of them and below.
ui(
  'DialogueBox',
  700,
  256,
  () =>
    plate(700, 256, { bite: 26, studs: 1, lift: 8 }) +
    vine(
      [
        [388, 41],
        [520, 46],
        [650, 43],
      ],
      12,
      '#d8c08c',
    ) +
    vine(
      [
        [665, 62],
        [669, 112],
        [665, 160],
      ],
      12,
      '#d8c08c',
    ),
  '64,170,330,64',
);
ui(
  'Tooltip',
  120,
  100,
  () => plate(120, 100, { bite: 8, fill: ['#fffaea', '#f6e8c4'], frame: [UI.goldLo, UI.goldLo, 1.8], lift: 4 }),
  36,
);
// Points down. It has the lower fill colour of Tooltip and no ink along its top, so the two can
// join without a seam.
ui('TooltipTail', 48, 34, () => P('M4 0H44L24 30Z', INK) + P('M9 0H39L24 23Z', '#f6e8c4'));
for (const [who, colour] of Object.entries(RIBBONS)) ui('Ribbon' + who, 300, 78, () => ribbon(colour), '60,20,60,20');

// ---- controls
for (const state in STATES) {
  ui('Button' + state, 200, 100, () => button(200, 100, state), '58,46,58,46');
  // The sprig stands at x 46, inside the left border of 72, and sinks with the plate when pressed.
  // Its colour is chosen here and not from the state's sprigs: grey for Disabled, gold for Idle,
  // wine for the others.
  ui(
    'Choice' + state,
    240,
    100,
    () =>
      plate(240, 100, { bite: 20, ...STATES[state] }) +
      at(
        M + 34,
        50 + (STATES[state].dy || 0),
        sprig(0, 2, 15, state === 'Disabled' ? '#a99a88' : state === 'Idle' ? UI.gold : UI.wine, 90),
      ),
    '72,46,52,46',
  );
  ui('Square' + state, 96, 96, () => square(96, state), 34);
  // No border, because stretching the middle would pull the circle out of shape.
  ui('Round' + state, 96, 96, () => round(96, state));
}
for (const state of ['Idle', 'Hover', 'Selected']) ui('Tab' + state, 160, 80, () => tab(state), '52,44,52,10');
// Makes ToggleOn, ToggleOnFocus, ToggleOff and ToggleOffFocus, in that order.
for (const on of [1, 0])
  for (const focus of [0, 1]) ui('Toggle' + (on ? 'On' : 'Off') + (focus ? 'Focus' : ''), 104, 60, () => toggle(on, focus));
// The side borders are half the height, which is just the round ends, and the zeros leave top and
// bottom uncut. The progress bars follow the same rule with 16 for 32, and the scroll track turns
// it upright.
ui('SliderTrack', 80, 24, () => groove(80, 24), '12,0,12,0');
ui('SliderFill', 80, 24, () => filled(80, 24, '#d9a441'), '12,0,12,0');
ui('SliderKnob', 60, 60, () => knob());
ui('SliderKnobFocus', 60, 60, () => knob(1));
ui('ProgressTrack', 100, 32, () => groove(100, 32), '16,0,16,0');
ui('ProgressFill', 100, 32, () => filled(100, 32, '#7d9a4a'), '16,0,16,0');
ui('ProgressFillRed', 100, 32, () => filled(100, 32, '#c9485a'), '16,0,16,0');
ui('ProgressFillBlue', 100, 32, () => filled(100, 32, '#4f7f9a'), '16,0,16,0');
ui('ScrollTrack', 20, 80, () => groove(20, 80), '0,10,0,10');
// filled() draws no outline of its own, so an ink pill goes under it; the slider and progress
// fills have the rim of their track instead.
ui('ScrollHandle', 20, 80, () => pill(1, 1, 18, 78, INK) + filled(20, 80, '#d9a441'), '0,12,0,12');
ui('FieldIdle', 160, 84, () => field(), 36);
ui('FieldFocus', 160, 84, () => field(1), 36);
// Drawn at 84 and scaled by .714 to 60. With the fixed margin of 12 a plate made at 60 would be
// just 36 wide; this way it comes to about 43. The replace puts the opening tag at the very start
// of the markup.
ui(
  'CheckBox',
  60,
  60,
  () =>
    plate(84, 84, { bite: 5, lift: 0, frame: ['#c9ab72', '#c9ab72', 1.6], fill: ['#e9d9b4', '#f6ebcd'] }).replace(
      /^/,
      '<g transform="scale(.714)">',
    ) + '</g>',
);

// ---- marks
ui('GoOn', 48, 48, () => sprig(24, 23, 20, UI.wine, 180));
// The ink shape goes with the sprig above it: scale 1.9 with size 19, and the same quarter turn.
// Change one and the rim no longer fits.
ui('Focus', 64, 44, () =>
  at(
    30,
    22,
    `<path transform="rotate(90) scale(1.900)" d="M0-12Q5-6 0 0Q-5-6 0-12ZM1 1Q3-6 10-7Q9 0 1 1ZM-1 1Q-3-6-10-7Q-9 0-1 1ZM-1.400 2H1.400L1 10H-1Z" fill="${INK}" stroke="${INK}" stroke-width="3.600" stroke-linejoin="round"/>` +
      sprig(0, 0, 19, '#f3c65a', 90),
  ),
);
ui('FocusFrame', 120, 120, () => focusRing(cut(9, 9, 102, 102, 12)), 36);
// The second vine mirrors the first about x = 200, 10 to 390 and 176 to 224, and both run towards
// the sprig in the middle.
ui(
  'Divider',
  400,
  28,
  () =>
    vine(
      [
        [10, 15],
        [95, 12],
        [176, 15],
      ],
      11,
      UI.gold,
    ) +
    vine(
      [
        [390, 15],
        [305, 12],
        [224, 15],
      ],
      11,
      UI.gold,
    ) +
    sprig(200, 17, 15, UI.wine),
);
// fade() fills the whole height, so its markup is edited: the rectangle becomes a rule 3 high with
// 2.5 above and below. The text sought must match the height handed to fade(); if not, replace
// changes nothing and gives no error.
ui(
  'DividerPlain',
  60,
  8,
  () =>
    fade(
      60,
      8,
      [
        [0, UI.gold, 0],
        [0.2, UI.gold, 1],
        [0.8, UI.gold, 1],
        [1, UI.gold, 0],
      ],
      { x2: 1, y2: 0 },
    )().replace('height="8"', 'y="2.500" height="3"'),
  '16,0,16,0',
);
ui('PageRight', 64, 64, () => at(32, 32, mass(chevron, UI.gold, 3), 1.35));
ui('PageLeft', 64, 64, () => at(32, 32, turned(180, mass(chevron, UI.gold, -3)), 1.35));
// Eight sprigs 45 degrees apart, from opacity 0.20 up to about 1 going clockwise. Turned
// clockwise, the wheel has its bright end leading and the faint ones trailing.
ui('LoadingWheel', 96, 96, () =>
  at(
    48,
    48,
    [...Array(8)]
      .map(
        (_, i) =>
          `<g transform="rotate(${i * 45})" opacity="${(0.2 + i * 0.115).toFixed(2)}">${sprig(0, -26, 17, UI.gold)}</g>`,
      )
      .join(''),
  ),
);
ui('Notice', 36, 36, () =>
  at(
    18,
    18,
    mass(ring(13), '#c9485a', 2.5) + line('M0-6V1', '#fff6dc', 4.4) + `<circle cy="6.500" r="2.500" fill="#fff6dc"/>`,
  ),
);

// ---- plain and soft
ui('White', 8, 8, () => '<rect width="8" height="8" fill="#ffffff"/>', 2);
// The radius of 0.5 reaches the sides of the box just as the opacity gets to 0, so no square edge
// shows.
ui(
  'SoftShadow',
  128,
  128,
  fade(
    128,
    128,
    [
      [0, INK, 0.7],
      [0.45, INK, 0.38],
      [0.8, INK, 0.07],
      [1, INK, 0],
    ],
    { radial: [0.5, 0.5, 0.5] },
  ),
);
ui(
  'SoftLight',
  128,
  128,
  fade(
    128,
    128,
    [
      [0, '#fff2c4', 0.95],
      [0.3, '#ffe2a0', 0.5],
      [0.7, '#ffd890', 0.1],
      [1, '#ffd890', 0],
    ],
    { radial: [0.5, 0.5, 0.5] },
  ),
);
// Clear for the first 0.62 of the radius, then darkening. The radius of 0.72 is about the distance
// to the lower corners, so the full 0.62 opacity is met there and the sides stay much lighter.
ui(
  'Vignette',
  480,
  270,
  fade(
    480,
    270,
    [
      [0, '#3c1d46', 0],
      [0.62, '#3c1d46', 0],
      [1, '#3c1d46', 0.62],
    ],
    { radial: [0.5, 0.48, 0.72] },
  ),
);
// Changes from top to bottom and not across, so 16 is width enough and it can be widened freely.
// Most of the darkness comes in the lower 45 per cent.
ui(
  'DialogueVeil',
  16,
  270,
  fade(16, 270, [
    [0, '#3c1d46', 0],
    [0.55, '#3c1d46', 0.03],
    [1, '#3c1d46', 0.45],
  ]),
);
// The stops have no opacity, unlike the veils above, as this is a ground to lay things on. A
// radius of 0.75 just takes in the lower corners, so the darkest tone is kept for them.
ui(
  'Page',
  480,
  270,
  fade(
    480,
    270,
    [
      [0, '#f7edd4'],
      [0.6, '#f1e0bb'],
      [1, '#dfc595'],
    ],
    { radial: [0.5, 0.45, 0.75] },
  ),
);
ui(
  'Missing',
  96,
  96,
  () =>
    `<rect x="3" y="3" width="90" height="90" rx="8" fill="${UI.vellumLo}" stroke="${INK}" stroke-width="5"/>` +
    at(48, 48, ICONS.Question(), 1.3),
);
