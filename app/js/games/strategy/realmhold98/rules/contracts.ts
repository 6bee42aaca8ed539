/*
 * Writes weekly offers for towns and follows the contracts made from them until they are paid or
 * lost. `board` makes and stores the offers, `take` moves one into the player's deals, and `grant`
 * adds one straight from a script. Supply ends through `deliver` and bounties through `beaten`,
 * both of which pay by way of `finish`; `hireDeal` merely looks up a price. `sweep` removes the
 * contracts that no longer hold and is meant to run once a day.
 */
import { COMMON, RARE, TOWN } from '../tables/constants.ts';
import { OBJ } from '../tables/objects.ts';
import { UNITS } from '../tables/units.ts';
import { armyValue } from './armies.ts';
import * as Holdings from './holdings.ts';
import { afford, byTag, earn, isFoe, Moons, obj, pay, roll, rollOf } from './realm.ts';
import { reveal, visible } from './sight.ts';
import type {
  Deal,
  GameEvent,
  GameState,
  Hero,
  MapObject,
  Offer,
  ResourceId,
  Resources,
  Result,
  Town,
} from './types.ts';

// What towns pay for: a beaten foe, a delivery, and creatures that are talked over.

const { contract } = TOWN;
/**
 * Rounds to the nearest fifty but gives at least 50: 1230 becomes 1250, and 10 becomes 50.
 */
const fifty = (gold: number) => Math.max(50, Math.round(gold / 50) * 50);

/** Contracts are written in the second hall. */
export const desk = (town: Town): boolean => Holdings.has(town, 'hall2');

/**
 * The cap applies before the rounding.
 */
const bountyOf = (worth: number) => fifty(Math.min(contract.bountyCap, worth * contract.bounty));
/** Something rare besides, for those who are hard to beat. */
const rareFor = (state: GameState, tier: number): Pick<Offer, 'res' | 'n'> =>
  tier >= 3 ? { res: rollOf(state, RARE)!, n: Math.ceil(tier / 2) } : {};

/**
 * Ids in `used` are passed over, so two offers on one board do not name the same monster.
 */
const monstersNear = (state: GameState, town: Town, used: ReadonlySet<unknown>): MapObject[] =>
  state.map.objs.filter(
    (object) =>
      !object.gone &&
      OBJ[object.t]?.kind === 'monster' &&
      object.l === town.l &&
      !used.has(object.id) &&
      Math.hypot(object.c - town.c, object.r - town.r) <= contract.near,
  );

export function bountyOffer(state: GameState, town: Town, used: Set<unknown>): Offer | null {
  const seen = visible(state, town.owner, town.l);
  const foes = state.heroes.filter(
    ({ alive, owner, l, c, r }) =>
      alive && isFoe(state, town.owner, owner) && l === town.l && seen[r * state.map.w + c] === 1,
  );
  // An enemy hero must be on the town's level and in its owner's sight. When there is none, `&&`
  // stops before the roll, so no random number is drawn.
  if (foes.length > 0 && roll(state) < contract.heroShare) {
    const hero = rollOf(state, foes)!;
    return {
      kind: 'bounty',
      town: town.id,
      hero: hero.id,
      gold: bountyOf(armyValue(hero.army)),
      res: rollOf(state, RARE)!,
      n: 3,
    };
  }
  const monster = rollOf(state, monstersNear(state, town, used));
  // With no monster near, or one without a unit, there is no offer and `board` leaves the place
  // out.
  if (!monster?.unit) return null;
  used.add(monster.id);
  // The tier also decides the extra reward: from tier 3 up a rare good is added, and tier 5 brings
  // 3 of it.
  const unit = UNITS[monster.unit]!;
  return {
    kind: 'bounty',
    town: town.id,
    obj: monster.id,
    unit: unit.id,
    gold: bountyOf((monster.count ?? 0) * unit.cost),
    ...rareFor(state, unit.tier),
  };
}

export function supplyOffer(state: GameState, town: Town, used: Set<unknown>): Offer {
  const goods = [...COMMON, ...RARE].filter((id) => !used.has(id));
  const res = rollOf(state, goods) ?? 'wood';
  used.add(res);
  const each = Math.round(TOWN.value[res] * contract.supply);
  // The worth grows with the weeks up to a ceiling. The amount is then rounded and the pay follows
  // from it: a worth of 2000 at 300 each gives 7 pieces and a pay of 2100.
  const worth = Math.min(contract.supplyTop, contract.supplyBase + contract.supplyWeek * Moons.weekOf(state));
  const n = Math.max(1, Math.round(worth / each));
  return { kind: 'supply', town: town.id, res, n, pay: n * each };
}

function hireOffer(state: GameState, town: Town, used: Set<unknown>): Offer | null {
  // Fierce creatures are left out of hiring.
  const calm = monstersNear(state, town, used).filter(({ mood }) => mood !== 'fierce');
  const monster = rollOf(state, calm);
  if (!monster?.unit) return null;
  used.add(monster.id);
  return {
    kind: 'hire',
    town: town.id,
    obj: monster.id,
    unit: monster.unit,
    each: Math.round(UNITS[monster.unit]!.cost * contract.hire),
  };
}

/** The offers of this week; what was taken does not come back before the next one. */
export function board(state: GameState, town: Town): Offer[] {
  if (!desk(town) || town.owner < 0) return [];
  const week = Moons.weekOf(state);
  // The stored board is reused for the whole week. An empty one counts too, so offers that were
  // taken are not written again.
  if (town.boardDay === week && town.board) return town.board;
  const used = new Set<unknown>();
  const makers = [bountyOffer, supplyOffer, town.faction === 'league' ? hireOffer : bountyOffer];
  // A maker that returns null adds nothing, so the board can be shorter than `contract.offers`.
  town.board = makers.slice(0, contract.offers).flatMap((make) => make(state, town, used) ?? []);
  town.boardDay = week;
  return town.board;
}

export function target(state: GameState, { obj: id, hero }: Offer): MapObject | Hero | null {
  // Compared with undefined because 0 is a valid hero index. A fallen hero gives null, by which
  // `sweep` knows that the contract is void.
  if (hero !== undefined) return state.heroes[hero]?.alive ? state.heroes[hero]! : null;
  return obj(state, id);
}
const lookAt = (state: GameState, player: number, deal: Offer): void => {
  const place = deal.obj === undefined ? null : obj(state, deal.obj);
  if (place) reveal(state, player, place.l, place.c, place.r, contract.sight);
};

export function take(state: GameState, town: Town, index: number): Result & { deal?: Deal } {
  const offer = town.board?.[index];
  const player = state.players[town.owner];
  if (!offer || !player) return { ok: false, why: 'Контракта нет', ev: [] };
  if (player.deals.length >= contract.active)
    return { ok: false, why: `Одновременно идут только ${contract.active} контракта`, ev: [] };
  // All refusals lie above this line, so a failed call changes nothing. The offer is cut out of
  // the stored array, which moves the later indices down by one.
  town.board!.splice(index, 1);
  const deal: Deal = { ...offer, id: state.nextDeal++, until: state.day + contract.term };
  player.deals.push(deal);
  lookAt(state, player.id, deal);
  state.ver++;
  return { ok: true, deal, ev: [{ t: 'dealTaken', player: player.id, deal: deal.id }] };
}

/** A contract from a map's script: `supply wood 10 2000 at TAG for 14`, `bounty TAG 1500 salt 3`, `hire TAG`. */
export function grant(state: GameState, player: number, words: readonly string[]): Deal | null {
  const rest = [...words];
  // Cuts the named option and its value out of `rest`. Both calls must come before `rest` is
  // split, so that `supply wood 10 2000 at TAG for 14` leaves just `supply wood 10 2000` to be
  // read by position.
  const option = (name: string): string | undefined => {
    const at = rest.indexOf(name);
    return at < 0 ? undefined : rest.splice(at, 2)[1];
  };
  const [tag, days] = [option('at'), option('for')];
  const [kind, ...more] = rest as [Offer['kind'], ...string[]];
  // Without a tag the contract belongs to the player's first town.
  const town = tag ? byTag(state, tag) : Holdings.list(state, player)[0];
  const owner = state.players[player];
  if (!town || !owner) return null;
  // The number is only read here and counted up at the end, so an unknown goal uses none up.
  const deal: Deal = {
    kind,
    town: town.id,
    id: state.nextDeal,
    until: state.day + (days ? Number(days) : contract.term),
  };
  if (kind === 'supply') Object.assign(deal, { res: more[0], n: Number(more[1]), pay: Number(more[2]) });
  else {
    const goal = byTag(state, more[0] ?? '');
    if (!goal) return null;
    Object.assign(deal, { obj: goal.id, ...(goal.unit && { unit: goal.unit }) });
    if (kind === 'hire') deal.each = Math.round(UNITS[goal.unit ?? '']!.cost * contract.hire);
    else Object.assign(deal, { gold: Number(more[1] ?? 0), ...(more[2] && { res: more[2], n: Number(more[3] ?? 1) }) });
    lookAt(state, player, deal);
  }
  state.nextDeal++;
  owner.deals.push(deal);
  state.ver++;
  return deal;
}

/** A hero in the town, and all the goods. */
export const canDeliver = (state: GameState, town: Town, deal: Deal): boolean =>
  deal.kind === 'supply' &&
  deal.town === town.id &&
  Holdings.visitor(state, town) !== null &&
  afford(state.players[town.owner]!.res, { [deal.res!]: deal.n });

export function finish(state: GameState, player: number, deal: Deal, reward: Resources, events: GameEvent[]): void {
  const owner = state.players[player]!;
  // Removed by identity, so the very object from the player's list has to be passed in.
  owner.deals = owner.deals.filter((one) => one !== deal);
  earn(owner.res, reward);
  state.ver++;
  events.push({ t: 'dealDone', player, deal: deal.id, res: reward });
}

export function deliver(state: GameState, town: Town, id: number): Result {
  const owner = state.players[town.owner];
  const deal = owner?.deals.find((one) => one.id === id);
  // Checked here as well, because the hero may have left or the goods been spent since the
  // contract was offered for delivery.
  if (!owner || !deal || !canDeliver(state, town, deal))
    return { ok: false, why: 'Нужен герой в городе и весь груз', ev: [] };
  const ev: GameEvent[] = [];
  pay(owner.res, { [deal.res!]: deal.n! });
  finish(state, owner.id, deal, { gold: deal.pay ?? 0 }, ev);
  return { ok: true, ev };
}

/** Pays whoever has beaten what a contract names. */
export function beaten(
  state: GameState,
  player: number,
  foe: { obj?: number; hero?: number },
  events: GameEvent[],
): void {
  // One foe can fulfil several contracts, so the loop goes on after a match, over a copy of the
  // list that `finish` replaces.
  for (const deal of [...(state.players[player]?.deals ?? [])]) {
    if (deal.kind !== 'bounty') continue;
    // The tests for undefined matter: without them a beaten hero, who has no `obj`, would match
    // each bounty that has no `obj` either.
    const isIt = (foe.obj !== undefined && deal.obj === foe.obj) || (foe.hero !== undefined && deal.hero === foe.hero);
    if (isIt)
      finish(
        state,
        player,
        deal,
        { gold: deal.gold ?? 0, ...(deal.res && { [deal.res as ResourceId]: deal.n ?? 0 }) },
        events,
      );
  }
}

/** The contract to hire the creatures of a monster, and what all of them cost. */
export function hireDeal(state: GameState, hero: Hero, monster: MapObject): { deal: Deal; price: number } | null {
  // With 20 creatures left at 150 each the price is 3000; it follows the monster's present count,
  // not the count at signing.
  const deal = state.players[hero.owner]?.deals.find((one) => one.kind === 'hire' && one.obj === monster.id);
  return deal ? { deal, price: (monster.count ?? 0) * (deal.each ?? 0) } : null;
}

/** Once a day: a contract ends with its term, its town, or whoever it was about. On its last day it still holds. */
export function sweep(state: GameState, events: GameEvent[]): void {
  for (const player of state.players) {
    player.deals = player.deals.filter((deal) => {
      // A contract until day 17 still holds on day 17 and is late on day 18.
      const isLate = state.day > deal.until;
      const isOwn = obj(state, deal.town)?.owner === player.id;
      // Supply names no foe, so it needs no living target.
      const holds = deal.kind === 'supply' || target(state, deal) !== null;
      if (!isLate && isOwn && holds) return true;
      // `late` tells a term that ran out from a lost town or a vanished target.
      events.push({ t: 'dealLost', player: player.id, kind: deal.kind, late: isLate });
      return false;
    });
  }
}
