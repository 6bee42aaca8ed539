/*
 * Checks how places turn paths into addresses and icons and back, and what lies within what. The
 * typed addresses are read with `My Documents` as the current folder, and the expected paths rely
 * on the folders and Russian names the disk holds.
 */
import { expect, test } from 'vitest';
import { isWithin } from '#shell/file-transfer.ts';
import { addressOf, parentOf, pathOfAddress, placeIcon } from './places.ts';

const documents = ['My Computer', 'C:', 'My Documents'];

// Works in both directions: below a drive the address uses keys, while places outside it appear
// under their shown names.
test.each([
  [['My Computer'], 'Мой компьютер'],
  [['My Computer', 'C:'], 'C:\\'],
  [documents, 'C:\\My Documents'],
  [['Desktop'], 'Рабочий стол'],
])('%j is written %s and read again', (path, address) => {
  expect(addressOf(path)).toBe(address);
  expect(pathOfAddress(address)).toEqual(path);
});

// Covers either slash, any case, quotes, shown names and steps relative to the current folder.
// `constructor` must not be found, since every object inherits a property of that name.
test.each([
  ['c:/my documents/', documents],
  ['"C:\\Мои документы"', documents],
  ['My Computer\\C:', ['My Computer', 'C:']],
  ['Мои документы', documents],
  ['..', ['My Computer', 'C:']],
  ['..\\ORVANE', ['My Computer', 'C:', 'ORVANE']],
  ['C:\\constructor', undefined],
  ['  ', undefined],
])('the typed address %s', (address, path) => {
  expect(pathOfAddress(address, documents)).toEqual(path);
});

test('the way up ends on the desktop', () => {
  expect([documents, ['My Computer'], ['Desktop', 'a'], ['Desktop'], []].map(parentOf)).toEqual([
    ['My Computer', 'C:'],
    ['Desktop'],
    ['Desktop'],
    undefined,
    undefined,
  ]);
});

test('a folder lies within itself and within those above it', () => {
  expect(
    [documents, [...documents, 'a'], ['My Computer', 'C:', 'My Documents 2']].map((p) => isWithin(p, documents)),
  ).toEqual([true, true, false]);
  expect(isWithin(['Desktop', 'a', 'b'], ['a'])).toBe(true);
});

// `A:` below the network is a computer and not a floppy drive, and `toString` must not pick up an
// inherited property as its icon.
test.each([
  [['My Computer'], 'my-computer'],
  [['Network Neighborhood'], 'network'],
  [['Network Neighborhood', 'A:'], 'network-pc'],
  [['My Computer', 'A:'], 'drive-floppy'],
  [['x', 'Downloads'], 'folder-downloads'],
  [['x', 'toString'], 'folder'],
])('%j has the icon %s', (path, icon) => {
  expect(placeIcon(path)).toBe(icon);
});
