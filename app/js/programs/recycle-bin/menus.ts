/*
 * Builds the menus and the toolbar of the bin's window out of the list's current choice and the
 * bin's contents. The same item and bin menus serve both as context menus and as parts of the File
 * menu, so a change to them shows in both places. Actions go to the commands, to the shell's
 * question about emptying, or back to the list and its view.
 */
import type { List, ListView } from '#shell/controls/create-list.ts';
import type { ToolButton } from '#shell/controls/create-toolbar.ts';
import type { MenuBarEntry } from '#shell/controls/menu-bar.ts';
import type { MenuItem } from '#shell/controls/open-menu.ts';
import { askToEmptyBin } from '#shell/file-deletion.ts';
import { type RecycledItem, vfs } from '#shell/files.ts';
import { t } from '#shell/texts.ts';
import { winManager } from '#shell/windows.ts';
import { askToRemove, describe, restore } from './commands.ts';

type Items = List<RecycledItem>;
const line: MenuItem = { separator: true };
const isEmpty = () => vfs.getRecycleBinItems().length === 0;

/**
 * Whether entries are disabled is settled when the menu is built, so it has to be built anew for
 * each opening. The actions read the list's choice only when they run.
 */
export function itemMenu(list: Items): MenuItem[] {
  const [first] = list.chosen;
  const disabled = !first;
  // Restoring and deleting take all chosen items, properties only the first.
  return [
    { label: t('bin.restore'), bold: true, disabled, action: () => restore(list.chosen) },
    { label: t('menu.delete'), shortcut: 'Del', disabled, action: () => askToRemove(list) },
    line,
    { label: t('menu.properties'), shortcut: 'Alt+Enter', disabled, action: () => first && describe(first) },
  ];
}

/**
 * Restore All passes on a copy, so the walk in restore does not depend on an array that the file
 * system may change as items leave the bin.
 */
export const binMenu = (): MenuItem[] => [
  { label: t('bin.restoreAll'), disabled: isEmpty(), action: () => restore([...vfs.getRecycleBinItems()]) },
  { label: t('bin.empty'), disabled: isEmpty(), action: askToEmptyBin },
];

export function toolsOf(list: Items): ToolButton[] {
  // A function, unlike in the menus: the toolbar stays on screen, and its refresh can ask again
  // after the choice or the bin has changed.
  const disabled = () => list.chosen.length === 0;
  return [
    { label: () => t('bin.restore'), disabled, action: () => restore(list.chosen) },
    { label: () => t('menu.delete'), disabled, action: () => askToRemove(list) },
    { separator: true },
    { label: () => t('bin.empty'), disabled: isEmpty, action: askToEmptyBin },
  ];
}

/**
 * Both sets are taken when the menu is built. With items A, B and C in the bin and B chosen,
 * inverting chooses A and C.
 */
function editMenu(list: Items): MenuItem[] {
  const all = vfs.getRecycleBinItems();
  const others = all.filter((item) => !list.chosen.includes(item));
  return [
    { label: t('menu.selectAll'), shortcut: 'Ctrl+A', action: () => list.choose(all) },
    { label: t('bin.invert'), action: () => list.choose(others) },
  ];
}

/**
 * The view names double as the endings of text keys, so 'small' is labelled by 'bin.small'; a new
 * view needs a text of that form. The dot marks the view in use.
 */
const viewMenu = (list: Items, setView: (view: ListView) => void): MenuItem[] =>
  (['icons', 'small', 'list', 'details'] as const).map((view) => ({
    label: t(`bin.${view}`),
    checked: list.view === view && 'dot',
    action: () => setView(view),
  }));

export const menusOf = (list: Items, windowId: string, setView: (view: ListView) => void): MenuBarEntry[] => [
  {
    label: t('menu.file'),
    // The items are made by a function so that the disabled states and the view's dot follow the
    // list; the help entry depends on nothing and is a plain array.
    items: () => [
      ...itemMenu(list),
      line,
      ...binMenu(),
      line,
      { label: t('btn.close'), shortcut: 'Alt+F4', action: () => winManager.closeWindow(windowId) },
    ],
  },
  { label: t('menu.edit'), items: () => editMenu(list) },
  { label: t('menu.view'), items: () => viewMenu(list, setView) },
  {
    label: t('menu.help'),
    items: [{ label: t('bin.help'), action: () => window.appDialogs?.openHelp('recycle-bin') }],
  },
];
