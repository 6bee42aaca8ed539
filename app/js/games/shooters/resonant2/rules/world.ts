/*
 * Turns a chapter's letter grid, boxes and ramps into solid ground that can be asked for heights,
 * collisions, ray hits and light. The constructor builds everything once, each step reading the
 * one before: legend, cells, corner heights, boxes, ramps, then lists of box and ramp indices per
 * grid cell. Movement and placement collect nearby boxes from those lists and add the sloped
 * ground from heightFieldAt; rays walk the same lists cell by cell. Light is worked out with rays
 * and cached, while water levels live in the legend entries that the cells share.
 */
import { CELL, firstOver, INF, isWithin } from './boxes.ts';
import { type RayHit, rayBox, rayTri, type Vec, vadd, vdot, vec, vlen, vnorm, vscale, vsub } from './math.ts';
import type { Box, Legend, MapDef, Ramp } from './records.ts';
import { Walks } from './walks.ts';

const depth = -40;

export interface Hit extends RayHit {
  point: Vec;
  tex: string;
  box?: Box;
}
/**
 * Each axis holds what stopped it, which is the slope box when that was terrain or a ramp; ground
 * is set only when the downward part of a move lands.
 */
export interface Moved {
  x?: Box | undefined;
  y?: Box | undefined;
  z?: Box | undefined;
  ground: boolean;
}
export interface MoveOptions {
  /** How high a ledge is simply walked up. */
  step?: number;
}

const usual: Omit<Legend, 'ch' | 'top'> = {
  f: 0,
  c: INF,
  t: 'concrete',
  w: 'concrete',
  ct: 'plaster',
  rt: 'roof',
  wl: -INF,
  wt: 'water',
  smooth: false,
  room: '',
  walled: false,
  sand: false,
  closed: false,
};
/** Solid ground beyond the map. */
const nothing: Partial<Legend> = { f: 9, t: 'roof', w: 'concrete', closed: true };

/** Completes the letters of a map. */
export function normLegend(legend: MapDef['legend']): Record<string, Legend> {
  // The entry for a space comes first, so a map may override it, and it also answers for cells
  // outside the grid. Every entry is a fresh object, so setWater leaves the chapter's definition
  // as it was.
  const all: Record<string, Legend> = {};
  for (const [ch, own] of Object.entries({ ' ': nothing, ...legend })) {
    const entry = { ...usual, ...own };
    // Without a top of its own a roof is 0.4 thick, so a ceiling at 3 gives a top of 3.4; without
    // a ceiling there is no roof at all.
    all[ch] = { ...entry, top: own.top ?? (entry.c < INF ? entry.c + 0.4 : INF), ch };
  }
  return all;
}

const upwards = [
  [0, 1, 0],
  [0.5, 0.8, 0],
  [-0.5, 0.8, 0],
  [0, 0.8, 0.5],
  [0, 0.8, -0.5],
].map(([x, y, z]) => vnorm(vec(x, y, z)));

/** A chapter's ground: everybody asks it, and nobody asks the map. */
export class World {
  readonly def: MapDef;
  readonly w: number;
  readonly h: number;
  readonly legend: Record<string, Legend>;
  /**
   * Row by row, at j * w + i. Cells with the same letter hold the same Legend object, not copies.
   */
  readonly cells: Legend[];
  readonly corner: Float32Array;
  readonly boxes: Box[];
  readonly ramps: Ramp[];
  /**
   * Per grid cell, the indices of the solid boxes that reach into it; undefined where there are
   * none.
   */
  boxHash: (number[] | undefined)[] = [];
  rampHash: (number[] | undefined)[] = [];
  readonly paths: MapDef['paths'];
  readonly caches: MapDef['caches'];
  readonly signs: MapDef['signs'];
  /** Grows whenever water rises or falls. */
  waterVersion = 0;
  private readonly lightCache = new Map<string, readonly [number, number, number]>();
  private readonly expoCache = new Map<string, number>();
  /**
   * For each box, the number of the last gather call that took it.
   */
  private readonly stamps: Uint32Array;
  private stamp = 0;
  /**
   * This initializer runs before the constructor's body, so the Walks constructor receives a World
   * whose grid and boxes are not filled in yet.
   */
  readonly walks = new Walks(this);

  constructor(def: MapDef) {
    this.def = def;
    this.legend = normLegend(def.legend);
    // The first row sets the width for all; rows must be equally long, or the flat cell list no
    // longer matches j * w + i.
    this.w = def.grid[0]!.length;
    this.h = def.grid.length;
    this.cells = def.grid.flatMap((row, j) =>
      [...row].map((ch, i) => {
        const entry = this.legend[ch];
        if (!entry) throw new Error(`resonant2: no letter "${ch}" for the cell ${i}, ${j}`);
        return entry;
      }),
    );
    this.corner = this.buildCorners();
    // The index is written last and equals the position in the array, which the hash lists and
    // stamps rely on.
    this.boxes = [...this.columns(), ...this.borders(), ...def.boxes].map((box, index) => ({ ...box, index }));
    this.ramps = def.ramps.map((ramp, index) => ({ ...ramp, index }));
    this.stamps = new Uint32Array(this.boxes.length);
    this.buildHash();
    this.paths = def.paths;
    this.caches = def.caches;
    this.signs = def.signs;
  }

  // ── Ground ──

  cell(i: number, j: number): Legend {
    return i < 0 || j < 0 || i >= this.w || j >= this.h ? this.legend[' ']! : this.cells[j * this.w + i]!;
  }
  cellAt(x: number, z: number): Legend {
    return this.cell(Math.floor(x / CELL), Math.floor(z / CELL));
  }
  cornerH(i: number, j: number): number {
    return this.corner[j * (this.w + 1) + i] ?? 0;
  }

  private buildCorners(): Float32Array {
    const { w, h } = this;
    const corners = new Float32Array((w + 1) * (h + 1));
    for (let j = 0; j <= h; j++)
      for (let i = 0; i <= w; i++) {
        let sum = 0;
        let count = 0;
        for (const [a, b] of [
          [i - 1, j - 1],
          [i, j - 1],
          [i - 1, j],
          [i, j],
        ] as const) {
          const cell = this.cell(a, b);
          // Flat cells are left out so that a neighbouring floor or pit does not bend the terrain.
          // Smooth neighbours at 1 and 2 beside two flat cells give a corner of 1.5.
          if (!cell.smooth) continue;
          sum += cell.f;
          count++;
        }
        corners[j * (w + 1) + i] = count ? sum / count : 0;
      }
    return corners;
  }

  /** Nobody leaves the map, though one may look out of it. */
  private *borders(): Iterable<Omit<Box, 'index'>> {
    const [w, h] = [this.w * CELL, this.h * CELL];
    const at = { y1: depth, y2: 90, solid: true, clear: true, tex: '' };
    // The walls lie inside the edge because the hash has no cells beyond it. Being clear, they
    // stop movers but not sight.
    yield { ...at, x1: 0, x2: 0.3, z1: 0, z2: h };
    yield { ...at, x1: w - 0.3, x2: w, z1: 0, z2: h };
    yield { ...at, x1: 0, x2: w, z1: 0, z2: 0.3 };
    yield { ...at, x1: 0, x2: w, z1: h - 0.3, z2: h };
  }

  /** The ground under flat cells and the roofs over them are solids like all others, only drawn by the cell. */
  private *columns(): Iterable<Omit<Box, 'index'>> {
    for (let j = 0; j < this.h; j++)
      for (let i = 0; i < this.w; i++) {
        const { smooth, f, c, top, t, ct } = this.cell(i, j);
        const at = { x1: i * CELL, x2: (i + 1) * CELL, z1: j * CELL, z2: (j + 1) * CELL, solid: true };
        // Smooth cells get no floor box; their ground comes from heightFieldAt and rayTerrain
        // instead.
        if (!smooth) yield { ...at, y1: depth, y2: f, tex: `cell:${t}` };
        if (c < INF) yield { ...at, y1: c, y2: top, tex: `cell:${ct}` };
      }
  }

  terrainH(x: number, z: number): number {
    const [i, j] = [Math.floor(x / CELL), Math.floor(z / CELL)];
    const cell = this.cell(i, j);
    if (!cell.smooth) return cell.f;
    const [fx, fz] = [x / CELL - i, z / CELL - j];
    const h00 = this.cornerH(i, j);
    const h10 = this.cornerH(i + 1, j);
    const h01 = this.cornerH(i, j + 1);
    const h11 = this.cornerH(i + 1, j + 1);
    // The cell is split into two triangles along the diagonal from h00 to h11, and rayTerrain must
    // use the same split or shots and feet would disagree. With h00 = 0, h10 = 2 and h11 = 3, the
    // point (0.5, 0.25) lies at 0 + 2 * 0.5 + 1 * 0.25 = 1.25.
    return fx >= fz ? h00 + (h10 - h00) * fx + (h11 - h10) * fz : h00 + (h11 - h01) * fx + (h01 - h00) * fz;
  }

  /**
   * The height goes from y0 to y1 towards dir and is held at the end values outside. On a ramp
   * from x 0 to 8 that rises from 0 to 2, x = 2 gives 0.5 for "x+" and 1.5 for "x-".
   */
  rampH({ x1, x2, z1, z2, y0, y1, dir }: Ramp, x: number, z: number): number {
    const share = dir[0] === 'x' ? (x - x1) / (x2 - x1) : (z - z1) / (z2 - z1);
    const up = Math.max(0, Math.min(1, dir[1] === '+' ? share : 1 - share));
    return y0 + (y1 - y0) * up;
  }

  rampNormal({ x1, x2, z1, z2, y0, y1, dir }: Ramp): Vec {
    const isX = dir[0] === 'x';
    const len = isX ? x2 - x1 : z2 - z1;
    const rise = y1 - y0;
    const l = Math.hypot(len, rise) || 1;
    // The normal leans back against the climb: a run of 4 and a rise of 3 towards "x+" give (-0.6,
    // 0.8, 0).
    const s = dir[1] === '+' ? -1 : 1;
    return isX ? vec((s * rise) / l, len / l, 0) : vec(0, len / l, (s * rise) / l);
  }

  private buildHash(): void {
    const { w, h } = this;
    const enter = (
      { x1, x2, z1, z2 }: { x1: number; x2: number; z1: number; z2: number },
      act: (at: number) => void,
    ) => {
      // The small subtraction keeps a box that ends exactly on a cell border out of the next
      // cell's list.
      const [i2, j2] = [Math.floor((x2 - 0.0001) / CELL), Math.floor((z2 - 0.0001) / CELL)];
      for (let j = Math.max(0, Math.floor(z1 / CELL)); j <= Math.min(h - 1, j2); j++)
        for (let i = Math.max(0, Math.floor(x1 / CELL)); i <= Math.min(w - 1, i2); i++) act(j * w + i);
    };
    this.boxHash = new Array(w * h);
    this.rampHash = new Array(w * h);
    for (const box of this.boxes) if (box.solid) enter(box, (at) => (this.boxHash[at] ??= []).push(box.index));
    for (const ramp of this.ramps) enter(ramp, (at) => (this.rampHash[at] ??= []).push(ramp.index));
  }

  /**
   * Takes the highest terrain or ramp under the middle and the four corners at distance r, or -INF
   * when there is neither. The bits of point choose the signs: 1 is (+r, -r), 2 is (-r, +r), 3 is
   * both plus and 4 both minus.
   */
  heightFieldAt(x: number, z: number, r: number, feet: number): number {
    let best = -INF;
    for (let point = 0; point < 5; point++) {
      const px = point === 0 ? x : x + (point & 1 ? r : -r);
      const pz = point === 0 ? z : z + (point & 2 ? r : -r);
      const [i, j] = [Math.floor(px / CELL), Math.floor(pz / CELL)];
      if (this.cell(i, j).smooth) best = Math.max(best, this.terrainH(px, pz));
      if (i < 0 || j < 0 || i >= this.w || j >= this.h) continue;
      const ramps = this.rampHash[j * this.w + i];
      if (!ramps) continue;
      for (const index of ramps) {
        const ramp = this.ramps[index]!;
        // A ramp whose base is above the feet is skipped, so that someone passing beneath is not
        // lifted onto it.
        if (px < ramp.x1 || px > ramp.x2 || pz < ramp.z1 || pz > ramp.z2 || ramp.base > feet + 0.05) continue;
        best = Math.max(best, this.rampH(ramp, px, pz));
      }
    }
    return best;
  }

  /** Boxes whose cells meet the area, each once. */
  gather(x1: number, z1: number, x2: number, z2: number, out: Box[] = []): Box[] {
    const { w, h, boxHash, stamps } = this;
    // A new number per call marks boxes as taken without clearing the array, since a box may be
    // listed in several cells. The result is only near the area, so callers still test for real
    // overlap.
    const stamp = ++this.stamp;
    const [i2, j2] = [Math.min(w - 1, Math.floor(x2 / CELL)), Math.min(h - 1, Math.floor(z2 / CELL))];
    for (let j = Math.max(0, Math.floor(z1 / CELL)); j <= j2; j++)
      for (let i = Math.max(0, Math.floor(x1 / CELL)); i <= i2; i++) {
        const list = boxHash[j * w + i];
        if (!list) continue;
        for (const index of list) {
          if (stamps[index] === stamp) continue;
          stamps[index] = stamp;
          out.push(this.boxes[index]!);
        }
      }
    return out;
  }

  /** What is in the way of a box that stands on `y`: another one, or the ground itself. */
  overlaps(
    x: number,
    y: number,
    z: number,
    hx: number,
    hh: number,
    hz: number,
    extra: readonly Box[] = [],
  ): Box | 'ground' | undefined {
    const near = this.gather(x - hx, z - hz, x + hx, z + hz);
    const box = firstOver(near, x, y, z, hx, hh, hz) ?? firstOver(extra, x, y, z, hx, hh, hz);
    if (box) return box;
    const ground = this.heightFieldAt(x, z, 0.9 * Math.min(hx, hz), y);
    // Ground counts only between the feet and the head, with 0.05 of tolerance: for y = 0 and a
    // height of 1.8, ground at 0.04 or at 2 is free and ground at 1 is in the way.
    return ground > y + 0.05 && ground < y + hh ? 'ground' : undefined;
  }

  /** The highest surface to stand on at or below `y`. */
  surfaceAt(x: number, z: number, y: number, r: number): number {
    let best = -INF;
    for (const { x1, x2, z1, z2, y2 } of this.gather(x - r, z - r, x + r, z + r))
      if (y2 > best && y2 <= y + 0.0001 && x + r > x1 && x - r < x2 && z + r > z1 && z - r < z2) best = y2;
    const ground = this.heightFieldAt(x, z, r, y);
    // Sampled ground above y is dropped on a flat cell. On a smooth one the terrain height at the
    // middle is used even if it is above y, so a point slightly under the terrain still finds it.
    return ground <= y + 0.0001
      ? Math.max(best, ground)
      : Math.max(best, Math.min(ground, this.cellAt(x, z).smooth ? this.terrainH(x, z) : -INF));
  }

  /** Where something stands that is put there, from a height that is a person's when left out. */
  spawnY(x: number, z: number, from?: number, clearance = 0): number {
    const cell = this.cellAt(x, z);
    // Starting 2.2 above the floor but below the ceiling keeps roofs from being chosen: with the
    // floor at 0 and the ceiling at 2 the search starts at 1.95.
    const start = from ?? Math.min(cell.c - 0.05, (cell.smooth ? this.terrainH(x, z) : cell.f) + 2.2);
    const y = this.surfaceAt(x, z, start, 0.05);
    return (y > -INF ? y : cell.f) + clearance;
  }

  waterAt(x: number, z: number): number {
    return this.cellAt(x, z).wl;
  }

  /** Water of one letter rises or falls. */
  setWater(ch: string, level: number): void {
    // One assignment changes every cell of the letter, because they share the entry. The letter
    // must be in the legend.
    this.legend[ch]!.wl = level;
    this.waterVersion++;
  }

  // ── Moving ──

  /** Slides an upright box of half-width `radius` by `delta`; `pos` is the middle of its base. */
  moveBox(
    pos: Vec,
    radius: number,
    height: number,
    delta: Vec,
    extra: readonly Box[] = [],
    { step = 0 }: MoveOptions = {},
  ): Moved {
    const far = Math.max(Math.abs(delta.x), Math.abs(delta.y), Math.abs(delta.z));
    // Parts are kept shorter than the body so that it cannot jump over a thin box. With radius 0.3
    // a move of 1 is cut into ceil(1 / 0.27) = 4 parts of 0.25.
    const parts = Math.max(1, Math.ceil(far / Math.max(0.08, radius * 0.9)));
    const [dx, dy, dz] = [delta.x / parts, delta.y / parts, delta.z / parts];
    const reach = radius + 0.1;
    const near = this.gather(
      Math.min(pos.x, pos.x + delta.x) - reach,
      Math.min(pos.z, pos.z + delta.z) - reach,
      Math.max(pos.x, pos.x + delta.x) + reach,
      Math.max(pos.z, pos.z + delta.z) + reach,
    );
    // What one stands in already cannot be in the way, or nobody would ever get out of it.
    for (const box of extra) if (!isWithin(box, pos.x, pos.y, pos.z, radius, height, radius)) near.push(box);
    const moved: Moved = { ground: false };
    for (let part = 0; part < parts; part++) {
      // Changes pos in place. An axis that has been stopped stays stopped for the remaining parts
      // while the others go on, which makes a body slide along a wall.
      if (dx && !moved.x) moved.x = this.slide(pos, 'x', dx, radius, height, near, step);
      if (dz && !moved.z) moved.z = this.slide(pos, 'z', dz, radius, height, near, step);
      // Runs even when dy is 0, since this is what finds the ground under someone standing still.
      if (!moved.y) moved.y = this.fall(pos, dy, radius, height, near, moved);
    }
    return moved;
  }

  private slide(
    pos: Vec,
    axis: 'x' | 'z',
    by: number,
    r: number,
    height: number,
    near: readonly Box[],
    step: number,
  ): Box | undefined {
    const before = pos[axis];
    const low = pos.y;
    pos[axis] += by;
    for (let climbed = 0; climbed < 3; climbed++) {
      const box = firstOver(near, pos.x, pos.y, pos.z, r, height, r);
      if (!box) break;
      // The ledge is measured from the height before the move. With a step of 0.5 and feet at 0, a
      // top at 0.4 lifts the body to 0.401 if there is room, while a top at 0.6 undoes the move
      // and returns the box.
      const ledge = box.y2 - low;
      if (step > 0 && ledge <= step && !firstOver(near, pos.x, box.y2 + 0.001, pos.z, r, height, r)) {
        pos.y = box.y2 + 0.001;
        continue;
      }
      pos[axis] = before;
      pos.y = low;
      return box;
    }
    const rise = this.heightFieldAt(pos.x, pos.z, 0.9 * r, pos.y) - pos.y;
    if (rise <= 0) return undefined;
    const ahead = Math.sign(by) * 0.35;
    // Looks a little ahead, because a short part rises so little that a walker could otherwise
    // creep up any slope bit by bit.
    const next =
      this.heightFieldAt(pos.x + (axis === 'x' ? ahead : 0), pos.z + (axis === 'z' ? ahead : 0), 0.5 * r, pos.y) -
      pos.y;
    if (
      rise > Math.max(0.12, step) ||
      (step > 0 && next > 0.75) ||
      firstOver(near, pos.x, pos.y + rise, pos.z, r, height, r)
    ) {
      // Both values go back, so a ledge climbed earlier in this call is undone too.
      pos[axis] = before;
      pos.y = low;
      return slope;
    }
    pos.y += rise;
    return undefined;
  }

  private fall(pos: Vec, by: number, r: number, height: number, near: readonly Box[], moved: Moved): Box | undefined {
    pos.y += by;
    const box = firstOver(near, pos.x, pos.y, pos.z, r, height, r);
    // Only a shallow overlap is a landing: a fall of 0.1 accepts tops less than 0.3 above the
    // feet, a fall of 0.5 less than 0.55. When rising, the head stops just under the box instead,
    // but never below the starting height.
    if (box && by <= 0 && box.y2 - pos.y < Math.max(0.3, -by + 0.05)) {
      pos.y = box.y2;
      moved.ground = true;
    } else if (box && by > 0) pos.y = Math.min(pos.y, Math.max(pos.y - by, box.y1 - height - 0.001));
    // Asks with the height before the fall, so a ramp whose base was passed during this part still
    // counts.
    const ground = this.heightFieldAt(pos.x, pos.z, 0.9 * r, pos.y + (by < 0 ? -by : 0));
    if (ground >= pos.y - 0.001 && by <= 0) {
      pos.y = Math.max(pos.y, ground);
      moved.ground = true;
      return box ?? slope;
    }
    return box;
  }

  // ── Rays ──

  /** The nearest thing that a ray hits; what is `clear` lets sight and bullets through. */
  raycast(o: Vec, d: Vec, most: number, isSight = true): Hit | undefined {
    const { w, h } = this;
    let [i, j] = [Math.floor(o.x / CELL), Math.floor(o.z / CELL)];
    const [si, sj] = [d.x > 0 ? 1 : -1, d.z > 0 ? 1 : -1];
    const perX = Math.abs(CELL / (d.x || 1e-12));
    const perZ = Math.abs(CELL / (d.z || 1e-12));
    let nextX = (d.x > 0 ? (i + 1) * CELL - o.x : o.x - i * CELL) / Math.abs(d.x || 1e-12);
    let nextZ = (d.z > 0 ? (j + 1) * CELL - o.z : o.z - j * CELL) / Math.abs(d.z || 1e-12);
    let best: (RayHit & { tex: string; box?: Box }) | undefined;
    const setHit = (t: number, n: Vec, tex: string, box?: Box) => {
      if (t <= most && (!best || t < best.t)) best = { t, n, tex, ...(box && { box }) };
    };
    for (let t0 = 0; t0 <= most; ) {
      const t1 = Math.min(nextX, nextZ);
      if (i >= 0 && j >= 0 && i < w && j < h) {
        const boxes = this.boxHash[j * w + i];
        if (boxes)
          for (const index of boxes) {
            const box = this.boxes[index]!;
            if (isSight && box.clear) continue;
            const hit = rayBox(o, d, box, best ? best.t : most);
            if (hit) setHit(hit.t, hit.n, box.tex, box);
          }
        const ramps = this.rampHash[j * w + i];
        if (ramps) for (const index of ramps) this.rayRamp(this.ramps[index]!, o, d, setHit);
        const cell = this.cells[j * w + i]!;
        if (cell.smooth) this.rayTerrain(i, j, o, d, t0, Math.min(t1, most), setHit, cell);
      }
      // A box can reach beyond this cell, so its hit may lie further on than something in the next
      // one. The search ends only when the best hit is before the cell's exit.
      if (best && best.t <= t1) break;
      // Outside the grid and heading away, nothing more can be met; a ray that starts outside but
      // heads inwards goes on.
      if ((i < 0 && si < 0) || (j < 0 && sj < 0) || (i >= w && si > 0) || (j >= h && sj > 0)) break;
      t0 = t1;
      if (nextX < nextZ) {
        nextX += perX;
        i += si;
      } else {
        nextZ += perZ;
        j += sj;
      }
    }
    return best && { ...best, point: vadd(o, d, best.t) };
  }

  private rayRamp(ramp: Ramp, o: Vec, d: Vec, setHit: (t: number, n: Vec, tex: string) => void): void {
    const { x1, x2, z1, z2, tex } = ramp;
    const at = (x: number, z: number) => vec(x, this.rampH(ramp, x, z), z);
    // Tests only the sloping face, as two triangles; a ramp has no sides for rays.
    const [a, b, c, e] = [at(x1, z1), at(x2, z1), at(x2, z2), at(x1, z2)];
    const hit = rayTri(o, d, a, b, c) ?? rayTri(o, d, a, c, e);
    if (hit) setHit(hit.t, hit.n, tex);
  }

  rayTerrain(
    i: number,
    j: number,
    o: Vec,
    d: Vec,
    t0: number,
    t1: number,
    setHit: (t: number, n: Vec, tex: string) => void,
    e: Legend,
  ): void {
    const point = (a: number, b: number) => vec(a * CELL, this.cornerH(a, b), b * CELL);
    const [p00, p10, p01, p11] = [point(i, j), point(i + 1, j), point(i, j + 1), point(i + 1, j + 1)];
    for (const hit of [rayTri(o, d, p00, p11, p10), rayTri(o, d, p00, p01, p11)])
      if (hit && hit.t >= t0 - 0.0001 && hit.t <= t1 + 0.0001) setHit(hit.t, hit.n, e.t);
    const [x, z] = [o.x + d.x * (t0 + 1e-6), o.z + d.z * (t0 + 1e-6)];
    // A ray that is already under the terrain when it enters the cell hits at once, with a normal
    // straight up.
    if (o.y + d.y * t0 < this.terrainH(x, z) - 0.05) setHit(t0, vec(0, 1, 0), e.t);
  }

  lineClear(a: Vec, b: Vec): boolean {
    const way = vsub(b, a);
    const far = vlen(way);
    // The last 0.02 is left out so that the surface on which b lies does not block the view of it.
    return far < 0.001 || !this.raycast(a, vscale(way, 1 / far), far - 0.02);
  }

  // ── Light ──

  /** Light that reaches a point whose surface looks along `n`. Without `isExact`, lamps shine through walls. */
  bakeLight(x: number, y: number, z: number, n: Vec, isExact = true): [number, number, number] {
    const { sun, sunCol, ambient } = this.def.weather;
    // Moved off the surface, so that the rays do not hit the very wall being lit.
    const p = vec(x + n.x * 0.06, y + n.y * 0.06, z + n.z * 0.06);
    // A floor takes the full sky share, a wall 0.7 and a ceiling 0.4.
    const sky = this.exposure(p) * (0.7 + 0.3 * n.y);
    const out: [number, number, number] = [0.23 + ambient[0] * sky, 0.23 + ambient[1] * sky, 0.25 + ambient[2] * sky];
    const facing = vdot(n, sun);
    if (facing > 0 && sky > 0 && !this.raycast(p, sun, 90))
      for (let at = 0; at < 3; at++) out[at]! += sunCol[at]! * facing;
    for (const lamp of this.def.lamps) {
      const way = vec(lamp.x - p.x, lamp.y - p.y, lamp.z - p.z);
      const far = vlen(way);
      if (far >= lamp.reach) continue;
      const dir = vscale(way, 1 / (far || 1));
      // At half the reach the first factor is about 0.33; a surface facing the lamp gets all of
      // that, one turned away 0.35 of it. The sum is not capped at 1.
      const strength = (1 - far / lamp.reach) ** 1.6 * (0.35 + 0.65 * Math.max(0, vdot(n, dir)));
      if (strength < 0.01 || (isExact && far > 0.4 && this.raycast(p, dir, far - 0.35))) continue;
      for (let at = 0; at < 3; at++) out[at]! += lamp.col[at]! * strength * 2;
    }
    return out;
  }

  /** The light has changed, and with it all that was known of it. */
  lightVersion = 0;
  darken(): void {
    this.lightVersion++;
    // Exposure is kept, since it comes from rays against the geometry and not from lamps.
    this.lightCache.clear();
  }

  /** For whoever stands there; one answer for each cubic metre. */
  lightAt(x: number, y: number, z: number): readonly [number, number, number] {
    const [i, j, k] = [Math.floor(x), Math.floor(y), Math.floor(z)];
    // The point (3.7, 1.2, -0.4) has the key "3,1,-1" and is measured at the cube's middle, (3.5,
    // 1.5, -0.5), from three directions that are averaged.
    const key = `${i},${j},${k}`;
    const known = this.lightCache.get(key);
    if (known) return known;
    const sides = [vec(0, 1, 0), vec(0.7, 0.3, 0.6), vec(-0.7, 0.3, -0.6)];
    const lights = sides.map((n) => this.bakeLight(i + 0.5, j + 0.5, k + 0.5, n));
    const mean = (at: 0 | 1 | 2) => (lights[0]![at] + lights[1]![at] + lights[2]![at]) / 3;
    const light = [mean(0), mean(1), mean(2)] as const;
    this.lightCache.set(key, light);
    return light;
  }

  /** How much of the sky is seen from there, 0 to 1. */
  exposure(p: Vec): number {
    const key = `${Math.round(p.x * 2)},${Math.round(p.y * 2)},${Math.round(p.z * 2)}`;
    const known = this.expoCache.get(key);
    // Compared with undefined because 0, no sky at all, is a valid answer. With five directions,
    // one blocked gives 0.8.
    if (known !== undefined) return known;
    const open = upwards.filter((way) => !this.raycast(p, way, 80)).length / upwards.length;
    this.expoCache.set(key, open);
    return open;
  }
}

/** Ground that is too steep. */
const slope: Box = { x1: 0, y1: 0, z1: 0, x2: 0, y2: INF, z2: 0, solid: true, tex: '', index: -1 };
