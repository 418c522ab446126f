// reel.mjs - a film in the making, in the Lottie format: pictures, and where each of them is at every moment. Times are seconds.
import { execFileSync } from 'child_process';
import fs from 'fs';
import os from 'os';
import path from 'path';
import { fileURLToPath } from 'url';
import { G, INK, P, hex, mix, pale, shape, svg } from '../lib.mjs';
import { tufts } from '../places/nature.mjs';

const RATE = 30;
/** The frame that every window shows. What lies around it fills wide and narrow ones. */
export const [WIDTH, HEIGHT] = [1920, 1080];

const root = fileURLToPath(new URL('../../..', import.meta.url));

export const still = k => ({ a: 0, k });
const moving = (all, rest) => ({ a: 1, k: all.map(([seconds, value]) => ({ t: seconds * RATE, s: [value].flat(), ...rest })) });
/** [seconds, value] pairs: it starts and stops gently at each. */
export const keys = (...all) => moving(all, { o: { x: 0.4, y: 0 }, i: { x: 0.6, y: 1 } });
/** Likewise, at an even pace. */
export const evenly = (...all) => moving(all, { o: { x: 0, y: 0 }, i: { x: 1, y: 1 } });
/** A way that a formula describes, from 0 to 1. */
export const along = (from, to, way, steps = 8) => evenly(...[...Array(steps + 1)].map((_, i) => [from + ((to - from) * i) / steps, way(i / steps)]));

const HERE = { a: still([0, 0]), p: still([0, 0]), s: still([100, 100]), r: still(0), o: still(100) };
const largest = ({ a, k }) => Math.max(...(a ? k.flatMap(key => key.s) : k).map(Math.abs)) / 100;

export class Reel {
  pictures = new Map(); // by name or drawing, with the largest size in which each is shown
  scenes = []; // from the back to the front

  constructor(seconds) {
    this.seconds = seconds;
    this.frames = Math.round(seconds * RATE);
  }

  /** Draws around (0,0), so far to each side. */
  static drawn = (reach, inner) => svg(reach * 2, reach * 2, inner, `${-reach} ${-reach} ${reach * 2} ${reach * 2}`);

  add(layer, place, from = 0, to = this.seconds) {
    this.scenes.push({ ...layer, ip: Math.round(from * RATE), op: Math.round(to * RATE), st: 0, ks: { ...HERE, ...place } });
  }

  /**
   * Before all that was shown until now. art: a picture of content/art without its ending, or a drawing. place: p its middle, s its size in
   * percent, r its turn, o its opacity; each of them still, or by keys.
   * detail: less than 1 where there is none to miss.
   */
  show(art, place, from, to, detail = 1) {
    if (!this.pictures.has(art)) {
      const text = art.startsWith('<') ? art : fs.readFileSync(path.join(root, `content/art/${art}.svg`), 'utf8');
      const [w, h] = ['width', 'height'].map(side => +text.match(`${side}="([^"]+)"`)[1]);
      this.pictures.set(art, { id: `${this.pictures.size}`, text, w, h, scale: 0 });
    }
    const picture = this.pictures.get(art),
      { id, w, h } = picture;
    picture.scale = Math.max(picture.scale, largest(place.s ?? HERE.s) * detail);
    this.add({ ty: 0, refId: id, w, h }, { a: still([w / 2, h / 2]), ...place }, from, to);
  }

  /** One colour over everything. */
  sheet(colour, place) {
    const [w, h] = [WIDTH * 2, HEIGHT * 2];
    this.add({ ty: 1, sw: w, sh: h, sc: colour }, { a: still([w / 2, h / 2]), p: still([WIDTH / 2, HEIGHT / 2]), ...place });
  }

  /**
   * Light that turns behind whatever happens at (x, y): beams of the second colour in a sky of the first, both paler near the middle. Flat
   * and solid outlines: here a picture, a gradient or a veil would take more time than all that stands before it.
   */
  rays([sky, beam, glow], x = WIDTH / 2, y = HEIGHT / 2) {
    const count = 14;
    const point = (turn, r) => [Math.cos, Math.sin].map(f => +(f((turn * 2 * Math.PI) / count) * r).toFixed(1));
    const wedge = (turn, r) => {
      const v = [[0, 0], ...[0, 0.14, 0.28, 0.42].map(more => point(turn + more, r))];
      return { ty: 'sh', ks: still({ c: true, v, i: v.map(() => [0, 0]), o: v.map(() => [0, 0]) }) };
    };
    const filled = (colour, outlines) => ({
      ty: 'gr',
      it: [...outlines, { ty: 'fl', r: 1, c: still([...hex(colour).map(v => +(v / 255).toFixed(3)), 1]), o: still(100) }, { ty: 'tr', ...HERE }],
    });
    const ring = (r, share) => [
      filled(mix(beam, glow, share), [...Array(count)].map((_, i) => wedge(i, r))), // prettier-ignore
      filled(mix(sky, glow, share), [{ ty: 'el', p: still([0, 0]), s: still([r * 2, r * 2]) }]),
    ];
    const turning = { p: still([x, y]), r: evenly([0, 0], [this.seconds, this.seconds * 9]) };
    this.add({ ty: 4, shapes: [...ring(450, 0.5), ...ring(680, 0.3), ...ring(2300, 0)] }, turning);
  }

  /** A hill that reaches past the edges of all windows; y is where people stand on it. */
  ground(colour, y) {
    const [far, deep] = [1400, 190];
    const hill = shape([[-far, 40, 1], [-800, 16], [0, -40], [800, 12], [far, 40, 1], [far, deep, 1], [-far, deep, 1]]); // prettier-ignore
    const grass = G(tufts(34, { y0: y + 24, y1: HEIGHT + 40, colour: pale(colour, 0.16) }), `transform="translate(${-WIDTH / 2} ${-y})"`);
    this.show(svg(far * 2, 300, P(hill, colour, `stroke="${INK}" stroke-width="9"`) + grass, `${-far} ${deep - 300} ${far * 2} 300`), { p: still([WIDTH / 2, y + deep - 150]) }); // prettier-ignore
    this.sheet(colour, { p: still([WIDTH / 2, y + deep + HEIGHT - 6]) });
  }

  /** As pixels, which are drawn far quicker than hundreds of outlines. */
  painted({ id, text, w, h, scale }, folder) {
    const [drawing, picture] = ['svg', 'webp'].map(ending => path.join(folder, `${id}.${ending}`));
    const width = Math.ceil(w * scale);
    fs.writeFileSync(drawing, text);
    const part = execFileSync(path.join(root, 'tools/art/look'), [drawing, picture, width], { encoding: 'utf8' });
    const [left, top, partWidth, partHeight] = part.split(/\s/).map(Number);
    const unit = w / width;
    return [
      { id: `${id}p`, w: partWidth, h: partHeight, u: '', p: `data:image/webp;base64,${fs.readFileSync(picture, 'base64')}`, e: 1 },
      { id, layers: [{ ty: 2, refId: `${id}p`, ip: 0, op: this.frames, st: 0, ks: { ...HERE, p: still([left * unit, top * unit]), s: still([unit * 100, unit * 100]) } }] }, // prettier-ignore
    ];
  }

  toString() {
    const folder = fs.mkdtempSync(path.join(os.tmpdir(), 'film-'));
    try {
      const assets = [...this.pictures.values()].flatMap(picture => this.painted(picture, folder));
      return JSON.stringify({ v: '5.7.0', fr: RATE, ip: 0, op: this.frames, w: WIDTH, h: HEIGHT, assets, layers: this.scenes.toReversed() }) + '\n'; // prettier-ignore
    } finally {
      fs.rmSync(folder, { recursive: true });
    }
  }
}
