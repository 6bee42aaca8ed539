import { hash, span } from '#kits/films/tracks.ts';
import { M4, type Matrix, type V, V3 } from '#lib/gpu/matrices.ts';
import { clamp } from '#lib/numbers.ts';
import type { ClockState, Fill } from '../kit/farsel-props.ts';
import { cam, type Shot, shake } from '../kit/stage.ts';
import type { Actor, ClassId, HeroFace, HeroState, Point, PoseRecord, Team } from '../kit/types.ts';
import type { FarselState } from './acting.ts';
import type { EnvName } from './light.ts';
import { strikes } from './script.ts';
import type { SetName } from './sets.ts';

// What a moment of the film is made of, and what several shots need.

export type Thing = { M: Matrix } & (
  | { kind: 'van' | 'tray' | 'wheel' | 'handset' | 'mug' | 'pot' | 'casing' | 'kukri' | 'lemon' | 'lemonHalf' }
  | { kind: 'bobble'; nod?: V }
  | { kind: 'hand'; side: 'L' | 'R'; pose: string }
  | { kind: 'phoneBox'; tint: Point }
  | { kind: 'jar'; fill: Fill }
  | ({ kind: 'clock' } & ClockState)
  | { kind: 'sign'; lunch: boolean }
);
export interface Cord {
  kind: 'cord';
  pts: readonly Point[];
  curl?: number;
  thick?: number;
}
export interface Spurt {
  p: Point;
  u: number;
}
export interface Shaft {
  p: Point;
  dir: Point;
  w: number;
  h: number;
  len: number;
}
/** Somebody of the others with a face of his own. */
export interface Other {
  cls: ClassId;
  team: Team;
  pose: PoseRecord;
  face: HeroFace;
  item?: string;
  /** He has a sandwich in his right hand. */
  eats?: boolean;
}

export interface FarselShot {
  kind?: '3d' | 'black' | 'card' | 'lineup';
  set?: SetName;
  setOpts?: { outside?: boolean };
  env?: EnvName;
  camera?: Shot;
  farsel?: FarselState | null;
  face?: HeroFace;
  hulmar?: HeroState | null;
  hulmarFace?: HeroFace;
  others?: readonly Other[];
  actors?: readonly Actor[];
  props?: readonly (Thing | Cord)[];
  fx?: { blood?: readonly Spurt[]; dust?: readonly (readonly [at: Point, since: number])[] };
  shafts?: readonly Shaft[];
  blur?: number;
  outsideBlur?: number;
  scroll?: number;
  blurAll?: number;
  scope?: boolean;
  tintAll?: readonly [r: number, g: number, b: number, alpha: number];
  white?: number;
  fade?: number;
  dark?: number;
  cards?: readonly { tex: string; alpha?: number }[];
}
export type Maker = (t: number, u: number) => FarselShot;

// ── His cab ──

/** He sits on the left; the floor is 0.7 below him. */
export const SEAT: V = [-0.45, -0.3, 1.04];
export const BOBBLE: V = [0.1, 0, -0.24];
export const wheelM = (turn: number): Matrix =>
  M4.chain(M4.translate(SEAT[0], -0.05, 0.56), M4.rotX(-0.5), M4.rotZ(turn));

// ── Through the scope ──

/** From where he lies: far enough to be polite. */
export const SCOPE_EYE: V = [2.5, 9, 42];
/** `half` is what is seen above and below the aim, in metres; his heart beats, also at work. */
export function scopeCam(aim: Point, t: number, half: number, kick = 0): Shot {
  const beat = 0.012 * Math.max(0, Math.sin(t * 7.1)) ** 6;
  const sway = shake(t * 0.35, 0.035, 9);
  const at = V3.add(V3.add(aim as V, sway), [0, beat + 0.85 * kick, 0]);
  const far = V3.len(V3.sub(at, SCOPE_EYE));
  return { ...cam(SCOPE_EYE, at, (2 * Math.atan(half / far) * 180) / Math.PI, 0.035 * kick), near: 20, far: 330 };
}
/** Up at once, down with dignity. */
export const recoil = (t: number, shots: readonly number[]): number =>
  shots.reduce((sum, at) => (t < at ? sum : sum + Math.exp(-5.5 * (t - at)) * clamp((t - at) / 0.03)), 0);

/** What a hit leaves for a third of a second, if it is one. */
export const tarqHit = (t: number, at: number, delay: number, p: Point): Spurt | undefined => {
  const u = (t - at - delay) / 0.34;
  return u >= 0 && u < 1 ? { p, u } : undefined;
};

// ── The clock ──

/** It hangs in his hut, left of the door that he does not use. */
export const CLOCK_M = M4.chain(M4.translate(-1.75, 1.32, -0.6), M4.rotY(Math.PI / 2));
/** How far the bird is out: twice for each strike. */
export function birdAt(t: number): number {
  return strikes.reduce((most, at) => {
    const out = (from: number) => {
      const u = t - from;
      return u < 0 || u > 0.5 ? 0 : Math.min(1, span(u, 0, 0.07) * 1.12) * (1 - span(u, 0.28, 0.44));
    };
    return Math.max(most, out(at), out(at + 0.48));
  }, 0);
}
export const ticking = (t: number): number => Math.sin(t * Math.PI * 2);

/** A hand-held camera in a van. */
export const rattle = (t: number, amount: number, seed: number): V =>
  V3.add(shake(t, amount, seed), [0, 0.35 * amount * (hash(Math.floor(t * 14), seed) - 0.5), 0]);
