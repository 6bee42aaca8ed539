import '../../shell/sites/page.css';
import './texts.ts';
import './voyant.css';
import { createToolbar, type ToolButton } from '../../shell/controls/create-toolbar.ts';
import { make, picture, showLabel } from '../../shell/controls/make.ts';
import { type MenuBarEntry, menuBar } from '../../shell/controls/menu-bar.ts';
import type { MenuItem } from '../../shell/controls/open-menu.ts';
import { addIcons } from '../../shell/icons.ts';
import { siteAddress } from '../../shell/sites/hosts.ts';
import { t } from '../../shell/texts.ts';
import { type WindowRecord, winManager } from '../../shell/windows.ts';
import { createAddressBar } from './address-bar.ts';
import type { AppVoyant } from './browser.ts';
import { Commands } from './commands.ts';
import { favorites } from './favorites.ts';
import { recordVisit } from './journal.ts';
import { serveLinks } from './links.ts';
import { logo } from './logo.ts';
import { createSidePane, type SidePage } from './side-pane.ts';

addIcons({ 'voyant-logo': logo });
const line: MenuItem = { separator: true };

export function openVoyant(browser: AppVoyant, address?: string): WindowRecord {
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
  if (address || !isOpen) browser.navigate(opened, address);
  return opened;
}

function build(browser: AppVoyant, opened: WindowRecord): void {
  const { life, body } = opened;
  const go = (address: string) => browser.navigate(opened, address);
  const frame = make('div', 'voyant-content-frame web-page');
  frame.tabIndex = 0;
  const commands = new Commands(browser, opened, frame);
  const address = createAddressBar(opened, go);
  const message = make('span', 'status-pane voyant-status-msg');
  const throbber = make('span', 'voyant-throbber', picture('voyant-logo'));
  const zone = make('span');
  showLabel(zone, () => t('voyant.internet'), life);
  const status = make('div', 'status-bar', message, make('span', 'status-pane voyant-zone', throbber, zone));

  const side = createSidePane(opened, go, () => toolbar.refresh());
  const sideTool = (page: SidePage, icon: string): ToolButton => ({
    icon,
    label: () => t(`voyant.${page}`),
    action: () => side.toggle(page),
    pressed: () => side.page === page,
  });
  const travel = (steps: number) => browser.travel(opened, steps);
  const toolbar = createToolbar(
    {
      buttons: [
        {
          icon: 'tool-back',
          label: () => t('voyant.back'),
          action: () => travel(-1),
          disabled: () => browser.historyIndex < 1,
        },
        {
          icon: 'tool-forward',
          tooltip: () => t('voyant.forward'),
          action: () => travel(1),
          disabled: () => browser.historyIndex >= browser.history.length - 1,
        },
        { icon: 'tool-stop', tooltip: () => t('voyant.stop'), action: () => browser.stop(opened) },
        { icon: 'tool-refresh', tooltip: () => t('voyant.refresh'), action: () => browser.refresh(opened) },
        { icon: 'tool-home', tooltip: () => t('voyant.home'), action: () => go(browser.defaultUrl) },
        { separator: true },
        { icon: 'tool-find', label: () => t('voyant.search'), action: () => go(siteAddress('lookwell', '/')) },
        sideTool('favorites', 'tool-favorites'),
        sideTool('journal', 'tool-history'),
      ],
    },
    life,
  );

  const addFavorite = () => commands.addFavorite(() => side.refresh());
  const organize = async () => (await import('./organize-dialog.ts')).openOrganizeDialog(opened, () => side.refresh());
  const toggled = (element: HTMLElement, label: string): MenuItem => ({
    label: t(label),
    checked: !element.hidden,
    action: () => {
      element.hidden = !element.hidden;
    },
  });
  const menus = (): MenuBarEntry[] => [
    {
      label: t('menu.file'),
      items: () => [
        { label: t('menu.open'), shortcut: 'Ctrl+O', action: commands.showOpenDialog },
        { label: t('voyant.saveAs'), shortcut: 'Ctrl+S', action: commands.savePage },
        line,
        { label: t('btn.close'), shortcut: 'Alt+F4', action: () => winManager.closeWindow(opened.id) },
      ],
    },
    {
      label: t('menu.edit'),
      items: () => [
        { label: t('menu.copy'), shortcut: 'Ctrl+C', disabled: !browser.lastSelectedText, action: commands.copy },
        { label: t('menu.selectAll'), shortcut: 'Ctrl+A', action: commands.selectAll },
        line,
        { label: t('voyant.find'), shortcut: 'Ctrl+F', action: commands.find },
        { label: t('voyant.findNext'), shortcut: 'F3', action: commands.findAgain },
      ],
    },
    {
      label: t('menu.view'),
      items: () => [
        toggled(tools, 'voyant.toolbar'),
        toggled(status, 'voyant.statusBar'),
        {
          label: t('voyant.sidePanes'),
          submenu: (['favorites', 'journal'] as const).map((page) => ({
            label: t(`voyant.${page}`),
            checked: side.page === page,
            action: () => side.toggle(page),
          })),
        },
        line,
        { label: t('voyant.stop'), action: () => browser.stop(opened) },
        { label: t('voyant.refresh'), shortcut: 'F5', action: () => browser.refresh(opened) },
        line,
        { label: t('voyant.source'), disabled: !window.appNotepad?.open, action: commands.viewSource },
      ],
    },
    {
      label: t('voyant.go'),
      items: () => [
        { label: t('voyant.back'), shortcut: 'Alt+Left', disabled: browser.historyIndex < 1, action: () => travel(-1) },
        {
          label: t('voyant.forward'),
          shortcut: 'Alt+Right',
          disabled: browser.historyIndex >= browser.history.length - 1,
          action: () => travel(1),
        },
        line,
        { label: t('voyant.homePage'), shortcut: 'Alt+Home', action: () => go(browser.defaultUrl) },
        { label: t('voyant.searchPage'), action: () => go(siteAddress('lookwell', '/')) },
      ],
    },
    {
      label: t('voyant.favorites'),
      items: () => [
        { label: t('voyant.addFavorite'), shortcut: 'Ctrl+D', action: addFavorite },
        { label: t('voyant.organize'), action: organize },
        line,
        ...favorites().map((place) => ({ label: place.title, icon: 'file-htm', action: () => go(place.address) })),
      ],
    },
    {
      label: t('menu.help'),
      items: () => [{ label: t('voyant.about'), className: 'voyant-opt-about', action: commands.about }],
    },
  ];
  const bar = menuBar({ menus, shortcuts: true }, life);
  const tools = make('div', 'voyant-tools', toolbar.element, address.element);
  const top = make('div', 'voyant-top', bar.element, make('span', 'voyant-logo', picture('voyant-logo', 32)));
  body.append(make('div', 'voyant', top, tools, make('div', 'voyant-panes', side.element, frame), status));

  browser.onShown = (shown, title) => {
    commands.title = title;
    address.show(shown);
    toolbar.refresh();
    recordVisit(shown, title);
    if (side.page === 'journal') side.refresh();
  };
  serveLinks(frame, go, (text) => (message.textContent = text || t('voyant.done')), life.signal);
  const rememberSelection = () => {
    const selection = document.getSelection();
    const text = selection?.rangeCount ? selection.toString() : '';
    if (text && frame.contains(selection?.anchorNode ?? null)) browser.lastSelectedText = text;
  };
  document.addEventListener('selectionchange', rememberSelection, { signal: life.signal });
  life.onEnd(() => {
    clearTimeout(browser.statusTimer);
    browser.onShown = undefined;
  });
  frame.focus();
}
