/*
 * Checks how the site reads addresses and what launching does with a program that is present,
 * missing or not installed. The tests put their own records into the site and replace the
 * managers' methods with spies, so that no real dialog or installer opens.
 */
import { afterEach, expect, test, vi } from 'vitest';
import '#shell/icons.ts';
import { gameManager, registerGame } from '#shell/catalogue.ts';
import { winManager } from '#shell/windows.ts';
import type { ProgramRecord } from './programs.ts';
import { BrightworkSite } from './site.ts';

/**
 * The records name the global appSample, which does not exist until a test assigns it.
 */
const record = (id: string, more: Partial<ProgramRecord> = {}): ProgramRecord => ({
  id,
  gm: id,
  app: 'appSample',
  exe: 'SAMPLE.EXE',
  cat: 'text',
  icon: 'file-exe',
  title: id,
  about: '',
  ...more,
});
afterEach(() => {
  vi.restoreAllMocks();
  // Restoring the spies does not remove a plain property of window, so a later test would still
  // find the program there.
  delete (window as unknown as { appSample?: unknown }).appSample;
});

// Case does not matter in the path, and a program's section follows from the program itself. An
// unknown program leads home.
test.each([
  ['/program/NOTEPAD', { section: 'software', programId: 'notepad' }],
  ['/App/minesweeper', { section: 'games', programId: 'minesweeper' }],
  ['/program/nothing', { section: 'home' }],
  ['/programs', { section: 'software' }],
  ['/updates', { section: 'archive' }],
  ['/games/profile', { section: 'profile' }],
])('%s', (path, route) => {
  const site = new BrightworkSite();
  expect(site.parseUrl(site.baseUrl + path)).toEqual(route);
});

test('a program is opened with its arguments; one whose object is missing says so', () => {
  const site = new BrightworkSite();
  site.programs = [record('one', { args: ['a', 2] })];
  const dialog = vi.spyOn(winManager, 'openDialog').mockReturnValue({} as never);
  // Both fail, but differently: 'two' is not in the list and fails silently, while 'one' is listed
  // without its object and causes the single dialog.
  expect([site.launch('two'), site.launch('one')]).toEqual([false, false]);
  expect(dialog.mock.calls).toEqual([
    [{ title: 'BRIGHTWORK', icon: 'error', message: 'Модуль SAMPLE.EXE не найден в системе.' }],
  ]);
  const open = vi.fn();
  Object.assign(window, { appSample: { open } });
  expect(site.launch('one')).toBe(true);
  expect(open.mock.calls).toEqual([['a', 2]]);
  expect(site.renderSite(site.baseUrl)).toContain('MODULES.ONLINE: 1<');
});

test('what is not installed is shown where it can be had', () => {
  registerGame({ id: 'bw-demo', cdDemo: true });
  registerGame({ id: 'bw-free' });
  registerGame({ id: 'bw-sold', gantry: true });
  const roads = (['showOnCd', 'openSetupWizard', 'showInGantry'] as const).map((name) =>
    vi.spyOn(gameManager, name).mockReturnValue(undefined as never),
  );
  const site = new BrightworkSite();
  site.programs = ['bw-demo', 'bw-free', 'bw-sold'].map((id) => record(id));
  expect(site.programs.map(({ id }) => site.launch(id))).toEqual([true, true, true]);
  // Each road is taken once, with its own id: the CD for the demo, the setup wizard for the game
  // without flags, Gantry for the one marked so.
  expect(roads.map(({ mock }) => mock.calls)).toEqual([[['bw-demo']], [['bw-free']], [['bw-sold']]]);
});
