import { clamp } from '#lib/numbers.ts';
import { isRecord } from '#lib/records.ts';
import { readStored, writeStored } from '#lib/stored.ts';
import { ownerOfKey, registerSavedKeys } from '#shell/saved-keys.ts';
import { missions } from '../levels/missions.ts';
import { isMark, type Mark } from '../rules/mark.ts';
import { type Medal, medalNames } from '../rules/rating.ts';

export interface Best {
  rating: number;
  medals: Medal[];
  /** Seconds of the quickest way through. */
  time: number;
}

/** What is kept between two evenings. */
export interface Progress {
  /** The difficulty chosen last. */
  skill: number;
  /** How many missions are open. */
  reached: number;
  best: Record<string, Best>;
  /** What later missions remember of earlier ones. */
  past: string[];
  /** How far somebody has come in a mission that is not over: to its beginning, or to the last aim fulfilled. */
  mark?: Mark | undefined;
}

const key = 'orvane_gallantry98_progress';
const blank: Progress = { skill: 1, reached: 1, best: {}, past: [] };

const isMedal = (name: unknown): name is Medal => typeof name === 'string' && Object.hasOwn(medalNames, name);

/** Whatever somebody has written there, only what makes sense is taken. */
function merge(defaults: Progress, stored: unknown): Progress {
  const { skill, reached, best, past, mark } = Object(stored) as Partial<Record<keyof Progress, unknown>>;
  const kept: Progress = { ...defaults, best: {}, past: [] };
  if (Number.isInteger(skill)) kept.skill = clamp(skill as number, 0, 2);
  if (Number.isInteger(reached)) kept.reached = clamp(reached as number, 1, missions.length);
  if (Array.isArray(past)) kept.past = past.filter((one): one is string => typeof one === 'string').slice(0, 40);
  const ids = missions.map(({ id }) => id);
  if (isMark(mark, ids)) kept.mark = mark;
  if (!isRecord(best)) return kept;
  for (const { id } of missions) {
    const { rating, medals, time } = Object(best[id]) as Partial<Best>;
    if (!Number.isFinite(rating) || !Number.isFinite(time)) continue;
    kept.best[id] = {
      rating: clamp(rating!, 0, 100),
      time: time!,
      medals: Array.isArray(medals) ? medals.filter(isMedal) : [],
    };
  }
  return kept;
}

export function loadProgress(): Progress {
  if (!ownerOfKey(key))
    registerSavedKeys('game_gallantry98', {
      title: ['Gallantry 98', 'Gallantry 98'],
      prefixes: ['orvane_gallantry98_'],
    });
  return readStored(key, blank, merge);
}

export const saveProgress = (progress: Progress): boolean => writeStored(key, progress);

/** The best of each: rating and time may come from different evenings, and medals are never taken back. */
export function better(before: Best | undefined, now: Best): Best {
  if (!before) return now;
  return {
    rating: Math.max(before.rating, now.rating),
    time: Math.min(before.time, now.time),
    medals: [...new Set([...before.medals, ...now.medals])],
  };
}
