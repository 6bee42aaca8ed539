import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { topicKey } from '#lib/talk.ts';
import '#shell/texts-common.ts';
import { gameManager } from '#shell/catalogue.ts';
import type { PingleContact } from '#shell/neighbours/pingle.ts';
import { type PageKey, siteHosts } from '#shell/sites/hosts.ts';
import { i18n, t } from '#shell/texts.ts';
import { winManager } from '#shell/windows.ts';
import { readMailto, recipientsOf } from './addresses.ts';
import { mailData } from './mail-data.ts';
import { withLinks } from './mail-links.ts';
import { AppPostvane } from './postvane.ts';
import { dateText, storageKey } from './state.ts';

const start = async () => {
  const app = new AppPostvane(
    async () => mailData,
    () => 0.5,
  );
  await app.ready;
  return app;
};
const hours = (count: number) => vi.advanceTimersByTime(count * 3_600_000);
const mishka = 'Мишка <mishka@mail98.nom>';
const letter = (body: string, to = mishka, subject = '') => ({ to, subject, body });

let minute = 0; // The mailboxes of earlier tests still listen: what they have just written must be long ago.
beforeEach(() => {
  vi.useFakeTimers({ now: new Date(1999, 1, 10, 12, ++minute) });
  delete window.isOnline;
});
afterEach(() => {
  winManager.closeAllWindows();
  vi.useRealTimers();
});

test('a new mailbox holds its first letters once, and the four friends', async () => {
  const first = await start();
  expect(first.state.book.map(({ name }) => name)).toEqual([
    'Мишка',
    'Dima Sokolov',
    'Компьютерный клуб «Brennhold»',
    'Mail98 Support',
  ]);
  const count = first.state.mails.length;
  expect(first.unreadIn('inbox')).toBe(mailData.seeds.filter(({ folder }) => folder === 'inbox').length);
  expect((await start()).state.mails).toHaveLength(count);
});

test('what cannot be read is set aside before the mailbox begins anew', async () => {
  for (const broken of ['{"mails": [', '[]']) {
    localStorage.setItem(storageKey, broken);
    await start();
    expect(localStorage.getItem(`${storageKey}_unreadable`)).toBe(broken);
  }
});

test('a spoiled entry takes no letter with it', async () => {
  const { state } = await start();
  const spoilt = [null, 5, {}];
  const stored = { ...state, mails: [...spoilt, ...state.mails], pending: spoilt, book: [...spoilt, ...state.book] };
  localStorage.setItem(storageKey, JSON.stringify(stored));
  expect((await start()).state).toEqual({ ...state, pending: [] });
});

test('a person answers to the point and remembers names; friends tell each other', async () => {
  const app = await start();
  await app.send(letter('Меня зовут Игорь! Вентилятор гудит.'));
  hours(1);
  const [answer] = app.mailsIn('inbox');
  expect(answer?.from).toBe(mishka);
  expect(answer?.body).toContain('Игорь, здорово!');
  expect(answer?.body).toContain('Host Clock');
  await app.send(letter('Как диплом?', 'sokolov@mail98.nom'));
  hours(1);
  expect(app.mailsIn('inbox')[0]?.body).toMatch(/^Игорь, привет\.\n\n> Как диплом\?/);
});

test('letters that were due while the machine was off arrive afterwards, each once', async () => {
  const app = await start();
  await app.send(letter('У тебя есть идея?'));
  expect(app.state.pending).toHaveLength(2);
  vi.clearAllTimers(); // The machine is switched off.
  vi.setSystemTime(new Date(1999, 1, 11, 12));
  const next = await start();
  hours(1);
  const arrived = next.state.mails.filter(({ fresh }) => fresh);
  expect(arrived.map(({ subject }) => subject)).toEqual(['Re: (без темы)', 'забудь']);
  expect((await start()).state.pending).toEqual([]);
});

test('behind the screen of a machine that is off nothing arrives; the next start brings it', async () => {
  const off = document.getElementById('shutdown-screen')!;
  const app = await start();
  await app.send(letter('У тебя есть идея?'));
  off.classList.add('active');
  hours(1);
  expect([app.state.pending.length, app.state.mails.some(({ fresh }) => fresh)]).toEqual([2, false]);
  off.classList.remove('active');
  window.dispatchEvent(new Event('desktop-shown'));
  hours(24);
  expect(app.state.pending).toEqual([]);
});

test('without a connection letters wait in the outbox, and nothing arrives', async () => {
  const app = await start();
  window.isOnline = false;
  await app.send(letter('привет'));
  expect(app.mailsIn('outbox')).toHaveLength(1);
  window.isOnline = true;
  window.dispatchEvent(new Event('connectivity-changed'));
  expect([app.mailsIn('outbox').length, app.state.pending.length]).toEqual([0, 1]);
});

test.each([
  ['nobody@nowhere.nom', 'Сервера «nowhere.nom» не существует'],
  ['nobody@mail98.nom', 'спросите по адресу support@mail98.nom'],
  ['alexey_98@mail98.nom', 'текст'],
])('a letter to %s', async (to, part) => {
  const app = await start();
  const [first, ...others] = app.answersTo(to, { from: '', ...letter('текст', to) });
  expect(first?.letter.body).toContain(part);
  expect(others).toEqual([]);
});

const printed = import.meta.glob<string>(
  [
    '../../{sites,kits/sites}/**/*.ts',
    './{seeds,calendar,mail-data,texts}.ts',
    './people/*.ts',
    '../relaycove/profiles.ts',
    '!../../**/*.test.ts',
  ],
  { query: '?raw', import: 'default', eager: true },
);
const messenger = import.meta.glob<string>('../pingle/contacts.ts', { query: '?raw', import: 'default', eager: true });

test('behind each address that is printed anywhere lives somebody', async () => {
  const app = await start();
  const emails = Object.values(messenger).flatMap((text) => [...text.matchAll(/email: '(.+)'/g)]);
  window.appPingle = { contacts: emails.map(([, email = '']) => ({ email, replies: [''] }) as PingleContact) };
  const address = /[\w.+-]+@(?:\$\{siteHosts\.(\w+)\}|[\w-]+(?:\.[\w-]+)+)/g;
  const found = Object.values(printed).flatMap((text) => [...text.matchAll(address)]);
  const addresses = found.map(([whole, site]) => whole.replace(/\$\{.*\}/, siteHosts[site as PageKey]).toLowerCase());
  const isBounced = (to: string) =>
    app.answersTo(to, { from: '', ...letter('Здравствуйте!', to) }).some(({ letter: { body } }) => / 550 /.test(body));
  expect(addresses.length).toBeGreaterThan(80);
  expect([...new Set(addresses)].filter(isBounced)).toEqual([]);
  delete window.appPingle;
});

test('an English letter is answered in English, whatever Russian subject it touches, and never twice the same', async () => {
  const app = await start();
  const letters = [
    'It is quiet tonight.',
    'I play Voltgrave, and my BIOS says 3:47.',
    'Is it?',
    'I see.',
    'You are right.',
  ];
  for (const { addr, latin } of mailData.people) {
    if (!latin) continue;
    const answers = letters.map((body) => app.answersTo(addr, { from: '', ...letter(body, addr) })[0]!.letter.body);
    expect(answers.join('')).not.toMatch(/[а-яё]/i);
    expect(answers.filter((body, index) => body === answers[index + 1])).toEqual([]);
  }
});

test('a letter without a word, or a cross one, is not praised', async () => {
  const app = await start();
  const answer = (body: string) => app.answersTo(mishka, { from: '', ...letter(body) })[0]!.letter.body;
  expect([answer(' '), answer('Вы дураки!')]).toEqual([
    expect.stringContaining('Пустое!'),
    expect.stringContaining('Ого, искрит'),
  ]);
});

test('a shop confirms what was ordered', async () => {
  const order =
    'ЗАКАЗ В МАСТЕРСКУЮ MESHWRIGHT\n\n2 x Кружка: 18 у. е.\n1 x Кубик: 4 у. е.\n\nИтого: 22 у. е.\nКому: Вера';
  const answers = (await start()).answersTo('shop@meshwright.firm', { from: '', ...letter(order) });
  expect(answers.map(({ letter: { body } }) => body)).toEqual([
    expect.stringMatching(/ {2}2 x Кружка\n {2}1 x Кубик\n\nИтого: 22 у\. е\.\nКому: Вера/),
    expect.stringContaining('  1 x Кубик'),
  ]);
});

test('a site can write to whoever has left his address there', async () => {
  const app = await start();
  const fromSite = { from: 'Ксюша <ksyusha@neonbrass.rec>', subject: 'Открытка', body: 'Дошла!' };
  expect([app.writeTo('vera@mail98.nom', fromSite), app.writeTo(' Alexey_98@mail98.nom', fromSite)]).toEqual([
    false,
    true,
  ]);
  hours(1);
  expect(app.mailsIn('inbox')[0]).toMatchObject({ ...fromSite, fresh: true });
});

test('two windows share one mailbox: what one sends and reads, the other does not write away', async () => {
  const [first, second] = [await start(), await start()];
  const tell = () =>
    window.dispatchEvent(new StorageEvent('storage', { key: storageKey, newValue: localStorage.getItem(storageKey) }));
  const [unread] = first.mailsIn('inbox');
  await second.send(letter('Привет!'));
  tell();
  first.lookAt(unread!);
  tell();
  const sent = (app: AppPostvane) => app.mailsIn('sent').filter(({ body }) => body === 'Привет!').length;
  expect([sent(first), sent(second), sent(await start())]).toEqual([1, 1, 1]);
  expect(second.state.mails.find(({ id }) => id === unread!.id)?.read).toBe(true);
  expect(first.mailsIn('inbox')).toContain(unread);
  vi.advanceTimersByTime(200_000);
  tell();
  expect(first.state.mails.filter(({ fresh }) => fresh)).toHaveLength(1);
});

test('two windows that write in the same moment lose neither letter', async () => {
  const [first, second] = [await start(), await start()];
  await Promise.all([first.send(letter('Раз')), second.send(letter('Два'))]);
  first.saveDraft(letter('Три'));
  const { mails, pending } = (await start()).state;
  const written = mails.filter(({ body }) => /^(Раз|Два|Три)$/.test(body));
  expect([written.length, new Set(written.map(({ id }) => id)).size, pending.length]).toEqual([3, 3, 2]);
});

test('when the browser has kept the mailbox of the other window only, what is missing in it comes back', async () => {
  const [first, second] = [await start(), await start()];
  const before = localStorage.getItem(storageKey)!;
  await first.send(letter('Раз'));
  localStorage.setItem(storageKey, before); // What the second window still sees.
  await second.send(letter('Два', 'sokolov@mail98.nom'));
  const tell = () =>
    window.dispatchEvent(new StorageEvent('storage', { key: storageKey, newValue: localStorage.getItem(storageKey) }));
  tell();
  tell();
  const { mails, pending } = (await start()).state;
  expect([mails.filter(({ body }) => /^(Раз|Два)$/.test(body)).length, pending.length]).toEqual([2, 2]);
});

test('a draft takes the place of no letter that has come under its number', async () => {
  const app = await start();
  const [mail] = app.mailsIn('inbox');
  app.saveDraft({ ...letter('Черновик'), id: mail!.id });
  expect(app.mailsIn('inbox')).toContain(mail);
});

test('an answer comes although the clock was set back', async () => {
  await (await start()).send(letter('Привет!'));
  vi.clearAllTimers(); // The machine is switched off.
  vi.setSystemTime(new Date(1998, 1, 10, 12));
  const app = await start();
  vi.advanceTimersByTime(10_000);
  expect(app.state.mails.filter(({ fresh }) => fresh)).toHaveLength(1);
});

test('on a holiday people write, also when it begins at night', async () => {
  vi.setSystemTime(new Date(1999, 11, 31, 23));
  const app = await start();
  const subjects = () => app.state.mails.filter(({ fresh }) => fresh).map(({ subject }) => subject);
  await vi.advanceTimersByTimeAsync(3_500_000);
  expect(subjects()).toEqual(['План на сегодня']);
  await vi.advanceTimersByTimeAsync(3_500_000);
  expect(subjects()).toEqual(['План на сегодня', 'С НОВЫМ!!']);
});

test('on a full disk a letter is neither kept nor sent, and its window stays', async () => {
  vi.useRealTimers();
  const app = await start();
  const before = app.state.mails;
  const opened = await app.compose(letter('Дорогой дневник'));
  opened.body.querySelector('textarea')!.value = 'Дорогой друг';
  const disk = vi.spyOn(Storage.prototype, 'setItem').mockImplementation(() => {
    throw new DOMException('full', 'QuotaExceededError');
  });
  const press = (text: string) =>
    [...document.querySelectorAll('button')].find(({ textContent }) => textContent === text)?.click();
  const isTold = () =>
    expect.poll(() => document.querySelector('.message')?.textContent).toContain(t('postvane.noRoom'));
  expect(await app.send(letter('Дорогой друг'))).toBe(false);
  winManager.closeWindow(opened.id);
  press(t('btn.yes'));
  await isTold();
  press(t('btn.ok'));
  const mayShutDown = opened.askBeforeShutdown?.();
  press(t('btn.yes'));
  expect(await mayShutDown).toBe(false);
  expect([app.state.mails, winManager.hasWindow(opened.id)]).toEqual([before, true]);
  disk.mockRestore();
  press(t('btn.ok'));
  winManager.closeWindow(opened.id);
  press(t('btn.yes'));
  await expect.poll(() => app.mailsIn('drafts').at(0)?.body).toBe('Дорогой друг');
  expect(winManager.hasWindow(opened.id)).toBe(false);
});

test('a purchase is confirmed by a receipt', async () => {
  const app = await start();
  gameManager.catalog.test = { id: 'test', title: 'Игра', gantry: true, price: 0 };
  gameManager.state.purchased.push('test');
  gameManager.saveState();
  gameManager.saveState();
  hours(1);
  expect(app.state.mails.filter(({ body }) => /Товар \.+ Игра\n.*бесплатно/.test(body))).toHaveLength(1);
});

test('replying to all leaves out the user and the first recipient', async () => {
  const app = await start();
  const to = 'alexey_98@mail98.nom; owlya@mail98.nom; Мишка; mishka@mail98.nom';
  const mail = { ...app.state.mails[0]!, from: mishka, to };
  app.state.mails[0] = mail;
  app.selected = mail.id;
  const compose = await app.reply(true);
  expect(compose?.body.querySelector('input')?.value).toBe(`${mishka}; owlya@mail98.nom`);
});

test('letters of one’s own stand under whom they go to', async () => {
  const app = await start();
  const { body } = await app.open();
  const headings = () => [...body.querySelectorAll('.list-title-text')].map(({ textContent }) => textContent);
  expect(headings()).toEqual(['От', 'Тема', 'Получено']);
  app.folder = 'sent';
  app.view?.redraw();
  expect(headings()).toEqual(['Кому', 'Тема', 'Дата']);
});

test('addresses with a subject and a text', () => {
  expect(readMailto('MAILTO:a%40b.nom?Subject=%D0%94%D0%B0+%3F&body=100%+sure')).toEqual({
    to: 'a@b.nom',
    subject: 'Да ?',
    body: '100%+sure',
  });
  expect(recipientsOf('Иванов, Пётр <a@b.nom>; c@d.nom, e@f.nom')).toEqual([
    'Иванов, Пётр <a@b.nom>',
    'c@d.nom',
    'e@f.nom',
  ]);
});

test('nothing in a letter becomes markup but its links', () => {
  expect(withLinks('x'.repeat(1_000_000))).toHaveLength(1_000_000); // Not after an hour of looking for an address.
  const markup = withLinks('<img src=x> www.a.rec/<b>, a"b@c.nom');
  const page = new DOMParser().parseFromString(markup, 'text/html').body;
  expect(page.textContent).toBe('<img src=x> www.a.rec/<b>, a"b@c.nom');
  expect([...page.querySelectorAll('*')].map((link) => link.textContent)).toEqual(['www.a.rec/', 'b@c.nom']);
});

test('every subject of a person is remembered under a key of its own', () => {
  for (const { name, topics } of mailData.people) {
    const keys = topics.map(topicKey);
    expect(
      keys.filter((key, index) => keys.indexOf(key) !== index),
      name,
    ).toEqual([]);
  }
});

test('firms write in the language in use, and dates follow its standards', async () => {
  const app = await start();
  const seen = () => {
    const mail = app.state.mails.find(({ from }) => from.startsWith('Quorvex'))!;
    return [mail.subject, dateText(new Date(mail.ts))];
  };
  const inRussian = seen();
  i18n.setLanguage('en');
  const inEnglish = seen();
  i18n.setLanguage('ru');
  expect([inRussian, inEnglish]).toEqual([
    ['Orvane 98 и 2000 год: официальное заявление', '29.12.1998 18:00'],
    ['Orvane 98 and the year 2000: official statement', '12/29/1998 6:00 PM'],
  ]);
});
