/*
 * Vitest checks of the telegram converter and its strips, the budget statement, the proof-reader,
 * stored telegrams and comments, wire addresses and saved documents. Tests that need a site use a
 * fresh VestrandSite, built after localStorage has been emptied, so older or damaged data is
 * written into storage inside the test before the site is asked. Expected texts are compared
 * exactly, so a changed figure or wording in the site shows up here.
 */
import { beforeEach, expect, test } from 'vitest';
import { telegramStrips, toTelegram } from './telegraph.ts';
import '#shell/icons.ts';
import { paths, vfs } from '#shell/files.ts';
import { articles } from './articles.ts';
import { proofRead } from './desk.ts';
import { money, VestrandSite } from './site.ts';

let site: VestrandSite;
beforeEach(() => {
  localStorage.clear();
  site = new VestrandSite();
});

// A mark becomes a word only before a space or the end: the comma of 3,5 and the first point of
// «Т.е.» stay. A lone «?!» turns into ТЧК with no space before it, which the last replacement
// removes, leaving an empty string.
test.each([
  ['Приезжаю завтра, встречайте!', 'ПРИЕЗЖАЮ ЗАВТРА ЗПТ ВСТРЕЧАЙТЕ'],
  ['«Ура»; 3,5 кто-то - да?!', 'УРА ЗПТ 3,5 КТО-ТО ДА'],
  ['Т.е. так. Всё — хорошо (почти)...', 'Т.Е ТЧК ТАК ТЧК ВСЁ ХОРОШО ПОЧТИ'],
  ['... да', 'ДА'],
  ['?!', ''],
])('%s', (text, telegram) => expect(toTelegram(text)).toBe(telegram));

test('a telegram is cut into strips between words', () => {
  const long = 'Ы'.repeat(45);
  // Six words of five letters with their spaces make 35 characters and a seventh would make 41, so
  // thirty words fill five strips. The word of 45 is never cut and takes a strip of its own.
  const strips = telegramStrips(`${'слово '.repeat(30)}${long} да`);
  expect(strips.slice(-2)).toEqual([long, 'ДА']);
  expect(strips.slice(0, -2).every((strip) => strip.length <= 40)).toBe(true);
  expect(strips.join(' ').split(' ')).toHaveLength(32);
});

// The sum is held between 100 and 500 000, the point in 12.5 is dropped instead of read as a
// decimal, and a missing sum counts as 2695.
test.each([
  ['1 000 000', 500_000],
  ['50', 100],
  ['12.5', 125],
  [undefined, 2695],
])('a budget of %s', (sum, counted) => expect(site.calcInput({ sum }).sum).toBe(counted));

test('the statement of the budget', () => {
  expect(money(1234567.891)).toBe('1 234 567,89');
  // 2695 / 26.95 gives 100 dollars and 2695 / 13.98 gives 192.78 marks; hours and loaves are
  // rounded down, so 166.67 hours become 166.
  const lines = site.docFor('calc')?.text.split('\r\n') ?? [];
  expect(lines.slice(0, 7)).toEqual([
    "VESTRAND '99. ВЕДОМОСТЬ НА 2 695 РУБ. (28.12.1999)",
    '='.repeat(62),
    'Курс ЦБ на 28.12.1999: 26,95 руб. за доллар, 13,98 за марку',
    'В долларах: 100,00',
    'В немецких марках: 192,78',
    'Интернет (ночной тариф, 16,17 руб./ч): 166 ч',
    'Хлеб, буханка по 5,50 руб.: 490 шт.',
  ]);
});

test('the proof-reader strikes the longer phrase and leaves markup harmless', () => {
  const proof = site.proofCheck('На сегодняшний день имеет место быть <b>снег</b>.');
  expect(proof.hits.map(({ phrase, fix }) => [phrase, fix])).toEqual([
    ['На сегодняшний день', 'сейчас'],
    ['имеет место быть', 'есть'],
  ]);
  expect(site.proofMarkup(proof)).toContain('<s>имеет место быть</s><sup>есть</sup> &lt;b&gt;снег');
});

test('telegrams and comments are filed, dated and carried over from the first version', () => {
  // An older list and an unreadable current record are present together; the old telegram must
  // still come out ahead of the new one.
  localStorage.setItem('orvane_vestrand_telegraph_v1', '[{"text":"старая"}]');
  localStorage.setItem(site.userKey, '{broken');
  expect(site.addTelegram({ text: ' ' })).toBeUndefined();
  expect(site.addTelegram({ text: 'x', rubric: 'sport', kind: 'срочно' })).toMatchObject({
    rubric: 'net',
    kind: 'plain',
    city: 'Москва',
    date: '28.12.1999 18:45',
  });
  expect(site.loadUser().telegrams.map(({ text }) => text)).toEqual(['старая', 'x']);
  expect(site.addComment('nobody', '', 'x')).toBeUndefined();
});

test('pages can be read over a damaged record', () => {
  // The record is valid JSON of the wrong shape: a telegram without text, a number among
  // telegrams, and an object as an article's comments.
  localStorage.setItem(site.userKey, `{"telegrams":[{"name":"x"},5],"comments":{"${articles[0]!.id}":{}}}`);
  for (const path of ['/telegraph', `/article?id=${articles[0]!.id}`])
    expect(site.renderSite(site.baseUrl + path)).toContain('<form');
});

test('the address of the wire names only what is asked for', () => {
  expect(site.lentaUrl({ cat: 'all', urgent: '0', q: '' })).toBe(`${site.baseUrl}/lenta`);
  expect(site.lentaUrl({ cat: 'net', urgent: '1', q: 'да нет' })).toBe(
    `${site.baseUrl}/lenta?cat=net&urgent=1&q=%D0%B4%D0%B0%20%D0%BD%D0%B5%D1%82`,
  );
});

test('documents are written, readers counted', () => {
  expect(site.hits).toBe(44621);
  const { id, file } = articles[0]!;
  expect(site.saveDoc('article', id)).toBe(file);
  expect(vfs.readFile(paths.documents, file)).toBe(site.articleText(articles[0]!));
  expect(site.saveDoc('poem', id)).toBeUndefined();
});

test('the proof-reader knows the phrases of greetings', () => {
  const { hits } = proofRead('От всей души желаю крепкого здоровья и мирного неба над головой!');
  expect(hits.map(({ fix }) => fix)).toEqual(['', 'здоровья', 'мира']);
});
