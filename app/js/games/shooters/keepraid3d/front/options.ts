import { keysFrom as storedKeys } from '#kits/games/input.ts';
import { layOver, readStored, writeStored } from '#lib/stored.ts';
import { DEFAULT_KEYS, type KeyTable } from '../data/controls.ts';
import type { SoundOptions } from '../sound/audio.ts';

/** Everything the game keeps begins so. */
export const STORAGE = 'orvane_keepraid3d_';
const KEY = `${STORAGE}options`;

export interface Options extends SoundOptions {
  /** View size, 4 to 20. */
  view: number;
  mouse: boolean;
  /** 1 to 10. */
  sens: number;
  mouseMove: boolean;
  alwaysRun: boolean;
  keys: KeyTable;
}

const defaults: Omit<Options, 'keys'> & { keys: Partial<KeyTable> } = {
  view: 19,
  sfx: 'adlib',
  digi: true,
  music: true,
  volSfx: 8,
  volMusic: 6,
  mouse: true,
  sens: 5,
  mouseMove: false,
  alwaysRun: false,
  keys: {},
};

const within = (value: number, least: number, most: number): number =>
  Math.max(least, Math.min(most, Math.round(value) || 0));

/** At most two keys for an action; an action without a list takes its usual keys. */
export const keysFrom = (stored: Partial<Record<string, unknown>> = {}): KeyTable => storedKeys(DEFAULT_KEYS, stored);

export function loadOptions(): Options {
  const stored = readStored(KEY, defaults, layOver);
  return {
    ...stored,
    sfx: ['off', 'pc', 'adlib'].includes(stored.sfx) ? stored.sfx : defaults.sfx,
    view: within(stored.view, 4, 20),
    sens: within(stored.sens, 1, 10),
    volSfx: within(stored.volSfx, 0, 10),
    volMusic: within(stored.volMusic, 0, 10),
    keys: keysFrom(stored.keys),
  };
}

export const saveOptions = (options: Options): boolean => writeStored(KEY, options);
