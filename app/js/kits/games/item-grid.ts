export interface Entry<Item> {
  x: number;
  y: number;
  item: Item;
}

interface Options<Item> {
  /** How many cells a thing covers. */
  size(item: Item): readonly [width: number, height: number];
  mayLie?(item: Item): boolean;
}

/** Things of several cells in a bag. `entries` is a plain list, to be saved as it is. */
export class ItemGrid<Item> {
  readonly width: number;
  readonly height: number;
  entries: Entry<Item>[];
  private readonly options: Options<Item>;

  constructor(width: number, height: number, options: Options<Item>, entries: Entry<Item>[] = []) {
    this.width = width;
    this.height = height;
    this.options = options;
    this.entries = entries;
  }

  at(x: number, y: number): Entry<Item> | undefined {
    return this.covered(x, y, 1, 1)[0];
  }

  private covered(x: number, y: number, width: number, height: number): Entry<Item>[] {
    return this.entries.filter((entry) => {
      const [w, h] = this.options.size(entry.item);
      return entry.x < x + width && x < entry.x + w && entry.y < y + height && y < entry.y + h;
    });
  }

  private isInside(item: Item, x: number, y: number): boolean {
    const [width, height] = this.options.size(item);
    return x >= 0 && y >= 0 && x + width <= this.width && y + height <= this.height;
  }

  /** Whether a thing may lie there; `except` is one that is about to be moved. */
  fits(item: Item, x: number, y: number, except?: Item): boolean {
    const [width, height] = this.options.size(item);
    return (
      (this.options.mayLie?.(item) ?? true) &&
      this.isInside(item, x, y) &&
      this.covered(x, y, width, height).every((entry) => entry.item === except)
    );
  }

  /** The first place row by row, or column by column. */
  room(item: Item, byColumn = false): { x: number; y: number } | undefined {
    const [lines, places] = byColumn ? [this.width, this.height] : [this.height, this.width];
    for (let line = 0; line < lines; line++) {
      for (let place = 0; place < places; place++) {
        const [x, y] = byColumn ? [line, place] : [place, line];
        if (this.fits(item, x, y)) return { x, y };
      }
    }
    return undefined;
  }

  /** Lays a thing at the first place where it fits; answers whether there was one. */
  add(item: Item, byColumn = false): boolean {
    const place = this.room(item, byColumn);
    if (place) this.entries.push({ ...place, item });
    return place !== undefined;
  }

  remove(item: Item): boolean {
    const at = this.entries.findIndex((entry) => entry.item === item);
    if (at >= 0) this.entries.splice(at, 1);
    return at >= 0;
  }

  /** The place that a thing takes when its middle is laid on a cell: pushed into the grid at the edges. */
  around(item: Item, x: number, y: number): { x: number; y: number } {
    const [width, height] = this.options.size(item);
    const into = (at: number, size: number, all: number) =>
      Math.max(0, Math.min(all - size, at - Math.floor((size - 1) / 2)));
    return { x: into(x, width, this.width), y: into(y, height, this.height) };
  }

  /**
   * Lays a held thing there. One thing that lies in the way comes into the hand instead; of two or more, or outside,
   * nothing changes and `isPut` is false.
   */
  put(item: Item, x: number, y: number): { isPut: boolean; held?: Item } {
    const [width, height] = this.options.size(item);
    const below = this.covered(x, y, width, height);
    if (!this.isInside(item, x, y) || below.length > 1 || this.options.mayLie?.(item) === false)
      return { isPut: false };
    if (below[0]) this.remove(below[0].item);
    this.entries.push({ x, y, item });
    return { isPut: true, held: below[0]?.item };
  }

  /** Lays out a whole stock anew, the largest first; answers what found no room. */
  pack(items: readonly Item[]): Item[] {
    const area = (item: Item) => this.options.size(item).reduce((w, h) => w * h);
    this.entries = [];
    return [...items].sort((a, b) => area(b) - area(a)).filter((item) => !this.add(item));
  }
}
