/*
 * Joins the drawings with their colours into the sheets that the painters use, and holds the
 * shared styles of writing. One set of art can give several sheets, since a palette only says
 * which colour each letter stands for.
 */
import { Sheet } from '../../kit/pictures.ts';
import type { Palette } from '../../kit/sprites.ts';
import type { Ink } from '../../kit/write.ts';
import { ballArt, heroArt } from './hero-art.ts';
import { thingArt } from './thing-art.ts';

const heroColours: Palette = {
  a: '#fce0a0',
  b: '#f0a848',
  c: '#b86828',
  k: '#3c1c10',
  w: '#fcf8f0',
  t: '#28d0c0',
  T: '#108890',
  r: '#f03858',
  R: '#a01840',
  p: '#f09080',
  e: '#181028',
};
/**
 * Only the letters listed after the spread change; the others, such as w and r, keep the usual
 * colours.
 */
const superColours: Palette = {
  ...heroColours,
  a: '#fffff0',
  b: '#fcf080',
  c: '#f0c020',
  k: '#a06808',
  t: '#f8f8ff',
  T: '#c0c0f8',
  e: '#d02020',
};
export const heroes = new Sheet({ ...heroArt, ...ballArt }, heroColours);
export const supers = new Sheet({ ...heroArt, ...ballArt }, superColours);

/**
 * Letters count only within their own palette: k here is not the k of the hero.
 */
const thingColours: Palette = {
  k: '#180c20',
  w: '#ffffff',
  l: '#d8e0f0',
  m: '#98a4c0',
  d: '#505c80',
  n: '#202848',
  r: '#e83838',
  R: '#981030',
  f: '#fc9080',
  Y: '#fff0a0',
  y: '#f8c020',
  o: '#b87008',
  V: '#c890f8',
  v: '#8850d0',
  u: '#502890',
  s: '#f8c098',
  S: '#d08060',
  W: '#fce8d8',
  h: '#c8c8d8',
  H: '#8888a0',
  p: '#88b8a0',
  P: '#508870',
  Q: '#305848',
  c: '#c0f4fc',
  C: '#60c0e0',
  D: '#2070a0',
  g: '#40e078',
  G: '#109048',
};
export const things = new Sheet(thingArt, thingColours);
/**
 * Light and dark tone of each emerald, by zone index; the counter at the foot of the screen uses
 * the light ones.
 */
export const gemColours = [
  ['#40e078', '#109048'],
  ['#f86060', '#a01828'],
  ['#60a8f8', '#1840b0'],
  ['#f8e048', '#b08008'],
  ['#f0f0f8', '#8888a8'],
  ['#f890e0', '#a02888'],
  ['#60f0f0', '#1080a0'],
] as const;
/**
 * Recolours just g and G, the two letters that the art of the emerald is given through.
 */
export const gems = gemColours.map(([g, G]) => things.inColours({ g, G }));

export const gold: Ink = ['#fffce0', '#fce878', '#f8c030', '#d88010'];
export const white = '#fcfcfc';
export const edge = { edge: '#201030' } as const;
/**
 * Includes the dark edge, so centred text needs no second style.
 */
export const centred = { align: 'centre', ...edge } as const;
