import { SEG } from './city.ts';
import { clamp, dist, insideCar, pointAt, projectOn, type Spot, wrapAngle } from './core.ts';
import type { Lane } from './net.ts';
import type { Car, Entity } from './records.ts';
import type { World } from './world.ts';

const found: Entity[] = [];
const never = 1e9;

export interface Way {
  /** Seconds for which a chosen route holds. */
  ttl?: number;
  /** Waits behind others and at crossings. */
  careful?: boolean;
}

export function aiStop(car: Car): void {
  const { ctl, fwd } = car;
  ctl.steer = 0;
  ctl.thr = fwd > 12 ? -1 : fwd < -12 ? 1 : 0;
  ctl.hand = Math.abs(fwd) <= 12;
}

/** Steers at a point and keeps a speed; backs out of where it is stuck. */
export function driveAt(world: World, car: Car, x: number, y: number, speed: number, dt: number): void {
  const { ctl, ai, m } = car;
  ctl.hand = false;
  if (ai.backT && ai.backT > 0) {
    ai.backT -= dt;
    ctl.thr = -1;
    ctl.steer = ai.around ?? 0.8;
    return;
  }
  const off = wrapAngle(Math.atan2(y - car.y, x - car.x) - car.a);
  const away = dist(car.x, car.y, x, y);
  ctl.steer = clamp(off * 2.4, -1, 1);
  // What lies behind is reached by backing when it is near.
  if (Math.abs(off) > 2 && away < 110 && Math.abs(car.fwd) < 60 && !m.boat) {
    ctl.thr = -0.8;
    ctl.steer = -ctl.steer;
    return;
  }
  const bend = Math.abs(off) > 0.5 && !m.tank ? Math.min(speed, Math.max(48, 150 - Math.abs(off) * 70)) : speed;
  const wanted = Math.min(speed, bend);
  ctl.thr = clamp((wanted - car.fwd) / 24, -1, 1);
  if (ctl.thr < 0 && car.fwd < wanted + 14) ctl.thr = 0;
  const isStuck = wanted > 25 && Math.abs(car.fwd) < 9;
  ai.stuckT = isStuck ? (ai.stuckT ?? 0) + dt : 0;
  if (ai.stuckT > 1.3) {
    ai.stuckT = 0;
    ai.backT = 0.9 + world.rng.range(0, 0.7);
    ai.around = ctl.steer > 0.1 ? -0.9 : ctl.steer < -0.1 ? 0.9 : world.rng.pick([-0.8, 0.8]);
  }
}

/** The lane on which a car is; one that was thrown off looks for another. */
export function laneOf(world: World, car: Car): Lane | undefined {
  const { net } = world.city;
  const { ai } = car;
  let lane = ai.lane === undefined ? undefined : net.lanes[ai.lane];
  if (lane && projectOn(lane.pts, lane.cum, car.x, car.y)[1] > 95) lane = undefined;
  if (lane) return lane;
  const near = net.nearestLane(car.x, car.y, car.a, 700) ?? net.nearestLane(car.x, car.y, car.a, 3000);
  ai.lane = near?.lane;
  ai.next = ai.claim = undefined;
  return near ? net.lanes[near.lane] : undefined;
}

/** Which way on: towards the goal when there is one, else any; hardly ever back. */
export function chooseNext(world: World, car: Car, lane: Lane): number | undefined {
  const { lanes } = world.city.net;
  const { field, goalLane } = car.ai;
  if (!lane.next.length) return undefined;
  if (field && goalLane !== undefined) {
    let [best, least] = [lane.next[0], Number.POSITIVE_INFINITY];
    for (const id of lane.next) {
      const cost = field[id]! + (lanes[id]!.turn === 's' || !lanes[id]!.conn ? 0 : 60);
      if (cost < least) [best, least] = [id, cost];
    }
    return best;
  }
  // A bus that turns right takes the whole of a narrow street with it.
  const isLong = car.m.L > 90 && lane.next.some((id) => lanes[id]!.turn !== 'r');
  const open = lane.next.filter(
    (id) => (lanes[lanes[id]!.next[0] ?? id]!.speed >= 80 || lane.speed < 80) && !(isLong && lanes[id]!.turn === 'r'),
  );
  return world.rng.pick(open.length ? open : lane.next);
}

/** Follows its lane, goes over to the next one, and tells how far along it is. */
export function advance(world: World, car: Car): { lane: Lane; s: number } | undefined {
  const { lanes } = world.city.net;
  const { ai } = car;
  let lane = laneOf(world, car);
  if (!lane) return undefined;
  let [s] = projectOn(lane.pts, lane.cum, car.x, car.y);
  ai.next ??= chooseNext(world, car, lane);
  for (let turns = 0; turns < 3 && s >= lane.len - 3 && ai.next !== undefined; turns++) {
    const wasConn = lane.conn;
    ai.lane = ai.next;
    lane = lanes[ai.lane]!;
    ai.next = undefined;
    if (wasConn) ai.claim = undefined;
    ai.next = chooseNext(world, car, lane);
    [s] = projectOn(lane.pts, lane.cum, car.x, car.y);
  }
  return { lane, s };
}

/** A point of the way ahead. */
export function pathPoint(world: World, car: Car, lane: Lane, s: number): [x: number, y: number, angle: number] {
  const { lanes } = world.city.net;
  let current = lane;
  let next = car.ai.next;
  let at = s;
  while (at > current.len && next !== undefined) {
    at -= current.len;
    current = lanes[next]!;
    next = current.conn ? current.next[0] : undefined;
  }
  return pointAt(current.pts, current.cum, at);
}

type Ahead = [cap: number, gap: number, what?: Entity];
const caps = new WeakMap<Car, Ahead>();

/** The speed that whatever stands or drives ahead leaves to a car, how far that is, and what. */
export function obstacleCap(world: World, car: Car): Readonly<Ahead> {
  const { ai } = car;
  const known = caps.get(car);
  // Everybody looks ahead, but not all in the same moment.
  if (known && (Math.round(world.time * 60) + car.id) % 4) return known;
  const place = advance(world, car);
  const answer: Ahead = [never, never];
  caps.set(car, answer);
  if (!place) return answer;
  const { player } = world;
  const half = car.m.L / 2;
  const reach = half + 26 + Math.max(0, car.fwd) * 1.15;
  const around = world.near(car.x, car.y, reach + 50, found);
  const shift = (ai.aroundT ?? 0) > 0 ? (ai.around ?? 0) : 0;
  for (let ahead = half + 6; ahead < reach; ahead += 11) {
    const [px, py, angle] = pathPoint(world, car, place.lane, place.s + ahead);
    const [x, y] = [px - Math.sin(angle) * shift, py + Math.cos(angle) * shift];
    for (const entity of around) {
      if (entity === car || entity === car.driver) continue;
      if (entity.kind === 'ped' && (entity.dead || entity.car || (entity === player && player.invisible))) continue;
      const isThere =
        entity.kind === 'ped'
          ? dist(entity.x, entity.y, x, y) < car.m.W / 2 + 8
          : insideCar(entity, x, y, car.m.W / 2 + 1);
      if (!isThere) continue;
      const gap = ahead - half;
      const same = entity.vx * Math.cos(angle) + entity.vy * Math.sin(angle);
      answer[0] = Math.max(0, (gap - 15) * 1.7) + Math.max(0, same);
      answer[1] = gap;
      answer[2] = entity;
      return answer;
    }
  }
  return answer;
}

/** Drives along lanes to a point. */
export function routeDrive(
  world: World,
  car: Car,
  dt: number,
  goal: Spot,
  speed: number,
  { ttl = 6, careful = false }: Way = {},
): void {
  const { ai } = car;
  const { city } = world;
  const { net } = city;
  const away = dist(car.x, car.y, goal.x, goal.y);
  if (away < 175 && !city.cross(car.x, car.y, goal.x, goal.y, SEG.BUILDING | SEG.FENCE | SEG.WATER)) {
    ai.lane = undefined;
    driveAt(world, car, goal.x, goal.y, Math.min(speed, 60 + away), dt);
    return;
  }
  ai.ttl = (ai.ttl ?? 0) - dt;
  if (ai.ttl <= 0 || !ai.field) {
    // Behind a car one comes on its own side of the street.
    const heading = 'fwd' in goal ? (goal as Car).a : undefined;
    const near = net.nearestLane(goal.x, goal.y, heading, 300) ?? net.nearestLane(goal.x, goal.y, undefined, 2500);
    ai.ttl = ttl;
    if (near) {
      ai.goalLane = near.lane;
      ai.field = net.fieldTo(near.lane, near.s);
      ai.next = undefined;
    }
  }
  const place = advance(world, car);
  if (!place) {
    driveAt(world, car, goal.x, goal.y, speed, dt);
    return;
  }
  follow(world, car, place, careful ? Math.min(speed, 175) : speed, dt, careful);
}

/** The speed at which the bends ahead can still be taken. */
export function bendLimit(world: World, car: Car, { lane, s }: { lane: Lane; s: number }, factor: number): number {
  const { lanes } = world.city.net;
  if (lane.conn) return lane.turn === 's' && factor > 1 ? never : lane.speed * factor;
  const next = car.ai.next === undefined ? undefined : lanes[car.ai.next];
  if (!next || next.turn === 's') return never;
  return Math.sqrt((next.speed * factor) ** 2 + 2 * 210 * Math.max(0, lane.len - s - 12));
}

function follow(
  world: World,
  car: Car,
  place: { lane: Lane; s: number },
  speed: number,
  dt: number,
  careful: boolean,
): void {
  const { ai } = car;
  const quick = careful ? 1 : 1.35 * Math.min(1.2, car.m.grip / 7);
  let limit = Math.min(speed, bendLimit(world, car, place, quick));
  const [cap, gap] = obstacleCap(world, car);
  ai.aroundT = Math.max(0, (ai.aroundT ?? 0) - dt);
  if (careful) {
    limit = Math.min(limit, cap);
    // Patience ends behind what will never drive on, and after that the paint does.
    ai.blockT = cap < 12 ? (ai.blockT ?? 0) + dt : Math.max(0, (ai.blockT ?? 0) - dt);
    if (ai.blockT > 11) limit = Math.min(speed, 46);
    ai.waitT = cap < 12 ? (ai.waitT ?? 0) + dt : 0;
    if (ai.waitT > 4) {
      ai.waitT = 1.5;
      ai.around = ai.around === -34 ? 24 : -34;
      ai.aroundT = 2.6;
    }
  }
  if (!careful && cap < limit * 0.8 && ai.aroundT <= 0) {
    // Whoever is in a hurry takes the other side, once there is nobody on it.
    ai.around = ai.around === -30 ? 26 : -30;
    ai.aroundT = 1.2;
  } else if (!careful && gap < 60) limit = Math.min(limit, Math.max(cap, 70));
  const look = 24 + Math.max(0, car.fwd) * 0.3;
  const [px, py, angle] = pathPoint(world, car, place.lane, place.s + look);
  const shift = ai.aroundT > 0 ? (ai.around ?? 0) : 0;
  driveAt(world, car, px - Math.sin(angle) * shift, py + Math.cos(angle) * shift, limit, dt);
}
