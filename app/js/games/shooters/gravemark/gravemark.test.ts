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

test('sounds come from their place, and not from farther than 1200', () => {
  const { game } = begin();
  const play = vi.spyOn(game.audio, 'play');
  const { mo } = game.game!.player;
  mo.angle = 0;
  const { x, y } = mo;
  const places = [
    [159, 0],
    [700, 0],
    [0, 100],
    [1200, 0],
  ] as const;
  for (const [ahead, aside] of places) {
    game.playSound({ kind: 'sound', name: 'pistol', origin: { x: x + ahead, y: y + aside }, own: false });
  }
  const heard = play.mock.calls.map(([, volume, pan]) => [volume!.toFixed(4), pan!.toFixed(2)]);
  expect(heard).toEqual([
    ['1.0000', '0.00'],
    ['0.4808', '0.00'],
    ['1.0000', '-0.75'],
  ]);
});

test('the picture is 4:3 in any window', () => {
  const { game, root } = begin({ width: 800, height: 500 });
  expect([game.stage.width, game.stage.height]).toEqual([expect.closeTo(666.67, 1), 500]);
  root.style.height = '700px';
  game.stage.show({});
  expect([game.stage.width, game.stage.height]).toEqual([800, 600]);
});
