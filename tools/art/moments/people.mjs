// Whole people for the pictures with which a story ends. What matters in those lies above y 820: they are shown without portraits.
import { G, ids } from '../lib.mjs';
import { grade } from '../places/light.mjs';
import { folk, TOWN } from '../folk.mjs';
import { person } from '../person.mjs';
import { POSES, wholeFigure } from '../standing.mjs';

// The light of the hour falls on people as well, but less: their faces must be read. In capitals the places leave them alone.
export const lit = (drawing, L) => grade(drawing, L, 0, 0.45).replace(/#[0-9a-f]{6}\b/g, colour => colour.toUpperCase());
export const at = (x, y, k, drawing, flip = 1) => G(drawing, `transform="translate(${x} ${y}) scale(${(k * flip).toFixed(3)} ${k})"`);
// for a smile: the eyes go to (x, y), seen from the front; wet, if there is reason
export const towards = (x, y, wet) => ({ smile: { brow: { lift: 5, turn: wet ? -5 : 0, bend: -3 }, eye: { look: [x, y], squint: 0.7, lidOut: 0.1, wet: wet ? 1 : 0 } } });
// somebody of the cast with the feet at (x, y); flip -1 looks to the left
export const guest = (who, x, y, k, { flip = 1, pose = 'Stand', ...look } = {}) => {
  ids(`${who}${x}-`);
  return at(x, y, k, G(wholeFigure(who, { pose, body: 'fair', ...look }), `transform="translate(0 ${-POSES[pose].floor})"`), flip);
};
// the same from near, down to the hips, with the eyes at (x, y)
export const near = (who, x, y, k, { flip = 1, ...look } = {}) => at(x, y, k, person(who, { body: 'fair', pre: `${who}${x}-`, ...look }), flip);
export const crowd = rows => rows.map(([who, x, y, k, flip]) => at(x, y, k, folk(TOWN[who]), flip)).join('');
