// sprite.mjs - turns drawings into the files a topic yields.
import { ids, svg } from './lib.mjs';

// rows of [name, width, height, draw, border]; border cuts the sprite in nine and goes into art.xml, after the lines of table
export function* sprites(rows, { trim = false, table = '' } = {}) {
  for (const [name, w, h, draw, border] of rows) {
    ids(name.toLowerCase() + '-');
    yield [name + '.svg', svg(w, h, draw()).replace(' xmlns:xlink="http://www.w3.org/1999/xlink"', '') + '\n'];
    if (border) table += `  <Sprite name="${name}" border="${border}" />\n`;
  }
  yield ['art.xml', `<Art trim="${trim}" scale="1"${table ? `>\n${table}</Art>` : ' />'}\n`];
}

// a layer of a puppet: the middle of its sheet is the point it turns about; half is half the sheet's size
export function puppetSheet(name, [x, y], half, draw) {
  ids(name.toLowerCase() + '-');
  return [name + '.svg', svg(half * 2, half * 2, draw(), `${x - half} ${y - half} ${half * 2} ${half * 2}`)];
}
