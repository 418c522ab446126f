// heal.mjs - "The good bottle". There is one, and it is good for everything that stands near.
import { CAST } from '../cast/index.mjs';
import { JUICE, goodBottle } from '../feats.mjs';
import { hand, tube } from '../hands.mjs';
import { heart, mass } from '../icons.mjs';
import { INK, P, PR, brush, rng, xy } from '../lib.mjs';
import { daisy } from '../meadow.mjs';
import { Reel, along, keys, still } from './reel.mjs';

const film = new Reel(1.7);
/**
 * Seconds that the parts below share: the bottle starts to turn at TIPS, the juice runs from
 * POURS, the patients change at WAKES. They must stay in rising order, because lists of keys are
 * built from them.
 */
const [TIPS, POURS, WAKES] = [0.25, 0.42, 0.85];
const [X, GROUND, SIZE] = [640, 950, 1.32];
const BELLY = [1180, 200]; // of the bottle, where the hand holds it
/**
 * Bottle and arm both take this path, so the hand stays on the glass: 130 below BELLY until TIPS,
 * up there by POURS, and 60 down again after WAKES.
 */
const held = () => keys([0, [BELLY[0], BELLY[1] + 130]], [TIPS, [BELLY[0], BELLY[1] + 130]], [POURS, BELLY], [WAKES, BELLY], [WAKES + 0.2, [BELLY[0], BELLY[1] + 60]]);

film.rays(['#5d7440', '#74904a', '#e4eaa6'], X + 80, 470);
film.ground('#3c5234', GROUND);

// ---- what it does
const R = rng(11);
const love = Reel.drawn(30, mass(heart, '#c9485a'));
[[-300, 300], [330, 420], [-390, 560], [210, 250], [760, 520], [-210, 200], [420, 600]].forEach(([aside, top], i) => {
  const from = WAKES + 0.08 + i * 0.05;
  // The square slows the climb: 260 below top at the start, 65 halfway. It takes 0.9 s, so the
  // film ends while even the first heart, begun at 0.93, is still rising.
  film.show(love, { p: along(from, from + 0.9, t => [X + aside + Math.sin(t * 7 + i) * 16, top + 260 * (1 - t) ** 2]), s: keys([from, [60, 60]], [from + 0.2, [240, 240]]) }, from);
});
const daisies = [-10, 0, 9].map(lean => Reel.drawn(60, daisy(30, lean)));
for (let i = 0; i < 24; i++) {
  const aside = (i % 2 ? 1 : -1) * (60 + i * 56 + R() * 60);
  const [at, size] = [WAKES - 0.12 + i * 0.02, 170 + R() * 90];
  film.show(daisies[i % 3], { p: still([X + aside, GROUND + 30 + size / 4 + R() * 60]), s: keys([at, [size, 0]], [at + 0.14, [size, size * 1.25]], [at + 0.24, [size, size]]) }, at);
}

// ---- the patients
const patient = (art, k, x, from, to, hops = 0, side = 1, foot = 300) => {
  // A picture is placed by its middle, and foot is how far below that the feet are: the knight's
  // 300 at 1.32 give 950 - 396 = 554.
  const y = GROUND - foot * k;
  // Each hop lasts 0.4 s and is 50 lower than the one before: 130, then 80. A fourth would dip
  // below the ground.
  const hop = [...Array(hops)].flatMap((_, i) => [[from + i * 0.4, [x, y]], [from + i * 0.4 + 0.2, [x, y - 130 + i * 50]]]); // prettier-ignore
  film.show(art, { p: hops ? keys(...hop, [from + hops * 0.4, [x, y]]) : still([x, y]), s: still([k * 100 * side, k * 100]) }, from, to);
};
patient('campaignsprites/Knight-Ko', SIZE, X, 0, WAKES);
patient('campaignsprites/Knight-Cheer', SIZE, X, WAKES, film.seconds, 2);
patient('goose/Standing', 1.2, 1330, 0, WAKES + 0.1, 0, -1, 110);
patient('goose/Honking', 1.2, 1330, WAKES + 0.1, film.seconds, 2, -1, 110);

// ---- the bottle turns in the hand that holds it
const stream = xy`0 0, -80 -16, -160 8, -206 74`;
// Shown before the bottle, so that its near end lies behind the glass. It grows from (0,0) of the
// drawing, the end at the bottle.
film.show(
  Reel.drawn(260, P(brush(stream, 66, PR.limb), INK) + P(brush(stream, 54, PR.limb), JUICE) + P(brush(stream, 16, PR.limb), '#f7f7d0')),
  { p: still([BELLY[0] - 262, BELLY[1] + 116]), s: keys([POURS, [10, 0]], [POURS + 0.1, [100, 100]]) },
  POURS,
  WAKES + 0.05,
);
film.show(Reel.drawn(260, goodBottle()), { p: held(), s: still([125, 125]), r: keys([TIPS, 0], [POURS, -114], [WAKES, -114], [WAKES + 0.2, -20]) });
const arm = tube(xy`150 -20, 420 -120, 900 -420`, 96, '#efe2c4', INK, 12) + hand(CAST.squire, 'grip', [170, -26], 168, 1.5);
film.show(Reel.drawn(950, arm), { p: held() });

export default film;
