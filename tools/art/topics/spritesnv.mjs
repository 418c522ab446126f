// What the town's screens show beside the places: small figures that hop about the map, heroines standing or sitting in
// a place, buildings of the map, medals, signs and training pictures.
import { G, ids, svg } from '../lib.mjs';
import { CAST } from '../cast/index.mjs';
import { DISGUISES, HEROINES, lids, POSES, wholeFigure } from '../standing.mjs';
import { TOWN, folk } from '../folk.mjs';
import { TOWNSFOLK, townsfolk } from '../townsfolk.mjs';
import { TRAINING } from '../exercises.mjs';
import { MONTH_PICTURES } from '../months.mjs';
import { AMBIENCE } from '../ambience.mjs';
import { BOARDS } from '../boards.mjs';
import { SIGNS } from '../signs.mjs';
import { archives } from '../places/archives.mjs';
import { tavern } from '../places/tavern.mjs';
import { mapnode, NODES, NODE_SIZE } from '../places/townmap.mjs';
import { training } from '../places/training.mjs';

const ROLES = {
  rozera: 'Farmer',
  beatrice: 'Princess',
  giselle: 'Nurse',
  vel: 'Warrior',
  ruzaru: 'Handmaiden',
  dizi: 'Dizi',
  pamu: 'Pamu',
  squire: 'Squire',
};
const NEARNESS = 0.42; // of those who stand where one can talk to them

// At the size these are shown, a tenth of a unit is nothing.
const coarse = text =>
  text.replace(/ d="[^"]*"/g, d =>
    d.replace(/-?\d+\.\d+/g, number => (d.includes('a') ? number : String(Math.round(number)))),
  );

export default function* spritesnv() {
  yield* people();
  yield* interfaceSprites();
}

// the buildings on the town's map, medals and signs, and the training pictures with what stands behind them
function* interfaceSprites() {
  const sprite = (name, w, h, draw, box) => {
    ids(name.toLowerCase() + '-');
    return [name + '.svg', coarse(svg(w, h, draw(), box))];
  };
  for (const node in NODES)
    for (const time of ['Morning', 'Afternoon', 'Evening', 'Night'])
      for (const look of ['', 'Hover', 'Off'])
        yield sprite(`Map${node}${time}${look}`, ...NODE_SIZE, () => mapnode(node, time.toLowerCase(), look));
  for (const row of [...SIGNS, ...TRAINING, ...MONTH_PICTURES, ...AMBIENCE, ...BOARDS]) yield sprite(...row);
  for (const [skill, place] of Object.entries({ STRENGTH: training, INTELIGENCE: archives, CHARISMA: tavern }))
    for (const [name, time] of Object.entries({ BG: 'afternoon', BG_EVENING: 'evening' })) yield sprite(`${skill}_${name}`, 960, 640, () => place(time), '480 280 960 640');
}

function* people() {
  const scales = { '*Chibi': 0.28, '*-MID': NEARNESS, 'Folk*': 0.84 };
  yield [
    'art.xml',
    `<Art trim="true" scale="1">\n${Object.entries(scales).map(([name, scale]) => `  <Sprite name="${name}" scale="${scale}" />\n`).join('')}</Art>\n`,
  ];

  // looking left: the map mirrors them on their way to the right
  const chibi = (role, figure) => [
    `${role}Chibi.svg`,
    coarse(svg(640, 640, G(figure, 'transform="translate(290 624) scale(-1 1)"'))),
  ];
  for (const who of TOWNSFOLK) {
    ids(`${who}-chibi-`);
    yield chibi(ROLES[who], townsfolk(who));
  }

  // the knight waits at the edge of the forest
  ids('dizi-Stand-');
  yield ['DiziStand-MID.svg', coarse(svg(900, POSES.Stand.floor + 270, wholeFigure('dizi', { pose: 'Stand' }), `-450 -260 900 ${POSES.Stand.floor + 270}`))]; // prettier-ignore

  for (const who of HEROINES) {
    const looks = { Stand: { pose: 'Stand' }, Stand2: { pose: 'Stand', body: 'gesture', expr: 'neutral' }, Sit: { pose: 'Sit' }, Fair: { pose: 'Stand', body: 'fair' }, FairSit: { pose: 'Sit', body: 'fair' }, ...DISGUISES[who] };
    for (const [name, look] of Object.entries(looks)) {
      const height = POSES[look.pose].floor + 270;
      ids(`${who}-${name}-`);
      const drawing = coarse(svg(900, height, wholeFigure(who, look), `-450 -260 900 ${height}`));
      yield [`${CAST[who].name}${name}-MID.svg`, drawing];
    }
    // numbered as the eyes of speakers are
    for (const [number, open] of [[11, 0.5], [21, 0]]) {
      ids(`${who}-lids${number}-`);
      yield [`${CAST[who].name}Lids${number}-MID.svg`, coarse(svg(900, 520, lids(who, open), '-450 -260 900 520'))];
    }
  }

  // everybody else
  for (const who in TOWN) {
    ids(`${who.toLowerCase()}-`);
    yield [`Folk${who}.svg`, coarse(svg(320, 520, `<ellipse cy="-4" rx="92" ry="13" fill="#4b2458" opacity=".3"/>${folk(TOWN[who])}`, '-160 -500 320 520'))];
  }
}
