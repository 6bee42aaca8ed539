/*
 * Builds a word processor window around one editable page and connects it with files, menus, bars
 * and keys. Changes in the page arrive through a callback and are gathered into one refresh per
 * frame, which updates the bars and indents and later the counts. Whether there is something to
 * save is found by comparing the markup of the page with the copy kept at the last load or save.
 * The last file, folder and search text live in the shared app object, so further windows start
 * from them. Listeners and timers end with the life of the window.
 */
import { keepBars } from '#shell/ticks.ts';
import { buildRuler } from './ruler.ts';
import './quilldesk.css';
import { lettersOf } from '#shell/controls/access-keys.ts';
import { make } from '#shell/controls/make.ts';
import { menuBar } from '#shell/controls/menu-bar.ts';
import { dialogs } from '#shell/dialogs.ts';
import { OpenDocument } from '#shell/document.ts';
import { allFiles, fileDialog } from '#shell/file-dialog.ts';
import { appForName } from '#shell/files/kinds.ts';
import { type FilePath, paths, vfs } from '#shell/files.ts';
import { openFindDialog } from '#shell/find-dialog.ts';
import { localeTag, showInLanguage, t } from '#shell/texts.ts';
import { newWindowId } from '#shell/window-id.ts';
import { type WindowRecord, winManager } from '#shell/windows.ts';
import { connectRuler } from './indents.ts';
import { clipboardItems, menusOf, undoItem } from './menus.ts';
import { Page } from './page.ts';
import { type AppQuilldesk, essayName } from './quilldesk.ts';
import { isWebPage, plainText, toMarkup } from './to-markup.ts';
import { createFormatBar, createTools } from './toolbars.ts';

/**
 * Milliseconds without a refresh before words and characters are counted.
 */
const pauseBeforeCount = 150;
/** Whatever else reads such a file would show the markup in it. */
const isTextFile = (name: string) => appForName(name) === 'notepad';
/**
 * The order matters: the constructor takes the bars apart by position and puts the page between
 * the ruler and the status bar.
 */
export const bars = ['tools', 'formatBar', 'ruler', 'status'] as const;
export type Bar = (typeof bars)[number];

export function openQuilldesk(app: AppQuilldesk, fileName: string | null, path: FilePath): WindowRecord {
  const opened = winManager.createWindow({
    id: newWindowId('app_quilldesk_'),
    icon: 'quilldesk',
    width: 690,
    height: 480,
    minWidth: 320,
    minHeight: 220,
  });
  // The object need not be kept here, since the listeners it sets up hold on to it.
  new QuilldeskWindow(app, opened, fileName, path);
  return opened;
}

/** One window of the word processor with its document. */
export class QuilldeskWindow {
  readonly app: AppQuilldesk;
  readonly window: WindowRecord;
  readonly document: OpenDocument;
  readonly page: Page;
  private readonly elements: Record<Bar, HTMLElement>;
  /**
   * The markup at the last load or save. An empty string makes a page with looks count as changed.
   */
  private saved = '';

  /**
   * The order of steps matters: the page comes before the bars that read it, the refresh function
   * before the first content, and the content before the document, whose name depends on whether
   * the file was found.
   */
  constructor(app: AppQuilldesk, opened: WindowRecord, fileName: string | null, path: FilePath) {
    this.app = app;
    this.window = opened;
    const { life, body, id } = opened;
    this.page = new Page(() => this.follow(), life);
    const menus = menuBar({ shortcuts: true, menus: () => menusOf(this) }, life);
    const tools = createTools(this, life);
    const formatBar = createFormatBar(this.page, life);
    const scale = make('div', 'ruler-scale');
    const desk = make('div', 'quilldesk-desk sunken', this.page.element);
    const words = make('div', 'status-pane');
    const characters = make('div', 'status-pane');
    this.elements = {
      tools: tools.element,
      formatBar: formatBar.element,
      ruler: make('div', 'quilldesk-ruler', scale),
      status: make('div', 'status-bar', words, characters),
    };
    keepBars('quilldesk', this.elements);
    const [first, second, ruler, status] = bars.map((bar) => this.elements[bar]) as HTMLElement[];
    body.append(make('div', 'quilldesk', menus.element, first!, second!, ruler!, desk, status!));
    buildRuler(scale);
    const showIndents = connectRuler(scale, this.page, life);
    // The ruler lies outside the scrolling area, so it is shifted by hand: scrolled 40 pixels to
    // the right, the scale moves by -40.
    desk.addEventListener('scroll', () => {
      scale.style.translate = `${-desk.scrollLeft}px`;
    });

    let counting: ReturnType<typeof setTimeout> | undefined;
    const count = () => {
      const text = this.page.element.innerText;
      // Hyphens and apostrophes inside a word join its parts, so 'well-known' counts as one.
      // Without any word match gives null, hence the zero.
      words.textContent = t('quilldesk.words', text.match(/[\p{L}\p{N}]+(?:[-'’][\p{L}\p{N}]+)*/gu)?.length ?? 0);
      // Spaces count as characters, line breaks do not.
      characters.textContent = t('quilldesk.characters', text.replaceAll('\n', '').length);
    };
    this.refresh = () => {
      tools.refresh();
      formatBar.refresh();
      showIndents();
      clearTimeout(counting);
      counting = setTimeout(count, pauseBeforeCount); // A long text is not counted at every letter.
    };
    // A count or frame still waiting would otherwise run for a window that is gone.
    life.onEnd(() => {
      clearTimeout(counting);
      cancelAnimationFrame(this.frame ?? 0);
    });

    const { content, name } = this.firstDocument(fileName, path);
    this.show(content, name);
    app.currentFileName = name;
    // A copy, so that later changes to the caller's array do not move the folder of the app.
    app.currentPath = [...path];
    this.document = this.createDocument(name, path);
    // Listens on the whole window body, so shortcuts also work while a field of the toolbar has
    // the focus.
    body.addEventListener('keydown', (event) => this.pressKey(event), { signal: life.signal });
    desk.addEventListener('contextmenu', (event) => this.showMenu(event), { signal: life.signal });
    showInLanguage(life, this.refresh);
    // If another window has come to the top by then, it keeps the focus.
    life.after(0, () => winManager.isTopWindow(id) && this.page.focus());
  }

  private refresh: () => void;
  private frame: number | undefined;

  /** At most once for each picture on the screen, however many changes come. */
  private follow(): void {
    if (this.frame !== undefined || this.window.life.ended) return;
    this.frame = requestAnimationFrame(() => {
      // Cleared before the refresh, so that a change made during it can ask for a new frame.
      this.frame = undefined;
      this.refresh();
    });
  }

  /** A document whose file is gone gives way to an empty one. */
  private firstDocument(fileName: string | null, path: FilePath): { content: string; name: string | null } {
    // Only null means that the file is gone. An empty file gives an empty string and keeps its
    // name.
    const content = fileName ? vfs.readFile(path, fileName) : null;
    return content === null ? { content: '', name: null } : { content, name: fileName };
  }

  /**
   * Tells the general document how this program names, compares and writes its content. The
   * callbacks read the page when they are called, so they see its present state.
   */
  private createDocument(fileName: string | null, path: FilePath): OpenDocument {
    const { app, page, window: owner } = this;
    return new OpenDocument(owner, {
      fileName,
      path,
      program: () => t('quilldesk.title'),
      untitled: () => t('quilldesk.untitled'),
      // 'cats.doc' is shown as 'cats', while other endings such as '.htm' stay visible.
      displayName: (name) => (name === essayName ? t('quilldesk.essay') : name.replace(/\.(?:doc|rtf|wri|txt)$/i, '')),
      question: (name) => t('quilldesk.saveChanges', name),
      filters: () => [{ label: t('quilldesk.filter'), exts: ['doc', 'rtf', 'wri'] }, allFiles()],
      // With bold letters in the page 'note.txt' becomes 'note.doc'. Without looks the name stays
      // as it is.
      fittingName: (name) => (isTextFile(name) && !page.isPlain ? name.replace(/\.[^.]*$/, '.doc') : name),
      // A comparison and not a flag, so a change that is taken back leaves nothing to save.
      isModified: () => page.markup !== this.saved,
      // A text file is shown letter by letter and loses nothing. Other content with scripts, forms
      // or the like would lose them on saving.
      canShow: (content, name) => isTextFile(name) || !isWebPage(content),
      write: (folder, name) =>
        isTextFile(name)
          ? vfs.writeFile(folder, name, plainText(page.markup))
          : vfs.writeFile(folder, name, page.markup, 'quilldesk'),
      onSaved: (name) => {
        this.saved = isTextFile(name) && !page.isPlain ? '' : page.markup; // Such looks are nowhere but here.
        app.currentFileName = name;
        app.currentPath = [...this.document.path];
        window.appPinnet?.onDocumentSaved?.('quilldesk', name, page.element.innerText, owner.id);
      },
      onDiscarded: (name) => window.appPinnet?.onDocumentDiscarded?.('quilldesk', name),
    });
  }

  /**
   * The name decides how the content is read: in a text file '<' is mostly a letter, and without a
   * name the content is treated as a document.
   */
  private show(content: string, fileName: string | null): void {
    this.page.show(toMarkup(content, fileName !== null && isTextFile(fileName)));
    this.saved = this.page.markup; // As the page holds it, so a plain text is not changed yet.
    this.page.element.parentElement?.scrollTo(0, 0);
  }

  // ── What menus, toolbars and keys do ──

  readonly startAnew = (): void => {
    // Everything happens inside the callback, so page and name stay untouched until the old
    // document may go.
    this.document.confirmDiscard(() => {
      this.show('', null);
      this.document.become(null);
      this.app.currentFileName = null;
      this.page.focus();
    });
  };

  readonly openOther = (): void => {
    this.document.openOther((path, name) => {
      const content = vfs.readFile(path, name);
      // Checked before anything is shown, so a file that cannot be read leaves the present
      // document in place.
      if (content === null) return false;
      this.show(content, name);
      this.app.currentFileName = name;
      this.app.currentPath = [...path];
      return true;
    });
  };

  readonly print = (): void => {
    this.app.printDialog(this.document);
  };

  readonly find = (): void => {
    const { app } = this;
    // Accessors instead of copies: what is typed in the dialog lands in the app at once and serves
    // the other windows too.
    const search = {
      get text() {
        return app.findText;
      },
      set text(text) {
        app.findText = text;
      },
      get matchCase() {
        return app.findCase;
      },
      set matchCase(matchCase) {
        app.findCase = matchCase;
      },
    };
    openFindDialog({ owner: this.window, search, findNext: this.findNext });
  };

  /** The search goes on from the selection of the page, also while the Find dialog has the focus; it keeps it. */
  readonly findNext = (): void => {
    // With nothing to look for the dialog opens instead, and its button comes back to this method.
    if (!this.app.findText) {
      this.find();
      return;
    }
    const { activeElement } = document;
    this.page.focus();
    this.app.findNext(this.page.element);
    // Has to happen before the focus goes back, while the selection is still in the page.
    this.page.remember();
    this.showSelection();
    // If the search opened a message, that has the focus now and must not lose it.
    if (document.activeElement === this.page.element) (activeElement as HTMLElement | null)?.focus();
  };

  /**
   * Scrolls only when the match is above or below the visible part, and then puts it a third of
   * the way down. With the desk at 100, 300 high, and a match at 700, it scrolls by 700 - 100 -
   * 100 = 500, which brings the match to 200.
   */
  private showSelection(): void {
    const desk = this.page.element.parentElement;
    const range = getSelection()?.rangeCount ? getSelection()?.getRangeAt(0) : undefined;
    if (!desk || !range || !desk.contains(range.startContainer)) return;
    const [found, seen] = [range.getBoundingClientRect(), desk.getBoundingClientRect()];
    if (found.top < seen.top || found.bottom > seen.bottom) desk.scrollTop += found.top - seen.top - seen.height / 3;
  }

  readonly insertPicture = (): void => {
    const { life, id } = this.window;
    fileDialog.show({
      mode: 'open',
      path: paths.pictures,
      filters: [{ label: t('quilldesk.pictures'), exts: ['bmp', 'png', 'jpg', 'jpeg', 'gif'] }],
      parent: id,
      onOk: async (path, name) => {
        const content = vfs.readFile(path, name) ?? '';
        try {
          // Paint may turn the content into an address. Where it is absent or has none to give,
          // the content itself is taken as the address.
          const address = (await window.appPaint?.addressOf?.(name, content)) ?? content;
          const picture = await (await fetch(address)).blob();
          // Thrown to reach the catch below, so a wrong kind of file gets the same message as a
          // failed fetch.
          if (!picture.type.startsWith('image/')) throw new Error('It is no picture');
          // The window may have been closed while the picture was loading.
          if (!life.ended) await this.page.insertPicture(picture);
        } catch {
          dialogs.alert(t('quilldesk.noPicture', name), t('quilldesk.title'), { icon: 'error', parent: id });
        }
      },
    });
  };

  readonly insertMoment = (part: 'date' | 'time'): void => {
    const locale = localeTag();
    const now = new Date();
    const date = () => now.toLocaleDateString(locale, { day: 'numeric', month: 'long', year: 'numeric' });
    const time = () => now.toLocaleTimeString(locale, { hour: 'numeric', minute: '2-digit' });
    // Some locales put a narrow no-break space into the time. It becomes an ordinary space in the
    // text.
    this.page.insertText((part === 'date' ? date() : time()).replaceAll('\u202f', ' '));
  };

  isShown(bar: Bar): boolean {
    return !this.elements[bar].hidden;
  }
  toggle(bar: Bar): void {
    // The bar is hidden exactly when it was shown, which flips it.
    this.elements[bar].hidden = this.isShown(bar);
  }

  private showMenu(event: MouseEvent): void {
    event.preventDefault();
    // Keeps handlers further out from answering the same click with a menu of their own.
    event.stopPropagation();
    const items = [undoItem(this.page), { separator: true }, ...clipboardItems(this.page)];
    window.contextMenu?.show(event.clientX, event.clientY, items);
  }

  /**
   * A plain Tab in the page writes a tab instead of moving the focus. With Shift it is left to the
   * browser, so the keyboard can still leave the page.
   */
  private pressKey(event: KeyboardEvent): void {
    if (
      event.key === 'Tab' &&
      event.target === this.page.element &&
      !event.ctrlKey &&
      !event.altKey &&
      !event.shiftKey
    ) {
      event.preventDefault();
      this.page.insertText('\t');
    }
    // On Windows AltGr arrives as Ctrl+Alt and types letters in many layouts, so a key with Alt is
    // never taken as a shortcut.
    if (event.altKey || !(event.ctrlKey || event.metaKey)) return;
    const isShifted = event.shiftKey;
    const acts: Record<string, () => void> = {
      s: () => this.document.save(),
      o: this.openOther,
      n: this.startAnew,
      p: this.print,
      f: this.find,
      // Shift makes a difference only here. With the other letters it is ignored, so Ctrl+Shift+S
      // saves as well.
      z: () => (isShifted ? this.page.redo() : this.page.undo()),
      y: () => this.page.redo(),
    };
    // A key can stand for several letters, and the first one with an action wins. Without a match
    // the event goes on untouched, so other shortcuts of the browser keep working.
    const letter = lettersOf(event).find((candidate) => Object.hasOwn(acts, candidate));
    if (!letter) return;
    event.preventDefault();
    acts[letter]?.();
  }
}
