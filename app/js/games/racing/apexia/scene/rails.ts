/*
 * Turns railway, power lines and tram wires into triangles in a chunk's `surf` batch. railMesh
 * samples its stretch of line into a path once, lays the ballast from it, then goes segment by
 * segment and adds walls, underside, piers or bows according to the height above the terrain.
 * wireMesh instead scans the lists of the whole world and draws what begins in this chunk. Neither
 * returns anything: the batch and the chunk's height range are the result.
 */
import type { World } from '../world/world.ts';
import { type Batch, MAT, type Place } from './batch.ts';
import { oq } from './props.ts';
import { ribbon } from './roads.ts';
import { type Chunk, type Scene, surf } from './scene.ts';

const concrete = surf('pave', 190, 186, 178);
const steel = surf('white', 92, 104, 100);

/** Ballast and rails, on the ground or on a bridge of stone and steel. */
export function railMesh({ w }: Scene, chunk: Chunk, from: number, to: number): void {
  const { rail } = w;
  const b = chunk.g('surf');
  const path = Array.from({ length: to - from + 1 }, (_, k) => {
    const { x, z, y, rx, rz } = w.railPoint(rail.s[from + k]!);
    chunk.grow(y - 2, y + 12);
    return { x, z, y, rx, rz, s: rail.s[from + k]! };
  });
  for (const side of [-2.4, 2.4]) ribbon(b, path, [side - 2.2, side + 2.2], 0.05, 4, surf('rail'), MAT.SOIL);
  for (let k = 0; k + 1 < path.length; k++) {
    const [p, q] = [path[k]!, path[k + 1]!];
    const ground = w.terrainH(p.x, p.z);
    const drop = p.y - ground;
    if (drop < 0.5) continue;
    // A low bank gets walls that reach 0.4 into the terrain: a drop of 2 gives a depth of 2.4.
    // Above 2.6 the line becomes a deck 1.3 thick, which then needs an underside and piers.
    const depth = drop > 2.6 ? 1.3 : drop + 0.4;
    for (const side of [-4.7, 4.7]) {
      const at = (r: typeof p, high: number): Place => [r.x + r.rx * side, r.y + high, r.z + r.rz * side];
      const corners: [Place, Place, Place, Place] = [at(p, -depth), at(q, -depth), at(q, 0.5), at(p, 0.5)];
      const normal: Place = [p.rx * Math.sign(side), 0, p.rz * Math.sign(side)];
      oq(b, corners, concrete, MAT.SOIL, [0, 0.5, 3, 0.5, 3, 0, 0, 0], normal);
    }
    if (drop > 2.6) {
      const low = (r: typeof p, side: number): Place => [r.x + r.rx * side, r.y - depth, r.z + r.rz * side];
      oq(
        b,
        [low(p, -4.7), low(p, 4.7), low(q, 4.7), low(q, -4.7)],
        surf('pave', 110),
        MAT.SOIL,
        [0, 0, 2, 0, 2, 3, 0, 3],
        [0, -1, 0],
      );
      // k starts at 0 in each run, but as runs are filed 12 segments long, an even number, the
      // rhythm of the piers carries on from one run to the next.
      if (k % 2 === 0 && w.oi(p.x, p.z) >= 0 && w.occ[w.oi(p.x, p.z)] !== 1) pier(b, w, p, ground);
    }
    if (ground < 0) arch(b, p, q, w);
  }
}

function pier(
  b: Batch,
  w: World,
  { x, z, y, rx, rz }: { x: number; z: number; y: number; rx: number; rz: number },
  ground: number,
): void {
  if (!w.offRoad(x, z, 1.5)) return;
  b.setM(x, 0, z, Math.atan2(-rz, rx) * -1);
  // Reaches from 1 below the terrain to the underside of the deck: y 6 and ground 0 give the
  // middle 1.85 and the half height 2.85, so -1 to 4.7. The 1.3 must match the depth of a high
  // deck in railMesh.
  b.box(0, (y - 1.3 + ground - 1) / 2, 0, 3.6, (y - 1.3 - ground + 1) / 2, 0.8, concrete);
  b.clearM();
}

/** Five bows of steel over the river, in steps of a hundred metres. */
function arch(
  b: Batch,
  p: { x: number; z: number; y: number; rx: number; rz: number; s: number },
  q: typeof p,
  w: World,
): void {
  const span = 96;
  const rise = (s: number) => 13 * Math.sin(Math.PI * ((s % span) / span));
  for (const side of [-4.9, 4.9]) {
    const at = (r: typeof p, high: number): Place => [r.x + r.rx * side, r.y + high, r.z + r.rz * side];
    // A segment that passes into the next bow at a lower rise comes down to the deck: from s 90 to
    // s 100 it falls from about 2.5 to 0, since 100 % 96 is 4.
    b.beam(at(p, rise(p.s)), at(q, rise(q.s) < rise(p.s) && q.s % span < p.s % span ? 0 : rise(q.s)), 0.7, steel);
    b.beam(at(p, 0), at(p, rise(p.s)), 0.3, steel);
    if (w.seed) b.beam(at(p, 0.3), at(q, 0.3), 0.5, steel);
  }
}

/** How far a cable hangs down in its middle: the longer, the deeper. */
export const hangOf = (length: number): number => length * 0.035;

/**
 * Follows a parabola under the straight line between both ends, as 4 * t * (1 - t) is 0 at the
 * ends and 1 in the middle. A length of 200 hangs 7 deep in 15 beams; the least count of 2 keeps a
 * middle point for short cables.
 */
function cable(b: Batch, a: Place, c: Place, r: number): void {
  const length = Math.hypot(c[0] - a[0], c[2] - a[2]);
  const count = Math.max(2, Math.ceil(length / 14));
  const at = (k: number): Place => {
    const t = k / count;
    return [
      a[0] + (c[0] - a[0]) * t,
      a[1] + (c[1] - a[1]) * t - 4 * hangOf(length) * t * (1 - t),
      a[2] + (c[2] - a[2]) * t,
    ];
  };
  for (let k = 0; k < count; k++) b.beam(at(k), at(k + 1), r, surf('white', 40));
}

/** Towers with their wires, and the wire of the tram. */
export function wireMesh({ w }: Scene, chunk: Chunk): void {
  // The upper borders are left out, so that something exactly on a border is drawn by one chunk
  // and not by both.
  const isHere = (x: number, z: number) => x >= chunk.x0 && x < chunk.x1 && z >= chunk.z0 && z < chunk.z1;
  w.wires.forEach((tower, k) => {
    const { x, y, z, tx, tz, h, ghost } = tower;
    const next = w.wires[k + 1];
    if (!isHere(x, z)) return;
    const b = chunk.g('surf');
    chunk.grow(y, y + h + 4);
    const grey = surf('white', 150, 156, 158);
    if (!ghost) {
      b.setM(x, y, z, Math.atan2(tx, -tz));
      const out = 0.105 * h;
      for (const [u, v] of [
        [1, 1],
        [1, -1],
        [-1, 1],
        [-1, -1],
      ] as const)
        b.beam([u * out, -0.5, v * out], [u * 0.5, h, v * 0.5], 0.24, grey);
      for (let t = 0.1; t < 0.95; t += 0.17) {
        const r = out * (1 - t) + 0.5 * t;
        for (const [u, v, i, j] of [
          [1, 1, 1, -1],
          [1, -1, -1, -1],
          [-1, -1, -1, 1],
          [-1, 1, 1, 1],
        ] as const)
          b.beam([u * r, h * t, v * r], [i * r * 0.9, h * (t + 0.15), j * r * 0.9], 0.1, grey);
      }
      for (const [level, arm] of [
        [0.72, 5],
        [0.86, 6.4],
      ] as const)
        b.beam([-arm, h * level, 0], [arm, h * level, 0], 0.3, grey);
      b.clearM();
    }
    // A tower's chunk draws the cables up to the next tower, even if that one stands in another
    // chunk; the last tower has none to draw.
    if (!next) return;
    for (const [level, arm] of [
      [0.72, 5],
      [0.86, 6.4],
    ] as const)
      for (const side of [-1, 1])
        cable(
          b,
          [x - tz * arm * side, y + h * level - 1.4, z + tx * arm * side],
          [next.x - next.tz * arm * side, next.y + next.h * level - 1.4, next.z + next.tx * arm * side],
          0.07,
        );
  });
  for (const { a, b: end, y } of w.spans)
    if (isHere(...a)) chunk.g('surf').beam([a[0], y, a[1]], [end[0], y, end[1]], 0.03, surf('white', 40));
  for (const e of w.tram) {
    if (!isHere(...e.pts[0]!)) continue;
    const b = chunk.g('surf');
    for (let at = 0; at + 1 < e.pts.length; at++) {
      const [p, q] = [e.pts[at]!, e.pts[at + 1]!];
      b.beam([p[0], e.y[at]! + 5.8, p[1]], [q[0], e.y[at + 1]! + 5.8, q[1]], 0.025, surf('white', 40));
    }
    // The count is rounded up, so the last sample lies on the end of the edge or past it: a length
    // of 30 gives 0, 12, 24 and 36.
    const rails = Array.from({ length: Math.ceil(e.len / 12) + 1 }, (_, k) => ({
      ...w.edgePoint(e, k * 12),
      s: k * 12,
    }));
    for (const side of [-2.9, -1.4, 1.4, 2.9])
      ribbon(b, rails, [side - 0.04, side + 0.04], 0.035, 4, surf('white', 120, 124, 128));
  }
}
