import { clamp } from '../core/math.ts';
import type { Route } from './route.ts';

/** Somebody or something on the course: how far along, how far to the right, how fast along it. */
export interface Obstacle {
  s: number;
  d: number;
  v: number;
}
interface Choice {
  /** Where to drive across the road, and how fast at most behind whoever cannot be passed. */
  want: number;
  limit: number;
}

/** How hard one brakes for somebody who stands in the way. */
export const STOP = 7.5;

/** On the line where it is free, and past whoever is slower on the side that is. */
export function lane(route: Route, { s, d, v }: Obstacle, others: readonly Obstacle[], wide: number): Choice {
  const p = route.point(s + 4 + v * 0.3);
  // Where the road gets narrower, one moves in before.
  const room = Math.max(0.4, Math.min(p.hw, route.point(s + 10 + v * 2).hw) - 1.2);
  const near = others.flatMap((other) => {
    let gap = other.s - s;
    if (route.closed) gap -= Math.round(gap / route.total) * route.total;
    const faster = Math.max(0, v - other.v);
    const reach = 9 + Math.max(faster * 2.8, faster ** 2 / (2 * STOP) + faster);
    if (gap < -4.5 || gap > reach) return [];
    // Whoever comes towards us is met sooner, and further on.
    return [{ ...other, gap, weight: 1 - Math.max(0, gap) / reach }];
  });
  let want = clamp(p.line, -room, room);
  if (near.length) {
    const price = (at: number) =>
      Math.abs(at - p.line) * 0.6 +
      Math.abs(at - d) * 0.5 +
      near.reduce((sum, one) => {
        const away = Math.abs(at - one.d);
        return away < wide ? sum + (8 + 10 * one.weight) * (1.3 - away / wide) : sum;
      }, 0);
    for (let at = -room; at <= room + 0.01; at += Math.max(0.5, room / 6)) if (price(at) < price(want)) want = at;
  }
  let limit = Infinity;
  for (const one of near)
    if (one.gap > 0 && Math.abs(d - one.d) < 1.95)
      // Where there is a way past, one does not stop for good.
      limit = Math.min(
        limit,
        Math.max(
          Math.abs(want - one.d) > 1.9 ? 3 : 0,
          Math.min(
            Math.max(0, one.v) + Math.max(0, one.gap - 5.4) * 0.9,
            Math.sqrt(Math.max(0, one.v) ** 2 + 2 * STOP * 0.8 * Math.max(0, one.gap - 6)),
          ),
        ),
      );
  return { want, limit };
}
