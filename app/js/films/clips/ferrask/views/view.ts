import type { Shot } from '#kits/films/frame.ts';
import { drift } from '#kits/films/tracks.ts';
import type { CastWorld } from '../../kit/cast/stage.ts';
import type { CrowdShown } from '../../kit/crowd.ts';
import type { Spot } from '../people.ts';

export type Point = readonly [number, number, number];

export interface World extends CastWorld {
  light?: { mode: 'hall' | 'rain'; stageGlow?: boolean };
  crowd?: CrowdShown | null;
  /** People throw shadows on the stage. */
  hasShadows?: boolean;
  /** Light from the side throws everybody on the wall with the fuses. */
  isAtWall?: boolean;
  /** The torch that stands in the way. */
  shaded?: number;
}
export type Shoot = (t: number, u: number, shot: Shot) => World;
type Seen = Omit<World, 'eye' | 'at' | 'fov'>;

/** A camera that drifts from one place to another. */
export const view = (u: number, from: Point, to: Point, at: Point, fov: number, seen: Seen): World => ({
  ...seen,
  eye: drift(from, to, u),
  at,
  fov,
});

/** The same places with what each of them does; everybody looks to the stage. */
export const inModes = (places: readonly (readonly [number, number])[], ...modes: readonly Spot[3][]): Spot[] =>
  places.map(([x, z], at): Spot => [x, z, Math.PI, modes[at]!]);
