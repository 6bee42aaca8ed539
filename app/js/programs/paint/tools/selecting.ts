/*
 * Two selection tools that share one way of moving a piece. A press inside the present selection
 * starts a move; a press elsewhere commits what is pending and begins a new box or lasso. The kind
 * of drag, or its list of points, then decides what move and release do.
 */
import {
  isInside,
  liftSelection,
  makeFreeSelection,
  makeSelection,
  moveSelection,
  type Selection,
  stampSelection,
} from '../selection.ts';
import type { PaintSession } from '../session.ts';
import { constrainBox, type Point } from '../shapes.ts';
import type { Held, Tool } from '../tools.ts';

/**
 * For a move, start holds the grip within the piece, not a place in the picture: a piece at 20,30
 * gripped at 25,32 stores 5,2, which carryAlong subtracts from the pointer.
 */
function startMove(session: PaintSession, { x, y }: Selection, at: Point): void {
  session.drag = { kind: 'move', start: { x: at.x - x, y: at.y - y }, end: at, at, button: 0 };
}

/** Control leaves a copy behind, Shift one at every step of the way. */
export function carry(session: PaintSession, x: number, y: number, held: Held, isFirstStep: boolean): void {
  const { selection } = session;
  if (!selection) return;
  const leavesCopy = held.shift || (held.control && isFirstStep);
  if (!selection.lifted) liftSelection(session, leavesCopy);
  else if (leavesCopy) stampSelection(session);
  moveSelection(session, x, y);
}

/** Whether a press took hold of the piece that is selected already. Anywhere else it lets go of it. */
function takesHold(session: PaintSession, at: Point): boolean {
  const { selection } = session;
  if (selection && isInside(selection, at)) {
    startMove(session, selection, at);
    return true;
  }
  session.commitAll();
  return false;
}

function carryAlong(session: PaintSession, at: Point, held: Held): void {
  const { drag, selection } = session;
  if (drag?.kind !== 'move') return;
  const [x, y] = [at.x - drag.start.x, at.y - drag.start.y];
  // Without this, a pointer that leaves the piece in place would still stamp copies under Shift
  // and use up the first step.
  if (selection?.x === x && selection.y === y) return;
  // startMove stores one object as both end and at. Setting end after the first step breaks that
  // identity, so only the first step passes true here.
  carry(session, x, y, held, drag.end === drag.at);
  drag.end = at;
}

export const select: Tool = {
  keepsMenu: true,
  press(session, at) {
    if (takesHold(session, at)) return;
    const start = session.inside(at);
    session.drag = { kind: 'select', start, end: start, at: start, button: 0 };
  },
  move(session, at, held) {
    const { drag, sheet } = session;
    if (drag?.kind !== 'select') return carryAlong(session, at, held);
    drag.end = constrainBox(drag.start, session.inside(at), held.shift);
    session.showSize(drag.end.x - drag.start.x, drag.end.y - drag.start.y);
    sheet.drawMarquee(drag.start, drag.end);
  },
  release(session) {
    const { drag, sheet } = session;
    if (drag?.kind !== 'select') return;
    const { start, end } = drag;
    const [w, h] = [Math.abs(end.x - start.x), Math.abs(end.y - start.y)];
    sheet.clearOverlay();
    // A box without width or height selects nothing, so a mere click outside just lets go of the
    // old selection.
    if (w > 0 && h > 0) makeSelection(session, Math.min(start.x, end.x), Math.min(start.y, end.y), w, h);
  },
};

export const freeselect: Tool = {
  keepsMenu: true,
  press(session, at) {
    if (takesHold(session, at)) return;
    session.drag = { kind: 'lasso', start: at, end: at, at, button: 0, points: [at] };
  },
  move(session, at, held) {
    const { drag, sheet } = session;
    if (!drag?.points) return carryAlong(session, at, held);
    drag.points.push(at);
    sheet.drawLasso(drag.points);
  },
  release(session) {
    const { drag, sheet } = session;
    if (!drag?.points) return;
    sheet.clearOverlay();
    makeFreeSelection(session, drag.points);
  },
};
