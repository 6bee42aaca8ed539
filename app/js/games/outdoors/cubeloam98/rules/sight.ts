/*
 * Follows straight lines through the world for two questions. canSee steps through the blocks
 * between two heads and knows nothing of other bodies; firstOnRay compares the boxes of bodies and
 * knows nothing of blocks, so a caller who wants walls to count has to put the distance to the
 * wall into most.
 */
import { type Point, rayBox } from './boxes.ts';
import { Arrow, type Entity, ItemEntity } from './entity.ts';
import type { World } from './world.ts';

/** Nothing solid lies between two heads: cell by cell, or somebody would see through the corner of a wall. */
export function canSee(world: World, one: Entity, other: Entity): boolean {
  const from = [one.x, one.y + one.height * 0.85, one.z] as const;
  const to = [other.x, other.y + other.height * 0.85, other.z] as const;
  const way = from.map((start, axis) => to[axis]! - start);
  const cell = from.map(Math.floor);
  const next = way.map((part, axis) =>
    part === 0 ? Number.POSITIVE_INFINITY : ((part > 0 ? cell[axis]! + 1 : cell[axis]!) - from[axis]!) / part,
  );
  for (;;) {
    const axis = next[0]! < next[1]! ? (next[0]! < next[2]! ? 0 : 2) : next[1]! < next[2]! ? 1 : 2;
    // Borders are measured in parts of the whole way, so 1 or more means the other head is reached
    // before the next cell.
    if (next[axis]! >= 1) return true;
    cell[axis]! += Math.sign(way[axis]!);
    next[axis]! += Math.abs(1 / way[axis]!);
    const kind = world.kindAt(cell[0]!, cell[1]!, cell[2]!);
    // What is solid but not opaque lets sight through, except a door.
    if (kind.solid && (kind.opaque || kind.model === 'door')) return false;
  }
}

/** The nearest body on a ray; what lies about or flies is none. */
export function firstOnRay(
  bodies: readonly Entity[],
  from: Point,
  way: Point,
  { most, grow = 0, exclude }: { most: number; grow?: number; exclude: Entity | null },
): { entity: Entity; t: number } | null {
  let best: { entity: Entity; t: number } | null = null;
  for (const entity of bodies) {
    if (entity === exclude || entity.dead || entity instanceof ItemEntity || entity instanceof Arrow) continue;
    const { x0, y0, z0, x1, y1, z1 } = entity.aabb();
    const hit = rayBox(from, way, [x0 - grow, y0, z0 - grow], [x1 + grow, y1 + grow, z1 + grow]);
    if (hit && hit.t <= (best?.t ?? most)) best = { entity, t: hit.t };
  }
  return best;
}
