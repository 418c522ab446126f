// news.mjs - the town crier, the sheet that he holds out, and the pictures of the game's own news.
import { INK, G, form, grad, ids, rng, vine } from './lib.mjs';
import { UI } from './kit.mjs';
import { nail } from './boards.mjs';
import { person } from './person.mjs';
import { seams } from './places/props.mjs';
import { market } from './places/market.mjs';
import { MARKET } from './stalls.mjs';
import { at } from './icons.mjs';
import { ITEMS } from './items.mjs';

const drawn = (who, options) => {
  const s = person(who, { pre: `${who}-news-`, ...options });
  ids(`after-${who}-`); // a person counts for himself
  return s;
};
const marketSprite = name => MARKET.find(([other]) => other === name)[3]();

// printed in haste: the edges do not quite agree
function sheet(w, h) {
  const R = rng(9),
    edge = n => [...Array(n)].map(() => (R() - 0.5) * 9);
  const [def, page] = grad([[0, '#fdf5df'], [0.7, '#f4e5c2'], [1, UI.vellumLo]]); // prettier-ignore
  const points = [
    ...edge(9).map((j, i) => [20 + (i * (w - 40)) / 9, 22 + j, 1]),
    ...edge(7).map((j, i) => [w - 20 + j, 22 + (i * (h - 50)) / 7, 1]),
    ...edge(9).map((j, i) => [w - 20 - (i * (w - 40)) / 9, h - 28 + j, 1]),
    ...edge(7).map((j, i) => [20 + j, h - 28 - (i * (h - 50)) / 7, 1]),
  ];
  return (
    def +
    G(form(points, INK, { w: 0, rim: 0 }), 'opacity=".34" transform="translate(-8 14)"') +
    form(points, page, { w: 7, base: '#f4e5c2' }) +
    seams(`M70 150H${w - 70}M70 158H${w - 70}`, '#8f2f45', 3) +
    vine([[w / 2 - 210, h - 62], [w / 2, h - 56], [w / 2 + 210, h - 62]], 13, '#d8c08c') + // prettier-ignore
    nail(w - 62, 62, 1.5) +
    nail(62, h - 70, 1.5)
  );
}

// "The chest has arrived": who brought it, and who would like to know what is in it
const stalls = () => {
  ids('news-');
  return (
    G(market('morning'), 'transform="translate(-300 -230) scale(.9)"') +
    G(drawn('serena', { expr: 'smile' }), 'transform="translate(300 250) scale(.62)"') +
    G(marketSprite('ChestShut'), 'transform="translate(560 110) scale(.62)"') +
    at(1052, 462, ITEMS.ClockworkGoose(), 0.9)
  );
};

export const NEWS = [
  ['Sheet', 1240, 940, () => sheet(1240, 940)],
  ['Crier', 640, 900, () => G(drawn('herald', { expr: 'laugh' }), 'transform="translate(290 240) scale(.94)"')],
  ['Stalls', 1120, 520, stalls],
];
