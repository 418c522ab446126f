// What hangs beside each piece in the music room.
import { sheets } from '../musicroom.mjs';
import { sprites } from '../sprite.mjs';

export default () => sprites(sheets());
