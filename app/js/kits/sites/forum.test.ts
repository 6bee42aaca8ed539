/*
 * Checks the stored side of a forum, how regulars pick their answers, and how a post turns into
 * markup or a citation. The forums here share nothing but web storage: `open()` builds a new one
 * at each call, so a thread or reply is seen later only if it was really written. Clearing the
 * storage after each test lets own threads start at 101 again.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { answersTo, answersToNewest, hasCome, inEnglish, isCross, nextLine } from './answers.ts';
import { bindCiting, Forum, type ForumThread, formatPost } from './forum.ts';

afterEach(() => localStorage.clear());

const post = (date: string) => ({ author: 'Кротов', date, text: 'Раз.' });
const seeds: ForumThread[] = [
  { id: 1, section: 'hall', title: 'Закрытая', views: 9, locked: true, posts: [post('02.12.1998 10:00')] },
  { id: 2, section: 'hall', title: 'Одна', views: 9, posts: [post('30.11.1998 10:00')] },
  { id: 3, section: 'hall', title: 'Другая', views: 9, posts: [post('30.11.1998 10:00')] },
];
const open = () =>
  new Forum({
    key: 'orvane_test_forum',
    seeds,
    sections: ['action', 'hall'],
    fallback: 'hall',
    sectionField: 'forum',
    idBase: 100,
    // One fixed time for the visitor's posts, so that his two threads tie by date and the higher
    // number decides: 102 before 101.
    stamp: () => '01.12.1998 12:00',
    order: 'opened',
  });

test('threads and replies stay, newest first', () => {
  expect(open().addThread('nowhere', 'Моя', 'Я', 'Привет')).toBe(101);
  expect(open().addThread('action', 'Вторая', 'Я', 'Привет')).toBe(102);
  expect([open().addReply(2, 'Я', 'Два'), open().addReply(101, 'Я', 'Два')]).toEqual([2, 2]);
  expect([open().addReply(1, 'Я', 'Два'), open().addReply(77, 'Я', 'Два')]).toEqual([0, 0]);
  const threads = open().getThreads();
  // With `opened` only the first post counts: the reply of 01.12.1998 leaves thread 2 among those
  // of 30.11.1998. There the dates are equal as well, so 3 comes before 2.
  expect(threads.map(({ id }) => id)).toEqual([1, 102, 101, 3, 2]);
  expect(threads.map(({ section }) => section)).toEqual(['hall', 'action', 'hall', 'hall', 'hall']);
});

test('regulars answer what was written, and nobody says the same twice in a row', () => {
  const dog = { words: /собак/, author: 'Кротов', text: 'Гав.' };
  const [any, other] = [
    { author: 'Рокси', text: 'Да.' },
    { author: 'Volt', text: 'Нет.' },
  ];
  const texts = ['собака', 'кошка', 'собака', 'собака'];
  expect(answersTo(texts, [dog, any])).toEqual([dog, any, undefined, undefined]);
  expect(answersToNewest(texts, [dog, any, other])).toEqual([any, other, any, dog]);
});

test.each([
  ['Мне не понравилось!', 'cross'],
  ['Не нравится', 'cross'],
  ['Мне нравится', 'thanks'],
  ['Мне плохо', 'any'],
  ['I like it, thank you', 'english'],
  ['This is boring', 'english'],
  ['Keepraid 3D', 'any'],
])('"%s" is heard as %s', (text, heard) => {
  const lines = [
    { words: /нрав/i, text: 'thanks' },
    { text: 'any' },
    { words: inEnglish, text: 'english' },
    { words: isCross, text: 'cross' },
  ];
  // Position must not decide: the line without words stands second and `thanks` also fits "Не
  // нравится", yet `cross` is expected there, although it comes last.
  expect(nextLine(text, lines, [])?.text).toBe(heard);
});

test.each([
  [undefined, true],
  [1000, true],
  [1001, false],
  [31_536_000_000, true], // Written before the clock was set back.
])('an answer due at %s has come at 1000: %s', (due, isThere) =>
  expect(hasCome(due === undefined ? {} : { due }, 1000)).toBe(isThere),
);

test('a post that cannot be stored is not said to be written', () => {
  // `localStorage` has its methods from this prototype, so the failure is planted there.
  // `mockRestore` has to follow, as clearing the storage does not undo it.
  const full = vi.spyOn(Storage.prototype, 'setItem').mockImplementation(() => {
    throw new Error('full');
  });
  expect([open().addThread('hall', 'Моя', 'Я', 'Привет'), open().addReply(2, 'Я', 'Два')]).toEqual([0, 0]);
  full.mockRestore();
});

const codes = { tags: { b: ['<b>', '</b>'] }, smileys: { ':P': 'tongue', 'B)': 'cool', '[РОК]': 'guitar' } } as const;
const pictures = (text: string) => formatPost(text, codes).split('web-gif').length - 1;

test.each([
  ['[B]раз\nдва[/b]', '<b>раз<br>два</b>'],
  ['[b]раз', '[b]раз'],
  ['"<i>"', '"&lt;i&gt;"'],
  ['план AB)', 'план AB)'],
  ['[привет]', '[привет]'],
])('%s', (text, markup) => expect(formatPost(text, codes)).toBe(markup));

test('signs become pictures, and the markup of one picture holds no other', () => {
  // `B)` is a sign at the start, after white space or after the end of a tag: three times here.
  // With `:p`, `:P` and `[рок]` that makes six.
  expect(pictures('B) и\nB) [b]B)[/b] :p :P [рок]')).toBe(6);
});

test('a post is cited without what it cites itself', () => {
  const page = document.createElement('div');
  page.innerHTML = '<a data-cite="0"></a><textarea></textarea>';
  // The white space after the inner quote is cut along with it, so only `y` is left to cite.
  bindCiting(page, [{ author: 'A', date: '', text: '[quote]B: x[/quote]\ny' }]);
  page.querySelector('a')!.click();
  expect(page.querySelector('textarea')!.value).toBe('[quote]A: y[/quote]\n');
});
