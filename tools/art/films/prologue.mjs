// prologue.mjs - a picture book that opens: morning over the barley, and whose it is.
import { HEIGHT, Reel, WIDTH, evenly, keys, still } from './reel.mjs';

const SECONDS = 10;
const film = new Reel(SECONDS);

// ---- the land: the nearer, the farther it moves while the view comes down out of the sky
const plane = (name, depth, y = HEIGHT / 2, detail = 1) => {
  const p = keys([0, [WIDTH / 2 + 70 * depth, y + 150 * depth]], [4.5, [WIDTH / 2, y]], [SECONDS, [WIDTH / 2 - 24 * depth, y]]);
  film.show(`titleback/${name}`, { p, s: still([104, 104]) }, 0, SECONDS, detail);
};
film.sheet('#8fc3cf'); // where a window is higher than the sky
plane('Sky', 0, HEIGHT / 2, 0.5);
film.sheet('#968e4a', { p: still([WIDTH / 2, HEIGHT * 2 - 60]) }); // and deeper than the field
for (const [name, x, y, speed] of [['CloudLarge', 520, 200, 14], ['CloudSmall', 1560, 130, 8]]) // prettier-ignore
  film.show(`titleback/${name}`, { p: evenly([0, [x, y]], [SECONDS, [x + speed * SECONDS, y]]) });
plane('Far', 0.3, HEIGHT / 2, 0.5);
plane('Castle', 0.5, 655); // the hill covers its foot, where the town stands on the title
plane('Hill', 0.7, HEIGHT / 2, 0.5);
plane('BarleyBack', 1.2);

// ---- the goose
const STEP = 0.17;
const [ARRIVES, STOPS, HONKS] = [1.6, 5.2, [6, 6.36]];
const GROUND = 800;
const goose = (pose, from, to, x) => film.show(`goose/${pose}`, { p: still([x, GROUND]), s: still([170, 170]) }, from, to);
const way = t => -320 + (1290 * (t - ARRIVES)) / (STOPS - ARRIVES);
let left = false; // wide windows see her come from farther
for (let t = ARRIVES - 6 * STEP; t < STOPS - 0.01; t += STEP, left = !left) goose(left ? 'Waddle1' : 'Waddle2', t, Math.min(t + STEP, STOPS), way(t));
let since = STOPS;
for (const honk of HONKS) {
  goose('Standing', since, honk, way(STOPS));
  goose('Honking', honk, (since = honk + 0.26), way(STOPS));
}
goose('Standing', since, SECONDS, way(STOPS));
plane('BarleyFront', 1.6);

// ---- the page it is drawn on
film.sheet('#f5e9cd', { o: keys([0, 100], [1.4, 0], [8.6, 0], [SECONDS - 0.2, 100]) });

export default film;
