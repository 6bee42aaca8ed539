import { expect, test } from 'vitest';
import { Lifetime } from '../../lib/lifetime.ts';
import { beginPage } from './showing.ts';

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
