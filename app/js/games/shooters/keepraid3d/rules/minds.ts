/*
 * Decides each tic what every actor does. A running animation takes up the actor's whole tic;
 * otherwise the dead are skipped, and the rest haunt, chase, walk their round or watch for the
 * player. A chasing actor with a clear line first considers an attack, and walks only if it
 * declines. An attack is merely begun here, as an animation whose middle part carries the bite or
 * fire event.
 */
import { TIC } from '../data/constants.ts';
import { playAnim, setAnim } from './actors.ts';
import { isBeside, tileDistance } from './attacks.ts';
import { NODIR, wrapAngle } from './directions.ts';
import { takeDamage } from './fortunes.ts';
import type { Game } from './game.ts';
import { playerVisibleFrom, sightPlayer } from './noticing.ts';
import type { Actor } from './records.ts';
import { areaByPlayer } from './sight.ts';
import { moveActor, pathTic, selectChaseDir, selectDodgeDir, selectRunDir, walkAnim } from './walking.ts';

// What enemies want, tic by tic.

function startAttack(game: Game, actor: Actor, aim = actor.def.attack[0]): void {
  const [, fire, rest] = actor.def.attack;
  const event = actor.type === 'dog' ? 'bite' : 'fire';
  setAnim(game, actor, 'shoot', [
    ['shoot1', aim],
    ['shoot2', fire, event],
    ['shoot3', rest],
  ]);
}

/** The player looks at it and nothing is in between. */
function seenByPlayer(game: Game, actor: Actor, hasLine: boolean): boolean {
  // game.angle grows without bound as the player turns, so the difference is wrapped before it is
  // compared. 0.62 radians is about 35 degrees to either side.
  return hasLine && Math.abs(wrapAngle(Math.atan2(actor.y - game.py, actor.x - game.px) - game.angle)) < 0.62;
}

function chaseTic(game: Game, actor: Actor): void {
  const { chase, boss, shy } = actor.def;
  const hasLine = areaByPlayer(game, actor) && playerVisibleFrom(game, actor);
  actor.visible = seenByPlayer(game, actor, hasLine);
  walkAnim(actor, 10);
  if (hasLine && wantsToAttack(game, actor)) return;
  // The order matters: a shy actor nearer than 5 tiles runs before dodging is thought of, and a
  // boss never dodges.
  const choose = () => {
    if (hasLine && shy && tileDistance(game, actor) < 5) selectRunDir(game, actor);
    else if (hasLine && !boss) selectDodgeDir(game, actor);
    else selectChaseDir(game, actor);
  };
  walkOn(game, actor, chase / TIC, choose);
}

/** Walks for one tic; at the centre of a tile it chooses anew. */
function walkOn(game: Game, actor: Actor, movement: number, choose: () => void): void {
  // Between two centres, or while doorWait is 0 or more, the direction already taken is kept.
  const isReady = () => actor.dist === 0 && actor.doorWait < 0;
  if (isReady()) choose();
  let left = moveActor(game, actor, movement);
  // Movement left over at a tile's centre is spent in the newly chosen direction within the same
  // tic. The limit of three keeps an actor from turning here without end.
  for (let turns = 0; turns < 3 && typeof left === 'number' && left > 1e-5 && isReady(); turns++) {
    choose();
    left = moveActor(game, actor, left);
  }
}

function wantsToAttack(game: Game, actor: Actor): boolean {
  if (actor.type === 'dog') {
    if (!isBeside(game, actor, 1.2)) return false;
    startAttack(game, actor);
    return true;
  }
  // Shots still owed from a burst follow without a roll of the dice, and with an aim of 1 in place
  // of the def's own.
  if (actor.burst > 0) {
    actor.burst--;
    startAttack(game, actor, 1);
    return true;
  }
  // The nearer, the more often: next to the player about four times a second.
  if (game.rand() >= 16 / Math.max(1, tileDistance(game, actor))) return false;
  const { burst = 0 } = actor.def;
  // Half the burst is certain and the rest is rolled: for 5 that is 2 + (0 to 3), so 2 to 5
  // further shots. Without a burst it stays 0.
  actor.burst = burst && (burst >> 1) + (game.rand() % (1 + burst - (burst >> 1)));
  startAttack(game, actor);
  return true;
}

export function ghostTic(game: Game, actor: Actor): void {
  walkAnim(actor, 14);
  if (actor.dir === NODIR || actor.dist === 0) selectChaseDir(game, actor);
  // A ghost with nowhere to go also skips the touch below, and does no harm in this tic.
  if (actor.dir === NODIR) return;
  walkOn(game, actor, actor.def.chase / TIC, () => selectChaseDir(game, actor));
  // Touching hurts every eighth tic only, by 2 to 5 points before skill is reckoned in.
  if (game.time % 8 === 0 && isBeside(game, actor, 0.9)) takeDamage(game, 2 + (game.rand() & 3), actor);
}

export function updateActors(game: Game): void {
  // Who joins during the round begins with the next one.
  for (let index = 0, count = game.actors.length; index < count; index++) {
    const actor = game.actors[index]!;
    if (actor.anim) playAnim(game, actor);
    else if (actor.state === 'dead') continue;
    else if (actor.def.ghost) ghostTic(game, actor);
    else if (actor.state === 'chase') chaseTic(game, actor);
    else if (!sightPlayer(game, actor) && actor.state === 'path') pathTic(game, actor);
  }
}
