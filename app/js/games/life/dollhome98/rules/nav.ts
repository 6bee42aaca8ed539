/*
 * Finds ways on foot through houses and through the town. Grid keeps, floor by floor, which tiles
 * are free and which of eight steps lead from each; search runs A* over them, and route turns the
 * nodes into a few straight lines. Nav fills such a grid from a house, TownNav from the ground
 * paint and the ground floors of the lots' own grids. For long ways plan searches over portals,
 * pairs of tiles on the borders between clusters. The order counts: lot grids first, then the
 * town's free tiles, its steps, and last the portals read from those steps.
 */
import { KINDS } from '../tables/objects.ts';
import { METRICS, WAYS } from './core.ts';
import { roomAt, stairColumns, tilesOf, wallBeside } from './house.ts';
import { PAINT, type Terrain } from './terrain.ts';
import type { House, Lot, Point, Waypoint } from './types.ts';

/** The straight steps first, then the diagonal ones. */
const STEPS = [...WAYS, [1, -1], [1, 1], [-1, 1], [-1, -1]] as const;
const COSTS = STEPS.map(([dx, dz]) => Math.hypot(dx, dz));
const BODY = 0.22;
const SAMPLE = 0.1;
const CLUSTER = METRICS.chunk;
const LONG_RUN = 12;
const DIRECT_LIMIT = 6000;
const NEAR_GOAL = 40;

/**
 * The place in STEPS is also the step's bit in pass and, for straight steps, the side that
 * wallBeside is asked about. What is no single step, (0, 0) included, gives -1.
 */
const stepIndex = (dx: number, dz: number): number => STEPS.findIndex(([x, z]) => x === dx && z === dz);

interface Way {
  nodes: number[];
  reached: boolean;
}

/** Which tiles one may stand on, floor by floor, and which steps lead from each. */
class Grid {
  readonly w: number;
  readonly d: number;
  readonly floors: number;
  readonly size: number;
  readonly free: Uint8Array[];
  /**
   * One bit for each entry of STEPS: bits 0 to 3 for straight steps, 4 to 7 for diagonal ones.
   */
  readonly pass: Uint8Array[];
  /** Stairs: from a node to others, and what the way costs. */
  readonly links = new Map<number, [node: number, cost: number][]>();
  /** What a step onto a tile costs; 1 when there is none. */
  cost: Uint8Array | null = null;
  private readonly g: Float32Array;
  private readonly from: Int32Array;
  /**
   * The round in which g and from were last written for a node. Entries of an older round count as
   * unset, so search need not clear arrays as large as the grid.
   */
  private readonly seen: Uint32Array;
  private round = 0;
  private readonly heap: [rank: number, node: number][] = [];

  constructor(w: number, d: number, floors: number) {
    this.w = w;
    this.d = d;
    this.floors = floors;
    this.size = w * d;
    const all = this.size * floors;
    this.g = new Float32Array(all);
    this.from = new Int32Array(all);
    this.seen = new Uint32Array(all);
    this.free = Array.from({ length: floors }, () => new Uint8Array(this.size));
    this.pass = Array.from({ length: floors }, () => new Uint8Array(this.size));
  }

  /**
   * With w 10 and d 8 a floor has 80 nodes, so floor 1, x 3, z 2 is 80 + 3 + 20 = 103. The range
   * isn't checked: an x outside the grid lands in another row.
   */
  node(k: number, x: number, z: number): number {
    return k * this.size + x + z * this.w;
  }
  tileOf(node: number): [x: number, z: number] {
    const cell = node % this.size;
    return [cell % this.w, Math.floor(cell / this.w)];
  }
  floorOf(node: number): number {
    return Math.floor(node / this.size);
  }
  isIn(x: number, z: number): boolean {
    return x >= 0 && z >= 0 && x < this.w && z < this.d;
  }
  isFree(k: number, x: number, z: number): boolean {
    return this.isIn(x, z) && this.free[k]?.[x + z * this.w] === 1;
  }
  canGo(k: number, x: number, z: number, dx: number, dz: number): boolean {
    const step = stepIndex(dx, dz);
    return step >= 0 && this.isIn(x, z) && ((this.pass[k]![x + z * this.w]! >> step) & 1) === 1;
  }

  /** Whether a body can walk in a straight line. */
  clear(k: number, ax: number, az: number, bx: number, bz: number, avoid?: ReadonlySet<number>): boolean {
    // Follows three parallel lines, the middle and one at BODY to either side, in samples at most
    // SAMPLE apart, and has canGo test each change of tile. From (0.5, 0.5) to (3.5, 0.5) the side
    // lines run at z 0.72 and 0.28, so all three stay in row 0 and need the same three steps.
    const [dx, dz] = [bx - ax, bz - az];
    const length = Math.hypot(dx, dz);
    if (length < 1e-6) return true;
    const [nx, nz] = [-dz / length, dx / length];
    const samples = Math.ceil(length / SAMPLE);
    for (const side of [0, BODY, -BODY]) {
      let [tx, tz] = [Math.floor(ax), Math.floor(az)];
      for (let at = 0; at <= samples; at++) {
        const x = Math.floor(ax + (dx * at) / samples + nx * side);
        const z = Math.floor(az + (dz * at) / samples + nz * side);
        if (x === tx && z === tz) continue;
        // Samples on either side of a tile corner show up as a diagonal step, for which pass has a
        // bit only if both ways round the corner are open.
        if (Math.abs(x - tx) > 1 || Math.abs(z - tz) > 1 || !this.canGo(k, tx, tz, x - tx, z - tz)) return false;
        if (avoid?.has(this.node(k, x, z))) return false;
        [tx, tz] = [x, z];
      }
    }
    return true;
  }

  /**
   * Searches square rings around the tile, beginning with the tile itself; within a ring the
   * lowest z wins, then the lowest x. Whether one can walk there isn't asked. Without a free tile
   * the result is -1.
   */
  nearestFree(k: number, x: number, z: number): number {
    for (let r = 0; r < Math.max(this.w, this.d); r++)
      for (let tz = z - r; tz <= z + r; tz++)
        for (let tx = x - r; tx <= x + r; tx++)
          if (Math.max(Math.abs(tx - x), Math.abs(tz - z)) === r && this.isFree(k, tx, tz)) return this.node(k, tx, tz);
    return -1;
  }

  /** No diagonal step cuts a corner. */
  fillBits(k: number, test: (x: number, z: number, dx: number, dz: number) => boolean): void {
    for (const _ of this.fillSlowly(k, test));
  }

  /** The same in slices, for a large grid behind a loading bar. */
  *fillSlowly(k: number, test: (x: number, z: number, dx: number, dz: number) => boolean): Generator<void> {
    // Free tiles have to be up to date before this starts, and the generator has to run to its
    // end: until then diagonal bits are missing or out of date.
    const pass = this.pass[k]!;
    for (let z = 0; z < this.d; z++) {
      if (z % 48 === 47) yield;
      for (let x = 0; x < this.w; x++) {
        let bits = 0;
        for (let step = 0; step < 4; step++) if (test(x, z, STEPS[step]![0], STEPS[step]![1])) bits |= 1 << step;
        pass[x + z * this.w] = bits;
      }
    }
    // Diagonals need a second pass, as they read straight bits of neighbours in later rows.
    // Writing in place does no harm, because this pass adds bits 4 to 7 and leaves bits 0 to 3
    // alone.
    for (let z = 0; z < this.d; z++) {
      if (z % 48 === 47) yield;
      for (let x = 0; x < this.w; x++) {
        let bits = pass[x + z * this.w]!;
        for (let step = 4; step < 8; step++) {
          const [dx, dz] = STEPS[step]!;
          if (!this.isFree(k, x + dx, z + dz)) continue;
          // Relies on the order of WAYS: 0 leads to lower z, 1 to higher x, 2 to higher z, 3 to
          // lower x.
          const [alongX, alongZ] = [dx > 0 ? 1 : 3, dz > 0 ? 2 : 0];
          const besideX = pass[x + dx + z * this.w]!;
          const besideZ = pass[x + (z + dz) * this.w]!;
          // For the step (1, 1) the tile itself needs bits 1 and 2, its neighbour in x bit 2 and
          // its neighbour in z bit 1. One wall or blocked tile among them and the diagonal is
          // refused.
          if ((bits >> alongX) & (bits >> alongZ) & (besideX >> alongZ) & (besideZ >> alongX) & 1) bits |= 1 << step;
        }
        pass[x + z * this.w] = bits;
      }
    }
  }

  private push(rank: number, node: number): void {
    const { heap } = this;
    let at = heap.length;
    heap.push([rank, node]);
    while (at > 0) {
      const up = (at - 1) >> 1;
      if (heap[up]![0] <= rank) break;
      heap[at] = heap[up]!;
      at = up;
    }
    heap[at] = [rank, node];
  }

  /**
   * Needs a heap that isn't empty. The last entry takes the place at the top and sinks below
   * children of lower rank.
   */
  private pop(): number {
    const { heap } = this;
    const [, node] = heap[0]!;
    const last = heap.pop()!;
    if (heap.length > 0) {
      let at = 0;
      for (;;) {
        let down = 2 * at + 1;
        if (down >= heap.length) break;
        if (down + 1 < heap.length && heap[down + 1]![0] < heap[down]![0]) down++;
        if (heap[down]![0] >= last[0]) break;
        heap[at] = heap[down]!;
        at = down;
      }
      heap[at] = last;
    }
    return node;
  }

  /** The cheapest way, or as close as one comes within the limit. */
  search(
    start: number,
    end: number,
    { avoid, limit = DIRECT_LIMIT }: { avoid?: ReadonlySet<number>; limit?: number } = {},
  ): Way {
    // A node found again at a lower cost is pushed a second time, and the entry left over is
    // skipped once the node is closed. The arrays belong to the grid, so one search has to finish
    // before the next begins.
    const { g, from, seen, heap } = this;
    const round = ++this.round;
    const [ex, ez] = this.tileOf(end);
    const ek = this.floorOf(end);
    const guess = (node: number) => {
      const [x, z] = this.tileOf(node);
      // Straight distance plus 6 for a floor of difference: a goal 3 and 4 tiles away on the next
      // floor is guessed at 5 + 6 = 11.
      return Math.hypot(x - ex, z - ez) + 6 * Math.abs(this.floorOf(node) - ek);
    };
    heap.length = 0;
    seen[start] = round;
    g[start] = 0;
    from[start] = -1;
    this.push(guess(start), start);
    let [best, least] = [start, guess(start)];
    const closed = new Set<number>();
    while (heap.length > 0 && closed.size < limit) {
      const node = this.pop();
      if (closed.has(node)) continue;
      closed.add(node);
      const left = guess(node);
      // Remembers the closed node with the least guess, where the way ends if the limit or a dead
      // end stops the search.
      if (left < least) [best, least] = [node, left];
      if (node === end) break;
      const visit = (next: number, cost: number) => {
        if (avoid?.has(next) && next !== end) return;
        const sum = g[node]! + cost;
        if (seen[next] === round && g[next]! <= sum) return;
        seen[next] = round;
        g[next] = sum;
        from[next] = node;
        this.push(sum + guess(next), next);
      };
      const k = this.floorOf(node);
      const [x, z] = this.tileOf(node);
      const bits = this.pass[k]![x + z * this.w]!;
      for (let step = 0; step < 8; step++) {
        if (!((bits >> step) & 1)) continue;
        // The tile stepped onto sets the cost, not the one left: a diagonal onto a tile of cost 5
        // adds about 7.07.
        const cell = x + STEPS[step]![0] + (z + STEPS[step]![1]) * this.w;
        visit(k * this.size + cell, COSTS[step]! * (this.cost?.[cell] ?? 1));
      }
      for (const [next, cost] of this.links.get(node) ?? []) visit(next, cost);
    }
    const nodes: number[] = [];
    for (let node = best; node !== -1; node = from[node]!) nodes.unshift(node);
    return { nodes, reached: best === end };
  }

  /** A way's nodes as few straight lines; those over stairs slope. */
  route(start: Point, nodes: readonly number[], avoid?: ReadonlySet<number>): Waypoint[] {
    // Leaves out a node as long as the next one can be seen from the last point set. For (0, 0),
    // (1, 0), (2, 0), (2, 1) with a wall in the bend, started in the middle of the first tile,
    // (2.5, 0.5) is set because (2.5, 1.5) is out of sight from the start, and (2.5, 1.5) follows
    // as the last.
    const points: Waypoint[] = [];
    let [px, pz] = start;
    for (let at = 0; at < nodes.length; at++) {
      const [node, next] = [nodes[at]!, nodes[at + 1]];
      const [x, z] = this.tileOf(node);
      const k = this.floorOf(node);
      // The first node after a change of floor is the sloping one. The node before it is a turn
      // too, so both ends of a stair are kept.
      const slope = at > 0 && this.floorOf(nodes[at - 1]!) !== k;
      const isTurn = slope || next === undefined || this.floorOf(next) !== k;
      if (!isTurn) {
        const [nx, nz] = this.tileOf(next);
        if (this.clear(k, px, pz, nx + 0.5, nz + 0.5, avoid)) continue;
      }
      if (at === 0 && next !== undefined && !isTurn) continue;
      points.push({ x: x + 0.5, z: z + 0.5, floor: k, slope, coarse: false });
      [px, pz] = [x + 0.5, z + 0.5];
    }
    return points;
  }
}

/** Everything in a house that nobody walks through. */
const blocks = (kind: string): boolean => {
  const { isFlat, isHung, base } = KINDS[kind]!;
  return !isFlat && !isHung && base !== 'door' && base !== 'umbrella';
};

/** The ways of one lot. */
export class Nav extends Grid {
  readonly house: House;

  constructor(house: House) {
    super(house.w, house.d, Math.max(1, house.floors.length));
    this.house = house;
    this.build();
  }

  /**
   * Works the grid out anew and can be called again after a change. Rooms, things and stairs
   * settle free first, because the steps at the end depend on it.
   */
  build(): void {
    const { house } = this;
    for (let k = 0; k < this.floors; k++) {
      const free = this.free[k]!;
      for (let z = 0; z < this.d; z++)
        for (let x = 0; x < this.w; x++) free[x + z * this.w] = k === 0 || roomAt(house, k, x, z) > 0 ? 1 : 0;
    }
    for (const item of house.items) {
      if (item.gone || item.seg || !blocks(item.kind)) continue;
      for (const [x, z] of tilesOf(item)) if (this.isIn(x, z)) this.free[item.floor]![x + z * this.w] = 0;
    }
    this.links.clear();
    for (const stair of house.stairs)
      for (const { start, entry, exit } of stairColumns(stair)) {
        const [dx, dz] = WAYS[stair.dir]!;
        // The tiles of a stair are closed on both floors, which leaves the link from entry to exit
        // as the way over it; otherwise one could cross the run like plain floor.
        for (let at = 0; at < METRICS.stairRun; at++) {
          const cell = start[0] + dx * at + (start[1] + dz * at) * this.w;
          this.free[stair.floor]![cell] = 0;
          this.free[stair.floor + 1]![cell] = 0;
        }
        const [low, high] = [this.node(stair.floor, ...entry), this.node(stair.floor + 1, ...exit)];
        // Added to the links already there, since columns may share an entry or exit and a plain
        // set would drop the earlier one.
        this.links.set(low, [...(this.links.get(low) ?? []), [high, 4]]);
        this.links.set(high, [...(this.links.get(high) ?? []), [low, 4]]);
      }
    for (let k = 0; k < this.floors; k++)
      this.fillBits(
        k,
        (x, z, dx, dz) => this.isFree(k, x, z) && this.isFree(k, x + dx, z + dz) && this.edgeOpen(k, x, z, dx, dz),
      );
  }

  /** Whether a body may leave a tile through this side: only doors open walls. */
  edgeOpen(k: number, x: number, z: number, dx: number, dz: number): boolean {
    // Wants a straight step, and leaves it to the caller to test whether the tiles are free.
    const wall = wallBeside(this.house, k, x, z, stepIndex(dx, dz));
    return !wall || wall.cut?.kind === 'door' || wall.cut?.kind === 'arch';
  }
}

/** The ground of the whole town, with a coarser layer for long ways. */
export class TownNav extends Grid {
  /**
   * Holds lot.index + 1, and 0 on open ground, where lots[-1] then gives undefined. A lot's index
   * therefore has to be its place in lots.
   */
  readonly lotMap: Uint8Array;
  readonly blocked: Point[];
  readonly clusterPortals: number[][] = [];
  readonly portalX: number[] = [];
  readonly portalZ: number[] = [];
  private readonly clusterEdges: ([from: number, to: number, length: number][] | undefined)[] = [];
  private readonly terrain: Terrain;
  private readonly lots: readonly Lot[];
  /**
   * One buffer for all floods: what floodFrom returns is overwritten by its next call.
   */
  private readonly flood = new Float32Array(CLUSTER * CLUSTER);
  private readonly plans = new Map<number, Plan>();

  constructor(terrain: Terrain, lots: readonly Lot[], blocked: Point[]) {
    super(METRICS.town, METRICS.town, 1);
    if (lots.length > 255) throw new Error('a town has at most 255 lots');
    this.terrain = terrain;
    this.lots = lots;
    this.blocked = blocked;
    this.lotMap = new Uint8Array(this.size);
    for (const lot of lots)
      for (let z = lot.z; z < lot.z + lot.d; z++)
        for (let x = lot.x; x < lot.x + lot.w; x++) this.lotMap[x + z * this.w] = lot.index + 1;
    // People keep to pavements and paths, and do not cut through gardens if they can help it.
    this.cost = Uint8Array.from(terrain.paint, (code, at) => {
      // Needs lotMap filled. No cost is below 1, so the straight distance that search guesses with
      // doesn't exceed the real cost. Ten tiles at 5 cost as much as fifty of pavement.
      const lot = this.lots[this.lotMap[at]! - 1];
      if (lot) return lot.kind === 'park' ? 2 : 5;
      return code === PAINT.walk || code === PAINT.path || code === PAINT.plaza || code === PAINT.planks
        ? 1
        : code === PAINT.road
          ? 3
          : 2;
    });
  }

  rebuild(): void {
    for (const _ of this.rebuildSlowly());
  }
  /** Has to be done once before anybody walks. */
  *rebuildSlowly(): Generator<void> {
    const free = this.free[0]!;
    for (let at = 0; at < this.size; at++) {
      const lot = this.lots[this.lotMap[at]! - 1];
      const [x, z] = this.tileOf(at);
      const code = this.terrain.paint[at]!;
      if (lot) free[at] = lot.nav.free[0]![x - lot.x + (z - lot.z) * lot.w]!;
      else free[at] = code === PAINT.seabed || code === PAINT.rock ? 0 : 1;
    }
    for (const [x, z] of this.blocked) free[x + z * this.w] = 0;
    yield;
    yield* this.fillSlowly(0, (x, z, dx, dz) => this.isFree(0, x, z) && this.groundStep(x, z, dx, dz));
    // Has to wait for the finished steps; it also throws away plans and edges made from the old
    // portals.
    this.buildPortals();
  }

  /** A lot has changed: things were carried in or out. */
  refresh(lot: Lot): void {
    for (let z = 0; z < lot.d; z++)
      for (let x = 0; x < lot.w; x++)
        this.free[0]![lot.x + x + (lot.z + z) * this.w] = lot.nav.free[0]![x + z * lot.w]!;
  }

  /**
   * Either lot can have a wall on the shared side, so both are asked, the second from its own tile
   * in the opposite direction. Within one lot a single question is enough.
   */
  groundStep(x: number, z: number, dx: number, dz: number): boolean {
    const [nx, nz] = [x + dx, z + dz];
    if (!this.isFree(0, nx, nz)) return false;
    const [one, other] = [this.lotMap[x + z * this.w]!, this.lotMap[nx + nz * this.w]!];
    const [from, to] = [this.lots[one - 1], this.lots[other - 1]];
    if (from && !from.nav.edgeOpen(0, x - from.x, z - from.z, dx, dz)) return false;
    return !to || to === from || to.nav.edgeOpen(0, nx - to.x, nz - to.z, -dx, -dz);
  }

  lotAt(x: number, z: number): Lot | null {
    const [tx, tz] = [Math.floor(x), Math.floor(z)];
    return this.isIn(tx, tz) ? (this.lots[this.lotMap[tx + tz * this.w]! - 1] ?? null) : null;
  }

  clusterOf(x: number, z: number): number {
    const side = METRICS.town / CLUSTER;
    const of = (tile: number) => Math.min(side - 1, Math.max(0, Math.floor(tile / CLUSTER)));
    return of(x) + of(z) * side;
  }

  /** Where one may cross from cluster to cluster: in the middle of each opening, in a long one near both ends. */
  private buildPortals(): void {
    const side = METRICS.town / CLUSTER;
    this.clusterPortals.length = 0;
    this.clusterEdges.length = 0;
    this.portalX.length = 0;
    this.portalZ.length = 0;
    this.plans.clear();
    for (let at = 0; at < side * side; at++) this.clusterPortals.push([]);
    // Ids come in pairs, 0 and 1, 2 and 3, one for each side of a border, and findPlan gets the
    // partner with id ^ 1. An add between the two would break that.
    const add = (x: number, z: number) => {
      const id = this.portalX.length;
      this.portalX.push(x);
      this.portalZ.push(z);
      this.clusterPortals[this.clusterOf(x, z)]!.push(id);
    };
    const border = (at: (along: number) => [x: number, z: number], dx: number, dz: number) => {
      let run: number[] = [];
      // Goes one place past the end, where no step is tested, so that an opening reaching the
      // corner is closed off too.
      for (let along = 0; along <= CLUSTER; along++) {
        const [x, z] = at(along);
        if (along < CLUSTER && this.canGo(0, x, z, dx, dz) && this.canGo(0, x + dx, z + dz, -dx, -dz)) {
          run.push(along);
          continue;
        }
        // An opening of 5 tiles gives run[2], its middle; one of 20 gives run[1] and run[18], a
        // tile in from either end.
        const chosen = run.length > LONG_RUN ? [run[1]!, run.at(-2)!] : run.length > 0 ? [run[run.length >> 1]!] : [];
        for (const place of chosen) {
          const [px, pz] = at(place);
          add(px, pz);
          add(px + dx, pz + dz);
        }
        run = [];
      }
    };
    for (let cz = 0; cz < side; cz++)
      for (let cx = 0; cx < side; cx++) {
        const [x, z] = [cx * CLUSTER, cz * CLUSTER];
        if (cx + 1 < side) border((along) => [x + CLUSTER - 1, z + along], 1, 0);
        if (cz + 1 < side) border((along) => [x + along, z + CLUSTER - 1], 0, 1);
      }
  }

  /** The lengths of all ways from a tile within its cluster. */
  private floodFrom(x: number, z: number): Float32Array {
    // Spreads in waves, and a cell reached more cheaply later joins the next wave again, so
    // lengths come out right although costs differ. Cells out of reach stay at infinity. x and z
    // have to be whole tiles inside the town.
    const { flood } = this;
    const [x0, z0] = [x - (x % CLUSTER), z - (z % CLUSTER)];
    flood.fill(Number.POSITIVE_INFINITY);
    flood[x - x0 + (z - z0) * CLUSTER] = 0;
    let open: number[] = [x - x0 + (z - z0) * CLUSTER];
    while (open.length > 0) {
      const next: number[] = [];
      for (const cell of open) {
        const [cx, cz] = [cell % CLUSTER, Math.floor(cell / CLUSTER)];
        const bits = this.pass[0]![x0 + cx + (z0 + cz) * this.w]!;
        for (let step = 0; step < 8; step++) {
          if (!((bits >> step) & 1)) continue;
          const [nx, nz] = [cx + STEPS[step]![0], cz + STEPS[step]![1]];
          if (nx < 0 || nz < 0 || nx >= CLUSTER || nz >= CLUSTER) continue;
          const sum = flood[cell]! + COSTS[step]! * this.cost![x0 + nx + (z0 + nz) * this.w]!;
          // The margin keeps rounding to 32 bits from passing for a shorter way and setting off
          // further waves.
          if (sum >= flood[nx + nz * CLUSTER]! - 1e-4) continue;
          flood[nx + nz * CLUSTER] = sum;
          next.push(nx + nz * CLUSTER);
        }
      }
      open = next;
    }
    return flood;
  }

  /**
   * Takes one flood per portal, so it is done when first asked for and kept until the portals are
   * rebuilt.
   */
  edgesOf(cluster: number): [from: number, to: number, length: number][] {
    let edges = this.clusterEdges[cluster];
    if (!edges) {
      edges = [];
      const portals = this.clusterPortals[cluster]!;
      for (const from of portals) {
        const flood = this.floodFrom(this.portalX[from]!, this.portalZ[from]!);
        for (const to of portals) {
          const length = flood[(this.portalX[to]! % CLUSTER) + (this.portalZ[to]! % CLUSTER) * CLUSTER]!;
          if (to !== from && Number.isFinite(length)) edges.push([from, to, length]);
        }
      }
      this.clusterEdges[cluster] = edges;
    }
    return edges;
  }

  /** A coarse plan for a long way: the doors between clusters that one goes through. */
  plan(sx: number, sz: number, ex: number, ez: number): Plan {
    const [tx, tz, gx, gz] = [sx, sz, ex, ez].map(Math.floor) as [number, number, number, number];
    if (Math.hypot(tx - gx, tz - gz) <= NEAR_GOAL) return { reached: true, near: true, points: [[ex, ez]] };
    const key = (tx + tz * this.w) * this.size + gx + gz * this.w;
    let plan = this.plans.get(key);
    if (!plan) {
      if (this.plans.size > 20_000) this.plans.clear();
      this.plans.set(key, (plan = this.findPlan(tx, tz, gx, gz)));
    }
    // The cached plan stops at the last portal, since goals within one tile share it. The exact
    // goal goes into a copy; pushing it onto the cached points would lengthen them with every
    // call.
    return plan.reached ? { ...plan, points: [...plan.points, [ex, ez]] } : plan;
  }

  private findPlan(sx: number, sz: number, ex: number, ez: number): Plan {
    const none: Plan = { reached: false, near: false, points: [] };
    if (!this.isIn(sx, sz) || !this.isIn(ex, ez)) return none;
    // Copies the lengths at once, because the flood for the start reuses the buffer of the one for
    // the goal.
    const reach = (x: number, z: number) => {
      const flood = this.floodFrom(x, z);
      return new Map(
        this.clusterPortals[this.clusterOf(x, z)]!.map((id) => [
          id,
          flood[(this.portalX[id]! % CLUSTER) + (this.portalZ[id]! % CLUSTER) * CLUSTER]!,
        ]),
      );
    };
    const ends = reach(ex, ez);
    const cost = new Map<number, number>();
    const back = new Map<number, number>();
    const open: [rank: number, portal: number][] = [];
    const guess = (id: number) => Math.hypot(this.portalX[id]! - ex, this.portalZ[id]! - ez);
    const visit = (id: number, sum: number, from: number) => {
      if (!Number.isFinite(sum) || sum >= (cost.get(id) ?? Number.POSITIVE_INFINITY)) return;
      cost.set(id, sum);
      back.set(id, from);
      const rank = sum + guess(id);
      // The lowest rank stays last, where pop takes it: 9, 6, 4 and a new 5 become 9, 6, 5, 4.
      let at = open.length;
      while (at > 0 && open[at - 1]![0] < rank) at--;
      open.splice(at, 0, [rank, id]);
    };
    for (const [id, length] of reach(sx, sz)) visit(id, length, -1);
    let [last, least] = [-1, Number.POSITIVE_INFINITY];
    const closed = new Set<number>();
    for (let entry = open.pop(); entry; entry = open.pop()) {
      const [rank, id] = entry;
      // Ranks include the straight distance still to go, so no open portal can beat the way found.
      // Stopping at the first portal of the goal's cluster could miss a better one.
      if (rank >= least) break;
      if (closed.has(id)) continue;
      closed.add(id);
      const sum = cost.get(id)!;
      const end = ends.get(id);
      if (end !== undefined && sum + end < least) [last, least] = [id, sum + end];
      const [x, z] = [this.portalX[id]!, this.portalZ[id]!];
      const cluster = this.clusterOf(x, z);
      for (const [from, to, length] of this.edgesOf(cluster)) if (from === id) visit(to, sum + length, id);
      visit(id ^ 1, sum + 1, id); // Both sides of a border are added one after the other.
    }
    if (last < 0) return none;
    const points: Point[] = [];
    for (let id = last; id !== -1; id = back.get(id)!)
      points.unshift([this.portalX[id]! + 0.5, this.portalZ[id]! + 0.5]);
    return { reached: true, near: false, points };
  }
}

/**
 * points lead from the start towards the goal and are empty when reached is false. findPlan leaves
 * the goal itself out, and plan adds it.
 */
interface Plan {
  reached: boolean;
  near: boolean;
  points: Point[];
}
