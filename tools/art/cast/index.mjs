// index.mjs - everybody who has a face. An entry holds numbers for face and eyes, and functions that draw a piece each:
// back (hair, veil), behind (cloak, what is carried), farArm, skirt, torso, plume, cap (hair on the crown, hat), plait,
// front (near arm, props), bangs (all that covers the face).
import { rozera } from './rozera.mjs';
import { beatrice } from './beatrice.mjs';
import { vel } from './vel.mjs';
import { giselle } from './giselle.mjs';
import { ruzaru } from './ruzaru.mjs';
import { dizi } from './dizi.mjs';
import { squire } from './squire.mjs';
import { pamu } from './pamu.mjs';
import { aunt } from './aunt.mjs';
import { osric } from './osric.mjs';
import { king } from './king.mjs';
import { hob } from './hob.mjs';
import { miller } from './miller.mjs';
import { herald } from './herald.mjs';
import { serena } from './serena.mjs';
import { bandit } from './bandit.mjs';
import { FESTIVE } from './festive.mjs';

export const CAST = { rozera, beatrice, vel, giselle, ruzaru, dizi, squire, pamu, aunt, osric, king, hob, miller, herald, serena, bandit };
for (const [who, clothes] of Object.entries(FESTIVE)) CAST[who].bodies = { ...CAST[who].bodies, fair: clothes };
