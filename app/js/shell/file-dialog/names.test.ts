/*
 * Checks the naming rules of the dialog on a small tree of plain nodes, without disk or window.
 * `childrenAt` stands for the disk: `interpret` asks it for the contents of each folder on the
 * way. The tables pair an input with its whole result, so an extra or missing field fails too.
 */
import { expect, test } from 'vitest';
import type { Children, FileNode, FilePath } from '../files/node.ts';
import { canMakeFolder, interpret, listed, newFolderName } from './names.ts';

const file = (name: string): FileNode => ({ type: 'file', name, content: '' });
const folder = (name: string, children: Children = {}): FileNode => ({ type: 'folder', name, children });

const letters: Children = { 'mother.txt': file('mother.txt') };
/**
 * Deliberately unsorted, with endings in both cases and one name without any, so that order and
 * filter both have work to do.
 */
const documents: Children = {
  'b.txt': file('b.txt'),
  'Picture.BMP': file('Picture.BMP'),
  plain: file('plain'),
  Letters: folder('Letters', letters),
  'a10.txt': file('a10.txt'),
  'a9.TXT': file('a9.TXT'),
};
const tree = folder('', {
  'My Computer': folder('My Computer', { 'C:': folder('C:', { 'My Documents': folder('My Documents', documents) }) }),
});
const here = ['My Computer', 'C:', 'My Documents'];
/**
 * A key that is missing on the way makes the result undefined, not an error.
 */
const childrenAt = (path: FilePath) =>
  path.reduce<FileNode | undefined>((node, key) => node?.children?.[key], tree)?.children;
const text = { label: 'Texts', exts: ['txt'] };
const all = { label: 'All', exts: ['*'] };

// A pattern replaces the file type: `*.bmp` shows the picture although the filter wants texts.
// Folders stay in any case. `a?.*` leaves out `a10.txt`, as `?` stands for one character, and
// `*.*` also takes `plain`, which has no point. `a9` comes before `a10` because numbers count by
// value.
test.each([
  [text, undefined, ['Letters', 'a9.TXT', 'a10.txt', 'b.txt']],
  [all, undefined, ['Letters', 'a9.TXT', 'a10.txt', 'b.txt', 'Picture.BMP', 'plain']],
  [text, '*.bmp', ['Letters', 'Picture.BMP']],
  [text, 'a?.*', ['Letters', 'a9.TXT']],
  [text, '*.*', ['Letters', 'a9.TXT', 'a10.txt', 'b.txt', 'Picture.BMP', 'plain']],
])('files of type %o, pattern %s', (filter, pattern, expected) => {
  expect(listed(documents, filter, pattern)).toEqual(expected);
});

test('places stand above folders, and the recycle bin holds nothing to open', () => {
  const place = (name: string): FileNode => ({ type: 'special', name, children: {} });
  const desktop: Children = {
    'Recycle Bin': { type: 'special', name: 'Recycle Bin' },
    Alpha: folder('Alpha'),
    'Network Neighborhood': place('Network Neighborhood'),
    'My Computer': place('My Computer'),
  };
  expect(listed(desktop, all)).toEqual(['My Computer', 'Network Neighborhood', 'Alpha']);
});

test('drives stand by their letters, not by their labels', () => {
  const drives = Object.fromEntries(['D:', 'C:', 'A:'].map((key) => [key, { type: 'drive', name: key, children: {} }]));
  expect(listed(drives as Children, all)).toEqual(['A:', 'C:', 'D:']);
});

// Case is ignored, but the result has the stored key. `b` finds `b.txt` through the filter's
// ending, while `plain` is found as typed. `constructor` must count as new, although every plain
// object inherits a property of that name. Only the last part may be unknown, so `nowhere\new.txt`
// is bad.
test.each([
  ['', { kind: 'nothing' }],
  ['*.doc', { kind: 'pattern', pattern: '*.doc' }],
  ['letters', { kind: 'folder', path: [...here, 'Letters'] }],
  ['..', { kind: 'folder', path: ['My Computer', 'C:'] }],
  ['c:\\', { kind: 'folder', path: ['My Computer', 'C:'] }],
  ['B.TXT', { kind: 'file', path: here, key: 'b.txt' }],
  ['b', { kind: 'file', path: here, key: 'b.txt' }],
  ['plain', { kind: 'file', path: here, key: 'plain' }],
  ['letters\\mother.txt', { kind: 'file', path: [...here, 'Letters'], key: 'mother.txt' }],
  ['"C:\\My Documents\\new"', { kind: 'new', path: here, name: 'new.txt' }],
  ['new.log', { kind: 'new', path: here, name: 'new.log' }],
  ['constructor', { kind: 'new', path: here, name: 'constructor.txt' }],
  ['nowhere\\new.txt', { kind: 'bad' }],
  ['a<b', { kind: 'bad' }],
])('typing %s', (typed, expected) => {
  expect(interpret(typed, here, childrenAt, text)).toEqual(expected);
});

test('new folders count up and stand on drives only', () => {
  const taken: Children = { New: folder('New'), 'New (2)': folder('New (2)') };
  expect(newFolderName('New', taken)).toBe('New (3)');
  // Two conditions are tried apart: the path must begin at `My Computer`, and it must go at least
  // one step further.
  const places = [[], ['My Computer'], ['Network Neighborhood', 'PC'], ['Folder'], ['My Computer', 'A:']];
  expect(places.map(canMakeFolder)).toEqual([false, false, false, false, true]);
});
