/*
 * Turns angles into matrices for a car's steering wheel, wipers, lamps, gauge needles and road
 * wheels. Each pose works out three axes and a place, and `put` writes them into the matrix the
 * caller supplies, so no state is kept and one matrix can be used again.
 */
import type { Cockpit, Dial, GaugeFace } from '../cars/cockpit.ts';
import { GAUGE } from '../cars/cockpit.ts';
import type { Matrix } from '../core/matrices.ts';
import type { Place } from '../scene/batch.ts';

// How the moving pieces of a car stand in it. Each writes a matrix by columns and answers it.

function put(out: Matrix, x: Place, y: Place, z: Place, at: Place): Matrix {
  // Axes end in 0 and the place in 1. The axes need not have length 1: longer ones stretch the
  // piece, as dialPose does.
  out.set([...x, 0, ...y, 0, ...z, 0, ...at, 1]);
  return out;
}

/** Two and a half turns from lock to lock. */
export function steerPose(out: Matrix, { tilt, wheelPos }: Cockpit, steer: number): Matrix {
  // A steer of 1 turns the wheel by 7.5 radians, about 1.2 turns.
  const r = -7.5 * steer;
  const [c, s, ct, st] = [Math.cos(r), Math.sin(r), Math.cos(tilt), Math.sin(tilt)];
  return put(out, [c, s * ct, s * st], [-s, c * ct, c * st], [0, -st, ct], wheelPos);
}

export interface Wiper {
  up: Place;
  n: Place;
}
export function wiperPose(out: Matrix, { up, n }: Wiper, pivot: Place, a: number): Matrix {
  // At a = 0 the arm lies along x, at a quarter turn along `up`, whose x part is not used.
  const x: Place = [Math.cos(a), Math.sin(a) * up[1], Math.sin(a) * up[2]];
  const z: Place = [x[1] * n[2] - x[2] * n[1], x[2] * n[0] - x[0] * n[2], x[0] * n[1] - x[1] * n[0]];
  return put(out, x, n, z, [pivot[0] + n[0] * 0.02, pivot[1] + n[1] * 0.02, pivot[2] + n[2] * 0.02]);
}

export function lampPose(out: Matrix, [hy, hz]: readonly [number, number], a: number): Matrix {
  const [c, s] = [Math.cos(a), Math.sin(a)];
  // The place is the hinge minus the turned hinge, so the hinge itself stays put; a = 0 gives no
  // change.
  return put(out, [1, 0, 0], [0, c, s], [0, -s, c], [0, hy - c * hy + s * hz, hz - s * hy - c * hz]);
}

/** 0 degrees point up, and angles grow clockwise. */
export function dialPose(
  out: Matrix,
  { c, r, u, n, hw, hh }: GaugeFace,
  { x, y, r: radius, len = 0.86, from = 0 }: Dial,
  degrees: number,
): Matrix {
  const pixel = (2 * hw) / GAUGE[0];
  const length = radius * (len - from) * pixel;
  const width = from ? radius * 0.2 * pixel : length;
  // 0 degrees becomes -90, where `dir` equals u, the face's up; 90 becomes 0, where it equals r.
  const a = ((degrees - 90) * Math.PI) / 180;
  const [ca, sa] = [Math.cos(a), Math.sin(a)];
  const dir: Place = [r[0] * ca - u[0] * sa, r[1] * ca - u[1] * sa, r[2] * ca - u[2] * sa];
  // Dial places count from the top left: x = 0 to 512 spans -hw to hw, y = 0 to 256 spans hh down
  // to -hh.
  const [px, py] = [(x / 256 - 1) * hw, (1 - y / 128) * hh];
  const start = from * radius * pixel;
  const at = (k: 0 | 1 | 2) => c[k] + r[k] * px + u[k] * py + n[k] * 0.003 + dir[k] * start;
  return put(
    out,
    [dir[0] * length, dir[1] * length, dir[2] * length],
    [(r[0] * sa + u[0] * ca) * width, (r[1] * sa + u[1] * ca) * width, (r[2] * sa + u[2] * ca) * width],
    [n[0] * width, n[1] * width, n[2] * width],
    [at(0), at(1), at(2)],
  );
}

/** Turns left for a steer above 0, and on the left its face looks outwards. */
export function wheelPose(
  out: Matrix,
  { x, y, z }: { x: number; y: number; z: number },
  steer: number,
  left: boolean,
  spin: number,
  drop = 0,
): Matrix {
  // The half turn comes after the spin, so an equal spin rolls left and right wheels in opposite
  // senses.
  const a = steer + (left ? Math.PI : 0);
  const [c, s, cs, ss] = [Math.cos(a), Math.sin(a), Math.cos(spin), Math.sin(spin)];
  return put(out, [c, 0, -s], [s * ss, cs, c * ss], [s * cs, -ss, c * cs], [x, y - drop, z]);
}
