import { mayResize } from './frame.ts';
import { centrePlace, followArea, freePlace, keepInside, type Point, type Size } from './geometry.ts';
import { boundsOf, place, smallestSize } from './moving.ts';
import { readBounds } from './saved-bounds.ts';
import type { WindowRecord } from './types.ts';

/** The part of the screen that windows may fill: gives new ones their place and keeps all in view when it shrinks. */
export class WindowArea {
  private known: Size | undefined;
  private readonly layer: HTMLElement;
  private readonly windows: ReadonlyMap<string, WindowRecord>;

  constructor(layer: HTMLElement, windows: ReadonlyMap<string, WindowRecord>) {
    this.layer = layer;
    this.windows = windows;
    new ResizeObserver(() => this.follow()).observe(layer);
  }

  /** Measured when it is first asked for: until then the desktop is still being built. */
  get size(): Size {
    this.known ??= this.measure();
    return this.known;
  }

  private measure(): Size {
    return { width: this.layer.clientWidth, height: this.layer.clientHeight };
  }

  private follow(): void {
    const before = this.size;
    this.known = this.measure();
    if (this.size.width === 0 || this.size.height === 0) return;
    for (const record of this.windows.values()) {
      const { element, isMinimized } = record;
      if (isMinimized) continue;
      this.fit(record);
      const { x, y } = followArea(boundsOf(element), before, this.size);
      place(element, { x, y });
    }
  }

  /** A window that cannot be made smaller scrolls where it is higher than the area: its buttons stand at its lower edge. */
  fit({ element, options }: WindowRecord): void {
    if (mayResize(options)) return;
    element.classList.remove('is-too-high');
    element.classList.toggle('is-too-high', boundsOf(element).height > this.size.height);
  }

  /** Gives a new window its first size and place. */
  settle(created: WindowRecord): void {
    const { id, element, options } = created;
    const { width = 400, height = 'auto' } = { ...options, ...readBounds(id) };
    const smallest = smallestSize(options);
    const within = (wanted: number, side: 'width' | 'height') =>
      mayResize(options) ? Math.max(smallest[side], Math.min(wanted, this.size[side])) : wanted;
    if (width !== 'auto') place(element, { width: within(width, 'width') });
    if (height !== 'auto') place(element, { height: within(height, 'height') });
    const first = this.putInPlace(created);
    if (options.content || (width !== 'auto' && height !== 'auto')) return;
    // Most programs fill the window right after opening it; its size, and so the middle, is known only then.
    queueMicrotask(() => {
      const { x, y } = boundsOf(element);
      if (x === first.x && y === first.y && !created.life.ended) this.putInPlace(created);
    });
  }

  private putInPlace(created: WindowRecord): Point {
    const { id, element, options } = created;
    this.fit(created);
    const size = boundsOf(element);
    const others = [...this.windows.values()].filter((other) => other !== created && !other.isMinimized);
    const taken = others.map((other) => boundsOf(other.element));
    const free = freePlace(size, this.size, taken, options.isDialog ? centrePlace(size, this.size) : undefined);
    const wanted = { ...size, ...free, ...definedOnly(options), ...definedOnly(readBounds(id) ?? {}) };
    const { x, y } = keepInside(wanted, this.size);
    place(element, { x, y });
    return { x, y };
  }
}

const definedOnly = ({ x, y }: Partial<Point>): Partial<Point> => ({
  ...(x !== undefined && { x }),
  ...(y !== undefined && { y }),
});
