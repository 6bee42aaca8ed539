import { Lifetime } from '../lib/lifetime.ts';
import { holdIsRightButton } from '../lib/long-press.ts';
import { type MenuItem, type OpenMenu, openMenu } from './controls/open-menu.ts';
import { fieldAt, textMenu } from './desktop/text-menu.ts';

export type { MenuItem } from './controls/open-menu.ts';

/** The one context menu of the page: a new one replaces the open one. */
class ContextMenuManager {
  /** A press inside it belongs to the menu, whatever lies below. */
  readonly el = document.getElementById('context-menu') as HTMLElement;
  private readonly life = new Lifetime(); // As long as the page.
  private open: OpenMenu | undefined;

  /** `x` and `y` are normally those of the pointer; a menu called by a key starts on its first entry. */
  show(x: number, y: number, items: readonly MenuItem[], byKeyboard = false): void {
    this.open = openMenu({ items, x, y, byKeyboard, within: this.el }, this.life);
  }

  hide(): void {
    this.open?.close();
  }
}

export const contextMenu = new ContextMenuManager();

holdIsRightButton();

// The browser's own menu belongs to another machine. Where nothing else has a menu, text fields have the usual one.
document.addEventListener('contextmenu', (event) => {
  if (event.defaultPrevented) return;
  event.preventDefault();
  const field = fieldAt(event.target);
  if (field) contextMenu.show(event.clientX, event.clientY, textMenu(field));
});

declare global {
  interface Window {
    contextMenu: ContextMenuManager;
  }
}
window.contextMenu = contextMenu;
