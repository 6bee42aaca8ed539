/*
 * Reads from a sheet which quests are open, running or ready, and which items and things still
 * matter for them. It changes nothing on the sheet. The answers build on goalProgress, which
 * counts collected items in the bag and takes other goals from prog.
 */
import type { Goal } from '../tables/quest-row.ts';
import { QUEST_IDS, QUESTS } from '../tables/quests.ts';
import { ZONES } from '../tables/zones.ts';
import { bagCount } from './bag.ts';
import type { Sheet } from './records.ts';

export const goalNeed = (goal: Goal): number => goal.n ?? 1;

/**
 * Capped at the need: 5 in the bag for a goal of 3 count as 3. Collecting can also go backwards
 * when items leave the bag.
 */
export function goalProgress(sheet: Sheet, id: string, at: number): number {
  const goal = QUESTS[id]!.goals[at]!;
  const have = goal.k === 'collect' ? bagCount(sheet, goal.item!) : (sheet.quests[id]?.prog[at] ?? 0);
  return Math.min(goalNeed(goal), have);
}
export const questReady = (sheet: Sheet, id: string): boolean =>
  id in sheet.quests && QUESTS[id]!.goals.every((goal, at) => goalProgress(sheet, id, at) >= goalNeed(goal));

/**
 * Leaves the level out, so that npcQuests can tell a quest that is merely too early from one that
 * is not for this hero.
 */
const fits = (sheet: Sheet, id: string): boolean => {
  const { path, race, req } = QUESTS[id]!;
  return (!path || path === sheet.path) && (!race || race === sheet.race) && req.every((before) => sheet.done[before]);
};
export const questAvailable = (sheet: Sheet, id: string): boolean =>
  id in QUESTS && !sheet.quests[id] && !sheet.done[id] && fits(sheet, id) && sheet.lvl >= QUESTS[id]!.lvl;

export interface QuestOffer {
  id: string;
  state: 'ready' | 'active' | 'offer' | 'later';
}
/** What somebody has to say to a hero, in the order of the quests. */
export function npcQuests(sheet: Sheet, npc: string): QuestOffer[] {
  return QUEST_IDS.flatMap((id): QuestOffer[] => {
    const { giver, turnIn } = QUESTS[id]!;
    if (sheet.quests[id]) return turnIn === npc ? [{ id, state: questReady(sheet, id) ? 'ready' : 'active' }] : [];
    if (giver !== npc || sheet.done[id]) return [];
    if (questAvailable(sheet, id)) return [{ id, state: 'offer' }];
    // Giver and earlier quests are settled by now, so if it fits, the level is what is lacking.
    return fits(sheet, id) ? [{ id, state: 'later' }] : [];
  });
}

/**
 * Which items a thing can give, gathered once over all zones, since one id may stand in several
 * places.
 */
const givenBy = new Map<string, Set<string>>();
for (const zone of Object.values(ZONES))
  for (const { id, give } of zone.objects) if (give) givenBy.set(id, (givenBy.get(id) ?? new Set()).add(give));

/** Whether a thing is of use to somebody now. */
export function wantsObject(sheet: Sheet, object: string): boolean {
  return Object.keys(sheet.quests).some((id) =>
    QUESTS[id]!.goals.some((goal, at) => {
      // A goal that is reached no longer makes the thing useful.
      if (goalProgress(sheet, id, at) >= goalNeed(goal)) return false;
      return goal.k === 'use' ? goal.obj === object : goal.k === 'collect' && !!givenBy.get(object)?.has(goal.item!);
    }),
  );
}
/** Whether a foe's death would bring something that is looked for. */
export const wantsItem = (sheet: Sheet, item: string): boolean =>
  Object.keys(sheet.quests).some((id) =>
    QUESTS[id]!.goals.some(
      (goal) => goal.k === 'collect' && goal.item === item && bagCount(sheet, item) < goalNeed(goal),
    ),
  );
