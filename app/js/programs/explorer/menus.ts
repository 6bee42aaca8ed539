/*
 * Makes the menu bar of the explorer window. The titles are translated when `menus` is called, but
 * the entries come from functions, so each menu is built from the state at the time its `items` is
 * called. New, send, view and arrange entries are taken from the view's `folderMenus`, which keeps
 * them the same as in the context menus.
 */
import type { MenuBarEntry } from '#shell/controls/menu-bar.ts';
import type { MenuItem } from '#shell/controls/open-menu.ts';
import { undoEntry } from '#shell/file-undo.ts';
import { findProgram } from '#shell/programs.ts';
import { t } from '#shell/texts.ts';
import { winManager } from '#shell/windows.ts';
import { type AppExplorer, explorerId } from './explorer.ts';
import type { Bar } from './look.ts';
import { placeIcon, placeName } from './places.ts';
import type { ExplorerView } from './view.ts';

const line: MenuItem = { separator: true };

export function menus(explorer: AppExplorer, view: ExplorerView): MenuBarEntry[] {
  return [
    { label: t('menu.file'), items: () => fileMenu(view) },
    { label: t('menu.edit'), items: () => editMenu(view) },
    { label: t('menu.view'), items: () => viewMenu(explorer, view) },
    { label: t('explorer.go'), items: () => goMenu(explorer, view) },
    { label: t('menu.help'), items: () => helpMenu() },
  ];
}

/**
 * Open looks at the chosen items, while shortcut and delete look at the movable ones, so something
 * that cannot be moved can still be opened.
 */
function fileMenu({ commands, folderMenus }: ExplorerView): MenuItem[] {
  const isFixed = commands.movable.length === 0;
  return [
    { label: t('explorer.open'), disabled: commands.chosen.length === 0, bold: true, action: commands.open },
    folderMenus.newMenu(),
    folderMenus.sendMenu(),
    line,
    { label: t('menu.createShortcut'), disabled: isFixed, action: commands.createShortcuts },
    { label: t('menu.delete'), shortcut: 'Del', disabled: isFixed, action: () => commands.delete() },
    { label: t('menu.rename'), className: 'exp-opt-rename', action: commands.renameSelected },
    {
      label: t('menu.properties'),
      className: 'exp-opt-props',
      shortcut: 'Alt+Enter',
      // Wrapped in an arrow so that nothing the menu might pass to its action is taken for an
      // item.
      action: () => commands.properties(),
    },
    line,
    { label: t('explorer.close'), shortcut: 'Alt+F4', action: () => winManager.closeWindow(explorerId) },
  ];
}

/**
 * The search entry brings its own separator, so the menu does not end in a bare line when that
 * program is absent.
 */
function editMenu(view: ExplorerView): MenuItem[] {
  const { commands } = view;
  const isFixed = commands.movable.length === 0;
  // One check for both paste entries: they draw on the same clipboard.
  const nothing = !commands.canPaste;
  return [
    undoEntry(),
    line,
    { label: t('menu.cut'), shortcut: 'Ctrl+X', disabled: isFixed, action: () => commands.take('cut') },
    { label: t('menu.copy'), shortcut: 'Ctrl+C', disabled: isFixed, action: () => commands.take('copy') },
    { label: t('menu.paste'), shortcut: 'Ctrl+V', disabled: nothing, action: commands.paste },
    { label: t('explorer.pasteShortcut'), disabled: nothing, action: commands.pasteShortcut },
    line,
    { label: t('menu.selectAll'), shortcut: 'Ctrl+A', action: () => view.chooseAll() },
    { label: t('explorer.invert'), action: () => view.invertChoice() },
    ...(findProgram('find')
      ? [line, { label: t('explorer.find'), shortcut: 'F3', action: findProgram('find')?.open }]
      : []),
  ];
}

function viewMenu(explorer: AppExplorer, view: ExplorerView): MenuItem[] {
  // The view remembers which bars are hidden, so the check mark is the opposite of membership in
  // that set.
  const bar = (name: Bar, label: string): MenuItem => ({
    label: t(label),
    checked: !view.hiddenBars.has(name),
    action: () => view.toggleBar(name),
  });
  return [
    bar('toolbar', 'explorer.toolbar'),
    bar('address', 'explorer.addressBar'),
    bar('status', 'explorer.statusBar'),
    {
      label: t('explorer.tree'),
      checked: explorer.showFoldersTree,
      // The flag is read at the click, so the tree is switched from its state at that moment and
      // not from the one the check mark showed.
      action: () => view.showTree(!explorer.showFoldersTree),
    },
    line,
    ...view.folderMenus.viewMenu(),
    line,
    view.folderMenus.arrangeMenu(),
    line,
    { label: t('menu.refresh'), shortcut: 'F5', action: () => explorer.refresh() },
    {
      label: t('explorer.options'),
      // The dialog is loaded at the first use; later imports get the module that is already there.
      action: async () => (await import('./options-dialog.ts')).openOptionsDialog(explorer),
    },
  ];
}

/**
 * With three steps in the history and the index at 2, back is enabled and forward is not, as 2 >=
 * 3 - 1. At index 0 it is the other way round. An empty history disables both while the index is
 * below 1, since its last index would be -1.
 */
function goMenu(explorer: AppExplorer, view: ExplorerView): MenuItem[] {
  const places = [['Desktop'], ['My Computer'], ['My Computer', 'C:', 'My Documents'], ['Network Neighborhood']].map(
    (path): MenuItem => ({
      label: placeName(path),
      icon: path[0] === 'Desktop' ? 'desktop' : placeIcon(path),
      action: () => view.go(path),
    }),
  );
  return [
    {
      label: t('explorer.back'),
      shortcut: 'Alt+Left',
      disabled: explorer.historyIndex < 1,
      // The argument is a step relative to the current place in the history, not an index; the
      // `disabled` tests keep it within the ends.
      action: () => explorer.travel(-1),
    },
    {
      label: t('explorer.forward'),
      shortcut: 'Alt+Right',
      disabled: explorer.historyIndex >= explorer.history.length - 1,
      action: () => explorer.travel(1),
    },
    { label: t('explorer.up'), shortcut: 'Backspace', action: () => view.goUp() },
    line,
    ...places,
  ];
}

/**
 * Help does nothing when the global dialogs are absent, while the about box needs just the window
 * manager.
 */
const helpMenu = (): MenuItem[] => [
  { label: t('explorer.help'), shortcut: 'F1', action: () => window.appDialogs?.openHelp('explorer') },
  line,
  {
    label: t('explorer.about'),
    action: () =>
      winManager.openDialog({ title: t('explorer.about'), icon: 'explorer', message: t('explorer.aboutText') }),
  },
];
