import { landmarkMesh } from './chunk.ts';
import { pylons } from './roads.ts';
import { Chunk, type ChunkMesh, type Scene } from './scene.ts';

/** Something tall, as a piece of its own for whoever is too far away to see the streets around it. */
export interface Sight {
  /** The number of the chunk that shows it from near. */
  at: number;
  x: number;
  z: number;
  mesh: ChunkMesh;
}
const tall = 42;

/** By these one knows from everywhere where the river and the old town are. */
export function sightsOf(scene: Scene): Sight[] {
  const sights: Sight[] = [];
  const add = (x: number, z: number, build: (chunk: Chunk) => void) => {
    const chunk = new Chunk(0, 0, x, z);
    build(chunk);
    if (chunk.y1 > tall) sights.push({ at: scene.chunks.indexOf(scene.chunkAt(x, z)), x, z, mesh: chunk.finish() });
  };
  for (const landmark of scene.w.landmarks)
    add(landmark.x, landmark.z, (chunk) => landmarkMesh(scene, chunk, landmark));
  for (const e of scene.w.edges) if (e.bridge) add(...e.pts[0]!, (chunk) => pylons(scene, chunk, e));
  return sights;
}
