import type { Mesh } from './renderer.ts';

/** Numbers of a copy: three rows of its matrix, its tint and opacity. */
export const copySize = 16;

/**
 * Places of one mesh that is drawn many times in one go: trees, soldiers, confetti.
 * `const trees = r.copies(); trees.add(matrix, [1, 0.9, 0.8]); r.drawMany(tree, trees);`
 * They are sent once, and again only after a change.
 */
export class Copies {
  readonly buffer: WebGLBuffer;
  /** How each mesh is read together with these copies. */
  readonly arrays = new Map<Mesh, WebGLVertexArrayObject>();
  numbers = new Float32Array(copySize * 64);
  count = 0;
  hasChanged = false;

  constructor(buffer: WebGLBuffer) {
    this.buffer = buffer;
  }

  clear(): this {
    this.count = 0;
    this.hasChanged = true;
    return this;
  }

  add(matrix: ArrayLike<number>, tint?: readonly number[], alpha = 1): this {
    if ((this.count + 1) * copySize > this.numbers.length) {
      const larger = new Float32Array(this.numbers.length * 2);
      larger.set(this.numbers);
      this.numbers = larger;
    }
    return this.set(this.count++, matrix, tint, alpha);
  }

  /** Moves a copy that is there. */
  set(index: number, matrix: ArrayLike<number>, tint?: readonly number[], alpha = 1): this {
    const { numbers } = this;
    const at = index * copySize;
    for (let row = 0; row < 3; row++) {
      for (let column = 0; column < 4; column++) numbers[at + row * 4 + column] = matrix[column * 4 + row]!;
      numbers[at + 12 + row] = tint ? tint[row]! : 1;
    }
    numbers[at + 15] = alpha;
    this.hasChanged = true;
    return this;
  }
}
