import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { topicKey } from '#lib/talk.ts';
import '#shell/texts-common.ts';
import '#shell/taskbar.ts';
import '#shell/context-menu.ts';
import { Icons } from '#shell/icons.ts';
import { winManager } from '#shell/windows.ts';
import { acquaintances } from './acquaintances.ts';
import { firstContacts } from './contacts.ts';
import { answerTo, topicsOf } from './conversation.ts';
import { directory } from './directory.ts';
import { AppPingle, contactsKey, defaultProfile, memoryKey, profileKey } from './pingle.ts';

const stored = () => new AppPingle().contacts;
let app: AppPingle;
beforeEach(() => {
  vi.useFakeTimers();
  delete window.isOnline;
  app = new AppPingle(() => 0.99);
});
afterEach(() => {
  winManager.closeAllWindows();
  vi.useRealTimers();
});

test('a stored profile keeps what it lacks; one that cannot be read gives the defaults', () => {
  localStorage.setItem(profileKey, '{"nick":"Kot"}');
  expect(app.loadProfile()).toEqual({ ...defaultProfile, nick: 'Kot' });
  localStorage.setItem(profileKey, '{');
  const warn = vi.spyOn(console, 'warn').mockImplementation(() => {});
  expect(app.loadProfile()).toEqual(defaultProfile);
  expect(warn.mock.lastCall?.[0]).toBe('Failed to load Pingle profile:');
  warn.mockRestore();
});

test('contacts of others are copied in once, and kept', () => {
  const record = { id: 'pinnet', nick: 'Pinnet', interests: 'hats' };
  expect(app.ensureContact({})).toBeUndefined();
  const added = app.ensureContact(record);
  record.interests = 'none';
  expect(app.ensureContact(record)).toBe(added);
  expect(added?.interests).toBe('hats');
  expect([
    app.setContactStatus('nobody', 'away', ''),
    app.setContactStatus('pinnet', 'online', ''),
    app.setContactStatus('pinnet', 'online', 'here'),
  ]).toEqual([false, false, true]);
  expect(stored().filter(({ id }) => id === 'pinnet')).toMatchObject([{ statusNote: 'here' }]);
});

test('a message is unread unless its history is on the screen', async () => {
  expect(app.receiveMessage('nobody', 'a')).toBe(false);
  expect(app.receiveMessage('olya', 'a')).toBe(true);
  const olya = app.contact('olya')!;
  expect(olya.unread).toBe(true);
  await app.openChat(olya);
  expect(olya.unread).toBe(false);
  app.receiveMessage('olya', '<i>b</i>');
  expect([olya.unread, document.querySelector('#pingle-history-olya')?.textContent]).toEqual([
    false,
    expect.stringContaining('<i>b</i>'),
  ]);
});

test('friends answer to the point, and not to somebody who is away', async () => {
  const said = vi.spyOn(app, 'receiveMessage');
  app.setStatus('na');
  expect(app.send(app.contact('bobr')!, 'стена')).toBe(false);
  app.setStatus('online');
  expect(app.send(app.contact('bobr')!, 'стена')).toBe(true);
  await vi.waitFor(() => {
    vi.advanceTimersByTime(400);
    expect(said).toHaveBeenCalledWith('bobr', 'сильно');
  });
});

test('an answer waits until there is a line again, also over a restart', async () => {
  app.setStatus('online');
  app.send(app.contact('mishka')!, 'Привет!');
  await vi.waitFor(() => expect(localStorage.getItem(memoryKey)).toContain('здорово'));
  app.setStatus('offline');
  vi.advanceTimersByTime(60_000);
  const heard = (messenger: AppPingle) =>
    messenger.contact('mishka')!.messages.filter(({ text }) => /здорово/.test(text));
  expect(heard(app)).toEqual([]);
  const later = new AppPingle(() => 0.99);
  later.setStatus('online');
  vi.advanceTimersByTime(60_000);
  expect(heard(later)).toHaveLength(1);
});

test('two windows share contacts and talks: neither writes away what was said in the other', async () => {
  const other = new AppPingle(() => 0.99);
  const tell = (key: string) =>
    window.dispatchEvent(new StorageEvent('storage', { key, newValue: localStorage.getItem(key) }));
  const olya = app.contact('olya')!;
  other.send(other.contact('olya')!, 'Это из второго окна');
  tell(contactsKey);
  app.setContactStatus('bobr', 'away', '');
  const said = (messenger: AppPingle) => messenger.contact('olya')!.messages.map(({ text }) => text);
  expect(said(new AppPingle())).toContain('Это из второго окна');
  expect(app.contact('olya')).toBe(olya);
  other.saveProfile({ nick: 'Vera' });
  tell(profileKey);
  app.setStatus('away');
  expect(app.loadProfile()).toMatchObject({ nick: 'Vera', status: 'away' });
});

test('two windows that write in the same moment lose neither message', () => {
  const other = new AppPingle(() => 0.99);
  other.send(other.contact('olya')!, 'Раз');
  app.send(app.contact('olya')!, 'Два');
  const said = stored()
    .find(({ id }) => id === 'olya')!
    .messages.map(({ text }) => text);
  expect(said.slice(-2)).toEqual(['Раз', 'Два']);
});

test('what the disk refuses is not said to be done', () => {
  const disk = vi.spyOn(Storage.prototype, 'setItem').mockImplementation(() => {
    throw new DOMException('full', 'QuotaExceededError');
  });
  const count = app.contacts.length;
  expect([app.saveProfile({ nick: 'Vera' }), app.meet(directory[0]!, 'Привет!')]).toEqual([false, undefined]);
  expect(app.contacts).toHaveLength(count);
  disk.mockRestore();
});

test('a talk tells whoever hears the screen only what is new', async () => {
  await app.openChat(app.contact('olya')!);
  const history = document.querySelector('#pingle-history-olya')!;
  const before = [...history.children];
  app.receiveMessage('olya', 'новое');
  expect([history.role, [...history.children].slice(0, -1), history.lastElementChild?.textContent]).toEqual([
    'log',
    before,
    expect.stringContaining('новое'),
  ]);
});

test('the menu key opens the menu of the chosen contact', async () => {
  const { body } = await app.open();
  const list = body.querySelector('.pingle-list')!;
  const show = vi.spyOn(window.contextMenu, 'show').mockImplementation(() => {});
  const ask = (button: number) =>
    list.dispatchEvent(new MouseEvent('contextmenu', { button, bubbles: true, cancelable: true }));
  ask(0);
  list.dispatchEvent(new KeyboardEvent('keydown', { key: 'ArrowDown' }));
  ask(2);
  expect(show).not.toHaveBeenCalled();
  ask(0);
  expect(show).toHaveBeenCalledOnce();
  show.mockRestore();
});

test.each([
  ['offline', 'pingle-offline'],
  ['na', 'pingle-offline'],
  ['dnd', 'pingle-online'],
] as const)('the tray icon of %s', (status, icon) => {
  Icons['pingle-online'] = '<i>on</i>';
  Icons['pingle-offline'] = '<i>off</i>';
  app.setStatus(status);
  expect([app.trayEl.innerHTML, app.trayEl.title]).toEqual([Icons[icon], `Pingle 98a (Alexey_98 #749210 - ${status})`]);
});

test('links reach to the next blank, and nothing else becomes markup', () => {
  const page = new DOMParser().parseFromString(app.formatMessageText('<b>see</b> http://a.rec/"x<i> ok'), 'text/html');
  expect(page.body.textContent).toBe('<b>see</b> http://a.rec/"x<i> ok');
  expect([...page.body.querySelectorAll('*')].map((link) => (link as HTMLElement).dataset.url)).toEqual([
    'http://a.rec/"x<i>',
  ]);
});

test.each([
  [' ', directory.length, `Найдено в каталоге: ${directory.length}`],
  ['ТУЛА', 1, 'Найдено: 1'],
  ['5553', 1, 'Найдено: 1'],
  ['вязание', 1, 'Найдено: 1'],
])('searching the directory for "%s"', (query, count, label) => {
  const result = app.search(directory, query);
  expect([result.found.length, result.label]).toEqual([count, label]);
});

test('every subject of a friend is remembered under a key of its own', () => {
  for (const id of [...firstContacts.map((contact) => contact.id), ...Object.keys(acquaintances)]) {
    const keys = topicsOf(id).map(topicKey);
    expect(new Set(keys).size, id).toBe(keys.length);
  }
  expect(directory.filter(({ uin }) => !acquaintances[uin])).toEqual([]);
});

test('a friend listens to answers, tells questions from news, and remembers', () => {
  const memory = { flags: [], told: {} };
  const say = (text: string) => answerTo('mishka', ['news'], memory, text).said;
  expect(say('Привет!')).toContain('как там машина?');
  expect(say('Гудит потихоньку, не жалуюсь')).toContain('топай в потолок');
  memory.told = {};
  say('Привет!');
  expect(say('мне пора, пока')).toContain('если ночью');
  expect(say('Сколько тебе лет?')).toContain('двадцать');
  expect(say('А во сколько открывается почта?')).toContain('разобрать и посмотреть');
  expect(say('Меня зовут Вера, я тут недавно')).toContain('{name}');
  expect(say('я сегодня видел на балконе голубя')).toBe('news');
  say('расскажи что-нибудь хорошее');
  expect(memory).toMatchObject({ name: 'Вера', said: 'я сегодня видел на балконе голубя' });
  expect(say('it was a good day')).toContain('i understand');
  expect(say('Hi! What should I play tonight?')).toContain('voltgrave');
  expect(say('my bios says 3:47, help')).toMatch(/^[^а-яё]+$/i);
});
