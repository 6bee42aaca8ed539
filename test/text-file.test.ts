import { afterAll, beforeAll, expect, test } from 'vitest';
import { Machine } from './machine.ts';

const machine = new Machine();
beforeAll(() => machine.start());
afterAll(() => machine.stop());

test('a text survives Cancel, is saved, moved from its folder to the desktop, and opens there after a restart', async () => {
  const page = await machine.open(await machine.visitor());
  const title = (text: string) => page.locator('.win-titlebar-title', { hasText: text });
  await page.keyboard.press('Control+Escape');
  await page.locator('#start-menu').getByText('Выполнить').click();
  await page.locator('.is-dialog input').first().fill('notepad');
  await page.keyboard.press('Enter');
  const text = page.locator('.notepad-text');
  await page.locator('.notepad-text:focus').waitFor(); // Earlier keys would go to the window.
  await page.keyboard.type('Купить <b>хлеб</b>');

  await page.keyboard.press('Alt+F4');
  await page.getByRole('button', { name: 'Отмена' }).click();
  expect(await text.inputValue()).toBe('Купить <b>хлеб</b>');

  await page.keyboard.press('Control+s');
  await page.locator('.fdlg-name').fill('покупки');
  await page.keyboard.press('Enter');
  await title('покупки - ').waitFor();
  await page.keyboard.press('Alt+F4');
  await text.waitFor({ state: 'detached' });

  await page.locator('.desktop-icon[data-id="my-documents"]').dblclick();
  await title('Мои документы').waitFor();
  const inFolder = page.locator('#window-layer .list').getByText('покупки.txt');
  await inFolder.click();
  await page.keyboard.press('Control+x');
  await page.mouse.click(900, 300); // The desktop beside the window.
  await page.keyboard.press('Control+v');
  const onDesktop = page.locator('.desktop-icon', { hasText: 'покупки' });
  await onDesktop.waitFor();
  await inFolder.waitFor({ state: 'detached' });

  await page.reload();
  await page.waitForSelector('body.programs-ready');
  await onDesktop.dblclick();
  await text.waitFor();
  expect(await text.inputValue()).toBe('Купить <b>хлеб</b>');
  expect(machine.troubles).toEqual([]);
});
