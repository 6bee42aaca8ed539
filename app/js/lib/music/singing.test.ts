/*
 * Checks how Russian words split into sung syllables, then follows two notes through mouth shapes
 * and rendered sound.
 */
import { expect, test } from 'vitest';
import { sing } from './singer.ts';
import { mouthAt, readSinging, readWords } from './singing.ts';

const written = (words: string) =>
  readWords(words).map(({ onset, vowel, coda }) => `${onset.join('')}${vowel}${coda.join('')}`);

const cases: [string, string[]][] = [
  ['Выше крыш', ['вы', 'шэ', 'крыш']],
  ['в ёлку', ['вйо', 'лку']],
  ['моя семья', ['мо', 'йа', "с'э", "м'йа"]],
  ['а _ и', ['а', '', 'и']],
];
for (const [words, expected] of cases) {
  test(`"${words}" as it is sung`, () => {
    expect(written(words)).toEqual(expected);
  });
}

test('every vowel has its note, and mouths open for it', () => {
  // `toThrow` matches part of the message, which goes on with syllable counts per line.
  expect(() => readSinging('A B', 'ля-ля-ля', 0.1)).toThrow('2 notes for 3 syllables');
  const notes = readSinging('A4 z4 B4', 'да, да', 0.1, 1);
  // Four eighths at 0.1 s a sixteenth last 0.8 s: notes sound from 1 to 1.8 and 2.6 to 3.4.
  expect([0.5, 1.4, 2, 3].map((time) => Math.round(mouthAt(notes, time).open))).toEqual([0, 1, 0, 1]);
  const sound = sing(notes, {}, 4, 8000);
  const loud = (from: number, to: number) =>
    sound.slice(from * 8000, to * 8000).reduce((most, part) => Math.max(most, Math.abs(part)), 0);
  // The first д starts 0.07 s early, at 0.93, so samples before 0.8 stay exactly zero.
  expect(loud(1.2, 1.6)).toBeGreaterThan(0.2);
  expect(loud(0, 0.8)).toBe(0);
});
