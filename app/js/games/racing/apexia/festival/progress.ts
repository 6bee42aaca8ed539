/*
 * Keeps what a player gains and spends in `game.profile`: experience, credits, cars, parts,
 * clothes, boards and tickets. Experience is the centre of it. Boards feed it, and each level it
 * reaches pays credits and may hand out a car or an item. What costs money follows one pattern:
 * work out the price, refuse before anything changes, then take the credits and alter the profile.
 * The jumps at the end share one helper that clears what belonged to the place left behind.
 */
import { BY_ID, CARS, priceFactor, UPGRADES } from '../cars/catalogue.ts';
import { spec, summary } from '../cars/specs.ts';
import { type Point, wrap } from '../core/math.ts';
import type { Game } from '../drive/game.ts';
import { type CarEntry, entryOf, type Profile } from '../drive/profile.ts';
import { MOST_LEVEL, rewardOf, xpFor } from './growth.ts';
import { hasPerk } from './perks.ts';
import type { EventDef, Outfit } from './records.ts';
import { BARNS, BOARDS } from './stunts.ts';
import { earned, GIFT_EVERY, giftFor, ITEMS, mayWear } from './wear.ts';

// ── Experience ──

export function addXp(game: Game, amount: number): void {
  // `profile.xp` holds only what was gathered since the last level, so each turn of the loop takes
  // off the cost of the level just left. One large amount can climb several levels, and each pays
  // its own reward. At `MOST_LEVEL` the loop stops, and experience merely adds up.
  const { profile } = game;
  profile.xp += Math.round(amount);
  while (profile.level < MOST_LEVEL && profile.xp >= xpFor(profile.level)) {
    profile.xp -= xpFor(profile.level);
    profile.level++;
    const { level } = profile;
    const { cr, car } = rewardOf(level);
    profile.credits += cr;
    let given: string | null = null;
    // The level is noted in `gifts` even when the car is already owned, so selling that car later
    // does not bring the gift back.
    if (car && !profile.gifts.includes(level)) {
      profile.gifts.push(level);
      if (!owns(profile, car)) {
        giveCar(game, car);
        given = car;
      }
    }
    if (level % GIFT_EVERY === 0) {
      // The number handed over depends on both the level and the size of the wardrobe. When
      // `giftFor` finds nothing, nothing is added or announced.
      const item = giftFor(profile, (level * 7919) ^ profile.wardrobe.length);
      if (item) {
        profile.wardrobe.push(item.id);
        game.emit({ t: 'item', id: item.id, why: 'level', level });
      }
    }
    game.emit({ t: 'levelup', level, cr, car: given });
  }
}
/**
 * A lent car does not count as owned, so the same model can still be bought or received as a gift.
 */
const owns = ({ cars }: Profile, id: string) => cars.some((car) => car.id === id && !car.lent);

/** Whoever has driven a long way before there were gifts gets them now. */
export function lateGifts(game: Game): string[] {
  // Here `gift` is the level at which a car is due, and it goes into the same list that `addXp`
  // uses, so neither hands it out twice. The cars arrive silently, and their ids are returned for
  // the caller to announce together.
  const { profile } = game;
  const given: string[] = [];
  for (const { id, gift } of CARS) {
    if (!gift || gift > profile.level || profile.gifts.includes(gift)) continue;
    profile.gifts.push(gift);
    if (owns(profile, id)) continue;
    giveCar(game, id, true);
    given.push(id);
  }
  return given;
}

// ── The garage ──

export function giveCar(game: Game, id: string, isSilent = false): number {
  const { profile } = game;
  // The number is taken and moved on in one step, so two cars of the same model remain distinct.
  // Cars from 1992 on start with metallic paint. An id outside the catalogue throws here.
  const entry: CarEntry = { ...entryOf(id, profile.nextUid++), metal: BY_ID[id]!.year >= 1992 };
  profile.cars.push(entry);
  if (!isSilent) game.emit({ t: 'gift', id });
  return entry.uid;
}

/**
 * Factors on the value of a car: a legend costs 2.2 times as much as a common car with the same
 * index.
 */
const rarities = { common: 1, rare: 1.25, epic: 1.6, legend: 2.2 } as const;
/** As good as it drives, and as rare as it is; what was built in counts half. */
export function carValue({ id, up }: Pick<CarEntry, 'id' | 'up'>): number {
  // The index counts by its power of 3.2, so value climbs steeply. A rare car with index 500 and
  // no parts gives 70 × 172.5 × 1.25, about 15091, which is rounded to 15100.
  const { pi } = summary(spec(id));
  const parts = Object.entries(up).reduce((sum, [part, level]) => sum + listPrice(id, part, level) / 2, 0);
  return Math.round((70 * (pi / 100) ** 3.2 * rarities[BY_ID[id]!.rarity] + parts) / 50) * 50;
}
/**
 * Level 1 is the first entry in `prices`, and level 0 means no part and costs nothing. The index
 * is that of the bare car, so parts already fitted do not make the next one dearer.
 */
const listPrice = (id: string, part: string, level: number): number =>
  level ? Math.round((UPGRADES[part]!.prices[level - 1]! * priceFactor(summary(spec(id)).pi)) / 50) * 50 : 0;
/**
 * The discount stays out of `listPrice`, so buying with coupons does not lower what the car is
 * later worth.
 */
export const partPrice = (profile: Profile, { id }: Pick<CarEntry, 'id'>, part: string, level: number): number =>
  Math.round(listPrice(id, part, level) * (hasPerk(profile, 'coupons') ? 0.85 : 1));

export function buyCar(game: Game, id: string): boolean {
  const { profile } = game;
  // Priced without any parts, since a new car comes bare.
  const price = carValue({ id, up: {} });
  if (profile.credits < price || owns(profile, id)) return false;
  profile.credits -= price;
  giveCar(game, id, true);
  game.save();
  return true;
}

/**
 * A car worth 15100 brings 9060, or 10570 with `charm`.
 */
export const salePrice = (profile: Profile, entry: CarEntry): number =>
  Math.round(carValue(entry) * (hasPerk(profile, 'charm') ? 0.7 : 0.6));
export function sellCar(game: Game, uid: number): number | false {
  const { profile } = game;
  const at = profile.cars.findIndex((car) => car.uid === uid);
  const entry = profile.cars[at];
  // An unknown number gives index -1 and so no entry. A lent car, the one being driven and the
  // last one owned cannot be sold, so the player is never left without a car of his own.
  if (!entry || entry.lent || uid === game.entry.uid || profile.cars.filter(({ lent }) => !lent).length < 2)
    return false;
  const paid = salePrice(profile, entry);
  profile.credits += paid;
  profile.cars.splice(at, 1);
  game.save();
  return paid;
}

/**
 * Sets a part to a level, up or down. The full list price of the new level is due, whatever was
 * fitted before, and going back to 0 is free. Asking for the level already fitted succeeds without
 * payment.
 */
export function buyPart(game: Game, uid: number, part: string, level: number): boolean {
  const { profile } = game;
  const entry = profile.cars.find((car) => car.uid === uid);
  if (!entry || !UPGRADES[part] || level < 0 || level > UPGRADES[part].prices.length) return false;
  if ((entry.up[part] ?? 0) === level) return true;
  const price = partPrice(profile, entry, part, level);
  if (profile.credits < price) return false;
  profile.credits -= price;
  // A fresh object replaces the old one, so whoever still holds the earlier `up` does not see it
  // change. Level 0 removes the key, because a missing part is read as 0.
  entry.up = { ...entry.up, [part]: level };
  if (!level) delete entry.up[part];
  // Only the car being driven has live figures to work out again.
  if (uid === game.entry.uid) game.refreshSpec();
  game.save();
  return true;
}

export function paintCar(game: Game, uid: number, c1: string, c2 = c1, livery = 'none', metal = false): void {
  // A new coat also washes the car. With one colour given, the second is the same, and an empty
  // livery becomes `none`.
  const entry = game.profile.cars.find((car) => car.uid === uid);
  if (!entry) return;
  Object.assign(entry, { c1, c2, livery: livery || 'none', metal, dirt: 0 });
  game.repaint();
  game.save();
}

/** What it costs to have never had an accident. */
export const repairCost = (game: Game): number => {
  const dmg = game.damageOf(game.entry);
  if (!dmg?.damaged) return 0;
  // A base of 60 plus up to a tenth of the car's value for each whole point of severity. A car
  // worth 15100 at severity 0.4 costs 664, rounded to 660; with `uncle` it is 330.
  const full = 60 + carValue(game.entry) * 0.1 * dmg.severity();
  return Math.round((full * (hasPerk(game.profile, 'uncle') ? 0.5 : 1)) / 10) * 10;
};
export function repair(game: Game): boolean {
  // The cost must be read before the repair, since a mended car costs 0. The result says whether
  // there was anything to pay for.
  const cost = repairCost(game);
  const { profile } = game;
  // Whoever has less than that pays what he has: nobody stays by the road.
  profile.credits -= Math.min(cost, profile.credits);
  game.damageOf(game.entry)?.repair();
  game.save();
  return cost > 0;
}

// ── Clothes ──

export function wearFit(game: Game, fit: Outfit): boolean {
  const { profile } = game;
  if (!mayWear(fit, profile)) return false;
  // The outfit is copied deeply, so changes to the caller's object afterwards do not reach the
  // profile.
  profile.driver = { ...profile.driver, fit: structuredClone(fit) };
  game.save();
  return true;
}
export function checkWear(game: Game): void {
  const { profile } = game;
  // Only items without a price are earned this way. Looking in the wardrobe first makes it
  // harmless to call this again and again.
  for (const { id, price, reward } of ITEMS)
    if (price === null && !profile.wardrobe.includes(id) && earned(reward, profile)) {
      profile.wardrobe.push(id);
      game.emit({ t: 'item', id, why: 'reward' });
    }
}

// ── Boards ──

export function collectBoard(game: Game, id: string): void {
  const { profile } = game;
  // A board counts once; without this, driving through it again would pay again.
  if (profile.boards.includes(id)) return;
  const isTravel = id.startsWith('ft');
  // Added before the event is built, so that `count` already includes this board.
  profile.boards.push(id);
  const xp = isTravel ? 500 : 1000;
  const ofKind = (one: string) => one.startsWith('ft') === isTravel;
  game.emit({
    t: 'board',
    id,
    kind: isTravel ? 'ft' : 'xp',
    xp,
    count: profile.boards.filter(ofKind).length,
    total: BOARDS.filter((board) => ofKind(board.id)).length,
  });
  // Experience comes last, so news of the board goes out ahead of any level it brings.
  addXp(game, xp);
}

// ── Travelling ──

export const fastTravelCost = (game: Pick<Game, 'profile' | 'world'>, outId: string): number =>
  outId === game.world.map.HUB.id ? 0 : ticketPrice(game);
/** Each board with tickets makes the next one cheaper. */
export function ticketPrice({ profile }: Pick<Game, 'profile'>): number {
  // With three of ten such boards the price is 5000 × 0.7 = 3500, or 1750 for a `tourist`. With
  // all of them it is 0. Boards are counted by `kind` and the player's by the prefix `ft`, so the
  // two must agree.
  const all = BOARDS.filter(({ kind }) => kind === 'ft').length;
  const have = profile.boards.filter((id) => id.startsWith('ft')).length;
  const cost = Math.round((5000 * (1 - have / all)) / 100) * 100;
  return hasPerk(profile, 'tourist') ? Math.round(cost / 2) : cost;
}

/**
 * Takes the money and counts the ride, or changes nothing at all during a race or with too few
 * credits. Callers ask it last, so a ride refused for another reason costs nothing.
 */
function payTicket({ profile, race }: Game, cost: number): boolean {
  if (race || profile.credits < cost) return false;
  profile.credits -= cost;
  profile.ftCount++;
  return true;
}
export function fastTravel(game: Game, outId: string): boolean {
  const { profile, world } = game;
  const out = world.map.OUTPOSTS.find(({ id }) => id === outId);
  const cost = fastTravelCost(game, outId);
  // The outpost must exist and be among the player's own before payment is tried. A free ride to
  // the hub still counts in `ftCount`.
  if (!out || !profile.outposts.includes(outId) || !payTicket(game, cost)) return false;
  moved(game, () => game.travel(out.x, out.z, out.yaw));
  game.emit({ t: 'fasttravel', id: outId, cost });
  return true;
}
/** The same bus stops at each event that one has driven once. */
export function rideTo(game: Game, { id, via }: Pick<EventDef, 'id' | 'via'>): boolean {
  const cost = ticketPrice(game);
  if (!game.profile.results[id] || !payTicket(game, cost)) return false;
  // He arrives at the start, facing the second point of the course. A yaw of 0 looks towards
  // negative z: from (0, 0) to (10, 0) the result is a quarter turn.
  const [[x, z], [ax, az]] = via as [Point, Point];
  moved(game, () => game.travel(x, z, Math.atan2(ax - x, z - az)));
  game.emit({ t: 'fasttravel', id, cost });
  return true;
}
/**
 * The jump comes first, then traffic, `snaps` and `chain` are emptied, so nothing gathered at the
 * old place carries on at the new one.
 */
function moved(game: Game, go: () => void): void {
  go();
  game.traffic.clear();
  game.snaps = [];
  game.chain = null;
}

/**
 * With `exact` the car is put on the very point with its own `yaw`; otherwise it goes to the
 * nearest suitable road and turns towards `aim`, if there is one.
 */
export interface Spot {
  name: string;
  group: string;
  x: number;
  z: number;
  yaw?: number;
  exact?: boolean;
  aim?: readonly [number, number];
}
export function teleportSpots({ world, events }: Pick<Game, 'world' | 'events'>): Spot[] {
  return [
    ...world.map.OUTPOSTS.map(({ name, x, z, yaw }): Spot => ({ group: 'Аванпосты', name, x, z, yaw, exact: true })),
    ...world.landmarks
      .filter(({ name }) => name)
      .map(({ name, x, z }): Spot => ({ group: 'Достопримечательности', name, x, z })),
    ...events
      .filter(({ id }) => id !== 'prologue')
      .map(({ name, via }): Spot => ({ group: 'События', name, x: via[0]![0], z: via[0]![1], aim: via[1]! })),
    ...world.barns.map(({ car, door }): Spot => {
      const { make, model } = BY_ID[car]!;
      return { group: 'Сараи', name: `Сарай: ${make} ${model}`, x: door[0], z: door[1] };
    }),
  ];
}
/**
 * Costs nothing, but is refused during a race or when no road is found, and then the car stays
 * where it was.
 */
export function teleport(game: Game, spot: Spot | null | undefined): boolean {
  if (!spot || game.race) return false;
  const { world, veh } = game;
  if (spot.exact) moved(game, () => veh.place(spot.x, spot.z, spot.yaw ?? 0, world));
  else {
    const road = world.nearestRoad(spot.x, spot.z, 400, (edge) => !edge.bridge && !edge.outer);
    if (!road) return false;
    const [ax, az] = spot.aim ?? [spot.x, spot.z];
    // Positive when the aim lies ahead along the road's own direction, negative when it lies
    // behind and the car must be turned round.
    const ahead = (ax - road.x) * road.tx + (az - road.z) * road.tz;
    // Without an aim the spot itself serves as one. Closer than a metre to the road it gives no
    // clear direction, so the road's own is kept.
    const isBack = ahead < 0 && (spot.aim !== undefined || Math.hypot(ax - road.x, az - road.z) >= 1);
    const yaw = Math.atan2(road.tx, -road.tz);
    moved(game, () => veh.place(road.x, road.z, isBack ? wrap(yaw + Math.PI) : yaw, world));
  }
  game.emit({ t: 'teleport', name: spot.name });
  return true;
}

/** People on the radio, and roughly where they mean. */
export const rumors = ({ profile }: Pick<Game, 'profile'>) =>
  BARNS.filter(({ id }) => !profile.barns.includes(id)).map(({ id, door: [x, z], rumour }, at) => {
    // The circle's centre is moved from the door by 0.55 of its radius, 143 m of 260, so the door
    // is always inside it. The direction depends on the place in the filtered list, so finding one
    // barn can shift the circles of those after it.
    const reach = hasPerk(profile, 'gossip') ? 130 : 260;
    // Never in the middle of the circle.
    return { id, rumour, r: reach, x: x + Math.cos(at * 2.4) * reach * 0.55, z: z + Math.sin(at * 2.4) * reach * 0.55 };
  });
