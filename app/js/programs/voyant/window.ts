/*
 * Opens the browser window and joins its parts: menus, toolbar, address bar, side pane, page frame
 * and status bar. The parts ask the browser to navigate, and it reports each page shown through
 * `onShown`, where the title, address, toolbar, journal and link marks are brought up to date.
 * Listeners are tied to the life of the window, while the browser object is shared with later
 * windows, so what was hung on it is taken off at the end.
 */
import { keepBars } from '#shell/ticks.ts';
import '#shell/sites/page.css';
import './texts.ts';
import './voyant.css';
import { translatedText } from '#shell/controls/form.ts';
import { make, picture } from '#shell/controls/make.ts';
import { menuBar } from '#shell/controls/menu-bar.ts';
import { openMenu } from '#shell/controls/open-menu.ts';
import { askBeforeBreakingOff } from '#shell/dialogs.ts';
import { addIcons } from '#shell/icons.ts';
import { hasLetter } from '#shell/sites/showing.ts';
import { t } from '#shell/texts.ts';
import { type WindowRecord, winManager } from '#shell/windows.ts';
import { createPageAddress } from './address-bar.ts';
import type { AppVoyant } from './browser.ts';
import { Commands } from './commands.ts';
import { recordVisit, visits } from './journal.ts';
import { markVisited, serveLinks } from './links.ts';
import { logo } from './logo.ts';
import { type BrowserView, menus, pageMenu } from './menus.ts';
import { createSidePane } from './side-pane.ts';
import { createTools } from './tools.ts';

addIcons({ 'voyant-logo': logo });

export function openVoyant(browser: AppVoyant, address?: string): WindowRecord {
  // Asked before `createWindow`, after which the answer would be yes in either case.
  const isOpen = winManager.hasWindow('app_voyant');
  const opened = winManager.createWindow({
    id: 'app_voyant',
    title: 'Voyant',
    icon: 'voyant',
    width: 812,
    height: 600,
    minWidth: 340,
    minHeight: 240,
    ...browser.loadBounds(),
  });
  if (!isOpen) build(browser, opened);
  // An open window called without an address keeps its page; a new one navigates even then.
  if (address || !isOpen) browser.navigate(opened, address);
  return opened;
}

function build(browser: AppVoyant, opened: WindowRecord): void {
  const { life, body } = opened;
  const go = (address: string) => browser.navigate(opened, address);
  const frame = make('div', 'voyant-content-frame web-page');
  frame.tabIndex = 0;
  frame.role = 'document';
  // `toolbar` is declared only on the next line. That works because the callback runs on a toggle,
  // and building the pane does not toggle it.
  const side = createSidePane(opened, go, () => toolbar.refresh());
  const toolbar = createTools(browser, opened, side);
  const address = createPageAddress(opened, (wanted) => {
    go(wanted);
    frame.focus(); // The keys turn to the page.
  });
  const { element: status, message } = statusBar(opened);
  const tools = make('div', 'voyant-tools', toolbar.element, address.element);
  const commands = new Commands(browser, opened, frame, side.refresh);
  keepBars('voyant', { tools, status });
  const view: BrowserView = { browser, window: opened, commands, side, tools, status };
  const bar = menuBar({ menus: () => menus(view), shortcuts: true }, life);
  const top = make('div', 'voyant-top', bar.element, make('span', 'voyant-logo', picture('voyant-logo', 32)));
  body.append(make('div', 'voyant', top, tools, make('div', 'voyant-panes', side.element, frame), status));

  // The order matters: the visit is recorded first, so that the marks on links and an open journal
  // already include this page. Pages shown without a site are not recorded.
  browser.onShown = (shown, title, site) => {
    commands.title = title;
    frame.ariaLabel = title;
    address.show(shown);
    toolbar.refresh();
    if (site) recordVisit(shown, title);
    markVisited(
      frame,
      visits().map((visit) => visit.address),
    );
    if (side.page === 'journal') side.refresh();
  };
  // An empty text, with no link to describe, brings back the standing message.
  serveLinks(frame, go, (text) => (message.textContent = text || t('voyant.done')), life.signal);
  serveFrame(view, frame);
  frame.addEventListener('submit', ({ target }) => browser.noteSending(target as Element), {
    capture: true, // Before the site, which leads on.
    signal: life.signal,
  });
  askBeforeBreakingOff(opened, {
    isUnderWay: () => hasLetter(frame),
    title: () => 'Voyant',
    question: () => t('voyant.unsent'),
  });
  opened.element.addEventListener('focus', () => frame.focus(), { signal: life.signal }); // When nothing else wants it.
  body.addEventListener(
    'keydown',
    (event) => {
      // F6 moves between the address bar and the page; with Ctrl it is left to others.
      if (event.key !== 'F6' || event.ctrlKey) return;
      event.preventDefault();
      if (address.element.contains(document.activeElement)) frame.focus();
      else address.focus();
    },
    { signal: life.signal },
  );
  const translate = () => {
    // Sites keep their own language; what the browser says in place of one does not.
    if (frame.querySelector('.voyant-trouble')) browser.refresh(opened);
    else browser.setStatus(opened, false);
  };
  window.addEventListener('languageChanged', translate, { signal: life.signal });
  life.onEnd(() => {
    // The timer is kept on the browser, not in the window, and would otherwise go off after the
    // window has closed.
    clearTimeout(browser.statusTimer);
    browser.onShown = undefined;
  });
  frame.focus();
}

/**
 * The message element is returned as well, because the caller writes the link texts into it.
 */
function statusBar({ life }: WindowRecord): { element: HTMLElement; message: HTMLElement } {
  const message = make('span', 'status-pane voyant-status-msg');
  const zone = translatedText('voyant.internet', life);
  const throbber = make('span', 'voyant-throbber', picture('voyant-logo'));
  const element = make('div', 'status-bar', message, make('span', 'status-pane voyant-zone', throbber, zone));
  return { element, message };
}

/** The menu of the page, its keys, and the memory of what was selected on it. */
function serveFrame(view: BrowserView, frame: HTMLElement): void {
  const { browser, window } = view;
  const { signal } = window.life;
  // Tells whether an event comes from a text field, which keeps its own menu and its own
  // Backspace.
  const isField = ({ target }: Event) => (target as Element).matches('input, textarea');
  frame.addEventListener(
    'contextmenu',
    (event) => {
      if (isField(event)) return; // Fields have a menu of their own.
      event.preventDefault();
      // The click may land on something inside a link, so the search goes upwards; off any link
      // this is undefined.
      const link = (event.target as Element).closest<HTMLElement>('[data-url]')?.dataset.url;
      openMenu({ items: pageMenu(view, link), x: event.clientX, y: event.clientY }, window.life);
    },
    { signal },
  );
  frame.addEventListener(
    'keydown',
    (event) => {
      if (event.key !== 'Backspace' || isField(event)) return;
      event.preventDefault();
      browser.travel(window, -1);
    },
    { signal },
  );
  const remember = () => {
    const selection = document.getSelection();
    const text = selection?.rangeCount ? selection.toString() : '';
    // An empty selection does not wipe the remembered text, so it outlasts a click that clears the
    // selection. Only selections that begin in the frame count.
    if (text && frame.contains(selection?.anchorNode ?? null)) browser.lastSelectedText = text;
  };
  // This event concerns the whole document, hence the check for the frame above.
  document.addEventListener('selectionchange', remember, { signal });
}
