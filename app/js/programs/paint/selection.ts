import { createSurface } from '#lib/canvas.ts';
import { fillPolygon, largestSide, pixelOf } from './drawing.ts';
import type { PaintSession } from './session.ts';
import type { Point } from './shapes.ts';

export interface Selection {
  x: number;
  y: number;
  w: number;
  h: number;
  /** What is selected; of a free form, the pixels outside are transparent. */
  piece: HTMLCanvasElement;
  /** Opaque inside of a free form. */
  mask: HTMLCanvasElement | undefined;
  /** It floats above the picture, and its place there is empty. */
  lifted: boolean;
  origin: Point;
  /** The points of the lasso, counted from the corner of the box. */
  outline: readonly Point[] | undefined;
}

export const isInside = ({ x, y, w, h }: Selection, at: Point): boolean =>
  at.x >= x && at.y >= y && at.x < x + w && at.y < y + h;

export function copyOf(picture: HTMLCanvasElement): HTMLCanvasElement {
  const { canvas, context } = createSurface(picture.width, picture.height, { willReadFrequently: true });
  context.drawImage(picture, 0, 0);
  return canvas;
}

export function makeSelection(
  session: PaintSession,
  x: number,
  y: number,
  w: number,
  h: number,
  mask?: HTMLCanvasElement,
): Selection {
  const { canvas: piece, context } = createSurface(w, h, { willReadFrequently: true });
  context.drawImage(session.canvas, -x, -y);
  if (mask) {
    context.globalCompositeOperation = 'destination-in';
    context.drawImage(mask, 0, 0);
  }
  session.selection = { x, y, w, h, piece, mask, lifted: false, origin: { x, y }, outline: undefined };
  session.renderSelectionBox();
  return session.selection;
}

/** Selects what the lasso went around; a box of less than two pixels is nothing. */
export function makeFreeSelection(session: PaintSession, points: readonly Point[]): void {
  const { width, height } = session.canvas;
  const [xs, ys] = [points.map(({ x }) => x), points.map(({ y }) => y)];
  const [x, y] = [Math.max(0, Math.min(...xs)), Math.max(0, Math.min(...ys))];
  const w = Math.min(width, Math.max(...xs) + 1) - x;
  const h = Math.min(height, Math.max(...ys) + 1) - y;
  if (!(w >= 2 && h >= 2)) return;
  const mask = createSurface(w, h);
  const centres = points.map((point) => [point.x - x + 0.5, point.y - y + 0.5] as const);
  fillPolygon(mask.context, centres, '#000000');
  const selection = makeSelection(session, x, y, w, h, mask.canvas);
  selection.outline = points.map((point) => ({ x: point.x - x, y: point.y - y }));
  session.renderSelectionBox();
}

/** Takes the piece off the picture; with `keepCopy` the picture keeps it, too. */
export function liftSelection(session: PaintSession, keepCopy = false): void {
  const { selection, pen } = session;
  if (!selection || selection.lifted) return;
  session.pushUndo();
  selection.lifted = true;
  if (!keepCopy) {
    const { w, h, mask, origin } = selection;
    const hole = createSurface(w, h);
    if (mask) {
      hole.context.drawImage(mask, 0, 0);
      hole.context.globalCompositeOperation = 'source-in';
    }
    hole.context.fillStyle = session.bg;
    hole.context.fillRect(0, 0, w, h);
    pen.drawImage(hole.canvas, origin.x, origin.y);
  }
  session.refreshSelection();
}

/** What is seen of the piece, and stays when it is dropped: all of it, or all but the background colour. */
export function displayPiece({ selection, opts, bg }: PaintSession): HTMLCanvasElement | undefined {
  if (!selection || opts.opaque) return selection?.piece;
  const piece = copyOf(selection.piece);
  const context = piece.getContext('2d')!;
  const image = context.getImageData(0, 0, piece.width, piece.height);
  const pixels = new Uint32Array(image.data.buffer);
  const colour = pixelOf(bg) & 0xffffff;
  for (let at = 0; at < pixels.length; at++) if ((pixels[at]! & 0xffffff) === colour) pixels[at] = 0;
  context.putImageData(image, 0, 0);
  return piece;
}

/** Leaves a print of the floating piece on the picture. */
export function stampSelection(session: PaintSession): void {
  const { selection, pen } = session;
  const piece = displayPiece(session);
  if (selection && piece) pen.drawImage(piece, selection.x, selection.y);
}

export function moveSelection(session: PaintSession, x: number, y: number): void {
  const { selection } = session;
  if (!selection) return;
  Object.assign(selection, { x, y });
  session.renderSelectionBox();
}

/** Adds the picture that was copied last as a piece in the visible corner. */
export function paste(session: PaintSession): void {
  const { clipboard } = session.app;
  if (clipboard) placePiece(session, clipboard);
}

/** The picture grows where the piece is larger. */
export function placePiece(
  session: PaintSession,
  picture: CanvasImageSource & { width: number; height: number },
): void {
  session.commitAll();
  if (session.tool !== 'select' && session.tool !== 'freeselect') session.selectTool('select');
  session.pushUndo();
  const w = Math.min(largestSide, picture.width);
  const h = Math.min(largestSide, picture.height);
  const { canvas: piece, context } = createSurface(w, h, { willReadFrequently: true });
  context.drawImage(picture, 0, 0);
  const { x, y } = session.sheet.corner;
  const { width, height } = session.canvas;
  if (w > width || h > height) session.resize(Math.max(w, width), Math.max(h, height), session.bg);
  session.selection = { x, y, w, h, piece, mask: undefined, lifted: true, origin: { x, y }, outline: undefined };
  session.renderSelectionBox();
}

export function copySelection({ selection, app }: PaintSession): void {
  if (selection) app.clipboard = copyOf(selection.piece);
}

/** Takes the selected piece away; its place has the background colour. */
export function deleteSelection(session: PaintSession): void {
  liftSelection(session);
  session.forgetSelection();
}

export function selectAll(session: PaintSession): void {
  session.selectTool('select');
  session.commitAll();
  makeSelection(session, 0, 0, session.canvas.width, session.canvas.height);
}
