/*
 * Plays the two arcade games without a screen, on a tiny case. Each test puts its game object
 * straight into the mode and drive of a fresh game, acts, and lets the scripts run out before it
 * looks at scores, results and mode. The after scripts record what the story would be told.
 */
import { expect, test } from 'vitest';
import { Game } from '../stage/game.ts';
import { tiny } from '../stage/tiny-case.ts';
import { HighCard, type PlayingCard } from './high-card.ts';
import { WhackRats } from './whack.ts';

function newGame(): Game {
  const game = new Game(3, tiny);
  tiny.newGame(game);
  return game;
}
/**
 * Skips through whatever is running, at most 200 steps of 0.1, so a script that hangs ends in a
 * failed check and not in an endless loop.
 */
function settle(game: Game): void {
  for (let step = 0; step < 200 && game.busy; step++) {
    game.skipScene();
    game.update(0.1);
  }
}

const [low, high]: PlayingCard[] = [
  { rank: 1, suit: 'h' },
  { rank: 9, suit: 's' },
];
const silent = { begin: [], lost: [], beaten: [], passed: [], bold: [] };

// Cards are listed as theirs, then mine, and buttons as mine, then theirs. Both start with 6, so
// opening on a loss gives 4 and 8.
test.each([
  ['opened and lost', 'open', [high, low], false, [4, 8]],
  ['opened and won', 'open', [low, high], false, [7, 5]],
  ['passed', 'pass', [high, low], false, [5, 6]],
  ['all that the rival had staked', 'open', [low, high], true, [12, 0]],
] as const)('at the table: %s', (_, choice, cards, isBold, buttons) => {
  const game = newGame();
  let result: boolean | undefined;
  const table = new HighCard(game, {
    rival: 'plimb',
    says: silent,
    deal: () => cards as unknown as [PlayingCard, PlayingCard],
    isBold: () => isBold,
    *after(_game, hasWon) {
      result = hasWon;
      yield 0;
    },
  });
  Object.assign(game, { mode: 'cards', drive: table });
  table.play(choice);
  settle(game);
  expect([table.mine, table.theirs]).toEqual(buttons);
  // Only the bold round empties a side, so only there has after run and the room come back.
  expect([result, game.mode]).toEqual(isBold ? [true, 'room'] : [undefined, 'cards']);
});

test('whoever has lost three times against the rats may let his partner win', () => {
  const game = newGame();
  const results: boolean[] = [];
  const rats = new WhackRats(game, {
    id: 'test',
    *after(_game, hasWon) {
      results.push(hasWon);
      yield 0;
    },
  });
  Object.assign(game, { mode: 'arcade', drive: rats });
  const goal = rats.goal;
  for (let time = 0; time < 100; time += 0.1) {
    game.update(0.1);
    settle(game);
  }
  expect([rats.tries, results]).toEqual([3, []]);
  expect(rats.goal).toBeLessThan(goal);
  // Leaving after three lost tries reports a win, though nothing was reported before.
  rats.leave();
  settle(game);
  expect([results, game.mode]).toEqual([[true], 'room']);
});
