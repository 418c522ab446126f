/*
 * Shows two people only as the shadows a lamp throws on a wall. The heads come from turned.mjs in
 * full colour and shadowOf flattens them; bodies, arms and fingers are then added in the same
 * SHADE, so that overlapping parts melt into one outline. ruzaruEnding sets her and him facing
 * each other, clips them above the floor and hands the planes to room.
 */
import { xy, INK, P, G, grad, shape } from '../lib.mjs';
import { room } from '../places/stage.mjs';
import { glow } from '../places/light.mjs';
import { lamp, place, seams } from '../places/props.mjs';
import { planks } from '../places/indoors.mjs';
import { tube } from '../hands.mjs';
import { CAST } from '../cast/index.mjs';
import { profile, squireAway } from './turned.mjs';

/**
 * shadowOf puts this into each fill and stroke except none, so a shape without an edge doesn't
 * grow one. A fill such as url(#a) is replaced too, which is why the gradients can be dropped.
 */
const SHADE = '#5A2F3C';
// flattened to one colour, a drawing is its shadow
const shadowOf = drawing =>
  drawing
    .replace(/<(linear|radial)Gradient.*?<\/\1Gradient>/gs, '')
    .replace(/(fill|stroke)="(?!none)[^"]*"/g, `$1="${SHADE}"`)
    .replace(/ opacity="[^"]*"/g, '');
const dim = points => P(shape(points), SHADE);
/**
 * Line and fill are both SHADE, so no finger shows an edge where it crosses the palm.
 */
const fingers = list => list.map(points => tube(points, 23, SHADE, SHADE, 0)).join('');

// Both look to the left, in the space of person.mjs; hers is turned round.
const her = () =>
  shadowOf(profile(CAST.ruzaru)) +
  dim(xy`-70 -70, -62 -30, -58 30, -58 96, -40 130, 10 126, 60 140, 104 134, 118 106, 108 50, 110 -40, 80 -120, 10 -146, -50 -120`) + // bob
  dim(xy`-92 -66, -96 -104, -56 -146, 10 -166, 76 -146, 120 -90, 124 -46, 96 -40, 40 -90`) + // the padded roll
  dim(xy`-30 90, -36 150, -62 196, -92 246, -106 300, -86 356, -54 430, -90 520, -150 680, -190 900 1, 220 900 1, 176 680, 112 520, 66 430, 80 340, 92 260, 84 206, 50 164, 36 90`) +
  // one of them is waving
  dim(xy`50 170, 104 196, 152 256, 184 284, 196 250, 196 190 1, 262 184 1, 264 270, 246 342, 204 376, 150 356, 100 316, 60 300`) +
  dim(xy`208 200, 200 150, 200 114, 230 98, 260 114, 260 150, 252 200`) +
  fingers([xy`214 154, 180 130, 158 100`, xy`212 120, 198 72, 188 34`, xy`228 116, 226 56, 224 10`, xy`246 120, 256 64, 262 22`, xy`252 134, 280 90, 296 56`]) +
  dim(xy`-40 210, -90 300, -110 346, -150 370, -160 424, -130 432, -80 416, -30 376, 0 300`);
/**
 * Once placed, his hand reaches left to 1138 - 1.04 * 214, about 915, and hers, mirrored, reaches
 * right to 786 + 1.04 * 160, about 952. The overlap is what joins them.
 */
const him = () =>
  shadowOf(squireAway(CAST.squire)) +
  dim(xy`-50 90, -76 130, -70 160, -104 200, -130 270, -128 360, -106 470, -134 600, -146 900 1, 150 900 1, 146 600, 110 470, 140 350, 142 250, 104 190, 76 156, 84 120, 60 80`) +
  dim(xy`-40 220, -100 300, -122 344, -160 368, -166 420, -130 430, -80 416, -30 380, 0 300`) +
  // and where the hands are one cannot tell
  dim(xy`-130 368, -166 374, -200 376, -214 400, -196 424, -150 426, -122 416`) +
  fingers([xy`-166 404, -172 436, -170 458`, xy`-186 400, -193 428, -190 448`, xy`-150 410, -153 440, -150 456`]);

/**
 * Dark strokes of 15 go under gold ones of 7, leaving a rim of 4.
 */
const key = seams('M22 0H96M78 2V20M92 2V16', INK, 15) + '<circle r="17" fill="none" stroke="#3a2032" stroke-width="15"/>' + seams('M22 0H96M78 2V20M92 2V16', '#F2CE68', 7) + '<circle r="17" fill="none" stroke="#F2CE68" stroke-width="7"/>'; // prettier-ignore

export function ruzaruEnding(time) {
  // The glow is centred on 960 800, the point the bars fan out from; move them together.
  const [def, wall] = grad([[0, '#FFDFA0'], [0.3, '#F0BC80'], [0.62, '#BC7F68'], [1, '#5E3C50']], { radial: [960, 800, 1360], user: 1 }); // prettier-ignore
  const put = (x, y, inner, flip = 1) => G(inner, `transform="translate(${x} ${y}) scale(${1.04 * flip} 1.040)"`);
  // Drawn twice: a faint copy, 1.015 times larger, makes the soft edge. Its shift of -14 -10 keeps
  // the growth centred near 933 667. Opacity sits on the group, so overlaps don't darken.
  const two = () => put(786, 254, her(), -1) + put(1138, 242, him());
  // the lamp has four bars and a roof, and they have shadows as well
  const bars = P('M960 800L-340 190V-10ZM960 800L2260 190V-10ZM960 800L-340 700V640ZM960 800L2260 700V640Z', SHADE, 'opacity=".16"');
  // The shadows are cut at y 786, and the floor, which begins at 772, hides the cut.
  const planes = {
    wall: [0, `${def}<path d="M-340-80H2260V800H-340Z" fill="${wall}"/>` + seams('M420-60l24 90l-30 70l40 110l-16 60l20 40M1560 770l-20-90l36-60l-10-70M60 770l30-80l-16-50', '#9A6258', 4)],
    shadows: [0, `<clipPath id="above"><path d="M-340-80H2260V786H-340Z"/></clipPath><g clip-path="url(#above)">` + bars + G(two(), 'opacity=".34" transform="translate(-14 -10) scale(1.0150)"') + G(two(), 'opacity=".8"') + '</g>'],
    floor: [0, P('M-340 772H2260V800H-340Z', '#7a5238', `stroke="${INK}" stroke-width="5"`) + planks(798, '#b98a62', 6)],
    light: [0, glow(960, 870, 460, '#FFC060', 0.55)],
    stage: [0, place(960, 930, 2.3, lamp(0, 0, 0, true)) + place(1180, 960, 1, key)],
  };
  return room(time, { planes, hearth: [960, 700] });
}
