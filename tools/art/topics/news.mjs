// The town crier and his news.
import { NEWS } from '../news.mjs';
import { sprites } from '../sprite.mjs';

export default () => sprites(NEWS);
