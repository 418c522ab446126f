// The interface: plates, buttons and controls, and an icon for every sign in icons.mjs.
import { KIT } from '../kit.mjs';
import { ICONS, at } from '../icons.mjs';
import { SHEETS } from '../boards.mjs';
import { sprites } from '../sprite.mjs';

// Icons are drawn at twice the size they are mostly shown at.
const icons = Object.entries(ICONS).map(([name, draw]) => ['Icon' + name, 96, 96, () => at(48, 48, draw(), 1.86)]);

export default () => sprites([...KIT, ...SHEETS, ...icons]);
