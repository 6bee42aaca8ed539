/*
 * Draws wires, ovals, polygons, lines and small drawings into an array of 32-bit pixels. Colours
 * arrive as single characters, are looked up in the palette and written whole, and later shapes
 * overwrite earlier ones. Ovals of one colour and polygons go through `span`, while lines,
 * drawings and ovals with a colour function go through `dot`; both cut off what lies outside.
 * `wire` writes by itself, after measuring distances in two scratch arrays. The free functions at
 * the end supply the points for wires.
 */
import { palette } from '#shell/icons/palette.ts';

export type Point = readonly [x: number, y: number];

/** Colours of the palette for a round thing, from its outline over the shade to the light. */
export type Shades = readonly [outline: string, shade: string, middle: string, light: string];

const colours = new Map<string, number>();

/** As the pixels of a canvas are kept: red first in memory. */
function colourOf(character: string): number {
  let colour = colours.get(character);
  if (colour === undefined) {
    const [, red = '', green = '', blue = ''] = /^#(..)(..)(..)$/.exec(palette[character] ?? '') ?? [];
    // The channels are turned round because the lowest byte comes first in memory on little-endian
    // machines: #102030 becomes 0xff302010. `|` yields a negative number here, which `>>> 0` makes
    // unsigned. 0 stands for no colour.
    colour = red ? (0xff000000 | Number.parseInt(blue + green + red, 16)) >>> 0 : 0;
    colours.set(character, colour);
  }
  return colour;
}

/** Paints whole pixels of the machine's palette; nothing is ever mixed at an edge. */
export class Raster {
  readonly width: number;
  readonly height: number;
  /**
   * A view of the given buffer, not a copy: the puppet hands in the memory of its `ImageData`, so
   * what is painted here is what it puts on the canvas.
   */
  readonly pixels: Uint32Array;
  private readonly nearest: Float32Array;
  private readonly side: Float32Array;

  constructor(width: number, height: number, buffer = new ArrayBuffer(width * height * 4)) {
    this.width = width;
    this.height = height;
    this.pixels = new Uint32Array(buffer);
    this.nearest = new Float32Array(width * height);
    this.side = new Float32Array(width * height);
  }

  clear(): void {
    this.pixels.fill(0);
  }

  /** An unknown colour, such as the point of a drawing, leaves the pixel as it is. */
  dot(x: number, y: number, colour: string): void {
    const column = Math.round(x);
    const row = Math.round(y);
    if (column < 0 || row < 0 || column >= this.width || row >= this.height) return;
    const value = colourOf(colour);
    if (value) this.pixels[row * this.width + column] = value;
  }

  /** One row of pixels; what lies outside of the picture is cut off. */
  private span(row: number, from: number, to: number, colour: number): void {
    if (row < 0 || row >= this.height || !colour) return;
    const start = row * this.width;
    // The end of `fill` is exclusive, hence the + 1: from -3 to 4 paints columns 0 to 4.
    this.pixels.fill(colour, start + Math.max(0, from), start + Math.min(this.width - 1, to) + 1);
  }

  /** A round wire through the points, lit from the upper left. */
  wire(points: readonly Point[], radius: number, [outline, shade, middle, light]: Shades): void {
    const { width, height, nearest, side } = this;
    const reach = radius + 1;
    let left = width;
    let right = -1;
    let top = height;
    let bottom = -1;
    for (const [x, y] of points) {
      left = Math.min(left, Math.floor(x - reach));
      right = Math.max(right, Math.ceil(x + reach));
      top = Math.min(top, Math.floor(y - reach));
      bottom = Math.max(bottom, Math.ceil(y + reach));
    }
    left = Math.max(0, left);
    top = Math.max(0, top);
    right = Math.min(width - 1, right);
    bottom = Math.min(height - 1, bottom);
    // The scratch arrays outlive a call, so distances of an earlier wire must go first; clearing
    // the box around this one is enough.
    for (let row = top; row <= bottom; row++) nearest.fill(Infinity, row * width + left, row * width + right + 1);

    for (let index = 1; index < points.length; index++) {
      const [ax, ay] = points[index - 1] as Point;
      const [bx, by] = points[index] as Point;
      const dx = bx - ax;
      const dy = by - ay;
      // Squared length. Two equal points, as where arm and loop meet, would give 0 / 0 below; the
      // 1 avoids it.
      const length = dx * dx + dy * dy || 1;
      const fromRow = Math.max(top, Math.floor(Math.min(ay, by) - reach));
      const toRow = Math.min(bottom, Math.ceil(Math.max(ay, by) + reach));
      const fromColumn = Math.max(left, Math.floor(Math.min(ax, bx) - reach));
      const toColumn = Math.min(right, Math.ceil(Math.max(ax, bx) + reach));
      for (let row = fromRow; row <= toRow; row++) {
        for (let column = fromColumn; column <= toColumn; column++) {
          // The nearest place on the segment, held between its ends, which rounds the ends of the
          // wire. From (0, 0) to (10, 0), pixel (13, 4) gives 1.3, limited to 1, and so a distance
          // of 5.
          const along = Math.min(1, Math.max(0, ((column - ax) * dx + (row - ay) * dy) / length));
          const offX = column - ax - along * dx;
          const offY = row - ay - along * dy;
          const distance = Math.sqrt(offX * offX + offY * offY);
          const at = row * width + column;
          if (distance >= (nearest[at] as number)) continue;
          nearest[at] = distance;
          // How far the pixel lies toward the lower right of the wire's middle, as (0.6, 0.8) has
          // length 1. Negative values face the light.
          side[at] = offX * 0.6 + offY * 0.8;
        }
      }
    }
    const colourOutline = colourOf(outline);
    const colourShade = colourOf(shade);
    const colourMiddle = colourOf(middle);
    const colourLight = colourOf(light);
    for (let row = top; row <= bottom; row++) {
      for (let column = left; column <= right; column++) {
        const at = row * width + column;
        const distance = nearest[at] as number;
        if (distance > radius) continue;
        const lit = side[at] as number;
        // The outermost pixel is outline: distances from 2.4 to 3.4 for a radius of 3.4. Unlike in
        // `dot`, the value is not tested for 0, so all four shades must be in the palette.
        if (distance > radius - 1) this.pixels[at] = colourOutline;
        else if (lit < -0.28 * radius) this.pixels[at] = colourLight;
        else this.pixels[at] = lit > 0.25 * radius ? colourShade : colourMiddle;
      }
    }
  }

  /** A filled oval; `inner` may answer the colour of a pixel by its place from the middle, -1 to 1. */
  oval(
    x: number,
    y: number,
    radiusX: number,
    radiusY: number,
    fill: string | ((x: number, y: number) => string),
  ): void {
    if (typeof fill === 'string') {
      const colour = colourOf(fill);
      for (let row = Math.ceil(y - radiusY); row <= y + radiusY; row++) {
        // Half the width of the oval in this row: with both radii 5, a row 3 away from the middle
        // gets 4. The limit keeps rounding at the rim from asking for the root of a negative
        // number.
        const half = radiusX * Math.sqrt(Math.max(0, 1 - ((row - y) / radiusY) ** 2));
        this.span(row, Math.ceil(x - half), Math.floor(x + half), colour);
      }
      return;
    }
    for (let row = Math.floor(y - radiusY); row <= Math.ceil(y + radiusY); row++) {
      for (let column = Math.floor(x - radiusX); column <= Math.ceil(x + radiusX); column++) {
        const dx = (column - x) / radiusX;
        const dy = (row - y) / radiusY;
        if (dx * dx + dy * dy <= 1) this.dot(column, row, fill(dx, dy));
      }
    }
  }

  /** A convex or simple polygon, filled. */
  polygon(points: readonly Point[], colour: string): void {
    const rows = points.map(([, y]) => y);
    const value = colourOf(colour);
    for (let row = Math.ceil(Math.min(...rows)); row <= Math.max(...rows); row++) {
      const crossings: number[] = [];
      points.forEach(([ax, ay], index) => {
        const [bx, by] = points[(index + 1) % points.length] as Point;
        // An edge counts when just one of its ends is at or above this row. Level edges drop out,
        // so the division below never meets 0, and a corner between two edges is not counted twice
        // on the way through, which keeps the crossings in pairs.
        if (ay <= row === by <= row) return;
        crossings.push(ax + ((row - ay) / (by - ay)) * (bx - ax));
      });
      crossings.sort((a, b) => a - b);
      for (let pair = 0; pair + 1 < crossings.length; pair += 2) {
        this.span(row, Math.ceil(crossings[pair] as number), Math.floor(crossings[pair + 1] as number), value);
      }
    }
  }

  /** A line one pixel wide. */
  line(points: readonly Point[], colour: string): void {
    for (let index = 1; index < points.length; index++) {
      const [ax, ay] = points[index - 1] as Point;
      const [bx, by] = points[index] as Point;
      // As many steps as the longer direction has pixels, so no gap appears: (0, 0) to (5, 2)
      // takes 5. At least 1, or equal points would divide by 0.
      const steps = Math.max(1, Math.ceil(Math.max(Math.abs(bx - ax), Math.abs(by - ay))));
      for (let step = 0; step <= steps; step++) {
        this.dot(ax + ((bx - ax) * step) / steps, ay + ((by - ay) * step) / steps, colour);
      }
    }
  }

  /** A drawing of the palette with its upper left corner there. */
  art(art: string, x: number, y: number): void {
    art
      .trim()
      .split('\n')
      .forEach((row, line) => {
        // Trimming removes the indentation, so pixels to be left out at the start of a row must be
        // written as points, not spaces.
        [...row.trim()].forEach((character, column) => {
          this.dot(Math.round(x) + column, Math.round(y) + line, character);
        });
      });
  }
}

/** Points along a part of a circle, in degrees. */
export function arc(x: number, y: number, radius: number, from: number, to: number): Point[] {
  const steps = 12;
  return Array.from({ length: steps + 1 }, (_, step) => {
    // In the figure's heights, which grow upward, 90 is the top and 270 the bottom: `arc(0, 18,
    // 18, 180, 360)` goes from (-18, 18) through (0, 0) to (18, 18).
    const angle = ((from + ((to - from) * step) / steps) * Math.PI) / 180;
    return [x + radius * Math.cos(angle), y + radius * Math.sin(angle)];
  });
}

/** Points along a line, so that it can be bent. */
export const straight = ([ax, ay]: Point, [bx, by]: Point, steps = 8): Point[] =>
  Array.from({ length: steps + 1 }, (_, step) => [ax + ((bx - ax) * step) / steps, ay + ((by - ay) * step) / steps]);
