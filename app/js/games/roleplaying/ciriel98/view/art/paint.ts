/*
 * Gives the basic strokes for painting on a 2D canvas: making one, filling and outlining shapes,
 * gradients, light, and a last pass that cuts the colours down to few tones. Most helpers set the
 * fill or stroke they need and leave it on the pen, so callers can't count on an earlier style;
 * only the light puts the pen back as it was. Random numbers come from a generator seeded with a
 * name, so the same name repeats the same sequence. The pass for few tones belongs at the end, as
 * it rewrites finished pixels.
 */
import { mulberry32 } from '#lib/random.ts';

import { threshold } from './raster.ts';

export type Pen = CanvasRenderingContext2D;
type Point = readonly [x: number, y: number];

export function board(w: number, h: number): { canvas: HTMLCanvasElement; pen: Pen } {
  const canvas = document.createElement('canvas');
  Object.assign(canvas, { width: w, height: h });
  // The hint asks the browser to keep the pixels quick to read, which the dithering needs.
  return { canvas, pen: canvas.getContext('2d', { willReadFrequently: true })! };
}

/** From top to bottom, or from one side to the other. */
export function fade(pen: Pen, from: Point, to: Point, colours: readonly string[]): CanvasGradient {
  const gradient = pen.createLinearGradient(...from, ...to);
  // Stops lie evenly: four colours stand at 0, 1/3, 2/3 and 1. With a single colour the divisor
  // would be 0 and the stop NaN, which throws, hence the minimum of 1.
  for (const [at, colour] of colours.entries()) gradient.addColorStop(at / Math.max(1, colours.length - 1), colour);
  return gradient;
}

export function box(pen: Pen, x: number, y: number, w: number, h: number, fill: string | CanvasGradient): void {
  pen.fillStyle = fill;
  pen.fillRect(x, y, w, h);
}

export function shape(pen: Pen, points: readonly Point[], fill: string | CanvasGradient): void {
  pen.beginPath();
  // On an empty path the first lineTo only sets the starting point, so no moveTo is needed.
  for (const [x, y] of points) pen.lineTo(x, y);
  pen.closePath();
  pen.fillStyle = fill;
  pen.fill();
}

/** A soft outline through the points. */
export function smooth(pen: Pen, points: readonly Point[], isClosed = true): void {
  // Only the path is built; the caller fills or strokes it. At least one point is needed.
  pen.beginPath();
  const count = points.length;
  const middle = (at: number): Point => {
    const [one, two] = [points[at % count]!, points[(at + 1) % count]!];
    return [(one[0] + two[0]) / 2, (one[1] + two[1]) / 2];
  };
  if (isClosed) {
    pen.moveTo(...middle(0));
    // The points are control points: the curve bends towards each and passes through the middles
    // between them. The last round uses point 0 and ends at the middle where it began, so there is
    // no corner.
    for (let at = 1; at <= count; at++) pen.quadraticCurveTo(...points[at % count]!, ...middle(at));
    pen.closePath();
    return;
  }
  pen.moveTo(...points[0]!);
  for (let at = 1; at < count - 1; at++) pen.quadraticCurveTo(...points[at]!, ...middle(at));
  // An open line begins and ends exactly on its outer points. With two points the loop does
  // nothing and this draws a straight line.
  pen.lineTo(...points[count - 1]!);
}

export function blob(
  pen: Pen,
  points: readonly Point[],
  fill: string | CanvasGradient,
  line?: string,
  width = 2,
): void {
  smooth(pen, points);
  pen.fillStyle = fill;
  pen.fill();
  if (!line) return;
  pen.strokeStyle = line;
  pen.lineWidth = width;
  pen.lineJoin = 'round';
  pen.stroke();
}

export function oval(
  pen: Pen,
  x: number,
  y: number,
  rx: number,
  ry: number,
  fill: string | CanvasGradient,
  turn = 0,
): void {
  pen.beginPath();
  pen.ellipse(x, y, rx, ry, turn, 0, 2 * Math.PI);
  pen.fillStyle = fill;
  pen.fill();
}

export function line(pen: Pen, points: readonly Point[], colour: string, width = 2): void {
  smooth(pen, points, false);
  pen.strokeStyle = colour;
  pen.lineWidth = width;
  pen.lineCap = 'round';
  pen.stroke();
}

/** Light that spreads from a lamp. */
export function glow(pen: Pen, x: number, y: number, radius: number, colour: string, strength = 0.6): void {
  const gradient = pen.createRadialGradient(x, y, 0, x, y, radius);
  gradient.addColorStop(0, colour);
  // Two digits of opacity are appended, so the colour has to be written as #rrggbb; a short or
  // named one makes an invalid stop, which throws.
  gradient.addColorStop(1, `${colour}00`);
  pen.save();
  // Screen can only lighten what lies below.
  pen.globalCompositeOperation = 'screen';
  pen.globalAlpha = strength;
  box(pen, x - radius, y - radius, 2 * radius, 2 * radius, gradient);
  pen.restore();
}

/** The same chance each time the same picture is painted. */
export const chance = (name: string): (() => number) =>
  mulberry32([...name].reduce((sum, letter) => sum * 31 + letter.charCodeAt(0), 7));

export function many(count: number, draw: (at: number) => void): void {
  for (let at = 0; at < count; at++) draw(at);
}

/** The colours of a card of that time: gradients turn into patterns of few tones. */
export function dithered(pen: Pen, w: number, h: number, tones = 20): void {
  const image = pen.getImageData(0, 0, w, h);
  const { data } = image;
  // Twenty tones lie about 13.4 apart. At least two are needed, or this divides by 0.
  const step = 255 / (tones - 1);
  for (let y = 0, at = 0; y < h; y++) {
    for (let x = 0; x < w; x++, at += 4) {
      // The lift lies between 0.03 and 0.97 and decides which pixels round up. A value of 100 is
      // 7.45 steps, so 7 of 16 pixels become 107 and the others 94.
      const lift = (threshold(x, y) + 0.5) / 16;
      for (let channel = 0; channel < 3; channel++)
        data[at + channel] = Math.floor(data[at + channel]! / step + lift) * step;
    }
  }
  // The pixels are put back as they are, whatever opacity or blending is set on the pen.
  pen.putImageData(image, 0, 0);
}
