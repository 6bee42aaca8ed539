/*
 * Opens the browser's window and ties its controls to the AppSkyglass object, which outlives the
 * window and keeps the history. Building fills in the object's elements and callbacks, and closing
 * takes them away again. Buttons, keys and bookmarks call the browser or its commands. Each
 * document that loads in the frame is then prepared, reported to the browser and scrolled into
 * place.
 */
import { keepBars } from '#shell/ticks.ts';
import './texts.ts';
import './skyglass.css';
import { createToolbar } from '#shell/controls/create-toolbar.ts';
import { make, picture, showName } from '#shell/controls/make.ts';
import { menuBar } from '#shell/controls/menu-bar.ts';
import { addIcons } from '#shell/icons.ts';
import { t } from '#shell/texts.ts';
import { type WindowRecord, winManager } from '#shell/windows.ts';
import { createPageAddress } from './address-bar.ts';
import type { AppSkyglass } from './browser.ts';
import { Commands } from './commands.ts';
import { logo } from './logo.ts';
import { menusOf, pageMenu } from './menus.ts';
import { bindInternalLinks, scrollToFragment, servePage } from './page-in-frame.ts';
import { buildInternalPage, buildOfflinePage } from './pages.ts';
import { bookmarks } from './places.ts';
import { createStatusBar } from './status-bar.ts';

addIcons({ 'skyglass-logo': logo });
const mostOnBar = 6;

export function openSkyglass(browser: AppSkyglass, address?: string): WindowRecord {
  // Must be asked before createWindow, after which the answer would be yes in either case.
  const isOpen = winManager.hasWindow(browser.winId);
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
  if (!isOpen) build(browser, opened);
  // An address is followed in an open window too. Without one, a new window returns to the last
  // page of the kept history or starts at about:home, and an open window keeps its page.
  if (address) browser.navigate(address);
  else if (!isOpen && browser.history.length > 0) browser.loadFromHistory();
  else if (!isOpen) browser.navigate('about:home');
  return opened;
}

/**
 * Runs once per window. Listeners are bound to the life's signal, so they end with the window and
 * a second opening does not double them.
 */
function build(browser: AppSkyglass, { body, element, life }: WindowRecord): void {
  const commands = new Commands(browser);
  const frame = make('iframe', 'sg6-frame');
  const address = createPageAddress(browser, commands, life);
  const bar = make('div', 'sg6-bookmarks-bar');
  keepBars('skyglass', { bookmarks: bar });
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
          disabled: () => browser.historyIndex >= browser.history.length - 1,
        },
        { icon: 'tool-refresh', label: () => t('skyglass.refresh'), action: () => browser.reload() },
        {
          icon: 'tool-stop',
          label: () => t('skyglass.stop'),
          action: () => browser.stop(),
          // Read from the status bar, so showLoading has to update that before it refreshes the
          // toolbar.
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
  throbber.tabIndex = -1;
  showName(throbber, 'Skyglass', life);
  throbber.addEventListener('click', () => browser.navigate('about:home'), { signal: life.signal });
  const menus = menuBar({ menus: () => menusOf(browser, commands, bar), shortcuts: true }, life);
  const tools = make('div', 'sg6-tools', make('div', 'sg6-rows', toolbar.element, address.element), throbber);
  body.append(make('div', 'sg6', menus.element, tools, bar, frame, status.element));

  // From here on the browser can navigate; it ignores requests while it has no root. The first
  // navigation therefore comes after build.
  Object.assign(browser, { root: body, frame, addressInput: address.input, statusText: status.text });
  browser.buildPage = buildInternalPage;
  browser.buildOfflinePage = buildOfflinePage;
  browser.chrome = {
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
  // One listener on the bar serves whatever buttons it holds, as renderBookmarksBar replaces them
  // each time.
  bar.addEventListener(
    'click',
    ({ target }) => {
      const { url } = (target as Element).closest<HTMLElement>('[data-act="bookmark"]')?.dataset ?? {};
      if (url) browser.navigate(url);
    },
    { signal: life.signal },
  );
  const host = { follow: commands.follow, say: commands.say, pageMenu: () => pageMenu(browser, commands) };
  frame.addEventListener(
    'load',
    () => {
      const shown = frame.contentDocument;
      // A document of another origin gives null here and cannot be served.
      if (!shown?.body) return;
      servePage(browser, shown, host);
      // Only the browser's own pages are put in through srcdoc; pages from the gateway are loaded
      // by address.
      if (frame.hasAttribute('srcdoc')) bindInternalLinks(browser, shown);
      // The order matters: pageArrived may correct currentUrl, which the scrolling then reads. The
      // fragment counts only if there was no earlier state of the page to put back.
      browser.pageArrived(shown);
      if (!browser.restorePage(shown)) scrollToFragment(shown, browser.currentUrl);
    },
    { signal: life.signal },
  );
  frame.addEventListener(
    'keydown',
    ({ key }) => {
      // Keys pressed inside a frame's document do not bubble out to the element around it;
      // servePage passes them on.
      if (key === 'Backspace') browser.travel(-1);
    },
    { signal: life.signal },
  );
  body.addEventListener(
    'keydown',
    (event) => {
      if (event.key !== 'F6' || event.ctrlKey) return;
      event.preventDefault();
      // F6 goes back and forth between the page and the address field.
      if (document.activeElement === address.input) frame.focus();
      else address.input.focus();
    },
    { signal: life.signal },
  );
  element.addEventListener('focus', () => frame.focus(), { signal: life.signal }); // When nothing else wants it.
  // The offline page is known by its connection form, since currentUrl still holds the address
  // that was wanted.
  const isOffline = () => !!frame.contentDocument?.querySelector('#sg-connect-form');
  const showAgain = () => {
    // An isOnline that was never set counts as online. Replacing keeps the retried address from
    // entering the history twice.
    if (isOffline() && window.isOnline !== false) browser.navigate(browser.currentUrl, { replace: true });
  };
  window.addEventListener('connectivity-changed', showAgain, { signal: life.signal });
  const translate = () => {
    // Pages from the web do not change with the language, so only the status text is said again,
    // and not while a loading writes its own.
    if (browser.currentUrl.startsWith('about:') || isOffline())
      browser.reload(); // Its own pages speak the user's language.
    else if (!status.url) commands.say('skyglass.done');
    renderBookmarksBar(bar);
  };
  window.addEventListener('languageChanged', translate, { signal: life.signal });
  frame.focus();
  // The browser object lives on, and must not hold on to elements of a closed window or send
  // messages to them.
  life.onEnd(() => {
    Object.assign(browser, { root: undefined, frame: undefined, addressInput: undefined, statusText: undefined });
    browser.chrome = undefined;
  });
}

/** The first bookmarks, one press away. */
function renderBookmarksBar(bar: HTMLElement): void {
  // At most six buttons, with titles cut to 18 characters; the tooltip shows the full address.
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
