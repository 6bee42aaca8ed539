import './list.css';
import type { Lifetime } from '../../lib/lifetime.ts';
import { lettersOf } from './access-keys.ts';
import { type Label, make, picture, showLabel } from './make.ts';

export interface Column<T> {
  label: Label;
  text: (item: T) => string;
  width?: number;
  align?: 'right' | 'center';
  /** Order for sorting by this column; without it the texts are compared, numbers in them by their value. */
  compare?: (a: T, b: T) => number;
}

export type ListView = 'details' | 'icons' | 'small' | 'list';

export interface ListOptions<T> {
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
}

const inOrder = new Intl.Collator(['ru', 'en'], { numeric: true, sensitivity: 'base' });

/** The list view: rows with columns, or pictures with their names. */
export function createList<T>(options: ListOptions<T>, life: Lifetime): List<T> {
  const { columns, multiple = false } = options;
  const { signal } = life;
  const header = make('div', 'list-header');
  const body = make('div', 'list-body');
  const element = make('div', 'list', header, body);
  element.tabIndex = 0;
  const widths = columns.map((column) => column.width ?? 100);
  let view = options.view ?? 'details';
  let items: T[] = [];
  let rows: HTMLElement[] = [];
  const chosen = new Set<T>();
  let current = -1;
  let anchor = 0;
  let sorted: { column: number; descending: boolean } | undefined;

  function showColumns(): void {
    element.style.setProperty('--columns', widths.map((width) => `${width}px`).join(' '));
  }

  const titles = columns.map((column, index) => {
    const label = make('span', 'list-title-text');
    showLabel(label, column.label, life);
    const grip = make('span', 'list-grip');
    const title = make('div', `list-title${column.align ? ` is-${column.align}` : ''}`, label, grip);
    title.addEventListener('click', (event) => event.target !== grip && sort(index), { signal });
    grip.addEventListener(
      'pointerdown',
      (event) => {
        event.preventDefault();
        grip.setPointerCapture(event.pointerId);
        const start = event.clientX - (widths[index] ?? 0);
        const held = life.child();
        grip.addEventListener(
          'pointermove',
          (moved) => {
            widths[index] = Math.max(8, Math.round(moved.clientX - start));
            showColumns();
          },
          { signal: held.signal },
        );
        grip.addEventListener('lostpointercapture', () => held.end(), { signal: held.signal });
      },
      { signal },
    );
    grip.addEventListener('dblclick', () => widen(index), { signal });
    return title;
  });
  header.append(...titles);

  function widen(index: number): void {
    const cells = [titles[index], ...rows.map((row) => row.children[index])];
    widths[index] = 8;
    showColumns();
    widths[index] = Math.max(...cells.map((cell) => (cell?.scrollWidth ?? 0) + 8));
    showColumns();
  }

  function showView(): void {
    element.className = `list is-${view}${options.withoutHeader ? ' without-header' : ''}`;
  }

  function rowFor(item: T): HTMLElement {
    const cells = columns.map((column, index) => {
      const text = make('span', 'list-text', column.text(item));
      const icon = index === 0 && options.icon ? [picture(options.icon(item), view === 'icons' ? 32 : 16)] : [];
      return make('span', `list-cell${column.align ? ` is-${column.align}` : ''}`, ...icon, text);
    });
    const row = make('div', 'list-row', ...(view === 'details' ? cells : cells.slice(0, 1)));
    options.onRow?.(row, item);
    return row;
  }

  function render(): void {
    const kept = items[current];
    if (sorted) {
      const column = columns[sorted.column];
      const compare =
        column?.compare ?? ((a: T, b: T) => inOrder.compare(column?.text(a) ?? '', column?.text(b) ?? ''));
      const direction = sorted.descending ? -1 : 1;
      items.sort((a, b) => direction * compare(a, b));
    }
    titles.forEach((title, index) => {
      title.classList.toggle('is-ascending', sorted?.column === index && !sorted.descending);
      title.classList.toggle('is-descending', sorted?.column === index && sorted.descending);
    });
    rows = items.map(rowFor);
    body.replaceChildren(...rows);
    current = kept === undefined ? -1 : items.indexOf(kept);
    mark();
  }

  function mark(): void {
    items.forEach((item, index) => {
      rows[index]?.classList.toggle('is-chosen', chosen.has(item));
      rows[index]?.classList.toggle('is-current', index === current);
    });
  }

  /** Moves to an item as the pointer or the keyboard does: with Shift up to it, with Ctrl beside the others. */
  function go(index: number, keys: { shiftKey: boolean; ctrlKey: boolean }, byPointer: boolean): void {
    const item = items[index];
    if (item === undefined) return;
    const before = [...chosen];
    if (!multiple || (!keys.shiftKey && !keys.ctrlKey)) {
      chosen.clear();
      chosen.add(item);
      anchor = index;
    } else if (keys.shiftKey) {
      if (!keys.ctrlKey) chosen.clear();
      for (let at = Math.min(anchor, index); at <= Math.max(anchor, index); at++) chosen.add(items[at] as T);
    } else if (byPointer) {
      if (!chosen.delete(item)) chosen.add(item);
      anchor = index;
    }
    current = index;
    mark();
    rows[index]?.scrollIntoView({ block: 'nearest', inline: 'nearest' });
    report(before);
  }

  function report(before: readonly T[]): void {
    const same = before.length === chosen.size && before.every((item) => chosen.has(item));
    if (!same) options.onChoose?.(list.chosen);
  }

  function chooseNone(): void {
    const before = [...chosen];
    chosen.clear();
    mark();
    report(before);
  }

  function sort(column: number, descending = sorted?.column === column && !sorted.descending): void {
    sorted = { column, descending };
    render();
  }

  const indexAt = (event: Event) => rows.findIndex((row) => row.contains(event.target as Node));
  body.addEventListener(
    'pointerdown',
    (event) => {
      const index = indexAt(event);
      if (index === -1) {
        if (!event.ctrlKey && !event.shiftKey) chooseNone();
      } else if (event.button !== 2 || !chosen.has(items[index] as T)) go(index, event, true);
    },
    { signal },
  );
  body.addEventListener(
    'dblclick',
    (event) => {
      const item = items[indexAt(event)];
      if (item !== undefined) options.onOpen?.(item);
    },
    { signal },
  );
  element.addEventListener(
    'contextmenu',
    (event) => {
      event.preventDefault();
      if (!options.onMenu) return;
      const byKey = event.button !== 2 && current !== -1;
      const box = rows[current]?.getBoundingClientRect();
      if (byKey && box) options.onMenu(items[current], box.left + 16, box.bottom);
      else options.onMenu(items[indexAt(event)], event.clientX, event.clientY);
    },
    { signal },
  );

  /** The nearest item in a direction, for pictures that stand in rows and columns. */
  function neighbour(dx: number, dy: number): number {
    const from = rows[Math.max(0, current)]?.getBoundingClientRect();
    if (!from || current === -1) return 0;
    let best = current;
    let least = Number.POSITIVE_INFINITY;
    rows.forEach((row, index) => {
      const to = row.getBoundingClientRect();
      const across = to.left - from.left;
      const down = to.top - from.top;
      const ahead = across * dx + down * dy;
      const aside = Math.abs(across * dy) + Math.abs(down * dx);
      if (ahead > 2 && ahead + aside * 4 < least) {
        least = ahead + aside * 4;
        best = index;
      }
    });
    return best;
  }
  const pageSize = () => Math.max(1, Math.floor(body.clientHeight / (rows[0]?.offsetHeight || 17)) - 1);
  const moves: Record<string, () => number> = {
    ArrowDown: () => (view === 'details' ? current + 1 : neighbour(0, 1)),
    ArrowUp: () => (view === 'details' ? Math.max(0, current - 1) : neighbour(0, -1)),
    ArrowRight: () => (view === 'details' ? current : neighbour(1, 0)),
    ArrowLeft: () => (view === 'details' ? current : neighbour(-1, 0)),
    Home: () => 0,
    End: () => items.length - 1,
    PageDown: () => Math.min(items.length - 1, current + pageSize()),
    PageUp: () => Math.max(0, current - pageSize()),
  };
  element.addEventListener(
    'keydown',
    (event) => {
      if (event.target !== element || event.altKey) return;
      const move = moves[event.key];
      const item = items[current];
      if (move) go(Math.min(items.length - 1, move()), event, false);
      else if (event.key === 'Enter' && item !== undefined && options.onOpen) options.onOpen(item);
      else if (event.key === ' ' && current !== -1) go(current, event, true);
      else if (event.code === 'KeyA' && event.ctrlKey && multiple) list.choose(items);
      else if (!event.ctrlKey && lettersOf(event).length > 0 && event.key.length === 1) type(event);
      else return;
      event.preventDefault();
      event.stopPropagation();
    },
    { signal },
  );

  let typed = '';
  let typedAt = 0;
  /** Letters typed quickly are the beginning of a name; one letter again goes on to the next such name. */
  function type(event: KeyboardEvent): void {
    const letter = event.key.toLowerCase();
    typed = event.timeStamp - typedAt > 1000 || typed === letter ? letter : typed + letter;
    typedAt = event.timeStamp;
    const first = typed.length === 1 ? current + 1 : Math.max(0, current);
    const order = items.map((_, index) => (first + index) % items.length);
    const nameOf = (index: number) => columns[0]?.text(items[index] as T).toLowerCase() ?? '';
    const next = order.find((index) => nameOf(index).startsWith(typed));
    if (next !== undefined) go(next, { shiftKey: false, ctrlKey: false }, false);
  }

  const list: List<T> = {
    element,
    get chosen() {
      return items.filter((item) => chosen.has(item));
    },
    get view() {
      return view;
    },
    set view(next) {
      view = next;
      showView();
      render();
    },
    show(next) {
      items = [...next];
      for (const item of chosen) if (!items.includes(item)) chosen.delete(item);
      render();
    },
    choose(next) {
      const before = [...chosen];
      chosen.clear();
      for (const item of next) chosen.add(item);
      current = items.findIndex((item) => chosen.has(item));
      anchor = Math.max(0, current);
      mark();
      rows[current]?.scrollIntoView({ block: 'nearest' });
      report(before);
    },
    sort,
    rowOf: (item) => rows[items.indexOf(item)],
  };
  showColumns();
  showView();
  list.show(options.items ?? []);
  return list;
}
