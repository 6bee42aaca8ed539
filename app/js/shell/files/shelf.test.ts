import { expect, test } from 'vitest';
import { filesOf } from './archive.ts';
import type { Children } from './node.ts';
import { fileFrom, shelve, wrap } from './shelf.ts';

const words = (count: number) => Array.from({ length: count }, () => 'word').join(' ');

test.each([
  [words(12), [words(11), 'word']],
  [`  1. ${words(12)}`, [`  1. ${words(10)}`, `     ${words(2)}`]],
  [`name    ${words(12)}`, [`name    ${words(12)}`]],
  [words(3), [words(3)]],
])('long paragraphs are broken, tables are not', (text, lines) => {
  expect(wrap(text).split('\n')).toEqual(lines);
});

test('a file knows its date, and never takes the place of another', () => {
  const children: Children = {};
  shelve(children, 'Letters/a.txt', fileFrom('a.txt', '@ 17.08.98 23:41\nfirst\n'));
  shelve(children, 'Letters/a.txt', fileFrom('a.txt', 'second'));
  const letter = children.Letters?.children?.['a.txt'];
  expect(letter).toMatchObject({ date: '17.08.98 23:41', content: 'first', app: 'notepad' });
});

test('what lies below a ZIP is packed into it', () => {
  const children: Children = {};
  shelve(children, 'Letters/OLD.ZIP/a.txt', fileFrom('a.txt', '@ 17.08.98 23:41\nfirst'));
  shelve(children, 'Letters/OLD.ZIP/b.txt', fileFrom('b.txt', 'second'));
  const archive = children.Letters?.children?.['OLD.ZIP'];
  expect(archive).toMatchObject({ type: 'file', app: 'cratewise', date: '17.08.98 23:41' });
  expect(filesOf(archive)?.map(({ content }) => content)).toEqual(['first', 'second']);
});
