import { escape } from '../lib/escape.ts';
import { askToSave } from './dialogs.ts';
import { type FileDialogOptions, fileDialog } from './file-dialog.ts';
import { type FileNode, type FilePath, findKey, vfs } from './files.ts';
import { askToReplace, KnownFile } from './known-file.ts';
import { addRecentDocument } from './start-menu/recent.ts';
import { addTexts, showInLanguage, t } from './texts.ts';
import { askBeforeLeaving } from './unsaved.ts';
import { type WindowRecord, winManager } from './windows.ts';

addTexts({
  'document.folderGone': [
    'Папки {0} больше нет. Выберите для файла другое место.',
    'The folder {0} no longer exists. Choose another place for the file.',
  ],
});

export interface DocumentOptions {
  /** Empty: it has no file yet. */
  fileName?: string | null | undefined;
  /** Its folder, or where it will be proposed. */
  path: FilePath;
  /** What the window shows, if that came along with the name and was not read from the file here. */
  shown?: string | null | undefined;
  /** Name of the program, in titles and questions. */
  program: () => string;
  /** What the title calls a document without a file. */
  untitled: () => string;
  /** The document's name in the title; left out, the whole file name. */
  displayName?: (fileName: string) => string;
  /** The question whether to save, with the name of the document. */
  question: (name: string) => string;
  /** The question names the file as it is stored, not as the title shows it. */
  asksForFile?: boolean;
  filters: () => FileDialogOptions['filters'];
  /** Proposed for a document without a file, such as `*.txt`. */
  proposedName?: () => string;
  /** Another name once a file of this kind cannot hold what the document has become, such as bold letters in a `.txt`. */
  fittingName?: (fileName: string) => string;
  isModified(): boolean;
  /** Whether the window can show what that file holds; left out, it can. Otherwise the file's name is only proposed. */
  canShow?(content: string, fileName: string): boolean;
  /** Puts the contents into that file, and answers whether they are there. */
  write(path: FilePath, name: string): boolean;
  /** After it was written, with its new name and folder. */
  onSaved?(name: string): void;
  /** The user has let the changes go. */
  onDiscarded?(name: string): void;
}

type Step = () => void;
const nothing: Step = () => {};

/**
 * A document in a window, which may have changes that are not saved: its title, Save, Save As, and the question before
 * the changes are lost, also when the window closes or the machine shuts down. Each operation that may have to ask goes
 * on with `then`, or with `abandoned` when the user or the disk refused.
 */
export class OpenDocument {
  fileName: string | null;
  path: FilePath;
  private known: KnownFile | undefined;
  /** The file of that name holds something else than what the window shows: only the user can say that it may go. */
  private isForeign = false;
  readonly window: WindowRecord;
  private readonly options: DocumentOptions;

  constructor(window: WindowRecord, options: DocumentOptions) {
    this.window = window;
    this.options = options;
    this.fileName = options.fileName || null;
    this.path = [...options.path];
    this.lookAtFile(options.shown);
    showInLanguage(window.life, () => this.updateTitle());
    askBeforeLeaving(window.life, () => options.isModified());
    window.beforeClose = () => {
      if (!options.isModified()) return true;
      this.confirmDiscard(() => this.close());
      return false;
    };
    window.askBeforeShutdown = () =>
      new Promise((resolve) => {
        this.confirmDiscard(
          () => resolve(true),
          () => resolve(false),
        );
      });
  }

  get displayName(): string {
    const { displayName, untitled } = this.options;
    return this.fileName ? (displayName?.(this.fileName) ?? this.fileName) : untitled();
  }

  get title(): string {
    return `${this.displayName} - ${this.options.program()}`;
  }

  updateTitle(): void {
    winManager.setTitle(this.window.id, this.title);
  }

  /**
   * Another document is in the window now: a new one, or what was read from a file. Whoever has the text from elsewhere,
   * with a name that a file may have already, hands it in as `shown`.
   */
  become(fileName: string | null, path: FilePath = this.path, shown?: string | null): void {
    this.fileName = fileName;
    this.path = [...path];
    this.lookAtFile(shown);
    this.updateTitle();
  }

  private lookAtFile(shown?: string | null): void {
    const { fileName, path } = this;
    this.known = fileName ? new KnownFile(path, fileName) : undefined;
    const file = fileName ? vfs.resolvePath([...path, fileName]) : null;
    this.isForeign = file !== null && !this.isShown(file, shown);
  }

  /** Whether the window has all that there is of a file: of an archive or a program, a text editor has only the looks. */
  private isShown({ type, files, content, largeContent }: FileNode, shown?: string | null): boolean {
    if (content === undefined) return !largeContent; // That may be still on its way.
    const canShow = this.options.canShow?.(content, this.fileName ?? '') ?? true;
    return type === 'file' && !files && canShow && (shown ?? content) === content;
  }

  /** What Save proposes when it asks. */
  private get proposedName(): string {
    const { fittingName, proposedName } = this.options;
    if (!this.fileName) return proposedName?.() ?? '';
    return fittingName?.(this.fileName) ?? this.fileName;
  }

  /** Answers whether the file is written; refused, the document stays as it was. */
  writeTo(path: FilePath, wanted: string): boolean {
    const name = findKey(vfs.resolvePath(path)?.children, wanted) ?? wanted; // It may have been renamed to capitals.
    if (!this.options.write(path, name)) return false;
    this.become(name, path);
    this.options.onSaved?.(name);
    return true;
  }

  save(then: Step = nothing, abandoned: Step = nothing): void {
    const { fileName, path } = this;
    if (!fileName || this.isForeign || this.proposedName !== fileName) this.saveAs(then, abandoned);
    else if (this.known?.isOvertaken) this.askToReplace(fileName, then, abandoned);
    else if (this.writeTo(path, fileName)) then();
    else if (vfs.resolvePath(path)) abandoned();
    else this.tellFolderIsGone(() => this.saveAs(then, abandoned));
  }

  private askToReplace(fileName: string, then: Step, abandoned: Step): void {
    askToReplace(fileName, {
      program: this.options.program(),
      parent: this.window.id,
      saveAs: () => this.saveAs(then, abandoned),
      replace: () => (this.writeTo(this.path, fileName) ? then() : abandoned()),
      cancel: abandoned,
    });
  }

  saveAs(then: Step = nothing, abandoned: Step = nothing): void {
    const { filters } = this.options;
    fileDialog.show({
      mode: 'save',
      path: this.path,
      fileName: this.proposedName,
      get filters() {
        return filters();
      },
      parent: this.window.id,
      onOk: (path, name) => {
        if (!this.writeTo(path, name)) return abandoned();
        this.remember();
        then();
      },
      onCancel: abandoned,
    });
  }

  /** The start menu offers it again. */
  private remember(): void {
    const { fileName, path } = this;
    if (fileName) addRecentDocument(path, { ...vfs.resolvePath([...path, fileName]), key: fileName });
  }

  /** Lets the user choose a file; `read` puts it into the window and answers whether it could. */
  openOther(read: (path: FilePath, name: string) => boolean): void {
    const { filters } = this.options;
    this.confirmDiscard(() => {
      fileDialog.show({
        mode: 'open',
        path: this.path,
        get filters() {
          return filters();
        },
        parent: this.window.id,
        onOk: (path, name) => {
          if (!read(path, name)) return;
          this.become(name, path);
          this.remember();
        },
      });
    });
  }

  /** Before everything that would lose changes: asks whether to save them. */
  confirmDiscard(then: Step, abandoned: Step = nothing): void {
    const { isModified, program, question, asksForFile, onDiscarded } = this.options;
    if (!isModified()) {
      then();
      return;
    }
    const name = (asksForFile && this.fileName) || this.displayName;
    askToSave({
      title: program(),
      message: question(name),
      parent: this.window.id,
      save: () => this.save(then, abandoned),
      discard: () => {
        onDiscarded?.(name);
        then();
      },
      cancel: abandoned,
    });
  }

  private close(): void {
    this.window.beforeClose = undefined;
    winManager.closeWindow(this.window.id);
  }

  private tellFolderIsGone(next: Step): void {
    const place = this.path.filter((key) => key !== 'My Computer').join('\\');
    const told = winManager.openDialog({
      title: this.options.program(),
      icon: 'warning',
      message: escape(t('document.folderGone', place)),
      parent: this.window.id,
    });
    told.life.onEnd(() => setTimeout(next));
  }
}
