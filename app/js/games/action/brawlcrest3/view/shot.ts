import { clamp } from '#lib/numbers.ts';
import type { Vector } from '#lib/vector.ts';
import type { Match } from '../rules/match.ts';

export interface Shot {
  eye: Vector;
  at: Vector;
  fov: number;
}

/** From where a fight is filmed: both side by side, from farther away the farther they stand apart. */
export function cameraFor({ fs, camA }: Pick<Match, 'fs' | 'camA'>): Shot {
  const a = fs[0]!;
  const b = fs[1] ?? a;
  const [x, z] = [(a.pos.x + b.pos.x) / 2, (a.pos.z + b.pos.z) / 2];
  const sep = Math.hypot(a.pos.x - b.pos.x, a.pos.z - b.pos.z);
  const air = Math.max(a.pos.y, b.pos.y);
  const dist = clamp(2.5 + 0.95 * sep, 3.5, 9.5);
  return {
    eye: [x - Math.sin(camA) * dist, 1.2 + 0.35 * air + 0.06 * (dist - 3.5), z + Math.cos(camA) * dist],
    at: [x, 0.92 + 0.3 * air, z],
    fov: 0.74,
  };
}
