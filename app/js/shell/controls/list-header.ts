import type { Lifetime } from '../../lib/lifetime.ts';
import type { Column } from './create-list.ts';
import { make, showLabel } from './make.ts';

const narrowest = 8;

interface HeaderOptions<T> {
  columns: readonly Column<T>[];
  onPress: (column: number) => void;
  /** After the widths changed, as a list for a grid. */
  onWidths: (widths: string) => void;
  /** The cells below a title, to make it as wide as the widest of them. */
  cellsOf: (column: number) => Element[];
}

/** The titles of columns: a press sorts, their right edges are pulled, a double click there fits the column. */
export function createHeader<T>(options: HeaderOptions<T>, life: Lifetime) {
  const { columns } = options;
  const { signal } = life;
  const widths = columns.map((column) => column.width ?? 100);
  const setWidth = (index: number, width: number) => {
    widths[index] = Math.max(narrowest, Math.round(width));
    options.onWidths(widths.map((each) => `${each}px`).join(' '));
  };

  const titles = columns.map((column, index) => {
    const label = make('span', 'list-title-text');
    showLabel(label, column.label, life);
    const grip = make('span', 'list-grip');
    const title = make('div', `list-title${column.align ? ` is-${column.align}` : ''}`, label, grip);
    title.addEventListener('click', ({ target }) => target !== grip && options.onPress(index), { signal });
    grip.addEventListener('pointerdown', (event) => pull(index, grip, event), { signal });
    grip.addEventListener(
      'dblclick',
      () => {
        setWidth(index, narrowest);
        const contents = options.cellsOf(index).map((cell) => cell.scrollWidth);
        setWidth(index, Math.max(label.scrollWidth + 12, ...contents));
      },
      { signal },
    );
    return title;
  });

  function pull(index: number, grip: HTMLElement, event: PointerEvent): void {
    event.preventDefault();
    grip.setPointerCapture(event.pointerId);
    const start = event.clientX - (widths[index] ?? 0);
    const held = life.child();
    const { signal } = held;
    grip.addEventListener('pointermove', ({ clientX }) => setWidth(index, clientX - start), { signal });
    grip.addEventListener('lostpointercapture', () => held.end(), { signal });
  }

  setWidth(0, widths[0] ?? narrowest);
  return make('div', 'list-header', ...titles);
}
