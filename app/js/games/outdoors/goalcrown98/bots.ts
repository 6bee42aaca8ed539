import type { Match } from './rules/match.ts';
import { ahead, distance, PITCH_HALF_W } from './rules/pitch.ts';

/** Somebody who has never seen a football: he runs after the ball, towards the goal, and shoots when it is near. */
export function runAndShoot(match: Match, seconds: number): void {
  const { ball, controlledPlayer: own } = match;
  if (match.state === 'halftime') match.startHalf();
  if (!own) {
    match.step(seconds);
    return;
  }
  const hasBall = ball.owner === own;
  const target = hasBall ? { x: PITCH_HALF_W * ahead('home'), y: 0 } : ball;
  const sign = (way: number) => (Math.abs(way) < 6 ? 0 : Math.sign(way));
  const wish = { x: sign(target.x - own.x), y: sign(target.y - own.y), isSprinting: false };
  const far = distance(own, { x: PITCH_HALF_W, y: 0 });
  if (match.restart?.isReady && hasBall) match.pass(wish.x, wish.y);
  else if (hasBall && far < 190) {
    match.chargeShot();
    if (match.shotCharge.power > 0.45) match.releaseShot(1, wish.y, match.rng() < 0.5 ? -1 : 1);
  }
  match.step(seconds, wish);
}

/** Keeps running but also passes when somebody comes, tackles, and shoots into the corner. */
export function playWell(match: Match, seconds: number): void {
  const { ball, controlledPlayer: own } = match;
  if (own && ball.owner === own && !match.restart) {
    const near = match.players.some(
      (other) => other.team === 'away' && distance(other, own) < 30 && (other.x - own.x) * ahead('home') > -8,
    );
    const far = distance(own, { x: PITCH_HALF_W, y: 0 });
    if (near && far > 170 && own.held > 0.3) match.pass(1, 0);
  }
  runAndShoot(match, seconds);
}
