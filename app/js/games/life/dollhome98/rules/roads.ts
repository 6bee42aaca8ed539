/*
 * Lays the streets out as a net of nodes and finds ways through it. The constructor passes each
 * street to lay, which shares a node where two streets cross; nearest turns a place into a node,
 * and route gives the points between two nodes and remembers the answer. The net stays as it is
 * after construction, and the remembered answers rely on that. shiftLane moves such a line of
 * points off the middle of the road.
 */
import { ALONG_X, ALONG_Z } from './terrain.ts';
import type { Point } from './types.ts';

export const LANE = 1;
const step = 10;

interface RoadNode {
  i: number;
  x: number;
  z: number;
}

/** The streets as a net of points, ten tiles apart. */
export class Roads {
  readonly nodes: RoadNode[] = [];
  private readonly next: [node: number, length: number][][] = [];
  private readonly known = new Map<string, Point[]>();

  constructor() {
    const [left, right] = [ALONG_Z[0], ALONG_Z.at(-1)!];
    const [top, bottom] = [ALONG_X[0], ALONG_X.at(-1)!];
    // ALONG_X holds z values and ALONG_Z x values: a street that runs along x has one z and meets
    // every x of ALONG_Z in turn.
    for (const z of ALONG_X)
      this.lay(ALONG_Z.flatMap((x, at) => between(x, ALONG_Z[at + 1] ?? right)).map((x) => [x, z]));
    for (const x of ALONG_Z)
      this.lay(ALONG_X.flatMap((z, at) => between(z, ALONG_X[at + 1] ?? bottom)).map((z) => [x, z]));
    if (left > right || top > bottom) throw new Error('no streets');
  }

  private lay(points: readonly Point[]): void {
    let before: RoadNode | undefined;
    for (const [x, z] of points) {
      // A crossing is met twice, once by each street. Finding the node made first is what joins
      // the two streets into one net.
      let node = this.nodes.find((one) => one.x === x && one.z === z);
      if (!node) {
        node = { i: this.nodes.length, x, z };
        this.nodes.push(node);
        this.next.push([]);
      }
      if (before && before !== node) {
        const length = Math.hypot(node.x - before.x, node.z - before.z);
        this.next[node.i]!.push([before.i, length]);
        this.next[before.i]!.push([node.i, length]);
      }
      before = node;
    }
  }

  nearest(x: number, z: number): RoadNode {
    let [best, least] = [this.nodes[0]!, Number.POSITIVE_INFINITY];
    for (const node of this.nodes) {
      const away = (node.x - x) ** 2 + (node.z - z) ** 2;
      if (away < least) [best, least] = [node, away];
    }
    return best;
  }

  /** The shortest way from one node to another, both included. */
  route(a: RoadNode, b: RoadNode): Point[] {
    const key = `${a.i},${b.i}`;
    let way = this.known.get(key);
    // The kept array itself is handed out, so a caller that changed it would change later answers
    // for this pair too. The way back has a key of its own.
    if (!way) this.known.set(key, (way = this.find(a.i, b.i)));
    return way;
  }

  private find(from: number, to: number): Point[] {
    const cost = new Map([[from, 0]]);
    const back = new Map<number, number>();
    const open = new Set([from]);
    const goal = this.nodes[to]!;
    // Streets run along x or z, so no way can be shorter than the sum of both differences. The
    // guess never exceeds what is left, and so the search may stop as soon as the goal is picked.
    const ahead = (node: number) =>
      cost.get(node)! + Math.abs(this.nodes[node]!.x - goal.x) + Math.abs(this.nodes[node]!.z - goal.z);
    while (open.size > 0) {
      const node = [...open].reduce((best, one) => (ahead(one) < ahead(best) ? one : best));
      if (node === to) break;
      open.delete(node);
      for (const [next, length] of this.next[node]!) {
        const sum = cost.get(node)! + length;
        if (sum >= (cost.get(next) ?? Number.POSITIVE_INFINITY)) continue;
        cost.set(next, sum);
        back.set(next, node);
        open.add(next);
      }
    }
    const way: Point[] = [];
    // The start has no entry in back, which ends the loop. When from equals to, the way is a
    // single point.
    for (let node: number | undefined = to; node !== undefined; node = back.get(node))
      way.unshift([this.nodes[node]!.x, this.nodes[node]!.z]);
    return way;
  }
}

const between = (from: number, to: number): number[] => {
  // From 0 to 24 gives round(2.4) = 2 parts, the points 0 and 12; 24 itself is left to the next
  // stretch, which begins with it.
  const parts = Math.max(1, Math.round((to - from) / step));
  return from === to ? [from] : Array.from({ length: parts }, (_, at) => from + ((to - from) * at) / parts);
};

/** Moves a line over to the right-hand lane. */
export function shiftLane(line: readonly Point[]): Point[] {
  const moved: Point[] = [];
  line.forEach(([x, z], at) => {
    const [ax, az] = line[at - 1] ?? [x, z];
    const [bx, bz] = line[at + 1] ?? [x, z];
    const [dx, dz] = [bx - ax, bz - az];
    // Where both neighbours are the same place, as at a turn back, the length is 0; dividing by 1
    // then leaves the point unmoved.
    const length = Math.hypot(dx, dz) || 1;
    // A line that goes along +x has the direction (1, 0), and its points move to z + 1.
    const point: Point = [x - (dz / length) * LANE, z + (dx / length) * LANE];
    const last = moved.at(-1);
    if (!last || Math.hypot(point[0] - last[0], point[1] - last[1]) >= 0.1) moved.push(point);
  });
  return moved;
}
