import { expect, test } from 'vitest';
import type { Stage } from '#kits/games/stage.ts';
import { Pages } from './pages.ts';

test('the arrows do not jump over a row of small buttons', () => {
  const element = document.createElement('div');
  document.body.append(element);
  const stage = { isActive: true, lightOne() {}, focus() {} } as unknown as Stage;
  const pages = new Pages(stage, element, { choose() {}, leave() {} });
  const boxes = { nitro: [0, 0, 350, 28], red: [0, 34, 170, 28], blue: [180, 34, 170, 28], back: [0, 68, 350, 28] };
  pages.show(
    Object.keys(boxes)
      .map((id) => `<button id="${id}"></button>`)
      .join(''),
  );
  for (const [id, [x, y, width, height]] of Object.entries(boxes))
    element.querySelector(`#${id}`)!.getBoundingClientRect = () => new DOMRect(x, y, width, height);
  const way = ['ArrowDown', 'ArrowRight', 'ArrowDown', 'ArrowUp', 'ArrowUp'].map((code) => {
    pages.press(code);
    return document.activeElement!.id;
  });
  expect(way).toEqual(['red', 'blue', 'back', 'red', 'nitro']);
  element.remove();
});
