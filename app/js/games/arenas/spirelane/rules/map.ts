/*
 * Carves the walkable ground of a match into a square grid of cells and answers questions about
 * it: what is open, what is grass, which way leads where. The constructor opens roads and circles
 * in solid ground, lays the grass, then marks cells beside walls, because the way finder weighs
 * its steps by those marks. Points come in world units and become cells by division by CELL.
 * Callers of `sharedMap` share one instance, and with it the ways already found.
 */
import { Polyline } from '#kits/games/polyline.ts';
import { GridWays, straightened } from '#lib/grid-ways.ts';
import { CELL, GRID, MAP } from '../tables/constants.ts';
import { brushes, fountains, lanes, paths, pits, river, type Spot } from '../tables/places.ts';
import { MONSTERS } from '../tables/units.ts';

type Points = readonly (readonly number[])[];
/**
 * Keyed by the array itself, not its contents, so a list must not change once used: no new line
 * would be made for it.
 */
const polylines = new WeakMap<Points, Polyline>();

function polylineOf(points: Points): Polyline {
  let line = polylines.get(points);
  if (!line) polylines.set(points, (line = new Polyline(points)));
  return line;
}

/** The ground of every match: where one may walk, and what is grass. */
export class SpireMap {
  /** Above 0 where one may walk. */
  readonly t = new Uint8Array(GRID * GRID);
  /** The number of the tall grass there, 0 for none. */
  readonly brush = new Uint8Array(GRID * GRID);
  readonly fountain: readonly (readonly [number, number])[] = fountains;
  readonly lanes = lanes;
  private readonly ways: GridWays;
  private readonly known = new Map<number, [number, number][]>();

  constructor() {
    this.carve();
    const isNarrow = this.narrowCells();
    this.ways = new GridWays({
      width: GRID,
      height: GRID,
      allowed: (x, y) => this.t[y * GRID + x]! > 0,
      cost: (x, y) => (isNarrow[y * GRID + x] ? 1.7 : 1),
      corners: 'both',
    });
  }

  private carve(): void {
    const opened = (x: number, y: number, r: number) => this.fill(this.t, x, y, r, 1);
    const road = (points: readonly Spot[], r: number) => {
      const line = polylineOf(points);
      for (let along = 0; along <= line.length; along += 60) {
        const [x, y] = line.at(along) as [number, number];
        opened(x, y, r);
      }
    };
    road(lanes.top, 560);
    road(lanes.mid, 520);
    road(lanes.bot, 560);
    road(river, 430);
    for (const path of paths) road(path, 215);
    opened(1400, 12600, 2650);
    opened(MAP - 1400, MAP - 12600, 2650);
    for (const [x, y] of Object.values(pits)) opened(x, y, 560);
    road([pits.vorgul, [4600, 4800]], 330);
    road([pits.dragon, [MAP - 4600, MAP - 4800]], 330);
    for (const { places, key } of MONSTERS) {
      if (key === 'dragon' || key === 'vorgul') continue;
      for (const [x, y] of places) {
        opened(x, y, 420);
        opened(MAP - x, MAP - y, 420);
      }
    }
    // The three outermost rows and columns on each side are closed after all carving; done
    // earlier, a circle near the rim could open them again.
    for (let at = 0; at < GRID; at++) {
      for (const edge of [0, 1, 2, GRID - 3, GRID - 2, GRID - 1])
        this.t[at * GRID + edge] = this.t[edge * GRID + at] = 0;
    }
    // Where patches overlap, the later one wins. The grid holds bytes, so a 256th patch would be
    // stored as 0, which means no grass.
    brushes.forEach(({ x, y, r }, index) => {
      this.fill(this.brush, x, y, r, index + 1);
    });
    for (let cell = 0; cell < this.t.length; cell++) if (!this.t[cell]) this.brush[cell] = 0;
  }

  private fill(grid: Uint8Array, x: number, y: number, r: number, value: number): void {
    const reach = Math.ceil(r / CELL);
    const [column, row] = [Math.floor(x / CELL), Math.floor(y / CELL)];
    for (let j = Math.max(0, row - reach); j <= Math.min(GRID - 1, row + reach); j++) {
      for (let i = Math.max(0, column - reach); i <= Math.min(GRID - 1, column + reach); i++) {
        if (Math.hypot((i + 0.5) * CELL - x, (j + 0.5) * CELL - y) <= r) grid[j * GRID + i] = value;
      }
    }
  }

  /**
   * Marks cells with a wall on one of their four sides; they cost 1.7 instead of 1, which draws
   * ways off the walls where there is room.
   */
  private narrowCells(): Uint8Array {
    const narrow = new Uint8Array(GRID * GRID);
    for (let j = 1; j < GRID - 1; j++)
      for (let i = 1; i < GRID - 1; i++) {
        const at = j * GRID + i;
        if (!this.t[at - 1] || !this.t[at + 1] || !this.t[at - GRID] || !this.t[at + GRID]) narrow[at] = 1;
      }
    return narrow;
  }

  walkable(x: number, y: number): boolean {
    return x >= 0 && y >= 0 && x < MAP && y < MAP && this.t[Math.floor(y / CELL) * GRID + Math.floor(x / CELL)]! > 0;
  }

  brushAt(x: number, y: number): number {
    return x >= 0 && y >= 0 && x < MAP && y < MAP ? this.brush[Math.floor(y / CELL) * GRID + Math.floor(x / CELL)]! : 0;
  }

  /**
   * Searches square rings of cells outwards and stops at the first with open ground, taking the
   * centre closest to the point. After 39 empty rings the point comes back unchanged, so the
   * answer is not certain to be walkable.
   */
  nearestWalkable(x: number, y: number): [number, number] {
    if (this.walkable(x, y)) return [x, y];
    const [column, row] = [Math.floor(x / CELL), Math.floor(y / CELL)];
    for (let ring = 1; ring < 40; ring++) {
      let best: [number, number] | undefined;
      let least = Number.POSITIVE_INFINITY;
      for (let j = row - ring; j <= row + ring; j++) {
        // The ring's top and bottom rows are scanned whole, the rows between only at both ends:
        // ring 2 looks at five cells in its outer rows and two in the others.
        const step = Math.abs(j - row) === ring ? 1 : ring * 2;
        for (let i = column - ring; i <= column + ring; i += step) {
          if (i < 0 || j < 0 || i >= GRID || j >= GRID || !this.t[j * GRID + i]) continue;
          const [cx, cy] = [(i + 0.5) * CELL, (j + 0.5) * CELL];
          const away = (cx - x) ** 2 + (cy - y) ** 2;
          if (away < least) [best, least] = [[cx, cy], away];
        }
      }
      if (best) return best;
    }
    return [x, y];
  }

  /**
   * Samples the line at most 40 apart, each time at the middle and `margin` to either side; a
   * length of 100 gives 3 samples. The start itself is not tested, and a line of no length counts
   * as clear.
   */
  clearLine(ax: number, ay: number, bx: number, by: number, margin = 30): boolean {
    const [dx, dy] = [bx - ax, by - ay];
    const length = Math.hypot(dx, dy);
    const count = Math.ceil(length / 40);
    const [sideX, sideY] = length ? [(-dy / length) * margin, (dx / length) * margin] : [0, 0];
    for (let at = 1; at <= count; at++) {
      const [x, y] = [ax + (dx * at) / count, ay + (dy * at) / count];
      if (!this.walkable(x, y) || !this.walkable(x + sideX, y + sideY) || !this.walkable(x - sideX, y - sideY))
        return false;
    }
    return true;
  }

  project(points: Points, x: number, y: number): { s: number; d: number } {
    const line = polylineOf(points);
    if (line.length === 0) return { s: 0, d: 0 };
    const { progress, distance } = line.project(x, y);
    return { s: progress, d: distance };
  }

  pointAt(points: Points, s: number): [number, number] {
    return polylineOf(points).at(s) as [number, number];
  }

  lengthOf(points: Points): number {
    return polylineOf(points).length;
  }

  static segDist(px: number, py: number, ax: number, ay: number, bx: number, by: number): number {
    const [dx, dy] = [bx - ax, by - ay];
    const square = dx * dx + dy * dy;
    // The share is held to 0..1 so that points beyond an end measure to that end. From (13, 4) to
    // the segment (0, 0)-(10, 0) it is 1.3, cut to 1, and the distance is 5. A segment of no
    // length measures to its start.
    const share = square ? Math.max(0, Math.min(1, ((px - ax) * dx + (py - ay) * dy) / square)) : 0;
    return Math.hypot(px - ax - dx * share, py - ay - dy * share);
  }

  /** The turns of the shortest way, its end last. */
  way(fromX: number, fromY: number, toX: number, toY: number): [number, number][] {
    const [x, y] = this.nearestWalkable(toX, toY);
    if (this.clearLine(fromX, fromY, x, y)) return [[x, y]];
    const [startX, startY] = this.nearestWalkable(fromX, fromY);
    const from = { x: Math.floor(startX / CELL), y: Math.floor(startY / CELL) };
    const to = { x: Math.floor(x / CELL), y: Math.floor(y / CELL) };
    // One number for both cells, without clashes because the end cell stays below GRID * GRID.
    // Were GRID 100, (2, 3) to (4, 5) would give 302 * 10000 + 504 = 3020504.
    const key = (from.y * GRID + from.x) * GRID * GRID + to.y * GRID + to.x;
    let turns = this.known.get(key);
    if (!turns) {
      const middle = (cell: number) => (cell + 0.5) * CELL;
      const cells = this.ways.find(from, to) ?? [];
      const isClear = (a: { x: number; y: number }, b: { x: number; y: number }) =>
        this.clearLine(middle(a.x), middle(a.y), middle(b.x), middle(b.y), 45);
      turns = straightened(cells, from, isClear).map((cell) => [middle(cell.x), middle(cell.y)]);
      if (this.known.size > 4000) this.known.clear();
      this.known.set(key, turns);
    }
    // The stored turns end at a cell's middle, so the exact end replaces the last one. The new
    // array also matters because `walkTo` shifts points off it, which would otherwise eat up the
    // stored way. If none was found, the end alone remains.
    return [...turns.slice(0, -1), [x, y]];
  }
}

/** The land is the same in every match. */
let land: SpireMap | undefined;
export const sharedMap = (): SpireMap => (land ??= new SpireMap());
