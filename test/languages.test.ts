import { existsSync, readdirSync, readFileSync } from 'node:fs';
import { expect, test } from 'vitest';

const games = 'app/js/games/';

test('whoever reads English learns from the shop which games speak Russian', () => {
  const silent = readdirSync(games, { recursive: true, encoding: 'utf8' }).filter((file) => {
    if (!file.endsWith('.ts') || file.endsWith('.test.ts')) return false;
    const entry = `${games}${file.split('/').slice(0, 2).join('/')}/app.ts`;
    const isRussian = readFileSync(games + file, 'utf8').includes('new Words()');
    return isRussian && existsSync(entry) && !readFileSync(entry, 'utf8').includes('Russian');
  });
  expect(silent).toEqual([]);
});
