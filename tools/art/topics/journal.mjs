// The squire's journal.
import { JOURNAL } from '../journal.mjs';
import { sprites } from '../sprite.mjs';

export default () => sprites(JOURNAL);
