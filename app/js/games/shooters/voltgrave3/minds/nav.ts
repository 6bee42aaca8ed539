/*
 * Turns an arena into a graph of standing places and timed links, and answers questions about it.
 * Building samples places on the floors, links them by box traces and simulated moves, then prunes
 * dead ends and keeps the largest part whose nodes all reach each other. Nodes refer to one
 * another by their index in one list, and a spatial hash holds the same indices, so both have to
 * change together. Queries first map a position to a node, then search the links by their cost in
 * seconds. The search for a way out of liquid works on the world directly and needs no nodes.
 */
import { Heap } from '#lib/ways.ts';
import {
  DEG,
  GRAVITY,
  MASK_LIQUID,
  MASK_PLAYER,
  MIN_WALK_NORMAL,
  PLAYER_MAXS,
  PLAYER_MINS,
  STEP_HEIGHT,
  vdist,
  vdist2,
  vma,
  vscale,
  vsub,
  yawOf,
} from '../rules/core.ts';
import { movePlayer, newMoveState } from '../rules/moving.ts';
import { launchSpeed } from '../rules/pads.ts';
import type { Vec } from '../rules/records.ts';
import type { World } from '../rules/world.ts';

export type LinkKind = 'walk' | 'jump' | 'drop' | 'pad' | 'gate';
export interface Link {
  /**
   * Index into the list of nodes; translated when the list is compacted.
   */
  to: number;
  /** Seconds. */
  cost: number;
  kind: LinkKind;
}
export interface NavNode {
  /**
   * Equal to the node's place in the list, before and after compacting.
   */
  id: number;
  pos: Vec;
  links: Link[];
  flags: number;
  /**
   * Which mutually reachable part the node belongs to; -1 until that is known, and 0 for all that
   * remain after a build.
   */
  comp: number;
}

const CELL = 64;
/**
 * Neighbours across a diagonal are about 57 apart, just within the 60 that a walk link may span.
 */
const GRID = 40;
const PM = PLAYER_MINS;
const PX = PLAYER_MAXS;
/** Simulated moves may be coarser than the game's: a flight is the same parabola. */
const SIM_STEP = 1 / 30;

/** Where bots can stand, and how they get from there to elsewhere. It depends on the arena alone. */
export class Nav {
  nodes: NavNode[] = [];
  /**
   * Cell key to the indices of the nodes in that cell.
   */
  hash = new Map<number, number[]>();
  buildMs = 0;
  private readonly world: World;

  /**
   * With isLater the graph stays empty until the caller has run build() to its end; otherwise the
   * constructor does so at once.
   */
  constructor(world: World, isLater = false) {
    this.world = world;
    if (!isLater) for (const _ of this.build());
  }

  /** Builds in small pieces and tells which share is done. */
  *build(): Generator<number> {
    // The number of pieces may be an estimate, so the share is capped and never runs past its
    // stage.
    const slice = function* (work: Iterable<unknown>, from: number, to: number, pieces: number) {
      let done = 0;
      for (const _ of work) yield from + (to - from) * Math.min(1, ++done / pieces);
    };
    let spent = 0;
    // Counts only the time spent inside the steps, not the pauses a caller makes between them.
    const timed = function* (work: Iterable<number>) {
      const steps = work[Symbol.iterator]();
      for (;;) {
        const begun = performance.now();
        const { done, value } = steps.next();
        spent += performance.now() - begun;
        if (done) return;
        yield value;
      }
    };
    yield* timed(slice(this.sample(), 0, 0.25, this.world.faces.length));
    // The linking stages pause once in 32 nodes, and sampling has fixed the number of nodes by
    // now.
    const count = this.nodes.length / 32;
    yield* timed(slice(this.linkWalk(), 0.25, 0.6, count));
    yield* timed(slice(this.linkDrops(), 0.6, 0.8, count));
    yield* timed(slice(this.linkJumps(), 0.8, 0.95, count));
    const begun = performance.now();
    // The order matters: special links replace others, pruning must see the final links, the parts
    // are counted on what pruning left, and compacting relies on their numbers.
    this.linkSpecial();
    this.prune();
    this.components();
    this.compact();
    this.buildMs = spent + performance.now() - begun;
  }

  // ── Nodes ──

  key(cx: number, cy: number): number {
    // Each coordinate keeps 16 bits, so cell -1 becomes 65535. Multiplying instead of shifting
    // keeps the key from turning negative.
    return (cx & 0xffff) * 65536 + (cy & 0xffff);
  }

  /**
   * Visits whole cells, so fn also gets nodes farther away than r, and at any height; callers have
   * to measure for themselves. With r 14 around x 60 the cells 0 and 1 are searched, which is x
   * from 0 to 128.
   */
  near([x, y]: Vec, r: number, fn: (node: NavNode, index: number) => void): void {
    const [x0, x1, y0, y1] = [x - r, x + r, y - r, y + r].map((at) => Math.floor(at / CELL)) as [
      number,
      number,
      number,
      number,
    ];
    for (let cx = x0; cx <= x1; cx++)
      for (let cy = y0; cy <= y1; cy++)
        for (const index of this.hash.get(this.key(cx, cy)) ?? []) fn(this.nodes[index]!, index);
  }

  /**
   * Returns the new id, or -1 when a node is already within 14 across and 20 in height.
   */
  addNode(pos: Vec, flags = 0): number {
    let isKnown = false;
    this.near(pos, 14, (node) => {
      isKnown ||= Math.abs(node.pos[2] - pos[2]) < 20 && vdist2(node.pos, pos) < 14;
    });
    if (isKnown) return -1;
    const id = this.nodes.push({ id: this.nodes.length, pos: [...pos], links: [], flags, comp: -1 }) - 1;
    this.enter(id, pos);
    return id;
  }

  private enter(id: number, pos: Vec): void {
    const key = this.key(Math.floor(pos[0] / CELL), Math.floor(pos[1] / CELL));
    const cell = this.hash.get(key);
    if (cell) cell.push(id);
    else this.hash.set(key, [id]);
  }

  /**
   * Lets a player's box down onto the floor below and returns where it comes to rest. If the box
   * starts in something solid it is tried once more 22 higher. No floor within 40 below the given
   * height, or one too steep to walk on, gives undefined.
   */
  settle([x, y, z]: Vec): Vec | undefined {
    const { world } = this;
    for (const raise of [0, 22]) {
      const from: Vec = [x, y, z + raise];
      if (world.testBox(from, PM, PX)) continue;
      const trace = world.trace(from, [x, y, z - 40], PM, PX, MASK_PLAYER);
      if (trace.fraction === 1 || trace.startSolid || !trace.normal || trace.normal[2] < MIN_WALK_NORMAL)
        return undefined;
      return trace.endpos;
    }
    return undefined;
  }

  /** Over lava, slime or where one falls out of the arena. */
  hazard(point: Vec): boolean {
    // Liquids are found by their content bits, deadly regions by their boxes, borders included.
    if (this.world.pointContents(point) & MASK_LIQUID) return true;
    return this.world.hurts.some(({ min, max }) =>
      point.every((part, axis) => part >= min[axis]! && part <= max[axis]!),
    );
  }

  inPoly(vertices: readonly Vec[], x: number, y: number): boolean {
    let isIn = false;
    let isNear = false;
    vertices.forEach(([x0, y0], at) => {
      const [x1, y1] = vertices[(at + 1) % vertices.length]!;
      // Each edge that a ray towards larger x crosses flips the answer, so an odd number of
      // crossings means inside.
      if (y0 > y !== y1 > y && x < ((x1 - x0) * (y - y0)) / (y1 - y0 + 1e-12) + x0) isIn = !isIn;
      const [dx, dy] = [x1 - x0, y1 - y0];
      const length = dx * dx + dy * dy;
      // The nearest point of the edge, as a share of its length held between 0 and 1; an edge
      // without length counts as its first corner.
      const share = length > 0 ? Math.max(0, Math.min(1, ((x - x0) * dx + (y - y0) * dy) / length)) : 0;
      // Half a unit around the edges counts as inside, so that places on the seam of two floors
      // aren't lost to both.
      isNear ||= Math.hypot(x - x0 - share * dx, y - y0 - share * dy) < 0.5;
    });
    return isIn || isNear;
  }

  private stand(pos: Vec, isWide = false): void {
    const place = this.settle(pos);
    // Asks near the feet, as the origin may be dry while the feet are in lava.
    if (!place || this.hazard([place[0], place[1], place[2] - 20])) return;
    if (!isWide || this.hasRoom(place)) this.addNode(place);
  }

  /** On an edge one would stand with one foot in the air. */
  private hasRoom([x, y, z]: Vec): boolean {
    // Four thin rays, 14 to each side, must all meet ground within 46 below the origin.
    return [14, -14].every((aside) =>
      [
        [x + aside, y],
        [x, y + aside],
      ].every(([px, py]) => this.world.trace([px!, py!, z], [px!, py!, z - 46]).fraction < 1),
    );
  }

  /** What somebody wants to reach comes first, then a grid over every floor. */
  private *sample(): Generator<void> {
    const { world } = this;
    // Since a later place near a known one is refused, items and starts keep nodes of their own
    // and the grid fills in around them.
    for (const { pos } of world.items) this.stand([pos[0], pos[1], pos[2] + 9]);
    for (const { pos } of world.spawns) this.stand(pos);
    for (const ent of world.ents) {
      const [x, y] = [(ent.min[0] + ent.max[0]) / 2, (ent.min[1] + ent.max[1]) / 2];
      this.stand([x, y, ent.min[2] + 27]);
      if (ent.type === 'teleport') this.stand(ent.dest);
    }
    for (const { n, d, min, max, verts, mat, center } of world.faces) {
      // Comes before the faces are filtered, as progress is counted against all faces.
      yield;
      if (n[2] < MIN_WALK_NORMAL || mat === 'sky' || mat === 'lava' || mat === 'slime') continue;
      this.stand([center[0], center[1], center[2] + 25]);
      for (const x of spots(min[0], max[0]))
        for (const y of spots(min[1], max[1]))
          if (this.inPoly(verts, x, y)) this.stand([x, y, (d - n[0] * x - n[1] * y) / n[2] + 25], true);
    }
  }

  // ── Links ──

  link(from: number, to: number, cost: number, kind: LinkKind): void {
    this.nodes[from]!.links.push({ to, cost, kind });
  }

  /**
   * Lifts the box by 18, moves it across and lowers it, and it must come down within 4 of the
   * target. A step up is passed this way, while a wall or a low ceiling stops it.
   */
  walkable(a: Vec, b: Vec): boolean {
    const { world } = this;
    const above = (point: Vec, z: number): Vec => [point[0], point[1], z];
    const height = a[2] + 18;
    if (world.trace(a, above(a, height), PM, PX).fraction < 1) return false;
    if (world.trace(above(a, height), above(b, height), PM, PX).fraction < 1) return false;
    const down = world.trace(above(b, height), above(b, b[2] - 24), PM, PX);
    if (down.fraction === 1 || Math.abs(down.endpos[2] - b[2]) > 4) return false;
    const [top, bottom] = [Math.max(a[2], b[2]) + 18, Math.min(a[2], b[2]) - 30];
    // Both ends may be fine with a gap or lava between them, so the ground is probed at a quarter,
    // half and three quarters of the way.
    for (const share of [0.25, 0.5, 0.75]) {
      const [x, y] = [a[0] + (b[0] - a[0]) * share, a[1] + (b[1] - a[1]) * share];
      const probe = world.trace([x, y, top], [x, y, bottom]);
      if (probe.fraction === 1 || !probe.normal || probe.normal[2] < MIN_WALK_NORMAL) return false;
      if (this.hazard([x, y, probe.endpos[2] + 2])) return false;
    }
    return true;
  }

  *linkWalk(): Generator<void> {
    for (const n of this.nodes) {
      if (n.id % 32 === 0) yield;
      // Only links from n are made here; the way back gets its own check when the other node has
      // its turn, as it may differ.
      this.near(n.pos, 64, (m) => {
        if (m === n) return;
        const dh = vdist2(n.pos, m.pos);
        const dz = m.pos[2] - n.pos[2];
        if (dh > 60 || dh < 1 || dz > 52 || dz < -40) return;
        if (dz <= 19 && this.walkable(n.pos, m.pos)) {
          // Counted at 320 units a second, so 40 units cost an eighth of a second.
          this.link(n.id, m.id, Math.hypot(dh, dz) / 320, 'walk');
          return;
        }
        // What is left are steeper climbs such as stairs; over 20 units across at most 30 up are
        // tried.
        if (dz <= 4 || dz > 1.3 * dh + 4) return;
        const height = m.pos[2] + 20;
        const [from, to]: [Vec, Vec] = [
          [n.pos[0], n.pos[1], height],
          [m.pos[0], m.pos[1], height],
        ];
        // One cheap sweep above the higher place rules out walls before the costly simulation.
        if (this.world.trace(from, to, PM, PX).fraction < 1) return;
        const seconds = this.walkTo(n.pos, m.pos);
        if (seconds !== undefined) this.link(n.id, m.id, seconds + 0.05, 'walk');
      });
    }
  }

  /** How long a simulated walk from one place to the other takes, if it leads there. */
  walkTo(a: Vec, b: Vec): number | undefined {
    const ps = newMoveState(a);
    ps.onGround = true;
    for (let t = SIM_STEP; t < 0.7; t += SIM_STEP) {
      // Aims anew at each step, so that sliding along something doesn't lead past the target.
      const yaw = yawOf(vsub(b, ps.origin));
      movePlayer(this.world, ps, { forward: 127, right: 0, up: 0, yaw, pitch: 0 }, SIM_STEP);
      if (vdist2(ps.origin, b) < 10 && Math.abs(ps.origin[2] - b[2]) < 8) return t;
    }
    return undefined;
  }

  /** A simulated flight: from a jump or over an edge until there is ground again. */
  simulate(pos: Vec, velocity: Vec, dir: Vec | undefined, jump: boolean, maxSeconds: number) {
    const ps = newMoveState(pos);
    ps.velocity = [...velocity];
    // A jump needs ground to push off from, while a drop or a pad's flight begins in the air.
    ps.onGround = jump;
    const yaw = dir ? yawOf(dir) : 0;
    let wasInAir = false;
    for (let t = SIM_STEP; t <= maxSeconds; t += SIM_STEP) {
      const up = jump && t < 0.1 ? 127 : 0;
      movePlayer(this.world, ps, { forward: dir ? 127 : 0, right: 0, up, yaw, pitch: 0 }, SIM_STEP);
      // A flight that ends in liquid is no way to anywhere.
      if (ps.waterLevel > 0) return undefined;
      // Ground counts as a landing only after some time in the air; otherwise a jump would end on
      // the step it started from.
      if (!ps.onGround) wasInAir = true;
      else if (wasInAir) return { pos: ps.origin, t, speed: ps.velocity };
    }
    return undefined;
  }

  /** Over edges without a way back. */
  private *linkDrops(): Generator<void> {
    const { world } = this;
    const ways = Array.from({ length: 8 }, (_, at): Vec => [Math.cos(at * 45 * DEG), Math.sin(at * 45 * DEG), 0]);
    for (const n of this.nodes) {
      if (n.id % 32 === 0) yield;
      // A node with eight or more links is taken to lie amid open floor and is spared the search
      // for edges.
      if (n.links.length >= 8) continue;
      const taken = n.links.map(({ to }) => {
        const way = vsub(this.nodes[to]!.pos, n.pos);
        return yawOf(way);
      });
      for (const dir of ways) {
        const yaw = yawOf(dir);
        // Some link already leads within about 37 degrees of this direction.
        if (taken.some((other) => Math.cos(other - yaw) > 0.8)) continue;
        const lifted: Vec = [n.pos[0], n.pos[1], n.pos[2] + 1];
        // Looks 52 and 72 out, since the box may still rest on the edge at the nearer distance. A
        // wall in between rules that distance out.
        const below = [52, 72].map((way) => {
          const edge = vma(lifted, way, dir);
          if (world.trace(lifted, edge, PM, PX).fraction < 1) return undefined;
          return world.trace(edge, [edge[0], edge[1], edge[2] - 900], PM, PX);
        });
        // Less than 30 down is no edge worth a link.
        const down = below.find((trace) => trace && lifted[2] - trace.endpos[2] >= 30);
        if (!down || down.fraction === 1 || !down.normal || down.normal[2] < MIN_WALK_NORMAL) continue;
        const depth = lifted[2] - down.endpos[2];
        if (this.hazard([down.endpos[0], down.endpos[1], down.endpos[2] - 20])) continue;
        // The traces only show that there is ground below; where one really lands is for the
        // simulation to tell, starting at 220 units a second.
        const flight = this.simulate(n.pos, vscale(dir, 220), dir, false, 2.2);
        const to = flight ? this.landing(flight.pos) : -1;
        if (!flight || to < 0 || to === n.id) continue;
        // Deep falls are charged 2.5 seconds more, so that paths take them only when they save
        // that much. With a gravity of 800 this begins beyond 250 units.
        const hurt = 2 * GRAVITY * depth * 0.0001 > 40 ? 2.5 : 0;
        this.link(n.id, to, flight.t + 0.15 + hurt, 'drop');
      }
    }
  }

  /**
   * The node closest to a landing point, less than 48 away with height included, or -1.
   */
  private landing(pos: Vec): number {
    let best = -1;
    let least = 48;
    this.near(pos, 48, (node, index) => {
      const far = vdist(node.pos, pos);
      if (far < least) [best, least] = [index, far];
    });
    return best;
  }

  *linkJumps(): Generator<void> {
    for (const n of this.nodes) {
      if (n.id % 32 === 0) yield;
      // Read once for each node, so jumps found below can still take it past eight.
      if (n.links.length >= 8) continue;
      this.near(n.pos, 80, (m) => {
        const dz = m.pos[2] - n.pos[2];
        const dh = vdist2(n.pos, m.pos);
        // Up to 19 is a matter for walking and more than 42 is out of reach, so only heights
        // between them are simulated.
        if (m === n || dz <= 19 || dz > 42 || dh < 8 || dh > 72) return;
        if (n.links.some(({ to }) => to === m.id)) return;
        const jump = this.simulate(n.pos, [0, 0, 0], vsub(m.pos, n.pos), true, 1.5);
        // The flight counts only if it comes down on the target's own level and near it, not back
        // on the floor in front.
        if (!jump || vdist2(jump.pos, m.pos) > 24 || Math.abs(jump.pos[2] - m.pos[2]) > 6) return;
        this.link(n.id, m.id, jump.t + 0.15, 'jump');
      });
    }
  }

  private linkSpecial(): void {
    for (const ent of this.world.ents) {
      const isPad = ent.type === 'jumppad';
      // A pad is flown once from its middle, and all nodes on it share the result. A gate has a
      // fixed cost of a tenth of a second.
      const flight = isPad
        ? this.simulate([ent.pos[0], ent.pos[1], ent.pos[2] + 25], launchSpeed(ent), undefined, false, 6)
        : { pos: ent.dest, t: 0.1 };
      const to = flight ? this.nearest(flight.pos, 120) : -1;
      if (!flight || to < 0) continue;
      for (const node of this.nodes) {
        // The player's box must overlap the trigger by more than 4 units on every axis; merely
        // brushing it isn't enough.
        const isOn = [0, 1, 2].every(
          (axis) =>
            node.pos[axis]! + PM[axis]! + 4 < ent.max[axis]! && node.pos[axis]! + PX[axis]! - 4 > ent.min[axis]!,
        );
        if (!isOn || node.id === to) continue;
        node.links = []; // Whoever stands here goes there.
        this.link(node.id, to, flight.t, isPad ? 'pad' : 'gate');
      }
    }
  }

  // ── Tidying ──

  /** Nodes that lead nowhere are traps: nobody shall be sent there. */
  private prune(): void {
    const { nodes } = this;
    // Removing a node can leave those that led to it without links, so this repeats until a pass
    // changes nothing. If A leads only to B and B only to C, a dead end at C takes all three.
    for (let isChanged = true; isChanged; ) {
      isChanged = false;
      for (const node of nodes) {
        if (node.links.length === 0 && !(node.flags & REMOVED)) {
          node.flags |= REMOVED;
          isChanged = true;
        }
        const kept = node.links.filter(({ to }) => !(nodes[to]!.flags & REMOVED));
        if (kept.length < node.links.length) {
          node.links = kept;
          isChanged = true;
        }
      }
    }
  }

  /** Numbers what hangs together in both directions: the largest such part is 0. */
  private components(): void {
    const { nodes } = this;
    // The links turned round, to ask who can get to a node.
    const back: number[][] = nodes.map(() => []);
    for (const node of nodes) for (const { to } of node.links) back[to]!.push(node.id);
    const reach = (from: number, next: (id: number) => readonly number[]) => {
      const seen = new Set([from]);
      // A Set also hands out what is added while it is being walked through, so it serves as the
      // queue. Nodes that already have a part are left out, as they can't belong to another.
      for (const id of seen) for (const to of next(id)) if (nodes[to]!.comp < 0) seen.add(to);
      return seen;
    };
    const parts: number[][] = [];
    for (const node of nodes) {
      if (node.comp >= 0) continue;
      const there = reach(node.id, (id) => nodes[id]!.links.map(({ to }) => to));
      const here = reach(node.id, (id) => back[id]!);
      // Whoever can be reached and can also come back is in the same part.
      const part = [...there].filter((id) => here.has(id));
      for (const id of part) nodes[id]!.comp = parts.length;
      parts.push(part);
    }
    // The numbers given so far followed the order of discovery; they are given again by size, so
    // that 0 is the largest.
    parts.sort((one, other) => other.length - one.length);
    parts.forEach((part, comp) => {
      for (const id of part) nodes[id]!.comp = comp;
    });
  }

  /** Keeps only the part from which one gets everywhere in it. */
  private compact(): void {
    const kept = this.nodes.filter(({ comp }) => comp === 0);
    const ids = new Map(kept.map((node, at) => [node.id, at]));
    // The old hash holds indices from before, so it is filled anew along with the new ids.
    this.hash = new Map();
    this.nodes = kept;
    kept.forEach((node, at) => {
      // Links out of the part are dropped and the others get the new indices.
      node.links = node.links.flatMap((link) => (ids.has(link.to) ? [{ ...link, to: ids.get(link.to)! }] : []));
      node.id = at;
      this.enter(at, node.pos);
    });
  }

  // ── Questions ──

  nearest(pos: Vec, maxDist = 160): number {
    // A distance of 0 also means the default of 160.
    const reach = maxDist || 160;
    const found: { index: number; score: number }[] = [];
    this.near(pos, reach, (node, index) => {
      const dz = node.pos[2] - pos[2];
      if (dz < -80 || dz > 40) return;
      // Height weighs more than distance across: 30 aside and 20 lower makes 60.
      const score = vdist2(node.pos, pos) + 1.5 * Math.abs(dz);
      if (score < reach) found.push({ index, score });
    });
    found.sort((one, other) => one.score - other.score);
    const from: Vec = [pos[0], pos[1], pos[2] + 8];
    // Sight is costly, so only the six best are tested. If none is visible the best one is taken
    // anyway, and -1 means that no node was near enough.
    const clear = found.slice(0, 6).find(({ index }) => {
      const [x, y, z] = this.nodes[index]!.pos;
      return this.world.sees(from, [x, y, z + 8], MASK_PLAYER);
    });
    return (clear ?? found[0])?.index ?? -1;
  }

  /** For whoever has fallen into something: the shortest way on foot to where it is dry. */
  wayOut(from: Vec): Vec[] | undefined {
    const { world } = this;
    // Breadth first over a grid of 24 units around the start, so the first dry place found takes
    // the fewest steps. The lists found and cells run in parallel, and before is the index of the
    // place one came from.
    const start = { pos: from, before: -1 };
    const found = [start];
    const seen = new Set(['0 0']);
    const cells = [[0, 0]];
    // Caps the places searched from, so that a large lake can't take forever.
    for (let at = 0; at < found.length && at < mostWading; at++) {
      const { pos } = found[at]!;
      const [cx, cy] = cells[at] as [number, number];
      for (const [dx, dy] of around) {
        const [x, y] = [cx + dx, cy + dy];
        if (seen.has(`${x} ${y}`)) continue;
        const [low, high] = [pos[2] - 40, pos[2] + STEP_HEIGHT];
        const aside: Vec = [from[0] + x * wadingStep, from[1] + y * wadingStep, high];
        // A blocked cell isn't marked as seen, because it may still be entered from another side.
        if (world.trace([pos[0], pos[1], high], aside, PM, PX).fraction < 1) continue;
        const floor = world.trace(aside, [aside[0], aside[1], low], PM, PX);
        if (floor.fraction === 1 || !floor.normal || floor.normal[2] < MIN_WALK_NORMAL) continue;
        seen.add(`${x} ${y}`);
        cells.push([x, y]);
        found.push({ pos: floor.endpos, before: at });
        const [fx, fy, fz] = floor.endpos;
        if (this.hazard([fx, fy, fz - 20])) continue;
        const way: Vec[] = [];
        // Follows the steps back and leaves out the start, so the first entry is already a place
        // to go to.
        for (let one = found.length - 1; one > 0; one = found[one]!.before) way.unshift(found[one]!.pos);
        return way;
      }
    }
    return undefined;
  }

  dijkstra(from: number): { dist: Float32Array; prev: Int32Array } {
    const { nodes } = this;
    const dist = new Float32Array(nodes.length).fill(Number.POSITIVE_INFINITY);
    const prev = new Int32Array(nodes.length).fill(-1);
    // Without a start everything stays infinitely far, which callers can treat like any
    // unreachable node.
    if (from < 0) return { dist, prev };
    const heap = new Heap();
    dist[from] = 0;
    heap.push(from, 0);
    while (heap.size > 0) {
      const at = heap.pop()!;
      const here = dist[at]!;
      for (const { to, cost } of nodes[at]!.links) {
        // The distances are stored as 32-bit floats, so the sum is rounded alike before comparing.
        // Otherwise a stored value that was rounded up would seem to be improved by the very same
        // way.
        if (Math.fround(here + cost) >= dist[to]!) continue;
        dist[to] = here + cost;
        prev[to] = at;
        heap.push(to, dist[to]!);
      }
    }
    return { dist, prev };
  }

  /**
   * Follows prev back until -1, which marks the start. A node that was never reached also has -1
   * and gives a chain of itself alone, so callers check the distance first.
   */
  pathFrom(prev: Int32Array, b: number): number[] {
    const chain = [b];
    for (let at = prev[b]!; at >= 0; at = prev[at]!) chain.push(at);
    return chain.reverse();
  }

  path(a: number, b: number): number[] | undefined {
    if (a < 0 || b < 0) return undefined;
    const { nodes } = this;
    const goal = nodes[b]!.pos;
    const g = new Float32Array(nodes.length).fill(Number.POSITIVE_INFINITY);
    const prev = new Int32Array(nodes.length).fill(-1);
    const isClosed = new Uint8Array(nodes.length);
    // The straight distance at 1200 units a second draws the search towards the goal, while
    // staying well below the cost of walking.
    const rest = (at: number) => vdist(nodes[at]!.pos, goal) / 1200;
    const heap = new Heap();
    g[a] = 0;
    heap.push(a, rest(a));
    while (heap.size > 0) {
      const at = heap.pop()!;
      if (at === b) return this.pathFrom(prev, b);
      // A node is pushed again whenever its cost falls; the older entries are skipped here.
      if (isClosed[at]) continue;
      isClosed[at] = 1;
      for (const { to, cost } of nodes[at]!.links) {
        const far = Math.fround(g[at]! + cost);
        if (far >= g[to]!) continue;
        g[to] = far;
        prev[to] = at;
        heap.push(to, far + rest(to));
      }
    }
    return undefined;
  }
}

const REMOVED = 1 << 30;
const wadingStep = 24;
const mostWading = 600;
/**
 * Straight steps come before diagonal ones, so they win where both take equally many.
 */
const around = [
  [1, 0],
  [0, 1],
  [-1, 0],
  [0, -1],
  [1, 1],
  [-1, 1],
  [-1, -1],
  [1, -1],
] as const;

/** Narrow floors get their middle, wide ones a grid that goes on over the next floor, and places near their edges. */
function spots(from: number, to: number): number[] {
  if (to - from < 2 * GRID) return [(from + to) / 2];
  // A floor from 10 to 250 gets 40 to 240 in steps of 40, and 26 as well because 30 units were
  // left over at its start. Multiples of the grid fall on the same lines for all floors, so
  // neighbouring ones fit together.
  const first = Math.ceil(from / GRID);
  const last = Math.floor(to / GRID);
  const grid = Array.from({ length: last - first + 1 }, (_, at) => (first + at) * GRID);
  if (first * GRID - from > 24) grid.unshift(from + 16);
  if (to - last * GRID > 24) grid.push(to - 16);
  return grid;
}
