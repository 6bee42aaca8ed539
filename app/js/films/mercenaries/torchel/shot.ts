import type { Matrix, V } from '#lib/gpu/matrices.ts';
import type { TorchelOptions } from '../kit/heroes/torchel.ts';
import type { Shot } from '../kit/stage.ts';
import type {
  Actor,
  ClassId,
  Env,
  HeroFace,
  HeroOptions,
  HeroState,
  PlacedHands,
  Point,
  PoseRecord,
  Team,
} from '../kit/types.ts';

// What a moment is made of. Both worlds say it in the same words.

export type WeaponKind = 'flamer' | 'pluffer' | 'lolli' | 'axe' | 'flare';
export interface Weapon {
  kind: WeaponKind;
  M: Matrix;
  tint?: Point;
  /** Which swirl a lollipop has. */
  key?: string;
}
export interface TorchelState extends HeroState {
  opts?: TorchelOptions;
  weapon?: Weapon;
  /** Drawn as he sees himself. */
  land?: boolean;
  /** False: no hose. */
  hose?: boolean;
}

/** Somebody of the others, whole. */
export interface Person {
  cls: ClassId;
  team?: Team;
  pose: PoseRecord;
  face?: HeroFace;
  hands?: PlacedHands;
  opts?: HeroOptions;
  shadow?: boolean;
  /** Where the mechanic holds his wrench. */
  wrench?: Matrix;
}
export type BabyKind = Exclude<ClassId, 'torchel' | 'farsel'>;
export interface Baby {
  kind: BabyKind;
  M: Matrix;
  arms: Readonly<Record<'L' | 'R', Point>>;
  /** How far its wings are open. */
  flap: number;
  face: HeroFace;
  /** Turns the head against the body. */
  nod: Point;
  tint?: Point;
  plain?: boolean;
}
/** A head without the rest, or with its shoulders. */
export interface GuestHead {
  kind: ClassId;
  team?: Team;
  H: Matrix;
  bust?: Matrix;
  face?: HeroFace;
  tint?: Point;
  noHat?: boolean;
  /** A gloved right hand that reaches into the picture. */
  glove?: Matrix;
  glovePose?: string;
}

export interface Prop {
  kind: string;
  M: Matrix;
  which?: string;
  key?: string;
  R?: number;
  stick?: boolean;
  tint?: Point;
}
export interface Flat {
  p: V;
  s: number;
  tex: string;
  spin?: number;
  fog?: boolean;
  tint?: Point;
  alpha?: number;
}
export interface Flame {
  p: V;
  w: number;
  h: number;
  phase: number;
  rate: number;
}
export interface Fire {
  flames: readonly Flame[];
  smoke?: Smoke;
  glow: { p: V; s: number };
}
export interface Stream {
  from: V;
  dir: V;
  length: number;
  width: number;
}
export interface Smoke {
  p: V;
  n?: number;
  w?: number;
  d?: number;
  h?: number;
  s?: number;
  a?: number;
  rate?: number;
  drift?: number;
  tint?: Point;
}
export interface Embers {
  p: V;
  n?: number;
  w: number;
  h: number;
  d?: number;
  s?: number;
}
export interface Rainbow {
  pts: readonly V[];
  width: number;
  alpha: number;
  grow?: number;
}
export interface Sparkle {
  p: V;
  s: number;
  a?: number;
  tint?: Point;
}
export interface Glow {
  p: V;
  s: number;
  a: number;
  tint: Point;
}

export interface TorchelShot {
  kind?: '3d' | 'card';
  set?: SetName;
  env?: Env;
  camera?: Shot;
  land?: boolean;
  torchel?: TorchelState | null;
  people?: readonly Person[];
  guests?: readonly GuestHead[];
  actors?: readonly Actor[];
  babies?: readonly Baby[];
  props?: readonly Prop[];
  sprites?: readonly Flat[];
  backSprites?: readonly Flat[];
  fires?: readonly Fire[];
  streams?: readonly Stream[];
  pilots?: readonly { p: V; s?: number }[];
  embers?: readonly Embers[];
  smoke?: readonly Smoke[];
  rainbows?: readonly Rainbow[];
  sparkles?: readonly Sparkle[];
  bubbles?: readonly { p: V; s: number; spin: number }[];
  glows?: readonly Glow[];
  flashes?: readonly { p: V; s: number; a?: number }[];
  glow?: number;
  noFrame?: boolean;
  blur?: number;
  blurMid?: number;
  blurFar?: number;
  white?: number;
  whiteCol?: Point;
  tintFlash?: Point;
  dark?: number;
  fade?: number;
  lens?: boolean;
  rim?: number;
  lensTint?: Point;
  cards?: readonly { tex: string; alpha?: number; zoom?: number }[];
  sweeps?: readonly { x: number; y: number; w: number; h: number; a: number }[];
  /** How warm the stove of the office is, 0 to 1; the office shows it in everything. */
  warmth?: number;
  /** How far the door of the office is open. */
  door?: number;
}
export interface TorchelStage extends TorchelShot {
  shot: string;
  t: number;
}
export type Make = (t: number) => TorchelShot;
export type ShotRow = readonly [from: number, shot: string, make: Make];

export type SetName =
  | 'path'
  | 'valley'
  | 'meadow'
  | 'town'
  | 'vista'
  | 'room'
  | 'doorway'
  | 'inferno'
  | 'shed'
  | 'interior'
  | 'street'
  | 'streetBurnt'
  | 'field'
  | 'desert';
