import './menu.css';
import type { Lifetime } from '../../lib/lifetime.ts';
import { lettersOf } from './access-keys.ts';
import { endMenu } from './announce.ts';
import { menuDelay } from './menu-delay.ts';
import { MenuLevel } from './menu-level.ts';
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
  /** A class by which others find the entry. */
  className?: string;
  submenu?: readonly MenuItem[] | (() => readonly MenuItem[]);
}

interface MenuOptions {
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

const frameWidth = 3;
let open: OpenMenu | undefined;

/** Shows a popup menu. Only one is open at a time; the focus stays where it is, so "Copy" copies what was selected. */
export function openMenu(options: MenuOptions, owner: Lifetime): OpenMenu {
  open?.close();
  const { x = 0, y = 0, within = document.body } = options;
  const life = owner.child();
  const root = new MenuLevel(options.items, within, life);
  const menu: OpenMenu = { element: root.element, close: () => life.end() };
  open = menu;
  life.onEnd(() => {
    if (open === menu) open = undefined;
    endMenu();
    options.onClose?.();
  });
  const anchor = options.below?.getBoundingClientRect();
  if (anchor) place(root.element, anchor.left, anchor.bottom, anchor.left, anchor.top);
  else place(root.element, x, y);
  if (options.byKeyboard) root.step(1);

  /** The press that opened the menu may still be held; its release chooses only what the pointer went to. */
  let pointerCame = false;
  const isAtStart = (event: PointerEvent) => !anchor && Math.hypot(event.clientX - x, event.clientY - y) < 4;

  function openSubmenu(level: MenuLevel, byKeyboard = false): void {
    const item = level.chosenItem;
    const row = level.rows[level.chosen];
    if (!item?.submenu || item.disabled || !row) return;
    if (level.submenuAt !== level.chosen) {
      level.closeSubmenu();
      const items = typeof item.submenu === 'function' ? item.submenu() : item.submenu;
      const submenu = new MenuLevel(items, within, level.life.child(), level);
      level.submenu = submenu;
      level.submenuAt = level.chosen;
      const { left, right, top, bottom } = row.getBoundingClientRect();
      place(submenu.element, right - frameWidth, top - frameWidth, left + frameWidth, bottom + frameWidth);
      follow(submenu);
    }
    if (byKeyboard) level.submenu?.step(1);
  }

  function run(level: MenuLevel, byKeyboard = false): void {
    const item = level.chosenItem;
    if (!item || item.disabled) return;
    if (item.submenu) openSubmenu(level, byKeyboard);
    else {
      menu.close();
      item.action?.();
    }
  }

  /** The choice goes with the pointer at once; submenus open and close a moment later, so that one can reach them. */
  function follow(level: MenuLevel): void {
    const { signal } = level.life;
    let cancelDelay = () => {};
    const settle = () => {
      cancelDelay();
      cancelDelay = level.life.after(menuDelay(), () => {
        if (level.submenuAt !== level.chosen) level.closeSubmenu();
        openSubmenu(level);
      });
    };
    level.element.addEventListener(
      'pointermove',
      (event) => {
        if (!pointerCame && isAtStart(event)) return;
        pointerCame = true;
        const index = level.indexAt(event);
        if (index === level.chosen) return;
        level.choose(index);
        settle();
      },
      { signal },
    );
    level.element.addEventListener(
      'pointerenter',
      () => {
        const { parent } = level;
        if (parent && parent.chosen !== parent.submenuAt) parent.choose(parent.submenuAt);
      },
      { signal },
    );
    level.element.addEventListener(
      'pointerleave',
      () => {
        cancelDelay();
        level.choose(level.submenuAt);
      },
      { signal },
    );
    level.element.addEventListener(
      'pointerup',
      (event) => {
        if (!pointerCame && event.button !== 0) return;
        const index = level.indexAt(event);
        level.choose(index);
        if (index !== -1) run(level);
      },
      { signal },
    );
    for (const kept of ['contextmenu', 'pointerdown', 'mousedown']) {
      level.element.addEventListener(kept, (event) => event.preventDefault(), { signal });
    }
  }
  follow(root);

  /** The popup that the keys go to: the last one in which something is chosen. */
  function keyLevel(): MenuLevel {
    let level = root;
    while (level.submenu && level.submenu.chosen !== -1) level = level.submenu;
    return level;
  }
  const back = ({ parent }: MenuLevel) => parent?.closeSubmenu();
  const keys: Record<string, (level: MenuLevel) => void> = {
    ArrowDown: (level) => level.step(1),
    ArrowUp: (level) => level.step(-1),
    Home: (level) => level.step(1, -1),
    End: (level) => level.step(-1, level.items.length),
    ArrowRight: (level) => (level.chosenItem?.submenu ? openSubmenu(level, true) : options.onSide?.(1)),
    ArrowLeft: (level) => (level.parent ? back(level) : options.onSide?.(-1)),
    Enter: (level) => run(level, true),
    Escape: (level) => {
      if (level.submenu) level.closeSubmenu();
      else if (level.parent) back(level);
      else menu.close();
    },
    Alt: menu.close,
    F10: menu.close,
    Tab: menu.close,
  };

  const { signal } = life;
  window.addEventListener(
    'keydown',
    (event) => {
      event.stopImmediatePropagation();
      event.preventDefault();
      const level = keyLevel();
      const act = keys[event.key];
      if (act) return act(level);
      const pressed = lettersOf(event);
      const index = level.letters.findIndex((letter) => pressed.includes(letter));
      if (index === -1) return;
      level.closeSubmenu();
      level.choose(index);
      run(level, true);
    },
    { capture: true, signal },
  );
  document.addEventListener(
    'pointerdown',
    ({ target }) => {
      if (!(target as Element).closest('.menu') && !options.below?.contains(target as Node)) menu.close();
    },
    { capture: true, signal },
  );
  window.addEventListener('blur', menu.close, { signal });
  window.addEventListener('resize', menu.close, { signal });
  return menu;
}
