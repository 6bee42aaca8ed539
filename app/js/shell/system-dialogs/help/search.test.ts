/*
 * Checks the topic search on two small made-up topics, then walks the real books to prove that
 * their ids are unique and their links resolve. The first half compares ids in order, so it also
 * fixes that results keep the order of the topics.
 */
import { expect, test } from 'vitest';
import { books } from './books.ts';
import { findTopics, type Topic } from './search.ts';

/**
 * The second topic has "мышью" only as the text of a link and data-topic only as an attribute, so
 * one sample shows both that text between tags is searched and that the tags are not.
 */
const topics: Topic[] = [
  { id: 'a', title: 'Мышь', keywords: ['щелчок'], content: '<p>Нажмите <b>кнопку</b></p>' },
  { id: 'b', title: 'Окна', keywords: ['размер'], content: '<a data-topic="a">мышью</a>' },
];
// "  КНОПКУ " is trimmed and lowercased before it meets "кнопку" inside the bold tag. "мыш" is a
// part of a word: it is found in the title of a and in the link text of b. Blanks alone find
// nothing.
for (const [question, found] of [
  ['  КНОПКУ ', ['a']],
  ['мыш', ['a', 'b']],
  ['размер', ['b']],
  ['data-topic', []],
  ['  ', []],
] as const) {
  test(`searching for "${question}"`, () => expect(findTopics(topics, question).map(({ id }) => id)).toEqual(found));
}

test('every link of a topic leads to a topic', () => {
  const all = books.flatMap(({ topics }) => topics);
  const ids = new Set(all.map(({ id }) => id));
  // A set drops repeats, so it comes out smaller than the list as soon as two topics share an id,
  // even from different books.
  expect(ids.size).toBe(all.length);
  // The content of a topic holds both languages, so the inner flatMap gathers links from the
  // Russian and the English text alike.
  const links = all.flatMap(({ content }) => content.flatMap((text) => [...text.matchAll(/data-topic="([^"]+)"/g)]));
  // Comparing the leftovers with an empty list makes a failure name the ids that lead nowhere.
  expect(links.map(([, id]) => id).filter((id) => !ids.has(id!))).toEqual([]);
});
