/*
 * Checks how Lookwell recognises the forms of a Russian word, which pages a query finds, and how a
 * query typed on the wrong keyboard layout is read. The searches run against one small site put
 * into the registry beforehand.
 */
import { beforeAll, expect, test } from 'vitest';
import { siteAddress } from '#shell/sites/hosts.ts';
import { registerSite } from '#shell/sites/registry.ts';
import { renderLookwell } from './lookwell.ts';
import { isForm, search, stemsOf } from './lookwell-index.ts';

beforeAll(() => {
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

test.each([
  ['кот', 'котами', true],
  ['кот', 'который', false],
  ['модем', 'модемами', true],
  ['об', 'обои', false],
])('%s is found in %s: %s', (stem, word, isFound) => expect(isForm(word, stem)).toBe(isFound));

test('small words do not count, and pages with all words leave out the others', () => {
  expect(stemsOf('что кипит в понедельник')).toHaveLength(2);
  expect(search('что кипит в понедельник').map(({ address }) => address)).toEqual([siteAddress('joypit', '/teapot')]);
  // The site's own entry holds this word in its about text and the teapot page in its body, so
  // both are found.
  expect(search('кипит')).toHaveLength(2);
});

test('a question typed in the wrong alphabet is understood', () => {
  // The Latin keys x f q y b r sit where ч а й н и к do.
  expect(renderLookwell(siteAddress('lookwell', '/search?q=xfqybr'))).toContain('<b>чайник</b>');
});
