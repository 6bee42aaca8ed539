/*
 * Finds by a breadth-first search which places can be reached from a start, and by which way.
 * Reach spreads over a grid from each spot to its four sides, asks the world for the floor there
 * and tests whether a body fits. Each spot keeps the one it was found from, so wayOf can follow
 * these links back from a spot that near has picked.
 */
import type { SolidBox } from '../rules/records.ts';
import type { World } from '../rules/world.ts';

export interface Spot {
  x: number;
  y: number;
  z: number;
  from: Spot | undefined;
  steps: number;
}
const cell = 0.6;
const body = { r: 0.34, h: 1.7 };
/** How high two jumps lead. */
const jump = 2.7;

/** Everywhere that somebody comes on foot and with his jumps, from one place. */
export class Reach {
  readonly spots = new Map<string, Spot>();

  constructor(world: World, x: number, y: number, z: number) {
    const start: Spot = {
      x: Math.round(x / cell) * cell,
      y,
      z: Math.round(z / cell) * cell,
      from: undefined,
      steps: 0,
    };
    const queue = [start];
    this.spots.set(key(start.x, start.y, start.z), start);
    // The queue grows while it is read, first in, first out, so each spot is first found by the
    // fewest steps.
    for (let at = 0; at < queue.length; at++) {
      const spot = queue[at]!;
      for (const [dx, dz] of sides) {
        const [nx, nz] = [spot.x + dx * cell, spot.z + dz * cell];
        const floor = world.groundAt(nx, nz, body.r, spot.y + jump);
        if (!Number.isFinite(floor) || spot.y - floor > 16) continue;
        const name = key(nx, floor, nz);
        // Going down from 3 to 0, the body must fit at 3 to pass the edge and at 0 to land.
        if (
          this.spots.has(name) ||
          isBlocked(world, nx, Math.max(floor, spot.y), nz) ||
          isBlocked(world, nx, floor, nz)
        )
          continue;
        const next = { x: nx, y: floor, z: nz, from: spot, steps: spot.steps + 1 };
        this.spots.set(name, next);
        queue.push(next);
      }
    }
  }

  /** The nearest spot to a place, if there is one close enough. */
  near(x: number, y: number, z: number, within: number, high = 1.6): Spot | undefined {
    let [best, least]: [Spot | undefined, number] = [undefined, within];
    for (const spot of this.spots.values()) {
      if (Math.abs(spot.y - y) > high) continue;
      const d = Math.hypot(spot.x - x, spot.z - z);
      if (d < least) [best, least] = [spot, d];
    }
    return best;
  }
}

const sides = [
  [1, 0],
  [-1, 0],
  [0, 1],
  [0, -1],
] as const;
/**
 * Height counts in halves: floors well above one another stay separate spots, while 1 and 1.2
 * share one.
 */
const key = (x: number, y: number, z: number) => `${Math.round(x / cell)},${Math.round(y * 2)},${Math.round(z / cell)}`;

function isBlocked({ boxes }: World, x: number, y: number, z: number): boolean {
  let isFull = false;
  const { r, h } = body;
  boxes.near(x - r, z - r, x + r, z + r, (box: SolidBox) => {
    // A box that ends within 0.45 above the feet, or begins over the head, is no obstacle.
    if (box.y1 <= y + 0.45 || box.y0 >= y + h) return true;
    isFull = true;
    return false;
  });
  return isFull;
}

/** The way to a spot, from its beginning. */
export function wayOf(spot: Spot): Spot[] {
  const way: Spot[] = [];
  for (let at: Spot | undefined = spot; at; at = at.from) way.push(at);
  return way.reverse();
}
