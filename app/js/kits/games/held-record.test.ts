import { expect, test } from 'vitest';
import { HeldRecord, joinChanges } from './held-record.ts';

test.each([
  ['what only one window has changed', { a: 1, b: 1 }, { a: 2, b: 1 }, { a: 1, b: 3 }, { a: 2, b: 3 }],
  ['the higher of two scores', { best: 10 }, { best: 30 }, { best: 20 }, { best: 30 }],
  ['the best of each level', { best: [0, 5] }, { best: [7, 5] }, { best: [0, 9] }, { best: [7, 9] }],
  ['the best of more levels than before', [10], [30], [20, 9], [30, 9]],
  ['what is left of a purse', { purse: 100 }, { purse: 20 }, { purse: 150 }, { purse: 70 }],
  ['what both have found', ['key'], ['key', 'lamp'], ['key', 'map'], ['key', 'map', 'lamp']],
  ['two chests of a kind, of which one was opened', ['box', 'box'], ['box'], ['box', 'box', 'bag'], ['box', 'bag']],
  ['new names beside each other', {}, { won: { one: 1 } }, { won: { two: 2 } }, { won: { one: 1, two: 2 } }],
  ['what was thrown away here', { hat: 1, coat: 1 }, { coat: 1 }, { hat: 1, coat: 2 }, { coat: 2 }],
])('two windows keep %s', (_, before, here, there, joined) => {
  expect(JSON.parse(JSON.stringify(joinChanges(before, here, there)))).toEqual(joined);
});

test('an old copy in memory is written over nothing that another window has reached', () => {
  const [one, other] = [{ levels: ['1'] }, { levels: ['1'] }].map((value) => ({
    value,
    record: new HeldRecord('orvane_held', value),
  }));
  one!.value.levels.push('2');
  one!.record.keep(one!.value);
  other!.value.levels.push('9');
  other!.record.keep(other!.value);
  one!.value.levels.push('3');
  one!.record.keep(one!.value);
  expect(JSON.parse(localStorage.getItem('orvane_held')!)).toEqual({ levels: ['1', '2', '9', '3'] });
});

test('where only one window writes, the record is what it holds, however older releases have written it', () => {
  localStorage.setItem('orvane_held_alone', '{"best":[100,200],"purse":10.5}');
  const value = { best: [100, 200, 0], purse: 10 };
  const record = new HeldRecord('orvane_held_alone', value);
  value.best[0] = 150;
  value.purse = 3;
  record.keep(value);
  expect(JSON.parse(localStorage.getItem('orvane_held_alone')!)).toEqual(value);
});

test('of what somebody chooses in two windows the last word counts', () => {
  const [one, other] = [0, 0].map(() => new HeldRecord('orvane_held_chosen', { level: 3 }, ['level']));
  one!.keep({ level: 4 });
  other!.keep({ level: 1 });
  expect(JSON.parse(localStorage.getItem('orvane_held_chosen')!)).toEqual({ level: 1 });
});
