// badges.mjs - the battle's small signs: what ails or helps a fighter, and what the squire can do. In a box of 96 around (0,0).
import { INK, P, pale, sprig } from './lib.mjs';
import { heart, line, mass, ring, shine, star, turned } from './icons.mjs';

const big = inner => `<g transform="scale(1.34)">${inner}</g>`;
/**
 * Each circle covers most of the one before and leaves a rim of it. The ink is shifted down and
 * left and the pale circle up and right, so the dark side is at the lower left.
 */
const disc = colour =>
  `<circle cx="-1" cy="1.600" r="45" fill="${INK}"/><circle r="42.500" fill="#d9a441"/><circle r="38" fill="${colour}"/><circle cx="5" cy="-5" r="32" fill="${pale(colour, 0.24)}"/>`;
/**
 * Gives back a function and not markup, so a status is drawn when its entry is called, just like
 * the skills below. The colour goes to the disc alone.
 */
const badge = (colour, draw) => () => disc(colour) + big(draw());
/**
 * Symmetrical about x 0, so the small heart in StatusProtected needs no shift sideways.
 */
const shield = 'M0-20Q10-15 18-15Q20 10 0 21Q-20 10-18-15Q-10-15 0-20Z';
/**
 * The outline takes in the bill, with its tip at x 22. StatusBravado lays an orange path over that
 * part, which has to move along if the tip does.
 */
const gooseHead = 'M-8 21Q-10 4-2-4Q-10-6-8-14Q-4-22 6-19Q12-17 12-12L22-8Q20-4 11-5Q8 4 10 21Z';

/**
 * Where an ink line is followed by a lighter one on nearly the same path, the difference in width
 * is the outline: 9 under 5 leaves 2 on either side.
 */
export const BADGES = {
  StatusCheered: badge('#c98a2c', () => mass(star(21, 9), '#f2c14a', 3) + shine('M-2-10L2-4')),
  StatusProtected: badge('#4f7f9a', () => mass(shield, '#b9c2c8', 4) + `<g transform="translate(0 1) scale(.5)">${mass(heart, '#c9485a', 3)}</g>`),
  StatusExhausted: badge('#5a5a8e', () => ['M-18-2H-4L-18 14H-4', 'M0-18H18L0 2H18'].map(d => line(d, INK, 9) + line(d, '#f7e9c6', 4.6)).join('')),
  StatusRegeneration: badge('#5d7440', () => mass(heart, '#c9485a', 4) + line('M0-9V9M-9 0H9', INK, 9) + line('M0-8V8M-8 0H8', '#fff6dc', 5)),
  StatusBarrier: badge('#a56a2c', () => `<circle r="20" fill="#fff3c4" fill-opacity=".6" stroke="${INK}" stroke-width="6"/><circle r="20" fill="none" stroke="#f2c14a" stroke-width="3"/>` + shine('M6-14Q14-10 15-1') + sprig(0, 1, 14, '#8f2f45')),
  StatusFerocity: badge('#8f2f45', () => [-12, 0, 12].map(x => mass(`M${x + 5}-20Q${x + 4} 2 ${x - 7} 20Q${x - 4} 0 ${x}-18Z`, '#f2c14a', 2)).join('')),
  StatusBravado: badge('#3d7a7a', () => mass(gooseHead, '#f7efdf', 3) + P('M12-13L23-8Q20-3 11-5Z', '#e08a30') + `<circle cx="4" cy="-12" r="2.600" fill="${INK}"/>`),
  StatusInvulnerable: badge('#75507f', () => mass('M-12-17H12L21-5L0 20L-21-5Z', '#9fd0d6', 4) + line('M-20-5H20M-8-5L0 18L8-5L0-16Z', INK, 2) + shine('M-10-12H-2')),

  // The skills call big without disc, so they stand free on whatever lies behind them.
  SkillTaunt: () => big(mass('M-22-18H22V9H4L-8 21V9H-22Z', '#f7e9c6', 4) + line('M0-12V-1', '#8f2f45', 6) + '<circle cy="5" r="3.400" fill="#8f2f45"/>'),
  SkillLoot: () => big(mass('M-7-14Q-24 0-20 14Q-16 21 0 21Q16 21 20 14Q24 0 7-14Z', '#c9a26a', 5) + mass('M-9-21H9L6-12H-6Z', '#b08a5a', 2) + mass(ring(7, 0, 6), '#f2c14a', 2)),
  SkillHeal: () => big(mass('M-5-12H5V-5Q19 2 17 13Q14 21 0 21Q-14 21-17 13Q-19 2-5-5Z', '#cfe0d6', 3) + P('M-15 8Q-8 4 0 8T15 8Q16 18 0 18.500T-15 8Z', '#7fb069') + mass('M-6-21H6V-12H-6Z', '#a8794c', 2) + shine('M8 0Q12 3 12 6')),
  SkillCheer: () => big(turned(-14, mass('M-3-22H3V22H-3Z', '#9a6a42', 1) + mass('M3-21L24-13L14-6L24 1L3 4Z', '#c9485a', 4) + sprig(11, -8, 7, '#f7efdf'))),
  SkillLimit: () => big(mass(star(23, 12, 9), '#f2c14a', 3) + sprig(0, 1, 15, '#8f2f45')),
};
