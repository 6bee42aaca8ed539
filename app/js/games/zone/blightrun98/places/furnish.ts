/*
 * Builds recurring pieces of a place out of props, boxes, lamps and stairs: the contents of a
 * room, and a watchtower. Both take world coordinates and write straight into the builder.
 */
import type { Builder } from '../rules/builder.ts';

/** Table, chair, stove and a lamp, along the far wall. */
export function furnish(
  b: Builder,
  { x0, z0, x1, z1, y }: { x0: number; z0: number; x1: number; z1: number; y: number },
  things: readonly string[] = ['table', 'stove', 'bed'],
): void {
  const spots = [
    [x0 + 1.3, z1 - 1.2, 0],
    [x1 - 1.2, z1 - 1.1, Math.PI],
    [x0 + 1, z0 + 1.8, 0],
    [x1 - 1, z0 + 1.8, -Math.PI / 2],
  ] as const;
  things.forEach((kind, at) => {
    // With more than four things the spots are used again, so a fifth would stand in the first.
    const [x, z, rot] = spots[at % spots.length]!;
    b.prop(kind, x, z, { y, rot });
  });
  b.lamp((x0 + x1) / 2, y + 2.3, (z0 + z1) / 2, 7);
}

/** A platform on posts, with stairs that lead up along its southern side. */
export function tower(b: Builder, x: number, z: number, h: number): number {
  const y = b.h(x, z);
  b.prop('tower', x, z, { h });
  // The posts start half a unit below the ground, so that no gap shows on a slope.
  for (const dx of [-1.7, 1.7])
    for (const dz of [-1.7, 1.7])
      b.box(x + dx - 0.15, z + dz - 0.15, x + dx + 0.15, z + dz + 0.15, y - 0.5, y + h, 'planks');
  b.box(x - 2.2, z - 2.2, x + 2.2, z + 2.2, y + h - 0.2, y + h, 'planks');
  // Railings on three sides; the side towards smaller z stays open for the stairs.
  for (const [x0, z0, x1, z1] of [
    [-2.2, 2.1, 2.2, 2.2],
    [2.1, -2.2, 2.2, 2.2],
    [-2.2, -2.2, -2.1, 2.2],
  ] as const)
    b.box(x + x0, z + z0, x + x1, z + z1, y + h, y + h + 1, 'planks');
  // The stairs run 1.5 times as long as they rise: 6 for a height of 4.
  const long = h * 1.5;
  b.stairs(x - 0.9, z - 2.2 - long, x + 0.9, z - 2.2, y, y + h, 'n', 'planks', 0.32);
  // The height of the floor, for placing things or people on top.
  return y + h;
}
