/*
 * Turns single presses into changes of the game, with one handler for each mode: the title
 * collects a code, moves the start level or begins, play steers the piece, and pause resumes or
 * goes back to the title.
 */
import type { PadKey } from '../../kit/cartridge.ts';
import { enter, isCode } from '../../kit/codes.ts';
import { isGo, sideways, togglePause } from '../../kit/menu.ts';
import type { DropStack, Mode } from './dropstack.ts';

const lastStart = 10;
const heartCode: readonly PadKey[] = ['up', 'up', 'down', 'select'];

/** What a press does on each screen. */
export const presses: Record<Mode, (game: DropStack, key: PadKey) => void> = {
  title(game, key) {
    game.code = enter(game.code, key, heartCode);
    // The press that completes the code does nothing else, since the level and the start hang on
    // the else.
    if (isCode(game.code, heartCode)) changeHeart(game);
    else if (sideways(key)) {
      // Held between 1 and 10, so pressing on at either end changes nothing.
      game.startLevel = Math.max(1, Math.min(lastStart, game.startLevel + sideways(key)));
      game.sound?.sfx('cursor');
    } else if (isGo(key)) game.begin();
  },
  play(game, key) {
    if (key === 'start') togglePause(game);
    else if (key === 'a' || key === 'up') game.rotatePiece();
    else if (key === 'b') game.dropWhole();
    else if (sideways(key)) {
      game.holding = 0;
      game.shift(sideways(key));
    }
  },
  pause(game, key) {
    if (key === 'start') togglePause(game);
    else if (key === 'select') {
      game.mode = 'title';
      game.sound?.sfx('select');
    }
  },
};

function changeHeart(game: DropStack): void {
  game.heartMode = !game.heartMode;
  game.cheatUnlocked = true;
  game.sound?.sfx('cheat');
}
