import { startBattle } from './battles.ts';
import type { Combat } from './combat.ts';
import { findGuardMonsterAtOrAdjacent, stepCost, terrainAt } from './path.ts';
import { type Visit, visitPlace } from './places.ts';
import { inBounds, isEmpty, tileIndex } from './rules.ts';
import type { Hero } from './types.ts';
import type { World } from './world.ts';

export interface StepResult {
  ok: boolean;
  /** The walk ends here, whatever was planned. */
  stop?: boolean;
  event?: 'move' | 'battle' | 'victory' | 'defeat' | 'meet' | 'board' | 'land' | 'visit';
  /** The own hero whom one has met. */
  otherId?: string;
  visit?: Visit;
  combat?: Combat;
}

const refused: StepResult = { ok: false };

/** One step of a hero, with everything that waits there. */
export function stepOnto(
  world: World,
  hero: Hero,
  x: number,
  y: number,
  isLast: boolean,
  choice?: unknown,
): StepResult {
  const { map } = world;
  const far = Math.max(Math.abs(hero.x - x), Math.abs(hero.y - y));
  if (far !== 1 || hero.move <= 0 || !inBounds(map, x, y) || map.blocked[tileIndex(map, x, y)]) return refused;
  const isWater = terrainAt(map, x, y) === 'water';
  const boat = map.boats.find((one) => one.x === x && one.y === y && !one.occupied);
  if (isWater && (hero.inBoat ? boat : !boat)) return refused;
  const cost = stepCost(world, hero, hero.x, hero.y, x, y);
  const payStep = () => {
    hero.move = Math.max(0, hero.move - cost);
  };

  const other = world.getHeroAt(x, y);
  const town = world.getTownAt(x, y);
  if (other?.owner === hero.owner) return { ok: true, stop: true, event: 'meet', otherId: other.id };
  if (other) {
    payStep();
    return startBattle(world, hero, { x, y, defenderId: other.id, townId: town?.id });
  }
  if (town && town.owner !== hero.owner && !isEmpty(town.garrison)) {
    payStep();
    return startBattle(world, hero, { x, y, townId: town.id });
  }
  const guard = findGuardMonsterAtOrAdjacent(world, hero.owner, x, y);
  if (guard && guard.x === x && guard.y === y) {
    payStep();
    return startBattle(world, hero, { x, y, objectId: guard.id });
  }

  payStep();
  const event = isWater === hero.inBoat ? 'move' : isWater ? 'board' : 'land';
  move(world, hero, x, y, isWater);
  if (guard) return startBattle(world, hero, { x, y, objectId: guard.id });
  const visit = visitPlace(world, hero, choice, isLast);
  if (event !== 'move') return { ok: true, stop: true, event, ...(visit && { visit }) };
  return visit ? { ok: true, stop: true, event: 'visit', visit } : { ok: true, event };
}

function move(world: World, hero: Hero, x: number, y: number, isWater: boolean): void {
  const { boats } = world.map;
  const own = boats.find(({ heroId }) => heroId === hero.id);
  if (isWater) {
    const boat = own ?? boats.find((one) => one.x === x && one.y === y)!;
    Object.assign(boat, { x, y, heroId: hero.id, occupied: true });
  } else if (own) Object.assign(own, { heroId: null, occupied: false });
  world.watch(hero);
  const hasChanged = hero.inBoat !== isWater;
  Object.assign(hero, { x, y, inBoat: isWater });
  if (hasChanged) world.recalcHeroMaxMove(hero);
  world.revealFog(hero.owner, x, y, world.sightOf(hero));
  world.watch(hero);
}
