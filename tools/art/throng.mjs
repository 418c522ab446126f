// throng.mjs - hundreds of people, seen from afar: few lines each, and no two neighbours alike.
// Feet at (0, 0), 200 high, looking to the right. Who sits has his at (0, -22).
import { INK, P, G, dark, form, mul, rng } from './lib.mjs';

const SKIN = ['#eab48a', '#f3cdb0', '#c68a60', '#93583a', '#e0a681'];
const LOCKS = ['#5d4638', '#3a2a30', '#b9512a', '#b98a5a', '#d9d2cc', '#7d4a30'];
const CLOTH = ['#a8535a', '#5b8a80', '#c9903e', '#54709a', '#7d8a5a', '#8a5a7a', '#b5714a', '#d8c6a4', '#5f7d7a', '#8f7a6c', '#a86a78'];

const line = (d, colour, w) => `<path d="${d}" fill="none" stroke="${colour}" stroke-width="${w}"/>`;
const flat = (d, colour) => form(d, colour, { w: 5, rim: 0 });
const MOUTHS = ['M5-160Q11-155 17-161', 'M6-161Q11-150 16-161Z', 'M8-159H15'];
const HEAD = 'M-21-174Q-20-198 2-198Q24-196 22-170Q18-148 4-147Q-18-150-21-174Z';
const BEARD = 'M-16-168Q-8-152 6-153Q17-153 21-168Q23-137 5-135Q-14-139-16-168Z';
const HAIR = 'M-22-162Q-28-200 0-200Q25-200 22-174Q8-188-8-182Q-13-176-12-160Z';

// Each gets the colour of the cloth, and of the hair.
const HATS = {
  bare: () => '',
  bun: (_, hair) => flat('M-34-188a11 11 0 1 1 20 6Z', hair),
  long: (_, hair) => flat('M-10-192Q-30-186-30-150L-28-122Q-16-118-10-126L-13-168Z', hair),
  straw: () => flat('M-38-184Q-22-190-20-192Q-16-210 2-210Q20-210 22-192L38-184Q0-174-38-184Z', '#dfb765') + line('M-20-189Q0-183 21-189', '#a8414c', 5),
  cap: cloth => flat('M-24-176Q-34-204-2-208Q28-208 27-180Q0-190-24-176Z', cloth),
  kerchief: cloth => flat('M-20-152Q-32-206 2-206Q26-204 25-182Q2-190-10-178L-14-154L-32-144Z', cloth),
  veil: cloth => flat('M-26-122Q-34-208 2-208Q28-204 25-180Q2-190-10-176Q-14-140-12-124Z', cloth),
  helmet: () => flat('M-36-180L-24-184Q-20-210 1-212Q22-210 25-184L37-179Q0-172-36-180Z', '#aeb6bb'),
  feather: cloth => flat('M-12-204Q-40-236-54-206Q-38-216-20-194Z', '#c9485a') + flat('M-30-182Q-24-208 2-208Q26-206 30-183Q0-192-30-182Z', cloth),
};

// The near arm from the left shoulder and the far one from the right, each past its elbow to the hand; last, which of them holds a mug.
const REST = [[-36, -106, -24, -84], [36, -106, 26, -84]]; // prettier-ignore
const ARMS = {
  rest: REST,
  folded: [[-34, -98, 4, -100], [34, -98, 0, -92]],
  drinks: [[-26, -96, 12, -126], REST[1], 0],
  toasts: [REST[0], [50, -140, 42, -196], 1],
  waves: [[-52, -134, -44, -192], REST[1]],
  points: [REST[0], [42, -120, 64, -142]],
  claps: [[-26, -92, 20, -114], [40, -108, 28, -122]],
  cheers: [[-52, -140, -40, -204], [52, -140, 44, -206]],
}; // prettier-ignore
const mug = (x, y) => flat(`M${x - 8} ${y - 12}H${x + 8}V${y + 8}H${x - 8}Z`, '#a97a4a') + line(`M${x - 6} ${y - 14}h12`, '#fff6e0', 7);

// a trunk and its shadow, with a long skirt and without
const GOWN = ['M-12-150Q-28-148-28-124L-36-3Q0 4 36-3L28-124Q28-148 12-150Z', 'M-10-150Q-28-148-28-124L-36-3L-14 0L-10-90Z'];
const SHIRT = ['M-12-150Q-28-148-28-124L-29-66H29L28-124Q28-148 12-150Z', 'M-10-150Q-28-148-28-124L-29-66H-12Z'];
const LEGS = 'M-23-70H23L20 0H4L0-54L-4 0H-20Z';
const LAP = { gown: 'M-28-78L28-80Q46-74 42-58L46-22H-24L-28-56Z', hose: 'M-28-78L28-80Q46-74 42-58L40-22H22L18-50H10L6-22H-12L-14-52Q-32-56-28-78Z' };

// skirt: a long one, or hose. back: seen from behind; who sits has no legs then. bust: there is a table before them.
function onlooker({ skin, hair, top, hat, arms, skirt, back, bust, sits, beard }) {
  const cloth = CLOTH[top], face = SKIN[skin], locks = LOCKS[hair], other = CLOTH[(top + 4) % CLOTH.length]; // prettier-ignore
  const [near, far, full] = ARMS[arms];
  const arm = (x, [ex, ey, hx, hy], colour) => {
    const d = `M${x}-136Q${ex} ${ey} ${hx} ${hy}`;
    return line(d, INK, 18) + line(d, colour, 13) + line(`M${hx} ${hy}h.1`, face, 12);
  };
  const [trunk, shadow] = bust || (skirt && !sits) ? GOWN : SHIRT;
  let legs = '';
  if (sits && !back) legs = flat(skirt ? LAP.gown : LAP.hose, skirt ? cloth : other) + line('M-22-58Q10-48 40-58', dark(skirt ? cloth : other, 0.5), 3);
  else if (trunk === SHIRT[0] && !sits) legs = flat(LEGS, other);
  const covered = hat === 'kerchief' || hat === 'veil';
  const head = back
    ? flat(HEAD, covered ? other : locks) + (hat === 'veil' ? '' : HATS[hat](other, locks))
    : flat(HEAD, face) +
      line('M4-171v2M16-171v2', INK, 4.4) +
      line(MOUTHS[(top + hair) % 3], dark(face, 0.7), 2.6) +
      (beard ? flat(BEARD, locks) : '') +
      P(HAIR, locks) +
      HATS[hat](other, locks);
  return arm(22, far, dark(cloth, 0.2)) + legs + flat(trunk, cloth) + P(shadow, mul(cloth), 'opacity=".8"') + head + arm(-22, near, cloth) + (full === undefined ? '' : mug(...[near, far][full].slice(2)));
}

const at = (x, y, k, drawing, flip = 1) => G(drawing, `transform="translate(${x | 0} ${y | 0}) scale(${(k * flip).toFixed(2)} ${k.toFixed(2)})"`);

/**
 * A crowd. seats: x, y and size of each, from back to front, with what is settled about him; flip: -1 looks to the left.
 * lively: how many of them are doing something; rides: how many have a child on their shoulders.
 */
export function throng(seats, { seed, lively = 0.3, rides = 0, doing = ['folded', 'drinks', 'waves', 'points', 'claps'] }) {
  const R = rng(seed), before = {}; // prettier-ignore
  // something else than the last two have got
  const deal = (what, from) => {
    const last = (before[what] ??= []);
    let one;
    do one = (R() * from.length) | 0;
    while (last.includes(one));
    before[what] = [one, last[0]].slice(0, from.length - 1);
    return one;
  };
  const hats = Object.keys(HATS);
  const people = seats.map(({ x, y, k, flip, ...settled }) => {
    const hat = hats[deal('hat', hats)], womans = ['bun', 'long', 'kerchief', 'veil'].includes(hat); // prettier-ignore
    const look = { hat, skin: deal('skin', SKIN), hair: deal('hair', LOCKS), top: deal('top', CLOTH), arms: R() < lively ? doing[deal('arms', doing)] : 'rest', skirt: womans && R() < 0.5, beard: !womans && R() < 0.25, ...settled };
    const child = R() < rides ? at(0, -124, 0.6, onlooker({ ...look, top: (look.top + 3) % CLOTH.length, hair: look.hair % 4, hat: 'bare', arms: 'waves', beard: false })) : '';
    return at(x, look.sits ? y + 22 * k : y, k, child + onlooker(look), flip);
  });
  return G(people.join(''), 'stroke-linecap="round" stroke-linejoin="round"');
}
