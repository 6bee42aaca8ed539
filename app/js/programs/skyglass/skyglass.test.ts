/*
 * Checks the browser from typed addresses down to keys pressed inside a page. Tables of inputs
 * cover the functions that only turn one text into another, with one test made for each row. The
 * later tests share a fresh AppSkyglass, which has a bare div for its root and no window, and look
 * at its history, the stored visits and the calls it makes to other programs.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { paths } from '#shell/files.ts';
import { registerSite } from '#shell/sites/registry.ts';
import { gatewayUrl, normalize, targetOfLink } from './addresses.ts';
import { AppSkyglass } from './browser.ts';
import { Commands } from './commands.ts';
import { servePage } from './page-in-frame.ts';
import { restoreState, stateOf } from './page-state.ts';
import { pictureName } from './pictures.ts';
import { bookmarks, historyKey, visits } from './places.ts';

/**
 * Passed to normalize as the home page and the search prefix, so the expected values below do not
 * hang on any settings.
 */
const home = 'http://home.example/';
const search = 'http://search.example/?q=';

const typed: [input: string, url: string][] = [
  ['  ', home],
  ['About:HOME', 'about:home'],
  ['HTTPS://Some.Example/A', 'HTTPS://Some.Example/A'],
  ['mailto:a@b.example', 'mailto:a@b.example'],
  ['some.example', 'http://some.example'],
  ['some.example:81/a b', 'http://some.example:81/a b'],
  ['some.example, please', `${search}some.example%2C%20please`],
  ['localhost:80/x', 'http://localhost:80/x'],
  ['weather', `${search}weather`],
  ['two words', `${search}two%20words`],
  ['почта.рф', 'http://почта.рф'],
  ['C:\\My Documents\\diary.txt', 'file:///C:\\My Documents\\diary.txt'],
  ['"a:/x y.txt"', 'file:///a:\\x y.txt'],
  ['my diary.txt', 'file:///my diary.txt'],
  ['My Documents\\diary.txt', 'file:///My Documents\\diary.txt'],
  ['file:///C|/My%20Documents/100%.txt', 'file:///C:\\My%20Documents\\100%.txt'],
  ['file:///etc/%D0%B0', 'file:///C:\\etc\\а'],
];
for (const [input, url] of typed) {
  test(`"${input}" leads to ${url}`, () => expect(normalize(input, home, search)).toBe(url));
}

test('the address of the gateway carries only what is not usual', () => {
  const usual = { javascript: true, decorate: true, websafe: true };
  // This address has a mode parameter of its own. It must come out encoded inside url, or it would
  // be mistaken for the gateway's mode, which is added in the next case.
  const url = 'http://a.example/?b=1&mode=c';
  const start = '/skyglass/page?url=http%3A%2F%2Fa.example%2F%3Fb%3D1%26mode%3Dc';
  expect(gatewayUrl(url, usual)).toBe(start);
  expect(gatewayUrl(url, { ...usual, javascript: false }, true)).toBe(`${start}&mode=static&reload=1`);
  expect(gatewayUrl(url, { ...usual, decorate: false, websafe: false })).toBe(`${start}&deco=0&colors=full`);
});

/**
 * A gateway link is unpacked to the address it carries, or to an empty text if it carries none. A
 * bare fragment is joined to the page's address and takes the place of the old fragment.
 */
const links: [href: string, target: string][] = [
  ['/skyglass/page?url=http%3A%2F%2Fa.example%2F%3Fb%26c', 'http://a.example/?b&c'],
  ['/skyglass/page?other=1', ''],
  ['#new', 'http://page.example/x?y#new'],
  ['mailto:a@b.example', 'mailto:a@b.example'],
];
for (const [href, target] of links) {
  test(`a link to ${href} leads to "${target}"`, () => {
    const anchor = document.createElement('a');
    anchor.setAttribute('href', href);
    expect(targetOfLink(anchor, 'http://page.example/x?y#old')).toBe(target);
  });
}

/**
 * An ending the list knows is kept as written, capitals included; an unknown one gives way to png,
 * and an address without a file name yields "picture".
 */
const pictures: [address: string, name: string][] = [
  ['http://a.example/img/tower.JPG?w=900', 'tower.JPG'],
  ['http://a.example/img/лампа%20ночью.webp', 'лампа_ночью.png'],
  ['http://a.example/', 'picture.png'],
];
for (const [address, name] of pictures) {
  test(`${address} is saved as ${name}`, () =>
    expect(pictureName(gatewayUrl(address, { javascript: true, decorate: true, websafe: true }))).toBe(name));
}

let browser: AppSkyglass;
// Visits and bookmarks live in localStorage, so it is emptied before each test. The root is set by
// hand because navigation is ignored without one.
beforeEach(() => {
  localStorage.clear();
  browser = new AppSkyglass();
  browser.root = document.createElement('div');
});

// Traced: a, b and c are listed, the second b being skipped. Going back two stands on a, so d
// drops b and c, and e then replaces d, which leaves a and e.
test('the history forgets what was ahead, and repeats nothing', () => {
  const visit = (name: string, replace = false) => browser.navigate(`http://${name}/`, { fromFrame: true, replace });
  visit('a', true);
  for (const name of ['b', 'b', 'c']) visit(name);
  browser.travel(-2);
  visit('d');
  visit('e', true);
  expect(browser.history).toEqual(['http://a/', 'http://e/']);
  expect([browser.historyIndex, browser.currentUrl]).toEqual([1, 'http://e/']);
  // Without a root the window counts as closed, and a late navigation must change nothing.
  browser.root = undefined;
  visit('f');
  expect(browser.currentUrl).toBe('http://e/');
});

// Three kinds of input must bypass the gateway: a site of the machine's own, a folder and a file.
// The history stays empty throughout, as none of them is shown as a page here.
test('typed names of files stay on the machine, and its own sites go to their own browser', async () => {
  const open = vi.fn();
  const openFolder = vi.fn();
  window.appVoyant = { open } as unknown as NonNullable<Window['appVoyant']>;
  window.appExplorer = { open: openFolder } as unknown as NonNullable<Window['appExplorer']>;
  registerSite({ key: 'joypit', title: '', about: '', topic: 'games', load: async () => ({ renderSite: () => '' }) });
  // goTo is taken off its object and called alone, so it has to work without a this.
  const { goTo } = new Commands(browser);
  await goTo('www.joypit.rec/codes');
  expect(open).toHaveBeenCalledExactlyOnceWith('http://www.joypit.rec/codes');
  await goTo('file:///C:/My%20Documents');
  expect(openFolder).toHaveBeenCalledExactlyOnceWith(paths.documents);
  browser.navigate('C:\\My Documents\\diary.txt');
  expect(browser.history).toEqual([]);
});

// Sixty-one visits are made, so Page 0 falls off the end. Visiting number 5 again moves it to the
// front under its new title, and the about: page is not recorded.
test('sixty pages are remembered, each once and the newest first', () => {
  for (let number = 0; number <= 60; number++) browser.rememberVisit(`http://${number}/`, `Page ${number}`);
  browser.rememberVisit('http://5/', 'Five');
  browser.rememberVisit('about:home', 'Own');
  expect(visits().map(({ title }) => title)).toEqual(
    [
      'Five',
      ...Array.from({ length: 60 }, (_, index) => `Page ${60 - index}`).filter((title) => title !== 'Page 5'),
    ].slice(0, 60),
  );
  // Text that is not JSON makes the parse throw, and recordVisit then leaves the stored value
  // untouched.
  localStorage.setItem(historyKey, '{torn');
  browser.rememberVisit('http://6/', 'Six');
  expect(localStorage.getItem(historyKey)).toBe('{torn');
});

// The gateway puts the final address and title into meta tags. The first arrival corrects the
// entry that navigate made, while a later one with a new address and no navigate before it adds an
// entry.
test('a page that arrives brings its own address and title, whoever sent for it', () => {
  const page = new DOMParser().parseFromString(
    '<meta name="sg-url" content="http://real.example/"><meta name="sg-title" content="Real">',
    'text/html',
  );
  browser.navigate('real.example');
  browser.pageArrived(page);
  expect(browser.history).toEqual(['http://real.example/']); // Not the address that only led there.
  expect(visits().map(({ url }) => url)).toEqual(['http://real.example/']);
  page.querySelector('meta')!.content = 'http://real.example/found?q=1'; // A form was sent.
  browser.pageArrived(page);
  expect(browser.history).toEqual(['http://real.example/', 'http://real.example/found?q=1']);
  expect([browser.currentTitle, visits()[0]?.title]).toEqual(['Real', 'Real']);
  // The table with this id marks a page of trouble, whose title must not be kept even though the
  // meta tag still says "Real".
  page.body.innerHTML = '<table id="sg-trouble"></table>';
  browser.pageArrived(page);
  expect([browser.currentTitle, visits()[0]?.title]).toEqual(['', '']);
});

test('bookmarks that others have spoilt are left out', () => {
  // One entry has a number for its title and one is null; both are dropped and the sound one
  // survives.
  localStorage.setItem('orvane_skyglass_bookmarks', '[{"title":"A","url":"http://a/"},{"title":1},null]');
  expect(bookmarks()).toEqual([{ title: 'A', url: 'http://a/' }]);
});

// Fields are compared in document order: a text for an input, true or false for a checkbox, one
// flag per option for a multiple select. A page with a different set of fields gets nothing back.
test('a page gone back to holds what was typed there, unless it has become another', () => {
  const parse = (markup: string) => new DOMParser().parseFromString(markup, 'text/html');
  const form = '<input><input type="checkbox"><select multiple><option>1<option>2</select><textarea></textarea>';
  const left = parse(form);
  left.querySelector('input')!.value = 'lamp';
  left.querySelector<HTMLInputElement>('[type]')!.checked = true;
  left.querySelectorAll('option')[1]!.selected = true;
  const again = parse(form);
  restoreState(again, stateOf(left));
  expect(stateOf(again).fields).toEqual(['lamp', true, [false, true], '']);
  const other = parse('<input>');
  restoreState(other, stateOf(left));
  expect(stateOf(other).fields).toEqual(['']);
});

test('the Tab key leaves a page only after its last link', () => {
  // The frame has to be in the document, since an iframe gets its contentDocument only there.
  const frame = document.createElement('iframe');
  document.body.append(frame);
  const shown = frame.contentDocument!;
  shown.body.innerHTML = '<a href="#a">a</a><a href="#b">b</a>';
  browser.frame = frame;
  servePage(browser, shown, { follow: () => {}, pageMenu: () => [], say: () => {} });
  let heard = 0;
  frame.addEventListener('keydown', () => heard++);
  // The count runs on from link to link. Tab on the first link is not passed to the frame, giving
  // 0, and Tab on the last one is, giving 1.
  const counts = Array.from(shown.querySelectorAll('a'), (link) => {
    link.focus();
    link.dispatchEvent(new KeyboardEvent('keydown', { key: 'Tab', bubbles: true }));
    return heard;
  });
  expect(counts).toEqual([0, 1]);
  frame.remove();
});
