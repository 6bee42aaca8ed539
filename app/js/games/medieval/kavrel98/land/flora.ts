/*
 * Plants the woods and answers questions about them. plant() works in steps: distances() measures
 * how far each vertex is from what must stay clear, density() turns that and the terrain into a
 * chance, and the accepted trees go into parallel arrays. Their canopy is handed to the terrain
 * before undergrowth() reads the shade there. csr() then sorts items into fine cells for close
 * tests and coarse cells for wider queries, and Flora searches those grids. Random numbers come
 * from fixed seeds, so the order of draws and of planting decides the outcome.
 */
import { clamp, mix, smooth } from '#lib/numbers.ts';
import { rng, SIZE } from '../core.ts';
import { fbm as clouds, vnoise } from './noise.ts';
import { BUILDINGS, FIRES, fieldAt, inTown, KNOWN_TREES, MARKED_TREE, STRAWMEN } from './places.ts';
import { N, STEP, type Terrain } from './terrain.ts';

export { vnoise };

/** Items by cells of a square: those of cell c lie in `list` from `start[c]` up to `start[c + 1]`. */
export interface Grid {
  size: number;
  cols: number;
  start: Uint32Array<ArrayBuffer>;
  list: Uint32Array<ArrayBuffer>;
}
/**
 * Parallel arrays: one index means the same tree in all of them, and it is also the number stored
 * in the lists of both grids. RAD is the trunk's radius, worked out from KIND and S.
 */
export interface Trees {
  X: Float32Array<ArrayBuffer>;
  Z: Float32Array<ArrayBuffer>;
  Y: Float32Array<ArrayBuffer>;
  RAD: Float32Array<ArrayBuffer>;
  KIND: Uint8Array<ArrayBuffer>;
  /** How tall it is, against others of its kind. */
  S: Float32Array<ArrayBuffer>;
  fine: Grid;
  cells: Grid;
}
export interface Under {
  X: Float32Array<ArrayBuffer>;
  Z: Float32Array<ArrayBuffer>;
  KIND: Uint8Array<ArrayBuffer>;
  S: Float32Array<ArrayBuffer>;
  fine: Grid;
  cells: Grid;
}

/**
 * Cell sizes in metres. The searches that look only one fine cell to either side rely on reaches
 * of at most FINE.
 */
export const FINE = 4;
export const CELL = 24;
const seed = 1998;
export const ELDER = { x: 330, z: 720, r: 1.9 };

/** A counting sort into cells. */
export function csr(xs: ArrayLike<number>, zs: ArrayLike<number>, size: number, land = SIZE): Grid {
  const cols = Math.ceil(land / size);
  const start = new Uint32Array(cols * cols + 1);
  const cellOf = (at: number) => {
    const row = clamp(Math.floor(zs[at]! / size), 0, cols - 1);
    return row * cols + clamp(Math.floor(xs[at]! / size), 0, cols - 1);
  };
  // Counts go one slot late, so that the running sum turns them into starting places. Counts of 2,
  // 0 and 1 give starts 0, 2, 2, 3; an empty cell begins where the next one does. Places outside
  // the land count for the nearest border cell.
  for (let at = 0; at < xs.length; at++) start[cellOf(at) + 1]!++;
  for (let cell = 0; cell < cols * cols; cell++) start[cell + 1]! += start[cell]!;
  // The copy is used up as a set of write positions, leaving start intact. Within a cell the items
  // keep their original order.
  const next = start.slice();
  const list = new Uint32Array(xs.length);
  for (let at = 0; at < xs.length; at++) list[next[cellOf(at)]!++] = at;
  return { size, cols, start, list };
}

/** Calls `act` for every item of the cells that overlap the square around a place. */
export function eachNear(
  grid: Grid,
  _xs: ArrayLike<number>,
  _zs: ArrayLike<number>,
  x: number,
  z: number,
  r: number,
  act: (at: number) => void,
): void {
  const { cols, size, start, list } = grid;
  const cell = (value: number) => clamp(Math.floor(value / size), 0, cols - 1);
  // Whole cells are visited, so `act` also gets items farther away than r and must measure the
  // distance itself.
  const [x0, x1, z0, z1] = [cell(x - r), cell(x + r), cell(z - r), cell(z + r)];
  for (let row = z0; row <= z1; row++)
    for (let c = row * cols + x0; c <= row * cols + x1; c++)
      for (let at = start[c]!; at < start[c + 1]!; at++) act(list[at]!);
}

interface Footprint {
  x: number;
  z: number;
  hw: number;
  hd: number;
  cos: number;
  sin: number;
}
/**
 * Outlines turned with the building and widened by 0.6 metres on each side. Houses in trees are
 * left out, so the ground below them does not count as built up.
 */
const footprints: readonly Footprint[] = BUILDINGS.filter(({ kind }) => kind !== 'tree').map(({ x, z, w, d, rot }) => {
  const r = (rot * Math.PI) / 180;
  return { x, z, hw: w / 2 + 0.6, hd: d / 2 + 0.6, cos: Math.cos(r), sin: Math.sin(r) };
});
export const builtUp = (px: number, pz: number): boolean =>
  footprints.some(({ x, z, hw, hd, cos, sin }) => {
    const [dx, dz] = [px - x, pz - z];
    // A cheap test first: no corner lies farther out than hw + hd, so nothing inside is lost. Only
    // then is the place turned into the building's own axes.
    if (Math.abs(dx) > hw + hd || Math.abs(dz) > hw + hd) return false;
    return Math.abs(dx * cos + dz * sin) <= hw && Math.abs(-dx * sin + dz * cos) <= hd;
  });

/** Metres to whatever people keep free. */
function distances(T: Terrain): Float32Array {
  // Starts at 1000 everywhere, with zero at roads, buildings and clearings; the two sweeps below
  // then spread the distances.
  const D = new Float32Array(N * N).fill(1000);
  for (let k = 0; k < N * N; k++) if ((T.ROAD[k]! & 63) > 6) D[k] = 0;
  const clear = (x: number, z: number, r: number) => {
    const cell = (value: number) => clamp(Math.round(value / STEP), 0, N - 1);
    for (let j = cell(z - r); j <= cell(z + r); j++)
      for (let i = cell(x - r); i <= cell(x + r); i++)
        if (Math.hypot(i * STEP - x, j * STEP - z) <= r) D[j * N + i] = 0;
  };
  for (const { x, z, w, d } of BUILDINGS) clear(x, z, Math.hypot(w, d) / 2 + 1);
  for (const { at } of FIRES) clear(...at, 9);
  for (const { at } of STRAWMEN) clear(...at, 4);
  clear(1208, 700, 84);
  clear(229, 190, 78);
  clear(1240, 1100, 10);
  clear(1300, 420, 12);
  clear(ELDER.x, ELDER.z, 9);
  const diagonal = STEP * Math.SQRT2;
  const lower = (k: number, from: number, way: number) => {
    if (D[from]! + way < D[k]!) D[k] = D[from]! + way;
  };
  // The first sweep carries distances right and down, the second left and up; both are needed to
  // reach every direction. The steps are straight or diagonal, so three across and one down
  // measure 3.41 steps instead of 3.16. The outer columns are skipped, which keeps k - 1 and k + 1
  // within their row.
  for (let j = 1; j < N; j++)
    for (let i = 1; i < N - 1; i++) {
      const k = j * N + i;
      lower(k, k - 1, STEP);
      lower(k, k - N, STEP);
      lower(k, k - N - 1, diagonal);
      lower(k, k - N + 1, diagonal);
    }
  for (let j = N - 2; j >= 0; j--)
    for (let i = N - 2; i > 0; i--) {
      const k = j * N + i;
      lower(k, k + 1, STEP);
      lower(k, k + N, STEP);
      lower(k, k + N + 1, diagonal);
      lower(k, k + N - 1, diagonal);
    }
  return D;
}

/** The share of ground that trees cover. */
export function density(T: Terrain, D: ArrayLike<number>, x: number, z: number, h: number): number {
  // The hard limits come first and return 0: height, slopes beyond about 40 degrees, the river's
  // bed, standing water, and anything within 1.2 metres of cleared ground.
  if (h > 185 || T.normalAt(x, z)[1] < 0.77) return 0;
  if (z > 244 && Math.abs(x - T.riverX(z)) < 11) return 0;
  if (T.waterAt(x, z) > h - 0.05) return 0;
  const k = clamp(Math.round(z / STEP), 0, N - 1) * N + clamp(Math.round(x / STEP), 0, N - 1);
  const e = D[k]!;
  if (e < 1.2) return 0;
  // Grows from 0 to 1 over 26 metres, so woods thin out towards roads and houses.
  const en = clamp(e / 26);
  const zone = T.zoneAt(x, z);
  const patch = clouds(x / 120, z / 120, seed + 3);
  if (zone === 3)
    return (0.72 + 0.12 * patch) * (0.42 + 0.58 * smooth(0, 1, en)) * (0.5 + 0.5 * smooth(0, 1, (1200 - z) / 60));
  if (zone === 4)
    return 0.22 * (1 - smooth(0, 1, (h - 110) / 70)) * (0.55 + 0.45 * patch) * (0.5 + 0.5 * smooth(0, 1, en));
  const g = clouds(x / 170 + 40, z / 170 + 40, seed + 11);
  const field = fieldAt(x, z);
  if (field) return field.edge < -1.2 ? 0.14 : 0;
  // Here and there one tree was left for the shepherds.
  const copse = 0.5 * smooth(0, 1, (g - 0.22) / 0.22) * (0.4 + 0.6 * smooth(0, 1, en));
  return Math.max(copse, 0.007 * en) * (inTown(x, z) ? 0.3 : 1);
}

/** Whether a tree already stands within 1.7 metres. */
export function tooClose(
  planted: ReadonlyMap<number, readonly number[]>,
  xs: readonly number[],
  zs: readonly number[],
  x: number,
  z: number,
): boolean {
  const cols = Math.ceil(SIZE / FINE);
  const [column, row] = [Math.floor(x / FINE), Math.floor(z / FINE)];
  // Cells are 4 metres wide, so one neighbour on each side covers the 1.7 metres. The key must be
  // built as in put() of plant().
  for (let j = row - 1; j <= row + 1; j++)
    for (let i = column - 1; i <= column + 1; i++)
      for (const at of planted.get(j * cols + i) ?? []) if (Math.hypot(xs[at]! - x, zs[at]! - z) < 1.7) return true;
  return false;
}

/** What the wood is made of; can be handed to another thread. */
export interface Wood {
  trees: Trees;
  under: Under;
}

function kindAt(x: number, z: number, h: number, whim: number): number {
  const damp = clouds(x / 75, z / 75, seed + 21, 2);
  // Kind 4 is drawn before the ground is looked at, so 1.5 in 100 trees have it anywhere. After
  // that height decides, then damp or dry ground, then the south beyond z 700. On middling low
  // ground at z 800, a whim of 0.6 gives kind 0.
  if (whim > 0.985) return 4;
  if (h > 95) return whim < 0.7 ? 0 : 1;
  if (damp > 0.22) return whim < 0.72 ? 3 : 0;
  if (damp < -0.2) return whim < 0.7 ? 1 : 0;
  return z > 700 ? (whim < 0.5 ? 2 : whim < 0.8 ? 0 : 3) : whim < 0.55 ? 0 : whim < 0.8 ? 2 : 1;
}

/**
 * Trunk radius by kind at size 1. A kind without an entry here would get NaN for its radius.
 */
const girth = [0.26, 0.24, 0.42, 0.17, 0.2];

/**
 * Yields its progress from 0 to 1 so that the caller can spread the work, and returns the wood at
 * the end. It also changes the shade of the terrain it is given.
 */
export function* plant(T: Terrain): Generator<number, Wood> {
  const D = distances(T);
  const random = rng(seed);
  const X: number[] = [];
  const Z: number[] = [];
  const KIND: number[] = [];
  const S: number[] = [];
  const planted = new Map<number, number[]>();
  const cols = Math.ceil(SIZE / FINE);
  const put = (x: number, z: number, kind: number, size: number) => {
    const cell = Math.floor(z / FINE) * cols + Math.floor(x / FINE);
    if (!planted.has(cell)) planted.set(cell, []);
    planted.get(cell)!.push(X.length);
    X.push(x);
    Z.push(z);
    KIND.push(kind);
    S.push(size);
  };
  // These go in first, so the random trees keep their distance from them. The marked tree
  // therefore has index 0, and the known ones follow in the order of their table.
  put(...MARKED_TREE, 1, 1.15);
  for (const [x, z, kind, size] of KNOWN_TREES) put(x, z, kind, size);
  const every = 3.9;
  for (let row = 0; row * every < SIZE - 2; row++) {
    for (let column = 0; column * every < SIZE - 2; column++) {
      const [x, z] = [(column + random()) * every, (row + random()) * every];
      // All draws are taken before any spot is refused. Otherwise one refusal would shift the
      // numbers of each later spot, and a small change in the terrain would replant the whole
      // country.
      const draw = random();
      const whim = random();
      const size = random();
      if (x > SIZE - 1 || z > SIZE - 1) continue;
      const h = T.heightAt(x, z);
      if (draw > density(T, D, x, z, h) || tooClose(planted, X, Z, x, z)) continue;
      // Sizes run from 0.72 to 1.22, with the smaller ones more common because of the power.
      put(x, z, kindAt(x, z, h, whim), 0.72 + 0.5 * size ** 1.4);
    }
    if (row % 12 === 0) yield (0.7 * row * every) / SIZE;
  }
  const trees: Trees = {
    X: Float32Array.from(X),
    Z: Float32Array.from(Z),
    Y: Float32Array.from(X, (x, at) => T.heightAt(x, Z[at]!)),
    KIND: Uint8Array.from(KIND),
    S: Float32Array.from(S),
    RAD: Float32Array.from(KIND, (kind, at) => girth[kind]! * S[at]!),
    fine: csr(X, Z, FINE),
    cells: csr(X, Z, CELL),
  };
  yield 0.75;
  T.shade(canopyOf(trees), 0.36);
  yield 0.85;
  return { trees, under: undergrowth(T, D, trees) };
}

function canopyOf({ X, Z, KIND, S }: Trees): Float32Array {
  const mask = new Float32Array(N * N);
  for (let at = 0; at < X.length; at++) {
    const r = (KIND[at] === 2 ? 5.4 : 4) * S[at]!;
    const [i0, j0] = [Math.round(X[at]! / STEP), Math.round(Z[at]! / STEP)];
    for (let j = Math.max(0, j0 - 2); j <= Math.min(N - 1, j0 + 2); j++)
      for (let i = Math.max(0, i0 - 2); i <= Math.min(N - 1, i0 + 2); i++) {
        const d = Math.hypot(i * STEP - X[at]!, j * STEP - Z[at]!);
        // Each crown adds 0.75 at the trunk, falling to nothing at its rim. Crowns that overlap
        // add up, so the sum can pass 1.
        if (d < r) mask[j * N + i]! += 0.75 * (1 - d / r);
      }
  }
  return mask;
}

function undergrowth(T: Terrain, D: ArrayLike<number>, trees: Trees): Under {
  const random = rng(seed + 5);
  const X: number[] = [];
  const Z: number[] = [];
  const KIND: number[] = [];
  const S: number[] = [];
  const every = 4.4;
  for (let z = 1; z < SIZE - 1; z += every) {
    for (let x = 1; x < SIZE - 1; x += every) {
      const [px, pz] = [x + random() * every, z + random() * every];
      const draw = random();
      const whim = random();
      const size = random();
      if (px >= SIZE || pz >= SIZE) continue;
      const k = Math.round(pz / STEP) * N + Math.round(px / STEP);
      const shade = T.CANOPY[k]!;
      // The chance is 0.06 in the open and grows with the shade, broken up into patches by noise.
      const wish = 0.06 + 0.4 * shade * (0.4 + 0.6 * (0.5 + 0.5 * vnoise(px / 19, pz / 19, 33)));
      const field = fieldAt(px, pz);
      if (field && field.edge > -0.6) continue;
      // Spots at a field's rim pass with a chance of 0.7, whatever the shade, which makes hedges;
      // the line above has already dropped those on the field itself.
      if (draw > (field ? 0.7 : wish) || D[k]! < 2.2 || inTown(px, pz)) continue;
      const h = T.heightAt(px, pz);
      if (h > 165 || T.waterAt(px, pz) > h - 0.2 || T.normalAt(px, pz)[1] < 0.78) continue;
      let isFree = true;
      eachNear(trees.fine, trees.X, trees.Z, px, pz, 1, (at) => {
        if (Math.hypot(trees.X[at]! - px, trees.Z[at]! - pz) < 0.9) isFree = false;
      });
      if (!isFree) continue;
      // In full light three in four are bushes, in full shade about one in three.
      const isBush = whim > mix(0.25, 0.68, shade);
      X.push(px);
      Z.push(pz);
      KIND.push(isBush ? 1 : 0);
      S.push(isBush ? 0.6 + 0.95 * size : 0.35 + 0.45 * size);
    }
  }
  return {
    X: Float32Array.from(X),
    Z: Float32Array.from(Z),
    KIND: Uint8Array.from(KIND),
    S: Float32Array.from(S),
    fine: csr(X, Z, FINE),
    cells: csr(X, Z, CELL),
  };
}

/** The country's woods, and what bodies, ways and eyes ask of them. */
export class Flora implements Wood {
  readonly trees: Trees;
  readonly under: Under;
  readonly elder = ELDER;

  constructor({ trees, under }: Wood) {
    this.trees = trees;
    this.under = under;
  }

  trunksNear(x: number, z: number, r: number, act: (at: number) => void): void {
    eachNear(this.trees.fine, this.trees.X, this.trees.Z, x, z, r, act);
  }

  /**
   * Looks through the cells by hand so that it can stop at the first hit, as eachNear() cannot.
   * Radius plus gap must not exceed FINE, because only neighbouring cells are searched. The elder
   * has a circle of its own at the end.
   */
  nearTrunk(x: number, z: number, gap: number): boolean {
    const { fine, X, Z, RAD } = this.trees;
    const column = Math.floor(x / FINE);
    const row = Math.floor(z / FINE);
    for (let j = row - 1; j <= row + 1; j++) {
      for (let i = column - 1; i <= column + 1; i++) {
        if (i < 0 || j < 0 || i >= fine.cols || j >= fine.cols) continue;
        const cell = j * fine.cols + i;
        for (let slot = fine.start[cell]!; slot < fine.start[cell + 1]!; slot++) {
          const at = fine.list[slot]!;
          const dx = X[at]! - x;
          const dz = Z[at]! - z;
          const r = RAD[at]! + gap;
          if (dx * dx + dz * dz < r * r) return true;
        }
      }
    }
    return Math.hypot(ELDER.x - x, ELDER.z - z) < ELDER.r + gap;
  }

  /** Coarse cells that come within a radius. */
  nearCells(x: number, z: number, radius: number): number[] {
    const { cols, size } = this.trees.cells;
    const cell = (value: number) => clamp(Math.floor(value / size), 0, cols - 1);
    const found: number[] = [];
    for (let row = cell(z - radius); row <= cell(z + radius); row++)
      for (let column = cell(x - radius); column <= cell(x + radius); column++) {
        // Distance from the place to the nearest point of the cell, zero inside it. The numbers
        // found fit the coarse grid of the undergrowth as well, since both have the same size and
        // columns.
        const dx = Math.max(column * size - x, 0, x - (column + 1) * size);
        const dz = Math.max(row * size - z, 0, z - (row + 1) * size);
        if (Math.hypot(dx, dz) <= radius) found.push(row * cols + column);
      }
    return found;
  }

  /** How far one sees through the wood, with the eye so high above the ground. */
  sight(x: number, z: number, eye: number, dx: number, dz: number, max: number): number {
    // A direction of zero length is divided by 1, so the same place is tested at each step.
    const long = Math.hypot(dx, dz) || 1;
    const [ux, uz] = [dx / long, dz / long];
    for (let d = 0.5; d <= max; d += 0.25) if (this.hides(x + ux * d, z + uz * d, eye)) return d;
    return max;
  }

  private hides(x: number, z: number, eye: number): boolean {
    const { trees, under } = this;
    let isHidden = false;
    eachNear(trees.fine, trees.X, trees.Z, x, z, 0.7, (at) => {
      isHidden ||= Math.hypot(trees.X[at]! - x, trees.Z[at]! - z) < trees.RAD[at]!;
    });
    if (isHidden) return true;
    eachNear(under.fine, under.X, under.Z, x, z, 1, (at) => {
      // Trunks hide at any eye height, but a bush only if its size reaches the eye less 0.15.
      // Bushes grow to 1.55, so with the eye at 1.6 those from 1.45 up count, and at 1.75 none do.
      // The tiny allowance absorbs the rounding of Float32 sizes.
      isHidden ||=
        under.KIND[at] === 1 &&
        under.S[at]! >= eye - 0.15 - 1e-6 &&
        Math.hypot(under.X[at]! - x, under.Z[at]! - z) < 0.45 * under.S[at]!;
    });
    return isHidden;
  }
}

/**
 * Runs all the steps at once and ignores the progress; only the last value is a Wood.
 */
export function build(T: Terrain): Flora {
  const steps = plant(T);
  for (;;) {
    const { done, value } = steps.next();
    if (done) return new Flora(value);
  }
}
