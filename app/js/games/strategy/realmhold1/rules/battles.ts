/*
 * Carries a fight from the meeting on the map to what it leaves there. startBattle notes the
 * parties in a Battle and builds a Combat from it, then either runs and settles it at once or
 * parks both in world.activeCombat and world.battle for the screen. settleBattle needs a finished
 * combat: it clears those two fields, tells the defending side, then removes the beaten and lets a
 * winner move in. restartBattle builds a parked fight afresh from the same record.
 */
import { ARMY_SLOTS, HOMELESS_DAYS } from '../tables/constants.ts';
import { rhyme } from '../tables/rhymes.ts';
import { UNITS } from '../tables/units.ts';
import { Combat, type Party } from './combat.ts';
import { visitPlace } from './places.ts';
import { addStackToArmy, emptyArmy, isEmpty, moveStacks } from './rules.ts';
import type { StepResult } from './steps.ts';
import type { Army, Hero, Town } from './types.ts';
import type { World } from './world.ts';

/** Who meets whom, and where the attacker stands afterwards. */
export interface Battle {
  heroId: string;
  x: number;
  y: number;
  /**
   * A defender and a town may come together, when a hero guards the gate. The object supplies the
   * defending army only when neither of them is found.
   */
  objectId?: string | undefined;
  defenderId?: string | undefined;
  townId?: string | undefined;
  /** As it was before: a battle that was saved in the middle begins anew. */
  spells: Record<string, number>;
}

/** Those who stand about fight in up to five groups. */
function monsterArmy(unit: string, count: number): Army {
  // One group for every six begun, but at least one: 14 make 3 groups, and the remainder goes to
  // the first ones, so they hold 5, 5 and 4. A count of 0 leaves every slot null.
  const groups = Math.min(ARMY_SLOTS, Math.max(1, Math.ceil(count / 6)));
  return emptyArmy().map((_, index) => {
    const many = Math.floor(count / groups) + (index < count % groups ? 1 : 0);
    return index < groups && many > 0 ? { unit, count: many } : null;
  });
}

function defendersOf(world: World, { objectId, defenderId, townId }: Battle): Party & { town?: Town | undefined } {
  const town = world.getTown(townId);
  const hero = world.getHero(defenderId);
  if (hero) {
    if (town) moveStacks(town.garrison, hero.army); // The garrison fights under the guest's banner.
    return { army: hero.army, hero, town };
  }
  if (town) return { army: town.garrison, town };
  // With neither hero nor town, objectId must name a map object that has a unit and a count, or
  // this throws.
  const { unit, count } = world.map.objects.find(({ id }) => id === objectId)!;
  return { army: monsterArmy(unit!, count!) };
}

function begin(world: World, battle: Battle): Combat {
  const hero = world.getHero(battle.heroId)!;
  const { town, ...defender } = defendersOf(world, battle);
  // Every building that stands counts, castle and bench included: with five of them, one a bench,
  // turretPower is (2 + 5) * 2 = 14.
  const houses = town ? Object.values(town.buildings).filter(Boolean).length : 0;
  return new Combat({
    rng: world.rng,
    attacker: { army: hero.army, hero },
    defender,
    siege: Boolean(town?.buildings.castle),
    turretPower: (2 + houses) * (town?.buildings.bench ? 2 : 1),
    homeMorale: town?.buildings.chapel ? 2 : 0,
  });
}

/** Fights at once, unless a human attacks and wants to see it: then the screen goes on with `activeCombat`. */
export function startBattle(world: World, hero: Hero, place: Omit<Battle, 'heroId' | 'spells'>): StepResult {
  // The spells are copied before the fight can spend any, so that restartBattle can give them
  // back.
  const battle: Battle = { ...place, heroId: hero.id, spells: { ...hero.spells } };
  const combat = begin(world, battle);
  // Only a human attacker gets to watch. A human who is attacked learns the result from the report
  // in tellDefender.
  if (world.interactiveCombat && world.getPlayer(hero.owner)?.isHuman) {
    combat.isWatched = true;
    world.battle = battle;
    world.activeCombat = combat;
    return { ok: true, stop: true, event: 'battle' };
  }
  // Nothing was parked in the world on this path, so the record has to be handed to settleBattle
  // directly.
  combat.runAutoCombat();
  return settleBattle(world, combat, battle);
}

export function restartBattle(world: World): void {
  const { battle } = world;
  const hero = world.getHero(battle?.heroId);
  if (!battle || !hero) return;
  // Copied once more, or the new fight would spend the charges in the record itself and a second
  // restart would find them gone. Only the spells are put back; begin takes the armies as they
  // stand.
  hero.spells = { ...battle.spells };
  world.activeCombat = begin(world, battle);
  world.activeCombat.isWatched = true;
}

/**
 * Lists only stacks that shrank: 10 at the start and 7 now gives "−3". If none did, the joined
 * text is empty and the word for "none" takes its place.
 */
const lossesOf = (combat: Combat, side: 'attacker' | 'defender'): string =>
  combat.stacks
    .filter((stack) => stack.side === side && stack.startCount > stack.count)
    .map(({ name, startCount, count }) => `${name}: −${startCount - count}`)
    .join(', ') || 'нет';

/** What a battle leaves behind on the map. */
export function settleBattle(world: World, combat: Combat, battle = world.battle!): StepResult {
  const hero = world.getHero(battle.heroId)!;
  const defender = world.getHero(battle.defenderId);
  const town = world.getTown(battle.townId);
  const monster = world.map.objects.find(({ id }) => id === battle.objectId);
  // Whatever is not a win for the attacker, a stalemate included, goes down the defeat branch.
  const isWon = combat.winner === 'attacker';
  world.activeCombat = null;
  world.battle = null;
  // This has to come before anything changes hands: it reads town.owner, which takeTown overwrites
  // with the attacker's.
  tellDefender(world, combat, hero, defender, town);
  if (!isWon) {
    // The groups become one number again: 5, 5 and 4 of which 0, 3 and 4 live on leave 7. It stays
    // at least 1, since a monster that was not beaten must not stand on the map with a count of 0.
    if (monster)
      monster.count = Math.max(
        1,
        combat.aliveStacks('defender').reduce((sum, { count }) => sum + count, 0),
      );
    if (defender) raiseDead(world, combat, defender, 'attacker');
    world.removeHero(hero, combat.hasRetreated || combat.outcome === 'stalemate');
    world.checkWinLoss();
    return { ok: true, stop: true, event: 'defeat', combat };
  }
  // The dead rise before the hero's movement is worked out and before he enters the place, so both
  // already see the larger army.
  raiseDead(world, combat, hero, 'defender');
  if (monster) monster.removed = true;
  // The beaten hero has to go before enterAfter, which will not put the winner on a cell where
  // getHeroAt still finds someone.
  if (defender) world.removeHero(defender);
  world.recalcHeroMaxMove(hero);
  const visit = enterAfter(world, hero, battle, town);
  // Comes after enterAfter, because a town that changes hands there can decide the game.
  world.checkWinLoss();
  return { ok: true, stop: true, event: 'victory', combat, ...(visit && { visit }) };
}

/** The winner goes on to where he wanted, as far as there is ground under him. */
function enterAfter(world: World, hero: Hero, { x, y }: Battle, town: Town | undefined) {
  const isWater = world.map.tiles[y * world.map.w + x] === 'water';
  // He steps in only if the ground suits him, water in a boat or land on foot, and nobody else
  // stands there.
  if (isWater === hero.inBoat && !world.getHeroAt(x, y)) Object.assign(hero, { x, y });
  if (hero.x !== x || hero.y !== y) {
    if (town) takeTown(world, town, hero); // From aboard, or past the one who fell at the gate.
    return undefined;
  }
  // Here he stands on the cell itself, so visitPlace deals with whatever is there, a town
  // included.
  world.revealFog(hero.owner, x, y, world.sightOf(hero));
  return visitPlace(world, hero);
}

/** What is left of a garrison serves the new lord. */
export function takeTown(world: World, town: Town, hero: Hero): void {
  const before = town.owner;
  // Changed before the towns are counted below: a count of 0 for the former owner then means that
  // this was the last one. The garrison stays where it is and follows the new owner by this line
  // alone.
  town.owner = hero.owner;
  world.revealFog(hero.owner, town.x, town.y, 8);
  world.note(`${hero.name} занимает город ${town.name}.`);
  // Whoever has nobody left to send has lost, and needs no advice.
  const isLast =
    before !== null && world.getPlayerTowns(before).length === 0 && world.getPlayerHeroes(before).length > 0;
  world.report(before, 'Потерян город', [
    'Был наш порог — чужой сапог.',
    `${hero.name} занимает город ${town.name}.`,
    ...(isLast ? [`Других у вас нет. Займите любой за ${HOMELESS_DAYS} дней, иначе войско разойдётся.`] : []),
  ]);
  if (!isEmpty(town.garrison)) world.note(`Остаток гарнизона (${town.name}) меняет знамя.`);
}

/** Of those who fell before a hero of the parish, some stand up again behind him. */
function raiseDead(world: World, combat: Combat, hero: Hero, fallen: 'attacker' | 'defender'): void {
  if (hero.faction !== 'parish') return;
  const hasOssuary = world.getPlayerTowns(hero.owner).some(({ buildings }) => buildings.ossuary);
  // Undead who fall give nothing back, so bones cannot be raised from bones.
  const living = combat.stacks.filter(({ side, undead }) => side === fallen && !undead);
  const life = living.reduce((sum, stack) => sum + (stack.startCount - stack.count) * stack.maxHp, 0);
  // For 200 hit points of fallen life, 32 go into bones, or 64 if any town of the owner has an
  // ossuary. That is divided by the hit points of one and rounded down, so a small fight may raise
  // none.
  const risen = Math.floor((life * (hasOssuary ? 0.32 : 0.16)) / UNITS.bones!.hp);
  // The condition itself adds the bones. When the army cannot take them, nothing is announced.
  if (risen <= 0 || !addStackToArmy(hero.army, 'bones', risen)) return;
  combat.say(`Из павших встают костяки: ${risen}.`);
  world.note(`${hero.name}: из павших встают костяки, ${risen}.`);
}

function tellDefender(
  world: World,
  combat: Combat,
  hero: Hero,
  defender: Hero | undefined,
  town: Town | undefined,
): void {
  // The hero's owner goes before the town's. Monsters and ownerless towns give null, and then
  // there is neither note nor report.
  const owner = defender?.owner ?? town?.owner ?? null;
  if (!owner) return;
  const isHeld = combat.winner === 'defender';
  const place = town ? `у города ${town.name}` : 'в открытом поле';
  const who = defender
    ? `${defender.name} ${isHeld ? 'отбивается' : 'терпит поражение'}`
    : `Гарнизон ${isHeld ? 'устоял' : 'пал'}`;
  world.note(`${hero.name} нападает ${place}. ${who}.`);
  // Written from the defender's side, so "our" losses are the defender's and the enemy's are the
  // attacker's.
  world.report(owner, isHeld ? 'Нападение отбито' : 'Нас разбили', [
    rhyme(isHeld ? 'held' : 'beaten', world.totalDays),
    `${hero.name} нападает ${place}. ${who}.`,
    `Наши потери: ${lossesOf(combat, 'defender')}.`,
    `Потери врага: ${lossesOf(combat, 'attacker')}.`,
  ]);
}
