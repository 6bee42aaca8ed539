/*
 * Exercises the Velmora site from its smallest parts upwards: pure text functions first, then
 * methods of VelmoraSite and the atlas drawing, and last whole rendered pages that are crawled and
 * clicked. The Lumeway engine is loaded once and shared by the atlas tests, while localStorage,
 * which holds readers' notes and opened spoilers, is emptied before every test. Expected counts
 * such as 42 characters are tied to the site's data, so a change of content can mean a change
 * here.
 */
import { beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { loadPrograms } from '#shell/load-programs.ts';
import type { LumewayEngine } from '#shell/neighbours/lumeway98.ts';
import { winManager } from '#shell/windows.ts';
import { asciiGrid, mapStats, spawnPoint } from './atlas.ts';
import { lumewayWikiData, readArticles } from './data.ts';
import { EDITS_KEY, TALK_KEY, VelmoraSite } from './site.ts';
import { formatWikiText, normText, treatiseBody } from './wiki-text.ts';

let engine: LumewayEngine;
// loadPrograms has to finish first, because the next line reads window.appLumeway98 without
// testing it. The engine can be used only inside test bodies: tables of test.each are built before
// this hook runs.
beforeAll(async () => {
  await loadPrograms();
  engine = await window.appLumeway98!.engine!();
});
beforeEach(() => localStorage.clear());

const markup = {
  base: 'http://x',
  resolve: (target: string) => (target === 'char:a' ? '/char?id=a' : undefined),
  isMap: (id: string) => id === 'coach7',
};

// Passing undefined as the player picks the default name. The star survives as * only because it
// is replaced before the symbol ranges, which include it, are stripped; the space before the
// rocket stays, hence the trailing one.
test.each([
  [undefined, ''],
  ['{name} - {он|она}', 'Пассажир - он'],
  ['День — ночь ★ \u{1F680}\u2603', 'День - ночь * '],
  ['Glass, glassy, GLASS', 'Tea, glassy, Tea'],
])('%s is cleaned', (text, cleaned) => expect(normText(text, undefined, [['glass', 'Tea']])).toBe(cleaned));

// The last row shows the order of work: the text is escaped first, the target is unescaped only
// for resolve, and the label shown stays escaped even when nothing resolves.
test.each([
  ['<b>"x"</b>', '&lt;b&gt;&quot;x&quot;&lt;/b&gt;'],
  ['[[char:a|Она]]', '<a data-url="http://x/char?id=a">Она</a>'],
  [
    '[[char:a]]\n`coach7` `no`',
    '<a data-url="http://x/char?id=a">a</a><br><a data-url="http://x/atlas?map=coach7"><code>coach7</code></a> <code>no</code>',
  ],
  ['[[char:"><i>]]', '<span class="vm-unwritten">&quot;&gt;&lt;i&gt;</span>'],
])('%s in markup', (raw, html) => expect(formatWikiText(raw, markup)).toBe(html));

test('only a capital letter grows at the beginning', () => {
  expect(treatiseBody(['Ёж', 'Ёж'], markup)).toBe('<p><span class="vm-cap">Ё</span>ж</p><p>Ёж</p>');
  expect(treatiseBody(['«Ёж»'], markup)).toBe('<p>«Ёж»</p>');
});

// A note needs only text, and a blank name gets a default author; a talk post needs both name and
// text. Refused input returns undefined.
test('amendments and talk: who may stay without a name, and what is thrown away', () => {
  const site = new VelmoraSite();
  expect(site.saveCustomNote('char:sabrel', ' ', ' Зонт ')).toEqual({
    pageId: 'char:sabrel',
    author: 'Безымянный_Гость',
    text: 'Зонт',
    date: '21.01.2000',
  });
  expect(site.saveCustomNote('char:sabrel', 'Я', '  ')).toBeUndefined();
  // The refused blank note has not replaced the one saved before it.
  expect(site.lastEdit('char:sabrel')).toEqual({ date: '21.01.2000', user: 'Безымянный_Гость' });
  expect(site.lastEdit('cone:cherries').user).toBe('Лида_а_не_Лида');
  expect(site.lastEdit('system:energy').user).toBe('Проф_Мякишев');
  expect([site.addTalkPost('char:sabrel', '', 'Ку'), site.addTalkPost('char:sabrel', 'Я', '')]).toEqual([
    undefined,
    undefined,
  ]);
  site.addTalkPost('doc:poem', 'Я', 'Раз');
  site.addTalkPost('doc:poem', 'Я', 'Два');
  const own = site.talk('doc:poem').filter(({ user }) => user === 'Я');
  expect(own.map(({ text }) => text)).toEqual(['Два', 'Раз']);

  // Valid JSON of the wrong shape: markup inside a note, a number in place of a note, a string in
  // place of a list of posts. The page must still render, with the stored fields escaped.
  localStorage.setItem(EDITS_KEY, '{"char:sabrel":{"author":"<i>","text":"<script>","date":"\\"x"},"a":7}');
  localStorage.setItem(TALK_KEY, '{"char:sabrel":"x"}');
  const html = site.renderSite('http://velmora.arts/char?id=sabrel');
  expect(html).toContain('(автор: &lt;i&gt;, &quot;x)');
  expect(html).not.toContain('<script>');
});

test('characters stand in one group each; a row of the gallery has five cells', () => {
  const site = new VelmoraSite();
  const groups = site.charGroups([
    { key: 'one', title: 'Одни', ids: ['sabrel', 'pellin', 'nobody'] },
    { key: 'two', title: 'Другие', ids: ['pellin'] },
    { key: 'rest', title: 'Прочие' },
  ]);
  // The first group to name a character keeps it, so "two" is left empty and disappears; the
  // unknown id is dropped. A group without ids takes the remainder: 42 - 2 = 40.
  expect(groups.map(({ key, ids }) => [key, ids.length])).toEqual([
    ['one', 2],
    ['rest', 40],
  ]);
  expect(site.charGroups().flatMap(({ ids }) => ids)).toHaveLength(42);
  // Two characters still give five cells, so the row is filled up with three more.
  expect(site.galleryTable(['sabrel', 'pellin']).match(/<td/g)).toHaveLength(5);
});

test('numbers of cones, rewards, and what pets think', () => {
  const site = new VelmoraSite();
  const cones = {
    a: {
      tpl: '#1% и #2, <b>',
      p: [
        [10, 3],
        [12.5, 3],
      ],
    },
    b: { text: 'Просто' },
  };
  // Each row of p is one level. #1 differs between levels, so both values are shown and the per
  // cent sign joins them in bold; #2 is 3 at both levels and is printed once.
  expect(site.coneEffectHtml('a', cones)).toBe('<b class="vm-grows">10/12,5%</b> и 3, &lt;b&gt;');
  expect(site.coneEffectHtml('b', cones)).toBe('Просто');
  expect(site.rewardText(['cone:umbrella', 'jade:40', 'credits:600', 'relics:2'])).toBe(
    '600 кредитов, 40 звёздного нефрита, реликвия x2, Световой конус «Зонт, которого не ждали»',
  );
  const pet = { likes: ['a'], fears: ['b'], lazy: ['a'] };
  expect(site.petMood(pet, 'a', { lazySleep: 12, petSleep: 40 })).toBe(
    'Когда герой ведёт отряд, иногда мурлычет и ластится к нему. Засыпает уже через 12 с без движения, а не через 40 с.',
  );
  expect(site.petMood(pet, 'c')).toBe('Ведёт себя как с любым лидером.');
});

test('the atlas in letters', () => {
  const map = {
    ...engine.MAPS.coach7!,
    rows: ['#?#', '.a.'],
    floor: ',',
    marks: {},
    entities: [{ type: 'npc', id: 'x', mark: '?', x: 1, y: 0 }],
  };
  // The entity at x 1, y 0 comes out as @ here and in the next case, although the row there holds
  // Z and not its mark.
  expect(asciiGrid(engine, map)).toEqual(['#@#', '.&.']);
  expect(asciiGrid(engine, { ...map, rows: ['#Z#'] })).toEqual(['#@#']);
  expect(spawnPoint({ rows: ['..'], marks: {} })).toBeUndefined();
  expect(spawnPoint({ rows: ['a.', '.S'], marks: { S: { type: 'spawn', id: '' } } })).toEqual([1, 1]);
  expect(mapStats(engine, 'luggage')).toMatchObject({ counts: { foe: 3 }, dashkins: 3 });
  // Every plain object inherits toString, so a map id must not be found through the prototype.
  expect(mapStats(engine, 'toString')).toBeUndefined();
});

test('sixty articles, and every link of every page leads somewhere', () => {
  const { systems, factions, worlds, puzzles, themes } = lumewayWikiData;
  expect([systems, factions, worlds, puzzles, ...Object.values(themes)].flat().length).toBeGreaterThanOrEqual(60);
  const site = new VelmoraSite();
  localStorage.setItem('orvane_velmora_spoilers', '{"open":true}');
  const [seen, open] = [new Set<string>(), ['/']];
  // The loop walks an array that grows while it runs: for...of also reaches the paths pushed
  // below, and seen stops it going round in circles. Spoilers were opened above so that links
  // beneath them are followed too.
  for (const path of open) {
    if (seen.has(path)) continue;
    seen.add(path);
    const html = site.renderSite(`http://velmora.arts${path}`);
    expect(html, path).not.toMatch(/Такой статьи нет|vm-unwritten|undefined|NaN|\[\[(?!char:sabrel\|)/);
    for (const [, next] of html.matchAll(/data-url="http:\/\/(?:www\.)?velmora\.arts([^"]*)"/g))
      if (!next!.includes('mode=')) open.push(next!.replaceAll('&amp;', '&'));
  }
  expect(seen.size).toBeGreaterThanOrEqual(site.totalArticleCount());
  // A draw just under 1 has to land on a real page, not past the end of the list.
  expect(site.randomUrl(() => 0.999)).toMatch(/\/pet\?id=/);
});

test('a reader opens the spoilers and adds what is missing', () => {
  const site = new VelmoraSite();
  const container = document.createElement('div');
  document.body.append(container);
  const address = 'http://velmora.arts/puzzle?id=bags';
  // show is declared below, which works because renderPage runs only after a click. Events are
  // attached again at each drawing, as setting innerHTML replaces the old elements.
  const browser = { currentUrl: address, navigate: vi.fn(), renderPage: () => show() };
  const show = (at = address) => {
    container.innerHTML = site.renderSite(at);
    site.attachEvents(shownIn, container, browser as never);
  };
  const shownIn = winManager.createWindow({ id: 'velmora_test' });
  show();
  expect(container.textContent).not.toContain('Жёлтый, клетчатый');
  container.querySelector<HTMLElement>('[data-spoiler]')!.click();
  expect(container.textContent).toContain('Жёлтый, клетчатый');
  show(`${address}&mode=edit`);
  // The button is looked up at each call, so save still works after the form has been redrawn.
  const save = () => container.querySelector<HTMLElement>('.vm-form button')!.click();
  save();
  expect(container.querySelector('.vm-error')!.textContent).toBe('Сначала напишите что-нибудь.');
  container.querySelector<HTMLTextAreaElement>('textarea')!.value = 'Я тоже поднимал';
  save();
  expect(browser.navigate).toHaveBeenCalledWith(shownIn, expect.stringContaining('/puzzle?id=bags'));
  // navigate is a mock that draws nothing, so the page is drawn by hand to see the saved note.
  show();
  expect(container.querySelector('.vm-own')!.textContent).toContain('Я тоже поднимал');
  container.querySelector<HTMLElement>('[data-drop]')!.click();
  expect(container.querySelector('.vm-own')).toBeNull();
  container.remove();
  winManager.closeWindow('velmora_test');
});

test('articles are read as they are written down', () => {
  // Each line is a paragraph and blank lines are skipped. After "!" the paragraphs belong to the
  // spoiler until the next "=" opens another article.
  expect(readArticles('\n= a | Об А | Кто\nРаз\n\nДва\n! Тайна\nТри\n= b | Б | К\nЧ\n')).toEqual([
    { id: 'a', title: 'Об А', by: 'Кто', paragraphs: ['Раз', 'Два'], spoiler: { title: 'Тайна', paragraphs: ['Три'] } },
    { id: 'b', title: 'Б', by: 'К', paragraphs: ['Ч'] },
  ]);
});
