import { between, pick, type Random } from '#lib/random.ts';

/** The space in which the pipes grow, and how it is seen. */

export type Cell = readonly [x: number, y: number, z: number];

export interface Grid {
  gridX: number;
  gridY: number;
  gridZ: number;
  cellSize: number;
  /** Keys of the cells in which a pipe is. */
  occupied: Set<string>;
}

export interface Camera {
  yaw: number;
  pitch: number;
  camDist: number;
  focalLength: number;
  /** The middle of the screen. */
  cx: number;
  cy: number;
  pipeRadius: number;
}

export interface Projected {
  x: number;
  y: number;
  /** Depth. */
  zs: number;
  scale: number;
  /** How thick a pipe is there. */
  radius: number;
}

export const keyOf = (cell: Cell): string => cell.join();

export function project([gx, gy, gz]: Cell, grid: Grid, camera: Camera): Projected {
  const { gridX, gridY, gridZ, cellSize } = grid;
  const x = (gx - gridX / 2 + 0.5) * cellSize;
  const y = (gy - gridY / 2 + 0.5) * cellSize;
  const z = (gz - gridZ / 2 + 0.5) * cellSize;
  const { yaw, pitch, camDist, focalLength, cx, cy, pipeRadius } = camera;
  const x1 = x * Math.cos(yaw) - z * Math.sin(yaw);
  const z1 = x * Math.sin(yaw) + z * Math.cos(yaw);
  const y2 = y * Math.cos(pitch) - z1 * Math.sin(pitch);
  const z2 = y * Math.sin(pitch) + z1 * Math.cos(pitch) + camDist;
  const zs = Math.max(100, z2);
  const scale = focalLength / zs;
  return { x: cx + x1 * scale, y: cy + y2 * scale, zs, scale, radius: Math.max(2, pipeRadius * scale) };
}

/** Where a new pipe begins. */
export function freeCell({ gridX, gridY, gridZ, occupied }: Grid, random: Random): Cell {
  for (let tries = 0; tries < 100; tries++) {
    const cell: Cell = [between(random, 0, gridX - 1), between(random, 0, gridY - 1), between(random, 0, gridZ - 1)];
    if (!occupied.has(keyOf(cell))) return cell;
  }
  return [Math.floor(gridX / 2), Math.floor(gridY / 2), Math.floor(gridZ / 2)];
}

const directions: readonly Cell[] = [
  [1, 0, 0],
  [-1, 0, 0],
  [0, 1, 0],
  [0, -1, 0],
  [0, 0, 1],
  [0, 0, -1],
];

const step = ([x, y, z]: Cell, [dx, dy, dz]: Cell): Cell => [x + dx, y + dy, z + dz];

/** Where a pipe goes on: mostly straight ahead, otherwise round a corner; nothing when it is walled in. */
export function nextDirection(cell: Cell, ahead: Cell | undefined, grid: Grid, random: Random): Cell | undefined {
  const isFree = (direction: Cell) => {
    const next = step(cell, direction);
    const [x, y, z] = next;
    const isInside = x >= 0 && y >= 0 && z >= 0 && x < grid.gridX && y < grid.gridY && z < grid.gridZ;
    return isInside && !grid.occupied.has(keyOf(next));
  };
  if (ahead && isFree(ahead) && random() < 0.72) return ahead;
  const free = directions.filter(isFree);
  return free.length > 0 ? pick(random, free) : undefined;
}

export const neighbour = step;
