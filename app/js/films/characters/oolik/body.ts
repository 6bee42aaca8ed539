import { headingAt as pathHeading, type Stepped, stepFoot as step } from '#kits/films/acting/footholds.ts';
import { standing } from '#kits/films/person/sizes.ts';
import { blinkAt } from '#kits/films/song.ts';
import { mouthOf } from '#kits/films/speech.ts';
import { type FilmPose, LOOKS, type Who } from './cast.ts';
import { speech } from './lines.ts';

/** What a pose is written with; what is left out stays at rest. */
export interface Keys extends Omit<FilmPose, 'p' | 'fwd' | 'up'> {
  x: number;
  z: number;
  yaw?: number;
  /** Height of the hips. */
  h?: number;
}

export const standH = (who: Who): number => standing(LOOKS[who].D);

/** A pose of the rig out of its keys. Feet stand beside each other under the hips unless they are somewhere else. */
export function body(who: Who, { x, z, yaw = 0, h = standH(who), ...keys }: Keys): FilmPose {
  const { hipX } = LOOKS[who].D;
  const [s, c] = [Math.sin(yaw), Math.cos(yaw)];
  const foot = (side: number) => [x + c * hipX * 1.15 * side + s * 0.02, 0.078, z - s * hipX * 1.15 * side + c * 0.02];
  return { p: [x, h, z], yaw, fLw: foot(1), fRw: foot(-1), nk: [0, 0, 0], ...keys };
}

/** Lets somebody's mouth speak what he says at a time. */
export function talk<K extends Keys>(keys: K, who: Who, t: number): K {
  const { open } = mouthOf(speech, who, t);
  return open > 0.04 ? { ...keys, mouth: 'open', open } : keys;
}

export const blink = (t: number, seed: number): boolean => blinkAt(t, seed) > 0.5;

// ── Walking ──

export type Path = (t: number) => readonly number[];
export interface Gait {
  t0: number;
  /** One step. */
  T: number;
  width: number;
  lift: number;
  dip: number;
  bob: number;
  twist: number;
  lean?: number;
  yaw?: number;
  yaw0?: number;
}

export const headingAt = (path: Path, t: number, yaw0 = 0): number => pathHeading(path, t, yaw0);

export const stepFoot = (path: Path, t: number, g: Gait, side: 'L' | 'R'): Stepped =>
  step(path, t, { t0: g.t0, T: g.T, width: g.width, lift: g.lift, ...(g.yaw !== undefined && { yaw: g.yaw }) }, side);

/** Somebody on his way, with planted feet; `extra` may do anything but move them. */
export function strut(who: Who, path: Path, t: number, g: Gait, extra: Partial<Keys> = {}): FilmPose {
  const [x, z] = path(t) as [number, number];
  const yaw = g.yaw ?? headingAt(path, t, g.yaw0);
  const [left, right] = [stepFoot(path, t, g, 'L'), stepFoot(path, t, g, 'R')];
  const phase = (Math.PI * (t - g.t0)) / g.T;
  const pose = body(who, {
    x,
    z,
    yaw,
    h: standH(who) - g.dip - Math.abs(Math.sin(phase)) * g.bob,
    sp: [g.lean || 0.04, Math.sin(phase) * g.twist, 0.04 * Math.sin(phase)],
    aL: -0.5 * left.lift,
    aR: -0.5 * right.lift,
    ...extra,
  });
  const knee = ([fx, , fz]: readonly number[]) => [fx! + Math.sin(yaw), 0.6, fz! + Math.cos(yaw)];
  return { ...pose, fLw: left.p, fRw: right.p, kLw: knee(left.p), kRw: knee(right.p) };
}
