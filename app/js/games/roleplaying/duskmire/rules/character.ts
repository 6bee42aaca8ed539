/*
 * Makes heroes and keeps their numbers in step. `createHero` dresses a bare hero, `gainXP` and
 * `spendPoint` change what he has earned, and all three call `recalc`, which builds `hero.stats`
 * anew from class, level, bought stats and gear. Nothing is added to `stats` bit by bit, so
 * whoever changes one of those sources must call `recalc` afterwards. It lowers life and mana to
 * the new maxima but does not raise them; that is left to the caller.
 */
import { propText } from '../tables/affixes.ts';
import { CLASSES, mostLevel, XP } from '../tables/classes.ts';
import { SPELLS } from '../tables/spells.ts';
import type { Game } from './game.ts';
import { armourOf, baseOf, isBroken, newItem, propsOf } from './items.ts';
import type { ClassId, Hero, Item, PropKey, Props, StatKey, Stats } from './types.ts';

/**
 * Filler until the first `recalc`, which puts a new object in its place. `maxLife` is 1 to agree
 * with the life of a bare hero.
 */
const noStats: Stats = {
  str: 0,
  mag: 0,
  dex: 0,
  vit: 0,
  toHit: 0,
  dmgMin: 0,
  dmgMax: 0,
  knockback: 0,
  fireDmg: 0,
  lightDmg: 0,
  ac: 0,
  block: 0,
  thorns: 0,
  maxLife: 1,
  maxMana: 0,
  resFire: 0,
  resLight: 0,
  steal: 0,
  haste: 0,
  gold: 0,
  spell: 0,
  sight: 0,
  regen: 0,
};

/** A hero with nothing on. */
export function bareHero(cls: ClassId, name: string): Hero {
  // `base` is copied below because `spendPoint` raises it in place; without the copy, one hero's
  // points would change `CLASSES` for those who come after.
  const { base, skill } = CLASSES[cls];
  return {
    kind: 'hero',
    cls,
    name,
    level: 1,
    xp: 0,
    points: 0,
    base: { ...base },
    stats: { ...noStats },
    life: 1,
    mana: 0,
    gold: 100,
    inv: [],
    belt: new Array<Item | null>(8).fill(null),
    cursor: null,
    equip: {},
    spells: {},
    ready: { id: skill, src: 'skill' },
    mode: null,
    order: null,
    manaShield: 0,
    hasteT: 0,
    lightT: 0,
    tx: 0,
    ty: 0,
    fx: 0,
    fy: 0,
    x: 0,
    y: 0,
    moving: false,
    moveT: 0,
    speed: 5,
    speedNow: 5,
    dirX: 1,
    dirY: 1,
    action: null,
    dead: false,
  };
}

export function createHero(game: Game, cls: ClassId, name: string): void {
  const { weapon, shield, spells } = CLASSES[cls];
  const hero = bareHero(cls, name);
  // `recalc` finds the hero through the game, so he has to be set before it runs.
  game.hero = hero;
  hero.equip.weapon = newItem(game, weapon);
  if (shield) hero.equip.shield = newItem(game, shield);
  if (cls === 'mage') Object.assign(hero.equip.weapon, { staffSpell: 'firebolt', charges: 20, maxCharges: 20 });
  // A copy, since `gainXP` writes recalled spells into it.
  hero.spells = { ...spells };
  if (spells.firebolt) hero.ready = { id: 'firebolt', src: 'spell' };
  const potions = cls === 'mage' ? ['potion_heal', 'potion_mana', 'potion_mana'] : ['potion_heal', 'potion_heal'];
  potions.forEach((id, slot) => {
    hero.belt[slot] = newItem(game, id);
  });
  recalc(game);
  // A bare hero has 1 life and 0 mana, and `recalc` does not raise them.
  hero.life = hero.stats.maxLife;
  hero.mana = hero.stats.maxMana;
}

function sumOf(items: readonly Item[]): Required<Props> {
  // The keys of `propText` give the zeros to start from. A property missing there would begin as
  // `undefined`, and its sum would be NaN.
  const sum = Object.fromEntries(Object.keys(propText).map((key) => [key, 0])) as Required<Props>;
  for (const item of items)
    for (const [key, amount] of Object.entries(propsOf(item)) as [PropKey, number][]) sum[key] += amount;
  return sum;
}

/**
 * Damage of the empty hand, and of a hand whose weapon is broken.
 */
const bare = [1, 3] as const;
const trained: Record<ClassId, readonly [toHit: number, block: number]> = {
  warrior: [22, 26],
  rogue: [24, 14],
  mage: [6, 6],
};

/** Rebuilds what follows from class, bought stats and things worn. A broken thing does not count. */
export function recalc({ hero }: Pick<Game, 'hero'>): void {
  const { cls, level, base, equip } = hero;
  // Broken things fall out here, so a broken weapon strikes like a bare hand and a broken shield
  // blocks nothing. Unidentified ones stay: a weapon keeps its base damage, but its properties do
  // not enter the sum.
  const worn = Object.values(equip).filter((item) => !isBroken(item));
  const sum = sumOf(worn.filter(({ identified }) => identified));
  const stat = (key: StatKey) => Math.max(1, base[key] + sum[key] + sum.all);
  const [str, mag, dex, vit] = [stat('str'), stat('mag'), stat('dex'), stat('vit')];
  const weapon = worn.find((item) => item === equip.weapon);
  const [least, most] = (weapon && baseOf(weapon).dmg) ?? bare;
  // The percentage raises the weapon's own damage, not the bonus. A warrior with str 30 at level
  // 11, a weapon of 2 to 6, `dmgp` 50 and no flat damage: strength is 30 * 11 / 110 = 3, the bonus
  // floor(3 + 2.14) = 5, the factor 1.5. That makes round(3) + 5 = 8 to round(9) + 5 = 14.
  const factor = 1 + (weapon?.identified ? (propsOf(weapon).dmgp ?? 0) : 0) / 100;
  const isBow = weapon !== undefined && baseOf(weapon).cls === 'bow';
  const strength = isBow ? ((str * 0.4 + dex) * level) / 105 : (str * level) / (cls === 'mage' ? 200 : 110);
  const bonus = sum.dmg + Math.floor(strength + (isBow ? dex / 9 : str / 14));
  const [skill, blocking] = trained[cls];
  const { life, mana } = CLASSES[cls];
  const hasShield = worn.includes(equip.shield!);
  // Capped after adding: 60 of its own and 30 to all give 75, not 90. There is no lower bound.
  const resist = (own: number) => Math.min(75, own + sum.resAll);
  hero.stats = {
    str,
    mag,
    dex,
    vit,
    toHit: Math.round(50 + dex / 2 + skill + level + sum.hit),
    dmgMin: Math.max(1, Math.round(least * factor) + bonus),
    dmgMax: Math.max(1, Math.round(most * factor) + bonus),
    knockback: Math.min(1, sum.knockback),
    fireDmg: sum.fireDmg,
    lightDmg: sum.lightDmg,
    ac: Math.round(
      dex / (cls === 'rogue' ? 3 : 5) +
        sum.ac +
        worn.reduce((all, item) => all + (baseOf(item).ac ? armourOf(item) : 0), 0),
    ),
    block: hasShield ? Math.round(dex * 0.5 + blocking + sum.block) : 0,
    thorns: sum.thorns,
    maxLife: Math.max(1, Math.round(vit * life[0] + level * life[1] + life[2] + sum.life)),
    maxMana: Math.max(0, Math.round(mag * mana[0] + level * mana[1] + mana[2] + sum.mana)),
    resFire: resist(sum.resFire),
    resLight: resist(sum.resLight),
    steal: sum.steal,
    haste: Math.min(60, sum.haste),
    gold: sum.gold,
    spell: sum.spell,
    sight: sum.sight,
    regen: sum.regen,
  };
  hero.life = Math.min(hero.life, hero.stats.maxLife);
  hero.mana = Math.min(hero.mana, hero.stats.maxMana);
}

export function gainXP(game: Game, amount: number): void {
  if (!amount) return;
  const { hero } = game;
  hero.xp += amount;
  game.emit('xp', { v: amount });
  // `xp` is a running total that is not spent, and the loop lets one large gain cross several
  // levels.
  while (hero.level < mostLevel && hero.xp >= XP[hero.level]!) {
    hero.level++;
    hero.points += 5;
    recalc(game);
    // Each new level fills life and mana, which needs the new maxima from `recalc` first.
    hero.life = hero.stats.maxLife;
    hero.mana = hero.stats.maxMana;
    const recalled = CLASSES[hero.cls].recalls?.[hero.level];
    if (recalled) {
      hero.spells[recalled] = (hero.spells[recalled] ?? 0) + 1;
      game.message(`Забытая строка вернулась: ${SPELLS[recalled]!.name.toLowerCase()}.`);
    }
    game.sfx('levelup');
    game.emit('levelup', { level: hero.level });
    game.effect('levelup', hero.tx, hero.ty, 1.2);
  }
}

export function spendPoint(game: Game, key: StatKey): boolean {
  const { hero } = game;
  // The limit looks at the bought value alone, without what gear adds.
  if (hero.points <= 0 || hero.base[key] >= CLASSES[hero.cls].max[key]) return false;
  const { maxLife, maxMana } = hero.stats;
  hero.base[key]++;
  hero.points--;
  recalc(game);
  // What the maximum gains, the current value gains too: 40 of 70 becomes 42 of 72.
  hero.life += hero.stats.maxLife - maxLife;
  hero.mana += hero.stats.maxMana - maxMana;
  return true;
}
