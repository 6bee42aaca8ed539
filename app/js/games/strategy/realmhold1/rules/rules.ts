import { Dice } from '#lib/dice.ts';
import { ARTIFACTS } from '../tables/artifacts.ts';
import { ARMY_SLOTS, ARTIFACT_SLOTS, RES_ORDER, RESOURCES } from '../tables/constants.ts';
import { COMMON_BUILDINGS, FACTIONS } from '../tables/factions.ts';
import { HERO_PROFILES } from '../tables/heroes.ts';
import { SPELL_LIST, SPELLS } from '../tables/spells.ts';
import { RANKS, UNITS } from '../tables/units.ts';
import type {
  Army,
  Building,
  Cost,
  GameMap,
  Hero,
  LevelUp,
  PlayerId,
  ResourceKey,
  Resources,
  Spell,
  Stat,
  Town,
  UnitFlags,
} from './types.ts';

export const clamp = (value: number, least: number, most: number): number => Math.max(least, Math.min(most, value));
export const inBounds = (map: Pick<GameMap, 'w' | 'h'>, x: number, y: number): boolean =>
  x >= 0 && y >= 0 && x < map.w && y < map.h;
export const tileIndex = (map: Pick<GameMap, 'w'>, x: number, y: number): number => y * map.w + x;

// ── Resources ──

export const emptyResources = (): Resources => ({ gold: 0, wood: 0, stone: 0, amber: 0, salt: 0, quartz: 0 });
const entriesOf = (cost: Cost) => Object.entries(cost) as [ResourceKey, number][];
export const canPay = (purse: Resources, cost: Cost, times = 1): boolean =>
  entriesOf(cost).every(([key, amount]) => purse[key] >= amount * times);

export function pay(purse: Resources, cost: Cost, times = 1): void {
  for (const [key, amount] of entriesOf(cost)) purse[key] -= amount * times;
}

/** How many of them the purse can pay, up to a number. */
export const affordable = (purse: Resources, cost: Cost, most: number): number =>
  Math.max(0, Math.min(most, ...entriesOf(cost).map(([key, amount]) => Math.floor(purse[key] / amount))));

export const costText = (cost: Cost, count = 1): string =>
  RES_ORDER.filter((key) => cost[key])
    .map((key) => `${cost[key]! * count} ${RESOURCES[key].short.toLowerCase()}`)
    .join(', ');

export const unitCostText = (unitId: string, count = 1): string =>
  UNITS[unitId] ? costText(UNITS[unitId].cost, count) : '';

// ── Strength ──

const powerFactors: readonly (readonly [readonly (keyof UnitFlags)[], number])[] = [
  [['doubleStrike', 'doubleShot'], 1.65],
  [['flying'], 1.25],
  [['ranged'], 1.25],
  [['noRetaliation'], 1.2],
  [['unlimitedRetaliation'], 1.2],
  [['allAroundAttack'], 1.35],
  [['twoHexBreath'], 1.25],
  [['magicImmune'], 1.35],
  [['elementalImmune'], 1.15],
  [['soulSteal'], 1.5],
  [['halveChance'], 1.4],
  [['regenerates'], 1.15],
];

export function unitPower(unitId: string): number {
  const unit = UNITS[unitId];
  if (!unit) return 1;
  const average = (unit.dmg[0] + unit.dmg[1]) / 2;
  const plain = unit.hp * (1 + 0.06 * unit.def) + 4 * average * (1 + 0.08 * unit.atk);
  const factor = powerFactors.reduce((all, [flags, each]) => (flags.some((flag) => unit[flag]) ? all * each : all), 1);
  return Math.round(plain * factor);
}

/** Tables do not change while one plays. */
const powers = new Map<string, number>();
function knownPower(unitId: string): number {
  let power = powers.get(unitId);
  if (power === undefined) powers.set(unitId, (power = unitPower(unitId)));
  return power;
}

export function armyTotalPower(army: Army | undefined): number {
  let sum = 0;
  for (const slot of army ?? []) if (slot && slot.count > 0) sum += knownPower(slot.unit) * slot.count;
  return sum;
}

/** An army with what its hero makes of it. */
export function heroPower(hero: Hero): number {
  const { atk, def, power } = hero.stats;
  const magic = hero.hasSpellbook && Object.keys(hero.spells).length > 0 ? power * 0.02 : 0;
  return armyTotalPower(hero.army) * (1 + 0.03 * (atk + def) + magic);
}

// ── Armies ──

export const emptyArmy = (): Army => Array.from({ length: ARMY_SLOTS }, () => null);
export const isEmpty = (army: Army): boolean => army.every((slot) => !slot || slot.count <= 0);

export function addStackToArmy(army: Army | null | undefined, unit: string, count: number): boolean {
  if (!army || !(count > 0)) return false;
  const same = army.find((slot) => slot && slot.count > 0 && slot.unit === unit);
  if (same) {
    same.count += count;
    return true;
  }
  const free = army.findIndex((slot) => !slot || slot.count <= 0);
  if (free < 0) return false;
  army[free] = { unit, count };
  return true;
}

/** Moves what fits from one army into another; answers how many stacks went. */
export function moveStacks(from: Army, to: Army): number {
  let moved = 0;
  from.forEach((slot, index) => {
    if (!slot || slot.count <= 0 || !addStackToArmy(to, slot.unit, slot.count)) return;
    from[index] = null;
    moved++;
  });
  return moved;
}

// ── Heroes ──

/** Points from which on a hero has a level. */
export const xpForLevel = (level: number): number => 1000 * (level - 1) + 150 * (level - 1) * (level - 2);
export function levelForXp(xp: number): number {
  let level = 1;
  while (xp >= xpForLevel(level + 1)) level++;
  return level;
}

export function rollLevelUpStat(factionId: string, rng?: Pick<Dice, 'next'>): Stat {
  const { atk, def, power } = (FACTIONS[factionId] ?? FACTIONS.knight!).levelWeights;
  const roll = (rng ? rng.next() : Math.random()) * 100;
  return roll < atk ? 'atk' : roll < atk + def ? 'def' : roll < atk + def + power ? 'power' : 'knowledge';
}

export function grantHeroXp(hero: Hero | null | undefined, amount: number, rng?: Pick<Dice, 'next'>): LevelUp[] {
  if (!hero || !(amount > 0)) return [];
  hero.xp = (hero.xp || 0) + amount;
  const gained: LevelUp[] = [];
  for (const reached = levelForXp(hero.xp); hero.level < reached; ) {
    hero.level++;
    const stat = rollLevelUpStat(hero.faction, rng);
    hero.baseStats[stat]++;
    gained.push({ level: hero.level, stat });
  }
  if (gained.length > 0) recalcHeroStats(hero);
  return gained;
}

export const statNames: Readonly<Record<string, string>> = {
  atk: 'Атака',
  def: 'Защита',
  power: 'Сила магии',
  knowledge: 'Знание',
};
const stats: readonly Stat[] = ['atk', 'def', 'power', 'knowledge'];

const giftOf = (hero: Hero) => HERO_PROFILES[hero.profileId]?.gift ?? {};
const sumOf = (hero: Hero, key: 'morale' | 'luck' | 'move' | Stat) =>
  hero.artifacts.reduce((sum, id) => sum + (ARTIFACTS[id]?.gives[key] ?? 0), 0);

/** What is called after every change of a hero's level, army, artifacts, or passing spirits. */
export function recalcHeroStats(hero: Hero): void {
  const gift = giftOf(hero);
  for (const stat of stats) hero.stats[stat] = Math.max(0, hero.baseStats[stat] + sumOf(hero, stat));
  const units = hero.army.filter((slot) => slot && slot.count > 0).map((slot) => UNITS[slot!.unit]!);
  const peoples = new Set(units.map(({ faction }) => faction)).size;
  const company = units.length > 1 && peoples === 1 ? 1 : peoples > 2 ? -1 : 0;
  hero.morale = clamp((gift.morale ?? 0) + sumOf(hero, 'morale') + (hero.tempMorale || 0) + company, -3, 6);
  hero.luck = clamp((gift.luck ?? 0) + sumOf(hero, 'luck') + (hero.tempLuck || 0), -3, 6);
  const slowest = Math.min(8, ...units.map(({ speed }) => speed)); // One waits for the last.
  hero.maxMove = Math.max(600, 1150 + 75 * slowest + (gift.move ?? 0) + sumOf(hero, 'move'));
}

/** What a thing brings in each day, and at sea, belongs to the hero as long as he carries it. */
export function addArtifact(hero: Hero, id: string): boolean {
  if (hero.artifacts.length >= ARTIFACT_SLOTS) return false;
  hero.artifacts.push(id);
  shiftGifts(hero, id, 1);
  return true;
}

export function takeArtifact(hero: Hero, index: number): string | undefined {
  const [id] = hero.artifacts.splice(index, 1);
  if (id) shiftGifts(hero, id, -1);
  return id;
}

function shiftGifts(hero: Hero, id: string, sign: 1 | -1): void {
  const { gold = 0, sea = 0 } = ARTIFACTS[id]?.gives ?? {};
  hero.dailyGold += sign * gold;
  hero.moveSeaBonus += sign * sea;
  recalcHeroStats(hero);
}

const beginnings: Readonly<Record<string, Record<Stat, number>>> = {
  knight: { atk: 1, def: 2, power: 1, knowledge: 1 },
  wood: { atk: 1, def: 1, power: 1, knowledge: 2 },
  steppe: { atk: 3, def: 0, power: 1, knowledge: 1 },
  parish: { atk: 1, def: 1, power: 2, knowledge: 1 },
  mire: { atk: 1, def: 1, power: 1, knowledge: 2 },
  guild: { atk: 0, def: 1, power: 2, knowledge: 2 },
};

export function createHero(profileId: string, owner: PlayerId, rng: Pick<Dice, 'int'>): Hero {
  const profile = HERO_PROFILES[profileId]!;
  const { gift, faction } = profile;
  const baseStats = { ...beginnings[faction]! };
  for (const stat of stats) baseStats[stat] += gift[stat] ?? 0;
  const hero: Hero = {
    id: profileId,
    profileId,
    name: profile.name,
    owner,
    faction,
    x: 0,
    y: 0,
    move: 0,
    maxMove: 0,
    moveSeaBonus: gift.sea ?? 0,
    inBoat: false,
    army: emptyArmy(),
    artifacts: [],
    hasSpellbook: gift.spell !== undefined,
    spells: {},
    xp: 0,
    level: 1,
    baseStats,
    stats: { ...baseStats },
    morale: 0,
    luck: 0,
    dailyGold: gift.gold ?? 0,
    tempMorale: 0,
    tempLuck: 0,
    visited: [],
  };
  if (gift.spell) learnAndReplenishSpell(hero, gift.spell);
  const dwellings = FACTIONS[faction]!.dwellings;
  const company = [
    [1, 14, 20],
    [2, 5, 8],
  ] as const;
  for (const [tier, least, most] of company)
    addStackToArmy(hero.army, dwellings[`dwell_${tier}`]!.unit, rng.int(least, most));
  recalcHeroStats(hero);
  hero.move = hero.maxMove;
  return hero;
}

// ── Magic ──

export function spellEffectValue(spellId: string, power: number): number {
  const strength = Math.max(1, Math.trunc(power));
  const spell = SPELLS[spellId];
  if (!spell) return 0;
  const each = spell.dmgPerPower || spell.healPerPower || spell.hpPerPower || spell.durationPerPower || 1;
  return each * strength;
}

export const spellsByLevel = (level: number, category: Spell['category']): Spell[] =>
  SPELL_LIST.filter((spell) => spell.level === level && spell.category === category);

/** How many spells of each kind a guild has on each level. */
const guildShelves: Readonly<Record<number, readonly [combat: number, adventure: number]>> = {
  1: [2, 1],
  2: [2, 1],
  3: [1, 1],
  4: [1, 1],
};

export function rollMageGuildSpells(rng: Pick<Dice, 'shuffle'> = new Dice(101)): Record<number, string[]> {
  const guild: Record<number, string[]> = {};
  for (const level of [1, 2, 3, 4]) {
    const [combat, adventure] = guildShelves[level]!;
    const battle = rng.shuffle(spellsByLevel(level, 'combat')).slice(0, combat);
    const journey = rng.shuffle(spellsByLevel(level, 'adventure')).slice(0, adventure);
    guild[level] = [...battle, ...journey].map(({ id }) => id);
  }
  return guild;
}

/** A hero can say a spell as often as he knows things, once at least. */
export function learnAndReplenishSpell(hero: Hero, spellId: string): void {
  hero.spells[spellId] = Math.max(hero.spells[spellId] ?? 0, 1, hero.stats.knowledge);
}

export function visitTownMageGuild(hero: Hero, town: Town): number {
  const level = townMageGuildLevel(town);
  if (!hero.hasSpellbook || level === 0 || !town.guildSpells) return 0;
  let learned = 0;
  for (let floor = 1; floor <= level; floor++) {
    for (const spell of town.guildSpells[floor] ?? []) {
      learnAndReplenishSpell(hero, spell);
      learned++;
    }
  }
  return learned;
}

// ── Towns ──

export function listTownBuildings(factionId: string, coastal = false): Building[] {
  const faction = FACTIONS[factionId];
  if (!faction) return [];
  const guilds = [1, 2, 3, 4].map((level) => `mage_guild_${level}`);
  const keys = ['castle', 'tavern', 'well', 'thieves_guild', faction.specialBuilding, ...guilds];
  if (coastal) keys.push('shipyard');
  const tiers = [1, 2, 3, 4, 5, 6].map((tier) => faction.dwellings[`dwell_${tier}`]!);
  return [...keys.map((key) => COMMON_BUILDINGS[key]!), ...tiers];
}

export const townMageGuildLevel = (town: Town): number =>
  [4, 3, 2, 1].find((level) => town.buildings[`mage_guild_${level}`]) ?? 0;

export const townDailyIncome = (town: Town): number =>
  (town.buildings.castle ? 1000 : 250) + (town.buildings.mint ? 500 : 0);

export function townWeeklyGrowth(town: Town, tier: number): number {
  const dwelling = FACTIONS[town.faction]?.dwellings[`dwell_${tier}`];
  const unit = dwelling && town.buildings[dwelling.id] ? UNITS[dwelling.unit] : undefined;
  return unit ? unit.growth + (town.buildings.well ? 2 : 0) : 0;
}

// ── Fame ──

export function rankForScore(score: number): { unit: string; name: string } {
  const [, unit] = RANKS.findLast(([from]) => score >= from) ?? RANKS[0]!;
  return { unit, name: UNITS[unit]!.one };
}
