/*
 * Turns a seed into chunks of 16 by 16 columns, 64 cells high: noise gives a column its height and
 * biome, and these settle its layers, water, trees and plants. A chunk is made in two steps on the
 * same arrays, first terrain for the bare ground, then decorate, which puts ore into the stone and
 * things onto the surface. Both lean on heightAt and biomeAt, which share one cache by chunk.
 * Ruins and trees that may cross a border are worked out again by each chunk around them and
 * written through a window that drops whatever falls outside.
 */
import { Perlin } from '#lib/noise.ts';
import { BLOCKS, BY_KEY } from './blocks.ts';
import './kinds.ts';
import { ckey } from './chunk.ts';
import { type Chance, makeRandom, placeSeed } from './core.ts';
import { buildRuins } from './ruins.ts';
import { type TreeKind, treeShape } from './trees.ts';

/** Water fills all below this height. */
export const SEA = 28;

/**
 * The place in this list plus 1 is the byte biomeAt stores: mountain is 1, plains is 6.
 */
const biomes = ['mountain', 'snow', 'desert', 'swamp', 'forest', 'plains'] as const;
export type Biome = (typeof biomes)[number];

/** What trees and ruins are written into: the world, or one chunk that is being made. */
export interface Ground {
  getBlock(x: number, y: number, z: number): number;
  setBlock(x: number, y: number, z: number, id: number, meta?: number, opts?: { update?: boolean }): void;
}
export interface Column {
  cx: number;
  cz: number;
  /**
   * A cell lies at x * 1024 + z * 64 + y, so a column is 64 bytes in a row: x 2, z 3, y 5 is 2048
   * + 192 + 5 = 2245.
   */
  blocks: Uint8Array;
  meta: Uint8Array;
}

/**
 * Throws for an unknown key. The ores below call it while the module loads, so the table must be
 * filled by then.
 */
const at = (key: string) => BY_KEY[key]!.id;
const [air, stone, grass, dirt, bedrock, water, lava] = [0, 1, 2, 3, 7, 8, 9];
const [sand, gravel, clay, sandstone, snowy, ice, snow, peat] = [10, 11, 39, 41, 37, 38, 45, 79];
const sapling = 6;

/**
 * Holds 0 and 1 outside the range. The bounds must differ, but may be swapped to turn the slope
 * round: smooth(0.24, 0.16, v) is 1 up to 0.16, 0.5 at 0.2 and 0 from 0.24 on.
 */
const smooth = (from: number, to: number, value: number) => {
  const share = Math.min(1, Math.max(0, (value - from) / (to - from)));
  return share * share * (3 - 2 * share);
};

/** Ores by depth: the kind, veins in a chunk, cells of a vein, and below which height. */
const ores = [
  [at('gravel'), 5, 18, 44],
  [at('dirt'), 4, 18, 44],
  [at('coal_ore'), 15, 11, 62],
  [at('copper_ore'), 10, 8, 46],
  [at('iron_ore'), 9, 7, 34],
  [at('gold_ore'), 4, 6, 19],
  [at('diamond_ore'), 2, 5, 12],
] as const;

/** What grows on the ground: the kind and its share of all places. */
const plants: Record<Biome, readonly (readonly [key: string, share: number])[]> = {
  plains: [
    ['tall_grass', 0.16],
    ['flower_yellow', 0.012],
    ['flower_blue', 0.012],
    ['flax', 0.014],
    ['beet_ripe', 0.0016],
  ],
  forest: [
    ['tall_grass', 0.09],
    ['mushroom', 0.012],
    ['flower_yellow', 0.006],
  ],
  mountain: [
    ['edelweiss', 0.012],
    ['crystal', 0.006],
  ],
  snow: [
    ['berry_bush', 0.012],
    ['snow', 1],
  ],
  desert: [
    ['dry_bush', 0.012],
    ['fulgurite', 0.0016],
  ],
  swamp: [
    ['tall_grass', 0.2],
    ['mushroom', 0.02],
    ['reed', 0.05],
  ],
};
/**
 * The chance for each 4 by 4 cell, not for each place: 0.62 means about ten wishes in a chunk of
 * sixteen cells, before the ground is tested.
 */
const treeShares: Record<Biome, number> = {
  forest: 0.62,
  swamp: 0.22,
  snow: 0.2,
  plains: 0.035,
  mountain: 0.1,
  desert: 0,
};

/** The land: a pure function of its seed. */
export class Generator {
  readonly seed: number;
  readonly pCont: Perlin;
  readonly pRidge: Perlin;
  readonly pTemp: Perlin;
  readonly pHum: Perlin;
  readonly pCave1: Perlin;
  readonly pCave2: Perlin;
  readonly pCavern: Perlin;
  readonly pDetail: Perlin;
  /** By chunk: the heights of its columns, and after them their biomes, counted from 1; 0 where nobody has asked yet. */
  readonly hCache = new Map<number, Uint8Array<ArrayBuffer>>();
  /**
   * NaN equals nothing, so the first call goes to the map and the blank array below is never
   * handed out.
   */
  private lastKey = Number.NaN;
  private lastColumns = new Uint8Array(512);

  constructor(seed: number) {
    this.seed = seed;
    const field = (number: number) => new Perlin((seed + number) >>> 0);
    this.pCont = field(1);
    this.pRidge = field(2);
    this.pTemp = field(3);
    this.pHum = field(4);
    this.pCave1 = field(5);
    this.pCave2 = field(6);
    this.pCavern = field(7);
    this.pDetail = field(8);
  }

  private temperature(x: number, z: number): number {
    return this.pTemp.fbm2(x / 420 + 11, z / 420 - 5, 2);
  }
  private humidity(x: number, z: number): number {
    return this.pHum.fbm2(x / 380 - 3, z / 380 + 9, 2);
  }

  /**
   * Hands out the live array, so callers write their results straight into the cache. The shift
   * rounds down, which keeps negative places right: x = -1 belongs to chunk -1, at 15 within it.
   */
  private columnsAt(x: number, z: number): Uint8Array<ArrayBuffer> {
    const key = ckey(x >> 4, z >> 4);
    if (key === this.lastKey) return this.lastColumns;
    let columns = this.hCache.get(key);
    if (!columns) {
      if (this.hCache.size > 3000) this.hCache.clear(); // Whoever walks for hours leaves all of it behind.
      this.hCache.set(key, (columns = new Uint8Array(512)));
    }
    this.lastKey = key;
    this.lastColumns = columns;
    return columns;
  }

  /** How many cells of a column are ground. */
  heightAt(x: number, z: number): number {
    const columns = this.columnsAt(x, z);
    const place = ((x & 15) << 4) | (z & 15);
    // 0 can mean "not asked yet" because measure never returns less than 5.
    return columns[place] || (columns[place] = this.measure(x, z));
  }

  private measure(x: number, z: number): number {
    const land = this.pCont.fbm2(x / 300, z / 300, 4);
    const detail = this.pDetail.fbm2(x / 30, z / 30, 2);
    const ridge = 1 - Math.abs(this.pRidge.fbm2(x / 130, z / 130, 3));
    const heights = smooth(0.12, 0.46, land);
    // With land 0.46, ridge 1 and detail 0 this is 32.8 + 5.5 + 30 = 68.3, which the last line
    // cuts to 61. The cube keeps high ground to narrow crests.
    let height = 32.8 + land * 12 + heights * ridge ** 3 * 30 + detail * (1.4 + heights * 3.4);
    // The shore is steeper than the land and the ground of the sea.
    const shore = height - SEA - 0.5;
    // Pushes heights away from the waterline on both sides: 1 above it becomes about 1.8, while 10
    // above it hardly moves.
    height += shore * 0.9 * Math.exp(-((shore / 3.2) ** 2));
    const temperature = this.temperature(x, z);
    const humidity = this.humidity(x, z);
    const isOpen = 1 - smooth(0.05, 0.3, heights);
    const marsh = smooth(0.24, 0.34, humidity) * smooth(0.24, 0.16, Math.abs(temperature)) * isOpen;
    // Draws the height towards a level just about the water, fully where marsh is 1, so that
    // swamps mix pools and low banks.
    height += (SEA + 0.7 + detail * 1.7 - height) * marsh;
    // Dunes run across the wind.
    const dunes = smooth(0.3, 0.42, temperature) * smooth(-0.1, -0.2, humidity) * isOpen;
    if (dunes > 0 && height > SEA + 2) height += dunes * 3 * (1 - Math.abs(Math.sin(x / 13 + detail * 2 + z / 40)));
    // The top limit leaves room for a cactus of three cells, at 61, 62 and 63. A higher limit
    // would let it run into the next column.
    return Math.max(5, Math.min(61, Math.floor(height)));
  }

  biomeAt(x: number, z: number): Biome {
    const columns = this.columnsAt(x, z);
    const place = 256 | ((x & 15) << 4) | (z & 15);
    return biomes[(columns[place] ||= 1 + biomes.indexOf(this.judge(x, z))) - 1]!;
  }

  /**
   * The first match wins, so height beats climate: a cold column above 46 is mountain, not snow.
   */
  private judge(x: number, z: number): Biome {
    if (this.heightAt(x, z) > 46) return 'mountain';
    const temperature = this.temperature(x, z);
    if (temperature < -0.28) return 'snow';
    const humidity = this.humidity(x, z);
    if (temperature > 0.3 && humidity < -0.1) return 'desert';
    if (humidity > 0.3 && Math.abs(temperature) < 0.2) return 'swamp';
    return humidity > 0.08 ? 'forest' : 'plains';
  }

  isSnowy(x: number, z: number): boolean {
    return this.heightAt(x, z) > 54 || this.biomeAt(x, z) === 'snow';
  }

  /**
   * Tunnels run where two noise fields are both near zero, that is, along the lines where their
   * zero surfaces cross. They are wider below 14, and half as wide in the uppermost cell, which
   * keeps their mouths small.
   */
  isCave(x: number, y: number, z: number, h: number): boolean {
    if (y < 2) return false;
    const width = y < 14 ? 0.105 : 0.075;
    const least = y >= h - 1 ? width / 2 : width;
    if (
      Math.abs(this.pCave1.noise3(x / 34, y / 22, z / 34)) < least &&
      Math.abs(this.pCave2.noise3(x / 34 + 50, y / 22, z / 34 - 50)) < least
    )
      return true;
    return y < 26 && this.pCavern.noise3(x / 60, y / 30, z / 60) > 0.58;
  }

  /** Whether a cell is hollow: under lakes the ground holds, or they would hang in the air. */
  private isHollow(x: number, y: number, z: number, h: number): boolean {
    // The upper six cells stay solid here: at height 30 those are 24 to 29.
    if (h < SEA + 4 && y > h - 7) return false;
    return this.isCave(x, y, z, h);
  }

  /** Whether the uppermost cell of a column is there, above the water. */
  isFirm(x: number, z: number): boolean {
    const height = this.heightAt(x, z);
    return height > SEA && !this.isHollow(x, height - 1, z, height);
  }

  /** The bare ground of a chunk. */
  terrain({ cx, cz, blocks }: Column): void {
    for (let x = 0; x < 16; x++)
      for (let z = 0; z < 16; z++) this.fillColumn(blocks, (x << 10) | (z << 6), cx * 16 + x, cz * 16 + z);
  }

  private fillColumn(blocks: Uint8Array, from: number, x: number, z: number): void {
    const height = this.heightAt(x, z);
    const [top, under, depth, below] = this.groundOf(x, z, height);
    const lake = this.pDetail.fbm2(x / 90 + 40, z / 90, 1);
    for (let y = 0; y < height; y++) {
      const left = height - 1 - y;
      // Counts down from the surface. Grass, dirt, 3, stone at height 32 gives grass at 31, dirt
      // at 30 and 29, and stone below.
      let id = left === 0 ? top : left < depth ? under : left < depth + 3 ? below : stone;
      if (y === 0) id = bedrock;
      else if (y >= 2 && this.isHollow(x, y, z, height)) id = hollowAt(y, lake);
      blocks[from + y] = id;
    }
    const isFrozen = height < SEA && this.biomeAt(x, z) === 'snow';
    // Cells above ground and water are not written, so the array must arrive filled with 0;
    // planting later tests for air there.
    for (let y = height; y < SEA; y++) blocks[from + y] = isFrozen && y === SEA - 1 ? ice : water;
  }

  /** The uppermost cell, what lies under it, how deep, and what comes then. */
  private groundOf(x: number, z: number, height: number): readonly [number, number, number, number] {
    const biome = this.biomeAt(x, z);
    const patch = this.pDetail.fbm2(x / 19, z / 19 + 70, 2);
    // The sea floor comes before the biomes, so below 26 even a desert or swamp column gets clay,
    // gravel or sand.
    if (height < SEA - 2) return patch > 0.3 ? [clay, clay, 3, stone] : [patch < -0.3 ? gravel : sand, sand, 3, stone];
    if (biome === 'swamp') return patch > 0.1 ? [peat, peat, 3, dirt] : [height < SEA ? dirt : grass, peat, 2, dirt];
    if (biome === 'desert') return [sand, sand, 4, sandstone];
    if (biome === 'snow') return [height <= SEA - 1 ? gravel : snowy, dirt, 3, stone];
    if (height <= SEA + 1) return patch > 0.42 ? [gravel, gravel, 3, stone] : [sand, sand, 3, sandstone];
    if (biome === 'mountain')
      return height > 54 ? [snowy, stone, 1, stone] : patch > -0.1 ? [stone, stone, 1, stone] : [grass, dirt, 2, stone];
    return [grass, dirt, 3, stone];
  }

  /**
   * Ores, ruins, trees and plants of a chunk. What reaches in from its neighbours is written by each chunk for itself, always
   * in the same order, so that it does not matter who was there first.
   */
  decorate(_world: Ground, chunk: Column): void {
    const { cx, cz } = chunk;
    const own = windowOn(chunk);
    this.buryOres(chunk, makeRandom(placeSeed(this.seed, cx, cz, 1)));
    for (let dx = -1; dx <= 1; dx++)
      for (let dz = -1; dz <= 1; dz++) {
        // The seed is that of the chunk where the ruin starts, not of the one being made, so all
        // nine chunks around draw the same numbers. Only direct neighbours are visited: anything
        // reaching further would be cut off.
        const random = makeRandom(placeSeed(this.seed, cx + dx, cz + dz, 2));
        buildRuins(this, own, cx + dx, cz + dz, random);
      }
    for (let dx = -1; dx <= 1; dx++) for (let dz = -1; dz <= 1; dz++) this.plantTrees(own, cx + dx, cz + dz);
    this.plantGround(chunk, makeRandom(placeSeed(this.seed, cx, cz, 4)));
  }

  private buryOres({ blocks }: Column, random: Chance): void {
    for (const [id, veins, size, top] of ores)
      for (let vein = 0; vein < veins; vein++) {
        let [x, y, z] = [random.int(16), 1 + random.int(top), random.int(16)];
        for (let cell = 0; cell < size; cell++) {
          if (x >= 0 && x < 16 && z >= 0 && z < 16 && y > 0 && y < 64) {
            const place = (x << 10) | (z << 6) | y;
            // Only stone gives way, so a vein spares caves, soil and earlier ores. The walk may
            // leave the chunk and come back; cells outside are skipped but still counted.
            if (blocks[place] === stone) blocks[place] = id;
          }
          const way = random.int(6);
          // Six ways, two to an axis: 0 and 1 move x by -1 and +1, 2 and 3 move y, 4 and 5 move z.
          if (way < 2) x += way * 2 - 1;
          else if (way < 4) y += way * 2 - 5;
          else z += way * 2 - 9;
        }
      }
  }

  /** At most one tree to sixteen places, never side by side. */
  private plantTrees(ground: Ground, cx: number, cz: number): void {
    const random = makeRandom(placeSeed(this.seed, cx, cz, 3));
    for (let cell = 0; cell < 16; cell++) {
      // The offset is 0 to 2 in a cell 4 wide, so one row stays free between neighbouring trees.
      const x = cx * 16 + (cell >> 2) * 4 + random.int(3);
      const z = cz * 16 + (cell & 3) * 4 + random.int(3);
      const wish = random();
      // A stream of its own for each tree: however many numbers it draws, the places of the next
      // ones do not shift.
      const own = makeRandom(placeSeed(this.seed, x, z, 5));
      const share = treeShares[this.biomeAt(x, z)];
      // Ground is judged from noise, not read from blocks, since the window shows a neighbour's
      // cells as air.
      if (wish >= share || !this.isFirm(x, z)) continue;
      const height = this.heightAt(x, z);
      const [top] = this.groundOf(x, z, height);
      if (top === grass || top === snowy || top === peat) this.growTree(ground, x, height, z, own);
    }
  }

  private plantGround({ cx, cz, blocks, meta }: Column, random: Chance): void {
    for (let x = 0; x < 16; x++)
      for (let z = 0; z < 16; z++) {
        const [wx, wz] = [cx * 16 + x, cz * 16 + z];
        // Both are drawn before any test, so a skipped place does not change those after it.
        const [wish, second] = [random(), random()];
        const height = this.heightAt(wx, wz);
        const place = (x << 10) | (z << 6) | height;
        const below = blocks[place - 1]!;
        const biome = this.biomeAt(wx, wz);
        if (height < SEA && biome === 'swamp' && wish < 0.07) {
          const surface = (x << 10) | (z << 6) | SEA;
          if (blocks[surface] === air && blocks[surface - 1] === water) blocks[surface] = lily;
        }
        if (blocks[place] !== air || !BLOCKS[below]!.opaque || height < SEA) continue;
        if (biome === 'desert' && wish < 0.006 && below === sand) {
          for (let up = 0; up < 2 + Math.floor(second * 2); up++) blocks[place + up] = cactus;
          continue;
        }
        if (below === sand && biome !== 'desert') continue;
        // One number picks from the whole list: in plains 0.165 less 0.16 leaves 0.005, less 0.012
        // falls below zero, so flower_yellow grows. If it never falls below zero, the place stays
        // bare.
        let left = wish;
        for (const [key, share] of plants[biome]) {
          left -= share;
          if (left >= 0) continue;
          const id = at(key);
          const isRock = id === crystal || id === edelweiss;
          if (id === reed && height > SEA + 1) break;
          if (isRock || id === snow || [grass, snowy, sand, dirt, peat].includes(below)) blocks[place] = id;
          meta[place] = 0;
          break;
        }
        if (blocks[place] === air && height > 54) blocks[place] = snow;
      }
    // Must come last, when the trees stand.
    this.snowIn(blocks, cx * 16, cz * 16);
  }

  /** Where it is cold, trees are white from above. */
  private snowIn(blocks: Uint8Array, left: number, near: number): void {
    for (let column = 0; column < 256; column++) {
      if (!this.isSnowy(left + (column >> 4), near + (column & 15))) continue;
      // Starts at 62 so that the snow above still fits into the column.
      let y = 62;
      while (y > 0 && blocks[column * 64 + y] === air) y--;
      if (BLOCKS[blocks[column * 64 + y]!]!.key.endsWith('leaves')) blocks[column * 64 + y + 1] = snow;
    }
  }

  /**
   * Takes y as the first cell above the ground. Returns false, with nothing written, if one of the
   * five cells over it is opaque.
   */
  growTree(world: Ground, x: number, y: number, z: number, rnd: Chance): boolean {
    const kind: TreeKind = this.biomeAt(x, z) === 'snow' ? 'spruce' : rnd() < 0.15 ? 'birch' : 'oak';
    for (let up = 1; up <= 5; up++) if (BLOCKS[world.getBlock(x, y + up, z)]!.opaque) return false;
    const get = (px: number, py: number, pz: number) => world.getBlock(px, py, pz);
    const put = (px: number, py: number, pz: number, id: number, meta = 0, isForced = false) => {
      const there = get(px, py, pz);
      // Unless forced, a tree fills only air, snow or a sapling, so it does not eat into ruins or
      // other trees.
      if (isForced || there === air || there === snow || there === sapling)
        world.setBlock(px, py, pz, id, meta, { update: false });
    };
    treeShape(kind, x, y, z, rnd, put);
    if (kind === 'oak' && rnd.chance(0.05) && this.biomeAt(x, z) === 'forest') put(x + 1, y + 2, z, at('hive'));
    return true;
  }

  /**
   * Searches rings 4 apart in 16 directions and takes the first dry place in plains or forest. If
   * there is none within 200, it falls back to the origin, whatever lies there.
   */
  spawnPoint(): { x: number; y: number; z: number } {
    for (let radius = 0; radius < 200; radius += 4)
      for (let turn = 0; turn < 16; turn++) {
        const angle = (turn / 16) * 2 * Math.PI;
        const x = Math.floor(Math.cos(angle) * radius);
        const z = Math.floor(Math.sin(angle) * radius);
        const height = this.heightAt(x, z);
        if (height > SEA + 1 && ['plains', 'forest'].includes(this.biomeAt(x, z)))
          return { x: x + 0.5, y: height, z: z + 0.5 };
      }
    return { x: 0.5, y: this.heightAt(0, 0), z: 0.5 };
  }
}

const [lily, cactus, reed, crystal, edelweiss] = ['lily', 'cactus', 'reed', 'crystal', 'edelweiss'].map(at) as [
  number,
  number,
  number,
  number,
  number,
];

/** In the deep stand lakes, cold ones and hot ones, with rock between them. */
function hollowAt(y: number, lake: number): number {
  // Below 0.1 there is lava up to 6 and air above it; from there to 0.2 rock up to 10, then water
  // up to 10. The rock keeps water and lava apart.
  if (y > 10 || (lake < 0.1 && y > 6)) return air;
  if (lake > 0.2) return water;
  return lake > 0.1 ? stone : lava;
}

/** One chunk as ground: what lies beside it is read as air and not written. */
function windowOn({ cx, cz, blocks, meta }: Column): Ground {
  const place = (x: number, y: number, z: number) =>
    x >> 4 === cx && z >> 4 === cz && y >= 0 && y < 64 ? ((x & 15) << 10) | ((z & 15) << 6) | y : -1;
  return {
    // Outside, place gives -1, which reads as undefined and so becomes 0, air.
    getBlock: (x, y, z) => blocks[place(x, y, z)] ?? 0,
    setBlock: (x, y, z, id, state = 0) => {
      const cell = place(x, y, z);
      if (cell < 0) return;
      blocks[cell] = id;
      meta[cell] = state;
    },
  };
}
