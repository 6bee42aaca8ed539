/*
 * Fixes what a shot is, a function from time to a plain description of one picture, and supplies
 * helpers that fill in such a description: palettes, cameras, key frames and a walk. A shot
 * returns a background, layers with their camera, actors, props and inks, and painters that are to
 * be called with a pen. The helpers keep no state between calls, so frames can be asked for in any
 * order.
 */
import { ease } from '#kits/films/frame.ts';
import { type Matrix, type V, V3 } from '#lib/gpu/matrices.ts';
import type { DrawOptions, Texture, TexturePainter } from '#lib/gpu/renderer.ts';
import type { Pen } from './art.ts';
import type { Actor } from './cast.ts';
import type { Line, Stop } from './fx.ts';

type Point = readonly number[];

export interface View {
  eye: Point;
  at: Point;
  fov: number;
  up: Point;
}
/** A thing of a layer. */
export interface Prop {
  kind: string;
  matrix?: Matrix;
  pos?: Point;
  yaw?: number;
  roll?: number;
  scale?: number;
  tex?: { key: string; w: number; h: number; draw: TexturePainter };
}
export interface Layer {
  camera?: View;
  cast?: readonly Actor[];
  props?: readonly Prop[];
  lut?: readonly Stop[];
  rim?: Line;
  ink?: Line;
  wob?: number;
  env?: 'dark' | 'room';
}
export interface PaintInfo {
  /** Counts ten steps a second from the film's start: lines tremble with it and hold still in between. */
  f: number;
}
export type Painter = (pen: Pen, info: PaintInfo) => void;
export interface ShotFrame {
  bg: string;
  layers?: readonly Layer[];
  back?: Painter;
  front?: Painter;
  /** Washed over everything, and how softened it is, in pixels of a picture 480 wide. */
  wash?: readonly [colour: string, alpha: number];
  blur?: number;
}
/** `lt` goes from 0 to 1 within the shot. */
export type Shot = (t: number, lt: number) => ShotFrame;
export type { DrawOptions, Texture };

export const layer = (fields: Layer): Layer => fields;

/** Five colours from the darkest to the brightest, each with a band of its own: printed inks hardly mix. */
export const L5 = (...colours: readonly [string, string, string, string, string]): Stop[] =>
  colours.flatMap((colour, at): Stop[] => [
    [Math.max(0, at / 4 - 0.09), colour],
    [Math.min(1, at / 4 + 0.09), colour],
  ]);

/**
 * Builds the camera's own right and up from the line of sight, then leans up towards right by
 * roll, in radians. With roll 0 the picture stands level.
 */
export function look(eye: Point, at: Point, fov = 30, roll = 0): View {
  const f = V3.norm(V3.sub(at, eye));
  const side = V3.cross(f, [0, 1, 0]);
  // Looking straight up or down leaves no sideways direction to normalise, so the x axis stands
  // in.
  const r: V = V3.len(side) < 1e-4 ? [1, 0, 0] : V3.norm(side);
  const u0 = V3.cross(r, f);
  return { eye, at, fov, up: V3.add(V3.mul(u0, Math.cos(roll)), V3.mul(r, Math.sin(roll))) };
}

export function faceCam(
  actor: Actor,
  dist: number,
  {
    off = [0, 0, 0],
    yaw = 0,
    pitch = 0,
    fov = 30,
    roll = 0,
  }: Partial<Record<'yaw' | 'pitch' | 'fov' | 'roll', number>> & {
    off?: Point;
  } = {},
): View {
  // A unit vector from the head to the camera; with yaw and pitch 0 it is [0, 0, 1], straight in
  // front along z.
  const d = [Math.sin(yaw) * Math.cos(pitch), Math.sin(pitch), Math.cos(yaw) * Math.cos(pitch)];
  // The offset shifts the target and the eye together, so it moves the framing without changing
  // the angle. The head is read from the posed bones, so the actor must have its pose first.
  const g = V3.add(actor.bones.pts.head, off);
  return look(V3.add(g, V3.mul(d, dist)), g, fov, roll);
}

export type Keys<T> = readonly (readonly [time: number, value: T])[];
/**
 * The list must not be empty and must be sorted by time. Before the first key and after the last
 * the end values hold.
 */
export function keyed<T extends number | Point>(list: Keys<T>, t: number): T {
  if (t <= list[0]![0]) return list[0]![1];
  // The strict comparison guarantees t0 <= t < t1, so two keys at the same time never lead to a
  // division by zero.
  const next = list.findIndex(([time]) => time > t);
  if (next < 0) return list.at(-1)![1];
  const [[t0, a], [t1, b]] = [list[next - 1]!, list[next]!];
  const k = ease((t - t0) / (t1 - t0));
  const mix = (from: number, to: number) => from + (to - from) * k;
  return (typeof a === 'number' ? mix(a, b as number) : a.map((part, at) => mix(part, (b as Point)[at]!))) as T;
}

/**
 * One whole ph is one cycle of two steps, with the feet half a cycle apart. While the cosine is
 * positive a foot is lifted and swings forward; for the other half it stays down and slides back.
 */
export function walkLegs(ph: number, stride = 0.22, lift = 0.08) {
  const a = 2 * Math.PI * ph;
  const foot = (side: 1 | -1, turn: number) => [
    0.1 * side,
    -0.84 + Math.max(0, Math.cos(turn)) * lift,
    Math.sin(turn) * stride,
  ];
  return { fL: foot(1, a), fR: foot(-1, a + Math.PI), bob: Math.abs(Math.sin(a)) * 0.02 };
}
