/*
 * Builds a row of menu titles and leads pointer and key events to them. The language callback
 * fills entries, rows and letters, which share one index; current is the title that the keys go
 * to, and menu is its popup while one is open. Opening hands the items to openMenu, whose onClose
 * puts both back to none. While a popup is open it handles the keys itself and the capturing key
 * listener here steps aside.
 */
import './menu.css';
import type { Lifetime } from '../../lib/lifetime.ts';
import { showInLanguage } from '../texts.ts';
import { chooseAccessKeys, lettersOf, underlined } from './access-keys.ts';
import { announceInMenu, endMenu } from './announce.ts';
import { make } from './make.ts';
import { type MenuItem, type OpenMenu, openMenu } from './open-menu.ts';
import { isLeftToField, matchesShortcut } from './shortcuts.ts';

export interface MenuBarEntry {
  label: string;
  /** A function is asked each time the menu opens, so marks and disabled entries are right. */
  items: readonly MenuItem[] | (() => readonly MenuItem[]);
}

interface MenuBarOptions {
  /** A function is asked again when the language changes. */
  menus: readonly MenuBarEntry[] | (() => readonly MenuBarEntry[]);
  /** Also runs an entry when the keys of its `shortcut` are pressed in the window. */
  shortcuts?: boolean;
}

interface MenuBar {
  element: HTMLElement;
  open(index: number, byKeyboard?: boolean): void;
  close(): void;
}

const itemsOf = ({ items }: MenuBarEntry): readonly MenuItem[] => (typeof items === 'function' ? items() : items);

/**
 * Searches depth first, an entry before those in its submenu, and the first match wins. Submenus
 * given as functions are called on the way. Disabled entries are returned too, so the caller has
 * to check.
 */
function findShortcut(items: readonly MenuItem[], event: KeyboardEvent): MenuItem | undefined {
  for (const item of items) {
    if (item.shortcut && matchesShortcut(item.shortcut, event)) return item;
    const submenu = typeof item.submenu === 'function' ? item.submenu() : item.submenu;
    const found = submenu && findShortcut(submenu, event);
    if (found) return found;
  }
  return undefined;
}

/** The menus below a title bar. Alt or F10 leads to them, Alt with an underlined letter opens one. */
export function menuBar(options: MenuBarOptions, life: Lifetime): MenuBar {
  const element = make('div', 'menu-bar');
  element.role = 'menubar';
  let entries: readonly MenuBarEntry[] = [];
  let rows: HTMLElement[] = [];
  let letters: string[] = [];
  /** The entry that the keys go to, open or not. */
  let current = -1;
  let menu: OpenMenu | undefined;

  showInLanguage(life, () => {
    // Closing comes first because onClose runs go(-1), which has to find the old rows still in
    // place.
    menu?.close();
    entries = typeof options.menus === 'function' ? options.menus() : options.menus;
    const keys = chooseAccessKeys(entries.map((entry) => entry.label));
    rows = entries.map((entry, index) => make('div', 'menu-bar-entry', underlined(entry.label, keys[index] ?? -1)));
    for (const row of rows) Object.assign(row, { role: 'menuitem', ariaHasPopup: 'menu' });
    letters = entries.map((entry, index) => entry.label.charAt(keys[index] ?? -1).toLowerCase());
    element.replaceChildren(...rows);
  });

  function go(index: number): void {
    rows[current]?.classList.remove('is-current');
    current = index;
    const row = rows[current];
    row?.classList.add('is-current');
    if (row) announceInMenu(element, row);
    else endMenu();
  }

  function open(index: number, byKeyboard = false): void {
    const entry = entries[index];
    const row = rows[index];
    if (!entry || !row) return;
    // The old popup's onClose sets current to -1, so it has to close before go() marks the new
    // title.
    menu?.close();
    go(index);
    row.classList.add('is-open');
    menu = openMenu(
      {
        items: itemsOf(entry),
        below: row,
        byKeyboard,
        onSide: (direction) => open(beside(direction), true),
        onClose: () => {
          row.classList.remove('is-open');
          menu = undefined;
          go(-1);
        },
      },
      life,
    );
  }
  // Adding the length keeps the sum from going negative: with 4 titles, left from 0 gives (0 - 1 +
  // 4) % 4 = 3, and right from 3 gives 8 % 4 = 0.
  const beside = (direction: number) => (current + direction + entries.length) % entries.length;

  const { signal } = life;
  const indexAt = (event: Event) => rows.findIndex((row) => row.contains(event.target as Node));
  element.addEventListener(
    'pointerdown',
    (event) => {
      const index = indexAt(event);
      if (event.button !== 0 || index === -1) return;
      // A press on the title whose popup is open closes it; openMenu ignores that press because
      // the title is its `below` element.
      if (menu && index === current) menu.close();
      else open(index);
    },
    { signal },
  );
  element.addEventListener('mousedown', (event) => event.preventDefault(), { signal }); // The focus stays.
  element.addEventListener(
    'pointerover',
    (event) => {
      const index = indexAt(event);
      if (menu && index !== -1 && index !== current) open(index);
    },
    { signal },
  );

  // Inside a window its active class decides, even when the answer is false; isConnected counts
  // only for a bar with no window around it.
  const isInFront = () => element.closest('.win-window')?.classList.contains('active') ?? element.isConnected;
  const keys: Record<string, () => void> = {
    ArrowLeft: () => go(beside(-1)),
    ArrowRight: () => go(beside(1)),
    ArrowDown: () => open(current, true),
    ArrowUp: () => open(current, true),
    Enter: () => open(current, true),
    Escape: () => go(-1),
    F10: () => go(-1),
  };
  /** Alt leads here only when it was pressed and released alone. */
  let altAlone = false;
  window.addEventListener(
    'keydown',
    (event) => {
      // Another key or a repeat clears this. So does an Alt that leaves the bar, since current is
      // not yet -1 at this point, and its release then does not lead back in.
      altAlone = event.key === 'Alt' && !event.repeat && current === -1;
      if (current === -1 || menu || !isInFront()) return;
      const index = letters.findIndex((letter) => lettersOf(event).includes(letter));
      const act = keys[event.key] ?? (index === -1 ? undefined : () => open(index, true));
      if (event.key !== 'Alt') event.preventDefault();
      event.stopImmediatePropagation();
      if (act) act();
      else go(-1);
    },
    { capture: true, signal },
  );
  window.addEventListener(
    'keyup',
    (event) => {
      if (event.key !== 'Alt' || !altAlone || !isInFront()) return;
      event.preventDefault();
      go(0);
    },
    { signal },
  );
  const forget = () => {
    altAlone = false;
    // With a popup open current has to stay, since the bar's own press handler runs later and
    // compares with it; onClose resets it.
    if (!menu) go(-1);
  };
  window.addEventListener('pointerdown', forget, { capture: true, signal });
  window.addEventListener('blur', forget, { signal });

  document.addEventListener(
    'keydown',
    (event) => {
      if (event.defaultPrevented || !isInFront()) return;
      const isPlain = !event.ctrlKey && !event.shiftKey;
      const letter = event.altKey && isPlain ? letters.findIndex((each) => lettersOf(event).includes(each)) : -1;
      if (letter !== -1) open(letter, true);
      else if (event.key === 'F10' && isPlain) go(0);
      else {
        // Plain characters skip the search, which would otherwise ask for the items of the menus
        // at each letter typed. Delete and F5 have longer key names and go through.
        const isTyping = event.key.length === 1 && !event.ctrlKey && !event.altKey;
        const item = options.shortcuts && !isTyping && findShortcut(entries.flatMap(itemsOf), event);
        if (!item || isLeftToField(item.shortcut ?? '', event)) return;
        // A disabled entry still uses up its keys: the action is skipped, but the browser's
        // default is prevented below.
        if (!item.disabled) item.action?.();
      }
      event.preventDefault();
    },
    { signal },
  );
  return { element, open, close: () => menu?.close() };
}
