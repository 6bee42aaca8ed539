/*
 * Turns button presses into changes of the shared game on the screens around the fight. On the
 * cover they choose a line, turn its value or begin the comic; on the others they resume, spend a
 * credit or go back to the cover. Where a press could close the comic or spend a credit, the timer
 * must first have passed 60, so that a button still being hammered does not skip the screen.
 */
import type { PadKey } from '../../kit/cartridge.ts';
import { enter, isCode } from '../../kit/codes.ts';
import { chooseLine, isGo, sideways, togglePause } from '../../kit/menu.ts';
import type { InkPanel, Mode } from './inkpanel.ts';
import { pages } from './pages.ts';

const jukeboxCode = [14, 3, 18, 7];
const trackCount = 20;
/** The lines of the cover under the first one, which begins the comic. */
const rows = { jukebox: 1, page: 2 };

/** What a press does on each screen but that of the fight. */
export const presses: Record<Exclude<Mode, 'play'>, (game: InkPanel, key: PadKey) => void> = {
  title(game, key) {
    // A press that moves between the lines is used up here and reaches neither the knob nor the
    // start.
    if (chooseLine(game, key, game.cheatUnlocked ? 3 : 2)) return;
    const change = sideways(key);
    if (change) turnKnob(game, change);
    else if (isGo(key)) openCover(game);
  },
  /** The other button closes the comic. */
  pause(game, key) {
    if (key === 'start') togglePause(game);
    else if (isGo(key) && game.timer > 60) closeComic(game);
  },
  lost(game, key) {
    if (!isGo(key) || game.timer <= 60) return;
    if (game.credits > 0) {
      game.credits--;
      game.initPage(game.page);
      game.mode = 'play';
    } else closeComic(game);
  },
  ending(game, key) {
    if (isGo(key) && game.timer > 60) closeComic(game);
  },
};

function turnKnob(game: InkPanel, change: number): void {
  // Tracks count from 1, hence the shift around the remainder: from track 1 a step of -1 gives (0
  // - 1 + 20) % 20 + 1 = 20.
  if (game.menuRow === rows.jukebox)
    game.jukeboxTrack = ((game.jukeboxTrack - 1 + change + trackCount) % trackCount) + 1;
  if (game.menuRow === rows.page) game.page = ((game.page - 1 + change + pages.length) % pages.length) + 1;
}

function openCover(game: InkPanel): void {
  if (game.menuRow === rows.jukebox) {
    playTrack(game);
    return;
  }
  game.score = 0;
  game.credits = 3;
  game.initPage(game.menuRow === rows.page ? game.page : 1);
  game.mode = 'play';
  game.sound?.sfx('tear');
}

function playTrack(game: InkPanel): void {
  // The history stays in the game between presses, so the code is entered one chosen track at a
  // time.
  game.jukeboxHistory = enter(game.jukeboxHistory, game.jukeboxTrack, jukeboxCode);
  if (!isCode(game.jukeboxHistory, jukeboxCode)) return;
  game.cheatUnlocked = true;
  game.sound?.sfx('cheat');
}

function closeComic(game: InkPanel): void {
  game.mode = 'title';
  game.page = 1;
}
