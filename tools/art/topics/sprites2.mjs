// The places of the town, each in four lights.
import { ids, svg } from '../lib.mjs';
import { VIEW } from '../places/stage.mjs';
import { plaza } from '../places/plaza.mjs';
import { farm } from '../places/farm.mjs';
import { tavern } from '../places/tavern.mjs';
import { castlegate } from '../places/castlegate.mjs';
import { castlehall, throneroom } from '../places/castle.mjs';
import { archives } from '../places/archives.mjs';
import { livingroom } from '../places/livingroom.mjs';
import { market } from '../places/market.mjs';
import { clinic } from '../places/clinic.mjs';
import { infirmary } from '../places/infirmary.mjs';
import { bridgehouse } from '../places/bridgehouse.mjs';
import { training } from '../places/training.mjs';
import { forest } from '../places/forest.mjs';
import { squireroom } from '../places/squireroom.mjs';

const PLACES = {
  Plaza: plaza,
  Farm: farm,
  FarmYard: time => farm(time, { away: true }),
  Tavern: tavern,
  CastleGate: castlegate,
  Market: market,
  Clinic: clinic,
  Infirmary: infirmary,
  TrainingGround: training,
  ForestOutskirts: forest,
  SquireRoom: squireroom,
  LivingRoom: livingroom,
  CastleHall: castlehall,
  ThroneRoom: throneroom,
  Archives: archives,
};

export default function* sprites2() {
  yield ['art.xml', '<Art trim="false" scale="1" />\n'];
  for (const [name, draw] of Object.entries(PLACES))
    for (const time of ['Morning', 'Afternoon', 'Evening', 'Night']) {
      ids('');
      yield [`${name}${time}.svg`, svg(VIEW[2], VIEW[3], draw(time.toLowerCase()), VIEW.join(' ')) + '\n'];
    }
  ids('');
  yield ['BridgeHouseAfternoon.svg', svg(VIEW[2], VIEW[3], bridgehouse('afternoon'), VIEW.join(' ')) + '\n'];
  ids('');
  yield ['MereEvening.svg', svg(VIEW[2], VIEW[3], plaza('evening', { mere: true }), VIEW.join(' ')) + '\n'];
}
