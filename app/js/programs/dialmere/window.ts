/*
 * Builds the terminal window and the form for a new connection, both on top of one AppDialmere
 * that holds the state. Lines entered on the Screen go to app.process, while menus, toolbar and
 * form act either by handing the screen a command such as DIAL or by calling the app directly. The
 * screen is stored in app.screen before the language callback, the greeting and the book run. Both
 * windows return early if their body is already filled, so opening twice builds nothing twice.
 */
import './dialmere.css';
import { escape } from '#lib/escape.ts';
import { createSelect } from '#shell/controls/create-select.ts';
import { createToolbar } from '#shell/controls/create-toolbar.ts';
import { pushButton } from '#shell/controls/form.ts';
import { make, picture } from '#shell/controls/make.ts';
import { menuBar } from '#shell/controls/menu-bar.ts';
import { showInLanguage, t } from '#shell/texts.ts';
import { type WindowRecord, winManager } from '#shell/windows.ts';
import type { AppDialmere } from './dialmere.ts';
import { Screen } from './screen.ts';
import { inTheBook } from './stations/index.ts';

/**
 * Picture keys offered in the form of a new connection; the one clicked is kept in
 * app.selectedIcon.
 */
const sessionIcons = ['file-dm', 'modem', 'dialup', 'network-pc', 'gif-moon', 'gif-phone'];

export function openTerminal(app: AppDialmere): WindowRecord {
  const { winId } = app;
  const opened = winManager.createWindow({
    id: winId,
    title: t('app.dialmere'),
    icon: 'dialmere',
    width: 668,
    height: 530,
    minWidth: 420,
    minHeight: 300,
  });
  // A body with content belongs to a window that was built before. Going on would append a second
  // set of menus and replace app.screen with a screen of its own.
  if (opened.body.firstChild) return opened;
  const { life, body } = opened;
  const screen = new Screen(`${winId}-ansi`, life);
  screen.onLine = (text) => app.process(text);
  screen.isAwaited = app.isAwaited;
  app.screen = screen;
  // Tied to the life of the window, so the app leaves however the window comes to be closed.
  life.onEnd(() => app.leave());

  // A function, not a value: the connection comes and goes while the window stays open, so each
  // use has to ask again.
  const idle = () => !app.connected;
  // One entry for each station in the book. Choosing one enters the ATDT command with its number,
  // so the call starts from a command line, as DIAL does.
  const calls = () =>
    inTheBook.map(({ number, name }) => ({
      label: `${name}  ${number}`,
      action: () => screen.enter(`ATDT ${number}`),
    }));
  const menus = menuBar(
    {
      shortcuts: true,
      // Menus and items are functions, so labels, the disabled marks and the tick of the speaker
      // are worked out when the bar asks for them, not once when the window is built.
      menus: () => [
        {
          label: t('menu.file'),
          items: () => [
            { label: t('dialmere.new'), shortcut: 'Ctrl+N', action: () => askConnection(app) },
            { separator: true },
            { label: t('menu.exit'), action: () => winManager.closeWindow(winId) },
          ],
        },
        {
          label: t('menu.edit'),
          items: () => [{ label: t('dialmere.copyScreen'), action: () => app.copyScreenToClipboard() }],
        },
        {
          label: t('dialmere.line'),
          items: () => [
            { label: t('dialmere.call'), bold: true, disabled: app.connected, action: () => screen.enter('DIAL') },
            { label: t('dialmere.book'), disabled: app.connected, submenu: calls },
            { label: t('dialmere.hangUp'), disabled: idle(), action: () => app.disconnectStation() },
            { separator: true },
            {
              label: t('dialmere.speaker'),
              checked: app.speaker,
              action: () => {
                app.speaker = !app.speaker;
              },
            },
          ],
        },
        {
          label: t('menu.help'),
          items: () => [{ label: t('dialmere.helpTopic'), action: () => window.appDialogs?.openHelp('terminal') }],
        },
      ],
    },
    life,
  );
  // These buttons carry no disabled mark, so calling and the book test idle() inside their actions
  // and do nothing during a connection.
  const tools = createToolbar(
    {
      buttons: [
        { icon: 'tool-new', tooltip: () => t('dialmere.new'), action: () => askConnection(app) },
        { separator: true },
        { icon: 'tool-connect', label: () => t('dialmere.call'), action: () => idle() && screen.enter('DIAL') },
        { icon: 'tool-disconnect', label: () => t('dialmere.hangUp'), action: () => app.disconnectStation() },
        { icon: 'tool-addresses', label: () => t('dialmere.book'), action: () => idle() && screen.enter('BOOK') },
        { separator: true },
        { icon: 'tool-copy', tooltip: () => t('dialmere.copyScreen'), action: () => app.copyScreenToClipboard() },
      ],
    },
    life,
  );
  // Gives a part an id made of the window's id and an ending, such as "-clock", so ids differ
  // between windows with different ids.
  const named = (ending: string, className: string, text = '') =>
    Object.assign(make('div', className, text), { id: `${winId}${ending}` });
  body.append(
    make(
      'div',
      'dialmere',
      menus.element,
      tools.element,
      make('div', 'dialmere-glass sunken', screen.element),
      named('-qkeys', 'dialmere-keys'),
      make(
        'div',
        'status-bar',
        named('-st-conn', 'status-pane'),
        named('-clock', 'status-pane dialmere-small', '00:00'),
        make('div', 'status-pane dialmere-small', '33600 8-N-1'),
        make('div', 'status-pane dialmere-small', 'ANSI'),
      ),
    ),
  );
  // The title and the status are translated text that is set from code, so they need a callback of
  // their own.
  showInLanguage(life, () => {
    winManager.setTitle(winId, t('app.dialmere'));
    app.repeatStatus();
  });
  const greeting = [`|14Dialmere 4.2|07  ${t('dialmere.hello')}`, `|08${t('dialmere.hint')}`, ''];
  for (const line of greeting) screen.print(line);
  app.showBook();
  screen.focus();
  return opened;
}

/** The form of a new connection: a name, a station, an icon. */
function askConnection(app: AppDialmere): void {
  // Derived from the terminal's id, so there is one form for each terminal window, and a second
  // request meets the first form.
  const id = `${app.winId}_new`;
  const opened = winManager.createWindow({
    id,
    title: t('dialmere.new').replace('...', ''),
    icon: 'dialmere',
    width: 340,
    isDialog: true,
    resizable: false,
    parent: app.winId,
  });
  // The form is open already; what has been typed in it stays.
  if (opened.body.firstChild) return;
  const { life, body } = opened;
  const close = () => winManager.closeWindow(id);
  const name = make('input', 'field');
  // The name is not passed on when saving, since saveSessionFile takes no arguments; the field is
  // marked by this id instead.
  name.id = `${app.winId}-nw-name`;
  name.maxLength = 60;
  const station = createSelect(
    {
      items: inTheBook.map((each) => ({ label: `${each.name} (${each.number})`, value: each.id })),
      value: app.activeStationId,
      // Written to the app at once, as the icon is, and not on saving: Cancel closes the form but
      // keeps both choices.
      onChange: (chosen) => {
        app.activeStationId = chosen;
      },
    },
    life,
  );
  const icons = make('div', 'dialmere-icons sunken');
  icons.append(
    ...sessionIcons.map((key) => {
      const button = make('button', 'tool-button', picture(key, 32));
      button.type = 'button';
      button.classList.toggle('is-pressed', key === app.selectedIcon);
      button.addEventListener('click', () => {
        app.selectedIcon = key;
        // Comparing every button with the clicked one presses that one and releases the rest in a
        // single pass.
        for (const each of icons.children) each.classList.toggle('is-pressed', each === button);
      });
      return button;
    }),
  );
  // The form closes first, then a standing connection is dropped, and only then is DIAL entered,
  // because the other ways to dial are open only while idle.
  const call = () => {
    close();
    if (app.connected) app.disconnectStation();
    app.screen?.enter('DIAL');
    app.screen?.focus();
  };
  const save = () => {
    const saved = app.saveSessionFile();
    // Nothing was saved, so the form stays open with its contents.
    if (!saved) return;
    close();
    winManager.openDialog({ title: t('app.dialmere'), icon: 'info', message: t('dialmere.saved', escape(saved)) });
  };
  body.append(
    make(
      'div',
      'dialmere-form',
      make(
        'div',
        'dialmere-fields',
        t('dialmere.name'),
        name,
        t('dialmere.station'),
        station.element,
        t('dialmere.icon'),
        icons,
      ),
      make(
        'div',
        'dialog-buttons',
        pushButton(t('dialmere.call'), call, 'is-default'),
        pushButton(t('btn.save'), save),
        pushButton(t('btn.cancel'), close, 'is-cancel'),
      ),
    ),
  );
  name.focus();
}
