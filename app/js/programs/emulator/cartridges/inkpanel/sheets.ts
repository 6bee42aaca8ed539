/*
 * Gives the painters their common material: the picture sheets in one palette, the colours of ink
 * and paper, the place of the panel, and the drawing of paper and frame. Fighters, things and
 * lettering share these values and so look like one print.
 */
import type { Brush } from '../../kit/cartridge.ts';
import { Sheet } from '../../kit/pictures.ts';
import { fill } from '../../kit/scenery.ts';
import type { Palette } from '../../kit/sprites.ts';
import { foeArt, heroArt, thingArt } from './art.ts';

/**
 * Capitals and small letters are different colours here.
 */
const colours: Palette = {
  k: '#14101c',
  K: '#302c48',
  w: '#ffffff',
  l: '#c8ccd8',
  m: '#80849c',
  n: '#343850',
  s: '#fcc8a0',
  S: '#d88c60',
  i: '#2c50c8',
  I: '#182c78',
  j: '#6898f8',
  Y: '#fff098',
  y: '#f8c828',
  o: '#f0a040',
  O: '#c06c28',
  B: '#703c18',
  V: '#c898f0',
  v: '#9050c8',
  u: '#502880',
  G: '#98e058',
  g: '#40a840',
  D: '#206030',
  r: '#e83040',
  R: '#901828',
  c: '#d8ecf8',
  f: '#f8a8a0',
};
export const hero = new Sheet(heroArt, colours);
export const foes = new Sheet(foeArt, colours);
export const things = new Sheet(thingArt, colours);
export const ink = '#14101c';
export const paper = '#f4ecd8';

export const panelAt = { x: 8, y: 62 };

export function paintPaper(context: Brush): void {
  fill(context, paper, 0, 0, 256, 224);
  // The places are computed, not drawn at random, so the specks stay still from frame to frame:
  // speck 3 lies at 35, 183.
  for (let speck = 0; speck < 60; speck++) fill(context, '#e4d8bc', (speck * 97) % 256, (speck * 61) % 224, 2, 1);
}

/**
 * The border of 3 pixels lies outside the given rectangle, so it hides nothing of the picture.
 */
export function frame(context: Brush, x: number, y: number, width: number, height: number): void {
  fill(context, ink, x - 3, y - 3, width + 6, 3);
  fill(context, ink, x - 3, y + height, width + 6, 3);
  fill(context, ink, x - 3, y, 3, height);
  fill(context, ink, x + width, y, 3, height);
}
