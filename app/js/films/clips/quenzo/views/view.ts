import type { Shot } from '#kits/films/frame.ts';
import { drift } from '#kits/films/tracks.ts';
import type { Matrix } from '#lib/gpu/matrices.ts';
import type { PovArm } from '../../kit/cast/cast.ts';
import type { CastWorld } from '../../kit/cast/stage.ts';
import type { CrowdShown } from '../../kit/crowd.ts';
import { song } from '../shots.ts';

export type Point = readonly [number, number, number];
type Mood = 'morning' | 'day' | 'evening' | 'night';

export interface World extends CastWorld {
  /** `backdrop`: white and lilac instead of a set. `expo`: how much light the eye lets in, 1 when left out. */
  light?: { backdrop?: boolean; expo?: number; clouds?: boolean };
  fx?: { lids?: number; phase?: number; white?: number; title?: number; dark?: number };
  /** The arms of whoever looks. */
  pov?: readonly PovArm[];
  sparkle?: { pos: Point; k: number; col?: Point };
  /** The red light on somebody's left forearm. */
  led?: { id: string; on: boolean };
  room?: {
    mood: Mood;
    /** Whether the helmet is still on its hook. */
    helmetTaken?: boolean;
    door?: number;
    polaroid?: boolean;
    gorillaLook?: readonly [x: number, y: number];
    gorillaBlink?: number;
    gorillaGlint?: number;
  };
  hall?: { mood: 'day' | 'dark' };
  mainDoors?: { open: number; glow: number };
  bus?: { x: number; door: number };
  /** Those further back at the concert. */
  crowd?: CrowdShown;
  /** The ship behind the stage: how far it has opened. */
  iris?: number;
  jars?: number;
  /** Single things, with the picture on them. */
  things?: readonly (readonly [thing: string, place: Matrix, texture?: string])[];
  /** The toy in the bag beside her, in the bus. */
  bag?: { look: readonly [number, number]; blink: number };
  /** Somebody in the tube, and how much liquid is left. */
  tube?: { level: number };
}
export type Shoot = (t: number, u: number, shot: Shot) => World;
type Seen = Omit<World, 'eye' | 'at' | 'fov'>;

export const view = (eye: readonly number[], at: readonly number[], fov: number, seen: Seen): World => ({
  ...seen,
  eye,
  at,
  fov,
});
/** A camera that drifts from one place to another. */
export const travel = (u: number, from: Point, to: Point, at: Point, fov: number, seen: Seen): World =>
  view(drift(from, to, u), at, fov, seen);

/** Where somebody at a place looks: yaw 0 is −z, to the right it grows; pitch goes up. */
export function gaze(eye: Point, yaw: number, pitch = 0): Point {
  const flat = Math.cos(pitch);
  return [eye[0] + Math.sin(yaw) * flat, eye[1] + Math.sin(pitch), eye[2] - Math.cos(yaw) * flat];
}
/** He hears the music, too. */
export const swayOf = (t: number): number => 0.03 * Math.sin(Math.PI * song.beatAt(t));
