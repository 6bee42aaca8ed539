import type { Entity } from './entity.ts';
import { key3, type World } from './world.ts';

type Cell = readonly [x: number, y: number, z: number];

const sides = [
  [1, 0],
  [-1, 0],
  [0, 1],
  [0, -1],
] as const;

/** Where its feet are after a step that way; nothing where a fence, a wall, a door or water is in the way. */
function stepFrom(world: World, x: number, y: number, z: number): number | undefined {
  const isFree = (height: number) => {
    const { solid, liquid, model } = world.kindAt(x, height, z);
    return !solid && !liquid && model !== 'door';
  };
  for (let height = y + 1; height > y - 4; height--) {
    const below = world.kindAt(x, height - 1, z);
    if (below.solid && below.model !== 'fence') return isFree(height) && isFree(height + 1) ? height : undefined;
    if (height <= y && !isFree(height)) return undefined;
  }
  return undefined;
}

const cellOf = ({ x, y, z }: Entity): Cell => [Math.floor(x), Math.floor(y + 0.1), Math.floor(z)];

/** Goes to all cells that an animal can reach, nearest first, until `visit` says that it is enough or there are too many. */
function spread(world: World, from: Cell, most: number, visit: (cell: Cell, before: Cell) => boolean): boolean {
  const reached = new Set([key3(...from)]);
  const cells = [from];
  for (const cell of cells)
    for (const [dx, dz] of sides) {
      const [x, z] = [cell[0] + dx, cell[2] + dz];
      const y = stepFrom(world, x, cell[1], z);
      if (y === undefined || reached.has(key3(x, y, z))) continue;
      if (reached.size >= most) return false;
      reached.add(key3(x, y, z));
      const next: Cell = [x, y, z];
      if (visit(next, cell)) return true;
      cells.push(next);
    }
  return true;
}

/** Whether an animal stands in a place that it cannot leave: more cells than that are no longer inside a fence. */
export const isFenced = (world: World, animal: Entity): boolean => spread(world, cellOf(animal), 900, () => false);

/** The first cell of the way to somebody; nothing if there is none, or it is too long. */
export function firstStep(world: World, animal: Entity, other: Entity): Cell | undefined {
  // From where it shall go to where it is: so the last cell before it is the first of its way.
  const [x, , z] = cellOf(animal);
  let first: Cell | undefined;
  spread(world, cellOf(other), 500, (cell, before) => {
    if (cell[0] !== x || cell[2] !== z) return false;
    first = before;
    return true;
  });
  return first;
}
