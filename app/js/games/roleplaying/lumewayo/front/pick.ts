import type { Actor, Box } from '../rules/records.ts';
import type { Triple } from '../view/mesh.ts';

/** How far a ray goes before it enters a box. One that begins within a box does not notice it. */
export function rayBoxes(boxes: readonly Box[], origin: Triple, dir: Triple, maxT: number): number {
  let best = maxT;
  for (const box of boxes) {
    let [enter, leave] = [0, best];
    for (let axis = 0; axis < 3 && enter <= leave; axis++) {
      const [low, high, from, way] = [box[axis] as number, box[axis + 3] as number, origin[axis]!, dir[axis]!];
      if (Math.abs(way) < 1e-9) {
        if (from < low || from > high) leave = -1;
        continue;
      }
      const [one, other] = [(low - from) / way, (high - from) / way];
      enter = Math.max(enter, Math.min(one, other));
      leave = Math.min(leave, Math.max(one, other));
    }
    if (enter <= leave && enter > 0 && enter < best) best = enter;
  }
  return best;
}

/** How far along the ray somebody stands who is hit by it, or nothing. */
export function rayActor(
  actor: Pick<Actor, 'x' | 'y' | 'z' | 'r' | 'h'>,
  origin: Triple,
  dir: Triple,
  room = 0.3,
): number | undefined {
  const [dx, dz] = [actor.x - origin[0], actor.z - origin[2]];
  const across = dir[0] * dir[0] + dir[2] * dir[2];
  if (across < 1e-9) return undefined;
  const t = (dx * dir[0] + dz * dir[2]) / across;
  if (t <= 0) return undefined;
  const away = Math.hypot(dx - dir[0] * t, dz - dir[2] * t);
  const y = origin[1] + dir[1] * t;
  return away <= actor.r + room && y >= actor.y - 0.2 && y <= actor.y + actor.h + 0.3 ? t : undefined;
}
