/*
 * Handles the keys of the open start menu. `press` reads the current entry from the marks on the
 * elements, not from a field, and then moves, opens, closes or chooses. Moves end in `focus`,
 * which sets the mark, announces the entry and hides the submenus of its neighbours. Submenus open
 * and close through the shared `Submenus` object, and an entry without one goes to the `choose`
 * callback.
 */
import { lettersOf } from '../controls/access-keys.ts';
import { announceInMenu } from '../controls/announce.ts';
import { type Submenus, submenuOf } from './submenus.ts';

/** Walks the open start menu by keys: the focused entry carries `kb-focus`, an opened folder `kb-open`. */
export class MenuKeys {
  private readonly menu: HTMLElement;
  private readonly submenus: Submenus;
  private readonly choose: (item: HTMLElement) => void;
  private readonly close: () => void;

  constructor(menu: HTMLElement, submenus: Submenus, choose: (item: HTMLElement) => void, close: () => void) {
    this.menu = menu;
    this.submenus = submenus;
    this.choose = choose;
    this.close = close;
  }

  /** Answers whether the key was the menu's. */
  press(event: KeyboardEvent): boolean {
    // Combinations with Ctrl, Alt or Meta are left to other handlers.
    if (event.ctrlKey || event.altKey || event.metaKey) return false;
    const item = this.focused();
    const acts: Record<string, () => void> = {
      ArrowDown: () => this.step(item, 1),
      ArrowUp: () => this.step(item, -1),
      Home: () => this.focus(this.siblings(item)[0]),
      End: () => this.focus(this.siblings(item).at(-1)),
      ArrowRight: () => item && this.enter(item),
      ArrowLeft: () => this.leave(item),
      Escape: () => (this.ownerOf(item) ? this.leave(item) : this.close()),
      Enter: () => item && this.activate(item),
      ' ': () => item && this.activate(item),
      Tab: () => {
        this.close();
        document.getElementById('start-button')?.focus(); // From here it leads on along the taskbar.
      },
    };
    // A single character counts as used even when no entry fits, so typing does not reach the
    // window behind the menu.
    if (Object.hasOwn(acts, event.key)) acts[event.key]?.();
    else if (event.key.length === 1) this.jumpTo(item, lettersOf(event));
    else return false;
    return true;
  }

  /** Keys go on from where the pointer was. */
  focused(): HTMLElement | undefined {
    const marked = this.menu.querySelector<HTMLElement>('.kb-focus');
    if (marked) return marked;
    // In document order a nested entry follows its owner, so the last open one is the innermost of
    // the open path.
    return [...this.menu.querySelectorAll<HTMLElement>('.start-menu-item.is-open')].at(-1);
  }

  focus(item: HTMLElement | undefined): void {
    if (!item) return;
    for (const marked of this.menu.querySelectorAll('.kb-focus')) marked.classList.remove('kb-focus');
    this.menu.classList.add('kb-mode');
    item.classList.add('kb-focus');
    announceInMenu(this.menu, item);
    // Entries further up are not siblings, so the path that leads to this one stays open.
    for (const open of this.siblings(item)) if (open !== item) this.submenus.hide(open);
  }

  private siblings(item: HTMLElement | undefined): HTMLElement[] {
    // Without a current entry the top list counts.
    const list = item?.parentElement ?? this.menu.querySelector('#start-menu-items');
    return [...(list?.querySelectorAll<HTMLElement>(':scope > .start-menu-item') ?? [])];
  }

  private step(item: HTMLElement | undefined, by: 1 | -1): void {
    const items = this.siblings(item);
    // In a list of 5, down from 4 gives 5 % 5 = 0. With no entry, down starts at -1 and lands on
    // 0, while up gives -1, which `at` reads as the last.
    const at = item ? items.indexOf(item) : by > 0 ? -1 : 0;
    this.focus(items.at((at + by) % items.length));
  }

  private enter(item: HTMLElement): void {
    const submenu = submenuOf(item);
    if (!submenu) return;
    this.submenus.show(item);
    item.classList.add('kb-open');
    this.focus(submenu.querySelector<HTMLElement>(':scope > .start-menu-item') ?? undefined);
  }

  private ownerOf(item: HTMLElement | undefined): HTMLElement | null {
    // The search starts at the parent, as `closest` would otherwise find the entry itself.
    return item?.parentElement?.closest<HTMLElement>('.start-menu-item') ?? null;
  }

  private leave(item: HTMLElement | undefined): void {
    const owner = this.ownerOf(item);
    // Entries of the top list have no owner, so the left arrow does nothing there.
    if (!owner) return;
    this.submenus.hide(owner);
    this.focus(owner);
  }

  private activate(item: HTMLElement): void {
    if (submenuOf(item)) this.enter(item);
    else this.choose(item);
  }

  /** The next entry that begins with the letter; the only one is chosen at once. */
  private jumpTo(item: HTMLElement | undefined, letters: readonly string[]): void {
    const items = this.siblings(item);
    const fitting = items.filter((each) => letters.includes(letterOf(each)));
    // With matches at 1 and 4 and the focus on 4, nothing follows and it goes round to 1. Without
    // a focus `indexOf` gives -1, so the first match is taken.
    const next = fitting.find((each) => items.indexOf(each) > items.indexOf(item as HTMLElement)) ?? fitting[0];
    if (!next) return;
    this.focus(next);
    if (fitting.length === 1) this.activate(next);
  }
}

const letterOf = (item: Element): string =>
  (item.querySelector(':scope > .start-menu-item-text > u')?.textContent ?? labelOf(item).charAt(0)).toLowerCase();

export const labelOf = (item: Element): string =>
  item.querySelector(':scope > .start-menu-item-text')?.textContent?.trim() ?? '';
