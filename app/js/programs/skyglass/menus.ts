/*
 * Describes the menus of a browser window: the bar at its top and the one under the right button
 * of the mouse. Entries either call the browser directly or point to a method of the commands
 * object, so no work is done here. The lists of the bar are functions, and each call reads the
 * address, history, settings, bookmarks and visits afresh. That is how check marks and greyed
 * entries follow the state of the window.
 */
import type { MenuBarEntry } from '#shell/controls/menu-bar.ts';
import type { MenuItem } from '#shell/controls/open-menu.ts';
import { t } from '#shell/texts.ts';
import { winManager } from '#shell/windows.ts';
import { hostOf } from './addresses.ts';
import type { AppSkyglass } from './browser.ts';
import type { Commands } from './commands.ts';
import { bookmarks, visits } from './places.ts';

/**
 * One separator object stands in many places of the menus, so nobody may change it for one of
 * them.
 */
const line: MenuItem = { separator: true };

/**
 * Shared by the Go menu and the page's own menu, which blanks the shortcuts. With three pages in
 * the history and the index at 2, Back is open and Forward is greyed, since 2 is already the last
 * index. An empty history greys Forward as well.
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

/** Of the page itself, under the right button. */
export const pageMenu = (browser: AppSkyglass, commands: Commands): MenuItem[] => [
  ...backItems(browser).map((item) => ({ ...item, shortcut: '' })),
  { label: t('skyglass.refresh'), action: () => browser.reload() },
  line,
  { label: t('menu.copy'), action: commands.copy },
  { label: t('menu.selectAll'), action: commands.selectAll },
  line,
  { label: t('skyglass.addBookmark'), action: commands.addBookmark },
  { label: t('skyglass.source'), action: commands.viewSource },
];

/**
 * The bar passed in is the bookmarks bar: the View menu shows or hides it, and its `hidden`
 * property is the only record of that here.
 */
export function menusOf(browser: AppSkyglass, commands: Commands, bar: HTMLElement): MenuBarEntry[] {
  // The name serves three ends: it picks the label, the value to tick and the setting to change. A
  // new switch therefore needs a text under `skyglass.` with exactly the same name.
  const setting = (name: 'javascript' | 'decorate' | 'websafe'): MenuItem => ({
    label: t(`skyglass.${name}`),
    checked: browser.settings[name],
    action: () => browser.changeSetting(name),
  });
  // A function rather than a value, because menusOf may run once while the address goes on
  // changing. Own pages have no source at a host and are not bookmarked, matching the early
  // returns in Commands.
  const isOwn = () => browser.currentUrl.startsWith('about:');
  // An entry for a bookmark or a visited page. Titles are cut to 50 characters to keep the menu
  // narrow, and a page without a title goes by its host.
  const place = (title: string, url: string): MenuItem => ({
    label: title.slice(0, 50) || hostOf(url),
    icon: 'file-htm',
    action: () => browser.navigate(url),
  });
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
      // Only the first eight visits get an entry here; the page about:history has the full list.
      items: () => [
        ...backItems(browser),
        line,
        { label: t('skyglass.home'), shortcut: 'Alt+Home', action: () => browser.navigate('') },
        {
          label: t('skyglass.makeHome'),
          disabled: browser.currentUrl === browser.homeUrl,
          // The address is read when the entry is chosen, whereas the greying above was settled
          // when the list was built.
          action: () => browser.makeHome(browser.currentUrl),
        },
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
