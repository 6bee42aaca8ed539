/*
 * Makes the line, rectangle, ellipse and rounded tools from one function, which takes a kind and a
 * constraint. Press saves the picture; then press and each move put it back and draw the shape
 * between start and end anew. There is no release step, because the last preview already is the
 * finished drawing. The polygon tool uses drawOutline too, with its own corners.
 */
import { fillPolygon, strokePath } from '../drawing.ts';
import type { PaintSession } from '../session.ts';
import { constrainBox, constrainLine, ellipsePoints, type Pair, type Point, roundRectPoints } from '../shapes.ts';
import type { Tool } from '../tools.ts';

const outlines = {
  rectangle: (x0: number, y0: number, x1: number, y1: number): Pair[] => [
    [x0, y0],
    [x1, y0],
    [x1, y1],
    [x0, y1],
  ],
  ellipse: ellipsePoints,
  rounded: roundRectPoints,
};
type ShapeKind = keyof typeof outlines;

function drawShape(session: PaintSession, kind: ShapeKind, start: Point, end: Point, button: number): void {
  drawOutline(session, outlines[kind](start.x, start.y, end.x, end.y), button);
}

/** A closed shape in the chosen manner: its line only, a line around the other colour, or one colour. */
export function drawOutline(session: PaintSession, points: readonly Pair[], button: number): void {
  const { pen, lineWidth, opts } = session;
  const colour = session.colorOf(button);
  // The line runs through the middle of its pixels; measured from their corners, the inside would miss it by half of one.
  const inside = points.map(([x, y]) => [Math.round(x) + 0.5, Math.round(y) + 0.5] as const);
  // Manner 1 fills in the colour of the opposite button: button 2 gets the fill of button 0, any
  // other button that of button 2.
  if (opts.shape === 1) fillPolygon(pen, inside, session.colorOf(button === 2 ? 0 : 2));
  if (opts.shape === 2) fillPolygon(pen, inside, colour);
  // Stroked last, so that the fill cannot cover the line.
  strokePath(pen, points, colour, lineWidth, true);
}

function previewShape(session: PaintSession): void {
  const { drag, pen } = session;
  if (!drag?.snap) return;
  const { kind, start, end, button } = drag;
  pen.putImageData(drag.snap, 0, 0);
  if (kind === 'line') {
    const ends = [start, end].map(({ x, y }) => [x, y] as const);
    strokePath(pen, ends, session.colorOf(button), session.lineWidth, false);
  } else if (kind in outlines) drawShape(session, kind as ShapeKind, start, end, button);
}

function pulled(kind: ShapeKind | 'line', constrain: typeof constrainBox): Tool {
  return {
    press(session, at, button) {
      // The picture saved for undo is also the base of each preview, so the whole pull is a single
      // undo step.
      session.drag = { kind, start: at, end: at, at, button, snap: session.pushUndo() };
      previewShape(session);
    },
    move(session, at, { shift }) {
      const { drag } = session;
      if (!drag) return;
      // Worked out afresh from the pointer's own position, so letting go of Shift frees the shape
      // at the next move.
      drag.end = constrain(drag.start, at, shift);
      session.showSize(drag.end.x - drag.start.x, drag.end.y - drag.start.y);
      previewShape(session);
    },
  };
}

export const line = pulled('line', constrainLine);
export const rectangle = pulled('rectangle', constrainBox);
export const ellipse = pulled('ellipse', constrainBox);
export const rounded = pulled('rounded', constrainBox);
