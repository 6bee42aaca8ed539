/*
 * Turns the cut lines into the road graph and fits the land to it. Pieces become raw edges between
 * nodes held in a union-find; clean() merges and prunes them, straighten() joins what runs on, and
 * the survivors are written to world.nodes and world.edges with their heights. Only then are the
 * segments filed and the ground levelled, since both read the finished heights. buildNetwork
 * yields rising fractions between these stages, so its caller must run it to the end.
 */
import { clamp, type Point, resample, segDist } from '../core/math.ts';
import { ROADS } from '../map/kinds.ts';
import { isMissing, type Line, Lines } from './lines.ts';
import type { Edge, RoadNode } from './records.ts';
import { CS, type World } from './world.ts';

/** Streets that end closer than this are one crossing. */
const tight = 24;

interface Raw {
  line: Line;
  pts: Point[];
  a: number;
  b: number;
  len: number;
}
interface RawNode {
  x: number;
  z: number;
  weight: number;
}

const lengthOf = (pts: readonly Point[]) =>
  pts.reduce((sum, [x, z], at) => sum + (at ? Math.hypot(x - pts[at - 1]![0], z - pts[at - 1]![1]) : 0), 0);

/**
 * Nodes are never removed: merging links one to another through parent, so the a or b of an edge
 * must go through root() before it is compared or used.
 */
class Net {
  readonly nodes: RawNode[] = [];
  readonly parent: number[] = [];
  edges: Raw[] = [];

  root(index: number): number {
    let at = index;
    while (this.parent[at] !== at) at = this.parent[at] = this.parent[this.parent[at]!]!;
    return at;
  }

  /**
   * Takes the first node nearer than the tolerance, not the nearest, and adds one if none is
   * found. Merged nodes are passed over, since their own position is out of date.
   */
  nodeAt(x: number, z: number, tolerance = 7): number {
    for (let at = 0; at < this.nodes.length; at++) {
      const node = this.nodes[at]!;
      if (this.parent[at] !== at || Math.abs(node.x - x) >= tolerance || Math.abs(node.z - z) >= tolerance) continue;
      if (Math.hypot(node.x - x, node.z - z) < tolerance) return at;
    }
    this.nodes.push({ x, z, weight: 1 });
    this.parent.push(this.nodes.length - 1);
    return this.nodes.length - 1;
  }

  join(a: number, b: number): void {
    const [one, other] = [this.root(a), this.root(b)];
    if (one === other) return;
    const [p, q] = [this.nodes[one]!, this.nodes[other]!];
    const weight = p.weight + q.weight;
    // The merged node sits at the weighted mean: x = 0 with weight 3 and x = 10 with weight 1 give
    // 2.5.
    Object.assign(p, {
      x: (p.x * p.weight + q.x * q.weight) / weight,
      z: (p.z * p.weight + q.z * q.weight) / weight,
      weight,
    });
    this.parent[other] = one;
  }

  degrees(): Map<number, number> {
    const count = new Map<number, number>();
    for (const { a, b } of this.edges)
      for (const end of [this.root(a), this.root(b)]) count.set(end, (count.get(end) ?? 0) + 1);
    return count;
  }
}

const rankOf = ({ line }: Raw) => ROADS[line.kind].rank - (line.isLocal ? 0.5 : 0);

/** What is too short, double, or leads nowhere goes. */
function clean(net: Net, isAtEdge: (node: RawNode) => boolean): void {
  // Joining nodes moves them and redraws the edges, which may leave others too short; hence more
  // than one round.
  for (let round = 0; round < 3; round++) {
    for (const raw of net.edges) if (raw.len < tight && !raw.line.bridge) net.join(raw.a, raw.b);
    // After the joins a short edge starts and ends at the same node and goes here. A real loop
    // stays if it is longer than 120.
    net.edges = net.edges.filter((raw) => net.root(raw.a) !== net.root(raw.b) || raw.len > 120);
    for (const raw of net.edges) {
      const [a, b] = [net.nodes[net.root(raw.a)]!, net.nodes[net.root(raw.b)]!];
      // Edges are drawn again from node to node. Inner points within 15 of an end are left out, as
      // a moved node could otherwise cause a kink.
      raw.pts = [
        [a.x, a.z],
        ...raw.pts
          .slice(1, -1)
          .filter(([x, z]) => Math.hypot(x - a.x, z - a.z) > 15 && Math.hypot(x - b.x, z - b.z) > 15),
        [b.x, b.z],
      ];
      raw.len = lengthOf(raw.pts);
    }
  }
  const seen = new Map<string, Raw[]>();
  // Highest rank first, so of two streets side by side the lesser goes; the half point off puts a
  // local one behind others of its rank. The sorted copy also lets net.edges be spliced meanwhile.
  for (const raw of net.edges.toSorted((one, other) => rankOf(other) - rankOf(one))) {
    const ends = [net.root(raw.a), net.root(raw.b)].sort((one, other) => one - other).join();
    const twins = seen.get(ends) ?? [];
    const middle = raw.pts[raw.pts.length >> 1]!;
    const isDouble = twins.some(({ pts }) =>
      pts.some((point, at) => at > 0 && segDist(...middle, ...pts[at - 1]!, ...point).d < 26),
    );
    if (isDouble) net.edges.splice(net.edges.indexOf(raw), 1);
    else seen.set(ends, [...twins, raw]);
  }
  let count = net.degrees();
  net.edges = net.edges.filter((raw) => {
    const ends = [net.root(raw.a), net.root(raw.b)];
    // An end with fewer than three edges protects the street. Counts drop as streets go, so once a
    // crossing of three has lost one, its others stay.
    if (!isMissing(raw.line, raw.pts[raw.pts.length >> 1]!) || ends.some((end) => count.get(end)! < 3)) return true;
    for (const end of ends) count.set(end, count.get(end)! - 1);
    return false;
  });
  // Taking away a dead end may expose another behind it, so this repeats until the number of edges
  // holds still.
  for (let before = -1; before !== net.edges.length; ) {
    before = net.edges.length;
    count = net.degrees();
    const leads = (end: number, raw: Raw) =>
      count.get(net.root(end))! > 1 || raw.line.isOpen || isAtEdge(net.nodes[net.root(end)]!);
    net.edges = net.edges.filter((raw) => leads(raw.a, raw) && leads(raw.b, raw));
  }
}

/** A street that goes on through a node without a crossing is one edge. */
function straighten(net: Net): void {
  const at = new Map<number, Raw[]>();
  for (const raw of net.edges)
    for (const end of [net.root(raw.a), net.root(raw.b)]) at.set(end, [...(at.get(end) ?? []), raw]);
  for (const [node, raws] of at) {
    const [one, other] = raws;
    // A loop is listed twice at its node, so one === other leaves it alone.
    if (raws.length !== 2 || one === other || !one || !other) continue;
    const isSame =
      one.line.kind === other.line.kind && one.line.name === other.line.name && !one.line.bridge && !other.line.bridge;
    if (!isSame || one.len + other.len > 900) continue;
    // Both halves are turned so that the first ends at the node and the second starts there;
    // slice(1) then drops the shared point.
    const first = net.root(one.b) === node ? one.pts : one.pts.toReversed();
    const second = net.root(other.a) === node ? other.pts : other.pts.toReversed();
    const start = net.root(one.b) === node ? one.a : one.b;
    const end = net.root(other.a) === node ? other.b : other.a;
    if (net.root(start) === net.root(end)) continue;
    const joined = { line: one.line, pts: [...first, ...second.slice(1)], a: start, b: end, len: one.len + other.len };
    net.edges = net.edges.filter((raw) => raw !== one && raw !== other);
    net.edges.push(joined);
    // The far nodes must point at the joined edge, or a later turn would merge one that is gone.
    // In this way a chain of nodes shrinks into one edge, up to 900 long.
    for (const place of [net.root(start), net.root(end)])
      at.set(
        place,
        at.get(place)!.map((raw) => (raw === one || raw === other ? joined : raw)),
      );
    at.set(node, []);
  }
}

export function* buildNetwork(world: World): Generator<number> {
  const { b } = world;
  const net = new Net();
  const lines = new Lines(world);
  yield 0.25;
  const cut = lines.cut();
  yield 0.4;
  for (const { line, pts } of cut) {
    const inside = pts.map(([x, z]): Point => [clamp(x, b.x0, b.x1), clamp(z, b.z0, b.z1)]);
    const kept = inside.filter(([x, z], at) => !at || Math.hypot(x - inside[at - 1]![0], z - inside[at - 1]![1]) > 0.5);
    if (kept.length < 2) continue;
    net.edges.push({
      line,
      pts: kept,
      a: net.nodeAt(...kept[0]!),
      b: net.nodeAt(...kept.at(-1)!),
      len: lengthOf(kept),
    });
  }
  const isAtEdge = ({ x, z }: RawNode) => Math.min(x - b.x0, b.x1 - x, z - b.z0, b.z1 - z) < 4;
  clean(net, isAtEdge);
  straighten(net);
  yield 0.55;

  // Nodes are numbered when an edge first needs them, so merged and bypassed ones get no number,
  // and a node's id is its index in world.nodes.
  const numbers = new Map<number, RoadNode>();
  const nodeOf = (end: number): RoadNode => {
    const root = net.root(end);
    const known = numbers.get(root);
    if (known) return known;
    const { x, z } = net.nodes[root]!;
    const node: RoadNode = {
      id: world.nodes.length,
      x,
      z,
      y: world.sample(world.dry, x, z) + 0.1,
      r: 6,
      edges: [],
      arms: [],
      corners: [],
    };
    numbers.set(root, node);
    world.nodes.push(node);
    return node;
  };
  for (const { line, pts, a, b: far } of net.edges) {
    const k = ROADS[line.kind];
    const [from, to] = [nodeOf(a), nodeOf(far)];
    const edge = world.finishEdge({
      id: world.edges.length,
      name: line.name,
      kind: line.kind,
      k,
      pts: resample(pts, 16),
      y: [],
      s: new Float32Array(),
      len: 0,
      hw: k.hw,
      surf: k.surf,
      nodes: [from.id, to.id],
      walks: [],
      x0: 0,
      z0: 0,
      x1: 0,
      z1: 0,
      ...(line.bridge && { bridge: line.bridge }),
      ...(line.isLocal && { isLocal: true }),
    });
    // Reads s and len, which are empty in the literal above, so finishEdge has to come first.
    raise(world, edge, from, to);
    world.edges.push(edge);
    from.edges.push(edge);
    to.edges.push(edge);
  }
  yield 0.75;
  for (const edge of world.edges) fileSegments(world, edge);
  yield 0.85;
  level(world);
}

/** Streets lie on the land, bridges in a flat arch above the water. */
function raise(world: World, edge: Edge, from: RoadNode, to: RoadNode): void {
  const rise = edge.bridge ? 2.2 + edge.len / 130 : 0;
  // At most a fifth of the length is level at either end, so the divisor below stays above zero:
  // 100 long gives 20 and leaves 60.
  const level = Math.min(30, edge.len * 0.2);
  edge.y = edge.pts.map(([x, z], at) => {
    if (at === 0) return from.y;
    if (at === edge.pts.length - 1) return to.y;
    if (!edge.bridge) return world.sample(world.dry, x, z) + 0.1;
    // Level as far as the crossings at its ends reach.
    const t = clamp((edge.s[at]! - level) / (edge.len - 2 * level), 0, 1);
    // t stays within 0 and 1, so the sine does not go negative and the power has a value. A bridge
    // 260 long rises by 4.2 at its middle.
    return from.y + (to.y - from.y) * t + rise * Math.sin(Math.PI * t) ** 1.4;
  });
}

export function fileSegments({ segGrid }: Pick<World, 'segGrid'>, e: Edge): void {
  const wide = e.hw + e.k.side + 1;
  for (let i = 0; i + 1 < e.pts.length; i++) {
    const [ax, az] = e.pts[i]!;
    const [bx, bz] = e.pts[i + 1]!;
    const segment = { e, i, ax, az, ay: e.y[i]!, bx, bz, by: e.y[i + 1]!, hw: e.hw, side: e.bridge ? 0 : e.k.side };
    segGrid.add(
      segment,
      Math.min(ax, bx) - wide,
      Math.min(az, bz) - wide,
      Math.max(ax, bx) + wide,
      Math.max(az, bz) + wide,
    );
  }
}

/** The land meets the streets: flush beside them, and in a slope beyond. */
function level(world: World): void {
  const { h, water, biome, b, nx, nz } = world;
  for (const e of world.edges) {
    if (e.bridge) continue;
    const flush = e.hw + e.k.side + 8;
    const wide = flush + 16;
    for (let i = 0; i + 1 < e.pts.length; i++) {
      const [ax, az] = e.pts[i]!;
      const [bx, bz] = e.pts[i + 1]!;
      const x0 = Math.max(0, Math.ceil((Math.min(ax, bx) - wide - b.x0) / CS));
      const x1 = Math.min(nx - 1, Math.floor((Math.max(ax, bx) + wide - b.x0) / CS));
      const z0 = Math.max(0, Math.ceil((Math.min(az, bz) - wide - b.z0) / CS));
      const z1 = Math.min(nz - 1, Math.floor((Math.max(az, bz) + wide - b.z0) / CS));
      for (let iz = z0; iz <= z1; iz++) {
        for (let ix = x0; ix <= x1; ix++) {
          const { d, t } = segDist(b.x0 + ix * CS, b.z0 + iz * CS, ax, az, bx, bz);
          if (d > wide) continue;
          // The ground may lie 0.6 lower or 0.4 higher for each unit beyond the flush strip: 10
          // out, between y - 6 and y + 4. Land within those bounds stays as it is.
          const y = e.y[i]! + (e.y[i + 1]! - e.y[i]!) * t - 0.12;
          const out = Math.max(0, d - flush);
          const at = iz * nx + ix;
          if (h[at]! < y - 0.6 * out) {
            h[at] = y - 0.6 * out;
            if (water[at] && h[at]! > 0.1) {
              water[at] = 0;
              biome[at] = 2;
            }
          } else if (h[at]! > y + 0.4 * out) h[at] = y + 0.4 * out;
        }
      }
    }
  }
}
