/*
 * Plays one town for a computer player: heroes, shops, contracts, a building, caravans, recruits
 * and upgrades. The steps of `townTurn` draw on one purse shared by all towns of the player, so
 * their order is also their priority. The wish list decides what is built and then what recruiting
 * must leave unspent. The `Turn` object carries the leading hero, the errands, the threatened
 * towns and the growing event list; the caller fills `threats` from `threatened` beforehand, since
 * several steps read it.
 */
import { TOWN } from '../../tables/constants.ts';
import { FACTIONS } from '../../tables/factions.ts';
import { UNITS } from '../../tables/units.ts';
import { armyValue, filled } from '../armies.ts';
import * as Contracts from '../contracts.ts';
import { siegeOf } from '../fights.ts';
import * as Heroes from '../heroes.ts';
import * as Holdings from '../holdings.ts';
import { afford, obj, roll } from '../realm.ts';
import * as Towns from '../towns.ts';
import type { Branch, Resources, Town } from '../types.ts';
import { AI, type Turn } from './plan.ts';

// How the computer runs a town, step by step in the order in which a careful mayor would.

const purseOf = ({ state, pid }: Turn) => state.players[pid]!.res;
const mainOf = ({ state, main }: Turn) => (main === null ? null : (state.heroes[main] ?? null));

/** One of each two branches; the choice is for good. */
const anyBranch = (turn: Turn): Branch => (roll(turn.state) < 0.5 ? 'a' : 'b');

/** The next step of a chain: `hall` stands for hall2, then hall3. */
function nextOf(town: Town, goal: string): string {
  // Other goals are already plain building keys. When all three levels stand, the search finds
  // nothing and level 3 is returned.
  if (!['hall', 'fort', 'guild'].includes(goal)) return goal;
  const step = [1, 2, 3].find((level) => !Holdings.has(town, `${goal}${level}`)) ?? 3;
  return `${goal}${step}`;
}

export interface Wish {
  key: string;
  state: Towns.BuildingState;
}
export function wants(turn: Turn, town: Town): Wish[] {
  const { state, threats } = turn;
  // Copied, because the insertions below would otherwise change the faction table itself. Each
  // later `unshift` lands before the earlier ones, so errands come first, then the altar, then the
  // forts.
  const goals = [...FACTIONS[town.faction].ai];
  const main = mainOf(turn);
  if (main && Heroes.classOf(main).mage) goals.splice(3, 0, 'guild1', 'guild2');
  // The position counts the guilds put in just before: goals a b c d become a b c guild1 guild2 d
  // caravan for a mage, while without one the caravan follows the sixth goal.
  if (Holdings.list(state, town.owner).length > 1) goals.splice(6, 0, 'caravan');
  if (threats.includes(town.id)) goals.unshift('fort1', 'fort2');
  if (town.heart) goals.unshift('altar');
  goals.unshift(...(turn.errands.builds ?? []));
  const wishes: Wish[] = [];
  for (const goal of goals) {
    const key = nextOf(town, goal);
    const found = Towns.state(state, town, key);
    // Two goals can lead to one key, such as `fort` and `fort1` while no fort stands. The first
    // keeps its place and the second is dropped.
    if (found.s === 'built' || found.s === 'forbidden' || wishes.some((wish) => wish.key === key)) continue;
    wishes.push({ key, state: found });
    if (wishes.length === 6) break;
  }
  return wishes;
}

/**
 * Without a wish the cost is empty, so nothing is held back for a building.
 */
const costOf = (town: Town, wish: Wish | undefined): Resources =>
  wish ? (Holdings.def(town, wish.key)?.cost ?? {}) : {};
const dailyGold = ({ state, pid }: Turn) =>
  Holdings.list(state, pid).reduce((sum, town) => sum + Holdings.goldOf(state, town), 0);

/**
 * Four towns on day 15 give 1 + 3 + 1 = 5 heroes, and one town on day 1 gives 1 + 1 = 2, both
 * subject to the cap.
 */
const wantedHeroes = ({ state, pid }: Turn): number =>
  Math.min(TOWN.maxHeroes, 1 + Math.ceil(Holdings.list(state, pid).length * 0.75) + (state.day > 14 ? 1 : 0));

function hireSomebody(turn: Turn, town: Town): void {
  const { state, pid, events } = turn;
  const own = Heroes.heroesOf(state, pid).length;
  if (own >= wantedHeroes(turn) || !Holdings.has(town, 'tavern')) return;
  // With an enemy before the gate gold goes to those who stand on the wall, not to one more captain a day.
  if (turn.threats.includes(town.id) && state.day > 7) return;
  // The first hero is hired without this test. Further ones wait until day 2 and until gold covers
  // the price plus a cushion.
  if (own > 0 && (state.day === 1 || purseOf(turn).gold < TOWN.heroPrice + AI.heroGold)) return;
  // Somebody who can be hired back comes before the tavern, and the second tavern place is tried
  // when the first is empty.
  const [waiting] = Towns.backHeroes(state, town);
  const result = waiting
    ? Towns.hireBack(state, town, waiting.id)
    : town.tavern[0]
      ? Towns.hire(state, town, 0)
      : Towns.hire(state, town, 1);
  events.push(...result.ev);
}

/** What must stay in the purse. */
function reserve(turn: Turn, town: Town, wish: Wish | undefined): Resources {
  const purse = purseOf(turn);
  const own = Heroes.heroesOf(turn.state, turn.pid).length;
  const kept: Resources = own === 0 ? { gold: Math.min(purse.gold, TOWN.heroPrice) } : {};
  for (const [id, amount] of Object.entries(costOf(town, wish)) as [keyof Resources, number][])
    kept[id] = Math.max(kept[id] ?? 0, Math.min(amount, id === 'gold' ? Math.round(purse.gold * AI.keep) : purse[id]));
  // The claims on gold overlap instead of adding up: if the building holds back 3000 and a hero
  // costs 2500, 3000 is kept, not 5500. The building's own claim on gold is limited to the share
  // `AI.keep` of the purse.
  if (turn.state.day >= 2 && own < wantedHeroes(turn))
    kept.gold = Math.max(kept.gold ?? 0, Math.min(purse.gold, TOWN.heroPrice));
  return kept;
}

function deals(turn: Turn, town: Town): void {
  const { state, pid, events } = turn;
  const player = state.players[pid]!;
  for (const deal of [...player.deals]) {
    // Goods are spare when half as much again is in store: a contract for 10 wood needs 15.
    const isSpare = deal.kind === 'supply' && player.res[deal.res!] >= deal.n! * 1.5;
    if (isSpare && Contracts.canDeliver(state, town, deal)) events.push(...Contracts.deliver(state, town, deal.id).ev);
  }
  const board = Contracts.board(state, town);
  const main = mainOf(turn);
  // Runs from the end because `Contracts.take` cuts the offer out of this same array. Going
  // forwards would skip the offer that slides into the gap.
  for (let at = board.length - 1; at >= 0 && player.deals.length < TOWN.contract.active; at--) {
    const offer = board[at]!;
    // Supply again needs half more than is asked. Hiring needs a league hero in the lead and a
    // multiple of the price in gold, with an unknown count taken as 99. A bounty needs a leading
    // army worth more than 1.6 times the target.
    const target = Contracts.target(state, offer);
    const isWanted =
      offer.kind === 'supply'
        ? player.res[offer.res!] >= offer.n! * 1.5
        : offer.kind === 'hire'
          ? main?.faction === 'league' &&
            player.res.gold >= (obj(state, offer.obj)?.count ?? 99) * offer.each! * AI.dealGold
          : main !== null &&
            target !== null &&
            armyValue(main.army) >
              1.6 * ('army' in target ? armyValue(target.army) : (target.count ?? 0) * UNITS[target.unit!]!.cost);
    if (isWanted) events.push(...Contracts.take(state, town, at).ev);
  }
}

function buildToday(turn: Turn, town: Town, wishes: readonly Wish[]): void {
  if (town.today || wishes.length === 0) return;
  const { state, events, pid } = turn;
  const [top] = wishes as [Wish, ...Wish[]];
  const buildIt = ({ key }: Wish) => events.push(...Towns.build(state, town, key, anyBranch(turn)).ev);
  if (top.state.s === 'money') {
    // Waiting beats building something lesser: with 800 gold a day, a top wish that lacks 1500
    // gold alone ends the step, since 1500 <= 1600.
    const { gold = 0, ...others } = top.state.miss;
    // It only lacks what two days bring.
    if (Object.keys(others).length === 0 && gold <= 2 * dailyGold(turn)) return;
  }
  // If the top wish is further off, the first one down the list that can be built now is taken.
  const ready = wishes.find((wish) => wish.state.s === 'ok');
  if (ready) return void buildIt(ready);
  if (top.state.s !== 'money') return;
  const cost = costOf(town, top);
  // Reached when no wish is ready. The trade may not bring in everything, so the purse is tested
  // again before building.
  events.push(...Towns.tradeFor(state, pid, cost));
  if (afford(purseOf(turn), cost)) buildIt(top);
}

function sendRecruits(turn: Turn, town: Town): void {
  const { state, pid, threats, events } = turn;
  if (state.caravans.filter(({ owner }) => owner === pid).length >= AI.mostCaravans || threats.includes(town.id))
    return;
  const main = mainOf(turn);
  // The 500 for another level makes towns on the leader's own level come first at ordinary
  // distances. Without a leader all distances are 0.
  const away = (one: Town) => (main ? Math.hypot(one.c - main.c, one.r - main.r) + (one.l === main.l ? 0 : 500) : 0);
  const goals = Holdings.list(state, pid).filter((one) => one !== town && Holdings.has(one, 'caravan'));
  const aim =
    goals.find(({ tag }) => tag !== undefined && state.script.aims.includes(tag)) ??
    goals.sort((a, b) => away(a) - away(b))[0];
  // Troops go only to a town nearer the leader than this one, unless the script names that town as
  // an aim. With no leader the distances tie, so only such an aim gets a caravan.
  if (!aim || (away(aim) >= away(town) && !(aim.tag && state.script.aims.includes(aim.tag)))) return;
  const rows = Towns.caravanRows(town);
  // Rows are dropped from the front until the purse can pay for the rest; if none is left, no
  // caravan goes.
  while (rows.length > 0 && !afford(purseOf(turn), Towns.caravanCost(aim, rows))) rows.shift();
  if (rows.length > 0) events.push(...Towns.sendCaravan(state, town, aim, rows).ev);
}

/** Recruits what may be paid without touching the reserve. */
function recruitAll(turn: Turn, town: Town, wish: Wish | undefined): void {
  const { state, events } = turn;
  const purse = purseOf(turn);
  const kept = reserve(turn, town, wish);
  // A threatened town, or a leader who is missing or has no troops, sets the reserve aside and
  // spends the whole purse.
  const isUrgent = turn.threats.includes(town.id) || filled(mainOf(turn)?.army ?? []).length === 0;
  for (const { tier, unit, n } of Towns.recruitPlan(state, town)) {
    const price = Towns.price(unit);
    const free = Object.fromEntries(
      Object.entries(purse).map(([id, amount]) => [id, amount - (isUrgent ? 0 : (kept[id as 'gold'] ?? 0))]),
    ) as Resources;
    // The scarcest resource sets the number: 12 on offer at 60 gold each with 500 gold free gives
    // 8. A resource already below its reserve gives a negative number, and the tier is passed
    // over.
    const count = Math.min(
      n,
      ...Object.entries(price).map(([id, each]) => Math.floor((free[id as 'gold'] ?? 0) / each!)),
    );
    if (count >= 1) events.push(...Towns.recruit(state, town, tier, unit, count).ev);
  }
}

function improve(turn: Turn, town: Town): void {
  const purse = purseOf(turn);
  if (purse.gold <= AI.rich) return;
  // The highest tiers get the gold first.
  for (let tier = 7; tier >= 1; tier--) {
    if (!town.branch[tier]) continue;
    for (const army of Towns.armies(turn.state, town)) {
      const cost = Towns.upgradeTotal(town, army, tier);
      // Upgrading a tier in one army may take at most half of the gold at that moment: with 5000
      // in the purse, 2500 passes and 2600 does not.
      if (!cost.gold || !afford(purse, cost) || 2 * cost.gold > purse.gold) continue;
      army.forEach((stack, slot) => {
        if (stack && UNITS[stack.unit]!.tier === tier)
          turn.events.push(...Towns.upgrade(turn.state, town, army, slot).ev);
      });
    }
  }
}

/** Shops of the town: machines and things for the hero at the gate. */
function equip(turn: Turn, town: Town): void {
  const { state, events } = turn;
  const hero = Holdings.visitor(state, town);
  if (!hero) return;
  if (purseOf(turn).gold > AI.rich)
    for (const machine of ['ballista', 'tent'])
      if (!hero.machines.includes(machine)) events.push(...Towns.buyMachine(state, town, machine).ev);
}
function buyThings(turn: Turn, town: Town): void {
  const { state, events } = turn;
  const hero = Holdings.visitor(state, town);
  if (!hero) return;
  // Gold is read again before each purchase, so buying stops as soon as it falls to three times
  // `AI.rich`, even if tries are left.
  for (let at = 0; at < AI.reforges && purseOf(turn).gold > 3 * AI.rich; at++) {
    const index = Towns.shop(town).findIndex((art) => art !== null);
    if (index < 0) break;
    const { ok, ev } = Towns.buyArt(state, town, index);
    // A refusal has to end the loop, or the same thing would be tried again at the same index.
    if (!ok) break;
    events.push(...ev);
  }
  Heroes.wearBest(hero);
}

/** The ten steps of a town's turn. */
export function townTurn(turn: Turn, town: Town): void {
  // While the player saves, the town does nothing else. Under `goods` it still recruits, with no
  // wish and so without a reserve for a building.
  if (turn.errands.saves) {
    if (turn.errands.saves === 'goods') recruitAll(turn, town, undefined);
    return;
  }
  hireSomebody(turn, town);
  equip(turn, town);
  deals(turn, town);
  buyThings(turn, town);
  const wishes = wants(turn, town);
  buildToday(turn, town, wishes);
  // Asked again because `buildToday` may have fulfilled the first wish; the reserve must be for
  // what comes next.
  const [next] = wants(turn, town);
  sendRecruits(turn, town);
  recruitAll(turn, town, next);
  if (town.barrow.some(({ unit }) => UNITS[unit]!.cost >= AI.raiseWorth))
    turn.events.push(...Towns.raiseAll(turn.state, town));
  improve(turn, town);
}

/** Towns that an enemy hero could reach and take within two days. */
export function threatened({ state, pid }: Turn): number[] {
  return Holdings.list(state, pid)
    .filter((town) => {
      // Garrison and visitor are counted together. Where `siegeOf` finds a siege, defenders worth
      // 10000 are threatened only by an army worth more than 14000.
      const own = armyValue(town.garrison) + armyValue(Holdings.visitor(state, town)?.army ?? []);
      const wall = siegeOf(town, own) ? 1.4 : 1;
      return state.heroes.some(
        (hero) =>
          hero.alive &&
          hero.l === town.l &&
          hero.owner !== pid &&
          state.players[hero.owner]!.team !== state.players[pid]!.team &&
          Math.hypot(hero.c - town.c, hero.r - town.r) < AI.mainRange * AI.threatDays &&
          armyValue(hero.army) > own * wall,
      );
    })
    .map(({ id }) => id);
}
