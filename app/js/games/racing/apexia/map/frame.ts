import type { Point } from '../core/math.ts';

/** The old town lies aslant: metres inland from the Stone Bridge, and metres down the river. */
export const inland = (v: number, u: number): Point => [230 + 0.9 * v - 0.436 * u, 20 - 0.436 * v - 0.9 * u];
export const inlandAll = (...places: readonly Point[]): Point[] => places.map(([v, u]) => inland(v, u));
