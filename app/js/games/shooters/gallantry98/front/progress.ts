import { createSaves, type Saves } from '#kits/games/saves.ts';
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
  /** Where earlier releases kept the mission that is not over; campaigns now have records of their own. */
  mark?: Mark;
}

/** Where a campaign goes on: in a mission, with the orders of the next one, or on its last page. */
export interface Campaign {
  /** From 0; as many as there are missions stand for the last page. */
  mission: number;
  skill: number;
  past: string[];
  /** How far somebody has come in this mission: to its beginning, or to the last aim fulfilled. */
  mark?: Mark;
  /** The mission before which the campaign waits while an earlier one is played again. */
  waitsAt?: number;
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

const isMission = (value: unknown) => Number.isInteger(value) && clamp(value as number, 0, missions.length) === value;

function isCampaign(stored: unknown): stored is Campaign {
  if (!isRecord(stored)) return false;
  const { mission, skill, past, mark, waitsAt } = stored;
  return (
    isMission(mission) &&
    [0, 1, 2].includes(skill as number) &&
    Array.isArray(past) &&
    (waitsAt === undefined || isMission(waitsAt)) &&
    (mark === undefined || isMark(mark, [missions[mission as number]?.id ?? '']))
  );
}

export const createCampaigns = (): Saves<Campaign> =>
  createSaves<Campaign>('gallantry98', { store: 'web', check: isCampaign });

export const campaignOf = (mark: Mark): Campaign => ({
  mission: missions.findIndex(({ id }) => id === mark.mission),
  skill: mark.skill,
  past: mark.past,
  mark,
});

/** The mission that an earlier release has left off becomes such a record. */
export function moveOldMark(progress: Progress, campaigns: Saves<Campaign>, name: string): void {
  const { mark } = progress;
  if (!mark) return;
  delete progress.mark; // There may be no room for both.
  if (!saveProgress(progress) || campaigns.newest || campaigns.auto(campaignOf(mark), name)) return;
  progress.mark = mark;
  saveProgress(progress);
}

/** What another window has reached meanwhile counts, too. */
export function saveProgress(progress: Progress): boolean {
  const { best, reached } = loadProgress();
  for (const [id, one] of Object.entries(best)) progress.best[id] = better(progress.best[id], one);
  progress.reached = Math.max(progress.reached, reached);
  return writeStored(key, progress);
}

/** The best of each: rating and time may come from different evenings, and medals are never taken back. */
export function better(before: Best | undefined, now: Best): Best {
  if (!before) return now;
  return {
    rating: Math.max(before.rating, now.rating),
    time: Math.min(before.time, now.time),
    medals: [...new Set([...before.medals, ...now.medals])],
  };
}
