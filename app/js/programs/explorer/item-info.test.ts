/*
 * Checks the sizes and dates that `item-info.ts` works out from bare records, mostly without a
 * folder around them. Bytes and shown text are tested side by side because they come by different
 * branches and may differ on purpose.
 */
import { afterEach, expect, test } from 'vitest';
import { vfs } from '#shell/files.ts';
import { i18n } from '#shell/texts.ts';
import { getItemModifiedStr, getItemSizeBytes, getItemSizeStr, type ItemLike } from './item-info.ts';

// The language is shared by the whole module graph; the size tests set English, and this puts
// Russian back even after a failure.
afterEach(() => i18n.setLanguage('ru'));

// `2 GB` has no unit the byte count knows, so it falls back to 4096 while its text is shown as
// written. 1500 bytes round up to 2 KB.
test.each([
  [{ type: 'drive', key: 'A:' }, 1457664, '1.44 MB'],
  [{ type: 'drive', key: 'C:', children: {} }, 2147483648, '2.00 GB'],
  [{ type: 'folder', key: 'a' }, -1, ''],
  [{ type: 'action', key: 'a' }, -1, ''],
  [{ type: 'file', size: '1.5 MB' }, 1572864, '1.5 MB'],
  [{ type: 'file', size: '700 b' }, 700, '700 b'],
  [{ type: 'file', size: '2 GB' }, 4096, '2 GB'],
  [{ type: 'file', content: '0123456789' }, 1024, '1 KB'],
  [{ type: 'file', content: '' }, 1024, '1 KB'],
  [{ type: 'file', content: 'x'.repeat(5000) }, 5000, '5 KB'],
  [{ type: 'file', content: 'x'.repeat(1500) }, 1500, '2 KB'],
  [{ type: 'executable' }, 65536, '64 KB'],
  [{ type: 'shortcut' }, 4096, '4 KB'],
] as [ItemLike, number, string][])('%o has %i bytes and shows "%s"', (item, bytes, text) => {
  i18n.setLanguage('en');
  expect(getItemSizeBytes(item)).toBe(bytes);
  expect(getItemSizeStr(item)).toBe(text);
});

test('the CD drive shows a size only with a disc in it', () => {
  i18n.setLanguage('en');
  const drive: ItemLike = { type: 'drive', key: 'D:' };
  vfs.insertCdRom('playmoor_09_1998');
  expect(getItemSizeStr(drive)).toBe('650 MB');
  vfs.ejectCdRom();
  // Without a disc the text is empty, yet the byte count stays the same.
  expect([getItemSizeStr(drive), getItemSizeBytes(drive)]).toEqual(['', 681574400]);
});

test.each([
  [{ type: 'file', name: 'abc' }, '19.11.98 15:08'],
  [{ type: 'file', key: 'README.TXT' }, '04.05.98 12:15'],
  [{ type: 'file', name: 'abc', date: '01/01/1999' }, '01/01/1999'],
  [{ type: 'drive', name: 'C:' }, ''],
] as [ItemLike, string][])('%o is of %s', (item, date) => {
  expect(getItemModifiedStr(item)).toBe(date);
});
