import { vertexSize } from './builder.ts';
import { mixPaint } from './colours.ts';

/**
 * Halves edges that are too long, until none is left: light that is reckoned at corners only then also shows in the middle
 * of a floor. An edge is judged by its own length, so that neighbours split it alike and no gap opens.
 */
export function refine(
  vertices: Float32Array<ArrayBuffer>,
  indices: Uint32Array<ArrayBuffer>,
  longest = Math.max(2, extentOf(vertices) / 8),
  most = 60_000,
): { vertices: Float32Array<ArrayBuffer>; indices: Uint32Array<ArrayBuffer> } {
  const limit = longest * longest;
  const distance = (data: ArrayLike<number>, a: number, b: number) => {
    const [x, y, z] = [0, 1, 2].map((at) => data[a * vertexSize + at]! - data[b * vertexSize + at]!);
    return x! * x! + y! * y! + z! * z!;
  };
  let isFine = true;
  for (let at = 0; at < indices.length && isFine; at += 3) {
    const [a, b, c] = [indices[at]!, indices[at + 1]!, indices[at + 2]!];
    isFine =
      distance(vertices, a, b) <= limit && distance(vertices, b, c) <= limit && distance(vertices, c, a) <= limit;
  }
  if (isFine) return { vertices, indices };

  const data = Array.from(vertices);
  const middles = new Map<number, number>();
  const middle = (a: number, b: number): number => {
    const key = Math.min(a, b) * 0x2000000 + Math.max(a, b);
    const known = middles.get(key);
    if (known !== undefined) return known;
    const made = data.length / vertexSize;
    for (let at = 0; at < vertexSize; at++) {
      const [one, other] = [data[a * vertexSize + at]!, data[b * vertexSize + at]!];
      data.push(at === 9 ? mixPaint(one, other) : (one + other) / 2);
    }
    middles.set(key, made);
    return made;
  };
  const done: number[] = [];
  const open = Array.from(indices);
  while (open.length > 0) {
    const c = open.pop()!;
    const b = open.pop()!;
    const a = open.pop()!;
    const isLong = data.length < most * vertexSize;
    const corners = [a, b, c];
    const split = corners.map((corner, at) => isLong && distance(data, corner, corners[(at + 1) % 3]!) > limit);
    const count = split.filter(Boolean).length;
    if (count === 0) {
      done.push(a, b, c);
      continue;
    }
    // Turned so that the first edge is split and, of two, the second one, too.
    const first = split.findIndex((is, at) => is && (count !== 2 || split[(at + 1) % 3]));
    const [p, q, r] = [corners[first]!, corners[(first + 1) % 3]!, corners[(first + 2) % 3]!];
    const pq = middle(p, q);
    if (count === 1) {
      open.push(p, pq, r, pq, q, r);
      continue;
    }
    const qr = middle(q, r);
    if (count === 2) {
      open.push(pq, q, qr, p, pq, qr, p, qr, r);
      continue;
    }
    const rp = middle(r, p);
    open.push(p, pq, rp, pq, q, qr, rp, qr, r, pq, qr, rp);
  }
  return { vertices: new Float32Array(data), indices: new Uint32Array(done) };
}

/** The largest side of the box around all vertices. */
function extentOf(vertices: Float32Array): number {
  const sides = [0, 1, 2].map((axis) => {
    let [low, high] = [Number.POSITIVE_INFINITY, Number.NEGATIVE_INFINITY];
    for (let at = axis; at < vertices.length; at += vertexSize) {
      low = Math.min(low, vertices[at]!);
      high = Math.max(high, vertices[at]!);
    }
    return high - low;
  });
  return Math.max(...sides);
}
