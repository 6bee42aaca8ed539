/*
 * Builds convex solids from planes whose normals point outwards. For each plane a huge square is
 * cut down by all the other planes, and what remains is that plane's face. The faces then give the
 * bounds, and the bounds give the extra sides that collisions with a box need.
 */
import { vadd, vcross, vdot, vma, vnorm, vscale, vsub } from './core.ts';
import type { Brush, Face, Plane, Vec } from './records.ts';

/** Larger than any arena. */
const S = 131072;
/**
 * Corners this close to a plane count as lying on it, so that rounding doesn't cut off slivers.
 */
const onPlane = 0.01;

/** The square in a plane from which a face is cut. */
export function baseWinding(n: Vec, d: number): Vec[] {
  const sizes = n.map(Math.abs);
  const axis = sizes.indexOf(Math.max(...sizes));
  // The helper must not run along the normal, or nothing would be left of it in the next step.
  const helper: Vec = axis === 2 ? [1, 0, 0] : [0, 0, 1];
  const up = vnorm(vma(helper, -vdot(helper, n), n));
  const right = vcross(up, n);
  const origin = vscale(n, d);
  const corner = (r: number, u: number) => vma(vma(origin, r * S, right), u * S, up);
  return [corner(-1, 1), corner(1, 1), corner(1, -1), corner(-1, -1)];
}

/** What of a polygon lies behind a plane. */
export function clipWinding(verts: readonly Vec[], n: Vec, d: number): Vec[] {
  const kept: Vec[] = [];
  verts.forEach((vert, at) => {
    const next = verts[(at + 1) % verts.length]!;
    const [here, there] = [vdot(n, vert) - d, vdot(n, next) - d];
    if (here <= onPlane) kept.push(vert);
    if ((here > onPlane && there < -onPlane) || (here < -onPlane && there > onPlane)) {
      // With 3 in front and 1 behind, the cut lies three quarters of the way to the next corner.
      const share = here / (here - there);
      kept.push(vadd(vert, vscale(vsub(next, vert), share)));
    }
  });
  return kept;
}

const tidy = (value: number) => Math.round(value * 1000) / 1000;

/**
 * Without points the bounds stay inside out, from Infinity to -Infinity.
 */
export function boundsOf(points: readonly Vec[]): { min: Vec; max: Vec } {
  const min: Vec = [Infinity, Infinity, Infinity];
  const max: Vec = [-Infinity, -Infinity, -Infinity];
  for (const point of points)
    for (let axis = 0; axis < 3; axis++) {
      min[axis] = Math.min(min[axis]!, point[axis]!);
      max[axis] = Math.max(max[axis]!, point[axis]!);
    }
  return { min, max };
}

/** A convex solid out of its planes, or nothing when they enclose none. */
export function makeBrush(planes: readonly Plane[], contents: number, index: number): Brush | undefined {
  const faces: Face[] = [];
  planes.forEach(({ n, d, mat }, plane) => {
    let verts = baseWinding(n, d);
    planes.forEach((other, at) => {
      if (at !== plane && verts.length > 0) verts = clipWinding(verts, other.n, other.d);
    });
    verts = verts.map((vert) => vert.map(tidy) as Vec);
    // A plane that the others cut away entirely gets no face, but it stays among the brush's
    // planes.
    if (verts.length < 3) return;
    const { min, max } = boundsOf(verts);
    const center = vscale(
      verts.reduce((sum, vert) => vadd(sum, vert), [0, 0, 0] as Vec),
      1 / verts.length,
    );
    faces.push({ brush: index, plane, mat, n, d, verts, min, max, center });
  });
  // No closed solid has fewer than four faces.
  if (faces.length < 4) return undefined;
  const { min, max } = boundsOf(faces.flatMap(({ verts }) => verts));
  // The negated comparison also refuses NaN. An extent beyond S means that a side was left open
  // and still shows the starting square.
  if (min.some((low, axis) => !(max[axis]! - low > 0.05) || max[axis]! - low > S)) return undefined;
  return { index, contents, planes: [...planes], faces, min, max, ...sidesOf(planes, min, max) };
}

/** A box that slides along a slanted solid must not catch on the solid's corners: they get sides of their own. */
function sidesOf(planes: readonly Plane[], min: Vec, max: Vec): { sides: Float64Array; sideMats: string[] } {
  // The given planes come first and keep their order; added sides follow them.
  const all = planes.map(({ n, d, mat }) => ({ n, d, mat }));
  for (let axis = 0; axis < 3; axis++)
    for (const sign of [1, -1]) {
      const n: Vec = [0, 0, 0];
      n[axis] = sign;
      if (!planes.some((plane) => vdot(plane.n, n) > 0.9999))
        all.push({ n, d: sign > 0 ? max[axis]! : -min[axis]!, mat: planes[0]!.mat });
    }
  // Four numbers for each side, its normal and then its distance; sideMats has one entry for each
  // such group.
  return {
    sides: new Float64Array(all.flatMap(({ n, d }) => [...n, d])),
    sideMats: all.map(({ mat }) => mat),
  };
}
