import { beforeEach, expect, test, vi } from 'vitest';
import type { MeshwrightStudio } from '#shell/neighbours/meshwright.ts';
import { beginPage } from '#shell/sites/showing.ts';
import type { WindowRecord } from '#shell/windows.ts';
import { section } from './route.ts';
import { MeshwrightSite } from './site.ts';

let site: MeshwrightSite;
// Storage is emptied before the site is made, so entries and counters from one test can't reach
// the next.
beforeEach(() => {
  localStorage.clear();
  site = new MeshwrightSite();
});

/**
 * Address, expected section, expected parameters. The rows cover a missing scheme, capitals, a
 * closing slash, both aliases and a path that is too deep. In the last one a broken percent code
 * stays as typed, and a parameter without a value becomes an empty text.
 */
const addresses: [string, string, Record<string, string>][] = [
  ['http://www.meshwright.firm', 'home', {}],
  ['MESHWRIGHT.firm/News/?id=3', 'news', { id: '3' }],
  ['meshwright.firm/docs', 'tutorials', {}],
  ['meshwright.firm/discussion?thread=104', 'community', { thread: '104' }],
  ['meshwright.firm/gallery/x', 'home', {}],
  ['meshwright.firm/faq?a=%zz&b', 'faq', { a: '%zz', b: '' }],
];
for (const [address, sec, params] of addresses)
  test(`${address} leads to ${sec}`, () => expect(section(address)).toEqual({ sec, params }));

test('an unknown number shows the first news item and the first picture', () => {
  expect(site.page('news', { id: '999' })).toContain('Версия 2.04 отвязана от причала');
  expect(site.page('gallery', { id: '999' })).toContain('Gallery: Чай остывает');
});

// One entry with markup and then 60 more make 61, so the oldest has to go, and its escaped tag
// disappears from the page with it.
test('guests are texts, signed, the newest first, and no more than 60', () => {
  site.saveGuestbookEntry(' Кот ', '', '<img src=x>');
  expect(site.guestbookEntries()[0]).toMatchObject({ name: 'Кот', from: 'Internet', text: '<img src=x>' });
  expect(site.guestbookPage()).toContain('&lt;img src=x&gt;');
  for (let at = 0; at < 60; at++) site.saveGuestbookEntry('Гость', '', `${at}`);
  const stored = JSON.parse(localStorage.getItem('orvane_meshwright_guestbook_v1')!);
  // Accepts the stored entries either as a bare array or under list.
  expect([stored.list?.length ?? stored.length, site.guestbookPage().includes('&lt;img')]).toEqual([60, false]);
});

test('whoever writes into the book is answered there', () => {
  site.saveGuestbookEntry('Вера', 'Тула', 'Почему тень зелёная?');
  expect(site.guestbookPage()).toContain('<b>Хидде:</b> Проверьте угол.');
});

test('an order becomes a letter to the shop', () => {
  const letters: string[] = [];
  window.appPostvane = {
    composeTo(address) {
      letters.push(address);
      return {} as WindowRecord;
    },
  };
  const container = document.createElement('div');
  document.body.append(container);
  beginPage(container, site);
  container.innerHTML = site.renderSite('meshwright.firm/shop');
  site.attachEvents({} as WindowRecord, container);
  // Setting a value by script fires no input event; the letter is still right because the order is
  // counted again on submit.
  const type = (name: string, value: string) => {
    container.querySelector<HTMLInputElement>(`[name=${name}]`)!.value = value;
  };
  type('mug', '2');
  type('buyer', 'Вера & Ко');
  type('address', 'Тула');
  // Unlike submit(), this validates the form and fires the submit event that the shop listens for.
  container.querySelector<HTMLFormElement>('.mw3d-shop')!.requestSubmit();
  // Parsing the mailto address undoes the encoding, so the ampersand in the buyer's name must come
  // back whole. Two mugs at 9 make the 18 in the letter.
  const { pathname, searchParams } = new URL(letters[0]!);
  expect(pathname).toBe('shop@meshwright.firm');
  for (const line of ['2 x Кружка с видимыми гранями: 18 у. е.', 'Итого: 18 у. е.', 'Кому: Вера & Ко', 'Куда: Тула'])
    expect(searchParams.get('body')!.split('\n')).toContain(line);
  container.remove();
});

// A stored 5 is replaced by the starting number 128735, and the next call counts on from there.
test('a counter that is too small begins anew', () => {
  localStorage.setItem('orvane_meshwright_hits_v1', '5');
  expect(site.initHitCounter().count).toBe(128_735);
  expect(site.initHitCounter().count).toBe(128_736);
});

// With fake timers, 60 ms and then 30 ms are enough for two pictures. Once the container is
// emptied, another full second must not bring a third request.
test('pictures are rendered one after another, as long as somebody looks', async () => {
  vi.useFakeTimers();
  const asked: string[] = [];
  const studio: MeshwrightStudio = {
    picture: async (scene) => {
      asked.push(scene);
      return 'data:image/gif;base64,R0lGODlhAQABAAAAACw=';
    },
    file: () => null,
    splash: async () => null,
  };
  window.appMeshwright204 = { open() {}, studio: async () => studio };
  const container = document.createElement('div');
  document.body.append(container);
  beginPage(container, site);
  container.innerHTML = site.renderSite('meshwright.firm/gallery');
  site.attachEvents({} as WindowRecord, container);
  await vi.advanceTimersByTimeAsync(60);
  await vi.advanceTimersByTimeAsync(30);
  expect([asked.length, container.querySelectorAll('img.mw3d-render').length]).toEqual([2, 2]);
  container.replaceChildren();
  await vi.advanceTimersByTimeAsync(1000);
  expect(asked).toHaveLength(2);
  vi.useRealTimers();
  container.remove();
});
