/*
 * Builds the entries of the desktop's two context menus, one for the background and one for an
 * icon. Both functions return plain data: labels and disabled states are worked out when the menu
 * is built, and the work itself waits in the `action` closures. Most of these hand the desktop on
 * to the shared file actions, which the keyboard uses as well, so a shortcut written beside an
 * entry is a mere label and has to agree with the key handler.
 */
import type { MenuItem } from '../controls/open-menu.ts';
import type { Desktop } from '../desktop.ts';
import { askToEmptyBin } from '../file-deletion.ts';
import { undoEntry } from '../file-undo.ts';
import { vfs } from '../files.ts';
import { askForShortcut } from '../new-items.ts';
import { t } from '../texts.ts';
import {
  createShortcutTo,
  deleteItems,
  makeBitmap,
  makeBriefcase,
  makeFolder,
  openIcon,
  paste,
  pasteShortcut,
  renameIcon,
  takeToClipboard,
} from './actions.ts';
import type { DesktopIcon } from './built-in.ts';
import { desktopPath } from './files.ts';
import { arrangeBy, lineUp, type Order } from './orders.ts';
import { showProperties } from './properties.ts';

/**
 * One object serves as every separator in these menus, so it must not be changed in place.
 */
const line: MenuItem = { separator: true };

export function backgroundMenu(desktop: Desktop): MenuItem[] {
  // Read once for each menu: a menu that is already open does not notice a later copy.
  const nothingToPaste = !window.sharedFileClipboard;
  // `label` is a key into the texts, not the text itself.
  const order = (by: Order, label: string): MenuItem => ({ label: t(label), action: () => arrangeBy(desktop, by) });
  return [
    {
      label: t('desktop.arrange'),
      submenu: [
        order('name', 'desktop.byName'),
        order('type', 'desktop.byType'),
        order('size', 'desktop.bySize'),
        order('date', 'desktop.byDate'),
      ],
    },
    { label: t('desktop.lineUp'), action: () => lineUp(desktop) },
    { label: t('menu.refresh'), shortcut: 'F5', action: () => desktop.refresh() },
    line,
    { label: t('menu.paste'), shortcut: 'Ctrl+V', disabled: nothingToPaste, action: () => paste(desktop) },
    { label: t('desktop.pasteShortcut'), disabled: nothingToPaste, action: () => pasteShortcut(desktop) },
    undoEntry(),
    line,
    { label: t('menu.new'), submenu: newMenu(desktop) },
    line,
    { label: t('menu.properties'), action: () => window.appDialogs?.openDisplayProperties() },
  ];
}

function newMenu(desktop: Desktop): MenuItem[] {
  // Inside this function the name hides the page's global `document`.
  const document = (label: string, name: string, icon: string): MenuItem => ({
    label: t(label),
    icon,
    // The file name is translated on the click, in the language of that moment; the content starts
    // out empty.
    action: () => desktop.createDesktopFile(t(name), '', icon),
  });
  return [
    { label: t('desktop.folder'), icon: 'folder', action: () => makeFolder(desktop) },
    {
      label: t('desktop.shortcut'),
      icon: 'file-lnk',
      // The callback draws the icons again, so that the new shortcut can appear.
      action: () => askForShortcut(desktopPath, () => desktop.renderIcons()),
    },
    line,
    { label: t('desktop.briefcase'), icon: 'briefcase', action: () => makeBriefcase(desktop) },
    document('desktop.textDocument', 'desktop.textName', 'file-txt'),
    document('desktop.richDocument', 'desktop.richName', 'file-rtf'),
    { label: t('desktop.bitmap'), icon: 'file-image', action: () => makeBitmap(desktop) },
  ];
}

/** The menu of an icon; cutting, copying and deleting take all that are chosen together with it. */
export function iconMenu(desktop: Desktop, icon: DesktopIcon): MenuItem[] {
  const chosen = desktop.chosenIcons();
  // Places such as My Computer are no files and are left out: with My Computer and two files
  // chosen, Cut takes the two files. With places alone, cutting, copying and deleting are
  // disabled. Opening, renaming, the shortcut and the properties concern just `icon`, however many
  // are chosen.
  const files = chosen.filter(({ isFile }) => isFile);
  // Spread into the menu below, this adds a separator and one entry for the bin and nothing for
  // other icons. An empty bin keeps the entry but disables it.
  const bin: MenuItem[] =
    icon.id === 'recycle-bin'
      ? [line, { label: t('bin.empty'), disabled: vfs.getRecycleBinItems().length === 0, action: askToEmptyBin }]
      : [];
  const noFiles = files.length === 0;
  return [
    { label: t('desktop.open'), bold: true, action: () => openIcon(desktop, icon) },
    ...bin,
    line,
    {
      label: t('menu.cut'),
      shortcut: 'Ctrl+X',
      disabled: noFiles,
      action: () => takeToClipboard(desktop, files, 'cut'),
    },
    {
      label: t('menu.copy'),
      shortcut: 'Ctrl+C',
      disabled: noFiles,
      action: () => takeToClipboard(desktop, files, 'copy'),
    },
    line,
    { label: t('menu.createShortcut'), action: () => createShortcutTo(desktop, icon) },
    { label: t('menu.delete'), shortcut: 'Del', disabled: noFiles, action: () => deleteItems(desktop, files) },
    { label: t('menu.rename'), shortcut: 'F2', action: () => renameIcon(desktop, icon) },
    line,
    { label: t('menu.properties'), shortcut: 'Alt+Enter', action: () => showProperties(icon) },
  ];
}
