// Items, gifts and rewards.
import { G } from '../lib.mjs';
import { ITEMS } from '../items.mjs';
import { ocarina } from '../things.mjs';
import { at } from '../icons.mjs';
import { sprites } from '../sprite.mjs';

const table = '  <Sprite name="Letter" scale="2.25" />   <!-- stories show it from near -->\n';

/**
 * Ocarina is spread in after ITEMS, so it would replace an entry of that name; its drawing is
 * shrunk to .3 before at() sets it mid-sheet.
 */
export default () =>
  sprites(
    Object.entries({ ...ITEMS, Ocarina: () => G(ocarina(), 'transform="scale(.3)"') }).map(([name, draw]) => [name, 160, 160, () => at(80, 80, draw(), 1.12)]),
    { table },
  );
