// The market from near: its stalls, and the chest.
import { MARKET } from '../stalls.mjs';
import { sprites } from '../sprite.mjs';

export default () => sprites(MARKET);
