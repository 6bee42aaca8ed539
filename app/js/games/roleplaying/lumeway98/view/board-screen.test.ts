import { expect, test } from 'vitest';
import { openGame } from '../../../../testing/driver.ts';
import { UI } from '../ui.ts';

test('games of «Рубеж» wait on their tables while one sits down at others, until the journey is left', () => {
  const { game: ui, end } = openGame(UI);
  ui.begin(5);
  const waiting = () => [...ui.tables].map(([code, { isPlaying }]) => [code, isPlaying]);
  ui.netJoinTable('', 'x');
  ui.tables.get('')!.begin('easy');
  const own = ui.tables.get('');
  ui.netJoinTable('M47K', 'x');
  ui.tables.get('M47K')!.begin('hard');
  ui.netJoinTable('', 'x');
  ui.netJoinTable('M47K', 'x');
  expect(waiting()).toEqual([
    ['', true],
    ['M47K', true],
  ]);
  expect(ui.tables.get('')).toBe(own);
  ui.showTitle();
  expect(waiting()).toEqual([]);
  end();
});
