// lottie.mjs - turns drawings into parts of a Lottie clip. It knows the SVG that these scripts write, not all of SVG.
import { hex } from './lib.mjs';

const r = n => +n.toFixed(1);
/**
 * A Lottie property that does not move: a is 0 and k is the value itself.
 */
const still = k => ({ a: 0, k });
/**
 * Takes hex colours only. A short one has its digits doubled, #abc to #aabbcc. Channels run from 0
 * to 1, while opacity is kept apart and runs from 0 to 100.
 */
const paint = (colour, alpha) => ({ c: still([...hex(colour.length === 4 ? colour.replace(/\w/g, '$&$&') : colour).map(v => +(v / 255).toFixed(3)), 1]), o: still(+(alpha * 100).toFixed(1)) }); // prettier-ignore

// ---- places: [a b c d e f] as SVG writes them
const combine = (m, n) => [
  m[0] * n[0] + m[2] * n[1],
  m[1] * n[0] + m[3] * n[1],
  m[0] * n[2] + m[2] * n[3],
  m[1] * n[2] + m[3] * n[3],
  m[0] * n[4] + m[2] * n[5] + m[4],
  m[1] * n[4] + m[3] * n[5] + m[5],
];
/**
 * combine(m, n) applies n first and then m, and each entry here returns a matrix for it.
 */
const TRANSFORMS = {
  translate: ([x, y = 0]) => [1, 0, 0, 1, x, y],
  scale: ([x, y = x]) => [x, 0, 0, y, 0, 0],
  matrix: m => m,
  rotate([degrees, x = 0, y = 0]) {
    const a = (degrees * Math.PI) / 180,
      [c, s] = [Math.cos(a), Math.sin(a)];
    // The last two numbers bring the centre back to its place: a quarter turn about (10, 0) gives
    // 10 and -10, and (10, 0) stays put.
    return [c, s, -s, c, x - c * x + s * y, y - s * x - c * y];
  },
};
/**
 * Reads left to right, so the rightmost transform touches the point first, as in SVG: translate(10
 * 0) scale(2) takes (1, 0) to (12, 0). No text gives the identity.
 */
const place = (text = '') =>
  [...text.matchAll(/(\w+)\(([^)]*)\)/g)].reduce(
    (m, [, name, values]) => combine(m, TRANSFORMS[name](values.trim().split(/[\s,]+/).map(Number))),
    [1, 0, 0, 1, 0, 0],
  );
const at = (m, [x, y]) => [m[0] * x + m[2] * y + m[4], m[1] * x + m[3] * y + m[5]];

// ---- outlines: each a list of [point, control in, control out]
function outlines(d) {
  // A minus sign starts a new number even without a space, so M0-12Q5-6 splits into M, 0, -12, Q,
  // 5, -6.
  const words = d.match(/[a-zA-Z]|-?(?:\d+\.?\d*|\.\d+)(?:e-?\d+)?/g);
  const all = [];
  let i = 0,
    command = 'M',
    pen = [0, 0],
    last; // the control point that a smooth curve mirrors
  const number = () => Number(words[i++]);
  // Lower-case letters sort after capitals, so this comparison finds relative commands. All points
  // of one segment count from the same pen, because to moves it only after they have been read.
  const point = () => (command >= 'a' ? [pen[0] + number(), pen[1] + number()] : [number(), number()]);
  // The first control belongs to the knot already there, as its way out. The new knot's way out
  // rests on its own point until another segment follows.
  const to = (c1, c2, end) => {
    const line = all.at(-1);
    line.knots.at(-1)[2] = c1;
    line.knots.push([end, c2, end]);
    [pen, last] = [end, c2];
  };
  // Controls on the end points give zero tangents, which Lottie draws straight.
  const straight = end => to(pen, end, end);
  // A quadratic becomes a cubic with controls two thirds of the way to c: from 0 over 30 to 60
  // they are 20 and 40.
  const quadratic = (c, end) => to(...[pen, end].map(p => [0, 1].map(k => p[k] + ((c[k] - p[k]) * 2) / 3)), end);
  while (i < words.length) {
    // Without a letter the numbers belong to the command before them.
    if (/[a-zA-Z]/.test(words[i])) command = words[i++];
    const isRelative = command >= 'a';
    switch (command.toUpperCase()) {
      case 'M':
        pen = point();
        all.push({ knots: [[pen, pen, pen]], closed: false });
        // Further pairs after a move are lines, not more moves.
        command = isRelative ? 'l' : 'L';
        break;
      case 'L':
        straight(point());
        break;
      case 'H':
        straight([number() + (isRelative ? pen[0] : 0), pen[1]]);
        break;
      case 'V':
        straight([pen[0], number() + (isRelative ? pen[1] : 0)]);
        break;
      case 'C':
        to(point(), point(), point());
        break;
      case 'S':
        // The last control mirrored through the pen: pen (10, 0) and control (7, 2) give (13, -2).
        to([0, 1].map(k => 2 * pen[k] - last[k]), point(), point());
        break;
      case 'Q':
        quadratic(point(), point());
        break;
      case 'Z': {
        const line = all.at(-1);
        line.closed = true;
        pen = line.knots[0][0];
        // Drawing may go on after a close without a move; it then starts a new outline at the old
        // starting point.
        if (words[i] && !/[mM]/.test(words[i])) all.push({ knots: [[pen, pen, pen]], closed: false });
        break;
      }
      default:
        throw Error(`unknown command ${command}`);
    }
  }
  return all;
}
/**
 * Four cubics whose handles are 0.5523 of the radius, very close to a true quarter each. The last
 * knot falls on the first, and path merges the two.
 */
const ellipse = (x, y, rx, ry) => {
  const [a, b] = [rx, ry].map(v => v * 0.5523);
  return `M${x - rx} ${y}C${x - rx} ${y - b} ${x - a} ${y - ry} ${x} ${y - ry}C${x + a} ${y - ry} ${x + rx} ${y - b} ${x + rx} ${y}C${x + rx} ${y + b} ${x + a} ${y + ry} ${x} ${y + ry}C${x - a} ${y + ry} ${x - rx} ${y + b} ${x - rx} ${y}Z`;
};
/**
 * Everything becomes path text so that one reader serves all shapes. Attributes arrive as text,
 * hence the plus signs: without them 10 and 5 would join to 105.
 */
const OUTLINES = {
  path: a => a.d,
  rect: ({ x = 0, y = 0, width, height }) => `M${x} ${y}H${+x + +width}V${+y + +height}H${x}Z`,
  circle: ({ cx = 0, cy = 0, r }) => ellipse(+cx, +cy, +r, +r),
  ellipse: ({ cx = 0, cy = 0, rx, ry }) => ellipse(+cx, +cy, +rx, +ry),
};
const path = ({ knots, closed }, m) => {
  // a last point upon the first is the first one again
  const [first, end] = [knots[0], knots.at(-1)];
  // The first knot takes over the last one's incoming control. A circle thus goes from five knots
  // to four, without a zero-length side.
  if (closed && knots.length > 1 && Math.hypot(first[0][0] - end[0][0], first[0][1] - end[0][1]) < 0.05)
    knots = [[first[0], end[1], first[2]], ...knots.slice(1, -1)];
  const placed = knots.map(knot => knot.map(p => at(m, p)));
  // Lottie wants controls relative to their vertex: a vertex at (10, 10) with a control at (15,
  // 10) gives [5, 0]. Subtracting after placing cancels the shift and keeps rotation and scale.
  const side = k => placed.map(knot => [r(knot[k][0] - knot[0][0]), r(knot[k][1] - knot[0][1])]);
  return { c: closed, v: placed.map(([[x, y]]) => [r(x), r(y)]), i: side(1), o: side(2) };
};

// ---- the drawing as a tree
function parse(text) {
  // open is the stack of elements still waiting for their end tag; root is only a holder for the
  // real outermost one.
  const root = { name: '', attributes: {}, inner: [] },
    open = [root],
    byId = {};
  for (const [, end, name, rest, single] of text.matchAll(/<(\/?)([\w]+)([^>]*?)(\/?)>/g)) {
    if (end) {
      open.pop();
      continue;
    }
    const element = { name, attributes: Object.fromEntries([...rest.matchAll(/([\w:-]+)="([^"]*)"/g)].map(m => m.slice(1))), inner: [] };
    open.at(-1).inner.push(element);
    if (element.attributes.id) byId[element.attributes.id] = element;
    // A self-closing element has no end tag to pop it, so it must not go on the stack.
    if (!single) open.push(element);
  }
  return { root: root.inner[0], byId };
}

function gradient({ name, attributes: g, inner }, lines, m) {
  // lines are in the element's own coordinates, before m. The box is taken there from the knots
  // alone, and m is applied to the finished end points.
  const points = lines.flatMap(line => line.knots.map(knot => knot[0]));
  const [x0, y0, x1, y1] = [0, 1, 2, 3].map(k => (k < 2 ? Math.min : Math.max)(...points.map(p => p[k % 2])));
  // In a box from (10, 20) to (50, 80), the fraction 0.5, 0.5 becomes (30, 50).
  const own = g.gradientUnits === 'userSpaceOnUse' ? (x, y) => [+x, +y] : (x, y) => [x0 + x * (x1 - x0), y0 + y * (y1 - y0)];
  const isRadial = name === 'radialGradient';
  // A radial gradient is given by its centre and a point on its rim; a linear one runs from left
  // to right unless told otherwise.
  const [from, to] = isRadial
    ? [own(g.cx, g.cy), own(+g.cx + +g.r, g.cy)]
    : [own(g.x1 ?? 0, g.y1 ?? 0), own(g.x2 ?? 1, g.y2 ?? 0)];
  const stops = inner.map(({ attributes: s }) => [+s.offset, hex(s['stop-color']).map(v => +(v / 255).toFixed(3)), +(s['stop-opacity'] ?? 1)]);
  // Lottie wants one flat list, all colours first and the opacities after them: two stops give 8
  // numbers and then 4.
  return {
    ty: 'gf', r: 1, t: isRadial ? 2 : 1, s: still(at(m, from).map(r)), e: still(at(m, to).map(r)),
    g: { p: stops.length, k: still([...stops.flatMap(([o, c]) => [o, ...c]), ...stops.flatMap(([o, , a]) => [o, a])]) },
  }; // prettier-ignore
}

/**
 * A transform that changes nothing, shared by groups, layers and ks, so it must not be altered in
 * place.
 */
const HERE = { a: still([0, 0]), p: still([0, 0]), s: still([100, 100]), r: still(0), o: still(100) };

/** The layers of a drawing, the front one first as Lottie wants them. What is clipped becomes a layer with masks. */
export function layers(svg, frames) {
  const { root, byId } = parse(svg);
  const found = [];
  const [left, top] = (root.attributes.viewBox ?? '0 0').split(' ').map(Number);

  function draw(element, outer, m, masks) {
    // Styles pass down and the element's own win, but opacities multiply: 0.5 inside 0.8 gives
    // 0.4.
    const own = element.attributes,
      a = { ...outer, ...own, opacity: (outer.opacity ?? 1) * (own.opacity ?? 1) };
    // Transform and clip are read from own, not from a, or each child would apply its parent's
    // again.
    m = combine(m, place(own.transform));
    if (own['clip-path']) {
      const shapes = byId[own['clip-path'].slice(5, -1)].inner.flatMap(shape => {
        const inside = combine(m, place(shape.attributes.transform));
        return outlines(OUTLINES[shape.name](shape.attributes)).map(line => path({ ...line, closed: true }, inside));
      });
      // The first clip's shapes are added together, while those of a deeper clip intersect with
      // what came before. Several intersecting shapes would also cut each other, so this case
      // stops.
      if (masks.length && shapes.length > 1) throw Error('a clip of several shapes inside another one');
      masks = [...masks, ...shapes.map(k => ({ mode: masks.length ? 'i' : 'a', inv: false, pt: still(k), o: still(100) }))];
    }
    // Gradients and clip paths match neither branch, so they are not painted and are reached only
    // through byId.
    if (element.name === 'g' || element.name === 'svg') for (const child of element.inner) draw(child, a, m, masks);
    else if (OUTLINES[element.name]) {
      const lines = outlines(OUTLINES[element.name](a)),
        items = lines.map(line => ({ ty: 'sh', ks: still(path(line, m)) }));
      // The stroke goes in before the fill because Lottie paints earlier items on top.
      if (a.stroke && a.stroke !== 'none') {
        // Lottie gets placed points, so the width must be scaled too. The root of the determinant
        // gives 2 for scale(2), and also for scale(4 1).
        const width = (a['stroke-width'] ?? 1) * Math.sqrt(Math.abs(m[0] * m[3] - m[1] * m[2]));
        items.push({ ty: 'st', ...paint(a.stroke, a.opacity), w: still(r(width)), lc: a['stroke-linecap'] === 'round' ? 2 : 1, lj: a['stroke-linejoin'] === 'round' ? 2 : 1, ml: 4 }); // prettier-ignore
      }
      const fill = a.fill ?? '#000000';
      if (fill.startsWith('url')) items.push({ ...gradient(byId[fill.slice(5, -1)], lines, m), o: still(a.opacity * 100) });
      else if (fill !== 'none') items.push({ ty: 'fl', r: 1, ...paint(fill, a.opacity) });
      // Neighbours share a layer only if they hold the very same masks array. A shape after a
      // clipped group starts a new layer, which keeps the painting order.
      if (found.at(-1)?.masks !== masks) found.push({ masks, shapes: [] });
      found.at(-1).shapes.push({ ty: 'gr', it: [...items, { ty: 'tr', ...HERE }] });
    }
  }
  // Starting from the negative viewBox corner puts that corner at 0, 0.
  draw(root, {}, [1, 0, 0, 1, -left, -top], []);
  // Layers and the groups within them are both reversed, since SVG paints the last on top and
  // Lottie the first.
  return found.reverse().map(({ masks, shapes }) => ({
    ty: 4, ip: 0, op: frames, st: 0, ks: HERE, shapes: shapes.reverse(), ...(masks.length && { hasMask: true, masksProperties: masks }),
  })); // prettier-ignore
}

/** Keys as [frame, value]: it starts and stops gently, or goes evenly. */
export const moving = (keys, evenly) => ({
  a: 1,
  k: keys.map(([t, s]) => ({ t, s: [s].flat(), ...(evenly ? { o: { x: 0, y: 0 }, i: { x: 1, y: 1 } } : { o: { x: 0.4, y: 0 }, i: { x: 0.6, y: 1 } }) })), // prettier-ignore
});

/** A layer's place: what is not named rests. */
export const ks = parts => ({ ...HERE, ...parts });
export { still };
