/*
 * Turns a meeting on the map into a battle event, and the finished battle back into changes on the
 * map. The fight functions list the stacks of a side and, in the same order, the slots they came
 * from; setUp joins both into one event, and finishBattle relies on that order to put survivors
 * back. GameState is changed in place, and what happens is appended to a list of events.
 * finishBattle settles the armies before it removes the loser, and removes the loser before the
 * place changes hands; story and goals come last.
 */
import { HERO, MP } from '../tables/constants.ts';
import { FIELDS } from '../tables/grounds.ts';
import { UNITS } from '../tables/units.ts';
import { afterFight, armyValue, emptyArmy, slotsOf } from './armies.ts';
import * as Contracts from './contracts.ts';
import { dropOut } from './goals.ts';
import { dropHeart } from './heart.ts';
import * as Heroes from './heroes.ts';
import * as Holdings from './holdings.ts';
import * as MapData from './map-data.ts';
import { Moons, obj, remove, roll } from './realm.ts';
import * as Script from './script.ts';
import * as Towns from './towns.ts';
import type {
  Army,
  Battle,
  BattleOrigin,
  BattleResult,
  BattleSetup,
  BattleSide,
  GameEvent,
  GameState,
  Hero,
  MapObject,
  Place,
  SlotOrigin,
  StackPlan,
  Town,
} from './types.ts';

// From the map into a battle, and back.

// ── Sides ──

/** The hero's side with all that his owner's towns give. */
export function heroSide(state: GameState, hero: Hero, slots: readonly number[] = slotsOf(hero.army)): BattleSide {
  // Attackers, defenders in the open and guests of a town all pass through here, so each gets the
  // same gifts from his owner's holdings. The origins of the stacks must be made from the same
  // `slots` list.
  const side = Heroes.battleSide(hero, slots);
  const own = side.hero!;
  const { owner } = hero;
  side.morale = (side.morale ?? 0) + Holdings.altarMorale(state, owner);
  if (Holdings.volcano(state, owner)) {
    own.atk = (own.atk ?? 0) + HERO.forge.atk;
    // The forge sets a floor for the heat instead of adding to it: with 3 of his own and a forge
    // heat of 2 he keeps 3. Attack is added.
    own.heatStart = Math.max(own.heatStart ?? 0, HERO.forge.heat);
  }
  if (Holdings.kings(state, owner)) own.kings = HERO.throne.edge;
  // The hall only strengthens a mirror the hero already has.
  if (own.mirror && Holdings.mirrorHall(state, owner)) own.mirrorShare = (own.mirrorShare ?? 0) + HERO.throne.hall;
  side.gold = state.players[owner]?.res.gold ?? 0;
  // An owner missing from the player list counts as a computer without gold.
  side.aiFlees = !state.players[owner]?.human;
  return side;
}

/**
 * The guest's stacks come first and the garrison's after them, and fightTown lists the origins in
 * that order; `front` tells where the first group ends. The town's guard goes to both groups, its
 * extra health only to the garrison.
 */
export function townDefenders(
  state: GameState,
  town: Town,
  guest: Hero | null,
  guestSlots: readonly number[],
  garrisonSlots: readonly number[],
): BattleSide {
  const bonus = Holdings.defence(town);
  // An empty slot yields no stack and would shift all later ones against their origins, so the
  // slots passed in must be filled ones.
  const garrison = garrisonSlots.flatMap((slot) => {
    const stack = town.garrison[slot];
    return stack ? [{ ...Heroes.planOf(stack), guard: bonus.guard, hpPlus: bonus.hp }] : [];
  });
  if (!guest) return { hero: null, stacks: garrison, morale: bonus.morale, luck: bonus.luck };
  const side = heroSide(state, guest, guestSlots);
  const own = side.stacks.map((stack) => ({ ...stack, guard: bonus.guard }));
  return {
    ...side,
    stacks: [...own, ...garrison],
    morale: (side.morale ?? 0) + bonus.morale,
    luck: (side.luck ?? 0) + bonus.luck,
    front: own.length,
  };
}

/** The siege of a town whose defenders are worth so much: richer towns have angrier towers. */
export const siegeOf = (town: Town, worth: number) => {
  // No fort means no siege. With fort 2 and defenders worth 14400 the damage is 10 + 12 + 120 / 12
  // = 32. Because of the root, four times the worth only doubles the last part.
  const fort = Holdings.fortOf(town);
  return fort > 0 ? { fort, faction: town.faction, dmg: Math.round(10 + fort * 6 + Math.sqrt(worth) / 12) } : null;
};

/** A wandering monster fights in up to five stacks. */
export function splitNeutral({ unit = 'wolves', count = 1 }: MapObject): StackPlan[] {
  // Ten make floor(10 / 4) + 1 = 3 stacks of 4, 3 and 3: the remainder goes one by one to the
  // first stacks. From 16 up there are five. A count of 0 gives one empty part, which the filter
  // takes out, so the list may be empty.
  const parts = Math.max(1, Math.min(5, Math.floor(count / 4) + 1));
  return Array.from({ length: parts }, (_, at) => ({
    unit,
    count: Math.floor(count / parts) + (at < count % parts ? 1 : 0),
  })).filter((stack) => stack.count > 0);
}

// ── Beginning ──

const origins = (army: SlotOrigin['army'], slots: readonly number[]): SlotOrigin[] =>
  slots.map((slot) => ({ army, slot }));

/**
 * Side 0 is the hero who attacks and side 1 is `other`; finishBattle counts on that. `from.slots`
 * must run parallel to `other.stacks`, since a fighter finds its way home by its index in that
 * list.
 */
function setUp(
  state: GameState,
  hero: Hero,
  name: string,
  other: BattleSide,
  from: Omit<BattleOrigin, 'hero' | 'setup' | 'slots'> & { slots: SlotOrigin[] },
  more: Partial<BattleSetup> = {},
): GameEvent {
  const slots = slotsOf(hero.army);
  const { map } = state;
  const field = FIELDS[map.over[hero.l]?.[MapData.idx(map, hero.c, hero.r)] ?? 0]?.id || null;
  // `more` is spread last, so that a town can add its siege and overrule `deck`. The same set-up
  // object goes into the event and into `from`.
  const setup: BattleSetup = {
    seed: Math.floor(roll(state) * 2 ** 31),
    sides: [heroSide(state, hero, slots), other],
    moon: Moons.battle(state),
    field,
    ground: MapData.terrainAt(map, hero.l, hero.c, hero.r).id,
    deck: hero.boat !== null,
    ...more,
  };
  const { kind, target } = from;
  return {
    t: 'battle',
    name,
    hero: hero.id,
    setup,
    from: { hero: hero.id, kind, target, slots: [origins('hero', slots), from.slots], setup },
  };
}

/**
 * The origin 'none' names no army, so returnStacks passes these fighters over; finishBattle writes
 * a monster's survivors back as one number instead.
 */
export const fightMonster = (state: GameState, hero: Hero, monster: MapObject): GameEvent => {
  const stacks = splitNeutral(monster);
  return setUp(
    state,
    hero,
    UNITS[monster.unit!]!.many,
    { hero: null, stacks },
    {
      kind: 'monster',
      target: monster.id,
      slots: origins(
        'none',
        stacks.map((_, at) => at),
      ),
    },
  );
};
/**
 * The target here is a hero id, not an object id: `kind` tells finishBattle and ownerOf in which
 * list to look.
 */
export const fightHero = (state: GameState, hero: Hero, foe: Hero): GameEvent => {
  const slots = slotsOf(foe.army);
  return setUp(state, hero, foe.name, heroSide(state, foe, slots), {
    kind: 'hero',
    target: foe.id,
    slots: origins('guest', slots),
  });
};
/** Guards of a site: its own garrison. */
export const fightSite = (state: GameState, hero: Hero, site: MapObject, name: string): GameEvent => {
  // The real slot numbers are kept, so that guards who beat off the attack go back to their own
  // places.
  const slots = slotsOf(site.garrison ?? []);
  const stacks = slots.map((slot) => Heroes.planOf(site.garrison![slot]!));
  return setUp(
    state,
    hero,
    name,
    { hero: null, stacks },
    { kind: 'site', target: site.id, slots: origins('garrison', slots) },
  );
};
export function fightTown(state: GameState, hero: Hero, town: Town): GameEvent {
  // A hero staying in the town fights along with the garrison, and his army raises the damage of
  // the towers, too.
  const guest = Holdings.visitor(state, town);
  const [own, garrison] = [guest ? slotsOf(guest.army) : [], slotsOf(town.garrison)];
  const side = townDefenders(state, town, guest, own, garrison);
  const worth = armyValue(town.garrison) + (guest ? armyValue(guest.army) : 0);
  return setUp(
    state,
    hero,
    town.name,
    side,
    { kind: 'town', target: town.id, slots: [...origins('guest', own), ...origins('garrison', garrison)] },
    { siege: siegeOf(town, worth), deck: false },
  );
}

// ── The end of heroes ──

/** He leaves, and his army with him. */
export function dismiss(state: GameState, hero: Hero): GameEvent[] {
  // Unlike after withdraw, the army is emptied and nothing is put into `returning`, so no later
  // day brings him back.
  const events: GameEvent[] = [];
  dropHeart(state, hero, null, events);
  hero.alive = false;
  hero.army = emptyArmy();
  state.ver++;
  return events;
}

/**
 * Takes a beaten hero off the map until the next day but leaves his army with him. `away` and the
 * entry in `returning` belong together; the `hero` goal also reads `away` to tell one's own fled
 * hero from a dead one.
 */
export function withdraw(
  state: GameState,
  hero: Hero,
  { kind, price }: { kind: 'flee' | 'ransom'; price: number },
  events: GameEvent[],
): void {
  const owner = state.players[hero.owner]!;
  // The purse stops at 0: a price of 500 against 300 gold leaves no debt, though the event still
  // names 500.
  if (kind === 'ransom') owner.res.gold = Math.max(0, owner.res.gold - price);
  dropHeart(state, hero, null, events);
  hero.alive = false;
  hero.away = true;
  state.returning.push({ hero: hero.id, day: state.day + 1, kind });
  state.ver++;
  events.push({ t: 'withdrew', hero: hero.id, kind, price });
}

/**
 * `winner` is null when no hero led the other side; then nothing is looted, and neither kills nor
 * contracts are touched. The 'lost' event is sent even if he is to come back.
 */
export function heroFell(state: GameState, loser: Hero, winner: Hero | null, events: GameEvent[]): void {
  dropHeart(state, loser, winner, events);
  loser.alive = false;
  if (winner) {
    const passed = Heroes.giveArts(loser, winner);
    if (passed > 0) events.push({ t: 'looted', hero: winner.id, count: passed });
    state.players[winner.owner]!.kills++;
    Contracts.beaten(state, winner.owner, { hero: loser.id }, events);
  }
  // The altar is asked first, so a campaign hero waits as wounded only if no altar raises him.
  // Whoever fits neither case gets no entry in `returning`.
  const town = Holdings.altarRise(state, loser);
  if (town) {
    loser.away = true;
    state.returning.push({ hero: loser.id, day: state.day + Holdings.riseDays(town), kind: 'altar', town: town.id });
  } else if (loser.hid && loser.hid === state.campaign?.hero && state.players[loser.owner]?.human) {
    // A campaign goes on with its hero, and with what he has learnt.
    loser.away = true;
    state.returning.push({ hero: loser.id, day: state.day + HERO.wounded, kind: 'flee' });
    // The text says three days in its own words, so a change of HERO.wounded has to touch it, too.
    events.push({ t: 'note', text: `${loser.name}: ранение. Через три дня ждёт в таверне` });
  }
  state.ver++;
  events.push({ t: 'lost', hero: loser.id });
}

// ── Back on the map ──

type Armies = Partial<Record<SlotOrigin['army'], Army>>;

/** Puts the survivors back where they came from; answers whose stacks won a star. */
function returnStacks(battle: Battle, side: 0 | 1, slots: readonly SlotOrigin[], armies: Armies): string[] {
  const stars: string[] = [];
  for (const fighter of battle.stacks) {
    // `fighter.slot` is an index into the origins, not an army slot: guest slots 0 and 3 with
    // garrison slot 2 make indexes 0, 1 and 2. A fighter without an origin has no home and is
    // skipped.
    const from = fighter.side === side ? slots[fighter.slot] : undefined;
    const army = from && armies[from.army];
    const before = army?.[from!.slot];
    if (!from || !army || !before) continue;
    const { stack, star } = afterFight(before, fighter);
    army[from.slot] = stack;
    if (star) stars.push(before.unit);
  }
  return stars;
}

/**
 * An object that can't be found gives -1, and finishBattle then reckons no fallen for the
 * defender.
 */
const ownerOf = (state: GameState, { kind, target }: BattleOrigin): number =>
  kind === 'hero' ? state.heroes[target]!.owner : (obj(state, target)?.owner ?? -1);

/** What a battle that was fought out means for the map. */
export function finishBattle(state: GameState, battle: Battle, outcome: BattleResult, from: BattleOrigin): GameEvent[] {
  const events: GameEvent[] = [];
  const hero = state.heroes[from.hero]!;
  const place: Place = { l: hero.l, c: hero.c, r: hero.r };
  const target = from.kind === 'hero' ? null : obj(state, from.target);
  const town = target && Holdings.isTown(target) ? target : null;
  const foe = from.kind === 'hero' ? state.heroes[from.target]! : town ? Holdings.visitor(state, town) : null;
  // These are the live arrays, not copies, so returnStacks changes hero, guest and garrison
  // directly. Index 0 is the attacker's, 1 the defender's.
  const armies: Armies[] = [
    { hero: hero.army },
    { ...(foe && { guest: foe.army }), ...(target?.garrison && { garrison: target.garrison }) },
  ];
  // Asked before `won` can hand the place to somebody else, so that the fallen are reckoned to the
  // player who lost them.
  const rival = ownerOf(state, from);
  const hasWon = outcome.winner === 0;
  const { fled } = outcome;
  ([0, 1] as const).forEach((side) => {
    const own = side === 0 ? hero : foe;
    const stars = returnStacks(battle, side, from.slots[side], armies[side]!);
    if (!own) return;
    own.mana = battle.sides[side].hero?.mana ?? own.mana;
    // A machine is kept only while a stack of its name on his side still has somebody in it.
    own.machines = own.machines.filter((machine) =>
      battle.stacks.some((stack) => stack.side === side && stack.unit === machine && stack.count > 0),
    );
    own.fresh = { morale: 0, luck: 0 };
    if (stars.length > 0) events.push({ t: 'stars', hero: own.id, units: stars });
    // Only the winning side learns; a winner of -1 gives experience to nobody.
    if (outcome.winner === side)
      events.push({ t: 'gain', player: own.owner, hero: own.id, xp: Heroes.addXp(own, outcome.xp[side]) });
  });
  Towns.fallen(state, hero.owner, hero, place, outcome.lost[0], outcome.souls[0], events);
  if (rival >= 0) Towns.fallen(state, rival, foe, place, outcome.lost[1], outcome.souls[1], events);
  state.battle = null;
  state.ver++;
  // When nobody has won, the attacker lands in `loser`, but with -1 and without `fled` nothing
  // happens to him. Where no hero defends, `foe` is null: a victory then has no loser to remove,
  // and a defeat no winner to loot him.
  const [loser, winner] = hasWon ? [foe, hero] : [hero, foe];
  if (loser) {
    if (fled) withdraw(state, loser, fled, events);
    else if (outcome.winner !== -1) heroFell(state, loser, winner ?? null, events);
  }
  if (hasWon) won(state, hero, target, town, outcome, events);
  else if (target && from.kind === 'monster')
    target.count = Math.max(
      1,
      outcome.lost[1].reduce((sum, { left }) => sum + left, 0),
    );
  // The story has its say before anybody has won.
  Script.poll(state, events);
  // Needed even if nobody can have dropped out, because it ends in conclude, which looks at the
  // goals.
  dropOut(state, events);
  return events;
}

function won(
  state: GameState,
  hero: Hero,
  target: MapObject | null,
  town: Town | null,
  outcome: BattleResult,
  events: GameEvent[],
): void {
  if (town) {
    Towns.capture(state, town, hero, events);
    return;
  }
  // No target means a hero was beaten in the open, and withdraw or heroFell has already dealt with
  // him.
  if (!target) return;
  Contracts.beaten(state, hero.owner, { obj: target.id }, events);
  if (target.t === 'monster') {
    remove(state, target);
    offerService(state, hero, target, outcome, events);
  } else if (target.garrison) {
    target.garrison = target.garrison.map(() => null);
    events.push({ t: 'taken', obj: target.id, player: hero.owner });
  }
}

/** Some of those whom the League has beaten would rather be paid. */
function offerService(
  state: GameState,
  hero: Hero,
  monster: MapObject,
  outcome: BattleResult,
  events: GameEvent[],
): void {
  // Only one question can wait for an answer, so the offer lapses while another is pending.
  if (hero.faction !== 'league' || !monster.unit || state.pending) return;
  // Counts all who began the fight, not the survivors. If the share is 0.2, 27 monsters give
  // floor(5.4) = 5; at a cost of 100 each and a trade skill of 0.1 the price is 450.
  const began = outcome.lost[1].reduce((sum, { lost, left }) => sum + lost + left, 0);
  const count = Math.floor(began * MP.hireAfter);
  const price = Math.round(count * UNITS[monster.unit]!.cost * (1 - Heroes.skillVal(hero, 'trade')));
  if (count < 1 || price > (state.players[hero.owner]?.res.gold ?? 0)) return;
  // Nobody is hired or paid yet: unit, amount and price wait here for the answer.
  state.pending = {
    kind: 'choice',
    site: 'merc',
    hero: hero.id,
    obj: monster.id,
    title: 'Круговая порука',
    lines: [
      `Готовы служить Лиге: ${UNITS[monster.unit]!.many.toLowerCase()}, ${count}.`,
      `Просят ${price} золотых, торг уместен, но не сегодня.`,
    ],
    options: [
      { key: 'yes', label: 'Нанять' },
      { key: 'no', label: 'Отпустить' },
    ],
    ai: 'yes',
    unit: monster.unit,
    amount: count,
    price,
  };
  events.push({ t: 'pending', kind: 'choice' });
}
