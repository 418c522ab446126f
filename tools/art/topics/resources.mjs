// Built-in resources: the logo in each language.
import { ids, svg } from '../lib.mjs';
import { logo, LANGUAGES, LOGO_SIZE } from '../logo.mjs';

export default function* resources() {
  for (const language of LANGUAGES) {
    ids('logo-' + language);
    yield [`Logos/Logo${language}.svg`, svg(...LOGO_SIZE, logo(language)) + '\n'];
  }
}
