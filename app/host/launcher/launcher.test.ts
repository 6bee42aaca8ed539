import { expect, test } from 'vitest';
import shippedTexts from '../update/shipped-texts.json' with { type: 'json' };
import { type FeedTexts, type ReleaseNote, readTexts } from '../update/texts.ts';
import { isNewer } from '../update/version.ts';
import { chooseFirst, listEntries } from './entries.ts';
import { createSpeedometer } from './speed.ts';

const release = (version: string, date: string) => ({ version, date }) as ReleaseNote;
const texts = {
  notes: { versions: [release('1.9', '02.03.2001'), release('1.10', '02.03.2001'), release('2.0', '01.04.2001')] },
  news: { items: [{ id: 'a', date: '2001-03-15' }] },
} as unknown as FeedTexts;
const ids = (installed?: string, offered?: string) => listEntries(texts, installed, offered).map(({ id }) => id);

test('releases and news stand newest first, without releases beyond the offered one', () => {
  expect(ids()).toEqual(['v:2.0', 'n:a', 'v:1.10', 'v:1.9']);
  expect(ids('1.9', '1.10')).toEqual(['n:a', 'v:1.10', 'v:1.9']);
});

const everything = new Set(ids());
const firsts: [expected: string, installed: string, options: { read?: Set<string>; justInstalled?: string }][] = [
  ['v:2.0', '1.10', { justInstalled: '1.10' }],
  ['v:1.9', '2.0', { justInstalled: '1.9' }],
  ['n:a', '2.0', { read: new Set(['v:2.0']) }],
  ['v:2.0', '2.0', { read: everything }],
];
for (const [expected, installed, { read = new Set<string>(), justInstalled }] of firsts) {
  test(`${expected} is shown first with ${installed}`, () => {
    const entries = listEntries(texts, installed);
    expect(chooseFirst(entries, { read, installed, justInstalled })?.id).toBe(expected);
  });
}

test('the speed is that of the last seconds', () => {
  const measure = createSpeedometer();
  const megabyte = 1024 * 1024;
  expect(measure(0, 200 * megabyte, 0)).toEqual(['0 Б из 200 МБ', '0 B of 200 MB']);
  expect(measure(10 * megabyte, 200 * megabyte, 1000)[1]).toBe('10.0 MB of 200 MB · 10.0 MB/s · about 19 s left');
  for (const second of [2, 3, 4, 5]) measure((10 + second) * megabyte, 200 * megabyte, second * 1000);
  expect(measure(16 * megabyte, 200 * megabyte, 6000)).toEqual([
    '16,0 МБ из 200 МБ · 1,0 МБ/с · осталось около 4 мин',
    '16.0 MB of 200 MB · 1.0 MB/s · about 4 min left',
  ]);
});

const newer: [version: string, other: string][] = [
  ['1.10', '1.9'],
  ['1.0.1', '1.0'],
  ['2.0', '2.0-beta.2'],
  ['2.0-beta.10', '2.0-beta.9'],
];
for (const [version, other] of newer) {
  test(`${version} is newer than ${other}`, () => {
    expect([isNewer(version, other), isNewer(other, version)]).toEqual([true, false]);
  });
}

test('of the texts of a feed only whole entries are shown', () => {
  expect(readTexts(shippedTexts)).toEqual(shippedTexts);
  const { notes, news } = shippedTexts;
  const spoiled = {
    notes: { versions: [{ ...notes.versions[0], title: 'One language' }, null, ...notes.versions] },
    news: { items: [{ ...news.items[0], date: 'today' }, ...news.items] },
  };
  expect(readTexts(spoiled)).toEqual(shippedTexts);
  expect(readTexts({ notes: 5, news: null })).toEqual({ notes: { versions: [] }, news: null });
});
