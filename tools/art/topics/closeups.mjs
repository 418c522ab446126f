// What stories show from near.
import { G } from '../lib.mjs';
import { CLOSEUPS } from '../closeups.mjs';
import { sprites } from '../sprite.mjs';

/**
 * Drawings lie around (0, 0); half of 448 and 358 moves them onto the sheet.
 */
export default () => sprites(Object.entries(CLOSEUPS).map(([name, draw]) => [name, 448, 358, () => G(draw(), 'transform="translate(224 179)"')]));
