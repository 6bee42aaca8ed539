/*
 * Runs the shop's logic from sorting and buying to installing and playing, then the talk of
 * friends, the server lists and the library window. The tests share one catalogue, settings,
 * downloads and set of windows, and beforeEach registers games without taking anything back. So
 * their order matters: 'one' must still be unbought when the second test starts, and a test that
 * invites friends or changes the language has to undo it.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { gameManager, registerGame } from '#shell/catalogue.ts';
import { i18n } from '#shell/texts.ts';
import { winManager } from '#shell/windows.ts';
import { advance, completeDownload, launchGame } from './downloading.ts';
import { answerOf, friends, greetingOf } from './friends.ts';
import { people } from './people.ts';
import { serverList } from './servers.ts';
import { buyGame, downloads, findUnfinished, getGameState, keepUnfinished, settings, sortGameIds } from './store.ts';

/**
 * Does nothing, so that playing a game opens no window of its own and the windows can be counted
 * afterwards.
 */
const launch = () => {};
beforeEach(() => {
  registerGame({ id: 'one', title: 'Яма 10', price: 5, gantry: true, launch });
  registerGame({ id: 'two', title: 'Яма 9', price: 5, gantry: true, launch });
  registerGame({ id: 'three', title: 'ёлка', gantry: true, launch });
});

test('games are sorted by name as a reader would, and by price with ties by name', () => {
  const ids = ['one', 'two', 'three'];
  // In plain character order 'Яма 10' would come before 'Яма 9', and the small ё after the capital
  // Я. The expected order compares 9 and 10 as numbers and puts ё before Я.
  expect(sortGameIds(ids, 'nameAsc')).toEqual(['three', 'two', 'one']);
  // 'three' has no price and counts as the cheapest. 'one' and 'two' both cost 5, so the name
  // decides between them, and it does so in the same direction when the prices go down.
  expect(sortGameIds(ids, 'priceAsc')).toEqual(['three', 'two', 'one']);
  expect(sortGameIds(ids, 'priceDesc')).toEqual(['two', 'one', 'three']);
  expect(sortGameIds(ids, 'default')).toEqual(ids);
});

test('a bought game has an order, is owned and tells the listeners of the catalogue', () => {
  const heard: string[][] = [];
  // Copies the list at each notice, so heard[0] shows what was known at the first one and not what
  // was added later.
  gameManager.addListener(({ purchased }) => heard.push([...purchased]));
  expect(getGameState('one')).toBe('store');
  expect(buyGame('one')?.id).toMatch(/^T[0-9A-Z]+$/);
  expect(getGameState('one')).toBe('owned');
  expect(heard[0]).toContain('one');
});

test('a full disk sells nothing', () => {
  // A browser throws this from setItem when its quota is used up. The spy sits on the prototype
  // because localStorage finds the method there.
  const refuse = vi.spyOn(Storage.prototype, 'setItem').mockImplementation(() => {
    throw new DOMException('full', 'QuotaExceededError');
  });
  expect(buyGame('two')).toBeUndefined();
  refuse.mockRestore();
  expect(getGameState('two')).toBe('store');
});

test('a game for which the disk has no room waits to be installed', () => {
  registerGame({ id: 'one', targetExe: 'ONE.EXE' });
  // With 9 of 9 KB done nothing is left to fetch, so only the installing can fail.
  const download = { id: 'one', doneKB: 9, totalKB: 9, paused: false, autoLaunch: false, kbps: 1 };
  const refuse = vi.spyOn(Storage.prototype, 'setItem').mockImplementation(() => {
    throw new DOMException('full', 'QuotaExceededError');
  });
  completeDownload(download);
  refuse.mockRestore();
  expect(gameManager.isInstalled('one')).toBe(false);
  // The test never put this entry into downloads: completeDownload did, paused, so that it can be
  // tried again.
  expect(downloads.get('one')?.paused).toBe(true);
  completeDownload(downloads.get('one')!);
  expect(gameManager.isInstalled('one')).toBe(true);

  expect(winManager.windows.size).toBe(1); // It says that the game is ready, until somebody plays it.
  launchGame('one');
  expect(winManager.windows.size).toBe(0);
});

test('a game that is larger than the room on the disk is not fetched in vain', async () => {
  const { startDownload } = await import('./actions.ts');
  registerGame({ id: 'huge', title: 'Huge', sizeKB: 900, gantry: true });
  buyGame('huge');
  const explorer = window.appExplorer;
  // Takes the room in KB and gives a function that answers in bytes, whatever it is asked. 899 is
  // just too little for the 900 KB of the game, 901 is enough.
  const roomFor = (free: number) => () => ({ needed: 0, free: free * 1024, neededText: '', freeText: '' });
  window.appExplorer = { roomFor: roomFor(899) } as unknown as NonNullable<typeof explorer>;
  startDownload('huge');
  expect([downloads.has('huge'), winManager.windows.size]).toEqual([false, 1]);
  winManager.closeAllWindows();
  window.appExplorer = { roomFor: roomFor(901) } as unknown as NonNullable<typeof explorer>;
  startDownload('huge');
  expect(downloads.has('huge')).toBe(true);
  window.appExplorer = explorer;
  winManager.closeAllWindows();
});

test('a download that was broken off waits where it had come to', () => {
  registerGame({ id: 'three', sizeKB: 100 });
  buyGame('three');
  // The half KB is dropped by keeping and finding, 71.5 to 71, and a running download comes back
  // paused. Clearing the map in between acts as a restart.
  downloads.set('three', { id: 'three', doneKB: 71.5, totalKB: 100, paused: false, autoLaunch: true, kbps: 9 });
  keepUnfinished();
  downloads.clear();
  findUnfinished();
  expect(downloads.get('three')).toMatchObject({ doneKB: 71, totalKB: 100, paused: true });
  downloads.clear();
});

test('the largest game comes over a modem while one makes tea', () => {
  const download = { id: 'none', doneKB: 0, totalKB: 1_200_000, paused: false, autoLaunch: false, kbps: 0 };
  // 60 times 160 is 9,600 KB, yet more than 600,000 must arrive: the data has to count as packed
  // over 62-fold, while the speed shown stays within 160.
  advance(download, 60, 160);
  expect(download.doneKB / download.totalKB).toBeGreaterThan(0.5);
  expect(download.kbps).toBeLessThanOrEqual(160);
});

test('servers of one game and seed are always the same, the nearest first', () => {
  const maps = ['ARENA1', 'DOCKS'];
  const servers = serverList('one', 5, maps);
  expect(servers).toEqual(serverList('one', 5, maps));
  expect(servers.length).toBeGreaterThanOrEqual(4);
  expect(servers.map(({ ping }) => ping)).toEqual(servers.map(({ ping }) => ping).toSorted((a, b) => a - b));
});

test('a friend has something to say about games and about life, and does not repeat it at once', () => {
  // The first two lines both ask to play, so four different answers prove that the second is no
  // repeat.
  const answers = ['поиграем?', 'пошли играть, то есть поиграем', 'привет', 'ыыы'].map((said) =>
    answerOf('Mad_Hamster', said),
  );
  expect(answers[0]).toContain('ракеты');
  expect(answers[2]).toContain('ПРИВЕТ');
  expect(new Set(answers).size).toBe(4);
});

test('on an English machine all friends speak English', () => {
  i18n.setLanguage('en');
  const said = ['shall we play?', 'hello', 'who are you?', 'xyz'];
  const answers = people.flatMap(({ name }) => [greetingOf(name), ...said.map((text) => answerOf(name, text))]);
  // Set back before the check, so that a failure does not leave later tests in English.
  i18n.setLanguage('ru');
  // Keeps the offending answers, empty or with Cyrillic letters, so a failure shows them. The
  // range а-я does not contain ё.
  expect(answers.filter((answer) => !answer || /[а-яё]/i.test(answer))).toEqual([]);
});

test('whoever is mentioned by friends accepts an invitation; strangers keep one waiting', () => {
  const names = () => friends(new Date(1998, 11, 1, 12)).map(({ name, status }) => `${name} ${status === 'pending'}`);
  expect(names()).not.toContain('Murzik false');
  settings.extraFriends = ['murzik', 'Nobody'];
  // The name typed as 'murzik' comes back in its known spelling and is no longer pending, while
  // 'Nobody' waits.
  expect(names()).toEqual(expect.arrayContaining(['Murzik false', 'Nobody true']));
  settings.extraFriends = [];
});

test('a chosen friend stays chosen while something is downloaded', async () => {
  const { openLibrary, refreshLibrary } = await import('./library-window.ts');
  const { body, id } = openLibrary('friends');
  const row = () => body.querySelector('.list-row.is-chosen')?.textContent ?? '';
  body.querySelectorAll<HTMLElement>('.list-row')[1]?.dispatchEvent(new PointerEvent('pointerdown', { bubbles: true }));
  const chosen = row();
  const button = body.querySelector('.gantry-info button');
  refreshLibrary();
  // Without this, two empty strings would pass as the same chosen row.
  expect(chosen).not.toBe('');
  expect(row()).toBe(chosen);
  expect(body.querySelector('.gantry-info button')).toBe(button);
  winManager.closeWindow(id);
});
