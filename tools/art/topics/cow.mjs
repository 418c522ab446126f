// The cow, cut into layers for a puppet. The middle of each sheet is the point that layer turns about.
import { COW } from '../cow.mjs';
import { puppetSheet } from '../sprite.mjs';

export default function* layers() {
  yield ['art.xml', '<Art trim="true" scale="1" />\n'];
  for (const name in COW) yield puppetSheet(name, COW[name].pivot, 300, COW[name].draw);
}
