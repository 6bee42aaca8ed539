/*
 * Moves cars, boats and people by one time step and keeps solid things apart. A car's world
 * velocity is split into forward and sideways speed, changed by pedals, drag, grip and steering,
 * and turned back before the position advances; walls and props then correct the result. People
 * move by the velocity already set on them and are pushed out of walls by the same geometry.
 * Contacts among cars, trams and people are settled in a separate pass over the world. The scratch
 * arrays are shared by the queries, so their contents hold only until the next one.
 */
import { SEG } from './city.ts';
import { carDamage, runOver } from './combat.ts';
import { carCircles, clamp, localOf } from './core.ts';
import { crime, sinkCar, skid } from './hazards.ts';
import type { Car, Entity, Ped, TramCar } from './records.ts';
import { bulk } from './street-things.ts';
import type { World } from './world.ts';

const found: number[] = [];
const near: Entity[] = [];

/** How a car answers its wheel, pedals and road. */
export function moveCar(world: World, car: Car, dt: number): void {
  const { m, ctl } = car;
  // An empty car is skipped once its speeds are exactly zero, which is why small remainders
  // further down are snapped to 0. Decay alone would only come near zero and the car would go on
  // being simulated.
  const isAsleep = !car.driver && !car.av && !car.vx && !car.vy;
  if (car.removed || isAsleep) return;
  const [cos, sin] = [Math.cos(car.a), Math.sin(car.a)];
  let fwd = car.vx * cos + car.vy * sin;
  let lat = -car.vx * sin + car.vy * cos;
  const isDriven = !car.dead && car.driver !== null && !(car.rolled && car.rolled > 0);
  const thr = isDriven ? ctl.thr : 0;
  const steer = isDriven ? ctl.steer : 0;
  // An empty, dead or overturned car brakes as if its handbrake were on, but only a driven one
  // also loses grip by it.
  const isHeld = ctl.hand || !isDriven;
  fwd += pull(car, fwd, thr) * dt;
  const drag = m.boat ? 26 : thr === 0 ? 34 : 6;
  const brake = isHeld && !m.boat ? (car.dead ? 240 : 330) : 0;
  // At dt 0.02 a car coasting at 100 loses 34 * 0.02 + 100 * 0.05 * 0.02 = 0.78. A loss larger
  // than the speed gives 0, so drag never reverses a car.
  const slow = (drag + brake) * dt + Math.abs(fwd) * (m.boat ? 0.25 : 0.05) * dt;
  fwd = Math.abs(fwd) <= slow ? 0 : fwd - Math.sign(fwd) * slow;
  const grip = m.grip * (ctl.hand && isDriven ? 0.28 : 1);
  lat *= Math.exp(-grip * dt);
  if (Math.abs(lat) < 0.5) lat = 0;
  // The spin eases towards the rate that steering asks for. The cap at 1 keeps a long step from
  // overshooting it.
  car.av += (turnRate(car, fwd, steer) - car.av) * Math.min(1, (ctl.hand ? 5 : 11) * dt);
  if (Math.abs(car.av) < 0.004) car.av = 0;
  tip(world, car, fwd, dt);
  car.a += car.av * dt;
  const [c, s] = [Math.cos(car.a), Math.sin(car.a)];
  // The body turns; what it was doing goes on in the old direction until the tyres have their say.
  const drift = m.boat ? 0.5 : 0.86;
  // The same two speeds are laid along the old heading and the new one. A car takes 86% from the
  // new, a boat only half, so a boat slides wider through a turn.
  const [wx, wy] = [fwd * cos - lat * sin, fwd * sin + lat * cos];
  const [tx, ty] = [fwd * c - lat * s, fwd * s + lat * c];
  car.vx = wx * (1 - drift) + tx * drift;
  car.vy = wy * (1 - drift) + ty * drift;
  car.x += car.vx * dt;
  car.y += car.vy * dt;
  car.fwd = car.vx * c + car.vy * s;
  car.lat = -car.vx * s + car.vy * c;
  if (!m.boat && (Math.abs(car.lat) > 62 || (ctl.hand && isDriven && Math.abs(fwd) > 120))) skid(world, car);
  if (m.boat && Math.abs(fwd) > 40) wake(world, car);
  hitWalls(world, car);
  hitProps(world, car);
  // Comes last because walls and props may have pushed the car back from where its speed had
  // carried it.
  if (!m.boat && world.city.isWater(car.x, car.y)) sinkCar(world, car);
}

function wake({ fx, rng }: World, { x, y, a, m, fwd }: Car): void {
  if (!rng.chance(0.5)) return;
  const side = rng.pick([-1, 1]);
  const [cos, sin] = [Math.cos(a), Math.sin(a)];
  const [px, py] = [x - cos * m.L * 0.45, y - sin * m.L * 0.45];
  const [vx, vy] = [-sin * side * 20, cos * side * 20];
  fx.push({ t: 'foam', x: px, y: py, vx, vy, r: 4 + fwd / 60, life: 1.3, max: 1.3 });
}

/**
 * Acceleration along the body. A pedal against the motion brakes at 420 whatever the model;
 * otherwise the engine fades linearly, to nothing at `m.max` forwards and at 32% of it in reverse.
 */
function pull({ m }: Car, fwd: number, thr: number): number {
  if (thr > 0) return fwd < -4 ? 420 * thr : m.acc * thr * Math.max(0, 1 - fwd / m.max) * 1.35;
  if (thr < 0) return fwd > 4 ? 420 * thr : m.acc * thr * Math.max(0, 1 + fwd / (m.max * 0.32));
  return 0;
}

/**
 * Spin in radians per second. A tank turns even while standing, but a boat or car needs speed, and
 * going backwards reverses the turn. The wheel lock shrinks with speed: at 190 the divisor is 1 +
 * 1 = 2, so 0.62 becomes 0.31 before the model's own factor.
 */
function turnRate({ m, ctl }: Car, fwd: number, steer: number): number {
  if (m.tank) return steer * 1.25;
  if (m.boat) return steer * m.turn * clamp(fwd / 60, -0.6, 1.7);
  const lock = (0.62 / (1 + (Math.abs(fwd) / 190) ** 1.5)) * m.turn * (ctl.hand ? 1.7 : 1);
  return (fwd / (m.L * 0.6)) * Math.tan(clamp(steer * lock, -1.1, 1.1));
}

/** Whoever turns a very small car very sharply sees it from below. */
function tip(world: World, car: Car, fwd: number, dt: number): void {
  if (car.mid !== 'klop') return;
  if (car.rolled && car.rolled > 0) {
    car.rolled -= dt;
    car.av *= 0.98;
    return;
  }
  // Spin times speed stands for the sideways force: 3 radians per second at 150 gives 450 and tips
  // it. While `rolled` runs down from 1.1 seconds, moveCar ignores the driver.
  if (Math.abs(car.av * fwd) < 430) return;
  car.rolled = 1.1;
  car.av = Math.sign(car.av) * 7;
  world.event('clank', car.x, car.y);
  carDamage(world, car, 6, null, 'tip');
}

const carWalls = SEG.BUILDING | SEG.FENCE | SEG.EDGE;
/**
 * Cars leave water out of their mask, so they can go over the bank and sink; boats are held in by
 * that same edge.
 */
const boatWalls = carWalls | SEG.WATER;

function hitWalls(world: World, car: Car): void {
  const { segXY, segKind, segHash } = world.city;
  const mask = car.m.boat ? boatWalls : carWalls;
  const reach = car.m.L / 2 + 4;
  segHash.query(car.x - reach, car.y - reach, car.x + reach, car.y + reach, found);
  if (!found.length) return;
  let impact = 0;
  for (const { x, y, r, o } of carCircles(car))
    for (const id of found) {
      if (!(segKind[id]! & mask)) continue;
      const push = away(x, y, r, segXY, id * 4);
      if (!push) continue;
      impact = Math.max(impact, bounce(car, push, o));
    }
  // Several circles may touch several walls in one step, but only the hardest contact counts as a
  // crash.
  if (impact > 60) crash(world, car, impact);
}

/** The way out of a wall: its direction and length. */
function away(
  x: number,
  y: number,
  r: number,
  xy: readonly number[],
  at: number,
): [nx: number, ny: number, depth: number] | undefined {
  // Finds the point of the segment nearest to the circle's centre. For a wall from (0, 0) to (100,
  // 0) and a circle of radius 10 at (40, 6), t is 0.4, the direction (0, 1) and the depth 4. A
  // centre exactly on the wall has no direction and gives no push.
  const [ax, ay] = [xy[at]!, xy[at + 1]!];
  const [dx, dy] = [xy[at + 2]! - ax, xy[at + 3]! - ay];
  const square = dx * dx + dy * dy;
  const t = square ? clamp(((x - ax) * dx + (y - ay) * dy) / square, 0, 1) : 0;
  const [px, py] = [x - ax - dx * t, y - ay - dy * t];
  const length = Math.hypot(px, py);
  return length >= r || length === 0 ? undefined : [px / length, py / length, r - length];
}

/** Pushes a car out and takes its speed into the wall; answers how hard that was. */
function bounce(car: Car, [nx, ny, depth]: readonly [number, number, number], o: number): number {
  car.x += nx * depth;
  car.y += ny * depth;
  // Speed towards the wall. A car already leaving it is still moved out, but keeps its velocity
  // and counts as no impact.
  const into = -(car.vx * nx + car.vy * ny);
  if (into <= 0) return 0;
  // The factor above 1 makes a small rebound: 100 into the wall becomes 18 away from it, while
  // speed along the wall is untouched.
  car.vx += nx * into * 1.18;
  car.vy += ny * into * 1.18;
  const lever = Math.cos(car.a) * ny - Math.sin(car.a) * nx;
  // `o` is how far along the body the contact lies, so a hit at the nose or tail spins the car and
  // one at its middle does not.
  car.av += clamp((lever * o * into) / 900, -2.5, 2.5);
  return into;
}

function crash(world: World, car: Car, impact: number, other?: Ped | null): void {
  // The damage is put down to the driver handed in, else to the player if he is at this wheel,
  // else to nobody. An impact of 160 costs (160 - 60) * 0.095 = 9.5.
  const driver = other ?? (car.driver?.isPlayer ? car.driver : null);
  carDamage(world, car, (impact - 60) * 0.095, driver, 'crash');
  world.event('crash', car.x, car.y, { impact });
  if (impact > 130)
    for (let at = 0; at < 4; at++) {
      const [vx, vy] = [world.rng.range(-60, 60), world.rng.range(-60, 60)];
      world.fx.push({ t: 'spark', x: car.x, y: car.y, vx, vy, r: 2, life: 0.35, max: 0.35 });
    }
}

function hitProps(world: World, car: Car): void {
  const { props } = world.city;
  const reach = car.m.L / 2 + 24;
  for (const id of world.city.propsNear(car.x, car.y, reach, found)) {
    const prop = props[id]!;
    const r = bulk[prop.type];
    if (r === undefined || prop.down) continue;
    const [along, across] = localOf(car, prop.x, prop.y);
    // The prop is a circle and the car a box: clamping the prop's centre to the box gives the
    // nearest point of the bodywork.
    const [x, y] = [clamp(along, -car.m.L / 2, car.m.L / 2), clamp(across, -car.m.W / 2, car.m.W / 2)];
    const [dx, dy] = [x - along, y - across];
    const gap = Math.hypot(dx, dy);
    if (gap >= r) continue;
    const speed = Math.hypot(car.vx, car.vy);
    // A lamp hit hard enough falls and lets the car through with 82% of its speed, instead of
    // bouncing it like other props.
    if (prop.type === 'lamp' && speed * car.m.mass > 75) {
      prop.down = true;
      prop.downA = Math.atan2(car.vy, car.vx);
      car.vx *= 0.82;
      car.vy *= 0.82;
      crash(world, car, 80);
      continue;
    }
    const [cos, sin] = [Math.cos(car.a), Math.sin(car.a)];
    // With the prop's centre inside the box there is no gap to take a direction from, so the car
    // is pushed out along its own length.
    const [ux, uy] = gap ? [dx / gap, dy / gap] : [along > 0 ? -1 : 1, 0];
    const impact = bounce(car, [ux * cos - uy * sin, ux * sin + uy * cos, r - gap], x);
    if (impact > 60) crash(world, car, impact);
  }
}

/** Nobody stands in anybody else. */
export function separate(world: World): void {
  for (const car of world.cars) {
    if (car.removed) continue;
    const isMoving = car.vx !== 0 || car.vy !== 0;
    for (const other of world.near(car.x, car.y, car.m.L / 2 + 62, near)) {
      if (other.kind === 'ped') {
        if (isMoving && !other.dead) shove(world, car, other);
      } else if (other.kind === 'tram') collide(world, car, other);
      else if (other.id > car.id && !other.removed && (isMoving || other.vx || other.vy)) collide(world, car, other);
    }
  }
}

function shove(world: World, car: Car, ped: Ped): void {
  if (ped.car || (ped.isPlayer && 'tram' in ped && ped.tram)) return;
  const [along, across] = localOf(car, ped.x, ped.y);
  const [deepAlong, deepAcross] = [car.m.L / 2 + 6 - Math.abs(along), car.m.W / 2 + 6 - Math.abs(across)];
  if (deepAlong <= 0 || deepAcross <= 0) return;
  runOver(world, car, ped);
  const [cos, sin] = [Math.cos(car.a), Math.sin(car.a)];
  // The shallower overlap is the shorter way out: 3 deep across and 20 along moves the person 3
  // sideways. `|| 1` picks a side for someone exactly on the centre line.
  const isSide = deepAcross < deepAlong;
  const push = isSide ? deepAcross * Math.sign(across || 1) : deepAlong * Math.sign(along || 1);
  ped.x += isSide ? -sin * push : cos * push;
  ped.y += isSide ? cos * push : sin * push;
}

function collide(world: World, one: Car, other: Car | TramCar): void {
  const reach = (one.m.L + other.m.L) / 2 + 2;
  if (Math.abs(one.x - other.x) > reach || Math.abs(one.y - other.y) > reach) return;
  const isCar = other.kind === 'car';
  // Inverse masses, with 0 for a tram, which makes it immovable. Masses 1 and 3 give shares 0.75
  // and 0.25 of the overlap, so the lighter car yields more.
  const [mine, theirs] = [1 / one.m.mass, isCar ? 1 / other.m.mass : 0];
  for (const a of carCircles(one))
    for (const b of carCircles(other)) {
      const [dx, dy] = [a.x - b.x, a.y - b.y];
      const gap = Math.hypot(dx, dy) || 0.01;
      const depth = a.r + b.r - gap;
      if (depth <= 0) continue;
      const [nx, ny] = [dx / gap, dy / gap];
      const share = mine / (mine + theirs);
      one.x += nx * depth * share;
      one.y += ny * depth * share;
      const own = -(one.vx * nx + one.vy * ny);
      // Closing speed of both together. `own` is the first car's part of it, and with at least
      // half of it that car is held to have caused the crash.
      const into = own + other.vx * nx + other.vy * ny;
      if (isCar) {
        other.x -= nx * depth * (1 - share);
        other.y -= ny * depth * (1 - share);
      }
      if (into <= 0) continue;
      const force = (into * 1.2) / (mine + theirs);
      one.vx += nx * force * mine;
      one.vy += ny * force * mine;
      one.av += clamp((a.o * into * (Math.cos(one.a) * ny - Math.sin(one.a) * nx)) / 1100, -2, 2) * share;
      if (isCar) {
        other.vx -= nx * force * theirs;
        other.vy -= ny * force * theirs;
        other.av -= clamp((b.o * into * (Math.cos(other.a) * ny - Math.sin(other.a) * nx)) / 1100, -2, 2) * (1 - share);
      }
      if (into > 55) touch(world, one, other, into, own >= into * 0.5);
    }
}

/** Whoever drove into the other one has done it: `isMine` when that was the first of them. */
function touch(world: World, one: Car, other: Car | TramCar, into: number, isMine: boolean): void {
  const isCar = other.kind === 'car';
  const share = isCar ? Math.min(1.4, other.m.mass / one.m.mass) : 1.2;
  crash(world, one, into * share, isCar && !isMine ? other.driver : null);
  if (!isCar) return;
  // Each side's damage grows with the weight of the other, up to 1.4 times, and is credited to the
  // other's driver when that one drove into it.
  crash(world, other, into * Math.min(1.4, one.m.mass / other.m.mass), isMine ? one.driver : null);
  const player = [one, other].find((car) => car.driver?.isPlayer);
  if (!player) return;
  const [struck, isAtFault] = player === one ? [other, isMine] : [one, !isMine];
  world.emit('crash', { car: player, other: struck });
  if (isAtFault && into > 90 && struck.m.police && struck.driver?.cop) crime(world, 'crash', one.x, one.y);
}

const footWalls = SEG.BUILDING | SEG.FENCE | SEG.WATER | SEG.EDGE;
const size = 6;

export function movePed(world: World, ped: Ped, dt: number): void {
  ped.cool = Math.max(0, ped.cool - dt);
  ped.hitCd = Math.max(0, ped.hitCd - dt);
  if (ped.hurtT) ped.hurtT = Math.max(0, ped.hurtT - dt);
  // A dead body goes on through the rest of the function, so it slides to a stop and still meets
  // walls.
  if (ped.dead) {
    ped.deadT += dt;
    const slow = Math.exp(-5 * dt);
    ped.vx *= slow;
    ped.vy *= slow;
  }
  if (ped.car) {
    [ped.x, ped.y] = [ped.car.x, ped.car.y];
    return;
  }
  if (ped.down > 0) {
    ped.down -= dt;
    ped.vx *= Math.exp(-3 * dt);
    ped.vy *= Math.exp(-3 * dt);
  }
  ped.blockedX = ped.blockedY = false;
  const speed = Math.hypot(ped.vx, ped.vy);
  if (speed < 1) return;
  ped.anim += speed * dt * 0.11;
  const [x, y] = [ped.x + ped.vx * dt, ped.y + ped.vy * dt];
  [ped.x, ped.y] = [x, y];
  const { segXY, segKind, segHash } = world.city;
  for (const id of segHash.query(x - size, y - size, x + size, y + size, found)) {
    if (!(segKind[id]! & footWalls)) continue;
    const push = away(ped.x, ped.y, size, segXY, id * 4);
    if (!push) continue;
    ped.x += push[0] * push[2];
    ped.y += push[1] * push[2];
    // Marks an axis only where the wall faces it and the person is walking into it: with a push of
    // (-1, 0) and a positive `vx`, `blockedX` is set. The velocity itself stays as it was.
    ped.blockedX ||= Math.abs(push[0]) > 0.4 && push[0] * ped.vx < 0;
    ped.blockedY ||= Math.abs(push[1]) > 0.4 && push[1] * ped.vy < 0;
  }
}
