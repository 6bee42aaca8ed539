/*
 * Fills a program's window and moves the user between its fields: the editor, the line for single
 * statements with its output, and the program's screen. A text comes in through showText, which
 * also makes it the saved state that later edits are compared with. A run takes the editor's text,
 * shows the screen and ends either with an alert and the failing statement selected, or with a
 * wait for a key; both lead back through backToText. The app object does the running, while the
 * panel remembers the saved text, whether a program runs and which question waits for an answer.
 */
import { extractBasicFromText } from './syntax.ts';
import './stepbasic.css';
import { findText, type TextSearch } from '#lib/find-text.ts';
import { make, showLabel, showName } from '#shell/controls/make.ts';
import { menuBar } from '#shell/controls/menu-bar.ts';
import type { MenuItem } from '#shell/controls/open-menu.ts';
import { textMenu } from '#shell/desktop/text-menu.ts';
import { dialogs } from '#shell/dialogs.ts';
import { OpenDocument } from '#shell/document.ts';
import { allFiles } from '#shell/file-dialog.ts';
import { fileMenu } from '#shell/file-menu.ts';
import { type FilePath, paths, vfs } from '#shell/files.ts';
import { openFindDialog } from '#shell/find-dialog.ts';
import { inLanguage, showInLanguage, t } from '#shell/texts.ts';
import { type WindowRecord, winManager } from '#shell/windows.ts';
import { openReference } from './reference-window.ts';
import { renumber } from './renumber.ts';
import { samples } from './samples.ts';
import { ScreenView } from './screen-view.ts';
import { type AppStepbasic, type Failure, firstFileName } from './stepbasic.ts';

const line: MenuItem = { separator: true };

/**
 * A text on its way into the editor. The name decides how it is read: one that ends in .bas is
 * taken whole, any other is searched for a listing.
 */
interface File {
  name: string;
  text: string;
  path: FilePath;
}

class ProgramDocument extends OpenDocument {
  override get title(): string {
    return `Quorvex Stepbasic 1.1 - ${this.displayName}`;
  }
}

/** `00004:005`: the row and the column of a place in a text. */
export function placeIn(text: string, caret: number): string {
  // The pieces before the caret give the row, the length of the last piece the column, both from
  // 1. In "10 CLS\n20 END" a caret at 10 leaves "10 CLS" and "20 ", hence 00002:004.
  const before = text.slice(0, caret).split('\n');
  const column = before.at(-1)!.length + 1;
  return `${String(before.length).padStart(5, '0')}:${String(column).padStart(3, '0')}`;
}

/** Where the statement of that index stands in the text, from its first to its last letter. */
function findStatement(text: string, index: number): readonly [start: number, end: number] {
  // Blank lines are passed over without being counted. In "10 CLS\n\n20 END" index 1 skips the
  // blank line at 7 and gives [8, 14].
  let at = 0;
  let left = index;
  for (const each of text.split('\n')) {
    if (each.trim() && left-- === 0) return [at, at + each.length];
    // One more for the line break that split took away.
    at += each.length + 1;
  }
  // With an index behind the last statement the caret goes to the end of the text, with nothing
  // selected.
  return [text.length, text.length];
}

/** The editor with its badge, the line for single statements, and the program's screen above both. */
export class EditorPanel {
  private readonly app: AppStepbasic;
  private readonly window: WindowRecord;
  private readonly badge = make('div', 'stepbasic-badge');
  private readonly area = make('textarea', 'stepbasic-text');
  private readonly output = make('pre', 'stepbasic-output');
  private readonly entry = make('input', 'stepbasic-entry');
  private readonly place = make('span', 'stepbasic-place');
  private readonly keys = make('div', 'stepbasic-keys');
  private readonly screen: ScreenView;
  private readonly document: ProgramDocument;
  private readonly search: TextSearch = { text: '', matchCase: false, down: true };
  /**
   * The editor's text when it was last loaded or saved; isModified compares against it.
   */
  private saved = '';
  /**
   * Set by run alone. A single statement from the entry line leaves it false, so the keys and
   * menus stay as they are.
   */
  private running = false;
  /**
   * Set while an INPUT waits in the entry line. The next Enter then goes to it and is not run as a
   * statement.
   */
  private answer: ((typed: string) => void) | undefined;

  constructor(app: AppStepbasic, window: WindowRecord) {
    this.app = app;
    this.window = window;
    const { life, body } = window;
    const menus = menuBar({ shortcuts: true, menus: () => this.menus() }, life);
    const immediateBadge = make('div', 'stepbasic-badge');
    showLabel(immediateBadge, () => t('stepbasic.immediate'), life);
    showName(this.area, () => inLanguage(['Программа', 'Program']), life);
    showName(this.entry, () => t('stepbasic.immediate'), life);
    Object.assign(this.area, { wrap: 'off', spellcheck: false });
    Object.assign(this.entry, { spellcheck: false, autocomplete: 'off' });
    this.screen = new ScreenView(life, () => app.stop());
    const editor = make('div', 'stepbasic-frame is-editor', this.area, this.badge);
    const immediate = make('div', 'stepbasic-frame', this.output, this.entry, immediateBadge);
    body.append(
      make(
        'div',
        'stepbasic',
        menus.element,
        make('div', 'stepbasic-desk', editor, immediate, this.screen.element),
        make('div', 'stepbasic-status', this.keys, this.place),
      ),
    );
    app.currentFileName = firstFileName;
    // Its functions read the editor when they are called, so the document never holds a text of
    // its own that could fall behind.
    this.document = new ProgramDocument(window, {
      path: paths.documents,
      program: () => t('stepbasic.title'),
      untitled: () => firstFileName,
      question: (name) => t('stepbasic.saveChanges', name),
      filters: () => [{ label: t('stepbasic.filter'), exts: ['bas'] }, allFiles()],
      proposedName: () => firstFileName,
      // Whole texts are compared, so edits that are taken back by hand or by undo leave the
      // program unmodified again.
      isModified: () => this.area.value !== this.saved,
      write: (path, name) => vfs.writeFile(path, name, this.area.value),
      onSaved: (name) => {
        this.saved = this.area.value;
        this.become(name);
      },
    });
    showInLanguage(life, () => this.showKeys());
    this.listen();
    // Comes after the document is created, because showText asks it for the name to display.
    this.showText(inLanguage(samples[0]!.listing));
    this.area.focus();
  }

  private listen(): void {
    // The selection is watched on the whole page, which outlives this window; the signal takes
    // that listener away when the window's life ends.
    const { signal } = this.window.life;
    document.addEventListener(
      'selectionchange',
      () => document.activeElement === this.area && this.app.updateTitleAndCursor(),
      { signal },
    );
    this.area.addEventListener('input', () => this.app.updateTitleAndCursor());
    this.entry.addEventListener('keydown', (event) => {
      if (event.key === 'Escape') this.app.stop();
      if (event.key !== 'Enter') return;
      event.preventDefault();
      void this.enterLine();
    });
  }

  private async enterLine(): Promise<void> {
    const typed = this.entry.value;
    // Emptied before the first await, so that whatever is typed during the run is kept.
    this.entry.value = '';
    const { answer } = this;
    // Looked at before the test for a blank line: an empty Enter is a valid answer to INPUT,
    // though it is no statement.
    if (answer) {
      this.answer = undefined;
      answer(typed);
      return;
    }
    if (!typed.trim()) return;
    // The counter of drawings before the statement. If it differs afterwards, something was drawn
    // and the screen comes up; printed text alone does not raise it.
    const before = (await this.app.openConsole()).screen.drawn;
    await this.app.runImmediateLine(typed, this.output);
    const { screen } = await this.app.openConsole();
    if (screen.drawn !== before) await this.showScreen();
  }

  /** An INPUT without a program is answered where it was typed. */
  askInLine(): Promise<string> {
    // The promise is settled by enterLine or forgetQuestion. There is room for one resolver, so
    // one question may wait at a time.
    return new Promise((resolve) => {
      this.answer = resolve;
    });
  }

  forgetQuestion(): void {
    // An empty answer settles the promise, so that the code waiting for it can go on; without a
    // question nothing happens.
    this.answer?.('');
    this.answer = undefined;
  }

  // ── Files ──

  private become(name: string): void {
    this.app.currentFileName = name;
    this.app.updateTitleAndCursor();
  }

  private showText(text: string): void {
    this.area.value = text;
    // Read back from the field, because a textarea turns \r\n into \n. Compared with the raw text,
    // such a file would count as modified as soon as it was opened.
    this.saved = this.area.value;
    this.area.setSelectionRange(0, 0);
    this.area.scrollTo(0, 0);
    this.become(this.document.displayName);
  }

  /** Another program in place of this one, once its changes are safe. */
  load(file: File): void {
    this.document.confirmDiscard(() => this.show(file));
  }

  private show({ name, text, path }: File): void {
    const listing = /\.bas$/i.test(name) ? text : extractBasicFromText(text);
    // A listing out of a letter is a program of its own: saved under the letter's name, it would be all that is left of it.
    const isPart = listing !== text;
    // The document takes its name first, since showText displays it. Only the last ending is
    // replaced: LETTER.TXT becomes LETTER.BAS, and a name without an ending gets one.
    this.document.become(isPart ? name.replace(/(\.[^.]*)?$/, '.BAS') : name, path, listing);
    this.showText(listing);
  }

  private readonly startAnew = (): void => {
    this.document.confirmDiscard(() => {
      // Drops the old name before showText reads the one to display.
      this.document.become(null);
      this.showText('');
    });
  };

  private readonly openOther = (): void => {
    this.document.openOther((path, name) => {
      const text = vfs.readFile(path, name);
      if (text === null) return false;
      this.show({ name, text, path });
      // False when show has given another name, as for a listing taken out of LETTER.TXT, which is
      // now LETTER.BAS.
      return this.document.fileName === name;
    });
  };

  // ── Running ──

  private readonly run = async (): Promise<void> => {
    const { app, window } = this;
    const console = await app.openConsole();
    // The window may have been closed during the await; the same is asked again after the program
    // has ended.
    if (window.life.ended) return;
    this.running = true;
    this.showKeys();
    this.screen.show(console);
    const failure = await app.runProgram(this.area.value);
    if (window.life.ended) return;
    this.running = false;
    this.showKeys();
    if (failure) this.showFailure(failure);
    else await this.showScreen();
  };

  /** The program's screen stays until a key is pressed. */
  private readonly showScreen = async (): Promise<void> => {
    this.screen.show(await this.app.openConsole());
    this.screen.waitForKey(t('stepbasic.anyKey'), () => this.backToText());
  };

  private backToText(): void {
    this.app.stop(); // Music in the background outlasts its program.
    this.screen.hide();
    // A program may end while the user works in another window, which must not lose the focus.
    if (winManager.isTopWindow(this.window.id)) this.area.focus();
  }

  private showFailure({ message, line: index }: Failure): void {
    // The screen goes first, so that the selected statement can be seen behind the alert.
    this.backToText();
    const [start, end] = findStatement(this.area.value, index);
    this.area.setSelectionRange(start, end);
    const row = placeIn(this.area.value, start).slice(0, 5);
    // The number written in the program, even 0; a statement without one is named by its row in
    // the text.
    const number = this.app.parseProgram(this.area.value).statements[index]?.lineNum ?? Number(row);
    // Counts 16 pixels to a row, which has to agree with the line height of the style sheet. For
    // row 20 it gives 240, so 15 rows are passed and the statement stands fifth from the top. Near
    // the beginning the value is negative and the browser takes it as 0.
    this.area.scrollTop = (Number(row) - 5) * 16;
    dialogs.alert(t('stepbasic.errorInLine', number, message), t('stepbasic.title'), {
      icon: 'warning',
      parent: this.window.id,
    });
  }

  // ── Around the text ──

  showPlace(): void {
    this.badge.textContent = this.app.currentFileName;
    this.place.textContent = placeIn(this.area.value, this.area.selectionStart);
  }

  private showKeys(): void {
    const offers: [key: string, label: string, act: () => void][] = this.running
      ? [['Esc', 'keyStop', () => this.app.stop()]]
      : [
          ['F1', 'keyHelp', this.help],
          ['F5', 'keyRun', this.run],
          ['F4', 'keyScreen', this.showScreen],
          ['F6', 'keyImmediate', this.changeField],
        ];
    this.keys.replaceChildren(
      ...offers.map(([key, label, act]) => {
        const offer = make('span', 'stepbasic-key', `<${key}=${t(`stepbasic.${label}`)}>`);
        // Keeps the focus where it is during a click. Otherwise changeField would find neither
        // field active and could not lead from the entry line back to the editor.
        offer.addEventListener('mousedown', (event) => event.preventDefault());
        offer.addEventListener('click', act);
        return offer;
      }),
    );
  }

  private readonly help = (): void => {
    openReference((example) => this.insert(example));
  };

  private insert(example: string): void {
    const { area } = this;
    winManager.bringToTop(this.window.id);
    area.focus();
    // The insertion goes to the caret of the focused field, hence the focus first and then the
    // caret at the very end.
    area.setSelectionRange(area.value.length, area.value.length);
    const isNewLine = area.value === '' || area.value.endsWith('\n');
    // Inserted as if typed, so it can be undone and fires the input event; setting the value would
    // do neither. The line break keeps the example off the last line of the program.
    document.execCommand('insertText', false, isNewLine ? example : `\n${example}`);
  }

  /** Makes room between the lines; it can be undone like everything typed. */
  private readonly renumber = (): void => {
    const { area } = this;
    const text = renumber(area.value);
    area.focus();
    // Leaves the caret and the undo steps alone when the numbers are already in order.
    if (text === area.value) return;
    area.select();
    document.execCommand('insertText', false, text);
    area.setSelectionRange(0, 0);
    area.scrollTop = 0;
  };

  private readonly changeField = (): void => {
    (document.activeElement === this.entry ? this.area : this.entry).focus();
  };

  private readonly find = (): void => {
    openFindDialog({ owner: this.window, search: this.search, findNext: this.findNext });
  };

  private readonly findNext = (): void => {
    const { area, search } = this;
    // Nothing has been searched for yet, so the dialog opens; it gets this same search object and
    // this method, and F3 then repeats what was entered there.
    if (!search.text) {
      this.find();
      return;
    }
    const at = findText(area.value, search, area.selectionStart, area.selectionEnd);
    if (at === -1) {
      dialogs.alert(t('stepbasic.notFound', search.text), t('stepbasic.title'));
      return;
    }
    area.focus();
    area.setSelectionRange(at, at + search.text.length);
    area.scrollTop = (area.value.slice(0, at).split('\n').length - 5) * 16;
  };

  private menus() {
    return [
      fileMenu({
        program: 'stepbasic.title',
        icon: 'stepbasic',
        windowId: this.window.id,
        // A function, because the menu bar is made in the constructor before the document is
        // assigned.
        document: () => this.document,
        startAnew: this.startAnew,
        openOther: this.openOther,
        more: () => [{ label: t('stepbasic.samples'), submenu: this.samplesMenu() }],
      }),
      {
        label: t('menu.edit'),
        items: () => [...textMenu(this.area), line, { label: t('stepbasic.renumber'), action: this.renumber }],
      },
      {
        label: t('stepbasic.search'),
        items: () => [
          { label: t('stepbasic.find'), shortcut: 'Ctrl+F', action: this.find },
          { label: t('stepbasic.findNext'), shortcut: 'F3', action: this.findNext },
        ],
      },
      {
        label: t('stepbasic.run'),
        // Built at each call, so that the disabled marks follow the running field.
        items: () => [
          { label: t('stepbasic.start'), shortcut: 'F5', disabled: this.running, action: this.run },
          { label: t('stepbasic.stop'), shortcut: 'Esc', disabled: !this.running, action: () => this.app.stop() },
          line,
          { label: t('stepbasic.screen'), shortcut: 'F4', disabled: this.running, action: this.showScreen },
          { label: t('stepbasic.toImmediate'), shortcut: 'F6', disabled: this.running, action: this.changeField },
        ],
      },
      {
        label: t('menu.help'),
        items: () => [
          { label: t('stepbasic.statements'), shortcut: 'F1', action: this.help },
          line,
          {
            label: t('menu.about'),
            action: () =>
              dialogs.alert(t('stepbasic.about'), t('stepbasic.title'), { icon: 'stepbasic', parent: this.window.id }),
          },
        ],
      },
    ];
  }

  private samplesMenu(): MenuItem[] {
    return samples.map(({ title, file, listing }) => ({
      label: inLanguage(title),
      // The listing is put into words at the click, in the language of that moment, and load first
      // asks about unsaved changes.
      action: () => this.load({ name: file, text: inLanguage(listing), path: paths.documents }),
    }));
  }
}
