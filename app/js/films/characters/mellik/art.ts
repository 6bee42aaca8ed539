// Painters on a sheet of 640 by 360. What trembles depends on its seed alone.
import { signs, strokesOf, brush as wetBrush } from '#kits/films/signs.ts';
import { rand } from '#lib/gpu/chance.ts';

export type Pen = CanvasRenderingContext2D;
type Point = readonly number[];
export const SHEET = [640, 360] as const;

/**
 * Not a font that the canvas knows but a mark: `brush` compares with it to choose its own capitals
 * over `signs`.
 */
export const HAND = 'hand';
export const HEAVY = "Impact, 'Arial Black', 'Liberation Sans', sans-serif";
export const JP = "'Noto Sans JP', sans-serif";

const white = '#ffffff';
/** Runs a painter between saving and restoring the pen. */
const kept = (pen: Pen, paint: () => void) => {
  // Colours, clips and transforms set by the painter end at the restore, so painters need not undo
  // them and calls can be nested.
  pen.save();
  paint();
  pen.restore();
};
/**
 * Each point takes two numbers, first for x and then for y, and moves by at most `amp` along
 * either axis. An `amp` of 0 leaves the places as they are but still uses up the numbers.
 */
const wobbled = (points: readonly Point[], amp: number, g: () => number): Point[] =>
  points.map(([x, y]) => [x! + (g() * 2 - 1) * amp, y! + (g() * 2 - 1) * amp]);
/** Places written as `x,y x,y`. */
export const shape = (text: string): Point[] => text.split(' ').map((place) => place.split(',').map(Number));
/**
 * Only lays the path; the caller strokes or fills it. After `beginPath` the first `lineTo` acts as
 * a `moveTo`, so no point needs special treatment.
 */
const trace = (pen: Pen, points: readonly Point[], isClosed = false) => {
  pen.beginPath();
  for (const [x, y] of points) pen.lineTo(x!, y!);
  if (isClosed) pen.closePath();
};

export interface Stroke {
  color?: string;
  width?: number;
  amp?: number;
  seed?: number;
  passes?: number;
  close?: boolean;
}
export function stroke(
  pen: Pen,
  points: readonly Point[],
  { color = white, width = 3, amp = 2, seed = 1, passes = 1, close = false }: Stroke = {},
): void {
  // One generator serves all passes. Each pass therefore wobbles differently and they lie beside
  // each other like repeated pencil lines; a generator made anew for each pass would draw the same
  // line again.
  const g = rand(seed);
  kept(pen, () => {
    pen.lineCap = 'round';
    pen.lineJoin = 'round';
    pen.strokeStyle = color;
    pen.lineWidth = width;
    for (let pass = 0; pass < passes; pass++) {
      trace(pen, wobbled(points, amp, g), close);
      pen.stroke();
    }
  });
}
/**
 * The outline is closed and wobbles by its own seed, apart from any stroke drawn over it, so
 * colour and line can differ by a little, as in a drawing by hand.
 */
const filled = (pen: Pen, points: readonly Point[], colour: string, amp: number, seed: number) =>
  kept(pen, () => {
    pen.fillStyle = colour;
    trace(pen, wobbled(points, amp, rand(seed)), true);
    pen.fill();
  });

/**
 * Gives n + 1 points, the last on top of the first. They start in the notch, at y − 5/17 s, and
 * run down the right side first; half-way the curve value is −17, which puts the lower tip at y +
 * s. The minus before `hy` turns the curve over, because y grows downwards on a canvas.
 */
export const heartPts = (x: number, y: number, s: number, n = 28): Point[] =>
  Array.from({ length: n + 1 }, (_, i) => {
    const a = (2 * Math.PI * i) / n;
    const [hx, hy] = [
      16 * Math.sin(a) ** 3,
      13 * Math.cos(a) - 5 * Math.cos(2 * a) - 2 * Math.cos(3 * a) - Math.cos(4 * a),
    ];
    return [x + (hx / 17) * s, y - (hy / 17) * s];
  });

export interface HeartLook {
  fill?: string;
  dots?: string;
  color?: string;
  width?: number;
  amp?: number;
  seed?: number;
  /** The share of the outline that is drawn. */
  k?: number;
}
export function heart(pen: Pen, x: number, y: number, s: number, look: HeartLook = {}): void {
  const { fill, dots: dotted, color, width = 3, amp, seed = 3, k } = look;
  const points = heartPts(x, y, s);
  if (fill) {
    // The fill wobbles by 1 unless told otherwise and the line further down by 2. Here an `amp` of
    // 0 also counts as 1, while the line takes 0 as it is.
    const outline = wobbled(points, amp || 1, rand(seed));
    kept(pen, () => {
      trace(pen, outline, true);
      pen.fillStyle = fill;
      pen.fill();
      if (!dotted) return;
      // The clip cuts the dots off at the wobbled outline that was just filled, as that is still
      // the current path. It has to come before the first dot begins a new path.
      pen.clip();
      pen.fillStyle = dotted;
      const pitch = 0.22 * s;
      for (let yy = y - s; yy <= y + s; yy += pitch) {
        // From one row to the next `yy / pitch` grows by 1, so its remainder changes by 1 and
        // neighbouring rows lie 0.11 s apart, half the pitch of 0.22 s. That staggers the dots.
        const shift = ((yy / pitch) % 2) * 0.11 * s;
        for (let xx = x - s; xx <= x + s; xx += pitch) {
          pen.beginPath();
          pen.arc(xx + shift, yy, 0.05 * s, 0, 2 * Math.PI);
          pen.fill();
        }
      }
    });
  }
  if (!color) return;
  const isWhole = k === undefined || k >= 1;
  // A part of the outline stays open and has at least two points, enough for a line. With k = 0.5,
  // ceil(0.5 × 29) = 15 points are kept, which is the right half from the notch to the lower tip.
  const shown = isWhole ? points : points.slice(0, Math.max(2, Math.ceil(k * points.length)));
  stroke(pen, shown, { color, width, amp: amp ?? 2, seed, close: isWhole });
}

export function star(
  pen: Pen,
  x: number,
  y: number,
  s: number,
  {
    rot = 0,
    fill,
    color,
    width = 2.5,
    amp = 1.5,
    seed = 5,
  }: { rot?: number; fill?: string; color?: string; width?: number; amp?: number; seed?: number } = {},
): void {
  // Ten corners, 36° apart, alternate between the full radius and 0.45 of it. The quarter turn
  // taken off puts the first one straight up when `rot` is 0.
  const points = Array.from({ length: 10 }, (_, i) => {
    const [a, far] = [(i * Math.PI) / 5 - Math.PI / 2 + rot, i % 2 ? 0.45 * s : s];
    return [x + Math.cos(a) * far, y + Math.sin(a) * far];
  });
  if (fill) filled(pen, points, fill, 1, 5);
  if (color) stroke(pen, points, { color, width, amp, seed, close: true });
}

export function sparkle(pen: Pen, x: number, y: number, s: number, { color = white, rot = 0 } = {}): void {
  const points = Array.from({ length: 8 }, (_, i) => {
    const [a, far] = [(i * Math.PI) / 4 + rot, i % 2 ? 0.22 * s : s];
    return [x + Math.cos(a) * far, y + Math.sin(a) * far];
  });
  // With an `amp` of 0 nothing wobbles, so the seed has no effect and the corners stay sharp.
  filled(pen, points, color, 0, 1);
}

export function burst(
  pen: Pen,
  x: number,
  y: number,
  r0: number,
  r1: number,
  n: number,
  { color = white, width = 2, rot = 0, jit = 0.15, seed = 7 } = {},
): void {
  // Each ray draws its numbers in a fixed order: angle, inner end, outer end, width. Putting
  // another draw between them changes the look of every burst, even with the same seed.
  const g = rand(seed);
  kept(pen, () => {
    pen.lineCap = 'round';
    pen.strokeStyle = color;
    for (let i = 0; i < n; i++) {
      const a = (2 * Math.PI * i) / n + rot + (g() - 0.5) * jit;
      const [from, to] = [r0 * (0.8 + 0.4 * g()), r1 * (0.7 + 0.5 * g())];
      pen.lineWidth = width * (0.6 + 0.8 * g());
      pen.beginPath();
      pen.moveTo(x + Math.cos(a) * from, y + Math.sin(a) * from);
      pen.lineTo(x + Math.cos(a) * to, y + Math.sin(a) * to);
      pen.stroke();
    }
  });
}

export function scrawl(
  pen: Pen,
  x: number,
  y: number,
  w: number,
  h: number,
  { color = white, width = 2, n = 4, steps = 12, seed = 11 } = {},
): void {
  const g = rand(seed);
  // Holds the walk inside the box: a step goes at most 0.3 of the width or height, and what would
  // pass an edge stops on it.
  const within = (value: number, low: number, size: number) => Math.max(low, Math.min(low + size, value));
  for (let i = 0; i < n; i++) {
    let [px, py] = [x + g() * w, y + g() * h];
    const points = [[px, py]];
    for (let step = 0; step < steps; step++) {
      px = within(px + (g() - 0.5) * 0.6 * w, x, w);
      py = within(py + (g() - 0.5) * 0.6 * h, y, h);
      points.push([px, py]);
    }
    // The points are random already, so `amp` is 0 and the seed of `stroke` does not matter; the
    // lines differ because they share the generator above.
    stroke(pen, points, { color, width, amp: 0 });
  }
}

export function loops(
  pen: Pen,
  x: number,
  y: number,
  w: number,
  h: number,
  { color = white, width = 2, n = 30, turns = 3, drift = 0, seed = 13 } = {},
): void {
  const g = rand(seed);
  const points = Array.from({ length: n + 1 }, (_, i) => {
    const a = (2 * Math.PI * turns * i) / n;
    // The radius varies between 0.35 and 0.5 of the width, so without `drift` the loops stay in
    // their box. `drift` slides them from left to right along the way, by half of w × drift to
    // each side of the middle.
    const px = x + w / 2 + Math.cos(a) * w * (0.35 + 0.15 * g()) + (i / n - 0.5) * w * drift;
    return [px, y + h / 2 + Math.sin(a) * h * (0.35 + 0.15 * g())];
  });
  stroke(pen, points, { color, width, amp: 0 });
}

/** Points along a line, each pushed aside by so much. */
function beside(x0: number, y0: number, x1: number, y1: number, count: number, push: (i: number) => number): Point[] {
  const [dx, dy] = [x1 - x0, y1 - y0];
  // When both ends coincide the length is 0; the 1 in its place avoids a division by zero, and all
  // points then fall on that one place.
  const length = Math.hypot(dx, dy) || 1;
  return Array.from({ length: count + 1 }, (_, i) => {
    const [k, far] = [i / count, push(i)];
    // The push goes at right angles to the line, along (−dy, dx). For a line to the right, a
    // positive push therefore goes down the canvas and a negative one up.
    return [x0 + dx * k - (dy / length) * far, y0 + dy * k + (dx / length) * far];
  });
}
/**
 * The positional `amp` is the height of the teeth, while `amp` within `look` is the wobble of the
 * pen and replaces the 1 given here. Both ends are pushed aside too: the first point always by
 * −amp.
 */
export const zigzag = (
  pen: Pen,
  x0: number,
  y0: number,
  x1: number,
  y1: number,
  amp: number,
  n: number,
  look: Stroke = {},
): void =>
  stroke(
    pen,
    beside(x0, y0, x1, y1, n, (i) => (i % 2 ? amp : -amp)),
    { amp: 1, ...look },
  );
/**
 * Each of the n waves gets eight sections, so the sine in `beside` comes full circle every eight
 * points. `phase` is taken out of the look, as `stroke` has no use for it; changing it moves the
 * wave along its line.
 */
export const wave = (
  pen: Pen,
  x0: number,
  y0: number,
  x1: number,
  y1: number,
  amp: number,
  n: number,
  { phase = 0, ...look }: Stroke & { phase?: number } = {},
): void =>
  stroke(
    pen,
    beside(x0, y0, x1, y1, 8 * n, (i) => Math.sin((2 * Math.PI * i) / 8 + phase) * amp),
    { amp: 0.6, ...look },
  );

const boltShape = shape('0,-1 0.35,-0.15 0.05,-0.1 0.4,1 -0.25,0.05 0.05,0.02 -0.3,-1');
export function bolt(
  pen: Pen,
  x: number,
  y: number,
  s: number,
  rot: number,
  { fill, color, width = 3, seed = 17 }: { fill?: string; color?: string; width?: number; seed?: number } = {},
): void {
  // Size and turn are joined in one pair of factors, which the next line uses as a rotation matrix
  // for the unit shape.
  const [c, n] = [Math.cos(rot) * s, Math.sin(rot) * s];
  const points = boltShape.map(([px, py]) => [x + px! * c - py! * n, y + px! * n + py! * c]);
  if (fill) filled(pen, points, fill, 1, 17);
  // The outline is drawn in any case, unlike that of `star`: without a `color` the key is left out
  // and `stroke` falls back to white.
  stroke(pen, points, { ...(color && { color }), width, amp: 1.5, seed, close: true });
}

export function hatch(
  pen: Pen,
  x: number,
  y: number,
  w: number,
  h: number,
  { color = white, width = 2, gap = 8, angle = 0.8 } = {},
): void {
  kept(pen, () => {
    pen.beginPath();
    pen.rect(x, y, w, h);
    pen.clip();
    pen.translate(x + w / 2, y + h / 2);
    pen.rotate(angle);
    pen.strokeStyle = color;
    pen.lineWidth = width;
    // The lines turn about the middle of the box. Reaching a whole diagonal to each side covers
    // the corners at every angle, and the clip removes the rest. `gap` must be above 0, since the
    // loop moves on by it.
    const d = Math.hypot(w, h);
    pen.beginPath();
    for (let at = -d; at <= d; at += gap) {
      pen.moveTo(at, -d);
      pen.lineTo(at, d);
    }
    pen.stroke();
  });
}

export function checker(
  pen: Pen,
  x: number,
  y: number,
  w: number,
  h: number,
  cell: number,
  colour = white,
  keep = 1,
): void {
  // The seed comes from the place, so a board drawn again at the same spot loses the same cells
  // when `keep` is below 1. Only cells of the right parity take a number.
  const g = rand(Math.floor(x + 7 * y));
  kept(pen, () => {
    pen.fillStyle = colour;
    for (let row = 0; row * cell < h; row++)
      for (let column = 0; column * cell < w; column++)
        if ((row + column) % 2 === 0 && g() < keep) pen.fillRect(x + column * cell, y + row * cell, cell, cell);
  });
}

export function dots(
  pen: Pen,
  x: number,
  y: number,
  w: number,
  h: number,
  gap: number,
  radius: number,
  colour = white,
): void {
  kept(pen, () => {
    pen.fillStyle = colour;
    pen.beginPath();
    for (let row = 0; row * gap < h; row++)
      for (let px = x + (row % 2) * (gap / 2); px < x + w; px += gap) {
        // All circles share one path. Without this move to the point where the arc starts, the
        // canvas would join each circle to the one before, and the fill would take in the shapes
        // between them.
        pen.moveTo(px + radius, y + row * gap);
        pen.arc(px, y + row * gap, radius, 0, 2 * Math.PI);
      }
    pen.fill();
  });
}

export function blobs(pen: Pen, list: readonly Point[], colour = white, seed = 19): void {
  // One generator runs through the whole list, so a blob added at the end leaves the earlier ones
  // unchanged, while one put in front changes all that follow.
  const g = rand(seed);
  for (const [x, y, r] of list) {
    const points = Array.from({ length: 11 }, (_, i) => {
      const [a, far] = [(2 * Math.PI * i) / 10, r! * (0.75 + 0.5 * g())];
      return [x! + Math.cos(a) * far, y! + Math.sin(a) * far * 0.85];
    });
    filled(pen, points, colour, 0, 1);
  }
}

export function confetti(
  pen: Pen,
  n: number,
  colour = white,
  seed = 23,
  [ax, ay, aw, ah]: readonly [number, number, number, number] = [0, 0, ...SHEET],
): void {
  // Each piece takes four numbers: two for its place, one for its size from 4 to 11 and one for
  // its turn. A larger n thus adds pieces without moving those already there.
  const g = rand(seed);
  for (let i = 0; i < n; i++) {
    const x = ax + g() * aw;
    const y = ay + g() * ah;
    const size = 4 + 7 * g();
    const turn = 2 * Math.PI * g();
    const points = [0, 1, 2].map((corner) => {
      const a = turn + (corner * 2 * Math.PI) / 3;
      return [x + Math.cos(a) * size, y + Math.sin(a) * size];
    });
    stroke(pen, points, { color: colour, width: 2, amp: 0, close: true });
  }
}

const beatShape = shape('0,0 0.38,0 0.42,-0.3 0.46,0.25 0.5,-1 0.55,0.9 0.6,0 1,0');
export function ecg(pen: Pen, x0: number, x1: number, y: number, amp: number, colour = white, width = 3): void {
  const half = (x1 - x0) / 2;
  // The beat is laid twice, each copy over half the width. The first ends on the baseline where
  // the second begins, so the line runs on without a gap. Negative heights go up: −1 is the high
  // peak at y − amp.
  const points = [0, 1].flatMap((copy) => beatShape.map(([k, up]) => [x0 + (copy + k!) * half, y + up! * amp]));
  stroke(pen, points, { color: colour, width, amp: 0.5 });
}

const wingShape = shape('0,0 0.5,-0.6 1.1,-0.75 1.25,-0.2 1,-0.05 0.85,0.25 0.6,0.1 0.45,0.4 0.25,0.15 0,0');
export function wing(pen: Pen, x: number, y: number, s: number, flip: boolean, colour = white, seed = 1): void {
  // `flip` mirrors the wing about its root at x. `k` draws a point nearer to the root; the ribs
  // use 0.95 to end just short of the outline.
  const at = ([px, py]: Point, k = 1) => [x + px! * s * k * (flip ? -1 : 1), y + py! * s * k];
  stroke(
    pen,
    wingShape.map((point) => at(point)),
    { color: colour, width: 2.5, seed, close: true },
  );
  [1, 2, 3].forEach((rib) => {
    stroke(pen, [[x, y], at(wingShape[rib]!, 0.95)], { color: colour, width: 1.5, seed: seed + rib });
  });
}

export function crown(pen: Pen, x: number, y: number, s: number, colour = white, seed = 29): void {
  const points = shape('-1,0.5 -1,-0.4 -0.5,0.05 0,-0.6 0.5,0.05 1,-0.4 1,0.5');
  filled(
    pen,
    points.map(([px, py]) => [x + px! * s, y + py! * s]),
    colour,
    1.5,
    seed,
  );
}

export function catFace(pen: Pen, x: number, y: number, s: number, colour = white, seed = 31): void {
  const line = (points: readonly Point[], width: number, own: number) =>
    stroke(
      pen,
      points.map(([px, py]) => [x + px! * s, y + py! * s]),
      { color: colour, width, seed: own },
    );
  line(shape('-1,-0.2 -0.8,-1 -0.3,-0.6 0.3,-0.6 0.8,-1 1,-0.2 0.8,0.6 0,0.85 -0.8,0.6 -1,-0.2'), 2.5, seed);
  for (const side of [-1, 1]) {
    const eye = [-0.5, -0.25, -0.05].map((px, at) => [px, at === 1 ? -0.15 : -0.05]);
    // The right eye is the left one mirrored, then reversed so that its points also run from left
    // to right: 0.05, 0.25, 0.5. Each part has its own seed, or all would tremble alike.
    line(side < 0 ? eye : eye.map(([px, py]) => [-px!, py!]).toReversed(), 2, seed + (side < 0 ? 1 : 2));
  }
  line(shape('-0.2,0.3 0,0.42 0.2,0.3'), 2, seed + 3);
}

export function mouseFace(pen: Pen, x: number, y: number, s: number, colour = white, seed = 37): void {
  const oval = (cx: number, cy: number, rx: number, ry: number, n: number) =>
    Array.from({ length: n + 1 }, (_, i) => {
      const a = (2 * Math.PI * i) / n;
      return [x + (cx + Math.cos(a) * rx) * s, y + (cy + Math.sin(a) * ry) * s];
    });
  [-0.8, 0.8].forEach((ear, at) => {
    stroke(pen, oval(ear, -0.7, 0.45, 0.45, 16), { color: colour, width: 2, seed: seed + at });
  });
  stroke(pen, oval(0, 0, 0.8, 0.65, 20), { color: colour, width: 2, seed: seed + 5 });
  [-1, 1].forEach((side, at) => {
    // Each whisker runs from its outer end at 1.2 inwards to 0.5, inside the face's half-width of
    // 0.8, and drops slightly towards the nose.
    const whisker = [1.2, 0.5].map((px, end) => [x + side * px * s, y + (end ? 0.15 : 0.1) * s]);
    stroke(pen, whisker, { color: colour, width: 1.5, seed: seed + 6 + at });
  });
}

/** Whether a text is written with strokes, for want of a font that has its signs. */
export const isSigned = (text: string): boolean => [...text].some((sign) => sign > '\u2fff' && strokesOf(sign));

/** Signs of many strokes close up when they are written as boldly as others. */
const isDense = (text: string) => [...text].some((sign) => (strokesOf(sign)?.length ?? 0) > 8);

export interface TypeLook {
  rot?: number;
  skew?: number;
  sx?: number;
  sy?: number;
  weight?: number;
  font?: string;
  align?: CanvasTextAlign;
  track?: number;
  outline?: string;
  outlineW?: number;
  ghost?: number;
}
export function solid(
  pen: Pen,
  text: string,
  x: number,
  y: number,
  size: number,
  colour = white,
  look: TypeLook = {},
): void {
  const { rot = 0, skew = 0, sx = 1, sy = 1, weight = 900, font = HEAVY, align = 'center', track, ghost } = look;
  const { outline, outlineW = 0.12 * size } = look;
  kept(pen, () => {
    // The canvas applies these to the text in reverse order: it is stretched, slanted, turned and
    // only then moved to its place. Hence `rot` turns the finished, slanted word about (x, y).
    pen.translate(x, y);
    pen.rotate(rot);
    pen.transform(1, 0, skew, 1, 0, 0);
    pen.scale(sx, sy);
    if (isSigned(text)) {
      // Strokes take the place of the letters that a font would have: first wider ones for the outline.
      const weight = isDense(text) ? 0.11 : 0.15;
      // `signs` takes its weight as a share of the size, so widths in pixels are divided by it. At
      // size 100 the default outline of 12 adds 0.12 to the weight, and the coloured strokes then
      // cover the middle.
      if (outline) signs(pen, text, 0, 0, size, outline, { weight: weight + outlineW / size });
      signs(pen, text, 0, 0, size, colour, { weight: ghost ? ghost / size : weight });
      return;
    }
    pen.font = `${weight} ${size}px ${font}`;
    pen.textAlign = align;
    pen.textBaseline = 'middle';
    pen.lineJoin = 'round';
    if (track) pen.letterSpacing = `${track}px`;
    // The outline comes first, because a stroke lies half inside the letter; the fill then covers
    // that inner half. With `ghost` there is no fill, just a thin contour over the outline.
    if (outline) {
      pen.strokeStyle = outline;
      pen.lineWidth = outlineW;
      pen.strokeText(text, 0, 0);
    }
    pen.strokeStyle = colour;
    pen.fillStyle = colour;
    if (ghost) {
      pen.lineWidth = ghost;
      pen.strokeText(text, 0, 0);
    } else pen.fillText(text, 0, 0);
  });
}

/** Capitals as a brush writes them, from 0 to 1. */
const capitals: Readonly<Record<string, readonly (readonly Point[])[]>> = {
  M: [shape('0.04,1 0.14,0 0.5,0.66 0.86,0 0.96,1')],
  O: [shape('0.5,0 0.14,0.16 0.04,0.52 0.2,0.9 0.52,1 0.86,0.84 0.95,0.46 0.78,0.1 0.42,0.01')],
  K: [shape('0.12,0 0.1,1'), shape('0.9,0.02 0.14,0.56 0.96,1')],
  R: [shape('0.12,0.02 0.1,1'), shape('0.08,0.04 0.7,0.05 0.84,0.28 0.62,0.5 0.14,0.54 0.94,1')],
  I: [shape('0.52,0 0.48,1')],
  P: [shape('0.12,0.02 0.1,1'), shape('0.08,0.04 0.74,0.06 0.9,0.3 0.66,0.56 0.14,0.58')],
  N: [shape('0.1,1 0.12,0 0.88,1 0.9,0')],
  D: [shape('0.12,0 0.1,1'), shape('0.06,0.02 0.66,0.1 0.92,0.46 0.7,0.88 0.06,1')],
  E: [shape('0.9,0.03 0.12,0.02 0.1,0.98 0.94,0.97'), shape('0.1,0.5 0.76,0.47')],
};

export interface BrushLook {
  seed?: number;
  font?: string;
  fw?: number;
  dry?: number;
  jitter?: number;
  lh?: number;
}
/** Letters of a brush that runs dry. */
export function brush(
  pen: Pen,
  text: string,
  x: number,
  y: number,
  size: number,
  colour: string,
  look: BrushLook = {},
) {
  const { seed = 1, font, fw = 900, dry = 1, jitter = 4, lh = 1.2 } = look;
  const lines = text.split('\n');
  lines.forEach((line, row) => {
    // Centres the block of lines on y. Two lines at size 100 and the usual `lh` lie at y − 60 and
    // y + 60.
    const top = y + (row - (lines.length - 1) / 2) * size * lh;
    if (font !== HAND) {
      // An `fw` of 900 leaves the weight as it stands, and other values scale it in proportion:
      // 450 halves it.
      const weight = ((isDense(line) ? 0.092 : 0.14) * fw) / 900;
      signs(pen, line, x, top, size, colour, { weight, dry, jitter, seed: seed + row });
      return;
    }
    const g = rand(seed + row);
    const letters = [...line];
    const step = size * 0.8;
    kept(pen, () => {
      pen.strokeStyle = colour;
      pen.lineCap = 'round';
      pen.lineJoin = 'round';
      letters.forEach((letter, at) => {
        // A letter is 0.64 of the size wide in a step of 0.8, so 0.08 remains free on either side.
        // A single letter thus starts at x − 0.32 × size and is centred on x.
        const left = x + (at - letters.length / 2) * step + size * 0.08;
        // A sign without an entry, such as a space or a small letter, draws nothing but keeps its
        // step as a gap.
        for (const points of capitals[letter] ?? []) {
          const own = points.map(
            ([px, py]) =>
              [
                left + px! * size * 0.64 + (g() - 0.5) * jitter,
                top + (py! - 0.5) * size * 1.25 + (g() - 0.5) * jitter,
              ] as const,
          );
          wetBrush(pen, own, (size * 0.21 * fw) / 900, dry, g);
        }
      });
    });
  });
}

/** A heart with horns and a tail. */
export function devilHeart(pen: Pen, x: number, y: number, s: number, colour = white, seed = 1): void {
  heart(pen, x, y, s, { fill: colour, seed });
  for (const side of [-1, 1]) {
    const horn = shape('0.3,-0.62 0.52,-1.25 0.78,-0.66').map(([px, py]) => [x + side * px! * s, y + py! * s]);
    filled(pen, horn, colour, 1, seed + 2 + side);
  }
  // The tail starts at 0.9 s, just above the heart's lower tip at s, so the two overlap and no gap
  // opens when both wobble.
  const tail = shape('0,0.9 0.3,1.3 0.75,1.25 0.95,0.85').map(([px, py]) => [x + px! * s, y + py! * s]);
  stroke(pen, tail, { color: colour, width: 3, amp: 1, seed: seed + 4 });
  const tip = shape('0.75,0.92 1.02,0.52 1.16,0.98').map(([px, py]) => [x + px! * s, y + py! * s]);
  filled(pen, tip, colour, 1, seed + 5);
}

const bright = ['#ff4f8b', '#ff9d1f', '#ffe12e', '#3fd06a', '#20b8f0', '#9a5cf0', '#ff6ac0'];
/** The title as it stands on the lid of a pencil case: fluffy letters before a cloud. */
export function logo(pen: Pen, w: number, h: number, { seed = 3 } = {}): void {
  kept(pen, () => {
    // From here on all places are in units of the sheet, whatever the size asked for; a w and h of
    // another ratio stretch the picture.
    pen.scale(w / SHEET[0], h / SHEET[1]);
    const puffs = shape(
      '150,150,78 245,112,88 350,104,92 455,122,84 520,178,76 470,246,86 365,268,92 255,264,88 160,230,80 320,185,120',
    );
    // All dark puffs come before the first white one. The white then hides the dark edges inside
    // the cloud, and only a rim of 9 is left around the whole.
    for (const [grow, colour] of [
      [9, '#12306a'],
      [0, white],
    ] as const) {
      pen.fillStyle = colour;
      for (const [x, y, r] of puffs) {
        pen.beginPath();
        pen.ellipse(x!, y!, r! + grow, r! * 0.86 + grow, 0, 0, 2 * Math.PI);
        pen.fill();
      }
    }
    const g = rand(seed);
    const row = (text: string, y: number, size: number, shift: number) =>
      [...text].forEach((sign, at, all) => {
        const x = 322 + (at - (all.length - 1) / 2) * size * 1.06;
        // Lowers the letters by the square of their distance from the middle, so that the row
        // arches. In the row of four the outer ones sink by (1.5 / 4)² × 44, about 6.
        const bend = ((at - (all.length - 1) / 2) / all.length) ** 2 * 44;
        const rot = (g() - 0.5) * 0.24;
        solid(pen, sign, x, y + bend, size, bright[(at + shift) % bright.length], { rot, outline: '#12306a' });
      });
    row('モコりぽんで', 128, 66, 0);
    row('森雲さん', 226, 92, 3);
    // A pencil that underlines it.
    kept(pen, () => {
      pen.translate(322, 316);
      pen.rotate(-0.03);
      pen.fillStyle = '#12306a';
      // The dark bar lies beneath the coloured parts and shows as an edge of 5 around them: it
      // begins at −152 and −13, they at −147 and −8.
      pen.fillRect(-152, -13, 286, 26);
      pen.fillStyle = '#ffcf2e';
      pen.fillRect(-126, -8, 226, 16);
      pen.fillStyle = '#ff8aa8';
      pen.fillRect(-147, -8, 21, 16);
      pen.fillStyle = '#ffe9c8';
      trace(pen, shape('100,-9 146,0 100,9'), true);
      pen.fill();
      pen.fillStyle = '#12306a';
      trace(pen, shape('128,-4 148,0 128,4'), true);
      pen.fill();
    });
  });
}

export function endCard(pen: Pen, w: number, h: number, k: number): void {
  kept(pen, () => {
    // A canvas ignores an alpha outside 0 to 1 and keeps the old one, so k is held within that
    // range. It multiplies the alpha of the colours below: at k = 0.5 the veil of 0.32 covers by
    // 0.16.
    pen.globalAlpha = Math.max(0, Math.min(1, k));
    pen.fillStyle = 'rgba(255,255,255,0.32)';
    pen.fillRect(0, 0, w, h);
    pen.strokeStyle = white;
    pen.lineWidth = 2.5;
    pen.fillStyle = 'rgba(255,255,255,0.22)';
    pen.fillRect(0.073 * w, 0.11 * h, 0.355 * w, 0.83 * h);
    pen.strokeRect(0.073 * w, 0.11 * h, 0.355 * w, 0.83 * h);
    pen.beginPath();
    // The radius depends on the height alone, which keeps the circle round at any ratio of the
    // card, while the boxes stretch with both sides.
    pen.arc(0.75 * w, 0.28 * h, 0.16 * h, 0, 2 * Math.PI);
    pen.stroke();
    pen.strokeRect(0.663 * w, 0.555 * h, 0.18 * w, 0.38 * h);
    pen.fillStyle = white;
    pen.font = `700 ${Math.round(0.06 * h)}px Arial, sans-serif`;
    pen.textAlign = 'center';
    pen.fillText('Watch More', 0.25 * w, 0.08 * h);
    pen.fillText('Subscribe', 0.75 * w, 0.08 * h);
    pen.fillText('Watch on Tivlo!', 0.75 * w, 0.51 * h);
  });
}
