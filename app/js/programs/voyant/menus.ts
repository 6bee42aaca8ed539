/*
 * Builds the menu bar and the context menu of the browser's window out of one `BrowserView`. The
 * bar entries hand over functions instead of finished lists, so each call reads history,
 * selection, panes and favourites afresh for the `disabled` and `checked` marks. Only the help
 * menu is a fixed list. The items do no work themselves: they call the browser, the commands, the
 * side pane or the window manager.
 */
import type { MenuBarEntry } from '#shell/controls/menu-bar.ts';
import type { MenuItem } from '#shell/controls/open-menu.ts';
import { siteAddress } from '#shell/sites/hosts.ts';
import { t } from '#shell/texts.ts';
import { type WindowRecord, winManager } from '#shell/windows.ts';
import type { AppVoyant } from './browser.ts';
import type { Commands } from './commands.ts';
import { favorites } from './favorites.ts';
import type { SidePane } from './side-pane.ts';

/** What the menus and buttons of the browser's window act on. */
export interface BrowserView {
  browser: AppVoyant;
  /**
   * The record of the browser's window. Functions that destructure it lose sight of the global
   * `window` under that name.
   */
  window: WindowRecord;
  commands: Commands;
  side: SidePane;
  /**
   * Shown and hidden by the view menu through the element's own `hidden` flag, as is `status`; no
   * other copy of that state is kept here.
   */
  tools: HTMLElement;
  status: HTMLElement;
}

const line: MenuItem = { separator: true };

/**
 * Shared by the go menu and the page menu. With three history entries and index 2, Back is enabled
 * and Forward is disabled, since 2 >= 3 - 1; with an empty history both are disabled.
 */
const travelItems = ({ browser, window }: BrowserView): MenuItem[] => [
  {
    label: t('voyant.back'),
    shortcut: 'Alt+Left',
    disabled: browser.historyIndex < 1,
    action: () => browser.travel(window, -1),
  },
  {
    label: t('voyant.forward'),
    shortcut: 'Alt+Right',
    disabled: browser.historyIndex >= browser.history.length - 1,
    action: () => browser.travel(window, 1),
  },
];

/**
 * Takes only `commands` from the view on purpose of the next check: `window` here is the global
 * one, which carries `appNotepad`. Destructuring `window` from the view as well would put the
 * window record in its place.
 */
const sourceItem = ({ commands }: BrowserView): MenuItem => ({
  label: t('voyant.source'),
  disabled: !window.appNotepad?.open,
  action: commands.viewSource,
});

const fileMenu = ({ commands, window }: BrowserView): MenuItem[] => [
  { label: t('menu.open'), shortcut: 'Ctrl+O', action: commands.showOpenDialog },
  { label: t('voyant.saveAs'), shortcut: 'Ctrl+S', action: commands.savePage },
  line,
  { label: t('btn.close'), shortcut: 'Alt+F4', action: () => winManager.closeWindow(window.id) },
];

/**
 * Copy depends on the text the browser remembered as last selected, while `pageMenu` asks the
 * document for its live selection.
 */
const editMenu = ({ browser, commands }: BrowserView): MenuItem[] => [
  { label: t('menu.copy'), shortcut: 'Ctrl+C', disabled: !browser.lastSelectedText, action: commands.copy },
  { label: t('menu.selectAll'), shortcut: 'Ctrl+A', action: commands.selectAll },
  line,
  { label: t('voyant.find'), shortcut: 'Ctrl+F', action: commands.find },
  { label: t('voyant.findNext'), shortcut: 'F3', action: commands.findAgain },
];

function viewMenu(view: BrowserView): MenuItem[] {
  const { browser, window, side, tools, status } = view;
  // The check mark is fixed when the menu is built, but the action reads `hidden` at the click, so
  // it flips the state the element has by then.
  const bar = (element: HTMLElement, label: string): MenuItem => ({
    label: t(label),
    checked: !element.hidden,
    action: () => {
      element.hidden = !element.hidden;
    },
  });
  // Both items compare with the same `side.page`, so at most one of them is checked.
  const panes = (['favorites', 'journal'] as const).map((page) => ({
    label: t(`voyant.${page}`),
    checked: side.page === page,
    action: () => side.toggle(page),
  }));
  return [
    bar(tools, 'voyant.toolbar'),
    bar(status, 'voyant.statusBar'),
    { label: t('voyant.sidePanes'), submenu: panes },
    line,
    { label: t('voyant.stop'), action: () => browser.stop(window) },
    { label: t('voyant.refresh'), shortcut: 'F5', action: () => browser.reload(window) },
    line,
    sourceItem(view),
  ];
}

function goMenu(view: BrowserView): MenuItem[] {
  const { browser, window } = view;
  // Returns a handler with the address already bound; the home address is therefore the one that
  // held when the menu was built.
  const to = (address: string) => () => browser.navigate(window, address);
  return [
    ...travelItems(view),
    line,
    { label: t('voyant.homePage'), shortcut: 'Alt+Home', action: to(browser.defaultUrl) },
    {
      label: t('voyant.makeHome'),
      disabled: browser.currentUrl === browser.defaultUrl,
      // Unlike the handlers from `to`, this reads the current address at the click.
      action: () => browser.makeHome(browser.currentUrl),
    },
    line,
    { label: t('voyant.searchPage'), action: to(siteAddress('lookwell', '/')) },
  ];
}

/**
 * The favourites are read at each build, so changes made in the organize dialog appear the next
 * time this function runs.
 */
const favoritesMenu = ({ browser, window, commands }: BrowserView): MenuItem[] => [
  { label: t('voyant.addFavorite'), shortcut: 'Ctrl+D', action: commands.addFavorite },
  { label: t('voyant.organize'), action: commands.organizeFavorites },
  line,
  ...favorites().map(({ title, address }) => ({
    label: title,
    icon: 'file-htm',
    action: () => browser.navigate(window, address),
  })),
];

export const menus = (view: BrowserView): MenuBarEntry[] => [
  { label: t('menu.file'), items: () => fileMenu(view) },
  { label: t('menu.edit'), items: () => editMenu(view) },
  { label: t('menu.view'), items: () => viewMenu(view) },
  { label: t('voyant.go'), items: () => goMenu(view) },
  { label: t('voyant.favorites'), items: () => favoritesMenu(view) },
  {
    label: t('menu.help'),
    items: [{ label: t('voyant.about'), className: 'voyant-opt-about', action: view.commands.about }],
  },
];

/** What a right click on the page offers; `link` is the address under it. */
export function pageMenu(view: BrowserView, link?: string): MenuItem[] {
  const { browser, window, commands } = view;
  // An empty address counts as no link and gives the menu of the page.
  if (link) {
    return [
      { label: t('btn.open'), bold: true, action: () => browser.navigate(window, link) },
      { label: t('voyant.copyAddress'), action: () => browser.copyToClipboard(link) },
    ];
  }
  return [
    ...travelItems(view),
    line,
    { label: t('menu.copy'), disabled: !document.getSelection()?.toString(), action: commands.copy },
    { label: t('menu.selectAll'), action: commands.selectAll },
    line,
    { label: t('voyant.addFavorite'), action: commands.addFavorite },
    sourceItem(view),
    { label: t('voyant.refresh'), action: () => browser.reload(window) },
  ];
}
