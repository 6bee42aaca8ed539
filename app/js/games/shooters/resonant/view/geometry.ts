import { Builder, vertexSize } from '#lib/gpu/builder.ts';

export type Colour = readonly [r: number, g: number, b: number];
type Point = readonly [x: number, y: number, z: number];
/** Which way a face looks: across z, across x, up or down; 3 shows a whole picture once. */
export type FaceClass = 0 | 1 | 2 | 3;

/** Numbers of a vertex: place, colour, material and face class. */
export const geometrySize = 8;

/** The six faces of a box by their corners, of which the lowest bit is x, then y, then z. */
const faces: readonly { corners: readonly [number, number, number, number]; shade: number; face: FaceClass }[] = [
  { corners: [0, 1, 3, 2], shade: 0.75, face: 0 },
  { corners: [5, 4, 6, 7], shade: 0.85, face: 0 },
  { corners: [4, 0, 2, 6], shade: 0.7, face: 1 },
  { corners: [1, 5, 7, 3], shade: 0.9, face: 1 },
  { corners: [2, 3, 7, 6], shade: 1, face: 2 },
  { corners: [4, 5, 1, 0], shade: 0.5, face: 2 },
];

/** Boxes and other shapes as triangles whose colours already have their shades. */
export class Geometry {
  readonly vertices: number[] = [];

  get count(): number {
    return this.vertices.length / geometrySize;
  }

  /** Around its middle, turned about the vertical. */
  box(x: number, y: number, z: number, w: number, h: number, d: number, colour: Colour, material = 0, yaw = 0): this {
    const [s, c] = [Math.sin(yaw), Math.cos(yaw)];
    const corner = (bits: number): Point => {
      const [dx, dy, dz] = [(bits & 1 ? w : -w) / 2, (bits & 2 ? h : -h) / 2, (bits & 4 ? d : -d) / 2];
      return [x + c * dx + s * dz, y + dy, z - s * dx + c * dz];
    };
    for (const { corners, shade, face } of faces) {
      const [a, b, e, f] = corners.map(corner) as [Point, Point, Point, Point];
      this.quad(a, b, e, f, [colour[0] * shade, colour[1] * shade, colour[2] * shade], material, face);
    }
    return this;
  }

  /** Corners 0, 1, 2 and 0, 2, 3. */
  quad(a: Point, b: Point, c: Point, d: Point, colour: Colour, material = 0, face: FaceClass = 0): this {
    for (const point of [a, b, c, a, c, d]) this.vertices.push(...point, ...colour, material, face);
    return this;
  }

  /** Round and slanting shapes; their faces get the shades of a box that looks the same way. */
  shape(fill: (builder: Builder) => unknown, material = 0): this {
    const builder = new Builder();
    fill(builder);
    const { vertexData: data, indexData } = builder;
    for (const index of indexData) {
      const at = index * vertexSize;
      const [nx, ny, nz] = [data[at + 3]!, data[at + 4]!, data[at + 5]!];
      const shade = nx * nx * (nx > 0 ? 0.9 : 0.7) + ny * ny * (ny > 0 ? 1 : 0.5) + nz * nz * (nz > 0 ? 0.85 : 0.75);
      const face = Math.abs(ny) > 0.7 ? 2 : Math.abs(nx) > Math.abs(nz) ? 1 : 0;
      const colour = [data[at + 6]! * shade, data[at + 7]! * shade, data[at + 8]! * shade];
      this.vertices.push(data[at]!, data[at + 1]!, data[at + 2]!, ...colour, material, face);
    }
    return this;
  }
}
