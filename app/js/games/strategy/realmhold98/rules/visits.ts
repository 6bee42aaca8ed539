/*
 * Decides what happens when a hero stops at a map object. visitAt finds the object whose entry is
 * at his cell and hands it to the OBJ_VISIT handler for its kind, which either changes the state
 * and pushes events at once or parks a question in state.pending. answer later clears that
 * question and, for a choice, runs the SITE_PICK handler of its site, which tests again what may
 * have changed since. Both ways then poll the scripts and check for the end of the game, unless a
 * battle has begun. The functions at the end prepare objects at the start, refresh them weekly and
 * add up mine income.
 */
import { ART_RANKS, ARTIFACTS } from '../tables/artifacts.ts';
import { HEART, HERO, MAP, MP, RARE, TOWN, XP_TABLE } from '../tables/constants.ts';
import { MOONS } from '../tables/moons.ts';
import { OBJ } from '../tables/objects.ts';
import type { ObjectType } from '../tables/records.ts';
import { SKILLS } from '../tables/skills.ts';
import { SCHOOLS, SPELLS } from '../tables/spells.ts';
import { tellSpeciality } from '../tables/tell-speciality.ts';
import { UNITS, unitsOf } from '../tables/units.ts';
import { addTo, armyOf, armyValue, emptyArmy, filled, slotFor, slotsOf } from './armies.ts';
import * as Contracts from './contracts.ts';
import { fightMonster, fightSite } from './fights.ts';
import { conclude } from './goals.ts';
import { addHero, grid, heroAt } from './ground.ts';
import { menhirsOf } from './heart.ts';
import * as Heroes from './heroes.ts';
import * as Holdings from './holdings.ts';
import * as MapData from './map-data.ts';
import { exitsOf } from './map-file.ts';
import {
  afford,
  allied,
  between,
  earn,
  isFoe,
  Moons,
  noResources,
  obj,
  pay,
  priceText,
  remove,
  resourceName,
  roll,
  rollOf,
  times,
} from './realm.ts';
import * as Script from './script.ts';
import { reveal } from './sight.ts';
import * as Towns from './towns.ts';
import type {
  ArtRank,
  ChoiceExtras,
  GameEvent,
  GameState,
  Hero,
  MapObject,
  Option,
  Pending,
  ResourceId,
  Resources,
  SkillRank,
  Stat,
} from './types.ts';

// What happens where a hero stops. A visit acts at once, or asks; the answer goes to `SITE_PICK`.

interface Visit {
  state: GameState;
  hero: Hero;
  object: MapObject;
  /**
   * The table row for object.t, holding what all objects of that type share, such as spans and
   * sight. What differs from one object to the next, such as a rolled spell or a stock, sits on
   * the object itself.
   */
  type: ObjectType;
  events: GameEvent[];
  /** The cell from which he came. */
  from: number;
}
type Visitor = (visit: Visit) => void;

const warning = '#ff9080';
const gain = '#a0e0ff';

/**
 * Returns nothing, so a handler can write "return note(...)" to refuse and leave in one step.
 * Refusals pass the warning colour; good news keeps the default.
 */
export const note = (events: GameEvent[], text: string, color: string = gain): void =>
  void events.push({ t: 'note', text, color });
/** Marks a hero as served; false when he was already. */
export const once = (object: MapObject, hero: number): boolean => {
  if (object.served?.includes(hero)) return false;
  // Builds a new list instead of pushing, since served is absent until the first hero comes. Hero
  // 4 after heroes 1 and 2 gives [1, 2, 4].
  object.served = [...(object.served ?? []), hero];
  return true;
};
/**
 * Looks without marking. Places that ask first use this before the question and call once only
 * when the answer is accepted, so a hero who declines may come back.
 */
export const seen = (object: MapObject, hero: number): boolean => object.served?.includes(hero) ?? false;

interface Question {
  title: string;
  lines: string[];
  /**
   * An option with off set is still offered for display, but answer ignores its key.
   */
  options: Option[];
  /** What a computer answers. */
  ai: string;
}
/**
 * There is a single pending slot, so a new question replaces the one before. The extras keep the
 * terms that were offered, such as price, amount or a list of ids, so that the answer handler can
 * work from them instead of rolling anew.
 */
export function ask(
  { state, hero, object, events }: Visit,
  site: string,
  question: Question,
  extras: ChoiceExtras = {},
): void {
  state.pending = { kind: 'choice', site, hero: hero.id, obj: object.id, ...question, ...extras };
  events.push({ t: 'pending', kind: 'choice' });
}
/**
 * The off key is added to the first option only when it is true; otherwise the option has no such
 * key at all.
 */
const yesNo = (yes: string, no = 'Уйти', off = false): Option[] => [
  { key: 'yes', label: yes, ...(off && { off }) },
  { key: 'no', label: no },
];
const purseOf = (state: GameState, hero: Hero) => state.players[hero.owner]!.res;
/**
 * Credits the purse first, then reports each resource in an event of its own. Amounts of zero make
 * no event, so callers may pass a reward with gold 0 without a false message.
 */
const earnTold = (state: GameState, hero: Hero, resources: Resources, events: GameEvent[]): void => {
  earn(purseOf(state, hero), resources);
  for (const [res, n] of Object.entries(resources) as [ResourceId, number][])
    if (n > 0) events.push({ t: 'gain', player: hero.owner, hero: hero.id, res, n });
};
/**
 * The result tells whether the hero really has the artifact. Callers use false to leave the object
 * on the map or to keep the gold in the purse, so the call must come before removal or payment.
 */
const give = (hero: Hero, art: string, events: GameEvent[]): boolean => {
  const isTaken = Heroes.giveArt(hero, art);
  events.push(isTaken ? { t: 'artifact', hero: hero.id, art } : { t: 'bagfull', hero: hero.id, art });
  return isTaken;
};
/**
 * The event carries what Heroes.addXp returns, which need not be the number of points passed in.
 */
const learnXp = (hero: Hero, points: number, events: GameEvent[]): void =>
  void events.push({ t: 'gain', player: hero.owner, hero: hero.id, xp: Heroes.addXp(hero, points) });

/**
 * Both bounds are inclusive, so 1 and 3 allow circles 1, 2 and 3. Spells of the road school are
 * left out. At least one spell must fit, because the result is used without a check for an empty
 * pick.
 */
export const randomSpell = (state: GameState, lowest: number, highest: number): string =>
  rollOf(
    state,
    Object.values(SPELLS).filter(({ circle, school }) => circle >= lowest && circle <= highest && school !== 'road'),
  )!.id;
/**
 * Entries marked as scrolls are left out here, as they enter the bag by way of the scroll visit.
 * Each rank asked for needs at least one artifact that is no scroll.
 */
export const rollArt = (state: GameState, rank: ArtRank): string =>
  rollOf(
    state,
    Object.values(ARTIFACTS).filter((art) => art.rank === rank && !art.scroll),
  )!.id;
/**
 * The trade skill is a share taken off the cost: at a skill value of 0.1, a cost of 1000 becomes
 * 900.
 */
export const artPrice = (hero: Hero, art: string): number =>
  Math.round(ARTIFACTS[art]!.cost * (1 - Heroes.skillVal(hero, 'trade')));

/** Joins the hero's army, or says that there is no room. */
function join(state: GameState, hero: Hero, unit: string, count: number, events: GameEvent[]): boolean {
  // A negative slot means that no place was found. Nothing has been changed at that point, so
  // callers call join before they take payment or lower a stock.
  const slot = slotFor(hero.army, unit);
  if (slot < 0) {
    note(events, 'Нет места в войске', warning);
    return false;
  }
  addTo(hero.army, slot, { unit, count });
  state.ver++;
  events.push({ t: 'joined', hero: hero.id, unit, count });
  return true;
}

/**
 * Returns true only when the flag really changes hands. An ally's place keeps its owner, and a
 * place he already holds gives no second event; callers that need to know who holds it afterwards
 * must look at object.owner.
 */
function claim({ state, hero, object, events }: Visit): boolean {
  if (object.owner === hero.owner || allied(state, object.owner, hero.owner)) return false;
  object.owner = hero.owner;
  state.ver++;
  reveal(state, hero.owner, object.l, object.c, object.r, OBJ[object.t]?.sight ?? MAP.mineSight);
  events.push({ t: 'taken', obj: object.id, player: hero.owner });
  return true;
}

// ── What a treasure of a vault is worth ──

const vaults = [
  { unit: 3, count: 12, gold: 1500, rank: 'plain' },
  { unit: 4, count: 12, gold: 2500, rank: 'rare' },
  { unit: 5, count: 14, gold: 4500, rank: 'relic' },
  { unit: 6, count: 12, gold: 9000, rank: 'crown' },
] as const;
/**
 * Keeps the tier within the table: -1 reads the first row and 9 the last. In a row, unit is the
 * tier of the guards and not a unit id, count is their number before scaling, and gold and rank
 * make up the prize.
 */
export const vaultPrize = (tier: number) => vaults[Math.max(0, Math.min(vaults.length - 1, tier))]!;

/** The witch rings, and what a jump to each costs. */
export const ringTargets = (state: GameState, from: MapObject): MapObject[] =>
  state.map.objs.filter((other) => other.t === 'witchring' && !other.gone && other !== from);
/**
 * Straight-line distance in cells, priced by step, plus a base and 3 more for a change of level. A
 * ring 3 columns and 4 rows away is 5 cells off, so it costs ringBase + 5 * ringStep, rounded.
 */
export const ringCost = (from: MapObject, to: MapObject): number =>
  Math.round(MP.ringBase + Math.hypot(from.c - to.c, from.r - to.r) * MP.ringStep + (from.l === to.l ? 0 : 3));

/**
 * Either moves the hero completely or changes nothing and returns false. The target needs an entry
 * cell with no hero on it, since two heroes must not share a cell. Callers with a price charge it
 * after true.
 */
function jump({ state, hero, events }: Pick<Visit, 'state' | 'hero' | 'events'>, to: MapObject): boolean {
  const door = MapData.entry(to);
  if (!door || heroAt(state, to.l, door.c, door.r)) {
    note(events, 'С той стороны занято', warning);
    return false;
  }
  Object.assign(hero, { l: to.l, c: door.c, r: door.r });
  reveal(state, hero.owner, to.l, door.c, door.r, Heroes.sight(hero));
  state.ver++;
  events.push({ t: 'teleport', hero: hero.id });
  return true;
}

/** How wild creatures take a visitor: some join, some run, most fight. */
function meetMonster({ state, hero, object, events }: Visit): void {
  const unit = UNITS[object.unit ?? 'wolves']!;
  const count = object.count ?? 1;
  const deal = Contracts.hireDeal(state, hero, object);
  // Compares the worth of the hero's army with that of the creatures. Ten creatures costing 100
  // each are worth 1000, so an army worth 3000 gives 3. The floor of 1 prevents division by zero.
  const ratio = armyValue(hero.army) / Math.max(1, count * unit.cost);
  const mood = object.mood ?? 'hostile';
  // Creatures that belong to a player skip moods and offers altogether: a foe's are fought, while
  // his own or an ally's merely leave a note.
  if (object.owner >= 0) {
    if (isFoe(state, hero.owner, object.owner))
      events.push({ t: 'monster', obj: object.id }, fightMonster(state, hero, object));
    else note(events, `${unit.many}: едут по вашему делу`);
    return;
  }
  // One stack of the same faction in the army is enough for the bonus, and further ones add
  // nothing.
  const likes = filled(hero.army).some((stack) => UNITS[stack.unit]!.faction === unit.faction) ? 0.15 : 0;
  // A mood whose base chance is 0 stays at 0, so neither diplomacy nor kinship can win over such
  // creatures.
  const chance = MAP.guardMoods[mood] > 0 ? MAP.guardMoods[mood] + Heroes.skillVal(hero, 'diplomacy') + likes : 0;
  // The roll is kept on the object as a whole number from 0 to 999, so leaving and coming back
  // does not give a new one. A stored 420 reads as 0.42 and joins at a chance of 0.5 but not at
  // 0.4. A better skill or army can still change the outcome later.
  object.used ??= Math.floor(roll(state) * 1000);
  if (deal || (ratio > 1 && object.used / 1000 < chance)) {
    const isGift = !deal && (mood === 'friendly' || Heroes.hasPerk(hero, 'sweettalk'));
    // A contract sets its own price. Otherwise gifts cost nothing and the rest ask 60 percent of
    // their worth less the trade share: 10 creatures at 100 make 600, or 540 with a trade value of
    // 0.1.
    const price =
      deal?.price ?? (isGift ? 0 : Math.round(count * unit.cost * 0.6 * (1 - Heroes.skillVal(hero, 'trade'))));
    const canPay = purseOf(state, hero).gold >= price;
    // ask reads just state, hero, object and events from the visit, so type and from are here to
    // satisfy the interface and 0 is not used as a cell.
    ask(
      { state, hero, object, events, type: OBJ.monster!, from: 0 },
      'join',
      {
        title: unit.many,
        lines: [`${unit.many}: ${count}. Хотят служить вам${price > 0 ? ` за ${price} золотых` : ' даром'}.`],
        options: [
          { key: 'yes', label: price > 0 ? 'Заплатить' : 'Принять', off: !canPay },
          { key: 'fight', label: 'Напасть' },
          { key: 'no', label: 'Отпустить' },
        ],
        ai: canPay && slotFor(hero.army, unit.id) >= 0 ? 'yes' : 'fight',
      },
      { amount: count, price, unit: unit.id },
    );
    return;
  }
  // Creatures that would not join flee from an army worth more than six times their own, unless
  // they are fierce. The hero then chooses whether to give chase.
  if (mood !== 'fierce' && ratio > 6) {
    ask({ state, hero, object, events, type: OBJ.monster!, from: 0 }, 'chase', {
      title: unit.many,
      lines: [`${unit.many} увидели войско и бегут.`],
      options: [
        { key: 'yes', label: 'Догнать' },
        { key: 'no', label: 'Пусть бегут' },
      ],
      ai: 'yes',
    });
    return;
  }
  events.push({ t: 'monster', obj: object.id }, fightMonster(state, hero, object));
}

// ── Visits by kind ──

const pickUp = (visit: Visit): void => remove(visit.state, visit.object);

const stats: readonly Stat[] = ['atk', 'def', 'power', 'wis'];

/**
 * Keyed by the kind in the object table, not by object.t, so several object types can share one
 * handler. visitAt passes over a kind that has no entry here.
 */
export const OBJ_VISIT: Readonly<Record<string, Visitor>> = {
  scenery: () => {},
  monster: meetMonster,
  town: ({ state, hero, object, events, from }) => Towns.visit(state, hero, object as never, events, from),

  artifact: (visit) => {
    const { state, hero, object, events } = visit;
    // The artifact is rolled on the first visit and then stays fixed. If the bag is full the
    // object remains on the map with the same artifact, so it cannot be rolled again by returning.
    object.art ??= rollArt(state, 'plain');
    if (give(hero, object.art, events)) pickUp(visit);
  },
  resource: (visit) => {
    const { state, hero, object, type, events } = visit;
    // An amount set on the object wins over the table; without either, the span of 1 to 1 gives a
    // single unit.
    const n = object.amount ?? between(state, type.span ?? [1, 1]);
    earnTold(state, hero, { [type.res!]: n }, events);
    pickUp(visit);
  },
  scroll: (visit) => {
    const { state, hero, object, events } = visit;
    object.spell ??= randomSpell(state, 1, 3);
    const { spell } = object;
    // Three outcomes in order: the hero learns the spell, or he carries it as an item named after
    // the spell, or his bag is full and the scroll stays where it is. Only the last one skips
    // pickUp.
    if (Heroes.canLearn(hero, spell) && Heroes.learn(hero, spell)) events.push({ t: 'scroll', hero: hero.id, spell });
    else if (hero.bag.length < HERO.maxBag) {
      hero.bag.push(`scroll-${spell}`);
      events.push({ t: 'artifact', hero: hero.id, art: `scroll-${spell}` });
    } else return void events.push({ t: 'bagfull', hero: hero.id });
    pickUp(visit);
  },
  shrine: ({ state, hero, object, type, events }) => {
    // Both bounds are the same, so the spell comes from exactly the circle of this shrine. It is
    // kept on the object, so later heroes are taught the same one.
    object.spell ??= randomSpell(state, type.circle ?? 1, type.circle ?? 1);
    const { spell } = object;
    if (hero.spells.includes(spell)) events.push({ t: 'shrine', hero: hero.id, spell });
    else if (Heroes.canLearn(hero, spell)) {
      Heroes.learn(hero, spell);
      events.push({ t: 'learned', hero: hero.id, spells: [spell] });
    } else note(events, `«${SPELLS[spell]!.name}»: нужна Книжность`, warning);
  },
  campfire: (visit) => {
    const { state, hero, type, events } = visit;
    // Gives gold and also one rare resource chosen at random, each with an amount from its own
    // span in the table.
    earnTold(
      state,
      hero,
      { gold: between(state, type.gold!), [rollOf(state, RARE)!]: between(state, type.span!) },
      events,
    );
    pickUp(visit);
  },
  chest: ({ state, hero, object, events }) => {
    // The offer picks a row of the chest table, with anything above 3 treated as 3. The perk
    // raises the gold and leaves the experience as it is. A chest has its own kind of pending
    // question, without an options list, which answer handles apart from the sites.
    const { gold, xp } = MP.chest[Math.min(3, object.offer ?? 0)]!;
    const more = Heroes.hasPerk(hero, 'treasure') ? MP.treasureGold : 1;
    state.pending = { kind: 'chest', hero: hero.id, obj: object.id, gold: Math.round(gold * more), xp };
    events.push({ t: 'pending', kind: 'chest' });
  },
  loot: (visit) => {
    const { state, hero, object, type, events } = visit;
    const rows = type.loot!;
    // A weighted pick: the roll is spread over the sum of the shares, then each share is taken off
    // until the rest falls below zero. With shares 50, 30 and 20, a roll of 0.6 gives 60; minus 50
    // leaves 10, minus 30 goes negative, so the second row wins.
    let r = roll(state) * rows.reduce((sum, { share }) => sum + share, 0);
    const row = object.art ? null : (rows.find(({ share }) => (r -= share) < 0) ?? rows[0]!);
    if (object.art || row?.rank) {
      object.art ??= rollArt(state, row!.rank!);
      // With a full bag the loot stays on the map. Its artifact is set by now, so the next visit
      // skips the row and offers the same piece.
      if (!give(hero, object.art, events)) return;
    } else {
      earnTold(state, hero, { ...(row!.gold && { gold: row!.gold }), ...row!.res }, events);
      if (row!.xp) learnXp(hero, row!.xp, events);
    }
    pickUp(visit);
  },

  mine: (visit) => void claim(visit),
  ruin: (visit) => {
    if (claim(visit)) note(visit.events, 'Развалины заняты. Раз в неделю здесь находят золото.');
  },
  weekly: ({ state, hero, object, type, events }) => {
    const week = Moons.weekOf(state);
    // The week number is stored on the object and not per hero, so the first visitor takes the
    // gift and everyone else waits for the next week.
    if (object.used === week) return note(events, 'На этой неделе здесь уже были', warning);
    object.used = week;
    earnTold(
      state,
      hero,
      type.gold ? { gold: between(state, type.gold) } : { [rollOf(state, RARE)!]: between(state, type.span!) },
      events,
    );
    state.ver++;
  },
  lookout: ({ state, hero, object, type }) => {
    reveal(state, hero.owner, object.l, object.c, object.r, type.sight ?? 10);
    state.ver++;
  },
  lore: ({ object, type, events }) =>
    void events.push({
      t: 'read',
      title: type.name,
      text: object.text || 'Буквы стёрлись. Осталась одна, и та восклицательный знак.',
    }),

  growth: ({ state, hero, object, type, events }) => {
    if (!once(object, hero.id)) return note(events, 'Этот герой здесь уже был', warning);
    // Experience is split off because it goes through learnXp, while the other gains are added
    // straight to the hero's stats. A place that gives experience reports it by that event and
    // makes no stat note.
    const { xp, ...gains } = type.gains!;
    for (const stat of stats) hero[stat] += gains[stat] ?? 0;
    if (xp) learnXp(hero, xp, events);
    else
      note(
        events,
        `${type.name}: ${stats.flatMap((stat) => (gains[stat] ? [`${statNames[stat]} +${gains[stat]}`] : [])).join(', ')}`,
      );
    state.ver++;
  },
  knowledge: (visit) => {
    const { state, hero, object } = visit;
    // Uses seen rather than once: the visit is marked in the answer handler after payment is sure,
    // so a hero who is short of gold can return.
    if (seen(object, hero.id)) return note(visit.events, 'Этот герой здесь уже был', warning);
    if (hero.level >= Heroes.topLevel(hero))
      return note(visit.events, 'Древо разводит ветвями: в этих краях выше не растут', warning);
    const canPay = purseOf(state, hero).gold >= MP.treePrice;
    ask(visit, 'knowledge', {
      title: 'Древо познания',
      lines: [`Древо отдаст уровень за ${MP.treePrice} золотых.`, 'Золото оно зарывает. Растёт плохо.'],
      options: yesNo('Заплатить', 'Уйти', !canPay),
      ai: canPay ? 'yes' : 'no',
    });
  },
  witchhut: ({ state, hero, object, events }) => {
    // The skill is chosen for the hut on its first visit and is the same for every later hero.
    object.skill ??= rollOf(state, Object.keys(SKILLS))!;
    const { name } = SKILLS[object.skill]!;
    const isFull = Object.keys(hero.skills).length >= HERO.maxSkills;
    // The order matters. once comes last, so a hero turned away because he knows the skill or has
    // no room for another is not marked as served.
    if (Heroes.rank(hero, object.skill) > 0 || isFull || !once(object, hero.id))
      return note(events, `Ведун молчит: ${name} этому герою не передать`, warning);
    hero.skills[object.skill] = 1 as SkillRank;
    state.ver++;
    note(events, `Ведун научил: ${name}`);
  },
  arena: (visit) => {
    const { hero, object } = visit;
    if (seen(object, hero.id)) return note(visit.events, 'Этот герой здесь уже был', warning);
    ask(visit, 'arena', {
      title: 'Арена',
      lines: ['Чему учиться у лучших из уцелевших?'],
      options: [
        { key: 'atk', label: '+2 Натиска' },
        { key: 'def', label: '+2 Стойкости' },
      ],
      ai: Heroes.classOf(hero).mage ? 'def' : 'atk',
    });
  },
  weekaltar: ({ state, hero, events }) => {
    // Weeks count from 1 while the list starts at 0, hence the minus one; the remainder starts the
    // list over when it runs out. Some moons may name no school, and then the altar does nothing.
    const school = MOONS[(Moons.weekOf(state) - 1) % MOONS.length]!.school;
    if (!school) return note(events, 'Алтарь молчит', warning);
    // Lasts until the weekly reset sets altar back to null. A second visit in the same week writes
    // the same school again.
    hero.week.altar = school;
    state.ver++;
    note(events, `До конца недели ${SCHOOLS[school].name.toLowerCase()} на ступень выше`);
  },
  library: ({ state, hero, object, events }) => {
    if (hero.level < 10) return note(events, 'Внутрь пускают с десятого уровня', warning);
    if (!once(object, hero.id)) return note(events, 'Этот герой здесь уже был', warning);
    // Tries every spell up to circle 2 outside the road school, and the event names those for
    // which learn returned true. The visit is already marked, so spells he could not learn now
    // cannot be fetched here later.
    const spells = Object.values(SPELLS)
      .filter(({ circle, school }) => circle <= 2 && school !== 'road')
      .flatMap(({ id }) => (Heroes.learn(hero, id) ? [id] : []));
    state.ver++;
    events.push({ t: 'learned', hero: hero.id, spells });
  },
  blessing: ({ state, hero, type, events }) => {
    const { fresh, week } = type;
    // Takes the larger of the old and the new value, so visiting again does not add up. A bonus of
    // 1 met by a blessing of 2 becomes 2, not 3.
    hero.fresh.morale = Math.max(hero.fresh.morale, fresh?.morale ?? 0);
    hero.fresh.luck = Math.max(hero.fresh.luck, fresh?.luck ?? 0);
    // Tops the weekly step bonus up to this place's value and adds just the difference to today's
    // steps. With 4 already granted and 10 offered he gets 6; at a second visit the difference is
    // 0.
    const more = Math.max(0, (week?.steps ?? 0) - hero.week.steps);
    hero.week.steps += more;
    hero.steps += more;
    state.ver++;
    note(events, type.about);
  },
  graveyard: (visit) => {
    if (visit.object.used) return note(visit.events, 'Здесь уже копали', warning);
    ask(visit, 'graveyard', {
      title: 'Погост',
      lines: ['Под камнем что-то звякает.', 'Войску это не понравится.'],
      options: yesNo('Копать', 'Не тревожить'),
      ai: 'yes',
    });
  },

  shipyard: (visit) => {
    const { state, hero, object } = visit;
    // The yard changes hands on arrival, before the question, so it is taken even if no boat is
    // ordered or the dock is full.
    claim(visit);
    const dock = dockOf(state, object);
    const canPay = afford(purseOf(state, hero), MP.boat);
    if (!dock) return note(visit.events, 'Причал занят', warning);
    ask(visit, 'shipyard', {
      title: 'Верфь',
      lines: [`Лодка: ${priceText(MP.boat)}.`],
      options: yesNo('Построить', 'Уйти', !canPay),
      ai: canPay ? 'yes' : 'no',
    });
  },
  boat: ({ state, hero, object }) => {
    // The boat leaves the map as an object and the hero remembers its id. stepBack does the same
    // when it puts a hero back into his boat.
    hero.boat = object.id;
    object.gone = true;
    state.ver++;
  },
  whirlpool: (visit) => {
    const { state, hero, object, events } = visit;
    // A whirlpool stays on its level: exits elsewhere are dropped and the first one left is used.
    const [exit] = exitsOf(state.map, object).filter(({ l }) => l === object.l);
    if (!exit) return note(events, 'Крутит, но никуда не несёт', warning);
    if (hero.faction !== 'tide') {
      // Sorts the occupied slots from dearest to cheapest and takes the first, so the loss falls
      // on the most valuable stack.
      const slot = slotsOf(hero.army).sort((a, b) => armyValue([hero.army[b]!]) - armyValue([hero.army[a]!]))[0]!;
      const stack = hero.army[slot]!;
      // Rounding down spares small stacks: with a share of 0.25, a stack of 3 loses none and a
      // stack of 10 loses 2.
      const loss = Math.floor(stack.count * MP.whirlLoss);
      stack.count -= loss;
      if (loss > 0) note(events, `Водоворот унёс: ${UNITS[stack.unit]!.many}, ${loss}`, warning);
    }
    jump(visit, exit);
  },
  portal: (visit) => {
    const [exit] = exitsOf(visit.state.map, visit.object);
    if (exit) jump(visit, exit);
    else note(visit.events, 'Врата никуда не ведут. Выпускают, и то хорошо.', warning);
  },
  moongate: (visit) => {
    const { state, object, events } = visit;
    const moon = MOONS.find(({ id }) => id === (object.moon ?? 'gold'))!;
    // A gate opens under its own moon, or under the convergence, which opens them all. Gates that
    // name no moon count as gold.
    if (!Moons.is(state, moon.id) && !Moons.is(state, 'convergence'))
      return note(events, `Открыты, когда светит ${moon.name.toLowerCase()}`, warning);
    const exits = exitsOf(state.map, object);
    // Picks among all the exits by chance, so the same gate may lead to a different place each
    // time.
    const exit = rollOf(state, exits);
    if (exit) jump(visit, exit);
  },
  witchring: (visit) => {
    const { state, hero, object } = visit;
    if (hero.faction !== 'thicket') return note(visit.events, 'Кольцо молчит. Оно слушает только Чащу.', warning);
    if (hero.ringDay === state.day) return note(visit.events, 'Сегодня кольцо уже водило вас', warning);
    // Offers at most five rings that the hero's remaining steps can pay for, in the order of the
    // map list. The option keys are positions in this list, and places holds the ids in the same
    // order, so key 2 means places[2].
    const goals = ringTargets(state, object)
      .filter((to) => ringCost(object, to) <= hero.steps)
      .slice(0, 5);
    if (goals.length === 0) return note(visit.events, 'На другой конец не хватит сил', warning);
    ask(
      visit,
      'witchring',
      {
        title: 'Ведьмино кольцо',
        lines: ['Куда ведёт следующий шаг?'],
        options: [
          ...goals.map((to, at) => ({
            key: String(at),
            label: `${to.name ?? `${to.c}, ${to.r}`} (${ringCost(object, to)})`,
          })),
          { key: 'no', label: 'Остаться' },
        ],
        ai: 'no',
      },
      { places: goals.map(({ id }) => id) },
    );
  },

  cartographer: (visit) => {
    const { state, hero } = visit;
    const { surface, under, water } = MP.mapPrice;
    // Each map is judged on its own, so a poor hero may still buy a cheaper one. The underground
    // map is offered only where there is a second level.
    const { gold } = purseOf(state, hero);
    ask(visit, 'cartographer', {
      title: 'Картограф',
      lines: ['Какую карту?'],
      options: [
        { key: 'surface', label: `Земля ${surface}`, off: gold < surface },
        ...(state.map.levels > 1 ? [{ key: 'under', label: `Подлунье ${under}`, off: gold < under }] : []),
        { key: 'water', label: `Воды ${water}`, off: gold < water },
        { key: 'no', label: 'Уйти' },
      ],
      ai: gold > surface * 6 ? 'surface' : 'no',
    });
  },
  marketplace: (visit) => {
    const purse = purseOf(visit.state, visit.hero);
    // Rounds the price of one piece first and then multiplies by 5: 250.4 becomes 250 and then
    // 1250. The price of salt stands for all rare resources. The answer handler works out the same
    // sum, so both must change together.
    const price = Math.round(TOWN.value.salt * MP.buy[0]) * 5;
    ask(visit, 'marketplace', {
      title: 'Рынок',
      lines: [
        `Берут 10 дерева и 10 руды за ${Math.round(20 * TOWN.value.wood * MP.sell[0])} золотых.`,
        `Пять редкого продают за ${price}.`,
      ],
      options: [
        { key: 'sell', label: 'Продать', off: purse.wood < 10 || purse.ore < 10 },
        ...RARE.map((id) => ({ key: id, label: resourceName(id), off: purse.gold < price })),
        { key: 'no', label: 'Уйти' },
      ],
      ai: 'no',
    });
  },
  fair: (visit) => {
    const { state, hero, object } = visit;
    const week = Moons.weekOf(state);
    // New goods are rolled when the stored week is not the current one, at 70 percent plain and 30
    // percent rare. After a sale goods holds a null, which keeps the stall empty until the week
    // changes.
    if (object.used !== week) {
      object.goods = [rollArt(state, roll(state) < 0.7 ? 'plain' : 'rare')];
      object.used = week;
    }
    const art = object.goods?.[0];
    if (!art) return note(visit.events, 'Товар уже продан. Ярмарка через неделю.', warning);
    const price = artPrice(hero, art);
    const canPay = purseOf(state, hero).gold >= price;
    ask(
      visit,
      'fair',
      {
        title: 'Ярмарка',
        lines: [ARTIFACTS[art]!.name, ARTIFACTS[art]!.about, `Просят ${price}.`],
        options: yesNo('Купить', 'Уйти', !canPay),
        ai: canPay && purseOf(state, hero).gold > price * 3 ? 'yes' : 'no',
      },
      { art, price },
    );
  },
  blackmarket: (visit) => {
    const { state, hero, object } = visit;
    // Stocked once, with one artifact of each of three ranks, and not refilled. Sold pieces turn
    // to null and are filtered out below, so option keys count through what is left and not
    // through goods.
    object.goods ??= (['plain', 'rare', 'relic'] as const).map((rank) => rollArt(state, rank));
    const arts = object.goods.filter((art) => art !== null);
    if (arts.length === 0) return note(visit.events, 'Лавка пуста, и хозяина никто не видел', warning);
    const priceOf = (art: string) => Math.round(artPrice(hero, art) * MP.blackPrice);
    ask(
      visit,
      'blackmarket',
      {
        title: 'Ночная лавка',
        lines: arts.map((art) => `${ARTIFACTS[art]!.name}: ${priceOf(art)}`),
        options: [
          ...arts.map((art, at) => ({
            key: String(at),
            label: ARTIFACTS[art]!.name,
            off: purseOf(state, hero).gold < priceOf(art),
          })),
          { key: 'no', label: 'Уйти' },
        ],
        ai: 'no',
      },
      { arts },
    );
  },
  inn: (visit) => {
    const { state, hero, object } = visit;
    if (!object.tavern) Towns.rollInn(state, object);
    const heroes = object.tavern!.filter((hid) => hid !== null);
    // An empty text means that he may hire. Any other text is the reason why not; it takes the
    // place of the price and switches every hero off.
    const why = Towns.hireBlockFor(state, object, hero.owner);
    ask(
      visit,
      'inn',
      {
        title: 'Придорожная таверна',
        lines: heroes
          .map((hid) => {
            const entry = Heroes.record({ hid })!;
            return `${entry.name}, ${Heroes.classOf(entry).name.toLowerCase()}. ${tellSpeciality(entry)}`;
          })
          .concat(why ? [why] : [`Просят ${TOWN.heroPrice} золотых.`]),
        options: [
          ...heroes.map((hid, at) => ({ key: String(at), label: Heroes.record({ hid })!.name, off: why !== '' })),
          { key: 'no', label: 'Уйти' },
        ],
        ai: why ? 'no' : '0',
      },
      { heroes },
    );
  },
  changeforge: (visit) => {
    const { state, hero } = visit;
    // The option key is the army slot, not a place in this list, because stacks without another
    // form are skipped. With stacks in slots 0 and 3 and just the latter fit, the single key is 3.
    const options = slotsOf(hero.army).flatMap((slot): (Option & { cost: number })[] => {
      const stack = hero.army[slot]!;
      const other = otherBranch(stack.unit);
      const cost = Math.round(UNITS[stack.unit]!.cost * stack.count * MP.forgeShare);
      return other
        ? [{ key: String(slot), label: UNITS[other]!.name, off: purseOf(state, hero).gold < cost, cost }]
        : [];
    });
    if (options.length === 0) return note(visit.events, 'Перековывать некого', warning);
    ask(visit, 'changeforge', {
      title: 'Кузня перемен',
      lines: options.map(({ label, cost }) => `${label}: ${cost}`),
      options: [...options, { key: 'no', label: 'Уйти' }],
      ai: 'no',
    });
  },
  dwelling: (visit) => {
    const { state, hero, object, type } = visit;
    if (type.flagged) claim(visit);
    const unit = object.unit!;
    const price = Towns.price(unit);
    // The offer is the smaller of the stock and what the gold allows: with 8 waiting, 1000 gold
    // and a price of 150 it is 6. Other resources in the price are tested when the answer comes.
    const count = Math.min(object.pool?.[0] ?? 0, Math.floor(purseOf(state, hero).gold / price.gold!));
    if ((object.pool?.[0] ?? 0) === 0) return note(visit.events, `${type.name}: приходите на той неделе`, warning);
    ask(
      visit,
      'dwelling',
      {
        title: type.name,
        lines: [`${UNITS[unit]!.many}: ${object.pool![0]}.`, `Просят по ${price.gold}.`],
        options: yesNo(`Нанять ${count}`, 'Уйти', count < 1),
        ai: count >= 1 ? 'yes' : 'no',
      },
      { unit, amount: count },
    );
  },
  outpost: (visit) => {
    const { state, hero, object, events, from } = visit;
    // A foe's post with a garrison is not taken on arrival. It raises a pending question of the
    // town kind, which answer leaves untouched, and carries from so that the cell he came from is
    // known.
    if (isFoe(state, hero.owner, object.owner) && filled(object.garrison ?? []).length > 0) {
      state.pending = { kind: 'town', hero: hero.id, obj: object.id, from };
      return void events.push({ t: 'pending', kind: 'town' });
    }
    claim(visit);
    // An ally's post keeps its flag when claim is called, so this is false there and its garrison
    // cannot be reached through the question.
    const isMine = object.owner === hero.owner;
    if (isMine)
      ask(visit, 'outpost', {
        title: 'Застава',
        lines: ['Оставить слабейший отряд или забрать всех?'],
        options: [
          { key: 'leave', label: 'Оставить', off: filled(hero.army).length < 2 },
          { key: 'take', label: 'Забрать всех', off: filled(object.garrison ?? []).length === 0 },
          { key: 'no', label: 'Ехать дальше' },
        ],
        ai: 'take',
      });
  },
  vault: (visit) => {
    const { state, hero, object, type, events } = visit;
    if (object.used) return note(events, 'Здесь уже пусто и обидно', warning);
    const prize = vaultPrize(object.tier ?? 0);
    // With guards inside, nothing is paid here: the hero is asked, and a yes leads to fightSite.
    // Only a vault without guards hands over its prize at once.
    if (filled(object.garrison ?? []).length > 0) {
      const who = UNITS[filled(object.garrison!)[0]!.unit]!.many.toLowerCase();
      const ratio = armyValue(hero.army) / Math.max(1, armyValue(object.garrison!));
      return ask(visit, 'vault', {
        title: type.name,
        lines: [
          `Внутри сторожат: ${who}.`,
          `Говорят, там ${prize.gold} золотых и ${ART_RANKS[prize.rank][0].toLowerCase()}.`,
        ],
        options: yesNo('Войти', 'Не сегодня'),
        ai: ratio > 2 ? 'yes' : 'no',
      });
    }
    object.used = state.day;
    earnTold(state, hero, { gold: prize.gold }, events);
    give(hero, rollArt(state, prize.rank), events);
    state.ver++;
  },
  prison: (visit) => {
    const { state, hero, object } = visit;
    const isFull = Heroes.heroesOf(state, hero.owner).length >= TOWN.maxHeroes;
    // The captive is chosen on the first visit and kept. When no hero can be found, null is turned
    // into undefined, and the next visit tries again.
    object.hid ??= Towns.pickHero(state, null) ?? undefined!;
    const name = Heroes.record({ hid: object.hid ?? null })?.name ?? 'Кто-то';
    ask(visit, 'prison', {
      title: 'Острог',
      lines: [`${name} просит выпустить и обещает пригодиться.`],
      options: yesNo('Освободить', 'Уйти', isFull),
      ai: isFull ? 'no' : 'yes',
    });
  },
  quest: (visit) => {
    const { state, hero, object, events } = visit;
    if (object.used) return note(events, 'Проситель счастлив и просит не мешать');
    const isDone = questMet(state, hero, object);
    ask(visit, 'quest', {
      title: 'Хижина просителя',
      lines: [questText(object), rewardText(object)],
      options: yesNo('Отдать', 'Уйти', !isDone),
      ai: isDone ? 'yes' : 'no',
    });
  },
  questgate: (visit) => {
    // Unlike the quest hut, this place blocks the way: every answer but a fulfilled yes sends the
    // hero back to the cell he came from.
    const isDone = questMet(visit.state, visit.hero, visit.object);
    ask(visit, 'questgate', {
      title: 'Ворота просителя',
      lines: [questText(visit.object)],
      options: yesNo('Отдать', 'Уйти', !isDone),
      ai: isDone ? 'yes' : 'no',
    });
  },
  sealkeeper: ({ state, hero, object, events }) => {
    const { seals } = state.players[hero.owner]!;
    const color = object.color ?? 0;
    if (seals.includes(color)) return note(events, 'Эта печать у вас уже есть');
    seals.push(color);
    state.ver++;
    note(events, `Печать получена: ${sealNames[color] ?? 'странная'}`);
  },
  sealgate: (visit) => {
    const { state, hero, object, events } = visit;
    const color = object.color ?? 0;
    // The seal is looked up on the player, so it may have been fetched by another of his heroes.
    // It is not used up, and the opened gate is removed for everybody.
    if (!state.players[hero.owner]!.seals.includes(color))
      return sendBack(visit, `Нужна печать: ${sealNames[color] ?? 'странная'}`);
    remove(state, object);
    note(events, 'Ворота открыты');
  },
  hamlet: (visit) => {
    const { state, object, events } = visit;
    if (object.used) return note(events, 'Деревня помнит вас и молчит', warning);
    // Looks for a living monster on the same level within 3 cells in both directions, corners
    // included: 3 across and 3 down counts, 4 across does not. If one is there, the village is
    // marked as used and will give nothing later.
    const guard = state.map.objs.some(
      (other) =>
        other.t === 'monster' &&
        !other.gone &&
        other.l === object.l &&
        Math.abs(other.c - object.c) <= 3 &&
        Math.abs(other.r - object.r) <= 3,
    );
    if (guard) {
      object.used = state.day;
      return note(events, 'Деревня горит: кто-то пришёл раньше вас', warning);
    }
    ask(visit, 'hamlet', {
      title: 'Деревня',
      lines: [`Староста выносит ${object.amount ?? MP.hamlet} золотых и хлеб.`, 'Хлеб просит вернуть.'],
      options: yesNo('Взять', 'Не надо'),
      ai: 'yes',
    });
  },
  menhir: ({ state, hero, object, events }) => {
    const { menhirs } = state.players[hero.owner]!;
    const { heart } = state.map;
    // Ids are kept per player and without doubles, so a second visit does not raise the count. The
    // stone is recorded even when there is no Heart left to find.
    if (!menhirs.includes(object.id)) menhirs.push(object.id);
    state.ver++;
    if (!heart || heart.taken) return note(events, 'Менгир молчит: Сердца в этой земле нет', warning);
    events.push({ t: 'menhir', hero: hero.id, count: menhirs.length, of: menhirsOf(state) });
  },
  barrowstone: (visit) => {
    const { state, hero } = visit;
    // This plan is for showing the offer and its price. The answer handler makes a fresh one,
    // since the purse and the army are looked at again then.
    const plan = stonePlan(state, hero);
    const cost = plan.reduce((sum, { unit, count }) => sum + Towns.raisePrice(unit) * count, 0);
    if (plan.length === 0) return note(visit.events, 'Под камнем никто не ждёт', warning);
    ask(
      visit,
      'barrowstone',
      {
        title: 'Могильный камень',
        lines: [...plan.map(({ unit, count }) => `${UNITS[unit]!.many}: ${count}`), `Поднять за ${cost} золотых?`],
        options: yesNo('Поднять', 'Не будить'),
        ai: 'yes',
      },
      { stacks: plan, price: cost },
    );
  },
};

/**
 * Stands below the visit table that uses it, which works because the handlers run after the whole
 * module has loaded.
 */
const statNames: Readonly<Record<Stat, string>> = { atk: 'Натиск', def: 'Стойкость', power: 'Сила', wis: 'Мудрость' };
export const sealNames = ['синяя', 'красная', 'зелёная', 'жёлтая', 'лиловая', 'белая', 'чёрная', 'медная'] as const;

/** The other one of the two better forms. */
function otherBranch(unit: string): string | null {
  // A row of unitsOf holds the base form at 0 and the two better ones at 1 and 2, so form 1 leads
  // to 2 and form 2 back to 1. Tiers count from 1, hence tier - 1. Base forms, neutrals and
  // machines have no counterpart.
  const { faction, tier, form } = UNITS[unit]!;
  if (form === 0 || faction === 'neutral' || faction === 'machine') return null;
  return unitsOf(faction)[tier - 1]![form === 1 ? 2 : 1]!;
}

const questMet = (state: GameState, hero: Hero, { quest }: MapObject): boolean => {
  const player = state.players[hero.owner]!;
  // No quest at all counts as fulfilled. A resource quest needs the purse to cover it; any other
  // kind compares the player's victories with the count, which is 1 when not set. Victories are
  // compared and not spent.
  return !quest || (quest.kind === 'res' ? afford(player.res, quest.res ?? {}) : player.kills >= (quest.count ?? 1));
};
const questText = ({ quest }: MapObject): string =>
  quest?.kind === 'foes'
    ? `Просит победить вражеских героев: ${quest.count ?? 1}.`
    : `Просит: ${priceText(quest?.res ?? {})}.`;
const rewardText = ({ reward }: MapObject): string =>
  `Обещает: ${[reward?.gold && `золото ${reward.gold}`, reward?.xp && `опыт ${reward.xp}`, reward?.art && ARTIFACTS[reward.art]!.name].filter(Boolean).join(', ') || 'спасибо'}.`;

function sendBack({ state, hero, events, from }: Visit, text: string): void {
  stepBack(state, hero, from);
  note(events, text, warning);
}
/** To the neighbouring cell from which he came, and into the boat that he has left there. */
export function stepBack(state: GameState, hero: Hero, from: number): void {
  const { map } = state;
  // Splits a cell number into column and row. On a map 72 wide, 149 is column 5, row 2.
  const [c, r] = [from % map.w, Math.floor(from / map.w)];
  // The hero stays where he is if the cell is negative (none known), more than one step away, or
  // held by another hero. The distance test covers a hero who has been moved since, for example by
  // a jump.
  if (from < 0 || Math.max(Math.abs(c - hero.c), Math.abs(r - hero.r)) > 1 || heroAt(state, hero.l, c, r)) return;
  Object.assign(hero, { c, r });
  const boat = map.objs.find(
    (object) => object.t === 'boat' && !object.gone && object.l === hero.l && object.c === c && object.r === r,
  );
  if (boat && hero.boat === null) {
    hero.boat = boat.id;
    boat.gone = true;
  }
  state.ver++;
}

/** A free cell of water beside a shipyard. */
function dockOf(state: GameState, yard: MapObject): { c: number; r: number } | null {
  const { map } = state;
  const { entry } = grid(state, yard.l);
  // Widens the square around the yard step by step, from 1 to 3 cells, so nearer water is tried
  // first. The bounds are tested before the water, and a cell with an object's entry or a hero on
  // it does not count as free.
  for (let away = 1; away <= 3; away++)
    for (const cell of MapData.cells(yard))
      for (let dr = -away; dr <= away; dr++)
        for (let dc = -away; dc <= away; dc++) {
          const [c, r] = [cell.c + dc, cell.r + dr];
          if (!MapData.inside(map, c, r) || !MapData.isWater(map, yard.l, c, r)) continue;
          if (!entry[MapData.idx(map, c, r)] && !heroAt(state, yard.l, c, r)) return { c, r };
        }
  return null;
}

/** Whom a grave stone would raise: the dearest first, within what it bears and what one can pay. */
export function stonePlan(state: GameState, hero: Hero): { unit: string; count: number }[] {
  const player = state.players[hero.owner]!;
  const waiting = [...player.shades, ...Holdings.list(state, hero.owner).flatMap(({ barrow }) => barrow)];
  // Two budgets run down together: left counts the worth of the raised units against the limit of
  // the stone, and gold counts what is in the purse.
  let [left, gold] = [MP.stoneLimit as number, player.res.gold];
  return waiting
    .toSorted((a, b) => UNITS[b.unit]!.cost - UNITS[a.unit]!.cost)
    .flatMap(({ unit, count }) => {
      const { cost } = UNITS[unit]!;
      // The smallest of three limits wins. With 1000 of worth left, 120 gold, and 5 units costing
      // 300 each and 50 to raise, it is min(5, 3, 2) = 2, which leaves 400 and 20. If not even one
      // fits, the unit is skipped and cheaper ones are still tried.
      const n = Math.min(count, Math.floor(left / cost), Math.floor(gold / Towns.raisePrice(unit)));
      if (n < 1) return [];
      left -= n * cost;
      gold -= n * Towns.raisePrice(unit);
      return [{ unit, count: n }];
    });
}

/** Visits whatever has its door where the hero stands. */
export function visitAt(state: GameState, hero: Hero, events: GameEvent[]): void {
  const { map } = state;
  const object = obj(state, grid(state, hero.l, hero.owner).entry[MapData.idx(map, hero.c, hero.r)]);
  const type = object && OBJ[object.t];
  if (!object || !type) return;
  // The message is shown before the visit itself and then cleared, so it appears for the first
  // visitor only.
  if (object.msg) {
    events.push({ t: 'read', title: type.name, text: object.msg });
    object.msg = '';
  }
  // Read before the handler runs, since the handler may change or remove the object. The script
  // trigger comes after the visit, so scripts see its results.
  const { tag } = object;
  const from = hero.cameFrom ?? MapData.idx(map, hero.c, hero.r);
  OBJ_VISIT[type.kind]?.({ state, hero, object, type, events, from });
  if (tag) Script.on(state, 'visit', { player: hero.owner, hero: hero.id, tag }, events);
  Script.poll(state, events);
  conclude(state, events);
}

// ── Answers ──

interface Answer extends Visit {
  key: string;
  pending: Extract<Pending, { kind: 'choice' }>;
}
type Picked = (answer: Answer) => void;

/**
 * Wraps a handler so that it answers to one key. Every other key does nothing, which suits places
 * where declining has no consequence.
 */
const only =
  (key: string, deed: Picked): Picked =>
  (answer) => {
    if (answer.key === key) deed(answer);
  };

export const SITE_PICK: Readonly<Record<string, Picked>> = {
  knowledge: only('yes', ({ state, hero, object, events }) => {
    // Gold is tested before once, so a hero who cannot pay is not marked as served.
    if (purseOf(state, hero).gold < MP.treePrice || !once(object, hero.id)) return;
    purseOf(state, hero).gold -= MP.treePrice;
    // Grants just what is missing to the next level: at 1400 points with the next level at 2000,
    // that is 600. Past the end of the table the difference is 0, and the floor makes it 1.
    learnXp(hero, Math.max(1, (XP_TABLE[hero.level + 1] ?? hero.xp) - hero.xp), events);
  }),
  arena: ({ state, hero, object, key, events }) => {
    if ((key !== 'atk' && key !== 'def') || !once(object, hero.id)) return;
    hero[key] += 2;
    state.ver++;
    note(events, `${statNames[key]} +2`);
  },
  graveyard: only('yes', ({ state, hero, object, events }) => {
    object.used = state.day;
    // This is subtracted, not set, so it adds to any penalty he already carries.
    hero.fresh.morale -= 2;
    give(hero, rollArt(state, roll(state) < 0.6 ? 'plain' : 'rare'), events);
  }),
  shipyard: only('yes', ({ state, hero, object }) => {
    // The dock is searched again at the time of the answer, and the new boat goes to the cell
    // found now. Nothing is paid if there is none.
    const dock = dockOf(state, object);
    if (!dock || !afford(purseOf(state, hero), MP.boat)) return;
    pay(purseOf(state, hero), MP.boat);
    MapData.add(state.map, { t: 'boat', owner: -1, l: object.l, ...dock });
    state.ver++;
  }),
  witchring: (answer) => {
    const { state, hero, object, key, pending } = answer;
    const to = obj(state, pending.places?.[Number(key)]);
    const cost = to ? ringCost(object, to) : 0;
    // The jump stands last because it moves the hero as part of the test. Steps and the daily use
    // are charged after it succeeds, so a blocked exit costs nothing.
    if (!to || key === 'no' || hero.steps < cost || !jump(answer, to)) return;
    hero.steps -= cost;
    hero.ringDay = state.day;
  },
  cartographer: ({ state, hero, key }) => {
    const price = MP.mapPrice[key as 'surface'];
    const purse = purseOf(state, hero);
    if (price === undefined || purse.gold < price) return;
    purse.gold -= price;
    const { map } = state;
    const level = key === 'under' ? 1 : 0;
    const cells = state.players[hero.owner]!.seen[level]!;
    for (let cell = 0; cell < cells.length; cell++) {
      const isWet = MapData.isWater(map, level, cell % map.w, Math.floor(cell / map.w));
      // Underground the whole level is uncovered. On the surface level one map shows the dry cells
      // and the other the wet ones, so buying both uncovers it fully.
      if (key === 'under' || isWet === (key === 'water')) cells[cell] = 1;
    }
    state.ver++;
  },
  marketplace: ({ state, hero, key, events }) => {
    const purse = purseOf(state, hero);
    const price = Math.round(TOWN.value.salt * MP.buy[0]) * 5;
    if (key === 'sell' && purse.wood >= 10 && purse.ore >= 10) {
      pay(purse, { wood: 10, ore: 10 });
      earnTold(state, hero, { gold: Math.round(20 * TOWN.value.wood * MP.sell[0]) }, events);
    } else if (RARE.includes(key as ResourceId) && purse.gold >= price) {
      purse.gold -= price;
      earnTold(state, hero, { [key]: 5 }, events);
    }
    state.ver++;
  },
  fair: only('yes', ({ state, hero, object, pending, events }) => {
    const { art = '', price = 0 } = pending;
    // give is tried last and before payment: with a full bag it returns false, and both the gold
    // and the goods stay.
    if (purseOf(state, hero).gold < price || !give(hero, art, events)) return;
    purseOf(state, hero).gold -= price;
    object.goods = [null];
  }),
  blackmarket: ({ state, hero, object, key, pending, events }) => {
    const art = pending.arts?.[Number(key)];
    if (!art || key === 'no') return;
    const price = Math.round(artPrice(hero, art) * MP.blackPrice);
    if (purseOf(state, hero).gold < price || !give(hero, art, events)) return;
    purseOf(state, hero).gold -= price;
    object.goods = object.goods!.map((one) => (one === art ? null : one));
  },
  inn: ({ state, hero, object, key, pending, events }) => {
    const hid = pending.heroes?.[Number(key)];
    // The key counts through the heroes that were shown, while hiring needs the place in the
    // tavern list with its gaps, so the id is looked up again.
    const at = hid && key !== 'no' ? object.tavern!.indexOf(hid) : -1;
    if (at < 0) return;
    const { why, ev } = Towns.hireFor(state, object, hero.owner, at);
    if (why) note(events, why, warning);
    events.push(...ev);
  },
  changeforge: ({ state, hero, key }) => {
    const stack = hero.army[Number(key)];
    const to = stack && key !== 'no' ? otherBranch(stack.unit) : null;
    if (!stack || !to) return;
    const cost = Math.round(UNITS[stack.unit]!.cost * stack.count * MP.forgeShare);
    if (purseOf(state, hero).gold < cost) return;
    purseOf(state, hero).gold -= cost;
    stack.unit = to;
    state.ver++;
  },
  dwelling: only('yes', ({ state, hero, object, pending, events }) => {
    const { unit = '', amount = 0 } = pending;
    const cost = times(Towns.price(unit), amount);
    // Tests the stock and the full price again, with join at the end because it already adds the
    // units to the army. Payment and the lowering of the stock follow only then.
    if (
      amount < 1 ||
      amount > object.pool![0]! ||
      !afford(purseOf(state, hero), cost) ||
      !join(state, hero, unit, amount, events)
    )
      return;
    pay(purseOf(state, hero), cost);
    object.pool![0]! -= amount;
  }),
  outpost: ({ state, hero, object, key }) => {
    object.garrison ??= emptyArmy();
    // At least two stacks are needed, so that the hero does not end up without an army.
    if (key === 'leave' && filled(hero.army).length > 1) {
      const slot = slotsOf(hero.army).sort((a, b) => armyValue([hero.army[a]!]) - armyValue([hero.army[b]!]))[0]!;
      const place = slotFor(object.garrison, hero.army[slot]!.unit);
      if (place < 0) return;
      addTo(object.garrison, place, hero.army[slot]!);
      hero.army[slot] = null;
    } else if (key === 'take') {
      // Stacks move one at a time, each finding its own place. Those for which the army has no
      // room stay in the garrison.
      object.garrison.forEach((stack, slot) => {
        const place = stack ? slotFor(hero.army, stack.unit) : -1;
        if (!stack || place < 0) return;
        addTo(hero.army, place, stack);
        object.garrison![slot] = null;
      });
    }
    state.ver++;
  },
  vault: only(
    'yes',
    ({ state, hero, object, type, events }) => void events.push(fightSite(state, hero, object, type.name)),
  ),
  prison: only('yes', ({ state, hero, object, events }) => {
    // The free cell is found while the prison still stands, and the prison is removed only after
    // every test has passed. A refusal therefore leaves the captive in place.
    const door = Towns.spot(state, object);
    if (!door) return note(events, 'У ворот нет места', warning);
    if (Heroes.heroesOf(state, hero.owner).length >= TOWN.maxHeroes || !object.hid) return;
    const entry = Heroes.record({ hid: object.hid })!;
    remove(state, object);
    const freed = addHero(state, {
      owner: hero.owner,
      hid: object.hid,
      cls: entry.cls,
      l: object.l,
      ...door,
      xp: XP_TABLE[object.level ?? 5] ?? 0,
      army: Towns.rosterArmy(state, object.hid),
    });
    events.push({ t: 'freed', hero: freed.id });
  }),
  quest: only('yes', ({ state, hero, object, events }) => {
    if (object.used || !questMet(state, hero, object)) return;
    // Resources are paid; victories are not. Marking the place as used comes before the reward, so
    // it is given once.
    if (object.quest?.kind === 'res') pay(purseOf(state, hero), object.quest.res ?? {});
    object.used = state.day;
    const { gold = 0, xp = 0, res = {}, art } = object.reward ?? {};
    earnTold(state, hero, { gold, ...res }, events);
    if (xp) learnXp(hero, xp, events);
    if (art) give(hero, art, events);
  }),
  questgate: (answer) => {
    const { state, hero, object, key, events } = answer;
    if (key !== 'yes' || !questMet(state, hero, object)) return sendBack(answer, 'Ворота закрыты');
    if (object.quest?.kind === 'res') pay(purseOf(state, hero), object.quest.res ?? {});
    remove(state, object);
    note(events, 'Ворота открыты');
  },
  hamlet: only('yes', ({ state, hero, object, events }) => {
    object.used = state.day;
    earnTold(state, hero, { gold: object.amount ?? MP.hamlet }, events);
  }),
  barrowstone: only('yes', ({ state, hero, events }) => {
    const player = state.players[hero.owner]!;
    const stores = [player.shades, ...Holdings.list(state, hero.owner).map(({ barrow }) => barrow)];
    for (const { unit, count } of stonePlan(state, hero)) {
      // Finds the list that holds this unit in the planned number, either the shades or one of the
      // barrows. The entry is lowered in place; one that reaches 0 stays in its list, and
      // stonePlan skips it since it yields no unit.
      const store = stores.find((list) => list.some((one) => one.unit === unit && one.count >= count));
      const waiting = store?.find((one) => one.unit === unit);
      // When the army has no room for one unit, the loop goes on with the next, and gold is taken
      // only for those who joined.
      if (!waiting || !join(state, hero, unit, count, events)) continue;
      waiting.count -= count;
      player.res.gold -= Towns.raisePrice(unit) * count;
      player.risen += count;
    }
  }),
  join: (answer) => {
    const { state, hero, object, key, pending, events } = answer;
    const { amount = 0, price = 0, unit = '' } = pending;
    if (key === 'fight') return void events.push({ t: 'monster', obj: object.id }, fightMonster(state, hero, object));
    // Creatures sent away leave the map just like those hired, so the cell is free either way.
    // Only a fight leaves the outcome to fightMonster.
    if (key === 'no') return remove(state, object);
    if (purseOf(state, hero).gold < price || !join(state, hero, unit, amount, events)) return;
    purseOf(state, hero).gold -= price;
    // The contract is looked up again rather than carried in the question, and is finished before
    // the creatures are taken off the map.
    const deal = Contracts.hireDeal(state, hero, object);
    if (deal) Contracts.finish(state, hero.owner, deal.deal, {}, events);
    remove(state, object);
  },
  chase: ({ state, hero, object, key, events }) => {
    if (key === 'yes') events.push({ t: 'monster', obj: object.id }, fightMonster(state, hero, object));
    else remove(state, object);
  },
  merc: only('yes', ({ state, hero, pending, events }) => {
    const { unit = '', amount = 0, price = 0 } = pending;
    if (purseOf(state, hero).gold < price || !join(state, hero, unit, amount, events)) return;
    purseOf(state, hero).gold -= price;
  }),
};

/** Answers the question that waits. */
export function answer(state: GameState, key: string): GameEvent[] {
  const { pending } = state;
  const events: GameEvent[] = [];
  if (!pending || pending.kind === 'town') return events;
  const hero = state.heroes[pending.hero]!;
  // Whoever was beaten has left the map, and may still be hired.
  const object = state.map.objs.find(({ id }) => id === pending.obj);
  // Cleared before the handler runs, so that a question raised by the handler or by a following
  // visit is not wiped.
  state.pending = null;
  state.ver++;
  if (!object) return events;
  if (pending.kind === 'chest') {
    // For a chest, any key other than gold means experience. There is no way to decline, and the
    // chest is removed in both cases.
    if (key === 'gold') earnTold(state, hero, { gold: pending.gold }, events);
    else learnXp(hero, pending.xp, events);
    remove(state, object);
  } else if (pending.options.some((option) => option.key === key && !option.off))
    SITE_PICK[pending.site]?.({
      state,
      hero,
      object,
      type: OBJ[object.t]!,
      events,
      from: hero.cameFrom ?? -1,
      key,
      pending,
    });
  // When a battle has begun, the events go back at once, without polling scripts or testing for
  // the end of the game here.
  if (events.some(({ t }) => t === 'battle')) return events;
  // After creatures have joined, fled or been let go, the hero may be standing at a door they had
  // guarded. That place is then visited straight away, and visitAt does the final checks itself.
  const isWayOpen = pending.kind === 'choice' && ['join', 'chase', 'merc'].includes(pending.site) && object.gone;
  // Nobody guards the place any more at whose door he stands.
  if (isWayOpen && hero.alive && !state.pending) visitAt(state, hero, events);
  else {
    Script.poll(state, events);
    conclude(state, events);
  }
  return events;
}

// ── Beginnings and weeks ──

export function init(state: GameState): void {
  const half = Math.floor(HEART.box / 2);
  // Gives a random shift around the middle for each axis: with a box of 5, half is 2 and the
  // values run from -2 to 2.
  state.heartBox = [Math.floor(roll(state) * HEART.box) - half, Math.floor(roll(state) * HEART.box) - half];
  for (const object of state.map.objs) {
    const type = OBJ[object.t];
    if (!type || object.t === 'town') continue;
    if (type.kind === 'dwelling') {
      // Values set by the map win over the table. The pool starts with one week's growth, so a
      // dwelling can be used from the first day.
      object.unit ??= type.unit ?? 'militia';
      object.pool = [UNITS[object.unit]!.growth];
    }
    if (type.kind === 'vault') {
      object.tier ??= 0;
      if (!object.garrison) object.garrison = guardsOf(state, object.tier);
    }
    // Comes after the vault guards are set, so whatever garrison a holding type has by then, or
    // none, is put into the army form that the slot functions expect.
    if (type.held) object.garrison = armyOf(object.garrison ?? []);
  }
}
function guardsOf(state: GameState, tier: number) {
  const { unit, count } = vaultPrize(tier);
  const kinds = Object.values(UNITS).filter((one) => one.faction === 'neutral' && one.tier === unit && !one.sea);
  const chosen = rollOf(state, kinds)!;
  // Splits the guards into three equal stacks of one kind, with fewer of the higher tiers. Tier 3
  // gives 12 / 3 = 4 in each; tier 5 gives 14 * 0.6 / 3 = 2.8, so 3; tier 6 gives 12 * 0.35 / 3 =
  // 1.4, so 1. No stack falls below 1.
  return armyOf(
    [0, 1, 2].map(() => ({
      unit: chosen.id,
      count: Math.max(1, Math.round((count * [1, 1, 1, 1, 0.6, 0.35, 0.2][unit - 1]!) / 3)),
    })),
  );
}

export function week(state: GameState): void {
  for (const object of state.map.objs) {
    if (object.gone) continue;
    if (object.t === 'ruin' && object.owner >= 0) {
      const player = state.players[object.owner]!;
      earn(player.res, player.faction === 'throne' ? { moonsilver: 1 } : { gold: MP.ruinGold });
    }
    if (Towns.isDwelling(object)) {
      const { growth } = UNITS[object.unit!]!;
      // Units that were not hired pile up, but only to a set number of weeks. With a growth of 8
      // and a stock of 3 weeks, 20 becomes 24 and not 28.
      object.pool = [Math.min(object.pool![0]! + growth, growth * MP.weeksStock)];
    }
    // Creatures grow by a tenth, rounded up, so even small groups gain: 5 becomes 6. Those without
    // a max do not grow.
    if (object.t === 'monster' && object.count && object.max)
      object.count = Math.min(object.max, Math.ceil(object.count * 1.1));
  }
  // Replaces the whole weekly record, which ends the altar's school and lets a blessing grant its
  // steps again.
  for (const hero of state.heroes) hero.week = { morale: 0, luck: 0, steps: 0, altar: null };
}

/** Each day, mines give what they have. */
export function mineIncome(state: GameState, player: number): Resources {
  // Adds up and returns the income without paying it out, so the caller has to credit the purse.
  // Several mines of one kind add together, and removed ones count for nothing.
  const gains = noResources();
  for (const { t, owner, gone } of state.map.objs) {
    const type = owner === player && !gone ? OBJ[t] : undefined;
    if (type?.kind === 'mine') gains[type.res!] += MP.mine[type.res!];
  }
  return gains;
}
