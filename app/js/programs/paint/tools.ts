import type { PaintSession } from './session.ts';
import type { Point } from './shapes.ts';
import { curve } from './tools/curve.ts';
import { airbrush, brush, eraser, pencil } from './tools/freehand.ts';
import { fill, magnifier, picker } from './tools/one-click.ts';
import { polygon } from './tools/polygon.ts';
import { freeselect, select } from './tools/selecting.ts';
import { ellipse, line, rectangle, rounded } from './tools/shapes.ts';
import { text } from './tools/text.ts';

/** Which keys are held down while the pointer draws. */
export interface Held {
  shift: boolean;
  control: boolean;
}

/** What a press of the pointer does, and how it goes on until the button is let go. Button 2 is the secondary one. */
export interface Tool {
  /** The secondary button opens a menu, as it does everywhere else. */
  keepsMenu?: boolean;
  press(session: PaintSession, at: Point, button: number, held: Held): void;
  move?(session: PaintSession, at: Point, held: Held): void;
  release?(session: PaintSession, held: Held): void;
}

/** In the order of the toolbox, two in a row. */
export const tools = {
  freeselect,
  select,
  eraser,
  fill,
  picker,
  magnifier,
  pencil,
  brush,
  airbrush,
  text,
  line,
  curve,
  rectangle,
  polygon,
  ellipse,
  rounded,
} satisfies Record<string, Tool>;

export type ToolId = keyof typeof tools;
