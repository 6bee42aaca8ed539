/*
 * Cuts guarded ways between neighbouring zones and records each as a pass. The template's ties are
 * tried first, and their passes are then handed to a second step that adds more until no separate
 * land zones can be joined. A way counts only if it is three cells wide, crosses no reserved
 * ground and is shut by a guard in its middle. A finished way is written into the generator's
 * shared grids, so earlier passes limit where later ones fit.
 */
import * as MapData from '../../rules/map-data.ts';
import { TERRAIN_INDEX } from '../../tables/grounds.ts';
import { around, type Generator, isIsland, type Pass, pairKey, type Zone } from './record.ts';

// Ways through the borders, each as wide as one guard can hold.

type Test = (zone: number) => boolean;

/** All cells of a way of that width; nothing where it does not fit between the two zones. */
export function tubeOf(
  g: Generator,
  l: number,
  path: readonly number[],
  [dx, dy]: readonly [number, number],
  width: number,
  isOwn: Test,
): Set<number> | null {
  // Widens each path cell to both sides, across the direction of travel: heading [1, 0] with width
  // 1, cell (10, 5) brings in (10, 4) to (10, 6).
  const cells = new Set<number>();
  for (const cell of path) {
    const [c, r] = [cell % g.w, Math.floor(cell / g.w)];
    for (let at = -width; at <= width; at++) {
      const [x, y] = [c + (dy !== 0 ? at : 0) * (dx !== 0 ? -1 : 1), r + (dx !== 0 ? at : 0)];
      if (!MapData.inside(g.M, x, y)) return null;
      const next = MapData.idx(g.M, x, y);
      if (!isOwn(g.zone[l]![next]!)) return null;
      cells.add(next);
    }
  }
  // The ring around the way must belong to the two zones as well, or the cut could open onto a
  // third one.
  for (const cell of cells) {
    let isClear = true;
    around(g.w, cell, (next) => {
      if (!isOwn(g.zone[l]![next]!)) isClear = false;
    });
    if (!isClear) return null;
  }
  return cells;
}

/** Whether a guard there really closes the way. */
export function sealed(
  g: Generator,
  a: Zone,
  b: Zone,
  way: ReadonlySet<number>,
  guard: number,
  from: number,
  to: number,
): boolean {
  const { l } = a;
  const [gc, gr] = [guard % g.w, Math.floor(guard / g.w)];
  // Flood fill from end to end with the guard's 3 by 3 square closed. `way` is asked before the
  // border, because carve calls this while the way's cells are still marked as border. A detour
  // that leaves the window of 11 cells around the guard is not looked for.
  const mayEnter = (cell: number) => {
    const away = Math.max(Math.abs((cell % g.w) - gc), Math.abs(Math.floor(cell / g.w) - gr));
    if (away <= 1 || away > 11) return false;
    if (way.has(cell)) return true;
    const zone = g.zone[l]![cell];
    const isOwn = zone === a.id || zone === b.id;
    return isOwn && !g.border[l]![cell] && MapData.groundCost(g.M, l, cell % g.w, Math.floor(cell / g.w)) > 0;
  };
  const seen = new Set([from]);
  const stack = [from];
  while (stack.length > 0) {
    const cell = stack.pop()!;
    if (cell === to) return false;
    around(g.w, cell, (next) => {
      if (seen.has(next) || !mayEnter(next)) return;
      seen.add(next);
      stack.push(next);
    });
  }
  return true;
}

const directions = [
  [1, 0],
  [0, 1],
  [-1, 0],
  [0, -1],
] as const;

/** Cuts a way from one zone into the other, as near as possible to the line between their middles. */
export function carve(g: Generator, a: Zone, b: Zone): Pass | null {
  const { l } = a;
  const [mx, my] = [(a.cx + b.cx) / 2, (a.cy + b.cy) / 2];
  const cells = g.zone[l]!;
  const border = g.border[l]!;
  // Only border cells on the side of `a` are tried, and no more than the 160 nearest, which bounds
  // the work of a hopeless pair.
  const candidates = a.all
    .filter((cell) => border[cell])
    .map((cell) => ({ cell, away: Math.hypot((cell % g.w) - mx, Math.floor(cell / g.w) - my) }))
    .sort((one, other) => one.away - other.away)
    .slice(0, 160);
  for (const { cell } of candidates) {
    for (const [dx, dy] of directions) {
      const step = dy * g.w + dx;
      const path: number[] = [];
      // Back to open ground of `a`, then on to open ground of `b`.
      let at = cell;
      const isIn = (one: number) => MapData.inside(g.M, one % g.w, Math.floor(one / g.w));
      while (path.length < 5 && isIn(at) && cells[at] === a.id && border[at]) {
        path.unshift(at);
        at -= step;
      }
      if (!isIn(at) || cells[at] !== a.id) continue;
      path.unshift(at);
      at = cell + step;
      while (path.length < 9 && isIn(at) && (cells[at] === a.id || cells[at] === b.id) && border[at]) {
        path.push(at);
        at += step;
      }
      // The far end must be open ground of `b`. Once it is added, a path has 5 to 10 cells.
      if (!isIn(at) || cells[at] !== b.id || border[at] || path.length < 4) continue;
      path.push(at);
      const isOwn: Test = (zone) => zone === a.id || zone === b.id;
      const way = tubeOf(g, l, path, [dx, dy], 1, isOwn);
      if (!way || [...way].some((one) => g.keep[l]![one])) continue;
      // For the shortest path of 5 cells this is index 2, two cells from either end and so just
      // outside the guard's square.
      const mid = path[Math.floor(path.length / 2)]!;
      // Both ends must lie outside the guard's reach, or nothing is sealed.
      const ends = [path[0]!, path.at(-1)!] as const;
      const reach = (one: number) =>
        Math.max(Math.abs((one % g.w) - (mid % g.w)), Math.abs(Math.floor(one / g.w) - Math.floor(mid / g.w)));
      if (ends.some((end) => reach(end) <= 1) || !sealed(g, a, b, way, mid, ...ends)) continue;
      // Nothing is written before this point, so a refused candidate leaves the grids as they
      // were. `keep` reserves the way against buildings and later ways.
      for (const one of way) {
        g.keep[l]![one] = 1;
        g.border[l]![one] = 0;
        g.sea[l]![one] = 0;
        g.M.ter[l]![one] = TERRAIN_INDEX[cells[one] === a.id ? a.base : b.base]!;
      }
      return { a, b, path, mid };
    }
  }
  return null;
}

const touching = (g: Generator, a: Zone, b: Zone): boolean =>
  a.l === b.l && (g.shared[a.l]!.get(pairKey(a.id, b.id)) ?? 0) >= 8;
export function mayJoin(g: Generator, a: Zone, b: Zone): boolean {
  // Zones with a negative wedge, such as the middle, belong to no sector and join freely.
  if (a.wedge === b.wedge || a.wedge < 0 || b.wedge < 0) return true;
  return a.l > 0 ? g.rules.underCross === true : g.rules.crossWedge;
}
const isLand = (zone: Zone) => !zone.sea && !isIsland(zone);

/** Passes for all planned links, as far as there is a border for them. */
export const planned = (g: Generator): Pass[] =>
  g.ties.flatMap(([a, b]) => (touching(g, a, b) ? (carve(g, a, b) ?? []) : []));

export function linkUp(g: Generator, passes: Pass[]): void {
  // Union-find over zone ids: zones with the same root are already connected. Indexing by id works
  // because addZone numbers zones by their position in g.zones.
  const parent = g.zones.map(({ id }) => id);
  const find = (id: number): number => {
    if (parent[id] !== id) parent[id] = find(parent[id]!);
    return parent[id]!;
  };
  const join = (a: Zone, b: Zone) => {
    parent[find(a.id)] = find(b.id);
  };
  for (const { a, b } of passes) join(a, b);
  for (const [a, b] of g.stairs) join(a, b);
  const land = g.zones.filter(isLand);
  // Rounds repeat until one cuts nothing. This must end, since each new pass merges two groups.
  // New passes go into the caller's own array.
  for (let hasChanged = true; hasChanged; ) {
    hasChanged = false;
    for (const a of land)
      for (const b of land) {
        if (a.id >= b.id || find(a.id) === find(b.id) || !touching(g, a, b) || !mayJoin(g, a, b)) continue;
        // Two homes get no direct pass here, even if that leaves them unconnected.
        if (a.cls === 'start' && b.cls === 'start') continue;
        const pass = carve(g, a, b);
        if (!pass) continue;
        passes.push(pass);
        join(a, b);
        hasChanged = true;
      }
  }
}
