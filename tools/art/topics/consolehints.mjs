// An icon for every key event and gamepad.
import { HINTS } from '../hints.mjs';
import { at } from '../icons.mjs';
import { sprites } from '../sprite.mjs';

export default () => sprites(HINTS.map(([name, drawing]) => [name, 96, 96, () => at(48, 48, drawing, 1.86)]));
