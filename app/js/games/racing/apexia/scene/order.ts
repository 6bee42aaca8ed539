import { worldStages } from '../world/build.ts';
import { World } from '../world/world.ts';
import type { MeshPart } from './batch.ts';
import { buildChunk } from './chunk.ts';
import { type ChunkMesh, Scene } from './scene.ts';
import { buildTile } from './tile.ts';

/** What the page asks of the thread that makes meshes; `broken` names the furniture of the chunk that has fallen over. */
export type Order =
  | { seed: number; chunk: number; broken: readonly number[] }
  | { seed: number; tile: readonly [ix: number, iz: number] };
export type Answer = ChunkMesh | MeshPart[];

let scene: Scene | undefined;
/** A city of one's own, made when it is first needed, or the page's, where there is only one thread. */
export function enterScene(own: Scene): void {
  scene = own;
}

export function* work(order: Order): Generator<number, Answer> {
  if (!scene) {
    const world = new World(order.seed);
    for (const { steps } of worldStages(world)) yield* steps();
    scene = new Scene(world);
  }
  if ('tile' in order) return buildTile(scene, ...order.tile);
  const chunk = scene.chunks[order.chunk]!;
  for (const [at, prop] of chunk.props.entries()) prop.isBroken = order.broken.includes(at);
  return buildChunk(scene, chunk);
}

export function buffersOf(answer: Answer): Transferable[] {
  const parts = Array.isArray(answer) ? answer : Object.values(answer.groups).flat();
  return parts.flatMap(({ data, idx }) => [data.buffer, idx.buffer]);
}
