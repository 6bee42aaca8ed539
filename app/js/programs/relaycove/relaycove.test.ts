/*
 * Checks the chat client through its public methods, reading the results from its tabs, the window
 * title and the document. A fresh client is built before each test, and windows are closed after
 * it. Tests of the window call `open` first; the others work on the state alone.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import '#shell/texts-common.ts';
import { i18n } from '#shell/texts.ts';
import { winManager } from '#shell/windows.ts';
import { AppRelaycove } from './relaycove.ts';
import { lineMarkup } from './window.ts';

let app: AppRelaycove;
const textsOf = (tab: string) => app.tabs[tab]!.lines.map(({ text }) => text);
beforeEach(() => {
  app = new AppRelaycove();
});
afterEach(() => winManager.closeAllWindows());

test('a channel opens once, whether its name is written with # or not', () => {
  app.joinChannel(' demoscene ');
  // Emptying the lines makes a second creation visible: a channel built anew would bring back its
  // opening lines, while one merely shown again stays empty.
  app.tabs['#demoscene']!.lines.length = 0;
  app.switchTab('Status');
  app.joinChannel();
  expect([app.activeTab, textsOf('#demoscene')]).toEqual(['#demoscene', []]);
});

test('nicks stand by rank, then by name, the own one once', () => {
  const tab = { type: 'channel' as const, topic: '', lines: [], nicks: ['zoe', '@alexey_98', '+Bob', 'Ann', '@Root'] };
  expect(app.getFormattedNickInChannel(tab)).toEqual(['@alexey_98', '@Root', '+Bob', 'Ann', 'zoe']);
  app.nick = 'Kot';
  expect(app.getFormattedNickInChannel(tab)).toContain('Kot');
  expect(app.getFormattedNickInChannel(app.tabs.Status)).toBeUndefined();
});

test('the fifth of four jokes is the first again', () => {
  // The client has its own copy of the jokes, so cutting it to four leaves the shared list whole.
  // The fifth joke has index 4, and 4 % 4 is 0.
  app.jokes.splice(4);
  app.switchTab('Status');
  for (let told = 0; told < 5; told++) app.postJoke();
  expect(textsOf('#ru.quipstack').at(-1)).toBe(`[Анекдот №5] ${app.jokes[0]}`);
  expect(app.unreadTabs.has('#ru.quipstack')).toBe(true);
});

test('whois looks a nick up without its prefix, and knows something of everybody', () => {
  app.whoisNick('@SysOp_98');
  app.whoisNick('Stranger');
  // Of the lines whois prints for one nick, only the first contains ' is ~', so each question
  // leaves one entry.
  const told = textsOf('Status').filter((text) => text.includes(' is ~'));
  expect(told).toEqual([
    expect.stringContaining('SysOp_98 is ~root@birchnet.nom'),
    expect.stringContaining('Stranger is ~stranger@dialup-'),
  ]);
});

test('what people say and call themselves stays text, and links are made in it', () => {
  // The nick and the text carry tags, and the colour tries to end its attribute. Parsing the
  // markup shows whether any of them became elements.
  const line = { type: 'chat' as const, nick: '<i>x', color: '"><b>', text: '<b> http://a.rec/" #noch' };
  const page = new DOMParser().parseFromString(lineMarkup(line), 'text/html').body;
  expect(page.textContent).toBe('<<i>x> <b> http://a.rec/" #noch');
  expect([...page.querySelectorAll('a')].map(({ textContent }) => textContent)).toEqual(['http://a.rec/"', '#noch']);
  expect(page.querySelector('span b, i')).toBeNull();
});

test('commands change the nick, say what they cannot do, and the window follows', async () => {
  await app.open();
  app.say('/nick  Kot Bajt');
  // `constructor` exists on every plain object, so this proves that commands are looked up among
  // own keys only.
  app.say('/constructor');
  expect(textsOf(app.activeTab).slice(-2)).toEqual([
    '*** Alexey_98 is now known as Kot_Bajt',
    '*** constructor: неизвестная команда. Есть /help',
  ]);
  app.toggleConnect();
  expect(winManager.windows.get('app_relaycove')?.title).toBe(
    'Relaycove32 - [#ru.quipstack (Kot_Bajt on Disconnected)]',
  );
  expect(document.getElementById('relaycove-connect')?.textContent).toBe('⚡ Подключиться');
});

test('who is asked answers to the point, in a private talk only once', async () => {
  // The clock must be faked before the window opens and anything is said, so that answers wait for
  // `advanceTimersByTime`.
  vi.useFakeTimers();
  await app.open();
  const answersTo = (text: string) => {
    const before = textsOf(app.activeTab).length;
    app.say(text);
    vi.advanceTimersByTime(12_000);
    // The line at index `before` is the user's own, so the answers begin one later.
    return textsOf(app.activeTab).slice(before + 1);
  };
  app.openPrivate('Mishka');
  expect(answersTo('как дела?')).toEqual(['искрит, но весело']);
  app.openPrivate('@TovlinBot');
  expect(answersTo('мне грустно')).toEqual([expect.stringContaining('двадцать девятый')]);
  app.openPrivate('Lampochka');
  expect(answersTo('my bios is broken, help')).toEqual([expect.stringMatching(/^[^а-яё]+$/i)]);
  app.joinChannel('#noch');
  expect(answersTo('SysOp_98, ты кто?')).toContain('тот, кто видит');
  vi.useRealTimers();
});

test('whoever chooses English before the first visit is led to the porch, and greeted in it', () => {
  i18n.setLanguage('en');
  // The state is read before the language goes back to Russian, since that switch rebuilds the
  // tabs of a client that was never opened.
  const seen = [app.activeTab, textsOf('Status').at(-1)];
  i18n.setLanguage('ru');
  expect(seen).toEqual(['#porch', expect.stringContaining('#porch')]);
});
