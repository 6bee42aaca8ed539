import type { Shape } from '../models/shapes.ts';

export type Vec = readonly [x: number, y: number, z: number];

/** Which roughness a triangle has: see `materialBrightness`. */
export const FEEL = { plain: 0, wood: 1, cloth: 2, skin: 3 } as const;

/** Triangles in the space of the eye: x ahead, y to the left, z up. */
export class Mesh {
  /** Nine numbers a triangle. */
  readonly points: number[] = [];
  readonly normals: number[] = [];
  /** Red, green, blue and the feel of each triangle. */
  readonly looks: number[] = [];

  triangle(p: readonly [Vec, Vec, Vec], n: readonly [Vec, Vec, Vec], color: Vec, feel: number): void {
    for (let k = 0; k < 3; k++) {
      this.points.push(...p[k]!);
      this.normals.push(...n[k]!);
    }
    this.looks.push(...color, feel);
  }

  get count(): number {
    return this.looks.length / 4;
  }

  /** A surface woven of rows: each point knows its normal. */
  private weave(rows: readonly (readonly { p: Vec; n: Vec }[])[], color: Vec, feel: number): void {
    for (let i = 0; i + 1 < rows.length; i++) {
      for (let k = 0; k + 1 < rows[i]!.length; k++) {
        const [a, b, c, d] = [rows[i]![k]!, rows[i]![k + 1]!, rows[i + 1]![k + 1]!, rows[i + 1]![k]!];
        this.triangle([a.p, b.p, c.p], [a.n, b.n, c.n], color, feel);
        this.triangle([a.p, c.p, d.p], [a.n, c.n, d.n], color, feel);
      }
    }
  }

  tube(
    from: Vec,
    to: Vec,
    r0: number,
    r1: number,
    color: Vec,
    sides = 10,
    capped = true,
    feel: number = FEEL.plain,
  ): void {
    const along = unit(minus(to, from));
    const side = unit(Math.abs(along[2]) < 0.9 ? [along[1], -along[0], 0] : [0, along[2], -along[1]]);
    const up = cross(along, side);
    const ring = (middle: Vec, r: number) =>
      Array.from({ length: sides + 1 }, (_, k) => {
        const [c, s] = [Math.cos((k / sides) * 2 * Math.PI), Math.sin((k / sides) * 2 * Math.PI)];
        const n = [0, 1, 2].map((axis) => side[axis]! * c + up[axis]! * s) as unknown as Vec;
        return { p: plus(middle, n, r), n };
      });
    const [first, last] = [ring(from, r0), ring(to, r1)];
    this.weave([first, last], color, feel);
    if (!capped) return;
    const back: Vec = [-along[0], -along[1], -along[2]];
    for (let k = 0; k < sides; k++) {
      this.triangle([from, first[k]!.p, first[k + 1]!.p], [back, back, back], color, feel);
      this.triangle([to, last[k]!.p, last[k + 1]!.p], [along, along, along], color, feel);
    }
  }

  ball(
    center: Vec,
    radius: number | Vec,
    color: Vec,
    segments = 8,
    feel: number = FEEL.plain,
    turn: (v: Vec) => Vec = (v) => v,
  ): void {
    const [rx, ry, rz] = typeof radius === 'number' ? [radius, radius, radius] : radius;
    const rows = Array.from({ length: Math.ceil(segments / 2) + 1 }, (_, i) => {
      const up = (i / Math.ceil(segments / 2)) * Math.PI;
      return Array.from({ length: segments + 1 }, (_, k) => {
        const around = (k / segments) * 2 * Math.PI;
        const n: Vec = [Math.sin(up) * Math.cos(around), Math.sin(up) * Math.sin(around), Math.cos(up)];
        return {
          p: plus(center, turn([n[0] * rx, n[1] * ry, n[2] * rz]), 1),
          n: unit(turn([n[0] / rx, n[1] / ry, n[2] / rz])),
        };
      });
    });
    this.weave(rows, color, feel);
  }

  /** One part of a small model, led into this mesh by `place` (points) and `turn` (directions). */
  shape(shape: Shape, place: (v: Vec) => Vec, turn: (v: Vec) => Vec, feel: number): void {
    const { kind, size, m, c, colour, top } = shape;
    const own = ([x, y, z]: Vec): Vec => [
      m[0]! * x + m[1]! * y + m[2]! * z,
      m[3]! * x + m[4]! * y + m[5]! * z,
      m[6]! * x + m[7]! * y + m[8]! * z,
    ];
    const at = (v: Vec) => place(plus(own(v), c, 1));
    const [sx, sy, sz] = size;
    if (kind === 'box') {
      for (const axis of [0, 1, 2]) {
        for (const side of [-1, 1]) {
          const corner = (a: number, b: number): Vec => {
            const v = [0, 0, 0];
            v[axis] = side * size[axis]!;
            v[(axis + 1) % 3] = a * size[(axis + 1) % 3]!;
            v[(axis + 2) % 3] = b * size[(axis + 2) % 3]!;
            return at(v as unknown as Vec);
          };
          const n = turn(own([0, 1, 2].map((each) => (each === axis ? side : 0)) as unknown as Vec));
          const [p, q, r, s] = [corner(-1, -1), corner(1, -1), corner(1, 1), corner(-1, 1)];
          this.triangle([p, q, r], [n, n, n], colour, feel);
          this.triangle([p, r, s], [n, n, n], colour, feel);
        }
      }
    } else if (kind === 'ell') {
      this.ball(at([0, 0, 0]), size, colour, Math.max(sx, sy, sz) > 0.02 ? 10 : 6, feel, (v) => turn(own(v)));
    } else if (kind === 'cyl') {
      const scale = Math.hypot(...turn([1, 0, 0]));
      this.tube(
        at([0, 0, -sz]),
        at([0, 0, sz]),
        Math.max(sx, sy) * scale,
        Math.max(sx, sy) * top * scale,
        colour,
        sx > 0.008 ? 12 : 7,
        true,
        feel,
      );
    } else {
      const pieces = 10;
      const spot = (k: number) => at([sx * Math.cos((k / pieces) * 6.2832), sx * Math.sin((k / pieces) * 6.2832), 0]);
      for (let k = 0; k < pieces; k++) this.tube(spot(k), spot(k + 1), sz, sz, colour, 5, false, feel);
    }
  }
}

export const plus = (a: Vec, b: Vec, k: number): Vec => [a[0] + b[0] * k, a[1] + b[1] * k, a[2] + b[2] * k];
export const minus = (a: Vec, b: Vec): Vec => plus(a, b, -1);
export const cross = (a: Vec, b: Vec): Vec => [
  a[1] * b[2] - a[2] * b[1],
  a[2] * b[0] - a[0] * b[2],
  a[0] * b[1] - a[1] * b[0],
];
export const dot = (a: Vec, b: Vec): number => a[0] * b[0] + a[1] * b[1] + a[2] * b[2];
export const unit = (a: Vec): Vec => {
  const long = Math.hypot(...a) || 1;
  return [a[0] / long, a[1] / long, a[2] / long];
};
