/*
 * Draws a curve over three presses, with the unfinished one held in the session between them. A
 * press or move sets the points of the current stage, then puts the saved picture back and strokes
 * the curve anew, so earlier previews leave no trace. Release advances the stage; after the third
 * the session drops the curve, and its last preview stays as the result.
 */
import { strokePath } from '../drawing.ts';
import type { PaintSession } from '../session.ts';
import { curvePoints, type Point } from '../shapes.ts';
import type { Tool } from '../tools.ts';

/** A curve takes three pulls: one from end to end, and one for each bend. */
export interface Curve {
  stage: 0 | 1 | 2;
  p0: Point;
  p3: Point;
  c1: Point;
  c2: Point;
  button: number;
  snap: ImageData;
  dragging: boolean;
}

function curveDown(session: PaintSession, p: Point, button: number): void {
  const { curve } = session;
  if (!curve) {
    session.curve = { stage: 0, p0: p, p3: p, c1: p, c2: p, button, snap: session.pushUndo(), dragging: true };
  } else {
    curve.dragging = true;
    if (curve.stage === 1) curve.c1 = p;
    curve.c2 = p;
  }
  previewCurve(session);
}

function previewCurve(session: PaintSession): void {
  const { curve, pen, lineWidth } = session;
  if (!curve) return;
  pen.putImageData(curve.snap, 0, 0);
  const points = curvePoints(curve.p0, curve.c1, curve.c2, curve.p3);
  strokePath(pen, points, session.colorOf(curve.button), lineWidth, false);
}

export const curve: Tool = {
  press: curveDown,
  move(session, at) {
    const { curve } = session;
    if (!curve?.dragging) return;
    if (curve.stage === 0) curve.p3 = at;
    if (curve.stage === 1) curve.c1 = at;
    // In stage 1 both control points follow the pointer and make a single bend; stage 2 moves c2
    // alone.
    if (curve.stage > 0) curve.c2 = at;
    previewCurve(session);
  },
  release(session) {
    const { curve } = session;
    if (!curve?.dragging) return;
    curve.dragging = false;
    if (curve.stage === 2) session.curve = undefined;
    else curve.stage++;
  },
};
