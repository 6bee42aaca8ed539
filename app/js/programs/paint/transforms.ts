/*
 * Makes mirrored, turned, stretched or leaned copies of a canvas. The source is drawn onto a new
 * surface whose sides are held between 1 and largestSide, and is itself left unchanged. A skew by
 * 0 degrees answers the source canvas itself, not a copy.
 */
import { createSurface, type Surface } from '#lib/canvas.ts';
import { largestSide } from './drawing.ts';

type Picture = HTMLCanvasElement;

const settings = { willReadFrequently: true };
const surface = (width: number, height: number): Surface =>
  createSurface(Math.min(largestSide, Math.max(1, width)), Math.min(largestSide, Math.max(1, height)), settings);

export function flip(picture: Picture, way: 'horizontal' | 'vertical'): Picture {
  const { canvas, context } = surface(picture.width, picture.height);
  // The negative scale runs leftwards from the far edge: at width 10, source column 0 lands in
  // column 9.
  if (way === 'horizontal') context.setTransform(-1, 0, 0, 1, picture.width, 0);
  else context.setTransform(1, 0, 0, -1, 0, picture.height);
  context.drawImage(picture, 0, 0);
  return canvas;
}

/** Turns it clockwise. */
export function rotate(picture: Picture, degrees: 90 | 180 | 270): Picture {
  const { width, height } = picture;
  const lies = degrees !== 180;
  const { canvas, context } = surface(lies ? height : width, lies ? width : height);
  // A point x,y goes to height - y,x, so the upper left corner ends at the upper right.
  if (degrees === 90) context.setTransform(0, 1, -1, 0, height, 0);
  if (degrees === 180) context.setTransform(-1, 0, 0, -1, width, height);
  if (degrees === 270) context.setTransform(0, -1, 1, 0, 0, width);
  context.drawImage(picture, 0, 0);
  return canvas;
}

/** Widens and heightens by per cent, pixel by pixel. */
export function stretch(picture: Picture, across: number, down: number): Picture {
  const { canvas, context } = surface(
    Math.round((picture.width * across) / 100),
    Math.round((picture.height * down) / 100),
  );
  // Drawn to the size of the canvas, not the computed one, so a result held to the limit still
  // shows the whole picture.
  context.drawImage(picture, 0, 0, canvas.width, canvas.height);
  return canvas;
}

/** Leans the rows to one side by so many degrees; what becomes free takes the colour of the ground, if there is one. */
export function skew(picture: Picture, degrees: number, ground?: string): Picture {
  if (degrees === 0) return picture;
  const { width, height } = picture;
  const slope = Math.tan((Math.abs(degrees) * Math.PI) / 180);
  // At 45 degrees the slope is about 1, so a picture 10 high becomes 9 wider: the row that moves
  // farthest shifts by 9, the opposite one by 0.
  const { canvas, context } = surface(width + Math.round((height - 1) * slope), height);
  if (ground) {
    context.fillStyle = ground;
    context.fillRect(0, 0, canvas.width, height);
  }
  for (let y = 0; y < height; y++) {
    // Positive degrees push the top row farthest right, negative ones the bottom row, so x never
    // falls below 0.
    const x = Math.round((degrees > 0 ? height - 1 - y : y) * slope);
    context.drawImage(picture, 0, y, width, 1, x, y, width, 1);
  }
  return canvas;
}

/** The same for the columns. */
export const skewDown = (picture: Picture, degrees: number, ground?: string): Picture =>
  degrees === 0 ? picture : rotate(skew(rotate(picture, 90), degrees, ground), 270);
