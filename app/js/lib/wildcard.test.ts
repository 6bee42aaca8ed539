/*
 * Checks which names fit a pattern when letter case is ignored, with empty names, Cyrillic
 * letters, signs special to regular expressions and a pattern ruinous for backtracking.
 */
import { expect, test } from 'vitest';
import { wildcard } from './wildcard.ts';

test.each<[pattern: string, name: string, fits: boolean]>([
  ['*.txt', 'README.TXT', true],
  ['*.txt', 'a.txt.bak', false],
  ['a*b*c', 'a-b-b-c', true],
  ['a*b*c', 'a-c-b', false],
  ['?.я', 'Ё.Я', true],
  ['?', '', false],
  ['*', '', true],
  ['a+(b)', 'A+(B)', true],
  ['', 'a', false],
  [`${'*a'.repeat(40)}*b`, 'a'.repeat(5000), false], // A regular expression would not come back from this one.
])('%s and %s', (pattern, name, fits) => expect(wildcard(pattern).test(name)).toBe(fits));
