/*
 * Builds the explorer's context menus as arrays of entries, some of which the menu bar reuses.
 * Each builder reads the explorer and the commands when it is called, so checks and disabled
 * states belong to that moment and a menu has to be built again to show a change. The item menu
 * acts mostly on the chosen items through `commands`, while the tree's menu makes an item from a
 * path and passes its parent folder along, since a folder in the tree need not be in the list.
 * Entries that depend on the item come from helpers that return an empty array when they do not
 * apply, so they can be spread in place.
 */
import type { MenuItem } from '#shell/controls/open-menu.ts';
import { discMenu } from '#shell/disc-menu.ts';
import { askToDelete, askToEmptyBin } from '#shell/file-deletion.ts';
import { canTakeFiles, copyItems, isMovable, makeShortcuts } from '#shell/file-transfer.ts';
import { undoEntry } from '#shell/file-undo.ts';
import { appForName, iconForName } from '#shell/files/kinds.ts';
import { type FilePath, paths, vfs } from '#shell/files.ts';
import { askForShortcut, blankPicture } from '#shell/new-items.ts';
import { programsFor } from '#shell/programs-for-file.ts';
import { inLanguage, t } from '#shell/texts.ts';
import type { Commands } from './commands.ts';
import type { AppExplorer } from './explorer.ts';
import { iconOf, labelOf } from './folder-items.ts';
import type { Item } from './item-info.ts';
import type { SortKey, ViewMode } from './look.ts';
import { openWith } from './open-item.ts';
import { putOnClipboard } from './operations.ts';
import { parentOf, placeIcon, placeName } from './places.ts';
import type { ExplorerView } from './view.ts';

const line: MenuItem = { separator: true };

/** The menus of a folder, of what is in it, and of the tree; the window's own menus have parts of them, too. */
export class FolderMenus {
  private readonly explorer: AppExplorer;
  private readonly view: ExplorerView;
  private readonly commands: Commands;

  constructor(explorer: AppExplorer, view: ExplorerView) {
    this.explorer = explorer;
    this.view = view;
    this.commands = view.commands;
  }

  /** Copies of the chosen items go to another place, or a shortcut to the desktop. */
  sendMenu = (): MenuItem => {
    const { explorer } = this;
    // Read once while the menu is built, so the actions use the same value that decided
    // `disabled`. The current path, in contrast, is read at the click.
    const { movable } = this.commands;
    const to = (path: FilePath): MenuItem => ({
      label: placeName(path),
      icon: placeIcon(path),
      action: () => copyItems(movable, explorer.currentPath, path),
    });
    return {
      label: t('explorer.sendTo'),
      disabled: movable.length === 0,
      submenu: [
        to(['My Computer', 'A:']),
        to(paths.documents),
        {
          label: t('explorer.sendToDesktop'),
          icon: 'desktop',
          action: () => makeShortcuts(movable, explorer.currentPath, ['Desktop']),
        },
        {
          label: t('explorer.sendToArchive'),
          icon: 'file-zip',
          disabled: !window.appCratewise?.packItems || !canTakeFiles(explorer.currentPath),
          // The global is looked up again at the click. `showArrived` runs only if a name came
          // back, so a call that yields nothing announces no new item.
          action: () => {
            const name = window.appCratewise?.packItems?.(movable, explorer.currentPath);
            if (name) this.commands.showArrived([name]);
          },
        },
      ],
    };
  };

  newMenu = (): MenuItem => {
    // Makes the entry for a blank document. The translated file name decides both icon and
    // program, and `content` is a function so that the content is produced at the click and not
    // each time the menu is built.
    const document = (label: string, nameKey: string, content: () => string): MenuItem => {
      const name = t(nameKey);
      const [icon, app] = [iconForName(name), appForName(name)];
      // Spreading an undefined `app` adds nothing, so a name without a program gets a record with
      // no `app` key at all.
      const action = () => this.commands.makeNew(name, { icon, ...(app && { app }), content: content() });
      return { label: t(label), icon, action };
    };
    return {
      label: t('menu.new'),
      disabled: !canTakeFiles(this.explorer.currentPath),
      submenu: [
        { label: t('desktop.folder'), icon: 'folder', action: this.commands.newFolder },
        {
          label: t('desktop.shortcut'),
          icon: 'file-lnk',
          action: () => askForShortcut(this.explorer.currentPath, (names) => this.commands.showArrived(names)),
        },
        line,
        {
          label: t('desktop.briefcase'),
          icon: 'briefcase',
          // The name is picked at the click here, whereas the documents below settle theirs while
          // the menu is built.
          action: () =>
            this.commands.makeNew(inLanguage(['Портфель.bfc', 'New Briefcase.bfc']), {
              type: 'briefcase',
              icon: 'briefcase',
              files: [],
            }),
        },
        document('desktop.textDocument', 'desktop.textName', () => ''),
        document('desktop.richDocument', 'desktop.richName', () => ''),
        document('desktop.bitmap', 'desktop.bitmapName', blankPicture),
      ],
    };
  };

  /** Another program than the usual one. */
  private openWithEntry(item: Item): MenuItem[] {
    // A copy, so the actions keep the folder in which the item was listed even if the path array
    // is changed later.
    const folder = [...this.explorer.currentPath];
    const programs = programsFor(item);
    // With fewer than two programs there is nothing to choose between, and the entry is left out
    // instead of greyed.
    if (programs.length < 2) return [];
    const submenu = programs.map((program) => ({
      label: t(program.title),
      icon: program.icon,
      action: () => openWith(program, item, folder),
    }));
    return [{ label: t('explorer.openWith'), submenu }];
  }

  viewMenu = (): MenuItem[] => {
    // `checked` is either `dot` or false. The state comes from the explorer, but the change goes
    // through the view.
    const mode = (viewMode: ViewMode): MenuItem => ({
      label: t(`explorer.${viewMode}`),
      checked: this.explorer.viewMode === viewMode && 'dot',
      action: () => this.view.showAs(viewMode),
    });
    return [mode('large'), mode('small'), mode('list'), mode('details')];
  };

  arrangeMenu = (): MenuItem => {
    // Entries name a sort key and no direction; what happens to the direction is up to
    // `view.sortBy`.
    const order = (key: SortKey, label: string): MenuItem => ({
      label: t(label),
      checked: this.explorer.sortBy === key && 'dot',
      action: () => this.view.sortBy(key),
    });
    return {
      label: t('explorer.arrange'),
      submenu: [
        order('name', 'explorer.byName'),
        order('type', 'explorer.byType'),
        order('size', 'explorer.bySize'),
        order('date', 'explorer.byDate'),
      ],
    };
  };

  /**
   * For the empty space of the list, so nothing here refers to an item. The paste commands are
   * handed over uncalled, and one `canPaste` check governs both.
   */
  folderMenu = (): MenuItem[] => [
    ...this.viewMenu(),
    line,
    this.arrangeMenu(),
    { label: t('menu.refresh'), shortcut: 'F5', action: () => this.explorer.refresh() },
    line,
    { label: t('menu.paste'), shortcut: 'Ctrl+V', disabled: !this.commands.canPaste, action: this.commands.paste },
    { label: t('explorer.pasteShortcut'), disabled: !this.commands.canPaste, action: this.commands.pasteShortcut },
    undoEntry(),
    line,
    this.newMenu(),
    line,
    { label: t('menu.properties'), shortcut: 'Alt+Enter', action: () => this.commands.properties(undefined) },
  ];

  itemMenu = (item: Item): MenuItem[] => {
    // Cut, copy, delete and the shortcut go by the chosen items, so one movable item among them is
    // enough to enable the entries. Rename and properties are given the very item for which the
    // menu was opened.
    const isFixed = this.commands.movable.length === 0;
    return [
      { label: t('explorer.open'), bold: true, action: this.commands.open },
      ...this.openWithEntry(item),
      ...this.findEntry(item),
      ...this.binEntry(item),
      ...this.discEntries(item),
      line,
      this.sendMenu(),
      line,
      { label: t('menu.cut'), shortcut: 'Ctrl+X', disabled: isFixed, action: () => this.commands.take('cut') },
      { label: t('menu.copy'), shortcut: 'Ctrl+C', disabled: isFixed, action: () => this.commands.take('copy') },
      line,
      { label: t('menu.createShortcut'), disabled: isFixed, action: this.commands.createShortcuts },
      { label: t('menu.delete'), shortcut: 'Del', disabled: isFixed, action: () => this.commands.delete() },
      { label: t('menu.rename'), shortcut: 'F2', disabled: isFixed, action: () => this.commands.renameItem(item) },
      line,
      { label: t('menu.properties'), shortcut: 'Alt+Enter', action: () => this.commands.properties(item) },
    ];
  };

  /** Of a folder in the tree. */
  placeMenu = (path: FilePath): MenuItem[] => {
    const folder = parentOf(path);
    const node = vfs.resolvePath(path);
    // Without a record or a parent folder the other entries would have nothing to act on, so
    // properties is all that is offered.
    if (!node || !folder) return [{ label: t('menu.properties'), action: () => this.commands.properties() }];
    // Same shape as the items of `itemsOf`: a shallow copy of the record with its key. The last
    // step of the path is that key.
    const item = { ...node, key: path.at(-1) as string };
    const isFixed = !isMovable(item);
    const label = labelOf(item, this.explorer.folderOptions);
    const take = (mode: 'cut' | 'copy') => {
      // The clipboard call may yield nothing; null is stored then, never undefined.
      this.explorer.clipboardItem = putOnClipboard([item], folder, mode) ?? null;
    };
    return [
      ...this.findEntry(item, folder),
      ...this.binEntry(item),
      ...this.discEntries(item),
      line,
      { label: t('menu.cut'), disabled: isFixed, action: () => take('cut') },
      { label: t('menu.copy'), disabled: isFixed, action: () => take('copy') },
      line,
      { label: t('menu.delete'), disabled: isFixed, action: () => askToDelete([item], folder, label) },
      {
        label: t('menu.rename'),
        disabled: isFixed,
        // Icon and label were worked out when the menu was built; the parent folder goes along
        // because the current path may be elsewhere.
        action: () => this.commands.askName(item, iconOf(item), label, folder),
      },
      line,
      { label: t('menu.properties'), action: () => this.commands.showProperties(item, folder) },
    ];
  };

  private binEntry({ key, type }: Item): MenuItem[] {
    // Both type and key must match, so an ordinary folder that happens to be called `Recycle Bin`
    // gets no such entry.
    if (type !== 'special' || key !== 'Recycle Bin') return [];
    const isEmpty = vfs.getRecycleBinItems().length === 0;
    return [{ label: t('bin.empty'), disabled: isEmpty, action: askToEmptyBin }];
  }

  /**
   * The item menu leaves `place` out and means the current folder; the tree passes the parent.
   * `['My Computer', 'C:']` with the key `My Documents` gives the full path to search.
   */
  private findEntry(item: Item, place = this.explorer.currentPath): MenuItem[] {
    const folder = [...place, item.key];
    // An empty folder counts too, because `{}` is not undefined. The entry also needs the search
    // program to be present while the menu is built.
    const isSearched = vfs.resolvePath(folder)?.children !== undefined && window.appFind?.open !== undefined;
    return isSearched ? [{ label: t('explorer.find'), action: () => window.appFind?.open?.(folder) }] : [];
  }

  private discEntries({ key, type }: Item): MenuItem[] {
    // The separator travels with the disc entries, so other items do not get a stray line.
    return type === 'drive' && key === 'D:' ? [line, ...discMenu()] : [];
  }
}
