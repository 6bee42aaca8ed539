/*
 * Builds a polygon corner by corner, with the unfinished one kept in the session from press to
 * press. A preview restores the picture saved at the first press and strokes the corners so far,
 * plus the line to the pointer while the button is down. Finishing restores it once more and draws
 * the closed shape in the manner chosen at that moment.
 */
import { strokePath } from '../drawing.ts';
import type { PaintSession } from '../session.ts';
import { constrainLine, type Pair, type Point } from '../shapes.ts';
import type { Tool } from '../tools.ts';
import { drawOutline } from './shapes.ts';

/** A polygon grows by a corner with each release, until one lies on the first corner. */
export interface Polygon {
  points: Pair[];
  cursor: Point;
  dragging: boolean;
  button: number;
  snap: ImageData;
}

const catching = 2;

function previewPolygon(session: PaintSession): void {
  const { poly, pen, lineWidth } = session;
  if (!poly) return;
  const { points, cursor, dragging, button, snap } = poly;
  pen.putImageData(snap, 0, 0);
  const shown = dragging ? [...points, [cursor.x, cursor.y] as const] : points;
  strokePath(pen, shown, session.colorOf(button), lineWidth, false);
}

export function finishPolygon(session: PaintSession): void {
  const { poly, pen } = session;
  if (!poly) return;
  session.poly = undefined;
  pen.putImageData(poly.snap, 0, 0);
  drawOutline(session, poly.points, poly.button);
}

function polyUp(session: PaintSession): void {
  const { poly } = session;
  if (!poly) return;
  const { points, cursor } = poly;
  const [first, last] = [points[0]!, points.at(-1)!];
  poly.dragging = false;
  // With the first corner at 10,10 a release at 12,9 closes the shape, since both distances are
  // within 2, but one at 13,10 does not. Fewer than three corners never close.
  const isNear = Math.abs(cursor.x - first[0]) <= catching && Math.abs(cursor.y - first[1]) <= catching;
  if (points.length > 2 && isNear) {
    finishPolygon(session);
    return;
  }
  // A release on the last corner, as after a mere click, adds no duplicate.
  if (cursor.x !== last[0] || cursor.y !== last[1]) points.push([cursor.x, cursor.y]);
  previewPolygon(session);
}

export const polygon: Tool = {
  press(session, at, button) {
    if (session.poly) Object.assign(session.poly, { cursor: at, dragging: true });
    else {
      session.poly = { points: [[at.x, at.y]], cursor: at, dragging: true, button, snap: session.pushUndo() };
    }
    previewPolygon(session);
  },
  move(session, at, { shift }) {
    const { poly } = session;
    if (!poly?.dragging) return;
    // Shift constrains the line from the last corner, not from where this press began.
    const [x, y] = poly.points.at(-1)!;
    poly.cursor = constrainLine({ x, y }, at, shift);
    previewPolygon(session);
  },
  release: polyUp,
};
