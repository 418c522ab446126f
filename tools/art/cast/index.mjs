// index.mjs - everybody who has a face. An entry holds numbers for face and eyes, and drawing functions:
// back and behind (under the body), torso, front (arms and props), cap (hair on the crown), bangs (over the face).
import { rozera } from './rozera.mjs';
import { beatrice } from './beatrice.mjs';
import { vel } from './vel.mjs';
import { giselle } from './giselle.mjs';
import { ruzaru } from './ruzaru.mjs';
import { dizi } from './dizi.mjs';
import { squire } from './squire.mjs';
import { bandit } from './bandit.mjs';

export const CAST = { rozera, beatrice, vel, giselle, ruzaru, dizi, squire, bandit };
