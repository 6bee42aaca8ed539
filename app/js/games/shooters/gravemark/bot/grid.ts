import { pointInSectorExact, pointSector } from '../levels/build.ts';
import { segBox } from '../levels/geometry.ts';
import type { Game } from '../rules/game.ts';
import { MAXSTEP, MF } from '../rules/measures.ts';
import { doorTop } from '../rules/movers.ts';
import type { Line, Sector } from '../rules/records.ts';

/** As wide as a player: rooms lie on this grid, so who stands in the middle of a cell fits into it. */
export const CELL = 32;
const TALL = 56;
const WALK = 2;
const SLANT = 3;
const BURNS = 40;
const WAITS = 12;

/** A level as somebody sees it who looks for a way. */
export class Grid {
  readonly width: number;
  readonly height: number;
  /** The sectors that each cell touches; none where nobody can stand. */
  readonly cells: (readonly Sector[] | undefined)[];
  readonly costs: Int32Array;
  readonly from: Int32Array;
  /** The cells in which somebody can stand, and what they are like at the moment. */
  private readonly standing: readonly number[];
  private readonly floors: Float64Array;
  private readonly ceilings: Float64Array;
  private readonly extras: Uint8Array;
  private readonly lifts: Uint8Array;
  /** The cells to go on from, by what the way to them costs; kept, for it is filled all the time. */
  private readonly rings: number[][] = [];
  /** Pairs of cells with a fence or bars between them. */
  private readonly fences = new Set<number>();
  private readonly left: number;
  private readonly bottom: number;
  private readonly game: Game;

  constructor(game: Game) {
    this.game = game;
    const { blockmap } = game.L;
    this.left = Math.floor(blockmap.x / CELL) * CELL;
    this.bottom = Math.floor(blockmap.y / CELL) * CELL;
    this.width = Math.ceil((blockmap.w * blockmap.size) / CELL) + 2;
    this.height = Math.ceil((blockmap.h * blockmap.size) / CELL) + 2;
    this.cells = Array.from({ length: this.width * this.height }, (_, cell) => this.look(cell));
    for (const line of game.L.lines) if (line.blocks === 'all') this.fence(line);
    this.standing = this.cells.flatMap((sectors, cell) => (sectors ? [cell] : []));
    this.costs = new Int32Array(this.cells.length);
    this.from = new Int32Array(this.cells.length);
    this.floors = new Float64Array(this.cells.length);
    this.ceilings = new Float64Array(this.cells.length);
    this.extras = new Uint8Array(this.cells.length);
    this.lifts = new Uint8Array(this.cells.length);
  }

  pointOf(cell: number): readonly [x: number, y: number] {
    return [
      this.left + (cell % this.width) * CELL + CELL / 2,
      this.bottom + Math.floor(cell / this.width) * CELL + CELL / 2,
    ];
  }

  cellAt(x: number, y: number): number {
    return Math.floor((y - this.bottom) / CELL) * this.width + Math.floor((x - this.left) / CELL);
  }

  /** The sectors under a cell, unless a wall or a piece of furniture stands there. */
  private look(cell: number): readonly Sector[] | undefined {
    const { L, mobjs } = this.game;
    const [x, y] = this.pointOf(cell);
    const [besideX, besideY] = [x + 0.3, y + 0.2]; // A line may run through the middle itself.
    const middle = pointSector(L, besideX, besideY);
    if (!pointInSectorExact(L, middle, besideX, besideY)) return undefined;
    const reach = CELL / 2 - 0.1;
    const box = { x1: x - reach, y1: y - reach, x2: x + reach, y2: y + reach };
    const found = new Set([L.sectors[middle]!]);
    for (const line of this.linesNear(x, y)) {
      if (!segBox(line.x1, line.y1, line.x2, line.y2, box)) continue;
      if (line.back < 0 || line.blocks === 'all') return undefined;
      found.add(L.sectors[line.front]!).add(L.sectors[line.back]!);
    }
    const isFull = mobjs.some(({ type, flags, player, x: thingX, y: thingY, radius }) => {
      const isFurniture =
        type === 'chief' || type === 'barrel' || (flags & MF.SOLID && !(flags & MF.SHOOTABLE) && !player);
      return isFurniture && Math.abs(thingX - x) < radius + reach && Math.abs(thingY - y) < radius + reach;
    });
    return isFull ? undefined : [...found];
  }

  private fence({ x1, y1, dx, dy }: Line): void {
    const length = Math.hypot(dx, dy);
    const besideX = (dy / length) * 8;
    const besideY = (-dx / length) * 8;
    for (let along = CELL / 2; along < length; along += CELL) {
      const x = x1 + (dx * along) / length;
      const y = y1 + (dy * along) / length;
      const one = this.cellAt(x + besideX, y + besideY);
      const other = this.cellAt(x - besideX, y - besideY);
      this.fences.add(this.pair(one, other)).add(this.pair(other, one));
    }
  }

  private pair(one: number, other: number): number {
    return one * this.cells.length + other;
  }

  private linesNear(x: number, y: number): Line[] {
    const { blockmap, lines } = this.game.L;
    const found = new Set<Line>();
    for (const [dx, dy] of [
      [-16, -16],
      [16, -16],
      [-16, 16],
      [16, 16],
    ] as const) {
      const column = Math.floor((x + dx - blockmap.x) / blockmap.size);
      const row = Math.floor((y + dy - blockmap.y) / blockmap.size);
      if (column < 0 || row < 0 || column >= blockmap.w || row >= blockmap.h) continue;
      for (const index of blockmap.cells[row * blockmap.w + column]!) found.add(lines[index]!);
    }
    return [...found];
  }

  floorOf(cell: number): number {
    return Math.max(...this.cells[cell]!.map(({ floor }) => floor));
  }

  /** Notes how high each cell lies now. Doors count as open, for those who have the key. */
  private measure(): void {
    const { keys } = this.game.player;
    const ceilings = this.game.L.sectors.map((sector) => {
      const { door, ceil, index } = sector;
      const opens = door && this.isByHand(sector) && (!door.key || keys[door.key]);
      return opens ? Math.max(ceil, doorTop(this.game, index)) : ceil;
    });
    for (const cell of this.standing) {
      let floor = Number.NEGATIVE_INFINITY;
      let ceil = Number.POSITIVE_INFINITY;
      let extra = 0;
      let lift = 0;
      for (const sector of this.cells[cell]!) {
        if (sector.floor > floor) floor = sector.floor;
        if (ceilings[sector.index]! < ceil) ceil = ceilings[sector.index]!;
        if (sector.hurt > 0) extra = BURNS;
        else if (extra === 0 && (sector.door || sector.lift)) extra = WAITS;
        if (sector.lift) lift = 1;
      }
      this.floors[cell] = floor;
      this.ceilings[cell] = ceil;
      this.extras[cell] = extra;
      this.lifts[cell] = lift;
    }
  }

  private isByHand({ index, lines }: Sector): boolean {
    return lines.some((line) => this.game.L.lines[line]!.special?.hand === index);
  }

  private canStep(from: number, to: number): boolean {
    if (!this.cells[to] || (this.fences.size > 0 && this.fences.has(this.pair(from, to)))) return false;
    const floor = this.floors[from]!;
    const next = this.floors[to]!;
    const isLift = this.lifts[from]! + this.lifts[to]! > 0;
    if (next - floor > MAXSTEP && !isLift) return false;
    return this.ceilings[to]! - (isLift || next > floor ? next : floor) >= TALL;
  }

  /** Reckons the ways from a cell to all others; -1 in `costs` where none leads. */
  flood(start: number): void {
    const { costs, from, width, extras } = this;
    this.measure();
    costs.fill(-1);
    from.fill(-1);
    const { rings } = this;
    for (const ring of rings) ring.length = 0;
    (rings[0] ??= []).push(start);
    costs[start] = 0;
    const around = [1, width, -1, -width];
    const open = [false, false, false, false];
    for (let cost = 0; cost < rings.length; cost++) {
      const ring = rings[cost]!;
      if (ring.length === 0) continue;
      const reach = (cell: number, to: number, step: number) => {
        const sum = cost + step + extras[to]!;
        if (costs[to]! >= 0 && costs[to]! <= sum) return;
        costs[to] = sum;
        from[to] = cell;
        while (rings.length <= sum) rings.push([]);
        rings[sum]!.push(to);
      };
      for (const cell of ring) {
        if (costs[cell] !== cost) continue;
        for (let way = 0; way < 4; way++) open[way] = this.canStep(cell, cell + around[way]!);
        for (let way = 0; way < 4; way++) {
          if (!open[way]) continue;
          const next = (way + 1) & 3;
          reach(cell, cell + around[way]!, WALK);
          const slant = cell + around[way]! + around[next]!;
          if (open[next] && this.canStep(cell, slant)) reach(cell, slant, SLANT);
        }
      }
    }
  }

  /** The cells on the way to one that was reached, the next one first. */
  wayTo(cell: number): number[] {
    const way: number[] = [];
    for (let at = cell; this.from[at]! >= 0; at = this.from[at]!) way.unshift(at);
    return way;
  }
}
