// taunt.mjs - "Hit me, all of you!" They do, with whatever is at hand, and it does him good.
import { Reel, along, evenly, keys, still } from './reel.mjs';

const film = new Reel(1.7);
const [X, GROUND, SIZE] = [940, 940, 1.6];
const [DUCKS, RISES] = [0.3, 1.1];

film.rays(['#33548c', '#4a6fa5', '#a9cbe0'], X, 520);

// ---- what comes to his help from within
film.show('campaignsprites/SquireStand', { p: keys([RISES, [X - 40, 620]], [RISES + 0.25, [X - 40, 440]]), s: keys([RISES, [60, 60]], [RISES + 0.25, [250, 250]]) }, RISES);

// After the great figure and before the squire: the hill hides what the figure has below it, and
// he stands in front of both.
film.ground('#27406c', GROUND);

// ---- he
const THROWN = [['Turnip', 1], ['Boots', -1], ['Horseshoe', 1], ['BreadRoll', 1], ['Cheese', -1], ['Helmet', 1], ['Apple', -1]]; // prettier-ignore
const hits = THROWN.map((_, i) => DUCKS + 0.1 + i * 0.11);
const middle = GROUND - 300 * SIZE;
const he = (pose, from, to, p = still([X, middle])) => film.show(`campaignsprites/Squire-${pose}`, { p, s: still([SIZE * 100, SIZE * 100]) }, from, to);
he('Taunt2', 0, DUCKS);
// Each blow pushes him 22 away from the side it came from and lets him go after 0.09 s. Blows are
// 0.11 apart, which keeps the keys in rising order; a closer rhythm would mix them up.
he('Endure', DUCKS, RISES, evenly(...hits.flatMap((hit, i) => [[hit, [X, middle]], [hit + 0.03, [X - THROWN[i][1] * 22, middle + 4]], [hit + 0.09, [X, middle]]]))); // prettier-ignore
he('Taunt2', RISES);

// ---- they
THROWN.forEach(([thing, side], i) => {
  const hit = hits[i];
  const target = [X + side * (side > 0 ? 150 : 170), 690 - (i % 3) * 50];
  const start = [X + side * 1500, target[1] - 260 + (i % 2) * 300];
  // One turn serves both flights, so the thing does not jump when the second picture takes over at
  // the hit, about 233 degrees in.
  const turn = evenly([hit - 0.3, 0], [hit + 0.6, side * 700]);
  film.show(`inventoryitems/${thing}`, { p: evenly([hit - 0.3, start], [hit, target]), s: still([170, 170]), r: turn }, Math.max(0, hit - 0.3), hit);
  // Thrown back the way it came, in an arc: 125 above the target halfway, 200 below it at the end.
  const away = t => [target[0] + side * 620 * t, target[1] - 700 * t + 900 * t * t];
  film.show(`inventoryitems/${thing}`, { p: along(hit, hit + 0.6, away), s: still([170, 170]), r: turn }, hit, hit + 0.6);
  film.show('campaignsprites/FxStar', { p: still(target), s: keys([hit, [50, 50]], [hit + 0.08, [120, 120]], [hit + 0.16, [60, 60]]) }, hit, hit + 0.16);
});

export default film;
