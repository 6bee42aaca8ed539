/*
 * Holds the browser's state and decides what opening an item means. `open` loads the window code
 * and passes to `navigateTo`, which records the path in the history and has the view draw it;
 * `travel` moves within that history without adding to it. Files go to `openFile`, while folders
 * become a navigation. The view may be undefined, so path and options can change with no window
 * open.
 */
import { type FileNode, type FilePath, vfs } from '#shell/files.ts';
import { t } from '#shell/texts.ts';
import { type WindowRecord, winManager } from '#shell/windows.ts';
import { roomFor } from './capacity.ts';
import {
  getItemModifiedStr,
  getItemSizeBytes,
  getItemSizeStr,
  getItemTypeDesc,
  type Item,
  isFolder,
} from './item-info.ts';
import { readLook, type SortKey, type ViewMode } from './look.ts';
import { openFile } from './open-item.ts';
import { type FolderOptions, readOptions, saveOptions } from './options.ts';
import { isDesktop } from './places.ts';
import type { ExplorerView } from './view.ts';

export const explorerId = 'app_explorer';

const network = 'Network Neighborhood';

/** The one file browser of the machine. Its window is loaded when it first opens. */
export class AppExplorer {
  currentPath: FilePath = ['My Computer'];
  history: FilePath[] = [];
  historyIndex = -1;
  viewMode: ViewMode;
  sortBy: SortKey;
  sortAsc: boolean;
  showFoldersTree = false;
  expandedTreePaths = new Set(['Desktop', 'My Computer', 'My Computer/C:', network]);
  folderOptions: FolderOptions = readOptions();
  selectedItem: Item | null = null;
  /**
   * The network state last seen by `followNetwork`, kept so that an unchanged one causes no
   * redraw.
   */
  netPrint: string | null = null;
  /** What the open window shows; it knows how to draw itself. */
  view: ExplorerView | undefined;
  private onClipboard: Item | null = null;

  getItemSizeBytes = getItemSizeBytes;
  getItemSizeStr = getItemSizeStr;
  getItemTypeDesc = getItemTypeDesc;
  getItemModifiedStr = getItemModifiedStr;
  roomFor = roomFor;

  constructor() {
    ({ viewMode: this.viewMode, sortBy: this.sortBy, sortAsc: this.sortAsc } = readLook());
    window.addEventListener('orvanet-changed', () => this.followNetwork());
  }

  /** The item last cut or copied here; the clipboard viewer empties it. */
  get clipboardItem(): Item | null {
    return this.onClipboard;
  }
  /**
   * Emptying also clears the shared clipboard, but only while it still holds this very object;
   * something put there since stays. The comparison needs the old value, so it comes before the
   * assignment.
   */
  set clipboardItem(item: Item | null) {
    if (!item && window.sharedFileClipboard?.item === this.onClipboard) window.sharedFileClipboard = null;
    this.onClipboard = item;
  }

  async open(path: FilePath = ['My Computer'], options: { showTree?: boolean } = {}): Promise<void> {
    if (options.showTree) this.showFoldersTree = true;
    // Copied before the wait for the import, so that later changes to the caller's array have no
    // effect.
    const wanted = [...path];
    const { openExplorerWindow } = await import('./view.ts');
    this.navigateTo(openExplorerWindow(this), wanted);
  }

  navigateTo(explorerWindow: WindowRecord, path: FilePath): void {
    if (path.at(-1) === 'A:') window.soundSys?.playFloppySeekSound?.();
    this.currentPath = [...path];
    // Going somewhere new drops the folders ahead: with A, B, C and index 1, opening D leaves A,
    // B, D and index 2. At the initial index of -1 nothing is kept.
    this.history = [...this.history.slice(0, this.historyIndex + 1), [...path]];
    this.historyIndex = this.history.length - 1;
    this.renderFolder(explorerWindow);
  }

  /** Back or forward among the folders visited. */
  travel(steps: number): void {
    // A step past either end finds undefined, and the call does nothing.
    const path = this.history[this.historyIndex + steps];
    if (!path) return;
    this.historyIndex += steps;
    this.currentPath = [...path];
    this.refresh();
  }

  /**
   * Unlike `refresh`, this also forgets the selected item, which belonged to the folder being
   * left.
   */
  renderFolder(_explorerWindow?: WindowRecord | null): void {
    this.selectedItem = null;
    this.view?.showFolder();
  }

  /** Without an open window there is nothing to show again. */
  refresh(): void {
    this.view?.showFolder();
  }

  openItem(explorerWindow: WindowRecord | null, item: FileNode & { key?: string }): void {
    const opened = { ...item, key: item.key ?? item.name ?? '' };
    const folder = [...this.currentPath];
    // Special items on the desktop are roots of their own: My Computer opens as that single key,
    // not as a path below Desktop.
    const isPlace = opened.type === 'special' && isDesktop(folder);
    const path = isPlace ? [opened.key] : [...folder, opened.key];
    // Done before any navigation, so that the path already has children when it is drawn.
    if (opened.type === 'briefcase') becomeFolder(path);
    // The bin and an empty disc drive are dealt with before the folder test, since neither should
    // be navigated to here.
    if (isPlace && opened.key === 'Recycle Bin') window.appRecycleBin?.open?.();
    else if (opened.type === 'drive' && opened.key === 'D:' && !vfs.isCdRomInserted()) tellNoDisc();
    else if (!isFolder(opened)) openFile(opened, folder);
    else if (explorerWindow) this.navigateTo(explorerWindow, path);
    else this.open(path);
  }

  async openPropertiesDialog(item: Item, folder: FilePath, _explorerWindow?: WindowRecord | null): Promise<void> {
    (await import('./properties.ts')).openPropertiesDialog(item, [...folder]);
  }

  changeOptions(options: FolderOptions): void {
    this.folderOptions = options;
    saveOptions(options);
    this.refresh();
  }

  private followNetwork(): void {
    const shell = window.OrvanetShell;
    if (this.currentPath[0] !== network || !this.view || !shell?.fingerprint) return;
    const print = shell.fingerprint();
    if (print === this.netPrint) return;
    // Stored before drawing, so a repeated event with the same state stops at the check above. If
    // the folder shown has vanished, the window goes to the network root, which adds a history
    // entry.
    this.netPrint = print;
    if (vfs.resolvePath(this.currentPath)) this.refresh();
    else this.navigateTo(this.view.window, [network]);
  }
}

/** A briefcase is a folder from the first time it is opened. */
function becomeFolder(path: FilePath): void {
  const briefcase = vfs.resolvePath(path);
  // A briefcase that already has children is left alone, and nothing is saved.
  if (!briefcase || briefcase.children) return;
  briefcase.children = {};
  vfs.saveToStorage();
}

const tellNoDisc = () =>
  winManager.openDialog({ title: t('explorer.title'), icon: 'error', message: t('explorer.noDisc') });
