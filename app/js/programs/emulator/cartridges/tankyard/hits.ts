/*
 * Settles what a shot does when it meets a tank. The side that fired decides who can be hit, and
 * the answer true tells the caller that the shot is used up. Scores and explosions go through the
 * wrecks functions, while lives, tier and stun are changed here.
 */
import { dropPowerUp } from './power-ups.ts';
import type { Bullet } from './shots.ts';
import { bays, startTank, type Tank } from './tanks.ts';
import type { TankYard } from './tankyard.ts';
import { burst, winEnemy, wreck } from './wrecks.ts';

const isInside = (bullet: Bullet, tank: Tank): boolean =>
  bullet.x >= tank.x && bullet.x <= tank.x + 15 && bullet.y >= tank.y && bullet.y <= tank.y + 15;

/**
 * Enemy shots are tested against the players only, so they pass through other enemies.
 */
export const hitsTank = (game: TankYard, bullet: Bullet): boolean =>
  bullet.fromPlayer ? hitsEnemy(game, bullet) || hitsFriend(game, bullet) : hitsPlayers(game, bullet);

function hitsEnemy(game: TankYard, bullet: Bullet): boolean {
  const enemy = game.enemies.find((tank) => tank.spawnFlash === 0 && isInside(bullet, tank));
  if (!enemy) return false;
  enemy.hp--;
  if (enemy.bonus) {
    // Cleared at the first hit, so an armor tank with 3 hp drops one power-up, not three.
    enemy.bonus = false;
    dropPowerUp(game);
  }
  if (enemy.hp > 0) clang(game, bullet);
  else winEnemy(game, enemy);
  return true;
}

function clang(game: TankYard, { x, y }: Bullet): void {
  game.sound?.sfx('clang');
  burst(game, x, y, 5);
}

/** Two friends cannot destroy each other, but a hit is felt. The machine's shots pass its friend by. */
function hitsFriend(game: TankYard, bullet: Bullet): boolean {
  const { player, ally } = game;
  const shooter = game.shooters.get(bullet);
  if (!shooter || !ally.active || (shooter === ally && game.isAllyAlone)) return false;
  // Names the tank that was hit, not the one that fired.
  const who = shooter === ally ? 'player' : 'ally';
  const friend = shooter === ally ? player : ally;
  if (!isInside(bullet, friend)) return false;
  // A shield prevents the stun, but the shot is still stopped.
  if (friend.shield === 0) game.stunned[who] = 150;
  clang(game, bullet);
  return true;
}

function hitsPlayers(game: TankYard, bullet: Bullet): boolean {
  // The battle runs on for a while after the game is over; shots then no longer cost a life.
  if (game.mode !== 'play') return false;
  const { player, ally } = game;
  const tank = (ally.active ? [player, ally] : [player]).find((each) => isInside(bullet, each));
  if (!tank) return false;
  if (tank.shield <= 0) loseTank(game, tank);
  return true;
}

function loseTank(game: TankYard, tank: Tank): void {
  // Must come before the tank is put back in its bay, or the explosion would appear there.
  wreck(game, tank.x + 8, tank.y + 8);
  game.lives--;
  // Lives and tier are shared, so the loss of one tank sets both friends back to tier 1.
  game.tankTier = 1;
  // Fills the same object instead of making a new one, so references to the tank and the ally's
  // active flag stay valid.
  Object.assign(tank, startTank(tank === game.player ? bays.player : bays.ally));
  if (game.lives <= 0) game.endGame();
}
