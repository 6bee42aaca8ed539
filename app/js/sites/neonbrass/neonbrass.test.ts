/*
 * Checks NeonbrassSite through its own methods, without opening a window. The cases lean on the
 * localStorage of the test environment, which is emptied before each one, so that what one test
 * keeps cannot reach the next.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { NeonbrassSite } from './site.ts';

beforeEach(() => localStorage.clear());

// A month that does not exist loses its name but keeps the year, and an empty date leaves just the
// blank between them.
test.each([
  ['07.05.1999', 'Май 1999'],
  ['07.13.1999', ' 1999'],
  ['', ' '],
])('the month of %s', (date, name) => expect(new NeonbrassSite().monthName(date)).toBe(name));

test('each letter has its flap, blanks have empty ones', () => {
  const board = document.createElement('div');
  // Seven characters on ten flaps leave three blanks at the end. The < has to survive innerHTML,
  // and the space inside the text counts as a blank, hence six filled flaps.
  board.innerHTML = new NeonbrassSite().flapCells('рейс <7', 10, 'is-big');
  expect([...board.children].map((flap) => flap.textContent || ' ').join('')).toBe('РЕЙС <7   ');
  expect([...board.children].filter((flap) => (flap as HTMLElement).dataset.c)).toHaveLength(6);
  expect(board.querySelectorAll('.is-big')).toHaveLength(10);
});

test('what older versions kept is carried over and stays when something new is added', () => {
  const site = new NeonbrassSite();
  const { guestbook, comments, poll } = site.legacyKeys;
  // The stray 'x' stands for a damaged entry: the good one beside it must still be found, with its
  // missing from read as an empty string.
  localStorage.setItem(guestbook, JSON.stringify([{ name: 'Рита', text: 'Привет' }, 'x']));
  localStorage.setItem(comments, JSON.stringify({ 1: [{ author: 'Я', date: '', text: 'Был там' }] }));
  localStorage.setItem(poll, '"gosha"');
  localStorage.setItem(site.userKey, '5');
  expect(site.addComment(site.legacyArticleIds[1]!, '', 'И я')[2]).toMatchObject({ text: 'Был там' });
  // With the old key gone, 'Был там' can only come from what addComment() has saved.
  localStorage.removeItem(comments);
  expect(
    site
      .comments('kaluga')
      .slice(0, 4)
      .map(({ text }) => text),
  ).toEqual(['И я', expect.any(String), 'Был там', expect.any(String)]);
  expect(site.pollState().voted).toBe('gosha');
  expect(site.allGuestbook().find(({ name, from }) => name === 'Рита' && from === '')?.text).toBe('Привет');
});

test('the insert has straight edges', () => {
  const site = new NeonbrassSite();
  for (const album of site.data.albums) {
    const frame = site
      .jcardText(album)
      .split('\r\n')
      .filter((line) => /^[|+]/.test(line));
    // A set of line lengths with a single member means that the lines of the frame are equally
    // long.
    expect(new Set(frame.map((line) => line.length)).size).toBe(1);
  }
});

test('whoever says where to answer gets a letter, once his card is kept', () => {
  const site = new NeonbrassSite();
  const writeTo = vi.fn();
  vi.stubGlobal('appPostvane', { writeTo });
  // A text of one space is not kept, so no letter may go out although the contact is filled in.
  site.addGuestbookEntry({ name: 'Лёша', contact: 'alexey_98@mail98.nom', text: ' ' });
  expect(writeTo).not.toHaveBeenCalled();
  const [card] = site.addGuestbookEntry({ name: 'Лёша', contact: 'alexey_98@mail98.nom', text: 'Ту-ту' });
  const [address, letter] = writeTo.mock.lastCall!;
  expect([address, letter.body.includes(card!.reply)]).toEqual(['alexey_98@mail98.nom', true]);
  vi.unstubAllGlobals();
});
