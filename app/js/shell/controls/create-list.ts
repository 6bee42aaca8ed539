import './list.css';
import type { Lifetime } from '../../lib/lifetime.ts';
import { compareNames } from '../name-order.ts';
import { lettersOf } from './access-keys.ts';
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

const alone = { shiftKey: false, ctrlKey: false };

/** The list view: rows with columns, or pictures with their names. */
export function createList<T>(options: ListOptions<T>, life: Lifetime): List<T> {
  const { columns, multiple = false } = options;
  const { signal } = life;
  const body = make('div', 'list-body');
  const element = make('div', 'list');
  element.tabIndex = 0;
  const choice = new ListChoice<T>(multiple);
  let view = options.view ?? 'details';
  let rows: HTMLElement[] = [];
  let sorted: { column: number; descending: boolean } | undefined;

  const header = createHeader(
    {
      columns,
      onPress: (column) => list.sort(column),
      onWidths: (widths) => element.style.setProperty('--columns', widths),
      cellsOf: (column) => rows.flatMap((row) => row.children[column] ?? []),
    },
    life,
  );
  element.append(header, body);

  const nameOf = (item: T) => columns[0]?.text(item) ?? '';
  const sideOf = ({ align }: Column<T>) => (align ? ` is-${align}` : '');

  function rowFor(item: T): HTMLElement {
    const shown = view === 'details' ? columns : columns.slice(0, 1);
    const cells = shown.map((column) => {
      const text = make('span', 'list-text', column.text(item));
      return make('span', `list-cell${sideOf(column)}`, text);
    });
    if (options.icon) cells[0]?.prepend(picture(options.icon(item), view === 'icons' ? 32 : 16));
    const row = make('div', 'list-row', ...cells);
    options.onRow?.(row, item);
    return row;
  }

  function inSortedOrder(items: readonly T[]): readonly T[] {
    const column = sorted && columns[sorted.column];
    if (!column) return items;
    const compare = column.compare ?? ((a: T, b: T) => compareNames(column.text(a), column.text(b)));
    const direction = sorted?.descending ? -1 : 1;
    return items.toSorted((a, b) => direction * compare(a, b));
  }

  function render(items: readonly T[]): void {
    choice.replaceItems(inSortedOrder(items));
    for (const name of ['details', 'icons', 'small', 'list']) element.classList.toggle(`is-${name}`, name === view);
    element.classList.toggle('without-header', !!options.withoutHeader);
    rows = choice.items.map(rowFor);
    body.replaceChildren(...rows);
    mark();
  }

  function mark(): void {
    const current = Math.max(0, choice.current); // Before anything is chosen, the keys stand on the first one.
    choice.items.forEach((item, index) => {
      rows[index]?.classList.toggle('is-chosen', choice.chosen.has(item));
      rows[index]?.classList.toggle('is-current', index === current);
    });
  }

  /** Shows what a change has chosen, and tells about it when it is something else than before. */
  function change(act: () => void): void {
    const before = new Set(choice.chosen);
    act();
    mark();
    const isSame = before.size === choice.chosen.size && [...before].every((item) => choice.chosen.has(item));
    if (!isSame) options.onChoose?.(list.chosen);
  }

  function go(index: number, held = alone, isPress = false): void {
    change(() => choice.go(index, held, isPress));
    rows[index]?.scrollIntoView({ block: 'nearest', inline: 'nearest' });
  }

  const indexAt = (event: Event) => rows.findIndex((row) => row.contains(event.target as Node));
  const itemAt = (event: Event) => choice.items[indexAt(event)];

  function startFrame(press: PointerEvent): void {
    const kept = press.ctrlKey || press.shiftKey ? [...choice.chosen] : [];
    change(() => choice.take(kept));
    if (!multiple || press.button !== 0) return;
    const choose = (touched: readonly boolean[]) =>
      change(() => choice.take([...kept, ...choice.items.filter((_, index) => touched[index])]));
    dragFrame(element, press, () => rows, choose, life);
  }

  body.addEventListener(
    'pointerdown',
    (event) => {
      const item = itemAt(event);
      if (item === undefined) startFrame(event);
      else if (event.shiftKey || event.ctrlKey || !choice.chosen.has(item)) go(indexAt(event), event, true);
    },
    { signal },
  );
  body.addEventListener(
    'click',
    (event) => {
      // Several chosen ones stay so while the button is held, since they may be dragged away together.
      const isOneOfMany = choice.chosen.size > 1 && !event.shiftKey && !event.ctrlKey;
      if (isOneOfMany && itemAt(event) !== undefined) go(indexAt(event));
    },
    { signal },
  );
  body.addEventListener(
    'dblclick',
    (event) => {
      const item = itemAt(event);
      if (item !== undefined) options.onOpen?.(item);
    },
    { signal },
  );
  element.addEventListener(
    'contextmenu',
    (event) => {
      event.preventDefault();
      const box = event.button === 2 ? undefined : rows[choice.current]?.getBoundingClientRect();
      if (box) options.onMenu?.(choice.items[choice.current] as T, box.left + 16, box.bottom);
      else options.onMenu?.(itemAt(event), event.clientX, event.clientY);
    },
    { signal },
  );

  const beside = (across: number, down: number) => {
    if (choice.current === -1) return 0;
    if (view === 'details') return Math.max(0, choice.current + down);
    return nearest(rows, choice.current, across, down);
  };
  const page = () => Math.max(1, Math.floor(element.clientHeight / (rows[0]?.offsetHeight || 17)) - 1);
  const moves: Record<string, () => number> = {
    ArrowDown: () => beside(0, 1),
    ArrowUp: () => beside(0, -1),
    ArrowRight: () => beside(1, 0),
    ArrowLeft: () => beside(-1, 0),
    Home: () => 0,
    End: () => rows.length - 1,
    PageDown: () => choice.current + page(),
    PageUp: () => Math.max(0, choice.current - page()),
  };

  let typed = '';
  let typedAt = 0;
  /** Letters typed quickly are the beginning of a name; one letter again goes on to the next such name. */
  function type({ key, timeStamp }: KeyboardEvent): void {
    const letter = key.toLowerCase();
    typed = timeStamp - typedAt > 1000 || typed === letter ? letter : typed + letter;
    typedAt = timeStamp;
    const first = typed.length === 1 ? choice.current + 1 : Math.max(0, choice.current);
    const order = rows.map((_, index) => (first + index) % rows.length);
    const found = order.find((index) =>
      nameOf(choice.items[index] as T)
        .toLowerCase()
        .startsWith(typed),
    );
    if (found !== undefined) go(found);
  }

  element.addEventListener(
    'keydown',
    (event) => {
      if (event.target !== element || event.altKey) return;
      const move = moves[event.key];
      const item = choice.items[choice.current];
      if (move) go(Math.min(rows.length - 1, move()), event);
      else if (event.key === 'Enter' && item !== undefined && options.onOpen) options.onOpen(item);
      else if (event.key === ' ') go(Math.max(0, choice.current), event, true);
      else if (event.ctrlKey && multiple && lettersOf(event).includes('a')) list.choose(choice.items);
      else if (!event.ctrlKey && event.key.length === 1) type(event);
      else return;
      event.preventDefault();
      event.stopPropagation();
    },
    { signal },
  );

  const list: List<T> = {
    element,
    get chosen() {
      return choice.items.filter((item) => choice.chosen.has(item));
    },
    get view() {
      return view;
    },
    set view(next) {
      view = next;
      render(choice.items);
    },
    show: (items) => change(() => render(items)),
    choose(items) {
      change(() => choice.take(items));
      rows[choice.current]?.scrollIntoView({ block: 'nearest', inline: 'nearest' });
    },
    sort(column, descending = sorted?.column === column && !sorted.descending) {
      sorted = { column, descending };
      render(choice.items);
      options.onSort?.(column, descending);
    },
    rowOf: (item) => rows[choice.items.indexOf(item)],
    itemOf: (element) => choice.items[rows.findIndex((row) => row.contains(element))],
    rename(item, onDone) {
      const text = list.rowOf(item)?.querySelector<HTMLElement>('.list-text');
      if (text) editName(text, onDone, life);
    },
  };
  render(options.items ?? []);
  return list;
}
