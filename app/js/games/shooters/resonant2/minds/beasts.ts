/*
 * Each tick these minds pick one thing for a creature to do: they test the states in order of
 * urgency and return at the first that applies. Being knocked or in mid-leap comes before hunting,
 * and without an enemy most fall back on the shared peacetime behaviour. Attacks are spread over
 * ticks through act, actT and wcd, which are set and read here, while nothing in these functions
 * counts them down. Blows end in one shared hit function, which the flying and rolling machines
 * use as well.
 */
import { damageNpc, damagePlayer } from '../rules/damage.ts';
import type { Game } from '../rules/game.ts';
import { clamp, dist, distXZ, forward, type Vec, vadd, vcopy, vec, vnorm, vscale, vsub } from '../rules/math.ts';
import type { Npc, Player, Prop } from '../rules/records.ts';
import { GRAVITY, NPCS } from '../rules/tables.ts';
import { followPlayer, peace } from './company.ts';
import { canSee, chest, faceTo, pathTo, stand, targetPos, walk } from './moves.ts';

/** A blow, a bite or a ram. */
export function hitTarget(game: Game, npc: Npc, target: Npc | Player, damage: number): void {
  const dir = vnorm(vsub(targetPos(target), npc.pos));
  if (target.kind === 'player') {
    damagePlayer(game, damage, { type: 'club', attacker: npc, dir });
    // The direction is normalised again without its height, so a blow from above or from a slope
    // shoves the player sideways as hard as a level one.
    const flat = vnorm(vec(dir.x, 0, dir.z));
    target.vel.x += flat.x * 3;
    target.vel.z += flat.z * 3;
    target.punch += 0.05;
  } else damageNpc(game, target, damage, { type: 'club', attacker: npc, dir, point: chest(target) });
}

/**
 * Both bodies' radii plus an arm of 0.75. With the default radius that is 0.34 + 0.32 + 0.75 =
 * 1.41 against a player on foot, 2.59 against one in a vehicle and 1.43 against another NPC of
 * default size.
 */
const reachOf = (npc: Npc, target: Npc | Player) =>
  (NPCS[npc.type].radius ?? 0.34) +
  (target.kind === 'npc' ? (NPCS[target.type].radius ?? 0.34) : target.vehicle ? 1.5 : 0.32) +
  0.75;

/** Flies in an arc so that it lands on a point. */
export function leap(npc: Npc, to: Vec, time: number): void {
  const at = vsub(to, npc.pos);
  // The extra GRAVITY * time / 2 upwards makes up for what the fall takes away during the flight,
  // so after that time it has covered exactly the offset. A point 6 away at the same height with a
  // time of 0.5 gives a flat speed of 12. The time must be above zero.
  npc.vel = vec(at.x / time, at.y / time + (GRAVITY * time) / 2, at.z / time);
  npc.onGround = false;
  npc.jumping = true;
}

// ── Zombies ──

export function zombie(game: Game, npc: Npc, dt: number): void {
  const { enemy } = npc;
  const row = NPCS[npc.type];
  const isFast = npc.type === 'fastzombie';
  // No steering while knocked or leaping: its own flat velocity is handed back to walk, so it
  // keeps its momentum. The slam is tried first, as a leap does its damage in flight.
  if (npc.knockT > 0 || npc.jumping) {
    bodySlam(game, npc, enemy);
    walk(game, npc, vec(npc.vel.x, 0, npc.vel.z), dt);
    return;
  }
  if (!enemy) {
    if (npc.state === 'search' && npc.lastSeenPos) {
      // It gives up after 16 seconds or once it has arrived. The time is tested first, so on
      // giving up it takes no further step.
      if (game.time - npc.lastSeenT > 16 || pathTo(game, npc, npc.lastSeenPos, dt, row.speed * 0.7, 1.4))
        npc.state = 'idle';
      return;
    }
    // Scaling the chance by dt makes it independent of the frame rate: about one groan in 17
    // seconds on average.
    if (game.rng() < 0.06 * dt) game.sound('zombie_idle', npc.pos, 0.6);
    peace(game, npc, dt);
    return;
  }
  const at = targetPos(enemy);
  const far = distXZ(at, npc.pos);
  const rise = at.y - npc.pos.y;
  // This forgets the enemy from the next tick on. The local variable still holds it, so the rest
  // of this tick goes on as before.
  if (game.time - npc.lastSeenT > 20) npc.enemy = undefined;
  if (npc.act === 'hit') {
    // It has raised its arms: half a second is enough to step back.
    faceTo(npc, at, dt, 3);
    // Here burst marks that the blow has been dealt, so one swing hurts once. The slow ones start
    // at 0.75 and strike below 0.25, half a second later; the fast ones start at 0.4 and strike
    // after 0.15. The reach is 0.25 longer than at the start of the swing, so a tiny step back
    // does not save the target.
    if (npc.actT < 0.25 && npc.burst === 0) {
      npc.burst = 1;
      if (far < reachOf(npc, enemy) + 0.25 && Math.abs(rise) < 1.6) {
        hitTarget(game, npc, enemy, row.melee!);
        game.sound('claw', npc.pos);
      }
    }
    stand(game, npc, dt);
    return;
  }
  if (far < reachOf(npc, enemy) && Math.abs(rise) < 1.5) {
    faceTo(npc, at, dt, 8);
    if (npc.wcd <= 0) {
      Object.assign(npc, { act: 'hit', actT: isFast ? 0.4 : 0.75, burst: 0, wcd: isFast ? 0.65 : 1.5 });
      game.sound(isFast ? 'fastzombie_hit' : 'zombie_hit', npc.pos);
    }
    stand(game, npc, dt);
    return;
  }
  if (isFast && npc.act === 'crouch') {
    // It yells before it jumps, as everybody in accounts does before the report.
    faceTo(npc, at, dt, 10);
    if (npc.actT < 0.06) {
      npc.act = '';
      // The flight time grows with distance: 6 away takes 0.67 seconds, while 3.5 is held at 0.45
      // and anything beyond 9 at 1. The aim was taken this tick, so whoever moves afterwards can
      // be missed.
      leap(npc, vadd(at, vec(0, 0.6, 0)), clamp(far / 9, 0.45, 1));
    }
    stand(game, npc, dt);
    return;
  }
  if (isFast && npc.wcd <= 0 && far > 3.5 && far < 11 && rise < 5 && npc.onGround && canSee(game, npc, enemy)) {
    Object.assign(npc, { act: 'crouch', actT: 0.5, wcd: 2.6 });
    game.sound('fastzombie_leap', npc.pos);
    return;
  }
  // A kick does not end the tick, and it still takes its step. From the next tick the act set by
  // the kick holds it in place.
  if (npc.type === 'zombie' && npc.wcd <= 0 && far > 2 && far < 4) kickThing(game, npc, at);
  pathTo(game, npc, at, dt, row.speed, 0.7);
}

function bodySlam(game: Game, npc: Npc, enemy: Npc | Player | undefined): void {
  // Only a leap does harm, not being knocked about. The time in cutT allows one slam a second, or
  // a single leap would hit on every tick of contact.
  if (!enemy || !npc.jumping || game.time - npc.cutT < 1 || dist(chest(enemy), vadd(npc.pos, vec(0, 0.8, 0))) > 1.3)
    return;
  npc.cutT = game.time;
  hitTarget(game, npc, enemy, NPCS[npc.type].melee!);
  game.sound('claw', npc.pos);
}

/** What lies before it flies at you. */
function kickThing(game: Game, npc: Npc, at: Vec): void {
  // This takes the first match in the list, not the closest one.
  const thing = game.props.find(
    (prop) =>
      !prop.dead && !prop.frozen && !prop.held && prop.mass > 5 && prop.mass < 60 && dist(prop.pos, npc.pos) < 1.3,
  );
  if (!thing) return;
  npc.wcd = 3;
  const way = vnorm(vsub(at, thing.pos));
  thing.vel = vadd(vscale(way, 9), vec(0, 2.5, 0));
  thing.sleeping = false;
  // With burst already at 1 the swing is just for show: the zombie's own hit branch sees the blow
  // as dealt and adds no claw damage to the kick.
  Object.assign(npc, { act: 'hit', actT: 0.5, burst: 1 });
  game.sound('thump', thing.pos);
}

// ── Leapmites ──

export function leapmite(game: Game, npc: Npc, dt: number): void {
  const { enemy } = npc;
  // Walking off an edge counts as well, so it cannot crouch or turn in the air. It bites only in a
  // real leap, and at most once a second.
  if (npc.knockT > 0 || npc.jumping || !npc.onGround) {
    if (enemy && npc.jumping && game.time - npc.cutT > 1 && dist(chest(enemy), npc.pos) < 0.95) {
      npc.cutT = game.time;
      hitTarget(game, npc, enemy, NPCS.leapmite.melee!);
      // It bounces off its victim with 40 percent of its speed: 7 forwards becomes 2.8 backwards.
      npc.vel = vscale(npc.vel, -0.4);
    }
    walk(game, npc, vec(npc.vel.x, 0, npc.vel.z), dt);
    return;
  }
  if (!enemy) {
    peace(game, npc, dt);
    return;
  }
  const at = targetPos(enemy);
  const far = distXZ(at, npc.pos);
  faceTo(npc, at, dt, 6);
  // It crouches first, and cannot steer afterwards.
  if (npc.act === 'crouch') {
    if (npc.actT < 0.06) {
      npc.act = '';
      // It starts its crouch below 5.5, which gives 0.79 seconds, just under the cap of 0.8. The
      // cap matters when the target runs off during the crouch. Anything closer than 2.45 takes
      // the least time, 0.35.
      leap(npc, vadd(chest(enemy), vec(0, -0.2, 0)), clamp(far / 7, 0.35, 0.8));
      game.sound('leapmite_leap', npc.pos);
    }
    stand(game, npc, dt);
    return;
  }
  if (far < 5.5 && npc.wcd <= 0 && canSee(game, npc, enemy)) {
    Object.assign(npc, { act: 'crouch', actT: 0.45, wcd: 1.9 + game.rng() });
    game.sound('leapmite_alert', npc.pos, 0.6);
    return;
  }
  pathTo(game, npc, at, dt, NPCS.leapmite.speed, 2);
}

// ── Those who live in the sand ──

export function hop(game: Game, npc: Npc, target: Vec, distance: number): void {
  const time = 0.9;
  const way = vnorm(vec(target.x - npc.pos.x, 0, target.z - npc.pos.z));
  npc.vel = vec(
    (way.x * distance) / time,
    (GRAVITY * time) / 2 + (target.y - npc.pos.y) / time,
    (way.z * distance) / time,
  );
  npc.jumping = true;
  npc.onGround = false;
  game.sound('sandmite_fly', npc.pos);
}

/** Nearest beating thumper: what lives in the sand cannot stand it. */
const thumperNear = (game: Game, at: Vec) =>
  game.def.decor.find(
    ({ model, tag, x, z }) => model === 'thumper' && !game.flag(`off:${tag}`) && Math.hypot(x - at.x, z - at.z) < 15,
  );

export function sandmite(game: Game, npc: Npc, dt: number): void {
  if (npc.act === 'burrow') {
    // The sand stirs before anything comes out of it.
    if (game.rng() < 12 * dt) game.fx.smoke(vadd(npc.pos, vec(0, 0.1, 0)), 1, [0.75, 0.65, 0.45], 0.3);
    if (npc.actT <= 0) npc.act = '';
    return;
  }
  if (npc.knockT > 0 || npc.jumping) {
    walk(game, npc, vec(npc.vel.x, 0, npc.vel.z), dt);
    return;
  }
  const isPet = npc.team === 'pet';
  if (isPet && npc.baitT > 0) {
    // The time runs on during a fight too, but the bait itself draws it only while it has no
    // enemy.
    npc.baitT -= dt;
    if (!npc.enemy && npc.bait) {
      // From beyond 12 a hop of 9 still lands at least 3 short of the bait, and it walks the rest.
      if (distXZ(npc.pos, npc.bait) > 12) hop(game, npc, npc.bait, 9);
      else pathTo(game, npc, npc.bait, dt, NPCS.sandmite.speed, 1.6);
      if (npc.baitT <= 0) npc.follow = true;
      return;
    }
  }
  const { enemy } = npc;
  if (!enemy) {
    isPet ? followPlayer(game, npc, dt) : peace(game, npc, dt);
    return;
  }
  // A pet hurt by the player gets the player as its enemy through alert. Dropping that here keeps
  // it from ever biting its master.
  if (isPet && enemy.kind === 'player') {
    npc.enemy = undefined;
    return;
  }
  // Fear is tested before biting and hopping, so a beating thumper drives it off even with its
  // prey within reach. Pets flee as well, though only while they have an enemy.
  const fear = thumperNear(game, npc.pos);
  if (fear) {
    const away = vnorm(vec(npc.pos.x - fear.x, 0, npc.pos.z - fear.z));
    faceTo(npc, vadd(npc.pos, away), dt, 8);
    walk(game, npc, vscale(away, NPCS.sandmite.speed), dt);
    return;
  }
  const at = targetPos(enemy);
  const far = distXZ(at, npc.pos);
  if (far < reachOf(npc, enemy) && Math.abs(at.y - npc.pos.y) < 1.6) {
    faceTo(npc, at, dt, 8);
    if (npc.wcd <= 0) {
      npc.wcd = 1;
      Object.assign(npc, { act: 'hit', actT: 0.35 });
      // Unlike the zombies it has no wind-up: the bite lands in the tick in which it starts, and
      // wcd alone spaces the bites.
      hitTarget(game, npc, enemy, isPet ? 16 : NPCS.sandmite.melee!);
      game.sound('claw', npc.pos);
    }
    stand(game, npc, dt);
    return;
  }
  if (far > 8 && far < 22 && npc.wcd <= 0 && npc.onGround) {
    npc.wcd = 3 + game.rng() * 2;
    // It aims one short of the enemy and covers 11 at most: from 10 away it hops 9, from 20 it
    // hops 11 and has to run on until the pause is over.
    hop(game, npc, at, Math.min(far - 1, 11));
    return;
  }
  // Those of the sand do not leave it.
  const next = vadd(npc.pos, vnorm(vsub(at, npc.pos)), 1.2);
  // It stops only if it stands on sand now and the next 1.2 would take it off. One already off the
  // sand keeps coming, and so does any whose enemy stands on sand.
  if (
    !isPet &&
    game.world.cellAt(npc.pos.x, npc.pos.z).sand &&
    !game.world.cellAt(next.x, next.z).sand &&
    !enemyOnSand(game, enemy)
  ) {
    faceTo(npc, at, dt, 5);
    stand(game, npc, dt);
    return;
  }
  pathTo(game, npc, at, dt, NPCS.sandmite.speed, 0.9);
}
const enemyOnSand = (game: Game, enemy: Npc | Player) => game.world.cellAt(enemy.pos.x, enemy.pos.z).sand;

/** It charges in a straight line. Whoever steps aside before a rock has two seconds with its softer side. */
export function sandguard(game: Game, npc: Npc, dt: number): void {
  const { enemy } = npc;
  if (npc.act === 'stunned') {
    stand(game, npc, dt);
    return;
  }
  if (!enemy) {
    peace(game, npc, dt);
    return;
  }
  const at = targetPos(enemy);
  const far = distXZ(at, npc.pos);
  if (npc.act === 'charge') {
    // The old position is kept to measure how far the step really went, which is how it notices a
    // rock.
    const before = vcopy(npc.pos);
    walk(game, npc, vscale(forward(npc.yaw), 11), dt);
    // It does not turn during a charge, so a step aside works. A hit ends the charge at once and
    // throws the victim upwards.
    if (far < 2.2 && game.time - npc.cutT > 1) {
      npc.cutT = game.time;
      hitTarget(game, npc, enemy, NPCS.sandguard.melee!);
      enemy.vel.y += 4;
      Object.assign(npc, { act: '', wcd: 1.5 });
    } else if (distXZ(before, npc.pos) < 3 * dt && npc.actT < 1.8) {
      // A free charge covers 11 * dt a tick, so less than 3 * dt means that something has stopped
      // it; at a dt of 0.05 that is under 0.15 instead of 0.55. The first 0.6 of the 2.4 seconds
      // do not count, or a charge begun against an obstacle would stun it at once.
      Object.assign(npc, { act: 'stunned', actT: 2.2, wcd: 3 });
      damageNpc(game, npc, 90, { type: 'crush', attacker: game.player });
      game.sound('thump', npc.pos);
      game.emit({ type: 'shake', amount: 0.3, dur: 0.4 });
    }
    return;
  }
  faceTo(npc, at, dt, 3.5);
  if (far > 4 && far < 26 && npc.wcd <= 0 && canSee(game, npc, enemy)) {
    Object.assign(npc, { act: 'charge', actT: 2.4, wcd: 4 });
    game.sound('sandguard_roar', npc.pos);
    return;
  }
  // The blow does not return: it sets wcd, so the next branch makes it back off in the same tick.
  if (far < 2.6 && npc.wcd <= 0) {
    npc.wcd = 2.2;
    hitTarget(game, npc, enemy, 16);
    game.sound('claw', npc.pos);
  }
  if (npc.wcd > 0 && far < 7) {
    // It backs off to have room for the next charge.
    const away = vnorm(vec(npc.pos.x - at.x, 0, npc.pos.z - at.z));
    walk(game, npc, vscale(away, NPCS.sandguard.speed * 0.7), dt);
    return;
  }
  pathTo(game, npc, at, dt, NPCS.sandguard.speed * 0.6, 1.8);
}

// ── Barnacles ──

/** Takes whatever touches its tongue. Given a barrel, it is busy for a while. */
export function barnacle(game: Game, npc: Npc, dt: number): void {
  const { player } = game;
  // Its own position is up at the ceiling and reach is the length of the tongue, so the tip hangs
  // 0.6 + reach below it.
  const tip = vec(npc.pos.x, npc.pos.y - 0.6 - npc.reach, npc.pos.z);
  // The full length leaves the tip 0.6 above the floor: hanging at 5 over a floor at 0 gives 3.8,
  // and 5 - 0.6 - 3.8 = 0.6. With opts.y set, the present length counts as full, so the tongue
  // does not grow.
  const full =
    npc.opts.y === undefined
      ? Math.max(0.6, npc.pos.y - game.world.surfaceAt(npc.pos.x, npc.pos.z, npc.pos.y - 0.8, 0.1) - 1.2)
      : npc.reach;
  // The prop is looked up by id on each tick, so one that has vanished or broken simply frees the
  // tongue. While it holds one, it cannot grab the player.
  const prey = game.props.find(({ id }) => id === npc.fetch);
  if (prey && !prey.dead) {
    swallow(game, npc, prey, dt);
    return;
  }
  npc.fetch = undefined;
  if (npc.act === 'pull' && !player.dead && !player.vehicle) {
    npc.reach = Math.max(0.2, npc.reach - 1.3 * dt);
    npc.actT = 1;
    player.vel = vec(0, 0.4, 0);
    // Capping the share at 1 keeps a long frame from swinging the player past the middle.
    player.pos.x += (npc.pos.x - player.pos.x) * Math.min(1, 6 * dt);
    player.pos.z += (npc.pos.z - player.pos.z) * Math.min(1, 6 * dt);
    // The feet are kept no lower than 1.7 below the tip, so the shrinking tongue lifts the player.
    // One who is higher already is not pulled down.
    player.pos.y = Math.max(player.pos.y, npc.pos.y - 0.6 - npc.reach - 1.7);
    player.onGround = false;
    // It bites once the tongue is almost in, then once a second. From a full 3.8 that takes about
    // 2.5 seconds, the time left to get free.
    if (npc.reach < 0.5 && npc.wcd <= 0) {
      npc.wcd = 1;
      hitTarget(game, npc, player, NPCS.barnacle.melee!);
      game.sound('barnacle_bite', npc.pos);
    }
    return;
  }
  npc.act = '';
  npc.reach = Math.min(full, npc.reach + 0.8 * dt);
  // It catches nothing until four fifths of the tongue are out again. After spitting, growing from
  // 0.3 to 3.04 of 3.8 takes about 3.4 seconds, and that is the gap to slip through.
  if (npc.reach < full * 0.8) return;
  const touches = (x: number, z: number, y1: number, y2: number, r: number) =>
    Math.hypot(x - tip.x, z - tip.z) < r && y2 > tip.y && y1 < npc.pos.y - 0.6;
  if (
    !player.dead &&
    !player.vehicle &&
    !game.menu &&
    touches(player.pos.x, player.pos.z, player.pos.y, player.pos.y + 1.75, 0.4)
  ) {
    Object.assign(npc, { act: 'pull', actT: 1, wcd: 0 });
    game.sound('barnacle_grab', npc.pos);
    return;
  }
  const thing = game.props.find(
    (prop) =>
      !prop.dead &&
      !prop.frozen &&
      !prop.held &&
      prop.mass < 80 &&
      touches(prop.pos.x, prop.pos.z, prop.pos.y, prop.pos.y + prop.half.y * 2, prop.half.x + 0.12),
  );
  if (!thing) return;
  npc.fetch = thing.id;
  // For a prop this is the time it stays busy: swallow lets go when wcd has run out, or at once if
  // somebody takes the prop in hand.
  npc.wcd = 9;
  game.sound('barnacle_grab', npc.pos);
}

function swallow(game: Game, npc: Npc, prey: Prop, dt: number): void {
  npc.reach = Math.max(0.3, npc.reach - 1.3 * dt);
  // A prop's position is its underside, so its whole height is taken off to hang its top at the
  // tip.
  const y = npc.pos.y - 0.6 - npc.reach - prey.half.y * 2;
  prey.pos = vec(npc.pos.x, Math.max(prey.pos.y, y), npc.pos.z);
  prey.vel = vec();
  prey.sleeping = false;
  prey.moved = true;
  if (npc.wcd > 0 && !prey.held) return;
  // It was not what it had hoped for.
  npc.fetch = undefined;
  npc.reach = 0.3;
  game.sound('barnacle_spit', npc.pos);
}
