import { make } from '../../lib/make.ts';
import { ownValue } from '../../lib/records.ts';
import { effectOn } from '../display/apply.ts';
import { type Bounds, type Edge, keepReachable, pulls, resize, type Size } from './geometry.ts';
import type { WindowOptions, WindowRecord } from './types.ts';

const pixels = (length: string): number | undefined => (length.endsWith('px') ? Number.parseFloat(length) : undefined);

/** The bounds of a window that is neither maximised nor minimised, or those that it will return to. */
export function boundsOf({ style, offsetWidth, offsetHeight }: HTMLElement): Bounds {
  return {
    x: pixels(style.left) ?? 0,
    y: pixels(style.top) ?? 0,
    width: pixels(style.width) ?? offsetWidth,
    height: pixels(style.height) ?? offsetHeight,
  };
}

export function place({ style }: HTMLElement, { x, y, width, height }: Partial<Bounds>): void {
  if (x !== undefined) style.left = `${x}px`;
  if (y !== undefined) style.top = `${y}px`;
  if (width !== undefined) style.width = `${width}px`;
  if (height !== undefined) style.height = `${height}px`;
}

/** Below this, a title bar cannot be grasped any more. */
const leastFrame: Size = { width: 64, height: 27 };

export const smallestSize = ({ minWidth = 112, minHeight = 0 }: WindowOptions): Size => ({
  width: Math.max(leastFrame.width, minWidth),
  height: Math.max(leastFrame.height, minHeight),
});

/** One moving or resizing of a window: the frame itself follows, or an outline when contents stay behind. */
export class Moving {
  private readonly element: HTMLElement;
  private readonly start: Bounds;
  private readonly outline: HTMLElement | undefined;
  private readonly boundsAfter: (dx: number, dy: number) => Partial<Bounds>;
  private reached: Partial<Bounds> = {};

  constructor({ element, options }: WindowRecord, area: Size, edge?: Edge) {
    this.element = element;
    this.start = boundsOf(element);
    this.boundsAfter = edge ? this.resizing(edge, smallestSize(options)) : this.shifting(area);
    if (!effectOn('fx-full-drag')) this.outline = this.drawOutline();
    element.classList.add('is-moving');
  }

  private resizing(edge: Edge, smallest: Size) {
    const [right, down] = pulls[edge];
    return (dx: number, dy: number): Partial<Bounds> => {
      const inView = down < 0 ? Math.max(dy, -this.start.y) : dy; // The title bar stays within reach.
      const { x, y, width, height } = resize(this.start, edge, dx, inView, smallest);
      // A height that follows the content goes on doing so when only the width is pulled.
      return { ...(right && { x, width }), ...(down && { y, height }) };
    };
  }

  private shifting(area: Size) {
    return (dx: number, dy: number): Partial<Bounds> => {
      const { x, y } = keepReachable({ ...this.start, x: this.start.x + dx, y: this.start.y + dy }, area);
      return { x, y };
    };
  }

  private drawOutline(): HTMLElement {
    const outline = make('div', 'win-outline');
    place(outline, this.start);
    this.element.after(outline);
    return outline;
  }

  /** Shows the window after the pointer or the keys have travelled this far since the beginning. */
  to(dx: number, dy: number): void {
    this.reached = this.boundsAfter(dx, dy);
    const { x = this.start.x, y = this.start.y, width, height } = this.reached;
    if (this.outline || width !== undefined || height !== undefined) place(this.outline ?? this.element, this.reached);
    // On the way, the picture of the window is moved; laying the page out for each step takes twice as long.
    else this.element.style.transform = `translate(${x - this.start.x}px, ${y - this.start.y}px)`;
  }

  end(keep: boolean): void {
    const { x, y, width, height } = this.start;
    const back = { x, y, ...(this.reached.width && { width }), ...(this.reached.height && { height }) };
    this.outline?.remove();
    this.element.classList.remove('is-moving');
    this.element.style.transform = '';
    place(this.element, keep ? this.reached : back);
  }
}

/** Follows the pointer from this press to its release; Escape takes the window back. */
export function followPointer(press: PointerEvent, moving: Moving, done: () => void): void {
  const gesture = new AbortController();
  const { signal } = gesture;
  const holder = press.target as HTMLElement;
  const end = (keep: boolean) => {
    if (signal.aborted) return;
    gesture.abort();
    moving.end(keep);
    done();
  };
  holder.setPointerCapture(press.pointerId);
  holder.addEventListener(
    'pointermove',
    ({ clientX, clientY }) => moving.to(Math.round(clientX - press.clientX), Math.round(clientY - press.clientY)),
    { signal },
  );
  holder.addEventListener('lostpointercapture', () => end(true), { signal });
  document.addEventListener(
    'keydown',
    (event) => {
      if (event.key !== 'Escape') return;
      event.stopPropagation();
      end(false);
    },
    { signal, capture: true },
  );
}

const arrows: Record<string, readonly [number, number]> = {
  ArrowLeft: [-1, 0],
  ArrowRight: [1, 0],
  ArrowUp: [0, -1],
  ArrowDown: [0, 1],
};

/** Follows the arrow keys, by single pixels with Ctrl, until Enter or a press of the pointer; Escape takes it back. */
export function followKeys(moving: Moving, done: () => void): void {
  const gesture = new AbortController();
  const { signal } = gesture;
  const way = { x: 0, y: 0 };
  const end = (keep: boolean) => {
    gesture.abort();
    moving.end(keep);
    done();
  };
  const act = (event: KeyboardEvent) => {
    const arrow = ownValue(arrows, event.key);
    event.preventDefault();
    event.stopPropagation();
    if (arrow) {
      const step = event.ctrlKey ? 1 : 8;
      way.x += arrow[0] * step;
      way.y += arrow[1] * step;
      moving.to(way.x, way.y);
    } else if (event.key === 'Enter' || event.key === 'Escape') {
      end(event.key === 'Enter');
    }
  };
  document.addEventListener('keydown', act, { signal, capture: true });
  document.addEventListener('pointerdown', () => end(true), { signal, capture: true });
}
