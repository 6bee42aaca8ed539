import { ARTIFACTS } from '../tables/artifacts.ts';
import { FACTIONS } from '../tables/factions.ts';
import { SPELLS } from '../tables/spells.ts';
import { addStackToArmy, heroPower } from './rules.ts';
import type { Hero, Town } from './types.ts';
import type { World } from './world.ts';

type Journey = (world: World, hero: Hero) => string | undefined;

const nearest = (hero: Hero, towns: readonly Town[]) =>
  towns.toSorted((a, b) => Math.hypot(a.x - hero.x, a.y - hero.y) - Math.hypot(b.x - hero.x, b.y - hero.y))[0];

/** Steps through a door: nothing happens when somebody stands behind it. */
function enter(world: World, hero: Hero, town: Town | undefined): string | undefined {
  if (!town || hero.inBoat || world.getHeroAt(town.x, town.y)) return undefined;
  Object.assign(hero, { x: town.x, y: town.y });
  return `${hero.name} выходит у города ${town.name}.`;
}

const freeTowns = (world: World, hero: Hero) =>
  world.getPlayerTowns(hero.owner).filter(({ x, y }) => !world.getHeroAt(x, y));

/** What the spells of the road do. Each answers what the player is told, or nothing when it would be in vain. */
const journeys: Readonly<Record<string, Journey>> = {
  candle: (world, hero) => {
    world.revealFog(hero.owner, hero.x, hero.y, 12);
    return 'Гори, свеча! Видно вдаль и сплеча.';
  },
  boots: (_, hero) => {
    hero.move += 400;
    return 'Ноги несут, хоть держи! Ещё 400 шагов — не лежи!';
  },
  ledger: (world, hero) => {
    for (const { x, y } of world.mines) world.revealFog(hero.owner, x, y, 1);
    return 'Где что копают, все теперь знают: рудники на карте.';
  },
  whistle: (world, hero) => {
    const berth = hero.inBoat ? undefined : world.freeWaterNear(hero.x, hero.y, 2);
    const boat = world.map.boats.find(({ occupied }) => !occupied);
    if (!berth || !boat) return undefined;
    Object.assign(boat, berth);
    return 'Свистнул раз — и лодка у нас!';
  },
  song: (world, hero) => {
    if (hero.tempMorale >= 2) return undefined;
    hero.tempMorale = 2;
    world.recalcHeroMaxMove(hero);
    return 'Грянули песню, да врозь, да вместе! Дух у войска — как на невесте.';
  },
  crow: (world, hero) => {
    for (const other of world.heroes) if (other.owner !== hero.owner) world.revealFog(hero.owner, other.x, other.y, 3);
    return 'Каркнула птица — и вражьи герои видны нам в лица!';
  },
  home: (world, hero) => enter(world, hero, nearest(hero, freeTowns(world, hero))),
  clover: (world, hero) => {
    if (hero.tempLuck >= 2) return undefined;
    hero.tempLuck = 2;
    world.recalcHeroMaxMove(hero);
    return 'Листок нашёлся — и чёрт отвёлся!';
  },
  spade: (world, hero) => {
    const { obelisks } = world.getPlayer(hero.owner)!;
    const next = world.map.objects.find(({ type, id }) => type === 'obelisk' && !obelisks.includes(id));
    if (!next) return undefined;
    obelisks.push(next.id);
    return 'Ткнула лопата: на карте клада куском богато!';
  },
  door: (world, hero) => {
    const worth = ({ buildings }: Town) => Object.values(buildings).filter(Boolean).length;
    return enter(world, hero, freeTowns(world, hero).toSorted((one, other) => worth(other) - worth(one))[0]);
  },
  sun: (_, hero) => {
    if (hero.move >= hero.maxMove) return undefined;
    hero.move = hero.maxMove;
    return 'Солнце стоит, и герой не спит!';
  },
  levy: (world, hero) => {
    const { unit } = FACTIONS[hero.faction]!.dwellings.dwell_1!;
    const count = 10 * Math.max(1, hero.stats.power);
    if (!addStackToArmy(hero.army, unit, count)) return undefined;
    world.recalcHeroMaxMove(hero);
    return `Пришли добровольцы: ${count}. Кто с пикой, кто с гвоздикой!`;
  },
};

/** Casts a spell of the road; without an effect the charge stays. */
export function castOnJourney(world: World, hero: Hero, spellId: string): string | undefined {
  const spell = SPELLS[spellId];
  if (spell?.category !== 'adventure' || !hero.hasSpellbook || !((hero.spells[spellId] ?? 0) > 0)) return undefined;
  const told = journeys[spellId]?.(world, hero);
  if (told !== undefined) hero.spells[spellId]!--;
  return told;
}

/** Who goes on to the next map of the campaign: the strongest, with what he learned and three of his things. */
export function veteranOf(world: World, playerId: string): Hero | undefined {
  const best = world.getPlayerHeroes(playerId).toSorted((a, b) => b.level - a.level || heroPower(b) - heroPower(a))[0];
  if (!best) return undefined;
  const kept = best.artifacts.filter((id) => !ARTIFACTS[id]?.isUltimate).slice(-3);
  return structuredClone({ ...best, artifacts: kept });
}
