/*
 * Plays the companions that follow the party's owner. Each tick a living companion moves, and on
 * every tenth one it also thinks: it dodges, mends, fights or walks along, in that order of
 * urgency. A thought acts by writing companion.goal or by sending commands through compCmd, and
 * whyNot is asked before a cast. The party's marks and the owner's target steer the choice of foe.
 */
import { type Ability, abilitiesOf } from '../tables/abilities.ts';
import { PATHS } from '../tables/paths.ts';
import { stat } from './auras.ts';
import { flat, sec } from './base.ts';
import { restore, whyNot } from './casting.ts';
import { isLivingFoe, isLivingHero, isTroubled } from './harm.ts';
import { compCmd, compMove, escapeFrom } from './party.ts';
import type { Foe, Hero } from './records.ts';
import { inPrep } from './shapes.ts';
import { los } from './sight.ts';
import type { World } from './world.ts';

/** Three times a second a companion thinks; walking never waits for that. */
const thinksEvery = 10;
const share = (hero: Hero): number => hero.hp / stat(hero, 'maxHp');

export function companionTick(world: World, companion: Hero): void {
  const { party, tick } = world.state;
  const owner = world.byUid(party?.owner ?? 0);
  if (owner?.kind !== 'hero') return;
  if (companion.dead) {
    // A fallen companion waits until the owner lives and is out of combat, and is then looked at
    // every two seconds.
    if (!owner.inCombat && !owner.dead && tick % sec(2) === 0) getUp(world, companion, owner);
    return;
  }
  // The uid shifts the beat, so uid 3 thinks on tick 7 and uid 4 on tick 6 instead of all at once.
  if ((tick + companion.uid) % thinksEvery === 0) think(world, companion, owner);
  compMove(world, companion);
}

function getUp(world: World, companion: Hero, owner: Hero): void {
  Object.assign(companion, { dead: false, corpse: null });
  restore(companion);
  beside(companion, owner);
  world.emit('revived', companion.uid);
}
/**
 * The old route began somewhere else, so it is dropped with the jump.
 */
const beside = (companion: Hero, owner: Hero) =>
  Object.assign(companion, { x: owner.x, y: owner.y, z: owner.z, ground: true, vy: 0, route: null });

function think(world: World, companion: Hero, owner: Hero): void {
  shakeOff(world, companion);
  if (flat(companion, owner) > 55) beside(companion, owner);
  // Warnings of kind all are left out, since stepping aside does not help against them.
  const danger = world.foes().find((foe) => foe.prep && foe.prep.kind !== 'all' && inPrep(foe.prep, companion));
  // Nobody reacts at once: half a second of "а это что красное".
  if (danger?.prep && world.state.tick - danger.prep.from > sec(0.5)) {
    const out = escapeFrom(world, companion, danger);
    if (out) {
      // Getting out comes before mending and striking, so this thought ends here. The dodge mark
      // lets walkAlong replace the goal afterwards, even if the owner stands still.
      companion.goal = { ...out, near: 0.5, dodge: true };
      return;
    }
  }
  // The foe is chosen first, but a mendwell who finds somebody to help returns before it targets
  // anything.
  const foe = pickFoe(world, companion, owner);
  if (companion.path === 'mendwell' && mendSomebody(world, companion)) return;
  if (!foe) {
    walkAlong(world, companion, owner);
    return;
  }
  if (companion.target !== foe.uid) compCmd(world, companion, { t: 'target', uid: foe.uid });
  if (!companion.attacking) compCmd(world, companion, { t: 'attack', on: true });
  const isClose = PATHS[companion.path].reach < 3;
  // Ranged companions stand in steps by seat: one seat after the owner keeps 12.4 away, two seats
  // 9.8. Without a clear view they walk up as close as a melee fighter would.
  const near = isClose || !los(world, companion, foe) ? foe.r + 1.8 : 15 - 2.6 * (companion.seat - owner.seat);
  companion.goal = { x: foe.x, z: foe.z, near, face: { x: foe.x, z: foe.z } };
  useSomething(world, companion, foe);
}

/**
 * The order is the party's first mark if it is fighting, then a loose foe for a bulwark, then the
 * owner's target, then whichever fighting foe is nearest to the owner. The stop mark takes a foe
 * out of all but the first choice. Without a fight or a meant target the result is undefined.
 */
function pickFoe(world: World, companion: Hero, owner: Hero): Foe | undefined {
  const { first = 0, stop = 0 } = world.state.party ?? {};
  const marked = world.byUid(first);
  if (isLivingFoe(marked) && marked.state === 'fight') return marked;
  const fighting = world.foes().filter(({ state, uid }) => state === 'fight' && uid !== stop);
  if (companion.path === 'bulwark') {
    // Loose means aiming at somebody else within 20, so a bulwark pulls foes off the others before
    // it helps with the owner's target.
    const loose = fighting.find((foe) => foe.aim && foe.aim !== companion.uid && flat(foe, companion) < 20);
    if (loose) return loose;
  }
  const wanted = world.byUid(owner.target);
  // A foe that is not fighting yet counts only once the owner attacks, so companions do not start
  // a fight over a mere look.
  const isMeant = isLivingFoe(wanted) && wanted.uid !== stop && (owner.attacking || wanted.state === 'fight');
  if (isMeant && wanted.state !== 'evade') return wanted;
  return fighting.sort((one, other) => flat(one, owner) - flat(other, owner))[0];
}

function walkAlong(world: World, companion: Hero, owner: Hero): void {
  if (companion.attacking) compCmd(world, companion, { t: 'attack', on: false });
  // Side by side behind whoever leads, so that all three can be seen.
  const side = (companion.seat - owner.seat - 2) * 1.5;
  const [sin, cos] = [Math.sin(owner.yaw), Math.cos(owner.yaw)];
  // At yaw 0 this is 1.9 towards positive z, which is behind the owner; seats one, two and three
  // further on stand at -1.5, 0 and 1.5 sideways.
  const place = { x: owner.x - sin * 1.9 + cos * side, z: owner.z + cos * 1.9 + sin * side };
  // If a wall stands between the owner and that place, the companion heads for the owner instead
  // and stops at a distance by seat, such as 2.9 for the next one.
  const isFree = world.nav.clear(owner.x, owner.z, place.x, place.z);
  const isFar = flat(companion, owner) > 4 || Math.hypot(owner.vx, owner.vz) > 0.5;
  // While the owner stands close by, the old goal stays, so turning on the spot does not send
  // everybody round.
  if (isFar || !companion.goal || companion.goal.dodge)
    companion.goal = isFree
      ? { ...place, near: 0.7 }
      : { x: owner.x, z: owner.z, near: 2 + (companion.seat - owner.seat) * 0.9 };
}

const isReady = (world: World, companion: Hero, ability: Ability, target: Hero | Foe) =>
  !whyNot(world, companion, ability, target);
const known = (companion: Hero) =>
  abilitiesOf(companion.path, companion.race).filter(({ id }) => companion.sheet.learned[id]);

/**
 * A slowdown counts as being held too, not only roots and stuns.
 */
const isHeld = ({ auras }: Hero): boolean =>
  auras.some(({ k, stat: which, v = 0 }) => k === 'root' || k === 'stun' || (which === 'moveP' && v < 0));
/** People pull themselves together when they are held. */
export function shakeOff(world: World, hero: Hero): void {
  const focus = known(hero).find(({ id }) => id === 'r_focus');
  if (focus && isHeld(hero) && isReady(world, hero, focus, hero))
    compCmd(world, hero, { t: 'cast', ab: focus.id, uid: hero.uid });
}
function washSomebody(world: World, companion: Hero): boolean {
  const wash = known(companion).find(({ cleans }) => cleans);
  // The readiness check is part of the search, so somebody who cannot be washed now does not block
  // the next one.
  const dirty = wash && world.heroes().find((hero) => isTroubled(hero) && isReady(world, companion, wash, hero));
  if (dirty) compCmd(world, companion, { t: 'cast', ab: wash.id, uid: dirty.uid });
  return Boolean(dirty);
}

/** Whoever mends looks after others first. */
export function mendSomebody(world: World, companion: Hero): boolean {
  // The smallest share of health comes first, not the smallest number: 300 of 1000 goes before 200
  // of 400. True as a result means this thought is spent, so the caller does not attack.
  const hurt = world
    .heroes()
    .filter((hero) => isLivingHero(hero) && flat(hero, companion) < 40)
    .sort((one, other) => share(one) - share(other))[0];
  const fallen = world.heroes().find((hero) => hero.dead && flat(hero, companion) < 25);
  const wake = known(companion).find(({ target }) => target === 'dead');
  // Waking the fallen goes before healing, but only in combat; outside it companions get up by
  // themselves through getUp.
  if (fallen && wake && companion.inCombat && isReady(world, companion, wake, fallen)) {
    compCmd(world, companion, { t: 'cast', ab: wake.id, uid: fallen.uid });
    return true;
  }
  if (!hurt || share(hurt) > 0.78) return washSomebody(world, companion);
  // People are looked for within 40 but healed within 24 and in sight; in between, walking closer
  // already uses up the thought.
  if (flat(hurt, companion) > 24 || !los(world, companion, hurt)) {
    companion.goal = { x: hurt.x, z: hurt.z, near: 3 };
    return true;
  }
  // The strongest heal comes first, and abilities without a heal number, such as some hot auras,
  // come last.
  const mends = known(companion)
    .filter(({ heal = 0, needsEnergy, aura }) => heal > 1 || needsEnergy || aura?.k === 'hot')
    .sort((one, other) => (other.heal ?? 0) - (one.heal ?? 0));
  const best = mends.find((ability) => isReady(world, companion, ability, hurt));
  if (!best) return false;
  companion.goal = null;
  // Goal and movement are both stopped before the cast is asked for, so the companion is not still
  // walking as it begins.
  compCmd(world, companion, { t: 'move', f: 0, s: 0, r: 0 });
  compCmd(world, companion, { t: 'cast', ab: best.id, uid: hurt.uid });
  return true;
}

export function useSomething(world: World, companion: Hero, foe: Foe): void {
  const isTank = companion.path === 'bulwark';
  // Later abilities in the table are tried first, and the first ready one ends the search. The
  // filter in known has made a new array, so reversing it leaves the table alone.
  for (const ability of known(companion).reverse()) {
    if (ability.target === 'ally' || ability.target === 'dead' || ability.of === companion.race) continue;
    // A plain taunt is only for a bulwark whose foe aims at somebody else; one that leaps may be
    // used by others as well.
    if (ability.taunt && !ability.leaps && (!isTank || foe.aim === companion.uid)) continue;
    if (ability.mends && share(companion) > 0.5) continue;
    // Abilities that refill the pool wait until it is at half or less.
    if (ability.gain && ability.target === 'self' && companion.res > companion.base.pool * 0.5) continue;
    const target = ability.target === 'enemy' ? foe : companion;
    if (!isReady(world, companion, ability, target)) continue;
    compCmd(world, companion, { t: 'cast', ab: ability.id, uid: target.uid });
    return;
  }
}
