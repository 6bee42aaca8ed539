/*
 * Moves a fighter by one step and settles what his blows do. stepFighter lets moveFighter count
 * the pose down first, then strike tests whether the blow is out and in reach. Blows and shots
 * both end in hurt, which takes the health, pushes the target and, unless blocked, makes him reel.
 * hurt does not look at the target's safe time, so its callers have to check that before.
 */
import type { BladeClash } from './bladeclash.ts';
import { type Blow, blows } from './moves.ts';
import { type Fighter, type Held, moveFighter, setPose, sideTo } from './stance.ts';

export function stepFighter(
  game: BladeClash,
  fighter: Fighter,
  other: Fighter,
  way: number,
  held: Held | undefined,
): void {
  // Frozen, he neither moves nor strikes, and his pose timer stands still as well.
  if (fighter.freeze > 0) {
    fighter.freeze--;
    return;
  }
  moveFighter(game, fighter, way, held);
  strike(game, fighter, other);
}

export function beginBlow({ sound }: BladeClash, fighter: Fighter, name: string): void {
  setPose(fighter, name, blows[name]!.length);
  sound?.sfx('swing');
}

/** A blow is on its way, or a shot. */
export function isThreatened(game: BladeClash, fighter: Fighter, other: Fighter): boolean {
  const isStruckAt = blows[other.pose] !== undefined && Math.abs(other.x - fighter.x) < 56;
  return (
    isStruckAt ||
    game.projectiles.some(
      ({ fromPlayer, x }) => fromPlayer === (other === game.player) && Math.abs(x - fighter.x - 28) < 50,
    )
  );
}

/** The blow in progress meets the other one at its moment. */
function strike(game: BladeClash, fighter: Fighter, other: Fighter): void {
  const blow = blows[fighter.pose];
  // A pose with no entry in blows is no blow. Once landed is set, the same swing cannot hit again;
  // setPose clears it for the next one.
  if (!blow || fighter.landed || !isOut(blow, fighter.poseTimer) || !reaches(blow, fighter, other)) return;
  fighter.landed = true;
  hurt(game, fighter, other, blow, sideTo(fighter, other));
}

/** The arm is neither drawn back still nor on its way back already. */
function isOut({ length, delay, lasts }: Blow, left: number): boolean {
  // left counts down. With length 24 and delay 6 the blow is out from 18 to 8; if it lasts 4, from
  // 18 to 14.
  return left <= length - delay && left >= (lasts ? length - delay - lasts : length / 3);
}

function reaches(blow: Blow, fighter: Fighter, other: Fighter): boolean {
  const isNear = Math.abs(other.x - fighter.x) < blow.reach && Math.abs(other.y - fighter.y) < 46;
  const ducks = other.pose === 'crouch' && blow.isHigh;
  return isNear && !ducks && other.safe <= 0 && other.pose !== 'fall';
}

/** `side` is where the blow drives him. */
export function hurt(game: BladeClash, fighter: Fighter, other: Fighter, blow: Blow, side: number): void {
  // Blows that land after the round is decided change nothing.
  if (game.phase !== 'fight') return;
  const isBlocked = other.pose === 'block' && other.freeze === 0;
  // Rounded up, so a block never stops all of it: 12 becomes 3, and 4 still costs 1.
  const damage = isBlocked ? Math.ceil(blow.damage / 5) : blow.damage;
  other.health = Math.max(0, other.health - damage);
  other.vx = side * (isBlocked ? 1.5 : blow.push);
  if (isBlocked) {
    game.sound?.sfx('clang');
    return;
  }
  reel(other, blow, side);
  game.spawnBlood(other.x + 28, other.y + 20, Math.ceil(damage / 2));
  game.sound?.sfx('punch');
  if (fighter === game.player) countHit(game, damage);
}

/** A heavy blow throws him down, and so does the third light one in a row. */
function reel(fighter: Fighter, { stun, lift }: Blow, side: number): void {
  // Any blow that is not blocked thaws a frozen fighter.
  fighter.freeze = 0;
  setPose(fighter, 'hit', stun);
  // With a lift the right side is not evaluated, so a heavy blow does not add to the row. Light
  // ones count 1, 2, and the third throws him.
  const thrown = lift || (++fighter.hits >= 3 ? -3.4 : 0);
  if (thrown) Object.assign(fighter, { vy: thrown, vx: side * 3.4, hits: 0, safe: 62 });
}

function countHit(game: BladeClash, damage: number): void {
  const { pose } = game.player;
  // Keeps the player's last three poses at the moment of a hit, oldest first. For a shot this is
  // the pose he holds when it lands.
  game.habit = [...game.habit, pose].slice(-3);
  game.score += damage * 10;
  game.comboCount++;
  game.comboTimer = 70;
  if (pose === 'uppercut' && game.random() < 0.3) game.shoutTimer = 70;
}
