/** How far the quests are, and what they leave lying about. */

import { QUEST_MAP } from '../tables/quests.ts';
import { ev, msg, sfx } from './events.ts';
import type { Area, Game, Monster, QuestId, Thing } from './types.ts';

/**
 * A quest with no entry yet reads as stage 0.
 */
export const q = (game: Game, id: QuestId): number => game.prog.q[id] ?? 0;

/** Values only ever rise. */
export function setQ(game: Game, id: QuestId, value: number): void {
  // A repeated or lower stage ends here, so no event or message is sent twice.
  if (q(game, id) >= value) return;
  game.prog.q[id] = value;
  ev(game, { k: 'quest', id, v: value });
  const { name, log } = QUEST_MAP[id];
  // The last log line marks the end: with 6 lines, stage 5 reports the quest as done and lower
  // ones as updated.
  msg(game, `Задание «${name}» ${value >= log.length - 1 ? 'выполнено' : 'обновлено'}`, 'gold');
}

export function questKill(game: Game, monster: Monster): void {
  if (game.area.id === 'den' && q(game, 'den') <= 1) {
    // The slain monster must already be marked dead when this runs, or it would be counted and the
    // last kill would leave 1.
    const left = game.ents.filter((one) => one.kind === 'mon' && !one.dead).length;
    game.denLeft = left;
    if (left === 0) {
      // Stage 2 also shuts this branch, which asks for stage 1 or lower, so the den is announced
      // as cleared once.
      setQ(game, 'den', 2);
      msg(game, 'Логово зла очищено!', 'gold');
      sfx(game, 'quest');
    } else if (left <= 5) msg(game, `Осталось чудовищ в логове: ${left}`, 'dim');
  }
  const quest = ({ gorewing: 'burial', countess: 'tower', scathera: 'scathera' } as const)[monster.su ?? ''];
  if (!quest) return;
  setQ(game, quest, 2);
  sfx(game, 'quest');
  if (quest === 'scathera') ev(game, { k: 'bossdown', id: 'scathera' });
}

/** The monastery's gate listens to a word that only the sage knows. */
export function setGates(game: Game): void {
  const marsh = game.areas.get('marsh');
  // Stage 5 is what openCage sets. The exit and the gate object are changed together, so that
  // passage and looks agree; if the marsh isn't in game.areas, nothing happens.
  const isBarred = q(game, 'elderan') < 5;
  for (const exit of marsh?.exits ?? []) if (exit.to === 'monastery') exit.gate = isBarred;
  for (const thing of marsh?.objs ?? []) if (thing.type === 'gate') thing.open = !isBarred;
}

/* Things that come and go */

export function addDynTo(area: Area, type: Thing['type'], x: number, y: number, fields: Partial<Thing> = {}): Thing {
  const thing: Thing = { type, x, y, ...fields };
  area.dyn.push(thing);
  return thing;
}

export const addDyn = (game: Game, type: Thing['type'], x: number, y: number, fields?: Partial<Thing>): Thing =>
  addDynTo(game.area, type, x, y, fields);

/** From every place of this game. */
export function removeDyn(game: Game, type: Thing['type']): void {
  // Each area gets a new array, so a dyn list fetched before this call still holds the removed
  // things.
  for (const area of game.areas.values()) area.dyn = area.dyn.filter((thing) => thing.type !== type);
}
