import type { Game } from './game.ts';

/** Nobody wakes up in a tree: the nearest place where somebody can stand. */
export function findFooting({ player, world }: Game): void {
  const isFree = (x: number, y: number, z: number) =>
    [0, 1].every((up) => !world.kindAt(x, y + up, z).solid && !world.kindAt(x, y + up, z).liquid) &&
    world.kindAt(x, y - 1, z).solid;
  const [x, z] = [Math.floor(player.x), Math.floor(player.z)];
  for (let radius = 0; radius < 9; radius++)
    for (let dx = -radius; dx <= radius; dx++)
      for (let dz = -radius; dz <= radius; dz++) {
        if (Math.max(Math.abs(dx), Math.abs(dz)) !== radius) continue;
        const y = world.gen.heightAt(x + dx, z + dz);
        if (!isFree(x + dx, y, z + dz)) continue;
        Object.assign(player, { x: x + dx + 0.5, y, z: z + dz + 0.5 });
        player.spawn = { x: player.x, y, z: player.z };
        return;
      }
}

/** Where one sees farthest: whoever opens his eyes in a new land should not look at a trunk. */
export function widestView({ player, world }: Game): number {
  const views = Array.from({ length: 16 }, (_, turn) => {
    const yaw = (turn / 16) * 2 * Math.PI;
    const far = [-0.12, 0, 0.12].map(
      (aside) => world.raycast(player.head, [-Math.sin(yaw + aside), 0.03, -Math.cos(yaw + aside)], 40)?.t ?? 40,
    );
    return { yaw, far: Math.min(...far) + far[1]! * 0.3 };
  });
  return views.reduce((best, one) => (one.far > best.far ? one : best)).yaw;
}
