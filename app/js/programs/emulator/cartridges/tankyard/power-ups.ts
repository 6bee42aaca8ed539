/*
 * Drops, ages and hands out power-ups. The game has room for one at a time, so a new drop replaces
 * one still lying there. When a friendly tank comes close enough, the power-up is removed, the
 * score added, and the matching entry of the effects table run.
 */
import { between, pick } from '#lib/random.ts';
import type { Tank } from './tanks.ts';
import type { TankYard } from './tankyard.ts';
import { setEagleWall } from './walls.ts';
import { destroyEnemy } from './wrecks.ts';

type PowerUpKind = 'star' | 'helmet' | 'shovel' | 'clock' | 'grenade' | 'tank';
export interface PowerUp {
  kind: PowerUpKind;
  x: number;
  y: number;
  timer: number;
}

const kinds: readonly PowerUpKind[] = ['star', 'helmet', 'shovel', 'clock', 'grenade', 'tank'];
const bonusPoints = 500;

/**
 * Only the helmet depends on who took it; the other effects act on the whole game, so a star
 * raises the tier of both friends.
 */
const effects: Record<PowerUpKind, (game: TankYard, taker: Tank) => void> = {
  star: (game) => (game.tankTier = Math.min(3, game.tankTier + 1)),
  helmet: (_game, taker) => (taker.shield = 600),
  shovel(game) {
    game.shovelTimer = 1200;
    // Code 2 is concrete; the timer set above limits how long it stays.
    setEagleWall(game, 2);
  },
  clock: (game) => (game.freezeTimer = 600),
  grenade(game) {
    for (const enemy of game.enemies) if (enemy.spawnFlash === 0) destroyEnemy(game, enemy);
  },
  tank: (game) => game.lives++,
};

export function dropPowerUp(game: TankYard): void {
  const { random } = game;
  const kind = pick(random, kinds);
  // Places lie exactly on cells, which canFetch relies on: it divides without rounding, and a
  // place in between would find no cell.
  const cell = () => ({ x: 16 + between(random, 1, 11) * 16, y: 8 + between(random, 1, 10) * 16 });
  let place = cell();
  // After 20 more tries the last place is taken as it is, so the loop ends even in a yard full of
  // water.
  for (let more = 20; more > 0 && !canFetch(game, place); more--) place = cell();
  game.powerUp = { kind, ...place, timer: 900 };
  game.sound?.sfx('coin');
}

/** Not in the water or in concrete. */
function canFetch({ grid }: TankYard, { x, y }: { x: number; y: number }): boolean {
  const code = grid[(y - 8) / 16]?.[(x - 16) / 16];
  return code !== 2 && code !== 3;
}

export function stepPowerUp(game: TankYard): void {
  const { powerUp, player, ally } = game;
  if (!powerUp) return;
  const taker = (ally.active ? [player, ally] : [player]).find(
    ({ x, y }) => Math.abs(x - powerUp.x) < 13 && Math.abs(y - powerUp.y) < 13,
  );
  // A tank that arrives on the very last step still gets the power-up, as the effect runs from the
  // local reference.
  if (--powerUp.timer <= 0 || taker) game.powerUp = null;
  if (!taker) return;
  game.addScore(bonusPoints);
  game.sound?.sfx(powerUp.kind === 'tank' ? 'life' : 'powerup');
  effects[powerUp.kind](game, taker);
}
