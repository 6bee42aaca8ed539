/*
 * Builds the land as one vertex buffer and one index buffer and draws the parts of it that are
 * asked for. lay() works in steps: it fills the buffers chunk by chunk, appends a border beyond
 * the town, and at last turns the terrain's paint and marks into a texture. draw() needs both the
 * buffers and the texture, so lay() must have run to its end. It finds a chunk by the number cx +
 * cz * n.
 */
import { METRICS } from '../rules/core.ts';
import { PAINT, type Terrain } from '../rules/terrain.ts';
import type { Camera } from './camera.ts';
import type { Gpu, Program } from './gl.ts';
import * as shaders from './shaders.ts';
import type { View } from './view.ts';

/** Grass, streets, beaches and the sea. */
export class Ground {
  private readonly gpu: Gpu;
  private readonly program: Program;
  /**
   * `ranges` holds two numbers for each chunk, its first index and its count: chunk 3 has them at
   * 6 and 7.
   */
  private land: { array: WebGLVertexArrayObject; ranges: Uint32Array } | null = null;
  private paint: WebGLTexture | null = null;
  /** Where the land around the town lies in the indices. */
  private beyond: [from: number, count: number] = [0, 0];

  constructor(gpu: Gpu) {
    this.gpu = gpu;
    this.program = gpu.program(shaders.groundVertex, shaders.groundFragment);
  }
  get isLaid(): boolean {
    return this.land !== null;
  }

  /** A little in each step. */
  *lay(terrain: Terrain): Generator<void, void> {
    const { gl } = this.gpu;
    const { chunk, town } = METRICS;
    // The town has to be a whole number of chunks across, or the chunk numbers no longer fit
    // `ranges`.
    const n = town / chunk;
    const vertices: number[] = [];
    const index: number[] = [];
    const ranges = new Uint32Array(n * n * 2);
    for (let cz = 0; cz < n; cz++) {
      yield;
      for (let cx = 0; cx < n; cx++) {
        const at = cx + cz * n;
        let isFlat = true;
        for (let z = cz * chunk; z <= (cz + 1) * chunk && isFlat; z++)
          for (let x = cx * chunk; x <= (cx + 1) * chunk; x++)
            if (Math.abs(terrain.heights[x + z * terrain.side]!) > 0.001) isFlat = false;
        // A flat chunk becomes a single quad with 4 vertices and 6 indices. Were a chunk 8 tiles
        // wide, an uneven one would take 9 * 9 = 81 vertices and 8 * 8 * 6 = 384 indices.
        const step = isFlat ? chunk : 1;
        ranges[at * 2] = index.length;
        const across = chunk / step + 1;
        const first = vertices.length / 3;
        for (let z = 0; z < across; z++)
          for (let x = 0; x < across; x++) {
            const [px, pz] = [cx * chunk + x * step, cz * chunk + z * step];
            vertices.push(px, terrain.heights[px + pz * terrain.side]!, pz);
          }
        for (let z = 0; z + 1 < across; z++)
          for (let x = 0; x + 1 < across; x++) {
            const a = first + x + z * across;
            // In a flat first chunk `a` is 0 and `across` 2, which gives the triangles 0 1 2 and 1
            // 3 2.
            index.push(a, a + 1, a + across, a + 1, a + across + 1, a + across);
          }
        ranges[at * 2 + 1] = index.length - ranges[at * 2]!;
      }
    }
    this.beyond = [index.length, 0];
    layBorder(terrain, vertices, index);
    this.beyond[1] = index.length - this.beyond[0];
    const indices = gl.createBuffer();
    // The index buffer's binding belongs to the bound vertex array; left bound, another mesh would
    // have its indices replaced here.
    gl.bindVertexArray(null);
    gl.bindBuffer(gl.ELEMENT_ARRAY_BUFFER, indices);
    gl.bufferData(gl.ELEMENT_ARRAY_BUFFER, new Uint32Array(index), gl.STATIC_DRAW);
    this.land = {
      array: this.gpu.array(this.gpu.buffer(new Float32Array(vertices)), [{ at: 0, size: 3 }], indices),
      ranges,
    };
    yield;
    this.paint = this.gpu.texture(town, town, paintPicture(terrain));
  }

  draw(camera: Camera, view: View, mask: WebGLTexture, chunks: readonly number[]): void {
    const { gl } = this.gpu;
    const { program, u } = this.program;
    gl.useProgram(program);
    gl.uniformMatrix4fv(u.uM!, false, camera.matrix);
    gl.uniform2f(u.uSize!, camera.w, camera.h);
    gl.uniform3fv(u.uRooms!, view.rooms);
    gl.uniform1f(u.uTime!, view.time);
    gl.uniform3f(u.uSky!, ...view.sky);
    // Zooms below 2 get full detail, 2 gets half, and anything above gets none.
    gl.uniform1f(u.uDetail!, camera.zoom < 2 ? 1 : camera.zoom === 2 ? 0.5 : 0);
    this.gpu.bind(1, gl.TEXTURE_2D, this.paint!, u.uPaint);
    this.gpu.bind(2, gl.TEXTURE_2D, mask, u.uMask);
    const { array, ranges } = this.land!;
    gl.bindVertexArray(array);
    for (const at of chunks) {
      // The offset is in bytes, four for each 32-bit index, while `ranges` counts indices.
      gl.drawElements(gl.TRIANGLES, ranges[at * 2 + 1]!, gl.UNSIGNED_INT, ranges[at * 2]! * 4);
      this.gpu.draws++;
    }
    const edge = 60;
    // The border is drawn only when the camera is near an edge of the town, and the reach grows
    // with the zoom: 60 tiles at zoom 0, 180 at zoom 2. It relies on the vertex array bound above.
    if (Math.min(camera.x, camera.z, METRICS.town - camera.x, METRICS.town - camera.z) < edge * (1 + camera.zoom))
      gl.drawElements(gl.TRIANGLES, this.beyond[1], gl.UNSIGNED_INT, this.beyond[0] * 4);
  }
}

/** Beyond the last tile the land goes on as it was there, as far as one sees. */
function layBorder({ heights, side }: Terrain, vertices: number[], index: number[]): void {
  const far = 220;
  const step = 8;
  const last = side - 1;
  const strip = (at: (along: number) => readonly [x: number, z: number], dx: number, dz: number) => {
    for (let along = -far; along <= last + far; along += step) {
      // `along` runs past both corners of the town. There the height is that of the corner, and
      // `aside` carries the rest: at -220 the tile is 0 and `aside` is -220.
      const [x, z] = at(Math.min(last, Math.max(0, along)));
      const aside = along - Math.min(last, Math.max(0, along));
      const y = heights[x + z * side]!;
      const first = vertices.length / 3;
      const [sx, sz] = [dx ? 0 : aside, dz ? 0 : aside];
      vertices.push(x + sx, y, z + sz, x + sx + dx * far, y, z + sz + dz * far);
      // Each sample adds two vertices, one at the town's edge and one `far` outside, and is joined
      // to the pair before it. The first sample has no pair to join.
      if (along > -far) index.push(first - 2, first - 1, first, first - 1, first + 1, first);
    }
  };
  strip((x) => [x, 0], 0, -1);
  strip((x) => [x, last], 0, 1);
  strip((z) => [0, z], -1, 0);
  strip((z) => [last, z], 1, 0);
}

/**
 * Takes the nearest corner and doesn't clamp: with a side of 129, (2.6, 1.2) reads 3 + 1 * 129 =
 * 132. An x outside the land would read from another row.
 */
export const groundAt = ({ heights, side }: Terrain, x: number, z: number): number =>
  heights[Math.round(x) + Math.round(z) * side]!;

/** What the ground's shader reads of each tile: its paint, a road's marks, how far the shore is, and crossings. */
function paintPicture({ paint, marks }: Terrain): Uint8Array {
  const side = METRICS.town;
  // Roughly how many tiles each tile of sea lies from the nearest one that isn't seabed. Two
  // sweeps find it: the first carries distances right and down, the second left and up. A diagonal
  // step costs 1.4.
  const away = new Float32Array(side * side).fill(99);
  for (let at = 0; at < away.length; at++) if (paint[at] !== PAINT.seabed) away[at] = 0;
  const near = (at: number, by: number, cost: number) => {
    if (away[at + by]! + cost < away[at]!) away[at] = away[at + by]! + cost;
  };
  // x keeps off the outer columns, so that a neighbour's index never wraps into the next row.
  for (let z = 1; z < side; z++)
    for (let x = 1; x < side - 1; x++)
      for (const [by, cost] of [
        [-1, 1],
        [-side, 1],
        [-side - 1, 1.4],
        [-side + 1, 1.4],
      ] as const)
        near(x + z * side, by, cost);
  for (let z = side - 2; z >= 0; z--)
    for (let x = side - 2; x > 0; x--)
      for (const [by, cost] of [
        [1, 1],
        [side, 1],
        [side + 1, 1.4],
        [side - 1, 1.4],
      ] as const)
        near(x + z * side, by, cost);
  const picture = new Uint8Array(side * side * 4);
  for (let at = 0; at < paint.length; at++) {
    // The low two bits tell a road's way: 1 looks for neighbours along x, 0 and 2 along z. A road
    // tile is a crossing if one of those two neighbours has the value 3. Past the end of the array
    // the mark is undefined, which counts as 0.
    const way = marks[at]! & 3;
    const step = way === 1 ? 1 : side;
    const isCrossing =
      paint[at] === PAINT.road && way < 3 && [marks[at + step], marks[at - step]].some((mark) => (mark! & 3) === 3);
    // The shore's distance fills a byte over 26 tiles: 13 tiles give 127, 26 or more give 255, and
    // land gives 0.
    picture.set([paint[at]!, marks[at]!, Math.min(255, (away[at]! / 26) * 255), isCrossing ? 100 : 255], at * 4);
  }
  return picture;
}
