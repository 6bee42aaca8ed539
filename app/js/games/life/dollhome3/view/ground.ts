/*
 * Builds the ground as buffers of triangles and draws them: the grid in square chunks, the water
 * above its bed, and one mesh of hills and trees around the grid. A frame first calls renew with
 * the chunks in sight, which rebuilds stale ones and returns their indices; draw and drawWater
 * take those indices. The free functions choose the picture and height of a tile from the world
 * alone, so neighbouring chunks agree along their shared edge. Ground owns its buffers and gives
 * them back in forget.
 */
import { speck } from '#lib/noise.ts';
import { type Colour, Geo, type Point } from '../../kit/geo.ts';
import { TER } from '../rules/core.ts';
import type { World } from '../rules/world.ts';
import { FLOOR_LIST } from '../tables/build.ts';
import type { Buffer, Card } from './card.ts';
import type { Scene } from './scene.ts';

/** Tiles along a side of what is built and drawn at once. */
export const CH = 16;

const named: Readonly<Record<number, string>> = {
  [TER.dirt]: 'dirt',
  [TER.flowers]: 'flowers',
  [TER.gravel]: 'gravel',
  [TER.sand]: 'sand',
  [TER.walk]: 'walk',
  [TER.plaza]: 'plaza',
  [TER.path]: 'path',
  [TER.rock]: 'rock',
};

/**
 * A laid floor hides the terrain, so it is asked for first; floor 0 means there is none. Grass
 * picks among its pictures by a speck that depends on the place: 0.6 gives grass2 (2.4 rounded
 * down) on TER.grass and grass2_1 on TER.grass2. A bridge that carries a road shows the road.
 */
export function tileCell(world: World, x: number, y: number): string {
  const floor = world.floorAt(x, y);
  if (floor) return `fl_${FLOOR_LIST[floor]}`;
  const terrain = world.ter(x, y);
  const h = speck(x, y, 5);
  switch (terrain) {
    case TER.grass:
      return `grass${Math.floor(4 * h)}`;
    case TER.grass2:
      return `grass2_${Math.floor(2 * h)}`;
    case TER.bridge:
      return world.road[world.idx(x, y)]! & 3 ? roadCell(world, x, y) : 'bridge';
    case TER.road:
      return roadCell(world, x, y);
    default:
      return named[terrain] ?? 'grass0';
  }
}

/**
 * The low two bits of a road code are the direction (1 along x, 2 along y, 3 a crossing) and the
 * rest is the lane. Code 9 is thus direction 1, lane 2 and gives road_h2; lanes above 3 share the
 * picture of lane 3. A straight tile next to a crossing in its own direction becomes the zebra
 * picture instead. Places off the grid count as 0, so no road is read there.
 */
export function roadCell(world: World, x: number, y: number): string {
  const code = (cx: number, cy: number) => (world.inb(cx, cy) ? world.road[world.idx(cx, cy)]! : 0);
  const isCrossing = (cx: number, cy: number) => (code(cx, cy) & 3) === 3;
  const [direction, lane] = [code(x, y) & 3, Math.min(3, code(x, y) >> 2)];
  if (direction === 1) return isCrossing(x - 1, y) || isCrossing(x + 1, y) ? 'cross_h' : `road_h${lane}`;
  if (direction === 2) return isCrossing(x, y - 1) || isCrossing(x, y + 1) ? 'cross_v' : `road_v${lane}`;
  return 'road';
}

/**
 * Heights must differ by more than 0.02 for chunk to close the step between two tiles with a side
 * face. A floor wins over the terrain below it, water included.
 */
export function tileZ(world: World, x: number, y: number): number {
  if (!world.inb(x, y)) return 0;
  if (world.floorAt(x, y)) return 0.03;
  switch (world.ter(x, y)) {
    case TER.walk:
      return 0.06;
    case TER.plaza:
      return 0.03;
    case TER.bridge:
      return 0.3;
    case TER.sea:
    case TER.pond:
    case TER.pool:
      return -0.5;
    default:
      return 0;
  }
}

/**
 * Distance in tiles to the nearest tile that is not water, or 10 if none is found. The search goes
 * nine tiles west, north and south but three to the east, so land farther east does not make the
 * water shallow.
 */
function fromShore(world: World, x: number, y: number): number {
  let least = 10;
  for (let dy = -9; dy <= 9; dy += 1)
    for (let dx = -9; dx <= 3; dx += 1) {
      const away = Math.hypot(dx, dy);
      if (away < least && !world.isWater(x + dx, y + dy)) least = away;
    }
  return least;
}

/** Terrain, roads and water in chunks, and what lies beyond the grid. */
export class Ground {
  private readonly scene: Scene;
  private readonly card: Card;
  private tiles: (Buffer | undefined)[] = [];
  private water: (Buffer | undefined)[] = [];
  /**
   * The floorVersion at which each chunk was last built, under the same index as tiles and water.
   * An empty slot never equals a version, which is how forget forces a rebuild.
   */
  private keys: number[] = [];
  private hills: Buffer | undefined;

  constructor(scene: Scene, card: Card) {
    this.scene = scene;
    this.card = card;
  }

  /** Everything is built anew. */
  forget(): void {
    for (const buffer of [...this.tiles, ...this.water, this.hills]) this.card.drop(buffer);
    this.tiles = [];
    this.water = [];
    this.keys = [];
    this.hills = undefined;
  }

  /** Builds those chunks anew whose floors have changed. */
  renew(chunks: readonly [number, number][]): number[] {
    const { world } = this.scene;
    const across = Math.ceil(world.W / CH);
    return chunks.map(([cx, cy]) => {
      const at = cy * across + cx;
      // The version belongs to the whole world, so a floor changed anywhere makes every chunk
      // stale. Only those asked for are rebuilt now; the others wait until they come into sight.
      if (this.keys[at] !== world.floorVersion) {
        this.keys[at] = world.floorVersion;
        this.chunk(cx, cy, at);
      }
      return at;
    });
  }

  /**
   * The hills do not depend on floors, so they are built at the first draw and kept until forget.
   */
  draw(chunks: readonly number[]): void {
    this.hills ??= this.buildHills();
    this.card.draw(this.hills);
    for (const at of chunks) this.card.draw(this.tiles[at]);
  }

  drawWater(chunks: readonly number[]): void {
    for (const at of chunks) this.card.draw(this.water[at], 1, 1);
  }

  private chunk(cx: number, cy: number, at: number): void {
    const { world, atlas } = this.scene;
    const g = new Geo(atlas);
    const water = new Geo(atlas);
    for (let y = cy * CH; y < Math.min(world.H, (cy + 1) * CH); y++)
      for (let x = cx * CH; x < Math.min(world.W, (cx + 1) * CH); x++) {
        const terrain = world.ter(x, y);
        // Both this test and isSoft rely on the order of the numbers in TER: soft ground up to
        // flowers, water from sea upwards. A new terrain has to be numbered accordingly.
        const isWet = terrain >= TER.sea;
        const z = tileZ(world, x, y);
        const isSoft = terrain <= TER.flowers && !world.floorAt(x, y);
        // Shade is taken from the corner and not from the tile, so soft tiles that share a corner
        // agree on it and no edge shows between them.
        const tone = (px: number, py: number): Colour => {
          if (isWet) return terrain === TER.pool ? [0.62, 0.86, 0.94] : [0.78, 0.74, 0.58];
          if (!isSoft) return [1, 1, 1];
          const k = 0.9 + 0.2 * speck(px, py, 3);
          return [k, k, k * 0.97];
        };
        const cell = g.cell(isWet ? (terrain === TER.pool ? 'fl_tile_white' : 'sand') : tileCell(world, x, y));
        // Each tile lies in one of four ways, so that no pattern shows.
        const turn = isSoft ? Math.floor(speck(x, y, 8) * 4) : 0;
        const corners = [
          [x, y + 1],
          [x + 1, y + 1],
          [x + 1, y],
          [x, y],
        ] as const;
        const uv = [
          [0, 1],
          [1, 1],
          [1, 0],
          [0, 0],
        ] as const;
        // Two triangles that share the diagonal from corner 0 to corner 2. Adding turn shifts only
        // the picture: with turn 1, corner 0 takes the uv of corner 1.
        for (const at of [0, 1, 2, 0, 2, 3]) {
          const [px, py] = corners[at]!;
          const [s, t] = uv[(at + turn) % 4]!;
          g.vert(
            px,
            py,
            z,
            0,
            0,
            1,
            tone(px, py),
            0,
            cell.u0 + (cell.u1 - cell.u0) * s,
            cell.v0 + (cell.v1 - cell.v0) * t,
          );
        }
        if (isWet) {
          // Three tiles from the shore depth is 1/3 and e is 0.72; from nine tiles on depth is 1
          // and e is 0.96. The surface lies at -0.14, which leaves 0.36 of water above the bed at
          // -0.5.
          const depth = terrain === TER.sea ? Math.min(1, fromShore(world, x, y) / 9) : 0.2;
          const tint: Colour =
            terrain === TER.pool ? [0.36, 0.74, 0.88] : [0.2 - 0.08 * depth, 0.56 - 0.2 * depth, 0.66 - 0.12 * depth];
          water.quad([x, y + 1, -0.14], [x + 1, y + 1, -0.14], [x + 1, y, -0.14], [x, y, -0.14], tint, {
            n: [0, 0, 1],
            e: terrain === TER.pool ? 0.55 : 0.6 + 0.36 * depth,
          });
        }
        // Kerbs and banks, where one tile lies lower than the next.
        for (const [nx, ny, a, b, n] of [
          [x, y + 1, [x, y + 1], [x + 1, y + 1], [0, 1, 0]],
          [x, y - 1, [x + 1, y], [x, y], [0, -1, 0]],
          [x + 1, y, [x + 1, y + 1], [x + 1, y], [1, 0, 0]],
          [x - 1, y, [x, y], [x, y + 1], [-1, 0, 0]],
        ] as const) {
          const other = tileZ(world, nx, ny);
          // The higher tile builds the side, so a step is never built twice. A walk at 0.06 beside
          // a road at 0 gets a kerb, while two tiles of equal height get nothing. The edge of the
          // grid is left open, because the outer ground meets it there.
          if (!world.inb(nx, ny) || other >= z - 0.02) continue;
          const isPool = world.ter(nx, ny) === TER.pool;
          g.quad(
            [a[0], a[1], other],
            [b[0], b[1], other],
            [b[0], b[1], z],
            [a[0], a[1], z],
            isPool ? [0.9, 0.95, 0.97] : z > 0.2 ? [0.55, 0.4, 0.26] : z > 0 ? [0.72, 0.7, 0.66] : [0.8, 0.72, 0.52],
            { n, cell: isPool ? 'fl_tile_blue' : 'white' },
          );
        }
      }
    this.tiles[at] = this.card.upload(g, this.tiles[at]);
    this.water[at] = this.card.upload(water, this.water[at]);
  }

  /** Beyond the grid: hills in the west, woods in the north and south, and the sea as far as one sees. */
  private buildHills(): Buffer {
    const g = new Geo(this.scene.atlas);
    const { W, H } = this.scene.world;
    const [from, step] = [-96, 6];
    // Height grows with the distance from the grid, and north or south counts 0.8 as much as west.
    // Sixty tiles west, away is 1 and the base 15 plus up to 7 times a speck; at 78 tiles away
    // reaches its cap of 1.3. isSea is a factor and not a flag: 1 on land, sinking to 0 over the
    // 14 tiles past x = 200.
    const high = (x: number, y: number) => {
      const west = Math.max(0, -x) / 60;
      const edge = Math.max(0, -y, y - H) / 60;
      const away = Math.min(1.3, Math.max(west, edge * 0.8));
      const isSea = x > 200 ? Math.max(0, 1 - (x - 200) / 14) : 1;
      return (
        (away * away * 15 + away * 7 * speck(Math.round(x / 18), Math.round(y / 18), 4)) *
        isSea *
        (0.75 + 0.5 * speck(Math.round(x / 30), Math.round(y / 24), 9))
      );
    };
    const cell = g.cell('hill');
    for (let y = from; y < H - from; y += step)
      for (let x = from; x < W; x += step) {
        // Cells well inside the grid are left out; those along its far edges stay, so that no gap
        // opens where the step does not divide W or H.
        if (x >= 0 && x < W - step && y >= 0 && y < H - step + 2) continue;
        const corners = [
          [x, y + step],
          [x + step, y + step],
          [x + step, y],
          [x, y],
        ] as const;
        const isIn = (px: number, py: number) => px >= 0 && px <= W && py >= 0 && py <= H;
        // Corners within the grid lie 0.04 below zero, so the overlapping cells stay hidden under
        // the tiles. On the border high is 0 as well, and the hills join without a step.
        const z = (px: number, py: number) => (isIn(px, py) ? -0.04 : high(px, py) - 0.04);
        if (x > 202) continue;
        // One normal for the whole cell, from the fall in height along x and along y.
        const n: Point = [(z(x, y) - z(x + step, y)) / step, (z(x, y) - z(x, y + step)) / step, 1];
        const length = Math.hypot(...n);
        const tone = 0.78 + 0.22 * speck(x, y, 2);
        for (const at of [0, 1, 2, 0, 2, 3]) {
          const [px, py] = corners[at]!;
          const [s, t] = (
            [
              [0, 1],
              [1, 1],
              [1, 0],
              [0, 0],
            ] as const
          )[at]!;
          g.vert(
            px,
            py,
            z(px, py),
            n[0] / length,
            n[1] / length,
            n[2] / length,
            [tone, tone, tone * 0.92],
            0,
            cell.u0 + (cell.u1 - cell.u0) * s,
            cell.v0 + (cell.v1 - cell.v0) * t,
          );
        }
        // Up to two trees in a cell. Place, presence and size come from specks with different last
        // numbers, so they vary independently. A size of 1.5 gives a cone 1.35 wide at the foot
        // that ends 3.9 above the ground.
        for (let tree = 0; tree < 2; tree++) {
          const [tx, ty] = [x + step * speck(x, y, 20 + tree), y + step * speck(x, y, 30 + tree)];
          if (isIn(tx, ty) || speck(x, y, 40 + tree) < 0.35) continue;
          const size = 1.2 + speck(x, y, 50 + tree);
          const green: Colour = [0.2, 0.36 + 0.08 * speck(x, y, 60), 0.2];
          g.cyl(tx, ty, z(tx, ty) + 0.3, z(tx, ty) + 2.6 * size, 0.9 * size, 0.04, 6, green, {
            cell: 'foliage',
            noTop: true,
          });
        }
      }
    return this.card.upload(g);
  }
}
