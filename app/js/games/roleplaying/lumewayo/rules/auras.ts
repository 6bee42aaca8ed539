/*
 * Keeps the timed effects on an actor and works out his numbers from them. An effect is made with
 * auraFrom, put on with addAura and taken off with dropAura. Nothing is written back to the base
 * values: stat adds up base, gear and the auras standing at that moment, so a change in the list
 * counts at the next reading.
 */
import type { AuraDef } from '../tables/abilities.ts';
import { PATHS } from '../tables/paths.ts';
import { FIGHT, sec } from './base.ts';
import { gearStat, setBonus } from './gear.ts';
import type { Actor, Aura, Fighter, Hero } from './records.ts';
import type { World } from './world.ts';

/** What stops whoever is casting. */
export const CONTROL: ReadonlySet<Aura['k']> = new Set(['stun', 'freeze', 'imprison']);

export const hasAura = (actor: Pick<Actor, 'auras'>, k: Aura['k']): boolean => actor.auras.some((aura) => aura.k === k);
/**
 * Shares add up before they are applied: v 0.1 with 3 stacks gives 0.3, and an aura without v
 * gives nothing.
 */
export const auraSum = (actor: Pick<Actor, 'auras'>, key: Aura['stat']): number =>
  actor.auras.reduce((sum, aura) => sum + (aura.stat === key ? (aura.v ?? 0) * (aura.stacks ?? 1) : 0), 0);
/**
 * Puts a new array in place of the old one, so a list taken earlier still shows the dropped auras.
 */
export function dropAura(actor: Pick<Actor, 'auras'>, test: (aura: Aura) => boolean): void {
  actor.auras = actor.auras.filter((aura) => !test(aura));
}
/** Whoever has only just got up is left alone for a while, unless he begins himself. */
export const letRest = (world: World, hero: Hero): void =>
  addAura(world, hero, { k: 'calm', key: 'calm', src: hero.uid, until: world.state.tick + sec(15) });

/** Rooted people may still do something, the others not. */
export const canAct = (actor: Pick<Actor, 'auras'>, isMoving = false): boolean =>
  !actor.auras.some(({ k }) => k === 'stun' || k === 'freeze' || (isMoving && k === 'root'));

type StatKey = 'maxHp' | 'atk' | 'def' | 'swing' | 'move';

/** What somebody is worth now, with what he wears and what others have done to him. */
export function stat(actor: Fighter, key: StatKey): number {
  const base = actor.kind === 'hero' ? actor.base : baseOf(actor);
  const sheet = actor.kind === 'hero' ? actor.sheet : undefined;
  const worn = (name: 'hp' | 'atk' | 'def') => (sheet ? gearStat(sheet, name) : 0);
  const slow = hasAura(actor, 'imprison') ? FIGHT.slow : 0;
  if (key === 'maxHp') return (base.hp + worn('hp')) * (1 + auraSum(actor, 'hpP'));
  if (key === 'atk')
    return (base.atk + worn('atk')) * (1 + auraSum(actor, 'atkP') + (sheet ? setBonus(sheet).atkP : 0));
  if (key === 'def') return (base.def + worn('def')) * Math.max(0.1, 1 + auraSum(actor, 'defP'));
  // A factor on the time between blows, so more is slower: imprisoned, 1 + 0.35 = 1.35. The floor
  // of 0.5 keeps haste from going past double speed.
  if (key === 'swing') return Math.max(0.5, 1 + auraSum(actor, 'swingP') + slow);
  if (key === 'move') return Math.max(0.2, 1 + auraSum(actor, 'moveP') - slow);
  return 0;
}
const baseOf = (actor: Exclude<Fighter, Hero>) =>
  actor.kind === 'foe' ? actor.base : { hp: 90 + 25 * actor.lvl, atk: 0, def: 10 };

export const resMax = (hero: Hero): number => (PATHS[hero.path].isRage ? 100 : hero.base.pool);

/**
 * The same kind, key and source renews the aura in place; from another source it stands beside the
 * first. The dead take none.
 */
export function addAura(world: World, target: Fighter, aura: Aura): void {
  if (target.dead) return;
  const same = target.auras.find(({ k, key, src }) => k === aura.k && key === aura.key && src === aura.src);
  if (same) {
    same.until = aura.until;
    if (aura.stack) same.stacks = Math.min(aura.stack, (same.stacks ?? 1) + 1);
    if (aura.amt !== undefined) Object.assign(same, { amt: aura.amt, next: aura.next });
    return;
  }
  target.auras.push({ ...aura, stacks: 1 });
  // Ends the cast without cancelCast, so its cost stays spent.
  if (target.kind === 'hero' && target.cast && CONTROL.has(aura.k)) {
    world.emit('castStop', target.uid, { ab: target.cast.ab, why: 'control' });
    target.cast = null;
  }
}

/** What somebody leaves on somebody else; what ticks is a share of his attack. */
export function auraFrom(world: World, source: Fighter, key: string, def: AuraDef): Aura {
  const { secs, every, amt, ...rest } = def;
  const { tick } = world.state;
  const aura = { ...rest, key, src: source.uid, until: tick + sec(secs) };
  if (amt === undefined) return aura;
  // The amount is fixed from the attack at this moment, and the first tick comes one full interval
  // later.
  return { ...aura, amt: amt * stat(source, 'atk'), every: sec(every!), next: tick + sec(every!) };
}
