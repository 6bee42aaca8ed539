import { liftSelection } from './selection.ts';
import type { PaintSession } from './session.ts';

/** Makes another picture of one; what becomes free takes the colour of the ground, if there is one. */
type PictureChange = (picture: HTMLCanvasElement, ground: string | undefined) => HTMLCanvasElement;

/** Turns, stretches or otherwise remakes the selection, or the whole picture. */
export function transform(session: PaintSession, change: PictureChange): void {
  liftSelection(session);
  const { selection } = session;
  if (selection) {
    const piece = change(selection.piece, undefined);
    Object.assign(selection, { piece, w: piece.width, h: piece.height, mask: undefined, outline: undefined });
    session.renderSelectionBox();
    return;
  }
  session.commitAll();
  session.pushUndo();
  const result = change(session.canvas, session.bg);
  session.setSize(result.width, result.height);
  session.pen.drawImage(result, 0, 0);
}

/** Every colour becomes its opposite, in the selection or the whole picture. */
export function invert(session: PaintSession): void {
  liftSelection(session);
  if (!session.selection) {
    session.commitAll();
    session.pushUndo();
  }
  const pen = session.selection?.piece.getContext('2d') ?? session.pen;
  const image = pen.getImageData(0, 0, pen.canvas.width, pen.canvas.height);
  const pixels = new Uint32Array(image.data.buffer);
  for (let at = 0; at < pixels.length; at++) pixels[at]! ^= 0xffffff;
  pen.putImageData(image, 0, 0);
  session.refreshSelection();
}

export function clear(session: PaintSession): void {
  session.commitAll();
  session.pushUndo();
  session.pen.fillStyle = session.bg;
  session.pen.fillRect(0, 0, session.canvas.width, session.canvas.height);
}
