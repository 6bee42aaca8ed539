/*
 * Decides where a tank may stand and carries out its steps. A move first shifts the tank onto a
 * lane when its axis changes, then asks isFree, which joins the test against the yard's cells with
 * the one against other tanks. The grid is only read here; what changes is the tank that was
 * passed in.
 */
import { ahead, type Direction, type Tank } from './tanks.ts';
import type { TankYard } from './tankyard.ts';

/** Concrete, bricks, water and the headquarters. */
const stopping = [1, 2, 3, 9];
const ice = 5;

const cellAt = ({ grid }: TankYard, x: number, y: number): number | undefined =>
  grid[Math.floor((y - 8) / 16)]?.[Math.floor((x - 16) / 16)];

/**
 * Tests four points, 2 and 12 pixels in from the tank's corner, so a tank may overhang a cell
 * slightly. At x = 46 the points 48 and 58 both fall in column 2, while at x = 45 the left one
 * falls in column 1.
 */
export function canMoveTank(game: TankYard, x: number, y: number): boolean {
  if (x < 16 || x > 208 || y < 8 || y > 200) return false;
  return [x + 2, x + 12].every((px) => [y + 2, y + 12].every((py) => !stopping.includes(cellAt(game, px, py) ?? 0)));
}

export const isFree = (game: TankYard, tank: Tank, x: number, y: number): boolean =>
  canMoveTank(game, x, y) && !isTaken(game, tank, x, y);

/** Whether another tank stands there that did not already overlap with this one. */
function isTaken(game: TankYard, tank: Tank, x: number, y: number): boolean {
  return tanksOf(game).some((other) => {
    if (other === tank) return false;
    const apart = (one: { x: number; y: number }) => Math.max(Math.abs(one.x - other.x), Math.abs(one.y - other.y));
    // The second condition lets two tanks that already overlap move apart; without it neither
    // could leave.
    return apart({ x, y }) < 14 && apart({ x, y }) < apart(tank);
  });
}

function tanksOf({ enemies, lives, player, ally }: TankYard): Tank[] {
  // An enemy that is still arriving blocks nobody.
  const tanks: Tank[] = enemies.filter(({ spawnFlash }) => spawnFlash === 0);
  if (lives > 0) tanks.push(player);
  if (ally.active) tanks.push(ally);
  return tanks;
}

/** One step forward; turning aside first brings the tank onto the lane. Answers whether the way was free. */
export function moveTank(game: TankYard, tank: Tank, direction: Direction, speed: number): boolean {
  if (tank.dir % 2 !== direction % 2) findLane(game, tank, direction);
  tank.dir = direction;
  const [dx, dy] = ahead[direction]!;
  const [x, y] = [tank.x + dx * speed, tank.y + dy * speed];
  // Counts blocked steps too, so the tracks also run against a wall.
  tank.moveTick++;
  if (!isFree(game, tank, x, y)) return false;
  tank.x = x;
  tank.y = y;
  return true;
}

function findLane(game: TankYard, tank: Tank, direction: Direction): void {
  // Lanes lie 8 pixels apart: turning up at x = 45 gives 16 + round(29 / 8) * 8 = 48. The shift is
  // checked against the yard's cells only, not against other tanks.
  const lane = { x: 16 + Math.round((tank.x - 16) / 8) * 8, y: 8 + Math.round((tank.y - 8) / 8) * 8 };
  if (direction % 2 === 0 && canMoveTank(game, lane.x, tank.y)) tank.x = lane.x;
  if (direction % 2 === 1 && canMoveTank(game, tank.x, lane.y)) tank.y = lane.y;
}

export const isOnIce = (game: TankYard, { x, y }: Tank): boolean => cellAt(game, x + 8, y + 8) === ice;
