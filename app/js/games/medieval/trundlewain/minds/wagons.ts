/*
 * Sends laden wagons along the roads and runs them from launch to removal. `sendTraders` launches
 * one now and then, and `stepWagons` carries each along its route, watches for foes, keeps oxen
 * and driver in their places and clears the wagon away after arrival or robbery. Guards walk by
 * themselves through `escort`, while `wagonSkip` covers a longer stretch of time in one go. A
 * wagon knows its people only by id, so each use looks them up again and must allow for one who is
 * missing or dead. Forward is (sin yaw, -cos yaw), so yaw 0 looks towards negative z.
 */
import type { Goods } from '../places/records.ts';
import type { Game } from '../rules/game.ts';
import { hostile } from '../rules/hostility.ts';
import { distance, remove, spawn } from '../rules/people.ts';
import type { Actor, Faction, Wagon } from '../rules/records.ts';
import { turnBetween } from '../rules/strike.ts';
import { moveTo, stand } from './steer.ts';
import { openNear } from './ways.ts';

/**
 * One array handed to `g.near` for every wagon's look-out, so that no look needs a new one;
 * `watch` takes a single actor out of the answer and keeps nothing else.
 */
const near: Actor[] = [];
type Point = readonly [x: number, z: number];

interface Caravan {
  fac: Faction;
  name: string;
  /** Pieces of roads, one after the other; a minus turns one around. */
  way: readonly string[];
  /**
   * The kind of actor that `spawn` makes for each guard.
   */
  guard: string;
  cargo: string;
  items: readonly Goods[];
  gold: number;
}

export const CARAVANS: Readonly<Record<string, Caravan>> = {
  supply: {
    fac: 'emp',
    name: 'Казённый трандлвейн',
    way: ['palace'],
    guard: 'guard',
    cargo: 'Казённый груз',
    items: [
      ['silverware', 2],
      ['wine', 2],
      ['cloth', 2],
      ['potion', 1],
    ],
    gold: 60,
  },
  smuggle: {
    fac: 'evil',
    name: 'Трандлвейн контрабандистов',
    way: ['east'],
    guard: 'blackguard',
    cargo: 'Честная контрабанда',
    items: [
      ['spice', 3],
      ['wine', 2],
      ['soap', 3],
      ['salt', 2],
    ],
    gold: 70,
  },
  market: {
    fac: 'folk',
    name: 'Ярмарочный трандлвейн',
    way: ['-south'],
    guard: 'watch',
    cargo: 'Товар на ярмарку',
    items: [
      ['cheese', 4],
      ['wool', 3],
      ['honey', 2],
    ],
    gold: 30,
  },
  tribute: {
    fac: 'evil',
    name: 'Трандлвейн с данью',
    way: ['mountain'],
    guard: 'recruit',
    cargo: 'Дань горных деревень',
    items: [
      ['wool', 2],
      ['cheese', 3],
      ['pelt', 2],
      ['amber', 1],
    ],
    gold: 45,
  },
};

const wayOf = (g: Game, names: readonly string[]): Point[] =>
  names.flatMap((name) => {
    const { dense } = g.world.roadPaths[name.replace('-', '')]!;
    // `toReversed` makes a copy, so the world's own road, which the way-finding also reads, keeps
    // its order.
    return name.startsWith('-') ? dense.toReversed() : dense;
  });

export function launchCaravan(
  g: Game,
  kind: string,
  { tag, guards = 3, from = 14 }: { tag?: string; guards?: number; from?: number } = {},
): Wagon {
  const { fac, name, way, guard, cargo, items, gold } = CARAVANS[kind]!;
  // Not everybody unloads at the same door.
  const route = wayOf(g, way).slice(from, -1 - (g.nextId % 3) * 2);
  // The route has lost `from` points at its start and 1, 3 or 5 at its end. With 60 points, `from`
  // 14 and a next id of 7, three are cut at the end and 43 remain. At least three must remain,
  // since the third gives the first direction.
  const [[x, z], next] = [route[0]!, route[2]!];
  const yaw = Math.atan2(next[0] - x, z - next[1]);
  // Taken before anybody is spawned, because oxen, driver and guards all carry the wagon's id
  // before the wagon itself exists.
  const id = g.nextId++;
  const cows = [-0.62, 0.62].map((side) => {
    const cow = spawn(
      g,
      'cow',
      x + Math.sin(yaw) * 3.2 + Math.cos(yaw) * side,
      z - Math.cos(yaw) * 3.2 + Math.sin(yaw) * side,
    );
    // With a harness set, `think` leaves the animal alone and only `seat` moves it.
    cow.harness = id;
    cow.look.hair = 0x8a6a4a;
    return cow.id;
  });
  const driver = spawn(g, 'carter', x, z, { ai: { wagon: id } });
  driver.wagonSeat = id;
  driver.fac = fac;
  // `idx` begins at 1 because the wagon already stands on the first point. The pairs in the cargo
  // are copied, so taking goods from one wagon cannot empty the table above.
  const wagon: Wagon = {
    id,
    group: `${kind}${id}`,
    kind,
    fac,
    name,
    route,
    idx: 1,
    x,
    z,
    yaw,
    speed: 1.7,
    cows,
    driver: driver.id,
    guards: [],
    robbed: false,
    cargo: { name: cargo, items: items.map(([one, n]) => [one, n]), gold, fac },
    tag,
    arrived: false,
    t: 0,
    arriveT: 0,
    gone: false,
    moving: true,
    alarm: 0,
    barred: 0,
  };
  for (let k = 0; k < guards; k++) {
    const [gx, gz] = openNear(g.world, x + (k % 2 ? 2.4 : -2.4), z + k);
    wagon.guards.push(spawn(g, guard, gx, gz, { ai: { wagon: id } }).id);
  }
  g.wagons.push(wagon);
  g.emit('caravan', { tag, kind });
  return wagon;
}

/** A guard walks beside his wagon, in pairs, the first ahead of its middle. */
export function escort(g: Game, a: Actor, w: Wagon): void {
  const k = w.guards.indexOf(a.id);
  const side = k % 2 ? 1 : -1;
  // Guards 0 and 1 walk 1 ahead of the middle, guards 2 and 3 walk 1.4 behind it, and each further
  // pair 2.4 more.
  const behind = Math.floor(k / 2) * 2.4 - 1;
  const [fx, fz] = [Math.sin(w.yaw), -Math.cos(w.yaw)];
  const x = w.x - fz * side * 2.2 - fx * behind;
  const z = w.z + fx * side * 2.2 - fz * behind;
  a.drawn = w.alarm > 0;
  const away = Math.hypot(x - a.x, z - a.z);
  // The extra 0.25 lets a guard close a small gap while the wagon rolls; at the wagon's speed
  // alone he would never catch up.
  if (away > 0.8) moveTo(g, a, x, z, away > 4 ? { runs: true } : { near: 0.6, speed: w.moving ? w.speed + 0.25 : 1.2 });
  else stand(a);
}

/**
 * Spends the distance point by point, so one long step can pass several. With 5 to go, a point 2
 * away and the next 10 beyond it, the wagon lands on the first and then goes 3 towards the second.
 * A point at distance 0 is taken by the first branch, so nothing is divided by zero.
 */
function roll(w: Wagon, way: number): void {
  let left = way;
  while (left > 0 && w.idx < w.route.length) {
    const [x, z] = w.route[w.idx]!;
    const away = Math.hypot(x - w.x, z - w.z);
    if (away <= left) {
      [w.x, w.z] = [x, z];
      w.idx++;
      left -= away;
      continue;
    }
    w.x += ((x - w.x) / away) * left;
    w.z += ((z - w.z) / away) * left;
    left = 0;
  }
}

/**
 * Undefined once the route is used up; callers then keep the yaw they have.
 */
const ahead = (w: Wagon): number | undefined => {
  const next = w.route[w.idx];
  return next && Math.atan2(next[0] - w.x, w.z - next[1]);
};

export function wagonSkip(g: Game, w: Wagon, mins: number): void {
  if (w.tag === 'q_escort') return; // It waits for whoever is to walk beside it.
  if (w.gone || w.robbed || (!w.moving && w.alarm > 0)) return;
  // Ten minutes at speed 1.7 make 816. A wagon that reaches its end here is only marked as arrived
  // by the next `stepWagons`, which also brings oxen and driver along.
  roll(w, mins * 60 * w.speed * 0.8);
  w.yaw = ahead(w) ?? w.yaw;
  for (const id of w.guards) {
    const a = g.byId.get(id);
    if (!a || a.dead) continue;
    a.x = w.x + g.R.range(-2, 2);
    a.z = w.z + g.R.range(-2, 2);
    a.y = g.world.groundAt(a.x, a.z);
  }
}

function seat(g: Game, w: Wagon, dt: number): void {
  const [fx, fz] = [Math.sin(w.yaw), -Math.cos(w.yaw)];
  w.cows.forEach((id, at) => {
    const cow = g.byId.get(id);
    if (!cow || cow.dead) return;
    const side = at ? 0.62 : -0.62;
    cow.x = w.x + fx * 3.5 - fz * side;
    cow.z = w.z + fz * 3.5 + fx * side;
    cow.y = g.world.groundAt(cow.x, cow.z);
    cow.yaw = w.yaw;
    const speed = w.moving ? w.speed : 0;
    cow.anim.speed = speed;
    cow.anim.phase += speed * dt * 2.6;
  });
  const driver = w.driver === null ? undefined : g.byId.get(w.driver);
  if (!driver || driver.dead) return;
  driver.x = w.x + fx * 1.35;
  driver.z = w.z + fz * 1.35;
  driver.y = g.world.groundAt(w.x, w.z) + 0.95;
  driver.yaw = w.yaw;
  driver.anim.speed = 0;
}

/** When the driver has fallen, a guard climbs up, unless he is busy. */
function findDriver(g: Game, w: Wagon): boolean {
  const driver = w.driver === null ? undefined : g.byId.get(w.driver);
  if (driver && !driver.dead) return true;
  if (w.alarm > 0) return false;
  const next = w.guards.map((id) => g.byId.get(id)).find((a) => a && !a.dead && a.ai.target === undefined);
  if (!next) return false;
  // Leaving the list moves the later guards up one place in `escort`, and the seat makes `think`
  // pass him over.
  w.guards = w.guards.filter((id) => id !== next.id);
  next.wagonSeat = w.id;
  w.driver = next.id;
  return true;
}

export function stepWagons(g: Game, dt: number): void {
  for (const w of g.wagons) {
    if (w.gone) continue;
    w.t += dt;
    w.alarm = Math.max(0, w.alarm - dt);
    if (g.tick % 10 === w.id % 10) watch(g, w);
    if (w.arrived || w.robbed) {
      w.moving = false;
      leave(g, w);
    } else {
      // The order matters: `findDriver` may put a guard on the seat and `isBarred` counts, so both
      // must run only when no alarm holds the wagon. One living ox is enough to pull.
      w.moving =
        w.alarm === 0 && findDriver(g, w) && !isBarred(g, w) && w.cows.some((id) => g.byId.get(id)?.dead === false);
      if (w.moving) roll(w, w.speed * dt);
      const yaw = ahead(w);
      if (yaw !== undefined && w.moving) w.yaw += turnBetween(w.yaw, yaw) * Math.min(1, dt * 1.6);
      if (w.idx >= w.route.length) arrive(g, w);
    }
    seat(g, w, dt);
  }
}

/** Oxen wait for whoever stands before them, but not until evening. */
function isBarred(g: Game, w: Wagon): boolean {
  const at = { x: w.x + Math.sin(w.yaw) * 5.6, z: w.z - Math.cos(w.yaw) * 5.6 };
  const isThere = distance(g.player, at) < 1.9;
  // The count falls five times more slowly than it grows, so a short step aside does not win a
  // whole new wait. After a full 360, a hundred calls with the way free bring it down to about
  // 340, and the oxen then stop for only some 20 more.
  w.barred = isThere ? w.barred + 1 : Math.max(0, w.barred - 0.2);
  return isThere && w.barred < 360;
}

function watch(g: Game, w: Wagon): void {
  const crew = [w.driver, ...w.guards]
    .map((id) => (id === null ? undefined : g.byId.get(id)))
    .filter((a) => a && !a.dead) as Actor[];
  // The player counts as a foe only if the very crew member who is hostile to him also knows of
  // him.
  const foe = g
    .near(w.x, w.z, 17, near)
    .find(
      (a) => !a.dead && !a.quad && crew.some((one) => hostile(g, one, a) && (!a.player || one.aware.get(a.id)?.known)),
    );
  if (!foe) return;
  w.alarm = 6;
  // Whoever already has a target keeps it, and whoever sits on the wagon stays there.
  for (const one of crew) if (one.wagonSeat === null) one.ai.target ??= foe.id;
}

function arrive(g: Game, w: Wagon): void {
  w.arrived = true;
  w.arriveT = g.time;
  g.emit('caravanArrive', { tag: w.tag, robbed: w.robbed });
}

/** An unloaded wagon is led away, a plundered one broken up, when nobody looks. */
function leave(g: Game, w: Wagon): void {
  // A wagon robbed on the road has no time of arrival, so its 60 run from the first step after the
  // robbery.
  if (w.robbed && w.arriveT === 0) w.arriveT = g.time;
  const isSeen = distance(w, g.player) < 70;
  if (g.time - w.arriveT < (w.robbed ? 60 : 8) || isSeen) return;
  w.gone = true;
  for (const id of [...w.cows, ...w.guards, ...(w.driver === null ? [] : [w.driver])]) {
    const a = g.byId.get(id);
    if (a && !a.dead) remove(g, a);
  }
}

/** Somebody has laid hands on the load. */
export function rob(g: Game, w: Wagon): void {
  if (w.robbed) return;
  w.robbed = true;
  g.stats.robbed = (g.stats.robbed ?? 0) + 1;
  // The player's own faction takes it three times as ill as another; 'wild' is left out of the
  // reckoning.
  if (w.fac !== 'wild') g.rep[w.fac] -= w.fac === g.pf ? 12 : 4;
  if (w.fac === g.pf) g.deeds.push('rob');
  g.emit('rob', { fac: w.fac, tag: w.tag, wagon: w.id });
}

export const leadWagon = (g: Game, tag: string): Wagon | undefined =>
  g.wagons.find((w) => w.tag === tag && !w.gone && !w.arrived && !w.robbed);

/** Trade goes on, whoever is playing. */
export function sendTraders(g: Game): void {
  if (g.time < g.nextCaravan) return;
  // Set before the count, so if two wagons are already under way this turn is lost, not put off
  // until one arrives.
  g.nextCaravan = g.time + 70 + g.R() * 50;
  const open = g.wagons.filter(({ gone, arrived, robbed }) => !gone && !arrived && !robbed).length;
  if (open < 2) launchCaravan(g, g.R.pick(['market', 'tribute', 'supply', 'smuggle']), { guards: g.R.int(1, 3) });
}
