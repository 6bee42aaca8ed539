/*
 * Keeps the account of the player's crimes and of the harm done in the streets. Each crime adds
 * heat, enough heat raises the wanted level through setWanted, and updateWanted lets that level
 * fall step by step while no policeman sees the player. Deaths, sunken cars, fright, pickups,
 * garages and particles are settled here as well. The state lives in the world that is passed in,
 * and results are announced through its events. Functions that take dt advance their timers by
 * that many seconds.
 */
import { dist, dist2, type Spot } from './core.ts';
import { PICKUPS, WEAPONS } from './people.ts';
import type { Car, Entity, Ped, Pickup } from './records.ts';
import type { World } from './world.ts';

/** Seconds out of sight after which a level is forgotten. */
export const COOL = [0, 9, 11, 14, 18, 24];
/** The heat at which each level begins. */
export const LEVELS = [0, 1, 4, 8, 15, 25];
/**
 * Heat for a crime that was seen; a kind not listed adds nothing. Three seen kills make 3.9 and
 * stay at level 1, the fourth makes 5.2 and brings level 2.
 */
const heats: Readonly<Record<string, number>> = {
  shoot: 0.12,
  hit: 0.35,
  steal: 0.34,
  kill: 1.3,
  killcop: 3.6,
  copcar: 3,
  crash: 0.25,
  blast: 1,
};

const found: Entity[] = [];

/** Whoever drives has done it; what nobody saw counts half. */
export function crime(world: World, kind: string, x: number, y: number): void {
  const { wanted } = world;
  if (world.player.dead || world.player.invisible) return;
  // Once the player is wanted, a crime counts in full wherever the police are.
  const isSeen = wanted.level > 0 || copsSee(world, x, y, 420);
  wanted.heat += (heats[kind] ?? 0) * (isSeen ? 1 : 0.5);
  const level = LEVELS.findLastIndex((heat) => wanted.heat >= heat);
  if (level > wanted.level) setWanted(world, level);
}

export function setWanted(world: World, level: number): void {
  const { wanted } = world;
  const before = wanted.level;
  wanted.level = Math.max(0, Math.min(5, level));
  wanted.cool = 0;
  // A rise keeps the heat already gathered if it exceeds the new threshold; otherwise the heat is
  // set to the threshold itself. Going from level 0 to 1 with 0.3 gives 1, while going from 1 to 2
  // with 5.2 keeps 5.2.
  wanted.heat = Math.max(LEVELS[wanted.level]!, wanted.level > before ? wanted.heat : 0);
  wanted.flash = 2.4;
  if (wanted.level > before) world.emit('wantedUp', { level: wanted.level });
  if (wanted.level === 0 && before > 0) callOffPolice(world);
}

/**
 * Policemen on foot look for themselves, and those in a car look through the car, which needs a
 * living cop at the wheel. A police car driven by the player therefore sees nothing.
 */
export function copsSee(world: World, x: number, y: number, r: number): boolean {
  // In a tram everybody looks like everybody.
  if (world.player.tram) return false;
  const isNear = (one: Spot) => dist2(one.x, one.y, x, y) < r * r && world.city.losClear(one.x, one.y, x, y);
  return (
    world.peds.some((ped) => ped.cop && !ped.dead && !ped.car && isNear(ped)) ||
    world.cars.some((car) => car.m.police && !car.dead && car.driver?.cop === true && isNear(car))
  );
}

export function callOffPolice(world: World): void {
  world.held = 0;
  // Tagged policemen belong to a mission and keep their orders.
  for (const ped of world.peds)
    if (ped.cop && !ped.tag && (ped.state === 'chase' || ped.state === 'attack'))
      Object.assign(ped, { state: 'walk', target: null, edge: -1 });
  for (const car of world.cars)
    if (car.ai.mode === 'police') {
      car.ai = { mode: 'traffic' };
      car.siren = false;
    }
}

export function tankFire(world: World, car: Car): void {
  // A car that has never fired has no gunCool yet and counts as ready.
  if ((car.gunCool ?? 0) > 0) return;
  car.gunCool = 1.25;
  const [cos, sin] = [Math.cos(car.a), Math.sin(car.a)];
  // The shell starts 14 pixels beyond the nose, outside the tank's own length.
  const reach = car.m.L / 2 + 14;
  const [x, y] = [car.x + cos * reach, car.y + sin * reach];
  const shell = { kind: 'rocket', dmg: 190, radius: 96, life: 1.2, wid: 'tank', shell: true } as const;
  world.shots.push({ x, y, vx: cos * 620, vy: sin * 620, owner: car.driver, ownerCar: car, ...shell });
  world.fx.push({ t: 'flash', x, y, vx: 0, vy: 0, r: 20, life: 0.1, max: 0.1, a: car.a, big: true });
  world.event('cannon', x, y);
  car.vx -= cos * 30;
  car.vy -= sin * 30;
  scare(world, x, y, 400, 8);
  crime(world, 'shoot', x, y);
}

const steady = new Set(['guard', 'attack', 'hail', 'idle']);

export function scare(world: World, x: number, y: number, r: number, t: number): void {
  let scared = 0;
  for (const entity of world.near(x, y, r, found)) {
    // The search may return more than the circle holds, so the exact distance is checked again.
    if (entity.kind === 'tram' || dist2(entity.x, entity.y, x, y) > r * r) continue;
    if (entity.kind === 'car') {
      if (entity.driver && !entity.driver.isPlayer && entity.ai.mode === 'traffic') entity.ai.panic = 5;
      continue;
    }
    const isCalm = entity.isPlayer || entity.dead || entity.car || entity.cop || entity.gang || entity.tag;
    if (isCalm || steady.has(entity.state)) continue;
    entity.state = 'flee';
    // Up to three seconds of chance keep a crowd from calming down all at once.
    entity.fleeT = t + world.rng.range(0, 3);
    entity.flee = { x, y };
    scared++;
  }
  if (scared > 2) world.event('gasp', x, y);
}

export function killPed(world: World, ped: Ped, attacker: Ped | null, cause: string): void {
  // Who is dead already cannot die again, and who cannot be killed is not.
  if (ped.dead || ped.removed || (ped.isPlayer && world.god)) return;
  // Marked dead before any event goes out, so that a listener which calls killPed again is stopped
  // by the check above.
  Object.assign(ped, { dead: true, hp: 0, state: 'dead', deadT: 0, down: 0 });
  const { car } = ped;
  if (car) {
    world.leaveSeat(ped);
    Object.assign(ped, { x: car.x, y: car.y, hidden: true });
  }
  world.decal('blood', ped.x, ped.y, 7 + world.rng.range(0, 4));
  world.emit('kill', { victim: ped, attacker, cause, x: ped.x, y: ped.y });
  if (attacker?.isPlayer && ped !== attacker) crime(world, ped.cop ? 'killcop' : 'kill', ped.x, ped.y);
  if (ped.isPlayer) world.emit('wasted', { cause });
}

export function sinkCar(world: World, car: Car): void {
  if (car.removed) return;
  const people = [car.driver, ...car.pass].filter((ped) => ped !== null);
  const player = people.find((ped) => ped.isPlayer);
  for (const ped of people) {
    world.leaveSeat(ped);
    // Passengers vanish without killPed, so their drowning raises no kill event and adds no heat.
    if (!ped.isPlayer) world.removePed(ped);
  }
  const attacker = car.lastHit ?? player ?? null;
  world.event('splash', car.x, car.y, { big: true });
  world.emit('carDestroyed', { car, attacker, x: car.x, y: car.y, sunk: true });
  world.removeCar(car);
  if (!player) return;
  Object.assign(player, { x: car.x, y: car.y, vx: 0, vy: 0 });
  // An immortal player would be spared by killPed and left in the water, so he is set on the
  // nearest walkable ground within 2000 pixels instead.
  if (world.god) {
    const { city } = world;
    [player.x, player.y] = city.nearestPoint(car.x, car.y, (x, y) => city.walkable(x, y), 2000) ?? [car.x, car.y];
  } else killPed(world, player, null, 'drown');
}

export function skid(world: World, car: Car): void {
  const [cos, sin] = [Math.cos(car.a), Math.sin(car.a)];
  // Marks lie slightly inside the outline: a car 40 long and 18 wide leaves them 14 behind its
  // centre and 6 to either side.
  const back = -car.m.L / 2 + 6;
  const side = car.m.W / 2 - 3;
  for (const across of [-side, side])
    world.decal('skid', car.x + back * cos - across * sin, car.y + back * sin + across * cos, 2.2, car.a);
  if (!world.rng.chance(0.3)) return;
  const [x, y] = [car.x - (car.m.L / 2) * cos, car.y - (car.m.L / 2) * sin];
  world.fx.push({ t: 'smoke', x, y, vx: 0, vy: 0, r: 5, life: 0.6, max: 0.6, light: true });
}

export function updateWanted(world: World, dt: number): void {
  const { wanted } = world;
  wanted.flash = Math.max(0, wanted.flash - dt);
  if (wanted.level === 0) {
    wanted.heat = Math.max(0, wanted.heat - 0.2 * dt);
    return;
  }
  // One glimpse within 280 pixels starts the whole wait again. From level 5, an unseen player
  // needs 24, 18, 14, 11 and 9 seconds, a little over 76 in all.
  wanted.cool = copsSee(world, world.px, world.py, 280) ? 0 : wanted.cool + dt;
  if (wanted.cool <= COOL[wanted.level]!) return;
  wanted.level--;
  wanted.cool = 0;
  // Heat falls to the lower threshold along with the level; otherwise the next small crime would
  // bring the lost level straight back.
  wanted.heat = Math.min(wanted.heat, LEVELS[wanted.level]!);
  world.emit('wantedDown', { level: wanted.level });
  if (wanted.level === 0) callOffPolice(world);
}

export function updatePickups(world: World, dt: number): void {
  const { player } = world;
  for (const pickup of world.pickups) {
    if (!pickup.active) {
      if (pickup.respawn <= 0 || pickup.once) continue;
      pickup.t += dt;
      if (pickup.t > pickup.respawn) Object.assign(pickup, { active: true, t: 0 });
      continue;
    }
    if (player.dead || player.car?.m.boat) continue;
    if (dist(pickup.x, pickup.y, world.px, world.py) > (player.car ? 24 : 16)) continue;
    if (world.canTake && !world.canTake(pickup)) continue;
    // Switched off before it is handed over, so that listeners find it taken; t starts again for
    // the respawn.
    Object.assign(pickup, { active: false, t: 0 });
    takePickup(world, pickup);
  }
}

export function takePickup(world: World, pickup: Pickup): void {
  const { player } = world;
  const { weapon } = PICKUPS[pickup.type] ?? {};
  if (weapon) {
    player.weapons[weapon] = (player.weapons[weapon] ?? 0) + WEAPONS[weapon]!.pickup;
    // On foot the new weapon goes straight into the hand. In a car it replaces only bare fists.
    if (player.cur === 'fist' || !player.car) player.cur = weapon;
  }
  if (pickup.type === 'health') player.hp = player.maxHp;
  if (pickup.type === 'armor') player.armor = 100;
  if (pickup.type === 'bribe') setWanted(world, 0);
  world.event('pickup', pickup.x, pickup.y, { kind: pickup.type, pickup });
  world.emit('pickup', { pickup });
}

export function updateGarages(world: World, dt: number): void {
  const { car } = world.player;
  for (const g of Object.values(world.city.garages)) {
    const isInside =
      !!car &&
      !car.dead &&
      Math.abs(car.x - g.x) <= 22 &&
      Math.abs(car.y - g.y) <= 22 &&
      Math.hypot(car.vx, car.vy) < 60;
    // The inside flag allows one garage event per visit. It is cleared only when the car no longer
    // qualifies and no work is going on.
    if (isInside && g.busy <= 0 && !g.inside) {
      g.inside = true;
      world.emit('garage', { g, car });
    } else if (!isInside && g.inside && g.busy <= 0) g.inside = false;
    if (g.busy <= 0) continue;
    g.busy -= dt;
    if (g.busy > 0) continue;
    // The garage is emptied before garageDone goes out, so a listener can put it to work again at
    // once.
    g.busy = 0;
    const done = g.car as Car | null;
    g.car = null;
    world.emit('garageDone', { g, car: done });
  }
}

const mostParticles = 700;

export function updateFx(world: World, dt: number): void {
  for (const particle of world.fx) {
    particle.life -= dt;
    particle.x += particle.vx * dt;
    particle.y += particle.vy * dt;
  }
  // A new array is built only when something has expired, so nobody should hold on to world.fx
  // between ticks.
  if (world.fx.some(({ life }) => life <= 0)) world.fx = world.fx.filter(({ life }) => life > 0);
  // New particles are pushed at the end, so the oldest go first: of 705, the first five are
  // dropped.
  if (world.fx.length > mostParticles) world.fx.splice(0, world.fx.length - mostParticles);
  for (const text of world.texts) {
    text.t += dt;
    text.y -= 22 * dt;
  }
  if (world.texts.some(({ t }) => t > 1.6)) world.texts = world.texts.filter(({ t }) => t <= 1.6);
}
