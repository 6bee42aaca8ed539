/*
 * Turns a list of roads into the graph that cars and walkers move on, and answers questions about
 * it. Road ends merge into crossings, each crossing works out how far it reaches into its streets,
 * and lanes, turns and footways are then laid out from those reaches. They refer to one another by
 * index into the arrays of Net, so removing or reordering entries would break the links. After
 * construction the spatial hashes serve the searches for a near lane or footway, fieldTo spreads
 * driving costs backwards from a goal, and signal derives a light from the clock without stored
 * state.
 */
import { Heap } from '#lib/ways.ts';
import { cumLen, dist, type Line, offsetLine, projectOn, SpatialHash, wrapAngle } from './core.ts';
import type { StreetKind } from './plan.ts';

/** A street between two crossings. */
export interface Road {
  /**
   * Flat list x, y, x, y. Net takes only the first and the last point, so lanes and footways run
   * straight between the ends.
   */
  pts: number[];
  w: number;
  /** Footways on the left and on the right. */
  sl: number;
  sr: number;
  kind: StreetKind;
  name: string;
  once?: string;
  bridge?: boolean;
  /** Leads out of the city, and nobody drives there. */
  closed?: boolean;
}

/**
 * One street as seen from one crossing. The unit vector ux, uy points away from the crossing, so
 * the two arms of a road have opposite vectors. hw is half the roadway, sw the wider of the two
 * footways.
 */
export interface Arm {
  seg: number;
  ux: number;
  uy: number;
  /** Where the crossing ends and cars stop. */
  d: number;
  hw: number;
  sw: number;
  group: number;
}
export interface Node {
  x: number;
  y: number;
  /**
   * -1 while the crossing has no traffic light, otherwise its number counted from 0.
   */
  light: number;
  arms: Arm[];
}
/**
 * One driving direction of a street or, with conn set, a way through a crossing. prev and next
 * hold lane indexes and are kept in step on both sides by addTurn. A connection takes seg from the
 * street it leads into, but group from the lane it comes from.
 */
export interface Lane {
  pts: Line;
  cum: Float32Array;
  len: number;
  prev: number[];
  next: number[];
  conn: boolean;
  turn: 's' | 'r' | 'l' | 'u' | '';
  seg: number;
  /** The crossing where it ends, or in which it lies. */
  node: number;
  group: number;
  speed: number;
  /** Ways through the same crossing that meet this one. */
  foes: number[];
}
export interface WalkEdge {
  pts: Line;
  cum: Float32Array;
  /** Street corners at both ends. */
  ends: [from: number, to: number];
  /** The crossing and its arm that one walks over. */
  over?: { node: number; group: number };
}

const laneOffset: Readonly<Record<StreetKind, number>> = { lane: 15, side: 20, main: 33, tram: 54 };
const speeds: Readonly<Record<StreetKind, number>> = { lane: 70, side: 135, main: 170, tram: 170 };
const turnSpeeds = { s: 140, r: 62, l: 78, u: 42 } as const;
const unreachable = 1e9;
const mostFields = 40;

/** Green for one direction, then yellow, then a second in which everybody waits. */
const cycle = { green: 11, yellow: 2, red: 1 };
const half = cycle.green + cycle.yellow + cycle.red;

/**
 * Gives n + 1 points as a flat list. At t = 0 and t = 1 the other terms vanish, so the curve
 * starts exactly in p0 and ends exactly in p3 and leaves no gap to the lanes it joins.
 */
export const bezier = (p0: Line, p1: Line, p2: Line, p3: Line, n: number): number[] => {
  const points: number[] = [];
  for (let i = 0; i <= n; i++) {
    const t = i / n;
    const u = 1 - t;
    for (const axis of [0, 1])
      points.push(u ** 3 * p0[axis]! + 3 * u * u * t * p1[axis]! + 3 * u * t * t * p2[axis]! + t ** 3 * p3[axis]!);
  }
  return points;
};

/** Where one drives and walks. */
export class Net {
  readonly M: number;
  readonly segs: readonly Road[];
  readonly nodes: Node[] = [];
  readonly lanes: Lane[] = [];
  readonly walkEdges: WalkEdge[] = [];
  /** Street corners, with the footways that begin there. */
  readonly corners: { x: number; y: number; edges: number[] }[] = [];
  readonly fields = new Map<number, Float32Array>();
  readonly walkHash = new SpatialHash(256);
  private readonly laneHash = new SpatialHash(256);
  private readonly ends = new Map<string, number>();
  private readonly found: number[] = [];
  private readonly open = new Heap();
  /**
   * Crossings at the start and end of each road, at the same index as in segs. addArms must
   * therefore run once per road, in order.
   */
  private readonly segEnds: [number, number][] = [];
  private lights = 0;

  /**
   * shape has to come before addLanes, which cuts lanes off at arm.d, and before addFootways,
   * which relies on arms sorted by angle. addTurns looks up lanes of neighbouring streets, so all
   * of them must exist first.
   */
  constructor(roads: readonly Road[], { M, signals }: { M: number; signals: readonly (readonly number[])[] }) {
    this.M = M;
    this.segs = roads;
    for (const [index, road] of roads.entries()) this.addArms(road, index);
    for (const node of this.nodes) this.shape(node);
    for (const [x, y] of signals as [number, number][]) {
      const node = this.nodes.find((one) => dist(one.x, one.y, x, y) < 60);
      // A second signal near the same crossing changes nothing, and one with no crossing within 60
      // is dropped without using up a number.
      if (node && node.light < 0) node.light = this.lights++;
    }
    // Closed roads keep their arms, so they still shape the crossing, but without lanes no turn
    // can lead into them.
    for (const [index, road] of roads.entries()) if (!road.closed) this.addLanes(road, index);
    for (let node = 0; node < this.nodes.length; node++) this.addTurns(node);
    this.addFootways();
    for (const [id, lane] of this.lanes.entries()) if (!lane.conn) insertLine(this.laneHash, id, lane.pts);
  }

  private nodeAt(x: number, y: number): number {
    // Ends meet in one crossing when their rounded coordinates agree: 99.6 and 100.4 both give
    // 100, while 100.6 gives 101 and a crossing of its own. The crossing keeps the position of the
    // first road that reached it.
    const key = `${Math.round(x)},${Math.round(y)}`;
    let node = this.ends.get(key);
    if (node === undefined) {
      node = this.nodes.push({ x, y, light: -1, arms: [] }) - 1;
      this.ends.set(key, node);
    }
    return node;
  }

  private addArms(road: Road, seg: number): void {
    const { pts, w, sl, sr } = road;
    const [ax, ay, bx, by] = [pts[0]!, pts[1]!, pts.at(-2)!, pts.at(-1)!];
    const from = this.nodeAt(ax, ay);
    const to = this.nodeAt(bx, by);
    this.segEnds.push([from, to]);
    const length = dist(ax, ay, bx, by) || 1;
    const [ux, uy] = [(bx - ax) / length, (by - ay) / length];
    const shared = { seg, d: 0, hw: w / 2, sw: Math.max(sl, sr) };
    this.nodes[from]!.arms.push({ ...shared, ux, uy, group: Math.abs(ux) > Math.abs(uy) ? 0 : 1 });
    this.nodes[to]!.arms.push({ ...shared, ux: -ux, uy: -uy, group: Math.abs(ux) > Math.abs(uy) ? 0 : 1 });
  }

  /** How far a crossing reaches into each of its streets. */
  private shape({ arms }: Node): void {
    arms.sort((one, other) => Math.atan2(one.uy, one.ux) - Math.atan2(other.uy, other.ux));
    for (const arm of arms) {
      // Streets that run nearly along this arm do not cut across it, so only those at more than
      // about 20 degrees count (sine above 0.35). A crossing street with hw 30 and sw 20 gives 30
      // + 10 + 24 = 64.
      const beside = arms.filter((other) => other !== arm && Math.abs(arm.ux * other.uy - arm.uy * other.ux) > 0.35);
      arm.d = beside.length ? Math.max(...beside.map(({ hw, sw }) => hw + sw / 2)) + 24 : arms.length === 1 ? 46 : 12;
    }
  }

  private armOf(node: number, seg: number): Arm {
    return this.nodes[node]!.arms.find((arm) => arm.seg === seg)!;
  }

  private addLanes(road: Road, seg: number): void {
    const [from, to] = this.segEnds[seg]!;
    const [a, b] = [this.nodes[from]!, this.nodes[to]!];
    for (const [start, end, begins, stops] of [
      [a, b, from, to],
      [b, a, to, from],
    ] as const) {
      const leaving = this.armOf(begins, seg);
      const coming = this.armOf(stops, seg);
      const straight = [
        start.x + leaving.ux * leaving.d,
        start.y + leaving.uy * leaving.d,
        end.x + coming.ux * coming.d,
        end.y + coming.uy * coming.d,
      ];
      const pts = offsetLine(straight, laneOffset[road.kind]);
      this.addLane({ pts, seg, node: stops, group: coming.group, speed: speeds[road.kind], conn: false, turn: '' });
    }
  }

  private addLane(lane: Omit<Lane, 'cum' | 'len' | 'prev' | 'next' | 'foes'>): number {
    const cum = cumLen(lane.pts);
    return this.lanes.push({ ...lane, cum, len: cum.at(-1)!, prev: [], next: [], foes: [] }) - 1;
  }

  /** Every way from a street into another one. */
  private addTurns(node: number): void {
    const { arms } = this.nodes[node]!;
    const coming = this.lanes.flatMap((lane, id) => (!lane.conn && lane.node === node ? [id] : []));
    const begun = this.lanes.length;
    for (const from of coming) {
      const lane = this.lanes[from]!;
      for (const arm of arms) {
        // A street lane that does not end here must leave from here. Closed roads give -1. Turning
        // back into the same street is allowed only at a dead end, where it is the sole way on.
        const to = this.lanes.findIndex((one) => !one.conn && one.seg === arm.seg && one.node !== node);
        if (to < 0 || (arm.seg === lane.seg && arms.length > 1)) continue;
        this.addTurn(node, from, to);
      }
    }
    const added = Array.from({ length: this.lanes.length - begun }, (_, at) => begun + at);
    for (const one of added)
      for (const other of added) {
        const [mine, theirs] = [this.lanes[one]!, this.lanes[other]!];
        // Ways out of the same lane are not foes, which also keeps a way from being its own foe.
        if (mine.prev[0] !== theirs.prev[0] && doMeet(mine, theirs)) mine.foes.push(other);
      }
  }

  private addTurn(node: number, from: number, to: number): void {
    const [a, b] = [this.lanes[from]!, this.lanes[to]!];
    const p0 = [a.pts[a.pts.length - 2]!, a.pts[a.pts.length - 1]!];
    const p3 = [b.pts[0]!, b.pts[1]!];
    const before = Math.atan2(p0[1]! - a.pts[1]!, p0[0]! - a.pts[0]!);
    const after = Math.atan2(b.pts[3]! - b.pts[1]!, b.pts[2]! - b.pts[0]!);
    const bend = wrapAngle(after - before);
    // Angles are in radians with y pointing down, so a positive bend goes right. From heading 0 to
    // heading 1.57 the bend is 1.57, between 0.6 and 2.4, hence 'r'.
    const turn = Math.abs(bend) > 2.4 ? 'u' : Math.abs(bend) < 0.6 ? 's' : bend > 0 ? 'r' : 'l';
    const reach = dist(p0[0]!, p0[1]!, p3[0]!, p3[1]!) * (turn === 's' ? 0.33 : turn === 'u' ? 1.1 : 0.42);
    const p1 = [p0[0]! + Math.cos(before) * reach, p0[1]! + Math.sin(before) * reach];
    const p2 = [p3[0]! - Math.cos(after) * reach, p3[1]! - Math.sin(after) * reach];
    const pts = bezier(p0, p1, p2, p3, turn === 's' ? 3 : 9);
    // Going straight never speeds a car up: from a main street 170 drops to 140, from a lane 70
    // stays 70.
    const speed = turn === 's' ? Math.min(a.speed, turnSpeeds.s) : turnSpeeds[turn];
    const id = this.addLane({ pts, seg: b.seg, node, group: a.group, speed, conn: true, turn });
    this.lanes[id]!.prev.push(from);
    this.lanes[id]!.next.push(to);
    a.next.push(id);
    b.prev.push(id);
  }

  // ── On foot ──

  /** The corner between an arm and the next one clockwise. */
  private cornerBetween(node: Node, one: Arm, next: Arm): number {
    const [reach, other] = [one.hw + one.sw / 2, next.hw + next.sw / 2];
    // Sine of the clockwise angle between the arms. Above 0.35 the corner is where both footway
    // lines intersect: arms (1, 0) and (0, 1) with reaches 30 and 40 give the offset (40, 30). For
    // nearly parallel arms the division would throw the corner far away, so it goes straight
    // beside the first arm.
    const sin = one.ux * next.uy - one.uy * next.ux;
    const x = node.x + (sin > 0.35 ? (one.ux * other + next.ux * reach) / sin : -one.uy * reach);
    const y = node.y + (sin > 0.35 ? (one.uy * other + next.uy * reach) / sin : one.ux * reach);
    return this.corners.push({ x, y, edges: [] }) - 1;
  }

  private addFootways(): void {
    const cornersOf = this.nodes.map((node) => {
      const { arms } = node;
      if (arms.length > 1) return arms.map((arm, at) => this.cornerBetween(node, arm, arms[(at + 1) % arms.length]!));
      const [{ ux, uy, hw, sw }] = arms as [Arm];
      const reach = hw + sw / 2;
      return [1, -1].map(
        (side) => this.corners.push({ x: node.x - uy * reach * side, y: node.y + ux * reach * side, edges: [] }) - 1,
      );
    });
    // Right and left are meant looking out of the crossing. Corner number at lies clockwise after
    // arm number at, so the left one belongs to the arm before, wrapping round from the first to
    // the last.
    const corner = (node: number, seg: number, isRight: boolean): number => {
      const { arms } = this.nodes[node]!;
      const corners = cornersOf[node]!;
      if (arms.length === 1) return corners[isRight ? 0 : 1]!;
      const at = arms.findIndex((arm) => arm.seg === seg);
      return corners[isRight ? at : (at + arms.length - 1) % arms.length]!;
    };
    for (const [seg, [from, to]] of this.segEnds.entries()) {
      if (this.segs[seg]!.closed) continue;
      // The two ends look at the street from opposite directions, so the right side at one end is
      // the left side at the other.
      this.addFootway(corner(from, seg, true), corner(to, seg, false));
      this.addFootway(corner(from, seg, false), corner(to, seg, true));
    }
    for (const [index, { arms }] of this.nodes.entries())
      for (const { seg, group } of arms)
        this.addFootway(
          corner(index, seg, false),
          corner(index, seg, true),
          arms.length > 1 ? { node: index, group } : undefined,
        );
  }

  private addFootway(from: number, to: number, over?: WalkEdge['over']): void {
    const [a, b] = [this.corners[from]!, this.corners[to]!];
    const pts = [a.x, a.y, b.x, b.y];
    const id = this.walkEdges.push({ pts, cum: cumLen(pts), ends: [from, to], ...(over && { over }) }) - 1;
    a.edges.push(id);
    b.edges.push(id);
    insertLine(this.walkHash, id, pts);
  }

  nearestWalk(x: number, y: number, maxD = 40 * this.M): { edge: number; s: number; d: number } | null {
    let best: { edge: number; s: number; d: number } | null = null;
    for (const edge of this.walkHash.query(x - maxD, y - maxD, x + maxD, y + maxD, this.found)) {
      const { pts, cum } = this.walkEdges[edge]!;
      const [s, d] = projectOn(pts, cum, x, y);
      // The hash only narrows things down to a square, so the true distance is checked again here.
      if (d <= maxD && d < (best?.d ?? Number.POSITIVE_INFINITY)) best = { edge, s, d };
    }
    return best;
  }

  // ── At the wheel ──

  /** The nearest lane; with a heading, one that does not lead the wrong way is worth a little detour. */
  nearestLane(x: number, y: number, heading?: number, maxD = 400): { lane: number; s: number; d: number } | null {
    let best: { lane: number; s: number; d: number } | null = null;
    let least = Number.POSITIVE_INFINITY;
    for (const lane of this.laneHash.query(x - maxD, y - maxD, x + maxD, y + maxD, this.found)) {
      const { pts, cum } = this.lanes[lane]!;
      const [s, d] = projectOn(pts, cum, x, y);
      const way = Math.atan2(pts[3]! - pts[1]!, pts[2]! - pts[0]!);
      // The penalty is 0 along the heading, 45 across it and 90 against it. A lane 20 away leading
      // the wrong way costs 110 and loses to one 60 away leading the right way. The d returned is
      // the plain distance without the penalty.
      const cost = d + (heading === undefined ? 0 : 45 * (1 - Math.cos(way - heading)));
      if (cost < least) [best, least] = [{ lane, s, d }, cost];
    }
    return best;
  }

  /** What it costs to drive from the beginning of each lane to the goal. */
  fieldTo(goal: number, goalS?: number): Float32Array {
    const { fields, lanes, open } = this;
    let field = fields.get(goal);
    if (field) {
      // Taking the entry out and putting it back moves it to the end of the map, so the first key
      // is the one unused for longest and goes first when there are more than 40.
      fields.delete(goal);
      fields.set(goal, field);
      return field;
    }
    field = new Float32Array(lanes.length).fill(unreachable);
    field[goal] = goalS === undefined ? lanes[goal]!.len / 2 : Math.max(0, goalS);
    open.clear();
    open.push(goal, field[goal]!);
    while (open.size > 0) {
      const lane = open.pop()!;
      for (const before of lanes[lane]!.prev) {
        const { len, conn, turn } = lanes[before]!;
        // Walks backwards over prev, adding the full length of the earlier lane and a surcharge
        // for turns. The array holds 32-bit floats; without fround an unrounded cost could look
        // smaller than the same cost already stored and be queued again.
        const cost = Math.fround(field[lane]! + len + (conn && turn !== 's' ? 6 * this.M : 0));
        if (cost >= field[before]!) continue;
        field[before] = cost;
        open.push(before, cost);
      }
    }
    fields.set(goal, field);
    if (fields.size > mostFields) fields.delete(fields.keys().next().value!);
    return field;
  }

  /** What a light shows to a direction at a time. */
  signal(light: number, group: number, time: number): 'green' | 'yellow' | 'red' {
    // One round lasts 28 seconds, and each light runs 5.3 ahead of the one numbered before it.
    // Group 1 is shifted by 14: at phase 15 it has t = 1 and green, while group 0 has t = 15 and
    // red. At phase 13.5 both are red.
    const phase = (time + light * 5.3) % (2 * half);
    const t = phase - (group === 1 ? half : 0);
    if (t < 0 || t >= cycle.green + cycle.yellow) return 'red';
    return t < cycle.green ? 'green' : 'yellow';
  }
}

/**
 * Enters the line under the box around all its points, so a query may return lines that merely
 * pass near the spot.
 */
function insertLine(hash: SpatialHash, id: number, pts: Line): void {
  let [x0, y0, x1, y1] = [pts[0]!, pts[1]!, pts[0]!, pts[1]!];
  for (let at = 2; at < pts.length; at += 2) {
    [x0, x1] = [Math.min(x0, pts[at]!), Math.max(x1, pts[at]!)];
    [y0, y1] = [Math.min(y0, pts[at + 1]!), Math.max(y1, pts[at + 1]!)];
  }
  hash.insert(id, x0, y0, x1, y1);
}

/** Whether two cars on these ways through a crossing would touch. */
function doMeet(one: Lane, other: Lane): boolean {
  // Measures each point of one way against the whole line of the other; closer than 27 counts as
  // touching.
  for (let at = 0; at < one.pts.length; at += 2)
    if (projectOn(other.pts, other.cum, one.pts[at]!, one.pts[at + 1]!)[1] < 27) return true;
  return false;
}
