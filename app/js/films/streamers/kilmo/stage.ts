import type { Placed } from '#kits/films/cameras.ts';
import type { Matrix, V } from '#lib/gpu/matrices.ts';
import type { Lighting } from '#lib/gpu/renderer.ts';
import type { Body } from '../kit/blogger/pose.ts';
import type { TextureKey } from './art.ts';
import type { CatState } from './cat.ts';
import type { HandRig } from './hands.ts';
import type { JarKind } from './props.ts';

/** Width by height of the picture, and of one that was taken with a telephone. */
export const ASPECT = 16 / 9;
export const PORTRAIT = 0.74;

/** A flat surface in a vessel. */
export interface Layer {
  tex: TextureKey;
  y: number;
  /** Of a round vessel. */
  r?: number;
  /** Of the container. */
  scale?: number;
  alpha: number;
  add?: boolean;
  scroll?: readonly [number, number];
  dx?: number;
  dz?: number;
  sx?: number;
  sz?: number;
  tint?: readonly number[];
}
export interface Chunk {
  kind?: 'chunk' | 'wedge' | 'tomato' | 'half' | 'lump';
  i?: number;
  p: readonly number[];
  yaw?: number;
  tilt?: number;
  s?: number;
  tint?: readonly number[];
  /** Somebody looks at you from it. */
  sticker?: number;
}
export interface Vessel {
  layers?: readonly Layer[];
  chunks?: readonly Chunk[];
  hide?: boolean;
  M?: Matrix;
}
export interface BoxState extends Vessel {
  squiggle?: { y: number; s: number };
}
export interface BowlState extends Vessel {
  brick?: { yaw?: number; seasoning?: boolean; sunk?: number };
}
export interface JarState {
  kind?: JarKind | 'jar';
  jarKind?: JarKind;
  label?: TextureKey;
  M: Matrix;
  fill?: number;
  lid?: boolean;
}
export interface CanState {
  label: TextureKey;
  M: Matrix;
  open?: boolean;
  fill?: number;
  pieces?: readonly Chunk[];
}
/** What is held in a hand. */
export interface HeldProp {
  kind: 'can' | 'jar' | 'fork' | 'spoon' | 'spatula' | 'half' | 'pouch';
  label?: TextureKey;
  /** How high up it is held, as a share of its height. */
  grab?: number;
  /** Turned around its own axis. */
  turn?: number;
  open?: boolean;
  fill?: number;
  pieces?: readonly Chunk[];
  lid?: boolean;
  jarKind?: JarKind;
  /** On the end of a spoon or a fork. */
  load?: 'chunk' | 'soup' | 'noodles' | 'tomato' | 'salad' | 'cream';
}
export interface Puff {
  p: V;
  k: number;
  a: number;
}
/** Anything else that stands somewhere. */
export interface Thing {
  mesh: string;
  M: Matrix;
  tex?: TextureKey;
  blend?: boolean;
  tint?: readonly number[];
}
export interface CastEntry {
  who: 'dromik';
  pose: Body;
  hands: readonly HandRig[];
}

/** A picture that is not 16 to 9 says so. */
export type StageCamera = Placed & { aspect?: number };

export type SetName = 'stove' | 'table' | 'phone' | 'micro' | 'room';
export interface Stage {
  set: SetName;
  env: Lighting;
  camera: StageCamera;
  /** Turns, by its minutes on the stove. */
  refl?: readonly (readonly number[])[];
  fry?: Vessel;
  sauce?: Vessel;
  hands: readonly HandRig[];
  steam?: readonly Puff[];
  /** Of the steam: what one smells can be seen. */
  smell?: readonly number[];
  overlay?: 'store' | 'stream' | null;
  gain?: readonly number[];
  grain?: number;
  portrait?: boolean;
  potM?: Matrix;
  potLayers?: readonly Layer[];
  jars?: readonly JarState[];
  cans?: readonly CanState[];
  mug?: Matrix;
  feltTex?: TextureKey;
  box?: BoxState;
  bowl?: BowlState;
  board?: { M: Matrix; chunks: readonly Chunk[]; onion?: readonly number[] };
  things?: readonly Thing[];
  cat?: CatState;
  cast?: readonly CastEntry[];
  handProps?: readonly { kind: 'half'; rig: HandRig }[];
  chairM?: Matrix;
  chair?: boolean;
  tree?: boolean;
  /** How brightly the tree shines. */
  lights?: number;
  potOnBed?: Matrix;
  /** How the picture over the bed hangs from its nail. */
  painting?: Matrix;
  /** What the microwave shows, how far its plate has turned, and whether it has happened. */
  micro?: { shows: string; spin: number; burst: number };
  t: number;
}
