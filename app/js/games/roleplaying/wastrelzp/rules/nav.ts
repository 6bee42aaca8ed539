/*
 * Cuts a rectangle of land into square cells, tells what can be done in each, and finds ways
 * across them. A cell is judged against terrain, floors and solids when first asked for, and the
 * answer is kept until forget clears it. Questions in metres go through cellOf, and walk tests end
 * in flags. For a way, path lays a search window over part of the grid, runs the shared GridWays
 * inside it and turns the cells back into metres.
 */
import { GridWays, straightened } from '#lib/grid-ways.ts';
import type { Collision } from './collision.ts';
import { clamp, NAV, type Point } from './core.ts';

/** Where one may walk, found out when somebody first asks. */
export class NavGrid {
  readonly size: number;
  readonly cols: number;
  readonly rows: number;
  private readonly x0: number;
  private readonly z0: number;
  /**
   * One byte a cell: 0 means not looked at yet, 128 marks a judged cell, and the lower seven bits
   * hold its flags. A blocked cell is stored as 128, so it isn't judged again.
   */
  private readonly known: Uint8Array;
  private readonly cw: Collision;
  /** Searches look at a part of the land only: all of it would take eighty megabytes. */
  private readonly ways: GridWays;
  private readonly window: number;
  /**
   * First cell of the search window. The allowed callback reads it at each call, so path must set
   * it before find.
   */
  private corner: [number, number] = [0, 0];

  constructor(cw: Collision, box: readonly [number, number, number, number], size: number) {
    this.cw = cw;
    this.size = size;
    [this.x0, this.z0] = box;
    this.cols = Math.ceil((box[2] - box[0]) / size);
    this.rows = Math.ceil((box[3] - box[1]) / size);
    this.known = new Uint8Array(this.cols * this.rows);
    this.window = Math.min(200, Math.max(this.cols, this.rows));
    const allowed = (x: number, y: number) => this.isFree(x + this.corner[0], y + this.corner[1]);
    this.ways = new GridWays({ width: this.window, height: this.window, allowed });
  }

  /** What somebody can do in a cell, as bits. */
  flags(c: number, r: number): number {
    // Callers may ask beyond the edge, as nearest does and as a search window hanging over the
    // border does.
    if (c < 0 || r < 0 || c >= this.cols || r >= this.rows) return 0;
    const at = r * this.cols + c;
    if (!this.known[at])
      this.known[at] = 128 | this.look(this.x0 + (c + 0.5) * this.size, this.z0 + (r + 0.5) * this.size);
    return this.known[at]! & 127;
  }
  isWalkable(c: number, r: number): boolean {
    return this.isFree(c, r);
  }
  private isFree(c: number, r: number): boolean {
    return (this.flags(c, r) & NAV.walk) !== 0;
  }
  private look(x: number, z: number): number {
    const { cw } = this;
    const ground = cw.terrainH(x, z);
    let y = ground;
    for (const floor of cw.fhash.at(x, z)) {
      const [x0, z0, x1, z1] = floor.box;
      if (x >= x0 && z >= z0 && x <= x1 && z <= z1) y = Math.max(y, cw.floorY(floor, x, z));
    }
    if (y < -0.9) return NAV.swim | (ground < -2.5 ? NAV.fish : NAV.shore);
    // Wide enough that no fence stands unseen between two places.
    return cw.pushOut(x, z, this.size > 1 ? this.size / 2 : 0.38, y, y + 1.7)[2]
      ? 0
      : NAV.walk | NAV.beast | (ground < 0.4 ? NAV.shore : 0);
  }
  /** After a door has opened there. */
  forget(x: number, z: number, around = 3): void {
    const [c, r] = this.cellOf(x, z);
    for (let dr = -around; dr <= around; dr++)
      for (let dc = -around; dc <= around; dc++)
        if (c + dc >= 0 && r + dr >= 0 && c + dc < this.cols && r + dr < this.rows)
          this.known[(r + dr) * this.cols + c + dc] = 0;
  }

  cellOf(x: number, z: number): [number, number] {
    return [Math.floor((x - this.x0) / this.size), Math.floor((z - this.z0) / this.size)];
  }
  private placeOf(c: number, r: number): Point {
    return [this.x0 + (c + 0.5) * this.size, this.z0 + (r + 0.5) * this.size];
  }
  canStand(x: number, z: number): boolean {
    return this.isFree(...this.cellOf(x, z));
  }
  /** The nearest free place, within some metres. */
  nearest(x: number, z: number, reach = 12): Point | undefined {
    const [c, r] = this.cellOf(x, z);
    if (this.isFree(c, r)) return [x, z];
    const most = Math.ceil(reach / this.size);
    let best: [number, Point] | undefined;
    for (let dr = -most; dr <= most; dr++)
      for (let dc = -most; dc <= most; dc++) {
        // Counted in cells: a reach of 12 with cells of 2 gives 6 each way, and the corners of
        // that square farther than 6 are passed over.
        const d = Math.hypot(dr, dc);
        if (d <= most && (!best || d < best[0]) && this.isFree(c + dc, r + dr))
          best = [d, this.placeOf(c + dc, r + dr)];
      }
    return best?.[1];
  }
  isClear(ax: number, az: number, bx: number, bz: number): boolean {
    // Samples lie at most 0.45 of a cell apart. The starting point isn't tested, and two equal
    // points give no steps and count as clear.
    const steps = Math.ceil(Math.hypot(bx - ax, bz - az) / (this.size * 0.45));
    for (let i = 1; i <= steps; i++) {
      const [x, z] = [ax + ((bx - ax) * i) / steps, az + ((bz - az) * i) / steps];
      if (!this.canStand(x, z)) return false;
    }
    return true;
  }
  /** Places to walk through, the goal last. */
  path(ax: number, az: number, bx: number, bz: number, budget = 6000): [number, number][] | undefined {
    const from = this.nearest(ax, az, 4);
    const to = this.nearest(bx, bz, 8);
    if (!from || !to) return undefined;
    const [c, r] = this.cellOf(...from);
    const [tc, tr] = this.cellOf(...to);
    const half = this.window >> 1;
    const most = half - 6;
    // The window is centred halfway to the goal, yet a full-sized one keeps the start 6 cells from
    // its edge. With a window of 200 and a goal 300 cells along, the shift of 150 is cut to 94:
    // the start falls at 6 and the goal at 306, which inside brings back to 199.
    this.corner = [c + clamp((tc - c) >> 1, -most, most) - half, r + clamp((tr - r) >> 1, -most, most) - half];
    const [oc, or] = this.corner;
    const inside = (at: number) => clamp(at, 0, this.window - 1);
    const start = { x: c - oc, y: r - or };
    const way = this.ways.find(start, { x: inside(tc - oc), y: inside(tr - or) }, { budget, partial: true });
    if (!way) return undefined;
    const real = ({ x, y }: { x: number; y: number }) => this.placeOf(x + oc, y + or);
    const places = straightened(way, start, (one, other) => this.isClear(...real(one), ...real(other))).map(
      (place): [number, number] => [...real(place)],
    );
    const last = places.at(-1);
    // A way that came near enough ends on the exact goal instead of a cell's middle; one that
    // stopped short keeps its own last place.
    if (last && Math.hypot(last[0] - to[0], last[1] - to[1]) < this.size * 1.5) places[places.length - 1] = [...to];
    return places;
  }
}
