/*
 * Turns the height grid into a hundred square meshes, each in a fine and a coarse form, and draws
 * them with the painted valley picture on top. Preparation is a generator: it paints and uploads
 * the picture, keeps a small copy as the chart, builds the tiles and then sorts the trees into
 * them. Drawing needs that to be finished, since it takes the picture for granted. For another
 * valley, free comes first, because prepare adds to the tile list and finds tiles by their
 * position in it.
 */
import type { Renderer } from '#lib/gpu/renderer.ts';
import { type Input, type OwnMesh, Tool } from '#lib/gpu/tool.ts';
import { CELL, HALF, N } from '../places/map.ts';
import type { World } from '../places/world.ts';
import type { Vec } from './gear.ts';
import { paintLand } from './ground.ts';
import type { Pictures } from './pictures.ts';
import { groundFragment, groundVertex } from './shaders.ts';
import type { Sight } from './sight.ts';
import { chunk } from './statics.ts';
import { canvas } from './tex.ts';

const inputs: readonly Input[] = [
  { name: 'aPos', size: 3 },
  { name: 'aNrm', size: 3 },
];

/** A square of land, fine and coarse, and the trees that stand on it. */
export interface Tile {
  x: number;
  z: number;
  r: number;
  y: number;
  near: OwnMesh;
  far: OwnMesh;
  trees: number[];
}

/** Hills and meadows, with roads and fields painted on them. */
export class Land {
  tiles: Tile[] = [];
  /** The valley from above, for the map. */
  chart: HTMLCanvasElement | undefined;
  private readonly tool: Tool;
  private readonly pictures: Pictures;
  private readonly sight: Sight;
  private readonly isSlow: boolean;
  private picture: WebGLTexture | undefined;

  constructor(gpu: Renderer, { pictures, sight, isSlow }: { pictures: Pictures; sight: Sight; isSlow: boolean }) {
    this.tool = new Tool(gpu, groundVertex, groundFragment);
    this.pictures = pictures;
    this.sight = sight;
    this.isSlow = isSlow;
  }

  /** In slices, each of which tells its share of the whole valley. */
  *prepare(W: World): Generator<number, void> {
    // Passes on the painter's progress, scaled to end near 0.5, and then receives the finished
    // canvas.
    const picture = yield* this.paint(W);
    this.picture = this.pictures.upload(picture, false);
    this.chart = canvas(512, 512);
    this.chart.getContext('2d')!.drawImage(picture, 0, 0, 512, 512);
    yield 0.6;
    for (let at = 0; at < 100; at++) {
      // Ten columns of ten, so the tile in column a and row b sits at a * 10 + b. The trees below
      // are sorted by the same sum and must therefore lie within the tiles.
      this.tiles.push(this.makeTile(W, Math.floor(at / 10), at % 10));
      if (at % 12 === 11) yield 0.6 + at / 500;
    }
    for (let tree = 0; tree < W.tx.length; tree++)
      this.tiles[Math.floor((W.tx[tree]! + HALF) / chunk) * 10 + Math.floor((W.tz[tree]! + HALF) / chunk)]!.trees.push(
        tree,
      );
  }

  private *paint(W: World): Generator<number, HTMLCanvasElement> {
    const work = paintLand(W, this.isSlow ? 1024 : 2048);
    // Stepped by hand and not with yield*, because each share has to be scaled before it goes on.
    for (;;) {
      const { done, value } = work.next();
      if (done) return value;
      yield value * 0.6;
    }
  }

  private makeTile(W: World, a: number, b: number): Tile {
    const cells = chunk / CELL;
    const normal = (i: number, j: number): Vec => {
      // Reads the grid of the whole valley and not just this tile, so neighbours get equal normals
      // along their common edge and no seam shows in the light. At the outer border the index is
      // held inside the grid.
      const h = (p: number, q: number) => W.H[Math.min(N - 1, Math.max(0, q)) * N + Math.min(N - 1, Math.max(0, p))]!;
      const [dx, dz] = [(h(i + 1, j) - h(i - 1, j)) / (2 * CELL), (h(i, j + 1) - h(i, j - 1)) / (2 * CELL)];
      const length = Math.hypot(dx, 1, dz);
      return [-dx / length, 1 / length, -dz / length];
    };
    // Builds the tile from every step-th grid point. The step must divide the cells of a tile
    // evenly, or the mesh would not end on the tile's edge.
    const build = (step: number) => {
      const across = cells / step + 1;
      const numbers: number[] = [];
      const indices: number[] = [];
      const put = (i: number, j: number, drop = 0) => {
        const [gi, gj] = [a * cells + i * step, b * cells + j * step];
        // Six numbers per point, in the order of the inputs above. A dropped point keeps the
        // normal of the land over it, so the skirt is lit like its edge.
        numbers.push(gi * CELL - HALF, W.H[gj * N + gi]! - drop, gj * CELL - HALF, ...normal(gi, gj));
      };
      for (let j = 0; j < across; j++) for (let i = 0; i < across; i++) put(i, j);
      // The same diagonals as those on which people walk.
      for (let j = 0; j < across - 1; j++)
        for (let i = 0; i < across - 1; i++) {
          const at = j * across + i;
          indices.push(at, at + 1, at + across, at + 1, at + across + 1, at + across);
        }
      // A skirt hides where fine land meets coarse land.
      const edge = (list: readonly (readonly [number, number])[]) => {
        // Adds a copy of each edge point 9 lower and, from the second on, joins it to the one
        // before with two triangles. It needs the surface points to be there already, since it
        // finds them by row and column.
        list.forEach(([i, j], at) => {
          put(i, j, 9);
          if (at === 0) return;
          // The point just added is the last, so its number is the count less one, and low - 1 is
          // the lowered point before it.
          const low = numbers.length / 6 - 1;
          const [pi, pj] = list[at - 1]!;
          indices.push(pj * across + pi, j * across + i, low, pj * across + pi, low, low - 1);
        });
      };
      const line = Array.from({ length: across }, (_, at) => at);
      edge(line.map((i) => [i, 0]));
      edge(line.map((i) => [i, across - 1]));
      edge(line.map((j) => [0, j]));
      edge(line.map((j) => [across - 1, j]));
      return this.tool.mesh(inputs, new Float32Array(numbers), new Uint32Array(indices));
    };
    const [x, z] = [a * chunk + chunk / 2 - HALF, b * chunk + chunk / 2 - HALF];
    // Half the diagonal of a square is about 0.71 of its side; the radius of 0.92 leaves some room
    // for hills.
    return { x, z, y: W.height(x, z), r: chunk * 0.92, near: build(1), far: build(5), trees: [] };
  }

  draw(scene: Record<string, number | ArrayLike<number>>): void {
    // Scene values and pictures go along with the first visible tile only. Later tiles pass an
    // empty set and count on the tool to keep what it was given.
    let values: Parameters<Tool['draw']>[1] = { ...scene, uMap: this.picture!, uGrain: this.pictures.get('grain') };
    for (const { x, y, z, r, near, far } of this.tiles) {
      if (!this.sight.sees(x, y, z, r + 90)) continue;
      // Fine meshes serve close by, and slow machines change to the coarse ones sooner, at 130
      // instead of 190.
      this.tool.draw(this.sight.away(x, z) < (this.isSlow ? 130 : 190) ? near : far, values);
      values = {};
    }
  }

  /**
   * Releases both meshes of each tile and the picture, and clears the fields so that a second call
   * does no harm. The chart stays.
   */
  free(): void {
    for (const { near, far } of this.tiles) for (const mesh of [near, far]) this.tool.free(mesh);
    if (this.picture) this.pictures.forget(this.picture);
    this.picture = undefined;
    this.tiles = [];
  }

  dispose(): void {
    // The meshes are released through the tool, so this has to come before the tool itself goes.
    this.free();
    this.tool.dispose();
  }
}
