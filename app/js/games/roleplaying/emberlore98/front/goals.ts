/*
 * Reads the quest log and says what to do next, in words and as places on the map. currentGoal
 * gives one sentence, while goals lists areas and things, which goalMarks turns into coordinates
 * in the present area. All of them leave out quests that isOver counts as finished.
 */
import type { Game } from '../rules/game.ts';
import { nextArea } from '../rules/ways.ts';
import { QUESTS } from '../story/index.ts';

/**
 * Any stage from done upwards ends a quest, but failure needs an exact match: with done at 50,
 * stage 60 is over. A quest never begun counts as stage 0.
 */
export function isOver(g: Game, id: string): boolean {
  const { done, fail } = QUESTS[id]!;
  const stage = g.quests[id] ?? 0;
  return (done !== undefined && stage >= done) || Boolean(fail?.includes(stage));
}

export function currentGoal(g: Game): string {
  // The first open main quest in the log wins; failing that, the first open quest of any kind.
  // With none open the goal is empty.
  const id =
    g.questLog.find((one) => QUESTS[one]!.main && !isOver(g, one)) ?? g.questLog.find((one) => !isOver(g, one));
  const stage = id && QUESTS[id]!.stages[g.quests[id]!];
  return !stage ? '' : typeof stage === 'string' ? stage : stage[0];
}

/** What the journal asks for: the area and the things in it. */
export function goals(g: Game): { area: string; things: string[]; isMain: boolean }[] {
  // An open quest can hold others back: those it names get no marks until it is over.
  const held = new Set(g.questLog.flatMap((id) => (isOver(g, id) ? [] : (QUESTS[id]!.holds ?? []))));
  return g.questLog.flatMap((id) => {
    const stage = QUESTS[id]!.stages[g.quests[id]!];
    if (!stage || typeof stage === 'string' || isOver(g, id) || held.has(id)) return [];
    // The first word is the area, the rest are ids: 'mill sack door' gives the area mill and the
    // things sack and door.
    const [area = '', ...things] = stage[1].split(' ');
    return [{ area, things, isMain: Boolean(QUESTS[id]!.main) }];
  });
}

/** Where something is to be done, or through which door one comes there. */
export function goalMarks(g: Game): { x: number; z: number; isMain: boolean }[] {
  return goals(g).flatMap(({ area, things, isMain }) => {
    if (area !== g.areaId) {
      // From another area the mark stands on the exit towards the next area on the way, not on the
      // goal itself. Without such an exit there is no mark.
      const next = nextArea(g.areaId, area);
      const way = g.objs.find(({ t, to }) => t === 'exit' && to === next);
      return way ? [{ x: way.x, z: way.z, isMain }] : [];
    }
    return things.flatMap((thing) => {
      // A person with this id goes before an object, and an object counts only while objOn allows
      // it.
      const found = g.npcEnt(thing) ?? g.objs.find((obj) => obj.id === thing && g.objOn(obj));
      return found ? [{ x: found.x, z: found.z, isMain }] : [];
    });
  });
}
