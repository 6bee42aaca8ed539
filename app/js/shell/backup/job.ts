import type { DatabaseDump } from './set.ts';
import type { Entries } from './web-storage.ts';

/** What a reset or a restore leaves to the next start of the machine, in web storage under `pendingKey`. */
export interface PendingJob {
  /** Databases to delete. */
  drop: string[];
  /** Databases to make from the dumps that wait in the archive. */
  put: string[];
  report: Report;
  /** The restore that this job belongs to. */
  restore?: string;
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

/**
 * A restore on its way. Web storage reaches the disk only seconds or minutes after it was written, databases do at once:
 * until both are surely there, a power cut must find everything that it needs to repeat the restore.
 */
export interface Restore {
  id: string;
  started: number;
  job: PendingJob;
  /** Databases are being changed, so there is only the way forward. */
  isBegun: boolean;
}

/** One component of a restore: it comes back whole, or stays as it was. */
export interface RestorePart {
  component: string;
  before: Entries;
  after: Entries;
  databases: string[];
}

export type Dumps = Record<string, DatabaseDump>;

export const pendingKey = 'orvane_backup_pending';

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
