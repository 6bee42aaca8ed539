/*
 * Plays whole turns for computer-led players by calling methods on the shared World, which holds
 * the game state; nothing is remembered here between calls. A turn manages the towns, walks the
 * heroes one after another, then manages the towns again. Each hero repeatedly scores the places
 * he can reach, walks to the best one and chooses afresh, because a walk may have changed the map,
 * his army or the game's outcome. Army power is the common measure: it decides who is chief, which
 * fights are accepted and how many troops stay behind walls. Other exports estimate town defence,
 * list threats to a player and run a full game without human input.
 */
import { speck } from '#lib/noise.ts';
import { ARTIFACTS } from '../tables/artifacts.ts';
import { ARMY_SLOTS, ARTIFACT_SLOTS, BOAT_COST, HERO_COST, RES_ORDER, SPELLBOOK_COST } from '../tables/constants.ts';
import { FACTIONS } from '../tables/factions.ts';
import { HERO_PROFILE_LIST } from '../tables/heroes.ts';
import { UNITS } from '../tables/units.ts';
import { findGuardMonsterAtOrAdjacent, findPath, Reach } from './path.ts';
import { isSpent, puzzleShare } from './places.ts';
import {
  addStackToArmy,
  affordable,
  armyTotalPower,
  canPay,
  emptyArmy,
  heroPower,
  inBounds,
  moveStacks,
  townMageGuildLevel,
  unitPower,
} from './rules.ts';
import type { Army, Hero, MapObject, Player, ResourceKey, Town } from './types.ts';
import type { World } from './world.ts';

/**
 * Position of each hero profile in the list, used as a stable number for the draw in sleepsToday.
 */
const placeInList = new Map(HERO_PROFILE_LIST.map(({ id }, index) => [id, index]));

export interface Target {
  action: 'go' | 'dig';
  x: number;
  y: number;
  choice?: unknown;
  /** All ways from where the hero stood when he chose. */
  reach?: Reach;
}

// ── Towns ──

export function mergeGarrisonIntoHero(
  world: World,
  town: Town | null | undefined,
  hero: Hero | null | undefined,
): void {
  // Missing arguments and a town of another owner are quietly ignored, so callers need not check
  // first.
  if (!town || !hero || town.owner !== hero.owner) return;
  moveStacks(town.garrison, hero.army);
  world.recalcHeroMaxMove(hero);
}

/**
 * Garrison and friendly guest are not added up: the stronger of the two counts. A castle then adds
 * a quarter and a flat 150, so a garrison of 1000 behind a castle counts as 1400.
 */
export function estimateTownDefensePower(world: World, town: Town): number {
  const guest = world.getHeroAt(town.x, town.y);
  const garrison = armyTotalPower(town.garrison);
  const power = guest && guest.owner === town.owner ? Math.max(garrison, armyTotalPower(guest.army)) : garrison;
  return town.buildings.castle ? Math.round(power * 1.25) + 150 : power;
}

/** What is built first. Numbers are the order; whoever cannot pay for the first one saves up or takes the next. */
const wishes: readonly (readonly [id: string, wish: number])[] = [
  ['dwell_1', 100],
  ['dwell_2', 95],
  ['castle', 92],
  ['dwell_3', 90],
  ['tavern', 50],
  ['special', 62],
  ['well', 70],
  ['dwell_4', 85],
  ['mage_guild_1', 45],
  ['dwell_5', 80],
  ['dwell_6', 78],
  ['mage_guild_2', 25],
  ['mage_guild_3', 20],
  ['mage_guild_4', 15],
];
/**
 * Buildings without an entry here get worth 0 in buildBest and are not chosen there; the shipyard,
 * for one, is built by seekBoat instead.
 */
const wishOf = new Map(wishes);

function buildBest(world: World, town: Town, player: Player): void {
  if (town.hasBuilt) return;
  const special = FACTIONS[town.faction]!.specialBuilding;
  // The special building has a different id in each faction, so it is looked up under the shared
  // key 'special' and gets 62.
  const worth = (id: string) => wishOf.get(id === special ? 'special' : id) ?? 0;
  const open = world
    .buildingsOf(town)
    .filter(
      ({ id, needs }) => !town.buildings[id] && worth(id) > 0 && (needs ?? []).every((need) => town.buildings[need]),
    )
    .sort((one, other) => worth(other.id) - worth(one.id));
  // The list is sorted by falling worth, so the first payable entry is the best one the player can
  // have now.
  const choice = open.find(({ cost }) => canPay(player.resources, cost));
  if (choice) world.build(town.id, choice.id);
}

/** The weakest company steps back into the garrison when somebody better waits behind it. */
function makeRoom(army: Army, power: number, spare: Army): boolean {
  // A free slot is enough. Otherwise the newcomers must be at least as strong as the weakest
  // company, and that company must fit into the spare army. When army and spare are the same
  // garrison there is nowhere to step back to, and the weakest company is dropped.
  if (army.some((slot) => !slot || slot.count <= 0)) return true;
  let weakest = 0;
  army.forEach((slot, index) => {
    if (armyTotalPower([slot]) < armyTotalPower([army[weakest]!])) weakest = index;
  });
  const slot = army[weakest]!;
  if (armyTotalPower([slot]) > power || (spare !== army && !addStackToArmy(spare, slot.unit, slot.count))) return false;
  army[weakest] = null;
  return true;
}

function recruitAll(world: World, town: Town, player: Player): void {
  const guest = world.getHeroAt(town.x, town.y);
  const army = guest?.owner === town.owner ? guest.army : town.garrison;
  // Going from tier 6 down gives the highest tiers first claim on the player's resources; lower
  // tiers get what is left.
  for (let tier = 6; tier >= 1; tier--) {
    const dwelling = FACTIONS[town.faction]!.dwellings[`dwell_${tier}`]!;
    const unit = UNITS[dwelling.unit]!;
    const many = affordable(player.resources, unit.cost, town.available[tier] ?? 0);
    if (many <= 0) continue;
    // A unit already present can join its own stack, so no slot has to be cleared for it.
    const hasSame = army.some((slot) => slot && slot.count > 0 && slot.unit === unit.id);
    if (hasSame || makeRoom(army, many * unitPower(unit.id), town.garrison)) world.recruit(town.id, tier, many);
  }
}

function hireHelp(world: World, town: Town, player: Player): void {
  const heroes = world.getPlayerHeroes(player.id).length;
  // One town on day 1 wants 1 + 1 = 2 heroes; three towns on day 5 want 1 + 2 + 1 = 4, which is
  // also the cap.
  const wanted = Math.min(4, 1 + Math.ceil(world.getPlayerTowns(player.id).length / 2) + (world.totalDays > 3 ? 1 : 0));
  // A player without heroes may spend his last gold on one; otherwise 1500 must remain after the
  // price.
  const spare = heroes === 0 ? 0 : 1500;
  if (heroes >= wanted || player.resources.gold < HERO_COST + spare || player.tavernHeroes.length === 0) return;
  if (!town.buildings.tavern) world.build(town.id, 'tavern');
  world.hireHero(player.id, 0, town.id);
}

/** Whom everybody else brings his troops to. */
const chiefOf = (world: World, playerId: string): Hero | undefined => {
  // The comparison is strict, so of two equally strong heroes the earlier one in world.heroes
  // stays chief. The answer is worked out anew on each call and can change as armies grow or
  // shrink.
  let chief: Hero | undefined;
  for (const hero of world.heroes)
    if (hero.owner === playerId && (!chief || heroPower(hero) > heroPower(chief))) chief = hero;
  return chief;
};

/**
 * Counted in days: from day 36 on, leadsTroops is true for every hero.
 */
const manyArmies = 35;

/** At first all troops follow the chief. In a long war every town sends out an army of its own. */
const leadsTroops = (world: World, hero: Hero): boolean =>
  world.totalDays > manyArmies || chiefOf(world, hero.owner) === hero;

export function manageAITowns(world: World, player: Player): void {
  const chief = chiefOf(world, player.id);
  const towns = world.getPlayerTowns(player.id);
  // Hiring and building run through all towns before any recruiting starts, so soldiers are paid
  // from what those two leave over.
  for (const town of towns) {
    hireHelp(world, town, player);
    buildBest(world, town, player);
  }
  // Where the chief stands, money becomes soldiers first.
  const first = towns.toSorted((one, other) => Number(isAt(chief, other)) - Number(isAt(chief, one)));
  for (const town of first) {
    // Recruiting comes before gather, so fresh soldiers who ended up in the garrison can leave
    // with the hero at once.
    recruitAll(world, town, player);
    const guest = world.getHeroAt(town.x, town.y);
    if (guest?.owner !== player.id) continue;
    if (leadsTroops(world, guest)) gather(world, town, guest);
    // The book is for the chief alone, and just when gold exceeds three times its price, so that
    // it does not eat up the money for troops.
    if (
      townMageGuildLevel(town) > 0 &&
      !guest.hasSpellbook &&
      guest === chief &&
      player.resources.gold > SPELLBOOK_COST * 3
    )
      world.buySpellbookInTown(town.id, guest.id);
  }
  if (chief) seekBoat(world, chief, towns, player);
}

/** When no foreign town can be reached any more, the chief's own shore gets a shipyard, and that a boat. */
function seekBoat(world: World, chief: Hero, towns: readonly Town[], { resources }: Player): void {
  // Runs on even days only, which also spares the path search on the others.
  if (chief.inBoat || world.totalDays % 2 !== 0 || !towns.some(({ coastal }) => coastal)) return;
  const reach = new Reach(world, chief);
  const isNear = ({ x, y }: Town) => isAt(chief, { x, y }) || Number.isFinite(reach.costTo(x, y));
  // Ownerless towns count as foreign here too. A single one within reach by the chief's present
  // means is reason enough to stay ashore.
  if (world.towns.some((town) => town.owner !== chief.owner && isNear(town))) return;
  const port = towns.find((town) => town.coastal && isNear(town));
  // One call either builds the shipyard or buys the boat, so the boat has to wait for a later
  // call.
  if (port && !port.buildings.shipyard) world.build(port.id, 'shipyard');
  else if (port && canPay(resources, BOAT_COST)) world.buyBoat(port.id);
}

const isAt = (hero: Hero | undefined, { x, y }: { x: number; y: number }) => hero?.x === x && hero.y === y;

/** What a castle keeps for itself; villages keep nobody. In a long war everybody must go out in the end. */
function reserveOf({ totalDays }: World, { buildings }: Town): number {
  // Grows to 2500 on day 50 and then falls by 60 a day: 1520 on day 1, 1900 on day 60, nothing
  // from day 92 on.
  return buildings.castle ? Math.max(0, 1500 + 20 * Math.min(50, totalDays) - 60 * Math.max(0, totalDays - 50)) : 0;
}

/** The chief takes the best companies of both armies, and leaves enough behind to hold the walls. */
function gather(world: World, town: Town, hero: Hero): void {
  // A garrison at or below its reserve is left alone, so a hero passing through a weakly held
  // castle changes nothing.
  if (armyTotalPower(town.garrison) <= reserveOf(world, town)) return;
  if (!town.buildings.castle) mergeGarrisonIntoHero(world, town, hero);
  // Equal units of both armies are counted together, so that they take one slot and are ranked by
  // their joint power.
  const pool = new Map<string, number>();
  for (const slot of [...hero.army, ...town.garrison])
    if (slot && slot.count > 0) pool.set(slot.unit, (pool.get(slot.unit) ?? 0) + slot.count);
  const companies = [...pool]
    .map(([unit, count]) => ({ unit, count }))
    .sort((one, other) => armyTotalPower([other]) - armyTotalPower([one]));
  const [best, rest] = [companies.slice(0, ARMY_SLOTS), companies.slice(ARMY_SLOTS, 2 * ARMY_SLOTS)];
  // What the leftover companies fall short of the reserve. The loop below makes it up from the
  // hero's companies, weakest first, taking at most half of each. With 900 missing and 30 units of
  // power 40, 15 stay behind; the 300 still missing are asked of the next stronger company.
  let missing = reserveOf(world, town) - armyTotalPower(rest);
  for (const company of best.toReversed()) {
    if (missing <= 0 || rest.length >= ARMY_SLOTS) break;
    const each = unitPower(company.unit);
    const count = Math.min(Math.floor(company.count / 2), Math.ceil(missing / each));
    if (count <= 0) continue;
    // The company objects are shared with the hero's list, so this reduces what he takes along.
    // Without it the units pushed to rest would exist twice.
    company.count -= count;
    missing -= count * each;
    rest.push({ unit: company.unit, count });
  }
  hero.army = emptyArmy().map((_, index) => best[index] ?? null);
  town.garrison = emptyArmy().map((_, index) => rest[index] ?? null);
  world.recalcHeroMaxMove(hero);
}

// ── Heroes ──

/** The first mine of a kind is worth most: without wood and stone all the gold builds nothing. */
function mineWorth(world: World, playerId: string, res: ResourceKey): number {
  // The base is divided by one more than the mines of that kind already owned: wood is worth 6000
  // for the first, 3000 for the second, 2000 for the third.
  const own = world.mines.filter((mine) => mine.owner === playerId && mine.res === res).length;
  const base = res === 'gold' ? 4500 : res === 'wood' || res === 'stone' ? 6000 : 3000;
  return base / (1 + own);
}

/** What a place is worth to a hero who could have it for nothing. */
function objectWorth(world: World, hero: Hero, object: MapObject): number {
  const { resources, obelisks } = world.getPlayer(hero.owner)!;
  switch (object.type) {
    case 'pile':
      // Gold counts at its amount. Any other pile is worth 500, or 1000 while the player has fewer
      // than 10 of that resource.
      return object.res === 'gold' ? object.amount! : 500 + (resources[object.res!] < 10 ? 500 : 0);
    case 'flotsam':
    case 'chest':
      return 1300;
    case 'artifact':
      return 1600;
    case 'wreck':
      return 1200;
    case 'demon_cave':
      return armyTotalPower(hero.army) > 900 ? 1500 : 0;
    case 'obelisk':
      return obelisks.includes(object.id) ? 0 : 900;
    case 'lighthouse':
      return object.owner === hero.owner ? 0 : 400;
    case 'mill':
    case 'camp':
      return isSpent(world, object) ? 0 : 900;
    case 'stone':
      return hero.visited.includes(object.id) ? 0 : 700;
    case 'temple':
      return hero.tempMorale > 0 ? 0 : 60;
    default:
      return 0;
  }
}

interface Wish extends Target {
  /**
   * Holds the score after distance and losses, not the raw worth passed to consider.
   */
  worth: number;
}

/** Farther than this many days nobody plans for small things. */
const plannedDays = 4;

/** On easy levels the neighbours' heroes sleep through some days; which ones is written in the stars. */
function sleepsToday(world: World, hero: Hero): boolean {
  if (world.getPlayer(hero.owner)?.isHuman) return false;
  // Works from the day and the hero's place in the list and leaves world.rng alone. This matters
  // because the question is asked again before each walk of the same day.
  return speck(world.totalDays, placeInList.get(hero.profileId) ?? 0, 17) < world.preset.aiSloth;
}

/** On the easiest level nobody comes to a newcomer's gates before he has an army. */
const isSpared = (world: World, { owner }: Town): boolean =>
  world.totalDays <= (world.preset.truce ?? 0) && world.getPlayer(owner)?.isHuman === true;

/** Whoever could be before a human's town in two days, and take it: at the fair they know that beforehand. */
export function threatsTo(world: World, playerId: string): { hero: Hero; town: Town }[] {
  // If the truce still covers the day after next, nobody can strike within the two days looked at.
  if (world.totalDays + 2 <= (world.preset.truce ?? 0)) return [];
  const towns = world.getPlayerTowns(playerId);
  return world.heroes
    .filter(({ owner }) => owner !== playerId)
    .flatMap((hero) => {
      const power = heroPower(hero);
      // The path search runs only for heroes strong enough to take some town, and each hero is
      // reported with one town at most, the first weak one he can reach.
      const weak = towns.filter((town) => estimateTownDefensePower(world, town) < power);
      if (weak.length === 0) return [];
      const reach = new Reach(world, hero);
      const town = weak.find(({ x, y }) => reach.costTo(x, y) <= 2 * hero.maxMove);
      return town ? [{ hero, town }] : [];
    });
}

export function pickBestTargetForHero(world: World, hero: Hero): Target | null {
  if (sleepsToday(world, hero)) return null;
  const prize = digTarget(world, hero);
  // Standing on the spot beats everything else. From farther away the prize is merely one more
  // place to walk to, scored near the end.
  if (prize && isAt(hero, prize)) return prize;
  const own = heroPower(hero);
  const chief = chiefOf(world, hero.owner) ?? hero;
  const isChief = chief === hero;
  const reach = new Reach(world, hero);
  const pace = Math.max(1, hero.maxMove);
  // The longer a war lasts, the more is risked.
  const courage = 1.35 - Math.min(0.75, world.totalDays / 140);
  let best: Wish | null = null;
  // Keeps the best place seen so far. On day 14 courage is 1.25, so a hero of power 1000 accepts a
  // danger of 800. The expected loss cuts the worth to 52 percent, and one day's walk divides it
  // by 1.35: 2000 becomes about 770. Courage falls no lower than 0.6, where the greatest accepted
  // danger brings the factor down to 0, so a score cannot turn negative.
  const consider = (x: number, y: number, worth: number, danger = 0, isFar = false) => {
    if (worth <= 0 || danger * courage > own) return;
    const cost = reach.costTo(x, y);
    // Cost 0 is the hero's own tile; choosing it would give a walk without steps and end his turn.
    if (!Number.isFinite(cost) || cost === 0 || (!isFar && cost > plannedDays * pace)) return;
    const days = cost / pace;
    const loss = danger > 0 ? 1 - 0.6 * (danger / own) : 1;
    const total = (worth * loss) / (0.35 + days);
    if (total > (best?.worth ?? 0)) best = { action: 'go', x, y, worth: total };
  };
  const guardAt = (x: number, y: number) => {
    const guard = findGuardMonsterAtOrAdjacent(world, hero.owner, x, y);
    return guard ? unitPower(guard.unit!) * guard.count! : 0;
  };

  for (const town of world.towns) {
    if (town.owner === hero.owner) {
      considerHome(world, hero, town, leadsTroops(world, hero), own, consider);
      continue;
    }
    if (isSpared(world, town)) continue;
    const guest = world.getHeroAt(town.x, town.y);
    // A guest's own strength counts with a quarter added if that exceeds the town's estimate, and
    // the danger passed on is a tenth higher again: a defence of 1500 is treated as 1650.
    const defence = Math.max(estimateTownDefensePower(world, town), guest ? heroPower(guest) * 1.25 : 0);
    const isLast = town.owner !== null && world.getPlayerTowns(town.owner).length === 1;
    consider(town.x, town.y, (town.owner ? 11_000 : 7000) + (isLast ? 4000 : 0), defence * 1.1, true);
  }
  // Worked out once per resource, since the worth does not depend on which mine it is.
  const worth = Object.fromEntries(RES_ORDER.map((res) => [res, mineWorth(world, hero.owner, res)]));
  for (const mine of world.mines)
    if (mine.owner !== hero.owner)
      consider(mine.x, mine.y, worth[mine.res]! * (mine.owner ? 1.2 : 1), guardAt(mine.x, mine.y));
  for (const object of world.map.objects) {
    if (object.removed) continue;
    if (object.type !== 'monster') {
      const worth = objectWorth(world, hero, object);
      if (worth > 0) consider(object.x, object.y, worth, guardAt(object.x, object.y));
      continue;
    }
    // Whoever stands in the way, and teaches something.
    const power = unitPower(object.unit!) * object.count!;
    // Only the chief seeks out monsters for their own sake. Other heroes meet them in the scoring
    // just as guards of mines and objects.
    if (isChief) consider(object.x, object.y, 250 + Math.min(2000, power / 2), power);
  }
  for (const other of world.heroes) {
    if (other.owner === hero.owner) continue;
    const power = heroPower(other);
    const home = world.getTownAt(other.x, other.y);
    // Heroes inside a town are skipped, because the town loop has already weighed them as part of
    // its defence.
    if (!home) consider(other.x, other.y, 2500 + Math.min(5000, power), power);
  }
  if (prize) consider(prize.x, prize.y, 5000, 0, true);
  const target = best ?? makeWay(world, hero, reach);
  return target && { ...target, reach };
}

/** Who has nothing to do does not stand in a gate: others want to come out. */
function makeWay(world: World, hero: Hero, reach: Reach): Target | null {
  // In the way means on a tile with an object, or within three tiles of an own town, diagonals
  // counted as one step.
  const isInWay = (x: number, y: number) =>
    world.getObjectAt(x, y) !== undefined ||
    world.getPlayerTowns(hero.owner).some((town) => Math.max(Math.abs(town.x - x), Math.abs(town.y - y)) <= 3);
  if (!isInWay(hero.x, hero.y)) return null;
  // Twelve random tries within seven tiles each way; if none fits, the hero stays where he is. The
  // draws advance world.rng.
  for (let tries = 0; tries < 12; tries++) {
    const [x, y] = [hero.x + world.rng.int(-7, 7), hero.y + world.rng.int(-7, 7)];
    if (inBounds(world.map, x, y) && !isInWay(x, y) && reach.costTo(x, y) <= 2 * hero.maxMove)
      return { action: 'go', x, y };
  }
  return null;
}

type Consider = (x: number, y: number, worth: number, danger?: number, isFar?: boolean) => void;

/** The chief fetches what was hired for him; whoever is near defends what is threatened. */
function considerHome(world: World, hero: Hero, town: Town, leads: boolean, own: number, consider: Consider): void {
  if (isAt(hero, town)) return;
  // May be negative when the garrison is below its reserve; it then also weakens the case for
  // coming to defend.
  const waiting = armyTotalPower(town.garrison) - reserveOf(world, town);
  // Troops worth half the hero's own power score 5000, and the cap of 40,000 is reached at four
  // times his power. The cap also covers a hero of power 0, where the division gives infinity.
  // Distance is no bar here.
  if (leads && waiting > own * 0.2) consider(town.x, town.y, Math.min(40_000, 10_000 * (waiting / own)), 0, true);
  const threat = world.heroes.find(
    (other) =>
      other.owner !== hero.owner &&
      Math.hypot(other.x - town.x, other.y - town.y) < 9 &&
      heroPower(other) > estimateTownDefensePower(world, town),
  );
  // The hero and the spare troops together must come close to the enemy's power. Unlike fetching
  // troops, this keeps the usual limit of planned days.
  if (threat && own + waiting > heroPower(threat) * 0.9) consider(town.x, town.y, 6000);
}

/** Digs only who knows where: with nearly the whole treasure map, and room for what lies there. */
function digTarget(world: World, hero: Hero): Target | null {
  const { ultimateArtifact: prize } = world.map;
  if (!prize || prize.dug || hero.inBoat || hero.artifacts.length >= ARTIFACT_SLOTS) return null;
  // Below four fifths of the puzzle the true position is not used, so the computer does not profit
  // from knowing it.
  if (puzzleShare(world, hero.owner) < 0.8) return null;
  return { action: 'dig', x: prize.x, y: prize.y };
}

const mostWalks = 16;
const leastMove = 75;

export function stepAIHero(world: World, hero: Hero): void {
  // The cap ends the turn even if short walks keep finding new targets. The checks inside come
  // before each choice, since the last walk may have cost the hero his life or ended the game.
  for (let walks = 0; walks < mostWalks; walks++) {
    if (hero.move < leastMove || world.gameOver || !world.heroes.includes(hero)) return;
    const target = pickBestTargetForHero(world, hero);
    if (!target) return;
    if (target.action === 'dig') {
      // Digging needs a full day's movement. A hero who arrives with less ends his turn on the
      // spot and can dig on a later day.
      if (hero.move >= hero.maxMove) world.digAtCurrentTile(hero);
      return;
    }
    // Reuses the search made while choosing, which is still valid because nothing has moved since.
    const path = target.reach?.pathTo(target.x, target.y) ?? findPath(world, hero, target.x, target.y);
    if (!path.reachable || path.steps.length === 0) return;
    const walk = world.moveHeroAlongPath(hero, path.steps, target.choice);
    // Without progress the same target would be chosen again, so the hero stops.
    if (!walk.ok || walk.stepsTaken === 0) return;
    if (walk.lastEvent?.event === 'meet') {
      handOver(world, hero, walk.lastEvent.otherId!);
      return;
    }
    const home = world.getTownAt(hero.x, hero.y);
    if (home?.owner === hero.owner && leadsTroops(world, hero)) gather(world, home, hero);
  }
}

/** Two heroes of one lord meet: the stronger one goes on with the troops of both. */
function handOver(world: World, hero: Hero, otherId: string): void {
  const other = world.getHero(otherId);
  if (!other) return;
  // On equal power the hero who walked up is the one who gives.
  const [from, to] = heroPower(hero) > heroPower(other) ? [other, hero] : [hero, other];
  const kept = from.army.findIndex((slot) => slot && slot.count > 0);
  // The first filled company is lifted out before moveStacks and put back afterwards, so the giver
  // is not left without troops. The null keeps the other slots at their places.
  const [guard] = from.army.splice(kept, 1, null);
  moveStacks(from.army, to.army);
  from.army[kept] = guard ?? null;
  // Counting down keeps the remaining indices valid when a transfer removes an entry. Cursed
  // artifacts stay with their bearer.
  for (let index = from.artifacts.length - 1; index >= 0; index--)
    if (!ARTIFACTS[from.artifacts[index]!]?.cursed) world.transferArtifactBetweenHeroes(from, to, index);
  world.recalcHeroMaxMove(from);
  world.recalcHeroMaxMove(to);
}

// ── Turns ──

export function runAITurnForPlayer(world: World, playerId: string): void {
  const player = world.getPlayer(playerId);
  if (!player || player.eliminated || world.gameOver) return;
  manageAITowns(world, player);
  for (const hero of world.getPlayerHeroes(playerId)) {
    if (world.gameOver) return;
    // An earlier hero's walk may have removed this one from the world after the list was drawn up.
    if (!world.heroes.includes(hero)) continue;
    stepAIHero(world, hero);
  }
  // The second round can spend what the heroes brought in; towns that have already built are
  // skipped by buildBest.
  manageAITowns(world, player);
}

export function runAllAITurnsUntilHuman(world: World): void {
  // Bounded so that a world without a human player cannot keep the loop running. An eliminated
  // player does nothing here, and his turn is simply ended.
  for (let turns = 0; turns < 16 && !world.gameOver; turns++) {
    const player = world.getPlayer(world.currentPlayer);
    if (!player || player.isHuman) return;
    runAITurnForPlayer(world, player.id);
    if (world.gameOver) return;
    world.endTurn();
  }
}

export function simulateFullGameWithBots(world: World, maxDays = 120) {
  // A limit of 0 also means 120 days.
  const limit = maxDays || 120;
  while (!world.gameOver && world.totalDays <= limit) {
    const player = world.getPlayer(world.currentPlayer);
    // Human players are played by the same code here, and sleepsToday does not let their heroes
    // rest.
    if (player && !player.eliminated) runAITurnForPlayer(world, player.id);
    if (world.gameOver) break;
    world.endTurn();
  }
  // If the day limit stopped the loop, gameOver is still false, so callers should check it before
  // reading the winner.
  const { gameOver, winner, winReason, totalDays } = world;
  return { gameOver, winner, winReason, totalDays };
}
