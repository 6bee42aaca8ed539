/*
 * Packs five numbers per copy into one growing array and hands the filled part to the mesh's
 * 'copies' data. Whoever gathers a new frame sets n back to 0 first, as neither add nor send does.
 */
import type { OwnMesh, Tool } from '#lib/gpu/tool.ts';

/** Copies of one mesh, gathered anew in each frame. */
export class Copies {
  readonly mesh: OwnMesh;
  n = 0;
  private numbers = new Float32Array(5 * 256);

  constructor(mesh: OwnMesh) {
    this.mesh = mesh;
  }

  add(x: number, y: number, z: number, size: number, rot: number): void {
    const at = this.n++ * 5;
    // The first array holds 256 copies; the 257th would end at 1285, past 1280, so the room
    // doubles and the old numbers are carried over.
    if (at + 5 > this.numbers.length) {
      const larger = new Float32Array(this.numbers.length * 2);
      larger.set(this.numbers);
      this.numbers = larger;
    }
    this.numbers[at] = x;
    this.numbers[at + 1] = y;
    this.numbers[at + 2] = z;
    this.numbers[at + 3] = size;
    this.numbers[at + 4] = rot;
  }

  send(tool: Tool): void {
    if (this.n > 0) tool.refill(this.mesh, this.numbers.subarray(0, this.n * 5), 'copies');
  }
}
