/*
 * Moves the enemies of a level, and the drops they spit, one step at a time. stepEnemy() goes by
 * the mood: an idle enemy waits to be woken, a hunting one closes in until it may draw back, and
 * attack() then slaps, spits or begins a leap, after which the hunt goes on. Damage comes in
 * through strikeEnemy(), which also sets `dead`, a mood that nothing here leaves. Sight, noise,
 * sounds and chance come from the World, whose lists of drops and particles grow here.
 */
import type { Weapon } from './core.ts';
import type { World } from './world.ts';

/** The leaping parasite; a lab coat with nobody in it; and a flask that has learnt to walk. */
export type Kind = 'leapmite' | 'coat' | 'flask';

interface Nature {
  hp: number;
  speed: number;
  radius: number;
  height: number;
  damage: number;
  /** Where it begins to attack, how long it draws back, and how long it rests afterwards. */
  reach: number;
  wind: number;
  rest: number;
  sees: number;
}

export const natures: Readonly<Record<Kind, Nature>> = {
  leapmite: { hp: 20, speed: 2.7, radius: 0.25, height: 0.5, damage: 6, reach: 3.4, wind: 0.5, rest: 1.8, sees: 10 },
  coat: { hp: 60, speed: 1.8, radius: 0.3, height: 1.85, damage: 16, reach: 1.45, wind: 0.6, rest: 0.8, sees: 12 },
  flask: { hp: 36, speed: 1.6, radius: 0.3, height: 1.25, damage: 10, reach: 9, wind: 0.5, rest: 1.9, sees: 13 },
};

export type Mood = 'idle' | 'hunt' | 'wind' | 'leap' | 'dead';

export interface Enemy {
  kind: Kind;
  x: number;
  z: number;
  y: number;
  /** 0 looks north and it grows to the right, as the player's does. */
  angle: number;
  hp: number;
  mood: Mood;
  /** Seconds in this mood. */
  since: number;
  vx: number;
  vz: number;
  /**
   * Awake, the seconds until it may attack again; asleep, how much lamplight it has gathered.
   * wake() overwrites it, so the one is not taken for the other.
   */
  rest: number;
  /** Metres walked, for its legs. */
  walked: number;
  /** Seconds since it was hurt. */
  hurt: number;
  /** The fight that it belongs to keeps doors locked. */
  arena: boolean;
  /** It hangs there as if it were an ordinary coat. */
  sleeps: boolean;
}

/** A drop of something that was not meant to leave its flask. */
export interface Drop {
  x: number;
  z: number;
  y: number;
  vx: number;
  vz: number;
  vy: number;
  life: number;
}

export const makeEnemy = (kind: Kind, x: number, z: number, angle = 0, arena = false): Enemy => ({
  kind,
  x,
  z,
  y: 0,
  angle,
  hp: natures[kind].hp,
  mood: 'idle',
  since: 0,
  vx: 0,
  vz: 0,
  rest: 0,
  walked: 0,
  hurt: 9,
  arena,
  sleeps: false,
});

/**
 * Drawing back and leaping are timed by `since`, so a mood set without this reset could end too
 * early.
 */
function change(enemy: Enemy, mood: Mood): void {
  enemy.mood = mood;
  enemy.since = 0;
}

export function wake(world: World, enemy: Enemy): void {
  if (enemy.mood !== 'idle') return;
  change(enemy, 'hunt');
  // Leaves 0.4 to 1 second before its first attack.
  enemy.rest = 0.4 + world.random() * 0.6;
  world.sound(`${enemy.kind}-wakes`, enemy);
}

export function stepEnemy(world: World, enemy: Enemy, dt: number): void {
  enemy.since += dt;
  enemy.hurt += dt;
  if (enemy.mood === 'dead') return;
  enemy.rest = Math.max(0, enemy.rest - dt);
  const { player } = world;
  const [dx, dz] = [player.x - enemy.x, player.z - enemy.z];
  const away = Math.hypot(dx, dz);
  const nature = natures[enemy.kind];
  const sees = away < nature.sees && world.sees(enemy.x, enemy.z, player.x, player.z);
  if (enemy.mood === 'idle') {
    // Who sleeps is woken by a shot in the same room only.
    const hears = world.noise > 0 && away < world.noise;
    const isHeard = hears && (!enemy.sleeps || world.sees(enemy.x, enemy.z, player.x, player.z));
    if (isHeard || (enemy.sleeps ? isDisturbed(world, enemy, away, dt) : sees)) wake(world, enemy);
    return;
  }
  // Idle and dead have returned above. The type demands an entry here for any mood added later.
  const steps: Record<Exclude<Mood, 'idle' | 'dead'>, () => void> = {
    hunt: () => hunt(world, enemy, dt, away, sees),
    wind: () => {
      face(enemy, dx, dz, dt * 6);
      // Sight is not asked again: once begun, the attack comes even if the player has slipped
      // behind a wall.
      if (enemy.since >= nature.wind) attack(world, enemy, dx, dz, away);
    },
    leap: () => leap(world, enemy, dt, away),
  };
  steps[enemy.mood]();
}

/** Somebody bumps into it, runs past it, or shines at it a moment too long. */
function isDisturbed(world: World, enemy: Enemy, away: number, dt: number): boolean {
  const { player } = world;
  if (away < 0.85 || (away < 3 && Math.hypot(player.vx, player.vz) > 3.9)) return true;
  // The angle between where the player looks and where the enemy is. Its cosine needs no wrapping,
  // and above 0.9 means within about 26 degrees to either side.
  const off = Math.atan2(enemy.x - player.x, player.z - enemy.z) - player.angle;
  const isLit = player.lamp && away < 9 && Math.cos(off) > 0.9 && world.sees(enemy.x, enemy.z, player.x, player.z);
  if (isLit && enemy.rest === 0) world.sound('coat-hurt', enemy); // It stirs.
  // stepEnemy() has already taken off one dt, so light gains one dt per step and wakes it after
  // about 0.9 seconds. A single dark step starts the count over.
  enemy.rest = isLit ? enemy.rest + 2 * dt : 0;
  return enemy.rest > 0.9;
}

function face(enemy: Enemy, dx: number, dz: number, share: number): void {
  const wanted = Math.atan2(dx, -dz);
  // Takes the shorter way round: from 3 to -3 radians it turns 0.28 onwards instead of 6 back.
  const way = Math.atan2(Math.sin(wanted - enemy.angle), Math.cos(wanted - enemy.angle));
  enemy.angle += way * Math.min(1, share);
}

function hunt(world: World, enemy: Enemy, dt: number, away: number, sees: boolean): void {
  const { player } = world;
  const { reach, speed, radius, sees: far } = natures[enemy.kind];
  if (sees && away < reach && enemy.rest === 0) {
    change(enemy, 'wind');
    world.sound(`${enemy.kind}-winds`, enemy);
    return;
  }
  let [tx, tz] = [player.x, player.z];
  // Out of sight or far off it follows nextTo(). It heads straight for the player within 60% of
  // its sight, which is 7.2 metres for a coat.
  if (!sees || away > far * 0.6) {
    const next = world.nextTo(player, enemy);
    [tx, tz] = [next.x, next.z];
  }
  let [dx, dz] = [tx - enemy.x, tz - enemy.z];
  const length = Math.hypot(dx, dz) || 1;
  let pace = speed;
  // A flask keeps its distance: it backs away below 3.5 metres, stands still up to 6.5 and comes
  // closer beyond that.
  if (enemy.kind === 'flask' && sees) pace *= away < 3.5 ? -0.9 : away < 6.5 ? 0 : 1;
  if (enemy.kind !== 'flask' && sees && away < 0.9) pace = 0;
  [dx, dz] = [(dx / length) * pace, (dz / length) * pace];
  for (const other of world.enemies) {
    if (other === enemy || other.mood === 'dead') continue;
    const [ox, oz] = [enemy.x - other.x, enemy.z - other.z];
    const between = Math.hypot(ox, oz);
    // Neighbours within 0.8 metres push it away, even when its pace is 0. On almost the same spot
    // there is no direction to push in, and the division would fail.
    if (between > 0.8 || between < 0.001) continue;
    dx += (ox / between) * 1.2;
    dz += (oz / between) * 1.2;
  }
  face(enemy, sees ? player.x - enemy.x : dx, sees ? player.z - enemy.z : dz, dt * 5);
  const [x, z] = [enemy.x, enemy.z];
  world.move(enemy, dx * dt, dz * dt, radius);
  enemy.walked += Math.hypot(enemy.x - x, enemy.z - z);
}

function attack(world: World, enemy: Enemy, dx: number, dz: number, away: number): void {
  const { damage, rest } = natures[enemy.kind];
  enemy.rest = rest * (0.8 + world.random() * 0.4);
  // Keeps the divisions by distance and time away from zero.
  const far = Math.max(0.1, away);
  if (enemy.kind === 'leapmite') {
    // At 7 metres a second, a leap of 0.52 seconds covers about 3.6, a little more than the reach
    // of 3.4.
    enemy.vx = (dx / far) * 7;
    enemy.vz = (dz / far) * 7;
    change(enemy, 'leap');
    return;
  }
  change(enemy, 'hunt');
  if (enemy.kind === 'coat') {
    world.sound('slap', enemy);
    // It draws back from 1.45 metres but hits up to 1.75, so a small step away is not enough.
    if (away < 1.75) world.hurt(damage, enemy);
    return;
  }
  world.sound('spit', enemy);
  const speed = 8;
  const time = far / speed;
  const aim = world.eyeHeight() - 0.35 - 1.05;
  const [x, z] = [enemy.x + (dx / far) * 0.4, enemy.z + (dz / far) * 0.4];
  // stepDrop() pulls down by 4 per second squared, which costs 2 * time * time of height; the
  // added 2 * time makes up for it, so the drop arrives roughly 0.35 below the eyes. From 8
  // metres, time is 1 and vy is aim + 2. Change both places together.
  const drop = { vx: (dx / far) * speed, vz: (dz / far) * speed, vy: aim / time + 2 * time };
  world.drops.push({ x, z, y: 1.05, ...drop, life: 3 });
}

function leap(world: World, enemy: Enemy, dt: number, away: number): void {
  const long = 0.52;
  enemy.y = Math.max(0, Math.sin((enemy.since / long) * Math.PI)) * 0.95;
  world.move(enemy, enemy.vx * dt, enemy.vz * dt, natures.leapmite.radius);
  if (away < 0.75) {
    world.hurt(natures.leapmite.damage, enemy);
    // It bounces off.
    enemy.vx *= -0.4;
    enemy.vz *= -0.4;
    // Jumps to the last fifth of the leap, so it lands about 0.1 seconds after the hit.
    enemy.since = Math.max(enemy.since, long * 0.8);
    world.move(enemy, enemy.vx * 0.12, enemy.vz * 0.12, natures.leapmite.radius);
  }
  if (enemy.since < long) return;
  enemy.y = 0;
  change(enemy, 'hunt');
}

/** Answers whether it was the last blow. */
export function strikeEnemy(world: World, enemy: Enemy, damage: number, by: Weapon | 'splash'): boolean {
  // This also ends a chain of bursting flasks: a flask is dead before splash() strikes those
  // around it, itself included.
  if (enemy.mood === 'dead') return false;
  wake(world, enemy);
  enemy.hp -= damage;
  enemy.hurt = 0;
  if (enemy.hp > 0) {
    // A good blow spoils what it was about to do.
    if (enemy.mood === 'wind' && (by === 'crowbar' || enemy.kind === 'leapmite')) {
      change(enemy, 'hunt');
      enemy.rest = Math.max(enemy.rest, 0.5);
    }
    world.sound(`${enemy.kind}-hurt`, enemy);
    return false;
  }
  change(enemy, 'dead');
  enemy.y = 0;
  world.beaten++;
  world.sound(`${enemy.kind}-dies`, enemy);
  if (enemy.kind === 'flask') splash(world, enemy);
  return true;
}

/** What was in the flask spares nobody. */
function splash(world: World, { x, z }: Enemy): void {
  for (let drop = 0; drop < 12; drop++) {
    const [px, pz] = [x + world.random() * 1.6 - 0.8, z + world.random() * 1.6 - 0.8];
    world.particles.push({ x: px, z: pz, y: 0.3 + world.random(), life: 1, color: [0.45, 1, 0.3] });
  }
  // 20 kills an unhurt leapmite and leaves an unhurt flask with 16. A flask that dies of it bursts
  // in turn.
  for (const other of world.enemies)
    if (Math.hypot(other.x - x, other.z - z) < 1.9) strikeEnemy(world, other, 20, 'splash');
  if (Math.hypot(world.player.x - x, world.player.z - z) < 1.5) world.hurt(8, { x, z });
}

export function stepDrop(world: World, drop: Drop, dt: number): void {
  drop.life -= dt;
  drop.vy -= 4 * dt;
  drop.x += drop.vx * dt;
  drop.y += drop.vy * dt;
  drop.z += drop.vz * dt;
  const { player } = world;
  const isHit = Math.hypot(player.x - drop.x, player.z - drop.z) < 0.4 && drop.y < world.eyeHeight() + 0.25;
  // It flies on until it meets the player, the floor or something that stops it. All three end in
  // the same splash, and life 0 marks the drop as spent.
  if (!isHit && drop.y > 0 && !world.stops(drop.x, drop.z)) return;
  if (isHit) world.hurt(natures.flask.damage, drop);
  world.sound('splash', drop);
  for (let piece = 0; piece < 5; piece++) {
    const [x, z] = [drop.x + world.random() * 0.5 - 0.25, drop.z + world.random() * 0.5 - 0.25];
    world.particles.push({ x, z, y: Math.max(0.05, drop.y), life: 0.7, color: [0.45, 1, 0.3] });
  }
  drop.life = 0;
}
