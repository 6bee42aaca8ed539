/*
 * Scatters trees by walking a jittered grid with one candidate per cell. A candidate is dropped if
 * the height, road, ground material, yards or structures forbid it; otherwise `kindFor` picks its
 * kind and `heights` bounds its size. Draws are hashed from the cell instead of taken from a
 * running generator, so skipping one cell leaves the others unchanged.
 */
import type { Tree } from '../types.ts';
import * as layout from './layout.ts';
import { hash01, valueNoise } from './maths.ts';
import { N, type Terrain } from './terrain.ts';

/** What the pictures of trees are called, in the order of `Tree.kind`. */
export const treeKinds = ['pine', 'spruce', 'birch', 'alder', 'willow', 'oak', 'dead', 'bush', 'sapling'] as const;
export type TreeKind = (typeof treeKinds)[number];
const heights: Record<TreeKind, readonly [number, number]> = {
  pine: [13, 18],
  spruce: [10, 16],
  birch: [9, 14],
  alder: [7, 11],
  willow: [6, 9],
  oak: [10, 14],
  dead: [6, 11],
  bush: [1.4, 2.4],
  sapling: [2, 4],
};

/** Belts of reeds with gaps, in which one comes to the water. */
export const isReedBelt = (x: number, y: number, height: number): boolean =>
  height > -0.62 && height < 0.42 && valueNoise(x / 13, y / 13, 611) * 0.7 + valueNoise(x / 4, y / 4, 612) * 0.3 > 0.47;

interface Ground {
  terrain: Terrain;
  blockedByStructure(x: number, y: number, margin: number): boolean;
}

/** Woods by the forest mask, willows along the shore, bones of trees in the fen, and single ones between. */
export function placeFlora(world: Ground): Tree[] {
  const { terrain } = world;
  const trees: Tree[] = [];
  const step = 3.7;
  const count = Math.floor(N / step);
  const yards = Object.values(layout.places);
  for (let row = 2; row < count - 2; row++) {
    for (let column = 2; column < count - 2; column++) {
      // Each decision has its own salt, so changing how one draw is used does not shift the rest.
      const chance = (salt: number) => hash01(column, row, 400 + salt);
      // The offset stays between 0.1 and 0.9 of a cell: column 2 with a draw of 0.5 gives (2 +
      // 0.5) * 3.7 = 9.25.
      const x = (column + 0.1 + 0.8 * chance(1)) * step;
      const y = (row + 0.1 + 0.8 * chance(2)) * step;
      const at = Math.floor(y) * N + Math.floor(x);
      const [h, wood] = [terrain.height[at]!, terrain.forest[at]!];
      if (h < 0.12 || terrain.road[at]! > 0.02 || terrain.mat[at]! >= 100) continue;
      const isShore = h < 1.1;
      const isBurnt = terrain.mat[at] === 8;
      const alone = isShore ? 0.05 : 0.012;
      // With even draws and `wood` at 1, about 66 cells in 100 pass; treeless open ground keeps
      // 1.2 in 100 and treeless shore 5.
      if (chance(0) > Math.max(alone, wood * 0.66)) continue;
      if (yards.some((yard) => Math.hypot(x - yard.x, y - yard.y) < yard.r * 0.72)) continue;
      if (world.blockedByStructure(x, y, 1.6)) continue;
      const kind = isBurnt ? 'dead' : kindFor(isShore, wood, valueNoise(x / 38, y / 38, 77), chance(3));
      const [least, most] = heights[kind];
      const height = least + (most - least) * chance(4);
      const r = kind === 'bush' || kind === 'sapling' ? 0.04 : 0.1 + height * 0.013;
      trees.push({ x, y, z: terrain.heightAt(x, y) - 0.08, h: height, kind: treeKinds.indexOf(kind), r });
    }
  }
  return trees;
}

function kindFor(isShore: boolean, wood: number, stand: number, chance: number): TreeKind {
  if (isShore) return chance < 0.4 ? 'willow' : chance < 0.62 ? 'dead' : chance < 0.8 ? 'alder' : 'bush';
  if (wood < 0.3)
    return chance < 0.3 ? 'birch' : chance < 0.42 ? 'oak' : chance < 0.5 ? 'pine' : chance < 0.75 ? 'sapling' : 'bush';
  if (chance > 0.9) return 'bush';
  // Bush and dead are cut off first, so the stands below see draws only up to 0.86: with `stand`
  // at 0.6, saplings take 0.75 to 0.86.
  if (chance > 0.86) return 'dead';
  if (stand > 0.56) return chance < 0.75 ? 'pine' : 'sapling';
  if (stand > 0.4) return chance < 0.62 ? 'spruce' : 'birch';
  return chance < 0.55 ? 'birch' : chance < 0.72 ? 'alder' : 'oak';
}
