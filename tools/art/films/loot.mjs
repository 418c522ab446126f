// loot.mjs - "Nineteen pockets": a look inside his jerkin. One of them is taken.
import { CAST } from '../cast/index.mjs';
import { lodger, pocket } from '../feats.mjs';
import { hand } from '../hands.mjs';
import { PR, dark, form, hatch, ink, shade, sprig, svg, xy } from '../lib.mjs';
import { HEIGHT, Reel, WIDTH, keys, still } from './reel.mjs';

const film = new Reel(1.7);
const [LINING, LEATHER] = ['#7d4322', '#8a5a3a'];
const [OPENS, FILLS, PEEPS] = [0.15, 0.38, 1.05];

// ---- the lining
film.sheet(LINING);
const woven = Reel.drawn(26, sprig(0, 0, 24, '#94562c'));
// Odd rows are shifted by half a step of 190, so the sprigs stand in the gaps of the row above:
// the first is at 57.5 in even rows and at 152.5 in odd ones.
for (let row = 0; row < 9; row++) for (let i = 0; i < 10; i++) film.show(woven, { p: still([WIDTH / 2 + (i - 4.75 + (row % 2) / 2) * 190, (row - 1) * 155]) });

// ---- 6, 7 and 6 pockets, and what rises out of them
const ROWS = [[6, 270], [7, 610], [6, 950]]; // prettier-ignore
const THINGS = ['GoldPurse', 'Key', 'Boots', 'Ring', 'Bread', 'Gem', 'Horseshoe', 'Candle', 'GoldPurse', '', 'Cheese', 'Ocarina', 'Gem', 'Turnip', 'GoldPurse', 'Egg', 'Boots', 'Star', 'GoldPurse']; // prettier-ignore
const sewn = Reel.drawn(110, pocket());
const peep = (honks, from, to, place) => film.show(Reel.drawn(170, lodger(honks)), { s: still([180, 180]), ...place }, from, to);
let number = 0;
for (const [count, y] of ROWS) {
  const row = [...Array(count)].map((_, i) => WIDTH / 2 + (i - (count - 1) / 2) * 224);
  for (const x of row) {
    // One count runs through all three rows, so THINGS needs 6 + 7 + 6 = 19 entries in reading
    // order. The empty one is the middle of the second row and gets the lodger instead; so would
    // any pocket past the end of the list.
    const thing = THINGS[number++];
    // Pockets near the middle fill first, since the jerkin opens from there. The first one, 560
    // aside, waits 0.224 s for that and 0.05 for its number: 0.654.
    const at = FILLS + Math.abs(x - WIDTH / 2) / 2500 + (number % 3) * 0.05;
    if (thing) film.show(`inventoryitems/${thing}`, { p: keys([at, [x, y + 20]], [at + 0.13, [x, y - 140]], [at + 0.23, [x, y - 108]]), s: still([140, 140]) }, at);
    else {
      peep(false, PEEPS, PEEPS + 0.2, { p: keys([PEEPS, [x, y + 44]], [PEEPS + 0.14, [x, y - 96]]) });
      peep(true, PEEPS + 0.2, film.seconds, { p: still([x, y - 96]) });
    }
  }
  // A second loop, because the pockets must come after all things of their row to hide the lower
  // parts, yet before the next row, whose things rise in front of them.
  for (const x of row) film.show(sewn, { p: still([x, y]), s: still([116, 116]) });
}

// ---- the jerkin, which opens like a curtain
const EDGE = 190;
const half =
  hand(CAST.squire, 'grip', [96, 130], 180, 2.4) +
  form([[0, -730, 1], [EDGE, -730, 1], [EDGE, 730, 1], [0, 730, 1], [-16, 300], [10, -300]], LEATHER, { w: 12, rim: 0, in: shade(xy`-20 -900 1, 70 -900 1, 96 900 1, -20 900 1`, 0.2) }) + // prettier-ignore
  hatch(xy`96 -700, 84 0, 98 700`, 40, 60, 0.2, { c: dark(LEATHER, 0.3), w: 6 }) +
  [-420, -220, -20, 180, 380].map(y => ink([[30, y], [130, y - 8]], 20, PR.limb, '#e6cf9c')).join(''); // prettier-ignore
for (const side of [-1, 1]) {
  // Both pieces of a side take the same way, 850 outwards in 0.3 s, and differ only in how far
  // from the middle they begin.
  const way = aside => keys([OPENS, [WIDTH / 2 + side * aside, HEIGHT / 2]], [OPENS + 0.3, [WIDTH / 2 + side * (aside + 850), HEIGHT / 2]]);
  film.show(svg(400, 1460, half, '-200 -730 400 1460'), { p: way(0), s: still([100 * side, 100]) });
  // A sheet reaches 1920 to each side of its middle, so its inner edge lies 182 from that of the
  // jerkin, 8 under the width of the strip: no gap can open between them.
  film.sheet(LEATHER, { p: way(WIDTH + EDGE - 8) });
}

export default film;
