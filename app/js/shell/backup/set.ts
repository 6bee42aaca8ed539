import type { Packed } from './packing.ts';

export interface IndexDump {
  name: string;
  keyPath: string | string[];
  unique: boolean;
  multiEntry: boolean;
}

export interface StoreDump {
  name: string;
  keyPath: string | string[] | null;
  autoIncrement: boolean;
  indexes: IndexDump[];
  /** Pairs of key and value, packed. */
  records: Packed;
}

export interface DatabaseDump {
  version: number;
  stores: StoreDump[];
}

export interface SetData {
  /** Web storage: key to value, exactly as stored. */
  ls: Record<string, string>;
  idb: Record<string, DatabaseDump>;
}

/** What a list of sets needs to know of one. */
export interface SetSummary {
  id: string;
  /** The user's name for it; may be empty. */
  label: string;
  /** ISO 8601 in UTC. */
  created: string;
  components: string[];
  /** Bytes of each component. */
  sizes: Record<string, number>;
  size: number;
  /** Databases that could not be read when the set was made: restoring leaves them as they are. */
  unread?: string[];
  /** Holds only some entries of its components, such as a save from a phone: restoring removes nothing. */
  isPartial?: boolean;
}

export interface BackupSet extends SetSummary {
  format: 'OrvaneBackup';
  version: 1;
  data: SetData;
}

export type Owners = { ofKey(key: string): string; ofDatabase(name: string): string };

const encoder = new TextEncoder();
const textBytes = (text: string): number => encoder.encode(text).length;

const dumpSize = (dump: DatabaseDump): number => JSON.stringify(dump).length;

/** The share of each component, in the order in which they occur. */
export function sizesOf({ ls, idb }: SetData, owners: Owners): Record<string, number> {
  const sizes: Record<string, number> = {};
  const add = (component: string, bytes: number) => {
    sizes[component] = (sizes[component] ?? 0) + bytes;
  };
  for (const [key, value] of Object.entries(ls)) add(owners.ofKey(key), textBytes(key) + textBytes(value));
  for (const [name, dump] of Object.entries(idb)) add(owners.ofDatabase(name), dumpSize(dump));
  return sizes;
}

export const archiveSize = (sizes: Record<string, number>): number =>
  Object.values(sizes).reduce((sum, size) => sum + size, 0);

const randomLetters = (): string =>
  Math.floor(Math.random() * 36 ** 4)
    .toString(36)
    .padStart(4, '0');

/** Only sets made here have the random part. */
export const newSetId = (isMadeHere = true): string =>
  `set_${Date.now().toString(36)}${isMadeHere ? randomLetters() : ''}`;

export const summaryOf = ({ data: _data, format: _format, version: _version, ...summary }: BackupSet): SetSummary =>
  summary;
