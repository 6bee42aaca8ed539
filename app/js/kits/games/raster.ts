type Point = readonly [x: number, y: number];
export type VisitCell = (cell: number, column: number, row: number) => void;

export interface RasterOptions {
  /** The point of the ground at the corner of the first cell, and the side of a cell. */
  x?: number;
  y?: number;
  side?: number;
  /** Whether a cell belongs to a shape by its middle or by its first corner. */
  by?: 'middle' | 'corner';
  /** Whether cells exactly on the edge of a shape are left out. */
  isStrict?: boolean;
}

/** Which cells of a grid a shape covers, row by row. Cells outside are passed over. */
export class Raster {
  readonly width: number;
  readonly height: number;
  private readonly options: Required<RasterOptions>;

  constructor(width: number, height: number, options: RasterOptions = {}) {
    this.width = width;
    this.height = height;
    this.options = { x: 0, y: 0, side: 1, by: 'middle', isStrict: false, ...options };
  }

  /** −1 outside. */
  cellAt(x: number, y: number): number {
    const [column, row] = [
      Math.floor((x - this.options.x) / this.options.side),
      Math.floor((y - this.options.y) / this.options.side),
    ];
    return column < 0 || row < 0 || column >= this.width || row >= this.height ? -1 : row * this.width + column;
  }

  /** The cells of a rectangle whose points pass the test. */
  private each(
    x0: number,
    y0: number,
    x1: number,
    y1: number,
    test: (x: number, y: number) => boolean,
    visit: VisitCell,
  ): void {
    const { x: left, y: top, side, by } = this.options;
    const shift = by === 'middle' ? 0.5 : 0;
    const first = (from: number, origin: number) => Math.max(0, Math.floor((from - origin) / side) - 1);
    const last = (to: number, origin: number, size: number) => Math.min(size - 1, Math.ceil((to - origin) / side) + 1);
    for (let row = first(y0, top); row <= last(y1, top, this.height); row++) {
      for (let column = first(x0, left); column <= last(x1, left, this.width); column++) {
        const [x, y] = [left + (column + shift) * side, top + (row + shift) * side];
        if (test(x, y)) visit(row * this.width + column, column, row);
      }
    }
  }

  private isWithin(value: number, limit: number): boolean {
    return this.options.isStrict ? value < limit : value <= limit;
  }

  disc(x: number, y: number, radius: number, visit: VisitCell): void {
    const test = (px: number, py: number) => this.isWithin((px - x) ** 2 + (py - y) ** 2, radius * radius);
    this.each(x - radius, y - radius, x + radius, y + radius, test, visit);
  }

  square(x: number, y: number, half: number, visit: VisitCell): void {
    this.rectangle(x, y, half, half, 0, visit);
  }

  /** A rectangle by its middle and half its sides, turned by an angle. */
  rectangle(x: number, y: number, halfWidth: number, halfHeight: number, angle: number, visit: VisitCell): void {
    const [cos, sin] = [Math.cos(angle), Math.sin(angle)];
    const reach = Math.hypot(halfWidth, halfHeight);
    const test = (px: number, py: number) => {
      const [dx, dy] = [px - x, py - y];
      const [along, across] = [Math.abs(dx * cos + dy * sin), Math.abs(dy * cos - dx * sin)];
      return this.isWithin(along, halfWidth) && this.isWithin(across, halfHeight);
    };
    this.each(x - reach, y - reach, x + reach, y + reach, test, visit);
  }

  polygon(points: readonly Point[], visit: VisitCell): void {
    const [xs, ys] = [points.map(([x]) => x), points.map(([, y]) => y)];
    const test = (x: number, y: number) => isInside(points, x, y);
    this.each(Math.min(...xs), Math.min(...ys), Math.max(...xs), Math.max(...ys), test, visit);
  }

  /** All cells within a distance of a line. */
  near([ax, ay]: Point, [bx, by]: Point, radius: number, visit: VisitCell): void {
    const [dx, dy] = [bx - ax, by - ay];
    const square = dx * dx + dy * dy;
    const test = (x: number, y: number) => {
      const share = square ? Math.max(0, Math.min(1, ((x - ax) * dx + (y - ay) * dy) / square)) : 0;
      return this.isWithin((x - ax - dx * share) ** 2 + (y - ay - dy * share) ** 2, radius * radius);
    };
    const [left, right] = [Math.min(ax, bx) - radius, Math.max(ax, bx) + radius];
    this.each(left, Math.min(ay, by) - radius, right, Math.max(ay, by) + radius, test, visit);
  }

  /**
   * From cell to cell, both included, one column or row at a time and the longer way first: a path that somebody can
   * walk who steps straight only.
   */
  path([fromX, fromY]: Point, [toX, toY]: Point, visit: VisitCell): void {
    let [column, row] = [Math.trunc(fromX), Math.trunc(fromY)];
    const [endColumn, endRow] = [Math.trunc(toX), Math.trunc(toY)];
    for (;;) {
      const isOn = column >= 0 && row >= 0 && column < this.width && row < this.height;
      if (isOn) visit(row * this.width + column, column, row);
      const [across, down] = [endColumn - column, endRow - row];
      if (!across && !down) return;
      if (Math.abs(across) >= Math.abs(down)) column += Math.sign(across);
      else row += Math.sign(down);
    }
  }
}

/** A deed that writes a value into the cells of a shape: `raster.disc(x, y, 5, mark(ground, 3))`. Smaller values stay. */
export const mark =
  (cells: { [cell: number]: number }, value: number, free = 0): VisitCell =>
  (cell) => {
    const old = cells[cell]!;
    if (old === free || old > value) cells[cell] = value;
  };

/** A point on an edge belongs to one of two polygons that share it. */
export function isInside(points: readonly Point[], x: number, y: number): boolean {
  let inside = false;
  points.forEach(([ax, ay], at) => {
    const [bx, by] = points[(at + 1) % points.length]!;
    if (ay > y !== by > y && x < ax + ((y - ay) / (by - ay)) * (bx - ax)) inside = !inside;
  });
  return inside;
}
