import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { Machine } from './machine.ts';

interface Shell {
  programs: { findProgram(id: string): { open(): unknown } };
  winManager: { windows: Map<string, { beforeClose?: unknown }>; closeAllWindows(): void };
  appShutdown: { executeAction(action: 'shutdown'): Promise<boolean> };
  appPostvane: { compose(): unknown };
  appSoundRecorder: { insertRecording(sound: AudioBuffer): void };
  makeRoom?: () => void;
}

const machine = new Machine();
beforeAll(() => machine.start());
afterAll(() => machine.stop());

type Change = (page: Page) => Promise<unknown>;

const typedInto =
  (selector: string): Change =>
  async (page) => {
    await page.locator(selector).click();
    await page.keyboard.type('4242'); // And no Enter: it belongs to the document all the same.
  };
const drawnOn =
  (selector: string): Change =>
  async (page) => {
    const { x, y } = (await page.locator(selector).boundingBox())!;
    await page.mouse.move(x + 40, y + 40);
    await page.mouse.down();
    await page.mouse.move(x + 90, y + 60, { steps: 3 });
    await page.mouse.up();
  };

/** How somebody works in each program that makes documents. */
const documents: Record<string, Change> = {
  notepad: typedInto('.notepad-text'),
  quilldesk: typedInto('.quilldesk-desk [contenteditable]'),
  cellwright: typedInto('.cellwright-grid td[data-key=F12]'),
  stepbasic: typedInto('.stepbasic textarea'),
  paint: drawnOn('.paint-paper'),
  tintforge: drawnOn('.tintforge-picture'),
  patternmill: async (page) => {
    await page.locator('.ptmill-grid').click();
    await page.keyboard.press('Space');
    await page.keyboard.press('q');
  },
  meshwright: (page) => page.getByRole('button', { name: 'Copy', exact: true }).click(),
  'sound-recorder': (page) =>
    page.evaluate(() => {
      const sound = new AudioBuffer({ length: 8000, sampleRate: 8000 });
      (window as unknown as Shell).appSoundRecorder.insertRecording(sound);
    }),
  postvane: async (page) => {
    await page.evaluate(async () => void (await (window as unknown as Shell).appPostvane.compose()));
    await typedInto('.postvane-letter')(page);
  },
  'dos-prompt': async (page) => {
    await page.locator('.terminal-line').click();
    await page.keyboard.type('EDIT NOTE.TXT\n');
    await typedInto('.dos-editor textarea')(page);
  },
};

const fillDisk = () => {
  const { setItem } = Storage.prototype;
  (window as unknown as Shell).makeRoom = () => {
    Storage.prototype.setItem = setItem;
  };
  Storage.prototype.setItem = () => {
    throw new DOMException('full', 'QuotaExceededError');
  };
};
const tidyUp = () => {
  const { winManager, makeRoom } = window as unknown as Shell;
  makeRoom?.();
  for (const record of winManager.windows.values()) record.beforeClose = undefined;
  winManager.closeAllWindows();
};
const shutDown = (page: Page) =>
  page.evaluate(() => (window as unknown as Shell).appShutdown.executeAction('shutdown'));

test('no program lets its document go without a question: not by X, not by a shutdown, not on a full disk', async () => {
  const page = await machine.open(await machine.visitor());
  const question = page.locator('.is-dialog .message');
  const lost: string[] = [];
  for (const [id, change] of Object.entries(documents)) {
    await page.evaluate(async (id) => void (await (window as unknown as Shell).programs.findProgram(id).open()), id);
    await change(page);

    await page.locator('.win-window.active [data-title-button=close]').click();
    await question.waitFor();
    await page.keyboard.press('Escape');
    await question.waitFor({ state: 'detached' });

    const down = shutDown(page);
    await question.waitFor();
    await page.keyboard.press('Escape');
    if (await down) lost.push(`${id}: the machine went off`);

    await page.evaluate(fillDisk);
    const downWithFullDisk = shutDown(page);
    await question.waitFor();
    const isTold = page.locator('.is-dialog', { hasText: /места|переполнен/ }).first();
    await page.keyboard.press('Enter'); // Yes, save it.
    await page.locator('.fdlg-name').or(isTold).first().waitFor();
    if (await page.locator('.fdlg-name').count()) {
      await page.locator('.fdlg-name').fill('work');
      await page.keyboard.press('Enter');
    }
    await isTold.waitFor();
    if (await downWithFullDisk) lost.push(`${id}: the machine went off with a full disk`);
    await page.evaluate(tidyUp);
  }
  expect(lost).toEqual([]);
});
