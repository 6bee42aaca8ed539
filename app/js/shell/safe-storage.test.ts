/*
 * Plays power cuts and a full disk against the copy of web storage. The tests share one web
 * storage, one database and the state of the module, so their order matters: the first calls
 * `recoverStorage`, which starts the copying that the others rely on.
 */
import { expect, test, vi } from 'vitest';
import { exchangeSafely, recoverStorage, storageIsSafe, turnKey, watchSafety } from './safe-storage.ts';

/** The browser's own hand on web storage: what a power cut leaves of it. */
const frame = document.body.appendChild(document.createElement('iframe'));
const disk = () => frame.contentWindow!.localStorage;

/**
 * Changes made through the frame are not noted by the module, so the copy does not learn of the
 * loss. Clearing the session makes the next recovery count as a fresh start.
 */
const cutPower = async (left: Record<string, string>) => {
  disk().clear();
  for (const [key, text] of Object.entries(left)) disk().setItem(key, text);
  sessionStorage.clear();
  await recoverStorage();
};
const stored = () => Object.fromEntries(Object.entries({ ...localStorage }).filter(([key]) => key !== turnKey));

test('what the disk had not got yet comes back from the copy, and nothing older than that', async () => {
  await recoverStorage();
  localStorage.setItem('letter', 'Привет');
  localStorage.setItem('draft', 'x');
  await storageIsSafe();
  const early = { ...localStorage };
  localStorage.setItem('letter', 'Привет, Дима!');
  localStorage.removeItem('draft');
  await storageIsSafe();
  await cutPower(early);
  expect(stored()).toEqual({ letter: 'Привет, Дима!' });

  // It carries the newest turn, so the copy has nothing later to put back.
  const later = { letter: 'written by another page', [turnKey]: localStorage.getItem(turnKey)! };
  await cutPower(later);
  expect(stored()).toEqual({ letter: 'written by another page' });
  await cutPower({}); // Emptied by hand.
  expect(stored()).toEqual({});
});

test('of many changes a power cut leaves all or none', async () => {
  localStorage.setItem('one', '1');
  localStorage.setItem('two', '2');
  await storageIsSafe();
  const before = stored();
  const changing = exchangeSafely({ one: null, two: 'second', three: 'third' });
  await expect.poll(() => localStorage.getItem('three')).toBe('third');
  // Turn 0 is what `exchangeSafely` marks before it changes anything; each entry in the copy is
  // later than that and is taken.
  const half = { two: 'second', three: 'third', [turnKey]: '0' };
  await changing;
  const after = stored();
  await cutPower(half);
  expect(stored()).toEqual(after);
  expect([before, after]).toEqual([
    { one: '1', two: '2' },
    { two: 'second', three: 'third' },
  ]);
  expect(await exchangeSafely({ one: 'new', novel: 'x'.repeat(6_000_000) })).toBe(false);
  expect(stored()).toEqual(after);
});

test('a full disk is told of, and written to again until it has room', async () => {
  vi.spyOn(console, 'warn').mockReturnValue();
  const told: boolean[] = [];
  // Leaves no real timer waiting, since a change sets a new one only when there is none.
  await storageIsSafe();
  watchSafety((isOver) => told.push(isOver));
  const full = vi.spyOn(IDBDatabase.prototype, 'transaction').mockImplementation(() => {
    throw new DOMException('There is no room', 'QuotaExceededError');
  });
  vi.useFakeTimers();
  localStorage.setItem('late', 'x');
  // Tries fail at 700 and 5,700 ms, and the second failure is the one told. The next try is due
  // 10,000 ms later, at 15,700, within the second advance.
  await vi.advanceTimersByTimeAsync(6000);
  expect(told).toEqual([false]);
  full.mockRestore();
  await vi.advanceTimersByTimeAsync(10_000);
  vi.useRealTimers();
  await expect.poll(() => told).toEqual([false, true]);
  vi.restoreAllMocks();
});
