/*
 * Carries out the file operations of the two-pane manager: copy, move, new folder, rename and
 * delete. They act on whatever panes object is currently set, taking the item under the cursor of
 * the active pane as source and the other pane's folder as destination. A handler checks the item,
 * asks the user, changes the vfs, sets the cursor where needed and then calls the redraw it was
 * given. The view puts its own panes object here before it calls a handler, since one instance
 * serves all windows.
 */
import './texts.ts';
import { isValidName } from '#shell/dos/names.ts';
import { deleteItems, isMovable, isWithin, renameItem, samePath } from '#shell/file-transfer.ts';
import { type FilePath, type FolderItem, vfs } from '#shell/files.ts';
import { t } from '#shell/texts.ts';
import { newWindowId } from '#shell/window-id.ts';
import { type WindowRecord, winManager } from '#shell/windows.ts';
import { itemsOf, type Panes, type Side, startPanes } from './panes.ts';

type Redraw = () => void;

/** The file manager with two panes. Several windows may be open; what is said here of the panes is of the one in use. */
export class AppPaneward {
  /**
   * Each view replaces this object with its own and changes it in place, so it should be read
   * afresh rather than kept across calls.
   */
  panes: Panes = startPanes();

  get activePane(): Side {
    return this.panes.active;
  }
  set activePane(side: Side) {
    this.panes.active = side;
  }
  get leftPath(): FilePath {
    return this.panes.paths.left;
  }
  set leftPath(path: FilePath) {
    this.panes.paths.left = path;
  }
  get rightPath(): FilePath {
    return this.panes.paths.right;
  }
  set rightPath(path: FilePath) {
    this.panes.paths.right = path;
  }

  async open(): Promise<WindowRecord> {
    // The view and its stylesheet are loaded on opening, so the operations can be used without
    // them.
    const { fillPaneward } = await import('./view.ts');
    const opened = winManager.createWindow({
      id: newWindowId('app_paneward_'),
      title: `${t('paneward.title')} - [C:\\My Documents\\*.*]`,
      icon: 'paneward',
      width: 720,
      height: 480,
      minWidth: 560,
      minHeight: 240,
    });
    fillPaneward(this, opened);
    return opened;
  }

  getActiveItem(pane: Side = this.activePane): FolderItem | undefined {
    return itemsOf(this.panes.paths[pane]).find(({ key }) => key === this.panes.cursors[pane]);
  }

  get source(): FilePath {
    return this.panes.paths[this.activePane];
  }
  get destination(): FilePath {
    return this.panes.paths[this.activePane === 'left' ? 'right' : 'left'];
  }

  formatPathForPrompt(path: FilePath): string {
    const keys = path[0] === 'My Computer' ? path.slice(1) : [t('paneward.desktop'), ...path.slice(1)];
    // A bare drive gets its backslash, so C: becomes C:\, while a folder below it reads C:\My
    // Documents. Paths on the desktop start with its translated name.
    return keys.length === 1 && keys[0]?.endsWith(':') ? `${keys[0]}\\` : keys.join('\\');
  }

  handleF5Copy(_window: WindowRecord, _id: string, redraw: Redraw): void {
    if (this.send('paneward.confirmCopy')) redraw();
  }

  handleF6Move(_window: WindowRecord, _id: string, redraw: Redraw): void {
    const item = this.getActiveItem();
    // The copy must have succeeded before the original is removed; a no or a failed write leaves
    // the source untouched. The original does not go to the recycle bin, as its content lives on
    // in the copy.
    if (!item || !this.send('paneward.confirmMove')) return;
    this.takeAway(item, false);
    redraw();
  }

  handleF7Mkdir(_window: WindowRecord, _id: string, redraw: Redraw): void {
    const name = window.prompt(t('paneward.promptMkdir'), 'New Folder')?.trim();
    if (!name) return;
    if (isValidName(name) && vfs.createFolder(this.source, name)) this.panes.cursors[this.activePane] = name;
    else window.alert(t('paneward.refused', name));
    redraw();
  }

  handleF8Delete(_window: WindowRecord, _id: string, redraw: Redraw): void {
    const item = this.getActiveItem();
    if (!item || this.refuse(item) || !window.confirm(t('paneward.confirmDel', item.name ?? item.key))) return;
    this.takeAway(item, true);
    redraw();
  }

  /** The cursor goes to the next item, or from the last one to the one before. */
  private takeAway(item: FolderItem, toRecycleBin: boolean): void {
    const { key } = item;
    // The neighbours must be read before the deletion. With Inner, a.txt, b.txt, removing b.txt
    // finds nothing at index 3 and falls back to a.txt at index 1; a sole item leaves the cursor
    // undefined.
    const items = itemsOf(this.source);
    const at = items.findIndex((item) => item.key === key);
    if (deleteItems([item], this.source, !toRecycleBin))
      this.panes.cursors[this.activePane] = (items[at + 1] ?? items[at - 1])?.key;
  }

  handleF2Rename(_window: WindowRecord, _id: string, redraw: Redraw): void {
    const item = this.getActiveItem();
    if (!item || this.refuse(item)) return;
    const old = item.name ?? item.key;
    const name = window.prompt(t('paneward.promptRename', old), old)?.trim();
    if (!name || name === old) return;
    if (isValidName(name) && renameItem(this.source, item.key, name)) this.panes.cursors[this.activePane] = name;
    else window.alert(t('paneward.refused', name));
    redraw();
  }

  /** Puts a copy of the item under the cursor into the other pane's folder, after one question. */
  private send(question: string): boolean {
    const item = this.getActiveItem();
    // The checks run in this order and stop at the first that fails, so the user sees at most one
    // alert and no question.
    if (!item || this.refuse(item) || this.leadsIntoItself(item)) return false;
    const { destination } = this;
    const name = item.name ?? item.key;
    const isTaken = vfs.exists(destination, name);
    const asked = [t(question, name, this.formatPathForPrompt(destination)), isTaken && t('paneward.replaces', name)];
    if (!window.confirm(asked.filter(Boolean).join('\n\n'))) return false;
    const old = isTaken ? vfs.resolvePath([...destination, name]) : null;
    // The deep clone keeps later changes to the original out of the copy. The key is dropped
    // because the name is passed separately.
    const { key: _, ...node } = structuredClone(item);
    const makeRoom = () => !old?.children || vfs.deleteItem(destination, name); // Whole folders go to the bin.
    // If the old folder cannot be removed, the write is not attempted. A plain file in the way is
    // simply overwritten.
    if (!vfs.together(() => makeRoom() && vfs.writeFile(destination, name, node))) return false;
    window.soundSys?.playClick();
    return true;
  }

  private leadsIntoItself(item: FolderItem): boolean {
    const { source, destination } = this;
    const isSame = samePath(source, destination);
    // An item without children cannot contain the destination. For a folder, its own path and any
    // path below it count as inside.
    const isInside = item.children !== undefined && isWithin(destination, [...source, item.key]);
    if (isSame) window.alert(t('paneward.same'));
    else if (isInside) window.alert(t('paneward.itself', item.name ?? item.key));
    return isSame || isInside;
  }

  private refuse(item: FolderItem): boolean {
    if (isMovable(item)) return false;
    window.alert(t('paneward.fixed', item.name ?? item.key));
    return true;
  }
}
