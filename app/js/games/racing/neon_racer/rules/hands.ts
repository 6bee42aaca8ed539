import { clamp } from '#lib/numbers.ts';
import { idle, type Physics, tidy } from './physics.ts';

/**
 * Keys know only left, right and neither. With neither, somebody's hands lie on the wheel all the same: they follow the
 * street as far as it bends gently, and straighten the car after a bend. Into a corner they turn only after him.
 */
export function steerByKeys(car: Physics, keys: number, { drift, throttle } = idle()): number {
  const { track, u, yawRate } = car;
  const { progress } = car.place;
  if (keys !== 0 && drift && throttle === 0) return waitForStreet(car, keys);
  const turn = turnTo(car, 10 + u * 0.5, 0.6);
  if (keys === 0) {
    const isCorner = track.isCorner(progress + u * 0.2) || track.isCorner(progress + 10 + u * 0.5);
    const hasBegun = turn * yawRate > 0 && Math.abs(yawRate) > 0.25;
    return u > 3 && (!isCorner || hasBegun) ? clamp(-turn * 2.4, -0.45, 0.45) : 0;
  }
  // A slide goes round as far as the street does: a key that is held too long turns nobody back.
  if (car.isDrifting) return keys * clamp(1 - turn * Math.sign(keys) * 3);
  // Whoever steers further out than the street leads means less of it the faster he is.
  const isAway = Math.sign(-turn) !== Math.sign(keys) || Math.abs(turn) < 0.06;
  return keys * (isAway ? clamp(1.15 - u / 60, 0.45, 1) : 1);
}

/** Whoever lets it slide without gas may hold the wheel too early: the car turns when the street does. */
function waitForStreet(car: Physics, keys: number): number {
  const side = Math.sign(keys);
  return clamp(-turnTo(car, 5 + car.u * 0.35, 0.3) * 2.6 * side, -0.3, 1) * side;
}

/** To the left, from the nose to a place further along the street, `most` of its half width from the middle. */
function turnTo({ track, place, x, z, yaw }: Physics, ahead: number, most: number): number {
  const aim = track.at(place.progress + ahead, clamp(place.offset, -place.half * most, place.half * most));
  return tidy(Math.atan2(aim.x - x, aim.z - z) - yaw);
}
