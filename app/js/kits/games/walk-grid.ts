import { flood, line, nearest, type Place } from '#lib/cells.ts';
import { GridWays, straightened } from '#lib/grid-ways.ts';
import type { Field } from '#lib/ways.ts';
import { type Box, type BoxWorld, noGround } from './box-world.ts';

export interface WalkOptions<Solid extends Box> {
  /** Half the width of the square that must be free around the middle of a cell. */
  probe?: number;
  headroom?: number;
  /** The deepest drop that somebody jumps down. */
  drop?: number;
  /** Boxes that do not stand in the way of walkers, such as doors that they open. */
  isPassed?: (box: Solid) => boolean;
}

type Point = [x: number, z: number];

/** Where people of a `BoxWorld` can walk: one cell for each square metre, and ways over them. */
export class WalkGrid<Solid extends Box = Box> {
  readonly world: BoxWorld<Solid>;
  /** Columns and rows. */
  readonly nw: number;
  readonly nh: number;
  /** The height on which one stands, whether one can, and what a cell costs more than others. */
  readonly navH: Float32Array;
  readonly navOK: Uint8Array;
  readonly navCost: Uint8Array;
  private readonly options: Required<WalkOptions<Solid>>;
  private readonly grid: GridWays;
  private flow: Field | undefined;
  private flowCell = -1;

  constructor(world: BoxWorld<Solid>, options: WalkOptions<Solid> = {}) {
    this.world = world;
    this.options = { probe: 0.35, headroom: 1.9, drop: 2.5, isPassed: () => false, ...options };
    const [x0, z0, x1, z1] = world.bounds;
    this.nw = x1 - x0;
    this.nh = z1 - z0;
    const size = this.nw * this.nh;
    this.navH = new Float32Array(size);
    this.navOK = new Uint8Array(size);
    this.navCost = new Uint8Array(size);
    this.refresh(x0, z0, x1, z1);
    this.grid = new GridWays({
      width: this.nw,
      height: this.nh,
      allowed: (i, j) => this.navOK[j * this.nw + i] === 1,
      cost: (i, j) => 1 + this.navCost[j * this.nw + i]!,
      step: (fromI, fromJ, i, j) => this.passable(fromJ * this.nw + fromI, j * this.nw + i),
    });
  }

  /** −1 outside the grid. */
  cellOf(x: number, z: number): number {
    const [i, j] = [Math.floor(x - this.world.bounds[0]), Math.floor(z - this.world.bounds[1])];
    return i < 0 || j < 0 || i >= this.nw || j >= this.nh ? -1 : j * this.nw + i;
  }

  /** The middle of a cell. */
  pointOf(cell: number): Point {
    const [x0, z0] = this.world.bounds;
    return [x0 + (cell % this.nw) + 0.5, z0 + Math.floor(cell / this.nw) + 0.5];
  }

  /** Looks again at the cells of a rectangle, after something there has changed. */
  refresh(x0: number, z0: number, x1: number, z1: number, around = 1): void {
    const [left, near] = this.world.bounds;
    const last = Math.min(this.nh - 1, Math.ceil(z1 - near) + around);
    const right = Math.min(this.nw - 1, Math.ceil(x1 - left) + around);
    for (let j = Math.max(0, Math.floor(z0 - near) - around); j <= last; j++) {
      for (let i = Math.max(0, Math.floor(x0 - left) - around); i <= right; i++) this.look(i, j);
    }
    this.flowCell = -1;
  }

  private look(i: number, j: number): void {
    const cell = j * this.nw + i;
    const { world, options } = this;
    const { probe, headroom, isPassed } = options;
    const [x, z] = this.pointOf(cell);
    const boxes: Solid[] = [];
    world.near(x - probe, z - probe, x + probe, z + probe, (box) => {
      const overlaps = x + probe > box.x0 && x - probe < box.x1 && z + probe > box.z0 && z - probe < box.z1;
      if (overlaps && !isPassed(box)) boxes.push(box);
    });
    boxes.sort((a, b) => a.y0 - b.y0);
    let floor = world.height(x, z);
    let isFree = boxes.every(({ invisible }) => !invisible);
    if (floor <= noGround + 1) {
      isFree &&= boxes.length > 0;
      floor = Math.min(...boxes.map(({ y1 }) => y1), Number.MAX_VALUE);
      if (!boxes.length) floor = noGround;
    }
    for (const { y0, y1 } of boxes) {
      if (y0 <= floor + world.step) floor = Math.max(floor, y1);
      else if (y0 < floor + headroom) isFree = false;
    }
    this.navH[cell] = floor;
    this.navOK[cell] = isFree ? 1 : 0;
  }

  /** Whether somebody can go from a cell to the one beside it. */
  passable(from: number, to: number): boolean {
    const rise = this.navH[to]! - this.navH[from]!;
    const isGround = this.world.slope > 0 && rise <= this.world.slope && this.isLand(from) && this.isLand(to);
    return this.navOK[to] === 1 && (rise <= this.world.step + 0.001 || isGround) && rise >= -this.options.drop;
  }

  /** A slope may rise more in a metre than a step is high. */
  private isLand(cell: number): boolean {
    const [x, z] = this.pointOf(cell);
    return Math.abs(this.navH[cell]! - this.world.height(x, z)) < 0.01;
  }

  /** Whoever walks keeps away from the cells of this circle if he can. */
  markCost(x: number, z: number, r: number, cost: number): void {
    const [x0, z0] = this.world.bounds;
    for (let j = Math.max(0, Math.floor(z - r - z0)); j <= Math.min(this.nh - 1, Math.ceil(z + r - z0)); j++) {
      for (let i = Math.max(0, Math.floor(x - r - x0)); i <= Math.min(this.nw - 1, Math.ceil(x + r - x0)); i++) {
        const cell = j * this.nw + i;
        if (Math.hypot(x0 + i + 0.5 - x, z0 + j + 0.5 - z) > r) continue;
        this.navCost[cell] = Math.max(this.navCost[cell]!, cost);
      }
    }
  }

  /** The nearest cell where one can stand, or −1. */
  nearestOK(x: number, z: number, rings = 6): number {
    const [x0, z0] = this.world.bounds;
    const place = nearest({ x: x - x0, y: z - z0 }, this.isOpen, { rings, by: 'row' });
    return place ? place.y * this.nw + place.x : -1;
  }

  private readonly isOpen = (i: number, j: number) =>
    i >= 0 && j >= 0 && i < this.nw && j < this.nh && this.navOK[j * this.nw + i] === 1;

  /** Whether a straight walk leads from one cell to another, past no hazard. */
  walkLine(from: number, to: number): boolean {
    let before = from;
    let left = 400;
    return line(this.grid.placeOf(from), this.grid.placeOf(to), (i, j) => {
      const cell = j * this.nw + i;
      const isClear = left-- > 0 && this.navOK[cell] === 1 && this.navCost[cell]! <= 2 && this.passable(before, cell);
      before = cell;
      return isClear;
    });
  }

  /** Whether one can come there at all, climbing at most a metre at a time and dropping from any height. */
  reachable(ax: number, az: number, bx: number, bz: number, climb = 1): boolean {
    const [from, to] = [this.nearestOK(ax, az, 3), this.nearestOK(bx, bz, 4)];
    if (from < 0 || to < 0) return false;
    const steps = flood([this.grid.placeOf(from)], this.isOpen, {
      width: this.nw,
      height: this.nh,
      step: (i, j, toI, toJ) => this.navH[toJ * this.nw + toI]! - this.navH[j * this.nw + i]! <= climb + 1e-4,
    });
    return steps[to]! >= 0;
  }

  /** A way as points to walk to in turn; with `partial`, as near as one comes. */
  path(ax: number, az: number, bx: number, bz: number, budget = 3000, partial = false): Point[] | undefined {
    const [from, to] = [this.nearestOK(ax, az, 3), this.nearestOK(bx, bz)];
    if (from < 0 || to < 0) return undefined;
    const start = this.grid.placeOf(from);
    const way = this.grid.find(start, this.grid.placeOf(to), { budget, partial });
    if (!way) return undefined;
    const cellAt = ({ x, y }: Place) => y * this.nw + x;
    const turns = straightened(way, start, (one, other) => this.walkLine(cellAt(one), cellAt(other)));
    const points = turns.map((place) => this.pointOf(cellAt(place)));
    const arrives = way.length === 0 || cellAt(way.at(-1)!) === to;
    if (arrives && this.cellOf(bx, bz) === to) points.splice(Math.max(0, points.length - 1), 1, [bx, bz]);
    return points;
  }

  /** One field for all who are after the same target; it is made anew when the target enters another cell. */
  chase(x: number, z: number): void {
    const cell = this.nearestOK(x, z, 3);
    if (cell < 0 || cell === this.flowCell) return;
    this.flowCell = cell;
    this.flow = this.grid.field([this.grid.placeOf(cell)], { into: this.flow });
  }

  /** Which way the chase leads, as a step of length 1; nothing where there is none, or at its end. */
  flowDir(x: number, z: number): Point | undefined {
    const cell = this.cellOf(x, z);
    if (cell < 0 || !this.flow || this.flowCell < 0) return undefined;
    const next = this.grid.ways.next(this.flow, cell);
    if (next === cell) return undefined;
    const [toX, toZ] = this.pointOf(next);
    const length = Math.hypot(toX - x, toZ - z) || 1;
    return [(toX - x) / length, (toZ - z) / length];
  }
}
