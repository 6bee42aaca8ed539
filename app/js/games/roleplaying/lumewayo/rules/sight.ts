import type { Actor } from './records.ts';
import type { World } from './world.ts';

type Place = Pick<Actor, 'x' | 'y' | 'z'>;

/** Whether a hand gets there: what is wanted shows at least its upper end, over a counter or between two crates. */
export const isOpenTo = (world: Pick<World, 'boxes'>, one: Place, other: Place & { h: number }): boolean =>
  los(world, one, other) || los(world, one, { x: other.x, y: other.y + Math.max(0, other.h - 1.2), z: other.z });

/** Whether one sees the other: from the eyes to the chest, past every box. */
export function los(world: Pick<World, 'boxes'>, a: Place, b: Place): boolean {
  const from = [a.x, a.y + 1.5, a.z] as const;
  const way = [b.x - a.x, b.y + 1.2 - (a.y + 1.5), b.z - a.z] as const;
  const [west, east] = [Math.min(a.x, b.x), Math.max(a.x, b.x)];
  const [north, south] = [Math.min(a.z, b.z), Math.max(a.z, b.z)];
  return !world.boxes.some((box) => {
    if (box[3] < west || box[0] > east || box[5] < north || box[2] > south) return false;
    let [enter, leave] = [0, 1];
    for (let axis = 0; axis < 3; axis++) {
      const [low, high, start, length] = [box[axis] as number, box[axis + 3] as number, from[axis]!, way[axis]!];
      if (Math.abs(length) < 1e-9) {
        if (start <= low || start >= high) return false;
        continue;
      }
      const [one, other] = [(low - start) / length, (high - start) / length];
      enter = Math.max(enter, Math.min(one, other));
      leave = Math.min(leave, Math.max(one, other));
      if (enter >= leave) return false; // Whoever only touches an edge misses.
    }
    return true;
  });
}
