import { expect, test, vi } from 'vitest';
import '#shell/texts-common.ts';
import { gameManager } from '#shell/catalogue.ts';
import { winManager } from '#shell/windows.ts';
import { addGame } from './add-game.ts';

test('a game may be listed under another id, follow the size of the screen, and choose its place', () => {
  const size = vi.fn(() => [innerWidth / 2, 300] as const);
  addGame({
    id: 'brick',
    listedAs: 'brick_demo',
    title: 'Brick',
    icon: { large: '' },
    size,
    place: [15, 25],
    load: async () => class {},
    genre: ['', ''],
    about: ['', ''],
    shots: [],
    sizeKB: 1,
  });
  expect(size).not.toHaveBeenCalled();
  const { appBrick } = window as unknown as { appBrick: { open(): unknown } };
  appBrick.open();
  const { left, top, width, height } = winManager.windows.get('app_brick_demo')!.element.style;
  expect([left, top, width, height]).toEqual(['15px', '25px', `${innerWidth / 2 + 8}px`, '327px']);
  expect(gameManager.getGame('brick_demo')).toMatchObject({ title: 'Brick', icon: 'brick', targetExe: 'BRICK.EXE' });
  winManager.closeAllWindows();
});
