/*
 * Exercises QuirebookSite through its public methods: the hit counter, the stored reader record,
 * what readers write, the plain-text exports and the page titles. Storage is cleared before each
 * test, so the exact hit numbers and lists below do not depend on the order of the tests.
 */
import { beforeEach, expect, test } from 'vitest';
import '#shell/icons.ts';
import { articles } from './articles.ts';
import { books } from './books.ts';
import { QuirebookSite } from './site.ts';

beforeEach(() => localStorage.clear());

test('each start of the machine counts one reader', () => {
  expect([new QuirebookSite().hits, new QuirebookSite().hits]).toEqual([18241, 18242]);
});

test('a damaged record keeps what is whole; without one the first version is carried over', () => {
  const site = new QuirebookSite();
  // With no v2 record present, the v1 choice is used. The 39 is the option's base of 38 plus this
  // reader's vote.
  localStorage.setItem('orvane_quirebook_poll_v1', '"spoon"');
  expect(site.loadUser().poll).toBe('spoon');
  expect(site.pollState().counts.spoon).toBe(39);
  // A v2 record now exists, so the v1 "spoon" is ignored. Wrongly typed lists become empty, while
  // a guestbook entry with missing fields stays as it is.
  localStorage.setItem(site.userKey, '{"ads":{},"poll":"ticket","guestbook":[{"name":"x"}],"comments":{"comma":{}}}');
  expect(site.loadUser()).toEqual({ ads: [], poll: 'ticket', guestbook: [{ name: 'x' }], comments: { comma: [] } });
});

test('what readers write is trimmed, filed and dated', () => {
  const site = new QuirebookSite();
  expect(site.addAd({ text: ' ' })).toBe(false);
  expect(site.addComment('nobody', 'x', 'x')).toBe(false);
  expect(site.addAd({ kind: 'rent', text: ' x ' })).toBe(true);
  // Checked with toMatchObject below, because the entry's date also carries the time of day.
  expect(site.addGuestbookEntry({ text: 'x'.repeat(800) })).toBe(true);
  expect(site.loadUser().ads).toEqual([{ kind: 'swap', text: 'x', city: 'Москва', contact: '', date: '14.11.1999' }]);
  expect(site.loadUser().guestbook[0]).toMatchObject({ name: 'Читатель', from: '', text: 'x'.repeat(700) });
});

test('a card and an article as texts', () => {
  const site = new QuirebookSite();
  expect(site.docFor('book:timetable')?.text.split('\r\n').slice(0, 6)).toEqual([
    "АЛЬМАНАХ «QUIREBOOK '99». КАРТОЧКА ИЗ КАТАЛОГА РЕДАКЦИИ",
    '',
    '84Р7',
    'Г95',
    '    Гурьев, Николай Петрович.',
    '      Расписание дождей : роман в отправлениях /',
  ]);
  const text = site.docFor('article:comma')?.text ?? '';
  expect(text).toContain('отложенного адресата.[2]');
  expect(text).toContain('\r\n[2] Вельтман');
  // The id "comma" belongs to an article, so asking for it as a book must find nothing.
  expect([site.docFor('poem:comma'), site.docFor('book:comma')]).toEqual([undefined, undefined]);
});

test('every mark has its note', () => {
  for (const { body, notes } of articles) {
    const marks = [...body.join('').matchAll(/\{(\d+)\}/g)].map(([, number]) => Number(number));
    // Marks must run 1, 2, 3 in reading order without gaps or repeats, since the export numbers
    // notes by their position.
    expect(marks).toEqual(notes.map((_, index) => index + 1));
  }
});

test('titles and the running head', () => {
  const site = new QuirebookSite();
  const [book] = books;
  expect(site.getPageTitle(`${site.baseUrl}/book?id=${book?.id}`)).toBe(
    "Quirebook '99 :: Николай Гурьев. Расписание дождей",
  );
  expect(site.getPageTitle(`${site.baseUrl}/book?id=x`)).toBe('404 Not Found');
  expect(site.renderRunningHead({ page: 'article', params: { id: 'comma' } })).toContain('<i>Расследование</i>');
});
