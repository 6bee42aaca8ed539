/*
 * Checks word matching, ranking, the rendered result pages and the walk through a site without an
 * index. The tests share one registry and one language setting: sites registered here stay for the
 * tests that follow, and a changed language has to be set back.
 */
import { beforeAll, expect, test } from 'vitest';
import { siteAddress } from '#shell/sites/hosts.ts';
import { registerSite } from '#shell/sites/registry.ts';
import { i18n } from '#shell/texts.ts';
import { isForm, search, stemsOf } from './search.ts';
import { lookwellSite } from './site.ts';
import { walkThrough } from './walk.ts';

beforeAll(() => {
  // No site is loaded here, so pagesOf has neither a full text nor notes and searches just this
  // list and the front page.
  const pages = [{ path: '/teapot', title: 'Чайник', text: 'Кипит в понедельник.' }];
  registerSite({
    key: 'joypit',
    title: 'Самовар',
    about: 'Кипит всегда',
    topic: 'games',
    pages,
    load: async () => ({ renderSite: () => '' }),
  });
});

// A stem of three or four letters allows three more: 'котами' has 6 letters and fits, 'который'
// has 7 and does not. 'модем' has five and no such limit, while 'об' must match exactly.
test.each([
  ['кот', 'котами', true],
  ['кот', 'который', false],
  ['модем', 'модемами', true],
  ['об', 'обои', false],
])('%s is found in %s: %s', (stem, word, isFound) => expect(isForm(word, stem)).toBe(isFound));

test('small words do not count, and pages with all words leave out the others', () => {
  expect(stemsOf('что кипит в понедельник')).toHaveLength(2);
  // The front page has only 'кипит', one word of two, so it drops out; asked for alone, that word
  // finds both pages.
  expect(search('что кипит в понедельник').map(({ address }) => address)).toEqual([siteAddress('joypit', '/teapot')]);
  expect(search('кипит')).toHaveLength(2);
});

test('a question typed in the wrong alphabet is understood', () => {
  expect(lookwellSite.renderSite(siteAddress('lookwell', '/search?q=xfqybr'))).toContain('<b>чайник</b>');
});

test('who asks an English machine in English finds what is English first, and is told what is not', () => {
  const pages = [
    { path: '/ru', title: 'Blue screen', about: 'Синий экран', text: 'blue screen blue screen' },
    { path: '/en', title: 'Colours', about: 'What a blue screen wants from you', text: 'Blue screens.' },
  ];
  registerSite({
    key: 'critterfold',
    title: 'Экран',
    about: 'x',
    topic: 'games',
    pages,
    load: async () => ({ renderSite: () => '' }),
  });
  // A function, because search reads the language at each call. By score /ru leads with 12 to 6,
  // thanks to its title; in English the language of the about text goes first.
  const paths = () => search('blue screens').map(({ address }) => address.split('/').at(-1));
  i18n.setLanguage('ru');
  expect(paths()).toEqual(['ru', 'en']);
  i18n.setLanguage('en');
  expect(paths()).toEqual(['en', 'ru']);
  const shown = lookwellSite.renderSite(siteAddress('lookwell', '/search?q=blue+screen'));
  expect(shown).toContain('1 in English, at the top');
  expect(shown.match(/in Russian</g)).toHaveLength(1);
  expect(lookwellSite.renderSite(siteAddress('lookwell', '/'))).toContain('Search!');
  i18n.setLanguage('ru');
});

test('a site without an index is walked through by its own links, each page once and without its frame', () => {
  const baseUrl = siteAddress('critterfold');
  const link = (address: string) => `<a data-url="${address}">x</a>`;
  const bodies: Record<string, string> = {
    '/': `Дом<p>и сад</p>${link(`${baseUrl}/fish#top`)}${link(siteAddress('joypit', '/'))}${link(`${baseUrl}/cat`)}`,
    '/fish': `<nav>Меню</nav><main><p>и сад</p>Гуппи</main>`,
    '/cat': `<p>и сад</p><b>Кот</b><form>Искать</form>`,
  };
  const renderSite = (address: string) => bodies[address.slice(baseUrl.length)] ?? '';
  const pages = walkThrough({ renderSite, getPageTitle: (address) => address.slice(-3) }, baseUrl);
  // The link to the other site is not followed, '#top' is gone from the path, and 'и сад' stays
  // only on the page where it was read first.
  expect(pages).toEqual([
    { path: '/', title: 'ec/', text: 'Дом и сад xxx' },
    { path: '/fish', title: 'ish', text: 'Гуппи' },
    { path: '/cat', title: 'cat', text: 'Кот' },
  ]);
});
