/*
 * Draws a panel of windows and moves a mark through it. The first step takes a snapshot of the
 * list and builds the cells; later steps only move the index, until hiding makes the next step ask
 * for a fresh list. The chosen window is not activated here, but list and index keep their values
 * after hiding.
 */
import { make } from '../../lib/make.ts';
import { announceInMenu, endMenu } from '../controls/announce.ts';
import { Icons } from '../icons.ts';
import type { WindowRecord } from './types.ts';

/** The panel of open windows that is shown while Alt (or Ctrl) is held. */
export class Switcher {
  active = false;
  list: WindowRecord[] = [];
  index = 0;
  private readonly panel = make('div', 'win-switcher');
  private readonly title = make('div', 'win-switcher-title');

  /** Shows the windows, the foremost first, or moves on in the list. */
  step(windows: () => WindowRecord[], by: 1 | -1): void {
    if (!this.active) {
      this.list = windows();
      if (this.list.length === 0) return;
      this.active = true;
      this.index = 0;
      this.draw();
    }
    // Adding the length keeps the sum from going negative: with four windows, index 0 and by -1
    // give (0 - 1 + 4) % 4 = 3. The opening step moves as well, so going forward starts at index
    // 1.
    this.index = (this.index + by + this.list.length) % this.list.length;
    this.mark();
  }

  hide(): void {
    if (!this.active) return;
    this.active = false;
    this.panel.remove();
    endMenu();
  }

  private draw(): void {
    const icons = make('div', 'win-switcher-icons');
    icons.role = 'listbox';
    for (const { icon, title } of this.list) {
      const cell = make('span');
      Object.assign(cell, { role: 'option', ariaLabel: title });
      cell.innerHTML = Icons[icon] ?? '';
      icons.append(cell);
    }
    this.panel.replaceChildren(icons, this.title);
    document.body.append(this.panel);
  }

  private mark(): void {
    const icons = this.panel.firstElementChild as HTMLElement;
    const cells = icons.children;
    [...cells].forEach((cell, at) => {
      cell.classList.toggle('is-chosen', at === this.index);
    });
    const chosen = cells[this.index];
    chosen?.scrollIntoView({ block: 'nearest' });
    if (chosen) announceInMenu(icons, chosen);
    this.title.textContent = this.list[this.index]?.title ?? '';
  }
}
