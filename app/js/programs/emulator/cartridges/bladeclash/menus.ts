/*
 * Handles presses outside the fight, with one handler per mode. The usual path runs from the title
 * through the choice of fighters to meet, which prepares the match and shows the versus screen.
 */
import type { PadKey } from '../../kit/cartridge.ts';
import { isGo, sideways } from '../../kit/menu.ts';
import type { BladeClash, Mode } from './bladeclash.ts';
import { directionOf, strikerOf } from './duel.ts';
import { fighters } from './fighters.ts';

/** What a press does on each screen but that of the fight. */
export const presses: Record<Exclude<Mode, 'play'>, (game: BladeClash, key: PadKey) => void> = {
  title(game, key) {
    if (key === 'up' || key === 'down') {
      // Swaps 1 and 2.
      game.players = 3 - game.players;
      game.sound?.sfx('cursor');
    } else if (isGo(key)) chooseFighters(game);
  },
  select: choose,
  versus(game, key) {
    if (isGo(key)) game.phaseTimer = 999;
  },
  pause(game, key) {
    if (key === 'start') game.mode = 'play';
  },
  lost(game, key) {
    // Presses in the first 60 steps are ignored, so hammering buttons at the end of a fight does
    // not skip this screen.
    if (isGo(key) && game.phaseTimer >= 60) meet(game);
  },
  ending(game, key) {
    if (isGo(key) && game.phaseTimer >= 60) game.show('title');
  },
};

function chooseFighters(game: BladeClash): void {
  Object.assign(game, { chooser: 0, duels: [0, 0], score: 0 });
  game.player.wins = 0;
  game.show('select');
}

function choose(game: BladeClash, key: PadKey): void {
  // The second chooser's directions arrive under other key names and are translated first.
  const meant = game.chooser === 1 ? (directionOf(key, 1) ?? key) : key;
  const change = sideways(meant);
  const field = game.chooser === 0 ? 'fighterIndex' : 'rivalIndex';
  if (change) {
    // Adding the length keeps a step left from 0 positive: (0 - 1 + 5) % 5 gives 4.
    game[field] = (game[field] + change + fighters.length) % fighters.length;
    game.sound?.sfx('cursor');
  } else if (!isGo(key) && strikerOf(key) !== game.chooser) return;
  else if (game.players === 2 && game.chooser === 0) {
    game.chooser = 1;
    game.sound?.sfx('select');
  } else meet(game);
}

/** Both go into the arena. */
export function meet(game: BladeClash): void {
  game.initMatch();
  game.show('versus');
  game.sound?.sfx('bell');
}
