/*
 * Holds the picture sheets and text styles that the painters share. Things and hero are built from
 * one palette, and the hero's sheet is recoloured for the shore he is on. The map, title and
 * ending use `plain`, while a course asks `heroSheet`.
 */
import { Sheet } from '../../kit/pictures.ts';
import type { Palette } from '../../kit/sprites.ts';
import type { Ink } from '../../kit/write.ts';
import { heroArt, thingArt } from './art.ts';
import type { Shore } from './courses.ts';

/**
 * The skins below replace only the entries 1 to 5.
 */
const colours: Palette = {
  k: '#20142c',
  e: '#503020',
  w: '#ffffff',
  l: '#d0d8e8',
  m: '#8c98b8',
  n: '#283878',
  b: '#3868d8',
  B: '#88b0f8',
  r: '#e03848',
  R: '#901838',
  f: '#f88898',
  F: '#fcc8d0',
  Y: '#fff0a0',
  y: '#f8c030',
  o: '#b87020',
  s: '#fcc898',
  S: '#d88858',
  g: '#48b848',
  G: '#207838',
  1: '#fcc068',
  2: '#f08838',
  3: '#b04c20',
  4: '#fce0a8',
  5: '#28a8a0',
};
export const things = new Sheet(thingArt, colours);
/** The chameleon takes the colours of the shore. */
const skins: Partial<Record<Shore, Palette>> = {
  jungle: { 1: '#c0f070', 2: '#70c040', 3: '#387828', 4: '#f0f8b0', 5: '#e06838' },
  cave: { 1: '#b8a8fc', 2: '#8068e0', 3: '#483898', 4: '#d8d0fc', 5: '#48d8d8' },
  reef: { 1: '#fcb0c0', 2: '#f06890', 3: '#a83868', 4: '#fce0e0', 5: '#f8b038' },
  volcano: { 1: '#f89878', 2: '#d84830', 3: '#801c20', 4: '#fcc8a0', 5: '#383040' },
  night: { 1: '#90c8f8', 2: '#4880d0', 3: '#284888', 4: '#c8e0fc', 5: '#f0d860' },
  cliffs: { 1: '#fcf0a0', 2: '#e8c848', 3: '#a08020', 4: '#fcfcd8', 5: '#5098e0' },
  lighthouse: { 1: '#f8c8e8', 2: '#c878c0', 3: '#784080', 4: '#fce8f8', 5: '#58c8a0' },
};
export const plain = new Sheet(heroArt, colours);
const sheets = new Map<Shore, Sheet<keyof typeof heroArt>>();
/**
 * A recoloured sheet is made when its shore is first asked for and then reused on every frame. A
 * shore without a skin, such as the beach, gets `plain` itself.
 */
export function heroSheet(shore: Shore): Sheet<keyof typeof heroArt> {
  let sheet = sheets.get(shore);
  if (!sheet) sheets.set(shore, (sheet = skins[shore] ? plain.inColours(skins[shore]) : plain));
  return sheet;
}

export const gold: Ink = ['#fffce0', '#fcec90', '#f8c840', '#e09020'];
/**
 * A bare colour and not a list like `gold`, so `fill` can take it as well as `write`.
 */
export const white = '#fcfcfc';
export const edge = { edge: '#20142c' } as const;
export const centred = { align: 'centre', ...edge } as const;
