// festive.mjs - what people wear on the evening of the fair, when they have stopped working. Headgear stays on.
import { xy, INK, PR, P, G, ink, form, shade, dark, pale, hatch, sprig } from '../lib.mjs';
import { hand, tube } from '../hands.mjs';
import { bent, farFolded, folded, folds, neck, raised, seam } from './outfit.mjs';
import { goose } from './goose.mjs';
import { squire } from './squire.mjs';

// a plain dress or shirt: cut is the neckline from the near to the far shoulder
const bodice = (p, c, { wN = 33, cut = xy`46 174 1, 36 196, -4 212, -42 198` } = {}) =>
  neck(p, { wN }) +
  form([...xy`-56 176, -110 190, -144 214, -138 300, -116 400, -96 486, 86 486, 98 390, 110 300, 122 214, 92 188`, ...cut], c, {
    w: 5.5,
    in:
      shade(xy`-160 180, -92 220, -82 330, -78 500, -170 500`, 0.3) +
      hatch(xy`-86 270, -82 360, -80 440`, 10, 24, 0.2) +
      folds([xy`-20 480, -14 440, -6 410`, xy`40 480, 40 440, 34 410`], c, 4),
  });
/**
 * Returns the drawing function, so the colour and hemmed are settled once, when the table below is
 * built, before hem is known. Decoration passed as hemmed therefore stays at its own height: the
 * barley lies between y 800 and about 808 whatever hem is. It comes last inside the skirt, so
 * shading and folds do not dull it.
 */
const skirt = (c, hemmed = '') => (p, hem) =>
  form(xy`-92 470, -134 570, -176 730, -216 ${hem} 1, -8 ${hem + 24}, 200 ${hem} 1, 166 730, 124 570, 84 470`, c, {
    w: 6,
    in:
      shade(xy`-100 480, -88 620, -100 800, -110 ${hem}, -300 ${hem}`, 0.32) +
      hatch(xy`-89 590, -96 720, -104 880`, 16, 36, 0.2) +
      folds([xy`20 520, 30 660, 34 800`, xy`70 520, 90 660, 100 800`], c, 5) +
      hemmed,
  });
/**
 * The band straddles the joint between bodice, which ends at y 486, and skirt, which begins at
 * 470. The knot is added after it and so hangs in front.
 */
const belt = (c, knot = '') => form(xy`-94 466 1, 0 488, 86 466 1, 88 486 1, 0 510, -98 486 1`, c, { w: 4.5, in: shade(xy`-110 460, -60 476, -60 510, -110 500`, 0.3) }) + knot;
/**
 * Spread first in an entry, so a later behind or farArm of its own would win. The keys are present
 * with null, which is not the same as leaving them out.
 */
const bare = { behind: null, farArm: null };

/**
 * LINEN is shared by Rozera's bodice, Vel's laces and Dizi's sleeves, so a change to it shows on
 * all three.
 */
const LINEN = '#f3e6c8',
  MOSS = '#6d7a3a',
  FLAX = '#dfcba2',
  SAGE = '#6a9a8c',
  MADDER = '#b34a3c',
  CLARET = '#8f2f45',
  SCARF = '#d9983a',
  TABARD = '#cf9c42';

/**
 * Keys must be names found in CAST: index.mjs stores each entry as that person's bodies.fair, and
 * an unknown name would throw while the module loads. Other bodies, such as gesture, are kept, but
 * an existing fair would be replaced.
 */
export const FESTIVE = {
  // barley along the hem, sown by herself; the scarf is her grandmother's
  rozera: {
    ...bare,
    skirt: skirt(MOSS, [-170, -120, -66, -8, 50, 106, 160].map(x => sprig(x, 800 + Math.abs(x) * 0.05, 30, '#e0b552')).join('')),
    // The scarf covers the shoulders and most of the neckline, so it follows the bodice. Its
    // hanging end starts at y 262, 20 above the scarf's lowest edge, and is drawn last to overlap
    // it without a gap.
    torso: p =>
      bodice(p, LINEN) +
      ink(xy`-46 206, -4 222, 40 204`, 4, PR.limb, '#b0552f') +
      belt('#8a3f2a') +
      form(xy`-62 160, -120 188, -160 226, -140 262, -80 262, -10 282, 70 262, 126 250, 134 216, 98 184, 52 160, 64 196, 0 236, -66 202`, SCARF, {
        w: 5.6,
        in:
          shade(xy`-180 190, -90 214, -70 250, 0 272, -60 300, -180 290`, 0.3) +
          folds([xy`-130 214, -80 236, -20 250`, xy`104 204, 70 230, 30 242`], SCARF, 4) +
          xy`-110 232, -60 246, 60 244, 104 224`.map(([x, y]) => `<circle cx="${x}" cy="${y}" r="4.600" fill="#f7e3a8"/>`).join(''),
      }) +
      form(xy`-14 262, 8 262, 20 330, 4 344, -22 334`, SCARF, { w: 5, in: folds([xy`0 270, 0 300, -2 326`], SCARF) }),
    // The folded sleeve goes with a hand low down, near y 434; the bent sleeve goes with one
    // between about 352 and 372. Changing the sleeve means moving the hand too.
    front: p => farFolded(p, LINEN) + hand(p, 'rest', [-72, 434], 2, 0.95) + folded(LINEN),
  },
  // bought by herself, for coppers, and a little too long; there is no ermine on it
  beatrice: {
    ...bare,
    skirt: skirt(FLAX),
    // The neck trim repeats the cut a little lower, 208 against 198 in the middle, so both must be
    // changed together. The two sash ends start inside the belt at y 496 and fall to 620 and 596.
    torso: p =>
      bodice(p, FLAX, { wN: 31, cut: xy`50 172 1, 34 190, -4 198, -46 188` }) +
      ink(xy`-50 194, -4 208, 46 192`, 4, PR.limb, '#8a6a44') +
      // she has sewn the button on herself, too
      `<circle cx="0" cy="232" r="8" fill="#33548c" stroke="${INK}" stroke-width="3.600"/>` +
      ink(xy`0 210, 2 280`, 3, PR.limb, dark(FLAX, 0.5)) +
      belt('#33548c', tube(xy`-20 496, -26 560, -18 620`, 8, '#33548c', INK, 4) + tube(xy`-16 496, -8 556, -10 596`, 8, '#33548c', INK, 4)),
    front: p => farFolded(p, FLAX) + hand(p, 'rest', [-50, 362], -18, 0.9) + bent(FLAX, pale(FLAX, 0.4)) + seam(FLAX),
  },
  // a flower where the mortar used to be
  giselle: {
    ...bare,
    skirt: skirt(SAGE),
    torso: p => bodice(p, SAGE) + ink(xy`-44 202, -4 216, 38 200`, 9, PR.limb, '#f5eddb') + belt('#f5eddb'),
    // The petals are one shape turned in steps of 60 degrees about its own origin and then moved
    // to (24, 246). At 60 the tip (0, -40) lands near (59, 226). The yellow centre comes after
    // them to cover their inner points, which stop 6 short of the middle, and the hand comes last
    // over the stem.
    front: p =>
      farFolded(p, SAGE) +
      tube(xy`2 400, 6 320, 22 256`, 5, '#6f8a44', INK, 4) +
      form(xy`8 320 1, 40 300, 58 312 1, 34 332`, '#7d9a4a', { w: 4 }) +
      [0, 60, 120, 180, 240, 300].map(a => G(form(xy`0 -6, 13 -22, 0 -40, -13 -22`, '#f7efdc', { w: 4 }), `transform="translate(24 246) rotate(${a})"`)).join('') +
      `<circle cx="24" cy="246" r="10" fill="#e8b84a" stroke="${INK}" stroke-width="3.600"/>` +
      hand(p, 'grip', [-44, 362], -18, 0.96) +
      bent(SAGE, '#f5eddb') +
      seam(SAGE),
  },
  // no armour; both hands are empty, and she has noticed
  vel: {
    ...bare,
    skirt: skirt(MADDER),
    // The cut has to run from larger x to smaller, because bodice appends it after the shoulder at
    // x 92 and the outline closes at -56; reversed, the edges would cross. The laces are added
    // after the bodice so that they span the open V, and the loose end falls to 290, past its
    // point at 262.
    torso: p =>
      bodice(p, MADDER, { wN: 38, cut: xy`50 174 1, 12 262 1, -46 178 1` }) +
      ink(xy`-20 214, 22 226`, 4, PR.limb, LINEN) + ink(xy`24 212, -14 232`, 4, PR.limb, LINEN) + ink(xy`12 240, 18 290`, 4, PR.line, LINEN) + // prettier-ignore
      belt('#6b4530', form(xy`-16 484 1, 18 484 1, 18 520 1, -16 520 1`, '#d9a441', { w: 4.5 })),
    front: p => farFolded(p, MADDER) + hand(p, 'open', [-56, 366], -30, 1) + bent(MADDER) + seam(MADDER),
  },
  // no apron, no keys. There is a card up her sleeve, as there always was
  ruzaru: {
    ...bare,
    skirt: skirt(CLARET),
    // The gold trim follows the square cut point by point, so a new neckline needs new trim.
    torso: p =>
      bodice(p, CLARET, { wN: 31, cut: xy`50 174 1, 46 232 1, -4 240, -54 232 1` }) +
      ink(xy`-56 180, -54 234, -4 244, 48 234, 50 178`, 7, PR.limb, '#e0ae48') +
      `<circle cx="-2" cy="262" r="10" fill="#e0ae48" stroke="${INK}" stroke-width="4"/><circle cx="-2" cy="262" r="4.600" fill="#3f2a44"/>` +
      belt('#3f2a44'),
    // The card goes in before the raised arm, so the arm hides whatever part of it they share. No
    // hand call is paired with raised, here or in the other costumes; it takes p itself.
    front: p =>
      farFolded(p, CLARET, '#3f2a44') +
      G(form(xy`-18 -52 1, 18 -52 1, 18 20 1, -18 20 1`, '#fffaf0', { w: 4, in: sprig(0, -30, 13, CLARET) }), 'transform="translate(-190 262) rotate(14)"') +
      raised(p, CLARET, '#3f2a44') +
      seam(CLARET),
  },
  // the old tabard, mended. It fits as well as it did, in most places
  dizi: {
    // The far arm is drawn here, before the tabard, so that the tabard lies over its shoulder;
    // front must not add another. The tabard is two shapes, one from y 470 down and one ending at
    // 536, and the belt between 470 and 536 hides where they meet. The goose spans about y 310 to
    // 437, inside its disc at 296 to 448.
    torso(p) {
      return (
        neck(p, { wN: 46 }) +
        hand(p, 'fist', [200, 494], 84, 1.1, -1) +
        form(xy`110 204, 176 226, 212 310, 232 410, 232 496 1, 170 500 1, 160 400, 140 320`, LINEN, {
          w: 6,
          in: shade(xy`110 210, 150 310, 182 420, 188 510, 110 510`, 0.26) + folds([xy`228 410, 204 412, 186 402`, xy`230 438, 208 436`], LINEN),
        }) +
        form(xy`166 478 1, 236 474 1, 238 506 1, 168 512 1`, pale(LINEN, 0.2), { w: 5, in: shade(xy`160 470, 190 476, 194 516, 160 516`, 0.26) }) +
        form(xy`-140 470, -172 600, -190 760, -200 900 1, 0 930, 200 900 1, 190 760, 168 600, 136 470`, TABARD, { w: 6, in: shade(xy`-160 470, -112 620, -116 940, -260 940`, 0.32) + folds([xy`30 560, 40 680, 42 820`], TABARD, 5) }) +
        form(xy`-72 176, -140 192, -172 226, -182 330, -176 430, -150 512, 0 536, 146 512, 172 430, 178 330, 166 226, 132 192, 62 176`, TABARD, {
          w: 6,
          in:
            shade(xy`-210 180, -120 230, -112 350, -104 540, -230 540`, 0.32) +
            // it pulls at both sides
            folds([xy`-150 420, -90 410, -40 396`, xy`-156 380, -100 376, -60 366`, xy`160 430, 120 420, 96 404`, xy`164 300, 130 306, 108 316`], TABARD, 4) +
            form(xy`-84 440 1, -36 446 1, -40 492 1, -88 486 1`, '#b5803a', { w: 3.6, rim: 0 }) +
            [-80, -64, -48].map(x => ink([[x, 434], [x + 2, 448]], 4, PR.limb, LINEN)).join('') + // prettier-ignore
            `<circle cx="52" cy="372" r="76" fill="#2f6b62" stroke="${INK}" stroke-width="5"/>` +
            goose(54, 388, 0.98),
        }) +
        form(xy`-176 470 1, 0 502, 172 470 1, 174 502 1, 0 536, -178 502 1`, '#6b4530', { w: 5 }) +
        form(xy`-64 148, -30 176, 2 182, 40 172, 60 146, 84 184, 50 214, 2 222, -54 212, -92 184`, LINEN, { w: 5.4, in: shade(xy`-100 150, -44 186, -40 226, -110 220`, 0.26) })
      );
    },
    // Scaling happens before the shift, so the hand at (-40, 352) grows out to (-44, 370) and ends
    // near (-74, 352): wider of the body, at the same height.
    front: p => G(hand(p, 'fist', [-40, 352], -20, 1.04) + bent(LINEN, pale(LINEN, 0.2)), 'transform="translate(-30 -18) scale(1.1 1.05)"'),
  },
  // brushed, and every button is there. He has counted
  squire: {
    // Adds to the everyday torso instead of copying it, so changes there show up here as well.
    // Buttons and sprig have fixed places and must be moved by hand if that torso's front changes.
    torso: p =>
      squire.torso(p) +
      [282, 322, 362, 402, 442].map(y => `<circle cx="6" cy="${y}" r="9" fill="#e0ae48" stroke="${INK}" stroke-width="4"/>` + P(`M3 ${y - 4}h5v4h-5Z`, '#fff3d0')).join('') +
      sprig(84, 262, 24, '#e0b552', 10) + ink(xy`84 282, 82 304`, 5, PR.limb, '#a8783a'), // prettier-ignore
  },
};
