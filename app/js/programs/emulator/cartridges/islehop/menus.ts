/*
 * Turns a button press into an action according to the game's mode. A mode with no entry in
 * `presses` ignores the pad, and play passes its buttons on to `acts` unless the game is paused,
 * when only start works.
 */
import type { PadKey } from '../../kit/cartridge.ts';
import { isGo, onward } from '../../kit/menu.ts';
import { askForJump } from '../../kit/thumb.ts';
import { leapOff, stickOutTongue } from './chameleon.ts';
import type { IsleHop, Mode } from './islehop.ts';
import { jump } from './running.ts';

type Press = (game: IsleHop, key: PadKey) => void;

const backToTitle: Press = (game, key) => {
  // The screen stays for its first 60 ticks, so a button still being hammered from play does not
  // skip it.
  if (isGo(key) && game.timer > 60) game.mode = 'title';
};

/** What a press does on each screen. */
export const presses: Partial<Record<Mode, Press>> = {
  title(game, key) {
    if (!isGo(key)) return;
    game.mode = 'map';
    game.sound?.sfx('select');
  },
  map: pressOnMap,
  play(game, key) {
    if (key === 'start') {
      game.paused = !game.paused;
      game.sound?.sfx('pause');
    } else if (!game.paused) acts[key]?.(game);
  },
  over: backToTitle,
  ending: backToTitle,
};

function pressOnMap(game: IsleHop, key: PadKey): void {
  const change = onward(key);
  const next = game.course + change;
  if (change && game.isOpen(next)) {
    game.course = next;
    game.sound?.sfx('cursor');
  } else if (isGo(key)) {
    // The mode is set after the stage is laid out, so 'play' stands whatever the setup leaves
    // there.
    game.initStage();
    game.mode = 'play';
    game.sound?.sfx('letter');
  }
}

const acts: Partial<Record<PadKey, (game: IsleHop) => void>> = {
  a(game) {
    // The wish is noted in `thumb` before the jump is tried. `stepHero` tries the same `thumb`
    // again on every step.
    askForJump(game.thumb);
    jump(game);
  },
  b: stickOutTongue,
  x(game) {
    if (game.hero.rides) leapOff(game);
  },
};
