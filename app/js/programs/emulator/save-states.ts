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

const readStore = (): Store =>
  readStored<Store>(statesKey, {}, (none, stored) =>
    typeof stored === 'object' && stored !== null && !Array.isArray(stored) ? (stored as Store) : none,
  );

export const findSnapshot = (romId: string, slot: number): Snapshot | undefined => readStore()[`${romId}_slot_${slot}`];

/** Answers whether it is really kept. */
export const keepSnapshot = (snapshot: Snapshot): boolean =>
  writeStored(statesKey, { ...readStore(), [`${snapshot.romId}_slot_${snapshot.slot}`]: snapshot });

export function forgetSnapshot(romId: string, slot: number): void {
  const { [`${romId}_slot_${slot}`]: forgotten, ...others } = readStore();
  if (forgotten) writeStored(statesKey, others);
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
