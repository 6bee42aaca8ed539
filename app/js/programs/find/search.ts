import { readFileDate } from '#lib/file-date.ts';
import { findText } from '#lib/find-text.ts';
import type { NamePattern } from '#lib/wildcard.ts';
import { type FileNode, type FilePath, vfs } from '#shell/files.ts';
import type { Kind, Result } from './find.ts';

export interface Conditions {
  names: NamePattern[] | null;
  /** A text that the file must contain. */
  containing: string;
  matchCase: boolean;
  kind: Kind | '';
  /** First and last day, both included. */
  dates: { from: Date; to: Date } | undefined;
  /** In bytes. */
  size: { atLeast?: number; atMost?: number };
}

/** How the explorer describes what it shows: the search goes by the same words. */
export interface Describe {
  kindOf(key: string, node: FileNode): Kind;
  dateOf(key: string, node: FileNode): Date | undefined;
  sizeOf(key: string, node: FileNode): number;
}

const ownPlaces = new Set(['My Computer', 'Recycle Bin', 'Network Neighborhood']);

/** Everything in a folder: first what lies in it, then what lies in its folders. Of the desktop, its own items only. */
export function* walk(folder: FilePath, deep: boolean): Generator<Result> {
  const children = vfs.resolvePath(folder)?.children ?? {};
  const isDesktop = folder.length === 1 && folder[0] === 'Desktop';
  const keys = Object.keys(children).filter((key) => !isDesktop || !ownPlaces.has(key));
  for (const key of keys) yield { node: children[key]!, folder, key };
  if (!deep) return;
  for (const key of keys) if (children[key]?.children) yield* walk([...folder, key], true);
}

export function fits({ key, node }: Result, wanted: Conditions, describe: Describe): boolean {
  const names = [node.name ?? key, vfs.getNodeDisplayName(node, key) ?? key];
  if (wanted.names && !wanted.names.some((pattern) => names.some((name) => pattern.test(name)))) return false;
  if (wanted.kind && describe.kindOf(key, node) !== wanted.kind) return false;
  if (wanted.containing && !contains(node, wanted)) return false;
  return isDated(describe.dateOf(key, node), wanted) && isSized(describe.sizeOf(key, node), wanted);
}

function contains({ content = '' }: FileNode, { containing: text, matchCase }: Conditions): boolean {
  return !content.startsWith('data:') && findText(content, { text, matchCase }, 0) !== -1;
}

function isDated(date: Date | undefined, { dates }: Conditions): boolean {
  if (!dates) return true;
  if (!date) return false;
  const day = new Date(date.getFullYear(), date.getMonth(), date.getDate());
  return day >= dates.from && day <= dates.to;
}

/** Folders have no size, so they never fit one. */
function isSized(bytes: number, { size: { atLeast, atMost } }: Conditions): boolean {
  if (atLeast === undefined && atMost === undefined) return true;
  return bytes >= Math.max(0, atLeast ?? 0) && bytes <= (atMost ?? Number.POSITIVE_INFINITY);
}

/** A date that is in the calendar: not 32.13.1998. */
export function readDay(text: string): Date | undefined {
  const date = readFileDate(text);
  const written = text.split(/\D/).slice(0, 2).map(Number);
  return date && written.includes(date.getDate()) && written.includes(date.getMonth() + 1) ? date : undefined;
}
