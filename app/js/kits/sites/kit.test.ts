/*
 * Pins down the small helpers that sites share, from reading addresses and wording durations to
 * counting visits, votes and entries. Tables of cases cover the pure functions; the counter, the
 * poll and the guestbook are driven through several calls, because their answers depend on what
 * came before. Where focus, position or clicks matter, elements are attached to the body and
 * removed at the end.
 */
import { describe, expect, test, vi } from 'vitest';
import { readAddress } from '#shell/sites/address.ts';
import { keyOfHost } from '#shell/sites/hosts.ts';
import { durationText } from './durations.ts';
import { askFor, dayIn, Guestbook, takeEntry, timeOfDay } from './entries.ts';
import { HitCounter, type HitRules } from './hit-counter.ts';
import { markupToLatin } from './latin.ts';
import { bindMending, mendLink } from './own-entries.ts';
import { paintInTurn } from './painted.ts';
import { moveVote, Poll, type PollRules } from './polls.ts';
import { wrapWords } from './wrap-words.ts';

test.each([
  ['http://www.knowlary.arts', '/', {}],
  ['HTTP://WWW.Knowlary.ARTS/Wiki/Main/?Tab=Talk&x#Top', '/wiki/main', { Tab: 'Talk', x: '' }],
  ['knowlary.arts?q=%D0%B4%D0%B0+%D0%BD%D0%B5%D1%82', '/', { q: 'да нет' }],
  ['http://a/100%?q=5%&w=%zz', '/100%', { q: '5%', w: '%zz' }], // A stray percent sign breaks nothing.
  ['http://a/b?c=d=e', '/b', { c: 'd=e' }],
])('%s is read', (address, path, parameters) => {
  // The second case shows the rules: the path in lower case without its last slash, parameters as
  // typed, the part after `#` gone. `toMatchObject` leaves other fields of the answer unchecked.
  expect(readAddress(address)).toMatchObject({ path, parameters });
});

test.each([
  ['WWW.Sentrel.firm', 'sentrel'],
  ['velderin.firm', 'sentrel'],
  ['chat.lanternroom.rec', 'lanternroom'],
  ['example.com', undefined],
])('the host %s belongs to %s', (host, key) => expect(keyOfHost(host)).toBe(key));

describe('a hit counter', () => {
  // In each case, the numbers shown at three showings, then the text stored. With `address`, the
  // first /a is new, the second is not and /b is again: 101, 101, 102. With `load`, the
  // constructor has counted before the first showing.
  const cases: [HitRules['counts'], number[], string | null][] = [
    ['load', [101, 101, 101], '101'],
    ['first-showing', [101, 101, 101], '101'],
    ['address', [101, 101, 102], '102'],
    ['showing', [101, 102, 103], '103'],
  ];
  test.each(cases)('that counts by %s', (counts, shown, stored) => {
    const counter = new HitCounter({ key: 'hits', start: 100, counts });
    expect(['/a', '/a', '/b'].map((address) => counter.show(address))).toEqual(shown);
    expect(localStorage.getItem('hits')).toBe(stored);
  });
  test('may keep only the visits, and goes on from them', () => {
    const rules: HitRules = { key: 'hits', start: 100, counts: 'showing', keeps: 'visits' };
    new HitCounter(rules).show();
    expect(localStorage.getItem('hits')).toBe('1');
    // The second counter reads 1 from the storage, adds `start` and begins at 101; its own showing
    // makes 102.
    expect(new HitCounter(rules).show()).toBe(102);
  });
});

describe('a poll', () => {
  const cases: [PollRules['votes'], number[]][] = [
    ['final', [11, 20]],
    ['movable', [10, 21]],
  ];
  test.each(cases)('with %s votes', (votes, counts) => {
    const poll = new Poll({ options: { a: 10, b: 20 }, votes, store: 'poll' });
    // `constructor` is a name that plain objects inherit, so only an own key may pass as an
    // option. With `final` the first `a` stays; with `movable` the vote goes on to `b`, which puts
    // `a` back to 10.
    for (const id of ['a', 'a', 'b', 'c', '', 'constructor']) poll.vote(id);
    expect(Object.values(poll.state().counts)).toEqual(counts);
  });
});

// A vote comes off its old option only if that one still exists: from `gone`, `b` gains one and
// nothing else changes.
test.each<[string | null, string, object]>([
  [null, 'a', { a: 11, b: 20 }],
  ['a', 'b', { a: 9, b: 21 }],
  ['a', 'a', { a: 10, b: 20 }],
  ['gone', 'b', { a: 10, b: 21 }],
])('a vote that moves from %s to %s is one vote', (from, to, counts) =>
  expect(moveVote({ a: 10, b: 20 }, from, to)).toEqual(counts),
);

test('an entry is trimmed, cut and signed; an empty text is none', () => {
  const rules = { name: { limit: 5, instead: 'Гость' }, text: { limit: 4, required: true } };
  // Trimming comes before cutting: cut at 4 first, the text would keep its leading space and end
  // as `lon`.
  expect(takeEntry({ name: '  ', text: ' long text ' }, rules)).toEqual({ name: 'Гость', text: 'long' });
  expect(takeEntry({ name: 'A', text: ' \n ' }, rules)).toBeUndefined();
});

test('a guestbook keeps the newest entries before its seeds', () => {
  const book = new Guestbook<'text'>({
    key: 'book',
    fields: { text: { required: true } },
    date: () => dayIn('11.1998', new Date(2025, 4, 3)),
    newest: 'first',
    cap: 2,
    seeds: [{ text: 'seed', date: '01.11.1998' }],
  });
  expect(['1', '2', '', '3'].map((text) => book.add({ text }))).toEqual(['kept', 'kept', 'empty', 'kept']);
  // Fails a single write; later ones go through again. `all` reads the storage anew, so the
  // refused entry must not show up below.
  vi.spyOn(Storage.prototype, 'setItem').mockImplementationOnce(() => {
    throw new DOMException('', 'QuotaExceededError');
  });
  expect(book.add({ text: 'no room' })).toBe('refused');
  expect(book.all().map(({ text }) => text)).toEqual(['3', '2', 'seed']);
  expect(book.all()[0]?.date).toBe('03.11.1998');
  expect(timeOfDay(new Date(2025, 1, 1, 9, 5))).toBe('09:05');
});

// `one two` has exactly 7 characters and still fits. A word longer than the width gets a line of
// its own, uncut. With `lines`, a line that fits keeps even its double space.
test.each([
  ['one two  three', { width: 7 }, 'one two\r\nthree'],
  ['a verylongword b', { width: 5 }, 'a\r\nverylongword\r\nb'],
  ['short  line\none two three', { width: 11, split: 'lines', lineEnd: '\n' }, 'short  line\none two\nthree'],
] as const)('%j is wrapped', (text, rules, wrapped) => expect(wrapWords(text, rules)).toBe(wrapped));

// Split first, 119.7 would give one hour and 59.7 minutes, which rounds to 60. Rounded first it is
// 120: two hours and 0 minutes.
test('minutes are rounded before hours are split off', () => {
  expect([0.2, 59.4, 59.6, 119.7, 125].map(durationText)).toEqual([
    '1 мин',
    '59 мин',
    '1 ч 0 мин',
    '2 ч 0 мин',
    '2 ч 5 мин',
  ]);
});

test('only the text of a page turns Latin', () => {
  expect(markupToLatin('<a title="Щи">Щи да Ёж</a> объявление')).toBe('<a title="Щи">Schi da Yozh</a> obyavlenie');
});

test('the cursor goes to the first field that is still blank', () => {
  const form = document.body.appendChild(document.createElement('form'));
  form.innerHTML = '<input name="name" value="Я"><textarea name="text"> </textarea>';
  askFor(form, '[name=name], [name=text]');
  expect(document.activeElement).toBe(form.querySelector('textarea'));
  form.querySelector('textarea')!.value = 'written'; // Then it was refused, and the cursor stays where it is.
  form.querySelector('textarea')!.blur();
  askFor(form, '[name=name], [name=text]');
  expect(document.activeElement).toBe(document.body);
  form.remove();
});

test('canvases of a page are painted in turn, those in sight first, and unknown ones stay blank', async () => {
  const page = document.body.appendChild(document.createElement('div'));
  Object.assign(page.style, { height: '60px', overflow: 'hidden' });
  const canvas = (key: string) => `<canvas data-art="${key}" width="8" height="8" style="display:block"></canvas>`;
  page.innerHTML = `<div style="margin-top:-20px">${canvas('above')}</div>${canvas('here')}<p style="height:90px"></p>${canvas('below')}${canvas('nobody')}`;
  const painted: string[] = [];
  // A single red point: when the middle of an 8 by 8 canvas turns red, the picture has been
  // stretched over it.
  const dot = new OffscreenCanvas(1, 1);
  const pen = dot.getContext('2d')!;
  pen.fillStyle = '#f00';
  pen.fillRect(0, 0, 1, 1);
  paintInTurn(page, (key) => {
    painted.push(key);
    return key === 'nobody' ? undefined : (dot as unknown as CanvasImageSource);
  });
  // Painting goes on after the call, so the test waits for the fourth key. The first two are then
  // sorted, which leaves their order among themselves open.
  await expect.poll(() => painted.length).toBe(4);
  expect(painted.slice(0, 2).sort()).toEqual(['above', 'here']);
  const colours = [...page.querySelectorAll('canvas')].map(
    (one) => one.getContext('2d')!.getImageData(4, 4, 1, 1).data[0],
  );
  expect(colours).toEqual([255, 255, 255, 0]);
  page.remove();
});

test('an own entry comes down into its form, unless somebody is writing there', () => {
  const page = document.body.appendChild(document.createElement('div'));
  page.innerHTML = `${mendLink('<1>')}<form class="ad"><input name="city"><textarea name="text"></textarea></form>`;
  const takeDown = vi.fn(() => ({ city: 'Тула', text: 'Самовар', date: '' }));
  bindMending(page, '.ad', takeDown);
  const field = page.querySelector('textarea')!;
  const press = () => page.querySelector<HTMLElement>('[data-mend]')!.click();
  field.value = 'Меняю';
  press();
  // `takeDown` must not even be called while the form holds text: its answer is meant for the
  // field that still says "Меняю".
  expect([takeDown.mock.calls.length, field.value]).toEqual([0, 'Меняю']);
  field.value = '';
  press();
  // The id has gone through the page's markup and must come back unchanged, angle brackets
  // included.
  expect(takeDown).toHaveBeenCalledWith('<1>');
  expect([page.querySelector('input')!.value, field.value]).toEqual(['Тула', 'Самовар']);
  page.remove();
});
