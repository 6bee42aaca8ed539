/*
 * Lays the land of a chunk as a grid of shared vertices, with height, normal and colour sampled
 * from the world, and adds a flat sheet of water where the land is low. Inside the city's grid the
 * colour is blended from biomes; outside it the world's outer land supplies it.
 */
import { clamp, lerp } from '../core/math.ts';
import { CS, tint, type World } from '../world/world.ts';
import { type Colour, MAT } from './batch.ts';
import { CHUNK, type Chunk, type Scene, surf } from './scene.ts';

/** By biome; what has none of its own looks like plain grass. */
const colours: Readonly<Record<number, readonly [number, number, number]>> = {
  0: [92, 88, 70],
  1: [232, 212, 168],
  2: [122, 134, 82],
  3: [104, 104, 66],
  4: [128, 104, 72],
  5: [150, 144, 134],
  6: [158, 150, 134],
  7: [146, 150, 92],
  8: [158, 156, 150],
  9: [138, 134, 124],
};
/**
 * Biomes whose ground takes the road material instead of soil.
 */
const paved = new Set([5, 6, 8, 9]);
const white: Colour = surf('ground');

export function groundCol(w: World, x: number, z: number): Colour {
  // Stopping just short of the last column keeps a right-hand neighbour to blend with: for 100
  // columns the limit is 98.999, so cells 98 and 99 are read.
  const fx = clamp((x - w.b.x0) / CS, 0, w.nx - 1.001);
  const fz = clamp((z - w.b.z0) / CS, 0, w.nz - 1.001);
  const [ix, iz] = [Math.floor(fx), Math.floor(fz)];
  const own = (dx: number, dz: number) => {
    const at = (iz + dz) * w.nx + ix + dx;
    const base = colours[w.biome[at]!] ?? colours[2]!;
    // The tint is taken at the grid point, not at x and z, so neighbouring cells agree on their
    // common corners and no seams show.
    const n = tint(w.b.x0 + (ix + dx) * CS, w.b.z0 + (iz + dz) * CS);
    return [base[0] * (1 + n), base[1] * (1 + n), base[2] * (1 + 0.8 * n)];
  };
  const [a, b, c, d] = [own(0, 0), own(1, 0), own(0, 1), own(1, 1)] as const;
  const out = [0, 1, 2].map((k) =>
    clamp(Math.round(lerp(lerp(a[k]!, b[k]!, fx - ix), lerp(c[k]!, d[k]!, fx - ix), fz - iz)), 0, 255),
  );
  return [out[0]!, out[1]!, out[2]!, white[3]];
}

/** The land of a chunk, in squares of `cell` metres, and the water in it. */
export function groundMesh({ w }: Scene, chunk: Chunk, cell = CS): void {
  const count = Math.round(CHUNK / cell);
  const b = chunk.g('surf');
  // Room for the whole grid at once, since its indices refer across rows: 10 cells a side need 121
  // vertices and 600 indices.
  b.need((count + 1) ** 2, count * count * 6);
  const first = b.n;
  let isWet = false;
  for (let row = 0; row <= count; row++) {
    for (let column = 0; column <= count; column++) {
      const [x, z] = [chunk.x0 + column * cell, chunk.z0 + row * cell];
      const y = w.terrainH(x, z);
      // The water lies at height 0; the margin also catches shores just above it.
      if (y < 0.3) isWet = true;
      chunk.grow(y - 1, y + 2);
      // Slope from the heights on both sides, taken from the world even beyond the chunk's border,
      // so that light does not break there. Level land gives (0, 1, 0).
      const nx = w.terrainH(x - cell, z) - w.terrainH(x + cell, z);
      const nz = w.terrainH(x, z - cell) - w.terrainH(x, z + cell);
      const length = Math.hypot(nx, 2 * cell, nz);
      const isPaved = !w.isOutside(x, z) && paved.has(w.biome[w.gi(x, z)]!);
      const colour = w.isOutside(x, z) ? w.out!.colour(x, z) : groundCol(w, x, z);
      b.v(x, y, z, x / 4, z / 4, nx / length, (2 * cell) / length, nz / length, colour, isPaved ? MAT.ROAD : MAT.SOIL);
    }
  }
  for (let row = 0; row < count; row++) {
    for (let column = 0; column < count; column++) {
      // `a` is a cell's first corner and `d` the one a row further on.
      const a = first + row * (count + 1) + column;
      const d = a + count + 1;
      b.quadIdx(a, d, d + 1, a + 1);
    }
  }
  if (isWet) waterMesh(chunk);
}

export function waterMesh(chunk: Chunk): void {
  const b = chunk.g('water');
  b.need(4, 6);
  const { x0, z0, x1, z1 } = chunk;
  const a = b.v(x0, 0, z1, 0, 0, 0, 1, 0, white);
  b.v(x1, 0, z1, 0, 0, 0, 1, 0, white);
  b.v(x1, 0, z0, 0, 0, 0, 1, 0, white);
  b.v(x0, 0, z0, 0, 0, 0, 1, 0, white);
  b.quadIdx(a, a + 1, a + 2, a + 3);
}
