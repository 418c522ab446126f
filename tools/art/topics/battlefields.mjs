// What lies behind the battles, as large as the places of the town.
import { ids, svg } from '../lib.mjs';
import { VIEW } from '../places/stage.mjs';
import { BATTLEFIELDS } from '../places/battlefields.mjs';

export default function* battlefields() {
  yield ['art.xml', '<Art trim="false" scale="1" />\n'];
  for (const [name, draw] of Object.entries(BATTLEFIELDS)) {
    ids('');
    yield [`${name}.svg`, svg(VIEW[2], VIEW[3], draw(), VIEW.join(' ')) + '\n'];
  }
}
