/*
 * Keeps the rules of towns, from building and hiring to raising the dead, caravans, trade, spells
 * and the moment a hero enters the gate. `init` prepares every town before the rest may rely on
 * its pools, barrow and tavern, and `week` renews what grows or is offered. The deeds check
 * everything first and then pay and change the game, so a refusal leaves it as it was; they answer
 * with a `Result` that carries the events. The questions asked for display, such as `state`,
 * `quote` or `caravanWhy`, are the same ones that the deeds ask again before they act.
 */
import { ARTIFACTS } from '../tables/artifacts.ts';
import { DIFFICULTY, HERO, RESOURCES, TOWN } from '../tables/constants.ts';
import { FACTIONS } from '../tables/factions.ts';
import { HEROES } from '../tables/heroes.ts';
import type { Building } from '../tables/records.ts';
import { SPELLS } from '../tables/spells.ts';
import { UNITS, unitsOf, upgradeOf } from '../tables/units.ts';
import { addTo, armyOf, filled, slotFor, stackOf } from './armies.ts';
import { conclude } from './goals.ts';
import { addHero, caravanAt, grid, heroAt } from './ground.ts';
import * as Heroes from './heroes.ts';
import * as Holdings from './holdings.ts';
import * as MapData from './map-data.ts';
import { find } from './path.ts';
import { afford, allied, between, earn, isFoe, lack, Moons, most, pay, roll, rollOf, times } from './realm.ts';
import { reveal } from './sight.ts';
import type {
  Army,
  Branch,
  Caravan,
  FactionId,
  GameEvent,
  GameState,
  Hero,
  LossRow,
  MapObject,
  ResourceId,
  Resources,
  Result,
  Stack,
  StackPlan,
  Town,
} from './types.ts';

// Building, growing, hiring, trading, and the dead who wait in barrows.

const { has, visitor } = Holdings;
/**
 * A refusal carries its reason and no events.
 */
const no = (why: string): Result => ({ ok: false, why, ev: [] });
/**
 * Tiers count from 1 but the pools from 0: tier 3 waits in `pool[2]`.
 */
const tiers = [1, 2, 3, 4, 5, 6, 7];
/**
 * Gives the owner's own purse, not a copy, so paying from it is real. The town must have an owner:
 * -1 has no purse, which is why callers test for it first.
 */
const purseOf = (state: GameState, town: Pick<MapObject, 'owner'>) => state.players[town.owner]!.res;

// ── What stands, and what may be built ──

/** What grows at the neighbours' in the first chapters of a campaign: its hero has yet to learn everything. */
const firstChapters = [0.7, 0.8];

/**
 * Percentages from heroes, moon and buildings are added up, not multiplied, and the buildings'
 * fixed extra is added after rounding. With a base of 10, 50 percent and 2 extra, a human's town
 * grows 15 + 2 = 17.
 */
export function growth(state: GameState, town: Town, tier: number): number {
  const built = Holdings.buildings(town);
  const owner = state.players[town.owner];
  const percent =
    (owner ? Heroes.growthPct(state, owner.id, tier) : 0) +
    Moons.growthPct(state) +
    built.reduce((sum, building) => sum + (building.growthPct ?? 0), 0);
  const extra = built.reduce((sum, building) => sum + (building.growth?.[tier] ?? 0), 0);
  // Outside a campaign the index falls past the end of the list and gives 1; so does every chapter
  // after the second.
  const early = firstChapters[state.campaign?.mission ?? firstChapters.length] ?? 1;
  // Difficulty and chapter touch computer players alone. Humans and towns without an owner keep 1.
  const factor = owner && !owner.human ? (DIFFICULTY[state.difficulty]?.growth ?? 1) * early : 1;
  const base = UNITS[unitsOf(town.faction)[tier - 1]![0]]!.growth;
  return Math.round(base * (1 + percent / 100) * factor) + extra;
}

/**
 * An empty string means that nothing forbids it. Bans of the map come before the needs for water
 * or Heart, and last come the buildings that an owner may have once among all his towns.
 */
export function forbidden(state: GameState, town: Town, { id, water, heart, capital, seat }: Building): string {
  // A function, so that the other towns are searched just for the buildings that ask.
  const isElsewhere = () => Holdings.list(state, town.owner).some((other) => other !== town && has(other, id));
  if (state.map.forbid.includes(id) || town.forbid?.includes(id)) return 'запрещено на этой карте';
  if (water && !town.water) return 'город стоит не у воды';
  if (heart && !town.heart) return 'нужно Сердце Восьмой луны';
  if (capital && isElsewhere()) return 'столица у вас уже есть';
  return seat && isElsewhere() ? HERO.throne.seat : '';
}

export type BuildingState =
  | { s: 'built' | 'today' | 'ok' }
  | { s: 'forbidden'; why: string }
  | { s: 'needs'; needs: string[] }
  | { s: 'money'; miss: Resources };

/** How far a building is from being built. */
export function state(game: GameState, town: Town, key: string): BuildingState {
  const building = Holdings.def(town, key);
  if (has(town, key)) return { s: 'built' };
  if (!building) return { s: 'forbidden', why: 'такого здания нет' };
  // Must stand before the purse is asked for, since a town without an owner has none.
  if (town.owner < 0) return { s: 'forbidden', why: 'не ваш город' };
  const why = forbidden(game, town, building);
  if (why) return { s: 'forbidden', why };
  // The first obstacle is the one reported: missing buildings hide that something was already
  // built today, and that hides a lack of money.
  const needs = building.needs.filter((need) => !has(town, need));
  if (needs.length > 0) return { s: 'needs', needs };
  if (town.today) return { s: 'today' };
  const miss = lack(purseOf(game, town), building.cost);
  return Object.keys(miss).length > 0 ? { s: 'money', miss } : { s: 'ok' };
}

/**
 * Leaves all the checks to `state` and adds one of its own: the upgrade of a dwelling needs a
 * choice of branch, asked before anything is paid.
 */
export function build(game: GameState, town: Town, key: string, branch?: Branch): Result {
  const { s } = state(game, town, key);
  if (s !== 'ok') return no(s);
  const building = Holdings.def(town, key)!;
  if (building.upgrade && branch !== 'a' && branch !== 'b') return no('branch');
  pay(purseOf(game, town), building.cost);
  // Entered before the lines below, because growth and the guild look at what stands in the town,
  // and the new building has to count.
  town.built.push(key);
  // One building a day; `state` answers `today` from now on.
  town.today = true;
  // A new dwelling opens with a full week's growth instead of standing empty until the next week.
  if (building.dwelling) town.pool[building.dwelling - 1] = growth(game, town, building.dwelling);
  if (building.upgrade) town.branch[building.upgrade] = branch!;
  // The fallen who had no barrow to go to wait with the player, where `fallen` put them. The first
  // barrow takes them in, and his list is emptied so that they do not count twice.
  if (building.barrow === 1) {
    const player = game.players[town.owner]!;
    for (const shade of player.shades) bury(town.barrow, shade);
    player.shades = [];
  }
  if (key.startsWith('guild')) rollGuild(game, town);
  game.ver++;
  const ev: GameEvent[] = [{ t: 'built', town: town.id, id: key }];
  const guest = visitor(game, town);
  // A hero who stands in the town learns at once what a new step of the guild has brought.
  const spells = teach(game, town);
  if (guest && spells.length > 0) ev.push({ t: 'learned', hero: guest.id, spells });
  return { ok: true, ev };
}

/**
 * Keeps one entry for each unit: 3 wolves added to 5 make one entry of 8. The given list itself is
 * changed.
 */
const bury = (barrow: StackPlan[], { unit, count }: StackPlan): void => {
  const there = barrow.find((one) => one.unit === unit);
  if (there) there.count += count;
  else barrow.push({ unit, count });
};

// ── Recruits ──

/** Gold, and for the great ones something rare of their people. */
export function price(unit: string): Resources {
  const { cost, tier, faction } = UNITS[unit]!;
  const rare: Partial<Record<FactionId, ResourceId>> = {
    league: 'salt',
    barrows: 'moonsilver',
    thicket: 'amber',
    forge: 'ember',
    tide: 'salt',
    throne: 'moonsilver',
  };
  // Tier 6 asks for 1 of the rare resource and tier 7 for 2. Lower tiers, neutrals and machines
  // cost gold alone.
  const extra = tier >= 6 && faction !== 'neutral' && faction !== 'machine' ? { [rare[faction]!]: tier - 5 } : {};
  return { gold: cost, ...extra };
}
/**
 * The armies themselves and not copies, the garrison first. Whoever looks for room therefore fills
 * the garrison before the visitor.
 */
export const armies = (game: GameState, town: Town): Army[] => {
  const guest = visitor(game, town);
  return guest ? [town.garrison, guest.army] : [town.garrison];
};
/** What can be hired at a tier, the best last. */
export function offers(town: Town, tier: number): string[] {
  // No dwelling, no offer. Callers take the last entry as the best, so the better form must stay
  // behind the plain one.
  if (!has(town, `dwell${tier}`)) return [];
  const [first, a, b] = unitsOf(town.faction)[tier - 1]!;
  const branch = has(town, `dwell${tier}u`) ? town.branch[tier] : undefined;
  return branch ? [first, branch === 'a' ? a : b] : [first];
}

/**
 * Hires for the garrison, or for the visitor if the garrison has no slot. The unit must be one
 * that `offers` names at this tier, which also stops a better form that has not been built.
 */
export function recruit(game: GameState, town: Town, tier: number, unit: string, count: number): Result {
  const pool = town.pool[tier - 1] ?? 0;
  // Written as a negation so that NaN is refused too; `count < 1` would let it through.
  if (town.owner < 0 || !offers(town, tier).includes(unit) || !(count >= 1) || count > pool) return no('Столько нет');
  const army = armies(game, town).find((one) => slotFor(one, unit) >= 0);
  if (!army) return no('Нет места в войске');
  const cost = times(price(unit), count);
  if (!afford(purseOf(game, town), cost)) return no('Не хватает ресурсов');
  pay(purseOf(game, town), cost);
  town.pool[tier - 1] = pool - count;
  addTo(army, slotFor(army, unit), { unit, count });
  game.ver++;
  return { ok: true, ev: [{ t: 'recruit', town: town.id, unit, count }] };
}

/**
 * One row of a plan: how many of which unit, from which tier.
 */
export interface Purchase {
  tier: number;
  unit: string;
  n: number;
  /**
   * For all `n` together, not for one.
   */
  cost: Resources;
}
/** The most of the best that the purse allows; nothing is bought. */
export function recruitPlan(game: GameState, town: Town, only?: readonly number[] | null): Purchase[] {
  if (town.owner < 0) return [];
  // The plan spends from copies of the purse and the army lists, so that each tier sees what the
  // earlier ones have left while the game stays untouched.
  const purse = { ...purseOf(game, town) };
  const copies = armies(game, town).map((army) => [...army]);
  const plan: Purchase[] = [];
  // From tier 7 down, so that the strongest get the money and the slots first.
  for (const tier of [...tiers].reverse()) {
    if (only && !only.includes(tier)) continue;
    const unit = offers(town, tier).at(-1);
    const army = unit && copies.find((one) => slotFor(one, unit) >= 0);
    if (!unit || !army) continue;
    // Bounded by those who wait and by what the copied purse can still pay.
    const n = Math.min(town.pool[tier - 1] ?? 0, most(purse, price(unit)));
    if (n < 1) continue;
    const cost = times(price(unit), n);
    pay(purse, cost);
    addTo(army, slotFor(army, unit), { unit, count: n });
    plan.push({ tier, unit, n, cost });
  }
  return plan;
}

// ── The barrow ──

export const barrowLevel = (town: Town): number =>
  Math.max(0, ...Holdings.buildings(town).map(({ barrow }) => barrow ?? 0));
/** The share of the fallen that finds the way to the barrow. */
export function barrowShare(game: GameState, player: number): number {
  // The best barrow among all towns counts, and the talent once, however many heroes have it.
  // Level 2 with the talent gives 0.3 + 0.2 + 0.15 = 0.65; with neither it is 0.3.
  const level = Math.max(0, ...Holdings.list(game, player).map(barrowLevel));
  const family = Heroes.heroesOf(game, player).some((hero) => Heroes.hasTalent(hero, 'barrows-4')) ? 0.15 : 0;
  return 0.3 + level * 0.1 + family;
}
/**
 * Half the gold price, rounded up: 75 becomes 38. The rare resource is not asked for again.
 */
export const raisePrice = (unit: string): number => Math.ceil(UNITS[unit]!.cost * 0.5);
/** How many of them may be raised now: a barrow tires in the course of a week. */
export function canRaise(town: Town, unit: string): number {
  // Each level of the barrow allows units worth 4000 gold a week. At level 2 with 5000 used up, a
  // unit of 400 gets 3000 / 400, so 7, if that many wait.
  const waiting = town.barrow.find((one) => one.unit === unit)?.count ?? 0;
  const left = barrowLevel(town) * 4000 - town.raised;
  return Math.max(0, Math.min(waiting, Math.floor(left / UNITS[unit]!.cost)));
}
/**
 * Takes the dead out of the barrow into the garrison or the visitor's army, for half their gold. A
 * count above `canRaise` is refused whole, not cut down.
 */
export function raise(game: GameState, town: Town, unit: string, count: number): Result {
  if (!(count >= 1) || count > canRaise(town, unit)) return no('Курган столько не отпустит');
  const purse = purseOf(game, town);
  const cost = { gold: raisePrice(unit) * count };
  const army = armies(game, town).find((one) => slotFor(one, unit) >= 0);
  if (!army) return no('Нет места в войске');
  if (!afford(purse, cost)) return no('Не хватает золота');
  pay(purse, cost);
  const waiting = town.barrow.find((one) => one.unit === unit)!;
  waiting.count -= count;
  // Entries that have run out are removed, so the barrow lists just those who still wait.
  town.barrow = town.barrow.filter((one) => one.count > 0);
  // The week's allowance is used up at the full price, although half was paid; `canRaise` reckons
  // with the full price as well.
  town.raised += count * UNITS[unit]!.cost;
  // The player's own count, which map events of the kind `risen` compare with their amount.
  game.players[town.owner]!.risen += count;
  addTo(army, slotFor(army, unit), { unit, count });
  game.ver++;
  return { ok: true, ev: [{ t: 'risen2', town: town.id, unit, count }] };
}
export function raiseAll(game: GameState, town: Town): GameEvent[] {
  // Goes through a copy, because `raise` replaces the list as it works. Gold and allowance shrink
  // with every step, so the count is worked out anew for each unit, and those buried first are
  // served first.
  return [...town.barrow].flatMap(({ unit }) => {
    const count = Math.min(canRaise(town, unit), Math.floor((purseOf(game, town).gold ?? 0) / raisePrice(unit)));
    return count >= 1 ? raise(game, town, unit, count).ev : [];
  });
}

export function nearestBarrow(
  game: GameState,
  player: number,
  place: { l: number; c: number; r: number },
): Town | null {
  // Another level adds 1000 to the distance, so a barrow on the same level is chosen first unless
  // it lies farther off than that.
  const away = (town: Town) => (town.l === place.l ? 0 : 1000) + Math.hypot(town.c - place.c, town.r - place.r);
  return (
    Holdings.list(game, player)
      .filter((town) => barrowLevel(town) > 0)
      .sort((a, b) => away(a) - away(b))[0] ?? null
  );
}

/** After a fight: who fell among the people of the barrows waits to be raised, and souls become shades. */
export function fallen(
  game: GameState,
  player: number,
  hero: Hero | null,
  place: { l: number; c: number; r: number },
  losses: readonly LossRow[],
  souls: number,
  events: GameEvent[],
): void {
  const owner = game.players[player];
  // The hero's people decide, or the owner's when no hero led the fight.
  if (!owner || (hero?.faction ?? owner.faction) !== 'barrows') return;
  const town = nearestBarrow(game, player, place);
  // Without a barrow the dead go to the player's own list and wait there until `build` moves them.
  const store = town?.barrow ?? owner.shades;
  const share = barrowShare(game, player);
  let sent = 0;
  for (const { unit, lost } of losses) {
    if (lost <= 0 || UNITS[unit]!.faction !== 'barrows') continue;
    // The part after the point becomes a chance: 5 lost at a share of 0.3 give 1.5, so 1 or 2 with
    // equal odds. Small losses thus still send somebody now and then.
    const count = Math.floor(lost * share + roll(game));
    if (count <= 0) continue;
    bury(store, { unit, count });
    sent += count;
  }
  // Souls are counted in hit points, and each full measure of a shade's makes one. The rest is
  // lost.
  const shades = Math.floor(souls / UNITS.shade!.hp);
  if (shades > 0) {
    bury(store, { unit: 'shade', count: shades });
    sent += shades;
  }
  if (sent > 0) events.push({ t: 'barrow', player, town: town?.id ?? null, count: sent });
}

// ── Better forms ──

export function upgradeCost(town: Town, stack: StackPlan): { to: string; cost: Resources } | null {
  // Null unless the unit belongs to the town's people, the better dwelling stands and the chosen
  // branch has a form for it.
  const { tier, faction } = UNITS[stack.unit]!;
  const branch = town.branch[tier];
  const to = faction === town.faction && branch && has(town, `dwell${tier}u`) ? upgradeOf(stack.unit, branch) : null;
  if (!to) return null;
  const [old, next] = [price(stack.unit), price(to)];
  const cost: Resources = {};
  for (const [id, amount] of Object.entries(next) as [ResourceId, number][]) {
    // Just the difference is paid: from 50 to 70 gold, a stack of 10 costs 200. Where the new form
    // needs less of something, nothing is given back.
    const more = (amount - (old[id] ?? 0)) * stack.count;
    if (more > 0) cost[id] = more;
  }
  return { to, cost };
}
/**
 * Improves a whole stack in its slot; the same offer that is shown is worked out again here before
 * paying.
 */
export function upgrade(game: GameState, town: Town, army: Army, slot: number): Result {
  const stack = army[slot];
  const offer = stack && upgradeCost(town, stack);
  if (!stack || !offer) return no('Улучшить нельзя');
  if (!afford(purseOf(game, town), offer.cost)) return no('Не хватает ресурсов');
  pay(purseOf(game, town), offer.cost);
  // If the army already has a stack of the better form, the two are joined and the slot falls
  // free, so that one unit does not take up two.
  const other = army.findIndex((one, at) => at !== slot && one?.unit === offer.to);
  if (other >= 0) {
    addTo(army, other, { ...stack, unit: offer.to });
    army[slot] = null;
  } else army[slot] = { ...stack, unit: offer.to };
  game.ver++;
  return { ok: true, ev: [{ t: 'upgrade', town: town.id, unit: offer.to, count: stack.count }] };
}
/**
 * What all stacks of one tier would cost together. Stacks that cannot be improved add nothing.
 */
export const upgradeTotal = (town: Town, army: Army, tier: number): Resources => {
  const sum: Resources = {};
  for (const stack of filled(army))
    if (UNITS[stack.unit]!.tier === tier) earn(sum, upgradeCost(town, stack)?.cost ?? {});
  return sum;
};

// ── Heroes for hire ──

/** Who may be met in a tavern: nobody who is in the game, in a prison, or speaks in the campaign's scenes. */
export function pickHero(
  game: GameState,
  faction: FactionId | null,
  skip: readonly (string | null)[] = [],
): string | null {
  const taken = new Set<string | null>([
    ...skip,
    ...game.heroes.filter(({ alive, away }) => alive || away).map(({ hid }) => hid),
    ...game.map.objs.filter(({ t, gone }) => t === 'prison' && !gone).map(({ hid }) => hid ?? null),
    ...(game.campaign ? [...speakersOf(game), ...(game.campaign.ring ?? [])] : []),
  ]);
  // Heroes with a `story` mark are kept out of taverns. Without a faction any people will do.
  const free = Object.values(HEROES).filter(
    ({ id, story, cls }) => !story && !taken.has(id) && (!faction || Heroes.classOf({ cls }).faction === faction),
  );
  return rollOf(game, free)?.id ?? null;
}
/** Lines of a scene begin with who speaks: `agata: Здравствуйте!` */
export const speakersOf = ({ map }: Pick<GameState, 'map'>): string[] =>
  [...(map.scenes ?? '').matchAll(/^(\w+):/gm)].map(([, who]) => who!).filter((who) => Object.hasOwn(HEROES, who));

/**
 * One hero of the town's own people and one of any. The first is passed on as `skip`, so the same
 * hero is not offered twice in one tavern.
 */
export function rollTavern(game: GameState, town: Town): void {
  const first = pickHero(game, town.faction);
  town.tavern = [first, pickHero(game, null, [first])];
}
/**
 * Belongs to no people, so both are drawn from all.
 */
export function rollInn(game: GameState, inn: MapObject): void {
  const first = pickHero(game, null);
  inn.tavern = [first, pickHero(game, null, [first])];
}

/** A free cell by the entry, on the rings from `rim` on; with 0 the entry itself comes first. */
export function spot(game: GameState, place: MapObject, rim = 0): { c: number; r: number } | null {
  const { map } = game;
  const door = MapData.entry(place);
  if (!door) return null;
  const { entry, block, guard } = grid(game, place.l, place.owner);
  const isOpen = (c: number, r: number) => {
    if (!MapData.inside(map, c, r)) return false;
    const cell = MapData.idx(map, c, r);
    // The entry of the place itself does not count as taken, or nobody could ever stand at his own
    // gate.
    const isOther = entry[cell] !== 0 && entry[cell] !== place.id;
    const isTaken = heroAt(game, place.l, c, r) ?? caravanAt(game, place.l, c, r);
    return !block[cell] && !guard[cell] && !isOther && !isTaken && MapData.groundCost(map, place.l, c, r) > 0;
  };
  // Three rings at most, the nearest first. From `rim` 0 that is the entry, then 8 cells, then 16;
  // from 1 the entry is left out.
  for (let radius = rim; radius <= rim + 2; radius++)
    for (let dr = -radius; dr <= radius; dr++)
      for (let dc = -radius; dc <= radius; dc++)
        if (Math.max(Math.abs(dr), Math.abs(dc)) === radius && isOpen(door.c + dc, door.r + dr))
          return { c: door.c + dc, r: door.r + dr };
  return null;
}

/**
 * Gives the reason against hiring, or an empty string. `hireFor` relies on the last test, which
 * makes sure that `spot` finds a cell.
 */
export function hireBlockFor(game: GameState, place: MapObject, player: number): string {
  if (Heroes.heroesOf(game, player).length >= TOWN.maxHeroes) return `У вас уже ${TOWN.maxHeroes} героев`;
  if (game.players[player]!.res.gold < TOWN.heroPrice) return 'Не хватает золота';
  return spot(game, place) ? '' : 'У ворот нет места';
}
export const hireBlock = (game: GameState, town: Town): string => hireBlockFor(game, town, town.owner);

/**
 * Each row names a unit with its lowest and highest number. `isWhole` takes the highest, otherwise
 * the number is drawn between them.
 */
const rosterArmy = (game: GameState, hid: string, isWhole = false): StackPlan[] =>
  HEROES[hid]!.army.map(([unit, low, high]) => ({ unit, count: isWhole ? high : between(game, [low, high]) }));

export function hireFor(game: GameState, place: MapObject, player: number, index: number): Result {
  const hid = place.tavern?.[index];
  if (!hid) return no('Некого нанять');
  const why = hireBlockFor(game, place, player);
  if (why) return no(why);
  // Cannot be null here: `hireBlockFor` has just asked for the same cell, and nothing has changed
  // since.
  const { c, r } = spot(game, place)!;
  game.players[player]!.res.gold -= TOWN.heroPrice;
  const hero = addHero(game, {
    owner: player,
    hid,
    cls: HEROES[hid]!.cls,
    c,
    r,
    l: place.l,
    army: rosterArmy(game, hid),
  });
  // Called after the hero has been added, so he counts as taken when the empty places are filled.
  refill(game, hid);
  return { ok: true, ev: [{ t: 'hired', hero: hero.id, town: place.id }] };
}
export const hire = (game: GameState, town: Town, index: number): Result => hireFor(game, town, town.owner, index);

/** Whoever is hired leaves all taverns at once. */
export function refill(game: GameState, hid: string): void {
  for (const place of game.map.objs) {
    const at = place.tavern?.indexOf(hid) ?? -1;
    // The tavern's list still holds him while it is passed as `skip`, so neither he nor his
    // neighbour can be drawn for the empty place. With nobody left it becomes null.
    if (at >= 0) place.tavern![at] = pickHero(game, null, place.tavern);
  }
}

/**
 * Brings a hero who was away back onto the map, for both ways of return. The caller finds the cell
 * and takes the gold, if any is due.
 */
export function revive(game: GameState, town: Town, hero: Hero, { c, r }: { c: number; r: number }): void {
  // Taken off the waiting list, or he would be offered again while he is already on the map.
  game.returning = game.returning.filter((entry) => entry.hero !== hero.id);
  Object.assign(hero, { alive: true, away: false, l: town.l, c, r, boat: null });
  // A hero who kept troops keeps them. Without any, he gets a fresh draw from his roster, or 5 to
  // 10 of his people's first unit if he has no roster of his own.
  if (filled(hero.army).length === 0) {
    const first = unitsOf(hero.faction)[0]![0];
    hero.army = armyOf(hero.hid ? rosterArmy(game, hero.hid) : [{ unit: first, count: between(game, [5, 10]) }]);
  }
  hero.steps = Heroes.daySteps(game, hero);
  reveal(game, hero.owner, hero.l, c, r, Heroes.sight(hero));
  game.ver++;
}

/** Heroes who withdrew wait in the taverns of their owner. */
export const backHeroes = (game: GameState, town: Town): Hero[] =>
  has(town, 'tavern')
    ? game.returning
        .filter(({ kind, day }) => kind !== 'altar' && day <= game.day)
        .map(({ hero }) => game.heroes[hero]!)
        .filter((hero) => hero.owner === town.owner)
    : [];
/**
 * Costs as much as a new hero and is bound by the same limits. The hero is looked up among those
 * who wait for this owner, so an id from elsewhere is refused.
 */
export function hireBack(game: GameState, town: Town, id: number): Result {
  const hero = backHeroes(game, town).find((one) => one.id === id);
  const why = hireBlock(game, town);
  if (why) return no(why);
  if (!hero) return no('Этого героя здесь нет');
  game.players[town.owner]!.res.gold -= TOWN.heroPrice;
  revive(game, town, hero, spot(game, town)!);
  return { ok: true, ev: [{ t: 'hired', hero: hero.id, town: town.id }] };
}
export function riseAtAltars(game: GameState, events: GameEvent[]): void {
  // Goes through a copy, since `revive` takes entries off the list on the way. Here no gold is
  // asked.
  for (const { hero: id, day, kind, town: home } of [...game.returning]) {
    const hero = game.heroes[id]!;
    const town = kind === 'altar' && day <= game.day && home !== undefined ? Holdings.byId(game, home) : null;
    // If the home town has another owner by now, or no cell at its gate is free, the entry stays
    // in the list and is tried again at the next call.
    const place = town && town.owner === hero.owner ? spot(game, town) : null;
    if (!town || !place) continue;
    revive(game, town, hero, place);
    events.push({ t: 'risen', hero: id, town: town.id });
  }
}

// ── Caravans ──

export interface CaravanRow {
  /**
   * 0 stands for a dwelling outside the towns, which has a single pool; towns use 1 to 7.
   */
  tier: number;
  unit: string;
  count: number;
}
/**
 * What tells such a dwelling from a town is a pool together with one unit of its own.
 */
export const isDwelling = (object: MapObject): boolean =>
  object.t !== 'town' && object.pool !== undefined && object.unit !== undefined;
/**
 * Everything that could be sent: for a town the best form of each tier with its whole pool, for a
 * dwelling its one unit. Empty pools give no row.
 */
export const caravanRows = (source: MapObject): CaravanRow[] => {
  if (isDwelling(source)) return source.pool![0]! > 0 ? [{ tier: 0, unit: source.unit!, count: source.pool![0]! }] : [];
  const town = source as Town;
  return tiers.flatMap((tier): CaravanRow[] => {
    const unit = offers(town, tier).at(-1);
    const count = town.pool[tier - 1] ?? 0;
    return unit && count > 0 ? [{ tier, unit, count }] : [];
  });
};
/**
 * The units are paid for when they set out, as if hired, and a fee on their gold worth comes on
 * top, rounded up once for the whole caravan.
 */
export function caravanCost(town: Town, rows: readonly CaravanRow[]): Resources {
  const cost: Resources = {};
  for (const { unit, count } of rows) earn(cost, times(price(unit), count));
  const worth = rows.reduce((sum, { unit, count }) => sum + UNITS[unit]!.cost * count, 0);
  earn(cost, { gold: Math.ceil(worth * TOWN.caravanFee * (FACTIONS[town.faction].caravanMul ?? 1)) });
  return cost;
}
/** The road between two places; nothing when guards hold it. */
export function caravanRoute(
  game: GameState,
  from: MapObject,
  to: MapObject,
): { cells: number[]; cost: number } | null {
  const [a, b] = [MapData.entry(from), MapData.entry(to)];
  if (!a || !b || from.l !== to.l) return null;
  const { map } = game;
  const { entry, block, guard } = grid(game, from.l, from.owner);
  const goal = MapData.idx(map, b.c, b.r);
  // 0 closes a cell: obstacles, guarded ground and the entries of other places. The goal is an
  // entry itself and must be spared.
  const cost = (cell: number) =>
    cell !== goal && (block[cell] || guard[cell] || entry[cell])
      ? 0
      : MapData.groundCost(map, from.l, cell % map.w, Math.floor(cell / map.w));
  return find(map.w, map.h, MapData.idx(map, a.c, a.r), new Set([goal]), cost);
}
/**
 * Gives the first reason against the journey, or an empty string. It is the receiving town that
 * must have the station, while the source needs a free cell outside its entry and an open road.
 */
export function caravanWhy(game: GameState, source: MapObject, town: Town, rows: readonly CaravanRow[]): string {
  if (source === town || source.owner !== town.owner || town.owner < 0) return 'Нужны два своих города';
  if (!has(town, 'caravan')) return 'В городе нет Обозной станции';
  if (rows.length === 0) return 'Некого отправить';
  if (!spot(game, source, 1)) return 'У ворот нет места';
  if (!caravanRoute(game, source, town)) return 'Дорогу держит охрана';
  return afford(purseOf(game, town), caravanCost(town, rows)) ? '' : 'Не хватает ресурсов';
}
export function sendCaravan(game: GameState, source: MapObject, town: Town, rows: readonly CaravanRow[]): Result {
  const why = caravanWhy(game, source, town, rows);
  if (why) return no(why);
  // Both 0 and 1 lead to the first pool: for a dwelling it is the only one, for a town that of
  // tier 1.
  const stock = (tier: number) => source.pool?.[tier ? tier - 1 : 0] ?? 0;
  const isThere = ({ tier, unit, count }: CaravanRow) =>
    count >= 1 && count <= stock(tier) && (tier ? offers(source as Town, tier).includes(unit) : source.unit === unit);
  // Each row is checked against the pool by itself, so a tier may appear once; two rows of 6 from
  // a pool of 10 would each pass and together take too many.
  if (!rows.every(isThere) || new Set(rows.map(({ tier }) => tier)).size !== rows.length) return no('Столько нет');
  pay(purseOf(game, town), caravanCost(town, rows));
  for (const { tier, count } of rows) source.pool![tier ? tier - 1 : 0]! -= count;
  // Looked for from the first ring on, so the caravan does not stand in the gate. `caravanWhy` has
  // already made sure of a cell.
  const place = spot(game, source, 1)!;
  const caravan: Caravan = {
    id: game.nextCaravan++,
    owner: town.owner,
    to: town.id,
    l: source.l,
    ...place,
    dir: 1,
    stacks: rows.map(({ unit, count }): Stack => stackOf({ unit, count })),
  };
  game.caravans.push(caravan);
  game.ver++;
  return { ok: true, ev: [{ t: 'caravanSent', caravan: caravan.id, town: town.id }] };
}

// ── Trade ──

export const shop = (town: Town): (string | null)[] => (has(town, 'market') ? (town.shop ?? []) : []);
/**
 * Two plain things and one rare. The draws are separate, so both plain ones may be the same, and
 * scrolls are left out.
 */
function rollShop(game: GameState, town: Town): void {
  const things = Object.values(ARTIFACTS).filter(({ scroll }) => !scroll);
  const of = (rank: string) =>
    rollOf(
      game,
      things.filter((art) => art.rank === rank),
    )?.id ?? null;
  town.shop = [of('plain'), of('plain'), of('rare')];
}
/** What a town asks of its visitor; the full price while nobody is there. */
export const artCost = (hero: Hero | null, art: string): number =>
  Math.round(ARTIFACTS[art]!.cost * (1 - (hero ? Heroes.skillVal(hero, 'trade') : 0)));
export function buyArt(game: GameState, town: Town, index: number): Result {
  const art = shop(town)[index];
  const hero = visitor(game, town);
  if (!art) return no('Товара нет');
  if (!hero) return no('Купить может только герой в городе');
  const purse = purseOf(game, town);
  const cost = artCost(hero, art);
  if (purse.gold < cost) return no('Не хватает золота');
  // `giveArt` already puts the thing in the bag when there is room, so it must come after the
  // check of the gold and before the payment.
  if (!Heroes.giveArt(hero, art)) return no('Сумка полна');
  purse.gold -= cost;
  // The place is emptied rather than removed, because the goods are bought by their index and the
  // others must keep theirs.
  town.shop![index] = null;
  game.ver++;
  return { ok: true, ev: [{ t: 'artifact', hero: hero.id, art }] };
}

/** How well a player trades: each market helps. */
const rate = (game: GameState, player: number) => {
  const markets = Holdings.list(game, player).filter((town) => has(town, 'market')).length;
  // Begins at 3.2 and falls by 0.25 for each market up to six: two give 2.7, six give 1.7. The
  // exchange takes off another 0.5, but it does not go below 1.4.
  return Math.max(1.4, 3.2 - Math.min(6, markets) * 0.25 - (Holdings.exchange(game, player) ? 0.5 : 0));
};
/**
 * Rounded up and at least 1, so that small amounts do not come for nothing.
 */
const costAt = (markup: number, from: ResourceId, to: ResourceId, amount: number): number =>
  Math.max(1, Math.ceil((TOWN.value[to] * amount * markup) / TOWN.value[from]));
/**
 * Null without a market or for a resource against itself. Otherwise the highest amount the purse
 * allows and a function for the price, with the markup fixed at the time of asking.
 */
export function quote(
  game: GameState,
  player: number,
  from: ResourceId,
  to: ResourceId,
): { max: number; cost(amount: number): number } | null {
  if (from === to || !Holdings.list(game, player).some((town) => has(town, 'market'))) return null;
  const markup = rate(game, player);
  const cost = (amount: number) => costAt(markup, from, to, amount);
  const purse = game.players[player]!.res[from];
  // With 1000 of value 1 against value 250 at a markup of 2.7, 1000 / 675 gives 1, at a price of
  // 675.
  let max = Math.floor((purse * TOWN.value[from]) / (TOWN.value[to] * markup));
  // The price is rounded up, so the amount from the division may cost a little more than the purse
  // holds; it is lowered until it fits.
  while (max > 0 && cost(max) > purse) max--;
  return { max, cost };
}
export function trade(game: GameState, player: number, from: ResourceId, to: ResourceId, amount: number): Result {
  const offer = quote(game, player, from, to);
  // The offer is asked for again here, so a number shown before the purse changed cannot overdraw
  // it. Parts of a unit are refused.
  if (!offer || !Number.isInteger(amount) || amount < 1 || amount > offer.max) return no('Столько не обменять');
  const give = offer.cost(amount);
  const purse = game.players[player]!.res;
  purse[from] -= give;
  purse[to] += amount;
  game.ver++;
  const ev: GameEvent[] = [{ t: 'trade', player, from, to, give, get: amount }];
  conclude(game, ev); // Some lands are won by what one has gathered.
  return { ok: true, ev };
}
/** What is left when everything is sold that is not needed for a price. */
export function tradeFor(game: GameState, player: number, wanted: Resources): GameEvent[] {
  const purse = game.players[player]!.res;
  const events: GameEvent[] = [];
  // What is lacking is worked out once at the start. Sales cannot make it worse, because only what
  // exceeds the wanted price is sold.
  for (const [to, need] of Object.entries(lack(purse, wanted)) as [ResourceId, number][]) {
    let left = need;
    for (const { id: from } of RESOURCES) {
      // Read from the purse anew at each turn, since the trades below change it.
      const spare = purse[from] - (wanted[from] ?? 0);
      const offer = from === to ? null : quote(game, player, from, to);
      if (!offer || spare <= 0) continue;
      let amount = Math.min(left, offer.max);
      // `offer.max` reckons with the whole purse, but just the spare part may go, so the amount is
      // lowered until its price fits.
      while (amount > 0 && offer.cost(amount) > spare) amount--;
      if (amount < 1) continue;
      events.push(...trade(game, player, from, to, amount).ev);
      left -= amount;
      // The next resource is looked at as soon as this one is covered. If the spare goods run out
      // first, the trades made so far stand.
      if (left <= 0) break;
    }
  }
  return events;
}

/** What the smith has: a machine each, for the hero at the gate. */
export const machinePrices: Readonly<Record<string, number>> = { ballista: 1500, tent: 750, cart: 600 };
export function buyMachine(game: GameState, town: Town, machine: string): Result {
  const hero = visitor(game, town);
  const cost = machinePrices[machine];
  // An unknown machine has no price and is refused with the same words as a missing smithy.
  if (!has(town, 'smithy') || cost === undefined) return no('Кузница такого не делает');
  if (!hero) return no('Купить может только герой в городе');
  if (hero.machines.includes(machine)) return no('Такая машина уже есть');
  if (purseOf(game, town).gold < cost) return no('Не хватает золота');
  purseOf(game, town).gold -= cost;
  hero.machines.push(machine);
  game.ver++;
  return { ok: true, ev: [] };
}

// ── The guild ──

const perGuild = [
  { circles: [1, 2], count: [4, 3] },
  { circles: [3], count: [3] },
  { circles: [4], count: [2] },
];
/** Each step of the guild keeps the spells that were drawn for it. */
export function rollGuild(game: GameState, town: Town): void {
  town.guild ??= [];
  perGuild.forEach(({ circles, count }, step) => {
    // Draws just for steps that stand and have no spells yet, so it may be called after every
    // building without changing what was drawn before.
    if (!has(town, `guild${step + 1}`) || town.guild![step]) return;
    town.guild![step] = circles.flatMap((circle, at) => {
      const pool = Object.values(SPELLS).filter((spell) => spell.circle === circle);
      // A drawn spell is taken out of the pool, so none comes twice. The first step gets 4 of
      // circle 1 and 3 of circle 2, and each circle must hold at least as many spells as are
      // drawn.
      return Array.from({ length: count[at]! }, () => pool.splice(Math.floor(roll(game) * pool.length), 1)[0]!.id);
    });
  });
}
/** Teaches the visitor; answers what was new to him. */
export function teach(game: GameState, town: Town): string[] {
  const hero = visitor(game, town);
  if (!hero) return [];
  // The filter also does the teaching: `learn` changes the hero and its answer decides whether the
  // spell is reported. `canLearn` must come first, so that he is not given what he may not know.
  return (town.guild ?? [])
    .flat()
    .filter((spell) => spell && Heroes.canLearn(hero, spell) && Heroes.learn(hero, spell));
}

// ── Beginnings ──

export function init(game: GameState): void {
  for (const town of game.map.objs.filter(Holdings.isTown)) {
    // Each town has its first hall, whether the map names it or not, and the set drops a name that
    // stands twice.
    town.built = [...new Set(['hall1', ...(town.built ?? [])])];
    town.branch = { ...(town.branch ?? {}) };
    // Built anew from unit and number alone; empty places stay empty.
    town.garrison = armyOf((town.garrison ?? []).map((stack) => stack && { unit: stack.unit, count: stack.count }));
    town.today = false;
    town.barrow ??= [];
    town.raised = 0;
    // A value set by the map stands, even if it is false; just a missing one is worked out from
    // the ground.
    town.water ??= isByWater(game, town);
    // Comes after the buildings have been put in order, because growth depends on them. Tiers
    // without a dwelling begin at 0.
    town.pool = tiers.map((tier) => (has(town, `dwell${tier}`) ? growth(game, town, tier) : 0));
    // Draws avoid heroes who are in the game, but not those offered in another tavern. The same
    // one may wait in two places, which is why `refill` clears him from all of them.
    rollTavern(game, town);
    rollGuild(game, town);
    rollShop(game, town);
  }
}
/**
 * For each cell of the town it looks at nine points, at distances of -2, 0 and 2 both ways. Water
 * that lies just between those points is not noticed.
 */
const isByWater = ({ map }: GameState, town: MapObject): boolean =>
  MapData.cells(town).some(({ c, r }) =>
    [-2, 0, 2].some((dr) =>
      [-2, 0, 2].some((dc) => MapData.inside(map, c + dc, r + dr) && MapData.isWater(map, town.l, c + dc, r + dr)),
    ),
  );

export function week(game: GameState): void {
  for (const town of Holdings.list(game)) {
    for (const tier of tiers) {
      if (!has(town, `dwell${tier}`)) continue;
      const weekly = growth(game, town, tier);
      const there = town.pool[tier - 1] ?? 0;
      // Adds a week's growth up to a limit of `poolWeeks` weeks, but does not cut a pool that is
      // already above it. With growth 10 and a limit of 2 weeks, 15 become 20, and 25 stay 25.
      town.pool[tier - 1] = Math.max(there, Math.min(there + weekly, weekly * TOWN.poolWeeks));
    }
    // The barrow has its whole allowance again, see `canRaise`.
    town.raised = 0;
    // Heroes and goods that nobody took are replaced, not added to.
    rollTavern(game, town);
    rollShop(game, town);
  }
  for (const object of game.map.objs) if (object.t !== 'town' && object.tavern && !object.gone) rollInn(game, object);
}

const rumours: Readonly<Record<FactionId, readonly string[]>> = {
  league: [
    'Говорят, под Схождением соль в цене! Продаём до, покупаем после.',
    'Свежий слух, только с возу: нейтралы идут на службу к вежливым!',
    'Берите слух, пока горячий: в склепах сторожа считают сундуки по ночам, а днём спят!',
    'Кто взял три контракта разом, тот и без войны сыт. Сам торговал!',
    'На Ярмарке вещь недели берут в понедельник. Во вторник берут то, что осталось!',
    'Говорят, гуси на дороге отдают долг добром. Не отдают, проверено!',
    'Два рынка дают курс лучше одного. Шесть дают лучше пяти, а семь уже баловство!',
  ],
  barrows: [
    'Деды говорят, Сердце зарыто глубоко. — Не глубоко. Просто не там.',
    'Павших не забывай, внучек. — Они сами напомнят, в кургане тесно.',
    'Менгир к менгиру, внучек, и круг сожмётся. — А если не сожмётся? — Значит, пропустил один.',
    'На погосте копать можно. — Можно. Спать потом нельзя.',
    'Ветеран стоит двух новобранцев. — Трёх, если помнит дорогу домой.',
    'Слышал, князь спит с открытыми глазами. — Это щит у него с глазами.',
    'Пустой город неделю терпит хозяина без города. — Семь дней, и всё. Мы считали.',
  ],
  thicket: [
    'Под зелёной луной всё растёт вполовину гуще. Один дождь, а сколько ног.',
    'Кольцо ведёт к кольцу. Кто вошёл, тот уже вышел.',
    'Дорога легче леса, лес легче топи. Ноги узнают это раньше головы.',
    'Кто пьёт из говорящего фонтана, тот один бой удачлив. Потом вода забывает.',
    'Старый учитель говорит одно и то же тысячу дождей. Каждый уходит с новым.',
    'Ветер шепнул: за горой едят камни. Ветер часто шутит.',
    'Башня видит дальше сойки. Сойка врёт больше башни.',
  ],
  forge: [
    'Внимание! Под багровой луной печь горит сама. Пользоваться!',
    'Приказ: ворота брать катапультой. Лбом — только баранам.',
    'Объявление! Станция даёт свежих коней до воскресенья. Сдать старых!',
    'Катапульта бьёт стену, пехота бьёт время. Не перепутать!',
    'Слух: в кузне перемен уголь раздают даром. Слух проверен и уволен.',
    'Внимание! Каждый третий бой ставит отряду звезду. Беречь личный состав!',
    'Сундук: либо золото, либо опыт. Обоим сразу не открываться!',
  ],
  tide: [
    'Они дошли посуху. А начали с того, что под лазурной луной вода твёрже.',
    'Водоворот вернул троих. Вошли четверо и спорили, кто первый.',
    'Лодка пришла сама. Сперва её позвали, а до того промокли.',
    'Маяк увидел всех. А строили его, чтобы увидели его.',
    'Они доплыли. Высаживались долго, полдня ушло, и это ещё быстро.',
    'Кракен извинился. Началось с того, что его приняли за остров.',
    'Картограф нарисовал море. Платили ему за сушу.',
  ],
  throne: [
    'Со вчерашнего дня развалины считаются доходными. Просьба занять.',
    'Слух о войне утверждён вчера. Распространять с выражением.',
    'Вчера утверждено: в библиотеку пускать с десятого уровня. Прочим считать себя прочитавшими.',
    'По уточнённым вчерашним данным, хранитель печати печати не теряет. Теряют её посетители.',
    'Слух о том, что мантии пусты, опровергнут пустой мантией.',
    'Арена вчера признана полезной. Победа одна в одни руки, рука на выбор.',
    'Повелено считать гарнизон достаточным. Войску об этом сообщат.',
  ],
};
export const rumor = (game: GameState, town: Town): string => {
  const list = rumours[town.faction];
  // No draw is made: the line stays the same all day and moves on by one the next. Day 9 in town 5
  // with 7 lines gives 14 % 7, the first. The lists must not be empty.
  return list[(game.day + town.id) % list.length]!;
};

// ── Who comes through the gate ──

export function capture(game: GameState, town: Town, hero: Hero, events: GameEvent[]): void {
  // Hands the town over without any fight; whoever calls this must have dealt with the garrison
  // first. Buildings, pools and barrow stay as they are.
  town.owner = hero.owner;
  // What the former owner built today does not count against the new one.
  town.today = false;
  const player = game.players[hero.owner]!;
  player.hadTown = true;
  player.townless = 0;
  reveal(game, hero.owner, town.l, town.c + 2, town.r + 1, 6);
  game.ver++;
  events.push({ t: 'townTaken', town: town.id, hero: hero.id, player: hero.owner });
}

/**
 * An ally is turned away with a note, and a foe's town with a garrison leads to a pending fight
 * and ends the visit here. An undefended one is taken, and the hero then goes on as in a town of
 * his own.
 */
export function visit(game: GameState, hero: Hero, town: Town, events: GameEvent[], from: number): void {
  if (allied(game, hero.owner, town.owner))
    return void events.push({ t: 'note', text: `${town.name}: город союзника` });
  if (isFoe(game, hero.owner, town.owner)) {
    if (filled(town.garrison).length > 0) {
      // The fight is not decided here: the hero, the town and `from` are kept in the game until
      // somebody settles it.
      game.pending = { kind: 'town', hero: hero.id, obj: town.id, from };
      return void events.push({ t: 'pending', kind: 'town' });
    }
    capture(game, town, hero, events);
  }
  // The Heart passes from the hero to the town, so it exists once; if the town already has one, he
  // keeps his.
  if (hero.heart && !town.heart) {
    hero.heart = false;
    town.heart = true;
    game.ver++;
    events.push({ t: 'heartHome', town: town.id, hero: hero.id });
  }
  const spells = teach(game, town);
  if (spells.length > 0) events.push({ t: 'learned', hero: hero.id, spells });
  // Comes last, after the taking, the Heart and the spells, so whoever handles the events in order
  // meets those first.
  events.push({ t: 'town', town: town.id, hero: hero.id });
}

export { rosterArmy };
