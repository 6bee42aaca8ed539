import type { CartridgeSound, PadKey } from './cartridge.ts';

/** The buttons that begin a game and go on to the next picture. */
export const isGo = (key: PadKey): boolean => key === 'start' || key === 'a';

const across: Partial<Record<PadKey, -1 | 1>> = { left: -1, right: 1 };
const along: Partial<Record<PadKey, -1 | 1>> = { ...across, down: -1, up: 1 };

/** Left is one back, right one on; 0 for every other button. */
export const sideways = (key: PadKey | undefined): -1 | 0 | 1 => (key && across[key]) ?? 0;
/** Down is one back too, and up one on. */
export const onward = (key: PadKey): -1 | 0 | 1 => along[key] ?? 0;

/** Up and down go round the lines of a menu. Answers whether it was such a press. */
export function chooseLine(game: { menuRow: number }, key: PadKey, lines: number): boolean {
  if (key !== 'up' && key !== 'down') return false;
  game.menuRow = (game.menuRow + (key === 'down' ? 1 : lines - 1)) % lines;
  return true;
}

/** Holds a game, or lets it go on. */
export function togglePause(game: { mode: string; readonly sound: CartridgeSound | null }): void {
  game.mode = game.mode === 'play' ? 'pause' : 'play';
  game.sound?.sfx('pause');
}
