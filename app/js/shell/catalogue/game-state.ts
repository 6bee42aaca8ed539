import { demoRenames, preGrantedIds } from './known-games.ts';

/** What the user owns. Each id stands at most once in a list, in the order in which it was added. */
export interface GameState {
  purchased: string[];
  downloaded: string[];
  installed: string[];
  gantryMigrated?: boolean;
  /** The store's own client program is installed. */
  gantryInstalled?: boolean;
  [other: string]: unknown;
}

export const alwaysInstalled: readonly string[] = ['minesweeper', 'tunebarrel'];

export const defaultState = (): GameState => ({
  purchased: ['tunebarrel'],
  downloaded: ['tunebarrel'],
  installed: ['minesweeper', 'tunebarrel'],
  gantryMigrated: true,
});

const idsIn = (value: unknown): string[] =>
  Array.isArray(value) ? [...new Set(value.filter((id) => typeof id === 'string'))] : [];

const todaysIds = (ids: string[]) => idsIn(ids.map((id) => (Object.hasOwn(demoRenames, id) ? demoRenames[id] : id)));

/** Once: the games moved into the store, and those that had been given away must be bought there. */
export function moveGamesToGantry(state: GameState, storeIds: readonly string[]): void {
  const inStore = new Set(storeIds);
  state.installed = state.installed.filter((id) => !inStore.has(id));
  state.downloaded = state.downloaded.filter((id) => !inStore.has(id));
  state.purchased = state.purchased.filter((id) => !inStore.has(id) || !preGrantedIds.includes(id));
  for (const field of Object.keys(state)) if (field.endsWith('Granted')) delete state[field];
  state.gantryMigrated = true;
}

/** Turns a stored value into a state; `moved` tells that the one-time move into the store took place. */
export function readState(stored: unknown, storeIds: readonly string[]): { state: GameState; moved: boolean } {
  if (stored === null || typeof stored !== 'object' || !Array.isArray((stored as GameState).installed)) {
    return { state: defaultState(), moved: false };
  }
  const state = { ...stored } as GameState;
  state.purchased = idsIn(state.purchased);
  state.downloaded = idsIn(state.downloaded);
  state.installed = [...new Set([...idsIn(state.installed), ...alwaysInstalled])];
  const moved = !state.gantryMigrated;
  if (moved) moveGamesToGantry(state, storeIds);
  state.purchased = todaysIds(state.purchased);
  state.downloaded = todaysIds(state.downloaded);
  state.installed = todaysIds(state.installed);
  return { state, moved };
}
