/*
 * Keeps the player's settings from one start to the next. Loading lays the stored values over
 * firstState and passes them through readState, which brings numbers into range and swaps an
 * unknown skin for the default; saving writes under the same key.
 */
import { layOver, readStored, writeStored } from '#lib/stored.ts';
import { bands, reach } from './equaliser.ts';
import { findSkin } from './skins.ts';

export const WIN_ID = 'app_tunebarrel';
export const STATE_KEY = 'orvane_tunebarrel_state';

const firstState = {
  volume: 0.8,
  pan: 0,
  isShuffle: false,
  isRepeat: false,
  showRemaining: false,
  isEqOpen: true,
  isPlOpen: true,
  isShaded: false,
  eqEnabled: true,
  vizMode: 'bars',
  preamp: 0,
  eqGains: bands.map(() => 0),
  skin: 'classic',
};
export type PlayerState = typeof firstState;
/** What is either on or off. */
export type Switch = { [K in keyof PlayerState]: PlayerState[K] extends boolean ? K : never }[keyof PlayerState];

/** A number from outside, kept between two others. */
export const within = (value: unknown, least: number, most: number) =>
  Math.min(most, Math.max(least, Number(value) || 0));

function readState(defaults: PlayerState, stored: unknown): PlayerState {
  const state = layOver(defaults, stored);
  // The gains are rebuilt along bands, so there is one for each: a missing gain becomes 0, a
  // surplus one is dropped, and a volume of 7 becomes 1.
  return {
    ...state,
    volume: within(state.volume, 0, 1),
    pan: within(state.pan, -1, 1),
    preamp: within(state.preamp, -reach, reach),
    eqGains: bands.map((_, band) => within(state.eqGains[band], -reach, reach)),
    skin: findSkin(state.skin)?.id ?? defaults.skin,
  };
}

export const loadState = (): PlayerState => readStored(STATE_KEY, firstState, readState);
export const saveState = (state: PlayerState): boolean => writeStored(STATE_KEY, state);
