import './menu.css';
import type { Lifetime } from '../../lib/lifetime.ts';
import { chooseAccessKeys, lettersOf, underlined } from './access-keys.ts';
import { make, picture } from './make.ts';
import { place } from './place.ts';

export interface MenuItem {
  label?: string;
  action?: () => unknown;
  /** What a double click on the thing would do. */
  bold?: boolean;
  disabled?: boolean;
  /** A check mark, or the dot of one choice among several. */
  checked?: boolean | 'dot';
  /** A line; everything else is ignored. */
  separator?: boolean;
  /** An icon key. */
  icon?: string;
  /** Shown at the right, such as "Ctrl+S". */
  shortcut?: string;
  submenu?: readonly MenuItem[] | (() => readonly MenuItem[]);
}

export interface MenuOptions {
  items: readonly MenuItem[];
  /** Where the pointer is. */
  x?: number;
  y?: number;
  /** Or below this element (above it, when there is no room); presses on it do not close the menu. */
  below?: Element;
  /** Opened by a key: the first entry is chosen at once. */
  byKeyboard?: boolean;
  /** The left or right arrow where no submenu takes it: a menu bar goes on to its neighbour. */
  onSide?: (direction: -1 | 1) => void;
  onClose?: () => void;
  /** The element that holds the menu and its submenus; left out, the page itself. */
  within?: Element;
}

export interface OpenMenu {
  element: HTMLElement;
  close(): void;
}

interface Level {
  element: HTMLElement;
  items: readonly MenuItem[];
  rows: HTMLElement[];
  letters: string[];
  chosen: number;
  submenu?: Level;
  life: Lifetime;
}

const submenuDelay = 300;
let open: OpenMenu | undefined;

/** Shows a popup menu. Only one is open at a time; the focus stays where it is, so "Copy" copies what was selected. */
export function openMenu(options: MenuOptions, owner: Lifetime): OpenMenu {
  open?.close();
  const life = owner.child();
  const openedAt = { x: options.x ?? Number.NaN, y: options.y ?? Number.NaN };
  let pointerCame = false;

  const root = showLevel(options.items, life);
  const anchor = options.below?.getBoundingClientRect();
  if (anchor) place(root.element, anchor.left, anchor.bottom, anchor.left, anchor.top);
  else place(root.element, options.x ?? 0, options.y ?? 0, options.x ?? 0, options.y ?? 0);
  if (options.byKeyboard) step(root, 1);

  const menu: OpenMenu = { element: root.element, close: () => life.end() };
  open = menu;
  life.onEnd(() => {
    if (open === menu) open = undefined;
    options.onClose?.();
  });

  function showLevel(items: readonly MenuItem[], levelLife: Lifetime): Level {
    const element = make('div', 'menu');
    const labels = items.map((item) => (item.separator ? '' : (item.label ?? '')));
    const keys = chooseAccessKeys(labels);
    const rows = items.map((item, index) => showRow(item, keys[index] ?? -1));
    element.append(...rows);
    (options.within ?? document.body).append(element);
    levelLife.onEnd(() => element.remove());
    const letters = labels.map((label, index) => label.charAt(keys[index] ?? -1).toLowerCase());
    const level: Level = { element, items, rows, letters, chosen: -1, life: levelLife };
    follow(level);
    return level;
  }

  function follow(level: Level): void {
    const { element, rows, items } = level;
    const { signal } = level.life;
    const indexAt = (event: Event) => rows.findIndex((row) => row.contains(event.target as Node));
    let cancelDelay = () => {};
    element.addEventListener('contextmenu', (event) => event.preventDefault(), { signal });
    element.addEventListener('pointerdown', (event) => event.preventDefault(), { signal });
    element.addEventListener(
      'pointermove',
      (event) => {
        if (Math.hypot(event.clientX - openedAt.x, event.clientY - openedAt.y) < 4) return;
        pointerCame = true;
        const index = indexAt(event);
        if (index === level.chosen) return;
        choose(level, index);
        cancelDelay();
        cancelDelay = level.life.after(submenuDelay, () => {
          if (level.chosen === index) openSubmenu(level);
        });
      },
      { signal },
    );
    element.addEventListener(
      'pointerleave',
      () => {
        if (!level.submenu) choose(level, -1);
      },
      { signal },
    );
    element.addEventListener(
      'pointerup',
      (event) => {
        const index = indexAt(event);
        if (!pointerCame && event.button !== 0) return; // The release of the press that opened the menu.
        choose(level, index);
        if (items[index]) run(level);
      },
      { signal },
    );
  }

  function choose(level: Level, index: number): void {
    level.submenu?.life.end();
    level.submenu = undefined;
    level.rows[level.chosen]?.classList.remove('is-chosen');
    level.chosen = level.items[index]?.separator ? -1 : index;
    level.rows[level.chosen]?.classList.add('is-chosen');
  }

  function openSubmenu(level: Level, byKeyboard = false): void {
    const item = level.items[level.chosen];
    const row = level.rows[level.chosen];
    if (!item?.submenu || item.disabled || !row) return;
    if (!level.submenu) {
      const items = typeof item.submenu === 'function' ? item.submenu() : item.submenu;
      level.submenu = showLevel(items, level.life.child());
      const { left, right, top } = row.getBoundingClientRect();
      place(level.submenu.element, right - 3, top - 3, left + 3, top + row.offsetHeight + 3);
    }
    if (byKeyboard) step(level.submenu, 1);
  }

  function run(level: Level, byKeyboard = false): void {
    const item = level.items[level.chosen];
    if (!item || item.disabled) return;
    if (item.submenu) openSubmenu(level, byKeyboard);
    else {
      menu.close();
      item.action?.();
    }
  }

  const deepest = (): Level => {
    let level = root;
    while (level.submenu && level.submenu.chosen !== -1) level = level.submenu;
    return level;
  };

  const { signal } = life;
  document.addEventListener(
    'keydown',
    (event) => {
      event.stopImmediatePropagation();
      if (event.ctrlKey || event.metaKey) return;
      event.preventDefault();
      const level = deepest();
      const parent = parentOf(root, level);
      if (event.key === 'ArrowDown') step(level, 1);
      else if (event.key === 'ArrowUp') step(level, -1);
      else if (event.key === 'Home') step(level, 1, -1);
      else if (event.key === 'End') step(level, -1, level.items.length);
      else if (event.key === 'Enter') run(level, true);
      else if (event.key === 'Alt' || event.key === 'F10' || event.key === 'Tab') menu.close();
      else if (event.key === 'Escape') parent ? choose(parent, parent.chosen) : menu.close();
      else if (event.key === 'ArrowRight') {
        if (level.items[level.chosen]?.submenu) openSubmenu(level, true);
        else options.onSide?.(1);
      } else if (event.key === 'ArrowLeft') {
        if (parent) choose(parent, parent.chosen);
        else options.onSide?.(-1);
      } else {
        const letters = lettersOf(event);
        const index = level.letters.findIndex((letter) => letter && letters.includes(letter));
        if (index === -1) return;
        choose(level, index);
        run(level, true);
      }
    },
    { capture: true, signal },
  );
  document.addEventListener(
    'pointerdown',
    (event) => {
      const target = event.target as Element;
      if (!target.closest?.('.menu') && !options.below?.contains(target)) menu.close();
    },
    { capture: true, signal },
  );
  window.addEventListener('blur', menu.close, { signal });
  window.addEventListener('resize', menu.close, { signal });
  return menu;
}

function parentOf(root: Level, wanted: Level): Level | undefined {
  let level: Level | undefined = root;
  while (level && level.submenu !== wanted) level = level.submenu;
  return level;
}

function step(level: Level, direction: 1 | -1, from = level.chosen): void {
  const count = level.items.length;
  const start = from === -1 && direction === -1 ? count : from;
  for (let steps = 1; steps <= count; steps++) {
    const index = (start + direction * steps + 2 * count) % count;
    if (level.items[index]?.separator) continue;
    level.submenu?.life.end();
    level.submenu = undefined;
    level.rows[level.chosen]?.classList.remove('is-chosen');
    level.chosen = index;
    level.rows[index]?.classList.add('is-chosen');
    level.rows[index]?.scrollIntoView({ block: 'nearest' });
    return;
  }
}

function showRow(item: MenuItem, key: number): HTMLElement {
  if (item.separator) return make('div', 'menu-separator');
  const row = make('div', 'menu-item');
  row.classList.toggle('is-bold', !!item.bold);
  row.classList.toggle('is-disabled', !!item.disabled);
  const mark = item.checked
    ? make('span', item.checked === 'dot' ? 'mark mark-dot' : 'mark mark-check')
    : picture(item.icon);
  row.append(
    make('span', 'menu-side', mark),
    make('span', 'menu-label', underlined(item.label ?? '', key)),
    make('span', 'menu-shortcut', item.shortcut ?? ''),
    make('span', item.submenu ? 'mark mark-right' : ''),
  );
  return row;
}
