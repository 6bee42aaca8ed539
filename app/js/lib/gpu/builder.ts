import { type Colour, readColour } from './colours.ts';
import { M4, type Matrix, V3 } from './matrices.ts';

type Point = readonly number[];
/** One colour, or one for each corner. */
type Colours = Colour | readonly Colour[];
type Coordinates = readonly (readonly number[])[] | null;

export type Face = 'front' | 'back' | 'left' | 'right' | 'top' | 'bottom';
export interface BoxOptions {
  /** Colours of single faces; a face of `null` is left out. */
  faces?: Partial<Record<Face, Colour | null>>;
  /** Stands on the origin instead of having it in its middle. */
  base?: boolean;
  /** Texture coordinates for each unit of length; without it a texture covers each face once. */
  uvScale?: number;
}
export interface EllipsoidOptions {
  /** The colour at a point, seen from the centre. */
  colorAt?(point: [number, number, number]): Colour;
  /** Facets in place of a round surface. */
  flat?: boolean;
}
export interface PrismOptions {
  capTop?: boolean;
  capBottom?: boolean;
  /** Sides that stay open; the first one begins at the front and goes to the left of whoever stands there. */
  skip?: readonly number[];
  /** Turns the first corner away from the front. */
  phase?: number;
  topColor?: Colour;
  /** Edged or round; without it, up to five sides are edged. */
  flat?: boolean;
}

/** Numbers of a vertex: position, normal, colour with its self-lit share, texture coordinates. */
export const vertexSize = 12;

const corners = [
  [0, 0],
  [1, 0],
  [1, 1],
  [0, 1],
];
const faceTurns: readonly [Face, Matrix, across: 0 | 2, up: 1 | 2, deep: 0 | 1 | 2][] = [
  ['front', M4.ident(), 0, 1, 2],
  ['back', M4.rotY(Math.PI), 0, 1, 2],
  ['right', M4.rotY(Math.PI / 2), 2, 1, 0],
  ['left', M4.rotY(-Math.PI / 2), 2, 1, 0],
  ['top', M4.rotX(-Math.PI / 2), 0, 2, 1],
  ['bottom', M4.rotX(Math.PI / 2), 0, 2, 1],
];

const isColour = (colours: Colours): colours is Colour =>
  typeof colours === 'number' || colours.every((part) => typeof part === 'number' && part <= 255);

/** Collects coloured, textured triangles under a stack of matrices. */
export class Builder {
  private vertices = new Float32Array(vertexSize * 256);
  private corners = new Uint32Array(1024);
  private frame = M4.ident();
  private normalFrame = normalMatrix(this.frame);
  private readonly frames: Matrix[] = [];
  /** How many vertices and indices have been collected. */
  vertexCount = 0;
  indexCount = 0;

  /** Views of what has been collected; they last until more is added. */
  get vertexData(): Float32Array<ArrayBuffer> {
    return this.vertices.subarray(0, this.vertexCount * vertexSize);
  }
  get indexData(): Uint32Array<ArrayBuffer> {
    return this.corners.subarray(0, this.indexCount);
  }

  /** Empties it for a mesh that is built anew each frame; the memory is kept. */
  clear(): this {
    this.vertexCount = 0;
    this.indexCount = 0;
    this.frames.length = 0;
    this.enter(M4.ident());
    return this;
  }

  push(...matrices: readonly ArrayLike<number>[]): this {
    this.frames.push(this.frame);
    this.enter(M4.chain(this.frame, ...matrices));
    return this;
  }

  pop(): this {
    const frame = this.frames.pop();
    if (!frame) throw new Error('pop without push');
    this.enter(frame);
    return this;
  }

  at(x: number, y: number, z: number, build: (builder: this) => void): this {
    this.push(M4.translate(x, y, z));
    build(this);
    return this.pop();
  }

  private enter(frame: Matrix): void {
    this.frame = frame;
    this.normalFrame = normalMatrix(frame);
  }

  /** Adds a vertex and answers its number. Most builders need only `quad` and `tri`. */
  vertex(point: Point, normal: Point, colour: readonly number[], u = 0, v = 0): number {
    const at = this.vertexCount * vertexSize;
    if (at + vertexSize > this.vertices.length) this.vertices = grown(this.vertices);
    const { vertices, frame: m, normalFrame: n } = this;
    const [x, y, z] = [point[0]!, point[1]!, point[2]!];
    vertices[at] = m[0]! * x + m[4]! * y + m[8]! * z + m[12]!;
    vertices[at + 1] = m[1]! * x + m[5]! * y + m[9]! * z + m[13]!;
    vertices[at + 2] = m[2]! * x + m[6]! * y + m[10]! * z + m[14]!;
    const [nx, ny, nz] = [normal[0]!, normal[1]!, normal[2]!];
    const [wx, wy, wz] = [
      n[0]! * nx + n[3]! * ny + n[6]! * nz,
      n[1]! * nx + n[4]! * ny + n[7]! * nz,
      n[2]! * nx + n[5]! * ny + n[8]! * nz,
    ];
    const length = Math.sqrt(wx * wx + wy * wy + wz * wz) || 1;
    vertices[at + 3] = wx / length;
    vertices[at + 4] = wy / length;
    vertices[at + 5] = wz / length;
    vertices[at + 6] = colour[0]!;
    vertices[at + 7] = colour[1]!;
    vertices[at + 8] = colour[2]!;
    vertices[at + 9] = colour[3]!;
    vertices[at + 10] = u;
    vertices[at + 11] = v;
    return this.vertexCount++;
  }

  /** Joins three vertices by their numbers. */
  triangle(a: number, b: number, c: number): void {
    if (this.indexCount + 3 > this.corners.length) this.corners = grown(this.corners);
    this.corners[this.indexCount++] = a;
    this.corners[this.indexCount++] = b;
    this.corners[this.indexCount++] = c;
  }

  private face(points: readonly Point[], colours: Colours, uvs: Coordinates, normals?: readonly Point[] | null): void {
    const single = isColour(colours) ? readColour(colours) : undefined;
    const flat = normals ? undefined : flatNormal(points);
    const uv = uvs ?? corners;
    const first = this.vertexCount;
    points.forEach((point, at) => {
      const colour = single ?? readColour((colours as readonly Colour[])[at]!);
      this.vertex(point, flat ?? normals![at]!, colour, uv[at]![0], uv[at]![1]);
    });
    this.triangle(first, first + 1, first + 2);
    if (points.length === 4) this.triangle(first, first + 2, first + 3);
  }

  quad(
    p00: Point,
    p10: Point,
    p11: Point,
    p01: Point,
    colours: Colours,
    uvs: Coordinates = null,
    normals?: readonly Point[] | null,
  ): this {
    this.face([p00, p10, p11, p01], colours, uvs, normals);
    return this;
  }

  tri(
    p0: Point,
    p1: Point,
    p2: Point,
    colours: Colours,
    uvs: Coordinates = null,
    normals?: readonly Point[] | null,
  ): this {
    this.face([p0, p1, p2], colours, uvs, normals);
    return this;
  }

  box(width: number, height: number, depth: number, colour: Colour, options: BoxOptions = {}): this {
    const { faces = {}, base = false, uvScale } = options;
    const sizes = [width, height, depth];
    for (const [name, turn, across, up, deep] of faceTurns) {
      const own = faces[name] === undefined ? colour : faces[name];
      if (own === null) continue;
      const [w, h, d] = [sizes[across]! / 2, sizes[up]! / 2, sizes[deep]! / 2];
      const [u, v] = uvScale ? [w * 2 * uvScale, h * 2 * uvScale] : [1, 1];
      this.push(M4.translate(0, base ? height / 2 : 0, 0), turn);
      this.quad([-w, -h, d], [w, -h, d], [w, h, d], [-w, h, d], own, [
        [0, 0],
        [u, 0],
        [u, v],
        [0, v],
      ]);
      this.pop();
    }
    return this;
  }

  /** Its texture runs once around, with its middle at the front (+z), and from the lowest point to the highest. */
  ellipsoid(
    rx: number,
    ry: number,
    rz: number,
    around: number,
    up: number,
    colour: Colour,
    { colorAt, flat = false }: EllipsoidOptions = {},
  ): this {
    const single = readColour(colour);
    const pointAt = (u: number, v: number): [number, number, number] => {
      const [yaw, pitch] = [(u * 2 - 1) * Math.PI, (v - 0.5) * Math.PI];
      return [rx * Math.sin(yaw) * Math.cos(pitch), ry * Math.sin(pitch), rz * Math.cos(yaw) * Math.cos(pitch)];
    };
    const colourOf = (point: [number, number, number]) => (colorAt ? readColour(colorAt(point)) : single);
    if (flat) {
      for (let row = 0; row < up; row++) {
        for (let column = 0; column < around; column++) {
          const [u0, u1, v0, v1] = [column / around, (column + 1) / around, row / up, (row + 1) / up];
          const corners = [
            [u0, v0],
            [u1, v0],
            [u1, v1],
            [u0, v1],
          ];
          // At the poles two corners are one.
          const used = row === 0 ? [0, 2, 3] : row === up - 1 ? [0, 1, 2] : [0, 1, 2, 3];
          const uvs = used.map((at) => corners[at]!);
          const points = uvs.map(([u, v]) => pointAt(u!, v!));
          this.face(points, points.map(colourOf), uvs);
        }
      }
      return this;
    }
    this.grid(around, up, (u, v) => {
      const point = pointAt(u, v);
      const normal = [point[0] / (rx * rx || 1), point[1] / (ry * ry || 1), point[2] / (rz * rz || 1)];
      return this.vertex(point, normal, colourOf(point), u, v);
    });
    return this;
  }

  /** A surface of `columns` by `rows` cells; `add` adds the vertex at a place from 0 to 1 and answers its number. */
  grid(columns: number, rows: number, add: (u: number, v: number) => number): void {
    const first = this.vertexCount;
    for (let row = 0; row <= rows; row++) {
      for (let column = 0; column <= columns; column++) add(column / columns, row / rows);
    }
    for (let row = 0; row < rows; row++) {
      for (let column = 0; column < columns; column++) {
        const a = first + row * (columns + 1) + column;
        const d = a + columns + 1;
        this.triangle(a, a + 1, d + 1);
        this.triangle(a, d + 1, d);
      }
    }
  }

  /** A tube along y from one ellipse to another. */
  prism(
    sides: number,
    rx0: number,
    rz0: number,
    y0: number,
    rx1: number,
    rz1: number,
    y1: number,
    colour: Colour,
    options: PrismOptions = {},
  ): this {
    const { capTop = true, capBottom = true, skip = [], phase = 0, topColor = colour, flat = sides < 6 } = options;
    const ring = (rx: number, y: number, rz: number) =>
      Array.from({ length: sides + 1 }, (_, at) => {
        const angle = phase + (at / sides) * 2 * Math.PI;
        return [rx * Math.sin(angle), y, rz * Math.cos(angle)];
      });
    const [low, high] = [ring(rx0, y0, rz0), ring(rx1, y1, rz1)];
    const [rx, rz] = [(rx0 + rx1) / 2, (rz0 + rz1) / 2];
    const normals = low.map((_, at) => {
      const angle = phase + (at / sides) * 2 * Math.PI;
      const [s, c] = [Math.sin(angle), Math.cos(angle)];
      return V3.cross([rx * c, 0, -rz * s], [(rx1 - rx0) * s, y1 - y0, (rz1 - rz0) * c]);
    });
    for (let side = 0; side < sides; side++) {
      if (skip.includes(side)) continue;
      const next = side + 1;
      const uvs = [
        [side / sides, 0],
        [next / sides, 0],
        [next / sides, 1],
        [side / sides, 1],
      ];
      const round = [normals[side]!, normals[next]!, normals[next]!, normals[side]!];
      this.quad(low[side]!, low[next]!, high[next]!, high[side]!, colour, uvs, flat ? null : round);
    }
    if (capBottom) this.fan(low, colour, -1);
    if (capTop) this.fan(high, topColor, 1);
    return this;
  }

  /** Faces up. */
  disc(radius: number, segments: number, colour: Colour, y = 0): this {
    const ring = Array.from({ length: segments + 1 }, (_, at) => {
      const angle = (at / segments) * 2 * Math.PI;
      return [radius * Math.sin(angle), y, radius * Math.cos(angle)];
    });
    this.fan(ring, colour, 1);
    return this;
  }

  /** Closes a ring around the y axis. */
  private fan(ring: readonly Point[], colour: Colour, facing: 1 | -1): void {
    const reach = Math.max(...ring.map(([x, , z]) => Math.max(Math.abs(x!), Math.abs(z!))));
    if (reach < 1e-6) return;
    const own = readColour(colour);
    const normal = [0, facing, 0];
    const centre = this.vertex([0, ring[0]![1]!, 0], normal, own, 0.5, 0.5);
    for (const point of ring)
      this.vertex(point, normal, own, 0.5 + point[0]! / reach / 2, 0.5 - (facing * point[2]!) / reach / 2);
    for (let at = 1; at < ring.length; at++) {
      if (facing > 0) this.triangle(centre, centre + at, centre + at + 1);
      else this.triangle(centre, centre + at + 1, centre + at);
    }
  }
}

function grown<T extends Float32Array<ArrayBuffer> | Uint32Array<ArrayBuffer>>(data: T): T {
  const larger = new (data.constructor as new (length: number) => T)(data.length * 2);
  larger.set(data);
  return larger;
}

/** Of the diagonals, so that a corner that is there twice does no harm. */
function flatNormal(points: readonly Point[]): Point {
  const [a, b, c, d = a] = points as [Point, Point, Point, Point?];
  return points.length === 4 ? V3.cross(V3.sub(c, a), V3.sub(d, b)) : V3.cross(V3.sub(b, a), V3.sub(c, a));
}

/** Nine numbers that turn normals rightly also where a matrix stretches or mirrors. */
function normalMatrix(m: Matrix): readonly number[] {
  const [x, y, z] = [
    [m[0]!, m[1]!, m[2]!],
    [m[4]!, m[5]!, m[6]!],
    [m[8]!, m[9]!, m[10]!],
  ] as const;
  const columns = [V3.cross(y, z), V3.cross(z, x), V3.cross(x, y)];
  const sign = V3.dot(x, columns[0]!) < 0 ? -1 : 1;
  return columns.flat().map((part) => part * sign);
}
