/*
 * Turns the state of an explorer window into file operations and menus. The explorer supplies the
 * current folder and the view supplies the chosen items; both are read when needed, so no copy of
 * them is kept here. Actions that add items change the files first, then refresh the explorer,
 * then choose the results by name. The menu methods build lists of entries whose actions lead back
 * to the same methods. The public actions are arrow functions, so they can be passed as bare
 * callbacks without losing `this`.
 */
import { escape } from '../../lib/escape.ts';
import type { MenuItem } from '../../shell/controls/open-menu.ts';
import { discMenu } from '../../shell/disc-menu.ts';
import { askToDelete, askToEmptyBin } from '../../shell/file-deletion.ts';
import { acceptFileName } from '../../shell/file-name.ts';
import { canTakeFiles, copyItems, isMovable, makeShortcuts, renameItem } from '../../shell/file-transfer.ts';
import { undoEntry } from '../../shell/file-undo.ts';
import { type FilePath, freeName, paths, vfs } from '../../shell/files.ts';
import { inLanguage, t } from '../../shell/texts.ts';
import { winManager } from '../../shell/windows.ts';
import type { AppExplorer, SortKey, ViewMode } from './explorer.ts';
import { iconOf, labelOf } from './folder-items.ts';
import { type Item, isFolder } from './item-info.ts';
import { clipboardItems, pasteInto, putOnClipboard } from './operations.ts';
import { parentOf, placeIcon, placeName } from './places.ts';
import type { ExplorerView } from './view.ts';

/**
 * One object shared by all the menus built here, so it must not be changed for a single menu.
 */
const line: MenuItem = { separator: true };
/**
 * Both languages are tested, because a key or a shown name may be passed in.
 */
const isComputer = (name: string | undefined) => name === 'My Computer' || name === 'Мой компьютер';

/** Everything the menus, the toolbar and the keys do with the folder shown and the items chosen in it. */
export class Commands {
  private readonly explorer: AppExplorer;
  private readonly view: ExplorerView;

  constructor(explorer: AppExplorer, view: ExplorerView) {
    this.explorer = explorer;
    this.view = view;
  }

  get chosen(): Item[] {
    return this.view.chosen;
  }
  /**
   * Filtered anew at each reading, so two readings give two arrays and may differ if the selection
   * changed in between.
   */
  get movable(): Item[] {
    return this.chosen.filter(isMovable);
  }

  /**
   * Needs both something on the shared clipboard and a folder that accepts files.
   */
  get canPaste(): boolean {
    return Boolean(window.sharedFileClipboard) && canTakeFiles(this.explorer.currentPath);
  }

  /**
   * The first chosen item may be a folder, further folders are passed over. With folder A, file B
   * and folder C chosen, B is opened and then A.
   */
  open = (): void => {
    const [item, ...others] = this.chosen;
    for (const other of others) if (!isFolder(other)) this.explorer.openItem(this.view.window, other);
    if (item) this.explorer.openItem(this.view.window, item);
  };

  /**
   * Items that can't be moved are left out. If nothing was put on the clipboard, the earlier
   * `clipboardItem` and the marks in the view stay as they were.
   */
  take = (mode: 'cut' | 'copy'): void => {
    const item = putOnClipboard(this.movable, this.explorer.currentPath, mode);
    if (!item) return;
    this.explorer.clipboardItem = item;
    this.view.markCut();
  };

  paste = (): void => this.showArrived(pasteInto(this.explorer.currentPath));

  pasteShortcut = (): void => {
    const { items, from } = clipboardItems();
    this.showArrived(makeShortcuts(items, from, this.explorer.currentPath));
  };

  createShortcuts = (): void => {
    const { currentPath } = this.explorer;
    this.showArrived(makeShortcuts(this.movable, currentPath, currentPath));
  };

  /**
   * The refresh comes first, so that the new names are in the list when they are chosen. Without
   * names the folder is just refreshed.
   */
  private showArrived(names: readonly string[] | undefined): void {
    this.explorer.refresh();
    if (names) this.view.choose(names);
  }

  /**
   * The question carries the label of the first movable item, as the list shows it. With nothing
   * movable no question is asked.
   */
  delete = (forGood = false): void => {
    const items = this.movable;
    const [first] = items;
    if (first) askToDelete(items, this.explorer.currentPath, labelOf(first, this.explorer.folderOptions), forGood);
  };

  /** From the window's menu: the item's whole name is offered. */
  renameSelected = (): void => {
    const item = this.explorer.selectedItem;
    if (!item) {
      winManager.openDialog({ title: t('explorer.title'), icon: 'info', message: t('explorer.selectToRename') });
      return;
    }
    // The whole name is offered, so `rename` finds no hidden ending and the answer replaces all of
    // it.
    this.askName(item, 'folder', item.name ?? item.key);
  };

  /** From an item's own menu: the name is offered as the list shows it, and an ending that is hidden stays. */
  renameItem = (item: Item): void => this.askName(item, iconOf(item), labelOf(item, this.explorer.folderOptions));

  /**
   * Edits the first movable item inside the view. The label is the offered text, so a hidden
   * ending is kept here too.
   */
  renameInPlace = (): void => {
    const [item] = this.movable;
    if (item) this.view.editName(item, (name) => this.rename(item, name, labelOf(item, this.explorer.folderOptions)));
  };

  /**
   * The default for `folder` is taken when the dialog opens, so the answer applies to that folder
   * even if the window has moved on by then.
   */
  private askName(item: Item, icon: string, offered: string, folder = this.explorer.currentPath): void {
    winManager.openPromptDialog({
      title: t('menu.rename'),
      icon,
      message: t('explorer.promptRename'),
      value: offered,
      onOk: (answer) => this.rename(item, answer.trim(), offered, folder),
    });
  }

  /**
   * `offered` must be the text the user was given to edit, as the hidden ending is found by
   * comparing it with the whole name. An empty or unchanged answer does nothing.
   */
  private rename(item: Item, answer: string, offered: string, folder = this.explorer.currentPath): void {
    if (!answer || answer === offered) return;
    const whole = item.name ?? item.key;
    // For `notes.txt` offered as `notes`, the ending is `.txt`, and the answer `plan` becomes
    // `plan.txt`. If the whole name doesn't begin with the offered text, nothing is added.
    const hiddenEnding = whole.startsWith(offered) ? whole.slice(offered.length) : '';
    const name = answer + hiddenEnding;
    if (!acceptFileName(name)) return;
    // Must be read before the renaming, since after a success the new name exists anyway. The
    // item's own key doesn't count as taken.
    const isTaken = name !== item.key && vfs.exists(folder, name);
    // The warning needs both a failed renaming and a name that was in use; a failure for another
    // reason shows no message here.
    if (!renameItem(folder, item.key, name) && isTaken) {
      winManager.openDialog({ title: t('menu.rename'), icon: 'warning', message: t('explorer.taken', escape(name)) });
    }
    this.explorer.refresh();
    this.view.choose([name]);
  }

  /** Copies of the chosen items go to another place, or a shortcut to the desktop. */
  sendMenu = (): MenuItem => {
    // `movable` is fixed when the menu is built, so the entries act on the items chosen at that
    // moment, while the current path is read at the click.
    const { movable, explorer } = this;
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
          disabled: !window.appCratewise?.packItems,
          // The packer gives back a name when it has made an archive; without one the list is left
          // alone.
          action: () => {
            const name = window.appCratewise?.packItems?.(movable, explorer.currentPath);
            if (name) this.showArrived([name]);
          },
        },
      ],
    };
  };

  /**
   * Several chosen items go to the common dialog, if there is one, whatever `item` was passed.
   * Otherwise a single item is shown, and with nothing chosen the folder itself. Passing
   * `undefined` brings in the default, the first chosen item.
   */
  properties = (item = this.chosen[0]): void => {
    const { currentPath } = this.explorer;
    if (this.chosen.length > 1 && window.appFileProperties?.showMany) {
      window.appFileProperties.showMany(this.chosen, currentPath);
      return;
    }
    if (item) {
      this.showProperties(item, currentPath);
      return;
    }
    // An empty path has no last name and is treated as the desktop.
    const key = currentPath.at(-1) ?? 'Desktop';
    const node = vfs.resolvePath(currentPath);
    // The computer at the top level gets the system properties instead of a file dialog. Any other
    // folder is described as an item of its parent, so the last name is cut from the path.
    if (currentPath.length === 1 && isComputer(key)) window.appCPanel?.openSystemProperties?.();
    else if (node) this.explorer.openPropertiesDialog({ ...node, key }, currentPath.slice(0, -1), this.view.window);
  };

  /**
   * `folder` is the place that holds the item, which for the tree can differ from the current one.
   * The key, the name or the action can each mark an item as the computer.
   */
  private showProperties(item: Item, folder: FilePath): void {
    const opensSystem = isComputer(item.key) || isComputer(item.name) || item.action === 'system-properties';
    if (opensSystem) window.appCPanel?.openSystemProperties?.();
    else this.explorer.openPropertiesDialog(item, folder, this.view.window);
  }

  /**
   * The steps depend on each other: the refresh lists the new folder, `choose` selects it, and
   * `renameInPlace` edits what is selected. If the folder can't be created, none of them runs.
   */
  newFolder = (): void => {
    const folder = this.explorer.currentPath;
    const wanted = inLanguage(['Новая папка', 'New Folder']);
    const name = freeName(vfs.resolvePath(folder)?.children, wanted);
    if (!vfs.createFolder(folder, name)) return;
    this.explorer.refresh();
    this.view.choose([name]);
    this.renameInPlace();
  };

  /**
   * `name` is the key of a text, such as `desktop.textName`, and is translated before a free name
   * is sought. The file starts empty and goes straight into renaming.
   */
  newDocument = (name: string): void => {
    const folder = this.explorer.currentPath;
    const free = freeName(vfs.resolvePath(folder)?.children, t(name));
    if (!vfs.createFile(folder, free, '')) return;
    this.explorer.refresh();
    this.view.choose([free]);
    this.renameInPlace();
  };

  newMenu = (): MenuItem => ({
    label: t('menu.new'),
    disabled: !canTakeFiles(this.explorer.currentPath),
    submenu: [
      { label: t('desktop.folder'), icon: 'folder', action: this.newFolder },
      line,
      { label: t('desktop.textDocument'), icon: 'file-txt', action: () => this.newDocument('desktop.textName') },
      { label: t('desktop.richDocument'), icon: 'file-doc', action: () => this.newDocument('desktop.richName') },
    ],
  });

  viewMenu = (): MenuItem[] => {
    // `checked` becomes `dot` for the present mode and `false` for the other three.
    const mode = (viewMode: ViewMode): MenuItem => ({
      label: t(`explorer.${viewMode}`),
      checked: this.explorer.viewMode === viewMode && 'dot',
      action: () => this.view.showAs(viewMode),
    });
    return [mode('large'), mode('small'), mode('list'), mode('details')];
  };

  arrangeMenu = (): MenuItem => {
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
   * Ticks and disabled states are worked out during this call, so the menu has to be built again
   * for each opening.
   */
  folderMenu = (): MenuItem[] => [
    ...this.viewMenu(),
    line,
    this.arrangeMenu(),
    { label: t('menu.refresh'), shortcut: 'F5', action: () => this.explorer.refresh() },
    line,
    { label: t('menu.paste'), shortcut: 'Ctrl+V', disabled: !this.canPaste, action: this.paste },
    { label: t('explorer.pasteShortcut'), disabled: !this.canPaste, action: this.pasteShortcut },
    undoEntry(),
    line,
    this.newMenu(),
    line,
    { label: t('menu.properties'), shortcut: 'Alt+Enter', action: () => this.properties(undefined) },
  ];

  /**
   * Open, cut, copy, delete and the shortcuts act on the selection, while find, rename and a
   * single item's properties use `item`. The caller should therefore have `item` chosen before
   * asking for this menu.
   */
  itemMenu = (item: Item): MenuItem[] => {
    const isFixed = this.movable.length === 0;
    return [
      { label: t('explorer.open'), bold: true, action: this.open },
      ...this.findEntry(item),
      ...this.binEntry(item),
      ...this.discEntries(item),
      line,
      this.sendMenu(),
      line,
      { label: t('menu.cut'), shortcut: 'Ctrl+X', disabled: isFixed, action: () => this.take('cut') },
      { label: t('menu.copy'), shortcut: 'Ctrl+C', disabled: isFixed, action: () => this.take('copy') },
      line,
      { label: t('menu.createShortcut'), disabled: isFixed, action: this.createShortcuts },
      { label: t('menu.delete'), shortcut: 'Del', disabled: isFixed, action: () => this.delete() },
      { label: t('menu.rename'), shortcut: 'F2', disabled: isFixed, action: () => this.renameItem(item) },
      line,
      { label: t('menu.properties'), shortcut: 'Alt+Enter', action: () => this.properties(item) },
    ];
  };

  /** Of a folder in the tree. */
  placeMenu = (path: FilePath): MenuItem[] => {
    const folder = parentOf(path);
    const node = vfs.resolvePath(path);
    // A place that can't be resolved or has no parent can't be cut, deleted or renamed through a
    // folder, so it gets a single entry.
    if (!node || !folder) return [{ label: t('menu.properties'), action: () => this.properties() }];
    // The node is given its key from the end of the path. From here on `folder` is passed along
    // explicitly, because a place in the tree need not lie in the folder shown.
    const item = { ...node, key: path.at(-1) as string };
    const isFixed = !isMovable(item);
    const label = labelOf(item, this.explorer.folderOptions);
    const take = (mode: 'cut' | 'copy') => {
      // The field holds `null` rather than `undefined` when nothing was put on the clipboard.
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
      { label: t('menu.rename'), disabled: isFixed, action: () => this.askName(item, iconOf(item), label, folder) },
      line,
      { label: t('menu.properties'), action: () => this.showProperties(item, folder) },
    ];
  };

  /**
   * The entry appears just for the special item with this key. Whether it is disabled depends on
   * the contents of the bin when the menu is built.
   */
  private binEntry({ key, type }: Item): MenuItem[] {
    if (type !== 'special' || key !== 'Recycle Bin') return [];
    const isEmpty = vfs.getRecycleBinItems().length === 0;
    return [{ label: t('bin.empty'), disabled: isEmpty, action: askToEmptyBin }];
  }

  /**
   * Files have no `children`, so they get no entry; an empty folder with an empty `children` still
   * does. Returning a list lets the menus spread the result without a test.
   */
  private findEntry(item: Item, place = this.explorer.currentPath): MenuItem[] {
    const folder = [...place, item.key];
    const isSearched = vfs.resolvePath(folder)?.children !== undefined && window.appFind?.open !== undefined;
    return isSearched ? [{ label: t('explorer.find'), action: () => window.appFind?.open?.(folder) }] : [];
  }

  /**
   * The separator comes along with the disc entries, so other items don't end up with two lines in
   * a row.
   */
  private discEntries({ key, type }: Item): MenuItem[] {
    return type === 'drive' && key === 'D:' ? [line, ...discMenu()] : [];
  }
}
