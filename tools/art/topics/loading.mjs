// The loading screen: the squire runs in place while the meadow passes under him.
import { G, ids, svg } from '../lib.mjs';
import { meadow } from '../meadow.mjs';
import { FRAMES, squireRun } from '../run.mjs';

const SCALE = 0.46;

export default function* loading() {
  yield ['art.xml', '<Art trim="false" scale="1" />\n']; // the frames must keep their common ground line
  for (let frame = 0; frame < FRAMES; frame++) {
    ids('run-');
    yield [`SquireRun0${frame + 1}.svg`, svg(220, 272, G(squireRun(frame), `transform="translate(112 268) scale(${SCALE})"`))];
  }
  ids('grass-');
  yield ['Grass.svg', svg(1920, 150, meadow())];
}
