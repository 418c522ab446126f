// The road of the campaign, drawn by the knight himself on a tablecloth's worth of vellum.
import { xy, INK, P, curve, dark, form, pale, rng, shade, shape, sprig } from '../lib.mjs';
import { goose } from '../goose.mjs';
import { bush, pine, tree } from './nature.mjs';
import { barrel, place, seams, solid } from './props.mjs';
import { house, tower } from './town.mjs';
import { menhir, tent } from './battlefields.mjs';

/**
 * The border lines, the corner circles and the right and bottom sides of the edge follow this
 * size. Road, scenery and washes hold plain numbers, so another size means moving those by hand.
 */
export const SHEET = [1760, 960];
// Where the stages lie, from the gate of the town to the gate of the bandits' hill. The screen uses the same numbers.
export const STAGES = xy`330 790, 420 650, 300 530, 400 400, 320 260, 500 190, 660 270, 650 420, 780 530, 940 470, 1010 330, 1160 240, 1270 370, 1240 540, 1450 600`;
/**
 * The road starts here, before the first stage, so this point goes ahead of STAGES both where the
 * road is drawn and where far keeps it clear.
 */
const GATE = [196, 850];
const ridge = (x, y, k = 1, colour = '#b9a884') =>
  place(x, y, k, form(xy`-90 0 1, -50 -50, -20 -84 1, 10 -50, 34 -70 1, 90 0 1, 0 8`, colour, { w: 4.4, in: shade(xy`-100 10, -60 -60, -20 -90, -10 10`, 0.34) }));

/**
 * Collects the standing things as [x, y, drawing], the fixed ones first and then the scattered
 * ones, sorts them, and joins them into one string on top of the sheet and the road.
 */
export function campaignmap() {
  const [w, h] = SHEET,
    R = rng(23);
  // The last point lies beside the dark doorway of the castle placed at 1580 520, so the two have
  // to move together.
  const road = curve([GATE, ...STAGES, [1586, 528]]);
  // True when a thing with its foot at x, y leaves the road free. The distance is measured from 50
  // above the foot, about the middle of a drawing: a foot at 330 840 tests 330 790, which is the
  // first stage itself, and is refused.
  const far = (x, y, d = 88) => [GATE, ...STAGES].every(([a, b], i, all) => {
    // The last stage has no next point and stands in for it, so its four samples fall on one spot.
    const [c, e] = all[i + 1] ?? [a, b];
    // Straight lines between the stages are sampled at four places, not the drawn curve; the start
    // of the next stretch serves as the end of this one.
    return [0, 0.25, 0.5, 0.75].every(t => Math.hypot(a + (c - a) * t - x, (b + (e - b) * t - (y - 50)) * 0.9) > d);
  });
  const things = [];
  // Throws random points into a box until n have been accepted or 700 tries are spent, so a
  // crowded box simply ends up with fewer. Each try takes two numbers from the shared R, so a
  // changed count, box or gap also moves whatever is scattered afterwards.
  const scatter = (n, [x0, y0, x1, y1], draw, gap = 54) => {
    for (let i = 0, t = 0; i < n && t < 700; t++) {
      const x = x0 + R() * (x1 - x0),
        y = y0 + R() * (y1 - y0);
      // Height differences count 1.4 times, so with a gap of 54 two things side by side need 54
      // between them, but one above the other only about 39.
      if (!far(x, y) || things.some(g => Math.hypot(g[0] - x, (g[1] - y) * 1.4) < gap)) continue;
      things.push([x, y, draw(x | 0, y | 0, i)]);
      i++;
    }
  };
  const put = (x, y, drawing) => things.push([x, y, drawing]);
  // The first two numbers serve the spacing and the sorting; the drawing carries its own place.
  // Things put by hand skip both tests, and they come before the scatters so that those keep away
  // from them.
  put(150, 870, place(110, 872, 0.42, house(0, 0, 190, { door: 1 }) + tower(210, 0, 90, 260, '#c9b8a4', { roof: '#5f7d7a' })) );
  put(1560, 470, place(1580, 520, 0.62, solid(xy`-150 0 1, -150 -130 1, -120 -130 1, -120 -104 1, -84 -104 1, -84 -130 1, -44 -130 1, -44 -96 1, 40 -96 1, 40 -150 1, 120 -150 1, 150 -120 1, 150 0 1`, '#a9a0a6', seams('M-130-60H-70M-20-40H40M60-90H120M-100-24H-50M70-30H130', '#7f7888', 4)) + solid(xy`-26 0 1, -26 -50, 0 -70, 26 -50, 26 0 1`, '#3a2436') + form(xy`40 -150 1, 40 -230 1, 112 -206 1, 40 -180 1`, '#a8415c', { w: 4 })));
  put(580, 360, menhir(576, 372, 0.34, 10) + menhir(620, 356, 0.28, -8) + menhir(540, 356, 0.26, 14));
  put(1120, 440, tent(1120, 450, 0.42, '#a8563c'));
  put(1380, 330, tent(1386, 330, 0.4, '#5f7d7a', -1) + barrel(1330, 336, 0.36));
  put(1420, 790, place(1430, 790, 0.46, goose('Honking')));
  scatter(22, [70, 240, 560, 800], (x, y, i) => (i % 3 ? tree(x, y, 0.42, { seed: i + 2, leaf: i % 2 ? '#6f8f46' : '#7d9a4a' }) : pine(x, y, 0.5, { seed: i })));
  scatter(9, [520, 110, 930, 470], (x, y, i) => (i % 2 ? ridge(x, y, 0.62, '#b3a58c') : bush(x, y, 0.34, { leaf: '#a5935c', seed: i })), 74);
  scatter(13, [960, 150, 1640, 460], (x, y, i) => (i % 3 ? pine(x, y, 0.56, { seed: i, leaf: '#5f7556' }) : ridge(x, y, 0.7, '#a8968c')), 66);
  scatter(15, [560, 620, 1640, 880], (x, y, i) => (i % 4 ? tree(x, y, 0.38, { seed: i + 50, leaf: '#8a9a4e' }) : ridge(x, y, 0.5)), 84);
  // Things lower on the sheet are painted later and so stand in front. This has to wait until the
  // last scatter is done.
  things.sort((a, b) => a[1] - b[1]);
  const edge = xy`10 14 1, 420 6, 900 16, 1330 4, ${w - 12} 12 1, ${w - 4} 300, ${w - 16} 620, ${w - 8} ${h - 14} 1, 1300 ${h - 4}, 800 ${h - 14}, 360 ${h - 2}, 14 ${h - 12} 1, 4 640, 16 330`;
  const wash = (points, colour, o = 0.6) => P(shape(points), colour, `opacity="${o}"`);
  return (
    form(edge, '#f0dfb8', { w: 9, rim: 0, in:
      wash(xy`-40 200, 200 140, 520 240, 600 520, 520 760, 620 1000, -40 1000`, '#c9cf94', 0.75) +
      wash(xy`420 60, 760 40, 980 200, 960 420, 820 620, 620 560, 520 300`, '#dcc08c', 0.8) +
      wash(xy`960 120, 1300 60, 1800 140, 1800 700, 1400 720, 1080 640, 1000 420`, '#c9b0a0', 0.75) +
      wash(xy`560 700, 900 640, 1300 740, 1800 720, 1800 1000, 540 1000`, '#dccf94', 0.75) +
      P('M640-20Q700 60 640 120T720 250Q860 330 880 420T860 640Q840 760 930 840T900 1000H960Q1010 860 920 760T930 560Q960 400 900 330T790 220Q700 160 740 90T700-20Z', '#8fb8b6', 'opacity=".8"') +
      [[690, 180], [880, 390], [890, 700], [940, 900], [700, 60]].map(([x, y]) => seams(`M${x} ${y}q7-8 14 0t14 0`, '#5f8f96', 3)).join('') +
      P(`M0 0H${w}V${h}H0ZM40 40V${h - 40}H${w - 40}V40Z`, '#a56a2c', 'opacity=".16" fill-rule="evenodd"') }) +
    `<path d="M36 36H${w - 36}V${h - 36}H36Z" fill="none" stroke="#a56a2c" stroke-width="4"/><path d="M46 46H${w - 46}V${h - 46}H46Z" fill="none" stroke="#a56a2c" stroke-width="1.800"/>` +
    [[41, 41], [w - 41, 41], [41, h - 41], [w - 41, h - 41]].map(([x, y]) => `<circle cx="${x}" cy="${y}" r="19" fill="#f0dfb8" stroke="#a56a2c" stroke-width="3"/>` + sprig(x, y, 13, '#8f2f45')).join('') +
    `<path d="${road}" fill="none" stroke="${dark('#d9b98a', 0.4)}" stroke-width="20" stroke-linecap="round"/><path d="${road}" fill="none" stroke="#f7ead0" stroke-width="13" stroke-linecap="round"/><path d="${road}" fill="none" stroke="#8f2f45" stroke-width="4.500" stroke-dasharray="3 17" stroke-linecap="round"/>` +
    things.map(thing => thing[2]).join('') +
    // the wind rose points at lunch
    place(1610, 800, 1, `<circle r="62" fill="#f7ead0" stroke="#a56a2c" stroke-width="4"/>` + [0, 90, 180, 270].map(a => `<path transform="rotate(${a})" d="M0-82L11-12L0 0Z" fill="#8f2f45" stroke="${INK}" stroke-width="2.400"/><path transform="rotate(${a})" d="M0-82L-11-12L0 0Z" fill="${pale('#8f2f45', 0.6)}" stroke="${INK}" stroke-width="2.400"/>`).join(''))
  );
}

// ---- the marks on the road, in a box of 128
const rim = (colour, glow) => (glow ? `<circle r="63" fill="${INK}"/><circle r="59" fill="#fff4d8"/>` : '') + `<circle cx="-1.400" cy="2.600" r="49" fill="${INK}"/><circle r="46" fill="${colour}"/>`;
/**
 * Each mark is drawn around 0 0 and returned as a string. The glow has a radius of 63, so a lit
 * mark is 126 across and just fits the box. The locked one takes no argument and never glows.
 */
export const MARKS = {
  StageCleared: lit => rim(lit ? '#f2c14a' : '#d9a441', lit) + `<circle r="36" fill="#5d7440"/><circle cx="4" cy="-4" r="30" fill="#7d9a4a"/>`,
  StageNext: lit => rim(lit ? '#f7d98a' : '#e9bd55', lit) + form(xy`38 0, 30 22, 10 36, -14 36, -34 22, -39 -2, -30 -24, -8 -37, 16 -35, 32 -20`, '#b32b45', { w: 4, in: shade(xy`-50 -50, -16 -30, -18 50, -50 50`, 0.3) }),
  StageLocked: () => rim('#a89a94') + `<circle r="36" fill="#8f8590"/>` + place(0, 0, 1.1, seams('M-10-4V-13A10 10 0 0 1 10-13V-4', INK, 9) + seams('M-10-4V-13A10 10 0 0 1 10-13V-4', '#cfc6c0', 4) + solid(xy`-16 -5 1, 16 -5 1, 16 18 1, -16 18 1`, '#cfc6c0')),
};
