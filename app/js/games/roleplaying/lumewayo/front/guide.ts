import { flat } from '../rules/base.ts';
import { goalNeed, goalProgress, questAvailable, questReady } from '../rules/quest-rules.ts';
import type { Hero, Point } from '../rules/records.ts';
import type { World } from '../rules/world.ts';
import { FOES } from '../tables/foes.ts';
import type { Goal } from '../tables/quest-row.ts';
import { QUEST_IDS, QUESTS } from '../tables/quests.ts';
import { ZONES, zoneName } from '../tables/zones.ts';

/** Where an errand goes on: a place in this zone, or the name of another one. */
export type Guide = Point | string | undefined;

const zones = Object.values(ZONES).filter(({ id }) => id !== 'greybox' && id !== 'showroom');
const zoneOfNpc = (id: string): string | undefined => zones.find(({ npcs }) => npcs.some((npc) => npc.id === id))?.id;

function nearest(hero: Point, places: readonly Point[]): Point | undefined {
  let [best, least]: [Point | undefined, number] = [undefined, Infinity];
  for (const place of places) {
    const away = flat(hero, place);
    if (away < least) [best, least] = [place, away];
  }
  return best;
}

/** All places in a zone where something for a goal is to be had. */
function placesFor(world: World, hero: Hero, goal: Goal): Point[] {
  const { tick } = world.state;
  const { zone } = world;
  if (goal.area) {
    const area = zone.areas.find(({ id }) => id === goal.area);
    // Up to a gallery one goes by its stairs.
    if (area?.climb && hero.y < 1) return [area.climb[0]!];
    return area ? [{ x: (area.x0 + area.x1) / 2, z: (area.z0 + area.z1) / 2 }] : [];
  }
  const isThing = (def: { id: string; give?: string }) =>
    goal.obj ? def.id === goal.obj : !!goal.item && def.give === goal.item;
  const ids = new Set(zone.objects.filter(isThing).map(({ id }) => id));
  return [
    ...world.things().filter(({ id, hiddenUntil }) => ids.has(id) && hiddenUntil <= tick),
    ...world
      .foes()
      .filter(({ id, dead, state }) => !dead && state !== 'evade' && !!goal.item && bringsIt(id, goal.item)),
  ];
}
const bringsIt = (foe: string, item: string): boolean =>
  FOES[foe]!.drops.some((drop) => drop.isQuest && drop.item === item);

function zoneFor(goal: Goal): string | undefined {
  if (goal.zone) return goal.zone;
  if (goal.obj === 'incubator_chest') return 'incubator';
  return zones.find(
    ({ areas, objects, foes }) =>
      areas.some(({ id }) => id === goal.area) ||
      objects.some(({ id, give }) => (goal.obj ? id === goal.obj : !!goal.item && give === goal.item)) ||
      foes.some(({ id }) => !!goal.item && bringsIt(id, goal.item)),
  )?.id;
}

export function guideTo(world: World, hero: Hero, id: string): Guide {
  const { goals, turnIn } = QUESTS[id]!;
  const { sheet } = hero;
  if (questReady(sheet, id)) {
    const taker = world.npcs().find((npc) => npc.id === turnIn);
    const zone = taker ? undefined : zoneOfNpc(turnIn);
    return taker ?? (zone && zoneName(zone));
  }
  const goal = goals.find((one, at) => goalProgress(sheet, id, at) < goalNeed(one));
  if (!goal) return undefined;
  const here = nearest(hero, placesFor(world, hero, goal));
  const zone = here ? undefined : zoneFor(goal);
  return here ?? (zone && zone !== world.state.zone ? zoneName(zone) : undefined);
}

/** Who has something to do for a hero, in this zone if there is anybody, and where. */
export function whoWaits(world: World, { sheet }: Hero): { giver: string; guide: Guide } | undefined {
  const givers = QUEST_IDS.filter((id) => questAvailable(sheet, id)).map((id) => QUESTS[id]!.giver);
  const here = world.npcs().find(({ id }) => givers.includes(id));
  if (here) return { giver: here.id, guide: here };
  const [giver] = givers;
  const zone = giver && zoneOfNpc(giver);
  return zone ? { giver, guide: zoneName(zone) } : undefined;
}
