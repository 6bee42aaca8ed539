/*
 * Turns a list of points into the stretches of road that join them. planLegs ties each point to a
 * crossing or a road with anchorAt, then lets way find the cheapest path from each anchor to the
 * next. The direction of arrival is handed on as the heading, so the next part cannot begin by
 * turning round on the spot. Where an anchor or a path is missing it throws, and plan in gps.ts
 * catches that to try again.
 */
import { clamp, type Point, wrap } from '../core/math.ts';
import type { Edge, RoadNode } from '../world/records.ts';
import type { World } from '../world/world.ts';

/** A stretch of an edge, from one length along it to another. */
export interface Leg {
  e: Edge;
  from: number;
  to: number;
}
/**
 * Either a crossing, with node, or a place on a road, with e and the length s along it; never
 * both.
 */
export interface Anchor {
  x: number;
  z: number;
  node?: number;
  e?: Edge;
  s?: number;
}
/**
 * dir is 1 for driving from nodes[0] to nodes[1], where lengths grow, and -1 for the way back.
 */
interface Heading {
  e: Edge;
  dir: 1 | -1;
}

/** A crossing nearby takes the point; else the nearest road has it. */
export function anchorAt(world: World, [x, z]: Point): Anchor | null {
  // The first crossing in the list that is close enough wins, even if another is nearer.
  for (const node of world.nodes)
    if (
      node.edges.length >= 3 &&
      Math.abs(node.x - x) <= 30 &&
      Math.abs(node.z - z) <= 30 &&
      Math.hypot(node.x - x, node.z - z) < node.r + 6
    )
      return { node: node.id, x: node.x, z: node.z };
  const road = world.nearestRoad(x, z, 160);
  return road && { x: road.x, z: road.z, e: road.e, s: road.s };
}

/** The smallest first. */
class Heap<Thing extends { cost: number }> {
  private readonly list: Thing[] = [];
  push(thing: Thing): void {
    const { list } = this;
    let at = list.push(thing) - 1;
    while (at > 0) {
      // The parent of entry at; larger parents slide down until the new thing fits.
      const up = (at - 1) >> 1;
      if (list[up]!.cost <= thing.cost) break;
      list[at] = list[up]!;
      at = up;
    }
    list[at] = thing;
  }
  pop(): Thing | undefined {
    const { list } = this;
    const first = list[0];
    const last = list.pop();
    // With one entry left, first and last are the same thing and there is nothing to sort.
    if (!list.length || !last) return first;
    let at = 0;
    for (;;) {
      let down = at * 2 + 1;
      if (down >= list.length) break;
      if (down + 1 < list.length && list[down + 1]!.cost < list[down]!.cost) down++;
      if (list[down]!.cost >= last.cost) break;
      list[at] = list[down]!;
      at = down;
    }
    list[at] = last;
    return first;
  }
}

interface Step {
  cost: number;
  /** The edge that is driven, and whether along its points. */
  e: Edge;
  dir: 1 | -1;
  /** How far along it the way begins, when not at its end. */
  from: number;
  /**
   * The chain back to the start, from which legsOf rebuilds the way.
   */
  before: Step | undefined;
}

/**
 * Cost per metre. 100 m of rank 0 cost 240 on an ordinary course but 55 on a loose one, which
 * seeks such roads out.
 */
const price = (e: Edge, isLoose?: boolean): number =>
  isLoose ? (e.k.rank === 0 ? 0.55 : 1) : e.k.rank >= 2 ? 1 : e.k.rank ? 1.25 : 2.4;
/**
 * Each direction of an edge is a place of its own in the search: edge 7 is 15 along its points and
 * 14 against them.
 */
const keyOf = (e: Edge, dir: 1 | -1) => e.id * 2 + (dir > 0 ? 1 : 0);
const endOf = (world: World, e: Edge, dir: 1 | -1): RoadNode => world.nodes[e.nodes[dir > 0 ? 1 : 0]]!;
const legsOf = (step: Step, last?: Leg): Leg[] => {
  const legs: Leg[] = last ? [last] : [];
  for (let at: Step | undefined = step; at; at = at.before)
    legs.unshift({ e: at.e, from: at.from, to: at.dir > 0 ? at.e.len : 0 });
  return legs;
};

/** The best way between two places that never turns round on the spot. */
function way(world: World, a: Anchor, b: Anchor, heading: Heading | null, isLoose?: boolean): Leg[] | null {
  if (a.e && a.e === b.e) {
    const dir = b.s! >= a.s! ? 1 : -1;
    // Both places lie on one street and the goal is ahead. If it lies behind the heading, the
    // search below has to find a way round.
    if (!heading || heading.e !== a.e || heading.dir === dir) return [{ e: a.e, from: a.s!, to: b.s! }];
  }
  const open = new Heap<Step>();
  const done = new Set<number>();
  const start = (e: Edge, dir: 1 | -1, from: number) =>
    open.push({ cost: Math.abs((dir > 0 ? e.len : 0) - from) * price(e, isLoose), e, dir, from, before: undefined });
  if (a.e) {
    for (const dir of [1, -1] as const) if (!heading || heading.e !== a.e || heading.dir === dir) start(a.e, dir, a.s!);
  } else
    for (const e of world.nodes[a.node!]!.edges)
      if (e !== heading?.e) {
        const dir = e.nodes[0] === a.node ? 1 : -1;
        start(e, dir, dir > 0 ? 0 : e.len);
      }
  let best: { cost: number; legs: Leg[] } | undefined;
  // A street that begins here may hold the goal itself.
  if (a.node !== undefined && b.e && b.e !== heading?.e && b.e.nodes.includes(a.node)) {
    const from = b.e.nodes[0] === a.node ? 0 : b.e.len;
    best = { cost: Math.abs(b.s! - from) * price(b.e, isLoose), legs: [{ e: b.e, from, to: b.s! }] };
  }
  for (let step = open.pop(); step; step = open.pop()) {
    // Steps come out in rising cost, so nothing cheaper than best can follow.
    if (best && step.cost >= best.cost) break;
    const key = keyOf(step.e, step.dir);
    // An edge may be pushed several times before it is driven; the first one out was the cheapest.
    if (done.has(key)) continue;
    done.add(key);
    const node = endOf(world, step.e, step.dir);
    if (node.id === b.node) return legsOf(step);
    if (b.e && b.e !== step.e && b.e.nodes.includes(node.id)) {
      const from = b.e.nodes[0] === node.id ? 0 : b.e.len;
      const cost = step.cost + Math.abs(b.s! - from) * price(b.e, isLoose);
      if (!best || cost < best.cost) best = { cost, legs: legsOf(step, { e: b.e, from, to: b.s! }) };
    }
    for (const e of node.edges) {
      if (e === step.e) continue;
      const dir = e.nodes[0] === node.id ? 1 : -1;
      if (done.has(keyOf(e, dir))) continue;
      // Each crossing costs 4 more, so of two equal ways the one with fewer crossings wins.
      open.push({
        cost: step.cost + e.len * price(e, isLoose) + 4,
        e,
        dir,
        from: dir > 0 ? 0 : e.len,
        before: step,
      });
    }
  }
  return best?.legs ?? null;
}

/** Fails where there is no road, or none that leads on. */
export function planLegs(
  world: World,
  via: readonly Point[],
  closed: boolean,
  { isLoose, yaw }: { isLoose?: boolean; yaw?: number },
): Leg[] {
  const anchors = via.map((point) => anchorAt(world, point));
  if (closed) anchors.push(anchors[0]!);
  const legs: Leg[] = [];
  let heading: Heading | null = null;
  const first = anchors[0];
  if (yaw !== undefined && first?.e) {
    const { tx, tz } = world.edgePoint(first.e, first.s!);
    // Less than a quarter turn between car and road means driving along its points.
    heading = { e: first.e, dir: Math.abs(wrap(Math.atan2(tx, -tz) - yaw)) <= Math.PI / 2 ? 1 : -1 };
  }
  for (let at = 1; at < anchors.length; at++) {
    const [a, b] = [anchors[at - 1], anchors[at]];
    const part: Leg[] | null = a && b ? way(world, a, b, heading, isLoose) : null;
    if (!part?.length) throw new Error(`No road leads from ${via[at - 1]} to ${via[at % via.length]}`);
    for (const leg of part) {
      if (Math.abs(leg.to - leg.from) < 0.01) continue;
      const before = legs.at(-1);
      // A place in the middle of a street does not cut it in two.
      if (before?.e === leg.e && Math.abs(before.to - leg.from) < 0.01) before.to = leg.to;
      else legs.push({ ...leg });
    }
    const last = legs.at(-1)!;
    heading = { e: last.e, dir: last.to > last.from ? 1 : -1 };
  }
  const [start, end] = [legs[0]!, legs.at(-1)!];
  // A loop that begins in mid-street is joined there: with a first leg from 40 to 100 and a last
  // from 0 to 40, the first becomes 0 to 100 and the last goes.
  if (closed && legs.length > 1 && start.e === end.e && Math.abs(end.to - start.from) < 0.01) {
    start.from = end.from;
    legs.pop();
  }
  return legs.map(({ e, from, to }) => ({ e, from: clamp(from, 0, e.len), to: clamp(to, 0, e.len) }));
}
