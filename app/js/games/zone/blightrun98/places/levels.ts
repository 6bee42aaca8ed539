import type { Level } from '../rules/records.ts';
import { garbage } from './garbage.ts';
import { stoneweir } from './stoneweir.ts';

export const LEVELS: Readonly<Record<string, () => Level>> = { stoneweir, garbage };
/** A new game begins on the first. */
export const LEVEL_ORDER: readonly string[] = ['stoneweir', 'garbage'];

const built = new Map<string, Level>();

/** Nothing in a definition changes while it is played, so that it is built once. */
export const levelOf = Object.assign(
  (id: string): Level => {
    let level = built.get(id);
    if (!level) built.set(id, (level = LEVELS[id]!()));
    return level;
  },
  { has: (id: string): boolean => Object.hasOwn(LEVELS, id) },
);
