/*
 * Builds the chat window around the state held by the app object and gives the app a view through
 * which it redraws and reports events. Markup flows one way: the app's tabs hold the lines,
 * showTab turns those of the active tab into HTML, and clicks and typed words go back to the app.
 * The view exists as long as the window does, and the simulated company hears of talk and joins
 * through it.
 */
import './relaycove.css';
import { escape } from '#lib/escape.ts';
import { linkedText } from '#lib/linked-text.ts';
import { createToolbar } from '#shell/controls/create-toolbar.ts';
import { make, showName } from '#shell/controls/make.ts';
import { menuBar } from '#shell/controls/menu-bar.ts';
import { inLanguage, showInLanguage, t } from '#shell/texts.ts';
import { type WindowRecord, winManager } from '#shell/windows.ts';
import { Company } from './company.ts';
import { createEntry } from './entry.ts';
import { menusOf, switchConnection, toolsOf } from './menus.ts';
import { createNickList } from './nick-list.ts';
import { type AppRelaycove, type ChatLine, windowId } from './relaycove.ts';

/**
 * The address alternative stands first and runs to the next space, so a # inside an address stays
 * part of it. A channel needs a letter, digit or underscore right after the #, so a lone # is
 * plain text.
 */
const links = /https?:\/\/\S+|#[\wа-яё][\wа-яё.-]*/gi;

/** Markup of a line; the names of channels and web addresses in it are links, everything else stays text. */
export function lineMarkup({ type, nick, color, text }: ChatLine): string {
  const words = linkedText(text, links, (found) => {
    const kind = found.startsWith('#') ? 'channel' : 'url';
    return `<a class="relaycove-link" data-${kind}="${escape(found)}">${escape(found)}</a>`;
  });
  // Lines that are not chat carry no nick or colour; their type becomes the class that styles
  // them.
  if (type !== 'chat') return `<div class="is-${type}">${words}</div>`;
  // The colour goes into a style attribute, so just # and six hex digits pass: #1a2B3c is kept,
  // while #abc, red or a missing colour turn black.
  const paint = /^#[0-9a-f]{6}$/i.test(color ?? '') ? color : '#000000';
  return `<div><b>&lt;${escape(nick)}&gt;</b> <span style="color:${paint}">${words}</span></div>`;
}

export function openChatWindow(app: AppRelaycove): WindowRecord {
  const opened = winManager.createWindow({
    id: windowId,
    title: t('app.relaycove'),
    icon: 'relaycove',
    width: 640,
    height: 430,
    minWidth: 460,
    minHeight: 260,
  });
  // A body that already has content belongs to a window opened before; filling it again would
  // double the controls and listeners.
  if (!opened.body.firstChild) fill(app, opened);
  return opened;
}

function fill(app: AppRelaycove, opened: WindowRecord): void {
  const { life, body } = opened;
  const topic = make('div', 'relaycove-topic');
  const lines = createLines(app);
  const entry = createEntry(app);
  showName(entry, () => inLanguage(['Ваши слова', 'Your words']), life);
  // The nick goes before what is already typed: "hello" becomes "Ann: hello".
  const nicks = createNickList(app, (nick) => {
    entry.value = `${nick}: ${entry.value}`;
    entry.focus();
  });
  const showTab = () => {
    const tab = app.tabs[app.activeTab];
    // Measured before the lines are replaced, as new content changes the heights. With 1000 px of
    // lines, 300 visible and 670 scrolled, 30 px remain, which counts as being at the end; someone
    // reading further up is left there.
    const isAtEnd = lines.scrollHeight - lines.scrollTop - lines.clientHeight < 40;
    // The tab drawn last is remembered on the element, so a change of tab, like the first drawing,
    // goes to the newest line.
    const isOther = lines.dataset.tab !== app.activeTab;
    lines.dataset.tab = app.activeTab;
    lines.innerHTML = (tab?.lines ?? []).map(lineMarkup).join('');
    if (isAtEnd || isOther) lines.scrollTop = lines.scrollHeight;
    topic.textContent = tab?.topic ?? '';
    topic.hidden = !tab?.topic;
    nicks.show();
  };
  const company = new Company(app, life);
  app.view = {
    showTab,
    onSaid: (tab, text) => company.hear(tab, text),
    onJoined: (channel) => company.gather(channel),
  };
  // The app outlives the window, so it has to let go of callbacks that hold removed elements.
  life.onEnd(() => {
    app.view = undefined;
  });

  const named = (id: string, className: string) => Object.assign(make('div', className), { id });
  const connect = make('button', 'relaycove-connect');
  connect.type = 'button';
  connect.id = 'relaycove-connect';
  connect.addEventListener('click', () => switchConnection(app));
  // The browser window outlives this one, hence the signal that removes the listener. The check of
  // connected matters because toggleConnect works both ways, and a missing isOnline does not count
  // as offline.
  window.addEventListener(
    'connectivity-changed',
    () => window.isOnline === false && app.connected && app.toggleConnect(),
    { signal: life.signal },
  );

  const menus = menuBar({ menus: () => menusOf(app) }, life);
  const tools = createToolbar({ buttons: toolsOf(app) }, life);
  tools.element.prepend(connect);
  body.append(
    make(
      'div',
      'relaycove',
      menus.element,
      tools.element,
      named('relaycove-switchbar', 'relaycove-switchbar'),
      topic,
      make('div', 'relaycove-middle', lines, nicks.element),
      named('relaycove-color-strip', 'relaycove-strip'),
      entry,
      make('div', 'status-bar', named('relaycove-status', 'status-pane')),
    ),
  );
  app.renderSwitchbar();
  // The event above reports only changes, so a line that was already down when the window opened
  // is dealt with here.
  if (app.connected && window.isOnline === false) app.toggleConnect();
  showInLanguage(life, () => {
    app.renderColorStrip();
    app.updateTitleAndStatus();
  });
  showTab();
  entry.focus();
}

/** What was said; the links in it lead to channels and into the browser. */
function createLines(app: AppRelaycove): HTMLElement {
  const lines = make('div', 'relaycove-lines sunken');
  // One listener on the container serves all links, because showTab replaces the line elements at
  // each drawing.
  lines.addEventListener('click', (event) => {
    const link = (event.target as Element).closest<HTMLElement>('.relaycove-link');
    if (link?.dataset.channel) app.joinChannel(link.dataset.channel);
    else if (link?.dataset.url) window.appVoyant?.open?.(link.dataset.url);
  });
  return lines;
}
