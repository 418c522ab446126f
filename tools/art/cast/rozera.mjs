/*
 * Builds a red-haired woman in linen, laced bodice and apron as strings of SVG, with a rake or a
 * hammer over her shoulder. Each tool is drawn in two halves: behind holds the head and upper
 * haft, front the lower haft with the near arm closing over it, and the two halves must line up
 * where the body hides their joint. Later strings cover earlier ones, so each part is put together
 * from the lowest layer to the top. The plain front and the hammer share one sleeve, while the
 * gesture takes a raised arm from outfit.mjs and carries no tool.
 */
import { xy, INK, shape, PR, P, G, ink, form, hair, braid, shade, lite, dark, pale, hatch, vine } from '../lib.mjs';
import { hand, tube } from '../hands.mjs';
import { neck, seam, folds, raised } from './outfit.mjs';

// the near arm, its hand closed round a haft
function sleeve(p) {
  const linen = '#f3e6c8';
  let s = '';
  // Bare forearm and hand go first, because the sleeve has to lie over the elbow end at (-158,
  // 440).
  s += tube(xy`-158 440, -126 396, -84 362`, 42, p.skin, dark(p.skin, 0.78), 5) + hand(p, 'grip', [-92, 372], -32, 0.95);
  s += form(
    xy`-96 192, -142 200, -176 250, -196 340, -214 420, -190 462, -150 470, -124 440, -128 400, -118 330, -104 250`,
    linen,
    {
      w: 6,
      in:
        shade(xy`-130 190, -150 260, -160 350, -172 430, -130 480, -240 480, -220 250`, 0.26) +
        hatch(xy`-148 256, -161 350, -170 420`, 9, 24, 0.3) +
        folds(
          [xy`-110 214, -128 250, -130 290`, xy`-206 420, -178 404, -146 408`, xy`-200 384, -182 372, -160 374`],
          linen,
          3.6,
        ),
    },
  );
  // It paints linen over the sleeve's own outline at the shoulder, so it must follow the sleeve
  // and match the shirt in torso; another shade would show there as a stripe.
  s += seam(linen);
  // The rolled end comes last, since it lies across both the forearm and the lower edge of the
  // sleeve.
  s += form(xy`-138 388, -112 420, -118 450, -152 480, -174 470, -166 430`, linen, {
    w: 5,
    in: shade(xy`-138 420, -120 450, -150 490, -180 470`, 0.26) + folds([xy`-140 400, -146 430, -160 460`], linen),
  });
  return s;
}
// a hammer for posts, over her shoulder: its head behind, the end of the haft in her hand
const HAFT = '#9a6a3c';
/**
 * The upper haft climbs 142 for 92 sideways and the end of the lower one 74 for 48, both about
 * 1.54, so they read as one straight stick. That slope leans 33 degrees from upright, which is why
 * the head is turned by -33: it then sits square on the haft. Change one of these and the others
 * have to follow.
 */
const hammer = {
  behind: () =>
    tube(xy`-120 260, -212 118`, 17, HAFT, INK, 5) +
    G(
      form(xy`-74 -32 1, 70 -32 1, 80 -20, 80 22, 70 34 1, -74 34 1`, '#77758a', {
        w: 6,
        in: shade(xy`-90 10 1, 90 2 1, 90 50 1, -90 50 1`, 0.34) + ink(xy`-62 -18, 60 -18`, 7, PR.line, '#f7f8f2', 'opacity=".8"'),
      }) + form(xy`-92 -38 1, -66 -38 1, -66 40 1, -92 40 1`, '#8d8b9c', { w: 5, in: shade(xy`-100 10 1, -60 8 1, -60 50 1, -100 50 1`, 0.3) }),
      'transform="translate(-210 120) rotate(-33)"',
    ),
  // Whatever she holds comes before sleeve(p), so that the hand in it covers the haft and the
  // inner ends of the nails.
  front: p =>
    tube(xy`-30 412, -92 310, -140 236`, 17, HAFT, INK, 5) +
    ink(xy`-36 408, -94 306, -136 238`, 3.4, PR.line, pale(HAFT, 0.6), 'opacity=".7"') +
    // and two nails, for later
    tube(xy`-60 392, -18 382`, 4, '#b9b4c4', INK, 4) +
    tube(xy`-60 372, -14 356`, 4, '#b9b4c4', INK, 4) +
    sleeve(p),
};

/**
 * A body that changes the tool has to set behind as well as front: gesture puts null there, or the
 * upper half of the rake would remain without its lower half. The linen colour is repeated in
 * several of the functions and has to stay the same in all of them.
 */
export const rozera = {
  name: 'Rozera',
  skin: '#eab48a',
  skinShade: '#a13d4a',
  blush: '#e2604c',
  hair: '#b9512a',
  freckles: 1,
  face: { jaw: 9, chin: 1, cheek: 5, nose: -1, noseW: 2 },
  eye: { w: 27, h: 18.6, iris: 15, col: '#6f8a3a', lash: 6.4 },
  brow: { w: 9.5, len: 25, arch: 5, y: -31 },
  tilt: -4,
  mouth: { w: 24, y: 85 },
  hairShadow: xy`-90 -140, 90 -140, 90 -52, 66 -66, 40 -86, 10 -62, -30 -40, -58 -26, -66 20, -90 20`,
  back(p) {
    // rake over the shoulder goes behind the head
    return hair(p.hair, {
      mass: [xy`-92 -60, -104 10, -92 70, -64 108, 0 90, 76 70, 90 10, 84 -60, 0 -120`],
      strands: [[xy`-92 0, -88 50, -70 92`]],
      y: [-120, 130],
    });
  },
  farArm(p) {
    // hand on the hip
    const linen = '#f3e6c8';
    let s = '';
    s += form(xy`98 200, 134 222, 158 290, 186 372, 176 420, 140 424, 112 380, 92 300`, linen, {
      w: 5.5,
      in:
        shade(xy`90 190, 112 250, 128 330, 140 380, 176 430, 100 430, 80 300`, 0.2) +
        folds([xy`112 230, 130 262, 138 300`, xy`178 372, 158 378, 138 366`], linen),
    });
    // Unlike the near arm, the forearm goes over the sleeve here, as it turns back from the elbow
    // towards the hip. The rolled cuff then hides its start at (160, 420).
    s += tube(xy`160 420, 134 470, 104 508`, 40, p.skin, dark(p.skin, 0.78), 5) + hand(p, 'fist', [108, 500], 150, 0.92, -1);
    s += form(xy`140 400, 186 388, 194 412, 178 436, 142 432, 132 416`, linen, {
      w: 5,
      in: shade(xy`130 418, 160 424, 196 412, 180 444, 130 440`, 0.24),
    });
    return s;
  },
  skirt(p, hem) {
    const moss = '#6d7a3a',
      apron = '#d9983a';
    let s = '';
    s += form(xy`-96 470, -138 560, -176 700, -226 ${hem} 1, -7 ${hem + 24}, 212 ${hem} 1, 164 700, 122 560, 84 470`, moss, {
      w: 6,
      in:
        shade(xy`-100 480, -90 600, -110 760, -120 ${hem}, -260 ${hem}, -160 600`, 0.34) +
        hatch(xy`-92 560, -98 680, -108 860`, 16, 40, 0.25) +
        folds([xy`-80 520, -110 640, -130 800`, xy`90 520, 112 640, 124 800`], moss, 5),
    });
    // Apron and skirt share the hem: corners at hem, middle 24 lower, so 900 gives 924 for both.
    // The vine stays near y 840 to 856 whatever the hem is, so a much shorter skirt would lose it.
    s += form(xy`-66 486, -86 600, -104 760, -120 ${hem} 1, 10 ${hem + 24}, 140 ${hem} 1, 126 740, 100 600, 68 486`, apron, {
      w: 5,
      in:
        shade(xy`-66 486, -56 640, -60 ${hem}, -140 ${hem}, -100 600`, 0.26) +
        hatch(xy`-57 520, -56 640, -59 860`, 18, 44, 0.22) +
        vine(xy`-130 840, 0 856, 160 838`, 15, '#8a3f2a') +
        folds([xy`-30 510, -40 620, -40 720`, xy`44 508, 60 600, 66 740`, xy`4 512, 6 570, 4 620`], apron, 4),
    });
    return s;
  },
  torso(p) {
    const linen = '#f3e6c8',
      moss = '#6d7a3a';
    let s = '';
    // The neck reaches down to y 190 + 70 = 260 and the neckline of the shirt only to 238, so its
    // lower edge stays hidden. A deeper neckline needs a larger chest value.
    s += neck(p);
    // shirt with gathered neckline
    s += form(
      xy`-62 178, -112 190, -146 214, -140 300, -116 400, -94 480, 84 480, 98 390, 110 300, 122 214, 94 188, 52 176 1, 38 214,
          2 238, -34 220`,
      linen,
      {
        w: 5.5,
        in:
          shade(xy`-150 200, -100 214, -86 300, -84 420, -90 500, -170 500`, 0.24) +
          folds(
            [
              xy`-58 184, -66 214, -62 246`,
              xy`-36 220, -40 244, -36 270`,
              xy`36 216, 44 240, 46 266`,
              xy`52 180, 66 206, 70 236`,
            ],
            linen,
          ),
      },
    );
    s += ink(xy`-60 186, -34 228, 2 246, 40 222, 54 184`, 3, PR.limb, '#b0552f', 'opacity=".8"');
    // laced bodice
    s += form(
      xy`-104 282 1, -70 304, -30 300, 4 318, 40 300, 76 302, 102 280 1, 104 340, 90 420, 84 500, 0 514, -96 500, -98 420,
          -112 340`,
      moss,
      {
        w: 5.5,
        in:
          shade(xy`-120 270, -78 300, -70 400, -72 520, -130 520`, 0.36) +
          lite(xy`50 304, 82 300, 84 350, 66 420, 58 380`, 0.22) +
          shade(xy`-110 360, -40 386, 4 372, 60 384, 110 352, 90 410, 0 404, -96 420`, 0.16) +
          folds([xy`-88 480, -72 450, -66 410`, xy`80 480, 66 452, 62 420`], moss, 4),
      },
    );
    // Five crosses, 34 apart and 22 high, start at y 330 and end at 488. A sixth would reach 522,
    // past the bodice's lower edge at 514. The eyelets follow the laces to cover their upper ends.
    for (let i = 0; i < 5; i++) {
      const y = 330 + i * 34;
      s +=
        ink(xy`-10 ${y}, 20 ${y + 22}`, 4.5, PR.limb, '#e9d2a0') +
        ink(xy`20 ${y}, -10 ${y + 22}`, 4.5, PR.limb, '#f7e7bf') +
        `<circle cx="-12" cy="${y}" r="3.4" fill="${dark(moss, 0.7)}"/><circle cx="22" cy="${y}" r="3.4" fill="${dark(moss, 0.7)}"/>`;
    }
    return s;
  },
  behind(p) {
    // the rake, behind the head
    const wood = '#9a6a3c';
    // Tooth i starts at (-356 + 28i, 14 - 17i), from (-356, 14) to (-244, -54), which keeps all
    // five on the slope of the crossbar. Each then runs 16 left and 26 up, in line with the haft.
    // The bar is drawn after them and hides their roots; its middle (-300, -20) lies on the end of
    // the haft.
    return G(
      tube(xy`-120 250, -250 48, -300 -32`, 13, wood, INK, 5) +
        [0, 1, 2, 3, 4]
          .map(i =>
            tube(
              [
                [-356 + i * 28, 14 - i * 17],
                [-372 + i * 28, -12 - i * 17],
              ],
              9,
              wood,
              INK,
              4.4,
            ),
          )
          .join('') +
        tube(xy`-368 22, -232 -62`, 17, wood, INK, 5) +
        ink(xy`-362 14, -236 -64`, 3, PR.line, pale(wood, 0.6), 'opacity=".7"'),
    );
  },
  plait(p) {
    // The tie comes last, at y 356 to 358, and covers the place where the braid ends and the three
    // loose locks begin.
    return (
      braid(p.hair, xy`70 84, 92 140, 96 210, 82 290, 76 360`, 40, 8) +
      hair(p.hair, {
        locks: [
          [xy`76 356, 72 390, 80 424`, 26],
          [xy`78 358, 88 386, 98 404`, 18],
          [xy`72 358, 60 386, 60 410`, 16],
        ],
        y: [330, 430],
        w: 4,
      }) +
      tube(xy`62 356, 90 358`, 9, '#6d7a3a', INK, 4)
    );
  },
  bodies: {
    // the rake is leaning somewhere, and she explains
    gesture: { behind: null, front: p => raised(p, '#f3e6c8') + seam('#f3e6c8') },
    hammer,
  },
  front(p) {
    // haft and near arm
    const linen = '#f3e6c8',
      wood = '#9a6a3c';
    let s = '';
    // This is the lower half of the rake. It ends at (-140, 232), beside the start of the upper
    // half in behind, and has the same width and nearly the same slope.
    s +=
      tube(xy`46 520, -60 356, -140 232`, 13, wood, INK, 5) +
      ink(xy`44 512, -60 351, -138 230`, 3, PR.line, pale(wood, 0.6), 'opacity=".7"');
    s += sleeve(p);
    return s;
  },
  cap(p) {
    const ker = '#7d8a42';
    let s = hair(p.hair, {
      mass: [
        xy`-78 34, -94 10, -98 -50, -86 -110, -30 -150, 40 -150, 88 -106, 96 -50, 88 -18, 80 -40, 66 -74, 34 -92, -20 -80,
            -56 -44, -64 -6, -70 20`,
      ],
      locks: [
        [xy`-74 -20, -88 30, -84 76, -70 112`, 26],
        [xy`-66 -30, -72 20, -66 62`, 16],
        [xy`86 -40, 94 10, 88 50`, 14],
      ],
      strands: [[xy`-90 -20, -86 30, -78 70`, 2.6]],
      y: [-150, 110],
    });
    // The knot is the last of the three, over the roots of both tails. It sits where the kerchief
    // in bangs begins, near (-104, -44), and needs the same green.
    s +=
      form(xy`-100 -50, -124 -48, -146 -26, -150 6, -128 -10, -112 -30`, ker, {
        w: 5,
        in: shade(xy`-150 10, -130 -20, -100 -40, -120 -10`, 0.36),
      }) +
      form(xy`-104 -52, -128 -70, -158 -70, -140 -54, -122 -40`, ker, { w: 5 }) +
      form(xy`-94 -58, -110 -60, -114 -44, -98 -38`, ker, { w: 5 });
    return s;
  },
  bangs(p) {
    const ker = '#7d8a42';
    // The hair goes first so that the kerchief lies on it. Each spot on the cloth is a point
    // widened by 4 each way: (-20, -156) becomes a diamond from -24 to -16 and from -160 to -152.
    let s = hair(p.hair, {
      locks: [
        [xy`10 -116, -30 -96, -62 -56, -70 -8`, 40],
        [xy`14 -116, -10 -84, -42 -52, -52 -26`, 34],
        [xy`20 -118, 46 -96, 74 -62, 86 -14`, 34],
        [xy`18 -116, 34 -86, 56 -60, 66 -44`, 26],
        [xy`8 -114, -2 -88, -12 -64, -30 -48`, 20],
      ],
      strands: [
        [xy`6 -112, -34 -80, -60 -30`, 2.6],
        [xy`24 -110, 54 -80, 76 -34`, 2.4],
        [xy`4 -104, -20 -74, -44 -44`, 2.2],
      ],
      shine: [
        [xy`-54 -72, -40 -84, -26 -88`, 7],
        [xy`44 -88, 56 -80, 66 -68`, 6],
      ],
      y: [-140, 0],
      w: 4.4,
    });
    // kerchief
    s += form(xy`-104 -44 1, -112 -110, -70 -166, 10 -182, 76 -150, 100 -80 1, 60 -112, 0 -124, -60 -100`, ker, {
      w: 5.5,
      in:
        shade(xy`-120 -40, -92 -80, -76 -130, -40 -166, -90 -190, -140 -100`, 0.36) +
        lite(xy`20 -172, 70 -148, 88 -104, 60 -128, 20 -146`, 0.3) +
        folds([xy`-100 -56, -84 -96, -50 -130`, xy`-98 -60, -66 -92, -20 -110`, xy`96 -86, 70 -116, 40 -130`], ker, 3.4) +
        xy`-60 -136, -20 -156, 24 -140, 60 -136, -30 -124, -86 -106, -4 -176`
          .map(([x, y]) =>
            P(
              shape([
                [x - 4, y],
                [x, y - 4],
                [x + 4, y],
                [x, y + 4],
              ]),
              '#f0dca0',
            ),
          )
          .join(''),
    });
    return s;
  },
};
