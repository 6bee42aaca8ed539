/*
 * Turns a single key press into whatever the current screen does with it. The table is looked up
 * by game mode, so a mode with no entry has no handler here. Handlers only change the game's
 * state, and a jump goes on into the same routine that the running step calls.
 */
import type { Pad, PadKey } from '../../kit/cartridge.ts';
import { enter, isCode } from '../../kit/codes.ts';
import { isGo, togglePause } from '../../kit/menu.ts';
import { payCredit } from '../../kit/over.ts';
import { askForJump } from '../../kit/thumb.ts';
import type { JungleGuns, Mode } from './jungleguns.ts';
import { leanOfMate } from './runners.ts';
import { jump } from './running.ts';

const code: readonly PadKey[] = ['up', 'up', 'down', 'left', 'left', 'right', 'b'];

type Press = (game: JungleGuns, key: PadKey, input: Pad) => void;

/** What a press does on each screen. */
export const presses: Partial<Record<Mode, Press>> = {
  title: pressOnTitle,
  briefing(game, key) {
    if (isGo(key) && game.timer > 60) game.timer = 999;
  },
  play(game, key, input) {
    const { player, mate, thumb, mateThumb } = game;
    if (key === 'start') togglePause(game);
    else if (key === 'a') {
      // The press is noted first and tried at once; if the runner can't take off yet, stepRunner
      // tries the same thumb again.
      askForJump(thumb);
      jump(game, player, thumb, input);
    } else if (key === 'c' && mate) {
      askForJump(mateThumb);
      jump(game, mate, mateThumb, leanOfMate(input));
    }
  },
  pause(game, key) {
    if (key === 'start') togglePause(game);
  },
  over(game, key) {
    if (!isGo(key) || game.timer <= 60) return;
    if (payCredit(game)) {
      game.startFrom(game.stage);
      game.brief();
    } else game.mode = 'title';
  },
  ending(game, key) {
    if (isGo(key) && game.timer > 60) game.mode = 'title';
  },
};

function pressOnTitle(game: JungleGuns, key: PadKey): void {
  game.pressed = enter(game.pressed, key, code);
  // Moving through the code also moves the cursor: its 'down' chooses two players, so completing
  // it sets one again.
  if (isCode(game.pressed, code)) {
    game.cheatUnlocked = true;
    game.players = 1;
    game.sound?.sfx('cheat');
  } else if (key === 'up' || key === 'down') {
    game.players = key === 'up' ? 1 : 2;
    game.sound?.sfx('cursor');
  } else if (isGo(key)) {
    game.newGame();
    game.brief();
  }
}
