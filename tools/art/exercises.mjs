// exercises.mjs - the squire at his training: three skills, three efforts, two moments of each, and how it ended.
import { xy, form } from './lib.mjs';
import { KNIGHT, SQUIRE } from './costumes.mjs';
import { figure } from './rig.mjs';
import { goose } from './goose.mjs';
import { ITEMS } from './items.mjs';
import { at, line } from './icons.mjs';
import { sword } from './weapons.mjs';
import { dummy } from './places/training.mjs';
import { barrel, place, sack } from './places/props.mjs';
import { pile } from './places/archives.mjs';

/**
 * Turns about the drawing's own zero, clockwise for positive degrees.
 */
const turned = (angle, inner) => `<g transform="rotate(${angle})">${inner}</g>`;
/**
 * The sword is built at 0 0, so that point stays where the hand is, whatever the angle.
 */
const blade = angle => turned(angle, sword(0, 0, 0, 150));
/**
 * name must be a key of ITEMS, since the entry is called at once. A wrong one throws while the
 * module loads.
 */
const item = (name, k = 0.8) => at(0, -20, ITEMS[name](), k);
/**
 * A finished string shared by several moments, so it is listed in held without a call. The at used
 * here takes x, y, drawing and scale, unlike the one in rig.mjs that the costumes use.
 */
const open = at(
  0,
  -8,
  form(xy`-52 0 1, -44 -26, 0 -14, 44 -26, 52 0 1, 0 10`, '#fff6dc', { w: 5 }) +
    line('M0-12V8M-34-14h20M14-14h20', '#a58a6a', 3) +
    line('M-52 2L0 12L52 2', '#33548c', 6),
  1.45,
);
const feet = xy`-40 0 0, 46 0 0`;
/**
 * What a pose leaves out is taken from here, but only at the top level. A pose that gives a face
 * replaces the whole face, which is why closing his eyes means repeating the expression: expr
 * 'smile' with open 0.
 */
const stands = { hip: [0, -164], feet, hands: xy`10 -196, 78 -160`, face: { expr: 'smile' } };
/**
 * x shifts the finished figure, so hands and feet in a pose are counted from the squire's own
 * middle and not from the sheet's.
 */
const squire = (pose, x = 0) => place(x, 0, 1, figure(SQUIRE, { ...stands, ...pose }));
/**
 * The final -1 mirrors him so that he faces the squire, and a positive x in his hands therefore
 * reaches to the left. His hip is a little lower by default, and a pose can still override it. x
 * has no default and must be given.
 */
const dizi = (pose, x) => place(x, 0, 0.86, figure(KNIGHT, { ...stands, hip: [0, -160], ...pose }), -1);
/**
 * The sack is set 44 below the point it is held by, so that it hangs from the hand.
 */
const load = k => sack(0, 44, k);

// skill: effort: two moments that follow each other
const EXERCISES = {
  STRENGTH: {
    NONE: [squire({}), squire({ hip: [0, -160], face: { expr: 'smile', open: 0 } })],
    LIGHT: [
      squire({ hip: [0, -120], lean: 12, hands: xy`84 -96, 104 -110`, held: [load(0.9)], face: { expr: 'concerned' } }),
      squire({ hands: xy`-40 -388, 84 -392`, held: [at(62, -128, load(1.1), 1)], face: { expr: 'smile', talk: 2 } }),
    ],
    MEDIUM: [
      squire({ lean: -10, hands: xy`-84 -318, 62 -250`, held: [blade(-60)], face: { expr: 'angry' } }, -120) +
        dummy(200, 0, 1.2, 1),
      squire(
        {
          hip: [26, -136],
          lean: 15,
          feet: xy`-90 0 20, 92 0 0`,
          hands: xy`138 -206, 20 -150`,
          held: [blade(84)],
          face: { expr: 'angry', talk: 2 },
        },
        -120,
      ) + place(216, 0, 1, turned(9, dummy(0, 0, 1.2, 1))),
    ],
    LARGE: [
      squire({ lean: -10, hands: xy`-84 -318, 62 -250`, held: [blade(-60)], face: { expr: 'angry' } }, -150) +
        dizi({ hands: xy`110 -230, 60 -180`, held: [blade(30)], face: { expr: 'smile' } }, 170),
      squire(
        {
          hip: [26, -136],
          lean: 15,
          feet: xy`-90 0 20, 92 0 0`,
          hands: xy`132 -236, 20 -150`,
          held: [blade(60)],
          face: { expr: 'angry', talk: 2 },
        },
        -150,
      ) + dizi({ lean: -6, hands: xy`120 -260, 40 -150`, held: [blade(20)], face: { expr: 'laugh' } }, 180),
    ],
  },
  INTELIGENCE: {
    NONE: [
      squire({ hands: xy`70 -210, 84 -206`, held: [open] }),
      squire({ hands: xy`70 -210, 84 -206`, held: [open], face: { expr: 'smile', open: 0.5 } }),
    ],
    LIGHT: [
      squire({ hands: xy`70 -214, 84 -210`, held: [open], face: { expr: 'neutral' } }) + pile(220, 0, 4, 3),
      squire({ hands: xy`70 -214, 84 -210`, held: [open], face: { expr: 'surprised', talk: 1 } }) + pile(220, 0, 4, 3),
    ],
    MEDIUM: [
      squire({ hands: xy`60 -180, 90 -176`, held: [open], face: { expr: 'concerned' } }) +
        pile(210, 0, 9, 5) +
        pile(-210, 0, 6, 8),
      squire({
        lean: -6,
        hands: xy`-30 -330, 84 -176`,
        held: ['', open],
        face: { expr: 'concerned', open: 0, emote: ['sweat'] },
      }) +
        pile(210, 0, 9, 5) +
        pile(-210, 0, 6, 8),
    ],
    // the third effort is to carry them back
    LARGE: [
      squire({
        lean: -7,
        hands: xy`80 -170, 110 -166`,
        held: [pile(26, 6, 9, 4)],
        face: { expr: 'concerned', emote: ['sweat'] },
      }),
      squire({
        lean: 7,
        hip: [0, -156],
        hands: xy`86 -166, 116 -162`,
        held: [turned(7, pile(26, 6, 9, 4))],
        face: { expr: 'surprised', emote: ['sweat'] },
      }),
    ],
  },
  CHARISMA: {
    NONE: [squire({ hands: xy`10 -196, 100 -250` }), squire({ hands: xy`10 -196, 112 -290`, face: { expr: 'laugh' } })],
    LIGHT: [
      squire({ hands: xy`20 -210, 120 -200`, held: ['', item('Bouquet', 0.9)], face: { expr: 'smile', talk: 1 } }, -110) +
        place(190, 0, 0.86, goose('Standing'), -1),
      squire(
        {
          hip: [-10, -120],
          lean: 18,
          hands: xy`10 -170, 132 -140`,
          held: ['', item('Bouquet', 0.9)],
          face: { expr: 'smile', open: 0 },
        },
        -110,
      ) + place(190, 0, 0.86, goose('Honking'), -1),
    ],
    MEDIUM: [
      squire({ hands: xy`40 -190, 100 -236`, held: [item('Lute', 1.25)], face: { expr: 'smile', talk: 2 } }) +
        place(250, 0, 0.7, goose('Standing'), -1),
      squire({ lean: -5, hands: xy`26 -176, 104 -246`, held: [item('Lute', 1.25)], face: { expr: 'laugh' } }) +
        place(250, 0, 0.7, goose('Honking'), -1),
    ],
    LARGE: [
      barrel(0, 0, 1) +
        place(0, -94, 0.82, squire({ hands: xy`6 -196, 120 -300`, face: { expr: 'neutral', talk: 2 } })) +
        dizi({ hands: xy`86 -190, 60 -150`, face: { expr: 'surprised' } }, 250) +
        place(-230, 0, 0.74, goose('Standing')),
      barrel(0, 0, 1) +
        place(0, -94, 0.82, squire({ hands: xy`-92 -330, 112 -336`, face: { expr: 'laugh' } })) +
        dizi({ hands: xy`96 -330, -96 -330`, face: { expr: 'laugh' } }, 250) +
        place(-230, 0, 0.74, goose('Honking')),
    ],
  },
};
/**
 * The hip is 36 higher than in stands and both hands are far above the head. It is built once and
 * serves all three skills.
 */
const wins = squire({
  hip: [0, -200],
  feet: xy`-58 30 34, 66 36 12`,
  hands: xy`-78 -380, 98 -386`,
  face: { expr: 'laugh' },
});
/**
 * The opposite of the winner: the hip drops by 38 and moves 10 back, to balance the forward lean.
 */
const tires = squire({
  hip: [-10, -126],
  lean: 14,
  hands: xy`20 -120, 60 -110`,
  face: { expr: 'concerned', open: 0.5, emote: ['sweat'] },
});
/**
 * The keys must match those of EXERCISES letter for letter, and the values must be keys of ITEMS,
 * because the looked-up entry is called.
 */
const PRIZES = { STRENGTH: 'Sword', INTELIGENCE: 'Book', CHARISMA: 'Lute' };

/**
 * Width and height, spread into each entry below. The ground point in sheet is a pair of plain
 * numbers, so it does not follow a change here.
 */
export const SHEET = [800, 560];
/**
 * Zero of the drawing lands at 400 530, the middle of the sheet and 30 above its lower edge. At
 * scale 0.84 something at x 250 ends up at 610, and there is room for about 476 units to each
 * side. The shadow goes first, under everything, and stays in the middle even when the squire
 * stands at -150. Only this last wrapping waits for the call; the drawing itself was built when
 * the module loaded.
 */
const sheet = drawing => () => place(400, 530, 0.84, '<ellipse cx="4" cy="-2" rx="150" ry="19" fill="#4b2458" opacity=".26"/>' + drawing);
/**
 * Each entry is a name, a width, a height and a function that draws. A skill gives ten: four
 * efforts with two moments each, numbered from 1 as in STRENGTH_NONE_1, then the two results. The
 * inner flatMap merges the moments of the efforts and the outer one the skills. Each takes away a
 * single level, so the entries themselves stay whole. The names come straight from the keys of
 * EXERCISES, so renaming a key renames its pictures.
 */
export const TRAINING = Object.entries(EXERCISES).flatMap(([skill, efforts]) => [
  ...Object.entries(efforts).flatMap(([effort, moments]) =>
    moments.map((drawing, i) => [`${skill}_${effort}_${i + 1}`, ...SHEET, sheet(drawing)]),
  ),
  [
    `${skill}_LEVELUP_RESULT`,
    ...SHEET,
    sheet(wins + at(210, -330, ITEMS[PRIZES[skill]](), 1.3) + at(-210, -330, ITEMS.Star(), 0.9)),
  ],
  [`${skill}_NOCHANGE_RESULT`, ...SHEET, sheet(tires + place(210, 0, 0.8, goose('Standing'), -1))],
]);
