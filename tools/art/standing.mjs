// standing.mjs - people from head to foot, standing, or sitting on whatever is there, for the places of the town and for whole pictures.
// Same space as person.mjs.
import { xy, INK, PR, G, id, ink, form, shade, hatch, dark, sprig } from './lib.mjs';
import { seams } from './places/props.mjs';
import { at, boot } from './rig.mjs';
import { folds } from './cast/outfit.mjs';
import { CAST } from './cast/index.mjs';
import { BODY, drawPart, headTransform, person } from './person.mjs';
import { EYE } from './face.mjs';

export const POSES = {
  Stand: { floor: 1235, hem: 1195 },
  Sit: { floor: 1030, hem: 960 },
};
// what a seated lap shows; without an apron the cloth goes all the way
const LAP = {
  rozera: { cloth: '#6d7a3a', apron: '#d9983a', shoe: '#7a4c30', fair: { apron: null, barley: xy`-36 930, 10 944, 58 948, 106 944, 152 938, 196 930` } },
  beatrice: { cloth: '#33548c', shoe: '#d9a441', fair: { cloth: '#dfcba2' } },
  giselle: { cloth: '#5b8a80', apron: '#f5eddb', shoe: '#6b4530', fair: { cloth: '#6a9a8c', apron: null } },
  vel: { cloth: '#a63d33', shoe: '#543426', hem: 880, hose: '#4b3a44', fair: { cloth: '#b34a3c' } },
  ruzaru: { cloth: '#75507f', apron: '#f7efdf', shoe: '#3f2a44', fair: { cloth: '#8f2f45', apron: null } },
};
export const HEROINES = Object.keys(LAP);
// Coats and cloaks are drawn longer than they are worn: standing, and sitting, they end at these lines.
const MEN = {
  dizi: {
    hose: '#7f8c97',
    shoe: '#59525e',
    coat: '#d8a23c',
    wide: 1.3,
    cut: {
      Stand: { behind: xy`-348 806, -20 838, 314 806`, torso: xy`-211 776, 0 796, 209 776` },
      Sit: { behind: xy`-300 660, -20 690, 280 660`, torso: xy`-190 482, 0 514, 176 484, 180 620, 300 620` },
    },
  },
  squire: { hose: '#5b5068', shoe: '#5e3d2a', coat: '#8a5a3a', cut: { Stand: { torso: xy`-160 694, 0 716, 160 692` }, Sit: { torso: xy`-122 489, 0 515, 116 490, 134 500, 138 620, 260 620` } } },
};
const hemmed = (drawing, hem, line) => {
  const name = id(),
    edge = hem.join('L');
  return (
    `<clipPath id="${name}"><path d="M-450-260V${hem[0][1]}L${edge}H450V-260Z"/></clipPath>` +
    G(drawing, `clip-path="url(#${name})"`) +
    (line ? seams(`M${edge}`, INK, 7) : '')
  );
};

// what somebody puts on over everything else, by the name of the look. She has forgotten the crown.
const MANTLE = '#7b8798';
const RIM = xy`-146 214 1, -160 120, -154 -10, -118 -124, -16 -172, 84 -140, 130 -40, 138 90, 132 206 1`;
const hood = {
  behind: form(RIM, dark(MANTLE, 0.5), { w: 6 }),
  over: form([...RIM, ...xy`100 190, 106 70, 96 -40, 54 -100, -16 -118, -84 -82, -110 0, -116 100, -104 196`], MANTLE, {
    w: 6,
    in:
      shade(xy`-190 220, -190 -60, -130 -140, -60 -170, -96 -80, -120 20, -124 220`, 0.34) +
      ink(xy`-92 -110, -20 -144, 58 -120`, 5, PR.in, dark(MANTLE, 0.6)),
  }),
};
export const DISGUISES = { beatrice: { HoodSit: { pose: 'Sit', body: 'hood', ...hood } } };
const onTrunk = inner => G(inner, 'transform="translate(0 -26)"');

const shoes = (x, y, colour, k = 1) =>
  G(at([-46, -30], boot(dark(colour, 0.25)), 0, 1.15) + at([44, -30], boot(colour), 0, 1.15), `transform="translate(${x} ${y}) scale(${k})"`);

// legs in hose: a knee, a calf, and an ankle for the boot
const legs = (floor, colour, wide = 1) => {
  const leg = (x, c) =>
    form(xy`${x - 40} 680 1, ${x - 38} 780, ${x - 31} 900, ${x - 34} 1000, ${x - 25} ${floor - 50} 1, ${x + 27} ${floor - 50} 1, ${x + 32} 1000, ${x + 34} 900, ${x + 40} 780, ${x + 40} 680 1`, c, {
      w: 6,
      in: shade(xy`${x - 60} 670, ${x - 12} 680, ${x - 10} 900, ${x - 14} 1010, ${x - 6} ${floor}, ${x - 60} ${floor}`, 0.3) + ink(xy`${x + 22} 886, ${x + 6} 900, ${x - 12} 896`, 4, PR.in, dark(c, 0.6)),
    });
  return G(leg(-50, dark(colour, 0.22)) + leg(46, colour), `transform="scale(${wide} 1)"`);
};

// The same, sitting: the thighs come towards us and a little to the right, and the skirts of the coat lie open over them.
const knees = ({ hose, coat, shoe, wide = 1, stretched }, floor) => {
  const leg = (dx, dy, c) =>
    G(
      at([52, floor - 34 - dy], boot(dark(shoe, dx ? 0.25 : 0)), 0, 1.3) +
        form(xy`-120 560, -40 566, 44 584, 98 616, 110 668, 104 760, 96 860, 84 ${floor - 62 - dy} 1, 24 ${floor - 62 - dy} 1, 6 880, 0 790, -8 728, -60 706, -130 690, -150 630`, c, {
          w: 6,
          in:
            shade(xy`-170 650, -60 672, 30 690, 46 740, 40 850, 50 ${floor}, -40 ${floor}, -60 740, -170 740`, 0.32) +
            hatch(xy`42 750, 42 820, 44 900`, 8, 22, 0.2) +
            ink(xy`100 690, 66 700, 34 694`, 4.4, PR.in, dark(c, 0.6)) +
            ink(xy`88 716, 64 722, 44 716`, 4, PR.in, dark(c, 0.6)),
        }),
      `transform="translate(${dx} ${dy})"`,
    );
  const skirts =
    form(xy`20 470 1, 116 470 1, 142 530, 176 566, 196 592, 186 630, 150 640 1, 92 600, 56 560`, coat, { w: 6, in: shade(xy`0 460, 60 520, 110 596, 190 640, 60 660`, 0.3) + ink(xy`96 506, 118 552, 152 586`, 4, PR.in, dark(coat, 0.6)) }) +
    form(xy`-112 470 1, -134 540, -146 620, -150 690 1, -96 704, -30 700, 34 684, 58 664 1, 62 610, 50 540, 30 470 1`, coat, {
      w: 6,
      in:
        shade(xy`-180 460, -84 480, -92 590, -70 640, 0 660, 70 650, 70 720, -200 730`, 0.34) +
        hatch(xy`-90 540, -88 590, -74 632`, 8, 28, 0.2) +
        ink(xy`-30 508, -6 560, 34 600`, 4.4, PR.in, dark(coat, 0.6)) +
        ink(xy`-70 512, -50 580, -6 628`, 4, PR.in, dark(coat, 0.6)),
    });
  // on his heel, since the knee will not bend
  const straight = () =>
    at([226, floor - 46], boot(shoe), -24, 1.3) +
    form(xy`-120 560, -40 566, 44 584, 104 640, 156 740, 204 850, 242 ${floor - 88} 1, 182 ${floor - 56} 1, 124 880, 60 770, 0 716, -60 706, -130 690, -150 630`, hose, {
      w: 6,
      in: shade(xy`-170 650, -60 672, 20 690, 84 776, 150 880, 214 ${floor - 60}, 160 ${floor}, 40 800, -60 740, -170 740`, 0.32) + ink(xy`146 736, 116 748, 92 742`, 4.4, PR.in, dark(hose, 0.6)) + ink(xy`160 772, 136 782, 116 778`, 4, PR.in, dark(hose, 0.6)),
    });
  return G(leg(96, -24, dark(hose, 0.24)) + (stretched ? straight() : leg(0, 0, hose)) + skirts, wide > 1 ? `transform="scale(${wide} 1)"` : '');
};

// hips on the stool, knees towards the light, the cloth falling from them
const lap = ({ cloth, apron, barley }) =>
  form(
    xy`-98 466, -152 524, -178 600, -160 664, -70 690, -46 780, -66 980 1, 70 1004, 222 976 1, 212 780, 206 650, 176 574, 120 520, 84 466`,
    cloth,
    {
      w: 6,
      in:
        shade(
          xy`-110 460, -120 560, -110 640, -60 660, 60 690, 210 672, 230 730, 80 752, 20 800, 6 1010, -120 1010, -240 640`,
          0.34,
        ) +
        hatch(xy`18 800, 10 880, 6 950`, 8, 34, 0.2) +
        ink(xy`120 800, 128 880, 130 960`, 5, PR.in, dark(cloth, 0.6)) +
        (barley ? folds([xy`20 560, 70 610, 96 680`, xy`-40 560, 10 620, 36 690`], cloth, 5) + barley.map(([x, y]) => sprig(x, y, 26, '#e0b552')).join('') : ''),
    },
  ) +
  (apron
    ? form(xy`-60 492, -64 560, -28 650, 0 760, 0 900, 76 916, 158 896, 160 760, 152 650, 110 556, 66 492`, apron, {
        w: 5,
        in: shade(xy`-70 490, -36 560, 0 640, 60 680, 170 664, 170 720, 70 742, 44 800, 40 930, -20 930, -40 640`, 0.26),
      })
    : '');

// body, expr, look, talk: as person() takes them. pieces: some that differ only here. shadow: what falls on the ground.
// stretched: a man who sits with one leg straight out.
export function wholeFigure(who, { pose, behind = '', over = '', body = 'body', expr = 'smile', pieces, shadow = true, stretched, ...face }) {
  const p = { ...CAST[who], ...CAST[who].bodies?.[body], ...pieces };
  const { floor, hem } = POSES[pose];
  const wear = { ...(LAP[who] ?? MEN[who]), ...LAP[who]?.[body] };
  const sits = pose === 'Sit';
  const below = sits
    ? wear.coat ? knees({ ...wear, stretched }, floor) : shoes(80, floor, wear.shoe) + onTrunk(lap(wear))
    : (wear.hose ? legs(floor, wear.hose, wear.wide) : '') + shoes(0, floor, wear.shoe, wear.wide) + drawPart(p, 'skirt', wear.hem ?? hem);
  const cut = wear.cut?.[pose] ?? {};
  return (
    (shadow ? `<ellipse cx="${sits ? 60 : -10}" cy="${floor - 12}" rx="${sits ? 190 : 230}" ry="30" fill="#4b2458" opacity=".3"/>` : '') +
    behind +
    BODY.map(part => {
      if (part === 'skirt') return below;
      const drawing = drawPart(p, part, hem);
      return drawing && cut[part] ? hemmed(drawing, cut[part], part === 'behind' || who === 'dizi' && !sits) : drawing;
    }).join('') +
    person(who, { body, expr, pieces, ...face, pre: `${who}${pose}-`, only: ['Mouth', 'LEye', 'REye', 'LBrow', 'RBrow', 'Bangs'] }) +
    over
  );
}

// Lids for the same figure, whatever she wears: skin over the open eyes, and upon it the eyes that blink in stories. The opacity has
// all of it cut out at once; cut one by one, the forms would leave a line around it.
export function lids(who, open) {
  const p = CAST[who],
    { x, y, w, h } = { ...EYE, ...p.eye },
    name = id();
  return (
    `<clipPath id="${name}">${x.map((cx, far) => `<ellipse ${headTransform(p)} cx="${cx + (far ? 3 : -3)}" cy="${y}" rx="${w * (far ? 1.2 : 1.45)}" ry="${h * 1.5}"/>`).join('')}</clipPath>` +
    G(['face', 'plume', 'cap', 'plait'].map(part => drawPart(p, part)).join('') + person(who, { open, pre: `${who}-lids-`, only: ['LEye', 'REye', 'Bangs'] }), `clip-path="url(#${name})" opacity=".999"`)
  );
}
