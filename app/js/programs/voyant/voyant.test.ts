import { beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { onSubmit } from '#kits/sites/press.ts';
import { siteAddress } from '#shell/sites/hosts.ts';
import { registerSite } from '#shell/sites/registry.ts';
import { t } from '#shell/texts.ts';
import '#shell/texts-common.ts';
import { type WindowRecord, winManager } from '#shell/windows.ts';
import { AppVoyant } from './browser.ts';
import { typedAddress } from './typed-address.ts';

const browser = new AppVoyant();
let shownIn: WindowRecord;
const page = siteAddress('joypit');
const frame = () => shownIn.element.querySelector<HTMLElement>('.voyant-content-frame')!;
/**
 * Replaced when the slow site is asked to load; calling it then lets that load finish.
 */
let arrive: () => void = () => {};

beforeAll(() => {
  window.appVoyant = browser;
  // The tall paragraph gives the page room to scroll, and the `<i>` lets a click land on a child
  // of the link instead of the link itself.
  const site = {
    renderSite: (address: string) =>
      address.endsWith('/form')
        ? '<form><textarea name="text"></textarea><button>Send</button></form>'
        : `<p style="height:3000px">at ${address}</p><a data-url="${page}/b"><i>b</i></a>`,
    attachEvents: (_: WindowRecord, container: HTMLElement) =>
      onSubmit(container, 'form', () => browser.navigate(shownIn, `${page}/thanks`)),
  };
  registerSite({ key: 'joypit', title: 'Joypit', about: '', topic: 'games', load: async () => site });
  const late = { renderSite: () => 'late' };
  const load = () => new Promise<typeof late>((resolve) => (arrive = () => resolve(late)));
  registerSite({ key: 'zevvo', title: 'Zevvo', about: '', topic: 'games', load });
});

beforeEach(async () => {
  window.isOnline = true;
  browser.history = [];
  // The index that goes with an empty history; opening the page below makes it 0.
  browser.historyIndex = -1;
  winManager.closeWindow('app_voyant');
  shownIn = await browser.open(page);
  // The site is loaded asynchronously, so its text may come after the window.
  await vi.waitFor(() => expect(frame().textContent).toContain(`at ${page}`));
});

test('addresses get a scheme, and the same one twice is two entries', () => {
  // Four calls give five entries, since opening the window has already made the first.
  for (const address of ['joypit.rec', 'https://joypit.rec', page, page]) browser.navigate(shownIn, address);
  expect(browser.history).toEqual([page, 'http://joypit.rec', 'https://joypit.rec', page, page]);
});

/**
 * The cases cover each way out of `typedAddress`: a name without a dot is tried with the known
 * endings, while the comma and the blank in "a.b, c" keep it from passing as an address.
 */
const search = siteAddress('lookwell', '/search?q=');
test.each([
  ['joypit.rec/thread?id=1', 'http://joypit.rec/thread?id=1'],
  ['HTTP://Joypit.rec', 'http://Joypit.rec'],
  ['ftp://joypit.rec/', 'http://joypit.rec/'],
  ['Joypit', `${page}/`],
  ['погода в Тамбове', `${search}${encodeURIComponent('погода в Тамбове')}`],
  ['a.b, c', `${search}a.b%2C%20c`],
])('"%s" in the address bar leads to %s', (text, address) => expect(typedAddress(text)).toBe(address));

test('an address that does not exist names the one that may have been meant', () => {
  browser.navigate(shownIn, 'www.joipit.com');
  expect(frame().querySelector('li a')?.textContent).toBe(`${page}/`);
});

test('links lead on; after going back, the next page drops what came after', () => {
  frame().querySelector('i')!.click();
  expect(browser.currentUrl).toBe(`${page}/b`);
  browser.travel(shownIn, -1);
  expect(frame().textContent).toContain(`at ${page}`);
  // Going back has left the index at 0, so the entry for /b gives way to /c instead of staying
  // behind it.
  browser.navigate(shownIn, `${page}/c`);
  expect(browser.history).toEqual([page, `${page}/c`]);
});

test('the keyboard stays on the page, and on the same link when that shows itself again', () => {
  frame().querySelector('a')!.focus();
  browser.renderPage(shownIn, page);
  // The link is looked up again, because rendering may have put a new element in place of the
  // focused one.
  expect(document.activeElement).toBe(frame().querySelector('a'));
  frame().querySelector('a')!.click();
  // Another page has come, so the focus moves to the frame itself.
  expect(document.activeElement).toBe(frame());
});

test('a page that is left keeps its scroll offset for the way back', () => {
  frame().scrollTop = 500;
  browser.navigate(shownIn, `${page}/b`);
  expect(frame().scrollTop).toBe(0);
  browser.travel(shownIn, -1);
  expect(frame().scrollTop).toBe(500);
});

test('what is written on a page survives a slip of the finger, until it is sent', async () => {
  const write = (text: string) => {
    frame().querySelector('textarea')!.value = text;
  };
  const written = () => frame().querySelector('textarea')?.value;
  const form = `${page}/form`;
  browser.navigate(shownIn, form);
  write('Dear editors');
  // Sent to the frame and not to the textarea, where Backspace would be left to the field. This is
  // the slip: it leads back in the history.
  frame().dispatchEvent(new KeyboardEvent('keydown', { key: 'Backspace', bubbles: true, cancelable: true }));
  expect(browser.currentUrl).toBe(page);
  browser.travel(shownIn, 1);
  expect(written()).toBe('Dear editors');
  window.isOnline = false;
  browser.reload(shownIn); // The line is dead, and comes back.
  // The offline page has taken the place of the form, so there is no textarea at all.
  expect(written()).toBeUndefined();
  window.isOnline = true;
  window.dispatchEvent(new CustomEvent('connectivity-changed', { detail: { isOnline: true } }));
  expect(written()).toBe('Dear editors');

  // With a text still unsent, closing asks first, and the answer "no" must leave the window open.
  winManager.closeWindow('app_voyant');
  const answer = (label: string) =>
    [...document.querySelectorAll<HTMLElement>('.win-window.is-dialog button')]
      .find((button) => button.textContent === label)!
      .click();
  answer(t('btn.no'));
  expect(winManager.hasWindow('app_voyant')).toBe(true);

  // Sending ends the protection: the form is empty on return, though the same text was in it
  // before.
  frame().querySelector<HTMLElement>('form button')!.click();
  expect(browser.currentUrl).toBe(`${page}/thanks`);
  browser.travel(shownIn, -1);
  expect(written()).toBe('');
});

test('a site that arrives late does not cover the page opened since', async () => {
  browser.navigate(shownIn, siteAddress('zevvo'));
  browser.navigate(shownIn, `${page}/b`);
  arrive();
  // Gives the late site time to show itself if it were going to; checking at once would prove
  // nothing.
  await Promise.resolve();
  await new Promise((resolve) => setTimeout(resolve, 5));
  expect(frame().textContent).toContain(`${page}/b`);
});

test('offline, a page waits for the connection; elsewhere nothing appears after the window has closed', () => {
  window.isOnline = false;
  browser.navigate(shownIn, page);
  expect(frame().querySelector('.voyant-btn-offline-connect')).not.toBeNull();
  window.isOnline = true;
  window.dispatchEvent(new CustomEvent('connectivity-changed', { detail: { isOnline: true } }));
  expect(frame().textContent).toContain(`at ${page}`);
  winManager.closeWindow('app_voyant');
  // The record of the closed window is still in hand, as it would be for a page that arrives too
  // late.
  expect(() => browser.renderPage(shownIn, `${page}/b`)).not.toThrow();
});

test('the status bar is done 450 ms after the last page', () => {
  // Switched on only here, after the setup has waited with real time.
  vi.useFakeTimers();
  const busy = () => shownIn.element.querySelector('.voyant-throbber')!.classList.contains('busy');
  browser.navigate(shownIn, page);
  vi.advanceTimersByTime(300);
  browser.navigate(shownIn, page);
  vi.advanceTimersByTime(300);
  // 600 ms after the first page but only 300 after the second: a timer left over from the first
  // would have ended at 450.
  expect(busy()).toBe(true);
  vi.advanceTimersByTime(200);
  // Now 500 ms have passed since the second page.
  expect(busy()).toBe(false);
  vi.useRealTimers();
});

test('the selection on the page is remembered', async () => {
  document.getSelection()!.selectAllChildren(frame().querySelector('i')!);
  // The browser learns of a selection through an event that does not come at once.
  await vi.waitFor(() => expect(browser.lastSelectedText).toBe('b'));
  document.getSelection()!.removeAllRanges();
});
