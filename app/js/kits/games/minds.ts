import type { Random } from '#lib/random.ts';
import type { BoxWorld } from './box-world.ts';
import type { WalkGrid } from './walk-grid.ts';

type Point = readonly [x: number, z: number];

/** Somebody who walks by himself. Yaw 0 looks along +z; facing is (sin yaw, cos yaw). */
export interface Walker {
  x: number;
  y: number;
  z: number;
  yaw: number;
  /** The speed that he wants over the ground; the movement applies it. */
  tvx: number;
  tvz: number;
  home: { x: number; z: number };
  /** How far from home he may go; 0 or less keeps him in his place. */
  leash: number;
  ai: Mind;
}

/** What goes on in him. A game keeps more in it. */
export interface Mind {
  state: string;
  path: readonly Point[] | null;
  /** The next point of the path. */
  pathI: number;
  /** Seconds since he began what he does, since he saw his target, and that he stays alert, silent and surprised. */
  t: number;
  seenT: number;
  alertT: number;
  barkT: number;
  reactT: number;
  target: unknown;
  lastSeen: { x: number; y?: number; z: number } | null;
  /** Up to 1 he only looks. */
  sus: number;
}

export function newMind(random: Random): Mind {
  return {
    state: 'idle',
    path: null,
    pathI: 0,
    t: 0,
    seenT: 99,
    alertT: 0,
    barkT: random() * 5,
    reactT: 0,
    target: null,
    lastSeen: null,
    sus: 0,
  };
}

/** The short way round, from −π to π. */
export const turnBetween = (from: number, to: number): number => Math.atan2(Math.sin(to - from), Math.cos(to - from));

/** Turns towards an angle, at most so many radians a second. */
export function turnTo(walker: Pick<Walker, 'yaw'>, yaw: number, rate: number, seconds: number): void {
  const way = turnBetween(walker.yaw, yaw);
  walker.yaw += Math.sign(way) * Math.min(Math.abs(way), rate * seconds);
}

export const yawTo = (from: { x: number; z: number }, to: { x: number; z: number }): number =>
  Math.atan2(to.x - from.x, to.z - from.z);

export const away = (one: { x: number; z: number }, other: { x: number; z: number }): number =>
  Math.hypot(one.x - other.x, one.z - other.z);

/** Whether a line may be said now; the next one must wait either way. `least` and `more` are the seconds of that wait. */
export function mayBark(
  mind: Mind,
  random: Random,
  { isForced = false, least = 4, more = 5 }: { isForced?: boolean; least?: number; more?: number } = {},
): boolean {
  if (mind.barkT > 0 && !isForced) return false;
  mind.barkT = least + random() * more;
  return true;
}

/** Sends him to look at a place. */
export function alertTo(mind: Mind, place: { x: number; z: number }, seconds = 12): void {
  Object.assign(mind, { state: 'alert', lastSeen: { ...place }, alertT: seconds, t: 0, path: null });
}

export interface Reaction {
  state?: string;
  isInstant?: boolean;
  /** Seconds before he acts: at once, at least, and up to so much more. */
  instant?: number;
  least?: number;
  more?: number;
  skill?: number;
}

/** Takes a target; answers whether he was surprised by it, and so may cry out. */
export function acquire(
  mind: Mind,
  target: { x: number; y: number; z: number },
  random: Random,
  { state = 'combat', isInstant, instant = 0.2, least = 0.4, more = 0.6, skill = 1 }: Reaction = {},
): boolean {
  const { x, y, z } = target;
  Object.assign(mind, { target, seenT: 0, lastSeen: { x, y, z } });
  if (mind.state === state) return false;
  mind.reactT = (isInstant ? instant : least + random() * more) * skill;
  Object.assign(mind, { state, t: 0, path: null });
  return true;
}

export function stand(walker: Pick<Walker, 'tvx' | 'tvz'>): void {
  walker.tvx = walker.tvz = 0;
}

/** Plans a way; false when there is none. */
export function pathTo(grid: WalkGrid, walker: Walker, x: number, z: number, budget = 3000): boolean {
  walker.ai.path = grid.path(walker.x, walker.z, x, z, budget) ?? null;
  walker.ai.pathI = 0;
  return walker.ai.path !== null;
}

/** Walks on along the path; true when it is done. */
export function follow(walker: Walker, speed: number, seconds: number, { faces = true, rate = 6 } = {}): boolean {
  const { path, pathI } = walker.ai;
  const next = path?.[pathI];
  if (!path || !next) {
    stand(walker);
    return true;
  }
  const goal = { x: next[0], z: next[1] };
  const isLast = pathI === path.length - 1;
  const left = away(walker, goal);
  if (left < (isLast ? 0.5 : 0.9)) {
    walker.ai.pathI++;
    if (isLast) stand(walker);
    return isLast;
  }
  walker.tvx = ((goal.x - walker.x) / left) * speed;
  walker.tvz = ((goal.z - walker.z) / left) * speed;
  if (faces) turnTo(walker, yawTo(walker, goal), rate, seconds);
  return false;
}

/** Stands and looks to both sides; `phase` keeps neighbours from turning together. */
export function lookAround(walker: Walker, time: number, phase: number, seconds: number): void {
  stand(walker);
  turnTo(walker, walker.yaw + 1.5 * Math.sin(0.8 * time + phase), 1.5, seconds);
}

export interface Search {
  speed: number;
  /** How much farther than his leash he goes after somebody. */
  more?: number;
  budget?: number;
}

/** Goes where he saw or heard something, and looks around there. False when he has lost interest. */
export function search(
  grid: WalkGrid,
  walker: Walker,
  time: number,
  seconds: number,
  phase: number,
  { speed, more = 40, budget = 3000 }: Search,
): boolean {
  const { ai } = walker;
  ai.alertT -= seconds;
  if (ai.alertT <= 0 || !ai.lastSeen) {
    Object.assign(ai, { state: 'idle', path: null, sus: 0 });
    stand(walker);
    return false;
  }
  if (walker.leash <= 0) {
    turnTo(walker, yawTo(walker, ai.lastSeen), 3, seconds);
    stand(walker);
  } else if (away(walker, ai.lastSeen) > 3 && away(walker.home, ai.lastSeen) < walker.leash + more) {
    if (!ai.path) pathTo(grid, walker, ai.lastSeen.x, ai.lastSeen.z, budget);
    if (follow(walker, speed, seconds)) lookAround(walker, time, phase, seconds);
  } else lookAround(walker, time, phase, seconds);
  return true;
}

export interface Cover {
  x: number;
  z: number;
  /** Whoever stands up there sees the foe. */
  peek: boolean;
}

/** A place near him that the threat does not see; `range` is the distance from which he likes to fight. */
export function findCover(
  world: Pick<BoxWorld, 'los'>,
  grid: WalkGrid,
  walker: Walker,
  threat: { x: number; y: number; z: number },
  range: readonly [number, number] = [8, 20],
): Cover | undefined {
  let best: Cover | undefined;
  let most = Number.NEGATIVE_INFINITY;
  for (const radius of [3, 6, 10]) {
    for (let probe = 0; probe < 12; probe++) {
      const angle = (probe / 12) * 2 * Math.PI + radius;
      const place = { x: walker.x + Math.cos(angle) * radius, z: walker.z + Math.sin(angle) * radius };
      const cell = grid.cellOf(place.x, place.z);
      if (cell < 0 || !grid.navOK[cell]) continue;
      const y = grid.navH[cell]!;
      const far = away(place, threat);
      const isSeen = (height: number) => world.los(threat.x, threat.y, threat.z, place.x, y + height, place.z);
      if (Math.abs(y - walker.y) > 2.5 || far < 4 || isSeen(0.9)) continue;
      const peek = isSeen(1.55);
      const isTooFar = walker.leash > 0 && away(place, walker.home) > walker.leash;
      const worth =
        -0.6 * radius + (peek ? 6 : 0) - 0.25 * Math.abs(far - (range[0] + range[1]) / 2) - (isTooFar ? 20 : 0);
      if (worth > most) [best, most] = [{ ...place, peek }, worth];
    }
  }
  return best;
}

/** The speed with which something thrown flies in an arc from one point to another; a high arc is slow. */
export function throwAt(
  from: { x: number; y: number; z: number },
  to: { x: number; y: number; z: number },
  gravity: number,
  { fastest = 18, high = 0 }: { fastest?: number; high?: number } = {},
): { vx: number; vy: number; vz: number } | undefined {
  const [dx, dy, dz] = [to.x - from.x, to.y - from.y, to.z - from.z];
  const direct = Math.hypot(dx, dy, dz);
  // The time of the arc that needs the least speed, and longer for a higher one.
  const time = Math.sqrt((2 * Math.max(direct, 0.5)) / gravity) * (1 + high);
  const [vx, vy, vz] = [dx / time, dy / time + (gravity * time) / 2, dz / time];
  return Math.hypot(vx, vy, vz) > fastest ? undefined : { vx, vy, vz };
}
