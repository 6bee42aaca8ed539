import { expect, test } from 'vitest';
import { readFileDate } from './file-date.ts';

test.each([
  ['06/25/1998 14:30', new Date(1998, 5, 25, 14, 30)],
  ['25.06.98 14:30', new Date(1998, 5, 25, 14, 30)],
  ['01.01.05', new Date(2005, 0, 1)],
  ['01.01.75 9:05 and more', new Date(1975, 0, 1, 9, 5)],
  ['yesterday', undefined],
  [undefined, undefined],
])('%s', (text, date) => expect(readFileDate(text)).toEqual(date));
