/*
 * Brings enemies into the yard one by one and moves those that are there. An arrival adds both the
 * enemy, which waits out its spawnFlash, and a star for the painter. After that steerEnemy picks
 * the direction and the shot, and moveTank and the game's fireTank carry them out.
 */
import { steerEnemy } from './drivers.ts';
import { moveTank } from './driving.ts';
import { type Enemy, type EnemyKind, enemyKinds } from './tanks.ts';
import type { TankYard } from './tankyard.ts';

export const enemyCount = 20;
const atOnce = 4;
const gates = [16, 112, 208];
const speeds: Record<EnemyKind, number> = { basic: 0.4, fast: 0.8, power: 0.6, armor: 0.45 };
/** Steps for which a star shows where an enemy arrives. */
const arrival = 18;

export function stepArrivals(game: TankYard): void {
  for (const star of game.spawnFx) star.timer++;
  game.spawnFx = game.spawnFx.filter(({ timer }) => timer < arrival);
  // The timer rests at 0 while the yard is full, so a replacement comes as soon as there is room
  // again.
  if (game.spawnTimer > 0) game.spawnTimer--;
  else if (game.enemiesLeft > 0 && game.enemies.length < atOnce) {
    spawnEnemy(game);
    // The pause shrinks with the stage: 167 steps for one player on stage 1, but for two on stage
    // 30 the sum gives 50 and the floor of 60 holds.
    game.spawnTimer = Math.max(60, 170 - game.stage * 3 - (game.players - 1) * 30);
  }
}

export function spawnEnemy(game: TankYard, slotIndex?: number): void {
  if (game.enemiesLeft <= 0 || game.enemies.length >= atOnce) return;
  // The number already sent picks gate and kind in turn: on stage 1 the first enemy has count 0,
  // gate 16 and kind index 1, fast.
  const count = enemyCount - game.enemiesLeft;
  const x = gates[(slotIndex ?? count) % gates.length]!;
  const kind = enemyKinds[(count + game.stage) % enemyKinds.length]!;
  const hp = healthOf(kind, game.stage);
  const place = { x, y: 8, dir: 2, cd: 28, moveTick: 0, shield: 0 };
  // Read before the count goes down, so the enemies sent at 20, 16, 12, 8 and 4 left carry a
  // bonus.
  const bonus = game.enemiesLeft % 4 === 0;
  game.enemies.push({ ...place, kind, hp, maxHp: hp, bonus, spawnFlash: arrival });
  game.spawnFx.push({ x, y: 8, timer: 0 });
  game.enemiesLeft--;
}

const healthOf = (kind: EnemyKind, stage: number): number =>
  kind === 'armor' ? 3 : kind === 'power' && stage >= 5 ? 2 : 1;

export function stepEnemy(game: TankYard, enemy: Enemy): void {
  // Arriving goes on during a freeze; driving and reloading do not.
  if (enemy.spawnFlash > 0) enemy.spawnFlash--;
  else if (game.freezeTimer === 0) {
    if (enemy.cd > 0) enemy.cd--;
    const { direction, fires } = steerEnemy(game, enemy, game.random);
    moveTank(game, enemy, direction, speeds[enemy.kind]);
    if (fires) game.fireTank(enemy, false);
  }
}
