import { clamp } from '#lib/numbers.ts';
import { METRICS, SIZE } from '../core.ts';
import type { Flora } from '../land/flora.ts';
import type { Terrain } from '../land/terrain.ts';
import { town } from '../land/town.ts';
import type { Box, Ladder } from '../types.ts';

/** What a box is made from; rotations are degrees. */
export interface BoxPlan {
  x: number;
  z: number;
  w: number;
  d: number;
  rot?: number;
  y0: number;
  y1: number;
  kind: string;
  id?: string;
}

/** Prepares a box for questions. Those without a bottom stand on the land. */
export function resolveBox({ x, z, w, d, rot = 0, y0, y1, kind, id }: BoxPlan, _terrain?: Terrain): Box {
  const r = (rot * Math.PI) / 180;
  return {
    x,
    z,
    w,
    d,
    rot,
    y0,
    y1,
    kind,
    ...(id !== undefined && { id }),
    cos: Math.cos(r),
    sin: Math.sin(r),
    reach: Math.hypot(w, d) / 2,
  };
}

const cell = 8;
const cols = SIZE / cell;
const none: readonly Box[] = [];

const cellOf = (value: number) => clamp(Math.floor(value / cell), 0, cols - 1);

/** The land as it is for whoever moves: ground, walls, trunks, and boxes that come and go. */
export class World {
  readonly terrain: Terrain;
  readonly flora: Flora;
  readonly ladders: Ladder[];
  /** Fallen logs, carts, gates: each owner replaces its own with every step. */
  dyn: Box[] = [];
  private readonly cells = new Map<number, Box[]>();

  constructor(terrain: Terrain, flora: Flora) {
    this.terrain = terrain;
    this.flora = flora;
    const { boxes, ladders } = town(terrain);
    this.ladders = ladders;
    for (const plan of boxes) this.add(resolveBox(plan, terrain));
  }

  private add(box: Box): void {
    const at = (value: number) => clamp(Math.floor(value / cell), 0, cols - 1);
    for (let row = at(box.z - box.reach); row <= at(box.z + box.reach); row++)
      for (let column = at(box.x - box.reach); column <= at(box.x + box.reach); column++) {
        const key = row * cols + column;
        const list = this.cells.get(key);
        if (list) list.push(box);
        else this.cells.set(key, [box]);
      }
  }

  /** Boxes around a place, each once. */
  near = (x: number, z: number, r: number): Box[] => {
    const found: Box[] = [];
    this.each(x, z, r, (box) => {
      if (!found.includes(box)) found.push(box);
    });
    return found;
  };

  /** Some may come twice. */
  each(x: number, z: number, r: number, act: (box: Box) => void): void {
    const x1 = cellOf(x + r);
    const z1 = cellOf(z + r);
    for (let row = cellOf(z - r); row <= z1; row++) {
      for (let column = cellOf(x - r); column <= x1; column++) {
        const list = this.cells.get(row * cols + column) ?? none;
        for (let i = 0; i < list.length; i++) if (away(list[i]!, x, z) <= r) act(list[i]!);
      }
    }
    for (const box of this.dyn) if (away(box, x, z) <= r) act(box);
  }

  /** The ground or floor on which somebody at a height stands. */
  groundAt = (x: number, z: number, y: number): number => {
    let ground = this.terrain.meshHeightAt(x, z);
    this.each(x, z, 0.04, (box) => {
      if (box.y1 > ground && box.y1 <= y + METRICS.step) ground = box.y1;
    });
    return ground;
  };

  /** Whether somebody of that girth has room to stand there. */
  isFree(x: number, z: number, y: number, r: number): boolean {
    if (x < 1 || z < 1 || x > SIZE - 1 || z > SIZE - 1) return false;
    let isFree = true;
    this.each(x, z, r, (box) => {
      if (box.y1 > y + METRICS.step && box.y0 < y + 1.55) isFree = false;
    });
    return isFree && !this.flora.nearTrunk(x, z, r);
  }
}

/** From the box to a place, on the ground; 0 inside. */
export function away({ x, z, w, d, cos, sin }: Box, px: number, pz: number): number {
  const dx = px - x;
  const dz = pz - z;
  const u = Math.max(0, Math.abs(dx * cos + dz * sin) - w / 2);
  const v = Math.max(0, Math.abs(-dx * sin + dz * cos) - d / 2);
  return Math.sqrt(u * u + v * v);
}

export const world = (terrain: Terrain, flora: Flora): World => new World(terrain, flora);
