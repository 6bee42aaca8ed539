/*
 * Draws the sheet as a table and turns keys and pointer into choosing, typing and pointing at
 * cells. The table is built once; afterwards `showCells` changes texts, classes and widths, and
 * `markChosen` sets the marks. The choice runs from the active cell, held by the app, to `corner`,
 * held here. While something is typed, `editing` is the field in the cell or the line above the
 * sheet, and `finish` has to run before the active cell changes, because the text is entered under
 * `activeKey`. Entries are changed through `GridActions`, not here.
 */
import { announce } from '#shell/controls/announce.ts';
import { make } from '#shell/controls/make.ts';
import type { AppCellwright } from './cellwright.ts';
import { cellsBetween, isError } from './formula.ts';

/**
 * `enter` gets the text just as it was typed, and `onEditing` is called both when typing begins
 * and when it ends.
 */
interface GridActions {
  enter(key: string, typed: string): void;
  clear(): void;
  onMenu(x: number, y: number): void;
  onEditing(): void;
}

/**
 * Bounds of a column's width in pixels.
 */
const [leastWidth, mostWidth] = [64, 220];
const margin = 9;
const page = 15;
/** After these a formula goes on with a cell, which may be shown with the pointer. */
const awaitsCell = /^=(?:.*[-+*/^&=<>(;,:\s])?$/;

const steps: Readonly<Record<string, readonly [right: number, down: number]>> = {
  ArrowLeft: [-1, 0],
  ArrowRight: [1, 0],
  ArrowUp: [0, -1],
  ArrowDown: [0, 1],
  PageUp: [0, -page],
  PageDown: [0, page],
};

/** The cells with their headings, and the field in which one of them is typed. */
export class Grid {
  readonly element = make('div', 'cellwright-grid sunken');
  private readonly app: AppCellwright;
  private readonly line: HTMLInputElement;
  private readonly actions: GridActions;
  private readonly cells = new Map<string, HTMLTableCellElement>();
  private readonly widths: HTMLTableColElement[];
  /**
   * Columns and rows share one map; letters and numbers cannot clash as names.
   */
  private readonly headings = new Map<string, HTMLElement>();
  private readonly field = make('input', 'cellwright-field');
  /**
   * Measures texts without laying them out on the page.
   */
  private readonly pen = make('canvas').getContext('2d')!;
  /** The other corner of what is chosen. */
  corner = { row: 1, col: 'A' };
  /**
   * The field being typed in: the one in the cell or the line above the sheet. Undefined means
   * that nothing is being typed.
   */
  private editing: HTMLInputElement | undefined;
  /** The cell that was shown to the formula last, and where its name stands there. */
  private pointed: { key: string; at: number } | undefined;

  constructor(app: AppCellwright, line: HTMLInputElement, actions: GridActions) {
    this.app = app;
    this.line = line;
    this.actions = actions;
    // `measureText` goes by this font, so the widths set in `showCells` depend on it.
    this.pen.font = '11px "Orvane Interface"';
    const heading = (text: string) => {
      const element = make('th', '', text);
      this.headings.set(text, element);
      return element;
    };
    this.widths = app.cols.map(() => make('col'));
    const rowHeading = make('col');
    rowHeading.style.width = '34px';
    const rows = Array.from({ length: app.numRows }, (_, index) =>
      make('tr', '', heading(String(index + 1)), ...app.cols.map((col) => this.cell(`${col}${index + 1}`))),
    );
    // A plain `div` gets the focus, and with it the keys, only with a `tabIndex`.
    this.element.tabIndex = 0;
    this.element.role = 'application'; // The arrows go from cell to cell.
    this.element.append(
      make(
        'table',
        '',
        make('colgroup', '', rowHeading, ...this.widths),
        make('thead', '', make('tr', '', make('th'), ...app.cols.map(heading))),
        make('tbody', '', ...rows),
      ),
    );
    this.listen();
  }

  private cell(key: string): HTMLTableCellElement {
    const cell = make('td');
    cell.dataset.key = key;
    this.cells.set(key, cell);
    return cell;
  }

  focus(): void {
    // Taking the focus would otherwise scroll the grid into view.
    this.element.focus({ preventScroll: true });
  }

  get isEditing(): boolean {
    return this.editing !== undefined;
  }

  /** Something is being typed that the sheet does not know yet. */
  get hasTyped(): boolean {
    return this.editing !== undefined && this.editing.value !== this.app.entryOf(this.app.activeKey);
  }

  // ── What is chosen ──

  get area() {
    const { cols, activeCell } = this.app;
    // The corner may lie on any side of the active cell, so both pairs are sorted. Columns are
    // counted from 0 and rows from 1: active `C5` with the corner at `A2` gives left 0, right 2,
    // top 2, bottom 5.
    const [left, right] = [cols.indexOf(activeCell.col), cols.indexOf(this.corner.col)].sort((a, b) => a - b);
    const [top, bottom] = [activeCell.row, this.corner.row].sort((a, b) => a - b);
    return { left: left!, right: right!, top: top!, bottom: bottom! };
  }

  get chosen(): string[] {
    return cellsBetween(this.app.activeKey, `${this.corner.col}${this.corner.row}`);
  }

  /**
   * Extending moves the corner and leaves the active cell where it is; otherwise the app is asked
   * to select another cell.
   */
  private goTo(key: string, extend = false): void {
    const [col, row] = [key.charAt(0), Number(key.slice(1))];
    if (!extend) {
      this.app.selectCell(row, col);
      return;
    }
    this.corner = { row, col };
    this.markChosen();
    this.cells.get(key)?.scrollIntoView({ block: 'nearest', inline: 'nearest' });
  }

  private move(right: number, down: number, extend = false): void {
    const { cols, numRows, activeCell } = this.app;
    const from = extend ? this.corner : activeCell;
    // Steps stop at the edge: from column A a step to the left gives -1, which is raised to 0.
    // This is why callers may pass steps of any size.
    const col = cols[Math.min(cols.length - 1, Math.max(0, cols.indexOf(from.col) + right))]!;
    this.goTo(`${col}${Math.min(numRows, Math.max(1, from.row + down))}`, extend);
  }

  // ── Showing ──

  showCells(): void {
    const { app } = this;
    // Widths are worked out afresh each time, so a column can also become narrower.
    const widths = app.cols.map(() => leastWidth);
    for (const [key, cell] of this.cells) {
      const text = app.textOf(key);
      // Setting the text of the cell that holds the field would throw the field out while it is in
      // use.
      if (cell.textContent !== text && !cell.contains(this.field)) cell.textContent = text;
      const isNumber = typeof app.data[key] === 'number';
      // This replaces the whole class, and the marks of the choice with it; `markChosen` at the
      // end puts them back.
      cell.className = isNumber ? 'is-number' : isError(app.data[key]) ? 'is-error' : text ? 'is-text' : '';
      if (!text) continue;
      const column = app.cols.indexOf(key.charAt(0));
      // Right of the last column the key names no column, so nothing is found and the text counts
      // as having room.
      const neighbour = app.data[`${app.cols[column + 1]}${key.slice(1)}`];
      // A text may run on over empty cells.
      if (isNumber || neighbour !== undefined) {
        // A text measured at 100.2 takes 101 + 9 = 110 pixels, which lies between the two bounds
        // and is used unless another cell of the column is wider.
        const width = Math.ceil(this.pen.measureText(text).width) + margin;
        widths[column] = Math.min(mostWidth, Math.max(widths[column]!, width));
      }
    }
    for (const [index, width] of widths.entries()) this.widths[index]!.style.width = `${width}px`;
    const table = this.element.firstElementChild as HTMLElement;
    // 34 is the width of the column with the row numbers and has to agree with the one set in the
    // constructor.
    table.style.width = `${widths.reduce((sum, width) => sum + width, 34)}px`;
    this.markChosen();
  }

  showActive(): void {
    this.markChosen();
    this.cells.get(this.app.activeKey)?.scrollIntoView({ block: 'nearest', inline: 'nearest' });
  }

  private markChosen(): void {
    const { activeKey, activeCell } = this.app;
    const chosen = new Set(this.chosen);
    const active = this.cells.get(activeKey);
    if (active) active.ariaLabel = `${activeKey} ${this.app.textOf(activeKey)}`;
    announce(this.element, active);
    for (const [key, cell] of this.cells) {
      cell.classList.toggle('is-active', key === activeKey);
      // A single cell bears only the active mark, and in a larger choice the active cell is left
      // out.
      cell.classList.toggle('is-chosen', chosen.size > 1 && key !== activeKey && chosen.has(key));
    }
    for (const [name, heading] of this.headings) {
      heading.classList.toggle('is-active', name === activeCell.col || name === String(activeCell.row));
    }
  }

  // ── Typing ──

  /** Starts typing in the cell; without a text, in what stands there. */
  edit(text = this.app.entryOf(this.app.activeKey)): void {
    const cell = this.cells.get(this.app.activeKey);
    // A second call while typing changes nothing, so what was typed is not overwritten.
    if (!cell || this.editing) return;
    this.field.value = text;
    this.line.value = text;
    cell.replaceChildren(this.field);
    this.begin(this.field);
    this.field.focus();
    this.field.setSelectionRange(text.length, text.length);
  }

  private begin(field: HTMLInputElement): void {
    this.editing = field;
    this.actions.onEditing();
  }

  /** Takes over or forgets what was typed. */
  finish(isKept: boolean): void {
    const { editing, app } = this;
    if (!editing) return;
    // Cleared before anything else, because `enter` leads back here through the panel and moving
    // the focus sets off `blur` on the line. Both then find nothing to finish.
    this.editing = undefined;
    // The field has to be gone before cells are shown again, since `showCells` passes over the
    // cell that contains it.
    this.field.remove();
    if (isKept) this.actions.enter(app.activeKey, editing.value);
    else {
      this.showCells();
      app.selectCell(app.activeCell.row, app.activeCell.col);
    }
    this.actions.onEditing();
    this.focus();
  }

  private listen(): void {
    const { element, line } = this;
    element.addEventListener('keydown', (event) => this.press(event));
    element.addEventListener('dblclick', () => this.edit());
    element.addEventListener('contextmenu', (event) => {
      if (this.editing) return; // The field has a menu of its own.
      event.preventDefault();
      event.stopPropagation();
      this.actions.onMenu(event.clientX, event.clientY);
    });
    element.addEventListener('pointerdown', (event) => {
      const key = this.keyAt(event.target);
      if (!key || event.target === this.field) return;
      if (this.pointTo(key)) {
        event.preventDefault();
        return;
      }
      // Comes before `goTo`, so that the text is entered in the cell where it was typed.
      this.finish(true);
      // A right click inside the choice keeps it, so the menu works on all of it.
      const isKept = event.button === 2 && this.chosen.includes(key);
      if (!isKept) this.goTo(key, event.shiftKey);
    });
    element.addEventListener('pointermove', (event) => {
      const key = event.buttons === 1 && this.keyAt(event.target);
      if (!key) return;
      if (this.editing) this.pointFurther(key);
      else if (key !== `${this.corner.col}${this.corner.row}`) this.goTo(key, true);
    });
    element.addEventListener('pointerup', () => {
      this.pointed = undefined;
    });
    for (const field of [this.field, line]) {
      field.spellcheck = false;
      field.addEventListener('keydown', (event) => this.pressInField(event));
      field.addEventListener('input', () => {
        // Focus alone does not count as typing in the line; the first input does.
        if (field === line && !this.editing) this.begin(line);
        if (field === this.field) line.value = field.value;
      });
    }
    // Typing in the line is kept when the focus leaves it. The test skips the case in which
    // `finish` has already run.
    line.addEventListener('blur', () => this.editing === line && this.finish(true));
  }

  private keyAt(target: EventTarget | null): string | undefined {
    // Headings are `th`, so they give no key, while the field gives the key of the cell around it.
    return (target as Element).closest<HTMLElement>('td')?.dataset.key;
  }

  /** Puts the cell's name into the formula that is being typed; answers whether one was. */
  private pointTo(key: string): boolean {
    const { editing } = this;
    const caret = editing?.selectionStart ?? 0;
    // Only the text before the caret counts: after `=A1+` a cell is expected, after `=A1` it is
    // not, and the click then ends the typing.
    if (!editing || !awaitsCell.test(editing.value.slice(0, caret))) return false;
    editing.setRangeText(key, caret, editing.selectionEnd ?? caret, 'end');
    this.line.value = editing.value;
    this.pointed = { key, at: caret };
    return true;
  }

  /** While the pointer is held, it draws a range in place of that cell. */
  private pointFurther(key: string): void {
    const { editing, pointed } = this;
    if (!editing || !pointed) return;
    const range = key === pointed.key ? key : `${pointed.key}:${key}`;
    // Replaces everything from the first name up to the caret, so ranges do not pile up. Pressed
    // on `B2` and drawn to `C4`, the text becomes `B2:C4`; back on `B2` it is `B2` again.
    editing.setRangeText(range, pointed.at, editing.selectionStart ?? pointed.at, 'end');
    this.line.value = editing.value;
  }

  private pressInField(event: KeyboardEvent): void {
    const next: Record<string, readonly [number, number]> = { Enter: [0, 1], Tab: [event.shiftKey ? -1 : 1, 0] };
    const step = next[event.key];
    if (!step && event.key !== 'Escape') {
      // The keys of the sheet mean something else here; those of the menus go on.
      const isForMenus = event.altKey || (event.ctrlKey && event.key.length === 1) || /^F\d+$/.test(event.key);
      // The field lies inside the grid, whose own `keydown` would otherwise move the choice at an
      // arrow key.
      if (!isForMenus) event.stopPropagation();
      return;
    }
    event.preventDefault();
    event.stopPropagation();
    // Escape has no step, so it forgets the text; Enter and Tab keep it and then move on.
    this.finish(step !== undefined);
    if (step) this.move(...step);
    // `finish` gives the focus back only if something was typed; this also covers Enter in an
    // untouched line.
    this.focus();
  }

  private press(event: KeyboardEvent): void {
    const { key, ctrlKey, altKey, metaKey, shiftKey } = event;
    if (altKey || metaKey) return;
    const { numRows, activeCell } = this.app;
    const step = steps[key];
    if (ctrlKey) {
      if (key === 'Home') this.goTo('A1', shiftKey);
      else if (step) this.move(step[0] * 99, step[1] * 99, shiftKey);
      else return;
    } else if (step) this.move(...step, shiftKey);
    else if (key === 'Home') this.goTo(`A${activeCell.row}`, shiftKey);
    else if (key === 'End') this.goTo(`${activeCell.col}${numRows}`, shiftKey);
    else if (key === 'Enter') this.move(0, shiftKey ? -1 : 1);
    else if (key === 'Tab') this.move(shiftKey ? -1 : 1, 0);
    else if (key === 'Backspace') this.edit('');
    else if (key.length === 1) this.edit(key);
    else return;
    // The field has the focus by now, so without this the browser would type the same character
    // into it a second time.
    event.preventDefault();
    event.stopPropagation();
  }
}
