/*
 * Keeps tree meshes for the cells round the camera, fetching them as they come within reach and
 * freeing them when far away. A cell's key moves from `asked` to `cells` when its parts arrive,
 * and a later call to `around` then hands out the mesh.
 */
import type { MeshPart } from '../scene/batch.ts';
import { CELL } from '../scene/scene.ts';
import type { Gpu, GpuMesh } from './gl.ts';

/** Whole trees round the camera, cell by cell. */
export class NearTrees {
  private readonly cells = new Map<string, GpuMesh>();
  private readonly asked = new Set<string>();
  private readonly gpu: Gpu;
  private readonly fetch: (ix: number, iz: number) => Promise<MeshPart[]>;

  constructor(gpu: Gpu, fetch: (ix: number, iz: number) => Promise<MeshPart[]>) {
    this.gpu = gpu;
    this.fetch = fetch;
  }

  /** Those within reach; what is missing comes later, and its cards stand there until then. */
  around(x: number, z: number, radius: number): GpuMesh[] {
    const found: GpuMesh[] = [];
    if (radius <= 0) return found;
    const [cx, cz] = [Math.floor(x / CELL), Math.floor(z / CELL)];
    const reach = Math.ceil(radius / CELL);
    for (let iz = cz - reach; iz <= cz + reach; iz++) {
      for (let ix = cx - reach; ix <= cx + reach; ix++) {
        // Distance to the nearest edge of the cell, 0 inside it. If CELL were 100, x = 130 and ix
        // = 2 would give 120 - 50 = 70.
        const away = Math.hypot(
          Math.max(0, Math.abs((ix + 0.5) * CELL - x) - CELL / 2),
          Math.max(0, Math.abs((iz + 0.5) * CELL - z) - CELL / 2),
        );
        if (away > radius) continue;
        const key = `${ix},${iz}`;
        const mesh = this.cells.get(key);
        if (mesh) found.push(mesh);
        else if (!this.asked.has(key) && this.asked.size < 3) {
          this.asked.add(key);
          void this.fetch(ix, iz).then((parts) => {
            this.asked.delete(key);
            this.cells.set(key, this.gpu.upload(parts));
          });
        }
      }
    }
    // The margin of 3 stops cells at the border from being freed and fetched in turn, and spares
    // the meshes just found.
    if (this.cells.size > 120) this.forget(cx, cz, reach + 3);
    return found;
  }

  private forget(cx: number, cz: number, reach: number): void {
    for (const [key, mesh] of this.cells) {
      const [ix, iz] = key.split(',').map(Number) as [number, number];
      if (Math.abs(ix - cx) <= reach && Math.abs(iz - cz) <= reach) continue;
      this.gpu.free(mesh);
      // A Map allows deleting the current entry while it is being walked through.
      this.cells.delete(key);
    }
  }
}
