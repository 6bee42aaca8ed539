/*
 * Fills the world's sample grids with district, distance to water, height and kind of ground.
 * Districts are rasterised first, then rivers, lakes and the coast each lower the shore distance,
 * and a last sweep turns those distances into heights and grounds. The order matters, because that
 * sweep reads all the earlier grids. The generators yield a rising share of progress between
 * stretches of work, so the caller has to run them to the end.
 */
import {
  type Bounds,
  catmull,
  clamp,
  fillPoly,
  inPoly,
  lerp,
  noise2,
  polyBox,
  polyEdgeDist,
  segDist,
  segGap,
  smooth,
} from '../core/math.ts';
import { DISTRICTS } from '../map/districts.ts';
import type { Style } from '../map/kinds.ts';
import { COAST, LAKES, RIVERS, type RiverLine } from '../map/water.ts';
import { CS, type World } from './world.ts';

/** How far from a shore its distance is still reckoned. */
const reach = 130;

/** Every 1/30 of a span: x, z and the width there. */
export const riverLine = ({ line }: RiverLine): number[][] => catmull(line, 12);

function eachSample({ b, nx, nz }: World, box: Bounds, use: (at: number, x: number, z: number) => void): void {
  // The lower bounds may reach one past the grid and the upper ones fall to -1, so a box wholly
  // outside gives empty loops instead of touching border samples.
  const x0 = clamp(Math.ceil((box.x0 - b.x0) / CS), 0, nx);
  const x1 = clamp(Math.floor((box.x1 - b.x0) / CS), -1, nx - 1);
  const z0 = clamp(Math.ceil((box.z0 - b.z0) / CS), 0, nz);
  const z1 = clamp(Math.floor((box.z1 - b.z0) / CS), -1, nz - 1);
  for (let iz = z0; iz <= z1; iz++) for (let ix = x0; ix <= x1; ix++) use(iz * nx + ix, b.x0 + ix * CS, b.z0 + iz * CS);
}

/** Above 0 on land, below 0 in the sea. */
export function coastDistance(x: number, z: number): number {
  let best = Infinity;
  let line = 0;
  for (let at = 0; at + 1 < COAST.length; at++) {
    const [ax, az] = COAST[at]!;
    const [bx, bz] = COAST[at + 1]!;
    best = Math.min(best, segGap(x, z, ax, az, bx, bz));
    // Finds the coast's z at this x, using only pieces that run towards +x. Halfway between z
    // -2500 and -2600 it is -2550, and a smaller z counts as sea.
    if (x >= ax && x <= bx) line = lerp(az, bz, (x - ax) / (bx - ax));
  }
  return z < line ? -best : best;
}

function* measureWater(world: World): Generator<number> {
  const { shore } = world;
  for (const [index, river] of RIVERS.entries()) {
    yield 0.1 + (0.4 * index) / RIVERS.length;
    const line = riverLine(river);
    for (let at = 0; at + 1 < line.length; at++) {
      const [ax, az, aw] = line[at] as [number, number, number];
      const [bx, bz, bw] = line[at + 1] as [number, number, number];
      // Takes the wider end so that no sample within reach of the bank is left out of the box.
      const wide = Math.max(aw, bw) / 2 + reach;
      const box = {
        x0: Math.min(ax, bx) - wide,
        x1: Math.max(ax, bx) + wide,
        z0: Math.min(az, bz) - wide,
        z1: Math.max(az, bz) + wide,
      };
      eachSample(world, box, (sample, x, z) => {
        const { d, t } = segDist(x, z, ax, az, bx, bz);
        // Negative inside the river: 10 from the middle where it is 50 wide gives -15.
        const away = d - lerp(aw, bw, t) / 2;
        // Keeping the smallest value lets overlapping pieces and joining rivers merge in any
        // order. It relies on the grid starting out with large distances.
        if (away < shore[sample]!) shore[sample] = away;
      });
    }
  }
  for (const { poly } of LAKES) {
    const box = polyBox(poly);
    const wide = { x0: box.x0 - reach, x1: box.x1 + reach, z0: box.z0 - reach, z1: box.z1 + reach };
    eachSample(world, wide, (index, x, z) => {
      const away = polyEdgeDist(x, z, poly) * (inPoly(x, z, poly) ? -1 : 1);
      if (away < shore[index]!) shore[index] = away;
    });
  }
}

/** Above this line north of the mouths lies the sea, with sand before it. */
const coastal = { x0: -3500, x1: 3500, z0: -3000, z1: -2380 };

const yardBiome: Readonly<Record<Style, number>> = {
  hansa: 5,
  jugend: 9,
  wood: 2,
  panel: 2,
  villa: 3,
  industry: 6,
  port: 9,
  garden: 2,
  airport: 7,
  woods: 3,
  meadow: 7,
  island: 2,
};

/** Heights, waters and grounds, before any street is there. */
export function* buildTerrain(world: World): Generator<number> {
  const { h, dry, shore, biome, water, districtOf, nx, nz, b } = world;
  const cells = { width: nx, height: nz, x: b.x0, z: b.z0, cell: CS };
  for (const [index, { poly }] of DISTRICTS.entries())
    fillPoly(cells, poly, (at) => {
      // Stored as index plus one, since 0 means no district. Where districts overlap, the earlier
      // one in the list keeps the sample.
      districtOf[at] ||= index + 1;
    });
  yield 0.1;
  yield* measureWater(world);
  // Kept apart from the shore distance so that beaches can differ from river banks. Samples
  // outside the coastal box stay at 999 and count as far inland.
  const sea = new Float32Array(nx * nz).fill(999);
  eachSample(world, coastal, (at, x, z) => {
    sea[at] = coastDistance(x, z);
    shore[at] = Math.min(shore[at]!, sea[at]!);
  });
  for (let iz = 0, at = 0; iz < nz; iz++) {
    if (iz % 60 === 0) yield 0.6 + (0.3 * iz) / nz;
    for (let ix = 0; ix < nx; ix++, at++) {
      const x = b.x0 + ix * CS;
      const z = b.z0 + iz * CS;
      const style = DISTRICTS[districtOf[at]! - 1]?.style;
      const away = shore[at]!;
      const isBeach = sea[at]! < 95;
      const land = 4.6 + noise2(x / 760, z / 760, 11) * 3.4 + (noise2(x / 210, z / 210, 12) - 0.5) * 2.6;
      // Towards a river the land lies lower and flatter; a shallow beach ends in dunes.
      const plain = lerp(4.3, land, smooth(12, reach - 4, Math.min(away, sea[at]!)));
      const dune =
        0.35 + clamp(sea[at]! / 40, 0, 1) * 1.5 + smooth(34, 52, sea[at]!) * (1 + noise2(x / 38, z / 38, 13) * 2.2);
      // Sand gives way to ordinary land between 52 and 95 from the sea. This height ignores river
      // banks and beds, and the railway samples it so that its line does not dip at a crossing.
      dry[at] = isBeach ? lerp(dune, plain, smooth(52, 95, sea[at]!)) : plain;
      const isTown = style === 'hansa' || style === 'jugend' || style === 'port' || style === 'industry';
      const slope = isTown ? 11 : 24;
      // Under water the bed falls 0.14 per metre: -1.9 at 10 from the shore, and level at -6.1
      // from 40 on.
      const bank = away > 0 ? lerp(-0.25, dry[at]!, smooth(-3, slope, away)) : Math.max(-6.1, -0.5 + 0.14 * away);
      // Dunes keep their own profile only where the sea is the nearest water; beside a river mouth
      // the bank shape wins.
      h[at] = isBeach && sea[at]! <= away + 0.01 && away > 0 ? dry[at]! : bank;
      water[at] = h[at]! < 0 ? 1 : 0;
      // The first match wins: water, sand, bank, then the district's own ground. A villa sample 20
      // from a river gets 2, but at 30 it gets 3.
      biome[at] = water[at]
        ? 0
        : sea[at]! < 62
          ? 1
          : away < slope + 2 && away < 60
            ? isTown
              ? 8
              : 2
            : style
              ? yardBiome[style]
              : 7;
    }
  }
}

/** What no district holds belongs to the nearest one. */
export function spreadDistricts({ districtOf, nx, nz }: World): void {
  // Spreads outward from all held samples at once, one grid step per round, so nearness is counted
  // in steps and not in a straight line.
  let border = [...districtOf.keys()].filter((at) => districtOf[at]);
  while (border.length) {
    const next: number[] = [];
    for (const at of border) {
      const ix = at % nx;
      // The column checks stop a step sideways from wrapping into the next row; steps off the top
      // or bottom are caught below.
      for (const other of [ix > 0 ? at - 1 : -1, ix < nx - 1 ? at + 1 : -1, at - nx, at + nx]) {
        if (other < 0 || other >= nx * nz || districtOf[other]) continue;
        // Written at once, so that no sample is queued twice in a round.
        districtOf[other] = districtOf[at]!;
        next.push(other);
      }
    }
    border = next;
  }
}
