// The cow: layers on one sheet, see COW for their order and pivots.
import { G, ids, svg } from '../lib.mjs';
import { COW } from '../cow.mjs';

export const ORIGIN = [330, 470]; // where her ground point lies on the sheet

export default function* layers() {
  yield ['art.xml', '<Art trim="true" scale="1" />\n'];
  for (const name in COW) {
    ids(`cow-${name}-`);
    yield [`${name}.svg`, svg(760, 490, G(COW[name].draw(), `transform="translate(${ORIGIN})"`))];
  }
}
