import type { WalkGrid } from '#kits/games/walk-grid.ts';
import type { Game } from '../rules/game.ts';
import type { Actor, Gap } from '../rules/records.ts';
import type { World } from '../rules/world.ts';

/** Where a way begins: beside a wall, the nearest free square metre may lie on its other side. */
export function beginning(
  W: World,
  grid: WalkGrid,
  { x, y, z }: { x: number; y: number; z: number },
): readonly [x: number, z: number] {
  if (grid.navOK[grid.cellOf(x, z)] === 1) return [x, z];
  let best: readonly [number, number] = [x, z];
  let least = 9;
  for (let dz = -2; dz <= 2; dz++) {
    for (let dx = -2; dx <= 2; dx++) {
      const cell = grid.cellOf(x + dx, z + dz);
      if (cell < 0 || !grid.navOK[cell] || Math.abs(grid.navH[cell]! - y) > 1.2) continue;
      const [cx, cz] = grid.pointOf(cell);
      const far = Math.hypot(cx - x, cz - z);
      if (far >= least || W.ray([x, y + 0.7, z], [cx - x, 0, cz - z], 1, { ground: false })) continue;
      [best, least] = [[cx, cz], far];
    }
  }
  return best;
}

type Point = readonly [x: number, z: number];

/** A way may cut the corner of a doorway; shoulders may not. It goes through the middle of each, straight ahead. */
function throughDoors(path: readonly Point[], gaps: readonly Gap[]): Point[] {
  const way = [path[0]!];
  path.slice(1).forEach(([bx, bz], at) => {
    const [ax, az] = path[at]!;
    for (const { dir, a, b, c } of gaps) {
      const [from, to, along, next] = dir === 'x' ? [az - c, bz - c, ax, bx] : [ax - c, bx - c, az, bz];
      if (from * to >= 0) continue;
      const crossed = along + ((next - along) * from) / (from - to);
      if (crossed < a - 0.7 || crossed > b + 0.7) continue;
      const middle = (a + b) / 2;
      for (const side of [Math.sign(from), Math.sign(to)])
        way.push(dir === 'x' ? [middle, c + side * 0.8] : [c + side * 0.8, middle]);
    }
    way.push([bx, bz]);
  });
  return way;
}

/** From somebody's place to another, first of all away from the wall beside him. */
export function wayFrom(
  W: World,
  grid: WalkGrid,
  who: { x: number; y: number; z: number },
  x: number,
  z: number,
  budget: number,
): Point[] | undefined {
  const start = beginning(W, grid, who);
  const path = grid.path(...start, x, z, budget);
  if (!path) return undefined;
  const way = throughDoors([start, ...path], W.level.gaps);
  return start[0] === who.x ? way.slice(1) : way;
}

/** Plans a way into his mind; false when there is none. */
export function pathTo(game: Game, actor: Actor, x: number, z: number, budget = 3000): boolean {
  const { W } = game;
  actor.ai.path = wayFrom(W, W.nav, actor, x, z, budget) ?? null;
  actor.ai.pathI = 0;
  return actor.ai.path !== null;
}
