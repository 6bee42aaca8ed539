import { BLOCKS, BY_KEY } from './blocks.ts';
import './kinds.ts';
import type { World } from './world.ts';

const water = 8;
const lava = 9;
const basalt = BY_KEY.basalt!.id;
const cobble = BY_KEY.cobble!.id;
/** The state of a cell: 0 is a spring, 1 to 7 the distance from it, 8 falls. */
const falling = 8;
const sides = [
  [1, 0],
  [-1, 0],
  [0, 1],
  [0, -1],
] as const;

/** How many cells it runs over flat ground. */
const reachOf = (id: number) => (id === water ? 7 : 3);

function isOpen(world: World, x: number, y: number, z: number): boolean {
  const kind = BLOCKS[world.getBlock(x, y, z)]!;
  return y >= 0 && !kind.liquid && (kind.replaceable || (!kind.solid && kind.hard === 0));
}

function pour(world: World, x: number, y: number, z: number, id: number, state: number): void {
  if (world.getBlock(x, y, z) !== 0) world.breakBlock(x, y, z, true);
  world.setBlock(x, y, z, id, state);
}

/** Where fire and water meet there is stone. */
function hardens(world: World, x: number, y: number, z: number, id: number): boolean {
  if (id !== lava) return false;
  const isWet = [...sides.map(([dx, dz]) => [dx, 0, dz]), [0, 1, 0]].some(
    ([dx, dy, dz]) => world.getBlock(x + dx!, y + dy!, z + dz!) === water,
  );
  if (isWet) world.setBlock(x, y, z, world.getMeta(x, y, z) === 0 ? basalt : cobble);
  return isWet;
}

/** What a cell that is no spring should be, by what feeds it; nothing when it runs dry. */
function fed(world: World, x: number, y: number, z: number, id: number): number | undefined {
  if (world.getBlock(x, y + 1, z) === id) return falling;
  let [nearest, springs] = [8, 0];
  for (const [dx, dz] of sides) {
    if (world.getBlock(x + dx, y, z + dz) !== id) continue;
    const state = world.getMeta(x + dx, y, z + dz);
    if (state === 0) springs++;
    nearest = Math.min(nearest, state === falling ? 0 : state);
  }
  const below = world.getBlock(x, y - 1, z);
  const isHeld = BLOCKS[below]!.solid || (below === id && world.getMeta(x, y - 1, z) === 0);
  if (id === water && springs > 1 && isHeld) return 0;
  return nearest + 1 > reachOf(id) ? undefined : nearest + 1;
}

/** A cell of water or lava looks where it comes from and where it can go. */
export function flow(world: World, x: number, y: number, z: number): void {
  const id = world.getBlock(x, y, z);
  if (!BLOCKS[id]!.liquid || hardens(world, x, y, z, id)) return;
  let state = world.getMeta(x, y, z);
  if (state !== 0) {
    const wanted = fed(world, x, y, z, id);
    if (wanted === undefined) {
      world.setBlock(x, y, z, 0);
      return;
    }
    if (wanted !== state) world.setBlock(x, y, z, id, wanted);
    state = wanted;
  }
  const below = world.getBlock(x, y - 1, z);
  if (isOpen(world, x, y - 1, z)) {
    pour(world, x, y - 1, z, id, falling);
    return;
  }
  if (BLOCKS[below]!.liquid && below !== id) {
    world.setBlock(x, y - 1, z, below === lava && world.getMeta(x, y - 1, z) === 0 ? basalt : cobble);
    return;
  }
  if (below === id && state !== 0) return;
  const next = (state === falling ? 0 : state) + 1;
  if (next > reachOf(id)) return;
  for (const [dx, dz] of sides) {
    const there = world.getBlock(x + dx, y, z + dz);
    const state = there === id ? world.getMeta(x + dx, y, z + dz) : 0;
    if (isOpen(world, x + dx, y, z + dz)) pour(world, x + dx, y, z + dz, id, next);
    else if (there === id && state !== falling && state > next) world.setBlock(x + dx, y, z + dz, id, next);
  }
}
