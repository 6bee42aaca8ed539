import type { CartridgeSound, PadKey } from './cartridge.ts';

/** The buttons that begin a game and go on to the next picture. */
export const isGo = (key: PadKey): boolean => key === 'start' || key === 'a';

/** Holds a game, or lets it go on. */
export function togglePause(game: { mode: string; readonly sound: CartridgeSound | null }): void {
  game.mode = game.mode === 'play' ? 'pause' : 'play';
  game.sound?.sfx('pause');
}
