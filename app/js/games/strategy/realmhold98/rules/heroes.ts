import { ART_SETS, ART_SLOTS, ARTIFACTS } from '../tables/artifacts.ts';
import { HERO, MAP, RARE, XP_TABLE } from '../tables/constants.ts';
import { CLASSES, FACTIONS } from '../tables/factions.ts';
import { ROADS } from '../tables/grounds.ts';
import { HEROES } from '../tables/heroes.ts';
import type { Gear, HeroClass, HeroEntry } from '../tables/records.ts';
import { PERKS, SKILLS, TALENTS } from '../tables/skills.ts';
import { SPELLS } from '../tables/spells.ts';
import { UNITS } from '../tables/units.ts';
import { emptyArmy, filled } from './armies.ts';
import * as Holdings from './holdings.ts';
import * as MapData from './map-data.ts';
import { earn, isNewWeek, Moons, noResources, roll } from './realm.ts';
import type {
  ArtPlace,
  BattleHero,
  BattlePlan,
  BattleSide,
  CarriedHero,
  GameEvent,
  GameState,
  Hero,
  LevelUp,
  ResourceId,
  Resources,
  SchoolId,
  SkillRank,
  Stat,
} from './types.ts';

// A single hero: what he can do, wears, learns and brings.

export const classOf = (hero: Pick<Hero, 'cls'>): HeroClass => CLASSES[hero.cls] ?? CLASSES.captain!;
/** The entry of the roster, for heroes who have one. */
export const record = (hero: Pick<Hero, 'hid'>): HeroEntry | null => (hero.hid ? (HEROES[hero.hid] ?? null) : null);
export const rank = (hero: Hero, skill: string): number => hero.skills[skill] ?? 0;
/** A speciality gives half as much again; where only whole numbers count, at least one. */
const withHalf = (value: number) => (value < 1 ? value * 1.5 : value + Math.max(1, Math.floor(value / 2)));
/** What the skill is worth at the hero's rank. */
export const skillVal = (hero: Hero, skill: string): number => {
  const own = hero.skills[skill];
  if (!own) return 0;
  const special = record(hero)?.spec;
  const value = SKILLS[skill]!.values[own - 1]!;
  return special?.kind === 'skill' && special.skill === skill ? withHalf(value) : value;
};
export const hasPerk = (hero: Hero, key: string): boolean => hero.perks.includes(key);
export const hasTalent = (hero: Hero, key: string): boolean => hero.talents.includes(key);

// ── What he wears ──

const sum = (into: Gear, fx: Gear | undefined): void => {
  for (const [key, value] of Object.entries(fx ?? {}) as [keyof Gear, number][]) into[key] = (into[key] ?? 0) + value;
};
export const worn = (hero: Hero): string[] => Object.values(hero.arts).filter((art) => art !== null);
/** Sets of which something is worn, each with the number of different things. */
export function setsOn(hero: Hero): Record<string, number> {
  const found: Record<string, Set<string>> = {};
  for (const art of worn(hero)) {
    const set = ARTIFACTS[art]?.set;
    if (set) (found[set] ??= new Set()).add(art);
  }
  return Object.fromEntries(Object.entries(found).map(([set, things]) => [set, things.size]));
}
export function gear(hero: Hero): Gear {
  const bonus: Gear = {};
  for (const art of worn(hero)) sum(bonus, ARTIFACTS[art]?.fx);
  for (const [set, count] of Object.entries(setsOn(hero))) {
    const { items, two, full } = ART_SETS[set]!;
    if (count >= 2) sum(bonus, two);
    if (count === items.length) sum(bonus, full);
  }
  return bonus;
}
/** The same with all that was learnt for good. */
export function bonusOf(hero: Hero): Gear {
  const bonus = gear(hero);
  for (const perk of hero.perks) sum(bonus, PERKS[perk]?.fx);
  for (const talent of hero.talents) sum(bonus, TALENTS[talent]?.fx);
  return bonus;
}

export const fits = (art: string, slot: string): boolean => ARTIFACTS[art]?.slot === slot.replace(/\d$/, '');
export const artAt = (hero: Hero, place: ArtPlace): string | null =>
  ('slot' in place ? hero.arts[place.slot] : hero.bag[place.bag]) ?? null;

export function moveArt(from: Hero, source: ArtPlace, to: Hero, target: ArtPlace): boolean {
  const art = artAt(from, source);
  const isSame = from === to && JSON.stringify(source) === JSON.stringify(target);
  if (!art || isSame || ('slot' in target && !fits(art, target.slot))) return false;
  const other = artAt(to, target);
  if (other) {
    if ('slot' in source && !fits(other, source.slot)) return false;
    put(to, target, art);
    put(from, source, other);
    return true;
  }
  if ('bag' in target) {
    const isOwnBag = from === to && 'bag' in source;
    if (to.bag.length >= HERO.maxBag && !isOwnBag) return false;
    take(from, source);
    to.bag.push(art);
    return true;
  }
  take(from, source);
  to.arts[target.slot] = art;
  return true;
}
const put = (hero: Hero, place: ArtPlace, art: string): void => {
  if ('slot' in place) hero.arts[place.slot] = art;
  else hero.bag[place.bag] = art;
};
const take = (hero: Hero, place: ArtPlace): void => {
  if ('slot' in place) hero.arts[place.slot] = null;
  else hero.bag.splice(place.bag, 1);
};

/** Puts it on where there is room, else into the bag; false when that is full. */
export function giveArt(hero: Hero, art: string): boolean {
  const free = ART_SLOTS.find(([slot]) => fits(art, slot) && !hero.arts[slot])?.[0];
  if (free && !ARTIFACTS[art]?.scroll) hero.arts[free] = art;
  else if (hero.bag.length < HERO.maxBag) hero.bag.push(art);
  else return false;
  return true;
}
/** Hands over what the winner has room for; answers how many things have passed. */
export function giveArts(loser: Hero, winner: Hero): number {
  let passed = 0;
  for (const [slot, art] of Object.entries(loser.arts)) {
    if (!art || !giveArt(winner, art)) continue;
    loser.arts[slot] = null;
    passed++;
  }
  loser.bag = loser.bag.filter((art) => {
    const isTaken = giveArt(winner, art);
    if (isTaken) passed++;
    return !isTaken;
  });
  return passed;
}
export function wearBest(hero: Hero): boolean {
  let moved = false;
  for (let at = hero.bag.length - 1; at >= 0; at--) {
    const art = ARTIFACTS[hero.bag[at]!];
    if (!art || art.scroll) continue;
    const costOf = (slot: string) => ARTIFACTS[hero.arts[slot] ?? '']?.cost ?? 0;
    const places = ART_SLOTS.map(([slot]) => slot).filter((slot) => fits(art.id, slot));
    const worst = places.reduce((best, slot) => (costOf(slot) < costOf(best) ? slot : best), places[0]!);
    if (!worst || costOf(worst) >= art.cost) continue;
    if (moveArt(hero, { bag: at }, hero, { slot: worst })) moved = true;
  }
  return moved;
}

// ── On the way ──

export const maxMana = (hero: Hero): number => {
  const bonus = bonusOf(hero);
  return (hero.wis + (bonus.wis ?? 0)) * HERO.manaEach + (bonus.mana ?? 0);
};
export const sight = (hero: Hero): number => MAP.sight + skillVal(hero, 'scouting') + (bonusOf(hero).sight ?? 0);

/** The hero's own way over water, rock or lava; 0 when he has none. */
export function overGround(state: GameState, hero: Hero, terrain: string): number {
  const track = ROADS[1]!.cost;
  if (terrain === 'lava') return hero.faction === 'forge' ? track : 0;
  if (terrain === 'rock') return hero.flyDay === state.day ? 1 : 0;
  if (terrain !== 'water') return 0;
  if (hero.faction === 'tide') return hasTalent(hero, 'tide-1') || Moons.is(state, 'azure') ? track : HERO.tide.water;
  if (hero.walkDay === state.day || hero.flyDay === state.day) return 1;
  const { water2, water } = bonusOf(hero);
  return water2 ? 1 : water ? 1.5 : 0;
}

const groundUnder = (state: GameState, { l, c, r }: Hero): string => MapData.terrainAt(state.map, l, c, r).id;

export function steps(state: GameState, hero: Hero, base: number): number {
  const bonus = bonusOf(hero);
  const isSailing = hero.boat !== null;
  let points = Math.round(base * (1 + skillVal(hero, 'march'))) + (bonus.steps ?? 0) + hero.week.steps;
  if (isSailing) points += (bonus.boatSteps ?? 0) + skillVal(hero, 'sailing');
  if (hasPerk(hero, 'earlystart') && isNewWeek(state)) points += HERO.earlySteps;
  if (state.map) {
    const ground = groundUnder(state, hero);
    if (hasTalent(hero, 'barrows-2') && (HERO.windTerrain as readonly string[]).includes(ground))
      points += HERO.windSteps;
    if (hasTalent(hero, 'thicket-2') && (HERO.beastTerrain as readonly string[]).includes(ground))
      points += HERO.beastSteps;
    if (Holdings.worldTree(state, hero.owner)) points += HERO.worldTreeSteps;
    if (isSailing && Holdings.harbor(state, hero.owner)) points += HERO.tide.harbor;
  }
  return points;
}
/** Movement of a whole day; the slowest of the army sets the pace. */
export function daySteps(state: GameState, hero: Hero): number {
  const speeds = filled(hero.army).map(({ unit }) => UNITS[unit]!.speed);
  const slowest = speeds.length > 0 ? Math.min(...speeds) : 5;
  return steps(state, hero, MAP.daySteps + (hero.boat === null ? Math.min(3, slowest - 4) : 4));
}

// ── How he begins ──

export interface HeroPlan {
  owner: number;
  hid?: string | null;
  name?: string;
  cls: string;
  faction?: Hero['faction'];
  c: number;
  r: number;
  l?: number;
  army?: readonly (import('./types.ts').StackPlan | null)[];
  skills?: Record<string, SkillRank> | null;
  xp?: number;
  arts?: readonly string[];
  patrol?: number;
  tag?: string;
}

export function init(hero: Partial<Hero> & Pick<Hero, 'cls' | 'hid'>, plan: Partial<HeroPlan> = {}): Hero {
  const cls = classOf(hero);
  const entry = record(hero);
  const full = Object.assign(hero, HERO.stats[cls.mage ? 'mage' : 'warrior'], {
    boat: null,
    heart: false,
    away: false,
    tag: '',
    patrol: null,
    fresh: { morale: 0, luck: 0 },
    week: { morale: 0, luck: 0, steps: 0, altar: null },
    level: 1,
    levelCap: 0,
    skills: { ...(plan.skills ?? entry?.skills ?? {}) },
    perks: [],
    talents: [],
    bag: [],
    machines: [],
    arts: Object.fromEntries(ART_SLOTS.map(([slot]) => [slot, null])),
    up: null,
    walkDay: 0,
    flyDay: 0,
  }) as unknown as Hero;
  full.army ??= emptyArmy();
  full.mana = maxMana(full);
  full.spells = [...cls.spells];
  if (entry?.spec.kind === 'spell' && !full.spells.includes(entry.spec.spell)) full.spells.push(entry.spec.spell);
  return full;
}

// ── Learning ──

export const levelOf = (xp: number): number => {
  let level = 1;
  while (level < HERO.maxLevel && xp >= (XP_TABLE[level + 1] ?? Number.POSITIVE_INFINITY)) level++;
  return level;
};
export const topLevel = (hero: Hero): number => Math.min(hero.levelCap || HERO.maxLevel, HERO.maxLevel);

/** Answers how many points were really added. */
export function addXp(hero: Hero, points: number): number {
  const gained = Math.round(points * (1 + skillVal(hero, 'learning') + (bonusOf(hero).xp ?? 0)));
  const before = hero.xp;
  hero.xp = Math.min(hero.xp + gained, (XP_TABLE[topLevel(hero) + 1] ?? Number.POSITIVE_INFINITY) - 1);
  return Math.max(0, hero.xp - before);
}

interface Card {
  skill: string;
  rank: SkillRank;
  weight: number;
}
/** A known skill may be raised, and a new one learnt while there is room. */
function candidates(hero: Hero): Card[] {
  const { cards } = classOf(hero);
  const isFull = Object.keys(hero.skills).length >= HERO.maxSkills;
  return Object.entries(cards).flatMap(([skill, weight]): Card[] => {
    const own = rank(hero, skill);
    if (own >= 3 || (own === 0 && isFull)) return [];
    return [{ skill, rank: (own + 1) as SkillRank, weight: own > 0 ? weight * 1.5 : weight }];
  });
}
export function drawCards(state: GameState, hero: Hero): LevelUp['cards'] {
  const pool = candidates(hero);
  const drawn: LevelUp['cards'] = [];
  while (drawn.length < 2 && pool.length > 0) {
    let r = roll(state) * pool.reduce((all, { weight }) => all + weight, 0);
    let at = 0;
    while (at < pool.length - 1 && r >= pool[at]!.weight) r -= pool[at++]!.weight;
    const [card] = pool.splice(at, 1);
    drawn.push({ skill: card!.skill, rank: card!.rank });
  }
  return drawn;
}

function rollStat(state: GameState, hero: Hero): Stat {
  const { stats } = classOf(hero);
  const list = Object.entries(stats) as [Stat, number][];
  let r = roll(state) * list.reduce((all, [, weight]) => all + weight, 0);
  return list.find(([, weight]) => (r -= weight) < 0)?.[0] ?? 'atk';
}

/** The step up that is being taken, a new one, or nothing. */
export function nextUp(state: GameState, hero: Hero): LevelUp | null {
  if (hero.up) return hero.up;
  if (levelOf(hero.xp) <= hero.level || hero.level >= topLevel(hero)) return null;
  hero.level++;
  const stat = rollStat(state, hero);
  hero[stat]++;
  const cards = drawCards(state, hero);
  const talents = (FACTIONS[hero.faction].gift.talents[hero.level] ?? []).flatMap((row) => row[0] ?? []);
  hero.up = {
    level: hero.level,
    stat,
    step: cards.length > 0 ? 'card' : talents.length > 0 ? 'talent' : 'done',
    cards,
    perks: [],
    talents,
  };
  state.ver++;
  return hero.up;
}
const afterPerk = (up: LevelUp): void => {
  up.step = up.talents.length > 0 ? 'talent' : 'done';
};
export function pickCard(hero: Hero, index: number): void {
  const card = hero.up?.step === 'card' ? hero.up.cards[index] : undefined;
  if (!hero.up || !card) return;
  hero.skills[card.skill] = card.rank;
  hero.up.perks = SKILLS[card.skill]!.perks.filter((perk) => !hasPerk(hero, perk)).slice(0, 2);
  if (hero.up.perks.length > 0) hero.up.step = 'perk';
  else afterPerk(hero.up);
}
export function pickPerk(hero: Hero, index: number): void {
  const perk = hero.up?.step === 'perk' ? hero.up.perks[index] : undefined;
  if (!hero.up || !perk) return;
  hero.perks.push(perk);
  afterPerk(hero.up);
}
export function pickTalent(hero: Hero, index: number): void {
  const talent = hero.up?.step === 'talent' ? hero.up.talents[index] : undefined;
  if (!hero.up || !talent) return;
  hero.talents.push(talent);
  hero.up.step = 'done';
}
export const closeUp = (hero: Hero): void => {
  if (hero.up?.step === 'done') hero.up = null;
};

/** Takes all steps up at once, as whoever has no time for them. */
export function autoUp(state: GameState, hero: Hero): void {
  for (let up = nextUp(state, hero); up; up = nextUp(state, hero)) {
    if (up.step === 'card') {
      const worth = ({ skill, rank: to }: LevelUp['cards'][number]) =>
        (classOf(hero).cards[skill] ?? 0) * (to > 1 ? 1.5 : 1);
      const [first, second] = up.cards;
      pickCard(hero, second && worth(second) > worth(first!) ? 1 : 0);
    }
    if (up.step === 'perk') pickPerk(hero, up.perks.length > 1 && roll(state) < 0.5 ? 1 : 0);
    if (up.step === 'talent') pickTalent(hero, up.talents.length > 1 && roll(state) < 0.5 ? 1 : 0);
    closeUp(hero);
  }
}

export const canLearn = (hero: Hero, spell: string): boolean =>
  (SPELLS[spell]?.circle ?? 9) <= 2 + rank(hero, 'wisdom') && !hero.spells.includes(spell);
/** True when the spell is new to him. */
export function learn(hero: Hero, spell: string): boolean {
  if (!SPELLS[spell] || hero.spells.includes(spell)) return false;
  hero.spells.push(spell);
  return true;
}

// ── In battle ──

/** Spells that he knows, and those of the scrolls that he wears. */
export const knownSpells = (hero: Hero): string[] => [
  ...new Set([...hero.spells, ...worn(hero).flatMap((art) => ARTIFACTS[art]?.scroll ?? [])]),
];
const schools = ['yasna', 'morok', 'zhar', 'tlen', 'glub'] as const;
const orders = {
  league: 'levy',
  barrows: 'kurgan',
  thicket: 'forest',
  forge: 'blast',
  tide: 'ebb',
  throne: 'decree',
} as const;

export function battleHero(hero: Hero): BattleHero {
  const bonus = bonusOf(hero);
  const special = record(hero)?.spec;
  const { faction } = hero;
  const schoolRank = (school: SchoolId) =>
    rank(hero, school) + (bonus[school] ?? 0) + (hero.week.altar === school ? 1 : 0);
  const tactics = skillVal(hero, 'tactics') + (bonus.tactics ?? 0);
  return {
    name: hero.name,
    hid: hero.hid,
    cls: hero.cls,
    faction,
    atk: hero.atk + (bonus.atk ?? 0),
    def: hero.def + (bonus.def ?? 0),
    power: hero.power + (bonus.power ?? 0),
    level: hero.level,
    spells: knownSpells(hero),
    mana: hero.mana,
    perks: [...hero.perks],
    ranks: Object.fromEntries(schools.map((school) => [school, schoolRank(school)])),
    sorcery: skillVal(hero, 'sorcery') + (bonus.sorcery ?? 0),
    specSpell: special?.kind === 'spell' ? special.spell : null,
    specUnit: special?.kind === 'unit' ? special.unit : null,
    tactics,
    machines: skillVal(hero, 'machines'),
    machinePct: bonus.machinePct ?? 0,
    train: [...hero.machines],
    fieldmedic: hasPerk(hero, 'fieldmedic'),
    warcry: hasPerk(hero, 'warcry'),
    flood: hasTalent(hero, 'tide-2'),
    high: hasTalent(hero, `${faction}-3`) ? orders[faction] : null,
    spellBack: Math.min(0.6, skillVal(hero, 'resist') + (bonus.spellBack ?? 0)),
    mirror: faction === 'throne' ? 1 + (bonus.mirror ?? 0) : 0,
    mirrorShare: HERO.throne.share,
    mirrorRounds: HERO.throne.rounds,
    plant: faction === 'thicket' ? HERO.thicket.plant + (bonus.plant ?? 0) : 0,
    slag: hasTalent(hero, 'forge-2') ? 1 : 0,
    heatStart: bonus.heat ?? 0,
    lullaby: hasPerk(hero, 'lullaby') ? 0.5 : 0,
    manaCut: (bonus.manaCut ?? 0) + (rank(hero, 'wisdom') >= 3 ? 1 : 0),
    moonMana: hasPerk(hero, 'afterglow') ? 1 : 0,
    coldwater: hasPerk(hero, 'coldwater'),
    blaze: hasPerk(hero, 'blaze'),
    reap: hasPerk(hero, 'reap'),
    offence: skillVal(hero, 'offence') + (bonus.offence ?? 0),
    archery: skillVal(hero, 'archery') + (bonus.shotPct ?? 0),
    armour: Math.min(0.5, skillVal(hero, 'armour') + (bonus.armour ?? 0)),
    hpPlus: bonus.hp ?? 0,
    speedPlus: bonus.speed ?? 0,
    initPct: bonus.init ?? 0,
  };
}
export const morale = (hero: Hero): number =>
  skillVal(hero, 'leadership') + (bonusOf(hero).morale ?? 0) + hero.fresh.morale + hero.week.morale;
export const luck = (hero: Hero): number =>
  skillVal(hero, 'luck') + (bonusOf(hero).luck ?? 0) + hero.fresh.luck + hero.week.luck;

export const planOf = ({ unit, count, stars, vet }: import('./types.ts').Stack): BattlePlan => ({
  unit,
  count,
  stars,
  vet,
});
export const battleSide = (hero: Hero, slots: readonly number[]): BattleSide => ({
  hero: battleHero(hero),
  stacks: slots.flatMap((slot) => (hero.army[slot] ? [planOf(hero.army[slot])] : [])),
  morale: morale(hero),
  luck: luck(hero),
});

/** Percent by which a player's heroes make that tier grow. */
export const growthPct = (state: GameState, player: number, _tier: number): number =>
  state.heroes
    .filter(({ alive, owner }) => alive && owner === player)
    .reduce((all, hero) => all + (bonusOf(hero).growth ?? 0), 0);

// ── Each day ──

const dayBonuses: readonly (readonly [keyof Gear, ResourceId])[] = [
  ['dayGold', 'gold'],
  ['dayWood', 'wood'],
  ['dayOre', 'ore'],
  ['dayMoonsilver', 'moonsilver'],
  ['dayAmber', 'amber'],
  ['daySalt', 'salt'],
  ['dayEmber', 'ember'],
];
export const heroesOf = (state: GameState, player: number): Hero[] =>
  state.heroes.filter(({ alive, owner }) => alive && owner === player);

export function income(state: GameState, player: number): Resources {
  const gain = noResources();
  const own = heroesOf(state, player);
  for (const hero of own) {
    const bonus = bonusOf(hero);
    for (const [key, res] of dayBonuses) gain[res] += bonus[key] ?? 0;
    gain.gold += Math.round(skillVal(hero, 'treasury'));
    const special = record(hero)?.spec;
    if (special?.kind === 'gold') gain.gold += special.gold;
    if (special?.kind === 'res') gain[special.res]++;
  }
  if (own.some((hero) => hasTalent(hero, 'league-2')))
    for (const town of Holdings.list(state, player))
      if (Holdings.has(town, 'market')) gain.gold += Math.round(Holdings.goldOf(state, town) * HERO.tollShare);
  if (own.some((hero) => hasTalent(hero, 'throne-2')))
    gain.moonsilver += state.map.objs.filter(({ t, owner, gone }) => t === 'ruin' && owner === player && !gone).length;
  return gain;
}

/** Where somebody may stand: free ground without a guard. */
export type Standable = (l: number, c: number, r: number) => boolean;

export function landAshore(state: GameState, hero: Hero, mayStand: Standable, events: GameEvent[]): void {
  const { map } = state;
  let best: { c: number; r: number } | undefined;
  let least = Number.POSITIVE_INFINITY;
  for (let r = 0; r < map.h; r++)
    for (let c = 0; c < map.w; c++) {
      const away = (c - hero.c) ** 2 + (r - hero.r) ** 2;
      if (away >= least || MapData.groundCost(map, hero.l, c, r) === 0 || !mayStand(hero.l, c, r)) continue;
      least = away;
      best = { c, r };
    }
  if (!best) return;
  Object.assign(hero, best);
  events.push({ t: 'landed', hero: hero.id });
}

export function newDay(
  state: GameState,
  ground: { mayStand: Standable; isClosed: Standable },
  events: GameEvent[],
): void {
  const isWeek = isNewWeek(state);
  for (const hero of state.heroes) {
    if (!hero.alive) continue;
    const home = Holdings.list(state, hero.owner).find((town) => Holdings.visitor(state, town) === hero);
    const whole = maxMana(hero);
    if (home && Holdings.has(home, 'guild1')) hero.mana = Math.max(hero.mana, whole);
    else {
      const night =
        HERO.manaDay +
        (hasPerk(hero, 'memory') ? HERO.memoryMana : 0) +
        (bonusOf(hero).manaDay ?? 0) +
        skillVal(hero, 'mystic');
      hero.mana = Math.max(hero.mana, Math.min(whole, hero.mana + night));
    }
    // Whoever flew until the evening may have come down on a rock, or in a thicket.
    const isStranded =
      ground.isClosed(hero.l, hero.c, hero.r) ||
      (MapData.groundCost(state.map, hero.l, hero.c, hero.r) === 0 &&
        overGround(state, hero, groundUnder(state, hero)) === 0);
    if (hero.boat === null && isStranded) landAshore(state, hero, ground.mayStand, events);
    if (isWeek && hasPerk(hero, 'collector')) hero.collects = true;
  }
}
/** The collector's weekly find: one piece of what was chosen, or of what is scarcest. */
export function collect(state: GameState, hero: Hero, chosen?: ResourceId): void {
  if (!hero.collects) return;
  delete hero.collects;
  const { res } = state.players[hero.owner]!;
  earn(res, { [chosen ?? RARE.reduce((best, id) => (res[id] < res[best] ? id : best))]: 1 });
  state.ver++;
}

/** What a hero takes along from one mission to the next. */
export function carryInto(hero: Hero, carried: CarriedHero): void {
  const { level, xp, atk, def, power, wis, skills, perks, talents, spells, arts } = carried;
  Object.assign(hero, {
    level,
    xp,
    atk,
    def,
    power,
    wis,
    skills: { ...skills },
    perks: [...perks],
    talents: [...talents],
  });
  for (const spell of spells) learn(hero, spell);
  for (const art of arts) giveArt(hero, art);
  hero.mana = maxMana(hero);
}
