import './list.css';
import type { Lifetime } from '../../lib/lifetime.ts';
import { compareNames } from '../name-order.ts';
import { lettersOf } from './access-keys.ts';
import { announce } from './announce.ts';
import { dragFrame } from './drag-frame.ts';
import { editName } from './edit-name.ts';
import { ListChoice } from './list-choice.ts';
import { createHeader } from './list-header.ts';
import { type Label, make, picture } from './make.ts';
import { nearest } from './nearest.ts';

export interface Column<T> {
  label: Label;
  text: (item: T) => string;
  width?: number;
  align?: 'right' | 'center';
  /** Order for sorting by this column; without it the texts are compared, numbers in them by their value. */
  compare?: (a: T, b: T) => number;
}

export type ListView = 'details' | 'icons' | 'small' | 'list';

interface ListOptions<T> {
  /** The first column is the name; the other ones are seen in the view "details" only. */
  columns: readonly Column<T>[];
  items?: readonly T[];
  icon?: (item: T) => string;
  view?: ListView;
  /** For marks of one's own, each time the row of an item is made. */
  onRow?: (row: HTMLElement, item: T) => void;
  /** Several may be chosen, with Ctrl, Shift or a frame drawn around them. */
  multiple?: boolean;
  /** No row of column titles. */
  withoutHeader?: boolean;
  /** After the chosen ones changed. */
  onChoose?: (chosen: T[]) => void;
  /** After the list was sorted, by a press on a title or by `sort`. */
  onSort?: (column: number, descending: boolean) => void;
  /** Double click or Enter. */
  onOpen?: (item: T) => void;
  /** Right click or the menu key; without an item it was beside them. */
  onMenu?: (item: T | undefined, x: number, y: number) => void;
}

export interface List<T> {
  element: HTMLElement;
  readonly chosen: T[];
  view: ListView;
  /** Replaces the items; those that are still there stay chosen. */
  show(items: readonly T[]): void;
  choose(items: readonly T[]): void;
  /** Sorts by a column, the other way round if it is already sorted by it. */
  sort(column: number, descending?: boolean): void;
  /** The element of an item, for marks of one's own. */
  rowOf(item: T): HTMLElement | undefined;
  /** The item whose row holds the element. */
  itemOf(element: Element): T | undefined;
  /** Lets the user change the name of an item where it stands. */
  rename(item: T, onDone: (name: string) => void): void;
}

/** Letters typed within a second of each other look for one name. */
const typingPause = 1000;
const alone = { shiftKey: false, ctrlKey: false };

/** The list view: rows with columns, or pictures with their names. */
export const createList = <T>(options: ListOptions<T>, life: Lifetime): List<T> => new ListBox(options, life);

class ListBox<T> implements List<T> {
  readonly element = make('div', 'list');
  private readonly options: ListOptions<T>;
  private readonly life: Lifetime;
  private readonly body = make('div', 'list-body');
  private readonly choice: ListChoice<T>;
  private shownAs: ListView;
  private rows: HTMLElement[] = [];
  private sorted: { column: number; descending: boolean } | undefined;
  private typed = '';
  private typedAt = 0;

  constructor(options: ListOptions<T>, life: Lifetime) {
    this.options = options;
    this.life = life;
    this.choice = new ListChoice<T>(options.multiple ?? false);
    this.shownAs = options.view ?? 'details';
    this.element.tabIndex = 0;
    this.element.role = 'listbox';
    if (options.multiple) this.element.ariaMultiSelectable = 'true';
    const header = createHeader(
      {
        columns: options.columns,
        onPress: (column) => this.sort(column),
        onWidths: (widths) => this.element.style.setProperty('--columns', widths),
        cellsOf: (column) => this.rows.flatMap((row) => row.children[column] ?? []),
      },
      life,
    );
    this.element.append(header, this.body);
    this.hearPointer();
    this.hearKeys();
    this.render(options.items ?? []);
  }

  get chosen(): T[] {
    return this.choice.items.filter((item) => this.choice.chosen.has(item));
  }
  get view(): ListView {
    return this.shownAs;
  }
  set view(next: ListView) {
    this.shownAs = next;
    this.render(this.choice.items);
  }

  show(items: readonly T[]): void {
    this.change(() => this.render(items));
  }
  choose(items: readonly T[]): void {
    this.change(() => this.choice.take(items));
    this.rows[this.choice.current]?.scrollIntoView({ block: 'nearest', inline: 'nearest' });
  }
  sort(column: number, descending = this.sorted?.column === column && !this.sorted.descending): void {
    this.sorted = { column, descending };
    this.render(this.choice.items);
    this.options.onSort?.(column, descending);
  }
  rowOf(item: T): HTMLElement | undefined {
    return this.rows[this.choice.items.indexOf(item)];
  }
  itemOf(element: Element): T | undefined {
    return this.choice.items[this.rows.findIndex((row) => row.contains(element))];
  }
  rename(item: T, onDone: (name: string) => void): void {
    const text = this.rowOf(item)?.querySelector<HTMLElement>('.list-text');
    if (text) editName(text, onDone, this.life);
  }

  // ── Rows ──

  private rowFor(item: T): HTMLElement {
    const { columns, icon, onRow } = this.options;
    const sideOf = ({ align }: Column<T>) => (align ? ` is-${align}` : '');
    const shown = this.shownAs === 'details' ? columns : columns.slice(0, 1);
    const cells = shown.map((column) => {
      const text = make('span', 'list-text', column.text(item));
      return make('span', `list-cell${sideOf(column)}`, text);
    });
    if (icon) cells[0]?.prepend(picture(icon(item), this.shownAs === 'icons' ? 32 : 16));
    const row = make('div', 'list-row', ...cells);
    row.role = 'option';
    onRow?.(row, item);
    return row;
  }

  private inSortedOrder(items: readonly T[]): readonly T[] {
    const { sorted } = this;
    const column = sorted && this.options.columns[sorted.column];
    if (!column) return items;
    const compare = column.compare ?? ((a: T, b: T) => compareNames(column.text(a), column.text(b)));
    const direction = sorted.descending ? -1 : 1;
    return items.toSorted((a, b) => direction * compare(a, b));
  }

  private render(items: readonly T[]): void {
    const { choice, element } = this;
    choice.replaceItems(this.inSortedOrder(items));
    for (const name of ['details', 'icons', 'small', 'list'])
      element.classList.toggle(`is-${name}`, name === this.shownAs);
    element.classList.toggle('without-header', !!this.options.withoutHeader);
    this.rows = choice.items.map((item) => this.rowFor(item));
    this.body.replaceChildren(...this.rows);
    this.mark();
  }

  private mark(): void {
    const { choice, rows } = this;
    const current = Math.max(0, choice.current); // Before anything is chosen, the keys stand on the first one.
    choice.items.forEach((item, index) => {
      const row = rows[index];
      if (!row) return;
      const isChosen = choice.chosen.has(item);
      row.classList.toggle('is-chosen', isChosen);
      row.classList.toggle('is-current', index === current);
      row.ariaSelected = String(isChosen);
    });
    announce(this.element, rows[current]);
  }

  // ── Choosing ──

  /** Shows what a change has chosen, and tells about it when it is something else than before. */
  private change(act: () => void): void {
    const { choice } = this;
    const before = new Set(choice.chosen);
    act();
    this.mark();
    const isSame = before.size === choice.chosen.size && [...before].every((item) => choice.chosen.has(item));
    if (!isSame) this.options.onChoose?.(this.chosen);
  }

  private go(index: number, held = alone, isPress = false): void {
    this.change(() => this.choice.go(index, held, isPress));
    this.rows[index]?.scrollIntoView({ block: 'nearest', inline: 'nearest' });
  }

  private indexAt(event: Event): number {
    return this.rows.findIndex((row) => row.contains(event.target as Node));
  }

  private startFrame(press: PointerEvent): void {
    const { choice } = this;
    const kept = press.ctrlKey || press.shiftKey ? [...choice.chosen] : [];
    this.change(() => choice.take(kept));
    if (!this.options.multiple || press.button !== 0) return;
    const choose = (touched: readonly boolean[]) =>
      this.change(() => choice.take([...kept, ...choice.items.filter((_, index) => touched[index])]));
    dragFrame(this.element, press, () => this.rows, choose, this.life);
  }

  private hearPointer(): void {
    const { element, body, choice, options } = this;
    const { signal } = this.life;
    const itemAt = (event: Event) => choice.items[this.indexAt(event)];
    const press = (event: PointerEvent) => {
      const item = itemAt(event);
      if (item === undefined) this.startFrame(event);
      else if (event.shiftKey || event.ctrlKey || !choice.chosen.has(item)) this.go(this.indexAt(event), event, true);
    };
    const click = (event: MouseEvent) => {
      // Several chosen ones stay so while the button is held, since they may be dragged away together.
      const isOneOfMany = choice.chosen.size > 1 && !event.shiftKey && !event.ctrlKey;
      if (isOneOfMany && itemAt(event) !== undefined) this.go(this.indexAt(event));
    };
    const open = (event: MouseEvent) => {
      const item = itemAt(event);
      if (item !== undefined) options.onOpen?.(item);
    };
    const ask = (event: MouseEvent) => {
      event.preventDefault();
      const box = event.button === 2 ? undefined : this.rows[choice.current]?.getBoundingClientRect();
      if (box) options.onMenu?.(choice.items[choice.current] as T, box.left + 16, box.bottom);
      else options.onMenu?.(itemAt(event), event.clientX, event.clientY);
    };
    body.addEventListener('pointerdown', press, { signal });
    body.addEventListener('click', click, { signal });
    body.addEventListener('dblclick', open, { signal });
    element.addEventListener('contextmenu', ask, { signal });
  }

  // ── Keys ──

  private beside(across: number, down: number): number {
    const { current } = this.choice;
    if (current === -1) return 0;
    if (this.shownAs === 'details') return Math.max(0, current + down);
    return nearest(this.rows, current, across, down);
  }

  private hearKeys(): void {
    const { element, choice, options } = this;
    const page = () => Math.max(1, Math.floor(element.clientHeight / (this.rows[0]?.offsetHeight || 17)) - 1);
    const moves: Record<string, () => number> = {
      ArrowDown: () => this.beside(0, 1),
      ArrowUp: () => this.beside(0, -1),
      ArrowRight: () => this.beside(1, 0),
      ArrowLeft: () => this.beside(-1, 0),
      Home: () => 0,
      End: () => this.rows.length - 1,
      PageDown: () => choice.current + page(),
      PageUp: () => Math.max(0, choice.current - page()),
    };
    const press = (event: KeyboardEvent) => {
      if (event.target !== element || event.altKey) return;
      const move = moves[event.key];
      const item = choice.items[choice.current];
      if (move) this.go(Math.min(this.rows.length - 1, move()), event);
      else if (event.key === 'Enter' && item !== undefined && options.onOpen) options.onOpen(item);
      else if (event.key === ' ' && !this.isWithinName(event)) this.go(Math.max(0, choice.current), event, true);
      else if (event.ctrlKey && options.multiple && lettersOf(event).includes('a')) this.choose(choice.items);
      else if (!event.ctrlKey && event.key.length === 1) this.type(event);
      else return;
      event.preventDefault();
      event.stopPropagation();
    };
    element.addEventListener('keydown', press, { signal: this.life.signal });
  }

  /** A space chooses, unless it comes quickly after the letters of a name. */
  private isWithinName = ({ ctrlKey, shiftKey, timeStamp }: KeyboardEvent) =>
    !ctrlKey && !shiftKey && this.typed !== '' && timeStamp - this.typedAt <= typingPause;

  /** Letters typed quickly are the beginning of a name; one letter again goes on to the next such name. */
  private type({ key, timeStamp }: KeyboardEvent): void {
    const { choice, rows } = this;
    const letter = key.toLowerCase();
    this.typed = timeStamp - this.typedAt > typingPause || this.typed === letter ? letter : this.typed + letter;
    this.typedAt = timeStamp;
    const first = this.typed.length === 1 ? choice.current + 1 : Math.max(0, choice.current);
    const nameOf = (index: number) => this.options.columns[0]?.text(choice.items[index] as T) ?? '';
    const order = rows.map((_, index) => (first + index) % rows.length);
    const found = order.find((index) => nameOf(index).toLowerCase().startsWith(this.typed));
    if (found !== undefined) this.go(found);
  }
}
