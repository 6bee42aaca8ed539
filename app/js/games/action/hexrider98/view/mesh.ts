/*
 * Gathers boxes, tapered blocks, tubes, balls, cards and free quads as triangles in two plain
 * arrays, one of vertex numbers and one of indices into them. The shape methods work out corners
 * and normals and hand them to vertex, which applies the transform M and stamps the bone before it
 * appends. Both are read at the moment of adding, so they must be set before the pieces they
 * concern. Shape methods return the mesh, which lets calls be chained.
 */
import { M4, type Matrix } from '#lib/gpu/matrices.ts';

/** Red, green, blue, and a fourth that is 0 unless the surface glows. */
export type Colour = readonly [number, number, number, number];
export type Point = readonly [number, number, number];
type Spot = readonly [u: number, v: number];

/**
 * Channels come out between 0 and 1: 0xff8000 gives 1, 128/255 and 0. Red is shifted down without
 * a mask, so the number must not exceed 0xffffff.
 */
const parts = (hex: number) => [(hex >> 16) / 255, ((hex >> 8) & 255) / 255, (hex & 255) / 255] as const;
export const rgb = (hex: number): Colour => [...parts(hex), 0];
export const G = (hex: number): Colour => [...parts(hex), 1];
export const W: Colour = [1, 1, 1, 0];

/**
 * In the corner order of quad: the first two corners get v = 1 and the last two v = 0, so a side
 * face must start with its foot.
 */
const whole: readonly Spot[] = [
  [0, 1],
  [1, 1],
  [1, 0],
  [0, 0],
];
/** Numbers of a vertex: place, normal, spot on the texture, colour, and the part of a model that moves it. */
export const stride = 13;

/** A growing list of triangles. What is added goes through the transform that holds just then. */
export class Mesh {
  readonly numbers: number[] = [];
  readonly indices: number[] = [];
  /**
   * While undefined, places and normals are stored just as they are given.
   */
  M: Matrix | undefined;
  /** Which part of a model the next pieces belong to. */
  bone = 0;

  /**
   * Shapes read this before they add anything, to learn the index their first new vertex will get.
   */
  get count(): number {
    return this.numbers.length / stride;
  }

  vertex(place: Point, normal: Point, [u, v]: Spot, colour: Colour): void {
    const { M } = this;
    const at = M ? M4.point(M, place) : place;
    // A scale in M would change the length of the normal, so it is brought back to 1 here. Without
    // M the normal is stored as given.
    const up = M ? unit(M4.dir(M, normal)) : normal;
    this.numbers.push(at[0], at[1], at[2], up[0], up[1], up[2], u, v, ...colour, this.bone);
  }

  quad(
    a: Point,
    b: Point,
    c: Point,
    d: Point,
    normal: Point,
    spots: readonly Spot[] = whole,
    colour: Colour = W,
  ): this {
    // Must be read before the corners go in. With 8 vertices present the two triangles are 8, 9,
    // 10 and 8, 10, 11, sharing the diagonal from a to c.
    const from = this.count;
    for (const [at, corner] of [a, b, c, d].entries()) this.vertex(corner, normal, spots[at]!, colour);
    this.indices.push(from, from + 1, from + 2, from, from + 2, from + 3);
    return this;
  }

  /**
   * Takes a middle and half sizes, where taper wants the foot and a full height: y 0.13 with hy
   * 0.12 becomes a foot at 0.01 and a height of 0.24.
   */
  cbox(x: number, y: number, z: number, hx: number, hy: number, hz: number, colour: Colour = W): this {
    return this.taper(x, y - hy, z, [hx, hz], [hx, hz], hy * 2, colour);
  }

  /** A block whose top is another size than its bottom: limbs, coats, plinths. */
  taper(
    x: number,
    y: number,
    z: number,
    [ax, az]: readonly [number, number],
    [bx, bz]: readonly [number, number],
    height: number,
    colour: Colour = W,
  ): this {
    const low = (sx: number, sz: number): Point => [x + sx * ax, y, z + sz * az];
    const high = (sx: number, sz: number): Point => [x + sx * bx, y + height, z + sz * bz];
    // A side that narrows upwards faces partly up. Going from 0.06 to 0.02 over a height of 0.4
    // gives a lean of 0.1, hence the normal [1, 0.1, 0] before unit. A height of 0 divides by 1
    // instead.
    const lean = (flat: number) => flat / (Math.abs(height) || 1);
    const [sx, sz] = [lean(ax - bx), lean(az - bz)];
    this.quad(low(1, -1), low(1, 1), high(1, 1), high(1, -1), unit([1, sx, 0]), whole, colour);
    this.quad(low(-1, 1), low(-1, -1), high(-1, -1), high(-1, 1), unit([-1, sx, 0]), whole, colour);
    this.quad(low(1, 1), low(-1, 1), high(-1, 1), high(1, 1), unit([0, sz, 1]), whole, colour);
    this.quad(low(-1, -1), low(1, -1), high(1, -1), high(-1, -1), unit([0, sz, -1]), whole, colour);
    this.quad(high(-1, 1), high(-1, -1), high(1, -1), high(1, 1), [0, 1, 0], whole, colour);
    return this.quad(low(-1, -1), low(-1, 1), low(1, 1), low(1, -1), [0, -1, 0], whole, colour);
  }

  // biome-ignore lint/complexity/useMaxParams: a foot, two radii and a height
  cyl(
    x: number,
    y: number,
    z: number,
    low: number,
    high: number,
    height: number,
    sides: number,
    colour: Colour = W,
    caps = true,
  ): this {
    const at = (side: number, radius: number, up: number): Point => {
      const angle = (side / sides) * Math.PI * 2;
      return [x + Math.sin(angle) * radius, y + up, z + Math.cos(angle) * radius];
    };
    const slope = (low - high) / (Math.abs(height) || 1);
    for (let side = 0; side < sides; side++) {
      // Neighbouring sides repeat the vertices of their common edge. The normals there depend on
      // the edge alone, so both copies agree and the wall shades as round.
      const from = this.count;
      for (const [one, radius, up, v] of [
        [side, low, 0, 1],
        [side + 1, low, 0, 1],
        [side + 1, high, height, 0],
        [side, high, height, 0],
      ] as const) {
        const angle = (one / sides) * Math.PI * 2;
        this.vertex(
          at(one, radius, up),
          unit([Math.sin(angle), slope, Math.cos(angle)]),
          [(one / sides) * 4, v],
          colour,
        );
      }
      this.indices.push(from, from + 1, from + 2, from, from + 2, from + 3);
    }
    if (!caps) return this;
    for (const [radius, up, normal] of [
      [high, height, 1],
      [low, 0, -1],
    ] as const) {
      // A cone that ends in a point has no disc to close on that end.
      if (radius <= 0) continue;
      const from = this.count;
      this.vertex([x, y + up, z], [0, normal, 0], [0.5, 0.5], colour);
      // The rim's first point is added again at the end, so the last triangle closes the circle
      // without wrapping its index back.
      for (let side = 0; side <= sides; side++) {
        const angle = (side / sides) * Math.PI * 2;
        const spot: Spot = [0.5 + Math.sin(angle) / 2, 0.5 + Math.cos(angle) / 2];
        this.vertex(at(side, radius, up), [0, normal, 0], spot, colour);
        if (side > 0) this.indices.push(from, from + side, from + side + 1);
      }
    }
    return this;
  }

  /** A round body of few faces: heads, bellies, bells. */
  // biome-ignore lint/complexity/useMaxParams: a middle and three radii
  ball(x: number, y: number, z: number, rx: number, ry: number, rz: number, colour: Colour = W, sides = 8): this {
    // The default 8 sides give 6 rows, and fewer than 4 rows are not used however small sides is.
    const rows = Math.max(4, sides - 2);
    const from = this.count;
    for (let row = 0; row <= rows; row++) {
      const up = (row / rows) * Math.PI;
      for (let side = 0; side <= sides; side++) {
        const around = (side / sides) * Math.PI * 2;
        const n: Point = [Math.sin(up) * Math.sin(around), Math.cos(up), Math.sin(up) * Math.cos(around)];
        const spot: Spot = [(side / sides) * 2, row / rows];
        // Dividing by the radii keeps the normal square to a stretched ball, where the plain
        // direction from the middle would lean wrongly. The radii must therefore not be 0.
        this.vertex(
          [x + n[0] * rx, y + n[1] * ry, z + n[2] * rz],
          unit([n[0] / rx, n[1] / ry, n[2] / rz]),
          spot,
          colour,
        );
        // The last row and last column add their vertices but start no faces, since they have no
        // neighbour beyond them.
        if (row === rows || side === sides) continue;
        const at = from + row * (sides + 1) + side;
        this.indices.push(at, at + sides + 1, at + 1, at + 1, at + sides + 1, at + sides + 2);
      }
    }
    return this;
  }

  /** Adds under a further transform. */
  with(matrix: Matrix, add: (mesh: this) => void): this {
    // The matrix is combined with the one already in force, so calls nest. The old one returns as
    // soon as add does, so add must place its pieces before it returns.
    const before = this.M;
    this.M = before ? M4.mul(before, matrix) : matrix;
    add(this);
    this.M = before;
    return this;
  }

  /** Upright cards that fan out around an axis: grass, vines, small trees. */
  // biome-ignore lint/complexity/useMaxParams: a foot, a size and which part of the texture
  cross(
    cx: number,
    cy: number,
    cz: number,
    width: number,
    height: number,
    count: number,
    colour: Colour = W,
    turn = 0,
    top = 0,
    bottom = 1,
  ): this {
    const spots: readonly Spot[] = [
      [0, bottom],
      [1, bottom],
      [1, top],
      [0, top],
    ];
    for (let card = 0; card < count; card++) {
      // Half a turn is enough, because a card reaches to both sides of the axis: two cards stand
      // at 0 and 90 degrees.
      const angle = turn + (card / count) * Math.PI;
      const [s, c] = [Math.sin(angle), Math.cos(angle)];
      const [dx, dz] = [(c * width) / 2, (s * width) / 2];
      const corner = (side: number, up: number): Point => [cx + side * dx, cy + up, cz + side * dz];
      const normal: Point = [-0.3 * s, 0.9, 0.3 * c];
      this.quad(corner(-1, 0), corner(1, 0), corner(1, height), corner(-1, height), normal, spots, colour);
    }
    return this;
  }

  poly4(a: Point, b: Point, c: Point, d: Point, colour: Colour = W, spots: readonly Spot[] = whole): this {
    const [p, q] = [minus(b, a), minus(d, a)];
    // The cross product of the edges from a to b and from a to d; c has no say, so the four points
    // should lie in one plane. Seen from the side the normal points to, they run counterclockwise.
    const normal = unit([p[1] * q[2] - p[2] * q[1], p[2] * q[0] - p[0] * q[2], p[0] * q[1] - p[1] * q[0]]);
    return this.quad(a, b, c, d, normal, spots, colour);
  }
}

const minus = (a: Point, b: Point): Point => [a[0] - b[0], a[1] - b[1], a[2] - b[2]];
export function unit([x, y, z]: Point): Point {
  // A zero vector comes back as zeros instead of NaN.
  const length = Math.hypot(x, y, z) || 1;
  return [x / length, y / length, z / length];
}
