/*
 * Turns an errand into a direction the hero can follow. guideTo takes the first goal still short
 * of its need, or whoever receives the finished errand, and asks for a way within the current
 * zone; if there is none, it searches the graph of doors and lifts for the neighbouring zone to
 * enter first. whoWaits does the like for the givers of available errands. No answer is kept
 * between calls, so each one follows the present state of world and hero.
 */
import { goalNeed, goalProgress, questAvailable, questReady } from '../rules/quest-rules.ts';
import type { Hero, Point } from '../rules/records.ts';
import type { World } from '../rules/world.ts';
import { FOES } from '../tables/foes.ts';
import type { Goal } from '../tables/quest-row.ts';
import { QUEST_IDS, QUESTS } from '../tables/quests.ts';
import { LIFT_ZONES, ZONES, zoneName } from '../tables/zones.ts';
import { type Lead, leadTo, leadUp } from './lead.ts';

/** The way to where an errand goes on; from another zone, to the door or the lift, and the name of what lies behind it. */
export type Guide = (Lead & { zone?: string }) | undefined;

/**
 * The two zones left out here are never found as the home of an npc or a goal, though doorsOf
 * still follows doors into them.
 */
const zones = Object.values(ZONES).filter(({ id }) => id !== 'greybox' && id !== 'showroom');
const zoneOfNpc = (id: string): string | undefined => zones.find(({ npcs }) => npcs.some((npc) => npc.id === id))?.id;

const isOnLift = (id: string) => LIFT_ZONES.includes(id);
/**
 * Doors to ids that ZONES does not hold are dropped, since the next round would look them up
 * without a check.
 */
const doorsOf = (id: string): string[] => ZONES[id]!.objects.flatMap(({ to }) => (to && ZONES[to] ? [to] : []));

/** The zone through which one comes from one to the other. */
function nextZone(from: string, to: string): string | undefined {
  // Breadth-first search in which every entry remembers the first step that led to it. With doors
  // A–B and B–C, going from A to C finds { id: C, first: B } in the second round and answers B.
  const seen = new Set([from]);
  let open = [...new Set([...doorsOf(from), ...(isOnLift(from) ? LIFT_ZONES : [])])].map((id) => ({ id, first: id }));
  while (open.length) {
    const found = open.find(({ id }) => id === to);
    if (found) return found.first;
    for (const { id } of open) seen.add(id);
    // Zones seen before are dropped, and of two ways to one zone in the same round the first
    // stays. So the search ends even where doors lead in circles.
    open = open
      .flatMap(({ id, first }) =>
        [...doorsOf(id), ...(isOnLift(id) ? LIFT_ZONES : [])].map((next) => ({ id: next, first })),
      )
      .filter(({ id }, at, all) => !seen.has(id) && all.findIndex((one) => one.id === id) === at);
  }
  return undefined;
}

function leadOut(world: World, hero: Hero, to: string | undefined): Guide {
  const next = to && nextZone(world.state.zone, to);
  if (!next) return undefined;
  const { objects } = world.zone;
  const doors = objects.filter((door) => door.to === next);
  const lead = leadTo(world, hero, doors.length ? doors : objects.filter(({ act }) => act === 'lift'));
  // The name is that of the zone behind this door, which on a longer way is not yet the one aimed
  // for.
  return lead && { ...lead, zone: zoneName(next) };
}

/** All places in a zone where something for a goal is to be had. */
function placesFor(world: World, goal: Goal): Point[] {
  const { tick } = world.state;
  const { zone } = world;
  // An area outranks things and foes, and its middle stands for it: x0 10 and x1 30 give x 20.
  if (goal.area) {
    const area = zone.areas.find(({ id }) => id === goal.area);
    return area ? [{ x: (area.x0 + area.x1) / 2, z: (area.z0 + area.z1) / 2 }] : [];
  }
  const isThing = (def: { id: string; give?: string }) =>
    goal.obj ? def.id === goal.obj : !!goal.item && def.give === goal.item;
  const ids = new Set(zone.objects.filter(isThing).map(({ id }) => id));
  // Things still hidden at this tick and foes that are dead or evading are no places to go to, so
  // the list may be empty even in the right zone.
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
  // A zone named by the goal wins; otherwise the first in table order that has the area, the
  // object or a foe with the quest drop.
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
    return taker ? leadTo(world, hero, [taker]) : leadOut(world, hero, zoneOfNpc(turnIn));
  }
  // Goals are led to in their listed order: with the first at 3 of 3 and the second at 1 of 5,
  // this picks the second.
  const goal = goals.find((one, at) => goalProgress(sheet, id, at) < goalNeed(one));
  if (!goal) return undefined;
  const climb = world.zone.areas.find(({ id: area }) => area === goal.area)?.climb;
  const here = climb ? leadUp(world, hero, climb) : leadTo(world, hero, placesFor(world, goal));
  const zone = here ? undefined : zoneFor(goal);
  // If the goal belongs to the zone the hero is already in, there is no guide rather than a way
  // out of it.
  return here ?? (zone === world.state.zone ? undefined : leadOut(world, hero, zone));
}

/** Who has something to do for a hero, in this zone if there is anybody, and where. */
export function whoWaits(world: World, hero: Hero): { giver: string; guide: Guide } | undefined {
  const givers = QUEST_IDS.filter((id) => questAvailable(hero.sheet, id)).map((id) => QUESTS[id]!.giver);
  const here = world.npcs().find(({ id }) => givers.includes(id));
  if (here) return { giver: here.id, guide: leadTo(world, hero, [here]) };
  // With no giver here, the order of QUEST_IDS decides, not the distance.
  const [giver] = givers;
  return giver ? { giver, guide: leadOut(world, hero, zoneOfNpc(giver)) } : undefined;
}
