/*
 * Checks where addresses of the joke site lead and what publishing does to the stored list.
 */
import { describe, expect, test } from 'vitest';
import { siteAddress } from '#shell/sites/hosts.ts';
import { getQuipstackList, parseQuipstackUrl, publishQuipstack, renderQuipstackRubrics } from './site.ts';

describe('the joke site', () => {
  // Case and the query are ignored, and an unknown category or joke falls back to the front page.
  test.each([
    ['/ALL.HTML', { page: 'all' }],
    ['/cat/COMP.html', { page: 'category', key: 'comp' }],
    ['/cat/nothing.html', { page: 'home' }],
    ['/joke/3.html?x=1', { page: 'joke', id: 3 }],
    ['/joke/99999.html', { page: 'home' }],
  ])('%s', (path, expected) => expect(parseQuipstackUrl(siteAddress('quipstack', path))).toEqual(expected));

  test('a published joke stands first, and rubrics count only what they are given', () => {
    // Taken before publishing, which lengthens the stored list.
    const count = getQuipstackList().length;
    expect(publishQuipstack('Модем вошёл в бар и не вышел.', '25.11.1998')).toBe(true);
    const [first, ...others] = getQuipstackList();
    expect(Math.abs((first?.id ?? 0) - Date.now())).toBeLessThan(60_000); // Its number is the time.
    expect([first?.score, first?.text, others.length]).toEqual([1, 'Модем вошёл в бар и не вышел.', count]);
    // One joke belongs to one rubric here, so "(1)" stands once; counting the stored list instead
    // would give other numbers.
    expect(renderQuipstackRubrics([first!], false).match(/\(1\)/g)).toHaveLength(1);
  });
});
