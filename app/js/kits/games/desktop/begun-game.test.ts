import { afterEach, expect, test, vi } from 'vitest';
import { type WindowRecord, winManager } from '#shell/windows.ts';
import { BegunGame } from './begun-game.ts';

const touch = ({ element }: WindowRecord) => element.dispatchEvent(new PointerEvent('pointerdown', { bubbles: true }));
const leavePage = () => window.dispatchEvent(new Event('pagehide'));
const questions = () => [...winManager.windows.values()].filter(({ options }) => options.isDialog);
afterEach(() => winManager.closeAllWindows());

const key = 'orvane_desk_trial';
/** Each stands for a page of the machine with the same game. */
function openPage(id: string) {
  const game = { moves: 0, isLong: false };
  const begun = new BegunGame({
    key,
    window: id,
    record: () => (game.moves > 0 ? { moves: game.moves } : undefined),
    lay: (stored) => {
      game.moves = Number(Object(stored).moves) || 0;
    },
    goOn: () => {},
    isLong: () => game.isLong,
  });
  const opened = winManager.createWindow({ id, title: id });
  begun.open(opened);
  const move = (moves: number) => {
    touch(opened);
    game.moves = moves;
  };
  return { game, begun, opened, move };
}
const stored = () => localStorage.getItem(key);

test('is written when the page goes, and forgotten when it is over', () => {
  const { move } = openPage('first');
  move(3);
  leavePage();
  expect(stored()).toBe('{"moves":3}');
  move(0);
  leavePage();
  expect(stored()).toBeNull();
});

test('follows its player from one window to the other, and a forgotten one writes nothing', () => {
  const first = openPage('first');
  first.move(3);
  leavePage();
  const second = openPage('second');
  expect(second.game.moves).toBe(3);
  second.game.moves = 99; // A clock has gone on: nobody has played.
  leavePage();
  expect(stored()).toBe('{"moves":3}');
  second.move(4);
  winManager.closeWindow('second');
  first.game.moves = 3;
  winManager.closeWindow('first');
  expect(stored()).toBe('{"moves":4}');
  const third = openPage('third');
  localStorage.setItem(key, '{"moves":5}');
  window.dispatchEvent(new Event('storage'));
  expect(third.game.moves).toBe(5);
});

test('is asked for only when it is long, and no keeps it', () => {
  const { game, begun, move } = openPage('first');
  const begin = vi.fn();
  begun.giveUp(begin);
  move(2);
  begun.giveUp(begin);
  expect(begin).toHaveBeenCalledTimes(2);
  game.isLong = true;
  for (const button of [1, 0]) {
    begun.giveUp(begin);
    questions()[0]!.body.querySelectorAll('button')[button]!.click();
    expect([begin.mock.calls.length, questions().length]).toEqual([3 - button, 0]);
  }
});
