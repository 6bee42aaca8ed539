/*
 * Keeps a screen as one byte per dot, each a colour number, and turns the numbers into real
 * colours only when it is painted on a canvas. Text goes through write, which draws letters into
 * cells at the cursor or obeys control characters; drawings go through begin, which checks the
 * points and moves the pen, and then set their dots. Both use the same dots, ink and paper, so
 * each covers what the other left. Changes raise a flag that paint lowers again, and setMode
 * replaces the dots and clears everything.
 */
import { ownValue } from '#lib/records.ts';
import { glyphOf, type Lettering, letterings } from './glyphs.ts';
import { BasicError } from './values.ts';

/**
 * The size is in dots. A colour number must be below colours, and the lettering sets the size of a
 * text cell.
 */
interface Mode {
  width: number;
  height: number;
  colours: number;
  lettering: Lettering;
}

const mode = (width: number, height: number, lettering: Lettering, colours = 16): Mode => ({
  width,
  height,
  lettering,
  colours,
});

/**
 * The numbers that setMode accepts. Cells follow from the size: mode 0 has 640 / 8 = 80 columns
 * and 400 / 16 = 25 rows, mode 7 has 40 columns and 18 rows.
 */
export const modes: Readonly<Record<number, Mode>> = {
  0: mode(640, 400, letterings.large),
  1: mode(320, 200, letterings.small),
  7: mode(320, 200, letterings.small),
  9: mode(640, 350, letterings.middle),
  12: mode(640, 480, letterings.large),
  13: mode(320, 200, letterings.small, 256),
};

const standard = [
  0x000000, 0x0000aa, 0x00aa00, 0x00aaaa, 0xaa0000, 0xaa00aa, 0xaa5500, 0xaaaaaa, 0x555555, 0x5555ff, 0x55ff55,
  0x55ffff, 0xff5555, 0xff55ff, 0xffff55, 0xffffff,
];

/** One of 24 steps around the colour wheel, from blue over red and green. */
function hue(step: number, saturation: number, brightness: number): number {
  // Full within 4 steps of the channel's own colour, nothing within 4 steps of the opposite one,
  // with a slope between. Step 0 is pure blue, step 8 pure red, and at step 4 both are full, which
  // gives purple.
  const channel = (turn: number) => {
    const distance = Math.abs(((step + turn + 24) % 24) - 12); // From the opposite colour.
    const share = Math.min(1, Math.max(0, (distance - 4) / 4));
    return Math.round(255 * brightness * (1 - saturation * (1 - share)));
  };
  return (channel(16) << 16) | (channel(8) << 8) | channel(0);
}

/**
 * Sixteen grays; the multiplication puts the same byte into all three channels, so index 1 gives
 * 17 and thus 0x111111.
 */
const shades = Array.from({ length: 16 }, (_, index) => Math.round((index * 255) / 15) * 0x010101);
/**
 * Three brightnesses by three saturations by 24 steps are 216 colours. With the 32 before them
 * they fill the entries 0 to 247.
 */
const wheels = [1, 0.44, 0.25].flatMap((brightness) =>
  [1, 0.5, 0.28].flatMap((saturation) => Array.from({ length: 24 }, (_, step) => hue(step, saturation, brightness))),
);
const palette = new Uint32Array(256);
for (const [index, colour] of [...standard, ...shades, ...wheels].entries()) {
  // Red and blue change places, as a little-endian number over RGBA bytes has red lowest: 0xaa0000
  // becomes 0xff0000aa. The array stores the negative result of the bit operations as the unsigned
  // number that is meant.
  palette[index] = 0xff000000 | ((colour & 0xff) << 16) | (colour & 0xff00) | (colour >> 16);
}

export interface Point {
  x: number;
  y: number;
}

/**
 * Also bounds the work of a stroke, which walks over the dots beyond the edges too.
 */
const farthest = 32_767;

/** A screen of coloured dots, on which text and drawings stand together. */
export class Raster {
  width = 640;
  height = 400;
  /** Something is to be shown again. */
  changed = true;
  /** Grows with every change by a drawing. */
  drawn = 0;
  /** Where the last drawing ended. */
  pen: Point = { x: 0, y: 0 };
  /**
   * May equal columns after a letter in the last cell; the line is broken only when another letter
   * follows.
   */
  column = 0;
  row = 0;
  private mode: Mode = modes[0]!;
  /**
   * The dot at x, y has the index y * width + x.
   */
  private dots = new Uint8Array(0);
  private ink = 7;
  private paper = 0;

  constructor() {
    this.setMode(0);
  }

  get columns(): number {
    return Math.floor(this.width / this.mode.lettering.width);
  }
  get rows(): number {
    return Math.floor(this.height / this.mode.lettering.height);
  }

  setMode(number: number): boolean {
    const next = ownValue(modes, number);
    // An unknown mode leaves the screen as it was.
    if (!next) return false;
    this.mode = next;
    this.width = next.width;
    this.height = next.height;
    this.dots = new Uint8Array(next.width * next.height);
    this.ink = number === 0 ? 7 : 15;
    this.paper = 0;
    this.clear();
    return true;
  }

  choose(ink = this.ink, paper = this.paper): void {
    this.ink = this.colour(ink);
    this.paper = this.colour(paper);
  }

  private colour(number: number): number {
    // Fractions are rounded before the check: with 16 colours 14.6 is 15, while 15.5 becomes 16
    // and is refused. NaN fails both comparisons and is refused too.
    const whole = Math.round(number);
    if (whole >= 0 && whole < this.mode.colours) return whole;
    throw new BasicError('badColour', number, this.mode.colours - 1);
  }

  clear(): void {
    this.dots.fill(this.paper);
    this.column = 0;
    this.row = 0;
    // A drawing that goes on from the pen starts in the middle after clearing, at 160, 100 in mode
    // 7.
    this.pen = { x: this.width / 2, y: this.height / 2 };
    this.changed = true;
  }

  // ── Text ──

  private readonly controls: Readonly<Record<string, () => void>> = {
    '\n': () => this.startLine(),
    '\r': () => this.startLine(),
    '\b': () => this.moveCursor(-1, 0),
    '\t': () => this.write(' '.repeat(8 - (this.column % 8))),
    '\v': () => {
      // Only the cursor goes to the upper left corner; the dots stay.
      this.column = 0;
      this.row = 0;
    },
    '\f': () => this.clear(),
    '\x07': () => {},
    '\x1c': () => this.moveCursor(1, 0),
    '\x1d': () => this.moveCursor(-1, 0),
    '\x1e': () => this.moveCursor(0, -1),
    '\x1f': () => this.moveCursor(0, 1),
  };

  private moveCursor(right: number, down: number): void {
    this.column = Math.min(this.columns - 1, Math.max(0, this.column + right));
    this.row = Math.min(this.rows - 1, Math.max(0, this.row + down));
  }

  write(text: string): void {
    for (const character of text) {
      const control = this.controls[character];
      if (control) {
        control();
        continue;
      }
      // Breaking this late lets a text of exactly 80 letters fill the bottom row without scrolling
      // it away.
      if (this.column >= this.columns) this.startLine();
      this.drawLetter(character, this.column, this.row);
      this.column++;
    }
    this.changed = true;
  }

  private startLine(): void {
    this.column = 0;
    if (this.row < this.rows - 1) {
      this.row++;
      return;
    }
    // The dots of one row of text, 640 * 16 = 10240 in mode 0. On the last row everything moves up
    // by that much and the freed row is filled with paper. Dots below the last whole row, two
    // lines in mode 7, do not move.
    const step = this.width * this.mode.lettering.height;
    const end = this.width * this.mode.lettering.height * this.rows;
    this.dots.copyWithin(0, step, end);
    this.dots.fill(this.paper, end - step, end);
  }

  private drawLetter(character: string, column: number, row: number): void {
    const { lettering } = this.mode;
    const { width, height } = lettering;
    const glyph = glyphOf(character, lettering);
    let at = row * height * this.width + column * width;
    for (let y = 0; y < height; y++, at += this.width) {
      for (let x = 0; x < width; x++) this.dots[at + x] = glyph[y * width + x] ? this.ink : this.paper;
    }
  }

  /** Shows or takes away the line under the place where the next letter will stand. */
  markCursor(shown: boolean): void {
    const { width, height } = this.mode.lettering;
    // The column can stand just behind the edge, where the mark would run into the next line of
    // dots.
    const column = Math.min(this.column, this.columns - 1);
    const last = ((this.row + 1) * height - 1) * this.width + column * width;
    for (let line = 0; line < 2; line++) {
      const start = last - line * this.width;
      this.dots.fill(shown ? this.ink : this.paper, start, start + width);
    }
    this.changed = true;
  }

  // ── Drawings ──

  private put(x: number, y: number, colour: number): void {
    // Without the check on x, a dot beyond the right edge would appear at the left of the next
    // line.
    if (x >= 0 && y >= 0 && x < this.width && y < this.height) this.dots[y * this.width + x] = colour;
  }

  private begin(to: Point, ink: number | undefined, ...others: Point[]): number {
    for (const { x, y } of [to, ...others]) {
      // Written as a negation so that NaN is refused as well; stroke would never reach such an
      // end. The check stands before any change to the pen.
      if (!(Math.abs(x) <= farthest && Math.abs(y) <= farthest)) throw new BasicError('tooFar');
    }
    this.pen = { ...to };
    this.changed = true;
    this.drawn++;
    return ink === undefined ? this.ink : this.colour(ink);
  }

  dot(at: Point, ink?: number): void {
    const colour = this.begin(at, ink);
    this.put(Math.round(at.x), Math.round(at.y), colour);
  }

  point(x: number, y: number): number {
    const [column, row] = [Math.round(x), Math.round(y)];
    const isInside = column >= 0 && row >= 0 && column < this.width && row < this.height;
    return isInside ? this.dots[row * this.width + column]! : -1;
  }

  line(from: Point, to: Point, ink?: number): void {
    const colour = this.begin(to, ink, from);
    this.stroke(from, to, colour);
  }

  private stroke(from: Point, to: Point, colour: number): void {
    let [x, y] = [Math.round(from.x), Math.round(from.y)];
    const [endX, endY] = [Math.round(to.x), Math.round(to.y)];
    const [dx, dy] = [Math.abs(endX - x), -Math.abs(endY - y)];
    const [stepX, stepY] = [Math.sign(endX - x), Math.sign(endY - y)];
    // Bresenham's line, with dy kept negative. From 0, 0 to 3, 1 the error starts at 2 and the
    // dots are 0, 0, then 1, 0, then 2, 1 and 3, 1.
    let error = dx + dy;
    for (;;) {
      this.put(x, y, colour);
      if (x === endX && y === endY) return;
      const twice = 2 * error;
      if (twice >= dy) {
        error += dy;
        x += stepX;
      }
      if (twice <= dx) {
        error += dx;
        y += stepY;
      }
    }
  }

  frame(from: Point, to: Point, ink?: number): void {
    const colour = this.begin(to, ink, from);
    const corners = [from, { x: to.x, y: from.y }, to, { x: from.x, y: to.y }];
    for (const [index, corner] of corners.entries()) this.stroke(corner, corners[(index + 1) % 4]!, colour);
  }

  box(from: Point, to: Point, ink?: number): void {
    const colour = this.begin(to, ink, from);
    // Cut to the screen first, because fill counts negative positions from the end. From -5 to 9
    // the range becomes 0 to 10, whose end is not filled itself.
    const inside = (value: number, size: number) => Math.min(size, Math.max(0, value));
    const [left, right] = [from.x, to.x].map(Math.round).sort((a, b) => a - b) as [number, number];
    const [top, bottom] = [from.y, to.y].map(Math.round).sort((a, b) => a - b) as [number, number];
    const [start, stop] = [inside(left, this.width), inside(right + 1, this.width)];
    for (let y = inside(top, this.height); y < inside(bottom + 1, this.height); y++) {
      this.dots.fill(colour, y * this.width + start, y * this.width + stop);
    }
  }

  /** The part from one angle to another, counted against the clock; `aspect` is its height for a width of one. */
  circle(
    centre: Point,
    radius: number,
    ink?: number,
    {
      start = 0,
      stop = 2 * Math.PI,
      aspect = 1,
    }: { start?: number | undefined; stop?: number | undefined; aspect?: number | undefined } = {},
  ): void {
    const colour = this.begin(centre, ink, { x: radius, y: radius * aspect });
    // A stop before the start means an arc across the zero direction: from 6 to 1 its length is 1
    // + 6.283 - 6 = 1.283.
    const length = stop < start ? stop + 2 * Math.PI - start : Math.min(stop - start, 2 * Math.PI);
    // About one step per dot of the arc: a full circle of radius 50 takes 315. The steps are
    // joined by strokes, so no gaps remain.
    const steps = Math.max(4, Math.ceil(length * Math.abs(radius) * Math.max(1, Math.abs(aspect))));
    const at = (step: number): Point => {
      const angle = start + (length * step) / steps;
      return { x: centre.x + radius * Math.cos(angle), y: centre.y - radius * aspect * Math.sin(angle) };
    };
    let last = at(0);
    for (let step = 1; step <= steps; step++) {
      const next = at(step);
      this.stroke(last, next, colour);
      last = next;
    }
  }

  // ── Showing ──

  paint(canvas: HTMLCanvasElement): void {
    this.changed = false;
    // Setting a canvas size empties the canvas, so it is done only when the mode has another size.
    if (canvas.width !== this.width || canvas.height !== this.height) {
      canvas.width = this.width;
      canvas.height = this.height;
    }
    const context = canvas.getContext('2d');
    if (!context) return;
    const image = context.createImageData(this.width, this.height);
    // A view of the same bytes as the image, which lets a whole dot be written at once.
    const colours = new Uint32Array(image.data.buffer);
    for (let at = 0; at < colours.length; at++) colours[at] = palette[this.dots[at]!]!;
    context.putImageData(image, 0, 0);
  }
}
