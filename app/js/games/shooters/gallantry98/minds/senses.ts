/*
 * Turns what actors hear and see into suspicion, alert, flight or combat. noise finds who is
 * within earshot and hands each to alertActor; perceive samples sight through clarity and adds to
 * ai.sus. Once that reaches 1, acquire decides by kind and weapon whether the actor fights, flees
 * or runs for a siren. player.seen keeps the strongest notice that anybody has taken of the
 * player.
 */
import { alertTo, away, acquire as takeTarget, turnBetween, yawTo } from '#kits/games/minds.ts';
import type { Game } from '../rules/game.ts';
import { eye } from '../rules/hero.ts';
import type { Actor, Player } from '../rules/records.ts';
import { barks } from '../texts/barks.ts';
import { bark } from './barks.ts';
import { beginInspection } from './inspection.ts';

/**
 * A standing human of 1.78 has his eyes about 1.64 above his feet, and a full crouch lowers them
 * to about 1.09.
 */
export const eyeOf = ({ y, h, kind, crouch }: Actor): number => y + h * (kind === 'dog' ? 0.9 : 0.92) - crouch * 0.55;

/** Everybody within reach hears a step or a shot. */
export function noise(game: Game, x: number, z: number, reach: number, kind: 'step' | 'shot'): void {
  if (kind === 'shot') game.isLoud = true;
  let isHeard = false;
  for (const actor of game.actors) {
    const far = Math.hypot(actor.x - x, actor.z - z);
    const ears = actor.kind === 'dog' && kind === 'step' ? 1.5 : 1;
    // A step with reach 10 is heard by a human up to 6 away through walls, and from 6 to 10 if the
    // line is open. For a dog these are 9 and 15. Shots need no open line.
    if (far > reach * ears || (kind === 'step' && far > reach * 0.6 * ears && !isOpen(game, actor, x, z))) continue;
    isHeard ||= actor.kind === 'human' && !actor.ally && !actor.dead && !actor.hidden;
    alertActor(game, actor, x, z, kind);
  }
  // Called once for a shot, however many heard it, and after each of them has reacted.
  if (kind === 'shot' && isHeard) game.hearShot();
}

const isOpen = ({ W }: Game, actor: Actor, x: number, z: number) =>
  W.sees(actor.x, eyeOf(actor), actor.z, x, W.groundAt(x, z) + 1, z);

export function alertActor(game: Game, actor: Actor, x: number, z: number, kind: 'step' | 'shot'): void {
  const { ai, hidden, dead, ally, tpl } = actor;
  if (dead || hidden || ally || /combat|surrender|raise|flee/.test(ai.state) || actor.beh === 'fed') return;
  const isHuman = actor.kind === 'human';
  // Under a disguise steps mean nothing, and a shot makes a human raise the alarm instead of
  // searching. A dog goes on to the usual alert.
  if (game.disguised) {
    if (kind === 'step') return;
    if (isHuman) {
      game.raiseAlarm('shot');
      return;
    }
  }
  const isWorker = tpl === 'worker';
  // Whoever waits to be freed hopes for steps.
  if (kind === 'step' && isWorker && actor.beh === 'captive') return;
  if (kind === 'step' && isHuman && ai.state === 'idle') {
    // From zero, the first step gives 0.4 and he turns his head, the second gives 0.8 and he
    // speaks, and the third passes 1 and sends him searching, if little has faded between them.
    ai.sus += 0.4;
    if (ai.sus < 1) {
      ai.lookAt = { x, z, t: 2 };
      if (ai.sus > 0.5 && !isWorker) bark(game, actor, barks.hear);
      return;
    }
  }
  if (isWorker) {
    Object.assign(ai, { state: 'flee', path: null });
    return;
  }
  if (ai.state === 'idle' && isHuman) bark(game, actor, kind === 'shot' ? barks.shots : barks.search);
  alertTo(ai, { x, z });
}

export function acquire(game: Game, actor: Actor, target: Actor | Player, isInstant = false): void {
  const { ai, tpl, kind } = actor;
  // Workers and unarmed foes do not fight. A state of flee or raise is left alone, so that
  // repeated sightings do not throw away the path they are on.
  if (tpl === 'worker' || (kind === 'human' && !actor.weapon && !actor.ally)) {
    if (ai.state !== 'flee' && ai.state !== 'raise') Object.assign(ai, { state: 'flee', path: null });
    // Just a clerk looks for a siren, and one that is already chosen is kept.
    ai.siren ??= tpl === 'clerk' ? nearestSiren(game, actor) : undefined;
    if (ai.siren) ai.state = 'raise';
    return;
  }
  // Somebody running for a siren is not pulled into combat; the target is merely noted.
  if (ai.state === 'raise' || ai.state === 'surrender') {
    ai.target = target;
    return;
  }
  // When the kit's function returns false, cover, timers and siren stay as they are.
  if (!takeTarget(ai, target, game.rng, { isInstant, skill: game.sk.react })) return;
  Object.assign(ai, { decT: 0, cover: null, combatT: 0, firstShot: 1, siren: undefined, lookAt: undefined });
  if (kind === 'dog') {
    game.sound('dog_bark', actor, 1, 0.6);
    // Its master knows what that means.
    for (const one of game.actors) {
      if (
        one.kind === 'human' &&
        !one.ally &&
        away(one, actor) < 28 &&
        one.ai.state === 'idle' &&
        !one.dead &&
        !one.hidden
      )
        alertTo(one.ai, target, 15);
    }
  } else bark(game, actor, tpl === 'stahl' ? barks.stahl : barks.spot);
}

/**
 * Gives undefined when no siren fits. filter copies the list, so sorting leaves def.alarms in its
 * order.
 */
export const nearestSiren = ({ def, W }: Game, actor: Actor) =>
  def.alarms
    .filter((siren) => !siren.cut && away(siren, actor) < 80 && W.reachable(actor.x, actor.z, siren.x, siren.z))
    .sort((one, other) => away(one, actor) - away(other, actor))[0];

// ── Sight ──

/** How clearly he sees the player: 0 not at all, 1 face to face. */
export function clarity(game: Game, actor: Actor): number {
  const { player, def, sk, W } = game;
  const { ai, post } = actor;
  if (player.dead) return 0;
  const far = away(actor, player);
  const isFighting = ai.state === 'combat' || ai.state === 'raise';
  const moves = Math.hypot(player.vx, player.vz) > 3 ? 1.15 : 1;
  const care = isFighting ? 2.2 : (post.eyes ?? 1) * (ai.state === 'alert' ? 1.25 : 1);
  const low = isFighting ? 1 : 1 - 0.4 * player.crouch;
  // All factors multiply. With env.sight 50, an alert man reaches 62.5, and a fully crouched
  // player cuts that to 37.5, if the other factors are 1. In a fight crouching no longer helps.
  const sight = def.env.sight * care * sk.eyes * player.plain * low * moves * (actor.kind === 'dog' ? 0.6 : 1);
  if (far > sight) return 0;
  // Radians to either side of where he looks: about 109 degrees in a fight, 86 at close quarters
  // and 58 otherwise.
  const cone = isFighting ? 1.9 : far < 3 ? 1.5 : 1.02;
  if (Math.abs(turnBetween(actor.yaw, yawTo(actor, player))) > cone) return 0;
  const [x, y, z] = eye(player);
  const from = eyeOf(actor);
  // One free line is enough, to the eyes or to a point 0.7 above the feet, so hiding the head
  // alone does not hide the player.
  const isSeen =
    W.sees(actor.x, from, actor.z, x, y, z) || W.sees(actor.x, from, actor.z, player.x, player.y + 0.7, player.z);
  return isSeen ? 1 - far / sight : 0;
}

const ours = new Set(['colt', 'thompson', 'garand', 'bar', 'bazooka']);

/** What a uniform does not cover: running, crouching, aiming, or a gun from the wrong factory. */
function strangeness({ player, cur }: Game): number {
  const isOdd = Math.hypot(player.vx, player.vz) > 3.2 ? 0.3 : player.crouch > 0.5 ? 0.35 : 0;
  // The sum is suspicion per second. Running with a colt gives 0.3 + 0.5 = 0.8, so a calm guard is
  // certain after about 1.25 seconds.
  return isOdd + (player.aim > 0.3 ? 0.7 : 0) + (cur && ours.has(cur) ? 0.5 : 0);
}

/** Several times a second: what he sees, and what he makes of it. */
export function perceive(game: Game, actor: Actor, seconds: number): void {
  const { ai } = actor;
  const { player, rng } = game;
  ai.percT -= seconds;
  if (ai.percT > 0) return;
  // The pause until the next look, 0.16 to 0.24 seconds, also serves as the time this look stands
  // for, so the rates below stay per second.
  const passed = 0.16 + rng() * 0.08;
  ai.percT = passed;
  // Comes before the player's own check, which may return early, so that allies and bodies are
  // noticed even when the player is out of sight.
  lookForFriends(game, actor);
  const clear = clarity(game, actor);
  if (clear <= 0) {
    if (ai.state === 'idle') ai.sus = Math.max(0, ai.sus - passed * 0.1);
    return;
  }
  if (game.disguised) {
    const far = away(actor, player);
    if (actor.kind === 'dog' || ai.state === 'inspect') return;
    if (actor.post.inspects && !ai.isContent && far < 9) {
      beginInspection(game, actor);
      return;
    }
    // Beyond 13 nothing looks odd, and suspicion falls by 0.2 a second, as it does when he
    // behaves.
    const odd = far < 13 ? strangeness(game) : 0;
    ai.sus = Math.max(0, ai.sus + passed * (odd > 0 ? odd : -0.2));
    player.seen = Math.max(player.seen, Math.min(0.99, ai.sus));
    if (odd > 0 && ai.sus > 0.4) bark(game, actor, barks.odd);
    if (ai.sus < 1) return;
    // No return here: ai.sus is already at least 1, so an idle or alert actor goes on to acquire
    // in this same look.
    game.blow();
  }
  if (ai.state === 'combat' || ai.state === 'raise') {
    player.seen = 1;
    // Somebody who fights another target keeps it, even while he sees the player.
    if (ai.target === player || !ai.target) {
      ai.target = player;
      ai.seenT = 0;
      ai.lastSeen = { x: player.x, y: player.y, z: player.z };
    }
    return;
  }
  if (ai.state !== 'idle' && ai.state !== 'alert') return;
  // Clarity counts by its square. For an idle man, 0.5 gives 0.965 a second and takes about one
  // second, while 0.1 gives 0.173 and takes nearly six.
  ai.sus += passed * (0.14 + 3.3 * clear * clear) * (ai.state === 'alert' ? 1.8 : 1);
  ai.lookAt = { x: player.x, z: player.z, t: 1.2 };
  player.seen = Math.max(player.seen, Math.min(0.99, ai.sus));
  if (ai.sus >= 1) acquire(game, actor, player);
  else if (ai.sus > 0.45 && actor.kind === 'human') bark(game, actor, barks.hear);
}

/** Others are simply seen or not, and so are the fallen. */
function lookForFriends(game: Game, actor: Actor): void {
  const { ai } = actor;
  const isCalm = ai.state === 'idle' || ai.state === 'alert';
  if (ai.state === 'combat' && ai.target && ai.target !== game.player && sees(game, actor, ai.target as Actor, 70, 2)) {
    const { x, y, z } = ai.target;
    ai.seenT = 0;
    ai.lastSeen = { x, y, z };
  }
  if (!isCalm || actor.kind === 'dog') return;
  for (const other of game.actors) {
    if (other === actor || other.hidden || other.saved) continue;
    if (other.dead) {
      if (other.ai.bodyT === 0 && !other.ally && sees(game, actor, other, 13, 1)) findBody(game, actor, other);
    } else if (
      other.ally &&
      (other.freed || other.beh === 'ally') &&
      sees(game, actor, other, game.def.env.sight * 0.7, 1)
    ) {
      acquire(game, actor, other);
      return;
    }
  }
}

function findBody(game: Game, actor: Actor, body: Actor): void {
  // Marks the body as found, so the test for bodyT 0 in lookForFriends lets each one cause a stir
  // once.
  body.ai.bodyT = 1;
  bark(game, actor, barks.body, true);
  alertTo(actor.ai, body, 20);
  // If no alarm is sounding, half of the finders look for a siren. Their raise state is written
  // after alertTo, so that it has the last word.
  const siren = game.alarm || game.rng() > 0.5 ? undefined : nearestSiren(game, actor);
  if (siren) Object.assign(actor.ai, { state: 'raise', siren, path: null, t: 0 });
}

export function sees(game: Game, actor: Actor, other: Actor, most: number, cone: number): boolean {
  // Distance and angle are tested first, which spares the ray through the world for most of those
  // who are out of view.
  if (away(actor, other) > most || Math.abs(turnBetween(actor.yaw, yawTo(actor, other))) > cone) return false;
  return game.W.sees(actor.x, eyeOf(actor), actor.z, other.x, other.y + (other.dead ? 0.3 : 1.2), other.z);
}
