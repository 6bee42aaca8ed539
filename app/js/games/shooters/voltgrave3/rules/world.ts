/*
 * Answers what is solid and what can be seen in an arena made of convex brushes. The constructor
 * lets a Builder lay out the brushes, grows a tree of boxes over them and then uses that tree to
 * drop hidden faces. Later questions walk the same tree: trace moves a box and has clipTo shorten
 * its way brush by brush, testBox and sees are short forms of trace, and pointContents goes
 * through query. The tree is built once, so brushes that move or come later would not be found.
 */
import { Builder } from './builder.ts';
import { MASK_PLAYER, SOLID, vma } from './core.ts';
import type { Box, Brush, Decal, Entity, Face, Light, MapLook, PlacedItem, Spawn, Vec } from './records.ts';

export interface Trace {
  /** 1 when the way is clear. */
  fraction: number;
  /**
   * Where the box comes to rest, a little before the surface because of SKIN.
   */
  endpos: Vec;
  normal?: Vec;
  mat: string;
  /**
   * Set when the box already stands in a brush at the start; `allSolid` means that it does not get
   * out of that brush by the end either.
   */
  startSolid: boolean;
  allSolid: boolean;
}
/**
 * A leaf has `items`, numbers of brushes; any other node has `left` and `right`, which are places
 * in `bvh`.
 */
interface TreeNode extends Box {
  items?: number[];
  left?: number;
  right?: number;
}

/** How far a moving box stays away from what it touches. */
const SKIN = 1 / 32;
/**
 * The default box without size. It is shared by all calls, so nobody may write into it.
 */
const point: Vec = [0, 0, 0];
/**
 * A direction smaller than this counts as no movement along the axis, which keeps divisions by
 * zero out.
 */
const parallel = 1e-9;

/** Whether `s + t · dir` with t from 0 to `fmax` meets a box; its sides belong to it. */
export function segBox(s: Vec, dir: Vec, fmax: number, bmin: Vec, bmax: Vec): boolean {
  // The stretch of t that lies between the sides so far; each axis can only narrow it. From 0 with
  // a direction of 10, a box from 20 to 30 is met for t from 2 to 3, so an `fmax` of 1 misses it.
  let [t0, t1] = [0, fmax];
  for (let axis = 0; axis < 3; axis++) {
    const [start, d] = [s[axis]!, dir[axis]!];
    if (Math.abs(d) < parallel) {
      if (start < bmin[axis]! || start > bmax[axis]!) return false;
      continue;
    }
    const [a, b] = [(bmin[axis]! - start) / d, (bmax[axis]! - start) / d];
    t0 = Math.max(t0, Math.min(a, b));
    t1 = Math.min(t1, Math.max(a, b));
    if (t0 > t1) return false;
  }
  return true;
}

/** An arena as everybody asks it: what is in the way, what stands where, and what it looks like. */
export class World {
  readonly def: MapLook;
  readonly brushes: Brush[];
  readonly faces: Face[];
  readonly bvh: TreeNode[] = [];
  readonly ents: Entity[];
  readonly decals: Decal[];
  readonly lights: Light[];
  readonly items: PlacedItem[];
  readonly spawns: Spawn[];
  readonly hurts: Box[];

  constructor(build: (b: Builder) => void, def: MapLook = { music: 1 }) {
    const b = new Builder();
    build(b);
    this.def = def;
    this.brushes = b.brushes;
    this.ents = b.ents;
    this.decals = b.decals;
    this.lights = b.lights;
    this.items = b.items;
    this.spawns = b.spawns;
    this.hurts = b.hurts;
    // `index` must be the brush's place in `brushes`, since the tree looks brushes up by it. The
    // tree has to be ready before the next line, because seenFaces asks it.
    if (this.brushes.length > 0) this.grow(this.brushes.map(({ index }) => index));
    this.faces = this.brushes.flatMap((brush) => this.seenFaces(brush));
  }

  // ── The tree of solids ──

  private grow(indices: number[]): number {
    const min: Vec = [Infinity, Infinity, Infinity];
    const max: Vec = [-Infinity, -Infinity, -Infinity];
    for (const index of indices) {
      const brush = this.brushes[index]!;
      for (let axis = 0; axis < 3; axis++) {
        min[axis] = Math.min(min[axis]!, brush.min[axis]!);
        max[axis] = Math.max(max[axis]!, brush.max[axis]!);
      }
    }
    const node: TreeNode = { min, max };
    // Put in before its children, so the first node, at 0, is the root where searches begin.
    const at = this.bvh.push(node) - 1;
    if (indices.length <= 4) {
      node.items = indices;
      return at;
    }
    // Twice the centre, which serves as well for comparing and saves the halving.
    const middle = (index: number, axis: number) => this.brushes[index]!.min[axis]! + this.brushes[index]!.max[axis]!;
    const spread = [0, 1, 2].map((axis) => {
      const middles = indices.map((index) => middle(index, axis));
      return Math.max(...middles) - Math.min(...middles);
    });
    const axis = spread.indexOf(Math.max(...spread));
    // Cut by count and not by place: 9 brushes become 4 and 5 even if their centres coincide, so
    // the recursion ends and the tree stays shallow.
    const sorted = [...indices].sort((one, other) => middle(one, axis) - middle(other, axis));
    node.left = this.grow(sorted.slice(0, sorted.length >> 1));
    node.right = this.grow(sorted.slice(sorted.length >> 1));
    return at;
  }

  /**
   * Hands over all brushes of the leaves that meet the box, even those that do not meet it
   * themselves, so `fn` has to test each brush.
   */
  query(min: Vec, max: Vec, fn: (brush: Brush, index: number) => void): void {
    const { bvh, brushes } = this;
    const stack = bvh.length > 0 ? [0] : [];
    while (stack.length > 0) {
      const node = bvh[stack.pop()!]!;
      if (areApart(node, min, max)) continue;
      if (node.items) for (const index of node.items) fn(brushes[index]!, index);
      else stack.push(node.left!, node.right!);
    }
  }

  // ── What is in the way ──

  private readonly stack = new Int32Array(64);

  /** Moves a box from one place to another until something stops it. */
  trace(start: Vec, end: Vec, mins: Vec = point, maxs: Vec = point, mask = MASK_PLAYER): Trace {
    const trace: Trace = { fraction: 1, endpos: end, mat: '', startSolid: false, allSolid: false };
    const { bvh, brushes, stack } = this;
    if (bvh.length === 0) return trace;
    const min: Vec = [0, 0, 0];
    const max: Vec = [0, 0, 0];
    let length = 0;
    for (let axis = 0; axis < 3; axis++) {
      const [s, e] = [start[axis]!, end[axis]!];
      // One unit of margin on both sides, far more than SKIN, so that no brush within its reach is
      // left out.
      min[axis] = Math.min(s, e) + mins[axis]! - 1;
      max[axis] = Math.max(s, e) + maxs[axis]! + 1;
      length += Math.abs(e - s);
    }
    // The box around a long slanting way holds half of the arena: then each node is asked whether the way meets it.
    const isLong = length > 256;
    let used = 1;
    stack[0] = 0;
    // One node is taken and at most two are put back, so the stack grows with the depth of the
    // tree, and halving keeps that well below its 64 places. The stack is reused between calls; a
    // trace must not start inside another.
    while (used > 0) {
      const node = bvh[stack[--used]!]!;
      if (areApart(node, min, max) || (isLong && !isMet(node, start, end, mins, maxs))) continue;
      if (!node.items) {
        stack[used++] = node.left!;
        stack[used++] = node.right!;
        continue;
      }
      for (const index of node.items) {
        const brush = brushes[index]!;
        if ((brush.contents & mask) === 0 || areApart(brush, min, max)) continue;
        clipTo(trace, brush, start, end, mins, maxs);
        // The fraction is 0 by now, and no other brush could make the way shorter.
        if (trace.allSolid) break;
      }
      if (trace.allSolid) break;
    }
    if (trace.fraction < 1) {
      const f = trace.fraction;
      trace.endpos = [
        start[0] + (end[0] - start[0]) * f,
        start[1] + (end[1] - start[1]) * f,
        start[2] + (end[2] - start[2]) * f,
      ];
    } else trace.endpos = [end[0], end[1], end[2]];
    return trace;
  }

  /** Whether a box would stand in something solid. */
  testBox(pos: Vec, mins: Vec, maxs: Vec, mask = MASK_PLAYER): boolean {
    // With start and end alike only startSolid tells anything. A box that exactly touches a side
    // counts as inside.
    return this.trace(pos, pos, mins, maxs, mask).startSolid;
  }

  /** Whether nothing solid lies between two points. */
  sees(from: Vec, to: Vec, mask = SOLID): boolean {
    return this.trace(from, to, point, point, mask).fraction === 1;
  }

  pointContents(pos: Vec): number {
    let contents = 0;
    this.query(pos, pos, (brush) => {
      // Brushes whose bits are all there already are skipped before the dearer test of their
      // sides.
      if ((contents & brush.contents) !== brush.contents && isInside(brush, pos, 0)) contents |= brush.contents;
    });
    return contents;
  }

  // ── What is seen ──

  /** Sides that lie wholly against another solid are seen by nobody. */
  private seenFaces(brush: Brush): Face[] {
    return brush.faces.filter((face) => {
      if (face.mat === 'nodraw') return false;
      if (brush.uv) face.uv = brush.uv;
      const outside = face.verts.map((vert) => {
        // Corners are drawn 0.2 % towards the centre, so that a neighbour which ends exactly at
        // the edge still covers them; then they are lifted off the face to ask what lies in front.
        const inward: Vec = [0, 1, 2].map((axis) => vert[axis]! + (face.center[axis]! - vert[axis]!) * 0.002) as Vec;
        return vma(inward, 0.2, face.n);
      });
      let isCovered = false;
      this.query(face.min, face.max, (other) => {
        if (isCovered || other === brush || other.noCover) return;
        if (!(other.contents & SOLID) && !other.coverAll) return;
        // One brush must cover all corners by itself. A face hidden by two neighbours together
        // stays.
        isCovered = outside.every((vert) => isInside(other, vert, 0.02));
      });
      return !isCovered;
    });
  }
}

/**
 * Boxes that only touch are not apart, so neighbours sharing a side are still found.
 */
const areApart = (box: Box, min: Vec, max: Vec): boolean =>
  box.min[0] > max[0] ||
  box.max[0] < min[0] ||
  box.min[1] > max[1] ||
  box.max[1] < min[1] ||
  box.min[2] > max[2] ||
  box.max[2] < min[2];

function isInside({ sides }: Brush, [x, y, z]: Vec, slack: number): boolean {
  // Four numbers to a side: the normal and its distance from the origin. A point beyond any one
  // plane by more than `slack` is outside.
  for (let at = 0; at < sides.length; at += 4)
    if (sides[at]! * x + sides[at + 1]! * y + sides[at + 2]! * z - sides[at + 3]! > slack) return false;
  return true;
}

/** Whether a moving box may touch a node. */
function isMet({ min, max }: Box, start: Vec, end: Vec, mins: Vec, maxs: Vec): boolean {
  let [t0, t1] = [0, 1];
  for (let axis = 0; axis < 3; axis++) {
    const s = start[axis]!;
    const d = end[axis]! - s;
    // The node grows by the moving box, which may then be treated as a point: a node from x = 100
    // and a box reaching 15 ahead give 100 - 15 - 1 = 84.
    const low = min[axis]! - maxs[axis]! - 1;
    const high = max[axis]! - mins[axis]! + 1;
    if (Math.abs(d) < parallel) {
      if (s < low || s > high) return false;
      continue;
    }
    const a = (low - s) / d;
    const b = (high - s) / d;
    if (a < b) {
      if (a > t0) t0 = a;
      if (b < t1) t1 = b;
    } else {
      if (b > t0) t0 = b;
      if (a < t1) t1 = a;
    }
    if (t0 > t1) return false;
  }
  return true;
}

/**
 * Shortens the trace if this brush stops the box sooner than those before it. The way is cut by
 * each side in turn: the latest entry and the earliest exit bound the part inside the brush.
 */
function clipTo(trace: Trace, brush: Brush, start: Vec, end: Vec, mins: Vec, maxs: Vec): void {
  const { sides } = brush;
  let [enter, leave, side] = [-1, 1, -1];
  let [startsOut, getsOut] = [false, false];
  for (let at = 0; at < sides.length; at += 4) {
    const nx = sides[at]!;
    const ny = sides[at + 1]!;
    const nz = sides[at + 2]!;
    const near =
      nx * (nx < 0 ? maxs[0] : mins[0]) + ny * (ny < 0 ? maxs[1] : mins[1]) + nz * (nz < 0 ? maxs[2] : mins[2]);
    // Shifts the plane by the box corner that meets it first. Over a floor at 0, a box with mins z
    // of -24 gives d = 24, the height at which its origin rests.
    const d = sides[at + 3]! - near;
    const d1 = start[0] * nx + start[1] * ny + start[2] * nz - d;
    const d2 = end[0] * nx + end[1] * ny + end[2] * nz - d;
    if (d1 > 0) startsOut = true;
    if (d2 > 0) getsOut = true;
    // Starting outside this side and not coming nearer than SKIN, or not approaching at all, is
    // enough to miss a convex brush.
    if (d1 > 0 && (d2 >= SKIN || d2 >= d1)) return;
    if (d1 <= 0 && d2 <= 0) continue;
    if (d1 > d2) {
      // Stops SKIN before the plane: from 10 in front to 10 behind it gives (10 - 1/32) / 20,
      // about 0.498 and not 0.5. Already closer than SKIN, the box gets 0 and not a step back.
      const f = Math.max(0, (d1 - SKIN) / (d1 - d2));
      if (f > enter) {
        enter = f;
        side = at;
      }
    } else leave = Math.min(leave, (d1 + SKIN) / (d1 - d2));
  }
  if (!startsOut) {
    trace.startSolid = true;
    // Who starts inside but gets out keeps his fraction, so a stuck box can still leave.
    if (!getsOut) {
      trace.allSolid = true;
      trace.fraction = 0;
    }
    return;
  }
  if (enter >= leave || enter <= -1 || enter >= trace.fraction) return;
  trace.fraction = enter;
  trace.normal = [sides[side]!, sides[side + 1]!, sides[side + 2]!];
  // `side` is an offset into the flat list, four numbers to a side, so the division gives the
  // number of the side.
  trace.mat = brush.sideMats[side / 4]!;
}
