/*
 * Shapes one fixed piece of land: no seed goes in, so heights and paint follow from the
 * coordinates alone. createTerrain works row by row and yields now and then so that a caller can
 * spread the work. The shore and river curves feed both the heights and the wild paint, which
 * keeps water and hollow together, and the roads are painted over that last. heightAt and paintAt
 * then answer for any position, also outside the town.
 */
import { clamp } from '#lib/numbers.ts';
import { METRICS, placeHash } from './core.ts';

/** What lies on a tile. The order is frozen: pictures and saves know the codes. */
export const PAINT = {
  grass: 0,
  meadow: 1,
  forest: 2,
  sand: 3,
  rock: 4,
  seabed: 5,
  road: 6,
  walk: 7,
  plaza: 8,
  path: 9,
  soil: 10,
  lawn: 11,
  planks: 12,
} as const;

/** Roads between blocks: their middles, and how far they go. */
export const ALONG_X = [64, 114, 164, 214, 264] as const;
/**
 * These are x positions, while ALONG_X holds z positions. Both lists must rise, because layRoads
 * takes the first and last entry of one as the ends of the other's roads.
 */
export const ALONG_Z = [14, 80, 146, 212, 236, 302, 368] as const;
const RIVER = { from: 212, to: 236, half: 4.6 };

/**
 * Heights belong to tile corners and paint and marks to whole tiles, so the two kinds of array
 * have different row lengths: side for heights, one less for the others.
 */
export interface Terrain {
  side: number;
  heights: Float32Array;
  paint: Uint8Array;
  /** How a road's tile is marked: direction 1 along x, 2 along z, 3 a crossing, and its lane. */
  marks: Uint8Array;
  /** The lowest and the highest height of each chunk. */
  chunks: Float32Array;
}

const { town } = METRICS;

const shoreAt = (x: number): number => {
  const away = Math.abs(x - 190) / 190;
  return 285 + 50 * away ** 2.3 + 2.2 * Math.sin(x / 17) + 1.2 * Math.sin(x / 6.1 + 2);
};
/**
 * The middle of the river as an x. North of z 62 it drifts towards lower x: at z 0 it lies near
 * 224 − 26 = 198.
 */
const riverAt = (z: number): number => 224 + 2.4 * Math.sin(z / 15) - (z < 62 ? (62 - z) * 0.42 : 0);

/**
 * Blends four corner hashes of a grid cell. The curved shares have no slope at 0 and 1, so cells
 * join without a crease.
 */
const soft = (x: number, z: number, size: number, salt: number): number => {
  const [cx, cz] = [x / size, z / size];
  const [x0, z0] = [Math.floor(cx), Math.floor(cz)];
  const [u, v] = [cx - x0, cz - z0].map((share) => share * share * (3 - 2 * share)) as [number, number];
  const at = (dx: number, dz: number) => placeHash(x0 + dx, z0 + dz, salt);
  return (at(0, 0) * (1 - u) + at(1, 0) * u) * (1 - v) + (at(0, 1) * (1 - u) + at(1, 1) * u) * v;
};

/** The town lies flat; behind it rise hills, before it the ground falls into the bay. */
function heightOf(x: number, z: number): number {
  const shore = shoreAt(x);
  // Returns before the river is looked at, so the bay has no trench. The floor sinks 0.16 a tile
  // and stops at −2.4, fifteen tiles out.
  if (z > shore - 9) return clamp((shore - z) * 0.16, -2.4, 0) - (z > shore ? 0.12 : 0);
  const away = Math.abs(x - riverAt(z));
  // Rows under a road are left uncut, which carries it level across the river.
  const isBridge = ALONG_X.some((road) => Math.abs(z - road) <= 3.5);
  const cut = away < RIVER.half + 2 && !isBridge ? -clamp((RIVER.half + 1.5 - away) * 0.5, 0, 1.1) : 0;
  // Full strength up to z 10, nothing from z 56 on; halfway, at z 33, the weight is 0.5 ** 1.4,
  // about 0.38.
  const hill = clamp((56 - z) / 46, 0, 1) ** 1.4 * (7 + 9 * soft(x, z, 34, 3));
  const banks = clamp((away - 7) / 16, 0, 1);
  return hill * banks + cut;
}

export function* createTerrain(): Generator<void, Terrain> {
  const side = town + 1;
  const heights = new Float32Array(side * side);
  const paint = new Uint8Array(town * town);
  for (let z = 0; z < side; z++) {
    for (let x = 0; x < side; x++) heights[x + z * side] = heightOf(x, z);
    if (z < town) for (let x = 0; x < town; x++) paint[x + z * town] = wildPaint(x + 0.5, z + 0.5);
    if (z % 24 === 23) yield;
  }
  const terrain: Terrain = {
    side,
    heights,
    paint,
    marks: new Uint8Array(town * town),
    chunks: new Float32Array(2 * (town / METRICS.chunk) ** 2),
  };
  // Must follow the wild paint, since roads overwrite it, river tiles included.
  layRoads(terrain);
  return terrain;
}

function wildPaint(x: number, z: number): number {
  const shore = shoreAt(x);
  if (z > shore) return PAINT.seabed;
  const isRocky = Math.abs(x - 190) > 150;
  if (z > shore - 13) return isRocky && soft(x, z, 5, 8) > 0.55 ? PAINT.rock : PAINT.sand;
  const away = Math.abs(x - riverAt(z));
  if (away < RIVER.half) return PAINT.seabed;
  if (away < RIVER.half + 1.2) return PAINT.sand;
  const height = heightOf(x, z);
  if (height > 13.2) return PAINT.rock;
  if (z < 52 || z > 272 || x < 8 || x > 376) {
    const cover = soft(x, z, 18, 5) + 0.25 * soft(x, z, 6, 6);
    if (cover > 0.66) return PAINT.forest;
    return cover < 0.42 ? PAINT.meadow : PAINT.grass;
  }
  return PAINT.grass;
}

/** Two lanes of two tiles, a pavement on each side. */
function layRoads({ paint, marks }: Terrain): void {
  const set = (x: number, z: number, code: number, mark: number) => {
    const at = x + z * town;
    if (paint[at] === PAINT.road && code === PAINT.walk) return;
    // The low two bits are the direction. Two roads that differ there make a crossing, and the
    // lane is dropped.
    if (paint[at] === PAINT.road && mark && marks[at] && (marks[at] & 3) !== (mark & 3)) marks[at] = 3;
    else marks[at] = code === PAINT.road ? mark : 0;
    paint[at] = code;
  };
  const lay = (middle: number, from: number, to: number, isAlongX: boolean) => {
    for (let along = from; along < to; along++)
      for (let across = -3; across < 3; across++) {
        const isRoad = across > -3 && across < 2;
        const [x, z] = isAlongX ? [along, middle + across] : [middle + across, along];
        // On a road along x, across 1 gives 1 + (3 << 2) = 13: direction 1, lane 3.
        set(x, z, isRoad ? PAINT.road : PAINT.walk, (isAlongX ? 1 : 2) + ((across + 2) << 2));
      }
  };
  for (const z of ALONG_X) lay(z, ALONG_Z[0] - 3, ALONG_Z.at(-1)! + 3, true);
  for (const x of ALONG_Z) lay(x, ALONG_X[0] - 3, ALONG_X.at(-1)! + 3, false);
}

export const paintAt = ({ paint }: Terrain, x: number, z: number): number => {
  const [tx, tz] = [Math.floor(x), Math.floor(z)];
  return tx < 0 || tz < 0 || tx >= town || tz >= town ? PAINT.seabed : paint[tx + tz * town]!;
};

export function heightAt({ heights, side }: Terrain, x: number, z: number): number {
  // Stopping just short of the last corner keeps x0 + 1 and z0 + 1 inside the array.
  const [cx, cz] = [clamp(x, 0, side - 1.001), clamp(z, 0, side - 1.001)];
  const [x0, z0] = [Math.floor(cx), Math.floor(cz)];
  const [u, v] = [cx - x0, cz - z0];
  const at = x0 + z0 * side;
  const [a, b, c, d] = [heights[at]!, heights[at + 1]!, heights[at + side]!, heights[at + side + 1]!];
  return (a * (1 - u) + b * u) * (1 - v) + (c * (1 - u) + d * u) * v;
}

/** Where trees grow by themselves. */
export const isOpenLand = (terrain: Terrain, x: number, z: number): boolean =>
  [PAINT.grass, PAINT.meadow, PAINT.forest].includes(paintAt(terrain, x, z) as 0);
