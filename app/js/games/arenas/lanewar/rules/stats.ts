/*
 * Works out `unit.stats` from base, level, things and statuses, and lets health and mana grow
 * back. `recalc` starts from zeros each time, so nothing adds up twice, but it has to be called
 * after every change to what it reads. It takes the things in through `itemStats`, and `regen`
 * then lives off the finished numbers.
 */
import { ITEMS } from '../tables/items.ts';
import type { Game } from './game.ts';
import { has } from './query.ts';
import { noStats, type Stats, type Status, type Unit } from './types.ts';

/**
 * `walkSpeed` is missing on purpose: boots do not add up, so `itemStats` treats speed by itself.
 */
const summed = [
  'str',
  'agi',
  'int',
  'hp',
  'mp',
  'healthRegen',
  'manaRegen',
  'armor',
  'magicResist',
  'dmg',
  'attackSpeed',
  'range',
  'castRange',
  'leech',
  'evasion',
  'crit',
  'spell',
] as const satisfies readonly (keyof Stats)[];
/**
 * These are added as they stand; `walkShare` and `hex` multiply the speed instead.
 */
const fromStatus = [
  'attackSpeed',
  'walkSpeed',
  'armor',
  'magicResist',
  'dmg',
  'healthRegen',
  'manaRegen',
  'leech',
  'range',
] as const satisfies readonly (keyof Stats | keyof Status)[];

/** Adds what the things in the main slots give; of several boots only the best pair counts. */
export function itemStats(game: Game, hero: Unit, sum: Stats): void {
  let boots = 0;
  for (const item of hero.items) {
    const def = item && ITEMS[item.id];
    if (!def) continue;
    // For 13 seconds after a blow given or taken, such a thing gives no `healthRegen`.
    const isUneasy = def.tranquil && game.time - Math.max(hero.lastDmgT, hero.lastAtkT) < 13;
    for (const key of summed) {
      const value = def.stats?.[key];
      if (value && !(key === 'healthRegen' && isUneasy)) sum[key] += value;
    }
    const speed = def.stats?.walkSpeed ?? 0;
    if (def.boots) boots = Math.max(boots, speed);
    else sum.walkSpeed += speed;
    // Goes to the attribute the hero has chosen, and so also into the health, mana or armour that
    // `recalc` derives from it.
    if (def.treads) sum[hero.treads] += def.treads;
    if (isUneasy) boots = Math.min(boots, 45);
  }
  sum.walkSpeed += boots;
}

/** Works out everything anew from the base, the level, things and statuses. */
export function recalc(game: Game, unit: Unit): void {
  const sum = noStats();
  const { base } = unit;
  let primary = 0;
  if (unit.kind === 'hero') {
    const { stats, attr, kit } = unit.def;
    // Start 20 with growth 2.5 makes 30 at level 5. This assigns rather than adds, so it must come
    // before the things.
    for (const key of ['str', 'agi', 'int'] as const)
      sum[key] = stats[key][0] + stats[key][1] * (unit.level - 1) + (key === 'str' ? unit.stacks : 0);
    itemStats(game, unit, sum);
    // Before the lines below, so that strength added by the kit brings health as well.
    kit?.stats?.(unit, sum);
    primary = sum[attr];
    // 30 strength gives 180 + 600 = 780 health, on top of what things give.
    sum.hp += 180 + sum.str * 20;
    sum.mp += 80 + sum.int * 12;
    sum.healthRegen += 0.6 + sum.str * 0.09;
    sum.manaRegen += 0.4 + sum.int * 0.045;
    sum.armor += sum.agi / 7;
    sum.attackSpeed += sum.agi;
  }
  let share = 1;
  for (const status of unit.status) {
    for (const key of fromStatus) {
      const value = status[key];
      if (value) sum[key] += value;
    }
    // Shares multiply: two slows of 0.3 leave 0.7 × 0.7 = 0.49 of the speed.
    if (status.walkShare) share *= 1 + status.walkShare;
    if (status.hex) share *= 0.4;
  }
  const stats = sum;
  stats.armor += base.armor;
  // What gets through is multiplied: 0.25 and 0.2 make 1 − 0.75 × 0.8 = 0.4. More than 0.9 is not
  // possible.
  stats.magicResist = Math.min(0.9, 1 - (1 - base.magicResist) * (1 - sum.magicResist));
  stats.healthRegen += base.healthRegen;
  stats.range += base.range;
  // Who has no speed of his own stays put whatever is added; others keep at least 100 however
  // slowed.
  stats.walkSpeed =
    base.walkSpeed === 0
      ? 0
      : Math.max(100, Math.min(unit.kind === 'courier' ? 900 : 550, (base.walkSpeed + sum.walkSpeed) * share));
  stats.dmgMin = base.dmg[0] + primary;
  stats.dmgMax = base.dmg[1] + primary;
  stats.dmgBonus = sum.dmg;
  unit.stats = stats;
  if (unit.kind !== 'hero') return;
  // Shares are taken before the maxima change: 400 of 800 becomes 500 of 1000.
  const [health, mana] = [unit.hp / unit.maxHp, unit.maxMp ? unit.mp / unit.maxMp : 1];
  unit.maxHp = Math.round(sum.hp);
  unit.maxMp = Math.round(sum.mp);
  if (unit.dead) return;
  // Never below 1, so that losing a thing does not kill.
  unit.hp = Math.max(1, health * unit.maxHp);
  unit.mp = mana * unit.maxMp;
}

export function regen(game: Game, unit: Unit, seconds: number): void {
  // A heart adds 1.6 per cent of `maxHp` a second, 32 for 2000, once no hero has hurt its owner
  // for more than five seconds.
  let rate = unit.stats.healthRegen;
  if (
    unit.kind === 'hero' &&
    game.time - unit.lastHeroDmgT > 5 &&
    unit.items.some((item) => item && ITEMS[item.id]?.heart)
  )
    rate += unit.maxHp * 0.016;
  if (unit.hp < unit.maxHp) unit.hp = Math.min(unit.maxHp, unit.hp + rate * seconds);
  if (unit.maxMp) unit.mp = Math.min(unit.maxMp, unit.mp + unit.stats.manaRegen * seconds);
}

export const hasScepter = (hero: Unit): boolean => hero.items.some((item) => item && ITEMS[item.id]?.scepter);
export const isArcane = (hero: Unit): boolean => has(hero, 'arcane');
