/*
 * Gives the shape of one frame of this film as plain data: who stands where, what lies about, and
 * which effects burn. A shot is a function from time to such a frame, so a moment can be built
 * without the one before it. The hero states widen the shared HeroState, and SalvikStage joins
 * them with the effect lists of Fx and the loose things in Item. The types hold no code; a builder
 * fills them in.
 */
import type { Matrix } from '#lib/gpu/matrices.ts';
import type { Outfit } from '../kit/heroes/salvik.ts';
import type { Shot } from '../kit/stage.ts';
import type { Actor, ClassId, Env, HeroFace, HeroState, Point, Stage, Team } from '../kit/types.ts';
import type { SetOptions } from './sets/sets.ts';
import type { Dove, Heart, LabGun, Pack } from './things/props.ts';

export interface SalvikState extends HeroState {
  face: HeroFace;
  outfit: Outfit;
  blood?: 0 | 1 | 2;
  flare?: number;
  pack?: Pack;
  /** Places of what he holds. */
  mender?: Matrix;
  saw?: Matrix;
  /** Cracks in his spectacles. */
  crack?: number;
}
export interface HulmarState extends HeroState {
  face: HeroFace;
  /** His chest stands open. */
  cavity?: boolean;
  noBand?: boolean;
  glow?: number;
  metal?: number;
  eyes?: number;
}
export interface GuestState extends HeroState {
  cls: ClassId;
  team?: Team;
  face: HeroFace;
  /** What the cast needs to know when it stands in. */
  as?: Partial<Actor>;
  launcher?: Matrix;
}

/**
 * One shape serves all kinds, so only kind and M are required. The compiler does not tie an extra
 * to its kind: a needle on a rock would pass as well as one on a surge.
 */
export interface Item {
  kind:
    | 'crow'
    | 'tree'
    | 'rock'
    | 'bomb'
    | 'surge'
    | 'glimmetGun'
    | 'slip'
    | 'loaf'
    | 'head'
    | 'chair'
    | 'heart'
    | 'feather';
  M: Matrix;
  i?: number;
  needle?: number;
  gun?: string;
  n?: number;
  jaw?: number;
  look?: readonly [number, number];
  big?: boolean;
}

export interface Glow {
  p: Point;
  s: number;
  a: number;
  tint: Point;
}
export interface Beam {
  from: Point;
  to: Point;
  w: number;
  charged?: boolean;
}
export interface Zap {
  p: Point;
  r: number;
  n?: number;
  w?: number;
  seed?: number;
  col?: Point;
}
export interface Boom {
  p: Point;
  u: number;
  s: number;
  seed: number;
}
export interface Dust {
  p: Point;
  u: number;
  s: number;
  a: number;
}
export interface Smoke {
  p: Point;
  s: number;
  a: number;
  rot: number;
  tint: Point;
}
export interface Fx {
  glows?: readonly Glow[];
  beams?: readonly Beam[];
  zaps?: readonly Zap[];
  booms?: readonly Boom[];
  dust?: readonly Dust[];
  flashes?: readonly { p: Point; s: number }[];
  tracers?: readonly { a: Point; b: Point; w: number }[];
  smoke?: readonly Smoke[];
}

/**
 * Null is allowed beside a missing key, so a shot can name a hero and still leave him out.
 */
type Heroes = Partial<Record<'zippet' | 'grennik' | 'tinkrel' | 'korvash', GuestState | null>>;
/**
 * The Omit is needed because an extending interface may not give an inherited key a type that
 * clashes with the old one.
 */
export interface SalvikStage extends Omit<Stage, ClassId | 'face' | 'kind' | 'set' | 'cards' | 'props'>, Heroes, Fx {
  kind: '3d' | 'card' | 'black' | 'lineup';
  set?: string;
  setOpts?: SetOptions;
  env?: Env;
  camera?: Shot;
  salvik?: SalvikState | null;
  hulmar?: HulmarState | null;
  /** Others who have models of their own, or stand-ins. */
  guests?: readonly GuestState[];
  blurFirst?: number;
  bgActors?: readonly Actor[];
  actorOpts?: { tint?: Point };
  items?: readonly Item[];
  fridgeDoor?: number;
  labGun?: LabGun;
  bloodyDove?: boolean;
  hearts?: readonly Heart[];
  doves?: readonly Dove[];
  crack?: number;
  cards?: readonly { tex: string; alpha: number }[];
}
/** What a shot writes; a builder adds its place. */
export type Partly = Omit<Partial<SalvikStage>, 'shot'> & { shot: string };
export type ShotMaker = (t: number) => SalvikStage;
