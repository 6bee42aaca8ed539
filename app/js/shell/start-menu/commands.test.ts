/*
 * Checks how command lines lead to items on the virtual disk and back: letter case, quotes,
 * doubled backslashes, shown names, and lines that lead nowhere.
 */
import { beforeEach, expect, test } from 'vitest';
import { vfs } from '../files.ts';
import { resolveVfsCommand, vfsCommandFor } from './commands.ts';

const system = ['My Computer', 'C:', 'ORVANE'];

beforeEach(() => {
  vfs.writeFile(system, 'NOTEPAD.EXE', { type: 'executable' });
  vfs.writeFile(system, 'key.txt', { type: 'file' });
  // Key and shown name are made to differ, so that the row with `shown NAME.txt` proves that the
  // answer holds the stored key.
  const node = vfs.resolvePath([...system, 'key.txt']);
  if (node) node.name = 'Shown name.txt';
});

const notepad = { path: system, key: 'NOTEPAD.EXE' };
test.each([
  ['C:\\orvane\\notepad.exe', notepad],
  ['"C:\\ORVANE\\NOTEPAD.EXE"', notepad],
  ['  c:\\\\orvane\\\\notepad.exe\\ ', notepad],
  ['C:\\ORVANE', { path: ['My Computer', 'C:'], key: 'ORVANE' }],
  ['C:\\ORVANE\\shown NAME.txt', { path: system, key: 'key.txt' }],
  ['C:', null],
  ['C:\\', null],
  ['notepad', null],
  ['C:\\ORVANE\\NOTEPAD.EXE\\inside', null],
  ['C:\\constructor', null],
])('%s', (command, found) => {
  expect(resolveVfsCommand(command)).toEqual(found);
});

test('the command line of an item leads back to it', () => {
  expect(resolveVfsCommand(vfsCommandFor(system, 'NOTEPAD.EXE'))).toEqual(notepad);
});
