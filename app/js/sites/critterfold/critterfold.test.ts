/*
 * Checks the portal's votes, comments, measures and saved texts through its public methods,
 * without drawing a page. Storage is emptied after each test, but one site object serves them all,
 * so its measures carry over.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { vfs } from '#shell/files.ts';
import { articles, defaultComments } from './data.ts';
import { CritterfoldSite } from './site.ts';

afterEach(() => localStorage.clear());
const site = new CritterfoldSite();

test('votes for somebody unknown go to the cat', () => {
  expect(site.savePollVote('crocodile')).toMatchObject({ cat: 493, dog: 368, votedChoice: 'cat' });
  // The second vote takes the first one back: the cat returns from 493 to 492.
  expect(site.savePollVote('dog')).toMatchObject({ cat: 492, dog: 369, votedChoice: 'dog' }); // One has one vote.
});

test('a comment stands above the older ones, and all are kept with it', () => {
  expect([site.addArticleComment('snail', ' ', ' Ура '), site.addArticleComment('snail', '', ' ')]).toEqual([
    true,
    false,
  ]);
  const stored = JSON.parse(localStorage.getItem('orvane_critterfold_comments_v1') ?? '{}');
  expect(stored.snail.map(({ author }: { author: string }) => author)).toEqual(['Натуралист_98', 'Учитель биологии']);
  expect(stored.hedgehog).toEqual(defaultComments.hedgehog);
});

// The order of the rows matters: the empty field expects 60 because the row before it left 60
// there.
test.each([
  ['liters', '0', 'aquaTankLiters', 100],
  ['liters', '60', 'aquaTankLiters', 60],
  ['liters', '', 'aquaTankLiters', 60],
  ['kilos', '3,2', 'rationWeightKg', 3.2],
  ['kilos', 'много', 'rationWeightKg', 4.5],
] as const)('%s: "%s"', (name, typed, field, taken) => {
  site.takeMeasures((asked) => (asked === name ? typed : ''));
  expect(site[field]).toBe(taken);
});

test('an article without a passport keeps its gap; a file that is not written has no name', () => {
  const [article] = articles;
  // The lead, two empty pieces and the heading are joined by blank lines, which makes six line
  // breaks.
  expect(site.articleText({ ...article!, passport: [] })).toContain(`${article!.lead}\n\n\n\n\n\nПОЛЕВАЯ ЦИТАТА:`);
  expect(site.saveArticleToVfs('none')).toBe(article!.file);
  vi.spyOn(vfs, 'writeFile').mockReturnValueOnce(false);
  expect(site.saveDiaryToVfs()).toBeNull();
});
