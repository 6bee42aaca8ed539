/*
 * Checks the cheat sheet text, the play button, the search and the banner through the public
 * methods of the shared site object. The button test changes the global game catalogue step by
 * step, and the banner test measures real positions, so it needs an environment that lays out
 * text.
 */
import { expect, test } from 'vitest';
import type { GameCodes } from '#kits/games/desktop/codes.ts';
import { gameManager, registerGame } from '#shell/catalogue.ts';
import { hintcryptSite as site } from './site.ts';

/**
 * Its second code has 17 characters, one more than the column of 16, so the sheet test covers a
 * code that gets no padding.
 */
const game: GameCodes = {
  id: 'none',
  title: 'Игра',
  shelf: 'pc',
  blocks: [
    {
      kind: 'keys',
      how: 'Жмите <b>всё</b>.',
      rows: [
        ['F1', 'раз'],
        ['ОЧЕНЬ ДЛИННЫЙ КОД', 'два'],
      ],
    },
  ],
  notes: ['Всё.'],
};

test('a cheat sheet is a plain text in columns', () => {
  const lines = site.gameTextFile(game).split('\r\n');
  // Skips the title, the site line and the blank line that start each sheet.
  expect(lines.slice(3)).toEqual([
    'КОДЫ С КЛАВИАТУРЫ',
    'Жмите всё.',
    '',
    'F1               раз',
    'ОЧЕНЬ ДЛИННЫЙ КОД два',
    '',
    '* Всё.',
  ]);
});

// The order matters: each expectation relies on the registrations before it, and the first needs a
// catalogue without this id.
test('only what can be had has a button', () => {
  expect(site.renderPlayButton(game)).toBe('');
  registerGame({ id: 'none', launch: () => {} });
  registerGame({ id: 'none-demo', cdDemo: true, launch: () => {} });
  expect(site.renderPlayButton(game)).toContain('Купить в Gantry');
  expect(site.renderPlayButton({ ...game, cdDemoId: 'none-demo' })).toContain('Демоверсия на диске');
  gameManager.state.installed.push('none');
  expect(site.renderPlayButton(game)).toContain('Запустить игру');
});

// The rows cover a part of a title or id, upper case, a Cyrillic query, and a blank query that
// must find nothing.
test.each([
  ['romstead', ['romstead98']],
  ['GRAVEMARK', ['gravemark']],
  ['vokrz', ['gravemark']],
  ['сапёр', ['minesweeper']],
  ['  ', []],
])('the search finds %s', (q, ids) => expect(site.findGames(q).map(({ id }) => id)).toEqual(ids));

test('the letters of the banner stand under each other', () => {
  const page = document.createElement('div');
  page.innerHTML = site.renderSite(site.baseUrl);
  document.body.append(page);
  // The banner is escaped text without tags, so its first child holds all of it.
  const text = page.querySelector('.hintcrypt-banner')!.firstChild as Text;
  const leftEnds = [...text.data.matchAll(/^\|/gm)].map(({ index }) => {
    const range = document.createRange();
    range.setStart(text, index);
    range.setEnd(text, index + 1);
    return range.getBoundingClientRect().left;
  });
  // Four banner lines begin with a bar. The count also keeps the next check from passing with too
  // few positions to compare.
  expect(leftEnds).toHaveLength(4);
  expect(new Set(leftEnds).size).toBe(1);
  page.remove();
});
