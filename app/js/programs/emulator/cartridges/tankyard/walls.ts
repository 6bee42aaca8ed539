import type { Bullet } from './shots.ts';
import type { Direction } from './tanks.ts';
import type { TankYard } from './tankyard.ts';

// A brick has four quarters, which are shot away one by one: bits 1 and 2 above, 4 and 8 below.

export const wholeBrick = 15;
export const headquarters = { row: 12, column: 6 };
const eagleWall = [
  [11, 5],
  [11, 6],
  [11, 7],
  [12, 5],
  [12, 7],
] as const;

export function setEagleWall({ grid, brickMask }: TankYard, code: number): void {
  for (const [row, column] of eagleWall) {
    grid[row]![column] = code;
    brickMask[row]![column] = code === 1 ? wholeBrick : 0;
  }
}

/** The shovel's concrete does not last: in its last seconds the wall flickers between concrete and brick. */
export function stepShovel(game: TankYard): void {
  if (game.shovelTimer <= 0) {
    game.shovelTimer = 0;
    return;
  }
  const left = --game.shovelTimer;
  if (left === 0) setEagleWall(game, 1);
  else if (left < 180 && left % 20 === 0) setEagleWall(game, left % 40 === 0 ? 1 : 2);
}

/** Both cells that a shot on the border between them touches. Answers whether one of them stopped it. */
export function hitsWall(game: TankYard, bullet: Bullet): boolean {
  const isUpright = bullet.dir % 2 === 0;
  let isHit = false;
  const touched = new Set<string>();
  for (const side of [-1, 2]) {
    const [x, y] = isUpright ? [bullet.x + side, bullet.y] : [bullet.x, bullet.y + side];
    const [column, row] = [Math.floor((x - 16) / 16), Math.floor((y - 8) / 16)];
    if (touched.has(`${row},${column}`)) continue;
    const cell = game.grid[row]?.[column];
    if (cell === 9) {
      game.loseHeadquarters();
      return true;
    }
    const isWall = cell === 2 || (cell === 1 && (game.brickMask[row]![column]! & quarterAt(x, y)) !== 0);
    if (!isWall) continue;
    touched.add(`${row},${column}`);
    isHit = true;
    hitCell(game, bullet, row, column);
  }
  return isHit;
}

const quarterAt = (x: number, y: number): number => (1 << ((x - 16) % 16 < 8 ? 0 : 1)) << ((y - 8) % 16 < 8 ? 0 : 2);

function hitCell(game: TankYard, { dir, power, fromPlayer }: Bullet, row: number, column: number): void {
  if (game.grid[row]![column] === 1) {
    damageBrickTile(game, row, column, dir, power);
    if (fromPlayer) game.sound?.sfx('brick');
  } else if (power >= 3) game.grid[row]![column] = 0;
  else if (fromPlayer) game.sound?.sfx('clang');
}

/** The half that faces a shot which travels up, right, down, left. */
const facing = [12, 5, 3, 10];

export function damageBrickTile(game: TankYard, row: number, column: number, dir: Direction, power: number): void {
  const cells = game.grid[row];
  const masks = game.brickMask[row];
  if (!cells) return;
  if (!masks || power >= 3) {
    cells[column] = 0;
    if (masks) masks[column] = 0;
    return;
  }
  const half = facing[dir] ?? 12;
  const mask = masks[column] ?? wholeBrick;
  masks[column] = mask & half ? mask & ~half : 0;
  if (masks[column] === 0) cells[column] = 0;
}
