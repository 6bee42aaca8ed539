/*
 * Finds the closed areas between streets by walking round them arm by arm, and stores each with
 * its area, district, sides and, where its centre lies in one, a park. The nodes must already have
 * their arms in order round the node and their corners worked out. The set of finished arms is
 * shared by the walks, so a block is not started again from another of its arms.
 */
import { inPoly, type Point, polyArea, turnOf } from '../core/math.ts';
import { PARKS } from '../map/places.ts';
import { beside } from './junctions.ts';
import type { Arm } from './records.ts';
import type { World } from './world.ts';

/** The land between the streets: each block is the way round it, along the outer edges of the pavements. */
export function buildBlocks(world: World): void {
  const done = new Set<Arm>();
  for (const node of world.nodes) {
    for (const arm of node.arms) {
      if (done.has(arm)) continue;
      const poly = walkRound(world, arm, done);
      if (!poly || poly.length < 3) continue;
      const area = polyArea(poly);
      // Outside of everything one goes round the other way.
      if (turnOf(poly) <= 0 || area < 160 || area > 3e6) continue;
      const [x, z] = centreOf(poly);
      const park = PARKS.find((one) => inPoly(x, z, one.poly));
      const district = world.districtOf[world.gi(x, z)]!;
      world.blocks.push({ poly, area, district, sides: sidesOf(poly), ...(park && { park: park.id }) });
    }
  }
}

/**
 * Centre of mass from the cross products of neighbouring points. sum is twice the signed area, so
 * the sign cancels whichever way the outline turns; an almost flat outline would divide by nearly
 * nothing and gives its first point instead.
 */
export function centreOf(poly: readonly Point[]): Point {
  let [x, z, sum] = [0, 0, 0];
  for (let at = 0, before = poly.length - 1; at < poly.length; before = at++) {
    const [a, b] = [poly[before]!, poly[at]!];
    const cross = a[0] * b[1] - b[0] * a[1];
    x += (a[0] + b[0]) * cross;
    z += (a[1] + b[1]) * cross;
    sum += cross;
  }
  return Math.abs(sum) < 1 ? poly[0]! : [x / (3 * sum), z / (3 * sum)];
}

/** Goes away from the node on the right side of the arm, and at the next node turns right. */
function walkRound(world: World, first: Arm, done: Set<Arm>): Point[] | undefined {
  const poly: Point[] = [];
  let arm = first;
  let isWater = false;
  // The limit ends a walk that does not come back to its first arm.
  for (let count = 0; count < 400; count++) {
    done.add(arm);
    const { e, end } = arm;
    // A bridge spoils the block, but the walk goes on so that its arms are marked done.
    isWater ||= !!e.bridge;
    const node = world.nodes[e.nodes[end ? 0 : 1]]!;
    const at = node.arms.findIndex((other) => other.e === e && other.end !== end);
    const from = arm.nd.corners[arm.nd.arms.indexOf(arm)];
    const next = (at + node.arms.length - 1) % node.arms.length;
    // This corner joins the arm just walked, its b side, to the one that follows, its a side.
    const to = node.corners[next];
    const start = from?.a.sIn ?? 0;
    const stop = e.len - (to?.b.sIn ?? 0);
    const wide = arm.hw + arm.side;
    poly.push(beside(world, arm, start, wide));
    // Bends are measured from the edge's start, so from the other end 30 of 100 becomes 70 and the
    // order is turned round.
    for (const along of end ? [...e.s].map((s) => e.len - s).reverse() : e.s)
      if (along > start + 2 && along < stop - 2) poly.push(beside(world, arm, along, wide));
    poly.push(beside(world, arm, stop, wide));
    if (to) poly.push(...to.outer.toReversed());
    arm = node.arms[next]!;
    if (arm === first) break;
  }
  return isWater ? undefined : simple(poly);
}

function simple(poly: readonly Point[]): Point[] {
  const out: Point[] = [];
  for (const point of poly) {
    const last = out.at(-1);
    if (!last || Math.hypot(last[0] - point[0], last[1] - point[1]) > 0.6) out.push(point);
  }
  while (out.length > 3 && Math.hypot(out[0]![0] - out.at(-1)![0], out[0]![1] - out.at(-1)![1]) < 0.6) out.pop();
  return out;
}

const turnAt = (poly: readonly Point[], at: number): number => {
  const count = poly.length;
  const [a, b, c] = [poly[(at + count - 1) % count]!, poly[at]!, poly[(at + 1) % count]!];
  const [ux, uz, vx, vz] = [b[0] - a[0], b[1] - a[1], c[0] - b[0], c[1] - b[1]];
  return Math.atan2(ux * vz - uz * vx, ux * vx + uz * vz);
};

/** From corner to corner; gentle bends belong to a side. */
function sidesOf(poly: readonly Point[]): Point[][] {
  // A turn above 0.42 radians, about 24 degrees, makes a corner; with fewer than two the whole
  // ring is one side.
  const corners = [...poly.keys()].filter((at) => Math.abs(turnAt(poly, at)) > 0.42);
  if (corners.length < 2) return [[...poly, poly[0]!]];
  return corners.map((from, index) => {
    const to = corners[(index + 1) % corners.length]!;
    const side: Point[] = [];
    // The index wraps past the end of the list, and neighbouring sides share their corner point.
    for (let at = from; ; at = (at + 1) % poly.length) {
      side.push(poly[at]!);
      if (at === to) return side;
    }
  });
}
