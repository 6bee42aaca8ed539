/*
 * Keeps two kinds of light in one byte per cell, daylight in the high four bits and lamplight in
 * the low four, and lets both flow across chunk borders. A chunk takes part only while its stage
 * is 2. lightChunk fills a chunk from nothing and hands its seeds to propagate. removeLight
 * darkens what a cell had lit but only gathers seeds, so its caller has to run propagate on that
 * queue afterwards. Queues are flat runs of x, y, z in world coordinates.
 */
import { BLOCKS } from './blocks.ts';
import './kinds.ts';
import { CH, type Chunk } from './chunk.ts';
import type { World } from './world.ts';

export type Channel = 'sky' | 'block';

/** Opacity and own light of all kinds, flat, since a flood asks for them at every cell. */
const opacity = new Uint8Array(256);
const glow = new Uint8Array(256);
// Ids without a kind keep 0 in both tables: they stop no light and give none.
for (const kind of BLOCKS) {
  if (!kind) continue;
  opacity[kind.id] = kind.opacity;
  glow[kind.id] = kind.light;
}
/**
 * Six steps of dx, dy, dz. Their order matters: index 9 is (0, -1, 0), straight down, and both
 * floods test for that number.
 */
const steps = [1, 0, 0, -1, 0, 0, 0, 1, 0, 0, -1, 0, 0, 0, 1, 0, 0, -1];
const isLit = (chunk: Chunk | undefined): chunk is Chunk => chunk !== undefined && chunk.stage === 2;

/**
 * Light flows from the cells of a queue as far as it reaches. A step costs one level, or the opacity of the cell that is
 * entered if that is more; full daylight falls straight down for nothing.
 */
export function propagate(world: World, queue: number[], channel: Channel): void {
  const shift = channel === 'sky' ? 4 : 0;
  const keep = channel === 'sky' ? 0x0f : 0xf0;
  // Cells pushed further down are reached by this same loop, since the length is read anew each
  // time round.
  for (let at = 0; at < queue.length; at += 3) {
    const [x, y, z] = [queue[at]!, queue[at + 1]!, queue[at + 2]!];
    if (y < 0 || y >= CH) continue;
    const from = world.chunkAt(x, z);
    if (!isLit(from)) continue;
    // The level is read now, not carried in the queue, so a cell that has brightened since it was
    // queued passes on its newer value. In the index x starts at bit 10, z at bit 6, and y has the
    // low six bits.
    const level = (from.light[((x & 15) << 10) | ((z & 15) << 6) | y]! >> shift) & 15;
    // A step costs at least 1, so a level of 1 would arrive as 0.
    if (level < 2) continue;
    for (let step = 0; step < 18; step += 3) {
      const ny = y + steps[step + 1]!;
      if (ny < 0 || ny >= CH) continue;
      const nx = x + steps[step]!;
      const nz = z + steps[step + 2]!;
      const chunk = nx >> 4 === from.cx && nz >> 4 === from.cz ? from : world.chunkAt(nx, nz);
      if (!isLit(chunk)) continue;
      const cell = ((nx & 15) << 10) | ((nz & 15) << 6) | ny;
      const cost = opacity[chunk.blocks[cell]!]!;
      // Daylight of 15 stays 15 on the way down through cells of opacity 0, but is 14 one step
      // sideways. Entering a cell of opacity 3 leaves 12, downwards too.
      const falls = shift === 4 && step === 9 && level === 15 && cost === 0;
      const next = falls ? 15 : level - Math.max(cost, 1);
      // Only a brighter value is written, which is what brings the flood to an end: no cell can
      // rise past 15.
      if (next <= ((chunk.light[cell]! >> shift) & 15)) continue;
      chunk.light[cell] = (chunk.light[cell]! & keep) | (next << shift);
      world.markChanged(chunk, nx, nz);
      queue.push(nx, ny, nz);
    }
  }
}

/** Takes away a cell's light and all that came from it; what shines in from elsewhere lands in the queue. */
export function removeLight(world: World, x: number, y: number, z: number, channel: Channel, queue: number[]): void {
  const shift = channel === 'sky' ? 4 : 0;
  const keep = channel === 'sky' ? 0x0f : 0xf0;
  const lamps: number[] = [];
  // Four numbers a cell: x, y, z and the level it had before clear wiped it, which its neighbours
  // are compared with.
  const gone: number[] = [];
  const clear = (chunk: Chunk, cx: number, cy: number, cz: number) => {
    const cell = ((cx & 15) << 10) | ((cz & 15) << 6) | cy;
    gone.push(cx, cy, cz, (chunk.light[cell]! >> shift) & 15);
    chunk.light[cell] = chunk.light[cell]! & keep;
    world.markChanged(chunk, cx, cz);
  };
  const first = world.chunkAt(x, z);
  if (!isLit(first) || y < 0 || y >= CH) return;
  clear(first, x, y, z);
  for (let at = 0; at < gone.length; at += 4) {
    const level = gone[at + 3]!;
    for (let step = 0; step < 18; step += 3) {
      const [nx, ny, nz] = [
        gone[at]! + steps[step]!,
        gone[at + 1]! + steps[step + 1]!,
        gone[at + 2]! + steps[step + 2]!,
      ];
      const chunk = world.chunkAt(nx, nz);
      if (!isLit(chunk) || ny < 0 || ny >= CH) continue;
      const cell = ((nx & 15) << 10) | ((nz & 15) << 6) | ny;
      const there = (chunk.light[cell]! >> shift) & 15;
      if (there === 0) continue;
      // Where a 10 is taken away, a neighbour with 9 may have lived on it and goes too; one with
      // 10 or 12 has another source and becomes a seed. Full daylight below full daylight is the
      // exception, as it falls without loss and so is equal.
      const isFromHere = there < level || (shift === 4 && step === 9 && level === 15);
      if (!isFromHere) {
        queue.push(nx, ny, nz);
        continue;
      }
      clear(chunk, nx, ny, nz);
      // Its own glow has just been wiped along with the borrowed light. It is put back only after
      // the loop, or the removal could take it for light that came from here.
      if (shift === 0 && glow[chunk.blocks[cell]!]) lamps.push(nx, ny, nz);
    }
  }
  for (let at = 0; at < lamps.length; at += 3) {
    const [lx, ly, lz] = [lamps[at]!, lamps[at + 1]!, lamps[at + 2]!];
    world.setBlockLight(lx, ly, lz, glow[world.getBlock(lx, ly, lz)]!);
    queue.push(lx, ly, lz);
  }
}

/** The first light of a chunk: from above, from its own lamps, and from those neighbours that have theirs already. */
export function lightChunk(world: World, chunk: Chunk): void {
  const { blocks, light, heights, cx, cz } = chunk;
  // Set before the flood, since propagate passes over chunks that isLit turns down.
  chunk.stage = 2;
  light.fill(0);
  const sky: number[] = [];
  const lamps: number[] = [];
  const lowest = new Uint8Array(256);
  for (let column = 0; column < 256; column++) {
    const from = column << 6;
    let y = CH;
    // Walks down each column from the top and gives full daylight until the first cell below
    // heights that is not wholly clear. y ends as the lowest lit cell, or CH if even the top one
    // is covered.
    while (y > 0 && (y > heights[column]! || opacity[blocks[from + y - 1]!] === 0)) light[from + --y] = 0xf0;
    lowest[column] = y;
  }
  const left = cx * 16;
  const near = cz * 16;
  for (let x = 0; x < 16; x++)
    for (let z = 0; z < 16; z++) {
      const from = lowest[x * 16 + z]!;
      if (from === CH) continue;
      // Light spreads sideways only where somebody beside it stands in the shade.
      let top = from + 1;
      for (let step = 0; step < 18; step += 3) {
        const [nx, nz] = [x + steps[step]!, z + steps[step + 2]!];
        // A neighbour in the shade up to 20 beside a column lit down to 12 makes cells 12 to 19
        // seeds. Outside the chunk its heights stand in for lowest, and a chunk that is not there
        // counts as 0.
        if (nx >= 0 && nx < 16 && nz >= 0 && nz < 16) top = Math.max(top, lowest[nx * 16 + nz]!);
        else top = Math.max(top, world.chunkAt(left + nx, near + nz)?.heights[(nx & 15) * 16 + (nz & 15)] ?? 0);
      }
      for (let y = from; y < top; y++) sky.push(left + x, y, near + z);
    }
  for (let cell = 0; cell < blocks.length; cell++) {
    const level = glow[blocks[cell]!]!;
    if (!level) continue;
    light[cell] = light[cell]! | level;
    lamps.push(left + (cell >> 10), cell & 63, near + ((cell >> 6) & 15));
  }
  for (let side = 0; side < 16; side++)
    for (const [x, z] of [
      [left - 1, near + side],
      [left + 16, near + side],
      [left + side, near - 1],
      [left + side, near + 16],
    ] as const) {
      const beside = world.chunkAt(x, z);
      if (!isLit(beside)) continue;
      const from = ((x & 15) << 10) | ((z & 15) << 6);
      // Clamping turns the cell just outside, at -1 or 16, into the edge cell at 0 or 15 that it
      // touches.
      const own = (Math.min(15, Math.max(0, x - left)) << 10) | (Math.min(15, Math.max(0, z - near)) << 6);
      for (let y = 0; y < CH; y++) {
        const there = beside.light[from + y]!;
        const here = light[own + y]!;
        // A 9 beside an 8 has nothing to give; beside a 7 it can raise it to 8, so it is worth a
        // seed.
        if (there >> 4 > (here >> 4) + 1) sky.push(x, y, z);
        if ((there & 15) > (here & 15) + 1) lamps.push(x, y, z);
      }
    }
  propagate(world, sky, 'sky');
  propagate(world, lamps, 'block');
}
