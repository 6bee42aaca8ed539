import type { BoxWorld } from './box-world.ts';
import type { WalkGrid } from './walk-grid.ts';

/** A doorway: along x at z = `c`, or along z at x = `c`. */
export interface Gap {
  dir: 'x' | 'z';
  a: number;
  b: number;
  c: number;
}

/** Ways are planned from the middle of each square metre: a thin wall between two of them would be overlooked. */
export const noticed = (c: number, thick: number): number =>
  Math.abs(c - Math.round(c)) < 0.2 ? Math.max(thick, 0.42) : thick;

interface Wet {
  x0: number;
  z0: number;
  x1: number;
  z1: number;
  /** The height of its surface. */
  y: number;
}

/**
 * Tops of walls and wagons can be stood on, but nobody gets there: whoever stands beside one must not begin up there.
 * Only cells that can be reached from one of the places stay open. Where water is deeper than `wade`, nobody walks.
 */
export function keepReachable(
  grid: WalkGrid,
  places: Iterable<{ x: number; z: number }>,
  water: readonly Wet[] = [],
  wade = 1.2,
): void {
  const { nw, nh } = grid;
  const [left, near] = grid.world.bounds;
  for (const { x0, z0, x1, z1, y } of water) {
    for (let row = Math.max(0, Math.floor(z0 - near)); row < Math.min(nh, z1 - near); row++) {
      for (let column = Math.max(0, Math.floor(x0 - left)); column < Math.min(nw, x1 - left); column++) {
        const [x, z, cell] = [left + column + 0.5, near + row + 0.5, row * nw + column];
        if (x > x0 && x < x1 && z > z0 && z < z1 && grid.navH[cell]! < y - wade) grid.navOK[cell] = 0;
      }
    }
  }
  const seen = new Uint8Array(nw * nh);
  const stack: number[] = [];
  const add = (cell: number) => {
    if (cell < 0 || seen[cell]) return;
    seen[cell] = 1;
    stack.push(cell);
  };
  for (const { x, z } of places) add(grid.cellOf(x, z));
  const visit = (from: number, to: number) => {
    if (!seen[to] && grid.passable(from, to)) add(to);
  };
  while (stack.length > 0) {
    const cell = stack.pop()!;
    const column = cell % nw;
    if (column < nw - 1) visit(cell, cell + 1);
    if (column > 0) visit(cell, cell - 1);
    if (cell + nw < seen.length) visit(cell, cell + nw);
    if (cell >= nw) visit(cell, cell - nw);
  }
  for (let cell = 0; cell < seen.length; cell++) if (!seen[cell]) grid.navOK[cell] = 0;
}

/** Where a way begins: beside a wall, the nearest free square metre may lie on its other side. */
function beginning(
  W: Pick<BoxWorld, 'ray'>,
  grid: WalkGrid,
  { x, y, z }: { x: number; y: number; z: number },
): readonly [x: number, z: number] {
  if (grid.navOK[grid.cellOf(x, z)] === 1) return [x, z];
  let best: readonly [number, number] = [x, z];
  let least = 9;
  for (let dz = -2; dz <= 2; dz++) {
    for (let dx = -2; dx <= 2; dx++) {
      const cell = grid.cellOf(x + dx, z + dz);
      if (cell < 0 || !grid.navOK[cell] || Math.abs(grid.navH[cell]! - y) > 1.2) continue;
      const [cx, cz] = grid.pointOf(cell);
      const far = Math.hypot(cx - x, cz - z);
      if (far >= least || W.ray([x, y + 0.7, z], [cx - x, 0, cz - z], 1, { ground: false })) continue;
      [best, least] = [[cx, cz], far];
    }
  }
  return best;
}

type Point = readonly [x: number, z: number];

/** A way may cut the corner of a doorway; shoulders may not. It goes through the middle of each, straight ahead. */
function throughDoors(path: readonly Point[], gaps: readonly Gap[]): Point[] {
  const way = [path[0]!];
  path.slice(1).forEach(([bx, bz], at) => {
    const [ax, az] = path[at]!;
    for (const { dir, a, b, c } of gaps) {
      const [from, to, along, next] = dir === 'x' ? [az - c, bz - c, ax, bx] : [ax - c, bx - c, az, bz];
      if (from * to >= 0) continue;
      const crossed = along + ((next - along) * from) / (from - to);
      if (crossed < a - 0.7 || crossed > b + 0.7) continue;
      const middle = (a + b) / 2;
      for (const side of [Math.sign(from), Math.sign(to)])
        way.push(dir === 'x' ? [middle, c + side * 0.8] : [c + side * 0.8, middle]);
    }
    way.push([bx, bz]);
  });
  return way;
}

/** From somebody's place to another, first of all away from the wall beside him. */
export function wayFrom(
  W: Pick<BoxWorld, 'ray'>,
  grid: WalkGrid,
  who: { x: number; y: number; z: number },
  x: number,
  z: number,
  budget: number,
  gaps: readonly Gap[],
): Point[] | undefined {
  const start = beginning(W, grid, who);
  const path = grid.path(...start, x, z, budget);
  if (!path) return undefined;
  const way = throughDoors([start, ...path], gaps);
  return start[0] === who.x ? way.slice(1) : way;
}
