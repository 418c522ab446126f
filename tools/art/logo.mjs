// logo.mjs - the game's name: an illuminated initial, the letters, a line below, and a goose who thinks it is hers.
import fs from 'fs';
import { INK, P, G, grad, dark, pale, vine } from './lib.mjs';
import { UI, cut } from './kit.mjs';
import { goose } from './cast/goose.mjs';

const LETTERS = JSON.parse(fs.readFileSync(new URL('lettering.json', import.meta.url)));
export const LANGUAGES = Object.keys(LETTERS);
export const LOGO_SIZE = [1200, 470];

const PLATE = 252;
const CORNER = [24, 84]; // of the plate on the logo's sheet
export const ICON_VIEW = [...CORNER.map(at => at - 16), PLATE + 32, PLATE + 32];
// Chinese strokes are thin beside blackletter: weight thickens them, in thousandths of the type size
const STYLE = {
  EN: { size: 208, line: 80 },
  DE: { size: 208, line: 68 },
  RU: { size: 168, line: 60, drop: -20 },
  CN: { size: 216, line: 82, weight: 34, thin: 16, drop: -8, beside: 1 },
  ZH: { size: 216, line: 82, weight: 34, thin: 16, drop: -8, beside: 1 },
};

const word = ({ d }, x, y, size, fill, weight = 0, halo = 0) => {
  const k = size / 1000;
  const edge = weight ? `stroke="${fill}" stroke-width="${weight}" stroke-linejoin="round"` : '';
  return G(
    (halo
      ? P(
          d,
          '#fff6dc',
          `stroke="#fff6dc" stroke-width="${((halo * 2) / k + weight).toFixed(0)}" stroke-linejoin="round" opacity=".8"`,
        )
      : '') + P(d, fill, edge),
    `transform="translate(${x.toFixed(1)} ${y.toFixed(1)}) scale(${k})"`,
  );
};

/** The initial on its plate: the beginning of the logo, and the window's icon. */
export function initialPlate(language) {
  const { initial } = LETTERS[language];
  const { weight } = STYLE[language];
  const [x, y] = CORNER,
    c = UI.wine,
    k = PLATE;
  const [def, cloth] = grad([[0, pale(c, 0.12)], [1, dark(c, 0.25)]]); // prettier-ignore
  const frame = cut(x, y, k, k, 25);
  // the initial fills the plate whatever its own height
  const fit = ((k * 0.66) / Math.max(initial.bottom - initial.top, initial.width)) * 1000;
  return (
    def +
    `<path d="${frame}" fill="${INK}" opacity=".3" transform="translate(-3 9)"/><path d="${frame}" fill="${INK}" stroke="${INK}" stroke-width="8" stroke-linejoin="round" transform="translate(-1.200 1.600)"/><path d="${frame}" fill="${cloth}"/>` +
    `<path d="${cut(x + 10, y + 10, k - 20, k - 20, 25)}" fill="none" stroke="${UI.gold}" stroke-width="4"/><path d="${cut(x + 17, y + 17, k - 34, k - 34, 25)}" fill="none" stroke="${UI.gold}" stroke-width="1.600" opacity=".7"/>` +
    vine(
      [
        [x + k * 0.17, y + k * 0.86],
        [x + k * 0.15, y + k * 0.4],
        [x + k * 0.34, y + k * 0.15],
        [x + k * 0.84, y + k * 0.16],
        [x + k * 0.86, y + k * 0.62],
      ],
      k * 0.066,
      pale(c, 0.42),
    ) +
    word(
      initial,
      x + k / 2 - (initial.width * fit) / 2000 + 4,
      y + k / 2 - ((initial.top + initial.bottom) * fit) / 2000 + 4,
      fit,
      INK,
      weight,
    ) +
    word(
      initial,
      x + k / 2 - (initial.width * fit) / 2000,
      y + k / 2 - ((initial.top + initial.bottom) * fit) / 2000,
      fit,
      '#f6dc96',
      weight,
    )
  );
}

export function logo(language) {
  const { rest, line } = LETTERS[language];
  const { line: small, weight, thin, drop = 0, beside } = STYLE[language];
  const size = Math.min(STYLE[language].size, 856000 / rest.width);
  const [x, y] = CORNER,
    c = UI.wine,
    k = PLATE;
  const left = x + k + 26,
    base = y + 176 + drop,
    right = left + (rest.width * size) / 1000;
  return (
    initialPlate(language) +
    word(rest, left, base, size, UI.text, weight, 7) +
    word(line, left + 4, y + k + 16, small, c, thin, 5) +
    vine(
      [
        [x + 6, y + k + 62],
        [x + 330, y + k + 52],
        [right + (beside ? 150 : 0), y + k + 64],
      ],
      17,
      UI.leaf,
    ) +
    // she stands on the last letter, or beside one that is too tall
    (beside ? goose(right + 86, y + k + 6, 1) : goose(right - 50, base + (rest.lastTop * size) / 1000 - 44, 0.94))
  );
}
