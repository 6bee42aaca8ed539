/*
 * Joins the sheet, the grid, the menus and the file on disk in one window. What alters entries
 * runs through `change`, which first finishes the typing, then acts, remembers the former entries
 * for undo and shows the result. `show` replaces the whole sheet instead and empties both lists of
 * steps. Whether there is something to save is decided by comparing the written form of the sheet
 * with `saved`. Copying keeps the formulas here and puts the shown texts on the clipboard, and
 * `paste` compares the two to know which to use.
 */
import './cellwright.css';
import { createToolbar, type Toolbar } from '#shell/controls/create-toolbar.ts';
import { make, showName } from '#shell/controls/make.ts';
import { menuBar } from '#shell/controls/menu-bar.ts';
import type { MenuItem } from '#shell/controls/open-menu.ts';
import { copyText, readCopiedText } from '#shell/desktop/text-menu.ts';
import { dialogs } from '#shell/dialogs.ts';
import { OpenDocument } from '#shell/document.ts';
import { allFiles } from '#shell/file-dialog.ts';
import { fileMenu } from '#shell/file-menu.ts';
import { type FilePath, paths, vfs } from '#shell/files.ts';
import { inLanguage, showInLanguage, t } from '#shell/texts.ts';
import { type WindowRecord, winManager } from '#shell/windows.ts';
import type { AppCellwright, Entries } from './cellwright.ts';
import { Grid } from './grid.ts';
import { type Axis, moveFormula } from './references.ts';
import { quarterReport } from './report.ts';
import { isWhole, readSheet, writeSheet } from './sheet-file.ts';

const line: MenuItem = { separator: true };
/**
 * Undo reaches back this far; older states are dropped.
 */
const mostSteps = 100;

/** Cells that were copied here, with their formulas. */
interface Copied {
  /**
   * The shown texts as they went to the clipboard. If the clipboard still reads the same, the
   * cells with their formulas are pasted instead of the text.
   */
  text: string;
  entries: Entries;
  area: Grid['area'];
  /**
   * Set by `cut`; formulas then keep pointing to the cells they pointed to before.
   */
  isMoved: boolean;
}

/** The window of the spreadsheet. */
export class SheetPanel {
  private readonly app: AppCellwright;
  private readonly window: WindowRecord;
  private readonly grid: Grid;
  private readonly nameBox = make('input', 'field cellwright-name');
  private readonly formula = make('input', 'field cellwright-formula');
  private readonly status = make('div', 'status-pane');
  private readonly state = make('div', 'status-pane');
  private readonly toolbar: Toolbar;
  private readonly document: OpenDocument;
  /**
   * Whole states of the sheet, the latest at the end.
   */
  private past: Entries[] = [];
  private future: Entries[] = [];
  /**
   * The sheet in its written form as it was last shown or saved.
   */
  private saved = '';
  private copied: Copied | undefined;

  constructor(app: AppCellwright, window: WindowRecord) {
    this.app = app;
    this.window = window;
    const { life, body, id } = window;
    showName(this.nameBox, () => inLanguage(['Адрес ячейки', 'Cell address']), life);
    showName(this.formula, () => inLanguage(['Содержимое ячейки', 'Cell contents']), life);
    const menus = menuBar({ shortcuts: true, menus: () => this.menus() }, life);
    this.toolbar = createToolbar({ buttons: this.tools() }, life);
    this.grid = new Grid(app, this.formula, {
      // Goes through `change`, so that each typed entry can be undone.
      enter: (key, typed) => this.change(() => app.enter(key, typed)),
      clear: () => this.clear(),
      // The parameter `window` hides the browser's own here, hence `globalThis`.
      onMenu: (x, y) => globalThis.window.contextMenu?.show(x, y, this.editMenu()),
      onEditing: () => this.showState(),
    });
    body.append(
      make(
        'div',
        'cellwright',
        menus.element,
        this.toolbar.element,
        make('div', 'cellwright-line', this.nameBox, make('b', '', '='), this.formula),
        this.grid.element,
        make('div', 'status-bar', this.state, this.status),
      ),
    );
    this.nameBox.addEventListener('keydown', (event) => {
      if (event.key !== 'Enter') return;
      // Takes one letter and a row, so `b12` becomes column B and row 12. Anything else gives row
      // 0 and an empty column, and `showActive` then writes the name of the active cell back into
      // the box.
      const [, col = '', row = ''] = /^([a-z])(\d+)$/i.exec(this.nameBox.value.trim()) ?? [];
      this.app.selectCell(Number(row), col.toUpperCase());
      this.showActive();
      this.grid.focus();
    });
    this.showReport();
    this.document = new OpenDocument(window, {
      path: paths.documents,
      program: () => t('cellwright.title'),
      untitled: () => t('cellwright.untitled'),
      question: (name) => t('cellwright.saveChanges', name),
      filters: () => [{ label: t('cellwright.filter'), exts: ['xls'] }, allFiles()],
      proposedName: () => `${t('cellwright.untitled')}.xls`,
      // Text still in the field counts as a change, though the entries do not hold it yet.
      isModified: () => this.grid.hasTyped || this.text !== this.saved,
      canShow: (content) => isWhole(content, this.text),
      write: (path, name) => {
        this.grid.finish(true); // What is being typed belongs to the sheet, too.
        return vfs.writeFile(path, name, this.text);
      },
      onSaved: () => {
        this.saved = this.text;
        this.isReport = false; // It is the user's own by now.
      },
    });
    showInLanguage(life, () => {
      // The report of the house speaks the language of the house, until somebody works on it.
      if (this.isReport && this.text === this.saved) this.showReport();
      this.showCells();
      this.showActive();
    });
    // A window that opens behind another does not take the focus away from it.
    if (winManager.isTopWindow(id)) this.grid.focus();
  }

  /**
   * Fields get their first values before the body of the constructor runs, so this does not undo
   * what `showReport` sets there.
   */
  private isReport = false;
  private showReport(): void {
    this.show(quarterReport());
    // Has to follow `show`, which sets it to false for every sheet.
    this.isReport = true;
  }

  private get text(): string {
    return writeSheet(this.app.entries);
  }

  private show(entries: Entries): void {
    // What was being typed belonged to the former sheet and is dropped before the entries are
    // replaced.
    this.grid.finish(false);
    this.app.entries = entries;
    this.past = [];
    this.future = [];
    // Taken after the entries are in place, so a sheet just shown counts as unchanged.
    this.saved = this.text;
    this.isReport = false;
    this.app.activeCell = { row: 1, col: 'A' };
    // Both ends of the choice go back to `A1`, or a range from the former sheet would stay chosen.
    this.grid.corner = { row: 1, col: 'A' };
  }

  showCells(): void {
    this.grid.showCells();
    // Undo and redo may have become possible or impossible.
    this.toolbar.refresh();
  }

  /** One cell alone. */
  choose(cell: AppCellwright['activeCell']): void {
    // A copy, so that the corner and the active cell are not one and the same object.
    this.grid.corner = { ...cell };
    this.showActive();
  }

  showActive(): void {
    this.nameBox.value = this.app.activeKey;
    this.formula.value = this.app.entryOf(this.app.activeKey);
    this.grid.showActive();
    this.status.textContent = this.app.statusText;
    this.showState();
  }

  private showState(): void {
    this.state.textContent = t(this.grid.isEditing ? 'cellwright.editing' : 'cellwright.ready');
  }

  // ── Files ──

  load(file: { name: string; content: string; path: FilePath }): void {
    // The sheet is replaced only inside the callback, so nothing is lost before the question of
    // unsaved changes is settled.
    this.document.confirmDiscard(() => {
      this.show(readSheet(file.content));
      this.document.become(file.name, file.path, file.content);
      this.showActive();
    });
  }

  /**
   * An arrow function in a field, like the other actions below: menus and the toolbar call it on
   * its own, and it still needs its `this`.
   */
  private readonly startAnew = (): void => {
    this.document.confirmDiscard(() => {
      this.show({});
      this.document.become(null);
      this.showActive();
    });
  };

  private readonly openOther = (): void => {
    this.document.openOther((path, name) => {
      const content = vfs.readFile(path, name);
      // Answers false before anything is touched, so the present sheet stays when the file cannot
      // be read.
      if (content === null) return false;
      this.show(readSheet(content));
      this.showActive();
      return true;
    });
  };

  // ── Changes ──

  private change(act: () => void): void {
    // Typed text is entered first, in a `change` of its own, so it becomes a separate step. That
    // inner call finds nothing more to finish, which ends the circle between grid and panel.
    this.grid.finish(true);
    // The comparison below needs the former state, so `act` must not alter this very object.
    const before = this.app.entries;
    act();
    // An act without effect leaves no step behind and keeps what can be redone.
    if (JSON.stringify(before) !== JSON.stringify(this.app.entries)) {
      // With 100 steps already there, the new one pushes out the oldest.
      this.past = [...this.past, before].slice(-mostSteps);
      this.future = [];
    }
    this.showCells();
    this.showActive();
  }

  private step(from: Entries[], to: Entries[]): void {
    this.grid.finish(true);
    const entries = from.pop();
    if (!entries) return;
    // The present state moves to the other list, so the step can be taken back.
    to.push(this.app.entries);
    this.app.entries = entries;
    this.showActive();
  }
  /**
   * The lists are looked up at each call, because `change` puts new arrays in their place.
   */
  private readonly undo = (): void => this.step(this.past, this.future);
  private readonly redo = (): void => this.step(this.future, this.past);

  private readonly clear = (): void => {
    this.change(() => {
      for (const key of this.grid.chosen) this.app.put(key, '');
      // Once after the loop, not for each cell.
      this.app.recalculate();
    });
  };

  private readonly copy = (): void => {
    const { app, grid } = this;
    const { area } = grid;
    const rows = Array.from({ length: area.bottom - area.top + 1 }, (_, down) =>
      app.cols.slice(area.left, area.right + 1).map((col) => app.textOf(`${col}${area.top + down}`)),
    );
    // Tabs between columns and line breaks between rows, the form in which spreadsheets exchange
    // cells as plain text.
    const text = rows.map((row) => row.join('\t')).join('\n');
    // Empty cells are kept as empty texts, so that pasting also empties the cells they land on.
    const entries = Object.fromEntries(grid.chosen.map((key) => [key, app.entries[key] ?? '']));
    this.copied = { text, entries, area, isMoved: false };
    copyText(text, t('cellwright.title'));
  };

  private readonly cut = (): void => {
    // Copying has to come first, since clearing empties the cells to be copied.
    this.copy();
    if (this.copied) this.copied.isMoved = true;
    this.clear();
  };

  private readonly paste = async (): Promise<void> => {
    // One closing line break is dropped; it ends the last row and does not begin another.
    const text = (await readCopiedText()).replace(/\r?\n$/, '');
    const { app, copied, grid } = this;
    this.change(() => {
      // Carriage returns are left out on both sides, because a clipboard may change the line ends.
      // Without a copy from here the left side is undefined and the text is read as a table.
      if (copied?.text.replaceAll('\r', '') === text.replaceAll('\r', '')) {
        this.pasteCells(copied);
        return;
      }
      // The table is laid out from the upper left corner of the choice, and what falls outside the
      // sheet is left out.
      for (const [key, cell] of Object.entries(readSheet(text, grid.area.left, grid.area.top)))
        if (this.isInside(key)) app.enter(key, cell);
    });
  };

  /**
   * Formulas copied here count with the cells at their new place; those that were cut go on counting with the old ones.
   * A larger choice is filled with what was copied, as often as it fits.
   */
  private pasteCells({ entries, area, isMoved }: Copied): void {
    const { app, grid } = this;
    const target = grid.area;
    const [width, height] = [area.right - area.left + 1, area.bottom - area.top + 1];
    // The first round runs even if the choice is smaller than the copy; further ones only where
    // the copy fits whole. Two copied rows on rows 1 to 5 land on 1 and 3; starting at 5 they
    // would reach 6, so row 5 stays as it is.
    for (let top = target.top; top === target.top || top + height - 1 <= target.bottom; top += height) {
      for (let left = target.left; left === target.left || left + width - 1 <= target.right; left += width) {
        const [columns, rows] = [left - area.left, top - area.top];
        for (const [key, entry] of Object.entries(entries)) {
          // A key reads like a formula made of one cell, so the same function moves it.
          const place = moveFormula(key, columns, rows);
          if (!this.isInside(place)) continue;
          app.put(place, entry.startsWith('=') && !isMoved ? moveFormula(entry, columns, rows) : entry);
        }
      }
    }
    app.recalculate();
  }

  private isInside(key: string): boolean {
    const { cols, numRows } = this.app;
    return cols.includes(key.charAt(0)) && Number(key.slice(1)) <= numRows;
  }

  /**
   * Gives back the action for a menu item instead of acting at once; 1 inserts and -1 deletes a
   * row or column.
   */
  private readonly changeLines = (axis: Axis, by: 1 | -1) => (): void => {
    this.change(() => {
      if (!this.app.changeLines(axis, by))
        dialogs.alert(t('cellwright.full'), t('cellwright.title'), { parent: this.window.id });
    });
  };

  private readonly sum = (): void => this.change(() => this.app.autoSum());

  // ── Menus ──

  private tools() {
    const nothing = { disabled: () => false };
    return [
      { icon: 'tool-new', tooltip: () => t('menu.new'), action: this.startAnew },
      { icon: 'tool-open', tooltip: () => t('btn.open'), action: this.openOther },
      { icon: 'tool-save', tooltip: () => t('btn.save'), action: () => this.document.save() },
      { separator: true },
      { icon: 'tool-cut', tooltip: () => t('menu.cut'), action: this.cut },
      { icon: 'tool-copy', tooltip: () => t('menu.copy'), action: this.copy },
      { icon: 'tool-paste', tooltip: () => t('menu.paste'), action: this.paste },
      { separator: true },
      { icon: 'tool-undo', tooltip: () => t('menu.undo'), disabled: () => !this.past.length, action: this.undo },
      { icon: 'tool-redo', tooltip: () => t('menu.redo'), disabled: () => !this.future.length, action: this.redo },
      { separator: true },
      { icon: 'tool-sum', tooltip: () => t('cellwright.autoSum'), action: this.sum, ...nothing },
    ];
  }

  /**
   * Built anew for each opening, so `disabled` can be a plain value taken at that moment.
   */
  private editMenu(): MenuItem[] {
    return [
      { label: t('menu.undo'), shortcut: 'Ctrl+Z', disabled: !this.past.length, action: this.undo },
      { label: t('menu.redo'), shortcut: 'Ctrl+Y', disabled: !this.future.length, action: this.redo },
      line,
      { label: t('menu.cut'), shortcut: 'Ctrl+X', action: this.cut },
      { label: t('menu.copy'), shortcut: 'Ctrl+C', action: this.copy },
      { label: t('menu.paste'), shortcut: 'Ctrl+V', action: this.paste },
      { label: t('menu.delete'), shortcut: 'Del', action: this.clear },
      line,
      { label: t('cellwright.deleteRow'), action: this.changeLines('row', -1) },
      { label: t('cellwright.deleteColumn'), action: this.changeLines('column', -1) },
      line,
      { label: t('cellwright.edit'), shortcut: 'F2', action: () => this.grid.edit() },
    ];
  }

  private menus() {
    return [
      fileMenu({
        program: 'cellwright.title',
        icon: 'cellwright',
        windowId: this.window.id,
        // Passed as a function, since the menu bar is made in the constructor before the document
        // exists.
        document: () => this.document,
        startAnew: this.startAnew,
        openOther: this.openOther,
      }),
      { label: t('menu.edit'), items: () => this.editMenu() },
      {
        label: t('cellwright.insert'),
        items: () => [
          { label: t('cellwright.row'), action: this.changeLines('row', 1) },
          { label: t('cellwright.column'), action: this.changeLines('column', 1) },
          line,
          { label: t('cellwright.autoSum'), shortcut: 'Alt+=', action: this.sum },
          { label: t('cellwright.functions'), action: () => this.tell('functionsText') },
        ],
      },
      {
        label: t('menu.help'),
        items: () => [
          { label: t('cellwright.help'), action: () => window.appDialogs?.openHelp('cellwright') },
          { separator: true },
          { label: t('menu.about'), action: () => this.tell('about') },
        ],
      },
    ];
  }

  private tell(text: 'about' | 'functionsText'): void {
    dialogs.alert(t(`cellwright.${text}`), t('cellwright.title'), { icon: 'cellwright', parent: this.window.id });
  }
}
