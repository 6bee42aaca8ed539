import { expect, test, vi } from 'vitest';
import { openGame } from '../../../testing/driver.ts';
import { UI } from './front/ui.ts';

/** On its first level, past the menu. */
function begin(size?: { width: number; height: number }) {
  const opened = openGame(UI, size);
  opened.run(0.1);
  opened.press('Enter', 'Enter');
  return opened;
}

test('from the title into the works: walked, cheated, saved, ended, loaded again, and gone without a trace', () => {
  const { game, run, press, end } = begin();
  expect([game.state, game.game?.skill]).toEqual(['play', 2]);
  const { x } = game.game!.player.mo;
  game.view.parentElement!.dispatchEvent(new KeyboardEvent('keydown', { code: 'KeyW', key: 'w', bubbles: true }));
  run(1);
  expect(game.game!.player.mo.x).toBeGreaterThan(x + 40);
  window.dispatchEvent(new KeyboardEvent('keyup', { code: 'KeyW', key: 'w' }));
  press('KeyV', 'KeyO', 'KeyK', 'KeyR', 'KeyZ');
  expect([game.game!.player.god, game.game!.player.weapons.bfg]).toEqual([true, true]);
  press('F2', 'ArrowDown', 'Enter');
  expect(JSON.parse(localStorage.getItem('orvane_gravemark_slot1')!)).toMatchObject({
    name: expect.stringMatching(/^Проходная \d\d\.\d\d \d\d:\d\d$/),
    data: { map: 'gatehouse' },
  });
  game.showTitle();
  run(0.1);
  expect([game.game, game.menu?.id]).toEqual([undefined, 'main']);
  expect([game.loadSlot(5), game.loadSlot(1), game.game?.player.god]).toEqual([false, true, true]);
  end();
});

test('in the Russian layout the code does nothing', () => {
  const { game } = begin();
  for (const [key, code] of ['мv', 'щo', 'лk', 'кr', 'яz'].map((pair) => [pair[0]!, `Key${pair[1]!.toUpperCase()}`])) {
    game.view.parentElement!.dispatchEvent(new KeyboardEvent('keydown', { key, code, bubbles: true }));
  }
  expect(game.game!.player.god).toBe(false);
});

test('a save that is refused is told, a damaged one is not loaded, and neither harms the game', () => {
  const { game } = begin();
  const warn = vi.spyOn(console, 'warn').mockImplementation(() => {});
  expect(game.saveSlot(0)).toBe(true);
  const refuse = vi.spyOn(Storage.prototype, 'setItem').mockImplementation(() => {
    throw new DOMException('full', 'QuotaExceededError');
  });
  const show = vi.spyOn(game, 'showMsg');
  expect([game.saveSlot(3), game.quickSlot]).toEqual([false, 0]);
  refuse.mockRestore();
  localStorage.setItem('orvane_gravemark_slot4', '{"name":"x","data":{"map":"gone","mobjs":[],"player":{}}}');
  const before = game.game;
  expect([game.loadSlot(4), game.game === before]).toEqual([false, true]);
  expect(show.mock.calls.flat()).toEqual(['Не запомнилось: места нет.', 'Load failed']);
  expect(warn).toHaveBeenCalled();
  warn.mockRestore();
});

test('continue: the tally, the next level, the last page, the title', () => {
  const { game, run, press } = begin();
  const leave = () => {
    game.game!.emit({ kind: 'exit', secret: false, spared: true });
    run(0.1);
  };
  leave();
  expect([game.state, game.interStage]).toEqual(['inter', 0]);
  press('Space');
  expect([game.state, game.interStage]).toEqual(['inter', 5]);
  press('Space');
  run(0.1);
  expect([game.state, game.game!.info.id]).toEqual(['play', 'lockers']);
  game.game!.startMap('greatlift');
  leave();
  press('Space', 'Space');
  expect(game.state).toBe('finale');
  press('Space');
  expect(game.state).toBe('finale');
  press('Space');
  run(0.1);
  expect([game.state, game.menu?.id, game.demo?.player.notarget]).toEqual(['title', 'main', true]);
});

test.each([
  [159, 0, 1, 0],
  [700, 0, 500 / 1040, 0],
  [0, 100, 1, -0.75],
])('a sound %i ahead and %i to the left', (ahead, aside, volume, pan) => {
  const { game } = begin();
  const play = vi.spyOn(game.audio, 'play');
  const { x, y } = game.game!.player.mo;
  game.playSound({ kind: 'sound', name: 'pistol', origin: { x: x + ahead, y: y + aside }, own: false });
  game.playSound({ kind: 'sound', name: 'pistol', origin: { x: x + 1200, y }, own: false });
  expect(play).toHaveBeenCalledTimes(1);
  const [, heard, side] = play.mock.calls[0]!;
  expect([heard, side]).toEqual([expect.closeTo(volume, 3), expect.closeTo(pan, 3)]);
});

test.each([
  [800, 500, 666.67, 500],
  [800, 700, 800, 600],
])('a window of %i × %i shows a picture of 4:3', (width, height, across, down) => {
  const { game } = begin({ width, height });
  expect([game.stage.width, game.stage.height]).toEqual([expect.closeTo(across, 1), expect.closeTo(down, 1)]);
});
