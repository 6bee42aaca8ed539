/*
 * Carries an enemy from its placement through pain and death. Damage leads either to a short pain
 * animation or to killActor, which starts the fall. Animations are lists of steps: setAnim shows
 * the first, playAnim counts it down and moves on, and animDone decides what follows. After a fall
 * that is a dead body, perhaps an heir that steps out, or the boss's end; after anything else it
 * is the chase.
 */
import { ENEMIES } from '../data/enemies.ts';
import { attackPlayer, bite } from './attacks.ts';
import { NODIR } from './directions.ts';
import { givePoints } from './fortunes.ts';
import type { Game } from './game.ts';
import { addStatic, type Placement } from './level.ts';
import { firstSighting } from './noticing.ts';
import { type Actor, type ActorState, type AnimationStep, atRest } from './records.ts';
import { releaseActorTiles } from './walking.ts';

// How enemies appear, are hurt, fall, and what they show meanwhile.

const pain1: readonly AnimationStep[] = [['pain1', 10]];
const pain2: readonly AnimationStep[] = [['pain2', 10]];
const fall: readonly AnimationStep[] = [
  ['die1', 15],
  ['die2', 15],
  ['die3', 15],
];
const dogFall: readonly AnimationStep[] = [
  ['die1', 12],
  ['die2', 12],
];

/**
 * The id has to be the actor's index in game.actors, because the boss's end looks him up by it. A
 * ghost starts out chasing and attacking, with no direction.
 */
export function makeActor(game: Game, placement: Placement, id: number): Actor {
  const { type, x, y, dir } = placement;
  const def = ENEMIES[type];
  const actor: Actor = {
    ...atRest,
    id,
    type,
    def,
    x: x + 0.5,
    y: y + 0.5,
    tx: x,
    ty: y,
    dir: def.ghost ? NODIR : dir,
    hp: def.hp[game.skill] ?? def.hp[3],
    state: def.ghost ? 'chase' : placement.patrol ? 'path' : 'stand',
    attack: Boolean(def.ghost),
    ambush: Boolean(placement.ambush && !(def.boss && !def.ghost)),
    variant: placement.variant ?? 0,
  };
  game.occ[y * game.level.w + x] = id;
  return actor;
}

/**
 * An enemy not yet attacking takes double: 10 points of damage cost him 20. Those falling, dead or
 * invulnerable take none.
 */
export function damageActor(game: Game, actor: Actor, damage: number): void {
  if (actor.state === 'dead' || actor.state === 'die' || actor.def.invulnerable) return;
  actor.hp -= actor.attack ? damage : damage * 2;
  if (actor.hp <= 0) {
    killActor(game, actor);
    return;
  }
  if (!actor.attack) firstSighting(game, actor);
  // Bosses and ghosts lose health but show no pain, so hits cannot break off their animation.
  if (actor.def.boss || actor.def.ghost) return;
  actor.painFlip = !actor.painFlip;
  actor.burst = 0;
  setAnim(game, actor, 'pain', actor.hp % 2 ? pain1 : pain2);
  game.snd('e_pain', actor.x, actor.y);
}

export function killActor(game: Game, actor: Actor): void {
  const { die, drop, ghost, points } = actor.def;
  givePoints(game, points);
  if (!ghost) game.kills++;
  game.snd(die[game.rand() % die.length], actor.x, actor.y);
  releaseActorTiles(game, actor);
  setAnim(game, actor, 'die', actor.type === 'dog' ? dogFall : fall);
  actor.attack = false;
  if (!drop) return;
  // Whoever lacks weapon 2 gets the gun itself, others only a clip.
  const left = drop === 'ssdrop' ? (game.weapons[2] ? 'clip2' : 'mg') : drop;
  addStatic(game.level, actor.tx, actor.ty, left);
}

export function setAnim(game: Game, actor: Actor, state: ActorState, steps: readonly AnimationStep[]): void {
  actor.state = state;
  actor.anim = steps;
  showStep(game, actor, 0);
}

/**
 * Needs actor.anim to be set. The event of a step goes off once, as the step begins, and not on
 * its later tics.
 */
function showStep(game: Game, actor: Actor, frame: number): void {
  const [, tics, event] = actor.anim![frame]!;
  actor.frame = frame;
  actor.ftics = tics;
  if (event === 'bite') bite(game, actor);
  else if (event) attackPlayer(game, actor);
}

export function playAnim(game: Game, actor: Actor): void {
  if (--actor.ftics > 0) return;
  if (actor.frame + 1 < actor.anim!.length) showStep(game, actor, actor.frame + 1);
  else animDone(game, actor);
}

/**
 * The state is read first, since it tells a finished fall from pain or attack. The direction is
 * cleared only between steps; an actor halfway to a tile or waiting at a door keeps it and
 * finishes his move.
 */
export function animDone(game: Game, actor: Actor): void {
  const wasDying = actor.state === 'die';
  actor.anim = null;
  if (!wasDying) {
    actor.state = 'chase';
    if (actor.dist === 0 && actor.doorWait < 0) actor.dir = NODIR;
    return;
  }
  actor.state = 'dead';
  // An enemy with an heir does not bring on the boss's end; that is left to the heir's own
  // definition. The check for play keeps a second death from replacing the boss already being
  // shown.
  if (actor.def.spawn) handOver(game, actor, actor.def.spawn);
  else if (actor.def.deathcam && game.mode === 'play') {
    game.mode = 'bosskill';
    game.bossKill = { id: actor.id, tics: 0 };
  }
}

/** Out of the wreck steps who sat in it. */
function handOver(game: Game, { x, y, tx, ty, dir, dist, doorWait }: Actor, type: Placement['type']): void {
  const heir = makeActor(game, { type, x: tx, y: ty, dir }, game.actors.length);
  // makeActor puts the heir in the middle of the tile. The exact place and the unfinished step of
  // the fallen one replace that, so he carries on from there.
  Object.assign(heir, { x, y, dist, doorWait, state: 'chase', attack: true });
  game.actors.push(heir);
  // The heir counts as a kill of his own, so the total has to grow with him.
  game.level.totals.kills++;
  game.snd(heir.def.alert, x, y);
}
