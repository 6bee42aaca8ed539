import { pick, type Random } from '#lib/random.ts';
import { canMoveTank, isFree } from './driving.ts';
import type { Bullet } from './shots.ts';
import { ahead, type Direction, type Enemy, type Tank } from './tanks.ts';
import type { TankYard } from './tankyard.ts';

const directions: readonly Direction[] = [0, 1, 2, 3];
const eagle = { x: 112, y: 200 };

/** An enemy wanders first, then looks for the player, and in the end drives at the headquarters. */
export function steerEnemy(game: TankYard, enemy: Enemy, random: Random): { direction: Direction; fires: boolean } {
  const boldness = Math.min(1, 0.4 + game.stage / 25);
  const target = enemy.moveTick < 700 ? undefined : enemy.moveTick < 1500 ? game.player : eagle;
  const [dx, dy] = ahead[enemy.dir]!;
  const isOpen = isFree(game, enemy, enemy.x + dx, enemy.y + dy);
  const isOnLane = (enemy.x - 16) % 8 < 1 && (enemy.y - 8) % 8 < 1;
  let direction = enemy.dir;
  if (isOpen ? isOnLane && random() < 1 / 40 : random() < 1 / 14) {
    direction = target && random() < boldness * 0.8 ? towards(enemy, target, random) : pick(random, directions);
  }
  const sees =
    directionTo(enemy, game.player) === enemy.dir || (target === eagle && directionTo(enemy, eagle) === enemy.dir);
  return { direction, fires: enemy.cd === 0 && random() < (sees ? boldness / 28 : 1 / 110) };
}

function towards(tank: Tank, target: { x: number; y: number }, random: Random): Direction {
  const [dx, dy] = [target.x - tank.x, target.y - tank.y];
  const isAcross = random() * (Math.abs(dx) + Math.abs(dy)) < Math.abs(dx);
  return isAcross ? (dx > 0 ? 1 : 3) : dy > 0 ? 2 : 0;
}

/** Which way a shot would have to fly, if the target stands on the tank's own lane. */
function directionTo(tank: Tank, target: { x: number; y: number }): Direction | undefined {
  const [dx, dy] = [target.x - tank.x, target.y - tank.y];
  // Turning brings the tank onto a lane, which may be up to four pixels away.
  const within = (distance: number, upright: boolean) =>
    Math.abs(distance) < ((tank.dir % 2 === 0) === upright ? 7 : 4);
  if (within(dx, true)) return dy > 0 ? 2 : 0;
  if (within(dy, false)) return dx > 0 ? 1 : 3;
  return undefined;
}

interface TankPad {
  up: boolean;
  right: boolean;
  down: boolean;
  left: boolean;
  a: boolean;
}
const press = (direction?: Direction, a = false): TankPad => ({
  up: direction === 0,
  right: direction === 1,
  down: direction === 2,
  left: direction === 3,
  a,
});

const cellOf = ({ x, y }: { x: number; y: number }) => ({
  row: Math.min(12, Math.max(0, Math.round((y - 8) / 16))),
  column: Math.min(12, Math.max(0, Math.round((x - 16) / 16))),
});

/** How a machine plays a friendly tank: it hunts the enemy that is worst for the headquarters. */
export function allyPad(game: TankYard, tank: Tank = game.ally): TankPad {
  const danger = (enemy: Enemy) =>
    Math.hypot(enemy.x - eagle.x, enemy.y - eagle.y) * 1.5 + Math.hypot(enemy.x - tank.x, enemy.y - tank.y);
  const enemies = game.enemies.filter(({ spawnFlash }) => spawnFlash === 0).sort((a, b) => danger(a) - danger(b));
  const shot = game.bullets.find((bullet) => comesAt(tank, bullet));
  if (shot && tank.shield < 20) return evade(game, tank, shot);
  for (const enemy of enemies) {
    const direction = directionTo(tank, enemy);
    if (direction === undefined || !isClear(game, tank, enemy, direction)) continue;
    return tank.dir === direction ? press(undefined, true) : press(direction);
  }
  const goal = game.powerUp ?? enemies[0] ?? { x: 112, y: 136 };
  const direction = wayTo(game, tank, goal);
  if (direction === undefined) return press();
  const { row, column } = cellOf(tank);
  const [dx, dy] = ahead[direction]!;
  const isBrick = game.grid[row + dy]?.[column + dx] === 1 && tank.dir === direction;
  return press(direction, isBrick);
}

/** A shot on the tank's lane that will be here soon: another shot stops it. */
function comesAt(tank: Tank, { x, y, dir, fromPlayer }: Bullet): boolean {
  const [dx, dy] = ahead[dir]!;
  const [awayX, awayY] = [tank.x + 7 - x, tank.y + 7 - y];
  const along = awayX * dx + awayY * dy;
  return !fromPlayer && along > 0 && along < 90 && Math.abs(awayX * dy + awayY * dx) < 9;
}

/** Shoots the shot when both are on one line and the gun is ready, else leaves its lane. */
function evade(game: TankYard, tank: Tank, shot: Bullet): TankPad {
  const back = (shot.dir + 2) % 4;
  const isUpright = shot.dir % 2 === 0;
  const aside = isUpright ? shot.x - tank.x - 7 : shot.y - tank.y - 7;
  const steps = (Math.abs(shot.x - tank.x - 7) + Math.abs(shot.y - tank.y - 7)) / 7 - 2;
  if (Math.abs(aside) < 3 && tank.cd < steps && directionTo(tank, eagle) !== back) {
    return press(tank.dir === back ? undefined : back, tank.dir === back);
  }
  const isOpen = (way: Direction) => canMoveTank(game, tank.x + ahead[way]![0] * 6, tank.y + ahead[way]![1] * 6);
  const away = isUpright ? [3, 1] : [0, 2];
  if (aside < 0) away.reverse();
  // Once on the way out, it does not turn back.
  const way = tank.dir % 2 !== shot.dir % 2 && isOpen(tank.dir) ? tank.dir : away.find(isOpen);
  return press(way ?? back, way === undefined);
}

/** No concrete, and above all no headquarters, between a tank and its target. */
function isClear(game: TankYard, from: Tank, to: Tank, direction: Direction): boolean {
  const [dx, dy] = ahead[direction]!;
  const end = cellOf(to);
  let [row, column] = [Math.floor((from.y - 1) / 16), Math.floor((from.x - 9) / 16)]; // Where its shot would begin.
  while (dx ? column !== end.column : row !== end.row) {
    row += dy;
    column += dx;
    const cell = game.grid[row]?.[column];
    if (cell === undefined || cell === 2 || cell === 9) return false;
  }
  return true;
}

/** The first direction of the cheapest way; bricks cost the time to shoot them. */
function wayTo(game: TankYard, tank: Tank, goal: { x: number; y: number }): Direction | undefined {
  const start = cellOf(tank);
  const end = cellOf(goal);
  const costs = new Map<number, number>([[end.row * 13 + end.column, 0]]);
  const open = [end];
  while (open.length > 0) {
    const { row, column } = open.shift()!;
    const cost = costs.get(row * 13 + column)!;
    for (const [dx, dy] of ahead) {
      const next = { row: row + dy, column: column + dx };
      const cell = game.grid[next.row]?.[next.column];
      if (cell === undefined || cell === 2 || cell === 3 || cell === 9 || isWall(next)) continue;
      const key = next.row * 13 + next.column;
      const price = cost + (cell === 1 ? 5 : 1);
      if (price >= (costs.get(key) ?? 999)) continue;
      costs.set(key, price);
      open.push(next);
    }
  }
  const priceOf = (direction: Direction) => {
    const [dx, dy] = ahead[direction]!;
    const [row, column] = [start.row + dy, start.column + dx];
    const isIn = row >= 0 && row < 13 && column >= 0 && column < 13;
    return isIn ? (costs.get(row * 13 + column) ?? 999) + (game.grid[row]?.[column] === 1 ? 5 : 0) : 999;
  };
  const best = [...directions].sort((one, other) => priceOf(one) - priceOf(other))[0]!;
  if (priceOf(best) >= 999) return undefined;
  // First onto the middle of the cell, or a corner would stop the tank.
  const [offX, offY] = [tank.x - 16 - start.column * 16, tank.y - 8 - start.row * 16];
  if (best % 2 === 0 && Math.abs(offX) > 3) return offX > 0 ? 3 : 1;
  if (best % 2 === 1 && Math.abs(offY) > 3) return offY > 0 ? 0 : 2;
  return best;
}

const isWall = ({ row, column }: { row: number; column: number }) => row >= 11 && column >= 5 && column <= 7;
