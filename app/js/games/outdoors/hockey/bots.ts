import type { Match } from './rules/match.ts';
import { goalOf } from './rules/rink.ts';

/** Somebody who only skates after the puck and shoots. */
export function chaseAndShoot(match: Match, seconds: number): void {
  const { players, puck, selected } = match;
  const own = players[selected]!;
  const hasPuck = puck.owner === selected;
  const target = hasPuck ? goalOf(0) : puck;
  const sign = (way: number) => (Math.abs(way) < 8 ? 0 : Math.sign(way));
  const wish = { x: sign(target.x - own.x), y: sign(target.y - own.y) };
  if (hasPuck && Math.hypot(target.x - own.x, target.y - own.y) < 200) match.action();
  match.step(seconds, wish);
}
