/*
 * Turns one step of input into actions of the player on foot, in a car or in a tram. Weapon choice
 * comes first and works in all three; then exactly one of the modes runs. Walking and driving only
 * set velocity or controls here, and the movement itself happens elsewhere.
 */
import { fireWeapon } from './combat.ts';
import { dist, localOf, wrapAngle } from './core.ts';
import { crime, tankFire } from './hazards.ts';
import { WEAPON_ORDER, WEAPONS } from './people.ts';
import type { Car, Input, Player, TramCar } from './records.ts';
import type { World } from './world.ts';

/** What the keys do to whoever is played. */
export function stepPlayer(world: World, dt: number, input: Input) {
  const { player } = world;
  if (player.dead) return;
  chooseWeapon(player, input);
  if (player.tram) return rideTram(world, player, input);
  if (player.car) drive(world, player, player.car, input);
  else walk(world, player, input, dt);
}

function chooseWeapon(player: Player, { next, prev, slot }: Input): void {
  const owned = WEAPON_ORDER.filter((id) => id === 'fist' || player.weapons[id]);
  // A weapon that has run out gives way to the fist before its index is looked up, since a missing
  // one would give -1.
  if (player.cur !== 'fist' && !player.weapons[player.cur]) player.cur = 'fist';
  const at = owned.indexOf(player.cur);
  // Adding length - 1 steps back without going negative: with three weapons, back from 0 is (0 +
  // 2) % 3 = 2.
  if (next || prev) player.cur = owned[(at + (next ? 1 : owned.length - 1)) % owned.length]!;
  // Slots count from 1; 0 means no key and changes nothing.
  const wanted = WEAPON_ORDER[slot - 1];
  if (slot && wanted && owned.includes(wanted)) player.cur = wanted;
}

function walk(world: World, player: Player, input: Input, dt: number): void {
  if (player.down > 0) return;
  const across = Number(input.right) - Number(input.left);
  const along = Number(input.down) - Number(input.up);
  const speed = input.walk ? player.speed : player.run;
  let pace = 0;
  if (input.scheme === 'turn') {
    player.a = wrapAngle(player.a + across * 3.6 * dt);
    // In this scheme left and right only turn the body, and walking backwards goes at half speed.
    pace = -along * (along > 0 ? speed * 0.5 : speed);
  } else if (across || along) {
    const bearing = Math.atan2(along, across);
    player.a = wrapAngle(player.a + wrapAngle(bearing - player.a) * Math.min(1, 16 * dt));
    // Speed drops while the body still faces away from the wanted direction, but not below 30%, so
    // a full reversal does not stop him.
    pace = speed * Math.max(0.3, Math.cos(wrapAngle(bearing - player.a)));
  }
  player.vx = Math.cos(player.a) * pace;
  player.vy = Math.sin(player.a) * pace;
  player.state = pace ? 'walk' : 'idle';
  if (input.enter) getIn(world, player);
  else if (input.fire) fireWeapon(world, player, world.aimAssist(player), false);
}

/** Into whatever is nearest: a car, a boat at the bank, a tram that stands. */
export function getIn(world: World, player: Player): boolean {
  const car = world.nearestCarFor(player, 34) ?? world.nearestCarFor(player, 66, true);
  const tram = nearestTram(world, player);
  // A car within 45 is preferred to a tram; one farther off, such as a boat found by the wider
  // search, loses to it.
  if (tram && (!car || dist(car.x, car.y, player.x, player.y) > 45)) {
    player.tram = tram;
    player.vx = player.vy = 0;
    world.event('door', player.x, player.y);
    return true;
  }
  if (!car || Math.hypot(car.vx, car.vy) > 150) return false;
  const { driver } = car;
  if (driver) {
    const isArmed = driver.cop || driver.gang;
    world.ejectPed(driver, car);
    driver.down = 0.8;
    // A robbed driver from the militia or a gang turns on the player; others run, except those
    // with a `tag`, whose state is left alone.
    if (isArmed) Object.assign(driver, { state: driver.cop ? 'chase' : 'attack', target: player });
    else if (!driver.tag) Object.assign(driver, { state: 'flee', fleeT: 6, flee: { x: car.x, y: car.y } });
    crime(world, 'steal', car.x, car.y);
    // Walks a copy, as ejecting people may change the car's own list.
    for (const ped of [...car.pass]) if (!ped.tag) world.ejectPed(ped, car);
  }
  world.putIn(player, car, true);
  car.ai = { mode: 'none' };
  car.ctl.hand = false;
  car.touched = true;
  car.siren = false;
  world.held = 0;
  world.event('door', car.x, car.y);
  world.emit('enter', { car, ped: player });
  return true;
}

function nearestTram(world: World, { x, y }: Player): TramCar | undefined {
  for (const { cars, v } of world.trams)
    for (const car of cars) {
      const [along, across] = localOf(car, x, y);
      // Boarding needs a speed below 25 and a place close beside the car, up to 68 out from its
      // side.
      if (Math.abs(v) < 25 && Math.abs(along) < car.m.L / 2 + 12 && Math.abs(across) < car.m.W / 2 + 68) return car;
    }
  return undefined;
}

function rideTram(world: World, player: Player, { enter }: Input): void {
  const car = player.tram!;
  // The player is carried by copying the tram car's place every step, with no velocity of his own.
  Object.assign(player, { x: car.x, y: car.y, a: car.a, vx: 0, vy: 0 });
  if (!enter || car.tram.v > 40) return;
  // Tries points to the right first, from far to near, then two on the left. A point must be
  // walkable and clear of cars; if none is, he stays aboard and can try again.
  const { city } = world;
  // The doors are on the right, where the footway is; who gets out there is not run over.
  for (const away of [70, 58, 46, 34, -34, -50]) {
    const [x, y] = [car.x - Math.sin(car.a) * away, car.y + Math.cos(car.a) * away];
    if (!city.walkable(x, y) || world.cars.some((one) => dist(one.x, one.y, x, y) < one.m.L / 2 + 8)) continue;
    player.tram = null;
    Object.assign(player, { x, y, a: car.a + Math.PI / 2 });
    world.event('door', x, y);
    return;
  }
}

function drive(world: World, player: Player, car: Car, input: Input): void {
  const { ctl } = car;
  ctl.thr = Number(input.up) - Number(input.down);
  ctl.steer = Number(input.right) - Number(input.left);
  ctl.hand = input.hand;
  // Whoever works on it has put chocks under it.
  if (car.parkedHold) {
    // Returning here also shuts out the horn, leaving and shooting while the car is held.
    Object.assign(ctl, { thr: 0, steer: 0, hand: true });
    return;
  }
  if (car.stalled) {
    // The pedal is noted as an attempt to start the engine, but no throttle reaches the car.
    car.cranked = ctl.thr > 0;
    ctl.thr = 0;
  }
  [player.x, player.y] = [car.x, car.y];
  player.a = car.a;
  if (input.horn && !(car.horn && car.horn > world.time)) {
    car.horn = world.time + 0.5;
    world.event('horn', car.x, car.y, { mid: car.mid });
    if (car.m.police) car.siren = !car.siren;
  }
  if (input.enter) {
    world.exitCar(player);
    return;
  }
  if (!input.fire) return;
  if (car.m.tank) tankFire(world, car);
  else if (!car.bomb && car.fuse <= 0) shootFromCar(world, player);
}

/** Out of the window: at whoever is after the player, else at the roadside. */
function shootFromCar(world: World, player: Player): void {
  const weapon = WEAPONS[player.cur]!;
  if (weapon.kind !== 'bullet') return;
  // Starts with the left side of the car and the weapon's full range; each nearer foe replaces
  // both, so the closest within range is shot at.
  let [best, least] = [player.a - Math.PI / 2, weapon.range];
  for (const one of [...world.peds, ...world.cars]) {
    const isFoe =
      one.kind === 'ped'
        ? !one.dead && !one.car && (one.state === 'attack' || one.state === 'chase')
        : !one.dead && one !== player.car && (one.ai.mode === 'police' || one.ai.mode === 'hunt');
    const away = dist(one.x, one.y, player.x, player.y);
    if (isFoe && away < least) [best, least] = [Math.atan2(one.y - player.y, one.x - player.x), away];
  }
  fireWeapon(world, player, best, true);
}
