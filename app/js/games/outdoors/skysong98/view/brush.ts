/**
 * Turns colours and lists of points into filled, outlined shapes on a 2D canvas. Closed shapes
 * build a path and pass it to one finishing step, which fills it and then strokes the rim; open
 * lines and glows paint directly. Colours are read from '#rrggbb' text into three numbers, mixed,
 * and written back. The pen is shared with the caller, so fill, stroke and width settings stay
 * changed after a call, except inside `at`, which restores them.
 */
export type Pen = CanvasRenderingContext2D;
export type Point = readonly [x: number, y: number];

export const ink = '#2c1a30';

/**
 * Needs the full six-digit form: '#2c1a30' gives 44, 26, 48, while a short '#abc' or an rgba()
 * text ends in NaN.
 */
const channels = (colour: string) => [1, 3, 5].map((at) => Number.parseInt(colour.slice(at, at + 2), 16));
const hex = (parts: readonly number[]) =>
  `#${parts
    .map((part) =>
      Math.max(0, Math.min(255, Math.round(part)))
        .toString(16)
        .padStart(2, '0'),
    )
    .join('')}`;

/** Lighter above 1, darker below: shadows go towards violet, lights towards cream. */
export function tone(colour: string, by: number): string {
  const target = by > 1 ? [255, 244, 214] : [44, 22, 62];
  // The distance from 1 is the share of the way to the target, so exactly 1 changes nothing and 2
  // or more is full cream. With 0.45 the share is 0.55, and '#52d872' becomes '#3d6d55'.
  const share = by > 1 ? Math.min(1, by - 1) : 1 - by;
  return hex(channels(colour).map((part, at) => part + (target[at]! - part) * share));
}
export function blend(one: string, other: string, share: number): string {
  const [a, b] = [channels(one), channels(other)];
  return hex(a.map((part, at) => part + (b[at]! - part) * share));
}

/** Cuts pictures out of coloured paper: flat shapes, a line around, a darker side. */
export class Brush {
  readonly pen: Pen;
  /** Width of the line around; nothing for what is far. */
  line: number;

  constructor(pen: Pen, line = 2.2) {
    this.pen = pen;
    this.line = line;
    pen.lineJoin = 'round';
    pen.lineCap = 'round';
  }

  private finish(colour: string | CanvasGradient, line = this.line): void {
    const { pen } = this;
    pen.fillStyle = colour;
    pen.fill();
    // Leaving early matters, because a canvas ignores a width of 0 and would stroke with the
    // previous one.
    if (!line) return;
    pen.strokeStyle = ink;
    pen.lineWidth = line;
    pen.stroke();
  }

  poly(colour: string | CanvasGradient, points: readonly Point[], line = this.line): void {
    this.pen.beginPath();
    // On an empty path the first lineTo only sets the starting point, so no moveTo is needed.
    for (const [x, y] of points) this.pen.lineTo(x, y);
    this.pen.closePath();
    this.finish(colour, line);
  }

  /** Through the middles between the points, so that nothing has corners. */
  soft(colour: string | CanvasGradient, points: readonly Point[], line = this.line): void {
    const { pen } = this;
    const middle = (a: Point, b: Point): Point => [(a[0] + b[0]) / 2, (a[1] + b[1]) / 2];
    pen.beginPath();
    // Given points only pull the curve and are not touched. For a square from 0,0 to 10,10 it
    // starts at 0,5, bends at the corner 0,0 and ends at 5,0. An empty list fails here.
    const start = middle(points.at(-1)!, points[0]!);
    pen.moveTo(...start);
    points.forEach((point, at) => {
      const [x, y] = middle(point, points[(at + 1) % points.length]!);
      pen.quadraticCurveTo(point[0], point[1], x, y);
    });
    pen.closePath();
    this.finish(colour, line);
  }

  box(
    colour: string | CanvasGradient,
    x: number,
    y: number,
    width: number,
    height: number,
    line = this.line,
    round = 0,
  ): void {
    this.pen.beginPath();
    this.pen.roundRect(x, y, width, height, round);
    this.finish(colour, line);
  }

  oval(
    colour: string | CanvasGradient,
    x: number,
    y: number,
    across: number,
    down = across,
    line = this.line,
    turn = 0,
  ): void {
    this.pen.beginPath();
    // The sizes are half-widths; the floor of 0.1 keeps shrinking animations from passing a
    // negative radius, which makes ellipse throw.
    this.pen.ellipse(x, y, Math.max(0.1, across), Math.max(0.1, down), turn, 0, 2 * Math.PI);
    this.finish(colour, line);
  }

  stroke(colour: string, width: number, points: readonly Point[]): void {
    const { pen } = this;
    pen.beginPath();
    pen.moveTo(...points[0]!);
    // Exactly three points mean one curve pulled towards the middle one; any other count gives
    // straight pieces.
    if (points.length === 3) pen.quadraticCurveTo(...points[1]!, ...points[2]!);
    else for (const point of points.slice(1)) pen.lineTo(...point);
    pen.strokeStyle = colour;
    pen.lineWidth = width;
    pen.stroke();
  }

  /** A limb: a thick line with a rim. */
  limb(colour: string, width: number, points: readonly Point[]): void {
    if (this.line) this.stroke(ink, width + this.line * 2, points);
    this.stroke(colour, width, points);
  }

  glow(colour: string, x: number, y: number, radius: number, strength = 0.7): void {
    const [r, g, b] = channels(colour);
    const light = this.pen.createRadialGradient(x, y, 0, x, y, radius);
    light.addColorStop(0, `rgba(${r},${g},${b},${strength})`);
    light.addColorStop(1, `rgba(${r},${g},${b},0)`);
    this.pen.fillStyle = light;
    this.pen.fillRect(x - radius, y - radius, 2 * radius, 2 * radius);
  }

  at(x: number, y: number, scale: number, draw: () => void, flip = 1): void {
    this.pen.save();
    this.pen.translate(x, y);
    this.pen.scale(scale * flip, scale);
    draw();
    this.pen.restore();
  }
}
