/*
 * Steers the machines, from the flying blade to the gunship, one call per tick for each. Most
 * first deal with being knocked, thrown or tipped, then move, then attack if wcd and their sight
 * of the enemy allow it. The shooters use burst to announce themselves before firing or to count
 * out a row of shots. Patrols and flight paths are indexes into the world's paths, kept on the NPC
 * and moved on when it comes near a point.
 */
import { killNpc } from '../rules/damage.ts';
import type { Game } from '../rules/game.ts';
import {
  clamp,
  dist,
  distXZ,
  forward,
  turnBetween,
  turnTo,
  type Vec,
  vadd,
  vcopy,
  vec,
  vlen,
  vnorm,
  vscale,
  vsub,
  yawTo,
} from '../rules/math.ts';
import type { Npc } from '../rules/records.ts';
import { GRAVITY, NPCS } from '../rules/tables.ts';
import { fireBullet } from '../rules/weapons.ts';
import { hitTarget } from './beasts.ts';
import { chest, faceTo, flyRound, flyTo, pathTo, stand, targetPos, walk } from './moves.ts';

const hover = (game: Game, at: Vec, alt: number): Vec => {
  const ground = game.world.surfaceAt(at.x, at.z, at.y + 0.5, 0.2);
  // A surface at -100 or below counts as no ground at all, and the given height serves as the base
  // instead.
  return vec(at.x, (ground > -100 ? ground : at.y) + alt, at.z);
};

/** A blade that flies. Against a wall it breaks, and in the grip it works for you. */
export function whirlpin(game: Game, npc: Npc, dt: number): void {
  if (npc.knockT > 0 || npc.thrown) {
    // The speed is taken before gravity and the move, so the impact is judged by how fast it came
    // in.
    const speed = vlen(npc.vel);
    npc.vel.y -= GRAVITY * 0.4 * dt;
    const moved = game.world.moveBox(npc.pos, 0.3, 0.3, vscale(npc.vel, dt), []);
    if ((moved.x || moved.z || moved.ground) && npc.thrown && speed > 4) {
      // A throw at speed 10 costs it 30 health. The thrown mark must still stand when it breaks,
      // since breakDown uses it to credit the player; that is why it is cleared further down.
      npc.hp -= speed * 3;
      game.fx.sparks(npc.pos, 10);
      game.sound('clank', npc.pos);
      if (npc.hp <= 0) {
        breakDown(game, npc);
        return;
      }
    }
    if (speed < 3 || moved.ground) npc.thrown = false;
    return;
  }
  const { enemy } = npc;
  if (!enemy) {
    flyTo(game, npc, hover(game, npc.hold ?? npc.pos, npc.alt), 2, dt);
    return;
  }
  const at = chest(enemy);
  faceTo(npc, at, dt, 8);
  if (npc.wcd > 0) {
    // It draws back for the next pass.
    const away = vnorm(vec(npc.pos.x - at.x, 0, npc.pos.z - at.z));
    // For the 1.3 to 1.9 seconds after a cut it makes for a point 5 away and 1.5 above its victim,
    // at a slower pace. Without this it would stay on top of its victim.
    flyTo(game, npc, vadd(vadd(at, away, 5), vec(0, 1.5, 0)), NPCS.whirlpin.speed * 0.6, dt);
    return;
  }
  flyRound(game, npc, at, NPCS.whirlpin.speed, dt, 0.5);
  if (dist(npc.pos, at) > 0.85) return;
  npc.wcd = 1.3 + game.rng() * 0.6;
  hitTarget(game, npc, enemy, NPCS.whirlpin.melee!);
  game.sound('whirlpin_cut', npc.pos);
}

/** Whoever has thrown it is to blame. */
const breakDown = (game: Game, npc: Npc) =>
  killNpc(game, npc, { type: 'impact', attacker: npc.thrown || npc.airborne ? game.player : undefined });

/** Does nothing but look, and tells everybody. Its flash blinds whoever looks back. */
export function scanner(game: Game, npc: Npc, dt: number): void {
  const { enemy } = npc;
  if (npc.knockT > 0) {
    game.world.moveBox(npc.pos, 0.3, 0.4, vscale(npc.vel, dt), []);
    return;
  }
  if (!enemy) {
    const path = npc.patrol && game.world.paths[npc.patrol];
    if (path) {
      const { x, z } = path[npc.patrolAt % path.length]!;
      if (Math.hypot(npc.pos.x - x, npc.pos.z - z) < 1.5) npc.patrolAt++;
      // Taking alt off first cancels out where there is no ground: hover adds it again and the
      // scanner keeps its height.
      flyTo(game, npc, hover(game, vec(x, npc.pos.y - npc.alt, z), npc.alt), 2.5, dt);
    } else flyTo(game, npc, hover(game, npc.pos, npc.alt), 2, dt);
    return;
  }
  const at = chest(enemy);
  faceTo(npc, at, dt, 6);
  // The point it flies to circles the target at 3.2, once in about 10.5 seconds; walked shifts the
  // angle, so scanners with different values do not share one spot.
  const around = vadd(at, forward(game.time * 0.6 + npc.walked), 3.2);
  flyRound(game, npc, vadd(around, vec(0, 0.8, 0)), NPCS.scanner.speed, dt, 2);
  if (npc.wcd > 0 || dist(npc.pos, at) > 5) return;
  npc.wcd = 5;
  game.sound('scanner_flash', npc.pos);
  game.addDynLight(npc.pos, [1, 1, 1], 14, 0.25);
  // The others learn just the place, not the enemy: they go to search there. Those who already
  // have an enemy are left alone, or their fight would be broken off.
  for (const other of game.npcs)
    if (other.alive && other.team === 'dominion' && !other.enemy && !other.passive && dist(other.pos, npc.pos) < 26)
      Object.assign(other, { state: 'search', lastSeenPos: vcopy(at), lastSeenT: game.time });
  const { player } = game;
  // It dazzles only a player who faces it within 0.8 radians, about 46 degrees to either side.
  // Looking away in time is enough.
  if (enemy === player && Math.abs(turnBetween(player.yaw, yawTo(player.pos, npc.pos))) < 0.8)
    game.emit({ type: 'flash', col: [1, 1, 1], dur: 1.2 });
}

/** Rolls at one and sparks. In the air it is dead for a moment, and water does not agree with it. */
export function roller(game: Game, npc: Npc, dt: number): void {
  const { enemy } = npc;
  if (game.world.waterAt(npc.pos.x, npc.pos.z) > npc.pos.y + 0.3) {
    // A roller launched by the player still counts as airborne, so throwing it into water credits
    // the player with the kill.
    breakDown(game, npc);
    return;
  }
  if (npc.knockT > 0 || npc.airborne || npc.jumping) {
    walk(game, npc, vec(npc.vel.x, 0, npc.vel.z), dt);
    return;
  }
  if (!enemy) {
    stand(game, npc, dt);
    return;
  }
  const at = targetPos(enemy);
  const far = distXZ(at, npc.pos);
  if (far < 1.15 && npc.wcd <= 0 && Math.abs(at.y - npc.pos.y) < 1.5) {
    npc.wcd = 1.2;
    hitTarget(game, npc, enemy, NPCS.roller.melee!);
    game.fx.sparks(vadd(npc.pos, vec(0, 0.4, 0)), 12, [0.5, 0.8, 1]);
    game.sound('zap', npc.pos);
    const away = vnorm(vsub(npc.pos, at));
    // It throws itself back after the shock. The knockT keeps it in the branch above for 0.4
    // seconds, so it does not steer straight back in.
    npc.vel = vec(away.x * 6, 3, away.z * 6);
    npc.onGround = false;
    npc.knockT = 0.4;
    return;
  }
  // It slows down as it closes in: full speed from 5 away, 0.7 of it at 2 and never less than
  // half.
  pathTo(game, npc, at, dt, NPCS.roller.speed * clamp(0.5 + far / 10, 0.5, 1), 0.5);
}

/** Sees only what is before it, and cannot get up again. */
export function turret(game: Game, npc: Npc, dt: number): void {
  if (npc.tipped || !npc.onGround) {
    npc.vel.y -= GRAVITY * dt;
    // The exponential makes the braking the same at any frame rate: after a quarter of a second
    // about 37 percent of the speed is left.
    npc.vel.x *= Math.exp(-4 * dt);
    npc.vel.z *= Math.exp(-4 * dt);
    const moved = game.world.moveBox(npc.pos, 0.3, npc.tipped ? 0.4 : 1.1, vscale(npc.vel, dt), []);
    npc.onGround = moved.ground;
    if (moved.ground) npc.vel.y = 0;
    // One that merely falls upright holds its fire. A tipped one shoots wildly for the 1.6 seconds
    // set by tipTurret, then drops its enemy and stays silent.
    if (!npc.tipped || npc.actT <= 0) {
      if (npc.tipped) npc.enemy = undefined;
      return;
    }
    if (npc.wcd > 0) return;
    npc.wcd = 0.08;
    const dir = vnorm(
      vec(Math.sin(npc.yaw) + game.rng() - 0.5, game.rng() * 0.8, Math.cos(npc.yaw) + game.rng() - 0.5),
    );
    const from = vadd(npc.pos, vec(0, 0.4, 0));
    fireBullet(game, { attacker: npc, weapon: 'turret', damage: 3, from, dir, spread: 0.2 });
    game.sound('fire_turret', npc.pos, 0.6);
    return;
  }
  const base = npc.opts.yaw ?? 0;
  const { enemy } = npc;
  // The field of 1.05 radians to each side, about 60 degrees, is measured from its fixed heading
  // and not from where the barrel points, so it cannot be led round in a circle.
  const isSeen =
    enemy && game.time - npc.lastSeenT < 0.5 && Math.abs(turnBetween(base, yawTo(npc.pos, targetPos(enemy)))) < 1.05;
  if (!isSeen) {
    npc.yaw = turnTo(npc.yaw, base + Math.sin(game.time * 0.8) * 0.5, 1.4 * dt);
    if (enemy && game.time - npc.lastSeenT > 3) npc.enemy = undefined;
    // Clearing burst makes it announce itself again, with the 0.7 seconds of warning, whenever it
    // loses sight and finds somebody anew.
    npc.burst = 0;
    return;
  }
  const at = chest(enemy);
  faceTo(npc, at, dt, 4);
  if (npc.burst === 0) {
    // It says first that it has seen you.
    game.sound('turret_alert', npc.pos);
    npc.burst = 1;
    npc.wcd = 0.7;
  }
  if (npc.wcd > 0 || Math.abs(turnBetween(npc.yaw, yawTo(npc.pos, at))) > 0.25) return;
  npc.wcd = 0.1;
  const from = vadd(vadd(npc.pos, vec(0, 0.95, 0)), forward(npc.yaw), 0.5);
  // The shot goes from the muzzle to the chest and not along the barrel, so the 0.25 radians
  // allowed above do not spoil the aim.
  const dir = vnorm(vsub(at, from));
  const bullet = { attacker: npc, weapon: 'turret', damage: 3, from, dir, spread: 0.045 };
  fireBullet(game, { ...bullet, muzzle: from, range: 60 });
  game.addDynLight(from, [1, 0.8, 0.4], 4, 0.05);
  game.sound('fire_turret', npc.pos, 0.7);
}

export function apc(game: Game, npc: Npc, dt: number): void {
  const path = npc.patrol ? game.world.paths[npc.patrol] : undefined;
  if (path) {
    const { x, z } = path[npc.patrolAt % path.length]!;
    const goal = vec(x, game.world.spawnY(x, z), z);
    if (distXZ(npc.pos, goal) < 2) npc.patrolAt = (npc.patrolAt + 1) % path.length;
    faceTo(npc, goal, dt, 0.9);
    // It drives where it points and not straight at the goal, so it takes its bends in a curve.
    walk(game, npc, vscale(forward(npc.yaw), NPCS.apc.speed * 0.6), dt);
  } else stand(game, npc, dt);
  const { enemy } = npc;
  if (!enemy || game.time - npc.lastSeenT > 0.4 || npc.wcd > 0) return;
  npc.wcd = 4.5 + 2 * game.rng();
  const from = vadd(npc.pos, vec(0, 2.4, 0));
  const way = vnorm(vsub(vadd(chest(enemy), vec(0, 3, 0)), from));
  game.projectiles.push({
    kind: 'rocket',
    pos: vadd(from, way, 2.2),
    vel: vscale(way, 12),
    owner: npc,
    t: 0,
    fuse: 6,
    dead: false,
    guided: false,
  });
  game.sound('rpg', npc.pos);
}

export function dropship(game: Game, npc: Npc, dt: number): void {
  const path = npc.script?.path ? game.world.paths[npc.script.path] : undefined;
  const at = npc.script?.index ?? 0;
  const point = path?.[at];
  if (!point) {
    // With no point left it climbs towards a spot that stays 20 above it, until it passes 80.
    flyTo(game, npc, vadd(npc.pos, vec(0, 20, 0)), 8, dt);
    // A new list replaces the old one, so a loop still running over the old one does not skip
    // anybody.
    if (npc.pos.y > 80) game.npcs = game.npcs.filter((other) => other !== npc);
    return;
  }
  const goal = vec(point.x, point.y ?? npc.pos.y, point.z);
  flyTo(game, npc, goal, NPCS.dropship.speed, dt, 6);
  // Hanging almost still, its velocity has no useful direction, so it keeps the heading it had.
  if (Math.hypot(npc.vel.x, npc.vel.z) > 1) npc.yaw = turnTo(npc.yaw, Math.atan2(npc.vel.x, npc.vel.z), 1.5 * dt);
  if (dist(npc.pos, goal) > 2.5) return;
  if (npc.dropGroup && at === npc.dropAt) {
    const down = vec(npc.pos.x, game.world.spawnY(npc.pos.x, npc.pos.z), npc.pos.z);
    game.spawnGroup(npc.dropGroup, down);
    npc.dropGroup = undefined;
    game.sound('dropship_drop', npc.pos);
  }
  // Counting past the last point is what sends it away on the next tick. The group is cleared once
  // dropped, so it cannot come out twice.
  npc.script!.index = at + 1;
}

/** Circles, shoots in long rows, and turns to each rocket that comes: a second one from the side is not seen. */
export function gunship(game: Game, npc: Npc, dt: number): void {
  const { player } = game;
  const target = npc.enemy ?? player;
  const at = targetPos(target);
  const angle = game.time * 0.28 + 1;
  // Whom it hunts it follows, also while it shoots at others.
  const isHunting = npc.state === 'combat' || npc.state === 'search';
  const { x: cx, y: cy, z: cz } = isHunting ? targetPos(player) : at;
  // A circle of radius 24, once round in about 22 seconds, between 9 and 15 above the middle.
  const goal = vec(cx + Math.sin(angle) * 24, cy + 12 + Math.sin(game.time * 0.5) * 3, cz + Math.cos(angle) * 24);
  const path = npc.patrol ? game.world.paths[npc.patrol] : undefined;
  if (path && !npc.enemy && !isHunting) {
    const { x, y, z } = path[npc.patrolAt % path.length]!;
    if (Math.hypot(npc.pos.x - x, npc.pos.z - z) < 5) npc.patrolAt++;
    flyTo(game, npc, vec(x, y ?? 18, z), NPCS.gunship.speed, dt, 8);
  } else flyTo(game, npc, goal, NPCS.gunship.speed, dt, 10);
  faceTo(npc, at, dt, 1.6);
  if (npc.passive || game.time - npc.lastSeenT > 0.6 || npc.wcd > 0) return;
  // Each row costs 0.8 seconds of audible spin-up, then 16 shots 0.09 apart, about 1.35 seconds,
  // and a pause of 2.6. That pause is the time to leave cover.
  if (npc.burst <= 0) {
    npc.burst = 16;
    game.sound('gunship_spins', npc.pos);
    npc.wcd = 0.8;
    return;
  }
  const from = vadd(vadd(npc.pos, vec(0, -0.8, 0)), forward(npc.yaw), 3.2);
  // The row of shots comes closer: it begins beside one.
  const off = npc.burst * 0.22;
  // With burst falling from 16 to 1 the offset shrinks from 3.52 to 0.22, so the first shots go
  // wide and low and the last ones close in on the chest.
  const aim = vadd(chest(target), vec(Math.sin(game.time * 3) * off, -0.3 * off, Math.cos(game.time * 2) * off));
  // Nobody can hide from it on the road, and the rockets lie at its end.
  const damage = game.skill === 2 ? 2.6 : 5;
  const dir = vnorm(vsub(aim, from));
  const bullet = { attacker: npc, weapon: 'gunship', damage, from, dir, spread: 0.014 };
  fireBullet(game, { ...bullet, muzzle: from, range: 140 });
  game.sound('fire_gunship', npc.pos);
  npc.burst--;
  npc.wcd = npc.burst > 0 ? 0.09 : 2.6;
}
