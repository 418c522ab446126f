// The evening of the fair: whole pictures with everybody in them.
import { xy, INK, G, dark, ids } from '../lib.mjs';
import { LIGHTS, glow } from '../places/light.mjs';
import { plaza } from '../places/plaza.mjs';
import { seams, solid } from '../places/props.mjs';
import { folk } from '../folk.mjs';
import { goose } from '../goose.mjs';
import { person } from '../person.mjs';
import { CAST } from '../cast/index.mjs';
import { lit, at, guest, crowd } from './people.mjs';

// Eight recruits carry the knight into the light, on the green door, with the goose upright on his knees.
export function knock(time) {
  const L = LIGHTS[time],
    DOOR = '#4f7350';
  const recruit = (x, y, k, flip, look = {}) => at(x, y, k, folk({ top: '#a63d33', hose: '#5b5068', hat: 'helmet', hands: xy`-44 -436, 44 -436`, ...look }), flip);
  const people =
    crowd([
      ['Guard', -180, 800, 0.74], ['Lady', -90, 806, 0.74], ['Carter', 10, 800, 0.76], ['Mother', 110, 810, 0.76], ['Scribe', 206, 800, 0.76], ['Baker', 300, 812, 0.78], ['Shopper', 400, 806, 0.78],
      ['Smith', 1520, 806, 0.78, -1], ['Washerwoman', 1620, 812, 0.78, -1], ['Grandfather', 1716, 804, 0.76, -1], ['Lady', 1810, 810, 0.76, -1], ['Carter', 1910, 802, 0.76, -1], ['Mother', 2010, 808, 0.74, -1], ['Guard', 2110, 800, 0.74, -1],
      ['Boy', 470, 850, 0.86], ['Girl', 1460, 852, 0.86, -1],
    ]) + // prettier-ignore
    // the back row
    [660, 840, 1090, 1270].map((x, i) => recruit(x, 970, 0.9, i < 2 ? 1 : -1, { skin: i })).join('') +
    // the door, as a stretcher
    solid(xy`600 556 1, 1330 556 1, 1400 612 1, 530 612 1`, DOOR, seams('M584 574H1348M566 592H1372', dark(DOOR, 0.5), 4), 7) +
    solid(xy`530 612 1, 1400 612 1, 1400 636 1, 530 636 1`, dark(DOOR, 0.3), '', 7) +
    G(`<circle r="27" fill="#E0AE48" stroke="${INK}" stroke-width="6"/><circle r="13" fill="none" stroke="${INK}" stroke-width="4"/>`, 'transform="translate(1290 584) scale(1 .5)"') +
    guest('dizi', 950, 744, 0.42, { pose: 'Sit', expr: 'laugh', shadow: false }) +
    at(1036, 584, 0.46, goose('Standing')) +
    // the front row; the second from the left has something in his eye
    [600, 770, 1180, 1350].map((x, i) => recruit(x, 1040, 0.94, i < 2 ? 1 : -1, { skin: (i + 2) % 5, colour: ['#c9803e', '#5d4638', '#3a2a30', '#8a5a34'][i] })).join('') +
    // and the squire walks before them, backwards
    guest('rozera', 350, 980, 0.35, { expr: 'laugh' }) +
    guest('squire', 1590, 986, 0.35, { flip: -1, expr: 'surprised' });
  return plaza(time, { event: 'lanterns' }) + lit(people, L) + glow(960, 470, 620, '#ffc060', 0.2);
}

// Everybody at one table, and a plate too many. It is seen by who sits down to it.
export function supper(time) {
  const L = LIGHTS[time];
  const sits = (who, x, k, flip, expr, body = 'fair') => {
    ids(`${who}-`);
    return at(x, 592 - 222 * k, k, person(who, { expr, body: CAST[who].bodies?.[body] ? body : 'body', pre: `${who}s-` }), flip);
  };
  const table = plaza(time, { only: 'table' });
  const people = [
    ['king', 770, 0.24, 1, 'smile'], ['herald', 1150, 0.24, -1, 'laugh'],
    ['hob', 716, 0.31, 1, 'laugh'], ['miller', 1206, 0.31, -1, 'neutral'],
    ['osric', 646, 0.39, 1, 'laugh'], ['aunt', 1280, 0.42, -1, 'smile'],
    ['ruzaru', 552, 0.5, 1, 'smile'], ['giselle', 1376, 0.5, -1, 'smile'],
    ['vel', 424, 0.64, 1, 'smile'], ['beatrice', 1500, 0.64, -1, 'laugh'],
    ['dizi', 236, 0.82, 1, 'laugh'], ['rozera', 1690, 0.82, -1, 'moved'],
  ].map(row => sits(...row)).join(''); // prettier-ignore
  return plaza(time, { event: 'places' }) + lit(people, L) + table;
}
