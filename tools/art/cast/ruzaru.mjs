/*
 * Builds a woman in a purple dress with a white apron, a ring of keys and a pile of folded linen
 * on her far arm, as strings of SVG. The object at the end mixes face values with functions for
 * single parts; the two fronts share linen and the far arm and differ only in the near one. Later
 * strings cover earlier ones, so each front goes from the pile to the arms that hold it.
 */
import { xy, INK, brush, PR, ink, form, hair, shade, dark, hatch } from '../lib.mjs';
import { hand, tube } from '../hands.mjs';
import { neck, seam, folds, folded, farFolded, raised } from './outfit.mjs';

/**
 * The arms use these two, while skirt and torso write the same values again as c and w. They must
 * agree, because seam paints CLOTH over the edge between arm and dress.
 */
const CLOTH = '#75507f',
  CUFF = '#f7efdf';
// folded, on the far arm
const linen = () =>
  [
      ['#f7efdf', 404],
      ['#e3b9a4', 378],
      ['#f7efdf', 352],
      ['#9fb9ae', 326],
    ]
      .map(([q, y], i) =>
        form(
          xy`${8 + i * 3} ${y} 1, 60 ${y - 6}, ${138 - i * 3} ${y - 2} 1, ${150 - i * 3} ${y + 12}, ${138 - i * 3} ${y + 26} 1,
              60 ${y + 28}, ${8 + i * 3} ${y + 28} 1, ${-2 + i * 3} ${y + 14}`,
          q,
          {
            w: 5,
            in:
              shade(xy`0 ${y + 16}, 70 ${y + 18}, 150 ${y + 14}, 150 ${y + 40}, 0 ${y + 40}`, 0.24) +
              ink(xy`14 ${y + 14}, 60 ${y + 12}, 120 ${y + 12}`, 2.6, PR.line, dark(q, 0.5)),
          },
        ),
      )
      .join('');

/**
 * The raised hand belongs to the plain front here and the folded arm to gesture, the other way
 * round from Rozera.
 */
export const ruzaru = {
  name: 'Ruzaru',
  skin: '#f0c7a6',
  skinShade: '#a14663',
  blush: '#e8727a',
  hair: '#54304a',
  lash: '#2c1830',
  tilt: 5,
  face: { jaw: -7, chin: 8, cheek: 5, nose: 2 },
  eye: { w: 27, h: 16.6, iris: 14.8, col: '#a8574a', lash: 7.6, flick: 1.15, flat: 1, tilt: 1, droop: 3 },
  brow: { w: 6.4, len: 22, arch: 4, y: -31 },
  mouth: { w: 20, y: 88, lip: '#b8405c', full: 0.8 },
  hairShadow: xy`-90 -140, 90 -140, 90 -44, 60 -50, 20 -54, -30 -50, -62 -38, -66 40, -90 40`,
  back(p) {
    return hair(p.hair, {
      mass: [xy`-92 -60, -112 10, -116 80, -96 132 1, -60 120, 0 100, 70 116, 104 128 1, 108 70, 98 0, 84 -70, 0 -130`],
      strands: [
        [xy`-98 10, -102 70, -92 120`, 3],
        [xy`94 20, 98 70, 96 120`, 3],
      ],
      y: [-100, 140],
    });
  },
  skirt(p, hem) {
    const c = '#75507f',
      w = '#f7efdf';
    let s = '';
    s += form(xy`-88 470, -140 560, -190 740, -236 ${hem} 1, -8 ${hem + 24}, 220 ${hem} 1, 178 740, 128 560, 80 470`, c, {
      w: 6,
      in:
        shade(xy`-100 480, -88 620, -100 800, -110 ${hem}, -300 ${hem}`, 0.34) +
        hatch(xy`-89 590, -96 720, -104 880`, 16, 36, 0.2),
    });
    // The apron has a fixed length and ends at y 820, so hem must stay well below that for the
    // skirt to show under it.
    s += form(xy`-60 500, -96 600, -106 700, -70 790, 10 820, 92 786, 118 690, 100 590, 64 500`, w, {
      w: 5,
      in:
        shade(xy`-60 500, -62 640, -50 740, 10 830, -160 800`, 0.26) +
        folds([xy`-20 520, -34 600, -36 690`, xy`44 520, 62 600, 66 690`], w, 4) +
        ink(xy`-94 610, -96 700, -60 772, 10 800, 84 768, 106 690, 90 600`, 4, PR.limb, c),
    });
    return s;
  },
  torso(p) {
    const c = '#75507f',
      w = '#f7efdf';
    let s = '';
    s += neck(p, { wN: 31 });
    // The outline dips to y 252 for the square neck, just above the neck's lower edge at 260,
    // which it hides. The white edging drawn later lies over this cut.
    s += form(
      xy`-62 177, -108 190, -138 212, -132 300, -110 400, -90 486, 82 486, 94 390, 104 300, 116 212, 90 188, 50 174 1, 52 244 1,
          -2 252, -58 244 1, -58 178 1`,
      c,
      {
        w: 5.5,
        in:
          shade(xy`-160 180, -88 220, -78 330, -74 500, -170 500`, 0.34) +
          hatch(xy`-82 260, -78 350, -75 440`, 10, 24, 0.2) +
          shade(xy`-120 360, -40 384, 4 370, 60 382, 110 350, 90 406, 0 400, -96 416`, 0.16),
      },
    );
    // From y 296 to 448 in steps of 38, each 0.6 further left, so the row drifts from x 4 to 1.6.
    // It stops clear of the waistband at 480.
    for (let i = 0; i < 5; i++)
      s += `<circle cx="${4 - i * 0.6}" cy="${296 + i * 38}" r="6" fill="#d9a441" stroke="${INK}" stroke-width="2.6"/>`;
    // chemise edge, square neck, little brooch
    s += form(
      xy`-60 170 1, -64 200, -60 246 1, 0 256, 54 244 1, 58 200, 52 168 1, 36 172 1, 38 226 1, -2 234, -42 228 1, -46 172 1`,
      w,
      {
        w: 5,
        in:
          shade(xy`-70 170, -52 170, -50 250, -70 250`, 0.26) +
          [-50, -36, -18, 0, 18, 36, 48].map(x => ink(xy`${x} 232, ${x + 1} 248`, 2, PR.limb, c)).join(''),
      },
    );
    s += form(xy`-10 250, 2 240, 14 250, 2 264`, '#d9a441', { w: 4 }) + `<circle cx="2" cy="251" r="4" fill="#b32b45"/>`;
    // The band covers the bottom of the dress at 486. The keys hang from (-58, 552), the foot of
    // the ring, turned by -18, 4 and 24 degrees; they are 46, 42 and 38 long, and each bit sits 6
    // above the end.
    s += form(xy`-88 480 1, 0 500, 80 480 1, 82 504 1, 0 526, -92 504 1`, w, { w: 4.5 });
    // key ring
    s +=
      `<circle cx="-58" cy="536" r="17" fill="none" stroke="${INK}" stroke-width="9"/><circle cx="-58" cy="536" r="17" fill="none" stroke="#d9a441" stroke-width="4.6"/>` +
      [-18, 4, 24]
        .map(
          (a, i) =>
            `<g transform="translate(-58 552) rotate(${a})">${tube(
              xy`0 0,
                0 ${46 - i * 4}`,
              5,
              '#d9a441',
              INK,
              4,
            )}${tube(xy`0 ${40 - i * 4}, 9 ${40 - i * 4}`, 5, '#d9a441', INK, 4)}</g>`,
        )
        .join('');
    return s;
  },
  // The pile comes first, so the far forearm covers its lower edge at y 432 and seems to carry it.
  // raised brings no seam of its own, so one is added here; folded in gesture already includes it.
  front: p => linen() + farFolded(p, CLOTH, CUFF) + raised(p, CLOTH, CUFF) + seam(CLOTH),
  // both hands hold the linen
  bodies: {
    gesture: { front: p => linen() + farFolded(p, CLOTH, CUFF) + hand(p, 'rest', [-78, 436], -8, 0.9) + folded(CLOTH, CUFF) },
  },
  cap(p) {
    return hair(p.hair, {
      mass: [
        xy`-78 60, -98 20, -104 -50, -88 -116, -34 -158, 36 -158, 90 -112, 102 -50, 100 10, 92 60, 86 0, 80 -60, 30 -90, -30 -90,
            -64 -40, -68 10`,
      ],
      locks: [
        [xy`-76 -40, -90 20, -88 80, -70 122`, 40],
        [xy`92 -30, 98 30, 86 96`, 18],
      ],
      strands: [
        [xy`-92 -20, -90 40, -82 92`, 2.8],
        [xy`-30 -150, -70 -110, -88 -50`, 2.6],
        [xy`40 -150, 78 -110, 94 -50`, 2.6],
      ],
      shine: [
        [xy`-80 -88, -60 -112, -36 -124`, 12],
        [xy`36 -126, 60 -112, 78 -90`, 11],
      ],
      y: [-160, 130],
    });
  },
  bangs(p) {
    const w = '#f7efdf';
    // The lower edge of the fringe goes up and down between about -60 and -43, which makes the
    // separate points without separate locks. The roll is drawn after it and covers the upper
    // edge.
    let s = hair(p.hair, {
      mass: [
        xy`-70 -96, -80 -50, -72 -34 1, -54 -54, -42 -43 1, -25 -58, -13 -47 1, 4 -60, 16 -48 1, 32 -60, 43 -47 1, 58 -58,
            68 -43 1, 80 -48, 90 -32 1, 92 -66, 78 -100, 10 -124`,
      ],
      strands: [
        [xy`-46 -100, -56 -74, -53 -56`, 2.6],
        [xy`-18 -108, -26 -80, -25 -60`, 2.6],
        [xy`14 -112, 8 -82, 4 -62`, 2.4],
        [xy`42 -106, 37 -82, 32 -62`, 2.4],
        [xy`66 -96, 64 -76, 58 -60`, 2.4],
      ],
      shine: [[xy`-60 -82, -20 -92, 30 -94, 78 -84`, 9]],
      y: [-130, -10],
      w: 4.4,
    });
    // padded roll with a ribbon wound round it
    const roll = brush(
      xy`-98 -44, -82 -98, -42 -134, 4 -144, 52 -133, 88 -100, 102 -50`,
      36,
      t => 0.72 + 0.28 * Math.sin(Math.PI * t),
    );
    s += form(roll, '#b9546e', {
      w: 5.5,
      in:
        shade(xy`-130 -30, -84 -70, -50 -112, 6 -126, 60 -116, 90 -80, 120 -30, 60 -60, -40 -60`, 0.26) +
        xy`-94 -66, -74 -106, -38 -134, 4 -144, 48 -134, 82 -106, 98 -66`
          .map(([x, y], i) => {
            // u and v point from (4, -30), near the middle of the head, out through the ribbon's
            // point. The stroke goes 24 inwards and 24 outwards along that line, with 7 to the
            // side at each end for the slant. For (4, -144) u is 0 and v is -1, which gives (11,
            // -120), (4, -144), (-3, -168).
            const a = Math.atan2(y + 30, x - 4),
              u = Math.cos(a),
              v = Math.sin(a);
            return ink(
              [
                [x - u * 24 - v * 7, y - v * 24 + u * 7],
                [x, y],
                [x + u * 24 + v * 7, y + v * 24 - u * 7],
              ],
              7,
              PR.limb,
              '#e6bb62',
            );
          })
          .join(''),
    });
    // The small dark spot on the cheek is part of this string, so it appears only where bangs is
    // drawn.
    return s + `<circle cx="-38" cy="36" r="2.8" fill="#3a2032"/>`;
  },
};
