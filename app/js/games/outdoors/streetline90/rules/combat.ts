/*
 * Decides what weapons, blasts, fire and cars do to people and vehicles. fireWeapon either strikes
 * at once or puts shots into world.shots, which stepShots moves until they hit or land. Harm goes
 * through hurt for people and carDamage for cars, which apply armour and god mode and start the
 * consequences. A car without hp burns, burn counts down to explodeCar, and its explosion damages
 * the cars around it, so blasts can run on in a chain. The step functions take dt in seconds and
 * are to be called again and again.
 */
import { carCircles, dist, insideCar, localOf } from './core.ts';
import { crime, killPed, scare } from './hazards.ts';
import { WEAPONS } from './people.ts';
import type { Car, Entity, Ped, Player, Shot } from './records.ts';
import type { World } from './world.ts';

/**
 * One list lent to world.near by several functions here. Nobody may start another lookup into it
 * while still looping over it.
 */
const found: Entity[] = [];

/** Answers whether there was a shot, or a blow. */
export function fireWeapon(world: World, ped: Ped, angle: number, fromCar = false): boolean {
  const { rng } = world;
  const player = ped.isPlayer ? (ped as Player) : undefined;
  const wid = player ? player.cur : (ped.weapon ?? 'fist');
  const weapon = WEAPONS[wid]!;
  // Checked before the ammunition, so a trigger pulled too early costs nothing.
  if (ped.cool > 0) return false;
  if (player && wid !== 'fist') {
    // A missing count and a count of zero both refuse the shot. Only the player's weapons run out;
    // fists need no ammunition.
    if (!player.weapons[wid]) return false;
    player.weapons[wid]--;
  }
  // Others wait almost twice as long as the player between shots. Their damage is cut as well, to
  // about a third.
  ped.cool = weapon.cool * (player ? 1 : 1.9);
  world.event('weapon', ped.x, ped.y, { sound: weapon.sound });
  if (weapon.kind === 'melee') {
    strike(world, ped, angle, weapon.range, player ? weapon.dmg : weapon.dmg * 0.32);
    return true;
  }
  // The shot starts outside the shooter, or beside the car he sits in: a car 20 wide gives 20 / 2
  // + 9 = 19.
  const reach = fromCar ? (ped.car?.m.W ?? 20) / 2 + 9 : 11;
  const [x, y] = [ped.x + Math.cos(angle) * reach, ped.y + Math.sin(angle) * reach];
  for (let pellet = 0; pellet < weapon.pellets; pellet++) {
    // Others aim worse: a spread of 0.05 becomes 0.05 * 2 + 0.06 = 0.16 radians to either side.
    // Each pellet draws its own angle.
    const way = angle + rng.range(-1, 1) * (player ? weapon.spread : weapon.spread * 2 + 0.06);
    // Range is kept as time: 400 px at 800 px a second live for half a second. The car is noted at
    // the moment of firing, so the shot still spares it after the shooter has got out.
    world.shots.push({
      x,
      y,
      vx: Math.cos(way) * weapon.speed,
      vy: Math.sin(way) * weapon.speed,
      owner: ped,
      ownerCar: ped.car,
      kind: weapon.kind,
      dmg: player ? weapon.dmg : weapon.dmg * 0.34,
      radius: weapon.radius,
      life: weapon.range / weapon.speed,
      wid,
    });
  }
  if (weapon.kind !== 'thrown')
    world.fx.push({ t: 'flash', x, y, vx: 0, vy: 0, r: 8, life: 0.07, max: 0.07, a: angle });
  scare(world, x, y, weapon.kind === 'thrown' ? 120 : 260, 5);
  // Blows have returned above and are reported in strike, and only if they meet somebody.
  if (player) crime(world, 'shoot', x, y);
  return true;
}

function strike(world: World, ped: Ped, angle: number, range: number, damage: number): void {
  // The blow lands at 60% of the range and reaches people within 72% of it from there. A range of
  // 20 strikes at 12 and can touch somebody up to 26.4 straight ahead. The first one that fits
  // takes it, and the blow is spent.
  const [x, y] = [ped.x + Math.cos(angle) * range * 0.6, ped.y + Math.sin(angle) * range * 0.6];
  for (const entity of world.near(x, y, range, found)) {
    if (entity === ped || entity === ped.car) continue;
    if (entity.kind === 'ped' && !entity.dead && dist(entity.x, entity.y, x, y) < range * 0.72) {
      entity.vx += Math.cos(angle) * 90;
      entity.vy += Math.sin(angle) * 90;
      entity.down = Math.max(entity.down, 0.3);
      world.event('hit', entity.x, entity.y);
      hurt(world, entity, damage, ped, 'blow');
      // Whoever began it may complain to himself.
      if (ped.isPlayer && entity.target !== ped) crime(world, 'hit', entity.x, entity.y);
      return;
    }
    if (entity.kind === 'car' && insideCar(entity, x, y, 4)) {
      world.event('clank', x, y);
      carDamage(world, entity, damage * 0.3, ped, 'blow');
      return;
    }
  }
}

export function hurt(world: World, ped: Ped, amount: number, attacker: Ped | null, cause: string): void {
  if (ped.dead || (ped.isPlayer && world.god)) return;
  // Armour takes 70% while it lasts. Of 40 points, armour of 50 keeps 28 and 12 reach the body;
  // armour of 10 keeps only 10, and 30 get through.
  const kept = Math.min(ped.armor, amount * 0.7);
  ped.armor -= kept;
  ped.hp -= amount - kept;
  ped.hurtT = 0.25;
  ped.deadT = 0;
  // The dead do not answer, nor does anybody who was hurt by himself or by nobody.
  if (ped.hp <= 0) killPed(world, ped, attacker, cause);
  else if (attacker && attacker !== ped) answer(world, ped, attacker);
}

/** Some run, some hit back, and those in a gang call the others. */
function answer(world: World, ped: Ped, attacker: Ped): void {
  // Who already fights or chases keeps his target, and who sits in a car stays at the wheel.
  if (ped.isPlayer || ped.car || ped.state === 'attack' || ped.state === 'chase') return;
  // Gang members and cops stand up to the player even with a tag, others only if armed and without
  // one. Against anybody but the player the brave run too, unless a tag holds them in place.
  const isBrave = ped.gang || ped.cop || (ped.weapon && !ped.tag);
  if (isBrave && attacker.isPlayer) Object.assign(ped, { state: ped.cop ? 'chase' : 'attack', target: attacker });
  else if (!ped.tag)
    Object.assign(ped, { state: 'flee', fleeT: 6 + world.rng.range(0, 3), flee: { x: attacker.x, y: attacker.y } });
}

export function carDamage(world: World, car: Car, amount: number, attacker: Ped | null, cause: string): void {
  if (car.dead || car.removed || amount <= 0) return;
  // God mode covers only the car in which the player sits now.
  if (world.god && car === world.player.car) return;
  // Remembered because the car may go off seconds later, and explodeCar then has to know whom to
  // blame.
  if (attacker) car.lastHit = attacker;
  car.hp -= amount;
  // A heavy blast skips the burning. A car with 60 hp goes off at once when it takes 85, leaving
  // -25, but only catches fire when it takes 70.
  if (cause === 'boom' && car.hp <= -20) {
    explodeCar(world, car);
    return;
  }
  // A car that burns already must not pass, or burnT would start again and each further hit would
  // put off the explosion.
  if (car.hp > 0 || car.burning) return;
  car.hp = 0;
  car.burning = true;
  car.burnT = 0;
  // Whoever sits in it has some seconds to think about that.
  for (const ped of [car.driver, ...car.pass])
    if (ped && !ped.isPlayer && !ped.tag) {
      // The loop runs over a fresh array, so emptying seats does not disturb it. The player and
      // those with a tag stay seated.
      world.ejectPed(ped, car);
      Object.assign(ped, { state: 'flee', fleeT: 7, flee: { x: car.x, y: car.y } });
    }
}

/**
 * Radius is in pixels. The attacker is null when nobody is to blame, and then no crime is
 * reported.
 */
interface Blast {
  x: number;
  y: number;
  radius: number;
  damage: number;
  attacker: Ped | null;
}

export function explosion(world: World, { x, y, radius, damage, attacker }: Blast): void {
  const { rng } = world;
  world.event('boom', x, y, { big: radius > 80 });
  world.fx.push({ t: 'flash', x, y, vx: 0, vy: 0, r: radius * 0.8, life: 0.16, max: 0.16, big: true });
  for (let at = 0; at < 16; at++) {
    const angle = rng.range(-Math.PI, Math.PI);
    const speed = rng.range(10, 90);
    const [vx, vy] = [Math.cos(angle) * speed, Math.sin(angle) * speed];
    const life = rng.range(0.5, 1.4);
    world.fx.push({ t: at % 2 ? 'smoke' : 'fire', x, y, vx, vy, r: rng.range(10, 24), life, max: life });
  }
  world.decal('scorch', x, y, radius * 0.45, rng.range(0, 6));
  // Copied into its own array, because carDamage may blow up another car and so run a second
  // explosion inside this loop. The extra 40 px catch cars whose middle lies outside the radius
  // while their side is within it.
  for (const entity of [...world.near(x, y, radius + 40)]) {
    const away = dist(x, y, entity.x, entity.y) - (entity.kind === 'car' ? entity.m.W / 2 : 0);
    if (away > radius || entity.kind === 'tram') continue;
    // From 1 in the middle down to 0 at the rim. With radius 84 and damage 115, somebody 42 px
    // away has a share of 0.5 and takes 115 * 0.85 = 97.75; even at the rim 35% remain.
    const share = 1 - Math.max(0, away) / radius;
    if (entity.kind === 'ped') {
      // People in cars are passed over here; the car takes the blast for them.
      if (!entity.car && !entity.dead) hurt(world, entity, damage * (0.35 + share), attacker, 'boom');
      continue;
    }
    // The 1 avoids a division by zero for a car right in the middle, such as the one that has just
    // exploded.
    const length = dist(x, y, entity.x, entity.y) || 1;
    entity.vx += ((entity.x - x) / length) * 150 * share;
    entity.vy += ((entity.y - y) / length) * 150 * share;
    entity.av += rng.range(-2, 2) * share;
    carDamage(world, entity, damage * (0.3 + share), attacker, 'boom');
  }
  scare(world, x, y, 420, 7);
  if (attacker?.isPlayer) crime(world, 'blast', x, y);
}

export function explodeCar(world: World, car: Car): void {
  if (car.dead) return;
  // Marked dead before anything else happens: the explosion below finds this car again, and only
  // the flag keeps it from going off a second time.
  Object.assign(car, { dead: true, burning: false, hp: 0, bomb: false, fuse: 0, siren: false });
  car.ctl.thr = 0;
  const attacker = car.lastHit ?? null;
  for (const ped of [car.driver, ...car.pass]) {
    if (!ped) continue;
    // Out of the seat and to the car's position before killPed, so that whoever dies is no longer
    // tied to the wreck.
    world.leaveSeat(ped);
    Object.assign(ped, { x: car.x, y: car.y });
    killPed(world, ped, attacker, 'boom');
    // Others vanish with the car. If the player is not dead after killPed, he is put beside it, or
    // in its middle if there is no exit spot.
    if (!ped.isPlayer) ped.hidden = true;
    else if (!ped.dead) [ped.x, ped.y] = world.exitSpot(car) ?? [car.x, car.y];
  }
  const isTank = !!car.m.tank;
  explosion(world, { x: car.x, y: car.y, radius: isTank ? 110 : 84, damage: isTank ? 150 : 115, attacker });
  world.fires.push({ x: car.x, y: car.y, r: 26, life: 6, owner: null, tick: 0, wreck: car });
  world.emit('carDestroyed', { car, attacker, x: car.x, y: car.y });
  if (car.m.police && attacker?.isPlayer) crime(world, 'copcar', car.x, car.y);
}

/** Bullets, rockets, and what is thrown over fences. */
export function stepShots(world: World, dt: number): void {
  const { city } = world;
  for (const shot of world.shots) {
    shot.life -= dt;
    const [x, y] = [shot.x + shot.vx * dt, shot.y + shot.vy * dt];
    const isHigh = shot.kind === 'thrown';
    // The mask 1 is SEG.BUILDING, so shots pass over fences and water. Leaving the playing area
    // counts as a wall.
    const isAtWall = city.cross(shot.x, shot.y, x, y, 1) || !city.playAt(x, y);
    // At a wall the shot stays at its last free point, so a rocket bursts in front of the house
    // and not inside it.
    if (!isAtWall) [shot.x, shot.y] = [x, y];
    if (shot.kind === 'rocket')
      world.fx.push({ t: 'smoke', x: shot.x, y: shot.y, vx: 0, vy: 0, r: 4, life: 0.5, max: 0.5, light: true });
    // What is thrown flies over people and cars, and comes down at a wall or when its time is up.
    // After a wall nobody is tested, so nobody is hit through it.
    if (isAtWall || (!isHigh && hits(world, shot)) || shot.life <= 0) {
      if (isAtWall && shot.kind === 'bullet')
        world.fx.push({ t: 'dust', x: shot.x, y: shot.y, vx: 0, vy: 0, r: 4, life: 0.25, max: 0.25 });
      if (shot.radius > 0) land(world, shot);
      // Only marked here and dropped by the filter below, so the list does not change under the
      // loop.
      shot.life = -1;
    }
  }
  world.shots = world.shots.filter(({ life }) => life > 0);
}

function hits(world: World, shot: Shot): boolean {
  for (const entity of world.near(shot.x, shot.y, 60, found)) {
    if (entity === shot.owner || entity === shot.ownerCar) continue;
    // A tram stops the shot but takes no harm.
    if (entity.kind === 'tram') {
      if (insideCar(entity, shot.x, shot.y)) return true;
      continue;
    }
    if (entity.kind === 'ped') {
      if (entity.dead || entity.car || dist(entity.x, entity.y, shot.x, shot.y) > 9) continue;
      // A radius of 0 means harm by the direct hit. Shots with a radius only report that they met
      // something, and land deals the damage, or the victim would pay twice.
      if (shot.radius === 0) {
        // Colleagues do not shoot each other, however they aim.
        if (shot.owner?.cop && entity.cop) continue;
        hurt(world, entity, shot.dmg, shot.owner, 'shot');
        world.event('hit', entity.x, entity.y);
      }
      return true;
    }
    if (!insideCar(entity, shot.x, shot.y)) continue;
    if (shot.radius === 0) {
      carDamage(world, entity, shot.dmg * 0.5, shot.owner, 'shot');
      world.event('clank', shot.x, shot.y);
      // Read after carDamage, which may just have set the car on fire and thrown the driver out.
      // In a tank the driver is never hit.
      const { driver } = entity;
      if (driver && !entity.m.tank && world.rng.chance(driver.isPlayer ? 0.2 : 0.12))
        hurt(world, driver, shot.dmg * 0.5, shot.owner, 'shot');
    }
    return true;
  }
  return false;
}

function land(world: World, { x, y, radius, dmg, owner, wid }: Shot): void {
  // A molotov leaves a fire and no blast; its harm comes from updateFires and burn.
  if (wid === 'molotov') {
    world.fires.push({ x, y, r: radius, life: 6, owner, tick: 0, wreck: null });
    world.event('glass', x, y);
    scare(world, x, y, 240, 6);
  } else explosion(world, { x, y, radius, damage: dmg, attacker: owner });
}

/** Those who burn, and cars that are about to go off. */
export function burn(world: World, dt: number): void {
  const { rng } = world;
  for (const ped of world.peds) {
    if (ped.burn <= 0 || ped.dead) continue;
    ped.burn -= dt;
    // 16 points a second, so the 2.5 seconds that a fire sets cost 40 before armour.
    hurt(world, ped, 16 * dt, ped.burnBy ?? null, 'fire');
    if (rng.chance(0.3)) world.fx.push({ t: 'fire', x: ped.x, y: ped.y, vx: 0, vy: -14, r: 6, life: 0.4, max: 0.4 });
  }
  for (const car of world.cars) {
    if (car.gunCool) car.gunCool = Math.max(0, car.gunCool - dt);
    // Comes before the check for dead cars, which then skips the one that has just gone off.
    if (car.fuse > 0) {
      car.fuse -= dt;
      if (car.fuse <= 0) explodeCar(world, car);
    }
    if (car.dead) continue;
    // The last circle is the front one, as carCircles counts from back to front.
    const hood = carCircles(car).at(-1)!;
    if (car.hp < car.maxHp * 0.35 && rng.chance(0.12))
      world.fx.push({
        t: 'smoke',
        x: hood.x,
        y: hood.y,
        vx: 4,
        vy: -14,
        r: 7,
        life: 0.9,
        max: 0.9,
        light: !car.burning,
      });
    if (!car.burning) continue;
    car.burnT += dt;
    if (rng.chance(0.4))
      world.fx.push({ t: 'fire', x: hood.x, y: hood.y, vx: 0, vy: -14, r: rng.range(6, 11), life: 0.4, max: 0.4 });
    // Five seconds from catching fire to the explosion, the time left for getting out.
    if (car.burnT > 5) explodeCar(world, car);
  }
}

/** What burns on the ground, and whoever comes too near. */
export function updateFires(world: World, dt: number): void {
  const { rng } = world;
  // Backwards, so that splice moves only fires that have had their turn.
  for (let at = world.fires.length - 1; at >= 0; at--) {
    const fire = world.fires[at]!;
    fire.life -= dt;
    fire.tick -= dt;
    if (rng.chance(0.5)) {
      const [x, y] = [fire.x + rng.range(-0.6, 0.6) * fire.r, fire.y + rng.range(-0.6, 0.6) * fire.r];
      world.fx.push({ t: 'fire', x, y, vx: 0, vy: -10, r: rng.range(6, 12), life: 0.5, max: 0.5 });
    }
    // People and cars are looked up four times a second instead of at every step. A new fire
    // starts with tick 0 and scorches at once.
    if (fire.tick <= 0) {
      fire.tick = 0.25;
      for (const entity of world.near(fire.x, fire.y, fire.r + 30, found)) scorch(world, fire, entity);
    }
    if (fire.life <= 0) world.fires.splice(at, 1);
  }
}

function scorch(world: World, fire: World['fires'][number], entity: Entity): void {
  const away = dist(fire.x, fire.y, entity.x, entity.y);
  if (entity.kind === 'ped') {
    if (entity.dead || entity.car || away >= fire.r) return;
    // The fire only sets the time left to burn, and burn takes the health. The maximum keeps two
    // fires from adding up. A car loses 5 at each tick, about 20 a second.
    entity.burn = Math.max(entity.burn, 2.5);
    entity.burnBy = fire.owner;
  } else if (entity.kind === 'car' && !entity.dead && entity !== fire.wreck && away < fire.r + entity.m.L / 3)
    carDamage(world, entity, 5, fire.owner, 'fire');
}

/** Somebody in the way of a car: who was hit, and how hard. */
export function runOver(world: World, car: Car, ped: Ped): void {
  // hitCd makes one collision count once, although car and ped overlap for several steps.
  if (ped.dead || ped.hitCd > 0 || ped.car) return;
  const [along] = localOf(car, ped.x, ped.y);
  const speed = Math.hypot(car.vx, car.vy);
  // Within 8 px of the front or back end. There 70 px a second are enough to knock somebody down;
  // along the sides it takes 140, so brushing past a slow car does nothing.
  const isEnd = Math.abs(along) > car.m.L / 2 - 8;
  if (speed < 70 || (!isEnd && speed < 140)) return;
  ped.hitCd = 0.6;
  ped.vx = car.vx * 0.9;
  ped.vy = car.vy * 0.9;
  ped.down = 1.4;
  world.event('thud', ped.x, ped.y);
  const { driver } = car;
  // At speed 155 and mass 1, a passer-by takes 100 * 0.42 = 42 and the player 28. Mass counts up
  // to 1.5. The 55 lies below the least speed of 70, so the damage is never negative.
  hurt(world, ped, (speed - 55) * (ped.isPlayer ? 0.28 : 0.42) * Math.min(1.5, car.m.mass), driver, 'car');
  if (driver?.isPlayer) crime(world, 'hit', ped.x, ped.y);
}
