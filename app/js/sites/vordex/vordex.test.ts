/*
 * Checks the vote, the guestbook, patch saving, the demo button and the draft translator. Storage
 * is emptied before each test, and spies on the file system and catalogue stand in for a full disk
 * and an installed demo.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import '#shell/icons.ts';
import { gameManager } from '#shell/catalogue.ts';
import { paths, vfs } from '#shell/files.ts';
import { remarkOn, translate } from './express.ts';
import { VordexSite } from './site.ts';

beforeEach(() => localStorage.clear());

test('votes begin with the first counts or with those of an older version, and each reader has one', () => {
  const site = new VordexSite();
  expect(site.getVotes()).toEqual({ resonant: 1420, gravemark: 980, streetline90: 1890, duskmire: 1210 });
  localStorage.setItem('orvane_vordex_votes', '{"gravemark":1000,"duskmire":5}');
  expect(site.getVotes()).toMatchObject({ gravemark: 1000, duskmire: 1210 });
  // The first vote takes gravemark to 1001, the repeat is refused, and the move returns it to 1000
  // while duskmire goes from 1210 to 1211.
  expect([site.vote('gravemark'), site.vote('gravemark'), site.vote('duskmire')]).toEqual([true, false, true]);
  expect(site.getVotes()).toMatchObject({ gravemark: 1000, duskmire: 1211 });
});

test('a patch is in Downloads when its name is answered, and only then', () => {
  const site = new VordexSite();
  const file = 'VORDEX_GRAVEMARK98_RUS.TXT';
  expect(site.savePatch(file)).toBe(file);
  expect(vfs.readFile(paths.downloads, file)).toContain('VOKRZ');
  expect(site.savePatch('OTHER.TXT')).toBeNull();
  // Returning undefined plays a disk that will not take the file; savePatch must then answer null
  // although the name is known.
  const full = vi.spyOn(vfs, 'keepFile').mockReturnValue(undefined);
  expect(site.savePatch(file)).toBeNull();
  full.mockRestore();
});

test('a guest without a name is one, a guest without words is none, and fifty stay', () => {
  const site = new VordexSite();
  expect(site.addBookEntry('x', ' ')).toEqual([]);
  // This adds 51 entries, from «0?» to «50?», so the oldest falls out and the last stands first.
  for (let count = 0; count <= 50; count++) site.addBookEntry(' ', `${count}?`);
  expect(site.getBook()).toHaveLength(50);
  expect(site.getBook()[0]).toMatchObject({ name: 'Гость', text: '50?' });
});

test('a demo that is installed can be started', () => {
  const installed = vi.spyOn(gameManager, 'isInstalled');
  const label = () => new VordexSite().storeButton({ cdDemoId: 'demo', gantryId: 'x' }, '');
  // Only the first call is answered by the spy; the second reaches the real catalogue, where this
  // demo is not installed.
  installed.mockReturnValueOnce(true);
  expect(label()).toContain('Запустить демоверсию');
  expect(label()).toContain('Демо на диске «Playmoor»');
});

// The word «constructor» is also a property that plain objects inherit, so it shows that a word
// without a translation passes through unchanged apart from its capital.
test.each([
  ['You need the red key!', 'Вы нужда красный ключ!'],
  ['Game over. Press any key', 'Игра поверх. Надавите любой ключ'],
  ['Mission complete, Boris', 'Миссия комплект, борис'],
  ['constructor 42%', 'Конструктор 42%'],
  ['Привет', 'Привет'],
])('the draft of %s is %s', (phrase, draft) => {
  expect(translate(phrase)).toBe(draft);
  expect(remarkOn(phrase)).toBe(remarkOn(` ${phrase} `));
});
