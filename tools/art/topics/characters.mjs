// Layered characters: one folder a person, one SVG a layer, and the table that says which layers make an expression.
import { svg } from '../lib.mjs';
import { EXPR, EMOTE } from '../face.mjs';
import { person, VB } from '../person.mjs';
import { CAST } from '../cast/index.mjs';

/**
 * Each name must be a key of CAST, or reading its bodies throws. Someone without any bodies is
 * fine: the loop over them then does nothing.
 */
const PEOPLE = ['rozera', 'beatrice', 'giselle', 'vel', 'ruzaru', 'dizi', 'squire', 'pamu', 'aunt', 'osric', 'king', 'hob', 'miller', 'herald', 'serena'];
const SIDES = { L: 'LEye', R: 'REye' };
const number = n => String(n).padStart(2, '0');

export default function* characters() {
  yield ['art.xml', '<Art trim="true" scale="1" />\n'];
  for (const who of PEOPLE) {
    // Every layer has the same size and view, so they fit when laid on each other. Person and
    // layer both go into pre, which keeps the layers' prefixes apart.
    const layer = (name, options) => {
      const inner = person(who, { ...options, pre: `${who}-${name}-` });
      return [`${who}/${name}.svg`, svg(900, 1160, inner, VB.join(' '))];
    };
    const expressions = {};

    yield layer('body', { only: ['body'] });
    for (const body in CAST[who].bodies) yield layer(body, { only: ['body'], body });
    yield layer('Bangs', { only: ['Bangs'] });
    for (const [i, expr] of Object.keys(EXPR).entries()) {
      // The number is the place in EXPR, so reordering that table renames the eyes. An eleventh
      // expression would take eye-L11, the name of the half-open eye below.
      const key = number(i + 1);
      // These names must match the layers yielded here, letter for letter.
      expressions[expr] = {
        body: '',
        LBrow: `brow-L-${expr}`,
        RBrow: `brow-R-${expr}`,
        LEye: `eye-L${key}`,
        REye: `eye-R${key}`,
        Mouth: `mouth-${expr}`,
        Bangs: 'Bangs',
      };
      if (expr === 'angry') expressions[expr].TalkMode = 'ANGRY';

      yield layer(`mouth-${expr}`, { only: ['Mouth'], expr });
      for (const [side, eye] of Object.entries(SIDES)) {
        yield layer(`brow-${side}-${expr}`, { only: [`${side}Brow`], expr });
        yield layer(`eye-${side}${key}`, { only: [eye], expr });
        if (EXPR[expr].eye.open === 0) continue; // closed eyes look nowhere
        // The last letter tells the look, not the side: eye-L03R is the left eye with look -1.
        yield layer(`eye-${side}${key}R`, { only: [eye], expr, look: -1 });
        yield layer(`eye-${side}${key}L`, { only: [eye], expr, look: 1 });
      }
    }
    for (const [side, eye] of Object.entries(SIDES)) {
      yield layer(`eye-${side}11`, { only: [eye], open: 0.5 });
      yield layer(`eye-${side}21`, { only: [eye], open: 0 });
    }
    for (const talk of [1, 2, 3]) {
      yield layer(`mouth-talk-${talk}`, { only: ['Mouth'], expr: 'smile', talk });
      yield layer(`mouth-angry-${talk}`, { only: ['Mouth'], expr: 'angry', talk });
    }
    for (const emote in EMOTE) yield layer(`emote-${emote}`, { only: [], emote: [emote] });
    // Comes last, once the loop has filled the table.
    yield [`${who}/expressions.json`, JSON.stringify(expressions, null, 2) + '\n'];
  }
}
