/*
 * Checks how sizes are written in both languages, and how the box of a group follows and sets the
 * boxes of its components.
 */
import { expect, test } from 'vitest';
import { sizeText } from '#shell/backup/size-text.ts';
import { registerSavedKeys } from '#shell/saved-keys.ts';
import { i18n } from '#shell/texts.ts';
import { createComponentTree } from './component-tree.ts';

test.each([
  [0, '0 КБ', '0 KB'],
  [1, '1 КБ', '1 KB'],
  [1023 * 1024, '1\u00a0023 КБ', '1,023 KB'],
  [1024 * 1024, '1 МБ', '1 MB'],
  [1536 * 1024, '1,5 МБ', '1.5 MB'],
])('%i bytes', (bytes, russian, english) => {
  i18n.setLanguage('ru');
  expect(sizeText(bytes)).toBe(russian);
  i18n.setLanguage('en');
  expect(sizeText(bytes)).toBe(english);
});

test('the box of a group stands for its components', () => {
  registerSavedKeys('game_a', { title: ['А', 'A'] });
  registerSavedKeys('game_b', { title: ['Б', 'B'] });
  const tree = createComponentTree(() => {});
  // Nobody has registered `gone`, yet it is listed and ticked, outside the group of games.
  const sizes = new Map([
    ['game_a', 1],
    ['game_b', 2],
    ['gone', 3],
  ]);
  tree.show(sizes, true);
  document.body.append(tree.element);
  const [games, a] = tree.element.querySelectorAll('input') as unknown as [HTMLInputElement, HTMLInputElement];
  const state = () => [games.checked, games.indeterminate, tree.ticked.join()];
  expect(state()).toEqual([true, false, 'game_a,game_b,gone']);
  a.click();
  expect(state()).toEqual([false, true, 'game_b,gone']);
  // The first click on the half-ticked box ticks both games, the second clears them; `gone` is
  // untouched by either.
  games.click();
  games.click();
  expect(state()).toEqual([false, false, 'gone']);
});
