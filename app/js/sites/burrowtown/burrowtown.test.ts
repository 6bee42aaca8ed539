/*
 * Checks the visitor-built pages of homes.ts through their stored effects: which addresses are
 * free, how pages are found, rebuilt and taken down, and how guests and visits add up. The last
 * test reads the scores in tunes and measures their bars.
 */
import { afterEach, expect, test } from 'vitest';
import { readMelody, readSong, type Song } from '#lib/music/notation.ts';
import {
  addGuestbookEntry,
  baseUrl,
  buildPage,
  bumpResidentHits,
  findCustomPageByUrl,
  guestsOf,
  keyFrom,
  keyProblem,
  loadCustomPages,
  rebuildPage,
  takeDownPage,
} from './homes.ts';
import { tunes } from './tunes.ts';

// Pages, guests and counts all lie in localStorage; without this, houses stored by one test would
// still stand in the next.
afterEach(() => localStorage.clear());

const page = { title: 'Дом', author: 'Я', hood: 'attic', design: 'hay', text: '', plates: [], date: '' };

test.each([
  ['Мой кот Барсик!', 'moy-kot-barsik', true],
  ['Маяк', 'mayak', false], // Somebody lives there.
  ['town', 'town', false], // Part of the host: every address would lead to it.
  ['http', 'http', false],
  ['1998', '1998', false],
  ['!!!', '', false],
])('%s becomes the address %s', (name, key, isFree) => {
  expect(keyFrom(name)).toBe(key);
  expect(keyProblem(key) === '').toBe(isFree);
});

test('a page keeps its address, and no later one takes it', () => {
  expect(buildPage('barsik', page)).toBe(true);
  // 'barsik' is taken, and 'barsik-2' contains it, so an address with the longer key would also
  // match the shorter.
  expect([buildPage('barsik', { ...page, title: 'Другой' }), buildPage('barsik-2', page)]).toEqual([false, false]);
  expect(findCustomPageByUrl(`${baseUrl}/~BARSIK`)?.page.title).toBe('Дом');
  // Written past buildPage, which would refuse this set: 'mayak' belongs to a resident, and
  // 'onetwo' contains 'one'. The lookups below show that the resident wins and that the first
  // stored match is returned.
  localStorage.setItem('orvane_burrowtown_pages', JSON.stringify({ mayak: page, one: page, onetwo: page }));
  expect(findCustomPageByUrl(`${baseUrl}/harbour/mayak`)).toBeNull();
  expect(findCustomPageByUrl(`${baseUrl}/~onetwo`)?.key).toBe('one');
  expect(Object.keys(loadCustomPages())).toHaveLength(3);
});

test('a house is rebuilt with its guests, or taken down with them', () => {
  expect(rebuildPage('barsik', page)).toBe(false);
  buildPage('barsik', page);
  addGuestbookEntry('barsik', 'Я', 'Мяу');
  expect(rebuildPage('barsik', { ...page, title: 'Без опечатки' })).toBe(true);
  expect([loadCustomPages().barsik?.title, guestsOf('barsik').length]).toEqual(['Без опечатки', 1]);
  expect(takeDownPage('barsik')).toBe(true);
  expect([keyProblem('barsik'), guestsOf('barsik')]).toEqual(['', []]);
});

test('guests and visits are counted', () => {
  expect([addGuestbookEntry('mayak', ' ', ' Светите! '), addGuestbookEntry('mayak', 'Я', '  ')]).toEqual([true, false]);
  expect(guestsOf('mayak')).toEqual([
    { author: 'Гость из Сети', text: 'Светите!', date: expect.stringMatching(/^\d\d\.11\.1998 \d\d:\d\d$/) },
  ]);
  expect([bumpResidentHits({ slug: 'x' }), bumpResidentHits({ slug: 'x' })]).toEqual([1001, 1002]);
});

test.each(Object.entries<Song>(tunes))('%s: every bar is full', (_file, song) => {
  const broken = Object.entries(song.sections).flatMap(([name, parts]) =>
    Object.entries(parts)
      .filter(([part, text]) => part !== 'chords' && text.includes('|'))
      .flatMap(([part, text]) =>
        text.split('|').flatMap((bar, at) => {
          const length = readMelody(bar).reduce((sum, note) => sum + note.length, 0);
          // A bar lasts 16 units unless the song sets its own; a faulty one is reported by
          // section, part and number counted from one.
          return length === (song.bar ?? 16) ? [] : [`${name} ${part} ${at + 1}: ${length}`];
        }),
      ),
  );
  expect(broken).toEqual([]);
  expect(readSong(song).seconds).toBeGreaterThan(15);
});
