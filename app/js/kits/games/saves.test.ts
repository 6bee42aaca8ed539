import { afterEach, expect, test, vi } from 'vitest';
import { createSaves, type LargeSaves, type Saves, Settings } from './saves.ts';

interface Data {
  floor: number;
}
const check = (data: unknown): data is Data => Number.isInteger(Object(data).floor);
afterEach(() => vi.restoreAllMocks());

test('small saves: newest first for "Continue", and what cannot be read is set aside, never written over', () => {
  const saves = createSaves<Data>('trial', { store: 'web', slots: 3, check });
  localStorage.setItem('orvane_trial_slot1', '{ broken');
  localStorage.setItem(
    'orvane_trial_slot2',
    JSON.stringify({ name: 'from the future', version: 9, data: { floor: 1 } }),
  );
  vi.spyOn(Date, 'now').mockReturnValueOnce(5).mockReturnValueOnce(6);
  expect([saves.save(0, 'cellar', { floor: 1 }), saves.auto({ floor: 2 })]).toEqual([true, true]);
  expect(saves.list.map(({ slot, isDamaged = false }) => [slot, isDamaged])).toEqual([
    ['auto', false],
    [0, false],
    [1, true],
    [2, true],
  ]);
  expect([saves.newest?.slot, saves.load('auto'), saves.load(1)]).toEqual(['auto', { floor: 2 }, undefined]);
  expect([saves.save(1, 'anew', { floor: 3 }), localStorage.getItem('orvane_trial_slot1_unreadable')]).toEqual([
    true,
    '{ broken',
  ]);
});

test('small saves take 150,000 characters together; a picture is the first to be left out', () => {
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  const saves = createSaves<{ text: string }>('trial', { store: 'web' });
  const text = 'x'.repeat(70_000);
  expect(saves.save(0, 'one', { text }, 'data:small')).toBe(true);
  expect(saves.save(1, 'two', { text }, 'y'.repeat(20_000))).toBe(true);
  expect(saves.list.map(({ picture }) => picture)).toEqual(['data:small', undefined]);
  expect([saves.save(2, 'three', { text }), saves.save(1, 'two again', { text })]).toEqual([false, true]);
});

test('large saves are kept in a database, upgraded, and survive an unreadable one', async () => {
  const first = createSaves<{ old: number }>('trial_large');
  await first.ready;
  const read = vi.spyOn(IDBObjectStore.prototype, 'get'); // A page that is being closed gets no answer any more.
  expect([await first.save(0, 'cellar', { old: 4 }, 'data:picture'), await first.auto({ old: 5 })]).toEqual([
    true,
    true,
  ]);
  expect(read).not.toHaveBeenCalled();
  await first.close();
  const upgrade = (data: unknown) => ({ floor: (data as { old: number }).old });
  const saves = createSaves<Data>('trial_large', { version: 2, upgrade, check });
  await saves.ready;
  expect(saves.list).toMatchObject([{ slot: 'auto' }, { slot: 0, name: 'cellar', picture: 'data:picture' }]);
  expect(await saves.load(0)).toEqual({ floor: 4 });
  const stranger = createSaves<Data>('trial_large', { check: (data): data is Data => data === undefined });
  expect([await stranger.load(0), await saves.load(3)]).toEqual([undefined, undefined]);
  await Promise.all([saves.close(), stranger.close()]);
  indexedDB.deleteDatabase('orvane_trial_large');
});

test.each(['web', 'database'] as const)(
  'a clock that is set back makes no record older than the one before, and another window sees it (%s)',
  async (store) => {
    const open = (): Saves<Data> | LargeSaves<Data> =>
      store === 'web' ? createSaves<Data>('clock', { store }) : createSaves<Data>('clock');
    const [saves, others] = [open(), open()];
    await Promise.all([saves, others].map((one) => 'ready' in one && one.ready));
    const clock = vi.spyOn(Date, 'now').mockReturnValue(9000);
    await saves.save('quick', '', { floor: 1 });
    clock.mockReturnValue(20);
    await saves.auto({ floor: 2 });
    await vi.waitFor(() => expect(others.newest).toMatchObject({ slot: 'auto', time: 9001 }));
    for (const one of [saves, others]) if ('close' in one) await one.close();
  },
);

test('what is set in two windows is all kept', () => {
  const [one, other] = [0, 0].map(() => new Settings('set', { volume: 5, hints: true }));
  one!.change({ hints: false });
  other!.values.volume = 2; // Some games set first, and keep then.
  other!.change({});
  expect(new Settings('set', { volume: 5, hints: true }).values).toEqual({ volume: 2, hints: false });
});
