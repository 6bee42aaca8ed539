/*
 * Carries the hero through one tick of length DT from a single command. updatePlayer turns the
 * view, then settles posture, key presses, walking, standing or falling, hands and bodily needs,
 * in that order, and all the steps work on the same game.player. Walking needs the crouch value
 * just settled and leaves game.isRunning behind for the needs, which hold back stamina by it. Load
 * and artifact aura are sums over the bag and belt, so they are renewed only every 30 ticks and
 * read from game in between.
 */
import { giveWay } from '../../kit/give-way.ts';
import type { Command } from '../records.ts';
import { noise } from './actors.ts';
import {
  beltArtifacts,
  countItem,
  maxWeight,
  selectSlot,
  toggleDetector,
  toggleHolster,
  totalWeight,
  useConsumable,
  weaponStats,
} from './bag.ts';
import { clamp, DT, wrapAngle } from './clock.ts';
import type { Game } from './game.ts';
import { activeWeapon, nextMode, startReload, throwBolt, throwGrenade, updateHands } from './hands.ts';
import { harmPlayer } from './harm.ts';
import { ARTIFACTS } from './items.ts';

/**
 * With the jump's 4.3 upwards this lifts him about 0.94 and brings him down again after about 0.88
 * s on level ground.
 */
const gravity = 9.8;

/**
 * Crouch slides at 6 per second, so a full change takes a sixth of a second. The clamp cuts off
 * the overshoot at either end.
 */
function posture(game: Game, command: Command): void {
  const { player } = game;
  const wanted = command.crouch ? 1 : 0;
  player.crouch = clamp(player.crouch + Math.sign(wanted - player.crouch) * DT * 6, 0, 1);
}

function speedOf(game: Game, command: Command, isRunning: boolean): number {
  const { player } = game;
  const load = game.load;
  const speed = isRunning ? 5.4 : player.crouch > 0.5 ? 1.5 : player.aim ? 2 : 3.2;
  // Depth counts up to 1.1, where 45 % of the speed is left: walking at 3.2 becomes 1.44.
  const wet = 1 - 0.55 * clamp(player.depth / 1.1, 0, 1);
  // Slows only above full load: 1.25 leaves 0.6 of the speed, and from about 1.47 on it stays at a
  // quarter.
  const heavy = load > 1 ? clamp(1 - (load - 1) * 1.6, 0.25, 1) : 1;
  return speed * wet * heavy * (command.forward < 0 ? 0.75 : 1);
}

function walk(game: Game, command: Command): void {
  const { player, world } = game;
  // Diagonal input of 1 and 1 is cut to 0.71 each, so it is no faster than straight on. The floor
  // of 1 keeps a half-pushed stick slow.
  const length = Math.max(1, Math.hypot(command.forward, command.side));
  const [ahead, aside] = [command.forward / length, command.side / length];
  const isRunning =
    !!command.sprint &&
    ahead > 0.3 &&
    player.winded <= 0 &&
    player.stamina > 0 &&
    !player.aim &&
    player.crouch < 0.3 &&
    game.load < 1.25;
  game.isRunning = isRunning && player.ground;
  const speed = speedOf(game, command, isRunning);
  const [c, s] = [Math.cos(player.yaw), Math.sin(player.yaw)];
  // At yaw 0 ahead is +x, and a positive side goes to -y.
  const wanted = [(c * ahead + s * aside) * speed, (s * ahead - c * aside) * speed] as const;
  // The share of the gap to the wanted velocity closed in one tick. The low value in the air makes
  // a jump keep its direction.
  const grip = Math.min(1, DT * (player.ground ? 11 : 1.6));
  player.vx += (wanted[0] - player.vx) * grip;
  player.vy += (wanted[1] - player.vy) * grip;
  const people = game.near.filter(({ kind, dead, z }) => kind === 'human' && !dead && Math.abs(z - player.z) < 1.5);
  const places = people.map(({ x, y }) => [x, y] as const);
  [player.vx, player.vy] = giveWay([player.vx, player.vy], [player.x, player.y], places);
  const before = { x: player.x, y: player.y };
  world.move(player, player.vx * DT, player.vy * DT);
  // Velocity is taken back from the distance really covered, so a blocked move leaves no speed
  // stored up for the next tick.
  player.vx = (player.x - before.x) / DT;
  player.vy = (player.y - before.y) / DT;
  const gone = Math.hypot(player.x - before.x, player.y - before.y);
  game.stats.walked += gone;
  if (player.ground && gone > 0.002) footsteps(game, gone, isRunning);
  if (isRunning) {
    // A full 100 lasts about 15 s, and about 9 s when overloaded.
    player.stamina = Math.max(0, player.stamina - DT * (game.load > 1 ? 11 : 6.5));
    if (player.stamina === 0) {
      // For 3 s no new run can start, even though stamina is already coming back.
      player.winded = 3;
      game.sound2d('breath', 0.8);
    }
  }
}

/**
 * Distance piles up in stride until one step is full; what goes beyond it is dropped.
 */
function footsteps(game: Game, gone: number, isRunning: boolean): void {
  const { player } = game;
  player.stride += gone;
  if (player.stride < (isRunning ? 2.3 : 1.5)) return;
  player.stride = 0;
  const loud = (isRunning ? 1 : 0.6) * (1 - 0.7 * player.crouch);
  game.sound2d(`step_${game.stepKind()}`, loud * 0.6);
  // Rain on reeds covers a good half of it.
  const range = (isRunning ? 17 : player.crouch > 0.5 ? 2.5 : 7) * (1 - 0.5 * game.weather.rain);
  noise(game, player.x, player.y, range, 'player');
}

/**
 * A drop of up to 0.45 is followed as a step and keeps him grounded; a deeper one starts a fall.
 * The test for vz keeps a rising jump from being pulled back down.
 */
function stand(game: Game, command: Command): void {
  const { player, world } = game;
  const floor = world.groundAt(player.x, player.y, player.z, 0.55);
  if (player.ground && player.vz <= 0 && floor.h > player.z - 0.45) {
    game.eyeLag += floor.h - player.z; // The eye follows a step smoothly.
    player.z = floor.h;
    player.vz = 0;
    if (command.jump && player.stamina > 8 && player.crouch < 0.5 && game.load < 1.25) {
      player.vz = 4.3;
      player.ground = false;
      player.stamina -= 8;
      game.sound2d('jump', 0.5);
    }
  } else {
    player.ground = false;
    player.vz -= gravity * DT;
    player.z += player.vz * DT;
    if (player.z <= floor.h && player.vz <= 0) land(game, floor.h);
  }
  game.eyeLag *= 0.86;
  player.mat = floor.mat ?? world.surfaceAt(player.x, player.y);
  // A floor with a material of its own counts as dry even above water, and height above the ground
  // is taken off the depth.
  player.depth = floor.mat ? 0 : Math.max(0, world.waterAt(player.x, player.y) - Math.max(0, player.z - floor.h));
}

function land(game: Game, floor: number): void {
  const { player } = game;
  // Must be read before the next line clears vz.
  const speed = -player.vz;
  Object.assign(player, { z: floor, vz: 0, ground: true });
  const isWater = game.world.waterAt(player.x, player.y) > 0.8;
  if (speed > 3) game.sound2d(isWater ? 'splash' : 'land', clamp(speed / 9, 0.2, 1));
  // Harm starts at 8.5, a fall of about 3.7, with 4.2 points; landing at 10 costs about 25. Water
  // deeper than 0.8 spares him.
  if (speed > 8.5 && !isWater) harmPlayer(game, (speed - 8.2) * 14, 'fall', null);
}

// ── What a body wants ──

function auraOf(game: Game): Game['aura'] {
  const aura = { hp: 0, rad: 0, food: 0, stamina: 0, bleed: 0 };
  for (const { id } of beltArtifacts(game))
    for (const [key, value] of Object.entries(ARTIFACTS[id]!.aura ?? {})) aura[key as keyof typeof aura] += value;
  return aura;
}

function live(game: Game): void {
  const { player } = game;
  if (game.tickN % 30 === 1) game.aura = auraOf(game);
  const { aura } = game;
  const hundred = (value: number) => clamp(value, 0, 100);
  // Without an aura a full stomach is empty after 80 minutes of ticks.
  player.food = hundred(player.food + DT * (aura.food - 100 / (80 * 60)));
  player.drunk = hundred(player.drunk - DT * 0.5);
  player.rad = hundred(player.rad + DT * (aura.rad - 0.03));
  if (player.radCure > 0) {
    // radCure and healT are stores paid out bit by bit; the minimum keeps the last payment from
    // exceeding what is left.
    const cured = Math.min(player.radCure, DT * 6);
    player.radCure -= cured;
    player.rad = hundred(player.rad - cured);
  } else player.radCure = 0;
  player.winded = Math.max(0, player.winded - DT);
  if (!game.isRunning) player.stamina = hundred(player.stamina + DT * ((player.food > 10 ? 9 : 4) + aura.stamina));
  player.bleed = clamp(player.bleed + DT * (aura.bleed - 0.035), 0, 10);
  if (player.healT > 0) {
    const healed = Math.min(player.healT, DT * 9);
    player.healT -= healed;
    player.hp = hundred(player.hp + healed);
  }
  if (player.hp < 100 && player.food > 40 && player.bleed === 0 && player.rad < 40)
    player.hp = hundred(player.hp + DT * 0.12);
  player.hp = hundred(player.hp + DT * aura.hp);
  // Needs and healing above still run for an invulnerable hero; only the losses below are skipped.
  if (game.isInvulnerable) return;
  const lose = (amount: number, cause: 'bleed' | 'rad' | 'hunger') => {
    player.hp -= amount * DT;
    if (player.hp <= 0 && !game.dead) game.die(cause);
  };
  if (player.bleed > 0) lose(player.bleed * 0.22, 'bleed');
  if (player.rad > 55) lose((player.rad - 55) * 0.03, 'rad');
  if (player.food <= 0) lose(0.35, 'hunger');
}

/** The mildest thing that is enough. */
function heal(game: Game): void {
  const { player } = game;
  // Healing still on its way counts as done: 60 health with 30 pending is a wound of 10, so a
  // second press picks no army kit.
  const wounded = 100 - player.hp - player.healT;
  const order =
    player.bleed > 1
      ? ['bandage', 'zelenka', 'medkit', 'medkit_army', 'medkit_lab']
      : wounded > 60
        ? ['medkit_army', 'medkit_lab', 'medkit', 'bandage']
        : ['medkit', 'bandage', 'medkit_army', 'medkit_lab'];
  if (player.bleed <= 0 && wounded < 3) return;
  const best = order.find((id) => countItem(game, id) > 0);
  if (best) useConsumable(game, best);
  else game.msg('Нет ни бинта, ни аптечки.', '#e0a060');
}

function press(game: Game, command: Command): void {
  const { player } = game;
  if (command.slot) selectSlot(game, command.slot);
  // Whoever fires with empty hands wants his weapon; among people a stray click draws none.
  else if (command.fire && !player.triggerHeld && player.active === 'none' && !game.inSafeZone()) toggleHolster(game);
  if (command.holster) toggleHolster(game);
  if (command.detector) toggleDetector(game);
  if (command.mode) nextMode(game);
  if (command.bolt) throwBolt(game);
  if (command.grenade) throwGrenade(game);
  if (command.heal) heal(game);
  const item = command.reload ? activeWeapon(game) : undefined;
  if (item) startReload(game, item, weaponStats(item));
  if (command.use) game.use();
}

export function updatePlayer(game: Game, command: Command): void {
  const { player } = game;
  player.yaw = wrapAngle(player.yaw + (command.turn ?? 0));
  player.pitch = clamp(player.pitch + (command.tilt ?? 0), -1.45, 1.45);
  if (game.tickN % 30 === 0) game.load = totalWeight(game) / maxWeight(game);
  posture(game, command);
  press(game, command);
  walk(game, command);
  stand(game, command);
  updateHands(game, !!command.fire, !!command.aim);
  live(game);
  player.hurtT = Math.max(0, player.hurtT - DT);
  // Keeps the last 60 positions, one every 15 ticks, oldest first.
  if (game.tickN % 15 === 0) {
    game.trail.push([player.x, player.y, player.z]);
    if (game.trail.length > 60) game.trail.shift();
  }
}
