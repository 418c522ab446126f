/*
 * Draws one picture, two people sitting side by side on a wall with a goose for company, as a
 * string of SVG markup. rozeraEnding builds the scenery as named planes for stage, then appends
 * the lit figures, so that they are painted last and lie over the wall. The held flag runs through
 * everything that differs between the two versions: his far arm is taken out of his own drawing
 * and drawn again in her front piece, and both heads tilt further.
 */
import { xy, INK, P, G, form, pale, shade } from '../lib.mjs';
import { stage, sky, land } from '../places/stage.mjs';
import { LIGHTS, WITHIN, glow } from '../places/light.mjs';
import { slab, stones } from '../places/town.mjs';
import { ears, flowers, tree, tufts } from '../places/nature.mjs';
import { seams, solid } from '../places/props.mjs';
import { goose } from '../goose.mjs';
import { hand } from '../hands.mjs';
import { farLying, folds, lying, seam } from '../cast/outfit.mjs';
import { CAST } from '../cast/index.mjs';
import { lit, at, guest, towards } from './people.mjs';

/**
 * SHIRT and LEATHER serve his own sleeve in his and the arm drawn among her pieces in inHers. Both
 * must use the same colours, or he seems to have a stranger's arm.
 */
const LINEN = '#f3e6c8',
  SHIRT = '#efe2c4',
  LEATHER = '#8a5a3a';

// his sleeves end in leather
const his = p =>
  G(
    hand(p, 'rest', [-54, 566], 24, 1.08) + lying(SHIRT) + form(xy`-50 536 1, -18 566 1, -48 606 1, -84 578 1`, LEATHER, { w: 5, in: shade(xy`-90 560, -50 590, -20 580, -40 620, -100 600`, 0.3) }),
    'transform="translate(-20 0)"',
  );

// his arm through hers, and his hand in her hand
const inHers =
  form(xy`92 204, 134 216, 166 290, 194 370, 196 440, 150 450, 126 350, 104 290`, LINEN, { w: 5.5 }) +
  seam(LINEN, 1) +
  form(xy`154 167, 202 182, 229 279, 223 415, 192 504, 137 567 1, 91 529 1, 135 462, 154 384, 141 268`, SHIRT, {
    w: 6,
    in: shade(xy`128 163, 160 268, 175 394, 149 479, 97 552, 65 521, 118 394`, 0.24) + folds([xy`223 384, 198 394, 173 386`, xy`217 432, 187 437, 164 424`], SHIRT, 4),
  }) +
  hand(CAST.squire, 'rest', [97, 565], 164, 1.07, -1) +
  form(xy`112 512 1, 154 548 1, 131 586 1, 84 552 1`, LEATHER, { w: 5 });

// Sitting, with nothing to do: her hands lie in her lap, one in the other, palms up. held: the far one has found his.
const hers = held => p => (held ? '' : hand(p, 'open', [106, 574], 160, 1, -1) + farLying(LINEN)) + hand(p, 'open', [-62, 566], 14, 1.02) + lying(LINEN) + seam(LINEN) + (held ? inHers : '');

// On the farm wall, when everything is done. One post leans, and is allowed to.
export function rozeraEnding(time, held = false) {
  const L = LIGHTS[time],
    STONE = '#b3a79c';
  // grad2 is a const further down. That works because the function runs only once the module has
  // loaded.
  const [def, grass] = grad2('#a3ab5c', '#5a6b40');
  // The foot is the origin, so the turn pivots there: at 14 degrees the foot stays at 1530 850 and
  // the tip swings about 67 to the right.
  const post = (x, turn) => G(solid(xy`-20 0 1, -20 -250 1, 0 -278 1, 20 -250 1, 20 0 1`, '#a9805a', '', 6), `transform="translate(${x} 850) rotate(${turn})"`);
  // Called twice, ink at 27 and then wood at 17, which leaves 5 of outline on either side. The gap
  // is where the wall stands.
  const rails = (c, w) => seams('M-340 650H560M1490 664L1540 656H2260M-340 736H560M1510 752L1540 742H2260', c, w);
  const planes = {
    far: [0.5, land(xy`-340 540, 200 500, 700 530, 1100 480, 1500 520, 2260 490`, '#8fa35f') + [-160, 240, 1640, 2040].map((x, i) => tree(x, 600, 0.8, { seed: i + 3 })).join('')],
    field: [0.2, land(xy`-340 620, 300 606, 900 616, 1500 602, 2260 616`, '#cfb04e') + ears(-340, 2260, 750, 110, 5, 1)],
    ground: [0.04, def + P('M-340 760Q300 742 960 752T2260 746V1160H-340Z', grass) + tufts(90, { y0: 790 }) + flowers(40, ['#f3ead2', '#d9607a', '#f0c25a'], { y0: 940 })],
    fence: [0.03, [-240, 0, 240, 480, 1530, 1780, 2020, 2260].map(x => post(x, x === 1530 ? 14 : 0)).join('') + rails(INK, 27) + rails('#c09a6a', 17)],
    wall: [0, solid(slab(430, 692, 1040, 330), STONE, stones(450, 730, 1000, 280, STONE, 80, 4), 7) + solid(slab(402, 656, 1096, 46), pale(STONE, 0.25), '', 7)],
  };
  // She comes after him, so his arm in her front piece lies over his body. When held is false the
  // spread adds nothing and he keeps his farArm.
  const people = lit(
    at(560, 672, 0.76, goose('Standing', { sits: true })) +
      guest('squire', 1087, 1053, 0.85, { pose: 'Sit', flip: -1, expr: 'smile', shadow: false, pieces: { ...(held && { farArm: null }), front: his, tilt: held ? 9 : 5, expr: towards(4, 2) } }) +
      guest('rozera', 852, 1090, 0.85, { pose: 'Sit', expr: 'smile', shadow: false, pieces: { front: hers(held), tilt: held ? 4 : 1, expr: towards(5, -3, held) } }),
    time === 'evening' ? WITHIN.evening : L, // the last of the sun is warm
  );
  return stage(time, { behind: sky(time, 2) + (time === 'evening' ? glow(1180, 520, 640, '#ffc27a', 0.6) : ''), planes }) + people;
}
/**
 * The id is fixed, so a second gradient in the same picture needs another one.
 */
const grad2 = (a, b) => [`<linearGradient id="lawn" x2="0" y2="1"><stop offset="0" stop-color="${a}"/><stop offset="1" stop-color="${b}"/></linearGradient>`, 'url(#lawn)'];
