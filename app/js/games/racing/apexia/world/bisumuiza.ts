/*
 * Furnishes one district: a line of high wire towers, poles and spans for the tram along one named
 * street, a stop sign and a fenced yard. buildBisumuiza runs it all and writes into the world,
 * whose edges, terrain and occupied cells must be there before. The towers come first because they
 * mark their ground with 4, a value the tram poles refuse.
 */
import { type Point, rng } from '../core/math.ts';
import { PAVE } from '../map/kinds.ts';
import { addPatch, addProp } from './city.ts';
import { rectangle } from './houses.ts';
import type { World } from './world.ts';

/** The tram goes along Bauskas iela, and high wires cross the gardens. */
const tramStreet = 'Bauskas iela';
/** The third number is a tower's height; 0 is one that stands beyond what is built. */
const wires: readonly (readonly [x: number, z: number, h: number])[] = [
  [440, 3080, 0],
  [560, 2860, 27],
  [720, 2700, 27],
  [905, 2600, 27],
  [1120, 2620, 30],
  [1340, 2700, 38],
  [1760, 2820, 38],
  [2010, 2960, 0],
];

/**
 * tx and tz are a unit vector along the line. A ghost stays at its listed point with y 0 and no
 * collider.
 */
export interface Tower {
  x: number;
  z: number;
  y: number;
  tx: number;
  tz: number;
  h: number;
  ghost: boolean;
}

export function bisFence(world: World, a: Point, c: Point, gap?: { x: number; z: number; r: number }): void {
  const length = Math.hypot(c[0] - a[0], c[1] - a[1]);
  // At least one piece, each near 3 long: a length of 10 gives 3 pieces of 3.33, with middles at
  // 1.67, 5 and 8.33.
  const count = Math.max(1, Math.round(length / 3));
  for (let j = 0; j < count; j++) {
    const t = (j + 0.5) / count;
    const [x, z] = [a[0] + (c[0] - a[0]) * t, a[1] + (c[1] - a[1]) * t];
    if (gap && Math.hypot(x - gap.x, z - gap.z) < gap.r) continue;
    addProp(world, {
      type: 'fence',
      kind: 'mesh',
      len: length / count,
      x,
      z,
      y: world.terrainH(x, z),
      yaw: Math.atan2(c[0] - a[0], a[1] - c[1]),
    });
  }
}

export function bisLine(world: World): Tower[] {
  return wires.map(([x, z, height], k) => {
    // The first and last tower stand in for their missing neighbour; the others take their
    // direction from the tower before to the one after.
    const [from, to] = [wires[Math.max(0, k - 1)]!, wires[Math.min(wires.length - 1, k + 1)]!];
    const length = Math.hypot(to[0] - from[0], to[1] - from[1]) || 1;
    const [tx, tz] = [(to[0] - from[0]) / length, (to[1] - from[1]) / length];
    const ghost = height === 0;
    const spot = ghost ? null : world.freeSpot(x, z, 4, 30);
    const [px, pz] = spot ?? [x, z];
    const h = height || 27;
    const y = ghost ? 0 : world.terrainH(px, pz);
    if (!ghost) {
      world.rasterSeg(px, pz, px, pz, 5, (cell) => {
        if (world.occ[cell] === 0) world.occ[cell] = 4;
      });
      // The four legs spread with height, about 2.8 units each way at height 27, and turn with the
      // line.
      const out = 0.105 * h;
      for (const [u, v] of [
        [1, 1],
        [1, -1],
        [-1, 1],
        [-1, -1],
      ] as const)
        world.addCollider({
          k: 'circ',
          x: px + (tx * u - tz * v) * out,
          z: pz + (tz * u + tx * v) * out,
          r: 0.34,
          y0: y - 1,
          y1: y + 5,
        });
    }
    return { x: px, z: pz, y, tx, tz, h, ghost };
  });
}

export function buildBisumuiza(world: World): void {
  const random = rng(world.seed + 211);
  world.wires.push(...bisLine(world));
  for (const e of world.edges) {
    if (e.name !== tramStreet || e.bridge) continue;
    world.tram.push(e);
    for (let s = 14; s < e.len - 10; s += 34) {
      const p = world.edgePoint(e, s);
      const off = e.hw + e.k.side + 0.45;
      const places = [-1, 1].map((side): Point => [p.x + p.rx * off * side, p.z + p.rz * off * side]);
      // A span needs both ends, so one bad side drops the pair.
      if (!places.every(([x, z]) => [0, 2, 7].includes(world.occ[world.oi(x, z)]!) && world.offRoad(x, z, 0.6, e)))
        continue;
      for (const [x, z] of places)
        addProp(world, { type: 'pole', x, z, y: world.terrainH(x, z), yaw: Math.atan2(p.tx, -p.tz) });
      world.spans.push({ a: places[0]!, b: places[1]!, y: p.y + 6 });
    }
  }
  const stop = world.tram.find(({ len }) => len > 120);
  if (stop) {
    const along = stop.len / 2 + 16;
    const p = world.edgePoint(stop, along);
    // Distance along the tram edges in list order: with 350 before it, a stop edge of 140 gives
    // 350 + 86 = 436.
    world.tramStop = world.tram.slice(0, world.tram.indexOf(stop)).reduce((sum, { len }) => sum + len, along);
    addProp(world, {
      type: 'sign',
      sign: 'tram',
      x: p.x + p.rx * (stop.hw + 0.6),
      z: p.z + p.rz * (stop.hw + 0.6),
      y: p.y + 0.14,
      yaw: Math.atan2(p.tx, -p.tz),
    });
  }
  // The dairy and its yard, where it smells of Tuesday.
  const yard = world.freeSpot(820, 2330, 20, 90);
  // Without room there is no yard, and whatever is added below this line is skipped too.
  if (!yard) return;
  const [x, z] = yard;
  addPatch(world, { kind: 'apron', poly: rectangle(x, z, 1, 0, 34, 30), surf: PAVE });
  const corners = rectangle(x, z, 1, 0, 40, 36);
  for (const [at, corner] of corners.entries())
    bisFence(world, corner, corners[(at + 1) % 4]!, { x: x + random.range(-4, 4), z: z - 18, r: 5 });
}
