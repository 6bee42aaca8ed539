/*
 * Hangs a list below or above a box and lets the user pick a row by pointer or keys. The focus
 * stays in the box, so keys are caught at the document before others get them. `close` remembers
 * the open list, and opening another ends it first. Every way out goes through `end`, which cleans
 * up and calls `onClose`; `take` then also reports the row.
 */
import './select.css';
import type { Lifetime } from '../../lib/lifetime.ts';
import { lettersOf } from './access-keys.ts';
import { announceInMenu, endMenu } from './announce.ts';
import { make, picture } from './make.ts';

export interface Choice {
  label: string;
  value: string;
  icon?: string;
  disabled?: boolean;
  /** Steps to the right, for a way through folders. */
  indent?: number;
}

interface DropListOptions {
  items: readonly Choice[];
  /**
   * A negative index opens the list with no row marked.
   */
  chosen: number;
  /** The closed list or field it hangs from. */
  below: HTMLElement;
  /** A class of its own for the list. */
  className?: string;
  onChoose(index: number): void;
  onClose?(): void;
}

/** F4 opens and closes a list; with Alt or Ctrl it closes the window. */
export const isListKey = ({ key, altKey, ctrlKey }: KeyboardEvent): boolean => key === 'F4' && !altKey && !ctrlKey;

const rowsShown = 12;
let close: (() => void) | undefined;

/** The list that falls from a combo box. A second press on the box closes it again. */
export function openDropList(options: DropListOptions, owner: Lifetime): () => void {
  close?.();
  const life = owner.child();
  const end = () => life.end();
  close = end;
  life.onEnd(() => {
    if (close === end) close = undefined;
    endMenu();
    options.onClose?.();
  });

  const { items, below } = options;
  // One icon is enough to give every row a picture element, so that the labels stay in line.
  const hasIcons = items.some((item) => item.icon);
  const rows = items.map((item) => {
    const row = make('div', 'drop-list-row', ...(hasIcons ? [picture(item.icon)] : []), item.label || '\u00a0');
    row.role = 'option';
    if (item.disabled) row.ariaDisabled = 'true';
    row.classList.toggle('is-disabled', !!item.disabled);
    if (item.indent) row.style.paddingLeft = `${2 + item.indent * 10}px`;
    return row;
  });
  const list = make('div', `drop-list ${options.className ?? ''}`.trim(), ...rows);
  list.role = 'listbox';
  document.body.append(list);
  life.onEnd(() => list.remove());
  const { left, top, bottom, width } = below.getBoundingClientRect();
  const rowHeight = hasIcons ? 17 : 14;
  const height = Math.min(items.length, rowsShown) * rowHeight + 2;
  // Goes above only if it does not fit below but does above. 20 rows without icons give 12 * 14 +
  // 2 = 170; with the box from 580 to 600 and a window 700 high, the list starts at 410.
  const above = bottom + height > innerHeight && top > height;
  list.style.cssText = `top:${above ? top - height : bottom}px;min-width:${width}px;max-width:100%;height:${height}px`;
  // Comes last, since the width can be measured only with the list in the document, and setting
  // `cssText` would wipe `left` out.
  list.style.left = `${Math.max(0, Math.min(left, innerWidth - list.offsetWidth))}px`;

  let chosen = -1;
  const choose = (index: number) => {
    rows[chosen]?.classList.remove('is-chosen');
    // Keys may ask for a row past either end: PageUp from row 3 asks for -8 and gets 0.
    chosen = Math.max(0, Math.min(items.length - 1, index));
    const row = rows[chosen];
    row?.classList.add('is-chosen');
    if (row) announceInMenu(list, row);
  };
  // For the keys. The pointer uses `choose` alone, so that the list does not scroll away under it.
  const show = (index: number) => {
    choose(index);
    rows[chosen]?.scrollIntoView({ block: 'nearest' });
  };
  const take = () => {
    // A disabled row can be marked but not taken, and the list stays open.
    if (items[chosen]?.disabled) return;
    // Closed first, so `onClose` runs before `onChoose`.
    end();
    if (chosen !== -1) options.onChoose(chosen);
  };
  if (options.chosen >= 0) show(options.chosen);

  const { signal } = life;
  const rowAt = (event: Event) => rows.findIndex((row) => row.contains(event.target as Node));
  list.addEventListener('pointerdown', (event) => event.preventDefault(), { signal });
  list.addEventListener('mousedown', (event) => event.preventDefault(), { signal }); // The focus stays in the field.
  list.addEventListener('pointermove', (event) => rowAt(event) !== -1 && choose(rowAt(event)), { signal });
  list.addEventListener(
    'pointerup',
    (event) => {
      if (rowAt(event) === -1) return;
      choose(rowAt(event));
      take();
    },
    { signal },
  );
  const keys: Record<string, () => void> = {
    ArrowDown: () => show(chosen + 1),
    ArrowUp: () => show(chosen - 1),
    PageDown: () => show(chosen + rowsShown - 1),
    PageUp: () => show(chosen - rowsShown + 1),
    Home: () => show(0),
    End: () => show(items.length - 1),
    Enter: take,
    Escape: end,
  };
  // In a text field, keys without a meaning here go on to the text; elsewhere letters search the
  // rows.
  const isTyped = below.matches('input, :has(input)');
  document.addEventListener(
    'keydown',
    (event) => {
      // With Alt or Ctrl, F4 ends the list but is still passed on.
      if (event.key === 'F4' && !isListKey(event)) return end();
      const act = isListKey(event) ? end : event.altKey && event.key.startsWith('Arrow') ? take : keys[event.key];
      // Takes the row without stopping the key, so the focus also moves on.
      if (event.key === 'Tab') return take();
      if (!act && isTyped) return;
      event.preventDefault();
      // Otherwise Escape or Enter could act on what lies around the box as well.
      event.stopImmediatePropagation();
      if (act) return act();
      const letters = lettersOf(event);
      const order = items.map((_, index) => (chosen + 1 + index) % items.length);
      const next = order.find((index) => letters.includes(items[index]?.label.charAt(0).toLowerCase() ?? ''));
      if (next !== undefined) show(next);
    },
    { capture: true, signal },
  );
  document.addEventListener(
    'pointerdown',
    (event) => {
      // A press on the box is left to the box, or the list could close here and be opened again by
      // the same press.
      if (!list.contains(event.target as Node) && !below.contains(event.target as Node)) end();
    },
    { capture: true, signal },
  );
  below.addEventListener('focusout', end, { signal });
  window.addEventListener('blur', end, { signal });
  window.addEventListener('resize', end, { signal });
  return end;
}
