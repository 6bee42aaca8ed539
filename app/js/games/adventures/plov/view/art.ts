// The kit under all pictures: shapes filled and then outlined in ink, and sprites that are painted once.
import { Pictures } from '#kits/games/pictures.ts';
import { canvas, FINE, INK, type Pen, shade, TAU } from './ornament.ts';

/**
 * The canvas holds FINE times as many pixels each way as w and h say. All four numbers are in
 * picture units, and ax, ay is the point inside the box that blit lays on its x, y.
 */
export interface Sprite {
  c: HTMLCanvasElement;
  w: number;
  h: number;
  ax: number;
  ay: number;
}
type Fill = string | CanvasGradient | CanvasPattern | undefined;

const sprites = new Pictures<Sprite>(900, 'unused');
export const cached = (key: string, make: () => Sprite): Sprite => sprites.get(key, make);

export function mk(w: number, h: number, ax: number, ay: number, paint: (pen: Pen) => void): Sprite {
  const { c, pen } = canvas(w * FINE, h * FINE);
  // Scaling comes before the shift, so ax and ay count in units: a 40 by 40 box with its anchor at
  // 20, 20 gives an 80 by 80 canvas whose middle is the painter's 0, 0.
  pen.scale(FINE, FINE);
  pen.translate(ax, ay);
  pen.lineJoin = 'round';
  pen.lineCap = 'round';
  paint(pen);
  return { c, w, h, ax, ay };
}
export function blit(
  pen: Pen,
  sprite: Sprite | undefined,
  x: number,
  y: number,
  { scale = 1, flip = false } = {},
): void {
  if (!sprite) return;
  const { c, w, h, ax, ay } = sprite;
  if (!flip) {
    pen.drawImage(c, x - ax * scale, y - ay * scale, w * scale, h * scale);
    return;
  }
  pen.save();
  // Mirroring about x keeps the anchor in place. Only x moves into the new frame, so the y below
  // stays a full coordinate.
  pen.translate(x, 0);
  pen.scale(-1, 1);
  pen.drawImage(c, -ax * scale, y - ay * scale, w * scale, h * scale);
  pen.restore();
}

/**
 * Works on the path the pen already holds and leaves it there, so one path can be finished twice.
 * The fill goes first, or it would cover the inner half of the line.
 */
export function finish(pen: Pen, fill?: Fill, line?: string, lineWidth = 1.2): void {
  if (fill) {
    pen.fillStyle = fill;
    pen.fill();
  }
  if (!line) return;
  pen.strokeStyle = line;
  pen.lineWidth = lineWidth;
  pen.stroke();
}
export function rrect(
  pen: Pen,
  x: number,
  y: number,
  w: number,
  h: number,
  r: number,
  fill?: Fill,
  line?: string,
  lineWidth?: number,
): void {
  pen.beginPath();
  pen.roundRect(x, y, w, h, Math.min(r, Math.abs(w) / 2, Math.abs(h) / 2));
  finish(pen, fill, line, lineWidth);
}
export function ell(
  pen: Pen,
  x: number,
  y: number,
  rx: number,
  ry: number,
  fill?: Fill,
  line?: string,
  lineWidth?: number,
): void {
  pen.beginPath();
  // The canvas throws on a negative radius, so a shape that has shrunk past nothing is held at 0.
  pen.ellipse(x, y, Math.max(0, rx), Math.max(0, ry), 0, 0, TAU);
  finish(pen, fill, line, lineWidth);
}
export const dot = (pen: Pen, x: number, y: number, r: number, fill: string): void => ell(pen, x, y, r, r, fill);
export function poly(
  pen: Pen,
  points: readonly (readonly [number, number])[],
  fill?: Fill,
  line?: string,
  lineWidth?: number,
): void {
  pen.beginPath();
  // On an empty path lineTo only sets the start, so the first point needs no moveTo.
  for (const [x, y] of points) pen.lineTo(x, y);
  pen.closePath();
  finish(pen, fill, line, lineWidth);
}
export function limb(pen: Pen, points: readonly (readonly [number, number])[], width: number, colour: string): void {
  pen.lineCap = 'round';
  pen.lineJoin = 'round';
  pen.beginPath();
  for (const [x, y] of points) pen.lineTo(x, y);
  pen.strokeStyle = colour;
  pen.lineWidth = width;
  pen.stroke();
}
/** A limb with its outline: the dark one lies under it. */
export function sleeve(pen: Pen, points: readonly (readonly [number, number])[], width: number, colour: string): void {
  limb(pen, points, width + 1.8, INK);
  limb(pen, points, width, colour);
}
function stops<Kind extends CanvasGradient>(gradient: Kind, colours: readonly string[]): Kind {
  // Spreads the colours evenly: three of them land at 0, 0.5 and 1. Math.max turns 0 / 0 into 0 /
  // 1 for a single colour, since addColorStop refuses NaN.
  for (const [at, colour] of colours.entries()) gradient.addColorStop(at / Math.max(1, colours.length - 1), colour);
  return gradient;
}
export const grad = (
  pen: Pen,
  x0: number,
  y0: number,
  x1: number,
  y1: number,
  colours: readonly string[],
): CanvasGradient => stops(pen.createLinearGradient(x0, y0, x1, y1), colours);
export const radial = (pen: Pen, x: number, y: number, r: number, colours: readonly string[]): CanvasGradient =>
  stops(pen.createRadialGradient(x, y, 0, x, y, r), colours);
export const shadow = (pen: Pen, x: number, y: number, rx: number, ry = rx * 0.3): void =>
  ell(pen, x, y, rx, ry, 'rgba(40,18,4,0.28)');

export function heart(pen: Pen, x: number, y: number, r: number, fill: string, fraction: number): void {
  const path = () => {
    pen.beginPath();
    pen.moveTo(x, y + 0.9 * r);
    pen.bezierCurveTo(x - 1.6 * r, y - 0.2 * r, x - 0.6 * r, y - 1.3 * r, x, y - 0.4 * r);
    pen.bezierCurveTo(x + 0.6 * r, y - 1.3 * r, x + 1.6 * r, y - 0.2 * r, x, y + 0.9 * r);
  };
  path();
  finish(pen, '#5a2a2a');
  if (fraction > 0) {
    pen.save();
    path();
    pen.clip();
    pen.fillStyle = fill;
    // The clip cuts this rectangle to the heart, which fills from the left. It starts at x - 1.7r
    // and is 3.4r wide when full, so a fraction of 0.5 ends exactly at x, and more than 1 counts
    // as 1.
    pen.fillRect(x - 1.7 * r, y - 1.5 * r, 3.4 * r * Math.min(1, fraction), 3 * r);
    ell(pen, x - 0.45 * r, y - 0.35 * r, 0.28 * r, 0.2 * r, 'rgba(255,255,255,0.45)');
    pen.restore();
  }
  // The highlight's ellipse has replaced the path and restore does not bring it back, so the
  // outline needs it laid anew.
  path();
  finish(pen, undefined, '#2a1010', 0.9);
}
export function star(pen: Pen, x: number, y: number, r: number, fill: string, line?: string): void {
  const corners = Array.from({ length: 10 }, (_, at) => {
    const far = at % 2 ? r * 0.45 : r;
    const angle = (at / 10) * TAU - Math.PI / 2;
    return [x + Math.cos(angle) * far, y + Math.sin(angle) * far] as const;
  });
  poly(pen, corners, fill, line ?? '#6a3a08', 1);
}
export const lighter = (colour: string): string => shade(colour, 0.25);
