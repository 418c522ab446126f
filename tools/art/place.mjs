// place.mjs - places are paper theatres: sky, far, back, mid, stage, frame. One drawing, three lights.
export * from './places/light.mjs';
export * from './places/town.mjs';
export * from './places/nature.mjs';
export * from './places/props.mjs';
export { plaza } from './places/plaza.mjs';
export { vista } from './places/vista.mjs';
