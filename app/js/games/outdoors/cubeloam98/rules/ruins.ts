/*
 * Decides for one chunk which old building stands in it and writes its blocks into the ground.
 * buildRuins picks a middle near the center of the chunk, draws a single number and lets the coast
 * and the biome turn it into one builder or none; the builder then sets its blocks around that
 * middle. Milestones along the road are set afterwards, apart from that draw. All chance comes
 * from the one source handed in, so an added or moved draw shifts everything drawn after it.
 */
import { BY_KEY } from './blocks.ts';
import type { Chance } from './core.ts';
import type { Generator, Ground } from './gen.ts';

/** The chest was there before anybody came: it is filled when it is opened. */
export const oldChest = 8;
const sea = 28;
const at = (key: string) => BY_KEY[key]!.id;

type Build = (ground: Ground, x: number, y: number, z: number, random: Chance, land: Generator) => void;

/** A ring of wood and stone around water. */
const well: Build = (ground, x, y, z) => {
  for (let dx = -1; dx <= 1; dx++)
    for (let dz = -1; dz <= 1; dz++) {
      const isMiddle = dx === 0 && dz === 0;
      for (let down = 1; down <= 4; down++)
        ground.setBlock(x + dx, y - down, z + dz, isMiddle && down < 4 ? at('water') : at('cobble'));
      if (!isMiddle) ground.setBlock(x + dx, y, z + dz, at('moss_stone'));
      else ground.setBlock(x, y, z, 0);
      const isCorner = dx !== 0 && dz !== 0;
      for (let up = 1; up < 3; up++) ground.setBlock(x + dx, y + up, z + dz, isCorner ? at('fence') : 0);
      ground.setBlock(x + dx, y + 3, z + dz, at('slab'));
    }
};

/** Somebody has begun a lighthouse, and gone home. */
const tower: Build = (ground, x, y, z, random) => {
  const tall = 9 + random.int(4);
  const stair = [0, 1, 2, 3].map(
    (turn) =>
      [
        [1, 0],
        [0, 1],
        [-1, 0],
        [0, -1],
      ][turn]!,
  );
  // Columns whose wall has ended, as dx * 8 + dz, which is unique while dz stays within 3 either
  // way. Layers go upwards and a column never leaves the set, so no wall hangs over a gap; the
  // chance in the top three layers is 0.48, 0.72 and 0.96.
  const ended = new Set<number>();
  for (let up = -5; up < tall; up++)
    for (let dx = -3; dx <= 3; dx++)
      for (let dz = -3; dz <= 3; dz++) {
        const away = Math.hypot(dx, dz);
        if (away > 3.3) continue;
        const isWall = away > 2.3;
        // The walls end where the work did.
        if (up > tall - 4 && random.chance((up - tall + 5) * 0.24)) ended.add(dx * 8 + dz);
        const isGone = ended.has(dx * 8 + dz);
        const isDoor = dx === 3 && dz === 0 && (up === 0 || up === 1);
        const isBand = (up >> 1) % 3 === 2;
        if (up < 0) ground.setBlock(x + dx, y + up, z + dz, at('cobble'));
        else if (isWall && !isGone && !isDoor)
          ground.setBlock(x + dx, y + up, z + dz, at(isBand ? 'brick' : 'stone_brick'));
        else ground.setBlock(x + dx, y + up, z + dz, 0);
      }
  // Each step turns a quarter and rises by one, with the slab on the corner between it and the
  // step before. This has to follow the loop above, which clears the inside to air.
  for (let up = 0; up < tall - 3; up++) {
    const [dx, dz] = stair[up % 4]!;
    ground.setBlock(x + dx! * 2, y + up, z + dz! * 2, at('cobble'));
    ground.setBlock(x + dx! + (dz ? dz : 0), y + up, z + dz! - (dx ? dx : 0), at('stone_slab'));
  }
  ground.setBlock(x, y, z, at('chest'), oldChest);
  for (const [dx, dz] of [
    [5, 2],
    [5, 3],
    [4, 4],
  ])
    ground.setBlock(x + dx!, y, z + dz!, at('brick'));
};

/** Ice that no summer has reached, as high as a house. */
const spire: Build = (ground, x, y, z, random) => {
  const tall = 5 + random.int(7);
  for (let up = -2; up < tall; up++) {
    const reach = 2.2 * (1 - up / tall);
    for (let dx = -2; dx <= 2; dx++)
      for (let dz = -2; dz <= 2; dz++)
        if (Math.hypot(dx, dz) <= reach) ground.setBlock(x + dx, y + up, z + dz, at('old_ice'));
  }
};

/** A gate of sandstone that the wind has left standing. */
const arch: Build = (ground, x, y, z, random) => {
  const half = 3 + random.int(3);
  const tall = half + 2;
  const isAcross = random.chance(0.5);
  for (let side = -half - 1; side <= half + 1; side++)
    for (let up = -3; up <= tall + 1; up++) {
      // Height is squeezed by half / tall, so a ring becomes a taller arch; below ground it counts
      // as 0, which runs the legs straight down for three layers.
      const away = Math.hypot(side, Math.max(0, up) * (half / tall));
      if (away < half - 0.6 || away > half + 1.2) continue;
      for (let deep = 0; deep < 2; deep++)
        ground.setBlock(x + (isAcross ? side : deep), y + up, z + (isAcross ? deep : side), at('sandstone'));
    }
};

const boulder: Build = (ground, x, y, z, random) => {
  const size = 1.2 + random() * 1.3;
  for (let dx = -2; dx <= 2; dx++)
    for (let dy = -2; dy <= 2; dy++)
      for (let dz = -2; dz <= 2; dz++)
        if (Math.hypot(dx, dy * 1.2, dz) <= size)
          ground.setBlock(x + dx, y + dy, z + dz, at(random.chance(0.6) ? 'moss_stone' : 'cobble'));
};

/** What may stand in a chunk, and how rarely. */
const ruins = {
  plains: [
    [well, 0.012],
    [boulder, 0.03],
  ],
  forest: [[boulder, 0.09]],
  snow: [[spire, 0.11]],
  desert: [[arch, 0.05]],
  swamp: [[boulder, 0.03]],
  mountain: [],
} as const satisfies Record<string, readonly (readonly [Build, number])[]>;

/** Where the old road runs; every 24 steps stands a stone. */
export const roadAt = (land: Generator, x: number): number => Math.round(land.pTemp.fbm2(x / 190, 3.7, 2) * 70);

/** Everything whose middle lies in that chunk; no ruin is wider than a chunk. */
export function buildRuins(land: Generator, ground: Ground, cx: number, cz: number, random: Chance): void {
  // The middle keeps to columns 4 to 11, but an arch can reach 6 steps from it, to column -2 or
  // 17, so the ground must take blocks beyond this chunk.
  const x = cx * 16 + 4 + random.int(8);
  const z = cz * 16 + 4 + random.int(8);
  const wish = random();
  const height = land.heightAt(x, z);
  const isCoast =
    height > sea &&
    height < sea + 6 &&
    [10, -10].some((step) => land.heightAt(x + step, z) < sea || land.heightAt(x, z + step) < sea);
  if (land.isFirm(x, z)) {
    if (isCoast && wish > 0.93) tower(ground, x, height, z, random, land);
    else {
      // Shares are taken off in turn until the rest is below zero. On plains, 0.02 - 0.012 leaves
      // 0.008, then minus 0.03 is negative: a boulder.
      let left = wish;
      for (const [build, share] of ruins[land.biomeAt(x, z)] as readonly (readonly [Build, number])[]) {
        left -= share;
        if (left >= 0) continue;
        build(ground, x, height, z, random, land);
        break;
      }
    }
  }
  for (let step = 0; step < 16; step++) {
    const road = cx * 16 + step;
    if (road % 24 !== 0) continue;
    const side = roadAt(land, road);
    // Only the chunk that holds the stone's z sets it, so neighbors sharing that x never set it
    // twice.
    if (side >> 4 !== cz || !land.isFirm(road, side)) continue;
    ground.setBlock(road, land.heightAt(road, side), side, at('milestone'));
  }
}
