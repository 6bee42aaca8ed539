export interface Extent {
  x0: number;
  y0: number;
  x1: number;
  y1: number;
}

/**
 * Finds what lies near a place without asking everybody. Things are given with their extent, a point or a box. They are
 * found row by row of the buckets, in each in the order of entry, and each once.
 */
export class Buckets<Thing> {
  private readonly side: number;
  private readonly buckets = new Map<number, Map<Thing, Extent>>();
  private readonly extents = new Map<Thing, Extent>();
  private readonly asked = new Set<Thing>();

  constructor(side: number) {
    this.side = side;
  }

  get size(): number {
    return this.extents.size;
  }

  /** Enters a thing, or moves it. */
  put(thing: Thing, x0: number, y0: number, x1 = x0, y1 = y0): void {
    const extent = { x0: Math.min(x0, x1), y0: Math.min(y0, y1), x1: Math.max(x0, x1), y1: Math.max(y0, y1) };
    const old = this.extents.get(thing);
    if (old && this.isSame(old, extent)) {
      Object.assign(old, extent);
      return;
    }
    if (old) this.remove(thing);
    this.extents.set(thing, extent);
    this.each(extent, (key) => {
      let bucket = this.buckets.get(key);
      if (!bucket) this.buckets.set(key, (bucket = new Map()));
      bucket.set(thing, extent);
    });
  }

  remove(thing: Thing): void {
    const extent = this.extents.get(thing);
    if (!extent) return;
    this.extents.delete(thing);
    this.each(extent, (key) => this.buckets.get(key)?.delete(thing));
  }

  clear(): void {
    this.buckets.clear();
    this.extents.clear();
  }

  private isSame(one: Extent, other: Extent): boolean {
    const cell = (value: number) => Math.floor(value / this.side);
    return (['x0', 'y0', 'x1', 'y1'] as const).every((edge) => cell(one[edge]) === cell(other[edge]));
  }

  private each({ x0, y0, x1, y1 }: Extent, visit: (key: number) => boolean | void): void {
    const { side } = this;
    for (let row = Math.floor(y0 / side); row <= Math.floor(y1 / side); row++) {
      for (let column = Math.floor(x0 / side); column <= Math.floor(x1 / side); column++) {
        if (visit(row * 65536 + column) === false) return;
      }
    }
  }

  /** All that meet a rectangle, until `visit` answers false. */
  within(area: Extent, visit: (thing: Thing, extent: Extent) => boolean | void): void {
    const { asked } = this;
    const found: [Thing, Extent][] = [];
    asked.clear();
    this.each(area, (key) => {
      for (const [thing, extent] of this.buckets.get(key) ?? []) {
        if (asked.has(thing)) continue;
        asked.add(thing);
        const isApart = extent.x1 < area.x0 || extent.x0 > area.x1 || extent.y1 < area.y0 || extent.y0 > area.y1;
        if (!isApart) found.push([thing, extent]);
      }
    });
    // Only now, so that `visit` may ask again, move and remove.
    for (const [thing, extent] of found) if (visit(thing, extent) === false) return;
  }

  /** Those that reach into a circle and pass the test. */
  near(x: number, y: number, radius: number, test: (thing: Thing) => boolean = () => true): Thing[] {
    const things: Thing[] = [];
    this.within({ x0: x - radius, y0: y - radius, x1: x + radius, y1: y + radius }, (thing, { x0, y0, x1, y1 }) => {
      const dx = Math.max(x0 - x, 0, x - x1);
      const dy = Math.max(y0 - y, 0, y - y1);
      if (dx * dx + dy * dy <= radius * radius && test(thing)) things.push(thing);
    });
    return things;
  }

  /** The nearest one, of equals the first. */
  nearest(x: number, y: number, radius: number, test?: (thing: Thing) => boolean): Thing | undefined {
    const away = (thing: Thing) => {
      const { x0, y0, x1, y1 } = this.extents.get(thing)!;
      return Math.hypot(Math.max(x0 - x, 0, x - x1), Math.max(y0 - y, 0, y - y1));
    };
    return this.near(x, y, radius, test).reduce<Thing | undefined>(
      (best, thing) => (best !== undefined && away(best) <= away(thing) ? best : thing),
      undefined,
    );
  }
}
