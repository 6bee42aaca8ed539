/*
 * Builds the browser window and connects its controls to an AppSkyglass, which keeps the history,
 * the settings and the current address. Toolbar, menus, address field and bookmarks bar call the
 * browser or the shared Commands; the browser reports back through the chrome object set here,
 * which updates the status bar, the toolbar and the bookmarks. When the frame has loaded, its
 * document is served, announced to the browser and scrolled to its fragment. The references given
 * to the browser are cleared when the window ends.
 */
import './texts.ts';
import './skyglass.css';
import { createProgress } from '../../shell/controls/create-progress.ts';
import { createToolbar } from '../../shell/controls/create-toolbar.ts';
import { openDropList } from '../../shell/controls/drop-list.ts';
import { make, picture, showLabel } from '../../shell/controls/make.ts';
import { type MenuBarEntry, menuBar } from '../../shell/controls/menu-bar.ts';
import type { MenuItem } from '../../shell/controls/open-menu.ts';
import { addIcons } from '../../shell/icons.ts';
import { t } from '../../shell/texts.ts';
import { type WindowRecord, winManager } from '../../shell/windows.ts';
import { hostOf } from './addresses.ts';
import type { AppSkyglass } from './browser.ts';
import { Commands } from './commands.ts';
import { logo } from './logo.ts';
import { bindInternalLinks, scrollToFragment, servePage } from './page-in-frame.ts';
import { buildInternalPage, buildOfflinePage } from './pages.ts';
import { bookmarks, visits } from './places.ts';

addIcons({ 'skyglass-logo': logo });
/**
 * One separator object is shared by several menus, so it must not be changed in place.
 */
const line: MenuItem = { separator: true };
const mostOnBar = 6;

export function openSkyglass(browser: AppSkyglass, address?: string): WindowRecord {
  // Asked before createWindow, since afterwards the window exists in either case and a first
  // opening could not be told from a repeated one.
  const isOpen = winManager.hasWindow(browser.winId);
  // The kept bounds are spread last, so whatever they contain overrides the sizes above them.
  const opened = winManager.createWindow({
    id: browser.winId,
    title: 'Skyglass 6',
    icon: 'skyglass',
    width: 820,
    height: 620,
    minWidth: 360,
    minHeight: 260,
    ...browser.loadBounds(),
  });
  // The controls are built before the navigation below, so the frame and the chrome are already in
  // the browser's hands when it starts.
  if (!isOpen) build(browser, opened);
  // A given address wins, even in a window already open. Without one, an open window keeps its
  // page, while a new window reloads from the history or, if that is empty, goes to about:home.
  if (address) browser.navigate(address);
  else if (!isOpen && browser.history.length > 0) browser.loadFromHistory();
  else if (!isOpen) browser.navigate('about:home');
  return opened;
}

function build(browser: AppSkyglass, { body, life }: WindowRecord): void {
  // One Commands object serves the address bar, the toolbar, the menus and the page menu.
  const commands = new Commands(browser);
  const frame = make('iframe', 'sg6-frame');
  const address = createAddressBar(browser, commands, life);
  const bar = make('div', 'sg6-bookmarks-bar');
  const status = createStatusBar(life);
  const toolbar = createToolbar(
    {
      buttons: [
        {
          icon: 'tool-back',
          label: () => t('skyglass.back'),
          action: () => browser.travel(-1),
          disabled: () => browser.historyIndex < 1,
        },
        {
          icon: 'tool-forward',
          label: () => t('skyglass.forward'),
          action: () => browser.travel(1),
          // With three entries and index 2, 2 >= 3 - 1 holds and there is nowhere further to go.
          disabled: () => browser.historyIndex >= browser.history.length - 1,
        },
        { icon: 'tool-refresh', label: () => t('skyglass.refresh'), action: () => browser.reload() },
        {
          icon: 'tool-stop',
          label: () => t('skyglass.stop'),
          action: () => browser.stop(),
          // Read from the status bar, so status.show must have run before the toolbar is
          // refreshed.
          disabled: () => !status.url,
        },
        { icon: 'tool-home', label: () => t('skyglass.home'), action: () => browser.navigate('') },
        { separator: true },
        { icon: 'tool-favorites', tooltip: () => t('skyglass.addBookmark'), action: commands.addBookmark },
      ],
    },
    life,
  );
  const throbber = make('button', 'sg6-throbber', picture('skyglass-logo', 32));
  throbber.type = 'button';
  // Keeps the logo out of the tab order; it still answers to clicks.
  throbber.tabIndex = -1;
  throbber.addEventListener('click', () => browser.navigate('about:home'), { signal: life.signal });
  const menus = menuBar({ menus: () => menusOf(browser, commands, bar), shortcuts: true }, life);
  const tools = make('div', 'sg6-tools', make('div', 'sg6-rows', toolbar.element, address.element), throbber);
  body.append(make('div', 'sg6', menus.element, tools, bar, frame, status.element));

  Object.assign(browser, { root: body, frame, addressInput: address.input, statusText: status.text });
  browser.buildPage = buildInternalPage;
  browser.buildOfflinePage = buildOfflinePage;
  browser.chrome = {
    // An undefined address means that loading is over. The status comes first because the stop
    // button takes its state from status.url.
    showLoading(url) {
      status.show(url);
      throbber.classList.toggle('is-busy', url !== undefined);
      toolbar.refresh();
    },
    refresh() {
      toolbar.refresh();
      renderBookmarksBar(bar);
    },
  };
  // A single listener on the bar outlives the buttons, which are replaced at each refresh. The
  // press may land on the picture or the text inside a button, so closest looks for the button
  // itself; a press beside the buttons yields no address.
  bar.addEventListener(
    'click',
    ({ target }) => {
      const { url } = (target as Element).closest<HTMLElement>('[data-act="bookmark"]')?.dataset ?? {};
      if (url) browser.navigate(url);
    },
    { signal: life.signal },
  );
  const host = { follow: commands.follow, pageMenu: () => pageMenu(browser, commands) };
  frame.addEventListener(
    'load',
    () => {
      const shown = frame.contentDocument;
      // contentDocument is null for a document of another origin; such a page gets no serving and
      // no arrival notice from here.
      if (!shown?.body) return;
      servePage(browser, shown, host);
      // Internal links are bound only in documents that were written into the frame through
      // srcdoc.
      if (frame.hasAttribute('srcdoc')) bindInternalLinks(browser, shown);
      browser.pageArrived(shown);
      scrollToFragment(shown, browser.currentUrl);
    },
    { signal: life.signal },
  );
  // Once the connection returns, a page showing the connection form is asked for again. It is
  // replaced, so the repeat is marked as no new step. An isOnline that was never set counts as
  // online.
  const showAgain = () => {
    const isOffline = frame.contentDocument?.querySelector('#sg-connect-form');
    if (isOffline && window.isOnline !== false) browser.navigate(browser.currentUrl, { replace: true });
  };
  window.addEventListener('connectivity-changed', showAgain, { signal: life.signal });
  life.onEnd(() => {
    // The browser object outlives its window, so it must not hold on to elements that are gone.
    Object.assign(browser, { root: undefined, frame: undefined, addressInput: undefined, statusText: undefined });
    browser.chrome = undefined;
  });
}

/** The first bookmarks, one press away. */
function renderBookmarksBar(bar: HTMLElement): void {
  // Titles are cut to 18 characters while the tooltip keeps the full address. The act and url data
  // are what the click listener of the bar looks for.
  const buttons = bookmarks()
    .slice(0, mostOnBar)
    .map(({ title, url }) => {
      const button = make(
        'button',
        'tool-button sg6-pbtn sg6-bm',
        picture('file-htm'),
        make('span', '', title.slice(0, 18)),
      );
      button.type = 'button';
      Object.assign(button.dataset, { act: 'bookmark', url, tooltip: url });
      return button;
    });
  bar.replaceChildren(...buttons);
}

/**
 * follow is taken out of the Commands object here, so it must work without being called on it. The
 * field is returned beside the row because the browser receives it as addressInput.
 */
function createAddressBar(browser: AppSkyglass, { follow }: Commands, life: WindowRecord['life']) {
  const { signal } = life;
  const input = make('input', 'field');
  input.spellcheck = false;
  const dropButton = make('span', 'drop-button', make('span', 'mark mark-down'));
  const combo = make('span', 'combo', input, dropButton);
  const label = make('span');
  const goButton = make('button', 'tool-button');
  goButton.type = 'button';
  showLabel(label, () => t('skyglass.address'), life);
  showLabel(goButton, () => t('skyglass.goTo'), life);
  const go = () => follow(browser.normalize(input.value));
  let close: (() => void) | undefined;
  const drop = () => {
    if (close) return close();
    // slice copies the list, so the index chosen later still points to the address that was shown,
    // even if another visit has been recorded meanwhile.
    const known = visits().slice(0, 20);
    if (known.length === 0) return;
    close = openDropList(
      {
        items: known.map(({ url }) => ({ label: url, value: url, icon: 'file-htm' })),
        chosen: known.findIndex(({ url }) => url === browser.currentUrl),
        below: combo,
        onChoose: (index) => browser.navigate(known[index]?.url ?? ''),
        onClose: () => {
          close = undefined;
        },
      },
      life,
    );
  };
  dropButton.addEventListener('mousedown', (event) => event.preventDefault(), { signal });
  dropButton.addEventListener('pointerdown', drop, { signal });
  goButton.addEventListener('click', go, { signal });
  // The whole address is selected on focus, so typing replaces it.
  input.addEventListener('focus', () => input.select(), { signal });
  const keys: Record<string, () => void> = {
    Enter: go,
    F4: drop,
    ArrowDown: drop,
    // Drops what was typed and puts back the address of the current page.
    Escape: () => {
      input.value = browser.currentUrl;
    },
  };
  input.addEventListener(
    'keydown',
    (event) => {
      if (!Object.hasOwn(keys, event.key)) return;
      event.preventDefault();
      // A key handled here goes no further, so handlers on outer elements do not act on it too.
      event.stopPropagation();
      keys[event.key]!();
    },
    { signal },
  );
  return { element: make('div', 'sg6-address', label, combo, goButton), input };
}

/** Says what goes on; the bar fills ever slower, for nobody knows how long a page takes. */
function createStatusBar(life: WindowRecord['life']) {
  const text = make('span', 'status-pane sg6-status');
  const progress = createProgress({ width: 130 });
  const element = make('div', 'status-bar', text, make('span', 'status-pane sg6-progress', progress.element));
  let begun = 0;
  // Does nothing at first, so that show can call it before any ticker exists.
  let cancel = () => {};
  const status = {
    element,
    text,
    url: undefined as string | undefined,
    show(url: string | undefined) {
      // Must be read before status.url is overwritten in the next line.
      const wasLoading = status.url !== undefined;
      status.url = url;
      // Ends the former ticker; otherwise two would write to the same bar and text after a second
      // navigation.
      cancel();
      progress.value = 0;
      progress.element.hidden = !url;
      if (!url) {
        // The closing text appears when loading has just ended or when the pane is empty, as at
        // the start. Any other text standing there is kept.
        if (wasLoading || !text.textContent) text.textContent = t('skyglass.done');
        return;
      }
      begun = performance.now();
      text.textContent = t('skyglass.connecting', hostOf(url) || url);
      cancel = life.every(200, () => {
        const seconds = (performance.now() - begun) / 1000;
        // Nears 1 without a known end: about 0.22 after one second, 0.63 after four and 0.86 after
        // eight.
        progress.value = 1 - Math.exp(-seconds / 4);
        // After the first second the text changes from connecting to rebuilding. An address
        // without a host is shown whole.
        if (seconds > 1) text.textContent = t('skyglass.rebuilding', hostOf(url) || url);
      });
    },
  };
  status.show(undefined);
  return status;
}

/**
 * Shared by the page menu and the Go menu. The disabled states are computed at the call, so the
 * items must be made afresh whenever a menu is shown.
 */
const backItems = (browser: AppSkyglass): MenuItem[] => [
  {
    label: t('skyglass.back'),
    shortcut: 'Alt+Left',
    disabled: browser.historyIndex < 1,
    action: () => browser.travel(-1),
  },
  {
    label: t('skyglass.forward'),
    shortcut: 'Alt+Right',
    disabled: browser.historyIndex >= browser.history.length - 1,
    action: () => browser.travel(1),
  },
];

/**
 * The travel items are copied with an empty shortcut, which leaves the originals untouched.
 */
const pageMenu = (browser: AppSkyglass, commands: Commands): MenuItem[] => [
  ...backItems(browser).map((item) => ({ ...item, shortcut: '' })),
  { label: t('skyglass.refresh'), action: () => browser.reload() },
  line,
  { label: t('menu.copy'), action: commands.copy },
  { label: t('menu.selectAll'), action: commands.selectAll },
  line,
  { label: t('skyglass.addBookmark'), action: commands.addBookmark },
  { label: t('skyglass.source'), action: commands.viewSource },
];

function menusOf(browser: AppSkyglass, commands: Commands, bar: HTMLElement): MenuBarEntry[] {
  // The setting's name serves as text key, as key into the settings and as argument of the change.
  const setting = (name: 'javascript' | 'decorate' | 'websafe'): MenuItem => ({
    label: t(`skyglass.${name}`),
    checked: browser.settings[name],
    action: () => browser.changeSetting(name),
  });
  // Pages under about: can be neither bookmarked nor viewed as source from these menus.
  const isOwn = () => browser.currentUrl.startsWith('about:');
  // A visit or bookmark with an empty title is listed by its host.
  const place = (title: string, url: string): MenuItem => ({
    label: title.slice(0, 50) || hostOf(url),
    icon: 'file-htm',
    action: () => browser.navigate(url),
  });
  // Items are given as functions, so check marks, disabled states, visits and bookmarks are read
  // when a menu asks for them and not once at building.
  return [
    {
      label: t('menu.file'),
      items: () => [
        { label: t('skyglass.openAddress'), shortcut: 'Ctrl+O', action: commands.openLocation },
        { label: t('skyglass.saveText'), shortcut: 'Ctrl+S', action: commands.saveText },
        line,
        { label: t('btn.close'), shortcut: 'Alt+F4', action: () => winManager.closeWindow(browser.winId) },
      ],
    },
    {
      label: t('menu.edit'),
      items: () => [
        { label: t('menu.copy'), shortcut: 'Ctrl+C', action: commands.copy },
        { label: t('menu.selectAll'), shortcut: 'Ctrl+A', action: commands.selectAll },
        line,
        { label: t('skyglass.find'), shortcut: 'Ctrl+F', action: commands.find },
        { label: t('skyglass.findNext'), shortcut: 'F3', action: commands.findAgain },
      ],
    },
    {
      label: t('menu.view'),
      items: () => [
        {
          label: t('skyglass.bookmarksBar'),
          checked: !bar.hidden,
          // Refreshing the bookmarks replaces only the bar's children, so a hidden bar stays
          // hidden.
          action: () => {
            bar.hidden = !bar.hidden;
          },
        },
        line,
        { label: t('skyglass.refresh'), shortcut: 'F5', action: () => browser.reload() },
        { label: t('skyglass.stop'), shortcut: 'Esc', action: () => browser.stop() },
        line,
        setting('javascript'),
        setting('decorate'),
        setting('websafe'),
        line,
        { label: t('skyglass.source'), shortcut: 'Ctrl+U', disabled: isOwn(), action: commands.viewSource },
      ],
    },
    {
      label: t('skyglass.go'),
      items: () => [
        ...backItems(browser),
        line,
        { label: t('skyglass.home'), shortcut: 'Alt+Home', action: () => browser.navigate('') },
        { label: t('skyglass.start'), action: () => browser.navigate('about:home') },
        { label: t('skyglass.visited'), shortcut: 'Ctrl+H', action: () => browser.navigate('about:history') },
        line,
        ...visits()
          .slice(0, 8)
          .map(({ title, url }) => place(title, url)),
      ],
    },
    {
      label: t('skyglass.bookmarks'),
      // Lists the bookmarks in full, while the bar shows no more than six.
      items: () => [
        { label: t('skyglass.addBookmark'), shortcut: 'Ctrl+D', disabled: isOwn(), action: commands.addBookmark },
        { label: t('skyglass.allBookmarks'), action: () => browser.navigate('about:bookmarks') },
        line,
        ...bookmarks().map(({ title, url }) => place(title, url)),
      ],
    },
    { label: t('menu.help'), items: () => [{ label: t('skyglass.about'), action: commands.showAbout }] },
  ];
}
