import type { Body } from './core.ts';
import type { Move, MoveSet } from './moves.ts';

/** What somebody may never have learned: to strike with his feet, in a jump, from afar … */
export type Lack = 'kicks' | 'jumps' | 'runs' | 'lows' | 'highs' | 'backs' | 'steps' | 'crouches';

export interface Stance {
  /** What the list of moves calls it. */
  name: string;
  low?: boolean;
  guard?: 'high' | 'low';
  noThrow?: boolean;
  parry?: boolean;
  pOnly?: 'p' | 'k';
  rev?: boolean;
  revDmg?: number;
  counter?: boolean;
  /** Health regained every half second. */
  hp?: number;
  move?: number;
  exit?: 'release' | 'b';
  max?: number;
}

/** Colours and cut of a costume; the drawing knows what they mean. */
export interface Look {
  skin?: string;
  top?: string;
  pants?: string;
  hair?: string;
  shoes?: string | null;
  gloves?: string;
  belt?: string;
  eye?: string;
  lip?: string;
  trim?: string;
  accent?: string;
  sleeves?: true | 'long';
  shorts?: boolean;
  /** What is painted on the face and the clothes, and how the hair is cut. */
  face?: string;
  cloth?: string;
  cut?: string;
  parts?: readonly Part[];
}
export interface Part {
  at: string;
  shape: 'box' | 'rod' | 'ball';
  col?: string;
  off?: readonly number[];
  size?: readonly number[];
  a?: readonly number[];
  b?: readonly number[];
  r0?: number;
  r1?: number;
  n?: number;
  seg?: number;
  rings?: number;
}

export interface FighterDef {
  id: string;
  name: string;
  short: string;
  en: string;
  bio: string;
  hp?: number;
  body?: Partial<Body>;
  moves: readonly Move[];
  compiled: MoveSet | null;
  dmgMul?: number;
  weight?: number;
  walk?: number;
  jump?: number;
  dash?: number;
  run?: number;
  ss?: number;
  stance?: string;
  stancePose?: Readonly<Record<string, number | readonly number[]>>;
  stances?: Readonly<Record<string, Stance>>;
  backThrow?: string;
  intro?: 'bow' | 'flex';
  wins?: readonly string[];
  mimic?: boolean;
  /** The one thing that he never learned. */
  without?: Lack;
  stage: string;
  costumes: readonly Look[];
  look: Look;
  voice: string;
  boss?: boolean;
  score?: number;
}
