// The book of saves.
import { SAVEBOOK } from '../savebook.mjs';
import { sprites } from '../sprite.mjs';

export default () => sprites(SAVEBOOK);
