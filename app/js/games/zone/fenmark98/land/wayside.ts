import type { Builder, Point3 } from './builder.ts';
import { places, power, roads, telegraph } from './layout.ts';
import { hash01, type Point } from './maths.ts';
import { plateOf, plateShare } from './plates.ts';
import { crate, gantry, resample } from './props.ts';
import { boat } from './structures.ts';
import type { Terrain } from './terrain.ts';

/** What stands between the places: poles with wires, boards with names, and what others have left beside the road. */
export function wayside(b: Builder, terrain: Terrain): void {
  const isFree = (x: number, y: number, room: number) =>
    terrain.heightAt(x, y) > 0.25 &&
    ![...b.zones, ...b.colliders].some((each) => {
      const [dx, dy] = [x - each.x, y - each.y];
      return (
        Math.abs(dx * each.c + dy * each.s) < each.hx + room && Math.abs(-dx * each.s + dy * each.c) < each.hy + room
      );
    });
  for (const line of telegraph) poles(b, terrain, line, isFree);
  for (const line of power) towers(b, terrain, line);
  boards(b, terrain, isFree);
  leftovers(b, terrain, isFree);
}

type Free = (x: number, y: number, room: number) => boolean;

function poles(b: Builder, terrain: Terrain, line: readonly Point[], isFree: Free): void {
  let before: Point3[] | undefined;
  for (const [x, y] of resample(line, 36)) {
    if (!isFree(x, y, 0.7)) continue;
    const z = terrain.heightAt(x, y);
    const lean = (hash01(x, y, 3) - 0.5) * 0.9;
    const top = z + 6.6;
    b.beam([x, y, z - 0.3], [x + lean * 0.5, y + lean * 0.3, top], 0.22, 'bark');
    b.collider(x, y, z, 0.3, 0.3, 6, 0, 'wood', false);
    const ends: Point3[] = [-0.7, 0.7].map((side) => [x + lean * 0.5, y + lean * 0.3 + side, top - 0.35]);
    b.beam(
      [x + lean * 0.5, y + lean * 0.3 - 0.8, top - 0.5],
      [x + lean * 0.5, y + lean * 0.3 + 0.8, top - 0.5],
      0.1,
      'bark',
    );
    for (const [ex, ey, ez] of ends) b.box(ex, ey, ez - 0.1, 0.09, 0.09, 0.14, 'white');
    // Here and there a wire has come down.
    if (before) for (const [k, end] of ends.entries()) if (hash01(x, y, 7 + k) > 0.12) b.wire(before[k]!, end, 0.9);
    before = ends;
  }
}

function towers(b: Builder, terrain: Terrain, line: readonly Point[]): void {
  let before: Point3[] | undefined;
  const points = resample(line, 58);
  for (const [at, [x, y]] of points.entries()) {
    const [nx, ny] = points[at + 1] ?? points[at - 1]!;
    const yaw = Math.atan2(ny - y, nx - x) + (at === points.length - 1 ? Math.PI : 0);
    const z = terrain.heightAt(x, y);
    gantry(b, x, y, z, 13, yaw);
    const [c, s] = [Math.cos(yaw), Math.sin(yaw)];
    const ends: Point3[] = [-2.2, 0, 2.2].map((side) => [x - side * s, y + side * c, z + 11.6]);
    if (before) for (const [k, end] of ends.entries()) b.wire(before[k]!, end, 2);
    before = ends;
  }
}

/** Every road that comes to a place tells its name once. */
function boards(b: Builder, terrain: Terrain, isFree: Free): void {
  for (const { id, name, x, y, r } of Object.values(places)) {
    if (!name) continue;
    let placed = 0;
    for (const { pts, w } of roads) {
      const line = resample(pts, 4);
      const at = line.findIndex(([px, py], k) => {
        const next = line[k + 1];
        if (!next) return false;
        const [away, then] = [Math.hypot(px - x, py - y), Math.hypot(next[0] - x, next[1] - y)];
        return (away - r - 8) * (then - r - 8) <= 0;
      });
      if (at < 0 || placed > 1) continue;
      const [px, py] = line[at]!;
      const [nx, ny] = line[at + 1]!;
      const isInward = Math.hypot(nx - x, ny - y) < Math.hypot(px - x, py - y);
      const yaw = Math.atan2(ny - py, nx - px) + (isInward ? 0 : Math.PI);
      const side = w / 2 + 1.7;
      const [sx, sy] = [px + Math.sin(yaw) * side, py - Math.cos(yaw) * side];
      if (!isFree(sx, sy, 1.4)) continue;
      placed++;
      b.at(sx, sy, terrain.heightAt(sx, sy), yaw - Math.PI / 2, () => {
        for (const post of [-1, 1]) b.box(post, 0, -0.2, 0.1, 0.1, 2.2, 'white');
        const face = (from: number, to: number, depth: number) =>
          b.quad(
            [
              [from, depth, 1.15],
              [to, depth, 1.15],
              [to, depth, 2],
              [from, depth, 2],
            ],
            plateOf(id),
            {
              uvs: [
                [0, plateShare],
                [1, plateShare],
                [1, 0],
                [0, 0],
              ],
            },
          );
        face(-1.2, 1.2, -0.06);
        b.quad(
          [
            [1.2, 0.06, 1.15],
            [-1.2, 0.06, 1.15],
            [-1.2, 0.06, 2],
            [1.2, 0.06, 2],
          ],
          'metal',
        );
        b.collider(0, 0, 0, 2.4, 0.16, 2, 0, 'metal', false);
      });
    }
  }
}

const things: readonly ((b: Builder, turn: number, isWet: boolean) => void)[] = [
  (b, turn) => b.hcylinder(0, 0, 0.22, 0.26, 3 + turn, 'bark', { yaw: turn, ends: 'planks', mat: 'wood' }),
  (b, turn) => {
    for (let k = 0; k < 4; k++)
      b.box((k % 2) * 0.7 - 0.3, k * 0.34 - 0.5, -0.1, 0.7, 0.6, 0.4 + 0.2 * (k % 3), 'rock', {
        yaw: turn + k,
        mat: 'rock',
      });
  },
  (b) => {
    b.box(0, 0, 0, 0.24, 0.24, 0.9, 'white', { mat: 'concrete', isBare: true });
    b.box(0, 0, 0.5, 0.26, 0.26, 0.2, 'coal');
  },
  (b, turn) => {
    b.hcylinder(0, 0, 0.14, 0.4, 0.28, 'coal', { yaw: turn });
    b.hcylinder(0.9, 0.4, 0.4, 0.4, 0.26, 'coal', { yaw: turn + 1 });
  },
  (b, turn, isWet) => (isWet ? boat(b, 0, 0, 0, turn, 'planks') : crate(b, 0, 0, 0, 1, turn)),
  (b, turn) => {
    b.box(0, 0, 0, 1.8, 0.7, 0.7, 'concrete', { yaw: turn, mat: 'concrete' });
    b.box(1.6, 1, 0, 1.8, 0.7, 0.7, 'concrete', { yaw: turn + 0.5, mat: 'concrete' });
  },
  (b) => {
    b.box(0, 0, 0, 0.14, 0.14, 2.6, 'bark', { mat: 'wood', isBare: true });
    b.box(0, 0, 1.9, 1, 0.1, 0.12, 'bark', { hasBottom: true });
  },
  (b, turn) => {
    b.box(0, 0, 0.5, 2.4, 1.3, 0.5, 'planks', { yaw: turn, hasBottom: true, mat: 'wood' });
    for (const side of [-0.75, 0.75])
      b.hcylinder(0.3 - Math.sin(turn) * side, Math.cos(turn) * side, 0.5, 0.5, 0.1, 'bark', {
        yaw: turn + Math.PI / 2,
      });
  },
];

function leftovers(b: Builder, terrain: Terrain, isFree: Free): void {
  for (const { pts, w } of roads) {
    const line = resample(pts, 44);
    for (const [at, [x, y]] of line.slice(0, -1).entries()) {
      const [nx, ny] = line[at + 1]!;
      const yaw = Math.atan2(ny - y, nx - x);
      const side = (hash01(x, y, 1) > 0.5 ? 1 : -1) * (w / 2 + 2 + 2 * hash01(x, y, 2));
      const [px, py] = [x - Math.sin(yaw) * side, y + Math.cos(yaw) * side];
      if (!isFree(px, py, 1.8)) continue;
      const z = terrain.heightAt(px, py);
      const chosen = things[Math.floor(hash01(x, y, 4) * things.length)]!;
      b.at(px, py, z, 0, () => chosen(b, hash01(x, y, 5) * 3, z < 1.2));
    }
  }
}
