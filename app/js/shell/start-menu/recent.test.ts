/*
 * Exercises the recent document list and the history check against real localStorage, writing raw
 * JSON where malformed data matters.
 */
import { expect, test } from 'vitest';
import { addRecentDocument, clearPersonalHistory, hasPersonalHistory, recentDocuments } from './recent.ts';

test('the same document is listed once, on top, and the oldest of sixteen is gone', () => {
  // The loop leaves 15.txt down to 1.txt, since the sixteenth add pushes out 0.txt.
  for (let count = 0; count < 16; count++) addRecentDocument(['C:'], { key: `${count}.txt` });
  addRecentDocument(['C:'], { key: '3.txt' });
  // No key is given, so the name serves as one; the same key under D: is another document and
  // takes a place of its own.
  addRecentDocument(['D:'], { name: '3.txt', icon: 'file-bmp' });
  const listed = recentDocuments();
  expect(listed).toHaveLength(15);
  expect(listed.slice(0, 3).map(({ path, key }) => [...path, key].join('\\'))).toEqual([
    'D:\\3.txt',
    'C:\\3.txt',
    'C:\\15.txt',
  ]);
  expect(listed.some(({ key }) => key === '0.txt')).toBe(false);
});

test('a stored list keeps only what is a document', () => {
  const good = { path: ['C:'], key: 'a', name: 'a', icon: 'file-txt' };
  localStorage.setItem('orvane_recent_docs', JSON.stringify([null, { key: 'b' }, good, { ...good, path: [1] }]));
  expect(recentDocuments()).toEqual([good]);
});

test('a fresh machine has a history, and clearing leaves none', () => {
  expect(hasPersonalHistory()).toBe(true);
  expect(clearPersonalHistory()).toBe(true);
  expect(hasPersonalHistory()).toBe(false);
  expect(clearPersonalHistory()).toBe(false);
  // Entries are counted, not examined, so an empty object in the array is history, while a bare
  // object counts as nothing.
  localStorage.setItem('orvane_skyglass_history', '[{}]');
  expect(hasPersonalHistory()).toBe(true);
  localStorage.setItem('orvane_skyglass_history', '{}');
  expect(hasPersonalHistory()).toBe(false);
});
