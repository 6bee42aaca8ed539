/*
 * Places the boat and the buggy, lets the player in and out, and turns gas and wheel into motion,
 * crashes, tilt and shots. The Vehicle record holds the state between steps: speed is the pace
 * along the nose, while vel is the real motion and is drawn towards it by grip, which makes the
 * vehicle slide. In each step the body is moved first, then its box is renewed, and only then are
 * people and props tested against that box. While driving, the driver's position and velocity are
 * overwritten from the vehicle. player.vehicle and vehicle.driver are set and cleared together.
 */
import { aimDir, boxOf, eye, obstaclesFor } from './bodies.ts';
import { damageNpc, noise } from './damage.ts';
import type { Game } from './game.ts';
import { dropHeld } from './held.ts';
import { clamp, forward, lerp, type Vec, vadd, vec } from './math.ts';
import { damageProp } from './phys.ts';
import type { Command, Vehicle, VehicleSpec } from './records.ts';
import { GRAVITY, NPCS, PR } from './tables.ts';
import { fireBullet } from './weapons.ts';

/**
 * half is half the side of a square box that does not turn with yaw; height is full, measured up
 * from pos.y. landMax differs from max only for the boat, which manages 8 ashore instead of 19.
 */
export const SPEC = {
  airboat: { half: 1.25, height: 1, eye: 1.5, accel: 15, max: 19, landMax: 8, rev: 5, turn: 1.7, water: true },
  buggy: { half: 1.3, height: 1.3, eye: 1.45, accel: 12, max: 21, landMax: 21, rev: 6, turn: 1.9, water: false },
} as const;

export function makeVehicle(game: Game, { type, x, z, yaw, locked = false }: VehicleSpec): Vehicle {
  // The boat starts 0.25 under the surface, the depth stepVehicle holds it at, so it does not bob
  // at first. The huge negative level makes the buggy's maximum below fall to the ground height.
  const level = SPEC[type].water ? game.world.waterAt(x, z) - 0.25 : -1e9;
  const pos = vec(x, Math.max(level, game.world.spawnY(x, z)), z);
  const { half, height } = SPEC[type];
  const vehicle: Vehicle = {
    kind: 'vehicle',
    id: game.id('v'),
    type,
    pos,
    vel: vec(),
    yaw,
    speed: 0,
    tilt: { p: 0, r: 0 },
    locked,
    driver: undefined,
    enterT: 0,
    box: boxOf(pos, half, height, {}),
    onGround: true,
    wet: false,
    cool: 0,
    turret: 0,
  };
  // Lets a search through obstacles recognise this box as the vehicle's own; leaveVehicle filters
  // by it.
  vehicle.box.ref = vehicle;
  return vehicle;
}

export function enterVehicle(game: Game, vehicle: Vehicle): void {
  const { player } = game;
  if (vehicle.locked) {
    game.sound('use_deny', vehicle.pos);
    return;
  }
  if (player.held) dropHeld(game, false);
  player.vehicle = vehicle;
  vehicle.driver = player;
  vehicle.enterT = game.time;
  // Yaw must match at the start, because stepVehicle later adds only the change of heading to the
  // driver's view.
  Object.assign(player, { flashlight: false, yaw: vehicle.yaw, pitch: 0, ducked: false });
  game.flags[`vehicle:${vehicle.type}`] = 1;
  game.sound('vehicle_in', vehicle.pos);
}

/** Gets out on the side where there is room. */
export function leaveVehicle(game: Game): void {
  const { player, world } = game;
  // To be called only while the player sits in a vehicle.
  const vehicle = player.vehicle!;
  const { half } = SPEC[vehicle.type];
  // Too early an exit is ignored silently, so the press that got the player in does not throw him
  // out again.
  if (game.time - vehicle.enterT < 0.4) return;
  for (const angle of [Math.PI / 2, -Math.PI / 2, Math.PI, 0]) {
    const way = forward(vehicle.yaw + angle);
    // Far enough to clear even a corner of the square box: for the buggy 1.95 + 0.32 + 0.15 =
    // 2.42, while its corner lies 1.84 from the middle.
    const spot = vadd(vehicle.pos, way, half * 1.5 + PR + 0.15);
    const ground = Math.max(
      world.surfaceAt(spot.x, spot.z, vehicle.pos.y + 0.9, PR),
      world.waterAt(spot.x, spot.z) - 1.2,
    );
    // At most 1.5 below the vehicle; over a deeper drop the player falls the rest. The 0.02 keeps
    // him from starting inside the floor.
    spot.y = Math.max(ground, vehicle.pos.y - 1.5) + 0.02;
    if (
      world.overlaps(
        spot.x,
        spot.y + 0.05,
        spot.z,
        PR,
        1.7,
        PR,
        obstaclesFor(game, player, { npcs: true }).filter(({ ref }) => ref !== vehicle),
      )
    )
      continue;
    player.pos = spot;
    player.vel = vec(vehicle.vel.x * 0.3, 0, vehicle.vel.z * 0.3);
    player.vehicle = undefined;
    vehicle.driver = undefined;
    game.sound('vehicle_out', vehicle.pos);
    return;
  }
  // All four sides are blocked, so the player stays seated.
  game.sound('use_deny');
}

export function stepVehicles(game: Game, dt: number, input: Command): void {
  for (const vehicle of game.vehicles) stepVehicle(game, vehicle, dt, input);
}

export function stepVehicle(game: Game, vehicle: Vehicle, dt: number, input: Command): void {
  const { world } = game;
  const { half, height, accel, max, landMax, rev, turn, water } = SPEC[vehicle.type];
  const { pos, vel, driver } = vehicle;
  // Without a living driver the vehicle coasts, which is why stepVehicles can hand the same input
  // to all of them.
  const [gas, wheel] = driver && !driver.dead ? [input.fwd, input.side] : [0, 0];
  const level = world.waterAt(pos.x, pos.z);
  const ground = world.surfaceAt(pos.x, pos.z, pos.y + 0.6, half * 0.6);
  const afloat = water && level > ground && pos.y < level + 0.15;
  vehicle.wet = afloat;
  const holds = vehicle.onGround || afloat;
  const most = afloat || !water ? max : landMax;
  let { speed } = vehicle;
  if (holds) {
    // The push fades towards the top speed: the buggy at 10.5 of 21 gains 6 a second instead of
    // 12.
    if (gas > 0) speed += accel * gas * dt * (1 - Math.max(0, speed) / most);
    else if (gas < 0) speed += (speed > 0 ? -accel * 1.3 : -rev) * dt;
    else speed *= Math.exp(-(afloat ? 0.35 : 0.8) * dt);
    // On land the boat's hull brakes it.
    if (speed > most) speed += (most - speed) * Math.min(1, 2.5 * dt);
    // Limited by max and not by most, so a boat running ashore at 19 slows down gradually instead
    // of dropping to 8 at once.
    speed = clamp(speed, -rev, max);
    if (input.jump && driver && !afloat) speed *= Math.exp(-3.5 * dt);
    // No turning at rest, full turning from speed 5, and reversed when backing.
    const by = -wheel * turn * dt * clamp(speed / 5, -1, 1) * (afloat ? 1 : 0.92);
    vehicle.yaw += by;
    if (driver) driver.yaw += by;
  }
  const ahead = forward(vehicle.yaw);
  // The exponent keeps the slide alike at any frame rate. Water holds less than ground, and in the
  // air grip is 0, so the flight keeps its direction.
  const grip = holds ? 1 - Math.exp(-(afloat ? 2.4 : 7) * dt) : 0;
  vel.x = lerp(vel.x, ahead.x * speed, grip);
  vel.z = lerp(vel.z, ahead.z * speed, grip);
  if (afloat) {
    const rise = level - 0.25 - pos.y;
    vel.y = lerp(vel.y, rise * 6, 1 - Math.exp(-8 * dt));
  } else vel.y -= GRAVITY * dt;
  // A copy, since moveBox changes pos itself and climb needs the old height.
  const before = { ...pos };
  // Loose props are left out of the obstacles here so that sweep can knock them away.
  const extra = obstaclesFor(game, vehicle, { skipLight: true, reach: 4 }).filter(({ ref }) => !isLoose(ref, speed));
  const moved = world.moveBox(pos, half, height, vec(vel.x * dt, vel.y * dt, vel.z * dt), extra, { step: 0.5 });
  // Must be read before onGround is overwritten.
  const wasInAir = !vehicle.onGround && !afloat;
  vehicle.onGround = moved.ground;
  if (moved.ground) {
    const climb = (pos.y - before.y) / Math.max(dt, 0.001);
    if (wasInAir && vel.y < -5) {
      game.sound('vehicle_land', pos);
      game.emit({ type: 'shake', amount: 0.25, dur: 0.3 });
    }
    // Over the edge of a ramp it goes on as it came.
    vel.y = clamp(climb, 0, 9);
  }
  if (moved.x || moved.z) {
    const lost = Math.hypot(vel.x * (moved.x ? 1 : 0), vel.z * (moved.z ? 1 : 0));
    if (lost > 6) game.sound('vehicle_hit', pos);
    if (moved.x) vel.x *= -0.15;
    if (moved.z) vel.z *= -0.15;
    // Speed 20 with 18 lost is a head-on crash and leaves 3; with 5 lost it is a scrape and leaves
    // 18.6.
    vehicle.speed = speed * (lost > Math.abs(speed) * 0.7 ? 0.15 : 0.93);
  } else vehicle.speed = speed;
  const slope =
    (world.heightFieldAt(pos.x + ahead.x, pos.z + ahead.z, 0.2, pos.y + 1) -
      world.heightFieldAt(pos.x - ahead.x, pos.z - ahead.z, 0.2, pos.y + 1)) /
    2;
  // A slope of 2 or more is taken for a wall or an edge; then, as in the air, the nose follows the
  // vertical speed.
  const lean = vehicle.onGround && Math.abs(slope) < 2 ? slope : vel.y * 0.03;
  vehicle.tilt.p = lerp(vehicle.tilt.p, clamp(-lean, -0.6, 0.6), Math.min(1, 6 * dt));
  vehicle.tilt.r = lerp(vehicle.tilt.r, wheel * clamp(speed / 40, -0.3, 0.3), Math.min(1, 5 * dt));
  Object.assign(vehicle.box, {
    x1: pos.x - half,
    x2: pos.x + half,
    y1: pos.y,
    y2: pos.y + height,
    z1: pos.z - half,
    z2: pos.z + half,
  });
  if (Math.abs(speed) > 2.5) {
    runOver(game, vehicle, Math.abs(speed));
    sweep(game, vehicle, Math.abs(speed));
  }
  if (!driver) return;
  driver.pos = vec(pos.x, pos.y + 0.3, pos.z);
  driver.vel = { ...vel };
  driver.onGround = true;
  driver.waterLevel = 0;
  vehicle.cool -= dt;
  if (input.fire1 && vehicle.cool <= 0) fire(game, vehicle);
  if (Math.abs(speed) > 4) noise(game, pos, 26, driver);
}

/** At speed, what is loose is no wall but something to drive through. */
const isLoose = (ref: object | undefined, speed: number): boolean => {
  const prop = ref as { kind?: string; frozen?: boolean; mass?: number } | undefined;
  return prop?.kind === 'prop' && !prop.frozen && Math.abs(speed) > 4 && (prop.mass ?? 0) < 90;
};

function sweep(game: Game, vehicle: Vehicle, speed: number): void {
  const { box } = vehicle;
  const dir = forward(vehicle.yaw + (vehicle.speed < 0 ? Math.PI : 0));
  for (const prop of game.props) {
    const { box: other } = prop;
    if (
      prop.dead ||
      prop.frozen ||
      other.x2 < box.x1 ||
      other.x1 > box.x2 ||
      other.z2 < box.z1 ||
      other.z1 > box.z2 ||
      other.y2 < box.y1 ||
      other.y1 > box.y2
    )
      continue;
    // Speed 10 does 30 damage, more than a crate's 25 hp.
    damageProp(game, prop, speed * 3, {
      type: 'crush',
      attacker: vehicle,
      dir,
      impulse: prop.mass * speed * 0.9,
      lift: 2.5,
    });
    prop.moved = true;
  }
}

export function runOver(game: Game, vehicle: Vehicle, speed: number): void {
  const { box } = vehicle;
  const dir = forward(vehicle.yaw + (vehicle.speed < 0 ? Math.PI : 0));
  // Goes through a copy, so the list may change while damage is dealt.
  for (const npc of [...game.npcs]) {
    const { flying, height } = NPCS[npc.type];
    const { x, y, z } = npc.pos;
    // The pause of 0.6 s stops one pass from hitting the same body in every step.
    if (!npc.alive || flying || height > 3 || game.time - npc.runOverT < 0.6) continue;
    if (
      x < box.x1 - 0.4 ||
      x > box.x2 + 0.4 ||
      z < box.z1 - 0.4 ||
      z > box.z2 + 0.4 ||
      y > box.y2 ||
      y + height < box.y1
    )
      continue;
    npc.runOverT = game.time;
    // Friends and essential people are pushed aside unhurt.
    if (npc.team === 'rebel' || npc.essential) {
      npc.vel = vadd(npc.vel, dir, 4);
      npc.knockT = 0.3;
      continue;
    }
    damageNpc(game, npc, speed * 9, { type: 'crush', attacker: vehicle, dir, force: 6 });
    game.sound('vehicle_hit', npc.pos);
  }
}

/** The gun on the buggy shoots where the driver looks; the airboat has none, only a driver with a strong will. */
export function fire(game: Game, vehicle: Vehicle): void {
  const { driver } = vehicle;
  if (vehicle.type !== 'buggy' || !driver) return;
  vehicle.cool = 0.14;
  const from: Vec = eye(driver);
  const dir = aimDir(driver);
  game.sound('fire_buggy');
  game.flags.firedAt = game.time;
  game.addDynLight(vadd(from, dir, 1.5), [0.6, 0.8, 1], 8, 0.06);
  // The bullet starts at the eyes to go where the driver looks; the muzzle point is separate and
  // sits 0.3 lower.
  const muzzle = vadd(vadd(from, dir, 1.4), vec(0, -0.3, 0));
  fireBullet(game, { attacker: vehicle, weapon: 'buggy', damage: 16, from, dir, spread: 0.012, muzzle });
}
export { makeVehicle as make, stepVehicle as step };
