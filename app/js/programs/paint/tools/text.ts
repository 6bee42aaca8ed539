/*
 * Pulls out a rectangle under a marquee and, on release, opens a text box at its upper left
 * corner, whichever way the pointer went. The picture itself is not drawn on here.
 */
import { openTextBox } from '../text-box.ts';
import type { Tool } from '../tools.ts';

const smallest = { w: 24, h: 17 };
const byClick = { w: 160, h: 17 };

/** Pulls a box open to write in; a mere click gives one for a line. */
export const text: Tool = {
  press(session, at) {
    const start = session.inside(at);
    session.drag = { kind: 'text', start, end: start, at: start, button: 0 };
  },
  move(session, at) {
    const { drag, sheet } = session;
    if (!drag) return;
    drag.end = session.inside(at);
    session.showSize(drag.end.x - drag.start.x, drag.end.y - drag.start.y);
    sheet.drawMarquee(drag.start, drag.end);
  },
  release(session) {
    const { drag, sheet } = session;
    if (!drag) return;
    const { start, end } = drag;
    const pulled = { w: Math.abs(end.x - start.x), h: Math.abs(end.y - start.y) };
    const isClick = pulled.w < 3 && pulled.h < 3;
    sheet.clearOverlay();
    // A click whose drag is marked endsText opens no new box; a real pull still does.
    if (isClick && drag.endsText) return;
    const { w, h } = isClick ? byClick : pulled;
    const [x, y] = [Math.min(start.x, end.x), Math.min(start.y, end.y)];
    // Each side is raised to its smallest on its own: a pull of 50 by 10 opens as 50 by 17.
    openTextBox(session, x, y, Math.max(smallest.w, w), Math.max(smallest.h, h));
  },
};
