import { flood, line, nearest, type Place } from '#lib/cells.ts';
import { straightened } from '#lib/grid-ways.ts';
import { type Field, type Neighbours, Ways } from '#lib/ways.ts';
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

/** The eight steps from a cell; the one back lies four places on. */
const steps = [
  [0, 1],
  [1, 0],
  [1, 1],
  [1, -1],
  [0, -1],
  [-1, 0],
  [-1, -1],
  [-1, 1],
] as const;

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
  /** Whether one stands on the ground itself: a slope may rise more in a metre than a step is high. */
  private readonly isLand: Uint8Array;
  /** Which of the eight steps can be taken from a cell, a bit for each. */
  private readonly links: Uint8Array;
  private readonly offsets: readonly number[];
  private readonly ways: Ways;
  private readonly waysBack: Ways;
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
    this.isLand = new Uint8Array(size);
    this.links = new Uint8Array(size);
    this.offsets = steps.map(([i, j]) => j * this.nw + i);
    this.ways = new Ways(size, this.visitNext);
    this.waysBack = new Ways(size, this.visitBefore);
    this.refresh(x0, z0, x1, z1);
  }

  private readonly visitNext: Neighbours = (cell, visit) => {
    const open = this.links[cell]!;
    for (let step = 0; step < 8; step++) {
      if (!(open & (1 << step))) continue;
      const next = cell + this.offsets[step]!;
      visit(next, (1 + this.navCost[next]!) * (step % 4 < 2 ? 1 : Math.SQRT2));
    }
  };

  /** The cells from which one comes: a drop is walked one way only. */
  private readonly visitBefore: Neighbours = (cell, visit) => {
    const cost = 1 + this.navCost[cell]!;
    const column = cell % this.nw;
    for (let step = 0; step < 8; step++) {
      const i = column + steps[step]![0];
      const before = cell + this.offsets[step]!;
      if (i < 0 || i >= this.nw || before < 0 || before >= this.navOK.length) continue;
      if (this.links[before]! & (1 << ((step + 4) % 8))) visit(before, cost * (step % 4 < 2 ? 1 : Math.SQRT2));
    }
  };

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
    const each = (more: number, act: (i: number, j: number) => void) => {
      const last = Math.min(this.nh - 1, Math.ceil(z1 - near) + more);
      const right = Math.min(this.nw - 1, Math.ceil(x1 - left) + more);
      for (let j = Math.max(0, Math.floor(z0 - near) - more); j <= last; j++) {
        for (let i = Math.max(0, Math.floor(x0 - left) - more); i <= right; i++) act(i, j);
      }
    };
    each(around, (i, j) => this.look(i, j));
    each(around + 1, (i, j) => this.link(i, j));
    this.flowCell = -1;
  }

  /** Nobody squeezes past a corner: a diagonal step needs both ways around it. */
  private link(i: number, j: number): void {
    const { nw, nh } = this;
    const cell = j * nw + i;
    const isOn = (column: number, row: number) => column >= 0 && row >= 0 && column < nw && row < nh;
    let open = 0;
    steps.forEach(([di, dj], step) => {
      if (!isOn(i + di, j + dj)) return;
      const to = cell + this.offsets[step]!;
      const over = (beside: number) => this.passable(cell, beside) && this.passable(beside, to);
      const isOpen = di && dj ? over(cell + di) && over(cell + dj * nw) : this.passable(cell, to);
      if (isOpen) open |= 1 << step;
    });
    this.links[cell] = open;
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
    const ground = world.height(x, z);
    let floor = ground;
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
    this.isLand[cell] = floor === ground ? 1 : 0;
    this.navOK[cell] = isFree ? 1 : 0;
  }

  /** Whether somebody can go from a cell to the one beside it. */
  passable(from: number, to: number): boolean {
    const rise = this.navH[to]! - this.navH[from]!;
    if (!this.navOK[to] || rise < -this.options.drop) return false;
    return rise <= this.world.step + 0.001 || (rise <= this.world.slope && this.isLand[from]! + this.isLand[to]! === 2);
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
    return line(this.placeOf(from), this.placeOf(to), (i, j) => {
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
    const steps = flood([this.placeOf(from)], this.isOpen, {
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
    const goal = this.placeOf(to);
    const estimate = (cell: number) => {
      const i = cell % this.nw;
      const [across, down] = [Math.abs(i - goal.x), Math.abs((cell - i) / this.nw - goal.y)];
      return Math.max(across, down) + Math.min(across, down) * (Math.SQRT2 - 1);
    };
    const found = this.ways.find(from, to, { budget, partial, estimate });
    if (!found) return undefined;
    const cellAt = ({ x, y }: Place) => y * this.nw + x;
    const start = this.placeOf(from);
    const way = found.cells.map((cell) => this.placeOf(cell));
    const turns = straightened(way, start, (one, other) => this.walkLine(cellAt(one), cellAt(other)));
    const points = turns.map((place) => this.pointOf(cellAt(place)));
    if (found.arrives && this.cellOf(bx, bz) === to) points.splice(Math.max(0, points.length - 1), 1, [bx, bz]);
    return points;
  }

  private placeOf(cell: number): Place {
    return { x: cell % this.nw, y: Math.floor(cell / this.nw) };
  }

  /**
   * One field for all who are after the same target. It is made anew when the target enters another cell; `most` is how
   * far away somebody may be who still finds the way.
   */
  chase(x: number, z: number, most?: number): void {
    const cell = this.nearestOK(x, z, 3);
    if (cell < 0 || cell === this.flowCell) return;
    this.flowCell = cell;
    this.flow = this.waysBack.field([cell], { into: this.flow, most });
  }

  /** Which way the chase leads, as a step of length 1; nothing where there is none, or at its end. */
  flowDir(x: number, z: number): Point | undefined {
    const cell = this.cellOf(x, z);
    if (cell < 0 || !this.flow || this.flowCell < 0) return undefined;
    const next = this.ways.next(this.flow, cell);
    if (next === cell) return undefined;
    const [toX, toZ] = this.pointOf(next);
    const length = Math.hypot(toX - x, toZ - z) || 1;
    return [(toX - x) / length, (toZ - z) / length];
  }
}
