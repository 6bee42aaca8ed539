/*
 * Turns the contents of a chunk into meshes. `buildChunk` hands the chunk to one builder after
 * another; they write into batches that the chunk gives out by name, and `finish` collects the
 * result. Because those batches are shared, matrix and default material are put back after use.
 * Heights reported through `chunk.grow` go along with the geometry.
 */
import { rng } from '../core/math.ts';
import { WHITE } from '../pictures/marks.ts';
import type { Landmark } from '../world/records.ts';
import { MAT } from './batch.ts';
import { groundMesh, waterMesh } from './ground.ts';
import { houseMesh } from './houses.ts';
import { LM } from './landmarks.ts';
import { paintMesh, patchMesh } from './patches.ts';
import { pieceMesh } from './pieces.ts';
import { blank, PROPS } from './props.ts';
import { railMesh, wireMesh } from './rails.ts';
import { junction, pylons, roadMesh } from './roads.ts';
import { CHUNK, type Chunk, type ChunkMesh, type Scene } from './scene.ts';
import { namePlate, signpost, structMesh } from './structs.ts';
import { decor, treeFar } from './trees.ts';

/** Ground cells round the city, and far from it. */
const FINE = 10;
const COARSE = 25;

/** Everything that stands still in a chunk, as meshes. */
export function buildChunk(scene: Scene, chunk: Chunk): ChunkMesh {
  const ring = scene.ring(chunk.ix, chunk.iz);
  const middle = [chunk.x0 + CHUNK / 2, chunk.z0 + CHUNK / 2] as const;
  // A corner lies about 0.71 chunk sides from the middle, so a margin of 0.75 reaches beyond it.
  // Such a far chunk gets a single sheet of water and no land.
  if (ring >= 2 && scene.w.out!.outWater(...middle) < -0.75 * CHUNK) waterMesh(chunk);
  else groundMesh(scene, chunk, ring < 2 ? FINE : COARSE);
  for (const run of chunk.runs) {
    roadMesh(scene, chunk, run);
    // An edge can have further runs; the one that starts at 0 brings the pylons, so they are not
    // built again.
    if (run.e.bridge && run.from === 0) pylons(scene, chunk, run.e);
  }
  for (const node of chunk.nodes) junction(scene, chunk, node);
  for (const building of chunk.buildings) houseMesh(chunk, building);
  // `treeFar` builds the tree and also returns what is added to its foot as height.
  for (const tree of chunk.trees) chunk.grow(tree.y, tree.y + treeFar(chunk.g('trees'), tree));
  for (const item of chunk.flora) if (item.type !== 'bush' || item.kind === 'ant') decor(chunk.g('rocks'), item);
  for (const patch of chunk.patches) patchMesh(scene, chunk, patch);
  for (const line of chunk.paint) paintMesh(scene, chunk, line);
  for (const [from, to] of chunk.rails) railMesh(scene, chunk, from, to);
  wireMesh(scene, chunk);
  for (const struct of chunk.structs) structMesh(chunk, struct);
  for (const piece of chunk.pieces) pieceMesh(chunk, piece);
  for (const post of chunk.posts) signpost(chunk, post);
  for (const plate of chunk.plates) namePlate(chunk, plate);
  furniture(chunk);
  for (const landmark of chunk.landmarks) landmarkMesh(scene, chunk, landmark);
  return chunk.finish();
}

/** Small things by the road, each with its own chance. */
function furniture(chunk: Chunk): void {
  const b = chunk.g('street');
  b.uvw = blank;
  for (const prop of chunk.props) {
    if (prop.isBroken) continue;
    b.setM(prop.x, prop.y, prop.z, prop.yaw);
    // The seed comes from the place, so a prop looks the same whenever its chunk is rebuilt: x =
    // 10 and z = 20 give 270. Types without a builder are passed over.
    PROPS[prop.type]?.(b, prop, rng(Math.abs(Math.round(prop.x * 13 + prop.z * 7))));
    chunk.grow(prop.y, prop.y + 9);
  }
  b.clearM();
}

export function landmarkMesh({ w }: Scene, chunk: Chunk, { type, x, y, z, yaw }: Landmark): void {
  const build = LM[type];
  if (!build) return;
  const [b, walls, m] = [chunk.g('surf'), chunk.g('walls'), chunk.g('marks')];
  for (const batch of [b, walls, m]) batch.setM(x, y, z, yaw);
  walls.uvw = [0, 0];
  m.uvw = WHITE;
  // `marks` is lit as a whole.
  b.mat = walls.mat = type === 'containers' ? 0 : MAT.FLOODLIT;
  // The builder works around its own origin and returns its height, which counts from y.
  const height = build({ b, walls, m, rng: rng(w.seed + 9 + Math.round(x)) });
  // Without this reset, later shapes in the same batches would be floodlit too.
  b.mat = walls.mat = 0;
  for (const batch of [b, walls, m]) batch.clearM();
  chunk.grow(y, y + height);
}
