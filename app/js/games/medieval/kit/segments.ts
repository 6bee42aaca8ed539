import { clamp } from '#lib/numbers.ts';
import { dot, length, mix, subtract, type Vector } from '#lib/vector.ts';

/** Where two segments come closest: how far apart, how far along either (0 to 1), and the middle between them. */
export interface Closest {
  d: number;
  s: number;
  t: number;
  at: Vector;
}

/** Below this a segment is a point, and two of them run side by side. */
const tiny = 1e-12;

function sharesOf(first: Vector, second: Vector, between: Vector): readonly [s: number, t: number] {
  const [a, e, b] = [dot(first, first), dot(second, second), dot(first, second)];
  const [c, f] = [dot(first, between), dot(second, between)];
  if (a <= tiny) return [0, e <= tiny ? 0 : clamp(f / e)];
  if (e <= tiny) return [clamp(-c / a), 0];
  const across = a * e - b * b;
  const s = across > tiny ? clamp((b * f - c * e) / across) : 0;
  const t = (b * s + f) / e;
  if (t < 0) return [clamp(-c / a), 0];
  if (t > 1) return [clamp((b - c) / a), 1];
  return [s, t];
}

export function segDist(p1: Vector, q1: Vector, p2: Vector, q2: Vector): Closest {
  const [s, t] = sharesOf(subtract(q1, p1), subtract(q2, p2), subtract(p1, p2));
  const [one, other] = [mix(p1, q1, s), mix(p2, q2, t)];
  return { d: length(subtract(one, other)), s, t, at: mix(one, other, 0.5) };
}

/** A rounded stick: what a limb is for a blade. */
export interface Capsule {
  a: Vector;
  b: Vector;
  r: number;
}

/** What a blade of this thickness hits first: the deepest, and of two as deep the one nearer to its hilt. */
export function sweepHit<Kind extends Capsule>(
  caps: readonly Kind[],
  p0: Vector,
  p1: Vector,
  rad: number,
): { cap: Kind; s: number; t: number } | undefined {
  const hits = caps.flatMap((cap) => {
    const { d, s, t } = segDist(p0, p1, cap.a, cap.b);
    return d < cap.r + rad ? [{ cap, s, t, score: d - cap.r + 0.1 * s }] : [];
  });
  const [best] = hits.sort((one, other) => one.score - other.score);
  return best && { cap: best.cap, s: best.s, t: best.t };
}
