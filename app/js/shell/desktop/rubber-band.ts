/*
 * Draws the selection rectangle and keeps the selection in step with it for the length of one
 * gesture. The icons are measured once at the start, so they must not move meanwhile; each pointer
 * move then compares against those measures.
 */
import type { Desktop } from '../desktop.ts';

/** Chooses every icon that the rectangle from the press to the pointer touches. */
export function startRubberBand(desktop: Desktop, press: PointerEvent, adds: boolean): void {
  const { element, holder, selection } = desktop;
  const box = document.getElementById('selection-box') as HTMLElement;
  // A copy, since `selection.chosen` is emptied and refilled on each move.
  const before = adds ? [...selection.chosen] : [];
  const area = element.getBoundingClientRect();
  const icons = [...(holder.children as HTMLCollectionOf<HTMLElement>)].map((icon) => ({
    id: icon.dataset.id ?? '',
    parts: [...icon.children].map((part) => part.getBoundingClientRect()),
  }));
  const gesture = new AbortController();
  const { signal } = gesture;

  const stretch = ({ clientX, clientY }: PointerEvent) => {
    // Works in whichever direction is pulled: a press at 300 and a pointer at 100 give left 100
    // and right 300, cut off at the desktop's edges.
    const left = Math.max(area.left, Math.min(press.clientX, clientX));
    const top = Math.max(area.top, Math.min(press.clientY, clientY));
    const right = Math.min(area.right, Math.max(press.clientX, clientX));
    const bottom = Math.min(area.bottom, Math.max(press.clientY, clientY));
    box.style.cssText = `display:block;left:${left - area.left}px;top:${top - area.top}px;width:${right - left}px;height:${bottom - top}px`;
    const touched = icons.filter(({ parts }) =>
      parts.some((part) => part.left < right && part.right > left && part.top < bottom && part.bottom > top),
    );
    // Rebuilt from the start each time, so an icon that the box leaves is dropped again unless it
    // was chosen before.
    selection.set([...before, ...touched.map(({ id }) => id)]);
  };

  // With the pointer captured, moves arrive even from outside the desktop. Losing the capture, by
  // release or cancelling, is the one end of the gesture.
  element.setPointerCapture(press.pointerId);
  element.addEventListener('pointermove', stretch, { signal });
  element.addEventListener(
    'lostpointercapture',
    () => {
      gesture.abort();
      box.style.display = 'none';
    },
    { signal },
  );
}
