/*
 * These tests drive a fresh DuskmeadowSite through rendered markup and real clicks, then check the
 * pure helpers of town.ts with small hand-made tables. No game engine is present, so the pages
 * touched here are those that work without one. Expected values are worked out from the inputs.
 */
import { afterEach, expect, test } from 'vitest';
import { poll } from './content.ts';
import { DuskmeadowSite } from './site.ts';
import { itemSpecs, jobText, ladder, runsOf, townCounts, zoneLabel } from './town.ts';

// The poll and the guestbook write to localStorage, so a vote left there would change the next
// test's counts.
afterEach(() => localStorage.clear());

const press = (container: HTMLElement, selector: string) => container.querySelector<HTMLElement>(selector)!.click();

/** Shows a page as the browser does, without one. */
function visit(site: DuskmeadowSite, path: string): HTMLElement {
  const container = document.createElement('div');
  container.innerHTML = site.renderSite(`${site.baseUrl}${path}`);
  // An empty window record is enough here, and with no browser passed nothing can navigate.
  site.attachEvents({} as never, container);
  return container;
}

test('a vote moves, and guests write text', () => {
  const site = new DuskmeadowSite();
  const page = visit(site, '/');
  press(page, '[data-dkm-vote="none"]');
  press(visit(site, '/'), '[data-dkm-vote="what"]');
  const shown = visit(site, '/').textContent;
  for (const { id, baseVotes } of poll.options) expect(shown).toContain(String(baseVotes + Number(id === 'what')));
  expect(site.book.add({ text: '   ' })).toBe('empty');
  // The text has 1503 characters with its tag and is cut to the 1000 of its limit.
  expect(site.book.add({ text: `<b>${'а'.repeat(1500)}` })).toBe('kept');
  expect(site.book.all()[0]).toMatchObject({ name: 'Гость', town: 'не указан' });
  expect(site.book.all()[0]!.text).toHaveLength(1000);
  expect(visit(site, '/book').querySelector('.dkm-entry b')!.textContent).toBe('Гость');
});

test('another thing comes in its own colours', () => {
  const site = new DuskmeadowSite();
  site.applyParams('catalog', { item: 'sofa' });
  site.swatchA = 3;
  site.applyParams('catalog', { item: 'sofa' });
  expect(site.swatchA).toBe(3);
  // A different item resets the colours, and the missing dept falls back to 'all'.
  site.applyParams('catalog', { item: 'bed' });
  expect([site.swatchA, site.catalogDept]).toEqual([0, 'all']);
});

test('the town is counted and told', () => {
  const level = (title: string) => ({ title, start: 9, hours: 6, pay: 20, skills: { logic: 2 } });
  const levels = ['а', 'б', 'в', 'г', 'д'].map(level);
  const CAREERS = {
    law: {
      name: 'Порядок',
      desc: '',
      levels,
      branches: { spy: { name: 'Тайно', levels: [level('шестой'), level('седьмой')] } },
    },
  };
  // Step 7 is the second branch step, because branches start at 6.
  expect(jobText({ CAREERS }, { age: 'ya', job: { c: 'law', lvl: 7, branch: 'spy' } })).toBe(
    'Порядок, ступень 7: седьмой (§20/ч)',
  );
  expect(jobText({ CAREERS }, { age: 'toddler' })).toBe('Дома с родителями');
  expect(ladder({ SKILLS: {} }, levels, 1)[0]).toMatchObject({ no: 5, start: 'с 9:00', needs: 'logic 2' });
  expect(itemSpecs({ SKILLS: {} }, { seat: 3, skill: 'all', alarm: 'burglar' })).toEqual([
    'Уют 3',
    'Навык: все книги',
    'Вызывает полицию',
  ]);
  expect(zoneLabel({ zone: 'home' })).toBe('Дом семьи');
  // The null and the change from 1 to 2 both end a run; x of 5 and 6 are out of bounds.
  const row = [1, 1, null, 1, 2];
  expect(runsOf({ inb: (x) => x < 5 }, 0, 0, 7, 1, (x) => row[x] ?? null).map(({ x, length }) => [x, length])).toEqual([
    [0, 2],
    [3, 1],
    [4, 1],
  ]);
  const families = [
    { key: 'a', name: 'А', bio: '', members: [] },
    { key: 'b', name: 'Б', bio: '', members: [], funds: 5 },
  ];
  expect(townCounts({ lots: [], families }, { HROADS: [], VROADS: [] }).richest?.key).toBe('b');
});
