import { menuDelay } from '../controls/menu-delay.ts';

/** Opens and places the submenus of the start menu; at most one is open in each list. */
export class Submenus {
  private readonly root: HTMLElement;
  private timer: ReturnType<typeof setTimeout> | undefined;
  private hovered: Element | undefined;

  constructor(root: HTMLElement) {
    this.root = root;
    // A pointer that only lies there, while the menu opens under it or the keys walk through it, chooses nothing.
    root.addEventListener('pointermove', (event) => this.follow(event));
  }

  /** The pointer rests on an entry: after a moment its submenu replaces the open one. */
  private follow(event: PointerEvent): void {
    if (event.pointerType === 'touch') return;
    const item = (event.target as Element).closest('.start-menu-item');
    if (!item || item === this.hovered) return;
    this.hovered = item;
    clearTimeout(this.timer);
    this.timer = setTimeout(() => this.show(item), menuDelay());
  }

  /** Closes what is open beside the entry, and opens its own submenu if it has one. */
  show(item: Element): void {
    clearTimeout(this.timer);
    for (const open of item.parentElement?.querySelectorAll('.is-open') ?? []) {
      if (open !== item && !open.contains(item)) open.classList.remove('is-open', 'kb-open');
    }
    const submenu = submenuOf(item);
    if (!submenu || item.classList.contains('is-open')) return;
    item.classList.add('is-open');
    place(item, submenu);
  }

  hide(item: Element): void {
    item.classList.remove('is-open', 'kb-open');
    for (const open of item.querySelectorAll('.is-open')) open.classList.remove('is-open', 'kb-open');
  }

  reset(): void {
    clearTimeout(this.timer);
    this.hovered = undefined;
    for (const open of this.root.querySelectorAll('.is-open')) open.classList.remove('is-open');
  }
}

export const submenuOf = (item: Element): HTMLElement | null => item.querySelector(':scope > .start-submenu');

/** Beside its entry, in as many columns as it takes to stay on the screen. */
function place(item: Element, submenu: HTMLElement): void {
  const screenHeight = (document.getElementById('taskbar')?.getBoundingClientRect().top || innerHeight) - 1;
  submenu.style.width = '';
  submenu.style.maxHeight = `${screenHeight}px`;
  const last = submenu.lastElementChild as HTMLElement;
  const columns = 1 + Math.round(last.offsetLeft / Math.max(1, last.offsetWidth));
  if (columns > 1) submenu.style.width = `${columns * last.offsetWidth + 6}px`; // A wrapped column does not widen its box.
  const entry = item.getBoundingClientRect();
  const { width, height } = submenu.getBoundingClientRect();
  const toTheRight = entry.right - 3;
  const left = toTheRight + width <= innerWidth ? toTheRight : Math.max(0, entry.left - width + 3);
  const top = Math.max(0, Math.min(entry.top - 3, screenHeight - height));
  submenu.style.left = `${Math.min(left, Math.max(0, innerWidth - width))}px`;
  submenu.style.top = `${top}px`;
}
