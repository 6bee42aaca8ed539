/*
 * Finds a walking route as a list of spots ending at the target. A near target in plain view is
 * returned alone; otherwise both ends are moved onto the footway net and a corner-to-corner search
 * fills the gap between them.
 */
import { Ways } from '#lib/ways.ts';
import { type City, SEG } from './city.ts';
import { dist, pointAt, type Spot } from './core.ts';

const walls = SEG.BUILDING | SEG.FENCE | SEG.WATER | SEG.EDGE;
/**
 * One search graph per city, built on first need; the weak key lets it go together with its city.
 */
const waysOf = new WeakMap<City, Ways>();

/** Along footways and round corners, for whoever cannot walk straight there. */
export function footpath(city: City, from: Spot, to: Spot): Spot[] {
  if (dist(from.x, from.y, to.x, to.y) < 900 && !city.cross(from.x, from.y, to.x, to.y, walls)) return [to];
  const { net } = city;
  let ways = waysOf.get(city);
  if (!ways) {
    ways = new Ways(net.corners.length, (corner, visit) => {
      for (const id of net.corners[corner]!.edges) {
        const { ends, cum } = net.walkEdges[id]!;
        // A step costs the footway's whole length, the last entry of its running sums.
        visit(ends[0] === corner ? ends[1] : ends[0], cum.at(-1)!);
      }
    });
    waysOf.set(city, ways);
  }
  const [begin, end] = [net.nearestWalk(from.x, from.y, 900), net.nearestWalk(to.x, to.y, 900)];
  if (!begin || !end) return [to];
  const place = ({ edge, s }: { edge: number; s: number }): Spot => {
    const [x, y] = pointAt(net.walkEdges[edge]!.pts, net.walkEdges[edge]!.cum, s);
    return { x, y };
  };
  const [first, last] = [place(begin), place(end)];
  if (begin.edge === end.edge) return [first, last, to];
  const nearest = (edge: number, spot: Spot) => {
    const ends = net.walkEdges[edge]!.ends.map((corner) => ({
      corner,
      away: dist(net.corners[corner]!.x, net.corners[corner]!.y, spot.x, spot.y),
    }));
    return ends.sort((one, other) => one.away - other.away)[0]!.corner;
  };
  // Each end leaves its footway by the corner nearer to the other end. If no way is found, the
  // route still goes through this one corner.
  const start = nearest(begin.edge, to);
  const way = ways.find(start, nearest(end.edge, from));
  const corners = [start, ...(way?.cells ?? [])].map((corner) => net.corners[corner]!);
  return [first, ...corners.map(({ x, y }) => ({ x, y })), last, to];
}
