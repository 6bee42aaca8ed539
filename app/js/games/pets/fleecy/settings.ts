import { readStored } from '#lib/stored.ts';

export const storageKey = 'orvane_fleecy_settings';

export const defaultSettings = {
  /** Sheep may stand and walk on window tops. */
  walkOnWindows: true,
  climbWalls: true,
  /** Baths, visitors from above and the like. */
  specialEvents: true,
  sound: true,
  /** The flock comes with the desktop. */
  autoStart: false,
  /** How many there were last. */
  flock: 1,
  /** Size of a sheep. */
  scale: 1,
  speed: 1,
  /** The largest flock. */
  maxSheep: 16,
};
export type Settings = typeof defaultSettings;

export const readSettings = (): Settings => readStored(storageKey, defaultSettings);
