/*
 * Runs one human actor for one step: timers, the reaction to a pointed gun, a look around four
 * times a second, then combat, alert or peace, depending on ai.state. Peace hands over to the
 * entry in behaviours that actor.beh names. What comes out is mostly wishes written on the actor,
 * such as heading, crouch and the wanted velocity tvx/tvz; the body itself is moved afterwards by
 * the caller. pathTo fills ai.path, and goTo, wander, follow, humanAlert and move walk along it,
 * so a new path replaces whatever the actor was walking before.
 */
import { away, findCover, follow, lookAround, stand, turnBetween, turnTo, yawTo } from '#kits/games/minds.ts';
import { clamp } from '#lib/numbers.ts';
import { daylight } from '../rules/daylight.ts';
import type { Game } from '../rules/game.ts';
import { npcThrow } from '../rules/hands.ts';
import type { Actor, Triple } from '../rules/records.ts';
import { actorShot, coneDir } from '../rules/shots.ts';
import { BARK } from '../story/barks.ts';
import { atTheFire, rumours } from '../story/fire.ts';
import { guardZone } from '../story/hooks.ts';
import { actorHeight, bark, templates, weaponOf } from './actors.ts';
import { perceive, placeOf } from './senses.ts';

/**
 * A limp slows walking to 60 percent: a wish of 5 becomes 3.
 */
const pace = ({ limp }: Actor, speed: number) => (limp > 0 ? speed * 0.6 : speed);

/**
 * Replaces the current path and rewinds pathI with it, since an old index would point into the
 * middle of the new way. On false the old path is gone too. The limit goes to the search; callers
 * ask for 700 when seeking cover and for 30,000 when walking to a fixed goal.
 */
export function pathTo(game: Game, actor: Actor, x: number, z: number, limit = 3000): boolean {
  actor.ai.path = game.world.way(actor, x, z, limit) ?? null;
  actor.ai.pathI = 0;
  return actor.ai.path !== null;
}

export function updateHuman(game: Game, actor: Actor, dt: number): void {
  const { ai } = actor;
  // Counts down and stops at zero. With rate 6 a recoil of 1 is gone after a sixth of a second.
  // The two timers below it may run negative, because they are merely compared with zero.
  const count = (value: number, rate = 1) => Math.max(0, value - rate * dt);
  ai.barkT -= dt;
  actor.noiseT -= dt;
  actor.hurtT = count(actor.hurtT);
  actor.recoil = count(actor.recoil, 6);
  actor.flash = count(actor.flash);
  // The wounded leave before perception and states, so they take no new target and fire no shots.
  if (actor.wounded) {
    humanWounded(game, actor);
    return;
  }
  // The group bridge_army answers to its own zone rule in place of the warnings for a pointed gun.
  if (actor.group === 'bridge_army') guardZone(game, actor, dt);
  else if (!actor.ignore && ai.state !== 'combat') threatened(game, actor, dt);
  ai.percT -= dt;
  if (ai.percT <= 0) {
    // perceive reckons with the same quarter second when it adds suspicion; change both together,
    // or people notice faster or slower than intended.
    ai.percT = 0.25;
    if (!actor.ignore) perceive(game, actor);
    ai.firstShot ??= 1;
  }
  // Chosen after perceive, so a target found in this step is already fought in this step.
  if (ai.state === 'combat') humanCombat(game, actor, dt);
  else if (ai.state === 'alert') humanAlert(game, actor, dt);
  else humanIdle(game, actor, dt);
  // Asked again because humanCombat may just have ended the fight. Out of combat the aim goes back
  // to its wide first shot, and a reload begun in the fight is finished here.
  if (ai.state === 'combat') return;
  ai.firstShot = 1;
  if (ai.reloadT > 0) {
    ai.reloadT -= dt;
    const held = weaponOf(actor);
    // The magazine is filled at the moment the timer runs out, not when the reload begins.
    if (ai.reloadT <= 0 && held) held.record.mag = held.def.mag!;
  }
}

function humanWounded(game: Game, actor: Actor): void {
  stand(actor);
  if (away(actor, game.player) < 14) bark(game, actor, BARK.wounded!);
}

// ── At peace ──

function humanIdle(game: Game, actor: Actor, dt: number): void {
  const { ai } = actor;
  actor.crouch = 0;
  actor.aimT = Math.max(0, actor.aimT - dt);
  // What one has done to them is forgotten, but not at once.
  if (actor.hostile && actor.faction !== 'bandit') {
    // ai.t starts from zero when a fight ends. Soldiers need 240 seconds of peace, others 40;
    // bandits are left out and stay hostile.
    ai.t += dt;
    if (ai.t > (actor.faction === 'military' ? 240 : 40)) actor.hostile = false;
  }
  // A noise or a half-seen player comes before the usual behaviour until its time is up. Somebody
  // sitting lets the time pass without turning.
  if (ai.lookAt) {
    ai.lookAt.t -= dt;
    if (!actor.sitting) turnTo(actor, yawTo(actor, ai.lookAt), 3.5, dt);
    stand(actor);
    if (ai.lookAt.t <= 0) ai.lookAt = null;
    return;
  }
  // Behaviours return true, so the fallback to guard is taken just when actor.beh names no entry.
  behaviours[actor.beh]?.(game, actor, dt) ?? behaviours.guard!(game, actor, dt);
}

/**
 * The literal true matters: an entry that returned undefined would make humanIdle run guard as
 * well in the same step.
 */
type Behaviour = (game: Game, actor: Actor, dt: number) => true;

/** Goes there, and answers whether he has arrived. */
function goTo(game: Game, actor: Actor, x: number, z: number, speed: number, dt: number): boolean {
  const { ai } = actor;
  // Nearness counts without a path alone; a path once begun is walked to its end.
  if (!ai.path && away(actor, { x, z }) < 1.2) return true;
  ai.pathT -= dt;
  if (!ai.path && ai.pathT <= 0) {
    // Set before the search, so that a goal without a way is tried again after two seconds and not
    // in every step.
    ai.pathT = 2;
    if (!pathTo(game, actor, x, z, 30_000)) return false;
  }
  // Between two searches he stands still, or the velocity from before would carry him on.
  if (!ai.path) {
    stand(actor);
    return false;
  }
  if (!follow(actor, pace(actor, speed), dt)) return false;
  // Cleared on arrival, so that the next goal gets a search of its own.
  ai.path = null;
  return true;
}

const behaviours: Readonly<Record<string, Behaviour>> = {
  guard(game, actor, dt) {
    const { home, homeYaw } = actor;
    // A leash of 0 pins him to where he is, even away from home.
    if (away(actor, home) > 1.6 && actor.leash > 0) {
      goTo(game, actor, home.x, home.z, 1.6, dt);
      return true;
    }
    stand(actor);
    const { player } = game;
    // Whoever comes near is looked at.
    const isGuest = !player.dead && away(actor, player) < 4.5 && !actor.sitting;
    // Without a guest the gaze swings 0.7 radians to either side of homeYaw. The uid shifts the
    // phase, so that neighbours do not swing in step.
    const look = isGuest ? yawTo(actor, player) : homeYaw + 0.7 * Math.sin(game.realT * 0.3 + actor.uid * 1.7);
    turnTo(actor, look, isGuest ? 3 : 0.9, dt);
    chatter(game, actor, dt);
    return true;
  },
  camp(game, actor, dt) {
    const { home, lookPoint } = actor;
    // Pushed away from the fire, he gets up before he walks back; he sits down again within 1.4 of
    // home.
    if (away(actor, home) > 1.4) {
      actor.sitting = actor.sits = false;
      goTo(game, actor, home.x, home.z, 1.5, dt);
      return true;
    }
    stand(actor);
    actor.sitting = actor.sits = true;
    if (lookPoint) turnTo(actor, yawTo(actor, { x: lookPoint[0], z: lookPoint[1] }), 3, dt);
    atTheFire(game, actor, dt);
    return true;
  },
  wander(game, actor, dt) {
    const { ai, home, leash } = actor;
    // While he walks, wanderT rests, so the pause is counted from arrival.
    if (ai.path) {
      if (follow(actor, pace(actor, 1.4), dt)) ai.path = null;
      return true;
    }
    ai.wanderT -= dt;
    lookAround(actor, game.realT, actor.uid, dt);
    chatter(game, actor, dt);
    if (ai.wanderT > 0) return true;
    ai.wanderT = 5 + game.rng() * 9;
    const angle = game.rng() * 2 * Math.PI;
    // The distance is drawn evenly between 0 and the leash, but with a leash of at least 3. Leash
    // 10 and a draw of 0.5 give a spot 5 away from home. If no way is found he waits out the new
    // pause of 5 to 14 seconds and draws again.
    const far = game.rng() * Math.max(3, leash);
    pathTo(game, actor, home.x + Math.cos(angle) * far, home.z + Math.sin(angle) * far, 900);
    return true;
  },
  patrol(game, actor, dt) {
    const { ai } = actor;
    // actor.path is the name of a route in the level, unlike ai.path, which is the way being
    // walked. Without such a route he stands guard.
    const route = game.def.paths[actor.path ?? ''];
    if (!route) return behaviours.guard!(game, actor, dt);
    if (ai.wanderT > 0) {
      ai.wanderT -= dt;
      lookAround(actor, game.realT, actor.uid, dt);
      chatter(game, actor, dt);
      return true;
    }
    // patrolI keeps growing and the remainder closes the circle: with three points, 4 leads to
    // point 1. The route needs at least one point.
    const [x, z] = route[ai.patrolI % route.length]!;
    if (!goTo(game, actor, x, z, 1.5, dt)) return true;
    ai.patrolI++;
    // Two to six seconds of rest at the point before the next one is sought.
    ai.wanderT = 2 + game.rng() * 4;
    return true;
  },
  // The same march as an assault, at a slower speed.
  goto: (game, actor, dt) => march(game, actor, dt, 2.6),
  assault: (game, actor, dt) => march(game, actor, dt, 4.2),
  follow(game, actor, dt) {
    const { player } = game;
    const far = away(actor, player);
    // Close enough: the path is dropped, or he would walk on to where the player used to be.
    if (far < 4) {
      actor.ai.path = null;
      stand(actor);
      turnTo(actor, yawTo(actor, player), 2, dt);
      return true;
    }
    actor.ai.pathT -= dt;
    // The player moves, so the way is sought anew once a second. Beyond 9 he runs at 5 to catch
    // up, nearer he walks at 3.
    if (actor.ai.pathT <= 0) {
      pathTo(game, actor, player.x, player.z, 9000);
      actor.ai.pathT = 1;
    }
    follow(actor, pace(actor, far > 9 ? 5 : 3), dt);
    return true;
  },
  captive(game, actor, dt) {
    stand(actor);
    actor.sitting = actor.sits = true;
    if (away(actor, game.player) < 10) {
      turnTo(actor, yawTo(actor, game.player), 2, dt);
      // A captive with lines under his own id speaks those, others the common ones.
      bark(game, actor, BARK[actor.id ?? ''] ?? BARK.captive!);
    }
    return true;
  },
};

function march(game: Game, actor: Actor, dt: number, speed: number): true {
  const { goal } = actor;
  // Somebody without a goal counts as arrived, so he passes straight on to what comes after.
  if (!goal || goTo(game, actor, goal[0], goal[1], speed, dt)) arrive(actor);
  return true;
}

/** He has come to where he was going, and does there what he wanted to do. */
export function arrive(actor: Actor): void {
  // Read out first, since the assignment below clears goal.
  const { goal, lookPoint } = actor;
  // The goal becomes his home; otherwise guard would send him back to where he started.
  if (goal) actor.home = { x: goal[0], z: goal[1] };
  // after is used up here, so a second arrival ends in guard.
  Object.assign(actor, { beh: actor.after ?? 'guard', after: null, goal: null });
  if (lookPoint) actor.homeYaw = yawTo(actor, { x: lookPoint[0], z: lookPoint[1] });
}

function chatter(game: Game, actor: Actor, dt: number): void {
  const { ai } = actor;
  const { player, rng } = game;
  const far = away(actor, player);
  if (far > 18 || player.dead) return;
  // noiseT runs down in updateHuman at any distance, so the 100 to 180 seconds between greetings
  // pass while the player is away too.
  if (far < 5.5 && actor.noiseT <= 0) {
    // A guest is greeted, but not each time that he turns round.
    actor.noiseT = 100 + rng() * 80;
    const hasArt = game.slots.belt.some((uid) => uid !== null);
    bark(game, actor, player.bleed > 0.1 ? BARK.gore! : hasArt && rng() < 0.4 ? BARK.artifact! : BARK.hello!);
    return;
  }
  // This timer runs just while the player is within 18 and no greeting is due.
  ai.jokeT -= dt;
  if (ai.jokeT > 0) return;
  ai.jokeT = 22 + rng() * 40;
  const heard = rumours(game);
  // The first condition that holds wins. On a dry day with news to tell, 40 percent of the lines
  // are news, 15 percent (0.6 × 0.25) old rumours and 45 percent idle talk.
  const list =
    game.weather.rain > 0.4
      ? BARK.rain!
      : daylight(game.time) < 0.3 && rng() < 0.5
        ? BARK.night!
        : heard.length > 0 && rng() < 0.4
          ? heard
          : rng() < 0.25
            ? BARK.rumour!
            : BARK.idle!;
  bark(game, actor, list);
}

/** Whoever points a gun at people hears about it twice; the third time he hears shots. */
function threatened(game: Game, actor: Actor, dt: number): void {
  const { ai } = actor;
  const { player, cur } = game;
  // Holding a pistol or rifle is not enough; it has to be raised to the eye.
  const isArmed = (cur === 'pistol' || cur === 'rifle') && player.aim > 0.6;
  const far = away(actor, player);
  // The allowed angle narrows with distance, as a body looks smaller from afar: about 0.16 radians
  // at 3, but 0.09 at 10.
  const isMeant =
    isArmed && far < 14 && Math.abs(turnBetween(player.yaw, yawTo(player, actor))) < 0.06 + 0.3 / Math.max(1, far);
  if (!isMeant || game.attitudeOf(actor, 'player') < 0) {
    // Patience returns twice as fast as it was lost: four seconds of aiming are forgotten after
    // two.
    ai.warnT = Math.max(0, ai.warnT - dt * 2);
    return;
  }
  const before = ai.warnT;
  ai.warnT += dt;
  // Comparing the time before and after this step makes a warning sound once as its moment is
  // crossed, however long dt is.
  for (const moment of [0.8, 5]) if (before < moment && ai.warnT >= moment) bark(game, actor, BARK.aimed!, true);
  // After nine seconds he turns hostile, unless he is essential or carries no weapon.
  if (ai.warnT > 9 && !actor.essential && actor.weapon) Object.assign(actor, { hostile: true, attitude: null });
}

// ── Uneasy ──

function humanAlert(game: Game, actor: Actor, dt: number): void {
  const { ai, home, leash } = actor;
  ai.alertT -= dt;
  actor.sitting = actor.sits = false;
  // Everything below needs lastSeen, so without it the alert ends as if its time were up.
  // Suspicion starts again from zero.
  if (ai.alertT <= 0 || !ai.lastSeen) {
    Object.assign(ai, { state: 'idle', path: null, sus: 0 });
    actor.crouch = 0;
    return;
  }
  // With leash 0 he just turns towards the place. Others go there if it lies within leash + 25 of
  // home, so leash 10 reaches 35; those already within 3, or not allowed that far, look around
  // where they are.
  if (leash <= 0) {
    turnTo(actor, yawTo(actor, ai.lastSeen), 3, dt);
    stand(actor);
  } else if (away(actor, ai.lastSeen) > 3 && away(home, ai.lastSeen) < leash + 25) {
    // If no way leads there, the alert is cut to one second at most.
    if (!ai.path && !pathTo(game, actor, ai.lastSeen.x, ai.lastSeen.z, 2500)) ai.alertT = Math.min(ai.alertT, 1);
    follow(actor, pace(actor, 2.4), dt);
    actor.crouch = 0.6;
  } else lookAround(actor, game.realT, actor.uid, dt);
}

// ── In a fight ──

function humanCombat(game: Game, actor: Actor, dt: number): void {
  const { ai } = actor;
  // Seconds since the target was last seen. The senses set it back to 0 at a sighting, and the
  // stages of the fight below hang on it.
  ai.seenT += dt;
  ai.nadeT -= dt;
  const target = ai.target && placeOf(game, ai.target);
  const isPeace = ai.target && (ai.target === 'player' ? game.attitudeOf(actor, 'player') >= 0 : false);
  // The fight ends when the target is gone, dead or out of sight for ten seconds, when the player
  // is no longer an enemy, or when another actor lies wounded.
  if (!target || target.dead || ai.seenT > 10 || isPeace || (ai.target !== 'player' && (ai.target as Actor).wounded)) {
    // humanAlert would give up at once without a place, so home stands in. It is copied, so that
    // the two do not share one object.
    const lastSeen = ai.lastSeen ?? { ...actor.home };
    Object.assign(ai, {
      state: isPeace ? 'idle' : 'alert',
      alertT: 9,
      t: 0,
      target: null,
      path: null,
      cover: null,
      lastSeen,
      sus: 0,
    });
    if (!isPeace) bark(game, actor, target?.dead ? BARK.wins! : BARK.lost!);
    return;
  }
  // Just after a sighting he follows the real position; from 0.6 seconds on he knows no more than
  // the last place seen.
  const place = ai.seenT < 0.6 ? target : (ai.lastSeen ?? target);
  actor.aimT = 0.5;
  // Until the reaction time is over he turns, but neither walks nor shoots.
  if (ai.reactT > 0) {
    ai.reactT -= dt;
    turnTo(actor, yawTo(actor, place), 5, dt);
    stand(actor);
    return;
  }
  // Flight from a grenade takes the whole step: no decision, no shot.
  if (dodges(game, actor, dt)) return;
  ai.decT -= dt;
  if (ai.decT <= 0) decide(game, actor, target);
  move(game, actor, place, dt);
  // Half a second spans two looks, so one missed look does not stop the fire. Somebody ducked
  // behind cover does not shoot.
  if (ai.seenT < 0.5 && actor.crouch < 0.7) shoot(game, actor, target, dt);
}

/** From a grenade one runs. */
function dodges(game: Game, actor: Actor, dt: number): boolean {
  const near = game.projs.find(
    (one) => one.kind !== 'bolt' && one.kind !== 'flares' && one.t > 0.5 && away(one, actor) < 6,
  );
  if (!near || actor.leash <= 0) return false;
  // Measured from the grenade to the actor, so this heading leads away from it.
  const yaw = yawTo(near, actor);
  actor.tvx = Math.sin(yaw) * 4.8;
  actor.tvz = Math.cos(yaw) * 4.8;
  turnTo(actor, yaw, 9, dt);
  actor.crouch = 0;
  bark(game, actor, BARK.grenade!);
  return true;
}

function decide(game: Game, actor: Actor, target: { x: number; y: number; z: number }): void {
  const { ai } = actor;
  const { rng } = game;
  // Decisions fall 0.7 to 1.6 seconds apart; between them move carries out the last one.
  ai.decT = 0.7 + rng() * 0.9;
  const far = away(actor, target);
  const hasNade = actor.inv.some(({ id }) => id === 'rgd5' || id === 'f1');
  // Grenades are for an enemy who has been out of sight for over a second, at a distance between 9
  // and 24, and land where he was last seen.
  if (hasNade && ai.nadeT <= 0 && ai.lastSeen && far > 9 && far < 24 && ai.seenT > 1) {
    const isSafe = !game.actors.some(
      (one) => !one.dead && !one.hidden && game.attitudeOf(actor, one) > 0 && away(one, ai.lastSeen!) < 7,
    );
    // The wait of 14 to 26 seconds begins even if friends within 7 of the spot forbid the throw.
    ai.nadeT = 14 + rng() * 12;
    if (isSafe) {
      const at = actor.inv.findIndex(({ id }) => id === 'rgd5' || id === 'f1');
      const [nade] = actor.inv.splice(at, 1);
      bark(game, actor, BARK.throws!, true);
      npcThrow(game, actor, ai.lastSeen.x, ai.lastSeen.z, nade!.id);
      // Holds fire for a second after the throw.
      ai.shootT = 1;
    }
  }
  // Whoever is pinned to his post may throw, but seeks no cover and does not advance.
  if (actor.leash <= 0) return;
  const isBeast = ai.target !== 'player' && ai.target?.kind === 'mutant';
  // Cover is of no use against beasts. Against others it is sought in six decisions of ten, while
  // the enemy is in sight.
  if (!isBeast && !ai.cover && ai.seenT < 1 && rng() < 0.6) {
    const cover = findCover(
      game.world,
      game.world.nav,
      actor,
      { x: target.x, y: target.y + 1.5, z: target.z },
      [8, 24],
    );
    // Cover counts only if a way leads there; coverT then starts to run once he has reached it.
    if (cover && pathTo(game, actor, cover.x, cover.z, 700)) Object.assign(ai, { cover, coverT: 5 + rng() * 6 });
  } else if (ai.seenT > 2.2 && ai.lastSeen && away(actor.home, ai.lastSeen) < actor.leash + 25) {
    // The enemy has been gone for over 2.2 seconds: cover is given up and the last place seen is
    // approached.
    ai.cover = null;
    pathTo(game, actor, ai.lastSeen.x, ai.lastSeen.z, 2000);
    bark(game, actor, BARK.advance!);
  }
}

function move(game: Game, actor: Actor, place: { x: number; z: number }, dt: number): void {
  const { ai } = actor;
  const { rng } = game;
  // An unfinished path comes before cover and sidesteps. With the enemy in view he goes slower and
  // keeps facing him; otherwise he faces where he runs.
  if (ai.path && ai.pathI < ai.path.length) {
    actor.crouch = 0;
    const isWatching = ai.seenT < 0.6;
    follow(actor, pace(actor, isWatching ? 3.1 : 4), dt, { faces: !isWatching });
    if (isWatching) turnTo(actor, yawTo(actor, place), 5, dt);
    return;
  }
  turnTo(actor, yawTo(actor, place), 5, dt);
  if (ai.cover) {
    stand(actor);
    ai.coverT -= dt;
    ai.strafeT -= dt;
    // Behind cover he takes turns: up for 1.4 to 3 seconds, down for 0.8 to 2.2. A reload keeps
    // him down even when it is his turn to look out.
    if (ai.strafeT <= 0) {
      ai.peek = !ai.peek;
      ai.strafeT = ai.peek ? 1.4 + rng() * 1.6 : 0.8 + rng() * 1.4;
    }
    actor.crouch = ai.peek && ai.reloadT <= 0 ? 0 : 1;
    if (ai.coverT <= 0) ai.cover = null;
    return;
  }
  actor.crouch = ai.reloadT > 0 ? 1 : 0;
  ai.strafeT -= dt;
  if (ai.strafeT <= 0) {
    // A new sidestep every 0.7 to 1.9 seconds: four times in ten he stands, otherwise left and
    // right are equally likely.
    ai.strafeT = 0.7 + rng() * 1.2;
    ai.strafe = rng() < 0.4 ? 0 : rng() < 0.5 ? 1 : -1;
  }
  // From teeth one steps back.
  const isClose = ai.target !== 'player' && ai.target?.kind === 'mutant' && away(actor, place) < 5;
  // Half a turn leads straight back, a quarter turn to either side.
  const yaw = yawTo(actor, place) + (isClose ? Math.PI : (Math.PI / 2) * ai.strafe);
  const [x, z] = [Math.sin(yaw), Math.cos(yaw)];
  const { nav } = game.world;
  // Tests the ground 0.9 ahead in that direction; if it cannot be walked he stays, as a sidestep
  // follows no path.
  const cell = nav.cellOf(actor.x + x * 0.9, actor.z + z * 0.9);
  const mayGo = (ai.strafe !== 0 || isClose) && actor.leash > 0 && cell >= 0 && nav.navOK[cell] === 1;
  const speed = isClose ? 2.6 : 1.7;
  [actor.tvx, actor.tvz] = mayGo ? [x * speed, z * speed] : [0, 0];
}

function shoot(
  game: Game,
  actor: Actor,
  target: { x: number; y: number; z: number; h: number; vx: number; vz: number },
  dt: number,
): void {
  const { ai, yaw } = actor;
  const held = weaponOf(actor);
  // Weapons without a magazine are not fired here.
  if (!held?.def.mag) return;
  const { record, def } = held;
  if (ai.reloadT > 0) {
    ai.reloadT -= dt;
    if (ai.reloadT <= 0) record.mag = def.mag!;
    return;
  }
  ai.shootT -= dt;
  // He shoots when the pause is over and he faces the target to within 0.25 radians, about 14
  // degrees.
  if (ai.shootT > 0 || Math.abs(turnBetween(yaw, yawTo(actor, target))) > 0.25) return;
  // An empty magazine starts the reload in place of the shot; it takes a fifth longer than the
  // weapon states, so 2 seconds become 2.4.
  if (!record.mag) {
    ai.reloadT = def.reload! * 1.2;
    bark(game, actor, BARK.reload!);
    return;
  }
  record.mag--;
  const isAuto = def.modes?.[0] === 0 || def.modes?.[0] === 2;
  // A new burst is drawn when the last is spent: 3 to 6 rounds for automatic weapons, otherwise 1.
  if (ai.burst <= 0) ai.burst = isAuto ? 3 + Math.floor(game.rng() * 4) : 1;
  ai.burst--;
  // Inside a burst the weapon's own rate counts, after it a pause of 0.55 to 1.35 seconds. Single
  // shots wait at least 0.6 seconds and at least 1.3 times the rate.
  ai.shootT =
    ai.burst > 0 ? def.rate! : isAuto ? 0.55 + game.rng() * 0.8 : Math.max(def.rate! * 1.3, 0.6 + game.rng() * 0.5);
  const from: Triple = [
    actor.x + Math.sin(yaw) * 0.4,
    actor.y + actorHeight(actor) - 0.25,
    actor.z + Math.cos(yaw) * 0.4,
  ];
  const aim = [target.x - from[0], target.y + target.h * 0.6 - from[1], target.z - from[2]] as const;
  // The 1 avoids a division by zero when muzzle and target coincide.
  const far = Math.hypot(...aim) || 1;
  const runs = clamp(Math.hypot(target.vx, target.vz) / 5);
  // The first shots go wide, so that nobody dies before he has understood.
  const spread = (2 + 1.6 * runs + 4 * (ai.firstShot ?? 0)) * game.sk.aim * (templates[actor.tpl]?.aim ?? 1);
  // Each shot steadies the next. Against a standing target the spread starts at 2 + 4 = 6, before
  // skill and template are applied, and falls to 2 after six automatic rounds or three single
  // ones.
  ai.firstShot = Math.max(0, (ai.firstShot ?? 1) - (isAuto ? 0.17 : 0.4));
  actor.recoil = 1;
  actor.flash = 0.05;
  game.emit({ t: 'fire', w: record.id, uid: actor.uid, x: from[0], y: from[1], z: from[2] });
  game.sound(`shot_${def.sound}`, ...from);
  const way = (wide: number) => coneDir(game.rng, [aim[0] / far, aim[1] / far, aim[2] / far], wide);
  // A shotgun loses force with distance: full damage at 9, 0.8 of it at 15 and never less than
  // 0.2. A bullet does 4 plus 14 percent of the weapon's damage at any distance, so 50 becomes 11.
  if (def.pellets) {
    // Four bundles stand for the whole load.
    for (let pellet = 0; pellet < 4; pellet++)
      actorShot(game, actor, way(spread + 2.5), (def.dmg! / 4) * clamp(1.3 - far / 30, 0.2, 1));
  } else actorShot(game, actor, way(spread), 4 + def.dmg! * 0.14);
}
