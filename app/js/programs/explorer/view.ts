/*
 * Builds the explorer window and keeps its parts in step with the current folder. Navigation goes
 * through the explorer, which holds the path, history and options; showFolder then brings the
 * list, tree, address, title and status up to date from that state. Changes on the disk arrive
 * through followDisk, which redraws when the folder looks different or has gone. showChoice
 * handles the parts that depend on what is chosen.
 */
import './explorer.css';
import { escape } from '#lib/escape.ts';
import type { List } from '#shell/controls/create-list.ts';
import type { Toolbar } from '#shell/controls/create-toolbar.ts';
import { make } from '#shell/controls/make.ts';
import { menuBar } from '#shell/controls/menu-bar.ts';
import { samePath } from '#shell/file-transfer.ts';
import { type FilePath, vfs } from '#shell/files.ts';
import { showInLanguage, t } from '#shell/texts.ts';
import { type WindowRecord, winManager } from '#shell/windows.ts';
import { createFolderAddress, type FolderAddress } from './address-bar.ts';
import { bytesText, capacityOf } from './capacity.ts';
import { Commands } from './commands.ts';
import { type AppExplorer, explorerId } from './explorer.ts';
import { itemsOf } from './folder-items.ts';
import { FolderMenus } from './folder-menus.ts';
import { fillInfoPane } from './info-pane.ts';
import { getItemSizeBytes, type Item, isFolder } from './item-info.ts';
import { createItemList, listViews, sortKeys } from './item-list.ts';
import { type Bar, readLook, type SortKey, saveLook, type ViewMode } from './look.ts';
import { menus } from './menus.ts';
import { parentOf, pathOfAddress, placeIcon, placeName } from './places.ts';
import { createTools } from './tools.ts';
import { createTreePane, type TreePane } from './tree-pane.ts';

/** Opens the one window, or brings it forward. */
export function openExplorerWindow(explorer: AppExplorer): WindowRecord {
  const opened = winManager.createWindow({
    id: explorerId,
    title: t('explorer.title'),
    icon: 'folder',
    width: 560,
    height: 400,
    minWidth: 240,
    minHeight: 180,
  });
  // An empty body means that the window is new. A window already open keeps its view, and the
  // reference is cleared when the window ends.
  if (!opened.body.firstChild) {
    explorer.view = new ExplorerView(explorer, opened);
    opened.life.onEnd(() => {
      explorer.view = undefined;
    });
  }
  return opened;
}

export class ExplorerView {
  readonly window: WindowRecord;
  readonly commands: Commands;
  readonly folderMenus: FolderMenus;
  /**
   * Starts from the stored look and is written back by toggleBar.
   */
  readonly hiddenBars = new Set(readLook().hiddenBars);
  private readonly explorer: AppExplorer;
  private readonly list: List<Item>;
  private readonly tree: TreePane;
  private readonly address: FolderAddress;
  private readonly toolbar: Toolbar;
  private readonly infoPane = make('div', 'explorer-info');
  private readonly status = [
    make('div', 'status-pane'),
    make('div', 'status-pane'),
    make('div', 'status-pane'),
  ] as const;
  /**
   * Fields are set in the order they are written, so this has to stand below `status`.
   */
  private readonly statusBar = make('div', 'status-bar', ...this.status);
  private hidden = 0;
  /**
   * What the folder looked like when it was last drawn, as made by printOf.
   */
  private print = '';
  private shownPath: FilePath = [];
  private isFollowing = false;
  private items: Item[] = [];

  constructor(explorer: AppExplorer, window: WindowRecord) {
    this.explorer = explorer;
    this.window = window;
    // Commands and menus come before the toolbar, which reads both while it is built.
    this.commands = new Commands(explorer, this);
    this.folderMenus = new FolderMenus(explorer, this);
    const { life, body } = window;
    const bar = menuBar({ menus: () => menus(explorer, this), shortcuts: true }, life);
    this.list = createItemList(explorer, this);
    this.toolbar = createTools(explorer, this);
    this.address = createFolderAddress(
      (path) => this.go(path),
      (text) => this.goToAddress(text),
      life,
    );
    this.tree = createTreePane(
      explorer.expandedTreePaths,
      {
        onGo: (path) => this.go(path),
        onMenu: (path, x, y) => this.showPlaceMenu(path, x, y),
        onClose: () => this.showTree(false),
      },
      life,
    );
    const panes = make('div', 'explorer-panes', this.tree.element, this.infoPane, this.list.element);
    body.append(
      make('div', 'explorer', bar.element, this.toolbar.element, this.address.element, panes, this.statusBar),
    );
    this.showBars();
    this.listenToKeys();
    vfs.onChange(() => this.followDisk(), life);
    this.list.element.focus();
    // Stands at the end because showFolder uses the list, toolbar, address and tree made above.
    showInLanguage(life, () => this.showFolder());
  }

  get chosen(): Item[] {
    return this.list.chosen;
  }

  go(path: FilePath): void {
    // The bin has a window of its own, so the explorer stays in its folder.
    if (path.at(-1) === 'Recycle Bin') window.appRecycleBin?.open?.();
    else this.explorer.navigateTo(this.window, path);
  }

  goUp(): void {
    // Read before going up, as the path changes with it. Afterwards the folder just left is chosen
    // in its parent: from `C:\My Documents` one arrives at `C:` with `My Documents` chosen.
    const left = this.explorer.currentPath.at(-1);
    const parent = parentOf(this.explorer.currentPath);
    if (!parent) return;
    this.go(parent);
    if (left) this.choose([left]);
  }

  private showPlaceMenu(path: FilePath, x: number, y: number): void {
    window.contextMenu.show(x, y, this.folderMenus.placeMenu(path));
  }

  private goToAddress(text: string): void {
    // Web addresses are sorted out first, because pathOfAddress would split them at their slashes
    // and look for folders.
    if (/^(https?:\/\/|www\.)/i.test(text.trim())) {
      window.appVoyant?.open?.(text.trim());
      return;
    }
    if (!text.trim()) return;
    const path = pathOfAddress(text, this.explorer.currentPath);
    const node = path && vfs.resolvePath(path);
    if (!path || !node) {
      winManager.openDialog({
        title: t('explorer.title'),
        icon: 'error',
        message: t('explorer.notFound', escape(text)),
      });
    } else if (isFolder(node)) {
      this.go(path);
      this.list.element.focus();
    } else {
      // A file's address leads to its folder first, and then the file is opened from there.
      this.go(path.slice(0, -1));
      this.explorer.openItem(this.window, { ...node, key: path.at(-1) as string });
    }
  }

  /** Other programs write into folders too; what looks the same is not drawn again. */
  private followDisk(): void {
    if (this.isFollowing) return;
    this.isFollowing = true;
    // Many writes in one go cause a single comparison: the flag holds back further calls until the
    // microtask runs, after the current code has finished.
    queueMicrotask(() => {
      this.isFollowing = false;
      const { currentPath, folderOptions } = this.explorer;
      const isSame = this.printOf(itemsOf(currentPath, folderOptions).items) === this.print;
      // The window may have closed in the meantime. The path is checked besides the print, because
      // an empty folder can look the same once it has been removed.
      if (!this.window.life.ended && !(isSame && vfs.resolvePath(currentPath))) this.showFolder();
    });
  }

  /**
   * Joins what decides whether a folder must be drawn again. Content counts by its length alone,
   * which keeps the text short even for large files. A property that the list newly shows belongs
   * in here too, or changes to it will not appear.
   */
  private printOf(items: readonly Item[]): string {
    return items
      .map(({ key, name, icon, date, size, content, volumeLabel }) => [
        key,
        name,
        icon,
        date,
        size,
        content?.length,
        volumeLabel,
      ])
      .join();
  }

  /** Shows the folder as it is now; what was chosen in it stays so. */
  showFolder(): void {
    const { explorer } = this;
    // When the folder has gone, climbs to the nearest one above it that still exists.
    while (!vfs.resolvePath(explorer.currentPath)) explorer.currentPath = parentOf(explorer.currentPath) ?? ['Desktop'];
    const path = explorer.currentPath;
    // Remembers keys and not items, since the items are read anew below. In a different folder
    // nothing stays chosen.
    const wasChosen = samePath(path, this.shownPath) ? this.list.chosen.map(({ key }) => key) : [];
    this.shownPath = path;
    const { items, hidden } = itemsOf(path, explorer.folderOptions);
    this.items = items;
    this.print = this.printOf(items);
    this.hidden = hidden;
    this.list.element.classList.toggle('is-single-click', explorer.folderOptions.singleClick);
    this.list.view = listViews[explorer.viewMode];
    this.list.show(items);
    this.choose(wasChosen);
    this.showTitle(path);
    this.address.show(path);
    if (explorer.showFoldersTree) this.tree.show(path);
    this.tree.element.hidden = !explorer.showFoldersTree;
    // The description gives way to the tree and is shown in the `web` style alone.
    this.infoPane.hidden = explorer.showFoldersTree || explorer.folderOptions.style !== 'web';
    // The marks sit on the rows and so come after the list has been filled; showChoice follows
    // because it needs the new items and the state of the info pane.
    this.markCut();
    this.showChoice();
  }

  private showTitle(path: FilePath): void {
    winManager.setIcon(explorerId, placeIcon(path));
    winManager.setTitle(explorerId, placeName(path));
  }

  /** The panes that tell about the chosen items. */
  showChoice(): void {
    const { chosen, items } = this;
    const { currentPath } = this.explorer;
    // The explorer knows a single selected item, the first of those chosen.
    this.explorer.selectedItem = chosen[0] ?? null;
    this.toolbar.refresh();
    if (!this.infoPane.hidden) fillInfoPane(this.infoPane, currentPath, chosen, items.length);

    const counted = chosen.length > 0 ? t('explorer.chosen', chosen.length) : t('explorer.objects', items.length);
    const more = this.hidden > 0 && chosen.length === 0 ? ` ${t('explorer.hidden', this.hidden)}` : '';
    // Folders and items with a negative size are left out. With a folder and files of 100 and 200
    // bytes chosen, the sum is 300. If nothing can be measured the pane stays blank, while an
    // empty file still counts as 0.
    const measured = (chosen.length > 0 ? chosen : items).filter(
      (item) => !isFolder(item) && getItemSizeBytes(item) >= 0,
    );
    const bytes = measured.reduce((sum, item) => sum + getItemSizeBytes(item), 0);
    // Free space is shown inside a drive as long as nothing is chosen; otherwise the pane names
    // the place where the path begins.
    const drive =
      chosen.length === 0 && currentPath[0] === 'My Computer' ? capacityOf(currentPath[1] ?? '') : undefined;
    const [count, size, place] = this.status;
    count.textContent = counted + more;
    size.textContent = measured.length > 0 ? bytesText(bytes) : '';
    place.textContent = drive ? t('explorer.free', bytesText(drive.free)) : placeName(currentPath.slice(0, 1));
  }

  /** Chooses the items of these keys. */
  choose(keys: readonly string[]): void {
    const chosen = this.items.filter(({ key }) => keys.includes(key));
    // Keys that are not in the folder are passed over, and if none fits, the list keeps its
    // present choice.
    if (chosen.length > 0) this.list.choose(chosen);
  }
  chooseAll(): void {
    this.list.choose(this.items);
  }
  invertChoice(): void {
    const { chosen } = this;
    // Compares the item objects themselves, so the list has to hand back the same objects that it
    // was given.
    this.list.choose(this.items.filter((item) => !chosen.includes(item)));
  }

  editName(item: Item, onDone: (name: string) => void): void {
    this.list.rename(item, (name) => {
      // The list gets the focus back before the new name is passed on.
      this.list.element.focus();
      onDone(name);
    });
  }

  /** What is cut stands pale until it has gone. */
  markCut(): void {
    const clipboard = window.sharedFileClipboard;
    const isHere = clipboard?.mode === 'cut' && samePath(clipboard.sourcePath ?? [], this.explorer.currentPath);
    // The toggle below both sets and removes the mark, so an empty list of keys clears the marks
    // left by an earlier cut.
    const keys = isHere ? [clipboard.item, ...(clipboard.others ?? [])].map(({ key, name }) => key ?? name) : [];
    for (const item of this.items) this.list.rowOf(item)?.classList.toggle('is-cut', keys.includes(item.key));
  }

  showAs(viewMode: ViewMode): void {
    this.explorer.viewMode = viewMode;
    saveLook({ viewMode });
    this.list.view = listViews[viewMode];
    // The marks are classes on the rows, so they are set again once the view has changed.
    this.markCut();
  }

  sortBy(key: SortKey): void {
    // The list sorts by position, so `sortKeys` must stay in the order of its columns.
    this.list.sort(sortKeys.indexOf(key));
  }

  showTree(isShown: boolean): void {
    this.explorer.showFoldersTree = isShown;
    // Draws the whole folder, as the info pane appears or disappears along with the tree.
    this.showFolder();
  }

  toggleBar(bar: Bar): void {
    // Deleting answers whether the bar was in the set, so one line shows a hidden bar or hides a
    // shown one.
    if (!this.hiddenBars.delete(bar)) this.hiddenBars.add(bar);
    saveLook({ hiddenBars: [...this.hiddenBars] });
    this.showBars();
  }

  private showBars(): void {
    // The keys must be the `Bar` names, because they are looked up in the set of hidden bars.
    const elements = { toolbar: this.toolbar.element, address: this.address.element, status: this.statusBar };
    for (const [bar, element] of Object.entries(elements)) element.hidden = this.hiddenBars.has(bar as Bar);
  }

  private listenToKeys(): void {
    const acts: Record<string, () => void> = {
      'Alt+ArrowUp': () => this.goUp(),
      'Shift+Delete': () => this.commands.delete(true),
      F2: this.commands.renameInPlace,
      F4: () => this.address.element.querySelector('input')?.focus(),
      // Moves from the list to the tree, and from anywhere else to the list.
      F6: () => (this.list.element.matches(':focus') ? this.tree : this.list.element).focus(),
    };
    this.window.element.addEventListener(
      'keydown',
      (event) => {
        // Builds names such as `Alt+ArrowUp`; with both keys held, Alt wins and Shift is not
        // named.
        const act = acts[`${event.altKey ? 'Alt+' : event.shiftKey ? 'Shift+' : ''}${event.key}`];
        // Leaves keys alone that something else has handled or that are typed into an input, where
        // Shift+Delete must not delete files.
        if (!act || event.defaultPrevented || (event.target as Element).matches('input')) return;
        event.preventDefault();
        act();
      },
      { signal: this.window.life.signal },
    );
  }
}
