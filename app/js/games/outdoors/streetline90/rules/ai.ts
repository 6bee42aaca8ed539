/*
 * Steers the cars and people that the player does not control, one time step at a call. For a car
 * the mode in car.ai picks a handler, which sets a speed and a point to drive at; for a ped the
 * state picks one, which sets velocity and facing. Handlers hand over to each other by writing a
 * new mode or state, and officers move between both halves as they leave and board cars. Crossings
 * are shared through world.busy, which has to be recounted before traffic cars ask whether they
 * may enter.
 */
import { SEG } from './city.ts';
import { fireWeapon } from './combat.ts';
import { clamp, dist, dist2, localOf, pointAt, type Spot, wrapAngle } from './core.ts';
import { WEAPONS } from './people.ts';
import type { Car, Entity, Ped, TramCar } from './records.ts';
import { advance, aiStop, bendLimit, driveAt, obstacleCap, pathPoint, routeDrive } from './steering.ts';
import type { World } from './world.ts';

/**
 * One list handed to all the world.near queries here, so a result should be used up before the
 * next query starts.
 */
const found: Entity[] = [];
type Handler = (world: World, car: Car, dt: number) => void;

/**
 * A mode without an entry, such as 'none', makes driveAi brake the car. The named functions stand
 * further down, which works because function declarations are hoisted.
 */
const handlers: Readonly<Record<string, Handler>> = {
  traffic: aiTraffic,
  police: aiPolice,
  route: aiRoute,
  race: aiRace,
  follow: aiFollow,
  paddle: aiPaddle,
  hunt(world, car, dt) {
    if (world.player.dead) return aiStop(car);
    aiHunt(world, car, dt, world.player, car.m.max * 0.9);
    aiShooters(world, car);
  },
};

export function driveAi(world: World, car: Car, dt: number): void {
  if (car.dead || car.removed || !car.driver || car.driver.isPlayer) return;
  const handler = handlers[car.ai.mode];
  if (handler) handler(world, car, dt);
  else aiStop(car);
}

// ── The street ──

/** Who is on his way through a crossing. */
export function claimCrossings({ busy, cars }: World): void {
  // Counted afresh because claims are dropped without lowering the count. A car that has lost its
  // driver stops counting here as well.
  busy.fill(0);
  for (const { ai, driver } of cars) if (driver && ai.claim !== undefined) busy[ai.claim]!++;
}

export function aiTraffic(world: World, car: Car, dt: number) {
  const { ai } = car;
  const { lanes } = world.city.net;
  const place = advance(world, car);
  if (!place) return aiStop(car);
  const { lane, s } = place;
  ai.panic = Math.max(0, (ai.panic ?? 0) - dt);
  const isWild = ai.panic > 0;
  // The id spreads calm drivers over 0.86 to 1.10 of the lane's speed, so they do not move in
  // step: id 7 gives 0.86 + 2 * 0.06 = 0.98. Panic overrides this with 1.6.
  const pace = lane.speed * (isWild ? 1.6 : 0.86 + (car.id % 5) * 0.06);
  let limit = Math.min(pace, car.m.max, bendLimit(world, car, place, isWild ? 1.25 : 1));
  const next = ai.next === undefined ? undefined : lanes[ai.next]!;
  const [cap, gap, what] = obstacleCap(world, car);
  // Whoever stands behind somebody at the line has no claim yet, or both would wait for each other.
  if (!lane.conn && ai.claim !== undefined && (ai.blockT ?? 0) > 2.5) ai.claim = undefined;
  if (!lane.conn && next?.conn && ai.claim !== ai.next && !isWild) {
    // Room from the nose to a point 3 before the line. The crossing matters once that falls below
    // the braking distance plus 40: at speed 60 this is 3600 / 300 + 40 = 52.
    const left = lane.len - s - car.m.L / 2 - 3;
    const needed = car.fwd ** 2 / 300 + 40;
    if (left < needed) {
      // An obstacle nearer than the line means another car is first in the queue, so no claim is
      // made. The count goes up at once, so that cars handled later in the same step already see
      // the crossing taken. Without a claim the speed falls towards the line with the same braking
      // of 150 as above: 48 left allows sqrt(300 * 48) = 120.
      if (gap > left && mayEnter(world, car, ai.next!)) {
        ai.claim = ai.next;
        world.busy[ai.claim!]!++;
      } else limit = Math.min(limit, Math.sqrt(2 * 150 * Math.max(0, left)));
    }
  }
  // A panicking driver keeps at least 30 even against an obstacle, unless another limit is lower,
  // and so pushes on where a calm one would stop.
  limit = Math.min(limit, isWild ? Math.max(cap, 30) : cap);
  wait(world, car, cap > 12 ? undefined : what, dt);
  const look = 20 + Math.max(0, car.fwd) * 0.3;
  const [px, py, angle] = pathPoint(world, car, lane, s + look);
  const shift = (ai.aroundT ?? 0) > 0 ? (ai.around ?? 0) : 0;
  // A knot that has not come undone by itself is pulled.
  ai.blockT = Math.abs(car.fwd) < 6 ? (ai.blockT ?? 0) + dt : 0;
  // After 36 s of standing, a car inside a crossing or behind an obstacle is forced up to 40
  // whatever the caps above said.
  if (ai.blockT > 36 && (lane.conn || (what && cap < 12))) limit = Math.max(limit, 40);
  // Nose to nose, one of them has to be the cleverer one.
  if (what?.kind === 'car' && cap < 12 && ai.blockT > 11 + (car.id % 5) * 3 && isAgainst(car, what))
    Object.assign(ai, { backT: 0.7, around: 0, aroundT: 0, blockT: 0 });
  // While backing, the normal limit is ignored. The wait before it runs from 11 to 23 s by id, so
  // two cars facing each other usually do not back off together.
  if ((ai.backT ?? 0) > 0) {
    driveAt(world, car, px, py, 40, dt);
    return;
  }
  const isWaiting = limit < 10;
  // Nearly standing and not allowed to move, the car is held by the handbrake and skips driveAt.
  if (isWaiting && Math.abs(car.fwd) < 10) {
    Object.assign(car.ctl, { thr: 0, hand: true });
    return;
  }
  driveAt(world, car, px - Math.sin(angle) * shift, py + Math.cos(angle) * shift, limit, dt);
}

/**
 * The angle is about 52 degrees, so a car coming from the side counts as well as one head on.
 */
const isAgainst = (car: Car, other: Car): boolean => !other.parked && Math.abs(wrapAngle(car.a - other.a)) > 0.9;

/** Lights, those who cross, trams, and whether there is room behind the crossing. */
function mayEnter(world: World, car: Car, way: number): boolean {
  const { net } = world.city;
  const lane = net.lanes[way]!;
  const node = net.nodes[lane.node]!;
  if (node.light >= 0 && net.signal(node.light, lane.group, world.time) !== 'green') return false;
  // A claimed lane that conflicts with this one keeps the car out even at green.
  if (lane.foes.some((foe) => world.busy[foe]! > 0)) return false;
  const exit = net.lanes[lane.next[0]!]!;
  const [x, y, a] = pointAt(exit.pts, exit.cum, 0);
  for (const entity of world.near(node.x, node.y, 330, found)) {
    // Slow cars just past the crossing count as a blocked exit, while those at 26 or faster are
    // expected to move on. For two cars 40 long, the first 40 + 20 + 14 = 74 units of the exit
    // lane have to be free, or the car would stop in the middle of the crossing.
    if (entity.kind === 'tram') {
      if (doesTramCome(entity, node)) return false;
    } else if (entity.kind === 'car' && entity !== car && !entity.parked && Math.hypot(entity.vx, entity.vy) < 26) {
      const [along, across] = localOf({ x, y, a }, entity.x, entity.y);
      const isInWay = Math.abs(across) < (car.m.W + entity.m.W) / 2 && along > -30;
      if (isInWay && along < car.m.L + entity.m.L / 2 + 14) return false;
    }
  }
  return true;
}

/** Nobody wins against a tram; one that rests at its stop may be passed. */
function doesTramCome({ x, y, a, tram }: TramCar, node: Spot): boolean {
  const [along, across] = localOf({ x, y, a }, node.x, node.y);
  // A tram whose line passes more than 100 to the side fails the test for 60 and is ignored. One
  // with more than 2.5 still to wait blocks the way just while it stands over the node. Any other
  // counts from 300 before the node until 110 past it.
  if (Math.abs(across) > 100 || tram.wait > 2.5) return Math.abs(along) < 90 && Math.abs(across) < 60;
  return along > -110 && along < 300;
}

/** First patience, then the horn, then the other side of the street. */
function wait(world: World, car: Car, what: Entity | undefined, dt: number): void {
  const { ai } = car;
  // Runs down even when the way is clear, so a move to the other side ends by itself.
  ai.aroundT = Math.max(0, (ai.aroundT ?? 0) - dt);
  if (!what) {
    ai.waitT = 0;
    return;
  }
  ai.waitT = (ai.waitT ?? 0) + dt;
  if (ai.waitT > 3.2 && (ai.hootT ?? 0) < world.time) {
    // Horns are spaced 5 to 8 s apart by id, so a queue does not sound all at once.
    ai.hootT = world.time + 5 + (car.id % 4);
    world.event('horn', car.x, car.y, { mid: car.mid });
    world.emit('hoot', { car });
  }
  // One goes around what nobody drives, never around a queue.
  const isQueue = what.kind === 'tram' || (what.kind === 'car' && what.driver !== null && !what.driver.isPlayer);
  if (isQueue || ai.waitT < 7 + (car.id % 3)) return;
  // Set back to 3.4 and not to 0: the horn stays allowed above 3.2, and the next look at the other
  // side comes after another 3.6 to 5.6 s.
  ai.waitT = 3.4;
  if (!isOtherSideFree(world, car)) return;
  ai.around = -34;
  ai.aroundT = 2.8;
}

/** Nobody comes, and nobody stands there either. */
function isOtherSideFree(world: World, car: Car): boolean {
  return !world.near(car.x, car.y, 280, found).some((one) => {
    if (one === car || one.kind === 'ped') return false;
    const [along, across] = localOf(car, one.x, one.y);
    // Looks 280 ahead on the negative side, the one that around = -34 leads to. Moving cars count
    // out to 70, parked ones to 52, so a car parked at the far edge does not prevent passing.
    return along > -20 && along < 280 && across < -18 && across > (one.kind === 'car' && one.parked ? -52 : -70);
  });
}

// ── With an errand ──

const aimOf = (target: Ped | Car): Car | Ped =>
  target.kind === 'ped' && target.car?.driver === target ? target.car : target;

/**
 * In sight and within 190 it drives at where the target will be in 0.3 s: a target moving at 200
 * is led by 60. Otherwise it follows the streets, and a boat, which has none, heads straight there
 * at 0.8 of the speed.
 */
export function aiHunt(world: World, car: Car, dt: number, target: Ped | Car, speed: number): void {
  const aim = aimOf(target);
  const away = dist(car.x, car.y, aim.x, aim.y);
  if (away < 190 && world.city.losClear(car.x, car.y, aim.x, aim.y))
    driveAt(world, car, aim.x + 0.3 * aim.vx, aim.y + 0.3 * aim.vy, speed, dt);
  else if (car.m.boat) driveAt(world, car, aim.x, aim.y, speed * 0.8, dt);
  else routeDrive(world, car, dt, aim, speed, { ttl: 1 });
}

export function aiPolice(world: World, car: Car, dt: number): void {
  const { player, wanted } = world;
  // Replacing the whole ai object also drops the route and timers of the chase, so the car starts
  // clean as traffic.
  if (wanted.level === 0 || player.dead) {
    car.ai = { mode: 'traffic' };
    car.siren = false;
    return;
  }
  car.siren = true;
  const aim = player.car ?? player;
  const away = dist(car.x, car.y, aim.x, aim.y);
  // A player on the move in a car is not near at any distance: the crew gets out once that car is
  // below 30 and within 120. On foot, 150 is enough.
  const isNear = player.car ? Math.hypot(aim.vx, aim.vy) < 30 && away < 120 : away < 150;
  if (isNear) {
    aiStop(car);
    if (Math.abs(car.fwd) >= 30) return;
    // The list is a copy, so ejecting people does not disturb the loop. Before this the car itself
    // has to slow below 30. It is then left without a driver, which is what backToCar looks for.
    for (const ped of [car.driver, ...car.pass]) {
      if (!ped || ped.isPlayer) continue;
      world.ejectPed(ped, car);
      Object.assign(ped, { state: 'chase', target: player });
    }
    car.ai = { mode: 'none' };
    car.siren = false;
    car.flash = 1;
    return;
  }
  aiHunt(world, car, dt, player, car.m.max);
  if (wanted.level >= 3) aiShooters(world, car);
}

export function aiShooters(world: World, car: Car): void {
  const { player } = world;
  const aim = player.car ?? player;
  if (player.dead || dist(car.x, car.y, aim.x, aim.y) > 230 || !world.city.losClear(car.x, car.y, aim.x, aim.y)) return;
  const bearing = Math.atan2(aim.y - car.y, aim.x - car.x);
  const shoot = (ped: Ped) => {
    if (!ped.weapon || ped.cool > 0) return false;
    // People inside are moved to the car's position first, so the shot starts from where the car
    // is now.
    Object.assign(ped, { x: car.x, y: car.y });
    return fireWeapon(world, ped, bearing, true);
  };
  for (const ped of car.pass) if (!ped.isPlayer) shoot(ped);
  if (!car.driver || car.driver.isPlayer) return;
  // A rider shoots in any mode that gets here. The driver of a car does so just when hunting
  // without passengers, and pays 0.8 extra cooldown for each shot.
  if (car.m.bike) shoot(car.driver);
  else if (!car.pass.length && car.ai.mode === 'hunt' && shoot(car.driver)) car.driver.cool += 0.8;
}

export function aiRoute(world: World, car: Car, dt: number) {
  const { ai } = car;
  const { dest, arriveR = 44, speed = 200 } = ai;
  if (!dest) return aiStop(car);
  if (dist(car.x, car.y, dest.x, dest.y) < arriveR) {
    // The flag makes 'arrive' go out once, although the car stands inside the radius for many
    // steps. Giving the same ai object a new dest means clearing the flag too, or the next arrival
    // is silent.
    if (!ai.arrived) {
      ai.arrived = true;
      world.emit('arrive', { car, dest });
    }
    return aiStop(car);
  }
  if (car.m.boat) return driveAt(world, car, dest.x, dest.y, speed, dt);
  if (ai.careful) {
    const [cap] = obstacleCap(world, car);
    ai.detourT = Math.max(0, (ai.detourT ?? 0) - dt);
    // After 3.5 s behind something, careful driving is switched off for 1.4 s, which lets the car
    // pass; then the patience starts from zero.
    if (cap < 12) {
      ai.waitT = (ai.waitT ?? 0) + dt;
      if (ai.waitT > 3.5) {
        ai.detourT = 1.4;
        ai.waitT = 0;
      }
    } else ai.waitT = 0;
  }
  // A detour is the other side of the street, taken as somebody in a hurry takes it.
  const careful = !!ai.careful && !((ai.detourT ?? 0) > 0);
  routeDrive(world, car, dt, dest, speed, { ttl: 6, careful });
}

export function aiRace(world: World, car: Car, dt: number) {
  const { ai } = car;
  const goal = ai.cps?.[ai.cp ?? 0];
  if (!goal) return aiStop(car);
  if (dist(car.x, car.y, goal.x, goal.y) < 70) {
    ai.cp = (ai.cp ?? 0) + 1;
    // Clearing the goal makes the next step take the new checkpoint and throw away the field kept
    // for the old one. After the last of three, cp is 3, the race is reported as finished and mode
    // 'none' brings the car to a stop.
    ai.goal = null;
    world.emit('raceCp', { car, cp: ai.cp });
    if (ai.cp < ai.cps!.length) return;
    world.emit('raceFinish', { car });
    ai.mode = 'none';
    return;
  }
  if (!ai.goal) {
    ai.goal = goal;
    ai.field = undefined;
  }
  routeDrive(world, car, dt, goal, ai.speed ?? car.m.max * 0.92, { ttl: 8 });
}

export function aiFollow(world: World, car: Car, dt: number) {
  const { target, keep = 70 } = car.ai;
  if (!target || target.removed) return aiStop(car);
  const aim = aimOf(target);
  const away = dist(car.x, car.y, aim.x, aim.y);
  if (away < keep) return aiStop(car);
  // The further behind, the faster: 120 + 200 = 320 at a distance of 200, as far as the model
  // allows. Inside keep it stops.
  routeDrive(world, car, dt, aim, Math.min(car.m.max, 120 + away), { ttl: 1 });
}

/** Round the pond, to nowhere, and then to somewhere else. */
function aiPaddle(world: World, car: Car, dt: number): void {
  const { ai } = car;
  const { city } = world;
  ai.ttl = (ai.ttl ?? 0) - dt;
  // A new aim is due on arrival or after 25 s, in case the old one cannot be reached. It must be
  // water with no shore between; if no such point is found, the old aim stays.
  if (!ai.dest || ai.ttl <= 0 || dist(car.x, car.y, ai.dest.x, ai.dest.y) < 70) {
    ai.ttl = 25;
    ai.dest =
      world.ringPoint(car.x, car.y, 180, 620, (x, y) =>
        city.isWater(x, y) && !city.cross(car.x, car.y, x, y, SEG.WATER) ? { x, y } : null,
      ) ?? ai.dest;
  }
  if (ai.dest) driveAt(world, car, ai.dest.x, ai.dest.y, car.m.max * 0.8, dt);
}

// ── On foot ──

type PedHandler = (world: World, ped: Ped, dt: number) => void;

const still = (ped: Ped) => {
  ped.vx = ped.vy = 0;
};

const states: Readonly<Record<string, PedHandler>> = {
  walk: pedWalk,
  idle(_, ped) {
    still(ped);
    if (ped.faceA !== undefined) ped.a = ped.faceA;
  },
  flee: pedFlee,
  guard: pedGuard,
  attack: pedAttack,
  chase: pedChase,
  enter: pedEnter,
  play: playOn,
  hail(world, ped, dt) {
    still(ped);
    ped.wave = (ped.wave ?? 0) + dt;
    ped.a = Math.atan2(world.py - ped.y, world.px - ped.x);
  },
};

/**
 * Dead, knocked down and seated people are skipped. A state without an entry does nothing at all,
 * so the last velocity stays, unlike an unknown car mode, which brakes.
 */
export function pedAi(world: World, ped: Ped, dt: number): void {
  if (ped.isPlayer || ped.dead || ped.car || ped.down > 0) return;
  states[ped.state]?.(world, ped, dt);
}

export function moveTo(world: World, ped: Ped, x: number, y: number, speed: number): void {
  const bearing = Math.atan2(y - ped.y, x - ped.x);
  // Each blocked step adds one to side, and the heading swings 1.2 rad, about 69 degrees, to one
  // side for odd counts and to the other for even ones. The detour outlasts the obstacle until a 2
  // percent chance per call ends it.
  if (ped.blockedX || ped.blockedY) ped.side = (ped.side ?? 0) + 1;
  const side = ped.side ?? 0;
  const way = bearing + (side === 0 ? 0 : side % 2 ? 1.2 : -1.2);
  if (side && world.rng.chance(0.02)) ped.side = 0;
  ped.vx = Math.cos(way) * speed;
  ped.vy = Math.sin(way) * speed;
  ped.a = wrapAngle(ped.a + 0.3 * wrapAngle(bearing - ped.a));
}

/** Up and down the ice, which in September is asphalt. */
function playOn(world: World, ped: Ped, dt: number): void {
  const { pitch } = ped;
  if (!pitch) return;
  ped.t -= dt;
  if (ped.t <= 0 || !ped.home) {
    ped.t = world.rng.range(0.7, 2.2);
    const [along, across] = [world.rng.range(-150, 150), world.rng.range(-70, 70)];
    const [cos, sin] = [Math.cos(pitch.a), Math.sin(pitch.a)];
    // The random point lies in a field of 300 by 140, turned by the angle of the pitch. Once
    // within 10 of it the player stands until the timer picks another.
    ped.home = { x: pitch.x + along * cos - across * sin, y: pitch.y + along * sin + across * cos };
  }
  moveTo(world, ped, ped.home.x, ped.home.y, dist2(ped.x, ped.y, ped.home.x, ped.home.y) < 100 ? 0 : ped.speed * 1.3);
}

/** Whoever belongs to a gang knows the face, once he sees it. */
function remembers(world: World, ped: Ped): boolean {
  const { player, px, py, city } = world;
  if (player.dead || dist(ped.x, ped.y, px, py) > 180 || !city.losClear(ped.x, ped.y, px, py)) return false;
  Object.assign(ped, { state: 'attack', target: player });
  return true;
}

/** Along the footway, round the corner, over the street when it is one's turn. */
function pedWalk(world: World, ped: Ped, dt: number) {
  const { net } = world.city;
  if (ped.gang && world.hostile.has(ped.gang) && remembers(world, ped)) return;
  // An edge of -1 means the ped has lost his footway. The other states set it when they send
  // somebody back to walking, and the nearest one is looked up here.
  if (ped.edge === undefined || ped.edge < 0) {
    const near = net.nearestWalk(ped.x, ped.y, 900);
    if (!near) return still(ped);
    Object.assign(ped, { edge: near.edge, along: near.s });
  }
  const edge = net.walkEdges[ped.edge!]!;
  const length = edge.cum.at(-1)!;
  const way = ped.dir & 1 ? 1 : -1;
  if (ped.waits !== undefined) {
    if (!isOpen(world, ped.waits)) return still(ped);
    turnInto(world, ped, ped.waits);
    ped.waits = undefined;
    return;
  }
  const [x, y, angle] = pointAt(edge.pts, edge.cum, ped.along!);
  const [tx, ty] = [x - Math.sin(angle) * ped.lane, y + Math.cos(angle) * ped.lane];
  // The mark on the footway moves on just while the ped is within 26 of it, so it waits for
  // anybody who was pushed away or held up.
  if (dist(ped.x, ped.y, tx, ty) < 26) ped.along = ped.along! + way * ped.speed * dt;
  moveTo(
    world,
    ped,
    tx + Math.cos(angle) * way * 14,
    ty + Math.sin(angle) * way * 14,
    ped.speed * (edge.over ? 1.35 : 1),
  );
  // Somebody whom a wall keeps from his footway looks for another one.
  ped.t = ped.blockedX || ped.blockedY ? ped.t + dt : Math.max(0, ped.t - dt);
  // Blocked time adds up and free time takes it off again, so brief bumps do not count. Past 4 s
  // the edge is dropped and the direction turned round.
  if (ped.t > 4) Object.assign(ped, { t: 0, edge: -1, dir: ped.dir ^ 1 });
  else if (ped.along! <= 0 || ped.along! >= length) turn(world, ped, edge.ends[way > 0 ? 1 : 0]);
}

function turn(world: World, ped: Ped, corner: number): void {
  const { net } = world.city;
  const here = net.corners[corner]!;
  const others = here.edges.filter((id) => id !== ped.edge);
  // At a dead end the same edge is taken again, and turnInto then sends the ped back from the end
  // he stands at.
  const next = others.length ? world.rng.pick(others) : ped.edge!;
  if (net.walkEdges[next]!.over && !isOpen(world, next)) {
    ped.waits = next;
    ped.along = clamp(ped.along!, 0, net.walkEdges[ped.edge!]!.cum.at(-1)!);
    return;
  }
  turnInto(world, ped, next);
}

function turnInto(world: World, ped: Ped, next: number): void {
  const { net } = world.city;
  const edge = net.walkEdges[next]!;
  const [ax, ay, bx, by] = edge.pts as unknown as [number, number, number, number];
  // The nearer end decides the direction, kept in the lowest bit of dir; the other bits stay.
  // Starting 0.5 inside the edge keeps pedWalk from seeing its end again at once.
  const isFirst = dist(ped.x, ped.y, ax, ay) < dist(ped.x, ped.y, bx, by);
  ped.edge = next;
  ped.dir = isFirst ? ped.dir | 1 : ped.dir & ~1;
  ped.along = isFirst ? 0.5 : edge.cum.at(-1)! - 0.5;
}

/** Green for those on foot, or nobody coming. */
function isOpen(world: World, id: number): boolean {
  const { net } = world.city;
  const { over, pts } = net.walkEdges[id]!;
  if (!over) return true;
  const { light } = net.nodes[over.node]!;
  if (light >= 0) {
    // The signal asked about is that of the cars. It has to be red now and 4 s later, so nobody
    // steps out just before it changes.
    const [now, soon] = [0, 4].map((later) => net.signal(light, over.group, world.time + later));
    return now === 'red' && soon === 'red';
  }
  const [x, y] = [(pts[0]! + pts[2]!) / 2, (pts[1]! + pts[3]!) / 2];
  return !world
    .near(x, y, 170, found)
    .some((one) => one.kind !== 'ped' && Math.hypot(one.vx, one.vy) > 24 && dist(one.x, one.y, x, y) < 190);
}

export function pedFlee(world: World, ped: Ped, dt: number): void {
  ped.fleeT -= dt;
  if (ped.fleeT <= 0 || !ped.flee) {
    ped.state = 'walk';
    ped.edge = -1;
    return;
  }
  ped.jit ??= 0;
  // Each blocked step bends the escape by 1.3 rad to a random side. Once free, the bend fades and
  // the ped runs straight away from the danger again.
  if (ped.blockedX || ped.blockedY) ped.jit += world.rng.chance(0.5) ? 1.3 : -1.3;
  else ped.jit *= Math.exp(-dt);
  ped.a = Math.atan2(ped.y - ped.flee.y, ped.x - ped.flee.x) + ped.jit;
  ped.vx = Math.cos(ped.a) * ped.run;
  ped.vy = Math.sin(ped.a) * ped.run;
}

export function pedGuard(world: World, ped: Ped, _dt: number): void {
  still(ped);
  if (ped.faceA !== undefined) ped.a = ped.faceA;
  const { player } = world;
  // Comes after still, so the walk back to the post overrides the standstill.
  if (ped.post && dist(ped.x, ped.y, ped.post.x, ped.post.y) > 40)
    moveTo(world, ped, ped.post.x, ped.post.y, ped.speed);
  const isHostile = ped.hostileAlways || (ped.gang !== null && world.hostile.has(ped.gang));
  if (player.dead || !isHostile) return;
  const { px, py } = world;
  if (dist(ped.x, ped.y, px, py) >= (ped.aggro ?? 190) || !world.city.losClear(ped.x, ped.y, px, py)) return;
  Object.assign(ped, { state: 'attack', target: player });
}

function pedAttack(world: World, ped: Ped, _dt: number): void {
  const { target } = ped;
  if (!target || target.dead || target.removed) {
    Object.assign(ped, ped.post ? { state: 'guard', target: null } : { state: 'walk', edge: -1, target: null });
    return;
  }
  const aim: Spot = target.car ?? target;
  const away = dist(ped.x, ped.y, aim.x, aim.y);
  // A guard does not run after anybody through half of the city.
  if (ped.post && dist(ped.x, ped.y, ped.post.x, ped.post.y) > 520) {
    Object.assign(ped, { state: 'guard', target: null });
    return;
  }
  if (away > 900 && !ped.tag) {
    Object.assign(ped, { state: 'walk', edge: -1, target: null });
    return;
  }
  const weapon = WEAPONS[ped.weapon ?? 'fist']!;
  // Closing in goes on to 0.7 of a gun's range, but firing starts at the full range: with 200 the
  // ped shoots from below 200 and stops at 140. Losing sight makes him move again at any distance.
  const reach = weapon.kind === 'melee' ? weapon.range * 0.8 : weapon.range * 0.7;
  const sees = away < weapon.range && world.city.losClear(ped.x, ped.y, aim.x, aim.y);
  if (away > reach || !sees) moveTo(world, ped, aim.x, aim.y, ped.run);
  else still(ped);
  ped.a = Math.atan2(aim.y - ped.y, aim.x - ped.x);
  if (sees) fireWeapon(world, ped, ped.a, false);
}

/** The militia on foot: takes hold of whom it reaches, and shoots only from the third cap on. */
function pedChase(world: World, ped: Ped, dt: number): void {
  const { player, wanted } = world;
  if (wanted.level === 0 || player.dead) {
    Object.assign(ped, { state: 'walk', edge: -1, target: null });
    return;
  }
  // The militia has no ticket.
  if (player.tram) {
    still(ped);
    return;
  }
  const aim = player.car ?? player;
  const away = dist(ped.x, ped.y, aim.x, aim.y);
  if (away > 420 && backToCar(world, ped)) return;
  const sees = away < 230 && world.city.losClear(ped.x, ped.y, aim.x, aim.y);
  ped.a = Math.atan2(aim.y - ped.y, aim.x - ped.x);
  if (wanted.level >= 3 && sees && away > 60 && ped.weapon) {
    still(ped);
    fireWeapon(world, ped, ped.a, false);
    return;
  }
  if (player.car) {
    if (away > 44) moveTo(world, ped, aim.x, aim.y, ped.run);
    else {
      still(ped);
      // Holding needs the car below 24 and an officer within 44. Several officers add to
      // world.held in the same step, so it grows faster with more of them; on foot each adds 1.6
      // times as much.
      if (Math.hypot(aim.vx, aim.vy) < 24) world.held += dt;
    }
    return;
  }
  if (away > 15) moveTo(world, ped, aim.x, aim.y, ped.run);
  else {
    still(ped);
    world.held += dt * 1.6;
  }
}

function backToCar(world: World, ped: Ped): boolean {
  // The search ends at 360, below the 400 at which pedEnter gives up, so a car found here is not
  // dropped at once.
  const car = world.cars.find(
    (one) => one.m.police && !one.dead && !one.removed && one.driver === null && dist(one.x, one.y, ped.x, ped.y) < 360,
  );
  if (!car) return false;
  Object.assign(ped, { state: 'enter', goalCar: car });
  return true;
}

export function pedEnter(world: World, ped: Ped, _dt: number): void {
  const car = ped.goalCar;
  if (!car || car.removed || car.dead) {
    ped.state = 'idle';
    still(ped);
    return;
  }
  const away = dist(ped.x, ped.y, car.x, car.y);
  // Half the longer side plus 12: a car 40 long can be boarded from 32 away. At the door the ped
  // waits until the car is below 30.
  if (away <= Math.max(car.m.W, car.m.L) / 2 + 12) {
    still(ped);
    if (Math.hypot(car.vx, car.vy) >= 30) return;
    world.putIn(ped, car, car.driver === null);
    // An officer who takes the wheel of a police car puts it back on duty, as its ai was set to
    // 'none' when the crew got out.
    if (ped.cop && car.driver === ped && car.m.police) car.ai = { mode: world.wanted.level > 0 ? 'police' : 'traffic' };
    world.emit('pedBoard', { ped, car });
    return;
  }
  if (away > 400) {
    ped.state = 'idle';
    still(ped);
    return;
  }
  moveTo(world, ped, car.x, car.y, ped.run * 0.8);
}
