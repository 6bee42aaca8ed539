/*
 * Follows the pointer from a press until its capture is lost, scrolling the area when the pointer
 * is above or below it. Each move draws the frame on the page body and reports, in the order of
 * `parts`, which elements it touches. A child lifetime holds the listeners and the frame, so both
 * go together.
 */
import type { Lifetime } from '../../lib/lifetime.ts';
import { make } from './make.ts';

/**
 * Draws the dotted frame that the pointer pulls open over a scrolling area, and tells which of its elements the frame
 * touches, until the button is let go.
 */
export function dragFrame(
  area: HTMLElement,
  press: PointerEvent,
  parts: () => readonly HTMLElement[],
  onTouch: (touched: readonly boolean[]) => void,
  owner: Lifetime,
): void {
  const life = owner.child();
  const { signal } = life;
  const frame = make('div', 'drag-frame');
  // Kept relative to the content: pressed at 300 with 100 scrolled gives 400, and at 150 scrolled
  // the corner is drawn at 250.
  const start = { x: press.clientX + area.scrollLeft, y: press.clientY + area.scrollTop };
  area.setPointerCapture(press.pointerId);
  life.onEnd(() => frame.remove());

  area.addEventListener(
    'pointermove',
    ({ clientX, clientY }) => {
      const bounds = area.getBoundingClientRect();
      // Must come before `x` and `y`, which use the new scroll position.
      area.scrollTop += Math.min(0, clientY - bounds.top) + Math.max(0, clientY - bounds.bottom);
      const x = start.x - area.scrollLeft;
      const y = start.y - area.scrollTop;
      const left = Math.max(bounds.left, Math.min(x, clientX));
      const top = Math.max(bounds.top, Math.min(y, clientY));
      const right = Math.min(bounds.right, Math.max(x, clientX));
      const bottom = Math.min(bounds.bottom, Math.max(y, clientY));
      if (!frame.isConnected) document.body.append(frame);
      frame.style.cssText = `left:${left}px;top:${top}px;width:${right - left}px;height:${bottom - top}px`;
      // Not cut to the visible area like the drawn frame, so that parts scrolled out of view still
      // count as touched.
      const [highest, lowest] = [Math.min(y, clientY), Math.max(y, clientY)];
      onTouch(
        parts().map((part) => {
          const box = part.getBoundingClientRect();
          return box.left < right && box.right > left && box.top < lowest && box.bottom > highest;
        }),
      );
    },
    { signal },
  );
  area.addEventListener('lostpointercapture', () => life.end(), { signal });
}
