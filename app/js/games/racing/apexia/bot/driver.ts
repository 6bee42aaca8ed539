/*
 * Finds a way through the street network and drives a vehicle along it. The route function yields
 * legs, the Driver's constructor turns them into a line of points with running distances, and
 * steer, called once per step, moves along that line and answers with pedals and wheel. Progress
 * only goes forwards, so a Driver serves for one trip. Yaw 0 faces -z, which is why headings are
 * taken as atan2(x, -z).
 */
import { clamp, wrap } from '../core/math.ts';
import { type DriveInput, idleInput, type Vehicle } from '../drive/vehicle.ts';
import type { Edge } from '../world/records.ts';
import type { World } from '../world/world.ts';

export interface Leg {
  e: Edge;
  dir: 1 | -1;
}

/** Keeps to the right of a way and slows down for its bends. */
export class Driver {
  readonly way: readonly { x: number; z: number; s: number }[];
  readonly length: number;
  at = 0;
  private waited = 0;
  private readonly fastest: number;

  /**
   * Needs at least one leg, as the length is read from the last point; route answers with an empty
   * list when there is no way or nowhere to go.
   */
  constructor(world: World, legs: readonly Leg[], fastest = 15) {
    this.fastest = fastest;
    const way: { x: number; z: number; s: number }[] = [];
    for (const [index, { e, dir }] of legs.entries()) {
      // The offset is measured to the right of the edge's own direction, so driving it backwards
      // flips the sign and still keeps right.
      const lane = e.hw * 0.44 * dir;
      // A crossing is cut where the next street begins.
      const margin = (end: 0 | 1) =>
        Math.min(
          e.len * 0.4,
          world.nodes[e.nodes[end]]?.arms.find((arm) => arm.e === e && arm.end === end)?.mouth ?? 0,
        );
      const [from, to] = dir > 0 ? [margin(0), e.len - margin(1)] : [e.len - margin(1), margin(0)];
      const count = Math.max(2, Math.ceil(Math.abs(to - from) / 6));
      // Sharp turns go round the middle of the crossing, and not over its corner.
      const node = world.nodes[e.nodes[dir > 0 ? 0 : 1]];
      const [last, before] = [way.at(-1), way.at(-2)];
      if (index && node && last && before) {
        const next = world.edgePoint(e, from);
        // The angle between the last stretch and the next street. Below 0.6 the two are simply
        // joined; from there to 1.1 the extra point lies halfway to the node, and beyond that on
        // the node itself.
        const turn = wrap(Math.atan2(next.tx * dir, -next.tz * dir) - Math.atan2(last.x - before.x, before.z - last.z));
        if (Math.abs(turn) > 0.6) {
          const [mx, mz] = [(last.x + next.x) / 2, (last.z + next.z) / 2];
          const k = Math.abs(turn) < 1.1 ? 0.5 : 1;
          const [x, z] = [mx + (node.x - mx) * k, mz + (node.z - mz) * k];
          way.push({ x, z, s: last.s + Math.hypot(x - last.x, z - last.z) });
        }
      }
      for (let k = 0; k <= count; k++) {
        const p = world.edgePoint(e, from + ((to - from) * k) / count);
        const [x, z] = [p.x + p.rx * lane, p.z + p.rz * lane];
        const last = way.at(-1);
        way.push({ x, z, s: last ? last.s + Math.hypot(x - last.x, z - last.z) : 0 });
      }
    }
    this.way = way;
    this.length = way.at(-1)!.s;
  }

  /**
   * The index stops one short of the last point, because pointAt needs a point after it.
   */
  get isThere(): boolean {
    return this.at >= this.way.length - 2;
  }
  get done(): number {
    return this.way[this.at]!.s;
  }

  private pointAt(s: number): { x: number; z: number } {
    const { way } = this;
    let k = this.at;
    while (k < way.length - 2 && way[k + 1]!.s < s) k++;
    const [a, b] = [way[k]!, way[k + 1]!];
    // Two points on the same spot would divide by zero, hence the 1.
    const t = clamp((s - a.s) / (b.s - a.s || 1), 0, 1);
    return { x: a.x + (b.x - a.x) * t, z: a.z + (b.z - a.z) * t };
  }

  steer(veh: Vehicle): DriveInput {
    const { way } = this;
    const away = (k: number) => Math.hypot(way[k]!.x - veh.x, way[k]!.z - veh.z);
    const before = this.at;
    // The slack of 0.5 lets the index move on even when the next point is slightly farther away.
    while (this.at < way.length - 2 && away(this.at + 1) < away(this.at) + 0.5) this.at++;
    // Whoever goes round and round a point has missed it, and takes the next one.
    this.waited = this.at === before && veh.speed > 1 ? this.waited + 1 : 0;
    // Counts calls without progress while the car moves; standing still sets the count back to 0.
    if (this.waited > 160 && this.at < way.length - 2) {
      this.at++;
      this.waited = 0;
    }
    const here = this.done;
    const target = this.pointAt(here + 5 + veh.speed * 0.42);
    const off = wrap(Math.atan2(target.x - veh.x, veh.z - target.z) - veh.yaw);
    // How much the way turns within the braking distance.
    let limit = Math.abs(off) > 0.35 ? Math.max(3, 2.6 / Math.abs(off)) : this.fastest;
    const heading = (s: number) => {
      const [a, b] = [this.pointAt(s), this.pointAt(s + 4)];
      return Math.atan2(b.x - a.x, a.z - b.z);
    };
    for (let ahead = 0; ahead < 12 + veh.speed * 2.2; ahead += 7) {
      const bend = Math.abs(wrap(heading(here + ahead + 7) - heading(here + ahead)));
      // The speed at which a bend of this radius, 7 / bend, asks for a sideways acceleration of 2:
      // a bend of 0.35 gives about 6.3.
      const safe = bend > 0.06 ? Math.max(3, Math.sqrt((2 * 7) / bend)) : this.fastest;
      // What may be driven now and still be braked down at 3 in time. For that same bend 35 ahead
      // it is the root of 40 + 6 * 28, about 14.4.
      limit = Math.min(limit, Math.sqrt(safe * safe + 2 * 3 * Math.max(0, ahead - 7)));
    }
    const more = limit - veh.speed;
    return {
      ...idleInput,
      thr: clamp(more * 0.5, 0, 1),
      brk: clamp(-more * 0.35, 0, 1),
      steer: clamp(off * 2.4, -1, 1),
      analog: true,
    };
  }
}

/** The quickest way between two nodes, by length and by what kind of streets they are. */
export function route(world: World, from: number, to: number): Leg[] {
  const cost = new Map<number, number>([[from, 0]]);
  const came = new Map<number, Leg & { node: number }>();
  const open = new Set([from]);
  while (open.size) {
    let best = -1;
    for (const node of open) if (best < 0 || cost.get(node)! < cost.get(best)!) best = node;
    open.delete(best);
    // The cheapest open node is final once taken out, so the search can end at the goal.
    if (best === to) break;
    for (const e of world.nodes[best]!.edges) {
      const dir = e.nodes[0] === best ? 1 : -1;
      const next = e.nodes[dir > 0 ? 1 : 0];
      // Small streets count as longer than they are: 100 of rank 1 cost 150, and of rank 0 they
      // cost 300.
      const sum = cost.get(best)! + e.len * (e.k.rank >= 2 ? 1 : e.k.rank ? 1.5 : 3);
      if (sum >= (cost.get(next) ?? Infinity)) continue;
      cost.set(next, sum);
      came.set(next, { e, dir, node: best });
      open.add(next);
    }
  }
  const legs: Leg[] = [];
  // Walks back from the goal, so each leg is put in front of those already found.
  for (let at = to; at !== from; ) {
    const leg = came.get(at);
    if (!leg) return [];
    legs.unshift({ e: leg.e, dir: leg.dir });
    at = leg.node;
  }
  return legs;
}
