// What stories show from near.
import { G } from '../lib.mjs';
import { THINGS } from '../things.mjs';
import { sprites } from '../sprite.mjs';

/**
 * The point (0, 0) of each drawing lands in the middle of the sheet.
 */
export default () => sprites(Object.entries(THINGS).map(([name, draw]) => [name, 448, 358, () => G(draw(), 'transform="translate(224 179)"')]));
