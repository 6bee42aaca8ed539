import { expect, test } from 'vitest';
import { bySex } from './by-sex.ts';
import { crispScale, wrapText } from './canvas.ts';
import { escape } from './escape.ts';
import { Lifetime } from './lifetime.ts';
import { Listeners } from './listeners.ts';
import { loadPicture } from './load-picture.ts';
import { linear32, minimal31, mulberry32 } from './random.ts';
import { cutDeeper } from './records.ts';
import { layOver, readStored, writeStored } from './stored.ts';

const firstOf = (random: () => number, count: number) => Array.from({ length: count }, random);

test('generators give the sequences that worlds and pictures rely on', () => {
  expect(firstOf(mulberry32(1), 2)).toEqual([0.6270739405881613, 0.002735721180215478]);
  expect(mulberry32(0, 7)()).toBe(mulberry32(7)());
  expect(linear32(0)()).toBe(1013904223 / 2 ** 32);
  expect(firstOf(minimal31(7), 2)).toEqual([117649 / 2147483647, 1977326743 / 2147483647]);
});

test('a word takes the form of whom it is about', () => {
  const people = [{ gender: 'f' }, { gender: 'm' }, { fem: true }, { fem: false }, {}] as const;
  expect(people.map((person) => bySex(person, 'сел', 'села'))).toEqual(['села', 'сел', 'села', 'сел', 'сел']);
});

test('a picture that would unfold into more than all memory is not opened', async () => {
  const picture = '<svg xmlns="http://www.w3.org/2000/svg" width="20000" height="20000"/>';
  await expect(loadPicture(`data:image/svg+xml,${encodeURIComponent(picture)}`)).rejects.toThrow('too large');
});

test('records are cut off below a depth, however deep they were', () => {
  const forged = JSON.parse(`${'{"a":'.repeat(50_000)}1${'}'.repeat(50_000)}`);
  expect([cutDeeper(forged, 2), cutDeeper(forged, 2)]).toEqual([true, false]);
  expect(forged).toEqual({ a: { a: {} } });
});

test('a stored record is laid over its defaults, field by field', () => {
  const defaults = { name: 'a', count: 1, list: [1], open: true };
  expect(layOver(defaults, { name: 5, count: 2, list: {}, open: false, other: 1 })).toEqual({
    ...defaults,
    count: 2,
    open: false,
  });
  expect(layOver(defaults, null)).toEqual(defaults);
});

test('a record that cannot be read is set aside, not lost', () => {
  localStorage.setItem('orvane_test', '{broken');
  expect(readStored('orvane_test', { a: 1 })).toEqual({ a: 1 });
  expect(writeStored('orvane_test', { a: 2 })).toBe(true);
  expect(localStorage.getItem('orvane_test_unreadable')).toBe('{broken');
});

test('the last begun ends first, a failing ending stops no other, a late one runs at once', () => {
  const ended: string[] = [];
  const life = new Lifetime();
  life.onEnd(() => ended.push('first'));
  life.onEnd(() => {
    throw new Error('broken on purpose');
  });
  life.child().onEnd(() => ended.push('child'));
  life.end();
  life.onEnd(() => ended.push('late'));
  expect(ended).toEqual(['child', 'first', 'late']);
  expect(life.signal.aborted).toBe(true);
});

test('a listener that another one ends hears nothing of the same change', () => {
  const heard: string[] = [];
  const listeners = new Listeners();
  const [first, second] = [new Lifetime(), new Lifetime()];
  listeners.add(() => {
    heard.push('first');
    second.end();
    listeners.add(() => heard.push('late'), first);
  }, first);
  listeners.add(() => heard.push('second'), second);
  listeners.tell();
  expect(heard).toEqual(['first']);
});

test('text wraps at blanks and cuts only what is wider than a line', () => {
  const measure = (text: string) => text.length;
  expect(wrapText('one two three\nabcdefgh', 7, measure)).toEqual(['one two', 'three', 'abcdefg', 'h']);
  expect(crispScale(320, 200, 1000, 700)).toBe(3);
});

test('markup from outside becomes text', () => {
  expect(escape('<img src="x" onerror=\'a&b\'>')).toBe('&lt;img src=&quot;x&quot; onerror=&#39;a&amp;b&#39;&gt;');
});
