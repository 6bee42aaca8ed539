import '../../../css/file-dialog.css';
import { escape } from '../../lib/escape.ts';
import { createList, type List } from '../controls/create-list.ts';
import { createSelect } from '../controls/create-select.ts';
import { createToolbar } from '../controls/create-toolbar.ts';
import { make, showLabel } from '../controls/make.ts';
import type { FileDialogOptions } from '../file-dialog.ts';
import { type Children, type FilePath, type FolderItem, vfs } from '../files.ts';
import { showInLanguage, t } from '../texts.ts';
import { type WindowRecord, winManager } from '../windows.ts';
import { createFolderBox, type FolderBox } from './folder-box.ts';
import { canMakeFolder, interpret, isFolder, listed, newFolderName } from './names.ts';

interface State {
  path: FilePath;
  /** Index of the file type in use. */
  filter: number;
  view: 'list' | 'details';
  selected: string | null;
  /** A typed `*.txt`, until the next file type is chosen. */
  pattern?: string | undefined;
}

const sizeOf = (item: FolderItem): string =>
  window.appExplorer?.getItemSizeStr?.(item) ?? item.size ?? `${Math.ceil((item.content?.length ?? 0) / 1024)} KB`;
const typeOf = (item: FolderItem): string => window.appExplorer?.getItemTypeDesc?.(item) ?? '';
const dateOf = (item: FolderItem): string => window.appExplorer?.getItemModifiedStr?.(item) ?? item.date ?? '';
const label = (item: FolderItem): string => vfs.getNodeDisplayName(item, item.key) ?? item.key;

let count = 0;

export class FileDialogWindow {
  readonly window: WindowRecord;
  private readonly options: FileDialogOptions;
  private readonly state: State;
  private readonly name: HTMLInputElement;
  private readonly list: List<FolderItem>;
  private items: FolderItem[] = [];
  private readonly folderBox: FolderBox;
  private readonly refreshTools: () => void;
  private isConfirmed = false;
  /** The last thing chosen was a folder, so the default button goes into it. */
  private isFolderChosen = false;

  constructor(options: FileDialogOptions) {
    this.options = options;
    const path = vfs.resolvePath(options.path)?.children ? options.path : ['My Computer', 'C:'];
    this.state = { path: [...path], filter: 0, view: 'list', selected: null };
    const isSave = options.mode === 'save';
    count++;
    this.window = winManager.createWindow({
      id: `app_file_dialog_${count}`,
      title: options.title ?? t(isSave ? 'fdlg.saveTitle' : 'fdlg.openTitle'),
      width: 426,
      height: 'auto',
      isDialog: true,
      parent: options.parent === undefined ? winManager.activeWindowId : options.parent,
    });
    const { life, body } = this.window;
    life.onEnd(() => this.isConfirmed || options.onCancel?.());

    this.folderBox = createFolderBox((next) => this.go(next), life);
    const toolbar = createToolbar(
      {
        buttons: [
          {
            icon: 'folder-up',
            tooltip: () => t('fdlg.up'),
            action: () => this.goUp(),
            disabled: () => this.isAtRoot(),
          },
          { icon: 'folder-new', tooltip: () => t('fdlg.newFolder'), action: () => this.makeFolder() },
          { separator: true },
          this.viewButton('list'),
          this.viewButton('details'),
        ],
      },
      life,
    );
    this.refreshTools = toolbar.refresh;
    for (const button of toolbar.buttons) if (button.matches('button')) button.tabIndex = 0;
    for (const [index, name] of ['up', 'new-folder', '', 'view-list', 'view-details'].entries()) {
      if (name) toolbar.buttons[index]?.classList.add(`fdlg-${name}`);
    }

    this.list = this.createFileList();
    this.name = make('input', 'field fdlg-name');
    this.name.value = options.fileName ?? '';
    const type = createSelect(
      {
        items: options.filters.map(({ label }, index) => ({ label, value: String(index) })),
        onChange: (value) => this.chooseType(Number(value)),
      },
      life,
    );
    type.element.classList.add('fdlg-type');
    const confirm = make('button', 'is-default fdlg-ok');
    const cancel = make('button', 'is-cancel fdlg-cancel');
    showLabel(confirm, () => t(isSave ? 'btn.save' : 'btn.open'), life);
    showLabel(cancel, () => t('btn.cancel'), life);
    confirm.addEventListener('click', () => this.confirm());
    this.name.addEventListener('input', () => {
      this.isFolderChosen = false;
    });
    cancel.addEventListener('click', () => winManager.closeWindow(this.window.id));

    const captionOf = (control: HTMLElement, key: string) => {
      const caption = make('label');
      showLabel(caption, () => t(key), life);
      control.id = `${this.window.id}-${key}`;
      caption.htmlFor = control.id;
      return caption;
    };
    const lookIn = captionOf(this.folderBox.element, isSave ? 'fdlg.saveIn' : 'fdlg.lookIn');
    const fileName = captionOf(this.name, 'fdlg.fileName');
    const fileType = captionOf(type.element, 'fdlg.fileType');
    body.append(
      make(
        'div',
        'fdlg',
        make('div', 'fdlg-top', lookIn, this.folderBox.element, toolbar.element),
        this.list.element,
        make('div', 'fdlg-bottom', fileName, this.name, confirm, fileType, type.element, cancel),
      ),
    );
    this.listenToKeys();
    showInLanguage(life, () => this.show());
    this.name.focus();
    this.name.select();
  }

  private viewButton(view: State['view']) {
    return {
      icon: `view-${view}`,
      tooltip: () => t(`fdlg.${view}`),
      pressed: () => this.state.view === view,
      action: () => {
        this.state.view = view;
        this.show();
      },
    };
  }

  private createFileList(): List<FolderItem> {
    const list = createList<FolderItem>(
      {
        columns: [
          { label: () => t('fdlg.name'), text: label, width: 138 },
          {
            label: () => t('fdlg.size'),
            text: (item) => (isFolder(item) ? '' : sizeOf(item)),
            width: 50,
            align: 'right',
          },
          { label: () => t('fdlg.type'), text: typeOf, width: 92 },
          { label: () => t('fdlg.modified'), text: dateOf, width: 94 },
        ],
        icon: (item) => item.icon ?? 'file-txt',
        view: 'list',
        onRow: (row, item) => {
          row.classList.add('fdlg-item');
          row.dataset.key = item.key;
          row.dataset.folder = String(isFolder(item));
        },
        onChoose: (chosen) => this.select(chosen[0]),
        onOpen: (item) => this.open(item),
      },
      this.window.life,
    );
    list.element.classList.add('fdlg-files');
    return list;
  }

  private listenToKeys(): void {
    const { life, body } = this.window;
    body.addEventListener(
      'keydown',
      (event) => {
        const inList = event.target === this.list.element;
        if (event.key === 'F5') this.show();
        else if (event.key === 'Backspace' && inList) this.goUp();
        else if (event.key === 'F4' && !event.altKey && !event.ctrlKey) this.folderBox.element.focus();
        else return;
        event.preventDefault();
      },
      { signal: life.signal },
    );
  }

  private get children(): Children {
    return vfs.resolvePath(this.state.path)?.children ?? {};
  }

  private isAtRoot(): boolean {
    return this.state.path.length === 0;
  }

  private show(): void {
    const { path, filter, pattern, view } = this.state;
    const { children } = this;
    this.items = listed(children, this.options.filters[filter], pattern).map((key) => ({ ...children[key]!, key }));
    this.folderBox.show(path);
    if (this.list.view !== view) this.list.view = view;
    this.list.show(this.items);
    this.chooseAgain();
    this.refreshTools();
  }

  private select(item: FolderItem | undefined): void {
    if (!item) {
      this.chooseAgain(); // A press beside the items changes nothing.
      return;
    }
    this.state.selected = item.key;
    this.isFolderChosen = isFolder(item);
    if (!this.isFolderChosen) this.name.value = item.key;
  }

  private chooseAgain(): void {
    this.list.choose(this.items.filter(({ key }) => key === this.state.selected));
  }

  private open(item: FolderItem): void {
    if (isFolder(item)) this.go([...this.state.path, item.key]);
    else this.confirm();
  }

  private go(path: FilePath): void {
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

  private chooseType(filter: number): void {
    this.state.filter = filter;
    this.state.pattern = undefined;
    if (/[*?]/.test(this.name.value)) this.name.value = '';
    this.show();
  }

  private makeFolder(): void {
    const { path } = this.state;
    if (!canMakeFolder(path) || !vfs.resolvePath(path)?.children) return;
    const name = newFolderName(t('fdlg.newFolderName'), this.children);
    if (!vfs.createFolder(path, name)) return;
    this.state.selected = name;
    this.show();
    this.list.element.focus();
  }

  private confirm(): void {
    const { path, filter, selected } = this.state;
    if (this.isFolderChosen && selected !== null) {
      this.go([...path, selected]);
      return;
    }
    const childrenAt = (at: FilePath) => vfs.resolvePath(at)?.children;
    const typed = interpret(this.name.value, path, childrenAt, this.options.filters[filter]);
    if (typed.kind === 'nothing') this.name.focus();
    else if (typed.kind === 'bad') this.complain('fdlg.badName');
    else if (typed.kind === 'pattern') {
      this.state.pattern = typed.pattern;
      this.show();
    } else if (typed.kind === 'folder') {
      this.go(typed.path);
      this.name.value = '';
    } else if (this.options.mode === 'open') {
      if (typed.kind === 'file') this.finish(typed.path, typed.key);
      else this.complain('fdlg.notFound');
    } else if (typed.kind === 'file') this.askToReplace(typed.path, typed.key);
    else this.finish(typed.path, typed.name);
  }

  private complain(text: string): void {
    winManager.openDialog({
      title: this.window.title,
      icon: 'warning',
      message: escape(t(text, this.name.value.trim())).replaceAll('\n', '<br>'),
      parent: this.window.id,
    });
  }

  private askToReplace(path: FilePath, key: string): void {
    winManager.openDialog({
      title: this.window.title,
      icon: 'warning',
      message: escape(t('fdlg.replace', key)).replaceAll('\n', '<br>'),
      parent: this.window.id,
      buttons: [
        { text: t('btn.yes'), onClick: () => setTimeout(() => this.finish(path, key)) },
        { text: t('btn.no'), isDefault: true, isCancel: true },
      ],
    });
  }

  private finish(path: FilePath, name: string): void {
    this.isConfirmed = true;
    winManager.closeWindow(this.window.id);
    this.options.onOk([...path], name);
  }
}
