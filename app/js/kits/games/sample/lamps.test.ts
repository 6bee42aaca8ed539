import { expect, test } from 'vitest';
import { mulberry32 } from '#lib/random.ts';
import { i18n } from '#shell/texts.ts';
import { fidget, openGame, playThrough } from '../../../testing/driver.ts';
import { missingLines } from '../../../testing/missing-lines.ts';
import { english } from './english.ts';
import { Lamps } from './rules.ts';
import { UI } from './ui.ts';

const aim = (game: Lamps) => game.step(1 / 60, Math.sign(Math.round((game.lamp.x - game.x) / 4)));

test('a bot catches every lamp', () => {
  const game = new Lamps(mulberry32(3));
  playThrough(game, [{ name: 'the last lamp', isDone: ({ isOver }) => isOver, act: aim, most: 5000 }]);
  expect([game.caught, game.broken]).toEqual([12, 0]);
});

test('after a restless player, the rest can still be caught', () => {
  const game = new Lamps(mulberry32(4));
  fidget(1, (random) => game.step(1 / 60, Math.round(random() * 2 - 1)), 800);
  expect([game.isOver, game.caught + game.broken > 0]).toEqual([false, true]);
  const before = game.broken;
  playThrough(game, [{ name: 'the last lamp', isDone: ({ isOver }) => isOver, act: aim, most: 5000 }]);
  expect(game.caught).toBe(12 - before);
});

test('every line has an English one', () => {
  const sources = import.meta.glob<string>(['./rules.ts', './ui.ts'], {
    query: '?raw',
    import: 'default',
    eager: true,
  });
  expect(missingLines(sources, english)).toEqual([]);
});

test('played, saved with a picture, continued in English, and gone without a trace', () => {
  const { root, game, run, press, click, end } = openGame(UI);
  press('Enter');
  run(4);
  expect(game.game!.broken + game.game!.caught).toBe(1);
  press('Escape');
  click('Сохранить');
  press('Enter', 'Enter');
  expect(JSON.parse(localStorage.getItem('orvane_lamps_slot0')!).picture).toMatch(/^data:image\/jpeg/);
  press('Escape');
  click('В меню');
  i18n.setLanguage('en');
  expect(root.querySelector('h2')!.textContent).toBe('Lamps');
  click('Continue');
  expect(game.game!.broken + game.game!.caught).toBe(1);
  i18n.setLanguage('ru');
  end();
});
