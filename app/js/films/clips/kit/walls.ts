import type { Builder } from '#lib/gpu/builder.ts';
import type { Colour } from '#lib/gpu/colours.ts';

type Point = readonly [x: number, z: number];

/** An upright wall from one point to another, seen from the side on which `from` is at the left. */
export function wall(
  b: Builder,
  [x0, z0]: Point,
  [x1, z1]: Point,
  low: number,
  high: number,
  colour: Colour = 0xffffff,
  scale = 1 / 1.3,
): void {
  const long = Math.hypot(x1 - x0, z1 - z0) * scale;
  const [v0, v1] = [low * scale, high * scale];
  b.quad([x0, low, z0], [x1, low, z1], [x1, high, z1], [x0, high, z0], colour, [
    [0, v0],
    [long, v0],
    [long, v1],
    [0, v1],
  ]);
}

/** A floor between two corners; as a ceiling it is seen from below. */
export function level(
  b: Builder,
  [x0, z0]: Point,
  [x1, z1]: Point,
  y: number,
  colour: Colour = 0xffffff,
  scale = 0.5,
): void {
  const uv = (x: number, z: number) => [x * scale, z * scale];
  b.quad([x0, y, z1], [x1, y, z1], [x1, y, z0], [x0, y, z0], colour, [uv(x0, z1), uv(x1, z1), uv(x1, z0), uv(x0, z0)]);
}
