// The market plaza: a fountain with a bronze sheaf, a stall, bunting between the houses. Once a year it is a lake, one finger deep, and
// once the harvest fair is held on it; the night after, everybody sits down at one table.
import { xy, INK, P, G, curve, mix, form, grad, rng } from '../lib.mjs';
import { LIGHTS, glow, grade, isDark } from './light.mjs';
import { stage, land, branches } from './stage.mjs';
import { house, hall, castle, slab } from './town.mjs';
import { goose } from '../goose.mjs';
import { throng } from '../throng.mjs';
import { stool } from './indoors.mjs';
import { tree, cobbles, tufts } from './nature.mjs';
import { lamp, bunting, stall, fountain, awning, cast, barrel, seams, sheaf, solid, pole, place, bell, bench, flame, lantern, lectern, crate } from './props.mjs';

// The water holds the houses upside down, and paper boats with a candle each.
function lake(houses, time) {
  const [def, water] = grad([[0, time === 'night' ? '#3F4A80' : '#7A5B94', 0.72], [0.3, '#4B4A86', 0.8], [1, '#2E3566', 0.9]]); // prettier-ignore
  const R = rng(31);
  const at = [...Array(26)].map(() => [R() * 2200 - 140, 770 + R() ** 1.3 * 330]).sort((a, b) => a[1] - b[1]);
  const boat = ([x, y]) => {
    const k = 0.5 + (y - 740) / 460;
    return (
      G(glow(0, 0, 120, '#ffb858', 0.5), `transform="translate(${x | 0} ${(y + 6) | 0}) scale(${k.toFixed(2)} ${(k * 0.34).toFixed(2)})"`) +
      G(
        P('M-34-10L-20 10H20L34-10L0-4Z', '#F6E6C4', `stroke="${INK}" stroke-width="4" stroke-linejoin="round"`) +
          P('M-5-6V-26H5V-6Z', '#FFF3D6', `stroke="${INK}" stroke-width="3"`) +
          P('M0-50Q11-36 0-27Q-11-36 0-50Z', '#FFC65A') +
          glow(0, -36, 60, '#FFC65A', 0.75) +
          P('M-3 16Q0 56 3 16Z', '#FFD27A', 'opacity=".7"'),
        `transform="translate(${x | 0} ${y | 0}) scale(${k.toFixed(2)})"`,
      )
    );
  };
  const ripples = [...Array(54)].map(() => [R() * 2500 - 300, 752 + R() * 380]).map(([x, y]) => `M${x | 0} ${y | 0}q${(30 + R() * 40) | 0}-5 ${(70 + R() * 90) | 0} 0`).join(''); // prettier-ignore
  return (
    G(G(houses, 'transform="translate(0 1492) scale(1 -1)"'), 'opacity=".5"') +
    `${def}<path d="M-340 742H2260V1160H-340Z" fill="${water}"/>` +
    G(seams(ripples, time === 'night' ? '#B9C4F0' : '#E9B89A', 3), 'opacity=".5"') +
    at.map(boat).join('')
  );
}

const FLAGS = ['#c9485a', '#f0c25a', '#4f8a86', '#f3e6c8', '#7a5a8a'],
  FRIENDS = ['#6d7a3a', '#33548c', '#5b8a80', '#a63d33', '#75507f'];

// lanterns on a string that sags; in the evening each has its light in lamps
const row = (a, b, sag, n, lit, k) => {
  const at = t => [a[0] + (b[0] - a[0]) * t, a[1] + (b[1] - a[1]) * t + Math.sin(Math.PI * t) * sag];
  const places = [...Array(n)].map((_, i) => at((i + 0.5) / n));
  return {
    lamps: places.map(([x, y]) => [x | 0, (y + 44 * k) | 0, 130 * k, 0.62]),
    drawing:
      seams(`M${a}Q${(a[0] + b[0]) / 2} ${(a[1] + b[1]) / 2 + sag * 2} ${b}`, INK, 3) +
      places.map(([x, y], i) => lantern(x, y + 44 * k, k, ['#ffb84a', '#ff9a5a', '#ffd27a'][i % 3], lit)).join(''),
  };
};

// a platform of planks with the castle's book on it, and a bell for those who read too long
const fairground = lit =>
  sheaf(790, 742, 0.8) + sheaf(1128, 744, 0.84) + sheaf(838, 756, 0.66) + // prettier-ignore
  cast(770, 812, 400, 120) +
  solid(slab(764, 784, 410, 34), '#8a5f42', seams('M860 786V816M960 786V816M1060 786V816', '#5f4033', 4), 5) +
  solid(xy`764 786 1, 800 760 1, 1138 760 1, 1174 786 1`, '#b98a5a', seams('M850 762L836 784M930 762L924 784M1010 762L1014 784M1090 762L1104 784', '#8a5f42', 3), 5) +
  lectern(960, 778, 0.98, lit) +
  pole([1120, 776], [1120, 560], 12, '#7a5238') + pole([1120, 566], [1068, 566], 9, '#7a5238') + seams('M1078 568V586', INK, 4) + bell(1078, 640, 0.86) + // prettier-ignore
  sheaf(610, 806, 0.9) + sheaf(1256, 812, 0.94) + sheaf(1606, 836, 1.05) + sheaf(300, 830, 1.05) + // prettier-ignore
  crate(1700, 806, 110, '#e0913a', 15) + barrel(1860, 812, 1); // prettier-ignore

// All the town has come to hear what is in the book, and sits and stands about it in a half circle. Before them the ground is free
// for those who walk about in the game.
function audience() {
  const size = y => (y - 650) / 147, // as tall as the doors behind them
    floor = (x, row) => 722 + row * 17 + Math.max(0, Math.abs(x - 960) - 480) * (0.07 - row * 0.01);
  const R = rng(8);
  // of the stalls one sees the roofs, each in the colours of whose it is
  const stalls = [-250, 70, 470, 1270, 1650].map((x, i) => { const y = floor(x + 70, 0), k = size(y) + 0.12; return place(x, y | 0, +k.toFixed(2), awning([26, 228, -246], [-14, 308, -170], 20, [FRIENDS[i], '#f3e6c8'], 8, 5)); }).join(''); // prettier-ignore
  const rows = [0, 1, 2].map(row => {
    const seats = [], sits = row === 2; // prettier-ignore
    let benches = '';
    for (const side of [-1, 1])
      for (let away = 250 + row * 12, n = 0, first; away < 1290; n++) {
        const x = 960 + side * away, y = floor(x, row), k = size(y); // prettier-ignore
        seats.push({ x, y, k: k * (sits && R() < 0.14 ? 0.7 : 0.92 + R() * 0.14), flip: -side, sits });
        if (n % 5 === 0) first = away;
        if (sits && n % 5 === 4) benches += place((960 + side * (first - 44 * k)) | 0, y | 0, +k.toFixed(2), bench(0, 0, ((away - first) / k + 88) | 0), side);
        away += k * (sits && n % 5 === 4 ? 120 : 66 + R() * 16);
      }
    return benches + throng(seats, { seed: row + 3, rides: row === 1 ? 0.1 : 0 });
  });
  return stalls + rows.join('');
}

// The far half of the long table goes across the square, from one end of it to the other.
function crossTable(lit) {
  const top = x => 712 + 62 * (Math.abs(x - 960) / 1290) ** 1.6,
    size = x => (top(x) - 640) / 150,
    R = rng(5);
  const far = [], near = []; // prettier-ignore
  let benches = '';
  for (const side of [-1, 1]) {
    for (let away = 30; away < 1300; ) {
      const x = 960 + side * away, k = size(x); // prettier-ignore
      far.push({ x, y: top(x) + 84 * k, k: k * (R() < 0.12 ? 0.7 : 0.92 + R() * 0.16), flip: R() < 0.7 ? -side : side, bust: true });
      away += k * (68 + R() * 16);
    }
    // three or four on a bench, and room to get up between the benches
    for (let away = 190, n = 3; away < 1300; n = 7 - n) {
      const k = size(960 + side * (away + 80)) * 1.05, y = top(960 + side * (away + 80)) + 108 * k; // prettier-ignore
      for (let i = 0; i < n; i++) near.push({ x: 960 + side * (away + k * (40 + 78 * i + R() * 8)), y, k, flip: R() < 0.5 ? -side : side, back: true, sits: true });
      benches += place(960 + side * away, y + 2 * k, k, bench(0, 0, 78 * n), side);
      away += k * (78 * n + 90 + R() * 90);
    }
  }
  const strip = (a, b) => { const rim = d => [...Array(14)].map((_, i) => [i * 200 - 340, top(i * 200 - 340) + d * size(i * 200 - 340)]); return curve(rim(a)) + curve(rim(b).reverse()).replace('M', 'L') + 'Z'; }; // prettier-ignore
  const laid = [...Array(60)].map((_, i) => i * 43 - 330).filter(x => Math.abs(x - 960) > 90);
  const dishes = laid.map(x => `M${x} ${(top(x) + (x % 3) * 4 * size(x)) | 0}h${(20 * size(x)) | 0}`).join('');
  return (
    throng(far, { seed: 11, lively: 0.5, doing: ['drinks', 'toasts', 'folded', 'claps', 'points'] }) +
    form(strip(-12, 94), lit ? '#B98A86' : '#dcc59a', { w: 4, rim: 0 }) +
    P(strip(-12, 14), lit ? '#E2C29C' : '#f3e6cc') +
    seams(dishes, INK, 8) + seams(dishes, lit ? '#FBEBCB' : '#f7ead0', 4.6) + // prettier-ignore
    throng(near, { seed: 12, lively: 0.2, doing: ['toasts', 'waves'] }) +
    benches +
    place(88, 812, 0.3, goose('Standing')) // she has been told that there is nothing for her up there
  );
}

// What there is for supper: pie, bread, potatoes and soup.
const flat = (d, colour) => form(d, colour, { w: 5, rim: 0 });
const SUPPER = [
  flat('M-58-6Q-54 24 0 26Q54 24 58-6Z', '#a97a4a') + flat('M-64-8Q-60-28 0-30Q60-28 64-8Q60 10 0 12Q-60 10-64-8Z', '#d99a52') + seams('M-26-10Q-14-20 0-10Q14 0 26-10', '#8a5f3e', 5),
  flat('M-60 8Q-66-28-20-34H20Q66-28 60 8Q0 22-60 8Z', '#cf9350') + seams('M-28-26l8 16M-2-28l8 16M24-26l8 16', '#f0cf94', 6),
  [-34, 0, 34, -18, 18].map((x, i) => `<ellipse cx="${x}" cy="${i < 3 ? -16 : -30}" rx="21" ry="16" fill="#e0bd72" stroke="${INK}" stroke-width="5"/>`).join('') + flat('M-66-12H66Q56 26 24 28H-24Q-56 26-66-12Z', '#5b8a80'),
  flat('M-46-44Q-62 10-34 24H34Q62 10 46-44Z', '#6a6478') + flat('M-50-46Q0-66 50-46Q0-28-50-46Z', '#c9803e') + seams('M14-46L44-96', INK, 12) + seams('M14-46L44-96', '#a97a4a', 6),
]; // prettier-ignore

// One table from here to the other end of the square, and a plate too many. Who comes last looks down on it; who then sits down at its
// end has that plate before him, above what is said.
const FAR = 716, NEAR = 1170; // prettier-ignore
const edge = (t, s, k = 1) => 960 + s * k * (62 + t * t * 860),
  down = t => FAR + t * t * (NEAR - FAR);
function longTable(lit, sits = false) {
  const end = sits ? 0.94 : 1, height = t => (sits ? 632 + t * t * 206 : down(t)), far = height(0), near = height(end); // prettier-ignore
  const cloth = [[edge(0, -1), far, 1], [edge(0, 1), far, 1], [edge(end, 1), near, 1], [edge(end, -1), near, 1]]; // prettier-ignore
  const plate = colour => `<ellipse rx="62" ry="21" fill="${lit ? '#FBEBCB' : '#f7ead0'}" stroke="${INK}" stroke-width="5"/><ellipse cy="-2" rx="40" ry="12" fill="none" stroke="${colour}" stroke-width="5"/>`;
  const cup = x => G(P('M-12 0V-30H12V0Q0 6-12 0Z', '#a97a4a', `stroke="${INK}" stroke-width="4"`), `transform="translate(${x} 0)"`);
  const silver = lit ? '#F0DDBE' : '#d8c9a8';
  const spoon = seams('M-88-12V14', INK, 9) + seams('M-88-12V14', silver, 4) + `<ellipse cx="-88" cy="-18" rx="8" ry="10" fill="${silver}" stroke="${INK}" stroke-width="3"/>`;
  const laid =
    [...Array(7)]
      .flatMap((_, i) => {
        const t = 0.2 + i * 0.1, y = height(t), k = (0.16 + t * t * 1.02) * (sits ? 1.5 : 1); // prettier-ignore
        return [-1, 1].map(s => place(edge(t, s, 0.76) | 0, y | 0, k.toFixed(2), plate(FRIENDS[i % 5]) + cup(-92 * s)));
      })
      .join('');
  const tooMany = place(960, sits ? 700 : 1044, sits ? 1.06 : 1.1, plate('#3d7a7a') + cup(96) + spoon); // at the end where nobody sits yet
  const shown = drawing => (lit ? drawing.replace(/#[0-9a-f]{6}\b/g, colour => mix(colour, '#7a3c4a', 0.26).toUpperCase()) : drawing); // by candlelight
  const food = [0.25, 0.37, 0.49, 0.62, 0.76].map((t, i) => [-1, 1].map(s => place(edge(t, s, sits ? 0.46 : 0.34) | 0, height(t) | 0, +(0.16 + t * t).toFixed(2), shown(SUPPER[(i * 3 + s + 1) % 4]))).join('')).join(''); // prettier-ignore
  const middle = (sits ? [0.1] : [0.3, 0.46, 0.62, 0.8]).map((t, i) => { const y = height(t), k = 0.2 + t * t * 1.1; return i % 2 ? sheaf(960, y + 6, k * 0.62) : place(960, y, k, solid(slab(-8, -46, 16, 44), '#f3ead2', '', 4) + flame(0, -46, 0.7)); }).join(''); // prettier-ignore
  const seam = sits ? '' : seams(`M960 ${far}V${near}`, '#c9a984', 5);
  return (sits ? tableEnd(edge(end, -1), edge(end, 1), near, lit) : '') + form(cloth, lit ? '#E2C29C' : '#f3e6cc', { w: 5, rim: 0, base: '#f3e6cc', in: seam }) + laid + food + middle + tooMany;
}
// the cloth hangs down there, and before it stands a stool
function tableEnd(left, right, y, lit) {
  const folds = [0.03, 0.1, 0.16, 0.27, 0.36, 0.44, 0.57, 0.66, 0.73, 0.85, 0.91, 0.97].map((t, i) => {
    const width = 26 + (i % 4) * 9;
    return `M${left + (right - left) * t} ${y}q${i % 2 ? 10 : -8} 150 ${i % 3 ? 14 : -12} 340h${width}q-16-190-${width}-340Z`;
  });
  return (
    P(`M${left} ${y}H${right}L${right + 8} 1160H${left - 8}Z`, lit ? '#C79F84' : '#dcc59a', `stroke="${INK}" stroke-width="5"`) +
    P(folds.join(''), lit ? '#A67C72' : '#c0a580', 'opacity=".5"') +
    place(960, 1120, 2.5, stool(0, 0))
  );
}
// a bench along each side of it, a plank on legs
const seats = s => {
  const inner = t => [edge(t, s) + s * (20 + t * t * 150), FAR + 14 + t * t * (NEAR - FAR - 14)];
  const legs = [0.3, 0.46, 0.62, 0.8].map(t => [inner(t), t * t]).map(([[x, y], k]) => solid(slab(x + s * k * 40 - 18 * k, y, 36 * k, 130 * k + 4), '#7a5238', '', 4)).join(''); // prettier-ignore
  const [[x0, y0], [x1, y1]] = [inner(0), inner(1)];
  return legs + solid([[x0, y0, 1], [x0 + s * 14, y0, 1], [x1 + s * 190, y1, 1], [x1, y1, 1]], '#b07c50', '', 5) + solid([[x0, y0, 1], [x1, y1, 1], [x1, y1 + 40, 1], [x0, y0 + 4, 1]], '#8a5f42', '', 4); // prettier-ignore
};
// Who sits there, as far as people are small. The places nearest to us are for those who have something to say.
const guests = s => {
  const row = [];
  for (let half = 64, k = 0.5; half < 176; half += 28 * k) {
    k = 0.5 + (half - 62) * 0.0042;
    row.push({ x: 960 + s * (half + 30 * k), y: down(Math.sqrt((half - 62) / 860)) + 84 * k, k, flip: -s, bust: true });
  }
  return throng(row, { seed: 20 + s, lively: 0.5, doing: ['drinks', 'toasts', 'folded', 'points'] });
};

// Fog before seven: the stones at one's feet, a guess at the fountain, and otherwise nothing.
function fog() {
  const [def, white] = grad([[0, '#F2F0EC', 0.998], [0.44, '#F1EEEA', 0.97], [0.6, '#F1EEEA', 0.935], [0.74, '#F0ECE6', 0.91], [1, '#ECE5DC', 0.55]]); // prettier-ignore
  const R = rng(7);
  const drifts = [...Array(16)].map(() => G(glow(0, 0, 420, R() < 0.5 ? '#FFFDF8' : '#E3DCD6', 0.5), `transform="translate(${(R() * 2500 - 300) | 0} ${(430 + R() * 560) | 0}) scale(1.7 ${(0.16 + R() * 0.2).toFixed(2)})"`)); // prettier-ignore
  return `${def}<rect x="-320" y="-60" width="2560" height="1200" fill="${white}"/>${glow(1420, 330, 620, '#FFF6DC', 0.8)}${drifts.join('')}`;
}

/** @param event mere, fair, lanterns (of the fair, without its ground), supper, places (of the supper, which others will take) or fog */
export function plaza(time = 'afternoon', { frame = 1, event, only } = {}) {
  const [def, stone] = grad([[0, '#dcc59a'], [0.35, '#cfb48a'], [1, '#9a7f6c']]); // prettier-ignore
  const small = { g: 84, u: 84, detail: 0 };
  const houses = () =>
    house(252, 716, 226, {
      g: 126,
      u: 116,
      seed: 2,
      roof: '#5f7d7a',
      wall: '#f3e3bf',
      stone: '#c8b598',
      door: 0.14,
      box: '#d9607a',
      shut: '#6f8f5a',
      sign: '#a8414c',
    }) +
      house(-40, 742, 250, {
        g: 140,
        u: 140,
        seed: 1,
        roof: '#b5573c',
        wall: '#f0d9a8',
        door: 0.5,
        shut: '#4f7f8a',
        box: '#f0b34a',
        gable: 0.7,
      }) +
      house(-330, 768, 250, {
        g: 146,
        u: 138,
        seed: 11,
        roof: '#7a4f63',
        wall: '#f3e3bf',
        door: 0.2,
        shut: '#6f8f5a',
        gable: 0.6,
      }) +
      house(1500, 716, 220, {
        g: 124,
        u: 120,
        seed: 3,
        roof: '#c07a3e',
        wall: '#f6e8c8',
        door: 0.16,
        shut: '#a8535a',
        box: '#f3ead2',
        stone: '#bfae9a',
      }) +
      house(1770, 744, 240, {
        g: 140,
        u: 140,
        seed: 8,
        roof: '#7a4f63',
        wall: '#ecd0a0',
        door: 0.2,
        shut: '#5a7a4a',
        gable: 0.72,
      }) +
      house(2100, 772, 240, { g: 146, u: 140, seed: 12, roof: '#5f7d7a', wall: '#f3e3bf', door: 0.4, shut: '#a8535a' });
  const planes = {
    far: [
      0.6,
      land(xy`-340 500, -20 520, 200 430, 460 470, 700 420, 960 370, 1200 420, 1500 400, 1760 450, 2260 430`, '#7f9a72') +
        castle(1010, 412, 1.05, '#d8c9ba', '#5f7f95') +
        land(xy`-340 540, -20 560, 260 500, 600 540, 900 470, 1240 500, 1600 470, 1940 540, 2260 520`, '#6b8a5a') +
        [540, 610, 690, 1180, 1260, 1330]
          .map((x, i) => tree(x, 560 - (i % 3) * 10, 0.42, { seed: i + 2, leaf: '#5f8050' }))
          .join(''),
    ],
    back: [
      0.36,
      house(470, 662, 150, { ...small, seed: 4, roof: '#8f5a4a', wall: '#ecd7b0', shut: '#5d7f86' }) +
        hall(646, 658, 330, { g: 84, u: 62, roofH: 84, roof: '#9a5a48', clock: 1 }) +
        house(1160, 656, 136, { ...small, g: 78, u: 74, seed: 6, roof: '#a8604a', wall: '#f2e2c0', shut: '#a8535a' }) +
        house(1350, 664, 160, { ...small, u: 90, seed: 7, roof: '#5f7a72', wall: '#e6cba2', gable: 0.7 }),
    ],
    ground: [
      0.04,
      `${def}<path d="M-340 640H2260V1160H-340Z" fill="${stone}"/>` +
        cobbles(652, 1140, '#c9ae86') +
        P('M-340 730L480 690L560 712L430 742L330 738L250 786L60 776L-340 830Z', '#4b2458', 'opacity=".26"') +
        P('M1330 700L1500 704L1760 720L2260 740V800L1720 764L1640 736L1400 728Z', '#4b2458', 'opacity=".26"') +
        tufts(56, { free: (x, y) => Math.abs(x - 960) < 420 && y < 900 }),
    ],
    mid: [
      0.13,
      houses() +
        fountain(960, 716) +
        tree(1420, 724, 0.92, { seed: 12 }),
    ],
    stage: [
      0,
      bunting([398, 392], [1590, 372], 96, FLAGS) +
        cast(560, 798, 290, 150) +
        stall(560, 800, '#f3e6c8', '#4f8a86') +
        cast(1322, 792, 16, 330) +
        cast(1600, 834, 76, 70) +
        lamp(1330, 790, 250, isDark(time)) +
        barrel(1640, 836),
    ],
  };
  if (event === 'mere') {
    delete planes.stage;
    return stage(time, { planes: { ...planes, water: [0, lake(houses(), time)], stage: [0, bunting([398, 392], [1590, 372], 96, FLAGS)], frame: [0, branches()] } }); // prettier-ignore
  }
  const lit = isDark(time);
  if (only === 'table') return grade(longTable(lit, true), LIGHTS[time]);
  if (event === 'fair' || event === 'lanterns') {
    const rows = [row([392, 402], [1596, 384], 70, 11, lit, 0.9), row([300, 330], [1700, 306], 74, 11, lit, 1.05)];
    delete planes.stage;
    if (event === 'fair') planes.crowd = [0.28, audience()];
    planes.stage = [
      0,
      rows.map(lights => lights.drawing).join('') +
        bunting([398, 452], [1590, 436], 90, FRIENDS) +
        (event === 'fair' ? fairground(lit) : ''),
    ];
    planes.frame = [0, branches()];
    return stage(time, { planes, lamps: [...rows.flatMap(lights => lights.lamps), [960, 640, 360, event === 'fair' ? 0.3 : 0.5], [960, 810, 620, 0.55, 1], [80, 560, 120, 0.42], [1890, 560, 120, 0.42]] }); // prettier-ignore
  }
  if (event === 'fog') return stage(time, { planes, over: fog() });
  if (event === 'supper' || event === 'places') {
    // two strings of lanterns come towards us over the seats
    const hang = s => [0.16, 0.3, 0.44, 0.58, 0.74, 0.92].map(t => [960 + s * (60 + t * t * 760), 540 - t * t * 520, 0.3 + t * t * 1.7]);
    const line = [...hang(-1), ...hang(1)];
    delete planes.stage;
    planes.crowd = [0.22, crossTable(lit)];
    planes.benches = [0, seats(-1) + seats(1)];
    if (event === 'supper') planes.guests = [0.16, guests(-1) + guests(1)];
    planes.stage = [
      0,
      bunting([398, 392], [1590, 372], 96, FRIENDS) +
        (event === 'supper' ? longTable(lit) : '') +
        seams('M920 560Q700 420 0-60M1000 560Q1220 420 1920-60', INK, 3.4) +
        line.map(([x, y, k], i) => lantern(x, y + 44 * k, k, ['#ffb84a', '#ff9a5a', '#ffd27a'][i % 3], lit)).join(''),
    ];
    planes.frame = [0, branches()];
    return stage(time, { planes, lamps: [...line.map(([x, y, k]) => [x, y + 44 * k, 150 * k + 50, 0.5]), [960, 960, 1000, 0.6, 1]] }); // prettier-ignore
  }
  if (frame) planes.frame = [0, branches()];
  return stage(time, {
    planes,
    lamps: xy`1330 518 330 .8, 700 690 260 .35, 80 560 120 .42, 365 560 120 .42, 1612 560 120 .42, 1890 560 120 .42, 360 660 120 .42, 1680 680 120 .42, 1330 800 330 .5 1`,
  });
}
