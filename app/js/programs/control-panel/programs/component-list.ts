/*
 * Builds a list whose rows carry a check box, for the components page, its details dialog and the
 * office dialog. A press on a box or the space bar is only reported through `onCheck`; the caller
 * keeps the values and must call `show` with new rows afterwards.
 */
import './programs.css';
import type { Lifetime } from '#lib/lifetime.ts';
import { createList, type List } from '#shell/controls/create-list.ts';
import { make } from '#shell/controls/make.ts';

export interface CheckedRow {
  id: string;
  title: string;
  icon: string;
  /** At the right. */
  size: string;
  status: 'none' | 'partial' | 'all';
}

interface Options {
  onCheck(id: string, isOn: boolean): void;
  onChoose?(row: CheckedRow): void;
  onOpen?(row: CheckedRow): void;
}

/** Components with a box before each. A press on the box or the space bar changes it. */
export function createComponentList({ onCheck, onChoose, onOpen }: Options, life: Lifetime): List<CheckedRow> {
  const list = createList<CheckedRow>(
    {
      columns: [
        { label: '', text: ({ title }) => title, width: 250 },
        { label: '', text: ({ size }) => size, width: 62, align: 'right' },
      ],
      icon: ({ icon }) => icon,
      withoutHeader: true,
      onRow: (row, { id, status }) => {
        const box = make('input', 'component-box');
        Object.assign(box, {
          type: 'checkbox',
          tabIndex: -1,
          checked: status === 'all',
          indeterminate: status === 'partial',
        });
        // A partial box has `checked` false, so a press reports true: a partly chosen category
        // becomes a full one, as with the space bar.
        box.addEventListener('change', () => onCheck(id, box.checked));
        row.firstElementChild?.prepend(box);
      },
      onChoose: ([row]) => row && onChoose?.(row),
      onOpen: (row) => onOpen?.(row),
    },
    life,
  );
  list.element.classList.add('appwiz-list');
  // Capturing lets this run before the list's own bubbling key handlers, and stopping the event
  // keeps the space bar from them.
  list.element.addEventListener(
    'keydown',
    (event) => {
      const [row] = list.chosen;
      // Without a chosen row the key goes on to the list untouched.
      if (event.key !== ' ' || !row) return;
      event.preventDefault();
      event.stopImmediatePropagation();
      onCheck(row.id, row.status !== 'all');
    },
    { capture: true, signal: life.signal },
  );
  return list;
}
