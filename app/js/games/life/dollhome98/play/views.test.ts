/*
 * Pins four small rules of the play views with plain data: the paging of choices, the cutting of a
 * name list to a width, the dropping of repeated notes and the placing of pictures on shelves.
 */
import { expect, test } from 'vitest';
import { Shelves } from '../view/shelves.ts';
import { Notes } from './notes.ts';
import { fitNames } from './panel/inside.ts';
import { pageOptions } from './views.ts';

test('a ring of choices turns its pages only when there is more than one', () => {
  const labels = (count: number, page = 0) =>
    pageOptions(
      Array.from({ length: count }, (_, at) => ({ label: String(at) })),
      page,
    ).map(({ label }) => label);
  expect(labels(9)).toHaveLength(9);
  expect(labels(10).at(-1)).toBe('Ещё…');
  // Page 1 starts at item 9, and 9 + 9 reaches past 10, so the extra entry now leads back.
  expect(labels(10, 1)).toEqual(['9', 'В начало']);
});

test('names that do not fit are counted', () => {
  expect(fitNames([], 200)).toBe('Знакомых внутри нет');
  expect(fitNames(['Анна', 'Пётр'], 400)).toBe('Внутри: Анна, Пётр');
  const names = Array.from({ length: 30 }, (_, at) => `Антонина${at}`);
  expect(fitNames(names, 200)).toBe('Внутри: Антонина0 и ещё 29');
});

test('a note that stands or waits already is not said again', () => {
  const notes = new Notes();
  // The cast reaches the standing note and the waiting ones, which the test compares directly.
  const said = () => notes as unknown as { note: { text: string }; notes: { text: string }[] };
  for (const text of ['a', 'a', 'b', 'b']) notes.add(text, false, 1);
  expect([said().note.text, said().notes.map(({ text }) => text)]).toEqual(['a', ['b']]);
});

test('short pictures waste no high shelf', () => {
  const shelves = new Shelves(100);
  expect(shelves.place(101, 5)).toBe(null);
  expect(shelves.place(10, 50)).toMatchObject({ x: 0, y: 0 });
  // The picture of height 8 opens a shelf at y 50, below the tall one.
  expect(shelves.place(10, 8)).toMatchObject({ x: 0, y: 50 });
  expect(shelves.place(100, 100)).toMatchObject({ x: 0, y: 0 });
});
