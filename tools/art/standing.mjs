// standing.mjs - people from head to foot, standing, or sitting on whatever is there, for the places of the town and for whole pictures.
// Same space as person.mjs.
import { xy, INK, PR, G, id, ink, form, shade, hatch, dark } from './lib.mjs';
import { seams } from './places/props.mjs';
import { tube } from './hands.mjs';
import { at, boot } from './rig.mjs';
import { CAST } from './cast/index.mjs';
import { BODY, drawPart, person } from './person.mjs';

export const POSES = {
  Stand: { floor: 1235, hem: 1195 },
  Sit: { floor: 1030, hem: 960 },
};
// what a seated lap shows; without an apron the cloth goes all the way
const LAP = {
  rozera: { cloth: '#6d7a3a', apron: '#d9983a', shoe: '#7a4c30' },
  beatrice: { cloth: '#33548c', shoe: '#d9a441' },
  giselle: { cloth: '#5b8a80', apron: '#f5eddb', shoe: '#6b4530' },
  vel: { cloth: '#a63d33', shoe: '#543426', hem: 880, hose: '#4b3a44' },
  ruzaru: { cloth: '#75507f', apron: '#f7efdf', shoe: '#3f2a44' },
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
      Sit: { behind: xy`-300 660, -20 690, 280 660`, torso: xy`-170 530, 0 546, 170 530` },
    },
  },
  squire: { hose: '#5b5068', shoe: '#5e3d2a', coat: '#8a5a3a', cut: { Stand: { torso: xy`-160 694, 0 716, 160 692` }, Sit: { torso: xy`-150 524, 0 538, 150 524` } } },
};
const hemmed = (drawing, hem, line) => {
  const name = id(),
    [from, , to] = hem;
  return (
    `<clipPath id="${name}"><path d="M-450-260H450V${to[1]}L${hem[1]}L${from}H-450Z"/></clipPath>` +
    G(drawing, `clip-path="url(#${name})"`) +
    (line ? seams(`M${from}L${hem[1]}L${to}`, INK, 7) : '')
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
export const DISGUISES = { beatrice: { Hooded: { pose: 'Sit', ...hood } } };
const onTrunk = inner => G(inner, 'transform="translate(0 -26)"');

const shoes = (x, y, colour, k = 1) =>
  G(at([-46, -30], boot(dark(colour, 0.25)), 0, 1.15) + at([44, -30], boot(colour), 0, 1.15), `transform="translate(${x} ${y}) scale(${k})"`);

const legs = (floor, colour) =>
  tube(xy`-52 690, -48 ${floor - 60}`, 76, dark(colour, 0.25), INK, 6) + tube(xy`46 690, 44 ${floor - 60}`, 78, colour, INK, 6);

// the same in hose, and the skirt of a coat over the hips
const knees = ({ hose, coat, wide = 1 }) =>
  tube(xy`${40 * wide} 600, 190 640, 214 700, 196 968`, 84 * wide, dark(hose, 0.24), INK, 7) +
  tube(xy`-40 610, ${wide > 1 ? 90 : 120} 660, ${wide > 1 ? 106 : 146} 720, ${wide > 1 ? 82 : 118} 984`, 92 * wide, hose, INK, 7) +
  form(xy`${-116 * wide} 500, ${-134 * wide} 560, ${-128 * wide} 630, ${-70 * wide} 676, 40 690, 128 686, 150 640, ${136 * wide} 570, ${112 * wide} 500`, coat, {
    w: 6,
    in: shade(xy`-200 490, -76 500, -76 620, -10 672, 150 660, 150 720, -200 720`, 0.34) + ink(xy`40 560, 70 600, 84 650`, 4, PR.in, dark(coat, 0.6)),
  });

// hips on the stool, knees towards the light, the cloth falling from them
const lap = ({ cloth, apron }) =>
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
        ink(xy`120 800, 128 880, 130 960`, 5, PR.in, dark(cloth, 0.6)),
    },
  ) +
  (apron
    ? form(xy`-60 492, -64 560, -28 650, 0 760, 0 900, 76 916, 158 896, 160 760, 152 650, 110 556, 66 492`, apron, {
        w: 5,
        in: shade(xy`-70 490, -36 560, 0 640, 60 680, 170 664, 170 720, 70 742, 44 800, 40 930, -20 930, -40 640`, 0.26),
      })
    : '');

// body, expr, look, talk: as person() takes them. pieces: some that differ only here. shadow: what falls on the ground.
export function wholeFigure(who, { pose, behind = '', over = '', body = 'body', expr = 'smile', pieces, shadow = true, ...face }) {
  const p = { ...CAST[who], ...CAST[who].bodies?.[body], ...pieces };
  const { floor, hem } = POSES[pose];
  const wear = LAP[who] ?? MEN[who];
  const sits = pose === 'Sit';
  const below = sits
    ? shoes(wear.coat ? (wear.wide ? 130 : 152) : 80, floor, wear.shoe, wear.wide) + onTrunk(wear.coat ? knees(wear) : lap(wear))
    : (wear.hose ? legs(floor, wear.hose) : '') + shoes(0, floor, wear.shoe) + drawPart(p, 'skirt', wear.hem ?? hem);
  const cut = wear.cut?.[pose] ?? {};
  return (
    (shadow ? `<ellipse cx="${sits ? 60 : -10}" cy="${floor - 12}" rx="${sits ? 190 : 230}" ry="30" fill="#4b2458" opacity=".3"/>` : '') +
    behind +
    BODY.map(part => {
      if (part === 'skirt') return below;
      const drawing = drawPart(p, part, hem);
      return drawing && cut[part] ? hemmed(drawing, cut[part], part === 'behind' || who === 'dizi' && !sits) : drawing;
    }).join('') +
    person(who, { body, expr, ...face, pre: `${who}${pose}-`, only: ['Mouth', 'LEye', 'REye', 'LBrow', 'RBrow', 'Bangs'] }) +
    over
  );
}
