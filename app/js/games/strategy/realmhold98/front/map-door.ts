import type { GameState, PlayDefinition } from '../rules/types.ts';
import type { UI } from './ui.ts';
import type { View } from './views.ts';

/** The adventure map of a running game. */
export interface GameView extends View {
  state: GameState;
  /** The seat at the screen. */
  pid: number;
  /** A small picture of the map for a saved game. */
  thumb?(): string;
  /** Nobody walks, no computer plays, no fight runs. */
  canSave?(): boolean;
  /** The war as it will be when the page of a victory has been read; nothing while there is none. */
  afterVictory?(): GameState | undefined;
}

interface MapDoor {
  /** A new game, or one that goes on. */
  open(ui: UI, game: PlayDefinition | GameState): GameView;
}

let door: MapDoor | undefined;
/** The land tells the shell how its map is opened. */
export const setMapDoor = (opened: MapDoor): void => {
  door = opened;
};
export const mapDoor = (): MapDoor | undefined => door;
