/*
 * Turns the boxes of a zone into a grid of cells and answers where and how one can walk there.
 * build fills free, on which walkable and the searches rest, so it has to run again when gates
 * change. Points become cells for a search, and cells become points again by their middles. path
 * joins the two: GridWays finds the cells, and clear then thins them out to corners. anchorSpot
 * makes a grid of its own and remembers just the resulting spot.
 */
import { GridWays } from '#lib/grid-ways.ts';
import type { Field } from '#lib/ways.ts';
import type { Box, Point, ZoneDef } from './records.ts';

/** How far the middles of free cells keep from walls: nobody who walks through such cells touches one. */
const clearance = 0.9;
/**
 * Tried in this order, and the first that fits is taken.
 */
const offsets: readonly Point[] = [
  { x: 0, z: 2.4 },
  { x: 2.4, z: 0 },
  { x: 0, z: -2.4 },
  { x: -2.4, z: 0 },
  { x: 1.8, z: 1.8 },
  { x: -1.8, z: 1.8 },
];

/** Where one can walk in a zone, in cells of a metre: for townspeople, foes and companions. */
export class Nav {
  readonly x0: number;
  readonly z0: number;
  readonly w: number;
  readonly h: number;
  /**
   * Stored row by row: column x in row z is at z * w + x, and 1 means that one can walk there.
   */
  free = new Uint8Array(0);
  /** The open gates as text. */
  key = '';
  private readonly boxes: readonly Box[];
  private ways: GridWays;

  constructor(zone: Pick<ZoneDef, 'boxes'>, gates: ReadonlySet<string> = new Set()) {
    this.boxes = zone.boxes;
    let [x0, z0, x1, z1] = [Infinity, Infinity, -Infinity, -Infinity];
    for (const box of zone.boxes) {
      x0 = Math.min(x0, box[0]);
      z0 = Math.min(z0, box[2]);
      x1 = Math.max(x1, box[3]);
      z1 = Math.max(z1, box[5]);
    }
    // The bounds go out to whole metres. Boxes from −3.2 to 4.5 give an x0 of −4 and a w of 10,
    // with a spare column at the far edge.
    this.x0 = Math.floor(x0);
    this.z0 = Math.floor(z0);
    this.w = Math.ceil(x1 - this.x0) + 1;
    this.h = Math.ceil(z1 - this.z0) + 1;
    this.ways = new GridWays({
      width: this.w,
      height: this.h,
      // Looks up this.free at the time of the call, so it sees the array that build puts in place
      // of the old one.
      allowed: (x, y) => this.free[y * this.w + x] === 1,
      corners: 'both',
    });
    this.build(gates);
  }

  build(gates: ReadonlySet<string>): void {
    // Sorted, so that the same gates give the same text in whatever order they were added.
    this.key = [...gates].sort().join(' ');
    this.free = new Uint8Array(this.w * this.h);
    // The set names the open gates, whose boxes are left out; a closed one stays in and can block
    // like a wall.
    const boxes = this.boxes.filter((box) => !(box[6] === 'gate' && box[7] && gates.has(box[7])));
    // Floors come first and obstacles second, since the later mark wins: a crate takes its cells
    // out of the floor again, with a rim around it. What begins at 1.8 or higher blocks nobody.
    for (const box of boxes) if (box[4] >= -0.5 && box[4] <= 0.45) this.mark(box, 0, 1);
    for (const box of boxes) if (box[1] < 1.8 && box[4] > 0.45) this.mark(box, clearance, 0);
  }

  /** All cells whose middle lies strictly inside the box. */
  private mark(box: Box, grow: number, value: 0 | 1): void {
    // From the origin 0, a wall from 2 to 3 with a rim of 0.9 reaches from 1.1 to 3.9. That gives
    // the cells 1 to 3, with their middles at 1.5, 2.5 and 3.5.
    const first = (low: number, origin: number) => Math.max(0, Math.floor(low - grow - origin - 0.5) + 1);
    const last = (high: number, origin: number, most: number) =>
      Math.min(most - 1, Math.ceil(high + grow - origin - 0.5) - 1);
    const [left, right] = [first(box[0], this.x0), last(box[3], this.x0, this.w)];
    for (let z = first(box[2], this.z0); z <= last(box[5], this.z0, this.h); z++)
      if (right >= left) this.free.fill(value, z * this.w + left, z * this.w + right + 1);
  }

  cellOf(x: number, z: number): number {
    const [column, row] = [Math.floor(x - this.x0), Math.floor(z - this.z0)];
    // Without the test of the column, a point past the right edge would pass for a cell of the
    // next row.
    return column < 0 || row < 0 || column >= this.w || row >= this.h ? -1 : row * this.w + column;
  }

  walkable(x: number, z: number): boolean {
    const cell = this.cellOf(x, z);
    return cell >= 0 && this.free[cell] === 1;
  }

  pointOf(cell: number): Point {
    return { x: this.x0 + (cell % this.w) + 0.5, z: this.z0 + Math.floor(cell / this.w) + 0.5 };
  }

  /** The free cell at a point or close to it, or −1. */
  nearestFree(x: number, z: number): number {
    const here = this.cellOf(x, z);
    if (here >= 0 && this.free[here]) return here;
    const [column, row] = [Math.floor(x - this.x0), Math.floor(z - this.z0)];
    // The first ring with a free cell ends the search. So a corner of ring 3, about 4.2 cells
    // away, is taken before a cell 4 straight ahead.
    for (let ring = 1; ring <= 5; ring++) {
      let [best, nearest] = [-1, Infinity];
      for (let dz = -ring; dz <= ring; dz++)
        for (let dx = -ring; dx <= ring; dx++) {
          if (Math.max(Math.abs(dx), Math.abs(dz)) !== ring) continue;
          const [cx, cz] = [column + dx, row + dz];
          if (cx < 0 || cz < 0 || cx >= this.w || cz >= this.h || !this.free[cz * this.w + cx]) continue;
          const away = dx * dx + dz * dz;
          if (away < nearest) [best, nearest] = [cz * this.w + cx, away];
        }
      if (best >= 0) return best;
    }
    return -1;
  }

  reachable(x: number, z: number): Set<number> {
    const seen = new Set<number>();
    const start = this.nearestFree(x, z);
    if (start < 0) return seen;
    const open = [start];
    seen.add(start);
    for (let cell = open.pop(); cell !== undefined; cell = open.pop()) {
      const column = cell % this.w;
      // The tests at the edges keep the flood from leaping to a neighbouring row. Above and below
      // need none: an index outside the array fails the check in the loop.
      const beside = [column > 0 ? cell - 1 : -1, column < this.w - 1 ? cell + 1 : -1, cell - this.w, cell + this.w];
      for (const next of beside)
        if (next >= 0 && this.free[next] && !seen.has(next)) {
          seen.add(next);
          open.push(next);
        }
    }
    return seen;
  }

  /** How far it is from each cell to the nearest of these. */
  field(cells: readonly number[]): Field {
    return this.ways.ways.field(cells);
  }
  /** The next cell on the way that a field shows. */
  next(field: Field, cell: number): number {
    return this.ways.ways.next(field, cell);
  }

  /** Whether one can walk there straight on. */
  clear(x0: number, z0: number, x1: number, z1: number): boolean {
    const length = Math.hypot(x1 - x0, z1 - z0);
    const steps = Math.max(1, Math.ceil(length / 0.35));
    // Starts at 1, so the starting point itself is not tested, and one who stands too close to a
    // wall can still walk away from it.
    for (let at = 1; at <= steps; at++)
      if (!this.walkable(x0 + ((x1 - x0) * at) / steps, z0 + ((z1 - z0) * at) / steps)) return false;
    return true;
  }

  /** The corners of a way, the goal last, or none within so many cells. */
  path(x0: number, z0: number, x1: number, z1: number, limit: number): Point[] | null {
    const [start, end] = [this.nearestFree(x0, z0), this.nearestFree(x1, z1)];
    if (start < 0 || end < 0) return null;
    const place = (cell: number) => ({ x: cell % this.w, y: Math.floor(cell / this.w) });
    const found = this.ways.find(place(start), place(end), { budget: limit });
    if (!found) return null;
    const points = found.map(({ x, y }) => ({ x: this.x0 + x + 0.5, z: this.z0 + y + 0.5 }));
    const corners: Point[] = [];
    let from: Point = { x: x0, z: z0 };
    // A point is dropped while the one after it can be reached straight from the last corner. With
    // A, B, C and D, if C is hidden from the start but D is in sight of B, only B and the goal
    // remain.
    for (let at = 0; at < points.length - 1; at++) {
      if (this.clear(from.x, from.z, points[at + 1]!.x, points[at + 1]!.z)) continue;
      from = points[at]!;
      corners.push(from);
    }
    // A goal that is not walkable is replaced by the middle of the free cell found near it.
    corners.push(this.walkable(x1, z1) ? { x: x1, z: z1 } : this.pointOf(end));
    return corners;
  }
}

export interface AnchorPlace extends Point {
  id: string;
  zone: string;
}
/**
 * Kept by anchor id alone, so later changes to a zone's boxes do not reach a spot that is already
 * known.
 */
const spots = new Map<string, Point & { zone: string }>();

/** Where one arrives who travels to an anchor. */
export function anchorSpot(anchor: AnchorPlace, zones: Readonly<Record<string, ZoneDef>>): Point & { zone: string } {
  const known = spots.get(anchor.id);
  if (known) return known;
  const nav = new Nav(zones[anchor.zone]!);
  // The point halfway is tested as well, so that a wall between the anchor and the spot rules it
  // out.
  const isFree = ({ x, z }: Point) =>
    nav.walkable(anchor.x + x, anchor.z + z) && nav.walkable(anchor.x + x / 2, anchor.z + z / 2);
  const { x, z } = offsets.find(isFree) ?? { x: 0, z: 0 };
  const spot = { zone: anchor.zone, x: anchor.x + x, z: anchor.z + z };
  spots.set(anchor.id, spot);
  return spot;
}
