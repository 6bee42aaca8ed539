/*
 * Tests the marking of found words and the drawing of a page as plain functions, then the search
 * in a real reader window with the Russian texts.
 */
import { afterEach, expect, test } from 'vitest';
import { winManager } from '#shell/windows.ts';
import { basic } from './documents/basic.ts';
import { readWriting } from './documents/document.ts';
import { highlight, pageSheet } from './page-sheet.ts';
import { AppPagelantern } from './pagelantern.ts';

// Each test leaves no window behind for the next one.
afterEach(() => winManager.closeAllWindows());

// Attributes are not searched, a dot is a plain character, an entity counts as the character it
// shows, and matches do not overlap: `aaaa` holds `aa` twice, not three times.
test.each([
  ['<b title="cat">Cat</b> and cat', 'CAT', '<b title="cat"><mark>Cat</mark></b> and <mark>cat</mark>'],
  ['a.b acb', 'a.b', '<mark>a.b</mark> acb'],
  ['tea &amp; milk', 'amp', 'tea &amp; milk'],
  ['tea &amp; milk', 'a &', 'te<mark>a &amp;</mark> milk'],
  ['aaaa', 'aa', '<mark>aa</mark><mark>aa</mark>'],
  ['cat', 'c', 'cat'],
])('in %s, %s is marked', (markup, query, marked) => {
  expect(highlight(markup, query)).toBe(marked);
});

test('a page names its document and its number; a page that is not there is the first', () => {
  const document = { ...readWriting(basic), title: '<Title>' };
  const sheet = pageSheet(document, 1, 150);
  expect(sheet).toContain('&lt;Title&gt;');
  expect(sheet).toContain('Страница 2 / 3');
  expect(sheet).toContain('zoom:1.5');
  // Index 7 is past the three pages and falls back to 0.
  expect(pageSheet(document, 7, 100)).toBe(pageSheet(document, 0, 100));
});

test('the search leads to the page where the word stands', async () => {
  const { body } = new AppPagelantern().open();
  // The panel is imported on demand, so the sheet appears some time after `open` returns.
  await expect.poll(() => body.querySelector('.lantern-sheet')).toBeTruthy();
  const field = body.querySelector<HTMLInputElement>('.lantern-query')!;
  field.value = 'ctrl+z';
  field.dispatchEvent(new Event('input'));
  const sheet = body.querySelector('.lantern-sheet')!;
  expect([sheet.querySelectorAll('mark').length, sheet.querySelector('h1')?.textContent]).toEqual([1, 'Окна']);
  // This page has the word already, so the search stays on it.
  field.value = 'окн';
  field.dispatchEvent(new Event('input'));
  const current = () => [...body.querySelectorAll('mark')].findIndex((mark) => mark.matches('.is-current'));
  expect(current()).toBe(0);
  field.dispatchEvent(new KeyboardEvent('keydown', { key: 'Enter' }));
  expect(current()).toBe(1);
});
