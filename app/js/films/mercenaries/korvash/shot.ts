import type { Matrix, V } from '#lib/gpu/matrices.ts';
import type { Shot } from '../kit/stage.ts';
import type { Actor, CastFace, CastId, Env, Point, Stage } from '../kit/types.ts';
import type { Korvash } from './moves.ts';
import type { SetLook } from './sets.ts';
import type { Thing } from './things.ts';

/** What burns, flies or has just blown up. */
export type FxEntry =
  | { kind: 'boom'; p: Point; u: number; s: number; seed?: number; thin?: number }
  | { kind: 'rocket'; p: Point; dir: Point }
  | { kind: 'trail'; a: Point; b: Point; u: number }
  | { kind: 'flamer' | 'fire'; p: Point };

/** A head that belongs to nobody any more. */
export interface HeadRecord {
  cls: CastId;
  face?: CastFace;
  x?: number;
  yaw?: number;
  pitch?: number;
  roll?: number;
  /** How far the helmet has hopped. */
  hop?: number;
  plume?: boolean;
  /** Where it is, if it has left the gate. */
  M?: Matrix;
}
export interface PlacedThing {
  thing: Thing;
  M: Matrix;
  tint?: Point;
}
export type KorvashProp = { kind: 'tires' } | { kind: 'post'; p: Point };

export interface KorvashStage extends Omit<Stage, 'korvash' | 'set' | 'props' | 'camera' | 'kind'> {
  t: number;
  kind?: 'title' | '3d';
  set?: 'farm' | 'yard' | 'lineup';
  look?: SetLook;
  camera?: Shot;
  korvash?: Korvash | null;
  /** How black he is. */
  soot?: number;
  fx?: readonly FxEntry[];
  flash?: number;
  streaks?: number;
  focus?: 'korvash' | 'heads';
  heads?: readonly HeadRecord[];
  props?: readonly KorvashProp[];
  drops?: readonly { gun: string; p: Point; yaw: number }[];
  fallen?: HeadRecord | null;
  things?: readonly PlacedThing[];
  /** Cords from one place to another. */
  cords?: readonly (readonly [from: Point, to: Point])[];
  /** It rains maize, popped, since a time and over a place; or it shoots out of a hole. */
  popcorn?: { from: number; at: V; wide: number; hole?: V };
  zoom?: number;
}

export type Made = Omit<KorvashStage, 'shot' | 't'>;
export interface Moment {
  t: number;
  /** Seconds since the shot began, and its share. */
  u: number;
  f: number;
}
export interface ShotRow {
  from: number;
  shot: string;
  make: (moment: Moment) => Made;
}
export type { Actor, Env };
