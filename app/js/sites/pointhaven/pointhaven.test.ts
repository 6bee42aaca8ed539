/*
 * Checks the site without drawing a page: addresses are parsed, letters and replies are sent,
 * texts for saving are built, and the puzzle of the testers' room is played to its end. All tests
 * share one site object, while storage is emptied before each. What lives in the object itself,
 * such as the lab, therefore has to be reset by the test that needs it.
 */
import { beforeEach, expect, test } from 'vitest';
import '#shell/icons.ts';
import { pointAt } from './lab.ts';
import { articles } from './press.ts';
import { PointhavenSite } from './site.ts';

beforeEach(() => localStorage.clear());
const site = new PointhavenSite();

// The cases cover an upper-case scheme, a closing slash, a missing path, a second equals sign, a
// pair without a name, and a broken escape, which keeps its plus sign too.
test.each([
  ['HTTP://www.pointhaven.firm/Games/?series=x+y#top', '/games', { series: 'x y' }],
  ['http://www.pointhaven.firm', '/', {}],
  ['/search?a=b=c&=d&e', '/search', { a: 'b', e: '' }],
  ['/search?q=%zz+1', '/search', { q: '%zz+1' }],
  ['/search?q=где?&to=nina', '/search', { q: 'где?', to: 'nina' }],
])('%s', (address, path, params) => {
  const route = site.parseRoute(address);
  expect(route.path).toBe(path);
  // `params` has no prototype; the spread turns it into an ordinary object for the comparison.
  expect({ ...route.params }).toEqual(params);
});

test('the number under the bars comes from the seed', () => {
  expect(site.barcode('abc')).toContain('<span>0 21891 62278 42</span>');
});

// An unknown addressee becomes 'caseworks', so both letters draw from the same answers. The blank
// question is refused and leaves no trace in the list, which has the newest letter first.
test('the same question always gets the same answer', () => {
  const first = site.submitLetter('nobody', '', 'Где крыса?');
  const second = site.submitLetter('caseworks', '', 'Где крыса?');
  expect(first).toMatchObject({ to: 'caseworks', from: 'Читатель', date: '14.12.1998' });
  expect(second?.a).toBe(first?.a);
  expect(site.submitLetter('caseworks', 'x', '  ')).toBeUndefined();
  expect(site.letters()).toEqual([second, first]);
});

test('the texts to keep have plain line ends', () => {
  const text = site.articleText(articles[0]!);
  expect(text).not.toContain('\r');
  expect(text.split('\n').slice(0, 5)).toEqual([
    '='.repeat(64),
    ' THE WANDERQUILL. Номер 12, с мандарином, декабрь 1998. Расследование, стр. 3',
    '='.repeat(64),
    '',
    articles[0]!.title,
  ]);
  expect(site.hintBookText('shockwire')).toContain('\n   Подсказка 3: ');
  expect(site.hintBookText('orbalis')).toBe('');
  // An empty name is replaced, and the text is cut to its limit of 1000.
  site.addReply('door', '', 'x'.repeat(1200));
  expect(site.replies('door')[0]).toEqual({ author: 'Гость', date: '14.12.1998', text: 'x'.repeat(1000) });
});

test('the build is handed in, step by step', () => {
  site.resetLab();
  // Sets the verb directly, then points at each thing in turn, as two clicks would.
  const act = (verb: string, ...ids: string[]) => {
    site.lab.verb = verb;
    for (const id of ids) pointAt(site.lab, id);
  };
  expect(site.labSentence()).toBe('Идти к');
  // Tried too early on purpose: the sleeper's chair still blocks the shelf.
  act('Открыть', 'shelf');
  expect(site.lab.shelfOpen).toBe(false);
  act('Применить', 'chicken', 'gosha');
  act('Открыть', 'shelf');
  act('Взять', 'colander');
  act('Применить', 'colander', 'pc');
  act('Дать', 'disk');
  expect([site.labSentence('disk'), site.labSentence('gosha')]).toEqual([
    'Дать дискета 202 для',
    'Дать дискета 202 для Гоша',
  ]);
  pointAt(site.lab, 'gosha');
  expect(site.lab.done).toBe(false); // He has had no coffee.
  act('Дать', 'mug', 'gosha');
  act('Дать', 'disk', 'gosha');
  expect(site.lab).toMatchObject({
    awake: true,
    rebooted: true,
    shelfOpen: true,
    colanderTaken: true,
    done: true,
    inv: [],
  });
});
