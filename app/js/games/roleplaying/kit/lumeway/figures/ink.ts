/** Red, green, blue 0 to 255 and how much it covers, 0 to 1. */
type Colour = readonly [number, number, number, number];

/**
 * Parsed colours by their exact text, kept as long as the module lives. Callers get the same tuple
 * back each time, so changing one in place would change that colour for everybody.
 */
const known = new Map<string, Colour>();

/** `#rgb`, `#rrggbb` or `rgba(…)`. */
export function readColour(text: string): Colour {
  let colour = known.get(text);
  if (colour) return colour;
  if (text.startsWith('#')) {
    const digits = text.length === 4 ? text.slice(1).replace(/./g, '$&$&') : text.slice(1);
    const value = Number.parseInt(digits, 16);
    // `#f0c8a4` gives 240, 200 and 164. The top channel is not masked, so the text must hold three
    // or six digits.
    colour = [value >> 16, (value >> 8) & 255, value & 255, 1];
  } else {
    // Takes the numbers in order, whatever stands between them. A missing alpha counts as 1, and
    // text without any number comes out as solid black.
    const [r = 0, g = 0, b = 0, a = 1] = (text.match(/[\d.]+/g) ?? []).map(Number);
    colour = [r, g, b, a];
  }
  known.set(text, colour);
  return colour;
}

const toHex = (parts: readonly number[]) =>
  `#${parts
    .map((part) =>
      Math.round(Math.max(0, Math.min(255, part)))
        .toString(16)
        .padStart(2, '0'),
    )
    .join('')}`;

/**
 * Takes each channel towards 0: 200 with an amount of 0.25 becomes 150. Alpha is cut off, so the
 * result is opaque.
 */
export const dark = (colour: string, amount: number): string =>
  toHex(
    readColour(colour)
      .slice(0, 3)
      .map((part) => part * (1 - amount)),
  );
export const light = (colour: string, amount: number): string =>
  toHex(
    readColour(colour)
      .slice(0, 3)
      .map((part) => part + (255 - part) * amount),
  );
export const blend = (one: string, other: string, share: number): string => {
  const [a, b] = [readColour(one), readColour(other)];
  return toHex([0, 1, 2].map((at) => a[at]! + (b[at]! - a[at]!) * share));
};
export const clear = (colour: string, alpha: number): string => {
  const [r, g, b] = readColour(colour);
  return `rgba(${r},${g},${b},${alpha})`;
};

/** A steady number from 0 up to 1 for three whole ones. */
export function hash(i: number, seed: number, k: number): number {
  // The added 1, 7 and 3 keep an argument of 0 from wiping out its product. `Math.imul` holds the
  // products to 32 bits, so equal arguments give the same number on each run.
  let mixed = Math.imul(i + 1, 374761393) ^ Math.imul(seed + 7, 668265263) ^ Math.imul(k + 3, 1274126177);
  mixed = Math.imul(mixed ^ (mixed >>> 15), 2246822519);
  mixed = Math.imul(mixed ^ (mixed >>> 13), 3266489917);
  return ((mixed ^ (mixed >>> 16)) >>> 0) / 2 ** 32;
}

/**
 * A function gets pixel columns and rows, not the painter's units, so `down` and `glow` convert
 * their places beforehand.
 */
type Paint = string | ((x: number, y: number) => Colour);
type Matrix = readonly [number, number, number, number, number, number];

/**
 * Paints smooth shapes into plain pixels, so that all pictures of the game are made without a page: in the game, on its
 * sites, and by the script that keeps them as files.
 */
export class Ink {
  readonly width: number;
  readonly height: number;
  /**
   * Four floats a pixel, row by row: colour 0 to 255, not multiplied by alpha, then alpha 0 to 1.
   */
  readonly px: Float32Array;
  alpha = 1;
  private matrix: Matrix;
  private readonly stack: [Matrix, number][] = [];
  /**
   * Scratch shared by all shapes. `add` writes signed changes of cover; `pour` sums them along
   * each row and sets them back to 0, so that the next shape starts from an empty buffer.
   */
  private readonly cover: Float32Array;

  /** `across` and `down` are the units in which the painter thinks. */
  constructor(width: number, height: number, across = width, down = height) {
    this.width = width;
    this.height = height;
    this.px = new Float32Array(width * height * 4);
    this.cover = new Float32Array(width * height + 2);
    this.matrix = [width / across, 0, 0, height / down, 0, 0];
  }

  /** Moves, turns and enlarges what `paint` draws. */
  at(x: number, y: number, paint: () => void, { scale = 1, flip = false, turn = 0, alpha = 1 } = {}): void {
    // `paint` must do its drawing before it returns, because the matrix and alpha are put back
    // right after.
    this.stack.push([this.matrix, this.alpha]);
    const [a, b, c, d, e, f] = this.matrix;
    const [cos, sin] = [Math.cos(turn) * scale, Math.sin(turn) * scale];
    const [xx, xy] = flip ? [-cos, -sin] : [cos, sin];
    // Joins the local change to the outer matrix, so nested calls build on each other and `x` and
    // `y` are in the outer units. A flip mirrors the shape before it is turned.
    this.matrix = [
      a * xx + c * xy,
      b * xx + d * xy,
      a * -sin + c * cos,
      b * -sin + d * cos,
      a * x + c * y + e,
      b * x + d * y + f,
    ];
    this.alpha *= alpha;
    paint();
    [this.matrix, this.alpha] = this.stack.pop()!;
  }

  /**
   * Only records the shape's edges in `cover` and returns its box in pixels, which may reach
   * outside the picture. Several calls can come before one `pour`, as in `line`.
   */
  private add(points: readonly number[]): [number, number, number, number] {
    const [a, b, c, d, e, f] = this.matrix;
    const { width, height, cover } = this;
    let [left, top, right, bottom] = [width, height, 0, 0];
    const count = points.length / 2;
    let area = 0;
    for (let i = 0; i < count; i++) {
      const j = (i + 1) % count;
      area += points[i * 2]! * points[j * 2 + 1]! - points[j * 2]! * points[i * 2 + 1]!;
    }
    // All shapes turn the same way round, so that those of one stroke join.
    const isTurned = area * (a * d - b * c) < 0;
    const px = (i: number) => a * points[i * 2]! + c * points[i * 2 + 1]! + e;
    const py = (i: number) => b * points[i * 2]! + d * points[i * 2 + 1]! + f;
    for (let i = 0; i < count; i++) {
      const j = (i + 1) % count;
      let [x0, y0, x1, y1] = isTurned ? [px(j), py(j), px(i), py(i)] : [px(i), py(i), px(j), py(j)];
      left = Math.min(left, x0, x1);
      right = Math.max(right, x0, x1);
      top = Math.min(top, y0, y1);
      bottom = Math.max(bottom, y0, y1);
      if (y0 === y1) continue;
      const sign = y0 < y1 ? 1 : -1;
      if (sign < 0) [x0, y0, x1, y1] = [x1, y1, x0, y0];
      const slope = (x1 - x0) / (y1 - y0);
      const last = Math.min(height, y1);
      let y = Math.max(0, y0);
      let x = x0 + (y - y0) * slope;
      // One row at a time: an edge from y 2.3 to 4.1 is cut into heights of 0.7, 1 and 0.1.
      while (y < last) {
        const row = Math.floor(y);
        const next = Math.min(row + 1, last);
        const nextX = x + (next - y) * slope;
        this.edge(cover, row * width, x, nextX, (next - y) * sign);
        [x, y] = [nextX, next];
      }
    }
    return [left, top, right, bottom];
  }

  /** What an edge covers of one row: whole pixels to its right, and parts where it passes. */
  private edge(cover: Float32Array, row: number, x0: number, x1: number, dy: number): void {
    const { width } = this;
    // An edge left of the picture is pushed to column 0, so that the pixels right of it still
    // count as covered.
    const from = Math.max(0, Math.min(width, Math.min(x0, x1)));
    const to = Math.max(0, Math.min(width, Math.max(x0, x1)));
    const first = Math.floor(from);
    if (first >= width) return;
    const end = Math.ceil(to);
    if (end <= first + 1) {
      // An upright edge at x 3.25 over a full row gives pixel 3 a cover of 0.75 and pixel 4 the
      // other 0.25, so the running sum is 1 from there on.
      const middle = (from + to) / 2 - first;
      cover[row + first]! += dy * (1 - middle);
      if (first + 1 < width) cover[row + first + 1]! += dy * middle;
      return;
    }
    // An edge from x 2 to 4 over a full row puts 0.25, 0.5 and 0.25 into columns 2, 3 and 4, which
    // sum up to 0.25, 0.75 and 1.
    const step = dy / (to - from);
    let before = 0;
    for (let column = first; column < end && column < width; column++) {
      // The area to the right of the edge within this pixel, as a running sum.
      const [a, b] = [Math.max(from, column), Math.min(to, column + 1)];
      const part = (b - a) * step;
      const inside = part * (1 - (a + b) / 2 + column);
      cover[row + column]! += inside + before;
      before = part - inside;
    }
    if (end < width) cover[row + end]! += before;
  }

  private pour([left, top, right, bottom]: readonly [number, number, number, number], paint: Paint): void {
    const { width, height, cover, px } = this;
    // One column more than the box, since `edge` can put the rest of its cover into the pixel to
    // the right.
    const [fromX, toX] = [Math.max(0, Math.floor(left)), Math.min(width, Math.ceil(right) + 1)];
    const [fromY, toY] = [Math.max(0, Math.floor(top)), Math.min(height, Math.ceil(bottom) + 1)];
    const flat = typeof paint === 'string' ? readColour(paint) : undefined;
    for (let y = fromY; y < toY; y++) {
      let sum = 0;
      for (let x = fromX; x < toX; x++) {
        const at = y * width + x;
        sum += cover[at]!;
        // Cleared before the skips below, so nothing stays behind for the next shape.
        cover[at] = 0;
        const covered = Math.min(1, Math.abs(sum));
        if (covered < 0.004) continue;
        const [r, g, b, a] = flat ?? (paint as (x: number, y: number) => Colour)(x, y);
        const share = covered * a * this.alpha;
        // A share of 0 on an empty pixel would divide 0 by 0 below and store NaN.
        if (share <= 0) continue;
        const p = at * 4;
        // What still shows of the old paint. A solid 200 under a 100 with a share of 0.25 becomes
        // 175.
        const old = px[p + 3]! * (1 - share);
        const all = old + share;
        px[p] = (px[p]! * old + r * share) / all;
        px[p + 1] = (px[p + 1]! * old + g * share) / all;
        px[p + 2] = (px[p + 2]! * old + b * share) / all;
        px[p + 3] = all;
      }
      // What an edge has put beyond the shape's right side must not be found by the next one.
      for (let x = toX; x < Math.min(width, toX + 2); x++) cover[y * width + x] = 0;
    }
  }

  poly(colour: Paint, points: readonly number[]): void {
    this.pour(this.add(points), colour);
  }
  /** A closed curve through the points. */
  blob(colour: Paint, points: readonly number[]): void {
    this.poly(colour, curve(points));
  }
  rect(colour: Paint, x: number, y: number, w: number, h: number): void {
    this.poly(colour, [x, y, x + w, y, x + w, y + h, x, y + h]);
  }
  ell(colour: Paint, x: number, y: number, rx: number, ry = rx, turn = 0): void {
    this.poly(colour, oval(x, y, rx, ry, turn));
  }
  ring(colour: Paint, x: number, y: number, rx: number, ry: number, width: number, turn = 0): void {
    this.line(colour, oval(x, y, rx, ry, turn), width, true);
  }

  /** Through the points, with round joints. */
  line(colour: Paint, points: readonly number[], width: number, isClosed = false): void {
    let box: [number, number, number, number] = [this.width, this.height, 0, 0];
    const note = ([l, t, r, b]: readonly [number, number, number, number]) => {
      box = [Math.min(box[0], l), Math.min(box[1], t), Math.max(box[2], r), Math.max(box[3], b)];
    };
    const half = width / 2;
    const count = points.length / 2;
    const hull: number[][] = [];
    for (let i = 0; i < (isClosed ? count : count - 1); i++) {
      const j = (i + 1) % count;
      const [x0, y0, x1, y1] = [points[i * 2]!, points[i * 2 + 1]!, points[j * 2]!, points[j * 2 + 1]!];
      // Two equal points would divide by zero; with 1 their bar just has no area.
      const length = Math.hypot(x1 - x0, y1 - y0) || 1;
      // Half the width, sideways: from (0, 0) to (10, 0) at width 4 this is (0, 2), so the bar
      // runs from y -2 to 2.
      const [nx, ny] = [(-(y1 - y0) / length) * half, ((x1 - x0) / length) * half];
      hull.push([x0 + nx, y0 + ny, x1 + nx, y1 + ny, x1 - nx, y1 - ny, x0 - nx, y0 - ny]);
      // A ten-cornered disc fills the gap at a bend once the stroke is wide enough. The ends of an
      // open line get none and stay flat.
      if (half * Math.abs(this.matrix[0]) > 0.7 && (isClosed || i > 0)) hull.push(oval(x0, y0, half, half, 0, 10));
    }
    // All parts go into `cover` before the single `pour`, so overlaps in a translucent stroke are
    // not painted twice.
    for (const part of hull) note(this.add(part));
    this.pour(box, colour);
  }

  /** From one colour to the next, from the top of a box to its foot. */
  down(colours: readonly string[], top: number, bottom: number): Paint {
    // The matrix is read now, not while painting, so call this inside the same `at` as the shape
    // it fills.
    const [, , , d, , f] = this.matrix;
    const [from, to] = [top * d + f, bottom * d + f];
    const stops = colours.map(readColour);
    return (_, y) => {
      // Three colours at 0.75 of the height give 1.5, half way from the second to the third. The
      // added 0.5 measures from the middle of the pixel.
      const share = Math.max(0, Math.min(0.9999, (y + 0.5 - from) / (to - from || 1))) * (stops.length - 1);
      const at = Math.floor(share);
      return between(stops[at]!, stops[at + 1] ?? stops[at]!, share - at);
    };
  }

  /** Light that fades from a point. */
  glow(x: number, y: number, radius: number, colour: string): void {
    const [a, , , d, e, f] = this.matrix;
    const [cx, cy, rx, ry] = [a * x + e, d * y + f, Math.abs(a) * radius, Math.abs(d) * radius];
    const [r, g, b, alpha] = readColour(colour);
    this.ell(
      (px, py) => {
        const far = Math.hypot((px + 0.5 - cx) / rx, (py + 0.5 - cy) / ry);
        // A negative number to a broken power is NaN, so everything from the rim outwards is set
        // to 0 instead.
        return [r, g, b, far >= 1 ? 0 : alpha * (1 - far) ** 1.6];
      },
      x,
      y,
      radius,
    );
  }

  /** A dark line around all that is painted, as thick as so many pixels. */
  outline(colour: string, thick = 1): void {
    const { width, height, px } = this;
    const [r, g, b] = readColour(colour);
    // Gathered apart from `px`, so that fresh line pixels do not grow a line of their own.
    const line = new Float32Array(width * height);
    const reach = Math.ceil(thick);
    const brush: [number, number, number][] = [];
    for (let dy = -reach; dy <= reach; dy++)
      for (let dx = -reach; dx <= reach; dx++) {
        // With `thick` at 1 a straight neighbour weighs 0.5 and a diagonal one about 0.09.
        const weight = Math.min(1, thick + 0.5 - Math.hypot(dx, dy));
        if (weight > 0 && (dx || dy)) brush.push([dx, dy, weight]);
      }
    const isFull = (at: number) => px[at * 4 + 3]! > 0.99;
    // Only the edge of what is painted can leave a line beside it.
    for (let y = 0; y < height; y++) {
      for (let x = 0; x < width; x++) {
        const at = y * width + x;
        const own = px[at * 4 + 3]!;
        if (own < 0.05) continue;
        const isInside = x > 0 && y > 0 && x < width - 1 && y < height - 1;
        if (isInside && isFull(at - 1) && isFull(at + 1) && isFull(at - width) && isFull(at + width)) continue;
        for (const [dx, dy, weight] of brush) {
          const [column, row] = [x + dx, y + dy];
          if (column < 0 || row < 0 || column >= width || row >= height) continue;
          const to = row * width + column;
          line[to] = Math.max(line[to]!, own * weight);
        }
      }
    }
    for (let at = 0; at < line.length; at++) {
      const own = px[at * 4 + 3]!;
      // The line lies behind the paint and fills only what is left uncovered: alpha 0.6 with a
      // line of 0.5 gains 0.2.
      const dark = line[at]! * (1 - own);
      if (dark <= 0.004) continue;
      const all = own + dark;
      const p = at * 4;
      px[p] = (px[p]! * own + r * dark) / all;
      px[p + 1] = (px[p + 1]! * own + g * dark) / all;
      px[p + 2] = (px[p + 2]! * own + b * dark) / all;
      px[p + 3] = all;
    }
  }

  /** Lays another picture over this one, point for point. */
  lay(other: Ink, x = 0, y = 0, alpha = 1): void {
    // `x` and `y` must be whole pixels, as they go straight into the index. This picture's matrix
    // and `alpha` play no part.
    for (let row = 0; row < other.height; row++) {
      for (let column = 0; column < other.width; column++) {
        const [toX, toY] = [x + column, y + row];
        if (toX < 0 || toY < 0 || toX >= this.width || toY >= this.height) continue;
        const from = (row * other.width + column) * 4;
        const share = other.px[from + 3]! * alpha;
        if (share <= 0) continue;
        const to = (toY * this.width + toX) * 4;
        const old = this.px[to + 3]! * (1 - share);
        for (let part = 0; part < 3; part++)
          this.px[to + part] = (this.px[to + part]! * old + other.px[from + part]! * share) / (old + share);
        this.px[to + 3] = old + share;
      }
    }
  }

  /** As a canvas and a picture file take them. */
  bytes(): Uint8ClampedArray<ArrayBuffer> {
    const bytes = new Uint8ClampedArray(this.px.length);
    // Only alpha needs scaling; the clamped array rounds and limits the values by itself.
    for (let at = 0; at < bytes.length; at++) bytes[at] = at % 4 === 3 ? this.px[at]! * 255 : this.px[at]!;
    return bytes;
  }

  canvas(): HTMLCanvasElement {
    // Needs a page, unlike the painting methods. Without a 2d context the canvas comes back blank.
    const canvas = document.createElement('canvas');
    canvas.width = this.width;
    canvas.height = this.height;
    canvas.getContext('2d')?.putImageData(new ImageData(this.bytes(), this.width, this.height), 0, 0);
    return canvas;
  }
}

/**
 * Unlike `blend`, keeps fractions and alpha, so gradients can fade out.
 */
const between = (one: Colour, other: Colour, share: number): Colour => [
  one[0] + (other[0] - one[0]) * share,
  one[1] + (other[1] - one[1]) * share,
  one[2] + (other[2] - one[2]) * share,
  one[3] + (other[3] - one[3]) * share,
];

export function oval(x: number, y: number, rx: number, ry: number, turn = 0, corners = 36): number[] {
  const points: number[] = [];
  const [cos, sin] = [Math.cos(turn), Math.sin(turn)];
  for (let i = 0; i < corners; i++) {
    const angle = (i / corners) * 2 * Math.PI;
    const [px, py] = [Math.cos(angle) * rx, Math.sin(angle) * ry];
    points.push(x + px * cos - py * sin, y + px * sin + py * cos);
  }
  return points;
}

/** Points of a smooth line around the given ones. */
export function curve(points: readonly number[], isClosed = true, steps = 6): number[] {
  const count = points.length / 2;
  const line: number[] = [];
  // Past the ends a closed line wraps round, while an open one repeats its end point.
  const at = (i: number, axis: number) =>
    points[(isClosed ? (i + count) % count : Math.max(0, Math.min(count - 1, i))) * 2 + axis]!;
  for (let i = 0; i < (isClosed ? count : count - 1); i++) {
    // `t` stops short of 1, because the next stretch starts there. Four points give 24 when
    // closed, and 19 when open, with the last one added below.
    for (let step = 0; step < steps; step++) {
      const t = step / steps;
      for (const axis of [0, 1]) {
        const [p0, p1, p2, p3] = [at(i - 1, axis), at(i, axis), at(i + 1, axis), at(i + 2, axis)];
        // A Catmull-Rom spline: `t` at 0 gives exactly p1, so the line passes through the given
        // points. For 0, 0, 10, 10 the middle is 5.
        line.push(
          0.5 *
            (2 * p1 + (p2 - p0) * t + (2 * p0 - 5 * p1 + 4 * p2 - p3) * t * t + (3 * p1 - p0 - 3 * p2 + p3) * t ** 3),
        );
      }
    }
  }
  if (!isClosed) line.push(points.at(-2)!, points.at(-1)!);
  return line;
}
