import './texts.ts';
import { type FilePath, paths } from '#shell/files.ts';
import { t } from '#shell/texts.ts';
import { type WindowRecord, winManager } from '#shell/windows.ts';
import { type CellValue, calculate, FormulaError, isError } from './formula.ts';
import type { SheetPanel } from './panel.ts';
import { type Axis, shiftedLine, shiftFormula } from './references.ts';
import { formulaForUser, formulaFromUser, numberForUser, numberFromUser, numberToEdit } from './wording.ts';

/** Everything that stands in a sheet: formulas, numbers and texts, written alike in every language. */
export type Entries = Readonly<Record<string, string>>;

/** What all formulas together may look up: a sheet of ranges a hundred thousand cells long would stop the machine. */
const mostReadings = 2_000_000;

export class AppCellwright {
  readonly cols = [...'ABCDEFGHIJKL'];
  readonly numRows = 60;
  activeCell = { row: 1, col: 'A' };
  /** The value of each cell by its key, such as `B7`. */
  data: Record<string, CellValue> = {};
  /** Those that are worked out, with their equals sign. */
  formulas: Record<string, string> = {};
  panel: SheetPanel | undefined;

  open(fileName?: string, content?: string, path: FilePath = paths.documents): WindowRecord {
    const opened = winManager.createWindow({
      id: 'app_cellwright',
      title: t('cellwright.title'),
      icon: 'cellwright',
      width: 620,
      height: 430,
      minWidth: 320,
      minHeight: 220,
    });
    const file = fileName === undefined ? undefined : { name: fileName, content: content ?? '', path };
    if (this.panel) {
      if (file) this.panel.load(file);
    } else void this.fill(opened, file);
    return opened;
  }

  private async fill(opened: WindowRecord, file?: { name: string; content: string; path: FilePath }): Promise<void> {
    const { SheetPanel } = await import('./panel.ts');
    if (opened.life.ended || this.panel) return;
    opened.life.onEnd(() => {
      this.panel = undefined;
    });
    this.panel = new SheetPanel(this, opened);
    if (file) this.panel.load(file);
  }

  // ── Cells ──

  get activeKey(): string {
    return `${this.activeCell.col}${this.activeCell.row}`;
  }

  /** What the formula line shows of a cell. */
  entryOf(key: string): string {
    const formula = this.formulas[key];
    const value = this.data[key];
    if (formula) return formulaForUser(formula);
    return typeof value === 'number' ? numberToEdit(value) : (value ?? '');
  }

  textOf(key: string): string {
    const value = this.data[key] ?? '';
    return typeof value === 'number' ? numberForUser(value) : value;
  }

  selectCell(row: number, col: string): void {
    if (row < 1 || row > this.numRows || !this.cols.includes(col)) return;
    this.activeCell = { row, col };
    this.panel?.choose(this.activeCell);
  }

  /** Puts an entry into a cell; the others are still to be worked out again. */
  put(key: string, entry: string): void {
    delete this.formulas[key];
    delete this.data[key];
    if (/^=./.test(entry)) this.formulas[key] = entry;
    else if (entry) this.data[key] = /^-?\d+(?:\.\d+)?(?:e[-+]\d+)?$/.test(entry) ? Number(entry) : entry;
  }

  /** Takes over what the user has typed, in the manner of the language. */
  enter(key: string, typed: string): void {
    const text = typed.trim();
    this.put(key, /^=./.test(text) ? formulaFromUser(text) : numberFromUser(text));
    this.recalculate();
    this.panel?.showCells();
  }

  recalculate(): void {
    const done = new Set<string>();
    const open = new Set<string>();
    let readings = 0;
    const read = (key: string): CellValue | undefined => {
      const formula = this.formulas[key];
      if (formula && !done.has(key)) {
        if (open.has(key)) throw new FormulaError('#CYCLE!');
        open.add(key);
        this.data[key] = calculate(formula.slice(1), lookUp);
        open.delete(key);
        done.add(key);
      }
      const value = this.data[key];
      if (formula && isError(value)) throw new FormulaError(value);
      return value;
    };
    const lookUp = (key: string) => {
      if (++readings > mostReadings) throw new FormulaError('#NUM!');
      return read(key);
    };
    for (const key of Object.keys(this.formulas)) {
      try {
        read(key);
      } catch (error) {
        if (!(error instanceof FormulaError)) throw error; // It stands in its cell already.
      }
    }
  }

  /** The active cell adds up everything above it. */
  autoSum(): void {
    const { row, col } = this.activeCell;
    const key = this.activeKey;
    this.put(key, row > 1 ? `=SUM(${col}1:${col}${row - 1})` : '0');
    this.recalculate();
    this.panel?.showCells();
    this.panel?.showActive();
  }

  /** Puts a row or column in before the active cell, or takes its own out. False: the last one is not empty. */
  changeLines(axis: Axis, by: 1 | -1): boolean {
    const { cols, numRows, activeCell, entries } = this;
    const at = axis === 'row' ? activeCell.row : cols.indexOf(activeCell.col) + 1;
    const most = axis === 'row' ? numRows : cols.length;
    const moved: Record<string, string> = {};
    for (const [key, entry] of Object.entries(entries)) {
      const [column, row] = [key.charCodeAt(0) - 64, Number(key.slice(1))];
      const line = shiftedLine(axis === 'row' ? row : column, at, by);
      if (line === undefined) continue;
      if (line > most) return false;
      const place = axis === 'row' ? `${key.charAt(0)}${line}` : `${String.fromCharCode(64 + line)}${row}`;
      moved[place] = entry.startsWith('=') ? shiftFormula(entry, axis, at, by) : entry;
    }
    this.entries = moved;
    return true;
  }

  get statusText(): string {
    const value = this.data[this.activeKey];
    const isNumber = typeof value === 'number' && value !== 0;
    return isNumber ? t('cellwright.statusSum', numberForUser(value, 2)) : t('cellwright.statusCell', this.activeKey);
  }

  // ── Whole sheets ──

  get entries(): Entries {
    const keys = new Set([...Object.keys(this.data), ...Object.keys(this.formulas)]);
    return Object.fromEntries([...keys].map((key) => [key, this.formulas[key] ?? String(this.data[key])]));
  }

  set entries(entries: Entries) {
    this.data = {};
    this.formulas = {};
    for (const [key, typed] of Object.entries(entries)) this.put(key, typed);
    this.recalculate();
    this.panel?.showCells();
  }
}
