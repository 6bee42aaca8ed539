import type { ScreenTriangles } from './project.ts';
import { Scan } from './scan.ts';

/** Rows that are worked on at once. */
export const BAND = 16;

/** Triangles by the bands they reach into. */
export class Buckets {
  private readonly starts: Int32Array;
  private readonly members: Int32Array;

  constructor({ corners, count }: ScreenTriangles, H: number) {
    const bands = Math.ceil(H / BAND);
    const range = (t: number): [number, number] => {
      const at = t * 9 + 1;
      const [a, b, c] = [corners[at]!, corners[at + 3]!, corners[at + 6]!];
      const low = Math.max(0, Math.floor((Math.min(a, b, c) - 1) / BAND));
      return [low, Math.min(bands - 1, Math.floor((Math.max(a, b, c) + 1) / BAND))];
    };
    this.starts = new Int32Array(bands + 1);
    for (let t = 0; t < count; t++) {
      const [low, high] = range(t);
      for (let band = low; band <= high; band++) this.starts[band + 1]!++;
    }
    for (let band = 0; band < bands; band++) this.starts[band + 1]! += this.starts[band]!;
    this.members = new Int32Array(this.starts[bands]!);
    const next = this.starts.slice();
    for (let t = 0; t < count; t++) {
      const [low, high] = range(t);
      for (let band = low; band <= high; band++) this.members[next[band]!++] = t;
    }
  }

  of(band: number): Int32Array {
    return this.members.subarray(this.starts[band], this.starts[band + 1]);
  }
}

const scan = new Scan();

/**
 * Calls `span` for every row of every triangle of a band, as one sample of each pixel sees it: with the first and last
 * pixel, the nearness at the first and its change.
 */
export function scanBand(
  triangles: ScreenTriangles,
  members: Int32Array,
  rows: readonly [low: number, high: number],
  columns: readonly [low: number, high: number],
  [aside, above]: readonly [number, number],
  span: (t: number, y: number, scan: Scan) => void,
): void {
  const { corners: c } = triangles;
  for (let k = 0; k < members.length; k++) {
    const t = members[k]!;
    const at = t * 9;
    const [y0, y1, y2] = [c[at + 1]!, c[at + 4]!, c[at + 7]!];
    const inside = scan.begin(c[at]!, y0, c[at + 2]!, c[at + 3]!, y1, c[at + 5]!, c[at + 6]!, y2, c[at + 8]!);
    if (!inside) continue;
    const low = Math.max(rows[0], Math.floor(Math.min(y0, y1, y2) - above));
    const high = Math.min(rows[1], Math.ceil(Math.max(y0, y1, y2) - above));
    for (let y = low; y <= high; y++) if (scan.row(y + above, aside, columns[0], columns[1])) span(t, y, scan);
  }
}
