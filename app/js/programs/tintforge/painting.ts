/*
 * Turns presses, moves and releases of the pointer into changes of the active layer. A press
 * copies the layer and opens a gesture; tools then draw onto a separate ink surface, and after
 * each drawing the layer is put back and the ink laid over it once, within the selection. Release
 * records a history step, while cancel restores the copy. The start of the gesture and the
 * selection live on the app, where the tools and the windows read them, so press must set them
 * before anything is drawn.
 */
import { createSurface, type Surface } from '#lib/canvas.ts';
import { channelsOf, hexOf } from '#lib/colour.ts';
import { floodFill } from '#lib/flood-fill.ts';
import { t } from '#shell/texts.ts';
import { winManager } from '#shell/windows.ts';
import { type Layer, pixelsOf } from './layers.ts';
import type { AppTintforge, Box } from './tintforge.ts';

type Pen = CanvasRenderingContext2D;
export interface Point {
  x: number;
  y: number;
}

/** One press of the pointer, until the button is let go. */
interface Gesture {
  /**
   * Held from the press on, so the gesture stays with this layer even if another becomes active
   * meanwhile.
   */
  layer: Layer;
  /** The layer as it was at the press. */
  before: Surface;
  /** What the gesture has drawn so far, at full strength. */
  ink: Surface;
  colour: string;
  other: string;
  /**
   * Moved on at the end of each move, after drawing, so that a stroke joins the previous place to
   * the new one.
   */
  last: Point;
}

/** Draws onto the ink from the start of the gesture or from where the pointer was a moment ago. */
type Draw = (pen: Pen, app: AppTintforge, gesture: Gesture, at: Point) => void;

const stroke: Draw = (pen, { brushSize }, { last, colour }, at) => {
  pen.lineWidth = brushSize;
  pen.strokeStyle = colour;
  pen.beginPath();
  // Half a pixel is added to aim at the middle of a pixel: number 10 reaches from 10 to 11, so its
  // centre is 10.5.
  pen.moveTo(last.x + 0.5, last.y + 0.5);
  pen.lineTo(at.x + 0.5, at.y + 0.5);
  pen.stroke();
};

/** Soft dabs, close enough to run into one another. */
const mist: Draw = (pen, { brushSize }, { last, colour }, at) => {
  const radius = Math.max(1, brushSize);
  // Dabs lie at most a third of the radius apart: with a brush of 6 and a way of 30 that makes 30
  // / 2 = 15. A press without movement still gives one.
  const dabs = Math.max(1, Math.ceil(Math.hypot(at.x - last.x, at.y - last.y) / (radius / 3)));
  for (let dab = 1; dab <= dabs; dab++) {
    const x = last.x + ((at.x - last.x) * dab) / dabs + 0.5;
    const y = last.y + ((at.y - last.y) * dab) / dabs + 0.5;
    const soft = pen.createRadialGradient(x, y, 0, x, y, radius);
    // Two hex digits for alpha are appended, so the colour must be written as # and six digits.
    soft.addColorStop(0, `${colour}30`);
    soft.addColorStop(1, `${colour}00`);
    pen.fillStyle = soft;
    pen.fillRect(x - radius, y - radius, 2 * radius, 2 * radius);
  }
};

/**
 * Works for a drag in any direction: from 30, 10 to 10, 25 gives x 10, y 10, w 20, h 15.
 */
const boxOf = ({ startX, startY }: AppTintforge, { x, y }: Point): Box => ({
  x: Math.min(startX, x),
  y: Math.min(startY, y),
  w: Math.abs(x - startX),
  h: Math.abs(y - startY),
});

/** The outline of a shape, or all of it. */
const shape =
  (trace: (pen: Pen, box: Box) => void): Draw =>
  (pen, app, { colour }, at) => {
    pen.beginPath();
    trace(pen, boxOf(app, at));
    pen.lineWidth = app.brushSize;
    pen.strokeStyle = colour;
    pen.fillStyle = colour;
    if (app.isFilled) pen.fill();
    else pen.stroke();
  };

/**
 * A stroke whose last place is swapped for the start of the gesture; as the ink is wiped before
 * each move, one straight line remains.
 */
const line: Draw = (pen, app, gesture, at) =>
  stroke(pen, app, { ...gesture, last: { x: app.startX, y: app.startY } }, at);

const gradient: Draw = (pen, { startX, startY, width, height }, { colour, other }, at) => {
  const run = pen.createLinearGradient(startX, startY, at.x, at.y);
  run.addColorStop(0, colour);
  run.addColorStop(1, other);
  pen.fillStyle = run;
  pen.fillRect(0, 0, width, height);
};

/** How far apart colours may be that count as one: enough for the soft edges of brushes. */
const tolerance = 32;

const fill: Draw = (pen, _app, { before, colour }, { x, y }) => {
  const image = pixelsOf(before);
  const { data, width } = image;
  const start = (y * width + x) * 4;
  // Compares with the pixel that was pressed, not with a neighbour, so a slow change of colour
  // cannot carry the fill ever further. From a channel value of 200, 232 still counts and 233 does
  // not; alpha is compared too.
  const isLike = (at: number) =>
    [0, 1, 2, 3].every((channel) => Math.abs(data[at + channel]! - data[start + channel]!) <= tolerance);
  const area = Uint32Array.from({ length: data.length / 4 }, (_, index) => (isLike(index * 4) ? 1 : 0));
  floodFill(area, width, x, y, 2);
  const pixel = [...channelsOf(colour), 255];
  // Pixels that were not reached become transparent, so the ink holds just the filled area. The
  // image is overwritten only now, when the comparison no longer needs it.
  for (const [index, mark] of area.entries()) data.set(mark === 2 ? pixel : [0, 0, 0, 0], index * 4);
  pen.putImageData(image, 0, 0);
};

interface PaintTool {
  draw: Draw;
  /** Drawn anew from the start of the gesture with each move. */
  isShape?: boolean;
  /** Done with the press. */
  isDab?: boolean;
  erases?: boolean;
}

/**
 * Tools missing here are handled by name in Painting. The keys also end up in the text keys of
 * history steps. The ellipse sweeps 7 radians, more than 2π, and so closes.
 */
const painters: Readonly<Record<string, PaintTool>> = {
  brush: { draw: stroke },
  airbrush: { draw: mist },
  eraser: { draw: stroke, erases: true },
  fill: { draw: fill, isDab: true },
  gradient: { draw: gradient, isShape: true },
  line: { draw: line, isShape: true },
  rectangle: { draw: shape((pen, { x, y, w, h }) => pen.rect(x + 0.5, y + 0.5, w, h)), isShape: true },
  ellipse: {
    draw: shape((pen, { x, y, w, h }) => pen.ellipse(x + w / 2 + 0.5, y + h / 2 + 0.5, w / 2, h / 2, 0, 0, 7)),
    isShape: true,
  },
};

/** In the order of the toolbox, two in a row. */
export const toolNames = ['move', 'select', ...Object.keys(painters), 'text', 'picker'];

function copyOf({ canvas }: Surface): Surface {
  const copy = createSurface(canvas.width, canvas.height, { willReadFrequently: true });
  copy.context.drawImage(canvas, 0, 0);
  return copy;
}

/** Everything drawn here stays inside of the selection. */
export function inSelection({ selection }: AppTintforge, pen: Pen, draw: () => void): void {
  // Restoring takes away the clip and also any colour, alpha or blending mode that draw has set,
  // so none of it leaks into later drawing on the layer.
  pen.save();
  if (selection) {
    pen.beginPath();
    pen.rect(selection.x, selection.y, selection.w, selection.h);
    pen.clip();
  }
  draw();
  pen.restore();
}

/** Takes what is selected off a layer: from the background down to its colour, from others to nothing. */
export function clearSelected(app: AppTintforge, { context, isBackground }: Layer): void {
  inSelection(app, context, () => {
    context.fillStyle = app.bgColor;
    context.clearRect(0, 0, app.width, app.height);
    if (isBackground) context.fillRect(0, 0, app.width, app.height);
  });
}

/** What the pointer does on the document, whichever window it is in. */
export class Painting {
  private readonly app: AppTintforge;
  private gesture: Gesture | undefined;
  private selected: Box | undefined;

  constructor(app: AppTintforge) {
    this.app = app;
  }

  press(at: Point, button: number): void {
    const { app } = this;
    const layer = app.activeLayer;
    // A second button pressed during a gesture calls it off instead of starting another.
    if (app.isDrawing) {
      this.cancel();
      return;
    }
    if (!layer || (button !== 0 && button !== 2)) return;
    if (app.currentTool === 'text') {
      this.askForText(at);
      return;
    }
    const colours = button === 2 ? [app.bgColor, app.fgColor] : [app.fgColor, app.bgColor];
    const ink = createSurface(app.width, app.height, { willReadFrequently: true });
    Object.assign(ink.context, { lineCap: 'round', lineJoin: 'round' });
    Object.assign(app, { isDrawing: true, startX: at.x, startY: at.y });
    this.gesture = { layer, before: copyOf(layer), ink, colour: colours[0]!, other: colours[1]!, last: at };
    // Remembered before the select tool drops it: shift measures from this frame, and cancel
    // brings it back.
    this.selected = app.selection;
    if (app.currentTool === 'select') app.selection = undefined;
    if (app.currentTool === 'picker') this.pick(at, button);
    const painter = painters[app.currentTool];
    if (painter && !painter.isShape) this.draw(at);
    app.refresh();
  }

  move(at: Point): void {
    const { app, gesture } = this;
    if (!gesture) return;
    // Only the frame of a selection is held inside of the document: a pointer at 500, -20 counts
    // as 440, 0. Tools receive the place as it is and may draw past the edge.
    const box = boxOf(app, { x: Math.min(app.width, Math.max(0, at.x)), y: Math.min(app.height, Math.max(0, at.y)) });
    const painter = painters[app.currentTool];
    if (app.currentTool === 'select') app.selection = box.w > 0 && box.h > 0 ? box : undefined;
    if (app.currentTool === 'move') this.shift(at.x - app.startX, at.y - app.startY);
    if (painter && !painter.isDab) this.draw(at);
    gesture.last = at;
    app.refresh();
  }

  release(): void {
    const { app, gesture } = this;
    this.gesture = undefined;
    app.isDrawing = false;
    const isStill = gesture?.last.x === app.startX && gesture.last.y === app.startY;
    // Shapes and the move tool leave no step if the pointer ends where it began, whereas a single
    // dab of a brush does. After a cancel there is no gesture, so nothing is recorded either.
    const { isShape } = painters[app.currentTool] ?? { isShape: app.currentTool === 'move' };
    const draws = app.currentTool === 'move' || app.currentTool in painters;
    if (gesture && draws && !(isShape && isStill)) app.pushHistory(t(`tintforge.tool.${app.currentTool}`));
  }

  /** Gives up what was begun. */
  cancel(): void {
    const { app, gesture } = this;
    this.gesture = undefined;
    app.isDrawing = false;
    if (gesture) {
      putBack(gesture);
      app.selection = this.selected;
    } else app.selection = undefined;
    app.refresh();
  }

  private draw(at: Point): void {
    const { app, gesture } = this;
    const painter = painters[app.currentTool];
    if (!gesture || !painter) return;
    const { ink, layer } = gesture;
    const { context } = layer;
    const erases = painter.erases && !layer.isBackground;
    if (painter.isShape) ink.context.clearRect(0, 0, app.width, app.height);
    painter.draw(ink.context, app, painter.erases ? { ...gesture, colour: app.bgColor } : gesture, at);
    // The ink holds the whole gesture, so it must meet the untouched layer. Laid over its own
    // earlier result at an opacity of 0.5, it would reach 0.75.
    putBack(gesture);
    inSelection(app, context, () => {
      context.globalAlpha = app.opacity;
      if (erases) context.globalCompositeOperation = 'destination-out';
      context.drawImage(ink.canvas, 0, 0);
    });
  }

  /** Carries what is selected, or the whole layer, to another place. */
  private shift(dx: number, dy: number): void {
    const { app, gesture, selected } = this;
    if (!gesture) return;
    const { layer, before } = gesture;
    const { x, y, w, h } = selected ?? { x: 0, y: 0, w: app.width, h: app.height };
    putBack(gesture);
    // An earlier move has already shifted the frame, and clearSelected clips to it, so the
    // original one must be back before the old place is emptied.
    app.selection = selected;
    clearSelected(app, layer);
    layer.context.drawImage(before.canvas, x, y, w, h, x + dx, y + dy, w, h);
    app.selection = selected && { x: x + dx, y: y + dy, w, h };
  }

  private pick({ x, y }: Point, button: number): void {
    const { app } = this;
    const { context } = createSurface(app.width, app.height);
    app.compositeLayers(context);
    // Taken from all visible layers together, not from the active one; alpha is left out.
    const colour = hexOf([...context.getImageData(x, y, 1, 1).data.slice(0, 3)]);
    app[button === 2 ? 'bgColor' : 'fgColor'] = colour;
  }

  /** Each text gets a layer of its own, so that it can still be moved. */
  private askForText({ x, y }: Point): void {
    const { app } = this;
    winManager.openPromptDialog({
      title: t('tintforge.title'),
      icon: 'tintforge',
      message: t('tintforge.promptText'),
      onOk: (text) => {
        if (!text.trim()) return;
        const layer = app.createLayer(text.slice(0, 24));
        layer.context.font = `${app.textSize}px Arial, "Liberation Sans", sans-serif`;
        layer.context.textBaseline = 'top';
        layer.context.fillStyle = app.fgColor;
        layer.context.globalAlpha = app.opacity;
        layer.context.fillText(text, x, y);
        // The context stays with the layer, so a lowered alpha would weaken the text again when
        // shift redraws it.
        layer.context.globalAlpha = 1;
        app.addLayer(layer, t('tintforge.tool.text'));
      },
    });
  }
}

/**
 * Clearing comes first, because transparent pixels of the copy would not cover what has been drawn
 * since.
 */
function putBack({ layer: { context, canvas }, before }: Gesture): void {
  context.clearRect(0, 0, canvas.width, canvas.height);
  context.drawImage(before.canvas, 0, 0);
}
