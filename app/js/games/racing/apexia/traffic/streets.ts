/*
 * Turns the world's roads into what driving needs: which streets are open, which meet at a
 * crossing, and where a point lies so far along and to the side. The constructor filters and
 * indexes the edges once. Normals, bends and the list of nearby streets are worked out when first
 * asked for and then kept, so the roads must not change afterwards.
 */
import { clamp, lerp, segGap, wrap } from '../core/math.ts';
import type { Edge, RoadNode } from '../world/records.ts';
import type { World } from '../world/world.ts';

/** Squares for which the streets nearby are kept. */
const REGION = 200;

/**
 * For each point of an edge: the sideways unit vector in nx and nz, and in k how sharply it bends,
 * as one over the radius.
 */
interface Frame {
  nx: Float32Array;
  nz: Float32Array;
  k: Float32Array;
}
export interface Spot {
  x: number;
  z: number;
  y: number;
  tx: number;
  tz: number;
}

/** The streets as whoever drives in them needs them: their lanes, their bends and where they meet. */
export class Streets {
  readonly edges: readonly Edge[];
  readonly byId = new Map<number, Edge>();
  private readonly arms = new Map<number, Edge[]>();
  private readonly frames = new Map<Edge, Frame>();
  /**
   * Only the last square and reach are kept; asking for another replaces them.
   */
  private region = { key: '', list: [] as readonly Edge[] };

  constructor(world: World) {
    // Nobody goes home over the runway.
    const isPublic = ({ kind, k, len, name }: Edge) =>
      k.rank > 0 && kind !== 'track' && len > 14 && name !== 'Skrejceļš';
    this.edges = [...world.edges, ...(world.out?.roads ?? [])].filter(isPublic);
    for (const edge of this.edges) {
      this.byId.set(edge.id, edge);
      // The Set keeps an edge that begins and ends at the same node from being listed there twice.
      for (const node of new Set(edge.nodes)) {
        const list = this.arms.get(node);
        if (list) list.push(edge);
        else this.arms.set(node, [edge]);
      }
    }
  }

  /** All that meet in a crossing. */
  armsOf({ id }: RoadNode): readonly Edge[] {
    return this.arms.get(id) ?? [];
  }

  /**
   * Gives candidates, not exact hits: every street within reach of the point is in the list, with
   * others further off.
   */
  around(x: number, z: number, reach: number): readonly Edge[] {
    const [ix, iz] = [Math.floor(x / REGION), Math.floor(z / REGION)];
    const key = `${ix} ${iz} ${reach}`;
    if (key !== this.region.key) {
      const [cx, cz] = [(ix + 0.5) * REGION, (iz + 0.5) * REGION];
      const list = this.edges.filter(({ pts, len }) => {
        const [[ax, az], [bx, bz]] = [pts[0]!, pts.at(-1)!];
        // Measured from the square's centre to the middle between an edge's ends. No point of the
        // edge is further than len from there, so adding it leaves none out.
        const far = reach + REGION + len;
        return Math.abs((ax + bx) / 2 - cx) < far && Math.abs((az + bz) / 2 - cz) < far;
      });
      this.region = { key, list };
    }
    return this.region.list;
  }

  frame(e: Edge): Frame {
    let frame = this.frames.get(e);
    if (frame) return frame;
    const n = e.pts.length;
    frame = { nx: new Float32Array(n), nz: new Float32Array(n), k: new Float32Array(n) };
    // The direction from one point to another, with the indices held inside the edge, so the ends
    // use their single neighbour.
    const heading = (a: number, b: number) => {
      const [p, q] = [e.pts[Math.max(0, a)]!, e.pts[Math.min(n - 1, b)]!];
      return Math.atan2(q[1] - p[1], q[0] - p[0]);
    };
    for (let at = 0; at < n; at++) {
      const a = heading(at - 1, at + 1);
      frame.nx[at] = -Math.sin(a);
      frame.nz[at] = Math.cos(a);
      // The turn at the point over half the distance between its neighbours: 0.2 radians with 10
      // on either side gives 0.02, a radius of 50. The ends stay 0.
      if (at && at < n - 1)
        frame.k[at] = Math.abs(wrap(heading(at, at + 1) - heading(at - 1, at))) / ((e.s[at + 1]! - e.s[at - 1]!) / 2);
    }
    this.frames.set(e, frame);
    return frame;
  }

  /** So far along in the direction of travel, and so far to its right. */
  at(e: Edge, dir: 1 | -1, t: number, offset: number): Spot {
    const s = clamp(dir > 0 ? t : e.len - t, 0, e.len);
    // A binary search for the segment that holds s. low stops at the last but one point at most,
    // so low + 1 exists.
    let [low, high] = [0, e.pts.length - 1];
    while (low < high - 1) {
      const middle = (low + high) >> 1;
      if (e.s[middle]! <= s) low = middle;
      else high = middle;
    }
    const [[ax, az], [bx, bz]] = [e.pts[low]!, e.pts[low + 1]!];
    const length = e.s[low + 1]! - e.s[low]! || 1;
    const k = (s - e.s[low]!) / length;
    const { nx, nz } = this.frame(e);
    // The normals follow the order of the points, so the offset changes sign for those who drive
    // against it.
    const side = offset * dir;
    return {
      x: lerp(ax, bx, k) + lerp(nx[low]!, nx[low + 1]!, k) * side,
      z: lerp(az, bz, k) + lerp(nz[low]!, nz[low + 1]!, k) * side,
      y: lerp(e.y[low]!, e.y[low + 1]!, k) + 0.02,
      tx: ((bx - ax) / length) * dir,
      tz: ((bz - az) / length) * dir,
    };
  }

  /** Lanes of one direction, from the middle to the kerb. */
  lanes({ hw }: Edge): readonly number[] {
    // Offsets from the middle: a half width of 8 gives lanes at 2 and 5.92, one of 5 a single lane
    // at 2.4.
    return hw > 6 ? [hw * 0.25, hw * 0.74] : [hw * 0.48];
  }

  /** How far before the end of an edge nobody from another arm comes by. */
  stopLine(node: RoadNode, edge: Edge, end: 0 | 1, dir: 1 | -1, offset: number, limit: number): number {
    const others = this.armsOf(node).filter((arm) => arm !== edge);
    // Tries one unit after another from 2 on and takes the first place clear of all other arms.
    // With no other arm that is 2; if none is clear it is the limit.
    for (let away = 2; away < limit; away++) {
      const along = end ? edge.len - away : away;
      // at() counts in the direction of travel, so the distance from the edge's start is turned
      // round for the other way.
      const { x, z } = this.at(edge, dir, dir > 0 ? along : edge.len - along, offset);
      const isClear = others.every((arm) => {
        for (let at = 0; at + 1 < arm.pts.length; at++) {
          const [[ax, az], [bx, bz]] = [arm.pts[at]!, arm.pts[at + 1]!];
          if (Math.abs(ax - node.x) + Math.abs(az - node.z) > 120) continue;
          // Clear means more than 1.4 beyond the half width of the other street.
          if (segGap(x, z, ax, az, bx, bz) <= arm.hw + 1.4) return false;
        }
        return true;
      });
      if (isClear) return away;
    }
    return limit;
  }
}
