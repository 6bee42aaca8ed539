/*
 * Answers key presses according to the screen and leads from one screen to the next. The table is
 * looked up by the current mode; its entries change the choice, pause, or start a stage. A stage
 * starts through raiseCurtain, which builds the yard before the curtain shows.
 */
import type { PadKey } from '../../kit/cartridge.ts';
import { isGo, onward, togglePause } from '../../kit/menu.ts';
import { beginBuilding, pressWhileBuilding } from './builder.ts';
import type { Mode, TankYard } from './tankyard.ts';
import { yardCount } from './yards.ts';

type Press = (game: TankYard, key: PadKey) => void;

const pause: Press = (game, key) => {
  if (key === 'start') togglePause(game);
};
const leaveEnd: Press = (game, key) => {
  // The wait of 60 steps keeps a key still being hammered in battle from skipping the end.
  if (isGo(key) && game.curtainTimer > 60) backToTitle(game);
};

/** What a press does on each screen. */
export const presses: Record<Mode, Press> = {
  title(game, key) {
    if (key === 'up' || key === 'down' || key === 'select') chooseRow(game, key === 'up' ? -1 : 1);
    else if (isGo(key) && game.titleRow === 2) beginBuilding(game);
    else if (isGo(key)) startGame(game);
  },
  build: pressWhileBuilding,
  stage_select(game, key) {
    const change = onward(key);
    if (change) {
      // Adding yardCount before the remainder lets the choice wrap: from stage 1 a change of -1
      // gives the last yard.
      game.stage = ((game.stage - 1 + change + yardCount) % yardCount) + 1;
      game.sound?.sfx('cursor');
    } else if (isGo(key)) raiseCurtain(game);
  },
  curtain() {},
  play: pause,
  pause,
  tally(game, key) {
    // The tally ends at 260, so a press leaves at most 30 more steps; the maximum keeps the timer
    // from running backwards.
    if (isGo(key)) game.curtainTimer = Math.max(game.curtainTimer, 230);
  },
  over: leaveEnd,
  ending: leaveEnd,
};

function chooseRow(game: TankYard, change: number): void {
  game.titleRow = (game.titleRow + change + 3) % 3;
  // The third row is construction and leaves the number of players as it was.
  if (game.titleRow < 2) game.players = game.titleRow + 1;
  game.sound?.sfx('cursor');
}

function startGame(game: TankYard): void {
  Object.assign(game, { score: 0, lives: 3, tankTier: 1, stage: 1 });
  game.ally.active = game.players === 2;
  game.sound?.sfx('select');
  if (game.cheatUnlocked) game.mode = 'stage_select';
  else raiseCurtain(game);
}

function raiseCurtain(game: TankYard): void {
  // Read before show changes the mode.
  const hasConcrete = game.mode === 'stage_select' && game.shovelTimer > 0; // The code has just promised it.
  game.shovelTimer = hasConcrete ? 600 : 0;
  game.buildStage(game.stage);
  // Must follow buildStage, which lays a brick wall around the headquarters.
  if (hasConcrete) game.setEagleWall(2);
  game.player.shield = game.ally.shield = 180;
  game.show('curtain');
  game.sound?.sfx('clear');
}

export function leaveStage(game: TankYard): void {
  if (game.stage === yardCount) game.show('ending');
  else {
    game.stage++;
    raiseCurtain(game);
  }
}

export function backToTitle(game: TankYard): void {
  // Taken out first because reset overwrites all three. The yard that reset lays out is therefore
  // not the built one; that returns with the next buildStage for stage 1.
  const { highScore, cheatUnlocked, built } = game;
  game.reset();
  Object.assign(game, { highScore, cheatUnlocked, built });
}
