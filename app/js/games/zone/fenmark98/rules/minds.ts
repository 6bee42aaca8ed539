/*
 * Moves everybody in the zone by one tick. updateActors first settles who is near enough to be
 * online, then gives each of those a turn: people go through human, beasts through beast, and the
 * far ones get a rare, cheap step instead. Both kinds look for a target only every twelfth tick
 * and keep it on the actor as an id or 'player', while timers, walking and blows run on each tick.
 * What lasts between ticks is split between the actor and its Mind, so the countdowns must be run
 * down once per tick and no more.
 */
import type { Actor } from '../records.ts';
import type { BARKS } from '../story/barks.ts';
import {
  actorSees,
  damageActor,
  eyeOf,
  findTarget,
  hostileToPlayer,
  isEnemy,
  mutantHit,
  noise,
  offlineActor,
  pose,
  staticActor,
  turnTowards,
} from './actors.ts';
import { learn } from './anomalies.ts';
import { bark, forget } from './barks.ts';
import { away, DT, wrapAngle } from './clock.ts';
import type { Game } from './game.ts';
import { harmPlayer } from './harm.ts';
import { CALIBRES, WEAPONS } from './items.ts';
import { MUTANTS } from './kinds.ts';
import { type Mind, mindOf } from './mind.ts';
import { followPlan } from './people.ts';
import { burst, fly, hitActors, type Triple } from './shots.ts';
import { drawBack, isCowed, stalk } from './stalking.ts';
import { stand, stepTo } from './steps.ts';

/**
 * Brings the feet to the floor. More than 0.05 above it, the actor sinks at 7 a second and is
 * stopped at the floor; otherwise it is set right on it, which also lifts it up a step.
 */
function settle(game: Game, a: Actor): void {
  const floor = game.world.groundAt(a.x, a.y, a.z + 0.3).h;
  a.z = a.z > floor + 0.05 ? Math.max(floor, a.z - 7 * DT) : floor;
}

// ── People who fight ──

const distance: Readonly<Record<string, number>> = { knife: 1, shotgun: 9, pistol: 14, smg: 17, rifle: 27, sniper: 48 };

/**
 * Throws six random places 2 to 9 away and keeps the best. If none of them is walkable the spot
 * stays null and he holds his ground until spotT has run out.
 */
function chooseSpot(game: Game, a: Actor, mind: Mind, foe: { x: number; y: number; z: number }, wanted: number): void {
  const { rng, world } = game;
  let best = Number.NEGATIVE_INFINITY;
  mind.spot = null;
  for (let tries = 0; tries < 6; tries++) {
    const angle = rng.range(-Math.PI, Math.PI);
    const far = rng.range(2, 9);
    const [x, y] = [a.x + Math.cos(angle) * far, a.y + Math.sin(angle) * far];
    if (!world.walkable(x, y)) continue;
    const z = world.heightAt(x, y);
    const range = Math.hypot(foe.x - x, foe.y - y);
    // Good places hide a crouching man and let a standing one look out.
    const isCover = !world.lineOfSight(foe.x, foe.y, foe.z + 1.5, x, y, z + 0.7);
    const canLook = world.lineOfSight(foe.x, foe.y, foe.z + 1.5, x, y, z + 1.6);
    // Six metres off the wanted range costs 1. With a rifle (27), a place at 21 with cover and a
    // view gets −1 + 1.2 + 1.4 = 1.6 and beats an open, blind one at exactly 27, which gets 0,
    // before the small random part.
    const worth = -Math.abs(range - wanted) / 6 + (isCover ? 1.2 : 0) + (canLook ? 1.4 : 0) + rng() * 0.6;
    if (worth > best) {
      best = worth;
      mind.spot = { x, y };
    }
  }
  mind.spotT = rng.range(1.6, 3.6);
}

/**
 * Needs an armed actor with a round left; fight sees to both before it calls.
 */
function shoot(game: Game, a: Actor, mind: Mind, foe: Actor | 'player'): void {
  const { rng, player, diff } = game;
  const weapon = WEAPONS[a.weapon!]!;
  const at =
    foe === 'player'
      ? { x: player.x, y: player.y, z: game.eyeZ() - 0.45 }
      : { x: foe.x, y: foe.y, z: eyeOf(foe) - 0.4 };
  const from: Triple = [a.x + Math.cos(a.yaw) * 0.5, a.y + Math.sin(a.yaw) * 0.5, eyeOf(a) - 0.15];
  const far = Math.hypot(at.x - from[0], at.y - from[1]);
  const moving = foe === 'player' ? Math.hypot(player.vx, player.vy) / 5 : 0.3;
  const clumsy = a.faction === 'zombie' ? 2.4 : a.faction === 'merc' ? 0.75 : a.faction === 'bandit' ? 1.3 : 1;
  // Against a standing player a loner at aim 0.85 errs by 0.022 / 0.85, about 0.026 radians. A
  // player moving at 5 doubles that, and a zombie's clumsiness multiplies it by 2.4.
  const error = ((0.022 + moving * 0.022 + (a.anim === 'run' ? 0.04 : 0)) * clumsy) / (foe === 'player' ? diff.aim : 1);
  for (let shot = 0; shot < (weapon.pellets ?? 1); shot++) {
    const spread = error + (weapon.pellets ? weapon.spread : 0);
    // Two throws added together make small misses commoner than wide ones.
    const yaw = Math.atan2(at.y - from[1], at.x - from[0]) + (rng() + rng() - 1) * spread;
    const pitch = Math.atan2(at.z - from[2], far) + (rng() + rng() - 1) * spread * 0.7;
    const direction: Triple = [Math.cos(yaw) * Math.cos(pitch), Math.sin(yaw) * Math.cos(pitch), Math.sin(pitch)];
    if (shot === 0) {
      const first = hitActors(game, from, direction, far, a);
      // Checked on the first pellet alone, before anything is spent: no round, flash or noise.
      // Clearing spotT makes the next tick of the fight choose another place.
      if (first && !isEnemy(game, a, first.actor)) return void (mind.spotT = 0); // Somebody of his own stands there.
    }
    fly(game, from, direction, weapon.range * 1.2, {
      by: a,
      isHelp: !isEnemy(game, a, 'player'),
      damage: weapon.dmg * 0.42,
      pierce: CALIBRES[weapon.ammo[0]!]!.pierce,
    });
  }
  a.flashT = 0.06;
  // One round for the whole call, however many pellets flew.
  a.mag--;
  game.sound(`fire_${a.weapon}`, a.x, a.y, a.z + 1.4, 1);
  noise(game, a.x, a.y, weapon.silent ? 10 : 60, a.id);
}

/**
 * Runs each tick while there is a living foe. Movement and reloading go on even when he is out of
 * sight; turning, aiming and firing need him in view.
 */
function fight(game: Game, a: Actor, mind: Mind, foe: Actor | 'player'): void {
  const one = foe === 'player' ? game.player : foe;
  const weapon = a.weapon ? WEAPONS[a.weapon] : undefined;
  const far = away(a, one);
  const wanted = distance[weapon?.npc ?? 'knife']!;
  mind.spotT -= DT;
  mind.fireT -= DT;
  // The magazine is filled when the time is up, not when reloading starts.
  if (mind.reloadT > 0) {
    mind.reloadT -= DT;
    if (mind.reloadT <= 0) a.mag = weapon!.mag;
  }
  const isZombie = a.faction === 'zombie';
  if (mind.spotT <= 0) {
    if (mind.sees && !isZombie) chooseSpot(game, a, mind, one, wanted);
    else {
      // Out of sight, and for zombies at any time, the goal is where the foe was last seen. No
      // cover is looked for, and the goal is renewed after two seconds.
      mind.spot = a.lastSeen ? { x: a.lastSeen.x, y: a.lastSeen.y } : { x: one.x, y: one.y };
      mind.spotT = 2;
    }
  }
  const isMoving = mind.spot !== null && !stepTo(game, a, mind.spot, isZombie ? 1.1 : mind.sees ? 3 : 2.6);
  if (!mind.sees) return;
  const yaw = Math.atan2(one.y - a.y, one.x - a.x);
  if (!isMoving) {
    pose(a, 'aim');
    a.animT += DT;
  }
  turnTowards(a, yaw, isMoving ? 5 : 9);
  if (!weapon || mind.reloadT > 0) return;
  // It is not set again between bursts, so the delay is paid once for each newly found target.
  mind.react -= DT;
  // 0.5 radians is about 29 degrees: he must have turned most of the way first.
  if (mind.react > 0 || Math.abs(wrapAngle(yaw - a.yaw)) > 0.5 || far > weapon.range) return;
  if (a.mag <= 0) {
    mind.reloadT = weapon.reload + 0.6;
    game.sound('reload_rifle', a.x, a.y, a.z + 1.2, 0.6);
    if (game.rng.chance(0.3)) bark(game, a, 'reload');
    return;
  }
  if (mind.fireT > 0) return;
  if (mind.burst <= 0) mind.burst = weapon.modes[0] === 1 ? 1 : 2 + game.rng.int(3);
  shoot(game, a, mind, foe);
  mind.burst--;
  // Within a burst the weapon's rate decides: 600 a minute gives 0.1 seconds. After it comes a
  // pause of 0.5 to 1.3 seconds, or 1.9 to 2.7 for a sniper.
  mind.fireT = mind.burst > 0 ? 60 / weapon.rpm : game.rng.range(0.5, 1.3) + (weapon.npc === 'sniper' ? 1.4 : 0);
}

/**
 * The former target is kept aside before the new one is written, since the shout and the reaction
 * time belong only to the change from nobody to somebody.
 */
function thinkHuman(game: Game, a: Actor, mind: Mind): void {
  const found = findTarget(game, a);
  const before = a.target;
  a.target = found === null ? null : found === 'player' ? 'player' : found.id;
  if (found) {
    mind.sees = actorSees(game, a, found);
    const one = found === 'player' ? game.player : found;
    if (mind.sees) a.lastSeen = { x: one.x, y: one.y, t: game.realTime };
    if (before === null) {
      mind.react = game.rng.range(0.45, 0.9) / (found === 'player' ? game.diff.aim : 1);
      bark(game, a, found === 'player' || found.kind === 'human' ? 'enemy' : 'beast');
      a.alert = 1;
    }
    // After 14 seconds unseen the target is dropped but lastSeen stays, so human can still send
    // him to look there until 20 seconds have passed.
    if (!mind.sees && a.lastSeen && game.realTime - a.lastSeen.t > 14) a.target = null;
    // Nobody of the tables runs after a quarrel for long: his soup is getting cold.
    if (a.person && away(a, a.home) > 30)
      Object.assign(a, { target: null, lastSeen: null, goal: { x: a.home.x, y: a.home.y } });
  } else if (before !== null) bark(game, a, 'lost');
}

/**
 * Tries things in order of urgency, and the first that applies takes the tick: a fight, a search,
 * a talk, then the day's plan. Adding the id spreads the costly looking round over twelve ticks.
 */
export function human(game: Game, a: Actor, mind: Mind, far: number) {
  if ((game.tickN + a.id) % 12 === 0) thinkHuman(game, a, mind);
  if (a.target !== null) {
    const foe = a.target === 'player' ? 'player' : game.actorOf(a.target);
    if (foe === 'player' || (foe && !foe.dead)) return fight(game, a, mind, foe);
    a.target = null;
  }
  // Full alert fades to nothing in 25 seconds and passes the 0.2 that a search needs after 20.
  a.alert = Math.max(0, a.alert - DT / 25);
  if (a.lastSeen && game.realTime - a.lastSeen.t < 20 && a.alert > 0.2 && !a.sit) {
    if (stepTo(game, a, a.lastSeen, 1.8, 2)) {
      a.lastSeen = null;
      a.alert = 0.1;
    }
    return;
  }
  const { player } = game;
  if (a.talk && game.talkingTo === a.id && far < 4) {
    stand(a);
    pose(a, a.sit ?? 'talk');
    a.animT += DT;
    if (!a.sit) turnTowards(a, Math.atan2(player.y - a.y, player.x - a.x), 4);
    return;
  }
  followPlan(game, a);
  // saysT runs on below zero, so −20 means twenty seconds of silence. The chance is taken each
  // tick, which at sixty ticks a second makes about eight seconds on average.
  if (far < 6 && a.talk && a.saysT <= -20 && !hostileToPlayer(game, a) && game.rng.chance(0.002))
    bark(game, a, greeting(game));
}

/**
 * Earlier lines win. On a rainy night half the greetings are about rain, a quarter about night and
 * a quarter plain.
 */
const greeting = (game: Game): keyof typeof BARKS => {
  if (game.emission.phase === 'warning') return 'emission';
  if (game.weather.rain > 0.3 && game.rng.chance(0.5)) return 'rain';
  return game.daylight() < 0.25 && game.rng.chance(0.5) ? 'night' : 'hello';
};

// ── Beasts ──

function wander(game: Game, a: Actor, mind: Mind): void {
  const { rng, world } = game;
  mind.wanderT -= DT;
  // A fresh trace goes before idle strolling for 15 seconds. Flesh does not follow one.
  if (a.lastSeen && game.realTime - a.lastSeen.t < 15 && a.kind !== 'flesh') {
    if (stepTo(game, a, a.lastSeen, 2.2, 2)) a.lastSeen = null;
    return;
  }
  if (mind.wanderT <= 0) {
    mind.wanderT = rng.range(4, 12);
    const angle = rng.range(-Math.PI, Math.PI);
    const far = rng.range(0, a.home.r);
    const [x, y] = [a.home.x + Math.cos(angle) * far, a.home.y + Math.sin(angle) * far];
    // An unwalkable throw leaves no goal, and the beast stands until the next one, 4 to 12 seconds
    // later.
    a.goal = world.walkable(x, y) ? { x, y } : null;
    if (rng.chance(0.25)) game.sound(`${a.kind}_idle`, a.x, a.y, a.z + 0.6, 0.7);
  }
  if (!a.goal || stepTo(game, a, a.goal, MUTANTS[a.kind as 'dog'].speed * 0.24)) {
    a.goal = null;
    stand(a);
    a.animT += DT;
  }
}

/**
 * Needs aimAt, which is set when the throat begins to swell. The acid lands there, not on the foe:
 * he has 0.7 seconds to get more than 1.3 away.
 */
function spit(game: Game, a: Actor, foe: Actor | 'player', mind: Mind): void {
  const one = foe === 'player' ? game.player : foe;
  const at = mind.aimAt!;
  const hit: Triple = [at.x, at.y, game.world.heightAt(at.x, at.y) + 0.3];
  game.sound('toad_spit', a.x, a.y, a.z + 0.6, 1);
  burst(game, hit, 'acid', 14, 2);
  if (Math.hypot(one.x - at.x, one.y - at.y) > 1.3) return; // He has stepped aside.
  if (foe === 'player') harmPlayer(game, 17, 'chem', a);
  else damageActor(game, foe, { amount: 17, kind: 'chem', by: a });
}

/** They bite, jump back, and come again: between two bites there is time to aim. */
const darts: ReadonlySet<Actor['kind']> = new Set(['dog', 'rat', 'wader', 'bloodsucker']);

function beast(game: Game, a: Actor, mind: Mind) {
  const def = MUTANTS[a.kind as 'dog'];
  const { player, rng } = game;
  if ((game.tickN + a.id) % 12 === 0) {
    // Flesh at full health looks for nobody; once hurt, it does.
    const found = (a.kind === 'flesh' && a.hp === a.maxHp) || isCowed(game, a) ? null : findTarget(game, a);
    const id = found === null ? null : found === 'player' ? 'player' : found.id;
    if (id !== null && a.target === null) game.sound(`${a.kind}_alert`, a.x, a.y, a.z + 0.6, 1);
    if (id === 'player' && (!a.invis || a.visibleT > 0)) learn(game, `mut_${a.kind}`);
    // Losing sight of the player is not enough to drop him: he stays the target up to 60 away,
    // unless another is found.
    if (id !== null || a.target !== 'player' || away(a, player) > 60) a.target = id;
    const one = a.target === 'player' ? player : a.target === null ? undefined : game.actorOf(a.target);
    // Nobody hunts farther than he can smell his own bed, nor into a room full of people.
    if (one && (away(a, a.home) > a.home.r + 75 || (a.target === 'player' && game.inSafeZone()))) {
      a.target = null;
      a.lastSeen = null;
      a.goal = { x: a.home.x, y: a.home.y };
      // Keeps wander from drawing a new goal for 12 seconds, so that the way home is not cut
      // short. lastSeen is cleared for the same reason, as wander would follow it first.
      mind.wanderT = 12;
    }
  }
  a.attackCd = Math.max(0, a.attackCd - DT);
  a.visibleT = Math.max(0, a.visibleT - DT);
  mind.rest = Math.max(0, mind.rest - DT);
  // Looked up anew each tick, because the foe may have died since the last search.
  const foe = a.target === 'player' ? 'player' : a.target === null ? undefined : game.actorOf(a.target);
  if (!foe || (foe !== 'player' && foe.dead) || (foe === 'player' && game.dead)) {
    a.target = null;
    return wander(game, a, mind);
  }
  const one = foe === 'player' ? player : foe;
  const far = away(a, one);
  const yaw = Math.atan2(one.y - a.y, one.x - a.x);
  // A point at the given range from the foe, on the beast's own side when the angle is 0. With far
  // + 9 it lies 9 behind the beast, straight away from him.
  const around = (angle: number, range: number) => ({
    x: one.x - Math.cos(yaw + angle) * range,
    y: one.y - Math.sin(yaw + angle) * range,
  });
  if (a.kind === 'bloodsucker' && foe === 'player' && stalk(game, a)) return;
  if (a.kind === 'flesh' && a.hp < a.maxHp * 0.5) return void stepTo(game, a, around(0, far + 9), def.speed * 1.2, 0.5);
  if (a.kind === 'toad' && far > 2 && far < 13) {
    turnTowards(a, yaw, 6);
    if (mind.special > 0) {
      mind.special -= DT;
      pose(a, 'attack');
      if (mind.special <= 0) spit(game, a, foe, mind);
    } else if (mind.rest === 0) {
      // Both clocks start together, so after the spit 1.5 to 2.7 seconds of rest are left.
      Object.assign(mind, { special: 0.7, rest: rng.range(2.2, 3.4), aimAt: { x: one.x, y: one.y } });
      game.sound('toad_swell', a.x, a.y, a.z + 0.5, 0.9);
    } else stepTo(game, a, around(mind.side * 0.8, 8), def.speed);
    return;
  }
  // A boar runs straight on, a chimera leaps: whoever steps aside is spared.
  if (mind.special > 0) {
    mind.special -= DT;
    const speed = def.speed * (a.kind === 'chimera' ? 1.7 : 1.5);
    // Compared with the place after the move: less than 30 percent of the expected step means
    // something is in the way, and the run ends.
    const before = { x: a.x, y: a.y };
    a.yaw = mind.heading;
    game.world.move(a, Math.cos(mind.heading) * speed * DT, Math.sin(mind.heading) * speed * DT);
    a.animT += away(a, before);
    pose(a, 'run');
    if (far < def.reach && Math.abs(one.z - a.z) < 1.6 && a.attackCd === 0) {
      mutantHit(game, a, foe, def);
      mind.special = 0;
      mind.rest = 2.4;
    } else if (away(a, before) < speed * DT * 0.3) mind.special = 0;
    return;
  }
  if ((a.kind === 'boar' || a.kind === 'chimera') && far > 5 && far < 14 && mind.rest === 0) {
    // The heading is fixed here and not corrected later. A boar can cover 5.6 × 1.5 × 1.9, about
    // 16, and a chimera 7.2 × 1.7 × 0.9, about 11. Rest runs down meanwhile, so a boar that misses
    // has 1.6 seconds left before it may charge again.
    Object.assign(mind, { special: a.kind === 'boar' ? 1.9 : 0.9, rest: 3.5, heading: yaw });
    game.sound(`${a.kind}_alert`, a.x, a.y, a.z + 0.8, 1);
    return;
  }
  if (far < def.reach && Math.abs(one.z - a.z) < 1.8 && !(mind.rest > 0 && darts.has(a.kind))) {
    turnTowards(a, yaw, 10);
    stand(a);
    if (a.attackCd === 0) {
      mutantHit(game, a, foe, def);
      // This rest bars the next bite and sends the beast circling at about 7 until it is over.
      if (darts.has(a.kind)) mind.rest = rng.range(0.9, 1.8);
      if (a.kind === 'bloodsucker') drawBack(game, a);
    }
    return;
  }
  // One of each pack comes from behind; water striders go round and suddenly do not.
  const isFlanker = (a.kind === 'dog' && a.id % 4 === 0) || a.kind === 'wader';
  if (mind.rest > 0 && a.kind !== 'boar' && a.kind !== 'chimera')
    return void stepTo(game, a, around(mind.side * 1.1, 7), def.speed * 0.9, 0.5);
  // Out of 600 ticks 380 go to circling and 220 to the straight attack. The id shifts the cycle,
  // so that they do not all turn at once.
  if (isFlanker && far > 7 && (game.tickN + a.id * 37) % 600 < 380)
    return void stepTo(game, a, around(mind.side * 1.3, 8), def.speed, 0.5);
  // The id varies the pace from 0.9 to 1.06 of full speed, so that a pack does not run as one; id
  // 7 gives 0.98.
  stepTo(game, a, one, def.speed * (0.9 + (a.id % 5) * 0.04), def.reach * 0.8);
}

// ── Everybody ──

const [comes, goes] = [125, 145];

/**
 * The online flags are settled before anybody moves. Between the two distances, 125 and 145, an
 * actor stays as it is, so walking along the border does not switch it back and forth.
 */
export function updateActors(game: Game): void {
  const { player, tickN } = game;
  // Ways are dear: one for everybody, five times a second.
  if (tickN % 12 === 0) game.pathsLeft = 1;
  if (tickN % 15 === 0) {
    for (const actor of game.actors) {
      const far = away(actor, player);
      if (!actor.online && far < comes) {
        actor.online = true;
        if (
          !actor.static &&
          !actor.dead &&
          !game.world.walkable(actor.x, actor.y) &&
          !game.world.zoneAt(actor.x, actor.y, actor.z + 0.5)
        ) {
          // An actor may come online at a place where nobody can walk, and is then put on the
          // nearest ground that can be walked. If none is found it stays where it is.
          const spot = game.world.nearestWalkable(actor.x, actor.y, 24);
          if (spot) Object.assign(actor, { x: spot[0], y: spot[1], z: game.world.heightAt(...spot) });
        }
      } else if (actor.online && far > goes) {
        actor.online = false;
        forget(actor);
        if (actor.target !== null) Object.assign(actor, { target: null, lastSeen: null });
      }
    }
    game.near = game.actors.filter(({ online }) => online);
    // 600 is a multiple of 15, so this is reached inside the outer test. The list is replaced
    // here, before the loop below starts on it.
    if (tickN % 600 === 0) buryTheFar(game);
  }
  for (const actor of game.actors) {
    if (!actor.online) {
      // Far actors get a step every thirtieth tick, and nothing below this block touches them.
      if (!actor.dead && tickN % 30 === 0) {
        if (!actor.static && actor.kind === 'human') followPlan(game, actor);
        offlineActor(game, actor);
      }
      continue;
    }
    actor.flashT = Math.max(0, actor.flashT - DT);
    actor.hurtT = Math.max(0, actor.hurtT - DT);
    actor.saysT -= DT;
    if (actor.saysT <= 0) actor.says = null;
    if (actor.dead) {
      actor.deadT += DT;
      actor.animT += DT;
      settle(game, actor);
      continue;
    }
    const far = away(actor, player);
    if (actor.static) staticActor(game, actor, far);
    else {
      const mind = mindOf(game, actor);
      if (actor.kind === 'human') human(game, actor, mind, far);
      else beast(game, actor, mind);
      // Whoever sits keeps the height of the seat; he is brought down to the floor once he has a
      // target.
      if (!actor.sit || actor.target !== null) settle(game, actor);
    }
  }
}

/** Bodies that nobody sees any more are gone, unless something on them is waited for. */
function buryTheFar(game: Game): void {
  // A body stays while it is online, carries a looter_pda or belongs to a named person. The living
  // always stay.
  game.actors = game.actors.filter(
    (actor) =>
      !actor.dead || actor.online || actor.items.some(({ id }) => id === 'looter_pda') || actor.person !== null,
  );
}
