import { expect, test } from 'vitest';
import { convertForeign, phoneAutosaveKey, phoneOnlyKeys } from './foreign.ts';

/**
 * `apxh_other` belongs to `game_apxh`, whose label is then `GAME_APXH`.
 */
const components = {
  componentOfKey: (key: string) => `game_${key.split('_')[0]}`,
  labelOf: (component: string) => component.toUpperCase(),
};
/**
 * Day 2 is saved on 1998-12-12; `place` reads that last digit back, so days must stay below ten.
 */
const save = (day: number) => JSON.stringify({ v: 1, savedAt: `1998-12-${10 + day}T00:00:00Z` });

/** Days of the saves in the four slots after the phone's own save of a day has been placed. */
const place = (days: (number | undefined)[], autosave: number) => {
  const slots = days.flatMap((day, index) => (day ? [[`streetlinenn_save_${index + 1}`, save(day)]] : []));
  // `other_key` belongs to another game and must be dropped.
  const keys = { ...Object.fromEntries(slots), [phoneAutosaveKey]: save(autosave), other_key: 'x' };
  const { data } = convertForeign({ format: 'Ferrow98-saves', game: 'streetlinenn', keys }, components)!;
  expect(Object.keys(data.ls).every((key) => /_save_[1-4]$/.test(key))).toBe(true);
  return [1, 2, 3, 4].map((slot) => Number(/12-1(\d)/.exec(data.ls[`streetlinenn_save_${slot}`] ?? '')?.[1] ?? 0));
};

// In the second case slots 2 and 4 are equally old, and the earlier one is overwritten. In the
// third, day 1 is older than the oldest save, day 2, so it is discarded.
test.each([
  ['the first free slot', [1, undefined, 3, undefined], 2, [1, 2, 3, 0]],
  ['the oldest save', [4, 2, 3, 2], 5, [4, 5, 3, 2]],
  ['nowhere when it is older than all', [4, 2, 3, 5], 1, [4, 2, 3, 5]],
])('the save that the phone made by itself goes to %s', (_where, days, autosave, expected) => {
  expect(place(days, autosave)).toEqual(expected);
});

test('a phone knows nothing of the settings and buttons of this machine', () => {
  const [ownButtons] = phoneOnlyKeys as [string];
  localStorage.setItem(ownButtons, 'ours');
  localStorage.apxh_riga_profile_v1 = '{"settings":{"fps":60}}';
  const keys = {
    [ownButtons]: 'theirs',
    apxh_riga_profile_v1: { money: 5, settings: { fps: 30, tsteer: 2, music: 0.4 } },
  };
  // The local 60 replaces the phone's `fps` of 30, `tsteer` goes because nothing local matches it,
  // and `music` passes through.
  const read = convertForeign({ format: 'Ferrow98-saves', game: 'apxh', keys, date: '1999' }, components)!;
  expect(read).toMatchObject({ label: 'Ferrow 98: GAME_APXH', created: '1999' });
  expect(read.data.ls[ownButtons]).toBe('ours');
  expect(JSON.parse(read.data.ls.apxh_riga_profile_v1!)).toEqual({ money: 5, settings: { music: 0.4, fps: 60 } });
  // With no readable profile here, the phone's is taken whole, its own settings included.
  localStorage.apxh_riga_profile_v1 = 'damaged';
  expect(convertForeign({ format: 'Ferrow98-saves', game: 'apxh', keys }, components)?.data.ls).toMatchObject({
    apxh_riga_profile_v1: JSON.stringify(keys.apxh_riga_profile_v1),
  });
  localStorage.apxh_riga_profile_v1 = '{"money":7}';
  // The torn profile gives way to the local one, but the other key still comes in.
  const torn = { apxh_riga_profile_v1: '{"money":', apxh_other: 'x' };
  expect(convertForeign({ format: 'Ferrow98-saves', game: 'apxh', keys: torn }, components)?.data.ls).toMatchObject({
    apxh_riga_profile_v1: '{"money":7}',
    apxh_other: 'x',
  });
  // None of the keys belong to `game_chess`, so there is nothing to convert.
  expect(convertForeign({ format: 'Ferrow98-saves', game: 'chess', keys }, components)).toBeUndefined();
});

test('slots of the role-playing game', () => {
  // A slot holding null is left out instead of being stored as text.
  const slots = { quick: { level: 3 }, empty: null };
  const read = convertForeign({ format: 'Lumeway98-saves', slots, exported: '1999' }, components);
  expect(read).toEqual({
    label: 'Lumeway 98',
    created: '1999',
    data: { ls: { 'lumeway98.save.quick': '{"level":3}' }, idb: {} },
  });
});
