/*
 * Keeps the recent documents in localStorage, newest first, and answers for the personal history
 * as a whole, which also takes in two lists that are only counted or emptied here. Adding a
 * document reads the filtered list, rebuilds it and writes it back, so malformed entries disappear
 * with the next add.
 */
import { readStored, writeStored } from '../../lib/stored.ts';
import type { FilePath } from '../files.ts';

export interface RecentDocument {
  path: FilePath;
  key: string;
  name: string;
  icon: string;
}

const recentKey = 'orvane_recent_docs';
const runKey = 'orvane_run_mru';
const visitsKey = 'orvane_skyglass_history';
const most = 15;

const isText = (value: unknown): value is string => typeof value === 'string';

/**
 * A null entry fails at the path check, which is why the later reads of value need no guard.
 */
function isRecent(value: Partial<RecentDocument> | null): value is RecentDocument {
  return Array.isArray(value?.path) && value.path.every(isText) && [value.key, value.name, value.icon].every(isText);
}

/** Newest first. */
export const recentDocuments = (): RecentDocument[] =>
  readStored<RecentDocument[]>(recentKey, [], (_, stored) => (Array.isArray(stored) ? stored.filter(isRecent) : []));

export function addRecentDocument(path: FilePath, item: { key?: string; name?: string; icon?: string }): void {
  const key = item.key ?? item.name;
  if (!key || !Array.isArray(path)) return;
  const place = path.join('\\');
  // Key and folder must both match for an older entry to give way to the new one.
  const others = recentDocuments().filter((known) => known.key !== key || known.path.join('\\') !== place);
  const document = { path: [...path], key, name: item.name ?? key, icon: item.icon ?? 'file-txt' };
  writeStored(recentKey, [document, ...others].slice(0, most), { quietly: true });
}

function countOf(key: string, whenMissing: number): number {
  const text = localStorage.getItem(key);
  if (text === null) return whenMissing;
  try {
    const list: unknown = JSON.parse(text);
    return Array.isArray(list) ? list.length : 0;
  } catch {
    return 0;
  }
}

/** A Run history that was never written counts as one entry: the Run box then offers its first command. */
export const hasPersonalHistory = (): boolean =>
  recentDocuments().length + countOf(runKey, 1) + countOf(visitsKey, 0) > 0;

/** Answers whether there was any. */
export function clearPersonalHistory(): boolean {
  const had = hasPersonalHistory();
  // Empty lists are written instead of removing the keys: a missing Run list would count as one
  // entry again.
  for (const key of [recentKey, runKey, visitsKey]) writeStored(key, []);
  return had;
}
