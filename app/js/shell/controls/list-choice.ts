interface Held {
  shiftKey: boolean;
  ctrlKey: boolean;
}

/** Which items of a list are chosen, and which one the keyboard stands on. */
export class ListChoice<T> {
  items: readonly T[] = [];
  readonly chosen = new Set<T>();
  current = -1;
  private anchor = 0;
  private readonly multiple: boolean;

  constructor(multiple: boolean) {
    this.multiple = multiple;
  }

  /** The items are others now, or in another order; those that are still there stay chosen. */
  replaceItems(items: readonly T[]): void {
    const currentItem = this.items[this.current] as T;
    const anchorItem = this.items[this.anchor] as T;
    const present = new Set(items);
    for (const item of this.chosen) if (!present.has(item)) this.chosen.delete(item);
    this.items = items;
    this.current = items.indexOf(currentItem);
    this.anchor = Math.max(0, items.indexOf(anchorItem));
  }

  /** Moves to an item: with Shift all up to it are chosen; with Ctrl the others stay, and a press turns it on or off. */
  go(index: number, { shiftKey, ctrlKey }: Held, isPress: boolean): void {
    const item = this.items[index];
    if (item === undefined) return;
    if (!this.multiple || (!shiftKey && !ctrlKey)) this.take([item]);
    else if (shiftKey) {
      if (!ctrlKey) this.chosen.clear();
      const [from, to] = [Math.min(this.anchor, index), Math.max(this.anchor, index)];
      for (const between of this.items.slice(from, to + 1)) this.chosen.add(between);
    } else if (isPress) {
      if (!this.chosen.delete(item)) this.chosen.add(item);
      this.anchor = index;
    }
    this.current = index;
  }

  take(items: Iterable<T>): void {
    this.chosen.clear();
    for (const item of items) this.chosen.add(item);
    this.current = this.items.findIndex((item) => this.chosen.has(item));
    this.anchor = Math.max(0, this.current);
  }
}
