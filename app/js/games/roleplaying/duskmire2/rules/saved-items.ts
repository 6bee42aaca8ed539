/*
 * Turns an item into a plain record that leaves out defaults, and rebuilds a checked item from
 * such a record. Both directions recurse through the items held in sockets. A record that fails a
 * check yields undefined, and a rebuilt item's uid is passed to keepUid before the item is
 * returned.
 */
import { isRecord } from '#lib/records.ts';
import { BASES } from '../tables/bases.ts';
import { factors, keepUid, newUid } from './items.ts';
import type { Item, Stats } from './types.ts';

export type SavedItem = Record<string, unknown>;

/** What is as in a fresh thing is left out. */
export function serialize(item: Item): SavedItem {
  // Spreading 0 or false adds no key, so empty stats, zero sockets, no fillers and a true idf
  // leave no trace in the record.
  const { stats, sockets, socketed, idf, ...rest } = item;
  return {
    ...rest,
    ...(Object.keys(stats).length && { stats: structuredClone(stats) }),
    ...(sockets && { sockets }),
    ...(socketed.length && { socketed: socketed.map(serialize) }),
    ...(!idf && { idf }),
  };
}

const qualities = Object.keys(factors);

const isStat = (entry: unknown) =>
  typeof entry === 'string' ||
  Number.isFinite(entry) ||
  (Array.isArray(entry) && entry.length === 2 && entry.every(Number.isFinite));

export function deserialize(record: unknown): Item | undefined {
  if (!isRecord(record) || typeof record.base !== 'string' || !Object.hasOwn(BASES, record.base)) return undefined;
  const numbers = ['ilvl', 'def', 'dur', 'maxDur', 'qty', 'sockets', 'pre', 'suf'] as const;
  // Missing and null pass here and get their defaults below; a string or NaN rejects the whole
  // record.
  if (numbers.some((key) => record[key] !== undefined && record[key] !== null && !Number.isFinite(record[key])))
    return undefined;
  if (!qualities.includes(String(record.q))) return undefined;
  const stats = isRecord(record.stats) ? record.stats : {};
  if (!Object.values(stats).every(isStat)) return undefined;
  // A filler that fails its own checks is dropped below, while the item holding it survives.
  const fillers = Array.isArray(record.socketed) ? record.socketed.map(deserialize) : [];
  const uid = Number.isSafeInteger(record.uid) ? Number(record.uid) : newUid();
  keepUid(uid);
  // The clone carries the other fields over, and the keys after it must stay after it to win. A
  // missing idf reads as true, which matches what serialize leaves out.
  return {
    ...(structuredClone(record) as unknown as Item),
    uid,
    ilvl: Number(record.ilvl ?? 1),
    idf: record.idf !== false,
    stats: structuredClone(stats) as Stats,
    sockets: Number(record.sockets ?? 0),
    socketed: fillers.filter((filler) => filler !== undefined),
  };
}
