import type { Match, Wish } from './rules/match.ts';
import { distance, PITCH_HALF_W } from './rules/pitch.ts';

/** As quickly as somebody at the keys changes his mind. */
const reaction = 0.1;

/**
 * Somebody who has never seen a football: he runs after the ball, then towards the goal, and shoots when it is near.
 * Answers the function that plays a step for him.
 */
export function runner(): (match: Match, seconds: number) => void {
  let wish: Wish = { x: 0, y: 0 };
  let wait = 0;
  return (match, seconds) => {
    wait -= seconds;
    if (match.state === 'halftime') match.startHalf();
    if (wait <= 0 && match.controlledPlayer) {
      wait = reaction;
      wish = decide(match);
    }
    match.step(seconds, wish);
  };
}

function decide(match: Match): Wish {
  const { ball } = match;
  const own = match.controlledPlayer!;
  const hasBall = ball.owner === own;
  const target = hasBall ? { x: PITCH_HALF_W, y: 0 } : ball;
  const sign = (way: number) => (Math.abs(way) < 8 ? 0 : Math.sign(way));
  const wish = { x: sign(target.x - own.x), y: sign(target.y - own.y) };
  if (match.restart?.isReady && hasBall) match.pass(wish.x, wish.y);
  else if (hasBall && distance(own, { x: PITCH_HALF_W, y: 0 }) < 190) match.chargeShot();
  if (match.shotCharge.power > 0.45) match.releaseShot(wish.x || 1, wish.y, wish.y);
  return wish;
}
