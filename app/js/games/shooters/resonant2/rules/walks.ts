// Ways on foot: where one can stand, from where to where one can step, and the shortest way between two places.
import { Ways } from '#lib/ways.ts';
import { CELL, firstOver, INF } from './boxes.ts';
import { dist, distXZ, type Vec, vec } from './math.ts';
import type { World } from './world.ts';

/**
 * A place to stand. The field at is the node's own index in the grid's nodes; links stay unset
 * until a search or walkLine first needs them.
 */
interface NavNode extends Vec {
  at: number;
  links?: { to: number; cost: number }[];
}
/**
 * Cells are stored row by row: cells[b * nw + a] lists the indices of the nodes in column a, row
 * b, lowest height first, and is empty where nobody can stand.
 */
interface Nav {
  res: number;
  nw: number;
  nh: number;
  cells: number[][];
  nodes: NavNode[];
  ways: Ways;
}

export class Walks {
  private readonly world: World;
  private grid: Nav | undefined;

  constructor(world: World) {
    this.world = world;
  }

  /**
   * Built on first use and then kept, so the set of nodes is fixed from that moment on.
   */
  get nav(): Nav {
    return (this.grid ??= this.buildNav());
  }

  private buildNav(): Nav {
    const res = 1;
    const [nw, nh] = [(this.world.w * CELL) / res, (this.world.h * CELL) / res];
    const cells: number[][] = [];
    const nodes: NavNode[] = [];
    for (let b = 0; b < nh; b++)
      for (let a = 0; a < nw; a++) {
        const [x, z] = [(a + 0.5) * res, (b + 0.5) * res];
        const own: number[] = [];
        cells.push(own);
        if (this.world.cellAt(x, z).closed) continue;
        for (const y of this.standingAt(x, z)) {
          // The body is tested from 0.46 above the feet, so the floor and edges as low as a step
          // don't count as obstacles.
          if (this.world.overlaps(x, y + 0.46, z, 0.26, 1.2, 0.26)) continue;
          own.push(nodes.length);
          nodes.push({ x, y, z, at: nodes.length });
        }
      }
    // Links are worked out when the search first visits a node. linksOf reads this.nav, so this
    // callback must not run before the finished grid is stored, or the grid would be built again
    // from within.
    const ways = new Ways(nodes.length, (cell, visit) => {
      const node = nodes[cell]!;
      node.links ??= this.linksOf(node);
      for (const { to, cost } of node.links) visit(to, cost);
    });
    return { res, nw, nh, cells, nodes, ways };
  }

  /** Heights at which one could stand, the lowest first. */
  private standingAt(x: number, z: number): number[] {
    const heights = new Set<number>();
    const cell = this.world.cellAt(x, z);
    if (cell.smooth) heights.add(this.world.terrainH(x, z));
    for (const { x1, x2, z1, z2, y2 } of this.world.gather(x, z, x, z))
      if (x >= x1 && x < x2 && z >= z1 && z < z2 && y2 < 30) heights.add(y2);
    const ramps = this.world.rampHash[Math.floor(z / CELL) * this.world.w + Math.floor(x / CELL)] ?? [];
    for (const index of ramps) {
      const ramp = this.world.ramps[index]!;
      if (x > ramp.x1 && x < ramp.x2 && z > ramp.z1 && z < ramp.z2) heights.add(this.world.rampH(ramp, x, z) + 0.02);
    }
    return [...heights].sort((one, other) => one - other);
  }

  /**
   * Links are one-way: a drop of 1.5 is allowed, but climbing the same 1.5 is not.
   */
  private linksOf(node: NavNode): { to: number; cost: number }[] {
    const { nw, nh, cells, nodes, res } = this.nav;
    const [a, b] = [Math.floor(node.x / res), Math.floor(node.z / res)];
    const links: { to: number; cost: number }[] = [];
    const reaches = (da: number, db: number) => {
      if (a + da < 0 || b + db < 0 || a + da >= nw || b + db >= nh) return undefined;
      // Nodes lie lowest first, so the lowest one that passes the tests is taken and a cell gives
      // at most one link.
      for (const index of cells[(b + db) * nw + a + da]!) {
        const next = nodes[index]!;
        const rise = next.y - node.y;
        const onRamp =
          Math.abs(rise) <= 1.15 &&
          this.isSloped((node.x + next.x) / 2, (node.z + next.z) / 2, Math.min(node.y, next.y));
        // Down goes as far as 1.6. Up goes 0.45 freely, 0.85 with a stair between, and 1.15 on a
        // slope.
        if (rise < -1.6 || (rise > 0.45 && !onRamp && !this.isStair(node, next))) continue;
        const y = Math.max(node.y, next.y) + 0.46;
        // Tested halfway between the nodes and at the higher one's height, which finds a thin wall
        // that neither node touches.
        const box = firstOver(
          this.world.gather(node.x - 1, node.z - 1, node.x + 1, node.z + 1),
          (node.x + next.x) / 2,
          y,
          (node.z + next.z) / 2,
          0.26,
          1.2,
          0.26,
        );
        if (!box) return next;
      }
      return undefined;
    };
    const straight: Record<string, boolean> = {};
    for (const [da, db] of [
      [1, 0],
      [-1, 0],
      [0, 1],
      [0, -1],
    ] as const) {
      const next = reaches(da, db);
      if (!next) continue;
      straight[`${da},${db}`] = true;
      links.push({ to: next.at, cost: 1 + Math.abs(next.y - node.y) * 0.5 });
    }
    for (const [da, db] of [
      [1, 1],
      [-1, 1],
      [1, -1],
      [-1, -1],
    ] as const) {
      // A diagonal needs both straight neighbours open, otherwise the way would cut through a
      // corner.
      if (!straight[`${da},0`] || !straight[`0,${db}`]) continue;
      const next = reaches(da, db);
      if (next) links.push({ to: next.at, cost: 1.42 + Math.abs(next.y - node.y) * 0.5 });
    }
    return links;
  }

  /** A step lies between the two. */
  private isStair(low: Vec, high: Vec): boolean {
    // A rise of 0.8 with a surface 0.4 up at the midpoint passes, since both halves stay under
    // 0.45. With no step there the middle is not more than 0.1 above the lower place, and it
    // fails.
    if (high.y - low.y > 0.85) return false;
    const middle = this.world.surfaceAt((low.x + high.x) / 2, (low.z + high.z) / 2, high.y + 0.05, 0.05);
    return middle - low.y < 0.45 && middle - low.y > 0.1 && high.y - middle < 0.45;
  }

  private isSloped(x: number, z: number, feet: number): boolean {
    return this.world.heightFieldAt(x, z, 0.5, feet + 0.6) > -INF;
  }

  /**
   * Searches square rings outwards up to three cells. A node may lie 0.8 above the point or maxDy
   * below it, and the first ring with a match wins, even if a farther ring has a closer height.
   */
  navNode(p: Vec, maxDy = 2.2): NavNode | undefined {
    const { res, nw, nh, cells, nodes } = this.nav;
    const [a, b] = [Math.floor(p.x / res), Math.floor(p.z / res)];
    for (let ring = 0; ring <= 3; ring++) {
      let best: NavNode | undefined;
      let least = INF;
      for (let db = -ring; db <= ring; db++)
        for (let da = -ring; da <= ring; da++) {
          if (Math.max(Math.abs(da), Math.abs(db)) !== ring) continue;
          if (a + da < 0 || b + db < 0 || a + da >= nw || b + db >= nh) continue;
          for (const index of cells[(b + db) * nw + a + da]!) {
            const node = nodes[index]!;
            const above = p.y - node.y;
            if (above < -0.8 || above > maxDy) continue;
            const score = distXZ(p, node) + Math.abs(above) / 2;
            if (score < least) [best, least] = [node, score];
          }
        }
      if (best) return best;
    }
    return undefined;
  }

  /**
   * Samples the line at most 0.5 apart and carries the height from node to node, so it follows
   * stairs and slopes. Two places with no horizontal distance between them count as walkable.
   */
  walkLine(a: Vec, b: Vec): boolean {
    const far = distXZ(a, b);
    const count = Math.ceil(far / 0.5);
    let height = a.y;
    let before = this.navNode(a, 0.7);
    for (let k = 1; k <= count; k++) {
      const at = vec(a.x + ((b.x - a.x) * k) / count, height, a.z + ((b.z - a.z) * k) / count);
      const node = this.navNode(at, 0.7);
      if (!node || Math.abs(node.y - height) > 0.65 || distXZ(node, at) > 0.9) return false;
      // Two places that are close may still have a thin wall between them.
      if (before && before !== node) {
        before.links ??= this.linksOf(before);
        if (!before.links.some(({ to }) => to === node.at)) return false;
      }
      before = node;
      height = node.y;
    }
    return true;
  }

  /**
   * From each anchor the farthest point in reach of a straight walk is taken, looking at most 24
   * points past the next one. If none qualifies, the next point itself is kept, so the loop moves
   * on each time.
   */
  smoothPath(from: Vec, pts: readonly Vec[]): Vec[] {
    if (pts.length < 3) return [...pts];
    const out: Vec[] = [];
    let anchor = vec(from.x, pts[0]!.y, from.z);
    for (let k = 0; k < pts.length; ) {
      let chosen = k;
      for (let m = Math.min(pts.length - 1, k + 24); m > k; m--)
        if (this.walkLine(anchor, pts[m]!)) {
          chosen = m;
          break;
        }
      anchor = pts[chosen]!;
      out.push(anchor);
      k = chosen + 1;
    }
    return out;
  }

  /** A way on foot, or one to the nearest place that can be reached. */
  findPath(from: Vec, to: Vec, isBlocked?: (at: Vec) => boolean): Vec[] | undefined {
    // The goal may hang up to 4 above the floor, which lets a way lead to the ground beneath it.
    const [start, end] = [this.navNode(from), this.navNode(to, 4)];
    if (!start || !end) return undefined;
    const { nodes, ways } = this.nav;
    const way = ways.find(start.at, end.at, {
      estimate: (cell) => dist(nodes[cell]!, end),
      budget: 9000,
      partial: true,
      ...(isBlocked && { isBlocked: (cell: number) => isBlocked(nodes[cell]!) }),
    });
    if (!way) return start === end ? [to] : undefined;
    const points = this.smoothPath(
      from,
      way.cells.map((cell) => nodes[cell]!),
    );
    // On arrival the last node gives way to the exact goal, at the node's height. A goal 1.2 or
    // more from its node, or a partial way, ends on the node.
    return way.arrives && dist(end, to) < 1.2 ? [...points.slice(0, -1), vec(to.x, end.y, to.z)] : points;
  }
}
