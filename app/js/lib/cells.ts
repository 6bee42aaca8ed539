export interface Place {
  x: number;
  y: number;
}

/** Whether a place of a grid is free, open or whatever is looked for. */
export type Allowed = (x: number, y: number) => boolean;

export const distance = (one: Place, other: Place): number => Math.hypot(one.x - other.x, one.y - other.y);

export interface Nearness {
  /** The most rings to search, and the first one: 0 is the place's own cell. */
  rings: number;
  first?: number;
  /**
   * Which cell of a ring is taken: by default the one whose middle lies nearest to the point, of equal ones the first,
   * row by row from the top. `row` takes the first at once. A function measures the offset from the cell's middle to
   * the point, and looks at all rings before it decides.
   */
  by?: 'row' | ((dx: number, dy: number) => number);
}

/** The allowed cell nearest to a point. Cells lie from one whole number to the next. */
export function nearest(point: Place, allowed: Allowed, { rings, first = 0, by }: Nearness): Place | undefined {
  const [column, row] = [Math.floor(point.x), Math.floor(point.y)];
  const measure = typeof by === 'function' ? by : (dx: number, dy: number) => dx * dx + dy * dy;
  let best: Place | undefined;
  let least = Number.POSITIVE_INFINITY;
  for (let ring = first; ring <= rings; ring++) {
    for (const [dx, dy] of ringCells(ring)) {
      const [x, y] = [column + dx, row + dy];
      if (!allowed(x, y)) continue;
      if (by === 'row') return { x, y };
      const away = measure(x + 0.5 - point.x, y + 0.5 - point.y);
      if (away < least) [best, least] = [{ x, y }, away];
    }
    if (best && typeof by !== 'function') return best;
  }
  return best;
}

/** The offsets of a square ring, row by row from the top; ring 0 is the middle alone. */
export function* ringCells(ring: number): Generator<readonly [dx: number, dy: number]> {
  for (let dy = -ring; dy <= ring; dy++) {
    const isEdge = Math.abs(dy) === ring;
    for (let dx = -ring; dx <= ring; dx += isEdge ? 1 : ring * 2) yield [dx, dy];
  }
}

/** Walks the thinnest line of cells between two cells, both included, until `test` refuses one. */
export function line(from: Place, to: Place, test: Allowed): boolean {
  let [x, y] = [Math.floor(from.x), Math.floor(from.y)];
  const [endX, endY] = [Math.floor(to.x), Math.floor(to.y)];
  const [across, down] = [Math.abs(endX - x), Math.abs(endY - y)];
  let error = across - down;
  for (;;) {
    if (!test(x, y)) return false;
    if (x === endX && y === endY) return true;
    const twice = error * 2;
    if (twice > -down) {
      error -= down;
      x += Math.sign(endX - x);
    }
    if (twice < across) {
      error += across;
      y += Math.sign(endY - y);
    }
  }
}

/** Every cell that the line between two points touches, in order, until `test` refuses one. */
export function touched(from: Place, to: Place, test: Allowed): boolean {
  let [x, y] = [Math.floor(from.x), Math.floor(from.y)];
  const [endX, endY] = [Math.floor(to.x), Math.floor(to.y)];
  const [dx, dy] = [to.x - from.x, to.y - from.y];
  const [stepX, stepY] = [Math.sign(dx), Math.sign(dy)];
  const toEdge = (at: number, cell: number, way: number) =>
    way === 0 ? Number.POSITIVE_INFINITY : (cell + (way > 0 ? 1 : 0) - at) / way;
  let [nextX, nextY] = [toEdge(from.x, x, dx), toEdge(from.y, y, dy)];
  for (let left = Math.abs(endX - x) + Math.abs(endY - y); ; left--) {
    if (!test(x, y)) return false;
    if (left <= 0) return true;
    if (nextX < nextY) {
      x += stepX;
      nextX += Math.abs(1 / dx);
    } else {
      y += stepY;
      nextY += Math.abs(1 / dy);
    }
  }
}

/** Whether nothing stands on the straight line between two places; the ends themselves do not count. */
export function sees(from: Place, to: Place, isOpen: Allowed): boolean {
  const count = Math.ceil(distance(from, to) * 3);
  for (let at = 1; at < count; at++) {
    const x = Math.round(from.x + ((to.x - from.x) * at) / count);
    const y = Math.round(from.y + ((to.y - from.y) * at) / count);
    const isEnd = (x === from.x && y === from.y) || (x === to.x && y === to.y);
    if (!isEnd && !isOpen(x, y)) return false;
  }
  return true;
}

/**
 * Whether a body can walk straight from one point to another with `margin` free on both sides. Points are tested every
 * `step`; the one where it begins is not, so that whoever stands in a wall can leave it.
 */
export function corridor(from: Place, to: Place, margin: number, allowed: Allowed, step = 0.4): boolean {
  const length = distance(from, to);
  const count = Math.ceil(length / step);
  const [dx, dy] = [to.x - from.x, to.y - from.y];
  const aside = length ? { x: (-dy / length) * margin, y: (dx / length) * margin } : { x: 0, y: 0 };
  for (let at = 1; at <= count; at++) {
    const [x, y] = [from.x + (dx * at) / count, from.y + (dy * at) / count];
    if (!allowed(x, y) || !allowed(x + aside.x, y + aside.y) || !allowed(x - aside.x, y - aside.y)) return false;
  }
  return true;
}

export interface FloodOptions {
  width: number;
  height: number;
  /** Whether cells that only touch at a corner count as neighbours, too. */
  diagonal?: boolean;
  /** The most steps from where it begins. */
  most?: number;
  /** A step that is refused although its goal is allowed: a cliff, a wall between two cells. */
  step?: (fromX: number, fromY: number, x: number, y: number) => boolean;
}

/** How many steps each cell lies away from the nearest start, row by row; −1 where none leads. */
export function flood(starts: readonly Place[], allowed: Allowed, options: FloodOptions): Int32Array {
  const { width, height, diagonal = false, most = Number.POSITIVE_INFINITY, step } = options;
  const steps = new Int32Array(width * height).fill(-1);
  const waiting: number[] = [];
  const enter = (x: number, y: number, count: number) => {
    if (x < 0 || y < 0 || x >= width || y >= height || steps[y * width + x]! >= 0 || !allowed(x, y)) return;
    steps[y * width + x] = count;
    waiting.push(y * width + x);
  };
  for (const { x, y } of starts) enter(Math.floor(x), Math.floor(y), 0);
  for (let at = 0; at < waiting.length; at++) {
    const cell = waiting[at]!;
    const [x, y] = [cell % width, Math.floor(cell / width)];
    const count = steps[cell]! + 1;
    if (count > most) break;
    for (const [dx, dy] of diagonal ? around : beside) {
      if (!step || step(x, y, x + dx, y + dy)) enter(x + dx, y + dy, count);
    }
  }
  return steps;
}

/** The four cells that share a side, and all eight around. */
export const beside = [
  [0, -1],
  [1, 0],
  [0, 1],
  [-1, 0],
] as const;
export const around = [...beside, [1, -1], [1, 1], [-1, 1], [-1, -1]] as const;
