import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { Machine } from './machine.ts';
import { findNameless } from './nameless.ts';
import { countRunning } from './running.ts';

interface Running {
  intervals: number;
  frames: number;
  listeners: number;
  sounds: number;
}
interface Shell {
  running(): Running;
  nameless(): string[];
  programs: {
    allPrograms(): { id: string; title: string; icon: string }[];
    findProgram(id: string): { open(): unknown };
  };
  winManager: { windows: Map<string, { beforeClose?: unknown }>; closeAllWindows(): void };
  t(key: string): string;
  Icons: Record<string, string>;
}

const machine = new Machine();
beforeAll(() => machine.start());
afterAll(() => machine.stop());

/**
 * Programs that show Russian on an English machine, too: names of people, files and tunes, or texts that stay as they are.
 * Every other one speaks the language that was chosen.
 */
const russian = new Set(
  `orvanet lumewaysetup cd-player system regional cratewise dialmere paneward patternmill pinnet-outfit playmoor postvane
  quilldesk recycle-bin ripwell snapvale sysmon voyant wastrel2 keepraid3d explorer find notepad`.split(/\s+/),
);
/** A game that is called after a city keeps its letters. */
const names = /Запорожье/g;
const isRussian = (id: string) => russian.has(id) || id.startsWith('og');

/** Opens a program, lets it run for a moment, closes its windows without a question, and counts what is left. */
const openAndClose = async (id: string): Promise<Running & { text: string; nameless: string[] }> => {
  const shell = window as unknown as Shell;
  const pause = (milliseconds: number) => new Promise((done) => setTimeout(done, milliseconds));
  await shell.programs.findProgram(id).open();
  await pause(250);
  const text = document.getElementById('window-layer')?.innerText ?? '';
  const nameless = shell.nameless();
  for (const record of shell.winManager.windows.values()) record.beforeClose = undefined;
  shell.winManager.closeAllWindows();
  await pause(150);
  return { ...shell.running(), text, nameless };
};

async function tryProgram(page: Page, id: string): Promise<string[]> {
  const run = () => page.evaluate(openAndClose, id);
  let [before, after] = [await run(), await run()];
  const kinds = ['intervals', 'frames', 'listeners', 'sounds'] as const;
  const grown = () => kinds.filter((kind) => after[kind] > before[kind]);
  // What a program loads once may stay, and a pet comes at one call and goes at the next.
  for (let more = 0; more < 2 && grown().length > 0; more++) [before, after] = [after, await run()];
  const foreign = isRussian(id) ? undefined : /[А-яЁё][^\n]*/.exec(before.text.replace(names, ''))?.[0];
  return [
    ...grown().map((kind) => `${id} leaves ${after[kind] - before[kind]} ${kind} running`),
    ...before.nameless.map((control) => `${id} has a control without a name: ${control}`),
    ...(foreign ? [`${id} says "${foreign}" in English`] : []),
  ];
}

/** Works off the list beside others of its kind, on a machine of its own. */
async function tryPrograms(ids: string[]): Promise<string[]> {
  const visitor = await machine.visitor();
  await visitor.addInitScript(countRunning);
  await visitor.addInitScript(findNameless);
  await visitor.addInitScript(() => localStorage.setItem('orvane_language', 'en'));
  const troubles: string[] = [];
  const page = await machine.open(visitor, undefined, troubles);
  const problems: string[] = [];
  for (let id = ids.shift(); id; id = ids.shift()) {
    problems.push(...(await tryProgram(page, id)), ...troubles.splice(0).map((trouble) => `${id}: ${trouble}`));
  }
  return problems;
}

test('every program opens without an error, has a name and a picture, names its controls, speaks English, and leaves nothing running', async () => {
  const page = await machine.open(await machine.visitor());
  const programs = await page.evaluate(() => {
    const { programs, t, Icons } = window as unknown as Shell;
    return programs.allPrograms().map(({ id, title, icon }) => ({ id, isKnown: t(title) !== title && icon in Icons }));
  });
  const nameless = programs.filter(({ isKnown }) => !isKnown).map(({ id }) => `${id} has no name or no picture`);
  const ids = programs.map(({ id }) => id);
  const problems = await Promise.all([1, 2, 3, 4].map(() => tryPrograms(ids)));
  expect([...nameless, ...machine.troubles, ...problems.flat()]).toEqual([]);
});
