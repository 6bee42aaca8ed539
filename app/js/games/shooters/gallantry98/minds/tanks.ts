/*
 * Creates, steers and fights the tanks of a mission in steps of DT seconds. For each tank that is
 * awake and alive, updateTanks picks a target, turns the gun and fires, then drives the hull along
 * its path; that order lets driving stop for the target just found. The state sits on the Tank
 * record, whose timers count in seconds. damageTank stands outside that loop and ends a tank, but
 * the wreck stays in the list and still pushes people out.
 */
import { away, turnBetween, yawTo } from '#kits/games/minds.ts';
import { clamp } from '#lib/numbers.ts';
import { weapons } from '../rules/arms.ts';
import type { Game } from '../rules/game.ts';
import type { Actor, Player, Projectile, Tank, TankPost, Triple } from '../rules/records.ts';
import { coneDir, explode, shoot } from '../rules/shots.ts';
import { DT } from '../rules/world.ts';

/**
 * Without a group the tank is active at once. Group 'alarm' stands visible but asleep, and another
 * group stays hidden until Game.wake names it.
 */
export const newTank = (game: Game, { id, x, z, yaw, path, group }: TankPost): Tank => ({
  id,
  x,
  z,
  y: game.W.height(x, z),
  yaw,
  aim: yaw,
  hp: 400,
  flash: 0,
  dead: false,
  deadT: 0,
  hidden: group !== undefined && group !== 'alarm',
  asleep: group === 'alarm',
  wakeT: 0,
  group,
  path: path ? game.def.paths[path]! : [],
  pathI: 0,
  gunT: 3,
  coaxT: 0,
  speed: 0,
  seenT: 0,
});

export function updateTanks(game: Game): void {
  for (const tank of game.tanks) {
    if (tank.hidden) continue;
    tank.flash = Math.max(0, tank.flash - DT);
    if (tank.dead) {
      tank.deadT += DT;
      keepOut(game, tank);
      continue;
    }
    if (tank.asleep) {
      // A sleeper whose wakeT is 0 sleeps on. Game.wake sets 35 seconds, and here only the
      // countdown running out wakes it.
      if (tank.wakeT > 0 && (tank.wakeT -= DT) <= 0) tank.asleep = false;
      keepOut(game, tank);
      continue;
    }
    const target = findTarget(game, tank);
    // Grows by 1 a second in sight and fades by 0.3, so 10 seconds of watching take about 33 to
    // forget. It narrows the cannon's scatter.
    tank.seenT = target ? tank.seenT + DT : Math.max(0, tank.seenT - DT * 0.3);
    if (target) aimAndFire(game, tank, target);
    else turn(tank, 'aim', tank.yaw, 0.5);
    drive(game, tank, target);
    keepOut(game, tank);
  }
}

/**
 * Takes the smaller of the remaining angle and this tick's share, so it stops on the heading and
 * does not swing past it.
 */
function turn(tank: Tank, what: 'yaw' | 'aim', to: number, rate: number): void {
  const way = turnBetween(tank[what], to);
  tank[what] += Math.sign(way) * Math.min(Math.abs(way), rate * DT);
}

function findTarget(game: Game, tank: Tank): Actor | Player | undefined {
  const { player, actors, W } = game;
  const isSeen = (one: Actor | Player) =>
    away(one, tank) < 60 && W.sees(tank.x, tank.y + 2.2, tank.z, one.x, one.y + one.h * 0.8, one.z);
  // The player comes before any ally. Crouching, he is seen only within 22 metres, not 60.
  if (!player.dead && !game.disguised && isSeen(player) && (player.crouch < 0.5 || away(player, tank) < 22))
    return player;
  return actors.find(
    (one) => one.ally && !one.dead && !one.hidden && one.beh !== 'captive' && !one.saved && isSeen(one),
  );
}

function aimAndFire(game: Game, tank: Tank, target: Actor | Player): void {
  turn(tank, 'aim', yawTo(tank, target), 0.75);
  tank.gunT -= DT;
  tank.coaxT -= DT;
  const isAimed = Math.abs(turnBetween(tank.aim, yawTo(tank, target))) < 0.06;
  if (!isAimed) return;
  const [sin, cos] = [Math.sin(tank.aim), Math.cos(tank.aim)];
  const from: Triple = [tank.x + sin * 3.2, tank.y + 2, tank.z + cos * 3.2];
  const aim: Triple = [target.x - from[0], target.y + 0.9 - from[1], target.z - from[2]];
  const far = Math.hypot(...aim) || 1;
  const way: Triple = [aim[0] / far, aim[1] / far, aim[2] / far];
  // Within 9 metres the cannon holds its fire and the machine gun takes over, as it also does
  // while the cannon reloads.
  if (tank.gunT <= 0 && far > 9) {
    tank.gunT = 6.5;
    // The shell goes where he was, and a little beside it.
    const wide = Math.max(5, 14 - tank.seenT * 0.6) * Math.max(1, game.sk.aim);
    // With seenT 0 and an aim factor of 1, wide is 14: up to 7 metres off on each axis. From 15
    // seconds of sight on it stays at 5, or 2.5 metres.
    const [dx, dz] = [(game.rng() - 0.5) * wide, (game.rng() - 0.5) * wide];
    game.sound('cannon', tank, 1.6, 2);
    game.emit({ t: 'explosion', x: from[0], y: from[1], z: from[2], r: 2 });
    // Thin boxes such as wire do not stop the shell. Without a hit it bursts at the scattered
    // point beside the target.
    const hit = game.W.ray(from, [aim[0] + dx, aim[1] - 0.6, aim[2] + dz], 1.3, {
      ignores: (box) => box.thin === true,
    });
    explode(game, hit ?? { x: target.x + dx, y: target.y, z: target.z + dz }, 4.5, 70, tank);
  } else if (tank.coaxT <= 0) {
    // A 28% chance of a 3 second pause after each shot makes bursts of about 3.6 shots on average
    // (1 / 0.28).
    tank.coaxT = game.rng() < 0.28 ? 3 : 0.11;
    game.emit({ t: 'fire', w: 'mg42', uid: -1, x: from[0], y: from[1], z: from[2] });
    game.sound('shot_machinegun', { x: from[0], y: from[1], z: from[2] });
    shoot(game, tank, from, coneDir(game.rng, way, 0.2 * Math.max(1, game.sk.aim)), weapons.mg42.dmg * 0.25);
  }
}

function drive(game: Game, tank: Tank, target: Actor | Player | undefined): void {
  // The `|| 1` avoids a modulo by zero: an empty path gives undefined, and the tank waits. pathI
  // only grows; the modulo makes the route a loop.
  const next = tank.path[tank.pathI % (tank.path.length || 1)];
  const isWaiting = !next || (target !== undefined && away(target, tank) < 40);
  let goal = 0;
  if (next && !isWaiting) {
    const [x, z] = next;
    if (away(tank, { x, z }) < 3) tank.pathI++;
    const yaw = yawTo(tank, { x, z });
    turn(tank, 'yaw', yaw, 0.55);
    // When the hull is 0.35 radians or more off course, the tank brakes and turns before it drives
    // on.
    goal = Math.abs(turnBetween(tank.yaw, yaw)) < 0.35 ? 2.6 : 0;
  }
  tank.speed += clamp(goal - tank.speed, -2 * DT, 1.2 * DT);
  tank.x += Math.sin(tank.yaw) * tank.speed * DT;
  tank.z += Math.cos(tank.yaw) * tank.speed * DT;
  tank.y = game.W.height(tank.x, tank.z);
}

/** Nobody walks through twenty tons. */
function keepOut(game: Game, tank: Tank): void {
  for (const one of [game.player, ...game.actors]) {
    if (one.dead) continue;
    const far = away(one, tank);
    // Someone right at the centre gives no direction to push in, and skipping him avoids a
    // division by zero. At 2 metres one is pushed out by 0.6.
    if (far > 2.6 || far < 0.001 || Math.abs(one.y - tank.y) > 2.5) continue;
    one.x += ((one.x - tank.x) / far) * (2.6 - far);
    one.z += ((one.z - tank.z) / far) * (2.6 - far);
  }
}

export function damageTank(game: Game, tank: Tank, damage: number, source: Projectile['owner']): void {
  if (tank.dead) return;
  tank.hp -= damage;
  // More than 1 point of damage wakes a sleeper at once, without the countdown.
  if (tank.asleep && damage > 1) tank.asleep = false;
  tank.flash = 0.2;
  game.sound('tankhit', tank, 1, 1.5);
  if (tank.hp > 0) return;
  tank.dead = true;
  tank.deadT = 0;
  tank.speed = 0;
  game.emit({ t: 'explosion', x: tank.x, y: tank.y + 1.8, z: tank.z, r: 9 });
  game.sound('explosion', tank, 2, 1.5);
  game.emit({ t: 'tankDown', id: tank.id });
  game.msg(game.str('tankDown'), '#f0d080');
  if (source === 'player') game.stats.kills++;
}
