// musicroom.mjs - a drawing for each piece of music: brown ink on a leaf, as somebody draws who is listening.
import { G, INK, P, hex, mix, rng, shape, xy } from './lib.mjs';
import { cow } from './cow.mjs';
import { goose } from './goose.mjs';
import { at, line } from './icons.mjs';
import { monster } from './monsters.mjs';
import { bush, pine, tree } from './places/nature.mjs';
import { basket, bench, bread, bunting, cart, flame, jug, place, sack, signpost, sheaf, stall } from './places/props.mjs';
import { mill } from './places/town.mjs';
import { squireRun } from './run.mjs';
import { townsfolk } from './townsfolk.mjs';

/**
 * Lists sketches by album and draws each on an aged sheet of paper, W by H. Every entry from
 * sheets() holds a function that calls leaf, which paints the paper, runs the sketch and sends its
 * markup through sepia. The colours written in a sketch therefore count mainly for their
 * brightness, while the paper and its spots keep their own. The small helpers return markup
 * strings, and the sketches join these from back to front. Sketches may run past the sheet,
 * because leaf clips them to its edge.
 */
const W = 720,
  H = 480;

// what is drawn in colours elsewhere becomes ink and washes
const sepia = drawing => drawing.replace(/(fill|stroke|stop-color)="(#[0-9a-f]{6})"/gi, (_, what, colour) => {
  // Only six-digit hex colours in double-quoted fill, stroke or stop-color attributes get here;
  // names, short hex and url() references pass through unchanged.
  const [r, g, b] = hex(colour);
  // Weighted brightness is stretched so that 40 and below give 0, 245 and above give 1, and the
  // clamp holds the rest in range. The red #c95a4a has brightness 121.5, so its share is 81.5 /
  // 205, about 0.4 of the way between the two browns.
  return `${what}="${mix('#43291f', '#fbf0d4', Math.min(1, Math.max(0, (r * 0.3 + g * 0.59 + b * 0.11 - 40) / 205)))}"`;
});

/**
 * The $S, $W and $L marks must become hex colours before sepia runs, since its pattern would pass
 * over them and leave them in the picture. The clip path has the fixed id "leaf", so one document
 * can hold only one leaf. R is handed to draw after the spots have used it; the sketches here take
 * no argument and leave it alone.
 */
function leaf(seed, draw) {
  // The edge is made of fixed points, so all leaves have the same outline and only the spots
  // follow the seed. The spots are not clipped: their centres and radii keep them between x 20 and
  // 700 and y 22 and 458, within the paper.
  const R = rng(seed),
    edge = shape([[10, 14, 1], [W / 2, 9], [W - 12, 12, 1], [W - 9, H / 2], [W - 14, H - 12, 1], [W * 0.4, H - 8], [12, H - 14, 1], [8, H * 0.6]]), // prettier-ignore
    spots = [...Array(7)].map(() => `<ellipse cx="${(60 + R() * 600).toFixed(0)}" cy="${(50 + R() * 380).toFixed(0)}" rx="${(10 + R() * 30).toFixed(0)}" ry="${(8 + R() * 20).toFixed(0)}" fill="#c79f62" opacity=".1"/>`).join(''); // prettier-ignore
  return (
    `<clipPath id="leaf"><path d="${edge}"/></clipPath>` +
    P(edge, '#f6ead0', `stroke="#a98a5c" stroke-width="3"`) +
    spots +
    `<g clip-path="url(#leaf)">${sepia(draw(R).replaceAll('$S', '#a08a94').replaceAll('$W', '#ffe9a8').replaceAll('$L', '#fff4d8'))}</g>`
  );
}

/**
 * Reaches 20 beyond the sheet at the sides and the bottom, so that only the upper line of its
 * outline shows. The bow lifts the left and dips the right: ground(350, 40) passes 310 at x 216,
 * 374 at x 504 and ends at 330.
 */
const ground = (y, bow = 10) => P(shape([[-20, y, 1], [W * 0.3, y - bow], [W * 0.7, y + bow * 0.6], [W + 20, y - bow * 0.5, 1], [W + 20, H + 20, 1], [-20, H + 20, 1]]), '#d8c8a0', `stroke="${INK}" stroke-width="4"`); // prettier-ignore
const note = (x, y, k = 1) => at(x, y, line('M0 0V-34L22-40V-8', INK, 4) + `<ellipse cx="-6" cy="1" rx="8" ry="6" fill="${INK}"/><ellipse cx="16" cy="-7" rx="8" ry="6" fill="${INK}"/>`, k); // prettier-ignore
const boat = (x, y, k) => at(x, y, P('M-40 0H40L26 20H-26Z', '#fff4d8', `stroke="${INK}" stroke-width="4"`) + P('M-5-2V-26H5V-2Z', '#fff4d8', `stroke="${INK}" stroke-width="3"`) + flame(0, -28, 0.7) + line(`M-30 34H-6M8 40H40`, INK, 2.4), k); // prettier-ignore
const eyes = (x, y, k) => at(x, y, `<circle cx="-13" r="11" fill="#fff8dc"/><circle cx="13" r="11" fill="#fff8dc"/><circle cx="-11" r="5" fill="${INK}"/><circle cx="15" r="5" fill="${INK}"/>`, k);
/**
 * x is the middle and y the foot; h reaches only to where the curve begins. The crown rises a
 * further 0.35 of w, half the way to the control point. The smallest arch in Halls, 190 wide with
 * h 93 and its foot at 384, starts to curve at 291 and peaks at 224.5.
 */
const arch = (x, y, w, h) => P(`M${x - w / 2} ${y}V${y - h}Q${x} ${y - h - w * 0.7} ${x + w / 2} ${y - h}V${y}Z`, '#efe2c4', `stroke="${INK}" stroke-width="4"`);
/**
 * The flip sits in an inner group, so -1 mirrors the boot about its own x 0 before it is placed.
 * The sole ends 26 below the origin, which makes y the ankle side of the sole and not the ground.
 */
const boot = (x, y, k, flip = 1) => at(x, y, G(P(shape(xy`-40 -150 1, 30 -152 1, 26 -60, 70 -34, 104 -6, 100 14 1, -44 14 1, -40 -60`), '#8a5f3e', `stroke="${INK}" stroke-width="6"`) + P('M-44 14H100V26H-44Z', '#4d3428', `stroke="${INK}" stroke-width="4"`) + line('M-38-122H28M4-100L34-104M4-80L34-82', '#f0dcc0', 5) + `<ellipse cx="84" cy="4" rx="13" ry="9" fill="${INK}"/>`, `transform="scale(${flip} 1)"`), k); // prettier-ignore

export const SKETCHES = {
  Town: {
    // Order is depth here: the track is painted over ground and mill, and the figures over the
    // track. It narrows from 400 wide at the bottom to about 30 at the mill, which makes the
    // distance, and it runs on to y 500 so that its lower edge is cut off. The mill is drawn at
    // 0,0 because place alone sets its position; coordinates given in both would add up.
    Road: () => ground(330, 20) + place(600, 330, 1.1, mill(0, 0, 1)) + P('M-20 500Q180 380 330 350Q420 332 470 322L500 324Q430 360 400 400Q360 460 380 500Z', '#f0e2be', `stroke="${INK}" stroke-width="3"`) + signpost(150, 352, [[160, 1, '#c9a06a'], [112, -1, '#b98a52']], 1) + place(300, 404, 0.5, squireRun(1)) + place(160, 440, 0.5, goose('Waddle1')) + note(420, 120) + note(500, 90, 0.8), // prettier-ignore
    Market: () => ground(350) + bunting([-10, 50], [W + 10, 46], 50, ['#c95a4a', '#f7e9c6', '#4f7f9a']) + place(350, 372, 0.78, stall(0, 0, '#c95a4a', '#f7ead0')) + basket(120, 420, 1.2, '') + bread(120, 392, 0.9) + place(600, 440, 0.34, townsfolk('beatrice')) + place(210, 452, 0.5, goose('Standing')) + note(90, 180), // prettier-ignore
    Lamps: () => P(`M-10 190H${W + 10}V${H + 10}H-10Z`, '#b9b49c', `stroke="${INK}" stroke-width="3"`) + [[110, 260, 0.7], [250, 300, 0.9], [420, 250, 0.6], [560, 300, 1], [180, 400, 1.3], [420, 410, 1.5], [640, 420, 1.1]].map(([x, y, k]) => boat(x, y, k)).join('') + [...Array(12)].map((_, i) => at(50 + i * 58, 60 + ((i * 47) % 80), line('M0-8V8M-8 0H8', INK, 2.6), 0.7 + (i % 3) * 0.2)).join(''), // prettier-ignore
    Kettle: () => P(`M-10 380H${W + 10}V${H + 10}H-10Z`, '#c9a878', `stroke="${INK}" stroke-width="4"`) + at(360, 250, P(shape(xy`-110 -30, -96 60, -60 96, 60 96, 96 60, 110 -30, 60 -66, -60 -66`), '#b9743e', `stroke="${INK}" stroke-width="7"`) + line('M-96-40Q-90-150 0-150Q90-150 96-40', INK, 9) + P('M96 10Q150-10 160-64L184-60Q176 20 104 56Z', '#b9743e', `stroke="${INK}" stroke-width="6"`) + P('M-62-66Q0-104 62-66Z', '#d89a5a', `stroke="${INK}" stroke-width="6"`) + `<circle cy="-94" r="10" fill="#d89a5a" stroke="${INK}" stroke-width="5"/>` + line('M184-90Q200-120 182-150Q166-176 190-204', INK, 4) + line('M-70 10Q-64 50-40 66', '#f7d8a8', 8)) + [0, 1, 2, 3, 4].map(i => flame(270 + i * 46, 396, 1 + (i % 2) * 0.4)).join('') + jug(110, 400, '#9a6a42', 1.3) + jug(620, 400, '#9a6a42', 1.1) + note(90, 150, 1.2) + note(590, 110), // prettier-ignore
    Halls: () => P(`M-10-10H${W + 10}V${H + 10}H-10Z`, '#dccbae') + [[700, 470, 620], [520, 440, 460], [380, 416, 330], [270, 398, 230], [190, 384, 150]].map(([w, y, h]) => arch(360, y, w, h * 0.62)).join('') + line('M10 470L286 384M710 470L434 384M240 470L330 384M480 470L390 384', INK, 3) + place(360, 394, 0.2, townsfolk('squire')) + place(430, 440, 0.28, goose('Waddle2'), -1), // prettier-ignore
    Barley: () => ground(300, 16) + place(210, 270, 0.7, tree(0, 0, 1)) + place(450, 420, 0.5, cow()) + [...Array(9)].map((_, i) => sheaf(40 + i * 84, 470 + (i % 2) * 12, 0.8)).join('') + note(120, 110) + note(590, 100, 1.2), // prettier-ignore
  },
  Story: {
    // Both figures stand in front of the ground line and not on it: that line runs near 400, while
    // the sole, 26 below the boot's origin and enlarged by 1.5, comes down to about 435.
    Boot: () => ground(400) + boot(270, 396, 1.5) + place(560, 424, 0.92, goose('Standing'), -1) + note(120, 140, 1.2) + note(420, 90), // prettier-ignore
    Window: () => P(`M-10-10H${W + 10}V${H + 10}H-10Z`, '#dcc9a6') + P('M190 60H530V370H190Z', '#a9b9b4', `stroke="${INK}" stroke-width="12"`) + [...Array(26)].map((_, i) => line(`M${210 + ((i * 53) % 300)} ${84 + ((i * 71) % 230)}l-8 26`, INK, 2.6)).join('') + line('M360 60V370M190 214H530', INK, 9) + P('M150 370H570V396H150Z', '#b98a5a', `stroke="${INK}" stroke-width="6"`) + at(300, 338, P('M-36-22H36L26 30H-26Z', '#fff4d8', `stroke="${INK}" stroke-width="5"`) + line('M36-10Q62-10 52 10Q46 20 32 16M-12-34Q-20-50-10-62M10-34Q2-50 12-62', INK, 4)) + place(450, 372, 0.42, goose('Standing'), -1), // prettier-ignore
    RightOfWay: () => ground(300) + P(`M-20 340H${W + 20}V470H-20Z`, '#efe0bc', `stroke="${INK}" stroke-width="3"`) + cart(130, 420, 1.05, sack(0, -60, 0.8)) + place(340, 452, 0.72, goose('Waddle1')) + place(470, 462, 0.5, goose('Waddle2')) + place(560, 464, 0.36, goose('Waddle1')) + place(630, 462, 0.26, goose('Waddle2')) + note(480, 130) + note(560, 170, 0.8), // prettier-ignore
    Steps: () => P(`M-10-10H${W + 10}V${H + 10}H-10Z`, '#8f8078') + [...Array(8)].map((_, i) => P(`M${60 + i * 74} ${130 + i * 42}H${W + 20}V${H + 10}H${60 + i * 74}Z`, i % 2 ? '#c4b192' : '#b5a184', `stroke="${INK}" stroke-width="4"`)).join('') + `<circle cx="176" cy="84" r="76" fill="#fff0c0" opacity=".5"/>` + at(176, 130, P('M-11 0V-44H11V0Z', '#fff4d8', `stroke="${INK}" stroke-width="4"`) + flame(0, -46, 1.1)) + [0, 1, 2, 3].map(i => at(420 + i * 66, 330 + i * 42, P('M-18 0Q-20-22-4-24Q10-22 10 0ZM12-2Q14-14 22-12Q28-8 24 0Z', INK, 'opacity=".55"'))).join(''), // prettier-ignore
    PearTree: () => ground(390, 14) + G(tree(0, 0, 1.75), 'transform="translate(330 410) rotate(-9)"') + [[236, 190], [330, 130], [420, 200], [300, 250], [390, 280]].map(([x, y]) => at(x, y, P(shape(xy`0 -22, 12 -8, 18 12, 0 26, -18 12, -10 -8`), '#e6dc9a', `stroke="${INK}" stroke-width="3.5"`) + line('M0-22L5-32', INK, 3))).join('') + bench(560, 420, 150), // prettier-ignore
  },
  Battle: {
    // One fork is drawn twice with k as its side. For k = 1 the foot is at x 230 and leans right
    // by 38 degrees, for k = -1 it is at 490 and leans left, so the shafts cross at x 360, about
    // 211 along their 290. The fork for k = 1 comes second and lies on top. Ink 17 wide under wood
    // 9 wide leaves an outline of 4 on either side.
    Elbows: () => ground(390) + [-1, 1].map(k => G(line('M0 0V-290', INK, 17) + line('M0 0V-290', '#b98a52', 9) + line('M-34-360V-300Q-34-286 0-286Q34-286 34-300V-360M0-366V-286', INK, 12), `transform="translate(${360 - k * 130} 420) rotate(${k * 38})"`)).join('') + place(120, 440, 0.62, monster('Slime', 'Idle')) + place(600, 440, 0.62, monster('AmberSlime', 'WindUp')) + note(350, 80), // prettier-ignore
    Crown: () => P(`M-10-10H${W + 10}V${H + 10}H-10Z`, '#b8a68e') + ground(400) + place(400, 440, 0.78, monster('SlimeBoss', 'Idle')) + place(90, 448, 0.28, squireRun(3), -1) + note(640, 90), // prettier-ignore
    Mill: () => ground(350, 40) + place(420, 330, 2.1, mill(0, 0, 1)) + P('M-20 480Q120 400 260 410Q380 420 400 350L440 350Q440 440 300 440Q160 440 100 500Z', '#f0e2be', `stroke="${INK}" stroke-width="3"`) + bush(610, 410, 0.9) + place(180, 438, 0.2, townsfolk('dizi')) + place(250, 440, 0.2, townsfolk('squire')) + note(120, 130), // prettier-ignore
    Wood: () => P(`M-10-10H${W + 10}V${H + 10}H-10Z`, '#6f6670') + [60, 200, 330, 470, 610, 700].map((x, i) => pine(x, 400 + (i % 2) * 30, 1.5 + (i % 3) * 0.25, { leaf: '#5a5a5a', seed: i })).join('') + eyes(140, 210, 1) + eyes(400, 250, 0.7) + eyes(560, 170, 1.2) + eyes(270, 330, 0.5) + place(640, 470, 0.34, goose('Standing'), -1), // prettier-ignore
  },
};

/**
 * The index i starts again in each album, so Road, Boot and Elbows all get seed 3 and the same
 * spots. Putting a sketch in between changes the spots of those after it. The slash in the name
 * becomes a folder where the name is joined to a path.
 */
export const sheets = () => Object.entries(SKETCHES).flatMap(([album, drawings]) => Object.entries(drawings).map(([name, draw], i) => [`${album}/${name}`, W, H, () => leaf(i + 3, draw)]));
