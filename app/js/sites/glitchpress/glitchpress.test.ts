/*
 * Checks the magazine's widths and limits through a new site object in each test, reading the
 * rendered markup back as plain text.
 */
import { beforeEach, expect, test } from 'vitest';
import '#shell/icons.ts';
import { articles } from './articles.ts';
import { GlitchpressSite } from './site.ts';

// Letters are kept in localStorage, so one test's mail would otherwise show up in the next.
beforeEach(() => localStorage.clear());
/**
 * textContent ignores br elements, so they become line breaks first; parsing also turns entities
 * back into characters.
 */
const textOf = (markup: string) => {
  const page = document.createElement('div');
  page.innerHTML = markup.replaceAll('<br>', '\n');
  return page.textContent ?? '';
};

test('the logo is five rows as wide as its rule', () => {
  const rows = textOf(new GlitchpressSite().logo()).split('\n');
  // Eleven letters of 4 dots and ten gaps make 54 dots, two to a character: 27. The sixth row is
  // the rule.
  expect(rows.map((row) => row.length)).toEqual([27, 27, 27, 27, 27, 27]);
  expect(rows[5]).toBe('▀'.repeat(27));
});

test('a title of 37 letters stands whole in the archive, a longer one is cut', () => {
  const site = new GlitchpressSite();
  const shown = textOf(site.renderArchive());
  for (const { file, date, title } of articles) {
    const wanted = title.length > 37 ? `${title.slice(0, 36)}…` : title;
    expect(shown).toContain(`${file.padEnd(26)}${date.padEnd(12)}${wanted}\n`);
  }
  // Makes sure the issue holds a title long enough for the cut to be tried at all.
  expect(articles.some(({ title }) => title.length > 37)).toBe(true);
});

test('forty letters are kept, cut to length, and the editors answer each', () => {
  const site = new GlitchpressSite();
  expect(site.addMail('x', ' ')).toEqual([]);
  for (let count = 0; count < 40; count++) site.addMail('', String(count));
  // The forty-first letter pushes out the oldest. Its 720 characters are cut to 600.
  const letters = site.addMail('x'.repeat(50), 'модем '.repeat(120));
  expect(letters).toHaveLength(40);
  expect(letters[0]).toMatchObject({ from: 'x'.repeat(40), date: '28.11.1998' });
  expect(letters[0]?.text).toHaveLength(600);
  expect(letters[0]?.reply).toContain('ATZ');
  expect(letters[1]?.from).toBe('Аноним');
  expect(site.getUserMail()).toEqual(letters);
});

test('no line of a saved article is wider than a sheet', () => {
  const site = new GlitchpressSite();
  const lines = site.getArticles().flatMap((article) => site.articleText(article).split('\r\n'));
  // Paragraphs wrap at 72 columns, but listings and indented blocks are not wrapped, so those are
  // what could pass 80.
  expect(lines.filter((line) => line.length > 80)).toEqual([]);
});
