/**
 * Computes the pixels and outlines of the drawing tools from numbers alone, without a canvas or
 * shared state. `bresenham` and `polygonRuns` hand their pixels to a callback, while the brushes
 * return offsets around the pointer. Ellipses, rounded rectangles and curves become lists of
 * points that may be fractional, in the form `polygonRuns` takes. The two `constrain` functions
 * adjust the end of a drag before a shape is built from it.
 */
export interface Point {
  x: number;
  y: number;
}
export type Pair = readonly [x: number, y: number];
export type Plot = (x: number, y: number) => void;

/**
 * Also ends a line whose fractional coordinates never meet the end exactly.
 */
const longestLine = 20_000;
const quarterTurn = Math.PI / 2;

/** The straight line from one pixel to another. */
export function bresenham(x0: number, y0: number, x1: number, y1: number, plot: Plot): void {
  const dx = Math.abs(x1 - x0);
  const dy = -Math.abs(y1 - y0);
  const stepX = x0 < x1 ? 1 : -1;
  const stepY = y0 < y1 ? 1 : -1;
  let [x, y, error] = [x0, y0, dx + dy];
  for (let count = 0; count < longestLine; count++) {
    plot(x, y);
    if (x === x1 && y === y1) return;
    // Both tests use the error from before either step, so one round can move along both axes.
    // From (4, 2) to (0, 0) the first round does, giving (3, 1); the next moves only x, to (2, 1).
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

function cells(size: number, isPart: (x: number, y: number) => boolean = () => true): Pair[] {
  // An even size reaches one further to the left and top: 8 gives -4 to 3, 5 gives -2 to 2.
  const half = Math.floor(size / 2);
  const found: Pair[] = [];
  for (let y = 0; y < size; y++) for (let x = 0; x < size; x++) if (isPart(x, y)) found.push([x - half, y - half]);
  return found;
}

export const squareOffsets = (width: number): Pair[] => cells(width);

const brushSizes = [8, 5, 2];
const brushKinds: ((size: number) => Pair[])[] = [
  (size) => cells(size, (x, y) => (x + 0.5 - size / 2) ** 2 + (y + 0.5 - size / 2) ** 2 <= (size / 2) ** 2 + 0.5),
  squareOffsets,
  (size) => cells(size, (x, y) => y === size - 1 - x),
  (size) => cells(size, (x, y) => y === x),
];

/** The twelve brushes: round, square and two slanted ones, each in three sizes. */
export function brushOffsets(index: number): Pair[] {
  // Index 7 is kind 2 in size 5; an index outside the table gives a single pixel.
  return brushKinds[Math.floor(index / 3)]?.(brushSizes[index % 3] ?? 2) ?? [[0, 0]];
}

/** The runs of pixels inside a polygon: those whose centre lies on an inner part of the row's middle line. */
export function polygonRuns(points: readonly Pair[], fill: (x: number, y: number, length: number) => void): void {
  if (points.length < 3) return;
  const rows = points.map(([, y]) => y);
  const last = Math.ceil(Math.max(...rows));
  for (let y = Math.floor(Math.min(...rows)); y <= last; y++) {
    const crossings = crossingsAt(points, y + 0.5);
    // Between the first and second crossing is inside, between the second and third outside, and
    // so on.
    for (let pair = 0; pair + 1 < crossings.length; pair += 2) {
      // Crossings at 1.2 and 4.7 give pixels 1 to 4, whose centres are 1.5 to 4.5.
      const from = Math.ceil(crossings[pair]! - 0.5);
      const to = Math.floor(crossings[pair + 1]! - 0.5);
      if (from <= to) fill(from, y, to - from + 1);
    }
  }
}

function crossingsAt(points: readonly Pair[], line: number): number[] {
  const crossings: number[] = [];
  points.forEach(([x0, y0], index) => {
    const [x1, y1] = points[(index + 1) % points.length]!;
    // One end counts and the other doesn't, so a corner on the line where the outline passes
    // through is met once and the crossings stay paired. Level edges never match, which also keeps
    // the division from meeting zero.
    if ((y0 <= line && line < y1) || (y1 <= line && line < y0)) {
      crossings.push(x0 + ((line - y0) * (x1 - x0)) / (y1 - y0));
    }
  });
  return crossings.sort((a, b) => a - b);
}

export function ellipsePoints(x0: number, y0: number, x1: number, y1: number): Pair[] {
  const [centerX, centerY] = [(x0 + x1) / 2, (y0 + y1) / 2];
  const [radiusX, radiusY] = [Math.abs(x1 - x0) / 2, Math.abs(y1 - y0) / 2];
  const count = Math.max(16, Math.ceil(1.5 * (radiusX + radiusY)));
  return Array.from({ length: count }, (_, index) => {
    const angle = (2 * Math.PI * index) / count;
    return [centerX + radiusX * Math.cos(angle), centerY + radiusY * Math.sin(angle)] as const;
  });
}

export function roundRectPoints(x0: number, y0: number, x1: number, y1: number): Pair[] {
  const [left, right, top, bottom] = [Math.min(x0, x1), Math.max(x0, x1), Math.min(y0, y1), Math.max(y0, y1)];
  // Small boxes get smaller corners: 10 by 4 has radius 2, so opposite arcs meet but never
  // overlap.
  const radius = Math.min(8, (right - left) / 2, (bottom - top) / 2);
  const corners = [
    [right - radius, top + radius],
    [right - radius, bottom - radius],
    [left + radius, bottom - radius],
    [left + radius, top + radius],
  ] as const;
  return corners.flatMap(([x, y], corner) =>
    Array.from({ length: 7 }, (_, step) => {
      // Seven points, 15 degrees apart, include both ends of each quarter. With y pointing down,
      // the first corner, top right, runs from -90 to 0 degrees.
      const angle = (corner - 1) * quarterTurn + (step * quarterTurn) / 6;
      return [x + radius * Math.cos(angle), y + radius * Math.sin(angle)] as const;
    }),
  );
}

const curveSteps = 48;

/** The bent line between two points, each pulled towards a point of its own. */
export function curvePoints(p0: Point, c1: Point, c2: Point, p3: Point): Pair[] {
  return Array.from({ length: curveSteps + 1 }, (_, step) => {
    const t = step / curveSteps;
    const u = 1 - t;
    // The shares add up to 1, so the curve starts at `p0` and ends at `p3`; halfway they are 1/8,
    // 3/8, 3/8 and 1/8.
    const shares = [u ** 3, 3 * u * u * t, 3 * u * t * t, t ** 3] as const;
    const along = (axis: 'x' | 'y') =>
      shares[0] * p0[axis] + shares[1] * c1[axis] + shares[2] * c2[axis] + shares[3] * p3[axis];
    return [along('x'), along('y')] as const;
  });
}

/** Where a line ends that may only lie flat, stand upright or run exactly aslant. */
export function constrainLine(a: Point, b: Point, on: boolean): Point {
  if (!on) return b;
  const [dx, dy] = [b.x - a.x, b.y - a.y];
  const direction = Math.round(Math.atan2(dy, dx) / (Math.PI / 4)) * (Math.PI / 4);
  const length = Math.max(Math.abs(dx), Math.abs(dy));
  // The rounded cosine and sine are -1, 0 or 1, so whole coordinates stay whole. (10, 7) lies at
  // 35 degrees, goes to 45 and ends at (10, 10).
  return { x: a.x + Math.round(Math.cos(direction)) * length, y: a.y + Math.round(Math.sin(direction)) * length };
}

/** The corner that makes the box a square, inside of the box that was drawn. */
export function constrainBox(a: Point, b: Point, on: boolean): Point {
  if (!on) return b;
  // A drag without width or height gives side 0, and the box shrinks to its start.
  const side = Math.min(Math.abs(b.x - a.x), Math.abs(b.y - a.y));
  return { x: a.x + Math.sign(b.x - a.x) * side, y: a.y + Math.sign(b.y - a.y) * side };
}
