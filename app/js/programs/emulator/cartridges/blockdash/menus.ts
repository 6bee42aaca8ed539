/*
 * Maps the current screen to what a key does there; modes absent from the table have no handler.
 * Play hands keys on to jumping, throwing and pausing, while the other screens change mode or
 * stage.
 */
import type { Pad, PadKey } from '../../kit/cartridge.ts';
import { isGo, togglePause } from '../../kit/menu.ts';
import { askForJump } from '../../kit/thumb.ts';
import type { BlockDash, Mode } from './blockdash.ts';
import { beginStage, nextStage } from './ends.ts';
import { throwRivet } from './missiles.ts';
import { jump } from './running.ts';

type Press = (game: BlockDash, key: PadKey, input?: Pad) => void;

/** A picture that was hardly seen is not left by a press meant for the game. */
const hasSeen = ({ timer }: BlockDash, key: PadKey): boolean => isGo(key) && timer > 60;

const backToTitle: Press = (game, key) => {
  if (hasSeen(game, key)) game.mode = 'title';
};

/** What a press does on each screen. */
export const presses: Partial<Record<Mode, Press>> = {
  title(game, key, input) {
    if (!isGo(key)) return;
    game.newGame();
    // Set after newGame and before beginStage, so the stage opens in the chosen world.
    if (input?.b && game.lastLostWorld > 0) game.world = game.lastLostWorld;
    beginStage(game);
  },
  play(game, key) {
    if (key === 'start') togglePause(game);
    else if (key === 'b') throwRivet(game);
    else if (key === 'a') {
      // The wish is stored in thumb, not passed on, because stepHero also tries jump on each step.
      askForJump(game.thumb);
      jump(game);
    }
  },
  pause(game, key) {
    if (key === 'start') togglePause(game);
  },
  tool(game, key) {
    if (hasSeen(game, key)) nextStage(game);
  },
  over: backToTitle,
  ending: backToTitle,
};
