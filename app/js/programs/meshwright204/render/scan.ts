/** Points so little outside a triangle still count as inside, so that neighbours leave no gap. */
const TOLERANCE = 0.0001;

/** The weights of a triangle's corners at a point, or null outside it and for one without an area. */
export function baryAt(
  a: readonly number[],
  b: readonly number[],
  c: readonly number[],
  x: number,
  y: number,
): [number, number, number] | null {
  const area = (b[0]! - a[0]!) * (c[1]! - a[1]!) - (c[0]! - a[0]!) * (b[1]! - a[1]!);
  if (Math.abs(area) < 1e-12) return null;
  const w0 = ((b[0]! - x) * (c[1]! - y) - (c[0]! - x) * (b[1]! - y)) / area;
  const w1 = ((c[0]! - x) * (a[1]! - y) - (a[0]! - x) * (c[1]! - y)) / area;
  const w2 = 1 - w0 - w1;
  return Math.min(w0, w1, w2) >= -TOLERANCE ? [w0, w1, w2] : null;
}

/** The same for whole rows: the weights grow evenly, so each bounds the row to one side. */
export class Scan {
  /** The pixels of the last row, and how near its first one is to the eye. */
  first = 0;
  last = -1;
  near = 0;
  /** By how much that changes from pixel to pixel. */
  step = 0;
  private readonly weights = new Float64Array(9);
  private rise = 0;
  private base = 0;

  /** Takes a triangle on the screen; `n` tells how near each corner is. False for one without an area. */
  begin(x0: number, y0: number, n0: number, x1: number, y1: number, n1: number, x2: number, y2: number, n2: number) {
    const area = (x1 - x0) * (y2 - y0) - (x2 - x0) * (y1 - y0);
    if (Math.abs(area) < 1e-12) return false;
    const w = this.weights;
    w[0] = (y1 - y2) / area;
    w[1] = (x2 - x1) / area;
    w[2] = (x1 * y2 - x2 * y1) / area;
    w[3] = (y2 - y0) / area;
    w[4] = (x0 - x2) / area;
    w[5] = (x2 * y0 - x0 * y2) / area;
    w[6] = -w[0] - w[3];
    w[7] = -w[1] - w[4];
    w[8] = 1 - w[2] - w[5];
    this.step = w[0] * n0 + w[3] * n1 + w[6] * n2;
    this.rise = w[1] * n0 + w[4] * n1 + w[7] * n2;
    this.base = w[2] * n0 + w[5] * n1 + w[8] * n2;
    return true;
  }

  /** Finds the pixels from `low` to `high` whose sample, `aside` to the right, lies inside at this height. */
  row(y: number, aside: number, low: number, high: number): boolean {
    const w = this.weights;
    let from = low + aside;
    let to = high + aside;
    for (let at = 0; at < 9; at += 3) {
      const slope = w[at]!;
      const rest = w[at + 1]! * y + w[at + 2]! + TOLERANCE;
      if (slope > 0) {
        if (-rest / slope > from) from = -rest / slope;
      } else if (slope < 0) {
        if (-rest / slope < to) to = -rest / slope;
      } else if (rest < 0) return false;
    }
    this.first = Math.ceil(from - aside);
    this.last = Math.floor(to - aside);
    this.near = this.step * (this.first + aside) + this.rise * y + this.base;
    return this.last >= this.first;
  }
}
