/*
 * Builds the player for a chapter and moves him on by one step of input. Each step turns the view
 * first, then walks or swims, then runs the weapons, then handles use, and settles suit power and
 * breath last, because these depend on the sprinting and water depth that walking has just worked
 * out. Everything is kept on `game.player`, which the helpers change in place. Walking also
 * decides landings, footsteps and pushes against props, and some of these make noise. Finding
 * hidden caches is a separate check with its own record in `stats`.
 */
import { heightOf, obstaclesFor } from './bodies.ts';
import { inside } from './boxes.ts';
import { damagePlayer, noise } from './damage.ts';
import { interact } from './furniture.ts';
import type { Game, Kit } from './game.ts';
import { clamp, forward, rightOf, type Vec, vec } from './math.ts';
import type { Box, Command, Player, Prop } from './records.ts';
import { bodyHeight, GRAVITY, PR, TEX_MAT, WEAPONS, type WeaponId } from './tables.ts';
import { stepWeapons } from './weapons.ts';

const jumpSpeed = 5.5;

/**
 * Fields of `kit` override the defaults, and cloning keeps the new player from sharing nested
 * objects with it. With a kit, weapons the map adds bring a full clip but no spare ammunition.
 */
export function makePlayer(game: Game, kit?: Kit): Player {
  const { start, kit: own } = game.def;
  const { x, z, yaw = 0 } = start;
  const player: Player = {
    kind: 'player',
    id: 'player',
    team: 'player',
    pos: vec(x, start.y ?? game.world.spawnY(x, z), z),
    vel: vec(),
    yaw,
    pitch: 0,
    hp: 100,
    armour: 0,
    dead: false,
    suit: own.suit ?? false,
    aux: 100,
    breath: 1,
    sprinting: false,
    flashlight: false,
    onGround: true,
    ducked: false,
    waterLevel: 0,
    stepT: 0,
    bob: 0,
    punch: 0,
    vehicle: undefined,
    held: undefined,
    pulled: undefined,
    superGG: own.superGG ?? false,
    weapons: {},
    cur: '',
    prev: '',
    drawT: 0,
    reloadT: 0,
    shellReload: false,
    cool: 0,
    clip: {},
    ammo: {},
    keys: [],
    ...structuredClone(kit),
  };
  // Whoever begins in the middle has what he would have by then.
  for (const id of own.weapons ?? []) giveWeapon(player, id, kit === undefined);
  if (!kit && player.weapons.gravgun) player.cur = 'gravgun';
  if (own.suit) player.suit = true;
  return player;
}

export function giveWeapon(player: Player, id: WeaponId, isLoaded = true): void {
  const { clip, ammo } = WEAPONS[id];
  const isNew = !player.weapons[id];
  player.weapons[id] = true;
  if (isNew && clip) player.clip[id] = clip;
  // Spare rounds are raised to two clips, never added: a clip of 30 gives at least 60, and a
  // weapon without a clip counts as 3 and gives 6.
  if (isNew && isLoaded && ammo) player.ammo[ammo] = Math.max(player.ammo[ammo] ?? 0, (clip ?? 3) * 2);
  if (!player.cur) player.cur = id;
}

export function stepPlayer(game: Game, dt: number, input: Command): void {
  const { player } = game;
  // Runs before the early return, so the kick also fades while he is dead or in the menu.
  player.punch = Math.max(0, player.punch - dt * 0.6);
  if (player.dead || game.menu) return;
  player.yaw += input.yaw;
  player.pitch = clamp(player.pitch + input.pitch, -1.5, 1.5);
  if (input.flashlight && player.suit) {
    player.flashlight = !player.flashlight && player.aux > 0;
    game.sound('switch');
  }
  if (!player.vehicle) {
    walk(game, dt, input);
    stepWeapons(game, dt, input);
  }
  if (input.use) interact(game);
  auxPower(game, dt, player.waterLevel >= 1);
}

function walk(game: Game, dt: number, input: Command): void {
  const { player, world } = game;
  const { pos, vel } = player;
  const level = world.waterAt(pos.x, pos.z) - pos.y;
  const isSwimming = level > 1.15;
  const wasWet = player.waterLevel > 0;
  // Swimming starts at a depth of 1.15, but the head is under only from 1.6 standing or 0.9
  // ducked. At 1.3 he swims and still breathes.
  player.waterLevel = level > (player.ducked ? 0.9 : 1.6) ? 1 : level > 0.08 ? 0.5 : 0;
  if (!wasWet && player.waterLevel > 0 && vel.y < -3) game.sound('splash', pos);
  duck(game, input.duck && !isSwimming);
  const extra = obstaclesFor(game, player, { npcs: true });
  const wish = vec();
  const [ahead, right] = [forward(player.yaw), rightOf(player.yaw)];
  const amount = Math.hypot(input.fwd, input.side);
  if (amount > 0.01) {
    // Shortens diagonals only: 1 and 1 are scaled by 0.71, while a half-pressed stick stays at
    // half.
    const by = 1 / Math.max(1, amount);
    wish.x = (ahead.x * input.fwd + right.x * input.side) * by;
    wish.z = (ahead.z * input.fwd + right.z * input.side) * by;
  }
  player.sprinting = input.sprint && player.suit && player.aux > 0 && input.fwd > 0 && !player.ducked && !isSwimming;
  const heavy = player.held && !player.held.isNpc && 'mass' in player.held.ent && player.held.mode === 'use' ? 0.85 : 1;
  const speed =
    (isSwimming ? 3 : player.ducked ? 1.9 : player.sprinting ? 6.9 : input.walk ? 2.2 : 4.7) *
    heavy *
    (player.waterLevel && !isSwimming ? 0.75 : 1);
  const grip = player.onGround || isSwimming ? 11 : 2.4;
  // Closes a share of the gap to the wanted speed that does not depend on the frame rate. At 60
  // steps a second it is about 17% on the ground and 4% in the air.
  const share = 1 - Math.exp(-grip * dt);
  vel.x += (wish.x * speed - vel.x) * share;
  vel.z += (wish.z * speed - vel.z) * share;
  if (isSwimming) {
    const lift = input.jump || input.fwd > 0 ? (input.jump ? 1 : Math.sin(player.pitch) * input.fwd) : 0;
    // Without a stroke he drifts up when deeper than 1.45 and sinks when shallower, so he comes to
    // float near that depth.
    const up = lift ? lift * 2.6 : level > 1.45 ? 0.5 : -0.3;
    vel.y += (up - vel.y) * (1 - Math.exp(-5 * dt));
  } else {
    if (input.jump && player.onGround) {
      vel.y = jumpSpeed;
      player.onGround = false;
      game.sound('jump', undefined, 0.4);
    }
    vel.y -= GRAVITY * dt;
  }
  // Taken before the move, which clears the vertical speed that `land` needs.
  const fallSpeed = -vel.y;
  // Read after the jump has cleared `onGround`, or the stair snap below could pull a jumper back
  // down.
  const wasOnGround = player.onGround;
  // Who swims against a bank climbs out.
  const step = isSwimming ? level + 0.75 : wasOnGround || vel.y < 1 ? 0.42 : 0.25;
  const moved = world.moveBox(pos, PR, heightOf(player), vec(vel.x * dt, vel.y * dt, vel.z * dt), extra, { step });
  shove(moved.x?.ref ?? moved.z?.ref, wish);
  if (moved.x) vel.x *= 0.2;
  if (moved.z) vel.z *= 0.2;
  player.onGround = moved.ground;
  // Ground stops all vertical speed; a ceiling stops only the rise.
  if (moved.y || moved.ground) vel.y = Math.min(0, vel.y) * (moved.ground ? 0 : 1);
  if (!moved.ground && wasOnGround && vel.y <= 0 && !isSwimming) {
    // Downstairs the feet stay on the steps.
    const ground = Math.max(world.surfaceAt(pos.x, pos.z, pos.y, PR * 0.8), ...extra.map((box) => topUnder(box, pos)));
    // Just over the 0.42 step height, so any stair he can climb he also descends without a fall or
    // a landing.
    if (pos.y - ground < 0.43) {
      pos.y = ground;
      player.onGround = true;
      vel.y = 0;
    }
  }
  if (player.onGround && !wasOnGround && !isSwimming) land(game, fallSpeed);
  footsteps(game, dt, amount, Math.hypot(vel.x, vel.z), world.cellAt(pos.x, pos.z).t, player.waterLevel);
}

/** What is light gives way to whoever walks into it. */
function shove(ref: object | undefined, wish: Vec): void {
  const thing = ref as Prop | undefined;
  if (thing?.kind !== 'prop' || thing.frozen || thing.mass > 40) return;
  // Mass 6 takes the full wish, mass 40 about 0.63 of it.
  const by = 0.5 + 6 / (thing.mass + 6);
  thing.vel.x += wish.x * by;
  thing.vel.z += wish.z * by;
  thing.sleeping = false;
}

/**
 * Gives -1e9 for a box that is not under the feet, so that `Math.max` passes over it.
 */
const topUnder = ({ x1, x2, z1, z2, y2 }: Box, pos: Vec): number =>
  y2 <= pos.y + 0.001 && pos.x + PR > x1 && pos.x - PR < x2 && pos.z + PR > z1 && pos.z - PR < z2 ? y2 : -1e9;

function land(game: Game, speed: number): void {
  const { player } = game;
  if (speed > 4) {
    game.sound('land', undefined, 0.5);
    noise(game, player.pos, 6, player);
  }
  player.punch += Math.min(0.12, speed * 0.006);
  // Hitting at 15 costs 22.5; even wet feet prevent it.
  if (speed > 12.5 && !player.waterLevel) damagePlayer(game, (speed - 12.5) * 9, { type: 'fall' });
}

function duck(game: Game, wants: boolean): void {
  const { player, world } = game;
  if (wants) player.ducked = true;
  else if (player.ducked) {
    const { x, y, z } = player.pos;
    // He stays ducked until there is room to stand. The test starts 6 cm above the feet so that
    // the floor does not count.
    if (!world.overlaps(x, y + 0.06, z, PR, bodyHeight - 0.08, PR, obstaclesFor(game, player, {})))
      player.ducked = false;
  }
}

/** Breath, and the power of the suit. */
export function auxPower(game: Game, dt: number, underwater: boolean): void {
  const { player } = game;
  if (!player.suit) {
    player.aux = 100;
    breathe(game, dt, underwater);
    return;
  }
  const drain = (player.sprinting ? 11 : 0) + (player.flashlight ? 2.2 : 0) + (underwater ? 7 : 0);
  // Recharges only while nothing drains. Sprinting alone empties a full suit in about 9 seconds.
  player.aux = drain > 0 ? Math.max(0, player.aux - drain * dt) : Math.min(100, player.aux + 9 * dt);
  if (player.aux <= 0) player.flashlight = false;
  // The suit supplies air until its power is gone; only then does breath run down.
  breathe(game, dt, underwater && player.aux <= 0);
}

function breathe(game: Game, dt: number, drowns: boolean): void {
  const { player } = game;
  if (!drowns) {
    player.breath = Math.min(1, player.breath + dt * 0.8);
    return;
  }
  player.breath -= dt / 9;
  if (player.breath > 0) return;
  // Leaves about a second until the next 10 damage, where a full breath lasts 9.
  player.breath = 0.12;
  damagePlayer(game, 10, { type: 'drown' });
}

export function footsteps(game: Game, dt: number, moving: number, speed: number, floor: string, wet: number): void {
  const { player } = game;
  if (!player.onGround || moving < 0.1) {
    player.stepT = 0;
    return;
  }
  player.bob += dt * speed * 1.9;
  player.stepT += dt * speed;
  // Counts distance, not time: at a speed of 4.7 a step sounds every 0.4 seconds.
  if (player.stepT < (player.sprinting ? 2.4 : 1.9)) return;
  player.stepT = 0;
  const material = wet > 0 ? 'water' : (TEX_MAT[floor] ?? 'concrete');
  const isSoft = player.ducked || speed < 3;
  game.sound(`step_${material === 'grass' ? 'dirt' : material}`, undefined, isSoft ? 0.35 : 0.7);
  if (!isSoft) noise(game, player.pos, player.sprinting ? 9 : 5, player);
}

export function checkCaches(game: Game): void {
  const { stats, player, world } = game;
  for (const [index, cache] of world.caches.entries()) {
    // `found` holds positions in `world.caches`, so each cache counts once and their order must
    // stay stable.
    if (stats.found.includes(index) || !inside(cache, player.pos)) continue;
    stats.found.push(index);
    stats.caches++;
    game.emit({ type: 'cache', n: stats.caches, total: stats.cachesTotal });
    game.sound('cache');
  }
}
