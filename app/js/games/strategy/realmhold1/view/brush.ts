import { channelsOf, hexOf } from '#lib/colour.ts';

type Point = readonly [x: number, y: number];

/** Darker below 1, lighter above it. */
export const tone = (colour: string, factor: number): string =>
  hexOf(
    channelsOf(colour).map((channel) =>
      Math.max(0, Math.min(255, factor > 1 ? channel + (255 - channel) * (factor - 1) : channel * factor)),
    ),
  );

/** Shapes of a figure, in units of a map tile's 32 pixels, lit from the upper left. */
export class Brush {
  readonly pen: CanvasRenderingContext2D;

  constructor(pen: CanvasRenderingContext2D) {
    this.pen = pen;
  }

  box(colour: string, x: number, y: number, width: number, height: number): void {
    this.pen.fillStyle = colour;
    this.pen.fillRect(x, y, width, height);
  }

  /** A box with a light edge on top and a dark one on the right. */
  block(colour: string, x: number, y: number, width: number, height: number): void {
    this.box(colour, x, y, width, height);
    this.box(tone(colour, 1.3), x, y, width, 1);
    this.box(tone(colour, 0.7), x + width * 0.7, y + 1, width * 0.3, height - 1);
  }

  oval(colour: string, x: number, y: number, rx: number, ry = rx): void {
    this.pen.fillStyle = colour;
    this.pen.beginPath();
    this.pen.ellipse(x, y, rx, ry, 0, 0, 2 * Math.PI);
    this.pen.fill();
  }

  /** An oval with its lit side. */
  ball(colour: string, x: number, y: number, rx: number, ry = rx): void {
    this.oval(tone(colour, 0.68), x, y, rx, ry);
    this.oval(colour, x - rx * 0.12, y - ry * 0.14, rx * 0.84, ry * 0.82);
    this.oval(tone(colour, 1.28), x - rx * 0.32, y - ry * 0.4, rx * 0.4, ry * 0.34);
  }

  shape(colour: string, ...points: readonly Point[]): void {
    this.pen.fillStyle = colour;
    this.pen.beginPath();
    for (const [x, y] of points) this.pen.lineTo(x, y);
    this.pen.fill();
  }

  line(colour: string, width: number, ...points: readonly Point[]): void {
    this.pen.strokeStyle = colour;
    this.pen.lineWidth = width;
    this.pen.lineCap = 'round';
    this.pen.lineJoin = 'round';
    this.pen.beginPath();
    for (const [x, y] of points) this.pen.lineTo(x, y);
    this.pen.stroke();
  }

  eye(x: number, y: number, size = 1.1, colour = '#111111'): void {
    this.oval('#ffffff', x, y, size);
    this.oval(colour, x + size * 0.3, y, size * 0.6);
  }
}
