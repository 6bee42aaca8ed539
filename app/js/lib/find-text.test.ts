import { expect, test } from 'vitest';
import { findText } from './find-text.ts';

const text = 'Ёлка, ёлка (1+1) и ёлка';

test.each([
  ['ёлка', { down: true }, 0, 0],
  ['ёлка', { down: true }, 4, 6],
  ['ёлка', { down: true }, 23, -1],
  ['ёлка', { down: false }, 19, 6],
  ['ёлка', { down: false }, 9, 0],
  ['ёлка', { down: false }, 3, -1],
  ['ёлка', { down: true, matchCase: true }, 0, 6],
  ['(1+1)', { down: true }, 0, 11],
  ['', { down: true }, 0, -1],
])('looking for "%s" %o from %i', (wanted, options, from, index) => {
  expect(findText(text, { text: wanted, matchCase: false, ...options }, from)).toBe(index);
});
