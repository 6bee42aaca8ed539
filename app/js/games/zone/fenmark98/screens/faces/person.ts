import type { Vec } from './solids.ts';

export type HairStyle = 'none' | 'crew' | 'short' | 'receding' | 'messy' | 'long' | 'curly' | 'bun';
export type Beard = 'none' | 'stubble' | 'moustache' | 'goatee' | 'short' | 'full' | 'long';
export type Hat =
  'none' | 'beanie' | 'cap' | 'hood' | 'ushanka' | 'helmet' | 'beret' | 'boonie' | 'bandana' | 'kerchief' | 'captain';
export type Outfit =
  'jacket' | 'leather' | 'coat' | 'camo' | 'vest' | 'sweater' | 'striped' | 'overall' | 'shawl' | 'lab';

/** How somebody looks: numbers are shares around 0, unless said otherwise. */
export interface Person {
  skin: string;
  hair: string;
  hairStyle: HairStyle;
  beard: Beard;
  hat: Hat;
  hatColour: string;
  outfit: Outfit;
  colour: string;
  /** Second colour of the outfit. */
  trim: string;
  /** 0 young, 1 old. */
  age: number;
  /** Thin (−1) to round (1). */
  weight: number;
  jaw: number;
  nose: number;
  /** Hooked or snub. */
  hook: number;
  brow: number;
  eyes: string;
  /** 0 closed, 1 wide. */
  open: number;
  smile: number;
  /** How the head is held, in radians: aside, down, over. */
  turn: number;
  nod: number;
  tilt: number;
  gaze: readonly [number, number];
  female: boolean;
  dirt: number;
  scar: boolean;
  glasses: 'none' | 'round' | 'dark' | 'patch' | 'goggles';
  mask: 'none' | 'balaclava' | 'scarf' | 'respirator' | 'gas';
  headset: boolean;
  smokes: boolean;
  /** Greenish and sunken. */
  dead: number;
  straps: boolean;
  tone: Vec;
}

export const somebody: Person = {
  skin: '#c79a7c',
  hair: '#3a2c20',
  hairStyle: 'short',
  beard: 'none',
  hat: 'none',
  hatColour: '#3c3f38',
  outfit: 'jacket',
  colour: '#4c4f40',
  trim: '#2c2a24',
  age: 0.3,
  weight: 0,
  jaw: 0,
  nose: 0,
  hook: 0,
  brow: 0,
  eyes: '#5a6a72',
  open: 0.62,
  smile: 0,
  turn: 0.22,
  nod: 0,
  tilt: 0,
  gaze: [0, 0],
  female: false,
  dirt: 0.25,
  scar: false,
  glasses: 'none',
  mask: 'none',
  headset: false,
  smokes: false,
  dead: 0,
  straps: false,
  tone: [0.3, 0.33, 0.31],
};
