import { catmull, clamp, type Point, resample, smooth } from '../core/math.ts';
import { RAIL } from '../map/arteries.ts';
import type { World } from './world.ts';

/** Between these places the line goes high above the streets, as it does in the middle of the town. */
const high = { from: 1720, to: -1060, ramp: 330, rise: 6.6 };

/** The railway through the city and out of it on both sides. */
export function buildRail(world: World): void {
  const pts = resample(catmull(RAIL, 10) as unknown as Point[], 14);
  const s = new Float32Array(pts.length);
  const y = new Float32Array(pts.length);
  for (const [at, [x, z]] of pts.entries()) {
    if (at) s[at] = s[at - 1]! + Math.hypot(x - pts[at - 1]![0], z - pts[at - 1]![1]);
    const lift = smooth(high.from + high.ramp, high.from, x) * smooth(high.to - high.ramp, high.to, x) * high.rise;
    const isOut = world.isOutside(x, z);
    const ground = isOut
      ? (world.out?.outerH(x, z) ?? 4)
      : world.sample(world.dry, clamp(x, world.b.x0, world.b.x1), z);
    y[at] = Math.max(ground, 1.4) + 0.25 + lift;
  }
  // No bump is longer than a carriage.
  for (let round = 0; round < 4; round++)
    for (let at = 1; at + 1 < y.length; at++) y[at] = (y[at - 1]! + 2 * y[at]! + y[at + 1]!) / 4;
  world.rail = { pts, s, len: s.at(-1)!, y };
  for (let at = 1; at < pts.length; at++) {
    const [ax, az] = pts[at - 1]!;
    const [bx, bz] = pts[at]!;
    world.rasterSeg(ax, az, bx, bz, 5.5, (cell) => (world.occ[cell] ||= 2));
  }
}

export const isHigh = (world: World, at: number): boolean => {
  const [x, z] = world.rail.pts[at]!;
  return world.rail.y[at]! - world.terrainH(x, z) > 1.6;
};
