import { clamp } from '#lib/numbers.ts';

/** Two points, and how far apart they may be. */
export type Link = readonly [a: number, b: number, least: number, most: number];

/** What falls together. Points are told by their number; each takes three numbers of a list. */
export interface Build {
  points: readonly number[];
  links: readonly Link[];
  /** Inverse masses: of 0.5, a point gives way half as far as others, which have 1. */
  inv?: ArrayLike<number> | undefined;
}

/** A whole body: which points each part owns, what part it hangs from, and by which point; −1 for none. */
export interface Figure extends Omit<Build, 'points'> {
  owned: readonly (readonly number[])[];
  parent: readonly number[];
  origin: readonly number[];
}

/** What holds together of a body without some parts, or of what was cut off it. */
export function cut({ owned, parent, origin, links, inv }: Figure, isPresent: (part: number) => boolean): Build {
  const points = new Set<number>();
  for (const [part, own] of owned.entries()) {
    if (isPresent(part)) for (const point of own) points.add(point);
    // The end of a stump stays with it.
    else if (origin[part]! >= 0 && parent[part]! >= 0 && isPresent(parent[part]!)) points.add(origin[part]!);
  }
  return { points: [...points], links: links.filter(([a, b]) => points.has(a) && points.has(b)), inv };
}

/** Each point linked to the next one, as far apart as they are: a cut limb, a sword. */
export function chain(pts: ArrayLike<number>): Build {
  const points = Array.from({ length: pts.length / 3 }, (_, point) => point);
  const links = points.slice(1).map((point): Link => {
    const apart = distance(pts, point - 1, point);
    return [point - 1, point, apart, apart];
  });
  return { points, links };
}

function distance(pts: ArrayLike<number>, a: number, b: number): number {
  const [x, y, z] = [pts[b * 3]! - pts[a * 3]!, pts[b * 3 + 1]! - pts[a * 3 + 1]!, pts[b * 3 + 2]! - pts[a * 3 + 2]!];
  return Math.sqrt(x * x + y * y + z * z);
}

/** Moves two points so that they are again as far apart as they may be. */
export function solvePair(pts: Float64Array, [a, b, least, most]: Link, inv?: ArrayLike<number>): void {
  const apart = distance(pts, a, b);
  if (apart < 1e-9 || (apart >= least && apart <= most)) return;
  const [one, other] = [inv?.[a] ?? 1, inv?.[b] ?? 1];
  const pull = (apart - clamp(apart, least, most)) / (apart * (one + other));
  for (let axis = 0; axis < 3; axis++) {
    const way = (pts[b * 3 + axis]! - pts[a * 3 + axis]!) * pull;
    pts[a * 3 + axis]! += way * one;
    pts[b * 3 + axis]! -= way * other;
  }
}
