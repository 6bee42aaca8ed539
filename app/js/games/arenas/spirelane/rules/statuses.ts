/*
 * Keeps the effects that lie on units and derives their current statistics from them. addStatus
 * refuses, renews or appends an effect, and updateStatuses counts it down and drops it; a new or
 * expired effect triggers a recalculation. Champions are rebuilt from level, items, buffs and
 * passive by recalc, while simpler units get recalcSimple on fixed base values. Because st is
 * overwritten each time, a lasting change has to come from one of those sources, not from writing
 * to st.
 */
import { CHAMPS } from '../tables/champions.ts';
import { DT } from '../tables/constants.ts';
import { ITEMS } from '../tables/items.ts';
import type { Game } from './game.ts';
import { kits } from './kits.ts';
import type { Bonus, Stats, Status, Unit } from './types.ts';
import { enemiesIn, near } from './units.ts';

/**
 * What ccImmune blocks. Resistance in st.ten shortens these on champions too, except for knockup.
 */
export const CC_TYPES: ReadonlySet<string> = new Set(['stun', 'knockup', 'poly', 'silence', 'root', 'slow']);
const stopsRecall = new Set(['stun', 'knockup', 'poly', 'silence', 'root']);
/**
 * Silence and root are left out: they don't cancel a blow that is already being wound up.
 */
const stopsBlow = new Set(['stun', 'knockup', 'poly']);

export function has(unit: Unit, type: string): boolean {
  for (const status of unit.status) if (status.type === type) return true;
  return false;
}

export const tagged = (unit: Unit, tag: string): Status | undefined => unit.status.find((status) => status.tag === tag);

/**
 * Returns the status that now lies on the unit, or undefined if it was refused. The object passed
 * in is kept and changed, so each call needs a fresh one.
 */
export function addStatus(game: Game, unit: Unit, status: Status): Status | undefined {
  if (unit.dead) return undefined;
  const { type } = status;
  if (CC_TYPES.has(type) && has(unit, 'ccImmune')) return undefined;
  if (type === 'slow' && has(unit, 'slowImmune')) return undefined;
  // With ten at 0.2 a stun of 2 seconds lasts 1.6.
  if (CC_TYPES.has(type) && type !== 'knockup' && unit.kind === 'champ') status.t *= 1 - unit.st.ten;
  // A tag allows one status of its name on a unit; without a tag, equal ones lie side by side.
  const old = status.tag === undefined ? undefined : tagged(unit, status.tag);
  if (old) {
    const { t, max } = old;
    // Renewing never shortens: with 3 seconds left, a new one of 2 leaves 3. The original max is
    // kept.
    Object.assign(old, status, { t: Math.max(t, status.t), max });
    return old;
  }
  status.max = status.t;
  unit.status.push(status);
  if (stopsRecall.has(type)) {
    game.interruptRecall(unit);
    if (type !== 'root') game.endChannel(unit);
  }
  if (stopsBlow.has(type)) unit.windup = 0;
  // Structures are left out, so a new status doesn't touch their st.
  if (unit.kind === 'champ') recalc(game, unit);
  else if (!unit.structure) recalcSimple(unit);
  return status;
}

/**
 * Effects of one type don't add up: slows of 0.3 and 0.5 count as 0.5.
 */
const strongest = (unit: Unit, type: string) =>
  unit.status.reduce((most, status) => (status.type === type ? Math.max(most, status.amt ?? 0) : most), 0);

/**
 * Reads the base values and never writes them, so repeated calls give the same result. A speed of
 * 325 under poly becomes 130, with or without a weaker slow.
 */
export function recalcSimple(unit: Unit): void {
  let slow = 0;
  let dull = 0;
  let more = 0;
  for (const { type, amt = 0, stats } of unit.status) {
    if (type === 'slow') slow = Math.max(slow, amt);
    else if (type === 'poly') slow = Math.max(slow, 0.6);
    else if (type === 'asSlow') dull = Math.max(dull, amt);
    else if (type === 'buff') more += stats?.ad ?? 0;
  }
  unit.st.ms = unit.baseMs * (1 - slow);
  unit.st.as = unit.baseAs * (1 - dull);
  unit.st.ad = unit.baseAd + more;
}

/**
 * These keys are added straight to st. Attack speed and relative movement speed come as asp and
 * msp, which recalc gathers apart because they multiply a base value.
 */
const sums = ['ad', 'ap', 'armor', 'mr', 'ms', 'crit', 'ls', 'sv', 'mpen', 'hpReg', 'mpReg', 'ten', 'range'] as const;

/** A champion's statistics from level, items, statuses and what its own passive adds. */
export function recalc(game: Game, unit: Unit): void {
  const def = CHAMPS[unit.cid]!;
  const [hp, mp, ad, armor, mr, as, range, ms, hpReg, mpReg] = def.base;
  const up = unit.level - 1;
  const grown = def.grow;
  const st: Stats = unit.st;
  // Resets the same object instead of making a new one; without this, bonuses from the last call
  // would be added again.
  Object.assign(st, { ap: 0, crit: 0, critMul: 2, ls: 0, sv: 0, cdr: 0, mpen: 0, ten: 0, range, ms });
  Object.assign(st, { armor: armor + grown[3] * up, mr: mr + grown[4] * up });
  Object.assign(st, { hpReg: hpReg + 0.12 * up, mpReg: mp ? mpReg + 0.14 * up : 0 });
  const baseAd = ad + grown[2] * up;
  st.ad = baseAd;
  let [health, mana] = [hp + grown[0] * up, mp + grown[1] * up];
  let [faster, strikes] = [0, grown[5] * up * 1.4];
  unit.apen = 0;
  const add = (bonus: Bonus | undefined) => {
    if (!bonus) return;
    for (const key of sums) if (bonus[key]) st[key] += bonus[key];
    health += bonus.hp ?? 0;
    // A champion whose base mana is 0 gets none from items either.
    if (mp) mana += bonus.mp ?? 0;
    faster += bonus.msp ?? 0;
    strikes += bonus.asp ?? 0;
    // Capped at each addition: 0.3 and 0.2 give 0.4.
    st.cdr = Math.min(0.4, st.cdr + (bonus.cdr ?? 0));
    // The highest value counts here, not the sum.
    unit.apen = Math.max(unit.apen, bonus.apen ?? 0);
  };
  // A set, so that two items with the same effect multiply once.
  const effects = new Set<string>();
  for (const item of unit.items) {
    if (!item) continue;
    const { stats, fx } = ITEMS[item.id]!;
    add(stats);
    if (fx) effects.add(fx);
  }
  for (const status of unit.status) if (status.type === 'buff') add(status.stats);
  const stacks = game.dragonStacks[unit.team] ?? 0;
  if (stacks) add({ ad: 5 * stacks, ap: 8 * stacks, hp: 30 * stacks, ...(stacks >= 3 && { msp: 0.04 }) });
  // Comes after items, buffs and dragons, so st already holds their sums when the passive is
  // asked.
  add(kits[unit.cid]?.stats?.(game, unit));
  // Must follow the last addition, or later ability power would miss the quarter on top.
  if (effects.has('hat')) st.ap *= 1.25;
  if (effects.has('edge')) st.critMul = 2.4;
  unit.bonusAd = st.ad - baseAd;
  unit.baseAd = baseAd;
  unit.baseMs = st.ms * (1 + faster);
  unit.baseAs = as * (1 + strikes);
  const slow = has(unit, 'poly') ? Math.max(0.6, strongest(unit, 'slow')) : strongest(unit, 'slow');
  // The speed is softened first and slowed afterwards: 450 becomes 432.5, and a slow of 0.4 leaves
  // 259.5.
  st.ms = softened(unit.baseMs) * (1 - slow);
  st.as = Math.min(2.5, unit.baseAs * (1 - strongest(unit, 'asSlow')));
  st.crit = Math.min(1, st.crit);
  setMost(unit, 'hp', 'maxHp', health);
  setMost(unit, 'mp', 'maxMp', mana);
}

/** Nobody runs as fast as the sum of his shoes. */
const softened = (speed: number) =>
  speed > 490 ? 452.5 + (speed - 490) * 0.5 : speed > 415 ? 415 + (speed - 415) * 0.5 : speed;

function setMost(unit: Unit, key: 'hp' | 'mp', most: 'maxHp' | 'maxMp', value: number): void {
  // Taken before the maximum is overwritten. A gain also fills the current value: 400 of 1000
  // becomes 490 of 1090. A loss merely cuts off what lies above, and a living unit keeps at least
  // 1 health.
  const more = value - unit[most];
  unit[most] = value;
  if (!unit.dead) unit[key] = Math.max(key === 'hp' ? 1 : 0, Math.min(value, unit[key] + Math.max(0, more)));
}

/** Statuses run down; what heals or burns does so a little in each step. */
export function updateStatuses(game: Game, unit: Unit): void {
  const { status, shields } = unit;
  if (shields.length) {
    for (const shield of shields) shield.t -= DT;
    if (shields.some(({ t, amt }) => t <= 0 || amt <= 0))
      unit.shields = shields.filter(({ t, amt }) => t > 0 && amt > 0);
  }
  if (!status.length) return;
  let isOver = false;
  // Goes by index and reads the length anew, so a status pushed onto this array meanwhile is
  // visited too.
  for (let at = 0; at < status.length; at++) {
    const one = status[at]!;
    one.t -= DT;
    if (one.t <= 0) isOver = true;
    // The dead neither heal nor burn, but their statuses still run out.
    if (!one.flow || unit.dead) continue;
    if (one.flow > 0) game.heal(unit, one.flow * DT, one.src, true);
    else game.damage(one.src, unit, -one.flow * DT, 'true', { isSilent: true });
  }
  if (!isOver) return;
  unit.status = unit.status.filter(({ t }) => t > 0);
  // A ward is hidden by its flag alone, without a status, so the expiry of something else mustn't
  // reveal it.
  unit.stealth = unit.kind === 'ward' ? unit.stealth : has(unit, 'stealth');
  if (unit.kind === 'champ') recalc(game, unit);
  else recalcSimple(unit);
}

export const canAct = (unit: Unit): boolean =>
  !unit.dead &&
  !unit.status.some(({ type }) => type === 'stun' || type === 'knockup' || type === 'poly' || type === 'stasis');
/**
 * Differs from canAct in two ways: poly still lets a unit walk, and root holds it in place though
 * it may act.
 */
export const canMove = (unit: Unit): boolean =>
  !unit.dash &&
  !unit.status.some(({ type }) => type === 'stun' || type === 'knockup' || type === 'root' || type === 'stasis');
export const canAttack = (unit: Unit): boolean => canAct(unit) && !unit.dash && !has(unit, 'disarm');

export function breakStealth(game: Game, unit: Unit): void {
  if (!unit.stealth) return;
  unit.stealth = false;
  // The status has to go with the flag, or updateStatuses would set the flag again when another
  // status expires.
  unit.status = unit.status.filter(({ type }) => type !== 'stealth');
  if (unit.kind === 'champ') recalc(game, unit);
}

/** Things that cool or burn whoever stands near their owner, twice a second. */
export function auras(game: Game, unit: Unit): void {
  for (const item of unit.items) {
    const fx = item && ITEMS[item.id]!.fx;
    if (fx === 'fire')
      for (const enemy of enemiesIn(game, unit.x, unit.y, 330, unit.team))
        game.damage(unit, enemy, 10 + unit.level * 1.2, 'magic', { isSilent: true });
    else if (fx === 'chill') {
      // Lasts 0.8 seconds, longer than the half second between two calls, so it doesn't lapse
      // while the enemy stays near. The shared tag keeps several owners from stacking it.
      for (const enemy of near(game, unit.x, unit.y, 650, (one) => one.kind === 'champ' && one.team !== unit.team))
        addStatus(game, enemy, { type: 'asSlow', amt: 0.15, t: 0.8, tag: 'chill' });
    } else if (fx === 'rest' && game.time - unit.lastDmgT > 7) game.heal(unit, unit.maxHp * 0.01, unit, true);
  }
}
