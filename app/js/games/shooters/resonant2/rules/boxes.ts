// Sizes of the ground, and whether a body touches a box.
import type { Bounds } from './math.ts';
import type { Box } from './records.ts';

/** Edge of a cell in metres. */
export const CELL = 4;
/** No ceiling; below minus this, no water. */
export const INF = 1e9;

export function firstOver(
  boxes: readonly Box[],
  x: number,
  y: number,
  z: number,
  hx: number,
  hh: number,
  hz: number,
): Box | undefined {
  const e = 0.0001;
  for (const box of boxes)
    if (
      x + hx > box.x1 + e &&
      x - hx < box.x2 - e &&
      y + hh > box.y1 + e &&
      y < box.y2 - e &&
      z + hz > box.z1 + e &&
      z - hz < box.z2 - e
    )
      return box;
  return undefined;
}

/** Whether a body is well inside a box, not only beside it. */
export const isWithin = (box: Bounds, x: number, y: number, z: number, hx: number, hh: number, hz: number): boolean => {
  const e = 0.06;
  return (
    x + hx > box.x1 + e &&
    x - hx < box.x2 - e &&
    y + hh > box.y1 + e &&
    y < box.y2 - e &&
    z + hz > box.z1 + e &&
    z - hz < box.z2 - e
  );
};

export const inside = (
  { x1, x2, z1, z2 }: Pick<Bounds, 'x1' | 'x2' | 'z1' | 'z2'>,
  { x, z }: { x: number; z: number },
): boolean => x >= x1 && x <= x2 && z >= z1 && z <= z2;
