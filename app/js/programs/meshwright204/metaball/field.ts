/*
 * Sums what the elements add to the field at a point; a tube is first reduced to the distance from
 * its core, so one falloff serves all types.
 */
import type { MetaElem } from './meta-data.ts';

const axes = { tubex: 0, tubey: 1, tubez: 2 } as const;

/** What one element adds to the field. */
export function elementField({ co, type, len, rad, s, negative }: MetaElem, x: number, y: number, z: number): number {
  let [dx, dy, dz] = [x - co[0], y - co[1], z - co[2]];
  if (type !== 'ball') {
    const axis = axes[type];
    if (axis === 0) dx = Math.max(0, Math.abs(dx) - len);
    else if (axis === 1) dy = Math.max(0, Math.abs(dy) - len);
    else dz = Math.max(0, Math.abs(dz) - len);
  }
  const far = dx * dx + dy * dy + dz * dz;
  const reach = rad * rad;
  // A radius of 0 also ends here, before the division.
  if (far >= reach) return 0;
  const t = 1 - far / reach;
  return (negative ? -s : s) * t * t * t;
}

export const field = (elems: readonly MetaElem[], x: number, y: number, z: number): number =>
  elems.reduce((sum, elem) => sum + elementField(elem, x, y, z), 0);
