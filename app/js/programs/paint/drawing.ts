import { channelsOf } from '#lib/colour.ts';
import { minimal31 } from '#lib/random.ts';
import { bresenham, type Pair, type Plot, polygonRuns, squareOffsets } from './shapes.ts';

type Pen = CanvasRenderingContext2D;
/** No picture grows beyond this: of a larger one, browsers make an empty file. */
export const largestSide = 4096;

const onePixel: readonly Pair[] = [[0, 0]];

/** A colour such as `#ff8040` as a pixel of an image: red in the lowest byte, fully opaque. */
export function pixelOf(colour: string): number {
  const [red, green, blue] = channelsOf(colour);
  return ((255 << 24) | (blue << 16) | (green << 8) | red) >>> 0;
}

/** A pen that sets these pixels around each point. Pixels beside each other are set together: it is drawn with a lot. */
export function plotter(pen: Pen, colour: string, offsets: readonly Pair[]): Plot {
  const runs: [x: number, y: number, length: number][] = [];
  for (const [x, y] of offsets) {
    const last = runs.at(-1);
    if (last && last[1] === y && last[0] + last[2] === x) last[2]++;
    else runs.push([x, y, 1]);
  }
  pen.fillStyle = colour;
  return (x, y) => {
    for (const [dx, dy, length] of runs) pen.fillRect(x + dx, y + dy, length, 1);
  };
}

export function strokePath(pen: Pen, points: readonly Pair[], colour: string, width: number, closed: boolean): void {
  const plot = plotter(pen, colour, width > 1 ? squareOffsets(width) : onePixel);
  const joined = closed && points.length > 2 ? [...points, points[0]!] : points;
  const whole = joined.map(([x, y]) => [Math.round(x), Math.round(y)] as const);
  whole.slice(1).forEach(([x, y], index) => {
    bresenham(...whole[index]!, x, y, plot);
  });
}

export function fillPolygon(pen: Pen, points: readonly Pair[], colour: string): void {
  pen.fillStyle = colour;
  polygonRuns(points, (x, y, length) => pen.fillRect(x, y, length, 1));
}

export const sprayRadius = (index: number): number => [4, 8, 12][index] ?? 4;

/** What one moment of spraying leaves. */
export function spray(pen: Pen, at: { x: number; y: number }, index: number, colour: string): void {
  const radius = sprayRadius(index);
  pen.fillStyle = colour;
  for (let dot = 0; dot < 6 + radius; dot++) {
    const angle = Math.random() * 2 * Math.PI;
    const distance = Math.random() * radius;
    pen.fillRect(Math.round(at.x + Math.cos(angle) * distance), Math.round(at.y + Math.sin(angle) * distance), 1, 1);
  }
}

/** The picture of a spray in the option box, the same every time. */
export function drawSprayPreview(pen: Pen, index: number): void {
  const radius = sprayRadius(index);
  const random = minimal31(7 + index);
  pen.fillStyle = '#000000';
  for (let dot = 0; dot < 10 + 10 * index; dot++) {
    const angle = random() * 2 * Math.PI;
    const distance = Math.sqrt(random()) * radius;
    pen.fillRect(
      Math.round(radius + Math.cos(angle) * distance),
      Math.round(radius + Math.sin(angle) * distance),
      1,
      1,
    );
  }
}
