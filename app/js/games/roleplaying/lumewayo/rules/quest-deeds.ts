import { ANCHORS } from '../tables/anchors.ts';
import type { Goal } from '../tables/quest-row.ts';
import { QUESTS } from '../tables/quests.ts';
import { flat } from './base.ts';
import { goalNeed, goalProgress } from './quest-rules.ts';
import type { Hero, Sheet } from './records.ts';
import type { World } from './world.ts';

/** Counts one more for every goal of that kind that is not yet reached. */
export function progress(world: World, hero: Hero, isMeant: (goal: Goal) => boolean): boolean {
  let hasCounted = false;
  for (const [id, { prog }] of Object.entries(hero.sheet.quests)) {
    if (isMuddled(hero.sheet, id, isMeant)) {
      prog.fill(0);
      world.emit('muddled', hero.uid, { q: id });
      return true;
    }
    for (const [at, goal] of QUESTS[id]!.goals.entries()) {
      if (!isMeant(goal) || prog[at]! >= goalNeed(goal)) continue;
      prog[at]!++;
      hasCounted = true;
      world.emit('progress', hero.uid, { q: id });
    }
  }
  return hasCounted;
}
/** Whether somebody has taken a later step before an earlier one. */
function isMuddled(sheet: Sheet, id: string, isMeant: (goal: Goal) => boolean): boolean {
  const { goals, isInOrder } = QUESTS[id]!;
  if (!isInOrder) return false;
  const next = goals.findIndex((goal, at) => goalProgress(sheet, id, at) < goalNeed(goal));
  return goals.some((goal, at) => at > next && next >= 0 && isMeant(goal));
}
export const travelled = (world: World, hero: Hero, zone: string): boolean =>
  progress(world, hero, (goal) => goal.k === 'travel' && goal.zone === zone);

/** Whoever walks into a place has found it, and an anchor that one passes is known from then on. */
export function areaTick(world: World, hero: Hero): void {
  if (world.state.tick % 10 || hero.dead || hero.ghost) return;
  for (const { id, x0, x1, z0, z1, y = -9 } of world.zone.areas)
    if (hero.y >= y && hero.x > x0 && hero.x < x1 && hero.z > z0 && hero.z < z1)
      progress(world, hero, (goal) => goal.k === 'travel' && goal.area === id);
  for (const anchor of Object.values(ANCHORS)) {
    if (anchor.zone !== world.state.zone || hero.sheet.anchors[anchor.id] || flat(anchor, hero) > 7) continue;
    hero.sheet.anchors[anchor.id] = true;
    hero.sheet.bind ||= anchor.id;
    world.emit('anchor', hero.uid, { text: anchor.name });
  }
}
