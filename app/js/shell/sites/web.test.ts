/*
 * Opens one browser window on the desktop and drives the sites in it, as a visitor would, by
 * addresses, clicks and keys. The window is shared, so a test begins with the page that the one
 * before it left, and `visit` brings its own. The sweeps over all sites call `renderSite` directly
 * instead. Widths are measured, so the tests need an engine that really lays out pages.
 */
import { beforeAll, describe, expect, test, vi } from 'vitest';
import '../../../css/base.css';
import { loadPrograms } from '../load-programs.ts';
import type { WindowRecord } from '../windows.ts';
import { readAddress } from './address.ts';
import { keyOfHost, type PageKey, siteAddress } from './hosts.ts';
import { allSites, loadedSite, loadSite } from './registry.ts';
import { ringMembers } from './web-ring.ts';

let shownIn: WindowRecord;
/**
 * A function, since the window is there only after `beforeAll`.
 */
const frame = () => shownIn.element.querySelector<HTMLElement>('.voyant-content-frame')!;
const voyant = () => window.appVoyant!;

async function visit(key: PageKey, path = '/') {
  // The code of the site is awaited first, so that the tests can read the frame right after
  // navigating.
  await loadSite(key);
  voyant().navigate(shownIn, siteAddress(key, path));
}

beforeAll(async () => {
  await loadPrograms();
  // This has to come before the first visit, because a site stays loaded once `loadSite` has
  // fetched it.
  expect(allSites().filter(({ key }) => loadedSite(key))).toEqual([]); // No site's own code comes with the desktop.
  shownIn = (await voyant().open()) as WindowRecord;
});

test('the web ring can be walked round', async () => {
  await visit(ringMembers[0]!.key);
  const seen = [];
  for (const member of ringMembers) {
    // The click of the round before has led to this member, whose code may not have been there
    // yet; so it is loaded and the page is rendered once more.
    await loadSite(member.key);
    voyant().renderPage(shownIn, voyant().currentUrl);
    seen.push(voyant().identifyPageKey(voyant().currentUrl));
    // The last link of the bar is the one to the next member, after those for back and random. The
    // eighth click leads from `pingle` to `lookwell` again, which the last check expects.
    [...frame().querySelectorAll<HTMLElement>('.web-ring a')].at(-1)!.click();
  }
  expect(seen).toEqual(ringMembers.map(({ key }) => key));
  expect(voyant().identifyPageKey(voyant().currentUrl)).toBe(seen[0]);
});

test('the search engine finds what stands only in the texts of a site', async () => {
  await visit('lookwell', `/search?q=${encodeURIComponent('гуппи')}`);
  const found = [...frame().querySelectorAll<HTMLElement>('.lookwell-results a')].map(({ dataset }) => dataset.url);
  expect(found).toContain(siteAddress('critterfold', '/aquarium'));
});

test('the search engine reads what stands in the newspaper and among the jokes', async () => {
  for (const key of ['eveningmodem', 'quipstack'] as const)
    expect((await loadSite(key))?.pagesToSearch?.()[0]?.text).toBeTruthy();
});

/**
 * One text for several places: a tag with a handler, quotes that would end an attribute, double
 * brackets with a quote inside, and 200 letters without a break that would stretch a page which
 * does not wrap them. A handler that ran would leave `wasHurt` on the window.
 */
const hostile = `<img src=x onerror="window.wasHurt=true">'">[[portal:" onclick=window.wasHurt=true|x]]${'Ы'.repeat(200)}`;

describe('markup written into a form is shown as text', () => {
  // A page with two ways to send has a row for each, like the preview and the saving of
  // `knowlary`.
  const forms: [PageKey, path: string, button: string][] = [
    ['guestbook', '/', '.btn-guestbook-sign'],
    ['quipstack', '/', '.btn-quipstack-publish'],
    ['echomoss', '/', '.btn-echomoss-send'],
    ['lanternroom', '/', '.lanternroom-send'],
    ['lanternroom', '/zhurfix', '.lanternroom-zhurfix-send'],
    ['lanternroom', '/world', '.lanternroom-appeal-send'],
    ['chat', '/', '.btn-chat98-say'],
    ['knowlary', '/wiki/tea?tab=edit', '.knowlary-edit-preview'],
    ['knowlary', '/wiki/tea?tab=edit', '.knowlary-edit-save'],
    ['knowlary', '/wiki/tea?tab=talk', '.knowlary-talk-send'],
    ['lookwell', '/', '.btn-lookwell-search'],
    ['pingle', '/', '[data-pingle=search]'],
    ['grimtavern', '/guestbook', '[data-guestbook] button'],
    ['neonbrass', '/article?id=late', '[data-comment-on] button'],
    ['thumpdrome', '/guestbook', '[data-guestbook] button'],
    ['tunepost', '/forum', '[data-tp-post]'],
    ['inkreel', '/ads', '.ikr-new-ad button'],
    ['pixelpaw', '/guestbook', '.pxp-sign button'],
    ['pinnet', '/guestbook', '.pinnetfans-form button'],
    ['gavelry', '/', '.gavelry-search button'],
    ['veilcase', '/reports', '.veilcase-report button'],
    ['decorama', '/guestbook', '.decorama-book button'],
    ['vordex', '/guestbook', '.vordex-book button'],
    ['glitchpress', '/mail', '.glitchpress-mail button'],
    ['toonbarn', '/guestbook', '.toonbarn-book button'],
    ['ostler', '/article?id=shelf', '[data-ostler=comment] button'],
    ['ostler', '/letters', '[data-ostler=letter] button'],
    ['galeforge', '/skirmnet', '[data-gale=say] button'],
    ['burrowtown', '/harbour/mayak', '.burrowtown-guests button'],
    ['burrowtown', '/homestead', '.burrowtown-builder > button'],
    ['joypit', '/thread?id=13', '.forum98-form > button'],
    ['joypit', '/post', '.forum98-form > button'],
    ['flickcellar', '/thread/31', '.fc-form > button'],
    ['flickcellar', '/newthread', '.fc-form > button'],
    ['thornquill', '/guestbook', '.thornquill-book button'],
    ['thornquill', '/search', '.thornquill-search button'],
    ['marshlight', '/radio', '.marshlight-radio button'],
    ['hintcrypt', '/', '.hintcrypt-nav button'],
    ['reelvault', '/book', '.reelvault-book button'],
    ['romstead', '/requests', '.emu-request button'],
    ['critterfold', '/guests', '.critterfold-guest button'],
    ['sentrel', '/strainlog', '.velderin-find button'],
    ['sentrel', '/thread?id=mute', '.velderin-reply button'],
    ['solderhall', '/thread?id=cable', '.solderhall-reply button'],
    ['pointhaven', '/', '.pointhaven-search button'],
    ['pointhaven', '/letters', '.pointhaven-letter button'],
    ['vestrand', '/telegraph', '.vestrand-telegram button'],
    ['vestrand', '/editorial', '.vestrand-proof button'],
    ['quirebook', '/ads', '.quirebook-ad button'],
  ];
  test.each(forms)('%s%s', async (key, path, button) => {
    await visit(key, path);
    // A page may be wider than its frame from the start. With a frame of 600 and a page of 700,
    // anything up to 700 passes; only further growth fails.
    const wasWide = frame().scrollWidth;
    for (const field of frame().querySelectorAll<HTMLInputElement>('input:not([type=checkbox]), textarea'))
      field.value = hostile;
    frame().querySelector<HTMLElement>(button)!.click();
    // Waits, as an answer may come later than the click. The tag can be read in `innerText` only
    // if it was shown as text, so the checks below never pass merely because nothing was shown.
    await vi.waitFor(() => expect(frame().innerText).toContain('<img src=x'));
    // Counts images of any kind, so a page in this list can't show an `img` of its own after
    // sending.
    expect(frame().querySelectorAll('img, [onclick], [onerror]')).toHaveLength(0);
    expect(window).not.toHaveProperty('wasHurt');
    expect(frame().scrollWidth).toBeLessThanOrEqual(Math.max(frame().clientWidth, wasWide));
  });
});

test.each<[PageKey, path: string, button: string]>([
  ['critterfold', '/guests', '[data-vote=dog]'],
  ['marshlight', '/radio', '[data-channel]'],
])('on %s%s a press of %s leaves what is being written', async (key, path, button) => {
  await visit(key, path);
  const text = () => frame().querySelector<HTMLInputElement>('main form [name=text]')!;
  const before = text();
  before.value = 'У нас живёт';
  frame().querySelector<HTMLElement>(button)!.click();
  // Another element proves that the page was built anew; in the old field the text would have
  // stayed by itself.
  expect(text()).not.toBe(before);
  expect(text().value).toBe('У нас живёт');
});

test('a place on a map is pressed by a key, and keeps the focus though it looks another way', async () => {
  await visit('thornquill', '/ardmarch');
  frame().querySelector<HTMLElement>('[data-place=sol]')!.focus();
  // Sent to whatever has the focus, and bubbling, so that a listener further up hears it too.
  document.activeElement!.dispatchEvent(new KeyboardEvent('keydown', { key: 'Enter', bubbles: true }));
  // The focus must be on the place now marked as the current one, and that must still be `sol`.
  expect(frame().querySelector('.thornquill-here')).toBe(document.activeElement);
  expect((document.activeElement as HTMLElement).dataset.place).toBe('sol');
});

test('an address that nobody has given out breaks no site', async () => {
  // `constructor` and `__proto__` are found on every ordinary object, so a careless lookup by path
  // or id would answer with something inherited. The last path holds codes that make
  // `decodeURIComponent` throw; `decodePart` leaves them as written.
  const paths = ['/constructor', '/__proto__?id=constructor', '/%?id=%&q=%E0%A4%A'];
  // Failures are gathered, so that one run names every site and path concerned instead of stopping
  // at the first.
  const problems: string[] = [];
  for (const { key } of allSites()) {
    const site = await loadSite(key);
    for (const path of paths) {
      try {
        site?.getPageTitle?.(siteAddress(key, path));
        site?.renderSite(siteAddress(key, path), window.appVoyant);
      } catch (error) {
        problems.push(`${key}${path}: ${error}`);
      }
    }
  }
  expect(problems).toEqual([]);
});

test('pages that people work with fit a screen of 640 by 480', async () => {
  const pages =
    'voyant softstore eveningmodem quorvex guestbook quipstack chat knowlary lanternroom pinnet gavelry decorama vordex ' +
    'toonbarn ostler galeforge brightwork veilcase playmoor pingle bookloft lookwell tunebarrel burrowtown joypit ' +
    'flickcellar glitchpress romstead thornquill marshlight hintcrypt';
  // The narrow width goes on the window's element, and the frame inside is then compared with its
  // own content.
  shownIn.element.style.width = '640px';
  const wide: string[] = [];
  for (const key of pages.split(' ') as PageKey[]) {
    await visit(key);
    if (frame().scrollWidth > frame().clientWidth) wide.push(`${key}: ${frame().scrollWidth}`);
  }
  // Reset before the check, since a failing `expect` throws and would leave the shared window
  // narrow for later tests.
  shownIn.element.style.width = '';
  expect(wide).toEqual([]);
});

/** Walks from the front page of a site along all links that stay on it. */
async function walk(key: PageKey): Promise<{ broken: string[]; hosts: Set<string> }> {
  const site = await loadSite(key);
  const open = [siteAddress(key, '/')];
  // Holds addresses from the moment they are queued, not when they are read, so none is queued
  // twice.
  const seen = new Set(open);
  const broken: string[] = [];
  const hosts = new Set<string>();
  const page = document.createElement('div');
  // First in, first out: pages near the front page are read first. The walk ends when the queue is
  // empty or 150 addresses are known. The limit is looked at between pages, so one page may take
  // the count from 140 to 160, and what is still queued then stays unread.
  for (let address = open.shift(); address && seen.size < 150; address = open.shift()) {
    page.innerHTML = site?.renderSite(address, window.appVoyant) ?? '';
    const isMissing = page.querySelector('.web-not-found') || /404/.test(site?.getPageTitle?.(address) ?? '');
    // A page counts as broken if it says so itself, by its markup or its title, or if it has fewer
    // than 80 characters of text.
    if (isMissing || (page.textContent ?? '').trim().length < 80) broken.push(address);
    for (const { dataset } of page.querySelectorAll<HTMLElement>('[data-url]')) {
      const target = dataset.url ?? '';
      const { host } = readAddress(target);
      // Compares keys, not hosts, so a link to `velderin.firm` stays within `sentrel`. A target
      // without a host gives an empty one, which belongs to nobody and is reported by the test
      // below.
      if (keyOfHost(host) !== key) hosts.add(host);
      else if (!seen.has(target)) {
        seen.add(target);
        open.push(target);
      }
    }
  }
  return { broken, hosts };
}

test('every link of every site leads to a page', async () => {
  const problems: string[] = [];
  for (const { key } of allSites()) {
    const { broken, hosts } = await walk(key);
    // Links to other sites are judged by their host alone; the pages of those sites are read on
    // their own walk.
    problems.push(
      ...broken,
      ...[...hosts].filter((host) => !keyOfHost(host)).map((host) => `${key}: nobody is ${host}`),
    );
  }
  expect(problems).toEqual([]);
});
