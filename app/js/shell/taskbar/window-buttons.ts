import { Icons } from '../icons.ts';
import { winManager } from '../windows.ts';

/** What the strip needs to know of a window. */
export interface ListedWindow {
  id: string;
  title: string;
  icon?: string | undefined;
}

/** The strip of buttons, one for each open window, in the order of opening. */
export class WindowButtons {
  readonly map = new Map<string, HTMLButtonElement>();
  private readonly strip: HTMLElement;

  private readonly showMenu: (id: string, event: MouseEvent) => void;

  constructor(strip: HTMLElement, showMenu: (id: string, event: MouseEvent) => void) {
    this.strip = strip;
    this.showMenu = showMenu;
  }

  add({ id, title, icon }: ListedWindow): HTMLButtonElement {
    const known = this.map.get(id);
    if (known) return known;
    const button = document.createElement('button');
    button.type = 'button';
    button.id = `taskbar-btn-${id}`;
    button.className = 'taskbar-item';
    button.title = title;
    const picture = document.createElement('span');
    picture.className = 'taskbar-item-icon';
    picture.innerHTML = Icons[icon ?? ''] ?? '';
    const label = document.createElement('span');
    label.className = 'taskbar-item-title';
    label.textContent = title;
    button.append(picture, label);
    button.addEventListener('click', () => choose(id));
    button.addEventListener('contextmenu', (event) => {
      event.preventDefault();
      event.stopPropagation(); // The bar has a menu of its own.
      this.showMenu(id, event);
    });
    this.map.set(id, button);
    this.strip.append(button);
    return button;
  }

  remove(id: string): void {
    this.map.get(id)?.remove();
    this.map.delete(id);
  }

  setActive(activeId: string | null): void {
    for (const [id, button] of this.map) button.classList.toggle('active', id === activeId);
  }
}

/** A click brings a window forward, and puts the foremost one away. */
function choose(id: string): void {
  const chosen = winManager.windows.get(id);
  if (!chosen) return;
  if (chosen.isMinimized) winManager.restoreWindow(id);
  else if (winManager.activeWindowId === id) winManager.minimizeWindow(id);
  else winManager.bringToTop(id);
}
