import type { Game } from './game.ts';
import { countItem } from './goods.ts';
import type { SkillId } from './types.ts';

function valueOf(game: Game, name: string): number | string {
  const [kind, rest = ''] = name.split(/\.(.*)/s) as [string, string?];
  const readers: Record<string, () => number | string> = {
    q: () => game.quests[rest] ?? 0,
    has: () => countItem(game, rest),
    with: () => Number(game.active.includes(rest)),
    know: () => Number(Boolean(game.roster[rest])),
    skill: () => game.bestSkill(rest as SkillId) + 10,
    cls: () => game.player?.cls ?? '',
    fem: () => Number(game.player?.model.fem ?? false),
    cr: () => game.credits,
    align: () => game.align,
    level: () => game.player?.level ?? 1,
    kills: () => game.stats.kills,
    hurt: () => game.stats.hurt,
    cloaks: () => cloaksOf(game),
    endings: () => game.seenEndings.length,
    afterDuel: () => Number(game.pendingAfterDuel),
  };
  return readers[kind]?.() ?? game.vars[name] ?? Number(game.flags[name] ?? false);
}

/** How many different ones the party has, worn ones included. */
function cloaksOf(game: Game): number {
  const worn = Object.values(game.roster).flatMap(({ equip }) => equip.cloak ?? []);
  return new Set([...worn, ...game.inv.map(({ id }) => id).filter((id) => id.startsWith('cloak_'))]).size;
}

/** `flag`, `!flag`, `q.bakers>=20`, `has.ticket`, `with.dessa`, `know.dessa`, `cls=broker`, `cr>=50`, `skill.per>=14` */
export function cond(game: Game, text: string): boolean {
  const [, not, name = '', operator, wanted = ''] =
    /^\s*(!?)([\p{L}\d_.]+)\s*(>=|<=|!=|=|<|>)?\s*(.*?)\s*$/u.exec(text) ?? [];
  if (!name) throw new Error(`condition ${text}`);
  const value = valueOf(game, name);
  const number = Number(wanted);
  const result = {
    '>=': () => Number(value) >= number,
    '<=': () => Number(value) <= number,
    '<': () => Number(value) < number,
    '>': () => Number(value) > number,
    '=': () => String(value) === wanted,
    '!=': () => String(value) !== wanted,
  }[operator as '=']?.();
  return (result ?? Boolean(value)) !== Boolean(not);
}
export const holds = (game: Game, conds: readonly string[]): boolean => conds.every((each) => cond(game, each));
