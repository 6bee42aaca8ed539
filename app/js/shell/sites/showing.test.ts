import { expect, test } from 'vitest';
import { Lifetime } from '../../lib/lifetime.ts';
import { beginPage, showAgainAsTyped } from './showing.ts';

test('a running line of text leaves with its page, or the browser would keep both for ever', () => {
  const container = document.createElement('div');
  const window = new Lifetime();
  const show = () => {
    beginPage(container, 'site', window);
    const isClean = container.querySelector('marquee') === null;
    container.innerHTML = '<p><marquee>Добро пожаловать</marquee></p>';
    return isClean;
  };
  expect([show(), show()]).toEqual([true, true]);
  window.end();
  expect(container.querySelector('marquee')).toBeNull();
});

test('what somebody writes and chooses stays when the page is shown again', () => {
  const container = document.createElement('div');
  const fields = '<input name="name"><select name="kind"><option>a<option>b</select><textarea name="text"></textarea>';
  let pages = 0;
  const site = {
    renderSite: () =>
      `<b>${++pages}</b>${pages > 2 ? '<input name="q">' : ''}${fields}<input name="count" value="${pages}">`,
  };
  const values = () =>
    [...container.querySelectorAll<HTMLInputElement>('input, select, textarea')].map(({ value }) => value);
  showAgainAsTyped(site, { container });
  for (const [index, field] of container.querySelectorAll<HTMLInputElement>('input, select, textarea').entries())
    field.value = ['Я', 'b', 'Слово'][index] ?? field.value;
  showAgainAsTyped(site, { container });
  expect(values()).toEqual(['Я', 'b', 'Слово', '2']); // The last one is the site's own.
  showAgainAsTyped(site, { container }); // Another page has other fields.
  expect(values()).toEqual(['', '', 'a', '', '3']);
});
