import { clamp } from '#lib/numbers.ts';
import { type Physics, tidy } from './physics.ts';

/**
 * Keys know only left, right and neither. With neither, somebody's hands lie on the wheel all the same: they follow the
 * street as far as it bends gently, and straighten the car after a bend.
 */
export function steerByKeys(car: Physics, keys: number): number {
  const { track, place, u, yaw } = car;
  const { x, z } = track.at(place.progress + 10 + u * 0.5, clamp(place.offset, -place.half * 0.6, place.half * 0.6));
  const turn = tidy(Math.atan2(x - car.x, z - car.z) - yaw);
  if (keys === 0) return u > 3 ? clamp(-turn * 2.4, -0.45, 0.45) : 0;
  // Whoever steers further out than the street leads means less of it the faster he is.
  const isAway = Math.sign(-turn) !== Math.sign(keys) || Math.abs(turn) < 0.06;
  return keys * (isAway && !car.isDrifting ? clamp(1.15 - u / 60, 0.45, 1) : 1);
}
