import type { Lifetime } from '../../lib/lifetime.ts';
import { type Bounds, type Edge, pulls, resize, type Size } from './geometry.ts';

/** The window as the pointer moves it: its frame, or an outline when contents are not shown while dragging. */
export interface Movable {
  element: HTMLElement;
  life: Lifetime;
  smallest: Size;
}

export function boundsOf(element: HTMLElement): Bounds {
  const { offsetLeft: x, offsetTop: y, offsetWidth: width, offsetHeight: height } = element;
  return { x, y, width, height };
}

export function place(element: HTMLElement, bounds: Partial<Bounds>): void {
  const { x, y, width, height } = bounds;
  if (x !== undefined) element.style.left = `${x}px`;
  if (y !== undefined) element.style.top = `${y}px`;
  if (width !== undefined) element.style.width = `${width}px`;
  if (height !== undefined) element.style.height = `${height}px`;
}

/** Follows the pointer from this press to its release; `follow` gets the way travelled in whole pixels. */
export function followPointer(
  press: PointerEvent,
  holder: HTMLElement,
  follow: (dx: number, dy: number) => void,
  done: () => void,
): void {
  const gesture = new AbortController();
  const { signal } = gesture;
  const { pointerId, clientX, clientY } = press;
  holder.setPointerCapture(pointerId);
  const end = () => {
    gesture.abort();
    done();
  };
  holder.addEventListener(
    'pointermove',
    (event) => follow(Math.round(event.clientX - clientX), Math.round(event.clientY - clientY)),
    { signal },
  );
  holder.addEventListener('lostpointercapture', end, { signal });
}

const corner = 16;

/** The edge or corner of the frame under the pointer. */
export function edgeAt(element: HTMLElement, { clientX, clientY }: MouseEvent): Edge | undefined {
  const { left, top, right, bottom } = element.getBoundingClientRect();
  const border = 4;
  const near = (distance: number) => distance < border;
  const [west, north, east, south] = [clientX - left, clientY - top, right - clientX, bottom - clientY];
  if (!near(west) && !near(north) && !near(east) && !near(south)) return undefined;
  const vertical = north < corner ? 'n' : south <= corner ? 's' : '';
  const horizontal = west < corner ? 'w' : east <= corner ? 'e' : '';
  const edge = `${vertical}${horizontal}`;
  return edge in pulls ? (edge as Edge) : undefined;
}

export { resize };
