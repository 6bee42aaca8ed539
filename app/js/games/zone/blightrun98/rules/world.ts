import { BoxWorld, noGround } from '#kits/games/box-world.ts';
import { type Gap, keepReachable, wayFrom } from '#kits/games/doorways.ts';
import type { LevelBox } from '#kits/games/level-builder.ts';
import { WalkGrid } from '#kits/games/walk-grid.ts';
import type { Level, Point } from './records.ts';

export const PHYS = { STEP: 0.55, GRAVITY: 20, NOHOLE: noGround } as const;
/** Seconds of a step of the game. */
export const DT = 1 / 60;
/** How much faster the zone's clock runs than the player's. */
export const TIME_FACTOR = 12;
const wading = 1;

/** The solids of a level, and the ways over its ground. */
export class World extends BoxWorld<LevelBox> {
  readonly def: Level;
  readonly nav: WalkGrid;
  private readonly gaps: readonly Gap[];

  constructor(def: Level) {
    super({
      bounds: def.bounds,
      boxes: def.boxes.filter(({ collide }) => collide),
      height: def.field.height,
      step: PHYS.STEP,
      gravity: PHYS.GRAVITY,
    });
    this.def = def;
    this.gaps = def.gaps;
    this.nav = new WalkGrid<LevelBox>(this) as unknown as WalkGrid; // Minds ask nothing about its boxes.
    const { spawns, npcs, mutants, items, stashes } = def;
    keepReachable(this.nav, [...Object.values(spawns), ...npcs, ...mutants, ...items, ...stashes], def.water, wading);
  }

  /** From somebody's place to another, through the middle of doorways. */
  way(who: { x: number; y: number; z: number }, x: number, z: number, budget = 3000): Point[] | undefined {
    return wayFrom(this, this.nav, who, x, z, budget, this.gaps);
  }

  /** Whether a point lies in water, and how deep. */
  wetness(x: number, z: number, y: number): number {
    for (const water of this.def.water) {
      if (x > water.x0 && x < water.x1 && z > water.z0 && z < water.z1 && water.y > y) return water.y - y;
    }
    return 0;
  }

  /** Whether an eye sees a point: nets and railings hide nobody. */
  sees(x0: number, y0: number, z0: number, x1: number, y1: number, z1: number): boolean {
    const hit = this.ray([x0, y0, z0], [x1 - x0, y1 - y0, z1 - z0], 1, { ignores: ({ thin }) => thin === true });
    return !hit || hit.t > 0.985;
  }
}
