/*
 * Carries out the user's commands without keeping state: path and options are read from the
 * explorer, and the choice and window from the view, at the moment of each call. Commands that add
 * items end in `showArrived`, and the ways of renaming all meet in `rename`. The commands written
 * as arrow fields can be handed over as handlers without losing `this`.
 */
import { escape } from '#lib/escape.ts';
import { writeFileDate } from '#lib/file-date.ts';
import { askToDelete } from '#shell/file-deletion.ts';
import { acceptFileName } from '#shell/file-name.ts';
import { canTakeFiles, isMovable, makeShortcuts, renameItem } from '#shell/file-transfer.ts';
import { type FileNode, type FilePath, freeName, vfs } from '#shell/files.ts';
import { inLanguage, t } from '#shell/texts.ts';
import { winManager } from '#shell/windows.ts';
import type { AppExplorer } from './explorer.ts';
import { iconOf, labelOf } from './folder-items.ts';
import { type Item, isFolder } from './item-info.ts';
import { clipboardItems, pasteInto, putOnClipboard } from './operations.ts';
import type { ExplorerView } from './view.ts';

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
  get movable(): Item[] {
    return this.chosen.filter(isMovable);
  }

  get canPaste(): boolean {
    return Boolean(window.sharedFileClipboard) && canTakeFiles(this.explorer.currentPath);
  }

  /**
   * Other chosen folders are skipped, because one window shows one folder. The first item goes
   * last: if it is a folder, opening it changes `currentPath`, from which `openItem` builds the
   * path of every file.
   */
  open = (): void => {
    const [item, ...others] = this.chosen;
    for (const other of others) if (!isFolder(other)) this.explorer.openItem(this.view.window, other);
    if (item) this.explorer.openItem(this.view.window, item);
  };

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
   * The redraw comes first, so that the new items are in the view when they are chosen. Undefined
   * names leave the choice alone.
   */
  showArrived(names: readonly string[] | undefined): void {
    this.explorer.refresh();
    if (names) this.view.choose(names);
  }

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
    this.askName(item, 'folder', item.name ?? item.key);
  };

  /** From an item's own menu: the name is offered as the list shows it, and an ending that is hidden stays. */
  renameItem = (item: Item): void => this.askName(item, iconOf(item), labelOf(item, this.explorer.folderOptions));

  /**
   * Only the first movable item is edited, even when several are chosen.
   */
  renameInPlace = (): void => {
    const [item] = this.movable;
    if (item) this.view.editName(item, (name) => this.rename(item, name, labelOf(item, this.explorer.folderOptions)));
  };

  askName(item: Item, icon: string, offered: string, folder = this.explorer.currentPath): void {
    winManager.openPromptDialog({
      title: t('menu.rename'),
      icon,
      message: t('explorer.promptRename'),
      value: offered,
      onOk: (answer) => this.rename(item, answer.trim(), offered, folder),
    });
  }

  /**
   * An empty or unchanged answer does nothing. `offered` must be the very text the user was given,
   * because the hidden ending is worked out from it.
   */
  private rename(item: Item, answer: string, offered: string, folder = this.explorer.currentPath): void {
    if (!answer || answer === offered) return;
    const whole = item.name ?? item.key;
    // With `a.txt` offered as `a`, the ending is `.txt`, and the answer `b` becomes `b.txt`. If
    // the whole name was offered, or the offered text does not begin it, nothing is added.
    const hiddenEnding = whole.startsWith(offered) ? whole.slice(offered.length) : '';
    const name = answer + hiddenEnding;
    if (!acceptFileName(name)) return;
    // Asked before renaming, since afterwards the new name would exist because of the rename
    // itself. An item's own key does not count as taken.
    const isTaken = name !== item.key && vfs.exists(folder, name);
    if (!renameItem(folder, item.key, name) && isTaken) {
      winManager.openDialog({ title: t('menu.rename'), icon: 'warning', message: t('explorer.taken', escape(name)) });
    }
    this.explorer.refresh();
    this.view.choose([name]);
  }

  properties = (item = this.chosen[0]): void => {
    const { currentPath } = this.explorer;
    // Several chosen items share one dialog if that program is present; otherwise the single item
    // is used.
    if (this.chosen.length > 1 && window.appFileProperties?.showMany) {
      window.appFileProperties.showMany(this.chosen, currentPath);
      return;
    }
    if (item) {
      this.showProperties(item, currentPath);
      return;
    }
    // Nothing is chosen, so the folder itself is described: for My Computer, C: the key is `C:`
    // and its parent folder is My Computer. An empty path counts as Desktop.
    const key = currentPath.at(-1) ?? 'Desktop';
    const node = vfs.resolvePath(currentPath);
    // The length test keeps a deeper folder that happens to have this name from opening the system
    // properties.
    if (currentPath.length === 1 && isComputer(key)) window.appCPanel?.openSystemProperties?.();
    else if (node) this.explorer.openPropertiesDialog({ ...node, key }, currentPath.slice(0, -1), this.view.window);
  };

  showProperties(item: Item, folder: FilePath): void {
    const opensSystem = isComputer(item.key) || isComputer(item.name) || item.action === 'system-properties';
    if (opensSystem) window.appCPanel?.openSystemProperties?.();
    else this.explorer.openPropertiesDialog(item, folder, this.view.window);
  }

  /** Makes an item under a free name, which the user can change at once. */
  makeNew(wanted: string, node: Partial<FileNode>): void {
    const folder = this.explorer.currentPath;
    const name = freeName(vfs.resolvePath(folder)?.children, wanted);
    // The given node is spread last, so a date of its own wins over the present time. A refused
    // write ends here, with nothing redrawn or chosen.
    if (!vfs.writeFile(folder, name, { date: writeFileDate(new Date()), ...node })) return;
    // Must come before the renaming, which edits the first movable item of the current choice.
    this.showArrived([name]);
    this.renameInPlace();
  }

  newFolder = (): void =>
    this.makeNew(inLanguage(['Новая папка', 'New Folder']), { type: 'folder', icon: 'folder', children: {} });
}
