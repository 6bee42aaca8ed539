import type { Entries } from '../../lib/exchange.ts';
import type { DatabaseDump } from './set.ts';

/** What a reset or a restore leaves to the next start of the machine, in web storage under `PENDING_KEY`. */
export interface PendingJob {
  /** Databases to delete. */
  drop: string[];
  /** Databases to make from the dumps that wait in the archive. */
  put: string[];
  report: Report;
  /** Whole components come back; in web storage they have done so already. */
  isRestore?: boolean;
}

/** Told to the user after that start. */
export interface Report {
  kind: 'clear' | 'reset' | 'restore';
  components?: string[];
  /** The set that was restored from. */
  label?: string;
  /** Databases that did not come back. */
  failed?: string[];
  /** Components that could not be restored and stayed as they were. */
  unchanged?: string[];
}

/** One component of a restore: it comes back whole, or gets back what it had in web storage. */
export interface RestorePart {
  component: string;
  before: Entries;
  databases: string[];
}

export type Dumps = Record<string, DatabaseDump>;

export const PENDING_KEY = 'orvane_backup_pending';

/** Held by the window that leaves a job until it is gone, and then by the one that does it. */
const jobLock = 'backup-job';

export const withJob = async (act: () => Promise<void>): Promise<void> => navigator.locks.request(jobLock, act);

export const isJobTaken = async (): Promise<boolean> =>
  (await navigator.locks.query()).held?.some(({ name }) => name === jobLock) ?? false;

let giveBack: (() => void) | undefined;

/** From now on other windows leave the job alone, until this one is gone or says otherwise. */
export async function takeJob(): Promise<void> {
  if (giveBack) return;
  await new Promise<void>((taken, refused) => {
    const keep = () =>
      new Promise<void>((done) => {
        giveBack = done;
        taken();
      });
    withJob(keep).catch(refused);
  });
}

export function giveJobBack(): void {
  giveBack?.();
  giveBack = undefined;
}

let report: Report | undefined;

export function keepReport(applied: Report): void {
  report = applied;
}

/** The report of the job that this start has applied, once. */
export function takeReport(): Report | undefined {
  const taken = report;
  report = undefined;
  return taken;
}

export const hasReport = (): boolean => report !== undefined;
