// person.mjs - stacks the layers of a person. All share one space: (0,0) lies between the eyes, VB is the whole sheet.
import { G, ids } from './lib.mjs';
import * as F from './face.mjs';
import { CAST } from './cast/index.mjs';

export const VB = [-450, -260, 900, 1160];

// The head turns and shrinks about the chin; everything on it must go through the same transform.
export const headTransform = p =>
  `transform="translate(-10 110) rotate(${p.tilt || 0}) scale(${p.headK || 0.93}) translate(10 -110)"`;

// The pieces of a body, from the back to the front, as an entry of CAST draws them; each may be missing.
export const BODY = ['back', 'behind', 'farArm', 'skirt', 'torso', 'face', 'plume', 'cap', 'plait', 'front'];
const ON_HEAD = ['back', 'face', 'plume', 'cap'];
// hem: how far down skirt and cloak reach; the sheet of a speaker ends at 900.
export function drawPart(p, part, hem = 1100) {
  const inner = part === 'face' ? F.head(p) : p[part]?.(p, hem);
  if (!inner) return '';
  return G(inner, ON_HEAD.includes(part) ? headTransform(p) : `transform="translate(0 ${p.rise ?? -26})"`);
}

// open: 1 open, .5 half, 0 closed. talk: 0-3, see mouth(). look: -1 towards the viewer's left, 1 right.
// body: another one of p.bodies, which names the pieces that differ; pieces: some that differ only here. only: names of the layers
// wanted (body, LBrow, ...), all without it. pre: start of all ids.
export function person(key, { expr = 'neutral', talk, open, look = 0, emote = [], pre = key + '-', only, body = 'body', pieces } = {}) {
  const p = { ...CAST[key], ...CAST[key].bodies?.[body], ...pieces };
  const e = { ...F.EXPR[expr], ...p.expr?.[expr] }; // some smile in their own way
  const head = headTransform(p);
  const eyes = { ...e.eye };
  if (open != null) eyes.open = open;
  if (expr === 'smile' && open <= 0) eyes.arc = 1;
  if (look) eyes.look = [(e.eye.look?.[0] ?? 0) + look * 6.5, e.eye.look?.[1] ?? 0];

  const layers = {
    body: () => BODY.map(part => drawPart(p, part)).join(''),
    Mouth: () => F.mouth(p, { kind: e.mouth, talk: talk ?? e.talk }),
    LEye: () => F.eye(p, 0, eyes),
    REye: () => F.eye(p, 1, eyes),
    LBrow: () => F.brow(p, 0, e.brow),
    RBrow: () => F.brow(p, 1, e.farBrow ?? e.brow),
    Bangs: () => (p.bangs ? p.bangs(p) : ''),
  };
  let s = '';
  for (const name in layers) {
    if (only && !only.includes(name)) continue;
    ids(`${pre}${name}-`);
    s += `<g id="${pre}${name}"${name === 'body' ? '' : ' ' + head}>${layers[name]()}</g>`;
  }
  for (const name of emote) {
    ids(`${pre}${name}-`);
    s += `<g id="${pre}${name}" ${head}>${F.EMOTE[name](p)}</g>`;
  }
  const [size, lower] = p.size ?? [1, 0];
  return size === 1 ? s : G(s, `transform="translate(0 ${lower}) scale(${size})"`);
}

// A head alone, for small figures.
export function headOf(p, { expr = 'neutral', open, talk, emote = [], back = true } = {}) {
  const e = F.EXPR[expr],
    eo = { ...e.eye };
  if (open != null) eo.open = open;
  talk ??= e.talk ?? 0;
  return (
    (back && p.back ? p.back(p) : '') +
    F.head(p) +
    (p.plume ? p.plume(p) : '') +
    (p.cap ? p.cap(p) : '') +
    F.mouth(p, { kind: e.mouth, talk }) +
    F.eye(p, 0, eo) +
    F.eye(p, 1, eo) +
    F.brow(p, 0, e.brow) +
    F.brow(p, 1, e.brow) +
    (p.bangs ? p.bangs(p) : '') +
    emote.map(m => F.EMOTE[m](p)).join('')
  );
}
