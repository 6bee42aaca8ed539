/*
 * Makes shots and moves them until they meet something. A shot is kept in game.bullets, and the
 * tank that fired it in game.shooters, where the hit on a friend looks it up. Each step tests
 * edge, wall, other shots and tanks in turn, and used shots are gathered in a set and removed
 * together at the end.
 */
import { hitsTank } from './hits.ts';
import { ahead, type Direction, type EnemyKind, type Tank } from './tanks.ts';
import type { TankYard } from './tankyard.ts';
import { hitsWall } from './walls.ts';
import { burst } from './wrecks.ts';

export interface Bullet {
  x: number;
  y: number;
  vx: number;
  vy: number;
  dir: Direction;
  fromPlayer: boolean;
  power: number;
}

export function fireTank(game: TankYard, tank: Tank & { kind?: EnemyKind }, fromPlayer: boolean): void {
  // Callers may ask at every step; the reload time decides when a shot really leaves.
  if (tank.cd > 0) return;
  const isPower = tank.kind === 'power';
  const tier = fromPlayer ? game.tankTier : isPower ? 2 : 1;
  // Players reload in 16, 12 or 8 steps for tiers 1 to 3; a power enemy needs 26 and the others
  // 42.
  tank.cd = fromPlayer ? Math.max(7, 20 - 4 * tier) : isPower ? 26 : 42;
  const speed = tier >= 2 ? 4.4 : 3.4;
  const [dx, dy] = ahead[tank.dir] ?? ahead[0];
  // Starts near the middle of the tank, which is why the spark is set two steps further on.
  const [x, y, vx, vy] = [tank.x + 7, tank.y + 7, dx * speed, dy * speed];
  const bullet = { x, y, vx, vy, dir: tank.dir, fromPlayer, power: tier };
  game.bullets.push(bullet);
  game.shooters.set(bullet, tank);
  game.fx.push({ kind: 'spark', x: x + vx * 2, y: y + vy * 2, maxTimer: 5, color: '#fcfcfc' });
  if (fromPlayer) game.sound?.sfx('shoot');
}

export function stepBullets(game: TankYard): void {
  // Removal waits until the loop is over; a shot stopped by an earlier one is in here already and
  // no longer moves.
  const gone = new Set<Bullet>();
  for (const bullet of game.bullets) {
    // Half a way at a time, so that nothing is jumped over.
    for (let half = 0; half < 2 && !gone.has(bullet); half++) {
      bullet.x += bullet.vx / 2;
      bullet.y += bullet.vy / 2;
      if (hitsSomething(game, bullet, gone)) gone.add(bullet);
    }
  }
  if (gone.size) game.bullets = game.bullets.filter((bullet) => !gone.has(bullet));
}

function hitsSomething(game: TankYard, bullet: Bullet, gone: Set<Bullet>): boolean {
  if (hitsEdge(game, bullet) || hitsWall(game, bullet)) {
    burst(game, bullet.x, bullet.y, 5);
    return true;
  }
  // The first answer of true ends the search, so a shot that strikes a wall or another shot cannot
  // also harm a tank.
  return hitsShot(game, bullet, gone) || hitsTank(game, bullet);
}

function hitsEdge({ sound }: TankYard, { x, y, fromPlayer }: Bullet): boolean {
  // One pixel inside the field, which runs from 16 to 224 across and from 8 to 216 down.
  if (x >= 17 && x <= 223 && y >= 9 && y <= 215) return false;
  if (fromPlayer) sound?.sfx('hit');
  return true;
}

/** Two shots of different sides stop each other. */
function hitsShot({ bullets }: TankYard, bullet: Bullet, gone: Set<Bullet>): boolean {
  const other = bullets.find(
    (each) =>
      each.fromPlayer !== bullet.fromPlayer &&
      !gone.has(each) &&
      Math.abs(each.x - bullet.x) < 4 &&
      Math.abs(each.y - bullet.y) < 4,
  );
  // The other shot has to be marked here, as the caller marks only the one it is moving.
  if (other) gone.add(other);
  return other !== undefined;
}
