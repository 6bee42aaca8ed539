import { board, dithered, type Pen } from './paint.ts';

/** What is painted once and then shown: in units of the layout, 640 by 480, and in how many tones of each colour. */
export interface Painting {
  paint(pen: Pen): void;
  tones?: number;
}

/** The part of a picture that fills a window, and the dots it is painted with. */
export interface View {
  w: number;
  h: number;
  /** Dots of the window for each that is painted: very large windows would take too long. */
  dot: number;
  scale: number;
  x: number;
  y: number;
}

const mostDots = 1_600_000;
/** `top` is the share of what is too high that is cut off above: on the lower edge lie the words. */
export function viewOf({ width, height }: { width: number; height: number }, top = 0.35): View {
  const dot = Math.max(1, Math.ceil(Math.sqrt((width * height) / mostDots)));
  const scale = Math.max(width / 640, height / 480) / dot;
  const [w, h] = [Math.ceil(width / dot), Math.ceil(height / dot)];
  return { w, h, dot, scale, x: Math.round((w - 640 * scale) / 2), y: Math.round((h - 480 * scale) * top) };
}
/** All of it, as large as the layout or a part of that. */
export const plain = (scale = 1): View => ({ w: 640 * scale, h: 480 * scale, dot: 1, scale, x: 0, y: 0 });

const ready = new Map<string, HTMLCanvasElement>();
const keyOf = (name: string, { w, h, y }: View) => `${name}:${w}:${h}:${y}`;
/** Pictures are large: only the last ones stay. */
const most = 20_000_000;

export const isPainted = (name: string, view: View): boolean => ready.has(keyOf(name, view));

/** Each picture is painted when it is first wanted. */
export function painted(name: string, { paint, tones }: Painting, view: View): HTMLCanvasElement {
  const key = keyOf(name, view);
  const known = ready.get(key);
  if (known) return known;
  const { canvas, pen } = board(view.w, view.h);
  pen.setTransform(view.scale, 0, 0, view.scale, view.x, view.y);
  paint(pen);
  if (tones) dithered(pen, view.w, view.h, tones);
  ready.set(key, canvas);
  let dots = [...ready.values()].reduce((sum, { width, height }) => sum + width * height, 0);
  for (const [old, { width, height }] of ready) {
    if (dots <= most || old === key) break;
    ready.delete(old);
    dots -= width * height;
  }
  return canvas;
}

/** Fills the window; `over` then draws in the units of the picture. */
export function fill(pen: Pen, picture: HTMLCanvasElement, view: View, over?: (pen: Pen) => void): void {
  const { dot, scale, x, y } = view;
  pen.save();
  pen.resetTransform();
  pen.imageSmoothingEnabled = false;
  pen.drawImage(picture, 0, 0, view.w * dot, view.h * dot);
  pen.setTransform(scale * dot, 0, 0, scale * dot, x * dot, y * dot);
  over?.(pen);
  pen.restore();
}
