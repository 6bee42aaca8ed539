/*
 * Furnishes courtyards and then sows grass around what stands there. For one kind of yard after
 * another, place tries hashed points in the blocks that are no estate, and keeps a point that
 * passes the tests for spacing, kept ground, walls and other yards. Accepted yards go straight
 * into city.yards, which later kinds are tested against. Lawns come last and are written into
 * city.lawn cell by cell, so the city must already have its buildings and solid cells.
 */
import type { City } from './city.ts';
import { dist, hash2, inRing, type Line, M, type Spot, segDist } from './core.ts';
import { edgeDistance, placed } from './shapes.ts';
import { blocksOf, isKept } from './streets.ts';

export interface Yard extends Spot {
  type: string;
  a: number;
  color: string;
  fences?: Line[];
}

export const PAINT = ['#c83a2a', '#e0b030', '#2a68b0', '#3a8a40', '#d06a20'];

interface Kind {
  type: string;
  /** Metres that must be free around it, and to the next one of its kind. */
  clear: number;
  spacing: number;
  /**
   * Counted over the whole city, not per block.
   */
  cap: number;
  /** Nobody carries rubbish farther than this from a wall. */
  max?: number;
}
export const KINDS: readonly Kind[] = [
  { type: 'hockey', clear: 21, spacing: 320, cap: 16 },
  { type: 'play', clear: 9, spacing: 95, cap: 160 },
  { type: 'laundry', clear: 4.5, spacing: 70, cap: 160 },
  { type: 'beat', clear: 3.5, spacing: 60, cap: 160 },
  { type: 'trash', clear: 3.5, spacing: 75, cap: 200, max: 8 },
];

/**
 * Metres, as pairs of x and y, for one half; boards mirrors it by turning the sign of x. The ends
 * at -1.6 and 1.6 leave a gap of 3.2.
 */
const half = [-1.6, -9, -15.5, -9, -18, -6.5, -18, 6.5, -15.5, 9, -1.6, 9];

/** The boards of a hockey box: two halves with a gap in the middle of both long sides. */
export const boards = (x: number, y: number, angle: number, m: number): [number[], number[]] => {
  const left = half.map((value) => value * m);
  const right = left.map((value, at) => (at % 2 ? value : -value));
  return [placed({ x, y, a: angle }, left), placed({ x, y, a: angle }, right)];
};

/** How far the nearest wall is, looked for within a reach. */
export function wallDistance(city: City, x: number, y: number, reach: number, out: number[] = []): number {
  // Open ground gives reach itself, so a result equal to reach means no wall was found nearer.
  // Inside a building it is 0.
  let least = reach;
  for (const id of city.bHash.query(x - reach, y - reach, x + reach, y + reach, out)) {
    const { rings } = city.buildings[id]!;
    if (inRing(x, y, rings[0]!)) return 0;
    least = Math.min(least, edgeDistance(rings[0]!, x, y));
  }
  return least;
}

/** What stands in courtyards. */
export const Yards = {
  KINDS,
  PAINT,
  boards,
  place(city: City): Record<string, number> {
    const stats: Record<string, number> = {};
    const blocks = blocksOf().filter(({ estate }) => !estate);
    const out: number[] = [];
    for (const { type, clear, spacing, cap, max } of KINDS) {
      const placedHere: Yard[] = [];
      for (const { column, row, quad } of blocks) {
        const a = Math.atan2(quad[3]! - quad[1]!, quad[2]! - quad[0]!);
        for (let attempt = 0; attempt < 70 && placedHere.length < cap; attempt++) {
          // Made from the block's place and the attempt, so the same block offers the same points
          // each time.
          const [u, v] = [hash2(column, row, attempt * 2 + 100), hash2(row, column, attempt * 2 + 101)];
          const x = quad[0]! + (quad[2]! - quad[0]!) * u + (quad[6]! - quad[0]!) * v;
          const y = quad[1]! + (quad[3]! - quad[1]!) * u + (quad[7]! - quad[1]!) * v;
          const reach = clear * M;
          const isWide = type === 'hockey' ? 105 : reach;
          if (placedHere.some((one) => dist(one.x, one.y, x, y) < spacing * M)) continue;
          if (!isInside(quad, x, y, isWide) || isKept(city, x, y, isWide)) continue;
          // One unit past the limits, so that bare ground is told apart: for trash it looks 8
          // metres and 1 unit, and a result above 8 metres is refused as too far from a wall.
          const wall = wallDistance(city, x, y, Math.max(reach, (max ?? 0) * M) + 1, out);
          if (wall < (type === 'hockey' ? 190 : reach) || (max && wall > max * M)) continue;
          if (city.yards.some((one) => dist(one.x, one.y, x, y) < reach + roomOf(one.type))) continue;
          const color = PAINT[Math.floor(hash2(Math.round(x), Math.round(y), 5) * PAINT.length)]!;
          const yard: Yard = { type, x, y, a, color };
          if (type === 'hockey') yard.fences = boards(x, y, a, M);
          placedHere.push(yard);
          city.yards.push(yard);
        }
      }
      stats[type] = placedHere.length;
    }
    growLawns(city, out);
    return stats;
  },
};

/**
 * A yard type not in KINDS gets 5 metres.
 */
const roomOf = (type: string) => (KINDS.find((kind) => kind.type === type)?.clear ?? 5) * M;

function isInside(quad: Line, x: number, y: number, pad: number): boolean {
  if (!inRing(x, y, quad)) return false;
  // The remainders close the ring: at 6 the edge runs from the last corner back to the first.
  for (let at = 0; at < 8; at += 2)
    if (segDist(x, y, quad[at]!, quad[at + 1]!, quad[(at + 2) % 8]!, quad[(at + 3) % 8]!) < pad) return false;
  return true;
}

/** Soft noise between 0 and 1. */
function cloud(x: number, y: number): number {
  const [column, row] = [Math.floor(x), Math.floor(y)];
  const ease = (t: number) => t * t * (3 - 2 * t);
  const [u, v] = [ease(x - column), ease(y - row)];
  const at = (dx: number, dy: number) => hash2(column + dx, row + dy, 77);
  return (at(0, 0) * (1 - u) + at(1, 0) * u) * (1 - v) + (at(0, 1) * (1 - u) + at(1, 1) * u) * v;
}

/** Grass grows where nobody walks. */
function growLawns(city: City, out: number[]): void {
  for (const { quad, estate } of blocksOf()) {
    // Estates get no grass, except 'hall', which has lawns though place puts no yards there.
    if (estate && estate !== 'hall') continue;
    const xs = [quad[0]!, quad[2]!, quad[4]!, quad[6]!];
    const ys = [quad[1]!, quad[3]!, quad[5]!, quad[7]!];
    const yards = city.yards.filter((yard) => inRing(yard.x, yard.y, quad));
    city.eachCell([Math.min(...xs), Math.min(...ys), Math.max(...xs), Math.max(...ys)], (column, row, x, y) => {
      const index = row * city.CW + column;
      if (city.solid[index] || !isInside(quad, x, y, 20) || cloud(x / 190, y / 190) < 0.42) return;
      // The search reaches 34, past the 30 that matters, so open ground passes.
      if (isKept(city, x, y, 8) || wallDistance(city, x, y, 34, out) < 30) return;
      if (yards.some((yard) => dist(yard.x, yard.y, x, y) < (yard.type === 'hockey' ? 205 : 62))) return;
      city.lawn[index] = 1;
    });
  }
}
