import { readStored, writeStored } from '#lib/stored.ts';

/** `waiting`: on its way. `local`: only kept here. `dropped`: given up. */
export type ReportStatus = 'waiting' | 'local' | 'received' | 'rejected' | 'dropped' | 'fixed';

/** What is remembered of a report that was sent. */
export interface SentReport {
  id: string;
  at: string;
  title: string;
  where: string;
  /** A small JPEG as a data address, or empty. */
  thumb: string;
  status: ReportStatus;
  /** The status that the user has seen. */
  seen: ReportStatus;
  /** Why it was rejected. */
  note: string;
}

export const noticeKey = 'orvane_bugreport_sent_any';
export const checkedKey = 'orvane_bugreport_checked';
const sentKey = 'orvane_bugreport_sent';

const isReport = (value: unknown): value is SentReport =>
  ['id', 'at', 'title', 'where', 'thumb', 'status', 'seen', 'note'].every(
    (field) => typeof (value as Record<string, unknown> | null)?.[field] === 'string',
  );

/** The latest first. */
export const readSent = (): SentReport[] =>
  readStored<{ reports: SentReport[] }>(sentKey, { reports: [] }, (empty, stored) => {
    const { reports } = Object(stored) as { reports?: unknown };
    return Array.isArray(reports) ? { reports: reports.filter(isReport) } : empty;
  }).reports;

export const writeSent = (reports: readonly SentReport[]): boolean => writeStored(sentKey, { reports });
