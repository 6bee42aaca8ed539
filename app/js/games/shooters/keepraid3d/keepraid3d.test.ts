import { afterEach, expect, test, vi } from 'vitest';
import { keysFrom } from './front/options.ts';
import { UI } from './ui.ts';
import { fizzleOrder, SH, SW } from './view/screen.ts';

let ui: UI | undefined;
afterEach(() => {
  ui?.destroy();
  vi.restoreAllMocks();
});

function open(): UI {
  const root = document.createElement('div');
  document.body.append(root);
  ui = new UI(root, { isActive: () => true, onExit: () => {} });
  return ui;
}

const press = (game: UI, ...codes: string[]) => {
  for (const code of codes) game.keyDown(new KeyboardEvent('keydown', { code, key: code.replace(/^Key/, '') }));
};
/** Lets the game run without waiting for frames. */
const run = (game: UI, milliseconds: number) => {
  for (let passed = 0; passed < milliseconds; passed += 50) game.update(50);
};

test('a fade paints each pixel once, in its fixed order', () => {
  const order = fizzleOrder();
  expect([...order.slice(0, 5)]).toEqual([25058, 40929, 22810, 52718, 13998]);
  expect(new Set(order).size).toBe(SW * SH);
});

test('from the title into the castle, saved, left, and loaded again', () => {
  const game = open();
  press(game, 'Space', 'Enter', 'Enter', 'ArrowDown', 'Enter');
  expect([game.screen, game.game?.skill]).toEqual(['psyched', 2]);
  run(game, 2000);
  expect(game.screen).toBe('play');
  game.game!.score = 4200;
  press(game, 'F2', 'Enter', 'KeyA', 'KeyB', 'Enter');
  expect(JSON.parse(localStorage.getItem('orvane_keepraid3d_slot0')!)).toMatchObject({ name: 'AB' });
  press(game, 'Enter', 'Escape');
  game.game!.score = 0;
  expect([game.loadSlot(3), game.loadSlot(0), game.game?.score]).toEqual([false, true, 4200]);
});

test('a key let go before the next tic has still been pressed, once', () => {
  const game = open();
  press(game, 'Space', 'Enter', 'Enter', 'Enter');
  run(game, 2000);
  press(game, 'Space');
  game.held.clear();
  expect([game.buildInput().use, game.buildInput().use]).toEqual([true, false]);
});

test('a save that is refused is told, and the old one stays', () => {
  const game = open();
  press(game, 'Space', 'Enter', 'Enter', 'Enter');
  run(game, 2000);
  expect(game.saveSlot(1, 'first')).toBe(true);
  press(game, 'Enter');
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  vi.spyOn(Storage.prototype, 'setItem').mockImplementation(() => {
    throw new DOMException('full', 'QuotaExceededError');
  });
  expect([game.saveSlot(1, 'second'), game.screen]).toEqual([false, 'msg']);
  vi.restoreAllMocks();
  expect(localStorage.getItem('orvane_keepraid3d_slot1')).toContain('first');
});

test('the tally pays for speed and for full ratios, once', () => {
  const game = open();
  press(game, 'Space', 'Enter', 'Enter', 'Enter');
  run(game, 2000);
  const played = game.game!;
  Object.assign(played, {
    secrets: played.level.totals.secrets,
    floorTics: 70 * (played.level.par - 10),
    mode: 'exited',
  });
  run(game, 700);
  press(game, 'Space');
  expect([game.inter?.timeBonus, game.inter?.bonus, game.inter?.phase]).toEqual([5000, 15000, 9]);
  press(game, 'Space');
  expect([played.score, played.floor]).toEqual([15000, 1]);
});

test('keys: two for an action, and the usual ones where none are kept', () => {
  const keys = keysFrom({ fire: ['KeyF', 'KeyG', 'KeyH'], use: 'Space' });
  expect([keys.fire, keys.use, keys.run]).toEqual([
    ['KeyF', 'KeyG'],
    ['Space', 'KeyE'],
    ['ShiftLeft', 'ShiftRight'],
  ]);
});

test('ended twice, it leaves nothing behind', () => {
  const game = open();
  const { root } = game;
  game.destroy();
  game.destroy();
  expect([root.childElementCount, root.className]).toEqual([0, '']);
});
