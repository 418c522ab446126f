// The map of the town, in four lights.
import { ids, svg } from '../lib.mjs';
import { MAP_VIEW as VIEW, townmap } from '../places/townmap.mjs';

export default function* backgrounds() {
  yield ['art.xml', '<Art trim="false" scale="1" />\n'];
  for (const time of ['Morning', 'Afternoon', 'Evening', 'Night']) {
    ids('');
    yield [`Town${time}.svg`, svg(VIEW[2], VIEW[3], townmap(time.toLowerCase()), VIEW.join(' ')) + '\n'];
  }
}
