/*
 * Gives the direction in radians and the straight-line distance between points.
 */
import type { Ent } from './types.ts';

export const angleTo = (from: Ent, x: number, y: number) => Math.atan2(y - from.y, x - from.x);

export const away = (one: { x: number; y: number }, x: number, y: number) => Math.hypot(one.x - x, one.y - y);
