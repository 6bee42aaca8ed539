import type { Builder } from '#lib/gpu/builder.ts';
import { type Colour, readColour, shade } from '#lib/gpu/colours.ts';
import { M4 } from '#lib/gpu/matrices.ts';
import { loft } from '#lib/gpu/shapes.ts';
import { K } from '../kit.ts';

/**
 * What all things are made with. Standing things have their origin on the floor under their middle and face +z; what a
 * hand holds has its origin in the hand. `put(b, [x, z, yaw], () => sofa(b, { width: 2 }))` places them.
 */
type Point = readonly number[];
export type Place = readonly [x: number, z: number, yaw?: number, y?: number];

export function put(b: Builder, [x, z, yaw = 0, y = 0]: Place, build: () => unknown, size = 1): void {
  b.push(M4.translate(x, y, z), M4.rotY(yaw), M4.scale(size));
  build();
  b.pop();
}

/** A round bar between two points, or along a line of them. */
export const rod = (
  b: Builder,
  points: readonly Point[],
  radius: number,
  colour: Colour,
  end = radius,
  sides = 7,
): void =>
  K.tube(
    b,
    points,
    points.map((_, at) => radius + ((end - radius) * at) / (points.length - 1)),
    sides,
    colour,
  );

/** A box whose edges are broken, so that each of them catches the light. It stands on the origin. */
export function block(b: Builder, width: number, height: number, depth: number, colour: Colour, edge = 0.012): void {
  const e = Math.min(edge, width / 3, height / 3, depth / 3);
  const half = [width / 2, height / 2, depth / 2] as const;
  const light = shade(colour, 1.08);
  const corner = (signs: Point, axis: number) =>
    signs.map((sign, at) => sign * (half[at]! - (at === axis ? 0 : e)) + (at === 1 ? half[1] : 0));
  // A face for each axis and sign, a strip for each edge, a triangle for each corner; all turned outwards.
  const face = (points: Point[], outward: Point, paint: Colour) => {
    const [p, q, r] = points as [Point, Point, Point];
    const [u, v] = [q.map((part, at) => part - p[at]!), r.map((part, at) => part - p[at]!)] as [number[], number[]];
    const normal = [u[1]! * v[2]! - u[2]! * v[1]!, u[2]! * v[0]! - u[0]! * v[2]!, u[0]! * v[1]! - u[1]! * v[0]!];
    const turned = normal.reduce((sum, part, at) => sum + part * outward[at]!, 0) < 0 ? points.toReversed() : points;
    if (turned.length === 4) b.quad(turned[0]!, turned[1]!, turned[2]!, turned[3]!, paint);
    else b.tri(turned[0]!, turned[1]!, turned[2]!, paint);
  };
  for (let axis = 0; axis < 3; axis++) {
    const [one, other] = [(axis + 1) % 3, (axis + 2) % 3];
    for (const sign of [-1, 1]) {
      const signs = (a: number, c: number) => {
        const row = [0, 0, 0];
        row[axis] = sign;
        row[one] = a;
        row[other] = c;
        return row;
      };
      const out = [0, 0, 0];
      out[axis] = sign;
      face(
        [signs(-1, -1), signs(1, -1), signs(1, 1), signs(-1, 1)].map((row) => corner(row, axis)),
        out,
        colour,
      );
      for (const side of [-1, 1]) {
        const outward = [...out];
        outward[one] = side;
        const [near, far] = [signs(side, -1), signs(side, 1)];
        face([corner(near, axis), corner(far, axis), corner(far, one), corner(near, one)], outward, light);
      }
    }
  }
  for (const x of [-1, 1])
    for (const y of [-1, 1])
      for (const z of [-1, 1]) {
        const signs = [x, y, z];
        face(
          [0, 1, 2].map((axis) => corner(signs, axis)),
          signs,
          light,
        );
      }
}

/** Something soft or blown up: between a ball (`round` 1) and a box (0.2). It stands on the origin. */
export function cushion(b: Builder, width: number, height: number, depth: number, colour: Colour, round = 0.4): void {
  const paint = readColour(colour);
  const dark = readColour(shade(colour, 0.82));
  const power = (value: number, by: number) => Math.sign(value) * Math.abs(value) ** by;
  b.at(0, height / 2, 0, () =>
    b.grid(20, 12, (u, v) => {
      const [yaw, pitch] = [(u * 2 - 1) * Math.PI, (v - 0.5) * Math.PI];
      const [s, c, k, y] = [Math.sin(yaw), Math.cos(yaw), Math.cos(pitch), Math.sin(pitch)];
      const point = [
        (power(s, round) * power(k, round) * width) / 2,
        (power(y, round) * height) / 2,
        (power(c, round) * power(k, round) * depth) / 2,
      ];
      const away = 2 - round;
      const normal = [
        (power(s, away) * power(k, away)) / width,
        power(y, away) / height,
        (power(c, away) * power(k, away)) / depth,
      ];
      return b.vertex(point, normal, v < 0.3 ? dark : paint, u, v);
    }),
  );
}

/** Something from a lathe: radii and heights from the lowest up. */
export const turned = (
  b: Builder,
  rows: readonly (readonly [radius: number, y: number, colour?: Colour])[],
  colour: Colour,
  sides = 16,
): void =>
  loft(
    b,
    rows.map(([rx, y, col]) => ({ rx, y, ...(col !== undefined && { col }) })),
    sides,
    colour,
  );

/** A plate that stands upright and faces +z; its texture covers it once. */
export const sheet = (b: Builder, width: number, height: number, colour: Colour, y = 0, z = 0, x = 0): void => {
  const w = width / 2;
  b.quad([x - w, y, z], [x + w, y, z], [x + w, y + height, z], [x - w, y + height, z], colour);
};

/** The same colour a little lighter or darker, so that no two things look stamped. */
export const vary = (colour: number, chance: number, much = 0.16): number =>
  shade(colour, 1 - much / 2 + chance * much);
/** Shines by itself. */
export const lit = (colour: Colour, share = 1): number[] => [...readColour(colour).slice(0, 3), share];
