/*
 * Builds the folder window and keeps its parts in step with the state held on AppExplorer: path,
 * history, view mode, sort order, options and open tree paths. Moves from the tree and the address
 * bar pass through go, which leaves the change of path to the explorer; showFolder then reads the
 * folder and redraws the list, title, address, tree and info pane. A change of choice alone takes
 * the shorter way through showChoice, which refreshes the toolbar, info pane and status bar.
 * Listeners and controls are tied to the window's life.
 */
import './explorer.css';
import { escape } from '../../lib/escape.ts';
import { createList, type List, type ListView } from '../../shell/controls/create-list.ts';
import { createToolbar } from '../../shell/controls/create-toolbar.ts';
import { createTree, type Tree, type TreeNode } from '../../shell/controls/create-tree.ts';
import { make } from '../../shell/controls/make.ts';
import { menuBar } from '../../shell/controls/menu-bar.ts';
import { acceptFiles } from '../../shell/file-drop.ts';
import { samePath } from '../../shell/file-transfer.ts';
import { type FilePath, vfs } from '../../shell/files.ts';
import { addIcons, Icons } from '../../shell/icons.ts';
import { showInLanguage, t } from '../../shell/texts.ts';
import { type WindowRecord, winManager } from '../../shell/windows.ts';
import { type AddressBar, createAddressBar } from './address-bar.ts';
import { bytesText, capacityOf } from './capacity.ts';
import { Commands } from './commands.ts';
import { dragItems } from './dragging.ts';
import { type AppExplorer, explorerId, type SortKey, type ViewMode } from './explorer.ts';
import { byDate, byName, bySize, iconOf, itemsOf, labelOf } from './folder-items.ts';
import { fillInfoPane } from './info-pane.ts';
import {
  getItemModifiedStr,
  getItemSizeBytes,
  getItemSizeStr,
  getItemTypeDesc,
  type Item,
  isFolder,
} from './item-info.ts';
import { menus } from './menus.ts';
import { isDesktop, parentOf, pathOfAddress, placeIcon, placeName } from './places.ts';
import { toolIcons } from './tool-icons.ts';

/**
 * Maps the explorer's own view modes to the names the list control uses; only 'large' differs,
 * becoming 'icons'.
 */
const listViews: Record<ViewMode, ListView> = { large: 'icons', small: 'small', list: 'list', details: 'details' };
/**
 * The order must match the columns in createItemList, because a key's index here serves as the
 * column number.
 */
const sortKeys: readonly SortKey[] = ['name', 'size', 'type', 'date'];

export type Bar = 'toolbar' | 'address' | 'status';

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
  // An empty body means the window has just been made. One with content already has its view, and
  // a second ExplorerView would add every bar and pane again.
  if (!opened.body.firstChild) {
    explorer.view = new ExplorerView(explorer, opened);
    // Once the window has ended, explorer.view no longer points at its dead controls, and the next
    // opening sets a new view.
    opened.life.onEnd(() => {
      explorer.view = undefined;
    });
  }
  return opened;
}

export class ExplorerView {
  readonly window: WindowRecord;
  readonly commands: Commands;
  readonly shownBars: Record<Bar, boolean> = { toolbar: true, address: true, status: true };
  private readonly explorer: AppExplorer;
  private readonly list: List<Item>;
  private readonly tree: Tree<FilePath>;
  private readonly address: AddressBar;
  private readonly toolbar;
  private readonly treePane: HTMLElement;
  private readonly infoPane = make('div', 'explorer-info');
  /**
   * The three panes hold, in order, the count, the size and the place; showChoice takes them apart
   * in that order.
   */
  private readonly status = [
    make('div', 'status-pane'),
    make('div', 'status-pane'),
    make('div', 'status-pane'),
  ] as const;
  private readonly statusBar = make('div', 'status-bar', ...this.status);
  /**
   * How many items the folder options kept out of the list, as itemsOf reported at the last
   * showFolder.
   */
  private hidden = 0;
  private items: Item[] = [];

  constructor(explorer: AppExplorer, window: WindowRecord) {
    this.explorer = explorer;
    this.window = window;
    // The commands come before the list and the toolbar, since both creators read this.commands as
    // soon as they run.
    this.commands = new Commands(explorer, this);
    addIcons(toolIcons);
    const { life, body } = window;
    const bar = menuBar({ menus: () => menus(explorer, this), shortcuts: true }, life);
    this.list = this.createItemList();
    this.toolbar = this.createTools();
    this.address = createAddressBar(
      (path) => this.go(path),
      (text) => this.goToAddress(text),
      life,
    );
    this.tree = createTree<FilePath>(
      {
        // The roots are built by a function, so a refresh can read the folders from vfs again.
        roots: () => [this.desktopNode()],
        same: samePath,
        // Choosing the folder already on show starts no navigation, so showFolder can mark it in
        // the tree without going there again.
        onChoose: (path) => !samePath(path, explorer.currentPath) && this.go(path),
        // Open branches are remembered as joined paths, such as 'Desktop/Games'. desktopNode and
        // treeNode look up the same form, so the separator has to agree in all three.
        onToggle: (path, isOpen) => explorer.expandedTreePaths[isOpen ? 'add' : 'delete'](path.join('/')),
      },
      life,
    );
    const closeTree = make('button', 'explorer-close-tree', '×');
    closeTree.addEventListener('click', () => this.showTree(false));
    const treeTitle = make('span');
    this.treePane = make(
      'div',
      'explorer-tree',
      make('div', 'explorer-tree-title', treeTitle, closeTree),
      this.tree.element,
    );
    const panes = make('div', 'explorer-panes', this.treePane, this.infoPane, this.list.element);
    body.append(
      make('div', 'explorer', bar.element, this.toolbar.element, this.address.element, panes, this.statusBar),
    );
    this.listenToKeys();
    this.list.element.focus();
    // The callback redraws the folder as well, because labels, types, title and status texts
    // depend on the language. It uses every control made above, so it has to be registered after
    // them.
    showInLanguage(life, () => {
      treeTitle.textContent = t('explorer.tree');
      this.showFolder();
    });
  }

  get chosen(): Item[] {
    return this.list.chosen;
  }

  go(path: FilePath): void {
    // A path that ends in the Recycle Bin is handed to its own app, and the explorer's current
    // path doesn't change.
    if (path.at(-1) === 'Recycle Bin') window.appRecycleBin?.open?.();
    else this.explorer.navigateTo(this.window, path);
  }

  goUp(): void {
    // The folder being left is noted before go changes the current path. choose must come after
    // go, because it searches the items of the folder then on show.
    const left = this.explorer.currentPath.at(-1);
    const parent = parentOf(this.explorer.currentPath);
    if (!parent) return;
    this.go(parent);
    if (left) this.choose([left]);
  }

  private goToAddress(text: string): void {
    if (/^(https?:\/\/|www\.)/i.test(text.trim())) {
      window.appVoyant?.open?.(text.trim());
      return;
    }
    const path = pathOfAddress(text);
    const node = path && vfs.resolvePath(path);
    // Text that gives no path and a path that leads to nothing end in the same message, with the
    // typed text escaped for the markup.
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
      // For a file, its folder is shown first and then the file is opened. ['Desktop', 'a.txt']
      // goes to ['Desktop'] and opens the item with the key 'a.txt', which is added here because
      // the node is looked up without one.
      this.go(path.slice(0, -1));
      this.explorer.openItem(this.window, { ...node, key: path.at(-1) as string });
    }
  }

  /** Shows the folder as it is now; what was chosen in it stays so. */
  showFolder(): void {
    const { explorer } = this;
    // If the current folder has been deleted or moved, this climbs to the nearest parent that
    // still exists, or to the desktop when there is no parent left to try.
    while (!vfs.resolvePath(explorer.currentPath)) explorer.currentPath = parentOf(explorer.currentPath) ?? ['Desktop'];
    const path = explorer.currentPath;
    // The choice is remembered by key and must be read before list.show puts in the new items.
    // Keys that are gone from the folder simply drop out in choose.
    const wasChosen = this.list.chosen.map(({ key }) => key);
    const { items, hidden } = itemsOf(path, explorer.folderOptions);
    this.items = items;
    this.hidden = hidden;
    this.list.element.classList.toggle('is-single-click', explorer.folderOptions.singleClick);
    this.list.view = listViews[explorer.viewMode];
    this.list.show(items);
    this.choose(wasChosen);
    this.showTitle(path);
    this.address.show(path);
    // The tree is rebuilt before the path is chosen in it, so that a new folder already has its
    // node.
    this.tree.refresh();
    if (explorer.showFoldersTree) this.tree.choose(path);
    this.treePane.hidden = !explorer.showFoldersTree;
    // The info pane shows only in the 'web' style and gives way whenever the folder tree is open.
    this.infoPane.hidden = explorer.showFoldersTree || explorer.folderOptions.style !== 'web';
    this.markCut();
    // This comes last because it reads the restored choice and the info pane's hidden state, both
    // settled above.
    this.showChoice();
  }

  private showTitle(path: FilePath): void {
    const icon = Icons[placeIcon(path)] ?? '';
    winManager.setTitle(explorerId, placeName(path));
    // The same icon goes into the title bar and the taskbar button; either may be absent and is
    // then skipped.
    const pictures = [
      this.window.element.querySelector('.win-titlebar-icon'),
      window.taskbar?.windowButtons.get(explorerId)?.querySelector('.picture'),
    ];
    for (const picture of pictures) if (picture) picture.innerHTML = icon;
  }

  private showChoice(): void {
    const { chosen, items } = this;
    const { currentPath } = this.explorer;
    // The explorer keeps just the first chosen item, or null when nothing is chosen.
    this.explorer.selectedItem = chosen[0] ?? null;
    this.toolbar.refresh();
    // A hidden pane isn't filled; showFolder sets its visibility before calling here, so it is
    // filled when it appears.
    if (!this.infoPane.hidden) fillInfoPane(this.infoPane, currentPath, chosen, items.length);

    const counted = chosen.length > 0 ? t('explorer.chosen', chosen.length) : t('explorer.objects', items.length);
    // Hidden items are mentioned only while nothing is chosen, since the count then speaks of the
    // whole folder.
    const more = this.hidden > 0 && chosen.length === 0 ? ` ${t('explorer.hidden', this.hidden)}` : '';
    // Folders add no bytes. With one folder and files of 1000 and 500 bytes chosen, the count says
    // 3 and the size is that of 1500 bytes. If only folders are measured, the size pane stays
    // blank.
    const measured = (chosen.length > 0 ? chosen : items).filter((item) => !isFolder(item));
    const bytes = measured.reduce((sum, item) => sum + getItemSizeBytes(item), 0);
    // Free space appears only inside My Computer with nothing chosen: ['My Computer', 'C:'] asks
    // for the capacity of 'C:'. Otherwise the pane names the first part of the path.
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
    // When none of the keys is in the folder, the present choice is left alone rather than
    // cleared.
    if (chosen.length > 0) this.list.choose(chosen);
  }
  chooseAll(): void {
    this.list.choose(this.items);
  }
  invertChoice(): void {
    const { chosen } = this;
    this.list.choose(this.items.filter((item) => !chosen.includes(item)));
  }

  editName(item: Item, onDone: (name: string) => void): void {
    this.list.rename(item, onDone);
  }

  /** What is cut stands pale until it has gone. */
  markCut(): void {
    const clipboard = window.sharedFileClipboard;
    // Rows are marked only in the folder the items were cut from; the same name in another folder
    // stays normal.
    const isHere = clipboard?.mode === 'cut' && samePath(clipboard.sourcePath ?? [], this.explorer.currentPath);
    const keys = isHere ? [clipboard.item, ...(clipboard.others ?? [])].map(({ key, name }) => key ?? name) : [];
    // Every row is toggled, not just the cut ones, so marks from an earlier cut come off too.
    for (const item of this.items) this.list.rowOf(item)?.classList.toggle('is-cut', keys.includes(item.key));
  }

  showAs(viewMode: ViewMode): void {
    this.explorer.viewMode = viewMode;
    // Only the layout changes, so the folder isn't read again; the marks for cut items are then
    // put on anew for the rows of this view.
    this.list.view = listViews[viewMode];
    this.markCut();
  }

  sortBy(key: SortKey): void {
    // The key becomes a column number: 'size' sorts by column 1.
    this.list.sort(sortKeys.indexOf(key));
  }

  showTree(isShown: boolean): void {
    this.explorer.showFoldersTree = isShown;
    // The whole folder is shown again because the tree's state also decides whether the info pane
    // is visible.
    this.showFolder();
  }

  toggleBar(bar: Bar): void {
    // The state is flipped first, and the element then follows it; shownBars stays the record of
    // what is on show.
    this.shownBars[bar] = !this.shownBars[bar];
    const elements = { toolbar: this.toolbar.element, address: this.address.element, status: this.statusBar };
    elements[bar].hidden = !this.shownBars[bar];
  }

  private createItemList(): List<Item> {
    const { explorer, commands } = this;
    const list = createList<Item>(
      {
        multiple: true,
        view: listViews[explorer.viewMode],
        columns: [
          {
            label: () => t('explorer.name'),
            width: 180,
            // The label is worked out from the folder options at the time of drawing, so a changed
            // option takes effect at the next showFolder.
            text: (item) => labelOf(item, explorer.folderOptions),
            compare: byName,
          },
          { label: () => t('explorer.size'), width: 70, align: 'right', text: getItemSizeStr, compare: bySize },
          { label: () => t('explorer.type'), width: 130, text: getItemTypeDesc },
          { label: () => t('explorer.modified'), width: 100, text: getItemModifiedStr, compare: byDate },
        ],
        icon: iconOf,
        onRow: (row, item) => {
          row.classList.toggle('is-shortcut', item.type === 'shortcut' || item.isShortcut === true);
          if (item.comment) row.dataset.tooltip = item.comment;
        },
        // showChoice uses the toolbar, the info pane and the status bar, so no choice may be made
        // before the constructor has created the toolbar.
        onChoose: () => this.showChoice(),
        onSort: (column, descending) => {
          // This is the way back from column number to key, kept on the explorer so that a new
          // window starts with the same order. Column 3 gives 'date'.
          explorer.sortBy = sortKeys[column] ?? 'name';
          explorer.sortAsc = !descending;
        },
        onOpen: commands.open,
        // A click on empty space comes without an item and gets the folder's menu.
        onMenu: (item, x, y) => {
          window.contextMenu.show(x, y, item ? commands.itemMenu(item) : commands.folderMenu());
        },
      },
      this.window.life,
    );
    // The list takes "descending" while the explorer stores "ascending", hence the negation here
    // and in onSort.
    list.sort(sortKeys.indexOf(explorer.sortBy), !explorer.sortAsc);
    dragItems(list, () => explorer.currentPath, this.window.life.signal);
    acceptFiles(list.element, (under) => this.dropPlace(under), this.window.life);
    list.element.addEventListener('click', (event) => {
      // With Ctrl or Shift held, a click only extends or changes the choice, so several items can
      // be picked even in single-click mode.
      const isPlain = !event.ctrlKey && !event.shiftKey && this.explorer.folderOptions.singleClick;
      if (isPlain && (event.target as Element).closest('.list-row')) commands.open();
    });
    return list;
  }

  /** A folder under the pointer takes what is dropped, otherwise the one that is shown. */
  private dropPlace(under: Element) {
    const { currentPath } = this.explorer;
    const row = under.closest<HTMLElement>('.list-row') ?? undefined;
    const item = row && this.items.find((each) => this.list.rowOf(each) === row);
    // A chosen folder is no target, since it may be among the items being dragged; a drop on it
    // counts as one into the current folder. Files don't take drops either.
    const isTaking = item && isFolder(item) && !this.chosen.includes(item);
    // The row goes along only when a folder takes the drop, so that it can be highlighted; the
    // list as a whole gets no mark.
    return isTaking ? { folder: [...currentPath, item.key], element: row } : { folder: currentPath };
  }

  private createTools() {
    const { explorer, commands } = this;
    // Cut, copy and delete are greyed out when the choice holds nothing that can be moved. The
    // check is a function, so each toolbar refresh asks again.
    const nothing = () => commands.movable.length === 0;
    return createToolbar(
      {
        buttons: [
          {
            icon: 'tool-back',
            tooltip: () => t('explorer.back'),
            action: () => explorer.travel(-1),
            // With three folders in the history, index 0 disables Back and index 2 disables
            // Forward; at index 1 both work.
            disabled: () => explorer.historyIndex < 1,
          },
          {
            icon: 'tool-forward',
            tooltip: () => t('explorer.forward'),
            action: () => explorer.travel(1),
            disabled: () => explorer.historyIndex >= explorer.history.length - 1,
          },
          {
            icon: 'tool-up',
            tooltip: () => t('explorer.up'),
            action: () => this.goUp(),
            // The desktop is the top of the path, so there is nowhere to go up to.
            disabled: () => isDesktop(explorer.currentPath),
          },
          { separator: true },
          { icon: 'tool-cut', tooltip: () => t('menu.cut'), action: () => commands.take('cut'), disabled: nothing },
          { icon: 'tool-copy', tooltip: () => t('menu.copy'), action: () => commands.take('copy'), disabled: nothing },
          {
            icon: 'tool-paste',
            tooltip: () => t('menu.paste'),
            action: commands.paste,
            disabled: () => !window.sharedFileClipboard,
          },
          { separator: true },
          { icon: 'tool-delete', tooltip: () => t('menu.delete'), action: commands.delete, disabled: nothing },
          { icon: 'tool-properties', tooltip: () => t('menu.properties'), action: () => commands.properties() },
          { separator: true },
          {
            icon: 'tool-folders',
            tooltip: () => t('explorer.tree'),
            action: () => this.showTree(!explorer.showFoldersTree),
            pressed: () => explorer.showFoldersTree,
          },
          { icon: 'tool-views', tooltip: () => t('explorer.view'), menu: commands.viewMenu },
        ],
      },
      this.window.life,
    );
  }

  private listenToKeys(): void {
    const acts: Record<string, () => void> = {
      'Alt+ArrowUp': () => this.goUp(),
      F2: this.commands.renameInPlace,
      F4: () => this.address.element.querySelector('input')?.focus(),
      // F6 goes from the list to the tree, and from anywhere else in the window to the list.
      F6: () => (this.list.element.matches(':focus') ? this.tree.element : this.list.element).focus(),
    };
    this.window.element.addEventListener(
      'keydown',
      (event) => {
        // Only Alt is put in front of the key, so Alt with the up arrow looks up 'Alt+ArrowUp',
        // while Alt+F4 finds no entry and passes through.
        const act = acts[`${event.altKey ? 'Alt+' : ''}${event.key}`];
        // Keys typed in an input, such as the address or a name being edited, stay with that
        // field, and so do keys another handler has dealt with.
        if (!act || event.defaultPrevented || (event.target as Element).matches('input')) return;
        event.preventDefault();
        act();
      },
      { signal: this.window.life.signal },
    );
  }

  private desktopNode(): TreeNode<FilePath> {
    const places = ['My Computer', 'Network Neighborhood', 'Recycle Bin'];
    // The three places get nodes of their own with one-part paths, so they are left out here;
    // otherwise they could appear twice.
    const folders = Object.keys(vfs.root.children ?? {}).filter((key) => !places.includes(key));
    return {
      value: ['Desktop'],
      label: placeName(['Desktop']),
      icon: 'desktop',
      open: this.explorer.expandedTreePaths.has('Desktop'),
      // Other folders on the desktop get paths such as ['Desktop', 'Games']. treeNode drops
      // whatever isn't a folder, so files among the root's children do no harm here.
      children: () => [
        ...places.flatMap((key) => this.treeNode([key])),
        ...folders.flatMap((key) => this.treeNode(['Desktop', key])),
      ],
    };
  }

  /** Only what can hold something stands in the tree. */
  private treeNode(path: FilePath): TreeNode<FilePath>[] {
    // The result is a list of one node or none, which lets callers use flatMap to leave out paths
    // that are missing or can't hold anything.
    const node = vfs.resolvePath(path);
    if (!node || !isFolder(node)) return [];
    const folders = Object.entries(node.children ?? {}).filter(([, child]) => isFolder(child));
    // Each child gets its key from the entry, because byName compares items and the nodes don't
    // serve as items by themselves.
    const order = folders.map(([key, child]): Item => ({ ...child, key })).sort(byName);
    // The open icon is added only for ordinary folders without a special one. The children
    // property is left out when there are no subfolders, and where present it is a function, so
    // deeper levels are built only when the tree asks for them.
    return [
      {
        value: path,
        label: placeName(path),
        icon: path.length === 1 ? iconOf({ ...node, key: path[0] as string }) : placeIcon(path),
        ...(node.type === 'folder' && placeIcon(path) === 'folder' && { openIcon: 'folder-open' }),
        open: this.explorer.expandedTreePaths.has(path.join('/')),
        ...(order.length > 0 && { children: () => order.flatMap(({ key }) => this.treeNode([...path, key])) }),
      },
    ];
  }
}
