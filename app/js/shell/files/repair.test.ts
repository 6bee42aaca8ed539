import { expect, test } from 'vitest';
import type { FileNode } from './node.ts';
import { repair } from './repair.ts';

test('damaged records lose only what is damaged', () => {
  const letter = { type: 'file', name: 'letter.txt', content: 'Dear Olya' };
  const thrown = { name: 'old.txt', node: letter, path: ['Desktop'] };
  const root = {
    type: 'folder',
    children: {
      'letter.txt': { ...letter, icon: 7 },
      nothing: null,
      untold: { name: 5, children: 'text' },
      'Recycle Bin': { type: 'special', items: [null, { name: 'x' }, thrown] },
    },
  } as unknown as FileNode;
  expect(repair(root)).toBe(true);
  const { 'letter.txt': kept, nothing, untold, 'Recycle Bin': bin } = root.children!;
  expect([kept, nothing, untold]).toEqual([letter, undefined, { type: 'folder', children: {} }]);
  expect(bin?.items).toEqual([{ ...thrown, key: 'old.txt' }]);
  expect(repair(root)).toBe(false);
});
