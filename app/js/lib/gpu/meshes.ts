import { Builder } from './builder.ts';
import { type Colour, readColour } from './colours.ts';
import { M4, V3 } from './matrices.ts';

type Point = readonly number[];

/**
 * Shapes by their places and half sizes, as models written in numbers want them; all of them add to one builder.
 * `const gun = new Meshes(); gun.cbox(0, 0.04, 0, 0.02, 0.03, 0.15, 0x333333); r.mesh(gun.builder);`
 */
export class Meshes {
  readonly builder: Builder;
  private readonly isZUp: boolean;

  /** `up: 'z'` lets cylinders, spheres and pyramids stand along z. */
  constructor({ builder = new Builder(), up = 'y' }: { builder?: Builder; up?: 'y' | 'z' } = {}) {
    this.builder = builder;
    this.isZUp = up === 'z';
  }

  get count(): number {
    return this.builder.vertexCount;
  }

  /** Everything that `fill` adds is transformed by the matrix. */
  with(matrix: ArrayLike<number>, fill: (meshes: this) => void): this {
    this.builder.push(matrix);
    fill(this);
    this.builder.pop();
    return this;
  }

  private standing(x: number, y: number, z: number, fill: (builder: Builder) => void): this {
    const { builder } = this;
    builder.push(M4.translate(x, y, z), this.isZUp ? M4.rotX(Math.PI / 2) : M4.ident());
    fill(builder);
    builder.pop();
    return this;
  }

  /** Around its centre, with half sizes. */
  cbox(x: number, y: number, z: number, hx: number, hy: number, hz: number, colour: Colour, uvScale?: number): this {
    this.builder.at(x, y, z, (b) => b.box(hx * 2, hy * 2, hz * 2, colour, uvScale ? { uvScale } : {}));
    return this;
  }

  /** Between two corners. */
  box(x0: number, y0: number, z0: number, x1: number, y1: number, z1: number, colour: Colour, uvScale?: number): this {
    const [hx, hy, hz] = [Math.abs(x1 - x0) / 2, Math.abs(y1 - y0) / 2, Math.abs(z1 - z0) / 2];
    return this.cbox((x0 + x1) / 2, (y0 + y1) / 2, (z0 + z1) / 2, hx, hy, hz, colour, uvScale);
  }

  /** Upright on a point, from one radius to another. */
  cyl(
    x: number,
    y: number,
    z: number,
    r0: number,
    r1: number,
    height: number,
    sides: number,
    colour: Colour,
    caps = true,
  ): this {
    const options = { capTop: caps, capBottom: caps };
    return this.standing(x, y, z, (b) => b.prism(sides, r0, r0, 0, r1, r1, height, colour, options));
  }

  sphere(
    x: number,
    y: number,
    z: number,
    rx: number,
    ry: number,
    rz: number,
    around: number,
    up: number,
    colour: Colour,
  ): this {
    if (this.isZUp) return this.standing(x, y, z, (b) => b.ellipsoid(rx, rz, ry, around, up, colour));
    return this.standing(x, y, z, (b) => b.ellipsoid(rx, ry, rz, around, up, colour));
  }

  /** Four sides without a base. With `uvSize` a texture covers so many metres, else each side once. */
  pyramid(x: number, y: number, z: number, half: number, height: number, colour: Colour, uvSize = 0): this {
    const corners = [
      [-half, 0, half],
      [half, 0, half],
      [half, 0, -half],
      [-half, 0, -half],
    ];
    const slant = Math.hypot(half, height);
    const uvs = uvSize
      ? [
          [0, 0],
          [(2 * half) / uvSize, 0],
          [half / uvSize, -slant / uvSize],
        ]
      : [
          [0, 1],
          [1, 1],
          [0.5, 0],
        ];
    return this.standing(x, y, z, (b) => {
      corners.forEach((corner, at) => {
        b.tri(corner, corners[(at + 1) % 4]!, [0, height, 0], colour, uvs);
      });
    });
  }

  poly4(a: Point, b: Point, c: Point, d: Point, colour: Colour, uvs: readonly Point[] | null = null): this {
    this.builder.quad(a, b, c, d, colour, uvs);
    return this;
  }

  /** Without a normal the triangle has its own. */
  tri(
    points: readonly [Point, Point, Point],
    colour: Colour,
    normal: Point | null = null,
    uvs: readonly Point[] | null = null,
  ): this {
    this.builder.tri(...points, colour, uvs, normal && [normal, normal, normal]);
    return this;
  }

  vert(x: number, y: number, z: number, nx: number, ny: number, nz: number, u: number, v: number, colour: Colour) {
    return this.builder.vertex([x, y, z], [nx, ny, nz], readColour(colour), u, v);
  }

  /** Copies what another one has collected, under the matrix that holds here. */
  append(other: Meshes | Builder): this {
    const { vertexData: data, indexData } = other instanceof Builder ? other : other.builder;
    const first = this.count;
    for (let at = 0; at < data.length; at += 12) {
      const part = (from: number, length: number) => Array.from(data.subarray(at + from, at + from + length));
      this.builder.vertex(part(0, 3), part(3, 3), part(6, 4), data[at + 10], data[at + 11]);
    }
    for (let at = 0; at < indexData.length; at += 3)
      this.builder.triangle(first + indexData[at]!, first + indexData[at + 1]!, first + indexData[at + 2]!);
    return this;
  }

  /** The middle of all vertices and the radius of a ball around them, for a `frustum`. */
  get ball(): { at: Point; radius: number } {
    const data = this.builder.vertexData;
    let [low, high]: [number[], number[]] = [
      [Infinity, Infinity, Infinity],
      [-Infinity, -Infinity, -Infinity],
    ];
    for (let at = 0; at < data.length; at += 12) {
      low = low.map((part, axis) => Math.min(part, data[at + axis]!));
      high = high.map((part, axis) => Math.max(part, data[at + axis]!));
    }
    return { at: V3.lerp(low, high, 0.5), radius: V3.len(V3.sub(high, low)) / 2 };
  }
}
