// What is seen at a moment: every shot hands out such a record, and `film.ts` draws it.
import { lerp, rise } from '#kits/films/frame.ts';
import type { Grip } from '#kits/films/hands.ts';
import type { Pose } from '#kits/films/rig.ts';
import { type V, V3 } from '#lib/gpu/matrices.ts';
import type { Camera } from '#lib/gpu/renderer.ts';
import { clamp } from '#lib/numbers.ts';
import type { FigureName } from './cast.ts';
import type { FoodName } from './food.ts';
import type { EnvironmentName } from './light.ts';
import type { SetName } from './world.ts';

export { clamp, lerp };
export type Point = readonly number[];

export type PropName = 'dagger' | 'greatsword' | 'sword' | 'staffKabooma' | 'fork' | 'salt' | 'bun' | 'purse';
export interface PropEntry {
  kind: PropName;
  /** In this hand, or at a place of the world. */
  hand?: 'L' | 'R';
  pos?: Point;
  off?: Point;
  /** Where it points. */
  dir?: Point;
  up?: Point;
  s?: number;
  glow?: Point;
}
export type Eyes = 'open' | 'shut' | 'wide' | 'half' | 'sleep';
export type Mouth = 'shut' | 'flat' | 'smile' | 'open' | 'grit' | 'scream' | 'smirk' | 'happy';

export interface FigurePose extends Pose {
  /** Higher than it would stand. */
  dy?: number;
  eyes?: Eyes;
  mouth?: Mouth;
  gaze?: Point;
  blush?: boolean;
  hat?: boolean;
  cloak?: boolean;
  thumbL?: Point | null;
  thumbR?: Point | null;
  /** The thumb belongs to a dark glove. */
  glove?: boolean;
  grips?: Partial<Record<'L' | 'R', Grip>>;
  props?: readonly PropEntry[];
}
export interface Figure {
  who: FigureName;
  pose: FigurePose;
}

export type SpriteKind = 'glow' | 'bubble' | 'smoke' | 'dust' | 'cross' | 'spark';
export interface Sprite {
  p: Point;
  size: number;
  sx?: number;
  sy?: number;
  roll?: number;
  kind?: SpriteKind;
  color?: Point;
  alpha?: number;
}
export interface Band {
  a: Point;
  b: Point;
  w: number;
  color?: Point;
  alpha?: number;
  tex?: string;
}
export interface Ribbon {
  pts: readonly Point[];
  w: number;
  color: Point;
  alpha?: number;
}
export interface Circle {
  p: Point;
  r: number;
  yaw?: number;
  tilt?: number;
  spin?: number;
  alpha?: number;
  color?: Point;
}
export interface Dome {
  p: Point;
  r: number;
  squash?: number;
  color?: Point;
  alpha?: number;
  flat?: Point;
}
export interface Pillar {
  p: Point;
  r: number;
  h: number;
  color: Point;
  alpha: number;
}
export interface Foe {
  kind: 'golemHead' | 'debris' | 'morgrel';
  pos: Point;
  yaw?: number;
  pitch?: number;
  scale?: number;
  /** How far the stone head opens its mouth. */
  open?: number;
}
/** Something to eat. */
export interface Dish {
  kind: FoodName;
  pos: Point;
  yaw?: number;
  /** Around the axis that lies across its way. */
  pitch?: number;
  roll?: number;
  /** Around its own axis: a wheel that rolls. */
  spin?: number;
  scale?: number;
}
export interface Layer {
  tex?: string;
  x?: number;
  y?: number;
  w?: number;
  h?: number;
  scale?: number;
  rot?: number;
  alpha?: number;
  tint?: Point;
  additive?: boolean;
  flat?: Point;
}
export interface Glyph {
  key: string;
  p: Point;
  rx: number;
  ry: number;
  rz: number;
  s: number;
  alpha: number;
}

export interface Stage {
  env: EnvironmentName;
  set: SetName;
  world: {
    sky?: string;
    skyTint?: Point;
    spin?: number;
    pano?: string;
    panoSpin?: number;
    ground?: string;
  };
  camera: Camera & { eye: Point; at: Point; fov: number };
  cast: readonly Figure[];
  foes: readonly Foe[];
  food: readonly Dish[];
  sprites: readonly Sprite[];
  lines: readonly Band[];
  ribbons: readonly Ribbon[];
  circles: readonly Circle[];
  domes: readonly Dome[];
  pillars: readonly Pillar[];
  backdrop: readonly Layer[];
  front: readonly Layer[];
  logo: readonly Glyph[] | null;
  bg: Point | null;
  flash: number;
  flashColor: Point;
  /** 1 shows the picture, 0 is black. */
  fade: number;
  grade: Point | null;
  speed: number;
  speedRot?: number;
  speedX?: number;
  vignette?: number;
  colorAdd?: Point;
  /** The end screen stands over the picture of this time. */
  replay?: number;
  copyright?: number;
  episode?: number;
}

export const blank = (own: Partial<Stage> = {}): Stage => ({
  env: 'day',
  set: 'none',
  world: {},
  camera: { eye: [0, 1.5, 4], at: [0, 1.2, 0], fov: 40 },
  cast: [],
  foes: [],
  food: [],
  sprites: [],
  lines: [],
  ribbons: [],
  circles: [],
  domes: [],
  pillars: [],
  backdrop: [],
  front: [],
  logo: null,
  bg: null,
  flash: 0,
  flashColor: [1, 1, 1],
  fade: 1,
  grade: null,
  speed: 0,
  ...own,
});

export type Shot = (t: number) => Stage;

// ── Time ──

export const BPM = 121.94;
export const FIRST_BEAT = 0.042;
export const beat = (count: number): number => FIRST_BEAT + (count * 60) / BPM;

// ── Small change ──

export const cam = (eye: Point, at: Point, fov: number, more: Pick<Camera, 'far' | 'up'> = {}): Stage['camera'] => ({
  eye,
  at,
  fov,
  ...more,
});
/** 0 until one time, 1 from another one on. */
export const ramp = rise;
/** 1 at a time, 0 so many seconds before and after it. */
export const pulse = (t: number, middle: number, width: number): number => {
  const k = clamp(1 - Math.abs(t - middle) / width);
  return k * k * (3 - 2 * k);
};
export const lerpV = (a: Point, b: Point, k: number): V => V3.lerp(a, b, k);
export const orbitEye = (centre: Point, distance: number, yaw: number, pitch: number): V =>
  V3.add(centre, [
    Math.sin(yaw) * Math.cos(pitch) * distance,
    Math.sin(pitch) * distance,
    Math.cos(yaw) * Math.cos(pitch) * distance,
  ]);
/** Whether the eyes are shut for a moment that begins at one of these times. */
export const blinkAt = (t: number, times: readonly number[]): boolean => times.some((at) => t >= at && t < at + 0.12);
