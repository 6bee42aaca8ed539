/*
 * Holds the desktop's selection by icon id and mirrors it in the page. Each method changes the
 * state and then calls `show`, which rewrites classes and ARIA state on all children of the
 * holder. Code that sets `focused` directly has to call `show` itself.
 */
import { announce } from '../controls/announce.ts';

/** Which icons are chosen, and which one the keyboard stands on. */
export class Selection {
  readonly chosen = new Set<string>();
  /**
   * Need not be among the chosen: taking an icon out with `toggle` leaves the focus on it.
   */
  focused: string | undefined;
  private readonly holder: HTMLElement;

  constructor(holder: HTMLElement) {
    this.holder = holder;
  }

  only(id: string | undefined): void {
    this.chosen.clear();
    if (id !== undefined) this.chosen.add(id);
    this.focused = id ?? this.focused;
    this.show();
  }

  toggle(id: string): void {
    // `delete` answers false when the id was not there, and then it is added.
    if (!this.chosen.delete(id)) this.chosen.add(id);
    this.focused = id;
    this.show();
  }

  /**
   * Clears before it reads, so passing `chosen` itself would leave nothing; callers spread it into
   * a new array first.
   */
  set(ids: Iterable<string>): void {
    this.chosen.clear();
    for (const id of ids) this.chosen.add(id);
    this.show();
  }

  /** After the icons were drawn again: what is gone is no longer chosen. */
  keep(ids: readonly string[]): void {
    for (const id of this.chosen) if (!ids.includes(id)) this.chosen.delete(id);
    if (this.focused !== undefined && !ids.includes(this.focused)) this.focused = undefined;
    this.show();
  }

  show(): void {
    let focused: Element | undefined;
    for (const element of this.holder.children as HTMLCollectionOf<HTMLElement>) {
      const id = element.dataset.id ?? '';
      element.classList.toggle('selected', this.chosen.has(id));
      element.classList.toggle('focused', this.focused === id);
      if (this.focused === id) focused = element;
      element.setAttribute('aria-selected', String(this.chosen.has(id)));
    }
    announce(this.holder, focused);
  }
}
