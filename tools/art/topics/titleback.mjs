// The picture behind the title menu, in planes that lie upon each other.
import { grad, ids, svg } from '../lib.mjs';
import { VIEW } from '../places/stage.mjs';
import { vistaPlanes, lonelyCloud, CLOUD_SIZE } from '../places/vista.mjs';

export default function* titleback() {
  yield ['art.xml', '<Art trim="true" scale="1">\n  <Sprite name="Sky" scale=".25" />   <!-- has no detail to miss -->\n</Art>\n'];
  for (const [name, draw] of Object.entries(vistaPlanes())) {
    ids(name);
    yield [name + '.svg', svg(VIEW[2], VIEW[3], draw(), VIEW.join(' ')) + '\n'];
  }
  // all that stands still, in one picture: quicker to draw than four
  const { Far, Castle, Town, Hill } = vistaPlanes();
  ids('land');
  yield ['Land.svg', svg(VIEW[2], VIEW[3], [Far, Castle, Town, Hill].map(draw => draw()).join(''), VIEW.join(' ')) + '\n'];
  for (const [name, size] of [
    ['CloudSmall', 0.9],
    ['CloudMiddle', 1.4],
    ['CloudLarge', 1.9],
  ]) {
    ids(name);
    yield [name + '.svg', svg(CLOUD_SIZE[0] * size, CLOUD_SIZE[1] * size, lonelyCloud('morning', size)) + '\n'];
  }
  // a pale veil under the logo and the menu, made to be stretched
  ids('veil');
  const [def, fill] = grad([[0, '#fff3d6', 0.86], [0.75, '#fff3d6', 0.4], [1, '#fff3d6', 0]], { x2: 1, y2: 0 }); // prettier-ignore
  yield ['Veil.svg', svg(250, 16, `${def}<rect width="250" height="16" fill="${fill}"/>`) + '\n'];
}
