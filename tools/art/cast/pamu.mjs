/*
 * Builds one figure as strings of SVG: a small person with a lantern on a crook, three hats and a
 * pack hung with other people's things. The object at the end keeps plain numbers and colours for
 * the face next to functions that return the markup of one body part, and both fronts share the
 * bent sleeve, seam and epaulette. Within a part the strings are joined with +, and what comes
 * later covers what came before, so the order of the terms matters as much as the coordinates.
 * Smaller y is higher, and the near side has negative x.
 */
import { xy, INK, PR, P, G, ink, form, grad, hair, shade, lite, dark, pale, hatch } from '../lib.mjs';
import { hand, tube } from '../hands.mjs';
import { bent, neck, folds, seam } from './outfit.mjs';
import { goose } from './goose.mjs';

/**
 * Tints of these are worked out where they are used, such as dark(COAT, 0.6) for the opening of
 * the coat, so a change here carries through. SCARF also colours the near cuff, and STRAP serves
 * both the blanket and the shoulders. The coat must stay one colour in the torso and the arms,
 * because seam paints COAT over the shoulder line.
 */
export const COAT = '#596780',
  SCARF = '#c8693f',
  PACK = '#b08448',
  STRAP = '#6b4530',
  WOOD = '#8a5f3e';

// a left glove; its cuff is at (x, y) and the fingers hang down
const glove = (x, y, colour, turn, k) =>
  G(
    form(xy`-17 -6 1, 17 -6 1, 19 22, 24 50, 22 76, 12 80, 10 62, 6 84, -4 86, -5 62, -10 80, -20 74, -20 50, -32 56, -38 44, -24 26, -18 18`, colour, {
      w: 5,
      in: shade(xy`-50 0, -6 0, -6 100, -50 100`, 0.28),
    }) + form(xy`-21 -16 1, 21 -16 1, 20 4 1, -20 4 1`, pale(colour, 0.35), { w: 4.4 }),
    `transform="translate(${x} ${y}) rotate(${turn}) scale(${k})"`,
  );

// what people have lost, and one who has not been lost at all
export function pack() {
  // Drawn from the far things to the near ones. The cage bars come after the goose, so the bird
  // sits behind them; the blanket then hides their feet at y -300 and the bottom of the kettle.
  // Each bar leans halfway in to the middle at x -156: the one at -214 ends at -156 - 58 * 0.5 =
  // -185, y -446, while the middle one rises 18 more to -464, just under the ring. The cord
  // precedes the gloves so that their cuffs cover it.
  return (
    // a kettle, and a birdcage whose bird has come back to ask
    tube(xy`-400 -330, -392 -420, -316 -424, -306 -340`, 9, '#4d4350', INK, 4.4) +
    form(xy`-424 -296 1, -430 -350, -396 -386, -316 -388, -282 -350, -286 -296 1`, '#7d7a8c', { w: 6, in: shade(xy`-440 -390 1, -390 -390 1, -396 -290 1, -440 -290 1`, 0.34) + lite(xy`-326 -374, -304 -356, -302 -330, -316 -340`, 0.6) }) +
    tube(xy`-282 -336, -256 -352, -250 -374`, 14, '#7d7a8c', INK, 5) +
    G(goose(0, 0, 1.3), 'transform="translate(-170 -346)"') +
    [-214, -186, -156, -126, -98].map((x, i) => tube([[x, -300], [x + 2, -400], [-156 + (x + 156) * 0.5, -446 - [0, 12, 18, 12, 0][i]]], 4, '#d9a441', INK, 3)).join('') + // prettier-ignore
    tube(xy`-218 -392, -156 -384, -92 -392`, 4, '#d9a441', INK, 3) +
    `<circle cx="-156" cy="-478" r="13" fill="none" stroke="${INK}" stroke-width="9"/><circle cx="-156" cy="-478" r="13" fill="none" stroke="#d9a441" stroke-width="4"/>` +
    // the rolled blanket lies across
    form(xy`-446 -296, -420 -332, -120 -340, -84 -304, -92 -262, -130 -246, -420 -240, -450 -262`, '#a8505c', {
      w: 6,
      in:
        shade(xy`-460 -270, -90 -280, -80 -230, -460 -230`, 0.34) +
        ink(xy`-360 -336, -350 -290, -360 -244`, 12, PR.limb, STRAP) +
        ink(xy`-190 -338, -180 -290, -190 -246`, 12, PR.limb, STRAP),
    }) +
    form(xy`-60 -250, -250 -268, -420 -240, -474 -120, -486 80, -470 290, -400 420, -220 450, -70 420, -20 200`, PACK, {
      w: 7,
      in:
        shade(xy`-500 -270, -400 -230, -410 0, -390 240, -300 400, -60 420, -60 480, -520 480`, 0.34) +
        hatch(xy`-404 -120, -408 20, -394 180`, 16, 40, 0.2) +
        folds([xy`-180 -262, -200 -190, -196 -110`, xy`-300 -262, -310 -200, -300 -150`], PACK, 5),
    }) +
    // a patch, and a pocket that will not shut
    form(xy`-400 200 1, -250 208 1, -244 340 1, -392 330 1`, pale(PACK, 0.2), { w: 5, in: shade(xy`-410 190, -360 200, -350 350, -410 350`, 0.26) }) +
    form(xy`-408 186 1, -240 196 1, -250 250, -330 262, -402 240`, dark(PACK, 0.2), { w: 5 }) +
    `<circle cx="-326" cy="240" r="11" fill="#d9a441" stroke="${INK}" stroke-width="4"/>` +
    form(xy`-250 -180 1, -170 -190 1, -164 -110 1, -244 -104 1`, '#7d8a5a', { w: 4 }) +
    ink(xy`-258 -172, -240 -166`, 4, PR.limb, '#f3e6c8') +
    ink(xy`-256 -140, -238 -136`, 4, PR.limb, '#f3e6c8') +
    // left gloves, waiting for their goose
    tube(xy`-470 -60, -380 -24, -280 -26, -190 -60`, 5, '#e9d2a0', INK, 4) +
    glove(-420, -26, '#8f3f52', 8, 1) +
    glove(-352, -12, '#d8a23c', -6, 1.1) +
    glove(-284, -14, '#5b8a80', 5, 0.95)
  );
}

// hung from a crook over the head: what comes out of the trees first
export function lantern(foot = 900) {
  // Both results are needed: light goes out as markup of its own, shine is the fill that refers to
  // it. The glow fades to 0 at its rim, so the circle shows no edge, and it comes first to lie
  // behind staff and glass. Its centre (336, -66) is the middle of the glass, which runs from -120
  // to -14. Crook, cord and roof meet at x 336 as well, so the lantern has to be moved as a whole.
  // foot is the y where the staff ends.
  const [light, shine] = grad([[0, '#FFC860', 0.6], [0.4, '#FFC860', 0.22], [1, '#FFC860', 0]], { radial: [0.5, 0.5, 0.5] }); // prettier-ignore
  return (
    `${light}<circle cx="336" cy="-66" r="200" fill="${shine}"/>` +
    tube(xy`196 ${foot}, 186 500, 196 120, 206 -160, 236 -250, 300 -262, 336 -214`, 15, WOOD, INK, 6) +
    ink(xy`192 480, 200 120, 210 -150, 238 -242, 296 -256`, 3.6, PR.line, pale(WOOD, 0.6), 'opacity=".7"') +
    tube(xy`336 -214, 336 -180`, 4, '#4d4350', INK, 3) +
    form(xy`296 -120 1, 376 -120 1, 384 -14 1, 288 -14 1`, '#FFD98A', {
      w: 6,
      rim: 0,
      base: '#d9a441',
      in: P('M336-96Q362-58 350-34Q336-22 322-34Q310-58 336-96Z', '#FFF3C8') + P('M336-66Q348-48 342-36Q336-30 330-36Q324-48 336-66Z', '#F2A03C'),
    }) +
    ink(xy`322 -118, 318 -16`, 5, PR.limb, INK) +
    ink(xy`352 -118, 356 -16`, 5, PR.limb, INK) +
    form(xy`282 -118 1, 300 -150, 336 -182, 372 -150, 390 -118 1`, '#4d4350', { w: 6, in: lite(xy`340 -170, 366 -146, 380 -124, 350 -130`, 0.3) }) +
    form(xy`278 -18 1, 394 -18 1, 386 6 1, 286 6 1`, '#4d4350', { w: 5 })
  );
}

// one epaulette; its regiment is still looking
const epaulette = () =>
  [-176, -158, -140, -122, -104].map(x => ink([[x, 226], [x - 6, 256]], 8, PR.limb, '#b98a2e')).join('') + // prettier-ignore
  form(xy`-96 190, -140 192, -186 216, -184 236, -140 226, -94 214`, '#d9a441', { w: 5 });

/**
 * The gesture body differs from the plain front in two things: no glove is held out, and the hand
 * rests instead of gripping. In both, the hand goes before bent, whose cuff covers the wrist, and
 * seam and epaulette go after it, because they lie on the finished sleeve. The hair colour is
 * written again in bangs, which takes no figure, so the two have to change together.
 */
export const pamu = {
  name: 'Pamu',
  // as small as the pack is large: the whole sheet is drawn smaller, and lower
  size: [0.8, 196],
  skin: '#c68a60',
  skinShade: '#8a3a4c',
  blush: '#d9543f',
  hair: '#8d8790',
  browCol: '#7a7480',
  lash: '#43303c',
  tilt: 4,
  headK: 1.02,
  face: { jaw: 15, chin: -5, cheek: 8, nose: 2, noseW: 6, age: 1, ear: 1.2 },
  eye: { w: 24, h: 18, iris: 15, col: '#5a7f8c', lash: 5.4, flick: 0, tilt: -3 },
  brow: { w: 13, len: 23, arch: 8, y: -30 },
  mouth: { w: 25, y: 84 },
  hairShadow: xy`-90 -140, 90 -140, 96 -46, 50 -64, 0 -66, -50 -54, -72 -20, -92 0`,
  behind: pack,
  // Both locks start inside the mass and end beyond its edge, at x -128 and -116 against -96, so
  // the tufts stick out on the near side only.
  back: p =>
    hair(p.hair, {
      mass: [xy`-84 -60, -96 0, -90 56, -60 84, 40 70, 84 40, 88 -60, 0 -120`],
      locks: [
        [xy`-78 20, -104 50, -128 54`, 26],
        [xy`-76 40, -96 78, -116 90`, 24],
      ],
      y: [-90, 100],
    }),
  // The staff comes first so that the hand closes over it, and the sleeve last, because the hand
  // is placed at (150, 330), inside the outline of the sleeve, which hides the join.
  farArm: p =>
    lantern() +
    hand(p, 'grip', [150, 330], -4, 1) +
    form(xy`100 204, 136 222, 160 290, 176 350, 156 388, 112 390, 86 360, 100 300`, COAT, {
      w: 5.6,
      in: shade(xy`90 200, 118 290, 130 350, 120 400, 80 400, 80 280`, 0.3) + folds([xy`170 340, 146 344, 126 334`], COAT, 4),
    }),
  // hem is the y of the lower corners; the middle hangs 20 lower, so a hem of 900 gives 900, 920,
  // 900. Shade and centre line follow it, but the sides have fixed points down to 720 and the
  // pocket reaches 738, so hem must stay well below those. The top at 470 overlaps the torso,
  // which ends at 506, and leaves no gap at the waist.
  skirt: (p, hem) =>
    form(xy`-108 470, -140 580, -168 720, -196 ${hem} 1, 0 ${hem + 20}, 186 ${hem} 1, 158 700, 132 580, 104 470`, COAT, {
      w: 6,
      in:
        shade(xy`-120 470, -92 600, -104 ${hem}, -260 ${hem}, -170 600`, 0.34) +
        hatch(xy`-93 540, -100 680, -104 840`, 14, 36, 0.22) +
        ink(xy`10 500, 14 700, 20 ${hem}`, 5, PR.limb, dark(COAT, 0.6)) +
        form(xy`50 640 1, 126 634 1, 134 730 1, 56 738 1`, '#7d8a5a', { w: 4 }),
    }),
  torso(p) {
    const buttons = ['#d9a441', '#c9485a', '#f3e6c8', '#5b8a80'];
    // The coat hides the lower edge of the neck, and the scarf comes last to cover the upper ends
    // of both straps at y 190. Colours and radii of the buttons are paired by index, so a fifth
    // colour would need a fifth radius. They sit at y 292, 342, 392 and 442; one more at 492 would
    // run into the cord.
    return (
      neck(p, { wN: 38 }) +
      form(xy`-60 176, -124 190, -154 222, -146 320, -126 420, -112 506, 108 506, 122 420, 132 320, 134 222, 104 190, 52 176`, COAT, {
        w: 5.8,
        in:
          shade(xy`-170 180, -104 220, -94 340, -90 520, -190 520`, 0.34) +
          ink(xy`6 250, 8 380, 6 520`, 4, PR.limb, dark(COAT, 0.6)) +
          folds([xy`120 470, 80 460, 50 440`], COAT, 4),
      }) +
      buttons.map((colour, i) => `<circle cx="24" cy="${292 + i * 50}" r="${[11, 8, 12, 9][i]}" fill="${colour}" stroke="${INK}" stroke-width="4"/>`).join('') +
      // the cord of a curtain
      tube(xy`-114 476, 0 498, 108 476`, 13, '#a8414c', INK, 5) +
      tube(xy`60 490, 66 530, 60 566`, 9, '#a8414c', INK, 4.4) +
      form(xy`50 560 1, 72 560 1, 80 606 1, 44 606 1`, '#a8414c', { w: 4.4 }) +
      tube(xy`86 190, 90 280, 118 372`, 24, STRAP, INK, 5) +
      tube(xy`-84 190, -86 290, -120 400`, 24, STRAP, INK, 5) +
      form(xy`-78 140, -40 166, 6 174, 52 162, 76 136, 102 176, 86 216, 10 240, -72 222, -108 182`, SCARF, {
        w: 5.6,
        in:
          shade(xy`-120 140, -62 180, -50 240, -130 240`, 0.34) +
          folds([xy`-86 180, -40 206, 10 212`, xy`90 172, 56 198, 20 208`], SCARF, 4) +
          [-60, -20, 24, 62].map(x => ink([[x, 190], [x + 10, 222]], 7, PR.line, pale(SCARF, 0.5))).join(''), // prettier-ignore
      })
    );
  },
  // "Left glove?"
  front: p => glove(12, 366, '#d8a23c', 4, 1.15) + hand(p, 'grip', [-44, 362], -22, 1.02) + bent(COAT, SCARF) + seam(COAT) + epaulette(),
  bodies: { gesture: { front: p => hand(p, 'rest', [-54, 360], -30, 1.02) + bent(COAT, SCARF) + seam(COAT) + epaulette() } },
  // The inner edge, from (80, -50) over (10, -86) to (-56, -50), leaves the forehead open. The
  // locks of bangs start at y -100, within this mass, and so seem to grow out of it.
  cap: p =>
    hair(p.hair, {
      mass: [xy`-80 20 1, -96 -20, -98 -70, -60 -120, 20 -130, 92 -90, 98 -30, 88 10 1, 80 -50, 10 -86, -56 -50`],
      locks: [
        [xy`-72 -30, -98 0, -122 2`, 28],
        [xy`-70 -10, -90 30, -112 40`, 26],
        [xy`84 -40, 100 -6, 114 4`, 20],
      ],
      y: [-130, 50],
    }),
  // three hats, since nobody comes back for them
  bangs() {
    const felt = '#6b4a52',
      straw = '#dfb765',
      red = '#a8414c';
    // Stacked from the bottom up, each piece hiding the top of the one before. The felt brim
    // covers the roots of the fringe at y -100 and lets the tips out below it; the straw brim
    // covers the felt crown's top, and the red cap sits over the straw crown's. Moving one hat
    // means moving all those above it.
    return (
      hair('#8d8790', {
        locks: [
          [xy`6 -100, -34 -82, -66 -46`, 34],
          [xy`10 -100, -10 -74, -34 -56`, 28],
          [xy`16 -100, 52 -82, 78 -46`, 32],
          [xy`14 -100, 26 -76, 40 -62`, 24],
        ],
        y: [-120, -20],
        w: 4.4,
      }) +
      form(xy`-164 -64, -120 -100, -40 -116, 30 -118, 110 -102, 166 -72, 150 -48, 80 -66, 0 -74, -90 -62, -146 -40`, felt, {
        w: 6,
        in: shade(xy`-180 -40, -90 -84, 20 -92, 170 -62, 160 -30, -160 -20`, 0.32),
      }) +
      form(xy`-96 -100 1, -92 -160, -50 -184, 30 -190, 84 -168, 94 -104 1, 0 -116`, felt, {
        w: 6,
        in: shade(xy`-110 -100, -56 -110, -50 -190, -110 -190`, 0.34) + ink(xy`-96 -116, 0 -132, 94 -120`, 17, PR.limb, '#d9a441'),
      }) +
      form(xy`-132 -168, -80 -196, 0 -206, 90 -198, 134 -176, 110 -160, 0 -174, -108 -152`, straw, {
        w: 5.6,
        in: [-100, -60, -20, 20, 60, 100].map(x => ink([[x, -206], [x + 12, -158]], 3, PR.limb, dark(straw, 0.35))).join(''), // prettier-ignore
      }) +
      form(xy`-66 -190 1, -58 -232, 0 -246, 56 -234, 68 -194 1, 0 -202`, straw, {
        w: 5.6,
        in: shade(xy`-80 -190, -34 -196, -30 -250, -80 -250`, 0.3) + ink(xy`-66 -204, 0 -216, 68 -206`, 10, PR.limb, '#5b8a80'),
      }) +
      form(xy`-38 -236 1, -40 -268, 4 -284, 44 -266, 42 -238 1, 0 -248`, red, { w: 5.4, in: shade(xy`-50 -236, -16 -240, -14 -290, -50 -290`, 0.3) }) +
      `<circle cx="4" cy="-288" r="13" fill="#f3e6c8" stroke="${INK}" stroke-width="4.400"/>`
    );
  },
};
