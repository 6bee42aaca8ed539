import type { Box } from '../rules/boxes.ts';
import { uvOf } from './atlas.ts';

/** Numbers of a vertex: place, picture, sky light, lamp light, shade. */
export const STRIDE = 8;

export interface Face {
  name: 'left' | 'right' | 'top' | 'bottom' | 'back' | 'front';
  /** 0 or 1 for each axis. */
  corners: readonly (readonly [number, number, number])[];
  shade: number;
}
/** −x, +x, top, bottom, −z, and +z, where the faces of box models look. */
export const FACES: readonly Face[] = [
  {
    name: 'left',
    corners: [
      [0, 0, 0],
      [0, 0, 1],
      [0, 1, 1],
      [0, 1, 0],
    ],
    shade: 0.7,
  },
  {
    name: 'right',
    corners: [
      [1, 0, 1],
      [1, 0, 0],
      [1, 1, 0],
      [1, 1, 1],
    ],
    shade: 0.7,
  },
  {
    name: 'top',
    corners: [
      [0, 1, 1],
      [1, 1, 1],
      [1, 1, 0],
      [0, 1, 0],
    ],
    shade: 1,
  },
  {
    name: 'bottom',
    corners: [
      [0, 0, 0],
      [1, 0, 0],
      [1, 0, 1],
      [0, 0, 1],
    ],
    shade: 0.52,
  },
  {
    name: 'back',
    corners: [
      [1, 0, 0],
      [0, 0, 0],
      [0, 1, 0],
      [1, 1, 0],
    ],
    shade: 0.84,
  },
  {
    name: 'front',
    corners: [
      [0, 0, 1],
      [1, 0, 1],
      [1, 1, 1],
      [0, 1, 1],
    ],
    shade: 0.84,
  },
];

export type TextureSet = Partial<Record<Face['name'] | 'side' | 'face', string>>;
type Point = readonly [number, number, number];

/** Gathers the vertices of faces, four each. */
export class MeshBuilder {
  length = 0;
  private numbers = new Float32Array(1 << 16);

  reset(): this {
    this.length = 0;
    return this;
  }

  vertex(x: number, y: number, z: number, u: number, v: number, sky: number, block: number, shade: number): void {
    if (this.length + STRIDE > this.numbers.length) {
      const larger = new Float32Array(this.numbers.length * 2);
      larger.set(this.numbers);
      this.numbers = larger;
    }
    const { numbers } = this;
    let at = this.length;
    numbers[at++] = x;
    numbers[at++] = y;
    numbers[at++] = z;
    numbers[at++] = u;
    numbers[at++] = v;
    numbers[at++] = sky;
    numbers[at++] = block;
    numbers[at++] = shade;
    this.length = at;
  }

  quad(
    points: readonly Point[],
    uvs: readonly (readonly [number, number])[],
    sky: number,
    block: number,
    shade: number,
  ): void {
    for (let corner = 0; corner < 4; corner++) {
      const [x, y, z] = points[corner]!;
      const [u, v] = uvs[corner]!;
      this.vertex(x, y, z, u, v, sky, block, shade);
    }
  }

  uv(name: string): readonly [number, number, number, number] {
    return uvOf(name);
  }

  /** A box along the axes; of each picture only the part is seen that a whole cell would show there. */
  box({ x0, y0, z0, x1, y1, z1 }: Box, set: TextureSet, sky: number, block: number, x = 0, y = 0, z = 0): void {
    for (const { name, corners, shade } of FACES) {
      const texture = set[name] ?? set.side;
      if (!texture) continue;
      const [u0, v0, u1, v1] = uvOf(texture);
      const points = corners.map(([cx, cy, cz]): Point => [cx ? x1 : x0, cy ? y1 : y0, cz ? z1 : z0]);
      const uvs = points.map(([px, py, pz]): [number, number] => {
        const across = name === 'left' || name === 'right' ? pz : px;
        const down = name === 'top' || name === 'bottom' ? pz : 1 - py;
        return [u0 + (u1 - u0) * Math.min(1, Math.max(0, across)), v0 + (v1 - v0) * Math.min(1, Math.max(0, down))];
      });
      this.quad(
        points.map(([px, py, pz]): Point => [px + x, py + y, pz + z]),
        uvs,
        sky,
        block,
        shade,
      );
    }
  }

  /** Pushes what was added since `from` aside, the less the higher it is: a torch that leans at its wall. */
  lean(from: number, dx: number, dz: number, foot: number, rise: number): void {
    const { numbers } = this;
    for (let at = from; at < this.length; at += STRIDE) {
      const share = 1 + (numbers[at + 1]! - foot) * rise * 2;
      numbers[at] = numbers[at]! + dx * share;
      numbers[at + 2] = numbers[at + 2]! + dz * share;
    }
  }

  /** What was built, until something else is: for whoever sends it on at once. */
  view(): Float32Array<ArrayBuffer> {
    return this.numbers.subarray(0, this.length) as Float32Array<ArrayBuffer>;
  }
  slice(): Float32Array<ArrayBuffer> {
    return this.numbers.slice(0, this.length);
  }
}
