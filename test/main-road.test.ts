import { afterAll, beforeAll, expect, test } from 'vitest';
import { Machine } from './machine.ts';

const machine = new Machine();
beforeAll(() => machine.start());
afterAll(() => machine.stop());

/** A small game, as its folder would bring it. */
const bringGame = () => {
  const { gameManager } = window as unknown as { gameManager: { catalog: Record<string, object> } };
  gameManager.catalog.acorns = {
    id: 'acorns',
    title: 'Жёлуди',
    developer: 'Дубовая роща',
    price: 3,
    gantry: true,
    icon: 'gantry',
    folder: 'Acorns',
    targetExe: 'ACORNS.EXE',
    sizeKB: 40,
    launch: () => {
      const { winManager } = window as unknown as { winManager: { createWindow(options: object): unknown } };
      winManager.createWindow({ id: 'app_acorns', title: 'Жёлуди', width: 200, height: 100 });
    },
  };
};

test('switch on, buy and install a game, shut down, switch on again, and all is as it was', async () => {
  const page = await machine.open(await machine.visitor(), '');
  await page.waitForSelector('#bios-post-screen.active');
  await page.waitForSelector('body.programs-ready');
  await page.waitForFunction(() => document.getElementById('bios-post-screen')?.textContent?.trim());
  await page.keyboard.press('Enter'); // Finishes the self-test.
  await page.waitForFunction(() => document.getElementById('boot-screen')?.style.display === 'none');
  await page.evaluate(bringGame);

  await page.locator('.desktop-icon[data-id="gantry"]').dblclick();
  await page.getByText('Магазин Gantry', { exact: true }).click();
  await page.locator('#window-layer .list').getByText('Жёлуди').click();
  await page.getByRole('button', { name: 'Купить...' }).click();
  await page.getByRole('button', { name: 'Купить и загрузить' }).click();
  await page.waitForFunction(() => window.localStorage.getItem('orvane_game_state')?.includes('acorns'));
  await page.getByRole('button', { name: 'Играть' }).first().click();
  await page.locator('.win-titlebar-title', { hasText: 'Жёлуди' }).last().waitFor();

  await page.evaluate(() => localStorage.setItem('orvane_language', 'ru'));
  await page.locator('#start-button').click();
  await page.locator('#start-menu').getByText('Завершение работы').click();
  await page.getByRole('button', { name: 'ОК', exact: true }).click(); // The first choice: shut down.
  await page.waitForSelector('#shutdown-screen.active');

  await page.reload();
  await page.waitForSelector('body.programs-ready');
  const kept = await page.evaluate(() => {
    const { vfs, gameManager } = window as unknown as {
      vfs: { exists(path: string[], name: string): boolean };
      gameManager: { state: { installed: string[]; purchased: string[] } };
    };
    return {
      hasFile: vfs.exists(['My Computer', 'C:', 'Games', 'Acorns'], 'ACORNS.EXE'),
      isInstalled: gameManager.state.installed.includes('acorns'),
      isPurchased: gameManager.state.purchased.includes('acorns'),
    };
  });
  expect(kept).toEqual({ hasFile: true, isInstalled: true, isPurchased: true });
  expect(machine.troubles).toEqual([]);
});
