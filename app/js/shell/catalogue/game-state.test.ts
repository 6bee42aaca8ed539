/*
 * Checks how `readState` turns stored values, among them absent, incomplete and old ones, into a
 * state. Each row of the table becomes a test of its own.
 */
import { expect, test } from 'vitest';
import { readState } from './game-state.ts';
import { preGrantedIds } from './known-games.ts';

/**
 * The added id stands for a store game that was not given away, so its purchase must outlast the
 * move.
 */
const storeIds = [...preGrantedIds, 'brightmoor'];
const both = ['minesweeper', 'tunebarrel'];

/**
 * Name, stored value, expected part. Fields left out of the expected part are not compared, but a
 * list must match whole and in order.
 */
const cases: [string, unknown, object][] = [
  ['nothing stored', undefined, { purchased: ['tunebarrel'], installed: both, gantryMigrated: true }],
  ['no installed list', { purchased: ['gravemark'] }, { purchased: ['tunebarrel'], installed: both }],
  ['a state from before the store', { installed: ['gravemark', 'minesweeper'] }, { purchased: [], installed: both }],
  [
    'a bought game stays bought, a given one does not, and grants are forgotten',
    { installed: [], purchased: ['gravemark', 'brightmoor'], downloaded: ['brightmoor'], summerGranted: true },
    { installed: both, purchased: ['brightmoor'], downloaded: [] },
  ],
  [
    'an old demo id takes its new name',
    { installed: ['woolrun'], gantryMigrated: true },
    { installed: ['fleecy', ...both], purchased: [] },
  ],
];
for (const [name, stored, expected] of cases) {
  test(name, () => {
    const { state } = readState(stored, storeIds);
    expect(state).toMatchObject(expected);
    expect(state).not.toHaveProperty('summerGranted');
  });
}
