// Built-in resources: the logo in each language, and the icon of the window.
import { ids, svg } from '../lib.mjs';
import { logo, initialPlate, ICON_VIEW, LANGUAGES, LOGO_SIZE } from '../logo.mjs';

export default function* resources() {
  for (const language of LANGUAGES) {
    ids('logo-' + language);
    yield [`Logos/Logo${language}.svg`, svg(...LOGO_SIZE, logo(language)) + '\n'];
  }
  ids('icon');
  yield ['Logos/Icon.svg', svg(256, 256, initialPlate('EN'), ICON_VIEW.join(' ')) + '\n'];
}
