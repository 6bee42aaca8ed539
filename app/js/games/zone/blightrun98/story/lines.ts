import { readingTime as timeBy } from '#kits/games/bubbles.ts';
import type { Text } from '../rules/records.ts';

/** One line for each text: Russian, a bar, English. */
export const lines = (text: string): Text[] =>
  text
    .trim()
    .split('\n')
    .map((line) => {
      const [russian, english] = line.split(' | ');
      return [russian!.trim(), english!.trim()];
    });

/** Seconds that a spoken line stays to be read. */
export const readingTime = timeBy(1 / 17, 4.5, 1.6);

/** A call by radio is read while one walks on. */
export const newsTime = (line: string): number => Math.max(7, 2 + readingTime(line));
