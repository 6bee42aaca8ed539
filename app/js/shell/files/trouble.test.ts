import { expect, test, vi } from 'vitest';
import { writeStored, writeText } from '../../lib/stored.ts';
import { dialogs } from '../dialogs.ts';
import '../files.ts';
import { t } from '../texts.ts';
import '../texts-common.ts';

test('whoever writes a record, a full storage is told, and not again at each of the next ones', () => {
  const told = vi.spyOn(dialogs, 'alert');
  vi.spyOn(Storage.prototype, 'setItem').mockImplementation(() => {
    throw new DOMException('full', 'QuotaExceededError');
  });
  expect(writeText('orvane_visitors', '7', { quietly: true })).toBe(false);
  expect(told).not.toHaveBeenCalled();
  expect(writeStored('orvane_letters', ['Dear mother'])).toBe(false);
  expect(writeText('orvane_best', '100')).toBe(false);
  expect(told.mock.calls.map(([message]) => message)).toEqual([t('disk.full')]);
  vi.restoreAllMocks();
});
