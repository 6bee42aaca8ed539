/*
 * Checks for each game of both discs that a round left in the middle comes back as it was, stands
 * still until a key is pressed, and then goes on. Seeded chance plays the game until leaving the
 * page stores a round. The window is then closed and opened again, first with a spoilt record and
 * then with the true one, and score and board are compared as text. Time is faked, so seconds of
 * play pass at once.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import '#shell/texts-common.ts';
import { mulberry32 } from '#lib/random.ts';
import { winManager } from '#shell/windows.ts';
import type { OfficeGame as FirstGame } from '../office-games/frame/office-game.ts';
import { games } from '../office-games/games.ts';
import type { OfficeGame as SecondGame } from '../office-games-2/frame/office-game.ts';

type Game = FirstGame | SecondGame;
/**
 * Loaders only: a game's module is fetched when `load` calls its entry.
 */
const second = import.meta.glob<Record<string, SecondGame>>('../office-games-2/*/*-app.ts');

/** Every game of both discs, and the field that holds its board, or what moves on it. */
const boards = {
  brickwen: 'balls',
  snake3d: 'snake',
  hunt: 'targets',
  gems: 'grid',
  rush: 'player',
  beadrow: 'board',
  fallgrid: 'grid',
  chairs: 'obstacles',
  archive: 'bricks',
  cable3d: 'snake',
  five: 'board',
  lift: 'player',
  mix: 'board',
  rally: 'objects',
  range: 'entities',
  stack: 'piece',
} as const;

/**
 * The first disc lists its games; for the second, path and export follow from the id: `archive`
 * gives `archive/archive-app.ts` and its `archiveApp`.
 */
async function load(id: string): Promise<Game> {
  const first = games.find((game) => game.id === id);
  if (first) return (await first.load()).game as Game;
  return (await second[`../office-games-2/${id}/${id}-app.ts`]!())[`${id}App`]!;
}

beforeEach(() => {
  // Frames and `performance` are faked along with the timers, so that all of them move together
  // when time is advanced.
  vi.useFakeTimers({
    toFake: [
      'setTimeout',
      'clearTimeout',
      'setInterval',
      'clearInterval',
      'requestAnimationFrame',
      'cancelAnimationFrame',
      'performance',
    ],
  });
  // A browser refuses to capture a pointer that is not really down, and these events are made by
  // hand.
  vi.spyOn(Element.prototype, 'setPointerCapture').mockReturnValue();
});
afterEach(() => {
  winManager.closeAllWindows();
  vi.useRealTimers();
  vi.restoreAllMocks();
});

/**
 * The key is held for 32 milliseconds, so that games which read held keys in their frames notice
 * it.
 */
function press({ win }: Game, key: string): void {
  win!.element.dispatchEvent(new KeyboardEvent('keydown', { key, bubbles: true, cancelable: true }));
  vi.advanceTimersByTime(32);
  document.dispatchEvent(new KeyboardEvent('keyup', { key }));
}

/** Restless hands on mouse and keys for some seconds. */
function play(game: Game, seed: number): void {
  const chance = mulberry32(seed);
  const { left, top, width, height } = game.canvas!.getBoundingClientRect();
  for (let turn = 0; turn < 60; turn++) {
    const place = { clientX: left + width * chance(), clientY: top + height * chance() };
    game.canvas!.dispatchEvent(new PointerEvent('pointerdown', { ...place, button: 0, bubbles: true }));
    press(game, ['ArrowLeft', 'ArrowRight', 'ArrowUp'][turn % 3]!);
  }
}

test.each(Object.entries(boards))('%s: a round that was left is gone on with', async (id, field) => {
  const game = await load(id);
  // Some games keep their rules in an engine, others in themselves.
  const rules = ('engine' in game ? game.engine : game) as unknown as Record<string, unknown>;
  const see = () => JSON.stringify([rules.score, rules[field]]);
  const stored = () => Object.keys(localStorage).find((key) => key.includes('_round_'));
  const draw = vi.spyOn(game, 'draw').mockReturnValue(); // It takes longer than all the rest.
  let seed = 0;
  // A round may be over before the page is left, and then nothing is stored; the next seed plays
  // another one.
  do {
    winManager.closeAllWindows();
    // Set before the game opens, so that the round draws on the seed from its start.
    rules.random = mulberry32(++seed);
    game.open();
    press(game, ' ');
    play(game, seed);
    press(game, 'p');
    vi.advanceTimersByTime(1000); // What can neither be paused nor waits for a hand goes on.
    window.dispatchEvent(new Event('pagehide'));
  } while (!stored());

  const key = stored()!;
  const record = localStorage.getItem(key)!;
  const left = see();
  // The text is laid down after closing, so that it replaces whatever closing has stored.
  const comeBack = (text: string) => {
    winManager.closeAllWindows();
    localStorage.setItem(key, text);
    game.open();
    return see();
  };
  // The first list gets one more item in front: `[1,2]` would become `[null,1,2]`.
  expect(comeBack(record.replace('[', '[null,'))).not.toEqual(left); // No game has written that.
  expect(comeBack(record)).toEqual(left);
  vi.advanceTimersByTime(2000);
  expect(see()).toEqual(left); // It stands still.
  press(game, ' ');
  // One bout of play may leave score and board as they were, so up to 19 are tried.
  for (let more = 1; more < 20 && see() === left; more++) play(game, more);
  expect(see()).not.toEqual(left);
  // The real drawing runs again for a few frames, on a round that was brought back.
  draw.mockRestore();
  vi.advanceTimersByTime(100);
});
