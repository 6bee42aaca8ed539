/*
 * Builds the near meshes for one cell in a single batch, and gives an empty list when nothing
 * grows there.
 */
import { Batch, type MeshPart } from './batch.ts';
import { CELL, type Scene } from './scene.ts';
import { bushNear, treeNear } from './trees.ts';

/** Whole trees and bushes of one cell. */
export function buildTile(scene: Scene, ix: number, iz: number): MeshPart[] {
  const batch = new Batch(1024);
  // Tests the plant's own position, so one on a border falls to exactly one cell and is not drawn
  // twice.
  const isHere = ({ x, z }: { x: number; z: number }) => Math.floor(x / CELL) === ix && Math.floor(z / CELL) === iz;
  const [x, z] = [(ix + 0.5) * CELL, (iz + 0.5) * CELL];
  for (const tree of scene.nearTrees.at(x, z)) if (isHere(tree)) treeNear(batch, tree);
  for (const item of scene.bushes.at(x, z)) if (isHere(item) && item.type === 'bush') bushNear(batch, item);
  return batch.empty ? [] : batch.finish();
}
