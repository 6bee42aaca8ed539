import './menu.css';
import type { Lifetime } from '../../lib/lifetime.ts';
import { showInLanguage } from '../texts.ts';
import { chooseAccessKeys, lettersOf, underlined } from './access-keys.ts';
import { make } from './make.ts';
import { type MenuItem, type OpenMenu, openMenu } from './open-menu.ts';

export interface MenuBarEntry {
  label: string;
  /** A function is asked each time the menu opens, so marks and disabled entries are right. */
  items: readonly MenuItem[] | (() => readonly MenuItem[]);
}

export interface MenuBarOptions {
  /** A function is asked again when the language changes. */
  menus: readonly MenuBarEntry[] | (() => readonly MenuBarEntry[]);
}

export interface MenuBar {
  element: HTMLElement;
  open(index: number, byKeyboard?: boolean): void;
  close(): void;
}

/** The menus below a title bar. Alt and an underlined letter open one while the window is active. */
export function menuBar(options: MenuBarOptions, life: Lifetime): MenuBar {
  const element = make('div', 'menu-bar');
  let entries: readonly MenuBarEntry[] = [];
  let rows: HTMLElement[] = [];
  let letters: string[] = [];
  let opened = -1;
  let menu: OpenMenu | undefined;

  showInLanguage(life, () => {
    menu?.close();
    entries = typeof options.menus === 'function' ? options.menus() : options.menus;
    const keys = chooseAccessKeys(entries.map((entry) => entry.label));
    rows = entries.map((entry, index) => make('div', 'menu-bar-entry', underlined(entry.label, keys[index] ?? -1)));
    letters = entries.map((entry, index) => entry.label.charAt(keys[index] ?? -1).toLowerCase());
    element.replaceChildren(...rows);
  });

  function open(index: number, byKeyboard = false): void {
    const entry = entries[index];
    const row = rows[index];
    if (!entry || !row) return;
    menu?.close();
    opened = index;
    row.classList.add('is-open');
    menu = openMenu(
      {
        items: typeof entry.items === 'function' ? entry.items() : entry.items,
        below: row,
        byKeyboard,
        onSide: (direction) => open((opened + direction + entries.length) % entries.length, true),
        onClose: () => {
          row.classList.remove('is-open');
          opened = -1;
          menu = undefined;
        },
      },
      life,
    );
  }

  const { signal } = life;
  const indexAt = (event: Event) => rows.findIndex((row) => row.contains(event.target as Node));
  element.addEventListener(
    'pointerdown',
    (event) => {
      event.preventDefault();
      const index = indexAt(event);
      if (event.button !== 0 || index === -1) return;
      if (index === opened) menu?.close();
      else open(index);
    },
    { signal },
  );
  element.addEventListener(
    'pointerover',
    (event) => {
      const index = indexAt(event);
      if (opened !== -1 && index !== -1 && index !== opened) open(index);
    },
    { signal },
  );
  document.addEventListener(
    'keydown',
    (event) => {
      const inFront = element.closest('.win-window')?.classList.contains('active') ?? true;
      if (!inFront || event.defaultPrevented || event.ctrlKey) return;
      const pressed = event.altKey ? lettersOf(event) : [];
      const index =
        event.key === 'F10' && !event.shiftKey ? 0 : letters.findIndex((letter) => pressed.includes(letter));
      if (index === -1) return;
      event.preventDefault();
      open(index, true);
    },
    { signal },
  );
  return { element, open, close: () => menu?.close() };
}
