/*
 * Carries out a hero's commands in a fight and moves his casts, blows and recovery on with each
 * tick. A cast goes from tryCast, which checks it and takes the cost, through hero.cast to
 * finishCast, which checks the target again and hands over to perform. Instant ones run through at
 * once, the others wait for heroTick. Until it finishes, a cast can be undone by cancelCast, which
 * gives the cost back. Times are kept as the tick at which something ends or is ready.
 */
import { clamp } from '#lib/numbers.ts';
import { ABILITIES, type Ability } from '../tables/abilities.ts';
import { PATHS } from '../tables/paths.ts';
import { addAura, auraFrom, canAct, dropAura, hasAura, resMax, stat } from './auras.ts';
import { FIGHT, flat, sec } from './base.ts';
import { wear } from './gear.ts';
import { cleanse, damage, heal, isLivingFoe, isLivingHero, taunt } from './harm.ts';
import type { Actor, Command, Fighter, Foe, Hero } from './records.ts';
import { applyService, nearestMed } from './services.ts';
import { los } from './sight.ts';
import type { World } from './world.ts';

export function applyCombat(world: World, command: Command, hero: Hero): void {
  switch (command.t) {
    case 'target':
      // An unknown uid becomes 0, which stands for no target, and ends the attack too.
      hero.target = world.byUid(command.uid) ? command.uid : 0;
      if (!hero.target) hero.attacking = false;
      break;
    case 'attack':
      // Looks at the target already chosen, so the target command has to come before this one.
      hero.attacking = command.on && !hero.dead && !hero.ghost && isLivingFoe(world.byUid(hero.target));
      break;
    case 'cast':
      tryCast(world, hero, command.ab, command.uid);
      break;
    case 'stopCast':
      cancelCast(world, hero, 'stop');
      break;
    case 'sit':
      if (!hero.dead && !hero.cast) hero.sit = command.on;
      break;
    case 'release':
      if (hero.dead) leaveBody(world, hero, command.mode ?? 'ghost');
      break;
    case 'learn':
      if (!hero.dead) learn(world, hero, command.ab);
      break;
    default:
      applyService(world, command, hero);
  }
}

function learn(world: World, hero: Hero, id: string): void {
  const ability = ABILITIES[id];
  // Only abilities of his own path or race can be learned, and what is known already is passed
  // over without a word.
  if (!ability || hero.sheet.learned[id] || (ability.of !== hero.path && ability.of !== hero.race)) return;
  const price = learnPrice(ability);
  if (ability.lvl > hero.sheet.lvl) {
    world.emit('deny', hero.uid, { why: 'level' });
    return;
  }
  if (hero.sheet.credits < price) {
    world.emit('deny', hero.uid, { why: 'credits' });
    return;
  }
  hero.sheet.credits -= price;
  hero.sheet.learned[id] = true;
  world.emit('learned', hero.uid, { ab: id });
}
/**
 * Free up to level 2, then twice the level: an ability of level 5 costs 10 credits.
 */
export const learnPrice = ({ lvl }: Ability): number => (lvl <= 2 ? 0 : lvl * 2);

// Down and up again

function leaveBody(world: World, hero: Hero, mode: 'ghost' | 'spawn'): void {
  if (mode === 'spawn') {
    releaseHero(world, hero);
    return;
  }
  const place = nearestMed(world, hero);
  // A ghost is not dead, so the checks for dead alone let him through; casting and heroTick ask
  // for ghost as well.
  Object.assign(hero, { dead: false, ghost: true, hp: 1, x: place.x, z: place.z, ground: true, target: 0 });
  // Needs the new x and z, so it comes after they are set. The height is never below 0.
  hero.y = Math.max(0, world.floorBelow(hero.x, hero.z, 50, hero.r));
  world.emit('ghost', hero.uid);
}

/** Up again at the zone's beginning, and dearer than the way back on foot. */
export function releaseHero(world: World, hero: Hero): void {
  const { spawn } = world.zone;
  Object.assign(hero, { dead: false, ghost: false, corpse: null, ground: true, auto: false, mf: 0, ms: 0, mr: 0 });
  // The seat moves each hero 1.2 metres along x so that they don't stand inside one another: seat
  // 3 is 3.6 metres over.
  Object.assign(hero, { x: spawn.x + 1.2 * hero.seat, y: spawn.y, z: spawn.z, yaw: spawn.yaw, vx: 0, vy: 0, vz: 0 });
  restore(hero);
  if (!hero.comp) wear(hero.sheet, 10);
  world.emit('release', hero.uid);
}
/**
 * Gives half of the full life and, on paths without rage, half of the resource; rage stays as it
 * was. Used for the way back to the start and for being revived.
 */
export function restore(hero: Hero): void {
  hero.hp = Math.round(stat(hero, 'maxHp') * FIGHT.release);
  if (!PATHS[hero.path].isRage) hero.res = Math.round(resMax(hero) * FIGHT.release);
  hero.inCombat = false;
}

// Casting

const isAlly = (actor: Actor | undefined): actor is Fighter =>
  isLivingHero(actor) || (actor?.kind === 'npc' && actor.ward && !actor.dead);

export function resolveTarget(world: World, hero: Hero, ability: Ability, uid: number): Fighter | undefined {
  // A uid of 0 means whoever he has selected.
  const wanted = world.byUid(uid || hero.target);
  if (ability.target === 'self' || ability.target === 'none') return hero;
  if (ability.target === 'enemy') return isLivingFoe(wanted) && wanted.state !== 'evade' ? wanted : undefined;
  // Without a fitting ally the ability falls back on the hero himself, while an enemy ability
  // without a fitting foe gets no target and is denied.
  if (ability.target === 'ally') return isAlly(wanted) ? wanted : hero;
  return wanted?.kind === 'hero' && wanted.dead ? wanted : undefined;
}

/**
 * Measured to the target's edge. A range of 0 counts as melee: 2.6 + 0.5 = 3.1 metres for a target
 * of radius 0.5.
 */
export const reachOf = (ability: Ability, target: Pick<Actor, 'r'>): number =>
  (ability.range || FIGHT.melee) + target.r;

/** Why an ability cannot be used now, or nothing. */
export function whyNot(world: World, hero: Hero, ability: Ability, target: Fighter | undefined): string | undefined {
  const { tick } = world.state;
  // The first reason that holds is the one reported, so the order decides what the player hears.
  if (!hero.sheet.learned[ability.id]) return 'unknown';
  if (hero.dead || hero.ghost) return 'dead';
  // This ability takes off stuns and freezes, so it has to be usable under them.
  if (ability.id !== 'r_focus' && !canAct(hero)) return 'stunned';
  if (hero.cast || hero.gcdUntil > tick) return 'busy';
  if ((hero.cds[ability.id] ?? 0) > tick) return 'cooldown';
  if (ability.needsEnergy && hero.energy < FIGHT.energyMost) return 'energy';
  if (ability.cost > hero.res) return 'cost';
  if (!target) return 'target';
  if (target !== hero && flat(hero, target) > reachOf(ability, target)) return 'far';
  if (target !== hero && !los(world, hero, target)) return 'sight';
  return undefined;
}

export function tryCast(world: World, hero: Hero, id: string, uid: number): void {
  const ability = ABILITIES[id];
  if (!ability) return;
  const target = resolveTarget(world, hero, ability, uid);
  const why = whyNot(world, hero, ability, target);
  if (why) {
    // Being busy is passed over quietly; every other reason is told to the player.
    if (why !== 'busy') world.emit('deny', hero.uid, { why, ab: id });
    return;
  }
  const { tick } = world.state;
  const isInstant = !ability.cast || hasAura(hero, 'instant');
  // Only a cast that takes time asks him to stand still on the ground.
  if (!isInstant && (hero.vx || hero.vz || !hero.ground)) {
    world.emit('deny', hero.uid, { why: 'moving', ab: id });
    return;
  }
  // Paid at the start, and noted in hero.cast so that cancelCast can give back the same amount.
  // The shared pause of 1.2 seconds also begins here and is not taken back.
  hero.res -= ability.cost;
  if (ability.cost) hero.spendAt = tick;
  hero.sit = false;
  hero.gcdUntil = tick + sec(FIGHT.gcd);
  hero.cast = { ab: id, tgt: target!.uid, cost: ability.cost, from: tick, until: tick + sec(ability.cast) };
  if (isInstant) finishCast(world, hero);
  else world.emit('castStart', hero.uid, { ab: id, tgt: target!.uid });
}

export function cancelCast(world: World, hero: Hero, why: string): void {
  if (!hero.cast) return;
  const { ab, cost } = hero.cast;
  // Capped because the resource may have grown back during the cast.
  hero.res = Math.min(resMax(hero), hero.res + cost);
  hero.cast = null;
  world.emit('castStop', hero.uid, { ab, why });
}

export function finishCast(world: World, hero: Hero): void {
  if (!hero.cast) return;
  const ability = ABILITIES[hero.cast.ab]!;
  const target = world.byUid(hero.cast.tgt);
  // An ability for the dead needs a target still dead, all others one still alive; this may have
  // changed during the cast.
  const isThere = target && target.kind !== 'obj' && target.dead === (ability.target === 'dead');
  // One metre of leeway beyond the reach at the start, so a small step away doesn't spoil the
  // cast.
  const isReached =
    target === hero || (isThere && flat(hero, target) <= reachOf(ability, target) + 1 && los(world, hero, target));
  if (!isThere || !isReached) {
    cancelCast(world, hero, 'target');
    return;
  }
  // Cleared before anything takes effect. The cooldown counts from here and not from the
  // beginning, so a cancelled cast leaves none.
  hero.cast = null;
  if (ability.cd) hero.cds[ability.id] = world.state.tick + sec(ability.cd);
  if (ability.needsEnergy) hero.energy = 0;
  perform(world, hero, ability, target);
}

export function perform(world: World, hero: Hero, ability: Ability, target: Fighter): void {
  // Racial abilities send their own cast event, hence the early return.
  if (ability.of === hero.race) {
    performRacial(world, hero, ability);
    return;
  }
  world.emit('cast', hero.uid, { ab: ability.id, tgt: target.uid });
  if (ability.leaps) leap(world, hero, target);
  // Comes before the strike, so an aura that raises his attack already counts for this blow.
  if (ability.onSelf) addAura(world, hero, auraFrom(world, hero, ability.id, ability.onSelf));
  if (ability.gain) hero.res = Math.min(resMax(hero), hero.res + resMax(hero) * ability.gain);
  if (ability.mends) heal(world, hero, hero, stat(hero, 'maxHp') * ability.mends);
  // Reviving ends here; the dead flag must be gone before others treat him as living.
  if (ability.target === 'dead' && target.kind === 'hero') {
    Object.assign(target, { dead: false, corpse: null });
    restore(target);
    world.emit('revived', target.uid, { src: hero.uid });
    return;
  }
  if (ability.target === 'enemy') for (const foe of foesHit(world, ability, target)) strike(world, hero, ability, foe);
  else for (const friend of friendsMended(world, ability, target)) mend(world, hero, ability, friend);
}

/**
 * With an area, the target itself is hit in any case unless dead. Others must be within the area
 * up to their edge, not evading, and in sight of the target rather than of the hero.
 */
function foesHit(world: World, { area }: Ability, target: Fighter): Foe[] {
  const isHit = (foe: Foe) =>
    !foe.dead &&
    (foe === target || (foe.state !== 'evade' && flat(foe, target) <= area! + foe.r && los(world, target, foe)));
  return area ? world.foes().filter(isHit) : [target as Foe];
}
const friendsMended = (world: World, { area }: Ability, target: Fighter): Fighter[] =>
  area ? world.heroes().filter((hero) => isLivingHero(hero) && flat(hero, target) <= area) : [target];

function strike(world: World, hero: Hero, ability: Ability, foe: Foe): void {
  if (ability.dmg) {
    const { tough, threat, elem } = ability;
    // Fields without a value are left out altogether instead of being passed as undefined.
    const how = { ab: ability.id, ...(tough && { tough }), ...(threat && { threat }), ...(elem && { elem }) };
    damage(world, hero, foe, ability.dmg * stat(hero, 'atk'), how);
  }
  if (ability.taunt) taunt(world, foe, hero, ability.taunt);
  // Comes after the damage; if the foe has died of it, addAura leaves him alone.
  if (ability.aura) addAura(world, foe, auraFrom(world, hero, ability.id, ability.aura));
}
function mend(world: World, hero: Hero, ability: Ability, friend: Fighter): void {
  // Cleansing goes first, so it can't touch the aura laid on below.
  if (ability.cleans) cleanse(friend);
  if (ability.heal) heal(world, hero, friend, ability.heal * stat(hero, 'atk'));
  if (ability.aura) addAura(world, friend, auraFrom(world, hero, ability.id, ability.aura));
}

function leap(world: World, hero: Hero, target: Fighter): void {
  const away = flat(hero, target);
  // Stops 1.2 metres short of the target's edge: from 10 metres, with radius 0.5, he covers 8.3.
  // Below half a metre he stays put, which also keeps the division by away from meeting 0.
  const left = Math.max(0, away - target.r - 1.2);
  if (left < 0.5) return;
  const [x, z] = [hero.x + ((target.x - hero.x) * left) / away, hero.z + ((target.z - hero.z) * left) / away];
  // Longer leaps take longer, here 0.1 + 8.3 / 30 seconds, which is 11 ticks.
  hero.dash = { x, z, until: world.state.tick + sec(0.1 + left / 30), tgt: target.uid };
}

function performRacial(world: World, hero: Hero, ability: Ability): void {
  // Takes off what holds him and whatever slows his walk; auras that raise moveP stay.
  if (ability.id === 'r_focus')
    dropAura(
      hero,
      ({ k, stat: which, v = 0 }) => ['stun', 'root', 'freeze'].includes(k) || (which === 'moveP' && v < 0),
    );
  else {
    // Yaw 0 looks along negative z, hence the minus before the cosine.
    const [x, z] = [hero.x + Math.sin(hero.yaw) * FIGHT.dash, hero.z - Math.cos(hero.yaw) * FIGHT.dash];
    hero.dash = { x, z, until: world.state.tick + sec(FIGHT.dashTime), tgt: 0 };
  }
  world.emit('cast', hero.uid, { ab: ability.id, tgt: hero.uid });
}

// A hero's own time

export function heroTick(world: World, hero: Hero): void {
  const { tick } = world.state;
  if (hero.dead || hero.ghost) return;
  if (hero.dash && hero.dash.until <= tick) hero.dash = null;
  if (hero.cast) {
    const isMoving = hero.mf || hero.ms || hero.auto || !hero.ground;
    // Checked before the end of the cast, so moving on the very last tick still cancels it. While
    // a cast runs there are no plain blows.
    if (isMoving && !hasAura(hero, 'instant')) cancelCast(world, hero, 'moving');
    else if (hero.cast.until <= tick) finishCast(world, hero);
  } else if (hero.attacking) swing(world, hero);
  // Once in 30 ticks, shifted by uid so that the heroes don't all fall on the same one: uid 47
  // comes at ticks 17, 47 and 77.
  if (tick % 30 === hero.uid % 30) everySecond(world, hero);
}

/** The plain blow that comes by itself. */
function swing(world: World, hero: Hero): void {
  const target = world.byUid(hero.target);
  if (!isLivingFoe(target) || target.state === 'evade') {
    hero.attacking = false;
    return;
  }
  const { tick } = world.state;
  if (hero.swingAt > tick || !canAct(hero)) return;
  const reach = PATHS[hero.path].reach;
  // Out of reach or sight he merely waits; the attack stays on and goes off as soon as both fit.
  if (flat(hero, target) > reach + target.r || !los(world, hero, target)) return;
  // Two seconds at a swing factor of 1, so 60 ticks; at 1.35 it is 81.
  hero.swingAt = tick + sec(2 * stat(hero, 'swing'));
  world.emit('swing', hero.uid, { tgt: target.uid });
  // A reach above 3 gives 0.55 of the attack, a shorter one 0.9.
  damage(world, hero, target, stat(hero, 'atk') * (reach > 3 ? 0.55 : 0.9), { tough: 4 });
  if (PATHS[hero.path].isRage) hero.res = Math.min(resMax(hero), hero.res + 11);
}

function everySecond(world: World, hero: Hero): void {
  const { tick } = world.state;
  if (hero.inCombat && hero.combatAt + sec(4) < tick) {
    // After 4 quiet seconds the fight ends only if no fighting foe has him in its threat list;
    // otherwise the 4 seconds begin anew.
    const isWanted = world.foes().some(({ state, threat }) => state === 'fight' && hero.uid in threat);
    if (isWanted) hero.combatAt = tick;
    else {
      hero.inCombat = false;
      world.emit('combat', hero.uid, { on: false });
    }
  }
  const most = stat(hero, 'maxHp');
  const isCalm = !hero.inCombat;
  // With 500 life he gets 20 a second standing and 60 sitting. The clamp also brings him down if
  // his maximum has shrunk.
  if (isCalm) hero.hp = clamp(hero.hp + most * (hero.sit ? 0.12 : 0.04), 0, most);
  if (PATHS[hero.path].isRage) {
    if (isCalm) hero.res = Math.max(0, hero.res - 4);
  } else {
    // In a fight the share rises from 2.8 to 5 percent once he has spent nothing for more than 4
    // seconds.
    const share = isCalm ? (hero.sit ? 0.14 : 0.07) : tick - hero.spendAt > sec(4) ? 0.05 : 0.028;
    hero.res = Math.min(resMax(hero), hero.res + resMax(hero) * share);
  }
}
