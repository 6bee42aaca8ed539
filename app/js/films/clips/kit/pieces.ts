import type { Builder } from '#lib/gpu/builder.ts';
import type { Colour } from '#lib/gpu/colours.ts';
import { V3 } from '#lib/gpu/matrices.ts';

type Point = readonly number[];

/** A square bar from one point to another. */
export function strut(b: Builder, from: Point, to: Point, thick: number, colour: Colour): void {
  const way = V3.sub(to, from);
  const long = V3.len(way);
  const up = V3.norm(way);
  const x = V3.norm(V3.cross(up, Math.abs(up[1]) > 0.9 ? [0, 0, 1] : [0, 1, 0]));
  const z = V3.cross(x, up);
  b.push(new Float32Array([...x, 0, ...up, 0, ...z, 0, ...V3.lerp(from, to, 0.5), 1]));
  b.box(thick, long, thick, colour);
  b.pop();
}

/** A flat line on the floor. */
export function stripe(b: Builder, from: Point, to: Point, wide: number, colour: Colour): void {
  const side = V3.mul(V3.norm(V3.cross(V3.sub(to, from), [0, 1, 0])), wide / 2);
  b.quad(V3.add(from, side), V3.add(to, side), V3.sub(to, side), V3.sub(from, side), colour);
}

/** A surface with corners enough for the light of lamps, from a corner along two edges. */
export function sheet(
  b: Builder,
  from: Point,
  across: Point,
  up: Point,
  [columns, rows]: readonly [number, number],
  colour: readonly number[] = [1, 1, 1, 0],
  [u1, v1]: readonly [number, number] = [1, 1],
): void {
  const normal = V3.norm(V3.cross(across, up));
  b.grid(columns, rows, (u, v) =>
    b.vertex(V3.add(from, V3.add(V3.mul(across, u), V3.mul(up, v))), normal, colour, u * u1, v * v1),
  );
}
