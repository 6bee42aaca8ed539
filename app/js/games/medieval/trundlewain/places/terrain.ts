/*
 * Computes the height of the ground at every grid point and the road pieces that cross it. The
 * land is layered: wildLand gives raw hills from noise, settledLand levels the places into it, and
 * shapeLand presses the roads in last, at the heights that roadHeights has smoothed. ROADS must
 * have their dense points by then. The caller has to run the generator to its end, as H is filled
 * only in the last stage.
 */
import { clouds } from '#lib/noise.ts';
import { clamp, mix, smooth } from '#lib/numbers.ts';
import { noise2 } from '../rules/core.ts';
import { CELL, HALF, LAKE, N, PLACES, ROADS, WATER_Y } from './map.ts';
import type { RoadSeg } from './records.ts';

/** The land as it was before anybody came. */
function wildLand(x: number, z: number): number {
  let h = 5.6 + noise2(x / 110 + 9, z / 110 + 4, 3) * 5 + noise2(x / 34, z / 34, 5) * 1.3;
  h += smooth(-190, -340, x) * noise2(x / 66, z / 66, 7) * 15;
  h += smooth(-210, -360, z) * 11;
  const east = smooth(222, 400, x + (noise2(x / 60, z / 60, 11) - 0.5) * 90);
  if (east > 0) {
    // Peaks at 1 where the noise is a half and falls off to both sides; the cube then narrows that
    // into sharp crests.
    const ridge = 1 - Math.abs(2 * clouds(x / 150, z / 150, 13, { count: 4 }) - 1);
    h += east * (16 + ridge ** 3 * 118);
  }
  const edge = smooth(478, 596, Math.max(Math.abs(x), Math.abs(z)) + (noise2(x / 48, z / 48, 17) - 0.5) * 46);
  h += edge * (46 + 70 * noise2(x / 52, z / 52, 19));
  const away = Math.hypot(x - LAKE.x, z - LAKE.z) + (noise2(x / 22, z / 22, 23) - 0.5) * 13;
  // The bed sinks to -1, that is 4 under the water, and the shore blends over the stretch from 114
  // down to 68 from the centre.
  return mix(h, WATER_Y - 4, smooth(LAKE.r + 30, LAKE.r - 16, away));
}

/** Land beside something level may rise and fall only so quickly. */
function beside(h: number, level: number, away: number): number {
  // At level 20 and 10 away, a hill of 60 is cut to 27.8 and a hollow of 0 is raised to 15.
  const held = clamp(h, level - away * 0.5, level + away * 0.78);
  return mix(level, held, smooth(0, 10, away));
}

function settledLand(x: number, z: number): number {
  let h = wildLand(x, z);
  // Places act in the order of PLACES, each on the result of those before it.
  for (const place of Object.values(PLACES)) {
    if (place.y === undefined) continue;
    const away = Math.hypot(x - place.x, z - place.z) - place.r;
    if (away < 150) h = away <= 0 ? place.y : beside(h, place.y, away);
  }
  return h;
}

/** How high each road lies at each of its points: it saves itself every climb that it can. */
function roadHeights(): number[][] {
  const known = new Map<string, number>();
  return ROADS.map(({ dense }) => {
    // No point starts lower than 1 above the water, and averaging cannot take it below that.
    const heights = dense.map(([x, z]) => Math.max(settledLand(x, z), WATER_Y + 1));
    // Pinned points keep their height: ends, points in levelled places and points an earlier road
    // has settled. Without them roads would part at crossings.
    const pinned = dense.map(([x, z], at) => {
      const met = known.get(`${Math.round(x)},${Math.round(z)}`);
      if (met !== undefined) heights[at] = met;
      const isInPlace = Object.values(PLACES).some(
        (place) => place.y !== undefined && Math.hypot(x - place.x, z - place.z) < place.r,
      );
      return met !== undefined || isInPlace || at === 0 || at === dense.length - 1;
    });
    for (let round = 0; round < 420; round++)
      for (let at = 1; at < heights.length - 1; at++)
        if (!pinned[at]) heights[at] = (heights[at - 1]! + 2 * heights[at]! + heights[at + 1]!) / 4;
    dense.forEach(([x, z], at) => {
      known.set(`${Math.round(x)},${Math.round(z)}`, heights[at]!);
    });
    return heights;
  });
}

/** Squared distance from a point to a piece of road, and how far along it the nearest point lies. */
export function segNear({ ax, az, bx, bz }: RoadSeg, x: number, z: number): { d2: number; t: number } {
  const [dx, dz] = [bx - ax, bz - az];
  const length = dx * dx + dz * dz;
  // A piece of no length would divide by zero, so its start counts as nearest.
  const t = length === 0 ? 0 : clamp(((x - ax) * dx + (z - az) * dz) / length);
  return { d2: (x - ax - dx * t) ** 2 + (z - az - dz * t) ** 2, t };
}

const reach = 84;

/** Heights of the whole land, row by row, and the pieces of its roads. In slices, each of which tells its share. */
export function* shapeLand(H: Float32Array, segs: RoadSeg[]): Generator<number, void> {
  const heights = roadHeights();
  ROADS.forEach(({ dense }, road) => {
    for (let at = 1; at < dense.length; at++) {
      const [[ax, az], [bx, bz]] = [dense[at - 1]!, dense[at]!];
      segs.push({ ax, az, bx, bz, ha: heights[road]![at - 1]!, hb: heights[road]![at]! });
    }
  });
  yield 0.1;
  const nearest = new Float32Array(N * N).fill(reach * reach);
  const level = new Float32Array(N * N);
  for (const seg of segs) {
    // The box is laid around the start of the piece alone, so pieces must be short compared with
    // reach.
    const [i0, i1] = [seg.ax - reach, seg.ax + reach].map((x) => clamp(Math.round((x + HALF) / CELL), 0, N - 1));
    const [j0, j1] = [seg.az - reach, seg.az + reach].map((z) => clamp(Math.round((z + HALF) / CELL), 0, N - 1));
    for (let j = j0!; j <= j1!; j++)
      for (let i = i0!; i <= i1!; i++) {
        const { d2, t } = segNear(seg, i * CELL - HALF, j * CELL - HALF);
        const at = j * N + i;
        if (d2 >= nearest[at]!) continue;
        nearest[at] = d2;
        level[at] = seg.ha + (seg.hb - seg.ha) * t;
      }
  }
  yield 0.3;
  for (let j = 0; j < N; j++) {
    for (let i = 0; i < N; i++) {
      const at = j * N + i;
      const h = settledLand(i * CELL - HALF, j * CELL - HALF);
      // The first 4.6 on either side of the line are the flat roadway. A point no road reached
      // gets 84 - 4.6 = 79.4, which fails the test against 79 and keeps its own height.
      const away = Math.sqrt(nearest[at]!) - 4.6;
      H[at] = away <= 0 ? level[at]! : away < reach - 5 ? beside(h, level[at]!, away) : h;
    }
    if (j % 40 === 39) yield 0.3 + (0.6 * j) / N;
  }
}
