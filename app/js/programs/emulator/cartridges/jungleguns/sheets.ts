/*
 * Builds the picture sheets that the painters share from the letter-coded art and one palette.
 */
import { Sheet } from '../../kit/pictures.ts';
import type { Palette } from '../../kit/sprites.ts';
import { bossArt, foeArt, heroArt } from './art.ts';

const colours: Palette = {
  k: '#080810',
  s: '#fcb890',
  h: '#e06818',
  r: '#d82800',
  b: '#2858a8',
  t: '#90a838',
  g: '#787c88',
  w: '#fcfcfc',
  l: '#bcc0c8',
  m: '#404858',
  f: '#fc9078',
  R: '#901008',
  Y: '#fcd848',
  G: '#207828',
  L: '#58b838',
  c: '#88e0f0',
};
export const hero = new Sheet(heroArt, colours);
/**
 * The same drawings as the first commando with four colours exchanged, so new poses in heroArt
 * serve both.
 */
export const mate = hero.inColours({ h: '#282020', r: '#3cbcfc', t: '#c0a040', b: '#386028' });
export const foes = new Sheet(foeArt, colours);
export const bosses = new Sheet(bossArt, colours);
export const white = '#fcfcfc';
