import { readStored } from '#lib/stored.ts';

export const storageKey = 'orvane_purrlet_settings';
export const memoryKey = 'orvane_purrlet_memory';

export const modes = ['chase', 'runaway', 'wander', 'pinnet'] as const;
export type Mode = (typeof modes)[number];
export const isMode = (value: unknown): value is Mode => modes.includes(value as Mode);

export interface Settings {
  coat: string;
  mode: string;
  /** Pixels a frame when it runs. */
  speed: number;
  sound: boolean;
  pawprints: boolean;
  pemboUnlocked: boolean;
  /** The coat to return to when the hidden one is taken off. */
  prevCoat: string;
}
export const usualSpeed = 3.5;
const defaultSettings: Settings = {
  coat: 'white',
  mode: 'chase',
  speed: usualSpeed,
  sound: true,
  pawprints: true,
  pemboUnlocked: false,
  prevCoat: 'white',
};
export const readSettings = (): Settings => readStored(storageKey, defaultSettings);

/** What the cat remembers from one day to the next. */
export const emptyMemory = { petted: 0, pinnetVisits: 0, naps: 0, hasBed: false, bedX: 0, bedY: 0 };
export type Memory = typeof emptyMemory;
export const readMemory = (): Memory => readStored(memoryKey, emptyMemory);
