// sprite.mjs - turns drawings into the files a topic yields.
import { ids, svg } from './lib.mjs';

// rows of [name, width, height, draw, border]; border cuts the sprite in nine and goes into art.xml
export function* sprites(rows, { trim = false } = {}) {
  let table = '';
  for (const [name, w, h, draw, border] of rows) {
    ids(name.toLowerCase() + '-');
    yield [name + '.svg', svg(w, h, draw()).replace(' xmlns:xlink="http://www.w3.org/1999/xlink"', '') + '\n'];
    if (border) table += `  <Sprite name="${name}" border="${border}" />\n`;
  }
  yield ['art.xml', `<Art trim="${trim}" scale="1"${table ? `>\n${table}</Art>` : ' />'}\n`];
}
