import { beforeEach, expect, test } from 'vitest';
import { SharedRecord } from './record.ts';

beforeEach(() => localStorage.clear());

test('two windows add to one record, and neither writes an old copy over it', () => {
  const read = (stored: unknown) => ({ money: Number(Object(stored).money ?? 100) });
  const [one, other] = [new SharedRecord('purse', read), new SharedRecord('purse', read)];
  expect([one.current.money, other.current.money]).toEqual([100, 100]);
  one.current.money += 400;
  one.keep();
  other.current.money += 20;
  other.keep();
  expect(one.current.money).toBe(520);
});
