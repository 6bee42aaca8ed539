/*
 * Fills the world with the townspeople and things that the current zone defines, setting each on
 * the floor at its place.
 */
import { MOVE } from './base.ts';
import type { Npc, Thing } from './records.ts';
import type { World } from './world.ts';

/** Townspeople and things take their places. */
export function spawnNpcs(world: World): void {
  // The spread copies the reference to this one auras array, so each actor below sets a fresh one
  // after it; otherwise they would all share their auras.
  const still = { vx: 0, vy: 0, vz: 0, ground: true, dead: false, auras: [] };
  const floor = (x: number, z: number) => Math.max(0, world.floorBelow(x, z, 50, MOVE.radius));
  for (const def of world.zone.npcs) {
    const { id, name, role = '', look = 'terminal', r = 0.6, h = 1.6, x, z, yaw = 0, repair = false } = def;
    // Health follows the world's level: 190 at level 4. home keeps the starting place, apart from
    // the position that changes.
    world.add<Npc>({
      kind: 'npc',
      id,
      name,
      role,
      look,
      r,
      h,
      x,
      y: floor(x, z),
      z,
      yaw,
      repair,
      ...still,
      auras: [],
      lvl: world.state.level,
      hp: 90 + 25 * world.state.level,
      follow: 0,
      ward: false,
      home: { x, z, yaw },
      path: null,
      pathAt: 0,
      wx: 0,
      wz: 0,
    });
  }
  for (const { id, name, look, x, z, r = 0.7, h = 1.2, yaw = 0 } of world.zone.objects)
    world.add<Thing>({
      kind: 'obj',
      id,
      name,
      look,
      r,
      h,
      x,
      y: floor(x, z),
      z,
      yaw,
      ...still,
      auras: [],
      lvl: 1,
      hp: 1,
      hiddenUntil: 0,
      chest: null,
      opened: [],
    });
}
