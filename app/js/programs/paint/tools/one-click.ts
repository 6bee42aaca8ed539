/*
 * Tools that do their work on the press itself: filling an area, taking a colour from the picture,
 * or switching the zoom. Picker and magnifier switch to the session's prevTool on release, whereas
 * fill stays selected.
 */
import { hexOf } from '#lib/colour.ts';
import { floodFill } from '#lib/flood-fill.ts';
import { pixelOf } from '../drawing.ts';
import type { PaintSession } from '../session.ts';
import type { Point } from '../shapes.ts';
import type { Tool } from '../tools.ts';

export const largeSize = 4;

export const fill: Tool = {
  press(session, { x, y }, button) {
    const image = session.snapshot();
    const colour = pixelOf(session.colorOf(button));
    // The fill changes a snapshot through a view of its buffer, so when it answers false neither
    // the picture nor the undo list has been touched.
    if (!floodFill(new Uint32Array(image.data.buffer), image.width, x, y, colour)) return;
    session.pushUndo();
    session.pen.putImageData(image, 0, 0);
  },
};

function pick(session: PaintSession, { x, y }: Point, button: number): void {
  const { width, height } = session.canvas;
  // Outside the canvas getImageData gives transparent black, which would be taken for a real
  // black.
  if (x < 0 || y < 0 || x >= width || y >= height) return;
  const colour = hexOf([...session.pen.getImageData(x, y, 1, 1).data.slice(0, 3)]);
  session.chooseColor(colour, button);
}

/** Takes the colour below the pointer, until the button is let go. */
export const picker: Tool = {
  press(session, at, button) {
    session.drag = { kind: 'pick', start: at, end: at, at, button };
    pick(session, at, button);
  },
  move(session, at) {
    if (session.drag) pick(session, at, session.drag.button);
  },
  release: (session) => session.selectTool(session.prevTool),
};

/** Goes close to a place, or back. */
export const magnifier: Tool = {
  press(session, at) {
    session.setZoom(session.zoom === 1 ? largeSize : 1, at);
  },
  release: (session) => session.selectTool(session.prevTool),
};
