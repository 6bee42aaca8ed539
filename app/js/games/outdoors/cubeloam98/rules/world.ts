/*
 * Holds the blocks, states and light of the land in chunks and keeps them consistent when
 * something changes. A chunk is made with bare terrain, then decorated and overlaid with edits,
 * then lit; advance does this piece by piece, and only chunks of stage 2 take part in ticks.
 * setBlock records a change as an edit, updates height and light, and passes the effect on to
 * neighbors, which may call it again. Falling and breaking blocks are reported through events, and
 * work due later waits in fluidQueue and later until tick reaches it.
 */
import { BLOCKS, type Block, idOf } from './blocks.ts';
import './kinds.ts';
import { type Box, blockBox, doorBits, type Point, rayBox } from './boxes.ts';
import { CH, Chunk, ckey, idx } from './chunk.ts';
import { type Chance, makeRandom } from './core.ts';
import { flow } from './fluids.ts';
import { Generator } from './gen.ts';
import type { Stack } from './inventory.ts';
import { isLeaves, isLog } from './kinds.ts';
import { lightChunk, propagate, removeLight } from './light.ts';

export const DIRS = [
  [1, 0, 0],
  [-1, 0, 0],
  [0, 1, 0],
  [0, -1, 0],
  [0, 0, 1],
  [0, 0, -1],
] as const;

/**
 * tick splits this text at the commas again, and restore in save.ts accepts only this form for
 * waiting work, so it cannot change alone.
 */
export const key3 = (x: number, y: number, z: number): string => `${x},${y},${z}`;

export interface BlockHit {
  /**
   * Counted in lengths of the ray's direction vector, so it is a distance in blocks only if that
   * vector has length 1.
   */
  t: number;
  x: number;
  y: number;
  z: number;
  id: number;
  face: number;
}
export type WorldEvent =
  | { type: 'fall'; x: number; y: number; z: number; id: number }
  | { type: 'break'; x: number; y: number; z: number; id: number; silent?: boolean };
export type BlockEntity =
  | { type: 'chest'; slots: (Stack | null)[] }
  | { type: 'furnace'; slots: (Stack | null)[]; burn: number; burnMax: number; cook: number }
  | { type: 'sign'; text: string };

/** What lies on the ground and goes with it. */
const lying = new Set(['cross', 'half', 'layer', 'pad']);
/** Crops and the ticks until they are the next kind; in the dark they wait. */
const growing = new Map([
  [idOf('wheat_young'), [idOf('wheat_green'), 3200]],
  [idOf('wheat_green'), [idOf('wheat_ripe'), 3200]],
  [idOf('beet_young'), [idOf('beet_ripe'), 5200]],
]);
const around = [-1, 0, 1].flatMap((dx) => [-1, 0, 1].map((dz) => [dx, dz] as const));

export class World {
  readonly seed: number;
  readonly chunks = new Map<number, Chunk>();
  /**
   * By chunk key, then by cell, as id + 256 * meta. They stay when dropFar removes the chunk, as
   * the seed alone could not bring the changes back.
   */
  readonly edits = new Map<number, Map<number, number>>();
  /** Edits as they were last written down; whatever changes drops out. */
  readonly packedEdits = new Map<number, string>();
  readonly blockEntities = new Map<string, BlockEntity>();
  readonly gen: Generator;
  readonly fluidQueue = new Map<string, number>();
  /** Leaves without a trunk and crops: when they change. */
  readonly later = new Map<string, number>();
  events: WorldEvent[] = [];
  tickCount = 0;
  readonly rng: Chance;
  /**
   * Answer of the last successful lookup in chunkAt, which spares the map when the next cell lies
   * in the same chunk.
   */
  lastChunk: Chunk | null = null;

  constructor({ seed }: { seed: number }) {
    this.seed = seed >>> 0;
    this.gen = new Generator(this.seed);
    this.rng = makeRandom(this.seed ^ 0x5bd1e995);
  }

  // ── What is where ──

  chunkAt(x: number, z: number): Chunk | undefined {
    // The shift rounds down for whole numbers, -1 going to chunk -1, but it cuts fractions first:
    // -0.5 lands in chunk 0. Floor before calling.
    const [cx, cz] = [x >> 4, z >> 4];
    const last = this.lastChunk;
    if (last && last.cx === cx && last.cz === cz) return last;
    const chunk = this.chunks.get(ckey(cx, cz));
    if (chunk) this.lastChunk = chunk;
    return chunk;
  }

  getBlock(x: number, y: number, z: number): number {
    // Four bits x, four bits z, six bits y: x 1, y 3, z 2 gives 1024 + 128 + 3 = 1155. Chunks not
    // loaded and heights outside read as 0; reading never creates a chunk.
    return y < 0 || y >= CH ? 0 : (this.chunkAt(x, z)?.blocks[((x & 15) << 10) | ((z & 15) << 6) | y] ?? 0);
  }
  getMeta(x: number, y: number, z: number): number {
    return y < 0 || y >= CH ? 0 : (this.chunkAt(x, z)?.meta[((x & 15) << 10) | ((z & 15) << 6) | y] ?? 0);
  }
  getSky(x: number, y: number, z: number): number {
    // Light shares one byte: sky in the upper four bits, lamps in the lower four, so 0xf3 is sky
    // 15 and lamp 3.
    if (y >= CH) return 15;
    return y < 0 ? 0 : (this.chunkAt(x, z)?.light[((x & 15) << 10) | ((z & 15) << 6) | y] ?? 0) >> 4;
  }
  getBlockLight(x: number, y: number, z: number): number {
    return y < 0 || y >= CH ? 0 : (this.chunkAt(x, z)?.light[((x & 15) << 10) | ((z & 15) << 6) | y] ?? 0) & 15;
  }
  setBlockLight(x: number, y: number, z: number, level: number): void {
    const chunk = this.chunkAt(x, z);
    if (!chunk || y < 0 || y >= CH) return;
    const cell = idx(x & 15, y, z & 15);
    // Leaves the sky half alone; level must lie within 0 to 15 or it would spill into it.
    chunk.light[cell] = (chunk.light[cell]! & 0xf0) | level;
    this.markChanged(chunk, x, z);
  }

  blockBox(x: number, y: number, z: number): Box | undefined {
    const kind = this.kindAt(x, y, z);
    return kind.id === 0 ? undefined : blockBox(kind, this.getMeta(x, y, z));
  }
  kindAt(x: number, y: number, z: number): Block {
    return BLOCKS[this.getBlock(x, y, z)]!;
  }

  /** From cell to cell along the ray; what is smaller than its cell may be missed. */
  raycast(from: Point, way: Point, maxDist: number, liquids = false): BlockHit | null {
    const cell = from.map(Math.floor);
    // The t at which the ray crosses the next border on each axis. From 0.25 with a part of 0.5
    // that is 1.5, and then 2 more for each cell; an axis without motion is never chosen while
    // another moves.
    const next = way.map((part, axis) =>
      part === 0 ? Number.POSITIVE_INFINITY : ((part > 0 ? cell[axis]! + 1 : cell[axis]!) - from[axis]!) / part,
    );
    for (let t = 0; t <= maxDist; ) {
      const [x, y, z] = cell as [number, number, number];
      const kind = this.kindAt(x, y, z);
      // When liquids are asked for, only those with meta 0 are added, and they are hit as a full
      // cube.
      if (kind.selectable || (liquids && kind.liquid && this.getMeta(x, y, z) === 0)) {
        const box = kind.liquid ? blockBox({ model: 'cube' }, 0) : blockBox(kind, this.getMeta(x, y, z));
        const hit = rayBox(from, way, [x + box.x0, y + box.y0, z + box.z0], [x + box.x1, y + box.y1, z + box.z1]);
        if (hit && hit.t <= maxDist) return { t: hit.t, x, y, z, id: kind.id, face: hit.face };
      }
      const axis = next[0]! < next[1]! ? (next[0]! < next[2]! ? 0 : 2) : next[1]! < next[2]! ? 1 : 2;
      t = next[axis]!;
      cell[axis] = cell[axis]! + Math.sign(way[axis]!);
      next[axis] = next[axis]! + Math.abs(1 / way[axis]!);
    }
    return null;
  }

  // ── Changes ──

  /** Writes a block; everything that changes after the land was made is an edit, whoever did it. */
  setBlock(x: number, y: number, z: number, id: number, meta = 0, { update = true } = {}): void {
    if (y < 0 || y >= CH) return;
    const chunk = this.ensureChunk(x >> 4, z >> 4);
    const cell = idx(x & 15, y, z & 15);
    const oldId = chunk.blocks[cell]!;
    // Ends chains of updates: writing what is already there records nothing and wakes no neighbor.
    if (oldId === id && chunk.meta[cell] === meta) return;
    chunk.blocks[cell] = id;
    chunk.meta[cell] = meta;
    let edits = this.edits.get(chunk.key);
    if (!edits) this.edits.set(chunk.key, (edits = new Map()));
    edits.set(cell, id + 256 * meta);
    this.packedEdits.delete(chunk.key);
    this.measure(chunk, (x & 15) * 16 + (z & 15));
    if (chunk.stage === 2) this.relight(x, y, z, oldId, id);
    const old = BLOCKS[oldId]!;
    const kind = BLOCKS[id]!;
    // A door that only changes its state keeps the model and so leaves the other half alone. Once
    // removed, this half is gone already when the other looks for it, which ends the mutual calls.
    if (old.model === 'door' && kind.model !== 'door') this.removeOtherHalf(x, y, z, oldId);
    if (isLog(old) && !isLog(kind)) this.loosenLeaves(x, y, z);
    const turn = growing.get(id);
    // Young wheat needs 3200 to 6399 ticks for a step: the base time and a random part below it.
    if (turn) this.later.set(key3(x, y, z), this.tickCount + turn[1]! + this.rng.int(turn[1]!));
    // Without update, fluids, falling and neighbors stay quiet, but the edit, the light, the door
    // half and the leaves are done all the same.
    if (!update) return;
    if (kind.liquid) this.scheduleFluid(x, y, z, kind.tick!);
    if (kind.falls && this.canFallInto(x, y - 1, z)) this.startFall(x, y, z);
    this.updateNeighbors(x, y, z);
  }

  private removeOtherHalf(x: number, y: number, z: number, id: number): void {
    for (const other of [y - 1, y + 1]) {
      // The half above must be an upper one and the half below a lower one, so a second door
      // standing on this one is spared.
      const isPair =
        this.getBlock(x, other, z) === id && (this.getMeta(x, other, z) & doorBits.upper) > 0 === other > y;
      if (isPair) this.setBlock(x, other, z, 0);
    }
  }

  breakBlock(x: number, y: number, z: number, silent = false): void {
    const id = this.getBlock(x, y, z);
    if (id === 0) return;
    // Neighbors that lose their hold break inside this call, so their events come before the one
    // for this block.
    this.setBlock(x, y, z, 0);
    this.events.push({ type: 'break', x, y, z, id, silent });
  }

  canFallInto(x: number, y: number, z: number): boolean {
    return y < 0 || this.kindAt(x, y, z).replaceable;
  }
  startFall(x: number, y: number, z: number): void {
    const id = this.getBlock(x, y, z);
    // Clearing the cell lets a falling block above start in turn, so a pile comes down whole and
    // its top is reported first.
    this.setBlock(x, y, z, 0);
    this.events.push({ type: 'fall', x, y, z, id });
  }
  scheduleFluid(x: number, y: number, z: number, delay: number): void {
    const key = key3(x, y, z);
    // A fluid already waiting keeps its time; asking again does not put it off.
    if (!this.fluidQueue.has(key)) this.fluidQueue.set(key, this.tickCount + delay);
  }

  dropFor(id: number, rng: Chance): Stack | null {
    // The rare drop replaces the usual one. Otherwise null gives the block itself, a key another
    // item, and a list a count: least 1 and most 3 give 1 + int(3), from 1 to 3.
    const { drop, rare } = BLOCKS[id]!;
    if (rare && rng.chance(rare[1])) return { id: idOf(rare[0]), count: 1, dmg: 0 };
    if (drop === '') return null;
    if (drop === null || typeof drop === 'string') return { id: drop === null ? id : idOf(drop), count: 1, dmg: 0 };
    const [key, least, most, share = 1] = drop;
    if (share < 1 && !rng.chance(share)) return null;
    return { id: idOf(key), count: least + rng.int(most - least + 1), dmg: 0 };
  }

  updateNeighbors(x: number, y: number, z: number): void {
    const isSolid = this.kindAt(x, y, z).solid;
    for (const [dx, dy, dz] of DIRS) {
      const [nx, ny, nz] = [x + dx, y + dy, z + dz];
      const kind = this.kindAt(nx, ny, nz);
      if (kind.id === 0) continue;
      // The first case that fits wins. Falling and lying blocks matter only when they stand on the
      // changed cell, attached ones on any side.
      if (kind.liquid) this.scheduleFluid(nx, ny, nz, kind.tick!);
      else if (kind.falls && dy === 1 && this.canFallInto(x, y, z)) this.startFall(nx, ny, nz);
      else if (kind.attach && !this.attachmentValid(nx, ny, nz, kind.id, this.getMeta(nx, ny, nz)))
        this.breakBlock(nx, ny, nz);
      else if (dy === 1 && lying.has(kind.model) && !isSolid && !(kind.model === 'pad' && this.kindAt(x, y, z).liquid))
        this.breakBlock(nx, ny, nz);
    }
  }

  attachmentValid(x: number, y: number, z: number, id: number, meta: number): boolean {
    const { model } = BLOCKS[id]!;
    const at = (dx: number, dz: number) => this.kindAt(x + dx, y, z + dz).opaque;
    if (model === 'torch') {
      const below = this.kindAt(x, y - 1, z);
      const sides = [below.solid || below.model === 'fence', at(1, 0), at(-1, 0), at(0, 1), at(0, -1)];
      // Meta 0 stands on the block below, 1 to 4 hang at +x, -x, +z, -z; 5 to 7 have no entry and
      // count as held.
      return sides[meta & 7] ?? true;
    }
    // The order differs from the torch: 0 to 3 mean +z, -z, +x, -x.
    if (model === 'ladder') return [at(0, 1), at(0, -1), at(1, 0), at(-1, 0)][meta & 3]!;
    return true;
  }

  /** Leaves that no trunk is near to any more fall one after the other. */
  private loosenLeaves(x: number, y: number, z: number): void {
    for (let dx = -4; dx <= 4; dx++)
      for (let dy = -3; dy <= 5; dy++)
        for (let dz = -4; dz <= 4; dz++) {
          // Leaves with another meta never come loose. The range mirrors hasTrunk: a leaf 5 above
          // the log looks 5 down for it, one 3 below looks 3 up.
          const isLoose = isLeaves(this.kindAt(x + dx, y + dy, z + dz)) && this.getMeta(x + dx, y + dy, z + dz) === 0;
          if (isLoose) this.later.set(key3(x + dx, y + dy, z + dz), this.tickCount + 30 + this.rng.int(300));
        }
  }

  private hasTrunk(x: number, y: number, z: number): boolean {
    for (let dx = -4; dx <= 4; dx++)
      for (let dz = -4; dz <= 4; dz++) {
        if (Math.abs(dx) + Math.abs(dz) > 5) continue;
        for (let dy = -5; dy <= 3; dy++) if (isLog(this.kindAt(x + dx, y + dy, z + dz))) return true;
      }
    return false;
  }

  // ── Time ──

  /** One tick of all that goes on by itself: water, leaves, crops. */
  tick(): void {
    this.tickCount++;
    for (const [key, due] of this.fluidQueue) {
      if (due > this.tickCount) continue;
      const [x, y, z] = key.split(',').map(Number) as [number, number, number];
      if (this.chunkAt(x, z)?.stage !== 2) continue; // It goes on when somebody is there again.
      // Removed before flow runs, since scheduleFluid ignores a cell that is still in the queue.
      this.fluidQueue.delete(key);
      flow(this, x, y, z);
    }
    if (this.tickCount % 10 !== 0) return;
    for (const [key, due] of this.later) {
      if (due > this.tickCount) continue;
      const [x, y, z] = key.split(',').map(Number) as [number, number, number];
      if (this.chunkAt(x, z)?.stage !== 2) continue;
      this.later.delete(key);
      this.change(x, y, z, key);
    }
  }

  /** Helps what grows there; answers whether anything did. */
  feed(x: number, y: number, z: number): boolean {
    const turn = growing.get(this.getBlock(x, y, z));
    if (turn) this.setBlock(x, y, z, turn[0]!);
    return turn !== undefined || (this.getBlock(x, y, z) === 6 && this.gen.growTree(this, x, y, z, this.rng));
  }

  private change(x: number, y: number, z: number, key: string): void {
    // Looks at what stands there now, as the cell may have changed since it was noted; if it is
    // neither crop nor leaves, nothing happens.
    const kind = this.kindAt(x, y, z);
    const turn = growing.get(kind.id);
    if (turn) {
      if (Math.max(this.getSky(x, y, z), this.getBlockLight(x, y, z)) >= 9) this.setBlock(x, y, z, turn[0]!);
      else this.later.set(key, this.tickCount + 400);
    } else if (isLeaves(kind) && !this.hasTrunk(x, y, z)) this.breakBlock(x, y, z, true);
  }

  randomTicks(px: number, pz: number, radius: number, rng: Chance): void {
    const [pcx, pcz] = [px >> 4, pz >> 4];
    for (const chunk of this.chunks.values()) {
      if (chunk.stage !== 2 || (chunk.cx - pcx) ** 2 + (chunk.cz - pcz) ** 2 > radius ** 2) continue;
      for (let draw = 0; draw < 3; draw++) {
        // A chunk has 16 * 16 * 64 cells; drawing 1155 gives x 1, z 2 and y 3 below, the reverse
        // of getBlock.
        const cell = rng.int(16384);
        const id = chunk.blocks[cell]!;
        if (id !== 0 && BLOCKS[id]!.randomTick)
          this.randomTick(chunk.cx * 16 + (cell >> 10), cell & 63, chunk.cz * 16 + ((cell >> 6) & 15), id, rng);
      }
    }
  }

  randomTick(x: number, y: number, z: number, id: number, rng: Chance): void {
    const isBright = (level: number, height: number) =>
      this.getSky(x, height, z) >= level || this.getBlockLight(x, height, z) >= level;
    if (id === 2) {
      const above = this.kindAt(x, y + 1, z);
      // Covered, it turns to 3 only where the light above is under 4; from 4 up it stays but does
      // not spread, which an open one may do from 9.
      if (above.opacity >= 2 && !above.liquid && above.id !== 45) {
        if (!isBright(4, y + 1)) this.setBlock(x, y, z, 3);
        return;
      }
      if (!isBright(9, y + 1)) return;
      const [tx, ty, tz] = [x + rng.int(3) - 1, y + rng.int(3) - 1, z + rng.int(3) - 1];
      if (this.getBlock(tx, ty, tz) !== 3 || this.kindAt(tx, ty + 1, tz).opacity >= 2) return;
      this.setBlock(tx, ty, tz, this.gen.isSnowy(tx, tz) ? 37 : 2);
    } else if (id === 6 && rng() < 0.25 && isBright(9, y)) this.gen.growTree(this, x, y, z, rng);
  }

  relight(x: number, y: number, z: number, oldId: number, newId: number): void {
    const [old, kind] = [BLOCKS[oldId]!, BLOCKS[newId]!];
    this.markChanged(this.chunkAt(x, z)!, x, z);
    // The look has changed even where light has not, so the chunk is marked before this.
    if (old.opacity === kind.opacity && old.light === kind.light) return;
    const sky: number[] = [];
    const lamps: number[] = [];
    // Old light has to go before new light spreads, or a cell shut off would keep what it no
    // longer receives.
    if (kind.opacity > old.opacity || kind.light < old.light) {
      if (this.getSky(x, y, z) > 0) removeLight(this, x, y, z, 'sky', sky);
      if (this.getBlockLight(x, y, z) > 0) removeLight(this, x, y, z, 'block', lamps);
    }
    if (kind.light) {
      this.setBlockLight(x, y, z, kind.light);
      lamps.push(x, y, z);
    }
    // The neighbors are starting points too, so their light flows into a cell that has just
    // opened.
    for (const [dx, dy, dz] of DIRS) {
      sky.push(x + dx, y + dy, z + dz);
      lamps.push(x + dx, y + dy, z + dz);
    }
    if (y === CH - 1) this.openSky(x, z, kind.opacity, sky);
    propagate(this, sky, 'sky');
    propagate(this, lamps, 'block');
  }

  /** Above the uppermost cell there is nothing that could light it but the sky itself. */
  private openSky(x: number, z: number, opacity: number, queue: number[]): void {
    const chunk = this.chunkAt(x, z)!;
    const cell = idx(x & 15, CH - 1, z & 15);
    chunk.light[cell] = (chunk.light[cell]! & 15) | (Math.max(0, 15 - opacity) << 4);
    queue.push(x, CH - 1, z);
  }

  /** A chunk looks different; at its edge the one beside it does, too. */
  markChanged(chunk: Chunk, x: number, z: number): void {
    chunk.changes++;
    const [lx, lz] = [x & 15, z & 15];
    if (lx === 0) this.markChunkChanged(chunk.cx - 1, chunk.cz);
    if (lx === 15) this.markChunkChanged(chunk.cx + 1, chunk.cz);
    if (lz === 0) this.markChunkChanged(chunk.cx, chunk.cz - 1);
    if (lz === 15) this.markChunkChanged(chunk.cx, chunk.cz + 1);
  }
  private markChunkChanged(cx: number, cz: number): void {
    const chunk = this.chunks.get(ckey(cx, cz));
    if (chunk) chunk.changes++;
  }

  // ── Chunks come and go ──

  ensureChunk(cx: number, cz: number): Chunk {
    const known = this.chunks.get(ckey(cx, cz));
    if (known) return known;
    const chunk = new Chunk(cx, cz);
    this.gen.terrain(chunk);
    this.chunks.set(chunk.key, chunk);
    return chunk;
  }

  decorateChunk(chunk: Chunk): void {
    if (chunk.stage >= 1) return;
    for (const [dx, dz] of around) this.ensureChunk(chunk.cx + dx, chunk.cz + dz);
    this.gen.decorate(this, chunk);
    chunk.stage = 1;
    // Edits go over the decoration, or a felled tree would stand again after the chunk comes back.
    for (const [cell, value] of this.edits.get(chunk.key) ?? []) {
      chunk.blocks[cell] = value & 255;
      chunk.meta[cell] = value >> 8;
    }
    for (let column = 0; column < 256; column++) this.measure(chunk, column);
  }

  private measure(chunk: Chunk, column: number): void {
    let height = CH;
    // Stops at the uppermost cell that is not 0, so an empty column has height 0.
    while (height > 0 && chunk.blocks[column * 64 + height - 1] === 0) height--;
    chunk.heights[column] = height;
  }

  /** One piece of the work until that chunk is alive, some two milliseconds; false when nothing is left to do. */
  advance(cx: number, cz: number): boolean {
    const chunk = this.chunks.get(ckey(cx, cz));
    if (chunk?.stage === 2) return false;
    // Light needs all nine chunks decorated, and each of those needs nine with terrain. From
    // nothing that takes 25 calls for terrain, 9 for decoration and 1 for light.
    for (const [dx, dz] of around) {
      const near = this.chunks.get(ckey(cx + dx, cz + dz));
      if (near && near.stage >= 1) continue;
      const missing = around.find(([ex, ez]) => !this.chunks.has(ckey(cx + dx + ex, cz + dz + ez)));
      if (missing) this.ensureChunk(cx + dx + missing[0], cz + dz + missing[1]);
      else this.decorateChunk(near!);
      return true;
    }
    lightChunk(this, chunk!);
    return true;
  }

  /** Everything around a place at once: for tests, and for whoever wakes up far from home. */
  makeReady(x: number, z: number, radius: number): void {
    for (let dx = -radius; dx <= radius; dx++)
      for (let dz = -radius; dz <= radius; dz++) while (this.advance((x >> 4) + dx, (z >> 4) + dz));
  }

  /** Forgets what is far away, a few chunks at once: seed and edits bring it back. */
  dropFar(x: number, z: number, radius: number, release: (chunk: Chunk) => void = () => {}): void {
    const [cx, cz] = [x >> 4, z >> 4];
    let left = 6;
    for (const [key, chunk] of this.chunks) {
      if (Math.abs(chunk.cx - cx) <= radius && Math.abs(chunk.cz - cz) <= radius) continue;
      this.chunks.delete(key);
      release(chunk);
      if (--left === 0) break;
    }
    // Otherwise chunkAt could still hand out a chunk that is no longer in the map.
    this.lastChunk = null;
  }
}

/** Light of the sky and of lamps at a place. */
export function lightAt(world: World, x: number, y: number, z: number): [sky: number, lamp: number] {
  const place = [Math.floor(x), Math.floor(y), Math.floor(z)] as const;
  return [world.getSky(...place), world.getBlockLight(...place)];
}
