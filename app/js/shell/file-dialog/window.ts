/*
 * Runs a window in which a file is picked for opening, or a folder and a name for saving. The
 * folder, file type, view and chosen key live in one state object; changing the folder, type or
 * view ends in show(), which reads the folder from vfs again and redraws the list. The default
 * button leads to confirm(), which either enters the chosen folder or interprets the name box, and
 * then moves, filters, complains or finishes. The caller hears the outcome through onOk, or
 * through the optional onCancel when the window ends without a result.
 */
import { yesOrNo } from '../dialogs.ts';
import '../../../css/file-dialog.css';
import { escapeLines } from '../../lib/escape.ts';
import { contextMenu } from '../context-menu.ts';
import type { List } from '../controls/create-list.ts';
import { createSelect } from '../controls/create-select.ts';
import { createToolbar, type ToolButton, type Toolbar } from '../controls/create-toolbar.ts';
import { captionFor } from '../controls/form.ts';
import { make, showLabel } from '../controls/make.ts';
import type { MenuItem } from '../controls/open-menu.ts';
import { askToDelete } from '../file-deletion.ts';
import type { FileDialogOptions } from '../file-dialog.ts';
import { acceptFileName } from '../file-name.ts';
import { canTakeFiles, isMovable, renameItem } from '../file-transfer.ts';
import { type Children, type FilePath, type FolderItem, vfs } from '../files.ts';
import { showInLanguage, t } from '../texts.ts';
import { type WindowRecord, winManager } from '../windows.ts';
import { createFileList } from './file-list.ts';
import { createFolderBox, type FolderBox, isDesktop } from './folder-box.ts';
import { canMakeFolder, interpret, isFolder, listed, newFolderName } from './names.ts';

/**
 * What is on view. The items themselves are not kept here, because show() makes them anew from the
 * path each time.
 */
interface State {
  path: FilePath;
  /** Index of the file type in use. */
  filter: number;
  /**
   * The names are also parts of icon names and text keys: 'list' leads to view-list and fdlg.list.
   */
  view: 'list' | 'details';
  /**
   * The key of an item within path. A key outlives a redraw, while the item objects are replaced.
   */
  selected: string | null;
  /** A typed `*.txt`, until the next file type is chosen. */
  pattern?: string | undefined;
}

/**
 * It only goes up, so a later dialog does not get the id of an earlier one that may still be open.
 */
let count = 0;

const titleOf = ({ mode, title }: FileDialogOptions): string =>
  title ?? t(mode === 'save' ? 'fdlg.saveTitle' : 'fdlg.openTitle');

function openWindow(options: FileDialogOptions): WindowRecord {
  // Without a parent of its own, the dialog belongs to the window that is active now, so this is
  // read before the new window is created.
  const { parent = winManager.activeWindowId } = options;
  count++;
  return winManager.createWindow({
    id: `app_file_dialog_${count}`,
    title: titleOf(options),
    width: 426,
    height: 'auto',
    isDialog: true,
    parent,
  });
}

export class FileDialogWindow {
  readonly window: WindowRecord;
  private readonly options: FileDialogOptions;
  private readonly state: State;
  private readonly name: HTMLInputElement;
  private readonly list: List<FolderItem>;
  private items: FolderItem[] = [];
  private readonly folderBox: FolderBox;
  private readonly tools: Toolbar;
  /**
   * Tells the end of the window's life whether a result was given; finish() sets it before
   * closing.
   */
  private isConfirmed = false;
  /** The last thing chosen was a folder, so the default button goes into it. */
  private isFolderChosen = false;

  constructor(options: FileDialogOptions) {
    this.options = options;
    // A path that leads nowhere, or to something without children such as a plain file, is
    // replaced by drive C:.
    const path = vfs.resolvePath(options.path)?.children ? options.path : ['My Computer', 'C:'];
    // The path is copied, so the caller's array is not shared with the dialog.
    this.state = { path: [...path], filter: 0, view: 'list', selected: null };
    this.window = openWindow(options);
    const { life, body } = this.window;
    // This covers every way the window can end, be it the Cancel button or a close from outside.
    // After finish() the flag is set and onCancel is not called.
    life.onEnd(() => this.isConfirmed || options.onCancel?.());
    this.folderBox = createFolderBox((next) => this.go(next), life);
    this.tools = this.createTools();
    this.list = createFileList(
      {
        onChoose: (item) => this.select(item),
        onOpen: (item) => this.open(item),
        onMenu: (item, x, y) => contextMenu.show(x, y, item ? this.itemMenu(item) : this.folderMenu()),
      },
      life,
    );
    this.name = make('input', 'field fdlg-name');
    this.name.value = options.fileName ?? '';
    body.append(make('div', 'fdlg', this.buildTop(), this.list.element, this.buildBottom()));
    this.listen();
    // Changes made elsewhere in the files show up here too, for as long as the window lives.
    vfs.onChange(() => this.show(), life);
    // The constructor has no other direct call of show(), so the list gets its first contents by
    // way of this callback. It comes after everything that show() touches has been built.
    showInLanguage(life, () => {
      winManager.setTitle(this.window.id, titleOf(options));
      this.show();
    });
    // The suggested name is selected as a whole, so typing replaces it.
    this.name.focus();
    this.name.select();
  }

  private createTools(): Toolbar {
    const viewButton = (view: State['view']): ToolButton => ({
      icon: `view-${view}`,
      tooltip: () => t(`fdlg.${view}`),
      pressed: () => this.state.view === view,
      action: () => this.changeView(view),
    });
    // The keys become class names of the buttons, and their order is the order on the toolbar.
    const tools: Record<string, ToolButton> = {
      'fdlg-up': {
        icon: 'folder-up',
        tooltip: () => t('fdlg.up'),
        action: () => this.goUp(),
        disabled: () => this.isAtRoot(),
      },
      'fdlg-new-folder': {
        icon: 'folder-new',
        tooltip: () => t('fdlg.newFolder'),
        action: () => this.makeFolder(),
        disabled: () => !canMakeFolder(this.state.path),
      },
      'fdlg-separator': { separator: true },
      'fdlg-view-list': viewButton('list'),
      'fdlg-view-details': viewButton('details'),
    };
    const toolbar = createToolbar({ buttons: Object.values(tools) }, this.window.life);
    Object.keys(tools).forEach((name, index) => {
      // The index fits only because the separator counts as an entry as well: up is 0, new folder
      // 1, the separator 2, list 3 and details 4.
      const button = toolbar.buttons[index]!;
      button.classList.add(name);
      if (button.matches('button')) button.tabIndex = 0; // Without a menu, the keyboard has no other way to them.
    });
    return toolbar;
  }

  private captionOf(control: HTMLElement, key: string): HTMLLabelElement {
    return captionFor(control, key, this.window.life);
  }

  private buildTop(): HTMLElement {
    const { element } = this.folderBox;
    const caption = this.captionOf(element, this.options.mode === 'save' ? 'fdlg.saveIn' : 'fdlg.lookIn');
    return make('div', 'fdlg-top', caption, element, this.tools.element);
  }

  private buildBottom(): HTMLElement {
    const { life } = this.window;
    const type = createSelect(
      {
        items: [],
        onChange: (value) => this.chooseType(Number(value)),
      },
      life,
    );
    // The value of an entry is its index written as text, '0' for the first filter; onChange turns
    // it back into a number for chooseType(). The labels are read again when the language changes.
    showInLanguage(life, () =>
      type.show(this.options.filters.map(({ label }, index) => ({ label, value: String(index) }))),
    );
    type.element.classList.add('fdlg-type');
    const confirm = make('button', 'is-default fdlg-ok');
    const cancel = make('button', 'is-cancel fdlg-cancel');
    showLabel(confirm, () => t(this.options.mode === 'save' ? 'btn.save' : 'btn.open'), life);
    showLabel(cancel, () => t('btn.cancel'), life);
    confirm.addEventListener('click', () => this.confirm());
    cancel.addEventListener('click', () => winManager.closeWindow(this.window.id));
    const [name, kind] = [this.captionOf(this.name, 'fdlg.fileName'), this.captionOf(type.element, 'fdlg.fileType')];
    return make('div', 'fdlg-bottom', name, this.name, confirm, kind, type.element, cancel);
  }

  private listen(): void {
    const { life, body } = this.window;
    // Once something is typed, the default button must go by the text and no longer enter the
    // folder chosen before.
    this.name.addEventListener('input', () => {
      this.isFolderChosen = false;
    });
    body.addEventListener(
      'keydown',
      (event) => {
        // F2, Delete and Backspace count only when the list itself has the focus. In the name box
        // they keep their usual meaning for text.
        const inList = event.target === this.list.element;
        const [item] = this.list.chosen;
        if (event.key === 'F5') this.show();
        else if (event.key === 'F2' && inList && item && isMovable(item)) this.rename(item);
        else if (event.key === 'Delete' && inList && item && isMovable(item)) this.delete(item);
        else if (event.key === 'Backspace' && inList) this.goUp();
        else if (event.key === 'F4' && !event.altKey && !event.ctrlKey) this.folderBox.element.focus();
        else return;
        // Reached only when one of the keys above matched. Without it the browser would also act
        // on them, for instance reload the page on F5.
        event.preventDefault();
      },
      { signal: life.signal },
    );
  }

  private itemMenu(item: FolderItem): MenuItem[] {
    const disabled = !isMovable(item);
    return [
      { label: t(isFolder(item) ? 'btn.open' : 'fdlg.choose'), bold: true, action: () => this.open(item) },
      { separator: true },
      { label: t('menu.delete'), shortcut: 'Del', disabled, action: () => this.delete(item) },
      { label: t('menu.rename'), shortcut: 'F2', disabled, action: () => this.rename(item) },
    ];
  }

  private folderMenu(): MenuItem[] {
    const view = (name: State['view']): MenuItem => ({
      label: t(`fdlg.${name}`),
      checked: this.state.view === name && 'dot',
      action: () => this.changeView(name),
    });
    return [
      view('list'),
      view('details'),
      { separator: true },
      { label: t('fdlg.newFolder'), disabled: !canMakeFolder(this.state.path), action: () => this.makeFolder() },
      { label: t('menu.refresh'), shortcut: 'F5', action: () => this.show() },
    ];
  }

  private delete(item: FolderItem): void {
    // No redraw follows here; the listener for changes in vfs takes care of it once something is
    // deleted.
    askToDelete([item], this.state.path, item.name ?? item.key);
  }

  private rename(item: FolderItem): void {
    this.list.rename(item, (name) => {
      // Both checks come before any change to the state, so a refused name leaves the choice and
      // the name box as they were.
      if (!acceptFileName(name)) return;
      if (!renameItem(this.state.path, item.key, name)) return;
      // The choice is kept by key, so it must follow the new name before show() looks for it.
      this.state.selected = name;
      // The name box follows only if it held the old name; anything else in it was typed and
      // stays.
      if (this.name.value === item.key) this.name.value = name;
      this.show();
    });
  }

  private get children(): Children {
    // If the folder has vanished meanwhile, this gives an empty object and the list is simply
    // empty.
    return vfs.resolvePath(this.state.path)?.children ?? {};
  }

  private isAtRoot(): boolean {
    return isDesktop(this.state.path);
  }

  private show(): void {
    const { path, filter, pattern, view } = this.state;
    const { children } = this;
    // Each item is a shallow copy with its key added, so adding the key does not touch the node in
    // vfs.
    this.items = listed(children, this.options.filters[filter], pattern).map((key) => ({ ...children[key]!, key }));
    this.folderBox.show(path);
    if (this.list.view !== view) this.list.view = view;
    this.list.show(this.items);
    // The rows are new, so the choice has to be made again after the list is filled. The tools
    // come last, since their pressed and disabled states depend on the path and view.
    this.chooseAgain();
    this.tools.refresh();
  }

  private select(item: FolderItem | undefined): void {
    if (!item) {
      this.chooseAgain(); // A press beside the items changes nothing.
      return;
    }
    this.state.selected = item.key;
    this.isFolderChosen = isFolder(item);
    // A folder leaves the name box alone, so a name typed for saving survives a walk through
    // folders.
    if (!this.isFolderChosen) this.name.value = item.key;
  }

  private chooseAgain(): void {
    // A chosen key that the filter hides matches no row, and then nothing is marked.
    this.list.choose(this.items.filter(({ key }) => key === this.state.selected));
  }

  /**
   * For a file the item itself is not passed on: confirm() reads the name box, which select() must
   * have filled before.
   */
  private open(item: FolderItem): void {
    if (isFolder(item)) this.go([...this.state.path, item.key]);
    else this.confirm();
  }

  private go(path: FilePath): void {
    // The old path is needed to pick the new choice. Going from My Computer, C:, Room, Inner up to
    // Room, all three keys match and left[3], 'Inner', is chosen. Going down, the last key has no
    // equal in the old path, so the choice is null.
    const left = this.state.path;
    this.state.path = path;
    this.isFolderChosen = false;
    // After going up, the folder one comes from is the chosen one.
    this.state.selected = path.every((key, depth) => key === left[depth]) ? (left[path.length] ?? null) : null;
    this.show();
  }

  private goUp(): void {
    if (!this.isAtRoot()) this.go(this.state.path.slice(0, -1));
  }

  private changeView(view: State['view']): void {
    this.state.view = view;
    this.show();
  }

  private chooseType(filter: number): void {
    this.state.filter = filter;
    // A typed pattern would otherwise go on narrowing the list under the new type. A name box that
    // still holds wildcards is emptied too, or the next confirm() would bring the pattern back.
    this.state.pattern = undefined;
    if (/[*?]/.test(this.name.value)) this.name.value = '';
    this.show();
  }

  private makeFolder(): void {
    const { path } = this.state;
    // Checked here as well as in the disabled state of the button, since the folder may have gone
    // since the tools were last refreshed.
    if (!canMakeFolder(path) || !vfs.resolvePath(path)?.children) return;
    const name = newFolderName(t('fdlg.newFolderName'), this.children);
    if (!vfs.createFolder(path, name)) return;
    this.state.selected = name;
    this.show();
    this.list.element.focus();
    // The renaming needs the item that show() has just made. If the folder is not among the listed
    // items, it keeps its first name.
    const made = this.items.find(({ key }) => key === name);
    if (made) this.rename(made);
  }

  private confirm(): void {
    const { path, filter, selected } = this.state;
    // A chosen folder goes before the name box, whose text may still belong to an earlier file.
    if (this.isFolderChosen && selected !== null) {
      this.go([...path, selected]);
      return;
    }
    // Lets a typed path be followed into folders other than the one on view.
    const childrenAt = (at: FilePath) => vfs.resolvePath(at)?.children;
    const typed = interpret(this.name.value, path, childrenAt, this.options.filters[filter]);
    if (typed.kind === 'nothing') this.name.focus();
    else if (typed.kind === 'bad') this.complain('fdlg.badName');
    else if (typed.kind === 'pattern') {
      // The pattern stays in force when the folder changes, because go() does not clear it.
      this.state.pattern = typed.pattern;
      this.show();
    } else if (typed.kind === 'folder') {
      this.go(typed.path);
      // The text has served its purpose; left there, it would be interpreted again from within the
      // new folder.
      this.name.value = '';
    } else if (this.options.mode === 'open') {
      // To open, the file must exist. To save, an existing file leads to a question and a new name
      // goes straight through, but the folder is checked first in both cases.
      if (typed.kind === 'file') this.finish(typed.path, typed.key);
      else this.complain('fdlg.notFound');
    } else if (!canTakeFiles(typed.path)) this.complain('fdlg.notHere');
    else if (typed.kind === 'file') this.askToReplace(typed.path, typed.key);
    else this.finish(typed.path, typed.name);
  }

  private complain(text: string): void {
    winManager.openDialog({
      title: this.window.title,
      icon: 'warning',
      message: escapeLines(t(text, this.name.value.trim())),
      parent: this.window.id,
    });
  }

  private askToReplace(path: FilePath, key: string): void {
    // The answer yes calls finish() in a later task, when the click on the message's button has
    // been dealt with, because finish() closes the window that the message belongs to.
    winManager.openDialog({
      title: this.window.title,
      icon: 'warning',
      message: escapeLines(t('fdlg.replace', key)),
      parent: this.window.id,
      buttons: yesOrNo(() => setTimeout(() => this.finish(path, key)), 'no'),
    });
  }

  private finish(path: FilePath, name: string): void {
    // The order matters: the flag goes up before the window closes, or closing would count as a
    // cancel. onOk comes last, when the dialog has been told to close.
    this.isConfirmed = true;
    winManager.closeWindow(this.window.id);
    this.options.onOk([...path], name);
  }
}
