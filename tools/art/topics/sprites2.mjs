// The places of the town, each in four lights.
import { ids, svg } from '../lib.mjs';
import { VIEW, frontOf } from '../places/stage.mjs';
import { plaza } from '../places/plaza.mjs';
import { farm } from '../places/farm.mjs';
import { tavern } from '../places/tavern.mjs';
import { castlegate } from '../places/castlegate.mjs';
import { castlehall, throneroom } from '../places/castle.mjs';
import { archives } from '../places/archives.mjs';
import { livingroom } from '../places/livingroom.mjs';
import { market } from '../places/market.mjs';
import { infirmary } from '../places/infirmary.mjs';
import { bridgeroom } from '../places/bridgeroom.mjs';
import { balcony, emptyroom, hill, peartree, pond, sea } from '../places/elsewhere.mjs';
import { beatriceEnding } from '../moments/beatrice.mjs';
import { giselleEnding } from '../moments/giselle.mjs';
import { knock, supper } from '../moments/fair.mjs';
import { quietEnding } from '../moments/quiet.mjs';
import { rozeraEnding } from '../moments/rozera.mjs';
import { ruzaruEnding } from '../moments/ruzaru.mjs';
import { velEnding } from '../moments/vel.mjs';
import { fields } from '../places/fields.mjs';
import { bridgehouse } from '../places/bridgehouse.mjs';
import { training } from '../places/training.mjs';
import { forest } from '../places/forest.mjs';
import { squireroom } from '../places/squireroom.mjs';

/**
 * Each key becomes the start of a file name, so Plaza gives PlazaMorning.svg to PlazaNight.svg.
 * Each value is called with a lower-case time and nothing else. A name in WITH_FRONT must be a key
 * here, because frontOf is handed the function itself.
 */
const PLACES = {
  Plaza: plaza,
  Farm: farm,
  // The loop passes a time only, so a place that needs options gets them from a small wrapper like
  // this.
  FarmYard: time => farm(time, { away: true }),
  Tavern: tavern,
  CastleGate: castlegate,
  Market: market,
  Infirmary: infirmary,
  TrainingGround: training,
  ForestOutskirts: forest,
  SquireRoom: squireroom,
  LivingRoom: livingroom,
  CastleHall: castlehall,
  ThroneRoom: throneroom,
  Archives: archives,
};

// People sit and stand behind something here.
const WITH_FRONT = ['Tavern', 'LivingRoom', 'Archives', 'Infirmary', 'Market'];

// What stories show beside the places one can walk to, and when.
const SCENES = {
  BridgeHouse: [time => bridgehouse(time, { lit: time === 'night' }), 'Afternoon Evening Night'], // on the night of the fair his aunt has lit the fire
  BridgeHome: [time => bridgehouse(time, { home: true }), 'Afternoon Evening Night'],
  BridgeRoom: [bridgeroom, 'Afternoon Evening'],
  BridgeSweptRoom: [time => bridgeroom(time, { home: true, door: false }), 'Night'],
  BridgeHomeRoom: [time => bridgeroom(time, { home: true }), 'Morning Evening Night'],
  Mere: [time => plaza(time, { event: 'mere' }), 'Evening Night'],
  Fair: [time => plaza(time, { event: 'fair' }), 'Afternoon Sundown Evening Night'],
  PlazaFog: [time => plaza(time, { event: 'fog' }), 'Morning'],
  LongTable: [time => plaza(time, { event: 'supper' }), 'Evening'],
  Fields: [fields, 'Afternoon Evening'],
  LivingRoomSnow: [time => livingroom(time, { snow: true }), 'Morning'],
  Sea: [sea, 'Morning'],
  Balcony: [balcony, 'Morning'],
  Pond: [pond, 'Afternoon'],
  EmptyRoom: [emptyroom, 'Morning'],
  PearTree: [peartree, 'Afternoon'],
  Hill: [hill, 'Evening'],
  // whole pictures, with their people
  Knock: [knock, 'Evening'],
  Supper: [supper, 'Evening'],
  RozeraEnding: [time => rozeraEnding(time), 'Evening Night'],
  RozeraAnswer: [time => rozeraEnding(time, true), 'Evening Night'],
  BeatriceEnding: [beatriceEnding, 'Evening Night'],
  GiselleEnding: [giselleEnding, 'Evening Night'],
  VelEnding: [() => velEnding('night'), 'Evening'], // she has waited for the stars
  RuzaruEnding: [ruzaruEnding, 'Evening'],
  QuietEnding: [() => quietEnding('night'), 'Evening'], // they sit down after nine
  TiltYard: [time => training(time, { tilt: true }), 'Afternoon'],
};

export default function* sprites2() {
  // The places keep the whole view, so their pictures lie exactly upon each other when the light
  // changes; trimming is asked for the Front sheets alone.
  yield ['art.xml', '<Art trim="false" scale="1">\n  <Sprite name="*Front" trim="true" />\n</Art>\n'];
  // Places are brought into the shape of SCENES, a name with its drawing function and its times,
  // so that one loop serves both. The times are split at single spaces, so a doubled space would
  // yield an empty time.
  const all = [...Object.entries(PLACES).map(([name, draw]) => [name, [draw, 'Morning Afternoon Evening Night']]), ...Object.entries(SCENES)];
  for (const [name, [draw, times]] of all)
    for (const time of times.split(' ')) {
      // This has to run before draw(), which stands in the arguments of the next line. The time
      // keeps its capital in the file name but not in the call: Fair at Sundown is written to
      // FairSundown.svg and drawn with 'sundown'.
      ids('');
      yield [`${name}${time}.svg`, svg(VIEW[2], VIEW[3], draw(time.toLowerCase()), VIEW.join(' ')) + '\n'];
    }
  // A front is made once for each place, with no time passed, so the same sheet serves all four
  // lights.
  for (const name of WITH_FRONT) {
    ids('');
    yield [`${name}Front.svg`, svg(VIEW[2], VIEW[3], frontOf(PLACES[name]), VIEW.join(' ')) + '\n'];
  }
  // the part of the room on which the sun falls in the morning, once the curtains are drawn
  ids('');
  // The box has the same width and height as the sheet, so one unit stays one pixel as in the full
  // room, and the cut-out fits over the room with its corner at (470, 220) in the drawing's
  // coordinates. Change sheet and box together.
  yield ['SquireRoomShade.svg', svg(650, 740, squireroom('morning', { sun: false }), '470 220 650 740') + '\n'];
}
