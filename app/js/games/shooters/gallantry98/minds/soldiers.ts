/*
 * Runs human soldiers through a table of states, each handler taking one actor through one step.
 * In combat, humanCombat keeps the timers and lets reaction time and grenades go first. Then
 * decide picks a plan about once a second, while move and humanShoot carry it out step by step. A
 * handler changes state by writing ai.state together with the fields that the next handler reads,
 * such as siren or lastSeen. humanShoot and grenadeReact also serve the player's comrades.
 */
import { away, findCover, follow, lookAround, search, stand, turnBetween, turnTo, yawTo } from '#kits/games/minds.ts';
import { clamp } from '#lib/numbers.ts';
import { type WeaponId, weapons } from '../rules/arms.ts';
import type { Game } from '../rules/game.ts';
import type { Actor, Player, Triple } from '../rules/records.ts';
import { coneDir, npcThrow, shoot } from '../rules/shots.ts';
import { DT } from '../rules/world.ts';
import { barks } from '../texts/barks.ts';
import { bark } from './barks.ts';
import { humanInspect } from './inspection.ts';
import { dropWeapon, kinds } from './people.ts';
import { eyeOf, nearestSiren } from './senses.ts';
import { pathTo } from './ways.ts';

/**
 * A limp leaves 55 percent: the run to the siren drops from 4.7 to about 2.6.
 */
const pace = (actor: Actor, speed: number) => (actor.limp > 0 ? speed * 0.55 : speed);

/**
 * The pair that decide hands to findCover. Rifles and the mg42 get the farther band, the p38 the
 * nearest, and whatever is not named here the middle one.
 */
const preferRange = ({ weapon }: Actor): readonly [number, number] =>
  weapon === 'kar98' || weapon === 'garand' || weapon === 'mg42' ? [14, 34] : weapon === 'p38' ? [6, 16] : [8, 22];

export const states: Readonly<Record<string, (game: Game, actor: Actor) => void>> = {
  idle: humanIdle,
  alert: humanAlert,
  combat: humanCombat,
  flee: humanFlee,
  raise: humanRaise,
  surrender: (_, actor) => stand(actor),
  inspect: humanInspect,
};

// ── At peace ──

function humanIdle(game: Game, actor: Actor): void {
  const { ai, home } = actor;
  actor.crouch = 0;
  actor.aimT = Math.max(0, actor.aimT - DT);
  // A noise or a glimpse goes before route and post: he stands and looks until its time is up.
  if (ai.lookAt) {
    ai.lookAt.t -= DT;
    turnTo(actor, yawTo(actor, ai.lookAt), 3.5, DT);
    stand(actor);
    if (ai.lookAt.t <= 0) ai.lookAt = undefined;
    return;
  }
  const route = actor.pathId ? game.def.paths[actor.pathId] : undefined;
  if (actor.beh === 'patrol' && route) {
    patrol(game, actor, route);
    return;
  }
  // The tolerance of 1 keeps him from planning a way back after each small push.
  if (away(actor, home) > 1 && actor.leash > 0) {
    if (!ai.path) pathTo(game, actor, home.x, home.z);
    if (follow(actor, pace(actor, 1.5), DT)) ai.path = null;
    return;
  }
  stand(actor);
  // He looks to both sides, but never forgets where he was put.
  const look = home.yaw + 0.7 * Math.sin(game.realT * 0.35 + actor.uid * 1.7) * (actor.post.eyes === 0 ? 0 : 1);
  // The gaze swings 0.7 radians, about 40 degrees, to each side. The uid shifts the phase so that
  // neighbours do not turn in step, and post.eyes of 0 holds the gaze straight.
  turnTo(actor, look, 0.9, DT);
  chatter(game, actor);
}

function patrol(game: Game, actor: Actor, route: readonly (readonly [number, number])[]): void {
  const { ai } = actor;
  if (ai.waitT > 0) {
    ai.waitT -= DT;
    lookAround(actor, game.realT, actor.uid, DT);
    chatter(game, actor);
    return;
  }
  if (!ai.path) {
    const [x, z] = route[ai.patrolI % route.length]!;
    if (!pathTo(game, actor, x, z, 6000)) ai.waitT = 3;
  }
  if (!follow(actor, pace(actor, 1.45), DT)) return;
  ai.path = null;
  // The index moves on upon arrival, so after an interruption he makes for the same point again.
  ai.patrolI = (ai.patrolI + 1) % route.length;
  ai.waitT = 1.5 + game.rng() * 3;
}

function chatter(game: Game, actor: Actor): void {
  const { ai, post } = actor;
  ai.wanderT -= DT;
  if (ai.wanderT > 0) return;
  // The pause of 14 to 40 seconds restarts even when the player is too far away, so no remark lies
  // waiting for him to come near.
  ai.wanderT = 14 + game.rng() * 26;
  if (away(actor, game.player) < 22)
    bark(game, actor, post.says ?? (actor.tpl === 'officer' ? barks.officer : barks.idle));
}

// ── Uneasy ──

function humanAlert(game: Game, actor: Actor): void {
  const { ai } = actor;
  ai.t += DT;
  actor.crouch = 0.4;
  actor.aimT = 0.3;
  if (grenadeReact(game, actor)) {
    // Search is skipped while he deals with a grenade, so the alert time is counted down here.
    ai.alertT -= DT;
    return;
  }
  const speed = pace(actor, game.alarm ? 3.8 : 2.4);
  if (!search(game.W.nav, actor, game.realT, DT, actor.uid, { speed })) {
    actor.crouch = 0;
    bark(game, actor, barks.calm);
  }
}

/** To the siren, whatever flies past. */
function humanRaise(game: Game, actor: Actor): void {
  const { ai } = actor;
  const { siren } = ai;
  actor.crouch = 0;
  // The way out of this state: the siren is gone or cut, or the alarm already sounds. Armed men go
  // on searching and the unarmed flee.
  if (!siren || siren.cut || game.alarm) {
    Object.assign(ai, { state: actor.weapon ? 'alert' : 'flee', path: null, alertT: 20, t: 0, siren: undefined });
    if (!ai.lastSeen) ai.lastSeen = { x: game.player.x, z: game.player.z };
    return;
  }
  game.msg(game.str('runner'), '#ffb070', 'runner', 12);
  // Clearing ai.siren is the signal to stop: the next step then takes the exit above. The same
  // happens after the alarm is raised below.
  if (!ai.path && !pathTo(game, actor, siren.x, siren.z, 9000)) ai.siren = undefined;
  const hasArrived = follow(actor, pace(actor, 4.7), DT);
  if (away(actor, siren) > 1.9 && !hasArrived) return;
  turnTo(actor, yawTo(actor, siren), 6, DT);
  ai.t += DT;
  ai.siren = undefined;
  game.raiseAlarm('siren');
}

export function humanFlee(game: Game, actor: Actor): void {
  const { ai } = actor;
  if (actor.surrender > 0) {
    stand(actor); // He has come as far as he could.
    return;
  }
  if (!ai.path || ai.pathT <= 0) {
    // The yaw from the player to him points away from the player, and the draw bends it by up to
    // half a radian either way.
    const angle = yawTo(game.player, actor) + (game.rng() - 0.5);
    pathTo(game, actor, actor.x + Math.sin(angle) * 14, actor.z + Math.cos(angle) * 14, 1200);
    ai.pathT = 3;
    bark(game, actor, barks.flee);
  }
  ai.pathT -= DT;
  if (follow(actor, pace(actor, 3.6), DT)) {
    stand(actor);
    // ai.state remains flee; from now on the flag keeps him standing, and isProtected counts it as
    // a surrender.
    actor.surrender = 1;
    actor.crouch = 0.6;
  }
}

// ── In a fight ──

const isGone = (target: Actor | Player | null): boolean =>
  !target || target.dead || ('ai' in target && (target.hidden || target.saved || target.ai.state === 'surrender'));

function humanCombat(game: Game, actor: Actor): void {
  const { ai } = actor;
  ai.combatT += DT;
  ai.seenT += DT;
  ai.nadeT -= DT;
  if (isGone(ai.target) || ai.seenT > 11) {
    const { x, z } = ai.lastSeen ?? actor.home;
    // Without a last sighting his home becomes the place to search. ai.sus of 0.6 leaves him just
    // 0.4 short of taking up the fight again.
    Object.assign(ai, {
      state: 'alert',
      alertT: 14,
      t: 0,
      target: null,
      path: null,
      cover: null,
      lastSeen: { x, z },
      sus: 0.6,
    });
    bark(game, actor, barks.lost);
    return;
  }
  const target = ai.target!;
  // For 0.6 seconds after losing sight he still follows the real position, then the last one he
  // saw.
  const place = ai.seenT < 0.6 ? target : (ai.lastSeen ?? target);
  actor.aimT = 0.5;
  // Until the reaction time is over he just turns and stands; he neither plans, shoots nor runs
  // from grenades.
  if (ai.reactT > 0) {
    ai.reactT -= DT;
    turnTo(actor, yawTo(actor, place), 5, DT);
    stand(actor);
    return;
  }
  if (grenadeReact(game, actor)) return;
  ai.decT -= DT;
  if (ai.decT <= 0) decide(game, actor, target);
  // decide may have made him surrender or run for the siren, and then he must not move or shoot as
  // a fighter in this step.
  if (ai.state !== 'combat') return;
  move(game, actor, place);
  if (ai.seenT < 0.5 && actor.crouch < 0.7) humanShoot(game, actor, target);
}

function decide(game: Game, actor: Actor, target: Actor | Player): void {
  const { ai, tpl } = actor;
  const { rng } = game;
  ai.decT = 0.7 + rng() * 0.8;
  const far = away(actor, target);
  if (mayGiveUp(game, actor) && rng() < 0.4) {
    surrender(game, actor);
    return;
  }
  // While one living actor is on his way to a siren, nobody else sets out from combat.
  const isTaken = game.actors.some(({ ai: other, dead }) => !dead && other.state === 'raise');
  if (!game.alarm && !isTaken && game.def.alarms.length > 0 && ai.combatT < 9 && rng() < kinds[tpl].runs * 0.7) {
    const siren = nearestSiren(game, actor);
    if (siren) {
      Object.assign(ai, { state: 'raise', siren, path: null, t: 0 });
      bark(game, actor, barks.alarm, true);
      return;
    }
  }
  // Throwing takes a distance between 9 and 25, and either more than a second without sight or a
  // 30 percent draw.
  if (ai.nadeT <= 0 && ai.lastSeen && far > 9 && far < 25 && tpl !== 'officer' && (ai.seenT > 1 || rng() < 0.3)) {
    const isSafe = !game.actors.some((one) => !one.dead && !one.ally && away(one, ai.lastSeen!) < 7);
    // The pause of 12 to 24 seconds begins even if the throw is then refused because a comrade
    // stands within 7 of the spot.
    ai.nadeT = 12 + rng() * 12;
    if (isSafe && game.def.env.hearing === undefined) {
      bark(game, actor, barks.grenade, true);
      npcThrow(game, actor, ai.lastSeen.x, ai.lastSeen.z);
      ai.shootT = 1;
    }
  }
  if (actor.leash <= 0) return;
  if (!ai.cover && ai.seenT < 1 && rng() < 0.65) {
    const threat = { x: target.x, y: target.y + 1.5, z: target.z };
    const cover = findCover(game.W, game.W.nav, actor, threat, preferRange(actor));
    // Cover counts only when a path leads there, so ai.cover is not set for a place he cannot walk
    // to.
    if (cover && pathTo(game, actor, cover.x, cover.z, 700)) {
      ai.cover = cover;
      ai.coverT = 5 + rng() * 6;
    }
  } else if (ai.seenT > 2.2 && ai.lastSeen) {
    // After 2.2 seconds without sight he leaves his cover and advances. A rifleman with leash 18
    // follows to places up to 43 from his home.
    ai.cover = null;
    // He comes after him, but only as far as his post lets him.
    if (away(actor.home, ai.lastSeen) < actor.leash + 25) pathTo(game, actor, ai.lastSeen.x, ai.lastSeen.z, 2000);
    bark(game, actor, barks.advance);
  }
}

function move(game: Game, actor: Actor, place: { x: number; z: number }): void {
  const { ai } = actor;
  if (ai.path && ai.pathI < ai.path.length) {
    actor.crouch = 0;
    // While he sees the target he moves slower and keeps facing it; otherwise he runs and faces
    // along the path.
    const isWatching = ai.seenT < 0.6;
    follow(actor, pace(actor, isWatching ? 3.2 : 4), DT, { faces: !isWatching });
    if (isWatching) turnTo(actor, yawTo(actor, place), 5, DT);
    return;
  }
  turnTo(actor, yawTo(actor, place), 5, DT);
  if (ai.cover) {
    stand(actor);
    ai.coverT -= DT;
    ai.dodgeT -= DT;
    if (ai.dodgeT <= 0) {
      // He shows himself for 1.4 to 3 seconds and ducks for 0.8 to 2.2. humanCombat lets him shoot
      // just while crouch is below 0.7.
      ai.peek = !ai.peek;
      ai.dodgeT = ai.peek ? 1.4 + game.rng() * 1.6 : 0.8 + game.rng() * 1.4;
    }
    actor.crouch = ai.peek && ai.reloadT <= 0 ? 0 : 1;
    if (ai.coverT <= 0) ai.cover = null;
    return;
  }
  actor.crouch = ai.reloadT > 0 ? 1 : 0;
  sidestep(game, actor, place);
}

/** Nobody stands still under fire, unless he was told to. */
function sidestep(game: Game, actor: Actor, place: { x: number; z: number }): void {
  const { ai } = actor;
  ai.strafeT -= DT;
  if (ai.strafeT <= 0) {
    ai.strafeT = 0.7 + game.rng() * 1.2;
    // He stands in 40 percent of cases and goes to each side in 30.
    ai.strafe = game.rng() < 0.4 ? 0 : game.rng() < 0.5 ? 1 : -1;
  }
  const yaw = yawTo(actor, place) + (Math.PI / 2) * ai.strafe;
  const [x, z] = [Math.sin(yaw), Math.cos(yaw)];
  // Probes the ground 0.9 ahead and stops him where the navigation grid has no walkable cell, so
  // that a sidestep does not carry him off it.
  const cell = game.W.nav.cellOf(actor.x + x * 0.9, actor.z + z * 0.9);
  const mayGo = ai.strafe !== 0 && actor.leash > 0 && cell >= 0 && game.W.nav.navOK[cell] === 1;
  [actor.tvx, actor.tvz] = mayGo ? [x * 1.7, z * 1.7] : [0, 0];
}

export function humanShoot(game: Game, actor: Actor, target: Actor | Player): void {
  const { ai, weapon, yaw } = actor;
  if (!weapon) return;
  const { rate, mag = 5, auto, dmg, sound, reload } = weapons[weapon];
  if (ai.reloadT > 0) {
    ai.reloadT -= DT;
    return;
  }
  ai.shootT -= DT;
  // He has to face the target within 0.25 radians, about 14 degrees, because the shot starts from
  // the direction of his yaw.
  if (ai.shootT > 0 || Math.abs(turnBetween(yaw, yawTo(actor, target))) > 0.25) return;
  if (ai.rounds >= mag) {
    ai.rounds = 0;
    ai.reloadT = reload * 1.3;
    bark(game, actor, barks.reload);
    return;
  }
  ai.rounds++;
  // Automatic weapons fire bursts of 3 to 6, others single shots.
  if (ai.burst <= 0) ai.burst = auto ? 3 + Math.floor(game.rng() * 4) : 1;
  ai.burst--;
  // Within a burst the weapon's own rate applies. After it, an automatic rests for 0.5 to 1.2
  // seconds, and a single-shot weapon for at least 1.25 times its rate.
  ai.shootT = ai.burst > 0 ? rate : auto ? 0.5 + game.rng() * 0.7 : Math.max(rate * 1.25, 0.55 + game.rng() * 0.5);
  const from: Triple = [actor.x + Math.sin(yaw) * 0.5, eyeOf(actor) - 0.12, actor.z + Math.cos(yaw) * 0.5];
  const aim: Triple = [target.x - from[0], target.y + target.h * 0.62 - from[1], target.z - from[2]];
  // The fallback of 1 avoids a division by zero below when muzzle and aiming point coincide.
  const far = Math.hypot(...aim) || 1;
  const runs = clamp(Math.hypot(target.vx, target.vz) / 5);
  // The first shots go wide, so that nobody dies before he has understood.
  const spread = (0.074 + 0.055 * runs + 0.14 * ai.firstShot) * game.sk.aim * kinds[actor.tpl].aim;
  // Against a standing target the base spread begins at 0.214 and settles at 0.074, after six
  // shots with an automatic or three with another weapon. acquire sets firstShot back to 1 for a
  // new fight.
  ai.firstShot = Math.max(0, ai.firstShot - (auto ? 0.17 : 0.4));
  const wild = weapon === 'mg42' ? 2.4 : 1;
  const way = coneDir(game.rng, [aim[0] / far, aim[1] / far, aim[2] / far], spread * wild);
  game.emit({ t: 'fire', w: weapon, uid: actor.uid, x: from[0], y: from[1], z: from[2] });
  game.sound(`shot_${sound}`, { x: from[0], y: from[1], z: from[2] });
  // A carbine hits hard enough as it is.
  shoot(game, actor, from, way, actor.ally ? dmg * 0.8 : 4.5 + dmg * 0.15);
}

/** From a grenade one runs, unless there is time to give it back. */
export function grenadeReact(game: Game, actor: Actor): boolean {
  // A grenade is noticed after its first half second and within 6.5; rockets are left out.
  const near = game.projs.find((one) => one.kind !== 'bazooka' && one.t > 0.5 && away(one, actor) < 6.5);
  if (!near || actor.leash <= 0) return false;
  const left = near.fuse - near.t;
  const isQuick = actor.tpl === 'stahl' || actor.tpl === 'ranger' || actor.uid % 3 === 0;
  // Giving it back takes a grenade of the player's, slower than 2, within 1.7 and with more than
  // 1.1 seconds left.
  if (isQuick && left > 1.1 && away(near, actor) < 1.7 && near.owner === 'player' && near.vx ** 2 + near.vz ** 2 < 4) {
    // The old grenade is removed before the new one is thrown, so that there are never two. The
    // new one gets the time that was left.
    game.projs.splice(game.projs.indexOf(near), 1);
    const kind: WeaponId = near.kind;
    npcThrow(game, actor, game.player.x, game.player.z, kind, Math.max(0.9, left));
    bark(game, actor, barks.giveBack, true);
    return true;
  }
  bark(game, actor, barks.grenadeNear);
  // With more than 1.6 seconds left, a quick man runs towards the player's grenade to reach it in
  // time; everybody else runs away from it.
  const yaw = isQuick && left > 1.6 && near.owner === 'player' ? yawTo(actor, near) : yawTo(near, actor);
  // Callers skip their own movement when this method returns true, since following a path could
  // overwrite this speed.
  actor.tvx = Math.sin(yaw) * pace(actor, 4.8);
  actor.tvz = Math.cos(yaw) * pace(actor, 4.8);
  turnTo(actor, yaw, 9, DT);
  actor.crouch = 0;
  return true;
}

/**
 * Somebody with 80 health gives up below 28, and just when the player is within 18 and no other
 * armed comrade stands within 14. decide then still draws for it with a chance of 40 percent.
 */
const mayGiveUp = (game: Game, actor: Actor): boolean =>
  actor.hp < actor.maxHp * 0.35 &&
  actor.tpl !== 'stahl' &&
  away(actor, game.player) < 18 &&
  !game.actors.some(
    (one) => one !== actor && !one.ally && !one.dead && !one.hidden && one.weapon && away(one, actor) < 14,
  );

export function surrender(game: Game, actor: Actor): void {
  dropWeapon(game, actor);
  bark(game, actor, barks.surrender, true);
  // The flag and the state are both set: isProtected accepts either, while acquire and allyShoot
  // look at the state.
  actor.surrender = 1;
  Object.assign(actor.ai, { state: 'surrender', path: null, target: null, t: 0 });
  actor.aimT = 0;
  actor.crouch = 0;
  stand(actor);
}
