// cheer.mjs - "Sir Dizi of Fallowmere!" Ten blows of the old school, and each of them is a stroke of the same drawing.
import { BLOWS } from '../feats.mjs';
import { Reel, keys, still } from './reel.mjs';

const film = new Reel(1.8);
const [GROUND, SIZE] = [960, 1.35];

film.rays(['#8f2f45', '#a8434f', '#e9a06a'], 1100, 470);

// ---- the goose of his coat of arms
const [FIRST, PACE] = [0.3, 0.085];
BLOWS.forEach((blow, i) => {
  const at = FIRST + i * PACE;
  film.show(Reel.drawn(520, blow), { p: still([1100, 510]), s: still([94, 94]), o: keys([at, 0], [at + 0.05, 100]) }, at);
});
const drawn = FIRST + BLOWS.length * PACE;
film.show('campaignsprites/FxStar', { p: still([1290, 128]), s: keys([drawn, [0, 0]], [drawn + 0.12, [70, 70]], [drawn + 0.3, [36, 36]]) }, drawn);

film.ground('#5a1f3c', GROUND);

// ---- he: across, back again, and home
const he = (pose, from, to, [x, up], [x2, up2] = [x, up], side = 1) =>
  film.show(`campaignsprites/Knight-${pose}`, { p: keys([from, [x, GROUND - 300 * SIZE - up]], [to, [x2, GROUND - 300 * SIZE - up2]]), s: still([SIZE * 100 * side, SIZE * 100]) }, from, to);
he('Crouch', 0, 0.26, [420, 0]);
he('Thrust', 0.26, 0.56, [420, 60], [1640, 330]);
he('Thrust', 0.56, 0.86, [1640, 330], [460, 180], -1);
he('Thrust', 0.86, 1.16, [460, 180], [1500, 30]);
he('Cheer', 1.16, 1.8, [420, 0]);

export default film;
