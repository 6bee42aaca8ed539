/*
 * Builds the chat window and ties it to AppRelaycove, which holds the tabs, nicks and connection.
 * User actions call methods of the app; the app answers through app.view, whose showTab redraws
 * the active tab from its stored lines. The same view passes what was said and which channels were
 * joined on to Company, whose members then talk back through the app. Listeners, menus and Company
 * are given the window's lifetime, and the view is removed when that ends.
 */
import './relaycove.css';
import { escape } from '../../lib/escape.ts';
import { linkedText } from '../../lib/linked-text.ts';
import { createToolbar } from '../../shell/controls/create-toolbar.ts';
import { make } from '../../shell/controls/make.ts';
import { menuBar } from '../../shell/controls/menu-bar.ts';
import type { MenuItem } from '../../shell/controls/open-menu.ts';
import { fileDialog } from '../../shell/file-dialog.ts';
import { paths, vfs } from '../../shell/files.ts';
import { showInLanguage, t } from '../../shell/texts.ts';
import { type WindowRecord, winManager } from '../../shell/windows.ts';
import { channels } from './channels.ts';
import { Company } from './company.ts';
import { type AppRelaycove, bare, type ChatLine, windowId } from './relaycove.ts';

/**
 * An address runs to the next blank, while a channel name ends at the first other character, so
 * '#noch, ' gives '#noch'. The letter ё is listed apart because it lies outside the range а-я.
 */
const links = /https?:\/\/\S+|#[\wа-яё][\wа-яё.-]*/gi;

/** Markup of a line; the names of channels and web addresses in it are links, everything else stays text. */
export function lineMarkup({ type, nick, color, text }: ChatLine): string {
  const words = linkedText(text, links, (found) => {
    const kind = found.startsWith('#') ? 'channel' : 'url';
    return `<a class="relaycove-link" data-${kind}="${escape(found)}">${escape(found)}</a>`;
  });
  if (type !== 'chat') return `<div class="is-${type}">${words}</div>`;
  // The colour goes into the style attribute without escaping, so anything but '#' and six hex
  // digits is replaced: a missing colour or 'red' becomes black.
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
  // The window is filled only while its body is empty. Filling it twice would double the listeners
  // and bring in a second Company.
  if (!opened.body.firstChild) fill(app, opened);
  return opened;
}

function fill(app: AppRelaycove, opened: WindowRecord): void {
  const { life, body } = opened;
  const topic = make('div', 'relaycove-topic');
  const lines = make('div', 'relaycove-lines sunken');
  const nicks = make('div', 'relaycove-nicks sunken');
  const entry = make('input', 'field relaycove-entry');
  entry.maxLength = 400;
  const named = (id: string, className: string) => Object.assign(make('div', className), { id });
  const connect = make('button', 'relaycove-connect');
  connect.type = 'button';
  connect.id = 'relaycove-connect';

  const showNicks = () => {
    const listed = app.getFormattedNickInChannel(app.tabs[app.activeTab]) ?? [];
    nicks.hidden = listed.length === 0;
    nicks.replaceChildren(
      ...listed.map((nick) => {
        const row = make('div', '', nick);
        row.dataset.nick = bare(nick);
        row.classList.toggle('is-chosen', app.selectedNick === bare(nick));
        row.classList.toggle('is-operator', nick.startsWith('@'));
        return row;
      }),
    );
  };
  const showTab = () => {
    const tab = app.tabs[app.activeTab];
    // Measured before the lines are replaced, because that changes the height. With a height of
    // 1000, a view of 300 and a scroll of 670, 30 pixels remain and the view follows new lines; at
    // 600 the reader is left where he is.
    const isAtEnd = lines.scrollHeight - lines.scrollTop - lines.clientHeight < 40;
    const isOther = lines.dataset.tab !== app.activeTab;
    lines.dataset.tab = app.activeTab;
    lines.innerHTML = (tab?.lines ?? []).map(lineMarkup).join('');
    if (isAtEnd || isOther) lines.scrollTop = lines.scrollHeight;
    topic.textContent = tab?.topic ?? '';
    topic.hidden = !tab?.topic;
    showNicks();
  };
  const company = new Company(app, life);
  app.view = {
    showTab,
    onSaid: (tab, text) => company.hear(tab, text),
    onJoined: (channel) => company.gather(channel),
  };
  // Without this the app would go on drawing into elements of a closed window.
  life.onEnd(() => {
    app.view = undefined;
  });

  const switchConnection = () => {
    // Only an explicit false counts as offline; while isOnline is undefined, connecting goes
    // ahead. Offline, the user gets a notice and the dial-up window instead.
    if (!app.connected && window.isOnline === false) {
      app.addLine(app.activeTab, { type: 'system', text: `*** ${t('relaycove.noLine')}` });
      void window.appDialUp?.open?.();
    } else app.toggleConnect();
  };
  connect.addEventListener('click', switchConnection);
  window.addEventListener(
    'connectivity-changed',
    () => window.isOnline === false && app.connected && app.toggleConnect(),
    { signal: life.signal },
  );

  const askChannel = () =>
    winManager.openPromptDialog({
      title: t('relaycove.join').replace('...', ''),
      icon: 'relaycove',
      message: t('relaycove.joinText'),
      value: '#demoscene',
      onOk: (name) => name.trim() && app.joinChannel(name),
    });
  const saveLog = () => {
    const text = (app.tabs[app.activeTab]?.lines ?? [])
      .map((line) => (line.type === 'chat' ? `<${line.nick}> ${line.text}` : line.text))
      .join('\n');
    fileDialog.show({
      mode: 'save',
      path: paths.documents,
      fileName: `${app.activeTab.replace(/[#\\/:*?"<>|]/g, '')}.log`,
      filters: [{ label: t('fdlg.allFiles'), exts: ['*'] }],
      onOk: (path, name) => void vfs.writeFile(path, name, `${text}\n`),
    });
  };
  const mention = (nick: string) => {
    entry.value = `${nick}: ${entry.value}`;
    entry.focus();
  };
  const nickMenu = (nick: string): MenuItem[] => [
    { label: t('relaycove.private'), bold: true, action: () => app.openPrivate(nick) },
    { label: t('relaycove.mention'), action: () => mention(nick) },
    { label: t('relaycove.whois'), action: () => app.whoisNick(nick) },
  ];
  const channelItems = (): MenuItem[] =>
    Object.keys(channels).map((name) => ({
      label: name,
      checked: Object.hasOwn(app.tabs, name),
      action: () => app.joinChannel(name),
    }));

  nicks.addEventListener('pointerdown', (event) => {
    // A press beside the rows clears the choice. The rows are re-marked in place, since rebuilding
    // them would replace the element under the pointer in the middle of a double click.
    app.selectedNick = (event.target as HTMLElement).dataset.nick ?? null;
    for (const row of nicks.children) row.classList.toggle('is-chosen', row === event.target);
  });
  nicks.addEventListener('dblclick', () => app.selectedNick && app.openPrivate(app.selectedNick));
  nicks.addEventListener('contextmenu', (event) => {
    event.preventDefault();
    const { nick } = (event.target as HTMLElement).dataset;
    if (nick) window.contextMenu?.show(event.clientX, event.clientY, nickMenu(nick));
  });
  lines.addEventListener('click', (event) => {
    const link = (event.target as Element).closest<HTMLElement>('.relaycove-link');
    if (link?.dataset.channel) app.joinChannel(link.dataset.channel);
    else if (link?.dataset.url) window.appVoyant?.open?.(link.dataset.url);
  });

  // The entry: what was said before, and nicks that complete themselves.
  const said: string[] = [];
  let at = 0;
  const recall = (step: number) => {
    // The position runs from 0 to said.length, where the last value stands for a new, empty line.
    // After two entries it is 2; going up gives 1, 0 and again 0, and going down twice returns to
    // the empty field.
    at = Math.min(said.length, Math.max(0, at + step));
    entry.value = said[at] ?? '';
  };
  const completeNick = () => {
    // Splits off the last word: 'hi lam' becomes 'hi ' and 'lam', and is completed to 'hi
    // Lampochka '. A nick that opens the line gets a colon, as in 'Lampochka: '. After a blank
    // there is no word, and nothing changes.
    const [, before = '', start = ''] = /^(.*?)(\S*)$/s.exec(entry.value) ?? [];
    const listed = app.getFormattedNickInChannel(app.tabs[app.activeTab]) ?? [];
    const found = start && listed.map(bare).find((nick) => nick.toLowerCase().startsWith(start.toLowerCase()));
    if (found) entry.value = `${before}${found}${before ? ' ' : ': '}`;
  };
  const keys: Record<string, () => void> = {
    Enter: () => {
      // Blank input is not remembered, though it is still handed to app.say.
      if (entry.value.trim()) said.push(entry.value);
      at = said.length;
      const text = entry.value;
      entry.value = '';
      app.say(text);
    },
    ArrowUp: () => recall(-1),
    ArrowDown: () => recall(1),
    Tab: completeNick,
  };
  entry.addEventListener('keydown', (event) => {
    const isColour = event.ctrlKey && event.code === 'KeyK';
    // Ctrl+K is recognised by the physical key, so it works in a Russian layout too. Other
    // combinations with Shift or Ctrl keep their usual effect, such as Shift+Tab moving the focus
    // back.
    const act = isColour ? nextColour : event.shiftKey || event.ctrlKey ? undefined : keys[event.key];
    if (!act) return;
    event.preventDefault();
    act();
  });
  const nextColour = () => {
    // A selected colour that is not in the list gives -1, so the next one is the first; after the
    // last it also wraps to the first.
    const index = app.colors.findIndex(({ hex }) => hex === app.selectedColor);
    app.chooseColor(app.colors[(index + 1) % app.colors.length]?.hex ?? '#000000');
  };

  const menus = menuBar(
    {
      // Functions rather than fixed lists, so the connection state, the active tab and the
      // language are read when the items are asked for.
      menus: () => [
        {
          label: t('menu.file'),
          items: () => [
            { label: t(app.connected ? 'relaycove.disconnect' : 'relaycove.connect'), action: switchConnection },
            { label: t('relaycove.options'), action: () => app.openOptionsModal() },
            { separator: true },
            { label: t('relaycove.saveLog'), action: saveLog },
            { label: t('relaycove.clear'), action: () => app.say('/clear') },
            { separator: true },
            { label: t('menu.exit'), action: () => winManager.closeWindow(windowId) },
          ],
        },
        {
          label: t('relaycove.list'),
          items: () => [
            ...channelItems(),
            { separator: true },
            { label: t('relaycove.join'), action: askChannel },
            { label: t('relaycove.leave'), disabled: app.activeTab === 'Status', action: () => app.leaveTab() },
          ],
        },
        {
          label: t('relaycove.commands'),
          items: () => [
            { label: t('relaycove.whois'), action: () => app.whoisNick() },
            { label: t('relaycove.joke'), action: () => app.postJoke() },
            { separator: true },
            { label: t('btn.help'), action: () => window.appDialogs?.openHelp('chat') },
          ],
        },
      ],
    },
    life,
  );
  const tools = createToolbar(
    {
      buttons: [
        { icon: 'tool-add', label: () => t('relaycove.list'), menu: channelItems },
        { icon: 'tool-find', label: () => t('relaycove.whois'), action: () => app.whoisNick() },
        { icon: 'gif-laugh', label: () => t('relaycove.joke'), action: () => app.postJoke() },
        { icon: 'tool-settings', label: () => t('relaycove.options'), action: () => app.openOptionsModal() },
      ],
    },
    life,
  );
  tools.element.prepend(connect);
  const status = named('relaycove-status', 'status-pane');
  body.append(
    make(
      'div',
      'relaycove',
      menus.element,
      tools.element,
      named('relaycove-switchbar', 'relaycove-switchbar'),
      topic,
      make('div', 'relaycove-middle', lines, nicks),
      named('relaycove-color-strip', 'relaycove-strip'),
      entry,
      make('div', 'status-bar', status),
    ),
  );
  app.renderSwitchbar();
  app.renderColorStrip();
  // The listener above hears only later changes, so a line that was already down when the window
  // opened is dealt with here.
  if (app.connected && window.isOnline === false) app.toggleConnect();
  showInLanguage(life, () => app.updateTitleAndStatus());
  showTab();
  entry.focus();
}
