import type { Solved } from '#kits/films/rig.ts';
import { M4, type V, V3 } from '#lib/gpu/matrices.ts';
import type { Camera } from '#lib/gpu/renderer.ts';
import { clamp } from '#lib/numbers.ts';
import { type CastId, castIds } from './cast.ts';

/** A camera on its place. */
export type Placed = Camera & { eye: V; at: V };

/** Who is on the scene; `m` once they have been posed. */
export type Present = Partial<Record<CastId, { hidden?: boolean; m?: Solved }>>;

/** How a head turns to a place of the world. It leaves a part of the way up and down to the eyes. */
export function lookAngles(m: Solved, target: readonly number[]): [pitch: number, yaw: number] {
  const d = V3.norm(V3.sub(target, M4.point(m.neck, [0, 0.12, 0.04])));
  const along = (column: number) => V3.dot(d, [m.chest[column]!, m.chest[column + 1]!, m.chest[column + 2]!]);
  const [lx, ly, lz] = [along(0), along(4), along(8)];
  const pitch = -Math.atan2(ly, Math.hypot(lx, lz));
  return [clamp(0.6 * pitch, -0.32, 0.6), clamp(Math.atan2(lx, lz), -1.25, 1.25)];
}

/** Puts a place beside the middle of the picture: `sx` half widths to the right, `sy` half heights up. */
export function aimCamera(
  eye: readonly number[],
  target: readonly number[],
  sx: number,
  sy: number,
  roll: number,
  fov: number,
): Placed {
  const d = V3.norm(V3.sub(target, eye));
  const tv = Math.tan((fov * Math.PI) / 360);
  const yaw = Math.atan2(d[0], d[2]) + Math.atan((sx * tv * 4) / 3);
  const pitch = Math.asin(clamp(d[1], -1, 1)) - Math.atan(sy * tv);
  const way = [Math.sin(yaw) * Math.cos(pitch), Math.sin(pitch), Math.cos(yaw) * Math.cos(pitch)];
  return { eye: [...eye] as V, at: V3.add(eye, way), fov, roll };
}

/** A camera never stands inside somebody. */
export function pushOut(eye: readonly number[], cast: Present): V {
  let out = [...eye] as V;
  for (const id of castIds) {
    const { hidden, m } = cast[id] ?? {};
    if (hidden || !m) continue;
    const { pelvis, chest, head } = m.pts;
    for (const [a, b, radius] of [
      [pelvis, chest, 0.21],
      [chest, head, 0.2],
    ] as const) {
      const bone = V3.sub(b, a);
      const share = clamp(V3.dot(V3.sub(out, a), bone) / Math.max(1e-6, V3.dot(bone, bone)));
      const q = V3.add(a, V3.mul(bone, share));
      const away = V3.sub(out, q);
      const far = V3.len(away);
      if (far >= radius) continue;
      out = far < 1e-4 ? V3.add(q, [0, 0, radius]) : V3.add(q, V3.mul(away, radius / far));
    }
  }
  return out;
}

/** The curve between two keys, with half the swing that its neighbours would give it. */
export function hermite(
  p0: number,
  p1: number,
  p2: number,
  p3: number,
  t0: number,
  t1: number,
  t2: number,
  t3: number,
  t: number,
): number {
  const h = t2 - t1;
  const u = clamp((t - t1) / h);
  const m1 = ((p2 - p0) / Math.max(0.0001, t2 - t0)) * h * 0.5;
  const m2 = ((p3 - p1) / Math.max(0.0001, t3 - t1)) * h * 0.5;
  const [u2, u3] = [u * u, u * u * u];
  return (2 * u3 - 3 * u2 + 1) * p1 + (u3 - 2 * u2 + u) * m1 + (-2 * u3 + 3 * u2) * p2 + (u3 - u2) * m2;
}

/** A row of numbers that goes through its keys. */
export function keyed(keys: readonly (readonly [t: number, ...values: number[]])[], t: number): number[] {
  const last = keys.length - 1;
  const next = keys.findIndex(([time]) => time > t);
  const after = next < 0 ? last : Math.max(1, next);
  const [a, b] = [keys[after - 1]!, keys[after]!];
  const [before, beyond] = [keys[Math.max(0, after - 2)]!, keys[Math.min(last, after + 1)]!];
  return b
    .slice(1)
    .map((value, at) =>
      hermite(before[at + 1]!, a[at + 1]!, value, beyond[at + 1]!, before[0], a[0], b[0], beyond[0], t),
    );
}
