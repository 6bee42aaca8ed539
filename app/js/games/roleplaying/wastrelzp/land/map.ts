/*
 * Unpacks the stored land into typed arrays and answers questions about any point of it. The
 * constructor decodes the cover grid, then roads and houses, and last builds heights, which need
 * the cover and the height samples. Cover, road mask and water distance hold one value a cell, row
 * by row, and share the index that cellIndex gives; heights hold one value a cell corner and so
 * use a wider row. After that the methods here only read.
 */
import { b64, boxOf, clamp, noise2, type Point, rect, segDist } from '../rules/core.ts';
import type { Triple3 } from '../rules/records.ts';

/**
 * These numbers are stored in the encoded grid, so changing one gives land already laid out
 * another cover.
 */
export const COVER = {
  grass: 0,
  water: 1,
  wetland: 2,
  wood: 3,
  urban: 4,
  park: 5,
  cemetery: 6,
  garden: 7,
  sand: 8,
  rock: 9,
  field: 10,
  rubble: 11,
  works: 12,
} as const;

/**
 * Width is the whole roadway in metres; pts are its bends in order, each joined to the next.
 */
export interface Road {
  name: string;
  width: number;
  bridge: boolean;
  dirt: boolean;
  pts: Point[];
}
/** A house: its middle, sides and turn; its kind names its style. */
export interface Lot {
  poly: Point[];
  box: [number, number, number, number];
  c: Point;
  size: [number, number];
  yaw: number;
  kind: string;
  floors: number;
  id: string;
}
/**
 * Plain data that survives JSON; the grids and lists stay packed until WorldMap reads them.
 */
export interface Geo {
  cover: { cell: number; cols: number; rows: number; rle: string };
  bounds: [number, number, number, number];
  names: { name: string; x: number; z: number }[];
  /** Metres between samples; heights in tenths of a metre. */
  dem: { step: number; cols: number; rows: number; h: number[] };
  /** `name|width|flags|x,z x,z`, a road a line. */
  roads: string;
  /** `kind floors x z width depth yaw id`, a house a line. */
  buildings: string;
}

/** The one height of all water. */
export const WATER_Y = 0;

/** The land as everybody asks for it: what covers it, how high it is, where roads and houses lie. */
export class WorldMap {
  readonly cell: number;
  readonly cols: number;
  readonly rows: number;
  readonly x0: number;
  readonly z0: number;
  readonly x1: number;
  readonly z1: number;
  readonly names: Geo['names'];
  cover!: Uint8Array;
  roads: Road[] = [];
  buildings: Lot[] = [];
  /**
   * 0 off the roads, 1 on a road, 2 on a bridge.
   */
  roadMask!: Uint8Array;
  /**
   * Metres from each cell to the nearest water cell, 0 in the water itself.
   */
  distWater!: Float32Array;
  /**
   * Heights at cell corners, vcols to a row, so the last row and column lie on the map's far
   * edges.
   */
  h!: Float32Array;
  readonly vcols: number;
  readonly vrows: number;
  private readonly dem: Geo['dem'];

  constructor(geo: Geo) {
    const { cell, cols, rows } = geo.cover;
    this.cell = cell;
    this.cols = cols;
    this.rows = rows;
    [this.x0, this.z0, this.x1, this.z1] = geo.bounds;
    this.names = geo.names;
    this.vcols = cols + 1;
    this.vrows = rows + 1;
    this.dem = geo.dem;
    // The order counts: buildHeights reads the cover decoded here, and the sizes and samples set
    // above.
    this.decodeCover(geo.cover.rle);
    this.decodeVectors(geo);
    this.buildHeights();
  }

  private decodeCover(rle: string): void {
    const { cols, rows } = this;
    const bytes = b64(rle);
    this.cover = new Uint8Array(cols * rows);
    let at = 0;
    for (let r = 0; r < rows; r++)
      for (let c = 0; c < cols; ) {
        const v = bytes[at++]!;
        let [n, factor, byte] = [0, 1, 0];
        // Seven bits a byte, lowest first, until a byte has no top bit: 172, 2 gives 44 + 2 * 128
        // = 300.
        do {
          byte = bytes[at++]!;
          n += (byte & 127) * factor;
          factor *= 128;
        } while (byte & 128);
        this.cover.fill(v, r * cols + c, r * cols + c + n);
        c += n;
      }
  }

  private decodeVectors({ roads, buildings }: Geo): void {
    const { cols, rows, cell } = this;
    this.roadMask = new Uint8Array(cols * rows);
    for (const line of roads.split('\n').filter(Boolean)) {
      const [name = '', width = '8', flags = '', places = ''] = line.split('|');
      const pts = places.split(' ').map((place): Point => place.split(',').map(Number) as unknown as Point);
      const road = { name, width: Number(width), bridge: flags.includes('b'), dirt: flags.includes('d'), pts };
      this.roads.push(road);
      for (let i = 1; i < pts.length; i++) {
        const [ax, az] = pts[i - 1]!;
        const [bx, bz] = pts[i]!;
        // The strip is widened so that narrow roads leave no holes. With cells of 8 m, a road of 8
        // m reaches 4 + 2.8 = 6.8 m, more than the 5.7 m from a cell's corner to its middle.
        const half = road.width / 2 + cell * 0.35;
        this.forCells(
          Math.min(ax, bx) - half,
          Math.min(az, bz) - half,
          Math.max(ax, bx) + half,
          Math.max(az, bz) + half,
          (index, x, z) => {
            // Where two roads share a cell, the later line in the list decides.
            if (segDist(x, z, ax, az, bx, bz).d < half) this.roadMask[index] = road.bridge ? 2 : 1;
          },
        );
      }
    }
    for (const line of buildings.split('\n').filter(Boolean)) {
      const [kind = '', floors = '1', ...rest] = line.split(' ');
      // Five numbers follow kind and floors; a sixth part is the id, and it is missing for most
      // street houses' lines.
      const [x, z, sx, sz, yaw] = rest.slice(0, 5).map(Number) as [number, number, number, number, number];
      const poly = rect(x, z, sx, sz, yaw);
      const place = { poly, box: boxOf(poly), c: [x, z] as Point, size: [sx, sz] as [number, number], yaw };
      this.buildings.push({ ...place, kind, floors: Number(floors), id: rest[5] ?? '' });
    }
  }

  /** Distances by two sweeps, good to a few percent. */
  private sweep(isSeed: (index: number) => boolean): Float32Array {
    const { cols, rows, cell } = this;
    // Distances start at 999 and only shrink, so this is also the largest answer, given everywhere
    // when there is no seed.
    const d = new Float32Array(cols * rows).fill(999);
    for (let i = 0; i < d.length; i++) if (isSeed(i)) d[i] = 0;
    const near = (i: number, j: number, by: number) => {
      if (d[j]! + by < d[i]!) d[i] = d[j]! + by;
    };
    const slant = cell * Math.SQRT2;
    // The first sweep carries distances right and down, the second left and up; together they
    // reach round every side. The tests on r and c keep a step from wrapping into the next row.
    for (let r = 0; r < rows; r++)
      for (let c = 0; c < cols; c++) {
        const i = r * cols + c;
        if (c) near(i, i - 1, cell);
        if (r) near(i, i - cols, cell);
        if (r && c) near(i, i - cols - 1, slant);
        if (r && c < cols - 1) near(i, i - cols + 1, slant);
      }
    for (let r = rows - 1; r >= 0; r--)
      for (let c = cols - 1; c >= 0; c--) {
        const i = r * cols + c;
        if (c < cols - 1) near(i, i + 1, cell);
        if (r < rows - 1) near(i, i + cols, cell);
        if (r < rows - 1 && c < cols - 1) near(i, i + cols + 1, slant);
        if (r < rows - 1 && c) near(i, i + cols - 1, slant);
      }
    return d;
  }

  private buildHeights(): void {
    const { cols, rows, cell, vcols, vrows, cover } = this;
    this.distWater = this.sweep((i) => cover[i] === COVER.water);
    const toLand = this.sweep((i) => cover[i] !== COVER.water);
    // Averages the four cells that meet at a corner; at the map's edge the outer cell is repeated.
    const corner = (map: Float32Array, c: number, r: number) => {
      const [c0, c1] = [clamp(c - 1, 0, cols - 1), clamp(c, 0, cols - 1)];
      const [r0, r1] = [clamp(r - 1, 0, rows - 1), clamp(r, 0, rows - 1)];
      return (map[r0 * cols + c0]! + map[r0 * cols + c1]! + map[r1 * cols + c0]! + map[r1 * cols + c1]!) / 4;
    };
    this.h = new Float32Array(vcols * vrows);
    for (let r = 0; r < vrows; r++)
      for (let c = 0; c < vcols; c++) {
        const [x, z] = [this.x0 + c * cell, this.z0 + r * cell];
        const wet = corner(toLand, c, r);
        const dry = corner(this.distWater, c, r);
        const bank = 0.5 + Math.max(0, dry - 5) * 0.13 + noise2(x / 30, z / 30, 5) * 0.5;
        // Next to land a water cell lies 8 m off, so one such cell of four averages 2 and stays
        // ground, while two average 4 and become river bed at -1.06. The bed goes no deeper than
        // -6.2. On land the lower of the two heights wins, so high ground slopes down to the
        // water.
        this.h[r * vcols + c] = wet > 3 ? -0.7 - Math.min(5.5, wet * 0.09) : Math.min(this.demAt(x, z), bank);
      }
  }

  /**
   * Gives -1 outside the map, which must be tested before it is used as an index.
   */
  cellIndex(x: number, z: number): number {
    const c = Math.floor((x - this.x0) / this.cell);
    const r = Math.floor((z - this.z0) / this.cell);
    return c < 0 || r < 0 || c >= this.cols || r >= this.rows ? -1 : r * this.cols + c;
  }

  /**
   * Visits the cells that the rectangle touches, clipped to the map, and hands over each middle. A
   * rectangle wholly outside visits none.
   */
  forCells(x0: number, z0: number, x1: number, z1: number, fn: (index: number, x: number, z: number) => void): void {
    const { cell, cols, rows } = this;
    const c0 = Math.max(0, Math.floor((x0 - this.x0) / cell));
    const c1 = Math.min(cols - 1, Math.floor((x1 - this.x0) / cell));
    const r1 = Math.min(rows - 1, Math.floor((z1 - this.z0) / cell));
    for (let r = Math.max(0, Math.floor((z0 - this.z0) / cell)); r <= r1; r++)
      for (let c = c0; c <= c1; c++) fn(r * cols + c, this.x0 + (c + 0.5) * cell, this.z0 + (r + 0.5) * cell);
  }

  demAt(x: number, z: number): number {
    const { step, cols, rows, h } = this.dem;
    // Staying just below the last sample keeps ix + 1 on the grid, even at the far edge.
    const fx = clamp((x - this.x0) / step, 0, cols - 1.001);
    const fz = clamp((z - this.z0) / step, 0, rows - 1.001);
    const [ix, iz] = [Math.floor(fx), Math.floor(fz)];
    const [tx, tz] = [fx - ix, fz - iz];
    const at = (c: number, r: number) => h[clamp(r, 0, rows - 1) * cols + clamp(c, 0, cols - 1)]! / 10;
    // A cubic through p1 and p2, bent by the outer two: at t = 0 it gives p1 and at t = 1 p2, so
    // samples keep their heights. Four rows are blended along x, then their results along z.
    const spline = (p0: number, p1: number, p2: number, p3: number, t: number) =>
      p1 + 0.5 * t * (p2 - p0 + t * (2 * p0 - 5 * p1 + 4 * p2 - p3 + t * (3 * (p1 - p2) + p3 - p0)));
    const row = (r: number) => spline(at(ix - 1, r), at(ix, r), at(ix + 1, r), at(ix + 2, r), tx);
    // The curve can swing below its samples, so it is cut off at 0.
    return Math.max(0, spline(row(iz - 1), row(iz), row(iz + 1), row(iz + 2), tz));
  }

  /** Each square is cut from its upper right to its lower left corner, as it is drawn. */
  groundH(x: number, z: number): number {
    const { cell, vcols, vrows, h: V } = this;
    const fx = (x - this.x0) / cell;
    const fz = (z - this.z0) / cell;
    const [ix, iz] = [Math.floor(fx), Math.floor(fz)];
    // Outside the grid the ground counts as 0.
    if (ix < 0 || iz < 0 || ix >= vcols - 1 || iz >= vrows - 1) return 0;
    const [tx, tz] = [fx - ix, fz - iz];
    const i = iz * vcols + ix;
    // The sum of the two fractions tells the triangle: up to 1 is the one at the upper left
    // corner, above 1 the one at the lower right.
    if (tx + tz <= 1) return V[i]! + (V[i + 1]! - V[i]!) * tx + (V[i + vcols]! - V[i]!) * tz;
    const far = V[i + vcols + 1]!;
    return far + (V[i + vcols]! - far) * (1 - tx) + (V[i + 1]! - far) * (1 - tz);
  }

  /**
   * Takes the slope over one cell, half of it to each side. The upward part is a whole cell and
   * never 0, so the division holds on flat ground.
   */
  normal(x: number, z: number): Triple3 {
    const by = this.cell / 2;
    const nx = this.groundH(x - by, z) - this.groundH(x + by, z);
    const nz = this.groundH(x, z - by) - this.groundH(x, z + by);
    const length = Math.hypot(nx, 2 * by, nz);
    return [nx / length, (2 * by) / length, nz / length];
  }
}
