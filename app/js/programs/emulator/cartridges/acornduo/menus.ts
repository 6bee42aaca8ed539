/*
 * Maps presses to what they do on each screen; modes without an entry, such as 'card' and 'dying',
 * ignore the pad. Starting and going on both set up the zone first and then show its card.
 */
import type { Pad, PadKey } from '../../kit/cartridge.ts';
import { isGo, togglePause } from '../../kit/menu.ts';
import { payCredit } from '../../kit/over.ts';
import type { AcornDuo, Mode } from './acornduo.ts';
import { act } from './chira.ts';
import { moveRaskel } from './raskel.ts';

type Press = (game: AcornDuo, key: PadKey, input: Pad) => void;

/** What a press does on each screen. */
export const presses: Partial<Record<Mode, Press>> = {
  title(game, key) {
    if (!isGo(key)) return;
    game.newGame();
    showCard(game);
  },
  play(game, key, input) {
    if (key === 'start') togglePause(game);
    else if (key === 'c' || key === 'y') moveRaskel(game, key);
    else act(game, key, input);
  },
  pause(game, key) {
    if (key === 'start') togglePause(game);
  },
  over(game, key) {
    // For the first 60 steps presses are ignored, so one still meant for play does not spend a
    // credit.
    if (!isGo(key) || game.timer <= 60) return;
    if (payCredit(game)) {
      game.lives = 3;
      // Going on starts the current zone at its first room; the score stays.
      game.initZone(game.zone);
      showCard(game);
    } else game.mode = 'title';
  },
  ending(game, key) {
    if (isGo(key) && game.timer > 60) game.mode = 'title';
  },
};

export function showCard(game: AcornDuo): void {
  game.show('card');
  game.sound?.sfx('select');
}
