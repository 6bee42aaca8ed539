/*
 * Builds the elements of one popup and keeps which of its entries is chosen. Items, rows and
 * letters share one index, and -1 stands for no entry. Levels form a chain through parent and
 * submenu: openMenu creates a submenu, records it on the level it belongs to, and moves the choice
 * as pointer and key events arrive.
 */
import type { Lifetime } from '../../lib/lifetime.ts';
import { chooseAccessKeys, underlined } from './access-keys.ts';
import { announceInMenu } from './announce.ts';
import { make, picture } from './make.ts';
import type { MenuItem } from './open-menu.ts';

function rowFor(item: MenuItem, key: number): HTMLElement {
  if (item.separator) return Object.assign(make('div', 'menu-separator'), { role: 'separator' });
  // A mark takes the place of the icon. With `checked` false the icon is shown instead, but the
  // role and ariaChecked below still tell of a choice that is off.
  const mark = item.checked ? make('span', item.checked === 'dot' ? 'mark mark-dot' : 'mark mark-check') : undefined;
  const row = make(
    'div',
    'menu-item',
    make('span', 'menu-side', mark ?? picture(item.icon)),
    make('span', 'menu-label', underlined(item.label ?? '', key)),
    make('span', 'menu-shortcut', item.shortcut ?? ''),
    make('span', item.submenu ? 'mark mark-right' : ''),
  );
  row.role = item.checked === undefined ? 'menuitem' : item.checked === 'dot' ? 'menuitemradio' : 'menuitemcheckbox';
  if (item.checked !== undefined) row.ariaChecked = String(!!item.checked);
  if (item.submenu) row.ariaHasPopup = 'menu';
  if (item.disabled) row.ariaDisabled = 'true';
  row.classList.toggle('is-bold', !!item.bold);
  row.classList.toggle('is-disabled', !!item.disabled);
  if (item.className) row.classList.add(item.className);
  return row;
}

/** One popup of a menu: its entries, the chosen one among them, and the submenu that is open beside it. */
export class MenuLevel {
  readonly element: HTMLElement;
  readonly rows: HTMLElement[];
  readonly letters: string[];
  readonly items: readonly MenuItem[];
  readonly life: Lifetime;
  readonly parent: MenuLevel | undefined;
  chosen = -1;
  submenu: MenuLevel | undefined;
  /** The entry that the submenu belongs to. */
  submenuAt = -1;

  constructor(items: readonly MenuItem[], within: Element, life: Lifetime, parent?: MenuLevel) {
    this.items = items;
    this.life = life;
    this.parent = parent;
    // Separators get an empty label instead of being left out, so the indexes stay in step with
    // the items.
    const labels = items.map((item) => (item.separator ? '' : (item.label ?? '')));
    const keys = chooseAccessKeys(labels);
    this.letters = labels.map((label, index) => label.charAt(keys[index] ?? -1).toLowerCase());
    this.rows = items.map((item, index) => rowFor(item, keys[index] ?? -1));
    this.element = make('div', 'menu', ...this.rows);
    this.element.role = 'menu';
    within.append(this.element);
    life.onEnd(() => this.element.remove());
  }

  get chosenItem(): MenuItem | undefined {
    return this.items[this.chosen];
  }

  indexAt(event: Event): number {
    return this.rows.findIndex((row) => row.contains(event.target as Node));
  }

  /**
   * A separator or -1 leaves nothing chosen. An open submenu is not touched here; the caller
   * closes it where needed.
   */
  choose(index: number): void {
    this.rows[this.chosen]?.classList.remove('is-chosen');
    this.chosen = this.items[index]?.separator ? -1 : index;
    const row = this.rows[this.chosen];
    row?.classList.add('is-chosen');
    if (row) announceInMenu(this.element, row);
  }

  /** Goes to the next entry in a direction, from the last one to the first. */
  step(direction: 1 | -1, from = this.chosen): void {
    const { items, rows } = this;
    // Going up from no choice starts past the end: with 5 items the first try is (5 - 1 + 10) % 5
    // = 4, the last one. Separators are passed over, disabled entries are not, and with nothing
    // but separators the choice stays as it was.
    const start = from === -1 && direction === -1 ? items.length : from;
    for (let steps = 1; steps <= items.length; steps++) {
      const index = (start + direction * steps + 2 * items.length) % items.length;
      if (items[index]?.separator) continue;
      this.closeSubmenu();
      this.choose(index);
      rows[index]?.scrollIntoView({ block: 'nearest' });
      return;
    }
  }

  closeSubmenu(): void {
    // Ending the life removes the submenu's element; submenuAt at -1 then lets the same entry open
    // a fresh one.
    this.submenu?.life.end();
    this.submenu = undefined;
    this.submenuAt = -1;
  }
}
