/*
 * Checks what goes and what stays when a container gets its page again. Small stub sites return
 * plain markup, and the tests read the fields back from the container. As no window or browser is
 * handed over, `renderAgain` writes the markup into the container itself.
 */
import { expect, test } from 'vitest';
import { Lifetime } from '../../lib/lifetime.ts';
import { beginPage, showAgain, showAgainAsTyped } from './showing.ts';

test('a running line of text leaves with its page, or the browser would keep both for ever', () => {
  const container = document.createElement('div');
  // Hides the global `window`: this one is the parent of the visit's life, so ending it reaches
  // the visit and then the page.
  const window = new Lifetime();
  const show = () => {
    beginPage(container, 'site', window);
    // Asked before the new markup is set, since that would drop the old line anyway and prove
    // nothing.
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
  // The fourth field has no entry in the list and keeps its '1', so it counts as untouched and the
  // next page's '2' stands.
  for (const [index, field] of container.querySelectorAll<HTMLInputElement>('input, select, textarea').entries())
    field.value = ['Я', 'b', 'Слово'][index] ?? field.value;
  showAgainAsTyped(site, { container });
  expect(values()).toEqual(['Я', 'b', 'Слово', '2']); // The last one is the site's own.
  showAgainAsTyped(site, { container }); // Another page has other fields.
  // The third page puts `q` in front, so each old field meets one of another name at its index and
  // nothing is put back.
  expect(values()).toEqual(['', '', 'a', '', '3']);
});

test.each([
  ['the form that is sent', '#letter button', ['', 'Мой']],
  ['the search above it', '#find button', ['Дорогая редакция', '']],
  ['a poll in no form', '#vote', ['Дорогая редакция', 'Мой']],
  ['an answer that comes by itself', undefined, ['Дорогая редакция', 'Мой']],
])('shown again after %s, a page takes away only what was sent', (_what, pressed, kept) => {
  const container = document.body.appendChild(document.createElement('div'));
  const site = {
    renderSite: () =>
      '<button id="vote">+</button><form id="letter" data-form="letter"><textarea></textarea><button type="button"></button></form>' +
      '<form id="find" data-form="find"><input name="q"><button type="button"></button></form>',
  };
  showAgain(site, { container });
  const fields = () => [...container.querySelectorAll<HTMLInputElement>('textarea, input')];
  fields()[0]!.value = 'Дорогая редакция';
  fields()[1]!.value = 'Мой';
  fields()[0]!.setSelectionRange(3, 5);
  const button = pressed && container.querySelector<HTMLElement>(pressed);
  if (button) {
    // The page is shown again inside the click, because `sentNow` reads the event being served.
    // `#vote` belongs to no form, so neither field counts as sent.
    button.addEventListener('click', () => showAgain(site, { container }));
    button.click();
  } else showAgain(site, { container });
  expect(fields().map(({ value }) => value)).toEqual(kept);
  if (kept[0]) expect([fields()[0]!.selectionStart, fields()[0]!.selectionEnd]).toEqual([3, 5]);
  container.remove();
});
