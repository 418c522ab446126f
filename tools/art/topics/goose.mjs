// The goose, in poses. Waddle1 and Waddle2 in turn make her walk.
import { G, ids, svg } from '../lib.mjs';
import { GOOSE, goose } from '../goose.mjs';

export default function* geese() {
  yield ['art.xml', '<Art trim="false" scale="1" />\n']; // the poses share their ground line
  for (const pose in GOOSE) {
    ids(`goose-${pose}-`);
    yield [`${pose}.svg`, svg(440, 280, G(goose(pose), 'transform="translate(164 266)"'))];
  }
}
