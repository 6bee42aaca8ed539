import { createSaves, type Saves } from '#kits/games/saves.ts';
import { isGameState } from './rules/saved.ts';
import type { GameState } from './rules/state.ts';

/** Where journeys are kept, for the game and for those who only look into them. */
export const openSaves = (): Saves<GameState> =>
  createSaves<GameState>('lumeway98', {
    store: 'web',
    slots: 6,
    key: (slot) => `lumeway98.save.${slot}`,
    check: isGameState,
  });

/** Who travels along in the newest journey, with their levels; nothing without one. */
export function savedCrew(): Record<string, number> | undefined {
  const saves = openSaves();
  const { newest } = saves;
  const state = newest && saves.load(newest.slot);
  return state && Object.fromEntries(Object.entries(state.roster).map(([id, { lvl }]) => [id, lvl]));
}
