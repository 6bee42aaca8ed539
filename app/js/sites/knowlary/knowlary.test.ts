import { beforeEach, expect, test } from 'vitest';
import { plainText } from './markup.ts';
import { knowlarySite as site } from './site.ts';

beforeEach(() => {
  site.currentLang = 'ru';
});

test.each([
  ['[[Modem|модемом]]', '<a class="knowlary-link" data-wiki-page="modem">модемом</a>'],
  ['[[Portal:Tea]]', '<a class="knowlary-link" data-wiki-page="portal:tea">Portal:Tea</a>'],
  ['[[constructor]]', '<a class="knowlary-link-new" title="Статья ещё не написана">constructor</a>'],
  ['x{{ref|2}}', 'x<sup class="knowlary-ref"><a href="#ref-2">[2]</a></sup>'],
])('%s is linked', (markup, linked) => expect(site.linkify(markup)).toBe(linked));

const hostile = [
  '<img src=x onerror="window.hurt=1">',
  "''<img src=x onerror=window.hurt=1>''",
  '[[portal:" onmouseover="window.hurt=1|click]]',
  '[[portal:<img src=x onerror=window.hurt=1>]]',
  '<b onclick="window.hurt=1">x</b><a href="javascript:window.hurt=1">y</a>',
  '<scr<b>ipt>window.hurt=1</scr</b>ipt><svg/onload=window.hurt=1>',
  '</div></div><h2 class="x" style="position:fixed">z',
  '<pre>\n\n<img src=x onerror=window.hurt=1></pre>',
];
test.each(hostile)('%j becomes text or plain markup', (written) => {
  for (const markup of [site.parseWikitext(written), site.renderBlocks(written)]) {
    const page = document.createElement('div');
    page.innerHTML = `<section>${markup}</section><i id="after"></i>`;
    expect(page.querySelectorAll('img, script, svg, a[href^=javascript], [style]')).toHaveLength(0);
    const names = [...page.querySelectorAll('*')].flatMap((element) => element.getAttributeNames());
    expect(names.filter((name) => name.startsWith('on'))).toEqual([]);
    expect(page.children).toHaveLength(2); // Nothing closed what it had not opened.
  }
});

test('wiki markup gives headings, lists and paragraphs', () => {
  expect(site.parseWikitext("== Чай ==\n* '''чёрный'''\n* ''зелёный''\n\nКонец")).toBe(
    '<p><h2>Чай</h2>\n<ul><li><b>чёрный</b></li><li><i>зелёный</i></li></ul></p><p>Конец</p>',
  );
});

test('preformatted text stays one block', () => {
  expect(site.renderBlocks('<pre>a\n\nb</pre>\n\nc')).toBe('<pre>a\n\nb</pre>\n<p>c</p>');
});

test('plain text keeps the rows and cells of a table', () => {
  const table = '<table><tr><td>a</td><td>&lt;b&gt;</td></tr><tr><td>c</td><td>[[tea|d]]{{ref|1}}</td></tr></table><i';
  expect(plainText(table)).toBe('a\t<b>\nc\td');
});

test('dates of edits speak the language shown', () => {
  const date = new Date(1998, 10, 5, 9, 5);
  expect(site.formatEditDate(date)).toBe('5 ноября 1998, 09:05');
  site.currentLang = 'en';
  expect(site.formatEditDate(date)).toBe('November 5, 1998, 09:05');
});

test('edits and comments are kept by article', () => {
  expect(site.getUserEdit('tea', 'ru')).toBeNull();
  site.saveUserEdit('tea', 'ru', 'мой чай');
  site.saveTalkComment('tea', { author: '', subject: 's', message: 'm', date: 'd' });
  expect([site.getUserEdit('tea', 'ru'), site.getUserEdit('tea', 'en'), site.getTalk('tea').length]).toEqual([
    'мой чай',
    null,
    1,
  ]);
});

test('articles lead to articles, but for the few that wait for an author', () => {
  const page = document.createElement('div');
  const waiting = new Set<string>();
  for (const id of site.uniqueArticles())
    for (const { lead, sections, references = [] } of [site.getArticles()[id]!.ru!, site.getArticles()[id]!.en!]) {
      page.innerHTML = [lead, ...sections.map(({ content }) => content), ...references].map(site.linkify).join('');
      for (const link of page.querySelectorAll('.knowlary-link-new')) waiting.add(link.textContent!);
      const anchors = [...page.querySelectorAll<HTMLAnchorElement>('.knowlary-ref a')].map(({ hash }) => hash);
      expect(new Set(anchors)).toEqual(new Set(references.map((_, at) => `#ref-${at + 1}`)));
    }
  expect([...waiting].sort()).toEqual(['Ринат', 'Тишинского', 'центробежная сила', 'чебурек']);
});

test('what only the visitor has written stands in the index', () => {
  site.currentLang = 'ru';
  site.saveUserEdit('ринат', 'ru', 'знает все карты');
  expect(site.ownArticles()).toEqual(['ринат']);
  expect(site.renderSite(`${site.baseUrl}/wiki/portal:index`)).toContain('>Ринат<');
});
