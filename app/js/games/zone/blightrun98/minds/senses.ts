/*
 * Decides what actors notice and what they make of it. Noises lead to a glance or an alert; sight
 * of a hostile player adds up as suspicion in ai.sus until acquire turns it into a fight or a
 * hunt, while other foes are taken as soon as they are seen. The results lie in ai.state,
 * ai.target, ai.seenT and ai.lastSeen, which the minds read. A mutant that finds a target passes
 * it on to its pack.
 */
import { alertTo, away, acquire as takeTarget, turnBetween, yawTo } from '#kits/games/minds.ts';
import { daylight } from '../rules/daylight.ts';
import type { Game } from '../rules/game.ts';
import type { Actor } from '../rules/records.ts';
import { MUTANTS } from '../rules/tables.ts';
import { BARK } from '../story/barks.ts';
import { actorHeight, bark } from './actors.ts';

export const placeOf = ({ player }: Game, target: 'player' | Actor) => (target === 'player' ? player : target);

/** Everybody within reach hears it; the pack does not listen to its own steps, since only the player's are noises. */
export function noise(game: Game, x: number, z: number, reach: number, kind: 'step' | 'shot'): void {
  for (const actor of game.actors) {
    if (actor.dead || actor.hidden) continue;
    const far = Math.hypot(actor.x - x, actor.z - z);
    // Mutants hear 1.3 times as far: a noise with reach 20 is heard at 26.
    const ears = actor.kind === 'mutant' ? 1.3 : 1;
    if (far > reach * ears) continue;
    // Humans who are not hostile pay no heed to the player's steps.
    if (kind === 'step' && actor.kind === 'human' && game.attitudeOf(actor, 'player') >= 0) continue;
    alertActor(game, actor, x, z, kind);
  }
}

export function alertActor(game: Game, actor: Actor, x: number, z: number, kind: 'step' | 'shot'): void {
  const { ai } = actor;
  if (actor.dead || actor.hidden || actor.wounded || actor.ignore) return;
  // A shot makes peaceful people look that way for three seconds, but does not alarm them.
  if (actor.kind === 'human' && kind === 'shot' && game.attitudeOf(actor, 'player') >= 0) {
    ai.lookAt = { x, z, t: 3 };
    return;
  }
  // Whoever already fights or hunts is not distracted, or a noise would throw him back to a mere
  // alert.
  if (ai.state === 'combat' || ai.state === 'hunt') return;
  if (actor.kind === 'human' && ai.state === 'idle' && game.rng() < 0.5) bark(game, actor, BARK.hear!);
  alertTo(ai, { x, z }, actor.kind === 'human' ? 12 : 10);
}

/** All who belong together, or are of one kind and near, take the same target at once. */
export function alertPack(game: Game, mutant: Actor, target: 'player' | Actor | null): void {
  if (!target) return;
  for (const other of game.actors) {
    // The caller is skipped, as it has its target already.
    if (other === mutant || other.kind !== 'mutant' || other.dead || other.hidden || other.ignore) continue;
    const isPack =
      (mutant.group && other.group === mutant.group) || (other.type === mutant.type && away(other, mutant) < 25);
    // acquire calls back here for each new hunter. Leaving out those already hunting brings that
    // chain to an end.
    if (isPack && other.ai.state !== 'hunt') acquire(game, other, target, true);
  }
}

export function acquire(game: Game, actor: Actor, target: 'player' | Actor, instant = false): void {
  const { ai } = actor;
  const isHuman = actor.kind === 'human';
  const reaction = isHuman
    ? { state: 'combat', isInstant: instant, instant: 0.25, least: 0.5, more: 0.6, skill: game.sk.react }
    : { state: 'hunt', isInstant: false, least: 0, more: 0 };
  const isNew = takeTarget(ai, placeOf(game, target), game.rng, reaction);
  // Set before the test below, so a repeated call can still change the target, though without a
  // second shout or another call to the pack.
  ai.target = target;
  if (!isNew) return;
  if (isHuman) {
    // A decT of 0 makes him decide as soon as his reaction time is over, and cover from an earlier
    // fight is void.
    Object.assign(ai, { decT: 0, cover: null });
    actor.sitting = actor.sits = false;
    bark(game, actor, target !== 'player' && target.kind === 'mutant' ? BARK.dogs! : BARK.spot!);
    return;
  }
  // Half a second to a second and a half until the first attack, so a pack does not bite all at
  // once.
  ai.attackT = 0.5 + game.rng();
  game.sound(`m_alert_${actor.type}`, actor.x, actor.y + 0.6, actor.z);
  alertPack(game, actor, target);
}

/** How far somebody upright is seen now. Lamps tell, and rain hides. */
export function sightNow(game: Game): number {
  const { player, def, weather, time } = game;
  const light = daylight(time);
  // Lamps count just in the dusk and at night, within 0.7 of their radius along both axes.
  const isLit =
    light < 0.4 &&
    def.lights.some((lamp) => Math.abs(lamp.x - player.x) < lamp.r * 0.7 && Math.abs(lamp.z - player.z) < lamp.r * 0.7);
  // In dry weather this gives 56 at light 1, 20 at light 0 and 38 at night beneath a lamp. Rain at
  // 1 takes off 35 percent, so 56 becomes 36.4.
  return (20 + 36 * Math.max(light, isLit ? 0.5 : 0)) * (1 - 0.35 * weather.rain);
}

const isHidden = ({ player, def }: Game): boolean =>
  player.crouch > 0.5 &&
  def.trees.some(
    (tree) => Math.abs(tree.x - player.x) < 1.3 && Math.abs(tree.z - player.z) < 1.3 && tree.kind.includes('bush'),
  );

/** Whether he sees the player, and how plainly: 0 not at all, 1 face to face. */
export function clarity(game: Game, actor: Actor): number {
  const { player, world } = game;
  if (player.dead) return 0;
  const far = away(actor, player);
  const isBeast = actor.kind === 'mutant';
  const isFighting = actor.ai.state === 'combat' || actor.ai.state === 'hunt';
  // Crouching shortens the reach by up to 45 percent, but does not help against somebody already
  // fighting or hunting.
  const low = isFighting ? 1 : 1 - 0.45 * player.crouch;
  const runs = Math.hypot(player.vx, player.vz) > 5 ? 1.25 : 1;
  const range = isBeast ? MUTANTS[actor.type]!.senses : sightNow(game);
  // The factors multiply. From 56, a fully crouched player in a bush is noticed within 56 × 0.55 ×
  // 0.3, about 9; somebody in a fight sees as far as 106.
  const reach = range * low * runs * (isFighting ? 1.9 : 1) * (!isFighting && isHidden(game) ? 0.3 : 1);
  if (far > reach) return 0;
  // A nose has no back.
  const cone = isFighting ? 2 : isBeast && far < 6 ? 4 : far < 3 ? 1.6 : 1.05;
  // The cone is measured to either side, so 1.05 means 60 degrees left and right. The 4 for a
  // beast nearby is more than half a turn and lets everything through.
  if (Math.abs(turnBetween(actor.yaw, yawTo(actor, player))) > cone) return 0;
  const from = actor.y + actorHeight(actor) * 0.92;
  // Either the eyes or a point 0.7 above the feet is enough, so a head over a wall gives the
  // player away.
  const isSeen =
    world.sees(actor.x, from, actor.z, player.x, game.eye, player.z) ||
    world.sees(actor.x, from, actor.z, player.x, player.y + 0.7, player.z);
  // Falls evenly with distance: 10 away with a reach of 40 gives 0.75.
  return isSeen ? 1 - far / reach : 0;
}

/** Four times a second: whom he sees, and what he makes of it. */
export function perceive(game: Game, actor: Actor): void {
  const { ai } = actor;
  const { player } = game;
  // The time between two looks; it has to match the interval at which the minds call this.
  const passed = 0.25;
  if (!player.dead && game.attitudeOf(actor, 'player') < 0) {
    const clear = clarity(game, actor);
    if (clear > 0) {
      if (ai.state === 'combat' || ai.state === 'hunt') {
        // Somebody busy with another foe turns to the player when he comes within 12.
        if (ai.target === 'player' || !ai.target || away(actor, player) < 12) {
          Object.assign(ai, { target: 'player', seenT: 0, lastSeen: { x: player.x, y: player.y, z: player.z } });
        }
        return;
      }
      // The square makes nearness count heavily. An idle human at clarity 0.5 gains 0.275 a look
      // and is sure at the fourth, after about a second; at clarity 1 two looks are enough. Out of
      // sight just 0.03 a look is lost.
      ai.sus +=
        passed * (0.25 + 3.4 * clear * clear) * (ai.state === 'alert' ? 1.8 : 1) * (actor.kind === 'mutant' ? 1.5 : 1);
      // Makes an idle human turn to what he half sees, before he is sure.
      ai.lookAt = { x: player.x, z: player.z, t: 1 };
      if (ai.sus >= 1) {
        acquire(game, actor, 'player');
        return;
      }
    } else ai.sus = Math.max(0, ai.sus - passed * 0.12);
  }
  lookForFoes(game, actor);
}

/** The others are simply seen or not. */
function lookForFoes(game: Game, actor: Actor): void {
  const { ai } = actor;
  const { world } = game;
  const from = actor.y + actorHeight(actor) * 0.9;
  const sees = (other: Actor) =>
    world.sees(actor.x, from, actor.z, other.x, other.y + actorHeight(other) * 0.7, other.z);
  // Whoever fights another actor keeps him as target here; a sighting within 60 merely renews time
  // and place.
  if (ai.target && ai.target !== 'player') {
    const { target } = ai;
    if (!target.dead && away(actor, target) < 60 && sees(target))
      Object.assign(ai, { seenT: 0, lastSeen: { x: target.x, y: target.y, z: target.z } });
    return;
  }
  if (ai.state === 'combat' || ai.state === 'hunt') return;
  let best: Actor | undefined;
  let least = actor.kind === 'mutant' ? 18 : 42;
  for (const other of game.actors) {
    if (other === actor || other.dead || other.hidden || other.wounded || other.invis > 0.6) continue;
    const far = away(actor, other);
    // least shrinks with each find, so the nearest visible foe remains.
    if (far >= least || game.attitudeOf(actor, other) >= 0) continue;
    const aside = Math.abs(turnBetween(actor.yaw, yawTo(actor, other)));
    // Within 8 a foe is noticed even from behind; farther off he must be within 1.3 radians of the
    // gaze.
    if ((far > 8 && aside > 1.3) || !sees(other)) continue;
    [best, least] = [other, far];
  }
  if (best) acquire(game, actor, best);
}

/** Somebody is after him, or he is bleeding to death: nobody wants to come back to this moment. */
export function isInDanger({ actors, player }: Game): boolean {
  // Low health alone is not enough; bleeding or radiation has to be eating at it.
  const isFading = player.hp < 30 && (player.bleed > 0.05 || player.rad > 35);
  return (
    isFading ||
    actors.some(
      (one) => !one.dead && !one.hidden && one.ai.target === 'player' && one.ai.seenT < 6 && away(one, player) < 50,
    )
  );
}
