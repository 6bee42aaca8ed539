/*
 * Builds the land as a grid of 1024 by 1024 cells from a seed and the layout, and answers
 * questions about it. `generate` first shapes the heights, then picks a material for each cell
 * from height, slope, road and forest, and last bakes a colour from both; each stage reads what
 * the one before left in the shared arrays, so the order is fixed. Slow fields are worked out on a
 * coarse grid and read between its samples. Afterwards heightAt, surfaceAt and raycast serve from
 * the finished arrays.
 */
import * as layout from './layout.ts';
import { clamp, fbm, lerp, polylineDistance, segmentDistance, smoothstep, valueNoise } from './maths.ts';

/** Cells of a metre along a side. */
export const N = 1024;

/** What the ground is made of: the code that `mat` keeps, its mean colour, and its name for steps and dust. */
export const grounds = {
  grass: { code: 0, color: [96, 100, 52] },
  dry: { code: 1, color: [136, 120, 70] },
  sand: { code: 2, color: [150, 134, 98] },
  mud: { code: 3, color: [82, 70, 50] },
  fen: { code: 4, color: [74, 78, 44] },
  forest: { code: 5, color: [84, 70, 42] },
  rock: { code: 6, color: [112, 108, 98] },
  gravel: { code: 7, color: [116, 108, 94] },
  scorched: { code: 8, color: [44, 38, 34] },
  road: { code: 9, color: [112, 96, 70] },
  bed: { code: 10, color: [70, 66, 48] },
  field: { code: 11, color: [100, 80, 52] },
  moss: { code: 12, color: [78, 92, 46] },
  concrete: { code: 13, color: [126, 122, 112] },
  asphalt: { code: 14, color: [78, 76, 74] },
} as const;
export type GroundName = keyof typeof grounds;
/**
 * groundOf looks names up by code, so the entries of `grounds` must stand in the order of their
 * codes, without gaps.
 */
const names = Object.keys(grounds) as GroundName[];
/** What lies on a yard: its cells hold 100 and the number here. */
export const padMaterials: readonly GroundName[] = ['concrete', 'asphalt', 'gravel'];
/** No yard lies over it. */
const kept = 200;
const codeOf = (name: GroundName) => grounds[name].code;
const { road: ROAD, scorched: SCORCHED } = { road: codeOf('road'), scorched: codeOf('scorched') };

/** The ground of a cell; yards are what they are covered with. */
export const groundOf = (code: number): GroundName =>
  code >= 100 ? (padMaterials[code - 100] ?? 'concrete') : names[code]!;

export interface CoarseField {
  /** Metres between two samples. */
  step: number;
  /**
   * Samples along a side; `out` holds n * n of them, row by row.
   */
  n: number;
  out: Float32Array;
}

function coarse(step: number, at: (x: number, y: number) => number): CoarseField {
  // Two samples more than fit, because sampleField also reads the next one to the right and below.
  // With a step of 8 there are 130, the last at 1032 metres.
  const n = Math.ceil(N / step) + 2;
  const out = new Float32Array(n * n);
  for (let y = 0; y < n; y++) for (let x = 0; x < n; x++) out[y * n + x] = at(x * step, y * step);
  return { step, n, out };
}

/**
 * Both ends belong to the box. boxAround cuts it to the grid; a shape wholly outside gives an end
 * below its start, and `each` then visits nothing.
 */
type Box = [x0: number, x1: number, y0: number, y1: number];
const boxAround = (x: number, y: number, rx: number, ry = rx): Box => [
  Math.max(0, Math.floor(x - rx)),
  Math.min(N - 1, Math.ceil(x + rx)),
  Math.max(0, Math.floor(y - ry)),
  Math.min(N - 1, Math.ceil(y + ry)),
];

/** Means of three along lines; at the edges, of two. */
function smear(from: Float32Array, to: Float32Array, step: number, next: number): void {
  // `step` leads to the next cell of a line and `next` to the next line: 1 and N go along rows, N
  // and 1 along columns.
  for (let line = 0; line < N; line++) {
    const first = line * next;
    const last = first + (N - 1) * step;
    // The ends have one neighbour only; a third read would fetch a cell of another line or none.
    to[first] = (from[first]! + from[first + step]!) / 2;
    to[last] = (from[last]! + from[last - step]!) / 2;
    // `from` and `to` must be different arrays, or means already written would flow into the next
    // ones.
    for (let at = first + step; at < last; at += step) to[at] = (from[at - step]! + from[at]! + from[at + step]!) / 3;
  }
}

export interface GroundHit {
  /**
   * Counted in lengths of the direction given to raycast, so it is metres only if that has length
   * 1.
   */
  t: number;
  x: number;
  y: number;
  z: number;
  water: false;
}

/** The ground: a square of cells of a metre. Water lies below height 0. */
export class Terrain {
  readonly seed: number;
  readonly size = N;
  /**
   * All these arrays hold the cell x, y at y * N + x.
   */
  readonly height = new Float32Array(N * N);
  readonly mat = new Uint8Array(N * N);
  readonly color = new Uint32Array(N * N);
  /**
   * Share from 0 to 1, as is `forest`: 1 in the middle of a way, falling to 0 beside it.
   */
  readonly road = new Float32Array(N * N);
  readonly forest = new Float32Array(N * N);
  /**
   * Set to 1 while the basic heights are made. The later steps of generateHeight change heights
   * but leave this alone, whereas surfaceAt goes by height.
   */
  readonly water = new Uint8Array(N * N);
  /**
   * Distance to the water in samples 4 metres apart, filled at the start of generateHeight and
   * used again for the hills.
   */
  private shore!: CoarseField;

  /**
   * With `isSliced` the arrays stay at zero until the caller has run `generate` to its end;
   * otherwise the constructor does it all at once.
   */
  constructor(seed = 1999, isSliced = false) {
    this.seed = seed;
    if (!isSliced) for (const _ of this.generate());
  }

  /** In pieces, so that the loading screen moves; yields the share that is done. */
  *generate(): Generator<number> {
    yield* this.generateHeight();
    yield 0.7;
    this.assignMaterials();
    yield 0.9;
    this.bakeColors();
    yield 1;
  }

  private *generateHeight(): Generator<number> {
    const { seed, height, water } = this;
    // The distance looks at every piece of river and every pond, so it is taken at 258 by 258
    // points and not at a million cells.
    this.shore = coarse(4, (x, y) => this.shoreDistance(x, y));
    yield 0.1;
    const relief = coarse(8, (x, y) => fbm(x / 170, y / 170, seed, 4));
    // 1 within 0.6 of a fen's radius, 0 from the radius on. The leading 0 also covers a layout
    // without fens.
    const fen = coarse(8, (x, y) =>
      Math.max(0, ...layout.fens.map((each) => 1 - smoothstep(0.6, 1, Math.hypot(x - each.x, y - each.y) / each.r))),
    );
    const caps = coarse(8, (x, y) => this.depthCap(x, y));
    yield 0.2;
    for (let y = 0; y < N; y++) {
      for (let x = 0; x < N; x++) {
        const at = y * N + x;
        const fine = valueNoise(x / 5.3, y / 5.3, seed + 3) - 0.5;
        // The fine noise frays the waterline, which would otherwise show the smooth curves of the
        // coarse samples.
        const away = this.sampleField(this.shore, x, y) + fine * 2.4;
        const wet = this.sampleField(fen, x, y);
        let h: number;
        if (away < 0) {
          // The bed starts at -0.06 and reaches the cap 11 metres from the shore: with a cap of
          // 0.95 that is -0.06 - 0.89 = -0.95.
          h = -0.06 - (this.sampleField(caps, x, y) - 0.06) * smoothstep(0, 11, -away);
          water[at] = 1;
        } else {
          const swell = this.sampleField(relief, x, y);
          // Bank, rise and hills set in one after the other. At 200 metres from the water with a
          // swell of 0.5 the sum is 0.06 + 0.75 + 1.7 + 3.3 = 5.81; a swell below 0.28 makes a
          // hollow.
          h =
            0.06 +
            0.75 * smoothstep(0, 7, away) +
            1.7 * smoothstep(5, 50, away) +
            15 * (swell - 0.28) * smoothstep(18, 150, away);
          // The lower limit keeps hollows from sinking below the water level: from 9 metres on,
          // land is at least 0.62 high before the fine noise is added.
          h = Math.max(h, 0.12 + 0.5 * smoothstep(0, 9, away)) + fine * 0.3 * smoothstep(0, 8, away);
          if (wet > 0) {
            const pool = valueNoise(x / 9, y / 9, seed + 7) * 0.7 + valueNoise(x / 3.7, y / 3.7, seed + 8) * 0.3;
            // Within a fen, noise below 0.42 becomes a pool: 0.2 gives a height of -0.33 where
            // `wet` is 1. Towards the rim the normal ground takes over.
            h = lerp(h, (pool - 0.42) * 1.5, wet);
            if (h < 0) water[at] = 1;
          }
        }
        height[at] = h;
      }
      if (y % 128 === 127) yield 0.2 + (0.3 * y) / N;
    }
    // Hills come before the bowls, since a bowl measures its depth from the ground as it then is.
    this.applyHills(this.shore);
    for (const bowl of layout.bowls) this.carveBowl(bowl);
    yield 0.55;
    for (const ford of layout.fords) this.raiseFord(ford);
    // levelRoads reads the shares that this writes, so the two cannot change places.
    this.markRoads();
    this.levelRoads();
    // Softens the steps left by hills, bowls and roads. Yards, quay and bridge come after it, so
    // that their edges stay as they were shaped.
    this.blur(1);
    yield 0.62;
    for (const pad of layout.pads()) this.flattenPad(pad);
    this.flattenRect(742, 667, 58, 52, 0, 1.4, 2); // The quay of the camp: the river is deep right before it.
    this.applyBridge();
    this.markForests();
  }

  /** Metres to the nearest water; below 0 in it. */
  private shoreDistance(x: number, y: number): number {
    const { river, ponds } = layout;
    let least = Number.POSITIVE_INFINITY;
    for (let i = 0; i + 1 < river.length; i++) {
      const [a, b] = [river[i]!, river[i + 1]!];
      const { d, t } = segmentDistance(x, y, [a[0], a[1]], [b[0], b[1]]);
      // The third number of a river point is half the width there. Ten metres from the middle
      // line, halfway between points with 15 and 25, the result is 10 - 20 = -10.
      least = Math.min(least, d - lerp(a[2], b[2], t));
    }
    const bend = (fbm(x / 34, y / 34, this.seed + 5, 2) - 0.5) * 9;
    for (const pond of ponds) {
      const q = Math.hypot((x - pond.x) / pond.rx, (y - pond.y) / pond.ry);
      // An estimate for an ellipse, exact on the rim, where it is 0: a pond with radii 20 and 10
      // gives -10 at its centre.
      least = Math.min(least, (q - 1) * Math.min(pond.rx, pond.ry));
    }
    // Added after the least is found, so one and the same wobble shapes river and ponds.
    return least + bend;
  }

  private each([x0, x1, y0, y1]: Box, act: (x: number, y: number, at: number) => void): void {
    for (let y = y0; y <= y1; y++) for (let x = x0; x <= x1; x++) act(x, y, y * N + x);
  }

  applyHills(dW: CoarseField): void {
    for (const hill of layout.hills) {
      this.each(boxAround(hill.x, hill.y, hill.rx, hill.ry), (x, y, at) => {
        // Beds keep their depth; the last factor below also lets a hill fade out over the last 12
        // metres before the water. Where hills overlap, their heights add up.
        if (this.water[at]) return;
        const q = Math.hypot((x - hill.x) / hill.rx, (y - hill.y) / hill.ry);
        if (q < 1)
          this.height[at]! += hill.h * (1 - smoothstep(0, 1, q)) * smoothstep(0, 12, this.sampleField(dW, x, y));
      });
    }
  }

  carveBowl(bowl: { x: number; y: number; r: number; depth: number; rim?: number }): void {
    const { r, depth, rim = 0 } = bowl;
    // Read before any cell changes, as the carving lowers this very cell. The centre has to lie on
    // the grid.
    const middle = this.height[Math.round(bowl.y) * N + Math.round(bowl.x)]!;
    this.each(boxAround(bowl.x, bowl.y, 1.45 * r), (x, y, at) => {
      const q = Math.hypot(x - bowl.x, y - bowl.y) / r;
      const h = this.height[at]!;
      // Inside, the ground is only ever lowered: with a depth of 4 and no rim it is 4 below the
      // old middle at the centre and 3 at half the radius. Outside, a rim falls off until 1.45
      // radii.
      if (q < 1) this.height[at] = Math.min(h, middle - depth * (1 - q * q) + rim * smoothstep(0.75, 1, q));
      else if (q < 1.45 && rim) this.height[at] = h + rim * (1 - smoothstep(0, 0.45, q - 1));
    });
  }

  raiseFord(ford: { x: number; y: number; r: number; h: number }): void {
    this.each(boxAround(ford.x, ford.y, 2 * ford.r), (x, y, at) => {
      // With a radius of 10 the ford has its full height for 6 metres and is gone at 20. The
      // maximum below means it can lift a bed but not cut into a bank.
      const share = 1 - smoothstep(0.6 * ford.r, 2 * ford.r, Math.hypot(x - ford.x, y - ford.y));
      this.height[at] = Math.max(this.height[at]!, lerp(this.height[at]!, ford.h, share));
    });
  }

  /** Ramps of 24 metres lead up to the bridge; the river under it stays open. */
  applyBridge({ x: line, y0, y1, w, z }: typeof layout.bridge = layout.bridge): void {
    const half = w / 2 + 1;
    this.each(boxAround(line, (y0 + y1) / 2, half + 8, (y1 - y0) / 2 + 24), (x, y, at) => {
      const side = 1 - smoothstep(half, half + 8, Math.abs(x - line));
      if (side <= 0) return;
      const h = this.height[at]!;
      // Three cases: before and behind the bridge the ground climbs to z over the ramp; between
      // the ends only ground already higher than z - 4 is lifted. With z = 3, anything up to -1
      // stays, and from 1.5 on it goes fully to 3.
      let target = h;
      if (y < y0) target = lerp(h, z, smoothstep(y0 - 24, y0, y));
      else if (y > y1) target = lerp(h, z, 1 - smoothstep(y1, y1 + 24, y));
      else if (h > z - 4) target = lerp(h, z, smoothstep(z - 4, z - 1.5, h));
      // Ground that is higher than the target stays, and `side` blends the embankment out over 8
      // metres to both sides.
      this.height[at] = lerp(h, Math.max(h, target), side);
    });
  }

  flattenPad(pad: layout.Pad): void {
    // Without a given height the yard takes that of the ground at its centre. The value is written
    // into the pad itself, before the loop levels that cell.
    pad.h ??= this.height[Math.round(pad.y) * N + Math.round(pad.x)]!;
    const { rx, ry, blend, h, mat } = pad;
    this.each(boxAround(pad.x, pad.y, rx + blend + 2, ry + blend + 2), (x, y, at) => {
      const q = Math.hypot((x - pad.x) / rx, (y - pad.y) / ry);
      const outside = q <= 1 ? 0 : (q - 1) * Math.min(rx, ry);
      this.height[at] = lerp(this.height[at]!, h, 1 - smoothstep(0, blend, outside));
      // The covering ends a little inside the level part. 0 is a valid material, hence the test
      // for undefined; 1 is stored as 101, asphalt.
      if (q < 0.9 && mat !== undefined && this.mat[at] !== kept) this.mat[at] = 100 + mat;
    });
  }

  flattenRect(cx: number, cy: number, w: number, d: number, yaw: number, h: number, blend = 4): void {
    const [c, s] = [Math.cos(yaw), Math.sin(yaw)];
    this.each(boxAround(cx, cy, Math.hypot(w, d) / 2 + blend + 1), (x, y, at) => {
      const [dx, dy] = [x - cx, y - cy];
      // Turns the offset into the rectangle's own axes and keeps only what sticks out, so both are
      // 0 inside. The quay above, 58 by 52 around 742, 667 and not turned, is level from x 713 to
      // 771 and y 641 to 693.
      const across = Math.max(0, Math.abs(dx * c + dy * s) - w / 2);
      const along = Math.max(0, Math.abs(-dx * s + dy * c) - d / 2);
      const share = 1 - smoothstep(0, blend, Math.hypot(across, along));
      if (share > 0) this.height[at] = lerp(this.height[at]!, h, share);
    });
  }

  /** Each height becomes the mean of its neighbourhood. First along the rows, then across them: the same, but sooner. */
  blur(passes: number): void {
    const { height } = this;
    const rows = new Float32Array(N * N);
    for (let pass = 0; pass < passes; pass++) {
      smear(height, rows, 1, N);
      // The second run writes back into `height`, so each pass ends there and the next can start
      // from it.
      smear(rows, height, N, 1);
    }
  }

  markRoads(): void {
    for (const { pts, w } of layout.roads) {
      for (let i = 0; i + 1 < pts.length; i++) {
        const [a, b] = [pts[i]!, pts[i + 1]!];
        const box: Box = [
          Math.max(0, Math.floor(Math.min(a[0], b[0]) - w - 3)),
          Math.min(N - 1, Math.ceil(Math.max(a[0], b[0]) + w + 3)),
          Math.max(0, Math.floor(Math.min(a[1], b[1]) - w - 3)),
          Math.min(N - 1, Math.ceil(Math.max(a[1], b[1]) + w + 3)),
        ];
        this.each(box, (x, y, at) => {
          // A way 6 metres wide counts fully up to 2 metres from its line and not at all from 4.2
          // on.
          const share = 1 - smoothstep(w / 2 - 1, w / 2 + 1.2, segmentDistance(x, y, a, b).d);
          // The larger share wins, so joints between pieces and crossings do not add up to more
          // than 1.
          if (share > this.road[at]!) this.road[at] = share;
        });
      }
    }
  }

  /** Ways are a little lower than what grows beside them, and dry in the fen. */
  private levelRoads(): void {
    for (let at = 0; at < N * N; at++) {
      const share = this.road[at]!;
      if (!share) continue;
      const h = this.height[at]!;
      // Dry ground sinks by at most 12 centimetres. Lower ground down to -0.75 is raised towards
      // 0.22, so -0.2 becomes 0.22 in the middle of a way; deeper water is left alone.
      if (h > 0.6) this.height[at] = h - 0.12 * share;
      else if (h > -0.75) this.height[at] = lerp(h, Math.max(h, 0.22), share);
    }
  }

  markForests(): void {
    const { seed } = this;
    for (const wood of layout.forests) {
      this.each(boxAround(wood.x, wood.y, wood.r * 1.4), (x, y, at) => {
        const far = Math.hypot(x - wood.x, y - wood.y) / wood.r;
        // The noise shifts the edge by no more than 0.35 of the radius, so farther out the result
        // is certain and two calls of fbm are saved.
        if (far > 1.36) return;
        const d = far + (fbm(x / 45, y / 45, seed + 62, 3) - 0.5) * 0.7;
        if (d >= 1) return;
        // The first factor thins the wood towards its edge, the second opens clearings where
        // another noise is low.
        const share = (1 - smoothstep(0.55, 1, d)) * smoothstep(0.35, 0.55, fbm(x / 60, y / 60, seed + 61, 3) + 0.12);
        if (share > this.forest[at]!) this.forest[at] = share;
      });
    }
  }

  /** What grows and lies where; yards keep what they are covered with. */
  private assignMaterials(): void {
    const { height, mat, road, forest, seed } = this;
    const dry = coarse(8, (x, y) => fbm(x / 40, y / 40, seed + 71, 3));
    for (let y = 0; y < N; y++) {
      for (let x = 0; x < N; x++) {
        const at = y * N + x;
        // flattenPad has already written these codes.
        if (mat[at]! >= 100) continue;
        mat[at] = codeOf(this.groundAt(x, y, at, height[at]!, road[at]!, forest[at]!, this.sampleField(dry, x, y)));
      }
    }
    // Burnt spots, painted areas and mud follow in this order; where they overlap, the later one
    // wins.
    for (const [x, y, r] of layout.scorched) this.scorch(x, y, r);
    for (const each of layout.painted) this.paintRect({ ...each, mat: codeOf(each.mat as GroundName) });
    for (const { x, y, r } of Object.values(layout.places)) {
      if (r < 30) this.paintMaterial(x, y, r * 0.5, codeOf('mud'), 1.2);
    }
  }

  private groundAt(x: number, y: number, at: number, h: number, road: number, forest: number, dry: number): GroundName {
    // The tests go by rank and the first match decides: a road through a wood is road, and a steep
    // bank is rock before it can be fen. The fine noise in the limits frays the borders.
    if (h < -0.05) return 'bed';
    const fine = valueNoise(x / 2.3, y / 2.3, this.seed + 72);
    if (road > 0.35 + fine * 0.3) return 'road';
    // Rise to the right and lower neighbour, one metre away. On the last column or row the cell is
    // compared with itself, which gives 0.
    const slope = Math.hypot(this.height[at + (x < N - 1 ? 1 : 0)]! - h, this.height[at + (y < N - 1 ? N : 0)]! - h);
    if (slope > 0.62 + fine * 0.2) return 'rock';
    // Just above the water dryness decides: with `fine` at 0.4 the zone ends at 0.55, and a `dry`
    // of 0.6 gives 0.72, which is sand.
    if (h < 0.35 + fine * 0.5) return dry + fine * 0.3 > 0.62 ? 'sand' : 'fen';
    if (forest > 0.25 + fine * 0.2) return dry > 0.56 ? 'moss' : 'forest';
    if (h < 1 && fine > 0.72) return 'mud';
    return dry + (fine - 0.5) * 0.25 > 0.5 ? 'dry' : 'grass';
  }

  private paint(cx: number, cy: number, reach: number, code: number, inside: (x: number, y: number) => boolean): void {
    this.each(boxAround(cx, cy, reach), (x, y, at) => {
      // Cells under water keep their bed, whatever shape is painted over them.
      if (this.height[at]! > -0.05 && inside(x, y)) this.mat[at] = code;
    });
  }

  scorch(cx: number, cy: number, r: number): void {
    // The noise can carry the edge out to 1.25 radii, so the box has to be wider than the circle.
    this.paint(cx, cy, r * 1.3, SCORCHED, (x, y) => {
      return Math.hypot(x - cx, y - cy) / r + (valueNoise(x / 5, y / 5, this.seed + 81) - 0.5) * 0.5 < 1;
    });
  }

  paintRect(area: { x: number; y: number; w: number; d: number; yaw: number; mat: number }): void {
    const { w, d, yaw, mat } = area;
    const [c, s] = [Math.cos(yaw), Math.sin(yaw)];
    this.paint(area.x, area.y, Math.hypot(w, d) / 2 + 2, mat, (x, y) => {
      const [dx, dy] = [x - area.x, y - area.y];
      // Metres to the nearest side, positive inside; the noise then moves that edge by up to 1.5
      // metres either way.
      const edge = Math.min(w / 2 - Math.abs(dx * c + dy * s), d / 2 - Math.abs(-dx * s + dy * c));
      const ragged = edge + (valueNoise(x / 3, y / 3, this.seed + 84) - 0.5) * 3;
      // Roads were assigned before and run on through painted areas.
      return ragged > 0 && this.mat[y * N + x] !== ROAD;
    });
  }

  paintMaterial(cx: number, cy: number, r: number, mat: number, noiseAmount = 0.4): void {
    this.paint(cx, cy, r * (1 + noiseAmount), mat, (x, y) => {
      return Math.hypot(x - cx, y - cy) / r + (valueNoise(x / 4, y / 4, this.seed + 83) - 0.5) * noiseAmount < 1;
    });
  }

  /** For the picture from afar, and for the card of the land. */
  private bakeColors(): void {
    const { height, mat, color, seed } = this;
    const tint = coarse(8, (x, y) => fbm(x / 23, y / 23, seed + 91, 3));
    for (let y = 0; y < N; y++) {
      for (let x = 0; x < N; x++) {
        const at = y * N + x;
        const [r, g, b] = grounds[groundOf(mat[at]!)].color;
        // Lightness varies around 1, and water darkens with depth: 1 metre takes off 0.3, and 0.4
        // is the most.
        const k =
          0.72 + 0.56 * this.sampleField(tint, x, y) - (height[at]! < 0 ? Math.min(0.4, -height[at]! * 0.3) : 0);
        color[at] =
          (0xff000000 | (Math.min(255, b * k) << 16) | (Math.min(255, g * k) << 8) | Math.min(255, r * k)) >>> 0;
      }
    }
  }

  heightAt(x: number, y: number): number {
    // Places outside take the height of the edge. Stopping just short of N - 1 keeps the cell to
    // the right, and the one below, within the array.
    const cx = x < 0 ? 0 : x > N - 1.001 ? N - 1.001 : x;
    const cy = y < 0 ? 0 : y > N - 1.001 ? N - 1.001 : y;
    const ix = Math.floor(cx);
    const iy = Math.floor(cy);
    const u = cx - ix;
    const v = cy - iy;
    const at = iy * N + ix;
    const { height } = this;
    const a = height[at]!;
    const b = height[at + 1]!;
    const c = height[at + N]!;
    const d = height[at + N + 1]!;
    // Blends the four corners, so the height has no jumps between cells: a and c at 1, b and d at
    // 3 give 1.5 at u = 0.25.
    return a + (b - a) * u + (c - a) * v + (a - b - c + d) * u * v;
  }

  /**
   * Unlike heightAt it does not limit x and y: they must lie on the grid, as anything left of or
   * above it would read wrong samples or none.
   */
  sampleField({ step, n, out }: CoarseField, x: number, y: number): number {
    const fx = x / step;
    const fy = y / step;
    const ix = Math.floor(fx);
    const iy = Math.floor(fy);
    const u = fx - ix;
    const v = fy - iy;
    const at = iy * n + ix;
    const a = out[at]!;
    const b = out[at + 1]!;
    const c = out[at + n]!;
    const d = out[at + n + 1]!;
    return a + (b - a) * u + (c - a) * v + (a - b - c + d) * u * v;
  }

  /** How deep the water may be: to the chest, but for the channel. */
  depthCap(x: number, y: number): number {
    let cap = 0.95;
    const isIn = (each: { x: number; y: number; rx: number; ry: number }) =>
      Math.abs(x - each.x) <= each.rx && Math.abs(y - each.y) <= each.ry;
    // Full in the inner 0.6 of the box and 0 at its border, so that the depth does not change with
    // a step.
    const weight = (each: { x: number; y: number; rx: number; ry: number }) =>
      1 - smoothstep(0.6, 1, Math.max(Math.abs(x - each.x) / each.rx, Math.abs(y - each.y) / each.ry));
    for (const region of layout.deep) {
      if (region.line ? x < 690 : !isIn(region)) continue;
      // Such a region follows the river line and not a box; `ry` is how far it reaches to the
      // side. It fades in from x = 690: at 705, in mid channel, a depth of 3 gives a cap of 1.975.
      const share = region.line
        ? smoothstep(690, 720, x) * (1 - smoothstep(0.5, 1, polylineDistance(x, y, channel).d / region.ry))
        : weight(region);
      cap = lerp(cap, Math.max(cap, region.depth), share);
    }
    // Comes after the deep regions and can only reduce the cap, so where the two overlap the
    // shallow one has the last word.
    for (const region of layout.shallow) {
      if (isIn(region)) cap = lerp(cap, Math.min(cap, region.depth), weight(region));
    }
    return cap;
  }

  raycast(ox: number, oy: number, oz: number, dx: number, dy: number, dz: number, most: number): GroundHit | undefined {
    const isUnder = (t: number) => oz + dz * t < this.heightAt(ox + dx * t, oy + dy * t);
    // Walks in even steps until a point is under the ground. Leaving the square ends the search
    // without a hit, also when the ray would come back in.
    for (let t = 0.05; t < most; t += 0.35) {
      const [x, y] = [ox + dx * t, oy + dy * t];
      if (x < 0 || y < 0 || x > N - 1 || y > N - 1) return undefined;
      if (!isUnder(t)) continue;
      let [low, high] = [t - 0.35, t];
      // Six halvings narrow the step of 0.35 to about 0.005. `high` stays under the ground
      // throughout, so the point returned lies at the surface or a hair below it.
      for (let i = 0; i < 6; i++) {
        const middle = (low + high) / 2;
        if (isUnder(middle)) high = middle;
        else low = middle;
      }
      return { t: high, x: ox + dx * high, y: oy + dy * high, z: oz + dz * high, water: false };
    }
    return undefined;
  }

  surfaceAt(x: number, y: number): GroundName | 'water' {
    // Material belongs to whole cells, so the nearest one is taken, while the height is blended.
    const [ix, iy] = [clamp(Math.round(x), 0, N - 1), clamp(Math.round(y), 0, N - 1)];
    // The same limit of -0.05 as in groundAt: a film of water thinner than that counts as the
    // ground below it.
    return this.heightAt(x, y) < -0.05 ? 'water' : groundOf(this.mat[iy * N + ix]!);
  }
}

/**
 * The river without its widths, for polylineDistance. Being a constant below the class, it is not
 * set until the module has run to here, so no Terrain can be built earlier than that.
 */
const channel = layout.river.map(([x, y]) => [x, y] as const);
