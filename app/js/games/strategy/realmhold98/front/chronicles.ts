import { isRecord } from '#lib/records.ts';
import { layOver, readStored, writeStored } from '#lib/stored.ts';
import { newRun, type Run } from '../rules/campaign.ts';
import type { GameState } from '../rules/types.ts';

// How far each campaign has been told.

const key = 'orvane_realmhold98_campaigns';
export type Runs = Record<string, Run>;
/** What web storage had no room for, as long as the page is open. */
let unwritten: Runs | null = null;

export const readRuns = (): Runs => {
  if (unwritten) return structuredClone(unwritten);
  const { runs } = readStored(key, { runs: {} as Runs });
  return Object.fromEntries(Object.entries(runs).map(([id, run]) => [id, layOver(newRun(), run)]));
};
/** Answers whether it is written; else it is remembered until the page goes. */
export function writeRuns(runs: Runs): boolean {
  unwritten = writeStored(key, { runs }) ? null : structuredClone(runs);
  return !unwritten;
}

/** The page between two chapters, as a record: it brings along what was told until then. */
export interface Page {
  campaign: string;
  /** Older records do not have it. */
  run?: Run;
}
const game = 'realmhold98';
export const writePage = ({ campaign, run }: Page): string => JSON.stringify({ game, campaign, run });
export function readPage(text: string): Page | undefined {
  if (!text.startsWith(`{"game":"${game}","campaign":`)) return undefined; // A whole war is not read twice.
  const { campaign, run }: { campaign?: unknown; run?: unknown } = JSON.parse(text);
  if (typeof campaign !== 'string') return undefined;
  return { campaign, ...(isRecord(run) && { run: layOver(newRun(), run) }) };
}

/** What had been told when this chapter began. */
export const runBefore = ({ campaign, difficulty }: GameState): Run => {
  const { mission, carried, flags, allies } = campaign!;
  const done = Array.from({ length: mission }, (_, at) => at);
  return structuredClone({ difficulty, flags, hero: carried, allies, done, finished: false });
};
