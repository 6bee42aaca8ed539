import { GridWays } from '#lib/grid-ways.ts';
import { inStages } from '#lib/in-stages.ts';
import type { Collider, Ground, Land, Light, Marker, RayHit, Tree, Walker, Zone } from '../types.ts';
import { Builder, perTriangle } from './builder.ts';
import { placeFlora } from './flora.ts';
import * as layout from './layout.ts';
import { buildPlaces } from './places.ts';
import { paintTextures, type Texture, texIndex } from './surfaces.ts';
import { N, Terrain } from './terrain.ts';

/** The grid of colliders and trees: cells of so many metres, so many along a side. */
export const CELL = 16;
export const GN = 64;
/** Faces are drawn by squares of so many metres. */
export const BIN = 32;
export const BN = N / BIN;

/** The faces of all structures, by squares of the map. */
export interface Bins {
  data: Float32Array;
  /** First triangle of each square, and one more at the end. */
  start: Uint32Array;
  /** Normals, three numbers a triangle. */
  normals: Float32Array;
}

/** A finished land as plain values, to be sent to another thread. Whoever only draws it gets less. */
export interface BuiltLand {
  ground: Partial<Pick<Terrain, 'height' | 'mat' | 'color' | 'road' | 'forest' | 'water'>>;
  colliders: Collider[];
  zones: Zone[];
  markers: Record<string, Marker>;
  lights: Light[];
  wires: readonly number[];
  bins?: Bins;
  /** Six numbers a tree. */
  trees: Float64Array;
  costs: Float32Array;
}

const cellOf = (value: number) => Math.min(GN - 1, Math.max(0, Math.floor(value / CELL)));
const nobody = new Set<number>();

/** The land with everything that stands on it. Built once, then only asked. */
export class World implements Land {
  readonly seed: number;
  readonly size = N;
  readonly places = layout.places;
  terrain!: Terrain;
  readonly textures: Texture[] = [];
  readonly texIndex = texIndex;
  colliders: Collider[] = [];
  zones: Zone[] = [];
  markers: Record<string, Marker> = {};
  lights: Light[] = [];
  wires: readonly number[] = [];
  bins!: Bins;
  readonly cgrid: number[][] = Array.from({ length: GN * GN }, () => []);
  trees: Tree[] = [];
  readonly treeGrid: number[][] = Array.from({ length: GN * GN }, () => []);
  private ways!: GridWays;
  /** Of every square of four metres that one can cross. */
  private costs: Float32Array = new Float32Array(0);
  private seen = new Uint32Array(0);
  private turn = 0;

  constructor({ seed = 1999, isSliced = false, built }: { seed?: number; isSliced?: boolean; built?: BuiltLand } = {}) {
    this.seed = seed;
    if (built) this.take(built);
    else if (!isSliced) for (const _ of this.build());
  }

  /**
   * In pieces, for a loading screen that tells the truth: what is being made, and the share that is done. The textures
   * may be left to somebody else.
   */
  build(withTextures = true): Generator<{ stage: string; share: number }> {
    this.terrain = new Terrain(this.seed, true);
    return inStages([
      { name: 'земля', weight: 10, steps: () => this.terrain.generate() },
      ...(withTextures ? [{ name: 'краски', weight: 6, steps: () => paintTextures(this.textures) } as const] : []),
      { name: 'места', weight: 2, steps: () => this.buildStructures() },
      { name: 'лес', weight: 1, steps: () => this.growFlora() },
      { name: 'тропы', weight: 1, steps: () => this.buildNav() },
    ]);
  }

  /** What `new World({ built })` makes the same land of. */
  pack(): BuiltLand {
    const { colliders, zones, markers, lights, wires, bins, costs, terrain } = this;
    const { height, mat, color, road, forest, water } = terrain;
    const trees = Float64Array.from(this.trees.flatMap(({ x, y, z, h, kind, r }) => [x, y, z, h, kind, r]));
    const ground = { height, mat, color, road, forest, water };
    return { ground, colliders, zones, markers, lights, wires, bins, trees, costs };
  }

  private take({ ground, trees, costs, ...rest }: BuiltLand): void {
    this.terrain = Object.assign(new Terrain(this.seed, true), ground);
    Object.assign(this, rest);
    this.buildColliderGrid();
    for (let at = 0; at < trees.length; at += 6) {
      const [x, y, z] = [trees[at]!, trees[at + 1]!, trees[at + 2]!];
      this.trees.push({ x, y, z, h: trees[at + 3]!, kind: trees[at + 4]!, r: trees[at + 5]! });
    }
    this.gridTrees();
    this.openWays(costs);
  }

  private *buildStructures(): Generator<number> {
    const builder = new Builder(texIndex);
    yield* buildPlaces(builder, this.terrain);
    this.colliders = builder.colliders;
    this.zones = builder.zones;
    this.markers = builder.markers;
    this.lights = builder.lights;
    this.wires = builder.wires;
    const { tris } = builder;
    this.bins = bake(tris);
    this.buildColliderGrid();
    this.nameYards();
  }

  buildColliderGrid(): void {
    for (const cell of this.cgrid) cell.length = 0;
    this.colliders.forEach((each, index) => {
      each.r = Math.hypot(each.hx, each.hy);
      this.cells(each.x, each.y, each.r, (cell) => this.cgrid[cell]!.push(index));
    });
    this.seen = new Uint32Array(this.colliders.length);
  }

  /** Every place has a point of its name where one can stand, and a fire or at least a middle to meet at. */
  private nameYards(): void {
    for (const { id, x, y } of Object.values(this.places)) {
      const [px, py] = this.nearestWalkable(x, y, 20) ?? [x, y];
      const here = { x: px, y: py, z: this.groundAt(px, py, this.heightAt(px, py)).h };
      this.markers[id] ??= here;
      this.markers[`camp_${id}`] ??= this.markers[`fire_${id}`] ?? here;
    }
  }

  private *growFlora(): Generator<number> {
    this.trees = placeFlora(this);
    yield 0.8;
    this.gridTrees();
  }

  private gridTrees(): void {
    for (const [index, tree] of this.trees.entries()) this.treeGrid[cellOf(tree.y) * GN + cellOf(tree.x)]!.push(index);
  }

  private cells(x: number, y: number, r: number, act: (cell: number) => void): void {
    for (let row = cellOf(y - r); row <= cellOf(y + r); row++) {
      for (let column = cellOf(x - r); column <= cellOf(x + r); column++) act(row * GN + column);
    }
  }

  collidersNear(x: number, y: number, r = 2): Set<number> {
    let near = nobody;
    this.cells(x, y, r, (cell) => {
      for (const index of this.cgrid[cell]!) {
        if (near === nobody) near = new Set();
        near.add(index);
      }
    });
    return near;
  }

  /** The same without a set, for what is asked many times in a frame. */
  private eachCollider(x: number, y: number, r: number, act: (each: Collider) => void): void {
    const turn = ++this.turn;
    this.cells(x, y, r, (cell) => {
      for (const index of this.cgrid[cell]!) {
        if (this.seen[index] === turn) continue;
        this.seen[index] = turn;
        act(this.colliders[index]!);
      }
    });
  }

  treesNear(x: number, y: number, r: number): Tree[] {
    const near: Tree[] = [];
    this.cells(x, y, r, (cell) => {
      for (const index of this.treeGrid[cell]!) near.push(this.trees[index]!);
    });
    return near;
  }

  insideCollider(
    each: { x: number; y: number; hx: number; hy: number; c: number; s: number },
    x: number,
    y: number,
    margin = 0,
  ): boolean {
    const [dx, dy] = [x - each.x, y - each.y];
    return (
      Math.abs(dx * each.c + dy * each.s) < each.hx + margin && Math.abs(-dx * each.s + dy * each.c) < each.hy + margin
    );
  }

  colliderTop(each: Collider, x: number, y: number): number {
    if (each.z2 === undefined) return each.z1;
    const along = ((x - each.x) * each.c + (y - each.y) * each.s) / each.hx;
    return each.z1 + ((each.z2 - each.z1) * (Math.min(1, Math.max(-1, along)) + 1)) / 2;
  }

  blockedByStructure(x: number, y: number, margin: number): boolean {
    for (const index of this.collidersNear(x, y, margin + 2)) {
      if (this.insideCollider(this.colliders[index]!, x, y, margin)) return true;
    }
    return this.zones.some((zone) => this.insideCollider(zone, x, y, margin));
  }

  heightAt(x: number, y: number): number {
    return this.terrain.heightAt(x, y);
  }

  waterAt(x: number, y: number): number {
    return Math.max(0, -this.terrain.heightAt(x, y));
  }

  surfaceAt(x: number, y: number): string {
    return this.terrain.surfaceAt(x, y);
  }

  groundAt(x: number, y: number, z: number, step = 0.55): Ground {
    const ground: Ground = { h: this.terrain.heightAt(x, y) };
    this.eachCollider(x, y, 1, (each) => {
      if (!each.walk || !this.insideCollider(each, x, y, 0.05)) return;
      const top = this.colliderTop(each, x, y);
      if (top > ground.h && top <= z + step) Object.assign(ground, { h: top, mat: each.mat });
    });
    return ground;
  }

  zoneAt(x: number, y: number, z: number): Zone | undefined {
    let found: Zone | undefined;
    for (const zone of this.zones) {
      if (z < zone.z0 || z > zone.z1 + 0.5) continue;
      const [dx, dy] = [x - zone.x, y - zone.y];
      if (Math.abs(dx * zone.c + dy * zone.s) > zone.hx || Math.abs(-dx * zone.s + dy * zone.c) > zone.hy) continue;
      if (!found || (zone.indoor && !found.indoor)) found = zone;
    }
    return found;
  }

  walkable(x: number, y: number): boolean {
    if (x < 8 || y < 8 || x > N - 8 || y > N - 8) return false;
    const land = this.terrain.heightAt(x, y);
    let deck = land;
    let isBlocked = false;
    this.eachCollider(x, y, 1, (each) => {
      if (!this.insideCollider(each, x, y, 0.3)) return;
      const top = this.colliderTop(each, x, y);
      // Piers, rafts and the bridge carry whoever cannot wade.
      if (land < -0.9 && each.walk && top > 0 && this.insideCollider(each, x, y, -0.3)) deck = Math.max(deck, top);
      else if (top > Math.max(land, 0) + 0.55 && each.z0 < land + 1.7) isBlocked = true;
    });
    if (deck < -0.9 || (isBlocked && deck === land)) return false;
    if (deck > land) return true;
    if (this.terrain.heightAt(x + 0.7, y) - land > 0.8 || this.terrain.heightAt(x, y + 0.7) - land > 0.8) return false;
    return !this.treesNear(x, y, 1).some((tree) => Math.hypot(tree.x - x, tree.y - y) < tree.r + 0.35);
  }

  nearestWalkable(x: number, y: number, maxR = 8): [number, number] | undefined {
    if (this.walkable(x, y)) return [x, y];
    for (let r = 1; r <= maxR; r++) {
      for (let k = 0; k < 16; k++) {
        const angle = (k / 16) * 2 * Math.PI;
        const [px, py] = [x + r * Math.cos(angle), y + r * Math.sin(angle)];
        if (this.walkable(px, py)) return [px, py];
      }
    }
    return undefined;
  }

  /** Where a segment enters a collider, as a share of its length; or nothing. */
  private enters(
    each: Collider,
    x: number,
    y: number,
    z: number,
    dx: number,
    dy: number,
    dz: number,
  ): number | undefined {
    const [ox, oy] = [x - each.x, y - each.y];
    const start = [ox * each.c + oy * each.s, -ox * each.s + oy * each.c, z];
    const along = [dx * each.c + dy * each.s, -dx * each.s + dy * each.c, dz];
    const low = [-each.hx, -each.hy, each.z0];
    const high = [each.hx, each.hy, each.z2 === undefined ? each.z1 : (each.z1 + each.z2) / 2];
    let [from, to] = [0, 1];
    for (let axis = 0; axis < 3; axis++) {
      const [o, d] = [start[axis]!, along[axis]!];
      if (Math.abs(d) < 1e-9) {
        if (o < low[axis]! || o > high[axis]!) return undefined;
        continue;
      }
      const [a, b] = [(low[axis]! - o) / d, (high[axis]! - o) / d];
      from = Math.max(from, Math.min(a, b));
      to = Math.min(to, Math.max(a, b));
      if (from > to) return undefined;
    }
    return from;
  }

  /** The nearest collider on a segment. */
  private structureOn(
    x: number,
    y: number,
    z: number,
    dx: number,
    dy: number,
    dz: number,
  ): { at: number; mat: string } | undefined {
    let found: { at: number; mat: string } | undefined;
    const length = Math.hypot(dx, dy);
    const turn = ++this.turn;
    for (let walked = 0; ; walked += CELL / 2) {
      const share = length ? Math.min(1, walked / length) : 1;
      this.cells(x + dx * share, y + dy * share, 1, (cell) => {
        for (const index of this.cgrid[cell]!) {
          if (this.seen[index] === turn) continue;
          this.seen[index] = turn;
          const each = this.colliders[index]!;
          const at = this.enters(each, x, y, z, dx, dy, dz);
          if (at !== undefined && (!found || at < found.at)) found = { at, mat: each.mat };
        }
      });
      if (share >= 1) return found;
    }
  }

  lineOfSight(x0: number, y0: number, z0: number, x1: number, y1: number, z1: number): boolean {
    const [dx, dy, dz] = [x1 - x0, y1 - y0, z1 - z0];
    const steps = Math.ceil(Math.hypot(dx, dy) / 1.5);
    for (let k = 1; k < steps; k++) {
      const share = k / steps;
      if (z0 + dz * share < this.terrain.heightAt(x0 + dx * share, y0 + dy * share)) return false;
    }
    return !this.structureOn(x0, y0, z0, dx, dy, dz);
  }

  ray(x: number, y: number, z: number, dx: number, dy: number, dz: number, most: number): RayHit | undefined {
    let found: RayHit | undefined;
    const hit = (t: number, what: RayHit['what'], mat: string) => {
      if (t >= 0 && t < (found?.t ?? most)) found = { t, x: x + dx * t, y: y + dy * t, z: z + dz * t, what, mat };
    };
    const ground = this.terrain.raycast(x, y, z, dx, dy, dz, most);
    if (ground) hit(ground.t, 'ground', this.surfaceAt(ground.x, ground.y));
    if (dz < 0 && z > 0) {
      const t = -z / dz;
      if (this.terrain.heightAt(x + dx * t, y + dy * t) < -0.05) hit(t, 'water', 'water');
    }
    const reach = found?.t ?? most;
    const structure = this.structureOn(x, y, z, dx * reach, dy * reach, dz * reach);
    if (structure) hit(structure.at * reach, 'structure', structure.mat);
    this.trunksOn(x, y, z, dx, dy, dz, found?.t ?? reach, (t) => hit(t, 'tree', 'wood'));
    return found;
  }

  private trunksOn(
    x: number,
    y: number,
    z: number,
    dx: number,
    dy: number,
    dz: number,
    most: number,
    hit: (t: number) => void,
  ): void {
    const flat = Math.hypot(dx, dy);
    if (flat < 0.01) return;
    for (let walked = 0; walked <= most; walked += CELL) {
      for (const tree of this.treesNear(x + dx * walked, y + dy * walked, 8)) {
        const t = ((tree.x - x) * dx + (tree.y - y) * dy) / (flat * flat);
        if (t < 0 || t > most || tree.r < 0.05) continue;
        if (Math.hypot(x + dx * t - tree.x, y + dy * t - tree.y) < tree.r && z + dz * t < tree.z + tree.h * 0.8) hit(t);
      }
    }
  }

  move(walker: Walker, dx: number, dy: number): void {
    const steps = Math.max(1, Math.ceil(Math.hypot(dx, dy) / 0.25));
    for (let k = 0; k < steps; k++) this.shift(walker, dx / steps, dy / steps);
  }

  private shift(walker: Walker, dx: number, dy: number): void {
    const { r = 0.35, height = 1.75, z } = walker;
    const [fromX, fromY] = [walker.x, walker.y];
    let x = Math.min(N - 8, Math.max(8, fromX + dx));
    let y = Math.min(N - 8, Math.max(8, fromY + dy));
    for (let pass = 0; pass < 2; pass++) {
      this.eachCollider(x, y, r + 0.5, (each) => {
        if (each.z0 >= z + height || this.colliderTop(each, x, y) <= z + 0.55) return;
        const [ox, oy] = [x - each.x, y - each.y];
        const [lx, ly] = [ox * each.c + oy * each.s, -ox * each.s + oy * each.c];
        const nearX = Math.min(each.hx, Math.max(-each.hx, lx));
        const nearY = Math.min(each.hy, Math.max(-each.hy, ly));
        let [awayX, awayY] = [lx - nearX, ly - nearY];
        const away = Math.hypot(awayX, awayY);
        if (away >= r) return;
        if (away > 1e-6) [awayX, awayY] = [(awayX / away) * (r - away), (awayY / away) * (r - away)];
        else if (each.hx - Math.abs(lx) < each.hy - Math.abs(ly))
          [awayX, awayY] = [Math.sign(lx || 1) * (each.hx - Math.abs(lx) + r), 0];
        else [awayX, awayY] = [0, Math.sign(ly || 1) * (each.hy - Math.abs(ly) + r)];
        x += awayX * each.c - awayY * each.s;
        y += awayX * each.s + awayY * each.c;
      });
      for (const tree of this.treesNear(x, y, 1)) {
        if (tree.r < 0.05) continue;
        const away = Math.hypot(x - tree.x, y - tree.y);
        if (away >= r + tree.r || away < 1e-6) continue;
        x += ((x - tree.x) / away) * (r + tree.r - away);
        y += ((y - tree.y) / away) * (r + tree.r - away);
      }
    }
    const before = this.terrain.heightAt(fromX, fromY);
    const after = this.terrain.heightAt(x, y);
    const isOnLand = z < before + 0.6 && this.groundAt(x, y, z).mat === undefined;
    const isTooSteep = after - before > 1.25 * Math.hypot(x - fromX, y - fromY) + 0.02;
    const isTooDeep = after < -1.3 && after < before;
    if (isOnLand && (isTooSteep || isTooDeep)) return;
    walker.x = x;
    walker.y = y;
  }

  /** Squares of four metres; ways prefer the roads. */
  private *buildNav(): Generator<number> {
    const size = N / 4;
    const cost = new Float32Array(size * size);
    const isOpen = (x: number, y: number) => this.walkable(x, y);
    for (let row = 0; row < size; row++) {
      for (let column = 0; column < size; column++) {
        const [x, y] = [column * 4 + 2, row * 4 + 2];
        if (!isOpen(x, y) && !isOpen(x + 1.2, y + 1.2)) continue;
        const wet = this.terrain.heightAt(x, y) < -0.2 ? 1.5 : 0;
        cost[row * size + column] = 1.6 + wet - 0.6 * this.terrain.road[y * N + x]!;
      }
      if (row % 64 === 63) yield row / size;
    }
    // Walls are dear: a way leads round a house and through the gate of a fence, but still into a room if that is the goal.
    for (const { x, y, z0, z1, hx, hy, c, s, r } of this.colliders) {
      const land = this.terrain.heightAt(x, y);
      if (r < 0.4 || z1 < Math.max(0, land) + 0.6 || z0 > land + 1.7) continue;
      for (let a = -hx; a <= hx; a += Math.min(2, 2 * hx)) {
        for (let b = -hy; b <= hy; b += Math.min(2, 2 * hy)) {
          const cell = Math.floor((y + a * s + b * c) / 4) * size + Math.floor((x + a * c - b * s) / 4);
          if (cost[cell]! > 0) cost[cell] = 30;
        }
      }
    }
    this.openWays(cost);
  }

  private openWays(cost: Float32Array): void {
    const size = N / 4;
    this.costs = cost;
    this.ways = new GridWays({
      width: size,
      height: size,
      allowed: (x, y) => cost[y * size + x]! > 0,
      cost: (x, y) => cost[y * size + x]!,
      corners: 'both',
    });
  }

  path(x0: number, y0: number, x1: number, y1: number): [number, number][] {
    const cell = (value: number) => Math.min(N / 4 - 1, Math.max(0, Math.floor(value / 4)));
    const way = this.ways.find({ x: cell(x0), y: cell(y0) }, { x: cell(x1), y: cell(y1) }, { partial: true });
    if (!way) return [];
    const points = way.slice(0, -1).map(({ x, y }): [number, number] => [x * 4 + 2, y * 4 + 2]);
    return [...points, [x1, y1]];
  }
}

function bake(tris: Float64Array): Bins {
  const count = tris.length / perTriangle;
  const binOf = (tri: number) => {
    const middle = (axis: number) =>
      (tris[tri * perTriangle + axis]! + tris[tri * perTriangle + 5 + axis]! + tris[tri * perTriangle + 10 + axis]!) /
      3;
    const at = (value: number) => Math.min(BN - 1, Math.max(0, Math.floor(value / BIN)));
    return at(middle(1)) * BN + at(middle(0));
  };
  const bins = Array.from({ length: count }, (_, tri) => binOf(tri));
  const start = new Uint32Array(BN * BN + 1);
  for (const bin of bins) start[bin + 1]!++;
  for (let bin = 0; bin < BN * BN; bin++) start[bin + 1]! += start[bin]!;
  const next = start.slice();
  const data = new Float32Array(tris.length);
  const normals = new Float32Array(count * 3);
  bins.forEach((bin, tri) => {
    const at = next[bin]!++;
    for (let k = 0; k < perTriangle; k++) data[at * perTriangle + k] = tris[tri * perTriangle + k]!;
    const p = tri * perTriangle;
    const [ax, ay, az] = [tris[p + 5]! - tris[p]!, tris[p + 6]! - tris[p + 1]!, tris[p + 7]! - tris[p + 2]!];
    const [bx, by, bz] = [tris[p + 10]! - tris[p]!, tris[p + 11]! - tris[p + 1]!, tris[p + 12]! - tris[p + 2]!];
    const [nx, ny, nz] = [ay * bz - az * by, az * bx - ax * bz, ax * by - ay * bx];
    const length = Math.sqrt(nx * nx + ny * ny + nz * nz) || 1;
    normals[at * 3] = nx / length;
    normals[at * 3 + 1] = ny / length;
    normals[at * 3 + 2] = nz / length;
  });
  return { data, start, normals };
}
