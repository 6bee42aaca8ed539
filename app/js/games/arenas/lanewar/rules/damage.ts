/*
 * Works out what a blow or a spell takes from a unit and what follows from it. attackLands rolls
 * evasion, damage and critical hits, then hands the sum to damage, which applies armour or magic
 * resistance, then shields, and takes the rest from hp. A unit left without health goes on to fall
 * in death.ts. Thorns and cleave go back through damage without isAttack, so they do not count as
 * attacks.
 */
import { ITEMS } from '../tables/items.ts';
import { chainLightning } from './abilities.ts';
import { fall } from './death.ts';
import type { Game } from './game.ts';
import { enemiesIn, has, heroBehind, isImmune, isInvuln, isTrueHero, unitsIn } from './query.ts';
import { addStatus } from './status.ts';
import type { DamageOptions, DamageType, Unit } from './types.ts';

/** What armour leaves of a blow. */
export const armorMul = (armor: number): number => 1 - (0.055 * armor) / (1 + 0.055 * Math.abs(armor));

/**
 * Returns what was dealt after all reductions; attackLands reckons leech and thorns from that
 * number. Type 'pure' enters neither branch for armour or resistance, but shields still hold it.
 */
export function damage(
  game: Game,
  src: Unit | undefined,
  target: Unit,
  amount: number,
  type: DamageType = 'phys',
  opts: DamageOptions = {},
): number {
  if (target.dead || amount <= 0 || isInvuln(game, target)) return 0;
  // A ward counts blows, not damage: an attack takes one point however strong it is, and anything
  // else takes none.
  if (target.wardHits > 0) {
    if (!opts.isAttack) return 0;
    target.hp -= 1;
    if (target.hp <= 0) fall(game, target, src);
    return 1;
  }
  let sum = amount * (src?.illusion ? src.deals : 1) * (target.illusion ? target.takes : 1);
  if (type === 'mag') {
    if (isImmune(target) && !opts.pierce) return 0;
    // With 100 magic damage, a resistance of 0.25 and a hero's spell bonus of 0.1, this gives 100
    // * 0.75 * 1.1 = 82.5; a structure then takes 24.75 of it.
    sum *= (1 - target.stats.magicResist) * (src?.kind === 'hero' && !opts.item ? 1 + src.stats.spell : 1);
    if (target.structure) sum *= 0.3;
  } else if (type === 'phys') sum *= armorMul(target.stats.armor);
  for (const status of target.status) {
    if (!status.absorb) continue;
    const held = Math.min(status.absorb, sum);
    status.absorb -= held;
    sum -= held;
    // A drained shield gets no time left but stays in the list, because the loop is still walking
    // it.
    if (status.absorb <= 0) status.t = 0;
  }
  // Who is on holiday plays against newcomers with one hand.
  if (game.diff === 0 && target.kind === 'hero' && !target.bot && !target.illusion && src?.kind === 'hero') sum *= 0.65;
  // A blow that shields swallow whole ends here: it angers no camp and leaves no entry in dmgFrom.
  if (sum <= 0) return 0;
  const hero = heroBehind(game, src);
  target.lastDmgT = game.time;
  if (hero && hero.team !== target.team && target.kind === 'hero') {
    target.lastHeroDmgT = game.time;
    // The map keeps the time of a hero's latest hit, not a sum. heroFalls reads it to find who
    // helped.
    target.dmgFrom.set(hero.id, game.time);
  }
  // Damage done with no enemy creep within 900 can heal again, up to 70 percent of it; Game.mend
  // pays it back.
  if (target.structure && !hasCreepsNear(game, target)) target.mendable += sum * 0.7;
  if (target.team === 2 && src && src.team < 2) anger(target, src);
  if (!opts.quiet && !game.isQuiet) game.emit({ type: 'dmg', unit: target, src, amt: sum, kind: type });
  target.hp -= sum;
  // What burns on does not count as a blow each time it hurts.
  if (target.kind === 'hero' && src && src !== target && !opts.dot) target.def.kit?.onHurt?.(game, target, src, sum);
  if (target.hp <= 0) {
    if (opts.nonLethal) target.hp = 1;
    else fall(game, target, src);
  }
  return sum;
}

const hasCreepsNear = (game: Game, target: Unit) =>
  unitsIn(game, target.x, target.y, 900, ({ kind, team }) => kind === 'creep' && team !== target.team).length > 0;

/** A whole camp takes the part of one of its own. */
function anger(target: Unit, src: Unit): void {
  for (const one of target.camp?.units ?? [target]) {
    one.aggroTeam = src.team;
    // Whoever already has a target keeps it.
    one.target ??= src;
  }
}

/** What stands against what: an engine breaks walls, and walls shrug at claws. */
function fits(unit: Unit, target: Unit): number {
  if (target.structure) {
    if (unit.creepType === 'siege') return 2.6;
    if (unit.kind === 'creep' || unit.kind === 'voidling') return 0.75;
    return unit.kind === 'hero' ? 0.8 : 1;
  }
  if (target.kind === 'hero' && unit.kind === 'creep') return 0.75;
  return target.kind === 'creep' && unit.kind === 'tower' ? 1.1 : 1;
}

/** A blow arrives. */
export function attackLands(game: Game, unit: Unit, target: Unit): void {
  if (target.dead) return;
  const { rng } = game;
  const { dmgMin, dmgMax, dmgBonus, crit, leech } = unit.stats;
  if (target.stats.evasion > 0 && rng() < target.stats.evasion) {
    game.emit({ type: 'miss', unit: target });
    return;
  }
  let sum = dmgMin + (dmgMax - dmgMin) * rng() + dmgBonus;
  const isHero = unit.kind === 'hero';
  if (isHero) sum += unit.def.kit?.onHit?.(game, unit, target) ?? 0;
  const isCritical = crit > 0 && rng() < crit;
  if (isCritical) sum *= 2;
  if (isHero && !unit.illusion) itemBlow(game, unit, target);
  // itemBlow may already have felled the target; damage then returns 0 and there is nothing to
  // leech.
  const dealt = damage(game, unit, target, sum * fits(unit, target), 'phys', { isAttack: true });
  if (isCritical) game.emit({ type: 'crit', unit: target, amt: dealt });
  game.sfx(target.structure ? 'hitStone' : 'hit', target.x, target.y, { unit });
  if (leech > 0 && !target.structure) unit.hp = Math.min(unit.maxHp, unit.hp + dealt * leech);
  // Read after the blow, when fall has already emptied the status list of a dead target, so a
  // killing blow meets no thorns.
  for (const { thorns } of target.status)
    if (thorns) damage(game, target, unit, dealt * thorns, 'pure', { quiet: true });
  if (isHero && !target.structure && unit.items.some((item) => item && ITEMS[item.id]?.cleave)) {
    // Neighbours take 35 percent of the sum before fits and before the main target's armour; their
    // own armour is applied to them in damage.
    for (const one of enemiesIn(game, unit.team, target.x, target.y, 280))
      if (one !== target) damage(game, unit, one, sum * 0.35, 'phys', { quiet: true });
  }
}

/** What things do at a blow. */
function itemBlow(game: Game, hero: Unit, target: Unit): void {
  if (target.structure) return;
  for (const item of hero.items) {
    const blow = item && ITEMS[item.id]?.blow;
    // A blow without a chance works at each hit.
    if (!blow || (blow.chance && game.rng() > blow.chance)) continue;
    if (blow.jumps) chainLightning(game, hero, target, blow.dmg ?? 0, blow.jumps);
    if (blow.status && !has(target, 'immune')) addStatus(game, target, { ...blow.status, src: hero.id, debuff: true });
  }
}

/** Gives back health, and shows it. */
export function heal(game: Game, unit: Unit, amount: number): void {
  if (unit.dead || amount <= 0) return;
  const before = unit.hp;
  unit.hp = Math.min(unit.maxHp, unit.hp + amount);
  // Measured by the health really gained, so a hero who was nearly full reports nothing.
  if (unit.hp - before > 15 && isTrueHero(unit)) game.emit({ type: 'heal', unit, amt: unit.hp - before });
}
