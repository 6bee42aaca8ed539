import { existsSync, globSync, readFileSync } from 'node:fs';
import { expect, test } from 'vitest';

test('whoever reads English learns from the shop which games speak Russian', () => {
  const silent = globSync('app/js/games/*/*/**/*.ts').filter((file) => {
    const entry = `${file.split('/').slice(0, 5).join('/')}/app.ts`;
    const isRussian = !file.endsWith('.test.ts') && readFileSync(file, 'utf8').includes('new Words()');
    return isRussian && existsSync(entry) && !readFileSync(entry, 'utf8').includes('Russian');
  });
  expect(silent).toEqual([]);
});
