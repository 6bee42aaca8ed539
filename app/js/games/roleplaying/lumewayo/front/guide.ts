import { goalNeed, goalProgress, questAvailable, questReady } from '../rules/quest-rules.ts';
import type { Hero, Point } from '../rules/records.ts';
import type { World } from '../rules/world.ts';
import { FOES } from '../tables/foes.ts';
import type { Goal } from '../tables/quest-row.ts';
import { QUEST_IDS, QUESTS } from '../tables/quests.ts';
import { ZONES, zoneName } from '../tables/zones.ts';
import { type Lead, leadTo, leadUp } from './lead.ts';

/** Where an errand goes on: the way to a place in this zone, or the name of another one. */
export type Guide = Lead | string | undefined;

const zones = Object.values(ZONES).filter(({ id }) => id !== 'greybox' && id !== 'showroom');
const zoneOfNpc = (id: string): string | undefined => zones.find(({ npcs }) => npcs.some((npc) => npc.id === id))?.id;

/** All places in a zone where something for a goal is to be had. */
function placesFor(world: World, goal: Goal): Point[] {
  const { tick } = world.state;
  const { zone } = world;
  if (goal.area) {
    const area = zone.areas.find(({ id }) => id === goal.area);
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
    return taker ? leadTo(world, hero, [taker]) : zone && zoneName(zone);
  }
  const goal = goals.find((one, at) => goalProgress(sheet, id, at) < goalNeed(one));
  if (!goal) return undefined;
  const climb = world.zone.areas.find(({ id: area }) => area === goal.area)?.climb;
  const here = climb ? leadUp(world, hero, climb) : leadTo(world, hero, placesFor(world, goal));
  const zone = here ? undefined : zoneFor(goal);
  return here ?? (zone && zone !== world.state.zone ? zoneName(zone) : undefined);
}

/** Who has something to do for a hero, in this zone if there is anybody, and where. */
export function whoWaits(world: World, hero: Hero): { giver: string; guide: Guide } | undefined {
  const givers = QUEST_IDS.filter((id) => questAvailable(hero.sheet, id)).map((id) => QUESTS[id]!.giver);
  const here = world.npcs().find(({ id }) => givers.includes(id));
  if (here) return { giver: here.id, guide: leadTo(world, hero, [here]) };
  const [giver] = givers;
  const zone = giver && zoneOfNpc(giver);
  return zone ? { giver, guide: zoneName(zone) } : undefined;
}
