// The people of the title screen, cut into layers for puppets. The middle of each sheet is the point that layer turns about.
import { xy, G, dark, form, shade } from '../lib.mjs';
import { hand, tube } from '../hands.mjs';
import { CAST } from '../cast/index.mjs';
import { folds } from '../cast/outfit.mjs';
import { puppetSheet } from '../sprite.mjs';
import { drawPart, person } from '../person.mjs';

const LINEN = '#f3e6c8';
const onTrunk = inner => G(inner, 'transform="translate(0 -26)"');

// Rozera's far arm, raised: the forearm turns at the elbow
const forearm = p =>
  onTrunk(tube(xy`186 316, 216 262, 228 196`, 38, p.skin, dark(p.skin, 0.78), 5) + hand(p, 'open', [229, 190], -84, 0.95));
const sleeve = () =>
  onTrunk(
    form(xy`96 202, 132 214, 162 250, 206 284, 222 312, 206 350, 172 358, 134 338, 108 304, 92 270`, LINEN, {
      w: 5.5,
      in:
        shade(xy`86 220, 116 262, 150 310, 196 330, 226 320, 200 370, 120 350, 80 300`, 0.24) +
        folds([xy`112 226, 134 252, 142 280`, xy`206 340, 188 326, 168 322`], LINEN),
    }) +
      form(xy`166 292, 196 276, 222 292, 226 320, 204 336, 176 326`, LINEN, {
        w: 5,
        in: shade(xy`160 310, 196 322, 230 306, 220 344, 164 334`, 0.24),
      }),
  );

const HEAD = [-10, 110];
const EYES = ['LEye', 'REye'];
const FACE = {
  Eyes: { only: EYES },
  EyesHalf: { only: EYES, open: 0.5 },
  EyesClosed: { only: EYES, open: 0 },
  Mouth: { only: ['Mouth'] },
  MouthOpen: { only: ['Mouth'], talk: 2 },
  Brows: { only: ['LBrow', 'RBrow'] },
  Bangs: { only: ['Bangs'] },
};
// [layer, the point it turns about, pieces of the body or functions that draw one]
const FIGURES = {
  rozera: [
    ['Hair', HEAD, 'back'],
    ['Rake', [0, 470], 'behind'],
    ['Forearm', [200, 288], forearm],
    ['Sleeve', [112, 200], sleeve],
    ['Body', [0, 470], 'skirt', 'torso'],
    ['Head', HEAD, 'face', 'cap'],
    ['Braid', [80, 70], 'plait'],
    ['Arm', [0, 470], 'front'],
  ],
  squire: [
    ['Hair', HEAD, 'back'],
    ['Body', [0, 470], 'torso'],
    ['Head', HEAD, 'face', 'cap'],
    ['Arm', [0, 470], 'front'],
  ],
  dizi: [
    ['Cloak', [0, 470], 'behind'],
    ['Body', [0, 470], 'torso'],
    ['Plume', [-44, -160], 'plume'],
    ['Head', HEAD, 'face', 'cap'],
    ['Arm', [0, 470], 'front'],
  ],
};
const HALF = 620; // of a sheet, enough for every layer round its pivot

export default function* title() {
  yield ['art.xml', '<Art trim="true" scale="1" />\n'];
  for (const [who, layers] of Object.entries(FIGURES)) {
    const p = CAST[who];
    for (const [layer, pivot, ...pieces] of layers) {
      const draw = () => pieces.map(piece => (typeof piece === 'string' ? drawPart(p, piece) : piece(p))).join('');
      yield puppetSheet(p.name + layer, pivot, HALF, draw);
    }
    for (const [layer, options] of Object.entries(FACE))
      yield puppetSheet(p.name + layer, HEAD, HALF, () => person(who, { expr: 'smile', ...options, pre: `${who}-${layer}-` }));
  }
}
