/*
 * Holds the whole valley and answers questions about it: how high the ground is, what one stands
 * on, what blocks a step or a view, and where roads and trees are. `build` fills it in a strict
 * order, from roads through heights, buildings, collider grid and trees to the navigation cells,
 * since later steps query the earlier ones. Roads, colliders and trees are kept in coarse grids,
 * so a query looks at a few cells instead of whole lists. Navigation has two maps with a value per
 * square metre, `blocked` for walking and `opaque` for sight. Gates alter them afterwards, and
 * `renew` puts back the records saved at the end of `build`.
 */
import { clamp, smooth } from '#lib/numbers.ts';
import { noise2, type Rng, rng } from '../rules/core.ts';
import { buildAll } from './layout.ts';
import { CELL, FIELDS, HALF, LAKE, N, NN, NODES, PLACES, ROADS, SPECIES, WATER_Y } from './map.ts';
import type { Burnable, Collider, Container, Gate, Part, Road, RoadSeg, Sign, Spot, Use } from './records.ts';
import { segNear, shapeLand } from './terrain.ts';

const roadCell = 32;
const wallCell = 16;
const treeCell = 8;
/** Marks of a navigation cell. */
const wall = 1;
/**
 * A bit of its own, so that opening a gate can clear it and leave a wall or steep ground in the
 * same cell marked.
 */
const shutGate = 2;
/**
 * Distinct while the second index stays between 0 and 999: cell 3, 7 becomes 3007, but 3, -1 would
 * become 2999, the same as 2, 999.
 */
const cellKey = (a: number, b: number) => a * 1000 + b;
const cellOf = (value: number, size: number) => Math.floor((value + HALF) / size);

/** Places along a road, some 4 m apart, on a curve through its points. */
export function densify(pts: Road['pts']): Road['dense'] {
  const dense: [number, number][] = [];
  // Beyond either end the end point is used again, so the first and last stretch also have four
  // points for the curve.
  const at = (index: number) => pts[clamp(index, 0, pts.length - 1)]!;
  for (let i = 0; i < pts.length - 1; i++) {
    const [a, b, c, d] = [at(i - 1), at(i), at(i + 1), at(i + 2)];
    const n = Math.max(1, Math.ceil(Math.hypot(c[0] - b[0], c[1] - b[1]) / 4));
    // A Catmull-Rom curve: it passes through b at t 0 and c at t 1, and a and d only bend it. For
    // a road from 0, 0 to 10, 0 there are three steps, which give x 0, 2.96 and 7.04, and the end
    // adds 10.
    const curve = (axis: 0 | 1, t: number) =>
      0.5 *
      (2 * b[axis] +
        (c[axis] - a[axis]) * t +
        (2 * a[axis] - 5 * b[axis] + 4 * c[axis] - d[axis]) * t * t +
        (3 * b[axis] - a[axis] - 3 * c[axis] + d[axis]) * t ** 3);
    // `k` stops before `n` because t 1 is the first point of the next stretch and would appear
    // twice. Only the very last point has to be added, and it is copied so that `dense` does not
    // share it with `pts`. An empty `pts` throws there.
    for (let k = 0; k < n; k++) dense.push([curve(0, k / n), curve(1, k / n)]);
  }
  dense.push([...at(pts.length - 1)]);
  return dense;
}

/** The valley: one land for every game, made anew from its seed. Only gates, fires and chests ever change. */
export class World {
  readonly seed: number;
  readonly places = PLACES;
  readonly nodes = NODES;
  readonly lake = LAKE;
  readonly fields = FIELDS;
  readonly parts: Part[] = [];
  readonly colliders: Collider[] = [];
  readonly containers: Container[] = [];
  readonly spots: Record<string, Spot> = {};
  readonly routes: Record<string, (readonly [number, number])[]> = {};
  readonly uses: Use[] = [];
  readonly burn: Record<string, Burnable> = {};
  readonly gates: Record<string, Gate> = {};
  readonly signs: Sign[] = [];
  readonly roadSegs: RoadSeg[] = [];
  readonly roadGrid = new Map<number, RoadSeg[]>();
  readonly roadPaths: Record<string, Road> = {};
  readonly H = new Float32Array(N * N);
  readonly cgrid = new Map<number, number[]>();
  readonly tgrid = new Map<number, number[]>();
  readonly tx: number[] = [];
  readonly tz: number[] = [];
  readonly ty: number[] = [];
  readonly tr: number[] = [];
  readonly th: number[] = [];
  /** Species and turn of each tree. */
  readonly ts: number[] = [];
  readonly trot: number[] = [];
  readonly opaque = new Uint8Array(NN * NN);
  readonly blocked = new Uint8Array(NN * NN);
  roundParts: Part[] | undefined;
  readonly R: Rng;
  private first: Pick<World, 'gates' | 'burn' | 'containers'> | undefined;
  /**
   * For each collider, the number of the last query that returned it; `look` is the current
   * number. This avoids clearing a set on each query.
   */
  private seen = new Uint32Array(0);
  private look = 0;
  /**
   * Reused result lists for `floorAt` and `nearBuilding`, which have one each so that neither
   * overwrites the other's. Their contents last until the next call.
   */
  private readonly near: number[] = [];
  private readonly beside: number[] = [];

  /** With `isLater`, somebody else runs `build` in slices. */
  constructor(seed = 1998, isLater = false) {
    this.seed = seed;
    this.R = rng(seed);
    // The empty loop runs the generator to its end at once; its progress values are dropped.
    if (!isLater) for (const _ of this.build());
  }

  /** Each step may use what those before it have built. */
  *build(): Generator<number, void> {
    this.buildRoads();
    yield* this.buildHeights();
    yield 0.62;
    buildAll(this);
    yield 0.7;
    this.buildColliderGrid();
    yield 0.74;
    this.buildTrees();
    yield 0.88;
    this.buildNav();
    this.first = structuredClone({ gates: this.gates, burn: this.burn, containers: this.containers });
  }

  /** Gates, houses and chests as they were on the first morning, for another game. */
  renew(): void {
    // Cloned again on each call, so that play cannot alter the saved copy. The values are assigned
    // into the existing records, and whoever holds one sees the reset. Chests are matched by
    // position, so the list must keep its order and length. Before `build` has finished there is
    // no copy and this throws.
    const { gates, burn, containers } = structuredClone(this.first!);
    for (const id of Object.keys(gates)) Object.assign(this.gates[id]!, gates[id]);
    for (const id of Object.keys(burn)) Object.assign(this.burn[id]!, burn[id]);
    containers.forEach((one, at) => {
      Object.assign(this.containers[at]!, one);
    });
    this.rebuildNavColliders();
  }

  private buildRoads(): void {
    for (const road of ROADS) {
      road.dense = densify(road.pts);
      this.roadPaths[road.id] = road;
    }
  }

  private *buildHeights(): Generator<number, void> {
    // `roadSegs` goes in empty and is read right after, so shaping the land is also what supplies
    // the segments.
    yield* shapeLand(this.H, this.roadSegs);
    for (const seg of this.roadSegs) {
      const [a0, a1] = [Math.min(seg.ax, seg.bx), Math.max(seg.ax, seg.bx)].map((x) => cellOf(x, roadCell));
      const [b0, b1] = [Math.min(seg.az, seg.bz), Math.max(seg.az, seg.bz)].map((z) => cellOf(z, roadCell));
      // A segment is entered in each cell its bounding box touches. `roadDist` depends on that:
      // the nearest point of a segment is then certain to lie in a cell that lists it.
      for (let a = a0!; a <= a1!; a++)
        for (let b = b0!; b <= b1!; b++) {
          const key = cellKey(a, b);
          const list = this.roadGrid.get(key);
          if (list) list.push(seg);
          else this.roadGrid.set(key, [seg]);
        }
    }
  }

  private buildColliderGrid(): void {
    this.seen = new Uint32Array(this.colliders.length);
    this.colliders.forEach((c, index) => {
      // The radius of a circle round the whole shape; a box with halves 3 and 4 gets 5. `mark` and
      // `rebuildNavColliders` need it too, so this must run before them. Colliders added later
      // would be missing from the grid.
      c.br = c.t === 'cyl' ? c.r : Math.hypot(c.hw, c.hd);
      for (let a = cellOf(c.x - c.br, wallCell); a <= cellOf(c.x + c.br, wallCell); a++)
        for (let b = cellOf(c.z - c.br, wallCell); b <= cellOf(c.z + c.br, wallCell); b++) {
          const list = this.cgrid.get(cellKey(a, b));
          if (list) list.push(index);
          else this.cgrid.set(cellKey(a, b), [index]);
        }
    });
  }

  /** How likely a tree is at a place, and of which species. */
  private woodAt(x: number, z: number): readonly [share: number, species: readonly number[]] {
    // The share is compared with a random number in `buildTrees`. Repeated species act as weights:
    // with [1, 4, 1, 2, 0, 5, 5], species 1 has two chances in seven. In the elves' zone a `clump`
    // of 0.6 gives a share of 0.38, and this case is settled before height counts.
    const clump = noise2(x / 42, z / 42, 31);
    const zone = this.zoneAt(x, z);
    if (zone === 'elf') return [0.2 + 0.3 * clump, clump > 0.5 ? [1, 4, 1, 2, 0, 5, 5] : [0, 0, 4, 2, 5]];
    const isHigh = this.height(x, z) > 30;
    if (isHigh || Math.max(Math.abs(x), Math.abs(z)) > 500) return [0.22 * smooth(0.3, 0.7, clump), [0, 3, 3]];
    if (zone === 'lake') return [0.05 + 0.16 * smooth(0.5, 0.7, clump), [2, 4, 2, 5, 5]];
    return [0.036 + 0.34 * smooth(0.64, 0.76, clump), clump > 0.68 ? [2, 2, 1, 5] : [1, 2, 5, 5, 5, 5, 5]];
  }

  private buildTrees(): void {
    const { R } = this;
    const spread = 6;
    for (let a = 2; a < (2 * HALF) / spread - 2; a++)
      for (let b = 2; b < (2 * HALF) / spread - 2; b++) {
        const [x, z] = [a * spread - HALF + R.range(0, spread), b * spread - HALF + R.range(0, spread)];
        // The random numbers are drawn before anything is rejected. Each cell uses up the same
        // amount, so a new house or road changes the trees beside it and not those in the rest of
        // the valley.
        const chance = R();
        const size = R.range(0.72, 1.3);
        const turn = R() * 6.28;
        const kind = R();
        const [share, kinds] = this.woodAt(x, z);
        if (chance > share || !this.isFree(x, z)) continue;
        const species = kinds[Math.floor(kind * kinds.length)]!;
        this.plant(x, z, species, size, turn);
      }
  }

  /** No tree stands between the lookout and the fort that one looks at from there. */
  private hidesView(x: number, z: number): boolean {
    const { lookout, fort } = PLACES;
    const [dx, dz] = [fort!.x - lookout!.x, fort!.z - lookout!.z];
    // How far along the line from lookout to fort the nearest point lies. The cleared strip widens
    // with it: 12 to either side at the lookout, 25 halfway and 38 at the fort.
    const share = clamp(((x - lookout!.x) * dx + (z - lookout!.z) * dz) / (dx * dx + dz * dz));
    return Math.hypot(x - lookout!.x - dx * share, z - lookout!.z - dz * share) < 12 + share * 26;
  }

  private isFree(x: number, z: number): boolean {
    const h = this.height(x, z);
    if (h < WATER_Y + 0.7 || h > 104 || this.slope(x, z) > 0.95 || this.inField(x, z)) return false;
    if (this.hidesView(x, z)) return false;
    if (this.roadDist(x, z).d < 6.4 || this.nearBuilding(x, z, 3.2)) return false;
    // Places that have a `y` stay clear within 92 percent of their radius: 46 m for a radius of
    // 50.
    for (const { x: px, z: pz, r, y } of Object.values(PLACES))
      if (y !== undefined && Math.hypot(x - px, z - pz) < r * 0.92) return false;
    return true;
  }

  plant(x: number, z: number, species: number, size = 1, turn = 0): void {
    const index = this.tx.length;
    const { h, r } = SPECIES[species]!;
    // One index describes a tree in all these lists, so they must grow together. The foot is sunk
    // by 0.1 to leave no gap on a slope. A tree planted after `buildNav` gets no mark in
    // `blocked`.
    this.tx.push(x);
    this.tz.push(z);
    this.ty.push(this.height(x, z) - 0.1);
    this.tr.push(r * size);
    this.th.push(h * size);
    this.ts.push(species);
    this.trot.push(turn);
    const key = cellKey(cellOf(x, treeCell), cellOf(z, treeCell));
    const list = this.tgrid.get(key);
    if (list) list.push(index);
    else this.tgrid.set(key, [index]);
  }

  // ── Where one can walk ──

  navCell(x: number, z: number): number {
    // Cells are 1 m wide and stored row by row along x. Points outside the land fall into the
    // nearest edge cell, so the index is always valid.
    const [i, j] = [clamp(Math.floor(x + HALF), 0, NN - 1), clamp(Math.floor(z + HALF), 0, NN - 1)];
    return j * NN + i;
  }

  /** Nothing stands there that one could not step over. */
  isOpen(x: number, z: number): boolean {
    return this.blocked[this.navCell(x, z)] === 0;
  }

  private buildNav(): void {
    for (let j = 0; j < N - 1; j++)
      for (let i = 0; i < N - 1; i++) {
        const [a, b, c, d] = [0, 1, N, N + 1].map((more) => this.H[j * N + i + more]!) as [
          number,
          number,
          number,
          number,
        ];
        // The steeper of the two triangles into which `sampleGrid` splits the square. Rises of 0.6
        // and 0.8 of `CELL` along the two axes give 1.0, so the whole square is blocked; so is one
        // with a corner 0.8 or more below the water.
        const steep = Math.max(Math.hypot(b - a, c - a), Math.hypot(d - c, d - b)) / CELL;
        if (steep < 0.98 && Math.min(a, b, c, d) > WATER_Y - 0.8) continue;
        for (let v = 0; v < CELL; v++)
          this.blocked.fill(wall, (j * CELL + v) * NN + i * CELL, (j * CELL + v) * NN + i * CELL + CELL);
      }
    for (let tree = 0; tree < this.tx.length; tree++)
      this.blocked[this.navCell(this.tx[tree]!, this.tz[tree]!)]! |= wall;
    // Comes after ground and trees, because a pier must be able to free cells that the deep water
    // has blocked. Gates are left to the call below, which gives them their own bit.
    for (const c of this.colliders) if (!c.gate) this.mark(c, wall);
    this.rebuildNavColliders();
  }

  private mark(c: Collider, bit: number): void {
    // Shapes are grown by about the half width of a body, so that a path through open cell centres
    // does not scrape along a wall.
    const grown = 0.32;
    const reach = c.br + 0.5;
    for (let x = Math.floor(c.x - reach) + 0.5; x <= c.x + reach; x++)
      for (let z = Math.floor(c.z - reach) + 0.5; z <= c.z + reach; z++) {
        const [dx, dz] = [x - c.x, z - c.z];
        const isIn =
          c.t === 'cyl'
            ? Math.hypot(dx, dz) < c.r + grown
            : Math.abs(dx * c.c + dz * c.s) < c.hw + grown && Math.abs(dz * c.c - dx * c.s) < c.hd + grown;
        if (!isIn) continue;
        const ground = this.height(x, z);
        const cell = this.navCell(x, z);
        // Boards over the water carry whoever walks there.
        if (ground < WATER_Y + 0.4 && c.y1 > WATER_Y && c.y1 < WATER_Y + 1) {
          // The cell is emptied altogether, and a collider that comes later in the list may block
          // it again.
          this.blocked[cell] = 0;
          continue;
        }
        // Blocks if the top is too high to step on and the bottom too low to pass under. A sill of
        // 0.6 is stepped over, and a beam that starts 2 above the ground is walked under.
        if (c.y1 > ground + 0.65 && c.y0 < ground + 1.8) this.blocked[cell]! |= bit;
        if (!c.roof && c.y1 > ground + 2 && c.y0 < ground + 1.5) this.opaque[cell] = 1;
      }
  }

  /** After a gate has opened, closed or broken. */
  rebuildNavColliders(): void {
    const gates = this.colliders.filter(({ gate }) => gate);
    for (const c of gates)
      for (let x = c.x - c.br - 1; x <= c.x + c.br + 1; x++)
        for (let z = c.z - c.br - 1; z <= c.z + c.br + 1; z++) {
          const cell = this.navCell(x, z);
          this.blocked[cell]! &= ~shutGate;
          // `opaque` does not know which collider set it, so this wipes the walls beside the gate
          // as well. For that reason the loop below marks neighbours again and not just the gates.
          this.opaque[cell] = 0;
        }
    for (const c of this.colliders)
      if (gates.some((gate) => Math.hypot(gate.x - c.x, gate.z - c.z) < gate.br + c.br + 2) && this.colliderOn(c))
        this.mark(c, c.gate ? shutGate : wall);
  }

  // ── The ground ──

  sampleGrid(x: number, z: number): number {
    // The limit lies just under the last grid point, so that the neighbours at `i` + 1 and `j` + 1
    // still exist at the far edge.
    const [fx, fz] = [clamp((x + HALF) / CELL, 0, N - 1.001), clamp((z + HALF) / CELL, 0, N - 1.001)];
    const [i, j] = [Math.floor(fx), Math.floor(fz)];
    const [u, v] = [fx - i, fz - j];
    const at = j * N + i;
    const { H } = this;
    const [b, c] = [H[at + 1]!, H[at + N]!];
    // Each square is two flat triangles that meet on the diagonal from b to c. With corners 0, 2,
    // 4 and 10, the point 0.25, 0.25 gives 1.5 and 0.75, 0.75 gives 6.5; on the diagonal, 0.5,
    // 0.5, both formulas give 3, so there is no step.
    if (u + v <= 1) return H[at]! + (b - H[at]!) * u + (c - H[at]!) * v;
    const d = H[at + N + 1]!;
    return d + (c - d) * (1 - u) + (b - d) * (1 - v);
  }

  height(x: number, z: number): number {
    return this.sampleGrid(x, z);
  }

  /** Where somebody stands who is put back on the ground. */
  groundAt(x: number, z: number): number {
    return this.sampleGrid(x, z);
  }

  slope(x: number, z: number): number {
    const reach = 1.5;
    const across = this.height(x + reach, z) - this.height(x - reach, z);
    const down = this.height(x, z + reach) - this.height(x, z - reach);
    // Rise per metre, measured over 3 m: climbing 3 m across that distance gives 1, which is 45
    // degrees.
    return Math.hypot(across, down) / (2 * reach);
  }

  zoneAt(x: number, z: number): string {
    if (Math.hypot(x - LAKE.x, z - LAKE.z) < LAKE.r + 46) return 'lake';
    // Noise makes the borders wavy. A value of 0.7 gives 10 and moves the elves' border from -226
    // to -236. The tests run in order, so a corner that is both far west and far north belongs to
    // the elves.
    const wave = (noise2(x / 60, z / 60, 41) - 0.5) * 50;
    if (x + wave < -226) return 'elf';
    if (x + wave > 262) return 'evil';
    if (z + wave < -246) return 'crown';
    return Math.hypot(x - PLACES.town!.x, z - PLACES.town!.z) < PLACES.town!.r + 14 ? 'town' : 'valley';
  }

  inField(x: number, z: number): boolean {
    return FIELDS.some((field) => {
      const [c, s] = [Math.cos(field.rot), Math.sin(field.rot)];
      const [dx, dz] = [x - field.x, z - field.z];
      return Math.abs(dx * c + dz * s) < field.w / 2 && Math.abs(dz * c - dx * s) < field.d / 2;
    });
  }

  roadDist(x: number, z: number): { d: number; h: number; seg: RoadSeg | null } {
    let best = Number.POSITIVE_INFINITY;
    let h = 0;
    let found: RoadSeg | null = null;
    const [a, b] = [cellOf(x, roadCell), cellOf(z, roadCell)];
    // The nine cells around the point are sure to contain any road closer than 32 m. A farther one
    // may be missed, and with none found the distance is 1e9, so callers can compare it without a
    // check for null.
    for (let i = a - 1; i <= a + 1; i++)
      for (let j = b - 1; j <= b + 1; j++)
        for (const seg of this.roadGrid.get(cellKey(i, j)) ?? []) {
          const { d2, t } = segNear(seg, x, z);
          if (d2 >= best) continue;
          best = d2;
          h = seg.ha + (seg.hb - seg.ha) * t;
          found = seg;
        }
    return found ? { d: Math.sqrt(best), h, seg: found } : { d: 1e9, h: 0, seg: null };
  }

  surfaceAt(x: number, z: number): 'water' | 'road' | 'snow' | 'rock' | 'sand' | 'field' | 'forest' | 'grass' {
    const h = this.height(x, z);
    // The first match wins: a flooded road is water, and a road above 100 is still road, not snow.
    if (h < WATER_Y - 0.15) return 'water';
    if (this.roadDist(x, z).d < 3.2) return 'road';
    if (h > 100) return 'snow';
    const slope = this.slope(x, z);
    const zone = this.zoneAt(x, z);
    if (slope > 0.75 || (zone === 'evil' && h > 45 && slope > 0.45)) return 'rock';
    if (h < WATER_Y + 1.2 && Math.hypot(x - LAKE.x, z - LAKE.z) < LAKE.r + 14) return 'sand';
    if (this.inField(x, z)) return 'field';
    return zone === 'elf' ? 'forest' : 'grass';
  }

  // ── Walls, floors, trees ──

  nearColliders(x: number, z: number, r: number, out: number[]): number[] {
    // Returns candidates from the touched cells, not exact hits, so callers test the shape
    // themselves. A collider that spans several cells is returned once.
    out.length = 0;
    const stamp = ++this.look;
    for (let a = cellOf(x - r, wallCell); a <= cellOf(x + r, wallCell); a++)
      for (let b = cellOf(z - r, wallCell); b <= cellOf(z + r, wallCell); b++)
        for (const index of this.cgrid.get(cellKey(a, b)) ?? []) {
          if (this.seen[index] === stamp) continue;
          this.seen[index] = stamp;
          out.push(index);
        }
    return out;
  }

  /** The height of its top at a point, or nothing beside it. */
  colTop(c: Collider, x: number, z: number): number | undefined {
    const [dx, dz] = [x - c.x, z - c.z];
    if (c.t === 'cyl') return dx * dx + dz * dz <= c.r * c.r ? c.y1 : undefined;
    const lz = dz * c.c - dx * c.s;
    if (Math.abs(dx * c.c + dz * c.s) > c.hw || Math.abs(lz) > c.hd) return undefined;
    // A ramp climbs along its own z from `y0` to `y1`. From 0 to 3 with `hd` 2, a point at `lz` 1
    // is three quarters of the way and gets 2.25.
    return c.t === 'ramp' ? c.y0 + (c.y1 - c.y0) * clamp((lz + c.hd) / (2 * c.hd)) : c.y1;
  }

  /** A gate stops people only while it is shut and whole, and a ruin stops nobody. */
  colliderOn({ gate, burn }: Collider): boolean {
    if (burn && this.burn[burn]?.state === 'ruin') return false;
    const record = gate ? this.gates[gate] : undefined;
    // A gate name without a record counts as a fixed wall.
    return !record || (record.closed && record.hp > 0);
  }

  floorAt(x: number, z: number, y: number, step = 0.65): number {
    let floor = this.height(x, z);
    for (const index of this.nearColliders(x, z, 0.5, this.near)) {
      const c = this.colliders[index]!;
      if (c.roof || !this.colliderOn(c)) continue;
      const top = this.colTop(c, x, z);
      // Takes the highest top within reach of the feet. At y 2 the limit is 2.65, so a top of 2.5
      // carries and one of 3 is ignored as a wall or an upper floor. Without a fitting top the
      // land itself is the answer.
      if (top !== undefined && top <= y + step && top > floor) floor = top;
    }
    return floor;
  }

  nearBuilding(x: number, z: number, pad: number): boolean {
    for (const index of this.nearColliders(x, z, pad + 1, this.beside)) {
      const c = this.colliders[index]!;
      const [dx, dz] = [x - c.x, z - c.z];
      const isNear =
        c.t === 'cyl'
          ? Math.hypot(dx, dz) < c.r + pad
          : Math.abs(dx * c.c + dz * c.s) < c.hw + pad && Math.abs(dz * c.c - dx * c.s) < c.hd + pad;
      if (isNear) return true;
    }
    // Spheres and prisms are checked from the list of parts, so those without a collider count
    // too. The list is made on the first call and kept; a call before the buildings stand would
    // freeze it too early.
    this.roundParts ??= this.parts.filter(({ s }) => s === 'sphere' || s === 'prism');
    return this.roundParts.some((part) => Math.hypot(x - part.x, z - part.z) < Math.max(part.w, part.d) / 2 + pad);
  }

  nearTrees(x: number, z: number, r: number, out: number[]): number[] {
    out.length = 0;
    for (let a = cellOf(x - r, treeCell); a <= cellOf(x + r, treeCell); a++)
      for (let b = cellOf(z - r, treeCell); b <= cellOf(z + r, treeCell); b++)
        for (const tree of this.tgrid.get(cellKey(a, b)) ?? [])
          if ((this.tx[tree]! - x) ** 2 + (this.tz[tree]! - z) ** 2 <= r * r) out.push(tree);
    return out;
  }

  sightClear(ax: number, ay: number, az: number, bx: number, by: number, bz: number): boolean {
    const n = Math.ceil(Math.hypot(bx - ax, bz - az) / 2);
    // Samples at most 2 m apart, without the two ends, so the cells where the two stand cannot
    // hide them from each other. Over 10 m there are four samples; up to 2 m there is none and the
    // view is clear.
    for (let k = 1; k < n; k++) {
      const [x, y, z] = [ax + ((bx - ax) * k) / n, ay + ((by - ay) * k) / n, az + ((bz - az) * k) / n];
      const ground = this.height(x, z);
      // An opaque cell hides what is less than 5 above its ground, and a higher line passes over.
      // Trees do not count, since only colliders set `opaque`.
      if (ground > y + 0.2 || (y < ground + 5 && this.opaque[this.navCell(x, z)] === 1)) return false;
    }
    return true;
  }
}
