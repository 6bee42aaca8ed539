/*
 * Joins the drawings with a palette, in which single letters name the colours, into the sprite
 * sheet that the painting code shares.
 */
import { Sheet } from '../../kit/pictures.ts';
import type { Palette } from '../../kit/sprites.ts';
import { art } from './art.ts';

const colours: Palette = {
  k: '#101010',
  r: '#d84818',
  R: '#882808',
  o: '#f09030',
  y: '#fcd848',
  w: '#fcfcfc',
  g: '#8c8c98',
  l: '#d0d0d8',
  d: '#484858',
  b: '#0070e8',
  G: '#38a038',
  v: '#8048c8',
  V: '#b888f0',
  c: '#90d8f8',
};
export const sheet = new Sheet(art, colours);
export const white = '#fcfcfc';
