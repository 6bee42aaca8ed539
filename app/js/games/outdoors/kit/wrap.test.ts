/*
 * Pins down line breaking with a measure that counts characters, so a width of 8 means eight
 * letters.
 */
import { expect, test } from 'vitest';
import { wrapWords } from './wrap.ts';

test.each([
  ['one two three', ['one two', 'three']],
  ['a extraordinarily b', ['a', 'extraordinarily', 'b']],
  ['one\n\ntwo', ['one', '', 'two']],
  ['one — two', ['one —', 'two']],
  ['', ['']],
])('%j is broken at words', (text, lines) => {
  expect(wrapWords(text, 8, ({ length }) => length)).toEqual(lines);
});
