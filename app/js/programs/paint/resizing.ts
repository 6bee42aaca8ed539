/*
 * Follows a pull on a handle from press to release, showing only a ghost and the size until the
 * end. `resizing` holds the start and the latest size, and is undefined between pulls, so stray
 * moves do nothing. A release applies the size; a cancelled press drops it.
 */
import { largestSide } from './drawing.ts';
import type { PaintSession } from './session.ts';
import type { HandleName } from './sheet.ts';

interface Resizing {
  dir: HandleName;
  x: number;
  y: number;
  w: number;
  h: number;
  nw: number;
  nh: number;
}

const side = (size: number) => Math.min(largestSide, Math.max(1, Math.round(size)));

/** Lets the edges of the picture be pulled to another size. */
export function resizeByHandles(session: PaintSession): void {
  const { sheet, canvas, win, panels } = session;
  const { signal } = win.life;
  let resizing: Resizing | undefined;

  function startResize(event: PointerEvent, dir: HandleName): void {
    event.stopPropagation();
    session.commitAll();
    const { width: w, height: h } = canvas;
    resizing = { dir, x: event.clientX, y: event.clientY, w, h, nw: w, nh: h };
    updateResize(event);
  }

  function updateResize({ clientX, clientY }: PointerEvent): void {
    if (!resizing) return;
    const { dir, x, y, w, h } = resizing;
    // Counted from the start of the pull, so rounding doesn't add up: width 100 pulled by 31 at
    // zoom 2 gives 115.5, so 116.
    if (dir !== 's') resizing.nw = side(w + (clientX - x) / session.zoom);
    if (dir !== 'e') resizing.nh = side(h + (clientY - y) / session.zoom);
    sheet.showGhost(resizing.nw, resizing.nh);
    panels.setSize(`${resizing.nw}x${resizing.nh}`);
  }

  function endResize(isKept: boolean): void {
    if (!resizing) return;
    const { w, h, nw, nh } = resizing;
    // Cleared first, so a second ending event finds nothing to do.
    resizing = undefined;
    sheet.hideGhost();
    panels.setSize('');
    if (!isKept || (w === nw && h === nh)) return;
    // The undo step must hold the old size, so it comes before the resize.
    session.pushUndo();
    session.resize(nw, nh, session.bg);
  }

  for (const [name, handle] of Object.entries(sheet.handles) as [HandleName, HTMLElement][]) {
    handle.addEventListener(
      'pointerdown',
      (event) => {
        if (event.button !== 0 || session.loading) return;
        // Moves keep reaching the handle after the pointer has left it.
        handle.setPointerCapture(event.pointerId);
        startResize(event, name);
      },
      { signal },
    );
    handle.addEventListener('pointermove', updateResize, { signal });
    handle.addEventListener('pointerup', () => endResize(true), { signal });
    handle.addEventListener('pointercancel', () => endResize(false), { signal });
  }
}
