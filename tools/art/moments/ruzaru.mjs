import { xy, INK, P, G, form } from '../lib.mjs';
import { stage, room } from '../places/stage.mjs';
import { glow } from '../places/light.mjs';
import { slab } from '../places/town.mjs';
import { solid } from '../places/props.mjs';
import { planks } from '../places/indoors.mjs';
import { at, guest } from './people.mjs';

// Two shadows on a bare wall. He is the one with the hair.
export function ruzaruEnding(time) {
  const [def, wall] = [`<linearGradient id="lime" x2="0" y2="1"><stop offset="0" stop-color="#d9cdb8"/><stop offset=".5" stop-color="#f3ead8"/><stop offset="1" stop-color="#e0d3bc"/></linearGradient>`, 'url(#lime)'];
  const SHADE = '#8A5A50';
  // flattened to one colour, a drawing is its shadow
  const shadowOf = drawing =>
    drawing
      .replace(/<(linear|radial)Gradient.*?<\/\1Gradient>/gs, '')
      .replace(/(fill|stroke)="(?!none)[^"]*"/g, `$1="${SHADE}"`)
      .replace(/ opacity="[^"]*"/g, '');
  const two = shadowOf(guest('ruzaru', 846, 1010, 0.66, { expr: 'neutral', shadow: false }) + guest('squire', 1094, 1010, 0.66, { flip: -1, expr: 'neutral', shadow: false }));
  const planes = {
    wall: [0.02, `${def}<path d="M-340-80H2260V820H-340Z" fill="${wall}"/>`],
    shadows: [0, `<clipPath id="above"><path d="M-340-80H2260V812H-340Z"/></clipPath><g clip-path="url(#above)">${two}</g>`],
    floor: [0.02, P('M-340 800H2260V830H-340Z', '#7a5238', `stroke="${INK}" stroke-width="5"`) + planks(828, '#b98a62', 6)],
    stage: [
      0,
      // one candle, two cards face up
      solid(slab(940, 930, 40, 70), '#f3ead2', '', 6) + at(960, 934, 1.3, '<path d="M0 0Q-20-6-15-28Q-10-24-9-20Q-10-44 4-58Q3-42 12-34Q14-38 13-44Q24-22 12-6Q8 0 0 0Z" fill="#F08A30"/><path d="M1-2Q-10-8-6-22Q0-18 2-34Q10-22 9-12Q8-3 1-2Z" fill="#FFE08A"/>') + // prettier-ignore
        [[820, -14], [1080, 10]].map(([x, a]) => G(form(xy`-34 -20 1, 34 -20 1, 40 22 1, -40 22 1`, '#fffaf0', { w: 5 }), `transform="translate(${x} 980) rotate(${a})"`)).join(''), // prettier-ignore
    ],
  };
  return room(time, { planes, hearth: [960, 620], over: glow(960, 640, 900, '#ffc060', 0.4) + glow(960, 890, 260, '#ffc060', 0.7) });
}
