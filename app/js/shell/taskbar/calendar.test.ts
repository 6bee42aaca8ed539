import { expect, test } from 'vitest';
import { weeksOf } from './calendar.ts';

test('weeks begin on Monday and a month has all its days', () => {
  const september = weeksOf(1998, 8);
  expect(september[0]).toEqual([0, 1, 2, 3, 4, 5, 6]);
  expect(september.at(-1)).toEqual([28, 29, 30, 0, 0, 0, 0]);
  expect(Math.max(...weeksOf(2000, 1).flat())).toBe(29);
  expect(weeksOf(1999, 1)).toHaveLength(4);
});
