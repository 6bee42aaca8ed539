import { BoxWorld, noGround } from '#kits/games/box-world.ts';
import { keepReachable } from '#kits/games/doorways.ts';
import { WalkGrid } from '#kits/games/walk-grid.ts';
import type { Level, Solid } from './records.ts';

/** Seconds of a step of the game. */
export const DT = 1 / 60;
/** The highest ledge that is climbed without a jump, what pulls everybody down, and how deep a hole in the land is. */
export const PHYS = { STEP: 0.55, GRAVITY: 20, NOHOLE: noGround } as const;

/** Whether somebody can open a door; without a word, only those that are not locked. */
type Opens = (door: NonNullable<Solid['door']>) => boolean;

/** The ways over a mission's ground. */
export function waysOver(world: BoxWorld<Solid>, level: Level, opens: Opens = ({ locked }) => !locked): WalkGrid {
  const grid = new WalkGrid<Solid>(world, { isPassed: ({ door }) => door !== undefined && opens(door) });
  const known = grid as unknown as WalkGrid; // Minds ask nothing about its boxes.
  keepIn(known, level);
  return known;
}

const keepIn = (grid: WalkGrid, { spawns, npcs, dogs, plants, pickups, water }: Level) =>
  // In a greatcoat nobody swims.
  keepReachable(grid, [...Object.values(spawns), ...npcs, ...dogs, ...plants, ...pickups], water);

/** The solids of a mission, and the ways over its ground. */
export class World extends BoxWorld<Solid> {
  readonly nav: WalkGrid;
  readonly level: Level;

  constructor(level: Level) {
    super({
      bounds: level.bounds,
      boxes: level.boxes.filter(({ collide }) => collide),
      height: level.field.height,
      step: PHYS.STEP,
      gravity: PHYS.GRAVITY,
      isFloor: ({ door }) => !door,
    });
    this.level = level;
    this.nav = waysOver(this, level);
  }

  refreshNav(x0: number, z0: number, x1: number, z1: number): void {
    this.nav.refresh(x0, z0, x1, z1);
    keepIn(this.nav, this.level);
  }

  reachable(ax: number, az: number, bx: number, bz: number): boolean {
    return this.nav.reachable(ax, az, bx, bz);
  }

  /** Whether somebody sees a point: wire and open doors hide nobody. */
  sees(x0: number, y0: number, z0: number, x1: number, y1: number, z1: number): boolean {
    const way = [x1 - x0, y1 - y0, z1 - z0] as const;
    const hit = this.ray([x0, y0, z0], way, 1, { ground: true, ignores: (box) => box.thin === true });
    return !hit || hit.t > 0.985;
  }
}
