/*
 * Walks the pages of the written talks with deeds that do nothing, since only the links between
 * pages matter here.
 */
import { expect, test } from 'vitest';
import { checkTales, taleOf } from '#kits/games/tales.ts';
import { examination } from './examiner.ts';
import { beaten, meeting } from './vossley.ts';

test('no talk leads into nothing or leaves the player without an answer', () => {
  const deeds = { yield: () => {}, duel: () => {} };
  const talks = { meeting: meeting(deeds, true), beaten: beaten(deeds, () => {}) };
  const tales = Object.entries(talks).map(([id, { start, pages }]) => taleOf(id, start, pages));
  // These two must give no error at all, while the examination below may report pages that nobody
  // comes to.
  expect(checkTales(tales)).toEqual([]);
  const { start, pages } = examination(Math.random, () => {});
  // Where the examiner goes on is decided by the answers.
  expect(checkTales([taleOf('examiner', start, pages)]).every((error) => error.endsWith('nobody comes here'))).toBe(
    true,
  );
});
