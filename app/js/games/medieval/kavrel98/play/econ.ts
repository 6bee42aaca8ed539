/*
 * Handles everything silver buys: shop goods, healing, prostheses, a rented bed, houses and hired
 * fighters, along with the hours some of these take. Silver is an ordinary stack in the bag, so
 * paying and earning are the same bag operations as for other items. The paid actions run their
 * checks first and take the silver as the last step that can refuse, so a refusal costs nothing
 * and comes back as a value with its text. Treatment and fitting look their option up again in the
 * list function, so the price charged is worked out from the current state. Stock, rent, homes and
 * chests live in S.econ, which is made on first use; the clock is moved through pass.
 */
import { clamp } from '#lib/numbers.ts';
import type { Random } from '#lib/random.ts';
import { apart } from '../core.ts';
import { prosthesisItem, stash } from '../flesh/body.ts';
import { caps } from '../flesh/caps.ts';
import { bleed } from '../flesh/combat-record.ts';
import { bleeding } from '../flesh/wounds.ts';
import { buildingOf } from '../land/places.ts';
import { town } from '../land/town.ts';
import { captive, enemies, isSafeTown } from '../minds/ai.ts';
import type { World } from '../move/world.ts';
import { ITEMS, nameOfItem, PROS } from '../tables/items.ts';
import { FIT_HOURS, GOODS, MERC, OWN_SHARE, ROOM, SAFE, SHOPS, SIDE_PROS } from '../tables/shops.ts';
import { weaponOf } from '../tables/weapons.ts';
import type { CutState, Econ, LimbEnd, PartName, Person, Player, Stack, State } from '../types.ts';
import { forget } from './law.ts';

export { FIT_HOURS, GOODS, MERC, OWN_SHARE, PROS, ROOM, SAFE, SHOPS, SIDE_PROS, stash };

export interface Context {
  W: World;
  rnd: Random;
  /** Lets the world live while hours pass: the second half of the game brings it. */
  skip?(S: State, hours: number): number;
}
/**
 * The price is present when silver was what was missing; other refusals carry only the text.
 */
export type Refusal = { ok: false; why: string; price?: number };
type Result<Extra> = ({ ok: true } & Extra) | Refusal;
const no = (why: string, price?: number): Refusal => ({ ok: false, why, ...(price !== undefined && { price }) });
const short = (price: number) => no(`Не хватает серебра: нужно ${price}`, price);

// ── Silver ──

export const amount = (bag: readonly Stack[], id: string): number =>
  bag.reduce((all, stack) => all + (stack.id === id ? stack.n : 0), 0);

/**
 * All or nothing: the total over all stacks is checked before any is touched. With stacks of 5 and
 * 10 and n = 12, the last stack gives 10 and goes, then the first gives 2 and keeps 3. Asking for
 * 0 succeeds and changes nothing, so a price of 0 can be paid.
 */
export function drop(bag: Stack[], id: string, n: number): boolean {
  if (amount(bag, id) < n) return false;
  let left = n;
  // Walks from the end because splice shifts later stacks down; going forward, the stack after a
  // removed one would be skipped.
  for (let at = bag.length - 1; at >= 0 && left > 0; at--) {
    const stack = bag[at]!;
    if (stack.id !== id) continue;
    const taken = Math.min(left, stack.n);
    stack.n -= taken;
    left -= taken;
    if (stack.n === 0) bag.splice(at, 1);
  }
  return true;
}
export const pay = (_S: State, bag: Stack[], n: number): boolean => drop(bag, 'silver', n);
export const earn = (_S: State, bag: Stack[], n: number): void => stash(bag, 'silver', n);

/**
 * Go through this rather than S.econ, which may not exist yet. Stock starts at each good's usual
 * amount, which makes scarcity 1 at the start.
 */
export function state(S: State): Econ {
  S.econ ??= {
    stock: Object.fromEntries(Object.values(GOODS).map(([key, usual]) => [key, usual])),
    rent: null,
    homes: [],
    chests: {},
  };
  return S.econ;
}
export function setStock(S: State, key: string, value: number): void {
  // Kept to one decimal and never below 0: 3.27 is stored as 3.3, and -2 as 0.
  state(S).stock[key] = Math.max(0, Math.round(value * 10) / 10);
}

/** What the town has heard of one's hands on its carts, from 0 up. */
const grudge = ({ relations }: State): number => Math.max(0, -(relations.town ?? 0));

/** From 10 on the town does not deal with somebody, nor with who has robbed it twice. */
export function refuses(S: State): boolean {
  // Runs before the fault is read, so the test below sees the value as forget leaves it.
  forget(S);
  // Either is enough: a fault of 10, or relations with the town at -28 or lower.
  return (S.law?.fault ?? 0) >= 10 || grudge(S) >= 28;
}

// ── Shops ──

export const lotOf = (id: string): number => ITEMS[id]?.lot ?? 1;
export const baseOf = (id: string): number => ITEMS[id]?.base ?? 0;

/** What is scarce costs more. */
function scarcity(S: State, id: string): number {
  // Goods outside the table have a steady factor of 1. For the others, with a usual stock of 20:
  // 20 left gives 1, 10 left gives 1.25, none gives 1.5. From 24 up the factor stays at 0.9, so a
  // glut takes off a tenth at most.
  const goods = GOODS[id];
  if (!goods) return 1;
  const [key, usual] = goods;
  return clamp(1.5 - 0.5 * ((state(S).stock[key] ?? usual) / usual), 0.9, 1.5);
}
/** Elves sell to everybody, and what the town holds against somebody is nothing to them. */
const isOfTown = (shop: string): boolean => !SHOPS[shop]?.team && shop !== 'korni' && shop !== 'zelya';
/**
 * The price of a whole lot, not of one piece, and at least 1. With a base of 100, usual stock and
 * town relations at -15, a town shop asks 100 * 1.15 * 1.25, rounded to 144.
 */
export const price = (S: State, shop: string, id: string): number =>
  Math.max(1, Math.round(baseOf(id) * 1.15 * scarcity(S, id) * (isOfTown(shop) ? 1 + grudge(S) / 60 : 1)));
/**
 * Silver and things without a base price are turned away whatever the shop's list says; an unknown
 * shop buys nothing.
 */
export const buysKind = (shop: string, id: string): boolean => {
  const kind = ITEMS[id]?.kind;
  return kind !== undefined && id !== 'silver' && baseOf(id) > 0 && (SHOPS[shop]?.buys.includes(kind) ?? false);
};
/** Those who know a thing pay a little more for it. */
export const sellPrice = (_S: State, shop: string, id: string): number =>
  Math.max(1, Math.round(baseOf(id) * (shop === 'trader' ? 0.45 : 0.56)));

const mayTrade = (S: State, shop: string): boolean => {
  // The shop must exist, so callers check that first. A shop with a team serves that team alone
  // and ignores the town's grudge; among the rest, the grudge closes just those of the town.
  const { team } = SHOPS[shop]!;
  return team ? team === S.player.team : !refuses(S) || !isOfTown(shop);
};

export function buy(S: State, bag: Stack[], shop: string, id: string): Result<{ price: number; n: number }> {
  if (!SHOPS[shop]?.sells.includes(id)) return no('Здесь этого не продают');
  if (!mayTrade(S, shop)) return no('С вами здесь не торгуют');
  const cost = price(S, shop, id);
  // Must stay after both checks: once the silver is gone, nothing below can refuse.
  if (!pay(S, bag, cost)) return short(cost);
  const n = lotOf(id);
  stash(bag, id, n);
  return { ok: true, price: cost, n };
}

/** What a shop gives for so many: less than a lot counts for its share. */
const worth = (S: State, shop: string, id: string, n: number): number =>
  Math.max(1, Math.round((sellPrice(S, shop, id) * n) / lotOf(id)));

export function sell(S: State, bag: Stack[], shop: string, id: string): Result<{ price: number; n: number }> {
  if (!SHOPS[shop] || !buysKind(shop, id)) return no('Это здесь не берут');
  if (!mayTrade(S, shop)) return no('С вами здесь не торгуют');
  // A remainder smaller than a lot can still be sold. With a lot of 10 and 3 left, n is 3, and if
  // a full lot brings 11 the shop pays 11 * 3 / 10, rounded to 3.
  const n = Math.min(lotOf(id), bag.find((stack) => stack.id === id)?.n ?? 0);
  if (n === 0 || !drop(bag, id, n)) return no('Нечего продать');
  const got = worth(S, shop, id, n);
  earn(S, bag, got);
  return { ok: true, price: got, n };
}

/**
 * Uses the same price and worth as buy and sell, but does not ask whether the shop will deal with
 * the player; that refusal comes at the purchase or sale itself.
 */
export function offers(S: State, bag: readonly Stack[], shop: string) {
  const { sells } = SHOPS[shop]!;
  return {
    sells: sells.map((id) => ({
      id,
      price: price(S, shop, id),
      lot: lotOf(id),
      ...(GOODS[id] && { stock: GOODS[id][1] }),
    })),
    buys: bag
      .filter(({ id, n }) => n > 0 && buysKind(shop, id))
      .map(({ id, n }) => {
        // Capped by what the stack holds, so the price shown is for the pieces that can really go.
        const lot = Math.min(n, lotOf(id));
        return { id, n, price: worth(S, shop, id, lot), lot };
      }),
  };
}

/**
 * From the item in the bag to the value kept in kit.head. The names differ for the straw hat, so
 * the two cannot be used for each other.
 */
const heads: Readonly<Record<string, string>> = {
  helm: 'helm',
  kettle: 'kettle',
  coif: 'coif',
  cap: 'cap',
  strawHat: 'straw',
};
/**
 * The way back, used when headgear is taken off. It is not an exact mirror: a horned helmet
 * returns to the bag as a plain helm.
 */
const headItems: Readonly<Record<string, string>> = {
  helm: 'helm',
  horned: 'helm',
  kettle: 'kettle',
  coif: 'coif',
  cap: 'cap',
  straw: 'strawHat',
};

/** Whether a weapon leaves no arm for a shield. */
const takesBoth = (id: string | null): boolean => id !== null && id !== 'spear' && weaponOf(id).hands === 2;

/** Puts something on at once, or into an empty hand. What was worn there goes into the bag. */
export function equip(P: Player, id: string): string | undefined {
  const { fight, kit, bag } = P;
  const kind = ITEMS[id]?.kind;
  const can = caps(kit);
  // A two-handed weapon needs both hands able and no shield on the arm; takesBoth exempts the
  // spear from the shield part. Other weapons need just can.weapon.
  const isHeld = weaponOf(id).hands === 2 ? can.twoHanded && !(takesBoth(id) && fight.shield) : can.weapon;
  // In each branch drop stands last in the condition, so the item leaves the bag only when
  // everything else already allows it. Moved earlier, it would lose the item on a failed check.
  if (kind === 'weapon' && !fight.weapon && isHeld && drop(bag, id, 1)) {
    fight.weapon = id;
    return 'взято в руку';
  }
  if (
    kind === 'shield' &&
    !fight.shield &&
    !takesBoth(fight.weapon) &&
    can.hands + Number(can.twoHanded) > 0 &&
    drop(bag, id, 1)
  ) {
    fight.shield = true;
    return 'на левой руке';
  }
  if (kind === 'armor' && !kit.armor.includes(id) && drop(bag, id, 1)) {
    kit.armor = [...kit.armor, id];
    return 'надето';
  }
  if (kind === 'helm' && drop(bag, id, 1)) {
    // Headgear is swapped rather than refused: the old piece goes back to the bag. A worn value
    // missing from headItems returns nothing.
    const before = kit.head && headItems[kit.head];
    if (before) stash(bag, before, 1);
    kit.head = heads[id] ?? null;
    return 'надето';
  }
  // Reached when no branch applied, with the bag and the kit unchanged.
  return undefined;
}

// ── The healer ──

export type Treatment = 'stop' | 'stump' | 'wounds';
/**
 * An empty why means the treatment can be had now; otherwise it is the reason shown to the player,
 * and treat refuses with it.
 */
interface Option {
  id: Treatment;
  name: string;
  price: number;
  hours: number;
  why: string;
}
/**
 * A bandaged stump or eye still counts as unhealed, the same rule by which stump refuses a
 * prosthesis.
 */
const isFresh = ({ kit }: Player) =>
  [...Object.values(kit.cut), ...Object.values(kit.eyes)].some((one) => one === 'fresh' || one === 'bandaged');

/** What a healer can do now; one's own heal for half. */
export function doctor(_S: State, P: Player, who?: { team?: string | undefined }): Option[] {
  // Both sides must have a team for the discount, so a healer without one charges in full. At half
  // share the prices are 3, 9 and 6.
  const share = who?.team && who.team === P.team ? 0.5 : 1;
  const cost = (full: number) => Math.round(full * share);

  return [
    { id: 'stop', name: 'Остановить кровь', price: cost(6), hours: 0, why: bleeding(P.fight) ? '' : 'Кровь не идёт' },
    { id: 'stump', name: 'Залечить культю', price: cost(18), hours: 6, why: isFresh(P) ? '' : 'Свежих культей нет' },
    { id: 'wounds', name: 'Залечить раны', price: cost(12), hours: 4, why: P.fight.life < 99 ? '' : 'Вы целы' },
  ];
}

export function treat(
  S: State,
  P: Player,
  id: Treatment,
  ctx: Context,
  who?: { team?: string | undefined },
): Result<{ price: number; hours: number }> {
  const option = doctor(S, P, who).find((one) => one.id === id);
  if (!option) return no('Нет такого лечения');
  if (option.why) return no(option.why);
  if (!pay(S, P.bag, option.price)) return short(option.price);
  // Healing stumps also stops the blood, while healing wounds leaves any bleeding as it was.
  if (id !== 'wounds') P.fight.bleed = bleed();
  if (id === 'stop') P.fight.stable = false;
  if (id === 'stump') {
    // One payment heals every cut at once, including those already healed.
    P.kit.cut = Object.fromEntries(Object.keys(P.kit.cut).map((part) => [part, 'healed'])) as Partial<
      Record<PartName, CutState>
    >;
    // A patched eye keeps its patch, and an eye with no entry stays without one.
    for (const eye of ['l', 'r'] as const)
      if (P.kit.eyes[eye] && P.kit.eyes[eye] !== 'patch') P.kit.eyes = { ...P.kit.eyes, [eye]: 'healed' };
  }
  if (id === 'wounds') P.fight.life = 100;
  pass(S, option.hours, ctx);
  // Needed even though pass raises the version too: stopping blood takes 0 hours, and pass then
  // returns before touching it.
  S.version++;
  return { ok: true, price: option.price, hours: option.hours };
}

// ── Prostheses ──

export type FitPlace = LimbEnd | 'eye.l' | 'eye.r';
export const partOf = (place: FitPlace): 'fore' | 'shin' | 'eye' =>
  place.startsWith('eye') ? 'eye' : place.endsWith('Fore') ? 'fore' : 'shin';
const upperOf: Readonly<Record<LimbEnd, PartName>> = { lFore: 'lArm', rFore: 'rArm', lShin: 'lThigh', rShin: 'rThigh' };

/** Why a stump cannot take anything now; empty when it can, nothing when there is none. */
function stump(P: Player, place: FitPlace): string | undefined {
  const { kit } = P;
  if (place === 'eye.l' || place === 'eye.r') {
    const eye = kit.eyes[place === 'eye.l' ? 'l' : 'r'];
    return eye === undefined ? undefined : eye === 'fresh' || eye === 'bandaged' ? 'сначала к лекарю' : '';
  }
  // With the upper part gone there is nothing to fasten to, even if that cut has healed; only the
  // key's presence counts.
  if (upperOf[place] in kit.cut) return 'крепить не к чему';
  const cut = kit.cut[place];
  // A fitted limb has no cut entry, since fit removes it, so kit.pros is asked as well. Without
  // that, a worn prosthesis could not be replaced.
  if (!cut && !kit.pros[place]) return undefined;
  return cut === 'fresh' || cut === 'bandaged' ? 'сначала залечить' : '';
}
export const stumps = (P: Player): FitPlace[] =>
  (['lFore', 'rFore', 'lShin', 'rShin', 'eye.l', 'eye.r'] as const).filter((place) => stump(P, place) !== undefined);

export function sideOffer(S: State, P: Player, id: string): { price: number; master: string } | undefined {
  const rule = SIDE_PROS[P.team];
  if (!rule?.items.includes(id)) return undefined;
  const upgrades = S.village?.upgrades as Record<string, unknown> | undefined;
  const hasWorkshop = P.team === 'elf' && upgrades?.workshop !== undefined;
  // Standing below the need shuts the offer, except for elves whose village has a workshop. Guards
  // must also carry a gramota, whatever their standing.
  if (S.standing[rule.stat] < rule.need && !hasWorkshop) return undefined;
  if (P.team === 'guard' && amount(P.bag, 'gramota') === 0) return undefined;
  return { price: Math.round(baseOf(id) * (rule.share ?? 0)), master: rule.master };
}

export interface FitOption {
  id: string;
  name: string;
  gives: string;
  lacks: string;
  how: 'own' | 'side' | 'buy' | '';
  price: number;
  hours: number;
  can: boolean;
  why: string;
}
/**
 * Gives one row for each prosthesis of the fitting part, including those that cannot be had here,
 * with the reason in why. A place with no stump gives an empty list.
 */
export function fitOptions(S: State, P: Player, place: FitPlace, shop = 'sharnir'): FitOption[] {
  const why = stump(P, place);
  if (why === undefined) return [];
  return Object.entries(PROS)
    .filter(([, { part }]) => part === partOf(place))
    .map(([id, { gives, lacks }]) => {
      // Шарнир works for himself; a side's own master for his own.
      const side = shop === 'sharnir' ? undefined : sideOffer(S, P, id);
      // The order sets the source: a piece already in the bag comes first, then the side's master,
      // then the shop's shelf. An owned piece still costs its OWN_SHARE of the base price for the
      // fitting.
      const how = amount(P.bag, id) > 0 ? 'own' : side ? 'side' : SHOPS[shop]?.sells.includes(id) ? 'buy' : '';
      const cost =
        how === 'own'
          ? Math.round(baseOf(id) * OWN_SHARE)
          : how === 'side'
            ? side!.price
            : how === 'buy'
              ? price(S, shop, id)
              : 0;
      const isWorn = partOf(place) !== 'eye' && P.kit.pros[place as PartName] === PROS[id]!.kind;
      return {
        id,
        name: nameOfItem(id),
        gives,
        lacks,
        how,
        price: cost,
        hours: id === 'patch' ? 0 : FIT_HOURS,
        can: how !== '' && why === '' && !isWorn,
        why: why || (isWorn ? 'стоит' : how ? '' : 'здесь нет'),
      };
    });
}

export function fit(
  S: State,
  P: Player,
  place: FitPlace | null,
  id: string,
  how: FitOption['how'],
  ctx: Context,
  shop?: string,
): Result<{ price: number; hours: number }> {
  const option = place && fitOptions(S, P, place, shop).find((one) => one.id === id);
  if (!place || !option) return no('Сюда это не встанет');
  // The caller's how must match the one worked out now. If the player picked a piece of his own
  // and it has since left the bag, this refuses instead of quietly charging for a new one.
  if (!option.can || option.how !== how) return no(option.why || 'здесь нет');
  if (!pay(S, P.bag, option.price)) return short(option.price);
  // Cannot fail here: how is 'own' only when the bag holds at least one.
  if (how === 'own') drop(P.bag, id, 1);
  if (place === 'eye.l' || place === 'eye.r') P.kit.eyes = { ...P.kit.eyes, [place === 'eye.l' ? 'l' : 'r']: 'patch' };
  else {
    const before = P.kit.pros[place];
    // The prosthesis worn before goes back to the bag as an item.
    if (before) stash(P.bag, prosthesisItem(place, before), 1);
    // The cut entry gives way to the one in kit.pros, and wear starts again from 0.
    const { [place]: _stump, ...cut } = P.kit.cut;
    P.kit.cut = cut;
    P.kit.pros = { ...P.kit.pros, [place]: PROS[id]!.kind! };
    P.worn = { ...P.worn, [place]: 0 };
  }
  pass(S, option.hours, ctx);
  S.version++;
  return { ok: true, price: option.price, hours: option.hours };
}

// ── Time ──

export function pass(S: State, hours: number, ctx?: Context): number {
  // Zero hours leave the clock and the version alone.
  if (hours <= 0) return 0;
  const before = S.day;
  // With skip the clock is left to it; otherwise the hours are added here, so 7 hours from 22 give
  // 5 on the next day. Either way the result is the number of days S.day moved, not hours.
  if (ctx?.skip) ctx.skip(S, hours);
  else {
    S.hour += hours;
    while (S.hour >= 24) {
      S.hour -= 24;
      S.day++;
    }
  }
  S.version++;
  return S.day - before;
}

export function safe(S: State, P: Player, r = SAFE): boolean {
  const near = (pos: ArrayLike<number>) => apart(pos, P.mv.pos) <= r;
  // Those lying down and captives do not count. A person from an enemy team standing in a safe
  // town is no danger unless his hostile is 0; it is his position that is tested, not the
  // player's.
  const isDanger = (p: Person) =>
    !p.fight.down &&
    !captive(p) &&
    near(p.mv.pos) &&
    (p.fight.hostile === 0 || (enemies(p.team, P.team) && !isSafeTown(p.mv.pos)));
  return (
    !S.people.some(isDanger) &&
    !S.beasts.some(
      ({ mv, fight, brain }) =>
        !fight.down && near(mv.pos) && (brain.state === 'hunt' || brain.state === 'charge' || brain.state === 'attack'),
    )
  );
}

/**
 * Morning is at 7: from 3 it is 4 hours, from 22.5 it is 8.5. At exactly 7 the answer is a full
 * 24, so a sleep is never of zero length.
 */
export const untilMorning = ({ hour }: Pick<State, 'hour'>): number => (hour < 7 ? 7 - hour : 31 - hour);

/** Which beds one may lie in. */
export function bedOf(S: State, P: Player, bed: { id: string; building: string }): string {
  const { rent, homes } = state(S);
  const { building } = bed;
  // An empty string means the bed is free to use. A bought house is asked first, so it overrides
  // the rules on rent, team and strangers below.
  if (homes.includes(building)) return '';
  if (building === 'koleso') {
    // Time as a fraction of days, the form rent.until is kept in: noon of day 3 is 3.5. A rent
    // ending at exactly this moment is already over.
    const now = S.day + S.hour / 24;
    return rent && rent.bed === bed.id && rent.until > now
      ? ''
      : rent && rent.until > now
        ? 'Ваша постель рядом'
        : 'Постель снимают у Полины, хозяйки. Ночью её будят за плечо';
  }
  const own: Readonly<Record<string, Player['team']>> = {
    barracks: 'guard',
    infirmary: 'guard',
    stable: 'guard',
    outpost: 'guard',
    'fort-barracks': 'villain',
    'fort-healer': 'villain',
  };
  const isElfHouse = buildingOf(building)?.kind === 'root' || buildingOf(building)?.kind === 'tree';
  // A building with a team is settled by that team alone; the list of free huts is reached only by
  // buildings without one.
  const team = isElfHouse ? 'elf' : own[building];
  if (team) return team === P.team ? '' : 'Постель ещё тёплая, и не от вас';
  const free = ['hunter', 'charcoal', 'hermit', 'lake-hut', 'shepherd', 'camp-hut'];
  return free.includes(building) ? '' : 'Постель чужая, хозяин тяжелее вас';
}

export function sleep(
  S: State,
  P: Player,
  bed: { id: string; building: string },
  ctx: Context,
): Result<{ hours: number }> {
  const why = bedOf(S, P, bed);
  if (why) return no(why);
  if (!safe(S, P)) return no('Рядом враги, уснуть нельзя');
  if (bleeding(P.fight)) return no('Сначала остановите кровь');
  const hours = untilMorning(S);
  pass(S, hours, ctx);
  // Restored after the hours have passed, so whatever skip does to life or stamina in the night is
  // overwritten.
  P.fight.life = 100;
  P.mv.stamina = 100;
  P.mv.tired = false;
  return { ok: true, hours: Math.round(hours) };
}

export function rent(
  S: State,
  bag: Stack[],
  beds: readonly { id: string; building: string }[],
): Result<{ price: number; bed: string }> {
  const econ = state(S);
  if (refuses(S)) return no('Хозяин не пускает врагов города');
  if (econ.rent && econ.rent.until > S.day + S.hour / 24) return no('Комната уже снята');
  const bed = beds.find(({ building }) => building === 'koleso');
  if (!bed) return no('Свободных комнат нет');
  if (!pay(S, bag, ROOM)) return short(ROOM);
  // Lasts until noon of the next day, whatever the hour of payment: a room taken on day 5 is held
  // until 6.5.
  econ.rent = { bed: bed.id, until: S.day + 1 + 12 / 24 };
  return { ok: true, price: ROOM, bed: bed.id };
}

export function buyHome(S: State, bag: Stack[], id: string): Result<{ price: number; name: string }> {
  const building = buildingOf(id);
  const econ = state(S);
  // A missing price and a price of 0 both mean the house is not for sale.
  if (!building?.price) return no('Этот дом не продаётся');
  if (econ.homes.includes(id)) return no('Дом уже ваш');
  if (refuses(S)) return no('Город не продаёт дом врагу');
  if (!pay(S, bag, building.price)) return short(building.price);
  econ.homes.push(id);
  // Keeps a chest that already exists under this id, with its contents.
  econ.chests[id] ??= [];
  return { ok: true, price: building.price, name: building.name };
}

// ── Those who fight for pay ──

export const mercs = (S: State): Person[] =>
  S.people.filter(({ merc, squad }) => merc && !merc.left && squad === 'player');
/**
 * Each fighter still in service adds 8, so with two of them the next costs MERC.hire + 16. One who
 * left lowers it again.
 */
export const hirePrice = (S: State): number => MERC.hire + 8 * mercs(S).length;

export function hire(S: State, bag: Stack[]): Result<{ price: number }> {
  if (refuses(S)) return no('В «Колесе» с вами не говорят');
  if (mercs(S).length >= MERC.most) return no(`Больше ${MERC.most} наёмников не нанять`);
  const cost = hirePrice(S);
  // Only the silver changes hands here. S.people is not touched, so the count behind the limit and
  // the price stays as it was after this call.
  return pay(S, bag, cost) ? { ok: true, price: cost } : short(cost);
}

export type Wage = { kind: 'paid'; who: Person; price: number } | { kind: 'left'; who: Person };
/**
 * Settles all days owed, not just one, so it may run after a long skip, and a second call on the
 * same day charges nothing more. When silver is short, those earlier in S.people are paid first.
 */
export function daily(S: State, bag: Stack[]): Wage[] {
  const events: Wage[] = [];
  for (const who of mercs(S)) {
    const merc = who.merc!;
    // The last day paid for. At the first settling it starts from the day of hiring, or from today
    // if that is unknown, in which case nothing is owed yet.
    merc.paid ??= merc.since ?? S.day;
    // With paid at 3, today 6 and silver for two days, this gives two 'paid' events and then one
    // 'left'. Setting left ends the loop, and mercs no longer counts him.
    while (merc.paid < S.day && !merc.left) {
      if (pay(S, bag, MERC.day)) {
        merc.paid++;
        events.push({ kind: 'paid', who, price: MERC.day });
      } else {
        merc.left = true;
        events.push({ kind: 'left', who });
      }
    }
  }
  return events;
}

export const bedsOf = (W: World) => town(W.terrain).beds;
