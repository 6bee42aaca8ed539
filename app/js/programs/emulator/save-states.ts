import { readStored, writeStored } from '#lib/stored.ts';
import type { CartridgeState } from './kit/cartridge.ts';

export const statesKey = 'orvane_romstead_states_v1';

export interface Snapshot {
  romId: string;
  file: string;
  sys: string;
  slot: number;
  /** Hours, minutes and seconds of the clock on the wall. */
  savedAt: string;
  state: CartridgeState;
}
type Store = Record<string, Snapshot | undefined>;

/** Games that were left for an older state of theirs wait here, the last one first. */
export const asideSlots: readonly number[] = [7, 8, 9];

/** What the disk has refused is remembered as long as the machine is on. */
let unwritten: Store = {};

const readStore = (): Store => ({
  ...readStored<Store>(statesKey, {}, (none, stored) =>
    typeof stored === 'object' && stored !== null && !Array.isArray(stored) ? (stored as Store) : none,
  ),
  ...unwritten,
});

function writeStore(store: Store): boolean {
  const isKept = writeStored(statesKey, store);
  if (isKept) unwritten = {};
  return isKept;
}

const keyOf = ({ romId, slot }: Pick<Snapshot, 'romId' | 'slot'>): string => `${romId}_slot_${slot}`;

export const findSnapshot = (romId: string, slot: number): Snapshot | undefined => readStore()[keyOf({ romId, slot })];

/** Answers whether it is really kept. */
export const keepSnapshot = (snapshot: Snapshot): boolean =>
  writeStore({ ...readStore(), [keyOf(snapshot)]: snapshot });

/** For what the machine keeps by itself. */
export function rememberSnapshots(...snapshots: Snapshot[]): void {
  const entries = Object.fromEntries(snapshots.map((snapshot) => [keyOf(snapshot), snapshot]));
  if (!writeStore({ ...readStore(), ...entries })) unwritten = { ...unwritten, ...entries };
}

/** Makes room for an older state. The one that has waited longest goes. */
export function setAside(snapshot: Snapshot): void {
  const waiting = asideSlots.slice(0, -1).flatMap((slot) => findSnapshot(snapshot.romId, slot) ?? []);
  rememberSnapshots(...[snapshot, ...waiting].map((one, at) => ({ ...one, slot: asideSlots[at]! })));
}

export function forgetSnapshot(romId: string, slot: number): void {
  const { [`${romId}_slot_${slot}`]: forgotten, ...others } = readStore();
  delete unwritten[`${romId}_slot_${slot}`];
  if (forgotten) writeStore(others);
}

export const timeNow = (): string => new Date().toLocaleTimeString('en-GB', { hour12: false });

export const exportName = ({ file, slot }: Snapshot): string => `${file.replace(/\.[a-z0-9]+$/i, '')}_S${slot}.STA`;

export const exportText = (snapshot: Snapshot): string =>
  [
    '[ROMSTEAD SAVE STATE 1998]',
    `ROM=${snapshot.romId}`,
    `FILE=${snapshot.file}`,
    `SLOT=${snapshot.slot}`,
    `JSON=${JSON.stringify(snapshot)}`,
  ].join('\n');

/** The snapshot in an exported text; only its JSON line counts. */
export function readExport(text: unknown): Partial<Snapshot> | undefined {
  const json = typeof text === 'string' && /JSON=(\{.*\})/.exec(text)?.[1];
  if (!json) return undefined;
  try {
    return JSON.parse(json);
  } catch {
    return undefined;
  }
}
