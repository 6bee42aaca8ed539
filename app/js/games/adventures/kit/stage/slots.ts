import { isRecord } from '#lib/records.ts';
import { readStored, writeStored } from '#lib/stored.ts';
import type { SavedGame } from './game.ts';

export interface Slot {
  /** The name of the room. */
  name: string;
  /** Day and month, hour and minute. */
  when: string;
  state: SavedGame;
}

export type Slots = Record<string, Slot>;

const isSlot = (value: unknown): value is Slot =>
  isRecord(value) && typeof value.name === 'string' && isRecord(value.state) && typeof value.state.room === 'string';

/** All slots of a case by name; `auto` is written at every change of the room. */
export const readSlots = (key: string): Slots =>
  readStored<Slots>(key, {}, (_, stored) =>
    isRecord(stored)
      ? (Object.fromEntries(Object.entries(stored).filter(([, slot]) => isSlot(slot))) as Slots)
      : ({} as Slots),
  );

/** Answers whether they are really kept. */
export const writeSlots = (key: string, slots: Slots): boolean => writeStored(key, slots);

const two = (value: number) => String(value).padStart(2, '0');

export const stamp = (date = new Date()): string =>
  `${two(date.getDate())}.${two(date.getMonth() + 1)} ${two(date.getHours())}:${two(date.getMinutes())}`;
