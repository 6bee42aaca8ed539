// What the montage's painters share: fitted words, outlined words, a few shapes.
import type { TexturePainter } from '#lib/gpu/renderer.ts';

export type Pen = CanvasRenderingContext2D;
export type Painters = Readonly<Record<string, TexturePainter>>;

export const FONT = '"Arial Black", "Liberation Sans", Impact, sans-serif';
export const SANS = 'Arial, "Liberation Sans", sans-serif';
export const MONO = '"Courier New", "Liberation Mono", monospace';
export const HAND = '"Segoe Print", "Comic Sans MS", "Comic Neue", cursive';
export const ORANGE = '#f5a23c';
export const ORANGE_DK = '#6e2e0c';

/** Sets the font; words stand on their middle unless `align` says otherwise. */
export function write(
  pen: Pen,
  text: string,
  x: number,
  y: number,
  size: number,
  colour: string,
  { font = SANS, weight = '700', align = 'center' as CanvasTextAlign, base = 'middle' as CanvasTextBaseline } = {},
): void {
  // The font, alignment, baseline and colour stay set on the pen afterwards, so later text drawn
  // without setting them inherits these.
  pen.font = `${weight} ${size}px ${font}`;
  pen.textAlign = align;
  pen.textBaseline = base;
  pen.fillStyle = colour;
  pen.fillText(text, x, y);
}

/** The largest size, not above `start`, at which the text is no wider than `width`. The font is left set to it. */
export function fit(pen: Pen, text: string, width: number, start: number, weight = '900', font = FONT): number {
  pen.font = `${weight} ${start}px ${font}`;
  const wide = pen.measureText(text).width;
  // Width grows in step with the font size, so one measurement is enough: 250 wide at 100px for a
  // width of 200 gives 80px. Text that already fits keeps the starting size.
  const size = wide > width ? (start * width) / wide : start;
  pen.font = `${weight} ${size}px ${font}`;
  return size;
}

/**
 * It leaves the font alone, so the caller must set it first; fit does so.
 */
export function outlined(
  pen: Pen,
  text: string,
  x: number,
  y: number,
  fill: string,
  outline: string,
  width: number,
): void {
  pen.textAlign = 'center';
  pen.textBaseline = 'middle';
  // Round joins keep a thick outline from growing spikes at the sharp corners of letters.
  pen.lineJoin = 'round';
  pen.lineWidth = width;
  pen.strokeStyle = outline;
  // The stroke goes first because it is centred on the edge of each letter. The fill then covers
  // its inner half, so a width of 10 shows as 5.
  pen.strokeText(text, x, y);
  pen.fillStyle = fill;
  pen.fillText(text, x, y);
}

export function ground(pen: Pen, w: number, h: number, colour: string): void {
  pen.fillStyle = colour;
  pen.fillRect(0, 0, w, h);
}
export function ellipse(pen: Pen, x: number, y: number, rx: number, ry: number, colour: string, turn = 0): void {
  pen.fillStyle = colour;
  pen.beginPath();
  // The canvas throws on a negative radius, so a shape that shrinks past nothing is held at 0. The
  // path stays current after the fill, and blob strokes that same path for its outline.
  pen.ellipse(x, y, Math.max(0, rx), Math.max(0, ry), turn, 0, 2 * Math.PI);
  pen.fill();
}
/** A filled ellipse with an outline. */
export function blob(pen: Pen, x: number, y: number, rx: number, ry: number, colour: string, line = 0): void {
  ellipse(pen, x, y, rx, ry, colour);
  if (!line) return;
  pen.strokeStyle = '#141414';
  pen.lineWidth = line;
  pen.stroke();
}
export function polygon(pen: Pen, points: readonly (readonly [number, number])[], colour: string): void {
  pen.fillStyle = colour;
  pen.beginPath();
  // On an empty path the first lineTo acts as a moveTo, so no separate start is needed.
  for (const [x, y] of points) pen.lineTo(x, y);
  pen.closePath();
  pen.fill();
}
export function arc(
  pen: Pen,
  x: number,
  y: number,
  radius: number,
  from: number,
  to: number,
  colour: string,
  width: number,
): void {
  pen.strokeStyle = colour;
  pen.lineWidth = width;
  pen.beginPath();
  // Angles are in radians and run clockwise on the screen, since y points down.
  pen.arc(x, y, radius, from, to);
  pen.stroke();
}
/** Colour stops along a line. */
export function course(
  pen: Pen,
  [x0, y0, x1, y1]: readonly [number, number, number, number],
  stops: readonly (readonly [number, string])[],
): CanvasGradient {
  const fill = pen.createLinearGradient(x0, y0, x1, y1);
  // Each place must lie from 0 to 1, or the canvas throws.
  for (const [at, colour] of stops) fill.addColorStop(at, colour);
  return fill;
}
export function radial(
  pen: Pen,
  x: number,
  y: number,
  from: number,
  to: number,
  stops: readonly (readonly [number, string])[],
): CanvasGradient {
  // Both circles share a centre. Inside the radius `from` the first colour holds, and beyond `to`
  // the last.
  const fill = pen.createRadialGradient(x, y, from, x, y, to);
  for (const [at, colour] of stops) fill.addColorStop(at, colour);
  return fill;
}
/** A coin that is glad to be one. */
export function coinFace(pen: Pen, x: number, y: number, r: number, colour: string): void {
  const brown = 'rgba(60,40,10,0.8)';
  ellipse(pen, x, y, r, r, colour);
  pen.fillStyle = brown;
  pen.fillRect(x - 0.35 * r, y - 0.35 * r, 0.15 * r, 0.3 * r);
  pen.fillRect(x + 0.2 * r, y - 0.35 * r, 0.15 * r, 0.3 * r);
  // From 0.2 to just short of half a turn passes through straight down, which makes a smile. With
  // r = 100 its radius is 45, and the eyes span 20 to 35 on either side of the middle.
  arc(pen, x, y + 0.05 * r, 0.45 * r, 0.2, Math.PI - 0.2, brown, 0.12 * r);
}
