/*
 * Fills one window with a text editor: a menu bar, a textarea, and an OpenDocument that is given
 * callbacks for names, questions and writing. The text itself lives in the textarea; a copy of its
 * value from the last load or save is kept beside it, and a difference between the two means
 * unsaved changes. Word wrap, the search settings and the last used name and folder belong to the
 * AppNotepad, which the windows share. Loading, saving and starting anew therefore update both the
 * copy here and what the AppNotepad remembers.
 */
import './notepad.css';
import { findText } from '#lib/find-text.ts';
import { make, showName } from '#shell/controls/make.ts';
import { type MenuBarEntry, menuBar } from '#shell/controls/menu-bar.ts';
import type { MenuItem } from '#shell/controls/open-menu.ts';
import { pasteInto } from '#shell/desktop/text-menu.ts';
import { dialogs } from '#shell/dialogs.ts';
import { OpenDocument } from '#shell/document.ts';
import { allFiles } from '#shell/file-dialog.ts';
import { fileMenu } from '#shell/file-menu.ts';
import { type FilePath, vfs } from '#shell/files.ts';
import { openFindDialog } from '#shell/find-dialog.ts';
import { i18n, inLanguage, t } from '#shell/texts.ts';
import { type WindowRecord, winManager } from '#shell/windows.ts';
import type { AppNotepad } from './notepad.ts';
import { castSelection } from './selection-shadow.ts';
import { timeAndDate } from './time-and-date.ts';

const line: MenuItem = { separator: true };

/** One window of the text editor with its document. */
export class Editor {
  private readonly app: AppNotepad;
  private readonly window: WindowRecord;
  private readonly area = make('textarea', 'notepad-text');
  private readonly sheet = make('div', 'notepad-sheet', this.area);
  private readonly document: OpenDocument;
  private readonly showSelection: () => void;
  private saved = '';

  constructor(
    app: AppNotepad,
    editorWindow: WindowRecord,
    shown: { fileName: string | null; path: FilePath; text: string },
  ) {
    this.app = app;
    this.window = editorWindow;
    const { life, body, id } = editorWindow;
    const menus = menuBar({ shortcuts: true, menus: () => this.menus() }, life);
    this.showWrap();
    this.area.spellcheck = false;
    showName(this.area, () => inLanguage(['Текст', 'Text']), life);
    body.append(make('div', 'notepad', menus.element, this.sheet));
    // The shadow is placed right after the textarea, which works because the sheet is already its
    // parent.
    this.showSelection = castSelection(this.area, life);
    // The text goes in before the OpenDocument is made, so that isModified answers false from the
    // start.
    this.showText(shown.text);
    this.document = new OpenDocument(editorWindow, {
      fileName: shown.fileName,
      path: shown.path,
      shown: shown.text,
      program: () => t('app.notepad'),
      untitled: () => t('notepad.untitledName'),
      displayName: (fileName) => app.displayName({ fileName }),
      question: (name) => t('notepad.saveChanges', name),
      asksForFile: true,
      filters: () => [{ label: t('notepad.filterText'), exts: ['txt'] }, allFiles()],
      proposedName: () => '*.txt',
      isModified: () => this.area.value !== this.saved,
      write: (path, name) => vfs.writeFile(path, name, this.area.value),
      onSaved: (name) => {
        // From here on isModified is false again. The copy is taken first because the assistant is
        // handed it below.
        this.saved = this.area.value;
        app.remember(name, this.document.path);
        window.appPinnet?.onDocumentSaved?.('notepad', name, this.saved, id);
      },
      onDiscarded: (name) => window.appPinnet?.onDocumentDiscarded?.('notepad', name),
    });
    this.area.addEventListener('contextmenu', (event) => this.showMenu(event));
    this.area.addEventListener('keydown', (event) => this.keepTab(event));
    // By the time this runs another window may have come on top, and then the focus stays where it
    // is.
    life.after(0, () => winManager.isTopWindow(id) && this.area.focus());
  }

  /** Another text is in the window, and nothing of it is changed yet. */
  private showText(text: string): void {
    this.area.value = text;
    // A text given as 'one\r\ntwo' reads back as 'one\ntwo'. Had the given string been kept, the
    // document would count as changed before anyone typed.
    this.saved = this.area.value; // The field has line ends of its own.
    this.area.setSelectionRange(0, 0);
    this.area.scrollTo(0, 0);
  }

  /**
   * The text is replaced inside the callback and not before, so an unsaved text stays until
   * confirmDiscard goes ahead. The document loses its name, but the folder is kept for the next
   * one.
   */
  private readonly startAnew = (): void => {
    this.document.confirmDiscard(() => {
      this.showText('');
      this.document.become(null);
      this.app.remember(null, this.document.path);
    });
  };

  private readonly openOther = (): void => {
    this.document.openOther((path, name) => {
      const text = vfs.readFile(path, name);
      // Only null counts as a failure, and then the old text and name are left alone. An empty
      // file gives '' and is opened like any other.
      if (text === null) return false;
      this.showText(text);
      this.app.remember(name, path);
      return true;
    });
  };

  private insert(text: string): void {
    this.area.focus();
    // Setting the value from a script would lose the undo history of the field; this command keeps
    // it and replaces the selection. It acts on the focused element, hence the focus before it.
    // Here document is the page, not the field of this class.
    document.execCommand('insertText', false, text);
  }

  private readonly insertTime = (): void => this.insert(timeAndDate(new Date(), i18n.getLanguage()));

  /** In a text, the Tab key writes a tabulator. */
  private keepTab(event: KeyboardEvent): void {
    // With Shift, Ctrl or Alt the key keeps its usual meaning, so Shift+Tab still leaves the
    // field.
    if (event.key !== 'Tab' || event.ctrlKey || event.altKey || event.shiftKey) return;
    event.preventDefault();
    this.insert('\t');
  }

  /**
   * The new value is the opposite of what this window shows, not of the shared setting, which
   * another window may have changed since. If wrap was turned on elsewhere while this window is
   * unwrapped, the first click here wraps it. Other open windows keep their look until they are
   * toggled themselves.
   */
  private readonly toggleWrap = (): void => {
    this.app.wordWrap = !this.isWrapped;
    this.showWrap();
  };

  private get isWrapped(): boolean {
    return this.area.wrap === 'soft';
  }

  private showWrap(): void {
    this.area.wrap = this.app.wordWrap ? 'soft' : 'off';
    this.sheet.classList.toggle('is-wrapped', this.app.wordWrap);
  }

  private readonly find = (): void => {
    openFindDialog({ owner: this.window, search: this.app.findState, findNext: this.findNext });
  };

  /**
   * Without a search text there is nothing to repeat, so the dialog opens instead; the dialog in
   * turn calls this method. The search starts from the current selection, which is how repeated
   * calls move on from one match to the next.
   */
  private readonly findNext = (): void => {
    const { findState } = this.app;
    if (!findState.text) {
      this.find();
      return;
    }
    const { value, selectionStart, selectionEnd } = this.area;
    const at = findText(value, findState, selectionStart, selectionEnd);
    if (at === -1) dialogs.alert(t('notepad.notFound', findState.text), t('app.notepad'));
    else this.select(at, at + findState.text.length);
  };

  private select(start: number, end: number): void {
    this.area.setSelectionRange(start, end);
    this.showSelection();
  }

  /**
   * Returns a handler for later. Choosing from a menu may have moved the focus, and the command
   * works on the focused field, so the focus is put back first.
   */
  private edit(command: 'undo' | 'cut' | 'copy' | 'delete' | 'selectAll'): () => void {
    return () => {
      this.area.focus();
      document.execCommand(command);
    };
  }

  /**
   * Shared by the menu bar and the context menu. The selection is read on each call, so the
   * entries must be built when a menu is about to show, or they would be greyed by an old
   * selection.
   */
  private editMenu(): MenuItem[] {
    const { selectionStart, selectionEnd, value } = this.area;
    const nothing = selectionStart === selectionEnd;
    return [
      { label: t('notepad.menuUndo'), shortcut: 'Ctrl+Z', action: this.edit('undo') },
      line,
      { label: t('notepad.menuCut'), shortcut: 'Ctrl+X', disabled: nothing, action: this.edit('cut') },
      { label: t('notepad.menuCopy'), shortcut: 'Ctrl+C', disabled: nothing, action: this.edit('copy') },
      { label: t('notepad.menuPaste'), shortcut: 'Ctrl+V', action: () => pasteInto(this.area) },
      { label: t('notepad.menuDelete'), shortcut: 'Del', disabled: nothing, action: this.edit('delete') },
      line,
      { label: t('notepad.menuSelectAll'), shortcut: 'Ctrl+A', disabled: !value, action: this.edit('selectAll') },
    ];
  }

  private showMenu(event: MouseEvent): void {
    event.preventDefault();
    event.stopPropagation(); // The desktop has a menu of its own.
    window.contextMenu?.show(event.clientX, event.clientY, this.editMenu());
  }

  private menus(): MenuBarEntry[] {
    return [
      fileMenu({
        program: 'app.notepad',
        icon: 'notepad',
        windowId: this.window.id,
        // Passed as a function because the menu bar is made before the constructor has set the
        // document.
        document: () => this.document,
        startAnew: this.startAnew,
        openOther: this.openOther,
      }),
      {
        label: t('menu.edit'),
        items: () => [
          ...this.editMenu(),
          { label: t('notepad.timeDate'), shortcut: 'F5', action: this.insertTime },
          line,
          { label: t('notepad.wordWrap'), checked: this.isWrapped, action: this.toggleWrap },
        ],
      },
      {
        label: t('notepad.search'),
        items: () => [
          { label: t('notepad.find'), action: this.find },
          { label: t('notepad.findNext'), shortcut: 'F3', action: this.findNext },
        ],
      },
      {
        label: t('menu.help'),
        items: () => [{ label: t('notepad.help'), action: () => window.appDialogs?.openHelp('notepad') }],
      },
    ];
  }
}
