/*
 * Settles what a fight does to those in it: wounds, threat, death, rewards and healing. A blow
 * enters through damage, which lowers the health first, then hands on to hurtFoe or hurtHero, and
 * to killFoe or killHero if nothing is left. Auras that burn or mend come back through tickAuras
 * into the same damage and heal. What ties it together is foe.threat, keyed by hero uid: blows and
 * healing fill it, a hero's death strikes him out, and killFoe hands out rewards by its keys.
 */
import { clamp } from '#lib/numbers.ts';
import { FOES, TROUBLES, type TroubleId } from '../tables/foes.ts';
import { PATHS } from '../tables/paths.ts';
import { addAura, auraFrom, auraSum, dropAura, hasAura, resMax, stat } from './auras.ts';
import { FIGHT, flat, sec } from './base.ts';
import { wear } from './gear.ts';
import { giveXp } from './growth.ts';
import { lootOf } from './loot.ts';
import type { Actor, Aura, Fighter, Foe, Hero } from './records.ts';
import { killCredits, killXp } from './sheet.ts';
import type { World } from './world.ts';

export const isLivingHero = (actor: Actor | undefined): actor is Hero =>
  actor?.kind === 'hero' && !actor.dead && !actor.ghost;
export const isLivingFoe = (actor: Actor | undefined): actor is Foe => actor?.kind === 'foe' && !actor.dead;

/** What foes leave on people: it holds, slows or burns, and some of it breaks off what they were about to do. */
export function trouble(world: World, foe: Foe, hero: Hero, id: TroubleId): void {
  if (!isLivingHero(hero)) return;
  addAura(world, hero, auraFrom(world, foe, id, TROUBLES[id].aura));
  world.emit('trouble', hero.uid, { src: foe.uid, kind: id });
}
/** Whoever was told once is not told again. */
export const noteWarning = ({ sheet }: Hero, kind: string): void => void (sheet.warned[kind] = true);
export const isTroubled = (hero: Hero): boolean => hero.auras.some(({ key }) => key in TROUBLES);

// Anger

export const threatMul = (hero: Hero): number => (hero.path === 'bulwark' ? 2.2 : 1);
/**
 * The first call creates the entry. Since reward goes by the keys alone, even a tiny amount makes
 * the hero one who took part.
 */
export function addThreat(foe: Foe, hero: Hero, amount: number): void {
  foe.threat[hero.uid] = (foe.threat[hero.uid] ?? 0) + amount;
}
/**
 * The event goes out on the change from peace to fight, while combatAt is renewed by each call.
 */
export function enterCombat(world: World, hero: Hero): void {
  if (!hero.inCombat) world.emit('combat', hero.uid, { on: true });
  Object.assign(hero, { inCombat: true, combatAt: world.state.tick, sit: false });
}

/** A foe notices somebody, and those of its kind beside it do, too. */
export function aggro(world: World, foe: Foe, hero: Hero, isCalling = true): void {
  if (foe.dead || foe.state === 'evade') return;
  // Threat and combat come before the check for a running fight, so that a second hero who joins
  // late still gets onto the list.
  addThreat(foe, hero, 1);
  enterCombat(world, hero);
  if (foe.state === 'fight') return;
  Object.assign(foe, { state: 'fight', fightAt: world.state.tick, prepNext: world.state.tick + sec(4) });
  world.emit('aggro', foe.uid, { tgt: hero.uid });
  if (!isCalling) return;
  // Called foes get isCalling as false, so the alarm reaches the neighbours of the first foe and
  // does not run on from one to the next.
  for (const other of world.foes())
    if (other !== foe && other.state === 'idle' && FOES[other.id]!.family === FOES[foe.id]!.family)
      if (flat(other, foe) < 6 && Math.abs(other.y - foe.y) < 3) aggro(world, other, hero, false);
}

export function taunt(world: World, foe: Foe, hero: Hero, seconds: number): void {
  if (foe.dead) return;
  // Taken before aggro adds its own point. With threats of 50 and 80 the taunter ends at 81, just
  // above the rest; with an empty list the 0 keeps the maximum finite, and he ends at 1.
  const top = Math.max(0, ...Object.values(foe.threat));
  if (foe.state === 'idle' || foe.state === 'raid') aggro(world, foe, hero);
  foe.threat[hero.uid] = top + 1;
  const until = world.state.tick + sec(seconds);
  addAura(world, foe, { k: 'taunt', key: 'taunt', src: hero.uid, until });
  foe.aim = hero.uid;
  world.emit('taunt', foe.uid, { src: hero.uid });
}

// Wounds

export interface Blow {
  elem?: string;
  /** Armour does not help. */
  flat?: boolean;
  /**
   * How much toughness it takes from a foe; none if left out.
   */
  tough?: number;
  /**
   * A factor on the threat, 1 if left out.
   */
  threat?: number;
  ab?: string;
  /**
   * One beat of an aura: it cannot be critical, gives no energy and wears no gear.
   */
  isTick?: boolean;
}

/** Answers what was really lost. */
export function damage(world: World, source: Fighter, target: Fighter, amount: number, how: Blow = {}): number {
  if (target.dead || (target.kind === 'hero' && target.ghost)) return 0;
  if (target.kind === 'foe' && target.state === 'evade') return 0;
  const crit = source.kind === 'hero' && !how.isTick && world.roll() < FIGHT.crit;
  const armour = how.flat ? 1 : 100 / (100 + stat(target, 'def'));
  const open = target.kind === 'foe' && target.brokenUntil > world.state.tick ? 1.3 : 1;
  // At least 1 gets through. An amount of 40 against a defence of 100 is halved to 20, and a
  // broken foe takes 26.
  const hurt = Math.max(1, Math.round(amount * armour * open * (crit ? 1 + FIGHT.critDamage : 1)));
  // The loss stops at what the target has. An npc keeps its last point: with 50 health it loses 49
  // at most. The others round up, so 7.4 can lose 8 and fall below zero, which killFoe and
  // killHero set back to 0. The event and the threat still go by the whole hurt.
  const real = Math.min(hurt, target.kind === 'npc' ? Math.floor(target.hp) - 1 : Math.ceil(target.hp));
  target.hp -= Math.min(hurt, real);
  world.emit('hit', target.uid, {
    src: source.uid,
    v: hurt,
    crit,
    ...(how.ab && { ab: how.ab }),
    kind: how.elem ?? 'phys',
  });
  if (source.kind === 'hero' && target.kind === 'foe') hurtFoe(world, source, target, hurt, how);
  if (target.kind === 'hero') hurtHero(world, target, how);
  if (target.hp <= 0) {
    if (target.kind === 'foe') killFoe(world, target);
    else if (target.kind === 'hero') killHero(world, target);
  }
  return real;
}

function hurtFoe(world: World, hero: Hero, foe: Foe, hurt: number, how: Blow): void {
  dropAura(hero, ({ k }) => k === 'calm');
  aggro(world, foe, hero);
  addThreat(foe, hero, hurt * threatMul(hero) * (how.threat ?? 1));
  enterCombat(world, hero);
  hero.energy = Math.min(FIGHT.energyMost, hero.energy + (hero.lvl >= FIGHT.ultimate && !how.isTick ? 3 : 0));
  if (how.tough) breakToughness(world, foe, how.tough);
  if (!hasAura(hero, 'leech')) return;
  // The attacker stands at distance 0 and so may be healed himself. The lowest share of health
  // decides, not the lowest number: 300 of 1000 goes before 80 of 100.
  const worst = world
    .heroes()
    .filter((other) => isLivingHero(other) && flat(other, hero) < 30)
    .sort((one, other) => one.hp / stat(one, 'maxHp') - other.hp / stat(other, 'maxHp'))[0];
  if (worst) heal(world, hero, worst, hurt * 0.7);
}

/** Toughness that is gone leaves a foe open for a while. */
function breakToughness(world: World, foe: Foe, amount: number): void {
  // Once toughness is gone, further blows end here and cannot stretch the five seconds.
  if (foe.tough <= 0) return;
  foe.tough = Math.max(0, foe.tough - amount);
  if (foe.tough > 0) return;
  foe.brokenUntil = world.state.tick + sec(5);
  if (foe.prep) world.emit('prepStop', foe.uid);
  foe.prep = null;
  world.emit('broken', foe.uid);
}

function hurtHero(world: World, hero: Hero, how: Blow): void {
  enterCombat(world, hero);
  if (PATHS[hero.path].isRage) hero.res = Math.min(resMax(hero), hero.res + 4);
  if (!how.isTick && world.roll() < 0.06) wear(hero.sheet, 1);
}

function killHero(world: World, hero: Hero): void {
  Object.assign(hero, { hp: 0, dead: true, cast: null, attacking: false, dash: null, sit: false, auto: false });
  hero.auras = [];
  hero.corpse = { x: hero.x, z: hero.z };
  if (!hero.comp) wear(hero.sheet, 10);
  // Without an entry he gets no reward when the foe falls, unless he earns threat anew.
  for (const foe of world.foes()) delete foe.threat[hero.uid];
  world.emit('dead', hero.uid);
}

export function killFoe(world: World, foe: Foe): void {
  Object.assign(foe, { hp: 0, dead: true, state: 'dead', prep: null, wx: 0, wz: 0, path: null, aim: 0 });
  foe.auras = [];
  foe.goneAt = world.state.tick;
  // Those whom another foe calls bring nothing; those whom a bell has called do.
  if (world.byUid(foe.parent)?.kind !== 'foe') {
    // Both calls read foe.threat, so the list must still be whole at this point.
    foe.loot = lootOf(world, foe);
    reward(world, foe);
  }
  for (const hero of world.heroes()) if (hero.target === foe.uid) hero.attacking = false;
  // Those it called fall with it, and theirs in turn. As long as their parent can be found by its
  // uid, the test above leaves them without loot or reward.
  for (const child of world.foes()) if (child.parent === foe.uid && !child.dead) killFoe(world, child);
  world.emit('dead', foe.uid);
}

export function reward(world: World, foe: Foe): void {
  const { isElite } = FOES[foe.id]!;
  for (const uid of Object.keys(foe.threat)) {
    const hero = world.byUid(Number(uid));
    // The dead, ghosts and those too far away go without. Everyone else gets the full credits, not
    // a share of them.
    if (!isLivingHero(hero) || flat(hero, foe) > FIGHT.group) continue;
    const credits = killCredits(foe.lvl, isElite);
    hero.sheet.kills++;
    hero.sheet.credits += credits;
    world.emit('credits', hero.uid, { v: credits });
    if (!hero.comp) giveXp(world, hero, killXp(hero.sheet.lvl, foe.lvl, isElite), true, foe.uid);
  }
}

// Mending

export function heal(world: World, source: Fighter, target: Fighter, amount: number): number {
  if (target.dead) return 0;
  const most = stat(target, 'maxHp');
  const isTalented = source.kind === 'hero' && source.path === 'mendwell' && target.hp < most * FIGHT.mendBelow;
  const crit = world.roll() < FIGHT.crit;
  const whole = Math.round(amount * (isTalented ? FIGHT.mendFactor : 1) * (crit ? 1 + FIGHT.critDamage : 1));
  // With 90 of 100 health, a heal of 25 gives 10 and reports 15 as over. Rounding can turn a gap
  // of 0.6 into 1, which is why the next line caps once more.
  const real = Math.round(clamp(most - target.hp, 0, whole));
  target.hp = Math.min(most, target.hp + real);
  world.emit('heal', target.uid, { src: source.uid, v: real, over: whole - real, crit });
  if (real > 0 && source.kind === 'hero') angerByHealing(world, source, target, real);
  return real;
}

function angerByHealing(world: World, source: Hero, target: Fighter, real: number): void {
  const angry = world
    .foes()
    .filter(({ state, threat }) => state === 'fight' && (source.uid in threat || target.uid in threat));
  // The threat is split: 60 healed before three angry foes angers each as much as 20 would a
  // single one.
  for (const foe of angry) addThreat(foe, source, (real * FIGHT.healThreat * threatMul(source)) / angry.length);
  if (angry.length) enterCombat(world, source);
}

export function cleanse(actor: Fighter): void {
  // A missing v counts as 0, so of the stat auras just those that lower something go, and boosts
  // stay.
  dropAura(
    actor,
    ({ k, v = 0 }) => ['dot', 'stun', 'root', 'freeze', 'imprison'].includes(k) || (k === 'stat' && v < 0),
  );
}
export const isSlowed = (actor: Fighter): boolean => auraSum(actor, 'moveP') < 0;

// What goes on working

export function tickAuras(world: World, actor: Actor): void {
  if (actor.kind === 'obj') return;
  const { tick } = world.state;
  // A copy, because a beat can change the actor's auras while the loop runs.
  for (const aura of [...actor.auras]) {
    const isDue = (aura.k === 'dot' || aura.k === 'hot') && aura.next !== undefined;
    // One beat at most for each aura in a call. If next and until are both 100, the last beat
    // still comes at tick 100, since the drop follows the loop.
    if (isDue && aura.next! <= tick && aura.next! <= aura.until) {
      aura.next! += aura.every!;
      tickOnce(world, actor, aura);
      if (actor.dead) return;
    }
  }
  dropAura(actor, ({ until }) => until <= tick);
}

function tickOnce(world: World, actor: Fighter, aura: Aura): void {
  const source = world.byUid(aura.src);
  // If the source is gone or is a thing, the actor stands in for it, so that the beat still lands.
  const from = source && source.kind !== 'obj' ? source : actor;
  const amount = (aura.amt ?? 0) * (aura.stacks ?? 1);
  if (aura.k === 'hot') heal(world, from, actor, amount);
  else damage(world, from, actor, amount, { elem: aura.elem ?? 'phys', flat: aura.flat ?? false, isTick: true });
}
