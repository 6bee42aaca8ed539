/*
 * Fills the box of settings for the tool in use. A table leads from the tool to a function that
 * builds its choices from the session, and `refresh` turns those into buttons that replace the
 * previous ones. The session holds what is chosen: a click only calls the session, so the box
 * shows the change once `refresh` runs again. Pictures are drawn in black first and get the text
 * colour after they are in the document.
 */
import { createSurface } from '#lib/canvas.ts';
import { make, setTip } from '#shell/controls/make.ts';
import { roveByArrows } from '#shell/controls/rove.ts';
import { t } from '#shell/texts.ts';
import { drawSprayPreview, pixelOf, plotter, sprayRadius } from './drawing.ts';
import type { PaintSession } from './session.ts';
import { brushOffsets, squareOffsets } from './shapes.ts';
import { eraserSizes } from './tools/freehand.ts';
import type { ToolId } from './tools.ts';

type Pen = CanvasRenderingContext2D;
type Offsets = ReturnType<typeof squareOffsets>;

/** One choice of the option box: a picture or a short text. */
interface Choice {
  shown: HTMLCanvasElement | string;
  isChosen: boolean;
  choose(): void;
  tooltip?: string;
}

function picture(width: number, height: number, draw: (pen: Pen) => void): HTMLCanvasElement {
  const { canvas, context } = createSurface(width, height);
  context.fillStyle = '#000000';
  draw(context);
  return canvas;
}

/** What was drawn in black takes the colour of the texts around it, which a theme may have made light. */
function inkIn(canvas: HTMLCanvasElement, colour: string): void {
  const context = canvas.getContext('2d')!;
  const image = context.getImageData(0, 0, canvas.width, canvas.height);
  // A view on the same buffer, so writing a whole pixel here changes `image` itself.
  const pixels = new Uint32Array(image.data.buffer);
  context.fillStyle = colour;
  // Reading `fillStyle` back gives a normalised form: an opaque `rgb(255, 255, 255)` comes out as
  // `#ffffff`, the notation used for black too.
  const [black, wanted] = [pixelOf('#000000'), pixelOf(String(context.fillStyle))];
  // Only exact matches change, so greys and the coloured ball of `layer` stay as drawn.
  for (let at = 0; at < pixels.length; at++) if (pixels[at] === black) pixels[at] = wanted;
  context.putImageData(image, 0, 0);
}

const dab = (size: number, offsets: Offsets) =>
  picture(size, size, (pen) => plotter(pen, '#000000', offsets)(Math.floor(size / 2), Math.floor(size / 2)));

const bar = (thickness: number) => picture(34, thickness, (pen) => pen.fillRect(0, 0, 34, thickness));

/**
 * A frame one pixel wide: 34 by 13 outside, 32 by 11 inside. The inside is cleared before it is
 * filled, because filling with the transparent `#00000000` would leave the line colour there.
 */
const shape = (line: string, inside: string) =>
  picture(34, 13, (pen) => {
    pen.fillStyle = line;
    pen.fillRect(0, 0, 34, 13);
    pen.clearRect(1, 1, 32, 11);
    pen.fillStyle = inside;
    pen.fillRect(1, 1, 32, 11);
  });

/** A ball cut out together with what was around it, or alone, and laid on stripes. */
const layer = (opaque: boolean) =>
  picture(34, 23, (pen) => {
    pen.fillStyle = '#008080';
    // Stripes two wide with gaps of two; the last starts at 32 and ends exactly at the edge.
    for (let x = 0; x < 34; x += 4) pen.fillRect(x, 0, 2, 23);
    pen.fillStyle = '#ffffff';
    if (opaque) pen.fillRect(7, 3, 20, 17);
    const ball = brushOffsets(0);
    plotter(pen, '#ff0000', ball)(17, 12);
    plotter(pen, '#ff0000', ball)(15, 11);
    plotter(pen, '#ff0000', ball)(19, 11);
  });

type Listed = 'eraser' | 'brush' | 'airbrush' | 'line' | 'shape';
/**
 * The option's value is the position in `pictures`, so reordering a list changes what a value
 * already set stands for.
 */
const listed = (session: PaintSession, name: Listed, pictures: HTMLCanvasElement[]): Choice[] =>
  pictures.map((shown, index) => ({
    shown,
    isChosen: session.opts[name] === index,
    choose: () => session.setOption(name, index),
  }));

const ground = (session: PaintSession): Choice[] =>
  [true, false].map((opaque) => ({
    shown: layer(opaque),
    isChosen: session.opts.opaque === opaque,
    choose: () => session.setOption('opaque', opaque),
    tooltip: t(opaque ? 'paint.opaque' : 'paint.transparent'),
  }));

const lines = (session: PaintSession) => listed(session, 'line', [1, 2, 3, 4, 5].map(bar));
const styles = (session: PaintSession) =>
  listed(session, 'shape', [shape('#000000', '#00000000'), shape('#000000', '#808080'), shape('#808080', '#808080')]);

const zooms = [1, 2, 4, 8];

/**
 * A tool without an entry has no settings, and `refresh` leaves its box empty.
 */
const choicesOf: Partial<Record<ToolId, (session: PaintSession) => Choice[]>> = {
  select: ground,
  freeselect: ground,
  text: ground,
  eraser: (session) =>
    listed(
      session,
      'eraser',
      eraserSizes.map((size) => dab(size, squareOffsets(size))),
    ),
  brush: (session) =>
    listed(
      session,
      'brush',
      Array.from({ length: 12 }, (_, index) => dab(10, brushOffsets(index))),
    ),
  airbrush: (session) =>
    listed(
      session,
      'airbrush',
      [0, 1, 2].map((index) => {
        // Odd by construction, which leaves a middle pixel: a radius of 4 gives a side of 9.
        const size = 2 * sprayRadius(index) + 1;
        return picture(size, size, (pen) => drawSprayPreview(pen, index));
      }),
    ),
  line: lines,
  curve: lines,
  rectangle: styles,
  polygon: styles,
  ellipse: styles,
  rounded: styles,
  magnifier: (session) =>
    zooms.map((zoom) => ({
      shown: `${zoom}x`,
      isChosen: session.zoom === zoom,
      // Zooms around the middle of the sheet, then goes back to the tool used before, so the
      // magnifier serves for one choice.
      choose: () => {
        session.setZoom(zoom, session.sheet.middle);
        session.selectTool(session.prevTool);
      },
    })),
};

/** Below the tools: what the one in use can be set to. */
export function createOptions(session: PaintSession): { element: HTMLElement; refresh(): void } {
  const element = make('div', 'paint-options');
  // Set up once on the box, which stays while its buttons come and go.
  roveByArrows(element, session.win.life);
  return {
    element,
    refresh() {
      // Must be asked before the buttons are replaced: removing the focused one takes the focus
      // out of the box.
      const hadFocus = element.contains(document.activeElement);
      const buttons = (choicesOf[session.tool]?.(session) ?? []).map(({ shown, isChosen, choose, tooltip }) => {
        const button = make('button', isChosen ? 'paint-option is-chosen' : 'paint-option', shown);
        // Tab stops at the chosen button alone.
        button.tabIndex = isChosen ? 0 : -1;
        if (tooltip) setTip(button, tooltip);
        button.addEventListener('click', choose);
        // Keeps a mouse press from moving the focus to the button; the click still arrives.
        button.addEventListener('mousedown', (event) => event.preventDefault());
        return button;
      });
      element.dataset.tool = session.tool;
      element.replaceChildren(...buttons);
      // Only after insertion, since a detached element has no computed colour.
      for (const canvas of element.querySelectorAll('canvas')) inkIn(canvas, getComputedStyle(canvas).color);
      if (hadFocus) element.querySelector<HTMLElement>('.is-chosen')?.focus();
    },
  };
}
