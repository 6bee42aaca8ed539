/*
 * Makes the height grid of a square of land, with its shade, tint and road marks, and answers
 * questions about places on it. `shape` works in a fixed order, each step reading the heights that
 * the steps before it left: hills and water, level pads, the river bed once more, roads,
 * buildings, and at last shade and tint. `Terrain` takes the finished grids over by reference and
 * answers from them. The mix of ground layers is worked out on first demand and kept until `shade`
 * changes the grids.
 */
import { clamp, mix, smooth } from '#lib/numbers.ts';
import { SIZE } from '../core.ts';
import { type NamedSpot, SPOTS } from '../tables/spots.ts';
import type { Place, Spot } from '../types.ts';
import { fbm, vnoise } from './noise.ts';
import { BUILDINGS, fieldAt, inTown, KINDS, ROADS, roadLine } from './places.ts';
import { type Line, nearest, pointAt, polyline } from './polyline.ts';

export { nearest, pointAt, polyline, SIZE };

/** Vertices on a side, and metres between two of them. */
export const STEP = 3;
/**
 * SIZE must be a multiple of STEP: N has to be whole, since it is the row length in `j * N + i`.
 */
export const N = SIZE / STEP + 1;
/** The side of a piece that is drawn at once. */
export const CHUNK = 48;
/**
 * The order is part of the data: a layer's place here is its offset among the M weights of a
 * vertex.
 */
export const LAYERS = ['grass', 'forest', 'dirt', 'cobble', 'gravel', 'rock', 'scree', 'snow'] as const;
export type Layer = (typeof LAYERS)[number];
const M = LAYERS.length;

export interface Ground {
  M: number;
  /**
   * M bytes a vertex, from `k * M` on, where 255 is full cover.
   */
  weights: Uint8Array<ArrayBuffer>;
  /** Shade, wetness, a speckle, canopy. */
  aux: Uint8Array<ArrayBuffer>;
}

/** What making the land yields, and what can be handed to another thread. */
export interface Grids {
  /**
   * One height a vertex, row by row: vertex k = j * N + i lies at x = i * STEP, z = j * STEP. The
   * other grids share this order, with three values a vertex in COLS.
   */
  H: Float32Array<ArrayBuffer>;
  SHADE: Float32Array<ArrayBuffer>;
  CANOPY: Float32Array<ArrayBuffer>;
  COLS: Float32Array<ArrayBuffer>;
  /** How much road, and of which sort, lies at a vertex. */
  ROAD: Uint8Array<ArrayBuffer>;
}

// ── The river ──

export const riverX = (z: number): number => 770 + 46 * Math.sin(z / 190 + 0.6) + 18 * Math.sin(z / 77);
const source = 250;
/**
 * Pairs of z and height, with z rising; the search in `riverLevel` takes the first entry that
 * reaches z.
 */
const levels: readonly Spot[] = [
  [source, 92],
  [320, 77],
  [440, 52],
  [560, 33],
  [700, 16],
  [820, 7.5],
  [940, 4],
  [1100, 2.2],
  [1300, 0.9],
  [SIZE, 0],
];
/** The height of the river's surface. */
export function riverLevel(z: number): number {
  // This return also keeps `at` above 0 below, so that `levels[at - 1]` exists. At z = 380,
  // halfway from 320 to 440, the surface lies halfway from 77 to 52, at 64.5.
  if (z <= source) return levels[0]![1];
  const at = levels.findIndex(([until]) => z <= until);
  if (at < 0) return 0;
  const [[from, high], [to, low]] = [levels[at - 1]!, levels[at]!];
  return mix(high, low, (z - from) / (to - from));
}
export const riverHalf = (z: number): number => mix(4.2, 9, smooth(source, 900, z));
/** Where a trail goes through the water, its bed is shallow. */
const fordAt = 634;
/**
 * The bed lies 1.9 under the surface, but only 0.35 within 5 metres of the ford; the change is
 * spread out to 16 metres.
 */
const riverBed = (z: number): number => riverLevel(z) - mix(1.9, 0.35, smooth(16, 5, Math.abs(z - fordAt)));
/** Its sources run together in a pool. */
const pool = { x: riverX(source), z: source, r: 13 };
/** A lake in the southern plain. */
const lake = { x: 1110, z: 1262, r: 44, level: 7.4 };

// ── The land without people ──

const heights: readonly Spot[] = [
  [0, 168],
  [140, 140],
  [260, 104],
  [400, 68],
  [560, 42],
  [720, 24],
  [900, 11],
  [1100, 10],
  [SIZE, 12],
];
function slope(z: number): number {
  // At z = 0 the search gives index 0; raising it to 1 keeps an entry before it to start from.
  const at = Math.max(
    1,
    heights.findIndex(([until]) => z <= until),
  );
  const [[from, low], [to, high]] = [heights[at - 1]!, heights[at]!];
  // Half of the blend is straight, so the land keeps falling at the table's points, where the
  // smooth half alone would go flat.
  return mix(low, high, smooth(from, to, z) * 0.5 + (0.5 * (z - from)) / (to - from));
}

function wild(x: number, z: number): number {
  // 1 in the high north, 0 from z = 900 on; it makes the hills bigger as the land rises.
  const up = smooth(900, 100, z);
  const rolling = fbm(x / 260, z / 260, 41, 4) * mix(7, 34, up) + fbm(x / 60, z / 60, 47, 2) * mix(1, 4, up);
  const palaceHill = 15 * smooth(230, 60, Math.hypot(x - 1210, z - 700));
  return slope(z) + rolling + palaceHill;
}

/**
 * Shapes river, spring pool and lake into the wild land, in that order, each working on the height
 * left by the one before.
 */
function withWater(x: number, z: number): number {
  let h = wild(x, z);
  if (z > source - 60) {
    const d = Math.abs(x - riverX(z));
    const half = riverHalf(z);
    const level = riverLevel(Math.max(z, source));
    // 0 at the bank and 1 where the valley ends, 36 metres further out upstream and 90 downstream.
    const valley = smooth(half + 2, half + mix(36, 90, smooth(500, 900, z)), d);
    // The valley floor starts 1.1 above the water and climbs slowly away from it. It fades in from
    // 60 metres before the source, so that no step shows where the river begins.
    h = mix(h, mix(level + 1.1 + 0.05 * d, h, valley), smooth(source - 60, source + 5, z));
    // The minimum lets the bed only dig, never fill.
    if (z > source && d < half + 2) h = Math.min(h, mix(riverBed(z), level + 1.2, smooth(half * 0.55, half + 2, d)));
  }
  const toPool = Math.hypot(x - pool.x, z - pool.z);
  if (toPool < pool.r + 12) h = mix(levels[0]![1] - 2, h, smooth(pool.r * 0.5, pool.r + 10, toPool));
  // Stretching z by 1.3 makes the lake shorter from north to south, and the noise makes its shore
  // uneven.
  const toLake = Math.hypot(x - lake.x, (z - lake.z) * 1.3) + 6 * vnoise(x / 22, z / 22, 3);
  if (toLake < lake.r + 70) {
    // First the shore is raised to at least 0.7 above the water, so that low land around it
    // doesn't lie under the lake's level. The bed must be dug after this, or it would be filled up
    // again.
    h = mix(Math.max(h, lake.level + 0.7), h, smooth(lake.r + 8, lake.r + 70, toLake));
    h = mix(lake.level - 2.4, h, smooth(lake.r * 0.6, lake.r + 6, toLake));
  }
  return h;
}

// ── What people have made level ──

const pads: readonly { x: number; z: number; w: number; d: number; soft: number; h?: number }[] = [
  { x: 884, z: 952, w: 210, d: 190, soft: 46, h: 7.2 },
  { x: 1208, z: 700, w: 124, d: 146, soft: 30 },
  { x: 1215, z: 592, w: 34, d: 26, soft: 16 },
  { x: 229, z: 190, w: 104, d: 104, soft: 26 },
  { x: 440, z: 862, w: 110, d: 80, soft: 40 },
  { x: 988, z: 308, w: 30, d: 26, soft: 16 },
  { x: 556, z: 462, w: 34, d: 30, soft: 16 },
  { x: 306, z: 142, w: 12, d: 16, soft: 10 },
];

/** How far outside of a turned rectangle somewhere lies. */
function outsideOf(
  { x, z, w, d, rot }: { x: number; z: number; w: number; d: number; rot: number },
  px: number,
  pz: number,
): number {
  const [c, s] = [Math.cos((rot * Math.PI) / 180), Math.sin((rot * Math.PI) / 180)];
  // The offset is turned into the rectangle's own axes. Inside, u and v are negative and count as
  // 0, so the distance is 0 there; past a corner both count.
  const u = Math.abs((px - x) * c + (pz - z) * s) - w / 2;
  const v = Math.abs(-(px - x) * s + (pz - z) * c) - d / 2;
  return Math.hypot(Math.max(0, u), Math.max(0, v));
}

/**
 * The nearest vertex, held to the rim for places outside the land: 10 metres gives index 3, the
 * vertex at 9.
 */
const gridIndex = (value: number) => clamp(Math.round(value / STEP), 0, N - 1);

/** Calls `act` for each vertex of a part of the land. */
function eachVertex(
  x0: number,
  z0: number,
  x1: number,
  z1: number,
  act: (k: number, x: number, z: number) => void,
): void {
  // Bounds are rounded to vertices, so some up to half a step outside the asked part can be
  // visited; `act` has to test distances itself where that matters.
  for (let j = gridIndex(z0); j <= gridIndex(z1); j++)
    for (let i = gridIndex(x0); i <= gridIndex(x1); i++) act(j * N + i, i * STEP, j * STEP);
}

/**
 * Sets the height to `h` inside the rectangle and `room` metres around it, then returns to the old
 * land over `soft` metres.
 */
function level(
  H: Float32Array,
  rect: { x: number; z: number; w: number; d: number; rot: number },
  h: number,
  room: number,
  soft: number,
): void {
  // Half the diagonal covers the rectangle whatever its turn.
  const reach = Math.hypot(rect.w, rect.d) / 2 + room + soft;
  eachVertex(rect.x - reach, rect.z - reach, rect.x + reach, rect.z + reach, (k, x, z) => {
    const out = outsideOf(rect, x, z) - room;
    if (out < soft) H[k] = mix(h, H[k]!, smooth(0, soft, out));
  });
}

/** The road's own height at every sixth metre, without its bumps. */
function profile(H: Float32Array, line: Line): number[] {
  // `layRoad` divides by the same 6 to find its samples; change both together.
  const every = 6;
  // The last sample is held to the line's end: 100 metres give 18 samples, the last at 100 and not
  // at 102.
  const raw = Array.from({ length: Math.ceil(line.length / every) + 1 }, (_, at) => {
    const { x, z } = pointAt(line, Math.min(line.length, at * every));
    return bilinear(H, x, z);
  });
  // Each height becomes the mean of up to nine samples, four on either side, and fewer at the
  // ends. It reads `raw`, so smoothed values don't feed into later ones.
  return raw.map((_, at) => {
    const near = raw.slice(Math.max(0, at - 4), at + 5);
    return near.reduce((sum, value) => sum + value, 0) / near.length;
  });
}

/**
 * Flattens the land along one road and marks its vertices in ROAD. The profile is taken before any
 * height changes, so the road doesn't follow its own edits.
 */
function layRoad(H: Float32Array, ROAD: Uint8Array, id: string): void {
  const road = ROADS.find((one) => one.id === id)!;
  const line = roadLine(id);
  const half = KINDS[road.kind].width / 2;
  const along = profile(H, line);
  const soft = road.kind === 'trail' ? 3 : 7;
  // The nearest point of the road for each vertex, over all segments. Heights are changed only
  // after this is complete; otherwise vertices near a bend would be blended once for every segment
  // in reach.
  const best = new Map<number, { d: number; s: number }>();
  for (const seg of line.segs) {
    const reach = half + soft + 1.5;
    eachVertex(
      Math.min(seg.ax, seg.bx) - reach,
      Math.min(seg.az, seg.bz) - reach,
      Math.max(seg.ax, seg.bx) + reach,
      Math.max(seg.az, seg.bz) + reach,
      (k, x, z) => {
        const t = clamp((x - seg.ax) * seg.tx + (z - seg.az) * seg.tz, 0, seg.len);
        const d = Math.hypot(x - seg.ax - seg.tx * t, z - seg.az - seg.tz * t);
        const known = best.get(k);
        if (!known || d < known.d) best.set(k, { d, s: seg.s0 + t });
      },
    );
  }
  // Sort 0 is left for vertices without a road.
  const sort = road.kind === 'street' || road.kind === 'yard' ? 2 : road.kind === 'trail' ? 1 : 3;
  for (const [k, { d, s }] of best) {
    // Fully the road's height up to 0.8 past its edge, none of it at `half + soft`.
    const share = smooth(half + soft, half + 0.8, d);
    // At s = 20 this is 3.33: a third of the way from sample 3 to sample 4.
    const at = s / 6;
    const low = Math.min(along.length - 1, Math.floor(at));
    const h = mix(along[low]!, along[Math.min(along.length - 1, low + 1)]!, at - low);
    const x = (k % N) * STEP;
    const z = Math.floor(k / N) * STEP;
    // Trails wade, roads have bridges.
    const isWater = z > source && Math.abs(x - riverX(z)) < riverHalf(z) + 3;
    // Only the height is left alone over water; the road mark below is still written there.
    if (!isWater) H[k] = mix(H[k]!, h, share);
    const strength = Math.round(63 * smooth(half + 1.7, half - 0.4, d));
    // The upper two bits hold the sort, the lower six the strength: a street at full strength is 2
    // * 64 + 63 = 191. Where roads meet the stronger mark stays, and on a tie the one laid first.
    if (strength > (ROAD[k]! & 63)) ROAD[k] = (sort << 6) | strength;
  }
}

function bilinear(H: Float32Array, x: number, z: number): number {
  // Staying just below N - 1 keeps the cell's far corners inside the grid. Places beyond the land
  // get the height at its rim.
  const fx = clamp(x / STEP, 0, N - 1.0001);
  const fz = clamp(z / STEP, 0, N - 1.0001);
  const u = fx - Math.floor(fx);
  const v = fz - Math.floor(fz);
  const k = Math.floor(fz) * N + Math.floor(fx);
  const a = H[k]!;
  const b = H[k + 1]!;
  const c = H[k + N]!;
  const d = H[k + N + 1]!;
  return a + (b - a) * u + (c - a) * v + (a - b - c + d) * u * v;
}

/** Makes the grids, telling the share that is done. */
export function* shape(): Generator<number, Grids> {
  const H = new Float32Array(N * N);
  const ROAD = new Uint8Array(N * N);
  for (let j = 0; j < N; j++) {
    for (let i = 0; i < N; i++) H[j * N + i] = withWater(i * STEP, j * STEP);
    // The pauses let a caller spread the work out or show progress; the heights don't depend on
    // them.
    if (j % 16 === 0) yield (0.6 * j) / N;
  }
  // A pad without a height of its own takes the one now at its centre, which an earlier pad may
  // already have changed.
  for (const { h, soft, ...rect } of pads) level(H, { ...rect, rot: 0 }, h ?? bilinear(H, rect.x, rect.z), 0, soft);
  // The river keeps its bed through the town.
  eachVertex(700, 820, 800, 1080, (k, x, z) => {
    const d = Math.abs(x - riverX(z));
    const half = riverHalf(z);
    // The first pad's soft edge reaches to x = 884 - 105 - 46 = 733, into this strip, so the bed
    // is cut after the pads.
    if (d < half + 9) H[k] = Math.min(H[k]!, mix(riverBed(z), riverLevel(z) + 2.4, smooth(half * 0.55, half + 8, d)));
  });
  yield 0.64;
  for (const { id, kind } of ROADS) {
    // Roads come after the pads because their profiles read the levelled ground. A bridge mustn't
    // be laid, as that would lift the land beneath it.
    if (kind !== 'bridge') layRoad(H, ROAD, id);
    yield 0.7;
  }
  // Buildings come last, so that no road tilts the ground under them. Each stands at the height
  // its centre has by now.
  for (const one of BUILDINGS) if (one.kind !== 'tree') level(H, one, bilinear(H, one.x, one.z), 1.3, 4);
  yield 0.75;
  const SHADE = new Float32Array(N * N).fill(1);
  const COLS = new Float32Array(N * N * 3);
  for (let j = 0; j < N; j++) {
    for (let i = 0; i < N; i++) {
      const k = j * N + i;
      // The sun stands in the south-west in these pictures: slopes towards it are lighter.
      const dx = H[j * N + Math.min(N - 1, i + 1)]! - H[j * N + Math.max(0, i - 1)]!;
      const dz = H[Math.min(N - 1, j + 1) * N + i]! - H[Math.max(0, j - 1) * N + i]!;
      // Land that rises eastwards or falls southwards gets lighter: dx = 2 and dz = -1 give 1.06.
      // The limits keep cliffs from going black or glaring.
      SHADE[k] = clamp(1 + (dx - dz) * 0.02, 0.8, 1.08);
      const [x, z] = [i * STEP, j * STEP];
      const dry = clamp(0.5 + 0.9 * fbm(x / 90, z / 90, 71, 3));
      const dark = 0.9 + 0.2 * vnoise(x / 21, z / 21, 37);
      const field = fieldAt(x, z);
      // A negative `edge` means just outside a field, where the meadow's tint still holds.
      const tint =
        !field || field.edge < 0
          ? [0.94 + 0.3 * dry, 0.98, 0.96 - 0.2 * dry]
          : field.crop === 'wheat'
            ? [1.36, 1.08, 0.66]
            : [0.9, 0.82, 0.78];
      for (let channel = 0; channel < 3; channel++) COLS[k * 3 + channel] = tint[channel]! * dark;
    }
    if (j % 32 === 0) yield 0.75 + (0.25 * j) / N;
  }
  // The canopy starts empty; `Terrain.shade` fills it in later.
  return { H, SHADE, COLS, ROAD, CANOPY: new Float32Array(N * N) };
}

/** The square of land on which everything stands. Questions about a place take no longer in a thick wood than on a meadow. */
export class Terrain implements Grids {
  readonly SIZE = SIZE;
  readonly N = N;
  readonly STEP = STEP;
  readonly H: Grids['H'];
  readonly SHADE: Grids['SHADE'];
  readonly CANOPY: Grids['CANOPY'];
  readonly COLS: Grids['COLS'];
  readonly ROAD: Grids['ROAD'];
  readonly river: Line;
  readonly riverX = riverX;
  private cached: Ground | undefined;

  /**
   * The grids aren't copied, so `shade` writes into the arrays passed in. A ground that is already
   * laid can come along to save the work of `layGround`.
   */
  constructor(grids: Grids, ground?: Ground) {
    this.cached = ground;
    this.H = grids.H;
    this.SHADE = grids.SHADE;
    this.CANOPY = grids.CANOPY;
    this.COLS = grids.COLS;
    this.ROAD = grids.ROAD;
    // A point every 12 metres, the last held to SIZE. Just one point is held back so, which keeps
    // neighbours different, as `polyline` needs.
    this.river = polyline(
      Array.from({ length: Math.ceil((SIZE - source) / 12) + 1 }, (_, at): Spot => {
        const z = Math.min(SIZE, source + at * 12);
        return [riverX(z), z];
      }),
    );
  }

  heightAt = (x: number, z: number): number => bilinear(this.H, x, z);

  /** Of the triangles that are drawn. */
  meshHeightAt = (x: number, z: number): number => {
    // Everybody who walks asks for it: no arrays here.
    const fx = clamp(x / STEP, 0, N - 1.001);
    const fz = clamp(z / STEP, 0, N - 1.001);
    const u = fx - Math.floor(fx);
    const v = fz - Math.floor(fz);
    const k = Math.floor(fz) * N + Math.floor(fx);
    const { H } = this;
    const a = H[k]!;
    const b = H[k + 1]!;
    const c = H[k + N]!;
    const d = H[k + N + 1]!;
    // Each cell is split from b to c, as in `chunkIndices` at the finest step. With a, b and c at
    // 0 and d at 4 the middle is 0 here, where `heightAt` gives 1.
    return u + v <= 1 ? a + (b - a) * u + (c - a) * v : d + (c - d) * (1 - u) + (b - d) * (1 - v);
  };

  normalAt = (x: number, z: number): Place => {
    const [dx, dz] = [
      this.heightAt(x - 1, z) - this.heightAt(x + 1, z),
      this.heightAt(x, z - 1) - this.heightAt(x, z + 1),
    ];
    // The heights are taken 2 metres apart, hence the 2 as the upward part before scaling to
    // length 1.
    const by = 1 / Math.hypot(dx, 2, dz);
    return [dx * by, 2 * by, dz * by];
  };

  /** The water's surface; far below the ground where there is none. */
  waterAt = (x: number, z: number): number => {
    // The level reaches a little past the shore, so whether a place is wet takes a comparison with
    // the ground's height. The test on x spares most places the root.
    if (Math.abs(x - lake.x) < 60 && Math.hypot(x - lake.x, (z - lake.z) * 1.3) < lake.r + 10) return lake.level;
    if (Math.abs(x - pool.x) < 20 && Math.hypot(x - pool.x, z - pool.z) < pool.r + 2) return levels[0]![1];
    // The river sways at most 46 + 18 = 64 from x = 770 and reaches 12 to each side, so beyond 80
    // its sines needn't be worked out.
    if (z <= source || Math.abs(x - 770) > 80) return -100;
    return Math.abs(x - riverX(z)) < riverHalf(z) + 3 ? riverLevel(z) : -100;
  };

  groundAt = (x: number, z: number): Record<Layer, number> => {
    // The first call may have to lay the whole ground; later ones read it from the cache.
    const { weights } = this.ground();
    const k = gridIndex(z) * N + gridIndex(x);
    return Object.fromEntries(LAYERS.map((layer, at) => [layer, weights[k * M + at]! / 255])) as Record<Layer, number>;
  };

  /**
   * The first match wins, so the order matters: a place in town is 1 however high it lies.
   */
  zoneAt = (x: number, z: number): number => {
    if (inTown(x, z)) return 1;
    if (Math.hypot(x - 1208, z - 690) < 130) return 2;
    if (this.heightAt(x, z) > 110) return 4;
    if (z < 1200 && x < riverX(Math.max(z, source)) - 6) return 3;
    return z > 1200 ? 5 : 6;
  };

  /**
   * Where spots overlap, the one earlier in the table is given.
   */
  spotAt = (x: number, z: number): NamedSpot | undefined =>
    SPOTS.find(({ at, r }) => Math.hypot(x - at[0], z - at[1]) < r);

  ground(): Ground {
    return (this.cached ??= this.layGround());
  }

  private layGround(): Ground {
    const weights = new Uint8Array(N * N * M);
    const aux = new Uint8Array(N * N * 4);
    const share = new Float32Array(M);
    const { H, ROAD, CANOPY, SHADE } = this;
    for (let j = 0; j < N; j++) {
      for (let i = 0; i < N; i++) {
        const k = j * N + i;
        const [x, z, h] = [i * STEP, j * STEP, H[k]!];
        const dx = H[j * N + Math.min(N - 1, i + 1)]! - H[j * N + Math.max(0, i - 1)]!;
        const dz = H[Math.min(N - 1, j + 1) * N + i]! - H[Math.max(0, j - 1) * N + i]!;
        // Rise over run: the two neighbours lie 6 metres apart, so a difference of 3 gives 0.5.
        const steep = Math.hypot(dx, dz) / (2 * STEP);
        const speckle = vnoise(x / 13, z / 13, 5);
        share.fill(0);
        share[0] = 1;
        // Lays a layer over what is there: all shares shrink by `amount`, then this one gains it,
        // so the sum stays 1. Grass 1 under 0.4 forest gives 0.6 and 0.4; 0.5 dirt on top leaves
        // 0.3, 0.2 and 0.5. Later calls therefore hide earlier ones, and their order counts.
        const cover = (layer: Layer, amount: number) => {
          if (amount <= 0) return;
          for (let at = 0; at < M; at++) share[at]! *= 1 - amount;
          share[LAYERS.indexOf(layer)]! += amount;
        };
        cover('forest', clamp(CANOPY[k]! * 1.25 + 0.12 * speckle - 0.08));
        cover('scree', smooth(0.5, 0.72, steep + 0.1 * speckle) * smooth(60, 110, h));
        cover('rock', smooth(0.62, 0.9, steep + 0.14 * speckle));
        cover('snow', smooth(158, 178, h + 9 * speckle) * smooth(0.95, 0.6, steep));
        const nearWater = this.waterAt(x, z);
        // `waterAt` gives -100 where there is no water, and all real levels are above -50.
        const isBed = nearWater > -50;
        cover('gravel', isBed ? smooth(nearWater + 1, nearWater + 0.1, h) : 0);
        const field = fieldAt(x, z);
        // The field's border is blended over 4 metres; wheat lets more than half of the ground
        // beneath show.
        if (field) cover('dirt', smooth(-2, 2, field.edge) * (field.crop === 'wheat' ? 0.45 : 0.95));
        const road = (ROAD[k]! & 63) / 63;
        const sort = ROAD[k]! >> 6;
        cover(sort === 2 ? 'cobble' : 'dirt', road * (sort === 1 ? 0.75 : 1));
        const toSquare = Math.hypot(x - 884, z - 956);
        cover('cobble', smooth(19, 13, toSquare + 2 * speckle));
        if (inTown(x, z)) cover('dirt', 0.3 + 0.25 * speckle);
        // Where guards drill no grass holds; from the gate to the tower the palace is paved.
        if (x > 1154 && x < 1262 && z > 635 && z < 765) {
          cover('dirt', 0.62 + 0.3 * speckle);
          cover('cobble', x < 1228 ? smooth(7, 4, Math.abs(z - 700) + speckle) : 0);
          cover('cobble', smooth(17, 13, Math.hypot(x - 1204, z - 700) + 2 * speckle));
        }
        if (x > 184 && x < 274 && z > 144 && z < 234) cover('dirt', 0.78 + 0.22 * speckle);
        // Each share is rounded alone, so the bytes of a vertex may miss a sum of 255 by a little.
        for (let at = 0; at < M; at++) weights[k * M + at] = Math.round(255 * clamp(share[at]!));
        aux[k * 4] = Math.round(255 * clamp(SHADE[k]! * 0.8));
        aux[k * 4 + 1] = Math.round(255 * (isBed ? smooth(nearWater + 1.6, nearWater, h) : 0));
        aux[k * 4 + 2] = Math.round(127.5 + 127.5 * speckle);
        aux[k * 4 + 3] = Math.round(255 * CANOPY[k]!);
      }
    }
    return { M, weights, aux };
  }

  /** Darkens the ground under a mask of one value a vertex. */
  shade(mask: ArrayLike<number>, amount: number): void {
    const { SHADE, CANOPY, COLS } = this;
    for (let k = 0; k < N * N; k++) {
      const m = Math.min(1, mask[k]!);
      if (m <= 0) continue;
      // With an amount of 0.4 a mask of 0.5 leaves 0.8 of the light. Repeated calls multiply the
      // darkening, while the canopy keeps its highest value.
      const f = 1 - amount * m;
      SHADE[k]! *= f;
      CANOPY[k] = Math.max(CANOPY[k]!, m);
      for (let channel = 0; channel < 3; channel++) COLS[k * 3 + channel]! *= f;
    }
    // Weights and `aux` were made from the old canopy and shade, so the next `ground` call has to
    // lay them anew.
    this.cached = undefined;
  }
}

/**
 * Runs `shape` to its end in one go and drops the progress values; the caller waits for the whole
 * land.
 */
export function build(): Terrain {
  const steps = shape();
  for (;;) {
    const { done, value } = steps.next();
    if (done) return new Terrain(value);
  }
}

/** Triangles of a drawn piece at so many metres between vertices, with skirts that hide the cracks between pieces. */
export function chunkIndices(step: number): Uint16Array<ArrayBuffer> {
  // `step` must divide CHUNK. At 3 metres there are 16 cells and 17 vertices on a side.
  const q = CHUNK / step;
  const r = q + 1;
  const list: number[] = [];
  for (let b = 0; b < q; b++)
    for (let a = 0; a < q; a++) {
      const v = b * r + a;
      list.push(v, v + r, v + 1, v + 1, v + r, v + r + 1);
    }
  // The grid vertices along the four sides: first row, last column, last row, first column.
  const edges = [(k: number) => k, (k: number) => k * r + q, (k: number) => q * r + k, (k: number) => k * r];
  edges.forEach((vertex, edge) => {
    for (let k = 0; k < q; k++) {
      const [b0, b1] = [vertex(k), vertex(k + 1)];
      // Skirt vertices follow the r * r of the grid, r for each side in the order above, and the
      // vertex data must be laid out the same way. With r = 17 the second side starts at 289 + 17
      // = 306.
      const s0 = r * r + edge * r + k;
      list.push(b0, s0, b1, b1, s0, s0 + 1);
    }
  });
  return new Uint16Array(list);
}

/** Stones along the roads tell versts of 500 metres. */
export function milestones(): { at: Spot; s: number; road: string; verst: number }[] {
  return ['tract', 'forest', 'south'].flatMap((id) => milestonesOf(roadLine(id), id));
}
export function milestonesOf(
  line: Line,
  road: string,
  width: number = KINDS.road.width,
): { at: Spot; s: number; road: string; verst: number }[] {
  const stones = [];
  // No stone stands in the last 40 metres: a line of 1030 metres gets one at 500 but none at 1000.
  for (let s = 500; s < line.length - 40; s += 500) {
    const { x, z, tx, tz } = pointAt(line, s);
    // Stones stand 3.4 metres off the road's edge, on the same side all along: where the line runs
    // towards greater x, they lie at smaller z.
    const off = width / 2 + 3.4;
    stones.push({ at: [x + tz * off, z - tx * off] as Spot, s, road, verst: Math.round(s / 500) });
  }
  return stones;
}
