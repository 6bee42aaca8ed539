import { execFileSync } from 'node:child_process';
import { cp, mkdtemp, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { basename, join } from 'node:path';
import { chromium, type Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { findChromium, unseen } from '../tools/browser.mjs';
import { Machine } from './machine.ts';

interface Shell {
  vfs: {
    writeFile(path: string[], name: string, content: string): boolean;
    readFile(path: string[], name: string): string | null;
    storage: { settled(): Promise<void> };
  };
  appBackup: { open(): Promise<void> };
  BackupStore: {
    snapshot(components: string[], label: string): Promise<{ id: string }>;
    save(set: object): Promise<unknown>;
    load(id: string): Promise<object>;
    restore(set: object, components: string[]): Promise<boolean>;
    wipe(components: string[]): Promise<unknown>;
    reboot(): Promise<void>;
  };
}

const machine = new Machine();
beforeAll(() => machine.start());
afterAll(() => machine.stop());

/** A picture large enough to lie in the database, and a short text in web storage, both of the same day. */
const write = (page: Page, day: string) =>
  page.evaluate(async (word) => {
    const { vfs } = window as unknown as Shell;
    vfs.writeFile([], 'day.txt', word);
    vfs.writeFile([], 'day.bmp', `data:image/bmp;base64,${word.repeat(20_000)}`);
    await vfs.storage.settled();
  }, day);

const read = (page: Page) =>
  page.evaluate(() => {
    const { vfs } = window as unknown as Shell;
    const picture = vfs.readFile([], 'day.bmp') ?? '';
    return `${vfs.readFile([], 'day.txt')} ${picture.slice(22, 25)} ${picture.length}`;
  });

const whole = (day: string) => `${day} ${day} 60022`;

test('files are backed up, lost, and brought back by the backup program', async () => {
  const page = await machine.open(await machine.visitor());
  await write(page, 'old');
  await page.evaluate(() => (window as unknown as Shell).appBackup.open());
  await page.getByLabel('Название:').fill('Лето');
  await page.getByRole('button', { name: 'Архивировать' }).click();
  await page.getByText('Архив «Лето» сохранён').waitFor();
  await page.keyboard.press('Enter');
  await write(page, 'new');

  await page.getByRole('tab', { name: 'Восстановление' }).click();
  await page.locator('.bk-list-row').click();
  await page.locator('.bk-restore').click();
  await Promise.all([page.waitForEvent('load'), page.getByRole('button', { name: 'Да', exact: true }).click()]);
  await page.getByText('Восстановление завершено.').waitFor();
  expect(await read(page)).toBe(whole('old'));
  expect(machine.troubles).toEqual([]);
});

test('in two windows the machine is one, and a reset in one starts the other anew', async () => {
  const visitor = await machine.visitor();
  const [one, other] = [await machine.open(visitor), await machine.open(visitor)];
  await write(one, 'old');
  await expect.poll(() => read(other)).toBe(whole('old'));
  await other.evaluate(() => (window as unknown as Shell).vfs.writeFile([], 'other.txt', 'other'));
  await one.waitForFunction(() => (window as unknown as Shell).vfs.readFile([], 'other.txt') === 'other');
  expect(await read(one)).toBe(whole('old'));
  await other.getByText('Эта машина уже включена в другом окне.').waitFor();
  expect(await one.getByText('Эта машина').count()).toBe(0);

  const startAnew = Promise.all([one, other].map((page) => page.waitForEvent('load')));
  await one.evaluate(async () => {
    await (window as unknown as Shell).appBackup.open();
    const { BackupStore } = window as unknown as Shell;
    await BackupStore.wipe(['files']);
    setTimeout(() => BackupStore.reboot(), 500);
  });
  await startAnew;
  // Whichever starts first finishes the reset, and says so.
  await Promise.any([one, other].map((page) => page.getByText('Данные программ удалены.').waitFor()));
  await one.waitForSelector('body.programs-ready');
  await other.waitForSelector('body.programs-ready');
  await other.evaluate(() => (window as unknown as Shell).vfs.writeFile([], 'later.txt', 'later'));
  for (const page of [one, other]) expect(await read(page)).toBe('null  0');
  expect(machine.troubles).toEqual([]);
});

test('a machine to which one comes back knows what another window has saved meanwhile', async () => {
  const visitor = await machine.visitor();
  const left = await machine.open(visitor);
  await left.goto(`${machine.address}launcher/`);
  await write(await machine.open(visitor), 'new');
  const startsAnew = left.waitForFunction(() => (window as unknown as Shell).vfs?.readFile([], 'day.txt') === 'new');
  await Promise.all([startsAnew, left.goBack()]);
  await left.evaluate(() => (window as unknown as Shell).vfs.writeFile([], 'other.txt', 'other'));
  expect(await read(left)).toBe(whole('new'));
});

/** A browser that keeps its storage in a folder; `end` gives it time to put everything there. */
async function switchOn(profile: string) {
  const visitor = await chromium.launchPersistentContext(profile, { executablePath: findChromium(), args: unseen });
  const page = await machine.open(visitor, '?start=desktop&programs=backup');
  const end = () => visitor.close();
  const cutPower = async () => {
    process.kill(Number(execFileSync('pgrep', ['-of', profile])), 'SIGKILL');
    await end().catch(() => {});
  };
  return { page, end, cutPower };
}

test('a power cut takes no saved file, and at any moment of a restore it leaves all of the old files or all of the new ones', async () => {
  const folder = await mkdtemp(join(tmpdir(), 'orvane-profile-'));
  const profile = join(folder, 'first');
  const first = await switchOn(profile);
  await write(first.page, 'old');
  const id = await first.page.evaluate(async () => {
    await (window as unknown as Shell).appBackup.open();
    const { BackupStore } = window as unknown as Shell;
    const set = await BackupStore.snapshot(['files'], '');
    await BackupStore.save(set);
    return set.id;
  });
  await first.end();
  const second = await switchOn(profile);
  await write(second.page, 'new');
  await second.cutPower();

  const cutAfter = async (delay: number) => {
    const copy = join(folder, `after-${delay}`);
    await cp(profile, copy, { recursive: true, filter: (path) => !basename(path).startsWith('Singleton') }); // Its lock.
    const { page, cutPower } = await switchOn(copy);
    expect(await read(page)).toBe(whole('new'));
    const restoring = page.evaluate(async (set) => {
      await (window as unknown as Shell).appBackup.open();
      const { BackupStore } = window as unknown as Shell;
      const loaded = await BackupStore.load(set);
      console.info('restore');
      await BackupStore.restore(loaded, ['files']);
      await BackupStore.reboot();
    }, id);
    restoring.catch(() => {}); // The page goes with the power.
    await page.waitForEvent('console', (message) => message.text() === 'restore');
    await new Promise((done) => setTimeout(done, delay));
    await cutPower();
    const after = await switchOn(copy);
    const found = await read(after.page);
    await after.cutPower();
    return found;
  };
  const found = await Promise.all([0, 120, 600].map(cutAfter));
  await rm(folder, { recursive: true, force: true, maxRetries: 5 });
  console.info(`${found.length} power cuts: ${found.map((state) => state.slice(0, 3)).join(', ')}`);
  for (const state of found) expect([whole('old'), whole('new')]).toContain(state);
});
