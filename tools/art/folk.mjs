// folk.mjs - everybody else in town: simple people from head to foot, who have no name and no opinion of the squire.
// Feet at (0, 0), about 400 high, looking to the right.
import { xy, INK, PR, P, G, ink, form, shade, dark, mix, pale } from './lib.mjs';
import { tube } from './hands.mjs';

/**
 * Picked by number, the skin of folk(), so a new tone belongs at the end: one put in between would
 * change the faces of those who count past it.
 */
const SKIN = ['#eab48a', '#f3cdb0', '#c68a60', '#93583a', '#e0a681'];

/**
 * Each takes a colour and gives a drawing for a head that reaches from about -402 to -308. Those
 * with c fall back on a colour of their own when none is given; none, turban and helmet ignore it.
 * The hat goes on after the hair and has to cover its upper edge by itself.
 */
const HATS = {
  none: () => '',
  straw: c =>
    form(xy`-62 -374, -30 -388, 30 -390, 62 -378, 30 -366, -30 -364`, c || '#dfb765', { w: 5 }) +
    form(xy`-32 -376 1, -28 -408, 0 -416, 28 -408, 32 -378 1`, c || '#dfb765', { w: 5, in: ink(xy`-32 -384, 0 -378, 32 -386`, 9, PR.limb, '#a8414c') }),
  // The shade lies on the left, as on the other hats and the clothes: they look to the right, and
  // the light comes from there.
  cap: c => form(xy`-36 -366 1, -42 -396, -10 -418, 30 -412, 42 -388, 36 -368 1, 0 -376`, c || '#5f7d7a', { w: 5, in: shade(xy`-50 -360, -16 -370, -14 -420, -60 -420`, 0.3) }),
  // Two pieces: the cloth about the head, and behind it on the left the knot, which is put on last
  // and covers the edge of the cloth.
  kerchief: c =>
    form(xy`-40 -340 1, -42 -388, -8 -414, 30 -404, 40 -374 1, 10 -384, -20 -372, -32 -344 1`, c || '#a8414c', { w: 5, in: shade(xy`-60 -330, -24 -370, -14 -420, -70 -420`, 0.3) }) +
    form(xy`-38 -346, -62 -340, -66 -322, -44 -330`, c || '#a8414c', { w: 4 }),
  // Open to the right for the face, and down to -300 at the back, where it meets the shoulders.
  hood: c => form(xy`-40 -306 1, -48 -370, -20 -414, 14 -414, 40 -384 1, 20 -392, -10 -380, -22 -344, -20 -306 1`, c || '#6a6478', { w: 5, in: shade(xy`-60 -300, -34 -320, -26 -420, -70 -420`, 0.34) }),
  // The three bands are one curve at three heights, 20 apart, each 20 higher in the middle than at
  // its ends, so that they seem to go round the head.
  turban: () =>
    form(xy`-42 -366 1, -50 -396, -36 -426, 0 -438, 36 -426, 50 -396, 42 -366 1, 0 -380`, '#2f6f74', {
      w: 5,
      in: [-420, -400, -380].map(y => ink([[-54, y + 14], [0, y - 6], [54, y + 14]], 9, PR.limb, '#f5e6c8')).join('') + shade(xy`-60 -360, -18 -380, -16 -440, -70 -440`, 0.34), // prettier-ignore
    }) + form(xy`18 -420, 30 -470, 42 -476, 40 -440, 28 -414`, '#f5e6c8', { w: 4 }),
  // The brim is a piece of its own, put on after the bowl and wider than it: from -52 to 54, where
  // the bowl goes from -38 to 38.
  helmet: () =>
    form(xy`-38 -372 1, -34 -408, 0 -424, 34 -408, 38 -372 1, 0 -380`, '#aeb6bb', { w: 5, in: shade(xy`-50 -360, -14 -376, -12 -430, -60 -430`, 0.34) + ink(xy`18 -414, 26 -396, 26 -380`, 7, PR.line, '#f7f8f2') }) +
    form(xy`-52 -366, -20 -382, 20 -382, 54 -368, 20 -364, -20 -362`, '#aeb6bb', { w: 5 }),
  // Falls past the neck to -286, lower than the hood, and like it leaves the face free.
  veil: c => form(xy`-46 -290 1, -44 -374, -14 -412, 20 -410, 40 -380 1, 10 -388, -18 -374, -26 -330, -22 -286 1`, c || '#f3ead8', { w: 5, in: shade(xy`-60 -280, -34 -310, -26 -420, -70 -420`, 0.26) }),
};

/**
 * Picked by the locks of folk(). Bun and long put their own part first and the short hair over it,
 * so a change to short alters all three.
 */
const hair = {
  short: c => form(xy`-36 -344 1, -40 -376, -22 -404, 12 -406, 36 -386, 38 -366 1, 18 -384, -12 -382, -24 -352 1`, c, { w: 4.6 }),
  bun: c => `<circle cx="-34" cy="-392" r="17" fill="${c}" stroke="${INK}" stroke-width="5"/>` + hair.short(c),
  // folk() also calls this by itself before it draws the head, so that the fall of hair shows
  // behind the face too.
  long: c => form(xy`-34 -390, -50 -340, -48 -280, -20 -270, -10 -330, -22 -370`, c, { w: 5 }) + hair.short(c),
  // Only a fringe at the back of the head; the crown is left to the skin of the face.
  bald: c => form(xy`-38 -340 1, -42 -366, -34 -376 1, -26 -352 1`, c, { w: 4 }),
};

/**
 * A sleeve along the points, and a round hand on the last of them if a skin is given. The hand is
 * thus exactly where hands says, and what is held can be placed by the same numbers.
 */
const limb = (points, w, c, skin) => tube(points, w, c, INK, 6) + (skin ? `<circle cx="${points.at(-1)[0]}" cy="${points.at(-1)[1]}" r="12" fill="${skin}" stroke="${dark(skin, 0.78)}" stroke-width="4"/>` : '');

/**
 * skirt or hose: what the legs are in; hands: near and far, where they are; held: draws what the near one holds.
 * back: seen from behind. broad, small: the build; a child is small.
 */
export function folk({
  skin = 0, locks = 'short', colour = '#5d4638', top = '#8a5a3a', skirt, hose = '#5b5068', apron, hat = 'none', hatColour, beard, cheek = 1,
  hands = xy`-66 -196, 66 -196`, held = () => '', farHeld = () => '', back = false, broad = 1, small = 1, sits = false,
}) {
  const face = SKIN[skin],
    [near, far] = hands;
  // Halfway down between shoulder and hand and 14 lower, and pushed outwards, so that the arm
  // bends. Sideways it follows the hand by four tenths: for a near hand at (-66, -196) it is at
  // (-66.8, -227). A broad build moves the shoulder but not this point.
  const elbow = ([x, y], side) => [side * 54 + (x - side * 44) * 0.4 + side * 4, (-286 + y) / 2 + 14];
  // Broad widens shoulders and waist but not the collar, which must go on fitting a neck and a
  // head that have one size for everybody.
  const trunk =
    form(xy`${-46 * broad} -300, ${-20} -314, 22 -314, ${46 * broad} -300, ${44 * broad} -240, ${38 * broad} -186 1, 0 -178, ${-40 * broad} -186 1, ${-46 * broad} -240`, top, {
      w: 6,
      in: shade(xy`-90 -320, -18 -310, -14 -240, -16 -170, -90 -170`, 0.34),
    });
  // Three cases. Who sits has one shape for lap and shins, with the knees to the right, in the
  // colour of the skirt or else of the hose. A skirt goes down to the ground in one piece.
  // Otherwise there are two legs, the near one paler, and the hem of the top is put on after them
  // to hide where they begin.
  const legs = sits
    ? form(xy`${-42 * broad} -206, 0 -214, 70 -196, 88 -150, 84 -6 1, 20 -4 1, 14 -110, -30 -140`, skirt || hose, { w: 6, in: shade(xy`-60 -200, 0 -170, 40 -120, 44 0, 0 0, -60 -120`, 0.3) })
    : skirt
      ? form(xy`${-38 * broad} -196, ${-56 * broad} -110, ${-72 * broad} -10 1, 0 0, ${70 * broad} -10 1, ${54 * broad} -110, ${36 * broad} -196`, skirt, {
          w: 6,
          in: shade(xy`-100 -200, -16 -190, -20 -100, -30 10, -110 10`, 0.34) + ink(xy`22 -150, 32 -80, 38 -20`, 4, PR.in, dark(skirt, 0.6)),
        })
      : tube([[-20, -190], [-24, -22]], 32, hose, INK, 6) + tube([[20, -190], [24, -22]], 32, mix(hose, '#fff0c8', 0.08), INK, 6) + form(xy`${-42 * broad} -204 1, ${42 * broad} -204 1, ${50 * broad} -134 1, 0 -126, ${-50 * broad} -134 1`, top, { w: 6, in: shade(xy`-80 -210, -16 -200, -16 -110, -80 -110`, 0.34) }); // prettier-ignore
  const shoes = skirt && !sits ? '' : [[sits ? 34 : -22, '#4d3b34'], [sits ? 64 : 26, '#5e463a']].map(([x, c]) => form([[x - 17, -20, 1], [x + 13, -20, 1], [x + 16, -8], [x + 32, 2, 1], [x - 18, 2, 1]], c, { w: 5 })).join(''); // prettier-ignore
  const features = back
    ? ''
    : `<circle cx="2" cy="-352" r="3.600" fill="${INK}"/><circle cx="22" cy="-352" r="3.400" fill="${INK}"/>` +
      ink(xy`13 -346, 18 -338, 12 -336`, 3, PR.line, dark(face, 0.6)) +
      ink(xy`4 -326, 12 -322, 21 -327`, 3.4, PR.line, dark(face, 0.7)) +
      (cheek ? `<circle cx="-6" cy="-338" r="7" fill="#e2604c" opacity=".35"/>` : '') +
      (beard ? form(xy`-18 -334, -6 -328, 12 -330, 30 -334, 28 -306, 10 -292, -10 -302`, beard, { w: 4.4 }) + ink(xy`4 -324, 12 -321, 20 -325`, 3, PR.line, INK) : '');
  // From the back to the front, and the order does the covering: the trunk hides the far shoulder
  // and the foot of the neck, the head hides the top of the neck, the hat lies on the hair. What
  // the near hand holds comes just before the near arm, so that the hand closes over it. From
  // behind, the features are empty and one mass of hair covers the face, whatever the locks.
  const drawing =
    farHeld() +
    limb([[42 * broad, -286], elbow(far, 1), far], 27, dark(top, 0.2), face) +
    shoes +
    legs +
    form(xy`-13 -316 1, 13 -316 1, 11 -296, -11 -296`, face, { w: 4, rim: 0 }) +
    trunk +
    (apron ? form(xy`${-30 * broad} ${sits ? -230 : -214} 1, ${34 * broad} ${sits ? -230 : -214} 1, 44 -60 1, 4 -50, -38 -60 1`, apron, { w: 5, in: shade(xy`-60 -230, -14 -220, -14 -40, -60 -40`, 0.24) }) : '') +
    (locks === 'long' && !back ? hair.long(colour) : '') +
    form(xy`-34 -362, -26 -394, 6 -402, 34 -386, 38 -350, 26 -318, 6 -308, -18 -320, -32 -340`, face, { w: 5, in: shade(xy`-50 -400, -18 -390, -20 -340, -4 -310, -50 -300`, 0.3, mix(face, '#a8405a', 0.34)) }) +
    features +
    (back ? (locks === 'long' ? form(xy`-36 -360, 36 -360, 34 -300, 24 -246, 0 -234, -24 -246, -34 -300`, colour, { w: 5 }) : '') + form(xy`-38 -340, -40 -380, -10 -408, 24 -404, 42 -376, 38 -330, 20 -316, -20 -316`, colour, { w: locks === 'long' ? 0 : 5 }) : hair[locks](colour)) +
    HATS[hat](hatColour) +
    held() +
    limb([[-42 * broad, -286], elbow(near, -1), near], 28, top, face);
  // Scaled about (0, 0), so small people still stand on the ground. Hands and held things are
  // given in the size before that: the Boy's raised hand at -330 ends up near -218.
  return small === 1 ? drawing : G(drawing, `transform="scale(${small})"`);
}

// ---- what they carry, drawn about the hand
export const CARRY = {
  // Lifted by 12, so that the hand at (x, y) lies over the lower half of the mug.
  mug: (x, y) => G(form(xy`-15 -18 1, 15 -18 1, 14 18 1, -14 18 1`, '#a97a4a', { w: 5 }) + form(xy`-18 -18, -10 -30, 4 -26, 14 -30, 19 -16, 0 -12`, '#fff6e0', { w: 4 }), `transform="translate(${x} ${y - 12})"`),
  // Stands on the ground whatever y is: the shaft goes from 0 up to -440 and the point to -484.
  // Only x follows the hand.
  spear: (x, y) => tube([[x, 0], [x, -440]], 9, '#a9805a', INK, 5) + form([[x - 12, -434, 1], [x, -484, 1], [x + 12, -434, 1]], '#c9d0d4', { w: 5 }), // prettier-ignore
  basket: (x, y, fruit = '#c9485a') =>
    G(
      tube(xy`-26 18, -20 -6, 0 -14, 20 -6, 26 18`, 7, '#b98a50', INK, 4) +
        [-16, 0, 16].map(a => `<circle cx="${a}" cy="18" r="11" fill="${fruit}" stroke="${INK}" stroke-width="4"/>`).join('') +
        form(xy`-34 20 1, 34 20 1, 24 52 1, -24 52 1`, '#c08f4f', { w: 5, in: ink(xy`-32 34, 32 34`, 4, PR.limb, dark('#c08f4f', 0.4)) }),
      `transform="translate(${x} ${y})"`,
    ),
  // Here (x, y) is the middle of the hoop, not the hand. The Girl's, at -50 with a radius of 46,
  // just touches the ground.
  hoop: (x, y) => `<g fill="none"><circle cx="${x}" cy="${y}" r="46" stroke="${INK}" stroke-width="12"/><circle cx="${x}" cy="${y}" r="46" stroke="#c99a5a" stroke-width="6"/></g>`,
  loaf: (x, y) => G(form(xy`-34 0, -28 -18, 0 -24, 28 -18, 34 0, 0 8`, '#d99a52', { w: 5 }), `transform="translate(${x} ${y})"`),
  // Only the top of the stick follows y. The brush keeps its place between -60 and 0, so it sweeps
  // the ground at whatever height it is held.
  broom: (x, y) => tube([[x + 14, y - 120], [x - 24, -50]], 8, '#a9805a', INK, 5) + form([[x - 44, -60, 1], [x - 8, -52, 1], [x - 10, 0, 1], [x - 62, -2, 1]], '#d9b25a', { w: 5 }), // prettier-ignore
  book: (x, y) => G(form(xy`-26 -16 1, 26 -20 1, 28 16 1, -24 20 1`, '#8f2f45', { w: 5, in: P('M-26 12L28 8V20H-26Z', '#fff3d6') }), `transform="translate(${x} ${y})"`),
  // Hangs from the hand: the handle passes 4 above (x, y), and the pail begins 24 below.
  bucket: (x, y) => G(tube(xy`-18 24, 0 -4, 18 24`, 4, '#565063', INK, 3) + form(xy`-22 24 1, 22 24 1, 16 60 1, -16 60 1`, pale('#9a7048', 0.1), { w: 5 }), `transform="translate(${x} ${y})"`),
};

// Who lives here. Names are those of their pictures.
export const TOWN = {
  Baker: { top: '#f0e6d2', apron: '#fffaf0', broad: 1.22, hat: 'cap', hatColour: '#fffaf0', skin: 1, colour: '#b98a5a', hands: xy`-30 -214, 40 -214`, held: () => CARRY.loaf(4, -218) },
  Shopper: { top: '#a8535a', skirt: '#5b8a80', apron: '#f5eddb', hat: 'kerchief', hatColour: '#d9983a', locks: 'bun', hands: xy`-44 -206, 58 -204`, held: () => CARRY.basket(-46, -200) },
  Guard: { top: '#33548c', hose: '#4d4350', hat: 'helmet', hands: xy`-62 -236, 58 -204`, held: () => CARRY.spear(-64, 0) },
  Serena: { top: '#c4612f', skirt: '#c4612f', apron: '#2f6f74', hat: 'turban', skin: 2, colour: '#3c2a34', broad: 1.08, hands: xy`-40 -214, 58 -230` },
  Carter: { top: '#7d8a5a', hat: 'straw', beard: '#7a5a48', broad: 1.12, hands: xy`-60 -206, 44 -226` },
  Scribe: { top: '#5f4a6a', skirt: '#5f4a6a', locks: 'bald', colour: '#8a8086', skin: 1, hands: xy`-20 -232, 30 -226`, held: () => CARRY.book(6, -240) },
  Mother: { top: '#c07a5a', skirt: '#8f5a4a', locks: 'long', colour: '#7d4a30', skin: 4, hands: xy`-60 -200, 60 -206` },
  Lady: { top: '#6f8a9a', skirt: '#6f8a9a', hat: 'veil', skin: 1, hands: xy`-16 -222, 22 -218` },
  Smith: { top: '#8a7a70', apron: '#6b4530', broad: 1.3, locks: 'bald', colour: '#3a2a30', beard: '#3a2a30', skin: 3, hands: xy`-62 -200, 62 -200` },
  Grandfather: { top: '#8f8078', hose: '#6a5a5a', locks: 'bald', colour: '#d9d2cc', beard: '#e6e0da', hands: xy`-54 -206, 62 -200`, held: () => tube(xy`-56 -220, -54 0`, 9, '#8a5f3e', INK, 5), small: 0.94 },
  Washerwoman: { top: '#5f9ab0', skirt: '#4d6f8a', apron: '#f0e2c4', hat: 'kerchief', hatColour: '#f3ead8', skin: 2, hands: xy`-62 -200, 60 -196`, held: () => CARRY.bucket(-62, -200) },
  Boy: { top: '#d9983a', small: 0.66, colour: '#b9512a', skin: 1, hands: xy`-66 -330, 66 -216` },
  Girl: { top: '#a8535a', skirt: '#a8535a', small: 0.62, locks: 'long', colour: '#3f2a34', skin: 2, hands: xy`-70 -210, 66 -240`, farHeld: () => CARRY.hoop(92, -50) },
  Host: { top: '#f0e2c4', apron: '#a8535a', broad: 1.26, beard: '#8a5a3a', colour: '#8a5a3a', locks: 'bald', skin: 1, hands: xy`-40 -226, 60 -216`, held: () => CARRY.mug(-36, -232) },
  Drinker1: { top: '#5f7d7a', hat: 'cap', hatColour: '#4d5f6a', hands: xy`14 -252, 60 -200`, held: () => CARRY.mug(18, -258) },
  Drinker2: { top: '#a8734a', locks: 'bun', colour: '#7d4a30', skirt: '#7d5a4a', skin: 4, hands: xy`12 -236, 56 -206`, held: () => CARRY.mug(16, -242) },
};
