import { Dice } from '#lib/dice.ts';
import { ARTIFACTS } from '../tables/artifacts.ts';
import { DIFFICULTIES, PLAYER_NAMES } from '../tables/constants.ts';
import { FACTIONS } from '../tables/factions.ts';
import { HERO_PROFILES } from '../tables/heroes.ts';
import { CAMPAIGN, mapPlan } from '../tables/maps.ts';
import { veteranOf } from './journeys.ts';
import { drawPeoples, MapMaker } from './map-maker.ts';
import { addStackToArmy, townWeeklyGrowth } from './rules.ts';
import type { FactionId, Hero, Player } from './types.ts';
import { type Chronicle, World } from './world.ts';

export interface NewGame {
  mapId: string;
  seed: number;
  difficulty?: string;
  faction?: FactionId;
  /** All peoples, in the order of the lords: for contests between them. */
  peoples?: readonly FactionId[];
  /** Nobody sits at the machine. */
  isBotsOnly?: boolean;
  chronicle?: Chronicle;
}

const ids = ['blue', 'red', 'green', 'yellow'];
const oldGuard = [
  [1, 26],
  [2, 14],
  [3, 6],
] as const;
const purse = { gold: 5000, wood: 12, stone: 12, amber: 2, salt: 2, quartz: 2 };

export function newGame(game: NewGame): World {
  const { mapId, seed, difficulty = 'normal', faction, isBotsOnly = false } = game;
  const plan = mapPlan(mapId);
  if (!plan) throw new Error(`there is no map ${mapId}`);
  // The map is always the same; only luck and the peoples without a place of their own follow the seed.
  const rng = new Dice(seed);
  const peoples = game.peoples ?? drawPeoples(plan, rng, faction);
  const { map, towns, mines } = new MapMaker(plan, peoples, new Dice(plan.seed));
  const { purse: share } = DIFFICULTIES[difficulty] ?? DIFFICULTIES.normal!;
  const players = plan.lords.map(({ ruler }, index): Player => {
    const isHuman = index === 0 && !isBotsOnly;
    const resources = { ...purse };
    if (isHuman)
      for (const key of Object.keys(resources) as (keyof typeof purse)[])
        resources[key] = Math.round(resources[key] * share);
    return {
      id: ids[index]!,
      name: PLAYER_NAMES[ids[index]!]!,
      rulerName: ruler,
      faction: peoples[index]!,
      isHuman,
      eliminated: false,
      fog: new Uint8Array(map.w * map.h),
      tavernHeroes: [],
      resources,
      obelisks: [],
      homeless: 0,
    };
  });
  const chapter = CAMPAIGN.indexOf(plan);
  const prize = towns.find(({ name }) => name === 'Город Должников');
  const world = new World(
    {
      players,
      map,
      towns,
      mines,
      difficulty,
      ...(plan.aim && { aim: { ...plan.aim, ...(prize && { townId: prize.id }) } }),
      ...(chapter >= 0 && { chapter }),
      ...(game.chronicle && { chronicle: game.chronicle }),
    },
    rng,
  );
  for (const player of players) {
    const home = world.getPlayerTowns(player.id)[0]!;
    for (const tier of [1, 2]) home.available[tier] = townWeeklyGrowth(home, tier);
    // The old guard: no first town falls to the first who rides by.
    for (const [tier, count] of oldGuard)
      addStackToArmy(home.garrison, FACTIONS[home.faction]!.dwellings[`dwell_${tier}`]!.unit, count);
    world.revealFog(player.id, home.x, home.y, 7);
    const hero = world.spawnNextHeroForPlayer(player.id, player.faction, home.x, home.y)!;
    if (player.isHuman && chapter > 0) promote(world, hero, game.chronicle?.veteran);
    world.refreshTavernForPlayer(player);
  }
  world.selectedHeroId = world.getPlayerHeroes('blue')[0]!.id;
  world.selectedTownId = world.getPlayerTowns('blue')[0]!.id;
  return world;
}

/** The veteran of the last map takes the place of the one who would have come. His old army stayed at home. */
function promote(world: World, hero: Hero, veteran: Hero | undefined): void {
  if (!veteran || veteran.faction !== hero.faction) return;
  const { id, profileId, name, xp, level, baseStats, artifacts, hasSpellbook, spells } = veteran;
  world.usedHeroIds.delete(hero.profileId);
  world.usedHeroIds.add(profileId);
  Object.assign(hero, structuredClone({ id, profileId, name, xp, level, baseStats, artifacts, hasSpellbook, spells }));
  // His own gift, and those of the things that came along; what stayed behind gives nothing.
  const given = (what: 'gold' | 'sea') =>
    artifacts.reduce(
      (sum, thing) => sum + (ARTIFACTS[thing]?.gives[what] ?? 0),
      HERO_PROFILES[profileId]?.gift[what] ?? 0,
    );
  Object.assign(hero, { dailyGold: given('gold'), moveSeaBonus: given('sea') });
  world.recalcHeroMaxMove(hero);
  hero.move = hero.maxMove;
}

/** What a finished map adds to the chronicle. */
export function recordResult(world: World): void {
  const { chronicle, map, winner, chapter } = world;
  if (winner !== 'blue') return;
  const { score } = world.calculateRating();
  chronicle.scores[map.id] = Math.max(score, chronicle.scores[map.id] ?? 0);
  if (chapter === undefined) return;
  chronicle.opened = Math.max(chronicle.opened, Math.min(CAMPAIGN.length, chapter + 2));
  // Whoever plays an old map once more does not send a newcomer to the front.
  if (!chronicle.veteran || chapter + 2 >= chronicle.opened) chronicle.veteran = veteranOf(world, 'blue');
}

/** All that was reached in either; the hero is the one who came further. */
export function joinChronicles(one: Chronicle, other: Chronicle = one): Chronicle {
  const scores = { ...one.scores };
  for (const [map, score] of Object.entries(other.scores)) scores[map] = Math.max(score, scores[map] ?? 0);
  const [first, second] = other.opened > one.opened ? [other, one] : [one, other];
  return { opened: first.opened, scores, veteran: first.veteran ?? second.veteran };
}
