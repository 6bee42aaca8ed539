/*
 * Builds the menu bar of the registry editor and the menus for keys and values. The items hold no
 * logic of their own: they call the commands or the file functions, and the state of the commands
 * decides which are disabled. Menus that depend on such state are made by functions, so each call
 * looks at it afresh.
 */
import type { MenuBarEntry } from '#shell/controls/menu-bar.ts';
import type { MenuItem } from '#shell/controls/open-menu.ts';
import { t } from '#shell/texts.ts';
import { winManager } from '#shell/windows.ts';
import type { Commands, Row } from './commands.ts';
import { backUp, exportKey, importFile, restoreBackup } from './files.ts';

/**
 * One object shared by all these menus, so it must not be changed for one of them.
 */
const separator: MenuItem = { separator: true };

/**
 * Some commands, such as createKey, are handed over bare and called later without their object, so
 * they must not rely on `this`. New values start empty, or at 0 for a REG_DWORD.
 */
function newItems(commands: Commands): MenuItem[] {
  const disabled = commands.isRoot;
  return [
    { label: t('regedit.newKey'), action: commands.createKey, disabled },
    separator,
    { label: t('regedit.newString'), action: () => commands.createValue('REG_SZ', ''), disabled },
    { label: t('regedit.newBinary'), action: () => commands.createValue('REG_BINARY', ''), disabled },
    { label: t('regedit.newDword'), action: () => commands.createValue('REG_DWORD', 0), disabled },
  ];
}

export const keyMenu = (commands: Commands): MenuItem[] => [
  { label: t('menu.new'), submenu: () => newItems(commands) },
  { label: t('regedit.find'), action: commands.find },
  separator,
  { label: t('menu.delete'), action: commands.deleteKey, disabled: !commands.isOwnKey },
  { label: t('menu.rename'), action: commands.renameKey, disabled: !commands.isOwnKey },
  separator,
  { label: t('regedit.copyKeyName'), action: commands.copyName },
];

/** Beside a value, or in the empty part of the list. */
export const valueMenu = (commands: Commands, row: Row | undefined): MenuItem[] =>
  row
    ? [
        { label: t('regedit.modify'), bold: true, action: () => commands.modify(row) },
        separator,
        { label: t('menu.delete'), action: () => commands.deleteValue(row), disabled: !row.value },
        { label: t('menu.rename'), action: () => commands.renameValue(row), disabled: !row.name },
      ]
    : newItems(commands);

function editMenu(commands: Commands): MenuItem[] {
  const { chosenRow } = commands;
  // Delete and F2 serve both halves of the window: they mean the value only if the list has the
  // focus and a row is chosen, otherwise the key.
  const isValue = commands.isListFocused && chosenRow !== undefined;
  return [
    { label: t('regedit.modify'), action: () => commands.modify(), disabled: !chosenRow },
    { label: t('menu.new'), submenu: () => newItems(commands) },
    separator,
    {
      label: t('menu.delete'),
      shortcut: 'Delete',
      disabled: isValue ? !chosenRow.value : !commands.isOwnKey,
      // Uses the answer found when the menu was built, so the action fits the disabled state shown
      // beside it even if the focus moves meanwhile.
      action: () => (isValue ? commands.deleteValue() : commands.deleteKey()),
    },
    {
      label: t('menu.rename'),
      shortcut: 'F2',
      disabled: isValue ? !chosenRow.name : !commands.isOwnKey,
      // A row needs a name to be renamed but a value to be deleted, hence the different conditions
      // for the two items.
      action: () => (isValue ? commands.renameValue() : commands.renameKey()),
    },
    { label: t('regedit.copyKeyName'), action: commands.copyName },
    separator,
    { label: t('regedit.find'), shortcut: 'Ctrl+F', action: commands.find },
    { label: t('regedit.findNext'), shortcut: 'F3', action: commands.findNext },
  ];
}

export function menusOf(commands: Commands, windowId: string, statusBar: HTMLElement): MenuBarEntry[] {
  const { regedit } = commands;
  // The element's own hidden flag is the only state; the tick in the view menu reads the same
  // flag, so the two cannot disagree.
  const switchStatusBar = () => {
    statusBar.hidden = !statusBar.hidden;
  };
  return [
    {
      label: t('regedit.menu'),
      items: [
        { label: t('regedit.import'), action: () => importFile(regedit) },
        { label: t('regedit.export'), action: () => exportKey(regedit) },
        separator,
        { label: t('regedit.backup'), action: () => backUp(regedit) },
        { label: t('regedit.restore'), action: () => restoreBackup(regedit) },
        separator,
        { label: t('menu.exit'), action: () => winManager.closeWindow(windowId) },
      ],
    },
    { label: t('menu.edit'), items: () => editMenu(commands) },
    {
      label: t('menu.view'),
      // A function, since a fixed list would keep the tick as it was when the bar was built.
      items: () => [
        { label: t('regedit.statusBar'), checked: !statusBar.hidden, action: switchStatusBar },
        separator,
        { label: t('menu.refresh'), shortcut: 'F5', action: () => regedit.refresh() },
      ],
    },
    { label: t('menu.help'), items: [{ label: t('menu.about'), action: about }] },
  ];
}

/**
 * The message is markup, so its line breaks are written as tags.
 */
function about(): void {
  winManager.openDialog({
    title: t('regedit.title'),
    icon: 'regedit',
    message: 'Quorvex Orvane 98<br>4.10.1998<br><br>© 1981–1998 Quorvex Corporation',
  });
}
