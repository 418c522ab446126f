// Small round portraits in a gold ring, named as the people are, and two large ones for the battle.
import { G, INK, grad, ids, pale, svg } from '../lib.mjs';
import { CAST } from '../cast/index.mjs';
import { person } from '../person.mjs';

const BACKGROUND = {
  rozera: '#a9bf8a',
  beatrice: '#e6b8b4',
  giselle: '#b7d3cb',
  vel: '#e3b089',
  ruzaru: '#cdb6d6',
  dizi: '#e8cd86',
  squire: '#a8cbc6',
};
const disc = (r, fill, dx = 0, dy = 0) => `<circle cx="${100 + dx}" cy="${100 + dy}" r="${r}" fill="${fill}"/>`;

export default function* portraits() {
  for (const [who, colour] of Object.entries(BACKGROUND)) {
    const hat = who === 'dizi'; // needs room for his helmet
    ids(`${who}-ring-`);
    const [sky, wash] = grad([
      [0, pale(colour, 0.5)],
      [1, colour],
    ]);
    const figure = person(who, { expr: 'smile', pre: `${who}-` });
    const place = `transform="translate(${hat ? 97 : 98} ${hat ? 113 : 105}) scale(${hat ? 0.46 : 0.5})"`;
    yield [
      `${CAST[who].name}.svg`,
      svg(
        200,
        200,
        disc(97, INK, -0.8, 1.2) +
          disc(94, '#d9a441') +
          disc(91, '#f3d58c', 0.8, -1) +
          disc(89, '#a56a2c') +
          sky +
          disc(86, wash) +
          `<clipPath id="${who}-disc"><circle cx="100" cy="100" r="86"/></clipPath>` +
          G(G(figure, place), `clip-path="url(#${who}-disc)"`),
      ),
    ];
  }
  // for the band that opens before a great deed
  for (const [who, name] of [
    ['squire', 'CutInSquire'],
    ['dizi', 'CutInKnight'],
  ])
    yield [`${name}.svg`, svg(860, 620, person(who, { expr: 'angry', pre: `${name}-` }), '-430 -270 860 620')];
}
