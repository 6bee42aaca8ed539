/*
 * Holds the walking grid of an area and answers questions about it: what is open, how high the
 * ground is, what can be seen and how to get somewhere. Places are fractional x and z, and a cell
 * is their floor, stored at z * w + x. findPath first tries a straight line, then lets Nav search
 * the cells, and finally drops waypoints that walkLine shows to be needless. The layers are read
 * afresh at each query, so a change to them counts at once.
 */
import { GridWays } from '#lib/grid-ways.ts';
import { clamp } from '#lib/numbers.ts';
import type { Point } from './types.ts';

export { clamp };

/** Facing 0 looks along +z. */
export const angleTo = (x: number, z: number, toX: number, toZ: number): number => Math.atan2(toX - x, toZ - z);

/**
 * Sine and cosine bring the difference into the range from -π to π, so the turn takes the short
 * way round. From 3 to -3 the difference is about 0.28, not -6, and with most at 0.1 the result is
 * 3.1. The result itself is not wrapped and may pass π.
 */
export function turnToward(face: number, wanted: number, most: number): number {
  const away = Math.atan2(Math.sin(wanted - face), Math.cos(wanted - face));
  return Math.abs(away) <= most ? wanted : face + Math.sign(away) * most;
}

/**
 * Mixes whole coordinates and seed in 32-bit arithmetic, so the same input gives the same value
 * each time. The last shift makes the number unsigned, and the division brings it to at least 0
 * and below 1.
 */
function latticeValue(x: number, z: number, seed: number): number {
  let mixed = Math.imul(x, 374761393) + Math.imul(z, 668265263) + Math.imul(seed, 2147483647 - 1274126177);
  mixed = Math.imul(mixed ^ (mixed >>> 13), 1274126177);
  return ((mixed ^ (mixed >>> 16)) >>> 0) / 4294967296;
}
/**
 * Flat at both ends, so neighbouring cells join without a crease: 0.25 becomes 0.15625, while 0,
 * 0.5 and 1 stay as they are.
 */
const ease = (share: number) => share * share * (3 - 2 * share);

/** From 0 to 1, smooth from one whole number to the next. */
export function valueNoise(x: number, z: number, seed: number): number {
  const [cx, cz] = [Math.floor(x), Math.floor(z)];
  const [fx, fz] = [ease(x - cx), ease(z - cz)];
  const [a, b] = [latticeValue(cx, cz, seed), latticeValue(cx + 1, cz, seed)];
  const [c, d] = [latticeValue(cx, cz + 1, seed), latticeValue(cx + 1, cz + 1, seed)];
  // This is the blend of the four corners multiplied out: with both shares at 0 it leaves a, with
  // both at 1 it leaves d.
  return a + (b - a) * fx + (c - a) * fz + (a - b - c + d) * fx * fz;
}

/** Where one can walk and see. */
export class Nav {
  readonly w: number;
  readonly h: number;
  /**
   * A cell is ground to walk on only if this is exactly 1.
   */
  readonly walk: Uint8Array;
  /**
   * Anything but 0 closes the cell. It is kept apart from walk so that an obstacle can be set and
   * lifted without losing what the ground is; pathTo does so for the length of one search.
   */
  readonly block: Uint8Array;
  readonly opaque: Uint8Array;
  /** Holes in walls that only a mouse fits through. */
  readonly small: Uint8Array;
  readonly slow: Uint8Array;
  /**
   * Heights belong to the corners of cells, so there is one more in each direction and a row is w
   * + 1 long, unlike in the other layers.
   */
  readonly hv: Float32Array;
  /**
   * The search asks about cells by x and z alone, so the walker's size is left here for it. It is
   * valid during one search and must be set before the next.
   */
  private isSmall = false;
  private readonly ways: GridWays;

  constructor(w: number, h: number) {
    this.w = w;
    this.h = h;
    const layer = () => new Uint8Array(w * h);
    [this.walk, this.block, this.opaque, this.small, this.slow] = [layer(), layer(), layer(), layer(), layer()];
    this.hv = new Float32Array((w + 1) * (h + 1));
    this.ways = new GridWays({
      width: w,
      height: h,
      allowed: (x, z) => this.ok(x, z, this.isSmall),
      // Slow ground costs 1.45, close to the 1 / 0.7 by which speedOf stretches the time there, so
      // a detour is taken when it is about as quick.
      cost: (x, z) => (this.slow[z * w + x] ? 1.45 : 1),
      corners: 'both',
    });
  }

  inside(cx: number, cz: number): boolean {
    return cx >= 0 && cz >= 0 && cx < this.w && cz < this.h;
  }
  ok(cx: number, cz: number, small = false): boolean {
    // Must come before the index is worked out: a cx equal to w would otherwise read the first
    // cell of the next row.
    if (!this.inside(cx, cz)) return false;
    const at = cz * this.w + cx;
    // For a small walker a hole is open whatever walk and block say about the cell.
    if (small && this.small[at]) return true;
    return this.walk[at] === 1 && this.block[at] === 0;
  }
  okAt(x: number, z: number, small = false): boolean {
    return this.ok(Math.floor(x), Math.floor(z), small);
  }

  heightAt(x: number, z: number): number {
    // Stopping just short of the edge keeps the corner at cx + 1 within the row. With w at 10, an
    // x of 10 becomes 9.999, which lies in cell 9 between corners 9 and 10.
    const px = clamp(x, 0, this.w - 0.001);
    const pz = clamp(z, 0, this.h - 0.001);
    const [cx, cz] = [Math.floor(px), Math.floor(pz)];
    const [fx, fz] = [px - cx, pz - cz];
    const row = this.w + 1;
    const at = cz * row + cx;
    const { hv } = this;
    return (
      hv[at]! * (1 - fx) * (1 - fz) +
      hv[at + 1]! * fx * (1 - fz) +
      hv[at + row]! * (1 - fx) * fz +
      hv[at + row + 1]! * fx * fz
    );
  }

  /** Cells from one place to another; with `partial`, to the one nearest to it that can be reached. */
  search(from: Point, to: Point, small: boolean, partial: boolean): Point[] | null {
    this.isSmall = small;
    const cell = ([x, z]: Point) => ({ x: Math.floor(x), y: Math.floor(z) });
    const way = this.ways.find(cell(from), cell(to), { partial });
    // The search knows whole cells; half a cell is added so that the waypoints lie in their
    // middles.
    return way?.map(({ x, y }) => [x + 0.5, y + 0.5] as Point) ?? null;
  }
}

/** Whether the test holds for every cell that the segment crosses. */
export function cellsOnLine(
  ax: number,
  az: number,
  bx: number,
  bz: number,
  test: (cx: number, cz: number) => boolean,
): boolean {
  let [cx, cz] = [Math.floor(ax), Math.floor(az)];
  const [toX, toZ] = [Math.floor(bx), Math.floor(bz)];
  const [dx, dz] = [bx - ax, bz - az];
  const [stepX, stepZ] = [Math.sign(dx), Math.sign(dz)];
  // How much of the segment, as a share of its length, lies between two cell borders in each
  // direction; infinite if it does not move that way.
  const [everyX, everyZ] = [Math.abs(1 / dx), Math.abs(1 / dz)];
  // The share at which the next border is met. A direction that stands still is handled apart,
  // since zero times infinity would be NaN and spoil the comparison.
  let nextX = stepX === 0 ? Number.POSITIVE_INFINITY : (stepX > 0 ? cx + 1 - ax : ax - cx) * everyX;
  let nextZ = stepZ === 0 ? Number.POSITIVE_INFINITY : (stepZ > 0 ? cz + 1 - az : az - cz) * everyZ;
  // The number of borders to cross is known beforehand, so rounding cannot make the walk miss its
  // last cell. From (0.5, 0.5) to (2.5, 1.5) there are 3, and the cells are (0, 0), (1, 0), (1, 1)
  // and (2, 1).
  for (let left = Math.abs(toX - cx) + Math.abs(toZ - cz); ; left--) {
    if (!test(cx, cz)) return false;
    if (left <= 0) return true;
    if (nextX < nextZ) {
      cx += stepX;
      nextX += everyX;
    } else {
      cz += stepZ;
      nextZ += everyZ;
    }
  }
}

/** Whether somebody can walk straight there: two lines, one on either side of the middle. */
export function walkLine(nav: Nav, ax: number, az: number, bx: number, bz: number, small = false): boolean {
  // If both ends are the same point, 1 stands in for the length, and both lines shrink to that
  // point instead of becoming NaN.
  const length = Math.hypot(bx - ax, bz - az) || 1;
  const [nx, nz] = [(-(bz - az) / length) * 0.3, ((bx - ax) / length) * 0.3];
  const test = (x: number, z: number) => nav.ok(x, z, small);
  return cellsOnLine(ax + nx, az + nz, bx + nx, bz + nz, test) && cellsOnLine(ax - nx, az - nz, bx - nx, bz - nz, test);
}

/**
 * A single thin line suffices for seeing. The cells at both ends are tested too, and anything
 * outside the grid stops the view.
 */
export const sightLine = (nav: Nav, ax: number, az: number, bx: number, bz: number): boolean =>
  cellsOnLine(ax, az, bx, bz, (x, z) => nav.inside(x, z) && nav.opaque[z * nav.w + x] === 0);

/**
 * Looks at the cell itself, then at square rings around it, and returns the middle of the cell
 * found. Distance is compared within one ring only. Whether the place can be reached is not asked,
 * so callers who need that test it with walkLine.
 */
export function nearestWalkable(nav: Nav, x: number, z: number, most = 12, small = false): Point | null {
  const [cx, cz] = [Math.floor(x), Math.floor(z)];
  if (nav.ok(cx, cz, small)) return [cx + 0.5, cz + 0.5];
  for (let ring = 1; ring <= most; ring++) {
    let best = Number.POSITIVE_INFINITY;
    let found: Point | null = null;
    for (let tz = cz - ring; tz <= cz + ring; tz++)
      for (let tx = cx - ring; tx <= cx + ring; tx++) {
        if (Math.max(Math.abs(tx - cx), Math.abs(tz - cz)) !== ring || !nav.ok(tx, tz, small)) continue;
        const away = Math.hypot(tx + 0.5 - x, tz + 0.5 - z);
        if (away >= best) continue;
        best = away;
        found = [tx + 0.5, tz + 0.5];
      }
    if (found) return found;
  }
  return null;
}

interface PathOptions {
  small?: boolean;
  /**
   * Counted in rings of cells around the goal, as nearestWalkable searches them.
   */
  reach?: number;
  partial?: boolean;
}

/** A way in walking order, with the goal last; corners that need no turn are left out. */
export function findPath(
  nav: Nav,
  fromX: number,
  fromZ: number,
  toX: number,
  toZ: number,
  { small = false, reach = 6, partial = false }: PathOptions = {},
): Point[] | null {
  const isFree = nav.okAt(toX, toZ, small);
  if (isFree && walkLine(nav, fromX, fromZ, toX, toZ, small)) return [[toX, toZ]];
  // Where one cannot stand, the nearest place within reach will do.
  const goal = isFree ? ([toX, toZ] as Point) : nearestWalkable(nav, toX, toZ, reach, small);
  // With partial, even a goal without open ground nearby is searched for, to get as close as
  // possible.
  if (!goal && !partial) return null;
  const cells = nav.search([fromX, fromZ], goal ?? [toX, toZ], small, partial);
  if (!cells) return null;
  const last = cells.at(-1);
  // The exact target replaces the middle of the last cell only if the way truly ends in its cell;
  // a partial way may stop elsewhere.
  if (isFree && last && Math.floor(last[0]) === Math.floor(toX) && Math.floor(last[1]) === Math.floor(toZ))
    cells[cells.length - 1] = [toX, toZ];
  const way: Point[] = [];
  let [x, z] = [fromX, fromZ];
  cells.forEach((cell, at) => {
    const next = cells[at + 1];
    // A waypoint is dropped if the one after it can be reached straight from the last one kept.
    // The final cell has no successor and therefore stays.
    if (next && walkLine(nav, x, z, next[0], next[1], small)) return;
    way.push(cell);
    [x, z] = cell;
  });
  return way;
}
