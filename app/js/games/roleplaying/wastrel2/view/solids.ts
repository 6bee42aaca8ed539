import type { Vector } from '#lib/vector.ts';

/**
 * Pictures of small solid models, made at run time and kept as sprites. A model is a list of balls, limbs, drums and
 * boxes in its own space: x forward, y to its right, z up, all in pixels of the ground seen from above.
 */
export interface Skin {
  colour: Vector;
  /** 0 dull to 1 polished. */
  gloss?: number;
  /** Shines by itself. */
  glow?: boolean;
  /** Colour by the place on a box (both -1 to 1) or drum (around and up, 0 to 1), for stripes and signs. */
  paint?: (across: number, along: number, side: number) => Vector | undefined;
}
export interface Ball extends Skin {
  at: Vector;
  /** One radius, or one for each axis. */
  size: number | Vector;
  turn?: Turn;
}
/** A round rod with round ends. */
export interface Limb extends Skin {
  from: Vector;
  to: Vector;
  thick: number;
  thin?: number;
}
/** A round thing with flat ends: barrels, skirts, hats. */
export interface Drum extends Limb {
  flat: true;
}
export interface Box extends Skin {
  at: Vector;
  /** Half of its length, width and height. */
  half: Vector;
  turn?: Turn;
}
export type Solid = Ball | Limb | Drum | Box;

/** Angles in radians: around the upright axis, then nodding forward, then leaning sideways. */
export type Turn = readonly [yaw: number, pitch?: number, roll?: number];
