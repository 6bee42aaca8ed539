import type { Game } from '../rules/game.ts';
import { mobility } from '../rules/people.ts';
import type { Actor } from '../rules/records.ts';
import { turnBetween } from '../rules/strike.ts';
import { KINDS } from '../rules/tables.ts';
import { farWay, isStraight, localWay, openNear } from './ways.ts';

export const runSpeed = (a: Actor): number => (a.quad ? (a.kind === 'cow' ? 2.6 : 5) : 4.1) * mobility(a).speed;
const walkSpeed = (a: Actor): number => KINDS[a.kind]!.speed * mobility(a).speed;

export function stand(a: Actor): void {
  a.want = { x: 0, z: 0 };
}

export function face(a: Actor, yaw: number, dt: number, pace = 7): void {
  a.yaw += turnBetween(a.yaw, yaw) * Math.min(1, dt * pace);
}

interface Manner {
  runs?: boolean;
  /** It has arrived when it is so near. */
  near?: number;
  speed?: number;
}

/** Takes a step towards a point, around whatever stands there; answers whether it has arrived. */
export function moveTo(
  g: Game,
  a: Actor,
  x: number,
  z: number,
  { runs = false, near = 0.6, speed }: Manner = {},
): boolean {
  const { ai } = a;
  const away = Math.hypot(x - a.x, z - a.z);
  if (away <= near) {
    ai.path = undefined;
    stand(a);
    return true;
  }
  if (!ai.path?.length || !ai.goal || Math.hypot(ai.goal[0] - x, ai.goal[1] - z) > Math.max(1.5, away * 0.12)) {
    ai.goal = [x, z];
    ai.stuck = 0;
    if (g.tick < ai.searchAt) ai.path = [...(ai.path?.slice(0, -1) ?? []), [x, z]];
    else {
      ai.path = farWay(g.world, [a.x, a.z], [x, z]);
      ai.searchAt = g.tick + 12;
      findLeg(g, a);
    }
  }
  const path = ai.path!;
  while (path.length > 1 && isInWagon(g, path[0]!)) path.shift();
  if (path.length > 1 && Math.hypot(path[0]![0] - a.x, path[0]![1] - a.z) < 1.1) {
    path.shift();
    findLeg(g, a);
  }
  const next = path[0]!;
  const [dx, dz] = aroundWagons(g, a, next[0] - a.x, next[1] - a.z);
  const way = Math.hypot(dx, dz) || 1;
  const pace = speed ?? (runs ? runSpeed(a) : walkSpeed(a));
  if (way < 0.3 && path.length === 1) {
    // Its goal lies in something solid: here is as good as there.
    stand(a);
    return away < 3;
  }
  a.want = { x: (dx / way) * pace, z: (dz / way) * pace };
  a.yaw += turnBetween(a.yaw, Math.atan2(dx, -dz)) * 0.25;
  watchStuck(g, a, next);
  return false;
}

/** A place in which a wagon stands just now. */
export const isInWagon = (g: Game, [x, z]: readonly [number, number]): boolean =>
  g.wagons.some((w) => !w.gone && Math.hypot(w.x - x, w.z - z) < 3.6);

/** Who would walk into a wagon goes first aside, then along it. */
export function aroundWagons(g: Game, a: Actor, dx: number, dz: number): readonly [dx: number, dz: number] {
  const [half, long] = [1.7, 2.7];
  for (const w of g.wagons) {
    if (w.gone || a.ai.wagon === w.id || Math.hypot(w.x - a.x, w.z - a.z) > 6) continue;
    const [c, s] = [Math.cos(w.yaw), Math.sin(w.yaw)];
    const local = (x: number, z: number) => [x * c + z * s, z * c - x * s] as const;
    const [lx, lz] = local(a.x - w.x, a.z - w.z);
    const [tx, tz] = local(a.x + dx - w.x, a.z + dz - w.z);
    const isPast =
      (lz > long && tz > long) || (lz < -long && tz < -long) || (lx > half && tx > half) || (lx < -half && tx < -half);
    // Who wants to get to the wagon itself goes straight on.
    if (isPast || (Math.abs(tx) < half && Math.abs(tz) < long)) continue;
    const isBeside = Math.abs(lx) >= half - 0.1;
    // Beside it one goes to an end, and there over to the other side; at an end one goes to the nearer side.
    const end = Math.abs(tz) > long ? Math.sign(tz) : Math.sign(lz) || 1;
    const aside = Math.abs(tx) > half ? Math.sign(tx) : Math.sign(lx) || 1;
    const [gx, gz] =
      isBeside && Math.sign(lz) * end * Math.abs(lz) < long + 0.2 ? [0, end] : [isBeside ? -Math.sign(lx) : aside, 0];
    return [gx * c - gz * s, gx * s + gz * c];
  }
  return [dx, dz];
}

/** The next piece of the way, if something stands in it. */
function findLeg(g: Game, a: Actor): void {
  const { ai } = a;
  const { path } = ai;
  const next = path?.[0];
  if (!next) return;
  const from = [a.x, a.z] as const;
  if (Math.hypot(next[0] - a.x, next[1] - a.z) < 1.2 || isStraight(g.world, from, next)) return;
  // Ways around a house are dear: nobody asks for another one at once.
  ai.searchAt = g.tick + 45;
  const around = localWay(g.world, from, next, 5000);
  if (around?.length) path.splice(0, 1, ...around, ...(path.length > 1 ? [] : [openNear(g.world, ...next)]));
}

function watchStuck(g: Game, a: Actor, next: readonly [number, number]): void {
  const { ai } = a;
  if (a.anim.speed > 0.4 || a.stun > 0 || (a.dist2p ?? 0) > 110 ** 2) {
    ai.stuck = 0;
    return;
  }
  ai.stuck++;
  if (ai.stuck === 30 && g.tick >= ai.searchAt) {
    ai.searchAt = g.tick + 90;
    const around = localWay(g.world, [a.x, a.z], next, 6000);
    if (around?.length) ai.path = [...around, ...ai.path!.slice(1)];
  } else if (ai.stuck > 120) {
    ai.path = undefined;
    ai.stuck = 0;
    // Nobody sees how somebody frees himself behind a house.
    if ((a.dist2p ?? 0) > 45 ** 2) [a.x, a.z] = [next[0], next[1]];
  }
}
