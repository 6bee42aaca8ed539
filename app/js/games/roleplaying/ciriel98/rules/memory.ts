import { MEMORIES } from '../tables/memories.ts';
import { remember } from './party.ts';
import type { State } from './state.ts';

const ids = Object.keys(MEMORIES);

/** Those that somebody or something has brought back. */
export const found = ({ flags }: State): string[] => ids.filter((id) => flags[`mem_${id}`]);
export const missed = (state: State): number => ids.length - found(state).length;
/** 0 to 100: how much of herself she holds together. */
export const will = ({ palace }: State): number => Math.round(((palace?.pairs ?? 0) / (ids.length - 1)) * 100);

const follows = (one: string | null | undefined, next: string | null | undefined, order: readonly string[]): boolean =>
  Boolean(one && next) && order.indexOf(next!) === order.indexOf(one!) + 1;

/** Which neighbours belong together; a memory with no neighbour that fits fades, and with it what it has taught. */
export function arrange(state: State, order: readonly (string | null)[]): boolean[] {
  const known = found(state);
  const pairs = order.slice(1).map((next, at) => follows(order[at], next, known));
  const holds = order.filter((id, at): id is string => Boolean(id) && Boolean(pairs[at - 1] || pairs[at]));
  state.palace = { order: [...order], pairs: pairs.filter(Boolean).length };
  state.faded = ids.filter((id) => !holds.includes(id));
  remember(
    state,
    holds.flatMap((id) => MEMORIES[id]!.skill ?? []),
    holds.length / ids.length,
  );
  return pairs;
}

/** A skill counts as known unless she has forgotten it. */
export function isKnown(state: State, skill: string): boolean {
  const { flags, party } = state;
  if (!flags.forgot) return true;
  return party.some(({ id, skills }) => id === 'ciriel' && skills.includes(skill));
}
