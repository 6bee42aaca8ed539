import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { Machine } from './machine.ts';
import { countRunning } from './running.ts';

interface Running {
  intervals: number;
  frames: number;
  listeners: number;
  sounds: number;
}
interface Shell {
  running(): Running;
  programs: {
    allPrograms(): { id: string; title: string; icon: string }[];
    findProgram(id: string): { open(): unknown };
  };
  winManager: { windows: Map<string, { beforeClose?: unknown }>; closeAllWindows(): void };
  t(key: string): string;
  Icons: Record<string, string>;
}

const machine = new Machine();
let page: Page;
beforeAll(async () => {
  await machine.start();
  const visitor = await machine.visitor();
  await visitor.addInitScript(countRunning);
  page = await machine.open(visitor);
}, 120_000);
afterAll(() => machine.stop());

/** Opens a program, lets it run for a moment, closes its windows without a question, and counts what is left. */
const openAndClose = async (id: string): Promise<Running> => {
  const shell = window as unknown as Shell;
  const pause = (milliseconds: number) => new Promise((done) => setTimeout(done, milliseconds));
  await shell.programs.findProgram(id).open();
  await pause(250);
  for (const record of shell.winManager.windows.values()) record.beforeClose = undefined;
  shell.winManager.closeAllWindows();
  await pause(150);
  return shell.running();
};

test('every program opens without an error, has a name and a picture, and leaves nothing running', async () => {
  const programs = await page.evaluate(() => {
    const { programs, t, Icons } = window as unknown as Shell;
    return programs
      .allPrograms()
      .map(({ id, title, icon }) => ({ id, hasName: t(title) !== title, hasIcon: icon in Icons }));
  });
  const problems: string[] = [];
  for (const { id, hasName, hasIcon } of programs) {
    if (!hasName) problems.push(`${id} has no name`);
    if (!hasIcon) problems.push(`${id} has no picture`);
    await page.evaluate(openAndClose, id); // What a program loads once may stay.
    const before = await page.evaluate(openAndClose, id);
    const after = await page.evaluate(openAndClose, id);
    for (const kind of Object.keys(before) as (keyof Running)[]) {
      if (after[kind] > before[kind]) problems.push(`${id} leaves ${after[kind] - before[kind]} ${kind} running`);
    }
    problems.push(...machine.troubles.splice(0).map((trouble) => `${id}: ${trouble}`));
  }
  expect(problems).toEqual([]);
}, 300_000);
