import { make, picture } from '../controls/make.ts';
import { winManager } from '../windows.ts';

/** What the strip needs to know of a window. */
export interface ListedWindow {
  id: string;
  title: string;
  icon?: string | undefined;
}

const widest = 160;
const narrowest = 72;
const gap = 3;

/** How wide the buttons are, and in how many rows they stand when they cannot be narrower. */
export function layOutButtons(count: number, room: number): { width: number; rows: number } {
  const perRow = Math.max(1, Math.floor((room + gap) / (narrowest + gap)));
  const rows = Math.max(1, Math.ceil(count / perRow));
  const inRow = Math.max(1, Math.ceil(count / rows)); // As many in each row, so that their titles have the most room.
  return { width: Math.max(0, Math.min(widest, Math.floor((room + gap) / inRow) - gap)), rows };
}

/** The strip of buttons, one for each open window, in the order of opening. */
export class WindowButtons {
  readonly map = new Map<string, HTMLButtonElement>();
  private readonly strip: HTMLElement;
  private readonly list = make('div', 'taskbar-list');
  private readonly scroller = make('div', 'taskbar-scroller', make('span', 'is-up'), make('span', 'is-down'));
  private readonly showMenu: (id: string, event: MouseEvent) => void;

  constructor(strip: HTMLElement, showMenu: (id: string, event: MouseEvent) => void) {
    this.strip = strip;
    this.showMenu = showMenu;
    this.scroller.hidden = true;
    strip.append(this.list, this.scroller);
    const rowHeight = () => this.list.clientHeight + gap;
    this.scroller.firstElementChild?.addEventListener('click', () => this.list.scrollBy(0, -rowHeight()));
    this.scroller.lastElementChild?.addEventListener('click', () => this.list.scrollBy(0, rowHeight()));
    this.list.addEventListener('wheel', ({ deltaY }) => this.list.scrollBy(0, Math.sign(deltaY) * rowHeight()), {
      passive: true,
    });
    new ResizeObserver(() => this.layOut()).observe(strip);
  }

  add({ id, title, icon }: ListedWindow): HTMLButtonElement {
    const known = this.map.get(id);
    if (known) return known;
    const label = make('span', 'taskbar-item-title', title);
    const { options } = winManager.windows.get(id) ?? {};
    const owner = winManager.windows.get(options?.parent ?? ''); // A dialog without a picture has that of its program.
    const button = make('button', 'taskbar-item', picture(icon || owner?.icon), label);
    button.type = 'button';
    button.id = `taskbar-btn-${id}`;
    button.title = title;
    button.addEventListener('click', () => choose(id));
    button.addEventListener('contextmenu', (event) => {
      event.preventDefault();
      event.stopPropagation(); // The bar has a menu of its own.
      this.showMenu(id, event);
    });
    this.map.set(id, button);
    this.list.append(button);
    this.layOut();
    return button;
  }

  remove(id: string): void {
    this.map.get(id)?.remove();
    this.map.delete(id);
    this.layOut();
  }

  setActive(activeId: string | null): void {
    for (const [id, button] of this.map) button.classList.toggle('active', id === activeId);
    const active = this.map.get(activeId ?? '');
    if (active) active.hidden = false; // Whoever hides a button does so only while its window is away.
    if (!this.scroller.hidden) this.map.get(activeId ?? '')?.scrollIntoView({ block: 'nearest' });
  }

  private layOut(): void {
    const room = this.strip.clientWidth;
    const { rows } = layOutButtons(this.map.size, room);
    this.scroller.hidden = rows === 1;
    const { width } = layOutButtons(this.map.size, rows === 1 ? room : room - 16);
    this.list.style.setProperty('--item-width', `${width}px`);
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
