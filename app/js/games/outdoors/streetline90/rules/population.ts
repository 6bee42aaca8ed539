/*
 * Keeps the streets around the player filled and clears away what is left behind. Three timers
 * pace the work: moving traffic and walkers, parked cars and boats, and the militia's answer to a
 * wanted player. Newcomers are placed in a ring out of sight and removed only well beyond it.
 * Parked cars are drawn from hashes of their spot instead of the random generator, so a spot gives
 * the same result again.
 */
import { dist, dist2, hash2, pointAt } from './core.ts';
import { GANGS, PEDS } from './people.ts';
import type { Car } from './records.ts';
import { callResidents } from './residents.ts';
import { crossing } from './streets.ts';
import { VEHICLES } from './vehicles.ts';
import type { World } from './world.ts';

const traffic = Object.entries(VEHICLES).filter(([, { often }]) => often > 0);
const people = Object.values(PEDS).filter(({ often }) => often);
/** Nobody appears where he can be seen, or stays where nobody looks. */
const rings = { cars: [1150, 1750, 2150], peds: [1000, 1500, 1850] } as const;
const usual = { cars: 24, peds: 34 };
/** Cars of the militia that look for the player, by the caps. */
const patrols = [0, 1, 2, 4, 5, 7];

function pickBy<Item>(world: World, list: readonly Item[], weight: (item: Item) => number): Item {
  // A weighted draw: with weights 2 and 6 and a draw of 0.5, `left` starts at 4, falls to 2 and
  // then to -4, so the second is taken. The first item serves if rounding leaves nothing below 0.
  let left = world.rng.next() * list.reduce((sum, item) => sum + weight(item), 0);
  return list.find((item) => (left -= weight(item)) < 0) ?? list[0]!;
}

export function populate(world: World, dt: number): void {
  const { timers } = world;
  timers.street -= dt;
  if (timers.street <= 0) {
    timers.street = 0.3;
    forget(world);
    if (world.density > 0) {
      addCars(world);
      addPeds(world);
    }
  }
  timers.parked -= dt;
  if (timers.parked <= 0 && world.density > 0) {
    timers.parked = 1.1;
    parkCars(world);
    moorBoats(world);
    callResidents(world);
  }
  timers.police -= dt;
  if (timers.police <= 0) {
    timers.police = 1.6;
    if (world.wanted.level > 0 && !world.player.dead) dispatch(world);
  }
}

function forget(world: World): void {
  const { px, py } = world;
  for (const car of world.cars) {
    if (car.persist || car === world.player.car || car.driver?.persist) continue;
    const away = dist(car.x, car.y, px, py);
    // `restOf` stands first so that its clock also runs for cars near the player. One stuck for
    // over 45 seconds goes as soon as it is more than 860 away.
    const isStuck = restOf(world, car) > 45 && away > 860;
    // A car the player has used is kept longer, up to 2150 * 1.6 = 3440.
    if (away > rings.cars[2] * (car.touched ? 1.6 : 1) || isStuck) world.removeCar(car);
  }
  for (const ped of world.peds) {
    if (ped.persist || ped.isPlayer || ped.car) continue;
    const away = dist(ped.x, ped.y, px, py);
    if (away > rings.peds[2] || (ped.dead && ped.deadT > (ped.hidden ? 0 : 40))) world.removePed(ped);
  }
}

/** Seconds for which a car of the street has not got on. */
function restOf({ time }: World, { x, y, ai, driver }: Car): number {
  // The anchor moves only when the car is more than 30 from it, so creeping back and forth in a
  // jam still counts as standing.
  if (!driver || ai.mode !== 'traffic' || !ai.rest || dist2(x, y, ai.rest.x, ai.rest.y) > 30 ** 2)
    ai.rest = { x, y, t: time };
  return time - ai.rest.t;
}

function addCars(world: World): void {
  const { city, rng, px, py } = world;
  const moving = world.cars.filter(({ ai, driver }) => driver && ai.mode === 'traffic').length;
  if (moving >= usual.cars * world.density * world.rush) return;
  for (let attempt = 0; attempt < 3; attempt++)
    world.ringPoint(px, py, rings.cars[0], rings.cars[1], (x, y) => {
      const near = city.net.nearestLane(x, y, undefined, 200);
      if (!near) return null;
      const lane = city.net.lanes[near.lane]!;
      // Leaves out slow lanes and both ends of a lane, where a new car would appear right at a
      // junction.
      if (lane.speed < 80 || near.s < 70 || near.s > lane.len - 60) return null;
      const [lx, ly, a] = pointAt(lane.pts, lane.cum, near.s);
      // Checked again because snapping to the lane may have brought the point closer to the
      // player.
      if (dist(lx, ly, px, py) < rings.cars[0] || world.cars.some((car) => dist2(car.x, car.y, lx, ly) < 120 ** 2))
        return null;
      const [mid, model] = pickBy(world, traffic, ([, { often }]) => often);
      const car = world.spawnCar(mid, lx, ly, a, {
        mode: 'traffic',
        driver: model.police ? 'cop' : model.mark === 'medic' ? 'medic' : true,
      });
      car.ai.lane = near.lane;
      const speed = lane.speed * 0.7;
      // It starts at 70% of the lane's speed, already rolling, so it does not hold up those
      // behind.
      Object.assign(car, { vx: Math.cos(a) * speed, vy: Math.sin(a) * speed });
      if (rng.chance(0.3)) world.putIn(world.spawnPed('civ', lx, ly), car, false);
      return true;
    });
}

function addPeds(world: World): void {
  const { city, px, py } = world;
  const count = world.peds.filter(({ state }) => state === 'walk' || state === 'flee').length;
  if (count >= usual.peds * world.density) return;
  // In the first second the street is filled at once, from 60 away; later only a few are tried,
  // beyond 1000.
  const isFirst = world.time < 1;
  for (let attempt = 0; attempt < (isFirst ? 30 : 4); attempt++)
    world.ringPoint(px, py, isFirst ? 60 : rings.peds[0], rings.peds[1], (x, y) => {
      const near = city.net.nearestWalk(x, y, 240);
      if (!near || city.net.walkEdges[near.edge]!.over) return null;
      const { pts, cum } = city.net.walkEdges[near.edge]!;
      const [wx, wy] = pointAt(pts, cum, near.s);
      if (!city.walkable(wx, wy)) return null;
      const gang = GANGS.find(({ home: [column, row] }) => dist(...middleOf(column, row), wx, wy) < 1500);
      // Within 1500 of the middle of a gang's home block, 45% of newcomers belong to it.
      const type = gang && world.rng.chance(0.45) ? gang.ped : pickBy(world, people, ({ often }) => often ?? 0).id;
      const ped = world.spawnPed(type, wx, wy);
      Object.assign(ped, { edge: near.edge, along: near.s });
      return true;
    });
}

const middleOf = (column: number, row: number): [number, number] => {
  const [[ax, ay], [bx, by]] = [crossing(column, row), crossing(column + 1, row + 1)];
  return [(ax + bx) / 2, (ay + by) / 2];
};

/** A car stands at the kerb because somebody lives there, so it is there again tomorrow. */
function parkCars(world: World): void {
  const { city, px, py } = world;
  for (const [id, { x, y, a }] of city.spots.entries()) {
    if (Math.abs(x - px) > 1500 || Math.abs(y - py) > 1500 || world.parkedAt.has(id)) continue;
    // At density 1 about 24% of the spots are used; above 1.4 the share stays at 33.6%. The hash
    // depends on the spot alone, so the same ones are chosen each time.
    if (hash2(id, 3, 7) > 0.24 * Math.min(1.4, world.density)) continue;
    if (world.time > 2 && dist2(x, y, px, py) < 1000 ** 2) continue;
    const usualCars = traffic.filter(([, m]) => !m.kind && !m.police && m.mark !== 'taxi');
    const [mid, m] = usualCars[Math.floor(hash2(id, 5, 9) * usualCars.length)]!;
    // Rarer models leave more spots empty: with `often` at 96 the limit is 120 of 240, so about
    // half stay.
    if (hash2(id, 6, 2) * 240 > m.often + 24) continue;
    // Marked before the test for space, so a spot that is occupied now is not tried again on the
    // next round.
    world.parkedAt.add(id);
    if (world.cars.some((car) => dist2(car.x, car.y, x, y) < 56 ** 2)) continue;
    const color = m.colors[Math.floor(hash2(id, 1, 4) * m.colors.length)]!;
    world.spawnCar(mid, x, y, a, { parked: true, spot: id, color });
  }
}

/** Boats lie at their piers; in every third swan somebody is already pedalling. */
function moorBoats(world: World): void {
  const { city, px, py, parkedAt } = world;
  for (const [at, { mid, x, y, a }] of city.moorings.entries()) {
    // Moorings are numbered after the parking spots, so both can share `parkedAt` without
    // clashing.
    const spot = city.spots.length + at;
    const away = dist2(x, y, px, py);
    if (parkedAt.has(spot) || away > 1700 ** 2 || (world.time > 2 && away < 1000 ** 2)) continue;
    parkedAt.add(spot);
    const isOut = mid === 'lebed' && at % 3 === 1;
    const boat = world.spawnCar(mid, x, y, a, { parked: !isOut, spot, ...(isOut && { driver: true, mode: 'paddle' }) });
    if (isOut) world.putIn(world.spawnPed('civ', x, y), boat, false);
  }
}

/** The militia comes from somewhere; who walks past takes part. */
function dispatch(world: World): void {
  const { city, px, py, wanted } = world;
  const hunting = world.cars.filter((car) => car.ai.mode === 'police' && dist(car.x, car.y, px, py) < 2600).length;
  // Militia on foot join in before the checks below, so one who sees the player gives chase even
  // when no car is sent.
  for (const ped of world.peds)
    if (
      ped.cop &&
      ped.state === 'walk' &&
      !ped.car &&
      dist(ped.x, ped.y, px, py) < 420 &&
      city.losClear(ped.x, ped.y, px, py)
    )
      Object.assign(ped, { state: 'chase', target: world.player });
  // Where nobody has seen him for a while, nobody is sent, and whoever still looks for him gives up.
  if (wanted.cool > 4) {
    // Cars within 560 keep hunting; those farther off go back to ordinary traffic and become free
    // for a later call.
    for (const car of world.cars)
      if (car.ai.mode === 'police' && dist(car.x, car.y, px, py) > 560) {
        car.ai = { mode: 'traffic' };
        car.siren = false;
      }
    return;
  }
  if (hunting >= patrols[wanted.level]!) return;
  // A patrol already on the road within 1800 is turned round before a new one is made. At most one
  // car joins per call, so the numbers grow over several rounds.
  const free = world.cars.find(
    (car) => car.m.police && car.driver?.cop && car.ai.mode === 'traffic' && dist(car.x, car.y, px, py) < 1800,
  );
  if (free) {
    free.ai = { mode: 'police' };
    return;
  }
  world.ringPoint(px, py, 1100, 1600, (x, y) => {
    const near = city.net.nearestLane(x, y, Math.atan2(py - y, px - x), 260);
    if (!near) return null;
    const lane = city.net.lanes[near.lane]!;
    const [lx, ly, a] = pointAt(lane.pts, lane.cum, near.s);
    if (
      lane.speed < 80 ||
      dist(lx, ly, px, py) < 900 ||
      world.cars.some((car) => dist2(car.x, car.y, lx, ly) < 110 ** 2)
    )
      return null;
    const { level } = wanted;
    // At level 5 the second draw follows a failed first: 40% `kulak`, then half of the remaining
    // 60%, so 30% `bobik` and 30% `militia`.
    const mid =
      level >= 5 && world.rng.chance(0.4) ? 'kulak' : level >= 3 && world.rng.chance(0.5) ? 'bobik' : 'militia';
    const crew = level >= 4 ? 'omon' : 'cop';
    const car = world.spawnCar(mid, lx, ly, a, { mode: 'police', driver: crew });
    world.putIn(world.spawnPed(crew, lx, ly), car, false);
    if (mid === 'kulak') world.putIn(world.spawnPed(crew, lx, ly), car, false);
    car.ai.lane = near.lane;
    return true;
  });
}
