/*
 * Tools that mark the picture directly while the pointer moves, with no preview to restore.
 * Pencil, brush and eraser share one stroke: press saves an undo step and keeps a plot function in
 * the drag, and moves run it along the way from the last point. The airbrush repeats on a timer
 * instead, and its moves only change where the next spray lands.
 */
import { pixelOf, plotter, spray } from '../drawing.ts';
import type { PaintSession } from '../session.ts';
import { bresenham, brushOffsets, type Pair, type Plot, squareOffsets } from '../shapes.ts';
import type { Tool } from '../tools.ts';

export const eraserSizes = [4, 6, 8, 10];
const sprayPause = 20;

/** A pen that goes where the pointer goes. */
function freehand(makePen: (session: PaintSession, button: number) => Plot): Tool {
  return {
    press(session, at, button) {
      session.pushUndo();
      session.drag = { kind: 'stroke', start: at, end: at, at, button, plot: makePen(session, button) };
      session.drag.plot?.(at.x, at.y);
    },
    move({ drag }, at) {
      if (!drag?.plot) return;
      // Pointer events can lie many pixels apart; joining them by a line keeps a fast stroke free
      // of gaps.
      bresenham(drag.at.x, drag.at.y, at.x, at.y, drag.plot);
      drag.at = at;
    },
  };
}

const inColour = (offsetsOf: (session: PaintSession) => readonly Pair[]) =>
  freehand((session, button) => plotter(session.pen, session.colorOf(button), offsetsOf(session)));

export const pencil = inColour(() => [[0, 0]]);
export const brush = inColour(({ opts }) => brushOffsets(opts.brush));

/** With the secondary button it takes away only what has the foreground colour. */
export const eraser = freehand((session, button) => {
  const size = eraserSizes[session.opts.eraser] ?? 4;
  if (button !== 2) return plotter(session.pen, session.bg, squareOffsets(size));
  const { pen } = session;
  const half = Math.floor(size / 2);
  const [from, to] = [pixelOf(session.fg), pixelOf(session.bg)];
  return (x, y) => {
    // For size 4 half is 2, so a pointer at x 10 covers columns 8 to 11.
    const image = pen.getImageData(x - half, y - half, size, size);
    const pixels = new Uint32Array(image.data.buffer);
    if (!pixels.includes(from)) return;
    for (let at = 0; at < pixels.length; at++) if (pixels[at] === from) pixels[at] = to;
    pen.putImageData(image, x - half, y - half);
  };
});

export const airbrush: Tool = {
  press(session, at, button) {
    session.pushUndo();
    session.drag = { kind: 'spray', start: at, end: at, at, button, color: session.colorOf(button) };
    const { drag } = session;
    // Drags are compared by identity, so the timer stops itself once its own drag is gone or a new
    // press has replaced it.
    const stop = session.win.life.every(sprayPause, () => (session.drag === drag ? sprayNow(session) : stop()));
    sprayNow(session);
  },
  move({ drag }, at) {
    if (drag) drag.at = at;
  },
};

function sprayNow({ drag, pen, opts }: PaintSession): void {
  if (drag?.kind === 'spray') spray(pen, drag.at, opts.airbrush, drag.color ?? '');
}
