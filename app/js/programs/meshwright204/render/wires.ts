import type { Material } from '../data/types.ts';

export interface Wire {
  a: number;
  b: number;
  material: Pick<Material, 'r' | 'g' | 'b'>;
}
/** x and y in pixels from the lower left, and the depth. */
export type ScreenPoint = readonly [x: number, y: number, z: number];

/** Draws the edges of materials that show nothing else; what stands before them hides them. */
export function drawWires(
  database: { wires: readonly Wire[] },
  verts: readonly (ScreenPoint | null)[],
  img: Float32Array,
  zimg: Float32Array,
  W: number,
  H: number,
): void {
  for (const { a, b, material } of database.wires) {
    const [from, to] = [verts[a], verts[b]];
    if (!from || !to) continue;
    const [dx, dy, dz] = [to[0] - from[0], to[1] - from[1], to[2] - from[2]];
    const steps = Math.ceil(Math.max(Math.abs(dx), Math.abs(dy))) + 1;
    if (steps > 20_000) continue; // One end lies nearly at the eye.
    for (let step = 0; step < steps; step++) {
      const t = steps > 1 ? step / (steps - 1) : 0;
      const x = Math.floor(from[0] + dx * t);
      const y = Math.floor(from[1] + dy * t);
      if (x < 0 || y < 0 || x >= W || y >= H) continue;
      const at = y * W + x;
      if (from[2] + dz * t > zimg[at]! + 0.01) continue;
      img[at * 4] = material.r;
      img[at * 4 + 1] = material.g;
      img[at * 4 + 2] = material.b;
      img[at * 4 + 3] = 1;
    }
  }
}
