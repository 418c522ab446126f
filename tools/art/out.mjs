// out.mjs - writes one picture of the game's content and refuses what the build or the player would stumble over.
import fs from 'fs';
import path from 'path';
import { ids, svg } from './lib.mjs';

export const ART = path.resolve(import.meta.dirname, '../../content/art');
const ALLOWED = /^(svg|g|path|rect|circle|ellipse|clipPath|linearGradient|radialGradient|stop)$/;

// draw is called after the ids have been given this picture's own prefix
export function write(name, w, h, draw, viewBox) {
  ids(path.basename(name).toLowerCase() + '-');
  const text = svg(w, h, draw(), viewBox).replace(' xmlns:xlink="http://www.w3.org/1999/xlink"', '');
  const seen = new Set();
  for (const [, id] of text.matchAll(/ id="([^"]+)"/g)) {
    if (seen.has(id)) throw Error(`${name}: the id ${id} is there twice`);
    seen.add(id);
  }
  for (const [, tag] of text.matchAll(/<([a-zA-Z]+)/g)) if (!ALLOWED.test(tag)) throw Error(`${name}: <${tag}> is not for content`);
  const unfinished = text.match(/.{0,60}(NaN|undefined|\$[SLW]).{0,20}/);
  if (unfinished) throw Error(`${name}: unfinished value in ${unfinished[0]}`);
  const file = path.join(ART, name + '.svg');
  fs.mkdirSync(path.dirname(file), { recursive: true });
  fs.writeFileSync(file, text + '\n');
  return text;
}
